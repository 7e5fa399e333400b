/*
 * Prepares what a front costs and yields for display: goods used, the reasons for their amount,
 * losses at home and plunder. The figures arrive already calculated; the code here filters, orders
 * and words them, and looks up names and market prices for the goods.
 */
import type { PerResource, ResourceId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import type { FrontLogistics, FrontSupplyEffects } from '../../war/front-effects';

type Prices = { prices?: PerResource } | undefined;

interface SupplyRow {
  id: string;
  name: string;
  /** Goods a day. */
  amount: number;
  price: number;
  /** What the troops would use in barracks. */
  base: number;
}

/** The goods that a front uses up a day, silver last. */
export function listSupplies(logistics: FrontLogistics, market: Prices): SupplyRow[] {
  const { resourceBreakdown, baseResourceBreakdown } = logistics;
  // Goods with an amount of 0 or none at all get no row.
  const ids = (Object.keys(resourceBreakdown) as ResourceId[]).filter((id) => (resourceBreakdown[id] ?? 0) > 0);
  const isMoney = (id: string): number => (id === 'silver' ? 1 : 0);
  // The money flag decides first and the id second: silver, wood and food come out as food, wood,
  // silver. Sorting in place is harmless to the breakdown, because filter has already made a new
  // array.
  return ids
    .sort((one, other) => isMoney(one) - isMoney(other) || (one < other ? -1 : 1))
    .map((id) => ({
      id,
      name: getResourceName(id),
      amount: resourceBreakdown[id] ?? 0,
      price: getResourceMarketPrice(id, market),
      base: baseResourceBreakdown[id] ?? 0,
    }));
}

/** "部署 1.30 × 姿态 1.00 · 推进 +0.20": why troops at a front need more than in barracks. */
export function describeMultiplier({ modifierBreakdown }: FrontLogistics): string {
  // The defaults are neutral, 1 for a factor and 0 for an addition, so a missing part reads as no
  // effect.
  const {
    frontDeploymentBase = 1,
    postureSupplyMod = 1,
    advanceSupplyPenalty = 0,
    supplyLinePenalty = 0,
    battleSupplyMod = 1,
  } = modifierBreakdown;
  // Deployment and posture are written even at 1.00; the other parts appear only above their
  // threshold. Those that don't are `false` here and are filtered out before joining.
  return [
    `部署 ${frontDeploymentBase.toFixed(2)} × 姿态 ${postureSupplyMod.toFixed(2)}`,
    advanceSupplyPenalty > 0.01 && `推进 +${advanceSupplyPenalty.toFixed(2)}`,
    supplyLinePenalty > 0.01 && `线损 +${supplyLinePenalty.toFixed(2)}`,
    battleSupplyMod > 1.01 && `会战 ×${battleSupplyMod.toFixed(2)}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

export function formatSupplyPrice(price: number): string {
  // Cheaper goods get more decimals: 12.4 gives "12", 3.14 gives "3.1" and 0.456 gives "0.46".
  return price.toFixed(price >= 10 ? 0 : price >= 1 ? 1 : 2);
}

export function describeWarEconomyLoss(
  impact: Pick<FrontSupplyEffects, 'productionPenalty' | 'taxEfficiencyPenalty'>,
): string {
  const { productionPenalty, taxEfficiencyPenalty } = impact;
  // Penalties are fractions: 0.12 and 0.05 give "产出 -12% / 税效 -5%". Without a loss the joined text
  // is empty and the fixed sentence takes its place.
  const losses = [
    productionPenalty > 0 && `产出 -${Math.round(productionPenalty * 100)}%`,
    taxEfficiencyPenalty > 0 && `税效 -${Math.round(taxEfficiencyPenalty * 100)}%`,
  ];
  return losses.filter(Boolean).join(' / ') || '当前未形成明显经济损失';
}

export function describeHomelandState({ territory }: Pick<FrontSupplyEffects, 'territory'>): string {
  const line = territory.relativePosition || 50;
  // The checks run from the worst case up. 8 and 15 still belong to the worse word, while 35 and
  // 50 already belong to the better one.
  if (line <= 8) return '腹地受创';
  if (line <= 15) return '核心区告急';
  if (line < 35) return '经济区受压';
  return line < 50 ? '边疆受压' : '前线稳定';
}

/** Share of a usual country's wealth that changes hands a day; positive: to the player. */
export function getPlunderFlow({ plunder }: Pick<FrontSupplyEffects, 'plunder'>): number {
  // A net flow counts only if there is a gain or a loss behind it; with both at 0, a net of 0.3
  // still gives 0.
  if (!plunder || (plunder.playerDailyPlunderGain <= 0 && plunder.playerDailyPlunderLoss <= 0)) return 0;
  return plunder.netPlunderFlow;
}

export function formatPlunderFlow(flow: number): string {
  // A negative number brings its own sign, so only the plus is added: 0.02 gives "+2.0%/天".
  return flow === 0 ? '0/天' : `${flow > 0 ? '+' : ''}${(flow * 100).toFixed(1)}%/天`;
}
