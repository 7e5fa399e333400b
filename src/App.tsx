import { useEffect, useState } from 'react';
import { createGameStore } from './state/game-store';
import { initializeGameOnMount } from './state/start-up';
import { GameStoreContext } from './state/use-game-state';
import { GameScreen } from './ui/screen/GameScreen';
import { ScreenProvider } from './ui/screen/screen-state';

export function App() {
  const [store] = useState(createGameStore);
  useEffect(() => {
    void initializeGameOnMount(store);
  }, [store]);
  return (
    <GameStoreContext value={store}>
      <ScreenProvider>
        <GameScreen />
      </ScreenProvider>
    </GameStoreContext>
  );
}
