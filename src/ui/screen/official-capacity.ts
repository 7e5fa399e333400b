import type { GameStore } from '../../state/game-store';
import type { Screen } from './screen-state';

/** A smaller administration has to let people go: the game waits until the player has said whom. */
export function watchOfficialCapacity(store: GameStore, screen: Screen): () => void {
  let { loadCount } = store;
  return store.subscribe(({ officials, officialCapacity }, before) => {
    if (officials === before.officials && officialCapacity === before.officialCapacity) return;
    const isSameCountry = loadCount === store.loadCount;
    loadCount = store.loadCount;
    const isAsking = screen.values.getState().panels.includes('dismissal');
    const isOver = officials.length > officialCapacity;
    if (isAsking && !(isOver && isSameCountry)) screen.close('dismissal');
    else if (!isAsking && isOver && isSameCountry && officialCapacity < before.officialCapacity)
      screen.open('dismissal');
  });
}
