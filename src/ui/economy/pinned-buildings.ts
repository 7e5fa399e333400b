/*
 * Ties the general pin helpers to buildings. Loading, saving and the hook have to share one
 * storage key, or they would not see the same pins.
 */
import { getBuilding } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { trackPinBuilding } from '../../platform/analytics';
import { loadPins, savePins, usePins } from '../kit/pins';

const STORAGE_KEY = 'qel_pinned_buildings';

/**
 * Stored data may hold anything, so the type is tested before the id is looked up.
 */
const isBuilding = (id: unknown): id is BuildingId => typeof id === 'string' && getBuilding(id) !== undefined;

export const loadPinnedBuildings = (): ReadonlySet<BuildingId> => loadPins(STORAGE_KEY, isBuilding);
export const savePinnedBuildings = (pinned: ReadonlySet<BuildingId>): boolean => savePins(STORAGE_KEY, pinned);
export const usePinnedBuildings = () => usePins(STORAGE_KEY, isBuilding, trackPinBuilding);
