/*
 * Settles trades for which the state sets the price. Two pure functions work out what a trade
 * costs or earns the treasury and at which price it settles; the two apply functions pass that
 * result to a shared step, which changes the books and the silver. A controlled price counts only
 * while the controls are enabled and a price is set for that resource; otherwise the market price
 * holds.
 */
import type { PerResource, ResourceId, TaxBreakdown } from '../content/records';
import type { PriceControls } from './records';

export interface PriceControlAdjustment {
  /** Silver, never below 0. */
  adjustment: number;
  /**
   * Also false when nothing is due, so read it together with adjustment.
   */
  isIncome: boolean;
  /** The price a unit that the two sides settle at. */
  effectivePrice: number;
}

/** Buyers pay the state's price; the treasury gains or bears the difference to the market. */
export function getGovernmentSellPriceAdjustment(
  resource: ResourceId,
  amount: number,
  marketPrice: number,
  controls?: PriceControls | null,
): PriceControlAdjustment {
  const price = controls?.enabled ? controls.governmentSellPrices?.[resource] : undefined;
  // Loose comparison with null catches undefined as well, yet lets a price of 0 through as a real
  // price.
  const difference = price == null ? 0 : (price - marketPrice) * amount;
  if (price == null || difference === 0) return { adjustment: 0, isIncome: false, effectivePrice: marketPrice };
  // At a market price of 10, five units sold at 12 bring in 10, and at 8 they cost 10.
  return { adjustment: Math.abs(difference), isIncome: difference > 0, effectivePrice: price };
}

/** The treasury pays producers the whole price of their goods. */
export function getGovernmentBuyPriceAdjustment(
  resource: ResourceId,
  amount: number,
  marketPrice: number,
  controls?: PriceControls | null,
): PriceControlAdjustment {
  const price = controls?.enabled ? controls.governmentBuyPrices?.[resource] : undefined;
  if (price == null) return { adjustment: 0, isIncome: false, effectivePrice: marketPrice };
  // The market price plays no part in the cost: five units at 8 cost 40 whatever the market says.
  return { adjustment: price * amount, isIncome: false, effectivePrice: price };
}

export interface ControlledTrade {
  resourceKey: ResourceId;
  amount: number;
  marketPrice: number;
  priceControls?: PriceControls | null;
  /** The day's books and the treasury: changed in place. */
  taxBreakdown: Pick<TaxBreakdown, 'priceControlIncome' | 'priceControlExpense'>;
  resources: PerResource;
  onTreasuryChange?: (amount: number, reason: string) => void;
}

interface ControlledPrice {
  effectivePrice: number;
  /** false: the treasury could not pay, and the market price holds. */
  success: boolean;
}

/**
 * Books a settled trade. A price of 0 or an unchanged price gives an adjustment of 0, which
 * touches nothing and still succeeds.
 */
function apply(trade: ControlledTrade, settled: PriceControlAdjustment, reason: string): ControlledPrice {
  const { adjustment, isIncome, effectivePrice } = settled;
  const { taxBreakdown, resources, onTreasuryChange, marketPrice } = trade;
  // Income goes into the books only; the silver stays as it was and onTreasuryChange isn't called.
  if (isIncome) {
    taxBreakdown.priceControlIncome += adjustment;
  } else if (adjustment > 0) {
    const silver = resources.silver ?? 0;
    // All or nothing: this return comes before the first write, so a failed trade leaves treasury
    // and books alone. A treasury that holds exactly the cost can pay and drops to 0.
    if (silver < adjustment) return { effectivePrice: marketPrice, success: false };
    resources.silver = silver - adjustment;
    taxBreakdown.priceControlExpense += adjustment;
    // Called after silver and books are updated, with a negative amount because silver leaves.
    onTreasuryChange?.(-adjustment, reason);
  }
  return { effectivePrice, success: true };
}

export function applyGovernmentSellPrice(trade: ControlledTrade): ControlledPrice {
  const { resourceKey, amount, marketPrice, priceControls } = trade;
  const settled = getGovernmentSellPriceAdjustment(resourceKey, amount, marketPrice, priceControls);
  return apply(trade, settled, 'price_control_buy');
}

export function applyGovernmentBuyPrice(trade: ControlledTrade): ControlledPrice {
  const { resourceKey, amount, marketPrice, priceControls } = trade;
  const settled = getGovernmentBuyPriceAdjustment(resourceKey, amount, marketPrice, priceControls);
  return apply(trade, settled, 'price_control_sell');
}
