/*
 * Turns the lists of running event effects into today's sums and tomorrow's lists. For each kind
 * of effect, `decayEventEffects` adds the current values up by target, then shrinks each value and
 * takes one day off its life. The day's result has to meet a game that may have moved on
 * meanwhile, so `keepNewEffects` merges the aged lists with the lists as they were sent and as
 * they are now. The given entries are not changed, which keeps the sent lists fit for that
 * comparison.
 */
import type { PerResource, PerStratum, ResourceId, StratumId } from '../content/records';
import type {
  ActiveEventEffectEntry,
  ActiveEventEffects,
  EventEffectKind,
  EventEffectSettings,
} from '../events/records';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { keepAdded } from './player-changes';

/**
 * Used where the settings give no usable number. An approval effect of 5 counts 5 on its first
 * day, 4.8 on the second and 4.608 on the third. The keys also tell `keepNewEffects` which kinds
 * to merge.
 */
const DEFAULTS: Readonly<Record<EventEffectKind, { duration: number; decayRate: number }>> = {
  approval: { duration: 30, decayRate: 0.04 },
  stability: { duration: 30, decayRate: 0.04 },
  resourceDemand: { duration: 60, decayRate: 0.02 },
  stratumDemand: { duration: 60, decayRate: 0.02 },
  buildingProduction: { duration: 45, decayRate: 0.025 },
};
/**
 * Compared with the absolute value, so small losses end just as small gains do.
 */
const SMALLEST = 0.001;

export interface EventEffectDecay {
  /**
   * A stratum without a running effect has no key here, not a 0; the same goes for the other maps.
   */
  approvalModifiers: PerStratum;
  stabilityModifier: number;
  resourceDemandModifiers: PerResource;
  stratumDemandModifiers: PerStratum;
  buildingProductionModifiers: Record<string, number>;
  /** The lists one day later. */
  nextEffects: Record<EventEffectKind, ActiveEventEffectEntry[]>;
}

/** What the events of the past still do today, and what is left of it tomorrow. */
export function decayEventEffects(
  effects: Partial<ActiveEventEffects> | undefined,
  settings: Partial<EventEffectSettings> | undefined,
): EventEffectDecay {
  const age = (kind: EventEffectKind): { sums: Record<string, number>; next: ActiveEventEffectEntry[] } => {
    const fallback = DEFAULTS[kind];
    // A duration of 0 counts as not set and takes the default; a negative one becomes 1.
    const duration = Math.max(1, toFiniteNumber(settings?.[kind]?.duration) || fallback.duration);
    const rate = clampFinite(settings?.[kind]?.decayRate, 0, 0.95, fallback.decayRate);
    const sums: Record<string, number> = {};
    const next: ActiveEventEffectEntry[] = [];
    const list = effects?.[kind];
    for (const entry of Array.isArray(list) ? list : []) {
      const value = toFiniteNumber(entry?.currentValue);
      // Entries fresh from an event carry no `remainingDays` and start with the full duration. The
      // number is then stored with the entry, so a later change of the settings doesn't alter its
      // end.
      const remaining = toFiniteNumber(entry?.remainingDays, duration);
      // Stability has no target, so its entries share one made-up key that is read back below.
      const key = kind === 'approval' ? entry.stratum : kind === 'stability' ? 'total' : entry.target;
      // Skipping comes before the push: an entry that is spent or has no target is missing from
      // tomorrow's list too.
      if (remaining <= 0 || Math.abs(value) < SMALLEST || !key) continue;
      // Today gets the value before the decay.
      sums[key] = (sums[key] ?? 0) + value;
      // The entry's own rate goes before the one of the settings.
      const currentValue = value * (1 - clampFinite(entry.decayRate, 0, 0.95, rate));
      const remainingDays = remaining - 1;
      // An entry with one day left still counts today but isn't passed on.
      if (remainingDays > 0 && Math.abs(currentValue) >= SMALLEST) next.push({ ...entry, currentValue, remainingDays });
    }
    return { sums, next };
  };
  const approval = age('approval');
  const stability = age('stability');
  const resourceDemand = age('resourceDemand');
  const stratumDemand = age('stratumDemand');
  const buildingProduction = age('buildingProduction');
  return {
    approvalModifiers: approval.sums as Partial<Record<StratumId, number>>,
    stabilityModifier: stability.sums.total ?? 0,
    resourceDemandModifiers: resourceDemand.sums as Partial<Record<ResourceId, number>>,
    stratumDemandModifiers: stratumDemand.sums as Partial<Record<StratumId, number>>,
    buildingProductionModifiers: buildingProduction.sums,
    nextEffects: {
      approval: approval.next,
      stability: stability.next,
      resourceDemand: resourceDemand.next,
      stratumDemand: stratumDemand.next,
      buildingProduction: buildingProduction.next,
    },
  };
}

/** The lists of the next day, with what has been added while this one was computed. */
export function keepNewEffects(
  nextEffects: EventEffectDecay['nextEffects'],
  sent: ActiveEventEffects,
  now: ActiveEventEffects,
): ActiveEventEffects {
  // `applyEventEffects` puts a new object in place when it adds something, so the same object
  // means that nothing came in between.
  if (sent === now) return { ...now, ...nextEffects };
  const kept = { ...now };
  for (const kind of Object.keys(DEFAULTS) as EventEffectKind[]) {
    kept[kind] = keepAdded(nextEffects[kind], sent[kind], now[kind]);
  }
  return kept;
}
