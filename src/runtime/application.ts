import type { PerResource } from '../content/records';
import type { GameEvent } from '../events/records';
import type { SimulationResult } from '../simulation/contract';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import type { TreasuryLedgerEntry } from '../state/treasury-log';
import type { PreparedDay } from './day-input';
import type { LoopMemory } from './loop-memory';

/**
 * One day's result on its way into the game. The steps work one after another on `next`, and everything
 * is written at once at the end: a step that fails leaves the game as it was.
 */
export interface DayApplication {
  /** The day that was computed. */
  readonly day: number;
  readonly store: GameStore;
  readonly prepared: PreparedDay;
  readonly result: SimulationResult;
  readonly memory: LoopMemory;
  /** The game as it stands now, the player's latest moves included. */
  readonly game: GameState;
  /**
   * The game as the steps so far have left it. It will be written as it is: what a step sets in the store itself is lost.
   * `next.resources` is the same record as `resources`.
   */
  readonly next: GameState;
  /** The stocks to be written; `silver` is the treasury. */
  readonly resources: PerResource;
  /** Every movement of the treasury with its reason. */
  readonly ledger: TreasuryLedgerEntry[];
  /** Lines for the game log, in the order in which they happened. */
  readonly logs: string[];
  /** Questions for the player, in order. They are put when the day is written; the answers act on the newest game. */
  readonly dialogs: GameEvent[];
}

/** What a change of a stock really comes to: nobody takes more than there is. */
export const limitToStock = (stock: number, amount: number): number =>
  Number.isFinite(amount) ? Math.max(-stock, amount) : 0;

/** Moves silver or goods and books what happened to the treasury. Returns what really moved. */
export function changeStock(
  { resources, ledger }: DayApplication,
  id: keyof PerResource,
  amount: number,
  reason: string,
): number {
  const stock = resources[id] ?? 0;
  const changed = limitToStock(stock, amount);
  if (changed === 0) return 0;
  resources[id] = stock + changed;
  if (id === 'silver') ledger.push({ amount: changed, reason, meta: { source: 'game_loop' } });
  return changed;
}
