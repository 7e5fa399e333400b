/*
 * Checks how building plans of computer nations are scaled, made, kept, grown, repaired and marked
 * as changed. The nations come from the `nation` helper with a few fields replaced, and the
 * functions change them in place, so many checks read the record after the call. The population
 * check goes on through `computeVirtualLabor`, which ties the size of a plan to the labour market.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation } from '../records';
import {
  allocateBuildingCounts,
  getBuildingTarget,
  getProductionIntegrity,
  markEconomyDirty,
  planVirtualBuildings,
  updateVirtualBuildings,
} from './building-plan';
import { computeVirtualLabor } from './labour';

const count = (buildings: Nation['virtualBuildings'] = {}) => Object.values(buildings).reduce((a, b) => a + b, 0);

// In the first case the exact shares of 5 are 4.55 and 0.45: the farms round down to 4 and the
// mine is raised to 1. In the second, three kinds compete for two places, so the two largest get
// one each.
it.each([
  [{ farm: 10, mine: 1 }, 5, { farm: 4, mine: 1 }],
  [{ farm: 3, mine: 1, quarry: 2 }, 2, { farm: 1, quarry: 1 }],
  [{ farm: 3, mine: 0 }, 7, { farm: 7 }],
  [{}, 7, {}],
])('scales %o to %i', (counts, total, scaled) => {
  expect(allocateBuildingCounts(counts, total)).toEqual(scaled);
});

describe('the plan of a nation', () => {
  it('uses only buildings of its era and adds what the player owns there', () => {
    const host = nation();
    planVirtualBuildings(host, 0, {
      overseasInvestments: [
        {
          id: 'oi',
          targetNationId: host.id,
          buildingId: 'coal_mine',
          ownerStratum: 'capitalist',
          strategy: 'PROFIT_MAX',
          investmentAmount: 100,
          count: 3,
          createdDay: 0,
          operatingData: { outputValue: 0, inputCost: 0, wageCost: 0, profit: 0 },
          status: 'operating',
        },
      ],
    });
    // Own and foreign counts of a kind are added up, so exactly 3 also shows that the nation
    // planned no coal mine itself.
    expect(host.virtualBuildings).toMatchObject({ coal_mine: 3 });
    expect(host.virtualBuildings).not.toHaveProperty('large_estate');
    expect(Math.abs(count(host.virtualBuildings) - 3 - getBuildingTarget(host, 0))).toBeLessThanOrEqual(1);
    expect(host.virtualBuildingsBaseline).toEqual(host.virtualBuildings);
  });

  it.each([
    [0, 60],
    [2, 500],
    [5, 2000],
    [9, 100_000],
  ])('in era %i fits a nation of %i people', (epoch, population) => {
    const village = nation({ population, epoch });
    planVirtualBuildings(village, epoch);
    const { laborForce, employmentRate, jobsByClass } = computeVirtualLabor(village);
    const jobs = Object.values(jobsByClass).reduce((a, b) => a + b, 0);
    expect(employmentRate).toBeGreaterThan(0.8);
    expect(jobs / laborForce).toBeLessThan(2.1);
  });

  it('is made anew only when its size no longer fits', () => {
    // With a target of 200 a plan is kept from 150 to 300 buildings, so 150 is the smallest that
    // stays and 140 is replaced.
    const kept = nation({ virtualBuildings: { farm: 150 } });
    const replanned = nation({ virtualBuildings: { farm: 140 } });
    expect(getBuildingTarget(kept, 0)).toBe(200);
    expect(count(planVirtualBuildings(kept))).toBe(150);
    expect(count(planVirtualBuildings(replanned))).toBeGreaterThan(190);
  });

  it('grows and heals in every nation, however rarely its turn comes', () => {
    for (let slice = 0; slice < 15; slice++) {
      // 160 is exactly 80% of the target of 200, which is not low enough for a repair, so growth
      // alone can raise it.
      const small = nation({ virtualBuildings: { farm: 160 }, virtualBuildingsBaseline: { farm: 160 } });
      const ruined = nation({ virtualBuildings: { farm: 10 }, virtualBuildingsBaseline: { farm: 10, mine: 190 } });
      ruined.isAtWar = true;
      // The spans of 15 days join without gaps, so for each slice one of them contains day 60,
      // even if no turn falls on it.
      for (let day = slice; day <= 90; day += 15) {
        updateVirtualBuildings(small, 0, day, day - 15);
        updateVirtualBuildings(ruined, 0, day, day - 15);
      }
      expect(count(small.virtualBuildings), `slice ${slice}`).toBeGreaterThan(160);
      expect(count(ruined.virtualBuildings), 'nobody builds in wartime').toBe(10);

      ruined.isAtWar = false;
      // This span contains day 90 but no multiple of 60, so the nation repairs instead of growing.
      // A tenth of the 190 missing buildings is 19, and all go to mines, the one kind that was
      // lost.
      updateVirtualBuildings(ruined, 0, 90 + slice + 1, 89);
      expect(ruined.virtualBuildings?.mine, 'what was lost comes back first').toBe(19);
    }
  });

  it('loses the goods whose buildings burnt', () => {
    const ruined = nation({
      virtualBuildings: { farm: 10, quarry: 5 },
      virtualBuildingsBaseline: { farm: 10, quarry: 10, lumber_camp: 10 },
    });
    const { food, stone, wood } = getProductionIntegrity(ruined) ?? {};
    // Half the quarries give 0.3 + 0.7 * 0.5 = 0.65, and no lumber camp at all still leaves 0.3.
    expect([food, stone, wood].map((factor) => factor?.toFixed(2))).toEqual(['1.00', '0.65', '0.30']);
  });

  it('is marked as changed over flags that were cleared before', () => {
    const host = nation({ economyDirtyFlags: { buildingsDirty: false, laborDirty: false, warDirty: true } });
    markEconomyDirty(host, { investmentDirty: true });
    expect(host.economyDirtyFlags).toEqual({
      buildingsDirty: true,
      laborDirty: true,
      resourcesDirty: true,
      warDirty: true,
      investmentDirty: true,
    });
  });
});
