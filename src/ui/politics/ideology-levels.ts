import { collectLevelTriggerEffects } from '../../ideology/effects';
import type { IdeologyDefinition, IdeologyLevel, TriggerEffect } from '../../ideology/records';

/** The items that `other` doesn't have: the same item is one that is written the same. */
export function listAddedItems<T>(list: readonly T[] = [], other: readonly T[] = []): T[] {
  const known = new Set(other.map((item) => JSON.stringify(item)));
  return list.filter((item) => !known.has(JSON.stringify(item)));
}

/** What a level has taken over unchanged from the one below. */
export function getLevelInheritedItems<Key extends 'converters' | 'ruleMods' | 'triggerEffects'>(
  levels: readonly IdeologyLevel[],
  index: number,
  key: Key,
): NonNullable<IdeologyLevel[Key]>[number][] {
  type Item = NonNullable<IdeologyLevel[Key]>[number];
  const list = levels[index]?.[key] as Item[] | undefined;
  const added = new Set(listAddedItems(list, levels[index - 1]?.[key] as Item[] | undefined));
  return (list ?? []).filter((item) => !added.has(item));
}

const subtract = (values: object, before: object = {}): Record<string, number> => {
  const previous = new Map(Object.entries(before));
  return Object.fromEntries(
    Object.entries(values)
      // Fractions like 0.18 - 0.12 leave a trace of binary dust.
      .map(([key, value]) => [key, Number((value - (previous.get(key) ?? 0)).toPrecision(12))] as const)
      .filter(([, difference]) => difference !== 0),
  );
};

/** What a level gives on top of the one below. What it no longer gives is not named. */
export function diffLevelEffects(levels: readonly IdeologyLevel[], index: number): IdeologyLevel {
  const level = levels[index] ?? {};
  const before = levels[index - 1];
  if (!before) return level;
  const difference = Object.entries(level).flatMap(([key, value]): [string, unknown][] => {
    const previous = before[key as keyof IdeologyLevel];
    if (Array.isArray(value)) {
      const added = listAddedItems(value, previous as typeof value | undefined);
      return added.length > 0 ? [[key, added]] : [];
    }
    if (key === 'categories' || key === 'approval') {
      const changed = subtract(value, previous as object | undefined);
      return Object.keys(changed).length > 0 ? [[key, changed]] : [];
    }
    return typeof value === 'number' ? Object.entries(subtract({ [key]: value }, { [key]: previous ?? 0 })) : [];
  });
  return Object.fromEntries(difference);
}

/** All conditional bonuses in force at a level, each named once. */
export function getAggregatedTriggerEffects(ideology: IdeologyDefinition, level: number): TriggerEffect[] {
  const texts = new Map(
    collectLevelTriggerEffects({ ...ideology, level }).map((effect) => [JSON.stringify(effect), effect]),
  );
  return [...texts.values()];
}
