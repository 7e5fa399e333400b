/*
 * Plays whole days with a country that has investment pacts, and checks the pace of both
 * investment rounds, the owners' purses and the fresh start of loop memory.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import type { Nation } from '../world/records';
import { getLoopMemory } from './current-memory';
import { createLoopMemory } from './loop-memory';
import { playDay } from './play-day';

afterEach(() => vi.restoreAllMocks());

/**
 * Takes up to six nations and makes them willing partners: known, friendly, present in every epoch
 * used here and bound by a pact.
 */
function tradingCountry(epoch = 4) {
  const store = game({ epoch, buildings: { farm: 10 }, daysElapsed: 1 });
  const partners = store.getState().nations.slice(0, 6);
  const nations = partners.map(
    (nation): Nation => ({
      ...nation,
      discovered: true,
      relation: 90,
      appearEpoch: 0,
      expireEpoch: 9,
      treaties: [{ type: 'investment_pact' }],
    }),
  );
  store.set({ nations, classWealth: { ...store.getState().classWealth, merchant: 1e6, capitalist: 1e6 } });
  return store;
}

it('asks each partner in turn, begins anew on the next day, and the owners pay for what stands abroad', () => {
  seedDice();
  const store = tradingCountry();
  const counts = [1, 2, 3, 4].map(() => {
    playDay(store);
    return store.getState().overseasInvestments.reduce((sum, { count }) => sum + count, 0);
  });
  // Two nations a day make three days for six partners. The fourth day adds two again only because
  // the finished round starts over at once.
  expect(counts).toEqual([2, 4, 6, 8]);
});

it('lets foreigners rest for ten days after each round through this country', () => {
  seedDice();
  const store = tradingCountry();
  const rounds = Array.from({ length: 12 }, () => {
    playDay(store);
    return getLoopMemory(store).inbound.lastProcessDay;
  });
  // A round begun on day 1 holds until day 10; on day 11 ten days have passed and the next begins.
  expect(rounds).toEqual([...Array(10).fill(1), 11, 11]);
});

it.each([3, 5, 6, 7])('spends no silver twice, with dice %i', (seed) => {
  seedDice(seed);
  const store = tradingCountry(5);
  // Enough for any building of capitalists, but not for two.
  store.set({ classWealth: { capitalist: 6100 } });
  playDay(store);
  const { overseasInvestments, classWealth } = store.getState();
  // The array must match in length, so a second purchase would fail here.
  expect(overseasInvestments).toMatchObject([{ ownerStratum: 'capitalist', count: 1 }]);
  expect(classWealth.capitalist).toBeCloseTo(6100 - (overseasInvestments[0]?.investmentAmount ?? 0));
});

it('begins anew with another game', () => {
  const store = tradingCountry();
  playDay(store);
  // The day played before has moved the other memory on; a newly made one must show nothing of it.
  expect(createLoopMemory(store.getState(), 1).outbound).toEqual({ offset: 0, lastProcessDay: null, completed: false });
});
