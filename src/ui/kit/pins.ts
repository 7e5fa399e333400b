import { useCallback, useRef, useState } from 'react';
import { readStoredJson, writeStored } from '../../platform/storage';

// Favourites belong to the device, not to a game.

type IsId<Id extends string> = (id: unknown) => id is Id;

export function loadPins<Id extends string>(storageKey: string, isId: IsId<Id>): ReadonlySet<Id> {
  const stored = readStoredJson(storageKey);
  return new Set(Array.isArray(stored) ? stored.filter(isId) : []);
}

export const savePins = (storageKey: string, pinned: ReadonlySet<string>): boolean =>
  writeStored(storageKey, JSON.stringify([...pinned]));

/** `isId` and `onToggle` stay the same for good. */
export function usePins<Id extends string>(storageKey: string, isId: IsId<Id>, onToggle?: (id: Id) => void) {
  const [pinned, setPinned] = useState(() => loadPins(storageKey, isId));
  const latest = useRef(pinned);
  // The same function for good: the cards that hold it are not drawn again because of it.
  const togglePin = useCallback(
    (id: Id) => {
      onToggle?.(id);
      const next = new Set(latest.current);
      if (!next.delete(id)) next.add(id);
      latest.current = next;
      savePins(storageKey, next);
      setPinned(next);
    },
    [storageKey, onToggle],
  );
  return { pinned, togglePin };
}
