import type { StratumId } from '../content/records';
import type { BuildingFinancialData } from './contract';
import type { Enterprise, EveryStratum } from './day';
import type { BuildingsAtWork, GoodFlow, GoodsMarket } from './rules/building-figures';

/** What holds for all buildings on a day. */
export interface WorkingDay {
  market: GoodsMarket;
  /** How many of its positions each stratum can fill. */
  fillShares: EveryStratum;
  /** What a worker asks for before anything is known about the building. */
  baseWages: EveryStratum;
  /** What a member's plain needs cost. */
  baskets: EveryStratum;
}

export interface WagePlan {
  role: StratumId;
  roleSlots: number;
  filled: number;
  baseWage: number;
  /** What a position really pays; 0 until the work is settled. */
  slotWage: number;
}

/** How much a kind of building works today: what the production plans and the settlement pays for. */
export interface BuildingWork extends Enterprise {
  /** What they do today. */
  atWork: BuildingsAtWork;
  /** Of all buildings of the kind at full work, savings and waste included. */
  inputs: readonly GoodFlow[];
  wagePlans: WagePlan[];
  /** How much of its full work it does; bonuses take it above 1. */
  multiplier: number;
  /** The shares of the possible output, and of the possible wages, that are realised. */
  outputShare: number;
  wageShare: number;
  ownerPresence: number;
  ownerMargin: number;
  /** Silver for each unit of the multiplier. */
  outputValue: number;
  wagePressure: number;
  taxRate: number;
  worksByHand: boolean;
  books: BuildingFinancialData;
}

/** Profitable work pays more than the usual wage, poor work less. */
export function getWagePressure(coverage: number): number {
  if (!Number.isFinite(coverage)) return 1;
  return coverage >= 1 ? Math.min(3, 1 + (coverage - 1) * 0.5) : Math.max(0.65, 1 - (1 - coverage) * 0.5);
}
