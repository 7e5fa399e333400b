/*
 * Checks raids on the player, the rebels' raids, demands and surrender, and the slow losses of two
 * computer nations at war. `strike` plays one raid day and returns the objects that the raid
 * changed, so a test can hold the reported losses against what the stocks, the army and the war
 * score really lost. The dice are fixed or seeded because both the raid itself and its kind hang
 * on draws.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../../world/records';
import type { RaidEventPayload } from '../records';
import { applyWarAttrition, processAIMilitaryAction } from './raids';
import { checkRebelSurrender, processRebelMilitaryAction } from './rebel-wars';

afterEach(() => vi.restoreAllMocks());

const RAID = '❗RAID_EVENT❗';
/**
 * Gives undefined when no raid was logged, which is how a test sees that nothing happened.
 */
const readRaid = (logs: readonly string[]): Partial<RaidEventPayload> | undefined => {
  const line = logs.find((entry) => entry.startsWith(RAID));
  return line && JSON.parse(line.slice(RAID.length));
};
const stocks = () => ({ food: 1000, silver: 1000, wood: 1000 });

function strike(fields: Partial<Nation> = {}, army: Record<string, number> = {}, difficultyLevel = 'normal') {
  const raider = nation({ name: '罗马', isAtWar: true, militaryCooldownDays: 10, ...fields });
  const resources = stocks();
  const logs: string[] = [];
  const day = { nation: raider, tick: 5000, epoch: 2, resources, army, logs, difficultyLevel };
  const toll = processAIMilitaryAction(day);
  return { raider, resources, army, logs, toll, raid: readRaid(logs) };
}

describe('a raid on the player', () => {
  it('takes from an undefended country what it reports, and starts its own clock', () => {
    fixDice(0);
    const strikes = { raid: 3 };
    const { raider, resources, toll, raid } = strike({ warScore: -50, lastMilitaryActionDay: strikes });
    // A lead of 50 and a draw of 0 make this an assault: it takes no wood, and its score of -15
    // turns -50 into -65.
    expect(raid).toMatchObject({ victory: false, actionType: 'assault', defenderArmy: {}, ourPower: 0, enemyPower: 0 });
    expect(raid).not.toHaveProperty('battleReport');
    expect(raid?.foodLoss).toBeGreaterThan(0);
    expect(resources).toEqual({
      food: 1000 - (raid?.foodLoss ?? 0),
      silver: 1000 - (raid?.silverLoss ?? 0),
      wood: 1000,
    });
    expect(toll.raidPopulationLoss).toBe(raid?.popLoss);
    expect(raider).toMatchObject({ warScore: -65, lastRaidDay: 5000, lastMilitaryActionDay: strikes });
    // 5000 - 4995 is 5 days, short of the cooldown of 10.
    expect(strike({ lastRaidDay: 4995 }).raid).toBeUndefined();
  });

  it('never reports more than there was', () => {
    fixDice(0);
    // A lead of 3000 puts the loss rate above 2.5, more than the whole stock, so the cap in
    // `plunder` has to hold.
    const { raid, resources } = strike({ warScore: -3000 }, {}, 'extreme');
    expect(raid?.foodLoss).toBe(1000);
    expect(resources.food).toBe(0);
  });

  it('costs a strong army some men and the country nothing, and reads as a victory', () => {
    seedDice(4);
    // The first draw decides whether the raid happens, and 0 lets it; the seeded dice settle the
    // rest.
    vi.spyOn(Math, 'random').mockReturnValueOnce(0);
    const { raider, resources, army, logs, raid } = strike({ warScore: -50, militaryStrength: 2 }, { archer: 60 });
    expect(raid).toMatchObject({ victory: true, foodLoss: 0, silverLoss: 0, popLoss: 0, defenderArmy: { archer: 60 } });
    expect(raid?.battleReport?.[0]).toMatch(/胜利/);
    expect(resources).toEqual(stocks());
    expect(raider.warScore).toBeGreaterThan(-50);
    const fallen = raid?.defenderLosses?.archer ?? 0;
    expect(army.archer).toBe(60 - fallen);
    expect(logs.some((line) => line.startsWith('AUTO_REPLENISH_LOSSES:'))).toBe(fallen > 0);
  });

  it('does not happen before the second era or in the first days', () => {
    fixDice(0);
    const base = { resources: stocks(), army: {}, logs: [] as string[], difficultyLevel: 'very_easy' };
    const raider = nation({ isAtWar: true, lastRaidDay: -100 });
    processAIMilitaryAction({ ...base, nation: raider, tick: 5000, epoch: 0 });
    processAIMilitaryAction({ ...base, nation: raider, tick: 1, epoch: 2 });
    expect(base.logs).toEqual([]);
  });
});

describe('rebels', () => {
  it('raid, and name their terms once they are far ahead', () => {
    fixDice(0);
    const rebels = nation({
      isRebelNation: true,
      isAtWar: true,
      warScore: -120,
      warDuration: 20,
      rebellionStratum: 'peasant',
    });
    const logs: string[] = [];
    const day = { nation: rebels, tick: 400, epoch: 1, resources: stocks(), population: 50, army: {}, logs };
    // The raid moves the score from -120 to -128 and the war from day 20 to 21 before the demand
    // is weighed, which is why there is a demand at all. A quarter of 128 gives the 32 people,
    // within the 40 that a population of 50 allows.
    expect(processRebelMilitaryAction(day)).toEqual({ raidPopulationLoss: 2 });
    const raid = readRaid(logs);
    expect(raid).toMatchObject({ actionName: '叛军突袭', battleReport: [] });
    expect(raid).not.toHaveProperty('woodLoss');
    const demand = logs.find((line) => line.startsWith('REBEL_DEMAND_SURRENDER:'));
    expect(JSON.parse(demand?.slice(demand.indexOf('{')) ?? '')).toMatchObject({
      coalitionStrata: ['peasant'],
      warAdvantage: 128,
      primaryDemandType: 'concession',
      massacreAmount: 32,
    });
    // On the same tick 0 days have passed since the last demand, fewer than the 30 needed.
    processRebelMilitaryAction(day);
    expect(logs.filter((line) => line.startsWith('REBEL'))).toHaveLength(1);
  });

  // The first three rows lie just past a limit: 9 people, 999.5 silver shown as 999, a score of 61
  // after 91 days. The fourth is just as beaten but asked for peace 20 days ago.
  it.each([
    [{ population: 9, wealth: 5000 }, '人口已不足 10 人'],
    [{ population: 12, wealth: 999.5 }, '剩余 999 银币'],
    [{ wealth: 5000, warScore: 61, warDuration: 91 }, '已经崩溃'],
    [{ wealth: 5000, warScore: 61, warDuration: 91, lastPeaceRequestDay: 380 }, undefined],
    [{ wealth: 5000, warScore: 20, warDuration: 300 }, undefined],
  ])('give up when %o', (fields, text) => {
    // Above 0.4, the highest chance of an early surrender, so luck never decides here.
    fixDice(0.99);
    const rebels = nation({ isRebelNation: true, isAtWar: true, ...fields });
    const logs: string[] = [];
    checkRebelSurrender({ nation: rebels, tick: 400, logs });
    expect(rebels.isPeaceRequesting === true).toBe(text !== undefined);
    expect(logs.join()).toContain(text ?? '');
    checkRebelSurrender({ nation: rebels, tick: 401, logs });
    expect(logs).toHaveLength(text ? 1 : 0);
  });
});

it.each([
  { line: 50, intensity: 1, lost: [150, 150] },
  { line: 12, intensity: 1, lost: [766, 58] },
  { line: 13, intensity: 1, lost: [406, 61] },
  { line: 12, intensity: 2, lost: [1200, 117] },
])('war wears both peoples down by where the line stands: $line', ({ line, intensity, lost }) => {
  const [one, other] = [nation({ population: 1_000_000 }), nation({ population: 1_000_000 })];
  applyWarAttrition(one, other, line, intensity);
  expect([1_000_000 - one.population, 1_000_000 - other.population]).toEqual(lost);
});
