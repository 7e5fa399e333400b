/*
 * Turns a country's progress into ideology score and draws the ideologies that the score can buy.
 * Milestones are found by comparing the current state with the previous one and with the keys
 * already paid, so the caller has to store the returned keys and hand them back next time. For an
 * offer, the open ideologies get a weight from rarity, era, coalition and conditions, and are then
 * drawn one by one without putting any back. Nothing is kept between calls: state goes in as
 * arguments and results come out as new values.
 */
import { DAYS_PER_YEAR } from '../content/calendar';
import type { PerBuilding, PerStratum, StratumId } from '../content/records';
import { pickWeighted } from '../platform/dice';
import { toFiniteNumber } from '../platform/numbers';
import { getIdeology, IDEOLOGIES } from './catalogue';
import { MAX_IDEOLOGY_LEVEL } from './collection';
import type {
  EmergenceCandidate,
  IdeologyCategoryId,
  IdeologyCollectionEntry,
  IdeologyDefinition,
  IdeologyRarity,
  WeightModifier,
} from './records';

/**
 * The place of a trade milestone in its list is part of the key that marks it as paid:
 * `trade_vol_2` is 4000. Inserting or reordering thresholds would make stored keys stand for other
 * amounts, so new ones belong at the end.
 */
export const IDEOLOGY_SCORE_GAINS = {
  research_tech: { base: 15, epochScale: 8 },
  epoch_advance: { base: 60, epochScale: 20 },
  building_milestone: { base: 40 },
  pop_milestone: { base: 45 },
  war_result: { baseWin: 50, baseLose: 30 },
  chain_complete: { base: 45 },
  trade_milestone: { base: 25, milestones: [500, 1500, 4000, 10_000, 25_000, 60_000, 150_000] },
} as const;

/**
 * Steps for index 0, 1, 2 are 50, 150, 450. The index, not the amount, goes into the stored key.
 */
export const buildingMilestoneAt = (index: number): number => Math.round(50 * 3 ** index);
/**
 * Steps for index 0, 1, 2, 3 are 100, 400, 1600, 6400.
 */
export const populationMilestoneAt = (index: number): number => Math.round(100 * 4 ** index);

export function countBuildings(buildings: PerBuilding = {}): number {
  // A missing or NaN count adds 0 instead of spoiling the whole sum.
  return Object.values(buildings).reduce((sum, count) => sum + (count || 0), 0);
}

interface WarNation {
  id: string;
  /** The player's: above 0 while he leads. */
  warScore?: number;
  /** Tells two wars with one nation apart. */
  eventId?: string;
}

export interface IdeologyMilestoneResult {
  scoreGained: number;
  reasons: { type: string; amount: number; desc: string }[];
  updatedMilestones: string[];
}

/** What the country has reached since the last look. Each milestone pays once a game. */
export function checkIdeologyMilestones(
  current: {
    buildings?: PerBuilding;
    population?: number;
    tradeVolume?: number;
    completedChains?: number;
    warNations?: readonly WarNation[];
    ideologyMilestones?: readonly string[];
  },
  /** `completedChains` is the highest count so far: chains that were torn down and rebuilt don't pay again. */
  previous: { completedChains?: number; warNations?: readonly WarNation[] },
): IdeologyMilestoneResult {
  // A copy, so the list that the caller passed in stays unchanged.
  const reached = new Set(current.ideologyMilestones);
  const reasons: IdeologyMilestoneResult['reasons'] = [];
  const gains = IDEOLOGY_SCORE_GAINS;

  // Pays every step from the first unpaid one up to `value`, so a jump from 40 to 160 buildings
  // pays for both 50 and 150. A value that falls later takes nothing back.
  const climb = (prefix: string, value: number, at: (index: number) => number, type: string, amount: number) => {
    const name = type === 'building_milestone' ? '建筑数' : '人口';
    let index = 0;
    // Finds the first unpaid step. This relies on paid steps having no gap, which holds because
    // the loop below adds them in rising order.
    while (reached.has(prefix + index)) index += 1;
    for (; value >= at(index); index += 1) {
      reached.add(prefix + index);
      reasons.push({ type, amount, desc: `${name}达到${at(index)}` });
    }
  };
  const buildings = countBuildings(current.buildings);
  climb('building_idx_', buildings, buildingMilestoneAt, 'building_milestone', gains.building_milestone.base);
  climb('pop_idx_', current.population ?? 0, populationMilestoneAt, 'pop_milestone', gains.pop_milestone.base);

  // Each threshold is checked by itself: a first volume of 4000 pays for 500, 1500 and 4000
  // together, 75 in all.
  gains.trade_milestone.milestones.forEach((milestone, index) => {
    const key = `trade_vol_${index}`;
    if (reached.has(key) || (current.tradeVolume ?? 0) < milestone) return;
    reached.add(key);
    reasons.push({ type: 'trade_milestone', amount: gains.trade_milestone.base, desc: `贸易量达到${milestone}` });
  });

  for (const { id, eventId, warScore = 0 } of previous.warNations ?? []) {
    // A war has ended when its nation was on the previous list and is no longer on the current
    // one. Without a current list, all previous wars count as ended.
    if (current.warNations?.some((nation) => nation.id === id)) continue;
    // Without an `eventId` the key falls back on the nation, and then a later war with the same
    // nation pays nothing.
    const key = `war_result_${eventId || id}`;
    if (reached.has(key)) continue;
    reached.add(key);
    const { baseWin, baseLose } = gains.war_result;
    // A draw counts as won, and so does a war without a score, because that defaults to 0.
    const isWon = warScore >= 0;
    reasons.push({ type: 'war_result', amount: isWon ? baseWin : baseLose, desc: isWon ? '赢得战争' : '战争结束' });
  }

  // Chains leave no key behind. That they pay once rests on the caller raising
  // `previous.completedChains` to the highest count: 5 after 3 pays 90, 4 after 5 pays nothing.
  const newChains = (current.completedChains ?? 0) - (previous.completedChains ?? 0);
  if (newChains > 0) {
    const amount = gains.chain_complete.base * newChains;
    reasons.push({ type: 'chain_complete', amount, desc: `完成${newChains}条产业链` });
  }

  const scoreGained = reasons.reduce((sum, { amount }) => sum + amount, 0);
  // Holds the old keys as well as the new ones, so it can replace the stored list.
  return { scoreGained, reasons, updatedMilestones: [...reached] };
}

/**
 * Grows with each ideology owned: 35 for the first, 55 for the second, 135 for the sixth.
 */
export const getEmergenceCost = (collectionSize: number): number => 35 + 20 * collectionSize;

export function canTriggerEmergence(score: number, spent: number, collectionSize: number): boolean {
  // `score` is the total ever earned and `spent` what emergences have used of it; the difference
  // may equal the cost.
  return score - spent >= getEmergenceCost(collectionSize);
}

export const EMERGENCE_CANDIDATE_COUNT = 5;
export const RARITY_RANK: Readonly<Record<IdeologyRarity, number>> = { common: 0, uncommon: 1, rare: 2, legendary: 3 };
const RARITY_BASE_WEIGHTS: Readonly<Record<IdeologyRarity, number>> = {
  common: 1,
  uncommon: 0.85,
  rare: 0.65,
  legendary: 0.4,
};
/** By how often in a row the player has skipped. */
const RARITY_BONUS_MULTIPLIERS: Readonly<Record<IdeologyRarity, readonly number[]>> = {
  common: [1, 0.88, 0.76, 0.64],
  uncommon: [1, 1.4, 1.9, 2.5],
  rare: [1, 1.9, 3.2, 5.2],
  legendary: [1, 3.2, 6.5, 11],
};
/**
 * The least rarity of the first pick, by number of skips: uncommon after one, rare after two or
 * more.
 */
const RARITY_GUARANTEE_BY_BONUS: readonly IdeologyRarity[] = ['common', 'uncommon', 'rare', 'rare'];
/**
 * The last index of the bonus and guarantee tables. Raising it needs a further entry in each of
 * them, or the extra skips would fall back on a multiplier of 1 and on `common`.
 */
const MAX_RARITY_BONUS = 3;
/** For each candidate already drawn from the same era. */
const SAME_EPOCH_DECAY = 0.55;
/**
 * The limits take hold once an era has more than about 2.4 times the mean number of ideologies, or
 * less than about half of it.
 */
const EPOCH_BALANCE_MIN = 0.65;
const EPOCH_BALANCE_MAX = 1.45;
/**
 * Applied to the first weight and again after the era decay, so that no multiplier can bring an
 * open ideology down to 0.
 */
const MIN_WEIGHT = 0.1;
/** A war is recent for two years. */
const RECENT_WAR_DAYS = 720;

/** Ideologies that a ruling stratum favours. */
const COALITION_TASTES: Partial<Record<IdeologyCategoryId, StratumId>> = {
  military: 'soldier',
  economy: 'merchant',
  social: 'worker',
};

/**
 * What a condition is judged by. Missing people and techs count as 0, a missing stability as 50,
 * and a missing `lastWarDay` as never having been at war.
 */
export interface EmergenceState {
  epoch: number;
  rulingCoalition?: readonly StratumId[];
  popStructure?: PerStratum;
  techsUnlocked?: readonly string[];
  stability?: number;
  daysElapsed?: number;
  /** null: the country has never been at war. */
  lastWarDay?: number | null;
}

/**
 * Judges only the first kind of condition that is set, in the order of the lines below. Two kinds
 * in one condition are not combined; an ideology that needs both effects takes two modifiers.
 */
export function matchesWeightCondition(
  condition: WeightModifier['condition'] | undefined,
  state: EmergenceState,
): boolean {
  if (!condition) return false;
  const { stratum, minPop, minTechs, minEpoch, stabilityBelow, recentWar, noPeacefulYears } = condition;
  if (stratum && minPop !== undefined) return (state.popStructure?.[stratum] ?? 0) >= minPop;
  if (minTechs !== undefined) return (state.techsUnlocked?.length ?? 0) >= minTechs;
  if (minEpoch !== undefined) return state.epoch >= minEpoch;
  // The fallback of 50 keeps a country without a stability value from passing for an unstable one,
  // while a real 0 still counts.
  if (stabilityBelow !== undefined) return toFiniteNumber(state.stability, 50) < stabilityBelow;
  const { daysElapsed = 0, lastWarDay = null } = state;
  // Has to come before the subtraction, where null would count as day 0 and make an early game
  // look like a time just after a war.
  if (lastWarDay === null) return false;
  const peace = daysElapsed - lastWarDay;
  if (recentWar) return peace <= RECENT_WAR_DAYS;
  // Matches while peace has lasted no longer than the given years: for 10 years, 3600 days still
  // match and 3601 do not.
  return noPeacefulYears !== undefined && peace <= noPeacefulYears * DAYS_PER_YEAR;
}

/**
 * Eras without an ideology get no entry, so readers of the map need a fallback, and no count in it
 * is 0.
 */
function countPerEpoch(ideologies: readonly IdeologyDefinition[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const { unlockEpoch } of ideologies) counts.set(unlockEpoch, (counts.get(unlockEpoch) ?? 0) + 1);
  return counts;
}

/** Eras with few ideologies gain weight, crowded ones lose it. */
export function computeEpochBalance(pool: readonly IdeologyDefinition[]): Map<number, number> {
  const counts = countPerEpoch(pool);
  // The mean of the eras that occur in the pool. For an empty pool it is NaN, but then there is no
  // era to use it on.
  const mean = pool.length / counts.size;
  // With 2 ideologies in one era and 8 in another the mean is 5: the first gets 1.58, cut to 1.45,
  // the second 0.79. The square root softens the correction.
  const balance = (count: number) => Math.min(EPOCH_BALANCE_MAX, Math.max(EPOCH_BALANCE_MIN, Math.sqrt(mean / count)));
  return new Map([...counts].map(([epoch, count]) => [epoch, balance(count)]));
}

interface Weighted {
  ideology: IdeologyDefinition;
  weight: number;
}

export function weightedPick<T extends { weight: number }>(entries: readonly T[]): T | undefined {
  return pickWeighted(entries, ({ weight }) => weight);
}

/** A pick that leans away from eras already drawn. */
export function pickWithEpochDecay(
  entries: readonly Weighted[],
  chosen: readonly IdeologyDefinition[],
): Weighted | undefined {
  const drawn = countPerEpoch(chosen);
  const decayed = entries.map((entry) => {
    // A weight of 20 falls to 11 after one pick from the same era and to 6.05 after two.
    const decay = SAME_EPOCH_DECAY ** (drawn.get(entry.ideology.unlockEpoch) ?? 0);
    return { entry, weight: Math.max(MIN_WEIGHT, entry.weight * decay) };
  });
  // Hands back the original entry, not the decayed copy: the caller removes it from its pool by
  // identity, and the decay must not pile up in the stored weights.
  return weightedPick(decayed)?.entry;
}

type OwnedLevels = ReadonlyMap<string, number>;

function getOwnedLevels(collection: readonly IdeologyCollectionEntry[]): OwnedLevels {
  // An entry with level 0 or none counts as level 1, because being in the collection means being
  // owned.
  return new Map(collection.map(({ id, level }) => [id, level || 1]));
}

/** An ideology as it is offered; nothing for an id that the catalogue lacks. */
export function toEmergenceCandidate(id: string, owned: OwnedLevels = new Map()): EmergenceCandidate | undefined {
  const ideology = getIdeology(id);
  if (!ideology) return undefined;
  // An ideology not owned is at level 0, so it is offered as new with 1 as its next level.
  const currentLevel = owned.get(id) ?? 0;
  return {
    ...ideology,
    isUpgrade: currentLevel > 0,
    currentLevel,
    nextLevel: Math.min(currentLevel + 1, MAX_IDEOLOGY_LEVEL),
  };
}

/** Up to five ideologies that the player may choose from; each skip before makes rare ones likelier. */
export function drawEmergenceCandidates(
  state: EmergenceState,
  collection: readonly IdeologyCollectionEntry[],
  rarityBonus = 0,
): EmergenceCandidate[] {
  const owned = getOwnedLevels(collection);
  // Leaves out eras not yet reached and ideologies at the highest level. Owned ones below it stay
  // in, as upgrades.
  const available = IDEOLOGIES.filter(
    ({ id, unlockEpoch }) => unlockEpoch <= state.epoch && (owned.get(id) ?? 0) < MAX_IDEOLOGY_LEVEL,
  );
  const offer = (ideologies: readonly IdeologyDefinition[]) =>
    ideologies.flatMap(({ id }) => toEmergenceCandidate(id, owned) ?? []);
  // With no more open ideologies than places there is nothing to draw, so neither weights nor the
  // rarity guarantee matter.
  if (available.length <= EMERGENCE_CANDIDATE_COUNT) return offer(available);

  // Makes a usable table index of the bonus: 2.7 becomes 2, -1 becomes 0 and 9 becomes 3.
  const skips = Math.min(MAX_RARITY_BONUS, Math.max(0, Math.floor(rarityBonus)));
  const epochBalance = computeEpochBalance(available);
  let pool = available.map((ideology) => {
    const balance = epochBalance.get(ideology.unlockEpoch) ?? 1;
    const weight = balance * getEmergenceWeight(ideology, state, skips, owned.has(ideology.id));
    return { ideology, weight: Math.max(MIN_WEIGHT, weight) };
  });

  const chosen: IdeologyDefinition[] = [];
  // Moves a pick from the pool to the chosen, so no ideology is offered twice. A pick of nothing
  // changes neither.
  const take = (pick: Weighted | undefined) => {
    if (!pick) return;
    chosen.push(pick.ideology);
    pool = pool.filter((entry) => entry !== pick);
  };
  // The guaranteed pick comes first, while all places are free. If it finds nothing, the loop
  // below still fills its place.
  if (skips > 0) {
    const leastRank = RARITY_RANK[RARITY_GUARANTEE_BY_BONUS[skips] ?? 'common'];
    take(weightedPick(pool.filter(({ ideology }) => RARITY_RANK[ideology.rarity] >= leastRank)));
  }
  // Weights are decayed afresh in each round, because every pick changes how often its era has
  // been drawn.
  while (chosen.length < EMERGENCE_CANDIDATE_COUNT && pool.length > 0) take(pickWithEpochDecay(pool, chosen));
  return offer(chosen);
}

function getEmergenceWeight(ideology: IdeologyDefinition, state: EmergenceState, skips: number, isOwned: boolean) {
  const { rarity, unlockEpoch, category, weightModifiers } = ideology;
  // All factors multiply. A rare ideology of the current era after two skips has 10 * 0.65 * 3.2 *
  // 2 = 41.6, and 22.88 if it is already owned.
  let weight = 10 * RARITY_BASE_WEIGHTS[rarity] * (RARITY_BONUS_MULTIPLIERS[rarity][skips] ?? 1);
  if (unlockEpoch === state.epoch) weight *= 2;
  else if (unlockEpoch === state.epoch - 1) weight *= 1.3;
  const patron = COALITION_TASTES[category];
  // Categories without an entry in the tastes have no patron and keep their weight.
  if (patron && state.rulingCoalition?.includes(patron)) weight *= 1.3;
  for (const { condition, multiplier } of weightModifiers) {
    if (matchesWeightCondition(condition, state)) weight *= multiplier;
  }
  // Upgrades are less likely than new ideologies, and even less so after a skip.
  if (isOwned) weight *= skips > 0 ? 0.55 : 0.7;
  return weight;
}
