// Collects the rows of all files beside this one: a new file needs no entry anywhere.
import { BUILDINGS } from '../../../src/content/buildings';
import { ALL_EVENTS } from '../../../src/events/all-events';
import type { Scene } from '../kit';
import type { BuildingScenes, EventScenes } from './table';

export interface SceneRow {
  id: string;
  kind: 'buildings' | 'events';
  /** Name of the file that has the row: `dwellings` draws all homes. */
  group: string;
  scene: Scene;
}

interface SceneFile {
  BUILDINGS?: BuildingScenes;
  EVENTS?: EventScenes;
}

const FILES = import.meta.glob<SceneFile>(['./*.ts', '!./index.ts', '!./table.ts']);

/** All rows, and what is wrong with some. A file that somebody is working on doesn't keep the others from being drawn. */
export async function loadScenes(): Promise<{ rows: SceneRow[]; mistakes: string[] }> {
  const rows: SceneRow[] = [];
  const mistakes: string[] = [];
  for (const [path, load] of Object.entries(FILES)) {
    const group = path.slice(2, -3);
    try {
      const file = await load();
      for (const [id, scene] of Object.entries(file.BUILDINGS ?? {}))
        rows.push({ id, kind: 'buildings', group, scene });
      for (const [id, scene] of Object.entries(file.EVENTS ?? {})) rows.push({ id, kind: 'events', group, scene });
    } catch (error) {
      mistakes.push(`${group}: ${error}`);
    }
  }
  return { rows, mistakes: [...mistakes, ...findMistakes(rows)] };
}

/** Rows of things that the game doesn't have, or of one thing twice. */
function findMistakes(rows: readonly SceneRow[]): string[] {
  const known: Record<SceneRow['kind'], readonly string[]> = {
    buildings: BUILDINGS.map((building) => building.id),
    events: ALL_EVENTS.map((event) => event.id),
  };
  return rows.flatMap(({ id, kind, group }, at) => {
    const twin = rows.slice(0, at).find((other) => other.id === id && other.kind === kind);
    if (!known[kind].includes(id)) return [`${group}: no ${id} among the game's ${kind}`];
    return twin ? [`${id} stands in ${twin.group} and in ${group}`] : [];
  });
}
