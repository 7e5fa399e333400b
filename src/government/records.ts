import type {
  BuildingCategory,
  BuildingId,
  Effects,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../content/records';

// The records of the government and of the strata that organise against it. Days are days of the game, money is silver,
// and figures are fractions unless said otherwise.

// Officials

export type OfficialStat = 'prestige' | 'administrative' | 'military' | 'diplomacy';
export type OfficialStats = Record<OfficialStat, number>;

/** Where a political stance stands; a cabinet that leans one way opens policies of its own. */
export type Spectrum = 'left' | 'center' | 'right';

/** What officials, stances and ministers do to single goods, buildings or strata. */
export interface TargetedOfficialEffects {
  buildings: PerBuilding;
  buildingProductionMod: Partial<Record<BuildingId | BuildingCategory | 'all', number>>;
  /** Only ministers raise "commerce": it is a domain, no category of the building table. */
  categories: Partial<Record<BuildingCategory | 'commerce', number>>;
  /** Units a day. */
  passive: PerResource;
  passivePercent: PerResource;
  stratumDemandMod: PerStratum;
  resourceDemandMod: PerResource;
  resourceSupplyMod: PerResource;
  resourceWaste: PerResource;
  /** By building. */
  productionInputCost: PerBuilding;
  /** Points. */
  approval: PerStratum;
}

interface PlainOfficialEffects {
  wartimeProduction: number;
  tradeBonus: number;
  taxEfficiency: number;
  taxIncome: number;
  taxBonus: number;
  buildingCostMod: number;
  /** The share of the taxes that never arrives. */
  corruption: number;
  needsReduction: number;
  maxPop: number;
  populationGrowth: number;
  researchSpeed: number;
  cultureBonus: number;
  gatherBonus: number;
  industryBonus: number;
  /** Points. */
  coalitionApproval: number;
  legitimacyBonus: number;
  organizationDecay: number;
  factionConflict: number;
  stability: number;
  militaryBonus: number;
  militaryUpkeep: number;
  trainingSpeed: number;
  /** Points of relation a month with every nation at peace. */
  diplomaticBonus: number;
  diplomaticIncident: number;
  diplomaticCooldown: number;
}

type TargetedEffectType = keyof TargetedOfficialEffects;
type PlainEffectType = keyof PlainOfficialEffects;
export type OfficialEffectType = TargetedEffectType | PlainEffectType;
export type OfficialEffectMap = Partial<TargetedOfficialEffects & PlainOfficialEffects>;

/** One effect by itself, as lists and sums hold it. */
export interface EffectEntry {
  type: string;
  target: string | null;
  value: number;
}

/** A rolled effect; it is worked out anew when the official's stats grow. */
export interface OfficialRawEffect {
  effectKey: string;
  type: string;
  target?: string;
  value: number;
  /** The stat that it came from. */
  sourcestat: OfficialStat;
  strengthFactor: number;
  /** Where in its range it lies; drawn once, at the first growth. */
  baseRatio?: number;
}

export type PropertyPolicy = 'private' | 'high_salary' | 'state_managed';
export type FinancialSatisfaction = 'satisfied' | 'uncomfortable' | 'struggling' | 'desperate';

/** Buildings that an official owns: ordinary buildings of the country, only counted as his here. */
export interface PropertySummary {
  byBuilding: PerBuilding;
  /** By building and level, level 0 included. */
  byBuildingLevel: PerBuilding<Record<number, number>>;
  totalCount: number;
}

/** Buildings that an official runs for the state. */
export type ManagedSummary = Pick<PropertySummary, 'byBuilding' | 'totalCount'>;

export interface InvestmentProfile {
  preferredCategories: BuildingCategory[];
  riskTolerance: number;
  lastInvestmentDay: number;
  lastUpgradeDay: number;
}

export type LoyaltyFactor =
  | 'stanceSatisfied'
  | 'stanceUnsatisfied'
  | 'financialSatisfied'
  | 'financialUncomfortable'
  | 'financialStruggling'
  | 'financialDesperate'
  | 'stabilityHigh'
  | 'stabilityLow'
  | 'salaryPaid'
  | 'salaryUnpaid';

export interface LoyaltyChangeFactor {
  factor: LoyaltyFactor;
  /** Points. */
  value: number;
}

export interface OfficialExpense {
  amount: number;
  cost: number;
  tax: number;
  luxuryCost: number;
  essentialCost: number;
}

/**
 * One person: a candidate at first, an official once hired. The flat stats are copies of `stats`.
 * What may be missing comes with the hiring or with the first day in office.
 */
export interface Official extends OfficialStats {
  id: string;
  name: string;
  sourceStratum: StratumId;
  /** null for a candidate. */
  hireDate: number | null;

  stats: OfficialStats;
  /** 1 to 10. */
  level: number;
  /** Gathered in office and never spent. */
  xp: number;
  xpToNextLevel: number;
  /** 5 to 100. */
  ambition: number;
  /** 0.3 to 3. */
  greed: number;

  /** Drawbacks included. */
  effects: OfficialEffectMap;
  rawEffects: OfficialRawEffect[];
  /** Only in records of old saves; counts like `effects`. */
  drawbacks?: OfficialEffectMap;
  /** Political weight that he lends to his stratum. */
  stratumInfluenceBonus: number;

  /** Silver a day; below 0 he pays. */
  salary: number;
  /** What he expects. */
  baseSalary: number;
  wealth: number;
  financialSatisfaction?: FinancialSatisfaction;
  lastDayExpense?: number;
  lastDayEssentialExpense?: number;
  lastDayLuxuryExpense?: number;
  lastDayExpenseBreakdown?: PerResource<OfficialExpense>;
  lastDayHeadTaxPaid?: number;
  /** The management fee when he runs state buildings. */
  lastDayPropertyIncome?: number;
  lastDayManagementFee?: number;
  lastDayInvestmentCost?: number;
  lastDayUpgradeCost?: number;
  lastDayCorruptionIncome?: number;
  lastDayNetChange?: number;

  /** 0 to 100. */
  loyalty?: number;
  /** Days in a row on which he was ready for a coup. */
  lowLoyaltyDays?: number;
  loyaltyChange?: number;
  loyaltyChangeTotal?: number;
  loyaltyChangeFactors?: LoyaltyChangeFactor[];

  politicalStance: string;
  stanceConditionParams: StanceCondition[];
  stanceConditionText: string;
  stanceActiveEffects: OfficialEffectMap;
  stanceUnsatisfiedPenalty: OfficialEffectMap;
  /** The last day's verdict on his conditions. */
  isStanceSatisfied?: boolean;

  propertyPolicy: PropertyPolicy;
  /** -999: never. */
  lastPolicyChangeDay: number;
  _propertySummary?: PropertySummary;
  _managedSummary?: ManagedSummary;
  investmentProfile?: InvestmentProfile;
  _debug?: Record<string, number | boolean>;
}

export interface PoliticalStance {
  name: string;
  spectrum: Spectrum;
  icon: string;
  /** Eras in which it can be drawn; without a last one it stays. */
  unlockEpoch: number;
  maxEpoch?: number;
  description: string;
  /** Keys of the political issues. */
  issues: readonly string[];
  conditionTypes: readonly StanceConditionType[];
  preferredStrata: readonly StratumId[];
  /** How strongly officials of a stratum lean to it. */
  stratumWeights: PerStratum;
  activeEffects: OfficialEffectMap;
  unsatisfiedPenalty: OfficialEffectMap;
}

export type StanceConditionType =
  | 'stratum_approval_above'
  | 'stratum_approval_below'
  | 'stratum_influence_above'
  | 'stratum_influence_below'
  | 'stratum_living_standard'
  | 'stratum_income_above'
  | 'stability_above'
  | 'stability_below'
  | 'avg_tax_above'
  | 'avg_tax_below'
  | 'coalition_size_above'
  | 'coalition_size_below'
  | 'coalition_includes'
  | 'legitimacy_above'
  | 'at_war'
  | 'at_peace'
  | 'population_above'
  | 'population_below'
  | 'epoch_at_least'
  | 'resource_price_above'
  | 'resource_price_below'
  | 'price_stability'
  | 'food_affordable'
  | 'food_scarce'
  | 'inflation_above'
  | 'deflation_below';

/** What a condition was drawn with; each type uses some of it. */
export interface StanceConditionParams {
  stratum?: StratumId;
  threshold?: number;
  minLevel?: number;
  levelName?: string;
  epoch?: number;
  resource?: ResourceId;
  resourceName?: string;
}

export interface StanceCondition {
  typeId: StanceConditionType;
  params: StanceConditionParams;
  text: string;
}

/** The state of the nation as officials judge it. */
export interface StanceContext {
  classApproval?: PerStratum;
  classInfluence?: PerStratum;
  totalInfluence?: number;
  classLivingStandard?: PerStratum<{ level?: string | null } | null>;
  classIncome?: PerStratum;
  /** 0 to 1. */
  stability?: number;
  taxPolicies?: { headTaxRates?: PerStratum };
  rulingCoalition?: readonly StratumId[];
  /** 0 to 100. */
  legitimacy?: number;
  atWar?: boolean;
  population?: number;
  epoch?: number;
  prices?: PerResource;
}

/** Prices and wages, as costs and profits are reckoned. */
export interface MarketPrices {
  prices?: PerResource;
  wages?: PerStratum;
}

/** What profits read of the tax policies. */
export interface ProfitTaxes {
  businessTaxRates?: PerBuilding;
}

export interface InvestmentChoice {
  buildingId: BuildingId;
  cost: number;
  /** Of one such building, a day. */
  profit: number;
  isStateManaged?: boolean;
}

export interface UpgradeChoice {
  buildingId: BuildingId;
  fromLevel: number;
  toLevel: number;
  cost: number;
  profitGain: number;
  roi: number;
}

// Ministers

export type MinisterPost = 'agriculture' | 'industry' | 'commerce' | 'civic' | 'military' | 'diplomacy';
/** The posts that can have buildings put up. */
export type BuilderPost = Exclude<MinisterPost, 'military' | 'diplomacy'>;
/** The id of the official who holds each post. */
export type MinisterAssignments = Record<MinisterPost, string | null>;
export type MinisterExpansionDays = Record<BuilderPost | 'global', number>;

// Forms of government

export interface PolityEffects extends Effects {
  officialCapacity?: number;
  policySlots?: number;
}

export interface PolityOfficialPreferences {
  stratumWeights?: PerStratum;
  /** Points. */
  statBonuses?: Partial<OfficialStats>;
}

/** Tests on the ruling coalition; all that are named must hold. */
export interface PolityConditions {
  minSize?: number;
  maxSize?: number;
  exactSize?: number;
  exactCoalition?: readonly StratumId[];
  includes?: readonly StratumId[];
  excludes?: readonly StratumId[];
  includesAny?: readonly StratumId[];
  includesGroup?: readonly string[];
  /** Shares of the coalition's influence. */
  minCategoryShare?: Readonly<Record<string, number>>;
  minTotalShare?: readonly { categories: readonly string[]; threshold: number }[];
}

/** A form of government: found by its name and never stored, for it follows from the coalition. */
export interface Polity {
  name: string;
  priority: number;
  description: string;
  icon: string;
  color: string;
  conditions: PolityConditions;
  effects?: PolityEffects;
  officialPreferences?: PolityOfficialPreferences;
}

// Decrees

/** The last four members are shown to the player and do nothing, like the stratum of knights. */
export interface DecreeModifiers extends Effects {
  approval?: PerStratum & { knight?: number };
  stratumDemandMod?: PerStratum & { knight?: number };
  incomePercent?: number;
  buildCostReduction?: number;
  buildings_negative?: PerBuilding;
  passive_negative?: PerResource;
}

export type DecreeCategory = 'economy' | 'social' | 'military' | 'culture';

/** A decree that stands until it is taken back. */
export interface Decree {
  id: string;
  name: string;
  desc: string;
  category: DecreeCategory;
  unlockEpoch: number;
  /** What the player reads. */
  effects: readonly string[];
  drawbacks: readonly string[];
  modifiers: DecreeModifiers;
  active: boolean;
}

export interface DecreeCatalogEntry extends Omit<Decree, 'effects'> {
  description: string;
  effects: DecreeModifiers;
  slotCost: number;
}

/** A decree in the state: it keeps the modifiers that it was last switched with. */
export interface DecreeListEntry {
  id: string;
  active: boolean;
  modifiers?: DecreeModifiers;
}

interface TemporaryDecreeEffects extends Effects {
  populationGrowth?: number;
}

/** A decree that ends by itself. */
export interface TemporaryDecree {
  id: string;
  name: string;
  icon: string;
  /** Days; the pause begins when the decree ends. */
  duration: number;
  cooldown: number;
  cost: number;
  effects: TemporaryDecreeEffects;
  description: string;
}

export interface ActiveTemporaryDecree {
  startDay: number;
  /** The first day without it. */
  endDay: number;
  effects: TemporaryDecreeEffects;
}

export interface TemporaryDecreeTotals extends TemporaryDecreeEffects {
  foodTaxBonus: number;
  tradeBonus: number;
  industryBonus: number;
  populationGrowth: number;
  militaryBonus: number;
  taxEfficiency: number;
  stability: number;
  dailyCost: number;
  allApproval: number;
  approval: PerStratum;
}

// The cabinet

export type SynergyLevelId = 'diverse' | 'coordinated' | 'united' | 'extreme';
export type FactionPanel = 'plannedEconomy' | 'reformDecree' | 'freeMarket';

export interface CabinetSynergyLevel {
  /** The highest synergy that still counts as this level. */
  maxSynergy: number;
  adminEfficiency: number;
  stability: number;
  organizationGrowth: number;
  label: string;
  color: string;
  ideologicalDrift?: boolean;
}

interface FactionEffects {
  socialMobility?: number;
  /** Points. */
  lowerClassApproval?: number;
  upperClassApproval?: number;
  diplomaticRelations?: number;
  stability?: number;
  tradeBonus?: number;
}

export interface FactionDominanceType {
  id: Spectrum;
  name: string;
  icon: string;
  color: string;
  panelType: FactionPanel;
  effects: FactionEffects;
  description: string;
}

export interface FactionDominance extends FactionDominanceType {
  faction: Spectrum;
  /** 60 to 100. */
  percentage: number;
}

export interface CabinetSynergy {
  /** 50 to 100. */
  synergy: number;
  level: SynergyLevelId;
  /** Officials by where they stand. */
  distribution: Record<Spectrum, number>;
}

export interface CabinetEffects extends CabinetSynergy {
  dominance: FactionDominance | null;
  adminEfficiency: number;
  stabilityMod: number;
  organizationGrowthMod: number;
  ideologicalDrift: boolean;
  socialMobilityMod?: number;
  tradeBonusMod?: number;
  diplomaticRelationsMod?: number;
  /** Points. */
  approvalBonus?: PerStratum;
}

export interface CabinetStatus extends CabinetSynergy {
  dominance: FactionDominance | null;
  effects: CabinetEffects;
  decreeEffects: TemporaryDecreeTotals;
}

// Planned economy and free market

export interface QuotaTargets {
  enabled: boolean;
  /** Wanted shares of the people, in percent. */
  targets: PerStratum;
}

export interface ExpansionSetting {
  allowed: boolean;
}

export interface BuildingProfitEstimate {
  profit: number;
  outputValue: number;
  inputValue: number;
  wageCost: number;
  businessTax: number;
}

export interface FreeMarketExpansion {
  buildingId: BuildingId;
  owner: StratumId;
  cost: number;
  profit: number;
  roi: number;
  weight: number;
}

/** The prices at which the state buys from producers and sells to everybody else. */
export interface PriceControls {
  enabled: boolean;
  governmentBuyPrices: PerResource<number | null>;
  governmentSellPrices: PerResource<number | null>;
}

// Organised strata

export type OrganizationStage = 'peaceful' | 'grumbling' | 'mobilizing' | 'radicalizing' | 'uprising';
export type RebellionPhase = 'none' | 'brewing' | 'plotting' | 'active';

/** How far a stratum has come on its way to an uprising. */
export interface OrganizationState {
  /** 0 to 100. */
  organization: number;
  stage: OrganizationStage;
  phase: RebellionPhase;
  /** Points a day. */
  growthRate: number;
  lastStageChange: number;
  activeDemands: GrievanceDemand[];
  actionCooldowns: Record<string, number>;
  /** Days in which it doesn't grow. */
  organizationPaused: number;
  /** 0 to 100: how little the government's moves still impress it. */
  resistance: number;
  /** Added for the dialogs; the next day drops them. */
  dissatisfactionDays?: number;
  influenceShare?: number;
}

export interface OrganizationCrossing {
  type: 'brewing' | 'plotting' | 'uprising';
  stratumKey: StratumId;
  organization: number;
  stage: OrganizationStage;
}

export type GrievanceType =
  | 'grievance_tax_pressure'
  | 'grievance_basic_shortage'
  | 'grievance_luxury_shortage'
  | 'grievance_income_crisis'
  | 'grievance_living_standard';

export interface GrievanceDemand {
  id: string;
  type: GrievanceType;
  /** Stays while the same trouble lasts. */
  createdDay: number;
  requirement: string;
  /** Names. */
  missingResources?: string[];
  failurePenalty: { description: string };
  /** 0 to 1. */
  currentProgress: number;
}

export interface DemandDriverResult {
  /** Points a day that the stratum's troubles add to its organization. */
  driverScore: number;
  hasBasicShortage: boolean;
  demands: GrievanceDemand[];
}

export interface RebellionCoalition {
  isCoalition: boolean;
  /** The rising stratum first. */
  coalitionStrata: StratumId[];
}

// Promises

type PromisePhase = 'achieving' | 'maintaining' | 'completed' | 'failed';

/** What was promised, with the figures of that day. */
export type PromiseGoal =
  | { type: 'declare_war'; targetNation: { id: string }; targetNationName?: string }
  | { type: 'establish_trade'; targetResource: ResourceId }
  | {
      type: 'tax_relief';
      currentTaxBurden: number;
      targetTaxRatio: number;
      /** What one member earned a day when it was given. Older promises lack it. */
      income?: number;
    }
  | { type: 'lower_price' | 'raise_price'; targetResource: ResourceId; targetPrice: number; currentPrice: number }
  | { type: 'wealth_boost'; currentWealth: number; targetWealthIncrease: number }
  | { type: 'living_standard'; currentSatisfaction: number; targetSatisfaction: number }
  | { type: 'approval'; currentApproval: number; targetApproval: number };

export type PromiseType = PromiseGoal['type'];

export interface PromisePenalty {
  /** Points. */
  organization: number;
  forcedUprising?: boolean;
}

export type PromiseTask = PromiseGoal & {
  id: string;
  stratumKey: StratumId;
  stratumName: string;
  phase: PromisePhase;
  createdDay: number;
  achieveDeadline: number;
  /** Days; 0: it is kept as soon as it is met. */
  maintainDuration: number;
  maintainEndDay: number | null;
  failurePenalty: PromisePenalty;
  description: string;
  achievedDay?: number;
  failReason?: string;
};

// The government's moves against organised strata

export type StrategicActionId = 'crackdown' | 'divide' | 'bribe' | 'promise';

export interface StrategicActionCost {
  silver?: number;
  culture?: number;
}

export interface StrategicActionDebuff {
  id: string;
  name: string;
  description: string;
  /** Days. */
  duration: number;
  effects: { militaryPower?: number; production?: number };
}

interface StrategicActionPreview {
  label: string;
  value?: number;
  unit?: string;
  type?: 'immediate' | 'special';
  duration?: string;
}

interface StrategicActionSideEffect {
  text: string;
  severity: 'info' | 'warning' | 'danger';
  icon: string;
}

export interface StrategicAction {
  id: StrategicActionId;
  name: string;
  icon: string;
  description: string;
  detailedDescription: string;
  effectPreview: Readonly<Record<string, StrategicActionPreview>>;
  sideEffects: readonly StrategicActionSideEffect[];
  usageHint: string;
  applicableStagesNames: readonly string[];
  applicableStages: readonly OrganizationStage[];
  forbiddenStrata?: readonly StratumId[];
  rivalPairsHint?: PerStratum<string>;
  costCalculationHint?: string;
  cost: (StrategicActionCost & { silverPerPop?: number }) | null;
  /** The price grows by this factor with each use. */
  costMultiplier?: number;
  militaryCost?: { approvalPenalty: PerStratum };
  otherStrataApprovalPenalty?: number;
  /** Points, but for the share of people lost. */
  effects: {
    organization?: number;
    approval?: number;
    stability?: number;
    populationLoss?: number;
    targetOrganization?: number;
    rivalOrganization?: number;
    rivalApproval?: number;
    approvalDuration?: number;
    organizationPause?: number;
    generateTask?: boolean;
  };
  debuffs?: readonly StrategicActionDebuff[];
  failurePenalty?: PromisePenalty;
  /** Days. */
  cooldown: number;
  requirements?: { minMilitaryPower?: number; hasRival?: boolean };
}

type StrategicSpecialEffect =
  | { type: 'organizationPause'; stratum: StratumId; duration: number }
  | { type: 'divideEffect'; target: StratumId; rival: StratumId }
  | { type: 'promiseTask'; stratum: StratumId; failurePenalty: PromisePenalty };

export interface StrategicActionEffects {
  resourceCost: StrategicActionCost;
  /** Points. */
  organizationChanges: PerStratum;
  /** A duration of 0 leaves it to the caller. */
  approvalChanges: PerStratum<{ value: number; duration: number }>;
  stabilityChange: number;
  /** People. */
  populationLosses: PerStratum;
  debuffs: readonly StrategicActionDebuff[];
  cooldown: number;
  specialEffects: StrategicSpecialEffect[];
  resistanceChange: number;
}

export type StrategicActionResult =
  | { success: false; message: string }
  | {
      success: true;
      actionId: StrategicActionId;
      stratumKey: StratumId;
      cost: StrategicActionCost;
      effects: StrategicActionEffects;
      message: string;
    };

export type OrganizationAction =
  'investigate' | 'arrest' | 'suppress' | 'appease' | 'negotiate' | 'bribe' | 'accept_war';

export interface OrganizationActionResult {
  success: boolean;
  newPhase: RebellionPhase;
  playerLosses: number;
  rebelLosses: number;
  message: string;
  /** Absent: it stays. */
  updatedOrganization?: number;
  /** Days in which the organization doesn't grow. */
  pauseDays: number;
  approvalChange: number;
}

// Rebellions and coups

/** What the dialog of a rebellion tells besides what every event has. */
export interface RebellionEventFields {
  isRebellionEvent?: boolean;
  rebellionPhase?: RebellionPhase;
  /** "official" for a coup, the first stratum of a coalition. */
  rebellionStratum?: StratumId;
  isCoalitionRebellion?: boolean;
  coalitionStrata?: StratumId[];
  /** A stratum that wants to rule too, and the silver that it would take instead. */
  isDynamic?: boolean;
  targetStratum?: StratumId;
  compensationAmount?: number;
}

export interface PopulationLoss {
  details: { stratumKey: StratumId; stratumName: string; loss: number }[];
  totalLoss: number;
}
