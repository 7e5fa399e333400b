import { getCorpsUnitCount } from '../war/corps';
import type { Army, Corps, Engagement } from '../war/records';
import { addUnitMaps } from '../war/units';

// A battle fights with copies of its corps' troops. At its end those who are left go back, and the gaps are noted.

/** A battle may break a corps, but it finds its feet again. */
const LEAST_MORALE = 20;

interface CorpsShare {
  corpsId: string;
  units: Army;
}

/** By the size that the corps had; the last one gets whoever is left. */
export function splitSurvivorsAmongCorps(
  survivors: Army,
  corpsIds: readonly string[],
  corps: ReadonlyMap<string, Corps>,
): CorpsShare[] {
  const sizes = corpsIds.map((id) => getCorpsUnitCount(corps.get(id)));
  const total = sizes.reduce((sum, size) => sum + size, 0) || 1;
  const left = { ...survivors };
  return corpsIds.map((corpsId, index) => {
    if (index === corpsIds.length - 1) return { corpsId, units: left };
    const units: Army = {};
    for (const id in left) {
      const count = Math.floor(((left[id] ?? 0) * (sizes[index] ?? 0)) / total);
      if (count <= 0) continue;
      units[id] = count;
      left[id] = (left[id] ?? 0) - count;
    }
    return { corpsId, units };
  });
}

/** Puts the survivors of a battle back into their corps, in place. Returns what the player's corps have lost. */
export function returnSurvivors(battle: Engagement, corps: Map<string, Corps>): Record<string, Army> {
  const losses: Record<string, Army> = {};
  for (const { currentUnits, corpsIds, morale } of [battle.attacker, battle.defender]) {
    const present = corpsIds.filter((id) => corps.has(id));
    for (const { corpsId, units } of splitSurvivorsAmongCorps(currentUnits, present, corps)) {
      const before = corps.get(corpsId);
      if (!before) continue;
      corps.set(corpsId, { ...before, units, morale: Math.max(LEAST_MORALE, Math.round(morale)) });
      if (!before.isAI) losses[corpsId] = subtractUnits(before.units, units);
    }
  }
  return losses;
}

/** What is missing from an army; whoever joined it meanwhile doesn't count. */
export function subtractUnits(before: Army, after: Army): Army {
  const missing: Army = {};
  for (const id in before) {
    const count = (before[id] ?? 0) - (after[id] ?? 0);
    if (count > 0) missing[id] = count;
  }
  return missing;
}

/** The gaps that the player's corps wait to fill. */
export function mergeReplenishQueues(
  queue: Readonly<Record<string, Army>>,
  additions: Readonly<Record<string, Army>>,
  corps: ReadonlyMap<string, Corps>,
): Record<string, Army> {
  const merged: Record<string, Army> = {};
  for (const [corpsId, gaps] of [...Object.entries(queue), ...Object.entries(additions)]) {
    if (corps.get(corpsId)?.isAI) continue;
    const open = Object.fromEntries(Object.entries(gaps).filter(([, count]) => count > 0));
    if (Object.keys(open).length > 0) merged[corpsId] = addUnitMaps(merged[corpsId] ?? {}, open);
  }
  return merged;
}
