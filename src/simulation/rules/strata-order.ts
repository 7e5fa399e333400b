import type { PerStratum, StratumId } from '../../content/records';

/** The order in which strata are hired, laid off and listed. */
export const STRATUM_PRIORITY_ORDER = [
  'official',
  'cleric',
  'capitalist',
  'landowner',
  'engineer',
  'scientist',
  'navigator',
  'merchant',
  'soldier',
  'scribe',
  'technician',
  'worker',
  'artisan',
  'miner',
  'lumberjack',
  'serf',
  'peasant',
] as const satisfies readonly StratumId[];

/** Social standing. The order matters where people of equal standing are drawn on. */
export const STRATUM_TIERS: Readonly<Record<StratumId, number>> = {
  unemployed: 0,
  serf: 0,
  peasant: 1,
  lumberjack: 1,
  miner: 1,
  worker: 1,
  artisan: 2,
  soldier: 2,
  navigator: 2,
  scribe: 2,
  merchant: 2,
  cleric: 2,
  technician: 2,
  official: 3,
  landowner: 3,
  capitalist: 3,
  engineer: 3,
  scientist: 3,
};

export const SMALL_POPULATION_THRESHOLD = 20;

export function sumPeople(popStructure: PerStratum): number {
  let people = Math.max(0, popStructure.unemployed ?? 0);
  for (const id of STRATUM_PRIORITY_ORDER) people += Math.max(0, popStructure[id] ?? 0);
  return people;
}
