import { useEffect, useRef } from 'react';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Notice } from '../kit/Notice';
import { countDaysToRuin } from './net-silver';
import { countIdleCorps, findInvadedFronts, findUnmannedFronts } from './player-fronts';
import { useScreen } from './screen-state';

/** What the player must not overlook in his wars, and what his army costs. Each alarm leads to its place. */
export function FrontAlarms() {
  const invaded = useGameValue(findInvadedFronts);
  const unmanned = useGameValue(findUnmannedFronts);
  const idleCorps = useGameValue(countIdleCorps);
  const hasCorps = useGameValue(({ militaryCorps }) => militaryCorps.some(({ isAI }) => !isAI));
  const daysToRuin = useGameValue(countDaysToRuin);
  const isAtWar = useGameValue(({ nations }) => nations.some((nation) => nation.isAtWar));
  const { focusWarfront, focusSoldiers } = useScreen();
  const store = useGameStore();
  const place = useRef<HTMLDivElement>(null);
  // The game has stopped because of this front: whoever has scrolled down must see why.
  useEffect(() => {
    if (invaded.frontId && store.getState().isPaused) place.current?.scrollIntoView({ block: 'center' });
  }, [invaded.frontId, store]);
  return (
    <div ref={place}>
      {invaded.count > 0 && (
        <Alarm
          tab="战局"
          onPress={() => focusWarfront(invaded.frontId)}
          title={`敌军攻入我方核心区：${invaded.count > 1 ? `${invaded.count} 条战线` : `${invaded.enemyName} 战线`}`}
          text={
            idleCorps > 0
              ? `还有 ${idleCorps} 支军团闲置在后方，请立即派往这条战线。`
              : '后方已没有空闲军团，请从其他战线撤回军团，或设法议和。'
          }
        />
      )}
      {unmanned.count > 0 && (
        <Alarm
          tab="战局"
          onPress={() => focusWarfront(unmanned.frontId)}
          title={unmanned.count > 1 ? `${unmanned.count} 条战线尚未部署军团` : `${unmanned.enemyName} 战线尚未部署军团`}
          text={
            idleCorps > 0
              ? `当前有 ${idleCorps} 支空闲军团可派往前线，若不处理，你很容易在开战后忘记部署。`
              : hasCorps
                ? '当前没有空闲军团可立即派遣，请先从其他战线撤回军团，或在军团页重新编组后再上前线。'
                : '你还没有军团：先在“军事 → 士兵”招募部队，再到“军团”页编组。'
          }
        />
      )}
      {daysToRuin !== null && (
        <Alarm
          tab="士兵"
          onPress={focusSoldiers}
          title={daysToRuin > 0 ? `军费正在掏空国库：只够 ${daysToRuin} 天` : '国库已空，军饷拖欠'}
          text={`可以${isAtWar ? '议和、' : ''}降低军饷倍率、遣散部队，或增产涨价的军需品。`}
        />
      )}
    </div>
  );
}

interface AlarmProps {
  /** The part of the military view that a press opens. */
  tab: string;
  title: string;
  text: string;
  onPress(): void;
}

function Alarm({ tab, title, text, onPress }: AlarmProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="mb-3 block w-full cursor-pointer rounded-lg text-left transition hover:brightness-125"
    >
      <Notice
        tone="loss"
        icon="AlertTriangle"
        title={
          <span className="flex flex-wrap items-center gap-2">
            {title}
            <Badge variant="danger">{`点击直达 军事 / ${tab}`}</Badge>
          </span>
        }
      >
        {text}
      </Notice>
    </button>
  );
}
