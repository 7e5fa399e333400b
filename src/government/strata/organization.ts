/*
 * Moves the organization of the strata, a level from 0 to 100, on by a day and derives stage and
 * phase from it. updateAllOrganizations walks through the strata, has computeDemandDrivers weigh
 * their grievances and passes the outcome to updateStratumOrganization, which adds the effect of
 * approval, dampens growth and applies the caps. Both return new records, so the day before stays
 * available for detectOrganizationThresholdCrossings, which compares the two days. Levels should
 * be changed through withOrganization, which keeps stage and phase in step with them.
 */
import {
  DEFAULT_DIFFICULTY,
  getSatisfactionThreshold,
  getStabilityDampeningBonus,
  isInNewGameGracePeriod,
  scaleOrganizationChange,
} from '../../content/difficulty';
import type { PerStratum, StratumId } from '../../content/records';
import { STRATUM_IDS } from '../../content/strata';
import { trackOrganizationPhase } from '../../platform/analytics';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import type { Army } from '../../war/records';
import {
  calculateLegitimacy,
  getCoalitionInfluenceShare,
  getLegitimacyOrganizationMultiplier,
  isInRulingCoalition,
} from '../legitimacy';
import type {
  DemandDriverResult,
  OrganizationCrossing,
  OrganizationStage,
  OrganizationState,
  PromiseTask,
  RebellionPhase,
} from '../records';
import type { Shortage, StrataConditions } from './conditions';
import { computeDemandDrivers, type DemandConditions } from './demands';

/** The lowest organization of each stage. */
export const ORGANIZATION_STAGE_THRESHOLDS = { GRUMBLING: 30, MOBILIZING: 50, RADICALIZING: 70, UPRISING: 90 } as const;

export const STAGE_TO_REBELLION_PHASE: Readonly<Record<OrganizationStage, RebellionPhase>> = {
  peaceful: 'none',
  grumbling: 'brewing',
  mobilizing: 'plotting',
  radicalizing: 'plotting',
  uprising: 'active',
};

const STAGE_LOOKS: Readonly<Record<OrganizationStage, { label: string; icon: string }>> = {
  peaceful: { label: '平静', icon: 'Coffee' },
  grumbling: { label: '不满', icon: 'AlertTriangle' },
  mobilizing: { label: '动员中', icon: 'Eye' },
  radicalizing: { label: '激进化', icon: 'AlertCircle' },
  uprising: { label: '起义', icon: 'Flame' },
};

/** How readily a stratum organises; 1 where none is named. */
export const ORGANIZATION_GROWTH_WEIGHTS: Readonly<PerStratum> = {
  capitalist: 2.4,
  landowner: 1.8,
  official: 1.5,
  merchant: 1.5,
  soldier: 1.5,
  engineer: 1.4,
  worker: 1.3,
  navigator: 1.3,
  cleric: 1.2,
  scribe: 1.2,
  artisan: 1.2,
  miner: 1,
  peasant: 0.9,
  serf: 0.9,
  lumberjack: 0.9,
  unemployed: 0.4,
};

export const ORGANIZATION_GROWTH_SCALE = 1;
/** Fewer people than this can't rise. */
export const MIN_REBELLION_POPULATION = 10;
/** Outside the ruling coalition a stratum needs this share of the influence to rise. */
export const MIN_REBELLION_INFLUENCE_SHARE = 0.1;

/** Whom the government can set a stratum against; the officials where none is named. */
export const RIVAL_STRATA: Readonly<PerStratum<StratumId>> = {
  peasant: 'landowner',
  serf: 'landowner',
  worker: 'capitalist',
  miner: 'capitalist',
  lumberjack: 'landowner',
  merchant: 'official',
  artisan: 'merchant',
  cleric: 'scribe',
  soldier: 'official',
  engineer: 'capitalist',
  navigator: 'merchant',
  scribe: 'cleric',
  official: 'merchant',
  landowner: 'peasant',
  capitalist: 'worker',
};

/**
 * Tested from the top down with inclusive limits: 90 is an uprising, 89.9 still radicalizing. NaN
 * fails the comparisons and ends as peaceful.
 */
export function getOrganizationStage(organization: number): OrganizationStage {
  if (organization >= ORGANIZATION_STAGE_THRESHOLDS.UPRISING) return 'uprising';
  if (organization >= ORGANIZATION_STAGE_THRESHOLDS.RADICALIZING) return 'radicalizing';
  if (organization >= ORGANIZATION_STAGE_THRESHOLDS.MOBILIZING) return 'mobilizing';
  return organization >= ORGANIZATION_STAGE_THRESHOLDS.GRUMBLING ? 'grumbling' : 'peaceful';
}

/**
 * Object.hasOwn keeps inherited names such as 'toString' from passing as stages.
 */
const isStage = (stage: string): stage is OrganizationStage => Object.hasOwn(STAGE_LOOKS, stage);

export function getRebellionPhaseForStage(stage: string): RebellionPhase {
  return isStage(stage) ? STAGE_TO_REBELLION_PHASE[stage] : 'none';
}

export const getStageLabel = (stage: string): string => (isStage(stage) ? STAGE_LOOKS[stage].label : '未知');
export const getStageIcon = (stage: string): string => (isStage(stage) ? STAGE_LOOKS[stage].icon : 'Coffee');

/** null: it doesn't come to one. */
export function getDaysToUprising(organization: number, growthRate: number): number | null {
  // Negated so that NaN is turned away along with zero and negative rates.
  if (!(growthRate > 0)) return null;
  // A begun day counts in full: 5 points at 2 a day take 3 days. The goal is 100, not the 90 at
  // which the uprising stage starts.
  return organization >= 100 ? 0 : Math.ceil((100 - organization) / growthRate);
}

export function getRivalStratum(stratum: StratumId): StratumId {
  return RIVAL_STRATA[stratum] ?? 'official';
}

const createOrganizationState = (day = 0): OrganizationState => ({
  organization: 0,
  stage: 'peaceful',
  phase: 'none',
  growthRate: 0,
  lastStageChange: day,
  activeDemands: [],
  actionCooldowns: {},
  organizationPaused: 0,
  resistance: 0,
});

/** The same record at another level, held to 0 to 100, with the stage and phase that go with it. */
export function withOrganization(state: OrganizationState | undefined, organization: number): OrganizationState {
  const level = clampFinite(organization, 0, 100);
  const stage = getOrganizationStage(level);
  // The spread comes first so that the derived fields win. Demands and cooldowns remain the same
  // objects as in the source record, and lastStageChange is left to the caller.
  return {
    ...(state ?? createOrganizationState()),
    organization: level,
    stage,
    phase: STAGE_TO_REBELLION_PHASE[stage],
  };
}

/** Points a day that contentment alone adds or takes. */
export function computeBaseOrganizationGrowth(
  approval: number,
  influenceShare: number,
  stability: number,
  stratum: StratumId,
  difficulty: string = DEFAULT_DIFFICULTY,
): number {
  const threshold = getSatisfactionThreshold(difficulty);
  // The 3 points above the threshold are neutral, so approval hovering there neither feeds nor
  // wears down the level.
  if (approval > threshold + 3) return approval > 80 ? -0.6 : -0.3;
  if (approval >= threshold) return 0;
  const weight = ORGANIZATION_GROWTH_WEIGHTS[stratum] ?? 1;
  const disorder = 1 - (stability / 100) * 0.8;
  // Worked through for a threshold of 35: a worker at approval 7 with half the influence and
  // stability 50 gains 0.8 × 1.3 × 1.15 × 0.6, about 0.72.
  return ((threshold - approval) / threshold) * weight * (1 + influenceShare * 0.3) * disorder;
}

/** 0.35 to 1.75: order slows down whoever organises. */
export function getStabilityGrowthFactor(stability = 50, difficulty: string = DEFAULT_DIFFICULTY): number {
  if (!Number.isFinite(stability)) return 1;
  // 50 is neutral; 25 gives 0.5, which with a bonus of 0 makes a factor of 1.3.
  const disorder = clampFinite((50 - stability) / 50, -1, 1);
  return clampFinite(1 + disorder * (0.6 - getStabilityDampeningBonus(difficulty)), 0.35, 1.75);
}

interface StratumOrganizationOptions {
  /** The government has promised the stratum something and is still at it. */
  hasActivePromise?: boolean;
  driverContext?: Partial<DemandDriverResult>;
  /**
   * An explicit false is needed to bring in the cap for contented strata; left out, it has no
   * effect.
   */
  hasBasicShortage?: boolean;
  rulingCoalition?: readonly StratumId[];
  classInfluence?: PerStratum;
  totalInfluence?: number;
  difficultyLevel?: string;
  organizationGrowthMod?: number;
  populationCount?: number;
}

/** One day of one stratum. */
export function updateStratumOrganization(
  previous: Partial<OrganizationState> | undefined,
  approval: number,
  influenceShare: number,
  stability: number,
  stratum: StratumId,
  currentDay: number,
  options: StratumOrganizationOptions = {},
): OrganizationState {
  const { difficultyLevel = DEFAULT_DIFFICULTY, driverContext = {}, rulingCoalition = [] } = options;
  // A new record, so the caller's stays as it was. The stage is taken over as stored, not derived
  // from the level, and serves below to notice a change.
  const next: OrganizationState = {
    organization: toFiniteNumber(previous?.organization),
    stage: previous?.stage ?? 'peaceful',
    phase: previous?.phase ?? 'none',
    growthRate: toFiniteNumber(previous?.growthRate),
    lastStageChange: toFiniteNumber(previous?.lastStageChange),
    activeDemands: previous?.activeDemands ?? [],
    actionCooldowns: previous?.actionCooldowns ?? {},
    organizationPaused: runDown(previous?.organizationPaused, 1),
    resistance: runDown(previous?.resistance, 0.5),
  };
  // Officials leave with a coup of their own.
  if (stratum === 'official') return { ...next, organization: 0, stage: 'peaceful', phase: 'none', growthRate: 0 };

  const isMember = isInRulingCoalition(stratum, rulingCoalition);
  let growth = computeBaseOrganizationGrowth(approval, influenceShare, stability, stratum, difficultyLevel);
  growth += toFiniteNumber(driverContext.driverScore);
  // Promise, pause, stability, legitimacy and modifier act on growth alone. A decline skips them
  // and goes straight to the scaling by difficulty.
  if (growth > 0) {
    if (options.hasActivePromise) growth /= 2;
    if (next.organizationPaused > 0) growth = 0;
    const share = getCoalitionInfluenceShare(
      rulingCoalition,
      options.classInfluence ?? {},
      options.totalInfluence ?? 0,
    );
    growth *= getStabilityGrowthFactor(stability, difficultyLevel) * ORGANIZATION_GROWTH_SCALE;
    growth *= getLegitimacyOrganizationMultiplier(calculateLegitimacy(share), isMember);
    // Held at 0 because a modifier under −1 would otherwise turn growth into decline.
    growth *= Math.max(0, 1 + toFiniteNumber(options.organizationGrowthMod));
  }
  if (growth !== 0) growth = scaleOrganizationChange(growth, difficultyLevel);

  next.activeDemands = driverContext.demands ?? [];
  next.growthRate = growth;
  let level = clampFinite(next.organization + growth, 0, 100);
  // Pulls a level above the limit down at once, even one carried over from earlier days, and keeps
  // the rate from showing a rise. Since it can but lower, the order of the calls doesn't matter
  // and the lowest limit wins: a small group without influence ends at 50, not 75.
  const cap = (most: number): void => {
    if (level <= most) return;
    level = most;
    next.growthRate = Math.min(0, next.growthRate);
  };
  if (options.hasBasicShortage === false && approval > 60) cap(50);
  if (!isMember && influenceShare < MIN_REBELLION_INFLUENCE_SHARE) cap(75);
  const people = options.populationCount ?? 0;
  if (people > 0 && people < MIN_REBELLION_POPULATION) cap(50);

  const updated = withOrganization(next, level);
  // next still holds the stage of the day before, so the day is noted just when the stage changes.
  if (updated.stage !== next.stage) updated.lastStageChange = currentDay;
  return updated;
}

const runDown = (value: number | undefined, step: number): number => Math.max(0, toFiniteNumber(value) - step);

export interface OrganizationOptions extends StrataConditions {
  epoch?: number;
  difficultyLevel?: string;
  organizationGrowthMod?: number;
}

/** One day of all strata. */
export function updateAllOrganizations(
  previous: PerStratum<OrganizationState> = {},
  classApproval: PerStratum = {},
  classInfluence: PerStratum = {},
  totalInfluence = 0,
  stability = 50,
  currentDay = 0,
  promiseTasks: readonly PromiseTask[] = [],
  shortages: PerStratum<readonly Shortage[]> = {},
  options: OrganizationOptions = {},
): PerStratum<OrganizationState> {
  const { difficultyLevel, rulingCoalition, organizationGrowthMod, popStructure = {} } = options;
  const isQuiet = !(toFiniteNumber(options.epoch) >= 1) || isInNewGameGracePeriod(currentDay, difficultyLevel);
  const order = toFiniteNumber(stability, 50);
  const next: PerStratum<OrganizationState> = {};
  // One record serves the strata in turn. Shortages and demands must be set anew for each, even to
  // undefined, or a stratum would be judged by its predecessor's.
  const conditions = changeRecord<DemandConditions>(options, { currentDay });
  for (const id of STRATUM_IDS) {
    const before = previous[id];
    const people = sanitizeAmount(popStructure[id]);
    if (isQuiet || people === 0) {
      // The cooldowns outlast the reset; level, stage and demands start afresh, and
      // lastStageChange moves on to today.
      next[id] = { ...createOrganizationState(currentDay), actionCooldowns: before?.actionCooldowns ?? {} };
      // An emptied stratum lets its pause and resistance run down; in quiet times both go to 0 at
      // once.
      if (!isQuiet) {
        next[id].organizationPaused = runDown(before?.organizationPaused, 1);
        next[id].resistance = runDown(before?.resistance, 0.5);
      }
      continue;
    }
    conditions.shortages = shortages[id];
    conditions.activeDemands = before?.activeDemands;
    const driverContext = computeDemandDrivers(id, conditions);
    // Guards the division: with no influence in the country the share is 0, which brings in the
    // cap of 75 outside the coalition.
    const share = totalInfluence > 0 ? toFiniteNumber(classInfluence[id]) / totalInfluence : 0;
    next[id] = updateStratumOrganization(before, toFiniteNumber(classApproval[id], 50), share, order, id, currentDay, {
      hasActivePromise: promiseTasks.some(({ stratumKey }) => stratumKey === id),
      driverContext,
      hasBasicShortage: driverContext.hasBasicShortage,
      rulingCoalition,
      classInfluence,
      totalInfluence,
      difficultyLevel,
      organizationGrowthMod,
      populationCount: people,
    });
  }
  return next;
}

/**
 * These limits stand apart from the stages: 'plotting' is reported at 70 though that phase begins
 * at 50, and 'uprising' at 100 though the stage begins at 90.
 */
const CROSSINGS = [
  ['brewing', 30],
  ['plotting', 70],
  ['uprising', 100],
] as const;

/** The thresholds that strata passed upwards since the day before, lowest first. */
export function detectOrganizationThresholdCrossings(
  previous: PerStratum<OrganizationState>,
  next: PerStratum<OrganizationState>,
): OrganizationCrossing[] {
  const crossings: OrganizationCrossing[] = [];
  for (const key in next) {
    const stratumKey = key as StratumId;
    const before = previous[stratumKey];
    const after = next[stratumKey];
    if (!before || !after) continue;
    const organization = toFiniteNumber(after.organization);
    for (const [type, threshold] of CROSSINGS) {
      // Counts a rise from below onto or over the limit: 65 to 72 reports 'plotting' alone. After
      // a fall below it the next rise reports again.
      if (toFiniteNumber(before.organization) >= threshold || organization < threshold) continue;
      crossings.push({ type, stratumKey, organization, stage: after.stage });
      // Sent at detection, so comparing the same two days twice would track the crossing twice.
      trackOrganizationPhase(stratumKey, type, organization);
    }
  }
  return crossings;
}

export function isMilitaryInRebellion(states: PerStratum<OrganizationState>): boolean {
  return states.soldier?.phase === 'active';
}

/** Soldiers don't march against themselves. */
export function hasMilitaryForSuppression(army: Army, _popStructure: PerStratum, stratum: StratumId): boolean {
  return stratum !== 'soldier' && Object.values(army).some((count) => count > 0);
}

/** How many of a rising stratum take up arms. */
export function getRebelPopulation(people: number): number {
  // 12 people give 9, as 9.6 is rounded down. A single one still rises, and the outer minimum
  // keeps the result from exceeding the people there are.
  return people > 0 ? Math.min(people, Math.max(1, Math.floor(people * 0.8))) : 0;
}
