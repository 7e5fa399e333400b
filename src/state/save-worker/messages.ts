/*
 * The messages between the page and its save worker: a reply repeats the id of its request and
 * carries either the texts or an `error` key, by which the client tells them apart.
 */
import type { SaveShard } from '../fields';

export interface SaveWorkerRequest {
  id: number;
  action: 'stringify';
  shards: Partial<Record<SaveShard, unknown>>;
  compress: boolean;
}

export interface SaveStringifyResult {
  jsons: Partial<Record<SaveShard, string>>;
  /** Estimated bytes of each text. */
  sizes: Partial<Record<SaveShard, number>>;
  compressionUsed: boolean;
  compressedBlobs?: Partial<Record<SaveShard, Uint8Array<ArrayBuffer>>>;
  compressedSizes?: Partial<Record<SaveShard, number>>;
}

export type SaveWorkerReply = { id: number } & (SaveStringifyResult | { error: string });
