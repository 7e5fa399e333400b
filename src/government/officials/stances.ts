/*
 * Draws a political stance for an official and later tells whether its conditions hold.
 * generatePoliticalStance picks a stance that fits the epoch and the official's stratum, then
 * drawConditions makes conditions from the current prices, and the effects are varied a little.
 * The result carries its own parameters, so areStanceConditionsMet needs only them and the present
 * state of the nation.
 */
import type { PerResource, StratumId } from '../../content/records';
import { pickOne, pickWeighted } from '../../platform/dice';
import type {
  OfficialEffectMap,
  PoliticalStance,
  StanceCondition,
  StanceConditionParams,
  StanceConditionType,
  StanceContext,
} from '../records';
import { mapEffects } from './effect-map';
import { pickKnown } from './era';
import { areInConflict, type DrawContext, STANCE_CONDITION_STRATA, STANCE_CONDITION_TYPES } from './stance-conditions';
import { STANCE_TABLE } from './stance-table';

type StanceId = keyof typeof STANCE_TABLE;

export const POLITICAL_STANCES: Readonly<Record<StanceId, PoliticalStance>> = STANCE_TABLE;

export const POLITICAL_STANCES_BY_ID: Readonly<Record<string, PoliticalStance & { id: string }>> = Object.fromEntries(
  Object.entries(POLITICAL_STANCES).map(([id, stance]) => [id, { ...stance, id }]),
);

export function getPoliticalStance(id: string | undefined): (PoliticalStance & { id: string }) | undefined {
  // The test for own keys keeps ids from a save, such as an empty text or constructor, from
  // finding anything but a stance.
  return id !== undefined && Object.hasOwn(POLITICAL_STANCES_BY_ID, id) ? POLITICAL_STANCES_BY_ID[id] : undefined;
}

/** A stance as one official holds it: with conditions and effects of his own. */
export interface GeneratedStance {
  stanceId: string;
  conditionParams: StanceCondition[];
  conditionText: string;
  activeEffects: OfficialEffectMap;
  unsatisfiedPenalty: OfficialEffectMap;
}

export function generatePoliticalStance(
  sourceStratum: StratumId,
  epoch: number,
  market: { prices?: PerResource } | null | undefined,
): GeneratedStance {
  const eligible = (Object.keys(POLITICAL_STANCES) as StanceId[]).filter((id) => {
    // A stance without a last epoch stays open from its unlock on; both bounds are inclusive.
    const { unlockEpoch, maxEpoch = Number.POSITIVE_INFINITY } = POLITICAL_STANCES[id];
    return unlockEpoch <= epoch && epoch <= maxEpoch;
  });
  // A missing weight and a weight of 0 both count as 0.5, and smaller ones are lifted to 0.1, so
  // no eligible stance is ruled out.
  const stanceId = pickWeighted(eligible, (id) =>
    Math.max(0.1, POLITICAL_STANCES[id].stratumWeights[sourceStratum] || 0.5),
  );
  // Reached when no stance fits the epoch. The substitute has no conditions and so is never met,
  // but its effects and penalties are empty as well.
  if (!stanceId) {
    return {
      stanceId: 'republicanism',
      conditionParams: [],
      conditionText: '默认条件',
      activeEffects: {},
      unsatisfiedPenalty: {},
    };
  }
  const stance = POLITICAL_STANCES[stanceId];
  const conditionParams = drawConditions(stance, { prices: market?.prices, epoch });
  // The effects are varied at creation and stored, so they stay the same from then on: a value of
  // 10 ends up between 8 and 12.
  return {
    stanceId,
    conditionParams,
    conditionText: conditionParams.map(({ text }) => text).join(' 且 '),
    activeEffects: mapEffects(stance.activeEffects, vary),
    unsatisfiedPenalty: mapEffects(stance.unsatisfiedPenalty, vary),
  };
}

/** Officials of one stance differ by up to a fifth. */
const vary = (value: number): number => Math.round(value * (0.8 + 0.4 * Math.random()) * 100) / 100;

const COALITION_TYPES = ['coalition_includes', 'coalition_size_above', 'coalition_size_below'] as const;
const STRATUM_TYPES = [
  'stratum_approval_above',
  'stratum_influence_above',
  'stratum_living_standard',
  'stratum_income_above',
] as const;
const ECONOMIC_TYPES = [
  'resource_price_above',
  'resource_price_below',
  'price_stability',
  'food_affordable',
  'food_scarce',
  'inflation_above',
  'deflation_below',
] as const;

/** Two to five: one on the coalition, one or two on strata, and perhaps one on prices and one that suits the stance. */
function drawConditions(stance: PoliticalStance, context: DrawContext): StanceCondition[] {
  const conditions: StanceCondition[] = [];
  const create = (typeId: StanceConditionType, change?: StanceConditionParams): StanceCondition => {
    const kind = STANCE_CONDITION_TYPES[typeId];
    // The change overrides what was drawn, and the text is made afterwards so that it names the
    // final stratum.
    const params = { ...kind.generate(context), ...change };
    return { typeId, params, text: kind.text(params) };
  };
  const add = (condition: StanceCondition): void => {
    // A clashing condition is dropped without a new draw, so the list may turn out shorter than
    // the number of attempts.
    if (!conditions.some((present) => areInConflict(present, condition))) conditions.push(condition);
  };
  const pickPreferred = (): StratumId => pickKnown(stance.preferredStrata, context.epoch);

  const coalitionType = pickOne(COALITION_TYPES);
  const partner = coalitionType === 'coalition_includes' ? pickPreferred() : undefined;
  // A preferred stratum outside the general list isn't demanded as a partner; the one that
  // generate draws stands instead.
  const isPartner = partner !== undefined && STANCE_CONDITION_STRATA.includes(partner);
  // Needs no check for conflicts, as the list is still empty.
  conditions.push(create(coalitionType, isPartner ? { stratum: partner } : undefined));

  // Remembers type and stratum, because areInConflict would let the same demand through twice with
  // different thresholds, such as peasant approval ≥ 45 and ≥ 70.
  const attempted = new Set<string>();
  for (let attempts = Math.random() < 0.5 ? 1 : 2; attempts > 0; attempts -= 1) {
    // Nine times in ten the condition concerns a stratum that the stance prefers; otherwise the
    // drawn one stays.
    const condition = create(pickOne(STRATUM_TYPES), Math.random() < 0.9 ? { stratum: pickPreferred() } : undefined);
    const attempt = `${condition.typeId} ${condition.params.stratum}`;
    if (!attempted.has(attempt)) add(condition);
    attempted.add(attempt);
  }

  const addOfNewType = (typeId: StanceConditionType): void => {
    // Allows each type once, whatever its parameters, and leaves clashes between different types
    // to add.
    if (!conditions.some((present) => present.typeId === typeId)) add(create(typeId));
  };
  if (Math.random() < 0.3) addOfNewType(pickOne(ECONOMIC_TYPES));
  // A stance may list no types of its own, and there would be nothing to pick from.
  if (Math.random() < 0.5 && stance.conditionTypes.length > 0) addOfNewType(pickOne(stance.conditionTypes));
  return conditions;
}

/** Whether all conditions of an official hold. Who has none is never content. */
export function areStanceConditionsMet(
  conditions: readonly StanceCondition[] | null | undefined,
  context: StanceContext,
): boolean {
  // Needed because every is true for an empty list.
  if (!conditions || conditions.length === 0) return false;
  return conditions.every(
    ({ typeId, params }) =>
      Object.hasOwn(STANCE_CONDITION_TYPES, typeId) && STANCE_CONDITION_TYPES[typeId].check(params ?? {}, context),
  );
}
