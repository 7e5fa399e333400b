import { now } from '../platform/clock';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { FIELD_NAMES, FIELDS, isSavedField, SAVE_SHARDS, type SavedField, type SaveShard } from './fields';
import type { GameState } from './game-state';

export const SAVE_FORMAT_VERSION = 2;
/** Saves below these versions have their nations repaired when they are loaded. */
export const DISCOVERY_VERSION = 1;
export const AI_BALANCE_VERSION = 7;
export const SHARD_VERSION = 2;

export type SaveSource =
  | 'manual'
  | 'auto'
  | 'manual-minimal'
  | 'auto-minimal'
  | 'binary-export'
  | 'clipboard-export'
  | 'binary-import'
  | 'text-import';

/** What a save says about itself, beside the game's fields. */
interface SaveStamp {
  saveFormatVersion: number;
  /** Wall clock, in milliseconds. */
  updatedAt: number;
  saveSource: SaveSource;
  discoveryVersion: number;
  aiBalanceVersion: number;
}

/** Why a save cannot be read, in the player's words. */
export class UnreadableSave extends Error {}

/** What a newer version keeps beside today's fields would be lost with the next save of this one. */
export function refuseNewerFormat(version: unknown): void {
  if (toFiniteNumber(Number(version)) <= SAVE_FORMAT_VERSION) return;
  throw new UnreadableSave('此存档来自更新版本的游戏，请刷新页面或更新游戏后再试。');
}

/** A saved game. Old, small and imported saves lack any of it. */
export type SavePayload = Partial<Pick<GameState, SavedField> & SaveStamp>;

/** In which part of a save a field is stored; the rest is in "state". */
export const SHARD_FIELD_MAP: Readonly<Record<string, SaveShard>> = Object.fromEntries(
  FIELD_NAMES.flatMap((name) => {
    const { life } = FIELDS[name];
    return life === 'state' || life === 'reset' || life === 'keep' ? [] : [[name, life]];
  }),
);

export interface SaveShards {
  state: Record<string, unknown>;
  nations: unknown;
  history: Record<string, unknown> | null;
  market: Record<string, unknown> | null;
  social: Record<string, unknown> | null;
}

/** What the list of saves shows; whole saves and both stubs carry it. */
const SUMMARY_FIELDS = [
  'updatedAt',
  'saveSource',
  'difficulty',
  'empireName',
  'foundedAt',
  'daysElapsed',
  'epoch',
  'population',
] as const satisfies readonly (keyof SavePayload)[];

type SaveSummary = Pick<SavePayload, (typeof SUMMARY_FIELDS)[number]>;

/** Stands in the key-value store for a save whose one record lies in the object database. */
export interface ExternalSaveStub extends SaveSummary {
  __externalSave: true;
  storage: 'indexeddb';
  sizeBytes: number;
}

/** Stands there for a save whose five parts lie in the object database. */
export interface ShardedSaveStub extends SaveSummary {
  __externalSave: true;
  __shardedSave: true;
  shardVersion: number;
  storage: 'idb-sharded';
  sizeBytes: number;
  shards: SaveShard[];
  shardSizes?: Partial<Record<SaveShard, number>>;
  /** Written by older versions: these parts are not those of this save. */
  failedShards?: SaveShard[];
  compression?: 'gzip';
  rawBytes?: number;
}

export function buildSavePayload(
  game: GameState,
  { source = 'manual', timestamp = now() }: { source?: SaveSource; timestamp?: number } = {},
): SavePayload {
  const fields = Object.fromEntries(FIELD_NAMES.filter(isSavedField).map((name) => [name, game[name]])) as Pick<
    GameState,
    SavedField
  >;
  return {
    saveFormatVersion: SAVE_FORMAT_VERSION,
    ...fields,
    expansionSettings: sanitizeExpansionSettings(game.expansionSettings),
    // Off by the game's own doing is no choice of the player's.
    isAutoSaveEnabled: game.isAutoSaveEnabled || game.autoSaveBlocked,
    // The open report is not saved: the first day after loading must open it again.
    lastFestivalYear: game.festivalModal ? game.lastFestivalYear - 1 : game.lastFestivalYear,
    lastAutoSaveTime: source === 'auto' ? timestamp : game.lastAutoSaveTime,
    updatedAt: timestamp,
    saveSource: source,
    discoveryVersion: DISCOVERY_VERSION,
    aiBalanceVersion: AI_BALANCE_VERSION,
  };
}

/** Old saves limited how many a stratum may build; nobody reads that limit any more. */
export function sanitizeExpansionSettings(settings: unknown): GameState['expansionSettings'] {
  if (!isPlainObject(settings)) return {};
  const entries = Object.entries(settings).filter(([, entry]) => isPlainObject(entry));
  return Object.fromEntries(
    entries.map(([id, entry]) => {
      const { maxCount: _, ...kept } = entry as Record<string, unknown>;
      return [id, kept];
    }),
  ) as GameState['expansionSettings'];
}

export function splitSaveIntoShards(payload: SavePayload): SaveShards {
  const shards = { state: {}, nations: null, history: {}, market: {}, social: {} } as {
    [K in Exclude<SaveShard, 'nations'>]: Record<string, unknown>;
  } & { nations: unknown };
  if (!isPlainObject(payload)) return shards;
  for (const [field, value] of Object.entries(payload)) {
    const shard = Object.hasOwn(SHARD_FIELD_MAP, field) ? SHARD_FIELD_MAP[field] : 'state';
    if (shard === 'nations') shards.nations = value;
    else shards[shard ?? 'state'][field] = value;
  }
  return shards;
}

export function mergeSaveShards(shards: Partial<SaveShards>): SavePayload {
  const { nations } = shards;
  return {
    ...shards.state,
    ...(nations === null || nations === undefined ? {} : { nations }),
    ...(isPlainObject(shards.history) ? shards.history : {}),
    ...(isPlainObject(shards.market) ? shards.market : {}),
    ...(isPlainObject(shards.social) ? shards.social : {}),
  } as SavePayload;
}

function summarize(payload: SavePayload): SaveSummary {
  const present = SUMMARY_FIELDS.filter((field) => payload[field] !== undefined);
  return Object.fromEntries(present.map((field) => [field, payload[field]])) as SaveSummary;
}

export function createShardedSaveStub(
  payload: SavePayload,
  { sizeBytes = 0, shardSizes }: Pick<Partial<ShardedSaveStub>, 'sizeBytes' | 'shardSizes'> = {},
): ShardedSaveStub {
  return {
    __externalSave: true,
    __shardedSave: true,
    shardVersion: SHARD_VERSION,
    storage: 'idb-sharded',
    sizeBytes,
    ...summarize(payload),
    shards: [...SAVE_SHARDS],
    ...(shardSizes ? { shardSizes } : {}),
  };
}

export function createExternalSaveStub(payload: SavePayload, { sizeBytes = 0 } = {}): ExternalSaveStub {
  return { __externalSave: true, storage: 'indexeddb', sizeBytes, ...summarize(payload) };
}

/** A sharded stub passes the test for the external one too: ask this first. */
export function isShardedSaveStub(value: unknown): value is ShardedSaveStub {
  return isPlainObject(value) && Boolean(value.__shardedSave) && Array.isArray(value.shards);
}

export function isExternalSaveStub(value: unknown): value is ExternalSaveStub {
  return isPlainObject(value) && Boolean(value.__externalSave);
}
