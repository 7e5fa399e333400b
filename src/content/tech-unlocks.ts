import { BUILDINGS } from './buildings';
import type { TechId } from './records';

const buildingsByTech = new Map<TechId, readonly string[]>();
for (const { requiresTech, name } of BUILDINGS) {
  if (requiresTech) buildingsByTech.set(requiresTech, [...(buildingsByTech.get(requiresTech) ?? []), name]);
}

/** The names of the buildings that a technology brings; one that brings none has no entry. */
export const BUILDINGS_BY_TECH: ReadonlyMap<TechId, readonly string[]> = buildingsByTech;
