/*
 * Plays out one round of treaty talks between the player and a nation, from a draft proposal to a
 * signature, a counter-proposal or a refusal. A draft is first normalized into an offer, then
 * weighed from the nation's side, then checked against what both sides own and what the rules
 * allow. Those steps only read the game; the action at the end runs them first and edits the state
 * once nothing stands in the way. Weighing is kept apart from the checks so that a draft can be
 * judged, or its silver limit searched, without starting a round. Costs of the round itself are
 * charged before the answer is applied, so they fall due whether the nation signs or not.
 */
import type { PerResource, ResourceId } from '../content/records';
import { getResourceName } from '../content/resources';
import { ideologyEventBus } from '../ideology/event-bus';
import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { GameEdit } from '../runtime/game-edit';
import {
  addMember,
  findJoiningObstacle,
  findLeavingObstacle,
  getLeaderId,
  rememberEntry,
} from '../runtime/memberships';
import { findRepaymentObstacle, receiveSilver } from '../runtime/nation-payments';
import { changeNation, changeRelation } from '../runtime/payload';
import { signTreaty } from '../runtime/treaty-signing';
import { isTaxableResource } from '../state/defaults';
import type { GameState } from '../state/game-state';
import { createTreatyResultEvent } from '../world/dialogs/relations';
import { getTreatyDuration, NEGOTIATION_MAX_ROUNDS } from '../world/diplomacy/config';
import {
  type AcceptanceEvaluation,
  calculateAcceptChance,
  type GoodsOffer,
  generateCounterProposal,
  getNationPurse,
  type TreatyProposal,
} from '../world/diplomacy/negotiation';
import { findProposalGate, type ProposalGate } from '../world/diplomacy/negotiation-gate';
import {
  checkStanceAffordability,
  findNegotiationStance,
  type NegotiationStanceId,
} from '../world/diplomacy/negotiation-stances';
import { getMaxOrganizationMembers, isOrganizationTreaty } from '../world/diplomacy/organizations';
import { getTreatyTypeLabel } from '../world/diplomacy/relations';
import { changeNationInventory } from '../world/diplomacy/trade';
import type { OrganizationMode } from '../world/diplomacy/treaty-value';
import type { Nation, Organization } from '../world/records';
import { getSilver, markAction, towardNation } from './diplomatic-verb';
import { expel } from './organizations';
import { compareWithNation } from './sides';
import { describePrice, findStandingTreaty, getTreatyPrice, honorPromise } from './treaties';

// One round of talks. Whoever leads them keeps count of the rounds and hears of every outcome.

export type BlockedReason =
  | ProposalGate
  | 'type'
  | 'peace_active'
  | 'investment_active'
  | 'silver'
  | 'resource'
  | 'invalid_maintenance'
  | 'demand_silver'
  | 'demand_resource'
  | 'stance_cost'
  | 'repayment';

/**
 * Carried by the accepted, counter and rejected outcomes. A blocked one has it only when the
 * relation is too low, since the other blocks don't pass the evaluation on.
 */
interface Answer {
  acceptChance: number;
  evaluation: AcceptanceEvaluation;
}

/**
 * Tell the cases apart by status, then by reason. The two relation figures come with
 * 'relation_gate' only, and the missing goods with 'stance_cost' only.
 */
export type NegotiationResult =
  | ({ status: 'blocked'; reason: BlockedReason; minRelation?: number; currentRelation?: number } & {
      /** What lacks of each good. */
      missing?: PerResource;
    } & Partial<Answer>)
  | ({ status: 'accepted' } & Answer)
  | ({ status: 'counter'; counterProposal: TreatyProposal } & Answer)
  | ({ status: 'rejected'; reason: 'deal_insufficient'; dealScore: number } & Answer);

/**
 * The proposal may be incomplete, but without a type the round is blocked at once.
 */
export interface NegotiationPayload {
  proposal?: Partial<TreatyProposal>;
  stance?: NegotiationStanceId;
  /** From 1. */
  round?: number;
  /**
   * The round that reaches this number gets no counter-proposal any more: the nation signs or the
   * talks end.
   */
  maxRounds?: number;
  /** The player takes what the nation has offered: it can't refuse any more. */
  forceAccept?: boolean;
  onResult?: (outcome: NegotiationResult) => void;
  /** From the second round on the talks are the same ones. */
  ignoreCooldown?: boolean;
}

// --- What is on the table ---

interface Offer extends TreatyProposal {
  /**
   * readOffer gives each of these a value, so the checks and the signature can use them without
   * fallbacks of their own.
   */
  durationDays: number;
  maintenancePerDay: number;
  signingGift: number;
  resources: GoodsOffer[];
  demandSilver: number;
  demandResources: GoodsOffer[];
}

/**
 * Accepts unknown input because drafts may hold gaps or odd values. The cleaned amount is rounded
 * down, so nobody is credited with a fraction.
 */
const whole = (value: unknown): number => Math.floor(sanitizeAmount(value));

/** Each good once, however often it was listed: nobody promises the same stock twice. */
function listGoods(list: readonly GoodsOffer[] | undefined, key?: ResourceId | '', amount?: number): GoodsOffer[] {
  // The single key and amount count only when there is no list. An empty list is still a list, so
  // it wins and yields no goods.
  const single = key ? [{ key, amount: toFiniteNumber(amount) }] : [];
  const sums = new Map<ResourceId, number>();
  for (const goods of Array.isArray(list) ? list : single) {
    // Each entry is rounded down before it is added. Entries of 5 and 3 for the same good become
    // one of 8, which is what the later stock checks compare.
    if (goods.key && whole(goods.amount) > 0) sums.set(goods.key, (sums.get(goods.key) ?? 0) + whole(goods.amount));
  }
  return [...sums].map(([id, sum]) => ({ key: id, amount: sum }));
}

/**
 * Turns a draft into the form that the rest of the round works with. A duration that comes out as
 * 0 is replaced by the usual one for the treaty type and epoch. Organization treaties carry no
 * maintenance, whatever the draft says.
 */
function readOffer(raw: TreatyProposal, epoch: number): Offer {
  const { type, targetOrganizationId, organizationMode } = raw;
  return {
    type,
    targetOrganizationId,
    organizationMode,
    durationDays: whole(raw.durationDays) || getTreatyDuration(type, epoch),
    maintenancePerDay: isOrganizationTreaty(type) ? 0 : whole(raw.maintenancePerDay),
    signingGift: whole(raw.signingGift),
    resources: listGoods(raw.resources, raw.resourceKey, raw.resourceAmount),
    demandSilver: whole(raw.demandSilver),
    demandResources: listGoods(raw.demandResources, raw.demandResourceKey, raw.demandResourceAmount),
  };
}

/**
 * Pairs the text for the log with the outcome for the caller, so both describe the same obstacle.
 */
interface Block {
  line: string;
  outcome: Extract<NegotiationResult, { status: 'blocked' }>;
}

/**
 * The details are typed loosely and spread in last: the compiler won't catch a misspelt field, and
 * a field named status or reason would replace the one set here.
 */
const block = (reason: BlockedReason, line: string, details: object = {}): Block => ({
  line,
  outcome: { status: 'blocked', reason, ...details },
});

/**
 * Keyed by every gate but the relation one, so a new gate won't compile until it has a line here.
 * The relation gate is left out because its text needs figures from the evaluation.
 */
const GATE_LINES: Readonly<Record<Exclude<ProposalGate, 'relation_gate'>, (nation: Nation) => string>> = {
  war: ({ name }) => `${name} 正与您交战，无法谈判。`,
  era: () => '当前时代尚未解锁多轮谈判。',
  org_locked: () => '该组织尚未解锁，无法谈判。',
  treaty_locked: () => '该条约尚未解锁，无法谈判。',
  organization: () => '找不到该组织。',
};

/**
 * Asked twice in a round: weighProposal uses it to see whether the nation could sign,
 * examineProposal to name the obstacle. Standing treaties of other kinds don't block.
 */
function findStandingBlock(nation: Nation, type: TreatyProposal['type'], day: number): Block | undefined {
  const standing = findStandingTreaty(nation, type, day);
  if (standing === 'peace') {
    return block('peace_active', `与 ${nation.name} 的和平/互不侵犯仍在生效中，无法重复谈判。`);
  }
  if (standing === 'investment') {
    return block('investment_active', `与 ${nation.name} 的投资协议仍在生效中，无法重复谈判。`);
  }
  return undefined;
}

/** Neither side can promise what it doesn't have. */
function findGoodsBlock(game: GameState, nation: Nation, offer: Offer, maintenance: unknown): Block | undefined {
  // Looks at the gift alone; the signing cost joins it later in examineProposal. With 100 silver a
  // gift of 100 passes here, yet a signing cost of 20 would still stop an agreed deal at 120.
  if (offer.signingGift > getSilver(game)) return block('silver', '银币不足，无法支付签约赠礼。');
  // The first good that fails decides the message. The kind of good is checked before its stock,
  // and a good without an entry counts as 0 in stock.
  for (const { key, amount } of offer.resources) {
    if (!isTaxableResource(key)) return block('resource', `赠送资源 ${key} 无效，谈判已取消。`);
    if ((game.resources[key] ?? 0) < amount)
      return block('resource', `${getResourceName(key)} 库存不足，无法作为赠礼。`);
  }
  // Takes the figure from the draft, not from the offer: for an organization treaty the offer
  // already says 0, and a negative entry would go unnoticed.
  if (toFiniteNumber(maintenance) < 0) return block('invalid_maintenance', '条约维护费不能为负数。');
  return findDemandBlock(nation, offer);
}

/**
 * Covers the nation's side only. It stands apart from the checks on the player's goods because
 * weighProposal needs this half without the other.
 */
function findDemandBlock(nation: Nation, { demandSilver, demandResources }: Offer): Block | undefined {
  // Asking for exactly what the purse holds is allowed; one silver more is not.
  if (demandSilver > getNationPurse(nation)) {
    return block('demand_silver', `${nation.name} 无法承担索要金额（缺少 ${demandSilver} 银币）。`);
  }
  for (const { key, amount } of demandResources) {
    if (!isTaxableResource(key)) return block('demand_resource', `索要资源 ${key} 无效，谈判已取消。`);
    // A nation without an inventory, or without this good in it, counts as having none.
    if ((nation.inventory?.[key] ?? 0) < amount) {
      return block('demand_resource', `${nation.name} 无法提供 ${getResourceName(key)} ×${amount}。`);
    }
  }
  return undefined;
}

/** An organization must be able to do what is being negotiated, or gifts would change hands for nothing. */
function findMembershipBlock(
  game: GameState,
  { id, name }: Nation,
  organization: Organization | undefined,
  { organizationMode: mode, signingGift }: Offer,
): Block | undefined {
  // Refusals here share the 'organization' reason, apart from an obstacle to leaving, which is
  // reported as 'repayment'.
  const refuse = (line: string): Block => block('organization', line);
  // The organization is missing when no entry matched both the id and the treaty type in
  // weighProposal. Without a mode there is no telling who would enter or leave.
  if (!organization || !mode) return refuse('找不到该组织。');
  const { members, founderId, type } = organization;
  const title = `组织「${organization.name}」`;
  const isLeader = getLeaderId(organization) === 'player';
  // Returns on every path, so the limit on members at the end doesn't hinder a removal from a full
  // organization.
  if (mode === 'kick') {
    if (!isLeader) return refuse(`🏛️ 操作无效：你不是${title}的领导国，无法将成员国移除。`);
    if (id === founderId) return refuse('🏛️ 操作无效：无法将组织创始国移除。');
    if (!members.includes(id)) return refuse('目标国家不是该组织的成员。');
    const obstacle = findLeavingObstacle(game, organization, id, signingGift);
    return obstacle ? block('repayment', obstacle) : undefined;
  }
  // Inviting needs the player to lead and the nation to be outside. The remaining mode is the
  // reverse: the player is outside and asks a member to let him in.
  if (mode === 'invite') {
    if (!isLeader) return refuse(`🏛️ 操作无效：你不是${title}的领导国，无法邀请其他国家加入。`);
    if (members.includes(id)) return refuse(`${name} 已是该组织成员。`);
  } else {
    if (members.includes('player')) return refuse('你已是该组织成员。');
    if (!members.includes(id)) return refuse('目标国家不是该组织的成员。');
    const obstacle = findJoiningObstacle(game, organization);
    if (obstacle) return refuse(obstacle);
  }
  // Reached only when somebody would be added. With room for 5, a list of 4 passes and a list of 5
  // is refused.
  const isFull = members.length >= getMaxOrganizationMembers(type, game.epoch);
  return isFull ? refuse(`🏛️ 操作无效：${title}已满员。`) : undefined;
}

// --- The round ---

interface WeighedOffer {
  /**
   * The normalized offer, not the draft. Later steps must read this one, or the price and the
   * goods moved could differ from what was weighed.
   */
  offer: Offer;
  organization?: Organization;
  evaluation: AcceptanceEvaluation;
  /** Nothing is left to chance: a nation signs what is worth it, if it can. */
  isWelcome: boolean;
}

/** How the nation sees a proposal: while it is being written, and when it answers. */
export function weighProposal(
  game: GameState,
  nation: Nation,
  proposal: TreatyProposal,
  stance: NegotiationStanceId,
): WeighedOffer {
  const offer = readOffer(proposal, game.epoch);
  // Both id and type must match, so an organization's id paired with another kind of treaty finds
  // nothing.
  const organization = game.diplomacyOrganizations.organizations.find(
    ({ id, type }) => id === offer.targetOrganizationId && type === offer.type,
  );
  // The mode is passed on only along with an organization that was found; otherwise the evaluation
  // gets neither.
  const evaluation = calculateAcceptChance({
    ...compareWithNation(game, nation),
    proposal: offer,
    nation,
    stance,
    organization,
    organizationMode: organization && offer.organizationMode,
  });
  const { relationGate, dealScore } = evaluation;
  // Only the nation's means and standing treaties count here. A welcome offer can therefore still
  // be blocked by the player's own lack of silver or goods.
  const isPossible = !findStandingBlock(nation, offer.type, game.daysElapsed) && !findDemandBlock(nation, offer);
  // The score decides, not the accept chance: a deal of exactly 0 is signed, one just below is
  // not.
  const isWelcome = !relationGate && dealScore >= 0 && isPossible;
  return { offer, organization, evaluation, isWelcome };
}

/** The most silver that the nation would pay if all else stayed as proposed, rounded down to two digits. */
export function findSilverLimit(
  game: GameState,
  nation: Nation,
  proposal: TreatyProposal,
  stance: NegotiationStanceId,
): number {
  // Replaces the demanded silver and keeps the rest of the draft, so each try goes through the
  // same weighing as a real round.
  const isWelcome = (demandSilver: number): boolean =>
    weighProposal(game, nation, { ...proposal, demandSilver }, stance).isWelcome;
  // The search keeps two bounds: the upper one is refused, the lower one welcome. It relies on a
  // higher demand never being more welcome than a lower one.
  let refused = getNationPurse(nation);
  // If the nation would give its whole purse, both bounds are equal and the loop never runs.
  // Otherwise the search starts from 1 silver, and if even that is refused the limit is 0.
  let welcome = isWelcome(refused) ? refused : 1;
  if (refused < 1 || !isWelcome(welcome)) return 0;
  // The geometric middle halves the distance in orders of magnitude, so large purses cost few
  // extra steps. Bounds of 1 and 10000 come within one percent of each other after ten steps. The
  // lower bound has to stay above 0 for the division.
  while (refused / welcome > 1.01) {
    const middle = Math.sqrt(refused * welcome);
    if (isWelcome(middle)) welcome = middle;
    else refused = middle;
  }
  // Keeps the two leading digits: 8734 gives a unit of 100 and becomes 8700. Below 100 the unit
  // stays 1, so 57 remains 57.
  const unit = 10 ** Math.max(0, Math.floor(Math.log10(welcome)) - 1);
  return Math.floor(welcome / unit) * unit;
}

/**
 * What the signature needs beyond the weighing. The maintenance is the one returned by
 * getTreatyPrice, and it is this figure that goes into the treaty.
 */
interface Round extends WeighedOffer {
  isAgreed: boolean;
  signingCost: number;
  maintenance: number;
}

/** Everything that the answer depends on, or what keeps the two from talking at all. Changes nothing. */
export function examineProposal(
  game: GameState,
  nation: Nation,
  { proposal: draft = {}, stance = 'normal', forceAccept = false }: NegotiationPayload,
): { block: Block } | { round: Round } {
  const { type } = draft;
  if (!type) return { block: block('type', '谈判失败：缺少条约类型。') };
  // Puts the checked type back in, which turns the partial draft into a full proposal for the
  // compiler.
  const proposal = { ...draft, type };
  const gate = findProposalGate(nation, proposal, game.epoch);
  // The relation gate is held back: its message needs the evaluation, and the obstacles below are
  // to be reported before it.
  if (gate && gate !== 'relation_gate') return { block: block(gate, GATE_LINES[gate](nation)) };
  const weighed = weighProposal(game, nation, proposal, stance);
  const { offer, organization, evaluation } = weighed;
  // The first obstacle found is the one reported, so this order sets which message the player
  // sees. Membership comes last and concerns organization treaties only.
  const obstacle =
    findStandingBlock(nation, type, game.daysElapsed) ??
    findGoodsBlock(game, nation, offer, proposal.maintenancePerDay) ??
    (isOrganizationTreaty(type) ? findMembershipBlock(game, nation, organization, offer) : undefined);
  if (obstacle) return { block: obstacle };
  if (gate) {
    const minRelation = Math.round(evaluation.minRelation ?? 0);
    // Rounded down so that a near miss doesn't look like a match: 59.8 against a needed 60 reads
    // 59, not 60.
    const currentRelation = Math.floor(toFiniteNumber(nation.relation));
    const line = `谈判被阻止：关系不足，需要达到 ${minRelation}（当前 ${currentRelation}）。`;
    const details = { evaluation, minRelation, currentRelation, acceptChance: evaluation.acceptChance };
    return { block: block(gate, line, details) };
  }

  // Checked before the answer is known, because the stance is paid for even if the nation refuses.
  const { canAfford, missing } = checkStanceAffordability(stance, game.resources);
  if (!canAfford) {
    const list = Object.entries(missing).map(([id, amount]) => `${getResourceName(id)}: ${Math.floor(amount)}`);
    const name = findNegotiationStance(stance)?.name ?? stance;
    const line = `❌ 无法使用${name}姿态：资源不足 (${list.join(', ')})`;
    return { block: block('stance_cost', line, { missing }) };
  }

  // Forcing overrides only the nation's judgement of the deal. Gates, standing treaties and
  // missing goods have already returned above.
  const isAgreed = forceAccept || weighed.isWelcome;
  const { signingCost, maintenance, repayment } = getTreatyPrice(game, nation, type, offer.maintenancePerDay);
  const silver = getSilver(game);
  // Cost and gift leave the same treasury, so they are checked as one sum: 120 and 50 need 170
  // silver. An offer that isn't agreed skips this, since neither would be paid.
  const total = signingCost + offer.signingGift;
  if (isAgreed && silver < total) {
    const sum = `签约成本 ${Math.floor(signingCost)} + 赠礼 ${offer.signingGift} = ${Math.floor(total)} 银币`;
    return { block: block('silver', `📜 签约失败：${sum}不足（当前 ${Math.floor(silver)}）。`) };
  }
  // Also asked only of an agreed deal. The sum due at signing is passed along, as it comes out of
  // the same silver.
  const debtObstacle = isAgreed && findRepaymentObstacle(game, repayment, total);
  if (debtObstacle) return { block: block('repayment', debtObstacle) };
  return { round: { ...weighed, isAgreed, signingCost, maintenance } };
}

export const negotiateTreaty = towardNation<NegotiationPayload>({
  // Examining comes first and edits nothing, so a blocked round costs nothing. Afterwards the
  // costs of the round are taken, then the answer is applied, and the caller hears of it last,
  // when the edits are done.
  carryOut(edit, nation, payload) {
    // This default must match the ones in examineProposal and decline, or the player would pay for
    // another stance than the one that was weighed.
    const { stance = 'normal', onResult } = payload;
    const examined = examineProposal(edit.game, nation, payload);
    if ('block' in examined) {
      edit.log(examined.block.line);
      onResult?.(examined.block.outcome);
      return;
    }
    const { round } = examined;
    const { type } = round.offer;
    const { politicalCost } = round.evaluation.dealBreakdown;
    // An unknown stance has no costs and no effects.
    const { upfrontCost = {}, guaranteedEffects } = findNegotiationStance(stance) ?? {};
    // Charged anew for each round that isn't blocked, so talks that go through two
    // counter-proposals pay for the stance three times.
    for (const [id, cost] of Object.entries(upfrontCost) as [ResourceId, number][]) {
      const meta = { nationId: nation.id, treatyType: type, stance, resource: id, cost };
      edit.changeStock(id, -cost, 'treaty_negotiate_stance_cost', meta);
    }
    if (politicalCost > 0) {
      const meta = { nationId: nation.id, treatyType: type, stance, cost: politicalCost };
      edit.changeStock(POLITICAL_POWER, -politicalCost, 'treaty_negotiate_political_cost', meta);
    }
    // Handed on instead of applied here, so that sign and decline can merge it into a single
    // change. A goodwill of 2 makes 8 on signing, 2 on a counter-proposal and -2 on a refusal.
    const goodwill = guaranteedEffects?.relationChange ?? 0;
    const outcome = round.isAgreed
      ? sign(edit, nation, round, goodwill)
      : decline(edit, nation, round, payload, goodwill);
    onResult?.(outcome);
  },
});

/** Held among the stocks, though it is no good and no market knows it. */
const POLITICAL_POWER = 'political_power' as ResourceId;

/**
 * Makes the deal real on both sides. It checks nothing itself and relies on examineProposal having
 * found the silver and the goods.
 */
function sign(edit: GameEdit, nation: Nation, round: Round, goodwill: number): NegotiationResult {
  const { offer, organization, evaluation, signingCost, maintenance } = round;
  const { type, signingGift, demandSilver, resources, demandResources, durationDays } = offer;
  const { id, name } = nation;
  const meta = { nationId: id, treatyType: type };
  honorPromise(edit, type);
  // Cost and gift are booked separately because only the gift reaches the nation; exchange knows
  // nothing of the signing cost.
  edit.changeStock('silver', -signingCost, 'treaty_negotiate_signing_cost', meta);
  edit.changeStock('silver', -signingGift, 'treaty_negotiate_signing_gift', meta);
  for (const { key, amount } of resources) {
    edit.changeStock(key, -amount, 'treaty_negotiate_resource_gift', { ...meta, resourceKey: key, amount });
  }
  edit.changeStock('silver', demandSilver, 'treaty_negotiate_demand_silver', meta);
  for (const { key, amount } of demandResources) {
    edit.changeStock(key, amount, 'treaty_negotiate_demand_resource', { ...meta, resourceKey: key, amount });
  }

  // Works on the partner that changeNation hands over, not on the nation the round began with.
  changeNation(edit, id, (partner) => exchange(partner, offer));
  // Whoever goes back on it owes a share.
  const received = evaluation.dealBreakdown.demandValueRaw;
  // Organization deals alter a membership and create no treaty, so their duration is not used.
  if (organization) changeMembership(edit, id, organization, offer.organizationMode, received);
  else signTreaty(edit, id, { type, days: durationDays, maintenance, direction: 'player_to_ai', received });
  changeRelation(edit, id, 6 + goodwill);
  // Marked when the talks end, here or by a refusal. A counter-proposal leaves it out, as the
  // talks go on.
  markAction(edit, id, 'negotiate_treaty');

  const demands = demandResources.map(({ key, amount }) => `索要 ${getResourceName(key)}×${amount}`);
  // Put in front so that silver is named before the goods.
  if (demandSilver > 0) demands.unshift(`索要 ${demandSilver} 银币`);
  const { politicalCost } = evaluation.dealBreakdown;
  const details = [politicalCost > 0 && `政治成本 ${politicalCost}`, ...demands]
    .filter(Boolean)
    .map((one) => `，${one}`);
  edit.log(
    `🤝 ${name} 同意了谈判条约（${getTreatyTypeLabel(type)}）${describePrice(signingCost, maintenance)}${details.join('')}。`,
  );
  if (!organization) {
    ideologyEventBus.emit('on_treaty_sign', { targetId: id, targetName: name, treatyType: type }, edit.day);
  }
  // The callback is empty because everything has already been carried out; the dialog only reports
  // it.
  edit.ask(createTreatyResultEvent(nation, { type }, true, () => {}));
  return { status: 'accepted', acceptChance: evaluation.acceptChance, evaluation };
}

/** What the signature moves on the nation's side. */
function exchange(nation: Nation, { signingGift, demandSilver, resources, demandResources }: Offer): Nation {
  // Gift and demand are settled as one net sum: a gift of 200 against a demand of 50 leaves the
  // nation 150 richer.
  const partner = { ...nation, ...receiveSilver(nation, signingGift - demandSilver) };
  // The result isn't used: changeNationInventory is relied on to write into partner itself.
  for (const { key, amount } of resources) changeNationInventory(partner, key, amount);
  for (const { key, amount } of demandResources) changeNationInventory(partner, key, -amount);
  return partner;
}

function changeMembership(
  edit: GameEdit,
  nationId: string,
  organization: Organization,
  mode: OrganizationMode | undefined,
  received: number,
): void {
  // A removal ends here, so what the player received for it isn't remembered as an entry.
  if (mode === 'kick') {
    expel(edit, organization, nationId);
    return;
  }
  // Joining adds the player, inviting adds the nation. The value received is noted under the
  // nation in both cases.
  addMember(edit, organization.id, mode === 'join' ? 'player' : nationId);
  if (received > 0) rememberEntry(edit, organization.id, nationId, received);
}

/** The nation names its own terms, or ends the talks. */
function decline(
  edit: GameEdit,
  nation: Nation,
  { offer, organization, evaluation }: Round,
  { stance = 'normal', round = 1, maxRounds = NEGOTIATION_MAX_ROUNDS }: NegotiationPayload,
  goodwill: number,
): NegotiationResult {
  const { id, name } = nation;
  const { acceptChance, dealScore, dealBreakdown } = evaluation;
  const { politicalCost } = dealBreakdown;
  const political = politicalCost > 0 ? `（政治成本 ${politicalCost}）` : '';
  // Counts from 1 even if the caller passes 0.
  const current = Math.max(1, whole(round));
  // With a maximum of 3, rounds 1 and 2 may bring new terms and round 3 can't. If no terms come
  // back, the talks end just as they do in the last round.
  const counterProposal =
    current < Math.max(1, whole(maxRounds))
      ? generateCounterProposal({
          ...compareWithNation(edit.game, nation),
          proposal: { ...offer, stance },
          nation,
          round: current,
          organization,
          organizationMode: organization && offer.organizationMode,
        })
      : null;
  if (counterProposal) {
    // New terms cost no relation: only the stance's own effect applies.
    changeRelation(edit, id, goodwill);
    const stanceName = findNegotiationStance(stance)?.name;
    edit.log(`${name} 提出了反提案${stanceName ? `（${stanceName}姿态）` : ''}${political}。`);
    return { status: 'counter', counterProposal, acceptChance, evaluation };
  }
  changeRelation(edit, id, goodwill - 4);
  markAction(edit, id, 'negotiate_treaty');
  // The score is shown without its sign, as the gap to close: -12.4 reads 12.
  edit.log(`${name} 认为筹码不足，谈判失败（差额 ${Math.round(Math.abs(dealScore))}）${political}。`);
  edit.ask(createTreatyResultEvent(nation, { type: offer.type }, false, () => {}));
  return { status: 'rejected', reason: 'deal_insufficient', dealScore, acceptChance, evaluation };
}
