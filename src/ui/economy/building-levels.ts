import { getBuildingEffectiveConfig, getBuildingLevelDistribution } from '../../content/building-upgrades';
import type {
  BuildingDefinition,
  EffectiveBuildingConfig,
  LevelCounts,
  PerResource,
  PerStratum,
} from '../../content/records';
import { getResource } from '../../content/resources';

/** What buildings use, make and employ in a day. */
export interface BuildingFlows {
  input: PerResource;
  output: PerResource;
  jobs: PerStratum;
}

function addTimes<Id extends string>(
  sum: Partial<Record<Id, number>>,
  amounts: Partial<Record<Id, number>>,
  times: number,
) {
  for (const id in amounts) sum[id] = (sum[id] ?? 0) + (amounts[id] ?? 0) * times;
}

/** Everything that stands of one kind, each building at its own level. */
export function sumBuildingLevels(building: BuildingDefinition, count: number, levels?: LevelCounts): BuildingFlows {
  const sum: BuildingFlows = { input: {}, output: {}, jobs: {} };
  for (const [level, standing] of Object.entries(getBuildingLevelDistribution(building.id, count, levels))) {
    if (standing <= 0) continue;
    const config = getBuildingEffectiveConfig(building, Number(level));
    addTimes(sum.input, config.input, standing);
    addTimes(sum.output, config.output, standing);
    addTimes(sum.jobs, config.jobs, standing);
  }
  return sum;
}

/** A building that bonuses let do more, and use up more. Homes and barracks keep their room. */
export function applyBonus(config: EffectiveBuildingConfig, multiplier: number): EffectiveBuildingConfig {
  const scale = (goods: PerResource): PerResource =>
    Object.fromEntries(
      Object.entries(goods).map(([id, amount]) => [
        id,
        getResource(id)?.type === 'virtual' ? amount : amount * multiplier,
      ]),
    );
  return { ...config, input: scale(config.input), output: scale(config.output) };
}

/** The average building of a kind; before the first one stands, what it will be. */
export function averageBuildingLevels(
  building: BuildingDefinition,
  count: number,
  levels?: LevelCounts,
): BuildingFlows {
  if (count <= 0) return getBuildingEffectiveConfig(building);
  const average: BuildingFlows = { input: {}, output: {}, jobs: {} };
  const sum = sumBuildingLevels(building, count, levels);
  addTimes(average.input, sum.input, 1 / count);
  addTimes(average.output, sum.output, 1 / count);
  addTimes(average.jobs, sum.jobs, 1 / count);
  return average;
}

/**
 * What the country's buildings of a kind do together. `others` of them belong to officials, the state or foreigners,
 * who run them themselves: the owner stratum finds no place there.
 */
export function getEffectiveTotals(
  building: BuildingDefinition,
  count: number,
  levels: LevelCounts | undefined,
  others: number,
): BuildingFlows {
  const totals = sumBuildingLevels(building, count, levels);
  const { owner } = building;
  const places = owner ? totals.jobs[owner] : undefined;
  if (owner && places && others > 0) totals.jobs[owner] = places * Math.max(0, 1 - others / count);
  return totals;
}
