import type { BuildingId, ResourceId } from '../../content/records';
import { getResource } from '../../content/resources';
import { toFiniteNumber } from '../../platform/numbers';
import type { ReductionReason } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import { formatRate } from '../kit/format';

/**
 * What all buildings of a kind brought on the last day whose books are closed. `amount` is what they make at full
 * work; before their first books they are judged by the places taken, `staffing` from 0 to 1.
 */
export function getDailyOutput(
  id: BuildingId,
  resource: ResourceId,
  amount: number,
  staffing: number,
  { market, buildingFinancialData }: Pick<GameState, 'market' | 'buildingFinancialData'>,
): number {
  // Homes and barracks have room, whoever works there.
  if (getResource(resource)?.type === 'virtual') return amount;
  const books = buildingFinancialData[id];
  if (!books) return amount * staffing;
  // Silver goes to the owners: no market counts it. Books from older saves don't either.
  if (resource === 'silver') return toFiniteNumber(books.silverOutput, amount * books.actualMultiplier);
  return market.supplyBreakdown?.[resource]?.buildings[id] ?? 0;
}

/**
 * Whether buildings of a kind worked less than their bonuses, `multiplier`, allow. Their output alone doesn't tell:
 * luck changes it from day to day. Before their first books the places taken, `staffing`, decide.
 */
export function isWorkCut(
  id: BuildingId,
  multiplier: number,
  staffing: number,
  { buildingFinancialData }: Pick<GameState, 'buildingFinancialData'>,
): boolean {
  const books = buildingFinancialData[id];
  if (!books) return staffing < 0.99;
  // Upgraded buildings that lack their goods work in full, but like plain ones.
  return books.actualMultiplier / multiplier < 0.99 || books.reductionReasons.some(({ type }) => type === 'resource');
}

/** Why buildings worked less than they could. */
export const nameReductions = (reasons: readonly ReductionReason[]): string[] =>
  reasons.map(({ label, factor }) => `${label} (${formatRate(factor)})`);
