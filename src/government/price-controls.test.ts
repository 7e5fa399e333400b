/*
 * Checks what a controlled trade does to the price, the treasury, the day's books and the audit.
 * The helper trade builds fresh books for each call and gathers everything the call returns or
 * changes into one flat object. Each row then states just the parts that matter to it.
 */
import { expect, it } from 'vitest';
import { applyGovernmentBuyPrice, applyGovernmentSellPrice } from './price-controls';

/** Five units of food at a market price of 10. */
function trade(apply: typeof applyGovernmentBuyPrice, price: number | null, silver: number, enabled = true) {
  const taxBreakdown = { priceControlIncome: 0, priceControlExpense: 0 };
  const resources = { silver };
  // The same list serves as buying and selling prices, so one helper fits both functions.
  const prices = { food: price };
  const audit: [number, string][] = [];
  const result = apply({
    resourceKey: 'food',
    amount: 5,
    marketPrice: 10,
    priceControls: { enabled, governmentBuyPrices: prices, governmentSellPrices: prices },
    taxBreakdown,
    resources,
    onTreasuryChange: (amount, reason) => audit.push([amount, reason]),
  });
  const { priceControlIncome: income, priceControlExpense: expense } = taxBreakdown;
  return { ...result, silver: resources.silver, income, expense, audit };
}

/**
 * What a trade looks like when it settles at the market price. Silver is left out because the rows
 * start with different treasuries.
 */
const untouched = { effectivePrice: 10, success: true, income: 0, expense: 0, audit: [] };

// At a price of 8, a sale costs (10 - 8) * 5 = 10 and a purchase 8 * 5 = 40. The treasury of 9 is
// just one short of the sale's cost.
it.each([
  ['a dear sale earns the difference, paid out later', applyGovernmentSellPrice, 12, 100, { silver: 100, income: 10 }],
  [
    'a cheap sale costs the difference',
    applyGovernmentSellPrice,
    8,
    100,
    { effectivePrice: 8, silver: 90, expense: 10, audit: [[-10, 'price_control_buy']] },
  ],
  ['an empty treasury lets the market price hold', applyGovernmentSellPrice, 8, 9, { ...untouched, success: false }],
  [
    'a purchase costs the whole price',
    applyGovernmentBuyPrice,
    8,
    100,
    { effectivePrice: 8, silver: 60, expense: 40, audit: [[-40, 'price_control_sell']] },
  ],
  ['a price of 0 is a price', applyGovernmentBuyPrice, 0, 100, { ...untouched, effectivePrice: 0 }],
  ['no price, no change', applyGovernmentBuyPrice, null, 100, untouched],
] as const)('%s', (_name, apply, price, silver, expected) => {
  expect(trade(apply, price, silver)).toMatchObject(expected);
});

it('does nothing while the controls are off', () => {
  expect(trade(applyGovernmentBuyPrice, 8, 100, false)).toMatchObject(untouched);
});
