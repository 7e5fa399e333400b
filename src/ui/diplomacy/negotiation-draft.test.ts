/*
 * Checks how a draft begins and how the talks move on with each kind of answer. The helpers build
 * talks and a counter-proposal with usual values, and each test overrides what it is about. The
 * answers are written by hand, so no proposal is actually judged.
 */
import { expect, it } from 'vitest';
import type { NegotiationResult } from '../../actions/negotiation';
import { nation } from '../../testing/nation';
import type { AcceptanceEvaluation, TreatyProposal } from '../../world/diplomacy/negotiation';
import { createDraft, hearAnswer, type Talks } from './negotiation-draft';

/**
 * A new draft has the normal stance; setting another one shows whether it survives a
 * counter-proposal.
 */
const talks = (fields: Partial<Talks> = {}): Talks => ({
  draft: { ...createDraft(2, 1000, nation()), stance: 'friendly' },
  round: 1,
  counter: null,
  feedback: null,
  ...fields,
});
/**
 * The evaluation may stay empty, since hearing an answer never reads it.
 */
const answer = { acceptChance: 0.3, evaluation: {} as AcceptanceEvaluation };
const counter = (counterProposal: Partial<TreatyProposal>): NegotiationResult => ({
  ...answer,
  status: 'counter',
  counterProposal: { type: 'open_market', durationDays: 100, maintenancePerDay: 7, ...counterProposal },
});

it.each([
  [0, 'peace_treaty'],
  [2, 'trade_agreement'],
])('begins in era %i with %s', (epoch, type) => {
  expect(createDraft(epoch, 1000, nation()).type).toBe(type);
});

it("takes over the nation's terms, but keeps the kind of treaty and the stance", () => {
  // Round 3 stays 3 because the count is capped at the last round. The single good in the older
  // form becomes a list of one.
  const next = hearAnswer(talks({ round: 3, feedback: '旧' }), counter({ resourceKey: 'food', resourceAmount: 100 }));
  expect(next).toMatchObject({ round: 3, feedback: null, counter: { type: 'open_market' } });
  expect(next.draft).toMatchObject({
    type: 'trade_agreement',
    stance: 'friendly',
    durationDays: 100,
    maintenancePerDay: 7,
    resources: [{ key: 'food', amount: 100 }],
    demandResources: [],
  });
  // A good with an amount of 0 is no offer and leaves the list empty.
  expect(hearAnswer(talks(), counter({ resourceKey: 'food', resourceAmount: 0 })).draft.resources).toEqual([]);
});

// Numbers are rounded for display, so 44.6 reads as 45 although it falls short, and a score of
// -250.6 becomes a gap of 251. A reason without a text of its own, such as stance_cost, gets the
// general one.
it.each<[NegotiationResult, string]>([
  [
    { status: 'blocked', reason: 'relation_gate', minRelation: 45, currentRelation: 44.6 },
    '关系不足：需要达到 45（当前 45）。',
  ],
  [{ status: 'blocked', reason: 'silver' }, '银币不足，无法支付签约费用/赠礼。'],
  [{ status: 'blocked', reason: 'stance_cost' }, '谈判被阻止，请检查条件。'],
  [
    { ...answer, status: 'rejected', reason: 'deal_insufficient', dealScore: -250.6 },
    '对方拒绝：认为筹码不足（差额 251）。',
  ],
])('says why a proposal came to nothing', (outcome, feedback) => {
  // Starting with a counter on the table shows that a refusal changes the feedback and nothing
  // else: neither the round nor the terms.
  const before = talks({ round: 2, counter: { type: 'trade_agreement' } });
  expect(hearAnswer(before, outcome)).toEqual({ ...before, feedback });
});
