import { LOG_LINES } from '../content/log-lines';
import { debugLog } from '../platform/debug';
import { toFiniteNumber } from '../platform/numbers';
import { isEngagementActive } from '../war/engagements';
import type { Army, Corps, MilitaryQueueEntry } from '../war/records';
import { pickReplenishTarget } from '../war/replenishment';
import {
  addUnitMaps,
  calculateArmyPopulation,
  getUnitName,
  getUnitPopulationCost,
  getUnitType,
  sumUnitCounts,
} from '../war/units';
import type { DayApplication } from './application';
import { subtractUnits } from './corps-losses';
import { editDay, type GameEdit } from './game-edit';
import { parseMarker } from './game-log';
import { getDailyTrainingStartLimit, getMilitaryCapacity, getMilitarySize, queueReplacements } from './training-orders';

type Queue = readonly MilitaryQueueEntry[];

/** Completed batches up to this many units are named one by one. */
const UNITS_NAMED = 10;
const LOSSES = 'AUTO_REPLENISH_LOSSES:';

const countBatch = ({ count }: MilitaryQueueEntry): number => toFiniteNumber(count, 1);
const countQueue = (queue: Queue): number => queue.reduce((sum, batch) => sum + countBatch(batch), 0);
const isTraining = ({ status }: MilitaryQueueEntry): boolean => status === 'training';
/** People who are in training and can't serve yet. */
function countTrainees(queue: Queue): number {
  return queue.reduce(
    (sum, batch) => sum + (isTraining(batch) ? getUnitPopulationCost(batch.unitId) * countBatch(batch) : 0),
    0,
  );
}

export function formatUnitList(units: Army): string {
  return Object.entries(units)
    .map(([id, count]) => `${getUnitName(id)} x${count}`)
    .join('、');
}

// An army has no more soldiers than its stratum has people

/** Takes the fallen of the day's raids out of the army and sends home whom the stratum can't provide. */
export function musterArmy(application: DayApplication): void {
  const { prepared, result, game, next, logs } = application;
  const fallen = subtractUnits(prepared.sent.army, result.army);
  const army = sumUnitCounts(fallen) > 0 ? withoutUnits(game.army, fallen) : game.army;
  const soldiers = toFiniteNumber(result.popStructure.soldier);
  const answer = reconcileArmyWithSoldiers(
    army,
    game.militaryQueue,
    countSoldiersOutsideCorps(game.militaryCorps, soldiers),
  );
  const standing = answer.updatedArmy ?? army;
  if (standing !== game.army) next.army = standing;
  if (answer.updatedQueue) next.militaryQueue = answer.updatedQueue;
  const { militaryCorps, dismissed } = shrinkCorps(game.militaryCorps, soldiers);
  if (militaryCorps !== game.militaryCorps) next.militaryCorps = militaryCorps;
  const removed = addUnitMaps(answer.removedUnits ?? {}, dismissed);
  if (sumUnitCounts(removed) > 0) {
    logs.push(LOG_LINES.unitsDisbanded.write({ units: formatUnitList(removed) }));
  }
  if (answer.cancelledTraining) {
    logs.push(`[训练中断] 以下单位重新排入招募: ${formatUnitList(answer.cancelledTraining)}`);
  }
}

/** A corps holds with a tenth of its places open: they are filled within days, as long as there are people. */
const LEAST_RANKS = 0.9;

const countPeople = (corps: readonly Corps[]): number =>
  corps.reduce((sum, { isAI, units }) => sum + (isAI ? 0 : calculateArmyPopulation(units)), 0);

/** Soldiers whom the corps can spare for the army and for training; below 0 the corps themselves lack people. */
export function countSoldiersOutsideCorps(corps: readonly Corps[], soldiers = 0): number {
  return soldiers - Math.floor(LEAST_RANKS * countPeople(corps));
}

/** Corps don't outlive their people: all lose alike, those in battle once it is over. */
export function shrinkCorps(corpsList: Corps[], soldiers: number): { militaryCorps: Corps[]; dismissed: Army } {
  const excess = -countSoldiersOutsideCorps(corpsList, soldiers);
  let dismissed: Army = {};
  if (excess <= 0) return { militaryCorps: corpsList, dismissed };
  const people = countPeople(corpsList);
  // Counted over all corps: ten that lack one man between them send one home, not ten.
  let due = 0;
  let sent = 0;
  const militaryCorps = corpsList.map((corps) => {
    if (corps.isAI || corps.status === 'in_combat') return corps;
    due += (excess * calculateArmyPopulation(corps.units)) / people;
    const gone = chooseDismissals(corps.units, Math.round(due) - sent);
    sent += calculateArmyPopulation(gone);
    dismissed = addUnitMaps(dismissed, gone);
    return { ...corps, units: withoutUnits(corps.units, gone) };
  });
  return { militaryCorps, dismissed };
}

function withoutUnits(army: Army, gone: Army): Army {
  const left: Army = {};
  for (const id in army) {
    const count = (army[id] ?? 0) - (gone[id] ?? 0);
    if (count > 0) left[id] = count;
  }
  return left;
}

interface ArmyReconciliation {
  /** Each is null when nothing of its kind had to change. */
  updatedArmy: Army | null;
  updatedQueue: MilitaryQueueEntry[] | null;
  removedUnits: Army | null;
  cancelledTraining: Army | null;
}

export function reconcileArmyWithSoldiers(army: Army = {}, queue: Queue = [], soldiers = 0): ArmyReconciliation {
  const people = Math.max(0, toFiniteNumber(soldiers));
  const training = interruptTraining(queue, people);
  const serving = Math.max(0, people - countTrainees(training?.queue ?? queue));
  // Whoever finishes today may already be counted among the soldiers.
  const arriving = countTrainees(queue.filter(({ remainingTime }) => remainingTime <= 1));
  // One place may stay open, but a unit needs somebody: the last one would eat a ruined country's food for ever.
  const tolerance = people > 0 ? 1 : 0;
  const removed = chooseDismissals(army, calculateArmyPopulation(army) - serving - tolerance - arriving);
  const hasRemoved = Object.keys(removed).length > 0;
  return {
    updatedArmy: hasRemoved ? withoutUnits(army, removed) : null,
    updatedQueue: training?.queue ?? null,
    removedUnits: hasRemoved ? removed : null,
    cancelledTraining: training?.cancelled ?? null,
  };
}

/** Those who have the longest way to go return to the waiting list. */
function interruptTraining(queue: Queue, soldiers: number): { queue: MilitaryQueueEntry[]; cancelled: Army } | null {
  let excess = countTrainees(queue) - soldiers - 1;
  if (excess <= 0) return null;
  const next = [...queue];
  const cancelled: Army = {};
  const order = queue.map((batch, index) => ({ batch, index })).filter(({ batch }) => isTraining(batch));
  order.sort((one, other) => other.batch.remainingTime - one.batch.remainingTime);
  for (const { batch, index } of order) {
    if (excess <= 0) break;
    const { unitId } = batch;
    const size = countBatch(batch);
    const cost = getUnitPopulationCost(unitId);
    const cut = Math.min(size, Math.ceil(excess / cost));
    excess -= cut * cost;
    cancelled[unitId] = (cancelled[unitId] ?? 0) + cut;
    const waiting = { ...batch, count: cut, status: 'waiting', remainingTime: batch.totalTime } as const;
    if (cut === size) next[index] = waiting;
    else {
      next[index] = { ...batch, count: size - cut };
      next.push(waiting);
    }
  }
  return { queue: next, cancelled };
}

/** Units that take many people go first, and among equals the oldest ones. */
function chooseDismissals(army: Army, surplus: number): Army {
  let excess = surplus;
  const removed: Army = {};
  if (excess <= 0) return removed;
  const units = Object.keys(army)
    .filter((id) => (army[id] ?? 0) > 0)
    .map((id) => ({ id, cost: getUnitPopulationCost(id), epoch: getUnitType(id)?.epoch ?? 0 }))
    .sort((one, other) => other.cost - one.cost || one.epoch - other.epoch);
  for (const { id, cost } of units) {
    if (excess <= 0) break;
    const count = Math.min(army[id] ?? 0, Math.ceil(excess / cost));
    removed[id] = count;
    excess -= count * cost;
  }
  return removed;
}

// Training

export function runRecruitmentStep(application: DayApplication): void {
  const edit = editDay(application);
  if (edit.game.autoRecruitEnabled) replaceLosses(edit, application.result.logs);
  if (edit.game.militaryQueue.length > 0) processTrainingQueue(edit);
}

/** Queues recruits for the fallen of the day's raids and for the gaps in the corps. */
function replaceLosses(edit: GameEdit, lines: readonly string[]): void {
  const { corpsReplenishQueue, militaryCorps, militaryQueue, buildings } = edit.game;
  const losses = collectCorpsLosses(corpsReplenishQueue, militaryCorps);
  for (const line of lines) {
    for (const [id, count] of Object.entries(parseMarker(line, LOSSES) ?? {})) {
      const lost = toFiniteNumber(count);
      if (lost > 0) losses[id] = (losses[id] ?? 0) + lost;
    }
  }
  if (Object.keys(losses).length === 0) return;
  const described = Object.entries(losses).map(([id, count]) => `${id}:${count}`);
  debugLog('gameLoop', `[AUTO_REPLENISH] Triggering for losses: ${described.sort().join('|')}`);
  for (const batch of militaryQueue) {
    const missing = losses[batch.unitId];
    if (batch.isAutoReplenish && missing) losses[batch.unitId] = Math.max(0, missing - countBatch(batch));
  }
  queueReplacements(edit, losses, getMilitaryCapacity(buildings) - getMilitarySize(edit.game));
}

/** What the player's corps lack, but for those that are to stay as they are. */
export function collectCorpsLosses(queue: Readonly<Record<string, Army>>, corpsList: readonly Corps[]): Army {
  let losses: Army = {};
  for (const { id, isAI, autoReplenish } of corpsList) {
    const gaps = queue[id];
    if (gaps && !isAI && autoReplenish !== false) losses = addUnitMaps(losses, gaps);
  }
  return losses;
}

/** A day of training: who still fits in, who begins, and who is ready. */
export function processTrainingQueue(edit: GameEdit): void {
  const { army, militaryCorps, militaryQueue, buildings, popStructure } = edit.game;
  const capacity = getMilitaryCapacity(buildings);
  const places =
    capacity > 0 ? Math.max(0, capacity - getMilitarySize({ army, militaryCorps, militaryQueue: [] })) : Infinity;
  const fitting = keepWithinCapacity(militaryQueue, places);
  const cut = countQueue(militaryQueue) - countQueue(fitting);
  if (cut > 0) edit.log(`[容量限制] 军事容量不足，已取消 ${cut} 个训练队列名额。`);

  const serving = calculateArmyPopulation(army) + countPeople(militaryCorps);
  const free = (popStructure.soldier ?? 0) - serving - countTrainees(fitting);
  const { queue, started } = train(fitting, free, getDailyTrainingStartLimit(buildings));
  if (started > 0) edit.log(LOG_LINES.trainingBegun.write({ units: started }));

  const { waiting, ready, held } = release(queue, places);
  edit.set({ militaryQueue: waiting });
  for (const batch of ready) joinForces(edit, batch);
  announce(edit, ready);
  if (held > 0) edit.log(`[容量已满] ${held} 个单位将在队列中等待。`);
}

/** Who is in training already comes first. */
function keepWithinCapacity(queue: Queue, places: number): Queue {
  if (countQueue(queue) <= places) return queue;
  let room = places;
  return [...queue.filter(isTraining), ...queue.filter((batch) => !isTraining(batch))].flatMap((batch) => {
    const count = Math.min(countBatch(batch), room);
    room -= count;
    return count > 0 ? [{ ...batch, count }] : [];
  });
}

/** Waiting units begin as long as there are soldiers and training grounds; all others are a day further. */
function train(queue: Queue, soldiers: number, grounds: number): { queue: MilitaryQueueEntry[]; started: number } {
  let free = soldiers;
  let slots = grounds;
  const next = queue.flatMap((batch): MilitaryQueueEntry[] => {
    if (isTraining(batch)) return [{ ...batch, remainingTime: Math.max(0, batch.remainingTime - 1) }];
    const size = countBatch(batch);
    const cost = getUnitPopulationCost(batch.unitId);
    const count = Math.min(size, Math.floor(free / cost), slots);
    if (count <= 0) return [batch];
    free -= count * cost;
    slots -= count;
    const begun = { ...batch, count, status: 'training', remainingTime: batch.totalTime } as const;
    return count === size ? [begun] : [begun, { ...batch, count: size - count }];
  });
  return { queue: next, started: grounds - slots };
}

interface Release {
  waiting: MilitaryQueueEntry[];
  ready: MilitaryQueueEntry[];
  /** Trained units for which there is no room. */
  held: number;
}

function release(queue: Queue, places: number): Release {
  const answer: Release = { waiting: [], ready: [], held: 0 };
  let room = places;
  for (const batch of queue) {
    if (!isTraining(batch) || batch.remainingTime > 0) {
      answer.waiting.push(batch);
      continue;
    }
    const size = countBatch(batch);
    const count = Math.min(size, room);
    room -= count;
    if (count > 0) answer.ready.push({ ...batch, count });
    if (count === size) continue;
    answer.held += size - count;
    answer.waiting.push({ ...batch, count: size - count });
  }
  return answer;
}

/** Replacements go to the corps that lack them, everybody else to the army. */
function joinForces(edit: GameEdit, { unitId, count, isAutoReplenish }: MilitaryQueueEntry): void {
  let left = count;
  while (isAutoReplenish && left > 0) {
    const { corpsReplenishQueue, militaryCorps, activeFronts } = edit.game;
    const target = pickReplenishTarget(unitId, corpsReplenishQueue, militaryCorps, activeFronts);
    if (!target) break;
    const joining = Math.min(left, target.deficit);
    left -= joining;
    fillCorps(edit, target.corps, { [unitId]: joining });
  }
  const { army } = edit.game;
  if (left > 0) edit.set({ army: { ...army, [unitId]: (army[unitId] ?? 0) + left } });
}

function fillCorps(edit: GameEdit, { id, status }: Corps, recruits: Army): void {
  const { corpsReplenishQueue, militaryCorps, activeBattles } = edit.game;
  const { [id]: gaps = {}, ...others } = corpsReplenishQueue;
  const open = withoutUnits(gaps, recruits);
  edit.set({
    corpsReplenishQueue: Object.keys(open).length > 0 ? { ...others, [id]: open } : others,
    militaryCorps: militaryCorps.map((corps) =>
      corps.id === id ? { ...corps, units: addUnitMaps(corps.units, recruits) } : corps,
    ),
  });
  if (status !== 'in_combat') return;
  // The troops of a battle are those of its corps at the end: recruits fight too.
  edit.set({
    activeBattles: activeBattles.map((battle) => {
      const side = (['attacker', 'defender'] as const).find((one) => battle[one].corpsIds.includes(id));
      if (!side || !isEngagementActive(battle)) return battle;
      return { ...battle, [side]: { ...battle[side], currentUnits: addUnitMaps(battle[side].currentUnits, recruits) } };
    }),
  });
}

function announce(edit: GameEdit, ready: Queue): void {
  const total = countQueue(ready);
  if (total > UNITS_NAMED) {
    const names = ready.slice(0, 3).map(({ unitId }) => getUnitName(unitId));
    edit.log(LOG_LINES.manyTrained.write({ count: total, examples: names.join('、') }));
    return;
  }
  for (const { unitId, count } of ready) {
    const name = getUnitName(unitId);
    edit.log(LOG_LINES.unitsTrained.write({ units: count === 1 ? name : `${count} 个 ${name}` }));
  }
}
