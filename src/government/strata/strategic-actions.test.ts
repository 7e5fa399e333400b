/*
 * Checks the moves against organised strata from refusal to result: which obstacle is reported,
 * what a successful move announces, and how organizations look once it is applied. Most cases
 * start from one country in which the peasants can be acted on, and change just what the case is
 * about. Effects are computed first and then handed to applyToOrganizations, the same two steps
 * that the module keeps apart.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { OrganizationState, StrategicActionEffects, StrategicActionId } from '../records';
import { withOrganization } from './organization';
import {
  applyToOrganizations,
  canExecuteStrategicAction,
  executeStrategicAction,
  getAllStrategicActionViews,
  type StrategicActionContext,
  toTimedBuffs,
} from './strategic-actions';

/**
 * Built through withOrganization so that stage and phase fit the level, since the moves check the
 * stage and not the number.
 */
const at = (organization: number, resistance = 0): OrganizationState => ({
  ...withOrganization(undefined, organization),
  resistance,
});
/** A rich state with a full army; its peasants are at 60. */
const country = (fields: StrategicActionContext = {}): StrategicActionContext => ({
  resources: { silver: 100_000, culture: 1000 },
  organizationStates: { peasant: at(60), soldier: at(60), engineer: at(60), technician: at(60) },
  popStructure: { peasant: 1000, soldier: 50, landowner: 20, technician: 10 },
  militaryPower: 1,
  ...fields,
});

/**
 * Throws the refusal's message, so a case that was meant to succeed fails with its reason, and the
 * result is narrowed to the successful form.
 */
function effectsOf(action: StrategicActionId, context: StrategicActionContext): StrategicActionEffects {
  const result = executeStrategicAction(action, 'peasant', context);
  if (!result.success) throw new Error(result.message);
  return result.effects;
}

describe('moves against organised strata', () => {
  // All three fields are needed for a rebel government that blocks a crackdown on the peasants.
  const rebels = nation({ isRebelNation: true, isAtWar: true, rebellionStratum: 'peasant' });
  // The rows follow the order in which obstacles are tested, and amounts sit just short of what is
  // asked. "constructor" is a name that plain objects inherit, so it must not pass for an action.
  // The third bribe costs 22500, which is the first price of 10000 times 1.5 twice.
  it.each<[string, 'peasant' | 'soldier' | 'technician' | 'miner', StrategicActionContext, string]>([
    ['constructor', 'peasant', {}, '无效的行动'],
    ['bribe', 'miner', {}, '无效的阶层'],
    ['crackdown', 'peasant', { organizationStates: { peasant: at(40) } }, '当前阶段不适用（需要：动员中/激进化/起义）'],
    ['crackdown', 'peasant', { nations: [rebels] }, '叛乱政府已成立，只能通过战争解决'],
    ['crackdown', 'soldier', {}, '该阶层不可使用此行动'],
    ['bribe', 'peasant', { actionCooldowns: { bribe_peasant: 1 } }, '冷却中（剩余1天）'],
    ['crackdown', 'peasant', { resources: { silver: 299 } }, '银币不足（需要300）'],
    ['divide', 'peasant', { resources: { silver: 500, culture: 199 } }, '文化点不足（需要200）'],
    ['bribe', 'peasant', { resources: { silver: 22_499 }, actionUsage: { bribe_peasant: 2 } }, '银币不足（需要22500）'],
    ['crackdown', 'peasant', { militaryPower: 0.25 }, '军事力量不足'],
    ['divide', 'technician', {}, '无对立阶层'],
  ])('refuses %s against %s', (action, stratum, fields, reason) => {
    const context = country(fields);
    expect(canExecuteStrategicAction(action, stratum, context)).toEqual({ available: false, reason });
    // The move itself must refuse with the same words as the check.
    expect(executeStrategicAction(action, stratum, context)).toEqual({ success: false, message: reason });
  });

  it('does everything that a crackdown announces', () => {
    // Resistance of 30 leaves 70% of the effect on organization, while the loss of approval comes
    // in full.
    const effects = effectsOf('crackdown', country({ organizationStates: { peasant: at(80, 30) } }));
    expect(effects).toMatchObject({
      organizationChanges: { peasant: -21 },
      stabilityChange: -10,
      populationLosses: { peasant: 50 },
      approvalChanges: { peasant: { value: -20 }, soldier: { value: -15 }, landowner: { value: -5 } },
    });
    // Miners are missing from popStructure, and a stratum without people takes no part in the
    // general displeasure. Soldiers have a penalty of their own, which replaces the general one
    // instead of adding to it.
    expect(effects.approvalChanges.miner).toBeUndefined();
    expect(toTimedBuffs(effects.debuffs)).toMatchObject([
      { militaryPower: -0.2, duration: 30 },
      { production: -0.15, duration: 20 },
    ]);
  });

  it('sets rivals against each other, the less the target is impressed', () => {
    const states = { peasant: at(65, 90), landowner: at(25) };
    const next = applyToOrganizations(states, 'peasant', effectsOf('divide', country({ organizationStates: states })));
    // Resistance of 90 still lets a fifth of the effect through, here 8 points. The 15 points of
    // new resistance would make 105 and stop at 100, and the rival gains none.
    expect(next.peasant).toMatchObject({ organization: 57, stage: 'mobilizing', resistance: 100 });
    expect(next.landowner).toMatchObject({ organization: 45, stage: 'grumbling', phase: 'brewing', resistance: 0 });
    // The states passed in must stay untouched.
    expect(states.peasant.organization).toBe(65);
  });

  it('buys time with a bribe, and a shorter pause never ends a longer one', () => {
    const peasant = at(60, 50);
    const effects = effectsOf('bribe', country({ organizationStates: { peasant } }));
    expect(effects.approvalChanges.peasant).toEqual({ value: 7, duration: 30 });
    // Resistance of 50 halves the pause to 90 days.
    expect(applyToOrganizations({ peasant }, 'peasant', effects).peasant?.organizationPaused).toBe(90);
    const longer = { peasant: { ...peasant, organizationPaused: 150 } };
    expect(applyToOrganizations(longer, 'peasant', effects).peasant?.organizationPaused).toBe(150);
  });

  it('calms grumblers with a promise', () => {
    const states = { peasant: at(35) };
    // A promise adds 10 resistance, less than the 15 of the other moves.
    const effects = effectsOf('promise', country({ organizationStates: states }));
    expect(effects.specialEffects).toEqual([
      { type: 'promiseTask', stratum: 'peasant', failurePenalty: { organization: 50 } },
    ]);
    expect(applyToOrganizations(states, 'peasant', effects).peasant).toMatchObject({
      organization: 15,
      stage: 'peaceful',
      resistance: 10,
    });
  });

  it('shows the same price and reason that the move itself goes by', () => {
    const context = country({ resources: { silver: 400 } });
    const views = getAllStrategicActionViews('peasant', context);
    expect(views.map(({ id, available }) => [id, available])).toEqual([
      ['crackdown', true],
      ['divide', false],
      ['bribe', false],
      ['promise', true],
    ]);
    // The index relies on the order of the action table, which the list above pins down.
    expect(views[2]).toMatchObject({ cost: { silver: 10_000 }, unavailableReason: '银币不足（需要10000）' });
  });
});
