/*
 * Checks battles between two armies and the armies that nations raise from their people and
 * wealth. Most battles run with `dice` fixed, so that powers, losses and loot can be compared as
 * exact numbers. The reports are read from both sides, since one result serves attacker and
 * defender.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { nation } from '../testing/nation';
import { buildDefenderReport, simulateBattle } from './battle';
import { estimateNationMilitaryPower, generateNationArmy } from './nation-army';
import type { Army } from './records';

afterEach(() => vi.restoreAllMocks());

/** 0.5: no luck for either side. */
const dice = (value: number) => vi.spyOn(Math, 'random').mockReturnValue(value);

describe('a battle', () => {
  // Equal armies aren't equal in power: ten spearmen count 117 in attack and 130 in defence, so
  // the defender holds. An empty side has power 0 and loses decisively.
  it.each<{ attacker: Army; defender: Army; powers: number[]; victory: boolean; decisive: boolean }>([
    { attacker: { spearman: 10 }, defender: { spearman: 10 }, powers: [117, 130], victory: false, decisive: false },
    { attacker: { spearman: 20 }, defender: { chariot: 10 }, powers: [370, 163], victory: true, decisive: false },
    { attacker: { militia: 10 }, defender: { knight: 30 }, powers: [65, 1014], victory: false, decisive: true },
    { attacker: { militia: 1 }, defender: {}, powers: [5, 0], victory: true, decisive: true },
    { attacker: {}, defender: { militia: 1 }, powers: [0, 6], victory: false, decisive: true },
  ])('of $attacker against $defender', ({ attacker, defender, powers, victory, decisive }) => {
    dice(0.5);
    const result = simulateBattle({ army: attacker }, { army: defender });
    expect([result.attackerPower, result.defenderPower]).toEqual(powers);
    expect(result).toMatchObject({ victory, decisive });
  });

  it('gives the victor loot and both sides their report', () => {
    dice(0.5);
    const result = simulateBattle({ army: { spearman: 20 } }, { army: { chariot: 10 } });
    // The attacker's share of both powers in percent, as text: 370 / (370 + 163) is 69.4.
    expect(result.attackerAdvantage).toBe('69.4');
    expect(result.loot).toEqual({ food: 10, wood: 4, stone: 3, silver: 12, iron: 4, copper: 2, cloth: 2, tools: 2 });
    expect(result.battleReport[0]).toBe('✓ 艰难的胜利，我军成功击退敌人。');
    expect(result.battleReport).toContain('✓ 我方兵种克制生效 1 次');
    expect(result.battleReport.at(-1)).toBe(
      '掠夺资源：粮食 10, 木材 4, 石料 3, 银币 12, 铁矿 4, 铜矿 2, 布料 2, 工具 2',
    );
    // The same result told by the loser: the two powers change places, and the attacker's counter
    // becomes the enemy's.
    const report = buildDefenderReport(result);
    expect(report.slice(0, 3)).toEqual([
      '✗ 战败，我军被迫撤退。',
      '战斗力对比：我方 163 vs 敌方 370',
      '✗ 敌方兵种克制生效 1 次',
    ]);
  });

  it('costs a far stronger army next to nothing, and may rout the loser', () => {
    const storm = () => simulateBattle({ army: { hoplite: 100 } }, { army: { hoplite: 400 } });
    dice(0.5);
    expect(storm()).toMatchObject({ decisive: true, attackerLosses: { hoplite: 100 }, defenderLosses: { hoplite: 1 } });
    // The higher draw spares part of the beaten army, which was wiped out at 0.5.
    dice(0.7);
    expect(storm().attackerLosses.hoplite).toBeLessThan(100);
    dice(0.5);
    // A kind of unit without losses has no entry, not a 0.
    expect(simulateBattle({ army: { militia: 10 } }, { army: { knight: 30 } }).defenderLosses).toEqual({});
  });

  it('never costs more men than there are', () => {
    // Left to real chance, with 0 to 199 tanks, because the limit has to hold whatever is drawn.
    for (let i = 0; i < 200; i += 1) {
      const army = { militia: 3, archer: 40 };
      const { attackerLosses } = simulateBattle({ army }, { army: { tank: i } });
      expect(attackerLosses.militia ?? 0).toBeLessThanOrEqual(3);
      expect(attackerLosses.archer ?? 0).toBeLessThanOrEqual(40);
    }
  });
});

describe("a nation's army", () => {
  const village = { population: 10_000, wealth: 5000, aggression: 0.5, militaryQuality: 1 };
  const empire = { population: 100_000, wealth: 200_000, aggression: 0.5, militaryQuality: 1 };

  // No dice are fixed here, so the same nation has to yield the same army each time. War lifts the
  // village's militia from 11 to 50. At scale 0.15 the 107 militia shrink to 16, while the groups
  // of 3 and 4 still send 1 man.
  it.each([
    [village, 1, { militia: 11 }],
    [{ ...village, isAtWar: true }, 1, { militia: 50, slinger: 1 }],
    [empire, 1, { hoplite: 4, composite_archer: 4, light_cavalry: 3, militia: 107 }],
    [empire, 0.15, { hoplite: 1, composite_archer: 1, light_cavalry: 1, militia: 16 }],
  ])('of %o at scale %d', (fields, scale, army) => {
    expect(generateNationArmy(nation(fields), 2, scale)).toEqual(army);
  });

  it('is worth what its men are', () => {
    expect(estimateNationMilitaryPower(nation(village), 2)).toBeCloseTo(129.47);
  });
});
