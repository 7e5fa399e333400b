/*
 * Renders one event and turns the player's press on an option into onSelectOption followed by
 * onClose. The event's options are first narrowed by epoch and unlocked techs, and one set of
 * targets, built from the nations and organizations, is shared by the cards to describe their
 * effects as badges. With confirmation on, pressing a card only marks it and the button below
 * carries it out; with it off, the press acts at once. The header keeps its own record of which
 * picture has loaded or failed, and shows an icon tile when there is no picture to show.
 */
import { useState } from 'react';
import { filterEventOptions } from '../../events/availability';
import type { EventOption, GameEvent } from '../../events/records';
import type { Nation, Organization } from '../../world/records';
import { getEventImage } from '../kit/asset-paths';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { classNames } from '../kit/styles';
import { describeEffects, type EffectBadge, type EventTargets, listEventTargets } from './event-badges';

interface EventDetailProps {
  event: GameEvent | null;
  /**
   * Called before onClose, with the option object taken from the filtered list.
   */
  onSelectOption(eventId: string, option: EventOption): void;
  onClose(): void;
  nations?: readonly Nation[];
  organizations?: readonly Organization[];
  epoch?: number;
  techsUnlocked?: readonly string[];
  /** A choice is marked first and carried out by a second press. */
  confirmationEnabled?: boolean;
}

/** What has happened, and what can be done about it. */
export function EventDetail({
  event,
  onSelectOption,
  onClose,
  nations = [],
  organizations = [],
  epoch = 0,
  techsUnlocked = [],
  confirmationEnabled = false,
}: EventDetailProps) {
  // Kept with its event: what was marked for one is never confirmed for the next.
  const [marked, setMarked] = useState<{ event: GameEvent; at: number }>();
  // Has to stay below useState: hooks must run in the same order on each render, whether or not
  // there is an event.
  if (!event) return null;
  const options = filterEventOptions(event.options, epoch, techsUnlocked);
  const targets = listEventTargets(nations, organizations, epoch, event._resolvedRandomNation);
  // Events are compared by identity, so a new event object drops the mark without any reset, even
  // if it carries the same id. A mark left over from before confirmation was switched off is
  // ignored as well.
  const markedAt = confirmationEnabled && marked?.event === event ? marked.at : undefined;
  // Compared with undefined because 0 is a valid mark, the first option. The index counts within
  // the filtered list of this render; one past its end yields undefined, which disables the
  // confirm button.
  const chosen = markedAt === undefined ? undefined : options[markedAt];
  // The order matters to EventDialog: its close acts only while the store still holds the event
  // shown here. Once the answer has brought up another event, the close that follows does nothing
  // and the new event stays open.
  const choose = (option: EventOption) => {
    onSelectOption(event.id, option);
    onClose();
  };
  // An event with no option left after filtering gets a single button that calls onClose and
  // reports no choice. Otherwise the section checks each click on its way down: detail counts
  // presses in quick succession, so 1 passes, 2 is stopped before a card or button sees it, and a
  // click made by the keyboard, with detail 0, passes too.
  return (
    <div className="flex flex-col gap-4">
      <EventHeader event={event} />
      <p className="text-sm leading-relaxed whitespace-pre-line text-parchment">{event.description}</p>
      {options.length === 0 ? (
        <EmptyState icon="Info" title="无需作出决定">
          <Button size="sm" onClick={onClose}>
            知道了
          </Button>
        </EmptyState>
      ) : (
        <section
          className="flex flex-col gap-2.5"
          // The second press of a double click would answer the event that comes next.
          onClickCapture={(press) => press.detail > 1 && press.stopPropagation()}
        >
          <h4 className="font-display font-semibold text-gold-bright">
            <IconLabel icon="Target" size={16}>
              选择你的行动
            </IconLabel>
          </h4>
          {options.map((option, at) => (
            <EventOptionCard
              key={option.id}
              option={option}
              targets={targets}
              isChosen={confirmationEnabled ? at === markedAt : undefined}
              onPick={() => (confirmationEnabled ? setMarked({ event, at }) : choose(option))}
            />
          ))}
          {confirmationEnabled && (
            <>
              <Button
                variant="primary"
                disabled={!chosen}
                icon={chosen && <Icon name="Check" />}
                onClick={() => chosen && choose(chosen)}
                className="mt-1 w-full"
              >
                <span className="whitespace-normal">{chosen ? `确认选择：${chosen.text}` : '请先选择一个选项'}</span>
              </Button>
              <p className="flex gap-1.5 text-xs text-caption">
                <Icon name="Info" size={14} className="mt-px shrink-0" />
                点击选项进行选择，然后点击确认按钮执行。请仔细考虑每个选项的后果。
              </p>
            </>
          )}
        </section>
      )}
    </div>
  );
}

/**
 * Both states hold the picture's address instead of a yes or no. When the event changes from
 * picture A to picture B, neither matches B any more, so B starts as not loaded and not failed
 * without an effect to clear anything.
 */
function EventHeader({ event }: { event: GameEvent }) {
  const [loaded, setLoaded] = useState<string>();
  const [failed, setFailed] = useState<string>();
  const picture = getEventImage(event.id);
  // Without a picture, or once this very picture has failed to load, the plain header with the
  // tile takes over.
  if (!picture || picture === failed) {
    return (
      <header className="flex items-center gap-3">
        <EventTile event={event} />
        <EventTitle event={event} />
      </header>
    );
  }
  return (
    <EventIllustration
      event={event}
      picture={picture}
      hasImage={picture === loaded}
      onImageLoad={() => setLoaded(picture)}
      onImageError={() => setFailed(picture)}
    />
  );
}

interface EventIllustrationProps {
  event: GameEvent;
  picture: string;
  /**
   * False while the picture is still loading; the tile then stands beside the title in its place.
   */
  hasImage: boolean;
  onImageLoad(): void;
  onImageError(): void;
}

/**
 * The image is mounted from the start and merely transparent, since it must be in the page for
 * onLoad to fire. Its key is the address, so another picture gets a fresh element: the old one
 * can't linger under the new title, and the fade begins again from nothing.
 */
function EventIllustration({ event, picture, hasImage, onImageLoad, onImageError }: EventIllustrationProps) {
  return (
    <header className="relative -mx-4 -mt-4 aspect-12/5 max-h-[30dvh] min-h-44 overflow-hidden bg-ink/50">
      <img
        key={picture}
        src={picture}
        alt=""
        onLoad={onImageLoad}
        onError={onImageError}
        className={classNames('size-full object-cover transition-opacity duration-500', !hasImage && 'opacity-0')}
      />
      <div className="absolute inset-x-0 bottom-0 flex items-center gap-3 bg-linear-to-t from-ink/90 to-transparent px-4 pt-10 pb-2.5">
        {!hasImage && <EventTile event={event} />}
        <EventTitle event={event} />
      </div>
    </header>
  );
}

const EventTile = ({ event: { icon, isDiplomaticEvent } }: { event: GameEvent }) => (
  <span
    className={classNames(
      'glass-monument inline-flex size-12 shrink-0 items-center justify-center rounded-xl border',
      isDiplomaticEvent ? 'border-info/50 text-info' : 'border-gold/40 text-gold-bright',
    )}
  >
    <Icon name={icon} size={26} />
  </span>
);

/**
 * Only a missing title gives way to the name; an empty one would be shown as it is.
 */
const EventTitle = ({ event: { title, name, isDiplomaticEvent } }: { event: GameEvent }) => (
  <div className="flex min-w-0 flex-wrap items-center gap-x-3 gap-y-1">
    <h3 className="font-display text-xl font-bold text-gold-bright sm:text-2xl">{title ?? name}</h3>
    {isDiplomaticEvent && (
      <Badge variant="info" icon={<Icon name="Globe" size={12} />}>
        外交事件
      </Badge>
    )}
  </div>
);

interface EventOptionCardProps {
  option: EventOption;
  targets: EventTargets;
  /**
   * Undefined while confirmation is off; true or false once cards can be marked.
   */
  isChosen?: boolean;
  onPick(): void;
}

/**
 * A disabled option is still listed, but dimmed and without its arrow; a marked one loses the
 * arrow too. The chance of a random effect is a fraction shown as a whole percentage: 0.25 reads
 * 25%, and a missing chance reads 0%.
 */
function EventOptionCard({ option, targets, isChosen, onPick }: EventOptionCardProps) {
  const { text, description, effects, randomEffects = [], disabled } = option;
  return (
    <ChoiceCard
      isChosen={isChosen}
      disabled={disabled}
      onToggle={onPick}
      className={classNames('flex flex-col gap-2 p-3', disabled && 'opacity-50')}
    >
      <span className="flex items-start justify-between gap-3">
        <span className="font-semibold text-gold-bright">{text}</span>
        {!isChosen && !disabled && <Icon name="ChevronRight" className="mt-1 shrink-0 text-gold/60" />}
      </span>
      {description && <span className="text-xs text-era-muted">{description}</span>}
      <EffectBadges badges={describeEffects(effects, targets)} />
      {randomEffects.length > 0 && (
        <span className="flex flex-col gap-1.5 border-t border-gold/15 pt-2 text-xs text-caption">
          <IconLabel icon="Dices">可能的额外效果</IconLabel>
          {randomEffects.map((random, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the list of a choice never changes
            <span key={at} className="flex flex-wrap items-center gap-1.5">
              <span className="tabular-nums">{Math.round((random.chance || 0) * 100)}% 概率：</span>
              <EffectBadges badges={describeEffects(random.effects, targets, true)} />
            </span>
          ))}
        </span>
      )}
    </ChoiceCard>
  );
}

/**
 * Returns null for an empty list, so that no empty row takes up a gap in the card. The key joins
 * icon, label and value, so these three together must tell the badges of one list apart.
 */
function EffectBadges({ badges }: { badges: readonly EffectBadge[] }) {
  if (badges.length === 0) return null;
  return (
    <span className="flex flex-wrap gap-1.5">
      {badges.map(({ icon, color, label, value, variant, fades, note }) => (
        <Badge
          key={`${icon} ${label} ${value}`}
          variant={variant}
          title={note}
          icon={<Icon name={icon} size={12} className={classNames('shrink-0', color)} />}
        >
          {/* Names of several nations may need a second line. */}
          <span className="font-normal whitespace-normal text-parchment">{label}</span>
          {value && <span className="tabular-nums">{value}</span>}
          {fades && <Icon name="Clock" size={10} className="shrink-0 opacity-70" />}
        </Badge>
      ))}
    </span>
  );
}
