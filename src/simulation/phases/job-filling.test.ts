/*
 * Checks who gets hired into open jobs, and how much wealth moves with them. A table covers single
 * rules by head count; a separate case follows the money when poor members rise into a well-paid
 * stratum.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { PerStratum } from '../../content/records';
import { fixDice } from '../../testing/dice';
import { fillJobVacancies, type JobMarket } from './job-filling';

// A high roll keeps the rare lucky promotion out: 50 members give a chance of 0.005, far below
// 0.99.
beforeEach(() => fixDice(0.99));
afterEach(() => vi.restoreAllMocks());

function hire(popStructure: PerStratum, jobsAvailable: PerStratum, fields: Partial<JobMarket> = {}) {
  const getExpectedWage = () => 10;
  const wealth: PerStratum = {};
  const market = { popStructure, jobsAvailable, wealth, getExpectedWage, getHeadTaxRate: () => 0.1 };
  return fillJobVacancies({ ...market, effectiveTaxModifier: 1, ...fields });
}

// The quotas behind the counts: 4 of 20 scribes missing is a small gap, so floor(4 * 0.25) = 1 is
// hired. With all 9 missing it is floor(9 * 0.75) = 6.
it.each([
  { name: 'nobody for low jobs but the unemployed', people: { serf: 50 }, jobs: { peasant: 9 }, hired: { peasant: 0 } },
  {
    name: 'a single vacancy at once',
    people: { unemployed: 5, peasant: 9 },
    jobs: { peasant: 10 },
    hired: { peasant: 10 },
  },
  {
    name: 'a quarter of a small gap',
    people: { scribe: 16, unemployed: 90 },
    jobs: { scribe: 20 },
    hired: { scribe: 17 },
  },
  { name: 'no official', people: { unemployed: 50 }, jobs: { official: 5 }, hired: { official: 0 } },
  {
    name: 'nobody out of a place as good',
    people: { cleric: 9 },
    jobs: { scribe: 9, cleric: 9 },
    hired: { scribe: 0 },
  },
  {
    name: 'those of better standing even out of their places',
    people: { engineer: 9 },
    jobs: { scribe: 9, engineer: 9 },
    hired: { scribe: 6 },
  },
])('hires $name', ({ people, jobs, hired }) => {
  // The people are copied because hiring writes into the structure it receives.
  const { popStructure } = hire({ ...people }, jobs, { wealth: { unemployed: 1e6, engineer: 1e6, cleric: 1e6 } });
  for (const [id, count] of Object.entries(hired)) expect(popStructure[id as 'serf'] ?? 0).toBe(count);
});

it('lends the poor what an empty, well-paid place asks for, and lets everybody take his share along', () => {
  // Ten of ten places are empty, so the quota is 7, but members without the means are held to
  // ceil(10 * 0.4) = 4. Each worker takes 500 / 100 = 5 along, which leaves 480.
  const { popStructure, wealth } = hire({ worker: 100 }, { worker: 100, capitalist: 10 }, { wealth: { worker: 500 } });
  expect(popStructure).toEqual({ worker: 96, capitalist: 4 });
  expect(wealth.worker).toBe(480);
  expect(wealth.capitalist).toBeGreaterThan(1000);
});
