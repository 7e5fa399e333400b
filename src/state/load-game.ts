/*
 * Finds a stored save, gathers its payload and puts the restored game in place of the running one.
 * The entry in the key-value store is either the payload itself or a stub that points to the
 * database, where the payload lies as one record or in shards. The store's game is replaced only
 * after reading and restoring have succeeded, so a failure there leaves the running country as it
 * was and only adds a log line. Shards that could be done without are collected on the way and
 * reported after the load.
 */
import { reportError, trackGameLoad } from '../platform/analytics';
import { errorMessage } from '../platform/errors';
import { readStored } from '../platform/storage';
import { SAVE_SHARDS, type SaveShard } from './fields';
import type { GameStore } from './game-store';
import { rememberOpenedSave } from './opened-save';
import { restoreGame } from './restore-game';
import { AUTOSAVE_KEY, getShardKey, locateSave, type SaveAddress } from './save-address';
import {
  isExternalSaveStub,
  isShardedSaveStub,
  mergeSaveShards,
  type SaveShards,
  type ShardedSaveStub,
  UnreadableSave,
} from './save-format';
import { forgetShards } from './save-records';
import { decodeStoredSave, hasSaveDatabase, idbGetSave } from './save-storage';
import type { GameSaves } from './saves';

type LoaderStore = Omit<GameStore, keyof GameSaves>;

/** Puts a restored game in place of the running one. */
export function playLoadedGame(store: LoaderStore, game: ReturnType<typeof restoreGame>): void {
  // This call sets untilResumed to false, so the hold below has to be set after it.
  store.replaceGame(game);
  forgetShards();
  // He may only be looking at an old save.
  store.autoSaveHold.untilResumed = true;
}

export async function loadGame(store: LoaderStore, address: SaveAddress = {}): Promise<boolean> {
  const { key, name } = locateSave(address);
  try {
    const text = readStored(key);
    if (!text) {
      store.addLog(`⚠️ 未找到${name}的数据。`);
      return false;
    }
    // Filled by readSave while it runs, and therefore complete only once that has been awaited.
    const lost: SaveShard[] = [];
    const payload = await readSave(key, JSON.parse(text), lost);
    // Taken before the game is replaced: it is the day reported below when the loaded game stands
    // at day 0.
    const { daysElapsed } = store.getState();
    playLoadedGame(store, restoreGame(payload));
    // This is the text read before the waiting began. If another tab has written an auto-save
    // since, the stored one differs from it and counts as unknown.
    if (key === AUTOSAVE_KEY) store.autoSaveHold.known = text;
    rememberOpenedSave(key);
    store.addLog(`📂 ${name}读取成功！`);
    if (lost.length > 0) {
      const parts = lost.map((shard) => SHARD_NAMES[shard]).join('、');
      store.addLog(`⚠️ ${name}的${parts}已损坏，无法恢复；其余内容完好。`);
    }
    trackGameLoad(store.getState().daysElapsed || daysElapsed);
    return true;
  } catch (error) {
    // A save that cannot be read is an expected outcome with a message meant for the player; other
    // errors are also logged to the console and reported.
    if (error instanceof UnreadableSave) {
      store.addLog(`❌ ${name}读取失败：${error.message}`);
      return false;
    }
    console.error('Load game failed:', error);
    store.addLog(`❌ 读取存档失败：${errorMessage(error)}`);
    reportError(`SaveLoadError: ${errorMessage(error)}`);
    return false;
  }
}

const SHARD_NAMES: Readonly<Record<SaveShard, string>> = {
  state: '国家数据',
  nations: '外国数据',
  history: '历史记录',
  market: '市场数据',
  social: '阶层账目',
};

/** The whole payload, wherever it lies. Names in `lost` the parts that it had to do without. */
async function readSave(key: string, entry: unknown, lost: SaveShard[]): Promise<unknown> {
  const isSharded = isShardedSaveStub(entry);
  // An entry that is no stub already holds the payload, so it needs no database.
  if (!isSharded && !isExternalSaveStub(entry)) return entry;
  if (!hasSaveDatabase()) throw new UnreadableSave('浏览器不支持扩展存储。');
  if (isSharded) return readShards(key, entry, lost);
  const record = await idbGetSave(key);
  if (record === null) throw new UnreadableSave('外部存档数据缺失。');
  const text = await decodeStoredSave(record);
  // Without a decoded text the record itself is the payload.
  return text === null ? record : JSON.parse(text);
}

async function readShards(key: string, stub: ShardedSaveStub, lost: SaveShard[]): Promise<unknown> {
  // Each read catches its own error, so one broken shard becomes null and does not make
  // Promise.all reject the others.
  const read = SAVE_SHARDS.map(async (shard) => {
    // What stands there belongs to an earlier save.
    if (Array.isArray(stub.failedShards) && stub.failedShards.includes(shard)) return [shard, null];
    try {
      const text = await decodeStoredSave(await idbGetSave(getShardKey(key, shard)));
      return [shard, text === null ? null : JSON.parse(text)];
    } catch (error) {
      console.error(`[Load] shard '${shard}' read failed:`, error);
      return [shard, null];
    }
  });
  const shards = Object.fromEntries(await Promise.all(read)) as Partial<SaveShards>;
  // The country and the foreign nations are indispensable. History, market and social may be null,
  // and those are the names that can end up in the list of lost parts.
  if (!shards.state || shards.nations === null) throw new UnreadableSave('核心分片缺失。');
  lost.push(...SAVE_SHARDS.filter((shard) => shards[shard] === null));
  return { updatedAt: stub.updatedAt, saveSource: stub.saveSource, ...mergeSaveShards(shards) };
}
