/*
 * Applies the losses that war brings to a country, the player's or another nation's. The two
 * differ in what they lose: the player loses buildings and people, a nation loses buildings,
 * wealth and military strength, and part of that wealth becomes the player's silver.
 * `destroyBuildings` takes either owner and is used here for the player, while a nation's losses
 * are written together in a single change.
 */
import { getBuilding } from '../content/buildings';
import { LOG_LINES } from '../content/log-lines';
import type { BuildingId, PerBuilding } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import { destroyNationBuildings } from '../war/nation-damage';
import type { WarEconomyDamage } from '../war/records';
import type { Nation } from '../world/records';
import { loseBuildings } from './building-losses';
import type { GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';
import { losePeople } from './people';

// What armies destroy in the countries behind the fronts.

/** Wealth that even a ravaged nation keeps, unless it had less. */
const LEAST_WEALTH = 100;
/**
 * Assumed for a nation whose wealth isn't a usable number.
 */
const USUAL_WEALTH = 500;
/** Share of the destroyed wealth that the conqueror carries home. */
const SALVAGE_SHARE = 0.6;

/**
 * An id without a building is shown with its underscores as spaces. It is also handed straight to
 * `map`, which passes an index as second argument, so a second parameter here would receive that
 * index.
 */
export function getBuildingDisplayName(id?: string): string {
  return id ? (getBuilding(id)?.name ?? id.replaceAll('_', ' ')) : '未知建筑';
}

export function reduceWealth({ wealth }: Pick<Nation, 'wealth'>, loss: number): number {
  const before = toFiniteNumber(wealth, USUAL_WEALTH);
  // From 150, a loss of 90 leaves 100 and not 60. A nation with 80 keeps its 80: the floor doesn't
  // make it richer.
  return Math.max(Math.min(LEAST_WEALTH, before), Math.round(before - loss));
}

export function destroyBuildings(edit: GameEdit, ownerId: string, destroyed: PerBuilding): void {
  if (ownerId !== 'player') {
    changeNation(edit, ownerId, (nation) => destroyNationBuildings(nation, destroyed));
    return;
  }
  for (const key in destroyed) {
    const id = key as BuildingId;
    // Kinds that the player has no entry for are skipped. `edit.game` is read anew on each turn,
    // so every loss builds on the one before.
    if (edit.game.buildings[id] !== undefined) edit.set(loseBuildings(edit.game, id, destroyed[id] ?? 0));
  }
}

/** The line has moved into a country, or stays there. */
export function applyWarDamage(edit: GameEdit, damage: WarEconomyDamage): void {
  if (damage.victimId === 'player') applyWarDamageToPlayer(edit, damage);
  else applyWarDamageToNation(edit, damage);
}

function applyWarDamageToPlayer(edit: GameEdit, { destroyedBuildings, populationLossRate }: WarEconomyDamage): void {
  const names = Object.keys(destroyedBuildings).map(getBuildingDisplayName);
  if (names.length > 0) {
    destroyBuildings(edit, 'player', destroyedBuildings);
    edit.log(LOG_LINES.buildingsLost.write({ buildings: names.join('、') }));
  }
  // Rounded down: a rate of 0.01 kills 2 of 250 people and none of 50, and then nothing is logged.
  const dead = Math.floor(edit.game.population * populationLossRate);
  if (dead <= 0) return;
  losePeople(edit, dead);
  edit.log(LOG_LINES.deadInAdvance.write({ people: dead }));
}

function applyWarDamageToNation(edit: GameEdit, damage: WarEconomyDamage): void {
  const { victimId, destroyedBuildings, wealthLoss, milStrLoss } = damage;
  const victim = findNation(edit, victimId);
  if (!victim) return;
  const wealth = reduceWealth(victim, wealthLoss);
  // Counts what the nation really lost, not `wealthLoss`: a drop from 150 to 100 brings 30 silver
  // even if the damage was 90.
  const gain = Math.floor((toFiniteNumber(victim.wealth) - wealth) * SALVAGE_SHARE);
  // `wealth` and `militaryStrength` stand after the spread, so they win over whatever the building
  // losses return. Without destroyed buildings the spread adds nothing. Strength stops at 0.25.
  changeNation(edit, victimId, (nation) => ({
    ...(Object.keys(destroyedBuildings).length > 0 && destroyNationBuildings(nation, destroyedBuildings)),
    wealth,
    militaryStrength: Math.max(0.25, toFiniteNumber(nation.militaryStrength, 1) - milStrLoss),
  }));
  // Less than one silver is neither booked nor logged, as when the nation was already at its
  // floor.
  if (gain < 1) return;
  edit.changeStock('silver', gain, 'war_plunder');
  edit.log(LOG_LINES.silverSalvaged.write({ silver: gain }));
}
