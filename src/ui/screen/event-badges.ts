/*
 * Turns the effects of an event's choice into badges with icon, label, value and colour variant.
 * `listEventTargets` first sorts out which nations an event can touch; `describeEffects` then adds
 * badges for goods, people and approval, followed by fading effects and those on nations. Nation
 * selectors go through `nameTarget`, which falls back from current names to general labels and
 * then to a badge marked as without effect. Nothing here changes the game.
 */
import { getBuilding } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import { getResource, getResourceName } from '../../content/resources';
import { getStratum, getStratumName } from '../../content/strata';
import type { EventEffects, NationSelector, ResolvedRandomNation } from '../../events/records';
import { isPlayerProtectedNation, listSelected } from '../../runtime/event-effects';
import type { Nation, Organization } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import type { BADGE_STYLES } from '../kit/styles';

// What a choice promises, worded from the same effects that it will have.

export interface EffectBadge {
  icon: string;
  /** A text colour class of its own, such as that of a good. */
  color?: string;
  label: string;
  /**
   * Missing on badges for war and peace, unless it says that nothing will come of them.
   */
  value?: string;
  variant: keyof typeof BADGE_STYLES.variants;
  /** It wears off day by day. */
  fades?: boolean;
  note?: string;
}

/** The nations that an event may speak of. */
export interface EventTargets {
  /**
   * The full list, protected nations included: it serves to find vassals and to name nations that
   * are out of reach.
   */
  nations: readonly Nation[];
  /** Those that it can touch. */
  candidates: readonly Nation[];
  /**
   * The nation already drawn for 'random', if there is one.
   */
  bound?: ResolvedRandomNation | null;
}

export function listEventTargets(
  nations: readonly Nation[],
  organizations: readonly Organization[],
  epoch: number,
  bound?: ResolvedRandomNation | null,
): EventTargets {
  // Leaves out nations not visible in this era and those under the player's protection.
  const candidates = nations.filter(
    (nation) => isNationVisible(nation, epoch) && !isPlayerProtectedNation(nation, organizations),
  );
  return { nations, candidates, bound };
}

/** Nations that an event names by what they are to the player. */
export const SELECTOR_LABELS: Readonly<Record<string, string>> = {
  random: '随机国家',
  all: '所有国家',
  hostile: '敌对国家',
  friendly: '友好国家',
  strongest: '最强国家',
  weakest: '最弱国家',
  poorestVassal: '最穷的附庸',
};
/**
 * Selectors without an entry here fall back to their general label when nobody fits.
 */
const NOBODY_LABELS: Readonly<Record<string, string>> = {
  hostile: '当前无敌对国家！此效果将无效',
  friendly: '当前无友好国家！此效果将无效',
};
/**
 * For keys of `buildingProductionMod` that name a group instead of a single building.
 */
const GROUP_LABELS: Readonly<Record<string, string>> = {
  gather: '采集类',
  industry: '工业类',
  civic: '市政类',
  military: '军事类',
  all: '所有',
};
/**
 * Looks at own keys alone, so an id such as 'constructor' doesn't find something inherited.
 */
const own = (labels: Readonly<Record<string, string>>, id: string): string | undefined =>
  Object.hasOwn(labels, id) ? labels[id] : undefined;

/** Late in the game dozens of nations may be hostile. */
const NAMES_SHOWN = 3;

/** The nations that a selector stands for at the moment, by name, or a warning that there are none. */
export function describeTargetNation(
  selector: NationSelector,
  { nations, candidates, bound }: EventTargets,
): string | undefined {
  // Undefined lets the caller use the general label. 'poorestVassal' is exempt from the check for
  // candidates, because it has to be sought among all nations.
  if (selector === 'all' || (candidates.length === 0 && selector !== 'poorestVassal')) return undefined;
  // Never worked out here, since the badge must name the nation that was drawn, not another one.
  if (selector === 'random') return bound?.name ?? SELECTOR_LABELS.random;
  const names = listSelected(selector, candidates, nations).map(({ name }) => name);
  if (names.length > NAMES_SHOWN) return `${names.slice(0, NAMES_SHOWN).join('、')}等${names.length}国`;
  // An empty join falls through to the warning. For the id of a protected nation there is none,
  // and the result is undefined.
  return names.join('、') || own(NOBODY_LABELS, selector);
}

/** Whom an effect names, and how its badge reads when nothing comes of it. */
function nameTarget(selector: NationSelector, targets: EventTargets): { name: string; without?: Partial<EffectBadge> } {
  // Three outcomes: current names or a warning, then the general label, and last a plain id that
  // matched no candidate. That last case gets the nation's name, or the id itself if no nation has
  // it, and `without` to overlay the badge.
  const name = describeTargetNation(selector, targets) ?? own(SELECTOR_LABELS, selector);
  if (name) return { name };
  // Allies and vassals can be named by an event, but nothing befalls them.
  return {
    name: targets.nations.find(({ id }) => id === selector)?.name ?? selector,
    without: { value: '无效', variant: 'default', note: '盟友与附庸不受事件影响' },
  };
}

const signed = (value: number): string => formatNumberShortCN(value, { decimals: 1, sign: true });
/**
 * The minus comes with the number itself: -0.12 gives -12%, 0.2 gives +20%, and 0 has no sign.
 */
const percent = (value: number): string => `${value > 0 ? '+' : ''}${Math.round(value * 100)}%`;

type Variant = EffectBadge['variant'];
/**
 * Which direction is good depends on the effect, so callers can swap the variants. Zero is neutral
 * either way.
 */
const judge = (value: number, more: Variant = 'success', less: Variant = 'danger'): Variant =>
  value === 0 ? 'default' : value > 0 ? more : less;

/**
 * Maps may hold more than amounts: { all: 5, exclude: ['rome'], _originalRandom: 'rome' } yields
 * just ['all', 5]. A missing map yields an empty list.
 */
const listNumbers = (map: object | undefined): [id: string, value: number][] =>
  Object.entries(map ?? {}).filter(([id, value]) => typeof value === 'number' && !id.startsWith('_'));

/**
 * `key` is the field of the effects to read, `more` and `less` the variants for a rise and a fall.
 * A rise in aggression is a warning, a fall a success. The order here is the order of the badges.
 */
const NATION_KINDS = [
  { key: 'nationRelation', icon: 'Globe2', suffix: '关系', show: signed, more: 'success', less: 'danger' },
  { key: 'nationAggression', icon: 'Flame', suffix: '侵略性', show: percent, more: 'warning', less: 'success' },
  { key: 'nationWealth', icon: 'Coins', suffix: '财富', show: signed, more: 'success', less: 'danger' },
  { key: 'nationMarketVolatility', icon: 'Activity', suffix: '市场波动', show: percent, more: 'warning', less: 'info' },
] as const;

const FADING = { fades: true, note: '此效果会随时间衰减' } as const;

/** One badge for each effect. `isChance`: what may come on top of a choice shows no fading effects but approval. */
export function describeEffects(effects: EventEffects, targets: EventTargets, isChance = false): EffectBadge[] {
  const badges: EffectBadge[] = [];
  for (const [map, show] of [
    [effects.resources, signed],
    [effects.resourcePercent, percent],
  ] as const) {
    // An id that names no known good still gets a badge, with the id as its label and a general
    // icon.
    for (const [id, value] of listNumbers(map)) {
      const good = getResource(id);
      badges.push({
        icon: good?.icon ?? 'Package',
        color: good?.color,
        label: good?.name ?? id,
        value: show(value),
        variant: judge(value),
      });
    }
  }
  const { population, populationPercent, stability } = effects;
  // Here 0 means no badge, unlike in the maps above, where an entry of 0 is shown as neutral.
  if (population) badges.push({ icon: 'Users', label: '人口', value: signed(population), variant: judge(population) });
  if (populationPercent) {
    badges.push({
      icon: 'Users',
      label: '人口',
      value: percent(populationPercent),
      variant: judge(populationPercent),
    });
  }
  if (stability)
    badges.push({ icon: 'TrendingUp', label: '稳定', value: signed(stability), variant: judge(stability) });
  // The suffix for support is dropped for chance effects, so 5 for peasants reads '自耕农 +5'.
  for (const [id, value] of listNumbers(effects.approval)) {
    const stratum = getStratum(id);
    badges.push({
      icon: stratum?.icon ?? 'User',
      label: `${stratum?.name ?? id}${isChance ? '' : '支持'}`,
      value: signed(value),
      variant: judge(value),
    });
  }
  if (!isChance) badges.push(...describeFadingEffects(effects));
  badges.push(...describeNationEffects(effects, targets));
  return badges;
}

function describeFadingEffects(effects: EventEffects): EffectBadge[] {
  // Without `more` and `less` the defaults of `judge` apply: production that rises is a success,
  // one that falls a danger. Demand passes its own pair, as a rise there is merely information.
  const badge = (icon: string, label: string, value: number, more?: Variant, less?: Variant): EffectBadge => ({
    icon,
    label,
    value: percent(value),
    variant: judge(value, more, less),
    ...FADING,
  });
  return [
    ...listNumbers(effects.resourceDemandMod).map(([id, value]) =>
      badge('TrendingUp', `${getResourceName(id)}需求`, value, 'info', 'warning'),
    ),
    ...listNumbers(effects.stratumDemandMod).map(([id, value]) =>
      badge('ShoppingCart', `${getStratumName(id)}消费`, value, 'info', 'warning'),
    ),
    ...listNumbers(effects.buildingProductionMod).map(([id, value]) =>
      badge('Factory', `${getBuilding(id)?.name ?? own(GROUP_LABELS, id) ?? id}产量`, value),
    ),
  ];
}

/**
 * Amounts come first, then war and peace, whose fields hold a selector instead of a map.
 */
function describeNationEffects(effects: EventEffects, targets: EventTargets): EffectBadge[] {
  const badges: EffectBadge[] = [];
  for (const { key, icon, suffix, show, more, less } of NATION_KINDS) {
    for (const [selector, value] of listNumbers(effects[key])) {
      const { name, without } = nameTarget(selector, targets);
      const label = `${name}${suffix}`;
      // `without` is spread last so that it replaces the amount and the colour: 200 of wealth for
      // an ally reads '无效' in the neutral variant.
      badges.push({ icon, label, value: show(value), variant: judge(value, more, less), ...without });
    }
  }
  for (const [selector, icon, verb, variant] of [
    [effects.triggerWar, 'Swords', '宣战', 'danger'],
    [effects.triggerPeace, 'Handshake', '议和', 'success'],
  ] as const) {
    // Most choices start neither war nor peace, and the field is then empty.
    if (!selector) continue;
    const { name, without } = nameTarget(selector, targets);
    badges.push({ icon, label: `与${name}${verb}`, variant, ...without });
  }
  return badges;
}
