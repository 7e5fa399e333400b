/*
 * Switches between an overview, the policy tab and the diplomacy tab for one vassal, inside a
 * bottom sheet. The chosen tab is kept in this component, so it outlives a change of nation, while
 * the policy and diplomacy tabs are keyed by nation id and start afresh for another vassal. The
 * diplomacy tab's badge counts the pending requests.
 */
import { useState } from 'react';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { BottomSheet } from '../kit/BottomSheet';
import { Tabs } from '../kit/Tabs';
import { PolicyErrorBoundary } from './PolicyErrorBoundary';
import { listVassalRequests, VassalDiplomacyTab } from './VassalDiplomacyTab';
import { VassalPolicyTab } from './VassalPolicyTab';
import { VassalSummaryCard } from './VassalSummaryCard';

interface VassalManagementSheetProps {
  isOpen: boolean;
  nation: Nation | undefined;
  game: GameState;
  onClose(): void;
}

/** How the player runs one vassal. It opens on the side that was used last. */
export function VassalManagementSheet({ isOpen, nation, game, onClose }: VassalManagementSheetProps) {
  const [view, setView] = useState<'overview' | 'policy' | 'diplomacy'>('overview');
  // Covers both no nation at all and one that isn't the player's vassal, such as one released
  // while the sheet is open. It comes after useState because hooks must run in the same order at
  // each render.
  if (nation?.vassalOf !== 'player') {
    return (
      <BottomSheet isOpen={isOpen} onClose={onClose} title="⚠️ 无法管理">
        <p className="text-sm text-parchment">该国家不是你的附庸</p>
      </BottomSheet>
    );
  }
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} title={`👑 ${nation.name} - 附庸管理`}>
      <div className="flex flex-col gap-3">
        <Tabs
          activeTab={view}
          onChange={setView}
          tabs={[
            { id: 'overview', label: '概览' },
            { id: 'policy', label: '政策调整' },
            { id: 'diplomacy', label: '外交审批', badge: listVassalRequests(nation.id, game).length },
          ]}
        />
        {view === 'overview' && <VassalSummaryCard nation={nation} game={game} onClose={onClose} />}
        {view === 'policy' && (
          <PolicyErrorBoundary key={nation.id}>
            <VassalPolicyTab nation={nation} game={game} />
          </PolicyErrorBoundary>
        )}
        {view === 'diplomacy' && <VassalDiplomacyTab key={nation.id} nation={nation} game={game} />}
      </div>
    </BottomSheet>
  );
}
