/*
 * Renders the box of current wars for one nation: first a fixed row for its war with the player,
 * then an expandable row for each war that listForeignWars returns. Both kinds share Opponent for
 * the name and Standing for score and length. The one piece of state is the id of the open row, so
 * a single war's detail is shown at a time, and ForeignWarDetail is mounted just while its row is
 * open.
 */
import { useState } from 'react';
import { toFiniteNumber } from '../../platform/numbers';
import { getWarScore } from '../../runtime/ending-wars';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { formatScore, toneOfSign } from '../military/front-figures';
import { ForeignWarDetail } from './ForeignWarDetail';
import { countWarDays, getWarDays, listForeignWars } from './foreign-wars';
import type { NationViewProps } from './nation-view';

const STALEMATE_DAYS = 30;

/** Whom the nation is fighting. The player's own war is led from the military view. */
export function NationWarsSection({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  const { nations, epoch, daysElapsed, empireName, activeFronts } = game;
  // Holds an enemy's id, not a row position, so the open row stays with its war when the list
  // changes; null means that no row is open.
  const [openId, setOpenId] = useState<string | null>(null);
  const wars = listForeignWars(nation, nations, epoch);
  // Stands after useState, since hooks have to run in the same order on every render. Without a
  // war the whole box is left out.
  if (!nation.isAtWar && wars.length === 0) return null;
  return (
    <SectionBox title="当前战争" icon="Swords">
      {nation.isAtWar && (
        <div className="flex items-center gap-2 rounded-md bg-loss/10 px-2 py-1.5">
          <Opponent name={empireName || '我方'} />
          <Badge variant="danger">你</Badge>
          <Standing score={getWarScore(nation, activeFronts)} days={countWarDays(nation.warStartDay, daysElapsed)} />
        </div>
      )}
      {wars.map((war) => {
        const { enemy, record } = war;
        const isOpen = openId === enemy.id;
        return (
          <div key={enemy.id} className="rounded-md bg-white/3">
            <button
              type="button"
              aria-expanded={isOpen}
              onClick={() => setOpenId(isOpen ? null : enemy.id)}
              className="flex w-full cursor-pointer items-center gap-2 rounded-md px-2 py-1.5 text-left hover:bg-white/5"
            >
              <Opponent name={enemy.name} />
              <Icon name="ChevronDown" size={16} className={classNames('transition', isOpen && 'rotate-180')} />
              <Standing score={toFiniteNumber(record.warScore)} days={getWarDays(record, daysElapsed)} />
            </button>
            {isOpen && <ForeignWarDetail nation={nation} war={war} game={game} />}
          </div>
        );
      })}
    </SectionBox>
  );
}

function Opponent({ name }: { name: string }) {
  return (
    <span className="flex min-w-0 items-center gap-1.5 text-sm text-parchment">
      <Icon name="Skull" size={16} className="shrink-0 text-loss" />
      <span className="truncate">{`VS ${name}`}</span>
    </span>
  );
}

function Standing({ score, days }: { score: number; days: number }) {
  // Text, colour and stalemate test share the rounded score, so they can't disagree: 0.4 counts as
  // 0, and the badge appears from day 31, not on day 30.
  const points = Math.round(score);
  return (
    <span className="ml-auto shrink-0 text-right">
      <b className={toneOfSign(points)}>{`${formatScore(points)} 分`}</b>
      {points === 0 && days > STALEMATE_DAYS && <Badge className="ml-1.5">僵持</Badge>}
      <span className="block text-caption">{days > 0 ? `持续 ${days} 天` : '刚开战'}</span>
    </span>
  );
}
