import { HISTORY_LIMIT, LOG_LIMIT } from '../content/balance';
import { DEFAULT_DIFFICULTY, DIFFICULTY_CONFIG } from '../content/difficulty';
import { EPOCHS } from '../content/epochs';
import { getCompletedProductionChains } from '../content/production-chains';
import { normalizeOfficials } from '../government/officials/official';
import type { PropertyPolicy } from '../government/records';
import { toEmergenceCandidate } from '../ideology/score';
import { now } from '../platform/clock';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import type { AnnualReportHistoryEntry } from '../report/records';
import type { MarketState } from '../simulation/contract';
import { takeFirst, takeLast, trimHistorySeries, trimMarketHistory, trimSeriesMap } from './compaction';
import * as defaults from './defaults';
import { FIELD_NAMES, FIELDS, isSavedField, type SavedField } from './fields';
import type { GameState } from './game-state';
import * as migrations from './migrations';
import { restoreMilitary } from './military-migrations';
import { restoreNations } from './nation-migrations';
import { normalizeSaveNationIds } from './nation-roster';
import { refuseNewerFormat, type SavePayload, sanitizeExpansionSettings } from './save-format';
import { readCounts, readFigures, readSeries } from './saved-maps';
import { restoreBuildingUpgrades } from './upgrade-migrations';

const LAST_EPOCH = EPOCHS.length - 1;
const REPORTS_KEPT = 10;
/** As keys they would change what a map is, not what it holds. */
const UNSAFE_KEYS = ['__proto__', 'constructor', 'prototype'];

/**
 * The running game that a save stands for. The save is outside input: what it lacks or garbles takes its default,
 * older shapes are brought up to date, and nothing of it reaches the store before all is built.
 */
export function restoreGame(payload: unknown): Partial<GameState> {
  if (!isPlainObject(payload)) throw new Error('存档数据无效');
  refuseNewerFormat(payload.saveFormatVersion);
  const save = normalizeSaveNationIds(readFields(scrub(payload) as Record<string, unknown>));
  const game: Partial<GameState> = {};
  for (const name of FIELD_NAMES) {
    if (!isSavedField(name) || name === 'nations') continue;
    const restore = Object.hasOwn(RESTORERS, name) ? RESTORERS[name] : undefined;
    Object.assign(game, { [name]: restore ? restore(save) : complete(save[name], FIELDS[name].initial()) });
  }
  return {
    ...game,
    ...restoreMilitary(save, restoreNations(save)),
    // The player looks around first; the build tab is where a country goes on.
    isPaused: true,
    activeTab: 'build',
  };
}

/** Takes out, in place, what no save of ours holds: endless numbers and keys that are no ids. */
function scrub(value: unknown): unknown {
  if (typeof value === 'number') return Number.isFinite(value) ? value : undefined;
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) {
    for (let i = 0; i < value.length; i += 1) {
      const entry = value[i];
      if (typeof entry === 'object') scrub(entry);
      else if (typeof entry === 'number' && !Number.isFinite(entry)) value[i] = 0;
    }
    return value;
  }
  const record = value as Record<string, unknown>;
  for (const key of Object.keys(record)) {
    const entry = record[key];
    if (UNSAFE_KEYS.includes(key) || (typeof entry === 'number' && !Number.isFinite(entry))) delete record[key];
    else if (typeof entry === 'object') scrub(entry);
  }
  return record;
}

/** These once had another shape; their own restorers know it. */
const RESHAPED: ReadonlySet<string> = new Set(['lastMinisterExpansionDay', 'daysElapsed']);

/** The save without the fields that are not what their name promises, and with the figures that steer all the rest. */
function readFields(payload: Record<string, unknown>): SavePayload {
  const save = { ...payload };
  for (const name of FIELD_NAMES) {
    if (RESHAPED.has(name) || !(name in save)) continue;
    const kind = KINDS[name];
    const isRight = kind === 'null' ? isPlainObject(save[name]) : kindOf(save[name]) === kind;
    if (!isRight) delete save[name];
  }
  return {
    ...save,
    epoch: clampFinite(Math.floor(toFiniteNumber(save.epoch)), 0, LAST_EPOCH),
    // Some exports wrote it as text.
    daysElapsed: sanitizeAmount(Number(save.daysElapsed)),
  };
}

const kindOf = (value: unknown): string => (Array.isArray(value) ? 'list' : value === null ? 'null' : typeof value);

const KINDS = Object.fromEntries(
  FIELD_NAMES.map((name) => [name, name === 'nations' ? 'list' : kindOf(FIELDS[name].initial())]),
) as Record<keyof GameState, string>;

/** The value, with what it lacks of the default's fields, or holds in another kind, taken from there. */
function complete(value: unknown, initial: unknown): unknown {
  if (initial === null) return value ?? null;
  if (kindOf(value) !== kindOf(initial)) return initial;
  // A figure that was none when it was saved is null in the text.
  if (Array.isArray(value)) return value.filter((entry) => entry !== null && entry !== undefined);
  if (!isPlainObject(initial) || !isPlainObject(value)) return value;
  const whole = { ...value };
  for (const name of Object.keys(initial)) whole[name] = complete(value[name], initial[name]);
  return whole;
}

const FIGURE_MAPS = [
  'resources',
  'popStructure',
  'classApproval',
  'classInfluence',
  'classWealth',
  'classIncome',
  'classExpense',
  'equilibriumPrices',
  'rates',
  'targetArmyComposition',
  'actionCooldowns',
  'actionUsage',
  'ideologyCooldowns',
  'decreeCooldowns',
  'migrationCooldowns',
  'taxShock',
] as const satisfies readonly (keyof SavePayload)[];

type Restorers = { [K in SavedField]?: (save: SavePayload) => unknown };

/** Fields that need more than a look at their shape. */
const RESTORERS: Restorers = {
  ...Object.fromEntries(FIGURE_MAPS.map((name) => [name, (save: SavePayload) => readFigures(save[name])])),
  population: migrations.reconcilePopulation,
  buildings: ({ buildings }) => readCounts(buildings),
  army: ({ army }) => readCounts(army),
  buildingUpgrades: restoreBuildingUpgrades,
  techsUnlocked: ({ techsUnlocked }) => texts(techsUnlocked),
  officials: (save) =>
    normalizeOfficials(
      records(save.officials),
      save.daysElapsed,
      (save as { officialPropertyPolicy?: PropertyPolicy }).officialPropertyPolicy,
    ),
  officialCandidates: ({ officialCandidates }) => records(officialCandidates),
  lastMinisterExpansionDay: ({ lastMinisterExpansionDay }) =>
    migrations.migrateMinisterExpansionDays(lastMinisterExpansionDay),
  expansionSettings: ({ expansionSettings }) => sanitizeExpansionSettings(expansionSettings),
  quotaTargets: ({ quotaTargets }) => migrations.migrateQuotaTargets(quotaTargets),
  priceHistory: ({ priceHistory }) => readSeries(priceHistory),
  classWealthHistory: ({ classWealthHistory }) => trimSeriesMap(classWealthHistory, HISTORY_LIMIT),
  classNeedsHistory: ({ classNeedsHistory }) => trimSeriesMap(classNeedsHistory, HISTORY_LIMIT),
  history: ({ history }) => complete(trimHistorySeries(history, HISTORY_LIMIT), defaults.createHistorySeries()),
  market: restoreMarket,
  militaryQueue: ({ militaryQueue }) => migrations.migrateMilitaryQueue(militaryQueue),
  annualReportHistory: ({ annualReportHistory }) =>
    takeLast(records(annualReportHistory).filter(isReadableReport), REPORTS_KEPT),
  eventHistory: ({ eventHistory }) => takeLast(texts(eventHistory), HISTORY_LIMIT),
  logs: ({ logs }) => takeFirst(texts(logs), LOG_LIMIT),
  taxPolicies: migrations.migrateTaxPolicies,
  merchantState: ({ merchantState }) =>
    complete(migrations.restoreMerchantState(merchantState), defaults.createMerchantState()),
  diplomacyOrganizations: ({ diplomacyOrganizations }) =>
    migrations.repairDiplomacyOrganizations(diplomacyOrganizations),
  overseasInvestments: ({ overseasInvestments }) => migrations.mergeDuplicateOverseasInvestments(overseasInvestments),
  foreignInvestments: ({ foreignInvestments }) => migrations.mergeDuplicateForeignInvestments(foreignInvestments),
  difficulty: ({ difficulty = DEFAULT_DIFFICULTY }) =>
    Object.hasOwn(DIFFICULTY_CONFIG, difficulty) ? difficulty : DEFAULT_DIFFICULTY,
  empireName: ({ empireName }) => empireName || undefined,
  foundedAt: ({ foundedAt }) => toFiniteNumber(foundedAt),
  // A time to come, from a device whose clock is ahead, would put the next auto-save off until then.
  lastAutoSaveTime: ({ lastAutoSaveTime }) => Math.min(lastAutoSaveTime || now(), now()),
  equippedIdeologies: ({ equippedIdeologies }) => texts(equippedIdeologies),
  ideologyMilestones: ({ ideologyMilestones }) => texts(ideologyMilestones),
  pendingIdeologyEmergence: restoreEmergence,
  // Saves from before the record: chains that stand already were rewarded long ago.
  completedChainsRecord: ({ completedChainsRecord, buildings }) =>
    completedChainsRecord ?? getCompletedProductionChains(readCounts(buildings)).length,
  cleanedNationIds: ({ cleanedNationIds }) => texts(cleanedNationIds),
};

function restoreMarket({ market }: SavePayload): MarketState {
  const whole = complete(trimMarketHistory(market, HISTORY_LIMIT), defaults.createInitialMarket()) as MarketState;
  return {
    ...whole,
    priceHistory: readSeries(whole.priceHistory),
    supplyHistory: readSeries(whole.supplyHistory),
    demandHistory: readSeries(whole.demandHistory),
  };
}

const records = <T>(value: T[] | undefined): T[] => (value ?? []).filter(isPlainObject) as T[];
const texts = (value: unknown): string[] =>
  (Array.isArray(value) ? value : []).filter((entry): entry is string => typeof entry === 'string');

/** The report dialog reads all three. */
function isReadableReport({ reportData }: AnnualReportHistoryEntry): boolean {
  return isPlainObject(reportData) && isPlainObject(reportData.current) && isPlainObject(reportData.changes);
}

/** A save holds whole ideologies, texts and effects included; only which ones they are is taken from it. */
function restoreEmergence({ pendingIdeologyEmergence: offer, ideologyCollection }: SavePayload) {
  if (!offer) return null;
  const levels = new Map(records(ideologyCollection).map(({ id, level }) => [id, level]));
  const candidates = records(offer.candidates).flatMap(({ id }) => toEmergenceCandidate(id, levels) ?? []);
  return candidates.length > 0 ? { ...offer, candidates } : null;
}
