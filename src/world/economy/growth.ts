/*
 * Moves a nation's population and wealth on by one step and hands the results back without storing
 * them. Population change comes first, then labour and production for the new headcount, then the
 * flow of silver, which draws on what came before. People and silver change in whole numbers, and
 * the fractions travel from step to step as growth remainders. A light step reuses the labour and
 * production records it is given; a heavy one reckons them anew.
 */
import {
  getAIDevelopmentMultiplier,
  getAIGrowthRateMultiplier,
  getAIWealthCapMultiplier,
  getAIWealthFloorMultiplier,
} from '../../content/difficulty';
import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import { debugError } from '../../platform/debug';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type {
  AIDevelopmentSnapshot,
  GrowthRemainders,
  Nation,
  VirtualEconomy,
  VirtualLabor,
  WealthDeltaBreakdown,
} from '../records';
import { listBuildings, summarizeVirtualBuildings } from './building-profiles';
import {
  type AIEconomyState,
  type EconomySurroundings,
  getPerCapitaWealthCap,
  getTargetPerCapitaWealth,
} from './economy-state';
import { computeVirtualLabor } from './labour';
import { STORABLE } from './metrics';
import { type CapacityState, computePopulationDynamics, getTickScale, type PopulationDynamics } from './population';
import { listNationPrices } from './prices';
import { buildDevelopmentSnapshot, computeVirtualEconomy } from './production';
import { roundTo } from './rounding';

interface GrowthStep extends EconomySurroundings {
  nation: Nation;
  state: AIEconomyState;
  tick: number;
  /** Wealth a head in the player's country; 0 when unknown. */
  playerPerCapitaWealth: number;
  ticksSinceUpdate: number;
  /** Reckon labour and production anew. Otherwise the step works from the records kept on the nation. */
  allowHeavyUpdate: boolean;
  cachedVirtualLabor?: VirtualLabor;
  cachedVirtualEconomy?: VirtualEconomy;
  hardCapacityLimit: number;
}

/**
 * The caller has to bring `growthRemainders` back in the next step's state, or the fractions are
 * lost. The same object also hangs on `aiDevelopment`, so a change to one shows in the other.
 */
export interface GrowthResult {
  population: number;
  wealth: number;
  growthRemainders: GrowthRemainders;
  virtualLabor: VirtualLabor;
  virtualEconomy: VirtualEconomy;
  aiDevelopment: AIDevelopmentSnapshot;
}

/** One growth step of population and wealth. Changes nothing that it is given. */
export function computeGrowthStep(step: GrowthStep): GrowthResult {
  const { nation, state, tick, epoch, difficulty, cachedVirtualLabor, cachedVirtualEconomy } = step;
  // One missing record is enough to force the heavy path. The checks also let TypeScript see that
  // both cached records exist where `isHeavy` is false, so the fallbacks below need no cast.
  const isHeavy = step.allowHeavyUpdate || !nation.aiDevelopment || !cachedVirtualLabor || !cachedVirtualEconomy;
  const buildings = listBuildings(nation.virtualBuildings);
  const summary = summarizeVirtualBuildings(buildings);
  const difficultyMultiplier = getAIDevelopmentMultiplier(difficulty);
  const dynamics = computePopulationDynamics({
    nation,
    state,
    epoch,
    difficulty,
    playerPopulation: step.playerPopulation,
    ticksSinceUpdate: step.ticksSinceUpdate,
    capacityState: summary,
    difficultyMultiplier,
    hardCapacityLimit: step.hardCapacityLimit,
  });

  const before = Math.max(1, Math.round(state.population));
  const people = takeWholePeople(before, state.growthRemainders.population, dynamics, Boolean(nation.isAtWar));
  const population = Math.max(1, before + people.change);
  // Both bounds must be passed: a nation of 300 is logged beyond 50 people, one of 1000 beyond
  // 100.
  if (Math.abs(people.change) > Math.max(50, 0.1 * before)) {
    debugError('simulation', '[DEV POP DETAIL]', nation.name, before, people.change, dynamics, step.hardCapacityLimit);
  }

  // Labour is reckoned for the population after this step's change, and production needs this
  // labour, so the order matters.
  const virtualLabor = isHeavy
    ? computeVirtualLabor(nation, { tick, epoch, population, buildings })
    : cachedVirtualLabor;
  const virtualEconomy = isHeavy
    ? computeVirtualEconomy(nation, { tick, stock: state.inventory, virtualLabor, buildings })
    : cachedVirtualEconomy;

  const flow = computeWealthFlow(step, population, summary, dynamics, virtualEconomy, difficultyMultiplier);
  const silver = takeWholeSilver(before, state.growthRemainders.wealth, flow);
  const cap = Math.round(population * getPerCapitaWealthCap(epoch));
  // The floor is applied last and wins over the cap: a tiny nation whose cap lies below 100 still
  // holds 100 silver.
  const wealth = Math.max(100, Math.min(cap, Math.round(state.wealth + silver.change)));

  const growthRemainders = { population: roundTo(people.remainder, 4), wealth: roundTo(silver.remainder, 4) };
  const { breakdown } = flow;
  const aiDevelopment = buildDevelopmentSnapshot({
    tick,
    population,
    carryingCapacity: dynamics.carryingCapacity,
    foodSecurity: dynamics.foodSecurity,
    warRecovery: dynamics.warRecovery,
    tradeIncome: breakdown.tradeIncome,
    warLoss: breakdown.warLoss,
    netWealthChange: silver.change,
    virtualLabor,
    virtualEconomy,
    summary,
  });
  const { wealthGeneration } = aiDevelopment;
  wealthGeneration.grossSavingsFlow = breakdown.grossSavingsFlow;
  wealthGeneration.resourceSurplusMonetization = breakdown.resourceSurplusMonetization;
  wealthGeneration.maintenanceCostPenalty = breakdown.maintenanceCostPenalty;
  wealthGeneration.savingsRate = breakdown.savingsRate;
  aiDevelopment.wealthDeltaBreakdown = breakdown;
  aiDevelopment.populationChange = people.change;
  aiDevelopment.urbanProxy = dynamics.urbanProxy;
  aiDevelopment.growthRemainders = growthRemainders;
  return { population, wealth, growthRemainders, virtualLabor, virtualEconomy, aiDevelopment };
}

interface WholeChange {
  change: number;
  remainder: number;
}

/** Nobody is born in part: fractions wait for the next step. The smallest nations may borrow from it. */
function takeWholePeople(
  population: number,
  carried: number,
  { rawPopulationDelta: delta, foodSecurity, employmentRate }: PopulationDynamics,
  isAtWar: boolean,
): WholeChange {
  const sum = carried + delta;
  // Truncation works toward zero, so growth and loss behave alike: 2.6 gives 2 and leaves 0.6,
  // −1.3 gives −1 and leaves −0.3.
  const change = Math.trunc(sum);
  if (change !== 0) return { change, remainder: sum - change };
  if (population <= 24) {
    // Up to 24 people, a slight trend already moves one person, since waiting for a whole one
    // could take very long. The sum lies between −1 and 1 here, so the remainder comes out as 0 in
    // both directions.
    if (delta > 0.02 && foodSecurity >= 0.88 && employmentRate >= 0.35) {
      return { change: 1, remainder: Math.max(0, sum - 1) };
    }
    if (delta < -0.02) return { change: -1, remainder: Math.min(0, sum + 1) };
  }
  // Reached by tiny nations whose food, work or growth fell short of the test above. Here a debt
  // remains, at most 0.25: a sum of 0.9 leaves −0.1, a sum of 0.1 leaves −0.25.
  if (population <= 5 && delta > 0 && foodSecurity >= 0.75 && !isAtWar) {
    return { change: 1, remainder: Math.max(-0.25, sum - 1) };
  }
  return { change: 0, remainder: sum };
}

interface WealthFlow {
  /** Silver of this step, with fractions. */
  amount: number;
  breakdown: WealthDeltaBreakdown;
}

/**
 * Works like the count of people, but the two plain thresholds carry the whole debt on. At a
 * steady 0.1 a step from nothing, the changes run +1 (leaving −0.9), +1 (−1.8), then −1 (−0.7), so
 * the debt is paid back through the truncation.
 */
function takeWholeSilver(population: number, carried: number, { amount, breakdown }: WealthFlow): WholeChange {
  const sum = carried + amount;
  const change = Math.trunc(sum);
  if (change !== 0) return { change, remainder: sum - change };
  if (amount > 0.08) return { change: 1, remainder: sum - 1 };
  if (amount < -0.12) return { change: -1, remainder: sum + 1 };
  // Small nations that produce something gain a coin even from a trickle of 0.08 or less, and
  // their debt stops at 0.5.
  if (population <= 40 && amount > 0 && breakdown.localValueAdded > 0) {
    return { change: 1, remainder: Math.max(-0.5, sum - 1) };
  }
  return { change: 0, remainder: sum };
}

function computeWealthFlow(
  step: GrowthStep,
  population: number,
  capacityState: CapacityState,
  dynamics: PopulationDynamics,
  economy: VirtualEconomy,
  difficultyMultiplier: number,
): WealthFlow {
  const { nation, state, epoch, difficulty, playerPerCapitaWealth } = step;
  const isAtWar = Boolean(nation.isAtWar);
  // Pressure is 0 in peace, which switches off the invasion terms below, whatever value the nation
  // still carries.
  const pressure = isAtWar ? toFiniteNumber(nation._warHomelandPressure) : 0;
  const tickScale = getTickScale(step.ticksSinceUpdate);
  const volatility = clampFinite(nation.marketVolatility ?? nation.foreignPower?.volatility, 0.1, 0.9, 0.3);
  const wealthPerHead = state.wealth / population;
  const size = nation.foreignPower?.wealthFactor ?? 1;

  const tradeIncome = 0.12 * capacityState.civicSupport;
  // Homeland pressure multiplies the loss, from 1 at no pressure to 3.5 at a pressure of 1.
  const warLoss = isAtWar ? (0.55 * economy.maintenanceCost + 0.006 * population) * (1 + 2.5 * pressure ** 1.2) : 0;
  const savingsRate = computeSavingsRate(state, epoch, dynamics, difficultyMultiplier, volatility, isAtWar);
  const surplusSales = computeSurplusMonetization(nation, state, epoch, tickScale);
  const valueAdded = economy.localValueAdded * (pressure > 0 ? Math.max(0.1, 1 - 0.9 * pressure ** 0.9) : 1);
  const upkeep = economy.maintenanceCost * (0.35 + 0.2 * volatility);
  const gross = valueAdded * savingsRate + tradeIncome + surplusSales - upkeep - warLoss - economy.profitOutflow;

  // Everyone lives on something, the poor catch up with the player, and only an invasion takes that away.
  let subsistence =
    population * getTargetPerCapitaWealth(epoch) * 0.003 * tickScale * getAIGrowthRateMultiplier(difficulty);
  if (pressure > 0) subsistence *= Math.max(0.05, 1 - 0.95 * pressure ** 0.8);
  const floorLevel = playerPerCapitaWealth * getAIWealthFloorMultiplier(difficulty) * size;
  if (!isAtWar && wealthPerHead < floorLevel) {
    // The boost grows with the gap to the floor level and at most triples the income: at 20 a head
    // against a floor of 30 it is 3 × 10 / 30 = 1, which doubles it. With the player's wealth
    // unknown the floor is 0, so wealth of 0 or more never gets here and nothing is divided by
    // zero.
    subsistence *= 1 + clampFinite((3 * (floorLevel - wealthPerHead)) / floorLevel, 0, 2);
  }
  // Support holds in full up to a pressure of 0.5, is half at 0.75 and gone at 1.
  const support = pressure > 0.5 ? Math.max(0, 1 - 2 * (pressure - 0.5)) : 1;
  // While support lasts, subsistence hides a negative gross flow. At zero support the gross flow
  // must be taken as it is, because a maximum with 0 would wipe out the losses of an overrun
  // nation.
  let effective = support === 0 ? gross : Math.max(subsistence * support, gross);

  // The rich are braked near a level tied to the player's.
  const capLevel = playerPerCapitaWealth * getAIWealthCapMultiplier(difficulty) * size;
  // Losses are not braked, and a level of 0 means that there is nothing to compare with.
  if (capLevel > 0 && effective > 0) {
    // The brake sets in at 80% of the level: at 90% the excess is 0.5 and 55% of the flow is left,
    // from 100% on a tenth.
    const excess = clampFinite((wealthPerHead / capLevel - 0.8) / 0.2, 0, 1);
    effective *= Math.max(0.1, 1 - 0.9 * excess);
  }
  // Added after the brake and the support, so output still brings in a little silver when either
  // has cut the flow.
  const momentum = 0.014 * economy.effectiveOutput;
  return {
    amount: (effective + momentum) * tickScale,
    breakdown: {
      grossSavingsFlow: roundTo(gross, 2),
      effectiveSavingsFlow: roundTo(effective, 2),
      subsistenceIncome: roundTo(subsistence, 2),
      localValueAdded: roundTo(valueAdded, 2),
      tradeIncome: roundTo(tradeIncome, 2),
      resourceSurplusMonetization: roundTo(surplusSales, 2),
      maintenanceCostPenalty: roundTo(upkeep, 2),
      warLoss: roundTo(warLoss, 2),
      profitOutflow: roundTo(economy.profitOutflow, 2),
      wealthMomentum: roundTo(momentum, 2),
      savingsRate: roundTo(savingsRate, 3),
    },
  };
}

/** The share of the value added that a nation puts by. */
function computeSavingsRate(
  state: AIEconomyState,
  epoch: number,
  { foodSecurity, employmentRate }: PopulationDynamics,
  difficultyMultiplier: number,
  volatility: number,
  isAtWar: boolean,
): number {
  // With food security 1, employment 0.75, volatility 0.3, both development factors at 1, epoch 0,
  // peace and 20 silver a head, this gives 0.18 + 0.008 + 0.036 + 0.04 − 0.024 = 0.24.
  const rate =
    0.18 +
    0.08 * Math.max(0, foodSecurity - 0.9) +
    0.18 * Math.max(0, employmentRate - 0.55) +
    0.06 * Math.max(0, state.developmentRate - 1) +
    0.04 * Math.max(0, difficultyMultiplier - 1) +
    (epoch <= 1 ? 0.04 : 0) +
    (state.wealth / state.population < 16 ? 0.04 : 0) -
    0.08 * volatility -
    (isAtWar ? 0.07 : 0);
  return clampFinite(rate, 0.08, 0.42);
}

/** Silver from goods that lie far above their target. The stocks themselves stay. */
function computeSurplusMonetization(nation: Nation, state: AIEconomyState, epoch: number, tickScale: number): number {
  const ordinaryTarget = 500 * (1 + 0.12 * epoch);
  const prices = listNationPrices(nation);
  let silver = 0;
  // Each entry is a place in `RESOURCE_IDS`, and the biases and prices are read by that same
  // place, so the three must keep one order.
  for (const index of STORABLE) {
    const target = Math.max(40, ordinaryTarget * Math.max(0.35, state.biases[index] as number) ** 1.2);
    const amount = state.inventory[RESOURCE_IDS[index] as ResourceId] ?? 0;
    // Only what exceeds the target by a tenth counts. In epoch 0 with a bias of 1 the target is
    // 500, so a stock of 1100 has a surplus of 550.
    const surplus = amount - 1.1 * target;
    if (surplus <= 0) continue;
    // The bigger the glut, the worse the price: that stock of 2.2 times its target sells at 0.6 −
    // 0.12 × 1.1 = 0.468. At a price of 1 and a tick scale of 1 it brings about 0.82 silver.
    const discount = clampFinite(0.6 - 0.12 * (amount / target - 1.1), 0.2, 0.58);
    silver += surplus * (prices[index] as number) * 0.0032 * discount * tickScale;
  }
  return silver;
}
