/*
 * Guards the table of standing decrees and the wording of its modifiers. Every decree must have
 * both effects and drawbacks, and every modifier outside the idle ones must change the bonus
 * record when applied. The last tests pin down exact lines of text.
 */
import { describe, expect, it } from 'vitest';
import { applyDecreeEffects, createBonusRecord } from '../content/effects';
import { describeDecreeEffects } from './decree-text';
import { DECREES, getDecreeCatalog } from './decrees';

/**
 * Repeats the private set of idle keys in decree-text, so a key that starts or ceases to work must
 * be changed in both places.
 */
const IDLE = ['incomePercent', 'buildCostReduction', 'buildings_negative', 'passive_negative'];

describe('the standing decrees', () => {
  it('all give something and take something', () => {
    expect(Object.keys(getDecreeCatalog())).toHaveLength(53);
    // Comparing the offending decrees with an empty list makes a failure show which ones they are.
    expect(DECREES.filter(({ effects, drawbacks }) => effects.length === 0 || drawbacks.length === 0)).toEqual([]);
  });

  it('name no effect that the day passes over', () => {
    const untouched = createBonusRecord();
    for (const { id, modifiers } of DECREES) {
      for (const [key, value] of Object.entries(modifiers)) {
        if (IDLE.includes(key)) continue;
        const bonuses = createBonusRecord();
        // Each modifier is applied alone to a fresh record, so that one without effect can't hide
        // behind its neighbors.
        applyDecreeEffects([{ active: true, modifiers: { [key]: value } }], bonuses);
        expect(bonuses, `${id}: ${key}`).not.toEqual(untouched);
      }
    }
  });

  it('tell the player only what they really do', () => {
    expect(getDecreeCatalog().feudal_levy?.drawbacks).toEqual([
      '采集产出 -10%',
      '粮食产出 -3%',
      '粮食需求 +10%',
      '自耕农好感 -12',
      '佃农好感 -10',
    ]);
  });
});

// The two rows for needsReduction show the turned sign: a negative reduction means that people
// need more, hence +5%.
it.each([
  ['needsReduction', 0.15, '居民需求 -15%'],
  ['needsReduction', -0.05, '居民需求 +5%'],
  ['approval', { peasant: -20, cleric: 15 }, '自耕农好感 -20, 神职人员好感 +15'],
  ['maxPop', -0.08, '人口上限 -8%'],
  ['stability', -0.05, '稳定度 -5%'],
  ['passive', { culture: 0.5 }, '文化 +0.5'],
  ['passivePercent', { silver: 0.1, food: -0.03 }, '银币产出 +10%, 粮食产出 -3%'],
  ['categories', { gather: 0.2, industry: 0.1 }, '采集产出 +20%, 工业产出 +10%'],
  ['somethingNew', 3, 'somethingNew +3'],
])('words %s', (key, value, text) => {
  expect(describeDecreeEffects(key, value)).toBe(text);
});
