import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { applyResult } from '../runtime/apply-result';
import { prepareDay } from '../runtime/day-input';
import { getLoopMemory } from '../runtime/play-day';
import { drawCountry, ERAS } from '../testing/country';
import { seedDice } from '../testing/dice';
import { simulateTick } from './simulate-tick';
import { replaceBudgetClock } from './tick-scheduler';

const COUNTRIES = Number(process.env.COUNTRIES ?? 2);
const DAYS = Number(process.env.DAYS ?? 15);

beforeEach(() => replaceBudgetClock(() => 0));
afterEach(() => {
  vi.restoreAllMocks();
  replaceBudgetClock(() => performance.now());
});

function freeze<T>(value: T): T {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value;
  Object.freeze(value);
  for (const inner of Object.values(value)) freeze(inner);
  return value;
}

/** Where a figure is none: "nations.3.wealth". */
function findBadFigures(value: unknown, path = ''): string[] {
  if (typeof value === 'number') return Number.isFinite(value) ? [] : [`${path}: ${value}`];
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([key, inner]) => findBadFigures(inner, `${path}.${key}`));
}

it.each(ERAS)('keeps its books and its figures in order in era %i, whatever the country', (epoch) => {
  const faults = new Map<string, number>();
  for (let seed = 1; seed <= COUNTRIES; seed += 1) {
    seedDice(seed * 100 + epoch);
    const store = drawCountry(epoch);
    for (let i = 0; i < DAYS; i += 1) {
      const memory = getLoopMemory(store);
      const prepared = prepareDay(store, memory);
      const params = freeze(structuredClone(prepared.params));
      try {
        const result = simulateTick(params);
        const report = (text: string) => faults.set(text, (faults.get(text) ?? 0) + 1);
        const { _perf, ...figures } = result;
        for (const bad of findBadFigures(figures)) report(bad.replace(/\d+/g, 'N'));
        for (const [id, amount] of Object.entries(result.resources)) if (amount < 0) report(`below zero: ${id}`);
        for (const [id, amount] of Object.entries(result.classWealth)) if (amount < 0) report(`poor: ${id}`);
        const change = result._auditEndingSilver - result._auditStartingSilver;
        const booked = result._auditLog.reduce((sum, { amount }) => sum + amount, 0);
        if (Math.abs(change - booked) > 0.01 + 1e-9 * Math.abs(change)) report(`unbooked silver`);
        applyResult(store, memory, prepared, structuredClone(result));
      } catch (error) {
        const text = String((error as Error).stack)
          .split('\n')
          .slice(0, 4)
          .join(' ');
        faults.set(text, (faults.get(text) ?? 0) + 1);
        break;
      }
      store.set({ currentEvent: null, pendingIdeologyEmergence: null, festivalModal: null, isPaused: false });
    }
  }
  expect([...faults]).toEqual([]);
});
