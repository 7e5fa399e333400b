/*
 * Shows the units in training, with a way to cancel a batch or the whole queue. A summary splits
 * the queue into front entries, which each get a row, and the units behind them, which are only
 * counted by kind in badges. A row reports its cancellation by its place in the queue and its
 * batch size, so the order of the rows must match the order of the queue. Rows are memoized with
 * their own comparison, because the list is drawn again far more often than a row's visible
 * content changes.
 */
import { memo } from 'react';
import type { MilitaryQueueEntry } from '../../war/records';
import { getUnitName } from '../../war/units';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { getBatchSize, summarizeQueue } from './army-figures';

/**
 * The index is the place in the whole queue and the count is the number of units to take from that
 * entry. Rows pass their full batch size, so one click cancels the batch together.
 */
type Cancel = (index: number, count: number) => void;

interface TrainingQueueProps {
  /**
   * Read only here: cancelling goes through the callbacks, and the changed queue arrives as a new
   * prop.
   */
  queue: readonly MilitaryQueueEntry[];
  onCancel: Cancel;
  onCancelAll(): void;
}

/** Everybody who is being trained, or waits for it. */
export function TrainingQueue({ queue, onCancel, onCancelAll }: TrainingQueueProps) {
  // The row index below is passed on as the queue index, so the shown entries must be the
  // unchanged front of the queue. Sorting or filtering them here would make a row cancel somebody
  // else's training.
  const { shown, laterUnits, later } = summarizeQueue(queue);
  // Counts units and not entries, starting from those without a row. Shown batches of 3 and 5 with
  // 20 later units give 28 in the title.
  const units = shown.reduce((sum, entry) => sum + getBatchSize(entry), laterUnits);
  return (
    <SectionBox
      title={`训练队列 (${units})`}
      icon="Clock"
      aside={
        <Button
          size="xs"
          variant="danger"
          title="取消所有训练（返还50%资源）"
          onClick={onCancelAll}
          className="max-lg:min-h-10"
        >
          清空队列
        </Button>
      }
    >
      <div className="flex max-h-72 flex-col gap-1.5 overflow-y-auto overscroll-contain">
        {shown.map((item, index) => (
          <TrainingQueueItem
            // biome-ignore lint/suspicious/noArrayIndexKey: a row keeps nothing that could be mixed up.
            key={index}
            item={item}
            index={index}
            onCancelTraining={onCancel}
          />
        ))}
        {laterUnits > 0 && (
          <div className="rounded-lg bg-parchment/6 p-2">
            <p className="mb-1 text-caption">{`队列中还有 ${laterUnits} 个单位等待训练：`}</p>
            <p className="flex flex-wrap gap-1">
              {Object.entries(later).map(([id, count]) => (
                <Badge key={id}>{`${getUnitName(id)} ×${count}`}</Badge>
              ))}
            </p>
          </div>
        )}
      </div>
    </SectionBox>
  );
}

interface TrainingQueueItemProps {
  /**
   * May be a new object with the same content; the comparison below looks at its fields and not at
   * its identity.
   */
  item: MilitaryQueueEntry;
  /** Its place in the whole queue. */
  index: number;
  /** The same function for the row's whole life. */
  onCancelTraining: Cancel;
}

/**
 * The comparison at the end returns true to skip a render. It leaves out the cancel callback, so a
 * skipped row goes on using the one from its last render. A further field of the item that the row
 * displays must be added to the comparison, or the row would keep showing its old value.
 */
const TrainingQueueItem = memo(
  ({ item, index, onCancelTraining }: TrainingQueueItemProps) => {
    // Progress is the elapsed share of the total: with 10 days in all and 4 remaining, the meter
    // gets 0.6.
    const { unitId, status, remainingTime, totalTime } = item;
    // Used for the label and for the cancel call alike, so the number a player reads is the number
    // that gets cancelled. A batch of one shows no multiplier.
    const count = getBatchSize(item);
    // Any other status is drawn as training under way, with a meter and the remaining days. A
    // waiting row has neither, only the note that people are needed.
    const isWaiting = status === 'waiting';
    return (
      <div
        className={classNames(
          'flex items-center gap-2 rounded-lg border py-0.5 pr-1 pl-2.5',
          isWaiting ? 'border-dashed border-white/15 opacity-75' : 'border-white/10 bg-ink/45',
        )}
      >
        <Icon name={isWaiting ? 'UserPlus' : 'User'} size={14} className="shrink-0 text-gold" />
        <span className="shrink-0 font-semibold text-parchment">
          {getUnitName(unitId)}
          {count > 1 && <span className="ml-1 text-white">×{count}</span>}
        </span>
        {isWaiting ? (
          <>
            <span className="shrink-0 text-caption">等待人员...</span>
            <span className="ml-auto truncate text-caption max-sm:hidden">需要人员填补军人岗位</span>
          </>
        ) : (
          <>
            <Meter
              label="训练进度"
              value={(totalTime - remainingTime) / totalTime}
              tone="gold"
              className="ml-auto max-w-40"
            />
            <span className="w-10 shrink-0 text-right text-white">{remainingTime}天</span>
          </>
        )}
        <IconButton
          compact
          icon="X"
          size={14}
          label={count > 1 ? `取消全部 ${count} 个训练（返还50%资源）` : '取消训练（返还50%资源）'}
          onClick={() => onCancelTraining(index, count)}
          className={classNames('max-lg:size-10!', isWaiting && 'ml-auto sm:ml-0')}
        />
      </div>
    );
  },
  (
    { item, index },
    next, // The queue's records are new every day; only what is shown counts.
  ) =>
    index === next.index &&
    item.unitId === next.item.unitId &&
    item.status === next.item.status &&
    item.remainingTime === next.item.remainingTime &&
    item.totalTime === next.item.totalTime &&
    getBatchSize(item) === getBatchSize(next.item),
);
