/*
 * Checks how much relation a quarrel costs and which cause the player reads. The helper fixes the
 * dice low enough for a quarrel, runs one call on day 3000 and returns the relation left with the
 * joined log, so each case varies only difficulty, player, nation or bystanders.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../records';
import { type PlayerStanding, pickQuarrels } from './quarrels';

afterEach(() => vi.restoreAllMocks());

/**
 * One silver a head against Rome's ten, so envy stays at its floor of 1. The rich player has 100 a
 * head, ten times Rome's, which is capped at 4.
 */
const POOR: PlayerStanding = { population: 1000, wealth: 1000, soldiers: 0 };
const RICH = { ...POOR, wealth: 100_000 };

/** What is left of a relation of 50, and what the player hears. */
function quarrel(difficulty: string, player: PlayerStanding, changes: Partial<Nation> = {}, others: Nation[] = []) {
  fixDice(0.0005);
  const fields = { name: '罗马', discovered: true, aggression: 0.7, relation: 50, population: 100, wealth: 1000 };
  const rome = nation({ ...fields, ...changes });
  const logs: string[] = [];
  pickQuarrels([rome, ...others], player, 3000, logs, difficulty);
  return [rome.relation, logs.join()];
}

it.each<[string, Partial<Nation>]>([
  ['peaceful', { aggression: 0.3 }],
  ['allied', { alliedWithPlayer: true }],
  ['unknown', { discovered: false }],
  ['gone', { isAnnexed: true }],
])('has no quarrel with a nation that is %s', (_, changes) => {
  expect(quarrel('hard', RICH, changes)).toEqual([50, '']);
});

it('makes enemies of those who envy an open treasury, and fewer of them behind an army', () => {
  expect(quarrel('easy', POOR)).toEqual([43, '⚠️ 罗马 与我国发生边境摩擦，关系 -7。']);
  expect(quarrel('easy', RICH)).toEqual([22, '⚠️ 罗马 眼红我国富庶而疏于防备，挑起边境摩擦，关系 -28。']);
  // Ten soldiers among 1000 people reach the guarded share, which cuts envy from 4 to 1.2.
  expect(quarrel('easy', { ...RICH, soldiers: 10 })[0]).toBe(42);
  expect(quarrel('hard', POOR)[0]).toBe(15);
});

it.each([
  ['normal', 65.4, 37],
  ['normal', 85, 72],
  ['hard', 65.4, 30],
])('on %s a quarrel turns a relation of %d into %d', (difficulty, relation, left) => {
  // Except on hostile levels, a relation under 80 is first cut to 50: on normal, 65.4 and 50 would
  // both end at 37, while 85 loses its 13 points from 85.
  expect(quarrel(difficulty, POOR, { relation })[0]).toBe(left);
});

it('lets a conqueror be feared by all others, for some years', () => {
  const victims = (conquestDay: number) => [1, 2, 3].map((id) => nation({ id: `victim${id}`, conquestDay }));
  const army = { ...POOR, soldiers: 50 };
  expect(quarrel('normal', army, {}, victims(2900))).toEqual([27, '⚠️ 罗马 忌惮我国四处征伐，在边境增兵，关系 -23。']);
  // These conquests are 2500 days old, past the 1800 that others remember, so no alarm is left.
  expect(quarrel('normal', army, {}, victims(500))[0]).toBe(46);
});

it('does not blame the player for the wars of others', () => {
  const beaten = [nation({ id: 'gaul', recentDefeatDay: 2990 })];
  expect(quarrel('normal', POOR, {}, beaten)).toEqual(quarrel('normal', POOR));
});
