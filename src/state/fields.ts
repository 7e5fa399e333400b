/*
 * Ties every field of the game state to a function that makes its default and to a rule for how
 * long it lives. The compiler checks the table against `GameState`, and the list of names, the
 * type of the saved names and the runtime test for them all derive from it. `createGameState`
 * walks that list to build a whole state, taking each field from the previous state, the given
 * values or the default. Defaults run only when a field needs one, which matters because some read
 * the clock or the device's storage.
 */
import { DEFAULT_DIFFICULTY } from '../content/difficulty';
import { createFiscalBreakdown } from '../content/taxes';
import { now } from '../platform/clock';
import { readStored } from '../platform/storage';
import { createAnnualAccumulator } from '../report/annual-report';
import { loadAchievementProgress, loadUnlockedAchievements } from './achievements-store';
import * as defaults from './defaults';
import type { GameState } from './game-state';
import { createInitialNations } from './initial-nations';

/** The parts in which a save is stored, in the order in which they are written and read. */
export const SAVE_SHARDS = ['state', 'nations', 'history', 'market', 'social'] as const;
/**
 * Derived from the array, so a new part is added in one place. The array needs its `as const`:
 * without it this type would widen to `string`, "reset" and "keep" would pass as parts of a save,
 * and `SavedField` would take in every field.
 */
export type SaveShard = (typeof SAVE_SHARDS)[number];

/**
 * What becomes of a field beyond the running day:
 * the part of a save that carries it,
 * or "reset": not saved, a load puts it back to its default,
 * or "keep": it belongs to the page or the device, and no load touches it.
 */
type FieldLife = SaveShard | 'reset' | 'keep';

/**
 * `Life` keeps the exact word given for a field, such as "market", in the row's type, where
 * `SavedField` can read it. Its default leaves the word open for code that handles just any row.
 */
interface FieldRow<T, Life extends FieldLife = FieldLife> {
  life: Life;
  /**
   * A function, not a value: each fallback runs it again, so games do not share one empty list,
   * and `foundedAt` gets the moment of the call. `eventEffectSettings` is different: its function
   * hands out the shared constant itself, which holds only while nobody changes that record in
   * place.
   */
  initial: () => T;
}
/**
 * Maps over every key of `GameState`, so a field without a row, or a default of the wrong type,
 * does not compile.
 */
type FieldTable = { readonly [K in keyof GameState]: FieldRow<GameState[K]> };

/**
 * `Shard` is inferred as the one name passed in, so `saved('market', ...)` has the life "market"
 * and not the whole union. The bound also bars "reset" and "keep" here; they have their own
 * helpers below.
 */
const saved = <T, Shard extends SaveShard>(life: Shard, initial: () => T): FieldRow<T, Shard> => ({ life, initial });
const reset = <T>(initial: () => T): FieldRow<T, 'reset'> => ({ life: 'reset', initial });
/**
 * `initial` serves only where there is no previous state to take the field from, as when the first
 * state of a page is made.
 */
const keep = <T>(initial: () => T): FieldRow<T, 'keep'> => ({ life: 'keep', initial });

/** The one table of the game's fields. Saved ones stand in the order in which a save lists them. */
const TABLE = {
  resources: saved('state', () => ({ ...defaults.DEFAULT_RESOURCES })),
  population: saved('state', () => 5),
  popStructure: saved('state', () => ({})),
  maxPop: saved('state', () => 10),
  maxPopBonus: saved('state', () => 0),
  birthAccumulator: saved('state', () => 0),
  buildings: saved('state', () => ({})),
  buildingUpgrades: saved('state', () => ({})),
  techsUnlocked: saved('state', () => []),
  epoch: saved('state', () => 0),
  gameSpeed: saved('state', () => 1),
  isPaused: saved('state', () => false),
  nations: saved('nations', () => createInitialNations()),
  diplomaticReputation: saved('state', () => 50),
  officials: saved('state', () => []),
  officialsSimCursor: saved('state', () => 0),
  officialCandidates: saved('state', () => []),
  lastSelectionDay: saved('state', () => -999),
  officialCapacity: saved('state', () => 2),
  ministerAssignments: saved('state', defaults.createMinisterAssignments),
  ministerAutoExpansion: saved('state', defaults.createMinisterAutoExpansion),
  lastMinisterExpansionDay: saved('state', defaults.createMinisterExpansionDays),
  decrees: saved('state', () => []),
  activeDecrees: saved('state', () => ({})),
  decreeCooldowns: saved('state', () => ({})),
  quotaTargets: saved('state', () => ({ enabled: false, targets: {} })),
  expansionSettings: saved('state', () => ({})),
  priceControls: saved('state', () => ({ enabled: false, governmentBuyPrices: {}, governmentSellPrices: {} })),
  classApproval: saved('state', () => ({})),
  classInfluence: saved('state', () => ({})),
  classWealth: saved('state', defaults.createInitialClassWealth),
  classIncome: saved('social', () => ({})),
  classExpense: saved('social', () => ({})),
  classFinancialData: saved('social', () => ({})),
  buildingFinancialData: saved('social', () => ({})),
  classWealthHistory: saved('social', defaults.createClassWealthHistory),
  classNeedsHistory: saved('social', defaults.createClassNeedsHistory),
  totalInfluence: saved('social', () => 0),
  totalWealth: saved('social', () => 0),
  activeBuffs: saved('social', () => []),
  activeDebuffs: saved('social', () => []),
  stability: saved('state', () => 50),
  classShortages: saved('state', () => ({})),
  classLivingStandard: saved('state', () => ({})),
  livingStandardStreaks: saved('state', defaults.createLivingStandardStreaks),
  migrationCooldowns: saved('state', () => ({})),
  // What a stratum holds against a tax rise: saving and loading must not buy forgiveness.
  taxShock: saved('state', () => ({})),
  history: saved('history', defaults.createHistorySeries),
  priceHistory: saved('market', () => ({})),
  equilibriumPrices: saved('market', () => ({})),
  economicIndicators: saved('market', defaults.createEconomicIndicators),
  daysElapsed: saved('state', () => 0),
  army: saved('state', () => ({})),
  militaryQueue: saved('state', () => []),
  militaryCorps: saved('state', () => []),
  generals: saved('state', () => []),
  activeFronts: saved('state', () => []),
  activeBattles: saved('state', () => []),
  pendingRepairs: saved('state', () => []),
  corpsReplenishQueue: saved('state', () => ({})),
  playerInstallmentPayment: saved('state', () => null),
  autoRecruitEnabled: saved('state', () => false),
  targetArmyComposition: saved('state', () => ({})),
  militaryWageRatio: saved('state', () => 1.5),
  annualReportBaseline: saved('state', () => null),
  annualReportAccumulator: saved('state', createAnnualAccumulator),
  lastFestivalYear: saved('state', () => 1),
  annualReportHistory: saved('history', () => []),
  eventHistory: saved('history', () => []),
  turningPoints: saved('state', () => ({})),
  logs: saved('history', () => ['欢迎来到第 1 天，您的文明刚刚起步！']),
  clicks: saved('state', () => []),
  rates: saved('state', () => ({})),
  taxes: saved('state', () => ({ total: 0, breakdown: createFiscalBreakdown(), efficiency: 1 })),
  taxPolicies: saved('state', () => ({
    headTaxRates: defaults.createHeadTaxRates(),
    resourceTaxRates: defaults.createResourceTaxRates(),
    businessTaxRates: {},
    exportTariffMultipliers: {},
    importTariffMultipliers: {},
    resourceTariffMultipliers: {},
    _headTaxVersion: 3,
  })),
  jobFill: saved('state', () => ({})),
  market: saved('market', defaults.createInitialMarket),
  merchantState: saved('state', defaults.createMerchantState),
  tradeStats: saved('state', () => ({ tradeTax: 0 })),
  diplomacyOrganizations: saved('state', defaults.createDiplomacyOrganizations),
  vassalDiplomacyQueue: saved('state', () => []),
  vassalDiplomacyHistory: saved('history', () => []),
  overseasBuildings: saved('state', () => []),
  overseasInvestments: saved('state', () => []),
  foreignInvestments: saved('state', () => []),
  foreignInvestmentPolicy: saved('state', () => 'normal'),
  foreignInvestmentPolicyOverrides: saved('state', () => ({})),
  eventEffectSettings: saved('state', () => defaults.DEFAULT_EVENT_EFFECT_SETTINGS),
  activeEventEffects: saved('state', defaults.createActiveEventEffects),
  rebellionStates: saved('state', () => ({})),
  rulingCoalition: saved('state', () => ['peasant']),
  legitimacy: saved('state', () => 0),
  actionCooldowns: saved('state', () => ({})),
  actionUsage: saved('state', () => ({})),
  promiseTasks: saved('state', () => []),
  autoSaveInterval: saved('state', () => 60),
  isAutoSaveEnabled: saved('state', () => true),
  lastAutoSaveTime: saved('state', now),
  difficulty: saved('state', () => DEFAULT_DIFFICULTY),
  empireName: saved('state', () => '我的帝国'),
  foundedAt: saved('state', now),
  eventConfirmationEnabled: saved('state', () => false),
  ideologyScore: saved('state', () => 0),
  ideologyScoreSpent: saved('state', () => 0),
  ideologyCollection: saved('state', () => []),
  equippedIdeologies: saved('state', () => []),
  ideologySlotCount: saved('state', () => 3),
  ideologyCooldowns: saved('state', () => ({})),
  ideologyMilestones: saved('state', () => []),
  pendingIdeologyEmergence: saved('state', () => null),
  ideologyEmergenceRarityBonus: saved('state', () => 0),
  completedChainsRecord: saved('state', () => 0),
  lastWarDay: saved('state', () => -1),
  cleanedNationIds: saved('state', () => []),

  lastEmergenceWasSkipped: reset(() => false),
  jobsAvailable: reset(() => ({})),
  buildingJobsRequired: reset(() => ({})),
  fiscalActual: reset(() => ({
    silverDelta: 0,
    officialSalaryPaid: 0,
    forcedSubsidyPaid: 0,
    forcedSubsidyUnpaid: 0,
  })),
  dailyMilitaryExpense: reset(() => null),
  stateBuildingSilverOutput: reset(() => 0),
  classWealthDelta: reset(() => ({})),
  approvalBreakdown: reset(() => ({})),
  classInfluenceShift: reset(() => ({})),
  effectiveTaxModifier: reset(() => 1),
  legitimacyTaxModifier: reset(() => 1),
  eventApprovalModifiers: reset(() => ({})),
  modifiers: reset(() => ({})),
  selectedTarget: reset(() => null),
  battleResult: reset(() => null),
  battleNotifications: reset(() => []),
  lastBattleTargetId: reset(() => null),
  lastBattleDay: reset(() => -999),
  currentEvent: reset(() => null),
  festivalModal: reset(() => null),
  pausedBeforeEvent: reset(() => false),
  activeTab: reset(() => 'overview'),
  stratumDetailView: reset(() => null),
  resourceDetailView: reset(() => null),
  populationDetailView: reset(() => false),
  showTutorial: reset(() => !readStored('tutorial_completed')),

  treasuryChangeLog: keep(() => []),
  autoSaveBlocked: keep(() => false),
  isSaving: keep(() => false),
  unlockedAchievements: keep(loadUnlockedAchievements),
  achievementNotifications: keep(() => []),
  achievementProgress: keep(loadAchievementProgress),
} satisfies FieldTable;

/**
 * The same object under a wider type, for lookups by a name known only at run time. `TABLE` itself
 * is checked with `satisfies` and not annotated, because an annotation would widen each `life` and
 * leave `SavedField` nothing to tell the fields apart by.
 */
export const FIELDS: FieldTable = TABLE;

/** The fields that outlive the page. */
export type SavedField = {
  /**
   * Each field maps to its own name or to `never`, and the index at the end joins the results into
   * a union, in which `never` vanishes. `logs` has the life "history", so it stays; `isSaving` has
   * "keep", so it drops out.
   */
  [K in keyof GameState]: (typeof TABLE)[K]['life'] extends SaveShard ? K : never;
}[keyof GameState];

/**
 * `Object.keys` returns such names in the order in which they were written, so the order of the
 * table carries over to whatever walks this list. The cast holds because `satisfies` lets no row
 * be missing or surplus.
 */
export const FIELD_NAMES = Object.keys(FIELDS) as readonly (keyof GameState)[];

/**
 * The runtime twin of `SavedField`; the two must agree, since a true result narrows the name to
 * that type.
 */
export function isSavedField(name: keyof GameState): name is SavedField {
  const { life } = FIELDS[name];
  // Names the two lives that are not saved, so a new part of the save needs no change here,
  // whereas a new unsaved life must be added or its fields would count as saved.
  return life !== 'reset' && life !== 'keep';
}

/** A game of the given fields, the rest at its default. What belongs to the page or the device comes from `previous`. */
export function createGameState(given: Partial<GameState> = {}, previous?: GameState): GameState {
  const pick = <K extends keyof GameState>(name: K): GameState[K] => {
    // Comes before the look at `given`, so a value there cannot overwrite what the page or device
    // holds. Without `previous`, such a field is treated like the others.
    if (previous && FIELDS[name].life === 'keep') return previous[name];
    // Only undefined falls back to the default; 0, false and null are values and stay. Nothing is
    // merged: given `resources` of `{ food: 5 }`, the state has food and no other stock. The life
    // "reset" is not tested either, so such a field returns to its default because `given` lacks
    // it.
    return given[name] === undefined ? FIELDS[name].initial() : (given[name] as GameState[K]);
  };
  // Walks the table's names and not the keys of `given`, so the result has every field, and a key
  // that the table does not know is dropped.
  return Object.fromEntries(FIELD_NAMES.map((name) => [name, pick(name)])) as unknown as GameState;
}
