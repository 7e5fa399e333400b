import { BUILDINGS } from './buildings';
import type { TechId } from './records';
import { TECHS } from './techs';

const buildingsByTech = new Map<TechId, readonly string[]>();
for (const { requiresTech, name } of BUILDINGS) {
  if (requiresTech) buildingsByTech.set(requiresTech, [...(buildingsByTech.get(requiresTech) ?? []), name]);
}

/** The names of the buildings that a technology brings; one that brings none has no entry. */
export const BUILDINGS_BY_TECH: ReadonlyMap<TechId, readonly string[]> = buildingsByTech;

const FIRST_EPOCH_TECH_SHARE = 0.55;
const EPOCH_TECH_SHARE = 0.8;

interface EpochTechRequirement {
  currentEpochTechTotal: number;
  currentEpochResearched: number;
  requiredTechCount: number;
  isTechRequirementMet: boolean;
}

/** How much of an era has to be known before the next one begins. */
export function getEpochTechRequirement(epoch: number, techsUnlocked: readonly string[]): EpochTechRequirement {
  const techs = TECHS.filter((tech) => tech.epoch === epoch);
  const currentEpochResearched = techs.filter(({ id }) => techsUnlocked.includes(id)).length;
  const requiredTechCount = Math.floor(techs.length * (epoch === 0 ? FIRST_EPOCH_TECH_SHARE : EPOCH_TECH_SHARE));
  return {
    currentEpochTechTotal: techs.length,
    currentEpochResearched,
    requiredTechCount,
    isTechRequirementMet: currentEpochResearched >= requiredTechCount,
  };
}
