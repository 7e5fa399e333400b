import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps } from '../war/corps';
import type { Corps } from '../war/records';
import { editGame } from './game-edit';
import { handleRebellionAction, handleRebellionWarEnd } from './rebellion-answers';
import { foundRebelGovernment } from './uprisings';

const rebels = nation({
  id: 'rebels',
  isRebelNation: true,
  rebellionStratum: 'peasant',
  population: 301,
  isAtWar: true,
});

beforeEach(() => {
  vi.useFakeTimers();
  fixDice(0);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  ['a victory brings half of them back', true, 250, 15],
  ['a defeat nobody', false, 100, 40],
])('after a war against rebels %s', (_, victory, peasants, organization) => {
  const store = game({ nations: [rebels], popStructure: { peasant: 100 }, population: 100 });
  handleRebellionWarEnd(store, 'rebels', victory);
  expect(store.getState()).toMatchObject({ nations: [], population: peasants, popStructure: { peasant: peasants } });
  expect(store.getState().rebellionStates.peasant).toMatchObject({ organization, dissatisfactionDays: 0 });
  expect(store.getState().currentEvent).toBeNull();
  vi.runAllTimers();
  expect(store.getState().currentEvent).toBeTruthy();
});

it('does not tell another country how the rebellion ended', () => {
  const store = game({ nations: [rebels] });
  handleRebellionWarEnd(store, 'rebels', true);
  store.replaceGame({});
  vi.runAllTimers();
  expect(store.getState().currentEvent).toBeNull();
});

it('removes suppressed rebels together with their war', () => {
  const army = { militia: 5000 };
  const store = game({ nations: [rebels], army, popStructure: { peasant: 100 } });
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  expect(store.getState().nations).toEqual([]);
  expect(store.getState().currentEvent).toBeTruthy();
});

const corps = (id: string, militia: number, fields: Partial<Corps> = {}): Corps => ({
  ...createCorps(),
  id,
  units: { militia },
  ...fields,
});

it.each<[string, boolean, Partial<Corps>]>([
  ['a corps at home', true, {}],
  ['a corps at a front', false, { status: 'deployed', assignedFrontId: 'front' }],
  ["another nation's corps", false, { isAI: true }],
])('offers to put a rising down with %s: %s', (_, isOffered, fields) => {
  const store = game({ army: {}, militaryCorps: [corps('first', 50, fields)], popStructure: { peasant: 100 } });
  foundRebelGovernment(editGame(store), 'peasant', 0.5, {});
  expect(store.getState().currentEvent?.options.some(({ id }) => id === 'suppress')).toBe(isOffered);
});

it('sends reserve and corps at home against rebels, and they share the losses', () => {
  // Half a chance isn't enough: it is their strength that wins.
  fixDice(0.5);
  const away = corps('away', 500, { status: 'deployed', assignedFrontId: 'front' });
  const militaryCorps = [corps('first', 200), away, corps('second', 100)];
  const store = game({ nations: [rebels], army: { militia: 100 }, militaryCorps, popStructure: { peasant: 100 } });
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  const after = store.getState();
  expect(after.nations).toEqual([]);
  expect(after.army).toEqual({ militia: 95 });
  expect(after.militaryCorps.map(({ units }) => units.militia)).toEqual([190, 500, 95]);
  expect(after.corpsReplenishQueue).toEqual({ first: { militia: 10 }, second: { militia: 5 } });
});

it('tells how many rebels fell', () => {
  const influence = { classInfluence: { peasant: 40 }, totalInfluence: 100 };
  const store = game({ nations: [rebels], army: { militia: 5000 }, popStructure: { peasant: 100 }, ...influence });
  handleRebellionAction(store, 'suppress', 'peasant', rebels);
  expect(store.getState().currentEvent?.description).toContain('叛军损失：20人');
});

it('brings those who rose together back to their own strata, and calms them all', () => {
  const coalition = { ...rebels, rebellionStratum: 'merchant', coalitionStrata: ['merchant', 'peasant'] } as const;
  const store = game({
    nations: [{ ...coalition, coalitionStrata: [...coalition.coalitionStrata] }],
    popStructure: { merchant: 20, peasant: 80 },
    population: 100,
  });
  handleRebellionWarEnd(store, 'rebels', true);
  const { popStructure, population, rebellionStates } = store.getState();
  expect([popStructure.merchant, popStructure.peasant, population]).toEqual([50, 200, 250]);
  expect([rebellionStates.merchant?.organization, rebellionStates.peasant?.organization]).toEqual([15, 15]);
});
