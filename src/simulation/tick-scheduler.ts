import { spansMultipleOf } from '../world/day-span';

// Decides which steps of the world run on a day: many nations or a weak device stretch the periods,
// and a day that has used up its time skips what can wait.

/** Base periods in days, and into how many slices long lists are cut. */
export const SIMULATION_FREQUENCIES = {
  priceUpdateFrequency: 3,
  aiDecisionFrequency: 7,
  tradeUpdateFrequency: 3,
  merchantTradeFrequency: 1,
  diplomacyUpdateFrequency: 10,
  officialSimFrequency: 1,
  cabinetFrequency: 5,
  rebellionFrequency: 3,
  exodusFrequency: 5,
  priceConvergenceFrequency: 5,
  overseasInvestmentFrequency: 20,
  foreignInvestmentFrequency: 20,
  aiNationUpdateSlices: 3,
  vassalUpdateSlices: 3,
  diplomacyUpdateSlices: 3,
  overseasInvestmentSlices: 5,
  foreignInvestmentSlices: 5,
} as const;

export const TICK_PRIORITY = { CRITICAL: 'critical', DEFERRED: 'deferred', BATCH: 'batch' } as const;
type TickPriority = (typeof TICK_PRIORITY)[keyof typeof TICK_PRIORITY];

type StepOf<Key> = Key extends `${infer Step}Frequency` ? Step : never;
/** The steps that have a period. */
export type TickStep = StepOf<keyof typeof SIMULATION_FREQUENCIES>;

const STEP_PRIORITIES: Readonly<Record<TickStep, TickPriority>> = {
  priceUpdate: 'critical',
  merchantTrade: 'critical',
  aiDecision: 'deferred',
  tradeUpdate: 'deferred',
  diplomacyUpdate: 'deferred',
  officialSim: 'deferred',
  cabinet: 'deferred',
  rebellion: 'deferred',
  exodus: 'deferred',
  priceConvergence: 'deferred',
  overseasInvestment: 'batch',
  foreignInvestment: 'batch',
};

export const TICK_BUDGET_MS = 150;

const scheduler = { nationCount: 0, isLowPerf: false, isInitialized: false };
const budget = { startTime: 0, budgetExceeded: false, consecutiveOverruns: 0 };

let clock = (): number => performance.now();

/** Tests and long runs let the budget's clock stand still, so that the same dice give the same days. */
export function replaceBudgetClock(next: () => number): void {
  clock = next;
}

export function initTickScheduler(nationCount: number, isLowPerf = false): void {
  scheduler.nationCount = nationCount;
  scheduler.isLowPerf = isLowPerf;
  scheduler.isInitialized = true;
}

export function startTickBudget(): void {
  budget.startTime = clock();
  budget.budgetExceeded = false;
}

/** Whether the day has used up its time. Steps asked about afterwards are skipped unless they are critical. */
export function checkTickBudget(): boolean {
  const elapsed = clock() - budget.startTime;
  if (elapsed < TICK_BUDGET_MS) {
    budget.consecutiveOverruns = 0;
    return false;
  }
  budget.budgetExceeded = true;
  budget.consecutiveOverruns += 1;
  const overruns = budget.consecutiveOverruns;
  if (overruns % 3 === 0) {
    console.warn(
      `[Performance] ☢️ Tick预算连续${overruns}次超限(${elapsed.toFixed(1)}ms >= ${TICK_BUDGET_MS}ms)，建议降低游戏速度或启用低性能模式`,
    );
  }
  return true;
}

/** The period of a step with so many nations on this device. */
export function getEffectiveFrequency(
  base: number,
  nationCount: number,
  priority: TickPriority = TICK_PRIORITY.DEFERRED,
): number {
  if (priority === TICK_PRIORITY.CRITICAL) return 1;
  let period = nationCount > 15 ? Math.round(base * (1 + (nationCount - 15) * 0.05)) : base;
  if (scheduler.isLowPerf) period = Math.round(period * (priority === TICK_PRIORITY.BATCH ? 2 : 1.5));
  return Math.max(1, period);
}

/** The period in force for a step, in days. */
export function getStepPeriod(step: TickStep): number {
  const base = SIMULATION_FREQUENCIES[`${step}Frequency`];
  if (!scheduler.isInitialized) return base;
  return getEffectiveFrequency(base, scheduler.nationCount, STEP_PRIORITIES[step]);
}

export function shouldRunThisTick(tick: number, step: TickStep, force = false): boolean {
  if (force) return true;
  if (budget.budgetExceeded && STEP_PRIORITIES[step] !== TICK_PRIORITY.CRITICAL) return false;
  return tick % getStepPeriod(step) === 0;
}

/** The same for whoever is looked at only now and then: whether the step has come due since the last time. */
export function wasStepDueSince(previousDay: number, tick: number, step: TickStep): boolean {
  if (budget.budgetExceeded && STEP_PRIORITIES[step] !== TICK_PRIORITY.CRITICAL) return false;
  return spansMultipleOf(getStepPeriod(step), previousDay, tick);
}

export interface NationTurns {
  /** By place in the list of nations. */
  isTurn: (at: number) => boolean;
  /** Day of the turn before this one. */
  previousDay: number;
}

/** Nations are looked at closely in turns, four or so a day. */
export function getNationTurns(tick: number, listLength: number): NationTurns {
  const living = scheduler.nationCount;
  const rounds = living > 10 ? Math.max(4, Math.ceil(living / 4)) : SIMULATION_FREQUENCIES.aiNationUpdateSlices;
  if (listLength <= rounds) return { isTurn: () => true, previousDay: tick - 1 };
  const size = Math.ceil(listLength / rounds);
  const start = (tick % rounds) * size;
  return { isTurn: (at) => at >= start && at < start + size, previousDay: tick - rounds };
}

const monitor = {
  tickTimes: new Array<number>(30).fill(0),
  head: 0,
  count: 0,
  lowFpsThreshold: 15,
  lowFpsCount: 0,
  lowFpsAlertAt: 10,
  lastAlertTime: Number.NEGATIVE_INFINITY,
  alertCooldownMs: 10_000,
};

/** Days a second over the last thirty, once there are so many. */
export function recordTickTime(): { fps: number; isLowFps: boolean } | null {
  const time = clock();
  const size = monitor.tickTimes.length;
  monitor.tickTimes[monitor.head] = time;
  monitor.head = (monitor.head + 1) % size;
  monitor.count = Math.min(size, monitor.count + 1);
  if (monitor.count < size) return null;
  const elapsed = time - (monitor.tickTimes[monitor.head] ?? time);
  const rate = elapsed > 0 ? ((size - 1) / elapsed) * 1000 : 0;
  // A clock that stands still says nothing about the device.
  const isLowFps = elapsed > 0 && rate < monitor.lowFpsThreshold;
  monitor.lowFpsCount = isLowFps ? monitor.lowFpsCount + 1 : 0;
  if (monitor.lowFpsCount >= monitor.lowFpsAlertAt && time - monitor.lastAlertTime >= monitor.alertCooldownMs) {
    monitor.lastAlertTime = time;
    console.warn(
      `[Performance] ⚠️ 持续低帧率: ${rate.toFixed(1)} tps (阈值: ${monitor.lowFpsThreshold})，建议切换到低性能模式`,
    );
  }
  return { fps: Math.round(rate * 10) / 10, isLowFps };
}
