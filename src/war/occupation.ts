import type { PerBuilding } from '../content/records';
import { calculateWarCivilianLoss, selectDestroyedBuildings } from './damage';
import { getOppositeSide, getSideNationId, getZoneAt } from './front-line';
import { getSidePosture } from './front-postures';
import type { FrontSide, PerSide, WarEconomyDamage, WarFront, ZoneCategory } from './records';

// What an army does to the land that it takes and holds.

/** The front with its line where it stands at the end of the day. */
interface OccupationDay {
  front: WarFront;
  day: number;
  units: PerSide<number>;
  buildings: PerSide<PerBuilding>;
}

/** A border between zones was crossed: the land behind it is struck, and people die or flee. */
export function strikeConqueredLand(occupation: OccupationDay, loser: FrontSide): WarEconomyDamage {
  const { front } = occupation;
  const zoneCategory = getZoneAt(front.linePosition).category;
  const destruction =
    zoneCategory === 'frontier'
      ? { destroyedBuildings: {}, wealthLoss: 0, milStrLoss: 0, narrative: '' }
      : strike(occupation, loser, zoneCategory, 1);
  return {
    ...destruction,
    populationLossRate: calculateWarCivilianLoss({ population: 1000, zoneCategory }).populationLoss / 1000,
    victimId: getSideNationId(front, loser),
    zoneCategory,
  };
}

/** Where the line stands still in an economic or core zone, the occupier strikes again every few days. */
export function strikeOccupiedLand(occupation: OccupationDay): WarEconomyDamage | null {
  const { front, day, units } = occupation;
  const { category: zoneCategory, ownerSide: victim } = getZoneAt(front.linePosition);
  // Land that no enemy soldier is left on has peace.
  if (zoneCategory === 'frontier' || units[getOppositeSide(victim)] === 0) return null;
  const interval = getStrikeInterval(zoneCategory, getUnitRatio(units, victim));
  if (day - front.lastWarEconomyDamageDay < interval) return null;
  const { destroyedBuildings, wealthLoss, milStrLoss, narrative } = strike(occupation, victim, zoneCategory, 0.7);
  if (Object.keys(destroyedBuildings).length === 0 && wealthLoss <= 0 && milStrLoss <= 0) return null;
  return {
    destroyedBuildings,
    wealthLoss,
    milStrLoss,
    narrative,
    populationLossRate: 0,
    victimId: getSideNationId(front, victim),
    zoneCategory,
    isSustainedOccupationDamage: true,
  };
}

function strike(
  { front, units, buildings }: OccupationDay,
  victim: FrontSide,
  zoneCategory: ZoneCategory,
  force: number,
): ReturnType<typeof selectDestroyedBuildings> {
  const striker = getOppositeSide(victim);
  const isPlayerNation = getSideNationId(front, victim) === 'player';
  return selectDestroyedBuildings({
    isPlayerNation,
    buildings: buildings[victim],
    zoneCategory,
    raidMod: force * getSidePosture(front, striker).raidMod,
    nationWealth: isPlayerNation ? 0 : 1000,
    enemyUnits: units[striker],
    unitRatio: getUnitRatio(units, victim),
  });
}

/** Strikers for each defender. */
function getUnitRatio(units: PerSide<number>, victim: FrontSide): number {
  const strikers = units[getOppositeSide(victim)];
  if (units[victim] > 0) return strikers / units[victim];
  return strikers > 0 ? 5 : 1;
}

/** Days. */
function getStrikeInterval(zoneCategory: ZoneCategory, unitRatio: number): number {
  const usual = zoneCategory === 'capital' ? 3 : 5;
  if (unitRatio < 2) return usual;
  const haste = unitRatio >= 5 ? 0.4 : unitRatio >= 3 ? 0.6 : 0.8;
  return Math.max(1, Math.floor(usual * haste));
}
