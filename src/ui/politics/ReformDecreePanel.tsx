/*
 * Lists standing policies, which occupy slots, and temporary decrees, which cost silver and then
 * cool down. A throttled snapshot of the game supplies the figures; from it the panel works out
 * used and free slots, filters both lists by one category and hands each card plain values and
 * callbacks. The cards decide from those values what their button says and whether it can be
 * pressed. Toggling and enacting go through the game actions, and a policy's details open in a
 * sheet.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { getPolicySlotCount } from '../../government/cabinet';
import { listDecreeEffects } from '../../government/decree-text';
import { getDecreeCatalog } from '../../government/decrees';
import { determinePolity, getPolityEffects } from '../../government/polities';
import type { DecreeCatalogEntry, TemporaryDecree } from '../../government/records';
import { canEnactTemporaryDecree, getTemporaryDecrees } from '../../government/reform-decrees';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Notice } from '../kit/Notice';
import { Segments } from '../kit/Segments';
import { classNames } from '../kit/styles';
import { TextButton } from '../kit/TextButton';
import { useScreen } from '../screen/screen-state';

/**
 * The ids are kept as literals by "as const", and the Category type is derived from them, so a new
 * entry here widens the type as well. The order is the one handed to the segment control.
 */
const CATEGORIES = [
  { id: 'all', label: '全部' },
  { id: 'military', label: '军事' },
  { id: 'economy', label: '经济' },
  { id: 'social', label: '社会' },
  { id: 'culture', label: '文化' },
  { id: 'other', label: '其他' },
] as const;

type Category = (typeof CATEGORIES)[number]['id'];

/**
 * Temporary decrees get their category from this table rather than from their own record. An id
 * without an entry is filed under "other", so a new decree still shows up, though not under the
 * heading one might expect.
 */
const TEMPORARY_CATEGORIES: Readonly<Record<string, Category>> = {
  militaryMobilization: 'military',
  emergencyGrain: 'economy',
  tradeCharter: 'economy',
  industrialSubsidy: 'economy',
  taxHoliday: 'economy',
  migrationIncentive: 'social',
};

/**
 * Read once when the module loads and shared by every render; neither list follows later changes
 * of the game state.
 */
const CATALOG = getDecreeCatalog();
const TEMPORARY = Object.values(getTemporaryDecrees());
const CARDS = 'grid grid-cols-[repeat(auto-fill,minmax(15rem,1fr))] gap-2';

/**
 * Gathers the figures the panel needs in one snapshot. The slot count takes a detour: the
 * coalition and class influence determine the polity, the polity's name finds its effects, and
 * these join the officials, their capacity and the epoch. A polity without effects yields
 * undefined instead of null, and missing silver counts as 0.
 */
const readFigures = (game: GameState) => ({
  activeDecrees: game.activeDecrees,
  decreeCooldowns: game.decreeCooldowns,
  day: game.daysElapsed,
  silver: game.resources.silver ?? 0,
  decrees: game.decrees,
  slots: getPolicySlotCount({
    officials: game.officials,
    officialCapacity: game.officialCapacity,
    epoch: game.epoch,
    polityEffects: getPolityEffects(determinePolity(game.rulingCoalition, game.classInfluence).name) ?? undefined,
  }),
});

/** What a cabinet of the centre can do: hold standing policies in its few slots, and pass decrees for a while. */
export function ReformDecreePanel() {
  const { toggleDecree, enactDecree } = useGameActions();
  const { openSheet } = useScreen();
  // From here on "game" is the snapshot built by readFigures, not the full state, so a field has
  // to be added there before it can be used here.
  const game = useThrottledSelector(useGameStore(), readFigures);
  const { activeDecrees, decreeCooldowns, day, silver, slots } = game;
  const [category, setCategory] = useState<Category>('all');
  // Being a set, it counts an id once even if the list of decrees held it twice.
  const held = new Set(game.decrees.filter(({ active }) => active).map(({ id }) => id));
  // Adds up the slots of the held policies. An id that the catalogue doesn't know, or one without
  // a cost, takes one slot: a policy of cost 2 and an unknown one make 3. The hasOwn check keeps
  // an id that matches an inherited property name from being taken for an entry.
  const used = [...held].reduce((sum, id) => sum + (Object.hasOwn(CATALOG, id) ? (CATALOG[id]?.slotCost ?? 1) : 1), 0);
  // The slot count depends on officials and polity and can drop below what is in use. With 2 slots
  // and 3 used, free is 0 rather than -1, while the summary line still reads 3/2.
  const free = Math.max(0, slots - used);
  const isShown = (other: Category) => category === 'all' || category === other;
  // The category narrows just the cards. Used and free slots were worked out before from the held
  // policies of every category, so switching the filter doesn't change them.
  const policies = Object.values(CATALOG).filter((decree) => isShown(decree.category));
  const measures = TEMPORARY.filter(({ id }) => isShown(TEMPORARY_CATEGORIES[id] ?? 'other'));
  return (
    <div className="flex flex-col gap-3">
      <p className="flex flex-wrap gap-x-4 gap-y-1 text-sm text-parchment">
        <IconLabel icon="Scroll" className="font-semibold">
          政令
        </IconLabel>
        <span>{`临时生效: ${Object.keys(activeDecrees).length}`}</span>
        <span>{`政策槽: ${used}/${slots}（${held.size}项）`}</span>
      </p>
      <Notice tone="info">
        改良法令为临时政令：需要启动成本，过期后进入冷却。传统政令改为长期政策：占用有限的政策槽位。
      </Notice>
      <Segments label="政令类别" options={CATEGORIES} value={category} onChange={setCategory} />
      {policies.length > 0 && (
        <section>
          <Heading title="传统政令（政策槽位）" note={`${policies.length} 项 / 空余 ${free}`} />
          <div className={CARDS}>
            {policies.map((decree) => (
              <PolicyCard
                key={decree.id}
                decree={decree}
                isHeld={held.has(decree.id)}
                free={free}
                onToggle={() => toggleDecree(decree.id)}
                onOpen={() => openSheet('decree', decree.id)}
              />
            ))}
          </div>
        </section>
      )}
      {measures.length > 0 && (
        <section>
          <Heading title="内阁专项（改良法令/临时）" note={`${measures.length} 项`} />
          <div className={CARDS}>
            {measures.map((decree) => {
              const { id } = decree;
              // Judged on the same snapshot as the days shown. A decree ending on day 120 has 20
              // days left on day 100, and a cooldown until day 130 leaves a pause of 30. Both stop
              // at 0 once their day has passed. A decree with no active record gets undefined for
              // its days left, which is different from 0. A refusal without a reason falls back to
              // a general text, so the obstacle is null exactly when enacting is allowed.
              const { available, reason } = canEnactTemporaryDecree(id, activeDecrees, decreeCooldowns, day, silver);
              return (
                <ReformDecreeCard
                  key={id}
                  decree={decree}
                  daysLeft={activeDecrees[id] && Math.max(0, activeDecrees[id].endDay - day)}
                  pause={Math.max(0, (decreeCooldowns[id] ?? 0) - day)}
                  obstacle={available ? null : (reason ?? '不可用')}
                  onEnact={() => enactDecree(id)}
                />
              );
            })}
          </div>
        </section>
      )}
    </div>
  );
}

const Heading = ({ title, note }: { title: string; note: string }) => (
  <h3 className="mb-2 flex items-baseline justify-between gap-2 font-display text-sm font-semibold text-parchment">
    {title}
    <span className="font-sans text-xs font-normal text-caption">{note}</span>
  </h3>
);

/**
 * Lets listDecreeEffects sort the modifiers into gains and drawbacks, coloured apart. The texts
 * double as React keys, so they have to differ within each list.
 */
function EffectChips({ effects: modifiers }: { effects: object }) {
  const { effects, drawbacks } = listDecreeEffects(modifiers);
  return (
    <p className="flex flex-wrap gap-1">
      {effects.map((text) => (
        <Badge key={text} variant="success">
          {text}
        </Badge>
      ))}
      {drawbacks.map((text) => (
        <Badge key={text} variant="danger">
          {text}
        </Badge>
      ))}
    </p>
  );
}

interface PolicyCardProps {
  decree: DecreeCatalogEntry;
  isHeld: boolean;
  /**
   * Slots left over, never below 0; what a held policy occupies is already taken off.
   */
  free: number;
  onToggle(): void;
  onOpen(): void;
}

function PolicyCard({ decree, isHeld, free, onToggle, onOpen }: PolicyCardProps) {
  const { name, description, effects, slotCost } = decree;
  // A held policy can be taken down even with no slot free, since that needs no room. One that
  // isn't held must fit whole: cost 2 with 1 free disables the button, which then states both
  // numbers.
  const fits = isHeld || slotCost <= free;
  return (
    <Card variant="flat" padding="sm" className={classNames('flex flex-col gap-2', isHeld && 'border-gold/60!')}>
      <h4 className="flex items-center gap-1.5 text-sm font-semibold text-white">
        <Icon name="Scale" size={14} className="text-gold" />
        <TextButton title={`查看 ${name} 的政策详情`} onClick={onOpen} className="min-h-8">
          {name}
        </TextButton>
        <Badge className="ml-auto">{`槽位 ${slotCost}`}</Badge>
      </h4>
      <p className="text-xs text-caption">{description}</p>
      <EffectChips effects={effects} />
      <Button
        size="sm"
        variant={isHeld ? 'danger' : 'secondary'}
        icon={fits && <Icon name={isHeld ? 'X' : 'Plus'} size={14} />}
        disabled={!fits}
        onClick={onToggle}
        className="mt-auto"
      >
        {isHeld ? '卸下政策' : fits ? '装备政策' : `需要 ${slotCost} 槽位（空余 ${free}）`}
      </Button>
    </Card>
  );
}

interface ReformDecreeCardProps {
  decree: TemporaryDecree;
  /** While it holds. */
  daysLeft: number | undefined;
  /** Days until it can be passed again. */
  pause: number;
  /**
   * Null when the decree can be enacted; otherwise the text that replaces the button's label and
   * disables it.
   */
  obstacle: string | null;
  onEnact(): void;
}

function ReformDecreeCard({ decree, daysLeft, pause, obstacle, onEnact }: ReformDecreeCardProps) {
  // Compared with undefined because 0 days left still counts as in force; a plain truth test would
  // bring back the button for a decree that is still recorded as active. While active, the card
  // shows neither pause nor button.
  const isActive = daysLeft !== undefined;
  return (
    <Card
      variant="flat"
      padding="sm"
      className={classNames('flex flex-col gap-2', isActive ? 'border-gold/60!' : pause > 0 && 'opacity-70')}
    >
      <h4 className="flex items-center gap-1.5 text-sm font-semibold text-white">
        <Icon name={decree.icon} size={14} className="text-gold" />
        {decree.name}
        {isActive ? (
          <Badge variant="success" className="ml-auto">{`生效中: ${daysLeft}天`}</Badge>
        ) : (
          pause > 0 && <Badge className="ml-auto">{`冷却: ${pause}天`}</Badge>
        )}
      </h4>
      <p className="text-xs text-caption">{decree.description}</p>
      <EffectChips effects={decree.effects} />
      <p className="mt-auto flex items-center justify-between text-2xs text-caption">
        {`持续 ${decree.duration} 天 / 冷却 ${decree.cooldown} 天`}
        <Cost cost={decree.cost} />
      </p>
      {!isActive && (
        <Button
          size="sm"
          icon={!obstacle && <Icon name="Scroll" size={14} />}
          disabled={obstacle !== null}
          onClick={onEnact}
        >
          {obstacle ?? '启动政令'}
        </Button>
      )}
    </Card>
  );
}

const Cost = ({ cost }: { cost: number }) => (
  <span className="flex items-center gap-1 text-gold">
    <Icon name="Coins" size={12} />
    {cost}
  </span>
);
