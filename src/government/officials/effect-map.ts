import type { OfficialEffectMap } from '../records';

type Figures = Record<string, number | Record<string, number> | undefined>;

/** Adds one effect to a map, in place. */
export function addEffect(
  effects: OfficialEffectMap,
  type: string,
  target: string | null | undefined,
  value: number,
): void {
  const figures = effects as Figures;
  if (target == null) {
    const current = figures[type];
    figures[type] = (typeof current === 'number' ? current : 0) + value;
    return;
  }
  const current = figures[type];
  const byTarget = typeof current === 'object' ? current : {};
  byTarget[target] = (byTarget[target] ?? 0) + value;
  figures[type] = byTarget;
}

/** Visits every figure of an effects map. What is no number is passed over: old saves hold odd things. */
export function forEachEffect(
  effects: object | null | undefined,
  visit: (type: string, target: string | null, value: number) => void,
): void {
  for (const type in effects) {
    const entry = (effects as Record<string, unknown>)[type];
    if (typeof entry === 'number') visit(type, null, entry);
    else if (typeof entry === 'object') {
      for (const target in entry) {
        const value = (entry as Record<string, unknown>)[target];
        if (typeof value === 'number') visit(type, target, value);
      }
    }
  }
}

/** The same effects, each figure made anew. */
export function mapEffects(effects: OfficialEffectMap, change: (value: number) => number): OfficialEffectMap {
  const changed: OfficialEffectMap = {};
  forEachEffect(effects, (type, target, value) => addEffect(changed, type, target, change(value)));
  return changed;
}
