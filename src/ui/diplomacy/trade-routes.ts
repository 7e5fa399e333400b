import type { ResourceDefinition, ResourceId } from '../../content/records';
import type { PendingTrade } from '../../simulation/contract';
import { calculateNationPrice } from '../../world/economy/nation-prices';
import type { Nation } from '../../world/records';

/** Trades of one kind that arrive on the same day, as one. Those with nations that the player doesn't know are left out. */
export function mergeTrades(trades: readonly PendingTrade[], nations: readonly Pick<Nation, 'id'>[]): PendingTrade[] {
  const partners = new Set(nations.map(({ id }) => id));
  const merged = new Map<string, PendingTrade>();
  for (const trade of trades) {
    const { type, resource, partnerId, daysRemaining = 0, amount = 0 } = trade;
    if (partnerId && !partners.has(partnerId)) continue;
    const key = `${type} ${resource} ${partnerId} ${daysRemaining}`;
    const known = merged.get(key);
    merged.set(key, { ...trade, daysRemaining, amount: (known?.amount ?? 0) + amount, count: (known?.count ?? 0) + 1 });
  }
  return [...merged.values()];
}

export type Good = [ResourceId, ResourceDefinition];

export function searchGoods(goods: readonly Good[], search: string): readonly Good[] {
  const wanted = search.trim().toLowerCase();
  return wanted ? goods.filter(([id, { name }]) => id.includes(wanted) || name.toLowerCase().includes(wanted)) : goods;
}

export interface PriceComparison {
  nation: Nation;
  foreignPrice: number;
  /** Against the price at home. */
  diff: number;
  diffPct: number;
}

export interface PriceOrder {
  by: Exclude<keyof PriceComparison, 'nation'>;
  isRising: boolean;
}

/** The first press on a column brings its highest figures to the top, the next one turns it round. */
export const changeOrder = ({ by, isRising }: PriceOrder, pressed: PriceOrder['by']): PriceOrder => ({
  by: pressed,
  isRising: by === pressed && !isRising,
});

export function comparePrices(id: ResourceId, here: number, nations: readonly Nation[], day: number) {
  return nations.map((nation): PriceComparison => {
    const foreignPrice = calculateNationPrice(id, nation, day);
    const diff = foreignPrice - here;
    return { nation, foreignPrice, diff, diffPct: here > 0 ? (diff / here) * 100 : 0 };
  });
}

export const sortPrices = (rows: readonly PriceComparison[], { by, isRising }: PriceOrder): PriceComparison[] =>
  rows.toSorted((one, other) => (isRising ? one[by] - other[by] : other[by] - one[by]));
