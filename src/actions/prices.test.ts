import { expect, it } from 'vitest';
import { TECHS } from '../content/techs';
import { game } from '../testing/game';
import { quoteBatchUpgrade, quoteBuildings } from './building-costs';
import { quoteTech } from './research';

const SILVER = { silver: 1e9 };

it('asks more for the same building in a later age', () => {
  const [first = 0, third = 0] = [0, 2].map(
    (epoch) => quoteBuildings('hut', 1, game({ epoch, buildings: {}, resources: SILVER }).getState())?.silver,
  );
  expect(third / first).toBeGreaterThan(2);
});

it('asks more for the technologies of later ages, and the same for one technology at all times', () => {
  const ask = (id: (typeof TECHS)[number]['id'], epoch: number) =>
    quoteTech(id, game({ epoch, resources: SILVER, techsUnlocked: [] }).getState()).quote?.cost.science ?? 0;
  const [early, late] = [0, 5].map((epoch) => TECHS.find((tech) => tech.epoch === epoch));
  if (!early || !late) throw new Error('An age without technologies');
  expect(ask(early.id, 5)).toBe(ask(early.id, 0));
  expect(ask(late.id, 5) / (late.cost.science ?? 0)).toBeGreaterThan(5);
});

it('prices a batch of upgrades as a whole, and stops where the treasury ends', () => {
  const farms = (silver: number) =>
    game({
      epoch: 2,
      buildings: { farm: 100 },
      resources: { wood: 1e7, stone: 1e7, tools: 1e7, silver },
    }).getState();
  const one = quoteBatchUpgrade('farm', 0, 1, farms(1e9));
  const all = quoteBatchUpgrade('farm', 0, 100, farms(1e9));
  expect(all.count).toBe(100);
  expect(all.silver).toBeGreaterThan(2 * 100 * one.silver);
  const some = quoteBatchUpgrade('farm', 0, 100, farms(all.silver / 2));
  expect(some).toMatchObject({ missing: 'silver' });
  expect(some.silver).toBeLessThanOrEqual(all.silver / 2);
  expect(some.count).toBeGreaterThan(50);
});
