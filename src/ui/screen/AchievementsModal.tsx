/*
 * Shows the whole achievement table as cards, with a count of those unlocked. The ids unlocked in
 * the game state are gathered into a set, which decides both the count and the look of each card.
 * Nothing is changed here; closing goes through the screen state.
 */
import { ACHIEVEMENTS, type Achievement } from '../../actions/achievement-table';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { classNames } from '../kit/styles';
import { useScreen } from './screen-state';

/** All achievements, with what it takes. They belong to the device, not to a save. */
export function AchievementsModal() {
  const { close } = useScreen();
  const unlocked = useGameValue((game) => game.unlockedAchievements);
  // A set, because each id is looked up twice per drawing: once for the count and once for its
  // card.
  const ids = new Set(unlocked.map(({ id }) => id));
  const onClose = () => close('achievements');
  // Counted over the table rather than taken from the length of unlocked, so an unlocked id that
  // the table lacks, or one listed twice, can't push the count past the total.
  const count = ACHIEVEMENTS.filter(({ id }) => ids.has(id)).length;
  return (
    <Modal
      isOpen
      onClose={onClose}
      overlayClassName="layer-gallery"
      title={
        <span className="flex items-center gap-2">
          <Icon name="Award" size={20} />
          成就
        </span>
      }
      footer={
        <Button size="sm" variant="secondary" onClick={onClose}>
          关闭
        </Button>
      }
    >
      <p className="mb-3 flex justify-between gap-3 text-xs text-caption">
        成就解锁与设备绑定，不随存档变化
        <span className="shrink-0">
          {count} / {ACHIEVEMENTS.length}
        </span>
      </p>
      <ul className="grid gap-2 sm:grid-cols-2">
        {ACHIEVEMENTS.map((achievement) => (
          <AchievementCard key={achievement.id} achievement={achievement} unlocked={ids.has(achievement.id)} />
        ))}
      </ul>
    </Modal>
  );
}

/**
 * A locked card hides the name and the icon but still shows the description, so that the player
 * can read what it takes. Everything else that differs is colour and the badge, all chosen by the
 * one flag.
 */
function AchievementCard({ achievement, unlocked }: { achievement: Achievement; unlocked: boolean }) {
  const { name, description, icon } = achievement;
  return (
    <li
      className={classNames(
        'flex gap-3 rounded-lg border p-3',
        unlocked ? 'glass-monument border-gold/50' : 'border-white/10 bg-ink/45 opacity-75',
      )}
    >
      <Icon
        name={unlocked ? icon : 'Lock'}
        size={24}
        className={classNames('mt-0.5 shrink-0', unlocked ? 'text-gold-bright' : 'text-caption')}
      />
      <div className="min-w-0 flex-1">
        <div className="flex items-start justify-between gap-2">
          <h3 className={classNames('font-display font-semibold', unlocked ? 'text-gold-bright' : 'text-caption')}>
            {unlocked ? name : '未解锁'}
          </h3>
          <Badge variant={unlocked ? 'success' : 'default'}>{unlocked ? '已解锁' : '锁定中'}</Badge>
        </div>
        <p className="mt-0.5 text-xs leading-relaxed text-parchment">{description}</p>
      </div>
    </li>
  );
}
