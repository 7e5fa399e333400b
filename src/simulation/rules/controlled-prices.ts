import type { ResourceId } from '../../content/records';
import {
  applyGovernmentBuyPrice,
  applyGovernmentSellPrice,
  type ControlledTrade,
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

/** What producers get a unit where the state sets the price. */
export function sellToState(day: Day, id: ResourceId, amount: number, marketPrice: number): number {
  return applyGovernmentBuyPrice(tradeOf(day, id, amount, marketPrice)).effectivePrice;
}
