import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { isAlive } from '../../world/existence';
import type { Nation } from '../../world/records';
import type { ForeignWarRecord } from '../records';
import { reducePopulation } from '../war-losses';

// Two computer nations at war. The first of them in the list of nations is the near one: its record drives the war,
// and the record of the far one is its mirror.

export interface Belligerent {
  nation: Nation;
  /** What the nation holds about its enemy. */
  record: ForeignWarRecord;
  strength: number;
}

export interface ForeignWar {
  near: Belligerent;
  far: Belligerent;
  day: number;
  /** Days since the war began. */
  age: number;
}

/** The player's own entry, which some games carry, is no computer nation. */
export function isStanding(nation: Nation): boolean {
  return nation.id !== 'player' && isAlive(nation);
}

const LAST_SILVER = 100;
const LAST_PEOPLE = 10;

/** The last hundred stay. Returns what was really taken, so that nobody wins what nobody lost. */
export function takeWealth(nation: Nation, amount: number): number {
  const wealth = sanitizeAmount(nation.wealth);
  const taken = Math.min(sanitizeAmount(amount), Math.max(0, wealth - LAST_SILVER));
  nation.wealth = wealth - taken;
  return taken;
}

/** The last ten stay. */
export function takePeople(nation: Nation, amount: number): number {
  const { population } = nation;
  nation.population = reducePopulation(population, amount, Math.min(LAST_PEOPLE, population));
  return population - nation.population;
}

/** Days between two strokes of the clocks that count the days of a war. */
const WAR_CLOCKS = { _lastOccupationDay: 5, _lastAttritionDay: 15, _lastEndCheckDay: 10 } as const;
type WarClock = keyof typeof WAR_CLOCKS;

/** In a war that is old when it is first looked at, every clock strikes once. */
export function startClocks({ near: { record }, age }: ForeignWar): void {
  for (const key in WAR_CLOCKS) {
    const clock = key as WarClock;
    record[clock] ??= Math.max(0, age - WAR_CLOCKS[clock]);
  }
}

/** How often a clock has struck since it was last asked. A late answer counts three strokes at most. */
export function advanceClock({ near: { record }, age }: ForeignWar, clock: WarClock): number {
  const last = toFiniteNumber(record[clock]);
  const strokes = Math.max(0, Math.min(3, Math.floor((age - last) / WAR_CLOCKS[clock])));
  record[clock] = last + strokes * WAR_CLOCKS[clock];
  return strokes;
}
