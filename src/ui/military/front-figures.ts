/*
 * Turns the figures of a front into short text and picks the text colour that goes with their
 * sign.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { formatCount } from '../kit/format';
import type { FrontView } from './front-view';

export const formatScore = (value: number): string => formatNumberShortCN(value, { decimals: 0, sign: true });

export function toneOfSign(value: number): string {
  if (value === 0) return 'text-white';
  return value > 0 ? 'text-gain' : 'text-loss';
}

/** "1200 / 900": the player's troops first. */
export function describeFrontForces({ analysis }: Pick<FrontView, 'analysis'>): string {
  // playerView already tells own from enemy, so nothing here asks who attacks.
  const { own, enemy } = analysis.playerView;
  return `${formatCount(own.deployedUnits)} / ${formatCount(enemy.deployedUnits)}`;
}
