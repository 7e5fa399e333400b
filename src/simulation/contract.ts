/*
 * Describes the data that a simulated day takes in and gives back; there are types here and no
 * code that runs. SimulationParams holds the state before the day and SimulationResult the state
 * after it, and many fields bear the same name in both, so that one day's outcome can be handed to
 * the next. Both records travel between threads as copied messages, which is why they have to stay
 * plain data without functions. The smaller records describe the books, markets, trades and
 * explanations inside these two.
 */
import type { LivingLevel } from '../content/living-levels';
import type {
  Effects,
  LevelCounts,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
  TaxBreakdown,
} from '../content/records';
import type { EventEffectSettings } from '../events/records';
import type {
  CabinetStatus,
  DecreeListEntry,
  ExpansionSetting,
  MinisterAssignments,
  MinisterExpansionDays,
  MinisterPost,
  Official,
  PriceControls,
  QuotaTargets,
} from '../government/records';
import type {
  EquippedIdeology,
  IdeologyAntiSynergy,
  IdeologyMetrics,
  IdeologySynergy,
  MechanicEffects,
  RuleModMap,
} from '../ideology/records';
import type { Army, Corps, Engagement, General, MilitaryQueueEntry, WarFront } from '../war/records';
import type {
  DiplomacyOrganizationsState,
  ForeignInvestment,
  ForeignInvestmentPolicy,
  Nation,
  OverseasInvestment,
  VassalDiplomacyRequest,
} from '../world/records';

// The whole interface between a day and whoever runs it: one plain record in, one out.

export interface TaxPolicies {
  /** Shares of the daily income; below 0 silver a head. */
  headTaxRates: PerStratum;
  resourceTaxRates: PerResource;
  /** Shares of the output's value; below 0 silver a building and day. */
  businessTaxRates: PerBuilding;
  exportTariffMultipliers: PerResource;
  importTariffMultipliers: PerResource;
  resourceTariffMultipliers: PerResource;
  _headTaxVersion?: number;
}

/**
 * Where one resource's supply came from: by kind of building, with imports as a single number
 * beside them.
 */
export interface SupplyBreakdownEntry {
  buildings: PerBuilding;
  imports: number;
}

/**
 * The counterpart for demand. Unlike imports in the supply, exports may be missing here, so a sum
 * has to put 0 in their place.
 */
export interface DemandBreakdownEntry {
  buildings: PerBuilding;
  pop: number;
  exports?: number;
}

/**
 * The same type goes into a day and comes out of it. The prices handed in are therefore those
 * known before the day, and the ones in the result replace them.
 */
export interface MarketState {
  prices: PerResource;
  /** Silver a worker and day. */
  wages: PerStratum;
  demand: PerResource;
  supply: PerResource;
  /**
   * From here to the loss breakdown a field may be absent or null, and a reader has to allow for
   * both.
   */
  needsShortages?: PerStratum<NeedsShortage[]> | null;
  stratumConsumption?: PerStratum<PerResource> | null;
  supplyBreakdown?: PerResource<SupplyBreakdownEntry> | null;
  demandBreakdown?: PerResource<DemandBreakdownEntry> | null;
  resourceLossBreakdown?: PerResource | null;
  priceHistory?: PerResource<number[]>;
  supplyHistory?: PerResource<number[]>;
  demandHistory?: PerResource<number[]>;
  modifiers?: Record<string, unknown>;
}

/**
 * One lack of one stratum. The reason 'both' covers goods that are out of stock and beyond its
 * means at once, so code that looks for either cause has to test for 'both' as well.
 */
export interface NeedsShortage {
  resource: ResourceId;
  reason: 'outOfStock' | 'unaffordable' | 'both';
  isBasic: boolean;
}

export interface NeedsReport {
  /** 0 to 1. */
  satisfactionRatio: number;
  /**
   * Tells how much stands behind the ratio: the same 0.5 can come from two needs or from ten.
   */
  totalTrackedNeeds: number;
}

/**
 * Mixes figures with the icon and colours to show them by. Strata may have null instead of this
 * record, in the params as well as in the result.
 */
export interface ClassLivingStandard {
  level: LivingLevel;
  icon: string;
  color: string;
  bgColor: string;
  borderColor: string;
  /** The highest approval that people living like this give. */
  approvalCap: number;
  /** 0 to 100, smoothed from day to day. */
  score: number;
  targetScore?: number;
  incomeAdequacyScore?: number;
  satisfactionRate: number;
  financialSecurityScore?: number;
  incomePerCapita?: number;
  expensePerCapita?: number;
  wealthPerCapita: number;
  wealthRatio: number;
  wealthReference: number;
  wealthMultiplier: number;
  luxuryUnlockRatio?: number;
  unlockedLuxuryTiers?: number;
  totalLuxuryTiers?: number;
  satisfaction?: number;
  needsMet?: number;
  /**
   * Not each level has to have an entry, so a lookup can give undefined, which is not a cost of 0.
   */
  basketDailyCosts?: Partial<Record<LivingLevel, number>>;
  /** Wealth a head from which a level is within reach. */
  basketThresholds?: Partial<Record<LivingLevel, number>>;
  basketBufferDays?: number;
}

export interface LivingStandardStreak {
  /** Days in poverty; good days count back. */
  streak: number;
  level: LivingLevel | null;
  score?: number | null;
}

/**
 * Cost need not be quantity times price, because prices can move during the day. Two units at 1
 * and three at 2 cost 8 for a quantity of 5, while 5 times the last price would be 10.
 */
export interface NeedExpense {
  cost: number;
  quantity: number;
  /** The last price of the day. */
  price: number;
}

/** One day's books of a stratum, in silver. */
export interface ClassFinancialData {
  income: {
    wage: number;
    ownerRevenue: number;
    subsidy: number;
    salary: number;
    militaryPay: number;
    tradeImportRevenue: number;
    /**
     * Stands among the expenses as well: what one stratum hands over can be another's income, so a
     * sum over all strata has to take both sides.
     */
    layoffTransfer: number;
    taxableIncome: number;
    headTaxSubsidy?: number;
  };
  expense: {
    headTax: number;
    transactionTax: number;
    businessTax: number;
    tariffs: number;
    /**
     * The two kinds of needs are records by resource. A total of the expenses has to add up the
     * cost of their entries and can't simply add the fields.
     */
    essentialNeeds: PerResource<NeedExpense>;
    luxuryNeeds: PerResource<NeedExpense>;
    decay: number;
    productionCosts: number;
    wages: number;
    tradeExportPurchase: number;
    transportCost: number;
    capitalFlight: number;
    buildingCost: number;
    layoffTransfer: number;
  };
}

/**
 * One cause for a kind of building working less. Code should branch on `type`, which has a fixed
 * set of values; `label` is free text.
 */
export interface ReductionReason {
  type: 'staffing' | 'resource' | 'margin' | 'cashflow' | 'approval';
  label: string;
  factor: number;
}

export interface MarginDetail {
  estimatedRevenue: number;
  estimatedInputCost: number;
  estimatedWageCost: number;
  estimatedBusinessTax: number;
  estimatedCost: number;
  marginalRevenue: number;
  projectedLossPerBuilding: number;
}

/** One day's books of a kind of building. */
export interface BuildingFinancialData {
  wagesByRole: PerStratum;
  paidWagePerWorkerByRole: PerStratum;
  filledByRole: PerStratum;
  /** How much of their due the owners paid: strata, "_official", "_state", "_foreign". */
  wagePaidRatioByOwner: Record<string, number>;
  ownerRevenue: number;
  /** Coins that the buildings took; they are no revenue. */
  silverOutput: number;
  productionCosts: number;
  businessTaxPaid: number;
  actualMultiplier: number;
  targetMultiplier: number;
  baseMultiplier: number;
  productionEfficiency: number;
  /**
   * null means that there is no estimate, which differs from an estimate full of zeros.
   */
  marginDetail: MarginDetail | null;
  /**
   * Never null: without any reason the list is empty.
   */
  reductionReasons: ReductionReason[];
}

export interface DailyMilitaryExpense {
  /** Silver that the army should get. */
  dailyExpense: number;
  resourceCost: number;
  epochMultiplier: number;
  scalePenalty: number;
  wageMultiplier: number;
  /** What ideologies and officials make of the units' needs. */
  upkeepFactor?: number;
  /** What the stocks really gave. */
  resourceConsumption: PerResource;
  /**
   * Both this and the ratio may be missing, and a missing ratio must not be read as a pay of 0.
   */
  isUnderPaid?: boolean;
  payRatio?: number;
}

export interface SimulationTaxes {
  total: number;
  efficiency: number;
  /**
   * Adds optional items to the common tax breakdown. They can be undefined, and adding one
   * unchecked would turn a sum into NaN.
   */
  breakdown: TaxBreakdown & {
    warIndemnity?: number;
    tradeRouteTax?: number;
    baseFiscalIncome?: number;
    totalFiscalIncome?: number;
    incomePercentMultiplier?: number;
    foreignInvestmentTax?: number;
    _debug_tariffPolicies?: { hasExport: boolean; hasImport: boolean; rawTariff: number };
  };
}

/** What contented or angry strata, and other sources, give for a while. */
export interface StratumBuff extends Effects {
  class?: StratumId;
  /** Days left; without it the buff is made anew each day. */
  duration?: number;
  source?: string;
  /** Of buffs that an ideology's answer to an event left. */
  buffId?: string;
  name?: string;
  ideologyId?: string;
}

export interface ApprovalBreakdownEntry {
  baseTarget: number;
  livingStandardBase: number;
  taxReliefBonus: number;
  luxuryShortagePenalty: number;
  povertyPenalty: number;
  sustainedNeedsBonus: number;
  wealthTrendBonus: number;
  positiveSatisfactionBonus: number;
  unemployedPenalty: number;
  eventBonus: number;
  decreeBonus: number;
  stanceTargetBonus: number;
  ideologyTargetBonus: number;
  officialTargetBonus: number;
  legitimacyPenalty: number;
  taxShockPenalty: number;
  /**
   * null means that no cap was applied, while 0 would be a cap of 0, so a plain truth test would
   * confuse the two. The same holds for capApplied.
   */
  shockCapApplied: number | null;
  currentApprovalStart: number;
  targetApprovalPreShockCap: number;
  targetApprovalFinal: number;
  adjustmentSpeed: number;
  inertiaDelta: number;
  effectiveApprovalCap: number;
  capApplied: number | null;
  approvalAfterCap: number;
  approvalFinal: number;
  isCoalition: boolean;
  coalitionCapPenalty: number;
}

/**
 * An index of 120 says that prices are 20 percent above the usual ones, and 90 that they are 10
 * percent below.
 */
export interface PriceIndex {
  /** 100: prices as usual. */
  index: number;
  change: number;
  breakdown: PerResource<{
    weight: number;
    currentPrice: number;
    basePrice: number;
    priceChange: number;
    contribution: number;
  }>;
}

export interface EconomicIndicators {
  gdp: {
    total: number;
    consumption: number;
    investment: number;
    government: number;
    netExports: number;
    change: number;
    breakdown?: Record<string, number>;
  };
  cpi: PriceIndex;
  ppi: PriceIndex;
  /**
   * The indices know three tiers, while the baskets in the next field have an overall one besides.
   */
  cpiByTier?: Record<'lower' | 'middle' | 'upper', PriceIndex>;
  dynamicBaskets?: Record<'lower' | 'middle' | 'upper' | 'overall', PerResource>;
  dynamicPPIBasket?: PerResource;
}

/**
 * Goods under way. Since batches are merged, the number of records is not the number of batches:
 * two records with counts of 1 and 3 stand for four.
 */
export interface PendingTrade {
  type: 'export' | 'import';
  partnerId: string;
  resource: ResourceId;
  amount: number;
  revenue: number;
  profit: number;
  daysRemaining: number;
  capitalLocked: number;
  /** Batches merged into this record. */
  count: number;
}

/**
 * Keeps what matters after arrival. The days left and the locked capital go, as nothing is under
 * way any more.
 */
export type CompletedTrade = Pick<PendingTrade, 'type' | 'resource' | 'amount' | 'revenue' | 'profit' | 'partnerId'>;

/** How merchants may press a nation. */
export interface RouteMode {
  /** They sell there whatever the demand is. */
  dumping: boolean;
  /** They buy there whatever the reserves are. */
  forceBuy: boolean;
}

/**
 * Comes in whole, but the result gives it as a Partial. Whoever stores the result has to lay it
 * over the old state, or fields it doesn't mention, such as the assignments, would be lost.
 */
export interface MerchantState {
  pendingTrades: PendingTrade[];
  lastTradeTime: number;
  lockedCapital: number;
  /** Merchants whom the player sent to each nation. */
  merchantAssignments: Record<string, number>;
  /**
   * An entry of coercionByNation can be a string, so its type has to be checked before `dumping`
   * or `forceBuy` is read.
   */
  merchantTradePreferences: {
    import: PerResource;
    export: PerResource;
    /** By nation id; old saves hold a word. */
    coercionByNation?: Readonly<Record<string, RouteMode | string>>;
  };
  tradeRevenueThisTick?: number;
  completedTrades?: CompletedTrade[];
}

export interface TradeOpportunity {
  type: 'import' | 'export';
  resourceKey: ResourceId;
  localPrice: number;
  foreignPrice: number;
  score: number;
  partnerSurplus?: number;
  shortage?: number;
  partnerShortage?: number;
  surplus?: number;
  prefMultiplier: number;
  /** The merchants don't ask what the partner wants. */
  isPressed?: boolean;
}

/**
 * The keys are plain strings, so the compiler can't notice a misspelt one; the lookup just finds
 * nothing.
 */
export interface IdeologyRuleModsSummary {
  buildingCostMod: Record<string, number>;
  recruitCostMod: Record<string, number>;
  techCostMod: number;
  taxModifier: number;
  cooldownMod: number;
  officialBonus: number;
  unitAttackMod: Record<string, number>;
  unitDefenseMod: Record<string, number>;
  epochRush?: number;
}

export interface SimulationModifiers {
  resourceDemand: PerResource;
  stratumDemand: PerStratum;
  resourceSupply: PerResource;
  buildingProduction: Record<string, number>;
  categoryProduction: Record<string, number>;
  /** Where each came from; only on full days. */
  sources: Record<string, unknown> | null;
  ideologyRuleMods: IdeologyRuleModsSummary;
  officialEffects: Record<string, unknown>;
  ministerEffects: Record<string, unknown>;
}

/**
 * Six fields are required: resources, market, buildings, tax policies, epoch and population. The
 * record is posted to the worker, so a function in it would make the posting throw and the day
 * fall back to the page. A day computed on the page writes _isFullTick into this very record,
 * which a caller who uses it again will see.
 */
export interface SimulationParams {
  resources: PerResource;
  market: MarketState;
  buildings: PerBuilding;
  buildingUpgrades?: PerBuilding<LevelCounts>;
  taxPolicies: TaxPolicies;
  priceControls?: PriceControls | null;
  merchantState?: MerchantState;
  tradeOpportunities?: { exports: TradeOpportunity[]; imports: TradeOpportunity[] } | null;
  epoch: number;
  techsUnlocked?: string[];
  decrees?: DecreeListEntry[];
  /** Temporary decrees in force. One without `effects` has them as `modifiers`. */
  activeDecrees?: Record<string, { effects?: Effects; modifiers?: Effects }>;
  difficulty?: string;

  population: number;
  popStructure?: PerStratum;
  birthAccumulator?: number;
  maxPopBonus?: number;
  classWealth?: PerStratum;
  classApproval?: PerStratum;
  classInfluence?: PerStratum;
  totalInfluence?: number;
  classLivingStandard?: PerStratum<ClassLivingStandard | null>;
  livingStandardStreaks?: PerStratum<LivingStandardStreak>;
  /** Newest last. */
  classWealthHistory?: PerStratum<number[]>;
  classNeedsHistory?: PerStratum<number[]>;
  migrationCooldowns?: PerStratum;
  previousTaxShock?: PerStratum;

  officials?: Official[];
  officialsPaid?: boolean;
  cabinetStatus?: Partial<CabinetStatus>;
  quotaTargets?: Partial<QuotaTargets>;
  expansionSettings?: PerBuilding<ExpansionSetting>;
  ministerAssignments?: Partial<MinisterAssignments>;
  ministerAutoExpansion?: Partial<Record<MinisterPost, boolean>>;
  /**
   * A single number is accepted as well as days by post. The result gives the days by post for
   * good, so the number occurs on the way in alone.
   */
  lastMinisterExpansionDay?: number | Partial<MinisterExpansionDays>;
  rulingCoalition?: StratumId[];
  previousLegitimacy?: number;
  currentStability?: number;
  activeBuffs?: StratumBuff[];
  activeDebuffs?: StratumBuff[];

  /**
   * The result has none of the event fields from here to eventEffectSettings, so whoever runs the
   * days has to keep them and hand them in again.
   */
  eventApprovalModifiers?: PerStratum;
  eventStabilityModifier?: number;
  eventResourceDemandModifiers?: PerResource;
  eventStratumDemandModifiers?: PerStratum;
  eventBuildingProductionModifiers?: Record<string, number>;
  eventEffectSettings?: Partial<EventEffectSettings>;

  /**
   * The nations, organizations, investments and the reputation come back in the result. The two
   * investment policies don't: they are settings that the day reads.
   */
  nations?: Nation[];
  diplomacyOrganizations?: DiplomacyOrganizationsState | null;
  overseasInvestments?: OverseasInvestment[];
  foreignInvestments?: ForeignInvestment[];
  foreignInvestmentPolicy?: ForeignInvestmentPolicy;
  foreignInvestmentPolicyOverrides?: Record<string, ForeignInvestmentPolicy>;
  diplomaticReputation?: number;

  /**
   * The army, corps, generals, fronts and battles come back, the last two possibly as null. The
   * queue and the wage ratio are input alone.
   */
  army?: Army;
  militaryQueue?: MilitaryQueueEntry[];
  militaryWageRatio?: number;
  militaryCorps?: Corps[];
  generals?: General[];
  activeFronts?: WarFront[];
  activeBattles?: Engagement[];

  /**
   * None of these four comes back. The result holds activeRuleMods and mechanicEffects instead.
   */
  equippedIdeologies?: EquippedIdeology[];
  ideologySynergies?: IdeologySynergy[];
  antiSynergies?: IdeologyAntiSynergy[];
  ideologyMetrics?: IdeologyMetrics | null;

  /** The day number. */
  tick?: number;
  gameSpeed?: number;
  _gameSpeed?: number;
  _isLowPerformance?: boolean;
  /** Whether the costly breakdowns are wanted. */
  _isFullTick?: boolean;
}

export interface AuditEntry {
  amount: number;
  reason: string;
}

/**
 * Nearly every field is required, yet the worker may send just the changed ones, which the bridge
 * spreads over the last whole result. A field that is present wins there even if it is null or
 * undefined, so an unchanged one has to be left out rather than emptied.
 */
export interface SimulationResult {
  resources: PerResource;
  rates: PerResource;
  population: number;
  popStructure: PerStratum;
  birthAccumulator: number;
  maxPop: number;
  militaryCapacity: number;
  classApproval: PerStratum;
  approvalBreakdown: PerStratum<ApprovalBreakdownEntry> | null;
  classInfluence: PerStratum;
  totalInfluence: number;
  classWealth: PerStratum;
  totalWealth: number;
  classLivingStandard: PerStratum<ClassLivingStandard | null>;
  livingStandardStreaks: PerStratum<LivingStandardStreak>;
  classIncome: PerStratum;
  classExpense: PerStratum;
  stability: number;
  legitimacy: number;
  legitimacyTaxModifier: number;
  effectiveTaxModifier: number;
  activeBuffs: StratumBuff[];
  activeDebuffs: StratumBuff[];
  taxShock: PerStratum;
  logs: string[];
  vassalDiplomacyRequests: VassalDiplomacyRequest[];
  market: MarketState;
  needsShortages: PerStratum<NeedsShortage[]>;
  needsReport: PerStratum<NeedsReport>;
  starvationDeaths: number;
  jobsAvailable: PerStratum;
  jobFill: Record<string, PerStratum>;
  buildingJobsRequired: PerBuilding<Readonly<PerStratum>>;
  taxes: SimulationTaxes;
  classFinancialData: PerStratum<ClassFinancialData> | null;
  buildingFinancialData: PerBuilding<BuildingFinancialData> | null;
  dailyMilitaryExpense: DailyMilitaryExpense;
  dailyInvestment: number;
  dailyOwnerRevenue: number;
  stateBuildingSilverOutput: number;
  /** Salaries that the officials were credited today. */
  officialSalariesPaid: number;
  nations: Nation[];
  _cleanedNationIds: string[] | null;
  diplomacyOrganizations: DiplomacyOrganizationsState;
  merchantState: Partial<MerchantState>;
  /**
   * Takes its type from the params, so the key has to be there, though its value may be null or
   * undefined.
   */
  tradeOpportunities: SimulationParams['tradeOpportunities'];
  overseasInvestments: OverseasInvestment[];
  foreignInvestments: ForeignInvestment[];
  foreignInvestmentStats: unknown;
  buildingUpgrades: PerBuilding<LevelCounts>;
  /** null: nothing was built today. */
  buildings: PerBuilding | null;
  migrationCooldowns: PerStratum;
  lastMinisterExpansionDay: MinisterExpansionDays;
  officials: Official[];
  /**
   * The type admits no value but 0, so a change to a moving cursor would have to begin here.
   */
  officialsSimCursor: 0;
  effectiveOfficialCapacity: number;
  diplomaticReputation: number;
  modifiers: SimulationModifiers;
  activeRuleMods: RuleModMap;
  mechanicEffects: MechanicEffects;
  army: Army;
  militaryCorps: Corps[];
  generals: General[];
  /**
   * null is not an empty list, and code that goes over the fronts or battles has to check for it
   * first.
   */
  activeFronts: WarFront[] | null;
  activeBattles: Engagement[] | null;
  /**
   * Times differ between two runs of the same day, so they have to stay out of comparisons of
   * results.
   */
  _perf: { totalMs: number; sections: Record<string, number> };
  /** One entry a reason, in the order in which they first came up. */
  _auditLog: AuditEntry[];
  /**
   * Together with the next field it gives the day's whole change in silver: 100 at the start and
   * 130 at the end make 30, against which the entries of the log can be held.
   */
  _auditStartingSilver: number;
  _auditEndingSilver: number;
  _isFullTick?: boolean;
  /**
   * Tells how the result travelled. After the bridge has merged a delta the mark is still true,
   * though the record is then whole.
   */
  _isDelta?: boolean;
}
