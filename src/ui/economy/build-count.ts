import { useState } from 'react';
import { readStored, writeStored } from '../../platform/storage';

export const MAX_BUILD_BATCH = 999_999;
/** How many the player puts up at once belongs to the device, not to a game. */
const STORAGE_KEY = 'qel_build_buy_count';

export function readBuildCount(text: string | null): number {
  const count = Number.parseInt(text ?? '', 10);
  return Math.min(MAX_BUILD_BATCH, Math.max(1, count || 1));
}

export function useBuildCount(): [count: number, setCount: (text: string) => void] {
  const [count, setCount] = useState(() => readBuildCount(readStored(STORAGE_KEY)));
  return [
    count,
    (text) => {
      const next = readBuildCount(text);
      writeStored(STORAGE_KEY, String(next));
      setCount(next);
    },
  ];
}
