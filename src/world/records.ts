import type { BuildingId, ResourceId, StratumId } from '../content/records';
import type { AIMilitaryProfile, ForeignWarRecord, WarPreparation } from '../war/records';

// Relations run from 0 to 100, 50 being neutral. A day stamp is the `daysElapsed` of the event it marks.
// Nation ids: "player" is the player's own country.

export type ResourceAmounts = Partial<Record<ResourceId, number>>;
export type BuildingCounts = Partial<Record<BuildingId, number>>;

// ---------------------------------------------------------------------------------------------------------------------
// Templates
// ---------------------------------------------------------------------------------------------------------------------

/** Only `agriculturalFocus` enters a rule; the others tell the player what a nation is like. */
export type CulturalTraits = Readonly<Record<string, boolean | number | string>> & {
  readonly agriculturalFocus?: boolean;
  readonly tradingStyle?: string;
};

interface SpecialAbility {
  readonly type: string;
  readonly value?: number;
  readonly desc: string;
}

/** What a computer nation is made from at the start of a game, and repaired with when a save is loaded. */
export interface NationTemplate {
  readonly id: string;
  readonly name: string;
  /** The polity as shown on the nation's badge. Not the `governmentType` of the civil wars. */
  readonly type: string;
  /** A text colour of the interface kit, such as "text-amber-400". */
  readonly color: string;
  readonly desc: string;
  /** First and last era of the player in which the nation exists. */
  readonly appearEpoch: number;
  readonly expireEpoch: number;
  /** Amplitude of the price swings, 0.1 to 0.9. */
  readonly marketVolatility: number;
  /** 0 to 1. */
  readonly aggression: number;
  /** Silver at the start, before the factors for the era. */
  readonly wealth: number;
  readonly economyTraits: { readonly resourceBias: Readonly<ResourceAmounts>; readonly developmentRate?: number };
  readonly culturalTraits?: CulturalTraits;
  readonly specialAbilities?: readonly SpecialAbility[];
}

// ---------------------------------------------------------------------------------------------------------------------
// Economy of a computer nation
// ---------------------------------------------------------------------------------------------------------------------

/** Fractions of a person and of a silver piece, carried from one growth step to the next. */
export interface GrowthRemainders {
  population: number;
  wealth: number;
}

export interface EconomyTraits {
  /** How rich the nation is in a good: 1 is neutral, above 1 rich. */
  resourceBias?: Readonly<ResourceAmounts>;
  /** 1 is ordinary. */
  developmentRate?: number;
  /** Population and wealth at creation: the base of rebel governments. */
  basePopulation?: number;
  baseWealth?: number;
  /** The population that the land supports, and the slow average of wealth. */
  ownBasePopulation?: number;
  ownBaseWealth?: number;
  /** Day of the last growth step; -1: never. */
  lastGrowthTick?: number;
  growthRemainders?: GrowthRemainders;
  /** Carried by old saves. */
  lastDevelopmentTick?: number;
  lastBuildingTarget?: number;
}

/** The nation's size against the player's, rolled on its first day. */
export interface ForeignPowerProfile {
  baseRating?: number;
  /** 0.1 to 0.9. */
  volatility?: number;
  appearEpoch?: number;
  populationFactor?: number;
  wealthFactor?: number;
  /** Day on which population and wealth were fitted to the player's. */
  initializedAtTick?: number;
  playerSnapshot?: { population: number; wealth: number };
}

export type BuildingCategory = 'gather' | 'industry' | 'civic' | 'military';
export type LaborClassGroup = 'agrarian' | 'worker' | 'elite' | 'soldier';

export type PerCategory = Record<BuildingCategory, number>;
export type PerLaborClass = Record<LaborClassGroup, number>;
export type StratumCounts = Partial<Record<StratumId, number>>;

/** The labour market modelled from a nation's buildings. */
export interface VirtualLabor {
  laborForce: number;
  /** May hold fractions, from people who stand in for another class. */
  employment: number;
  unemployment: number;
  /** 0 to 1. */
  employmentRate: number;
  workforceByClass: PerLaborClass;
  jobsByClass: PerLaborClass;
  jobsByRole?: StratumCounts;
  employmentByClass?: PerLaborClass;
  /** 0.75 to 1.45; 1 is neutral. */
  wagePressure: number;
  lastLaborTick: number;
}

/** What a nation's buildings turn out in a day; silver unless a field says otherwise. */
export interface VirtualEconomy {
  /** Units of goods. */
  buildingDemandByResource: ResourceAmounts;
  /** Units of goods; science and culture are read here. */
  buildingSupplyByResource: ResourceAmounts;
  outputByCategory: PerCategory;
  /** Factors that lower the output: unfilled jobs, missing inputs, war damage. */
  staffingFactorByCategory: PerCategory;
  inputFactorByCategory: PerCategory;
  warFactorByCategory: PerCategory;
  effectiveOutput: number;
  localValueAdded: number;
  /** Paid to foreign owners. */
  profitOutflow: number;
  treasuryIncome: number;
  maintenanceCost: number;
  /** What the buildings are worth to their owners, and what they would sell for. */
  capitalBaseValue?: number;
  capitalAssetValue: number;
  /** How far war damage lowers the production of each good, 0.3 to 1; absent without damage. */
  integrityByResource?: ResourceAmounts;
  lastEconomicTick: number;
  revision: number;
}

export interface ResourceBalance {
  supplyByResource: ResourceAmounts;
  demandByResource: ResourceAmounts;
  netByResource: ResourceAmounts;
  foodBalance: number;
  rawMaterialPressure: number;
  processingPressure: number;
}

interface WealthGeneration {
  grossOutput: number;
  localValueAdded: number;
  maintenanceCost: number;
  tradeIncome: number;
  warLoss: number;
  netWealthChange: number;
  grossSavingsFlow?: number;
  resourceSurplusMonetization?: number;
  maintenanceCostPenalty?: number;
  savingsRate?: number;
}

/** Where the wealth change of one growth step came from. */
export interface WealthDeltaBreakdown {
  grossSavingsFlow: number;
  effectiveSavingsFlow: number;
  subsistenceIncome: number;
  localValueAdded: number;
  tradeIncome: number;
  resourceSurplusMonetization: number;
  maintenanceCostPenalty: number;
  warLoss: number;
  profitOutflow: number;
  wealthMomentum: number;
  savingsRate: number;
}

/** How a nation stands after its last growth step; partly renewed on the days between. */
export interface AIDevelopmentSnapshot {
  population: number;
  laborPool: number;
  employment: number;
  unemployment: number;
  unemploymentRate: number;
  jobsByRole: StratumCounts;
  jobsByCategory: Partial<PerCategory>;
  capacityByCategory: Partial<PerCategory>;
  resourceBalance: ResourceBalance;
  wealthGeneration: WealthGeneration;
  /** Share of the value added that foreign owners take, 0 to 1. */
  investmentPressure: number;
  urbanProxy: number;
  warRecovery: number;
  carryingCapacity: number;
  /** 1 is enough food. */
  foodSecurity: number;
  populationPressure: number;
  employmentRate: number;
  lastUpdateTick: number;
  populationChange?: number;
  growthRemainders?: GrowthRemainders;
  wealthDeltaBreakdown?: WealthDeltaBreakdown;
}

/** Inputs that changed since the labour and production records were last rebuilt. */
export interface EconomyDirtyFlags {
  buildingsDirty: boolean;
  laborDirty: boolean;
  resourcesDirty: boolean;
  warDirty: boolean;
  investmentDirty: boolean;
}

/** A nation's accounts. Other rules read them through the functions of `economy/metrics.ts`. */
export interface AIEconomyMetrics {
  carryingCapacity: number;
  capacityUsage: number;
  annualOutput: number;
  treasury: number;
  treasuryRatio: number;
  householdWealth: number;
  liquidWealth: number;
  inventoryAssetValue: number;
  capitalAssetValue: number;
  /** Liquid wealth, stocks and buildings together. */
  wealthStock: number;
  nationalNetWorth: number;
  wealthPerCapita: number;
  outputPerCapita: number;
  employmentRate: number;
  laborForce: number;
  unemployment: number;
  jobsByClass: PerLaborClass;
  jobsByRole: StratumCounts;
  workforceByClass: PerLaborClass;
  wagePressure: number;
  staffingFactorByCategory: PerCategory;
  inputFactorByCategory: PerCategory;
  warFactorByCategory: PerCategory;
  localValueAdded: number;
  profitOutflow: number;
  maintenanceCost: number;
  carryingPressure: number;
  foodSecurity: number;
  urbanProxy: number;
  warRecovery: number;
  capacityByCategory: Partial<PerCategory>;
  wealthDeltaBreakdown: Partial<WealthDeltaBreakdown>;
}

/** What a nation's army bought on its last day of buying; silver in the cost fields. */
export interface MilitaryProcurement {
  day: number;
  demand: ResourceAmounts;
  fulfilled: ResourceAmounts;
  shortfall: ResourceAmounts;
  costByResource: ResourceAmounts;
  totalDemand: number;
  totalFulfilled: number;
  totalCost: number;
  /** 0 to 1. */
  fulfillmentRatio: number;
  reserveWealth?: number;
  targetBuffer?: number;
}

export type NationMilitary = Partial<AIMilitaryProfile> & { procurement?: MilitaryProcurement };

/** What the fronts cost a nation today. */
export interface NationWarEconomy {
  frontCount: number;
  resourceUpkeep: ResourceAmounts;
  frontlinePressure: number;
  productionPressure: number;
  foodUpkeep: number;
  silverUpkeep: number;
  materielUpkeep: number;
  supplyCoverage: number;
  consumedResources: ResourceAmounts;
  unmetDemand: ResourceAmounts;
  /** 0 to 1. */
  domesticPressure: number;
  procurement?: MilitaryProcurement;
}

export interface TradeNeeds {
  wants: ResourceId[];
  offers: ResourceId[];
  /** 0 to 1. */
  urgency: number;
}

/** Only old saves and the player's entry carry a market of their own. */
interface NationMarket {
  prices?: ResourceAmounts;
  priceHistory?: Partial<Record<ResourceId, number[]>>;
  supplyHistory?: Partial<Record<ResourceId, number[]>>;
  demandHistory?: Partial<Record<ResourceId, number[]>>;
}

// ---------------------------------------------------------------------------------------------------------------------
// Diplomacy
// ---------------------------------------------------------------------------------------------------------------------

export type TreatyType =
  | 'peace_treaty'
  | 'non_aggression'
  | 'trade_agreement'
  | 'free_trade'
  | 'investment_pact'
  | 'open_market'
  | 'academic_exchange'
  | 'defensive_pact'
  | 'military_alliance'
  | 'economic_bloc';

/** A treaty between the nation that carries it and the player. */
export interface Treaty {
  id?: string;
  type: TreatyType;
  startDay?: number;
  /** First day on which it no longer holds; without one it has no end. */
  endDay?: number | null;
  /** Silver that the player pays each day. */
  maintenancePerDay?: number;
  /** Who proposed it. The player pays for its own proposals only. */
  direction?: 'player_to_ai' | 'ai_to_player' | 'war_forced';
  /** What the nation gave the player for it, in silver: a share of it is owed when he ends it early. */
  received?: number;
  /** "expired", "terminated" and "cancelled" end a treaty before its day. */
  status?: string;
  /** False on treaties of old saves between two computer nations. */
  withPlayer?: boolean;
  /** Carried by old saves. */
  signedDay?: number;
  duration?: number;
}

export type OrganizationType = 'military_alliance' | 'economic_bloc';

export interface Organization {
  id: string;
  type: OrganizationType;
  name: string;
  founderId: string;
  /** Leads in place of the founder, where it is set. */
  leaderId?: string;
  /** The founder first. */
  members: string[];
  createdDay: number;
  isActive: boolean;
  disbandReason?: string;
  /** By nation: what it gave the player when it came in, or let him in. */
  paidEntries?: Record<string, PaidEntry>;
}

interface PaidEntry {
  day: number;
  /** With goods at their value on that day. */
  silver: number;
}

export interface DiplomacyOrganizationsState {
  organizations: Organization[];
  lastGlobalGiftToPlayerDay: number;
}

/** A nation that asks to enter or leave an organization. */
export interface OrganizationMembershipRequest {
  orgId: string;
  nationId: string;
  orgName: string;
}

/** Reparations paid day by day: by a nation to the player, or by the player to `nationId`. */
export interface InstallmentPayment {
  nationId?: string;
  /** Silver a day. */
  amount: number;
  remainingDays: number;
  totalAmount: number;
  paidAmount: number;
}

interface BreachRecord {
  targetNationId: string;
  targetNationName: string;
  breachDay: number;
  breachType: string;
}

// ---------------------------------------------------------------------------------------------------------------------
// Vassals
// ---------------------------------------------------------------------------------------------------------------------

export type VassalType = 'vassal' | 'protectorate' | 'tributary' | 'puppet' | 'colony';

export type LaborPolicy = 'standard' | 'exploitation' | 'slavery';
export type VassalTradePolicy = 'free' | 'preferential' | 'monopoly' | 'exclusive' | 'dumping' | 'looting';
export type GovernancePolicy = 'autonomous' | 'puppet_govt' | 'direct_rule';
export type VassalMilitaryPolicy = 'autonomous' | 'call_to_arms' | 'auto_join';
export type VassalInvestmentPolicy = 'autonomous' | 'guided' | 'forced';
type DiplomaticControl = 'autonomous' | 'guided' | 'puppet';

export type ControlMeasureId = 'governor' | 'garrison' | 'assimilation' | 'economicAid';
export type GovernorMandate = 'pacify' | 'exploit' | 'develop' | 'integrate';

/** On when it is true, or a record whose `active` isn't false. The last two fields belong to the governor. */
export type ControlMeasure = boolean | { active?: boolean; officialId?: string | null; mandate?: GovernorMandate };

/** A missing field reads as its default (`vassals/policies.ts`). */
export interface VassalPolicy {
  labor?: LaborPolicy;
  tradePolicy?: VassalTradePolicy;
  governance?: GovernancePolicy;
  military?: VassalMilitaryPolicy;
  investmentPolicy?: VassalInvestmentPolicy;
  diplomaticControl?: DiplomaticControl;
  controlMeasures?: Partial<Record<ControlMeasureId, ControlMeasure>>;
}

export type SocialClass = 'elites' | 'commoners' | 'underclass';

export interface SocialClassState {
  /** Share of the population. */
  ratio: number;
  /** Share of the wealth that the state doesn't keep. */
  wealthShare?: number;
  population?: number;
  wealth?: number;
  /** 0 to 100. */
  satisfaction: number;
  /** Wealth a head, in baskets of living costs. */
  sol?: number;
  /** Weight in averages. */
  influence?: number;
}

export type SocialStructure = Record<SocialClass, SocialClassState>;

export type VassalActionType =
  | 'trade'
  | 'declare_war'
  | 'propose_peace'
  | 'join_org'
  | 'join_alliance'
  | 'leave_org'
  | 'create_alliance'
  | 'create_economic_bloc'
  | 'alliance';

export interface VassalActionPayload {
  targetId?: string;
  orgId?: string;
  orgName?: string;
  tradeValue?: number;
  [detail: string]: unknown;
}

/** What a vassal under guidance would like to do, as the computer's diplomacy files it. */
export interface VassalDiplomacyRequest {
  vassalId: string | null;
  vassalName: string;
  targetId: string | null;
  targetName: string;
  actionType: VassalActionType;
  payload: VassalActionPayload;
  requestedDay: number;
  source: 'ai' | 'player';
  id?: string;
  expiresAt?: number;
  signature?: string;
}

/** A request in the player's queue, or a settled request or order in the history. */
export interface VassalDiplomacyOrder extends Omit<VassalDiplomacyRequest, 'requestedDay'> {
  id: string;
  /** Absent on the player's own orders. */
  requestedDay?: number;
  createdDay: number;
  status?: 'pending' | 'approved' | 'rejected' | 'ordered' | 'expired';
  resolvedDay?: number;
  failureReason?: string;
}

// ---------------------------------------------------------------------------------------------------------------------
// Investments across borders
// ---------------------------------------------------------------------------------------------------------------------

export type InvestmentStrategy = 'PROFIT_MAX' | 'RESOURCE_EXTRACTION' | 'MARKET_DUMPING';
export type ForeignInvestmentPolicy = 'preferential' | 'normal' | 'increased_tax' | 'heavy_tax';

/** For each good, whether it is bought or sold in the host's market or the owner's. */
export interface InvestmentDecisions {
  inputs: Partial<Record<ResourceId, 'home' | 'local'>>;
  outputs: Partial<Record<ResourceId, 'home' | 'local'>>;
}

/** One day as the last processing found it, in silver, for all buildings of the record. */
export interface InvestmentOperatingData {
  outputValue: number;
  inputCost: number;
  wageCost: number;
  /** Before the profit tax. */
  profit: number;
  businessTaxCost?: number;
  transportCost?: number;
  /** Tariffs paid less subsidies received. */
  tariffCost?: number;
  tariffRevenue?: number;
  tariffSubsidy?: number;
  /** Rate of the profit tax. */
  effectiveTaxRate?: number;
  decisions?: InvestmentDecisions;
  /** Processing calls in a row without profit. */
  consecutiveLossDays?: number;

  // Overseas investments
  /** What reaches the owners, and what the host keeps as tax. */
  repatriatedProfit?: number;
  retainedProfit?: number;
  laborShortage?: number;
  supplyShortage?: boolean;
  frozenProfit?: number;

  // Foreign investments
  taxPaid?: number;
  profitRepatriated?: number;
  /** 0 to 1. */
  staffingRatio?: number;
  theoreticalProfit?: number;
  diplomaticTaxRate?: number;
  policyTaxRate?: number;
}

interface InvestmentRecord {
  id: string;
  buildingId: BuildingId;
  strategy: InvestmentStrategy;
  /** Silver paid for all `count` buildings together. */
  investmentAmount: number;
  count: number;
  createdDay: number;
  operatingData: InvestmentOperatingData;
  upgradeLevel?: number;
  lastUpgradeDay?: number;
  /** Buildings that stand still for a while after a broken treaty. */
  frozen?: boolean;
  frozenReason?: string;
  frozenUntil?: number;
}

/** Buildings of one kind that a stratum of the player's country owns in another nation. */
export interface OverseasInvestment extends InvestmentRecord {
  targetNationId: string;
  ownerStratum: StratumId;
  status: 'operating' | 'suspended';
  dailyProfit?: number;
  jobsProvided?: number;
}

/** Buildings of one kind that another nation owns in the player's country. */
export interface ForeignInvestment extends InvestmentRecord {
  ownerNationId: string;
  investorStratum: StratumId;
  status: 'operating' | 'nationalized';
  dailyProfit: number;
  jobsProvided: number;
  operatingMode?: string;
}

/** The player's capital in a nation, seen by the host; silver a day. */
export interface NationInvestmentEffects {
  totalWages: number;
  profitsExtracted: number;
  localReinvestment: number;
  taxRetained: number;
}

// ---------------------------------------------------------------------------------------------------------------------
// Stability
// ---------------------------------------------------------------------------------------------------------------------

export type GovernmentType =
  'monarchy' | 'republic' | 'constitutional_monarchy' | 'military_junta' | 'theocracy' | 'dictatorship';

export type StabilityLevel = 'very_stable' | 'stable' | 'unstable' | 'very_unstable' | 'crisis';

export interface StabilityFactor {
  name: string;
  value: number;
}

export interface CivilWarData {
  governmentStrength: number;
  rebelStrength: number;
  /** Nation ids. */
  governmentSupport: string[];
  rebelSupport: string[];
  casualties: { government: number; rebels: number; civilian: number };
  /** Silver destroyed so far. */
  economicDamage: number;
  estimatedDuration: number;
}

// ---------------------------------------------------------------------------------------------------------------------
// The nation
// ---------------------------------------------------------------------------------------------------------------------

interface NationIdentity {
  /** "player" only on the player's own entry, which some games carry. */
  id: string;
  name: string;
  type?: string;
  color?: string;
  icon?: string;
  desc?: string;
  isPlayer?: boolean;
  /** First and last era of the player in which the nation exists; missing: 0, and no end. */
  appearEpoch?: number;
  expireEpoch?: number | null;
  /** The nation's own era. */
  epoch?: number;
  isAnnexed?: boolean;
  annexedBy?: string;
  annexedAt?: number;
  isDefeated?: boolean;
  /** The player knows the nation. */
  discovered?: boolean;
  /** False hides a discovered nation. */
  visible?: boolean;
  /** Computer nations that know this one. */
  _discoveredBy?: Record<string, boolean>;
  /** Made anew from its template while a save was loaded. */
  _recoveredFromTemplate?: boolean;
  /** Rebel and coup governments. */
  isRebelNation?: boolean;
  rebellionStratum?: StratumId;
  isCoalitionRebellion?: boolean;
  coalitionStrata?: StratumId[];
}

interface NationEconomy {
  population: number;
  /** Silver of the whole nation; `budget` is the part its state holds. */
  wealth: number;
  budget?: number;
  wealthTemplate?: number;
  gdp?: number;
  basePopulation?: number;
  /** The same stocks under two names; whoever writes one writes both. */
  inventory?: ResourceAmounts;
  nationInventories?: ResourceAmounts;
  nationPrices?: ResourceAmounts;
  prices?: ResourceAmounts;
  market?: NationMarket;
  /** 0.1 to 0.9. */
  marketVolatility?: number;
  economyTraits?: EconomyTraits;
  culturalTraits?: CulturalTraits;
  specialAbilities?: readonly SpecialAbility[];
  foreignPower?: ForeignPowerProfile;
  aiDevelopment?: Partial<AIDevelopmentSnapshot>;
  virtualLabor?: Partial<VirtualLabor>;
  virtualEconomy?: Partial<VirtualEconomy>;
  economyDirtyFlags?: Partial<EconomyDirtyFlags>;
  aiEconomyMetrics?: Partial<AIEconomyMetrics>;
  /** The buildings that the nation is modelled to own, foreign-owned ones included. */
  virtualBuildings?: BuildingCounts;
  /** The part of them that belongs to the player's strata. */
  virtualBuildingsForeign?: BuildingCounts;
  /** The same before war damage; repairs lead back to it. */
  virtualBuildingsBaseline?: BuildingCounts;
  tradeNeeds?: TradeNeeds;
  productionCapacity?: number;
  economyScore?: number;
  /** Percent in the last year. */
  economicGrowth?: number;
  wealthLastYear?: number;
  /** Toward the next era. */
  _scienceAccum?: number;
  _cultureAccum?: number;
  _lastEpochUpgradeTick?: number;
  _needsBuildingReplan?: boolean;
  /** The era just reached, until discovery has run for it. */
  _epochJustUpgraded?: number;
  _economyMigrated?: boolean;
  lastForeignInvestmentDay?: number;
  lastForeignSampleDay?: number;
  lastOutboundSampleDay?: number;
  _investmentEffects?: NationInvestmentEffects;
  overseasAssets?: unknown[];
}

interface NationRelations {
  /** Toward the player. */
  relation: number;
  /** Toward other computer nations, by id; a missing entry counts as 50. */
  foreignRelations?: Record<string, number>;
  alliedWithPlayer?: boolean;
  allianceStrain?: number;
  /** Ids of nations, on records of old saves. */
  allies?: string[];
  treaties?: Treaty[];
  organizationMemberships?: string[];
  /** Days before which the market is open to the player's merchants, peace holds, trade is blocked. */
  openMarketUntil?: number | null;
  peaceTreatyUntil?: number | null;
  tradeBlockadeUntil?: number | null;
  lastTreatyBreachDay?: number;
  breachHistory?: BreachRecord[];
  /** Owed to the player. */
  installmentPayment?: InstallmentPayment | null;
  /** By kind of action, or kind and target. */
  lastDiplomaticActionDay?: Record<string, number>;
  lastAllyColdEventDay?: number;
  lastGiftToPlayerDay?: number;
  lastAllianceRequestDay?: number;
  lastOrgInviteDay?: number;
  lastAllianceCreationDay?: number;
  lastBlocCreationDay?: number;
}

interface NationWarState {
  /** At war with the player. */
  isAtWar?: boolean;
  warTarget?: string | null;
  warReason?: string;
  /** Positive while the player leads. */
  warScore?: number;
  warStartDay?: number | null;
  warDuration?: number;
  warDeclarationPending?: boolean;
  /** Soldiers lost to the player. */
  enemyLosses?: number;
  /** What the war has cost the player's army, in silver. */
  warTotalExpense?: number;
  isPeaceRequesting?: boolean;
  peaceTribute?: number | null;
  lastPeaceRequestDay?: number;
  lastSurrenderDemandDay?: number;
  isMercyPeaceOffering?: boolean;
  mercyPeaceOfferDay?: number | null;
  lastMercyPeaceOfferDay?: number;
  /** The player's strikes against the nation, by mission. */
  lastMilitaryActionDay?: Record<string, number>;
  /** The nation's own raids on the player. */
  lastRaidDay?: number;
  militaryCooldownDays?: number;
  /** Silver still to be plundered. */
  lootReserve?: number;
  lastLootDay?: number | null;
  /** Wars with other computer nations, by their id. */
  foreignWars?: Record<string, ForeignWarRecord>;
  warPreparation?: WarPreparation | null;
  lastAllyRequestDay?: number;
  /** 0 to 1 and a little above: how far enemies stand in the homeland. */
  _warHomelandPressure?: number;
  _multiWarDeployment?: { activeWarCount: number; hasExtremeAIFront: boolean } | null;
  warEconomy?: Partial<NationWarEconomy>;
  /** 0 to 1. */
  aggression?: number;
  traits?: string[];
  military?: NationMilitary;
  militaryPower?: number;
  /** 1 at full strength. */
  militaryStrength?: number;
  militaryQuality?: number;
  manpower?: number;
  militaryTradition?: number;
}

interface NationVassalage {
  /** "player" on the player's vassals. */
  vassalOf?: string | null;
  vassalType?: VassalType | null;
  /** Ids of the nation's own vassals. */
  vassals?: string[];
  /** Fraction. */
  tributeRate?: number;
  /** 0 to 100. */
  independencePressure?: number;
  independenceCap?: number;
  independenceWar?: boolean;
  vassalPolicy?: VassalPolicy;
  socialStructure?: SocialStructure;
  /** 0 to 100. */
  unrest?: number;
  lastTributeDay?: number;
  lastTributeRequestDay?: number;
  lastAidRequestDay?: number;
  lastInvestRequestDay?: number;
  _governorTributeModifier?: number;
  _governorCorruptionRate?: number;
  _lastIndependenceChange?: number;
  /** The older pair, carried by old saves. */
  isVassal?: boolean;
  overlordId?: string | null;
}

interface NationStability {
  governmentType?: GovernmentType;
  baseStability?: number;
  /** 0 to 100. */
  stability?: number;
  stabilityLevel?: StabilityLevel;
  stabilityFactors?: StabilityFactor[];
  /** 0 to 150. */
  dissidentOrganization?: number;
  dissidentDailyChange?: number;
  /** 0 to 100. */
  rebellionProgress?: number;
  playerSupportingRebels?: boolean;
  foreignSupport?: number;
  foreignDestabilization?: number;
  isInCivilWar?: boolean;
  civilWarStartDay?: number | null;
  civilWarData?: CivilWarData | null;
  recentDefeatDay?: number;
}

/** One foreign nation: made from a template, or a rebel or coup government. */
export interface Nation
  extends NationIdentity,
    NationEconomy,
    NationRelations,
    NationWarState,
    NationVassalage,
    NationStability {}
