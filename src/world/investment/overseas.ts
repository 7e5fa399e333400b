/*
 * Runs one turn of the player's buildings abroad and gathers the outcome in a single result
 * object. Closed or frozen records pass through, those whose host is gone are suspended, those in
 * a country at war with the player wait, and the rest go through the profit and tax rules. Goods,
 * money and log lines are added to the shared result on the way, so the reports and the
 * consolidation have to come after the loop.
 */
import { getBuildingName } from '../../content/buildings';
import type { PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { getStratum, getStratumName } from '../../content/strata';
import { toFiniteNumber } from '../../platform/numbers';
import { getOrCreate, indexById } from '../../platform/records';
import { spansMultipleOf } from '../day-span';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import type { Nation, NationInvestmentEffects, Organization, OverseasInvestment, ResourceAmounts } from '../records';
import { consolidateOverseasInvestments, getInvestmentCount } from './holdings';
import { getForeignInvestmentTaxRate } from './partners';
import { calculateOverseasProfit, getClosureChance } from './profit';

/** What is left of the capital when a venture is closed. */
const SALVAGE = 0.1;

interface OverseasDay {
  overseasInvestments: readonly OverseasInvestment[];
  nations: readonly Nation[];
  organizations?: readonly Organization[];
  /** Prices in the player's country. */
  marketPrices: PerResource;
  taxPolicies?: TradeTaxPolicies;
  daysElapsed: number;
  /** Days that the call stands for. */
  ticksElapsed?: number;
}

export interface OverseasDayResult {
  updatedInvestments: OverseasInvestment[];
  /**
   * Sum after the host's tax and net of losses; salvage from closed ventures is left out.
   */
  totalProfit: number;
  tariffRevenue: number;
  tariffSubsidy: number;
  /** What reaches the owners; below 0 where they lost. */
  profitByStratum: PerStratum;
  logs: string[];
  /** Goods brought to (or taken from) the hosts' markets, by nation. */
  marketChanges: Map<string, ResourceAmounts>;
  playerInventoryChanges: PerResource;
  nationInvestmentEffects: Map<string, NationInvestmentEffects>;
}

/**
 * Adds into sums in place, with a missing entry counted as 0. Amounts are signed: -3 with a factor
 * of 4 takes 12 off.
 */
function addGoods(sums: ResourceAmounts, amounts: ResourceAmounts, factor: number): void {
  for (const key in amounts) {
    const id = key as ResourceId;
    sums[id] = (sums[id] ?? 0) + (amounts[id] ?? 0) * factor;
  }
}

/** The player's strata run their buildings abroad and bring the profit home. */
export function processOverseasInvestments(question: OverseasDay): OverseasDayResult {
  const { overseasInvestments, nations, daysElapsed } = question;
  const result: OverseasDayResult = {
    updatedInvestments: [],
    totalProfit: 0,
    tariffRevenue: 0,
    tariffSubsidy: 0,
    profitByStratum: {},
    logs: [],
    marketChanges: new Map(),
    playerInventoryChanges: {},
    nationInvestmentEffects: new Map(),
  };
  const hosts = indexById(nations);
  // A set, so that several ventures in one hostile country lead to a single call of the report.
  const enemies = new Set<Nation>();
  const kept: OverseasInvestment[] = [];
  for (const investment of overseasInvestments) {
    const host = hosts.get(investment.targetNationId);
    // This test comes before the one for a missing host, so a venture that is not operating keeps
    // its record even when its host is gone.
    if (!isOpen(investment, daysElapsed)) {
      kept.push(investment);
    } else if (!host) {
      kept.push({ ...investment, status: 'suspended' });
    } else if (isHostile(host)) {
      enemies.add(host);
      kept.push(investment);
    } else {
      const updated = runVenture(question, result, investment, host);
      if (updated) kept.push(updated);
    }
  }
  for (const enemy of enemies) reportFrozenProfits(question, result, enemy);
  if (daysElapsed % 30 === 0 && result.totalProfit > 0) reportRepatriation(result);
  result.updatedInvestments = consolidateOverseasInvestments(kept);
  return result;
}

/**
 * The freeze ends on the day it names: with frozenUntil 20, day 19 is still closed and day 20 is
 * open.
 */
const isOpen = ({ status, frozenUntil }: OverseasInvestment, day: number): boolean =>
  status === 'operating' && !(toFiniteNumber(frozenUntil) > day);

const isHostile = ({ isAtWar, warTarget }: Nation): boolean => Boolean(isAtWar) && warTarget === 'player';

export const getVentureOwner = ({ ownerStratum }: OverseasInvestment): StratumId => ownerStratum || 'capitalist';

/** The ventures that earn something these days. */
export function listWorkingVentures(
  ventures: readonly OverseasInvestment[],
  nations: readonly Nation[],
  day: number,
): OverseasInvestment[] {
  const closed = new Set(nations.filter(isHostile).map(({ id }) => id));
  return ventures.filter((venture) => isOpen(venture, day) && !closed.has(venture.targetNationId));
}

/** A war may last for years: one line when it begins, and one a month. */
function reportFrozenProfits(
  { daysElapsed, ticksElapsed = 1 }: OverseasDay,
  { logs }: OverseasDayResult,
  enemy: Nation,
) {
  // For a war begun on day 100, day 101 gives 0 and day 131 gives 30. A span is tested in place of
  // the single day, so that a call standing for several days does not step over a multiple.
  const warDay = daysElapsed - (enemy.warStartDay ?? 0) - 1;
  if (spansMultipleOf(30, warDay - ticksElapsed, warDay)) {
    logs.push(`⚠️ 与 ${enemy.name} 处于战争状态，海外投资利润被冻结`);
  }
}

function reportRepatriation({ logs, totalProfit, profitByStratum }: OverseasDayResult): void {
  logs.push(`💰 海外投资本月利润汇回: ${totalProfit.toFixed(1)} 银币`);
  // Salvage is included here but not in the total, so these lines can add up to more. Strata with
  // a loss get no line.
  for (const id in profitByStratum) {
    const profit = profitByStratum[id as StratumId] ?? 0;
    if (profit > 0) logs.push(`  • ${getStratumName(id)}阶层: +${profit.toFixed(1)}`);
  }
}

/** Undefined: the owners have closed it. */
function runVenture(
  { organizations, marketPrices, taxPolicies, daysElapsed, ticksElapsed = 1 }: OverseasDay,
  result: OverseasDayResult,
  investment: OverseasInvestment,
  host: Nation,
): OverseasInvestment | undefined {
  // Gives one building for one day, to be scaled below. A market price of 0 stands, since the base
  // price replaces just a missing one.
  const day = calculateOverseasProfit(investment, host, (id) => marketPrices[id] ?? getResourceBasePrice(id), {
    taxPolicies,
    organizations,
    daysElapsed,
    partnerNation: host,
  });
  const count = getInvestmentCount(investment);
  const factor = count * ticksElapsed;
  const owner = getVentureOwner(investment);
  const { profitByStratum } = result;
  addGoods(
    getOrCreate(result.marketChanges, host.id, () => ({})),
    day.localResourceChanges,
    factor,
  );
  addGoods(result.playerInventoryChanges, day.homeResourceChanges, factor);

  const profit = day.profit * factor;
  const { rate } = getForeignInvestmentTaxRate({ nation: host, organizations, daysElapsed });
  // A loss is not taxed. At a rate of 0.25, a profit of 200 leaves 150 to the owners, while -80
  // reaches them whole.
  const tax = Math.max(0, profit) * rate;
  const repatriated = profit - tax;
  const old = investment.operatingData;
  const lossDays = repatriated <= 0 ? toFiniteNumber(old?.consecutiveLossDays) + 1 : 0;
  // Breaking exactly even also lengthens the streak. With 40 loss days, a profit of -20 and a
  // capital of 1000, the chance is 0.01 + 0.05 + 0.02 = 0.08.
  const closureChance = getClosureChance(lossDays, profit, investment.investmentAmount);
  if (closureChance > 0 && Math.random() < closureChance) {
    const ownerName = getStratum(owner)?.name ?? '业主';
    const buildingName = getBuildingName(investment.buildingId);
    result.logs.push(`📉 由于长期入不敷出（${lossDays}天），${ownerName}决定关闭在 ${host.name} 的 ${buildingName}。`);
    // The return below keeps the last result out of the totals; the owners get the salvage
    // instead, 100 from a capital of 1000.
    profitByStratum[owner] = (profitByStratum[owner] ?? 0) + SALVAGE * toFiniteNumber(investment.investmentAmount);
    return undefined;
  }

  result.totalProfit += repatriated;
  result.tariffRevenue += day.tariffRevenue * factor;
  result.tariffSubsidy += day.tariffSubsidy * factor;
  profitByStratum[owner] = (profitByStratum[owner] ?? 0) + repatriated;

  const effects = getOrCreate(result.nationInvestmentEffects, host.id, () => ({
    totalWages: 0,
    profitsExtracted: 0,
    localReinvestment: 0,
    taxRetained: 0,
  }));
  // An estimate from profit and capital: 200 and 5000 give 60 + 5 = 65, while -100 and 5000 would
  // give -25 and are raised to 0.
  effects.totalWages += Math.max(0, 0.3 * profit + 0.001 * toFiniteNumber(investment.investmentAmount));
  effects.profitsExtracted += Math.max(0, repatriated);
  effects.taxRetained += tax;

  // Values of day are for one building and need the count; repatriated and tax already hold count
  // and days, so they are divided by ticksElapsed.
  return {
    ...investment,
    ...(investment.frozen ? { frozen: false } : {}),
    dailyProfit: day.profit * count,
    // The screens show what a day brings, however many days this turn stood for.
    operatingData: {
      outputValue: day.outputValue * count,
      inputCost: day.inputCost * count,
      wageCost: day.wageCost * count,
      businessTaxCost: day.businessTaxCost * count,
      transportCost: day.transportCost * count,
      tariffCost: day.tariffCost * count,
      tariffRevenue: day.tariffRevenue * count,
      tariffSubsidy: day.tariffSubsidy * count,
      profit: day.profit * count,
      repatriatedProfit: repatriated / ticksElapsed,
      retainedProfit: tax / ticksElapsed,
      effectiveTaxRate: rate,
      decisions: day.decisions,
      consecutiveLossDays: lossDays,
      laborShortage: day.inputAvailable ? 0 : 1,
      frozenProfit: toFiniteNumber(old?.frozenProfit),
    },
  };
}
