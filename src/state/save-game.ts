import {
  reportError,
  trackGameSave,
  trackSaveBytes,
  trackSaveDuration,
  trackSavePath,
  trackSaveWorkerFallback,
} from '../platform/analytics';
import { now } from '../platform/clock';
import { askPlayer } from '../platform/dialogs';
import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson, removeStored, writeStoredOrThrow } from '../platform/storage';
import { buildMinimalSavePayload, compactSavePayload } from './compaction';
import { SAVE_SHARDS, type SaveShard } from './fields';
import type { GameState } from './game-state';
import type { GameStore } from './game-store';
import {
  AUTOSAVE_KEY,
  AUTOSAVE_SLOT,
  buildSavePayload,
  createExternalSaveStub,
  createShardedSaveStub,
  estimateSaveSize,
  getShardKey,
  LEGACY_SAVE_KEY,
  locateSave,
  SAVE_SLOT_COUNT,
  type SaveAddress,
  type SavePayload,
  splitSaveIntoShards,
} from './save-format';
import type { SaveQueue } from './save-queue';
import { errorMessage, isQuotaError, recallShards, rememberShards, removeSaveRecords, writeSave } from './save-records';
import { hasSaveDatabase, idbDeleteSave, isSaveGzipEnabled } from './save-storage';
import { requestShardStringify, type SaveWorkerRejection } from './save-worker/client';
import type { SaveStringifyResult } from './save-worker/messages';
import { stringifyShards } from './save-worker/stringify';
import type { GameSaves } from './saves';

/** A save of one record goes to the object database from this size on. */
export const EXTERNAL_SAVE_THRESHOLD_BYTES = 1_048_576;

type SaverStore = Omit<GameStore, keyof GameSaves>;

/** How a save ended: what was written where, for reports and for the player's line. */
interface Outcome {
  path: string;
  /** Bytes written, and by part where there are parts. */
  bytes: number;
  shardBytes?: Partial<Record<SaveShard, number>>;
  /** Size for the player's line: the whole save. */
  display: string;
  /** Said instead of the ordinary success line. */
  warning?: string;
}

interface SaveJob {
  key: string;
  isAuto: boolean;
  /** Whether old saves have gone to make room for this one. */
  makeRoom: () => Promise<boolean>;
}

export function createSaver(store: SaverStore, queue: SaveQueue): GameSaves['saveGame'] {
  let autoSaveWaits = false;
  let asking = false;
  let quotaWarningShown = false;

  // Switching the auto-save on again means: try once more.
  store.subscribe((game, before) => {
    if (game.isAutoSaveEnabled && !before.isAutoSaveEnabled && game.autoSaveBlocked) unblock();
  });

  function unblock(): void {
    quotaWarningShown = false;
    store.set({ autoSaveBlocked: false });
  }

  /** Whether an auto-save may be written over the one that is there. */
  async function mayAutoSave(): Promise<boolean> {
    const { isAutoSaveEnabled, autoSaveBlocked } = store.getState();
    const { autoSaveHold } = store;
    if (!isAutoSaveEnabled || autoSaveBlocked || autoSaveHold.noCountry || autoSaveHold.untilResumed) return false;
    if (!autoSaveHold.askFirst) return true;
    if (asking) return false;
    asking = true;
    const agreed = await askPlayer('自动存档中还保留着另一局游戏。要用当前游戏覆盖它吗？');
    asking = false;
    if (agreed) {
      autoSaveHold.askFirst = false;
      return true;
    }
    store.setIsAutoSaveEnabled(false);
    store.pushStoreLog('⚠️ 已保留原有的自动存档，自动存档功能已关闭。请手动存档，或在设置中重新开启。');
    return false;
  }

  return async ({ source = 'manual', slotIndex = 0 }: SaveAddress = {}) => {
    const isAuto = source === 'auto';
    const { loadCount } = store;
    if (isAuto && !(await mayAutoSave())) return false;
    if (isAuto && autoSaveWaits) {
      // The one that waits will write the newest state anyway.
      trackSavePath(source, 'superseded');
      return false;
    }
    autoSaveWaits ||= isAuto;
    // Records of the state never change, so this is the country of this moment even when others save first.
    const game = isAuto ? undefined : store.getState();
    return queue.run(async () => {
      if (isAuto) autoSaveWaits = false;
      // A load came first: this would put the game that is only being looked at over the one just left.
      if (isAuto && store.loadCount !== loadCount) return false;
      return save(game ?? store.getState(), isAuto, slotIndex);
    });
  };

  async function save(game: GameState, isAuto: boolean, slotIndex: number): Promise<boolean> {
    const source = isAuto ? 'auto' : 'manual';
    const { key, name } = locateSave({ source, slotIndex: Math.max(0, slotIndex) });
    const startedAt = now();
    const timer = performance.now();
    trackGameSave(game.daysElapsed, source);
    const payload = buildSavePayload(game, { source, timestamp: startedAt });
    let mayAsk = !isAuto;
    const job: SaveJob = {
      key,
      isAuto,
      // Several ways of saving may run out of room; the player answers once.
      async makeRoom() {
        if (!mayAsk) return false;
        mayAsk = false;
        return makeRoom(key);
      },
    };

    let path = 'error';
    try {
      const outcome = await write(payload, job);
      path = outcome.path;
      store.markSaving();
      if (isAuto) store.setLastAutoSaveTime(startedAt);
      else if (store.getState().autoSaveBlocked) unblock();
      if (outcome.warning) store.pushStoreLog(outcome.warning);
      else if (!isAuto) store.pushStoreLog(`💾 ${name}已保存（${outcome.display}）`);
      trackSaveBytes(source, outcome.bytes);
      for (const [shard, bytes] of Object.entries(outcome.shardBytes ?? {})) {
        if (bytes > 0) trackSaveBytes(source, bytes, shard);
      }
      return true;
    } catch (error) {
      if (isQuotaError(error)) {
        path = 'quota_blocked';
        reportFullStore(isAuto, name);
      } else {
        console.error(isAuto ? 'Auto save failed:' : 'Manual save failed:', error);
        reportError(`SaveWriteError: ${errorMessage(error)}`);
        store.pushStoreLog(`❌ ${isAuto ? '自动存档' : '存档'}失败：${errorMessage(error)}`);
      }
      if (!isAuto) store.set({ isSaving: false });
      return false;
    } finally {
      trackSaveDuration(source, Math.max(0, performance.now() - timer));
      trackSavePath(source, path);
    }
  }

  function reportFullStore(isAuto: boolean, name: string): void {
    if (!isAuto) {
      store.pushStoreLog(`❌ ${name}保存失败：存储空间不足。请导出当前存档，或清理浏览器缓存后再试。`);
      return;
    }
    store.set({ isAutoSaveEnabled: false, autoSaveBlocked: true });
    if (quotaWarningShown) return;
    quotaWarningShown = true;
    store.pushStoreLog('⚠️ 存储空间不足，自动存档已关闭。请导出存档或清理浏览器缓存，然后重新开启。');
  }
}

/** The whole game in five parts; else in one record; else with less and less history. */
async function write(payload: SavePayload, job: SaveJob): Promise<Outcome> {
  const compact = compactSavePayload(payload);
  if (hasSaveDatabase()) {
    try {
      return await saveSharded(compact, job);
    } catch (error) {
      console.warn('[Save] Sharded path unavailable, falling back to legacy single-blob:', error);
    }
  }
  const minimal = (): SavePayload => ({
    ...buildMinimalSavePayload(payload),
    saveSource: job.isAuto ? 'auto-minimal' : 'manual-minimal',
  });
  const levels: [label: string, make: () => SavePayload, warning: string][] = [
    ['direct', () => compact, ''],
    ['compact', () => compactSavePayload(payload, { aggressive: true }), '⚠️ 存档空间不足，已使用精简存档'],
    ['minimal', minimal, '⚠️ 存档空间严重不足，已改用最小存档，历史记录未保留'],
  ];
  let full: unknown;
  for (const [label, make, warning] of levels) {
    try {
      return await saveWhole(make(), job, label, warning);
    } catch (error) {
      if (!isQuotaError(error)) throw error;
      full = error;
    }
  }
  if (!(await job.makeRoom())) throw full;
  const warning = '⚠️ 已清理旧存档并完成保存。建议定期导出存档';
  return saveWhole(compactSavePayload(payload, { aggressive: true }), job, 'retry_clean', warning);
}

/** Five records, all written in one transaction; an auto-save writes only those that have changed. */
export async function saveSharded(payload: SavePayload, job: SaveJob): Promise<Outcome> {
  const { jsons, sizes, compressionUsed, compressedBlobs, compressedSizes } = await stringify(payload);
  const known = job.isAuto ? recallShards(job.key) : {};
  const stored = compressionUsed ? (compressedSizes ?? {}) : sizes;
  const changes = new Map<string, unknown>();
  const shardBytes: Partial<Record<SaveShard, number>> = {};
  for (const shard of SAVE_SHARDS) {
    if (known[shard] === jsons[shard]) continue;
    changes.set(getShardKey(job.key, shard), compressedBlobs?.[shard] ?? jsons[shard]);
    shardBytes[shard] = stored[shard] ?? 0;
  }
  const isComplete = changes.size === SAVE_SHARDS.length;
  const rawBytes = sum(sizes);
  const sizeBytes = sum(stored) || rawBytes;
  const stub = createShardedSaveStub(payload, { sizeBytes, shardSizes: stored });
  const entry = JSON.stringify(compressionUsed ? { ...stub, compression: 'gzip', rawBytes } : stub);
  await writeSave(job.key, entry, changes, job.makeRoom);
  // The one record of an earlier save under this key: until now it was the save.
  if (isComplete) await idbDeleteSave(job.key).catch(() => {});
  rememberShards(job.key, payload.updatedAt, jsons);
  return {
    path: `idb_sharded${isComplete ? '' : '_incremental'}${compressionUsed ? '_gz' : ''}`,
    bytes: sum(shardBytes),
    shardBytes,
    display: formatBytes(rawBytes),
  };
}

async function stringify(payload: SavePayload): Promise<SaveStringifyResult> {
  const shards = { ...splitSaveIntoShards(payload) };
  try {
    return await requestShardStringify(shards, { compress: isSaveGzipEnabled() });
  } catch (rejection) {
    const { kind = 'unknown' } = rejection as Partial<SaveWorkerRejection>;
    if (kind !== 'no-worker') {
      console.warn('[Save] save.worker failed, fallback to main-thread stringify:', rejection);
      trackSaveWorkerFallback(kind);
    }
    return stringifyShards(shards);
  }
}

const sum = (sizes: Partial<Record<SaveShard, number>>): number =>
  Object.values(sizes).reduce((total, size) => total + size, 0);

const formatBytes = (bytes: number): string =>
  bytes > 1_048_576 ? `${(bytes / 1_048_576).toFixed(2)}MB` : `${(bytes / 1024).toFixed(1)}KB`;

/** One record: in the key-value store, or in the object database when it is large or the other is full. */
async function saveWhole(payload: SavePayload, job: SaveJob, label: string, warning: string): Promise<Outcome> {
  const text = JSON.stringify(payload);
  const { bytes, display } = estimateSaveSize(text);
  const done = (place: string): Outcome => ({
    path: `${place}_${label}`,
    bytes,
    display,
    ...(warning ? { warning: `${warning}（${display}）。` } : {}),
  });
  const external = async (): Promise<Outcome> => {
    const stub = JSON.stringify(createExternalSaveStub(payload, { sizeBytes: bytes }));
    await writeSave(job.key, stub, new Map([[job.key, text]]), job.makeRoom);
    return done('idb');
  };
  const isLarge = hasSaveDatabase() && bytes >= EXTERNAL_SAVE_THRESHOLD_BYTES;
  if (isLarge) {
    try {
      return await external();
    } catch (error) {
      console.error('External save failed:', error);
    }
  }
  try {
    writeStoredOrThrow(job.key, text);
    return done('localstorage');
  } catch (error) {
    if (isLarge || !hasSaveDatabase() || !isQuotaError(error)) throw error;
    try {
      return await external();
    } catch {
      throw error;
    }
  }
}

/**
 * Names the saves that would have to go for the one being written, and removes them when the player agrees.
 * The three newest manual saves always stay.
 */
async function makeRoom(savingKey: string): Promise<boolean> {
  const slots = Array.from({ length: SAVE_SLOT_COUNT }, (_, slotIndex) => locateSave({ slotIndex }));
  const oldestFirst = slots
    .filter(({ key }) => key !== savingKey && readStored(key) !== null)
    .map((slot) => {
      const entry = readStoredJson(slot.key);
      const updatedAt = isPlainObject(entry) && typeof entry.updatedAt === 'number' ? entry.updatedAt : 0;
      return { ...slot, updatedAt };
    })
    .sort((one, other) => one.updatedAt - other.updatedAt);
  const going: { key: string; name: string }[] = oldestFirst.slice(0, Math.max(0, oldestFirst.length - 3));
  if (readStored(AUTOSAVE_KEY) !== null) going.push(locateSave({ slotIndex: AUTOSAVE_SLOT }));
  if (readStored(LEGACY_SAVE_KEY) !== null) going.push({ key: LEGACY_SAVE_KEY, name: '旧版存档' });
  if (going.length === 0) return false;
  const names = going.map(({ name }) => name).join('、');
  if (!(await askPlayer(`存储空间不足。要完成保存，需要删除：${names}。是否删除？`))) return false;
  for (const { key } of going) {
    if (key === LEGACY_SAVE_KEY) removeStored(key);
    else await removeSaveRecords(key);
  }
  return true;
}
