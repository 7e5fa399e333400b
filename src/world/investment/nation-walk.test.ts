/*
 * Tests the walk through the nations in both directions, along with the conditions under which
 * someone invests at all. Outbound calls are chained by their offsets until the walk ends. Inbound
 * calls ask about a single nation and count what it would build. All use partners that qualify by
 * default, so that each case spoils or changes just one condition.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { fixDice, seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../records';
import { selectBestInvestmentBuilding, selectInboundInvestmentsBatch } from './inbound';
import { resetInvestmentCache } from './nation-walk';
import { selectOutboundInvestmentsBatch } from './outbound';

// The walks live in the module and would carry over from one test to the next. The seeded dice
// make random picks repeatable.
beforeEach(() => {
  resetInvestmentCache();
  seedDice();
});
afterEach(() => vi.restoreAllMocks());

/**
 * Relations fall by one per index while all else is equal, so n0 ranks first: (90 + 100) / 200 =
 * 0.95 against 0.945 for n1.
 */
const partners = (count: number, fields: Partial<Nation> = {}): Nation[] =>
  Array.from({ length: count }, (_, index) =>
    nation({
      id: `n${index}`,
      wealth: 1e6,
      budget: 1e5,
      population: 5000,
      relation: 90 - index,
      treaties: [{ type: 'investment_pact' }],
      ...fields,
    }),
  );

const askOutbound = (nations: Nation[], merchant: number, batchOffset = 0) =>
  selectOutboundInvestmentsBatch({
    nations,
    classWealth: { merchant },
    market: { prices: {} },
    epoch: 4,
    daysElapsed: 10,
    batchOffset,
  });

it('walks through all partners, the friendliest first, on nations as they are today', () => {
  const nations = partners(5);
  const visited: string[] = [];
  const offsets: number[] = [];
  let offset = 0;
  do {
    // Fresh copies each round stand for a new day. toContain compares by identity, so a nation
    // remembered from an earlier round would fail.
    const today = nations.map((entry) => ({ ...entry }));
    const batch = askOutbound(today, 1e6, offset);
    for (const { targetNation } of batch.investments) {
      expect(today).toContain(targetNation);
      visited.push(targetNation.id);
    }
    offset = batch.nextOffset;
    offsets.push(offset);
  } while (offset > 0);
  // With two nations a call, five nations take the slices 0–2, 2–4 and 4–6. The last one reaches
  // the end, and offset 0 says that the walk is over.
  expect(offsets).toEqual([2, 4, 0]);
  expect(visited.toSorted()).toEqual(['n0', 'n1', 'n2', 'n3', 'n4']);
});

it('leaves poor strata at home', () => {
  // A stratum needs at least 1000 to be considered, so 999 falls just short.
  expect(askOutbound(partners(1), 999).investments).toEqual([]);
  expect(askOutbound(partners(1), 100_000).investments).toHaveLength(1);
});

const country = { furniture_workshop: 4 };
const askInbound = (fields: Partial<Nation>, day = 110, foreignInvestmentPolicy = 'normal') => {
  // Several calls in one test can share a signature; the reset makes each one judge its nation
  // afresh.
  resetInvestmentCache();
  return selectInboundInvestmentsBatch({
    investorNations: partners(1, fields),
    playerState: { buildings: country, jobFill: {} },
    market: { prices: { furniture: 100 } },
    epoch: 4,
    daysElapsed: day,
    foreignInvestmentPolicy,
  }).investments.length;
};

// The numbers sit right at the limits: a budget of 299 is under the 300 needed, and after
// investing on day 100 a nation is still held back on day 114 but free on day 115.
it.each<[string, number, Partial<Nation>, number]>([
  ['a partner', 1, {}, 110],
  ['a stranger', 0, { treaties: [] }, 110],
  ['a vassal', 1, { treaties: [], vassalOf: 'player', vassalType: 'vassal' }, 110],
  ['a colony', 0, { treaties: [], vassalOf: 'player', vassalType: 'colony' }, 110],
  ['a poor partner', 0, { budget: 299 }, 110],
  ['who has just invested', 0, { lastForeignInvestmentDay: 100 }, 114],
  ['who has waited', 1, { lastForeignInvestmentDay: 100 }, 115],
])('lets %s build %i', (_name, count, fields, day) => {
  expect(askInbound(fields, day)).toBe(count);
});

it('is shunned for heavy taxes', () => {
  // One fixed roll tells the two policies apart: it is above the chance left by the heavy tax but
  // not above that of the milder one.
  fixDice(0.11);
  expect(askInbound({}, 110, 'heavy_tax')).toBe(0);
  expect(askInbound({}, 110, 'increased_tax')).toBe(1);
});

it('offers foreigners only kinds that are staffed and not yet all theirs', () => {
  const { jobs = {} } = BUILDINGS_BY_ID.furniture_workshop;
  // Fills the positions of all four standing workshops to the given share. 0.96 and 0.94 lie on
  // either side of the required 0.95.
  const fill = (share: number) => ({
    furniture_workshop: Object.fromEntries(Object.entries(jobs).map(([role, slots]) => [role, slots * 4 * share])),
  });
  const choose = (fields: object) =>
    selectBestInvestmentBuilding({
      targetBuildings: country,
      epoch: 4,
      market: { prices: { furniture: 100 } },
      ...fields,
    });
  expect(choose({ targetJobFill: fill(0.96) })?.building.id).toBe('furniture_workshop');
  expect(choose({ targetJobFill: fill(0.94) })).toBeNull();
  // Four foreign workshops out of four standing leave nothing to add to.
  const owned = [{ buildingId: 'furniture_workshop', status: 'operating', count: 4 }];
  expect(choose({ foreignInvestments: owned })).toBeNull();
  expect(choose({ investorWealth: 1 })).toBeNull();
});
