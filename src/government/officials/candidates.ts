/*
 * One candidate for office is drawn step by step, and each step feeds the next. The stratum he
 * comes from shapes his stats, the stats shape his effects, and drawbacks are then mixed into the
 * same effects. Cost and number of effects set the base salary; stance and corruption set his
 * greed, and greed together with the stats his ambition, which scales the salary he asks. The
 * order of the calls therefore matters. Nothing is stored here: the caller gets a new official who
 * is not yet hired.
 */
import type { PerResource, PerStratum, StratumId } from '../../content/records';
import { now } from '../../platform/clock';
import { drawBetween, drawWhole, pickWeighted } from '../../platform/dice';
import { clampFinite, sanitizeAmount } from '../../platform/numbers';
import type { EffectEntry, Official, OfficialStat, OfficialStats, PolityOfficialPreferences } from '../records';
import { estimateEffectCost, type PriceList } from './effect-cost';
import { addEffect } from './effect-map';
import { rollEffectsFromStats, rollOfficialTrait } from './effects-rolls';
import { generateOfficialName } from './names';
import { generatePoliticalStance, getPoliticalStance } from './stances';

/** Officials come from these strata only. */
const CANDIDATE_STRATA: readonly StratumId[] = [
  'peasant',
  'worker',
  'scribe',
  'merchant',
  'cleric',
  'landowner',
  'engineer',
  'artisan',
  'soldier',
  'navigator',
  'capitalist',
];

/** Bounds of the base salary, silver a day. */
export const OFFICIAL_SALARY_MIN = 15;
/**
 * The bounds hold for the base alone. The salary asked is the base times 0.8 to 1.7, depending on
 * ambition, so it can fall below the minimum.
 */
export const OFFICIAL_SALARY_MAX = 2500;

/** Who has people and influence sends officials, as far as the form of government lets him. */
function drawSourceStratum(
  popStructure: PerStratum,
  classInfluence: PerStratum,
  stratumWeights: PerStratum = {},
): StratumId {
  // Less than one whole person does not count. Whoever is present thus makes the sum of people at
  // least 1, and the division below is sound.
  const present = CANDIDATE_STRATA.filter((id) => (popStructure[id] ?? 0) >= 1);
  const people = present.reduce((sum, id) => sum + (popStructure[id] ?? 0), 0);
  const influence = present.reduce((sum, id) => sum + sanitizeAmount(classInfluence[id]), 0);
  const weigh = (id: StratumId): number => {
    const peopleShare = (popStructure[id] ?? 0) / people;
    // When nobody present has influence the share is 0 for all, rather than a division by zero,
    // and people alone decide.
    const influenceShare = influence > 0 ? sanitizeAmount(classInfluence[id]) / influence : 0;
    // A merchant class with a tenth of the people and half the influence weighs 0.04 + 0.3 = 0.34.
    // A preference of 0 counts as 1, like a missing one, and the floor of 0.01 leaves every
    // stratum present a small chance.
    return Math.max(0.01, (0.4 * peopleShare + 0.6 * influenceShare) * (stratumWeights[id] || 1));
  };
  return pickWeighted(present, weigh) ?? 'scribe';
}

interface StatDraw {
  range: readonly [number, number];
  min: number;
  /** Points that a stratum's people have ahead of others. */
  bonuses: PerStratum;
}

const STAT_DRAWS: Readonly<Record<OfficialStat, StatDraw>> = {
  prestige: { range: [30, 69], min: 10, bonuses: { landowner: 10, cleric: 8, merchant: 5, capitalist: 5 } },
  administrative: { range: [25, 59], min: 10, bonuses: { scribe: 20, engineer: 15, merchant: 10, capitalist: 8 } },
  military: { range: [15, 44], min: 5, bonuses: { soldier: 30, landowner: 10, navigator: 8 } },
  diplomacy: {
    range: [20, 54],
    min: 5,
    bonuses: { merchant: 20, cleric: 15, navigator: 15, capitalist: 10, scribe: 5 },
  },
};

function drawStats(sourceStratum: StratumId, statBonuses: Partial<OfficialStats> = {}): OfficialStats {
  const draw = (stat: OfficialStat): number => {
    const { range, min, bonuses } = STAT_DRAWS[stat];
    // Origin comes first, the form of government second: a scribe who rolls 50 for administration
    // has 70, and a bonus of 40 stops at 100.
    const value = clampFinite(drawWhole(...range) + (bonuses[sourceStratum] ?? 0), min, 100);
    const bonus = statBonuses[stat];
    return bonus ? clampFinite(value + bonus, 5, 100) : value;
  };
  return {
    prestige: draw('prestige'),
    administrative: draw('administrative'),
    military: draw('military'),
    diplomacy: draw('diplomacy'),
  };
}

function drawDrawbacks(sourceStratum: StratumId, epoch: number, effectCount: number): EffectEntry[] {
  // The chance grows with the era and jumps at three effects: in epoch 4 it is 0.52 with two
  // effects and 0.82 with three.
  if (Math.random() >= 0.4 + 0.03 * epoch + (effectCount >= 3 ? 0.3 : 0)) return [];
  const drawbacks = [rollOfficialTrait(sourceStratum, epoch)];
  // Each effect beyond the third gives one more try, so five effects bring one to three drawbacks
  // once the first roll has passed.
  for (let tries = effectCount - 3; tries > 0; tries -= 1) {
    if (Math.random() < 0.65) drawbacks.push(rollOfficialTrait(sourceStratum, epoch));
  }
  return drawbacks;
}

function calculateBaseSalary(costScore: number, effectCount: number, epoch: number): number {
  // The weight of the effects rises from 0.1 in epoch 0 to its full 1 from epoch 6 on, so early
  // officials cost much the same whatever they can do.
  const eraWeight = Math.min(1, 0.1 + 0.15 * epoch);
  // The score is held between 0.5 and 15, so drawbacks cannot push the pay below the fixed 20. A
  // score of 5 in epoch 2 gives 20 + 5 × 0.4 × 20 = 60; with three effects that is 60 × 0.95 ×
  // 1.2, rounded to 68.
  const worth = 20 + Math.min(15, Math.max(0.5, costScore)) * eraWeight * 20;
  const salary = Math.round(worth * (0.65 + 0.15 * epoch) * (1 + (effectCount - 1) * 0.1));
  return clampFinite(salary, OFFICIAL_SALARY_MIN, OFFICIAL_SALARY_MAX);
}

const RICH_STRATA: readonly StratumId[] = ['merchant', 'capitalist', 'landowner'];
const SELFLESS_STANCES: readonly string[] = [
  'primitive_communism',
  'scientific_socialism',
  'anarchism',
  'eco_socialism',
];

/** 0.3 to 3. */
function drawGreed(sourceStratum: StratumId, stanceId: string, corruption: number): number {
  const spectrum = getPoliticalStance(stanceId)?.spectrum;
  let greed = drawBetween(0.8, 1.2);
  if (RICH_STRATA.includes(sourceStratum)) greed += drawBetween(0.2, 0.4);
  if (spectrum === 'left') greed -= 0.25;
  if (spectrum === 'right') greed += 0.1;
  if (SELFLESS_STANCES.includes(stanceId)) greed -= 0.2;
  // Any corruption at all adds 0.3 at once, then 5 for each unit: 0.1 makes 0.8.
  if (corruption > 0) greed += 0.3 + 5 * corruption;
  return Math.round(clampFinite(greed, 0.3, 3) * 100) / 100;
}

/** One person who would like an office. `index` is his place among the candidates of the day. */
export function generateOfficialCandidate(
  epoch: number,
  popStructure: PerStratum,
  classInfluence: PerStratum,
  market: PriceList,
  rates: PerResource | null | undefined,
  index: number,
  preferences?: PolityOfficialPreferences | null,
): Official {
  const sourceStratum = drawSourceStratum(popStructure, classInfluence, preferences?.stratumWeights);
  const stats = drawStats(sourceStratum, preferences?.statBonuses);
  // Later eras ask for more effects, which in turn makes drawbacks likelier and raises the salary.
  const [minEffects, maxEffects] = epoch <= 2 ? [1, 3] : epoch <= 5 ? [2, 4] : [3, 5];
  const { effects, rawEffects, effectCount, totalCostScore } = rollEffectsFromStats(stats, epoch, {
    minEffects,
    maxEffects,
  });
  let costScore = totalCostScore;
  for (const drawback of drawDrawbacks(sourceStratum, epoch, effectCount)) {
    // A drawback changes the score by only half its estimated cost, and does not add to
    // effectCount.
    costScore -= 0.5 * estimateEffectCost(drawback, market, rates);
    addEffect(effects, drawback.type, drawback.target, drawback.value);
  }
  const baseSalary = calculateBaseSalary(costScore, effectCount, epoch);
  const stance = generatePoliticalStance(sourceStratum, epoch, market);
  // This has to come after the drawbacks were added, or corruption that one of them brings would
  // not show in his greed.
  const greed = drawGreed(sourceStratum, stance.stanceId, effects.corruption ?? 0);
  const { prestige, administrative, military, diplomacy } = stats;
  // Dividing the four stats by 8 gives half their mean, so talent is 50 at most.
  const talent = Math.floor((prestige + administrative + military + diplomacy) / 8);
  // Stats that sum to 200 give 25, a greed of 1 adds 20, and a draw of 7 makes 52, which raises
  // the salary by 22 %.
  const ambition = clampFinite(talent + Math.floor(greed * 20) + drawWhole(0, 14), 5, 100);

  // The index keeps apart candidates made at the same moment. Stats are given twice, as one object
  // and as single fields, with the same values. The influence bonus gains 0.05 for each 1250
  // silver of base salary and stops at 0.25.
  return {
    id: `off_${now().toString(36)}_${index}_${Math.random().toString(36).slice(2, 7)}`,
    name: generateOfficialName(epoch),
    sourceStratum,
    hireDate: null,
    stats,
    ...stats,
    level: 1,
    xp: 0,
    xpToNextLevel: 100,
    ambition,
    greed,
    effects,
    rawEffects,
    stratumInfluenceBonus: Math.min(0.25, drawBetween(0.03, 0.08) + (baseSalary / 1250) * 0.05),
    salary: Math.round(baseSalary * Math.max(0.8, 1 + (ambition - 30) * 0.01)),
    baseSalary,
    wealth: 0,
    politicalStance: stance.stanceId,
    stanceConditionParams: stance.conditionParams,
    stanceConditionText: stance.conditionText,
    stanceActiveEffects: stance.activeEffects,
    stanceUnsatisfiedPenalty: stance.unsatisfiedPenalty,
    propertyPolicy: 'private',
    lastPolicyChangeDay: -999,
  };
}
