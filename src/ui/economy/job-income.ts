import { getBuildingEffectiveConfig, getBuildingLevelDistribution } from '../../content/building-upgrades';
import type {
  BuildingDefinition,
  EffectiveBuildingConfig,
  LevelCounts,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../../content/records';
import { getResource } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { getBusinessTaxRate } from '../../content/taxes';
import type { MarketState, TaxPolicies } from '../../simulation/contract';

// What a job earns a day, estimated for buildings and levels that no day has paid yet. Silver.

type Market = Pick<MarketState, 'prices' | 'wages'>;
type Taxes = Pick<TaxPolicies, 'businessTaxRates'>;

const MIN_ESTIMATED_WAGE = 0.1;
/** A stratum spends its starting wealth in about so many days. */
const DAYS_OF_WEALTH = 40;

interface JobIncome {
  income: number;
  isOwner: boolean;
}

export function estimateStratumWage(id: StratumId, { wages }: Pick<Market, 'wages'>): number {
  const wage = wages[id] ?? 0;
  if (wage > 0 && Number.isFinite(wage)) return wage;
  return Math.max(MIN_ESTIMATED_WAGE, (getStratum(id)?.startingWealth ?? 0) / DAYS_OF_WEALTH);
}

/** At market prices; capacities such as homes are worth nothing. */
export function getGoodsValue(amounts: PerResource, { prices }: Pick<Market, 'prices'>): number {
  let value = 0;
  for (const key in amounts) {
    const id = key as ResourceId;
    const price = id === 'silver' ? 1 : (prices[id] ?? getResource(id)?.basePrice ?? 0);
    value += (amounts[id] ?? 0) * price;
  }
  return value;
}

/** What one building takes in after materials and tax. A subsidy counts as a negative tax. */
function getDailyProfit(config: EffectiveBuildingConfig, id: string, market: Market, taxes: Taxes): number {
  const revenue = getGoodsValue(config.output, market);
  const rate = getBusinessTaxRate(id, taxes.businessTaxRates);
  return revenue - getGoodsValue(config.input, market) - (rate < 0 ? rate : Math.max(0, revenue) * rate);
}

const listJobs = ({ jobs }: EffectiveBuildingConfig): [StratumId, number][] =>
  (Object.entries(jobs) as [StratumId, number][]).filter(([, places]) => places > 0);

/** Good business raises the wages and bad business lowers them, both less than in proportion. */
function getWageFactor(surplus: number, wageBill: number): number {
  if (wageBill <= 0) return 1;
  const cover = surplus / wageBill;
  return cover >= 1 ? Math.min(1.4, 1 + (cover - 1) * 0.35) : Math.max(0.65, 1 - (1 - cover) * 0.5);
}

/** What each job of one building at one level would bring. */
export function estimateJobIncome(
  config: EffectiveBuildingConfig,
  building: BuildingDefinition,
  market: Market,
  taxes: Taxes,
): PerStratum<JobIncome> {
  const owner = config.owner ?? building.owner;
  const jobs = listJobs(config);
  const profit = getDailyProfit(config, building.id, market, taxes);
  let wageBill = 0;
  for (const [id, places] of jobs) if (id !== owner) wageBill += estimateStratumWage(id, market) * places;
  const factor = getWageFactor(Math.max(0, profit), wageBill);
  return Object.fromEntries(
    jobs.map(([id, places]) => {
      const isOwner = id === owner;
      const income = isOwner ? (profit - wageBill * factor) / places : estimateStratumWage(id, market) * factor;
      return [id, { income: Math.round(income * 100) / 100, isOwner }];
    }),
  );
}

/** The day's basic needs of one member. */
function getLivingCost(id: StratumId, market: Market): number {
  const needs = getStratum(id)?.needs;
  return needs ? Math.max(0.1, getGoodsValue(needs, market)) : 1;
}

/** The owners keep a part of the profit; where nobody owns the building, nearly all of it is paid out. */
const WAGE_SHARE = { owned: 0.7, ownerless: 0.95 } as const;

interface LevelIncome {
  avgIncome: number;
  isOwner: boolean;
}

/** What each stratum earns on average in all buildings of a kind. */
export function estimateLevelIncome(
  building: BuildingDefinition,
  count: number,
  levels: LevelCounts | undefined,
  market: Market,
  taxes: Taxes,
): PerStratum<LevelIncome> {
  const earned: PerStratum = {};
  const places: PerStratum = {};
  for (const [level, standing] of Object.entries(getBuildingLevelDistribution(building.id, count, levels))) {
    if (standing <= 0) continue;
    const config = getBuildingEffectiveConfig(building, Number(level));
    const jobs = listJobs(config);
    const profit = getDailyProfit(config, building.id, market, taxes);
    const ownerJobs = building.owner ? (config.jobs[building.owner] ?? 0) : 0;
    let weight = 0;
    for (const [id, heads] of jobs) if (id !== building.owner) weight += getLivingCost(id, market) * heads;
    const share = ownerJobs > 0 ? WAGE_SHARE.owned : WAGE_SHARE.ownerless;
    const wages = profit > 0 && weight > 0 ? profit * share : 0;
    for (const [id, heads] of jobs) {
      let income = MIN_ESTIMATED_WAGE;
      if (id === building.owner) income = (profit - wages) / ownerJobs;
      else if (wages > 0) income = (getLivingCost(id, market) * wages) / weight;
      earned[id] = (earned[id] ?? 0) + income * heads * standing;
      places[id] = (places[id] ?? 0) + heads * standing;
    }
  }
  return Object.fromEntries(
    Object.entries(earned).map(([id, sum]) => [
      id,
      { avgIncome: sum / (places[id as StratumId] ?? 1), isOwner: id === building.owner },
    ]),
  );
}
