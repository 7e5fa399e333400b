/*
 * Decides when computer nations go to war with each other, and writes the outcome into their
 * records and the log. In a planned war, considerTarget first leaves a warPreparation on the
 * nation; in a pass after its readyTick the same checks lead to declareWar, which records the war
 * and then draws in the player and the allies. Between passes, updateWarPreparations can drop the
 * plan. A separate path, checkOpportunisticWars, starts a war at once with no plan. As records
 * change in place, a war begun early in a pass already counts for nations that come later in it.
 */
import { AI_WAR_CONFIG } from '../../content/balance';
import { trackAIForeignWar, trackAIWar } from '../../platform/analytics';
import { pickOne } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import { getForeignRelation } from '../../world/diplomacy/relations';
import { seekConsent } from '../../world/diplomacy/vassal-consent';
import { getNationEconomicScale, getNationTreasury } from '../../world/economy/metrics';
import type { Nation, Organization, VassalDiplomacyRequest } from '../../world/records';
import { requiresVassalDiplomacyApproval } from '../../world/vassals/policies';
import { getMilitaryAllies, isInMilitaryAlliance } from '../alliances';
import type { AllyAttackedPayload, WarDeclarationPayload, WarGoalId } from '../records';
import { isStanding } from './belligerents';
import { MAX_CONCURRENT_PLAYER_WARS } from './declarations';
import { getForeignWar, getMultiWarDeploymentRatio, isFighting, startForeignWar } from './foreign-war-records';

// How computer nations come to blows with each other. All functions change the nations they are given.

interface DiplomaticContext {
  organizations?: readonly Organization[];
  /** Nations that take part in the world's affairs: allies whom the player hasn't met come to nobody's aid. */
  diplomats?: readonly Nation[];
}

const countWars = (nation: Nation): number => getMultiWarDeploymentRatio(nation).activeWarCount;
/** Nobody is wholly peaceful: without a figure, or at 0, a nation is a little aggressive. */
const getAggression = ({ aggression }: Nation): number => aggression || 0.3;
/**
 * A nation without a usable militaryStrength counts as 1 for each head. With a strength of 1.2,
 * 1000 people make 1200, and getWarPower raises that to 1560 at an aggression of 0.3.
 */
const getStrength = ({ militaryStrength, population }: Nation): number =>
  toFiniteNumber(militaryStrength, 1) * population;
const getWarPower = (nation: Nation): number => getStrength(nation) * (1 + getAggression(nation));

/**
 * Only the direct bond counts, in either direction. Two vassals of the same lord are not covered.
 */
function isLordOrVassal(one: Nation, other: Nation): boolean {
  return one.vassalOf === other.id || other.vassalOf === one.id;
}

// --- Falling upon the overstretched ---

/** Whoever fights many wars at once may find one more neighbour against him. */
export function checkOpportunisticWars(
  slice: readonly Nation[],
  day: number,
  logs: string[],
  { organizations = [] }: DiplomaticContext = {},
): void {
  for (const target of slice) {
    if (!isStanding(target) || countWars(target) < 3) continue;
    // Two attackers within the slice are enough; further neighbours then leave the target alone.
    if (slice.filter((other) => isFighting(other, target.id)).length >= 2) continue;
    // A rival must be free to act by itself: vassals who need approval are left out here, because
    // this path files no request for consent.
    const rivals = slice.filter(
      (rival) =>
        rival !== target &&
        isStanding(rival) &&
        getForeignRelation(rival, target.id) < 40 &&
        !isFighting(rival, target.id) &&
        !isLordOrVassal(rival, target) &&
        !isInMilitaryAlliance(rival.id, target.id, organizations) &&
        !requiresVassalDiplomacyApproval(rival),
    );
    // The roll comes last, so it is made only when at least two rivals exist. Each such target
    // then faces a chance of 1 in 200 per call.
    if (rivals.length < 2 || Math.random() >= 0.005) continue;
    const attacker = pickOne(rivals);
    // This war has no goal, and neither the player nor any ally is called.
    startForeignWar(attacker, target, day);
    logs.push(`⚔️ 国际新闻：${attacker.name} 认为 ${target.name} 的好战行为威胁地区稳定，对其宣战！`);
  }
}

// --- Planned wars ---

const { WAR_GOALS } = AI_WAR_CONFIG;
type WarGoal = (typeof WAR_GOALS)[WarGoalId];

/** What a nation would fight for; null: nothing is worth it. */
export function chooseWarGoal(attacker: Nation, target: Nation, powerRatio: number, relation: number): WarGoal | null {
  // The first goal that fits wins, so the order is part of the rule. A relation of 14 leads to
  // revenge when the ratio suffices, even if the target is small enough to become a vassal.
  const { revenge, vassal, annex_border, tribute, preemptive } = WAR_GOALS;
  if (relation < 15 && powerRatio >= revenge.minPowerRatio) return revenge;
  // Zero is replaced by the fallback as well as a missing figure. Against 1000 people, 599 are
  // small and 600 are not.
  const isSmall = (target.population || 50) < 0.6 * (attacker.population || 100);
  if (isSmall && powerRatio >= vassal.minPowerRatio) return vassal;
  if (relation < 40 && powerRatio >= annex_border.minPowerRatio) return annex_border;
  if (powerRatio >= tribute.minPowerRatio) return tribute;
  // A target at war with anyone counts as a threat, as does one that mobilises against this
  // attacker.
  const isThreat = target.warPreparation?.targetId === attacker.id || countWars(target) > 0;
  return isThreat && powerRatio >= preemptive.minPowerRatio ? preemptive : null;
}

/** Whoever has made his peace with the target sends his men home; so does who has grown too weak, but for revenge. */
export function updateWarPreparations(
  slice: readonly Nation[],
  _day: number,
  logs: string[],
  nations: readonly Nation[] = slice,
): void {
  for (const nation of slice) {
    const plan = nation.warPreparation;
    if (!plan) continue;
    // The target is looked up among all nations, since it may lie outside the slice being
    // processed.
    const target = nations.find(({ id }) => id === plan.targetId);
    // These plans end silently; only a lack of strength is reported in the log.
    if (!target || !isStanding(target) || getForeignRelation(nation, target.id) >= 50) {
      nation.warPreparation = undefined;
      continue;
    }
    // A stored goal that the table doesn't hold as its own key gives undefined, and the floor
    // below then starts from a ratio of 1.
    const goal = Object.hasOwn(WAR_GOALS, plan.warGoal) ? WAR_GOALS[plan.warGoal] : undefined;
    const floor = (goal?.minPowerRatio || 1) * AI_WAR_CONFIG.PREPARATION_CANCEL_RATIO;
    // This compares the two nations alone, without aggression or allies, unlike the ratio used for
    // declaring. The lower bound of 1 keeps a target without strength from causing a division by
    // zero.
    if (plan.warGoal === 'revenge' || getStrength(nation) / Math.max(1, getStrength(target)) >= floor) continue;
    nation.warPreparation = undefined;
    logs.push(`📉 ${nation.name} 取消了军事动员（实力不足）`);
  }
}

/**
 * What one pass shares among its helpers. The nations are possible targets and count towards
 * power, while the diplomats are those who can answer an ally's call.
 */
interface Council {
  nations: readonly Nation[];
  diplomats: readonly Nation[];
  day: number;
  logs: string[];
  organizations: readonly Organization[];
  vassalRequests?: VassalDiplomacyRequest[];
}

/** Each nation of the slice weighs war against every other one: first it mobilises, and once ready it declares. */
export function processAIAIWarDeclarations(
  slice: readonly Nation[],
  nations: readonly Nation[] | undefined,
  day: number,
  logs: string[],
  { organizations = [], diplomats = slice }: DiplomaticContext = {},
  vassalRequests?: VassalDiplomacyRequest[],
): void {
  const council: Council = { nations: nations ?? slice, diplomats, day, logs, organizations, vassalRequests };
  for (const nation of slice) {
    if (!isStanding(nation) || !canAffordWar(nation)) continue;
    const maxWars = isBold(nation) ? 2 : 1;
    // Wars that the nation was drawn into earlier in this pass are already included.
    let wars = countWars(nation);
    for (const target of council.nations) {
      if (wars >= maxWars) break;
      if (considerTarget(council, nation, target)) wars = countWars(nation);
    }
  }
}

/**
 * An aggression of exactly 0.7 is not bold. Boldness allows a second war and accepts a ratio of
 * 0.5 instead of 0.7.
 */
const isBold = ({ aggression = 0 }: Nation): boolean => aggression > 0.7;

function canAffordWar(nation: Nation): boolean {
  return nation.population >= 30 && getNationTreasury(nation, 200) >= 180 && getNationEconomicScale(nation, 500) >= 350;
}

/**
 * Serves both as the cap in getWarChance and as the early cutoff for the roll. The two must stay
 * equal: deterrence can only lower a chance, so a roll at or above this value could not have
 * succeeded anyway.
 */
const TOP_CHANCE = 0.003;

/** True when a war has begun. */
function considerTarget(council: Council, nation: Nation, target: Nation): boolean {
  const { day, organizations } = council;
  const relation = getForeignRelation(nation, target.id);
  // A relation of 50 or more stops even an army that is ready. A nation with an aggression of at
  // most 0.25 also needs a relation below 15.
  if (relation >= 50 || (relation >= 15 && getAggression(nation) <= 0.25)) return false;
  if (target === nation || !isStanding(target) || isLordOrVassal(nation, target)) return false;
  const earlier = getForeignWar(nation, target.id);
  // The treaty ends on its last day: one until 101 blocks day 100 but not day 101.
  if (earlier?.isAtWar || day < toFiniteNumber(earlier?.peaceTreatyUntil)) return false;
  const plan = nation.warPreparation;
  // While a plan stands, every other target is passed over, so a nation prepares for one war at a
  // time, even within the pass in which it mobilised.
  if (plan && (plan.targetId !== target.id || day < plan.readyTick)) return false;
  // Hardly anybody gets past the dice: they fall before the questions that take long to answer.
  // Who has raised an army for it marches at his next chance: otherwise the men would stand idle for decades.
  const draw = plan ? 0 : Math.random();
  if (draw >= TOP_CHANCE || isInMilitaryAlliance(nation.id, target.id, organizations)) return false;

  const power = getCoalitionPower(council, nation);
  const ratio = power / Math.max(1, getCoalitionPower(council, target));
  if (ratio < (isBold(nation) ? 0.5 : 0.7)) return false;
  const chance = getWarChance(nation, target, ratio, relation) * getDeterrence(council, nation, target, power);
  // For a standing plan this is only a gate. If no goal fits today the nation waits and keeps its
  // plan; if one fits, the war is still fought for the goal stored in the plan.
  const goal = draw < chance ? chooseWarGoal(nation, target, ratio, relation) : null;
  if (!goal) return false;

  if (!plan) {
    // Mobilising is not yet a war, so the result is false and the caller's count of wars stays as
    // it is.
    mobilise(council, nation, target, goal.id);
    return false;
  }
  // Cleared before consent is sought, so a vassal who isn't free to declare loses the mobilisation
  // too.
  nation.warPreparation = undefined;
  return declareWar(council, nation, target, plan.warGoal, chance);
}

/** Nobody is allied with his target, so each side's friends stand on that side alone, or on both. */
function getCoalitionPower({ nations, organizations }: Council, nation: Nation): number {
  const allies = getMilitaryAllies(nation.id, organizations);
  let power = getWarPower(nation);
  // An ally of both sides is added to both. With equal strength per head, 9000 plus a shared ally
  // of 1000 against 1000 plus three allies of 1000 gives 10000 / 4000 = 2.5.
  for (const other of nations) if (isStanding(other) && allies.includes(other.id)) power += getWarPower(other);
  return power;
}

function getWarChance(nation: Nation, target: Nation, ratio: number, relation: number): number {
  const aggression = getAggression(nation);
  // With an aggression of 0.3 and a relation of 45 this is 0.0009 + 0.001 = 0.0019. At a relation
  // of 30 it is 0.0049, already above the cap.
  let chance = aggression * 0.003 + (50 - relation) / 5000;
  // Below 20 the base alone exceeds the cap, so this bonus shows only when the tenfold cut for a
  // ratio under 0.8 applies.
  if (relation < 20) chance += relation < 10 ? 0.01 : 0.003;
  if (ratio > 1.2) chance *= ratio > 2 ? 2 : ratio > 1.5 ? 1.5 : 1.2;
  else if (ratio < 0.8) chance *= 0.1;
  // Added after the scaling by ratio, as is the wealth bonus, so neither shrinks for a weaker
  // attacker.
  if (countWars(target) > 0) chance += 0.001;
  const wealthRatio = getNationEconomicScale(target, 500) / Math.max(1, getNationEconomicScale(nation, 500));
  if (wealthRatio > 1.3 && ratio > 0.8) chance += 0.002 * aggression * (wealthRatio - 1);
  return Math.min(TOP_CHANCE, chance);
}

/** The player's vassals stand under his protection; his friends respect it most. */
function getDeterrence({ nations }: Council, nation: Nation, target: Nation, power: number): number {
  // A nation already at war with the player has nothing more to fear from him.
  if (target.vassalOf !== 'player' || nation.isAtWar) return 1;
  let vassals = 0;
  let all = 0;
  let count = 0;
  for (const other of nations) {
    if (!isStanding(other)) continue;
    const otherPower = getWarPower(other);
    all += otherPower;
    count += 1;
    if (other.vassalOf === 'player') vassals += otherPower;
  }
  // The protection is the power of all the player's standing vassals plus twice the average of the
  // standing nations, attacker and target included.
  const protection = vassals + (2 * all) / Math.max(1, count);
  const fear = power < 0.7 * protection ? 0.1 : power < protection ? 0.3 : 1;
  const relation = toFiniteNumber(nation.relation, 50);
  // The two factors multiply: a fear of 0.3 and a relation of 50 give 0.15, which turns the top
  // chance of 0.003 into 0.00045.
  return fear * (relation > 70 ? 0.02 : relation > 50 ? 0.1 : relation > 30 ? 0.5 : 1);
}

function mobilise({ day, logs }: Council, nation: Nation, target: Nation, warGoal: WarGoalId): void {
  const { PREPARATION_BASE_TICKS, PREPARATION_AGGRESSION_SCALE } = AI_WAR_CONFIG;
  // The calmer the nation, the longer it prepares; at an aggression of 1 only the base time
  // remains.
  const delay = Math.floor((1 - getAggression(nation)) * PREPARATION_AGGRESSION_SCALE);
  nation.warPreparation = {
    targetId: target.id,
    warGoal,
    startTick: day,
    readyTick: day + PREPARATION_BASE_TICKS + delay,
  };
  // The message names the nation that arms, but not its target.
  logs.push(`🔔 情报：${nation.name} 似乎在进行军事动员...`);
}

const DECLARATIONS: readonly ((attacker: string, target: string) => string)[] = [
  (attacker, target) => `📢 国际新闻：${attacker} 向 ${target} 宣战了！`,
  (attacker, target) => `📢 国际新闻：${attacker} 正式对 ${target} 宣战！`,
  (attacker, target) => `📢 国际新闻：战争爆发！${attacker} 对 ${target} 发起了战争！`,
];

function declareWar(council: Council, nation: Nation, target: Nation, warGoal: WarGoalId, warChance: number): boolean {
  const { day, logs, vassalRequests } = council;
  const payload = { reason: 'ai_war_chance', warChance };
  const wish = { nation, target, actionType: 'declare_war', payload, day } as const;
  // Asked before anything is recorded: any answer but free must leave both nations without a war.
  // If no request list was passed, nobody is asked.
  if (vassalRequests && seekConsent(wish, vassalRequests) !== 'free') return false;
  startForeignWar(nation, target, day, { warGoal });
  trackAIForeignWar(nation.id, target.id);
  logs.push(pickOne(DECLARATIONS)(nation.name, target.name));
  // A war with the player that is already running is left alone, since fightProtector would reset
  // its start day and duration.
  if (target.vassalOf === 'player' && nation.vassalOf !== 'player' && !nation.isAtWar) {
    fightProtector(council, nation, target);
  }
  // Runs after fightProtector, so that a war just begun with the player is included when his wars
  // are counted.
  involvePlayer(council, nation, target);
  callAllies(council, nation, target);
  return true;
}

/** Who attacks a vassal of the player attacks the player. */
function fightProtector({ day, logs }: Council, nation: Nation, vassal: Nation): void {
  nation.isAtWar = true;
  nation.warStartDay = day;
  nation.warDuration = 0;
  nation.warDeclarationPending = true;
  trackAIWar(nation.id);
  const declaration: WarDeclarationPayload = {
    nationId: nation.id,
    nationName: nation.name,
    reason: 'vassal_protection',
    vassalId: vassal.id,
    vassalName: vassal.name,
  };
  // The first entry carries a prefix and a JSON payload, the second is the sentence for the
  // reader.
  logs.push(
    `WAR_DECLARATION_EVENT:${JSON.stringify(declaration)}`,
    `⚠️ ${nation.name} 攻击了您的附庸 ${vassal.name}，自动对您宣战！`,
  );
}

const DAYS_BETWEEN_CALLS = 30;

/** An ally of the player calls him, whether it is attacked or attacks. */
function involvePlayer({ nations, day, logs, organizations }: Council, attacker: Nation, target: Nation): void {
  const isAttackersAlly = isInMilitaryAlliance('player', attacker.id, organizations);
  const isTargetsAlly = isInMilitaryAlliance('player', target.id, organizations);
  if (isAttackersAlly && isTargetsAlly) {
    logs.push(`⚖️ 你的盟友 ${attacker.name} 与 ${target.name} 发生冲突，你选择保持中立。`);
    return;
  }
  if (!isAttackersAlly && !isTargetsAlly) return;
  const [ally, enemy] = isAttackersAlly ? [attacker, target] : [target, attacker];
  if (day - toFiniteNumber(ally.lastAllyRequestDay) < DAYS_BETWEEN_CALLS) return;
  // Stamped before the count of wars is checked, so a call that the player is spared also starts
  // the 30 days.
  ally.lastAllyRequestDay = day;
  const currentPlayerWars = nations.filter(({ isAtWar, isRebelNation }) => isAtWar === true && !isRebelNation).length;
  // Only calls to join an attack are dropped here. An ally under attack still reaches the player,
  // however many wars he has.
  if (isAttackersAlly && currentPlayerWars >= MAX_CONCURRENT_PLAYER_WARS) {
    logs.push(`⚖️ 你的盟友 ${ally.name} 向 ${enemy.name} 宣战！但你已陷入多场战争，选择不介入。`);
    return;
  }
  // In this payload attackerId means the ally's enemy. When the ally itself attacks, that is the
  // nation under attack, and isOffensiveWar tells the cases apart.
  const call: AllyAttackedPayload = {
    allyId: ally.id,
    allyName: ally.name,
    attackerId: enemy.id,
    attackerName: enemy.name,
    ...(isAttackersAlly && { isOffensiveWar: true }),
    currentPlayerWars,
  };
  logs.push(`ALLY_ATTACKED_EVENT:${JSON.stringify(call)}`);
}

/** The target's allies come to its aid; friends of both sides stay at home. */
function callAllies({ diplomats, day, logs, organizations }: Council, attacker: Nation, target: Nation): void {
  const attackersAllies = getMilitaryAllies(attacker.id, organizations);
  const neutral: string[] = [];
  for (const id of getMilitaryAllies(target.id, organizations)) {
    const ally = diplomats.find((nation) => nation.id === id);
    if (!ally || !isStanding(ally)) continue;
    if (attackersAllies.includes(id)) {
      neutral.push(`⚖️ ${ally.name} 同时是双方的盟友，选择保持中立。`);
    } else if (!isFighting(ally, attacker.id)) {
      // The war is recorded directly and not through declareWar, which would call the next circle
      // of allies and let the war spread.
      startForeignWar(ally, attacker, day);
      logs.push(`⚔️ ${ally.name} 响应 ${target.name} 的军事同盟，对 ${attacker.name} 宣战！`);
    }
  }
  logs.push(...neutral);
}
