/*
 * Creates corps, moves units between them and the army, and rates their strength. Transfer and
 * withdrawal are one move in opposite directions, both done by moveUnits, so units are neither
 * made nor lost on the way. The functions return new objects and leave their arguments as they
 * are, so a caller has to store both the corps and the army it gets back.
 */
import { toFiniteNumber } from '../platform/numbers';
import { getGeneralBonuses } from './generals';
import { createId } from './ids';
import type { Army, Corps, FrontTask, General } from './records';
import { addUnitMaps, forEachUnit, sumUnitCounts } from './units';

/** Computer nations have a limit of their own. */
export const MAX_PLAYER_CORPS = 8;
/** Troops without a general fight at this share of their strength. */
export const NO_GENERAL_POWER_FACTOR = 0.85;

interface FrontTaskDefinition {
  name: string;
  advanceWeight: number;
  defenseWeight: number;
  raidWeight: number;
  reserveWeight: number;
}

export const FRONT_TASKS: Readonly<Record<FrontTask, FrontTaskDefinition>> = {
  assault: { name: '主攻', advanceWeight: 1.25, defenseWeight: 0.85, raidWeight: 0.75, reserveWeight: 0.2 },
  guard: { name: '守备', advanceWeight: 0.75, defenseWeight: 1.3, raidWeight: 0.5, reserveWeight: 0.35 },
  raid: { name: '骚扰', advanceWeight: 0.7, defenseWeight: 0.8, raidWeight: 1.45, reserveWeight: 0.15 },
  reserve: { name: '预备队', advanceWeight: 0.9, defenseWeight: 0.95, raidWeight: 0.35, reserveWeight: 1.2 },
};

/**
 * Looks only at own keys, so a missing or unknown task, or an inherited name such as
 * "constructor", counts as an assault.
 */
export function getCorpsFrontTask({ frontTask }: Pick<Corps, 'frontTask'>): FrontTaskDefinition {
  return Object.hasOwn(FRONT_TASKS, frontTask) ? FRONT_TASKS[frontTask] : FRONT_TASKS.assault;
}

export function createCorps(name = '新军团'): Corps {
  return {
    id: createId('corps'),
    name,
    units: {},
    generalId: null,
    assignedFrontId: null,
    frontTask: 'assault',
    status: 'idle',
    morale: 100,
    autoReplenish: true,
  };
}

export function getCorpsUnitCount(corps: Pick<Corps, 'units'> | null | undefined): number {
  return sumUnitCounts(corps?.units);
}

/** Whether anybody is left, which is sooner known than how many. */
export function hasTroops({ units }: Pick<Corps, 'units'>): boolean {
  for (const id in units) if (toFiniteNumber(units[id]) > 0) return true;
  return false;
}

/** Corps of old saves may have no morale yet. */
export function getCorpsMorale(corps: Pick<Corps, 'morale'>): number {
  return toFiniteNumber(corps.morale, 100);
}

/**
 * Sums into a fresh map, so the corps keep their own units.
 */
export function mergeCorpsUnits(corpsList: readonly Pick<Corps, 'units'>[]): Army {
  const sum: Army = {};
  for (const { units } of corpsList) {
    for (const id in units) sum[id] = (sum[id] ?? 0) + toFiniteNumber(units[id]);
  }
  return sum;
}

/**
 * Moves what is there and no more: 9 wanted of 5 militia moves 5. Works on copies of both maps.
 */
function moveUnits(from: Army, to: Army, quantities: Army): { from: Army; to: Army } {
  const left = { ...from };
  const joined = { ...to };
  for (const [id, quantity] of Object.entries(quantities)) {
    const held = left[id] ?? 0;
    const moved = Math.min(quantity, held);
    // Written as a negation so that NaN is skipped along with zero and negative quantities; a
    // negative one would otherwise move units backwards.
    if (!(moved > 0)) continue;
    joined[id] = (joined[id] ?? 0) + moved;
    // An emptied type loses its key, so no zero entries pile up in the army or the corps.
    if (moved < held) left[id] = held - moved;
    else delete left[id];
  }
  return { from: left, to: joined };
}

/** No more than the army has. */
export function transferUnitsToCorps(corps: Corps, army: Army, quantities: Army): { corps: Corps; army: Army } {
  const { from, to } = moveUnits(army, corps.units, quantities);
  return { corps: { ...corps, units: to }, army: from };
}

export function withdrawUnitsFromCorps(corps: Corps, army: Army, quantities: Army): { corps: Corps; army: Army } {
  const { from, to } = moveUnits(corps.units, army, quantities);
  return { corps: { ...corps, units: from }, army: to };
}

export function mergeCorpsIntoArmy(corps: Pick<Corps, 'units'>, army: Army): Army {
  return addUnitMaps(army, corps.units);
}

export function calculateCorpsPower(corps: Corps, general?: General | null): number {
  let strength = 0;
  forEachUnit(corps.units, ({ attack, defense }, count) => {
    strength += (attack + defense) * count;
  });
  const { attackBonus, defenseBonus } = getGeneralBonuses(general);
  // Attack and defence bonuses count half each: 0.2 and 0.1 make a factor of 1.15. Without a
  // general the bonuses are ignored.
  const leadership = general ? 1 + 0.5 * attackBonus + 0.5 * defenseBonus : NO_GENERAL_POWER_FACTOR;
  // Morale scales strength from one half at 0 to the full value at 100.
  return Math.floor(strength * leadership * (0.5 + getCorpsMorale(corps) / 200));
}
