/*
 * Checks the arithmetic of the tech tree: how many columns fit a width, where nodes and era bands
 * land, and which technologies are listed at all. Exact positions are traced on a handful of
 * made-up technologies, while the real TECHS are held to rules, such as no two nodes in one place.
 */
import { describe, expect, it } from 'vitest';
import type { TechDefinition } from '../../content/records';
import { TECHS } from '../../content/techs';
import { getTechTreeLayoutMetrics, layoutTechGraph } from './tech-layout';
import { listShownTechs } from './tech-list';

describe('the size of the tree', () => {
  // The widths lie on both sides of each limit. At 199 the fallback of 320 applies: (320 - 24 +
  // 12) / 92 = 3.3, so 3 columns. At 200 it is 188 / 92 = 2.04, so 2.
  it.each([
    [undefined, 3, 80],
    [199, 3, 80],
    [200, 2, 80],
    [287, 2, 80],
    [375, 3, 80],
    [414, 4, 80],
    [599, 6, 80],
    [600, 4, 110],
    [899, 6, 110],
    [900, 5, 130],
    [4000, 8, 130],
  ])('%s px hold %i columns of %i px', (width, maxCols, nodeW) => {
    expect(getTechTreeLayoutMetrics(width)).toMatchObject({ maxCols, nodeW });
  });
});

describe('the places of the technologies', () => {
  const metrics = {
    ...getTechTreeLayoutMetrics(320),
    maxCols: 2,
    nodeW: 80,
    nodeH: 60,
    gapX: 10,
    gapY: 40,
    padding: 5,
  };
  const tech = (id: string, epoch: number, ...prerequisites: string[]) =>
    ({ id, epoch, prerequisites }) as unknown as TechDefinition;

  it('puts eras below each other, and each technology below what it builds on', () => {
    // A full row is 2 * 80 + 10 = 170 wide, so a lone node starts at (170 - 80) / 2 = 45. Of
    // leaf's prerequisites only root counts, as hidden isn't in the list. For late not even root
    // does, since it belongs to another era.
    const layout = layoutTechGraph(
      [tech('late', 3, 'root'), tech('leaf', 0, 'root', 'hidden'), tech('root', 0), tech('b', 0), tech('c', 0)],
      metrics,
    );
    // A band takes 28 px and a gap of 8 px on either side; the first has none above it.
    expect(Object.fromEntries(layout.nodePositions)).toEqual({
      root: { x: 0, y: 36 },
      b: { x: 90, y: 36 },
      c: { x: 45, y: 136 },
      leaf: { x: 45, y: 236 },
      late: { x: 45, y: 380 },
    });
    expect(layout.epochSeparators).toEqual([
      { y: 0, epochIdx: 0, label: '石器时代' },
      { y: 344, epochIdx: 3, label: '封建时代' },
    ]);
    // The last row starts at 380, and 380 + 60 + 5 = 445: no gap is counted below it.
    expect(layout).toMatchObject({ width: 170, height: 445 });
  });

  it('draws nothing for nothing', () => {
    expect(layoutTechGraph([], metrics)).toMatchObject({ width: 0, height: 0, epochSeparators: [] });
  });

  it.each([320, 768, 1440])('finds a place for every technology at %i px, and every line leads down', (width) => {
    const { nodePositions } = layoutTechGraph(TECHS, getTechTreeLayoutMetrics(width));
    expect(new Set([...nodePositions.values()].map(({ x, y }) => `${x} ${y}`)).size).toBe(TECHS.length);
    const lines = TECHS.flatMap(({ id, prerequisites = [] }) => prerequisites.map((other) => [other, id] as const));
    const top = (id: string) => nodePositions.get(id)?.y ?? Number.NaN;
    // Negated rather than written as >=, so a technology without a place, whose top is NaN, counts
    // as a failure.
    expect(lines.filter(([from, to]) => !(top(from) < top(to)))).toEqual([]);
  });
});

it('keeps, among the unresearched technologies, only what leads straight to one', () => {
  const stoneAge = TECHS.filter(({ epoch }) => epoch === 0).map(({ id }) => id);
  const known = stoneAge.filter((id) => id !== 'wheel');
  const shown = (onlyFresh: boolean) => listShownTechs(0, known, onlyFresh).map(({ id }) => id);
  expect(shown(false)).toEqual(stoneAge);
  // wheel is the one unresearched technology; the other two are its prerequisites.
  expect(shown(true)).toEqual(['flint_knapping', 'tool_making', 'wheel']);
  expect(listShownTechs(0, stoneAge, true)).toEqual([]);
});
