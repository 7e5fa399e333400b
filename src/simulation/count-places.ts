import type { SimulationParams, SimulationResult } from './contract';
import { applyBonuses } from './phases/bonuses';
import { prepareJobs } from './phases/job-slots';
import { createDay } from './rules/day-setup';
import { clearTickCaches } from './tick-cache';

/**
 * Homes and places for workers as the coming day will find them. No save holds them, and it is no day's work: the page
 * asks before the first day, and must not load the whole simulation for it.
 */
export function countPlaces(
  params: SimulationParams,
): Pick<SimulationResult, 'maxPop' | 'jobsAvailable' | 'buildingJobsRequired'> {
  clearTickCaches();
  const day = createDay(params);
  applyBonuses(day);
  prepareJobs(day);
  const { maxPop, jobsAvailable, buildingJobsRequired } = day;
  return { maxPop, jobsAvailable, buildingJobsRequired };
}
