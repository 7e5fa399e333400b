/*
 * Tries the filter on the earliest era with no technologies, mixing known and unknown targets.
 */
import { expect, it } from 'vitest';
import { filterEffectsByUnlocks } from './availability';

it('leaves out the strata, goods and buildings of later eras', () => {
  const effects = {
    approval: { peasant: 5, capitalist: 5, soldier: 5 },
    stratumDemandMod: { capitalist: 0.1 },
    resources: { food: 10, coffee: 10 },
    buildingProductionMod: { all: 0.1, factory: 0.1 },
    stability: 3,
  };
  // `stratumDemandMod` is gone altogether, since its only stratum was dropped; `all` stays as a
  // group.
  expect(filterEffectsByUnlocks(effects, 0, [])).toEqual({
    approval: { peasant: 5, soldier: 5 },
    resources: { food: 10 },
    buildingProductionMod: { all: 0.1 },
    stability: 3,
  });
});
