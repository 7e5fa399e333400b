/*
 * Carries out the government's moves against a stratum. The rules elsewhere decide whether a move
 * is allowed and return its effects as data; the code here turns them into state: first the cost,
 * then one combined update of cooldowns, organization, buffs, approval, stability and people, then
 * the follow-up effects and the log. A refused move only logs its reason. The order matters,
 * because a promise is drawn up from the state that the update leaves behind.
 */
import type { StratumId } from '../content/records';
import { getStratumName } from '../content/strata';
import type { StrategicActionEffects, StrategicActionId } from '../government/records';
import { createPromiseTask } from '../government/strata/promises';
import { STRATEGIC_ACTIONS } from '../government/strata/strategic-action-table';
import {
  applyToOrganizations,
  executeStrategicAction,
  getStrategicActionKey,
  type StrategicActionContext,
  toTimedBuffs,
} from '../government/strata/strategic-actions';
import { clampFinite, sanitizeAmount } from '../platform/numbers';
import { getMilitaryCapacity } from '../runtime/training-orders';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { sumUnitCounts } from '../war/units';

/**
 * Used where an approval change comes with a duration of 0 or none.
 */
const DEFAULT_APPROVAL_DAYS = 30;

/** How much of the room for troops the reserve fills, 0 to 1; troops without any barracks count half. */
export function getMilitaryCapacityRatio({ army, buildings }: Pick<GameState, 'army' | 'buildings'>): number {
  const troops = sumUnitCounts(army);
  const capacity = getMilitaryCapacity(buildings);
  // Without room there is nothing to divide by: 3 militia and no barracks give 0.5, no troops give
  // 0.
  if (capacity <= 0) return troops > 0 ? 0.5 : 0;
  // Troops beyond the room don't count further: 30 in room for 20 give 1, and 5 give 0.25.
  return Math.min(1, troops / capacity);
}

/** What the rules of the government's moves want to know, for the action and for the buttons that offer it. */
export function getStrategicActionContext(game: GameState): StrategicActionContext {
  return { ...game, organizationStates: game.rebellionStates, militaryPower: getMilitaryCapacityRatio(game) };
}

export function createStrategicActions(store: GameStore) {
  /** A move of the government against an organised stratum. */
  function handleStrategicAction(actionId: string, stratum: StratumId): void {
    // Only the table's own keys count. An inherited name such as constructor would otherwise be
    // found and taken for an action.
    if (!Object.hasOwn(STRATEGIC_ACTIONS, actionId)) {
      store.addLog(`❌无效的策略行动 ${actionId}`);
      return;
    }
    const action = STRATEGIC_ACTIONS[actionId as StrategicActionId];
    // One snapshot serves both the rules and the update below, so the effects are applied to the
    // same state they were worked out from.
    const game = store.getState();
    const result = executeStrategicAction(actionId, stratum, getStrategicActionContext(game));
    if (!result.success) {
      store.addLog(`❌${getStratumName(stratum)}: ${result.message}`);
      return;
    }

    const { effects } = result;
    const { silver = 0, culture = 0 } = effects.resourceCost;
    // Taken from the stocks at the moment of writing and held at 0 or above; a cost of 300 on 1000
    // silver leaves 700.
    store.setResources(
      (stocks) => ({
        ...stocks,
        silver: Math.max(0, (stocks.silver ?? 0) - silver),
        culture: Math.max(0, (stocks.culture ?? 0) - culture),
      }),
      { reason: 'strategic_action_cost', meta: { source: 'action', actionId, stratumKey: stratum } },
    );
    const key = getStrategicActionKey(actionId, stratum);
    // These fields are built from the snapshot taken before the payment. Resources must stay out
    // of this update, or the old stocks would be written back and the cost undone.
    store.set({
      actionCooldowns: action.cooldown > 0 ? { ...game.actionCooldowns, [key]: action.cooldown } : game.actionCooldowns,
      actionUsage: { ...game.actionUsage, [key]: (game.actionUsage[key] ?? 0) + 1 },
      rebellionStates: applyToOrganizations(game.rebellionStates, stratum, effects),
      activeBuffs: [...game.activeBuffs, ...toTimedBuffs(effects.debuffs)],
      activeEventEffects: { ...game.activeEventEffects, approval: withApproval(game, effects, action.name) },
      stability: clampFinite(game.stability + effects.stabilityChange, 0, 100),
      ...withoutPeople(game, effects),
    });
    // Has to come after the update, since a promise reads the store again.
    followUp(effects);

    // Costs of 0 turn into false and are filtered out: 300 silver and no culture give "300银币". If
    // both are 0 the text is empty and the brackets are dropped as well.
    const cost = [silver > 0 && `${silver}银币`, culture > 0 && `${culture}文化`].filter(Boolean).join('、');
    store.addLog(`⚡${result.message}${cost && ` (消耗${cost})`}`);
  }

  function followUp({ specialEffects }: StrategicActionEffects): void {
    // Only these two types lead to something here; other special effects pass through without a
    // trace.
    for (const effect of specialEffects) {
      if (effect.type === 'divideEffect') {
        store.addLog(`🪓 ${getStratumName(effect.target)} 与 ${getStratumName(effect.rival)} 的矛盾被挑起。`);
      } else if (effect.type === 'promiseTask') {
        promise(effect.stratum, effect.failurePenalty);
      }
    }
  }

  function promise(stratumKey: StratumId, failurePenalty: { organization: number }): void {
    // Read anew, so the task is measured against the country after the move's losses and changes,
    // not against the caller's snapshot.
    const game = store.getState();
    const stratumName = getStratumName(stratumKey);
    const task = createPromiseTask({
      stratumKey,
      stratumName,
      currentDay: game.daysElapsed,
      failurePenalty,
      context: game,
    });
    // When no task comes back, nothing is stored and no promise is logged, though the move itself
    // stands.
    if (!task) return;
    store.setPromiseTasks((tasks) => [...tasks, task]);
    const hold = task.maintainDuration > 0 ? `（需保持${task.maintainDuration}天）` : '';
    store.addLog(`📜 你向${stratumName}承诺：${task.description}${hold}`);
  }

  return { handleStrategicAction };
}

function withApproval(
  { activeEventEffects }: GameState,
  { approvalChanges }: StrategicActionEffects,
  actionName: string,
): GameState['activeEventEffects']['approval'] {
  // Object.entries widens the keys to plain strings; the cast restores the stratum ids. New
  // entries are added behind the existing ones, even for a stratum that already has one, and
  // changes of 0 are left out.
  const changes = Object.entries(approvalChanges) as [StratumId, { value: number; duration: number }][];
  return [
    ...activeEventEffects.approval,
    ...changes
      .filter(([, { value }]) => value !== 0)
      .map(([stratum, { value, duration }]) => ({
        stratum,
        currentValue: value,
        remainingDays: duration || DEFAULT_APPROVAL_DAYS,
        source: `策略行动:${actionName}`,
      })),
  ];
}

/** The dead of a crackdown. Population and strata lose the same number. */
function withoutPeople(
  { population, popStructure }: GameState,
  { populationLosses }: StrategicActionEffects,
): Pick<GameState, 'population' | 'popStructure'> {
  // A copy, because the loop writes into it and the state in the store must not change under its
  // readers.
  const people = { ...popStructure };
  let lost = 0;
  for (const key in populationLosses) {
    const id = key as StratumId;
    // No more can die than the stratum holds: with 3 people and a loss of 5, 3 die, and the
    // population also falls by 3.
    const dead = Math.min(people[id] ?? 0, sanitizeAmount(populationLosses[id]));
    people[id] = (people[id] ?? 0) - dead;
    lost += dead;
  }
  return { population: population - lost, popStructure: people };
}
