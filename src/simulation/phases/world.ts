/*
 * Carries out the steps of a day in which nations affect one another: news, opinions, fees,
 * migration, unrest, prices and vassalage. Each step takes the shared `Day`, hands parts of it to
 * the rules under `world/`, and writes their results and log lines back. Some steps change nation
 * objects in place, while others put a new array into `day.nations`, so a list read before a step
 * may be outdated after it. The player's silver is changed only through `changeTickSilver`, with a
 * reason for each booking.
 */
import { DISCOVERY_CONFIG } from '../../content/balance';
import type { ResourceId } from '../../content/records';
import { indexById } from '../../platform/records';
import { sumUnitCounts } from '../../war/units';
import { type CivilWarEvent, GOVERNMENT_TYPES, updateNationStability } from '../../world/civil-war';
import {
  applyStratumPopulationDeltas,
  formatMigrationLogs,
  processMonthlyMigration,
} from '../../world/diplomacy/migration';
import { processOrganizationFees } from '../../world/diplomacy/organizations';
import { applyMonthlyRelationDecay, initForeignRelations } from '../../world/diplomacy/relations';
import { processAIDiscovery, processGradualDiscovery, unlockNationsForEpoch } from '../../world/discovery';
import type { Nation } from '../../world/records';
import { processVassalUpdates } from '../../world/vassals/daily';
import { isPlayerVassal } from '../../world/vassals/player-vassal';
import { checkVassalRequests } from '../../world/vassals/requests';
import { updateVassalNationDaily } from '../../world/vassals/society';
import { changeTickResource, changeTickSilver, type Day, type EveryStratum } from '../day';
import { applyPriceConvergence } from '../rules/price-convergence';
import { getNationTurns, getStepPeriod } from '../tick-scheduler';

// What happens between the nations after each of them has lived through its day.

/** Nations hear of each other, and whoever has met somebody forms an opinion. */
export function spreadNews(day: Day): void {
  const { nations, epoch, tick, logs } = day;
  for (const nation of nations) {
    const newEpoch = nation._epochJustUpgraded;
    if (newEpoch === undefined) continue;
    unlockNationsForEpoch({ nations, newEpoch, logs, discoverer: nation.id });
    // The mark works once: left in place, it would unlock the same epoch again on the next call.
    nation._epochJustUpgraded = undefined;
  }
  const { isTurn, previousDay } = getNationTurns(tick, nations.length);
  // Opinions are handled on every call, with the days since the previous turn passed along; the
  // discoveries below wait for their interval.
  initForeignRelations(nations, { isTurn, days: tick - previousDay });
  if (tick % DISCOVERY_CONFIG.GRADUAL_DISCOVERY_TICK_INTERVAL !== 0) return;
  processGradualDiscovery({ nations, tick, epoch, navigatorPop: day.popStructure.navigator, logs });
  for (const nation of nations) {
    // A nation without `appearEpoch` counts as there from the start. Annexed nations, rebels and
    // those of a later epoch discover nobody.
    const isAbsent = nation.isAnnexed || nation.isRebelNation || (nation.appearEpoch ?? 0) > epoch;
    if (nation.id !== 'player' && !isAbsent) processAIDiscovery({ nation, allNations: nations, tick, epoch });
  }
}

export function fadeRelations(day: Day): void {
  day.nations = applyMonthlyRelationDecay(day.nations, day.tick);
}

/** A map by nation without those that are gone; the same one when it has none of them. */
function withoutStrangers<T>(map: Record<string, T> | undefined, known: ReadonlySet<string>): typeof map {
  // The first stranger settles it: the whole map is then copied without any of them. With `other`
  // known and `gone` not, `{ gone: 70, other: 30 }` becomes `{ other: 30 }`. A missing map has no
  // keys to loop over and comes back as undefined.
  for (const id in map) {
    if (!known.has(id)) return Object.fromEntries(Object.entries(map).filter(([key]) => known.has(key)));
  }
  return map;
}

/** Nations that are gone for good leave the list, and with them all that points to them. */
export function removeVanishedNations(day: Day): void {
  // Annexation alone isn't enough: an annexed nation stays while it has people, unless it is also
  // defeated. `!(population > 0)` holds for a missing or NaN population as well as for zero. The
  // player never goes.
  const isGone = ({ id, isAnnexed, isDefeated, population }: Nation): boolean =>
    id !== 'player' && isAnnexed === true && (isDefeated === true || !(population > 0));
  const removed = new Set(day.nations.filter(isGone).map(({ id }) => id));
  if (removed.size > 0) day.nations = day.nations.filter(({ id }) => !removed.has(id));
  // Rebels leave the list on the day on which they are beaten: they are forgotten here, too.
  const known = new Set(['player', ...day.nations.map(({ id }) => id)]);
  for (const nation of day.nations) {
    nation.foreignRelations = withoutStrangers(nation.foreignRelations, known);
    nation._discoveredBy = withoutStrangers(nation._discoveredBy, known);
  }
  // Investments are matched against today's removals only, unlike the maps above, which are
  // checked against everyone still listed. Without removals, `cleanedNationIds` keeps its value
  // and nothing is logged.
  if (removed.size === 0) return;
  day.overseasInvestments = day.overseasInvestments.filter(({ targetNationId }) => !removed.has(targetNationId));
  day.foreignInvestments = day.foreignInvestments.filter(({ ownerNationId }) => !removed.has(ownerNationId));
  day.cleanedNationIds = [...removed];
  day.logs.push(`♻️ 系统清理：移除了 ${removed.size} 个已消失的国家及其关联数据。`);
}

export function collectOrganizationFees(day: Day): void {
  const { organizations, nations } = day;
  // Debt counts as zero wealth. With -5 in the treasury the payment below is at most 0, so the
  // debt stays as it is; with 5000 and a fee of 10, 4990 remain.
  const silver = Math.max(0, day.resources.silver ?? 0);
  const { fees, logs } = processOrganizationFees({ organizations, nations, playerWealth: silver });
  changeTickSilver(day, -Math.min(silver, fees.player), 'organization_membership_fee');
  for (const nation of nations) {
    // Nations that owe nothing may have no entry. `hasOwn` also keeps an id that matches a
    // built-in object property from being read as a fee.
    const fee = Object.hasOwn(fees.ai, nation.id) ? fees.ai[nation.id] : 0;
    if (fee) nation.wealth = Math.max(0, nation.wealth - fee);
  }
  day.logs.push(...logs);
}

export function migrateBetweenNations(day: Day): void {
  const { immigrantsIn, emigrantsOut, byStratum, events } = processMonthlyMigration({
    nations: day.nations,
    epoch: day.epoch,
    playerPopulation: day.population,
    playerResources: day.resources,
    classApproval: day.params.classApproval,
    daysElapsed: day.tick,
    maxPop: day.maxPop,
  });
  // When nobody moves, population, strata and logs all stay untouched.
  if (immigrantsIn <= 0 && emigrantsOut <= 0) return;
  // Emigration can't push the country below 10 people: 12 with 5 leaving gives 10, not 7.
  day.population = Math.max(10, day.population + immigrantsIn - emigrantsOut);
  day.popStructure = applyStratumPopulationDeltas<EveryStratum>(day.popStructure, byStratum);
  day.logs.push(...formatMigrationLogs(events));
}

export function shakeGovernments(day: Day): void {
  const { updates, events } = updateNationStability(day.nations, {
    daysElapsed: day.tick,
    previousDay: day.tick - getStepPeriod('rebellion'),
  });
  const byId = indexById(updates);
  // Updates are merged into the existing nation objects. A nation without one gets `undefined`,
  // which `Object.assign` ignores.
  for (const nation of day.nations) Object.assign(nation, byId.get(nation.id));
  for (const event of events) day.logs.push(describeCivilWar(event));
}

function describeCivilWar({ type, nationName, winner, newGovernment }: CivilWarEvent): string {
  if (type === 'civil_war_started') return `⚔️ ${nationName} 爆发内战！反对派势力与政府军交战中...`;
  // Any event that isn't a start is an end, and unless the rebels are named as winners it is told
  // as a victory of the government.
  if (winner !== 'rebels') return `🏛️ ${nationName} 的政府军平定叛乱，恢复秩序。`;
  const government = newGovernment ? GOVERNMENT_TYPES[newGovernment].name : '新政权';
  return `🏴 ${nationName} 的叛军取得胜利，政权更迭！${government}！`;
}

/** Where a treaty ties the markets together, prices drift toward each other. */
export function convergePrices(day: Day): void {
  const { marketPrices, nationPriceUpdates, logs } = applyPriceConvergence(
    day.foreignTradePrices,
    day.nations,
    day.tick,
  );
  day.foreignTradePrices = marketPrices;
  for (const { nationId, nationPrices } of nationPriceUpdates) {
    const nation = day.nations.find(({ id }) => id === nationId);
    // An update for a nation that is no longer listed is dropped.
    if (nation) nation.nationPrices = nationPrices;
  }
  day.logs.push(...logs);
}

/** The player's vassals pay, suffer his policies and dream of freedom, each of them every day. */
export function ruleVassals(day: Day): void {
  const { tick, logs, population, params } = day;
  if (!day.nations.some(isPlayerVassal)) return;
  // The real silver goes into the tribute calculation, even when it is 0; only the context below
  // replaces 0 with 10,000.
  const silver = day.resources.silver ?? 0;
  // Strength is counted in hundreds of units: 30 units give 0.3. The context gets that figure,
  // while `playerMilitary` below is never less than 0.5.
  const units = countPlayerUnits(params) / 100;
  const context = {
    day: tick,
    suzereainWealth: silver || 10_000,
    suzereainPopulation: population || 1_000_000,
    suzereainMilitary: units,
    suzereainAtWar: day.nations.some(({ isAtWar, warTarget }) => isAtWar && warTarget === 'player'),
    suzereainReputation: day.diplomaticReputation,
    hasIndependenceSupport: false,
  };
  // The argument is built first, so each vassal's society has already lived through the day when
  // tribute and independence are worked out.
  const update = processVassalUpdates({
    nations: day.nations.map((nation) =>
      isPlayerVassal(nation) ? updateVassalNationDaily(nation, day.prices, context) : nation,
    ),
    daysElapsed: tick,
    epoch: day.epoch,
    playerMilitary: Math.max(0.5, units),
    playerWealth: silver,
    playerPopulation: population || 1_000_000,
    officials: day.officials,
    difficultyLevel: params.difficulty,
    logs,
  });
  // This must come before the requests below: a vassal that has just broken away is no longer a
  // player's vassal in the new list and asks for nothing.
  day.nations = update.nations;
  changeTickSilver(day, update.tributeIncome, 'vassal_tribute_income');
  for (const key in update.resourceTribute) {
    const id = key as ResourceId;
    changeTickResource(day, id, update.resourceTribute[id] ?? 0, 'vassal_tribute_cash');
  }
  changeTickSilver(day, -update.totalControlCost, 'vassal_control_cost');
  checkVassalRequests(day.nations.filter(isPlayerVassal), tick, logs);
  // The text after the prefix is JSON, so the prefix and the event's fields form a format that the
  // tests compare literally.
  for (const event of update.vassalEvents) logs.push(`VASSAL_INDEPENDENCE_WAR:${JSON.stringify(event)}`);
}

/**
 * Corps led by the AI are left out; the army itself counts in full, and missing corps count as
 * none.
 */
function countPlayerUnits({ army, militaryCorps = [] }: Day['params']): number {
  return militaryCorps.reduce((sum, { isAI, units }) => sum + (isAI ? 0 : sumUnitCounts(units)), sumUnitCounts(army));
}
