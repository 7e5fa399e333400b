/*
 * Works out where the nodes of a technology tree go, as plain numbers without drawing anything. A
 * width first gives the metrics: node sizes by breakpoint and the number of columns.
 * layoutTechGraph then walks the eras from the earliest down with one running y, which each era
 * band and each row of nodes push on. Within an era the rows come from the depth of prerequisites,
 * so a line between two of its nodes leads downwards.
 */
import { EPOCHS } from '../../content/epochs';
import type { TechDefinition } from '../../content/records';

/** Sizes in px. */
export interface TechTreeMetrics {
  nodeW: number;
  nodeH: number;
  gapX: number;
  gapY: number;
  padding: number;
  /** Nodes in a row. */
  maxCols: number;
  /** Above and below an era's band. */
  epochSepGap: number;
  fontSize: string;
  btnFontSize: string;
}

export interface Point {
  x: number;
  y: number;
}

export interface EpochSeparator {
  y: number;
  epochIdx: number;
  label: string;
}

export interface TechGraphLayout {
  /** The left upper corner of each technology's node. */
  nodePositions: ReadonlyMap<string, Point>;
  epochSeparators: readonly EpochSeparator[];
  width: number;
  height: number;
}

export const EPOCH_BAND_HEIGHT = 28;

const FALLBACK_WIDTH = 320;
const MIN_WIDTH = 200;

/** The widest that fits. A narrow node is tall: its button is pressed with a thumb. */
const SIZES = [
  {
    from: 900,
    padding: 32,
    nodeW: 130,
    nodeH: 60,
    gapX: 40,
    gapY: 64,
    epochSepGap: 12,
    fontSize: '12px',
    btnFontSize: '11px',
  },
  {
    from: 600,
    padding: 24,
    nodeW: 110,
    nodeH: 56,
    gapX: 28,
    gapY: 56,
    epochSepGap: 12,
    fontSize: '10px',
    btnFontSize: '9px',
  },
  {
    from: 0,
    padding: 12,
    nodeW: 80,
    nodeH: 64,
    gapX: 12,
    gapY: 44,
    epochSepGap: 8,
    fontSize: '10px',
    btnFontSize: '9px',
  },
] as const;

export function getTechTreeLayoutMetrics(width = 0): TechTreeMetrics {
  const room = width >= MIN_WIDTH ? width : FALLBACK_WIDTH;
  // Takes the first entry that fits, so SIZES must run from the widest to the narrowest.
  const { from: _, ...sizes } = SIZES.find(({ from }) => room >= from) ?? SIZES[2];
  const { padding, nodeW, gapX } = sizes;
  // n columns take n * (nodeW + gapX) - gapX, hence the one gapX added to the room. At 375 px:
  // (375 - 24 + 12) / 92 = 3.9, so 3.
  const cols = Math.floor((room - 2 * padding + gapX) / (nodeW + gapX));
  return { ...sizes, maxCols: Math.max(2, Math.min(8, cols)) };
}

/** An era below the other; within an era whatever builds on something stands below it. */
export function layoutTechGraph(techs: readonly TechDefinition[], metrics: TechTreeMetrics): TechGraphLayout {
  const { nodeW, nodeH, gapX, gapY, padding, maxCols, epochSepGap } = metrics;
  const nodePositions = new Map<string, Point>();
  const epochSeparators: EpochSeparator[] = [];
  if (techs.length === 0) return { nodePositions, epochSeparators, width: 0, height: 0 };

  const getRowWidth = (count: number) => count * (nodeW + gapX) - gapX;
  const width = getRowWidth(maxCols);
  let y = 0;
  // A Set keeps the order of insertion, so sorting has to come before it; map has made a new
  // array, and the caller's stays as it was.
  for (const epochIdx of new Set(techs.map(({ epoch }) => epoch).sort((a, b) => a - b))) {
    if (y > 0) y += epochSepGap;
    epochSeparators.push({ y, epochIdx, label: EPOCHS[epochIdx]?.name ?? `时代 ${epochIdx}` });
    y += EPOCH_BAND_HEIGHT + epochSepGap;
    for (const row of cutIntoRows(
      techs.filter(({ epoch }) => epoch === epochIdx),
      maxCols,
    )) {
      const left = (width - getRowWidth(row.length)) / 2;
      for (const [at, { id }] of row.entries()) nodePositions.set(id, { x: left + at * (nodeW + gapX), y });
      y += nodeH + gapY;
    }
  }
  return { nodePositions, epochSeparators, width, height: y - gapY + padding };
}

/** One era's technologies by how many others of the era lead up to them. */
function cutIntoRows(techs: readonly TechDefinition[], maxCols: number): TechDefinition[][] {
  // Holds this era alone: prerequisites from other eras, or absent from the list, add no depth.
  const own = new Map<string, TechDefinition>(techs.map((tech) => [tech.id, tech]));
  const depths = new Map<TechDefinition, number>();
  // Prerequisites mustn't form a ring, since a depth is noted only once those it builds on are
  // known.
  const getDepth = (tech: TechDefinition): number => {
    const known = depths.get(tech);
    if (known !== undefined) return known;
    const below = (tech.prerequisites ?? []).flatMap((id) => own.get(id) ?? []).map(getDepth);
    // The -1 makes the depth 0 when there is nothing to build on; prerequisites of depths 0 and 2
    // give 3.
    const depth = Math.max(-1, ...below) + 1;
    depths.set(tech, depth);
    return depth;
  };
  const rows: TechDefinition[][] = [];
  const deepest = Math.max(...techs.map(getDepth));
  for (let depth = 0; depth <= deepest; depth++) {
    const level = techs.filter((tech) => getDepth(tech) === depth);
    // A level wider than maxCols is broken up: 5 technologies in 2 columns give rows of 2, 2 and
    // 1.
    for (let at = 0; at < level.length; at += maxCols) rows.push(level.slice(at, at + maxCols));
  }
  return rows;
}
