/*
 * Works out how many of a nation's people look for work and how many find it. The population is
 * turned into a labour force by the participation rate, split into four classes and set against
 * the jobs that the buildings offer. What is left over gives the unemployment and the pressure on
 * wages. The nation itself is only read.
 */
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Nation, PerLaborClass, VirtualLabor } from '../records';
import { type BuildingStock, emptyClassGroupMap, listBuildings, sumJobsByRole } from './building-profiles';
import { roundTo } from './rounding';

interface ParticipationRule {
  base: number;
  perEpoch: number;
  slavery: number;
  min: number;
}

const LABOUR_MARKET: ParticipationRule = { base: 0.44, perEpoch: 0.022, slavery: 0.06, min: 0.32 };
/** Population growth reckons with slightly fewer hands than the labour market. */
const GROWTH: ParticipationRule = { base: 0.43, perEpoch: 0.02, slavery: 0.05, min: 0.3 };

/**
 * The epoch bonus is full from epoch 8 on under both rules. Development counts from 1, so 1.5 adds
 * 0.04, and its part stays between −0.06 and 0.08. A nation without a vassal policy gets no policy
 * bonus.
 */
function computeParticipation(nation: Nation, epoch: number, rule: ParticipationRule): number {
  const development = toFiniteNumber(nation.economyTraits?.developmentRate, 1);
  const { labor, governance } = nation.vassalPolicy ?? {};
  const policy = labor === 'exploitation' ? 0.03 : labor === 'slavery' ? rule.slavery : 0;
  const rate =
    rule.base +
    Math.min(0.16, rule.perEpoch * epoch) +
    clampFinite((development - 1) * 0.08, -0.06, 0.08) +
    (nation.isAtWar ? 0.03 : 0) +
    policy +
    (governance === 'direct_rule' ? 0.015 : 0);
  return clampFinite(rate, rule.min, 0.78);
}

/** Share of the population that works or looks for work. */
export function getLaborParticipationRate(nation: Nation, epoch: number): number {
  return computeParticipation(nation, epoch, LABOUR_MARKET);
}

export function getDynamicsParticipationRate(nation: Nation, epoch: number): number {
  return computeParticipation(nation, epoch, GROWTH);
}

/** How the labour force splits into classes; the shares sum to 1. */
function getClassGroupShares(nation: Nation, epoch: number): PerLaborClass {
  const aggression = toFiniteNumber(nation.aggression, 0.3);
  const agrarian = clampFinite(0.48 - 0.03 * epoch, 0.22, 0.5);
  const worker = clampFinite(0.24 + 0.025 * epoch, 0.18, 0.46);
  const elite = clampFinite(0.12 + 0.006 * epoch, 0.1, 0.2);
  const soldier = clampFinite(0.06 + (nation.isAtWar ? 0.04 : 0) + Math.min(0.05, 0.05 * aggression), 0.05, 0.18);
  // The limits above hold before this division, so a final share may pass them: in epoch 0, at
  // peace and with aggression 0.3, the sum is 0.915 and farmers get 0.48 / 0.915, about 0.52.
  const sum = agrarian + worker + elite + soldier;
  return { agrarian: agrarian / sum, worker: worker / sum, elite: elite / sum, soldier: soldier / sum };
}

/** Fills the jobs of each class; workers and farmers step in for some of the jobs that others leave open. */
export function allocateEmploymentByClass(
  workforce: Readonly<PerLaborClass>,
  jobs: Readonly<PerLaborClass>,
): PerLaborClass {
  const filled = emptyClassGroupMap();
  // Hiring counts this down, so it has to be a copy; the caller still reports the full workforce
  // afterwards.
  const free = { ...workforce };
  const hire = (group: keyof PerLaborClass) => {
    filled[group] = Math.min(free[group], jobs[group]);
    free[group] -= filled[group];
  };
  // Must follow the hiring for the class it helps, since it measures the jobs still open there.
  const stepIn = (from: keyof PerLaborClass, into: keyof PerLaborClass, share: number) => {
    const helpers = Math.min(free[from], share * Math.max(0, jobs[into] - filled[into]));
    filled[into] += helpers;
    free[from] -= helpers;
  };
  // The order decides who gets the spare hands: workers help on the farms before their own jobs
  // are filled, while farmers help out only after theirs. Nobody steps in for soldiers.
  hire('agrarian');
  stepIn('worker', 'agrarian', 0.45);
  hire('worker');
  stepIn('agrarian', 'worker', 0.55);
  hire('elite');
  stepIn('worker', 'elite', 0.35);
  hire('soldier');
  return filled;
}

interface LaborOptions {
  tick?: number;
  epoch?: number;
  population?: number;
  buildings?: readonly BuildingStock[];
}

export function computeVirtualLabor(nation: Nation, options: LaborOptions = {}): VirtualLabor {
  const epoch = options.epoch ?? nation.epoch ?? 0;
  const population = Math.max(1, toFiniteNumber(options.population, toFiniteNumber(nation.population, 1)));
  const laborForce = Math.max(1, Math.round(population * getLaborParticipationRate(nation, epoch)));

  const shares = getClassGroupShares(nation, epoch);
  const agrarian = Math.round(laborForce * shares.agrarian);
  const worker = Math.round(laborForce * shares.worker);
  const elite = Math.round(laborForce * shares.elite);
  // Soldiers take what rounding leaves, so the classes add up to the labour force; the limit
  // prevents a negative count if the other three round up past it.
  const workforceByClass = { agrarian, worker, elite, soldier: Math.max(0, laborForce - agrarian - worker - elite) };

  // A caller that has already listed the buildings can pass them in; they must be this nation's,
  // as the jobs are counted from them alone.
  const buildings = options.buildings ?? listBuildings(nation.virtualBuildings);
  const jobsByClass = emptyClassGroupMap();
  for (const { profile, count } of buildings) {
    jobsByClass.agrarian += profile.jobsByClass.agrarian * count;
    jobsByClass.worker += profile.jobsByClass.worker * count;
    jobsByClass.elite += profile.jobsByClass.elite * count;
    jobsByClass.soldier += profile.jobsByClass.soldier * count;
  }

  const employmentByClass = allocateEmploymentByClass(workforceByClass, jobsByClass);
  const employment =
    employmentByClass.agrarian + employmentByClass.worker + employmentByClass.elite + employmentByClass.soldier;
  const unemployment = Math.max(0, laborForce - employment);
  const employmentRate = clampFinite(employment / laborForce, 0, 1);
  // Idle hands raise the pressure by 0.4 and lower it by 0.12 of their share, so it is 1 at full
  // employment, 1.14 at half and 1.28 with no work at all.
  const wagePressure = 1 + 0.4 * (1 - employmentRate) - 0.12 * (unemployment / laborForce);
  return {
    laborForce,
    employment,
    unemployment,
    employmentRate: roundTo(employmentRate, 3),
    workforceByClass,
    jobsByClass,
    jobsByRole: sumJobsByRole(buildings),
    employmentByClass,
    wagePressure: roundTo(clampFinite(wagePressure, 0.75, 1.45), 3),
    lastLaborTick: options.tick ?? 0,
  };
}
