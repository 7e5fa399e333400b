/*
 * Pins the exact wording of single effects and the merged summary of a small government.
 */
import { expect, it } from 'vitest';
import { official } from '../../testing/official';
import { formatEffectText, summarizeOfficialEffects } from './effect-text';

// The cases cover reversed signs, a fraction that rounds to zero without a minus, and a type
// without wording, where just the known part "Bonus" is translated.
it.each([
  ['categories', 'gather', 0.05, '采集类产出 +5%', true],
  ['buildingCostMod', null, 0.1, '建筑成本 +10%', false],
  ['passive', 'food', 0.5, '每日粮食 +0.50', true],
  ['passivePercent', 'silver', 0.03, '银币收入 +3%', true],
  ['needsReduction', null, -0.05, '全民消耗 +5%', false],
  ['corruption', null, 0.02, '腐败 -2%税收', false],
  ['approval', null, 3, '全体满意度 +3.0', true],
  ['diplomaticIncident', null, 0.3, '外交关系衰减 +0.3/月', false],
  ['tradeBonus', null, -0.001, '贸易利润 0%', false],
  ['scienceBonus', null, 0.1234, 'science加成: 0.12', true],
])('words %s of %s by %d', (type, target, value, description, isGood) => {
  expect(formatEffectText(type, target, value)).toEqual({ description, isGood });
});

// The stabilities 0.05 and -0.05 cancel, so one item is left. Its 0.11 exceeds the 0.05 that `one`
// carries himself.
it('adds up what officials and ministers do, and leaves out what cancels itself', () => {
  const one = official({ id: 'one', effects: { categories: { gather: 0.05 }, stability: 0.05 } });
  const other = official({ id: 'other', effects: { stability: -0.05 } });
  const summary = summarizeOfficialEffects({ officials: [one, other], ministerAssignments: { agriculture: 'one' } });
  expect(summary).toMatchObject({ officialCount: 2, stanceUnsatisfied: 2, totalItems: 1 });
  expect(summary.groups).toMatchObject([{ category: 'production', items: [{ type: 'categories', target: 'gather' }] }]);
  // Compared loosely, since sums of decimal fractions are not exact in binary.
  expect(summary.groups[0]?.items[0]?.value).toBeCloseTo(0.11);
  expect(summarizeOfficialEffects({})).toMatchObject({ groups: [], totalItems: 0 });
});
