/*
 * Draws a warning that is one large button, from a summary that `findUnmannedFronts` makes of the
 * game, and draws nothing when the count is zero. A press hands the summary's `frontId` to the
 * screen to focus. One front is announced by the enemy's name, several by their number, and the
 * text below depends on whether any corps is idle.
 */
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Notice } from '../kit/Notice';
import { findUnmannedFronts } from './player-fronts';
import { useScreen } from './screen-state';

/** An alarm while the player has wars on which nobody fights for him. It leads to the front. */
export function UnmannedFronts() {
  const { focusWarfront } = useScreen();
  const { count, frontId, enemyName, idleCorps } = useGameValue(findUnmannedFronts);
  if (count === 0) return null;
  return (
    <button
      type="button"
      onClick={() => focusWarfront(frontId)}
      className="mb-3 block w-full cursor-pointer rounded-lg text-left transition hover:brightness-125"
    >
      <Notice
        tone="loss"
        icon="AlertTriangle"
        title={
          <span className="flex flex-wrap items-center gap-2">
            {count > 1 ? `${count} 条战线尚未部署军团` : `${enemyName} 战线尚未部署军团`}
            <Badge variant="danger">点击直达 军事 / 战局</Badge>
          </span>
        }
      >
        {idleCorps > 0
          ? `当前有 ${idleCorps} 支空闲军团可派往前线，若不处理，你很容易在开战后忘记部署。`
          : '当前没有空闲军团可立即派遣，请先从其他战线撤回军团，或在军团页重新编组后再上前线。'}
      </Notice>
    </button>
  );
}
