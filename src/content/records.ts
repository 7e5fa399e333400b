import type { BuildingId, DifficultyId, ProductionChainId, ResourceId, StratumId, TechId } from './ids';

export type { BuildingId, DifficultyId, ProductionChainId, ResourceId, StratumId, TechId };

export type PerResource<T = number> = Partial<Record<ResourceId, T>>;
export type PerStratum<T = number> = Partial<Record<StratumId, T>>;
export type PerBuilding<T = number> = Partial<Record<BuildingId, T>>;

export type BuildingCategory = 'gather' | 'industry' | 'civic' | 'military';

/**
 * What a technology, decree, official, form of government, ideology, era or buff does, in one vocabulary.
 * Figures are fractions unless said otherwise. Keys that are not listed here do nothing.
 */
export interface Effects {
  /** A label for the player. */
  desc?: string;
  /** Output of single buildings. */
  buildings?: PerBuilding;
  /** The same for buildings and categories mixed; "all" means every building. */
  buildingProductionMod?: Partial<Record<BuildingId | BuildingCategory | 'all', number>>;
  categories?: Partial<Record<BuildingCategory | 'all', number>>;
  /** Units a day; silver is what a decree brings or costs. */
  passive?: PerResource;
  /** Share of the day's rate. */
  passivePercent?: PerResource;
  /** Units a head and day. */
  perPopPassive?: PerResource;
  /** Between -1 and 1 a share of the population cap, else places. */
  maxPop?: number;
  production?: number;
  industry?: number;
  industryBonus?: number;
  gatherBonus?: number;
  taxIncome?: number;
  needsReduction?: number;
  /** Points of approval. */
  approval?: PerStratum;
  organizationGrowthMod?: number;
  organizationDecay?: number;
  /** Points on the scale of 0 to 100. */
  stability?: number;
  scienceBonus?: number;
  knowledgeBonus?: number;
  cultureBonus?: number;
  militaryBonus?: number;
  /** The same, under the name that buffs have for it. */
  militaryPower?: number;
  resourceDemandMod?: PerResource;
  stratumDemandMod?: PerStratum;
  resourceSupplyMod?: PerResource;
}

/** How much of a stratum's living and tax cost its wage floor, or a price, covers. */
export interface CostWeights {
  livingCostWeight: number;
  taxCostWeight: number;
}

/** How the price of one good follows its stock and its demand. */
export interface MarketConfig {
  supplyDemandWeight: number;
  /** The stock, in days of demand, that counts as normal. */
  inventoryTargetDays: number;
  inventoryPriceImpact: number;
  demandElasticity: number;
  /** Daily chance spread of production, as a fraction. */
  outputVariation: number;
  /** Base demand a head, counted for pricing only. */
  virtualDemandPerPop?: number;
}

export interface MarketDefaults {
  price: CostWeights;
  wage: CostWeights;
  market: Required<MarketConfig>;
}

export interface ResourceDefinition {
  name: string;
  icon: string;
  color: string;
  /** Absent on goods, science and culture. Virtual ones are capacities without a market. */
  type?: 'currency' | 'virtual';
  basePrice?: number;
  minPrice?: number;
  maxPrice?: number;
  /** The stratum that mainly produces it. */
  defaultOwner?: StratumId;
  unlockEpoch?: number;
  unlockTech?: TechId;
  tags: readonly string[];
  /** Volatile: what exceeds the daily need is lost overnight. */
  storageMode?: 'volatile';
  maxInventoryDays?: number;
  minOperationalBuffer?: number;
  allowForeignTrade?: boolean;
  marketConfig?: MarketConfig;
}

export interface StratumTradeConfig {
  /** Least profit a silver piece spent. */
  minProfitMargin: number;
  /** Units a batch. */
  maxPurchaseAmount: number;
  exportProbability: number;
  /** Share of the stock that one export may take. */
  maxInventoryRatio: number;
  /** Below this wealth the merchants stop. */
  minWealthForTrade: number;
  /** Days in transit. */
  tradeDuration: number;
  tradeCooldown: number;
  enableDebugLog: boolean;
}

export interface StratumDefinition {
  name: string;
  icon: string;
  weight: number;
  tax: number;
  /** Silver a head and day. */
  headTaxBase: number;
  desc: string;
  wealthWeight: number;
  /** Political influence a head. */
  influenceBase: number;
  /** Reference wealth a head: being rich or poor is measured by it. */
  startingWealth: number;
  defaultResource?: ResourceId;
  unlockEpoch?: number;
  wealthElasticity: number;
  maxConsumptionMultiplier: number;
  /** Consumption grows with income without slowing down. */
  greedy?: boolean;
  /** Basic needs, units a head and day. */
  needs: PerResource;
  /**
   * Further needs by the luxury value from which they arise.
   * A script object lists 1, 2, 3 before 1.5: read them through `getLuxuryTiers`.
   */
  luxuryNeeds: Readonly<Record<number, PerResource>>;
  buffs: { satisfied: StratumBuffEffects; dissatisfied: StratumBuffEffects };
  tradeConfig?: StratumTradeConfig;
}

export interface StratumBuffEffects extends Effects {
  desc: string;
}

export interface EpochDefinition {
  id: number;
  name: string;
  color: string;
  bg: string;
  tileColor: string;
  req: { science?: number; population?: number; culture?: number };
  cost: PerResource;
  bonuses: Effects & { desc: string };
}

export interface BuildingMarketConfig {
  price: CostWeights;
  wage: CostWeights & {
    wageMode?: 'subsistence';
    subsistenceMultiplier?: number;
    ownerIncomeFloorPerCapita?: number;
    ownerIncomeFloorMultiplier?: number;
    ownerProfitMargin?: number;
  };
}

export interface BuildingDefinition {
  id: BuildingId;
  name: string;
  desc: string;
  /** Price of the first one; the next ones cost more. */
  baseCost: PerResource;
  input?: PerResource;
  output: PerResource;
  jobs?: PerStratum;
  /** Absent: the state runs it. */
  owner?: StratumId;
  epoch: number;
  cat: BuildingCategory;
  requiresTech?: TechId;
  visual: { icon: string; color: string; text: string };
  marketConfig?: BuildingMarketConfig;
  /** Silver a day that one of them pays when it runs abroad. */
  businessTaxBase?: number;
}

export interface BuildingUpgradeLevel {
  name: string;
  cost: PerResource;
  input: PerResource;
  output: PerResource;
  jobs: PerStratum;
}

/** What a building is at one of its levels. */
export interface EffectiveBuildingConfig {
  name: string;
  input: PerResource;
  output: PerResource;
  jobs: PerStratum;
  owner?: StratumId;
}

/** How many of a building stand at each level from 1 up; the rest of its count stands at level 0. */
export type LevelCounts = Record<number, number>;

export interface TechDefinition {
  id: TechId;
  name: string;
  desc: string;
  cost: { science: number };
  epoch: number;
  prerequisites?: readonly TechId[];
  effects: Effects;
  /** What it does beyond its effects, in words for the player. */
  effect?: string;
}

export interface ProductionChain {
  name: string;
  icon: string;
  primaryOutput: ResourceId | null;
  buildings: readonly BuildingId[];
}

export interface DifficultyLevel {
  id: DifficultyId;
  name: string;
  icon: string;
  description: string;
  aiMilitaryStrengthMultiplier: number;
  organizationGrowthMultiplier: number;
  organizationDecayMultiplier: number;
  /** Approval below which a stratum organises. */
  satisfactionThreshold: number;
  buildingCostGrowthFactor: number;
  aiWarDeclarationChance: number;
  aiMilitaryActionChance: number;
  /** Days added to the pause between two raids. */
  aiMilitaryCooldownBonus: number;
  /** The player's era from which war may be declared on him. */
  aiMinWarEpoch: number;
  raidDamageMultiplier: number;
  raidPopulationLossMultiplier: number;
  stabilityDampeningBonus: number;
  /** Days without raids, wars and organised strata. */
  newGameGracePeriod: number;
  inventoryTargetDaysMultiplier: number;
  aiDevelopmentMultiplier: number;
  taxToleranceMultiplier: number;
  resourceConsumptionMultiplier: number;
  buildingCostBaseMultiplier: number;
  techCostMultiplier: number;
  startingSilverMultiplier: number;
  populationGrowthMultiplier: number;
  buildingUpgradeCostMultiplier: number;
  armyMaintenanceMultiplier: number;
  maxConsumptionMultiplierBonus: number;
  goodRelationChangeMultiplier: number;
  badRelationChangeMultiplier: number;
  relationDailyDriftRate: number;
  relationMonthlyDriftRateAlly: number;
  relationMonthlyDriftRateNonAlly: number;
  /** Days between two quarrels with the same ally. */
  allyColdEventCooldown: number;
  allyColdEventChance: number;
  vassalIndependenceMultiplier: number;
  vassalIndependenceWarChance: number;
  aiGrowthRateMultiplier: number;
  /** Multiples of the player's population and of his wealth a head. */
  aiPopulationCapMultiplier: number;
  aiPopulationFloorMultiplier: number;
  aiWealthCapMultiplier: number;
  aiWealthFloorMultiplier: number;
  initialBuildings: PerBuilding;
}

/** The day's tax accounts, in silver. */
export interface TaxBreakdown {
  headTax: number;
  industryTax: number;
  businessTax: number;
  tariff: number;
  tariffSubsidy: number;
  subsidy: number;
  policyIncome: number;
  policyExpense: number;
  priceControlIncome: number;
  priceControlExpense: number;
}
