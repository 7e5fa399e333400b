import { toFiniteNumber } from '../../platform/numbers';
import { checkAIWarDeclaration } from '../../war/ai/declarations';
import {
  checkAIMercyPeace,
  checkAIPeaceRequest,
  checkAISurrenderDemand,
  getNationFrontContext,
} from '../../war/ai/negotiations';
import { processAIMilitaryAction } from '../../war/ai/raids';
import { checkRebelSurrender, checkRebelUltimatum, processRebelMilitaryAction } from '../../war/ai/rebel-wars';
import { getFrontWarScore } from '../../war/fronts';
import type { Nation } from '../../world/records';
import { isFightingOn, type WorldDay } from '../rules/world-day';
import { shouldRunThisTick } from '../tick-scheduler';

/** Where the enemy stands at a nation's capital it asks for peace at once. */
const CAPITAL_LINE = 15;

/** While a war has fronts, they alone say how it goes. */
function readWarScore({ fronts }: WorldDay, nation: Nation): boolean {
  let hasFront = false;
  let score = 0;
  for (const front of fronts) {
    if (!isFightingOn(front, nation.id)) continue;
    hasFront = true;
    score += getFrontWarScore(front);
  }
  if (hasFront) nation.warScore = score;
  return hasFront;
}

export function countWarDay({ expensePerWar }: WorldDay, nation: Nation): void {
  nation.warDuration = toFiniteNumber(nation.warDuration) + 1;
  nation.warTotalExpense = toFiniteNumber(nation.warTotalExpense) + expensePerWar;
}

/** Rebels fight every day; where no front binds them they raid, and those days count themselves. */
export function fightAsRebels(world: WorldDay, nation: Nation): void {
  const { day, recordTreasury: onTreasuryChange } = world;
  const { tick, epoch, resources, population, army, logs } = day;
  if (nation.isAtWar) {
    if (readWarScore(world, nation)) {
      countWarDay(world, nation);
      checkRebelUltimatum({ nation, tick, resources, population, logs });
    } else {
      const toll = processRebelMilitaryAction({
        nation,
        tick,
        epoch,
        resources,
        population,
        army,
        logs,
        onTreasuryChange,
      });
      day.raidPopulationLoss += toll.raidPopulationLoss;
    }
  }
  checkRebelSurrender({ nation, tick, logs });
}

/** A nation at war with the player decides how to go on. */
export function conductWar(world: WorldDay, nation: Nation): void {
  const { day, player, difficulty, recordTreasury: onTreasuryChange } = world;
  const { tick, epoch, resources, army, logs } = day;
  if (epoch >= 1 && !readWarScore(world, nation)) {
    const toll = processAIMilitaryAction({
      nation,
      tick,
      epoch,
      resources,
      army,
      logs,
      difficultyLevel: difficulty,
      onTreasuryChange,
    });
    day.raidPopulationLoss += toll.raidPopulationLoss;
  }
  // A turn may come after the day of decision, on which a nation about to fall has asked already.
  if (shouldRunThisTick(tick, 'aiDecision') || !isCapitalThreatened(world, nation)) askForPeace(world, nation);
  const { population } = day;
  const offer = { nation, tick, population, playerWealth: player.wealth, logs, activeFronts: world.fronts };
  checkAISurrenderDemand(offer);
  checkAIMercyPeace({ ...offer, resources });
}

function askForPeace(world: WorldDay, nation: Nation): void {
  const { day, fronts: activeFronts, lastPeaceRequest: lastGlobalPeaceRequest } = world;
  const { tick, logs } = day;
  if (checkAIPeaceRequest({ nation, tick, lastGlobalPeaceRequest, logs, activeFronts })) world.lastPeaceRequest = tick;
}

/** A nation about to fall asks on each day of decision, whenever its turn is. */
export function saveCapital(world: WorldDay, nation: Nation): void {
  if (isCapitalThreatened(world, nation)) askForPeace(world, nation);
}

function isCapitalThreatened({ fronts }: WorldDay, nation: Nation): boolean {
  const { frontCount, averageRelativePosition } = getNationFrontContext(nation.id, fronts);
  return frontCount > 0 && averageRelativePosition <= CAPITAL_LINE;
}

export function considerWar({ day, difficulty }: WorldDay, nation: Nation): void {
  const { nations, organizations, tick, epoch, resources, stability, logs } = day;
  checkAIWarDeclaration({
    nation,
    nations,
    tick,
    epoch,
    resources,
    stabilityValue: stability,
    logs,
    difficultyLevel: difficulty,
    diplomacyOrganizations: { organizations },
  });
}
