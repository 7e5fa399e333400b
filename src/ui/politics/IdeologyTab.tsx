/*
 * Lays out the ideology page: the score towards the next emergence, the slots with what is
 * equipped, and the library of what is not. Each panel reads the game state for itself, so
 * equipping moves a card between slots and library without the panels knowing of each other. What
 * they share is the id of the ideology under inspection: slots and library report a pressed card
 * through onOpen, and the tab opens one detail sheet for both.
 */
import { useState } from 'react';
import { EPOCHS } from '../../content/epochs';
import { getIdeology } from '../../ideology/catalogue';
import { getEquippedIdeologyEntries, getIdeologySlotCount } from '../../ideology/collection';
import type { IdeologyRarity } from '../../ideology/records';
import { getEmergenceCost } from '../../ideology/score';
import { isLowPerformanceActive } from '../../platform/performance-mode';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { classNames } from '../kit/styles';
import { EquipButton } from './EquipButton';
import { IdeologyCard } from './IdeologyCard';
import { IdeologyDetailModal } from './IdeologyDetailModal';
import { IdeologyPairs } from './IdeologyPairs';
import { RARITY_STYLES } from './ideology-labels';
import { findLibraryEntries, getRarity, IDEOLOGY_LIBRARY_CAPACITY, listUnequipped } from './ideology-library';
import { listScoreSources } from './ideology-score-sources';

/** The ideas that shape the country: what they cost, which are in force, which wait. */
export function IdeologyTab() {
  const [detailId, setDetailId] = useState<string | null>(null);
  // The level comes from the player's collection, while the definition shown comes from the
  // catalogue. An id that isn't in the collection gives undefined, and the sheet then falls back
  // to its own default level.
  const level = useGameValue((game) => game.ideologyCollection.find(({ id }) => id === detailId)?.level);
  return (
    <div className="flex flex-col gap-3">
      <Score />
      <Slots onOpen={setDetailId} />
      <Library onOpen={setDetailId} />
      <IdeologyDetailModal
        ideology={detailId === null ? undefined : getIdeology(detailId)}
        level={level}
        onClose={() => setDetailId(null)}
      />
    </div>
  );
}

function Score() {
  const earned = useGameValue((game) => Math.floor(game.ideologyScore));
  // Rounded down after subtracting, so the figure never promises a point that isn't there yet.
  // With 10.2 earned and 3.5 spent, 6.7 becomes 6; rounding each part first would give 7.
  const unspent = useGameValue((game) => Math.floor(game.ideologyScore - game.ideologyScoreSpent));
  // Counts equipped and waiting ideologies alike; the cost of the next emergence is worked out
  // from this number.
  const owned = useGameValue((game) => game.ideologyCollection.length);
  const cost = getEmergenceCost(owned);
  // The meter gets a share and not points: 30 unspent of a cost of 120 fills it to 0.25.
  return (
    <SectionBox
      title="理念之力"
      icon="Sparkles"
      aside={<b className="text-sm font-semibold text-gold-bright">{`${unspent} / ${cost} 分`}</b>}
    >
      <Meter label="距离下一次理念涌现" value={unspent / cost} tone="gold" className="h-2" />
      <div className="flex justify-between text-caption">
        <span>{`已拥有 ${owned} 个理念`}</span>
        <span>{`总计获得 ${earned} 分`}</span>
      </div>
      <h4 className="mt-1 text-caption">获取途径：</h4>
      <ul className="grid gap-x-4 gap-y-0.5 text-parchment-dim sm:grid-cols-2">
        {listScoreSources().map((source) => (
          <li key={source}>{source}</li>
        ))}
      </ul>
    </SectionBox>
  );
}

interface PanelProps {
  onOpen(id: string): void;
}

function Slots({ onOpen }: PanelProps) {
  const epoch = useGameValue((game) => game.epoch);
  const equippedIds = useGameValue((game) => game.equippedIdeologies);
  const collection = useGameValue((game) => game.ideologyCollection);
  const slotCount = getIdeologySlotCount(epoch);
  // Slot cards shrink only in low-performance mode, whereas the library always uses the compact
  // form.
  const isCompact = isLowPerformanceActive();
  // Held at zero, so having more ideologies equipped than the epoch has slots doesn't give a
  // negative count.
  const free = Math.max(0, slotCount - equippedIds.length);
  // The hint needs both a free slot and something to put into it: the collection is longer than
  // the equipped list only if an ideology is waiting. The locked place appears only when the very
  // next epoch brings more slots, and there is one such place however many it adds.
  return (
    <SectionBox title={`理念卡槽 (${equippedIds.length}/${slotCount})`} icon="Layers">
      {free > 0 && collection.length > equippedIds.length && (
        <p className="text-xs text-gold-bright">理念库中的理念装备到空卡槽后才会生效。</p>
      )}
      <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,12.5rem),1fr))] gap-2">
        {getEquippedIdeologyEntries(equippedIds, collection).map((ideology) => (
          <IdeologyCard
            key={ideology.id}
            ideology={ideology}
            level={ideology.level}
            compact={isCompact}
            onPress={onOpen}
          >
            <EquipButton id={ideology.id} />
          </IdeologyCard>
        ))}
        {Array.from({ length: free }, (_, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: one free slot is like another.
          <EmptySlot key={at} />
        ))}
        {getIdeologySlotCount(epoch + 1) > slotCount && (
          <EmptySlot unlockHint={`时代${epoch + 1}（${EPOCHS[epoch + 1]?.name}）解锁`} />
        )}
      </div>
      <TimedEffects />
      <IdeologyPairs equippedIds={equippedIds} />
    </SectionBox>
  );
}

/** A place for one more ideology, now or in a later era. */
function EmptySlot({ unlockHint }: { unlockHint?: string }) {
  // The hint alone tells the two kinds apart: with it the place is dim and locked, without it the
  // place is an open slot with a plus.
  return (
    <div
      className={classNames(
        'flex min-h-16 flex-col items-center justify-center gap-1 rounded-xl border border-dashed text-caption sm:min-h-28',
        unlockHint ? 'border-white/10 opacity-60' : 'border-gold/35',
      )}
    >
      <Icon name={unlockHint ? 'Lock' : 'Plus'} size={20} />
      {unlockHint ?? '空卡槽'}
    </div>
  );
}

/** What the ideologies' answers to events have left behind for a while. */
function TimedEffects() {
  // Either mark is enough: a buff counts if its source is ideology or if it names an ideologyId.
  const buffs = useGameValue(({ activeBuffs }) =>
    activeBuffs.filter(({ source, ideologyId }) => source === 'ideology' || ideologyId !== undefined),
  );
  if (buffs.length === 0) return null;
  // Missing fields have stand-by values: the name falls back to the buffId and the duration to 0.
  // The ideology's name in brackets appears only if the catalogue knows the id.
  return (
    <>
      <h4 className="mt-2 font-semibold text-caption">⚡ 理念限时效果</h4>
      <div className="grid gap-1 sm:grid-cols-2">
        {buffs.map(({ buffId, name = buffId, ideologyId = '', duration = 0 }) => (
          <p key={buffId} className="flex items-center gap-1.5 rounded-lg bg-gold/10 px-2 py-1 text-gold-bright">
            <Icon name="Sparkles" size={13} className="shrink-0" />
            {name}
            <span className="text-caption">{getIdeology(ideologyId) && `(${getIdeology(ideologyId)?.name})`}</span>
            <span className="ml-auto shrink-0 text-caption">{`剩余${duration}天`}</span>
          </p>
        ))}
      </div>
    </>
  );
}

type Filter = 'all' | IdeologyRarity;
/**
 * The order of the keys in RARITY_STYLES is the order of the filter segments. Object.keys is typed
 * as plain strings, hence the cast.
 */
const RARITIES = Object.keys(RARITY_STYLES) as IdeologyRarity[];

function Library({ onOpen }: PanelProps) {
  const collection = useGameValue((game) => game.ideologyCollection);
  const equippedIdeologies = useGameValue((game) => game.equippedIdeologies);
  const [filter, setFilter] = useState<Filter>('all');

  // listUnequipped needs just these two fields of the game, so it can take this small object here
  // and serve as a selector elsewhere.
  const waiting = listUnequipped({ ideologyCollection: collection, equippedIdeologies });
  // Only waiting ideologies fill the library, so equipping one frees a place. The filter plays no
  // part in this.
  const isFull = waiting.length >= IDEOLOGY_LIBRARY_CAPACITY;
  const shown = findLibraryEntries(waiting.filter(({ id }) => filter === 'all' || getRarity(id) === filter));
  // Counted over all waiting ideologies and not over those shown, so the numbers stay the same
  // whichever filter is on. A rarity with none shows its label without a number.
  const rarities = RARITIES.map((rarity) => {
    const { label, text } = RARITY_STYLES[rarity];
    const count = waiting.filter(({ id }) => getRarity(id) === rarity).length;
    return {
      id: rarity,
      label: (
        <>
          <span className={text}>◆</span>
          {count > 0 ? `${label}(${count})` : label}
        </>
      ),
    };
  });
  // Choosing the active filter again returns to all. The empty message is picked in order: nothing
  // owned at all, then everything equipped, then nothing of this rarity. The middle case can be
  // told from the filter alone, because an unfiltered list is empty only when nothing is waiting.
  return (
    <SectionBox
      title="理念库"
      icon="Library"
      aside={
        <Badge variant={isFull ? 'danger' : 'default'}>
          {`${isFull ? '已满 ' : ''}${waiting.length}/${IDEOLOGY_LIBRARY_CAPACITY}`}
        </Badge>
      }
    >
      <div className="-m-0.5 mb-1 overflow-x-auto p-0.5 [scrollbar-width:none]">
        <Segments
          label="品质"
          className="w-max whitespace-nowrap"
          options={[{ id: 'all', label: '全部品质' }, ...rarities]}
          value={filter}
          onChange={(next: Filter) => setFilter(next === filter ? 'all' : next)}
        />
      </div>
      {shown.length === 0 && (
        <EmptyState
          icon="Package"
          title={
            collection.length === 0
              ? '尚未获得任何理念，继续发展文明以获取理念分数'
              : filter === 'all'
                ? '所有理念均已装备在卡槽中'
                : '该品质下暂无未装备理念'
          }
        />
      )}
      <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,11.25rem),1fr))] gap-2">
        {shown.map(({ ideology, level }) => (
          <IdeologyCard key={ideology.id} ideology={ideology} level={level} compact onPress={onOpen}>
            <EquipButton id={ideology.id} />
          </IdeologyCard>
        ))}
      </div>
    </SectionBox>
  );
}
