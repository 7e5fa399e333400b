/*
 * Checks that the two peace dialogs say what they do: wording, thresholds and sums have to agree
 * with the options on offer. The tests build a dialog from a made-up nation, find options by id,
 * and run their callbacks to catch the value that would be passed on. The price functions are not
 * mocked, so a change in the price rules shows up here as well.
 */
import { expect, it, vi } from 'vitest';
import { nation } from '../../testing/nation';
import { createEnemyPeaceRequestEvent, createPlayerPeaceProposalEvent } from './war-peace';

// Each score is tried on both sides of the comparison in the claim. At 200 an offer of 11,000
// would rise by half to 16,500, but the harsh level of 24,000 is higher and wins; an offer of
// 40,000 rises to 60,000 and wins itself. At 600 the factor is 2, hence 80,000.
it.each([
  [200, 11_000, '远高于对方的出价，一次性支付2.4万银币'],
  [200, 40_000, '赔款增加五成，一次性支付6万银币'],
  [600, 11_000, '远高于对方的出价，一次性支付5万银币'],
  [600, 40_000, '赔款加倍，一次性支付8万银币'],
])('at a war score of %i and an offer of %i silver the harsh claim says what it is', (score, offer, text) => {
  // Wealth is high enough that no claim is cut to what the nation can pay, which would change the
  // wording.
  const beaten = nation({ name: '罗马', wealth: 100_000, enemyLosses: 0, warDuration: 0 });
  const { options, description } = createEnemyPeaceRequestEvent(beaten, offer, score, () => {});
  expect(options.find(({ id }) => id === 'demand_more')?.description).toBe(text);
  expect(description).toContain(`对方提出的赔款：${offer / 10_000}万银币`);
});

// 460 lies where the text already mentions annexation as near, yet below the 500 at which the
// option appears.
it.each([460, 500])('speaks of annexation at a war score of %i as the terms allow it', (score) => {
  const { options, description } = createPlayerPeaceProposalEvent(nation({}), score, 0, 0, {}, () => {});
  const canAnnex = options.some(({ id }) => id === 'demand_annex');
  expect(String(description).includes('可以要求吞并')).toBe(canAnnex);
});

// Each score is the last one before a band opens, so one point more must bring the option. This
// pins down which limits have to be exceeded (50, 150) and which only reached (300, 500).
it.each([
  [50, '超过 50，便可索要赔款', 'demand_standard'],
  [150, '超过 150，还可强制对方开放市场', 'demand_open_market'],
  [299, '达到 300，还可要求对方成为附庸', 'demand_vassal'],
  [499, '达到 500，还可吞并对方', 'demand_annex'],
])('promises at a war score of %i what the next point brings', (score, promise, id) => {
  // The epoch has to be given: left out it counts as 0, and the vassal option depends on it.
  const propose = (warScore: number) =>
    createPlayerPeaceProposalEvent(nation({}), warScore, 0, 0, { epoch: 5 }, () => {});
  expect(String(propose(score).description)).toContain(promise);
  expect(propose(score).options.map((option) => option.id)).not.toContain(id);
  expect(propose(score + 1).options.map((option) => option.id)).toContain(id);
});

it('greys instalments of which the treasury cannot pay the first', () => {
  // An option without a disabled field counts as open.
  const listOpen = (silver: number): string[] =>
    createPlayerPeaceProposalEvent(nation({}), -100, 0, 0, { silver }, () => {})
      .options.filter(({ disabled }) => !disabled)
      .map(({ id }) => id);
  expect(listOpen(0)).toEqual(['offer_population', 'cancel']);
  expect(listOpen(1e6)).toEqual(['pay_standard', 'pay_installment', 'offer_population', 'cancel']);
});

it('reckons what peace costs by the wealth of the enemy, not by that of the player', () => {
  // The player's 80,000 stay the same in both calls, so only the enemy's wealth can move the
  // price. For the rich enemy it is 18 % of 27 million, 4.86 million.
  const price = (wealth: number) =>
    createPlayerPeaceProposalEvent(nation({ wealth }), -210, 40, 0, { wealth: 80_000 }, () => {}).options.find(
      ({ id }) => id === 'pay_high',
    )?.description;
  expect([price(1000), price(27_000_000)]).toEqual(['向对方一次性支付1.4万银币', '向对方一次性支付486万银币']);
});

it.each([10, 100, 200, 600])('asks a poor nation at a war score of %i for no more than it has or earns', (score) => {
  const tribe = nation({ population: 50, wealth: 2000, gdp: 365, enemyLosses: 40, warDuration: 40 });
  // One map serves both dialogs, since the request reports offer names such as standard and the
  // proposal its own term ids such as demand_standard.
  const asked = new Map<unknown, unknown>();
  const { options } = createEnemyPeaceRequestEvent(tribe, 26_680, score, (_, term, silver) => asked.set(term, silver));
  const own = createPlayerPeaceProposalEvent(tribe, score, 40, 40, {}, (term, silver) => asked.set(term, silver));
  for (const { callback } of [...options, ...own.options]) callback?.();
  // Not every score offers every term. The fallback lets an absent term pass, while one that is
  // offered must ask for exactly the 2000 the tribe owns.
  for (const term of ['standard', 'demand_more', 'demand_standard', 'demand_high']) {
    expect(asked.get(term) ?? 2000).toBe(2000);
  }
  for (const term of ['installment', 'demand_installment']) expect(asked.get(term) ?? 3).toBe(3);
});

it('spreads what is owed over instalments, though the debtor has little silver today', () => {
  const debtor = nation({ wealth: 1000, gdp: 60_000, enemyLosses: 0, warDuration: 0 });
  const asked = new Map<unknown, unknown>();
  const { options } = createEnemyPeaceRequestEvent(debtor, 1000, 100, (_, term, silver) => asked.set(term, silver));
  const own = createPlayerPeaceProposalEvent(debtor, 100, 0, 0, {}, (term, silver) => asked.set(term, silver));
  for (const { callback } of [...options, ...own.options]) callback?.();
  // At once the debtor can give only its 1000, but the instalments are reckoned from the full
  // price and limited by income, so both dialogs arrive at 26 a day.
  expect([asked.get('standard'), asked.get('installment'), asked.get('demand_installment')]).toEqual([1000, 26, 26]);
});

// Taken for twice as rich as it is, by what it once had: 2 million silver. Of that a war costs at least 18, 12 or 6 %.
const fallen = nation({ wealth: 1e6, wealthTemplate: 4e6 });

// The shares of 2 million: 18 % is 360,000, 12 % is 240,000 and 6 % is 120,000. At 600 the high
// level is raised by 1.4, which makes 504,000.
it.each([
  [-300, 'pay_high', 360_000],
  [-100, 'pay_standard', 240_000],
  [0, 'pay_moderate', 120_000],
  [100, 'demand_standard', 240_000],
  [200, 'demand_high', 360_000],
  [600, 'demand_high', 504_000],
])('reckons at a war score of %i by what the enemy is thought to own: %s, %i silver', (score, id, silver) => {
  const choose = vi.fn();
  const { options } = createPlayerPeaceProposalEvent(fallen, score, 0, 0, {}, choose);
  options.find((option) => option.id === id)?.callback?.();
  expect(choose).toHaveBeenCalledWith(id, silver);
});

// The offer of 1000 is lifted to the low level at a score of 0 and to the standard one at 100. At
// 200 accepting would no longer lift it, so the harsh claim is tested instead.
it.each([
  [0, 'accept', 'standard', 120_000],
  [100, 'accept', 'standard', 240_000],
  [200, 'demand_more', 'demand_more', 360_000],
])('so does the answer to a small offer at a war score of %i: %s', (score, id, offer, silver) => {
  const decide = vi.fn();
  const { options } = createEnemyPeaceRequestEvent(fallen, 1000, score, decide);
  options.find((option) => option.id === id)?.callback?.();
  expect(decide).toHaveBeenCalledWith(true, offer, silver);
});
