import { memo } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { TechDefinition } from '../../content/records';
import { Button } from '../kit/Button';
import { classNames } from '../kit/styles';
import { Tooltip } from '../kit/Tooltip';
import { useScreen } from '../screen/screen-state';
import { TechTooltip } from './TechTooltip';
import type { TechTreeMetrics } from './tech-layout';

/** So that the pointer can cross the tree in peace. */
const TOOLTIP_DELAY_MS = 500;

/** Below this width a name has one line, and a price no unit. */
export const COMPACT_BELOW_PX = 100;

interface TechNodeProps {
  tech: TechDefinition;
  status: 'unlocked' | 'available';
  /** The price as it is written: what reads the same is not drawn again. */
  price: string;
  /** It can be researched now. */
  affordable: boolean;
  /** The treasury doesn't cover the price. */
  lacksSilver: boolean;
  x: number;
  y: number;
  metrics: TechTreeMetrics;
}

/** One technology in the tree: a press opens its details, its button researches it. */
export const TechNode = memo((props: TechNodeProps) => {
  const { tech, status, price, affordable, lacksSilver, x, y, metrics } = props;
  const { nodeW, nodeH, fontSize, btnFontSize } = metrics;
  const { researchTech } = useGameActions();
  const { openSheet } = useScreen();
  const isCompact = nodeW < COMPACT_BELOW_PX;
  const isResearched = status === 'unlocked';
  return (
    <div className="absolute" style={{ left: x, top: y, width: nodeW, height: nodeH }}>
      <Tooltip beside delayMs={TOOLTIP_DELAY_MS} className="block size-full" content={<TechTooltip tech={tech} />}>
        <div
          data-tech-id={tech.id}
          className={classNames(
            'relative flex size-full flex-col items-center rounded-lg border bg-ink px-0.5 text-center transition',
            isResearched ? 'justify-center border-gain/50' : 'justify-evenly',
            !isResearched && (affordable ? 'border-gold/70 hover:bg-gold/15 hover:shadow-glow' : 'border-stone-500/50'),
          )}
        >
          <button
            type="button"
            onClick={() => openSheet('tech', tech.id)}
            // It covers the whole node; the research button lies above it.
            className="cursor-pointer outline-none! after:absolute after:inset-0 after:rounded-lg after:ring-gold-bright focus-visible:after:ring-2"
          >
            <span
              style={{ fontSize }}
              className={classNames(
                'leading-tight font-semibold break-all text-parchment',
                isCompact ? 'line-clamp-1' : 'line-clamp-2',
              )}
            >
              {tech.name}
            </span>
          </button>
          {isResearched ? (
            <span style={{ fontSize: btnFontSize }} className="font-bold text-gain">
              ✓
            </span>
          ) : (
            <Button
              size="xs"
              variant={affordable ? 'primary' : 'secondary'}
              disabled={!affordable}
              aria-label={`研究 ${tech.name}: ${price}`}
              onClick={() => researchTech(tech.id)}
              style={{ fontSize: btnFontSize }}
              className={classNames('relative w-full px-0! disabled:opacity-80!', isCompact && 'min-h-10!')}
            >
              <span className={classNames(lacksSilver && 'text-loss')}>{price}</span>
            </Button>
          )}
        </div>
      </Tooltip>
    </div>
  );
});
