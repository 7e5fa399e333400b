/*
 * Words the bonuses of a minister's post. Both exported functions pass a talent figure to the same
 * helper, one the official's own and the other a full 100, so what a post promises and what a
 * minister brings read alike.
 */
import { formatEffectText } from '../../government/officials/effect-text';
import {
  getMinisterDiplomaticBonus,
  getMinisterMilitaryBonus,
  getMinisterProductionBonus,
  getMinisterStat,
  getMinisterTradeBonus,
  getMinisterTrainingSpeedBonus,
  MINISTER_ROLE_CONFIG,
} from '../../government/officials/ministers';
import type { MinisterPost, Official } from '../../government/records';
import { formatRate } from '../kit/format';
import { STATS } from './official-stats';

/** What the minister does for the country. */
export const describeMinisterBonus = (post: MinisterPost, official: Official): string =>
  describeBonus(post, getMinisterStat(official, post));

/** Which talent the post asks for, and what the best would bring. */
export function describePost(post: MinisterPost): string {
  const talent = STATS.find(({ stat }) => stat === MINISTER_ROLE_CONFIG[post].statKey);
  return `看重${talent?.label}（满 100 时 ${describeBonus(post, 100)}）`;
}

/**
 * A bonus of zero becomes an empty string and is dropped before the joining, so no stray separator
 * is left. If nothing remains, the text says that there is no bonus yet.
 */
function describeBonus(post: MinisterPost, stat: number): string {
  const share = (label: string, value: number): string =>
    value ? `${label} ${formatRate(value, { sign: true })}` : '';
  // Production is asked for at every post; the other bonuses belong to one post each.
  const lines = [share('产出', getMinisterProductionBonus(post, stat))];
  if (post === 'commerce') lines.push(share('贸易收益', getMinisterTradeBonus(stat)));
  if (post === 'military') {
    lines.push(share('战力', getMinisterMilitaryBonus(stat)), share('训练速度', getMinisterTrainingSpeedBonus(stat)));
  }
  const relations = post === 'diplomacy' ? getMinisterDiplomaticBonus(stat) : 0;
  if (relations) lines.push(formatEffectText('diplomaticBonus', null, relations).description);
  return lines.filter(Boolean).join(' · ') || '暂无加成';
}
