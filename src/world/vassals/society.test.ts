/*
 * Checks the satisfaction caps, the drift of the classes and the daily turn of the stocks. The
 * dice stand at 0.5, where the random parts of the stock formula cancel out, so that results can
 * be worked out by hand.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { getNationInventoryTarget } from '../economy/prices';
import type { Nation, SocialStructure, VassalPolicy } from '../records';
import { getVassalPolicy } from './policies';
import { calculateDynamicSatisfactionCap } from './satisfaction-cap';
import {
  getLivingCostBasket,
  getPolicySatisfactionEffect,
  getTributeExtraction,
  updateVassalNationDaily,
  updateVassalSocialStructure,
} from './society';

const society: SocialStructure = {
  elites: { ratio: 0.08, wealthShare: 0.55, satisfaction: 50 },
  commoners: { ratio: 0.62, wealthShare: 0.35, satisfaction: 50 },
  underclass: { ratio: 0.3, wealthShare: 0.1, satisfaction: 50 },
};
/**
 * With all prices at 1 the basket costs 1 + 0.1 + 0.2 = 1.3 silver.
 */
const vassal = (fields: Partial<Nation> = {}) =>
  nation({ vassalOf: 'player', socialStructure: society, nationPrices: { food: 1, cloth: 1, wood: 1 }, ...fields });

beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

it('lets the elites pass the tribute on', () => {
  const { elites, commoners, underclass } = getTributeExtraction(0.1);
  // At a rate of 0.1 the shift is 0.08, which gives 0.1 * 0.92, 0.1 * 1.024 and 0.1 * 1.04.
  expect([elites, commoners, underclass].map((share) => Number(share.toFixed(4)))).toEqual([0.092, 0.1024, 0.104]);
});

const cruelty: VassalPolicy = {
  labor: 'slavery',
  tradePolicy: 'looting',
  governance: 'direct_rule',
  military: 'auto_join',
  investmentPolicy: 'forced',
};

describe('how content the classes can be', () => {
  it('falls with every cruelty', () => {
    expect(getPolicySatisfactionEffect(getVassalPolicy({ vassalPolicy: cruelty }), 'underclass')).toBe(-71);
    // These policies take 30 + 12 + 5 + 10 + 10 = 67 points from the cap of the underclass, while
    // the elites gain 5.
    const { underclass, elites, factors } = calculateDynamicSatisfactionCap(vassal({ vassalPolicy: cruelty }));
    expect(underclass).toBeLessThan(elites);
    expect(factors.underclass.find(({ name }) => name === '劳工政策')).toEqual({
      name: '劳工政策',
      value: -30,
      desc: 'slavery',
    });
  });

  it.each([
    ['a war of the overlord', { suzereainAtWar: true }, -5],
    ['support from abroad', { hasIndependenceSupport: true }, -10],
    ['a bad name', { suzereainReputation: 10 }, -10],
    ['a good name', { suzereainReputation: 'good' }, 5],
    ['a weak army', { suzereainMilitary: 0.11 }, -15],
  ] as const)('depends on %s', (_, context, change) => {
    // Exploitation takes 8 points from the commoners, which leaves the good name's 5 room below
    // the limit of 98. The weak army turns the +5 for a strong overlord into -10, hence -15.
    const ruled = vassal({ vassalPolicy: { labor: 'exploitation' } });
    const before = calculateDynamicSatisfactionCap(ruled);
    expect(calculateDynamicSatisfactionCap(ruled, context).commoners - before.commoners).toBeCloseTo(change);
  });
});

describe('a day of society', () => {
  it('moves a little toward what the living allows', () => {
    const basket = getLivingCostBasket({ food: 1, cloth: 1, wood: 1 });
    expect(basket).toBeCloseTo(1.3);
    const people = 1000;
    // Just enough for the commoners: a living level of 1.
    const wealth = (8 * basket * people * 0.62) / (0.55 * 0.35);
    // Of a wealth of about 33,496 the classes hold 55%, and the commoners 35% of that: 6448 silver
    // for 620 people, which is 10.4 silver or 8 baskets each.
    const { socialStructure: after } = updateVassalSocialStructure(vassal({ wealth, population: people }));
    // Zero digits allow almost 0.5 either way, as the shares drift a little before the living is
    // reckoned.
    expect(after?.commoners.sol).toBeCloseTo((8 * basket) / basket, 0);
    // At level 1 the base is 70 + 10 * log10(2), about 73, and a day goes 5% of the way there.
    expect(after?.commoners.satisfaction).toBeCloseTo(50 * 0.95 + 73 * 0.05, 0);
    const shares = Object.values(after ?? {}).map(({ ratio }) => ratio);
    expect(shares.reduce((sum, ratio) => sum + ratio, 0)).toBeCloseTo(1);
  });

  it('leaves slaves nothing to hope for', () => {
    const { socialStructure: after } = updateVassalSocialStructure(vassal({ vassalPolicy: cruelty }));
    // The policies' -71 would push the target below 0, where it is held, so a day leaves 50 *
    // 0.95.
    expect(after?.underclass.satisfaction).toBeCloseTo(47.5);
  });
});

it('keeps stocks within what a nation holds, under both names', () => {
  const target = getNationInventoryTarget('food', 1000);
  const stocks = { food: 1e6, wood: 0 };
  const after = updateVassalNationDaily(vassal({ nationInventories: stocks, inventory: stocks, wealth: 1000 }));
  // The limit cuts the million at once; the daily 5% alone would take months.
  expect(after.nationInventories?.food).toBeCloseTo(3 * target);
  expect(after.nationInventories?.wood).toBeGreaterThanOrEqual(5);
  expect(after.inventory).toEqual(after.nationInventories);
  // What is enough stays as it is.
  const enough = vassal({ nationInventories: { food: target }, wealth: 1000 });
  // 0.95 and 0.05 of the target make the target again, less the fraction that is rounded off.
  expect(updateVassalNationDaily(enough).nationInventories?.food).toBe(Math.floor(target));
  // Without prices the same object comes back, not a copy.
  const unpriced = vassal({ nationPrices: undefined });
  expect(updateVassalNationDaily(unpriced)).toBe(unpriced);
});
