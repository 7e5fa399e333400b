/*
 * Names the one obstacle that stops a proposal, or undefined when it may be weighed.
 * findProposalGate asks in a fixed order: war, then the locks of the era through findLock, then
 * the details of an organization, and the relation last. isNegotiable uses the locks alone, so its
 * answer depends on the treaty and the epoch but not on a nation.
 */
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation, TreatyType } from '../records';
import { isDiplomacyUnlocked, TREATY_CONFIGS } from './config';
import type { TreatyProposal } from './negotiation';
import { isOrganizationTreaty } from './organizations';

// What every proposal has to pass before anybody weighs it.

export type ProposalGate = 'war' | 'era' | 'treaty_locked' | 'org_locked' | 'organization' | 'relation_gate';

/**
 * A relation exactly at the minimum passes.
 */
export const isTooCold = ({ relation }: Pick<Nation, 'relation'>, type: TreatyType): boolean =>
  toFiniteNumber(relation) < TREATY_CONFIGS[type].minRelation;

function findLock(type: TreatyType, epoch: number): ProposalGate | undefined {
  if (!isDiplomacyUnlocked('economy', 'multi_round_negotiation', epoch)) return 'era';
  // Organization treaties are decided here and don't reach the lookup under 'treaties' below.
  if (isOrganizationTreaty(type)) return isDiplomacyUnlocked('organizations', type, epoch) ? undefined : 'org_locked';
  return isDiplomacyUnlocked('treaties', type, epoch) ? undefined : 'treaty_locked';
}

export const isNegotiable = (type: TreatyType, epoch: number): boolean => findLock(type, epoch) === undefined;

/** The first thing in the way. The button that sends a proposal and the proposal itself both ask here. */
export function findProposalGate(
  nation: Pick<Nation, 'isAtWar' | 'relation'>,
  { type, targetOrganizationId, organizationMode }: TreatyProposal,
  epoch: number,
): ProposalGate | undefined {
  if (nation.isAtWar) return 'war';
  const lock = findLock(type, epoch);
  if (lock) return lock;
  // Both are needed, and an empty id counts as none.
  if (isOrganizationTreaty(type) && !(targetOrganizationId && organizationMode)) return 'organization';
  return isTooCold(nation, type) ? 'relation_gate' : undefined;
}
