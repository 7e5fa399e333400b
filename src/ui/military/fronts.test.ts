/*
 * Checks the words and figures that the player reads of a front. Most tests are tables that call
 * one or two pure functions with values at or near their limits. The block on a defended front
 * uses a game store instead, and compares the described front before and after a corps is sent
 * there.
 */
import { describe, expect, it } from 'vitest';
import { createFrontOrders } from '../../actions/front-orders';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { createCorps } from '../../war/corps';
import type { FrontAnalysis } from '../../war/front-analysis';
import { createWarFront } from '../../war/fronts';
import type { Corps, SupplyWord, WarFront } from '../../war/records';
import { getMomentumLabel, getOwnMomentum } from './EngagementList';
import { describeHomelandState, formatPlunderFlow, getPlunderFlow, listSupplies } from './front-economy';
import { describeFront } from './front-view';
import { computeFrontWarScore, describeFrontCause, getFrontPhaseWord, getFrontStatusLabel } from './front-words';

/**
 * Carries just the supply word that getFrontSupplyState looks at first; the cast stands in for the
 * rest of the analysis.
 */
const supplied = (supplyState: SupplyWord) => ({ playerView: { own: { supplyState } } }) as FrontAnalysis;

// Columns are position, own troops, enemy troops, supplies and the expected status. Pairs such as
// 90 and 89, or 121 and 120, lie on both sides of the 0.9 and 1.2 limits.
it.each<[number, number, number, SupplyWord, string]>([
  [10, 0, 0, '未接战', '未接战'],
  [10, 500, 1, '稳定', '危急'],
  [70, 90, 100, '断裂', '优势'],
  [70, 89, 100, '稳定', '拉锯'],
  [20, 500, 1, '稳定', '受压'],
  [50, 100, 121, '稳定', '受压'],
  [50, 100, 120, '稳定', '拉锯'],
  [50, 100, 1, '断裂', '受压'],
])('at %i with %i against %i troops and supplies %s a front is %s', (position, own, enemy, supply, status) => {
  expect(getFrontStatusLabel(supplied(supply), position, own, enemy)).toBe(status);
});

it('names the strongest cause of the day', () => {
  const factor = (label: string, value: number) => ({ label, value, kind: 'neutral' as const });
  // The last two are equally strong, so this also pins that the earlier one wins.
  const factors = [factor('兵力对比', 0.3), factor('补给不足', -0.5), factor('士气', 0.5)];
  expect(describeFrontCause(supplied('稳定'), factors)).toBe('补给不足正在拖慢战线。');
  expect(describeFrontCause(supplied('稳定'), factors.slice(0, 1))).toBe('兵力对比正在推动战线。');
  expect(describeFrontCause(supplied('断裂'))).toContain('补给线断裂');
});

// A breakdown that sums to something beats the stored score: 12 - 4 gives 8, not 99. One that sums
// to 0, even by cancelling out, falls back to it. -2.5 becomes -2 because Math.round takes halves
// upward.
it.each([
  [{ battle: 12, advance: -4, economic: 0, homeland: 0 }, 99, 8],
  [{ battle: 0, advance: 0, economic: 0, homeland: 0 }, 37.6, 38],
  [{ battle: 5, advance: 0, economic: 0, homeland: -5 }, 12, 12],
  [{ battle: -2.5, advance: 0, economic: 0, homeland: 0 }, 0, -2],
])('sums the war score up: %j and %d give %i', (warScoreBreakdown, warScore, score) => {
  expect(computeFrontWarScore({ warScoreBreakdown, warScore } as WarFront)).toBe(score);
});

// The same momentum of 0 is bad for an attacker and good for a defender, so it has to be turned to
// the player's side before it is worded.
it.each([
  [0, 'attacker', '敌方占优'],
  [0, 'defender', '我方占优'],
  [50, 'attacker', '势均力敌'],
] as const)('says who has the upper hand: %i for an %s', (momentum, side, word) => {
  expect(getMomentumLabel(getOwnMomentum(momentum, side)).text).toBe(word);
});

describe('a front that the player defends', () => {
  const corps: Corps = { ...createCorps('禁卫军'), id: 'guard', units: { militia: 40 } };
  // Ample stocks on both sides keep goods from being the limit, so the supply ratio below can
  // reach 1.
  const enemy = nation({ military: { stockpile: { food: 1e6, silver: 1e6 } } as never });
  // The player is the defender here, so the stored 80 and 0.1 must come out as 20 and -0.1 in his
  // view.
  const front = { ...createWarFront('dawn_tribe', 'player', 0), linePosition: 80, lineVelocity: 0.1 };
  const store = game({
    nations: [enemy],
    activeFronts: [front],
    militaryCorps: [corps],
    resources: { food: 1e6, silver: 1e6 },
  });
  // A function rather than a value: each call reads the store again and so sees what an order has
  // changed.
  const view = () => describeFront(store.getState().activeFronts[0]!, store.getState());

  it('is seen from his side', () => {
    const { position, velocity, enemyName } = view();
    expect([position, velocity, enemyName, getFrontPhaseWord(position)]).toEqual([20, -0.1, '曙光部落', '受压']);
  });

  it('is manned as soon as he sends a corps, though no day passes', () => {
    // The state before the order, without which the check after it would prove little.
    expect(view().analysis.playerView.own).toMatchObject({ deployedUnits: 0, supplyState: '未接战' });
    // Only the order runs and no day is simulated, so the new figures must come from
    // describeFront's own analysis.
    createFrontOrders(store).assignToFront(front.id, 'guard');
    const { analysis, front: now } = view();
    expect(analysis.playerView.own).toMatchObject({ deployedUnits: 40, supplyRatio: 1, supplyState: '稳定' });
    // The front handed back must carry the fresh side state too, not only the analysis beside it.
    expect(now.sideState.defender.supplyNeed.food).toBeGreaterThan(0);
  });
});

it('lists supplies with silver last, and without what is not needed', () => {
  const logistics = { resourceBreakdown: { silver: 5, wood: 2, food: 3, iron: 0 }, baseResourceBreakdown: {} };
  const rows = listSupplies(logistics as never, { prices: { food: 2 } });
  // Only food has a price here. Wood may cost any number, while silver must come out as 1 without
  // being listed.
  expect(rows.map(({ id, price }) => [id, price])).toEqual([
    ['food', 2],
    ['wood', expect.any(Number)],
    ['silver', 1],
  ]);
});

// The first row has a net flow but neither gain nor loss, and must read as nothing.
it.each([
  [0, 0, 0.3, '0/天'],
  [0.02, 0, 0.02, '+2.0%/天'],
  [0, 0.015, -0.015, '-1.5%/天'],
])('writes what is plundered: %d, %d', (playerDailyPlunderGain, playerDailyPlunderLoss, netPlunderFlow, text) => {
  const plunder = { playerDailyPlunderGain, playerDailyPlunderLoss, netPlunderFlow };
  expect(formatPlunderFlow(getPlunderFlow({ plunder }))).toBe(text);
});

// 8 and 15 are the last values of their words, 34 and 49 the last whole numbers below the next
// limits.
it.each([
  [8, '腹地受创'],
  [15, '核心区告急'],
  [34, '经济区受压'],
  [49, '边疆受压'],
  [50, '前线稳定'],
])('with the line at %i the homeland is: %s', (relativePosition, word) => {
  expect(describeHomelandState({ territory: { relativePosition } as never })).toBe(word);
});
