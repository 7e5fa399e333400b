/*
 * Works out how satisfied each class of a vassal can be at most, and why. The classes start from
 * the same base; policies, wealth, the overlord's situation, military strength and tribute then
 * add or take points, and each change other than zero is noted as a factor with a name and a
 * description. The sums are held within the absolute limits only at the end, so the factors
 * needn't add up to the final cap.
 */
import { clampFinite } from '../../platform/numbers';
import type { VassalPolicyFamily } from '../diplomacy/config';
import { getReputationClass, type ReputationClass } from '../diplomacy/reputation';
import type { Nation, SocialClass } from '../records';
import { getVassalPolicy } from './policies';
import { SOCIAL_CLASSES } from './social-classes';

// No class of a vassal can be happier than its place under the player allows.

type CapChange = Readonly<Record<SocialClass, number>>;
const cap = (elites: number, commoners: number, underclass: number): CapChange => ({ elites, commoners, underclass });

/**
 * Penalties are negative throughout, so they are added just like bonuses, and their limits are
 * lower bounds.
 */
export const SATISFACTION_CAP_CONFIG = {
  baseCap: 95,
  absoluteMin: 20,
  absoluteMax: 98,
  policies: {
    labor: { standard: cap(0, 0, 0), exploitation: cap(2, -8, -15), slavery: cap(5, -15, -30) },
    trade: {
      free: cap(-3, 3, 2),
      preferential: cap(0, 0, 0),
      exclusive: cap(3, -5, -3),
      dumping: cap(5, -10, -8),
      looting: cap(8, -15, -12),
    },
    governance: { autonomous: cap(5, 3, 2), puppet_govt: cap(0, -3, -3), direct_rule: cap(-10, -8, -5) },
    military: { autonomous: cap(2, 2, 2), call_to_arms: cap(0, -3, -5), auto_join: cap(-3, -8, -10) },
    investment: { autonomous: cap(0, 0, 0), guided: cap(2, -2, -3), forced: cap(5, -8, -10) },
  },
  economy: {
    perCapitaRatioEffect: { above1Penalty: -5, below1Bonus: 3, maxPenalty: -20, maxBonus: 10 },
    wealthRatioEffect: { above1Penalty: -3, below1Bonus: 2, maxPenalty: -15, maxBonus: 8 },
  },
  international: { atWar: -5, hasIndependenceSupport: -10, reputationEffect: { good: 5, neutral: 0, bad: -10 } },
  military: { strongSuzerain: 5, weakSuzerain: -10 },
  tribute: { perPercentPenalty: -0.3, maxPenalty: -15 },
} as const;

/** The player's side of the comparison. */
export interface SuzerainContext {
  /**
   * Without figures the overlord counts as having 10,000 silver for a million people, which is
   * 0.01 a head.
   */
  suzereainWealth?: number;
  suzereainPopulation?: number;
  /** Units, by the hundred. */
  suzereainMilitary?: number;
  suzereainAtWar?: boolean;
  /**
   * Either a score, which getReputationClass sorts, or the class itself; neutral when left out.
   */
  suzereainReputation?: number | ReputationClass;
  hasIndependenceSupport?: boolean;
}

/** Where each family of policies stands in the tables, and what the player reads. */
export const POLICY_FAMILIES = [
  ['labor', 'labor', '劳工政策'],
  ['tradePolicy', 'trade', '贸易政策'],
  ['governance', 'governance', '治理政策'],
  ['military', 'military', '军事政策'],
  ['investmentPolicy', 'investment', '投资政策'],
] as const satisfies readonly (readonly [VassalPolicyFamily, keyof typeof SATISFACTION_CAP_CONFIG.policies, string])[];

interface CapFactor {
  name: string;
  /**
   * Points as added, before the final limits.
   */
  value: number;
  desc: string;
}

interface SatisfactionCaps extends Record<SocialClass, number> {
  factors: Record<SocialClass, CapFactor[]>;
  baseCap: number;
}

const REPUTATION_NAMES: Readonly<Record<ReputationClass, string>> = { good: '良好', neutral: '普通', bad: '恶劣' };

interface RatioEffect {
  above1Penalty: number;
  below1Bonus: number;
  maxPenalty: number;
  maxBonus: number;
}

/** Who is richer than his overlord bears him badly. */
function weighRatio(ratio: number, { above1Penalty, below1Bonus, maxPenalty, maxBonus }: RatioEffect): number {
  // With the values per head, a ratio of 3 gives (3 - 1) * -5 = -10, and from 5 upward it stays at
  // -20. At exactly 1 the result is 0.
  return ratio > 1 ? Math.max(maxPenalty, (ratio - 1) * above1Penalty) : Math.min(maxBonus, (1 - ratio) * below1Bonus);
}

export function calculateDynamicSatisfactionCap(nation: Nation, context: SuzerainContext = {}): SatisfactionCaps {
  const { baseCap, absoluteMin, absoluteMax, policies, economy, international, military, tribute } =
    SATISFACTION_CAP_CONFIG;
  const caps: SatisfactionCaps = {
    elites: baseCap,
    commoners: baseCap,
    underclass: baseCap,
    factors: { elites: [], commoners: [], underclass: [] },
    baseCap,
  };
  const add = (socialClass: SocialClass, name: string, value: number, desc: string): void => {
    // Keeps whatever changes nothing out of the list of factors.
    if (value === 0) return;
    caps[socialClass] += value;
    caps.factors[socialClass].push({ name, value, desc });
  };
  const addToAll = (name: string, value: number, desc: string): void => {
    for (const socialClass of SOCIAL_CLASSES) add(socialClass, name, value, desc);
  };

  const policy = getVassalPolicy(nation);
  for (const [field, family, name] of POLICY_FAMILIES) {
    const rows: Readonly<Record<string, CapChange>> = policies[family];
    // A policy without a row leaves the cap alone. The default policies give the elites +5, the
    // commoners 3 - 3 = 0 and the underclass 2 - 5 = -3.
    const row = Object.hasOwn(rows, policy[field]) ? rows[policy[field]] : undefined;
    if (row) for (const socialClass of SOCIAL_CLASSES) add(socialClass, name, row[socialClass], policy[field]);
  }

  const wealth = nation.wealth || 500;
  const suzerainWealth = context.suzereainWealth ?? 10_000;
  // The lower bounds keep both divisions finite when the overlord has no wealth or no people.
  const suzerainPerHead = Math.max(0.0001, suzerainWealth / Math.max(1, context.suzereainPopulation ?? 1_000_000));
  // 500 silver among 10,000 people is 0.05 a head; against the default overlord's 0.01 that is a
  // ratio of 5 and the full -20.
  const perHead = wealth / (nation.population || 10_000) / suzerainPerHead;
  addToAll('人均财富对比', weighRatio(perHead, economy.perCapitaRatioEffect), `比值${perHead.toFixed(2)}`);
  const total = wealth / Math.max(1, suzerainWealth);
  addToAll('总财富对比', weighRatio(total, economy.wealthRatioEffect), `比值${total.toFixed(2)}`);

  if (context.suzereainAtWar) addToAll('宗主国战争', international.atWar, '战时动荡');
  if (context.hasIndependenceSupport) addToAll('外部独立支持', international.hasIndependenceSupport, '有势力支持独立');
  const { suzereainReputation = 'neutral' } = context;
  const reputation =
    typeof suzereainReputation === 'number' ? getReputationClass(suzereainReputation) : suzereainReputation;
  addToAll('国际声誉', international.reputationEffect[reputation], REPUTATION_NAMES[reputation]);
  const strength = (nation.militaryStrength || 0.1) / Math.max(0.01, context.suzereainMilitary ?? 1);
  // From 0.3 to 0.8, both ends included, strength changes nothing.
  const fear = strength < 0.3 ? military.strongSuzerain : strength > 0.8 ? military.weakSuzerain : 0;
  addToAll('军事力量对比', fear, `军力比${strength.toFixed(2)}`);
  const percent = (nation.tributeRate ?? 0) * 100;
  if (percent > 0) {
    // A rate of 0.1 is 10 percent and takes 3 points; from 50 percent on the loss stays at 15.
    const burden = Math.max(tribute.maxPenalty, percent * tribute.perPercentPenalty);
    addToAll('朝贡负担', burden, `${Math.round(percent)}%朝贡率`);
  }
  // The limits apply to the sum and not step by step, so a later bonus can still make up for an
  // earlier penalty in full.
  for (const socialClass of SOCIAL_CLASSES)
    caps[socialClass] = clampFinite(caps[socialClass], absoluteMin, absoluteMax);
  return caps;
}
