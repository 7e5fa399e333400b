/*
 * Turns the flows of one kind of building and the last day's records in the game state into rows
 * of outputs, inputs and jobs with their expected and actual amounts. The lists are built
 * independently and change nothing in the state. The job rows are also what the staffing rate is
 * worked out from; that rate is a plain number, the form in which the outputs take their staffing.
 */
import type { BuildingDefinition, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResource } from '../../content/resources';
import type { BuildingFinancialData } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import type { BuildingFlows } from './building-levels';
import { getDailyOutput, isWorkCut } from './daily-output';
import { estimateLevelIncome, estimateStratumWage } from './job-income';

// How the buildings of one kind ran on the last day.

export interface OutputFigures {
  resource: ResourceId;
  theoretical: number;
  actual: number;
  /** Bonuses or cuts changed it. */
  isChanged: boolean;
  isReduced: boolean;
}

export function listOutputs(
  { id }: BuildingDefinition,
  { output }: BuildingFlows,
  multiplier: number,
  staffing: number,
  game: Pick<GameState, 'market' | 'buildingFinancialData'>,
): OutputFigures[] {
  // Asked once for the building as a whole, then combined with each resource's own shortfall
  // below.
  const isCut = isWorkCut(id, multiplier, staffing, game);
  return (Object.entries(output) as [ResourceId, number][]).map(([resource, amount]) => {
    const isVirtual = getResource(resource)?.type === 'virtual';
    // Virtual resources are not scaled by the multiplier, so their expected amount is the plain
    // flow.
    const theoretical = isVirtual ? amount : amount * multiplier;
    const actual = getDailyOutput(id, resource, amount, staffing, game);
    const isChanged = actual > 0 && Math.abs(actual - theoretical) > 0.01;
    // The margin of 1% keeps small differences from counting as a cut. With amount 10 and
    // multiplier 1.2 the expected output is 12: an actual 11.9 is changed, but not reduced, since
    // the limit is 11.88.
    return { resource, theoretical, actual, isChanged, isReduced: isCut && actual < theoretical * 0.99 };
  });
}

export interface InputFigures {
  resource: ResourceId;
  nominal: number;
  actual: number;
}

export function listInputs(
  { id }: BuildingDefinition,
  { input }: BuildingFlows,
  { market }: Pick<GameState, 'market'>,
): InputFigures[] {
  // A recorded demand of 0 is kept by ?? and drops the row; only a missing record falls back to
  // the nominal amount.
  return (Object.entries(input) as [ResourceId, number][])
    .map(([resource, nominal]) => ({
      resource,
      nominal,
      actual: market.demandBreakdown?.[resource]?.buildings[id] ?? nominal,
    }))
    .filter(({ actual }) => actual > 0);
}

export interface JobFigures {
  job: StratumId;
  isOwner: boolean;
  required: number;
  filled: number;
  /** Silver a head and day. */
  income: number;
}

type Workplace = Pick<
  GameState,
  'buildings' | 'buildingUpgrades' | 'jobFill' | 'market' | 'taxPolicies' | 'buildingFinancialData'
>;

export function listJobs(building: BuildingDefinition, { jobs }: BuildingFlows, game: Workplace): JobFigures[] {
  const { id, owner } = building;
  const { market, taxPolicies, buildingFinancialData } = game;
  const workers = game.jobFill[id] ?? {};
  const books = buildingFinancialData[id];
  const estimate = estimateLevelIncome(
    building,
    game.buildings[id] ?? 0,
    game.buildingUpgrades[id],
    market,
    taxPolicies,
  );
  return (Object.entries(jobs) as [StratumId, number][])
    .map(([job, required]) => {
      const isOwner = job === owner;
      const paid = books && (isOwner ? getOwnerIncome(books, required) : books.paidWagePerWorkerByRole[job]);
      // Booked pay comes first, then the estimate for this level, then the general wage of the
      // stratum. A booked 0 counts as pay.
      const income = paid ?? estimate[job]?.avgIncome ?? estimateStratumWage(job, market);
      return { job, isOwner, required, filled: Math.min(workers[job] ?? 0, required), income };
    })
    .sort((one, other) => other.required - one.required);
}

const sumWages = (wages: PerStratum): number => Object.values(wages).reduce((sum, wage) => sum + wage, 0);

/**
 * Shares the profit among the places, not the owners present: revenue 100, costs 40, tax 10 and
 * wages 20 leave 30, or 10 each for 3 places. The result can be negative.
 */
const getOwnerIncome = (books: BuildingFinancialData, places: number): number =>
  (books.ownerRevenue - books.productionCosts - books.businessTaxPaid - sumWages(books.wagesByRole)) / (places || 1);

/** 0 to 1; full where nobody is needed. */
export function getStaffingRate(jobs: readonly JobFigures[]): number {
  // Jobs weigh by their places: 10 of 10 and 0 of 30 give 0.25.
  const required = jobs.reduce((sum, job) => sum + job.required, 0);
  return required > 0 ? jobs.reduce((sum, job) => sum + job.filled, 0) / required : 1;
}
