/*
 * Carries the nations of a day through it one index at a time, in the order of `day.nations`. A
 * nation first passes gates that can end its day early: not yet appeared, undiscovered, dead,
 * rebel or expired. What remains goes through economy, war bookkeeping, war decisions and
 * diplomacy, with building plans and era advances kept mostly to its turn. Results are written
 * into the nations and into shared fields of the day such as `warIndemnity` and `organizations`,
 * so a later nation meets what an earlier one has changed.
 */
import { BUILDINGS } from '../../content/buildings';
import { getRelationChangeMultipliers } from '../../content/difficulty';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { getRelativeLinePosition } from '../../war/front-line';
import { recoverPostWarMilitary } from '../../war/nation-army';
import type { WarFront } from '../../war/records';
import { checkAllianceWithdrawal } from '../../world/diplomacy/ai-diplomacy';
import { collectInstallmentPayment } from '../../world/diplomacy/installments';
import { hasDefensivePact, isAlliedWithPlayer, withoutDefensivePact } from '../../world/diplomacy/player-alliance';
import { driftRelations } from '../../world/diplomacy/relations';
import { planVirtualBuildings, updateVirtualBuildings } from '../../world/economy/building-plan';
import { advanceNationEpoch } from '../../world/economy/epoch-progress';
import { migrateLegacyNationEconomy } from '../../world/economy/legacy';
import { clampNationToEconomyBase } from '../../world/economy/rebel-economy';
import { AIEconomyService } from '../../world/economy/service';
import { isAlive } from '../../world/existence';
import { measureForeignPower } from '../../world/foreign-power';
import type { Nation } from '../../world/records';
import { createRemains } from '../../world/remains';
import { isUndiscoveredCandidate } from '../../world/visibility';
import type { Day } from '../day';
import { processTreatyMaintenance } from '../rules/treaty-maintenance';
import { createWorldDay, isFightingOn, type WorldDay } from '../rules/world-day';
import { shouldRunThisTick } from '../tick-scheduler';
import { conductWar, considerWar, countWarDay, fightAsRebels, saveCapital } from './nation-wars';

/**
 * Every foreign nation lives through the day. What a day brings happens every day; buildings, eras and decisions wait
 * for the nation's turn, which stands for all days since the one before it.
 */
export function liveNationDays(day: Day): void {
  // One world serves the whole pass: a peace request noted in it by one nation is seen by those
  // after it.
  const world = createWorldDay(day);
  for (let at = 0; at < day.nations.length; at++) liveNationDay(world, at);
}

function liveNationDay(world: WorldDay, at: number): void {
  const { day, player, turns } = world;
  const { nations, epoch, tick } = day;
  let nation = nations[at] as Nation;
  if (epoch < (nation.appearEpoch ?? 0)) return;
  if (!nation.isRebelNation && isUndiscoveredCandidate(nation, epoch)) {
    growUnseen(nation);
    return;
  }
  if (!isAlive(nation)) {
    // The remains take over the slot instead of leaving the array, because the index also decides
    // whose turn it is.
    nations[at] = createRemains(nation);
    return;
  }

  // The bound is strict: with an `expireEpoch` of 3 a nation still lives through era 3 and expires
  // in era 4; without one it does not expire.
  const isExpired = epoch > (nation.expireEpoch ?? Number.POSITIVE_INFINITY);
  // This comes before the pact check, which strips defensive pacts from nations at war; one that
  // has just left its war keeps them.
  if (isExpired && nation.isAtWar) leaveWar(nation);
  if (nation.isAtWar && hasDefensivePact(nation, tick)) nation.treaties = withoutDefensivePact(nation.treaties);
  nation.alliedWithPlayer = isAlliedWithPlayer(nation, day.organizations, tick);
  // A nation whose power has been initialised keeps its own era, and the day's era only fills a
  // gap.
  if (nation.foreignPower?.initializedAtTick) nation.epoch ??= epoch;
  // A game loaded before the two have met holds an era of 0.
  else nation.epoch = Math.max(nation.epoch ?? 0, nation.appearEpoch ?? 0);
  if (!isExpired) keepTreaties(world, nation);
  // For rebels the day ends here, without economy, turn or relations.
  if (nation.isRebelNation) {
    clampNationToEconomyBase(nation);
    fightAsRebels(world, nation);
    return;
  }

  measureForeignPower(nation, player, tick);
  // An expired nation is still measured above, but nothing below touches it.
  if (isExpired) return;
  const isTurn = turns.isTurn(at) || nation.id === 'player';
  // The update hands back the nation to go on with. It is stored at once because the steps below
  // change that object in place, and their changes must land in the one the array holds.
  nation = liveEconomically(world, nation, isTurn);
  nations[at] = nation;
  if (isTurn) develop(world, nation);
  if (nation.isAtWar) countWarDay(world, nation);
  else forgetWar(nation);
  const decides = isTurn && world.isDecisionDue;
  // The full conduct of a war needs both the nation's turn and a due decision; on other
  // `aiDecision` days only the plea for a threatened capital is left.
  if (nation.isAtWar && decides) conductWar(world, nation);
  else if (nation.isAtWar && shouldRunThisTick(tick, 'aiDecision')) saveCapital(world, nation);
  if (isTurn) reconsiderRelations(world, nation);
  feelDiplomacy(world, nation);
  // Both relation steps have run by now, so the nation goes into this decision with today's
  // relation.
  if (decides) considerWar(world, nation);
  day.warIndemnity += collectInstallmentPayment({
    nation,
    resources: day.resources,
    logs: day.logs,
    onTreasuryChange: world.recordTreasury,
  });
  recoverPostWarMilitary(nation);
}

/** Of a nation that nobody has met yet only its size is kept. */
function growUnseen(nation: Nation): void {
  // Rounding down swallows growth of less than one: 1000 becomes 1000.5 and stays 1000, while 3000
  // becomes 3001.5 and is kept as 3001.
  nation.population = Math.floor(nation.population * 1.0005);
  if (nation.wealth > 0) nation.wealth = Math.floor(nation.wealth * 1.0003);
}

/** A nation whose time is over fights no more. */
function leaveWar(nation: Nation): void {
  nation.isAtWar = false;
  nation.warScore = 0;
  nation.warDuration = 0;
  nation.warStartDay = null;
  nation.enemyLosses = 0;
  nation.warTarget = null;
  nation.isPeaceRequesting = false;
  nation.peaceTribute = null;
  nation.warTotalExpense = 0;
}

function keepTreaties({ day, recordTreasury }: WorldDay, nation: Nation): void {
  if (!nation.treaties?.length) return;
  processTreatyMaintenance({
    nation,
    tick: day.tick,
    resources: day.resources,
    logs: day.logs,
    onTreasuryChange: recordTreasury,
    playerWealth: day.resources.silver,
  });
}

function liveEconomically(
  { day, player, difficulty, turns, fronts }: WorldDay,
  nation: Nation,
  isTurn: boolean,
): Nation {
  // A first plan is made only for a nation without buildings, and a nation lacking `virtualLabor`
  // does not wait for its turn to get it.
  if ((isTurn || !nation.virtualLabor) && !hasBuildings(nation)) {
    planVirtualBuildings(nation, nation.epoch, { overseasInvestments: day.overseasInvestments });
  }
  // Set afresh before the nation enters the economy update, and to 0 in peace, so that no pressure
  // lingers from an earlier war.
  nation._warHomelandPressure = nation.isAtWar ? getHomelandPressure(nation.id, fronts) : 0;
  return AIEconomyService.update({
    nation: nation._economyMigrated ? nation : migrateLegacyNationEconomy(nation),
    tick: day.tick,
    epoch: nation.epoch ?? 0,
    difficulty,
    playerPopulation: player.population,
    playerPerCapitaWealth: player.wealth / player.population,
    gameSpeed: day.params.gameSpeed,
    allowHeavyUpdate: isTurn,
    previousSliceDay: turns.previousDay,
    inPlace: true,
  });
}

function hasBuildings({ virtualBuildings = {} }: Nation): boolean {
  // A building listed with a count of 0 still counts as present, so a nation that has lost them
  // all is not planned anew.
  return BUILDINGS.some(({ id }) => virtualBuildings[id] !== undefined);
}

/** How deep the player stands in the nation on its worst front: 0 at the border, 1 shortly before the end. */
function getHomelandPressure(nationId: string, fronts: readonly WarFront[]): number {
  let pressure = 0;
  for (const front of fronts) {
    if (!isFightingOn(front, nationId)) continue;
    const line = getRelativeLinePosition(front.linePosition, front.attackerId === nationId ? 'attacker' : 'defender');
    // The line is read from the nation's own side: 50 gives 0, 27.5 gives 0.5 and 5 gives 1, with
    // slightly more below that. A line beyond 50 gives a negative value, which loses to the
    // starting 0.
    pressure = Math.max(pressure, (50 - line) / 45);
  }
  return pressure;
}

function develop({ day, turns }: WorldDay, nation: Nation): void {
  const { tick } = day;
  // The era is remembered before the advance, so that the comparison below can tell whether it
  // moved.
  const epoch = nation.epoch ?? 0;
  updateVirtualBuildings(nation, epoch, tick, turns.previousDay);
  advanceNationEpoch(nation, day.logs, tick);
  if (nation.epoch !== epoch) nation._epochJustUpgraded = nation.epoch;
  // Replanning follows the era step and so uses the new era; clearing the flag keeps the next turn
  // from replanning again.
  if (nation._needsBuildingReplan) {
    planVirtualBuildings(nation, nation.epoch, { overseasInvestments: day.overseasInvestments });
    nation._needsBuildingReplan = undefined;
  }
}

/**
 * Unlike `leaveWar` this clears only the running counters, and it does nothing once the duration
 * is back at 0.
 */
function forgetWar(nation: Nation): void {
  if (!nation.warDuration) return;
  nation.warDuration = 0;
  nation.warTotalExpense = 0;
}

function reconsiderRelations({ day, difficulty, isDiplomacyDue }: WorldDay, nation: Nation): void {
  if (!isDiplomacyDue) return;
  driftRelations(nation, difficulty);
  const { organizations } = day;
  // The check comes after the drift, so it judges the nation by its new relation.
  const leaving = checkAllianceWithdrawal(nation, day.logs, { organizations }, day.tick)?.memberLeaveRequests;
  if (!leaving?.length) return;
  // Organizations that are left get a fresh object and the list a fresh array; later nations read
  // the list from the day again and see the smaller membership.
  day.organizations = organizations.map((organization) =>
    leaving.some(({ orgId }) => orgId === organization.id)
      ? { ...organization, members: organization.members.filter((id) => id !== nation.id) }
      : organization,
  );
}

/** The player's diplomats please or annoy the nations at peace; their effects are counted by the month. */
function feelDiplomacy({ day, difficulty }: WorldDay, nation: Nation): void {
  const { diplomaticIncident, diplomaticBonus } = day.bonuses;
  if (nation.isAtWar || (!diplomaticIncident && !diplomaticBonus)) return;
  const { good, bad } = getRelationChangeMultipliers(difficulty);
  // With a multiplier of 1, an incident of 30 takes one point a day. The loss is clamped before
  // the bonus is added: from 0.5 a loss of 2 stops at 0, and a gain of 1 then ends at 1 rather
  // than at 0. A missing relation counts as 50.
  const offended = clampFinite(toFiniteNumber(nation.relation, 50) - (diplomaticIncident / 30) * bad, 0, 100);
  nation.relation = clampFinite(offended + (diplomaticBonus / 30) * good, 0, 100);
}
