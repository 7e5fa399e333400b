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
  /** Milliseconds of each part of taking a day over, and `_total`. */
  __APPLY_SECTIONS?: Record<string, number>;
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

/** Nothing while nobody looks; else what to call at the end of each section. */
export function measureSections(): ((section: string) => void) | undefined {
  if (!perfWindow.__PERF_LOG) return undefined;
  const sections: Record<string, number> = { _total: 0 };
  perfWindow.__APPLY_SECTIONS = sections;
  let last = performance.now();
  return (section) => {
    const now = performance.now();
    sections[section] = (sections[section] ?? 0) + now - last;
    sections._total = (sections._total ?? 0) + now - last;
    last = now;
  };
}
