/*
 * Checks how the ledger keeps its books in step when silver moves: wealth, treasury, class
 * finances, tax breakdown and audit log. Each test opens fresh books, makes transfers and reads
 * the same objects again.
 */
import { expect, it } from 'vitest';
import { createFiscalBreakdown } from '../content/taxes';
import { EconomyLedger, SilverAuditLog } from './ledger';
import { createClassFinancialData } from './rules/day-setup';

/**
 * The peasants start with 60 silver, which the expected figures below build on.
 */
function openBooks(silver = 0) {
  const books = {
    resources: { silver },
    wealth: { peasant: 60 },
    classFinancialData: { peasant: createClassFinancialData() },
    taxBreakdown: createFiscalBreakdown(),
    silverChangeLog: new SilverAuditLog(),
    buildingFinancialData: {},
  };
  // The ledger works on these very objects, so the tests see its writes without asking it for
  // anything.
  return { ...books, audit: books.silverChangeLog, ledger: new EconomyLedger(books) };
}

it('books what a poor payer really paid, though the payee gets it all', () => {
  const { ledger, wealth, resources, classFinancialData, taxBreakdown, audit } = openBooks();
  ledger.transfer('peasant', 'state', 100, 'headTax');
  expect(wealth.peasant).toBe(0);
  expect(resources.silver).toBe(100);
  expect(classFinancialData.peasant.expense.headTax).toBe(60);
  expect(taxBreakdown.headTax).toBe(100);
  expect(audit.toArray()).toEqual([{ amount: 100, reason: 'headTax' }]);
});

it.each([
  { silver: 30, left: 0, audited: -30 },
  // A debt is neither paid nor forgiven by spending more.
  { silver: -20, left: -20, audited: 0 },
])('takes from a treasury of $silver no more than it holds', ({ silver, left, audited }) => {
  // The peasants get the full 50 in both cases, hence 60 + 50 = 110.
  const { ledger, wealth, resources, taxBreakdown, audit } = openBooks(silver);
  ledger.transfer('state', 'peasant', 50, 'subsidy');
  expect(resources.silver).toBe(left);
  expect(audit.total).toBe(audited);
  expect(wealth.peasant).toBe(110);
  expect(taxBreakdown.subsidy).toBe(50);
});

it('adds up purchases of a good and ignores what is no amount', () => {
  const { ledger, wealth, classFinancialData } = openBooks();
  const buy = (amount: number, quantity: number, price: number) =>
    ledger.transfer('peasant', 'void', amount, 'essentialNeeds', { resource: 'food', quantity, price });
  // Cost and quantity add up to 16 and 7, but the price is that of the last purchase, not an
  // average.
  buy(10, 5, 2);
  buy(6, 2, 3);
  // One of these slipping through would show in the quantity of 7 or the price of 3.
  for (const amount of [0, -5, Number.NaN, Number.POSITIVE_INFINITY]) buy(amount, 1, 1);
  expect(classFinancialData.peasant.expense.essentialNeeds).toEqual({ food: { cost: 16, quantity: 7, price: 3 } });
  expect(wealth.peasant).toBe(44);
});
