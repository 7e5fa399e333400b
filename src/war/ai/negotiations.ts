/*
 * Once a day each of three checks weighs whether a computer nation should ask the player for
 * peace, demand surrender or offer mercy. They share one pattern: cheap refusals first, then the
 * fronts boiled down to a negotiation context, then a throw of the dice against a computed chance.
 * A success is written into the nation itself, as flags and day stamps that hold back later
 * attempts, and pushed onto the caller's log list. The mercy check gives way to a pending peace
 * request, so it matters which of the two runs first on a day.
 */
import { LOG_LINES } from '../../content/log-lines';
import type { PerResource } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import {
  calculateOfferingReparation,
  calculateSimpleOfferingReparation,
  getPayableAtOnce,
} from '../../world/diplomacy/peace-price';
import type { Nation } from '../../world/records';
import { getNationFrontSide, getOppositeSide, getRelativeLinePosition } from '../front-line';
import type { MercyPeacePayload, SurrenderDemandPayload, WarFront } from '../records';

// How a computer nation at war with the player asks for peace, demands surrender or shows mercy.

export const PEACE_REQUEST_INTERVAL_DAYS = 45;
/**
 * The caller keeps the day of the last request by any nation; a return value of true tells it when
 * to move that day on.
 */
export const GLOBAL_PEACE_REQUEST_INTERVAL_DAYS = 30;
const SURRENDER_DEMAND_INTERVAL_DAYS = 45;
const MERCY_INTERVAL_DAYS = 30;
/** Fewer people can't fight on. */
const LAST_PEOPLE = 20;
/** Where the line lies this near to a country's core, its capital is about to fall. */
const CAPITAL_THREATENED = 15;

/** A nation's fronts as it sees them: 0 is its own core, 100 the player's. */
export interface NationFrontContext {
  frontCount: number;
  favorableFrontCount: number;
  pressureFrontCount: number;
  isPressingPlayerCore: boolean;
  isAdvancing: boolean;
  averageRelativePosition: number;
  /** The nation's deployed units over the player's. */
  strengthRatio: number;
}

export interface NegotiationContext {
  frontContext: NationFrontContext;
  playerAdvantageScore: number;
  aiAdvantageScore: number;
  aiDominantOnFront: boolean;
  aiUnderFrontPressure: boolean;
}

/**
 * Fronts that aren't active, or where the nation has no side, count for nothing. With none left
 * the result is neutral: average 50, strength ratio 1. Two fronts at 70 and 30 give one favorable
 * and one under pressure, an average of 50, pressing but not advancing.
 */
export function getNationFrontContext(nationId: string, fronts: readonly WarFront[] = []): NationFrontContext {
  let frontCount = 0;
  let favorableFrontCount = 0;
  let pressureFrontCount = 0;
  let positions = 0;
  let ownUnits = 0;
  let enemyUnits = 0;
  for (const front of fronts) {
    const side = front.status === 'active' ? getNationFrontSide(front, nationId) : null;
    if (!side) continue;
    const position = getRelativeLinePosition(front.linePosition, side);
    frontCount += 1;
    positions += position;
    if (position >= 65) favorableFrontCount += 1;
    if (position <= 35) pressureFrontCount += 1;
    ownUnits += toFiniteNumber(front.sideState?.[side]?.deployedUnits);
    enemyUnits += toFiniteNumber(front.sideState?.[getOppositeSide(side)]?.deployedUnits);
  }
  // The enemy counts as at least one unit, so an undefended front can't divide by zero: 40 units
  // against none give a ratio of 40.
  return {
    frontCount,
    favorableFrontCount,
    pressureFrontCount,
    isPressingPlayerCore: favorableFrontCount > 0,
    isAdvancing: favorableFrontCount > pressureFrontCount,
    averageRelativePosition: frontCount > 0 ? positions / frontCount : 50,
    strengthRatio: frontCount > 0 ? ownUnits / Math.max(1, enemyUnits) : 1,
  };
}

export function getNationNegotiationContext(nation: Nation, fronts: readonly WarFront[] = []): NegotiationContext {
  const frontContext = getNationFrontContext(nation.id, fronts);
  const { frontCount, favorableFrontCount, pressureFrontCount, isPressingPlayerCore } = frontContext;
  const { averageRelativePosition: position, strengthRatio } = frontContext;
  // The war score is kept from the player's side: positive means that the player leads, and the
  // nation's own lead is its negative.
  const playerAdvantageScore = toFiniteNumber(nation.warScore);
  // Dominance and pressure don't exclude each other. Fronts at 70, 30 and 30 make the nation
  // dominant, since it presses the core on one, and also pressed, since it is pushed back on two.
  return {
    frontContext,
    playerAdvantageScore,
    aiAdvantageScore: -playerAdvantageScore,
    aiDominantOnFront:
      frontCount > 0 && (isPressingPlayerCore || position >= 58 || (position >= 54 && strengthRatio >= 1.15)),
    aiUnderFrontPressure:
      frontCount > 0 && (position <= 42 || pressureFrontCount > favorableFrontCount || strengthRatio <= 0.9),
  };
}

/**
 * Written as a negation so that a missing or NaN population counts as gone too.
 */
const isGone = ({ isAnnexed, population }: Nation): boolean => isAnnexed === true || !(population > 0);

/**
 * A day that was never recorded falls back to minus infinity, so whoever hasn't asked yet needn't
 * wait.
 */
const daysSince = (tick: number, day: unknown): number => tick - toFiniteNumber(day, Number.NEGATIVE_INFINITY);

interface PeaceRequestDay {
  /** Changed when it asks. */
  nation: Nation;
  tick: number;
  /** Day on which any nation last asked. */
  lastGlobalPeaceRequest?: number;
  logs: string[];
  activeFronts?: readonly WarFront[];
}

/** Returns whether the nation asked for peace. */
export function checkAIPeaceRequest({
  nation,
  tick,
  lastGlobalPeaceRequest = Number.NEGATIVE_INFINITY,
  logs,
  activeFronts = [],
}: PeaceRequestDay): boolean {
  if (isGone(nation)) return false;
  const context = getNationNegotiationContext(nation, activeFronts);
  const { frontCount, averageRelativePosition } = context.frontContext;
  // Returns true in all cases, so that callers can pass its result straight on as their own.
  const askForPeace = (share: number, plea = ''): boolean => {
    // The price rests on the size of the war score, whoever leads, and on no less than 5, so an
    // even war still costs something.
    const reparation = calculateOfferingReparation(
      Math.max(Math.abs(toFiniteNumber(nation.warScore)), 5),
      nation.enemyLosses,
      nation.warDuration,
      nation.wealth,
    );
    // The share is applied before the limit on what can be paid; the same amount is then stored
    // and logged, so the two agree.
    const amount = getPayableAtOnce(nation, reparation * share);
    nation.isPeaceRequesting = true;
    nation.peaceTribute = amount;
    nation.lastPeaceRequestDay = tick;
    logs.push(LOG_LINES.peaceRequest.write({ nation: nation.name, silver: amount, plea }));
    return true;
  };
  // Stands before both waiting periods and the dice: a nation whose average is 15 or less asks
  // regardless of them.
  if (frontCount > 0 && averageRelativePosition <= CAPITAL_THREATENED) {
    return askForPeace(1, '首都已岌岌可危，被迫求和。');
  }
  if (daysSince(tick, nation.lastPeaceRequestDay) < PEACE_REQUEST_INTERVAL_DAYS) return false;
  if (tick - lastGlobalPeaceRequest < GLOBAL_PEACE_REQUEST_INTERVAL_DAYS) return false;

  const { chance, reparationShare } = weighPeace(nation, context);
  // Must come before the damage is added below: a nation without any wish for peace doesn't ask,
  // however much it has lost.
  if (chance <= 0) return false;
  // A nation that dominates the fronts keeps 12% of its wish for peace, or 30% once the player
  // leads by more than 400.
  const reluctance = context.aiDominantOnFront ? (context.playerAdvantageScore > 400 ? 0.3 : 0.12) : 1;
  // Only the mood is scaled by reluctance; damage counts in full. The sum may leave the range 0 to
  // 1: at or below 0 the dice can't succeed, from 1 on they can't fail.
  const willingness = chance * reluctance + sumWarDamage(nation.id, activeFronts) - getFrontResistance(context);
  return Math.random() < willingness && askForPeace(reparationShare);
}

interface PeaceMood {
  chance: number;
  /** Of the usual reparation: whoever is only tired of the war offers little. */
  reparationShare: number;
}

/** A nation wants peace when it is beaten, and in the end when the war won't end. */
function weighPeace(nation: Nation, { frontContext, playerAdvantageScore: lead }: NegotiationContext): PeaceMood {
  const { frontCount, averageRelativePosition: position, isPressingPlayerCore } = frontContext;
  const duration = toFiniteNumber(nation.warDuration);
  const mood: PeaceMood = { chance: 0, reparationShare: 1 };
  // Whoever stands before the player's core gives up only when the score is heavily against it.
  if (isPressingPlayerCore && lead < 400) return mood;
  if (lead > 100) {
    const losses = Math.min(0.15, toFiniteNumber(nation.enemyLosses) / 500);
    // The cap of 0.5 holds before losses are added, so the chance can reach 0.65. A lead of 240
    // after 40 days with 50 losses gives 0.03 + 0.2 + 0.1 + 0.1 = 0.43.
    mood.chance = Math.min(0.5, 0.03 + lead / 1200 + duration / 400) + losses;
  } else if (duration >= 100) {
    const expense = toFiniteNumber(nation.warTotalExpense) / Math.max(1, toFiniteNumber(nation.wealth, 500));
    const weariness = Math.min(0.15, (duration - 100) / 800) + Math.min(0.08, expense * 0.03);
    const isStalemate = frontCount > 0 && Math.abs(position - 50) < 15 && Math.abs(lead) < 250;
    // After 180 days with expenses of twice the wealth, weariness is 0.1 + 0.06 and a stalemate
    // adds 0.12, so 0.28 in all.
    const boredom = isStalemate ? 0.04 + Math.min(0.08, (duration - 100) / 600) : 0;
    // Aggression dampens this but leaves at least 15%: at 0.5 the 0.28 shrinks to 0.168.
    mood.chance = (weariness + boredom) * Math.max(0.15, 1 - toFiniteNumber(nation.aggression, 0.3) * 0.8);
    mood.reparationShare = 0.3;
  }
  // A bad line can only raise the chance, never lower it: position 25 gives at least 0.25,
  // position 35 adds nothing. The share of the reparation stays as chosen above.
  if (frontCount > 0 && position <= 35) {
    mood.chance = Math.max(mood.chance, Math.min(0.5, ((35 - position) / 20) * 0.5));
  }
  return mood;
}

/** What the nation has lost on all its fronts, fallen ones included. */
function sumWarDamage(nationId: string, fronts: readonly WarFront[]): number {
  let damage = 0;
  for (const front of fronts) {
    if (!getNationFrontSide(front, nationId)) continue;
    // A front lists the property of both sides, hence the test of the owner. Three destroyed works
    // and two plundered nodes make 0.12 + 0.06 = 0.18.
    for (const { owner, destroyed } of front.infrastructure ?? []) if (owner === nationId && destroyed) damage += 0.04;
    for (const { owner, plundered } of front.resourceNodes ?? []) if (owner === nationId && plundered) damage += 0.03;
  }
  return damage;
}

function getFrontResistance({ frontContext }: NegotiationContext): number {
  const { frontCount, averageRelativePosition, strengthRatio } = frontContext;
  if (frontCount === 0) return 0;
  // Neither part can fall below 0, so weakness doesn't add willingness here. An average of 59 with
  // 1.5 times the units gives 0.5 + 0.06.
  return Math.max(0, (averageRelativePosition - 50) / 18) + Math.max(0, (strengthRatio - 1) * 0.12);
}

interface PlayerDistress {
  nation: Nation;
  tick: number;
  /** The player's. */
  population: number;
  playerWealth: number;
  logs: string[];
  activeFronts?: readonly WarFront[];
}

export function checkAISurrenderDemand(day: PlayerDistress): void {
  const { nation, tick, logs, activeFronts } = day;
  if (isGone(nation) || toFiniteNumber(nation.warDuration) <= 30) return;
  const { aiAdvantageScore: lead, aiUnderFrontPressure } = getNationNegotiationContext(nation, activeFronts);
  if (lead <= 200 || aiUnderFrontPressure) return;
  if (tick - toFiniteNumber(nation.lastSurrenderDemandDay) < SURRENDER_DEMAND_INTERVAL_DAYS) return;
  // The chance grows from 3% just above a lead of 200 to 15% at 1160; a lead of 600 gives 8%.
  if (Math.random() >= Math.min(0.15, 0.03 + (lead - 200) / 8000)) return;
  // Stamped only after the dice succeed, so a failed throw may be repeated the next day.
  nation.lastSurrenderDemandDay = tick;
  // The score in the message keeps the player's sign, so it is negative here.
  const demand: SurrenderDemandPayload = {
    nationId: nation.id,
    nationName: nation.name,
    warScore: toFiniteNumber(nation.warScore),
    ...chooseDemand(day, lead),
  };
  logs.push(`AI_DEMAND_SURRENDER:${JSON.stringify(demand)}`);
}

function chooseDemand(
  { nation, population, playerWealth }: PlayerDistress,
  lead: number,
): Pick<SurrenderDemandPayload, 'demandType' | 'demandAmount'> {
  // One in twenty of the player's people, held between 3 and 50: 400 people give 20, 1200 give 50
  // instead of 60.
  if (lead > 800) {
    return { demandType: 'territory', demandAmount: Math.min(50, Math.max(3, Math.floor(population * 0.05))) };
  }
  // A second throw splits leads above 400 and up to 800 evenly between market and tribute; smaller
  // leads go straight to tribute.
  if (lead > 400 && Math.random() < 0.5) return { demandType: 'open_market', demandAmount: 730 };
  // Priced by the player's wealth, since here the player is the one to pay.
  const demandAmount = calculateSimpleOfferingReparation(lead, nation.warDuration, playerWealth);
  return { demandType: 'tribute', demandAmount };
}

/** A player who can't fight any more may be offered peace for nothing. */
export function checkAIMercyPeace(day: PlayerDistress & { resources: PerResource }): void {
  const { nation, tick, population, playerWealth, resources, logs, activeFronts } = day;
  const warDuration = toFiniteNumber(nation.warDuration);
  // A nation that is itself asking for peace doesn't offer mercy as well.
  if (!nation.isAtWar || nation.isPeaceRequesting || isGone(nation)) return;
  if (warDuration < 30 || population >= LAST_PEOPLE) return;
  if (tick - toFiniteNumber(nation.lastMercyPeaceOfferDay) < MERCY_INTERVAL_DAYS) return;
  const context = getNationNegotiationContext(nation, activeFronts);
  if (context.playerAdvantageScore >= 0 || context.aiUnderFrontPressure) return;

  const { silver = 0, food = 0, wood = 0 } = resources;
  const exhaustion = Math.min(1, 0.4 + (silver + food + wood < 100 ? 0.2 : 0) + (population < 10 ? 0.3 : 0));
  // With 60 in the stores and 8 people exhaustion is 0.9. After 100 days at aggression 0.3 that
  // makes 0.05 + 0.2 + 0.27 - 0.045 = 0.475.
  const compassion = 0.05 + warDuration / 500 + exhaustion * 0.3 - toFiniteNumber(nation.aggression, 0.3) * 0.15;
  let chance = Math.min(0.5, Math.max(0.1, compassion));
  // Added after the limit of 0.5, so a dominant nation may reach 0.58.
  if (context.aiDominantOnFront) chance += 0.08;
  // Whoever is about to win everything has less reason to stop.
  if (context.aiAdvantageScore >= 600 && context.frontContext.isPressingPlayerCore) {
    chance = Math.max(0.05, chance - 0.2);
  }
  if (Math.random() >= chance) return;
  nation.lastMercyPeaceOfferDay = tick;
  nation.mercyPeaceOfferDay = tick;
  nation.isMercyPeaceOffering = true;
  const offer: MercyPeacePayload = {
    nationId: nation.id,
    nationName: nation.name,
    warScore: context.playerAdvantageScore,
    warDuration,
    playerPopulation: population,
    playerWealth,
  };
  // One line for the player to read, then one with a fixed prefix and the offer as JSON.
  logs.push(`🕊️ ${nation.name} 见你已无力继续战斗，愿意无条件议和。`);
  logs.push(`AI_MERCY_PEACE_OFFER:${JSON.stringify(offer)}`);
}
