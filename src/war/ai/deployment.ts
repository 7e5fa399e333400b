/*
 * Decides how a computer nation uses its corps against the fronts it takes part in.
 * `allocateAICorpsToFronts` ranks the fronts by how hard the nation is pressed there and deals out
 * corps by size; `applyAICorpsAllocations` then writes those posts into the corps records.
 * `planAIFrontPosture` answers a separate question for one front: posture, tasks and whether to
 * attack. Lines are measured from the nation's own end, so a low value means danger for attacker
 * and defender alike. The inputs are left unchanged, and results come back as new lists and
 * records.
 */
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import { roundTo } from '../../world/economy/rounding';
import type { Nation } from '../../world/records';
import { getCorpsUnitCount } from '../corps';
import { getRelativeLinePosition } from '../front-line';
import type { Corps, FrontPlan, FrontPostureId, FrontSide, FrontTask, MilitaryDoctrine, WarFront } from '../records';
import { AI_CORPS_TARGET_MAX, getNationDoctrine } from './doctrines';

// Where the corps of computer nations fight, and how.

/** A line nearer to a side's own end than this threatens its core; then its economy. */
const CORE_BORDER = 15;
/**
 * Both borders are compared with a strict less-than: a line at exactly 15 threatens the economy,
 * and one at exactly 35 neither.
 */
const ECONOMY_BORDER = 35;

/**
 * Whoever isn't the attacker counts as the defender, even a nation with no part in the front, so
 * callers must pass one of the two sides.
 */
const sideOf = ({ attackerId }: WarFront, nationId: string): FrontSide =>
  attackerId === nationId ? 'attacker' : 'defender';

/**
 * Sorts a copy, because the lists that come in are read-only. Corps of equal size keep their
 * order.
 */
function sortBySize(corps: readonly Corps[]): Corps[] {
  return [...corps].sort((one, other) => getCorpsUnitCount(other) - getCorpsUnitCount(one));
}

const countUnits = (corps: readonly Corps[]): number => corps.reduce((sum, one) => sum + getCorpsUnitCount(one), 0);

interface FrontPostureQuestion {
  nation: Nation;
  front: WarFront;
  ownCorps?: readonly Corps[];
  enemyCorps?: readonly Corps[];
}

/** The tasks of a posture, for the largest corps first; a balanced army follows its doctrine. */
const POSTURE_TASKS: Readonly<Record<Exclude<FrontPostureId, 'balanced'>, readonly FrontTask[]>> = {
  offensive: ['assault', 'assault', 'reserve', 'raid'],
  attrition: ['guard', 'guard', 'reserve', 'raid'],
  raid: ['raid', 'assault', 'reserve', 'guard'],
};

export function planAIFrontPosture({ nation, front, ownCorps = [], enemyCorps = [] }: FrontPostureQuestion): FrontPlan {
  const side = sideOf(front, nation.id);
  const ownUnits = countUnits(ownCorps);
  const enemyUnits = countUnits(enemyCorps);
  const supplyRatio = toFiniteNumber(front.sideState?.[side]?.supplyRatio, 1);
  // Without enemies the divisor is 1, so 200 men give a ratio of 200 and may look offensive;
  // `shouldAttack` therefore also asks for enemy units.
  const unitRatio = ownUnits / Math.max(1, enemyUnits);
  const underCorePressure = getRelativeLinePosition(front.linePosition, side) < CORE_BORDER;
  const posture = choosePosture(unitRatio, supplyRatio, underCorePressure);
  const tasks = posture === 'balanced' ? getNationDoctrine(nation, front.epoch).preferredTasks : POSTURE_TASKS[posture];
  const order = sortBySize(ownCorps).map(({ id }) => id);

  const target = clampFinite(nation.military?.forcePool?.targetCorps, 1, AI_CORPS_TARGET_MAX);
  // With a target of 12 corps these shares ask for 10, 9 or 7 of them.
  const share = underCorePressure ? 0.8 : posture === 'offensive' ? 0.75 : 0.6;
  // Tasks go by rank in size, and corps beyond the end of the list repeat its last task: a fifth
  // corps on the offensive gets `raid`.
  return {
    side,
    posture,
    desiredCorps: clampFinite(Math.round(target * share), 1, target),
    shouldAttack: supplyRatio >= 0.7 && ownUnits > 0 && enemyUnits > 0 && (unitRatio >= 0.95 || posture === 'raid'),
    taskAssignments: Object.fromEntries(order.map((id, place) => [id, tasks[place] ?? tasks.at(-1) ?? 'assault'])),
    frontlineCorpsOrder: order,
    summary: { ownUnits, enemyUnits, supplyRatio, unitRatio: roundTo(unitRatio, 2), underCorePressure },
  };
}

/**
 * The order of the tests matters: a threatened core or poor supply rules out attacking postures
 * whatever the numbers. Between the supply limits the army stays balanced: a ratio of 2 at a
 * supply of 0.85 is no offensive, and one of 0.8 at a supply of 0.75 is no raid.
 */
function choosePosture(unitRatio: number, supplyRatio: number, underCorePressure: boolean): FrontPostureId {
  if (underCorePressure || supplyRatio < 0.7) return 'attrition';
  if (unitRatio > 1.25 && supplyRatio >= 0.9) return 'offensive';
  return unitRatio < 0.85 && supplyRatio >= 0.8 ? 'raid' : 'balanced';
}

interface CorpsAllocation {
  /** By front; who was sent first stands first. */
  allocations: Record<string, string[]>;
  /**
   * Filled only when the nation has no active front; otherwise each corps that can be sent gets
   * one.
   */
  unallocatedCorps: string[];
}

interface AllocationQuestion {
  nation: Nation;
  /** Those of all nations. */
  allCorps?: readonly Corps[];
  activeFronts?: readonly WarFront[];
  epoch?: number;
}

/** A corps in battle stays where it fights; only the others are sent about. */
const isMovable = ({ isAI, nationId, status }: Corps, nation: Nation): boolean =>
  isAI === true && nationId === nation.id && status !== 'in_combat';

/** Every front gets a corps while there are any, the most pressed one first; the others go where they lack most. */
export function allocateAICorpsToFronts({
  nation,
  allCorps = [],
  activeFronts = [],
  epoch = 0,
}: AllocationQuestion): CorpsAllocation {
  const none: CorpsAllocation = { allocations: {}, unallocatedCorps: [] };
  if (!nation?.id) return none;
  const corps = sortBySize(allCorps.filter((one) => isMovable(one, nation) && getCorpsUnitCount(one) > 0));
  const doctrine = getNationDoctrine(nation, epoch);
  const places = activeFronts
    .filter(
      ({ status, attackerId, defenderId }) =>
        status === 'active' && (attackerId === nation.id || defenderId === nation.id),
    )
    .map((front) => ({ id: front.id, priority: rateFront(front, nation.id, doctrine), corpsIds: [] as string[] }))
    .sort((one, other) => other.priority - one.priority);
  if (places.length === 0) return { ...none, unallocatedCorps: corps.map(({ id }) => id) };

  for (const [index, { id }] of corps.entries()) {
    // Evaluated anew for each corps, since every push changes the coverage. With priorities 3.8
    // and 0 and one corps at each, the coverages are -0.9 and 1: the third and fourth corps go to
    // the first front, the fifth to the second. A tie goes to the front of higher priority, which
    // stands earlier.
    const neediest = (): (typeof places)[number] =>
      places.reduce((best, place) => (getCoverage(place) < getCoverage(best) ? place : best));
    (places[index] ?? neediest()).corpsIds.push(id);
  }
  const manned = places.filter(({ corpsIds }) => corpsIds.length > 0);
  return { ...none, allocations: Object.fromEntries(manned.map(({ id, corpsIds }) => [id, corpsIds])) };
}

/**
 * Two points of priority weigh as much as one corps.
 */
const getCoverage = ({ corpsIds, priority }: { corpsIds: string[]; priority: number }): number =>
  corpsIds.length - priority * 0.5;

function rateFront(front: WarFront, nationId: string, { id: doctrine }: MilitaryDoctrine): number {
  const line = getRelativeLinePosition(front.linePosition, sideOf(front, nationId));
  const isCoreThreatened = line < CORE_BORDER;
  // Grows from 0 at the middle to 1 at the nation's own end. The additions below keep the bands
  // apart: a threatened core rates above 3.7, a threatened economy at most 2.7.
  let priority = Math.max(0, (50 - line) / 50);
  if (isCoreThreatened) priority += doctrine === 'siege_attrition' ? 3.5 : 3;
  else if (line < ECONOMY_BORDER) priority += 2;
  return line > 50 && doctrine === 'line_breaker' ? priority + 0.3 : priority;
}

interface AllocationOrder {
  allocations?: CorpsAllocation['allocations'];
  allCorps?: readonly Corps[];
  nation: Nation;
}

/** On most days everybody stays where he is. */
function takePost(corps: Corps, assignedFrontId: string | null): Corps {
  const status = assignedFrontId ? 'deployed' : 'idle';
  // Both must match. The same object is returned then, and `frontTask` isn't among the fields
  // changed otherwise.
  const isThere = corps.assignedFrontId === assignedFrontId && corps.status === status;
  return isThere ? corps : changeRecord(corps, { assignedFrontId, status });
}

/** Returns the full list. Whoever is sent nowhere waits in reserve; what to do at a front, its plan says. */
export function applyAICorpsAllocations({ allocations = {}, allCorps = [], nation }: AllocationOrder): Corps[] {
  if (!nation?.id) return [...allCorps];
  // Turns the lists round, from front to corps into corps to front. An id listed twice ends up at
  // the front read last.
  const posts = new Map<string, string>();
  for (const frontId in allocations) for (const id of allocations[frontId] ?? []) posts.set(id, frontId);
  // A movable corps without a post is withdrawn, so calling this with no allocations empties the
  // nation's fronts of all but the corps in battle.
  return allCorps.map((corps) => (isMovable(corps, nation) ? takePost(corps, posts.get(corps.id) ?? null) : corps));
}
