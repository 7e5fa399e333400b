/*
 * Rewrites catalogue entries into the shape the engine reads and gathers lines of text about old
 * or unusable forms. normalizeIdeologies goes down from ideology to level to single entry and
 * hands one issues array along, to which the helpers push. Entries are copied before they are
 * changed, so the written catalogue stays as it was. A helper for a single entry returns undefined
 * when that entry is to be dropped, and its caller closes the gap. Pairs go through
 * normalizeSynergyList instead, and reportDslIssues shows a finished list of lines.
 */
import { isPlainObject } from '../platform/records';
import { VALID_RULE_MOD_TYPES } from './converters';
import type { IdeologyAntiSynergy, IdeologyDefinition, IdeologyLevel } from './records';

// The catalogue is written by hand and its language has grown. Older forms are brought into the one that the engine
// reads; what can't be used is left out. Each case leaves a line for whoever writes the catalogue.

/** An entry as written. */
type Written = Record<string, unknown>;

/**
 * Bounds the page's list as a whole, summed over the calls of reportDslIssues, not the lines of
 * one call.
 */
export const IDEOLOGY_ISSUE_LIMIT = 100;
const CONSOLE_LINES = 5;

/**
 * A name is looked up once and not followed further, so a value here must not be another alias.
 */
export const IDEOLOGY_EVENT_ALIASES: Readonly<Record<string, string>> = {
  on_approval_low: 'on_class_approval_low',
  on_class_low_approval: 'on_class_approval_low',
  on_relation_positive: 'on_relation_improve',
  on_relation_negative: 'on_relation_hostile',
  on_vassal_acquired: 'on_vassal_gain',
  on_vassal_gained: 'on_vassal_gain',
  on_legitimacy_shift: 'on_legitimacy_change',
};

/**
 * The values must also stand in VALID_RULE_MOD_TYPES, because normalizeRuleMod checks a name after
 * resolving it.
 */
export const RULE_MOD_TYPE_ALIASES: Readonly<Record<string, string>> = {
  official_effect_mod: 'official_bonus',
  official_effect_bonus: 'official_bonus',
  global_tax_mod: 'tax_modifier',
  tax_mod: 'tax_modifier',
  action_cooldown_mod: 'cooldown_mod',
};

/**
 * Asking for own keys keeps a name such as toString from finding what the map inherits. A name
 * without an alias comes back unchanged.
 */
const resolveAlias = (aliases: Readonly<Record<string, string>>, name: string): string =>
  (Object.hasOwn(aliases, name) && aliases[name]) || name;

/**
 * Zero, false and empty text count as present, so a cooldown of 0 is carried over like a larger
 * one.
 */
const isPresent = (value: unknown): boolean => value !== undefined && value !== null;

/** Copies a record with the records in it; what lies deeper is shared. */
function cloneOneLevel(value: unknown): Written {
  // A new empty record stands in for anything else, so callers can read and set fields without a
  // test of their own.
  if (!isPlainObject(value)) return {};
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [key, isPlainObject(inner) ? { ...inner } : inner]),
  );
}

/** A bonus as a map; a bare number belongs to the entry's target. */
function normalizeBonusMap({ bonus, target }: Written): Written | undefined {
  if (isPlainObject(bonus)) return cloneOneLevel(bonus);
  // A bonus of 0.02 with the target production becomes a map with production at 0.02. A bare
  // number without a target gives undefined, as there is nothing to add it to.
  return typeof bonus === 'number' && typeof target === 'string' && target ? { [target]: bonus } : undefined;
}

/** Older entries state a bonus for so many things; the engine reads the bonus of one. */
const COUNTED_BONUSES: Readonly<Record<string, string>> = {
  chain_count_bonus: 'perCount',
  tech_count_bonus: 'perTech',
};

/**
 * Only an entry without a type is dropped. A type unknown here passes through as a copy, without a
 * line; the engine skips those for which it has no handler.
 */
export function normalizeTriggerEffect(
  entry: unknown,
  ideologyId: string,
  position: string,
  issues: string[] = [],
): Written | undefined {
  const location = `[${ideologyId}] ${position}`;
  if (!isPlainObject(entry) || !entry.type) {
    issues.push(`${location} 缺少有效 type`);
    return undefined;
  }
  const effect = { ...entry };
  const type = String(effect.type);
  if (type === 'building_count_bonus' || type === 'building_specific_bonus' || type === 'unit_count_bonus') {
    const bonus = normalizeBonusMap(effect);
    // A bonus that can't be made into a map stays as written, and the entry is kept.
    if (!bonus) return effect;
    if (type === 'building_count_bonus' && !isPlainObject(effect.bonus)) {
      issues.push(`${location} 使用旧写法 bonus:number + target，已自动转换`);
    }
    effect.bonus = bonus;
    return effect;
  }
  const counted = Object.hasOwn(COUNTED_BONUSES, type) ? COUNTED_BONUSES[type] : undefined;
  // A map already written under the newer name wins, and the bonus beside it is left alone.
  if (!counted || isPlainObject(effect[counted]) || !isPlainObject(effect.bonus)) return effect;
  const { per } = effect;
  // A missing, zero, negative or infinite per counts as 1, which keeps the division below finite.
  // A production bonus of 0.05 per 5 chains becomes 0.01 per chain, so 7 chains give 0.07, where
  // whole steps would give 0.05.
  const divisor = typeof per === 'number' && Number.isFinite(per) && per > 0 ? per : 1;
  effect[counted] = Object.fromEntries(
    Object.entries(effect.bonus).flatMap(([key, value]) => (typeof value === 'number' ? [[key, value / divisor]] : [])),
  );
  issues.push(`${location} 使用旧写法 per + bonus，已自动转换为 ${counted}`);
  return effect;
}

export function normalizeRuleMod(
  entry: unknown,
  ideologyId: string,
  levelIndex: number,
  index: number,
  issues: string[] = [],
): Written | undefined {
  const location = `[${ideologyId}] levels[${levelIndex}].ruleMods[${index}]`;
  if (!isPlainObject(entry) || !entry.type) {
    issues.push(`${location} 缺少有效 type`);
    return undefined;
  }
  const written = String(entry.type);
  const type = resolveAlias(RULE_MOD_TYPE_ALIASES, written);
  if (type !== written) issues.push(`${location} 使用别名 ${written}，已归一化为 ${type}`);
  // The resolved name is checked, so an alias isn't reported as unknown as well. An unknown type
  // is reported but kept.
  if (!(VALID_RULE_MOD_TYPES as readonly string[]).includes(type)) {
    issues.push(`${location} 使用未知 type: ${written}`);
  }
  return { ...entry, type };
}

export function normalizeOnEvent(
  entry: unknown,
  ideologyId: string,
  levelIndex: number,
  index: number,
  issues: string[] = [],
): Written | undefined {
  const location = `[${ideologyId}] levels[${levelIndex}].onEvents[${index}]`;
  if (!isPlainObject(entry) || !entry.event || !entry.effect) {
    issues.push(`${location} 缺少有效 event/effect`);
    return undefined;
  }
  const hook: Written = { ...entry };
  // Fields of the effect are renamed and deleted below, so it needs a copy of its own; the spread
  // above copies only the hook.
  const effect = cloneOneLevel(entry.effect);
  hook.effect = effect;

  const written = String(entry.event);
  hook.event = resolveAlias(IDEOLOGY_EVENT_ALIASES, written);
  if (hook.event !== written) issues.push(`${location} 使用事件别名 ${written}，已归一化为 ${hook.event}`);
  // If both names are written, cooldownDays wins and cooldown stays where it is.
  if (isPresent(hook.cooldown) && !isPresent(hook.cooldownDays)) {
    hook.cooldownDays = hook.cooldown;
    delete hook.cooldown;
    issues.push(`${location} 使用旧字段 cooldown，已归一化为 cooldownDays`);
  }
  // Here the short name is the current one, the reverse of the cooldown above: a hook counts in
  // cooldownDays, a buff in duration.
  if (effect.action === 'addBuff' && isPresent(effect.durationDays) && !isPresent(effect.duration)) {
    effect.duration = effect.durationDays;
    delete effect.durationDays;
    issues.push(`${location} addBuff 使用旧字段 durationDays，已归一化为 duration`);
  }
  if (effect.action === 'modifyBonus') {
    if (!effect.bonusKey && effect.target) {
      effect.bonusKey = effect.target;
      issues.push(`${location} modifyBonus 使用旧字段 target，已归一化为 bonusKey`);
    }
    // The order decides: with value 0.1 and bonus 0.2 the amount becomes 0.1, and the second round
    // finds it filled. An amount of 0 that was written is kept too.
    for (const field of ['value', 'bonus']) {
      if (isPresent(effect.amount) || !isPresent(effect[field])) continue;
      effect.amount = effect[field];
      issues.push(`${location} modifyBonus 使用旧字段 ${field}，已归一化为 amount`);
    }
  }
  return hook;
}

export function normalizeIdeologyLevel(
  level: unknown,
  ideologyId: string,
  levelIndex: number,
  issues: string[] = [],
): IdeologyLevel {
  if (!isPlainObject(level)) {
    issues.push(`[${ideologyId}] levels[${levelIndex}] 不是对象`);
    // An empty level keeps its place. Levels are found by their position, so leaving it out would
    // move the higher ones down.
    return {};
  }
  const result = cloneOneLevel(level);
  // Replaces a list only where there is one. The index is counted before the gaps are closed, so a
  // line names the position as written.
  const rewrite = (key: string, normalize: (entry: unknown, index: number) => unknown) => {
    const list = result[key];
    if (Array.isArray(list)) result[key] = list.map(normalize).filter(Boolean);
  };
  rewrite('onEvents', (entry, index) => normalizeOnEvent(entry, ideologyId, levelIndex, index, issues));
  rewrite('converters', (entry) => (isPlainObject(entry) ? { ...entry } : entry));
  rewrite('ruleMods', (entry, index) => normalizeRuleMod(entry, ideologyId, levelIndex, index, issues));
  rewrite('triggerEffects', (entry, index) =>
    normalizeTriggerEffect(entry, ideologyId, `levels[${levelIndex}].triggerEffects[${index}]`, issues),
  );
  return result as IdeologyLevel;
}

/**
 * An entry without an id is reported and stays in the list as written. The others come out with a
 * list of levels, if need be an empty one. Running this over its own result adds nothing twice,
 * since the effects of the whole ideology have moved into level 1.
 */
export function normalizeIdeologies(list: readonly unknown[] = []): {
  ideologies: IdeologyDefinition[];
  issues: string[];
} {
  const issues: string[] = [];
  const ideologies = list.map((written, index) => {
    if (!isPlainObject(written) || !written.id) {
      issues.push(`[index:${index}] 理念缺少 id`);
      return written;
    }
    const id = String(written.id);
    const effects = isPlainObject(written.effects) ? written.effects : {};
    const levels = (Array.isArray(effects.levels) ? effects.levels : []).map((level, levelIndex) =>
      normalizeIdeologyLevel(level, id, levelIndex, issues),
    );
    const shared = (Array.isArray(effects.triggerEffects) ? effects.triggerEffects : []).flatMap(
      (entry, position) => normalizeTriggerEffect(entry, id, `triggerEffects[${position}]`, issues) ?? [],
    );
    // Conditional bonuses of level 1 hold at every level: that is where those of the whole ideology belong.
    if (shared.length > 0) {
      // Those of the level come first, and the order counts, because later conditional bonuses can
      // read what earlier ones added.
      const own = levels[0]?.triggerEffects ?? [];
      // Without levels this makes a first one that holds just the shared effects; spreading
      // undefined adds nothing.
      levels[0] = { ...levels[0], triggerEffects: [...own, ...shared] as IdeologyLevel['triggerEffects'] };
    }
    return { ...written, effects: { ...effects, levels, triggerEffects: [] } };
  });
  return { ideologies: ideologies as IdeologyDefinition[], issues };
}

export function normalizeSynergyList<T extends IdeologyAntiSynergy>(
  list: readonly T[] = [],
  label = 'synergy',
): { entries: T[]; issues: string[] } {
  const issues: string[] = [];
  // Counts by the id as written, so the third entry called pair becomes pair_3 while the first
  // keeps its name.
  const seen = new Map<string, number>();
  const entries = list.map((written: unknown, index) => {
    if (!isPlainObject(written) || !written.id) {
      issues.push(`[${label}:${index}] 缺少 id`);
      return written;
    }
    const writtenId = String(written.id);
    const count = (seen.get(writtenId) ?? 0) + 1;
    seen.set(writtenId, count);
    const id = count > 1 ? `${writtenId}_${count}` : writtenId;
    if (count > 1) issues.push(`[${label}:${writtenId}] 检测到重复 id，已重命名为 ${id}`);
    const entry: Written = { ...written, id, effects: cloneOneLevel(written.effects) };
    const { mechanicEffect } = written;
    if (isPlainObject(mechanicEffect)) entry.mechanicEffect = { ...mechanicEffect };
    else if (mechanicEffect) {
      // The spread above has already copied the unusable value, so it must be taken out again.
      delete entry.mechanicEffect;
      issues.push(`[${label}:${id}] mechanicEffect 不是对象，已忽略`);
    }
    return entry;
  });
  return { entries: entries as T[], issues };
}

interface IssuePage {
  document?: unknown;
  __IDEOLOGY_DSL_ISSUES?: unknown;
}

/** Tells the developer: all on the console in short, and the first hundred in a list of the page. */
export function reportDslIssues(listName: string, issues: readonly string[]): void {
  if (!Array.isArray(issues) || issues.length === 0) return;
  const page = globalThis as IssuePage;
  // Where there is no document, only the console is told.
  if (page.document) {
    const known: unknown[] = Array.isArray(page.__IDEOLOGY_DSL_ISSUES) ? page.__IDEOLOGY_DSL_ISSUES : [];
    // With 95 lines known and 10 new ones, 5 still fit. The list is replaced rather than extended,
    // so an array fetched earlier doesn't grow.
    const room = Math.max(0, IDEOLOGY_ISSUE_LIMIT - known.length);
    if (room > 0) {
      page.__IDEOLOGY_DSL_ISSUES = [...known, ...issues.slice(0, room).map((issue) => `${listName}: ${issue}`)];
    }
  }
  console.error(`[Ideology DSL] ${listName} detected ${issues.length} issue(s)`);
  for (const issue of issues.slice(0, CONSOLE_LINES)) console.error(`[Ideology DSL] ${listName} ${issue}`);
  // Of 8 issues, 5 are printed and the last line speaks of the other 3.
  if (issues.length > CONSOLE_LINES) {
    console.error(`[Ideology DSL] ${listName} 其余 ${issues.length - CONSOLE_LINES} 条已省略`);
  }
}
