/*
 * Pins down which reasons the analysis gives a peasant stratum, with their weights, severities and
 * order. Small context builders are spread together into one day's figures, and a table pairs each
 * context with the full list of reasons expected from it. A last case mixes several troubles to
 * check the sorting and the total.
 */
import { describe, expect, it } from 'vitest';
import type { ResourceId } from '../../content/records';
import type { Shortage } from './conditions';
import { type DissatisfactionContext, getStratumDissatisfactionReasons } from './dissatisfaction';

const reasons = (context: DissatisfactionContext) => getStratumDissatisfactionReasons('peasant', context).sources;
/**
 * Gives all the goods the same reason. Spreading two of these into one context keeps just the
 * later one, as both set classShortages.
 */
const missing = (reason: Shortage['reason'], ...resources: ResourceId[]) => ({
  classShortages: { peasant: resources.map((resource) => ({ resource, reason })) },
});
/** A hundred peasants with ten silver a head and day. */
const taxed = (rate: number): DissatisfactionContext => ({
  popStructure: { peasant: 100 },
  classIncome: { peasant: 1000 },
  taxPolicies: { headTaxRates: { peasant: rate } },
});

/** A target of 60 draws the approval up, whatever came of it today. */
const healing = (currentApprovalStart: number, approvalFinal: number): DissatisfactionContext => ({
  classApproval: { peasant: approvalFinal },
  approvalBreakdown: { peasant: { currentApprovalStart, approvalFinal, targetApprovalFinal: 60, inertiaDelta: 0.8 } },
});

describe('reasons of discontent', () => {
  it('finds none where nothing is known', () => {
    expect(getStratumDissatisfactionReasons('peasant')).toEqual({
      sources: [],
      totalContribution: 0,
      hasIssues: false,
    });
  });

  // Tax weight is three times the burden, cut at 2: 0.6 gives 1.8, and 0.8 would give 2.4. The
  // small taxes come to 3 + 2 + 1 = 6 of 10 silver, again 0.6. A wealth of 300 leaves 3 silver a
  // head to take, a burden of 0.3, which is under the bar of 0.5.
  it.each<[string, DissatisfactionContext, unknown[]]>([
    ['heavy taxes', taxed(0.6), [{ type: 'tax', contribution: expect.closeTo(1.8), severity: 'warning' }]],
    ['crushing taxes', taxed(0.8), [{ type: 'tax', contribution: 2, severity: 'danger' }]],
    [
      'many small taxes',
      { ...taxed(0.3), classFinancialData: { peasant: { expense: { businessTax: 200, tariffs: 100 } } } },
      [{ type: 'tax', contribution: expect.closeTo(1.8) }],
    ],
    ['taxes beyond what they own', { ...taxed(0.8), classWealth: { peasant: 300 } }, []],
    ['a sold-out need', missing('outOfStock', 'food'), [{ type: 'outOfStock_basic', contribution: 0.6 }]],
    ['a need sold out and too dear at once by other reasons', missing('both', 'food'), []],
    [
      'three missing comforts',
      missing('outOfStock', 'ale', 'spice', 'coffee'),
      [{ type: 'unaffordable_luxury', severity: 'warning' }],
    ],
    [
      'a kind event',
      { eventApprovalModifiers: { peasant: 5 } },
      [{ label: '临时事件加成', detail: '+5.0（随时间变化/结束）', severity: 'info' }],
    ],
    [
      'a life that allows no more',
      { classApproval: { peasant: 85 }, approvalBreakdown: { peasant: { capApplied: 85 } } },
      [{ type: 'approvalCap', detail: '上限 85%（生活水平/官员惩罚导致）', severity: 'warning' }],
    ],
    ['no visible cause', { classApproval: { peasant: 20 } }, [{ type: 'unknown_low_approval', contribution: 0.5 }]],
    [
      'old wounds',
      healing(18, 20),
      [{ type: 'inertia' }, { type: 'recovering_from_history' }, { type: 'recoveringToTarget' }],
    ],
    ['wounds that do not heal yet by no recovery', healing(20, 20), []],
  ])('explains %s', (_case, context, expected) => {
    const found = reasons(context);
    expect(found).toHaveLength(expected.length);
    // Rows name just the fields they care about, but the order of the reasons counts.
    expect(found).toMatchObject(expected);
  });

  it('puts the heaviest reason first', () => {
    const { sources, totalContribution } = getStratumDissatisfactionReasons('peasant', {
      ...taxed(0.6),
      ...missing('outOfStock', 'food', 'ale'),
      legitimacyApprovalModifier: -15,
      approvalBreakdown: {
        peasant: { livingStandardBase: -6, capApplied: 50, isCoalition: true, coalitionCapPenalty: 5 },
      },
    });
    const weights = sources.map(({ contribution }) => contribution);
    // Legitimacy and the approval cap both weigh 1 here, so the check has to allow ties.
    expect(weights).toEqual([...weights].sort((a, b) => b - a));
    // The seven weights are 1.8, 1.5, 1, 1, 0.6, 0.5 and 0.12, which make 6.52.
    expect(totalContribution).toBeCloseTo(weights.reduce((a, b) => a + b, 0));
    expect(sources.map(({ type }) => type)).toEqual(
      expect.arrayContaining(['legitimacy', 'legitimacyPenalty', 'approvalCap']),
    );
  });
});
