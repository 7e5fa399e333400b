/*
 * Lays out the running game and starts the hooks that keep it going, such as the game loop and the
 * automatic save. Two widths shape the page: from 768 pixels the left column appears, and from
 * 1024 the header controls, tab strip and right column replace the floating controls and the
 * bottom bar. The chosen tab lives in the store; both tab bars change it through the same
 * function, and the view below follows. Click marks, toasts and dialogs stand outside the block
 * that is laid behind overlays.
 */
import { Suspense } from 'react';
import { useEpochTheme } from '../../app/epoch-themes';
import { usePerformanceMode } from '../../app/use-performance-mode';
import { useViewportHeight } from '../../app/viewport';
import { trackTabSwitch } from '../../platform/analytics';
import { useGameLoop } from '../../runtime/use-game-loop';
import { useAutoSave } from '../../state/auto-save';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { DialogHost } from '../kit/dialogs';
import { EpochBackground } from '../kit/EpochBackground';
import { FloatingText } from '../kit/FloatingText';
import { layBehindOverlays } from '../kit/overlay-stack';
import { Tabs } from '../kit/Tabs';
import { BottomTabBar } from './BottomTabBar';
import { DialogLayer } from './DialogLayer';
import { FrontAlarms } from './FrontAlarms';
import { GameControls } from './GameControls';
import { loadPart, useLoadAhead } from './load-part';
import { PerfOverlay } from './PerfOverlay';
import { LeftColumn, RightColumn } from './SideColumns';
import { useScreenSteps } from './screen-steps';
import { Toasts } from './Toasts';
import { TopStatusBar } from './TopStatusBar';
import { useMinWidth } from './use-min-width';
import { ViewArea } from './ViewArea';
import { TABS } from './views';

/**
 * Imported dynamically, so a bundler can split the player off. It sits in a Suspense of its own,
 * so that waiting for it would not hide the rest of the screen.
 */
const MusicPlayer = loadPart(async () => (await import('../music/MusicPlayer')).MusicPlayer);

/**
 * Built once for the module, so the strip receives the same array on each render. The tab with id
 * "build" gets the mark "tab-build".
 */
const TAB_STRIP = TABS.map((tab) => ({ ...tab, mark: `tab-${tab.id}` }));

/** The one screen of the running game; it stays for the life of the page. */
export function GameScreen() {
  const store = useGameStore();
  const epoch = useGameValue((game) => game.epoch);
  const chosenTab = useGameValue((game) => game.activeTab);
  const hasLeftColumn = useMinWidth(768);
  const isWide = useMinWidth(1024);
  // Needs an explicit true: if the visibility settings are missing, there is no player.
  const hasMusic = useGameValue((game) => game.eventEffectSettings.logVisibility?.showMusicPlayer === true);
  useEpochTheme(epoch);
  useViewportHeight();
  usePerformanceMode();
  useGameLoop();
  useAutoSave();
  useScreenSteps();
  useLoadAhead();

  // The stored tab is checked against TABS, and an id not found there falls back to the first tab.
  // The literal serves only if TABS were empty.
  const activeTab = (TABS.find(({ id }) => id === chosenTab) ?? TABS[0])?.id ?? 'build';
  const openTab = (id: typeof activeTab) => {
    trackTabSwitch(id);
    store.setActiveTab(id);
  };
  return (
    <>
      <EpochBackground epoch={epoch} />
      <div ref={layBehindOverlays}>
        <PerfOverlay />
        <header className="glass-solid layer-bar sticky top-0 flex items-center gap-3 border-b border-gold/30 px-3 py-2 shadow-card">
          <TopStatusBar />
          {isWide && <GameControls />}
        </header>
        <div className="mx-auto flex max-w-[120rem] gap-3 p-3 max-lg:pb-36">
          {hasLeftColumn && <LeftColumn />}
          <main className="min-w-0 flex-1">
            {isWide && (
              <Tabs
                tabs={TAB_STRIP}
                activeTab={activeTab}
                onChange={openTab}
                // Larger, and lit where the player is: they differ from the tabs within a view.
                className="mb-3 [&>button]:flex-none [&>[aria-pressed=true]]:bg-linear-to-t [&>[aria-pressed=true]]:from-accent/20 xl:[&>button]:text-base"
              />
            )}
            {/* Below the tabs: they must not slip away from under a press. */}
            <FrontAlarms />
            <ViewArea activeTab={activeTab} />
          </main>
          {isWide && <RightColumn />}
        </div>
        {!isWide && (
          <>
            <div className="glass-solid layer-bar fixed right-3 bottom-[calc(4.25rem+env(safe-area-inset-bottom))] rounded-xl border border-gold/35 p-1.5 shadow-dialog">
              <GameControls menuDirection="up" />
            </div>
            <BottomTabBar activeTab={activeTab} onTabChange={openTab} />
          </>
        )}
        <Suspense>{hasMusic && <MusicPlayer />}</Suspense>
      </div>
      <ClickMarks />
      <Toasts />
      <DialogLayer />
      <DialogHost />
    </>
  );
}

/**
 * The id is split off as the key and the remaining fields go to FloatingText as they are. A
 * finished mark is filtered out of the list as it stands at that moment, not as it was rendered,
 * so clicks added in the meantime are kept.
 */
function ClickMarks() {
  const store = useGameStore();
  return useGameValue((game) => game.clicks).map(({ id, ...mark }) => (
    <FloatingText
      key={id}
      {...mark}
      onComplete={() => store.setClicks((clicks) => clicks.filter((other) => other.id !== id))}
    />
  ));
}
