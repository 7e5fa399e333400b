/*
 * Checks how the political stances of officials turn into unity, a ruling faction, bonuses and
 * policy slots. Cabinets are built from three head counts, for left, center and right, so each row
 * can be worked out by hand. The rows sit at or near the thresholds of the code under test.
 */
import { describe, expect, it } from 'vitest';
import { official } from '../testing/official';
import {
  calculateCabinetEffects,
  calculateCabinetSynergy,
  calculateFactionDominance,
  getPolicySlotCount,
} from './cabinet';

const STANCES = { left: 'populares', center: 'republicanism', right: 'conservatism' } as const;

/** A cabinet by where its members stand. */
const cabinet = ([left = 0, center = 0, right = 0]: readonly number[]) =>
  Object.entries({ left, center, right }).flatMap(([spectrum, count]) =>
    Array.from({ length: count }, () => official({ politicalStance: STANCES[spectrum as keyof typeof STANCES] })),
  );

// Three on the left and one on the right differ by 3 from the empty center: 50 + 50 × 3/4 = 87.5,
// rounded to 88 and so above the 85 where united ends.
it.each([
  [[0, 0, 0], 50, 'diverse'],
  [[2, 2, 2], 50, 'diverse'],
  [[1, 1, 0], 75, 'united'],
  [[3, 0, 1], 88, 'extreme'],
] as const)('finds the unity of a cabinet of %j', (members, synergy, level) => {
  expect(calculateCabinetSynergy(cabinet(members))).toMatchObject({ synergy, level });
});

describe('a faction rules the cabinet', () => {
  // Five of 9 posts just suffice, as half of 9 is rounded up, and 3 of 5 is exactly 60%. The rows
  // without a faction expect null: too few posts filled, an era too early, and a largest group of
  // only 2 in 4.
  it.each([
    { members: [3, 1, 1], capacity: 9, epoch: 5, faction: 'left', percentage: 60 },
    { members: [0, 0, 1], capacity: 2, epoch: 5, faction: 'right', percentage: 100 },
    { members: [0, 4, 0], capacity: 9, epoch: 5 },
    { members: [5, 0, 0], capacity: 5, epoch: 4 },
    { members: [2, 1, 1], capacity: 4, epoch: 6 },
  ] as const)('$members of $capacity in era $epoch: $faction', ({ members, capacity, epoch, ...expected }) => {
    const dominance = calculateFactionDominance(cabinet(members), capacity, epoch);
    if ('faction' in expected) expect(dominance).toMatchObject(expected);
    else expect(dominance).toBeNull();
  });

  it('and pleases its own strata', () => {
    const effects = calculateCabinetEffects(cabinet([0, 4, 0]), 4, 5);
    // Full agreement is the extreme level, which adds no stability, so the 0.03 comes from the
    // center's dominance alone.
    expect(effects).toMatchObject({ stabilityMod: 0.03, diplomaticRelationsMod: 0.5, approvalBonus: {} });
    expect(calculateCabinetEffects(cabinet([0, 0, 4]), 4, 5).approvalBonus).toMatchObject({ merchant: 5 });
    expect(calculateCabinetEffects(cabinet([0, 0, 4]), 4, 4)).not.toHaveProperty('approvalBonus');
  });
});

// The second row adds 2 + 3/2 + (8 - 2)/3 + 3/2 + 1, each quotient rounded down, which makes 2 + 1
// + 2 + 1 + 1 = 7. The third would reach 33 and is held at 24.
it.each([
  [{}, 2],
  [{ officials: cabinet([3, 0, 0]), officialCapacity: 8, epoch: 3, polityEffects: { policySlots: 1 } }, 7],
  [{ officials: cabinet([30, 0, 0]), officialCapacity: 40, epoch: 9 }, 24],
  [{ polityEffects: { policySlots: -5 } }, 1],
])('counts the policy slots (%#)', (question, slots) => {
  expect(getPolicySlotCount(question)).toBe(slots);
});
