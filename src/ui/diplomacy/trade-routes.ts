import type { ResourceId } from '../../content/records';
import type { MerchantState, PendingTrade } from '../../simulation/contract';
import { calculateNationPrice } from '../../world/economy/nation-prices';
import type { Nation } from '../../world/records';

type Preferences = MerchantState['merchantTradePreferences'];

/** How much more merchants like what the player wants them to trade. */
const PREFERENCE = 1.6;

export const isPreferred = (multiplier = 1): boolean => multiplier > 1.05;

export function togglePreference(preferences: Preferences, side: keyof Preferences, id: ResourceId): Preferences {
  const { [id]: multiplier, ...others } = preferences[side];
  return { ...preferences, [side]: isPreferred(multiplier) ? others : { ...others, [id]: PREFERENCE } };
}

/** Trades of one kind that arrive on the same day, as one. */
export function mergeTrades(trades: readonly PendingTrade[]): PendingTrade[] {
  const merged = new Map<string, PendingTrade>();
  for (const trade of trades) {
    const key = `${trade.type} ${trade.resource} ${trade.partnerId} ${trade.daysRemaining}`;
    const known = merged.get(key);
    const { amount = 0, count = 1 } = trade;
    merged.set(key, { ...trade, amount: (known?.amount ?? 0) + amount, count: (known?.count ?? 0) + count });
  }
  return [...merged.values()].sort((one, other) => one.daysRemaining - other.daysRemaining);
}

/** Where a good costs more than at home, and where less; the dearest place first. */
export function comparePrices(id: ResourceId, here: number, nations: readonly Nation[], day: number) {
  return nations
    .map((nation) => {
      const price = calculateNationPrice(id, nation, day);
      return { nation, price, gap: price - here };
    })
    .sort((one, other) => other.gap - one.gap);
}
