import type { PerResource, ResourceId } from '../../content/records';

/** Of what the country makes of a good: the most that its officials add out of nothing. */
const GOODS_SHARE = 0.25;
/** Nobody makes silver: it is held to a share of what all goods are worth. */
const SILVER_SHARE = 0.05;

/** What the country made yesterday, and what it sold for. */
export interface Production {
  supply: PerResource;
  prices: PerResource;
}

/** However able an official is, he doesn't do many times the work of the whole country. */
export function getLargestGift(good: ResourceId, { supply, prices }: Production): number {
  let gift = (supply[good] ?? 0) * GOODS_SHARE;
  if (good === 'silver') {
    let worth = 0;
    for (const key in supply) worth += (supply[key as ResourceId] ?? 0) * (prices[key as ResourceId] ?? 0);
    gift = worth * SILVER_SHARE;
  }
  // Where nobody makes anything yet he makes a beginning.
  return Math.max(1, gift);
}
