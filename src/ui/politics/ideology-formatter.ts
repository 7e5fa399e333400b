/*
 * Turns the parts of an ideology into Chinese text: plain bonuses, converters, answers to events,
 * changed rules and the mechanics of pairs. Each describe function takes names from getLabel and
 * figures from the few formatters at the top, which part points from fractions by the effect's
 * key. For a converter a round quantity is chosen first, and both halves of the sentence are built
 * on it. Missing lists and optional fields have defaults, so a level with few entries simply gives
 * fewer lines.
 */
import { DAYS_PER_YEAR } from '../../content/calendar';
import { getStratumName } from '../../content/strata';
import { IDEOLOGY_EVENT_LABELS } from '../../ideology/event-names';
import type {
  IdeologyBonus,
  IdeologyConverter,
  IdeologyCrisis,
  IdeologyEffectAction,
  IdeologyOnEvent,
  MechanicEffect,
  RuleMod,
} from '../../ideology/records';
import { formatRate } from '../kit/format';
import {
  BUILDING_CATEGORY_LABELS,
  COUNTED_RULE_MODS,
  getLabel,
  IDEOLOGY_EFFECT_LABELS,
  IDEOLOGY_RESOURCE_LABELS,
  RULE_MOD_LABELS,
  SCALING_SOURCE_LABELS,
  SPECIAL_MECHANIC_LABELS,
  UNIT_CATEGORY_LABELS,
} from './ideology-labels';

// What an ideology does, in words. Every screen takes its texts from here, so that an ideology reads the same on each.

/** Effects that are points or heads; all others are fractions. */
export const FLAT_EFFECT_KEYS: ReadonlySet<string> = new Set(['stability', 'flatPop']);

/**
 * The prefix covers the keys that listIdeologyEffects makes for each stratum, such as
 * approval_worker.
 */
export const isFlatEffectKey = (key: string): boolean => FLAT_EFFECT_KEYS.has(key) || key.startsWith('approval_');

/**
 * At most two decimals, without trailing zeros: 0.125 gives +0.13 and 5 gives +5.
 */
export const formatSignedNumber = (value: number): string => `${value > 0 ? '+' : ''}${Number(value.toFixed(2))}`;

/** One decimal, or as many as a very small share needs to differ from nothing. */
export function formatShare(fraction: number, sign = false): string {
  // The size alone decides the decimals, so a loss is written as finely as a gain.
  const percent = Math.abs(fraction * 100);
  // Below 0.05 percent one decimal would round to 0.0. For 0.0004 the percentage is 0.04, −log10
  // of it is about 1.4, and two decimals show 0.04%. Zero is kept out, as its logarithm is
  // infinite.
  const decimals = percent > 0 && percent < 0.05 ? Math.ceil(-Math.log10(percent)) : 1;
  return formatRate(fraction, { decimals, sign });
}

export const formatSignedPercent = (fraction: number): string => formatShare(fraction, true);

/**
 * Fractions go to formatRate without a number of decimals and come out in whole percent, −0.145 as
 * -15%; formatSignedPercent keeps one.
 */
export const formatEffectValue = (key: string, value: number): string =>
  isFlatEffectKey(key) ? formatSignedNumber(value) : formatRate(value, { sign: true });

export function formatDuration(days: number): string {
  // Callers rely on the empty string to leave out a pause or a duration.
  if (!Number.isFinite(days) || days <= 0) return '';
  // Years are used just for whole ones, so nothing is rounded away.
  return days % DAYS_PER_YEAR === 0 ? `${days / DAYS_PER_YEAR}年` : `${days}天`;
}

export interface EffectItem {
  label: string;
  value: number;
  /** More than before, which is not always better. */
  positive: boolean;
  /**
   * Carries the prefix cat_ or approval_ for nested bonuses, so that formatEffectValue can still
   * choose the right notation afterwards.
   */
  effectKey: string;
}

/** The plain bonuses of a record, one by one; what has no name is left out. */
export function listIdeologyEffects(effects: IdeologyBonus = {}, labels = IDEOLOGY_EFFECT_LABELS): EffectItem[] {
  // The value is unknown because a record holds lists and nested records beside numbers; those and
  // zeros give no item.
  const item = (effectKey: string, label: string, value: unknown): EffectItem[] =>
    typeof value === 'number' && value !== 0 ? [{ label, value, positive: value > 0, effectKey }] : [];
  return Object.entries(effects).flatMap(([key, value]) => {
    // Shares per category have names in a table of their own, so they are opened before the check
    // against labels would drop the whole record.
    if (key === 'categories') {
      return Object.entries(effects.categories ?? {}).flatMap(([category, share]) =>
        item(`cat_${category}`, `${getLabel(category, BUILDING_CATEGORY_LABELS)}产出`, share),
      );
    }
    // The prefix is what makes 3 read as +3 and not as a percentage.
    if (key === 'approval') {
      return Object.entries(effects.approval ?? {}).flatMap(([stratum, points]) =>
        item(`approval_${stratum}`, `${getStratumName(stratum)}满意度`, points),
      );
    }
    // The check comes first because getLabel would go on to the game's names and return something
    // for an unnamed key as well.
    return Object.hasOwn(labels, key) ? item(key, getLabel(key, labels), value) : [];
  });
}

/**
 * Empty when there is nothing to list; describeTriggerAction then omits the colon too.
 */
export const describeBuffEffects = (effects?: IdeologyBonus): string =>
  listIdeologyEffects(effects)
    .map(({ label, effectKey, value }) => label + formatEffectValue(effectKey, value))
    .join('、');

// Converters

type SourceType = IdeologyConverter['sourceType'];

/**
 * Steps must rise: pickScalingStep takes the first that is large enough and falls back on the
 * last. A source type missing here uses OTHER_STEPS.
 */
const STEPS: readonly { types: readonly SourceType[]; steps: readonly number[] }[] = [
  { types: ['resource', 'population', 'wealthyPop', 'poorPop'], steps: [10_000, 50_000, 100_000, 500_000, 1_000_000] },
  { types: ['unemployment', 'militarySize', 'tradeVolume'], steps: [1000, 5000, 10_000, 50_000, 100_000] },
  { types: ['buildingCount', 'specificBuilding'], steps: [10, 20, 50, 100, 200] },
  { types: ['officialCount'], steps: [1, 5, 10, 20, 50] },
  { types: ['stability', 'avgApproval', 'legitimacy'], steps: [1, 5, 10, 20] },
];
const OTHER_STEPS = [5, 10, 20, 50] as const;

/** The round quantities in which a source is explained. */
export const getScalingThresholds = (sourceType: SourceType): readonly number[] =>
  STEPS.find(({ types }) => types.includes(sourceType))?.steps ?? OTHER_STEPS;

/** The smallest round quantity that gives something worth reading, but not more than the cap allows. */
export function pickScalingStep({ sourceType, ratio, cap = Number.POSITIVE_INFINITY }: IdeologyConverter): number {
  // Without a ratio no step would ever be large enough, and the largest would be taken for
  // nothing.
  if (!ratio) return 1;
  const steps = getScalingThresholds(sourceType);
  // At least 0.01 has to come out, which is one percent for a fraction. If no step reaches it, the
  // largest is used.
  let step = steps.find((quantity) => Math.abs(ratio) * quantity >= 0.01) ?? steps.at(-1) ?? 1;
  // A step that gives more than the cap would promise too much. With a ratio of 0.00004 and a cap
  // of 0.15, 10000 people give 0.4, so the step falls to 1000 and gives 0.04. It stops at 1 even
  // if that is still above the cap; without a cap the loop doesn't run.
  while (step > 1 && Math.abs(ratio) * step > Math.abs(cap)) step = Math.max(1, step / 10);
  return step;
}

/**
 * The record must name each source type. Each text has its own measure word, which follows the
 * quantity directly.
 */
const SCALING_UNITS: Readonly<Record<SourceType, (name: string, source: string) => string>> = {
  resource: (name) => `单位${name}储备`,
  buildingCount: (name) => `座${name}`,
  buildingCategoryCount: (name) => `座${name}`,
  specificBuilding: (name) => `座${name}`,
  officialCount: () => '名官员',
  // Either one stratum or everybody: an empty source counts as everybody too.
  population: (_, source) => (source && source !== 'population' ? `${getStratumName(source)}人口` : '总人口'),
  stability: () => '点稳定度',
  warCount: () => '场战争',
  friendlyCount: () => '个友好国家',
  vassalCount: () => '个附庸',
  tradeVolume: () => '点贸易额',
  unemployment: () => '失业人口',
  legitimacy: () => '点合法性',
  avgApproval: () => '点平均满意度',
  militarySize: () => '军队规模',
  wealthyPop: () => '富裕人口',
  poorPop: () => '贫困人口',
  techCount: () => '项科技',
  chainCount: () => '条完整产业链',
  unitCategory: (name) => `个${name}`,
};

export function describeScalingUnit({ sourceType, source }: IdeologyConverter, step: number): string {
  const countsUnits = sourceType === 'unitCategory';
  const labels = countsUnits ? UNIT_CATEGORY_LABELS : IDEOLOGY_RESOURCE_LABELS;
  // For troops 'all' is found among the unit names as 全兵种; elsewhere it would read 全部 from the
  // goods, so 建筑 is put in. The source table comes first because its names are fuller.
  const name = source === 'all' && !countsUnits ? '建筑' : getLabel(source, SCALING_SOURCE_LABELS, labels);
  return `每${step}${SCALING_UNITS[sourceType](name, source)}`;
}

export function describeScalingEffect(converter: IdeologyConverter): string {
  const { target, ratio, cap } = converter;
  // The same step goes into the unit and into the amount; otherwise the two halves wouldn't match.
  const step = pickScalingStep(converter);
  const isFlat = isFlatEffectKey(target);
  // 0.001 stability per head at a step of 10000 reads +10, while 0.000002 of scienceBonus reads
  // +2.0%.
  const amount = (isFlat ? formatSignedNumber : formatSignedPercent)((ratio || 0) * step);
  // Compared with undefined, so that a cap of 0 is still written.
  const limit = cap === undefined ? '' : `（上限${isFlat ? formatSignedNumber(cap) : formatRate(cap)}）`;
  const label = getLabel(target, IDEOLOGY_EFFECT_LABELS, IDEOLOGY_RESOURCE_LABELS);
  return `${describeScalingUnit(converter, step)}: ${label}${amount}${limit}`;
}

export const describeConverters = (converters: readonly IdeologyConverter[] = [], prefix = ''): string[] =>
  converters.map((converter) => `🔄 ${prefix}${describeScalingEffect(converter)}`);

// Answers to events

export function describeTriggerAction(effect: IdeologyEffectAction): string {
  // There is no default, so under strict null checks the compiler objects to an action without a
  // text.
  switch (effect.action) {
    case 'addResource':
      return `获得${getLabel(effect.resource, IDEOLOGY_RESOURCE_LABELS)}${formatSignedNumber(effect.amount || 0)}`;
    case 'addStability':
      return `稳定度${formatSignedNumber(effect.amount || 0)}`;
    case 'addBuff': {
      const bonuses = describeBuffEffects(effect.effects);
      const name = effect.name || '理念效果';
      // A missing duration counts as 0 and leaves no text behind the name.
      return `获得「${name}」${formatDuration(effect.duration ?? 0)}${bonuses && `：${bonuses}`}`;
    }
    case 'addIdeologyScore':
      return `理念分数${formatSignedNumber(effect.amount || 0)}`;
    case 'modifyBonus': {
      // The key may belong to an effect or to a rule, so both tables are tried.
      const label = getLabel(effect.bonusKey || '效果', IDEOLOGY_EFFECT_LABELS, RULE_MOD_LABELS);
      return label + formatSignedPercent(effect.amount || 0);
    }
  }
}

export const describeEventTriggers = (hooks: readonly IdeologyOnEvent[] = []): string[] =>
  hooks.map(({ event, effect, cooldownDays = 0, maxTriggers }) => {
    const pause = formatDuration(cooldownDays);
    // A limit appears if it is above zero; a pause of 0 and a missing maximum leave nothing
    // behind.
    const limits = [pause && `；冷却${pause}`, maxTriggers ? `；最多触发${maxTriggers}次` : ''].join('');
    return `⚡ 每次${getLabel(event, IDEOLOGY_EVENT_LABELS)}：${describeTriggerAction(effect)}${limits}`;
  });

// Rules

export function describeRuleMod({ type, scope = '_global', value }: RuleMod): string {
  // A rule for the whole country needs no place. Otherwise categories come before goods and units,
  // and a stratum such as worker is found through the fallback in getLabel.
  const place =
    scope === '_global'
      ? ''
      : `(${getLabel(scope, BUILDING_CATEGORY_LABELS, IDEOLOGY_RESOURCE_LABELS, UNIT_CATEGORY_LABELS)})`;
  // One more official must read +1 and not +100%.
  const amount = COUNTED_RULE_MODS.has(type) ? formatSignedNumber(value) : formatRate(value, { sign: true });
  return `${getLabel(type, RULE_MOD_LABELS)}${place}: ${amount}`;
}

export const describeRuleMods = (ruleMods: readonly RuleMod[] = [], prefix = ''): string[] =>
  ruleMods.map((ruleMod) => `⚙️ ${prefix}${describeRuleMod(ruleMod)}`);

/**
 * The stability crisis borrows the event's name, so both texts agree.
 */
export const CRISIS_LABELS: Readonly<Record<IdeologyCrisis, string>> = {
  on_stability_crisis: IDEOLOGY_EVENT_LABELS.on_stability_crisis,
  legitimacy_crisis: '合法性危机',
  class_rebellion: '阶层叛乱',
};

/** The special rule of a pair of ideologies. */
export function describeSpecialMechanic(effect: MechanicEffect): string {
  switch (effect.type) {
    case 'auto_build': {
      const { intervalDays = 0, buildingId } = effect;
      return mechanicLine(effect.type, `每${intervalDays}天自动建造 ${getLabel(buildingId)}`);
    }
    case 'resource_echo': {
      // Both goods go through the same table, in the order of the sentence: what is gained, then
      // what comes back.
      const [source, echo] = [effect.sourceResource, effect.echoResource].map((id) =>
        getLabel(id, IDEOLOGY_RESOURCE_LABELS),
      );
      return mechanicLine(effect.type, `获得${source}时额外${formatSignedPercent(effect.ratio ?? 0)} ${echo}`);
    }
    case 'crisis_immunity':
      return mechanicLine(effect.type, `免疫 ${getLabel(effect.immuneTo, CRISIS_LABELS)}`);
    case 'epoch_rush':
      // The reduction is stored as a positive share, so the minus is part of the text.
      return mechanicLine(effect.type, `时代升级费用 -${formatRate(effect.costReduction ?? 0)}`);
    // The remaining types are rule changes. The 0 stands before the spread, so it holds just when
    // the effect has no value of its own.
    default:
      return `🌟 ${describeRuleMod({ value: 0, ...effect })}`;
  }
}

/**
 * Can stand below its user, because describeSpecialMechanic isn't called while the module loads.
 */
const mechanicLine = (type: keyof typeof SPECIAL_MECHANIC_LABELS, text: string): string =>
  `🌟 ${SPECIAL_MECHANIC_LABELS[type]}: ${text}`;
