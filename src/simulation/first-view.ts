import { STRATUM_IDS } from '../content/strata';
import type { SimulationParams, SimulationResult } from './contract';
import { supplyArmy } from './phases/army';
import { applyBonuses } from './phases/bonuses';
import { prepareJobs } from './phases/job-slots';
import { settleInfluence } from './phases/stability';
import { createDay } from './rules/day-setup';
import { clearTickCaches } from './tick-cache';

type FirstView = Pick<SimulationResult, 'maxPop' | 'jobsAvailable' | 'buildingJobsRequired' | 'dailyMilitaryExpense'>;
type Politics = Pick<SimulationResult, 'classInfluence' | 'totalInfluence' | 'legitimacy'>;

/**
 * Homes, places for workers and the army's needs as the coming day will find them. No save holds them, and it is no
 * day's work: the page asks before the first day, and must not load the whole simulation for it. A new country also
 * learns who has a say in it: until its first day is over its government would look like a band of usurpers.
 */
export function takeFirstView(params: SimulationParams): FirstView & Partial<Politics> {
  clearTickCaches();
  const day = createDay(params);
  applyBonuses(day);
  prepareJobs(day);
  supplyArmy(day);
  const { maxPop, jobsAvailable, buildingJobsRequired, dailyMilitaryExpense } = day;
  const view = { maxPop, jobsAvailable, buildingJobsRequired, dailyMilitaryExpense };
  if (day.tick > 0) return view;
  settleInfluence(day);
  if (day.legitimacy === 0) {
    // The first to be hired may all go to other trades, or find no work yet. Until then a new country has only peasants.
    for (const id of STRATUM_IDS) day.popStructure[id] = id === 'peasant' ? day.population : 0;
    settleInfluence(day);
  }
  const { influence, totalInfluence, legitimacy } = day;
  return { ...view, classInfluence: influence, totalInfluence, legitimacy };
}
