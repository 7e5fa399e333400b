/*
 * Checks the life of an equipped ideology from refusal through equipping and removal to the end of
 * its rest, along with upgrades at the top level and slots per epoch. The state is passed by hand
 * from call to call, since the functions return only the fields they change.
 */
import { describe, expect, it } from 'vitest';
import {
  collectIdeology,
  equipIdeology,
  getIdeologySlotCount,
  tickIdeologyCooldowns,
  unequipIdeology,
} from './collection';

describe('slots', () => {
  const owned = {
    equippedIdeologies: ['humanism'],
    ideologyCollection: [
      { id: 'humanism', level: 1 },
      { id: 'deism', level: 3 },
    ],
    ideologyCooldowns: {},
    ideologySlotCount: 2,
  };

  // Several rows break two rules at once, which pins the order of the checks: ownership is
  // reported before cooldown, and cooldown before full slots.
  it.each([
    ['humanism', {}, '该理念已经装备在卡槽中'],
    ['baroque', { ideologyCooldowns: { baroque: 3 } }, '尚未获得该理念'],
    ['deism', { ideologyCooldowns: { deism: 3 }, ideologySlotCount: 1 }, '该理念正在冷却中，剩余3天'],
    ['deism', { ideologySlotCount: 1 }, '卡槽已满，请先移除一个理念'],
  ])('refuse %s: %j', (id, differences, message) => {
    expect(equipIdeology(id, { ...owned, ...differences })).toEqual({ success: false, message });
  });

  it('take an ideology, and let it rest for thirty days afterwards', () => {
    const { message, updatedState } = equipIdeology('deism', owned);
    expect(message).toBe('已装备"自然神论"');
    const removed = unequipIdeology('deism', { ...owned, ...updatedState }).updatedState;
    expect(removed?.equippedIdeologies).toEqual(['humanism']);
    let cooldowns = removed?.ideologyCooldowns ?? {};
    // Removal sets 30 days, so 29 ticks leave 1 and the thirtieth drops the key altogether.
    for (let day = 1; day < 30; day += 1) cooldowns = tickIdeologyCooldowns(cooldowns);
    expect(cooldowns).toEqual({ deism: 1 });
    expect(tickIdeologyCooldowns(cooldowns)).toEqual({});
    // An ideology already at level 3 still reports an upgrade, though its level stays at 3.
    expect(collectIdeology('deism', owned.ideologyCollection)).toMatchObject({ isUpgrade: true, newLevel: 3 });
    expect([0, 3, 9].map((epoch) => getIdeologySlotCount(epoch))).toEqual([3, 6, 8]);
  });
});
