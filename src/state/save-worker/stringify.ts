import type { SaveShard } from '../fields';
import { estimateSaveSize } from '../save-size';
import type { SaveStringifyResult } from './messages';

/** The parts of a save as JSON texts. The worker's job; the page does it when there is no worker. */
export function stringifyShards(shards: Partial<Record<SaveShard, unknown>>): SaveStringifyResult {
  const result: SaveStringifyResult = { jsons: {}, sizes: {}, compressionUsed: false };
  for (const [shard, value] of Object.entries(shards) as [SaveShard, unknown][]) {
    const text = JSON.stringify(value ?? null);
    result.jsons[shard] = text;
    result.sizes[shard] = estimateSaveSize(text).bytes;
  }
  return result;
}

/** Adds the gzip bytes of every text, or of none: a save is stored in one form. */
export async function compressShards(result: SaveStringifyResult): Promise<SaveStringifyResult> {
  if (typeof CompressionStream === 'undefined') return result;
  try {
    const blobs = await Promise.all(
      Object.entries(result.jsons).map(async ([shard, text]) => {
        const stream = new Blob([text]).stream().pipeThrough(new CompressionStream('gzip'));
        return [shard, new Uint8Array(await new Response(stream).arrayBuffer())] as const;
      }),
    );
    return {
      ...result,
      compressionUsed: true,
      compressedBlobs: Object.fromEntries(blobs),
      compressedSizes: Object.fromEntries(blobs.map(([shard, bytes]) => [shard, bytes.byteLength])),
    };
  } catch {
    return result;
  }
}
