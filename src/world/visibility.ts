import { formatNumberShortCN } from '../content/format-number';
import { toFiniteNumber } from '../platform/numbers';
import { existsIn, isAlive } from './existence';
import type { Nation } from './records';

// Which nations the player sees, and what gifts, provocations and peace cost.

/** The one test of which nations are shown to the player, whose era is `epoch`. */
export function isNationVisible(nation: Nation | null | undefined, epoch: number): boolean {
  if (!nation || nation.isAnnexed || !existsIn(nation, epoch)) return false;
  return nation.vassalOf === 'player' || (nation.discovered === true && nation.visible !== false);
}

/** A living nation of this era that the player hasn't met yet. */
export function isUndiscoveredCandidate(nation: Nation | null | undefined, epoch: number): boolean {
  if (!nation || nation.isDefeated || !isAlive(nation)) return false;
  return existsIn(nation, epoch) && nation.vassalOf !== 'player' && nation.discovered !== true;
}

/** Silver for each point of war score: a winner demands more than a loser offers. */
export const REPARATION_MULTIPLIERS = {
  demanding: { high: 120, standard: 80, low: 50 },
  offering: { high: 60, standard: 40, low: 25 },
} as const;

export type ReparationMode = keyof typeof REPARATION_MULTIPLIERS;
export type ReparationLevels = Record<'high' | 'standard' | 'low', number>;

export const REPARATION_HARD_CAP = 200_000_000;

/** Paying by instalments costs more than paying at once. */
export const INSTALLMENT_CONFIG = { TOTAL_MULTIPLIER: 3.5, DURATION_DAYS: 1095 } as const;

/** War scores from which peace terms may ask for vassalage and for annexation. */
export const VASSAL_DEMAND_WAR_SCORE = 300;
export const SURRENDER_WAR_SCORE = 500;
export const MAX_POPULATION_CESSION = 5000;
export const OPEN_MARKET_DEMAND_YEARS = 3;
/** Treaty years have 365 days, unlike the calendar's 360. */
export const OPEN_MARKET_DEMAND_DAYS = OPEN_MARKET_DEMAND_YEARS * 365;
export const MIN_ENEMY_WEALTH_ESTIMATE = 50_000;

function shareWithin(base: number, rate: number, min: number, max: number): number {
  return Math.max(min, Math.min(max, Math.floor(base * rate)));
}

function poorer(a: number | undefined, b: number | undefined): number {
  return Math.min(toFiniteNumber(a), toFiniteNumber(b));
}

/** Silver that the player's gift to a nation costs unless it names an amount. */
export function calculateGiftCost(playerWealth?: number, nationWealth?: number): number {
  return shareWithin(poorer(playerWealth, nationWealth), 0.05, 100, 500_000);
}

/** Silver that a computer nation gives; a receiver without wealth doesn't lower it. */
export function calculateAIGiftAmount(giverWealth?: number, receiverWealth?: number): number {
  const base = receiverWealth ? poorer(giverWealth, receiverWealth) : toFiniteNumber(giverWealth);
  return shareWithin(base, 0.02, 30, 10_000);
}

/** Price of the gift that mends a cooled alliance. */
export function calculateAllyGiftCost(wealth?: number, otherWealth = wealth): number {
  return shareWithin(poorer(wealth, otherWealth), 0.03, 80, 300_000);
}

/** Silver that setting a nation against a third one costs. */
export function calculateProvokeCost(playerWealth?: number, nationWealth?: number): number {
  return shareWithin(poorer(playerWealth, nationWealth), 0.03, 150, 300_000);
}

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

/** The wealth against which the player's peace terms are reckoned. */
export function estimateEnemyWealth(nation?: Partial<Nation> | null): number {
  return Math.max(
    MIN_ENEMY_WEALTH_ESTIMATE,
    toFiniteNumber(nation?.wealth),
    Math.floor(toFiniteNumber(nation?.wealthTemplate) / 2),
    Math.floor(toFiniteNumber(nation?.foreignPower?.wealthFactor) * 50_000),
  );
}

export interface InstallmentPlan {
  totalAmount: number;
  dailyAmount: number;
  durationDays: number;
}

export function createInstallmentPlan(lumpSum?: number): InstallmentPlan {
  const totalAmount = Math.ceil(toFiniteNumber(lumpSum) * INSTALLMENT_CONFIG.TOTAL_MULTIPLIER);
  const durationDays = INSTALLMENT_CONFIG.DURATION_DAYS;
  return { totalAmount, dailyAmount: Math.ceil(totalAmount / durationDays), durationDays };
}

/** Silver and people as the peace dialogs write them. A text is taken as already written. */
export function formatAmount<T>(value: T): T extends number ? string : T;
export function formatAmount(value: unknown): unknown {
  return typeof value === 'number' ? formatNumberShortCN(value, { decimals: 1 }) : value;
}
