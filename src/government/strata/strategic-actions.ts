/*
 * Decides whether a move against an organised stratum is possible, what it costs and what it would
 * do. The check, the move and the view share one price calculation and one list of obstacles, so
 * what the player is shown agrees with what happens. executeStrategicAction just describes the
 * outcome. The caller has to take the cost, start the cooldown and count the use, then pass the
 * effects to applyToOrganizations and the debuffs to toTimedBuffs. Both of these return new values
 * and leave their input alone.
 */
import type { Effects, PerResource, PerStratum, StratumId } from '../../content/records';
import { getStratumName, STRATUM_IDS } from '../../content/strata';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../../world/records';
import type {
  OrganizationState,
  StrategicAction,
  StrategicActionCost,
  StrategicActionDebuff,
  StrategicActionEffects,
  StrategicActionId,
  StrategicActionResult,
} from '../records';
import { getRivalStratum, withOrganization } from './organization';
import { STRATEGIC_ACTIONS } from './strategic-action-table';

export { STRATEGIC_ACTIONS };

/** The country as the moves against organised strata see it. */
export interface StrategicActionContext {
  resources?: PerResource;
  organizationStates?: PerStratum<OrganizationState>;
  /** By action and stratum: days left, and how often it was done. */
  actionCooldowns?: Record<string, number>;
  actionUsage?: Record<string, number>;
  popStructure?: PerStratum;
  population?: number;
  /** 0 to 1: how much of the room for troops is filled. */
  militaryPower?: number;
  nations?: readonly Nation[];
}

interface StrategicActionAvailability {
  available: boolean;
  reason?: string;
}

/**
 * The table's cost may be a price per head, so a view replaces it with the amount worked out for
 * this stratum.
 */
export interface StrategicActionView extends Omit<StrategicAction, 'cost'> {
  cost: StrategicActionCost;
  available: boolean;
  unavailableReason?: string;
}

/** The key of a move and its target in the maps of cooldowns and uses. */
export const getStrategicActionKey = (actionId: string, stratum: StratumId): string => `${actionId}_${stratum}`;

/**
 * Ids arrive as plain strings. The own-property test keeps inherited names such as "constructor"
 * from being taken for actions.
 */
function getAction(id: string): StrategicAction | undefined {
  return Object.hasOwn(STRATEGIC_ACTIONS, id) ? STRATEGIC_ACTIONS[id as StrategicActionId] : undefined;
}

export function getStrategicActionCost(
  actionId: string,
  stratum: StratumId,
  context: StrategicActionContext,
): StrategicActionCost {
  const action = getAction(actionId);
  if (!action?.cost) return {};
  // The rest pattern makes a fresh object, so the assignments below don't alter the shared table.
  const { silverPerPop, ...cost } = action.cost;
  // A price per head takes the place of a flat silver price: 10 a head for 1000 people is 10,000.
  if (silverPerPop !== undefined) cost.silver = silverPerPop * sanitizeAmount(context.popStructure?.[stratum]);
  if (action.costMultiplier !== undefined) {
    // Each earlier use against this same stratum multiplies the price again: 10,000 with a
    // multiplier of 1.5 is 22,500 after two uses. With no uses the factor is 1. Fractions are
    // rounded up.
    const uses = toFiniteNumber(context.actionUsage?.[getStrategicActionKey(actionId, stratum)]);
    const factor = action.costMultiplier ** uses;
    if (cost.silver) cost.silver = Math.ceil(cost.silver * factor);
    if (cost.culture) cost.culture = Math.ceil(cost.culture * factor);
  }
  return cost;
}

const isRebelGovernmentOf = (stratum: StratumId, nation: Nation): boolean =>
  nation.isRebelNation === true && nation.isAtWar === true && nation.rebellionStratum === stratum;

export function canExecuteStrategicAction(
  actionId: string,
  stratum: StratumId,
  context: StrategicActionContext,
): StrategicActionAvailability {
  const reason = getObstacle(actionId, stratum, context);
  return reason === undefined ? { available: true } : { available: false, reason };
}

/**
 * Returns the first obstacle found, or undefined when the move is possible. The order matters to
 * the player, who sees one reason at a time: lasting obstacles such as stage or forbidden stratum
 * come before cooldown and money.
 */
function getObstacle(actionId: string, stratum: StratumId, context: StrategicActionContext): string | undefined {
  const action = getAction(actionId);
  if (!action) return '无效的行动';
  const state = context.organizationStates?.[stratum];
  if (!state) return '无效的阶层';
  if (!action.applicableStages.includes(state.stage)) {
    return `当前阶段不适用（需要：${action.applicableStagesNames.join('/')}）`;
  }
  // Blocks crackdowns alone, and just for the stratum whose rebels hold a government and are at
  // war.
  if (action.id === 'crackdown' && context.nations?.some((nation) => isRebelGovernmentOf(stratum, nation))) {
    return '叛乱政府已成立，只能通过战争解决';
  }
  if (action.forbiddenStrata?.includes(stratum)) return '该阶层不可使用此行动';
  const daysLeft = toFiniteNumber(context.actionCooldowns?.[getStrategicActionKey(actionId, stratum)]);
  // Rounded up, so half a day left reads as 1 day and not as 0.
  if (daysLeft > 0) return `冷却中（剩余${Math.ceil(daysLeft)}天）`;

  const { silver = 0, culture = 0 } = getStrategicActionCost(actionId, stratum, context);
  if (toFiniteNumber(context.resources?.silver) < silver) return `银币不足（需要${silver}）`;
  if (toFiniteNumber(context.resources?.culture) < culture) return `文化点不足（需要${culture}）`;

  // An action without requirements needs no troops and no rival.
  const { minMilitaryPower = 0, hasRival } = action.requirements ?? {};
  if (toFiniteNumber(context.militaryPower) < minMilitaryPower) return '军事力量不足';
  // The rival must have people, because a stratum with nobody in it can't be set against the
  // target.
  if (hasRival && !(toFiniteNumber(context.popStructure?.[getRivalStratum(stratum)]) > 0)) return '无对立阶层';
  return undefined;
}

/** What a move would do. Nothing is changed here. */
export function executeStrategicAction(
  actionId: string,
  stratum: StratumId,
  context: StrategicActionContext,
): StrategicActionResult {
  const action = getAction(actionId);
  if (!action) return { success: false, message: '无效的行动' };
  // Checked again here, so a caller that skips the check can't carry out a blocked move.
  const { available, reason = '' } = canExecuteStrategicAction(actionId, stratum, context);
  if (!available) return { success: false, message: reason };

  const cost = getStrategicActionCost(actionId, stratum, context);
  const resistance = toFiniteNumber(context.organizationStates?.[stratum]?.resistance);
  // Resistance weakens a move but leaves at least a fifth of it: 30 leaves 70%, and 90 leaves 20%
  // instead of 10%.
  const remaining = Math.max(20, 100 - resistance);
  // Whole percents keep 180 days at 55 % from coming out as 99.00000000000001.
  const weaken = (value: number): number => (value * remaining) / 100;

  const { effects } = action;
  // Starts with what doesn't depend on the target, and the steps below fill in the rest. A move
  // that ends in a promise task raises resistance by 10, others by 15.
  const result: StrategicActionEffects = {
    resourceCost: cost,
    organizationChanges: {},
    approvalChanges: {},
    stabilityChange: effects.stability ?? 0,
    populationLosses: {},
    debuffs: action.debuffs ?? [],
    cooldown: action.cooldown,
    specialEffects: [],
    resistanceChange: effects.generateTask ? 10 : 15,
  };
  const changeApproval = (id: StratumId, value: number, duration = 0): void => {
    // A stratum can be hit more than once, for instance as the rival and again by the general
    // penalty. The values add up, and the first duration stays.
    const before = result.approvalChanges[id];
    result.approvalChanges[id] = { value: (before?.value ?? 0) + value, duration: before?.duration ?? duration };
  };

  const organization = effects.organization ?? effects.targetOrganization;
  if (organization !== undefined) {
    // A reduction is weakened and rounded towards zero, so -25 at 70% is -17.5 and becomes -17. A
    // rise isn't weakened.
    result.organizationChanges[stratum] = organization < 0 ? Math.ceil(weaken(organization)) : organization;
  }
  if (effects.approval !== undefined) {
    // Resistance spoils goodwill but not anger: a gain of 15 at 50% is 7.5 and becomes 7, while a
    // loss stays whole.
    const value = effects.approval > 0 ? Math.floor(weaken(effects.approval)) : effects.approval;
    changeApproval(stratum, value, effects.approvalDuration);
  }
  if (effects.populationLoss !== undefined) {
    const people = sanitizeAmount(context.popStructure?.[stratum]);
    result.populationLosses[stratum] = Math.round(people * effects.populationLoss);
  }
  if (effects.organizationPause !== undefined) {
    // Rounded up, so a pause keeps its last partial day.
    const duration = Math.ceil(weaken(effects.organizationPause));
    result.specialEffects.push({ type: 'organizationPause', stratum, duration });
  }
  if (action.id === 'divide') {
    const rival = getRivalStratum(stratum);
    // The rival's gain doesn't depend on the target's resistance, which applies to the target
    // alone.
    result.organizationChanges[rival] = effects.rivalOrganization ?? 0;
    changeApproval(rival, effects.rivalApproval ?? 0);
    result.specialEffects.push({ type: 'divideEffect', target: stratum, rival });
  }
  if (effects.generateTask) {
    const failurePenalty = action.failurePenalty ?? { organization: 50 };
    result.specialEffects.push({ type: 'promiseTask', stratum, failurePenalty });
  }
  const penalties = action.militaryCost?.approvalPenalty ?? {};
  // A penalty named for a stratum takes the place of the general one, and it applies even to the
  // target or an empty stratum. The general one spares both.
  for (const id of STRATUM_IDS) {
    const penalty = penalties[id];
    if (penalty !== undefined) changeApproval(id, penalty);
    else if (action.otherStrataApprovalPenalty && id !== stratum && (context.popStructure?.[id] ?? 0) > 0) {
      changeApproval(id, action.otherStrataApprovalPenalty);
    }
  }

  const name = getStratumName(stratum);
  // Shows the reduction that was really applied, so a resistance of 90 is reported as 80% less
  // effect.
  const note = resistance > 0 ? ` (抵抗力${resistance.toFixed(0)}%: 效果降低${(100 - remaining).toFixed(0)}%)` : '';
  const message = `对${name}执行了「${action.name}」${note}`;
  return { success: true, actionId: action.id, stratumKey: stratum, cost, effects: result, message };
}

/** The strata's organizations after a move: levels, the target's resistance, and the pauses it won. */
export function applyToOrganizations(
  states: PerStratum<OrganizationState>,
  target: StratumId,
  effects: StrategicActionEffects,
): PerStratum<OrganizationState> {
  // A shallow copy is enough, because the steps below replace a stratum's state instead of writing
  // into it.
  const next = { ...states };
  for (const key in effects.organizationChanges) {
    const id = key as StratumId;
    // A stratum without a state starts from 0, so a rival can become organised for the first time.
    // withOrganization gives the new level its matching stage.
    const level = toFiniteNumber(next[id]?.organization) + (effects.organizationChanges[id] ?? 0);
    next[id] = withOrganization(next[id], level);
  }
  // Read after the levels were changed, or writing the resistance back would undo them.
  const state = next[target];
  if (state && effects.resistanceChange) {
    next[target] = { ...state, resistance: Math.min(100, toFiniteNumber(state.resistance) + effects.resistanceChange) };
  }
  for (const effect of effects.specialEffects) {
    // Of the special effects just the pause touches organizations. The promise task and the divide
    // effect are passed over here.
    const paused = effect.type === 'organizationPause' && next[effect.stratum];
    if (!paused) continue;
    // The longer pause wins: 90 new days against 150 left keep the 150, and they aren't added
    // together.
    const organizationPaused = Math.max(effect.duration, toFiniteNumber(paused.organizationPaused));
    next[effect.stratum] = { ...paused, organizationPaused };
  }
  return next;
}

/** The debuffs in the form in which the day applies and counts them down, for the list of active buffs. */
export function toTimedBuffs(
  debuffs: readonly StrategicActionDebuff[],
): (Effects & { source: string; duration: number })[] {
  // Effects are laid flat beside the buff's own fields, which come last and so win if a name
  // appears twice.
  return debuffs.map(({ id, name, duration, effects }) => ({ ...effects, desc: name, source: id, duration }));
}

export function getStrategicActionView(
  actionId: string,
  stratum: StratumId,
  context: StrategicActionContext,
): StrategicActionView | null {
  const action = getAction(actionId);
  if (!action) return null;
  const { available, reason } = canExecuteStrategicAction(actionId, stratum, context);
  const cost = getStrategicActionCost(actionId, stratum, context);
  // Cost comes after the spread on purpose, so that the calculated price overrides the table's.
  return { ...action, cost, available, unavailableReason: reason };
}

export function getAllStrategicActionViews(stratum: StratumId, context: StrategicActionContext): StrategicActionView[] {
  // The views come in the table's order, and an id without an action would be dropped rather than
  // leave a gap.
  return Object.keys(STRATEGIC_ACTIONS).flatMap((id) => getStrategicActionView(id, stratum, context) ?? []);
}
