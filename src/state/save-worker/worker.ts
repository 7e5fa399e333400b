/*
 * Answers each stringify request with the texts of its shards, gzipped as well when asked, or with
 * an error under the same id.
 */
import type { SaveWorkerReply, SaveWorkerRequest } from './messages';
import { compressShards, stringifyShards } from './stringify';

// Turning a large game into text stalls the screen, so it happens here.

const reply = (message: SaveWorkerReply, transfer: Transferable[] = []): void =>
  (self as unknown as { postMessage(message: unknown, transfer: Transferable[]): void }).postMessage(message, transfer);

self.onmessage = async ({ data }: MessageEvent<Partial<SaveWorkerRequest> | null>) => {
  // The client counts its ids from 1, so a reply under the default 0 settles no request.
  const { id = 0, action, shards = {}, compress } = data ?? {};
  if (action !== 'stringify') {
    reply({ id, error: `unknown-action:${action}` });
    return;
  }
  try {
    const texts = stringifyShards(shards);
    const result = compress ? await compressShards(texts) : texts;
    const blobs = Object.values(result.compressedBlobs ?? {});
    // The gzip buffers are transferred, not copied, and cannot be used here afterwards.
    reply(
      { id, ...result },
      blobs.map((bytes) => bytes.buffer),
    );
  } catch (error) {
    reply({ id, error: error instanceof Error ? error.message : String(error || 'stringify-failed') });
  }
};
