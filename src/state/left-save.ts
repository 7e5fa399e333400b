import { toPastTime } from '../platform/clock';
import { isPlainObject } from '../platform/records';
import { readStoredJson } from '../platform/storage';
import { SAVE_SHARDS, type SaveShard } from './fields';
import { getEntryKey, getLeftKey, getShardKey } from './save-address';
import { hasSaveDatabase, idbChangeSaves, idbReplaceAtOnce } from './save-storage';

// What a page writes while it is closed must reach the database with the order itself. Chromium takes a value of 64 KB
// and more as a file that it fetches from the page later, and the page is gone by then: so the parts of such a save are
// written in pieces, and put together at the next visit or before somebody reads them.

/** Characters of up to two bytes. */
const PIECE_LENGTH = 30_000;

interface LeftSave {
  /** What the key-value store says of it. */
  entry: string;
  /** How many pieces each part has. */
  pieces: Record<SaveShard, number>;
}

const getPieceKey = (saveKey: string, shard: SaveShard, piece: number): string =>
  `${getLeftKey(saveKey)}:${shard}:${piece}`;

/** Whether the database has taken the order; `onEnd` hears what became of it if the page is still there. */
export function writeLeftSave(
  key: string,
  entry: string,
  texts: Partial<Record<SaveShard, string>>,
  onEnd: (isWritten: boolean) => void,
): boolean {
  const records = new Map<string, unknown>();
  const pieces = {} as LeftSave['pieces'];
  for (const shard of SAVE_SHARDS) {
    const text = texts[shard] ?? 'null';
    pieces[shard] = Math.ceil(text.length / PIECE_LENGTH);
    for (let piece = 0; piece < pieces[shard]; piece += 1) {
      const start = piece * PIECE_LENGTH;
      records.set(getPieceKey(key, shard, piece), text.slice(start, start + PIECE_LENGTH));
    }
  }
  records.set(getLeftKey(key), { entry, pieces } satisfies LeftSave);
  return idbReplaceAtOnce(getLeftKey(key), records, onEnd);
}

/** Makes an ordinary save of the one that was written in pieces, if there is one. Every later save has removed it. */
export async function completeLeftSave(key: string): Promise<void> {
  if (!hasSaveDatabase()) return;
  // Another tab may be left at this very moment, and put its own pieces in place of these.
  await idbChangeSaves(getLeftKey(key), (found) => {
    const changes = new Map<string, unknown>([...found.keys()].map((piece) => [piece, null]));
    const left = found.get(getLeftKey(key)) as LeftSave | undefined;
    // A tab with an older version of the game removes nothing.
    if (!left || getTime(readStoredJson(key)) > getTime(JSON.parse(left.entry))) return changes;
    for (const shard of SAVE_SHARDS) {
      const pieces = Array.from({ length: left.pieces[shard] }, (_, piece) =>
        found.get(getPieceKey(key, shard, piece)),
      );
      changes.set(getShardKey(key, shard), pieces.join(''));
    }
    return changes.set(getEntryKey(key), left.entry).set(key, null);
  });
}

const getTime = (entry: unknown): number => (isPlainObject(entry) ? toPastTime(entry.updatedAt) : 0);
