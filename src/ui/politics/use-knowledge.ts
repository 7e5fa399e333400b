import { useMemo } from 'react';
import type { Knowledge } from '../../actions/research';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';

const readFigures = ({ resources, market, population, difficulty, modifiers }: GameState) => ({
  resources,
  market,
  population,
  difficulty,
  modifiers,
});

/** What is known is shown at once after a press; stocks and prices follow the days a few times a second. */
export function useKnowledge(): Knowledge {
  const epoch = useGameValue((game) => game.epoch);
  const techsUnlocked = useGameValue((game) => game.techsUnlocked);
  const figures = useThrottledSelector(useGameStore(), readFigures);
  return useMemo(() => ({ ...figures, epoch, techsUnlocked }), [figures, epoch, techsUnlocked]);
}
