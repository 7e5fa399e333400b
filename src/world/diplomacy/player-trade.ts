/*
 * Lets computer nations strike random deals with the player's market. Each nation that passes the
 * dice and the entry checks gets one proposed deal, which must then suit the nation and be covered
 * by the seller's stock. Only after that are the records changed in place: the player's stock and
 * silver, the nation's wealth, inventory, price and relation, the export or import books, and the
 * log. A deal that is turned down leaves no trace.
 */
import type { PerBuilding, PerResource, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { drawWhole, pickOne } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import { applySilverChange } from '../../war/war-losses';
import { getNationEconomicScale, getNationTreasury } from '../economy/metrics';
import type { DiplomacyOrganizationsState, Nation } from '../records';
import { getSharedOrganizationBonus } from './organizations';
import { clampRelation } from './relations';
import { changeNationInventory, updateNationResourcePrice } from './trade';

export interface TradeTaxPolicies {
  resourceTaxRates?: PerResource;
  exportTariffMultipliers?: PerResource;
  importTariffMultipliers?: PerResource;
  /** Older rates for both directions. */
  resourceTariffMultipliers?: PerResource;
}

type DemandBreakdown = PerResource<{ buildings: PerBuilding; pop: number; exports?: number }>;
type SupplyBreakdown = PerResource<{ buildings: PerBuilding; imports: number }>;

const GOODS = ['food', 'wood', 'stone', 'iron'] as const satisfies readonly ResourceId[];

/**
 * The direction is seen from the player: an export leaves the player's stock and goes to the
 * nation.
 */
interface Deal {
  tradeType: 'export' | 'import';
  resourceKey: ResourceId;
  quantity: number;
  baseValue: number;
  /** Silver for the treasury; below 0 when the good is subsidised. */
  tariff: number;
}

/** Now and then a nation buys from the player's market or sells to it. Changes the nations, the stocks and the books. */
export function processAIPlayerTrade(
  nations: readonly Nation[],
  day: number,
  resources: PerResource,
  market: { prices?: PerResource } | undefined,
  logs: string[],
  taxPolicies: TradeTaxPolicies | undefined,
  organizations: Pick<DiplomacyOrganizationsState, 'organizations'> | undefined,
  onTreasuryChange: ((change: number, reason: string) => void) | undefined,
  demandBreakdown: DemandBreakdown,
  supplyBreakdown: SupplyBreakdown,
): void {
  for (const nation of nations) {
    // The dice come first, so the checks run for about one nation in 200 per call.
    if (Math.random() >= 0.005 || !wantsToTrade(nation)) continue;
    // The market is open only while the end day is still ahead; on that day itself taxes apply
    // again.
    const isOpenMarket = toFiniteNumber(nation.openMarketUntil) > day;
    const { tariffDiscount } = getSharedOrganizationBonus(organizations, 'player', nation.id);
    const deal = proposeDeal(market?.prices, isOpenMarket ? undefined : taxPolicies, tariffDiscount);
    const { tradeType, resourceKey, quantity, baseValue, tariff } = deal;
    const isExport = tradeType === 'export';
    // Both checks must stay ahead of the changes below, which subtract the quantity without
    // looking at the stock again.
    if (!(isExport ? canBuy(nation, deal, resources) : canSell(nation, deal))) continue;

    // Signed as the player's stock sees it: an export of 20 is -20 here and +20 in the nation's
    // inventory.
    const inward = isExport ? -quantity : quantity;
    resources[resourceKey] = toFiniteNumber(resources[resourceKey]) + inward;
    applySilverChange(resources, tariff, 'ai_trade_tariff', onTreasuryChange);
    // The nation bears the tariff in both directions. With a value of 100 and a tariff of 10 it
    // loses 110 as buyer and gains 90 as seller.
    nation.wealth = Math.max(0, nation.wealth + (isExport ? -baseValue : baseValue) - tariff);
    changeNationInventory(nation, resourceKey, -inward);
    updateNationResourcePrice(nation, resourceKey, market?.prices, 0.02);
    if (isExport) {
      demandBreakdown[resourceKey] ??= { buildings: {}, pop: 0, exports: 0 };
      // An entry that already exists may lack exports, since that field is optional, so it counts
      // from 0.
      demandBreakdown[resourceKey].exports = (demandBreakdown[resourceKey].exports ?? 0) + quantity;
    } else {
      supplyBreakdown[resourceKey] ??= { buildings: {}, imports: 0 };
      supplyBreakdown[resourceKey].imports += quantity;
    }
    // A nation without a relation starts from 50 and so ends at 52.
    nation.relation = clampRelation(toFiniteNumber(nation.relation, 50) + 2);
    const { id: nationId, name: nationName } = nation;
    const report = { nationId, nationName, tradeType, resourceKey, quantity, baseValue, tariff, isOpenMarket };
    logs.push(`AI_TRADE_EVENT:${JSON.stringify(report)}`);
  }
}

/**
 * The relation must be at least 40; a missing one counts as 50 and passes.
 */
function wantsToTrade(nation: Nation): boolean {
  return (
    !nation.isAtWar &&
    toFiniteNumber(nation.relation, 50) >= 40 &&
    getNationTreasury(nation, 200) >= 180 &&
    getNationEconomicScale(nation, 500) >= 450
  );
}

/** Without tax policies the deal is free of tax and tariff. */
function proposeDeal(prices: PerResource | undefined, taxes: TradeTaxPolicies | undefined, discount: number): Deal {
  const tradeType = Math.random() < 0.5 ? 'export' : 'import';
  const resourceKey = pickOne(GOODS);
  // Only a missing price falls through to the base price and then to 1; a market price of 0
  // stands.
  const price = prices?.[resourceKey] ?? RESOURCES[resourceKey].basePrice ?? 1;
  const quantity = drawWhole(10, 49);
  const baseValue = quantity * price;
  const ownTariffs = tradeType === 'export' ? taxes?.exportTariffMultipliers : taxes?.importTariffMultipliers;
  // A rate for the direction wins over the older shared one, even when it is 0.
  const tariffRate = ownTariffs?.[resourceKey] ?? taxes?.resourceTariffMultipliers?.[resourceKey] ?? 0;
  // The discount lowers the tariff but not the tax. Tax 0.1, tariff 0.2 and discount 0.5 give 0.2,
  // so goods worth 57 yield 11 silver after rounding down.
  const rate = (taxes?.resourceTaxRates?.[resourceKey] ?? 0) + tariffRate * (1 - discount);
  return { tradeType, resourceKey, quantity, baseValue, tariff: Math.floor(baseValue * rate) };
}

/** The goods are worth half as much again to the nation as they cost here. */
function canBuy(nation: Nation, { resourceKey, quantity, baseValue, tariff }: Deal, resources: PerResource): boolean {
  const cost = baseValue + tariff;
  // The first test holds while the tariff is under half the value: at 100, a tariff of 49 passes
  // and 50 fails. Free goods fail too, as 0 is not above 0.
  return 1.5 * baseValue > cost && (resources[resourceKey] ?? 0) >= quantity && nation.wealth >= cost;
}

/**
 * What the nation keeps after the tariff must exceed 60% of the value, so at 100 a tariff of 39
 * passes and 40 fails. Either a sufficient treasury or a sufficient economy will do, but the goods
 * must be in its inventory.
 */
function canSell(nation: Nation, { resourceKey, quantity, baseValue, tariff }: Deal): boolean {
  const ownCost = 0.6 * baseValue;
  const isBigEnough = getNationTreasury(nation, 200) >= ownCost || getNationEconomicScale(nation, 500) >= baseValue;
  return baseValue - tariff > ownCost && isBigEnough && (nation.inventory?.[resourceKey] ?? 0) >= quantity;
}
