/*
 * Writes one effect of a decree, given as key and value, as a text. Objects are split into one
 * text for each target, numbers become a rate or a plain signed figure, and anything else is
 * printed after its label. Keys and ids without a known name are shown as they are.
 */
import { getBuilding } from '../../content/buildings';
import { getResource } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { formatRate } from '../kit/format';

// A decree's effects in the player's words.

const CATEGORIES: Readonly<Record<string, string>> = {
  gather: '采集',
  industry: '工业',
  civic: '民用',
  military: '军事',
};

const LABELS: Readonly<Record<string, string>> = {
  taxIncome: '税收加成',
  production: '全局生产',
  industry: '工业产出',
  stability: '稳定度',
  militaryBonus: '军事力量',
  scienceBonus: '科研产出',
  cultureBonus: '文化产出',
  maxPop: '人口上限',
  gatherBonus: '采集产出',
  populationGrowth: '人口增长',
  buildCostReduction: '建筑成本',
  needsReduction: '居民需求',
};

/** Good for the country, and written as a positive number, when they fall. */
const REDUCTIONS = new Set(['buildCostReduction', 'needsReduction']);

const percent = (value: number): string => formatRate(value, { sign: true });
/**
 * Adds the plus that `String` leaves out: 5 becomes "+5", while -8 and 0 stay as they are.
 */
const plain = (value: unknown): string => (typeof value === 'number' && value > 0 ? `+${value}` : String(value));
/**
 * Only the table's own keys count, so a key such as "toString" does not fetch an inherited
 * function.
 */
const own = (table: Readonly<Record<string, string>>, key: string): string =>
  Object.hasOwn(table, key) ? (table[key] ?? key) : key;

const nameBuilding = (id: string): string => getBuilding(id)?.name ?? id;
const nameResource = (id: string): string => getResource(id)?.name ?? id;
const nameStratum = (id: string): string => getStratum(id)?.name ?? id;

type Target = (id: string, value: number) => string;

/** Effects that aim at buildings, goods or strata, one text for each target. */
const TARGETS: Readonly<Record<string, Target>> = {
  categories: (id, value) => `${own(CATEGORIES, id)}产出 ${percent(value)}`,
  buildings: (id, value) => `${nameBuilding(id)}产出 ${percent(value)}`,
  buildings_negative: (id, value) => `${nameBuilding(id)}产出 ${percent(value)}`,
  passive: (id, value) => `${nameResource(id)} ${plain(value)}`,
  passivePercent: (id, value) => `${nameResource(id)}产出 ${percent(value)}`,
  resourceSupplyMod: (id, value) => `${nameResource(id)}供应 ${percent(value)}`,
  resourceDemandMod: (id, value) => `${nameResource(id)}需求 ${percent(value)}`,
  stratumDemandMod: (id, value) => `${nameStratum(id)}消费 ${percent(value)}`,
  approval: (id, value) => `${nameStratum(id)}好感 ${plain(value)}`,
};

export function describeDecreeEffects(key: string, value: unknown): string {
  const label = own(LABELS, key);
  if (typeof value === 'object' && value !== null) {
    const describe = Object.hasOwn(TARGETS, key) ? TARGETS[key] : undefined;
    // An object under a key without a target text gives its label alone, without figures.
    if (!describe) return label;
    return Object.entries(value)
      .map(([id, amount]) => describe(id, amount))
      .join(', ');
  }
  if (typeof value !== 'number') return `${label}: ${value}`;
  // The sign is turned round: a value of -0.2 is written as a rate of +0.2.
  if (REDUCTIONS.has(key)) return `${label} ${percent(-value)}`;
  // A size below 1 is read as a rate, so 0.1 is a percentage and 5 becomes "+5". `maxPop` is a
  // rate at any size.
  return `${label} ${key === 'maxPop' || Math.abs(value) < 1 ? percent(value) : plain(value)}`;
}
