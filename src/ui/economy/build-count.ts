import { useState } from 'react';
import { readStored, writeStored } from '../../platform/storage';

export const MAX_BUILD_BATCH = 999_999;

export function readBuildCount(text: string | null): number {
  const count = Number.parseInt(text ?? '', 10);
  return Math.min(MAX_BUILD_BATCH, Math.max(1, count || 1));
}

/** How many the player buys at once belongs to the device, not to a game. */
export function useBatchCount(storageKey: string): [count: number, setCount: (text: string) => void] {
  const [count, setCount] = useState(() => readBuildCount(readStored(storageKey)));
  return [
    count,
    (text) => {
      const next = readBuildCount(text);
      writeStored(storageKey, String(next));
      setCount(next);
    },
  ];
}

export const useBuildCount = () => useBatchCount('qel_build_buy_count');
