/*
 * Creates the game's store, shares it through context and begins loading the player's country
 * after the first render. The screen is drawn at once, under a cover if there are saves to read.
 * Should the store fail to be created, a short message replaces the whole game.
 */
import { useEffect, useState } from 'react';
import { createGameStore, type GameStore } from './state/game-store';
import { hasSaves, initializeGameOnMount } from './state/start-up';
import { GameStoreContext } from './state/use-game-state';
import { GameScreen } from './ui/screen/GameScreen';
import { ScreenProvider } from './ui/screen/screen-state';

function openStore(): GameStore | null {
  try {
    return createGameStore();
  } catch (error) {
    console.error('Game state could not be created:', error);
    return null;
  }
}

export function App() {
  // The function itself is passed, not its result, so later renders keep the store instead of
  // creating another.
  const [store] = useState(openStore);
  const [isOpening, setIsOpening] = useState(hasSaves);
  useEffect(() => {
    // `finally` lifts the cover after a failed load too; otherwise it would hide the game for
    // good.
    if (store) void initializeGameOnMount(store).finally(() => setIsOpening(false));
  }, [store]);
  if (!store) {
    return (
      <main className="flex min-h-dvh flex-col items-center justify-center gap-2 p-6 text-center">
        <h1 className="font-display text-xl text-gold-bright">游戏状态初始化失败</h1>
        <p>请检查浏览器控制台获取更多信息</p>
      </main>
    );
  }
  return (
    <GameStoreContext value={store}>
      <ScreenProvider>
        <GameScreen />
        {isOpening && <OpeningCover />}
      </ScreenProvider>
    </GameStoreContext>
  );
}

/** Until the player's own country is there, the page below shows one that has just begun. */
function OpeningCover() {
  return (
    <p role="status" className="layer-cover fixed inset-0 flex items-center justify-center bg-stone-950 text-parchment">
      正在读取存档…
    </p>
  );
}
