/*
 * Shows the progress of each era as badges and, below them, the technology tree in a scrolling
 * box. The measured width of that box gives the metrics, the metrics and the shown technologies
 * give the layout, and the layout places edges, era headings and nodes. Until a width is known no
 * tree is drawn. Prices and the state of each node are worked out anew from the game on every
 * render, while the layout is kept as long as its inputs stay the same.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { quoteTech } from '../../actions/research';
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import { getEpochTechRequirement } from '../../content/tech-unlocks';
import { Badge } from '../kit/Badge';
import { EmptyState } from '../kit/EmptyState';
import { formatSilver } from '../kit/format';
import { classNames } from '../kit/styles';
import { TechEdges } from './TechEdges';
import { COMPACT_BELOW_PX, TechNode } from './TechNode';
import { EPOCH_BAND_HEIGHT, type EpochSeparator, getTechTreeLayoutMetrics, layoutTechGraph } from './tech-layout';
import { listShownTechs } from './tech-list';
import { useKnowledge } from './use-knowledge';

/** The technologies of all eras up to now, each below what it builds on. */
export function TechEpochGraph({ showUnresearchedOnly }: { showUnresearchedOnly: boolean }) {
  const game = useKnowledge();
  const { epoch, techsUnlocked, resources } = game;
  // Zero stands for "not measured yet" and holds the tree back.
  const [width, setWidth] = useState(0);
  const box = useRef<HTMLDivElement>(null);

  // The box itself is rendered even when the tree is not, so the ref is set when this runs once
  // after mounting. The first width is read directly, later ones come from the observer, which is
  // disconnected on unmounting.
  useEffect(() => {
    if (!box.current) return;
    setWidth(box.current.clientWidth);
    const observer = new ResizeObserver(([entry]) => entry && setWidth(entry.contentRect.width));
    observer.observe(box.current);
    return () => observer.disconnect();
  }, []);

  // The memos here and below also keep the object identities that the memoised edges and nodes
  // compare; a fresh `metrics` on each render would redraw them all.
  const metrics = useMemo(() => getTechTreeLayoutMetrics(width), [width]);
  const techs = useMemo(
    () => listShownTechs(epoch, techsUnlocked, showUnresearchedOnly),
    [epoch, techsUnlocked, showUnresearchedOnly],
  );
  // Researching changes `techsUnlocked`, therefore `techs`, and so leads to a new layout; a mere
  // change of silver does not.
  const layout = useMemo(() => layoutTechGraph(techs, metrics), [techs, metrics]);

  // The era in which the country lives comes first into sight, those behind it lie above.
  const isMeasured = width > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: later the player decides what is in sight.
  useLayoutEffect(() => {
    // The last separator is the target. It runs before painting, so no jump is seen, and again
    // once the width is known, since before that there is no tree to scroll. Without separators
    // `top` is undefined and the position stays.
    box.current?.scrollTo({ top: layout.epochSeparators.at(-1)?.y });
  }, [epoch, isMeasured]);

  const { padding, nodeW } = metrics;
  // The canvas is at least as wide as the box, and spare room is split evenly. A layout of 600
  // with padding 10 needs 620; in a box of 800 the content starts at 10 + 180 / 2 = 100. In a box
  // of 500 the canvas stays 620 and scrolls sideways.
  const contentWidth = layout.width + 2 * padding;
  const canvasWidth = Math.max(contentWidth, width);
  // The short form is rounded up first, so that a price never reads lower than it is because of
  // its fraction.
  const formatPrice = (silver: number) =>
    nodeW < COMPACT_BELOW_PX ? formatNumberShortCN(Math.ceil(silver)) : formatSilver(silver);
  return (
    <>
      <div className="flex flex-wrap gap-1.5">
        {EPOCHS.slice(0, epoch + 1).map(({ id, name }) => {
          const { currentEpochResearched, currentEpochTechTotal } = getEpochTechRequirement(id, techsUnlocked);
          // An era without technologies would otherwise count as complete, as 0 equals 0.
          const isComplete = currentEpochTechTotal > 0 && currentEpochResearched === currentEpochTechTotal;
          return (
            <Badge key={id} variant={isComplete ? 'success' : id === epoch ? 'primary' : 'default'}>
              {`${name} ${currentEpochResearched}/${currentEpochTechTotal}`}
            </Badge>
          );
        })}
      </div>
      {/* Its width must not depend on how tall the tree is: the tree follows it. */}
      <div ref={box} className="max-h-[70dvh] overflow-auto [scrollbar-gutter:stable] [scrollbar-width:thin]">
        {techs.length === 0 && (
          <EmptyState title={showUnresearchedOnly ? '暂无未研究的科技。' : '暂无可显示的科技。'} />
        )}
        {techs.length > 0 && isMeasured && (
          <div className="relative" style={{ width: canvasWidth, height: layout.height + 2 * padding }}>
            <div className="absolute" style={{ left: padding + (canvasWidth - contentWidth) / 2, top: padding }}>
              <TechEdges techs={techs} layout={layout} techsUnlocked={techsUnlocked} metrics={metrics} />
              {layout.epochSeparators.map((separator) => (
                <TechEpochSeparator key={separator.epochIdx} separator={separator} width={layout.width} />
              ))}
              {techs.map((tech) => {
                const position = layout.nodePositions.get(tech.id);
                if (!position) return null;
                const answer = quoteTech(tech.id, game);
                // Without a quote the price counts as 0, so the node does not report a lack of
                // silver; `ok` alone decides whether it can be researched.
                const silver = answer.quote?.silver ?? 0;
                return (
                  <TechNode
                    key={tech.id}
                    tech={tech}
                    status={techsUnlocked.includes(tech.id) ? 'unlocked' : 'available'}
                    price={formatPrice(silver)}
                    affordable={answer.ok}
                    lacksSilver={(resources.silver ?? 0) < silver}
                    x={position.x}
                    y={position.y}
                    metrics={metrics}
                  />
                );
              })}
            </div>
          </div>
        )}
      </div>
    </>
  );
}

/**
 * Takes the height of the band from the same constant that the layout module exports. The colour
 * of the era is set on the heading, and both lines take it up through `from-current`.
 */
function TechEpochSeparator({ separator, width }: { separator: EpochSeparator; width: number }) {
  const { y, epochIdx, label } = separator;
  return (
    <h4
      className={classNames(
        'absolute flex items-center gap-1 font-display text-sm font-semibold whitespace-nowrap',
        EPOCHS[epochIdx]?.color ?? 'text-stone-400',
      )}
      style={{ top: y, width, height: EPOCH_BAND_HEIGHT }}
    >
      <span className="h-px flex-1 bg-linear-to-l from-current to-transparent opacity-50" />
      {/* What leads to the new age runs behind its name. */}
      <span className="rounded-md bg-ink px-2">{label}</span>
      <span className="h-px flex-1 bg-linear-to-r from-current to-transparent opacity-50" />
    </h4>
  );
}
