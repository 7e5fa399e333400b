/*
 * Exercises the life of a promise to a stratum: which kind is chosen and with what goal, how it is
 * written down as a task, and how the update moves it from being worked on to being held,
 * completed or failed. Contexts carry just the wealth, prices, taxes or nations a case needs.
 * Tasks are either built by hand with task, to set their days exactly, or made through
 * createPromiseTask.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { StratumId } from '../../content/records';
import { nation } from '../../testing/nation';
import type { PromiseGoal, PromiseTask } from '../records';
import {
  createPromiseTask,
  describePromiseState,
  getPromiseRemainingDays,
  isPromiseGoalMet,
  listPossiblePromises,
  type PromiseContext,
  selectPromiseType,
  updatePromiseTasks,
} from './promises';

afterEach(() => vi.restoreAllMocks());

const roll = (value: number) => vi.spyOn(Math, 'random').mockReturnValue(value);
/**
 * Defaults come first, then the goal, then single fields, so a case can override what it needs.
 * Both terms are 180 days, the first counted from day 0.
 */
const task = (goal: PromiseGoal, fields: Partial<PromiseTask> = {}): PromiseTask =>
  ({
    id: 'promise',
    stratumKey: 'peasant',
    stratumName: '自耕农',
    phase: 'achieving',
    createdDay: 0,
    achieveDeadline: 180,
    maintainDuration: 180,
    maintainEndDay: null,
    failurePenalty: { organization: 50 },
    description: '',
    ...goal,
    ...fields,
  }) as PromiseTask;
/** Without complaints only a better mood can be promised. */
const WELL_OFF: PromiseContext = { classWealth: { cleric: 1000 } };
const approval: PromiseGoal = { type: 'approval', currentApproval: 45, targetApproval: 55 };

describe('choosing a promise', () => {
  it.each([
    [45, 55],
    [75, 80],
    [30, 50],
    [0, 50],
  ])('promises a stratum at approval %i no more than a step', (currentApproval, targetApproval) => {
    // The rows fit a step of 10 held between 50 and 80: 45 goes to 55, 75 stops at 80 instead of
    // 85, and 30 and 0 are lifted to 50.
    const choice = selectPromiseType('cleric', { ...WELL_OFF, classApproval: { cleric: currentApproval } });
    expect(choice?.params).toEqual({ type: 'approval', currentApproval, targetApproval });
  });

  it.each<[string, StratumId, PromiseContext, Partial<PromiseGoal>]>([
    [
      'soldiers a war against a hated neighbour that the country knows',
      'soldier',
      {
        nations: [
          nation({ id: 'stranger', relation: 5, discovered: false }),
          nation({ id: 'fought', relation: 0, isAtWar: true }),
          nation({ id: 'hated', name: '北国', relation: 0 }),
        ],
      },
      { type: 'declare_war', targetNation: { id: 'hated' }, targetNationName: '北国' },
    ],
    [
      'merchants a trade in what they miss',
      'merchant',
      { classShortages: { merchant: [{ resource: 'food', reason: 'outOfStock' }] } },
      { type: 'establish_trade', targetResource: 'food' },
    ],
    [
      'the overtaxed relief',
      'cleric',
      { classIncome: { cleric: 100 }, popStructure: { cleric: 10 }, taxPolicies: { headTaxRates: { cleric: 0.6 } } },
      { type: 'tax_relief', currentTaxBurden: 0.6 },
    ],
    [
      'buyers of a dear good a lower price',
      'cleric',
      { market: { prices: { food: 10 } } },
      { type: 'lower_price', targetResource: 'food', currentPrice: 10, targetPrice: 5 },
    ],
    [
      'producers of a cheap good a better one',
      'lumberjack',
      { market: { prices: { food: 1, cloth: 1, wood: 0.5 } } },
      { type: 'raise_price', targetResource: 'wood', currentPrice: 0.5, targetPrice: 2 },
    ],
  ])('offers %s', (_case, stratum, context, goal) => {
    // Pinned so that the outcome doesn't hang on chance. In the first row the undiscovered nation
    // and the one already at war must be passed over, which leaves 'hated'.
    roll(0);
    expect(selectPromiseType(stratum, context)?.params).toMatchObject(goal);
  });

  it('names beforehand what may have to be done, without a figure that is still to be drawn', () => {
    const context = { ...WELL_OFF, market: { prices: { food: 10 } } };
    // The price is named without its target, which is still to be drawn; the days are known
    // beforehand.
    expect(listPossiblePromises('cleric', context)).toEqual([
      '降低 粮食 的价格（180天内达成，再保持180天）',
      '提高满意度（180天内达成，再保持180天）',
    ]);
  });

  it('writes the promise down with its days and its sentence', () => {
    const promise = createPromiseTask({
      stratumKey: 'cleric',
      stratumName: '神职',
      currentDay: 100,
      context: WELL_OFF,
    });
    // Made on day 100 with 180 days to go, so due on 280. The context gives no approval, and the
    // 60 in the sentence fits a step of 10 from 50.
    expect(promise).toMatchObject({
      phase: 'achieving',
      achieveDeadline: 280,
      maintainDuration: 180,
      failurePenalty: { organization: 50 },
      description: '将满意度提升至 60%',
    });
  });
});

describe('keeping a promise', () => {
  it('passes from reaching the goal to holding it, and fails as soon as it lapses', () => {
    const open = task(approval);
    const pleased = { classApproval: { peasant: 55 } };
    const angry = { classApproval: { peasant: 54 } };

    // Day 180 is the deadline itself and still counts. Holding runs from the day of success: 180 +
    // 180 = 360.
    const [held] = updatePromiseTasks([open], { ...pleased, currentDay: 180 }).updated;
    expect(held).toMatchObject({ phase: 'maintaining', maintainEndDay: 360, achievedDay: 180 });
    expect(getPromiseRemainingDays(held, 300)).toBe(60);
    if (!held) return;
    expect(updatePromiseTasks([held], { ...pleased, currentDay: 359 }).remaining).toEqual([held]);
    expect(updatePromiseTasks([held], { ...pleased, currentDay: 360 }).completed).toHaveLength(1);
    // Being one day short of the end doesn't help: a lapse on 359 fails the promise outright, with
    // no return to achieving.
    expect(updatePromiseTasks([held], { ...angry, currentDay: 359 }).failed).toMatchObject([
      { phase: 'failed', failReason: 'maintain_broken' },
    ]);

    // An unmet goal waits through 179 and fails on 180, the same day on which a met one still
    // passes, so the goal has to be judged before the deadline.
    expect(updatePromiseTasks([open], { ...angry, currentDay: 179 }).remaining).toEqual([open]);
    expect(updatePromiseTasks([open], { ...angry, currentDay: 180 }).failed).toHaveLength(1);
    const atOnce = task(approval, { maintainDuration: 0 });
    expect(updatePromiseTasks([atOnce], { ...pleased, currentDay: 10 }).completed).toHaveLength(1);
  });

  // The ratio is a share of the old burden: 0.6 × 0.3 = 0.18, hence 0.17 passes and 0.19 fails
  // below.
  const relief: PromiseGoal = { type: 'tax_relief', currentTaxBurden: 0.6, targetTaxRatio: 0.3 };
  const taxedAt = (peasant: number): PromiseContext => ({
    classIncome: { peasant: 100 },
    popStructure: { peasant: 10 },
    taxPolicies: { headTaxRates: { peasant } },
  });
  const cheaper: PromiseGoal = { type: 'lower_price', targetResource: 'food', targetPrice: 2, currentPrice: 4 };
  // A price at the target counts, a price of 0 doesn't. The wealth goal is 100 × 1.5 = 150, so 149
  // falls short, and a war with 'b' doesn't fulfil a promise about 'a'.
  it.each<[PromiseGoal, PromiseContext, boolean]>([
    [{ type: 'declare_war', targetNation: { id: 'a' } }, { nations: [nation({ id: 'a', isAtWar: true })] }, true],
    [{ type: 'declare_war', targetNation: { id: 'a' } }, { nations: [nation({ id: 'b', isAtWar: true })] }, false],
    [
      { type: 'establish_trade', targetResource: 'iron' },
      { merchantState: { pendingTrades: [{ resource: 'iron' }] } },
      true,
    ],
    [relief, taxedAt(0.17), true],
    [relief, taxedAt(0.19), false],
    [cheaper, { market: { prices: { food: 2 } } }, true],
    [cheaper, { market: { prices: { food: 0 } } }, false],
    [{ type: 'wealth_boost', currentWealth: 100, targetWealthIncrease: 0.5 }, { classWealth: { peasant: 149 } }, false],
  ])('judges %j', (goal, context, isMet) => {
    expect(isPromiseGoalMet(task(goal), context)).toBe(isMet);
  });

  it('holds a tax relief by the taxes alone, whatever merchants earn on a day', () => {
    const merchants = (income: number, merchant: number): PromiseContext => ({
      classIncome: { merchant: income },
      popStructure: { merchant: 10 },
      taxPolicies: { headTaxRates: { merchant }, resourceTaxRates: { food: 0.05, cloth: 0.05 } },
    });
    roll(0.1);
    const promise = createPromiseTask({ stratumKey: 'merchant', stratumName: '商人', context: merchants(900, 0.9) });
    if (promise?.type !== 'tax_relief') throw new Error('no relief');
    expect(isPromiseGoalMet(promise, merchants(900, 0.9))).toBe(false);
    for (const income of [900, 5, 0]) expect(isPromiseGoalMet(promise, merchants(income, 0.2))).toBe(true);
    // The ceiling of 21.6% fits 0.24 of the old rate of 0.9. The current burden equals the head
    // tax rate of 0.5, with the resource taxes left out, even at an income of 0.
    expect(describePromiseState(promise, merchants(0, 0.5))).toBe('尚未达成 · 当前税负 50.0%，须不高于 21.6%');
  });
});
