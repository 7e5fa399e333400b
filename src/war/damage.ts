/*
 * Works out what fighting costs a country: fallen buildings, plundered silver and goods, dead
 * civilians and disturbed trade. Troop numbers become odds in calculateDestructionOdds, and
 * selectDestroyedBuildings rolls those odds against the buildings that the zone exposes. Plunder
 * goes by how deep the line stands in the victim's land. The player is treated apart: his
 * buildings fall less often and some are protected, and when they fall he loses neither wealth nor
 * military strength with them. Rates come from WAR_DAMAGE_CONFIG, while the curves and several
 * caps are written here.
 */
import { WAR_DAMAGE_CONFIG } from '../content/balance';
import { BUILDINGS, getBuilding } from '../content/buildings';
import type { BuildingDefinition, BuildingId, PerBuilding, PerResource, ResourceId } from '../content/records';
import { getResource } from '../content/resources';
import { sanitizeAmount } from '../platform/numbers';
import { getRelativeLinePosition, ZONE_BUILDINGS } from './front-line';
import type { FrontSide, WarEconomyDamage, WarFront, ZoneCategory } from './records';

// What a war does to the country behind the front. Nothing here changes a state: whoever asks books the result.

/** Grows toward the top, half of which it reaches at `half`. */
const saturate = (value: number, top: number, half: number): number => (top * value) / (value + half);

/** A country may lose a war, not every mouth: at least half of the harvest comes in. */
const LARGEST_HARVEST_PENALTY = 0.5;

/** How much less a building makes behind the fronts. Only fields are spared: a market sells food, too, but grows none. */
export const getFrontlinePenalty = (penalty: number, { cat, output }: BuildingDefinition): number =>
  cat === 'gather' && output.food ? Math.min(LARGEST_HARVEST_PENALTY, penalty) : penalty;

export interface DestructionOdds {
  /** Of each attempt. */
  destroyChance: number;
  /** Attempts. */
  maxDestroy: number;
  /**
   * Scales the wealth and military strength that a computer nation loses; it is 1 between equal
   * armies.
   */
  economyMultiplier: number;
  /** Attackers for each defender, and how many more there are. */
  ratio: number;
  gap: number;
  ratioBonus: number;
  gapBonus: number;
}

/**
 * Two things raise the odds: how many times larger the attacker is, and by how many men. The ratio
 * drives the chance, the surplus drives the number of attempts, and both feed the economic damage.
 */
export function calculateDestructionOdds({
  attackerUnits = 0,
  defenderUnits = 0,
  baseProbability = WAR_DAMAGE_CONFIG.BUILDING_DESTROY_BASE_PROBABILITY,
  baseMaxDestroy = WAR_DAMAGE_CONFIG.MAX_BUILDINGS_DESTROYED_PER_CHECKPOINT,
  raidMod = 1,
  isPlayerTarget = false,
}: {
  attackerUnits?: number;
  defenderUnits?: number;
  baseProbability?: number;
  baseMaxDestroy?: number;
  raidMod?: number;
  isPlayerTarget?: boolean;
}): DestructionOdds {
  const attackers = sanitizeAmount(attackerUnits);
  const defenders = sanitizeAmount(defenderUnits);
  // An undefended place counts as outnumbered 200 to 1, which avoids dividing by zero. With nobody
  // on either side the ratio is an even 1.
  const ratio = defenders > 0 ? attackers / defenders : attackers > 0 ? 200 : 1;
  // Runs from 1 toward 5. A ratio of 9 gives 1 + 4 × 8 / 16 = 3, and an attacker who is
  // outnumbered stays at 1.
  const ratioBonus = 1 + saturate(Math.max(0, ratio - 1), 4, 8);
  const gap = Math.max(0, attackers - defenders);
  // Counted in tens of thousands of men and kept below 60: a surplus of 100,000 gives 60 × 10 /
  // 210, about 2.9.
  const gapBonus = saturate(gap / 10_000, 60, 200);
  const economyMultiplier = 0.7 * ratioBonus + 1.2 * saturate(gapBonus, 3, 15) + 0.3;
  // Closes part of the distance between the base and certainty, so it stays below 1 for a base
  // below 1. With a base of 0.35 and a ratio of 9 the part is one half, which gives 0.675.
  const chance = baseProbability + (1 - baseProbability) * saturate((ratioBonus - 1) * raidMod, 1, 2);
  // For the player this number is squeezed below 8, though at least one attempt remains: 22
  // attempts become 5.
  const attempts = baseMaxDestroy + Math.floor(gapBonus);
  return {
    // The player sees every building fall; he is spared the worst of it.
    destroyChance: isPlayerTarget ? 0.55 * chance : chance,
    maxDestroy: isPlayerTarget ? Math.max(1, Math.floor(saturate(attempts, 8, 10))) : attempts,
    economyMultiplier,
    ratio,
    gap,
    ratioBonus,
    gapBonus,
  };
}

export type BuildingDestruction = Pick<
  WarEconomyDamage,
  'destroyedBuildings' | 'wealthLoss' | 'milStrLoss' | 'narrative'
>;

/**
 * Lists the possible targets, rolls the attempts and turns the fallen buildings into counts and a
 * sentence. Nothing is taken from the map passed in; the caller has to do that.
 */
export function selectDestroyedBuildings({
  isPlayerNation = false,
  buildings = {},
  zoneCategory = 'frontier',
  raidMod = 1,
  nationWealth = 0,
  enemyUnits = 0,
  unitRatio = 1,
}: {
  isPlayerNation?: boolean;
  buildings?: PerBuilding;
  zoneCategory?: ZoneCategory;
  raidMod?: number;
  nationWealth?: number;
  /** The troops that strike, and how many of them there are for each defender. */
  enemyUnits?: number;
  unitRatio?: number;
}): BuildingDestruction {
  // The number of defenders is worked back from the ratio: 1,000 troops at a ratio of 4 face 250.
  // A ratio of 0 or less means no defenders.
  const odds = calculateDestructionOdds({
    attackerUnits: enemyUnits,
    defenderUnits: unitRatio > 0 ? enemyUnits / unitRatio : 0,
    raidMod,
    isPlayerTarget: isPlayerNation,
  });
  const targets = findTargets(buildings, zoneCategory, isPlayerNation);
  // Only the player stops here. A computer nation without targets still loses wealth, and military
  // strength in its capital.
  if (isPlayerNation && targets.length === 0) {
    return { destroyedBuildings: {}, wealthLoss: 0, milStrLoss: 0, narrative: '战区建筑已严重受损，无更多可破坏目标' };
  }
  const destroyed = destroyBuildings(targets, odds);
  const destroyedBuildings: PerBuilding = {};
  for (const { id } of destroyed) destroyedBuildings[id] = (destroyedBuildings[id] ?? 0) + 1;
  const list = `${destroyed.map(({ name }) => name).join('、')}（共${destroyed.length}座建筑被拆除）`;
  if (isPlayerNation) {
    const narrative = destroyed.length > 0 ? `敌军摧毁了我方${list}` : '';
    return { destroyedBuildings, wealthLoss: 0, milStrLoss: 0, narrative };
  }
  // A frontier strike uses the economic rate for wealth, as only the capital has a rate of its
  // own. Military strength falls in the capital alone.
  const { AI_WEALTH_LOSS_CAPITAL, AI_WEALTH_LOSS_ECONOMIC, AI_MILSTR_LOSS_CAPITAL } = WAR_DAMAGE_CONFIG;
  const isCapital = zoneCategory === 'capital';
  const advance = isCapital ? '攻入敌方核心区，敌国经济和军工设施遭到重创' : '推进至敌方经济区，敌国产能受损';
  return {
    destroyedBuildings,
    wealthLoss: nationWealth * (isCapital ? AI_WEALTH_LOSS_CAPITAL : AI_WEALTH_LOSS_ECONOMIC) * odds.economyMultiplier,
    milStrLoss: isCapital ? AI_MILSTR_LOSS_CAPITAL * odds.economyMultiplier : 0,
    narrative: destroyed.length > 0 ? `攻势摧毁了敌方${list}` : advance,
  };
}

/**
 * A kind of building that may be hit, and how many of it can still fall. destroyBuildings counts
 * this down.
 */
interface Target {
  building: BuildingDefinition;
  available: number;
}

/**
 * Keeps the kinds whose category belongs to the zone, less those under protection. Ids without a
 * definition are skipped, as are counts of zero.
 */
function findTargets(buildings: PerBuilding, zoneCategory: ZoneCategory, isPlayer: boolean): Target[] {
  const targets: Target[] = [];
  const categories = ZONE_BUILDINGS[zoneCategory];
  for (const id in buildings) {
    const count = buildings[id as BuildingId] ?? 0;
    const building = count > 0 ? getBuilding(id) : undefined;
    if (!building || !categories.includes(building.cat)) continue;
    const available = count - countProtected(building, count, zoneCategory, isPlayer);
    if (available > 0) targets.push({ building, available });
  }
  return targets;
}

/**
 * Built once at load from the definitions: whatever raises the population limit is a home.
 */
const HOMES: ReadonlySet<BuildingId> = new Set(BUILDINGS.filter(({ output }) => output.maxPop).map(({ id }) => id));

/** One of a kind survives outside the core; the player keeps it everywhere, and half of his people's homes. */
function countProtected(
  { id }: BuildingDefinition,
  count: number,
  zoneCategory: ZoneCategory,
  isPlayer: boolean,
): number {
  // Of five huts three are kept and two may fall. The last one of any kind is always kept.
  if (isPlayer) return Math.max(1, HOMES.has(id) ? Math.ceil(count / 2) : 0);
  return zoneCategory === 'capital' ? 0 : 1;
}

/** One entry for each that fell, in order. */
function destroyBuildings(targets: Target[], { destroyChance, maxDestroy }: DestructionOdds): BuildingDefinition[] {
  const destroyed: BuildingDefinition[] = [];
  // Missed attempts are used up too, so maxDestroy limits the rolls and the number that fall is
  // usually lower.
  for (let attempt = 0; attempt < maxDestroy && targets.length > 0; attempt += 1) {
    if (Math.random() > destroyChance) continue;
    // Each kind is equally likely whatever its count, so one farm is hit as often as fifty huts
    // while both remain.
    const index = Math.floor(Math.random() * targets.length);
    const target = targets[index]!;
    destroyed.push(target.building);
    target.available -= 1;
    // An exhausted kind must leave the list, or later attempts could destroy more than are
    // available.
    if (target.available <= 0) targets.splice(index, 1);
  }
  return destroyed;
}

export interface WealthPlunder {
  wealthPlundered: number;
  /** What of it reaches the plunderer. */
  wealthGained: number;
  zoneType: 'capital' | 'economic' | 'none';
  narrative: string;
}

/**
 * Takes a share of the victim's wealth that depends on the zone, the raid and the numbers, and
 * passes on only part of it. The caller deducts wealthPlundered from the victim and credits
 * wealthGained to the plunderer.
 */
export function calculateWealthPlunder({
  targetWealth = 0,
  linePosition = 50,
  side = 'defender',
  raidMod = 1,
  unitRatio = 1,
  efficiencyOverride = 1,
}: {
  targetWealth?: number;
  linePosition?: number;
  /** The victim's. */
  side?: FrontSide;
  raidMod?: number;
  /** Plunderers for each defender. */
  unitRatio?: number;
  efficiencyOverride?: number;
}): WealthPlunder {
  const { PLUNDER_RATE_CAPITAL, PLUNDER_RATE_ECONOMIC, PLUNDER_GAIN_RATIO } = WAR_DAMAGE_CONFIG;
  // Measured from the victim's own end, so a low number means that the enemy stands deep in his
  // land, whichever side he is on.
  const line = getRelativeLinePosition(linePosition, side);
  if (line >= 35) return { wealthPlundered: 0, wealthGained: 0, zoneType: 'none', narrative: '' };
  const zoneType = line < 15 ? 'capital' : 'economic';
  const rate =
    (zoneType === 'capital' ? PLUNDER_RATE_CAPITAL : PLUNDER_RATE_ECONOMIC) * Math.max(0, efficiencyOverride);
  // Grows with the root of the surplus: a ratio of 2 gives 1.6 and a ratio of 5 gives 2.2. It
  // stops at 3, from a ratio of about 12, and does not fall below 1.
  const troopFactor = Math.min(3, 1 + 0.6 * Math.sqrt(Math.max(0, unitRatio - 1)));
  const wealthPlundered = targetWealth * rate * raidMod * troopFactor;
  return {
    wealthPlundered,
    wealthGained: wealthPlundered * PLUNDER_GAIN_RATIO,
    zoneType,
    narrative: wealthPlundered > 1 ? `掠夺敌方财富${Math.floor(wealthPlundered)}银币` : '',
  };
}

/** Knowledge and capacities can't be carried off, and silver is plundered as wealth. */
const UNPLUNDERED: readonly string[] = ['silver', 'science', 'culture', 'maxPop', 'militaryCapacity'];

export interface ResourcePlunder {
  /** Fractions of a unit included. */
  resourcesPlundered: PerResource;
  /**
   * Worth of the stolen goods, at the prices used below.
   */
  totalWealthEquivalent: number;
}

export function calculateResourcePlunder({
  resourceInventory = {},
  zoneType = 'economic',
  efficiencyOverride = 1,
  nationPrices = {},
}: {
  resourceInventory?: PerResource;
  zoneType?: string;
  efficiencyOverride?: number;
  nationPrices?: PerResource;
}): ResourcePlunder {
  const { RESOURCE_PLUNDER_RATE_CAPITAL, RESOURCE_PLUNDER_RATE_ECONOMIC, MAX_RESOURCE_TYPES_PLUNDERED } =
    WAR_DAMAGE_CONFIG;
  const rate =
    (zoneType === 'capital' ? RESOURCE_PLUNDER_RATE_CAPITAL : RESOURCE_PLUNDER_RATE_ECONOMIC) * efficiencyOverride;
  // Ranks by quantity, not by value, so a large stock of a cheap good goes before a small one of a
  // dear good.
  const largest = (Object.entries(resourceInventory) as [ResourceId, number][])
    .filter(([id, stock]) => stock > 0 && !UNPLUNDERED.includes(id))
    .sort(([, a], [, b]) => b - a)
    .slice(0, MAX_RESOURCE_TYPES_PLUNDERED);
  const resourcesPlundered: PerResource = {};
  let totalWealthEquivalent = 0;
  for (const [id, stock] of largest) {
    resourcesPlundered[id] = stock * rate;
    // Prefers the nation's own price, then the base price, then 1. A price of 0 is kept, because
    // ?? replaces only null and undefined.
    totalWealthEquivalent += stock * rate * (nationPrices[id] ?? getResource(id)?.basePrice ?? 1);
  }
  return { resourcesPlundered, totalWealthEquivalent };
}

export function calculateWarCivilianLoss({
  population = 0,
  zoneCategory = 'frontier',
}: {
  population?: number;
  zoneCategory?: ZoneCategory;
}): { populationLoss: number; narrative: string } {
  const { POP_LOSS_CAPITAL, POP_LOSS_ECONOMIC, POP_LOSS_FRONTIER } = WAR_DAMAGE_CONFIG;
  const rates = { capital: POP_LOSS_CAPITAL, economic: POP_LOSS_ECONOMIC, frontier: POP_LOSS_FRONTIER };
  // Floored, so a population too small to lose one whole person loses none and gets no narrative.
  const populationLoss = Math.floor(population * rates[zoneCategory]);
  const narrative = populationLoss > 0 ? `战区平民伤亡和难民出逃，损失人口${populationLoss}` : '';
  return { populationLoss, narrative };
}

/** At war the arms makers and the miners work harder. */
export function getWarIndustryBoost(isAtWar = false): { militaryBoost: number; miningBoost: number } {
  const { MILITARY_INDUSTRY_BOOST, MINING_INDUSTRY_BOOST } = WAR_DAMAGE_CONFIG;
  return { militaryBoost: isAtWar ? MILITARY_INDUSTRY_BOOST : 0, miningBoost: isAtWar ? MINING_INDUSTRY_BOOST : 0 };
}

/** The share of every good's supply that so many fronts cut off. */
export function calculateTradeDisruption(fronts = 0): { tradeDisruptionPenalty: number } {
  const { TRADE_DISRUPTION_MAX, TRADE_DISRUPTION_PER_WAR } = WAR_DAMAGE_CONFIG;
  // Rises evenly with each front until it reaches the maximum.
  return { tradeDisruptionPenalty: Math.min(TRADE_DISRUPTION_MAX, fronts * TRADE_DISRUPTION_PER_WAR) };
}

/** Buildings that a nation has lost on the fronts where it still fights. */
export function sumDestroyedBuildings(
  fronts: readonly Pick<WarFront, 'status' | 'destroyedBuildings'>[],
  nationId = 'player',
): PerBuilding {
  const sum: PerBuilding = {};
  for (const { status, destroyedBuildings } of fronts) {
    // The own-key check keeps inherited names such as "constructor" from being read as a nation's
    // losses.
    if (status !== 'active' || !destroyedBuildings || !Object.hasOwn(destroyedBuildings, nationId)) continue;
    for (const [id, count] of Object.entries(destroyedBuildings[nationId] ?? {})) {
      if (count > 0) sum[id as BuildingId] = (sum[id as BuildingId] ?? 0) + count;
    }
  }
  return sum;
}

/** The good that a building mainly makes; homes make none. */
export function getPrimaryOutputResource(output: PerResource | null | undefined): ResourceId | null {
  let primary: ResourceId | null = null;
  let most = 0;
  for (const [id, amount] of Object.entries(output ?? {})) {
    // The population limit is no good, however large. On a tie the first entry stays, and since
    // most starts at 0, amounts of zero or less never count.
    if (id === 'maxPop' || amount <= most) continue;
    primary = id as ResourceId;
    most = amount;
  }
  return primary;
}
