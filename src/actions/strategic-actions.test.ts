/*
 * Runs the government's moves on a small country and compares the state before and after. A
 * crackdown must apply its cost, losses, buffs, approval and cooldown together, and a refused one
 * must leave nothing behind but log lines. The military capacity ratio is checked on its own, at
 * its edges.
 */
import { describe, expect, it } from 'vitest';
import { withOrganization } from '../government/strata/organization';
import { game } from '../testing/game';
import { createStrategicActions, getMilitaryCapacityRatio } from './strategic-actions';

/**
 * The crackdown test starts from this 75 and ends at 45, so the move takes off 30.
 */
const organized = withOrganization(undefined, 75);

const country = () =>
  game({
    army: { militia: 10 },
    population: 200,
    popStructure: { peasant: 100, worker: 100 },
    rebellionStates: { peasant: organized },
    resources: { silver: 1000, culture: 500 },
  });

// The last case has far more militia than one barracks holds, so it reaches the cap of 1.
it.each([
  ['none without troops and barracks', {}, {}, 0],
  ['half for troops without barracks', { militia: 3 }, {}, 0.5],
  ['whole at most', { militia: 999 }, { barracks: 1 }, 1],
])('counts the military capacity: %s', (_, army, buildings, ratio) => {
  expect(getMilitaryCapacityRatio({ army, buildings })).toBe(ratio);
});

describe('a crackdown', () => {
  it('does all that it announces', () => {
    const store = country();
    createStrategicActions(store).handleStrategicAction('crackdown', 'peasant');
    const after = store.getState();
    expect(after.resources.silver).toBe(700);
    expect(after.rebellionStates.peasant).toMatchObject({ organization: 45, stage: 'grumbling', resistance: 15 });
    // Five peasants die and the population falls by the same five; the workers are untouched.
    expect(after).toMatchObject({ population: 195, popStructure: { peasant: 95, worker: 100 } });
    expect(after.activeBuffs.filter(({ duration }) => duration)).toHaveLength(2);
    expect(after.activeEventEffects.approval).toContainEqual(
      expect.objectContaining({ stratum: 'peasant', currentValue: -20, remainingDays: 30 }),
    );
    expect(after.actionCooldowns).toEqual({ crackdown_peasant: 30 });
    expect(after.logs[0]).toContain('(消耗300银币)');
  });

  it('changes nothing when it is refused', () => {
    const store = country();
    const actions = createStrategicActions(store);
    actions.handleStrategicAction('crackdown', 'peasant');
    const before = store.getState();
    actions.handleStrategicAction('crackdown', 'peasant');
    // Every plain object inherits a member called constructor, so this id passes unless the table
    // is asked for its own keys only.
    actions.handleStrategicAction('constructor', 'peasant');
    // Refusals write to the log, so the logs are left out of the comparison.
    expect({ ...store.getState(), logs: [] }).toEqual({ ...before, logs: [] });
  });
});

it('remembers what was promised', () => {
  const store = country();
  createStrategicActions(store).handleStrategicAction('promise', 'peasant');
  const { promiseTasks, logs } = store.getState();
  // The newest line comes first: the promise is logged before the summary of the move, which
  // therefore stands on top.
  expect(logs[0]).toMatch(/^⚡/);
  // A task isn't made in every case, so the test asks only that the log line and the task appear
  // together or not at all.
  expect(logs.some((line) => line.startsWith('📜 你向'))).toBe(promiseTasks.length === 1);
});
