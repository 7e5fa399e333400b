/*
 * Puts together the full page of one front: its head with score, position line and orders, then
 * the battles, both sides' strength and the war economy. The view arrives already worked out and
 * is passed down whole or in pieces, so the sections describe the same front. Nothing is stored
 * here: orders are given by the child components, and the wish for peace is handed to the caller.
 */
import { formatSigned } from '../../content/format-number';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { FRONT_CHECKPOINTS } from '../../war/front-line';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { canMarch } from '../screen/player-fronts';
import { EngagementList } from './EngagementList';
import { FrontOrders, type StrikeGame } from './FrontOrders';
import { FrontSidePanel } from './FrontSidePanel';
import { describeFrontForces, formatScore, toneOfSign } from './front-figures';
import type { FrontView, WarGame } from './front-view';
import {
  computeFrontWarScore,
  getFrontPhaseWord,
  getFrontTrendWord,
  getPlayerFrontZone,
  PLAYER_FRONT_ZONES,
} from './front-words';
import { WarEconomy } from './WarEconomy';
import { ZoneBar } from './ZoneBar';

/**
 * Joins the needs of the sections below, so that one game object serves them all: the strikes in
 * FrontOrders need StrikeGame, and the side panels need generals and market.
 */
export type FrontGame = WarGame & StrikeGame & Pick<GameState, 'generals' | 'market'>;

interface FrontDetailViewProps {
  view: FrontView;
  game: FrontGame;
  /**
   * Carries no front or enemy, so the caller must already know which war is meant.
   */
  onProposePeace(): void;
}

/** A front in full, and everything that the player can order there. */
export function FrontDetailView({ view, game, onProposePeace }: FrontDetailViewProps) {
  const { front, side, engagements, ownCorps, enemyCorps, analysis } = view;
  // The analysis has sorted the sides into own and enemy here, so neither panel has to ask whether
  // the player attacks or defends.
  const { own, enemy } = analysis.playerView;
  // Drawn from all the corps in militaryCorps that pass canMarch, not from those on this front.
  // Only the player's panel receives it, inside orders; the enemy's panel gets no orders and
  // therefore shows no buttons.
  const reserve = game.militaryCorps.filter(canMarch);
  return (
    <div className="@container flex min-w-0 flex-col gap-3">
      <FrontHead view={view} game={game} onProposePeace={onProposePeace} />
      <EngagementList engagements={engagements} playerSide={side} />
      <div className="grid items-start gap-3 @lg:grid-cols-2">
        <FrontSidePanel
          title="我方战力面板"
          state={own}
          corps={ownCorps}
          generals={game.generals}
          market={game.market}
          orders={{ frontId: front.id, reserve }}
        />
        <FrontSidePanel
          title="敌方战力面板"
          state={enemy}
          corps={enemyCorps}
          generals={game.generals}
          market={game.market}
        />
      </div>
      <WarEconomy view={view} market={game.market} />
    </div>
  );
}

function FrontHead({ view, game, onProposePeace }: FrontDetailViewProps) {
  const { front, enemyName, position, velocity, engagements } = view;
  // The tile colours this only beyond 8 either way: 9 is a gain, -9 a loss, and 8 itself keeps the
  // plain colour.
  const score = computeFrontWarScore(front);
  // A front may have no breakdown yet. The empty object then leaves all four parts undefined, and
  // they become numbers only where they are drawn.
  const { battle, advance, economic, homeland } = front.warScoreBreakdown ?? {};
  // With as const each row stays a pair of label and points, so destructuring gives each its own
  // type. The labels also serve as React keys and must differ.
  const parts = [
    ['会战', battle],
    ['占区推进', advance],
    ['经济破坏', economic],
    ['本土压力', homeland],
  ] as const;
  return (
    <SectionBox
      title={`对 ${enemyName} 战区`}
      icon="MapPin"
      aside={
        <Button
          size="xs"
          variant="secondary"
          icon={<Icon name="Flag" size={14} />}
          title="发起和谈，结束与该国的战争"
          onClick={onProposePeace}
          className="max-lg:min-h-10"
        >
          发起议和
        </Button>
      }
    >
      <p className="mb-1 flex flex-wrap items-center gap-1.5 text-caption">
        <Badge variant="primary">{getFrontPhaseWord(position)}</Badge>
        <Badge>当前区域 {getPlayerFrontZone(position).name}</Badge>
        {`· 战线已持续 ${game.daysElapsed - toFiniteNumber(front.startDay)} 天，当前态势 ${getFrontTrendWord(velocity)}`}
      </p>
      <div className="grid grid-cols-2 gap-2 @xl:grid-cols-4">
        <StatTile
          label="战线战争分数"
          value={formatScore(score)}
          valueClass={score > 8 ? 'text-gain' : score < -8 ? 'text-loss' : undefined}
        />
        <StatTile label="今日进退" value={formatSigned(velocity)} valueClass={toneOfSign(velocity)} />
        <StatTile label="双方兵力" value={describeFrontForces(view)} />
        <StatTile label="战线状态" value={engagements.length > 0 ? '交战中' : '暂无会战'} />
      </div>
      <LineBar position={position} />
      <div className="grid grid-cols-4 gap-2 text-center">
        {parts.map(([label, points]) => {
          // Rounding comes before the colour is picked, so the tone fits the number shown.
          // Math.round(-0.3) gives negative zero, and adding 0 turns it into a plain 0.
          const shown = Math.round(toFiniteNumber(points)) + 0;
          return (
            <span key={label} className="min-w-0">
              <span className="block truncate text-2xs text-caption">{label}</span>
              <b className={toneOfSign(shown)}>{shown}</b>
            </span>
          );
        })}
      </div>
      <FrontOrders view={view} game={game} />
    </SectionBox>
  );
}

function LineBar({ position }: { position: number }) {
  // Takes the first checkpoint strictly beyond the position, so the list must be in ascending
  // order for this to be the nearest. Standing exactly on a checkpoint already points to the one
  // after it. At position 42, with 60 as the next checkpoint, the text says 18%; past the last one
  // find gives undefined and the text says 已到尽头.
  const next = FRONT_CHECKPOINTS.find((checkpoint) => checkpoint > position);
  const here = getPlayerFrontZone(position);
  return (
    <div className="my-2">
      <p className="mb-1 flex justify-between gap-2 text-caption">
        战线位置
        <span className="text-white">
          {`${position.toFixed(1)}% · 下一节点 ${next === undefined ? '已到尽头' : `${(next - position).toFixed(0)}%`}`}
        </span>
      </p>
      <ZoneBar zones={PLAYER_FRONT_ZONES} position={position} />
      <p className="mt-0.5 flex justify-between text-2xs text-caption @lg:hidden">
        <span>我方</span>
        <span>{here.name}</span>
        <span>敌方</span>
      </p>
    </div>
  );
}
