/*
 * Gives each nation a small chance per call to look for a partner, first for an alliance and then
 * for a bloc. A seeker must pass the checks of means and friends, then picks the best-scored ally
 * or a random economic partner, and both paths end in joinOrFound. One Round object carries the
 * inputs and the growing results, so nations that act later see what earlier ones founded or asked
 * for. A Kind object holds what differs between the two types. New organizations are returned, not
 * added to the state.
 */
import { pickOne, shuffle } from '../../platform/dice';
import { getNationAnnualOutput, getNationTreasury } from '../economy/metrics';
import type {
  DiplomacyOrganizationsState,
  Nation,
  Organization,
  OrganizationMembershipRequest,
  OrganizationType,
  VassalActionType,
  VassalDiplomacyRequest,
} from '../records';
import { canVassalPerformDiplomacy } from '../vassals/policies';
import { isDiplomacyUnlocked } from './config';
import { nameAlliance, nameBloc } from './organization-names';
import { createOrganization, hasOrganizationRoom } from './organizations';
import { areAtWar, getForeignRelation } from './relations';
import { seekConsent } from './vassal-consent';

// Computer nations found military alliances and economic blocs with a partner, or join the partner's.

type Organizations = Pick<DiplomacyOrganizationsState, 'organizations'>;

interface FoundingResults {
  createdOrganizations: Organization[];
  /** The caller carries them out. */
  memberJoinRequests: OrganizationMembershipRequest[];
}

/**
 * Lives for one call. Its two result lists are appended to and also read again by later turns, so
 * they must stay the same arrays throughout.
 */
interface Round extends FoundingResults {
  nations: readonly Nation[];
  day: number;
  logs: string[];
  epoch: number;
  /** Those of the state. The ones made in this round stand in the results. */
  organizations: readonly Organization[];
  vassalRequests: VassalDiplomacyRequest[] | undefined;
}

interface Kind {
  type: OrganizationType;
  /** How much the members must like a newcomer. */
  welcome: number;
  /**
   * These two names tell seekConsent what the nation is about to do.
   */
  joinAction: VassalActionType;
  createAction: VassalActionType;
  /**
   * The field of the nation that holds its last founding day. Only the founder is stamped, not its
   * partner or those who join.
   */
  stamp: 'lastAllianceCreationDay' | 'lastBlocCreationDay';
  chooseName: (taken: ReadonlySet<string>, founderName: string) => string;
  describeJoining: (nation: string, partner: string, organization: string) => string;
  describeFounding: (nation: string, partner: string, organization: string) => string;
}

/**
 * A partner has already shown a relation of at least 65 in seekAlly, so the welcome of 60 matters
 * for the other members.
 */
const ALLIANCE: Kind = {
  type: 'military_alliance',
  welcome: 60,
  joinAction: 'join_alliance',
  createAction: 'create_alliance',
  stamp: 'lastAllianceCreationDay',
  chooseName: nameAlliance,
  describeJoining: (nation, partner, organization) => `🛡️ ${nation} 加入了由 ${partner} 所在的 "${organization}"！`,
  describeFounding: (nation, partner, organization) =>
    `🤝 国际新闻：${nation} 与 ${partner} 共同建立了新的军事同盟——"${organization}"！`,
};

const BLOC: Kind = {
  type: 'economic_bloc',
  welcome: 50,
  joinAction: 'join_org',
  createAction: 'create_economic_bloc',
  stamp: 'lastBlocCreationDay',
  chooseName: nameBloc,
  describeJoining: (nation, _partner, organization) => `💰 ${nation} 此刻申请加入 "${organization}" 以寻求经济合作。`,
  describeFounding: (nation, partner, organization) =>
    `💰 国际新闻：${nation} 与 ${partner} 宣布共同建立 "${organization}"！`,
};

/** How well a nation would do with another one at its side. Higher is better. */
export function scoreAlliancePartner(nation: Nation, candidate: Nation, nations: readonly Nation[]): number {
  let enemies = 0;
  let isFighting = Boolean(nation.warPreparation);
  // A nation without a war table skips the loop. Ended wars stay in the table, hence the test of
  // isAtWar.
  for (const id in nation.foreignWars) {
    if (!nation.foreignWars[id]?.isAtWar) continue;
    isFighting = true;
    if (candidate.foreignWars?.[id]?.isAtWar) enemies += 1;
  }
  // A third nation that both rate below 25 counts as half an enemy. If both also fight it, it
  // counts 1.5 in all, worth 37.5 points.
  for (const { id } of nations) {
    if (id === nation.id || id === candidate.id) continue;
    if (getForeignRelation(nation, id) < 25 && getForeignRelation(candidate, id) < 25) enemies += 0.5;
  }
  // Ended wars of the candidate cost 3 points each, up to 15 for five or more.
  const formerWars = Object.values(candidate.foreignWars ?? {}).filter(({ isAtWar }) => !isAtWar).length;
  // One shared enemy, two trade links, the same era and a relation of 70 give 25 + 10 + 28 + 15 =
  // 78. Four links already reach the full 20 for trade.
  return (
    25 * enemies +
    20 * Math.min(1, countTradeLinks(nation, candidate) / 4) -
    10 * Math.abs((nation.epoch ?? 0) - (candidate.epoch ?? 0)) +
    0.4 * getForeignRelation(nation, candidate.id) -
    3 * Math.min(5, formerWars) +
    (isFighting ? 15 : 0)
  );
}

/** Goods that one of them offers and the other wants. */
function countTradeLinks({ tradeNeeds: a }: Nation, { tradeNeeds: b }: Nation): number {
  if (!a || !b) return 0;
  return b.offers.filter((id) => a.wants.includes(id)).length + a.offers.filter((id) => b.wants.includes(id)).length;
}

/** Each nation of the list may seek an ally, and from era 5 on an economic partner. Changes the records. */
export function processAIMilitaryAlliances(
  nations: readonly Nation[],
  day: number,
  logs: string[],
  state: Organizations | undefined,
  epoch: number,
  vassalRequests?: VassalDiplomacyRequest[],
): FoundingResults {
  const round: Round = {
    nations,
    day,
    logs,
    epoch,
    organizations: state?.organizations ?? [],
    vassalRequests,
    createdOrganizations: [],
    memberJoinRequests: [],
  };
  if (isDiplomacyUnlocked('organizations', 'military_alliance', epoch)) {
    // The shuffle keeps the order of the list from deciding who founds and who joins. With 200
    // nations, about one per call gets to look for an ally.
    for (const nation of shuffle(nations)) if (Math.random() < 0.005) seekAlly(round, nation);
  }
  if (isDiplomacyUnlocked('organizations', 'economic_bloc', epoch)) {
    for (const nation of shuffle(nations)) if (Math.random() < 0.003) seekEconomicPartner(round, nation);
  }
  return { createdOrganizations: round.createdOrganizations, memberJoinRequests: round.memberJoinRequests };
}

function seekAlly(round: Round, nation: Nation): void {
  if (!isReadyFor(ALLIANCE, round, nation, 60, 1200, 250)) return;
  // A strength of 0 counts as 0.8 and a population below 30 as 30. At strength 0.8 a nation needs
  // a population of 57, since 56 gives 44.8.
  if ((nation.militaryStrength || 0.8) * Math.max(30, nation.population || 30) < 45) return;
  let ally: Nation | undefined;
  let bestScore = 60;
  for (const candidate of round.nations) {
    if (!isSuitable(nation, candidate, 65) || areAtWar(nation, candidate)) continue;
    const score = scoreAlliancePartner(nation, candidate, round.nations);
    // The starting value 60 is also the lowest score accepted: exactly 60 passes while no ally is
    // chosen yet. On later ties the earlier candidate stays.
    if (score > bestScore || (!ally && score === bestScore)) {
      ally = candidate;
      bestScore = score;
    }
  }
  if (ally) joinOrFound(ALLIANCE, round, nation, ally);
}

function seekEconomicPartner(round: Round, nation: Nation): void {
  const { wants = [], offers = [] } = nation.tradeNeeds ?? {};
  // A nation without trade needs has no goods to count and stops here.
  if (wants.length + offers.length < 3 || !isReadyFor(BLOC, round, nation, 55, 1500, 300)) return;
  // The partner's limits of 1200 and 250 are lower than the seeker's own 1500 and 300.
  const partners = round.nations.filter(
    (other) =>
      isSuitable(nation, other, 55) &&
      getNationAnnualOutput(other, 1000) >= 1200 &&
      getNationTreasury(other, 300) >= 250,
  );
  if (partners.length > 0) joinOrFound(BLOC, round, nation, pickOne(partners));
}

/** A nation founds or joins when it has the means, two friends, and no organization of the kind yet. */
function isReadyFor(
  kind: Kind,
  round: Round,
  nation: Nation,
  friendship: number,
  output: number,
  treasury: number,
): boolean {
  // A missing stamp counts as day 0, so nobody founds or joins before day 720.
  if (round.day - (nation[kind.stamp] ?? 0) < 720) return false;
  if (getNationAnnualOutput(nation, 1000) < output || getNationTreasury(nation, 300) < treasury) return false;
  // Friends are counted from this nation's view alone. Whether the feeling is mutual is tested
  // later for the chosen partner, in isSuitable.
  const friends = round.nations.filter(
    (other) => other !== nation && getForeignRelation(nation, other.id) >= friendship,
  );
  return friends.length >= 2 && !findMembership(kind, round, nation);
}

function isSuitable(nation: Nation, candidate: Nation, friendship: number): boolean {
  return (
    candidate !== nation &&
    getForeignRelation(nation, candidate.id) >= friendship &&
    getForeignRelation(candidate, nation.id) >= friendship &&
    canVassalPerformDiplomacy(candidate, 'alliance').allowed
  );
}

function findMembership({ type }: Kind, round: Round, { id }: Nation): Organization | undefined {
  // Both lists are searched because an organization founded earlier in this call isn't in the
  // state yet.
  const isHome = (one: Organization) => one.type === type && one.members.includes(id);
  return round.organizations.find(isHome) ?? round.createdOrganizations.find(isHome);
}

/** Members who had no turn today aren't asked about the newcomer, nor is the player. */
function isWelcome(kind: Kind, { nations }: Round, nation: Nation, { members }: Organization): boolean {
  return nations.every((other) => !members.includes(other.id) || getForeignRelation(other, nation.id) >= kind.welcome);
}

function joinOrFound(kind: Kind, round: Round, nation: Nation, partner: Nation): void {
  const { day, logs, epoch, vassalRequests, memberJoinRequests, createdOrganizations } = round;
  const home = findMembership(kind, round, partner);
  // The join requests of this round go into the check for room, since the member list doesn't grow
  // until the caller carries them out.
  if (
    home &&
    home.isActive !== false &&
    hasOrganizationRoom(home, epoch, memberJoinRequests) &&
    isWelcome(kind, round, nation, home)
  ) {
    const payload = { orgId: home.id, orgName: home.name, orgType: home.type };
    const wish = { nation, target: partner, actionType: kind.joinAction, payload, day };
    // Any answer other than free ends the turn; the nation doesn't go on to found something of its
    // own.
    if (seekConsent(wish, vassalRequests) !== 'free') return;
    memberJoinRequests.push({ orgId: home.id, nationId: nation.id, orgName: home.name });
    logs.push(kind.describeJoining(nation.name, partner.name, home.name));
    return;
  }

  // Names given in this call count as taken too, so two foundings on one day don't choose the same
  // one.
  const taken = new Set([...round.organizations, ...createdOrganizations].map(({ name }) => name));
  // The name is chosen before consent is sought because the request carries it.
  const orgName = kind.chooseName(taken, nation.name);
  const wish = { nation, target: partner, actionType: kind.createAction, payload: { orgName }, day };
  if (seekConsent(wish, vassalRequests) !== 'free') return;
  const founding = createOrganization({
    type: kind.type,
    founderId: nation.id,
    founderName: nation.name,
    name: orgName,
    epoch,
    daysElapsed: day,
  });
  if (!founding.success) return;
  // Only the founder was handed to createOrganization, so the partner is added here, before the
  // organization becomes visible to later turns.
  founding.organization.members.push(partner.id);
  createdOrganizations.push(founding.organization);
  // Stamping comes last, so a refused or failed founding doesn't start the wait of 720 days.
  nation[kind.stamp] = day;
  logs.push(kind.describeFounding(nation.name, partner.name, orgName));
}
