import { AnimatePresence, motion } from 'motion/react';
import { getEpochBackground } from './asset-paths';
import { classNames } from './styles';

interface EpochBackgroundProps {
  epoch?: number;
  opacity?: number;
  className?: string;
}

const FADE = { duration: 1.5, ease: 'easeInOut' } as const;

/** The era's picture, faint, behind the whole page; a new era fades in over the old one. */
export function EpochBackground({ epoch = 0, opacity = 0.08, className }: EpochBackgroundProps) {
  const picture = getEpochBackground(epoch);
  return (
    <div
      aria-hidden="true"
      className={classNames('pointer-events-none fixed inset-0 -z-10 overflow-hidden', className)}
    >
      <AnimatePresence mode="popLayout">
        {picture && (
          <motion.div
            key={epoch}
            className="absolute inset-0 mix-blend-overlay"
            style={{ backgroundImage: `url("${picture}")`, backgroundSize: '400px' }}
            initial={{ opacity: 0 }}
            animate={{ opacity }}
            exit={{ opacity: 0 }}
            transition={FADE}
          />
        )}
      </AnimatePresence>
      <div className="absolute inset-0 bg-linear-to-b from-transparent from-50% to-black/20" />
    </div>
  );
}
