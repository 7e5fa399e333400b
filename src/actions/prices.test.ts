import { expect, it } from 'vitest';
import { TECHS } from '../content/techs';
import { game } from '../testing/game';
import { quoteBuildings } from './building-costs';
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
