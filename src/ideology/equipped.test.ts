/*
 * Plays whole days of the real game twice from the same seed, once without ideologies and once
 * with some equipped, and compares what comes out. The first test sums culture and science over a
 * hundred days and gathers the trigger lines from the log. The second plays a single day and reads
 * barracks, stability and the silver price of the next era. Effects are checked through the store,
 * so registration, events and rewards all have to work together.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { quoteEpoch } from '../actions/research';
import { playDay } from '../runtime/play-day';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';

afterEach(() => vi.restoreAllMocks());

/** The same country with the same luck, alone in the world and left alone over a new year and into spring. */
function live(ideologies: readonly string[]) {
  // Seeding comes before the store is made, in each run, so that neither run inherits dice
  // positions from the one before.
  seedDice(5);
  const store = game({
    difficulty: 'very_easy',
    epoch: 2,
    daysElapsed: 330,
    nations: [],
    buildings: {
      farm: 30,
      lumber_camp: 8,
      loom_house: 8,
      quarry: 3,
      library: 6,
      elder_altar: 4,
      hut: 30,
      house: 10,
    },
    population: 150,
    ideologyCollection: ideologies.map((id) => ({ id, level: 3 })),
    equippedIdeologies: [...ideologies],
  });
  const sum = { culture: 0, science: 0 };
  const lines = new Set<string>();
  for (let day = 0; day < 100; day += 1) {
    playDay(store);
    const { rates, logs } = store.getState();
    sum.culture += rates.culture ?? 0;
    sum.science += rates.science ?? 0;
    // The set counts a line once even if it shows up in the logs of several days, and it keeps the
    // order of first appearance, which the expected list below relies on.
    for (const line of logs) if (String(line).includes('触发：')) lines.add(String(line));
  }
  return { ...sum, lines: [...lines] };
}

it('lets two ideologies change a winter as their texts promise', () => {
  const plain = live([]);
  const inspired = live(['classicism', 'stargazing']);
  expect(inspired.culture).toBeGreaterThan(plain.culture * 1.2);
  expect(inspired.science).toBeGreaterThan(plain.science * 1.05);
  expect(plain.lines).toEqual([]);
  expect(inspired.lines).toEqual([
    '🔮 [观象授时] 季节更替触发：获得增益「不误农时」(45天)',
    '🔮 [古典主义] 年度结算触发：稳定度 +4',
  ]);
});

it('lets pairs raise barracks, stop a crisis short and bring the next era nearer', () => {
  const rule = (equippedIdeologies: string[]) => {
    seedDice(5);
    const store = game({
      epoch: 3,
      daysElapsed: 120,
      population: 100,
      stability: 10,
      classApproval: { peasant: 0 },
      buildings: { farm: 3, hut: 30, barracks: 1 },
      ideologyCollection: equippedIdeologies.map((id) => ({ id, level: 1 })),
      equippedIdeologies,
    });
    playDay(store);
    const { buildings, stability } = store.getState();
    // Without a quote the price is 0, and the ratio of the two prices below then fails the test
    // instead of passing unnoticed.
    return { barracks: buildings.barracks, stability, price: quoteEpoch(store.getState())?.cost.silver ?? 0 };
  };
  const plain = rule([]);
  const inspired = rule(['levee_en_masse', 'militarism', 'monotheism', 'empiricism', 'scientific_method']);
  expect([plain.barracks, inspired.barracks]).toEqual([1, 2]);
  // 26 is the floor that holdStability sets; the country starts at 10, so the plain run shows that
  // one day alone does not lift it there.
  expect(plain.stability).toBeLessThan(26);
  expect(inspired.stability).toBeGreaterThanOrEqual(26);
  // With one digit of precision the ratio may differ from 0.85 by less than 0.05.
  expect(inspired.price / plain.price).toBeCloseTo(0.85, 1);
});
