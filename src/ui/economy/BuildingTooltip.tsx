/*
 * Fills the tooltip of a building card: the price of the next building, what a single one makes
 * and uses, and how the jobs of those standing are filled. Its figures are worked out from one
 * throttled snapshot of the game state, so they fit together but may lag a little behind the game.
 * The recipe is averaged over the levels of the standing buildings and then cut down to the goods
 * already unlocked. It only reads the state; buying happens elsewhere.
 */
import { getPurchaseCost } from '../../actions/building-costs';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { BuildingDefinition, PerResource, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { filterUnlockedResources } from '../../content/unlocks';
import { quote } from '../../runtime/purchases';
import { useGameStore } from '../../state/use-game-state';
import { getBuildingImage } from '../kit/asset-paths';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { TooltipSection } from '../kit/TooltipSection';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { averageBuildingLevels } from './building-levels';
import { toneOfStaffing } from './employment';

/**
 * Object.entries types its keys as plain strings; the cast brings the resource ids back for the
 * lookups in RESOURCES.
 */
const listAmounts = (amounts: PerResource) => Object.entries(amounts) as [ResourceId, number][];

/** What one more building costs and brings. */
export function BuildingTooltip({ building }: { building: BuildingDefinition }) {
  // The selector takes the whole state, which would redraw the tooltip at every change of the
  // game; the throttle holds that down to the slow pace.
  const game = useThrottledSelector(useGameStore(), (state) => state, THROTTLE_DELAYS.slow);
  const { id, name, desc, owner } = building;
  const { epoch, techsUnlocked, resources } = game;
  const count = game.buildings[id] ?? 0;
  // Amounts for one building, averaged over the levels in use, so jobs and goods can be fractions.
  const { input, output, jobs } = averageBuildingLevels(building, count, game.buildingUpgrades[id]);
  const outputs = listAmounts(filterUnlockedResources(output, epoch, techsUnlocked));
  // An input that would read "-0.00" is left out: 0.004 rounds to 0.00 and goes, 0.006 rounds to
  // 0.01 and stays. Outputs don't pass this test.
  const inputs = listAmounts(filterUnlockedResources(input, epoch, techsUnlocked)).filter(
    ([, amount]) => Number(amount.toFixed(2)) > 0,
  );
  const places = Object.entries(jobs) as [StratumId, number][];
  // Priced for exactly one more building, whatever number is chosen in BuildingTrade.
  const price = quote(game, getPurchaseCost(building, 1, game));
  const image = getBuildingImage(id);
  return (
    <div className="flex w-64 flex-col gap-2.5">
      {image && (
        <div className="absolute inset-x-0 top-0 -z-10 overflow-hidden rounded-t-lg mask-b-from-30%">
          <img src={image} alt="" className="w-full opacity-40 blur-[0.5px]" />
          {/* Also where the picture is bright the text stands out. */}
          <div className="absolute inset-0 bg-linear-to-r from-ink/25 to-transparent" />
          <div className="absolute inset-0 bg-linear-to-b from-ink/40 to-ink/70" />
        </div>
      )}
      <div>
        <p className="font-display text-sm font-semibold text-gold-bright">{name}</p>
        <p className="leading-relaxed text-parchment-dim">{desc}</p>
      </div>
      {owner && <IconLabel icon="User">业主: {STRATA[owner].name}</IconLabel>}
      <TooltipSection title="下一个建造成本">
        {listAmounts(price.cost).map(([good, amount]) => (
          <LabelValueRow
            key={good}
            label={RESOURCES[good].name}
            value={Math.ceil(amount).toLocaleString()}
            valueClass={(resources[good] ?? 0) >= amount ? 'text-gain' : 'text-loss'}
          />
        ))}
        {price.missing === 'silver' && <p className="text-loss">银币不足</p>}
      </TooltipSection>
      {outputs.length + inputs.length > 0 && (
        <TooltipSection title="资源流/个">
          {outputs.map(([good, amount]) => (
            <LabelValueRow
              key={good}
              label={RESOURCES[good].name}
              value={`+${amount.toFixed(2)}`}
              valueClass="text-gain"
            />
          ))}
          {inputs.map(([good, amount]) => (
            <LabelValueRow
              key={good}
              label={RESOURCES[good].name}
              value={`-${amount.toFixed(2)}`}
              valueClass="text-loss"
            />
          ))}
        </TooltipSection>
      )}
      {places.length > 0 && (
        <TooltipSection title="岗位">
          {places.map(([job, each]) => {
            // The game's own figure comes first, even if it is 0; only without one is it worked
            // out from the recipe: 2.5 places each in 4 buildings make 10.
            const total = game.buildingJobsRequired[id]?.[job] ?? each * count;
            const filled = game.jobFill[id]?.[job] ?? 0;
            // With no building and no figure of the game's the total is 0; the test keeps NaN out
            // of the meter and its tone.
            const share = total > 0 ? filled / total : 0;
            return (
              <div key={job} className="flex flex-col gap-0.5">
                <LabelValueRow label={STRATA[job].name} value={`${Math.round(filled)}/${Math.round(total)}`} />
                <Meter label={STRATA[job].name} value={share} tone={toneOfStaffing(share)} className="h-1" />
                <span className="text-2xs text-caption">
                  每栋 {Number(each.toFixed(2))} · 总计 {Math.round(total)}
                </span>
              </div>
            );
          })}
        </TooltipSection>
      )}
      <p className="flex items-center gap-1 text-2xs text-caption">
        <Icon name="Info" size={11} />
        点击查看完整数据与交互
      </p>
    </div>
  );
}
