/*
 * Builds the starting records of a game, from stocks and prices to empty histories and vacant
 * posts. Two helpers walk the id lists of the content tables, one over the strata and one over the
 * goods with a market, so an id added to those lists gets its entry here by itself. The builders
 * take no arguments and keep no state, so they can run in any order and as often as needed.
 */
import type { PerResource, PerStratum, ResourceId, StratumId } from '../content/records';
import { RESOURCE_IDS, RESOURCES } from '../content/resources';
import { STRATA, STRATUM_IDS } from '../content/strata';
import type { ActiveEventEffects, EventEffectSettings } from '../events/records';
import type { MinisterAssignments, MinisterExpansionDays, MinisterPost } from '../government/records';
import { toFiniteNumber } from '../platform/numbers';
import type { EconomicIndicators, LivingStandardStreak, MarketState, MerchantState } from '../simulation/contract';
import { isRealResource } from '../simulation/rules/goods';
import type { DiplomacyOrganizationsState } from '../world/records';
import type { HistorySeries } from './game-state';

// The larger defaults of a new game. Loading falls back to the same ones where an old save has holes.
// Each call makes a new record, so that no two holders share one.

/** Shared: a field that starts from it is replaced, never changed in place. */
export const DEFAULT_RESOURCES: Readonly<PerResource> = {
  food: 300,
  wood: 300,
  stone: 200,
  cloth: 80,
  plank: 0,
  brick: 0,
  iron: 0,
  tools: 0,
  copper: 0,
  papyrus: 0,
  spice: 0,
  coffee: 0,
  coal: 0,
  steel: 0,
  silver: 600,
  science: 0,
  culture: 300,
};

/** Shared, like `DEFAULT_RESOURCES`. */
export const DEFAULT_EVENT_EFFECT_SETTINGS: Readonly<EventEffectSettings> = {
  approval: { duration: 30, decayRate: 0.04 },
  stability: { duration: 30, decayRate: 0.04 },
  resourceDemand: { duration: 60, decayRate: 0.02 },
  stratumDemand: { duration: 60, decayRate: 0.02 },
  buildingProduction: { duration: 45, decayRate: 0.025 },
  logVisibility: {
    showMerchantTradeLogs: false,
    showTradeLogs: false,
    showOfficialLogs: false,
    showMusicPlayer: false,
  },
};

/**
 * Runs `value` once per id, so a callback that builds an array or object gives each stratum its
 * own. Returning one object made outside the callback would tie all strata to it.
 */
function perStratum<T>(value: (id: StratumId) => T): PerStratum<T> {
  return Object.fromEntries(STRATUM_IDS.map((id) => [id, value(id)])) as PerStratum<T>;
}

/**
 * An id that `isTaxableResource` turns down gets no key at all, not a zero, so a reader must
 * expect a missing entry.
 */
function perTaxableResource(value: (id: ResourceId) => number): PerResource {
  return Object.fromEntries(RESOURCE_IDS.filter(isTaxableResource).map((id) => [id, value(id)]));
}

/** Goods with a market: neither the money itself nor a mere capacity. */
export function isTaxableResource(id: string): id is ResourceId {
  return isRealResource(id);
}

/**
 * A missing or zero base price counts as 1, and the floor of 0.5 applies after that: 0 gives 1,
 * 0.2 gives 0.5 and 3 stays 3. The other records start empty.
 */
export function createInitialMarket(): MarketState {
  return {
    prices: perTaxableResource((id) => Math.max(0.5, RESOURCES[id].basePrice || 1)),
    demand: {},
    supply: {},
    wages: {},
    priceHistory: {},
    supplyHistory: {},
    demandHistory: {},
  };
}

export function createInitialClassWealth(): PerStratum {
  return perStratum((id) => toFiniteNumber(STRATA[id].startingWealth));
}

export function createHeadTaxRates(): PerStratum {
  return perStratum(() => 0.05);
}

/**
 * Covers the same goods as the opening prices in `createInitialMarket`, as both go through
 * `perTaxableResource`.
 */
export function createResourceTaxRates(): PerResource {
  return perTaxableResource(() => 0.05);
}

export function createHistorySeries(): HistorySeries {
  return {
    treasury: [],
    tax: [],
    fiscalNetIncome: [],
    population: [],
    class: perStratum(() => ({ pop: [], income: [], expense: [] })),
    gdp: [],
    cpi: [],
    ppi: [],
  };
}

export function createClassWealthHistory(): PerStratum<number[]> {
  return perStratum(() => []);
}

export function createClassNeedsHistory(): PerStratum<number[]> {
  return perStratum(() => []);
}

export function createLivingStandardStreaks(): PerStratum<LivingStandardStreak> {
  return perStratum(() => ({ streak: 0, level: null }));
}

export function createMerchantState(): MerchantState {
  return {
    pendingTrades: [],
    lastTradeTime: 0,
    lockedCapital: 0,
    merchantAssignments: {},
    merchantTradePreferences: { import: {}, export: {} },
  };
}

/**
 * Both price indices start at 100, the usual base of an index, but every GDP figure starts at 0,
 * so a growth rate cannot be taken against this first record without dividing by zero.
 */
export function createEconomicIndicators(): EconomicIndicators {
  return {
    gdp: { total: 0, consumption: 0, investment: 0, government: 0, netExports: 0, change: 0 },
    cpi: { index: 100, change: 0, breakdown: {} },
    ppi: { index: 100, change: 0, breakdown: {} },
  };
}

export function createMinisterAssignments(): MinisterAssignments {
  return { agriculture: null, industry: null, commerce: null, civic: null, military: null, diplomacy: null };
}

/** The posts without an entry have nothing to build. */
export function createMinisterAutoExpansion(): Partial<Record<MinisterPost, boolean>> {
  // `military` and `diplomacy` are left out, so looking them up gives undefined, which counts as
  // off in a condition.
  return { agriculture: true, industry: true, commerce: true, civic: true };
}

export function createMinisterExpansionDays(): MinisterExpansionDays {
  return { global: 0, agriculture: 0, industry: 0, commerce: 0, civic: 0 };
}

/**
 * The first five lists go by the same names as the duration and decay entries in
 * `DEFAULT_EVENT_EFFECT_SETTINGS`; `forcedSubsidy` has no such entry there.
 */
export function createActiveEventEffects(): ActiveEventEffects {
  return {
    approval: [],
    stability: [],
    resourceDemand: [],
    stratumDemand: [],
    buildingProduction: [],
    forcedSubsidy: [],
  };
}

export function createDiplomacyOrganizations(): DiplomacyOrganizationsState {
  return { organizations: [], lastGlobalGiftToPlayerDay: 0 };
}
