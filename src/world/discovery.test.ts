/*
 * Checks how the player and computer nations come to know other nations: on entering an era, by
 * the monthly roll, and among computer nations themselves. Some tests use the real templates to
 * pin counts, others a few bare nations whose fields decide who qualifies. Chances are pinned by
 * fixing the dice just below and just above them.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../testing/dice';
import { nation } from '../testing/nation';
import {
  countUndiscoveredNations,
  processAIDiscovery,
  processGradualDiscovery,
  unlockNationsForEpoch,
} from './discovery';
import type { Nation } from './records';
import { NATION_TEMPLATES } from './templates';

afterEach(() => vi.restoreAllMocks());

/**
 * `discovered` comes after the spread, so it overrides whatever a template says.
 */
const world = (): Nation[] => NATION_TEMPLATES.map((one) => nation({ ...one, discovered: false }));
const unmet = (id: string, fields: Partial<Nation> = {}): Nation => nation({ id, discovered: false, ...fields });

it.each([
  [7, 6],
  [6, 1],
  [8, 0],
])('entering era %i the player meets %i nations', (newEpoch, count) => {
  const logs: string[] = [];
  const nations = world();
  const { discoveredNations } = unlockNationsForEpoch({ nations, newEpoch, logs });
  // The set would come out smaller than the count if one nation were drawn twice.
  expect(new Set(discoveredNations).size).toBe(count);
  expect(logs).toHaveLength(count);
  expect(nations.filter(({ discovered }) => discovered)).toHaveLength(count);
  // Nations of earlier eras that are still unmet are not caught up on here.
  expect(discoveredNations.every(({ appearEpoch }) => appearEpoch === newEpoch)).toBe(true);
});

it('keeps apart what computer nations and the player know', () => {
  const nations = [unmet('rome'), unmet('egypt', { appearEpoch: 2 }), unmet('persia', { appearEpoch: 2 })];
  const meet = () => unlockNationsForEpoch({ nations, newEpoch: 2, discoverer: 'rome' }).discoveredNations.length;
  // The second call finds nobody, because Rome's first one marked both.
  expect([meet(), meet()]).toEqual([2, 0]);
  expect(nations[1]).toMatchObject({ discovered: false, _discoveredBy: { rome: true } });
});

// The pairs of dice close in on chances of 0.08 and 0.36. Day 45 is not a day for a roll, so even
// a 0 finds nothing.
it.each([
  [30, 0, 0, 0.079, true],
  [30, 0, 0, 0.081, false],
  [45, 0, 0, 0, false],
  [60, 4, 1000, 0.359, true],
  [60, 4, 1000, 0.361, false],
])('on day %i of era %i with %i navigators and the dice at %f', (tick, epoch, navigatorPop, dice, isFound) => {
  fixDice(dice);
  // The first two must not qualify, one without people and one from a later era, which leaves
  // "near" as the only possible find.
  const nations = [unmet('dead', { population: 0 }), unmet('later', { appearEpoch: 9 }), unmet('near')];
  const logs: string[] = [];
  const { discoveredNation } = processGradualDiscovery({ nations, tick, epoch, navigatorPop, logs });
  expect(discoveredNation?.id).toBe(isFound ? 'near' : undefined);
  expect(logs).toHaveLength(isFound ? 1 : 0);
});

it('lets computer nations of like eras meet sooner, and each other', () => {
  // 0.08 succeeds only with the bonus for eras at most one apart: 3 and 4 meet, 3 and 6 do not.
  fixDice(0.08);
  const nations = [unmet('self', { epoch: 3 }), unmet('near', { epoch: 4 }), unmet('far', { epoch: 6 })];
  const [self] = nations as [Nation];
  processAIDiscovery({ nation: self, allNations: nations, tick: 30, epoch: 6 });
  expect(nations.map(({ _discoveredBy }) => _discoveredBy)).toEqual([{ near: true }, { self: true }, undefined]);
});

it('finds every nation of the era in the end', () => {
  seedDice();
  const nations = world();
  const logs: string[] = [];
  expect(countUndiscoveredNations(nations, 9)).toBe(57);
  // A thousand rolls, one find at most in each, are ample for 57 nations.
  for (let tick = 0; tick < 30 * 1000; tick += 30) processGradualDiscovery({ nations, tick, epoch: 9, logs });
  expect(countUndiscoveredNations(nations, 9)).toBe(0);
  // One message for each nation shows that none was found twice.
  expect(logs).toHaveLength(57);
});
