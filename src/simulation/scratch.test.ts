/*
 * Plays 250 days in a country of each epoch from 0 to 9 and prints a tally of odd results instead
 * of asserting on them. Each day's result is checked and then applied to the store, so the next
 * day builds on it.
 */
import { it } from 'vitest';
import { applyResult } from '../runtime/apply-result';
import { prepareDay } from '../runtime/day-input';
import { getLoopMemory } from '../runtime/play-day';
import { drawCountry } from '../testing/country';
import { seedDice } from '../testing/dice';
import { simulateTick } from './simulate-tick';
import { replaceBudgetClock } from './tick-scheduler';
/**
 * Returns the path to the first number that is NaN or infinite. Null passes, because a for-in loop
 * over null runs zero times.
 */
function bad(value: unknown): string | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? undefined : `: ${value}`;
  if (typeof value !== 'object') return undefined;
  for (const key in value) { const f = bad(value[key as never]); if (f) return `${key}.${f}`; }
  return undefined;
}
it('t', () => {
  replaceBudgetClock(() => 0);
  const faults = new Map<string, number>();
  for (let epoch = 0; epoch < 10; epoch++) {
    seedDice(epoch + 7);
    const store = drawCountry(epoch);
    for (let d = 0; d < 250; d++) {
      const m = getLoopMemory(store);
      const p = prepareDay(store, m);
      const r = simulateTick(p.params);
      // Digits become N, so that the same fault in nations 3 and 12 is counted under one key.
      const note = (t: string) => faults.set(t.replace(/\d+/g, 'N'), (faults.get(t.replace(/\d+/g, 'N')) ?? 0) + 1);
      const b = bad(r); if (b) note(b);
      for (const [k, v] of Object.entries(r.resources)) if (v < 0) note('neg ' + k);
      const booked = r._auditLog.reduce((s, { amount }) => s + amount, 0);
      const diff = r._auditEndingSilver - r._auditStartingSilver - booked;
      // The tolerance grows with the treasury to allow for rounding: at a billion silver it is
      // 1.01 instead of 0.01.
      if (Math.abs(diff) > 0.01 + 1e-9 * r._auditEndingSilver) note(`unbooked e${epoch}` + (diff > 0 ? '+' : '-') + r._auditLog.map((a) => a.reason).filter((x) => /vassal|overseas/.test(x)).join());
      applyResult(store, m, p, r);
      store.set({ currentEvent: null, pendingIdeologyEmergence: null, festivalModal: null, isPaused: false });
    }
    const g = store.getState();
    console.log(epoch, 'pop', g.population, 'silver', Math.round(g.resources.silver ?? 0), 'stab', Math.round(g.stability));
  }
  console.log([...faults]);
}, 300000);
