import { toFiniteNumber } from '../platform/numbers';
import { indexById, isPlainObject } from '../platform/records';
import { planAIFrontPosture } from '../war/ai/deployment';
import { planWorldArmies } from '../war/ai/planning';
import { getCorpsUnitCount } from '../war/corps';
import { normalizeEngagement } from '../war/engagements';
import { forBothSides, getOppositeSide, getPlayerFrontSide } from '../war/front-line';
import { createWarFront, normalizeWarFront } from '../war/fronts';
import { repairCorpsLinks } from '../war/generals';
import type { Corps, Engagement, FrontSide, WarFront } from '../war/records';
import type { Nation } from '../world/records';
import type { GameState } from './game-state';
import type { SavePayload } from './save-format';
import { readCounts } from './saved-maps';

// A save holds corps, generals, fronts and battles in lists that refer to each other. Here they are made to agree.
// All records are copies of their own, which the steps change in place.

export type RestoredMilitary = Pick<
  GameState,
  'nations' | 'militaryCorps' | 'generals' | 'activeFronts' | 'activeBattles' | 'pendingRepairs'
>;

const CORPS_LIMIT = 800;
const GENERALS_LIMIT = 1200;

export function restoreMilitary(save: SavePayload, nations: Nation[]): RestoredMilitary {
  const fronts = restoreFronts(save, nations);
  const armies = raiseMissingArmies(nations, restoreArmies(save, fronts), save);
  const corps = armies.militaryCorps.map((one) => ({ ...one }));
  for (const front of fronts) manFront(front, nations, corps);
  for (const front of fronts) listCorps(front, corps);
  const battles = restoreBattles(save, fronts, corps);
  return {
    nations,
    ...repairCorpsLinks({ generals: armies.generals, militaryCorps: corps }),
    activeFronts: fronts,
    activeBattles: battles,
    pendingRepairs: save.pendingRepairs ?? [],
  };
}

const getEnemyId = ({ attackerId, defenderId }: WarFront): string =>
  attackerId === 'player' ? defenderId : attackerId;
const getPlayerSide = (front: WarFront): FrontSide => getPlayerFrontSide(front) ?? 'defender';

/** Copies of the list's records; the player's own come first, so that they are the last to go. */
function copyRecords<T extends { isAI?: boolean }>(list: T[] | undefined, name: string, limit: number): T[] {
  const all = list ?? [];
  if (all.length > limit) {
    console.warn(`[Save Migration] ${name} too large (${all.length}), truncating to ${limit}.`);
  }
  const records = all.filter((entry) => isPlainObject(entry)).map((entry) => ({ ...entry }));
  return [...records.filter(({ isAI }) => !isAI), ...records.filter(({ isAI }) => isAI)].slice(0, limit);
}

/** Every war has a front, and no front outlives its war. */
function restoreFronts(save: SavePayload, nations: readonly Nation[]): WarFront[] {
  const fronts = (save.activeFronts ?? [])
    .filter((front) => isPlainObject(front) && typeof front.id === 'string')
    .map(normalizeWarFront);
  const manned = new Set(fronts.filter(({ status }) => status === 'active').map(getEnemyId));
  const { epoch = 0, daysElapsed = 0, resources = {}, buildings = {} } = save;
  for (const nation of nations) {
    if (!nation.isAtWar || nation.isRebelNation || manned.has(nation.id)) continue;
    const front = createWarFront(nation.id, 'player', epoch, {}, { resources, buildings });
    fronts.push({ ...front, createdDay: daysElapsed, startDay: daysElapsed });
  }
  const enemies = new Set(nations.filter(({ isAtWar }) => isAtWar).map(({ id }) => id));
  for (const front of fronts) {
    if (front.status === 'active' && !enemies.has(getEnemyId(front))) front.status = 'collapsed';
  }
  return fronts;
}

type Armies = Pick<RestoredMilitary, 'militaryCorps' | 'generals'>;

/** Nations of old saves have no corps yet. The others have planned theirs today: once more would be a day too many. */
function raiseMissingArmies(nations: Nation[], { militaryCorps, generals }: Armies, save: SavePayload): Armies {
  const armed = new Set(militaryCorps.map(({ nationId }) => nationId));
  const raised = planWorldArmies(
    { nations: nations.filter(({ id }) => !armed.has(id)), militaryCorps: [], generals: [] },
    toFiniteNumber(save.epoch),
    toFiniteNumber(save.daysElapsed),
  );
  return {
    militaryCorps: [...militaryCorps, ...raised.militaryCorps],
    generals: [...generals, ...raised.generals],
  };
}

/** A corps of the player's that has lost everybody waits for new troops; an enemy's is gone, and so are generals whose official has left. */
function restoreArmies(save: SavePayload, fronts: readonly WarFront[]): Armies {
  const officials = new Set((save.officials ?? []).map((official) => official?.id));
  const generals = copyRecords(save.generals, 'generals', GENERALS_LIMIT).filter(
    // No day can be computed with a general who has no id.
    ({ id, isAI, officialId }) => typeof id === 'string' && (isAI || !officialId || officials.has(officialId)),
  );
  const generalIds = new Set(generals.map(({ id }) => id));
  const frontIds = new Set(fronts.map(({ id }) => id));
  const corps = copyRecords(save.militaryCorps, 'militaryCorps', CORPS_LIMIT).filter(
    (one) => !one.isAI || getCorpsUnitCount(one) > 0,
  );
  for (const one of corps) {
    one.units = readCounts(one.units);
    if (!one.generalId || !generalIds.has(one.generalId)) one.generalId = null;
    const stands = one.assignedFrontId && frontIds.has(one.assignedFrontId) && getCorpsUnitCount(one) > 0;
    if (!stands) one.assignedFrontId = null;
  }
  return { militaryCorps: corps, generals };
}

/** An enemy without troops on his front sends those that are free. */
function manFront(front: WarFront, nations: readonly Nation[], corps: readonly Corps[]): void {
  const nation = nations.find(({ id }) => id === getEnemyId(front));
  if (front.status !== 'active' || !nation) return;
  const own = corps.filter(({ isAI, nationId }) => isAI && nationId === nation.id);
  const free = own.filter(({ assignedFrontId }) => !assignedFrontId);
  if (free.length === 0 || own.some(({ assignedFrontId }) => assignedFrontId === front.id)) return;
  const enemyCorps = corps.filter(({ isAI, assignedFrontId }) => !isAI && assignedFrontId === front.id);
  const plan = planAIFrontPosture({ nation, front, ownCorps: free, enemyCorps });
  const sent = free.slice(0, Math.max(1, plan.desiredCorps));
  for (const one of sent) {
    one.assignedFrontId = front.id;
    one.frontTask = plan.taskAssignments[one.id] ?? one.frontTask ?? 'assault';
  }
  const side = getOppositeSide(getPlayerSide(front));
  const ids = sent.map(({ id }) => id);
  const order = plan.frontlineCorpsOrder.length > 0 ? plan.frontlineCorpsOrder : ids;
  front.aiPosture = plan.posture;
  front.postures = { ...front.postures, [side]: plan.posture };
  front.assignedCorps = { ...front.assignedCorps, [side]: ids };
  front.frontlineCorpsOrder = { ...front.frontlineCorpsOrder, [side]: order };
}

/** The front's own lists name each corps that stands there, and none that is gone. */
function listCorps(front: WarFront, corps: readonly Corps[]): void {
  const ids = new Set(corps.map(({ id }) => id));
  const here = corps.filter(({ assignedFrontId }) => assignedFrontId === front.id);
  const player = here.filter(({ isAI }) => !isAI).map(({ id }) => id);
  const enemy = here.filter(({ isAI }) => isAI).map(({ id }) => id);
  const merge = (saved: readonly string[], present: readonly string[]): string[] => [
    ...new Set([...saved.filter((id) => ids.has(id)), ...present]),
  ];
  const playerSide = getPlayerSide(front);
  const { assignedCorps, frontlineCorpsOrder } = front;
  front.assignedCorps = forBothSides((side) => merge(assignedCorps[side], side === playerSide ? player : enemy));
  front.frontlineCorpsOrder = forBothSides((side) =>
    merge(frontlineCorpsOrder[side], side === playerSide ? player : []),
  );
}

/** Battles go on where both sides still stand on a living front. Sets what follows from them for fronts and corps. */
function restoreBattles(save: SavePayload, fronts: readonly WarFront[], corps: readonly Corps[]): Engagement[] {
  const places = new Map(corps.map(({ id, assignedFrontId }) => [id, assignedFrontId]));
  const frontsById = indexById(fronts);
  const battles = (save.activeBattles ?? [])
    .filter((battle) => isPlainObject(battle) && isPlainObject(battle.attacker) && isPlainObject(battle.defender))
    .map((battle) => normalizeEngagement(battle))
    .filter(({ frontId, status, result, currentRound, totalDays, attacker, defender }) => {
      const isFighting = status === 'active' && !result?.finalized && currentRound < totalDays;
      const isPlaced = [attacker, defender].every(({ corpsId }) => corpsId && places.get(corpsId) === frontId);
      return isFighting && isPlaced && frontId !== null && frontsById.get(frontId)?.status === 'active';
    });

  for (const front of fronts) front.activeBattleId = null;
  const fighting = new Set<string | null>();
  for (const { id, frontId, attacker, defender } of battles) {
    const front = frontsById.get(frontId ?? '');
    if (front) front.activeBattleId = id;
    for (const side of [attacker, defender])
      for (const corpsId of [side.corpsId, ...side.corpsIds]) fighting.add(corpsId);
  }
  for (const one of corps) {
    one.status = fighting.has(one.id) ? 'in_combat' : one.assignedFrontId ? 'deployed' : 'idle';
  }
  return battles;
}
