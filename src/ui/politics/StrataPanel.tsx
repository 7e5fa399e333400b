/*
 * Draws a tile for each stratum, then the effects at work in the country, then a button that leads
 * to all strata at once. Both lists are derived on render from one throttled snapshot of the game,
 * so tiles and effects agree with each other. Screen width picks the tile's form, and pressing a
 * tile opens the `stratum` sheet with that stratum's id.
 */
import { memo } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { useScreen } from '../screen/screen-state';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { useMinWidth } from '../screen/use-min-width';
import { listActiveEffects } from './country-effects';
import { StratumCard } from './StratumCard';
import { StratumEffects } from './StratumEffects';
import { StratumRow } from './StratumRow';
import { isSameStratum, listStrata, type StratumView } from './strata-list';

/** Who lives in the country, how they fare, and what their mood does to it. Pressing one opens its sheet. */
export function StrataPanel() {
  const store = useGameStore();
  // Selects the whole state because both lists below are worked out from it. The throttle is what
  // keeps a busy simulation from redrawing the panel at every change.
  const game = useThrottledSelector(store, (state: GameState) => state, THROTTLE_DELAYS.normal);
  const { close } = useScreen();
  const openOverview = () => {
    // On narrow screens the panel is a sheet, and would lie on top of the overview.
    close('strata');
    store.setStratumDetailView('all');
  };
  const isWide = useMinWidth(768);
  const strata = listStrata(game);
  const effects = listActiveEffects(game);
  return (
    <div className="@container flex flex-col gap-2">
      {!isWide && strata.length === 0 && <EmptyState icon="Users" title="暂无可显示的阶层数据。" />}
      <div
        className={isWide ? 'grid gap-1.5 @lg:grid-cols-2 @3xl:grid-cols-3' : 'grid grid-cols-2 gap-1.5 sm:grid-cols-3'}
      >
        {strata.map((stratum) => (
          <Stratum key={stratum.id} stratum={stratum} isWide={isWide} />
        ))}
      </div>
      <section className="flex flex-col gap-1.5 border-t border-white/10 pt-2">
        <h3 className="font-display text-xs font-semibold text-parchment">当前效果</h3>
        {effects.length > 0 ? (
          <div className="grid gap-1.5 @lg:grid-cols-2 @3xl:grid-cols-3">
            <StratumEffects effects={effects} />
          </div>
        ) : (
          <p className="text-xs text-caption">无有效效果</p>
        )}
      </section>
      <p className="text-center text-2xs text-caption">点击任意阶层卡片查看详细信息</p>
      <Button size="xs" variant="ghost" icon={<Icon name="List" size={14} />} onClick={openOverview}>
        阶层总览
      </Button>
    </div>
  );
}

/**
 * The comparison replaces React's check by identity: a tile is redrawn only if its layout or its
 * stratum's figures differ. A prop added here must be added to the comparison too, or tiles would
 * go on showing its old value.
 */
const Stratum = memo(
  ({ stratum, isWide }: { stratum: StratumView; isWide: boolean }) => {
    const screen = useScreen();
    // Built inside the tile, not passed in by the panel, so that no new function reaches the
    // comparison above.
    const open = () => screen.openSheet('stratum', stratum.id);
    return isWide ? <StratumRow stratum={stratum} onOpen={open} /> : <StratumCard stratum={stratum} onOpen={open} />;
  },
  (before, next) => before.isWide === next.isWide && isSameStratum(before.stratum, next.stratum),
);
