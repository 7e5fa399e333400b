/*
 * Estimates what one building earns its owner in a day. Goods made and goods used are valued at
 * market prices, then the wages of everyone but the owner and the business tax are taken off.
 * Missing buildings, prices and wages have fallbacks, so a caller gets a full estimate even with
 * little data.
 */
import type {
  BuildingDefinition,
  EffectiveBuildingConfig,
  PerResource,
  ResourceId,
  StratumId,
} from '../content/records';
import { getResource } from '../content/resources';
import { getBusinessTaxRate } from '../content/taxes';
import { clampFinite } from '../platform/numbers';
import type { BuildingProfitEstimate, MarketPrices, ProfitTaxes } from './records';

/** What a worker costs where no wage is known. */
const UNKNOWN_WAGE = 0.1;

type ProfitableBuilding = Partial<Pick<BuildingDefinition, 'id' | 'owner' | 'input' | 'output' | 'jobs'>> &
  Partial<EffectiveBuildingConfig>;

/** Silver a day that one building earns its owner, whose own work costs nothing. */
export function calculateBuildingProfit(
  building: ProfitableBuilding | null | undefined,
  market: MarketPrices = {},
  taxPolicies: ProfitTaxes = {},
  { taxEfficiency = 1 }: { taxEfficiency?: number } = {},
): BuildingProfitEstimate {
  const estimate: BuildingProfitEstimate = { profit: 0, outputValue: 0, inputValue: 0, wageCost: 0, businessTax: 0 };
  if (!building) return estimate;
  const sumValue = (goods: PerResource | undefined, unknownFactor: number): number => {
    let value = 0;
    for (const key in goods) {
      const id = key as ResourceId;
      // Silver is the money itself and so is worth 1. A known price is used even when it is 0;
      // only a missing one falls back to the base price, or to 1 without that, times the factor.
      const price = id === 'silver' ? 1 : (market.prices?.[id] ?? (getResource(id)?.basePrice || 1) * unknownFactor);
      value += (goods[id] ?? 0) * price;
    }
    return value;
  };
  // Unknown prices are taken pessimistically: a good with base price 4 sells for 2 here but costs
  // 6 as an input below.
  estimate.outputValue = sumValue(building.output, 0.5);
  estimate.inputValue = sumValue(building.input, 1.5);
  for (const key in building.jobs) {
    const role = key as StratumId;
    if (role !== building.owner) {
      estimate.wageCost += (building.jobs[role] ?? 0) * (market.wages?.[role] ?? UNKNOWN_WAGE);
    }
  }
  const rate = getBusinessTaxRate(building.id ?? '', taxPolicies.businessTaxRates);
  // A rate from 0 up is a share of the output's value, while a negative one is a sum of silver
  // that doesn't grow with output. The result is then negative too, so subtracting it below raises
  // the profit.
  estimate.businessTax = rate >= 0 ? estimate.outputValue * rate : rate * clampFinite(taxEfficiency, 0, 1, 1);
  estimate.profit = estimate.outputValue - estimate.inputValue - estimate.businessTax - estimate.wageCost;
  return estimate;
}
