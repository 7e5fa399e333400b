/*
 * Checks how a day computed from an older state is merged with what the player did meanwhile. Each
 * case has three versions: what was sent, what is current and what was computed.
 */
import { expect, it } from 'vitest';
import { rebaseList, rebaseNestedCounts } from './player-changes';

// The grown entry counts 2 + 3 - 1 = 4 and keeps the day's profit, as the player did not touch
// that field.
it('lets the player win over the day, entry by entry', () => {
  const entry = (id: string, count: number, profit: number) => ({ id, count, profit });
  const sent = [entry('kept', 1, 0), entry('sold', 1, 0), entry('grown', 1, 0), entry('closed', 1, 0)];
  const [kept, , grown, closed] = sent;
  // The player sells one, adds to another and buys a third; the day closes one and counts its profits.
  const current = [kept, { ...grown, count: 3 }, closed, entry('bought', 5, 0)] as typeof sent;
  const computed = [entry('kept', 1, 7), entry('sold', 1, 7), entry('grown', 2, 7)];
  expect(rebaseList(computed, sent, current, { count: {} })).toEqual([
    entry('kept', 1, 7),
    entry('grown', 4, 7),
    entry('bought', 5, 0),
  ]);
});

// Food becomes 60 + 30 - 50 = 40. Relation c would reach 103 and stops at 100. Treaties are no
// amount, so the player's list replaces the computed one.
it('undoes nothing that the day did to the other stocks and relations of a nation', () => {
  const sent = { id: 'a', inventory: { food: 50, wood: 50 }, foreignRelations: { b: 40, c: 90 }, treaties: [1] };
  const current = { ...sent, inventory: { food: 30, wood: 50 }, foreignRelations: { b: 40, c: 95 }, treaties: [] };
  const computed = { ...sent, inventory: { food: 60, wood: 45, ale: 2 }, foreignRelations: { b: 42, c: 98 } };
  const amounts = { inventory: {}, foreignRelations: { max: 100 } };
  expect(rebaseList([computed], [sent], [current], amounts)).toEqual([
    { id: 'a', inventory: { food: 40, wood: 45, ale: 2 }, foreignRelations: { b: 42, c: 100 }, treaties: [] },
  ]);
});

// The quarry comes to 1 + 0 - 1 = 0, so its entry disappears altogether.
it('moves upgrades by as many as the player has moved them', () => {
  type Levels = Record<string, Record<number, number>>;
  const sent: Levels = { farm: { 1: 4 }, quarry: { 1: 1 } };
  const current: Levels = { farm: { 1: 3, 2: 1 }, quarry: {} };
  expect(rebaseNestedCounts({ farm: { 1: 5 }, quarry: { 1: 1 } }, sent, current)).toEqual({ farm: { 1: 4, 2: 1 } });
});
