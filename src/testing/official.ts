/*
 * Supplies a complete official record for tests, with fixed defaults that the caller's fields
 * replace.
 */
import type { Official } from '../government/records';

/** An official in office since day 1, content, without effects or property; a test names what matters to it. */
export function official(fields: Partial<Official> = {}): Official {
  // Merged one by one, so naming a single stat keeps the other three. The result is written both
  // under `stats` and at the top level, after `fields`: `official({ stats: { prestige: 80 } })`
  // sets both, while a top-level `prestige` is overwritten.
  const stats = { prestige: 50, administrative: 50, military: 30, diplomacy: 30, ...fields.stats };
  return {
    id: 'off_1',
    name: '李明',
    sourceStratum: 'peasant',
    hireDate: 1,
    level: 1,
    xp: 0,
    xpToNextLevel: 100,
    ambition: 30,
    greed: 1,
    effects: {},
    rawEffects: [],
    stratumInfluenceBonus: 0,
    salary: 50,
    baseSalary: 50,
    wealth: 0,
    financialSatisfaction: 'satisfied',
    loyalty: 75,
    lowLoyaltyDays: 0,
    politicalStance: 'republicanism',
    stanceConditionParams: [],
    stanceConditionText: '',
    stanceActiveEffects: {},
    stanceUnsatisfiedPenalty: {},
    propertyPolicy: 'private',
    lastPolicyChangeDay: -999,
    investmentProfile: { preferredCategories: ['gather'], riskTolerance: 1, lastInvestmentDay: 0, lastUpgradeDay: 0 },
    _propertySummary: { byBuilding: {}, byBuildingLevel: {}, totalCount: 0 },
    ...fields,
    ...stats,
    stats,
  };
}
