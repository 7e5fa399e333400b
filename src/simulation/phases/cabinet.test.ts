/*
 * Checks the tool that each ruling faction uses: the left moves people towards its quotas, the
 * right lets owners build, and the center does neither. The faction is set directly in the
 * cabinet's status, and the outcome is read from the day's people, buildings and ledger.
 */
import { expect, it } from 'vitest';
import type { CabinetStatus, QuotaTargets } from '../../government/records';
import { startDay } from '../../testing/day';
import { runCabinet } from './cabinet';

const ruledBy = (faction: string) => ({ cabinetStatus: { dominance: { faction } } as Partial<CabinetStatus> });

it.each([
  { name: 'by plan', faction: 'left', quotaTargets: { enabled: true, targets: { miner: 20 } }, miners: 11 },
  { name: 'by the plan of an old game', faction: 'left', quotaTargets: { miner: 20 }, miners: 11 },
  {
    name: 'not at all while the plan rests',
    faction: 'left',
    quotaTargets: { enabled: false, targets: { miner: 20 } },
    miners: 10,
  },
  {
    name: 'not at all under others',
    faction: 'center',
    quotaTargets: { enabled: true, targets: { miner: 20 } },
    miners: 10,
  },
])('moves people $name', ({ faction, quotaTargets, miners }) => {
  const day = startDay({ ...ruledBy(faction), quotaTargets: quotaTargets as Partial<QuotaTargets> });
  // A target of 20 against 10 miners moves just one person in the day, and the peasants, the
  // larger group, make up for it: 11 and 89.
  Object.assign(day.popStructure, { miner: 10, peasant: 90 });
  runCabinet(day);
  expect(day.popStructure).toMatchObject({ miner: miners, peasant: 100 - miners });
});

it('lets rich owners build what pays, where the player allows it', () => {
  const build = (allowed: boolean) => {
    const { market } = startDay().params;
    const day = startDay({
      ...ruledBy('right'),
      expansionSettings: { loom_house: { allowed } },
      buildings: { loom_house: 5 },
      classWealth: { peasant: 1e6 },
      market: { ...market, prices: { ...market.prices, cloth: 50 } },
    });
    // A fully staffed house, dear cloth and wealthy peasants give the owners reason and means to
    // build; only the permission differs between the two runs.
    day.buildingStaffingRatios.loom_house = 1;
    day.popStructure.peasant = 15;
    runCabinet(day);
    return day;
  };
  expect(build(false).buildings.loom_house).toBe(5);
  const day = build(true);
  expect(day.buildings.loom_house).toBe(6);
  expect(day.buildingsChanged).toBe(true);
  // What the peasants lose must be exactly what the ledger counts as investment.
  expect(1e6 - day.wealth.peasant).toBeCloseTo(day.ledger.dailyInvestment);
  expect(day.ledger.dailyInvestment).toBeGreaterThan(0);
});
