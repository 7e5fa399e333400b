import { getAIMilitaryStrengthMultiplier } from '../content/difficulty';
import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import { estimateNationMilitaryPower } from '../war/nation-army';
import { mergeArmies } from '../war/player-army';
import { calculateArmyPower } from '../war/power';
import type { Negotiation } from '../world/diplomacy/negotiation';
import type { Nation } from '../world/records';
import { getSilver } from './diplomatic-verb';

/** How strong the player's army looks to other nations, wherever it stands. */
export function getPlayerPower(game: Pick<GameState, 'army' | 'militaryCorps' | 'epoch' | 'modifiers'>): number {
  const { epoch, modifiers } = game;
  const { sources, ideologyRuleMods } = modifiers;
  return calculateArmyPower(mergeArmies(game), epoch, toFiniteNumber(sources?.militaryBonus), 50, ideologyRuleMods);
}

/**
 * Both sides as they are weighed in talks. The preview of an offer and the nation's answer use the same figures,
 * or the two would disagree.
 */
export function compareWithNation(
  game: GameState,
  nation: Nation,
): Required<Omit<Negotiation, 'proposal' | 'nation' | 'organization' | 'organizationMode'>> {
  const { epoch, difficulty, daysElapsed } = game;
  const targetWealth = toFiniteNumber(nation.wealth);
  return {
    daysElapsed,
    epoch,
    playerPower: getPlayerPower(game),
    targetPower: estimateNationMilitaryPower(nation, epoch, 1, getAIMilitaryStrengthMultiplier(difficulty)),
    playerWealth: getSilver(game),
    targetWealth,
    // The player's books don't hold what the whole country produces. Without it the two count as equal.
    playerProduction: 0,
    targetProduction: nation.productionCapacity ?? nation.economyScore ?? 0.01 * targetWealth,
  };
}
