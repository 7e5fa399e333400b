/*
 * Shows a war between two foreign nations from the side of the one being looked at: front line,
 * score, strengths, forces, recent events and destroyed buildings. The figures come from a single
 * war record, which the parts below read independently. ScoreParts, Strengths and Destruction
 * return nothing when the record has no data for them, so a fresh war shows a shorter panel.
 * Positive scores and the left side of the bars stand for `nation`, negative scores and the right
 * side for `enemy`.
 */
import { getBuildingName } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { ForeignWarRecord } from '../../war/records';
import type { BuildingCounts, Nation } from '../../world/records';
import { Disclosure } from '../kit/Disclosure';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { StatTile } from '../kit/StatTile';
import { formatScore, toneOfSign } from '../military/front-figures';
import { ZoneBar } from '../military/ZoneBar';
import { FOREIGN_WAR_ZONES, type ForeignWar, getWarDays } from './foreign-wars';
import type { NationViewProps } from './nation-view';
import { WarForcesPanel } from './WarForcesPanel';

interface ForeignWarDetailProps extends Pick<NationViewProps, 'nation' | 'game'> {
  war: ForeignWar;
}

/** How a war between two foreign nations stands, from the side of the one that is looked at. */
export function ForeignWarDetail({ nation, war, game }: ForeignWarDetailProps) {
  const { enemy, record } = war;
  // A record without events counts as an empty list, so the section of recent fighting is left
  // out.
  const { warEvents = [] } = record;
  // Kept between 0 and 100, with 50, the middle of the line, when the record has no usable number.
  // The text, the bar and the zone lookup share this one value.
  const position = clampFinite(record.linePosition, 0, 100, 50);
  // Zones include their start but not their end, so a position on a border belongs to the zone
  // that begins there. At 100 no zone ending at 100 matches, and the tile falls back to the last
  // zone in the table.
  const zone = FOREIGN_WAR_ZONES.find(({ start, end }) => position >= start && position < end);
  // Rounded before its sign is tested, so a score of 0.3 is shown and coloured as zero.
  const score = Math.round(toFiniteNumber(record.warScore));
  // Zero days reads as a war that has just begun, not as 0天.
  const days = getWarDays(record, game.daysElapsed);
  return (
    <div className="flex flex-col gap-3 p-2">
      <div>
        <p className="mb-1 flex justify-between gap-2 text-2xs">
          <span className="text-info">{`${nation.name} 领土`}</span>
          <span className="text-white">{`战线位置 ${position.toFixed(1)}%`}</span>
          <span className="text-loss">{`${enemy.name} 领土`}</span>
        </p>
        <ZoneBar zones={FOREIGN_WAR_ZONES} position={position} />
        {/* Narrow zones have no room for their names. */}
        <p className="mt-0.5 flex justify-between text-2xs text-caption @lg:hidden">
          {['核心区', '经济区', '边境', '经济区', '核心区'].map((name, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a fixed row of names, two of them twice.
            <span key={at}>{name}</span>
          ))}
        </p>
      </div>
      <div className="grid grid-cols-3 gap-2">
        <StatTile label="战争分数" value={formatScore(score)} valueClass={toneOfSign(score)} />
        <StatTile label="当前区域" value={(zone ?? FOREIGN_WAR_ZONES.at(-1))?.name} />
        <StatTile label="持续天数" value={days > 0 ? `${days}天` : '刚开战'} />
      </div>
      <ScoreParts record={record} />
      <Strengths nation={nation} war={war} />
      <WarForcesPanel nation={nation} war={war} game={game} />
      {warEvents.length > 0 && (
        <Disclosure title={`近期战事 (${warEvents.length})`}>
          <ul className="flex max-h-48 flex-col gap-1 overflow-y-auto">
            {warEvents.toReversed().map(({ day, text, score: points }, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: several things may happen on one day.
              <li key={at} className="flex gap-2">
                <span className="shrink-0 text-caption">{`Day ${day}`}</span>
                <span className="flex-1 text-parchment">{text}</span>
                <b className={toneOfSign(points)}>{formatScore(points)}</b>
              </li>
            ))}
          </ul>
        </Disclosure>
      )}
      <Destruction nation={nation} war={war} />
    </div>
  );
}

/**
 * The ids are keys of the record's score breakdown, and `as const` keeps them literal so that
 * indexing is type-checked. The order here is the order of the rows.
 */
const SCORE_PARTS = [
  { id: 'checkpoint', label: '检查点推进', title: undefined },
  { id: 'bonus', label: '实力差奖分', title: undefined },
  { id: 'occupation', label: '占领/消耗', title: '包含持续占领分和消耗分' },
] as const;

function ScoreParts({ record }: { record: ForeignWarRecord }) {
  const { warScoreBreakdown: parts, warScore, endScoreThreshold = 0 } = record;
  // Hides the block when there is no breakdown or when the parts are all zero or absent. The
  // threshold and its meter go with it, even if a threshold is set.
  if (!parts || SCORE_PARTS.every(({ id }) => !parts[id])) return null;
  // The threshold is measured against the size of the score, whichever side leads. The sign shows
  // in the parts above instead.
  const score = Math.abs(toFiniteNumber(warScore));
  // A threshold of 0 gives no finite number here, but the meter is drawn just for a threshold
  // above 0. A score of -60 against 75 gives 0.8, which is enough for the gain tone; from 0.5 it
  // is warn. The meter starts at 0.02 so that a sliver stays visible.
  const progress = score / endScoreThreshold;
  return (
    <div className="rounded-md bg-parchment/6 p-2">
      <p className="mb-1 font-semibold text-parchment">分数明细</p>
      {SCORE_PARTS.map(({ id, label, title }) => (
        <LabelValueRow
          key={id}
          label={<span title={title}>{label}</span>}
          value={formatScore(parts[id])}
          valueClass={toneOfSign(parts[id])}
        />
      ))}
      {endScoreThreshold > 0 && (
        <>
          <LabelValueRow label="结束阈值进度" value={`${Math.round(score)} / ${Math.round(endScoreThreshold)}`} />
          <Meter
            label="结束阈值进度"
            value={Math.max(0.02, progress)}
            tone={progress >= 0.8 ? 'gain' : progress >= 0.5 ? 'warn' : 'info'}
            className="mt-1"
          />
        </>
      )}
    </div>
  );
}

interface SidesProps {
  nation: Nation;
  war: ForeignWar;
}

/**
 * Compares the effective strengths stored in the record, not the total armies of the two nations.
 */
function Strengths({ nation, war: { enemy, record } }: SidesProps) {
  const own = toFiniteNumber(record.nationEffStr);
  const theirs = toFiniteNumber(record.enemyEffStr);
  // With both at zero the share would be 0 / 0, so nothing is shown.
  if (own + theirs <= 0) return null;
  // The nation's part of the sum in whole percent, used for both the bar and the verdict.
  const share = Math.round((own / (own + theirs)) * 100);
  // From 45 to 55 inclusive counts as even. Strengths of 110 and 90 give 55, still a balance; 120
  // and 80 give 60, an advantage for the nation.
  const verdict = share > 55 ? `${nation.name}占优` : share < 45 ? `${enemy.name}占优` : '势均力敌';
  return (
    <div className="rounded-md bg-parchment/6 p-2">
      <p className="mb-1 font-semibold text-parchment">有效战力对比</p>
      <div className="flex items-center gap-2">
        <b className="text-info">{formatNumberShortCN(own)}</b>
        <div className="flex h-2 flex-1 overflow-hidden rounded-full bg-red-700">
          <span className="bg-blue-600" style={{ width: `${share}%` }} />
        </div>
        <b className="text-loss">{formatNumberShortCN(theirs)}</b>
      </div>
      <p className="mt-1 text-caption">{`${verdict} · 战力 = 本战线分配军团的实际战斗力`}</p>
    </div>
  );
}

/**
 * Counts the destroyed buildings of both sides. If one side has losses, both columns appear, and
 * the other says that it has none.
 */
function Destruction({ nation, war: { enemy, record } }: SidesProps) {
  const { destroyedBuildings = {} } = record;
  const sides = [nation, enemy].map(({ id, name }) => {
    // The ids are looked up as own keys, so an id that happens to equal an inherited property name
    // can't return something that isn't a count. A nation without an entry gets an empty object
    // and a total of 0.
    const counts: BuildingCounts = (Object.hasOwn(destroyedBuildings, id) && destroyedBuildings[id]) || {};
    // Entries at zero or below are dropped before summing, so the total agrees with the buildings
    // that are named under it. For example, counts of 2, 0 and 3 list two kinds and a total of 5.
    const lost = Object.entries(counts).filter(([, count]) => count > 0);
    return { id, name, lost, total: lost.reduce((sum, [, count]) => sum + count, 0) };
  });
  if (sides.every(({ total }) => total === 0)) return null;
  return (
    <div className="rounded-md bg-parchment/6 p-2">
      <p className="mb-1 font-semibold text-parchment">建筑破坏统计</p>
      <div className="grid grid-cols-2 gap-2">
        {sides.map(({ id, name, lost, total }) => (
          <div key={id}>
            <LabelValueRow
              label={`${name}:`}
              value={total > 0 ? `被毁 ${total} 座` : '无损失'}
              valueClass={total > 0 ? 'text-loss' : 'text-caption'}
            />
            <p className="text-caption">
              {lost.map(([building, count]) => `${getBuildingName(building)} ×${count}`).join('、')}
            </p>
          </div>
        ))}
      </div>
    </div>
  );
}
