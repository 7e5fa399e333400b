/*
 * Puts the modifiers of decrees into short lines for the player. wordEffect takes one modifier: a
 * map with a known wording becomes one line per target through wordMap, and anything else becomes
 * a single line. Each line also notes whether it is good for the player. describeDecreeEffects
 * joins the lines of one key, while listDecreeEffects sorts those of a whole decree into effects
 * and drawbacks and leaves out the idle keys.
 */
import { getStratum } from '../content/strata';
import { getEffectTargetName } from './officials/effect-text';
import type { DecreeModifiers } from './records';

// How standing and temporary decrees word what they do.

const amount = (value: number): string => `${value > 0 ? '+' : ''}${value}`;
/**
 * Takes a share, so 0.15 becomes +15%. Only the plus has to be added, as negative numbers print
 * their own sign.
 */
const percent = (value: number): string => `${value > 0 ? '+' : ''}${Math.round(value * 100)}%`;

interface MapWording {
  /** After the name of what the figure applies to. */
  word: string;
  format: (value: number) => string;
  /**
   * Set where a rise is bad for the player: +10% demand is then listed as a drawback and -10% as
   * an effect.
   */
  isBurden?: boolean;
}

/**
 * Modifiers whose value is a map from targets to figures. A map under a key not listed here is
 * shown by its label alone, without figures.
 */
const MAP_WORDINGS: Readonly<Record<string, MapWording>> = {
  categories: { word: '产出', format: percent },
  buildings: { word: '产出', format: percent },
  buildings_negative: { word: '产出', format: percent },
  passive: { word: '', format: amount },
  passive_negative: { word: '', format: amount },
  perPopPassive: { word: '（每人每日）', format: amount },
  passivePercent: { word: '产出', format: percent },
  resourceSupplyMod: { word: '供应', format: percent },
  resourceDemandMod: { word: '需求', format: percent, isBurden: true },
  stratumDemandMod: { word: '消费', format: percent, isBurden: true },
  approval: { word: '好感', format: amount },
};

/**
 * Names for single figures. A key without a label is shown as it is, so somethingNew with 3 reads
 * somethingNew +3.
 */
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
  incomePercent: '收入',
};

/** Their figure is what is taken off. */
const REDUCTIONS: ReadonlySet<string> = new Set(['buildCostReduction', 'needsReduction']);
/** Old members of the decrees that change nothing. */
const IDLE: ReadonlySet<string> = new Set<keyof DecreeModifiers>([
  'incomePercent',
  'buildCostReduction',
  'buildings_negative',
  'passive_negative',
]);

interface DecreeEffectText {
  text: string;
  isGood: boolean;
}

function wordMap(key: string, wording: MapWording, figures: object): DecreeEffectText[] {
  const { word, format, isBurden } = wording;
  // In these two maps the targets are strata, and a target that getStratum doesn't find is dropped
  // instead of shown under a raw id.
  const isByStratum = key === 'approval' || key === 'stratumDemandMod';
  return Object.entries(figures)
    .filter(([target]) => !isByStratum || getStratum(target))
    .map(([target, value]) => ({
      text: `${getEffectTargetName(target)}${word} ${typeof value === 'number' ? format(value) : value}`,
      isGood: isBurden ? value <= 0 : value >= 0,
    }));
}

function wordEffect(key: string, value: unknown): DecreeEffectText[] {
  const isMap = typeof value === 'object' && value !== null;
  // Asking for own members only keeps a key such as constructor from finding something inherited
  // from Object.
  const wording = Object.hasOwn(MAP_WORDINGS, key) ? MAP_WORDINGS[key] : undefined;
  if (wording && isMap) return wordMap(key, wording, value);
  const label = (Object.hasOwn(LABELS, key) && LABELS[key]) || key;
  if (isMap) return [{ text: label, isGood: true }];
  if (typeof value !== 'number') return [{ text: `${label}: ${value}`, isGood: true }];
  // A reduction of 0.15 is shown as -15%, yet isGood below looks at the value before the sign is
  // turned, so it still counts as good.
  const shown = REDUCTIONS.has(key) ? -value : value;
  // Figures smaller than 1 are read as shares and others as plain amounts: 0.1 gives +10%, 3 gives
  // +3. The population limit and the reductions are shares at any size.
  const isShare = key === 'maxPop' || REDUCTIONS.has(key) || Math.abs(value) < 1;
  return [{ text: `${label} ${isShare ? percent(shown) : amount(shown)}`, isGood: value >= 0 }];
}

/** One effect of a decree, by its key, as one line of text. */
export function describeDecreeEffects(key: string, value: unknown): string {
  return wordEffect(key, value)
    .map(({ text }) => text)
    .join(', ');
}

/** What a decree really changes, for better and for worse. */
export function listDecreeEffects(modifiers: object): { effects: string[]; drawbacks: string[] } {
  // Idle keys are left out only here; describeDecreeEffects still words them when asked for one by
  // name.
  const texts = Object.entries(modifiers).flatMap(([key, value]) => (IDLE.has(key) ? [] : wordEffect(key, value)));
  return {
    effects: texts.filter(({ isGood }) => isGood).map(({ text }) => text),
    drawbacks: texts.filter(({ isGood }) => !isGood).map(({ text }) => text),
  };
}
