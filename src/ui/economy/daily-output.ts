import type { BuildingId, ResourceId } from '../../content/records';
import { getResource } from '../../content/resources';
import type { GameState } from '../../state/game-state';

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
  // Silver goes to the owners: no market counts it.
  if (resource === 'silver') return amount * books.actualMultiplier;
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
  return (books ? books.actualMultiplier / multiplier : staffing) < 0.99;
}
