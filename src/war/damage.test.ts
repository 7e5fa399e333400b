import { afterEach, describe, expect, it, vi } from 'vitest';
import { BUILDINGS_BY_ID } from '../content/buildings';
import {
  calculateDestructionOdds,
  calculateResourcePlunder,
  calculateWealthPlunder,
  getFrontlinePenalty,
  getPrimaryOutputResource,
  selectDestroyedBuildings,
  sumDestroyedBuildings,
} from './damage';
import { getCheckpointCrossings, getZoneAt, getZoneOccupationScore } from './front-line';
import type { WarFront } from './records';

afterEach(() => vi.restoreAllMocks());

it('leaves an occupied country half of its harvest, and of nothing else', () => {
  const penalties = (['large_estate', 'market', 'loom_house', 'lumber_camp'] as const).map((id) =>
    getFrontlinePenalty(0.8, BUILDINGS_BY_ID[id]),
  );
  // Only the first building both gathers and makes food, so its penalty is cut to 0.5. The other
  // three keep the full 0.8.
  expect(penalties).toEqual([0.5, 0.8, 0.8, 0.8]);
});

describe('destruction', () => {
  // Equal armies give the bare base: chance 0.35 and 4 attempts. For the player that becomes 0.55
  // × 0.35 = 0.1925 and 8 × 4 / 14, floored to 2. With no defenders the ratio counts as 200, and a
  // surplus of 900,000 adds 18 attempts.
  it.each([
    [{ attackerUnits: 100, defenderUnits: 100 }, 0.35, 4],
    [{ attackerUnits: 100, defenderUnits: 100, isPlayerTarget: true }, 0.1925, 2],
    [{ attackerUnits: 100 }, 0.7776, 4],
    [{ attackerUnits: 1e6, defenderUnits: 1e5 }, undefined, 22],
    [{ attackerUnits: 1e6, defenderUnits: 1e5, isPlayerTarget: true }, undefined, 5],
  ])('is as likely as the odds %o', (input, chance, attempts) => {
    const odds = calculateDestructionOdds(input);
    if (chance !== undefined) expect(odds.destroyChance).toBeCloseTo(chance, 3);
    expect(odds.maxDestroy).toBe(attempts);
  });

  it('costs the economy the more the larger the army is, not only by its share', () => {
    const odds = calculateDestructionOdds({ attackerUnits: 200_000, defenderUnits: 100_000 });
    // 0.7 × 13 / 9 for the share, 1.2 × 0.48 for a hundred thousand more, and 0.3.
    expect(odds.economyMultiplier).toBeCloseTo(1.8871, 4);
  });

  it('spares the player half of his homes and one of everything', () => {
    // A draw of 0 is never above the chance, so each attempt succeeds and takes the first target.
    vi.spyOn(Math, 'random').mockReturnValue(0);
    const strike = (isPlayerNation: boolean) =>
      selectDestroyedBuildings({
        isPlayerNation,
        buildings: { hut: 3, farm: 1 },
        zoneCategory: 'capital',
        enemyUnits: 1e6,
        unitRatio: 100,
        nationWealth: 1000,
      });
    // Of three huts two are protected, and the only farm is kept, so a single hut can fall despite
    // the overwhelming force.
    expect(strike(true)).toMatchObject({ destroyedBuildings: { hut: 1 }, wealthLoss: 0 });
    expect(strike(false).destroyedBuildings).toEqual({ hut: 3, farm: 1 });
    expect(strike(false).wealthLoss).toBeGreaterThan(80);
  });

  it('is summed over the fronts that still burn', () => {
    const fronts: Pick<WarFront, 'status' | 'destroyedBuildings'>[] = [
      { status: 'active', destroyedBuildings: { player: { farm: 2 } } },
      { status: 'active', destroyedBuildings: { player: { farm: 1 }, rome: { farm: 9 } } },
      { status: 'collapsed', destroyedBuildings: { player: { farm: 9 } } },
    ];
    // Rome's nine farms and the nine of the collapsed front must stay out: 2 + 1 = 3.
    expect(sumDestroyedBuildings(fronts)).toEqual({ farm: 3 });
    // An inherited property name must not pass for a nation.
    expect(sumDestroyedBuildings(fronts, 'constructor')).toEqual({});
  });
});

describe('plunder', () => {
  it.each([
    ['attacker', 14, 'capital'],
    ['attacker', 15, 'economic'],
    ['attacker', 35, 'none'],
    ['defender', 65, 'none'],
    ['defender', 66, 'economic'],
    ['defender', 86, 'capital'],
  ] as const)("finds of the %s's wealth at line %i the zone %s", (side, linePosition, zoneType) => {
    expect(calculateWealthPlunder({ targetWealth: 1000, side, linePosition }).zoneType).toBe(zoneType);
  });

  it.each([
    [0.5, 50],
    [2, 80],
    [30, 150],
  ])('with %d plunderers for each defender takes %d of a thousand silver', (unitRatio, plundered) => {
    const { wealthPlundered, wealthGained } = calculateWealthPlunder({
      targetWealth: 1000,
      linePosition: 70,
      unitRatio,
    });
    expect(wealthPlundered).toBeCloseTo(plundered);
    expect(wealthGained).toBeCloseTo(0.6 * plundered);
  });

  it('takes the three largest stocks of goods', () => {
    // Silver and science are by far the largest stocks, yet must be passed over. Iron comes fourth
    // and is left.
    const resourceInventory = { silver: 1e6, science: 1e6, food: 500, wood: 300, stone: 100, iron: 50 };
    const { resourcesPlundered, totalWealthEquivalent } = calculateResourcePlunder({
      resourceInventory,
      nationPrices: { food: 2, wood: 1, stone: 0 },
    });
    expect(resourcesPlundered).toEqual({ food: 10, wood: 6, stone: 2 });
    // 10 × 2 + 6 × 1 + 2 × 0. The stone price of 0 counts as a price and is not replaced by the
    // base price.
    expect(totalWealthEquivalent).toBe(26);
    expect(calculateResourcePlunder({ resourceInventory: { silver: 5, culture: 9 } }).resourcesPlundered).toEqual({});
  });
});

it('a home makes no good', () => {
  expect(getPrimaryOutputResource({ maxPop: 10 })).toBeNull();
  // Wood wins with 3, although maxPop is larger.
  expect(getPrimaryOutputResource({ maxPop: 10, food: 2, wood: 3 })).toBe('wood');
});

it('the line of a front has zones and borders', () => {
  expect([100, 50, 35, -3].map((line) => getZoneAt(line).id)).toEqual([5, 3, 2, 0]);
  const crossed = (from: number, to: number) => getCheckpointCrossings(from, to).map(({ checkpoint }) => checkpoint);
  // Arriving on a border counts as crossing it, and so does leaving it downwards. Standing still
  // crosses nothing, and a long jump reports all borders passed, in rising order.
  expect([crossed(34.8, 35), crossed(35, 34.8), crossed(50, 50), crossed(14, 66)]).toEqual([
    [35],
    [35],
    [],
    [15, 35, 50, 65],
  ]);
  expect([0, 8, 15, 34, 49, 50, 51, 66, 85, 100].map(getZoneOccupationScore)).toEqual([
    100, 100, 78, 52, 24, 0, -24, -52, -78, -100,
  ]);
});
