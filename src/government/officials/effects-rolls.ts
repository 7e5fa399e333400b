/*
 * Turns an official's stats into effects on the country, and rolls the drawbacks he brings along.
 * A stat gives a strength, the strength and a random ratio give a value within the template's
 * range, and the value is added to an effect map. Beside that map the single rolls are kept as raw
 * effects, since the map alone can't tell a roll from a drawback. Rescaling needs those raw
 * effects to take the old rolls out before it puts the new ones in.
 */
import type { StratumId } from '../../content/records';
import { drawBetween, pickOne, pickWeighted } from '../../platform/dice';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { EffectEntry, OfficialEffectMap, OfficialRawEffect, OfficialStat, OfficialStats } from '../records';
import { addEffect, forEachEffect } from './effect-map';
import {
  type DrawbackKey,
  type EffectKey,
  type EffectTarget,
  OFFICIAL_DRAWBACK_TEMPLATES,
  OFFICIAL_EFFECT_TEMPLATES,
  type OfficialEffectTemplate,
  STAT_EFFECT_POOLS,
  STRATUM_OFFICIAL_PREFERENCES,
} from './effect-templates';
import { isKnownInEra, pickKnown } from './era';

/** How strong the effects of a stat from 0 to 100 are: 0.3 to 1.5, and 1 at 60. */
export function getStatStrengthFactor(stat: number): number {
  // The pieces meet at 30 (0.6), 60 (1) and 80 (1.2), so no point of a stat makes a jump. A stat
  // of 45 gives 0.6 + 0.4 × 15 / 30 = 0.8. Nothing is capped here: a stat of 120 gives 1.8, and
  // valueAt holds the result to its range.
  if (stat <= 30) return 0.3 + (0.3 * stat) / 30;
  if (stat <= 60) return 0.6 + (0.4 * (stat - 30)) / 30;
  if (stat <= 80) return 1 + (0.2 * (stat - 60)) / 20;
  return 1.2 + (0.3 * (stat - 80)) / 20;
}

/** Effects grow away from 0 with the strength, also where less is better. */
function valueAt({ valueRange: [low, high] }: OfficialEffectTemplate, ratio: number, strength: number, scale = 1) {
  // With ratio 0.5 and strength 1.2 a range of 0.1 to 0.3 gives 0.1 + 0.12 = 0.22, and one of -0.3
  // to -0.1 gives -0.22. The clamp is needed because ratio times strength can pass 1, as 0.7 × 1.5
  // = 1.05 does, and because the scale can push the value out on either side.
  const reach = (high - low) * ratio * strength;
  return clampFinite((high < 0 ? high - reach : low + reach) * scale, low, high);
}

const drawRatio = (): number => drawBetween(0.3, 0.7);

interface RolledEffects {
  effects: OfficialEffectMap;
  rawEffects: OfficialRawEffect[];
  effectCount: number;
  /** What they add to the salary that the official asks. */
  totalCostScore: number;
}

export function rollEffectsFromStats(
  stats: Partial<OfficialStats>,
  epoch = 1,
  { minEffects = 2, maxEffects = 4 }: { minEffects?: number; maxEffects?: number } = {},
): RolledEffects {
  // Keys without a pool are dropped here, since roll looks the pools up without a check of its
  // own.
  const names = (Object.keys(stats) as OfficialStat[]).filter((stat) => Object.hasOwn(STAT_EFFECT_POOLS, stat));
  const statOf = (stat: OfficialStat): number => toFiniteNumber(stats[stat]);
  const ordered = names.sort((one, other) => statOf(other) - statOf(one));
  // Divided by 4 however many stats are given, so a missing stat weighs like a 0.
  const mean = ordered.reduce((sum, stat) => sum + statOf(stat), 0) / 4;
  // A mean of 60 gives floor(2.4) + 1 = 3 effects. Where the two limits contradict each other,
  // maxEffects wins.
  const wanted = Math.min(maxEffects, Math.max(minEffects, Math.floor(mean / 25) + 1));

  const effects: OfficialEffectMap = {};
  const rawEffects: OfficialRawEffect[] = [];
  const used = new Set<EffectKey>();
  let totalCostScore = 0;

  const roll = (stat: OfficialStat | undefined, pool: 'primary' | 'secondary'): void => {
    // Without a stat, or with its pool used up, the roll does nothing. Callers have to look at
    // rawEffects to see whether it brought anything.
    const left = stat ? STAT_EFFECT_POOLS[stat][pool].filter((key) => !used.has(key)) : [];
    if (!stat || left.length === 0) return;
    const effectKey = pickOne(left);
    used.add(effectKey);
    const template = OFFICIAL_EFFECT_TEMPLATES[effectKey];
    const { type, targets, costMultiplier } = template;
    const strengthFactor = getStatStrengthFactor(statOf(stat));
    // Passive effects grow with the era: half at 0, full at 2, one and a half times at 4, still
    // within the range of the template.
    const value = valueAt(template, drawRatio(), strengthFactor, type === 'passive' ? 0.5 + epoch * 0.25 : 1);
    const target = targets && pickKnown(targets, epoch);
    rawEffects.push({ effectKey, type, ...(target && { target }), value, sourcestat: stat, strengthFactor });
    addEffect(effects, type, target, value);
    totalCostScore += costMultiplier * strengthFactor;
  };

  // The best two stats are served first, from their primary pools; only the remaining effects are
  // left to chance.
  roll(ordered[0], 'primary');
  if (wanted >= 2) roll(ordered[1], 'primary');
  // A draw can hit a pool that is used up, so the attempts are limited and the result may hold
  // fewer effects than wanted. The check on ordered keeps pickOne from an empty list.
  for (let attempts = 0; attempts < 20 && rawEffects.length < wanted && ordered.length > 0; attempts += 1) {
    roll(pickOne(ordered), Math.random() < 0.3 ? 'primary' : 'secondary');
  }
  return { effects, rawEffects, effectCount: rawEffects.length, totalCostScore };
}

const hasTemplate = (key: string): key is EffectKey => Object.hasOwn(OFFICIAL_EFFECT_TEMPLATES, key);

/**
 * Works out the rolled effects for new stats. `present` is what the official's effects held so far:
 * whatever they hold beyond the rolls, such as drawbacks, stays.
 */
export function rescaleOfficialEffects(
  rolled: readonly OfficialRawEffect[] | undefined,
  stats: Partial<OfficialStats>,
  present?: OfficialEffectMap,
): Pick<RolledEffects, 'effects' | 'rawEffects'> {
  const rest: OfficialEffectMap = {};
  // Copied entry by entry, so that the subtractions below don't alter the caller's map.
  forEachEffect(present, (type, target, value) => addEffect(rest, type, target, value));
  const grown = (rolled ?? []).map((raw): OfficialRawEffect => {
    // A roll whose template is gone stays as it is and isn't subtracted. Its share remains in the
    // rest, which is why the sum below passes over it; otherwise it would count twice.
    if (!hasTemplate(raw.effectKey)) return raw;
    if (present) addEffect(rest, raw.type, raw.target, -raw.value);
    // A roll without a ratio gets one now and keeps it in the result, so that later calls with
    // that result change its value only through the stat.
    const baseRatio = raw.baseRatio ?? drawRatio();
    // A missing stat counts as 50, which gives a strength of about 0.87.
    const strengthFactor = getStatStrengthFactor(toFiniteNumber(stats[raw.sourcestat], 50));
    const value = valueAt(OFFICIAL_EFFECT_TEMPLATES[raw.effectKey], baseRatio, strengthFactor);
    return { ...raw, value, strengthFactor, baseRatio };
  });

  const effects: OfficialEffectMap = {};
  for (const { effectKey, type, target, value } of grown) {
    if (hasTemplate(effectKey)) addEffect(effects, type, target, value);
  }
  forEachEffect(rest, (type, target, value) => {
    // Subtracting the old rolls leaves rounding dust.
    if (Math.abs(value) > 1e-9) addEffect(effects, type, target, value);
  });
  return { effects, rawEffects: grown };
}

const DRAWBACK_KEYS = Object.keys(OFFICIAL_DRAWBACK_TEMPLATES) as DrawbackKey[];

/** One drawback, by preference of the kind that people of a stratum tend to. */
export function rollOfficialTrait(sourceStratum: StratumId, epoch: number): EffectEntry {
  const { preferredDrawbacks = [], preferredTargets = [] } = STRATUM_OFFICIAL_PREFERENCES[sourceStratum] ?? {};
  // A preferred drawback is two and a half times as likely as its weight alone would make it, but
  // the others stay possible.
  const key = pickWeighted(
    DRAWBACK_KEYS,
    (drawback) => OFFICIAL_DRAWBACK_TEMPLATES[drawback].weight * (preferredDrawbacks.includes(drawback) ? 2.5 : 1),
  ) as DrawbackKey;
  const { type, targets, valueRange } = OFFICIAL_DRAWBACK_TEMPLATES[key];
  // Era 0 has a quarter of the full size, and from era 5 on the drawbacks have all of it.
  const scale = Math.min(1, 0.25 + epoch * 0.15);
  const value = drawBetween(valueRange[0] * scale, valueRange[1] * scale);
  return {
    type,
    target: targets ? pickTarget(targets, preferredTargets, epoch) : null,
    value: type === 'approval' ? Math.round(value) : Math.round(value * 1000) / 1000,
  };
}

function pickTarget(targets: readonly EffectTarget[], preferred: readonly EffectTarget[], epoch: number): EffectTarget {
  // In seven of ten cases a favourite that the era knows is taken. Otherwise the draw is among all
  // targets, where a favourite may still come up.
  const favourites = targets.filter((target) => preferred.includes(target) && isKnownInEra(target, epoch));
  return favourites.length > 0 && Math.random() < 0.7 ? pickOne(favourites) : pickKnown(targets, epoch);
}
