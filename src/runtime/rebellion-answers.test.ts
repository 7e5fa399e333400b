import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { handleRebellionAction, handleRebellionWarEnd } from './rebellion-answers';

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
