/*
 * Turns a battle result into headline, text and icon. Raids are handled first and return early; a
 * lost raid gets its losses from `formatRaidLosses`, a battle sums its own.
 */
import { formatRaidLosses } from '../../runtime/raid-losses';
import type { BattleResult } from '../../war/records';

/** What the notice of a battle or raid says in one line. */
export function describeBattle(result: BattleResult): { headline: string; text: string; icon: string } {
  const { victory, isRaid, nationName, actionName } = result;
  if (isRaid) {
    const action = actionName || '突袭';
    return victory
      ? { headline: `${action}击退`, text: `成功击退了 ${nationName} 的${action}！`, icon: 'Shield' }
      : {
          headline: `遭受${action}`,
          text: `遭到 ${nationName} 的${action}！${formatRaidLosses(result)}`,
          icon: 'Flame',
        };
  }
  // `defenderLosses` counts only when `losses` is absent; an empty `losses` still wins and gives
  // 0. Losses of 3 and 2 read as 5 units, and 0 drops the remark.
  const losses = Object.values(result.losses ?? result.defenderLosses ?? {}).reduce((sum, count) => sum + count, 0);
  const cost = losses > 0 ? `（损失${losses}单位）` : '';
  const enemy = nationName || '敌方';
  return victory
    ? { headline: '战斗胜利', text: `对 ${enemy} 的战斗胜利！${cost}`, icon: 'Trophy' }
    : { headline: '战斗失利', text: `对 ${enemy} 的战斗失利…${cost}`, icon: 'Skull' };
}
