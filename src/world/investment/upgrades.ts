/*
 * Lets owners of buildings across the border raise them one level at a time, when a random draw,
 * their wealth and the expected return allow it. Both exported functions take their records in
 * order through the same planning step and hand it a callback for the owner's means and prices,
 * which runs only once the cheap checks have passed. What earlier upgrades in the same call cost
 * is held back from later ones of that owner. The records passed in stay unchanged; new ones go
 * back to the caller together with the costs.
 */
import { getBuildingEffectiveConfig, getMaxUpgradeLevel, getUpgradeCost } from '../../content/building-upgrades';
import { getBuilding } from '../../content/buildings';
import type { BuildingId, PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { debugLog } from '../../platform/debug';
import { sumValues, toFiniteNumber } from '../../platform/numbers';
import type { ForeignInvestment, Nation, OverseasInvestment } from '../records';
import { consolidateForeignInvestments, consolidateOverseasInvestments, getInvestmentCount } from './holdings';
import { estimateBuildingDailyProfit } from './profit';

const MIN_DAYS_BETWEEN = 60;
const CHANCE = 0.03;
const MIN_WEALTH = 10_000;
/** A year. */
const MIN_RETURN = 0.05;

interface InvestmentUpgrade {
  investmentId: string;
  /**
   * Position in the list that was passed in; the returned list has been through consolidation and
   * need not match it.
   */
  investmentIndex: number;
  buildingId: BuildingId;
  fromLevel: number;
  toLevel: number;
  cost: number;
  /** A day. */
  profitGain: number;
  /** A year, as a fraction. */
  roi: number;
}

type OverseasUpgrade = InvestmentUpgrade & { ownerStratum: StratumId; targetNationId: string };
type ForeignUpgrade = InvestmentUpgrade & { ownerNationId: string };

interface Purse {
  wealth: number;
  /** Share of it that one upgrade may cost. */
  maxShare: number;
  getPrice: (id: ResourceId) => number;
  /** Prices at which the building sells. */
  hostPrices: PerResource | undefined;
}

/** Now and then owners who can afford it improve their buildings, where that pays. */
function planUpgrade(
  investment: OverseasInvestment | ForeignInvestment,
  index: number,
  day: number,
  openPurse: () => Purse,
): {
  upgrade: InvestmentUpgrade;
  changes: { upgradeLevel: number; lastUpgradeDay: number; dailyProfit: number };
} | null {
  const { buildingId, status, lastUpgradeDay = 0, upgradeLevel: fromLevel = 0 } = investment;
  // The draw comes last, so records still within their 60 days don't use one up. Of those that
  // reach it about 3 in 100 go on, which takes some 33 calls on average.
  if (status !== 'operating' || day - lastUpgradeDay < MIN_DAYS_BETWEEN || Math.random() > CHANCE) return null;
  const building = getBuilding(buildingId);
  if (!building || fromLevel >= getMaxUpgradeLevel(buildingId)) return null;
  const { wealth, maxShare, getPrice, hostPrices } = openPurse();
  if (wealth < MIN_WEALTH) return null;

  const toLevel = fromLevel + 1;
  const goods = getUpgradeCost(buildingId, toLevel);
  const count = getInvestmentCount(investment);
  // Silver in the cost is money and counts 1 apiece: 200 silver and 10 units of a good at 3 make
  // 230 a building, 460 for a record of two.
  const cost = sumValues(goods, (id) => (id === 'silver' ? 1 : getPrice(id))) * count;
  // All buildings of a record go up together or not at all, so the limit is held against the cost
  // of the whole record.
  if (!goods || cost > wealth * maxShare) return null;
  // Both levels are estimated at the same prices, so the gain comes from the level alone and not
  // from a price that moved since the last processing.
  const estimate = (level: number): number =>
    estimateBuildingDailyProfit(getBuildingEffectiveConfig(building, level), hostPrices) * count;
  const dailyProfit = estimate(toLevel);
  const profitGain = dailyProfit - estimate(fromLevel);
  // A gain of 2 a day for 10,000 returns 730 a year, or 0.073, and passes; a gain of 1 gives
  // 0.0365 and doesn't.
  const roi = (profitGain * 365) / cost;
  if (profitGain <= 0 || roi < MIN_RETURN) return null;
  return {
    upgrade: {
      investmentId: investment.id,
      investmentIndex: index,
      buildingId,
      fromLevel,
      toLevel,
      cost,
      profitGain,
      roi,
    },
    changes: { upgradeLevel: toLevel, lastUpgradeDay: day, dailyProfit },
  };
}

/**
 * The building's name follows `who` directly, so callers end it with their own verb and a space.
 */
function reportUpgrade(
  kind: string,
  who: string,
  { buildingId, fromLevel, toLevel, cost, roi }: InvestmentUpgrade,
): void {
  const what = `${getBuilding(buildingId)?.name} Lv${fromLevel} → Lv${toLevel}`;
  debugLog('overseas', `🏭 [${kind}] ${who}${what}，花费 ${cost.toFixed(0)}，预计ROI ${(roi * 100).toFixed(1)}%`);
}

interface OverseasUpgradeQuestion {
  overseasInvestments: readonly OverseasInvestment[];
  nations: readonly Nation[];
  classWealth: PerStratum;
  /** Prices in the player's country. */
  marketPrices: PerResource;
  daysElapsed: number;
}

/** The player's strata improve their buildings abroad. */
export function processOverseasInvestmentUpgrades(question: OverseasUpgradeQuestion): {
  updatedInvestments: OverseasInvestment[];
  upgrades: OverseasUpgrade[];
  /** What the owners spent, below 0. */
  wealthChanges: PerStratum;
} {
  const { overseasInvestments, nations, classWealth, marketPrices, daysElapsed } = question;
  const upgrades: OverseasUpgrade[] = [];
  // Also read back by the purse below, so the order of the list decides whose upgrade is paid for
  // first.
  const wealthChanges: PerStratum = {};
  const updated = overseasInvestments.map((investment, index) => {
    const { targetNationId, ownerStratum = 'capitalist' } = investment;
    const plan = planUpgrade(investment, index, daysElapsed, () => {
      const host = nations.find(({ id }) => id === targetNationId);
      // After an upgrade for 20,000 out of 100,000, the stratum's next one may cost 16,000, a
      // fifth of the 80,000 left.
      return {
        wealth: toFiniteNumber(classWealth[ownerStratum]) + (wealthChanges[ownerStratum] ?? 0),
        maxShare: 0.2,
        // With || a price of 0 counts as 1 too, so no good comes free.
        getPrice: (id) => marketPrices[id] || 1,
        hostPrices: host?.market?.prices ?? host?.prices,
      };
    });
    if (!plan) return investment;
    const { upgrade, changes } = plan;
    wealthChanges[ownerStratum] = (wealthChanges[ownerStratum] ?? 0) - upgrade.cost;
    upgrades.push({ ...upgrade, ownerStratum, targetNationId });
    const host = nations.find(({ id }) => id === targetNationId);
    reportUpgrade('海外升级', `${ownerStratum} 升级 ${host?.name ?? '海外'} 的 `, upgrade);
    return { ...investment, ...changes };
  });
  return { updatedInvestments: consolidateOverseasInvestments(updated), upgrades, wealthChanges };
}

interface ForeignUpgradeQuestion {
  foreignInvestments: readonly ForeignInvestment[];
  nations: readonly Nation[];
  playerMarket: { prices?: PerResource };
  daysElapsed: number;
}

/** Foreign owners improve their buildings in the player's country. */
export function processForeignInvestmentUpgrades(question: ForeignUpgradeQuestion): {
  updatedInvestments: ForeignInvestment[];
  upgrades: ForeignUpgrade[];
} {
  const { foreignInvestments, nations, playerMarket, daysElapsed } = question;
  const upgrades: ForeignUpgrade[] = [];
  // Spending by nation within this call. It isn't returned; each entry of `upgrades` names its
  // owner and cost.
  const spent = new Map<string, number>();
  const updated = foreignInvestments.map((investment, index) => {
    const { ownerNationId } = investment;
    const owner = nations.find(({ id }) => id === ownerNationId);
    const plan = planUpgrade(investment, index, daysElapsed, () => {
      const prices = owner?.market?.prices ?? owner?.prices;
      return {
        wealth: toFiniteNumber(owner?.wealth) - (spent.get(ownerNationId) ?? 0),
        maxShare: 0.3,
        // The owner buys at the prices of its own country; a missing or zero price gives way to
        // the player's market, then to the base price.
        getPrice: (id) => prices?.[id] || playerMarket.prices?.[id] || getResourceBasePrice(id),
        hostPrices: playerMarket.prices,
      };
    });
    if (!plan) return investment;
    const { upgrade, changes } = plan;
    spent.set(ownerNationId, (spent.get(ownerNationId) ?? 0) + upgrade.cost);
    upgrades.push({ ...upgrade, ownerNationId });
    reportUpgrade('外资升级', `${owner?.name ?? '外国'} 升级 `, upgrade);
    return { ...investment, ...changes };
  });
  return { updatedInvestments: consolidateForeignInvestments(updated), upgrades };
}
