/*
 * Cuts the operating foreign holdings in one kind of building down to a maximum count and leaves
 * other entries alone. The order of the list is kept, and the same array comes back when nothing
 * is in excess.
 */
import type { BuildingId } from '../content/records';
import { sanitizeAmount } from '../platform/numbers';
import { scaleInvestmentCount } from '../world/investment/foreign';
import { getInvestmentCount } from '../world/investment/holdings';
import type { ForeignInvestment } from '../world/records';

/** Foreigners lose shares in what no longer stands, the newest first. */
export function trimForeignInvestments(
  investments: ForeignInvestment[],
  buildingId: BuildingId,
  maxCount: number,
): ForeignInvestment[] {
  const isAffected = (investment: ForeignInvestment): boolean =>
    investment.buildingId === buildingId && investment.status === 'operating';
  let excess =
    investments.filter(isAffected).reduce((sum, investment) => sum + getInvestmentCount(investment), 0) -
    sanitizeAmount(maxCount);
  if (excess <= 0) return investments;
  const kept: ForeignInvestment[] = [];
  // Later entries count as newer. Holdings of 3 and then 4 with a maximum of 5 have an excess of
  // 2: the later one shrinks to 2 and the earlier keeps its 3.
  for (const investment of investments.toReversed()) {
    const removed = isAffected(investment) ? Math.min(excess, getInvestmentCount(investment)) : 0;
    excess -= removed;
    const left = getInvestmentCount(investment) - removed;
    if (removed === 0) kept.push(investment);
    else if (left > 0) kept.push(scaleInvestmentCount(investment, left));
  }
  return kept.toReversed();
}
