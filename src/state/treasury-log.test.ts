/*
 * Checks how a change of silver becomes log entries. Each row gives the silver before and after,
 * the options and the expected entries as reason, amount and balance after; a second test covers
 * which day the entries are dated by.
 */
import { describe, expect, it } from 'vitest';
import { auditTreasury, type ResourceChangeOptions } from './treasury-log';

const ledger = (...amounts: number[]) => amounts.map((amount) => ({ amount, reason: 'tax' }));

describe('auditTreasury', () => {
  // In the first row 0.004 is below the smallest amount and is skipped, and 100 + 5 - 2 = 103
  // leaves no rest. In the row that spends 50, the entries run from 600 to 610 and the player's
  // share is 550 - 600 = -50, so the rest is 560 - 610 + 50 = 0 and no untracked entry appears.
  it.each<[string, number, number, ResourceChangeOptions, [string, number, number][]]>([
    [
      'explained by the day',
      100,
      103,
      { auditEntries: ledger(5, 0.004, -2) },
      [
        ['tax', 5, 105],
        ['tax', -2, 103],
      ],
    ],
    [
      'with a rest',
      100,
      110,
      { auditEntries: ledger(5, -2) },
      [
        ['tax', 5, 105],
        ['tax', -2, 103],
        ['untracked_delta', 7, 110],
      ],
    ],
    [
      'while the player spent 50',
      550,
      560,
      { auditEntries: ledger(10), auditStartingSilver: 600, _diag: { mergedSilver: 600 } },
      [['tax', 10, 610]],
    ],
    [
      'while the player earned 50 on an empty treasury',
      50,
      60,
      { auditEntries: ledger(10), auditStartingSilver: 0, _diag: { mergedSilver: 0 } },
      [['tax', 10, 10]],
    ],
    ['without a change of silver', 100, 100, { reason: 'barter' }, []],
    ['of a load', 100, 900, { reason: 'load_game', audit: false }, []],
    ['to no number', 100, Number.NaN, {}, []],
  ])('%s', (_case, before, after, options, expected) => {
    const entries = auditTreasury({ silver: before }, { silver: after, food: 1 }, 7, options);
    expect(entries.map((entry) => [entry.reason, entry.amount, entry.after])).toEqual(expected);
  });

  it('dates the entries by the day they speak of, else by today', () => {
    const dayOf = (meta?: ResourceChangeOptions['meta']) =>
      auditTreasury({ silver: 1 }, { silver: 2 }, 7, { meta })[0]?.day;
    // Day 0 is a real day and is kept; NaN and a missing meta fall back to 7.
    expect([dayOf({ day: 3 }), dayOf({ day: 0 }), dayOf({ day: Number.NaN }), dayOf()]).toEqual([3, 0, 7, 7]);
  });
});
