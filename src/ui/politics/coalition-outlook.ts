import type { StratumId } from '../../content/records';
import {
  calculateLegitimacy,
  getApprovalFactor,
  getCoalitionApproval,
  getCoalitionInfluenceShare,
  getIllegitimacyApprovalPenalty,
  getLegitimacyLevel,
  getLegitimacyLevelInfo,
  getLegitimacyOrganizationMultiplier,
  getLegitimacyTaxModifier,
} from '../../government/legitimacy';
import { determinePolity, getPolityEffects } from '../../government/polities';
import { describePolityEffects } from '../../government/polity-text';
import type { GameState } from '../../state/game-state';

type CoalitionFigures = Pick<GameState, 'classApproval' | 'classInfluence' | 'totalInfluence'>;

/** What a government of these strata is, and what it brings; the same for one that rules and one that is only planned. */
export function describeCoalition(members: readonly StratumId[], figures: CoalitionFigures) {
  const { classApproval, classInfluence, totalInfluence } = figures;
  const mood = { classApproval, classInfluence, coalitionMembers: members };
  const influenceShare = getCoalitionInfluenceShare(members, classInfluence, totalInfluence);
  const legitimacy = calculateLegitimacy(influenceShare, mood);
  const polity = determinePolity(members, classInfluence);
  const approval = getCoalitionApproval(mood);
  return {
    influenceShare,
    legitimacy,
    level: getLegitimacyLevelInfo(getLegitimacyLevel(legitimacy)),
    polity,
    // A country that nobody rules suffers from its illegitimacy alone.
    polityEffects: members.length > 0 ? describePolityEffects(getPolityEffects(polity.name)) : [],
    approval,
    approvalFactor: getApprovalFactor(approval),
    taxEfficiency: getLegitimacyTaxModifier(legitimacy),
    /** How fast the other strata organise against it. */
    oppositionGrowth: getLegitimacyOrganizationMultiplier(legitimacy, false),
    approvalPenalty: getIllegitimacyApprovalPenalty(legitimacy),
  };
}

export type CoalitionOutlook = ReturnType<typeof describeCoalition>;

export const isSameCoalition = (one: readonly StratumId[], other: readonly StratumId[]): boolean =>
  one.length === other.length && one.every((id) => other.includes(id));
