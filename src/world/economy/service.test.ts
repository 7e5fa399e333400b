/*
 * Runs the daily economy update on small made-up nations and on all templates, and checks what
 * comes out. The short tests each pin one rule: when growth falls due, what a nation's turn in the
 * rotation changes, and how dirty flags carry over from day to day. Each update's result is fed
 * into the next day where a rule spans several days. The last test drives the whole rotation for
 * 900 days and looks only at broad bounds.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation } from '../records';
import { NATION_TEMPLATES } from '../templates';
import { planVirtualBuildings, updateVirtualBuildings } from './building-plan';
import { migrateLegacyNationEconomy } from './legacy';
import { AIEconomyService } from './service';

const surroundings = { epoch: 0, difficulty: 'normal', playerPopulation: 1000, playerPerCapitaWealth: 20 } as const;

afterEach(() => vi.restoreAllMocks());

/**
 * Buildings are planned before the first update, because production, jobs and science are all
 * counted from them.
 */
function settle(fields: Partial<Nation> = {}): Nation {
  const settled = nation(fields);
  planVirtualBuildings(settled);
  return settled;
}

describe('a day of a nation', () => {
  it('grows it ten days after the last growth, the first time on day 10', () => {
    let host = settle();
    const growthDays: number[] = [];
    // The update reads a missing growth day, held as a negative number, as max(0, 3 - 10) = 0 on
    // the first tick here, so the ten days are up on day 10.
    for (let tick = 3; tick <= 31; tick++) {
      const before = host.economyTraits?.lastGrowthTick;
      host = AIEconomyService.update({ ...surroundings, nation: host, tick });
      if (host.economyTraits?.lastGrowthTick === tick && before !== tick) growthDays.push(tick);
    }
    expect(growthDays).toEqual([10, 20, 30]);
  });

  it('grows it no further once it has left the player far behind', () => {
    // Both runs differ only in the player's population, so the standstill at 160 can't come from
    // the nation itself.
    const grow = (playerPopulation: number) => {
      const host = settle({ population: 400, epoch: 3 });
      const grown = AIEconomyService.update({ ...surroundings, epoch: 3, nation: host, tick: 10, playerPopulation });
      return grown.population;
    };
    expect(grow(160)).toBe(400);
    expect(grow(400)).toBeGreaterThan(400);
  });

  it('keeps the same stocks under both names', () => {
    const { inventory, nationInventories } = AIEconomyService.update({ ...surroundings, nation: settle(), tick: 1 });
    expect(inventory?.food).toBeGreaterThanOrEqual(80);
    expect(nationInventories).toEqual(inventory);
  });

  it('counts every good in store among its riches', () => {
    const host = settle({ nationInventories: { food: 1000, semiconductors: 1000 } });
    const { aiEconomyMetrics } = AIEconomyService.update({ ...surroundings, nation: host, tick: 1 });
    expect(aiEconomyMetrics?.inventoryAssetValue).toBeGreaterThan(100_000);
  });

  it('gathers science on its turns only, and less of it at war', () => {
    const learned = (isAtWar: boolean, allowHeavyUpdate: boolean) => {
      const scholar = settle({ isAtWar, _scienceAccum: 100, _cultureAccum: 50 });
      const day = { ...surroundings, nation: scholar, tick: 1, allowHeavyUpdate };
      const after = AIEconomyService.update(day);
      const supply = after.virtualEconomy?.buildingSupplyByResource?.science ?? 0;
      // The 100 that the nation starts with is taken off, which leaves the gain of this one day.
      return { supply, gained: (after._scienceAccum ?? 0) - 100 };
    };
    const peace = learned(false, true);
    expect(peace.supply).toBeGreaterThan(0);
    expect(peace.gained).toBeCloseTo(peace.supply * 0.4);
    const war = learned(true, true);
    // War keeps 60 percent of the peacetime 0.4, hence 0.24. Each gain is measured against its own
    // run's supply, as the two may differ.
    expect(war.gained).toBeCloseTo(war.supply * 0.24);
    expect(learned(false, false).gained).toBe(0);
  });

  it('follows lost buildings day by day until its turn, but for a growth step', () => {
    const quiet = AIEconomyService.update({ ...surroundings, nation: settle(), tick: 1 });
    // The flag is set by hand, since the update itself doesn't compare buildings with the day
    // before.
    const ruined: Nation = {
      ...quiet,
      virtualBuildings: { farm: 10 },
      economyDirtyFlags: { ...quiet.economyDirtyFlags, laborDirty: true },
    };
    const live = (host: Nation, tick: number) =>
      AIEconomyService.update({ ...surroundings, nation: host, tick, allowHeavyUpdate: false });
    const before = quiet.virtualLabor?.employment ?? 0;
    const struck = live(ruined, 2);
    const left = struck.virtualLabor?.employment ?? 0;
    expect(left).toBeLessThan(before);
    // No flag is set for this second loss: off its turn the nation keeps the old flags, so labour
    // is counted again anyway.
    expect(live({ ...struck, virtualBuildings: { farm: 5 } }, 3).virtualLabor?.employment).toBeLessThan(left);
    // Day 10 is a growth day, and off its turn the growth step keeps the cached labour, so the
    // losses don't show. The flag outlives it, and day 11 counts them.
    const grown = live(ruined, 10);
    expect(grown.virtualLabor?.employment).toBe(before);
    expect(live(grown, 11).virtualLabor?.employment).toBeLessThan(before);
  });

  it('leaves a nation alone whose figures make no sense', () => {
    const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
    const broken = nation({ epoch: -1 });
    // The very same object must come back, not a copy.
    expect(AIEconomyService.update({ ...surroundings, nation: broken, tick: 1 })).toBe(broken);
    expect(complaint).toHaveBeenCalledOnce();
  });
});

it('keeps all nations of every era alive and within bounds for years', () => {
  const slices = 15;
  const nations = NATION_TEMPLATES.map((template, at) =>
    settle({ ...template, epoch: at % 10, wealth: 2 * template.wealth, isAtWar: at % 7 === 0 }),
  );
  for (let tick = 1; tick <= 900; tick++) {
    for (const [at, host] of nations.entries()) {
      // Four nations share a slot: numbers 0 to 3 have their turn on multiples of 15, number 5 on
      // days 1, 16, 31 and so on. The slots cover numbers 0 to 59.
      const allowHeavyUpdate = Math.floor(at / 4) === tick % slices;
      const epoch = host.epoch ?? 0;
      const next = AIEconomyService.update({
        ...surroundings,
        nation: migrateLegacyNationEconomy(host),
        tick,
        epoch,
        allowHeavyUpdate,
        previousSliceDay: tick - slices,
      });
      // Buildings change after the day's update and on its new record, which is then carried into
      // the next day.
      if (allowHeavyUpdate) updateVirtualBuildings(next, epoch, tick, tick - slices);
      nations[at] = next;
    }
  }
  for (const host of nations) {
    const where = `${host.id} in era ${host.epoch}`;
    // JSON writes NaN and Infinity as null, so this one search finds a broken figure at any depth
    // of the record.
    expect(JSON.stringify(host), where).not.toMatch(/null/);
    expect(host.population, where).toBeGreaterThan(100);
    expect(host.population, where).toBeLessThan(100_000);
    expect(host.wealth, where).toBeGreaterThan(500);
    expect(host.gdp, where).toBeGreaterThan(100);
  }
});
