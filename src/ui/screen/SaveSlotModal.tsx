/*
 * Draws the sheet in which the player picks a slot to save into or to load from. The listed slots
 * are a snapshot held in state, read when the list mounts and read again when another tab writes
 * to storage or when a deletion here succeeds. Pressing a card goes through choose, which asks
 * before a filled slot is overwritten and then leaves the work to chooseSlot. The bin goes through
 * remove, which asks first as well. When either fails, the newest line of the game's log becomes
 * the notice above the cards.
 */
import { useEffect, useState } from 'react';
import { EPOCHS } from '../../content/epochs';
import { listSaveSlots, type SaveSlotSummary } from '../../state/save-slots';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { confirmDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { IconLabel } from '../kit/IconLabel';
import { Notice } from '../kit/Notice';
import { classNames } from '../kit/styles';
import { cancelSaveFlow, chooseSlot } from './save-flow';
import { formatGameDate, formatRelativeSaveTime } from './save-times';
import { useScreen, useScreenValue } from './screen-state';

/**
 * The keys make up the Mode type, so a mode added here must also be handled where the code below
 * compares with 'save' or 'load'.
 */
const MODES = {
  save: { icon: 'Save', title: '保存游戏', text: '选择一个存档槽位保存当前进度' },
  load: { icon: 'Upload', title: '加载存档', text: '选择一个存档读取' },
} as const;

type Mode = keyof typeof MODES;

/** Where to save, or what to load. */
export function SaveSlotModal() {
  const mode = useScreenValue(({ saveSlotsMode }) => saveSlotsMode);
  // After a save the same dialog may go on to the load: with the list as it is then.
  return <SlotList key={mode} mode={mode} />;
}

/**
 * The parent uses mode as the key, so going from save to load mounts a new list: slots are read
 * again, and the busy flag and the failure text start clean.
 */
function SlotList({ mode }: { mode: Mode }) {
  const store = useGameStore();
  const screen = useScreen();
  // Passed uncalled, so that storage is read on the first render only and not on each one.
  const [slots, setSlots] = useState(listSaveSlots);
  const [isBusy, setIsBusy] = useState(false);
  const [failure, setFailure] = useState<string>();
  const { icon, title, text } = MODES[mode];

  // Another tab may fill a slot that is still shown as empty here.
  useEffect(() => {
    // Browsers send the storage event to the other tabs, never to the one that wrote. That is why
    // remove has to read the list again by itself.
    const refresh = () => setSlots(listSaveSlots());
    window.addEventListener('storage', refresh);
    return () => window.removeEventListener('storage', refresh);
  }, []);

  async function choose(slot: SaveSlotSummary): Promise<void> {
    // The order matters: a busy list never opens a question, and only saving onto a filled slot
    // asks at all. The busy flag is set after the answer, so a refusal leaves the list just as it
    // was.
    if (isBusy || (mode === 'save' && !slot.isEmpty && !(await confirmOverwriting(slot)))) return;
    setIsBusy(true);
    // Takes away the notice of an earlier failure, which would otherwise stand beside the new
    // attempt.
    setFailure(undefined);
    // False means failure. On success this code leaves the list alone, as what follows is up to
    // the save flow.
    const isDone = await chooseSlot(screen, store, slot.slotIndex);
    setIsBusy(false);
    // The newest line of the log says what went wrong.
    if (!isDone) setFailure(store.getState().logs[0]);
  }

  async function remove(slot: SaveSlotSummary): Promise<void> {
    if (!(await confirmDeletion(slot))) return;
    // The busy flag isn't raised for a deletion, so the cards stay enabled while it runs.
    const isDone = await store.deleteSave({ slotIndex: slot.slotIndex });
    // One line serves both ends: success clears an older notice, failure puts the newest log line
    // in its place.
    setFailure(isDone ? undefined : store.getState().logs[0]);
    if (isDone) setSlots(listSaveSlots());
  }

  // Draws both groups, the manual and the automatic one. They share isBusy, so work on one slot
  // locks the cards of both.
  const cards = (shown: readonly SaveSlotSummary[]) => (
    <ul className="grid gap-2 sm:grid-cols-2">
      {shown.map((slot) => (
        <SlotCard
          key={slot.slotIndex}
          slot={slot}
          mode={mode}
          isBusy={isBusy}
          onChoose={() => void choose(slot)}
          onDelete={() => void remove(slot)}
        />
      ))}
    </ul>
  );
  // Shown for loading only, so nobody can save over an automatic slot by hand. A slot without the
  // flag counts as manual.
  const autoSaves = slots.filter(({ isAutoSave }) => isAutoSave);

  return (
    <BottomSheet
      isOpen
      onClose={() => cancelSaveFlow(screen)}
      preventEscapeClose
      title={
        <IconLabel icon={icon} size={20}>
          {title}
        </IconLabel>
      }
      footer={
        <Button variant="secondary" onClick={() => cancelSaveFlow(screen)} className="flex-1">
          取消
        </Button>
      }
    >
      <p className="mb-3 text-xs text-caption">{isBusy ? '处理中...' : text}</p>
      {failure && (
        <Notice tone="loss" className="mb-3">
          {failure}
        </Notice>
      )}
      <h3 className="mb-2 font-display text-sm font-semibold text-parchment">手动存档</h3>
      {cards(slots.filter(({ isAutoSave }) => !isAutoSave))}
      {mode === 'load' && autoSaves.length > 0 && (
        <>
          <h3 className="mt-4 mb-2 font-display text-sm font-semibold text-parchment">自动存档</h3>
          {cards(autoSaves)}
        </>
      )}
    </BottomSheet>
  );
}

const describe = ({ daysElapsed, difficultyIcon, difficultyName }: SaveSlotSummary): string =>
  `${formatGameDate(daysElapsed)}，${difficultyIcon} ${difficultyName}`;

/**
 * Asked only for a filled slot, so describe has a date and a difficulty to tell.
 */
const confirmOverwriting = (slot: SaveSlotSummary): Promise<boolean> =>
  confirmDialog({
    title: '覆盖存档',
    text: `确定要覆盖 ${slot.name} 吗？\n当前存档：${describe(slot)}`,
    confirmLabel: '确认覆盖',
    danger: true,
  });

const confirmDeletion = (slot: SaveSlotSummary): Promise<boolean> =>
  confirmDialog({
    title: '删除存档',
    text: `确定要删除 ${slot.name} 吗？\n此操作无法撤销！\n存档信息：${describe(slot)}`,
    confirmLabel: '确认删除',
    danger: true,
  });

interface SlotCardProps {
  slot: SaveSlotSummary;
  mode: Mode;
  /**
   * Locks the card and its bin alike.
   */
  isBusy: boolean;
  onChoose(): void;
  onDelete(): void;
}

/**
 * Emptiness is tested first, so an empty automatic slot gets the dashed border and not the warning
 * colour. The trailing "!" makes a Tailwind class important, which lets it win over the card's own
 * border and background.
 */
function getCardLook({ isEmpty, isAutoSave }: SaveSlotSummary): string {
  if (isEmpty) return 'border-dashed disabled:opacity-50';
  return isAutoSave ? 'border-warn/40! bg-warn/8!' : 'border-gold/40!';
}

/**
 * The bin lies beside the ChoiceCard in the list item, not within it, so pressing it can't also
 * choose the slot. It floats over the top right corner, and the mr-7 on the card's last icon keeps
 * that spot free.
 */
function SlotCard({ slot, mode, isBusy, onChoose, onDelete }: SlotCardProps) {
  const { name, isEmpty, isAutoSave = false } = slot;
  return (
    <li className="relative">
      <ChoiceCard
        onToggle={onChoose}
        disabled={isBusy || (mode === 'load' && isEmpty)}
        className={classNames('size-full', getCardLook(slot))}
      >
        <span className="flex min-h-6 items-center gap-1.5 text-xs font-semibold text-caption">
          <Icon name={isAutoSave ? 'Clock' : 'Save'} size={14} className={isAutoSave ? 'text-warn' : 'text-gold'} />
          {name}
          {isAutoSave && <Badge variant="warning">自动</Badge>}
          {isEmpty ? (
            <IconLabel icon="Plus" className="ml-auto font-normal">
              空白存档
            </IconLabel>
          ) : (
            <Icon name={mode === 'save' ? 'Pencil' : 'ArrowRight'} size={14} className="mr-7 ml-auto text-gold/70" />
          )}
        </span>
        {!isEmpty && <SaveFacts slot={slot} />}
      </ChoiceCard>
      {!isEmpty && (
        <IconButton
          compact
          icon="Trash2"
          label="删除存档"
          size={16}
          disabled={isBusy}
          onClick={onDelete}
          className="absolute top-1 right-1 hover:text-loss"
        />
      )}
    </li>
  );
}

function SaveFacts({ slot }: { slot: SaveSlotSummary }) {
  // Fields that a slot may lack get a stand-by: no epoch counts as 0, an epoch without an entry
  // takes the name of EPOCHS[0], and no population shows as 0. A missing empire name drops its
  // whole line.
  const { empireName, daysElapsed, epoch = 0, population, difficultyIcon, difficultyName, updatedAt } = slot;
  return (
    <span className="mt-1 flex flex-col gap-0.5 text-xs text-parchment-dim">
      {empireName && (
        <IconLabel icon="Crown" color="text-gold" className="truncate font-display text-sm font-semibold text-white">
          {empireName}
        </IconLabel>
      )}
      <span>{`进度: ${formatGameDate(daysElapsed)} · ${(EPOCHS[epoch] ?? EPOCHS[0])?.name ?? '石器时代'}`}</span>
      <span>{`人口: ${population ?? 0} · 难度: ${difficultyIcon} ${difficultyName}`}</span>
      <IconLabel icon="Clock" size={12} className="text-caption">
        {formatRelativeSaveTime(updatedAt)}
      </IconLabel>
    </span>
  );
}
