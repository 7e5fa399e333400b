/*
 * Puts bonuses that depend on a count or a condition into Chinese phrases. describeSpecialEffects
 * picks the writer in TEXTS by the effect's type; the writer names the condition through the label
 * tables and leaves the bonus itself to formatCompactEffect. An empty bonus gives an empty string,
 * which bonusOr replaces with stock words and withBonus drops together with its lead-in.
 */
import { getStratumName } from '../../content/strata';
import { getIdeologyName, IDEOLOGY_CATEGORIES } from '../../ideology/catalogue';
import type { IdeologyBonus, TriggerEffect, TriggerEffectType } from '../../ideology/records';
import { FLAT_EFFECT_KEYS, formatSignedNumber, formatSignedPercent } from './ideology-formatter';
import {
  BUILDING_CATEGORY_LABELS,
  FLIP_CONDITION_LABELS,
  getLabel,
  IDEOLOGY_EFFECT_LABELS,
  IDEOLOGY_RESOURCE_LABELS,
  UNIT_CATEGORY_LABELS,
} from './ideology-labels';

// Bonuses that count something, or that hold only under a condition.

const listPerHead = (passive: IdeologyBonus['perPopPassive'] = {}): string[] =>
  Object.entries(passive).map(
    ([resource, amount]) => `每人口+${amount} ${getLabel(resource, IDEOLOGY_RESOURCE_LABELS, IDEOLOGY_EFFECT_LABELS)}`,
  );

/** A bonus in one phrase. */
export function formatCompactEffect(bonus: IdeologyBonus = {}): string {
  // The phrase follows the key order of the record. Zeros are kept: a gather share of 0 reads
  // 采集类建筑产出0.0%.
  return Object.entries(bonus)
    .flatMap(([key, value]) => {
      // Nested records are opened before the general case, which would otherwise glue an object to
      // a label.
      if (key === 'categories') {
        return Object.entries(bonus.categories ?? {}).map(
          ([category, share]) => `${getLabel(category, BUILDING_CATEGORY_LABELS)}建筑产出${formatSignedPercent(share)}`,
        );
      }
      if (key === 'perPopPassive') return listPerHead(bonus.perPopPassive);
      if (key === 'approval') {
        return Object.entries(bonus.approval ?? {}).map(
          ([stratum, points]) => `${getStratumName(stratum)}满意度${formatSignedNumber(points)}`,
        );
      }
      const label = getLabel(key, IDEOLOGY_EFFECT_LABELS);
      // Neither number format fits here, so the value follows the label unchanged.
      if (typeof value !== 'number') return label + value;
      // Points are written unrounded, stability 0.4 as +0.4, while a fraction becomes a
      // percentage, cultureBonus 0.1 as +10.0%.
      return label + (FLAT_EFFECT_KEYS.has(key) ? `${value > 0 ? '+' : ''}${value}` : formatSignedPercent(value));
    })
    .join('、');
}

/**
 * This needs || and not ??, because a missing bonus comes back as '' and not as undefined.
 */
const bonusOr = (bonus: IdeologyBonus | undefined, otherwise: string): string =>
  formatCompactEffect(bonus) || otherwise;

/** `text` before a bonus; nothing without one. */
const withBonus = (text: string, bonus: IdeologyBonus | undefined): string[] => {
  // The check is on the finished phrase, so a bonus that is there but has no entries counts as
  // none. The array lets callers spread the result into a list before joining.
  const shown = formatCompactEffect(bonus);
  return shown ? [text + shown] : [];
};

const nameResource = (key: string): string => getLabel(key, IDEOLOGY_RESOURCE_LABELS);
/**
 * A target is mostly an effect, so effect names are tried before goods.
 */
const nameTarget = (key: string): string => getLabel(key, IDEOLOGY_EFFECT_LABELS, IDEOLOGY_RESOURCE_LABELS);

/** What an inverse scaling can measure besides bonuses and stocks. */
const MEASURED_LABELS = {
  population: '人口',
  epoch: '时代',
  treasury: '国库',
  totalBuildings: '建筑总数',
  techCount: '已研发科技',
  productionBonus: '采集/市政产出',
  'categories.gather': '采集类产出',
  'categories.civic': '市政类产出',
  'categories.industry': '工业类产出',
  'categories.military': '军事类产出',
};

/**
 * The mapped type demands a writer for each trigger type and hands it the effect narrowed to that
 * type. A type added to the union doesn't compile until it has a text here.
 */
const TEXTS: { [T in TriggerEffectType]: (effect: Extract<TriggerEffect, { type: T }>) => string } = {
  // Reads the amounts per head; without any, passive is '' and the brackets disappear too.
  stratum_bonus({ stratum, bonus }) {
    const passive = listPerHead(bonus.perPopPassive).join('、');
    return `${getStratumName(stratum)}阶层提供被动产出${passive && `(${passive})`}`;
  },
  // The ratio is per person, so it is multiplied by the same 1000 that the text names: 0.00002
  // reads +2.0%.
  pop_ratio_bonus: ({ stratum, ratio, target }) =>
    `每1000${getStratumName(stratum)}人口: ${nameTarget(target)}${formatSignedPercent(ratio * 1000)}`,
  chain_count_bonus: ({ perCount }) => `每条完整产业链: ${bonusOr(perCount, '额外加成')}`,
  tech_count_bonus: ({ perTech }) => `每项已研发科技: ${bonusOr(perTech, '额外加成')}`,
  // The effect comes in two shapes: one threshold with one bonus, or an upper and a lower bound
  // that each have their own. One bound is enough for the second shape, and filter removes the
  // other.
  resource_threshold({ resource, threshold, bonus, above, below }) {
    const name = nameResource(resource);
    if (!above && !below) return `${name}达到${threshold}时: ${bonusOr(bonus, '触发额外效果')}`;
    return [
      above && `${name}≥${above.threshold}: ${formatCompactEffect(above.bonus)}`,
      below && `${name}≤${below.threshold}: ${formatCompactEffect(below.bonus)}`,
    ]
      .filter(Boolean)
      .join('；');
  },
  building_count_bonus: ({ category, per, bonus }) =>
    `每${per}个${getLabel(category, BUILDING_CATEGORY_LABELS)}建筑: ${bonusOr(bonus, '额外加成')}`,
  epoch_scaling: ({ perEpoch }) => `每个时代: ${bonusOr(perEpoch, '效果递增')}`,
  // The source can be a bonus, a good or a measured figure, hence three tables in this order.
  // Either side of the threshold may be missing.
  inverse_scaling: ({ source, threshold, aboveBonus, belowBonus }) =>
    getLabel(source, IDEOLOGY_EFFECT_LABELS, IDEOLOGY_RESOURCE_LABELS, MEASURED_LABELS) +
    [
      aboveBonus && `高于${threshold}时每点${formatCompactEffect(aboveBonus)}`,
      belowBonus && `低于${threshold}时每点${formatCompactEffect(belowBonus)}`,
    ]
      .filter(Boolean)
      .join('；'),
  // Penalty and reward are optional, and each brings its own punctuation, so nothing dangles when
  // one is left out.
  mutual_exclusion({ conflictsWith, penalty, bonusIfPure }) {
    const names = conflictsWith.map(getIdeologyName).join('、');
    return [`与「${names}」互斥`, ...withBonus('，冲突时: ', penalty), ...withBonus('；无冲突时: ', bonusIfPure)].join(
      '',
    );
  },
  diminishing_returns({ category, threshold = 1, perExtra }) {
    const kind = category ? IDEOLOGY_CATEGORIES[category].name : '同类理念';
    return `装备超过${threshold}个${kind}时，每多1个: ${bonusOr(perExtra, '效果递减')}`;
  },
  // War is a yes or no and takes no figure; the other conditions end in a word that the threshold
  // completes, as in 稳定度低于30.
  conditional_flip({ condition, threshold = 0, flippedBonus, normalBonus }) {
    const state = FLIP_CONDITION_LABELS[condition] + (condition === 'isAtWar' ? '' : threshold);
    return `条件翻转 — ${[...withBonus('正常时: ', normalBonus), ...withBonus(`${state}时: `, flippedBonus)].join('；')}`;
  },
  // The two signs complement each other, so an approval exactly on the threshold belongs to the
  // plain form and not to the inverted one.
  approval_threshold_bonus: ({ stratum, threshold, invert, bonus }) =>
    `${getStratumName(stratum)}满意度${invert ? '<' : '≥'}${threshold}时: ${bonusOr(bonus, '额外加成')}`,
  building_specific_bonus: ({ buildingId, per = 1, bonus }) =>
    `每${per}座${getLabel(buildingId)}: ${bonusOr(bonus, '额外加成')}`,
  unit_count_bonus: ({ category, per = 1, bonus }) =>
    `每${per}个${getLabel(category, UNIT_CATEGORY_LABELS)}: ${bonusOr(bonus, '额外加成')}`,
  coalition_diversity_bonus: ({ perStratum }) => `联盟每增加1个阶层: ${bonusOr(perStratum, '额外加成')}`,
  official_faction_bonus: ({ faction, per = 1, bonus }) =>
    `每${per}个${faction || '派系'}官员: ${bonusOr(bonus, '额外加成')}`,
  resource_drain: ({ resource, drainPerTick, bonus, penaltyIfDrained }) =>
    [
      `每日消耗${drainPerTick}${nameResource(resource)}`,
      ...withBonus('，充足时: ', bonus),
      ...withBonus('；不足时: ', penaltyIfDrained),
    ].join(''),
};

/**
 * There is no fallback: a type outside the union would find no writer, and the call would throw.
 */
export function describeSpecialEffects(effect: TriggerEffect): string {
  // The compiler can't pair a type with its own text through a lookup.
  const describe = TEXTS[effect.type] as (effect: TriggerEffect) => string;
  return describe(effect);
}
