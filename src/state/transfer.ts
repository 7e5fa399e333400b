/*
 * Turns the running game into text that can leave the device, and turns such text back into a
 * stored and running game. Both exports settle the store first and wrap the payload in a masked
 * form; the file export then goes from one way out to the next until one works or the player
 * cancels. An import is parsed, checked and restored in memory before it is written to the import
 * slot, and it is played only after that, so refused text touches neither the slot nor the game.
 * Imports do this work inside the save queue. Failures are logged for the player and thrown again
 * for the caller.
 */
import { trackGameExport, trackGameImport } from '../platform/analytics';
import { now } from '../platform/clock';
import { promptPlayer, tellPlayer } from '../platform/dialogs';
import { errorMessage } from '../platform/errors';
import { isNative, shareFile } from '../platform/native';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { buildMinimalSavePayload, compactSavePayload } from './compaction';
import type { GameStore } from './game-store';
import { playLoadedGame } from './load-game';
import { rememberOpenedSave } from './opened-save';
import { restoreGame } from './restore-game';
import { AUTOSAVE_KEY } from './save-address';
import {
  buildSavePayload,
  refuseNewerFormat,
  SAVE_FORMAT_VERSION,
  type SavePayload,
  type SaveSource,
} from './save-format';
import type { SaveQueue } from './save-queue';
import { forgetShards, isQuotaError, removeSaveRecords, writeWholeSave } from './save-records';
import { IMPORT_SLOT } from './save-slots';
import type { GameSaves } from './saves';

/**
 * The store without its save methods, so the functions here cannot call those methods through it.
 */
type TransferStore = Omit<GameStore, keyof GameSaves>;

export const SAVE_FILE_EXTENSION = 'qelsave';

/** Part of the file format, which keeps the text in one piece on its way through chat programs. It hides nothing. */
const MASK = 'quorvane-save-format-v2';

/**
 * The format and the time stay outside the mask: a newer format can be refused before anything is
 * unmasked, and the time serves as a fallback when the payload has none.
 */
interface ExportSaveWrapper {
  format: number;
  obfuscated: boolean;
  data: string;
  updatedAt: number;
}

/**
 * XOR with the same repeating mask undoes itself, so one function serves both directions. Exports
 * made earlier can be read only while the mask stays the same.
 */
function applyMask(bytes: Uint8Array): Uint8Array {
  const mask = new TextEncoder().encode(MASK);
  return bytes.map((byte, i) => byte ^ (mask[i % mask.length] ?? 0));
}

/**
 * The text becomes UTF-8 bytes first and then one character per byte, because btoa refuses
 * characters above 255 and would throw on a name such as 大夏.
 */
export function maskSavePayload(payload: SavePayload): string {
  const bytes = applyMask(new TextEncoder().encode(JSON.stringify(payload)));
  let binary = '';
  // A call takes only so many arguments.
  for (let at = 0; at < bytes.length; at += 0x8000) binary += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return btoa(binary);
}

/**
 * Undoes the steps of maskSavePayload in reverse. Bad base64 or broken JSON throws, which
 * parseExport turns into a DamagedExport.
 */
export function unmaskSavePayload(data: string): unknown {
  const bytes = Uint8Array.from(atob(data), (character) => character.charCodeAt(0));
  return JSON.parse(new TextDecoder().decode(applyMask(bytes)));
}

function wrap(payload: SavePayload): string {
  const wrapper: ExportSaveWrapper = {
    format: SAVE_FORMAT_VERSION,
    obfuscated: true,
    data: maskSavePayload(payload),
    updatedAt: payload.updatedAt ?? now(),
  };
  return JSON.stringify(wrapper);
}

export function createExportName(empireName: string, time: number): string {
  // The colons and the dot of the ISO form are replaced because some systems refuse colons in file
  // names. A time outside the range of Date throws here.
  const stamp = new Date(time).toISOString().replace(/[:.]/g, '-');
  const name = empireName.replace(/[<>:"/\\|?*\s]/g, '_').slice(0, 20);
  return `qel-save-${name ? `${name}-` : ''}${stamp}.${SAVE_FILE_EXTENSION}`;
}

async function writeClipboard(text: string): Promise<boolean> {
  // Pages outside a secure context have no clipboard object. False tells the caller to try the
  // next way, just as a refused write does.
  if (!navigator.clipboard?.writeText) return false;
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch (error) {
    console.warn('[Export] Clipboard API failed:', error);
    return false;
  }
}

/** The older way, for pages that may not use the clipboard. */
function copyBySelection(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  // Moved out of sight instead of hidden, because text in an element that is not displayed cannot
  // be selected.
  field.style.cssText = 'position:fixed;left:-9999px';
  document.body.append(field);
  try {
    field.select();
    // The command can also report a refusal by returning false without throwing, so the result has
    // to be passed on.
    return document.execCommand('copy');
  } catch (error) {
    console.warn('[Export] Copy command failed:', error);
    return false;
  } finally {
    field.remove();
  }
}

async function download(file: File): Promise<boolean> {
  try {
    const link = document.createElement('a');
    link.href = URL.createObjectURL(file);
    link.download = file.name;
    link.hidden = true;
    document.body.append(link);
    await new Promise((done) => setTimeout(done, 100));
    link.click();
    // The browser may still be fetching the file after the click has returned, so the link and its
    // object URL live one second longer.
    setTimeout(() => {
      link.remove();
      URL.revokeObjectURL(link.href);
    }, 1000);
    // True means that the link was clicked. The browser does not report whether the file was
    // really saved.
    return true;
  } catch (error) {
    console.warn('[Export] Download link failed:', error);
    return false;
  }
}

/** What the share sheet says when the player closes it. */
const SHARE_CANCELLED = 'Share canceled';

// Both ways of sharing: true: shared; false: the player cancelled; undefined: it can't be done here, try another way.

async function shareFromPhone(store: TransferStore, { name }: File, text: string): Promise<boolean | undefined> {
  try {
    const file = { name, text, title: '导出存档', message: `游戏存档: ${name}` };
    if (!(await shareFile(file))) return undefined;
    store.addLog('📤 存档已导出！');
    return true;
  } catch (error) {
    console.warn('[Export] Native export failed:', error);
    // The message is the only sign of a cancellation here, so it must match exactly. Any other
    // error counts as a failure and leads on to the clipboard.
    if (errorMessage(error) === SHARE_CANCELLED) return false;
    store.addLog(`⚠️ 原生导出出错: ${errorMessage(error)}，尝试使用剪贴板。`);
    return undefined;
  }
}

async function shareFromPage(store: TransferStore, file: File): Promise<boolean | undefined> {
  const isMobile = /android|iphone|ipad|ipod|mobile/i.test(navigator.userAgent);
  // Desktop browsers go on to the download even if they could share. The question is put with the
  // file itself, since a browser may share links but not files.
  if (!isMobile || !navigator.canShare?.({ files: [file] })) return undefined;
  try {
    await navigator.share({ files: [file], title: '导出存档' });
    store.addLog('📤 存档已通过分享导出！');
    return true;
  } catch (error) {
    // The Web Share API rejects with AbortError when the player closes the sheet. That is a
    // decision, so false ends the export and no other way is tried.
    if (error instanceof Error && error.name === 'AbortError') {
      store.addLog('ℹ️ 已取消分享。');
      return false;
    }
    console.warn('[Export] Share API with file failed:', error);
    return undefined;
  }
}

/** Hands the save over by the best way the device offers; the last one shows the text itself. */
export async function exportSaveToBinary(store: TransferStore): Promise<boolean> {
  // Stands before the try block, so this error reaches the caller without a line in the game's
  // log.
  if (typeof document === 'undefined' || typeof File === 'undefined') throw new Error('导出仅支持浏览器环境');
  trackGameExport();
  try {
    // Read once, so that the payload and the file name carry the same time.
    const time = now();
    const game = store.settle();
    const text = wrap(compactSavePayload(buildSavePayload(game, { source: 'binary-export', timestamp: time })));
    const file = new File([text], createExportName(game.empireName, time), { type: 'application/octet-stream' });

    const shared = await (isNative() ? shareFromPhone(store, file, text) : shareFromPage(store, file));
    // A cancelled share gives false and must return here too; a plain truth test would go on and
    // download the file against the player's wish.
    if (shared !== undefined) return shared;
    // The phone application skips the download link and goes straight on to the clipboard.
    if (!isNative() && (await download(file))) {
      store.addLog('📤 存档已导出为文件！');
      return true;
    }
    if (await writeClipboard(text)) {
      store.addLog('📋 存档数据已复制到剪贴板，请粘贴到备忘录或文本文件中保存。');
      return true;
    }
    if (copyBySelection(text)) {
      store.addLog('📋 存档数据已复制到剪贴板，请粘贴到备忘录或文本文件中保存。');
      await tellPlayer('存档数据已复制到剪贴板。请打开备忘录或其他文本应用，粘贴并保存。');
      return true;
    }
    store.addLog('⚠️ 自动导出失败，请手动复制存档数据。');
    const copied = await promptPlayer(
      '自动导出失败。请手动长按下方文本全选复制，保存到备忘录：\n（文本很长，请确保全部复制）',
      text,
    );
    // Null means that the dialog was dismissed. Any other answer counts as copied, even an empty
    // one.
    if (copied === null) return false;
    store.addLog('ℹ️ 请确认已复制完整的存档数据。');
    return true;
  } catch (error) {
    console.error('Export save failed:', error);
    store.addLog(`❌ 导出存档失败：${errorMessage(error)}`);
    throw error;
  }
}

export async function exportSaveToClipboard(store: TransferStore): Promise<boolean> {
  try {
    const text = wrap(buildSavePayload(store.settle(), { source: 'clipboard-export' }));
    // The second way runs only when the first has failed. Unlike the file export, this one does
    // not end in a prompt but throws.
    if (!(await writeClipboard(text)) && !copyBySelection(text)) throw new Error('无法复制到剪贴板');
    store.addLog('📋 存档已复制到剪贴板！');
    return true;
  } catch (error) {
    console.error('Export to clipboard failed:', error);
    store.addLog(`❌ 复制失败：${errorMessage(error)}`);
    throw error;
  }
}

/** An export that has lost a part on its way. */
class DamagedExport extends Error {
  constructor() {
    super('存档数据格式无效');
  }
}

/**
 * For a bare save both results are the same object. A value that is no object is passed through as
 * it is, and readImportedSave refuses it.
 */
function parseExport(text: string): { wrapper: unknown; payload: unknown } {
  // Replaces whatever the parser throws, so that importSaveFromText can recognise damage by its
  // class and advise copying the whole text.
  const parse = <T>(read: () => T): T => {
    try {
      return read();
    } catch {
      throw new DamagedExport();
    }
  };
  const wrapper: unknown = parse(() => JSON.parse(text));
  if (!isPlainObject(wrapper)) return { wrapper, payload: wrapper };
  const { format, obfuscated, data } = wrapper;
  // A newer version may write the text in another way: then it isn't damaged.
  refuseNewerFormat(format);
  // Without the flag, or with empty data, the wrapper itself is taken as the save and has to pass
  // the checks for one.
  const isMasked = obfuscated === true && typeof data === 'string' && data !== '';
  return { wrapper, payload: isMasked ? parse(() => unmaskSavePayload(data)) : wrapper };
}

/** A save in any of the forms that were ever exported. What is no save of this game is refused before it is stored. */
export function readImportedSave(text: string, source: SaveSource, lastAutoSaveTime: number): SavePayload {
  const { wrapper, payload } = parseExport(text);
  // The payload carries a version of its own, which is the only one a bare save has, so the check
  // of the wrapper is not enough.
  if (isPlainObject(payload)) refuseNewerFormat(payload.saveFormatVersion);
  const days = isPlainObject(payload) ? payload.daysElapsed : undefined;
  // Number turns empty text, blanks and null into 0, which would pass as day 0. The type and trim
  // tests stop these first; "120" passes, and "soon" becomes NaN and fails.
  const hasDays =
    (typeof days === 'number' || (typeof days === 'string' && days.trim() !== '')) && Number.isFinite(Number(days));
  if (!isPlainObject(payload) || !isPlainObject(payload.resources) || !hasDays) throw new Error('存档数据无效');
  const outer = isPlainObject(wrapper) ? wrapper : {};
  // The fields after the spread replace those of the payload. The fallbacks use || so that 0 or
  // empty text also moves on: a payload with updatedAt 0 takes the wrapper's time, and without
  // that the present.
  return {
    ...payload,
    saveFormatVersion: payload.saveFormatVersion || outer.format || SAVE_FORMAT_VERSION,
    saveSource: source,
    // On a device whose clock is ahead it would be the newest save for ever.
    updatedAt: Math.min(toFiniteNumber(payload.updatedAt) || toFiniteNumber(outer.updatedAt) || now(), now()),
    lastAutoSaveTime: payload.lastAutoSaveTime || lastAutoSaveTime || now(),
  } as SavePayload;
}

/** Stores the save, whole or as much of it as there is room for. What the player should know of that, if anything. */
async function storeWithinRoom(payload: SavePayload, key: string): Promise<string | undefined> {
  // From the largest to the smallest. The copies are made by functions, so a smaller one is built
  // only after the larger one did not fit.
  const attempts: [warning: string | undefined, make: () => SavePayload][] = [
    [undefined, () => payload],
    ['⚠️ 存储空间不足，已使用精简数据导入。', () => compactSavePayload(payload, { aggressive: true })],
    ['⚠️ 存储空间严重不足，已使用最小数据导入，部分历史记录丢失。', () => buildMinimalSavePayload(payload)],
  ];
  for (const [warning, make] of attempts) {
    try {
      await writeWholeSave(key, make());
      return warning;
    } catch (error) {
      // Only a lack of room is a reason to try a smaller copy. Any other error would come back
      // with each size and is passed on at once.
      if (!isQuotaError(error)) throw error;
      console.warn('[Import] Quota exceeded, trying a smaller save...');
    }
  }
  // Only the small entry goes, and it comes back when even that is not enough.
  const autoSave = readStored(AUTOSAVE_KEY);
  removeStored(AUTOSAVE_KEY);
  try {
    await writeWholeSave(key, buildMinimalSavePayload(payload));
    // Comes after the write has succeeded. Until then the other records of the auto-save must
    // stay, because the entry may have to be put back beside them.
    await removeSaveRecords(AUTOSAVE_KEY);
    return '⚠️ 已清除自动存档以腾出空间，导入成功。';
  } catch {
    // Null means there was no auto-save before, so there is nothing to put back.
    if (autoSave !== null) writeStored(AUTOSAVE_KEY, autoSave);
    throw new Error('存储空间已满，无法导入存档。请清理网站数据或删除部分存档后重试。');
  }
}

/** Stores the save and plays it. */
async function acceptImport(
  store: TransferStore,
  text: string,
  source: SaveSource,
  signal?: AbortSignal,
): Promise<void> {
  // The import may have waited in the queue, and the caller may have given up in the meantime.
  signal?.throwIfAborted();
  const payload = readImportedSave(text, source, store.getState().lastAutoSaveTime);
  // What cannot be played must not replace the save that lies there.
  const game = restoreGame(payload);
  // The last point at which an abort still leaves the slot as it was.
  signal?.throwIfAborted();
  const { key } = IMPORT_SLOT;
  const warning = await storeWithinRoom(payload, key);
  forgetShards(key);
  signal?.throwIfAborted();
  // Plays the game restored from the full payload, so histories that were cut for lack of room are
  // still there in this session.
  playLoadedGame(store, game);
  // The next start of the page now prefers this save, even to one with a later updatedAt, until
  // something newer is written or opened.
  rememberOpenedSave(key);
  // Added after the game has been replaced, because the loaded game brings its own log and an
  // earlier line would go with the old one.
  if (warning) store.addLog(warning);
}

export async function importSaveFromBinary(
  store: TransferStore,
  queue: SaveQueue,
  file: ArrayBuffer | Uint8Array | Blob,
  signal?: AbortSignal,
): Promise<boolean> {
  trackGameImport();
  try {
    if (!file) throw new Error('请选择有效的存档文件');
    const isReadable = file instanceof Blob || file instanceof ArrayBuffer || ArrayBuffer.isView(file);
    if (!isReadable) throw new Error('无法读取此文件类型');
    // The file is read before the import enters the queue, so a slow read does not hold up the
    // saves waiting there.
    const bytes = file instanceof Blob ? await file.arrayBuffer() : file;
    // Bytes that are not UTF-8 do not throw here but become replacement characters, so a foreign
    // file is refused later by the parser. A leading byte order mark is dropped, which JSON.parse
    // would not accept.
    const text = new TextDecoder().decode(bytes);
    await queue.run(() => acceptImport(store, text, 'binary-import', signal));
    store.addLog('📥 已从备份文件导入存档！');
    return true;
  } catch (error) {
    console.error('Import save failed:', error);
    store.addLog(`❌ 导入存档失败：${errorMessage(error)}`);
    throw error;
  }
}

/**
 * Gives false only when the player cancels the prompt; everything else that goes wrong is thrown.
 */
export async function importSaveFromText(store: TransferStore, queue: SaveQueue, text?: string): Promise<boolean> {
  try {
    let given: string | null | undefined = text;
    // Only a missing argument leads to the clipboard. Empty text that was passed in is refused
    // below without asking the player.
    if (given === undefined) {
      // Without a clipboard the whole chain gives undefined, and a refused read is turned into the
      // same, so both cases end at the prompt.
      given = await navigator.clipboard?.readText?.().catch((error) => {
        console.warn('[Import] Clipboard read failed:', error);
        return undefined;
      });
      if (!given?.trim()) given = await promptPlayer('请粘贴存档数据：\n（长按输入框，选择“粘贴”）', '');
      // Null comes only from the dismissed prompt. An empty answer is different and goes on to the
      // error for empty data.
      if (given === null) {
        store.addLog('ℹ️ 已取消导入。');
        return false;
      }
    }
    const trimmed = given?.trim();
    if (!trimmed) throw new Error('存档数据为空');
    await queue.run(() => acceptImport(store, trimmed, 'text-import'));
    store.addLog('📥 已从剪贴板导入存档！');
    return true;
  } catch (error) {
    console.error('Import from text failed:', error);
    // Damaged text gets its own line with the advice to copy all of it. A newer format or a lack
    // of room is told by its own message instead.
    store.addLog(
      error instanceof DamagedExport
        ? '❌ 导入失败：存档数据格式无效，请确保完整复制。'
        : `❌ 导入存档失败：${errorMessage(error)}`,
    );
    throw error;
  }
}
