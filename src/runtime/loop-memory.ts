import type { PerResource, PerStratum } from '../content/records';
import { ideologyEventBus } from '../ideology/event-bus';
import type { IdeologyMetrics } from '../ideology/records';
import { createIdeologyMetrics } from '../ideology/scaling';
import type { SimulationResult, SupplyBreakdownEntry } from '../simulation/contract';
import { clearMerchantTradeCache } from '../simulation/trade/merchant-partners';
import type { GameState } from '../state/game-state';
import { setFrontAnalysisTick } from '../war/front-analysis';
import { resetInvestmentCache } from '../world/investment/nation-walk';
import type { LastingStates } from './lasting-states';

/** The heavy figures of the last full day; lighter days leave them out. */
type LastFullResult = Partial<
  Pick<
    SimulationResult,
    'rates' | 'buildingFinancialData' | 'approvalBreakdown' | 'modifiers' | 'foreignInvestmentStats'
  > &
    Omit<SimulationResult['market'], 'prices' | 'wages'>
>;

/** Where a slow walk through the nations stands. */
export interface InvestmentCycle {
  offset: number;
  /** The day on which the cycle began, or ended; null: a new one begins. */
  lastProcessDay: number | null;
  completed: boolean;
}

interface WarSample {
  id: string;
  warScore: number;
  eventId: string;
}

/** What the loop carries from day to day and no save holds. Each game has its own. */
export interface LoopMemory {
  /** The store's count of games: what was begun under another count belongs to another country. */
  readonly loadCount: number;
  readonly classWealthHistory: PerStratum<number[]>;
  readonly classNeedsHistory: PerStratum<number[]>;
  readonly priceSeries: PerResource<number[]>;
  readonly supplySeries: PerResource<number[]>;
  readonly demandSeries: PerResource<number[]>;
  readonly supplyBreakdowns: PerResource<SupplyBreakdownEntry>[];
  lastFull: LastFullResult;
  appliedDays: number;
  ideologyMetrics: IdeologyMetrics;
  warNations: WarSample[];
  /** Official id to the day of his coup. */
  readonly coupAttempts: Map<string, number>;
  readonly outbound: InvestmentCycle;
  readonly inbound: InvestmentCycle;
  /** What the game log has said and need not repeat. */
  readonly lastingStates: LastingStates;
  /** Tax rates as last reported. */
  reportedTaxPolicies: GameState['taxPolicies'] | null;
}

const copySeries = <T extends object>(series: T | undefined): T =>
  Object.fromEntries(
    Object.entries(series ?? {}).map(([key, values]) => [key, Array.isArray(values) ? [...values] : []]),
  ) as T;

const createCycle = (): InvestmentCycle => ({ offset: 0, lastProcessDay: null, completed: false });

/** Those at war with the player, rebels aside: a war that is missing tomorrow has ended. */
export const sampleWars = (nations: GameState['nations']): WarSample[] =>
  nations
    .filter(({ isAtWar, isRebelNation }) => isAtWar && !isRebelNation)
    .map(({ id, warScore = 0, warStartDay }) => ({ id, warScore, eventId: `${id}_${warStartDay ?? 0}` }));

/** Forgets the previous game everywhere and begins with what this one has saved. */
export function createLoopMemory(game: GameState, loadCount: number): LoopMemory {
  clearMerchantTradeCache();
  resetInvestmentCache();
  // No day has this number: the next one looks at its fronts anew.
  setFrontAnalysisTick(-1);
  ideologyEventBus.clearAllHandlers();
  ideologyEventBus.flushLogs();
  ideologyEventBus.flushEffects();
  return {
    loadCount,
    classWealthHistory: copySeries(game.classWealthHistory),
    classNeedsHistory: copySeries(game.classNeedsHistory),
    priceSeries: copySeries(game.market.priceHistory),
    supplySeries: copySeries(game.market.supplyHistory),
    demandSeries: copySeries(game.market.demandHistory),
    // The producers' price index weighs goods by what was made lately. A save knows only its last day: after a load the
    // index is a point or two off, and without that day it would be far more.
    supplyBreakdowns: game.market.supplyBreakdown ? [game.market.supplyBreakdown] : [],
    lastFull: { buildingFinancialData: game.buildingFinancialData },
    appliedDays: 0,
    ideologyMetrics: createIdeologyMetrics(),
    warNations: sampleWars(game.nations),
    coupAttempts: new Map(),
    outbound: createCycle(),
    inbound: createCycle(),
    lastingStates: new Map(),
    reportedTaxPolicies: null,
  };
}
