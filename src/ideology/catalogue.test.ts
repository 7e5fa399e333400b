/*
 * Checks the ideology tables against the buildings, resources, strata, unit types and event labels
 * they refer to, and against the fold that applies effects. Small helpers turn a level or a pair
 * into a list of fault strings, and the tests expect these lists to be empty, so a failure prints
 * the culprits themselves. The tables are already normalized when they get here, because importing
 * the catalogue does that work.
 */
import { describe, expect, it } from 'vitest';
import { BUILDINGS } from '../content/buildings';
import { applyEffectsToBonuses, createBonusRecord } from '../content/effects';
import type { Effects } from '../content/records';
import { RESOURCES } from '../content/resources';
import { STRATUM_IDS } from '../content/strata';
import { UNIT_TYPES } from '../war/units';
import { getIdeology, IDEOLOGIES, IDEOLOGY_ANTI_SYNERGIES, IDEOLOGY_SYNERGIES } from './catalogue';
import { VALID_RULE_MOD_TYPES } from './converters';
import { IDEOLOGY_EVENT_LABELS } from './event-names';
import type { IdeologyLevel, RuleMod, RuleModType } from './records';

const CATEGORIES = ['gather', 'industry', 'civic', 'military'];
/**
 * Unit types that share a category leave repeats here, which does no harm: the list is only asked
 * with `includes`.
 */
const UNIT_CATEGORIES = Object.values(UNIT_TYPES).map(({ category }) => category as string);

/** What a rule can be narrowed to; all others hold everywhere or not at all. */
const SCOPES: Partial<Record<RuleModType, readonly string[]>> = {
  building_cost_mod: CATEGORIES,
  building_input_mod: CATEGORIES,
  stratum_output_mod: BUILDINGS.flatMap(({ owner }) => owner ?? []),
  wages_mod: STRATUM_IDS,
  resource_price_mod: Object.keys(RESOURCES),
  unit_attack_mod: UNIT_CATEGORIES,
  unit_defense_mod: UNIT_CATEGORIES,
  recruit_cost_mod: UNIT_CATEGORIES,
  maintenance_cost_mod: UNIT_CATEGORIES,
};

/**
 * A rule without a scope counts as 'all' and needs a known type only. With a scope, the type must
 * also have a list in SCOPES that holds it: `resource_price_mod` with 'papyrus' passes only if
 * RESOURCES has that key, and a scope on `trade_route_mod` fails, as that type has no list.
 */
function isRead({ type, scope = 'all' }: Pick<RuleMod, 'type' | 'scope'>): boolean {
  return VALID_RULE_MOD_TYPES.includes(type) && (scope === 'all' || (SCOPES[type]?.includes(scope) ?? false));
}

/** Keys that the common fold passes over without a trace. */
function findDeadKeys(effects: Effects): string[] {
  // Each key is folded alone into a fresh record, since a working neighbour would otherwise hide a
  // dead one.
  return Object.entries(effects).flatMap(([key, value]) => {
    const bonuses = createBonusRecord();
    applyEffectsToBonuses({ [key]: value }, bonuses);
    // Both records come from the same factory, so their keys stand in the same order and the texts
    // can be compared, nested values included.
    return JSON.stringify(bonuses) === JSON.stringify(createBonusRecord()) ? [key] : [];
  });
}

/** Every bonus inside a list of entries, however it is called there. */
function collectBonuses(entries: readonly object[] = []): Effects[] {
  return entries.flatMap((entry) =>
    Object.entries(entry).flatMap(([key, value]) => {
      // Arrays such as `conflictsWith` hold ids, and a `cap` may look just like a bonus, as in `{
      // cultureBonus: 0.14, stability: 3 }`, but is a limit. Let through, they would be checked as
      // effects.
      if (typeof value !== 'object' || value === null || Array.isArray(value) || key === 'cap') return [];
      // Unwraps the form `above: { threshold: 20000, bonus: { production: 0.03 } }`; otherwise
      // `threshold` and `bonus` themselves would be taken for effect keys. Other objects, such as
      // `perCount` or `penalty`, are the bonus already.
      return 'threshold' in value && 'bonus' in value ? [value.bonus as Effects] : [value as Effects];
    }),
  );
}

function findFaults(level: IdeologyLevel): string[] {
  // What remains in `flat` is treated as plain effects, so a new list field on a level has to be
  // taken out here as well.
  const { triggerEffects = [], converters = [], ruleMods = [], onEvents = [], ...flat } = level;
  // Only `addBuff` carries effects to fold; actions with a mere amount add nothing to this list.
  const buffs = onEvents.flatMap(({ effect }) => (effect.action === 'addBuff' ? [effect.effects] : []));
  const conflicts = triggerEffects.flatMap((entry) => (entry.type === 'mutual_exclusion' ? entry.conflictsWith : []));
  // Faults come as bare names, and the caller puts the ideology's id in front. A converter is at
  // fault when its ratio is zero or absent, while a negative one such as -0.0008 passes. Event
  // names are looked up with `hasOwn`, so inherited property names do not count as labels.
  return [
    ...[flat, ...buffs, ...collectBonuses(triggerEffects)].flatMap(findDeadKeys),
    ...conflicts.filter((id) => !getIdeology(id)),
    ...ruleMods.filter((mod) => !isRead(mod)).map(({ type, scope }) => `${type} ${scope}`),
    ...converters.filter(({ ratio }) => !ratio).map(({ source }) => source),
    ...onEvents.map(({ event }) => event).filter((event) => !Object.hasOwn(IDEOLOGY_EVENT_LABELS, event)),
  ];
}

describe('the catalogue', () => {
  it('names nothing that does not exist, and no effect that nobody applies', () => {
    const faults = IDEOLOGIES.flatMap(({ id, effects }) =>
      effects.levels.flatMap(findFaults).map((fault) => `${id}: ${fault}`),
    );
    expect(faults).toEqual([]);
  });

  it('knows every ideology once, each with three levels', () => {
    // A lower bound, so that ideologies can be added without touching the test, while the loss of
    // a whole list is likely to show.
    expect(IDEOLOGIES.length).toBeGreaterThanOrEqual(85);
    expect(new Set(IDEOLOGIES.map(({ id }) => id)).size).toBe(IDEOLOGIES.length);
    expect(new Set(IDEOLOGIES.map(({ name }) => name)).size).toBe(IDEOLOGIES.length);
    expect(IDEOLOGIES.filter(({ effects }) => effects.levels.length !== 3)).toEqual([]);
  });

  it('holds a buff of one ideology apart from those of all others', () => {
    // From buff id to the ideologies that grant it. The sets keep an ideology once even if several
    // of its levels grant the same buff, which is allowed.
    const owners = new Map<string, Set<string>>();
    for (const { id, effects } of IDEOLOGIES) {
      for (const { effect } of effects.levels.flatMap(({ onEvents = [] }) => onEvents)) {
        if (effect.action === 'addBuff') owners.set(effect.buffId, (owners.get(effect.buffId) ?? new Set()).add(id));
      }
    }
    expect([...owners].filter(([, ids]) => ids.size > 1)).toEqual([]);
  });

  it('can bring every pair together, and applies all that a pair promises', () => {
    // A required id that names nothing would leave its pair forever out of reach, so members are
    // checked along with the effects.
    const faults = [...IDEOLOGY_SYNERGIES, ...IDEOLOGY_ANTI_SYNERGIES].flatMap(({ id, required, effects }) =>
      [...required.filter((member) => !getIdeology(member)), ...findDeadKeys(effects)].map(
        (fault) => `${id}: ${fault}`,
      ),
    );
    // `mechanicEffect` may be absent or of a kind without a `value`; only those with one are
    // judged as rules.
    const unread = IDEOLOGY_SYNERGIES.flatMap(({ mechanicEffect: rule }) =>
      rule && 'value' in rule && !isRead(rule) ? [rule.type] : [],
    );
    expect([...faults, ...unread]).toEqual([]);
  });

  it('looks ids up by own names only', () => {
    // The row of this ideology writes its trigger beside `levels`, not inside the first one.
    // Finding it in level one proves that normalizing carries common triggers into the levels.
    expect(getIdeology('classicism')?.effects.levels[0]?.triggerEffects).toEqual([
      { type: 'building_count_bonus', category: 'civic', per: 10, bonus: { cultureBonus: 0.05 } },
    ]);
    // Plain objects inherit `constructor`, so a bare index would return a function here instead of
    // nothing.
    expect(getIdeology('constructor')).toBeUndefined();
  });
});
