/*
 * Decides whether the conditions of an event hold in a given country. The plain limits on people,
 * era, science, stability, stocks, buildings and vassals are tried first, and the first that fails
 * ends the check. Conditions on strata come last, since they need the totals of influence and
 * wealth from which shares are reckoned. Limits are inclusive, and a condition left out doesn't
 * restrict anything.
 */
import type { PerStratum, StratumId } from '../content/records';
import { isPlayerVassal } from '../world/vassals/player-vassal';
import type { ClassCondition, EventContext, GameEvent } from './records';

const sumOf = (values: PerStratum): number => Object.values(values).reduce((sum, value) => sum + (value ?? 0), 0);

/** Whether an event may come up now. */
export function checkEventTriggerConditions({ triggerConditions }: GameEvent, context: EventContext): boolean {
  if (!triggerConditions) return true;
  const { minPopulation, minEpoch, maxEpoch, minScience, minStability, maxStability } = triggerConditions;
  // A minimum of 0 is skipped as if unset, which changes nothing for a population that can't be
  // negative. The era needs the comparison with undefined instead: a maxEpoch of 0 is a real limit
  // and shuts out era 2.
  if (minPopulation && context.population < minPopulation) return false;
  if (minEpoch !== undefined && context.epoch < minEpoch) return false;
  if (maxEpoch !== undefined && context.epoch > maxEpoch) return false;
  if (minScience && (context.resources.science ?? 0) < minScience) return false;
  if (minStability !== undefined && context.stability < minStability) return false;
  if (maxStability !== undefined && context.stability > maxStability) return false;
  // The limit is held against the amount in stock, not against a share of some capacity: with 100
  // food a max of 99 fails and 100 passes. A resource the country lacks counts as 0.
  for (const [id, limit] of Object.entries(triggerConditions.resourcePercent ?? {})) {
    if ((context.resources[id as keyof typeof context.resources] ?? 0) > limit.max) return false;
  }
  for (const [id, limit] of Object.entries(triggerConditions.buildingConditions ?? {})) {
    if ((context.buildings[id as keyof typeof context.buildings] ?? 0) < limit.min) return false;
  }
  if (triggerConditions.hasVassal && !context.nations?.some(isPlayerVassal)) return false;
  const { classConditions } = triggerConditions;
  if (!classConditions) return true;
  // A total from the context counts only when above zero; otherwise the strata are summed, so that
  // a missing or zero total doesn't turn each share into 0.
  const totalInfluence = (context.totalInfluence ?? 0) > 0 ? context.totalInfluence : sumOf(context.classInfluence);
  const totalWealth = (context.totalWealth ?? 0) > 0 ? context.totalWealth : sumOf(context.classWealth);
  return Object.entries(classConditions).every(
    ([id, condition]) =>
      !condition || meets(condition, id as StratumId, context, totalInfluence ?? 0, totalWealth ?? 0),
  );
}

/**
 * Holds one stratum against its limits. A stratum without figures counts as 0 throughout, except
 * for approval, which starts at a neutral 50.
 */
function meets(
  condition: ClassCondition,
  id: StratumId,
  context: EventContext,
  totalInfluence: number,
  totalWealth: number,
): boolean {
  const influence = context.classInfluence[id] ?? 0;
  const wealth = context.classWealth[id] ?? 0;
  // These keys are the endings of the condition's members: Pop is looked up as minPop and maxPop.
  // The casts below hide a mismatch from the type checker, so a key renamed here alone would
  // silently lose its limits.
  const values = {
    Pop: context.popStructure[id] ?? 0,
    Approval: context.classApproval[id] ?? 50,
    InfluenceShare: totalInfluence > 0 ? influence / totalInfluence : 0,
    Wealth: wealth,
    WealthShare: totalWealth > 0 ? wealth / totalWealth : 0,
    WealthDelta: context.classWealthDelta[id] ?? 0,
    Income: context.classIncome[id] ?? 0,
  };
  return (Object.keys(values) as (keyof typeof values)[]).every((name) => {
    const value = values[name];
    const min = condition[`min${name}` as keyof ClassCondition];
    const max = condition[`max${name}` as keyof ClassCondition];
    return (min === undefined || value >= min) && (max === undefined || value <= max);
  });
}
