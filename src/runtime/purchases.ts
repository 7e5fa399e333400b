import type { PerResource, ResourceId } from '../content/records';
import { getResourceBasePrice } from '../content/resources';
import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { GameEdit } from './game-edit';

/** The market's price of a good, or its usual one while nothing was traded. */
export function getMarketPrice({ market }: Pick<GameState, 'market'>, id?: ResourceId): number {
  if (!id) return 1;
  return toFiniteNumber(market.prices[id], getResourceBasePrice(id));
}

/** Goods are taken from the stocks, and their owners are paid for them: silver for the cost and for the goods. */
export function getSilverPrice(game: Pick<GameState, 'market'>, cost: PerResource): number {
  let silver = cost.silver ?? 0;
  for (const key in cost) {
    const id = key as ResourceId;
    if (id !== 'silver') silver += (cost[id] ?? 0) * getMarketPrice(game, id);
  }
  return Math.max(0, silver);
}

export interface Purchase {
  cost: PerResource;
  /** Everything that leaves the treasury. */
  silver: number;
  /** What stands in the way; undefined: it can be paid. */
  missing?: 'goods' | 'silver';
  /** The goods of which there is too little. */
  missingGoods: ResourceId[];
}

/** The price of something, and whether the country can pay it now. */
export function quote(game: Pick<GameState, 'market' | 'resources'>, cost: PerResource): Purchase {
  const silver = getSilverPrice(game, cost);
  const missingGoods = (Object.keys(cost) as ResourceId[]).filter(
    (id) => id !== 'silver' && (cost[id] ?? 0) > (game.resources[id] ?? 0),
  );
  const missing = missingGoods.length > 0 ? 'goods' : silver > (game.resources.silver ?? 0) ? 'silver' : undefined;
  return { cost, silver, missing, missingGoods };
}

/** Takes goods and silver; nothing falls below 0. */
export function pay(edit: GameEdit, { cost, silver }: Purchase, reason: string, meta?: Record<string, unknown>): void {
  for (const key in cost) {
    const id = key as ResourceId;
    if (id !== 'silver') edit.changeStock(id, -(cost[id] ?? 0), reason, meta);
  }
  edit.changeStock('silver', -silver, reason, meta);
}
