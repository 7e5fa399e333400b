import {
  reportError,
  trackGameSave,
  trackSaveBytes,
  trackSaveDuration,
  trackSavePath,
  trackSaveWorkerFallback,
} from '../platform/analytics';
import { now, toPastTime } from '../platform/clock';
import { askPlayer } from '../platform/dialogs';
import { errorMessage } from '../platform/errors';
import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson } from '../platform/storage';
import { guardAutoSave, isAutoSaveHeld } from './auto-save-guard';
import { saveAtOnce } from './auto-save-leaving';
import { buildMinimalSavePayload, compactSavePayload } from './compaction';
import { SAVE_SHARDS, type SaveShard } from './fields';
import type { GameState } from './game-state';
import type { GameStore } from './game-store';
import { hasCountryChanged, hasProgressed } from './progress';
import {
  AUTOSAVE_KEY,
  getShardKey,
  LEGACY_SAVE_KEY,
  listManualSlots,
  locateSave,
  type SaveAddress,
} from './save-address';
import { buildSavePayload, createShardedSaveStub, type SavePayload, splitSaveIntoShards } from './save-format';
import type { SaveQueue } from './save-queue';
import {
  isQuotaError,
  OvertakenSave,
  recallShards,
  rememberShards,
  removeSaveRecords,
  writeSave,
  writeWholeSave,
} from './save-records';
import { formatBytes, sumSizes } from './save-size';
import { hasSaveDatabase, isSaveGzipEnabled } from './save-storage';
import { requestShardStringify, type SaveWorkerRejection } from './save-worker/client';
import type { SaveStringifyResult } from './save-worker/messages';
import { stringifyShards } from './save-worker/stringify';
import type { GameSaves } from './saves';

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
  name: string;
  isAuto: boolean;
  /** What stood under the key when the game was taken down. */
  found?: string | null;
  /** Older saves have gone to make room for this one. */
  isCleared?: boolean;
}

type Ending = 'saved' | 'failed' | 'full';

export function createSaver(store: SaverStore, queue: SaveQueue): Pick<GameSaves, 'saveGame' | 'saveOnLeaving'> {
  const guard = guardAutoSave(store);
  let autoSaveWaits = false;
  let isAsking = false;
  let isFailureTold = false;
  /** Why and in which country the game itself has switched the auto-save off. */
  let switchedOff: { isFull: boolean; loadCount: number } | undefined;
  /** What this page has saved last, and where. */
  let last: { game: GameState; key: string; entry: string | null } | undefined;

  store.subscribe((game, before) => {
    // Switching the auto-save on again means: try once more. Another country comes with its own choice.
    if (game.autoSaveBlocked && (game.isAutoSaveEnabled || store.loadCount !== switchedOff?.loadCount)) {
      store.set({ autoSaveBlocked: false });
    }
    if (store.autoSaveHold.untilResumed && (!game.isPaused || hasCountryChanged(game, before))) {
      store.autoSaveHold.untilResumed = false;
      // When the page is being left, the auto-save of another country cannot give way any more.
      if (guard.isOfAnother()) void saveByClock();
    }
  });

  return {
    saveGame: async ({ source = 'manual', slotIndex = 0 }: SaveAddress = {}) =>
      source === 'auto' ? saveByClock() : saveByHand(Math.max(0, slotIndex)),

    saveOnLeaving() {
      if (!mayAutoSave() || !guard.isFree()) return;
      const game = store.settle();
      if (last && !hasProgressed(game, last.game)) {
        // An auto-save that the player has deleted since stays deleted.
        if (last.key === AUTOSAVE_KEY || readStored(last.key) === last.entry) return;
      }
      const { known } = store.autoSaveHold;
      const startedAt = now();
      const entry = saveAtOnce(buildSavePayload(game, { source: 'auto', timestamp: startedAt }), (isWritten) => {
        if (isWritten) store.setLastAutoSaveTime(startedAt);
        else if (store.autoSaveHold.known === entry) {
          store.autoSaveHold.known = known;
          last = undefined;
        }
      });
      if (entry === null) return;
      store.autoSaveHold.known = entry;
      last = { game, key: AUTOSAVE_KEY, entry };
    },
  };

  function mayAutoSave(): boolean {
    const { isAutoSaveEnabled, autoSaveBlocked } = store.getState();
    return isAutoSaveEnabled && !autoSaveBlocked && !isAutoSaveHeld(store) && !isAsking;
  }

  async function saveByClock(): Promise<boolean> {
    if (!mayAutoSave()) return false;
    if (autoSaveWaits) {
      // The one that waits will write the newest state anyway.
      trackSavePath('auto', 'superseded');
      return false;
    }
    autoSaveWaits = true;
    const { loadCount } = store;
    const ending = await queue.run(async () => {
      autoSaveWaits = false;
      // A load came first: this would put the game that is only being looked at over the one just left.
      if (store.loadCount !== loadCount) return 'failed';
      return (await guard.protectAutoSave())
        ? save(store.settle(), { ...locateSave({ source: 'auto' }), isAuto: true })
        : 'ask';
    });
    return ending === 'ask' ? askToReplace() : ending === 'saved';
  }

  async function askToReplace(): Promise<boolean> {
    isAsking = true;
    const isAgreed = await guard.askToReplace();
    isAsking = false;
    if (isAgreed) return saveByClock();
    switchOff(false);
    store.addLog('⚠️ 已保留原有的自动存档，自动存档功能已关闭。请手动存档，或在设置中重新开启。');
    return false;
  }

  async function saveByHand(slotIndex: number): Promise<boolean> {
    const job: SaveJob = { ...locateSave({ slotIndex }), isAuto: false };
    // Records of the state never change, so this is the country of this moment even when others save first.
    const game = store.settle();
    let ending = await queue.run(() => save(game, job));
    // Other tabs go on saving while the player thinks about it: what he didn't hear of stays.
    const going = ending === 'full' ? findOldSaves(job.key) : [];
    if (going.length > 0 && (await askForRoom(going))) {
      ending = await queue.run(async () => {
        for (const { key, entry } of going) if (readStored(key) === entry) await removeSaveRecords(key).catch(() => {});
        return save(game, { ...job, isCleared: true });
      });
    }
    if (ending === 'full') {
      store.addLog(`❌ ${job.name}保存失败：存储空间不足。请导出当前存档，或清理浏览器缓存后再试。`);
    }
    return ending === 'saved';
  }

  async function save(game: GameState, job: SaveJob): Promise<Ending> {
    const { key, name, isAuto } = job;
    const found = readStored(key);
    const source = isAuto ? 'auto' : 'manual';
    const startedAt = now();
    const timer = performance.now();
    trackGameSave(game.daysElapsed, source);
    const payload = buildSavePayload(game, { source, timestamp: startedAt });

    let path = 'error';
    try {
      const outcome = await write(payload, { ...job, found });
      path = outcome.path;
      last = { game, key, entry: readStored(key) };
      store.markSaving();
      if (isAuto) {
        isFailureTold = false;
        store.autoSaveHold.known = last.entry;
        store.setLastAutoSaveTime(startedAt);
      } else if (store.getState().autoSaveBlocked && switchedOff?.isFull) {
        // There is room again.
        store.setIsAutoSaveEnabled(true);
      }
      if (outcome.warning) store.addLog(outcome.warning);
      else if (!isAuto) store.addLog(`💾 ${name}已保存（${outcome.display}）`);
      trackSaveBytes(source, outcome.bytes);
      for (const [shard, bytes] of Object.entries(outcome.shardBytes ?? {})) {
        if (bytes > 0) trackSaveBytes(source, bytes, shard);
      }
      return 'saved';
    } catch (error) {
      if (error instanceof OvertakenSave) {
        path = 'superseded';
        return 'failed';
      }
      if (!isAuto) store.set({ isSaving: false });
      if (isQuotaError(error)) {
        path = 'quota_blocked';
        if (isAuto) {
          switchOff(true);
          store.addLog('⚠️ 存储空间不足，自动存档已关闭。请导出存档或清理浏览器缓存，然后重新开启。');
        }
        return 'full';
      }
      console.error(isAuto ? 'Auto save failed:' : 'Manual save failed:', error);
      // It is tried again every few seconds.
      if (isAuto && isFailureTold) return 'failed';
      isFailureTold = isAuto;
      reportError(`SaveWriteError: ${errorMessage(error)}`);
      store.addLog(`❌ ${isAuto ? '自动存档' : '存档'}失败：${errorMessage(error)}`);
      return 'failed';
    } finally {
      trackSaveDuration(source, Math.max(0, performance.now() - timer));
      trackSavePath(source, path);
    }
  }

  function switchOff(isFull: boolean): void {
    switchedOff = { isFull, loadCount: store.loadCount };
    store.set({ isAutoSaveEnabled: false, autoSaveBlocked: true });
  }
}

/** One record: how much of the game it holds, and what the player is told when it found room, by place. */
interface Version {
  label: string;
  make(): SavePayload;
  localstorage?: string;
  idb?: string;
}

/** The whole game in five parts; else in one record; else with less and less history. */
async function write(payload: SavePayload, job: SaveJob): Promise<Outcome> {
  const short = (): SavePayload => compactSavePayload(payload, { aggressive: true });
  if (job.isCleared) {
    const text = '⚠️ 已清理旧存档并完成保存，建议定期导出存档';
    return saveWhole({ label: 'retry_clean', make: short, localstorage: text, idb: text }, job);
  }
  const compact = compactSavePayload(payload);
  if (hasSaveDatabase()) {
    try {
      return await saveSharded(compact, job);
    } catch (error) {
      if (error instanceof OvertakenSave) throw error;
      console.warn('[Save] Sharded path unavailable, falling back to legacy single-blob:', error);
    }
  }
  const versions: Version[] = [
    { label: 'direct', make: () => compact },
    {
      label: 'compact',
      make: short,
      localstorage: '⚠️ 存档空间不足，已使用精简存档',
      idb: '⚠️ 存档空间不足，精简存档已保存到浏览器数据库',
    },
    {
      label: 'minimal',
      make: () => ({ ...buildMinimalSavePayload(payload), saveSource: job.isAuto ? 'auto-minimal' : 'manual-minimal' }),
      localstorage: '⚠️ 存档空间严重不足，已改用最小存档，历史记录未保留',
      idb: job.isAuto ? undefined : '⚠️ 存档已保存到浏览器数据库',
    },
  ];
  let full: unknown;
  for (const version of versions) {
    try {
      return await saveWhole(version, job);
    } catch (error) {
      if (!isQuotaError(error)) throw error;
      full = error;
    }
  }
  throw full;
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
  const rawBytes = sumSizes(sizes);
  const sizeBytes = sumSizes(stored) || rawBytes;
  const stub = createShardedSaveStub(payload, { sizeBytes, shardSizes: stored });
  const entry = JSON.stringify(compressionUsed ? { ...stub, compression: 'gzip', rawBytes } : stub);
  // The one record of an earlier save under this key: until now it was the save.
  if (isComplete) changes.set(job.key, null);
  await writeSave(job.key, entry, changes, job.found);
  rememberShards(job.key, payload.updatedAt, jsons);
  return {
    path: `idb_sharded${isComplete ? '' : '_incremental'}${compressionUsed ? '_gz' : ''}`,
    bytes: sumSizes(shardBytes),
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

async function saveWhole(version: Version, { key, found }: SaveJob): Promise<Outcome> {
  const { place, bytes } = await writeWholeSave(key, version.make(), found);
  const display = formatBytes(bytes);
  const warning = version[place] && `${version[place]} (${display})。`;
  return { path: `${place}_${version.label}`, bytes, display, warning };
}

interface OldSave {
  key: string;
  name: string;
  /** What stands under the key. */
  entry: string | null;
}

/** What would have to go for the save under this key. The three newest manual saves always stay. */
function findOldSaves(savingKey: string): OldSave[] {
  const read = (slot: { key: string; name: string }): OldSave => ({ ...slot, entry: readStored(slot.key) });
  const getTime = ({ key }: OldSave): number => {
    const save = readStoredJson(key);
    return isPlainObject(save) ? toPastTime(save.updatedAt) : 0;
  };
  const manual = listManualSlots()
    .map(read)
    .filter(({ key, entry }) => key !== savingKey && entry !== null)
    .sort((one, other) => getTime(one) - getTime(other));
  const others = [locateSave({ source: 'auto' }), { key: LEGACY_SAVE_KEY, name: '旧版存档' }].map(read);
  return [...manual.slice(0, Math.max(0, manual.length - 3)), ...others.filter(({ entry }) => entry !== null)];
}

function askForRoom(going: readonly { name: string }[]): Promise<boolean> {
  const names = going.map(({ name }) => name).join('、');
  return askPlayer(`存储空间不足。要完成保存，需要删除：${names}。是否删除？`);
}
