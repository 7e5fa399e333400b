import type { ResourceId } from '../../content/records';
import { getResource } from '../../content/resources';
import { drawBetween } from '../../platform/dice';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getNationTreasury } from '../economy/metrics';
import { getNationShortageSurplus } from '../economy/nation-prices';
import type { Nation, Organization, TreatyType } from '../records';
import { calculateTreatySigningCost, TREATY_CONFIGS } from './config';
import { isTooCold } from './negotiation-gate';
import { findNegotiationStance } from './negotiation-stances';
import { isOrganizationTreaty } from './organizations';
import { compareSides, evaluateTreatyValue, type OrganizationMode } from './treaty-value';

// The player and a computer nation haggle over a treaty. A deal is scored as the nation sees it: from 0 on it agrees.

export interface GoodsOffer {
  key: ResourceId;
  amount: number;
}

export interface TreatyProposal {
  type: TreatyType;
  durationDays?: number;
  /** Silver a day. */
  maintenancePerDay?: number;
  /** Silver that the player pays on signing. */
  signingGift?: number;
  resources?: GoodsOffer[];
  /** A single good, the older form; it counts beside the list. */
  resourceKey?: ResourceId | '';
  resourceAmount?: number;
  demandSilver?: number;
  demandResources?: GoodsOffer[];
  demandResourceKey?: ResourceId | '';
  demandResourceAmount?: number;
  targetOrganizationId?: string;
  organizationMode?: OrganizationMode;
  stance?: string;
}

export interface Negotiation {
  proposal: TreatyProposal;
  nation: Nation;
  daysElapsed?: number;
  /** The player's. */
  epoch?: number;
  playerPower?: number;
  targetPower?: number;
  /** Silver of the player, wealth of the nation. */
  playerWealth?: number;
  targetWealth?: number;
  playerProduction?: number;
  targetProduction?: number;
  organization?: Organization | null;
  organizationMode?: OrganizationMode | null;
}

interface DealBreakdown {
  /** Scaled to the nation's wealth; the raw figures are silver. */
  offerValue: number;
  demandValue: number;
  offerValueRaw: number;
  demandValueRaw: number;
  maintenanceValue: number;
  economicNetValue: number;
  targetWealthSafe: number;
  /** The nation's view of the treaty itself. */
  treatyValue: number;
  treatyRisk: number;
  treatyNet: number;
  strategicScore: number;
  relationImpact: number;
  stanceScore: number;
  dominancePenalty: number;
  politicalCost: number;
  /** The player's strategic value. */
  strategicValue: number;
  wealthScale: number;
  playerBenefit: number;
  playerRisk: number;
  targetBenefit: number;
  targetRisk: number;
}

export interface DealEvaluation {
  score: number;
  breakdown: DealBreakdown;
}

export interface AcceptanceEvaluation {
  /** 0 to 1. */
  acceptChance: number;
  /** The relation is too low for a treaty of this kind. */
  relationGate: boolean;
  minRelation: number | null;
  blockedReason: 'relation_gate' | null;
  dealScore: number;
  dealBreakdown: DealBreakdown;
}

/** Silver is weighed as a share of the nation's wealth, times this. */
export const DEAL_VALUE_SCALE = 100_000;

export const TREATY_BASE_ACCEPTANCE: Readonly<Record<TreatyType, number>> = {
  peace_treaty: 0.35,
  non_aggression: 0.25,
  trade_agreement: 0.22,
  free_trade: 0.15,
  investment_pact: 0.12,
  open_market: 0.1,
  academic_exchange: 0.18,
  defensive_pact: 0.12,
  military_alliance: 0.1,
  economic_bloc: 0.08,
};

/** Below these relations the chance shrinks, long before the gate closes it. */
const SOFT_RELATION_THRESHOLDS: Readonly<Partial<Record<TreatyType, number>>> = {
  open_market: 70,
  trade_agreement: 50,
  free_trade: 70,
  investment_pact: 65,
  academic_exchange: 65,
  defensive_pact: 70,
  military_alliance: 75,
  economic_bloc: 70,
};

/** Treaties by which a stronger partner could take over the nation's economy. */
const DOMINANCE_BASES: Readonly<Partial<Record<TreatyType, number>>> = {
  open_market: 2000,
  free_trade: 1200,
  investment_pact: 800,
  economic_bloc: 800,
};

const wholeAmount = (value: unknown): number => Math.floor(sanitizeAmount(value));
const getDuration = ({ durationDays }: TreatyProposal): number => Math.max(1, wholeAmount(durationDays ?? 365));

/** Silver; a good that the nation lacks is worth twice as much to it, one that it has too much of half. */
export function valueResourceForNation(
  id: ResourceId | '' | undefined,
  amount: number | undefined,
  nation?: Nation | null,
  day = 0,
): number {
  const value = (id ? (getResource(id)?.basePrice ?? 0) : 0) * sanitizeAmount(amount);
  if (!id || value <= 0 || !nation) return value;
  const { isShortage, isSurplus } = getNationShortageSurplus(id, nation, day);
  return value * (isShortage ? 2 : 1) * (isSurplus ? 0.5 : 1);
}

function valueGoods(goods: readonly GoodsOffer[], nation: Nation, day: number): number {
  return goods.reduce((sum, { key, amount }) => sum + valueResourceForNation(key, wholeAmount(amount), nation, day), 0);
}

function listGoods(list: readonly GoodsOffer[] = [], key: ResourceId | '' | undefined, amount = 0) {
  return key ? [...list, { key, amount }] : list;
}

/** The most silver that a nation hands over in talks: what its state holds. */
export const getNationPurse = (nation: Nation): number =>
  Math.min(getNationTreasury(nation), sanitizeAmount(nation.wealth));

/** How hard a player who leans on its strength can press. */
function scorePressure(power: number, wealth: number): number {
  let score = 0;
  if (power > 1) score += (power > 1.2 ? 600 : 400) * (power - 1);
  if (wealth > 1.2) score += (wealth > 1.5 ? 400 : 250) * (wealth - 1);
  return power < 1 && wealth < 1.2 ? score - 400 : score;
}

function calculatePoliticalCost(type: TreatyType, wealth: number, power: number): number {
  if (type === 'free_trade' || type === 'economic_bloc') return wealth < 0.7 ? Math.round(50 / wealth) : 0;
  if (type === 'military_alliance' || type === 'defensive_pact') return power < 0.8 ? 20 : 0;
  return 0;
}

/** Even an equal partner is feared a little. */
function calculateDominancePenalty(type: TreatyType, wealthRatio: number, powerRatio: number): number {
  const base = DOMINANCE_BASES[type];
  if (base === undefined) return 0;
  const wealth = Math.min(1000, wealthRatio);
  const grow = (lead: number, steepness: number) => (lead > 1 ? 1 + steepness * Math.log10(lead) : 1 + lead);
  const byWealth = grow(Math.max(0, wealth - 1), 0.5);
  const byPower = grow(Math.max(0, Math.min(1000, powerRatio) - 1), 0.4);
  let penalty = 2 * base * byWealth + 1.2 * base * byPower;
  if (type === 'open_market' && wealth > 2) penalty += 500 * (wealth > 10 ? Math.log10(wealth - 2) : wealth - 2);
  return Math.round(penalty);
}

const MIRRORED_MODES: Readonly<Record<OrganizationMode, OrganizationMode>> = {
  invite: 'join',
  join: 'invite',
  kick: 'kick',
};

export function scoreTreatyDeal(negotiation: Negotiation & { stance?: string }): DealEvaluation {
  const { proposal, nation, stance = 'normal', daysElapsed = 0, epoch, organization, organizationMode } = negotiation;
  const { playerPower = 0, targetPower = 0, playerWealth = 0, targetWealth = 0 } = negotiation;
  const { playerProduction = 0, targetProduction = 0 } = negotiation;
  const { type } = proposal;
  const relation = toFiniteNumber(nation.relation);
  const durationDays = getDuration(proposal);

  const common = { type, relation, organization, durationDays };
  const target = evaluateTreatyValue({
    ...common,
    nationWealth: targetWealth,
    nationPower: targetPower,
    nationProduction: targetProduction,
    otherWealth: playerWealth,
    otherPower: playerPower,
    otherProduction: playerProduction,
    organizationMode: organizationMode && MIRRORED_MODES[organizationMode],
  });
  const player = evaluateTreatyValue({
    ...common,
    nationWealth: playerWealth,
    nationPower: playerPower,
    nationProduction: playerProduction,
    otherWealth: targetWealth,
    otherPower: targetPower,
    otherProduction: targetProduction,
    organizationMode,
  });

  const offered = listGoods(proposal.resources, proposal.resourceKey, proposal.resourceAmount);
  const demanded = listGoods(proposal.demandResources, proposal.demandResourceKey, proposal.demandResourceAmount);
  // An organization has its own fees: nobody collects what was promised here.
  const upkeep = isOrganizationTreaty(type) ? 0 : wholeAmount(proposal.maintenancePerDay);
  const maintenanceValue = upkeep * Math.min(365, durationDays);
  const offerValueRaw = wholeAmount(proposal.signingGift) + valueGoods(offered, nation, daysElapsed) + maintenanceValue;
  const demandValueRaw = wholeAmount(proposal.demandSilver) + valueGoods(demanded, nation, daysElapsed);
  const targetWealthSafe = Math.max(10_000, sanitizeAmount(targetWealth));
  const weighSilver = (silver: number): number => Math.round((silver / targetWealthSafe) * DEAL_VALUE_SCALE);
  const offerValue = weighSilver(offerValueRaw);
  const demandValue = weighSilver(demandValueRaw);

  const wealthRatio = compareSides(playerWealth, targetWealth);
  const powerRatio = compareSides(playerPower, targetPower);
  const stanceScore =
    stance === 'aggressive'
      ? scorePressure(compareSides(playerPower, targetPower, 2), compareSides(playerWealth, targetWealth, 2))
      : 0;
  const politicalCost = calculatePoliticalCost(type, wealthRatio, powerRatio);
  const dominancePenalty = calculateDominancePenalty(type, wealthRatio, powerRatio);
  const relationImpact = clampFinite(8 * (relation - 50), -450, 450);
  const treatyNet = target.benefit - target.risk;
  const strategicScore = 20 * target.strategicValue;
  const economicNetValue = offerValue - demandValue;
  let worth = treatyNet + strategicScore + stanceScore + relationImpact - dominancePenalty - politicalCost;
  if (demandValueRaw > offerValueRaw) {
    // Nobody earns by a signature: on balance a nation gives no more than signing costs the player, or, where that is
    // free, than the treaty brings it in silver. Otherwise the rich ones would hand over all that their state holds.
    const most = calculateTreatySigningCost(type, playerWealth, targetWealth, epoch) || target.benefit;
    worth = Math.min(worth, weighSilver(most));
  }

  return {
    score: worth + economicNetValue,
    breakdown: {
      offerValue,
      demandValue,
      offerValueRaw,
      demandValueRaw,
      maintenanceValue,
      economicNetValue,
      targetWealthSafe,
      treatyValue: target.benefit,
      treatyRisk: target.risk,
      treatyNet,
      strategicScore,
      relationImpact,
      stanceScore,
      dominancePenalty,
      politicalCost,
      strategicValue: player.strategicValue,
      wealthScale: Math.max(1, Math.log10(Math.max(1000, playerWealth + targetWealth)) - 2),
      playerBenefit: player.benefit,
      playerRisk: player.risk,
      targetBenefit: target.benefit,
      targetRisk: target.risk,
    },
  };
}

/** Half of what is at stake for the nation: scores are read against it. */
function getStakes({ targetBenefit, targetRisk }: DealBreakdown, minimum: number): number {
  return Math.max(minimum, (Math.abs(targetBenefit) + Math.abs(targetRisk)) / 2);
}

/** First row whose score lies above (floors) or below (ceilings) decides. */
const CHANCE_CEILINGS = [
  [-2000, 0.01],
  [-1000, 0.03],
  [-500, 0.08],
  [0, 0.15],
] as const;
const CHANCE_FLOORS = [
  [3000, 0.55],
  [2000, 0.4],
  [1000, 0.3],
  [500, 0.2],
] as const;

export function calculateAcceptChance(negotiation: Negotiation & { stance?: string }): AcceptanceEvaluation {
  const { proposal, nation, stance = 'normal' } = negotiation;
  const { type } = proposal;
  const { score, breakdown } = scoreTreatyDeal(negotiation);
  const relation = toFiniteNumber(nation.relation);
  const aggression = toFiniteNumber(nation.aggression, 0.3);
  const wealthRatio = compareSides(negotiation.playerWealth, negotiation.targetWealth);
  const powerRatio = compareSides(negotiation.playerPower, negotiation.targetPower);
  const { baseDuration, minRelation } = TREATY_CONFIGS[type];
  const relationGate = isTooCold(nation, type);
  const opensEconomy = type === 'open_market' || type === 'free_trade' || type === 'investment_pact';

  const base = TREATY_BASE_ACCEPTANCE[type];
  let chance = 1 / (1 + Math.exp(-(score / getStakes(breakdown, 1500) + Math.log(base / (1 - base)))));
  chance += clampFinite((relation - 50) / 300, -0.12, 0.12) - 0.25 * aggression;
  if (opensEconomy || type === 'trade_agreement') chance -= 0.15 * aggression;
  const extraDays = getDuration(proposal) - baseDuration;
  if (score > 0 && extraDays > 0) chance += Math.min(0.05, (0.03 * extraDays) / baseDuration);
  chance += findNegotiationStance(stance)?.acceptChanceBonus({ relation, powerRatio, wealthRatio }) ?? 0;

  const softThreshold = SOFT_RELATION_THRESHOLDS[type] ?? 0;
  if (relation < softThreshold) chance *= Math.max(0.05, 1 - (softThreshold - relation) / 40);
  if (relationGate) chance = Math.min(0.05, 0.1 * chance);
  const ceiling = CHANCE_CEILINGS.find(([below]) => score < below);
  if (ceiling) chance = Math.min(chance, ceiling[1]);
  if (opensEconomy) chance = lowerForDominance(chance, type, score, wealthRatio, powerRatio);
  const floor = CHANCE_FLOORS.find(([above]) => score > above);
  if (floor) chance = Math.max(chance, floor[1]);

  return {
    acceptChance: clampFinite(chance, 0, 1),
    relationGate,
    minRelation,
    blockedReason: relationGate ? 'relation_gate' : null,
    dealScore: score,
    dealBreakdown: breakdown,
  };
}

function lowerForDominance(chance: number, type: TreatyType, score: number, wealth: number, power: number): number {
  let lowered = chance;
  if (wealth > 2 || power > 1.5) {
    lowered *= 1 - Math.min(0.4, 0.15 * (wealth - 1) + 0.1 * (power - 1));
    if (type === 'open_market' && wealth > 2.5) lowered *= 0.6;
  }
  if (wealth > 1.8) lowered = Math.min(lowered, type === 'open_market' ? 0.35 : 0.5);
  if (score > 3000 && wealth > 1.5) lowered *= 1 - Math.min(0.3, (score - 3000) / 10_000);
  return lowered;
}

/** Factors on the silver that the nation asks for, and the least it takes: a share of its wealth within bounds. */
const ASK_FACTORS: Readonly<Partial<Record<TreatyType, number>>> = {
  open_market: 2,
  free_trade: 1.6,
  investment_pact: 1.4,
};
const MINIMUM_GIFTS: Readonly<Partial<Record<TreatyType, readonly [share: number, min: number, max: number]>>> = {
  open_market: [0.05, 2000, 20_000],
  free_trade: [0.03, 1000, 15_000],
};
const ORDINARY_MINIMUM_GIFT = [0.02, 500, 8000] as const;

/** Rich players are asked for more. */
function getWealthFactor(ratio: number): number {
  if (ratio > 100) return 1 + Math.min(6, 2 * Math.log10(ratio));
  if (ratio > 10) return 1 + (ratio - 10) / 20;
  return ratio > 2 ? 1 + 0.3 * (ratio - 2) : 1;
}

/** What the nation would sign instead; null when it ends the talks. `round` counts from 1. */
export function generateCounterProposal(negotiation: Negotiation & { round?: number }): TreatyProposal | null {
  const { proposal, nation, round = 1, playerWealth, targetWealth } = negotiation;
  const { type, stance = 'normal' } = proposal;
  const relation = toFiniteNumber(nation.relation);
  const aggression = toFiniteNumber(nation.aggression, 0.3);
  if (Math.random() >= Math.min(0.9, 0.5 + relation / 100 - 0.05 * aggression + 0.12 * round)) return null;

  const { score, breakdown } = scoreTreatyDeal({ ...negotiation, stance });
  const stakes = getStakes(breakdown, 500);
  const target = Math.max(200, 0.25 * stakes) - 5 * (relation - 50) - 40 * round;
  const gap = Math.max(0, target - score);
  if (gap === 0 && Math.random() >= Math.max(0.3, 0.5 - relation / 150 - 0.15 * round)) return null;

  const nationMeans = Math.max(10_000, sanitizeAmount(targetWealth));
  const playerMeans = Math.max(10_000, sanitizeAmount(playerWealth));
  const most = Math.min(0.8 * playerMeans, 5 * nationMeans);
  let ask = Math.min(most, Math.ceil((gap / DEAL_VALUE_SCALE) * nationMeans));
  ask = Math.ceil(ask * (ASK_FACTORS[type] ?? 1));
  ask = Math.min(most, Math.ceil(ask * getWealthFactor(compareSides(playerWealth, targetWealth))));
  ask = Math.ceil(ask * (findNegotiationStance(stance)?.counterProposalModifier ?? 1));

  const [share, min, max] = MINIMUM_GIFTS[type] ?? ORDINARY_MINIMUM_GIFT;
  const minimumGift = clampFinite(Math.round(share * nationMeans), min, max);
  const raisedGift = wholeAmount(proposal.signingGift) + Math.ceil(ask * drawBetween(1, 1.3));
  return {
    ...proposal,
    signingGift: Math.ceil(Math.min(0.8 * playerMeans, Math.max(raisedGift, minimumGift))),
    resources: (proposal.resources ?? []).map((goods) => ({
      ...goods,
      amount: Math.max(1, Math.ceil(goods.amount * drawBetween(1.3, 1.7))),
    })),
    demandSilver: 0,
    demandResources: [],
    durationDays: chooseDuration(getDuration(proposal), gap / stakes),
  };
}

/** The further apart the two are, the shorter the treaty that the nation dares. */
function chooseDuration(days: number, distance: number): number {
  if (distance > 0.4) return Math.max(180, Math.floor(0.6 * days));
  if (distance > 0.2) return Math.max(270, Math.floor(0.8 * days));
  return Math.ceil(days * drawBetween(1.2, 1.5));
}
