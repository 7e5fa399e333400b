/*
 * Checks the rules of stability, influence, buffs and exodus on very small countries, where the
 * outcome can be followed by hand. Stability is tested as a plain function of its terms; the other
 * tests prepare a Day, run the phase and read what it left there.
 */
import { expect, it } from 'vitest';
import { startDay } from '../../testing/day';
import { official } from '../../testing/official';
import type { StratumBuff } from '../contract';
import { applyExodusAndPenalties } from './exodus';
import { calculateStability, settleInfluence, updateBuffs } from './stability';

const nobody = { popStructure: {}, classApproval: {}, classInfluence: {}, totalInfluence: 0 };
/**
 * One peasant holds the whole say and is fully content, so the target is 100 and a day closes a
 * twentieth of the gap from 50: 52.5. With events at -40 and anger at 10 the target is 50 and
 * nothing moves; with a bonus of -0.1 it is 90, which gives 52.
 */
const content = {
  popStructure: { peasant: 1, serf: 0 },
  classApproval: { peasant: 100 },
  classInfluence: { peasant: 10 },
  totalInfluence: 10,
};
const calm = { newActiveBuffs: [], newActiveDebuffs: [] };

it.each([
  { name: 'an empty country stays in the middle', terms: nobody, stability: 50, efficiency: 1 },
  { name: 'a twentieth of the way up', terms: content, stability: 52.5, efficiency: 1.025 },
  {
    name: 'events and anger count',
    terms: { ...content, eventStabilityModifier: -40, extraStabilityPenalty: 10 },
    stability: 50,
    efficiency: 1,
  },
  {
    name: 'a tenth off for a quarrelling cabinet',
    terms: { ...content, stabilityBonus: -0.1 },
    stability: 52,
    efficiency: 1.02,
  },
])('stability: $name', ({ terms, stability, efficiency }) => {
  const result = calculateStability({ ...calm, ...terms });
  expect(result.stabilityValue).toBeCloseTo(stability);
  expect(result.efficiency).toBeCloseTo(efficiency);
});

it('leaves the people most of the say in a village with a few officials', () => {
  const officials = ['a', 'b', 'c'].map((id) => official({ id, sourceStratum: 'peasant' }));
  const day = startDay({ officials });
  Object.assign(day.popStructure, { peasant: 20, miner: 60, official: 3 });
  settleInfluence(day);
  // Officials may add at most half of the people's own influence, so the total grows to at most
  // 1.5 times and the miners keep at least two thirds of their former share.
  expect((day.influence.miner ?? 0) / day.totalInfluence).toBeGreaterThan(0.3);
});

it('counts the days of passing buffs and makes those of the strata anew', () => {
  // 1.7 days count as one and run out, 3 become 2, and the peasants' buff has no duration and is
  // dropped.
  const activeBuffs: StratumBuff[] = [{ duration: 1.7 }, { duration: 3 }, { class: 'peasant', production: 1 }];
  const day = startDay({ activeBuffs, classApproval: { landowner: 90 } });
  day.popStructure.landowner = 100;
  // updateBuffs reads the shares of influence, so they must be settled first.
  settleInfluence(day);
  updateBuffs(day);
  // Alone in the country, they count double.
  expect(day.activeBuffs).toMatchObject([{ duration: 2 }, { class: 'landowner', taxIncome: 0.3 }]);
});

it.each([
  { approval: 0, share: 0.05, left: 90, anger: 0 },
  { approval: 19.5, share: 0.05, left: 97, anger: 0 },
  { approval: 10, share: 0.1, left: 100, anger: 0 },
  { approval: 15, share: 0.5, left: 100, anger: 0.125 },
])('at approval $approval with $share of the say, $left of 100 stay', ({ approval, share, left, anger }) => {
  const day = startDay({ classApproval: { miner: approval }, classWealth: { miner: 1000 } });
  day.popStructure.miner = 100;
  day.influence = { miner: share };
  // With a total of 1 the influence is itself the share.
  day.totalInfluence = 1;
  applyExodusAndPenalties(day);
  expect(day.popStructure.miner).toBe(left);
  // Each miner starts with 10 silver, and those who leave take theirs along.
  expect(day.wealth.miner).toBeCloseTo(10 * left);
  expect(day.extraStabilityPenalty).toBeCloseTo(anger);
});
