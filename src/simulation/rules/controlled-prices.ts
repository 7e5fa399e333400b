import type { ResourceId } from '../../content/records';
import {
  applyGovernmentBuyPrice,
  applyGovernmentSellPrice,
  type ControlledTrade,
  getGovernmentSellPriceAdjustment,
} from '../../government/price-controls';
import type { Day } from '../day';

function tradeOf(day: Day, resourceKey: ResourceId, amount: number, marketPrice: number): ControlledTrade {
  return {
    resourceKey,
    amount,
    marketPrice,
    priceControls: day.params.priceControls,
    taxBreakdown: day.taxBreakdown,
    resources: day.resources,
    onTreasuryChange: (sum, reason) => day.audit.record(sum, reason),
  };
}

export function isPlannedEconomy(day: Day): boolean {
  const { cabinetStatus, priceControls } = day.params;
  return cabinetStatus?.dominance?.panelType === 'plannedEconomy' && priceControls?.enabled === true;
}

/** What buyers pay a unit where the state sets the price. */
export function buyFromState(day: Day, id: ResourceId, amount: number, marketPrice: number): number {
  return applyGovernmentSellPrice(tradeOf(day, id, amount, marketPrice)).effectivePrice;
}

/**
 * What the army's goods cost a unit, whoever rules. Here the state is buyer and seller at once: a price above the
 * market's brings it nothing, or the treasury would fill itself.
 */
export function buyForArmy(day: Day, id: ResourceId, amount: number, marketPrice: number): number {
  const { priceControls } = day.params;
  const { isIncome, effectivePrice } = getGovernmentSellPriceAdjustment(id, amount, marketPrice, priceControls);
  return isIncome ? effectivePrice : buyFromState(day, id, amount, marketPrice);
}

/** What producers get a unit where the state sets the price. */
export function sellToState(day: Day, id: ResourceId, amount: number, marketPrice: number): number {
  return applyGovernmentBuyPrice(tradeOf(day, id, amount, marketPrice)).effectivePrice;
}
