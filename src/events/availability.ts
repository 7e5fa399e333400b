/*
 * Cuts the effects of events down to what a country knows at its era and with its technologies.
 * Each filtered kind of effect has its own test in FILTERS, and these tests lead back to the
 * buildings and goods of the content. `filterEventOptions` applies the same filter to each choice
 * and to its random outcomes.
 */
import { BUILDINGS, getBuilding } from '../content/buildings';
import type { PerResource, StratumId } from '../content/records';
import { STRATA } from '../content/strata';
import { isBuildingAvailable, isResourceUnlocked } from '../content/unlocks';
import type { EventEffects, EventOption } from './records';

/** Buildings employ nobody as a soldier, yet there are soldiers from the start. */
const ALWAYS_THERE: ReadonlySet<string> = new Set(['unemployed', 'soldier']);
const PRODUCTION_GROUPS: ReadonlySet<string> = new Set(['gather', 'industry', 'civic', 'military', 'all']);

export function isStratumUnlocked(id: string, epoch: number, techs: readonly string[] = []): boolean {
  if (ALWAYS_THERE.has(id)) return true;
  // An own key is required, so an inherited name such as `toString` is no stratum.
  if (!Object.hasOwn(STRATA, id)) return false;
  // One available building with a job for the stratum is enough; a job count of 0 doesn't count.
  return BUILDINGS.some((building) => building.jobs?.[id as StratumId] && isBuildingAvailable(building, epoch, techs));
}

const isTargetUnlocked = (id: string, epoch: number, techs: readonly string[]): boolean =>
  PRODUCTION_GROUPS.has(id) || isBuildingAvailable(getBuilding(id), epoch, techs);

/**
 * Effects without an entry here, such as `stability` or `nationRelation`, pass through unchanged.
 */
const FILTERS = {
  approval: isStratumUnlocked,
  stratumDemandMod: isStratumUnlocked,
  resources: isResourceUnlocked,
  resourcePercent: isResourceUnlocked,
  resourceDemandMod: isResourceUnlocked,
  buildingProductionMod: isTargetUnlocked,
} as const;

/** Leaves out what the country doesn't know yet: nobody is asked about coffee in the bronze age. */
export function filterEffectsByUnlocks(effects: EventEffects, epoch: number, techs: readonly string[]): EventEffects {
  // The copy is shallow: keys are replaced or deleted on it, while the maps of the shared event
  // lists stay as they are.
  const filtered: EventEffects = { ...effects };
  for (const key of Object.keys(FILTERS) as (keyof typeof FILTERS)[]) {
    const map = effects[key];
    if (!map) continue;
    const kept = Object.entries(map).filter(([id]) => FILTERS[key](id, epoch, techs));
    // A map with nothing left loses its key, so counting the keys tells whether a choice still
    // does something.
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
  // The chance of a random outcome stays the same even if its effects are filtered down to
  // nothing.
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
