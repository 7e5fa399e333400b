/*
 * Turns the nation templates into the full nation records a game starts with. The player's size is
 * first reduced to two growth factors, which apply only to nations of a later era that the player
 * has already reached; the rest keep a factor of 1. Each record then derives its budget, ratings
 * and economic base from the wealth and population worked out for it, so those two come first.
 * Math.random feeds populations and stocks, while wealth follows from the template and the player
 * alone.
 */
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { DEFAULT_VASSAL_STATUS } from '../world/diplomacy/config';
import { getAIBudgetRatio } from '../world/economy/legacy';
import type { Nation, NationTemplate } from '../world/records';
import { NATION_TEMPLATES } from '../world/templates';
import type { GameState } from './game-state';

/** The player's size, to which nations of the eras already reached are fitted. */
export type PlayerSize = Partial<Pick<GameState, 'population' | 'classWealth' | 'resources' | 'epoch'>>;

/**
 * Factors on the size a template would have anyway; 1 leaves it unchanged.
 */
interface Growth {
  population: number;
  wealth: number;
}

/** One nation for each template, in their order. Stocks and populations are drawn anew on every call. */
export function createInitialNations(player?: PlayerSize | null): Nation[] {
  // Without a player the era counts as 0, so only nations of era 0 are discovered.
  const playerEpoch = toFiniteNumber(player?.epoch);
  const fitted = player ? fitToPlayer(player) : { population: 1, wealth: 1 };
  return NATION_TEMPLATES.map((template) => {
    const epoch = template.appearEpoch;
    // Nations of era 0 keep their plain size however large the player is, and so do those whose
    // era is still to come.
    const growth = epoch > 0 && epoch <= playerEpoch ? fitted : { population: 1, wealth: 1 };
    return createNation(template, epoch <= playerEpoch, growth);
  });
}

/**
 * Neither factor leaves its range, so an empty country still gives 0.75 and 0.7. A population of
 * 1500 gives 0.75 + 0.25 = 1; silver of 11000 with 20000 held by the strata counts as 18000 and
 * gives 0.7 + 0.3 = 1. The upper limits are reached at a population of 3600 and a counted wealth
 * of 36000.
 */
function fitToPlayer({ population, classWealth = {}, resources }: PlayerSize): Growth {
  const strataWealth = Object.values(classWealth).reduce((sum, wealth) => sum + sanitizeAmount(wealth), 0);
  const wealth = toFiniteNumber(resources?.silver) + 0.35 * strataWealth;
  return {
    population: clampFinite(0.75 + toFiniteNumber(population) / 6000, 0.75, 1.35),
    wealth: clampFinite(0.7 + wealth / 60000, 0.7, 1.3),
  };
}

function createNation(template: NationTemplate, discovered: boolean, growth: Growth): Nation {
  const epoch = template.appearEpoch;
  // Each era adds a fifth of the template's wealth before the growth factor: 1000 in era 2 becomes
  // 1400 at a factor of 1.
  const wealth = Math.floor(template.wealth * ((1 + 0.2 * epoch) * growth.wealth));
  // The draw lies between 1000 and 1499, and each era adds three tenths of it.
  const population = Math.floor((1000 + Math.floor(500 * Math.random())) * ((1 + 0.3 * epoch) * growth.population));
  // Population, peace and capacity usage are fixed here, so the drawn population has no influence
  // on the budget; wealth, era and the template's traits do.
  const budgetRatio = getAIBudgetRatio({
    wealth,
    population: 100,
    epoch,
    isAtWar: false,
    aggression: template.aggression,
    capacityUsage: 0.55,
    developmentRate: template.economyTraits.developmentRate,
  });
  // Wealth of 320 or less gives the floor of 0.4, which the factors below lift to their own
  // minimums. Wealth of 1600 gives 2: a farming nation then has a population factor of 2.3, and in
  // era 4 the wealth factor is 2 * 1.2 = 2.4.
  const baseRating = Math.max(0.4, wealth / 800);
  const farming = template.culturalTraits?.agriculturalFocus ? 1.15 : 1;
  return {
    ...template,
    relation: 50,
    discovered,
    treaties: [],
    openMarketUntil: null,
    peaceTreatyUntil: null,
    ...DEFAULT_VASSAL_STATUS,
    organizationMemberships: [],
    overseasAssets: [],
    warScore: 0,
    isAtWar: false,
    wealth,
    budget: Math.floor(wealth * budgetRatio),
    inventory: createInventory(template),
    enemyLosses: 0,
    warDuration: 0,
    warStartDay: null,
    lastLootDay: null,
    militaryStrength: 1,
    population,
    wealthTemplate: wealth,
    foreignPower: {
      baseRating,
      volatility: clampFinite(template.marketVolatility, 0.1, 0.9),
      appearEpoch: epoch,
      populationFactor: clampFinite(baseRating * farming, 0.6, 2.5),
      wealthFactor: clampFinite(baseRating * (1 + 0.05 * epoch), 0.5, 3.5),
    },
    economyTraits: { ...template.economyTraits, baseWealth: wealth, basePopulation: population },
    // The first days fill these in. Standing here they have the same place in all nations: the engine copies and reads
    // records of one layout many times faster than a mixture, and a day does so hundreds of times.
    epoch: undefined,
    foreignRelations: undefined,
    _discoveredBy: undefined,
    nationInventories: undefined,
    nationPrices: undefined,
    alliedWithPlayer: undefined,
    virtualBuildings: undefined,
    virtualBuildingsForeign: undefined,
    virtualBuildingsBaseline: undefined,
    virtualLabor: undefined,
    virtualEconomy: undefined,
    economyDirtyFlags: undefined,
    aiEconomyMetrics: undefined,
    aiDevelopment: undefined,
    gdp: undefined,
    _investmentEffects: undefined,
    _economyMigrated: undefined,
    _lastEpochUpgradeTick: undefined,
    _scienceAccum: undefined,
    _cultureAccum: undefined,
    stability: undefined,
    stabilityLevel: undefined,
    stabilityFactors: undefined,
    dissidentOrganization: undefined,
    dissidentDailyChange: undefined,
    rebellionProgress: undefined,
    economicGrowth: undefined,
    wealthLastYear: undefined,
    tradeNeeds: undefined,
    military: undefined,
    militaryQuality: undefined,
    warEconomy: undefined,
    warReason: undefined,
    warTotalExpense: undefined,
    warPreparation: undefined,
    lastMilitaryActionDay: undefined,
    lastRaidDay: undefined,
    _warHomelandPressure: undefined,
    _multiWarDeployment: undefined,
  };
}

/** A nation rich in a good (bias above 1) starts with a full store of it, a poor one with little. */
function createInventory({ economyTraits }: NationTemplate): Nation['inventory'] {
  const stocks = Object.entries(economyTraits.resourceBias).map(([id, bias]) => {
    // The pair is the least share of the base stock and the width of the random part above it. A
    // bias of 2 has a base of 1149 and yields 1149 to 1723, a bias of 1 yields 400 to 599, and a
    // bias of 0.5 has a base of 218 and yields 65 to 130.
    const [least, spread] = bias > 1 ? [1, 0.5] : bias < 1 ? [0.3, 0.3] : [0.8, 0.4];
    return [id, Math.floor(Math.round(500 * bias ** 1.2) * (least + spread * Math.random()))];
  });
  return Object.fromEntries(stocks);
}
