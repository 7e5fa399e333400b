/*
 * Works out how pairs of ideologies stand and puts them into words: whether all that a pair
 * requires is equipped, what it gives or costs, and how its special rule reads. Both listings take
 * the active flag from one helper, so they can't disagree about it. The describing functions lean
 * on the ideology formatter and replace a label here and there.
 */
import { getIdeologyName, IDEOLOGY_SYNERGIES } from '../../ideology/catalogue';
import type { IdeologyAntiSynergy, MechanicEffect } from '../../ideology/records';
import { formatRate } from '../kit/format';
import {
  CRISIS_LABELS,
  describeRuleMod,
  formatEffectValue,
  formatShare,
  listIdeologyEffects,
} from './ideology-formatter';
import { getLabel, IDEOLOGY_EFFECT_LABELS, IDEOLOGY_RESOURCE_LABELS } from './ideology-labels';

/** Two ideologies that strengthen each other, or clash, and whether both are equipped. */
export interface PairState<Pair extends IdeologyAntiSynergy> {
  pair: Pair;
  isActive: boolean;
}

/**
 * Takes the equipped ids first, so that the function it returns can go straight into `map`. An
 * empty `required` would count as active, because `every` holds for an empty list.
 */
const withState =
  (equippedIds: readonly string[]) =>
  <Pair extends IdeologyAntiSynergy>(pair: Pair): PairState<Pair> => ({
    pair,
    isActive: pair.required.every((id) => equippedIds.includes(id)),
  });

export const listSynergiesForIdeology = (id: string, equippedIds: readonly string[]) =>
  IDEOLOGY_SYNERGIES.filter(({ required }) => required.includes(id)).map(withState(equippedIds));

/** The pairs that what is equipped has to do with, the active ones first. */
export function listTouchedPairs<Pair extends IdeologyAntiSynergy>(
  pairs: readonly Pair[],
  equippedIds: readonly string[],
): PairState<Pair>[] {
  // `filter` has made a new array by the time of the sort, so the caller's list keeps its order.
  // The sort is stable: inactive A, active B, inactive C come out as B, A, C.
  return pairs
    .filter(({ required }) => required.some((id) => equippedIds.includes(id)))
    .map(withState(equippedIds))
    .sort((one, other) => Number(other.isActive) - Number(one.isActive));
}

export const joinIdeologyNames = (ids: readonly string[]): string => ids.map(getIdeologyName).join(' + ');

const SYNERGY_EFFECT_LABELS = { ...IDEOLOGY_EFFECT_LABELS, industryBonus: '工业产出' };

export const describeSynergyEffects = (effects: IdeologyAntiSynergy['effects']): string =>
  listIdeologyEffects(effects, SYNERGY_EFFECT_LABELS)
    .map(({ label, effectKey, value }) => label + formatEffectValue(effectKey, value))
    .join(' / ');

const PAIR_CRISIS_LABELS = { ...CRISIS_LABELS, on_stability_crisis: '稳定度危机' };

/** The special rule of a pair, shorter than on the cards of its ideologies. */
export function describePairMechanic(effect: MechanicEffect): string {
  switch (effect.type) {
    case 'auto_build':
      return `自动建造 ${getLabel(effect.buildingId)}（每${effect.intervalDays ?? '?'}天）`;
    case 'resource_echo': {
      const [source, echo] = [effect.sourceResource, effect.echoResource].map((id) =>
        getLabel(id, IDEOLOGY_RESOURCE_LABELS),
      );
      return `${source} → ${echo}（${formatShare(effect.ratio ?? 0)}回声）`;
    }
    case 'crisis_immunity':
      return `免疫: ${getLabel(effect.immuneTo, PAIR_CRISIS_LABELS)}`;
    case 'epoch_rush':
      return `时代升级费用 -${formatRate(effect.costReduction ?? 0)}`;
    default:
      // The zero only fills in for an effect without a `value`, since the spread comes after it.
      return describeRuleMod({ value: 0, ...effect });
  }
}
