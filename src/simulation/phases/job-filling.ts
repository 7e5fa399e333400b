/*
 * Fills open jobs once a day by moving people and their wealth between strata. Vacancies are
 * collected and sorted first, then each gets a quota and draws on its sources. The population and
 * wealth records are changed in place and shared by all hires, so an earlier vacancy leaves fewer
 * people for a later one. Places that movers leave behind are not added to the list during the
 * same call.
 */
import type { PerStratum, StratumId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { getHeadTaxPerMember } from '../../content/wages';
import { sanitizeAmount } from '../../platform/numbers';
import { STRATUM_PRIORITY_ORDER, STRATUM_TIERS } from '../rules/strata-order';

/** Wealth a member needs to take a job of a tier, as a share of the stratum's usual wealth. */
const PROMOTION_WEALTH_BY_TIER: readonly number[] = [0, 0, 0.5, 0.4];
/**
 * These take precedence over the share for the tier. The zero for soldiers counts as a value, so
 * soldiers need no wealth.
 */
const PROMOTION_WEALTH_OVERRIDES: PerStratum = { landowner: 0.35, capitalist: 0.35, soldier: 0 };
/** Shares of a vacancy filled in a day. */
const JOB_FILL_RATE_FAST = 0.75;
const JOB_FILL_RATE_SLOW = 0.25;
/**
 * Stands in for a lowest-tier income that is not positive, so that such jobs tie with each other
 * and the priority order decides.
 */
const MIN_LOW_TIER_NET_INCOME = 0.01;
/** Chance a head of rising without the means. */
const LUCKY_PROMOTION_RATE = 0.0001;
/**
 * Used twice: as a share of the vacancy when at least half the places are empty, otherwise as a
 * share of the members.
 */
const LUCRATIVE_PROMOTION_BOOTSTRAP_RATIO = 0.4;

/**
 * The unemployed are asked first, then the strata from the highest tier down. Soldiers and
 * officials are left out, so this hiring takes nobody from them.
 */
const SOURCES = (Object.keys(STRATUM_TIERS) as StratumId[])
  .filter((id) => id !== 'soldier' && id !== 'official')
  .sort(
    (one, other) =>
      Number(other === 'unemployed') - Number(one === 'unemployed') || STRATUM_TIERS[other] - STRATUM_TIERS[one],
  );

/**
 * The caller hands over the population and wealth for good: both are modified and returned as the
 * same objects. The jobs are only read.
 */
export interface JobMarket {
  popStructure: PerStratum;
  jobsAvailable: Readonly<PerStratum>;
  wealth: PerStratum;
  getExpectedWage(role: StratumId): number;
  getHeadTaxRate(role: StratumId): number;
  effectiveTaxModifier: number;
  /**
   * Strata that may not lose members to better jobs. The lowest jobs don't consult it, as they
   * draw on the unemployed alone.
   */
  lockedSourceRoles?: ReadonlySet<StratumId>;
}

interface Vacancy {
  role: StratumId;
  vacancy: number;
  netIncome: number;
  priorityIndex: number;
  tier: number;
  /**
   * Wealth a head, not for the whole group.
   */
  wealthRequired: number;
}

/**
 * The daily hiring. The lowest jobs take only the unemployed; better ones also draw on other strata,
 * whose members need some wealth to rise. Whoever moves takes his share of the wealth along.
 */
export function fillJobVacancies(market: JobMarket): Pick<JobMarket, 'popStructure' | 'wealth'> {
  for (const record of findVacancies(market)) {
    const slots = market.jobsAvailable[record.role] ?? 0;
    // At least half the places empty. Better jobs are filled at the fast rate only if they also
    // leave some income after tax.
    const isSevere = record.vacancy >= slots / 2;
    const isFast = record.tier <= 1 || (isSevere && record.netIncome > 0);
    const rate = isFast ? JOB_FILL_RATE_FAST : JOB_FILL_RATE_SLOW;
    // At least one person is hired, even where the share rounds down to 0: a single vacancy gives
    // floor(0.75) = 0 and is still filled. The outer limit keeps the quota within the vacancy.
    const quota = Math.min(record.vacancy, Math.max(1, Math.floor(record.vacancy * rate)));
    if (record.tier <= 1) hireUnemployed(market, record.role, quota);
    else hireFromAll(market, record, quota);
  }
  return market;
}

function findVacancies(market: JobMarket): Vacancy[] {
  const vacancies: Vacancy[] = [];
  STRATUM_PRIORITY_ORDER.forEach((role, priorityIndex) => {
    // Buildings of several levels and owners offer broken places; people come whole.
    const vacancy = Math.floor((market.jobsAvailable[role] ?? 0) - (market.popStructure[role] ?? 0));
    if (vacancy <= 0 || role === 'official') return;
    const tier = STRATUM_TIERS[role];
    const wage = market.getExpectedWage(role);
    let netIncome = wage - getHeadTaxPerMember(wage, market.getHeadTaxRate(role), market.effectiveTaxModifier);
    // Written as a negation so that NaN is caught as well and can't upset the sorting.
    if (tier <= 1 && !(netIncome > 0)) netIncome = MIN_LOW_TIER_NET_INCOME;
    const share = PROMOTION_WEALTH_OVERRIDES[role] ?? PROMOTION_WEALTH_BY_TIER[tier] ?? 0;
    vacancies.push({
      role,
      vacancy,
      netIncome,
      priorityIndex,
      tier,
      wealthRequired: STRATA[role].startingWealth * share,
    });
  });
  // The two lowest tiers come first whatever they pay, since better jobs also draw on the
  // unemployed and could leave none. Then higher income wins, then the fixed priority.
  return vacancies.sort(
    (one, other) =>
      Number(one.tier > 1) - Number(other.tier > 1) ||
      other.netIncome - one.netIncome ||
      one.priorityIndex - other.priorityIndex,
  );
}

/**
 * Needs at least one member in the source, as it divides by their number, and a count no larger
 * than that. The share a head is taken before either record changes. The grant is added to the new
 * stratum's wealth and charged to nobody here.
 */
function move({ popStructure, wealth }: JobMarket, from: StratumId, to: StratumId, count: number, grant = 0): void {
  const members = popStructure[from] ?? 0;
  const perHead = (wealth[from] ?? 0) / members;
  popStructure[from] = Math.max(0, members - count);
  popStructure[to] = (popStructure[to] ?? 0) + count;
  wealth[from] = Math.max(0, (wealth[from] ?? 0) - perHead * count);
  wealth[to] = sanitizeAmount((wealth[to] ?? 0) + (perHead + grant) * count);
}

function hireUnemployed(market: JobMarket, role: StratumId, quota: number): void {
  const hired = Math.min(quota, market.popStructure.unemployed ?? 0);
  if (hired > 0) move(market, 'unemployed', role, hired);
}

function hireFromAll(market: JobMarket, record: Vacancy, quota: number): void {
  const { role, tier, wealthRequired } = record;
  let open = quota;
  for (const source of SOURCES) {
    if (open <= 0) return;
    // Read anew for each vacancy, since earlier moves have already changed the numbers.
    const members = market.popStructure[source] ?? 0;
    if (members <= 0 || source === role || market.lockedSourceRoles?.has(source)) continue;
    const sourceTier = STRATUM_TIERS[source];
    // Nobody gives up a place for one that is just as good.
    const isSettled = sourceTier === tier && source !== 'unemployed';
    // A stratum of the same tier gives people up only while it has more members than jobs. The
    // unemployed are exempt from this.
    if (isSettled && members <= (market.jobsAvailable[source] ?? 0)) continue;
    const perHead = (market.wealth[source] ?? 0) / members;
    const isPoor = sourceTier < tier && perHead < wealthRequired;
    // Poor members from below rise only by the exception. People of the same tier need no wealth,
    // while those from above must still meet the requirement, or none of them comes.
    const willing = isPoor
      ? countLuckyPromotions(record, members, perHead, market.jobsAvailable[role] ?? 0)
      : sourceTier === tier || perHead >= wealthRequired
        ? members
        : 0;
    const moving = Math.min(open, willing);
    if (moving <= 0) continue;
    // The grant lifts a poor mover exactly to the requirement: with 5 of 80 needed, it adds 75 a
    // head.
    move(market, source, role, moving, isPoor ? wealthRequired - perHead : 0);
    open -= moving;
  }
}

/** A job that pays well and that nobody fills lets some in who lack the means. */
function countLuckyPromotions(record: Vacancy, members: number, perHead: number, slots: number): number {
  const expected = members * LUCKY_PROMOTION_RATE;
  // The whole part is certain and the rest is a chance: 25000 members give 2.5, so two rise and a
  // third does half of the time.
  const lucky = Math.floor(expected) + (Math.random() < expected % 1 ? 1 : 0);
  if (!(record.netIncome > 0 && record.wealthRequired > 0)) return lucky;
  const fillShare = slots > 0 ? record.vacancy / slots : 0;
  // With at least half the places empty, a vacancy of 10 admits 4, however poor the members are.
  // Otherwise the number follows their means: 100 members with half the required wealth give
  // floor(100 * 0.5 * 0.4) = 20. The caller still cuts this to the open quota.
  const bootstrap =
    fillShare >= 0.5
      ? Math.min(members, Math.max(1, Math.ceil(record.vacancy * LUCRATIVE_PROMOTION_BOOTSTRAP_RATIO)))
      : Math.floor(members * Math.min(1, perHead / record.wealthRequired) * LUCRATIVE_PROMOTION_BOOTSTRAP_RATIO);
  return Math.max(lucky, bootstrap);
}
