/*
 * Builds the nation that rebels found, in three variants: one stratum, an official's coup, or a
 * coalition of strata. Each variant works out its own wealth, people and strength, then hands them
 * to one shared function that adds the fields of a young state at war. A lone stratum also loots
 * goods, whose value goes into its wealth and whose amounts are returned for the caller to deduct.
 * The inputs are not changed, but each nation takes a fresh id.
 */
import type { PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { sanitizeAmount } from '../../platform/numbers';
import { createId } from '../../war/ids';
import type { ForeignPowerProfile, Nation } from '../../world/records';
import type { Official } from '../records';
import { COALITION_REBELLION_CONFIG } from '../strata/coalition';
import { REBELLION_ACTION_CONFIG } from '../strata/organization-actions';
import { computeCoalitionPopulationLoss } from './population-loss';

const { REBEL_NATION_BASE_WEALTH, REBEL_NATION_BASE_AGGRESSION } = REBELLION_ACTION_CONFIG;
/**
 * Applies to a computed headcount; a number passed as rebelPopulation is used as it is, even below
 * this.
 */
const MIN_REBELS = 10;
const MIN_COALITION_REBELS = 20;
/** Nobody carries these off. */
const SAFE_FROM_LOOTING: ReadonlySet<string> = new Set<ResourceId>(['silver', 'science', 'culture']);

export type RebelNation = Nation & { isRebelNation: true; rebellionStratum: StratumId };

interface RebelGovernment
  extends Pick<
    RebelNation,
    'id' | 'name' | 'desc' | 'color' | 'icon' | 'wealth' | 'population' | 'rebellionStratum' | 'militaryStrength'
  > {
  foreignPower?: ForeignPowerProfile;
  /** The share of the wealth that the government holds. */
  budgetShare?: number;
}

/** What all rebel governments have in common: a young state at war with the country that it left. */
function proclaim({ budgetShare = 0.3, ...government }: RebelGovernment): RebelNation {
  // The starting wealth and people are also kept as the economy's base figures, so both must be
  // final before this call.
  const { wealth, population } = government;
  // The government is spread last, so a foreignPower of its own replaces the default one whole.
  // The budget share was taken out beforehand and doesn't become a field of the nation.
  return {
    aggression: REBEL_NATION_BASE_AGGRESSION,
    relation: 0,
    isAtWar: true,
    warScore: 0,
    warStartDay: 0,
    warDuration: 0,
    enemyLosses: 0,
    foreignWars: {},
    isRebelNation: true,
    // Nobody needs an explorer to find his own rebels.
    discovered: true,
    visible: true,
    economyTraits: { resourceBias: {}, baseWealth: wealth, basePopulation: population },
    foreignPower: { baseRating: 0.5, volatility: 0.5, appearEpoch: 0, populationFactor: 1, wealthFactor: 1 },
    inventory: {},
    budget: Math.floor(wealth * budgetShare),
    ...government,
  };
}

interface LootContext {
  resources?: PerResource;
  marketPrices?: PerResource;
}

interface Loot {
  lootedResources: PerResource;
  /** Silver. */
  lootedValue: number;
}

/** The more a stratum weighs, the more of the country's stores it can lay its hands on. */
function takeLoot(influenceShare: number, { resources, marketPrices }: LootContext): Loot {
  const loot: Loot = { lootedResources: {}, lootedValue: 0 };
  // Both tables are needed. An empty price table still allows looting, a missing one doesn't.
  if (!resources || !marketPrices) return loot;
  // Half the influence share, up to 0.3: a share of 0.1 takes 5 percent, and from 0.6 on the rate
  // no longer grows.
  const rate = Math.min(0.3, influenceShare * 0.5);
  for (const key in resources) {
    const id = key as ResourceId;
    // Whole units only, so a small stock can yield nothing: 15 units at a rate of 0.05 round down
    // to 0 and the good is left out of the loot.
    const taken = SAFE_FROM_LOOTING.has(id) ? 0 : Math.floor(sanitizeAmount(resources[id]) * rate);
    if (taken <= 0) continue;
    loot.lootedResources[id] = taken;
    // A good whose price is missing or 0 counts as 1 silver a unit.
    loot.lootedValue += taken * (marketPrices[id] || 1);
  }
  return loot;
}

/** The government of one stratum that rose alone. Takes nothing from the country: the caller does. */
export function createRebelNation(
  stratum: StratumId,
  stratumPopulation: number,
  stratumWealth: number,
  influenceShare: number,
  rebelPopulation?: number | null,
  lootContext: LootContext | null = {},
): Loot & { nation: RebelNation } {
  const share = sanitizeAmount(influenceShare);
  const loot = takeLoot(share, lootContext ?? {});
  const name = getStratumName(stratum);
  // Loot is added before the minimum wealth is applied, so a poor stratum may gain no wealth from
  // it. The given headcount gives way to the computed one only when null or undefined; 0 is kept.
  // Strength reaches its cap of 1.5 at a share of 0.5.
  const nation = proclaim({
    id: createId(`rebel_${stratum}`),
    name: `${name}叛乱政府`,
    desc: `由不满的${name}阶层组建的叛乱政府`,
    color: '#8B0000',
    icon: 'Flame',
    wealth: Math.max(REBEL_NATION_BASE_WEALTH, Math.floor(sanitizeAmount(stratumWealth) * 0.5) + loot.lootedValue),
    population: rebelPopulation ?? Math.max(MIN_REBELS, Math.floor(sanitizeAmount(stratumPopulation) * 0.8)),
    rebellionStratum: stratum,
    militaryStrength: Math.min(1.5, 0.5 + share * 2),
  });
  return { nation, ...loot };
}

/** The government of an official who left with all he owns. */
export function createCoupGovernmentNation(
  official: Partial<Pick<Official, 'id' | 'name' | 'wealth'>>,
  { propertyValue = 0 }: { propertyValue?: number } = {},
  population = 0,
): RebelNation {
  const assets = Math.floor(sanitizeAmount(official.wealth) + sanitizeAmount(propertyValue));
  // Strength below is reckoned from this raised figure, so a penniless official still gets that of
  // the base wealth.
  const wealth = Math.max(REBEL_NATION_BASE_WEALTH, assets);
  // Strength grows with the logarithm of wealth: 40,500 silver gives about 1.29, and ten times the
  // wealth adds only about 0.15 until the cap.
  return proclaim({
    id: createId(`bureaucratic_coup_${official.id || 'official'}`),
    name: `${official.name || '官僚'}政变政府`,
    desc: '由官僚体系分裂而成的叛乱政府',
    color: '#7a1111',
    icon: 'Flame',
    wealth,
    population: Math.max(MIN_REBELS, Math.floor(sanitizeAmount(population))),
    rebellionStratum: 'official',
    militaryStrength: Math.min(1.6, 0.6 + Math.log10(wealth + 1) * 0.15),
  });
}

function nameCoalition(names: readonly string[]): string {
  const [first, second, third] = names;
  // Two or three strata are named one by one; any other number gets the general title.
  if (names.length === 2) return `${first}与${second}联合政府`;
  return names.length === 3 ? `${first}、${second}与${third}联合政府` : '人民联合革命政府';
}

/** The common government of strata that rose together; together they are more than their sum. */
export function createCoalitionRebelNation(
  strata: readonly StratumId[],
  popStructure: PerStratum,
  classWealth: PerStratum,
  classInfluence: PerStratum,
  totalInfluence: number,
  coalitionBonus: number = COALITION_REBELLION_CONFIG.COALITION_BONUS,
): RebelNation {
  const names = strata.map(getStratumName);
  const factor = 1 + coalitionBonus;
  // Losses are rounded down for each stratum, and the bonus comes afterwards. The nation can
  // therefore have more people than the strata lost: 105 leave, 115 are founded in the test.
  const { totalLoss: people } = computeCoalitionPopulationLoss(strata, popStructure);
  const silver = strata.reduce((sum, id) => sum + Math.floor(sanitizeAmount(classWealth[id]) * 0.5), 0);
  const influence = strata.reduce((sum, id) => sum + sanitizeAmount(classInfluence[id]), 0);
  // Without any influence in the country the share is 0, which avoids a division by zero and
  // leaves a strength of 0.6.
  const share = totalInfluence > 0 ? influence / totalInfluence : 0;
  // The fields after the spread must stay there: they replace the common aggression and the start
  // day of 0. Strength reaches its cap of 2 at a share of 0.56.
  return {
    ...proclaim({
      id: createId('coalition_rebel'),
      name: nameCoalition(names),
      desc: `由${names.join('、')}等阶层联合组建的叛乱政府`,
      color: '#4B0000',
      icon: 'Users',
      wealth: Math.max(2 * REBEL_NATION_BASE_WEALTH, Math.floor(silver * factor)),
      population: Math.max(MIN_COALITION_REBELS, Math.floor(people * factor)),
      // Nobody rises in an empty coalition.
      rebellionStratum: strata[0] as StratumId,
      militaryStrength: Math.min(2, 0.6 + share * 2.5),
      foreignPower: {
        baseRating: 0.6 + 0.1 * strata.length,
        volatility: 0.4,
        appearEpoch: 0,
        populationFactor: 1.2,
        wealthFactor: 1.2,
      },
      budgetShare: 0.4,
    }),
    aggression: Math.min(1, REBEL_NATION_BASE_AGGRESSION + 0.1),
    warStartDay: null,
    isCoalitionRebellion: true,
    coalitionStrata: [...strata],
  };
}
