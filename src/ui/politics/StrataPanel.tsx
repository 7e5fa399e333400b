import { memo } from 'react';
import { useThrottledSelector } from '../../app/viewport';
import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { useGameStore } from '../../state/use-game-state';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { Meter } from '../kit/Meter';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';

/** Who lives in the country, and how content they are. */
export function StrataPanel() {
  const { popStructure, classApproval } = useThrottledSelector(
    useGameStore(),
    (game) => ({ popStructure: game.popStructure, classApproval: game.classApproval }),
    THROTTLE_DELAYS.normal,
  );
  const living = STRATUM_IDS.filter((id) => (popStructure[id] ?? 0) > 0);
  if (living.length === 0) return <EmptyState icon="Users" title="还没有居民" />;
  return living.map((id) => (
    <StratumRow key={id} id={id} count={popStructure[id] ?? 0} approval={Math.round(classApproval[id] ?? 50)} />
  ));
}

const StratumRow = memo(({ id, count, approval }: { id: StratumId; count: number; approval: number }) => {
  const { name, icon } = STRATA[id];
  const tone = approval < 30 ? 'loss' : approval < 60 ? 'warn' : 'gain';
  return (
    <div className="grid grid-cols-[minmax(0,1fr)_3rem_2rem] items-center gap-x-2 px-1.5 py-1.5 text-right text-xs">
      <span className="flex min-w-0 items-center gap-1.5 text-left text-parchment">
        <Icon name={icon} size={14} className="shrink-0 text-accent" />
        <span className="truncate">{name}</span>
      </span>
      <span className="font-semibold text-white">{formatNumberShortCN(count)}</span>
      <span className="text-caption">{approval}</span>
      <Meter label="满意度" value={approval / 100} tone={tone} className="col-span-full mt-1 h-1" />
    </div>
  );
});
