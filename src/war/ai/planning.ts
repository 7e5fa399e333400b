import type { ResourceId } from '../../content/records';
import { now } from '../../platform/clock';
import { pickOne } from '../../platform/dice';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import { getNationAnnualOutput } from '../../world/economy/metrics';
import { isAlive } from '../../world/existence';
import type { Nation } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import { getCorpsUnitCount, mergeCorpsUnits } from '../corps';
import { GENERAL_TRAITS } from '../generals';
import { generateNationArmy, getServiceShare } from '../nation-army';
import { calculateArmyPower } from '../power';
import type { AIMilitaryProfile, Army, Corps, FrontTask, General } from '../records';
import { calculateArmyMaintenance, sumUnitCounts } from '../units';
import { getAmmunitionResource, getNationDoctrine } from './doctrines';
import { getMultiWarDeploymentRatio, hasForeignWar } from './foreign-war-records';
import { completeMilitaryProfile } from './military-profile';

// How computer nations build up their armies. Soldiers come out of the people and are paid for.

const DAYS_BETWEEN_WARTIME_CORPS = 30;
/** At peace little changes in a day. What ten days bring comes with the plan of the tenth. */
const DAYS_BETWEEN_PEACETIME_PLANS = 10;
const GENERAL_ID_PREFIX = 'ai_gen_';

interface MilitaryPlanQuestion {
  nation: Nation;
  /** The player's. */
  epoch?: number;
  currentDay?: number;
  /** Those of all nations. */
  militaryCorps?: readonly Corps[];
  generals?: readonly General[];
}

interface MilitaryPlan {
  nation: Nation;
  /** The nation's own, old and new, with their generals. */
  corps: Corps[];
  generals: General[];
}

interface WorldArmies {
  nations: Nation[];
  militaryCorps: Corps[];
  generals: General[];
}

/**
 * All nations plan their armies; what that costs them is written into their records. The lists that come back hold
 * the player's corps and generals as they were, and of the computer's only those that still belong to somebody.
 */
export function planWorldArmies(
  { nations, militaryCorps, generals }: Readonly<WorldArmies>,
  epoch: number,
  currentDay: number,
): WorldArmies {
  const corpsByNation = new Map<string | undefined, Corps[]>();
  const planned: WorldArmies = { nations, militaryCorps: [], generals: [] };
  for (const corps of militaryCorps) {
    if (!corps.isAI) {
      planned.militaryCorps.push(corps);
      continue;
    }
    addToGroup(corpsByNation, corps.nationId, corps);
  }
  const generalsByNation = new Map<string | undefined, General[]>();
  for (const general of generals) {
    if (!general.isAI && !general.id.startsWith(GENERAL_ID_PREFIX)) planned.generals.push(general);
    else addToGroup(generalsByNation, general.nationId ?? findCorpsNation(general, militaryCorps), general);
  }
  const armed = new Set<string>();
  for (const [at, nation] of nations.entries()) {
    // Saves may hold two rebel governments with one id: were both to lead its corps, these would double every day.
    if (!keepsArmy(nation, epoch) || armed.has(nation.id)) continue;
    armed.add(nation.id);
    let army = { corps: corpsByNation.get(nation.id) ?? [], generals: generalsByNation.get(nation.id) ?? [] };
    const days = army.corps.length > 0 && isArmyHome(nation) ? DAYS_BETWEEN_PEACETIME_PLANS : 1;
    // Nations take turns: the work of a day stays the same.
    if ((currentDay + at) % days === 0) {
      army = planArmy(nation, { epoch, day: currentDay, days }, army.corps, army.generals);
    }
    for (const one of army.corps) planned.militaryCorps.push(one);
    for (const leader of army.generals) planned.generals.push(leader);
  }
  return planned;
}

/** The first plan after a war still finds corps at the front. */
function isArmyHome(nation: Nation): boolean {
  return !nation.isAtWar && nation.military?.forcePool?.activeCorps === 0 && !hasForeignWar(nation);
}

/** Old generals don't know whom they serve. */
function findCorpsNation({ assignedCorpsId }: General, corps: readonly Corps[]): string | undefined {
  return corps.find(({ id }) => id === assignedCorpsId)?.nationId;
}

function addToGroup<K, T>(groups: Map<K, T[]>, key: K, entry: T): void {
  const group = groups.get(key);
  if (group) group.push(entry);
  else groups.set(key, [entry]);
}

/** Nobody needs the army of a nation that is gone or that the player hasn't met. */
function keepsArmy(nation: Nation, epoch: number): boolean {
  if (nation.id === 'player' || !isAlive(nation)) return false;
  return nation.isAtWar === true || isNationVisible(nation, epoch);
}

export function planAIMilitary({
  nation,
  epoch = 0,
  currentDay = 0,
  militaryCorps = [],
  generals = [],
}: MilitaryPlanQuestion): MilitaryPlan {
  if (!keepsArmy(nation, epoch)) return { nation, corps: [], generals: [] };
  const planned = { ...nation };
  const ownCorps = militaryCorps.filter(({ isAI, nationId }) => isAI && nationId === nation.id);
  return { nation: planned, ...planArmy(planned, { epoch, day: currentDay, days: 1 }, ownCorps, generals) };
}

interface PlanningTime {
  epoch: number;
  day: number;
  /** Days that the plan is for. */
  days: number;
}

/** Writes into the nation. */
function planArmy(
  nation: Nation,
  time: PlanningTime,
  ownCorps: readonly Corps[],
  generals: readonly General[],
): Pick<MilitaryPlan, 'corps' | 'generals'> {
  const { epoch, day, days } = time;
  const profile = completeMilitaryProfile(nation, epoch);
  nation.military = profile;
  const deployment = getMultiWarDeploymentRatio(nation);
  const isFighting = nation.isAtWar === true || deployment.activeWarCount > 0;
  const tasks = getNationDoctrine(nation, epoch).preferredTasks;
  let fielded = mergeCorpsUnits(ownCorps);
  stockUp(nation, profile, fielded, time);

  const corps = ownCorps.map((one, index) => refreshCorps(one, index, nation.name, tasks, days));
  const raised = raiseCorps(nation, profile, { epoch, day, isFighting, existing: corps.length, tasks });
  if (raised.corps.length > 0) {
    corps.push(...raised.corps);
    fielded = mergeCorpsUnits(corps);
  }
  const leaders = generals.filter(({ assignedCorpsId }) => corps.some(({ id }) => id === assignedCorpsId));

  const { manned, readyUnits, target } = manCorps(nation, corps, sumUnitCounts(fielded), time, isFighting);
  const quality = rateQuality(profile);
  nation.militaryQuality = quality;
  nation.militaryStrength = clampFinite((readyUnits / target) * quality, 0.25, 2.4);
  nation._multiWarDeployment = deployment.activeWarCount > 1 ? deployment : null;
  profile.forcePool.readyUnits = readyUnits;
  profile.forcePool.activeCorps = corps.filter(({ assignedFrontId }) => assignedFrontId).length;
  profile.fieldedPower = Math.max(0, Math.round(calculateArmyPower(fielded, epoch, (quality - 1) * 0.2)));
  return { corps: manned, generals: [...leaders, ...raised.generals] };
}

/**
 * Recruits come to the corps until the army is as large as the nation wants it; what the people can't bear goes home.
 * Corps in battle are left alone: they come out of it with their survivors, and recruits sent there would be lost.
 */
function manCorps(
  nation: Nation,
  corps: Corps[],
  units: number,
  { epoch, days }: PlanningTime,
  isFighting: boolean,
): { manned: Corps[] /** Before anybody goes home. */; readyUnits: number; target: number } {
  const isFree = ({ status }: Corps): boolean => status !== 'in_combat';
  const possible = generateNationArmy(nation, epoch, 1, 1);
  const target = getTargetStrength(nation, sumUnitCounts(possible));
  const cap = getUnitCap(nation, epoch);
  let manned = corps;
  let recruits = 0;
  if (units < target && corps.some(isFree)) {
    const room = Math.max(cap, corps.length) - units;
    recruits = recruit(nation, { missing: target - units, room, epoch, days, isFighting });
    if (recruits > 0) manned = spreadRecruits(corps, isFree, findMainUnit(possible), recruits);
  }
  const readyUnits = units + recruits;
  return { manned: readyUnits > cap ? trimToCap(manned, isFree, cap) : manned, readyUnits, target };
}

const chooseTask = (tasks: readonly FrontTask[], index: number): FrontTask => tasks[index % 4] ?? 'assault';

/** The army's purchases. The stockpile is the profile's own copy. */
function stockUp(
  nation: Nation,
  { stockpile, budgetShare }: AIMilitaryProfile,
  army: Army,
  { epoch, days }: PlanningTime,
): void {
  const upkeep = calculateArmyMaintenance(army);
  const supply = (id: ResourceId): number => Math.round((upkeep[id] ?? 0) * 1.2);
  const add = (id: ResourceId, daily: number): void => {
    stockpile[id] = Math.max(0, toFiniteNumber(stockpile[id]) + daily * days);
  };
  const food = Math.max(1, Math.round(toFiniteNumber(nation.population) * 0.03));
  const pay = Math.max(1, Math.round(getNationAnnualOutput(nation, 0) * budgetShare * 0.0025));
  const silver = Math.max(pay, supply('silver'));
  add('food', Math.max(food, supply('food')));
  add('silver', silver);
  add(getAmmunitionResource(epoch), Math.max(1, Math.round(silver * 0.15)));
  for (const key in upkeep) {
    const id = key as ResourceId;
    if (id !== 'food' && id !== 'silver') add(id, Math.max(1, supply(id)));
  }
}

/** Most corps are in shape on most days: they stay the same records. */
function refreshCorps(
  corps: Corps,
  index: number,
  nationName: string,
  tasks: readonly FrontTask[],
  days: number,
): Corps {
  if (corps.status === 'in_combat') return corps;
  const isResting = !corps.assignedFrontId;
  const current = toFiniteNumber(corps.morale, 80);
  const morale = Math.round(clampFinite(isResting && current < 90 ? Math.min(90, current + days) : current, 20, 100));
  const status = isResting ? 'idle' : corps.status;
  if (corps.morale === morale && corps.status === status && corps.name && corps.frontTask) return corps;
  return {
    ...corps,
    name: corps.name || `${nationName}第${index + 1}军团`,
    frontTask: corps.frontTask || chooseTask(tasks, index),
    status,
    morale,
  };
}

interface Levy {
  epoch: number;
  day: number;
  isFighting: boolean;
  /** Corps that the nation has. */
  existing: number;
  tasks: readonly FrontTask[];
}

/** In peace all corps that are missing at once, in war one a month. */
function raiseCorps(
  nation: Nation,
  profile: AIMilitaryProfile,
  { epoch, day, isFighting, existing, tasks }: Levy,
): Pick<MilitaryPlan, 'corps' | 'generals'> {
  const raised: Pick<MilitaryPlan, 'corps' | 'generals'> = { corps: [], generals: [] };
  const missing = profile.forcePool.targetCorps - existing;
  if (missing <= 0) return raised;
  if (isFighting && day - toFiniteNumber(profile._lastCorpsCreatedDay) < DAYS_BETWEEN_WARTIME_CORPS) return raised;
  for (let index = 0; index < (isFighting ? 1 : missing); index++) {
    const suffix = `${nation.id}_${day}_${index}_${now()}`;
    const general = createAIGeneral(nation, epoch);
    const corps: Corps = {
      ...createAICorps(nation, epoch),
      id: `ai_corps_${suffix}`,
      name: `${nation.name}第${existing + index + 1}军团`,
      frontTask: chooseTask(tasks, existing + index),
    };
    if (general) {
      general.id = `${GENERAL_ID_PREFIX}${suffix}`;
      general.assignedCorpsId = corps.id;
      corps.generalId = general.id;
      raised.generals.push(general);
    }
    raised.corps.push(corps);
  }
  profile._lastCorpsCreatedDay = day;
  return raised;
}

/** One corps' share of the army that the nation could field. Who raises it gives it its id, name and task. */
export function createAICorps(nation: Nation, epoch: number): Corps {
  const share = 1 / Math.round(clampFinite(nation.military?.forcePool?.targetCorps, 1, 12));
  const quality = clampFinite(nation.militaryQuality ?? nation.militaryStrength, 0.7, 1.6, 1);
  return {
    id: '',
    name: '',
    units: generateNationArmy(nation, epoch, share, 1),
    generalId: null,
    assignedFrontId: null,
    frontTask: 'assault',
    status: 'idle',
    morale: 68 + Math.floor(quality * 20),
    isAI: true,
    nationId: nation.id,
  };
}

/** In the first era nobody leads more than his own men. */
export function createAIGeneral(nation: Nation, epoch: number): General | null {
  if (epoch < 1) return null;
  const aggression = toFiniteNumber(nation.aggression, 0.3);
  const character = aggression > 0.6 ? 'aggressive' : aggression < 0.3 ? 'defensive' : pickOne(GENERAL_TRAITS).id;
  const traits = [character];
  if (Math.random() < 0.3) traits.push(pickOne(GENERAL_TRAITS.filter(({ id }) => id !== character)).id);
  return {
    id: '',
    name: `${nation.name}将军`,
    level: Math.min(6, 1 + Math.floor(epoch * 0.3) + Math.floor(toFiniteNumber(nation.militaryStrength, 1) * 2)),
    experience: 0,
    traits,
    assignedCorpsId: null,
    isAI: true,
    nationId: nation.id,
  };
}

/** The army that the nation wants. Enemies deep in its land and an empty purse make it smaller. */
function getTargetStrength(nation: Nation, possible: number): number {
  const pressure = toFiniteNumber(nation._warHomelandPressure);
  let target = Math.max(10, possible);
  if (pressure >= 0.67) {
    target = Math.max(10, Math.round(target * (1 - Math.min(0.7, (pressure - 0.67) / 0.53))));
  }
  const isPoor = toFiniteNumber(nation.wealth) < toFiniteNumber(nation.population, 100) * 0.3;
  return isPoor ? Math.max(10, Math.round(target * 0.5)) : target;
}

/** The most soldiers that the people can bear. */
const getUnitCap = (nation: Nation, epoch: number): number =>
  Math.floor(toFiniteNumber(nation.population, 100) * getServiceShare(nation, epoch) * 1.1);

interface Draft {
  /** Soldiers. */
  missing: number;
  /** How many more the people can bear, one for each corps at least: others would be sent home at once. */
  room: number;
  epoch: number;
  days: number;
  isFighting: boolean;
}

/** Takes recruits from the people and their price from the wealth; returns how many came. */
function recruit(nation: Nation, { missing, room, epoch, days, isFighting }: Draft): number {
  const population = toFiniteNumber(nation.population, 100);
  const wealth = toFiniteNumber(nation.wealth);
  const price = 0.5 * (1 + epoch * 0.3);
  let recruits = 0;
  if (room > 0 && wealth >= population * 0.5) {
    const rate = getRecruitmentRate(population, getNationAnnualOutput(nation, 0), epoch, isFighting);
    const volunteers = days * Math.min(Math.ceil(missing * rate), Math.max(5, Math.ceil(population * 0.001)));
    recruits = Math.min(volunteers, missing, room, Math.floor(wealth / price));
  }
  nation.wealth = Math.max(100, wealth - recruits * price);
  // The last hundred are spared, but nobody is added to a smaller people.
  if (recruits > 0) nation.population = Math.max(Math.min(100, population), population - recruits);
  return recruits;
}

/** Share of the missing soldiers that come on one day. */
function getRecruitmentRate(population: number, output: number, epoch: number, isFighting: boolean): number {
  const base = isFighting ? 0.0005 : 0.008;
  const byEpoch = Math.min(0.0005, epoch * 0.0001);
  const byPopulation = population > 100 ? Math.min(0.0003, Math.log10(population / 100) * 0.0001) : 0;
  const byOutput = output > 500 ? Math.min(0.0003, Math.log10(output / 500) * 0.00015) : 0;
  return Math.min(isFighting ? 0.0012 : 0.012, base + byEpoch + byPopulation + byOutput);
}

function findMainUnit(army: Army): string {
  let main = 'militia';
  let most = 0;
  for (const id in army) {
    const count = army[id] ?? 0;
    if (count <= most) continue;
    main = id;
    most = count;
  }
  return main;
}

type CorpsTest = (corps: Corps) => boolean;

/** In equal parts; the largest corps take what is left over. */
function spreadRecruits(corps: readonly Corps[], isFree: CorpsTest, unitId: string, recruits: number): Corps[] {
  const sizes = corps.map((one) => (isFree(one) ? getCorpsUnitCount(one) : -1));
  const receivers = sizes.reduce((count, size) => (size < 0 ? count : count + 1), 0);
  const share = Math.floor(recruits / receivers);
  const extra = recruits % receivers;
  return corps.map((one, at) => {
    if (!isFree(one)) return one;
    const joining = share + (getRank(sizes, at) < extra ? 1 : 0);
    if (joining === 0) return one;
    const units = { ...one.units };
    units[unitId] = (units[unitId] ?? 0) + joining;
    return changeRecord(one, { units });
  });
}

/** The place of an entry when the largest stands first; of equals the first. */
function getRank(sizes: readonly number[], at: number): number {
  const own = sizes[at] as number;
  let rank = 0;
  for (let other = 0; other < sizes.length; other++) {
    const size = sizes[other] as number;
    if (size > own || (size === own && other < at)) rank += 1;
  }
  return rank;
}

function trimToCap(corps: Corps[], isFree: CorpsTest, cap: number): Corps[] {
  const units = corps.reduce((sum, one) => sum + (isFree(one) ? getCorpsUnitCount(one) : 0), 0);
  if (units <= cap) return corps;
  return corps.map((one) => (isFree(one) ? { ...one, units: scaleUnits(one.units, cap / units) } : one));
}

function scaleUnits(army: Army, factor: number): Army {
  const scaled: Army = {};
  for (const id in army) scaled[id] = Math.max(1, Math.floor((army[id] ?? 0) * factor));
  return scaled;
}

function rateQuality({ organization, techLevel, logistics }: AIMilitaryProfile): number {
  const byOrganization = 0.7 + (organization / 100) * 0.6;
  const byTech = 0.8 + techLevel * 0.08;
  const byLogistics = Math.min(1.3, 0.7 + toFiniteNumber(logistics.throughput, 1) * 0.35);
  return clampFinite(byOrganization * byTech * byLogistics, 0.7, 1.8);
}
