import type { BuildingId } from '../../../src/content/records';
import type { Scene } from '../kit';

/** What a scene file exports: `BUILDINGS`, `EVENTS` or both. */
export type BuildingScenes = Partial<Record<BuildingId, Scene>>;
export type EventScenes = Record<string, Scene>;
