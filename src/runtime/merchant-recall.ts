import type { MerchantState } from '../simulation/contract';
import { isAlive } from '../world/existence';
import type { Nation } from '../world/records';

/** Nobody trades with a nation that is gone: its merchants are free again, and what was on its way is lost. */
export function recallMerchants(merchantState: MerchantState, nations: readonly Nation[]): MerchantState {
  const partners = new Set<string>();
  for (const nation of nations) if (isAlive(nation)) partners.add(nation.id);
  const { merchantAssignments, pendingTrades } = merchantState;
  const assignments = Object.entries(merchantAssignments);
  const kept = assignments.filter(([id]) => partners.has(id));
  const underWay = pendingTrades.filter(({ partnerId }) => !partnerId || partners.has(partnerId));
  if (kept.length === assignments.length && underWay.length === pendingTrades.length) return merchantState;
  return { ...merchantState, merchantAssignments: Object.fromEntries(kept), pendingTrades: underWay };
}
