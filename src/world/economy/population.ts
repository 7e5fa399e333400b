/*
 * Estimates how many people a nation can carry and how fast it grows or shrinks.
 * calculateCarryingCapacity gives a coarse measure from land, wealth, food and the player's size.
 * computePopulationDynamics reckons a finer capacity from the buildings, which a coarse one passed
 * as hardCapacityLimit can hold down, and turns crowding, food, wealth, jobs and war into a growth
 * rate. Nothing here changes the nation or its state: the caller gets the change in people and has
 * to apply it.
 */
import {
  getAIGrowthRateMultiplier,
  getAIPopulationCapMultiplier,
  getAIPopulationFloorMultiplier,
} from '../../content/difficulty';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';
import type { BuildingSummary } from './building-profiles';
import { type AIEconomyState, type EconomySurroundings, ofEra } from './economy-state';
import { getDynamicsParticipationRate } from './labour';
import { roundTo } from './rounding';

// By era, from era 0 on; later eras keep the last value.
const LAND_FLOORS = [40, 120, 400, 1200, 3600, 9000, 18_000];
const CAPACITY_FLOORS = [60, 180, 500, 1500, 4500, 10_000, 20_000];
const GROWTH_CAPACITY_FLOORS = [40, 90, 180, 320, 520, 850, 1300, 1800];
const POPULATION_CEILINGS = [2000, 6000, 20_000, 60_000, 150_000, 400_000, 800_000];

/** No nation's structural population passes this, unless it is there already or the player is far larger. */
export function getPopulationCeiling(epoch: number, population: number, playerPopulation: number): number {
  // In era 0, with 100 people and a player of 100, the limits are 2000, 5000 and 500, so 5000
  // holds.
  return Math.max(ofEra(POPULATION_CEILINGS, epoch), 50 * population, 5 * playerPopulation);
}

interface LandQuestion extends EconomySurroundings {
  nation: Nation;
  state: AIEconomyState;
  basePopulation?: number;
}

/** A coarse estimate of how many people the land can carry: the measure for outliers. */
export function calculateCarryingCapacity(question: LandQuestion): number {
  const { nation, state, epoch, difficulty, playerPopulation, basePopulation = state.basePopulation } = question;
  const { population } = state;
  const landFloor = ofEra(LAND_FLOORS, epoch);
  const template = nation.wealthTemplate || state.wealth;
  const wealthBase = Math.max(landFloor, Math.round((template / 800) * (18 + 10 * epoch)));
  // The base population counts only as far as ten times what wealth supports or twice the present
  // population, whichever is more, so an inflated base can't lift the estimate alone.
  const base = Math.min(Math.max(landFloor, basePopulation), Math.max(10 * wealthBase, 2 * population));

  const domestic = base * (0.8 + 0.25 * state.developmentRate) * (1 + 0.25 * epoch + 0.03 * epoch ** 1.5);
  const playerReference = Math.max(landFloor, 0.6 * playerPopulation);
  const food = toFiniteNumber(state.inventory.food);
  // Runs from 0.7 up to 1.1. The 80 added to the stock softens an empty store for small nations:
  // 1,000 people without food get 0.7 + 0.2 * 80 / 80 = 0.9.
  const foodModifier = 0.7 + 0.2 * Math.min(2, (food + 80) / Math.max(40, 0.08 * population));
  const size = nation.foreignPower?.populationFactor || 1;
  // In era 0, take 1,000 people, a base of 500, a template of 8000, development 1, no food and a
  // player of 100. Domestic is 525 and the player reference 60, so the blend is (341.25 + 21) *
  // 0.9, or 326 rounded down. The era's floor and the share of the player's size can only raise
  // that.
  return Math.max(
    ofEra(CAPACITY_FLOORS, epoch),
    Math.floor((0.65 * domestic + 0.35 * playerReference) * foodModifier * size),
    Math.floor(playerPopulation * getAIPopulationCapMultiplier(difficulty) * 0.15 * size),
  );
}

/** What the buildings do for the people. */
export type CapacityState = Pick<BuildingSummary, 'totalJobs' | 'foodSupply' | 'civicSupport' | 'urbanProxy'>;

interface PopulationQuestion extends EconomySurroundings {
  nation: Nation;
  state: AIEconomyState;
  ticksSinceUpdate: number;
  capacityState: CapacityState;
  /** The game's `aiDevelopmentMultiplier`. */
  difficultyMultiplier: number;
  /** The coarse estimate; 0 for none. */
  hardCapacityLimit: number;
}

export interface PopulationDynamics {
  /** People gained or lost, with fractions. */
  rawPopulationDelta: number;
  carryingCapacity: number;
  foodSecurity: number;
  employmentRate: number;
  urbanProxy: number;
  warRecovery: number;
  capacityRatio: number;
  crowdingFactor: number;
  netGrowthRate: number;
}

/** How fast a nation grows or shrinks in one growth step. */
export function computePopulationDynamics(question: PopulationQuestion): PopulationDynamics {
  const { nation, state, epoch, difficulty, ticksSinceUpdate, capacityState, playerPopulation } = question;
  // At least 1, as wealth per head and the labour pool build on it.
  const population = Math.max(1, Math.round(state.population));
  const isAtWar = Boolean(nation.isAtWar);
  const pressure = toFiniteNumber(nation._warHomelandPressure);
  // Only a multiplier above 1 counts; an easier game gives no negative hardship.
  const hardship = Math.max(0, question.difficultyMultiplier - 1);
  const size = nation.foreignPower?.populationFactor ?? 1;
  const foodStock = Math.max(0, toFiniteNumber(state.inventory.food));

  const laborPool = Math.max(1, Math.round(population * getDynamicsParticipationRate(nation, epoch)));
  const employment = Math.min(laborPool, Math.round(Math.max(0, capacityState.totalJobs)));
  const unemployment = (laborPool - employment) / laborPool;

  const carryingCapacity = computeGrowthCapacity(question, population, foodStock, hardship);
  const crowding = population / carryingCapacity;

  const foodNeed = Math.max(25, 0.18 * population);
  const foodRatio = (foodStock + 6 * capacityState.foodSupply) / foodNeed;
  // Free land sets a lower bound and isn't added to the stores. At a crowding of 0.5 food security
  // is at least 1.05, even with nothing in store.
  const foodSecurity = clampFinite(Math.max(foodRatio, getRoomBonus(crowding)), 0, 2.5);

  const foodFactor = clampFinite(0.45 + 0.55 * foodSecurity, 0.2, 1.25);
  const wealthFactor = clampFinite(0.65 + 0.24 * Math.min(2, state.wealth / population / 60), 0.55, 1.15);
  // With room to spread, people without a job live off the land.
  const idle = Math.min(unemployment, crowding < 0.8 ? 0.15 : crowding < 1 ? 0.3 : 1);
  // The limit on idle hands keeps joblessness mild while there is room: at a crowding of 0.5, 60%
  // without work count as 15%, which gives 0.9525.
  const employmentFactor = clampFinite(1.02 - 0.45 * idle, 0.7, 1.05);
  const crowdingFactor =
    crowding <= 1 ? clampFinite(1.08 - 0.18 * crowding, 0.82, 1.1) : clampFinite(1 - 0.85 * (crowding - 1), 0.2, 0.95);

  const tickScale = getTickScale(ticksSinceUpdate);
  const baseRate = (0.0042 + 0.0015 * (state.developmentRate - 1)) * tickScale * getAIGrowthRateMultiplier(difficulty);
  const floorLevel = playerPopulation * getAIPopulationFloorMultiplier(difficulty) * size;
  // Only nations at peace catch up. With 75 people against a floor of 100 growth is multiplied by
  // 1.75; from two thirds short it stays at 3.
  const catchUp =
    !isAtWar && population < floorLevel ? 1 + clampFinite((3 * (floorLevel - population)) / floorLevel, 0, 2) : 1;

  const warFactor = isAtWar ? getWarGrowthFactor(pressure, hardship) : 1;
  let rate = baseRate * catchUp * foodFactor * wealthFactor * employmentFactor * warFactor * crowdingFactor;
  // Hunger and overcrowding are subtracted after the product, as factors above zero could only
  // slow growth and never turn it into loss.
  if (foodSecurity < 0.85) rate -= 0.02 * (0.85 - foodSecurity);
  if (crowding > 1) rate -= Math.min(0.06, 0.08 * (crowding - 1));
  // Nations keep in sight of the player.
  const capLevel = playerPopulation * getAIPopulationCapMultiplier(difficulty) * size;
  // Growth fades from 80% of the cap level and ends at 100%; at 90% half is left. It comes before
  // the war losses, so that being large doesn't soften those.
  if (capLevel > 0 && rate > 0) rate *= 1 - clampFinite((population / capLevel - 0.8) / 0.2, 0, 1);
  if (isAtWar) rate -= tickScale * (0.004 + 0.012 * pressure ** 1.5 + (pressure > 0.93 ? 0.008 : 0));
  // However bad or good things are, one step takes at most 5% of the people and adds at most 3%.
  rate = clampFinite(rate, -0.05, 0.03);

  const spirits = 0.45 * foodFactor + 0.35 * employmentFactor + 0.2 * wealthFactor;
  return {
    rawPopulationDelta: population * rate,
    carryingCapacity,
    foodSecurity: roundTo(foodSecurity, 3),
    employmentRate: roundTo(employment / laborPool, 3),
    urbanProxy: capacityState.urbanProxy,
    warRecovery: roundTo(clampFinite((isAtWar ? 0.45 : 0.85) * spirits, 0.2, 1), 3),
    capacityRatio: roundTo(crowding, 4),
    crowdingFactor: roundTo(crowdingFactor, 4),
    netGrowthRate: roundTo(rate, 6),
  };
}

/** A growth step covers about ten days; longer and shorter ones count in proportion, within bounds. */
export function getTickScale(ticksSinceUpdate: number): number {
  // 10 ticks give 1, 3 give 0.5 and 40 give 2.
  return clampFinite(ticksSinceUpdate / 10, 0.5, 2);
}

function computeGrowthCapacity(
  { state, epoch, capacityState, playerPopulation, hardCapacityLimit }: PopulationQuestion,
  population: number,
  foodStock: number,
  hardship: number,
): number {
  const difficultyFactor = clampFinite(1.15 + 0.35 * hardship, 1.1, 1.5);
  const playerShare = clampFinite(0.25 + 0.08 * hardship, 0.2, 0.4);
  const byFood = 7.5 * capacityState.foodSupply + 0.2 * foodStock;
  const byCities = 3.4 * capacityState.civicSupport;
  const byWealth = Math.sqrt(state.wealth) * (7 + 0.7 * epoch);

  const ceiling = getPopulationCeiling(epoch, population, playerPopulation);
  const base = Math.max(1, Math.min(state.basePopulation, ceiling));
  // Without hardship the difficulty factor is 1.15, so a base of 100 gives 100 * 21.2 = 2120, well
  // above the fixed 253. A coarse limit of 400 then cuts this to 1400.
  let byStructure = Math.max(
    220 * difficultyFactor,
    base * (12 + 8 * difficultyFactor),
    Math.max(0, playerPopulation * playerShare) * difficultyFactor,
  );
  if (hardCapacityLimit > 0) byStructure = Math.min(byStructure, 3.5 * hardCapacityLimit);
  // Supply and structure don't add up; the better one counts. The era's floor comes last, so the
  // coarse limit can't push capacity below it.
  return Math.max(
    ofEra(GROWTH_CAPACITY_FLOORS, epoch),
    Math.round(byFood + byCities + byWealth),
    Math.round(byStructure),
  );
}

/** Free land feeds people even without stores. */
function getRoomBonus(crowding: number): number {
  if (crowding < 0.8) return clampFinite(0.9 + 0.5 * (0.8 - crowding), 0.9, 1.3);
  return crowding < 1 ? clampFinite(0.7 + (1 - crowding), 0.7, 0.9) : 0;
}

/** The deeper enemies stand in the homeland, the fewer children are born. */
function getWarGrowthFactor(pressure: number, hardship: number): number {
  // The thresholds must be tested from the highest down, as each line relies on the ones above
  // having returned. A zero here wipes out births, and only the losses remain.
  if (pressure > 0.93) return 0;
  if (pressure > 0.78) return clampFinite(0.15 + 0.03 * hardship, 0.1, 0.2);
  if (pressure > 0.33) return clampFinite(0.45 + 0.05 * hardship, 0.4, 0.55);
  if (pressure > 0) return clampFinite(0.7 + 0.06 * hardship, 0.65, 0.8);
  return clampFinite(0.82 + 0.08 * hardship, 0.78, 0.92);
}
