// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest';
import type { GrievanceDemand } from '../../government/records';
import { withOrganization } from '../../government/strata/organization';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw, find, press } from '../../testing/page';
import { ActiveDemandsList } from './ActiveDemandsList';
import { assessApproval } from './ApprovalBreakdown';
import { listActiveEffects } from './country-effects';
import { StratumEffects } from './StratumEffects';
import { StratumFinance } from './StratumFinance';
import { StratumHeadTax } from './StratumHeadTax';
import { StratumOrganization } from './StratumOrganization';
import { listStratumNeeds, readLivingStandard, readOfficialBooks, readStratumBooks } from './stratum-figures';

type Books = Parameters<typeof readStratumBooks>[0] & object;

/**
 * Both maps of needs are there even when a test names none. What a test passes as expense is
 * spread last, so its own needs replace the empty ones.
 */
const books = (income: Partial<Books['income']>, expense: Partial<Books['expense']> = {}): Books =>
  ({ income, expense: { essentialNeeds: {}, luxuryNeeds: {}, ...expense } }) as Books;

describe('the books of a stratum', () => {
  it('are those of one head, and tell subsidies apart', async () => {
    // These are the sums of two heads. The subsidy of 6 contains the 4 of head tax subsidy, so a
    // head gets 4 / 2 = 2 of the one and (6 - 4) / 2 = 1 of the other; with a wage of 5 that makes
    // 8. Against it stand 0.5 + 1 + 2 + 0.0005 = 3.5005, which leaves 4.4995.
    const data = books(
      { wage: 10, subsidy: 6, headTaxSubsidy: 4, taxableIncome: 10 },
      {
        headTax: 1,
        transportCost: 2,
        essentialNeeds: { food: { cost: 4, quantity: 2, price: 2 }, cloth: { cost: 0.001, quantity: 1, price: 0 } },
      },
    );
    const { income, totalIncome, totalExpense } = readStratumBooks(data, 2);
    expect([income.wage, income.headTaxSubsidy, income.subsidy]).toEqual([5, 2, 1]);
    expect(totalIncome - totalExpense).toBeCloseTo(4.4995);
    await draw(<StratumFinance books={readStratumBooks(data, 2)} />);
    const text = document.body.textContent;
    // Quantity and cost are halved for two heads while the price stays: 2 / 2 = 1 at a price of 2
    // costs 2.
    expect(text).toContain('1.00 × 2.00 = -2.00');
    // Cloth at 0.0005 a head is too little for a row of its own.
    expect(text).not.toContain('布料');
  });

  // With no heads there is nothing to divide by, so the sheet must come out as zeros and a line
  // about missing income, not as NaN.
  it('of nobody are empty', async () => {
    await draw(<StratumFinance books={readStratumBooks(undefined, 0)} />);
    expect(document.body.textContent).toContain('暂无显著收入');
    expect(document.body.textContent).toContain('+0.00');
  });

  it('of officials are those of the people in office', () => {
    const people = [
      official({ salary: 50, lastDayExpense: 10, lastDayHeadTaxPaid: 2, lastDayLuxuryExpense: 3 }),
      official({ salary: 30 }),
    ];
    // Averages over two people: salary (50 + 30) / 2 = 40, head tax 2 / 2 = 1. A day's expense
    // includes its luxuries, so essentials are (10 - 3) / 2 = 3.5 and luxuries 3 / 2 = 1.5.
    const { income, expense } = readOfficialBooks(people, undefined);
    expect([income.salary, expense.headTax, expense.essentialNeeds, expense.luxuryNeeds]).toEqual([40, 1, 3.5, 1.5]);
  });
});

it('lists luxuries only for those who can think of them', () => {
  const rich = game({ epoch: 3, popStructure: { merchant: 10 }, classWealth: { merchant: 1_000_000 } }).getState();
  const poor = { ...rich, classWealth: { merchant: 0 } };
  expect(listStratumNeeds('merchant', poor, 0).tiers).toEqual([]);
  const { needs, tiers } = listStratumNeeds('merchant', rich, 100);
  expect(tiers.length).toBeGreaterThan(0);
  expect(needs.find(({ id }) => id === 'food')?.threshold).toBeUndefined();
  expect(needs.some(({ threshold }) => threshold !== undefined)).toBe(true);
});

it('judges a stratum by what it has before its first day is over', () => {
  const state = game({ popStructure: { peasant: 10 }, classWealth: { peasant: 1_000_000 } }).getState();
  const day = { totalIncome: 10, totalExpense: 1 };
  // 1,000,000 shared by 10 peasants. Merchants are missing from popStructure, and a stratum
  // without people gets null instead of a standard.
  expect(readLivingStandard('peasant', state, day)?.wealthPerCapita).toBe(100_000);
  expect(readLivingStandard('merchant', state, day)).toBeNull();
});

it('shows what a head tax brings, and makes a subsidy of it', async () => {
  const store = game({ effectiveTaxModifier: 0.8 });
  const paid = readStratumBooks(books({ taxableIncome: 20 }, { headTax: 0.8 }), 1);
  await draw(
    <GameStoreContext value={store}>
      <StratumHeadTax id="peasant" books={paid} />
    </GameStoreContext>,
  );
  for (const text of ['0.800', '征收效率: 80%', '应税收入: 20.00/人/日']) {
    expect(document.body.textContent).toContain(text);
  }
  // The switch ignores the size of the tax: a head tax of any rate turns into a subsidy of 0.05
  // silver, shown without its minus.
  await change(() => find('[title=切换到补贴模式]').click());
  expect(document.body.textContent).toContain('补贴 0.05');
});

// More relief than trouble isn't enough for a good verdict: 2 against 0.05 is judged good, while 2
// against 1.2 already needs attention.
it.each([
  [[0.6, 0.5], [], '稳定'],
  [[0.3], [], '平稳'],
  [[2], [0.05], '良好'],
  [[2], [1.2], '需关注'],
  [[], [1.5, 1.5], '危急'],
])('judges reliefs of %j and troubles of %j', (reliefs, troubles, word) => {
  const reason = (contribution: number, severity: 'info' | 'warning') =>
    ({ type: '', icon: '', label: '', detail: '', contribution, severity }) as const;
  const sources = [
    ...reliefs.map((weight) => reason(weight, 'info')),
    ...troubles.map((weight) => reason(weight, 'warning')),
  ];
  expect(assessApproval(sources).word).toBe(word);
});

it('says how long a demand has lasted', async () => {
  const demand: GrievanceDemand = {
    id: 'd',
    type: 'grievance_tax_pressure',
    createdDay: 2,
    requirement: '降税',
    failurePenalty: { description: '抗税' },
    currentProgress: 0.25,
  };
  await draw(<ActiveDemandsList demands={[demand]} day={12} />);
  expect(document.body.textContent).toContain('已持续 10 天');
  expect(document.body.textContent).toContain('25%');
});

it('says which troops a crackdown lacks', async () => {
  const store = game({
    army: { militia: 2 },
    buildings: { barracks: 1 },
    resources: { silver: 1000 },
    popStructure: { peasant: 10 },
    rebellionStates: { peasant: withOrganization(undefined, 75) },
  });
  await draw(
    <GameStoreContext value={store}>
      <StratumOrganization id="peasant" game={store.getState()} />
    </GameStoreContext>,
  );
  await press('镇压');
  // The 2 militia belong to no corps and fill a fifth of the capacity that one barracks gives; the
  // crackdown asks for 30%.
  expect(document.body.textContent).toContain('未编入军团的部队占军事容量 20%，需 30%');
  expect(document.body.textContent).toContain('军事力量不足');
});

it('reads stability in points, whoever moves it', async () => {
  const activeBuffs = [
    { source: 'ideology', name: '万众同祷', stability: 12, categories: { industry: 0.1 }, duration: 90 },
  ];
  const activeDebuffs = [{ class: 'landowner' as const, stability: -0.25 }];
  await draw(<StratumEffects effects={listActiveEffects({ activeBuffs, activeDebuffs })} />);
  // Stability is printed as it stands, 12 as +12 and -0.25 as -0.25, while the category's 0.1 is a
  // fraction shown as 10%. Comparing the whole text also fixes the order, buffs before debuffs,
  // and keeps the duration out.
  expect(document.body.textContent).toBe('万众同祷稳定度+12、工业类产出+10%不满惩罚稳定度 -0.25');
});
