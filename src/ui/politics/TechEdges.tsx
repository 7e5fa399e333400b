/*
 * Draws the links between technologies as one SVG layer that takes no pointer input. For each
 * prerequisite of each technology it looks up both nodes in the layout, picks a look from which
 * ends are unlocked, and plots a curve from the bottom centre of the one to the top centre of the
 * other. Positions and node sizes must come from the same metrics, or the curves miss the nodes.
 */
import { memo } from 'react';
import type { TechDefinition } from '../../content/records';
import type { TechGraphLayout, TechTreeMetrics } from './tech-layout';

const ARROW_WIDTH = 7;
const ARROW_HEIGHT = 5.25;

/**
 * Only `far` has `dashes`, and it alone lacks `arrow`: the `in` checks below rely on those keys
 * being absent.
 */
const LOOKS = {
  known: { line: 'stroke-gain', width: 2, opacity: 0.8, arrow: 'fill-gain', arrowOpacity: 0.8 },
  open: { line: 'stroke-amber-400', width: 1.5, opacity: 0.6, arrow: 'fill-amber-400', arrowOpacity: 0.5 },
  far: { line: 'stroke-stone-400', width: 1.5, opacity: 0.25, dashes: '4 3' },
} as const;

interface TechEdgesProps {
  techs: readonly TechDefinition[];
  layout: TechGraphLayout;
  techsUnlocked: readonly string[];
  metrics: TechTreeMetrics;
}

/** A curve from each technology to whatever builds on it. */
export const TechEdges = memo(({ techs, layout, techsUnlocked, metrics }: TechEdgesProps) => {
  const { nodePositions, width, height } = layout;
  const { nodeW, nodeH } = metrics;
  const known = new Set(techsUnlocked);
  return (
    <svg aria-hidden="true" width={width} height={height} className="pointer-events-none absolute overflow-visible">
      {techs.flatMap(({ id, prerequisites = [] }) =>
        prerequisites.map((other) => {
          const from = nodePositions.get(other);
          const to = nodePositions.get(id);
          // A prerequisite that has no place in the layout gets no curve.
          if (!from || !to) return null;
          // The prerequisite decides first: while it is unknown the link is `far`, whatever the
          // state of the technology itself.
          const look = LOOKS[known.has(other) ? (known.has(id) ? 'known' : 'open') : 'far'];
          const [x1, y1, x2, y2] = [from.x + nodeW / 2, from.y + nodeH, to.x + nodeW / 2, to.y];
          // Both control points lie at half height, so the curve leaves and arrives vertically:
          // from 40 to 100 they sit at 70.
          const middle = (y1 + y2) / 2;
          return (
            <g key={`${other}-${id}`}>
              <path
                d={`M${x1} ${y1}C${x1} ${middle} ${x2} ${middle} ${x2} ${y2}`}
                fill="none"
                className={look.line}
                strokeWidth={look.width}
                opacity={look.opacity}
                strokeDasharray={'dashes' in look ? look.dashes : undefined}
              />
              {'arrow' in look && (
                <path
                  d={`M${x2} ${y2}l${-ARROW_WIDTH / 2} ${-ARROW_HEIGHT}h${ARROW_WIDTH}z`}
                  className={look.arrow}
                  opacity={look.arrowOpacity}
                />
              )}
            </g>
          );
        }),
      )}
    </svg>
  );
});
