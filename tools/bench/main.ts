// What a day, a save and a load cost: `npm run bench`. A fixed loop runs beside it, so that figures of different machines compare.
import { applySimulationResult } from '../../src/runtime/apply-result';
import { getLoopMemory } from '../../src/runtime/current-memory';
import { prepareDay } from '../../src/runtime/day-input';
import { simulateTick } from '../../src/simulation/simulate-tick';
import { compactSavePayload } from '../../src/state/compaction';
import type { GameStore } from '../../src/state/game-store';
import { restoreGame } from '../../src/state/restore-game';
import { buildSavePayload, mergeSaveShards, splitSaveIntoShards } from '../../src/state/save-format';
import { startCountry } from '../play/game';
import { startLateGame } from './late-game';

/**
 * Only these days are counted; the warm-up comes on top, so 1700 days are played by default.
 */
const DAYS = Number(process.env.BENCH_DAYS ?? 1500);
const WARM_UP = 200;

const sum = (times: readonly number[]): number => times.reduce((all, time) => all + time, 0);
/**
 * Expects ascending times. Of 1500, a share of 0.99 picks index 1485; an empty list gives 0.
 */
const at = (sorted: readonly number[], share: number): number => sorted[Math.floor(sorted.length * share)] ?? 0;
const ms = (time: number): string => `${time.toFixed(2)} ms`;

/**
 * Plays days on the given store itself and leaves it that much older. Each result is applied
 * before the next day is prepared, since prepareDay is given the same store.
 */
function measure(name: string, store: GameStore): void {
  const totals: number[] = [];
  const phases = new Map<string, number[]>();
  for (let day = 0; day < DAYS + WARM_UP; day += 1) {
    const memory = getLoopMemory(store);
    const started = performance.now();
    const prepared = prepareDay(store, memory);
    prepared.params._isFullTick = day % 10 === 0;
    const result = simulateTick(prepared.params);
    const computed = performance.now();
    applySimulationResult(store, memory, prepared, result);
    const ended = performance.now();
    // The clock has stopped by now, so this costs the day nothing: whatever the day has opened is
    // closed before the next.
    store.set({ currentEvent: null, pendingIdeologyEmergence: null, festivalModal: null, isPaused: false });
    if (day < WARM_UP) continue;
    totals.push(ended - started);
    // The time of prepareDay is in the total but gets no label here, so the shares needn't add up
    // to 100 %.
    const sections = { ...result._perf.sections, 'taking over': ended - computed };
    for (const [label, time] of Object.entries(sections)) {
      const times = phases.get(label);
      if (times) times.push(time);
      else phases.set(label, [time]);
    }
  }
  totals.sort((one, other) => one - other);
  const longest = [...phases].map(([label, times]) => ({ label, times, time: sum(times) }));
  console.log(`\n${name}: median ${ms(at(totals, 0.5))}, 99th percentile ${ms(at(totals, 0.99))}`);
  for (const { label, times, time } of longest.sort((one, other) => other.time - one.time).slice(0, 14)) {
    times.sort((one, other) => one - other);
    const share = ((time / sum(totals)) * 100).toFixed(1).padStart(6);
    // The mean is over all counted days, the median only over those on which the label occurred:
    // 10 ms on every tenth day reads as 1.00 ms a day, median 10.00 ms.
    console.log(`${share} %  ${ms(time / DAYS)} a day, median ${ms(at(times, 0.5))}  ${label}`);
  }
}

/** What the page itself does for a save, whose text a worker writes, and for a load. */
function measureSaves(name: string, store: GameStore): void {
  const saves: number[] = [];
  const loads: number[] = [];
  for (let round = 0; round < 20; round += 1) {
    const started = performance.now();
    const shards = splitSaveIntoShards(compactSavePayload(buildSavePayload(store.getState())));
    // Stands for handing the shards to the worker, which holds up the page; the JSON text is made
    // once the clock has been read, because the page doesn't write it.
    const sent = structuredClone(shards);
    saves.push(performance.now() - started);
    const texts = Object.entries(sent).map(([shard, value]) => [shard, JSON.stringify(value)] as const);
    const opened = performance.now();
    // Parsing counts towards the load, as it runs while the arguments of this call are worked out.
    restoreGame(mergeSaveShards(Object.fromEntries(texts.map(([shard, text]) => [shard, JSON.parse(text)]))));
    loads.push(performance.now() - opened);
  }
  console.log(`\n${name}: a save blocks for ${ms(Math.max(...saves))} at most, a load for ${ms(Math.max(...loads))}`);
}

function calibrate(): number {
  const started = performance.now();
  let sum = 0;
  for (let i = 0; i < 2e7; i += 1) sum += Math.sqrt(i) % 7;
  // The sum is read so that an engine can't drop the loop as useless.
  return sum > 0 ? performance.now() - started : 0;
}

console.log(`calibration loop: ${ms(calibrate())}`);
measure('new game', startCountry({ difficulty: 'easy' }));
const lateGame = startLateGame();
measure('late game', lateGame);
// The same store again, now aged by the days that measure has played on it.
measureSaves('late game', lateGame);
