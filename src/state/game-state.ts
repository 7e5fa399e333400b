import type {
  DifficultyId,
  LevelCounts,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
  TechId,
} from '../content/records';
import type { ActiveEventEffects, EventEffectSettings, GameEvent } from '../events/records';
import type {
  ActiveTemporaryDecree,
  DecreeListEntry,
  ExpansionSetting,
  MinisterAssignments,
  MinisterExpansionDays,
  MinisterPost,
  Official,
  OrganizationState,
  PriceControls,
  PromiseTask,
  QuotaTargets,
} from '../government/records';
import type { IdeologyCollectionEntry, IdeologyEmergence } from '../ideology/records';
import type {
  AnnualReport,
  AnnualReportAccumulator,
  AnnualReportHistoryEntry,
  AnnualSnapshot,
} from '../report/records';
import type {
  ApprovalBreakdownEntry,
  BuildingFinancialData,
  ClassFinancialData,
  ClassLivingStandard,
  DailyMilitaryExpense,
  EconomicIndicators,
  LivingStandardStreak,
  MarketState,
  MerchantState,
  NeedsShortage,
  SimulationModifiers,
  SimulationTaxes,
  StratumBuff,
  TaxPolicies,
} from '../simulation/contract';
import type {
  Army,
  BattleNotification,
  BattleResult,
  Corps,
  Engagement,
  General,
  MilitaryQueueEntry,
  WarFront,
} from '../war/records';
import type {
  DiplomacyOrganizationsState,
  ForeignInvestment,
  ForeignInvestmentPolicy,
  InstallmentPayment,
  Nation,
  OverseasInvestment,
  VassalDiplomacyOrder,
} from '../world/records';

/** Short series, oldest first, sampled and capped by the game loop. */
export interface HistorySeries {
  treasury: number[];
  tax: number[];
  fiscalNetIncome: number[];
  population: number[];
  gdp: number[];
  cpi: number[];
  ppi: number[];
  class: PerStratum<{ pop: number[]; income: number[]; expense: number[] }>;
}

/** What the treasury actually paid and took on the last day. */
export interface FiscalActual {
  silverDelta: number;
  officialSalaryPaid: number;
  forcedSubsidyPaid: number;
  forcedSubsidyUnpaid: number;
}

/** One recorded change of treasury silver. */
export interface TreasuryAuditEntry {
  /** Wall clock, in milliseconds. */
  timestamp: number;
  day: number;
  amount: number;
  before: number;
  after: number;
  reason: string;
  meta?: Readonly<Record<string, unknown>>;
}

export interface AchievementRecord {
  id: string;
  /** Wall clock, in milliseconds. */
  unlockedAt: number;
}

export type TurningPoint =
  'nation_annexed' | 'rebellion' | 'rebellion_end_victory' | 'rebellion_end_defeat' | 'coalition_rebellion';

/** A notice of a new achievement, shown until it is dismissed. */
export interface AchievementToast {
  id: string;
  name: string;
  description: string;
  icon: string;
}

/** A floating "+1" of gathering by hand. */
interface ClickMark {
  id: number | string;
  x: number;
  y: number;
  text: string;
  color: string;
}

/**
 * Everything that the running game knows. Records in it are never changed in place: a change replaces them.
 * Each field's default and its place in a save stand in `fields.ts`.
 * "Last day" marks figures that every day overwrites.
 */
export interface GameState {
  // Economy and production
  /** Stocks; `silver` is the treasury, changed only through `setResources`, which keeps the books. */
  resources: PerResource;
  market: MarketState;
  buildings: PerBuilding;
  /** How many of a building stand at each level from 1 up; the rest of its count stands at level 0. */
  buildingUpgrades: PerBuilding<LevelCounts>;
  techsUnlocked: TechId[];
  /** 0 to 9. */
  epoch: number;
  population: number;
  popStructure: PerStratum;
  maxPop: number;
  /** Lasting addition to the population cap. */
  maxPopBonus: number;
  /** Fractions of a birth, carried from day to day. */
  birthAccumulator: number;
  /** Last day: filled jobs. The army stands under "_military". */
  jobFill: Record<string, PerStratum>;
  /** Last day: jobs that all buildings offer. */
  jobsAvailable: PerStratum;
  /** Last day: jobs that each building offers. */
  buildingJobsRequired: PerBuilding<PerStratum>;
  /** Last day: change of each stock. */
  rates: PerResource;
  priceHistory: PerResource<number[]>;
  equilibriumPrices: PerResource;
  economicIndicators: EconomicIndicators;
  merchantState: MerchantState;
  /** Tariffs taken since the start of the game. */
  tradeStats: { tradeTax: number };
  priceControls: PriceControls;
  quotaTargets: QuotaTargets;
  /** Which buildings the owner strata may expand on their own. */
  expansionSettings: PerBuilding<ExpansionSetting>;
  /** Kept for old saves; no rule reads it. */
  overseasBuildings: unknown[];

  // Finance
  taxes: SimulationTaxes;
  taxPolicies: TaxPolicies;
  fiscalActual: FiscalActual;
  dailyMilitaryExpense: DailyMilitaryExpense | null;
  /** Last day: silver made by buildings of the state. */
  stateBuildingSilverOutput: number;
  history: HistorySeries;
  /** The newest 300 changes of the treasury, oldest first. */
  treasuryChangeLog: TreasuryAuditEntry[];

  // Strata
  classWealth: PerStratum;
  classWealthDelta: PerStratum;
  classIncome: PerStratum;
  classExpense: PerStratum;
  classFinancialData: PerStratum<ClassFinancialData>;
  buildingFinancialData: PerBuilding<BuildingFinancialData>;
  /** 0 to 100. */
  classApproval: PerStratum;
  approvalBreakdown: PerStratum<ApprovalBreakdownEntry>;
  classInfluence: PerStratum;
  /** Passing shifts set by actions; they fade by a tenth a day. */
  classInfluenceShift: PerStratum;
  totalInfluence: number;
  totalWealth: number;
  classShortages: PerStratum<NeedsShortage[]>;
  classLivingStandard: PerStratum<ClassLivingStandard | null>;
  livingStandardStreaks: PerStratum<LivingStandardStreak>;
  classWealthHistory: PerStratum<number[]>;
  /** Shares of the needs that were met, 0 to 1. */
  classNeedsHistory: PerStratum<number[]>;
  activeBuffs: StratumBuff[];
  activeDebuffs: StratumBuff[];
  /** Days for which a stratum may lose no members. */
  migrationCooldowns: PerStratum;
  taxShock: PerStratum;
  /** Last day: shares of the taxes that the state could collect, with and without bonuses. */
  effectiveTaxModifier: number;
  legitimacyTaxModifier: number;
  /** Last day: what events did to approval, in points. */
  eventApprovalModifiers: PerStratum;
  /** 0 to 100. */
  stability: number;

  // Government and social order
  officials: Official[];
  officialCandidates: Official[];
  officialsSimCursor: number;
  /** -999: never. */
  lastSelectionDay: number;
  officialCapacity: number;
  ministerAssignments: MinisterAssignments;
  ministerAutoExpansion: Partial<Record<MinisterPost, boolean>>;
  lastMinisterExpansionDay: MinisterExpansionDays;
  /** Standing decrees that the player has switched on or off. */
  decrees: DecreeListEntry[];
  /** Decrees in force for a while, by id. */
  activeDecrees: Record<string, ActiveTemporaryDecree>;
  /** First day on which a timed decree may be enacted again, by id. */
  decreeCooldowns: Record<string, number>;
  rulingCoalition: StratumId[];
  /** 0 to 100. */
  legitimacy: number;
  rebellionStates: PerStratum<OrganizationState>;
  promiseTasks: PromiseTask[];
  /** Days left, by action and stratum ("action_stratum"). */
  actionCooldowns: Record<string, number>;
  actionUsage: Record<string, number>;
  /** Last day: what moved demand, supply and production, and the sources. */
  modifiers: Partial<SimulationModifiers>;

  // Ideology
  ideologyScore: number;
  ideologyScoreSpent: number;
  ideologyCollection: IdeologyCollectionEntry[];
  equippedIdeologies: string[];
  ideologySlotCount: number;
  /** Days left, by ideology. */
  ideologyCooldowns: Record<string, number>;
  ideologyMilestones: string[];
  /** An offer that waits for the player. */
  pendingIdeologyEmergence: IdeologyEmergence | null;
  ideologyEmergenceRarityBonus: number;
  lastEmergenceWasSkipped: boolean;
  /** The most production chains that were ever complete at once: only new ones are rewarded. */
  completedChainsRecord: number;

  // Diplomacy
  nations: Nation[];
  /** Nations that vanished for good: a loaded game must not bring them back. */
  cleanedNationIds: string[];
  /** 0 to 100. */
  diplomaticReputation: number;
  overseasInvestments: OverseasInvestment[];
  foreignInvestments: ForeignInvestment[];
  foreignInvestmentPolicy: ForeignInvestmentPolicy;
  foreignInvestmentPolicyOverrides: Record<string, ForeignInvestmentPolicy>;
  diplomacyOrganizations: DiplomacyOrganizationsState;
  vassalDiplomacyQueue: VassalDiplomacyOrder[];
  /** Newest first. */
  vassalDiplomacyHistory: VassalDiplomacyOrder[];
  /** Reparations that the player owes in instalments. */
  playerInstallmentPayment: InstallmentPayment | null;

  // Military
  /** Units outside corps. */
  army: Army;
  militaryQueue: MilitaryQueueEntry[];
  militaryCorps: Corps[];
  generals: General[];
  activeFronts: WarFront[];
  activeBattles: Engagement[];
  /** Last day of a war with a nation; -1: there was none. */
  lastWarDay: number;
  /** Losses that each corps waits to replace. */
  corpsReplenishQueue: Record<string, Army>;
  targetArmyComposition: Army;
  militaryWageRatio: number;
  autoRecruitEnabled: boolean;
  /** Kept for old saves; no rule reads it. */
  pendingRepairs: unknown[];
  selectedTarget: string | null;
  battleResult: BattleResult | null;
  battleNotifications: BattleNotification[];
  lastBattleTargetId: string | null;
  /** -999: never. */
  lastBattleDay: number;

  // Events, yearly report and log
  currentEvent: GameEvent | null;
  /** Ids, oldest first. */
  eventHistory: string[];
  /** How often the country lived through its great turns, by kind: the history forgets them. */
  turningPoints: Partial<Record<TurningPoint, number>>;
  eventEffectSettings: EventEffectSettings;
  activeEventEffects: ActiveEventEffects;
  /** The yearly report that waits to be read. */
  festivalModal: { reportData: AnnualReport; year: number } | null;
  annualReportBaseline: AnnualSnapshot | null;
  annualReportAccumulator: AnnualReportAccumulator;
  lastFestivalYear: number;
  /** Oldest first. */
  annualReportHistory: AnnualReportHistoryEntry[];
  /** The game log, newest first. */
  logs: string[];

  // Play settings and what the screen shows
  daysElapsed: number;
  gameSpeed: number;
  isPaused: boolean;
  /** What `isPaused` goes back to when an event or report is closed. */
  pausedBeforeEvent: boolean;
  difficulty: DifficultyId;
  empireName: string;
  /** Wall clock, in milliseconds: it tells the saves of this country from those of another. 0: nobody wrote it down. */
  foundedAt: number;
  eventConfirmationEnabled: boolean;
  /** Seconds. */
  autoSaveInterval: number;
  isAutoSaveEnabled: boolean;
  /** Wall clock, in milliseconds. */
  lastAutoSaveTime: number;
  /** The store was full: no auto-save until there is room again. */
  autoSaveBlocked: boolean;
  isSaving: boolean;
  activeTab: string;
  stratumDetailView: StratumId | 'all' | null;
  resourceDetailView: ResourceId | null;
  populationDetailView: boolean;
  clicks: ClickMark[];
  showTutorial: boolean;

  // Achievements belong to the device, not to a game
  unlockedAchievements: AchievementRecord[];
  achievementNotifications: AchievementToast[];
  achievementProgress: Record<string, number>;
}
