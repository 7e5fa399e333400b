/*
 * Shrinks a save payload in three degrees: ordinary limits, aggressive limits, and a minimal
 * payload built from lists of named fields. Small helpers cut lists at the proper end and pass
 * anything of an unexpected shape through unchanged, so damaged or old saves don't make them
 * throw. `compactSavePayload` applies them to the country and to its nations, while
 * `buildMinimalSavePayload` picks fields instead of trimming. Results are shallow copies that
 * still share untouched parts with the payload, so they should not be changed in place.
 */
import { HISTORY_LIMIT, LOG_LIMIT } from '../content/balance';
import { isPlainObject } from '../platform/records';
import type { Nation } from '../world/records';
import { createClassNeedsHistory, createClassWealthHistory, createHistorySeries } from './defaults';
import type { SavePayload } from './save-format';

// A game's series, logs and market histories grow; a save keeps only their newest part. Nothing here changes its input.

interface Limits {
  history: number;
  eventHistory: number;
  /**
   * Applies to both the wealth and the needs histories of the classes.
   */
  classSeries: number;
  marketHistory: number;
  logs: number;
}

export const SAVE_HISTORY_LIMITS: Readonly<Limits> = {
  history: HISTORY_LIMIT,
  eventHistory: HISTORY_LIMIT,
  classSeries: HISTORY_LIMIT,
  marketHistory: HISTORY_LIMIT,
  logs: LOG_LIMIT,
};

/**
 * A third of the usual length, but at least 5: a limit of 60 would give 20, and one of 9 would
 * give 5 rather than 3.
 */
const FEW = Math.max(5, Math.floor(HISTORY_LIMIT / 3));
export const AGGRESSIVE_SAVE_HISTORY_LIMITS: Readonly<Limits> = {
  history: FEW,
  eventHistory: FEW,
  classSeries: FEW,
  marketHistory: FEW,
  logs: Math.max(10, Math.floor(LOG_LIMIT / 2)),
};

export function takeLast<T>(list: T, count: number): T {
  // The `Math.max` matters for short lists: 3 entries with a count of 5 would give `slice(-2)` and
  // lose the oldest one. With 8 entries the cut starts at 3 and keeps five.
  return Array.isArray(list) ? (list.slice(Math.max(0, list.length - count)) as T) : list;
}

/** For lists whose newest entry comes first. */
export function takeFirst<T>(list: T, count: number): T {
  return Array.isArray(list) ? (list.slice(0, count) as T) : list;
}

/**
 * Applies `change` to each value under its key and returns a new record; anything that isn't a
 * plain object comes back as it is.
 */
function mapRecord<T>(record: T, change: (value: unknown) => unknown): T {
  if (!isPlainObject(record)) return record;
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)])) as T;
}

/**
 * For a record of lists, such as one series per class; each list is cut by itself, and values that
 * aren't lists stay.
 */
export function trimSeriesMap<T>(series: T, count: number): T {
  return mapRecord(series, (list) => takeLast(list, count));
}

const MARKET_HISTORIES = ['priceHistory', 'supplyHistory', 'demandHistory'] as const;

export function trimMarketHistory<T>(market: T, count: number): T {
  if (!isPlainObject(market)) return market;
  const trimmed: Record<string, unknown> = { ...market };
  // A history the market lacks ends up as an `undefined` entry, which JSON leaves out.
  for (const name of MARKET_HISTORIES) trimmed[name] = trimSeriesMap(market[name], count);
  return trimmed as T;
}

/**
 * Empties the histories but leaves them as objects, so readers still find a record to look into.
 * Prices and the rest of the market stay.
 */
function withoutMarketHistory<T>(market: T): T {
  return isPlainObject(market) ? ({ ...market, priceHistory: {}, supplyHistory: {}, demandHistory: {} } as T) : market;
}

/** The series of indices stay whole: the yearly report reads them. */
export function trimHistorySeries<T>(history: T, count: number): T {
  if (!isPlainObject(history)) return history;
  const trimmed: Record<string, unknown> = { ...history };
  for (const name of ['treasury', 'tax', 'fiscalNetIncome', 'population']) {
    // Only series that are present are cut, so an old history doesn't gain empty names.
    if (name in history) trimmed[name] = takeLast(history[name], count);
  }
  trimmed.class = mapRecord(history.class, (stratum) => {
    // A damaged stratum becomes an object with undefined series instead of making the reads below
    // throw.
    const series = isPlainObject(stratum) ? stratum : {};
    return {
      ...series,
      pop: takeLast(series.pop, count),
      income: takeLast(series.income, count),
      expense: takeLast(series.expense, count),
    };
  });
  return trimmed as T;
}

/** Nations of old saves carry histories of their own. */
type StoredNation = Nation & {
  /**
   * Decides how much a nation may keep: the player's own entry gets longer histories, and survives
   * the minimal save with far more fields.
   */
  isPlayer?: boolean;
  history?: unknown;
  classWealthHistory?: unknown;
  classNeedsHistory?: unknown;
  eventHistory?: unknown;
  logs?: unknown;
  market?: unknown;
};

function withoutNationHistory(nation: StoredNation): StoredNation {
  // Takes the three histories out by name, so all other fields, even ones unknown here, stay in
  // `kept`.
  const { history: _, classWealthHistory: __, classNeedsHistory: ___, ...kept } = nation;
  return { ...kept, eventHistory: [], logs: [], market: withoutMarketHistory(nation.market) } as StoredNation;
}

/**
 * Trims the histories a nation carries, giving foreign nations half the length: a limit of 45
 * leaves them 22 entries. Used for the ordinary limits only; aggressive compaction goes through
 * `withoutNationHistory`.
 */
function compactNation(nation: StoredNation, limits: Limits): StoredNation {
  const share = nation.isPlayer ? 1 : 0.5;
  const length = (limit: number): number => Math.floor(limit * share);
  const compact = { ...nation };
  const cut = (name: keyof StoredNation, trim: (value: unknown) => unknown): void => {
    // Reads from the original and writes to the copy. Absent fields are skipped, so a nation
    // without histories doesn't grow any.
    if (nation[name] !== undefined) Object.assign(compact, { [name]: trim(nation[name]) });
  };
  cut('history', (history) => trimHistorySeries(history, length(limits.history)));
  cut('classWealthHistory', (series) => trimSeriesMap(series, length(limits.classSeries)));
  cut('classNeedsHistory', (series) => trimSeriesMap(series, length(limits.classSeries)));
  cut('eventHistory', (events) => takeLast(events, length(limits.eventHistory)));
  // Logs have the newest entry first, hence `takeFirst`, and a fixed cap of 20 or 10 besides the
  // general limit.
  cut('logs', (logs) => takeFirst(logs, Math.min(limits.logs, nation.isPlayer ? 20 : 10)));
  cut('market', (market) =>
    nation.isPlayer ? trimMarketHistory(market, Math.floor(limits.marketHistory / 2)) : withoutMarketHistory(market),
  );
  return compact;
}

/**
 * Returns a smaller copy with all fields of the payload still present. The aggressive form starts
 * from the shorter limits and then replaces the country's own series with fresh defaults, while
 * market and vassal history keep their shortened lists. Nations that aren't in an array are passed
 * on as they are.
 */
export function compactSavePayload(payload: SavePayload, { aggressive = false } = {}): SavePayload {
  const limits = aggressive ? AGGRESSIVE_SAVE_HISTORY_LIMITS : SAVE_HISTORY_LIMITS;
  const shrink = aggressive ? withoutNationHistory : (nation: StoredNation) => compactNation(nation, limits);
  const compact: SavePayload = {
    ...payload,
    history: trimHistorySeries(payload.history, limits.history),
    classWealthHistory: trimSeriesMap(payload.classWealthHistory, limits.classSeries),
    classNeedsHistory: trimSeriesMap(payload.classNeedsHistory, limits.classSeries),
    market: trimMarketHistory(payload.market, limits.marketHistory),
    eventHistory: takeLast(payload.eventHistory, limits.eventHistory),
    logs: takeFirst(payload.logs, limits.logs),
    vassalDiplomacyHistory: takeFirst(payload.vassalDiplomacyHistory, limits.eventHistory),
    nations: Array.isArray(payload.nations) ? payload.nations.map(shrink) : payload.nations,
    clicks: [],
  };
  if (!aggressive) return compact;
  // Events and logs are taken from the payload again, five of the newest each: events from the
  // end, logs from the front.
  return {
    ...compact,
    history: createHistorySeries(),
    classWealthHistory: createClassWealthHistory(),
    classNeedsHistory: createClassNeedsHistory(),
    eventHistory: takeLast(payload.eventHistory, 5),
    logs: takeFirst(payload.logs, 5),
  };
}

/**
 * A field not named here is lost in the smallest save unless `buildMinimalSavePayload` sets it
 * itself, as it does for market and nations. The `satisfies` clause makes the compiler reject a
 * name that `SavePayload` doesn't have.
 */
const MINIMAL_FIELDS = [
  'saveFormatVersion',
  'resources',
  'population',
  'popStructure',
  'maxPop',
  'maxPopBonus',
  'buildings',
  'buildingUpgrades',
  'techsUnlocked',
  'epoch',
  'gameSpeed',
  'isPaused',
  'classApproval',
  'classInfluence',
  'classWealth',
  'stability',
  'daysElapsed',
  'army',
  'militaryCorps',
  'generals',
  'activeFronts',
  'activeBattles',
  'taxes',
  'taxPolicies',
  'jobFill',
  'rebellionStates',
  'rulingCoalition',
  'legitimacy',
  'officials',
  'ministerAssignments',
  'autoSaveInterval',
  'isAutoSaveEnabled',
  'difficulty',
  'empireName',
  'foundedAt',
  'updatedAt',
  'overseasBuildings',
  'activeDecrees',
  'ideologyScore',
  'ideologyScoreSpent',
  'ideologySlotCount',
  'ideologyCollection',
  'equippedIdeologies',
  'ideologyMilestones',
  'ideologyCooldowns',
  'pendingIdeologyEmergence',
  'playerInstallmentPayment',
  'diplomacyOrganizations',
  'discoveryVersion',
  'aiBalanceVersion',
  'cleanedNationIds',
] as const satisfies readonly (keyof SavePayload)[];

/** Without these a foreign nation forgets its wars, its treaties or whose vassal it is. */
const MINIMAL_NATION_FIELDS = [
  'id',
  'name',
  'discovered',
  '_discoveredBy',
  'resources',
  'population',
  'wealth',
  'budget',
  'economyTraits',
  'foreignPower',
  'lastGiftToPlayerDay',
  'buildings',
  'vassalType',
  'overlordId',
  'vassalOf',
  'vassalPolicy',
  'tributeRate',
  'independencePressure',
  'independenceTendency',
  'socialStructure',
  'epoch',
  'relation',
  'treaties',
  'alliedWithPlayer',
  'peaceTreatyUntil',
  'installmentPayment',
  'openMarketUntil',
  'isAtWar',
  'warScore',
  'warStartDay',
  'isAnnexed',
  'annexedBy',
  'annexedAt',
  'isRebelNation',
  'rebellionStratum',
  'isCoalitionRebellion',
  'coalitionStrata',
] as const;

/** What a country needs to go on, for a device with hardly any room left. The loader fills the rest with defaults. */
export function buildMinimalSavePayload(payload: SavePayload): SavePayload {
  // Anything but an array counts as no nations, so the mapping below can't throw.
  const nations = Array.isArray(payload.nations) ? (payload.nations as StoredNation[]) : [];
  // The player's own entry loses only its histories, while foreign nations are reduced to the
  // named fields. The lists are set to empty rather than left out, and `saveSource` marks the
  // result as the minimal kind.
  return {
    ...pick(payload, MINIMAL_FIELDS),
    market: payload.market && {
      ...payload.market,
      prices: payload.market.prices,
      priceHistory: {},
      supplyHistory: {},
      demandHistory: {},
    },
    nations: nations.map((nation) =>
      nation.isPlayer ? withoutNationHistory(nation) : (pick(nation, MINIMAL_NATION_FIELDS) as Nation),
    ),
    eventHistory: [],
    logs: [],
    clicks: [],
    vassalDiplomacyHistory: [],
    saveSource: 'auto-minimal',
  };
}

function pick<T extends object>(record: T, names: readonly string[]): Partial<T> {
  // Only `undefined` counts as absent. Zero, `false` and `null` are kept, so a `warScore` of 0 or
  // a `relation` of 0 isn't replaced by a default on loading.
  const present = names.filter((name) => record[name as keyof T] !== undefined);
  return Object.fromEntries(present.map((name) => [name, record[name as keyof T]])) as Partial<T>;
}
