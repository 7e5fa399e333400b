/*
 * Turns the parameters handed to the simulation into the working state of one day. `readParams`
 * first takes out figures that are not finite. `createDay` then copies the maps the day works on
 * and derives living costs, wage baselines and starting wealth from those copies. The ledger and
 * the day are given the very same objects for stocks, wealth, class books and the tax breakdown,
 * so code that puts a new object in one of these places on the day leaves the ledger with the
 * former one.
 */
import { createBonusRecord } from '../../content/effects';
import { EPOCHS } from '../../content/epochs';
import type { PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { DEFAULT_MARKET_CONFIG } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { createFiscalBreakdown } from '../../content/taxes';
import { createMechanicEffects } from '../../ideology/converters';
import { isDebugEnabled } from '../../platform/debug';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { copyLookup, createLookup } from '../../platform/records';
import { copyNation } from '../../world/nation-copy';
import type { ClassFinancialData, SimulationParams, SimulationTaxes } from '../contract';
import type { Day, EveryStratum } from '../day';
import { EconomyLedger, SilverAuditLog } from '../ledger';
import { createMinisterCooldowns } from '../phases/expansion';
import { calculateStratumLivingCosts, weightStratumCostBaselines } from './living-costs';

/**
 * A new object on each call, down to the two maps of needs. Strata must not share one, or what one
 * of them spends would show up in the books of another.
 */
export function createClassFinancialData(): ClassFinancialData {
  return {
    income: {
      wage: 0,
      ownerRevenue: 0,
      subsidy: 0,
      salary: 0,
      militaryPay: 0,
      tradeImportRevenue: 0,
      layoffTransfer: 0,
      taxableIncome: 0,
    },
    expense: {
      headTax: 0,
      transactionTax: 0,
      businessTax: 0,
      tariffs: 0,
      essentialNeeds: {},
      luxuryNeeds: {},
      decay: 0,
      productionCosts: 0,
      wages: 0,
      tradeExportPurchase: 0,
      transportCost: 0,
      capitalFlight: 0,
      buildingCost: 0,
      layoffTransfer: 0,
    },
  };
}

/**
 * A template with 0 for each stratum. It is spread wherever it is used and never handed out
 * itself, since one write to it would change the zeros of every map made later.
 */
const NO_STRATUM = Object.fromEntries(STRATUM_IDS.map((id) => [id, 0])) as EveryStratum;

/**
 * Each field of the day needs its own copy, because the maps are filled independently of each
 * other.
 */
const noStratum = (): EveryStratum => ({ ...NO_STRATUM });

/**
 * Calls `create` once for each stratum, so that objects such as the class books are made
 * separately and not shared.
 */
function forEveryStratum<T>(create: (id: StratumId) => T): EveryStratum<T> {
  // Starting from the zeros puts all keys there in the order of `STRATUM_IDS`; the loop then
  // replaces each value. The cast is needed because the zeros are no `T` until that is done.
  const map: Partial<EveryStratum<T>> = { ...NO_STRATUM } as object;
  for (const id of STRATUM_IDS) map[id] = create(id);
  return map as EveryStratum<T>;
}

/** Keeps the finite figures of a map that came from a save or another thread. */
function copyFigures<T extends object>(source: T | null | undefined): T {
  const copy = createLookup<Record<string, number>>();
  // A loop over null or undefined runs zero times, so a missing map becomes an empty one.
  for (const key in source) {
    const value: unknown = source[key];
    // Other entries are left out and not set to 0, so that a reader's own fallback can step in.
    // Numbers written as text are dropped too: `{ food: 3, wood: '4' }` becomes `{ food: 3 }`.
    if (typeof value === 'number' && Number.isFinite(value)) copy[key] = value;
  }
  return copy as T;
}

/** Whoever is called in the middle of the day reads these as they are. */
const FIGURE_MAPS = [
  'resources',
  'buildings',
  'popStructure',
  'classWealth',
  'classApproval',
  'classInfluence',
  'migrationCooldowns',
  'previousTaxShock',
  'eventApprovalModifiers',
  'eventResourceDemandModifiers',
  'eventStratumDemandModifiers',
  'eventBuildingProductionModifiers',
  'army',
] as const satisfies readonly (keyof SimulationParams)[];
/**
 * These hold maps of figures one level deeper, such as the rates in `taxPolicies.headTaxRates`, so
 * `readParams` goes through them separately.
 */
const RECORDS_OF_MAPS = ['taxPolicies', 'priceControls'] as const;

/** The parameters without what should be a figure and is none: one of them would spread through the whole economy. */
function readParams(params: SimulationParams): SimulationParams {
  // A shallow copy: replacing entries here leaves the caller's object as it was.
  const read: Record<string, unknown> = { ...params };
  // Undefined lets `??` and default values take over further on; NaN would pass through both.
  for (const key in read) if (typeof read[key] === 'number' && !Number.isFinite(read[key])) read[key] = undefined;
  for (const key of FIGURE_MAPS) read[key] = dropGaps(params[key]);
  for (const key of RECORDS_OF_MAPS) {
    const maps: Record<string, unknown> = { ...params[key] };
    // Plain values such as the `enabled` switch stay as they are. A null also counts as an object
    // here, and `dropGaps` gives it back unchanged.
    for (const inner in maps) if (typeof maps[inner] === 'object') maps[inner] = dropGaps(maps[inner] as PerResource);
    read[key] = maps;
  }
  read.population = sanitizeAmount(params.population);
  // Keeps the epoch within the table of epochs, from 0 to its last index.
  read.epoch = clampFinite(params.epoch, 0, EPOCHS.length - 1);
  return read as unknown as SimulationParams;
}

/**
 * Gives back the same map when all its values are finite and copies it at the first one that is
 * not. The result can therefore be the caller's own map: whoever wants to write to it has to copy
 * it first, as `createDay` does with the stocks and buildings.
 */
function dropGaps<T extends object | null | undefined>(map: T): T {
  for (const key in map) if (!Number.isFinite((map as PerResource)[key as ResourceId])) return copyFigures(map) as T;
  return map;
}

/** Strata that were never mentioned begin with what their kind usually owns. */
export function fillStartingWealth(wealth: PerStratum = {}): EveryStratum {
  // Strata whose definition names no starting wealth begin with 0. The result is a new map, so the
  // day can change it without touching the parameters.
  return forEveryStratum((id) => toFiniteNumber(wealth[id], STRATA[id].startingWealth ?? 0));
}

/** A text is read as a number here: old messages carried one. */
function normalizeTick(tick: unknown): number {
  // Whole days from 0 upwards: '12.7' gives 12, while -3, NaN and a missing tick give 0.
  const day = Number(tick ?? 0);
  return Number.isFinite(day) && day > 0 ? Math.floor(day) : 0;
}

/**
 * Takes the day's own breakdown and no copy, so amounts entered there during the day can be read
 * here as well.
 */
const createTaxes = (breakdown: Day['taxBreakdown']): SimulationTaxes => ({ total: 0, efficiency: 1, breakdown });

/**
 * Keeps only what each decree does, under its id. `effects` wins where it is present, `modifiers`
 * is the fallback, and a decree with neither becomes an empty record.
 */
function readTemporaryDecrees(decrees: SimulationParams['activeDecrees'] = {}): Day['temporaryDecrees'] {
  return Object.fromEntries(
    Object.entries(decrees).map(([id, { effects, modifiers = {} }]) => [id, effects ?? modifiers]),
  );
}

export function createDay(given: SimulationParams): Day {
  // Has to come first: all that follows reads the cleaned parameters and not the given ones.
  const params = readParams(given);
  // `copyFigures` makes a new map every time, unlike `dropGaps`, which gives the day stocks of its
  // own to change.
  const resources = copyFigures(params.resources);
  // The market is not among the maps that `readParams` goes through, so its prices and wages lose
  // their gaps here.
  const prices = copyFigures(params.market?.prices);
  const marketWages = copyFigures(params.market?.wages);
  const headTaxRates = copyFigures(params.taxPolicies?.headTaxRates);
  const resourceTaxRates = copyFigures(params.taxPolicies?.resourceTaxRates);
  // Needs the four maps above. The wage baselines further down are weighted from this result, so
  // both rest on the prices and taxes the day began with.
  const livingCosts = calculateStratumLivingCosts(prices, headTaxRates, resourceTaxRates, marketWages);
  const wealth = fillStartingWealth(params.classWealth);
  // One log for both: the ledger gets it as `silverChangeLog`, and other rules write to it as
  // `day.audit`.
  const audit = new SilverAuditLog();
  const taxBreakdown = createFiscalBreakdown();
  const classFinancialData = forEveryStratum(createClassFinancialData);
  const buildingFinancialData = createLookup<Day['buildingFinancialData']>();
  // Copied before `isAtWar` is read from them. A single nation with the flag set to true is enough
  // for the whole country to be at war.
  const nations = (params.nations ?? []).map(copyNation);

  // `prices`, `newPrices` and `foreignTradePrices` begin as one and the same map, as do
  // `marketWages` and `newWages`; new figures belong in a new map, or today's would change with
  // them. `startingSilver` is read before anything is spent. Army costs rise by a tenth per epoch,
  // so epoch 3 gives 1.3, and the wage multiplier stops at 0.5 even for a ratio of 0.2. A tick
  // counts as full unless `_isFullTick` is exactly false.
  return {
    params,
    tick: normalizeTick(params.tick),
    epoch: params.epoch,
    techs: params.techsUnlocked ?? [],
    isAtWar: nations.some((nation) => nation.isAtWar === true),
    fullBreakdowns: params._isFullTick !== false || isDebugEnabled('simulation'),
    resources,
    wealth,
    prices,
    marketWages,
    headTaxRates,
    resourceTaxRates,
    businessTaxRates: copyFigures(params.taxPolicies?.businessTaxRates),
    livingCosts,
    wageBaselines: weightStratumCostBaselines(livingCosts, DEFAULT_MARKET_CONFIG.wage) as EveryStratum,
    startingSilver: resources.silver ?? 0,
    ledger: new EconomyLedger({
      resources,
      wealth,
      classFinancialData,
      taxBreakdown,
      silverChangeLog: audit,
      buildingFinancialData,
    }),
    audit,
    taxBreakdown,
    classFinancialData,
    buildingFinancialData,
    logs: [],
    countedLogs: new Map(),

    temporaryDecrees: readTemporaryDecrees(params.activeDecrees),

    bonuses: createBonusRecord(),
    officialApproval: {},
    ministerEffects: {},
    polityEffects: {},
    modifierSources: {},
    activeRuleMods: {},
    mechanicEffects: createMechanicEffects(),

    buildings: copyFigures(params.buildings),
    buildingsChanged: false,
    buildingUpgrades: copyLookup(params.buildingUpgrades),
    jobsAvailable: {},
    buildingJobsRequired: createLookup(),
    enterprises: [],
    producedResources: new Set(),
    wantedResources: new Set(),
    maxPop: 0,
    militaryCapacity: 0,

    population: params.population,
    popStructure: noStratum(),
    averageWage: 1,
    effectiveTaxModifier: 1,
    legitimacyTaxModifier: 1,
    birthAccumulator: 0,
    starvationDeaths: 0,
    raidPopulationLoss: 0,
    migrationCooldowns: params.migrationCooldowns ?? {},

    rates: createLookup(),
    demand: createLookup(),
    supply: createLookup(),
    supplyBreakdown: {},
    demandBreakdown: {},
    resourceLoss: {},
    classIncome: noStratum(),
    classExpense: noStratum(),
    roleTaxableIncome: noStratum(),
    roleWageIncome: noStratum(),
    roleOutlays: noStratum(),
    roleWageSignals: {},
    filledPlaces: noStratum(),
    paidWages: noStratum(),
    stratumHeadTax: noStratum(),
    stratumBusinessTax: noStratum(),
    buildingVacancies: {},
    jobFill: createLookup(),
    buildingStaffingRatios: createLookup(),
    stateBuildingSilverOutput: 0,
    playerFrontCount: 0,
    frontlineProductionPenalty: 0,
    frontlineTaxPenalty: 0,
    warDamagedBuildings: {},
    // Until the market has made new ones.
    newPrices: prices,
    newWages: marketWages,

    needsMultiplier: 1,
    wealthBeforeHeadTax: noStratum(),
    needsReport: {},
    needsShortages: {},
    stratumConsumption: {},
    stratumWealthMultiplier: {},
    decreeApproval: {},
    dailyMilitaryExpense: {
      dailyExpense: 0,
      resourceCost: 0,
      epochMultiplier: 1 + 0.1 * params.epoch,
      scalePenalty: 1,
      wageMultiplier: Math.max(0.5, params.militaryWageRatio ?? 1),
      resourceConsumption: {},
    },

    army: { ...params.army },

    approval: forEveryStratum((id) => clampFinite(params.classApproval?.[id], 0, 100, 50)),
    approvalBreakdown: {},
    taxShock: {},
    livingStandards: {},
    livingStandardStreaks: {},
    influence: {},
    totalInfluence: 0,
    totalWealth: 0,
    legitimacy: 0,
    activeBuffs: [],
    activeDebuffs: [],
    extraStabilityPenalty: 0,
    stability: clampFinite(params.currentStability, 0, 100, 50),
    efficiency: 1,

    // Their purses pay wages and take bribes throughout the day.
    officials: (params.officials ?? []).map((official) => official && { ...official }),
    officialSalariesPaid: 0,
    officialIncome: 0,
    officialUpgrades: [],
    ministerExpansionDays: createMinisterCooldowns(),
    stateManagedExpansions: {},

    merchantState: {},
    merchantCapitalInvested: 0,
    merchantWealthBeforeTrade: 0,
    supplyDemandRatio: {},

    nations,
    organizations: params.diplomacyOrganizations?.organizations ?? [],
    lastGiftToPlayerDay: toFiniteNumber(params.diplomacyOrganizations?.lastGlobalGiftToPlayerDay),
    overseasInvestments: params.overseasInvestments ?? [],
    foreignInvestments: params.foreignInvestments ?? [],
    vassalRequests: [],
    foreignTradePrices: prices,
    cleanedNationIds: null,
    warIndemnity: 0,
    diplomaticReputation: clampFinite(params.diplomaticReputation, 0, 100, 50),
    tradeOpportunities: params.tradeOpportunities ?? null,
    taxes: createTaxes(taxBreakdown),
  };
}
