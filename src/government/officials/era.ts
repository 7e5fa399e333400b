import { BUILDINGS, getBuilding } from '../../content/buildings';
import type { PerStratum, StratumId } from '../../content/records';
import { getResource } from '../../content/resources';
import { pickOne } from '../../platform/dice';

/** The first era in which some building employs a stratum. */
const FIRST_JOBS: PerStratum = {};
for (const { epoch, jobs } of BUILDINGS) {
  for (const key in jobs) FIRST_JOBS[key as StratumId] = Math.min(epoch, FIRST_JOBS[key as StratumId] ?? epoch);
}

/**
 * Whether people of an era can speak of a good, building or stratum at all: nobody in the stone age asks for engineers.
 * Without an era everything is known.
 */
export function isKnownInEra(id: string, epoch: number | undefined): boolean {
  if (epoch === undefined || !Number.isFinite(epoch)) return true;
  const first = getBuilding(id)?.epoch ?? getResource(id)?.unlockEpoch ?? FIRST_JOBS[id as StratumId] ?? 0;
  return first <= epoch;
}

/** One of a list at random, known to the era if any of them is. */
export function pickKnown<T extends string>(list: readonly T[], epoch?: number): T {
  const known = list.filter((id) => isKnownInEra(id, epoch));
  return pickOne(known.length > 0 ? known : list);
}
