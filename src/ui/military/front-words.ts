/*
 * Puts a front into words: its zone, phase, trend, status and main cause. Each function picks its
 * word by thresholds from a position, a velocity or an analysis, and keeps no state. Callers must
 * turn stored positions and velocities to the player's side first. Status and cause both take the
 * supply word from getFrontSupplyState, so they agree on it.
 */
import { toFiniteNumber } from '../../platform/numbers';
import type { FrontAnalysis } from '../../war/front-analysis';
import { sumWarScoreBreakdown } from '../../war/fronts';
import type { FrontFactor, SupplyWord, WarFront, ZoneCategory } from '../../war/records';
import type { Tone } from '../kit/styles';

// What the player reads of a front. Positions and velocities are his: 0 is his own rear, 100 the enemy's.

interface PlayerFrontZone {
  id: string;
  name: string;
  start: number;
  /** The zone ends just before it. */
  end: number;
  category: ZoneCategory;
  owner: 'player' | 'enemy';
}

/**
 * Stands apart from the list because it is also the fallback for a position that no zone holds,
 * such as 100.
 */
const ENEMY_CORE: PlayerFrontZone = {
  id: 'enemy_core',
  name: '敌方核心区',
  start: 85,
  end: 100,
  category: 'capital',
  owner: 'enemy',
};

/**
 * Each zone starts where the one before ends. A gap would send its positions to the enemy's core.
 */
export const PLAYER_FRONT_ZONES: readonly PlayerFrontZone[] = [
  { id: 'player_core', name: '我方核心区', start: 0, end: 15, category: 'capital', owner: 'player' },
  { id: 'player_economic', name: '我方经济区', start: 15, end: 35, category: 'economic', owner: 'player' },
  { id: 'player_frontier', name: '我方前沿', start: 35, end: 50, category: 'frontier', owner: 'player' },
  { id: 'enemy_frontier', name: '敌方前沿', start: 50, end: 65, category: 'frontier', owner: 'enemy' },
  { id: 'enemy_economic', name: '敌方经济区', start: 65, end: 85, category: 'economic', owner: 'enemy' },
  ENEMY_CORE,
];

export function getPlayerFrontZone(position: number): PlayerFrontZone {
  return PLAYER_FRONT_ZONES.find(({ start, end }) => position >= start && position < end) ?? ENEMY_CORE;
}

export function getFrontPhaseWord(position: number): string {
  // These limits are not those of the zones: 60 is already an advance, though it lies in the
  // enemy's frontier zone. 40 counts as pressed and 15 as critical.
  if (position >= 85) return '压制';
  if (position >= 60) return '推进';
  if (position > 40) return '拉锯';
  return position > 15 ? '受压' : '危急';
}

export function getFrontTrendWord(velocity: number): string {
  // Movement of up to 0.15 either way, the limits included, counts as a standstill.
  if (velocity > 0.15) return '我方前推';
  return velocity < -0.15 ? '敌军压进' : '战线僵持';
}

/** Positive: the player is ahead. Adding 0 makes a plain 0 of the -0 that halves below it round to. */
export const computeFrontWarScore = ({ warScoreBreakdown, warScore }: WarFront): number =>
  Math.round(sumWarScoreBreakdown(warScoreBreakdown) || toFiniteNumber(warScore)) + 0;

export function getFrontSupplyState({ playerView, supplyState }: FrontAnalysis): SupplyWord {
  // The player's own view goes first, then the state kept by side; with neither, supplies count as
  // stable.
  return playerView.own.supplyState ?? supplyState.player ?? '稳定';
}

type FrontStatus = '未接战' | '优势' | '危急' | '受压' | '拉锯';

export const FRONT_STATUS_TONES: Readonly<Record<FrontStatus, Tone>> = {
  危急: 'loss',
  受压: 'warn',
  优势: 'gain',
  未接战: 'muted',
  拉锯: 'info',
};

export function getFrontStatusLabel(
  analysis: FrontAnalysis,
  position: number,
  ownUnits: number,
  enemyUnits: number,
): FrontStatus {
  const supply = getFrontSupplyState(analysis);
  // The order of these checks decides. A front without troops on either side is unmanned even at
  // position 10, which would otherwise be critical.
  if (supply === '未接战' && ownUnits <= 0 && enemyUnits <= 0) return '未接战';
  // Comes before the supply check: at 70 with 90 against 100 troops the player is ahead even with
  // supplies cut.
  if (position >= 65 && ownUnits >= 0.9 * enemyUnits) return '优势';
  if (position <= 15) return '危急';
  // At 50 with 100 troops of his own, 121 enemies press the player and 120 don't.
  return position < 40 || supply === '断裂' || enemyUnits > 1.2 * ownUnits ? '受压' : '拉锯';
}

/** Why the line stands where it stands. The factors are those of the last day. */
export function describeFrontCause(analysis: FrontAnalysis, factors: readonly FrontFactor[] = []): string {
  if (factors.length === 0) {
    const supply = getFrontSupplyState(analysis);
    if (supply === '未接战') return '双方当前都没有有效军团部署，战线不会自行推进。';
    if (supply === '断裂') return '当前主因是补给线断裂，前线作战能力正在快速下降。';
    return '当前暂无新的决定性事件，这条线以日常对峙和慢速拉扯为主。';
  }
  const sizeOf = (factor: FrontFactor): number => Math.abs(toFiniteNumber(factor?.value));
  // A tie keeps the earlier factor, because only a larger one replaces it: 0.3, -0.5 and 0.5 give
  // -0.5. Without a start value reduce would throw on an empty list, which the length check above
  // rules out.
  const main = factors.reduce((most, factor) => (sizeOf(factor) > sizeOf(most) ? factor : most));
  if (!main) return '战区维持日常摩擦，暂无显著变化。';
  // As stored, whichever side the player holds: toward the defender is forward.
  return `${main.label}${toFiniteNumber(main.value) >= 0 ? '正在推动战线。' : '正在拖慢战线。'}`;
}
