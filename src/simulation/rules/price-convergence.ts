/*
 * Draws the player's market prices and those of treaty partners towards each other, a small step
 * per call. One function handles a single pair of prices; the other runs it for each partner and
 * each good in the player's market. Changed prices are returned as new objects, and the nations
 * passed in are not modified.
 */
import type { PerResource, ResourceId } from '../../content/records';
import { aggregateTreatyEffects } from '../../world/diplomacy/treaty-effects';
import type { Nation } from '../../world/records';

export const PRICE_CONVERGENCE_CONFIG = {
  /** Share of the way to the mean that each side goes in one call. */
  DAILY_CONVERGENCE_RATE: 0.05,
  /** Prices that lie closer together, measured by their mean, stay as they are. */
  MIN_PRICE_DIFF_RATIO: 0.1,
} as const;

const round = (price: number): number => Math.round(price * 100) / 100;

interface ConvergedPrices {
  playerPrice: number;
  nationPrice: number;
  changed: boolean;
  convergenceAmount?: number;
}

export function convergePrices(
  playerPrice: number,
  nationPrice: number,
  rate: number = PRICE_CONVERGENCE_CONFIG.DAILY_CONVERGENCE_RATE,
): ConvergedPrices {
  const mean = (playerPrice + nationPrice) / 2;
  const isClose = Math.abs(playerPrice - nationPrice) <= PRICE_CONVERGENCE_CONFIG.MIN_PRICE_DIFF_RATIO * mean;
  // A zero or missing price has nothing to converge with, so both sides stay as they are. For 10
  // and 11 the gap of 1 is below 10% of the mean, 1.05, and counts as close.
  if (!playerPrice || !nationPrice || isClose) return { playerPrice, nationPrice, changed: false };
  // Both sides move equally far: 10 and 20 have the mean 15 and become 10.25 and 19.75.
  const nextPlayer = playerPrice + (mean - playerPrice) * rate;
  const nextNation = nationPrice + (mean - nationPrice) * rate;
  return {
    playerPrice: round(nextPlayer),
    nationPrice: round(nextNation),
    changed: true,
    convergenceAmount: Math.abs(nextPlayer - playerPrice),
  };
}

interface PriceConvergence {
  marketPrices: PerResource;
  nationPriceUpdates: { nationId: string; nationPrices: PerResource }[];
  logs: string[];
}

/** Lets prices drift together between nations whose treaty ties their markets. */
export function applyPriceConvergence(
  marketPrices: PerResource,
  nations: readonly Nation[],
  tick: number,
): PriceConvergence {
  // One copy serves all partners in turn, so the order of nations matters. If two partners both
  // ask 20 and the player 10, the second one already meets 10.25 and moves it to 10.49.
  const prices = { ...marketPrices };
  const partners = nations.filter(
    (nation) => nation && !nation.isPlayer && aggregateTreatyEffects(nation, tick).hasPriceConvergence,
  );
  const nationPriceUpdates: PriceConvergence['nationPriceUpdates'] = [];
  for (const partner of partners) {
    const nationPrices: PerResource = { ...partner.nationPrices };
    let isChanged = false;
    for (const key in prices) {
      const id = key as ResourceId;
      // A good that the partner has no price for enters as 0 and is therefore left alone.
      const next = convergePrices(prices[id] ?? 0, nationPrices[id] ?? 0);
      if (!next.changed) continue;
      prices[id] = next.playerPrice;
      nationPrices[id] = next.nationPrice;
      isChanged = true;
    }
    if (isChanged) nationPriceUpdates.push({ nationId: partner.id, nationPrices });
  }
  const logs: string[] = [];
  // The message appears only on every tenth tick, though prices may move on any tick.
  if (nationPriceUpdates.length > 0 && tick % 10 === 0) {
    const names = partners.slice(0, 3).map(({ name }) => name);
    // Three partners at most are named; the number covers all partners, including the named ones.
    const more = partners.length > 3 ? `等${partners.length}国` : '';
    logs.push(`📊 自由贸易效应：与${names.join('、')}${more}的市场价格正在趋同。`);
  }
  return { marketPrices: prices, nationPriceUpdates, logs };
}
