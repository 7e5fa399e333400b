/*
 * Makes at most one move between two strata in a call. Cooldowns are counted down first, then
 * shortages of food and cloth are detected, a source and a target are chosen, and the number of
 * movers is fixed. Places are reserved before any head count or wealth changes, so a failed search
 * or reservation leaves both as they were. During a shortage the usual motives for leaving give
 * way to getting people to the producers of the missing good.
 */
import type { PerResource, PerStratum, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import * as settings from '../rules/migration-settings';
import { SMALL_POPULATION_THRESHOLD, STRATUM_TIERS } from '../rules/strata-order';

export interface RoleMetric {
  role: StratumId;
  pop: number;
  /** Wealth a head, and what a head gained or lost today. */
  perCap: number;
  /**
   * A negative value is a loss; a large one makes the stratum want to leave.
   */
  perCapDelta: number;
  potentialIncome: number;
  vacancy: number;
  subsidyPerCapita: number;
}

/**
 * The population and wealth records are updated in place, while the metrics and the old cooldowns
 * are only read.
 */
export interface MigrationMarket {
  popStructure: PerStratum;
  wealth: PerStratum;
  roleMetrics: RoleMetric[];
  hasBuildingVacancyForRole(role: StratumId): boolean;
  /**
   * May grant fewer places than asked, or nothing at all; the move follows the granted count.
   */
  reserveBuildingVacancyForRole(role: StratumId, count: number): { count: number } | undefined;
  migrationCooldowns?: PerStratum;
  supplyDemandRatio: PerResource;
  /** How long the stores last at today's demand. */
  daysInStore: PerResource;
  /** How many more people than usual change their trade: 0.2 is a fifth more. */
  socialMobility?: number;
}

/**
 * Taken from the default owners of the two goods. A good without one can't raise a shortage alarm
 * below.
 */
const ESSENTIAL_PRODUCERS = { food: RESOURCES.food.defaultOwner, cloth: RESOURCES.cloth.defaultOwner };

/** Moves members from one stratum that earns badly to one that has work for them and pays better. */
export function migrateJobs(market: MigrationMarket): Pick<MigrationMarket, 'popStructure' | 'wealth'> & {
  migrationCooldowns: PerStratum;
} {
  const { popStructure, wealth } = market;
  const migrationCooldowns: PerStratum = {};
  for (const key in market.migrationCooldowns) {
    const days = market.migrationCooldowns[key as StratumId] ?? 0;
    // Entries at 1 are dropped. A cooldown of 5 therefore blocks a source in the next four calls
    // and frees it in the fifth.
    if (days > 1) migrationCooldowns[key as StratumId] = days - 1;
  }
  const result = { popStructure, wealth, migrationCooldowns };

  const needed = new Set<StratumId>();
  for (const good of ['food', 'cloth'] as const) {
    const producer = ESSENTIAL_PRODUCERS[good];
    const ratio = market.supplyDemandRatio[good];
    // An unknown ratio does not count as a shortage.
    if (producer && ratio !== undefined && ratio < settings.SURVIVAL_CRISIS_SUPPLY_RATIO) needed.add(producer);
  }
  const candidates = market.roleMetrics
    .filter(({ role }) => role !== 'soldier' && role !== 'official')
    .map((metric) => {
      if (!needed.has(metric.role) || metric.subsidyPerCapita <= 0) return metric;
      // Only subsidized producers of a missing good look more attractive. A multiplier of 3 with a
      // subsidy of 2 would add 4. The metric is copied, so the caller's figures stay untouched.
      const signal = metric.subsidyPerCapita * (settings.CRISIS_SUBSIDY_SIGNAL_MULTIPLIER - 1);
      return { ...metric, potentialIncome: metric.potentialIncome + signal };
    });
  const people = candidates.reduce((sum, { pop }) => sum + pop, 0);
  // Weighted by head count, so a tiny rich stratum hardly shifts the mean. Soldiers and officials
  // are not in it.
  const meanIncome =
    people > 0 ? candidates.reduce((sum, { potentialIncome, pop }) => sum + potentialIncome * pop, 0) / people : 0;

  const source = findSource(market, candidates, needed, meanIncome, migrationCooldowns);
  if (!source) return result;
  // The source has at least one member, which makes this division possible.
  const perHead = (wealth[source.role] ?? 0) / source.pop;
  const target = findTarget(market, candidates, needed, source, perHead);
  if (!target) return result;

  // The subsidy counts as a pull only together with a high income compared to the mean. It then
  // raises the usual share and spares the target a cooldown.
  const isPulled =
    target.subsidyPerCapita > 0 && target.potentialIncome >= settings.SUBSIDY_HIGH_ATTRACTIVENESS_RATIO * meanIncome;
  const usualShare = getMigrationShare(source, target, needed.has(target.role), isPulled);
  const share = usualShare * (1 + toFiniteNumber(market.socialMobility));
  // At least one person moves even when the share rounds down to 0, but no more than there are
  // vacancies.
  const wanted = Math.min(target.vacancy, Math.max(1, Math.floor(source.pop * share)));
  // This comes last among the conditions, since nothing after it gives reserved places back.
  const reserved = market.reserveBuildingVacancyForRole(target.role, wanted);
  if (!reserved) return result;

  const moving = Math.min(reserved.count, source.pop);
  popStructure[source.role] = Math.max(0, source.pop - moving);
  popStructure[target.role] = (popStructure[target.role] ?? 0) + moving;
  wealth[source.role] = Math.max(0, (wealth[source.role] ?? 0) - perHead * moving);
  // Movers bring the average wealth of their old stratum, so the total is only moved and those who
  // stay keep the same amount a head.
  wealth[target.role] = sanitizeAmount((wealth[target.role] ?? 0) + perHead * moving);
  migrationCooldowns[source.role] = settings.MIGRATION_COOLDOWN_TICKS;
  // A target that attracts by subsidy gets no cooldown from this move.
  if (!isPulled) migrationCooldowns[target.role] = settings.MIGRATION_COOLDOWN_TICKS;
  return result;
}

/**
 * Combines two questions: whether a stratum may leave, and whether it wants to. The most urgent of
 * those that pass both is returned, or nothing.
 */
function findSource(
  market: MigrationMarket,
  candidates: readonly RoleMetric[],
  needed: ReadonlySet<StratumId>,
  meanIncome: number,
  cooldowns: PerStratum,
): RoleMetric | undefined {
  const isCrisis = needed.size > 0;
  const essential = Object.values(ESSENTIAL_PRODUCERS);
  // Full granaries free the farmers: else a village with more fields than people would never cut wood again.
  const hasPlenty = (role: StratumId): boolean =>
    (['food', 'cloth'] as const).every(
      (good) =>
        ESSENTIAL_PRODUCERS[good] !== role ||
        (market.supplyDemandRatio[good] ?? 0) >= settings.PLENTIFUL_SUPPLY_RATIO ||
        (market.daysInStore[good] ?? 0) >= settings.PLENTIFUL_STORE_DAYS,
    );
  // The best income among strata with open places. It stays 0 when there are none, which switches
  // off the comparison with it below.
  let bestVacant = 0;
  for (const { role, potentialIncome } of candidates) {
    if (market.hasBuildingVacancyForRole(role)) bestVacant = Math.max(bestVacant, potentialIncome);
  }
  const mayLeave = (metric: RoleMetric): boolean => {
    const { role, pop, vacancy, potentialIncome, subsidyPerCapita } = metric;
    // A shortage overrides the cooldowns; otherwise a resting stratum is passed over.
    if (!(pop > 0) || (!isCrisis && cooldowns[role])) return false;
    if (!essential.includes(role)) return true;
    // Those who produce the missing good stay, even if they earn badly.
    if (needed.has(role)) return false;
    // Past this line only producers of food or cloth with open places and no plenty are left. They
    // may go if they are well enough staffed and don't live mainly on subsidies. Ten people with
    // ten open places are staffed to 10 / 20 = 0.5.
    if ((vacancy <= 0 && !market.hasBuildingVacancyForRole(role)) || hasPlenty(role)) return true;
    return (
      pop / (pop + vacancy) >= settings.PRODUCER_RETENTION_STAFFING_RATIO &&
      subsidyPerCapita / Math.max(0.000001, potentialIncome) < settings.SUBSIDY_DEPENDENCY_LOCK_RATIO
    );
  };
  // The loss that drives people away is 5% of their wealth, kept between 0.5 and 50: with 10 a
  // head the limit is 0.5, with 2000 it is 50 rather than 100. The income tests ask for less than
  // 70% of the mean or 85% of the best open work.
  const wantsToLeave = ({ potentialIncome, perCap, perCapDelta }: RoleMetric): boolean =>
    isCrisis ||
    potentialIncome < 0.7 * meanIncome ||
    perCapDelta < -Math.max(0.5, Math.min(50, perCap * 0.05)) ||
    (bestVacant > 0 && potentialIncome < 0.85 * bestVacant);
  // In a shortage the largest stratum goes first, and of equal ones the higher tier. Otherwise,
  // and for remaining ties, the lowest income decides, then the heaviest loss.
  const byUrgency = (one: RoleMetric, other: RoleMetric): number =>
    (isCrisis ? other.pop - one.pop || STRATUM_TIERS[other.role] - STRATUM_TIERS[one.role] : 0) ||
    one.potentialIncome - other.potentialIncome ||
    one.perCapDelta - other.perCapDelta;
  return candidates.filter((metric) => mayLeave(metric) && wantsToLeave(metric)).sort(byUrgency)[0];
}

function findTarget(
  market: MigrationMarket,
  candidates: readonly RoleMetric[],
  needed: ReadonlySet<StratumId>,
  source: RoleMetric,
  perHead: number,
): RoleMetric | undefined {
  const isWealthy = perHead >= settings.WEALTHY_MIGRANT_RATIO * STRATA[source.role].startingWealth;
  let best: RoleMetric | undefined;
  let bestPull = 0;
  for (const metric of candidates) {
    const { role } = metric;
    if (role === source.role || metric.vacancy <= 0 || !market.hasBuildingVacancyForRole(role)) continue;
    const step = STRATUM_TIERS[role] - STRATUM_TIERS[source.role];
    const isNeeded = needed.has(role);
    let pull = metric.potentialIncome;
    // Wealthy movers are drawn upwards: with a bonus of 0.1 a tier, a job two tiers higher pulls
    // like 1.2 times its income.
    if (isWealthy && step > 0) pull *= 1 + settings.WEALTHY_UPGRADE_BONUS_PER_TIER * step;
    if (isNeeded) pull *= settings.CRITICAL_SHORTAGE_ATTRACTIVENESS_MULTIPLIER;
    let required = 1.3 * getThreshold(metric, source, step, isNeeded);
    // For needed producers a pull above 40% of the source's income is enough at most: someone who
    // earns 20 accepts anything over 8.
    if (isNeeded) required = Math.min(0.4, required);
    // Anybody may go back to the land.
    if (role === 'peasant') required = 0;
    if (pull <= source.potentialIncome * required) continue;
    // A needed target beats one that isn't, whatever they pay. Between equals the stronger pull
    // wins, but a better subsidized one may replace a lead of up to 5%: 96 can displace 100. The
    // order of the candidates can thus matter.
    const wins = (): boolean => {
      if (!best) return true;
      if (isNeeded !== needed.has(best.role)) return isNeeded;
      if (pull > bestPull) return true;
      return bestPull - pull <= 0.05 * Math.abs(bestPull) && metric.subsidyPerCapita > best.subsidyPerCapita;
    };
    if (!wins()) continue;
    best = metric;
    bestPull = pull;
  }
  return best;
}

/**
 * Gives the factor by which the target's pull must exceed the source's income, before the caller's
 * margin of 1.3. A move up starts from the first value; the branches replace it for the same tier
 * and for moves down.
 */
function getThreshold(target: RoleMetric, source: RoleMetric, step: number, isNeeded: boolean): number {
  let threshold = settings.UPWARD_MIGRATION_THRESHOLD;
  if (step === 0) {
    threshold = settings.SAME_TIER_MIGRATION_THRESHOLD;
    const subsidy = target.subsidyPerCapita / Math.max(0.000001, source.potentialIncome);
    const least = settings.SUBSIDY_RESISTANCE_REDUCTION_THRESHOLD;
    if (subsidy >= least) {
      // The subsidy, measured against the source's income, draws the threshold towards 1. If the
      // least were 0.2, a subsidy of 0.6 would give 0.4 / 0.8 = 0.5, half of the way.
      const ease = Math.min(1, (subsidy - least) / (1 - least));
      threshold = threshold * (1 - ease) + ease;
    }
  } else if (step < 0) {
    // One tier down has the exponent 0 and uses the plain threshold; each further tier multiplies
    // it by the factor once more.
    threshold = settings.DOWNWARD_MIGRATION_THRESHOLD * settings.DOWNWARD_MIGRATION_STEP_FACTOR ** (-step - 1);
  }
  if (!isNeeded) return threshold;
  const eased = threshold * settings.CRISIS_THRESHOLD_MULTIPLIER;
  // The cap applies to moves down alone, where the factor for several tiers could otherwise
  // outgrow the relief.
  return step < 0 ? Math.min(settings.CRISIS_DOWNGRADE_RESISTANCE_CAP, eased) : eased;
}

/**
 * The first rule that fits decides. A small source uses its own rate even in a shortage, and a
 * shortage takes precedence over an empty trade.
 */
function getMigrationShare(source: RoleMetric, target: RoleMetric, isNeeded: boolean, isPulled: boolean): number {
  if (source.pop < SMALL_POPULATION_THRESHOLD) return settings.SMALL_STRATUM_MIGRATION_RATE;
  if (isNeeded) return Math.max(settings.CRISIS_MIGRATION_RATE, settings.VACANCY_MIGRATION_RATE);
  // Open places at least match the people already there: 400 for 100 qualifies, 500 for 900 does
  // not. For a trade without people one place is enough.
  if (target.vacancy >= Math.max(1, target.pop)) return settings.VACANCY_MIGRATION_RATE;
  return settings.BASE_MIGRATION_RATE * (isPulled ? settings.SUBSIDY_PULL_MULTIPLIER : 1);
}
