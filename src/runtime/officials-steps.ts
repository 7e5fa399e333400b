import { getBuildingEffectiveConfig } from '../content/building-upgrades';
import { getBuilding } from '../content/buildings';
import { LOG_LINES } from '../content/log-lines';
import type { BuildingId, LevelCounts, StratumId } from '../content/records';
import { OFFICIAL_LOYALTY_CONFIG } from '../government/officials/loyalty';
import { updateAllOfficialsProgress } from '../government/officials/progression';
import { createCoupGovernmentNation } from '../government/rebellion/rebel-nations';
import { createBureaucraticCoupEvent } from '../government/rebellion/uprising-events';
import type { Official, OfficialStat } from '../government/records';
import { hasMilitaryForSuppression, isMilitaryInRebellion, withOrganization } from '../government/strata/organization';
import { toFiniteNumber } from '../platform/numbers';
import type { DayApplication } from './application';
import { editDay } from './game-edit';
import { leavePosts } from './official-posts';
import { handleRebellionAction } from './rebellion-answers';

const STAT_NAMES: Readonly<Record<OfficialStat, string>> = {
  prestige: '威望',
  administrative: '行政',
  military: '军事',
  diplomacy: '外交',
};
/** Silver that a building counts for when a traitor is weighed. */
const PROPERTY_VALUE = 100;
const COUP_CHANCE = 0.02;
/** His colleagues have seen how it is done. */
const ORGANIZATION_AFTER_COUP = 50;

/** Officials learn; the rich and disloyal among them may leave and take what they own. */
export function runOfficialsSteps(application: DayApplication): void {
  const { day, logs, next } = application;
  const { updatedOfficials, allChanges } = updateAllOfficialsProgress(application.next.officials, {
    daysElapsed: day,
  });
  next.officials = updatedOfficials;
  for (const change of allChanges) {
    if (change.type !== 'level_up') continue;
    const gains = Object.entries(change.statChanges)
      .map(([stat, gain]) => `${STAT_NAMES[stat as OfficialStat] ?? stat}+${gain}`)
      .join(', ');
    const { officialName: official, newLevel: level } = change;
    logs.push(LOG_LINES.promotion.write({ official, level, gains }));
  }
  const traitor = findTraitor(application);
  if (traitor) stageCoup(application, traitor);
}

const countProperties = ({ _propertySummary }: Official): number => _propertySummary?.totalCount ?? 0;
const weighWealth = (official: Official): number => official.wealth + countProperties(official) * PROPERTY_VALUE;

function findTraitor({ result, next, memory, day }: DayApplication): Official | undefined {
  const {
    COUP_THRESHOLD,
    COUP_DURATION_DAYS,
    COUP_WEALTH_THRESHOLD,
    COUP_PROPERTY_THRESHOLD,
    COUP_INFLUENCE_THRESHOLD,
  } = OFFICIAL_LOYALTY_CONFIG;
  const isDangerous = (official: Official): boolean => {
    const influence = result.classInfluence[official.sourceStratum ?? 'official'] ?? 0;
    return (
      weighWealth(official) >= COUP_WEALTH_THRESHOLD ||
      countProperties(official) >= COUP_PROPERTY_THRESHOLD ||
      (result.totalInfluence > 0 && influence / result.totalInfluence >= COUP_INFLUENCE_THRESHOLD)
    );
  };
  const [traitor] = (next.officials ?? [])
    .filter(
      (official) =>
        countProperties(official) > 0 &&
        toFiniteNumber(official.loyalty, 75) < COUP_THRESHOLD &&
        (official.lowLoyaltyDays ?? 0) >= COUP_DURATION_DAYS &&
        isDangerous(official),
    )
    .sort((one, other) => weighWealth(other) - weighWealth(one));
  if (!traitor || memory.coupAttempts.has(traitor.id)) return undefined;
  const anger = (COUP_THRESHOLD - toFiniteNumber(traitor.loyalty, 75)) / COUP_THRESHOLD;
  if (Math.random() >= Math.min(0.15, COUP_CHANCE * Math.max(0.5, anger))) return undefined;
  memory.coupAttempts.set(traitor.id, day);
  if (memory.coupAttempts.size > 10) {
    for (const [id, then] of memory.coupAttempts) if (then < day - COUP_DURATION_DAYS) memory.coupAttempts.delete(id);
  }
  return traitor;
}

/** The official founds a country of his own with his buildings and everybody who works there. */
function stageCoup(application: DayApplication, traitor: Official): void {
  const { next, game, day, logs, dialogs } = application;
  const buildings = { ...application.next.buildings };
  const upgrades = { ...application.next.buildingUpgrades };
  const people = { ...application.next.popStructure };
  let leavers = 1;
  const { byBuilding = {}, byBuildingLevel = {} } = traitor._propertySummary ?? {};
  for (const key in byBuilding) {
    const id = key as BuildingId;
    const taken = Math.min(byBuilding[id] ?? 0, buildings[id] ?? 0);
    if (!(taken > 0)) continue;
    buildings[id] = (buildings[id] ?? 0) - taken;
    if (buildings[id] === 0) delete buildings[id];
    const levels = takeUpgraded(upgrades[id], byBuildingLevel[id], taken);
    if (levels) upgrades[id] = levels;
    else delete upgrades[id];
    const building = getBuilding(id);
    const jobs = building ? getBuildingEffectiveConfig(building, 0).jobs : {};
    for (const role in jobs) {
      const stratum = role as StratumId;
      const going = Math.min(people[stratum] ?? 0, (jobs[stratum] ?? 0) * taken);
      people[stratum] = (people[stratum] ?? 0) - going;
      leavers += going;
    }
  }
  people.official = Math.max(0, (people.official ?? 0) - 1);
  next.buildings = buildings;
  next.buildingUpgrades = upgrades;
  next.popStructure = people;
  next.population = Math.max(0, application.next.population - leavers);
  next.officials = application.next.officials.filter(({ id }) => id !== traitor.id);
  const wealth = application.next.classWealth;
  next.classWealth = { ...wealth, official: Math.max(0, (wealth.official ?? 0) - traitor.wealth) };

  const propertyValue = countProperties(traitor) * PROPERTY_VALUE;
  const rebels = { ...createCoupGovernmentNation(traitor, { propertyValue }, leavers), warStartDay: day };
  next.nations = [...application.next.nations, rebels];
  const unrest = application.next.rebellionStates;
  next.rebellionStates = { ...unrest, official: withOrganization(unrest.official, ORGANIZATION_AFTER_COUP) };
  leavePosts(editDay(application), traitor.id);
  logs.push(`[官僚政变] ${traitor.name} 携资叛逃，成立了 ${rebels.name}。`);
  dialogs.push(
    createBureaucraticCoupEvent(
      traitor,
      hasMilitaryForSuppression(game.army, game.popStructure, 'official'),
      isMilitaryInRebellion(game.rebellionStates),
      rebels,
      (action, stratum, extra) => handleRebellionAction(application.store, action, stratum, extra),
    ),
  );
}

/** The best of the official's buildings go with him. */
function takeUpgraded(
  standing: LevelCounts | undefined,
  owned: Record<number, number> | undefined,
  taken: number,
): LevelCounts | undefined {
  if (!standing) return undefined;
  const left: Record<number, number> = { ...standing };
  let rest = taken;
  const levels = Object.keys(owned ?? {})
    .map(Number)
    .filter((level) => level > 0)
    .sort((one, other) => other - one);
  for (const level of levels) {
    const gone = Math.min(left[level] ?? 0, owned?.[level] ?? 0, rest);
    if (!(gone > 0)) continue;
    rest -= gone;
    left[level] = (left[level] ?? 0) - gone;
    if (left[level] === 0) delete left[level];
  }
  return Object.keys(left).length > 0 ? left : undefined;
}
