/*
 * Shows the player's wars as a row of totals, a card for each front and one front in full. State
 * comes in through a throttled selector, is narrowed to the player's fronts, and describeFront
 * turns each of them into a view that cards and detail share. The parent owns the selected id and
 * the state of the sheet; this component only reports clicks back. The detail stands beside the
 * list on a wide layout and in the bottom sheet on a compact one.
 */
import { useMemo } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { BottomSheet } from '../kit/BottomSheet';
import { EmptyState } from '../kit/EmptyState';
import { StatTile } from '../kit/StatTile';
import { isPlayerFront } from '../screen/player-fronts';
import { FrontDetailView, type FrontGame } from './FrontDetailView';
import { FrontSummaryCard } from './FrontSummaryCard';
import { describeFront, summarizeWars } from './front-view';

/**
 * The totals, the views and the detail all work from this selection, so state that one of them
 * needs through `game` has to be listed here.
 */
const readGame = (game: GameState): FrontGame => ({
  activeFronts: game.activeFronts,
  activeBattles: game.activeBattles,
  militaryCorps: game.militaryCorps,
  generals: game.generals,
  nations: game.nations,
  resources: game.resources,
  market: game.market,
  daysElapsed: game.daysElapsed,
  army: game.army,
  lastBattleTargetId: game.lastBattleTargetId,
  lastBattleDay: game.lastBattleDay,
  modifiers: game.modifiers,
});

/** The sheet must be gone before the answer of the enemy opens. */
const SHEET_CLOSES_MS = 200;

interface WarfrontViewProps {
  /**
   * May be null or name a front that is no longer in the list; the first front is shown then.
   */
  selectedId: string | null;
  onSelect(frontId: string): void;
  /** There is no room for a front beside the list: it opens in a sheet. */
  isCompact: boolean;
  /**
   * Counts only together with isCompact; on a wide layout the sheet stays shut whatever this says.
   */
  isSheetOpen: boolean;
  onCloseSheet(): void;
}

/** The player's wars: every front, and one of them in full. */
export function WarfrontView({ selectedId, onSelect, isCompact, isSheetOpen, onCloseSheet }: WarfrontViewProps) {
  const game = useThrottledSelector(useGameStore(), readGame);
  const { handleDiplomaticAction } = useGameActions();
  const { activeFronts, activeBattles, militaryCorps, nations, resources } = game;
  // Keeps the same array while activeFronts is the same, so that the memo below can hold as well.
  const fronts = useMemo(() => activeFronts.filter(isPlayerFront), [activeFronts]);
  // Depends on the five fields that describeFront is given, not on `game`: a change of the market
  // or of the day alone doesn't rebuild the views.
  const views = useMemo(() => {
    const wars = { activeFronts, activeBattles, militaryCorps, nations, resources };
    return fronts.map((front) => describeFront(front, wars));
  }, [fronts, activeFronts, activeBattles, militaryCorps, nations, resources]);

  // With fronts a and b and the id c selected, this gives a. Only an empty list leaves it
  // undefined.
  const shown = views.find(({ front }) => front.id === selectedId) ?? views[0];
  // This return must stay below the hooks, since React needs the same hooks to run on every
  // render, with or without a war.
  if (!shown) {
    return (
      <EmptyState icon="MapPin" title="暂无交战国">
        与其他国家开战时会自动生成战线，届时可在此管理战局
      </EmptyState>
    );
  }
  const summary = summarizeWars(fronts, game);
  const proposePeace = () => {
    if (!isCompact) return handleDiplomaticAction(shown.enemyId, 'peace');
    onCloseSheet();
    // The closure keeps the front of the render in which the button was pressed, so the proposal
    // goes to that enemy even if another front is selected during the delay.
    setTimeout(() => handleDiplomaticAction(shown.enemyId, 'peace'), SHEET_CLOSES_MS);
  };
  // The key makes React mount a new detail view for another front, so no local state is carried
  // over from the last one.
  const detail = <FrontDetailView key={shown.front.id} view={shown} game={game} onProposePeace={proposePeace} />;
  return (
    <div className="flex flex-col gap-3">
      <div className="grid grid-cols-[repeat(auto-fit,minmax(6.5rem,1fr))] gap-2">
        <StatTile label="战线数" value={summary.fronts} />
        <StatTile label="推进战线" value={summary.advancing} />
        <StatTile label="前线经济压强" value={summary.pressure.toFixed(1)} />
        <StatTile label="现役军团" value={summary.corps} />
        <StatTile label="活跃会战" value={summary.battles} />
      </div>
      <div className="grid items-start gap-3 xl:grid-cols-[17rem_minmax(0,1fr)]">
        <div className="grid gap-3 sm:max-xl:grid-cols-2">
          {views.map((view) => (
            <FrontSummaryCard
              key={view.front.id}
              view={view}
              // In a sheet of its own a front is open only as long as the sheet is.
              isSelected={view === shown && (!isCompact || isSheetOpen)}
              onSelect={() => onSelect(view.front.id)}
            />
          ))}
        </div>
        {!isCompact && detail}
      </div>
      <BottomSheet
        isOpen={isCompact && isSheetOpen}
        onClose={onCloseSheet}
        title={`${shown.enemyName} 战区`}
        // It opens by itself with each new front: the event that tells of the war must lie above it.
        wrapperClassName="layer-dialog"
      >
        {detail}
      </BottomSheet>
    </div>
  );
}
