/*
 * Checks how local prices follow stocks, and how buying military supplies moves goods, silver and
 * prices.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { computeNationResourcePrice, getNationInventoryTarget } from './prices';
import { procureNationMilitarySupplies } from './procurement';

// The price starts from 10 in each case. An empty store adds 0.45, giving 14.5; at three times the
// target the discount of 0.36 is held at 0.35, giving 6.5.
it.each([
  ['at its target', 1, 10],
  ['empty', 0, 14.5],
  ['three times its target', 3, 6.5],
])('moves the price of a stock that is %s', (_, fill, price) => {
  const target = getNationInventoryTarget('iron', 1000);
  const owner = nation({ nationInventories: { iron: fill * target }, nationPrices: { iron: 10 } });
  expect(computeNationResourcePrice({ resourceKey: 'iron', nation: owner, marketPrice: 10 })).toBe(price);
});

it('buys supplies out of its own stocks, down to its reserve of silver', () => {
  const army = nation({
    wealth: 150,
    inventory: { food: 1000, iron: 5 },
    nationInventories: { food: 1000, iron: 5 },
    nationPrices: { food: 2, iron: 4 },
  });
  const before = structuredClone(army);
  // Only 50 silver lies above the reserve. Five iron at 4 cost 20, and the other 30 buy 15 food at
  // 2; 20 of 110 units wanted make the ratio 0.182.
  const supplied = procureNationMilitarySupplies({
    nation: army,
    resourceDemand: { iron: 10, food: 100 },
    reserveWealth: 100,
    day: 7,
  });
  expect(army).toEqual(before);
  expect(supplied.wealth).toBe(100);
  expect(supplied.military?.stockpile).toEqual({ iron: 5, food: 15 });
  expect(supplied.inventory).toEqual({ food: 985, iron: 0 });
  expect(supplied.nationInventories).toEqual(supplied.inventory);
  expect(supplied.military?.procurement).toMatchObject({
    day: 7,
    shortfall: { iron: 5, food: 85 },
    totalCost: 50,
    fulfillmentRatio: 0.182,
  });
  expect(supplied.nationPrices?.iron).toBeGreaterThan(4);
});

// Each change gives (price + 10) / 2 * 1.45, which settles near 26.4 instead of climbing on,
// unless the good's own price limits stop it sooner.
it('stays within reach of the usual price, however often a scarce good changes hands', () => {
  let price = 10;
  for (let change = 0; change < 200; change += 1) {
    const starving = nation({ nationPrices: { iron: price }, nationInventories: { iron: 0 } });
    price = computeNationResourcePrice({ resourceKey: 'iron', nation: starving, marketPrice: 10 });
  }
  expect(price).toBeGreaterThan(15);
  expect(price).toBeLessThan(40);
});
