/*
 * Checks with plain numbers how chart values are cleaned, which range is laid around them and
 * where their points land.
 */
import { expect, it } from 'vitest';
import { normalizeTrendSeries, placeValues, seriesRange, trendRange } from './scale';

const BOX = { left: 10, right: 310, top: 10, bottom: 118 };

it('drops what is not a figure', () => {
  expect(normalizeTrendSeries([3, Number.NaN, null, 1], '', '').stats).toEqual({ min: 1, max: 3, current: 1 });
  expect(normalizeTrendSeries('none', '', '').data).toEqual([]);
});

it('puts a flat line in the middle and keeps tiny changes flat', () => {
  expect(trendRange([5, 5])).toEqual({ bottom: 4, span: 2 });
  expect(trendRange([0.001, 0.002]).span).toBe(1);
  // 3% of 100 is 3, half of it on either side; around 0 the floor of 0.02 takes over.
  expect(seriesRange([100])).toEqual({ bottom: 98.5, span: 3 });
  expect(seriesRange([0, 0])).toEqual({ bottom: -0.01, span: 0.02 });
});

it('ends every series at the right edge and leaves gaps without a point', () => {
  const range = { bottom: 0, span: 10 };
  // Four slots over 300 units are 100 apart, and two values take the last two.
  expect(placeValues([0, 10], range, 4, BOX)).toEqual([
    { x: 210, y: 118 },
    { x: 310, y: 10 },
  ]);
  expect(placeValues([0, Number.NaN, 10], range, 3, BOX).map(({ x }) => x)).toEqual([10, 310]);
  expect(placeValues([5], range, 1, BOX)).toEqual([{ x: 10, y: 64 }]);
});
