/*
 * Checks how army, corps and training queue are fitted to the soldiers and barracks there are. The
 * first group calls the reconciling functions directly, apart from one run on a store; the second
 * puts a queue into a store, runs a single day of training and reads the state back. The figures
 * rest on one militia taking one soldier, so units and people can be compared directly.
 */
import { describe, expect, it } from 'vitest';
import { game } from '../testing/game';
import { createCorps } from '../war/corps';
import type { Corps, MilitaryQueueEntry } from '../war/records';
import { editGame } from './game-edit';
import { processTrainingQueue, reconcileArmyWithSoldiers, shrinkCorps } from './recruitment';
import { getMilitaryCapacity } from './training-orders';

const batch = (count: number, fields: Partial<MilitaryQueueEntry> = {}): MilitaryQueueEntry => ({
  unitId: 'militia',
  count,
  status: 'waiting',
  totalTime: 5,
  remainingTime: 5,
  ...fields,
});
/**
 * The day is taken off before finished batches are released, so a batch with remainingTime 1 is
 * ready in the same run.
 */
const training = (count: number, remainingTime = 3) => batch(count, { status: 'training', remainingTime });

describe('soldiers', () => {
  it('are never fewer than the army, give or take one', () => {
    // Five too many, one of them tolerated: 4 go. At 46 nothing changes, hence the null. Without
    // any soldiers the tolerance falls away and even a single unit is dismissed.
    const { updatedArmy, removedUnits, updatedQueue } = reconcileArmyWithSoldiers({ militia: 50 }, [], 45);
    expect([updatedArmy, removedUnits, updatedQueue]).toEqual([{ militia: 46 }, { militia: 4 }, null]);
    expect(reconcileArmyWithSoldiers({ militia: 46 }, [], 45).updatedArmy).toBeNull();
    expect(reconcileArmyWithSoldiers({ militia: 1 }, [], 0).updatedArmy).toEqual({});
  });

  it('are counted for the corps too, which shrink once their people are gone', () => {
    const corps = (count: number, status: Corps['status'] = 'deployed'): Corps => ({
      ...createCorps('甲'),
      units: { militia: count },
      status,
    });
    const count = (soldiers: number): (number | undefined)[] =>
      shrinkCorps([corps(60), corps(40), corps(100, 'in_combat')], soldiers).militaryCorps.map(
        ({ units }) => units.militia,
      );
    // Nine tenths of the 200 people in the corps are 180, so 180 soldiers suffice. With 80 the
    // excess is 100, shared by size: 30 and 20 go, while the 50 due from the corps in battle stay
    // for now.
    expect(count(180)).toEqual([60, 40, 100]);
    expect(count(80)).toEqual([30, 20, 100]);
    const ten = Array.from({ length: 10 }, () => corps(10));
    // Ten corps of 10 need 90. With 89 each owes a tenth of a man; the running sum sends one home,
    // where rounding each corps alone would send none.
    expect(shrinkCorps(ten, 89).dismissed).toEqual({ militia: 1 });
    // Here 25 are too many, 2.5 for each corps. The running sum rounds to 3, 5, 8, 10 and so on,
    // so the corps lose 3 and 2 in turn.
    expect(shrinkCorps(ten, 65).militaryCorps.map(({ units }) => units.militia)).toEqual([
      7, 8, 7, 8, 7, 8, 7, 8, 7, 8,
    ]);
    // Training counts the corps in full, without the tenth that may stay open: 50 soldiers less 40
    // leave 10 to begin.
    const store = game({
      buildings: barracks(200),
      militaryCorps: [corps(40)],
      militaryQueue: [batch(20)],
      popStructure: { soldier: 50 },
    });
    processTrainingQueue(editGame(store));
    expect(store.getState().militaryQueue).toMatchObject([{ count: 10, status: 'training' }, { count: 10 }]);
  });

  it('leave their training in time, the latest beginners first', () => {
    // Eleven trainees for 7 soldiers, one tolerated, leave 3 too many. They come from the batch
    // with 4 days to go and queue again at the end with their full time.
    const { updatedQueue, cancelledTraining } = reconcileArmyWithSoldiers({}, [training(5, 1), training(6, 4)], 7);
    expect(cancelledTraining).toEqual({ militia: 3 });
    expect(updatedQueue).toEqual([training(5, 1), training(3, 4), batch(3)]);
  });
});

/** Barracks for exactly so many units. */
function barracks(places: number) {
  // This relies on capacity growing evenly with the number of barracks, which may be a fraction
  // here.
  const each = getMilitaryCapacity({ barracks: 1 });
  return { barracks: places / each };
}

function train(queue: MilitaryQueueEntry[], places: number, army: number, soldiers: number) {
  const store = game({
    buildings: barracks(places),
    army: { militia: army },
    militaryQueue: queue,
    popStructure: { soldier: soldiers },
  });
  processTrainingQueue(editGame(store));
  const { militaryQueue, army: after, logs } = store.getState();
  return { queue: militaryQueue.map(({ count, status }) => `${count} ${status}`), army: after.militia, logs };
}

describe('a day of training', () => {
  // After the queue come places, army, soldiers, and the queue and army expected. In the second
  // case 95 of 100 places are taken: the 3 in training keep theirs, 2 of the 4 waiting fit, and no
  // soldier is free for them to begin.
  it.each([
    ['begins with as many as there are soldiers', [batch(20)], 200, 30, 40, ['10 training', '10 waiting'], 30],
    ['drops whom the barracks cannot take', [training(3), batch(4)], 100, 95, 95, ['3 training', '2 waiting'], 95],
    ['sends trained units to the army', [training(5, 1), training(2)], 100, 10, 50, ['2 training'], 15],
  ])('%s', (_, queue, places, army, soldiers, left, standing) => {
    const after = train(queue, places, army, soldiers);
    expect(after.queue).toEqual(left);
    expect(after.army).toBe(standing);
  });

  it('names the first batches of many', () => {
    // Eleven units are more than the ten that are still reported batch by batch, so one line names
    // the first three batches, here all of the same unit.
    const { logs } = train([training(5, 1), training(5, 1), training(1, 1)], 100, 0, 50);
    expect(logs[0]).toMatch(/^\[训练完成\] 11 个单位训练完成（例如：(.+)、\1、\1\.\.\.）。$/);
  });

  it('fills the gaps of a corps before the army', () => {
    // Of five trained units 3 close the gap and 2 join the army; the corps' emptied entry
    // disappears from the replenish queue. Without isAutoReplenish all five would go to the army.
    const corps = { ...createCorps('甲'), units: { militia: 7 } };
    const store = game({
      buildings: barracks(100),
      militaryCorps: [corps],
      corpsReplenishQueue: { [corps.id]: { militia: 3 } },
      militaryQueue: [{ ...training(5, 1), isAutoReplenish: true }],
    });
    processTrainingQueue(editGame(store));
    const { militaryCorps, army, corpsReplenishQueue } = store.getState();
    expect([militaryCorps[0]?.units.militia, army.militia, corpsReplenishQueue]).toEqual([10, 2, {}]);
  });
});
