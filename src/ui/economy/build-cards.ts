import { getPurchaseCost, quoteUpgrade } from '../../actions/building-costs';
import { shallowEqual } from '../../app/use-throttled-selector';
import { getMaxUpgradeLevel } from '../../content/building-upgrades';
import type { BuildingDefinition, BuildingId, PerStratum, ResourceId, StratumId } from '../../content/records';
import { filterUnlockedResources } from '../../content/unlocks';
import { quote } from '../../runtime/purchases';
import type { GameState } from '../../state/game-state';
import { sumBuildingLevels } from './building-levels';
import { getDailyOutput, nameReductions } from './daily-output';

/** What the cards read of the game. */
export type BuildFigures = Pick<
  GameState,
  | 'buildings'
  | 'buildingUpgrades'
  | 'resources'
  | 'market'
  | 'epoch'
  | 'techsUnlocked'
  | 'difficulty'
  | 'modifiers'
  | 'jobFill'
  | 'buildingJobsRequired'
  | 'buildingFinancialData'
>;

export interface JobRow {
  job: StratumId;
  assigned: number;
  required: number;
}

/** Less than this reads as 0. */
const LEAST_SHOWN = 0.1;

export interface OutputRow {
  resource: ResourceId;
  /** One building at full work. */
  each: number;
  /** All of them, as they work now. */
  actual: number;
  /** Why they bring nothing that could be shown. */
  reductions?: string;
}

/** Everything that a card shows of one kind of building. */
export interface BuildCardView {
  building: BuildingDefinition;
  count: number;
  /** What leaves the treasury for the next one. */
  silverCost: number;
  affordable: boolean;
  canUpgrade: boolean;
  /** Also of what doesn't stand yet: the card keeps their place free. */
  jobs: readonly JobRow[];
  outputs: readonly OutputRow[];
}

type Staffing = Pick<GameState, 'jobFill' | 'buildingFinancialData'>;

/** The books of a building are only closed on some days; who works where is known on each. */
const getWorkers = (id: BuildingId, { jobFill, buildingFinancialData }: Staffing): PerStratum =>
  jobFill[id] ?? buildingFinancialData[id]?.filledByRole ?? {};

const sum = (amounts: PerStratum): number => Object.values(amounts).reduce((total, amount) => total + amount, 0);

export const countWorkers = (buildings: readonly BuildingDefinition[], game: Staffing & BuildFigures): number =>
  buildings.reduce((total, { id }) => total + (game.buildings[id] ? sum(getWorkers(id, game)) : 0), 0);

export function describeBuilding(building: BuildingDefinition, game: BuildFigures): BuildCardView {
  const { id } = building;
  const count = game.buildings[id] ?? 0;
  const price = quote(game, getPurchaseCost(building, 1, game));
  const view = { building, count, silverCost: price.silver, affordable: !price.missing };
  if (count <= 0) {
    const output = filterUnlockedResources(building.output ?? {}, game.epoch, game.techsUnlocked);
    return {
      ...view,
      canUpgrade: false,
      jobs: (Object.keys(building.jobs ?? {}) as StratumId[]).map((job) => ({ job, assigned: 0, required: 0 })),
      outputs: (Object.keys(output) as ResourceId[]).map((resource) => ({ resource, each: 0, actual: 0 })),
    };
  }

  const flows = sumBuildingLevels(building, count, game.buildingUpgrades[id]);
  const places = { ...flows.jobs, ...game.buildingJobsRequired[id] };
  const workers = getWorkers(id, game);
  const allPlaces = sum(places);
  const staffed = allPlaces > 0 ? Math.min(1, sum(workers) / allPlaces) : 1;
  const output = filterUnlockedResources(flows.output, game.epoch, game.techsUnlocked);
  return {
    ...view,
    canUpgrade: canUpgradeAny(id, game),
    jobs: (Object.keys(flows.jobs) as StratumId[]).map((job) => ({
      job,
      assigned: workers[job] ?? 0,
      required: places[job] ?? 0,
    })),
    outputs: (Object.entries(output) as [ResourceId, number][]).map(([resource, amount]) => {
      const row = { resource, each: amount / count, actual: getDailyOutput(id, resource, amount, staffed, game) };
      const reasons = game.buildingFinancialData[id]?.reductionReasons ?? [];
      if (row.actual >= LEAST_SHOWN || reasons.length === 0) return row;
      return { ...row, reductions: nameReductions(reasons).join(', ') };
    }),
  };
}

function canUpgradeAny(id: BuildingId, game: BuildFigures): boolean {
  for (let level = 0; level < getMaxUpgradeLevel(id); level += 1) if (quoteUpgrade(id, level, game).ok) return true;
  return false;
}

const sameRows = (rows: readonly object[], others: readonly object[]): boolean =>
  rows.length === others.length && rows.every((row, at) => shallowEqual(row, others[at]));

/** Each day makes new views; a card is drawn again only when one of its figures has changed. */
export function isSameView({ jobs, outputs, ...view }: BuildCardView, next: BuildCardView): boolean {
  const { jobs: nextJobs, outputs: nextOutputs, ...nextView } = next;
  return shallowEqual(view, nextView) && sameRows(jobs, nextJobs) && sameRows(outputs, nextOutputs);
}
