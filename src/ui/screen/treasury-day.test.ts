/*
 * Follows the treasury account from the choice of its day through grouping and estimating to the
 * text and place of its popover. Hand-made log entries drive the day and grouping cases, while
 * those about a first day take their state from a game store.
 */
import { describe, expect, it } from 'vitest';
import type { TreasuryAuditEntry } from '../../state/game-state';
import { startNewGame } from '../../state/start-up';
import { game } from '../../testing/game';
import {
  estimateTreasury,
  formatTreasuryAmount,
  getTreasuryAccount,
  groupTreasuryEntries,
  placePopover,
  selectTreasuryDay,
} from './treasury-day';

/**
 * Without a source there is no meta at all, and then only the reason tick_update marks a day as
 * settled.
 */
const entry = (day: number, reason: string, amount: number, source?: string): TreasuryAuditEntry => ({
  timestamp: 0,
  day,
  amount,
  before: 0,
  after: 0,
  reason,
  meta: source ? { source } : undefined,
});

describe('the audited day', () => {
  // Today is day 7 throughout. In the second case the purchase does not settle day 7, so day 6 is
  // chosen and its single entry counted.
  it.each([
    ['today', [entry(7, 'tax_head', 5, 'game_loop')], true, 1],
    ['yesterday', [entry(6, 'tick_update', 5), entry(7, 'build_purchase', -9, 'action')], false, 1],
    ['neither, two days ago', [entry(5, 'tick_update', 5)], undefined, 0],
    ['neither, with nothing but purchases', [entry(7, 'build_purchase', -9, 'action')], undefined, 0],
  ])('is %s', (_, log, isToday, count) => {
    const day = selectTreasuryDay(log, 7);
    expect(day?.isToday).toBe(isToday);
    expect(day?.entries.length ?? 0).toBe(count);
  });
});

describe('the lines of the account', () => {
  it('joins the forms of one reason and leaves out crumbs', () => {
    // 10 and 5 meet under one label, while 0.004 is dropped from the net as well: 15 - 2 - 1 = 12.
    // The reason constructor is a name that plain objects inherit, so it must come back as its own
    // text and not as a label found in the table.
    const account = groupTreasuryEntries([
      entry(1, 'tax_head', 10),
      entry(1, 'HEADTAX', 5),
      entry(1, 'tax_head', 0.004),
      entry(1, 'constructor', -2),
      entry(1, '', -1),
    ]);
    expect(account).toEqual({
      income: [{ label: '人头税', amount: 15 }],
      expenses: [
        { label: 'constructor', amount: -2 },
        { label: '未知', amount: -1 },
      ],
      net: 12,
    });
  });

  it('sums up the smallest from the tenth line on', () => {
    // The amounts run from 1 to 11. The nine largest, 11 down to 3, keep their lines and 2 + 1
    // become the rest. Without the first entry ten lines remain, so nothing is merged and the last
    // is reason 1 with 2.
    const entries = Array.from({ length: 11 }, (_, at) => entry(1, `reason ${at}`, at + 1));
    const { income } = groupTreasuryEntries(entries);
    expect(income).toHaveLength(10);
    expect(income.at(-1)).toEqual({ label: '其他收入', amount: 3 });
    expect(groupTreasuryEntries(entries.slice(1)).income.at(-1)?.label).toBe('reason 1');
  });

  it('leaves the treasury that a scenario begins with out of the first day', () => {
    const store = game();
    startNewGame(store, { difficulty: 'easy', scenarioId: 'silk_dynasty' });
    // Only the added entry of 5 may count, whatever the start of the scenario has booked on day 0.
    const log = [...store.getState().treasuryChangeLog, entry(0, 'headTax', 5, 'simulation')];
    expect(groupTreasuryEntries(selectTreasuryDay(log, 0)?.entries ?? []).net).toBe(5);
  });

  it('estimates the first day, and never takes the tariffs of the whole game for those of a day', () => {
    // The 5000 stands in tradeStats, which the estimate must not read as a day's tariff.
    const country = game({ tradeStats: { tradeTax: 5000 }, playerInstallmentPayment: null }).getState();
    const before = estimateTreasury({ ...country, treasuryChangeLog: [] });
    const paying = estimateTreasury({
      ...country,
      playerInstallmentPayment: { amount: 40, remainingDays: 3, totalAmount: 400, paidAmount: 0 },
    });
    expect(before.income.find(({ label }) => label === '关税')?.amount).toBe(0);
    expect(Math.abs(before.net)).toBeLessThan(1000);
    // An installment lowers the net by its daily 40, not by the total of 400.
    expect(paying.net).toBeCloseTo(before.net - 40);
    expect(getTreasuryAccount({ ...country, treasuryChangeLog: [] }).period).toBe('本日·估算');
  });
});

it.each([
  [999.6, '1000'],
  [1500, '1.5千'],
  [-0.2, '0'],
])('writes a treasury of %s as %s', (value, text) => expect(formatTreasuryAmount(value)).toBe(text));

// The expected left is the popover's middle. Off the right edge the button's middle, 940, is held
// at 1000 - 8 - 144 = 848; off the left edge 40 is raised to 8 + 144 = 152.
it.each([
  ['under its button', { left: 400, width: 200, bottom: 50 }, 1000, { left: 500, top: 58, scale: 1 }],
  ['off the right edge', { left: 900, width: 80, bottom: 50 }, 1000, { left: 848, top: 58, scale: 1 }],
  ['off the left edge', { left: 0, width: 80, bottom: 50 }, 1000, { left: 152, top: 58, scale: 1 }],
  ['smaller', { left: 0, width: 80, bottom: 50 }, 300, { left: 150, top: 58, scale: 284 / 288 }],
])('places the account %s', (_, button, width, place) => expect(placePopover(button, width)).toEqual(place));
