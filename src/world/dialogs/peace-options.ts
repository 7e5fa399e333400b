import type { EventOption } from '../../events/records';
import { toFiniteNumber } from '../../platform/numbers';
import { createInstallmentPlan } from '../diplomacy/installments';
import { MAX_POPULATION_CESSION, OPEN_MARKET_DEMAND_YEARS } from '../diplomacy/peace-price';
import type { Nation } from '../records';
import { createOption, formatAmount } from './dialog';

/** What the builders need to know of the player's country. */
export interface PlayerWarContext {
  population?: number;
  maxPopulation?: number;
  /** Silver. */
  wealth?: number;
  epoch?: number;
  /** Silver at hand: what costs more can't be chosen. */
  silver?: number;
}

/** Vassals come with the feudal age. */
export const VASSAL_EPOCH = 3;

/** A payment of this many points of war score leaves room for harsher terms than the one before it. */
export const DECISIVE_WAR_SCORE = 150;
export const CLEAR_WAR_SCORE = 50;

export const getEnemyPopulation = (nation: Partial<Nation>): number =>
  toFiniteNumber(nation.population) || toFiniteNumber(nation.basePopulation) || 1000;

export const getPlayerPopulation = ({ population, maxPopulation }: PlayerWarContext): number =>
  Math.max(200, toFiniteNumber(population) || toFiniteNumber(maxPopulation) || 1000);

/** People that one peace moves: a share within bounds. */
export const getCession = (population: number, share: number, least: number): number =>
  Math.min(MAX_POPULATION_CESSION, Math.max(least, Math.floor(population * share)));

/** "26银币，持续1095天（共2.8万银币）" */
export function describeInstallments(lumpSum: number, most?: number): { dailyAmount: number; text: string } {
  const { dailyAmount, durationDays } = createInstallmentPlan(lumpSum, most);
  return {
    dailyAmount,
    text: `每日${formatAmount(dailyAmount)}银币，持续${durationDays}天（共${formatAmount(dailyAmount * durationDays)}银币）`,
  };
}

export const OPEN_MARKET_TEXT = `对方向我国商人开放市场与商路，为期${OPEN_MARKET_DEMAND_YEARS}年`;

/** Shown greyed before vassals exist, so that the player knows what he will be able to ask for. */
export const createLockedVassalOption = (): EventOption =>
  createOption('demand_vassal_locked', '🔒 要求成为附庸国', '附庸制度将在封建时代解锁', () => {}, { disabled: true });
