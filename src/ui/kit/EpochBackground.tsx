/*
 * Paints a fixed, click-through backdrop behind the page, with the epoch's picture between a light
 * layer and a darkening gradient. The picture is keyed by epoch, so a new epoch mounts a new
 * element while the old one plays its leaving animation.
 */
import { getEpochBackground } from './epoch-backgrounds';
import { Presence, useIsLeaving } from './presence';
import { classNames } from './styles';

interface EpochBackgroundProps {
  epoch?: number;
  opacity?: number;
  className?: string;
}

/**
 * Presence waits this long and Picture's animation lasts this long; with unequal times an old
 * picture could go in mid-fade.
 */
const FADE_MS = 1500;

/** The era's picture, faint, behind the whole page; a new era fades in over the old one. */
export function EpochBackground({ epoch = 0, opacity = 0.08, className }: EpochBackgroundProps) {
  const address = getEpochBackground(epoch);
  return (
    <div
      aria-hidden="true"
      className={classNames('pointer-events-none fixed inset-0 -z-10 overflow-hidden', className)}
    >
      <div className="era-light absolute inset-0" />
      <div className="absolute inset-0" style={{ opacity }}>
        <Presence leaveMs={FADE_MS}>{address && <Picture key={epoch} address={address} />}</Presence>
      </div>
      <div className="absolute inset-0 bg-linear-to-b from-transparent from-50% to-black/20" />
    </div>
  );
}

function Picture({ address }: { address: string }) {
  return (
    <div
      className={classNames('absolute inset-0', useIsLeaving() ? 'animate-vanish' : 'animate-appear')}
      style={{
        backgroundImage: `url("${address}")`,
        backgroundSize: '400px',
        animationDuration: `${FADE_MS}ms`,
      }}
    />
  );
}
