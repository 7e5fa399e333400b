import { trackAchievements } from '../../actions/achievement-tracker';
import { startEventDraws } from '../../runtime/event-draw';
import type { GameStore } from '../../state/game-store';
import { getNetSilverPerDay } from './net-silver';
import { watchOfficialCapacity } from './official-capacity';
import type { Screen } from './screen-state';
import { followWars } from './war-follow-up';

/** What the screen does as time passes. Its rules are fetched while the page is already drawn. */
export function startCountrySteps(store: GameStore, screen: Screen): () => void {
  const stops = [
    startEventDraws(store),
    followWars(store, screen),
    watchOfficialCapacity(store, screen),
    trackAchievements(store, getNetSilverPerDay),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
