/*
 * Works out how well the strata live and how content that makes them. The assessment comes first,
 * because the judgement reads the living standards and streaks it leaves on the day. For each
 * stratum with people, a target is built from living level, taxes, needs and government; approval
 * then moves a small step toward it and is finally held under a cap. Causes that only shift the
 * target work slowly, whereas tax shocks and a lowered cap work at once. Officials are the
 * exception: their approval is the mean of their loyalties.
 */
import type { LivingLevel } from '../../content/living-levels';
import type { StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import {
  getIllegitimacyApprovalPenalty,
  getLivingStandardPressure,
  isInRulingCoalition,
} from '../../government/legitimacy';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { ApprovalBreakdownEntry, ClassLivingStandard } from '../contract';
import type { Day } from '../day';
import {
  buildLivingCostThresholds,
  evaluateLivingStandards,
  getLevelByWealthThreshold,
  getLivingLevelInfo,
} from '../rules/living-standard';
import { getTickPrice } from '../rules/wages';

/**
 * Also the zero mark from which livingStandardBase is measured.
 */
const BASE_TARGET = 70;
/** Where the approval of those begins who live well. */
const LEVEL_TARGETS: Readonly<Partial<Record<LivingLevel, number>>> = { 奢华: 95, 富裕: 85, 小康: 75 };
/** Share of the gap to the target that a day closes. */
const ADJUSTMENT_SPEED = 0.02;
/** Points of anger that a country without unemployed forgets a day. */
const FORGOTTEN_A_DAY = 5;

/**
 * Officials are entered with no people because they have purses of their own; if there are
 * officials, their entry is written further down from the mean of those purses.
 */
export function assessLivingStandards(day: Day): void {
  const priceOf = (id: Parameters<typeof getTickPrice>[1]): number => getTickPrice(day, id);
  const { classLivingStandard, livingStandardStreaks } = evaluateLivingStandards({
    popStructure: { ...day.popStructure, official: 0 },
    wealth: day.wealth,
    classIncome: day.classIncome,
    classExpense: day.classExpense,
    classShortages: day.needsShortages,
    priceOf,
    wantedResources: day.wantedResources,
    livingStandardStreaks: day.params.livingStandardStreaks ?? {},
    needsRequirementMultiplier: day.needsMultiplier,
  });
  day.livingStandards = classLivingStandard;
  day.livingStandardStreaks = livingStandardStreaks;
  if (day.officials.length === 0) return;

  const mean = day.officials.reduce((sum, { wealth }) => sum + toFiniteNumber(wealth), 0) / day.officials.length;
  const costs = buildLivingCostThresholds('official', priceOf, day.wantedResources, day.needsMultiplier);
  const level = getLevelByWealthThreshold(mean, costs.thresholds);
  day.livingStandards.official = describeOfficials(level, mean, costs);
  const yesterday = day.params.livingStandardStreaks?.official;
  // Counts days at the same level in a row, today included: a change of level starts again at 1.
  // Poverty later weighs more with the length of this streak.
  day.livingStandardStreaks.official = { level, streak: yesterday?.level === level ? yesterday.streak + 1 : 1 };
}

const OFFICIAL_LEVELS: Readonly<Partial<Record<LivingLevel, { approvalCap: number; score: number }>>> = {
  贫困: { approvalCap: 45, score: 25 },
  温饱: { approvalCap: 60, score: 45 },
  小康: { approvalCap: 75, score: 60 },
  富裕: { approvalCap: 85, score: 75 },
  奢华: { approvalCap: 95, score: 90 },
};

function describeOfficials(
  level: LivingLevel,
  wealth: number,
  costs: ReturnType<typeof buildLivingCostThresholds>,
): ClassLivingStandard {
  // A reference of 0 would make the ratio useless, so the starting wealth takes its place.
  const reference = costs.referenceThreshold || STRATA.official.startingWealth;
  const wealthRatio = reference > 0 ? wealth / reference : 0;
  const { approvalCap, score } = OFFICIAL_LEVELS[level] ?? { approvalCap: 45, score: 25 };
  // Satisfaction is fixed at 1; for officials only wealth decides. The multiplier grows with the
  // natural logarithm: a ratio of 1 gives 1, one of 7.39 about 2.
  return {
    ...getLivingLevelInfo(level),
    approvalCap,
    score,
    satisfaction: 1,
    satisfactionRate: 1,
    needsMet: 1,
    wealthRatio,
    wealthPerCapita: wealth,
    wealthReference: reference,
    wealthMultiplier: Math.min(6, 1 + 0.5 * Math.log(Math.max(1, wealthRatio))),
    basketDailyCosts: costs.dailyCosts,
    basketThresholds: costs.thresholds,
    basketBufferDays: costs.bufferDays,
  };
}

/** How content every stratum is: a target made of many things, and a small step toward it. */
export function judgeGovernment(day: Day): void {
  const { approval, params } = day;
  // Strata without people are passed over and keep the value already in the record.
  for (const id of STRATUM_IDS) if (day.popStructure[id] > 0) approval[id] = judgeForStratum(day, id);
  // Must follow the loop, which has just written an ordinary judgement for the officials that is
  // replaced here.
  if (day.officials.length > 0) followLoyalty(day);
  const idle = params.classApproval?.unemployed;
  // Starts from the value the day began with, not from the record, so a second call wouldn't
  // forget twice.
  if (!(day.popStructure.unemployed > 0) && idle !== undefined) {
    approval.unemployed = Math.min(100, idle + FORGOTTEN_A_DAY);
  }
}

function followLoyalty(day: Day): void {
  const loyalty = day.officials.reduce((sum, official) => sum + clampFinite(official.loyalty, 0, 100, 75), 0);
  const mean = loyalty / day.officials.length;
  const start = day.params.classApproval?.official ?? mean;
  // No gradual step here: a change in loyalty shows in full on the same day.
  day.approval.official = mean;
  const entry = day.approvalBreakdown.official;
  // The entry exists only if the loop wrote one. Its outcome fields are replaced, while the single
  // causes keep what the loop found.
  if (!entry) return;
  Object.assign(entry, {
    currentApprovalStart: start,
    targetApprovalPreShockCap: mean,
    targetApprovalFinal: mean,
    approvalAfterCap: mean,
    approvalFinal: mean,
    inertiaDelta: mean - start,
    effectiveApprovalCap: 100,
    capApplied: null,
  } satisfies Partial<ApprovalBreakdownEntry>);
}

/**
 * Target and cap are kept apart: the target says where approval drifts, the cap what it can't
 * exceed even today. The order of the steps matters, because several limits apply only to what has
 * been added before them.
 */
function judgeForStratum(day: Day, id: StratumId): number {
  const { params, bonuses } = day;
  const level = day.livingStandards[id]?.level ?? '温饱';
  const isCoalition = isInRulingCoalition(id, params.rulingCoalition ?? []);
  const pressure = isCoalition ? getLivingStandardPressure(level) : 0;
  let cap = Math.max(0, (day.livingStandards[id]?.approvalCap ?? 100) - pressure);
  let target = LEVEL_TARGETS[level] ?? BASE_TARGET;
  if (isCoalition) target += bonuses.coalitionApproval;

  const { isCrushing, taxReliefBonus, shock } = feelTaxes(day, id);
  // Comes before needs and government, so later bonuses can still lift a crushed stratum above 40.
  target = isCrushing ? Math.min(target, 40) : target + taxReliefBonus;

  const { ceiling, moods } = feelNeeds(day, id);
  // The ceiling cuts first and the penalties come off afterwards: a target of 75 under a ceiling
  // of 30 with two luxuries missing ends at 30 - 6 = 24. Later bonuses may rise above the ceiling
  // again.
  target = Math.min(target, ceiling) + (moods.luxuryShortagePenalty + moods.povertyPenalty);
  if (moods.sustainedNeedsBonus > 0) target = Math.min(100, target + moods.sustainedNeedsBonus);
  target += moods.wealthTrendBonus;
  if (moods.positiveSatisfactionBonus > 0) target = Math.min(100, target + moods.positiveSatisfactionBonus);
  target += moods.unemployedPenalty;
  // Already contains the tax relief, the moods and the coalition bonus, so adding those to it
  // would count them twice.
  const livingStandardBase = target - BASE_TARGET;

  const rule = feelRule(day, id);
  target += Object.values(rule).reduce((sum, points) => sum + points, 0);
  for (const term of [rule.stanceTargetBonus, rule.ideologyTargetBonus, rule.officialTargetBonus]) {
    // Displeasure from these three sources also lowers the cap. At -20 a cap of 60 becomes 40, and
    // approval of 50 falls to 40 today instead of drifting down. Events, decrees and legitimacy
    // move only the target.
    if (term < 0) cap = Math.max(0, cap + term);
  }

  const currentApprovalStart = day.approval[id];
  // A shock above 1 comes off at once, one above 5 also limits the target. With approval 50 and a
  // shock of 10, the day starts at 40 and the target is 50 at most, which gives up to 40 + 0.02 ×
  // 10 = 40.2.
  const start = shock > 1 ? Math.max(0, currentApprovalStart - shock) : currentApprovalStart;
  const shockCapApplied = shock > 5 ? Math.max(0, 70 - 2 * shock) : null;
  if (shockCapApplied !== null) target = Math.min(target, shockCapApplied);
  const smoothed = start + (target - start) * ADJUSTMENT_SPEED;
  // The cap applies after the step and isn't slowed down: falling below it takes one day, while
  // climbing back takes many.
  const capped = Math.min(smoothed, cap);
  const approvalFinal = clampFinite(capped, 0, 100, 50);
  // Only the report depends on this switch; approval and the remembered shock are the same without
  // it.
  if (day.fullBreakdowns) {
    day.approvalBreakdown[id] = {
      baseTarget: BASE_TARGET,
      livingStandardBase,
      taxReliefBonus,
      ...moods,
      ...rule,
      taxShockPenalty: shock > 1 ? -shock : 0,
      shockCapApplied,
      currentApprovalStart,
      targetApprovalPreShockCap: target,
      targetApprovalFinal: target,
      adjustmentSpeed: ADJUSTMENT_SPEED,
      inertiaDelta: smoothed - start,
      effectiveApprovalCap: cap,
      capApplied: smoothed > cap ? cap : null,
      approvalAfterCap: capped,
      approvalFinal,
      isCoalition,
      coalitionCapPenalty: pressure,
    };
  }
  return approvalFinal;
}

/** How a day's taxes sit with a stratum. */
function feelTaxes(day: Day, id: StratumId): { isCrushing: boolean; taxReliefBonus: number; shock: number } {
  // Amounts are compared per head, and at least one head is assumed to keep the divisions finite.
  const members = Math.max(1, day.popStructure[id]);
  const businessTax = Math.max(0, day.stratumBusinessTax[id]) / members;
  // Tariffs are laid on merchants alone.
  const tariff = id === 'merchant' ? Math.max(0, day.taxBreakdown.tariff) / members : 0;
  const tax = Math.max(0, day.stratumHeadTax[id]) / members + businessTax + tariff;
  const income = day.classIncome[id] / members;
  // A heavy tax counts as crushing only if savings can't carry it for more than 100 days. With
  // income 10 and tax 6, a purse of 500 is crushed and one of 700 is not.
  const isCrushing = income > 0.001 && tax > income / 2 && day.wealth[id] / members <= 100 * tax;
  const isLight = getHeadTaxRate(id, day.headTaxRates) < 0.6 && businessTax < 0.01 && tariff < 0.01;
  return {
    isCrushing,
    taxReliefBonus: !isCrushing && isLight ? 5 : 0,
    shock: feelTaxShock(day, id, tax, (day.wealthBeforeHeadTax[id] ?? 0) / members),
  };
}

/** How well a stratum lives: points by cause, and how content it can be at most while it lacks what it can't do without. */
function feelNeeds(day: Day, id: StratumId) {
  const { params } = day;
  const shortages = day.needsShortages[id] ?? [];
  const report = day.needsReport[id];
  const basicShortages = shortages.filter(({ isBasic }) => isBasic).length;
  let ceiling = Number.POSITIVE_INFINITY;
  // Without tracked needs a shortage says nothing, and no ceiling applies.
  if (basicShortages > 0 && (report?.totalTrackedNeeds ?? 0) > 0) {
    // Lacking all basic goods allows no contentment at all, lacking some of them 30.
    ceiling = basicShortages >= Object.keys(STRATA[id].needs).length ? 0 : 30;
  }
  const poverty = day.livingStandardStreaks[id];
  // The streak already includes today. At 1.5 a day, three days cost 4.5, rounded up to 5, and the
  // full 30 is reached after 20 days; at 2.5 a day it takes 12. Other levels cost nothing, however
  // long they last.
  const povertyRate = poverty?.level === '赤贫' ? 2.5 : poverty?.level === '贫困' ? 1.5 : 0;
  // Each missing luxury costs 3 points, up to 15 for five of them. A stratum without a needs
  // report counts as satisfied and gets the 10 points. With a tenth of the population out of work,
  // the unemployed lose 2 + 3 = 5.
  const moods = {
    // Taken from 0: where nothing is lacking, a mere minus sign would leave -0.
    luxuryShortagePenalty: 0 - Math.min(15, 3 * (shortages.length - basicShortages)),
    povertyPenalty: 0 - Math.min(30, Math.ceil(toFiniteNumber(poverty?.streak) * povertyRate)),
    sustainedNeedsBonus: getSustainedNeedsBonus(params.classNeedsHistory?.[id]),
    wealthTrendBonus: getWealthTrendBonus(params.classWealthHistory?.[id]),
    positiveSatisfactionBonus: (report?.satisfactionRatio ?? 1) >= 0.98 ? 10 : 0,
    unemployedPenalty:
      id === 'unemployed' ? -(2 + (30 * day.popStructure.unemployed) / Math.max(1, day.population)) : 0,
  };
  return { ceiling, moods };
}

/** Points that events and the government add or take. */
function feelRule({ params, bonuses, decreeApproval, officialApproval }: Day, id: StratumId) {
  // These are plain points without limits of their own. An absent entry counts as 0, but absent
  // legitimacy is judged as a legitimacy of 0.
  return {
    eventBonus: params.eventApprovalModifiers?.[id] ?? 0,
    decreeBonus: decreeApproval[id] ?? 0,
    stanceTargetBonus: bonuses.stanceApprovalEffects[id] ?? 0,
    ideologyTargetBonus: bonuses.approvalEffects[id] ?? 0,
    officialTargetBonus: officialApproval[id] ?? 0,
    legitimacyPenalty: getIllegitimacyApprovalPenalty(params.previousLegitimacy ?? 0),
  };
}

/** Taxes that eat into wealth hurt at once and are remembered for weeks. */
function feelTaxShock(day: Day, id: StratumId, tax: number, wealthBefore: number): number {
  // Someone who owned next to nothing before the tax has no burden, which also avoids a division
  // by zero.
  const burden = wealthBefore > 0.01 ? tax / wealthBefore : 0;
  let today = 0;
  // Both slopes meet at 25 when the burden is 20 %. A burden of 11 % gives 0.06 / 0.15 × 25 = 10,
  // one of 60 % gives 37.5, and 50 is the most.
  if (burden > 0.2) today = 25 + Math.min(25, ((burden - 0.2) / 0.8) * 25);
  else if (burden > 0.05) today = ((burden - 0.05) / 0.15) * 25;
  // With 10 remembered from before and 10 today, 9.7 + 5 = 14.7 is kept. Without new shocks the
  // memory halves in about 23 days.
  const remembered = Math.max(0, (day.params.previousTaxShock?.[id] ?? 0) * 0.97 + today * 0.5);
  day.taxShock[id] = remembered;
  // The larger of the two counts, not their sum: a first shock of 10 hurts by 10 today, though
  // only 5 are remembered.
  return Math.max(today, remembered);
}

function getSustainedNeedsBonus(history: readonly number[] = []): number {
  let days = 0;
  // Counts back from the newest entry and stops at the first day below 95 % or at the start of the
  // history. One bad day therefore ends the bonus until three good ones follow; three give 1.8
  // points, twenty give 12.
  while (days < 20 && (history[history.length - 1 - days] ?? 0) >= 0.95) days += 1;
  return days >= 3 ? Math.min(15, 0.6 * days) : 0;
}

/** Whether a stratum grew richer or poorer: the newer half of the last weeks against the older one. */
function getWealthTrendBonus(history: readonly number[] = []): number {
  // Each half needs at least 7 days, so fewer than 14 entries give no bonus; from 20 on, only the
  // newest 20 are read.
  const days = Math.min(10, Math.floor(history.length / 2));
  if (days < 7) return 0;
  let recent = 0;
  let earlier = 0;
  for (let back = 1; back <= days; back += 1) {
    recent += (history[history.length - back] ?? 0) / days;
    earlier += (history[history.length - days - back] ?? 0) / days;
  }
  // An older average of 1 or less is too small to compare with and counts as no change.
  const change = earlier > 1 ? (recent - earlier) / earlier : 0;
  // A rise from 100 to 110 gives 50 × 0.1 = 5 points and a fall to 90 takes 5. Changes of up to 5
  // % are ignored, and from 30 % on the effect stays at 15.
  return Math.abs(change) > 0.05 ? Math.sign(change) * Math.min(15, 50 * Math.abs(change)) : 0;
}
