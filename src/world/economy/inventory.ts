import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { ResourceAmounts, ResourceBalance } from '../records';
import { AI_NATION_CONFIG } from './economy-state';
import { type GoodsList, getResourceIndex, getStockFactor, listGoods, listRichness, listThirst } from './prices';
import { createStore, listStocks } from './stores';

const CONFIG = AI_NATION_CONFIG.resources;

interface TradeableGood {
  id: ResourceId;
  /** Place in `RESOURCE_IDS`. */
  index: number;
  /** Each good has a cycle of its own length and phase, the same in all nations. */
  period: number;
  phase: number;
}

const DEFINITIONS: Readonly<Record<ResourceId, ResourceDefinition>> = RESOURCES;

function crossesBorders(id: ResourceId): boolean {
  const { type, allowForeignTrade } = DEFINITIONS[id];
  return type === undefined && allowForeignTrade !== false;
}

const GOODS: readonly TradeableGood[] = RESOURCE_IDS.filter(crossesBorders).map((id) => {
  const checksum = [...id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0);
  const span = CONFIG.cyclePeriodMax - CONFIG.cyclePeriodMin;
  return {
    id,
    index: getResourceIndex(id),
    period: CONFIG.cyclePeriodMin + (checksum % span),
    phase: 0.1 * checksum,
  };
});

/** Height of each good's cycle on `crestDay`, 0 in its trough. One reckoning serves all nations of a day. */
const crests: number[] = GOODS.map(() => 0);
let crestDay = Number.NaN;

function updateCrests(day: number): void {
  if (day === crestDay) return;
  crestDay = day;
  GOODS.forEach(({ period, phase }, index) => {
    crests[index] = Math.max(0, Math.sin((2 * Math.PI * day) / period + phase));
  });
}

interface InventoryDay {
  inventory: Readonly<ResourceAmounts>;
  /** How rich the nation is in each good, in the order of `RESOURCE_IDS`. */
  biases: Readonly<GoodsList>;
  /** What the nation's buildings make and use; given on growth days. */
  resourceBalance?: ResourceBalance;
  epoch: number;
  wealth: number;
  isAtWar: boolean;
  tick: number;
  gameSpeed: number;
  aggression?: number;
  /** How far war damage lowers the production of each good. */
  integrity?: Readonly<ResourceAmounts>;
}

/**
 * A nation's stocks after one more day, each held between a fifth and three times its target; `stocks` lists them in
 * the order of `RESOURCE_IDS`.
 */
export function updateInventory(day: InventoryDay): { inventory: ResourceAmounts; stocks: GoodsList } {
  const { inventory, biases, resourceBalance, epoch, isAtWar, gameSpeed, integrity } = day;
  updateCrests(day.tick);
  const richnesses = listRichness(biases);
  const thirsts = listThirst(biases);
  const before = listStocks(inventory);
  const stocks = listGoods(0);
  const wealthFactor = clampFinite(day.wealth / 1000, 0.8, 2);
  const size = getStockFactor(epoch) * wealthFactor;
  const war = isAtWar ? CONFIG.warConsumptionMultiplier + 0.5 * toFiniteNumber(day.aggression, 0.2) : 1;

  for (let at = 0; at < GOODS.length; at++) {
    const { id, index } = GOODS[at] as TradeableGood;
    const bias = biases[index] as number;
    const stock = before[index] as number;
    const richness = richnesses[index] as number;
    const target = Math.round(CONFIG.baseInventoryTarget * richness * size);

    // Goods that the nation leans to are made at the crest of their cycle, the others used up.
    const crest = crests[at] as number;
    const swing = (CONFIG.trendAmplitude + 0.45 * Math.abs(bias - 1)) * crest;
    const productionTrend = bias > 1 ? 1.2 + swing : 1 - 0.4 * swing;
    const consumptionTrend = bias < 1 ? 1.15 + swing : 1 - 0.25 * swing;
    let production = CONFIG.baseProductionRate * size * richness * productionTrend;
    if (integrity) production *= integrity[id] ?? 1;
    let consumption = CONFIG.baseConsumptionRate * size * (thirsts[index] as number) * consumptionTrend * war;

    const fill = stock / target;
    if (fill > 1.5) {
      production *= 0.5;
      consumption *= 1.15;
    } else if (fill > 1.1) {
      production *= 0.8;
      consumption *= 1.05;
    } else if (fill < 0.5) {
      production *= 1.5;
      consumption *= 0.85;
    } else if (fill < 0.9) {
      production *= 1.2;
      consumption *= 0.95;
    }
    let made = 0.4 * production + (target - stock) * 0.01 + (Math.random() - 0.5) * target * 0.1;
    let used = 0.45 * consumption;
    if (resourceBalance) {
      made += 0.6 * Math.max(0, resourceBalance.supplyByResource[id] ?? 0);
      used += 0.55 * Math.max(0, resourceBalance.demandByResource[id] ?? 0);
    }
    const next = stock + (made - used) * gameSpeed;
    stocks[index] = Math.max(CONFIG.minInventoryRatio * target, Math.min(CONFIG.maxInventoryRatio * target, next));
  }
  return { inventory: createStore(stocks, inventory), stocks };
}

/** The treasury closes a fiftieth of the gap to its share of the nation's wealth a day. */
export function updateBudget(budget: number, wealth: number, gameSpeed: number, targetRatio: number): number {
  return Math.max(0, budget + (wealth * targetRatio - budget) * AI_NATION_CONFIG.wealth.budgetRecoveryRate * gameSpeed);
}
