import { expect, it } from 'vitest';
import { buildIdeologyScalingContext, scaleIdeologyAmount, scaleIdeologyThreshold } from './scaling';

it('leaves amounts as written in the first eras and then lets them grow with the country', () => {
  const averages = { tax: 1200, trade: 800, science: 0, culture: 0 };
  const history = { tax: [], trade: [], science: [], culture: [] };
  const at = (epoch: number) =>
    buildIdeologyScalingContext({ epoch, ideologyMetrics: { history, recent30dAvg: averages } });
  expect(scaleIdeologyAmount({ amount: 100, context: at(2) })).toBe(100);
  expect(scaleIdeologyAmount({ amount: -100, context: at(4) })).toBe(-100);
  // The era's own measure: 5 silver for each of the 900 people it asks for.
  expect(scaleIdeologyAmount({ amount: 100, context: at(4) })).toBe(540);
  // A good counts like silver, whatever it costs.
  expect(scaleIdeologyAmount({ amount: 10, resource: 'food', context: at(4) })).toBe(360);
  expect(scaleIdeologyThreshold({ threshold: 300, resource: 'culture', context: at(4) })).toBe(5400);
});
