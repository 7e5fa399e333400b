import { type BlockedReason, examineProposal, type NegotiationResult } from '../../actions/negotiation';
import type { ResourceId } from '../../content/records';
import { clampFinite } from '../../platform/numbers';
import {
  getTreatyDailyMaintenance,
  getTreatyDuration,
  NEGOTIABLE_TREATY_TYPES,
  NEGOTIATION_MAX_ROUNDS,
} from '../../world/diplomacy/config';
import type { GoodsOffer, TreatyProposal } from '../../world/diplomacy/negotiation';
import { isNegotiable } from '../../world/diplomacy/negotiation-gate';
import type { NegotiationStanceId } from '../../world/diplomacy/negotiation-stances';
import type { Nation, TreatyType } from '../../world/records';

/** A row of the goods on the table, in which nothing may be chosen yet. */
export interface DraftGoods {
  key: ResourceId | '';
  amount: number;
}

/** What the player is about to propose. */
export interface NegotiationDraft extends Omit<TreatyProposal, 'resources' | 'demandResources'> {
  durationDays: number;
  maintenancePerDay: number;
  signingGift: number;
  resources: DraftGoods[];
  demandSilver: number;
  demandResources: DraftGoods[];
  stance: NegotiationStanceId;
}

const getFirstType = (epoch: number): TreatyType =>
  NEGOTIABLE_TREATY_TYPES.find((type) => isNegotiable(type, epoch)) ?? 'peace_treaty';

/** The usual terms of a kind of treaty. */
const getTerms = (type: TreatyType, epoch: number, silver: number, nation: Pick<Nation, 'wealth'> | null) => ({
  type,
  durationDays: getTreatyDuration(type, epoch),
  maintenancePerDay: getTreatyDailyMaintenance(type, silver, nation?.wealth || 1000),
});

export function createDraft(
  epoch: number,
  silver: number,
  nation: Pick<Nation, 'wealth'> | null,
  type = getFirstType(epoch),
): NegotiationDraft {
  return {
    ...getTerms(type, epoch, silver, nation),
    signingGift: 0,
    resources: [],
    demandSilver: 0,
    demandResources: [],
    stance: 'normal',
  };
}

/** Another kind of treaty for the same price. */
export const changeType = (draft: NegotiationDraft, ...terms: Parameters<typeof getTerms>): NegotiationDraft => ({
  ...draft,
  ...getTerms(...terms),
  targetOrganizationId: undefined,
  organizationMode: undefined,
});

const isChosen = (goods: DraftGoods): goods is GoodsOffer => goods.key !== '';

/** The draft as the other side gets to see it. */
export const toProposal = (draft: NegotiationDraft): TreatyProposal => ({
  ...draft,
  resources: draft.resources.filter(isChosen),
  demandResources: draft.demandResources.filter(isChosen),
});

const MIN_DURATION_DAYS = 30;

/** The days that were typed, within reason; an emptied field leaves the usual term. */
export function readDuration(typed: string, type: TreatyType, epoch: number): number {
  const usual = getTreatyDuration(type, epoch);
  return clampFinite(Math.floor(Number(typed)) || usual, MIN_DURATION_DAYS, 3 * usual, usual);
}

const listGoods = (
  list: GoodsOffer[] | undefined,
  key: TreatyProposal['resourceKey'],
  amount: number | undefined,
): GoodsOffer[] => list ?? (key && amount ? [{ key, amount }] : []);

/** The goods of a counter-proposal, which may name a single one in the older form. */
export const listOfferedGoods = ({ resources, resourceKey, resourceAmount }: TreatyProposal): GoodsOffer[] =>
  listGoods(resources, resourceKey, resourceAmount);
export const listDemandedGoods = (proposal: TreatyProposal): GoodsOffer[] =>
  listGoods(proposal.demandResources, proposal.demandResourceKey, proposal.demandResourceAmount);

/** The player's draft with the terms that the nation has named. */
export function takeCounter(draft: NegotiationDraft, counter: TreatyProposal): NegotiationDraft {
  return {
    type: draft.type,
    stance: draft.stance,
    durationDays: counter.durationDays ?? draft.durationDays,
    maintenancePerDay: counter.maintenancePerDay ?? draft.maintenancePerDay,
    signingGift: counter.signingGift ?? 0,
    resources: listOfferedGoods(counter),
    demandSilver: counter.demandSilver ?? 0,
    demandResources: listDemandedGoods(counter),
    targetOrganizationId: counter.targetOrganizationId ?? draft.targetOrganizationId,
    organizationMode: counter.organizationMode ?? draft.organizationMode,
  };
}

/** The nation's own terms as the player accepts them. It names no stance, and an organization only if it minds which. */
export const acceptCounter = (draft: NegotiationDraft, counter: TreatyProposal): TreatyProposal => ({
  ...counter,
  stance: draft.stance,
  targetOrganizationId: counter.targetOrganizationId ?? draft.targetOrganizationId,
  organizationMode: counter.organizationMode ?? draft.organizationMode,
});

/** How far the talks have come. */
export interface Talks {
  draft: NegotiationDraft;
  /** From 1. */
  round: number;
  /** The nation's own terms, while they wait for an answer. */
  counter: TreatyProposal | null;
  /** Why the last proposal came to nothing. */
  feedback: string | null;
}

const BLOCK_TEXTS: Readonly<Partial<Record<BlockedReason, string>>> = {
  era: '当前时代尚未解锁该功能。',
  type: '缺少条约类型，无法发起谈判。',
  treaty_locked: '条约未解锁，无法谈判。',
  org_locked: '组织未解锁，无法谈判。',
  war: '对方处于战争中，无法谈判。',
  peace_active: '和平/互不侵犯条约仍在生效，无法重复谈判。',
  investment_active: '投资协议仍在生效，无法重复谈判。',
  silver: '银币不足，无法支付签约费用/赠礼。',
  resource: '赠送资源无效或库存不足。',
  demand_silver: '对方无法承担索赔银币。',
  demand_resource: '对方无法提供索赔资源。',
  repayment: '银币不足，无法退还对方已付的款项。',
};

/** What stands in the way of a proposal that hasn't been sent yet. */
export function findHindrance(...proposal: Parameters<typeof examineProposal>): string | undefined {
  const examined = examineProposal(...proposal);
  if (!('block' in examined)) return undefined;
  const { line, outcome } = examined.block;
  return BLOCK_TEXTS[outcome.reason] ?? line;
}

function explain(outcome: NegotiationResult): string | null {
  if (outcome.status === 'rejected') {
    return `对方拒绝：认为筹码不足（差额 ${Math.round(Math.abs(outcome.dealScore))}）。`;
  }
  if (outcome.status !== 'blocked') return null;
  const { reason, minRelation, currentRelation } = outcome;
  if (reason === 'relation_gate' && minRelation !== undefined && currentRelation !== undefined) {
    return `关系不足：需要达到 ${Math.round(minRelation)}（当前 ${Math.round(currentRelation)}）。`;
  }
  return BLOCK_TEXTS[reason] ?? '谈判被阻止，请检查条件。';
}

/** The talks after the nation's answer. A refusal leaves the terms on the table as they were. */
export function hearAnswer(talks: Talks, outcome: NegotiationResult): Talks {
  if (outcome.status !== 'counter') return { ...talks, feedback: explain(outcome) };
  const { counterProposal } = outcome;
  return {
    draft: takeCounter(talks.draft, counterProposal),
    round: Math.min(NEGOTIATION_MAX_ROUNDS, talks.round + 1),
    counter: counterProposal,
    feedback: null,
  };
}
