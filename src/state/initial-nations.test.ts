/*
 * Checks the starting nations against their templates: their order, which of them are known, the
 * range of their budgets, whole-numbered stocks, and how far a large player scales those of the
 * eras already reached.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { NATION_TEMPLATES } from '../world/templates';
import { createInitialNations } from './initial-nations';

afterEach(() => vi.restoreAllMocks());

describe('createInitialNations', () => {
  it('makes every nation, of which only those of the first era are known', () => {
    const nations = createInitialNations();
    expect(nations.map(({ id }) => id)).toEqual(NATION_TEMPLATES.map(({ id }) => id));
    for (const nation of nations) {
      expect(nation.discovered, nation.id).toBe(nation.appearEpoch === 0);
      const share = (nation.budget ?? 0) / (nation.wealth ?? 0);
      expect(share > 0.11 && share <= 0.42, nation.id).toBe(true);
      expect(Object.values(nation.inventory ?? {}).every(Number.isInteger), nation.id).toBe(true);
    }
  });

  it('fits the nations of the eras already reached to the size of the player', () => {
    // With each draw held at 0.5 both calls start from the same numbers, so the ratios below show
    // the fitting alone, apart from rounding down.
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    const plain = createInitialNations();
    // Both factors hit their upper limit: 0.75 + 6000 / 6000 is cut to 1.35, and 0.7 + 100000 /
    // 60000 to 1.3.
    const fitted = createInitialNations({ epoch: 3, population: 6000, resources: { silver: 100000 } });
    for (const [at, nation] of fitted.entries()) {
      const { appearEpoch = 0, population = 0, wealth = 0 } = plain[at] ?? {};
      const reached = appearEpoch > 0 && appearEpoch <= 3;
      expect((nation.population ?? 0) / population, nation.id).toBeCloseTo(reached ? 1.35 : 1, 2);
      expect((nation.wealth ?? 0) / wealth, nation.id).toBeCloseTo(reached ? 1.3 : 1, 2);
      expect(nation.discovered, nation.id).toBe(appearEpoch <= 3);
    }
  });
});
