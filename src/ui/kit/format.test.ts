/*
 * Checks the figure formatters against a table of inputs and texts, and the two modifier
 * formatters against one mixed record. The cases sit at the edges where the number of decimals,
 * the sign or the rounding changes, and at values that are not finite.
 */
import { describe, expect, it } from 'vitest';
import { formatChange, formatChartValue, formatRate, formatStatNumber, formatTrendValue } from './format';
import { formatModifierList, formatModifierValue } from './modifier-text';

describe('figures', () => {
  // Changes are cut to tenths, not rounded: -9.97 gives floor(99.7) = 99 tenths, so '-9.9', and
  // -0.01 gives 0 tenths, so a bare '0' without its sign.
  it.each([
    [formatStatNumber, Number.NaN, '0'],
    [formatStatNumber, 99.9, '99'],
    [formatStatNumber, 100.4, '100'],
    [formatStatNumber, -250, '-250'],
    [formatTrendValue, 1234.5, '1235'],
    [formatTrendValue, 123.45, '123.5'],
    [formatTrendValue, 1.234, '1.23'],
    [formatTrendValue, 0.1234, '0.123'],
    [formatTrendValue, Number.POSITIVE_INFINITY, '--'],
    [formatChartValue, 1234.56, '1234.6'],
    [formatChartValue, 98.5, '98.50'],
    [formatChartValue, 0.25, '0.250'],
    [formatChartValue, 0.01234, '0.0123'],
    [formatChange, 0.42, '+0.4'],
    [formatChange, -0.01, '0'],
    [formatChange, -9.97, '-9.9'],
    [formatChange, 1500, '+1.5千'],
    [formatRate, 0.125, '13%'],
    [formatRate, -0.001, '0%'],
  ])('%o of %s is %s', (format, value, text) => {
    expect(format(value)).toBe(text);
  });
});

// `stability` drops out because it is 0, `note` because it is no number, and `name` and `duration`
// although they are numbers. `approval` stands first in the record but is read last, since it has
// no label.
it('reads a modifier record: named effects first, its own words never', () => {
  expect([formatModifierValue(-2, 'flat'), formatModifierValue(0.125, 'percent')]).toEqual(['-2', '+13%']);
  expect(
    formatModifierList({ approval: 2, name: 7, duration: 30, stability: 0, scienceBonus: -0.1, note: 'x' }),
  ).toEqual(['科研产出 -10%', 'approval +2']);
});
