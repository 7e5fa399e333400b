/*
 * Checks the list of strata against figures worked out by hand and against the books that the
 * sheet of a stratum reads, so that the two can't drift apart. Two tables then pin down the
 * wording of shortages and of effects.
 */
import { expect, it } from 'vitest';
import { createClassFinancialData } from '../../simulation/rules/day-setup';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { describeDismissalEffect } from './dismissal-effects';
import { listStrata, summarizeShortages } from './strata-list';
import { readBooks } from './stratum-figures';

it('lists who lives here, officials by their loyalty, and agrees with the sheet of a stratum', () => {
  const books = createClassFinancialData();
  // Ten peasants share these sums: a wage of 20 makes 2 a head, and 5 + 40 of expenses make 4.5.
  books.income.wage = 20;
  Object.assign(books.expense, { headTax: 5, capitalFlight: 40 });
  const { activeEventEffects, ...country } = game({
    popStructure: { peasant: 10, serf: 0, merchant: 4, official: 2 },
    classApproval: { peasant: 0, official: 90 },
    classInfluence: { peasant: 1, merchant: 3 },
    classFinancialData: { peasant: books },
    officials: [official({ loyalty: 20 }), official({ loyalty: 60 })],
  }).getState();
  const subsidy = {
    id: 's',
    type: '',
    name: '',
    description: '',
    stratumKey: 'peasant',
    dailyAmount: 10,
    createdAt: 0,
  } as const;
  // The forced subsidy isn't in the books; its 10 a day add 1 a head, which lifts the income to 3.
  const subsidised = {
    ...country,
    activeEventEffects: { ...activeEventEffects, forcedSubsidy: [{ ...subsidy, remainingDays: 3 }] },
  };
  const strata = listStrata(subsidised);
  // Serfs have no people and are left out. An approval of 0 stays 0, the missing one of the
  // merchants becomes 50, and officials show (20 + 60) / 2 = 40 instead of their 90.
  expect(strata.map(({ id, approval, influence }) => [id, approval, influence])).toEqual([
    ['peasant', 0, '25.0%'],
    ['merchant', 50, '75.0%'],
    ['official', 40, '0.0%'],
  ]);
  expect(strata[0]).toMatchObject({ income: 3, expense: 4.5, net: -1.5 });
  expect(readBooks('peasant', subsidised)).toMatchObject({ totalIncome: 3, totalExpense: 4.5 });
});

// A single shortage marked both reads like two goods with one reason each.
it.each([
  [['outOfStock'], '缺货'],
  [['unaffordable'], '买不起'],
  [['outOfStock', 'unaffordable'], '缺货&买不起'],
  [['both'], '缺货&买不起'],
] as const)('sums up shortages of %j', (reasons, heading) => {
  expect(summarizeShortages(reasons.map((reason) => ({ resource: 'food', reason }))).heading).toBe(heading);
});

// A reduction is stored as a positive number but worded with a minus.
it.each([
  [{ type: 'buildings', target: 'farm', value: 0.15 }, /^建筑产出\(.+\) \+15%$/],
  [{ type: 'needsReduction', target: null, value: 0.1 }, /^全民消耗 -10%$/],
  [{ type: 'diplomaticBonus', target: null, value: 1 }, /^外交关系 \+1\.0\/月$/],
  [{ type: 'approval', target: 'peasant', value: -5.4491 }, /^满意度\(自耕农\) -5\.45$/],
])('words the effect %j', (effect, words) => {
  expect(describeDismissalEffect(effect)).toMatch(words);
});
