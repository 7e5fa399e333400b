import type { PerResource } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { isEngagementActive } from '../../war/engagements';
import { computeFrontAnalysis, type FrontAnalysis } from '../../war/front-analysis';
import { calculateFrontEconomicEffects } from '../../war/front-effects';
import {
  forBothSides,
  getOppositeSide,
  getPlayerFrontSide,
  getRelativeLinePosition,
  getSideNationId,
} from '../../war/front-line';
import type { Corps, Engagement, FrontSide, WarFront } from '../../war/records';
import type { Nation } from '../../world/records';

export type WarGame = Pick<GameState, 'activeFronts' | 'activeBattles' | 'militaryCorps' | 'nations' | 'resources'>;

/** A front of the player as it stands this moment, seen from his side. */
export interface FrontView {
  /** With what both countries have for their troops now. */
  front: WarFront;
  side: FrontSide;
  enemyId: string;
  enemyName: string;
  enemy?: Nation;
  /** 0: the player's own rear. */
  position: number;
  /** What the line moved on the last day; positive: the player gained ground. */
  velocity: number;
  ownCorps: Corps[];
  enemyCorps: Corps[];
  analysis: FrontAnalysis;
  engagements: Engagement[];
}

/** Not the day's analysis: who sends a corps sees at once that the front is manned, though no day has passed. */
export function describeFront(stored: WarFront, game: WarGame): FrontView {
  const side = getPlayerFrontSide(stored) ?? 'attacker';
  const enemySide = getOppositeSide(side);
  const enemyId = getSideNationId(stored, enemySide);
  const enemy = game.nations.find(({ id }) => id === enemyId);
  const corps = forBothSides((one) => game.militaryCorps.filter(({ id }) => stored.assignedCorps[one]?.includes(id)));
  const stockOf = (one: FrontSide): PerResource => (one === side ? game.resources : (enemy?.military?.stockpile ?? {}));
  const supplied = { ...stored, sideResources: forBothSides(stockOf) };
  const analysis = computeFrontAnalysis(supplied, corps.attacker, corps.defender);
  const velocity = toFiniteNumber(stored.lineVelocity);
  return {
    front: { ...supplied, sideState: analysis.sideState },
    side,
    enemyId,
    enemyName: enemy?.name || enemyId || '未知国家',
    enemy,
    position: getRelativeLinePosition(stored.linePosition, side),
    velocity: side === 'attacker' ? velocity : 0 - velocity,
    ownCorps: corps[side],
    enemyCorps: corps[enemySide],
    analysis,
    engagements: game.activeBattles.filter((one) => one.frontId === stored.id && isEngagementActive(one)),
  };
}

interface WarSummary {
  fronts: number;
  advancing: number;
  /** What the wars cost the economy, over all fronts. */
  pressure: number;
  corps: number;
  battles: number;
}

export function summarizeWars(fronts: readonly WarFront[], { militaryCorps, activeBattles }: WarGame): WarSummary {
  const pressure = fronts.reduce((sum, front) => {
    const { productionPenalty, incomePenalty } = calculateFrontEconomicEffects(front, 'player');
    return sum + productionPenalty * 100 + incomePenalty / 100;
  }, 0);
  return {
    fronts: fronts.length,
    advancing: fronts.filter(
      (front) => getRelativeLinePosition(front.linePosition, getPlayerFrontSide(front) ?? 'attacker') > 60,
    ).length,
    pressure,
    corps: militaryCorps.filter(
      ({ isAI, assignedFrontId, status }) => !isAI && (assignedFrontId || status === 'in_combat'),
    ).length,
    battles: activeBattles.filter(isEngagementActive).length,
  };
}
