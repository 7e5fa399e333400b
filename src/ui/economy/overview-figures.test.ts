/*
 * Checks the figures of the overview without drawing it: first what the next era asks for, then
 * the rows that tell of lasting event effects. Both functions take plain data, so the tests
 * compare lists of labels and numbers.
 */
import { expect, it } from 'vitest';
import type { ActiveEventEffects } from '../../events/records';
import { game } from '../../testing/game';
import { getNextEpochProgress, listEventEffects } from './overview-figures';

it('asks for people, science and technologies, and for nothing after the last era', () => {
  const at = (epoch: number) => getNextEpochProgress(game({ epoch, techsUnlocked: [] }).getState());
  expect(at(0)?.requirements.map(({ label, required }) => [label, required])).toEqual([
    ['人口', 15],
    // More than the 280 that have to be there: the price takes it.
    ['科研', 392],
    ['科技', 6],
  ]);
  // The technologies come last in the list, whatever else an era asks for.
  expect(at(1)?.requirements.at(-1)?.required).toBe(7);
  expect(at(9)).toBeNull();
});

it('tells points from shares, and names what it speaks of', () => {
  const effects: ActiveEventEffects = {
    approval: [{ stratum: 'peasant', currentValue: 1.5, remainingDays: 9 }],
    stability: [],
    stratumDemand: [],
    resourceDemand: [{ target: 'food', currentValue: -0.1 }],
    buildingProduction: [
      { target: 'industry', currentValue: 0.25 },
      { target: 'farm', currentValue: 0 },
    ],
    forcedSubsidy: [],
  };
  // Approval is given in points and the others in percent. The farm's effect of 0 gets no row, and
  // days that are not known stay undefined.
  expect(listEventEffects(effects).map(({ label, text, remaining }) => [label, text, remaining])).toEqual([
    ['自耕农满意度', '+1.5', 9],
    ['粮食需求', '-10%', undefined],
    ['工业产出', '+25%', undefined],
  ]);
});
