/*
 * Holds the labour rules to figures that can be worked out by hand.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { allocateEmploymentByClass, computeVirtualLabor, getLaborParticipationRate } from './labour';

it('lets farmers step in where workers are missing', () => {
  const filled = allocateEmploymentByClass(
    { agrarian: 100, worker: 10, elite: 0, soldier: 0 },
    { agrarian: 50, worker: 40, elite: 0, soldier: 0 },
  );
  expect(filled.agrarian).toBe(50);
  // Ten workers leave 30 jobs open; idle farmers take 55% of them, 16.5.
  expect(filled.worker).toBeCloseTo(26.5);
});

it('has no work without buildings', () => {
  expect(computeVirtualLabor(nation())).toMatchObject({
    laborForce: 440,
    employment: 0,
    unemployment: 440,
    employmentRate: 0,
    wagePressure: 1.28,
  });
});

it('puts more people to work under a harsh overlord and in war', () => {
  const vassal = nation({
    isAtWar: true,
    economyTraits: { developmentRate: 1.5 },
    vassalPolicy: { labor: 'slavery', governance: 'direct_rule' },
  });
  // The sum is 0.44 + 0.16 + 0.04 + 0.03 + 0.06 + 0.015; eight epochs would add 0.176, but that
  // part stops at 0.16.
  expect(getLaborParticipationRate(vassal, 8)).toBeCloseTo(0.745);
});
