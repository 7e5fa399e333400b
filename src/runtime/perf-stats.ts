import type { SimulationResult } from '../simulation/contract';
import type { GameState } from '../state/game-state';

/** What the last day cost, in milliseconds, and how much there was to do. */
export interface PerfStats {
  day: number;
  totalMs: number;
  simMs: number;
  applyMs: number;
  otherMs: number;
  nations: number;
  overseas: number;
  foreign: number;
  /** Parts of the simulation. */
  sections: Readonly<Record<string, number>> | null;
}

interface PerfWindow {
  /** The developer's switch. */
  __PERF_LOG?: boolean;
  __PERF_STATS?: PerfStats;
}

export const perfWindow = globalThis as PerfWindow;

export function publishPerfStats(game: GameState, result: SimulationResult, simMs: number, applyMs: number): void {
  if (!perfWindow.__PERF_LOG) return;
  const { totalMs: ownMs = simMs, sections = null } = result._perf ?? {};
  perfWindow.__PERF_STATS = {
    day: game.daysElapsed,
    totalMs: simMs + applyMs,
    simMs,
    applyMs,
    // The way to the worker and back.
    otherMs: Math.max(0, simMs - ownMs),
    nations: game.nations.length,
    overseas: game.overseasInvestments.length,
    foreign: game.foreignInvestments.length,
    sections,
  };
}
