/*
 * Shows a sheet with two tabs, one for investments abroad and one for foreign investments at home.
 * Both lists come straight from the game state and are summarized here, because the tab badges
 * need both counts whichever tab is in view. The summary of the assets abroad is also handed down
 * to its tab, whereas the other tab gets the whole game.
 */
import { useMemo, useState } from 'react';
import type { GameState } from '../../state/game-state';
import { calculateOverseasInvestmentSummary } from '../../world/investment/summary';
import type { Nation } from '../../world/records';
import { BottomSheet } from '../kit/BottomSheet';
import { Tabs } from '../kit/Tabs';
import { ForeignCapitalTab } from './ForeignCapitalTab';
import { OverseasAssetsTab } from './OverseasAssetsTab';

interface InternationalEconomyModalProps {
  isOpen: boolean;
  game: GameState;
  /** Those that the player knows. */
  nations: readonly Nation[];
  onClose(): void;
}

/** The people's businesses abroad, and foreign ones at home. Whoever opens it again finds the side he left. */
export function InternationalEconomyModal({ isOpen, game, nations, onClose }: InternationalEconomyModalProps) {
  // Outlives closing because it sits outside the sheet's content and the parent keeps this
  // component mounted with `isOpen` false. Mounting it only while open would reset the tab to
  // `assets`.
  const [view, setView] = useState<'assets' | 'capital'>('assets');
  const { overseasInvestments, foreignInvestments } = game;
  // Recomputed only when the array itself is replaced, so a list changed in place would leave the
  // old count on the badge.
  const abroad = useMemo(() => calculateOverseasInvestmentSummary(overseasInvestments), [overseasInvestments]);
  const atHome = useMemo(() => calculateOverseasInvestmentSummary(foreignInvestments), [foreignInvestments]);
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} title="🌍 国际经济概览">
      <div className="flex flex-col gap-3">
        <Tabs
          activeTab={view}
          onChange={setView}
          tabs={[
            { id: 'assets', label: '海外资产', icon: 'Globe', badge: abroad.count },
            { id: 'capital', label: '外资企业', icon: 'Landmark', badge: atHome.count },
          ]}
        />
        {view === 'assets' ? (
          <OverseasAssetsTab investments={overseasInvestments} nations={nations} summary={abroad} />
        ) : (
          <ForeignCapitalTab game={game} nations={nations} />
        )}
      </div>
    </BottomSheet>
  );
}
