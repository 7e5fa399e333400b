import { getBuildingLevelDistribution } from '../content/building-upgrades';
import type { BuildingId, LevelCounts, PerBuilding } from '../content/records';
import type { Official } from '../government/records';
import { pickOne } from '../platform/dice';
import { sanitizeAmount } from '../platform/numbers';
import { changeRecord } from '../platform/records';
import type { GameState } from '../state/game-state';
import { scaleInvestmentCount } from '../world/investment/foreign';
import { getInvestmentCount } from '../world/investment/holdings';
import type { ForeignInvestment } from '../world/records';

type Levels = Record<number, number>;

/** The player's buildings, and who else owns some of them. */
type Estate = Pick<GameState, 'buildings' | 'buildingUpgrades' | 'officials' | 'foreignInvestments'>;

/**
 * Some buildings of a kind are torn down or destroyed, those of the lowest levels first. Their owners lose them too:
 * what an official still owned, he would go on upgrading, and the next one built would have his upgrades.
 */
export function loseBuildings(game: Estate, id: BuildingId, count: number): Estate {
  const standing = game.buildings[id] ?? 0;
  const levels: Levels = getBuildingLevelDistribution(id, standing, game.buildingUpgrades[id]);
  let going = Math.min(standing, count);
  const left = standing - going;
  let { officials } = game;
  for (const level of Object.keys(levels).map(Number)) {
    for (; going > 0 && (levels[level] ?? 0) > 0; going -= 1) {
      levels[level] = (levels[level] ?? 0) - 1;
      officials = takeFromOfficials(officials, id, level, levels[level]);
    }
  }
  return {
    buildings: changeRecord(game.buildings, { [id]: left }),
    buildingUpgrades: recordLevels(game.buildingUpgrades, id, levels),
    officials,
    foreignInvestments: trimForeignInvestments(game.foreignInvestments, id, left),
  };
}

/** Level 0 isn't recorded: what stands at no higher level stands there. */
export function recordLevels(
  upgrades: PerBuilding<LevelCounts>,
  id: BuildingId,
  levels: Levels,
): PerBuilding<LevelCounts> {
  const upgraded = Object.fromEntries(
    Object.entries(levels).filter(([level, standing]) => Number(level) > 0 && standing > 0),
  );
  if (Object.keys(upgraded).length > 0) return changeRecord(upgrades, { [id]: upgraded });
  if (!upgrades[id]) return upgrades;
  const { [id]: _, ...others } = upgrades;
  return others;
}

/** Where officials own more buildings of a level than are left, one of them loses one. */
function takeFromOfficials(officials: Official[], id: BuildingId, level: number, left: number): Official[] {
  const ownedBy = ({ _propertySummary }: Official): number => _propertySummary?.byBuildingLevel[id]?.[level] ?? 0;
  const owners = officials.filter((official) => ownedBy(official) > 0);
  if (owners.reduce((sum, owner) => sum + ownedBy(owner), 0) <= left) return officials;
  const loser = pickOne(owners);
  return officials.map((official) => (official === loser ? takeProperty(official, id, level) : official));
}

/** The official's property without one building of a kind and level. */
function takeProperty(official: Official, id: BuildingId, level: number): Official {
  const summary = official._propertySummary;
  if (!summary) return official;
  const levels: Levels = { ...summary.byBuildingLevel[id] };
  levels[level] = (levels[level] ?? 0) - 1;
  if ((levels[level] ?? 0) <= 0) delete levels[level];
  const byBuildingLevel = { ...summary.byBuildingLevel, [id]: levels };
  if (Object.keys(levels).length === 0) delete byBuildingLevel[id];
  const byBuilding = { ...summary.byBuilding, [id]: Math.max(0, (summary.byBuilding[id] ?? 0) - 1) };
  if (!byBuilding[id]) delete byBuilding[id];
  const totalCount = Math.max(0, summary.totalCount - 1);
  return { ...official, _propertySummary: { byBuilding, byBuildingLevel, totalCount } };
}

/** Foreigners lose shares in what no longer stands, the newest first. */
export function trimForeignInvestments(
  investments: ForeignInvestment[],
  buildingId: BuildingId,
  maxCount: number,
): ForeignInvestment[] {
  const isAffected = (investment: ForeignInvestment): boolean =>
    investment.buildingId === buildingId && investment.status === 'operating';
  let excess =
    investments.filter(isAffected).reduce((sum, investment) => sum + getInvestmentCount(investment), 0) -
    sanitizeAmount(maxCount);
  if (excess <= 0) return investments;
  const kept: ForeignInvestment[] = [];
  for (const investment of investments.toReversed()) {
    const removed = isAffected(investment) ? Math.min(excess, getInvestmentCount(investment)) : 0;
    excess -= removed;
    const left = getInvestmentCount(investment) - removed;
    if (removed === 0) kept.push(investment);
    else if (left > 0) kept.push(scaleInvestmentCount(investment, left));
  }
  return kept.toReversed();
}
