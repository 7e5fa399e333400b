/*
 * Turns the effects of a form of government into short Chinese lines, each marked as good or bad
 * for the player. describePolityEffects goes through the kinds of effect in a fixed order and adds
 * each line through gain or burden, which differ only in the sign they take as good. Buildings and
 * strata first pass through groupByValue, which merges equal figures into one line. Nothing is
 * stored between calls.
 */
import type { BuildingId, StratumId } from '../content/records';
import { getEffectTargetName } from './officials/effect-text';
import type { PolityEffects } from './records';

export interface EffectLine {
  text: string;
  /** Good for the player. */
  positive: boolean;
}

const CATEGORY_LABELS: Readonly<Record<string, string>> = { gather: '采集', industry: '工业' };
const RESOURCE_LABELS: Readonly<Record<string, string>> = { food: '食物', wood: '木材' };

/**
 * A key without a label is shown as it is, so a new category or resource still gets a line.
 */
const labelOf = (labels: Readonly<Record<string, string>>, key: string): string =>
  Object.hasOwn(labels, key) ? (labels[key] ?? key) : key;

/**
 * A negative number brings its own minus sign, so only the plus has to be added; 0 reads as +0.
 */
const signed = (value: number): string => `${value >= 0 ? '+' : ''}${value}`;
/** Halves are rounded away from zero, so that a loss reads like the gain of the same size. */
const percent = (value: number): string =>
  `${value >= 0 ? '+' : '-'}${Math.round(Number((Math.abs(value) * 100).toFixed(6)))}%`;

/** Buildings or strata that change by the same figure share a line. */
function groupByValue(figures: Partial<Record<string, number>> = {}): [names: string, value: number][] {
  // A Map keeps the order in which its keys first came in, so a merged line stands where its first
  // member stood: farm 0.2, market 0.1, large_estate 0.2 give the farm line with both names, then
  // the market.
  const groups = new Map<number, string[]>();
  for (const [id, value] of Object.entries(figures)) {
    if (value === undefined) continue;
    groups.set(value, [...(groups.get(value) ?? []), getEffectTargetName(id)]);
  }
  return [...groups].map(([value, names]) => [names.join('、'), value]);
}

/**
 * The order of this list is the order of the lines, and satisfies makes the compiler reject a key
 * that PolityEffects doesn't have.
 */
const SHARES = [
  ['production', '全局生产'],
  ['industry', '工业产出'],
  ['taxIncome', '税收收入'],
  ['scienceBonus', '科研产出'],
  ['cultureBonus', '文化产出'],
  ['militaryBonus', '军事力量'],
  ['stability', '稳定度'],
] as const satisfies readonly (readonly [keyof PolityEffects, string])[];

/** What a form of government does, line by line. */
export function describePolityEffects(effects: PolityEffects | null | undefined): EffectLine[] {
  if (!effects) return [];
  const lines: EffectLine[] = [];
  const gain = (text: string, value: number) => lines.push({ text, positive: value >= 0 });
  // For demand and consumption less is better, so the sign is read the other way round. A value of
  // 0 counts as good in both helpers.
  const burden = (text: string, value: number) => lines.push({ text, positive: value <= 0 });

  for (const [category, value] of Object.entries(effects.categories ?? {})) {
    gain(`${labelOf(CATEGORY_LABELS, category)}类建筑 ${percent(value)}`, value);
  }
  for (const [names, value] of groupByValue(effects.buildingProductionMod as Partial<Record<BuildingId, number>>)) {
    gain(`${names}产出 ${percent(value)}`, value);
  }
  for (const [key, label] of SHARES) {
    const value = effects[key];
    // Only undefined is left out; an effect of 0 still gets its line.
    if (value !== undefined) gain(`${label} ${percent(value)}`, value);
  }
  if (effects.maxPop !== undefined) gain(`人口上限 ${signed(effects.maxPop)}`, effects.maxPop);
  for (const [resource, value] of Object.entries(effects.resourceDemandMod ?? {})) {
    burden(`${labelOf(RESOURCE_LABELS, resource)}需求 ${percent(value)}`, value);
  }
  for (const [names, value] of groupByValue(effects.stratumDemandMod as Partial<Record<StratumId, number>>)) {
    burden(`${names}消费 ${percent(value)}`, value);
  }
  if (effects.officialCapacity !== undefined)
    gain(`官员容量 ${signed(effects.officialCapacity)}`, effects.officialCapacity);
  return lines;
}
