/*
 * Forecasts what one building of a kind brings in a day: the goods it makes and uses, and the
 * income of each job. The goods of its effective configuration are first cut down to the unlocked
 * ones and then scaled by the production bonus. That one result feeds both the goods chips and the
 * income estimate, so the two agree.
 */
import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition, PerResource, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { filterUnlockedResources } from '../../content/unlocks';
import { useGameState } from '../../state/use-game-state';
import { AmountChip } from '../kit/AmountChip';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { applyBonus } from './building-levels';
import { Income } from './Income';
import { estimateJobIncome } from './job-income';
import { getProductionBonusBreakdown } from './production-bonus';

/** What the first building of its kind will bring at full work: the figures of the decision to build it. */
export function PlannedBuilding({ building }: { building: BuildingDefinition }) {
  const game = useGameState();
  const config = getBuildingEffectiveConfig(building);
  const listKnown = (goods: PerResource) => filterUnlockedResources(goods, game.epoch, game.techsUnlocked);
  // The spread builds a new object, so the shortened goods lists do not replace those of `config`,
  // which is read again below for the headcounts.
  const atWork = applyBonus(
    { ...config, input: listKnown(config.input), output: listKnown(config.output) },
    getProductionBonusBreakdown(building, game).totalMultiplier,
  );
  // The keys of this result decide which jobs get a line; a job in `config.jobs` without an
  // estimate is not shown.
  const incomes = estimateJobIncome(atWork, building, game.market, game.taxPolicies);
  // Outputs come before inputs. A chip learns its side by comparing its goods object with
  // `atWork.output` by identity, so the array must hold these very objects and not copies.
  return (
    <SectionBox title="建成后每座每日" icon="Activity">
      <div className="flex flex-col gap-2">
        <div className="flex flex-wrap gap-1">
          {[atWork.output, atWork.input].map((goods) =>
            (Object.entries(goods) as [ResourceId, number][]).map(([id, amount]) => (
              <AmountChip key={id} label={RESOURCES[id].name} amount={amount} positive={goods === atWork.output} />
            )),
          )}
        </div>
        {(Object.keys(incomes) as StratumId[]).map((job) => (
          <div key={job} className="flex items-center justify-between">
            <IconLabel icon={STRATA[job].icon}>
              {`${STRATA[job].name} ${formatNumberShortCN(config.jobs[job])} 人${incomes[job]?.isOwner ? '（业主）' : ''}`}
            </IconLabel>
            <Income value={incomes[job]?.income ?? 0} isOwner={incomes[job]?.isOwner ?? false} />
          </div>
        ))}
      </div>
    </SectionBox>
  );
}
