/*
 * Lists the buildings the country has unlocked, by category, with a filter, pins and chains that
 * unfold. Figures from the store pass through a throttle and a deferred value, so the redrawing of
 * many cards can give way to more urgent work. From them come first the sections, then a view for
 * each building, which the grids look up by id. The filter and the open chain live in the screen
 * state and the pins in a hook of their own, so all grids share them.
 */
import { useDeferredValue, useMemo, useRef, useSyncExternalStore } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN } from '../../content/format-number';
import { trackBuildingFilter } from '../../platform/analytics';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Icon } from '../kit/Icon';
import { Segments } from '../kit/Segments';
import { useScreen, useScreenValue } from '../screen/screen-state';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { BuildGrid } from './BuildGrid';
import { type BuildFigures, countWorkers, describeBuilding } from './build-cards';
import {
  BUILD_FILTER_TABS,
  BUILD_PANEL_CATEGORIES,
  type BuildFilter,
  getColumnCount,
  keepPinned,
  listGridItems,
  listUnlockedBuildings,
} from './build-list';
import { usePinnedBuildings } from './pinned-buildings';

/**
 * The day is there only to tell the player's building from the work of the days; the cards don't
 * use it.
 */
type DatedFigures = BuildFigures & Pick<GameState, 'daysElapsed'>;

const readFigures = (game: GameState): DatedFigures => ({
  daysElapsed: game.daysElapsed,
  buildings: game.buildings,
  buildingUpgrades: game.buildingUpgrades,
  resources: game.resources,
  market: game.market,
  epoch: game.epoch,
  techsUnlocked: game.techsUnlocked,
  difficulty: game.difficulty,
  modifiers: game.modifiers,
  jobFill: game.jobFill,
  buildingJobsRequired: game.buildingJobsRequired,
  buildingFinancialData: game.buildingFinancialData,
});

/**
 * The comparison is by reference, so it relies on a change putting a new object in place of the
 * old one. New buildings on the same day 40 go through at once; if the day has moved on to 41 as
 * well, they wait for the throttle.
 */
const hasPlayerBuilt = (game: DatedFigures, before: DatedFigures): boolean =>
  game.daysElapsed === before.daysElapsed &&
  (game.buildings !== before.buildings || game.buildingUpgrades !== before.buildingUpgrades);

/** What the player puts up is shown at once; what the days bring follows once a second. */
const useBuildFigures = (): BuildFigures =>
  useDeferredValue(useThrottledSelector(useGameStore(), readFigures, THROTTLE_DELAYS.slow, hasPlayerBuilt));

function useColumnCount(): number {
  return useSyncExternalStore(
    (onChange) => {
      // The snapshot is a plain number, so a resize that leaves the number of columns as it was
      // causes no drawing.
      window.addEventListener('resize', onChange);
      return () => window.removeEventListener('resize', onChange);
    },
    () => getColumnCount(window.innerWidth),
  );
}

/** Every building that the country may put up. */
export function BuildPanel() {
  const game = useBuildFigures();
  const columns = useColumnCount();
  // One ref for all the grids: each of them reckons its rows in sight against this same element.
  const panel = useRef<HTMLDivElement>(null);
  const { showBuildings } = useScreen();
  const { filter, openChain } = useScreenValue(({ buildView }) => buildView);
  const { pinned, togglePin } = usePinnedBuildings();

  const { epoch, techsUnlocked } = game;
  // Depends on the epoch, the techs and the open chain but not on the whole of `game`, so new
  // figures alone don't sort the buildings again.
  const sections = useMemo(() => {
    const unlocked = listUnlockedBuildings(epoch, techsUnlocked);
    return BUILD_PANEL_CATEGORIES.map((category) => {
      const buildings = unlocked.filter(({ cat }) => cat === category.key);
      // `buildings` holds the whole category, while `items` is what the grid shows with the chains
      // folded or open. Both are needed, as the workers and the views are reckoned from the whole.
      return { ...category, buildings, items: listGridItems(buildings, openChain) };
    });
  }, [epoch, techsUnlocked, openChain]);
  // Made from `buildings` rather than `items`, so that folded ones have a view too: the grid looks
  // up their counts to tell whether the country owns any.
  const views = useMemo(
    () =>
      new Map(
        sections.flatMap(({ buildings }) => buildings.map((one) => [one.id, describeBuilding(one, game)] as const)),
      ),
    [sections, game],
  );

  const choose = (next: BuildFilter) => {
    trackBuildingFilter(next);
    showBuildings({ filter: next });
  };
  const isPinnedView = filter === 'pinned';
  // The view of pins keeps every section and thins out the items inside instead. The workers in a
  // heading still count the whole category.
  const shown = sections.filter(({ key }) => filter === 'all' || isPinnedView || key === filter);
  // Pressing the button of the open chain sets null, and that of another chain replaces it, so at
  // most one chain is open across all sections.
  return (
    <div ref={panel} className="flex flex-col gap-4">
      <div className="-m-0.5 overflow-x-auto p-0.5 [scrollbar-width:none]">
        <Segments label="建筑类别" options={BUILD_FILTER_TABS} value={filter} onChange={choose} />
      </div>
      {shown.map(({ key, title, icon, color, buildings, items }) => (
        <section key={key} aria-label={title}>
          <h2 className="mb-2 flex items-center gap-2 font-display text-base font-bold text-gold-bright">
            <Icon name={icon} size={18} className={color} />
            {title}
            <span className="h-px flex-1 bg-linear-to-r from-gold/40 to-transparent" />
            <span className="flex items-center gap-1 font-sans text-xs text-caption" title="在岗人数">
              <Icon name="Users" size={14} />
              {formatNumberShortCN(Math.round(countWorkers(buildings, game)))}
            </span>
          </h2>
          <BuildGrid
            panel={panel}
            items={isPinnedView ? keepPinned(items, pinned) : items}
            views={views}
            columns={columns}
            pinned={pinned}
            onTogglePin={togglePin}
            openChain={openChain}
            onToggleChain={(chain) => showBuildings({ openChain: chain === openChain ? null : chain })}
          />
        </section>
      ))}
    </div>
  );
}
