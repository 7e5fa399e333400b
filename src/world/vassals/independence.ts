/*
 * Works out how a vassal's independence pressure moves in a day, once as a single number and once
 * as an itemised list. Both calculateIndependenceGrowth and getIndependenceChangeBreakdown take
 * their terms from listTerms, so a new influence belongs there to reach both. Control measures
 * come in separately: the first is handed their sum, while the second gathers them through
 * listMeasures. A net rise is scaled by difficulty; a fall isn't.
 */
import { getVassalIndependenceMultiplier } from '../../content/difficulty';
import { EPOCHS } from '../../content/epochs';
import { toFiniteNumber } from '../../platform/numbers';
import { calculateAverageSatisfaction } from '../diplomacy/config';
import type { ControlMeasure, ControlMeasureId, Nation } from '../records';
import { calculateGovernorEffects, type GovernorOfficial } from './governors';
import { getVassalPolicy } from './policies';
import { POLICY_FAMILIES } from './satisfaction-cap';

const policy = (effect: number, name: string) => ({ effect, name });

/** Points a day by which a vassal's will to be free grows. */
export const INDEPENDENCE_CHANGE_CONFIG = {
  baseGrowthRate: 0.02,
  eraMultiplierStep: 0.3,
  policies: {
    labor: {
      standard: policy(0, '正常雇佣'),
      exploitation: policy(0.05, '压榨剥削'),
      slavery: policy(0.1, '强制劳动'),
    },
    trade: {
      free: policy(-0.01, '自由贸易'),
      preferential: policy(0, '优惠准入'),
      exclusive: policy(0.04, '排他贸易'),
      dumping: policy(0.08, '倾销市场'),
      looting: policy(0.1, '资源掠夺'),
    },
    governance: {
      autonomous: policy(-0.03, '自治'),
      puppet_govt: policy(0, '傀儡政府'),
      direct_rule: policy(0.1, '直接统治'),
    },
    military: {
      autonomous: policy(-0.01, '自主参战'),
      call_to_arms: policy(0.05, '战争征召'),
      auto_join: policy(0.1, '自动参战'),
    },
    investment: {
      autonomous: policy(0, '自主投资'),
      guided: policy(0.04, '引导投资'),
      forced: policy(0.1, '强制投资'),
    },
  },
  satisfaction: { baseLine: 50, divisor: 1000 },
  economy: { totalWealthFactor: 0.015, perCapitaFactor: 0.015 },
  tribute: { multiplier: 0.5 },
} as const;

/** Points a day that each measure takes off; a garrison that is too weak holds down a fifth. */
export const CONTROL_EFFECTS = { garrison: 0.5, weakGarrison: 0.1, assimilation: 0.25, economicAid: 0.1 } as const;

/**
 * An object without an active field counts as on; only an explicit false turns it off. The null
 * test is needed because typeof null is 'object' too.
 */
export const isMeasureActive = (measure: ControlMeasure | undefined): boolean =>
  measure === true || (typeof measure === 'object' && measure !== null && measure.active !== false);

/**
 * From listTerms a positive value raises the pressure; from listMeasures it is the amount taken
 * off.
 */
interface Term {
  name: string;
  value: number;
  description: string;
}

/**
 * Each class with the influence assumed when the nation gives no figure for it.
 */
const CLASSES = [
  ['elites', 0.4],
  ['commoners', 0.35],
  ['underclass', 0.25],
] as const;

/**
 * The average gap to a satisfaction of 50, weighted by influence: 30 in all classes gives 20 /
 * 1000 = 0.02 points a day, and 80 gives -0.03. A missing class counts as 50 with its usual
 * weight, which draws the result towards 0.
 */
function measureDiscontent({ socialStructure }: Nation): number {
  if (!socialStructure) return 0;
  const { baseLine, divisor } = INDEPENDENCE_CHANGE_CONFIG.satisfaction;
  let sum = 0;
  let weights = 0;
  for (const [id, usual] of CLASSES) {
    const influence = toFiniteNumber(socialStructure[id]?.influence, usual);
    sum += (baseLine - toFiniteNumber(socialStructure[id]?.satisfaction, baseLine)) * influence;
    weights += influence;
  }
  return weights > 0 ? sum / weights / divisor : 0;
}

/** Everything that moves the will to be free, before the player's measures. The days add it up; the screens list it. */
function listTerms(nation: Nation, epoch: number, suzerainWealth: number, suzerainPopulation: number): Term[] {
  const { baseGrowthRate, eraMultiplierStep, policies, economy, tribute } = INDEPENDENCE_CHANGE_CONFIG;
  const era = epoch || 1;
  // In era 3 the first term is 0.02 * (1 + 2 * 0.3) = 0.032 points a day; an epoch of 0 counts as
  // 1.
  const terms: Term[] = [
    {
      name: '民族意识觉醒',
      value: baseGrowthRate * (1 + Math.max(0, era - 1) * eraMultiplierStep),
      description: `基础+时代${era} ${EPOCHS[era]?.name}加成`,
    },
  ];
  const current = getVassalPolicy(nation);
  for (const [field, family, name] of POLICY_FAMILIES) {
    const rows: Readonly<Record<string, { effect: number; name: string }>> = policies[family];
    // A policy value without a row adds no term, instead of failing on its effect.
    const row = Object.hasOwn(rows, current[field]) ? rows[current[field]] : undefined;
    if (row) terms.push({ name, value: row.effect, description: row.name });
  }
  const discontent = measureDiscontent(nation);
  terms.push({
    name: discontent > 0 ? '民众不满' : '民众满意',
    value: discontent,
    description: `平均满意度${Math.round(calculateAverageSatisfaction(nation.socialStructure))}%`,
  });
  const wealth = nation.wealth || 500;
  const total = wealth / Math.max(1000, suzerainWealth || 10_000);
  // Wealth per head against the suzerain's: 5000 among 10,000 is 0.5, and 10,000 among 1,000,000
  // is 0.01, so the ratio is 50. The lower bounds keep the divisors away from 0.
  const perHead =
    wealth /
    Math.max(1, nation.population || 10_000) /
    Math.max(0.0001, Math.max(1000, suzerainWealth || 10_000) / Math.max(10_000, suzerainPopulation || 1_000_000));
  // A ratio of 1 adds nothing. With the figures above, (ln 0.5 + ln 50) * 0.015 is about 0.048.
  // The floor of 0.01 limits what a very poor vassal's ratios can take off to about 0.069 each.
  const growth =
    Math.log(Math.max(0.01, total)) * economy.totalWealthFactor +
    Math.log(Math.max(0.01, perHead)) * economy.perCapitaFactor;
  terms.push({
    name: growth > 0 ? '经济繁荣' : '经济落后',
    value: growth,
    description: `财富比${total.toFixed(2)}，人均比${perHead.toFixed(2)}`,
  });
  const rate = toFiniteNumber(nation.tributeRate);
  terms.push({ name: '朝贡负担', value: rate * tribute.multiplier, description: `朝贡率${Math.round(rate * 100)}%` });
  return terms;
}

/** The day's change of a vassal's independence pressure. */
export function calculateIndependenceGrowth(
  nation: Nation,
  epoch: number,
  controlReduction = 0,
  suzerainWealth = 10_000,
  suzerainPopulation = 1_000_000,
  difficultyLevel = 'normal',
): number {
  const terms = listTerms(nation, epoch, suzerainWealth, suzerainPopulation);
  // The reduction is the starting value of the sum, so difficulty applies to what is left after
  // the measures: terms of 0.3 against 0.1 leave 0.2 to be multiplied.
  const change = terms.reduce((sum, { value }) => sum + value, -controlReduction);
  return change > 0 ? change * getVassalIndependenceMultiplier(difficultyLevel) : change;
}

export interface IndependenceFactor extends Term {
  effect: 'increase' | 'decrease';
}

export interface IndependenceBreakdown {
  current: number;
  cap: number;
  dailyChange: number;
  difficultyMultiplier: number;
  difficultyLevel: string;
  totalIncrease: number;
  totalDecrease: number;
  adjustedIncrease: number;
  increaseFactors: IndependenceFactor[];
  decreaseFactors: IndependenceFactor[];
  /** null: it doesn't come to that. */
  daysToMax: number | null;
  daysToZero: number | null;
}

/**
 * The governor is left out because his effect has to be computed from the official; these have
 * fixed values in CONTROL_EFFECTS.
 */
const MEASURES: readonly (readonly [Exclude<ControlMeasureId, 'governor'>, string, string])[] = [
  ['garrison', '驻军占领', '军事镇压'],
  ['economicAid', '经济扶持', '改善民生'],
  ['assimilation', '文化同化', '降低独立意识'],
];

function listMeasures(nation: Nation, officials: readonly GovernorOfficial[]): Term[] {
  const { governor, ...measures } = nation.vassalPolicy?.controlMeasures ?? {};
  const terms: Term[] = [];
  if (isMeasureActive(governor)) {
    const officialId = typeof governor === 'object' ? governor.officialId : null;
    const official = officialId ? officials.find(({ id }) => id === officialId) : undefined;
    // Only the figures are used; an event rolled in this call has no effect on the nation.
    const effects = official && calculateGovernorEffects(official, nation);
    terms.push({
      name: '派遣总督',
      value: effects ? effects.independenceReduction + effects.independenceCapReduction : 0,
      description: official
        ? `${official.name}（威望${official.stats?.prestige ?? official.prestige ?? 50}）`
        : '基础效果（需指派官员）',
    });
  }
  for (const [id, name, description] of MEASURES) {
    if (isMeasureActive(measures[id])) terms.push({ name, value: CONTROL_EFFECTS[id], description });
  }
  return terms;
}

/** The same change, item by item. */
export function getIndependenceChangeBreakdown(
  nation: Nation,
  epoch = 1,
  officials: readonly GovernorOfficial[] = [],
  suzerainWealth = 10_000,
  suzerainPopulation = 1_000_000,
  difficultyLevel = 'normal',
): IndependenceBreakdown {
  const terms = listTerms(nation, epoch, suzerainWealth, suzerainPopulation);
  const increaseFactors: IndependenceFactor[] = [];
  const decreaseFactors: IndependenceFactor[] = [];
  for (const term of terms) {
    // Decreases are turned positive, so both lists hold plain amounts; a term of exactly 0 appears
    // in neither.
    if (term.value > 0) increaseFactors.push({ ...term, effect: 'increase' });
    else if (term.value < 0) decreaseFactors.push({ ...term, value: -term.value, effect: 'decrease' });
  }
  // Kept even at 0, so a vacant governor's post still shows.
  for (const term of listMeasures(nation, officials)) decreaseFactors.push({ ...term, effect: 'decrease' });
  const sum = (factors: readonly Term[]): number => factors.reduce((total, { value }) => total + value, 0);
  const totalIncrease = sum(increaseFactors);
  const totalDecrease = sum(decreaseFactors);
  const difficultyMultiplier = getVassalIndependenceMultiplier(difficultyLevel);
  const isGrowing = totalIncrease > totalDecrease;
  // The factor is used only while increases outweigh decreases, matching
  // calculateIndependenceGrowth; at a balance or a fall it is 1.
  const scale = isGrowing ? difficultyMultiplier : 1;
  const dailyChange = (totalIncrease - totalDecrease) * scale;
  const current = toFiniteNumber(nation.independencePressure);
  // Days are reckoned at today's pace and rounded up: from 40 at 0.25 a day, 60 / 0.25 = 240 days
  // to the cap.
  return {
    current,
    cap: 100,
    dailyChange,
    difficultyMultiplier,
    difficultyLevel,
    totalIncrease,
    totalDecrease,
    adjustedIncrease: totalIncrease * scale,
    increaseFactors,
    decreaseFactors,
    daysToMax: dailyChange > 0 ? Math.ceil((100 - current) / dailyChange) : null,
    daysToZero: dailyChange < 0 ? Math.ceil(current / -dailyChange) : null,
  };
}
