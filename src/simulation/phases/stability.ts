/*
 * Turns numbers, wealth and approval into the political state of the day: influence, legitimacy,
 * buffs and finally stability with the efficiency that follows from it. The steps hand their
 * results on through the Day, so settleInfluence must run before updateBuffs and settleStability,
 * which read its shares, and updateBuffs before settleStability if today's buffs are to count.
 * calculateClassInfluence and calculateStability hold the arithmetic without touching the Day.
 */
import type { PerStratum, StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { calculateLegitimacy, getCoalitionInfluenceShare, getLegitimacyTaxModifier } from '../../government/legitimacy';
import { calculateOfficialInfluenceByStratum } from '../../government/officials/influence';
import { holdLegitimacy, holdStability } from '../../ideology/mechanics';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { isPlainObject } from '../../platform/records';
import type { StratumBuff } from '../contract';
import type { Day } from '../day';

/** Share of the gap between stability and its target that a day closes. */
const STABILITY_CONVERGENCE_RATE = 0.05;

/** What a share of the people's wealth is worth in influence. */
export function getWealthInfluence(wealth: number, totalWealth: number): number {
  // All wealth together is worth 10 points, however rich the country is: 1000 of 4000 silver give
  // 2.5. Without any wealth nobody gains from it.
  return totalWealth > 0 ? (wealth / totalWealth) * 10 : 0;
}

/** Influence follows from numbers and from wealth. */
export function calculateClassInfluence({
  popStructure,
  classWealthResult,
}: {
  popStructure: PerStratum;
  classWealthResult: PerStratum;
}): { classInfluence: PerStratum; totalInfluence: number; totalWealth: number } {
  const classInfluence: PerStratum = {};
  let totalWealth = 0;
  // The wealth of strata without members stays in the total, although the loop below gives them no
  // influence. The points for wealth can then add up to less than 10.
  for (const id in classWealthResult) totalWealth += toFiniteNumber(classWealthResult[id as StratumId]);
  let totalInfluence = 0;
  for (const id of STRATUM_IDS) {
    const members = popStructure[id] ?? 0;
    if (!(members > 0)) continue;
    const influence = STRATA[id].influenceBase * members + getWealthInfluence(classWealthResult[id] ?? 0, totalWealth);
    classInfluence[id] = influence;
    totalInfluence += influence;
  }
  return { classInfluence, totalInfluence, totalWealth };
}

/**
 * Renews the total alone, without touching influence or legitimacy.
 */
export function sumWealth(day: Day): void {
  let total = 0;
  for (const id of STRATUM_IDS) total += sanitizeAmount(day.wealth[id]);
  day.totalWealth = total;
}

/** What all officials together may add, of the people's own influence. */
const MAX_OFFICIAL_SHARE = 0.5;

export function settleInfluence(day: Day): void {
  const { params } = day;
  const influence = calculateClassInfluence({ popStructure: day.popStructure, classWealthResult: day.wealth });
  day.influence = influence.classInfluence;
  day.totalInfluence = influence.totalInfluence;
  day.totalWealth = influence.totalWealth;
  const added = calculateOfficialInfluenceByStratum(params.officials ?? [], params.officialsPaid ?? true, {
    classInfluence: day.influence,
    totalInfluence: day.totalInfluence,
    polityEffects: day.polityEffects,
    currentDay: day.tick,
  });
  let sum = 0;
  for (const key in added) sum += added[key as StratumId] ?? 0;
  // An official weighs as much as thousands of peasants: in a village the first one would be the whole of politics.
  const scale = Math.min(1, (MAX_OFFICIAL_SHARE * day.totalInfluence) / (sum || 1));
  for (const key in added) {
    const id = key as StratumId;
    const current = day.influence[id];
    const amount = (added[id] ?? 0) * scale;
    // A stratum without influence of its own has no members and gets none through its officials
    // either.
    if (current === undefined || !(amount > 0)) continue;
    day.influence[id] = current + amount;
    // The total must grow with the entries, or the shares taken from it would no longer add up.
    day.totalInfluence += amount;
  }
  // Taken after the officials' additions, so they count for the coalition too.
  const share = getCoalitionInfluenceShare(params.rulingCoalition ?? [], day.influence, day.totalInfluence);
  // The bonus multiplies: 60.5 points with a bonus of 0.2 become 72.6, and anything beyond 100 is
  // cut off.
  const legitimacy = clampFinite(calculateLegitimacy(share) * (1 + day.bonuses.legitimacyBonus), 0, 100, 0);
  day.legitimacy = holdLegitimacy(day.mechanicEffects, legitimacy);
  // Follows the legitimacy after the mechanics had their say, not the calculated one.
  day.legitimacyTaxModifier = getLegitimacyTaxModifier(day.legitimacy);
}

/** A copy in which every figure is multiplied. */
export function scaleNumbers<T extends object>(record: T | undefined, factor: number): T {
  // Nested records are scaled as well, other values are passed on unchanged. A missing record
  // gives an empty one.
  const scale = (value: unknown): unknown => {
    if (typeof value === 'number') return value * factor;
    return isPlainObject(value) ? scaleNumbers(value, factor) : value;
  };
  return Object.fromEntries(Object.entries(record ?? {}).map(([key, value]) => [key, scale(value)])) as T;
}

/** Contented strata help the country, angry ones hurt it, the more the more they have to say. */
export function updateBuffs(day: Day): void {
  const buffs: StratumBuff[] = [];
  const debuffs: StratumBuff[] = [];
  const carryOn = (list: readonly StratumBuff[] | undefined, into: StratumBuff[]): void => {
    for (const buff of list ?? []) {
      // Whole days only: 3 becomes 2, while 1.7 counts as 1 and runs out. Buffs of strata carry no
      // duration of their own here, so they drop out and are made anew below instead of piling up.
      const left = Math.floor(toFiniteNumber(buff.duration)) - 1;
      if (left > 0) into.push({ ...buff, duration: left });
    }
  };
  carryOn(day.params.activeBuffs, buffs);
  carryOn(day.params.activeDebuffs, debuffs);
  for (const id of STRATUM_IDS) {
    if (!(day.popStructure[id] > 0)) continue;
    const approval = day.approval[id];
    const share = day.totalInfluence > 0 ? (day.influence[id] ?? 0) / day.totalInfluence : 0;
    // The limits themselves belong to the lower step: a share of exactly 0.8 gives 1.5, exactly
    // 0.5 gives 1.
    const factor = share > 0.8 ? 2 : share > 0.5 ? 1.5 : 1;
    // A stratum without a report on its needs counts as supplied.
    const hasEnough = (day.needsReport[id]?.satisfactionRatio ?? 1) >= 0.9;
    const { satisfied, dissatisfied } = STRATA[id].buffs;
    // Content strata with little say still help if their needs are met, but angry ones hurt only
    // from a share of 0.3 on.
    if (approval >= 85 && (share >= 0.3 || hasEnough)) buffs.push({ class: id, ...scaleNumbers(satisfied, factor) });
    else if (approval < 40 && share >= 0.3) debuffs.push({ class: id, ...scaleNumbers(dissatisfied, factor) });
  }
  day.activeBuffs = buffs;
  day.activeDebuffs = debuffs;
}

interface StabilityTerms {
  popStructure: PerStratum;
  classApproval: PerStratum;
  classInfluence: PerStratum;
  totalInfluence: number;
  newActiveBuffs: readonly StratumBuff[];
  newActiveDebuffs: readonly StratumBuff[];
  eventStabilityModifier?: number;
  extraStabilityPenalty?: number;
  currentStability?: number;
  stabilityBonus?: number;
  stabilityFlat?: number;
}

export interface Stability {
  stabilityValue: number;
  /**
   * Where stability is heading, before the slow approach. settleStability doesn't keep it.
   */
  targetStability: number;
  /** 0.5 to 1.5: how well the state collects and pays. */
  efficiency: number;
  stabilityFactor: number;
}

export function calculateStability({
  popStructure,
  classApproval,
  classInfluence,
  totalInfluence,
  newActiveBuffs,
  newActiveDebuffs,
  eventStabilityModifier = 0,
  extraStabilityPenalty = 0,
  currentStability = 50,
  stabilityBonus = 0,
  stabilityFlat = 0,
}: StabilityTerms): Stability {
  let weighted = 0;
  let shares = 0;
  for (const id of STRATUM_IDS) {
    if (!((popStructure[id] ?? 0) > 0)) continue;
    const share = totalInfluence > 0 ? (classInfluence[id] ?? 0) / totalInfluence : 0;
    // A stratum of unknown approval counts as neutral, at 50.
    weighted += (classApproval[id] ?? 50) * share;
    shares += share;
  }
  // Nobody has a say, so the country is neutral rather than at zero.
  if (shares === 0) weighted = 50;
  weighted += eventStabilityModifier;
  // The bonus applies to approval with the events already included: 60 at a bonus of -0.1 loses 6
  // points.
  let modifiers = weighted * stabilityBonus + stabilityFlat - extraStabilityPenalty;
  for (const { stability } of newActiveBuffs) modifiers += toFiniteNumber(stability);
  for (const { stability } of newActiveDebuffs) modifiers += toFiniteNumber(stability);
  const targetStability = clampFinite(weighted + modifiers, 0, 100, 50);
  const gap = targetStability - currentStability;
  // From 50 towards a target of 90 a day moves 2 points, to 52. The nearer the target, the smaller
  // the step.
  const stabilityValue = clampFinite(currentStability + gap * STABILITY_CONVERGENCE_RATE, 0, 100, 50);
  // Each point away from 50 is one percent: 52.5 gives 1.025, 0 gives 0.5 and 100 gives 1.5.
  const efficiency = Math.min(1.5, Math.max(0.5, 1 + (stabilityValue - 50) / 100));
  return { stabilityValue, targetStability, efficiency, stabilityFactor: efficiency };
}

export function settleStability(day: Day): void {
  // Params that are undefined take the defaults of calculateStability, such as 50 for the current
  // stability.
  const { stabilityValue, efficiency } = calculateStability({
    popStructure: day.popStructure,
    classApproval: day.approval,
    classInfluence: day.influence,
    totalInfluence: day.totalInfluence,
    newActiveBuffs: day.activeBuffs,
    newActiveDebuffs: day.activeDebuffs,
    eventStabilityModifier: day.params.eventStabilityModifier,
    extraStabilityPenalty: day.extraStabilityPenalty,
    currentStability: day.params.currentStability,
    stabilityBonus: day.bonuses.stabilityBonus,
    stabilityFlat: day.bonuses.stabilityFlat,
  });
  day.stability = holdStability(day.mechanicEffects, stabilityValue);
  // Rests on the calculated stability, not on what holdStability made of it.
  day.efficiency = efficiency;
}
