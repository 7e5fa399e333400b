/*
 * Turns figures of the game state into the context that stances are judged by. The market shrinks
 * to its prices and the nations to whether one is at war; stability goes from percent to a share,
 * 70 to 0.7.
 */
import type { StanceContext } from '../../government/records';
import type { GameState } from '../../state/game-state';

export type StanceFigures = Pick<
  GameState,
  | 'classApproval'
  | 'classInfluence'
  | 'totalInfluence'
  | 'classLivingStandard'
  | 'classIncome'
  | 'stability'
  | 'legitimacy'
  | 'rulingCoalition'
  | 'taxPolicies'
  | 'market'
  | 'population'
  | 'epoch'
  | 'nations'
>;

/** The country as officials judge it right now. */
export const createStanceContext = ({ market, nations, ...figures }: StanceFigures): StanceContext => ({
  ...figures,
  stability: figures.stability / 100,
  prices: market.prices,
  atWar: nations.some(({ isAtWar }) => isAtWar),
});
