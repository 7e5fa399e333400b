import type { LivingLevel } from '../content/living-levels';
import type { PerStratum, StratumId } from '../content/records';
import { STRATA } from '../content/strata';
import { clampFinite } from '../platform/numbers';

export const LEGITIMACY_LEVELS = {
  HIGH: 'high',
  MEDIUM: 'medium',
  LOW: 'low',
  ILLEGITIMATE: 'illegitimate',
} as const;
type LegitimacyLevel = (typeof LEGITIMACY_LEVELS)[keyof typeof LEGITIMACY_LEVELS];

/** The share of influence that a coalition should aim at. */
export const COALITION_INFLUENCE_TARGET = 0.4;

/** Those who rule expect to live well: it lowers the highest approval they give. */
export const LIVING_STANDARD_PRESSURE: Readonly<Record<LivingLevel, number>> = {
  赤贫: 25,
  贫困: 20,
  温饱: 15,
  小康: 10,
  富裕: 5,
  奢华: 0,
};

export function getLivingStandardPressure(level: string | null | undefined): number {
  return level && Object.hasOwn(LIVING_STANDARD_PRESSURE, level) ? LIVING_STANDARD_PRESSURE[level as LivingLevel] : 0;
}

export function isInRulingCoalition(stratum: string, coalition: readonly string[] = []): boolean {
  return coalition.includes(stratum);
}

/** 0 to 1. */
export function getCoalitionInfluenceShare(
  coalition: readonly StratumId[],
  classInfluence: PerStratum,
  totalInfluence: number,
): number {
  if (!(totalInfluence > 0)) return 0;
  return coalition.reduce((sum, id) => sum + (classInfluence[id] ?? 0), 0) / totalInfluence;
}

interface CoalitionMood {
  classApproval?: PerStratum;
  coalitionMembers?: readonly StratumId[];
  classInfluence?: PerStratum;
}

/** 0 to 100: how content the ruling strata are, by their influence. Who has none yet counts for 1. */
export function getCoalitionApproval({
  classApproval = {},
  coalitionMembers = [],
  classInfluence = {},
}: CoalitionMood): number {
  let approval = 0;
  let weight = 0;
  for (const id of coalitionMembers) {
    const influence = classInfluence[id] || 1;
    approval += (classApproval[id] ?? 50) * influence;
    weight += influence;
  }
  return weight > 0 ? approval / weight : 50;
}

/** What unhappy rulers leave of their legitimacy: 0.5 to 1. */
export const getApprovalFactor = (coalitionApproval: number): number =>
  coalitionApproval < 50 ? 0.5 + coalitionApproval / 100 : 1;

/** 0 to 100: what the ruling strata weigh, less when they are unhappy themselves. */
export function calculateLegitimacy(influenceShare: number, mood?: CoalitionMood): number {
  const factor = mood?.classApproval ? getApprovalFactor(getCoalitionApproval(mood)) : 1;
  return clampFinite(influenceShare * 100 * factor, 0, 100, 0);
}

export function getLegitimacyLevel(legitimacy: number): LegitimacyLevel {
  if (legitimacy >= 80) return LEGITIMACY_LEVELS.HIGH;
  if (legitimacy >= 60) return LEGITIMACY_LEVELS.MEDIUM;
  return legitimacy >= 40 ? LEGITIMACY_LEVELS.LOW : LEGITIMACY_LEVELS.ILLEGITIMATE;
}

const ORGANIZATION_MULTIPLIERS: Readonly<Record<LegitimacyLevel, number>> = {
  high: 0.3,
  medium: 0.6,
  low: 1,
  illegitimate: 1.5,
};

/** How fast a stratum organises against the government. */
export function getLegitimacyOrganizationMultiplier(legitimacy: number, isCoalition: boolean): number {
  return isCoalition ? 1.5 : ORGANIZATION_MULTIPLIERS[getLegitimacyLevel(legitimacy)];
}

/** 0.3 to 1: the share of due taxes that is collected. */
export function getLegitimacyTaxModifier(legitimacy: number): number {
  return 0.3 + (0.7 * clampFinite(legitimacy, 0, 100, 0)) / 100;
}

/** Points of approval. */
export function getIllegitimacyApprovalPenalty(legitimacy: number): number {
  return getLegitimacyLevel(legitimacy) === LEGITIMACY_LEVELS.ILLEGITIMATE ? -15 : 0;
}

/** Who can be asked to rule: every stratum with people but the unemployed. */
export function getEligibleCoalitionStrata(popStructure: PerStratum): StratumId[] {
  return (Object.keys(STRATA) as StratumId[]).filter((id) => id !== 'unemployed' && (popStructure[id] ?? 0) > 0);
}

export interface LegitimacyLevelInfo {
  name: string;
  color: string;
  bgColor: string;
  borderColor: string;
  icon: string;
  description: string;
}

const LEVEL_INFO: Readonly<Record<LegitimacyLevel, LegitimacyLevelInfo>> = {
  high: {
    name: '高合法性',
    color: 'text-green-400',
    bgColor: 'bg-green-900/20',
    borderColor: 'border-green-500/50',
    icon: 'Crown',
    description: '政府获得广泛支持',
  },
  medium: {
    name: '中合法性',
    color: 'text-blue-400',
    bgColor: 'bg-blue-900/20',
    borderColor: 'border-blue-500/50',
    icon: 'Shield',
    description: '政府运转正常',
  },
  low: {
    name: '低合法性',
    color: 'text-yellow-400',
    bgColor: 'bg-yellow-900/20',
    borderColor: 'border-yellow-500/50',
    icon: 'AlertTriangle',
    description: '政府勉强维持',
  },
  illegitimate: {
    name: '非法政府',
    color: 'text-red-400',
    bgColor: 'bg-red-900/20',
    borderColor: 'border-red-500/50',
    icon: 'AlertCircle',
    description: '政府缺乏支持，摇摇欲坠',
  },
};

/** How the screens show a level; an unknown one looks like the worst. */
export function getLegitimacyLevelInfo(level: string | null | undefined): LegitimacyLevelInfo {
  return LEVEL_INFO[level && Object.hasOwn(LEVEL_INFO, level) ? (level as LegitimacyLevel) : 'illegitimate'];
}
