import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition, PerResource, ResourceId } from '../../content/records';
import { getResource, RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { filterUnlockedResources } from '../../content/unlocks';
import { useGameState } from '../../state/use-game-state';
import { AmountChip } from '../kit/AmountChip';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { averageBuildingLevels } from './building-levels';
import { Income } from './Income';
import { getProductionBonusBreakdown } from './production-bonus';
import { listJobs } from './running-overview';

/** What the first building of its kind will bring at full work: the figures of the decision to build it. */
export function PlannedBuilding({ building }: { building: BuildingDefinition }) {
  const game = useGameState();
  const flows = averageBuildingLevels(building, 0);
  const { totalMultiplier } = getProductionBonusBreakdown(building, game);
  const listKnown = (goods: PerResource) =>
    Object.entries(filterUnlockedResources(goods, game.epoch, game.techsUnlocked)) as [ResourceId, number][];
  const jobs = listJobs(building, flows, game);
  return (
    <SectionBox title="建成后每座每日" icon="Activity">
      <div className="flex flex-col gap-2">
        <div className="flex flex-wrap gap-1">
          {listKnown(flows.output).map(([id, amount]) => (
            <AmountChip
              key={id}
              label={RESOURCES[id].name}
              amount={getResource(id)?.type === 'virtual' ? amount : amount * totalMultiplier}
              positive
            />
          ))}
          {listKnown(flows.input).map(([id, amount]) => (
            <AmountChip key={id} label={RESOURCES[id].name} amount={amount} positive={false} />
          ))}
        </div>
        {jobs.map(({ job, isOwner, required, income }) => (
          <div key={job} className="flex items-center justify-between">
            <IconLabel icon={STRATA[job].icon}>
              {`${STRATA[job].name} ${formatNumberShortCN(required)} 人${isOwner ? '（业主）' : ''}`}
            </IconLabel>
            <Income value={income} isOwner={isOwner} />
          </div>
        ))}
      </div>
    </SectionBox>
  );
}
