import type { BonusRecord } from '../content/effects';
import type {
  BuildingDefinition,
  BuildingId,
  Effects,
  LevelCounts,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
  TaxBreakdown,
} from '../content/records';
import type { MinisterExpansionDays, Official, PolityEffects } from '../government/records';
import type { MechanicEffects, RuleModMap } from '../ideology/records';
import type { Army } from '../war/records';
import type {
  ForeignInvestment,
  Nation,
  Organization,
  OverseasInvestment,
  VassalDiplomacyRequest,
} from '../world/records';
import type {
  ApprovalBreakdownEntry,
  BuildingFinancialData,
  ClassFinancialData,
  ClassLivingStandard,
  DailyMilitaryExpense,
  DemandBreakdownEntry,
  LivingStandardStreak,
  MerchantState,
  NeedsReport,
  NeedsShortage,
  SimulationParams,
  SimulationResult,
  SimulationTaxes,
  StratumBuff,
  SupplyBreakdownEntry,
} from './contract';
import type { EconomyLedger, SilverAuditLog } from './ledger';
import type { StandingBuildings } from './rules/building-figures';
import type { StratumLivingCost } from './rules/living-costs';

export type EveryStratum<T = number> = Record<StratumId, T>;

/** Who holds the buildings of a kind. */
export interface BuildingOwnership {
  stratumCount: number;
  officialCount: number;
  officialOwners: Record<string, number>;
  foreignCount: number;
  stateCount: number;
  totalCount: number;
}

/** All buildings of a kind, with those who hold and staff them. */
export interface Enterprise {
  readonly building: BuildingDefinition;
  readonly standing: StandingBuildings;
  /** The places in them, but for those of an owner where others run the building. */
  readonly jobs: Readonly<PerStratum>;
  /** Undefined: nobody works there. */
  readonly ownership: BuildingOwnership | undefined;
}

/** The wage that buildings would pay, weighted by positions. */
interface WageSignal {
  totalSlots: number;
  weightedWage: number;
}

/**
 * One day in the making. The phases of `simulate-tick.ts` run over it in order;
 * each reads what the ones before it left. All of it is a copy: the parameters are never changed.
 */
export interface Day {
  readonly params: SimulationParams;
  readonly tick: number;
  readonly epoch: number;
  readonly techs: readonly string[];
  /** Whether any nation is at war with the country. */
  readonly isAtWar: boolean;
  /** Whether the costly breakdowns are wanted today. */
  readonly fullBreakdowns: boolean;

  /** The stocks; `silver` is the treasury. Changed through `changeTickResource` and the ledger. */
  readonly resources: PerResource;
  /** Silver of each stratum. Changed through the ledger. */
  readonly wealth: EveryStratum;
  /** Yesterday's prices; a good without one gets its base price when it is first asked for. */
  readonly prices: PerResource;
  readonly marketWages: PerStratum;
  readonly headTaxRates: PerStratum;
  readonly resourceTaxRates: PerResource;
  readonly businessTaxRates: PerBuilding;
  readonly livingCosts: EveryStratum<StratumLivingCost>;
  readonly wageBaselines: EveryStratum;
  readonly startingSilver: number;

  readonly ledger: EconomyLedger;
  readonly audit: SilverAuditLog;
  readonly taxBreakdown: TaxBreakdown;
  readonly classFinancialData: EveryStratum<ClassFinancialData>;
  readonly buildingFinancialData: PerBuilding<BuildingFinancialData>;

  readonly logs: string[];
  /** Lines that are written once, with how often they came up. */
  readonly countedLogs: Map<string, number>;

  /** The effects of the temporary decrees in force. */
  readonly temporaryDecrees: Readonly<Record<string, Effects>>;

  // Bonuses
  readonly bonuses: BonusRecord;
  /** The officials' effects as the day scaled them. */
  officialApproval: PerStratum;
  ministerEffects: Record<string, unknown>;
  polityEffects: PolityEffects;
  modifierSources: Record<string, unknown>;
  activeRuleMods: RuleModMap;
  mechanicEffects: MechanicEffects;

  // Buildings and jobs
  readonly buildings: PerBuilding;
  buildingsChanged: boolean;
  readonly buildingUpgrades: PerBuilding<LevelCounts>;
  readonly jobsAvailable: PerStratum;
  readonly buildingJobsRequired: PerBuilding<Readonly<PerStratum>>;
  /** All kinds of buildings that stand this morning, in the order of their table. */
  enterprises: readonly Enterprise[];
  /** What some building of the country makes. */
  producedResources: ReadonlySet<ResourceId>;
  /** The same, of the goods that the country knows: what people can want. */
  wantedResources: ReadonlySet<ResourceId>;
  maxPop: number;
  militaryCapacity: number;

  // People
  population: number;
  popStructure: EveryStratum;
  averageWage: number;
  effectiveTaxModifier: number;
  legitimacyTaxModifier: number;
  birthAccumulator: number;
  starvationDeaths: number;
  /** People whom raids carried off today. */
  raidPopulationLoss: number;
  migrationCooldowns: PerStratum;

  // Work and market
  /** Net change of each stock today. */
  readonly rates: PerResource;
  readonly demand: PerResource;
  readonly supply: PerResource;
  readonly supplyBreakdown: PerResource<SupplyBreakdownEntry>;
  readonly demandBreakdown: PerResource<DemandBreakdownEntry>;
  readonly resourceLoss: PerResource;
  readonly classIncome: EveryStratum;
  readonly classExpense: EveryStratum;
  /** What the head tax assesses. */
  readonly roleTaxableIncome: EveryStratum;
  /** Wages and subsidies received, and what was paid out of them: tomorrow's wage follows from the two. */
  readonly roleWageIncome: EveryStratum;
  readonly roleOutlays: EveryStratum;
  readonly roleWageSignals: PerStratum<WageSignal>;
  /** Places in buildings that somebody fills, and what these pay for them. */
  readonly filledPlaces: EveryStratum;
  readonly paidWages: EveryStratum;
  readonly stratumHeadTax: EveryStratum;
  readonly stratumBusinessTax: EveryStratum;
  /** Open places, one entry for each kind of building that has some. */
  readonly buildingVacancies: PerStratum<number[]>;
  readonly jobFill: Record<string, PerStratum>;
  readonly buildingStaffingRatios: PerBuilding;
  stateBuildingSilverOutput: number;
  /** The player's fronts and what they cost the country behind them. */
  playerFrontCount: number;
  frontlineProductionPenalty: number;
  frontlineTaxPenalty: number;
  warDamagedBuildings: Record<string, number>;
  newPrices: PerResource;
  newWages: PerStratum;

  // Needs and army
  /** Factor on everybody's needs. */
  needsMultiplier: number;
  wealthBeforeHeadTax: EveryStratum;
  needsReport: PerStratum<NeedsReport>;
  needsShortages: PerStratum<NeedsShortage[]>;
  readonly stratumConsumption: PerStratum<PerResource>;
  readonly stratumWealthMultiplier: PerStratum;
  decreeApproval: PerStratum;
  dailyMilitaryExpense: DailyMilitaryExpense;
  /** The player's units outside corps. Raiders kill some of them. */
  readonly army: Army;

  // Contentment and power
  readonly approval: EveryStratum;
  readonly approvalBreakdown: PerStratum<ApprovalBreakdownEntry>;
  readonly taxShock: PerStratum;
  livingStandards: PerStratum<ClassLivingStandard | null>;
  livingStandardStreaks: PerStratum<LivingStandardStreak>;
  influence: PerStratum;
  totalInfluence: number;
  totalWealth: number;
  legitimacy: number;
  activeBuffs: StratumBuff[];
  activeDebuffs: StratumBuff[];
  /** Points taken off stability besides everything else. */
  extraStabilityPenalty: number;
  stability: number;
  /** 0.5 to 1.5: how well the state collects and pays. */
  efficiency: number;

  // Government
  officials: Official[];
  /** Salaries that the officials were credited. */
  officialSalariesPaid: number;
  /** Everything the officials took in. */
  officialIncome: number;
  officialUpgrades: { buildingId: BuildingId; fromLevel: number; toLevel: number }[];
  ministerExpansionDays: MinisterExpansionDays;
  /** What owners built under the free market while officials run state buildings. */
  readonly stateManagedExpansions: PerBuilding;

  // Trade
  merchantState: Partial<MerchantState>;
  merchantCapitalInvested: number;
  merchantWealthBeforeTrade: number;
  supplyDemandRatio: PerResource;

  // The world
  /** They belong to the day: all rules may write into them, also into each other's. */
  nations: Nation[];
  organizations: Organization[];
  /** Day on which any nation last sent the player a gift. */
  lastGiftToPlayerDay: number;
  overseasInvestments: OverseasInvestment[];
  foreignInvestments: ForeignInvestment[];
  vassalRequests: VassalDiplomacyRequest[];
  /** The player's prices as the trade of the nations sees them. */
  foreignTradePrices: PerResource;
  cleanedNationIds: string[] | null;
  warIndemnity: number;
  diplomaticReputation: number;
  tradeOpportunities: SimulationResult['tradeOpportunities'];
  taxes: SimulationTaxes;
}

/** Adds to a stock, or takes from it; only the treasury may go below 0 in the course of a day. */
export function changeTickResource(day: Day, resource: ResourceId, delta: number, reason: string): void {
  if (!delta || !Number.isFinite(delta)) return;
  const next = (day.resources[resource] ?? 0) + delta;
  if (resource === 'silver') {
    day.resources.silver = next;
    day.audit.record(delta, reason);
  } else {
    day.resources[resource] = Math.max(0, next);
  }
}

export function changeTickSilver(day: Day, delta: number, reason: string): void {
  changeTickResource(day, 'silver', delta, reason);
}

/** A line that many places may raise on one day and that is then written once. */
export function addCountedLog(day: Day, line: string): void {
  if (line) day.countedLogs.set(line, (day.countedLogs.get(line) ?? 0) + 1);
}

export function addRate(day: Day, resource: ResourceId, delta: number): void {
  day.rates[resource] = (day.rates[resource] ?? 0) + delta;
}

export function addTo<K extends string>(map: Partial<Record<K, number>>, key: K, amount: number): void {
  map[key] = (map[key] ?? 0) + amount;
}

/** The part of a long list that is handled today. */
export function sliceForTick<T>(tick: number, list: readonly T[] | undefined, slices: number): T[] {
  if (!list || list.length === 0) return [];
  if (slices <= 1 || list.length <= slices) return [...list];
  const size = Math.ceil(list.length / slices);
  const start = (tick % slices) * size;
  return list.slice(start, start + size);
}
