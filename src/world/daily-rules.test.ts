/*
 * Runs the daily rules on small hand-made nations and checks the records they leave behind, the
 * lines they log and the amounts they return. Rules that change a nation in place are called once
 * or over several days, and then the same object is read again. Inputs sit close to the limits,
 * because many of the rules compare strictly.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../testing/dice';
import { nation } from '../testing/nation';
import {
  addSilverWithCallback,
  advanceNationEpoch,
  applyStratumPopulationDeltas,
  checkVassalRequests,
  clampNationToEconomyBase,
  collectInstallmentPayment,
  driftRelations,
  recoverPostWarMilitary,
} from './daily-rules';

// Mocks are undone after each test, so that dice pinned by one can't decide the rolls of the next.
afterEach(() => vi.restoreAllMocks());

describe('relations', () => {
  it.each([
    ['falls toward neutral', 60, false, 'extreme', 59.76],
    ['falls slowly in an easy game', 60, false, 'very_easy', 59.9847],
    ['rises toward neutral', 40, false, 'normal', 40.0225],
    ['stays at neutral', 50, false, 'extreme', 50],
    ['keeps 0 as a value', 0, false, 'normal', 0.0225],
    ['drops to the cap of war at once', 40, true, 'normal', 15],
    ['keeps an enmity below that cap', 10, true, 'normal', 10],
  ])('%s, toward the player and among nations', (_, relation, isAtWar, difficulty, expected) => {
    // The same value goes in twice, because the rule handles the relation to the player and those
    // among nations in separate steps.
    const host = nation({
      relation,
      isAtWar,
      foreignRelations: { rome: relation },
      foreignWars: { rome: { isAtWar } },
    });
    driftRelations(host, difficulty);
    expect(host.relation).toBeCloseTo(expected, 6);
    expect(host.foreignRelations?.rome).toBeCloseTo(expected, 6);
  });
});

it('lets vassals ask for relief, and then not again for months', () => {
  fixDice(0);
  const vassals = [nation({ unrest: 45.7, tributeRate: 0.2, wealth: 150.9 }), nation({ unrest: 90, tributeRate: 0.1 })];
  const logs: string[] = [];
  // On day 180 the wait for tribute relief is reached but not exceeded, so only the request for
  // aid (180 > 120) is logged. Day 181 adds the tribute request. On day 300 both waits still run,
  // with 119 and exactly 120 days gone. The second vassal's rate of 0.1 isn't above 0.1.
  for (const day of [180, 181, 300]) checkVassalRequests(vassals, day, logs);
  expect(logs).toEqual([
    '🆘 曙光部落 财政濒临破产（仅剩 150 银币），请求宗主国紧急援助。',
    '📜 曙光部落 因国内动荡严重（45%），正式请求宗主国降低朝贡率。',
  ]);
});

it.each([
  [
    { population: 150, wealth: 5 },
    { population: 110, wealth: 100, budget: 30 },
  ],
  [
    { population: Number.NaN, wealth: 9999, budget: 5000 },
    { population: 100, wealth: 1150, budget: 1150 },
  ],
  [
    { population: 2, wealth: 900, budget: -5 },
    { population: 5, wealth: 900, budget: 0 },
  ],
])('holds a rebel government near its base: %o', (fields, expected) => {
  // This base allows 5 to 110 people and 100 to 1150 silver. The budget is limited last, by the
  // silver already clamped: 5000 becomes 1150.
  const rebels = nation({ ...fields, economyTraits: { basePopulation: 100, baseWealth: 1000 } });
  clampNationToEconomyBase(rebels);
  expect(rebels).toMatchObject(expected);
});

it('collects reparations day by day and ends the plan', () => {
  const debtor = nation({ installmentPayment: { amount: 10, remainingDays: 3, totalAmount: 30, paidAmount: 0 } });
  const resources = { silver: 5 };
  const logs: string[] = [];
  const booked: [number, string][] = [];
  // One call more than the plan has days: the third removes the plan, so the fourth finds none and
  // returns 0.
  const paid = [1, 2, 3, 4].map(() =>
    collectInstallmentPayment({
      nation: debtor,
      resources,
      logs,
      onTreasuryChange: (change, reason) => booked.push([change, reason]),
    }),
  );
  expect(paid).toEqual([10, 10, 10, 0]);
  expect(resources.silver).toBe(35);
  expect(booked).toEqual(new Array(3).fill([10, 'installment_payment_income']));
  expect(debtor.installmentPayment).toBeUndefined();
  expect(logs).toEqual(['💰 曙光部落 完成了所有分期赔款支付（共30银币）。']);
});

it('books only the silver that the treasury had', () => {
  const booked: [number, string][] = [];
  const book = (change: number, reason: string) => booked.push([change, reason]);
  const resources = { silver: 30 };
  expect(addSilverWithCallback(resources, -50, 'gift', book)).toBe(-30);
  expect(addSilverWithCallback(resources, Number.NaN, 'gift', book)).toBe(0);
  expect(addSilverWithCallback(null, 5, 'gift', book)).toBe(0);
  expect(resources.silver).toBe(0);
  expect(booked).toEqual([[-30, 'gift']]);
});

describe('a new era', () => {
  // Meets every requirement, so a row that is held back fails through the one field it changes.
  // The era costs 250 silver but asks for twice that in hand, hence 499 is too little. It uses up
  // 336 science and no culture.
  const ready = { population: 1000, wealth: 2000, _scienceAccum: 400, _cultureAccum: 5 };

  it.each([
    ['before day 600', {}, 599, 0],
    ['on day 600', {}, 600, 1],
    ['on day 0, when nothing has to be waited for', {}, 0, 1],
    ['too soon after the last one', { _lastEpochUpgradeTick: 500 }, 1000, 0],
    ['without the knowledge', { _scienceAccum: 300 }, 600, 0],
    ['without the people', { population: 14 }, 600, 0],
    ['without the silver', { wealth: 499 }, 600, 0],
    ['as a rebel government', { isRebelNation: true }, 600, 0],
  ])('%s', (_, fields, tick, epoch) => {
    const host = nation({ ...ready, ...fields });
    advanceNationEpoch(host, [], tick);
    expect(host.epoch).toBe(epoch);
  });

  it('is paid for and announced, and calls for new buildings', () => {
    const host = nation(ready);
    const logs: string[] = [];
    advanceNationEpoch(host, logs, 600);
    expect(host).toMatchObject({ wealth: 1750, _scienceAccum: 64, _cultureAccum: 5, _needsBuildingReplan: true });
    expect(logs).toEqual(['🚀 曙光部落 迈入了新的时代：青铜时代！']);
  });

  it('is never left behind the last one', () => {
    const host = nation({ epoch: 9, population: 1e6, wealth: 1e9, _scienceAccum: 1e9, _cultureAccum: 1e9 });
    advanceNationEpoch(host, [], 5000);
    expect(host.epoch).toBe(9);
  });
});

it('restores an army in peace only', () => {
  const strengths = [{}, { isAtWar: true }].map((fields) => {
    const host = nation({ militaryStrength: 0.5, ...fields });
    recoverPostWarMilitary(host);
    return host.militaryStrength;
  });
  expect(strengths).toEqual([0.505, 0.5]);
});

it('moves people in and out of strata by whole heads', () => {
  const before = { peasant: 3, worker: 10, merchant: 4 };
  // Three peasants less five stop at 0, 10.7 workers round down to 10, a stratum not yet present
  // starts from 0, and NaN counts as no change.
  const after = applyStratumPopulationDeltas(before, { peasant: -5, worker: 0.7, scribe: 2, merchant: Number.NaN });
  expect(after).toEqual({ peasant: 0, worker: 10, merchant: 4, scribe: 2 });
  expect(before.peasant).toBe(3);
});
