/*
 * Decides whether a war between two computer nations ends and carries out the peace. checkWarEnd
 * holds the gates in order: the clock, then the score or a roll of the dice, then the player's
 * consent where a vassal is involved. Past the longest duration neither dice nor consent can keep
 * the war going. settle then grades the victory, moves people and wealth, annexes a broken loser
 * or blames it for the defeat, replaces both war records with a treaty and reports the news. The
 * near record supplies score, line and goal; a positive score favours the near side.
 */
import { AI_WAR_CONFIG } from '../../content/balance';
import { getBuildingName } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { trackAIForeignPeace } from '../../platform/analytics';
import { drawWhole } from '../../platform/dice';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { blameForDefeat } from '../../world/civil-war';
import { changeMutualRelation } from '../../world/diplomacy/relations';
import { seekConsent } from '../../world/diplomacy/vassal-consent';
import { markEconomyDirty } from '../../world/economy/building-plan';
import { getNationAnnualOutput, getNationTreasury } from '../../world/economy/metrics';
import type { BuildingCounts, Nation, VassalDiplomacyRequest } from '../../world/records';
import { requiresVassalDiplomacyApproval } from '../../world/vassals/policies';
import type { WarGoalId } from '../records';
import { advanceClock, type ForeignWar, takePeople, takeWealth } from './belligerents';

// How wars between computer nations end, and what the winner takes.

/** The war score that ends a war for a goal is drawn from here, both ends included. */
const END_SCORES: Readonly<Record<WarGoalId, readonly [number, number]>> = {
  tribute: [40, 120],
  vassal: [80, 250],
  annex_border: [60, 200],
  preemptive: [35, 100],
  revenge: [50, 180],
  defense: [30, 100],
};

interface Outcome {
  /** The least score that earns it. */
  score: number;
  /** Shares of what the loser has. */
  population: number;
  wealth: number;
  peaceDays: number;
  /**
   * Empty for a draw, whose news has a sentence of its own.
   */
  label: string;
}

/**
 * judge and settle compare these outcomes by identity, so they must be passed on as they are,
 * never copied.
 */
const OVERWHELMING: Outcome = { score: 200, population: 0.25, wealth: 0.35, peaceDays: 1095, label: '压倒性胜利' };
const MAJOR: Outcome = { score: 100, population: 0.15, wealth: 0.25, peaceDays: 912, label: '大胜' };
const MINOR: Outcome = { score: 50, population: 0.08, wealth: 0.12, peaceDays: 730, label: '小胜' };
const COSTLY: Outcome = { score: 25, population: 0.03, wealth: 0.05, peaceDays: 547, label: '惨胜' };
const DRAW: Outcome = { score: 0, population: 0, wealth: 0, peaceDays: 365, label: '' };

/** Asks every ten days of war whether it goes on. */
export function checkWarEnd(war: ForeignWar, logs: string[], vassalRequests?: VassalDiplomacyRequest[]): void {
  // The age is tested first, so a war on its first day does not advance the clock.
  if (war.age <= 0 || advanceClock(war, '_lastEndCheckDay') === 0) return;
  const isForced = war.age > AI_WAR_CONFIG.AI_WAR_MAX_DURATION;
  const threshold = getEndScore(war);
  const score = Math.abs(toFiniteNumber(war.near.record.warScore));
  // A score at the threshold ends the war for certain; below it the dice may still do so.
  if (!isForced && score < threshold && Math.random() >= getEndChance(war)) return;
  // Asked only once the war would otherwise end, so the player is not troubled before that.
  if (!isForced && vassalRequests && waitsForPlayer(war, vassalRequests)) return;
  settle(war, logs);
}

function getGoal({ near: { record } }: ForeignWar): WarGoalId {
  // An unknown goal counts as tribute. Looking at own keys only keeps inherited names such as
  // `toString` from passing as goals.
  return record.warGoal && Object.hasOwn(END_SCORES, record.warGoal) ? record.warGoal : 'tribute';
}

/** After two years without a decision much less will do. */
function getEndScore(war: ForeignWar): number {
  const { record } = war.near;
  // Drawn once and kept in the record; a new draw at each check would make the target wander.
  record.endScoreThreshold ||= drawWhole(...END_SCORES[getGoal(war)]);
  const score = Math.abs(toFiniteNumber(record.warScore));
  if (war.age > AI_WAR_CONFIG.AI_WAR_STALEMATE_THRESHOLD && score < record.endScoreThreshold / 2) {
    // With a threshold of 100 and a score of 20 it falls to 30. At the next check 20 is no longer
    // under half, so it stays there.
    record.endScoreThreshold = Math.max(15, score + 10);
  }
  return record.endScoreThreshold;
}

/**
 * Few people or an empty purse is enough. The treasury limit is 1% of output but at least 120: 500
 * for an output of 50000, 120 for one of 5000.
 */
function isCollapsing(nation: Nation): boolean {
  return (
    nation.population < 30 || getNationTreasury(nation, 0) < Math.max(120, getNationAnnualOutput(nation, 500) * 0.01)
  );
}

function getEndChance(war: ForeignWar): number {
  const { near, far, age } = war;
  const line = near.record.linePosition ?? 50;
  const isExtreme = line <= 8 || line >= 92;
  const base = isCollapsing(near.nation) || isCollapsing(far.nation) ? 0.03 : isExtreme ? 0.02 : 0.005;
  const weariest = Math.max(toFiniteNumber(near.record.warFatigue), toFiniteNumber(far.record.warFatigue));
  const excess = Math.max(0, weariest - AI_WAR_CONFIG.WAR_GOALS[getGoal(war)].fatigueThreshold);
  // Age alone adds 0.1 on day 300. Before day 100 its part is negative and offsets weariness; the
  // sum is held between 0 and 0.2. The long-war term below lies outside that cap.
  const pressure = clampFinite(excess * 0.3 + (age - 100) / 2000, 0, 0.2);
  return base + pressure + Math.max(0, age - AI_WAR_CONFIG.AI_WAR_LONG_WAR_THRESHOLD) / 5000;
}

/** A vassal of the player makes no peace without him; a puppet fights on for two years. */
function waitsForPlayer({ near, far, age, day }: ForeignWar, requests: VassalDiplomacyRequest[]): boolean {
  // If the near nation needs no approval the far one is taken without a test, so wars without a
  // vassal come through here too and rest on seekConsent's answer. When both need approval, only
  // the near one is put forward.
  const [vassal, enemy] = requiresVassalDiplomacyApproval(near.nation) ? [near, far] : [far, near];
  const payload = { warScore: toFiniteNumber(near.record.warScore) };
  const wish = { nation: vassal.nation, target: enemy.nation, actionType: 'propose_peace', payload, day } as const;
  // A pending question withholds the list, so no second request can be added.
  const consent = seekConsent(wish, near.record.pendingPeaceApproval ? undefined : requests);
  if (consent !== 'asked') return consent === 'silent' && age <= AI_WAR_CONFIG.AI_WAR_STALEMATE_THRESHOLD;
  near.record.pendingPeaceApproval = true;
  far.record.pendingPeaceApproval = true;
  return true;
}

/** Whoever stands in the enemy's land takes more than the score alone would give. */
function judge(score: number, winnersLine: number): Outcome {
  // Searched from the highest down, so the first match is the best one earned: 60 points give a
  // minor victory.
  const outcome = [OVERWHELMING, MAJOR, MINOR, COSTLY].find((one) => score >= one.score) ?? DRAW;
  if (winnersLine >= 90 && outcome !== OVERWHELMING) return MAJOR;
  return winnersLine >= 80 && (outcome === COSTLY || outcome === DRAW) ? MINOR : outcome;
}

function settle({ near, far, day, age }: ForeignWar, logs: string[]): void {
  const { warScore = 0, linePosition = 50, foreignBuildingsDamaged = {} } = near.record;
  // At score 0 the far side is called the winner. In a draw that moves nothing, as both shares are
  // 0, but with the line at 20 or less the far side really wins.
  const isNearWinner = warScore > 0;
  const [{ nation: winner }, { nation: loser }] = isNearWinner ? [near, far] : [far, near];
  const outcome = judge(Math.abs(warScore), isNearWinner ? linePosition : 100 - linePosition);

  // The shares are taken before the test for annexation, which therefore looks at what the loser
  // has left.
  winner.population += takePeople(loser, Math.floor(loser.population * outcome.population));
  winner.wealth += takeWealth(loser, Math.floor(loser.wealth * outcome.wealth));
  const isAnnexation = outcome === OVERWHELMING && loser.population < 30 && loser.wealth < 300;
  if (isAnnexation) annex(winner, loser, day);
  else if (outcome !== DRAW) blameForDefeat(loser, day, outcome.population + outcome.wealth);

  const peaceTreatyUntil = day + outcome.peaceDays;
  for (const [{ nation }, { nation: enemy }] of [[near, far] as const, [far, near] as const]) {
    nation.foreignWars ??= {};
    // The whole record is replaced, so score, line and events of this war are gone from the map;
    // what is still needed was read at the top.
    nation.foreignWars[enemy.id] = { isAtWar: false, peaceTreatyUntil };
  }
  trackAIForeignPeace(near.nation.id, far.nation.id);
  // 100 points cost 20, a draw at score 0 costs 10.
  changeMutualRelation(near.nation, far.nation, -10 - Math.floor(Math.abs(warScore) / 10));

  if (isAnnexation) {
    logs.push(`📢 国际新闻：${winner.name} 在历时${age}天的战争中彻底击败 ${loser.name}，将其吞并！`);
  } else if (outcome === DRAW) {
    logs.push(`📢 国际新闻：${near.nation.name} 与 ${far.nation.name} 经过${age}天的战争后握手言和。`);
  } else {
    logs.push(`📢 国际新闻：${winner.name} 在与 ${loser.name} 历时${age}天的战争中取得${outcome.label}！`);
  }
  for (const { nation } of [near, far]) {
    const lost = Object.hasOwn(foreignBuildingsDamaged, nation.id) ? foreignBuildingsDamaged[nation.id] : {};
    for (const [id, count] of Object.entries(lost ?? {})) {
      if (count > 0) logs.push(`💼 你在 ${nation.name} 的 ${getBuildingName(id)} ×${count} 在战争中被摧毁`);
    }
  }
}

/**
 * Takes over what settle's shares left behind, so it must read the loser's fields before they are
 * emptied below.
 */
function annex(winner: Nation, loser: Nation, day: number): void {
  winner.population += loser.population;
  winner.wealth += loser.wealth;
  const buildings = addCounts(winner.virtualBuildings, loser.virtualBuildings);
  const foreign = addCounts(winner.virtualBuildingsForeign, loser.virtualBuildingsForeign);
  const baseline = { ...winner.virtualBuildingsBaseline };
  for (const key in buildings) {
    const id = key as BuildingId;
    // Raised to the new count but never lowered: 8 buildings against a baseline of 10 leave 10.
    baseline[id] = Math.max(sanitizeAmount(baseline[id]), buildings[id] ?? 0);
  }
  winner.virtualBuildings = buildings;
  winner.virtualBuildingsForeign = foreign;
  winner.virtualBuildingsBaseline = baseline;
  const hasInvestors = Object.values(foreign).some((count) => count > 0);
  markEconomyDirty(winner, { warDirty: true, ...(hasInvestors && { investmentDirty: true }) });

  // The loser stays in the list of nations, emptied and marked; his wars with others are not
  // closed here.
  loser.isAnnexed = true;
  loser.annexedBy = winner.id;
  loser.annexedAt = day;
  loser.population = 0;
  loser.wealth = 0;
  loser.virtualBuildings = undefined;
  loser.virtualBuildingsForeign = undefined;
  loser.virtualBuildingsBaseline = undefined;
  markEconomyDirty(loser, { warDirty: true });
}

/**
 * Builds a new map and leaves both given ones alone. 5 farms and 3 gained make 8, a missing map
 * counts as empty, and gained counts of 0 or less add no key.
 */
function addCounts(own: BuildingCounts = {}, gained: BuildingCounts = {}): BuildingCounts {
  const sum = { ...own };
  for (const key in gained) {
    const id = key as BuildingId;
    const count = sanitizeAmount(gained[id]);
    if (count > 0) sum[id] = sanitizeAmount(sum[id]) + count;
  }
  return sum;
}
