/*
 * Exercises the yearly report from the raw game state to the finished text. Most cases build a
 * small state with the realm helper, close it into a snapshot as the baseline and report on a
 * second state against it; passing null instead gives the first year. The tables at the top pin
 * the borders of the percentage, grade and formatting helpers.
 */
import { describe, expect, it } from 'vitest';
import { game } from '../testing/game';
import { createCorps } from '../war/corps';
import { buildAnnualReport } from './annual-report';
import { percentChange } from './changes';
import { formatReportDelta } from './format';
import { lookupGrade } from './grades';
import { formatAnnualReportText } from './report-text';
import { buildAnnualSnapshot } from './snapshot';

const realm = (fields: Parameters<typeof game>[0] = {}) => game(fields).getState();

// The last row starts below zero: the rise of 15 is divided by 10, the size of the old figure, and
// so stays positive.
it.each([
  [5, 0, 100],
  [-3, 0, -100],
  [0, 0, 0],
  [0, 10, -100],
  [5, -10, 150],
])('a change from %2$d to %1$d', (current, previous, percent) => {
  expect(percentChange(current, previous)).toBe(percent);
});

// Two militia at home and five in the own corps make 7; the five of the corps marked isAI must
// stay out of both counts.
it('counts the soldiers in the corps, but not those of others', () => {
  const corps = { ...createCorps('先锋'), units: { militia: 5 } };
  const militaryCorps = [corps, { ...corps, id: 'foreign', isAI: true }];
  const { armyPopulation, armyComposition, corpsCount } = buildAnnualSnapshot(
    realm({ army: { militia: 2 }, militaryCorps }),
  );
  expect({ armyPopulation, corpsCount, infantry: armyComposition.infantry?.count }).toEqual({
    armyPopulation: 7,
    corpsCount: 1,
    infantry: 7,
  });
});

it.each([
  ['cpi', -3, 'S'],
  ['cpi', 2, 'A'],
  ['cpi', 50, 'F'],
  ['stability', 0, 'F'],
  ['stability', 80, 'S'],
  ['gdp', 0, 'C'],
  ['gdp', -10.5, 'F'],
])('%s %d is graded %s', (dimension, value, grade) => {
  expect(lookupGrade(dimension, value).grade).toBe(grade);
});

it.each([
  [1500, 12.34, '📈+1.5千 (+12.3%)'],
  [-250, -3, '📉-250 (-3.0%)'],
  [0, 0, '➖0 (0.0%)'],
  [5, undefined, '📈+5'],
])('writes a change of %d', (delta, percent, text) => {
  expect(formatReportDelta(delta, percent)).toBe(text);
});

describe('the first year', () => {
  it('is judged by what the country has', () => {
    const state = realm({
      stability: 50,
      population: 1000,
      resources: { silver: 100 },
      buildings: { farm: 10 },
      techsUnlocked: [],
    });
    const { scoring, changes } = buildAnnualReport(state, null);
    expect(changes.isFirstYear).toBe(true);
    // Stability gives 50 × 0.3 = 15, population 3 × 7.5 = 22.5, silver 2 × 5 = 10 and the farms 1.
    // The sum of 48.5 rounds to 49, which is a C from 45 upwards.
    expect(scoring).toMatchObject({ score: 49, grade: 'C', summary: '开国之年，百废待兴' });
  });
});

describe('a later year', () => {
  // Empty approvals keep the sentence about the unhappiest stratum out of the expected social
  // text.
  const before = realm({ stability: 80, population: 100, resources: { silver: 50, food: 20 }, classApproval: {} });
  const after = realm({ stability: 0, population: 130, resources: { silver: 50, food: 20 }, classApproval: {} });
  const report = buildAnnualReport(after, buildAnnualSnapshot(before));

  it('rates a stability of 0 as collapse, not as missing', () => {
    expect(report.scoring.ratings.stability).toEqual({ grade: 'F', label: '濒临崩溃' });
    expect(report.scoring.ratings.population?.grade).toBe('S');
    expect(report.commentaries.social).toBe('社会动荡不安（0），多阶层不满情绪高涨。');
  });

  it.each([
    [100, 99.6, '社会安定繁荣，稳定度 100。'],
    [76, 75, '社会基本稳定（75），局部问题有待关注。'],
  ])('takes for a fall of stability what can be seen of it: %d, then %d', (last, stability, sentence) => {
    // A fall of 0.4 rounds away and keeps the best sentence; a fall of 1 does not, although 75 is
    // still above 70.
    const baseline = buildAnnualSnapshot(realm({ stability: last, classApproval: {} }));
    expect(buildAnnualReport(realm({ stability, classApproval: {} }), baseline).commentaries.social).toBe(sentence);
  });

  it('writes out how much the stocks moved', () => {
    // Food moves by 1200 and wood by -400.4, so food comes first and wood is written without
    // decimals.
    const baseline = buildAnnualSnapshot(realm({ resources: { food: 20_000, wood: 500 } }));
    const { commentaries } = buildAnnualReport(realm({ resources: { food: 21_200, wood: 99.6 } }), baseline);
    expect(commentaries.resources).toBe('主要资源变动：粮食 +1200，木材 -400。');
  });

  it('says so when no stock moved', () => {
    expect(formatAnnualReportText(report, '', 3, 0)).toContain('📦 【资源储备】资源储备基本稳定。\n    (无显著变动)');
  });
});

it('averages over the days that were counted, and else over the last 360 of the series', () => {
  const sums = { daysCount: 10, gdpSum: 500, cpiSum: 1100, ppiSum: 900, taxSum: 30, fiscalNetIncomeSum: -20 };
  expect(buildAnnualSnapshot(realm({ annualReportAccumulator: sums }))).toMatchObject({
    gdp: 500,
    cpi: 110,
    totalTax: 3,
    fiscalNetIncome: -2,
  });
  const state = realm();
  // The last 360 entries are 359 twos and the NaN. Counting the NaN as 0 would give 718 / 360, so
  // the exact 2 requires leaving it out of the divisor too.
  const tax = [...Array(40).fill(1000), ...Array(359).fill(2), Number.NaN];
  expect(buildAnnualSnapshot({ ...state, history: { ...state.history, tax } }).totalTax).toBe(2);
});
