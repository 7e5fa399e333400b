import type { BuildingId } from '../content/records';
import { sanitizeAmount } from '../platform/numbers';
import type { ForeignInvestment, InvestmentOperatingData } from '../world/records';

const SCALED_DATA = [
  'outputValue',
  'inputCost',
  'wageCost',
  'businessTaxCost',
  'transportCost',
  'tariffCost',
  'tariffRevenue',
  'tariffSubsidy',
  'taxPaid',
  'profitRepatriated',
  'theoreticalProfit',
  'profit',
] as const satisfies readonly (keyof InvestmentOperatingData)[];

const countOf = ({ count }: ForeignInvestment): number => (count > 0 ? count : 1);

/** The same investment with fewer buildings, its figures in proportion. */
export function scaleInvestmentCount(investment: ForeignInvestment, newCount: number): ForeignInvestment {
  const count = sanitizeAmount(newCount);
  const old = countOf(investment);
  if (count >= old) return { ...investment, count };
  const scale = <T>(value: T): T =>
    (typeof value === 'number' && Number.isFinite(value) ? value * (count / old) : value) as T;
  const operatingData = { ...investment.operatingData };
  for (const field of SCALED_DATA)
    if (operatingData[field] !== undefined) operatingData[field] = scale(operatingData[field]);
  return {
    ...investment,
    count,
    investmentAmount: scale(investment.investmentAmount),
    dailyProfit: scale(investment.dailyProfit),
    jobsProvided: scale(investment.jobsProvided),
    operatingData,
  };
}

/** Foreigners lose shares in what no longer stands, the newest first. */
export function trimForeignInvestments(
  investments: ForeignInvestment[],
  buildingId: BuildingId,
  maxCount: number,
): ForeignInvestment[] {
  const isAffected = (investment: ForeignInvestment): boolean =>
    investment.buildingId === buildingId && investment.status === 'operating';
  let excess =
    investments.filter(isAffected).reduce((sum, investment) => sum + countOf(investment), 0) - sanitizeAmount(maxCount);
  if (excess <= 0) return investments;
  const kept: ForeignInvestment[] = [];
  for (const investment of investments.toReversed()) {
    const removed = isAffected(investment) ? Math.min(excess, countOf(investment)) : 0;
    excess -= removed;
    const left = countOf(investment) - removed;
    if (removed === 0) kept.push(investment);
    else if (left > 0) kept.push(scaleInvestmentCount(investment, left));
  }
  return kept.toReversed();
}
