import { BUILDINGS, getBuilding } from '../content/buildings';
import type { PerResource, StratumId } from '../content/records';
import { RESOURCES } from '../content/resources';
import { STRATA } from '../content/strata';
import { isResourceUnlocked } from '../content/unlocks';
import type { EventEffects, EventOption } from './records';

/** Buildings employ nobody as a soldier, yet there are soldiers from the start. */
const ALWAYS_THERE: ReadonlySet<string> = new Set(['unemployed', 'soldier']);
const PRODUCTION_GROUPS: ReadonlySet<string> = new Set(['gather', 'industry', 'civic', 'military', 'all']);

function isBuildingKnown(id: string, epoch: number, techs: readonly string[]): boolean {
  const building = getBuilding(id);
  return (
    building !== undefined &&
    building.epoch <= epoch &&
    (!building.requiresTech || techs.includes(building.requiresTech))
  );
}

export function isStratumAvailable(id: string, epoch: number, techs: readonly string[]): boolean {
  if (ALWAYS_THERE.has(id)) return true;
  if (!Object.hasOwn(STRATA, id)) return false;
  return BUILDINGS.some((building) => building.jobs?.[id as StratumId] && isBuildingKnown(building.id, epoch, techs));
}

const isGoodAvailable = (id: string, epoch: number, techs: readonly string[]): boolean =>
  Object.hasOwn(RESOURCES, id) && isResourceUnlocked(id, epoch, techs);

const isTargetAvailable = (id: string, epoch: number, techs: readonly string[]): boolean =>
  PRODUCTION_GROUPS.has(id) || isBuildingKnown(id, epoch, techs);

const FILTERS = {
  approval: isStratumAvailable,
  stratumDemandMod: isStratumAvailable,
  resources: isGoodAvailable,
  resourcePercent: isGoodAvailable,
  resourceDemandMod: isGoodAvailable,
  buildingProductionMod: isTargetAvailable,
} as const;

/** Leaves out what the country doesn't know yet: nobody is asked about coffee in the bronze age. */
export function filterEffectsByUnlocks(effects: EventEffects, epoch: number, techs: readonly string[]): EventEffects {
  const filtered: EventEffects = { ...effects };
  for (const key of Object.keys(FILTERS) as (keyof typeof FILTERS)[]) {
    const map = effects[key];
    if (!map) continue;
    const kept = Object.entries(map).filter(([id]) => FILTERS[key](id, epoch, techs));
    if (kept.length > 0) filtered[key] = Object.fromEntries(kept) as PerResource & EventEffects[typeof key];
    else delete filtered[key];
  }
  return filtered;
}

export function filterEventOptions(
  options: readonly EventOption[],
  epoch: number,
  techs: readonly string[],
): EventOption[] {
  return options.map((option) => ({
    ...option,
    effects: filterEffectsByUnlocks(option.effects ?? {}, epoch, techs),
    ...(option.randomEffects && {
      randomEffects: option.randomEffects.map((random) => ({
        ...random,
        effects: filterEffectsByUnlocks(random.effects ?? {}, epoch, techs),
      })),
    }),
  }));
}
