/*
 * Turns orders for units into paid batches in the training queue, and batches back into resources.
 * An ordinary order is priced and checked as a whole, then paid and queued. Replacements after a
 * battle go a separate way, where their number is first cut to the free places. Units in training
 * count towards the capacity, so a batch takes up room from the moment it is queued. Cancelling
 * pays a refund at today's prices and shortens the queue. The state is changed through the edit
 * that the caller hands in.
 */
import { getBuilding } from '../content/buildings';
import { EPOCHS } from '../content/epochs';
import { LOG_LINES } from '../content/log-lines';
import type { BuildingId, PerBuilding, PerResource, ResourceId } from '../content/records';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { Army, Corps, MilitaryQueueEntry, MilitaryUnitType } from '../war/records';
import { getUnitName, getUnitType, sumUnitCounts } from '../war/units';
import type { GameEdit } from './game-edit';
import { getMarketPrice, getSilverPrice, type Purchase, pay, quote } from './purchases';

// Units are not bought into the army: they are paid for and queue up for training.

type Forces = Pick<GameState, 'army' | 'militaryQueue' | 'militaryCorps'>;

/** How many units the buildings can house. */
export function getMilitaryCapacity(buildings: PerBuilding): number {
  let capacity = 0;
  for (const key in buildings) {
    const id = key as BuildingId;
    // A building that the content doesn't know, or one without military capacity, adds nothing.
    capacity += (getBuilding(id)?.output.militaryCapacity ?? 0) * (buildings[id] ?? 0);
  }
  return capacity;
}

const countCorps = (corps: readonly Corps[]): number =>
  corps.reduce((sum, { isAI, units }) => sum + (isAI ? 0 : sumUnitCounts(units)), 0);

/** So many units begin their training on a day. */
export const getDailyTrainingStartLimit = (buildings: PerBuilding): number =>
  Math.max(10, Math.floor(getMilitaryCapacity(buildings) / 10));

/** Everybody under arms: the army, the corps, and whoever is being trained. */
export function getMilitarySize({ army, militaryQueue, militaryCorps }: Forces): number {
  // A batch without a usable count stands for one unit, here as well as when it is cancelled.
  const training = militaryQueue.reduce((sum, { count }) => sum + toFiniteNumber(count, 1), 0);
  return sumUnitCounts(army) + training + countCorps(militaryCorps);
}

/** Days. */
function getTrainingTime(unit: MilitaryUnitType, { modifiers }: Pick<GameState, 'modifiers'>): number {
  const speed = toFiniteNumber(modifiers.ministerEffects?.militaryTrainingSpeed);
  // A bonus can at most halve the time, and a negative one lengthens it. Five days with a bonus of
  // 0.25 make 3.75, rounded up to 4; the result is at least one day.
  return Math.max(1, Math.ceil((unit.trainingTime || 1) * Math.max(0.5, 1 - speed)));
}

function getRecruitCost(
  unit: MilitaryUnitType,
  count: number,
  { modifiers }: Pick<GameState, 'modifiers'>,
): PerResource {
  const { recruitCostMod = {} } = modifiers.ideologyRuleMods ?? {};
  const modifier = toFiniteNumber(recruitCostMod[unit.category]) + toFiniteNumber(recruitCostMod._global);
  // The modifiers for the unit's category and for all units add up, but can't push the price below
  // half.
  const scale = Math.max(0.5, 1 + modifier);
  const cost: PerResource = {};
  for (const key in unit.recruitCost) {
    const id = key as ResourceId;
    const plain = (unit.recruitCost[id] ?? 0) * count;
    // Rounded up once for the whole order, not for each unit: 3 units at 15 with a modifier of
    // -0.25 cost 45 * 0.75 = 33.75, so 34. Without a modifier the plain cost stays unrounded.
    cost[id] = modifier === 0 ? plain : Math.ceil(plain * scale);
  }
  return cost;
}

type Recruiting = Forces & Pick<GameState, 'epoch' | 'buildings' | 'resources' | 'market' | 'modifiers'>;
type RecruitAnswer =
  | { ok: true; unit: MilitaryUnitType; price: Purchase }
  | { ok: false; reason: string; isFull?: boolean; price?: Purchase };

/** What units cost, or why they can't be had. */
export function quoteRecruits(unitId: string, count: number, game: Recruiting): RecruitAnswer {
  const unit = getUnitType(unitId);
  // The empty reason keeps recruitUnit from logging anything about an unknown unit.
  if (!unit) return { ok: false, reason: '' };
  const price = quote(game, getRecruitCost(unit, count, game));
  // The first check that fails gives the reason, so their order decides what the player reads.
  // Only the two refusals over capacity set isFull, which silences them for automatic orders.
  const refuse = (reason: string, isFull?: boolean): RecruitAnswer => ({ ok: false, reason, isFull, price });
  if (unit.epoch > game.epoch) return refuse(`需要升级到 ${EPOCHS[unit.epoch]?.name} 才能训练 ${unit.name}`);
  if (price.missing === 'goods') return refuse(`资源不足，无法训练 ${count} 个 ${unit.name}`);
  if (price.missing === 'silver') return refuse('银币不足，无法支付征兵物资费用。');
  const capacity = getMilitaryCapacity(game.buildings);
  if (capacity <= 0) return refuse('⚠️ 无军事容量，无法招募。请先建造兵营。', true);
  const size = getMilitarySize(game);
  // An order is taken whole or not at all: with 18 of 20 places in use, 2 more fit and 3 are
  // refused.
  if (size + count > capacity) return refuse(`军事容量不足（${size}/${capacity}），还需要 ${count} 个空位。`, true);
  return { ok: true, unit, price };
}

export interface RecruitOptions {
  silent?: boolean;
  /** Recruited by the game itself: it keeps quiet about a full barracks. */
  auto?: boolean;
  count?: number;
}

/** Pays for units and queues them. Returns whether it did. */
export function recruitUnit(edit: GameEdit, unitId: string, options: RecruitOptions = {}): boolean {
  const { silent = false, auto = false } = options;
  // An order is for at least one whole unit: 2.7 becomes 2, and 0 or less becomes 1.
  const count = Math.max(1, Math.floor(toFiniteNumber(options.count, 1)));
  const answer = quoteRecruits(unitId, count, edit.game);
  if (!answer.ok) {
    if (answer.reason && !silent && !(auto && answer.isFull)) edit.log(answer.reason);
    return false;
  }
  const { unit, price } = answer;
  pay(edit, price, 'recruit_unit', { unitId, count });
  analytics.trackRecruit(unitId, count);
  analytics.trackResourceSink('silver', price.silver, 'military', unitId);
  const totalTime = getTrainingTime(unit, edit.game);
  const { militaryQueue } = edit.game;
  // A batch has a single countdown, so an order joins only one that hasn't started and takes
  // equally long; a changed training speed therefore opens a new batch. Replacements stay apart
  // because their mark holds for the whole batch.
  const at = militaryQueue.findIndex(
    (batch) =>
      batch.unitId === unitId && batch.status === 'waiting' && batch.totalTime === totalTime && !batch.isAutoReplenish,
  );
  const batch: MilitaryQueueEntry = { unitId, count, status: 'waiting', remainingTime: totalTime, totalTime };
  edit.set({
    militaryQueue:
      at < 0
        ? [...militaryQueue, batch]
        : militaryQueue.map((old, index) => (index === at ? { ...old, count: old.count + count } : old)),
  });
  if (!silent) edit.log(`开始招募 ${count} 个 ${unit.name}，等待人员填补岗位...`);
  return true;
}

/** Queues replacements for what a battle has cost. The losses still stand in the army when this is called. */
export function handleAutoReplenishLosses(
  edit: GameEdit,
  losses: Army,
  { corpsLosses }: { corpsLosses?: Readonly<Record<string, Army>> } = {},
): void {
  const { game } = edit;
  const lost = sumUnitCounts(losses);
  if (!game.autoRecruitEnabled || !(lost > 0)) return;
  if (corpsLosses) rememberCorpsLosses(edit, corpsLosses);
  // The fallen are still in the army and must be taken off first: with capacity 20, size 20 and 5
  // lost, there are 5 places, where the bare difference would give none.
  const places = getMilitaryCapacity(game.buildings) - Math.max(0, getMilitarySize(game) - lost);
  const queued = queueReplacements(edit, losses, places);
  // Speaks up only when some but not all were queued; if nothing was, no message comes from here.
  if (queued > 0 && queued < lost) edit.log('⚠️ 军事容量不足，部分损失未能补充。');
}

/** Pays for as many replacements as there are places and queues them: all of these or none. Returns how many. */
export function queueReplacements(edit: GameEdit, losses: Army, places: number): number {
  const { game } = edit;
  let left = places;
  let queued = 0;
  const cost: PerResource = {};
  const batches: MilitaryQueueEntry[] = [];
  for (const [unitId, number] of Object.entries(losses)) {
    const unit = getUnitType(unitId);
    // Places go to the losses in the order they are listed: with 5 places and losses of 3 and 4,
    // the batches hold 3 and 2. Units that are skipped use up no place.
    const count = Math.min(left, Math.floor(number));
    if (!unit || unit.epoch > game.epoch || !(count > 0)) continue;
    left -= count;
    queued += count;
    for (const key in unit.recruitCost) {
      const id = key as ResourceId;
      cost[id] = (cost[id] ?? 0) + (unit.recruitCost[id] ?? 0) * count;
    }
    const totalTime = getTrainingTime(unit, game);
    batches.push({ unitId, count, status: 'waiting', totalTime, remainingTime: totalTime, isAutoReplenish: true });
  }
  // Replacements are dearer than recruits: the silver of their cost is paid besides their whole value.
  const price: Purchase = { ...quote(game, cost), silver: getSilverPrice(game, cost) + (cost.silver ?? 0) };
  // Up to here nothing has been changed, so giving up leaves stock and queue as they were. One
  // missing good stops all batches, since they are paid for together.
  if (batches.length === 0 || price.missingGoods.length > 0 || price.silver > (game.resources.silver ?? 0)) return 0;
  pay(edit, price, 'auto_replenish_cost');
  edit.set({ militaryQueue: [...edit.game.militaryQueue, ...batches] });
  edit.log(LOG_LINES.unitsReplaced.write({ units: queued, silver: Math.round(price.silver) }));
  return queued;
}

/** Replacements find their way back to the corps that need them. */
function rememberCorpsLosses(edit: GameEdit, corpsLosses: Readonly<Record<string, Army>>): void {
  // Copies are filled, both of the queue and of each corps' entry, so that the state in use isn't
  // altered before the edit sets it. Earlier gaps remain and add up: 2 missing and 3 lost make 5.
  const queue = { ...edit.game.corpsReplenishQueue };
  for (const [corpsId, losses] of Object.entries(corpsLosses)) {
    const missing = { ...queue[corpsId] };
    for (const [unitId, count] of Object.entries(losses)) {
      if (count > 0) missing[unitId] = (missing[unitId] ?? 0) + count;
    }
    queue[corpsId] = missing;
  }
  edit.set({ corpsReplenishQueue: queue });
}

/** Half of what a unit costs today, whatever was paid for it. */
function getRefund(unitId: string, count: number, game: Pick<GameState, 'market'>): PerResource {
  const { recruitCost = {} } = getUnitType(unitId) ?? {};
  const refund: PerResource = {};
  let value = recruitCost.silver ?? 0;
  for (const key in recruitCost) {
    const id = key as ResourceId;
    const amount = recruitCost[id] ?? 0;
    if (id === 'silver') continue;
    value += amount * getMarketPrice(game, id);
    // Halves are rounded down for one unit and then multiplied, so cancelling three at once gives
    // as much as one by one. A unit of 15 silver and 5 wood at a price of 2 is worth 25: each
    // brings back 2 wood and 12 silver.
    refund[id] = Math.floor(amount * 0.5) * count;
  }
  refund.silver = Math.floor(value * 0.5) * count;
  return refund;
}

function giveBack(edit: GameEdit, refund: PerResource, reason: string, meta?: Record<string, unknown>): void {
  for (const key in refund) {
    const id = key as ResourceId;
    edit.changeStock(id, refund[id] ?? 0, reason, meta);
  }
}

export function cancelTraining(edit: GameEdit, queueIndex: number, count = 1): void {
  const { militaryQueue } = edit.game;
  const batch = militaryQueue[queueIndex];
  if (!batch) return;
  const size = toFiniteNumber(batch.count, 1);
  // Asking for more than the batch holds cancels all of it; fractions are dropped, and zero or
  // less does nothing.
  const number = Math.min(Math.floor(count), size);
  if (!(number > 0)) return;
  const { unitId } = batch;
  for (let cancelled = 0; cancelled < number; cancelled += 1) analytics.trackCancelTraining(unitId);
  const meta = { unitId, queueIndex, cancelCount: number };
  giveBack(edit, getRefund(unitId, number, edit.game), 'cancel_training_refund', meta);
  edit.set({
    militaryQueue: militaryQueue.flatMap((entry, index) => {
      // Only the chosen batch shrinks, and it disappears once nobody is left in it. The others
      // keep their order, but those behind it move up by one, so an index kept from before may
      // point elsewhere.
      if (index !== queueIndex) return [entry];
      return size > number ? [{ ...entry, count: size - number }] : [];
    }),
  });
  const name = getUnitName(unitId);
  edit.log(number === 1 ? `取消训练 ${name}，返还50%资源` : `取消训练 ${number} 个 ${name}，返还50%资源`);
}

export function cancelAllTraining(edit: GameEdit): void {
  const { militaryQueue } = edit.game;
  if (militaryQueue.length === 0) return;
  // Refunds are added up over the queue first, so each resource is booked once and not once per
  // batch.
  const refund: PerResource = {};
  let units = 0;
  for (const { unitId, count } of militaryQueue) {
    units += toFiniteNumber(count, 1);
    const part = getRefund(unitId, toFiniteNumber(count, 1), edit.game);
    for (const key in part) {
      const id = key as ResourceId;
      refund[id] = (refund[id] ?? 0) + (part[id] ?? 0);
    }
  }
  analytics.trackCancelAllTraining(units);
  giveBack(edit, refund, 'cancel_all_training_refund');
  edit.set({ militaryQueue: [] });
  edit.log(`一键取消了 ${units} 个训练任务，返还50%资源`);
}
