import { useCallback, useRef, useState } from 'react';
import { getBuilding } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { trackPinBuilding } from '../../platform/analytics';
import { readStoredJson, writeStored } from '../../platform/storage';

/** Pins belong to the device, not to a game. */
const STORAGE_KEY = 'qel_pinned_buildings';

export function loadPinnedBuildings(): ReadonlySet<BuildingId> {
  const stored = readStoredJson(STORAGE_KEY);
  const isBuilding = (id: unknown): id is BuildingId => typeof id === 'string' && getBuilding(id) !== undefined;
  return new Set(Array.isArray(stored) ? stored.filter(isBuilding) : []);
}

export const savePinnedBuildings = (pinned: ReadonlySet<BuildingId>): boolean =>
  writeStored(STORAGE_KEY, JSON.stringify([...pinned]));

export function usePinnedBuildings() {
  const [pinned, setPinned] = useState(loadPinnedBuildings);
  const latest = useRef(pinned);
  // The same function for good: the cards that hold it are not drawn again because of it.
  const togglePin = useCallback((id: BuildingId) => {
    trackPinBuilding(id);
    const next = new Set(latest.current);
    if (!next.delete(id)) next.add(id);
    latest.current = next;
    savePinnedBuildings(next);
    setPinned(next);
  }, []);
  return { pinned, togglePin };
}
