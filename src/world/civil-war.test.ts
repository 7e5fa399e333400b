import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../testing/dice';
import { nation } from '../testing/nation';
import {
  calculateNationStability,
  GOVERNMENT_TYPES,
  progressCivilWar,
  resolveCivilWar,
  rollRebellion,
  startCivilWar,
  updateDissidentOrganization,
  updateNationStability,
} from './civil-war';
import type { Nation } from './records';

afterEach(() => vi.restoreAllMocks());

it.each<[string, Partial<Nation>, number, string]>([
  ['at peace', {}, 53, 'unstable'],
  ['in a war that it wins', { isAtWar: true, warScore: -31 }, 35, 'very_unstable'],
  ['in a war that it loses', { isAtWar: true, warScore: 31 }, 25, 'very_unstable'],
  ['undermined from abroad', { foreignDestabilization: 40 }, 23, 'very_unstable'],
  ['propped up from abroad', { foreignSupport: 25 }, 73, 'stable'],
  ['as somebody’s vassal', { isVassal: true }, 43, 'unstable'],
  ['as a vassal of the player', { vassalOf: 'player' }, 53, 'unstable'],
  ['half a memory after a defeat', { recentDefeatDay: 10 }, 43, 'unstable'],
  ['with a contented new government', { baseStability: 80 }, 83, 'very_stable'],
])('judges a government %s', (_, fields, value, level) => {
  expect(calculateNationStability(nation(fields), { daysElapsed: 100 })).toMatchObject({ value, level });
});

describe('dissidents', () => {
  it.each([
    [25, {}, 99.9 + 0.3],
    [25, { playerSupportingRebels: true }, 99.9 + 0.6],
    [55, {}, 99.9],
    [61, {}, 99.6],
  ])('at stability %i with %o', (stability, fields, organization) => {
    const change = updateDissidentOrganization(nation({ dissidentOrganization: 99.9, ...fields }), stability);
    expect(change.value).toBeCloseTo(organization);
    expect(change.rebellionProgress).toBeCloseTo(Math.min(100, organization));
  });

  it.each([
    [99.9, 0, false],
    [100, 0.09, true],
    [100, 0.11, false],
    [150, 0.999, true],
  ])('%f strong and with the dice at %f', (dissidentOrganization, dice, rises) => {
    fixDice(dice);
    expect(rollRebellion({ dissidentOrganization })).toBe(rises);
  });
});

describe('a civil war', () => {
  const torn = (fields: Partial<Nation> = {}): Nation => {
    const host = nation({ wealth: 2000, ...fields });
    return { ...host, ...startCivilWar(host, 100) };
  };

  it('begins with the rebels weaker', () => {
    expect(torn().civilWarData).toMatchObject({ governmentStrength: 1500, rebelStrength: 600 });
  });

  it('costs both sides and the country, and leaves the old record alone', () => {
    const host = torn();
    const pass = progressCivilWar(host, 103);
    expect(pass).toMatchObject({ wealthLoss: 20, result: null });
    expect(pass?.civilWarData.governmentStrength).toBeCloseTo(1500 - (1500 * 0.02 * 600) / 2100);
    expect(host.civilWarData?.casualties.civilian).toBe(0);
  });

  it('overturns the state when the rebels win', () => {
    fixDice(0);
    const old = torn({ treaties: [{ type: 'free_trade' }] });
    expect(resolveCivilWar(old, 'rebels')).toMatchObject({
      governmentType: 'republic',
      baseStability: 50,
      stability: 40,
      treaties: [],
      wealth: 1000,
      socialStructure: { commoners: { satisfaction: 45 } },
    });
  });

  it('always ends, one way or the other', () => {
    seedDice();
    let host = nation({ dissidentOrganization: 150, baseStability: 20, wealth: 50_000 });
    const events: string[] = [];
    for (let day = 0; day < 3000 && events.length < 2; day += 3) {
      const pass = updateNationStability([host], { daysElapsed: day });
      host = { ...host, ...pass.updates[0] };
      events.push(...pass.events.map(({ type }) => type));
    }
    expect(events).toEqual(['civil_war_started', 'civil_war_ended']);
    expect(host).toMatchObject({ isInCivilWar: false, civilWarData: null });
    expect(host.wealth).toBeGreaterThan(0);
  });

  it('can be won by rebels whom others help', () => {
    const host = torn();
    host.civilWarData = { ...host.civilWarData!, governmentStrength: 301, rebelStrength: 900, rebelSupport: ['rome'] };
    const { updates, events } = updateNationStability([host], { daysElapsed: 160 });
    expect(events).toMatchObject([{ type: 'civil_war_ended', winner: 'rebels', day: 160 }]);
    expect(Object.keys(GOVERNMENT_TYPES)).toContain(events[0]?.newGovernment);
    expect(updates[0]?.governmentType).toBe(events[0]?.newGovernment);
  });
});

it('judges the economy once a year, and so learns of a decline', () => {
  let host = nation({ wealth: 1000 });
  const live = (day: number) => {
    host = { ...host, ...updateNationStability([host], { daysElapsed: day, previousDay: day - 9 }).updates[0] };
  };
  live(360);
  host.wealth = 900;
  live(711);
  expect(host.economicGrowth).toBe(0);
  live(720);
  expect(host.economicGrowth).toBe(-10);
  live(729);
  expect(host).toMatchObject({ stability: 45, economicGrowth: -10 });
});

it('wears foreign meddling down', () => {
  const { updates } = updateNationStability([nation({ foreignSupport: 15, foreignDestabilization: 0.2 })], {});
  expect(updates[0]).toMatchObject({ foreignSupport: 14.5, foreignDestabilization: 0, stability: 68 });
});
