/*
 * Sets a nation's prices beside the player's and picks out the goods worth trading. The comparison
 * makes one row for each good tradable in the epoch, and the choice of needs works on those rows
 * alone, so it requires no game state.
 */
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import type { GameState } from '../../state/game-state';
import { calculateNationPrice, getNationShortageSurplus } from '../../world/economy/nation-prices';
import type { Nation } from '../../world/records';
import { getTradableResources } from './display-tables';

export interface PriceRow {
  id: ResourceId;
  good: ResourceDefinition;
  ours: number;
  theirs: number;
  /** Theirs against ours: 0.2 is a fifth dearer. */
  difference: number;
  /**
   * Both amounts are the nation's own on the given day; the player's market has no part in them.
   */
  shortage: number;
  surplus: number;
}

/** The same goods on both markets. */
export function compareMarkets(
  nation: Nation,
  { market, epoch, daysElapsed }: Pick<GameState, 'market' | 'epoch' | 'daysElapsed'>,
): PriceRow[] {
  return getTradableResources(epoch).map(([id, good]) => {
    const ours = getResourceMarketPrice(id, market);
    const theirs = calculateNationPrice(id, nation, daysElapsed);
    const { shortageAmount, surplusAmount } = getNationShortageSurplus(id, nation, daysElapsed);
    return {
      id,
      good,
      ours,
      theirs,
      difference: theirs / ours - 1,
      shortage: shortageAmount,
      surplus: surplusAmount,
    };
  });
}

/**
 * The difference must exceed this: exactly 15% isn't enough.
 */
const NOTABLE_DIFFERENCE = 0.15;
const MOST_SHOWN = 3;

/** What the nation pays most for, and what it sells cheapest, against the player's prices. */
export function listTradeNeeds(rows: readonly PriceRow[]): { imports: string[]; exports: string[] } {
  // The sign lets one rule serve both directions. With -1, differences of -0.2 and -0.4 count as
  // 0.2 and 0.4, so the cheapest good comes first. Filtering makes a new array, so the sort leaves
  // the caller's rows in their order.
  const pick = (sign: 1 | -1): string[] =>
    rows
      .filter(({ difference }) => sign * difference > NOTABLE_DIFFERENCE)
      .sort((a, b) => sign * (b.difference - a.difference))
      .slice(0, MOST_SHOWN)
      .map(({ good }) => good.name);
  return { imports: pick(1), exports: pick(-1) };
}
