/*
 * Three steps of a day that deal with other nations, each reading the shared Day and writing its
 * result back onto it. They store the best trade opportunities, bring the nations' membership
 * lists in line with the day's organizations, and move the country's diplomatic reputation by a
 * daily share of several influences.
 */
import { clampFinite } from '../../platform/numbers';
import { applyReputationRecovery, calculatePolicyReputationDrift } from '../../world/diplomacy/reputation';
import { getActiveTreaties } from '../../world/diplomacy/treaty-effects';
import { isPlayerVassal } from '../../world/vassals/player-vassal';
import { isNationVisible } from '../../world/visibility';
import type { Day } from '../day';
import { findTopTradeOpportunities } from '../trade/merchant-rules';

/** Looks for the best trades with the nations that the country knows. */
export function surveyForeignMarkets(day: Day): void {
  const { params, tick, epoch } = day;
  day.tradeOpportunities = findTopTradeOpportunities({
    nations: day.nations.filter((nation) => nation.id !== 'player' && isNationVisible(nation, epoch)),
    res: day.resources,
    supply: day.supply,
    demand: day.demand,
    market: { prices: day.newPrices },
    tick,
    taxPolicies: params.taxPolicies,
    merchantTradePreferences: params.merchantState?.merchantTradePreferences,
    organizations: day.organizations,
  });
}

/** Nations list the organizations that they belong to. */
export function updateMemberships(day: Day): void {
  // This compares references, not contents. A step that changes members must therefore put a new
  // array on the day, or the nations keep their old lists.
  if (day.organizations === day.params.diplomacyOrganizations?.organizations) return;
  const memberships = new Map<string, string[]>();
  for (const { id, members } of day.organizations) {
    for (const member of members) memberships.set(member, [...(memberships.get(member) ?? []), id]);
  }
  day.nations = day.nations.map((nation) => {
    const organizationMemberships = memberships.get(nation.id) ?? [];
    const known = nation.organizationMemberships ?? [];
    // A nation whose ids match in the same order keeps its object; otherwise a copy takes its
    // place. A nation without organizations or a list counts as unchanged.
    return known.join() === organizationMemberships.join() ? nation : { ...nation, organizationMemberships };
  });
}

/** What the world thinks of the country moves with its treaties, its vassals and its ideologies. */
export function driftReputation(day: Day): void {
  let reputation = day.diplomaticReputation;
  const vassals = day.nations.filter((nation) => isPlayerVassal(nation) && nation.vassalPolicy);
  reputation += calculatePolicyReputationDrift(vassals).change / 30;
  let pacts = 0;
  for (const nation of day.nations) {
    if (!nation.treaties?.length) continue;
    for (const { type } of getActiveTreaties(nation, day.tick)) if (type === 'non_aggression') pacts += 1;
  }
  // Five pacts reach the cap: 0.1 * 5 = 0.5, or about 0.017 points a day. A sixth adds nothing.
  reputation += Math.min(0.1 * pacts, 0.5) / 30;
  reputation += day.bonuses.ideoDiplomaticInfluence / 30;
  day.diplomaticReputation = clampFinite(applyReputationRecovery(reputation), 0, 100, 50);
}
