/*
 * Checks building by ministers and upgrades by owners and officials on prepared days. The minister
 * cases start from one day on which building succeeds, and each failing case spoils a single
 * condition. The upgrade cases vary wealth and goods, or ask for more than there is.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { TECHS } from '../../content/techs';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { official } from '../../testing/official';
import type { SimulationParams } from '../contract';
import { letMinistersBuild, upgradeBuildings } from './expansion';

afterEach(() => vi.restoreAllMocks());

const techsUnlocked = TECHS.map(({ id }) => id);

/**
 * The given fields come last and override the defaults. Tick 20 with a last building on day 0 is
 * past both cooldowns.
 */
function govern(fields: Partial<SimulationParams> = {}) {
  const day = startDay({
    officials: [official({ id: 'minister' })],
    ministerAssignments: { industry: 'minister' },
    ministerAutoExpansion: { industry: true },
    lastMinisterExpansionDay: 0,
    resources: { silver: 40_000 },
    buildings: { loom_house: 5 },
    tick: 20,
    ...fields,
  });
  day.popStructure.unemployed = 10;
  day.supplyDemandRatio = { cloth: 0.5 };
  letMinistersBuild(day);
  return day;
}

it('builds against a shortage with a part of the treasury', () => {
  const day = govern();
  // Three is the most for one day, and the minister's fresh cooldown doesn't stop his second and
  // third.
  expect(day.buildings.loom_house).toBe(8);
  expect(day.ministerExpansionDays).toMatchObject({ global: 20, industry: 20, civic: 0 });
  expect(day.audit.toArray()).toEqual([{ amount: expect.any(Number), reason: 'minister_expansion' }]);
  // A fifth of 40,000 would be 8000, so the cap of 5000 applies.
  expect(-day.audit.total).toBeLessThanOrEqual(5000);
  expect(govern({ epoch: 9 }).audit.total).toBe(day.audit.total);
});

// At tick 20, day 16 is 4 days ago where 5 are needed, and day 11 is 9 where 10 are needed.
it.each([
  { name: 'days after the last building', fields: { lastMinisterExpansionDay: { global: 16 } } },
  { name: 'days after his own last one', fields: { lastMinisterExpansionDay: { industry: 11 } } },
  { name: 'without silver', fields: { resources: { silver: 0 } } },
  { name: 'unasked', fields: { ministerAutoExpansion: {} } },
])('builds nothing $name', ({ fields }) => {
  expect(govern(fields).buildings.loom_house).toBe(5);
});

it('lets rich owners improve one building of a kind a day, if the goods are there', () => {
  // A roll of 0 passes the upgrade chance.
  fixDice(0);
  const improve = (wealth: number, goods: number) => {
    const resources = Object.fromEntries(['wood', 'stone', 'plank', 'brick', 'tools', 'iron'].map((id) => [id, goods]));
    const day = startDay({
      epoch: 5,
      techsUnlocked,
      buildings: { farm: 5 },
      classWealth: { peasant: wealth },
      resources,
    });
    day.popStructure.peasant = 10;
    upgradeBuildings(day);
    return day;
  };
  const day = improve(1e9, 1e6);
  expect(day.buildingUpgrades).toEqual({ farm: { 1: 1 } });
  expect(1e9 - day.wealth.peasant).toBeCloseTo(day.ledger.dailyInvestment, 3);
  // What the table says, whatever the age: 50 wood, 20 stone and 5 tools besides 300 silver.
  expect(day.ledger.dailyInvestment).toBe(50 * 2 + 20 * 3 + 5 * 16 + 300);
  expect(improve(1e9, 0).buildingUpgrades).toEqual({});
  // Ten silver among ten peasants is 1 a head, far below one and a half times the price of 540.
  expect(improve(10, 1e6).buildingUpgrades).toEqual({});
});

it('never upgrades more buildings for officials than stand', () => {
  const day = startDay({ buildings: { farm: 1 } });
  const upgrade = { buildingId: 'farm', fromLevel: 0, toLevel: 1 } as const;
  // The first upgrade takes the one farm from level 0, so the second finds none there.
  day.officialUpgrades = [upgrade, upgrade];
  upgradeBuildings(day);
  expect(day.buildingUpgrades).toEqual({ farm: { 1: 1 } });
});
