/*
 * Draws an ideology as a card that serves several places: small in a compact list, as an offer to
 * choose from, unfolding in place, or complete on its own sheet. The props settle which of these
 * applies, and the flags derived from them at the top decide what is cut short and what a press
 * does. Effects are read from the definition at the shown level, while slots, cooldowns, buffs and
 * synergies come live from the game by id through small components.
 */
import { type ReactNode, useState } from 'react';
import { IDEOLOGY_CATEGORIES } from '../../ideology/catalogue';
import type { EmergenceCandidate, IdeologyDefinition } from '../../ideology/records';
import { useGameValue } from '../../state/use-game-state';
import { Card } from '../kit/Card';
import { Disclosure } from '../kit/Disclosure';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { IdeologyGrowth } from './IdeologyGrowth';
import { EffectBadge, IconLine, IdeologyLines, LevelStars, SpecialEffects } from './IdeologyMarks';
import {
  describeConverters,
  describeEventTriggers,
  describeRuleMods,
  describeSpecialMechanic,
  listIdeologyEffects,
} from './ideology-formatter';
import { RARITY_STYLES } from './ideology-labels';
import { getAggregatedTriggerEffects } from './ideology-levels';
import { joinIdeologyNames, listSynergiesForIdeology } from './ideology-pairs';

interface IdeologyCardProps {
  /**
   * An offer may carry isUpgrade and nextLevel, which the card looks for with an in test before it
   * prints the upgrade line. The layout for offers depends on isCandidate instead, so a caller has
   * to set that flag itself.
   */
  ideology: IdeologyDefinition | EmergenceCandidate;
  /** The player's level; 0 before the ideology is owned. */
  level?: number;
  /**
   * For tight lists: fewer badges, and no description, rule lines, synergies or unfolding.
   */
  compact?: boolean;
  /** Offered to the player, who doesn't have it at this level yet. */
  isCandidate?: boolean;
  /** Chosen to be taken, or, when owned, to be given up. */
  isSelected?: boolean;
  /** Everything at once: the card is the only thing on its sheet. */
  showsAll?: boolean;
  /** Without it a press unfolds the card. */
  onPress?(id: string): void;
  /** Buttons at its foot. */
  children?: ReactNode;
}

/** One ideology: what it is, what it does now, and what it may become. */
export function IdeologyCard(props: IdeologyCardProps) {
  // The level is kept as given for the stars and the details, next to the raised one used for
  // looking up effects below.
  const { ideology, level = 1, compact = false, isCandidate = false, isSelected = false, showsAll = false } = props;
  const { onPress, children } = props;
  const { id, name, icon, desc, effects } = ideology;
  // May be missing for an unknown category. The uses below then fall back to grey and print the
  // raw category key.
  const category = IDEOLOGY_CATEGORIES[ideology.category];
  // An unknown rarity is dressed as common, so the later reads of border, text and label need no
  // checks.
  const rarity = RARITY_STYLES[ideology.rarity] ?? RARITY_STYLES.common;
  const [isUnfolded, setIsUnfolded] = useState(false);
  // Compact cards and offers never expand, not even with showsAll. Offers bring their growth path
  // in a disclosure of their own instead.
  const isExpanded = (isUnfolded || showsAll) && !compact && !isCandidate;
  // A caller that takes the press also takes away unfolding, and a card that shows everything has
  // nothing left to unfold.
  const canUnfold = !onPress && !showsAll && !compact;

  // A level of 0, for an ideology not owned yet, is shown with the effects of level 1 rather than
  // with none.
  const shownLevel = Math.max(level, 1);
  // Levels count from 1 and the array from 0, so level 3 reads levels[2]. A level beyond the end
  // gives an empty object, which leaves the card without badges instead of failing.
  const current = effects.levels[shownLevel - 1] ?? {};
  const badges = listIdeologyEffects(current);
  // The rest is summed up in a number: with 8 effects a full card shows 6 badges and +2, a compact
  // one 3 and +5.
  const shownBadges = badges.slice(0, compact ? 3 : 6);
  // Takes the whole ideology along with the level, unlike the badges, which read just the entry of
  // the shown level.
  const special = getAggregatedTriggerEffects(ideology, shownLevel);
  // With 5 special effects an owned card shows 3 and a note about 2 more, an offer 2 and 3 more.
  // Once the card is expanded this short list gives way to the full one in the details, so no
  // effect appears twice.
  const shownSpecial = special.slice(0, compact ? 1 : isCandidate ? 2 : 3);

  // The caller's handler wins over unfolding. When neither applies this stays undefined, and that
  // one value turns off the hover effect and leaves the name as plain text instead of a button.
  const press = onPress || canUnfold ? () => (onPress ? onPress(id) : setIsUnfolded(!isUnfolded)) : undefined;
  return (
    <Card
      hover={press !== undefined}
      padding="none"
      className={classNames(
        'relative flex flex-col overflow-hidden',
        rarity.border,
        rarity.glow,
        isSelected && (isCandidate ? 'ring-2 ring-gold-bright' : 'ring-2 ring-loss'),
      )}
    >
      <span className={classNames('h-1 shrink-0 bg-current', category?.color ?? 'text-stone-500')} />
      <div className="flex flex-1 flex-col gap-2 p-3">
        <div className="flex items-start gap-2">
          <span
            className={classNames(
              'flex size-9 shrink-0 items-center justify-center rounded-lg',
              category?.bgClass ?? 'bg-stone-700/40',
              category?.color,
            )}
          >
            <Icon name={icon || 'Circle'} size={20} />
          </span>
          <div className="min-w-0 flex-1">
            <h3 className="line-clamp-2 font-display text-sm leading-snug font-semibold text-parchment">
              {press ? (
                <CardButton name={name} isPressed={isCandidate ? isSelected : undefined} onPress={press} />
              ) : (
                name
              )}
            </h3>
            {!compact && <p className="text-2xs text-caption">{category?.name ?? ideology.category}</p>}
          </div>
          <div className="flex shrink-0 flex-col items-end gap-0.5 text-2xs">
            <LevelStars level={level} />
            <span className={classNames('rounded px-1 font-semibold', rarity.text, rarity.badge)}>{rarity.label}</span>
            {!isCandidate && <SlotState id={id} />}
          </div>
        </div>
        {!compact && <p className="line-clamp-3 text-xs text-parchment-dim">{desc}</p>}
        {badges.length > 0 && (
          <div className="flex flex-wrap items-center gap-1">
            {shownBadges.map((badge) => (
              <EffectBadge key={badge.effectKey} {...badge} />
            ))}
            {badges.length > shownBadges.length && (
              <span className="text-2xs text-caption">{`+${badges.length - shownBadges.length}`}</span>
            )}
          </div>
        )}
        {!compact && !isCandidate && <OwnBuffs id={id} />}
        {!compact && (
          <div className="flex flex-col gap-0.5 empty:hidden">
            <IdeologyLines kind="event" lines={describeEventTriggers(current.onEvents)} />
            <IdeologyLines kind="converter" lines={describeConverters(current.converters)} />
            <IdeologyLines kind="rule" lines={describeRuleMods(current.ruleMods)} />
          </div>
        )}
        {special.length > 0 && !isExpanded && (
          <div className="flex flex-col gap-0.5">
            <SpecialEffects effects={shownSpecial} />
            {special.length > shownSpecial.length && (
              <IdeologyLines kind="note" lines={[`+${special.length - shownSpecial.length} 个特殊效果`]} />
            )}
          </div>
        )}
        {!compact && <Synergies id={id} />}
        {isExpanded && <Details ideology={ideology} level={level} special={special} />}
        {isCandidate && (
          <Disclosure title="成长路线" icon="TrendingUp" className="relative">
            <div className="flex flex-col gap-2">
              <IdeologyGrowth ideology={ideology} />
            </div>
          </Disclosure>
        )}
        {'isUpgrade' in ideology && ideology.isUpgrade && (
          <p className="text-xs font-semibold text-gain">{`⬆ 升级至 ${ideology.nextLevel} 级`}</p>
        )}
        {children && <div className="relative mt-auto flex gap-2 pt-1 [&>*]:flex-1">{children}</div>}
      </div>
    </Card>
  );
}

interface CardButtonProps {
  name: string;
  /**
   * Undefined leaves the aria-pressed attribute out, which makes this an ordinary button to a
   * screen reader. Offers pass true or false and are announced as toggles.
   */
  isPressed: boolean | undefined;
  onPress(): void;
}

/** The name as a button that covers the whole card; whatever else can be pressed lies above it. */
function CardButton({ name, isPressed, onPress }: CardButtonProps) {
  // The after pseudo-element is stretched to the nearest positioned ancestor, which is the card
  // with its relative class. The growth disclosure and the foot buttons are relative as well and
  // come later, so they lie on top; without that class their presses would land on this button.
  // The focus ring is drawn on the pseudo-element too, so it frames the card and not just the
  // name.
  return (
    <button
      type="button"
      aria-pressed={isPressed}
      onClick={onPress}
      className="cursor-pointer text-left outline-none! after:absolute after:inset-0 after:rounded-xl after:ring-gold-bright after:ring-inset focus-visible:after:ring-2"
    >
      {name}
    </button>
  );
}

interface DetailsProps {
  ideology: IdeologyDefinition | EmergenceCandidate;
  level: number;
  /**
   * Taken from the function's return type, so it follows when the shape of the effects changes.
   */
  special: ReturnType<typeof getAggregatedTriggerEffects>;
}

/** What an unfolded card adds. */
function Details({ ideology, level, special }: DetailsProps) {
  // The growth list gets the level as the card received it, so an ideology not owned yet arrives
  // as 0 and not as the 1 used for the effects.
  return (
    <>
      {special.length > 0 && (
        <div className="flex flex-col gap-0.5">
          <h4 className="text-2xs font-semibold text-caption">特殊效果</h4>
          <SpecialEffects effects={special} />
        </div>
      )}
      {ideology.lore && <p className="text-xs text-parchment-dim">{ideology.lore}</p>}
      <h4 className="text-2xs font-semibold text-caption">效果递进（每级在前一级基础上叠加）</h4>
      <IdeologyGrowth ideology={ideology} level={level} />
    </>
  );
}

/** Whether it sits in a slot, and how long until it may again. */
function SlotState({ id }: { id: string }) {
  const isEquipped = useGameValue(({ equippedIdeologies }) => equippedIdeologies.includes(id));
  // Independent of the slot: both marks can show at once. No entry means no waiting.
  const days = useGameValue(({ ideologyCooldowns }) => ideologyCooldowns[id] ?? 0);
  return (
    <>
      {isEquipped && <span className="text-gain">装备中</span>}
      {days > 0 && <span className="text-warn">{`冷却 ${days}天`}</span>}
    </>
  );
}

function OwnBuffs({ id }: { id: string }) {
  // Buffs of all ideologies share one list, so those of this card are picked out by their
  // ideologyId.
  const buffs = useGameValue(({ activeBuffs }) => activeBuffs.filter(({ ideologyId }) => ideologyId === id));
  // Returns a bare array, which draws nothing when empty, so no extra check is needed. A buff
  // without a name gets a general one, and one without a duration shows 0 days.
  return buffs.map(({ buffId, name, duration = 0 }) => (
    <p key={buffId} className="flex items-center gap-1 text-2xs text-gold-bright">
      <Icon name="Sparkles" size={12} className="shrink-0" />
      {`${name ?? '理念效果'} 生效中`}
      <span className="ml-auto shrink-0 text-caption">{`剩${duration}天`}</span>
    </p>
  ));
}

function Synergies({ id }: { id: string }) {
  const equippedIds = useGameValue(({ equippedIdeologies }) => equippedIdeologies);
  // The equipped ids go in with the card's own id, so the marks for active pairs change as soon as
  // slots do, even on cards whose own slot stays the same.
  const synergies = listSynergiesForIdeology(id, equippedIds);
  if (synergies.length === 0) return null;
  return (
    <div className="flex flex-col gap-0.5">
      {synergies.map(({ pair, isActive }) => {
        // Leaves out the card itself: if a pair requires a, b and c, the card of a names b and c.
        // The names are printed while the pair is inactive, to show what it goes with; an active
        // pair shows its own name alone.
        const others = pair.required.filter((other) => other !== id);
        // A pair with a special mechanic gets the yellow edge even before it is active, but the
        // mechanic is described once it works.
        return (
          <div key={pair.id} className={classNames(pair.mechanicEffect && 'border-l-2 border-yellow-400/70 pl-1.5')}>
            <IconLine icon={isActive ? 'Zap' : 'Link'} className={isActive ? 'text-yellow-300' : 'text-caption'}>
              {isActive ? pair.name : `${pair.name} (${joinIdeologyNames(others)})`}
            </IconLine>
            {isActive && pair.mechanicEffect && (
              <IdeologyLines kind="mechanic" lines={[describeSpecialMechanic(pair.mechanicEffect)]} />
            )}
          </div>
        );
      })}
    </div>
  );
}
