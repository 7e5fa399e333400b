/*
 * Shows the businesses run in one nation as a bottom sheet of cards, of which at most one is
 * unfolded. The game's investments are narrowed down and grouped by groupVentures for that nation,
 * and each card also gets the home market's prices. Nothing can be founded or closed from here;
 * the notice at the end says so.
 */
import { useMemo, useState } from 'react';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { BottomSheet } from '../kit/BottomSheet';
import { EmptyState } from '../kit/EmptyState';
import { Notice } from '../kit/Notice';
import { groupVentures } from './capital-groups';
import { InvestmentGroupCard } from './InvestmentGroupCard';

interface OverseasInvestmentModalProps {
  isOpen: boolean;
  /**
   * Null keeps the sheet shut, even when isOpen is true.
   */
  nation: Nation | null;
  game: GameState;
  onClose(): void;
}

/** What the player's people run in one nation, and how. They found and give up their businesses themselves. */
export function OverseasInvestmentModal({ isOpen, nation, game, onClose }: OverseasInvestmentModalProps) {
  // A single id for the whole list, so opening a second card closes the first, and pressing the
  // open one sets it back to null.
  const [openId, setOpenId] = useState<string | null>(null);
  const { overseasInvestments, market } = game;
  // React hooks must run on every render, so the grouping below can't wait for a nation. Without
  // one its result isn't drawn, because the body is guarded by nation.
  const nationId = nation?.id ?? '';
  const groups = useMemo(() => groupVentures(overseasInvestments, nationId), [overseasInvestments, nationId]);
  return (
    <BottomSheet isOpen={isOpen && nation !== null} onClose={onClose} title={`对 ${nation?.name} 的海外投资`}>
      {nation && (
        <div className="flex flex-col gap-2">
          <h3 className="font-display text-sm font-semibold text-parchment">{`现有业务 (${groups.length})`}</h3>
          {groups.map((group) => (
            <InvestmentGroupCard
              key={group.buildingId}
              group={group}
              host={nation}
              homePrices={market.prices}
              isOpen={openId === group.buildingId}
              onToggle={() => setOpenId(openId === group.buildingId ? null : group.buildingId)}
            />
          ))}
          {groups.length === 0 && <EmptyState icon="Building" title="暂无海外投资" />}
          <hr className="my-1 border-white/10" />
          <Notice tone="info" title="投资由阶层自主决策">
            资本家、商人等阶层会根据市场机会自动寻找高利润投资项目。
            <br />
            您可以通过外交政策和条约引导投资方向。
          </Notice>
        </div>
      )}
    </BottomSheet>
  );
}
