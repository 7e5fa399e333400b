import { DAYS_PER_YEAR } from '../../content/calendar';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getNationAnnualOutput } from '../economy/metrics';
import type { Nation } from '../records';
import { INSTALLMENT_CONFIG } from './installments';

// What a war's end costs the side that lost it.

/** Silver for each point of war score: a winner demands more than a loser offers. */
export const REPARATION_MULTIPLIERS = {
  demanding: { high: 120, standard: 80, low: 50 },
  offering: { high: 60, standard: 40, low: 25 },
} as const;

type ReparationMode = keyof typeof REPARATION_MULTIPLIERS;
type ReparationLevels = Record<'high' | 'standard' | 'low', number>;

export const REPARATION_HARD_CAP = 200_000_000;

/** War scores from which peace terms may ask for vassalage and for annexation. */
export const VASSAL_DEMAND_WAR_SCORE = 300;
export const SURRENDER_WAR_SCORE = 500;
export const MAX_POPULATION_CESSION = 5000;
export const OPEN_MARKET_DEMAND_YEARS = 3;
/** Treaty years have 365 days, unlike the calendar's 360. */
export const OPEN_MARKET_DEMAND_DAYS = OPEN_MARKET_DEMAND_YEARS * 365;
const MIN_ENEMY_WEALTH_ESTIMATE = 50_000;

const REPARATION_RULES = {
  high: { perLoss: 80, perDay: 25, wealthShare: 0.18, minimum: 600 },
  standard: { perLoss: 50, perDay: 18, wealthShare: 0.12, minimum: 400 },
  low: { perLoss: 35, perDay: 12, wealthShare: 0.06, minimum: 200 },
} as const;

/** Three levels of reparation in silver. `wealth` is that of the side that pays. */
export function calculateWarReparation(
  warScore?: number,
  enemyLosses?: number,
  warDuration?: number,
  wealth?: number,
  mode: ReparationMode = 'demanding',
): ReparationLevels {
  const score = Math.abs(toFiniteNumber(warScore));
  const losses = toFiniteNumber(enemyLosses);
  const days = toFiniteNumber(warDuration);
  const means = toFiniteNumber(wealth);
  const perPoint = REPARATION_MULTIPLIERS[mode] ?? REPARATION_MULTIPLIERS.demanding;
  const cap = Math.min(REPARATION_HARD_CAP, Math.max(50_000, means * 0.5));

  const level = (id: keyof ReparationLevels) => {
    const { perLoss, perDay, wealthShare, minimum } = REPARATION_RULES[id];
    const earned = Math.ceil(score * perPoint[id] + losses * perLoss + days * perDay);
    return Math.max(minimum, Math.min(cap, Math.floor(means * wealthShare)), Math.min(cap, earned));
  };
  return { high: level('high'), standard: level('standard'), low: level('low') };
}

/** What a computer nation offers with its request for peace. */
export function calculateOfferingReparation(
  warScore?: number,
  enemyLosses?: number,
  warDuration?: number,
  wealth?: number,
): number {
  return calculateWarReparation(warScore, enemyLosses, warDuration, wealth, 'offering').standard;
}

/** What a computer nation demands from a losing player. */
export function calculateSimpleOfferingReparation(warScore?: number, warDuration?: number, wealth = 10_000): number {
  return calculateOfferingReparation(warScore, 0, warDuration, wealth);
}

/** The wealth against which the player's peace terms are reckoned: every enemy is taken for somewhat rich. */
export function estimateEnemyWealth(nation?: Partial<Nation> | null): number {
  return Math.max(
    MIN_ENEMY_WEALTH_ESTIMATE,
    toFiniteNumber(nation?.wealth),
    Math.floor(toFiniteNumber(nation?.wealthTemplate) / 2),
    Math.floor(toFiniteNumber(nation?.foreignPower?.wealthFactor) * 50_000),
  );
}

/** Whatever the war has earned: a beaten nation pays no more than the silver it has. */
export const getPayableAtOnce = (nation: Pick<Nation, 'wealth'>, amount: number): number =>
  Math.floor(Math.min(amount, sanitizeAmount(nation.wealth)));

/** Over the years of its instalments it also pays with what it earns meanwhile. */
export const getPayableInInstallments = (nation: Nation): number =>
  sanitizeAmount(nation.wealth) + (getNationAnnualOutput(nation, 0) * INSTALLMENT_CONFIG.DURATION_DAYS) / DAYS_PER_YEAR;
