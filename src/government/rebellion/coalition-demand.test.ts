/*
 * Checks who asks to join the coalition, what paying them off costs and how often they may ask.
 * All cases start from one shared context and vary single fields of it through copies.
 */
import { describe, expect, it } from 'vitest';
import type { StratumId } from '../../content/records';
import * as demands from './coalition-demand';

/**
 * Merchants hold 30 of 140, about 21%, and pass the bar of 20%; workers hold about 14% and don't.
 * The unemployed weigh more than the merchants but are passed over.
 */
const context: demands.CoalitionDemandContext = {
  rulingCoalition: ['peasant'],
  classInfluence: { peasant: 50, merchant: 30, worker: 20, unemployed: 40 },
  totalInfluence: 140,
  popStructure: { peasant: 100, merchant: 20, worker: 40, unemployed: 50 },
  classExpense: { merchant: 60 },
  daysElapsed: 60,
};

describe('a stratum that wants to rule too', () => {
  it('is the weightiest one outside the coalition that has work and people', () => {
    expect(demands.findCoalitionCandidateStratum(context)).toMatchObject({ key: 'merchant', influence: 30 });
    expect(demands.findCoalitionCandidateStratum({ ...context, rulingCoalition: ['peasant', 'merchant'] })).toBeNull();
  });

  it('can be paid off with a month of its expenses', () => {
    const event = demands.createCoalitionDemandEvent('merchant', context);
    expect(event).toMatchObject({ compensationAmount: 1800, targetStratum: 'merchant' });
    expect(event.options[1]?.effects).toMatchObject({ resources: { silver: -1800 }, classWealth: { merchant: 1800 } });
    const isRefused = (silver: number) =>
      demands.createCoalitionDemandEvent('merchant', { ...context, resources: { silver } }).options[1]?.disabled;
    // The cost is 60 a day for 30 days, so a treasury of 1800 is just enough.
    expect([1800, 1799].map(isRefused)).toEqual([false, true]);
  });

  it('waits between two demands', () => {
    const lastDays = new Map<StratumId, number>();
    const asksOn = (daysElapsed: number) =>
      demands.maybeCreateCoalitionDemand({ ...context, daysElapsed }, 60, lastDays) !== null;
    // The map carries over between calls: day 59 is too early, day 60 asks, day 100 is 40 days
    // later, day 120 is 60.
    expect([59, 60, 100, 120].map(asksOn)).toEqual([false, true, false, true]);
  });
});
