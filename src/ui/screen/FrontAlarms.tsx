/*
 * Warns of two things at the top of the view: fronts the enemy has broken into, and fronts without
 * a corps. Each alarm names the enemy, or the number of fronts if there are several, and a press
 * leads to the front its selector picked. The advice beneath depends on whether corps are idle,
 * merely all busy, or not there at all.
 */
import { useEffect, useRef } from 'react';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Notice } from '../kit/Notice';
import { countIdleCorps, findInvadedFronts, findUnmannedFronts } from './player-fronts';
import { useScreen } from './screen-state';

const NO_CORPS = '你还没有军团：请到“军事 → 军团”页编组。';

/** What the player must not overlook in his wars. Each alarm leads to its front. */
export function FrontAlarms() {
  const invaded = useGameValue(findInvadedFronts);
  const unmanned = useGameValue(findUnmannedFronts);
  const idleCorps = useGameValue(countIdleCorps);
  // Tells "all are busy" from "there are none": with no idle corps, true advises withdrawing one
  // from another front and false shows NO_CORPS. Corps marked isAI don't count.
  const hasCorps = useGameValue(({ militaryCorps }) => militaryCorps.some(({ isAI }) => !isAI));
  const { focusWarfront } = useScreen();
  const store = useGameStore();
  const place = useRef<HTMLDivElement>(null);
  // The game has stopped because of this front: whoever has scrolled down must see why.
  useEffect(() => {
    // The pause is read from the store when the effect runs, not subscribed to. A pause made by
    // hand later therefore doesn't scroll the page; only a change of the invaded front does.
    if (invaded.frontId && store.getState().isPaused) place.current?.scrollIntoView({ block: 'center' });
  }, [invaded.frontId, store]);
  return (
    <div ref={place}>
      {invaded.count > 0 && (
        <Alarm
          onPress={() => focusWarfront(invaded.frontId)}
          title={`敌军攻入我方核心区：${invaded.count > 1 ? `${invaded.count} 条战线` : `${invaded.enemyName} 战线`}`}
          text={
            idleCorps > 0
              ? `还有 ${idleCorps} 支军团闲置在后方，请立即派往这条战线。`
              : hasCorps
                ? '后方已没有空闲军团，请从其他战线撤回军团，或设法议和。'
                : NO_CORPS
          }
        />
      )}
      {unmanned.count > 0 && (
        <Alarm
          onPress={() => focusWarfront(unmanned.frontId)}
          title={unmanned.count > 1 ? `${unmanned.count} 条战线尚未部署军团` : `${unmanned.enemyName} 战线尚未部署军团`}
          text={
            idleCorps > 0
              ? `当前有 ${idleCorps} 支空闲军团可派往前线，若不处理，你很容易在开战后忘记部署。`
              : hasCorps
                ? '当前没有空闲军团可立即派遣，请先从其他战线撤回军团，或在军团页重新编组后再上前线。'
                : NO_CORPS
          }
        />
      )}
    </div>
  );
}

interface AlarmProps {
  title: string;
  text: string;
  onPress(): void;
}

function Alarm({ title, text, onPress }: AlarmProps) {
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
            <Badge variant="danger">点击直达 军事 / 战局</Badge>
          </span>
        }
      >
        {text}
      </Notice>
    </button>
  );
}
