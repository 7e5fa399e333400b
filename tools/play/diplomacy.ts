import { getDiplomaticRefusal } from '../../src/actions/diplomacy';
import type { GameActions } from '../../src/actions/game-actions';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { calculateGiftCost } from '../../src/world/diplomacy/gift-costs';
import type { Nation } from '../../src/world/records';

/** Of the treasury, for presents at one time. */
const SHARE_FOR_GIFTS = 0.15;
/** At this relation a nation accepts an alliance. */
const FRIENDSHIP = 70;
/** An ally who likes the country less may leave it. */
const COOL = 45;

const isWithinReach = ({ id, discovered, isAtWar, isAnnexed, isRebelNation, vassalOf }: Nation): boolean =>
  id !== 'player' && discovered === true && !isAtWar && !isAnnexed && !isRebelNation && vassalOf !== 'player';

/** Who is to be feared most: the warlike, who dislike the country and don't keep a peace with it. */
function getDanger({ relation = 50, aggression = 0.3, peaceTreatyUntil }: Nation, { daysElapsed }: GameState) {
  const isBound = (peaceTreatyUntil ?? 0) > daysElapsed + 180;
  return aggression * (isBound ? 0.3 : 1) + (relation < 50 ? (50 - relation) / 50 : 0);
}

/** Wins the neighbours over with presents, the most dangerous first, and makes allies of them. */
export function befriend(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  const neighbours = game.nations.filter(isWithinReach);
  for (const { id, relation = 50, alliedWithPlayer } of neighbours) {
    if (!alliedWithPlayer && relation >= FRIENDSHIP) actions.handleDiplomaticAction(id, 'propose_alliance');
  }
  let budget = (game.resources.silver ?? 0) * SHARE_FOR_GIFTS;
  const wanted = neighbours
    .filter(({ relation = 50, alliedWithPlayer }) => relation < (alliedWithPlayer ? COOL : FRIENDSHIP))
    .sort((one, other) => getDanger(other, game) - getDanger(one, game));
  for (const nation of wanted) {
    const price = calculateGiftCost(store.getState().resources.silver, nation.wealth);
    if (price > budget) return;
    if (getDiplomaticRefusal(store.getState(), nation.id, 'gift')) continue;
    actions.handleDiplomaticAction(nation.id, 'gift');
    budget -= price;
  }
}
