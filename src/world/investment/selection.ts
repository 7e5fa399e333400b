/*
 * Picks investments in both directions: what the player's rich strata would buy abroad, and what
 * foreign nations would build at home. Each direction keeps a ranked list of nation ids in module
 * state and rebuilds it when a signature of the world changes. A call cuts one batch from that
 * list, finds the best building for each nation in it, sorts the finds by yearly return and
 * returns an offset. The caller passes that offset to the next call, and an offset of 0 starts the
 * list again. Results are proposals, and randomness enters through sampling and policy, so equal
 * calls can differ.
 */
import { BUILDINGS } from '../../content/buildings';
import { debugLog } from '../../content/debug';
import type {
  BuildingDefinition,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { clampFinite, sumValues, toFiniteNumber } from '../../platform/numbers';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import { getNationAnnualOutput, getNationEconomicScale, getNationTreasury } from '../economy/metrics';
import type {
  DiplomacyOrganizationsState,
  ForeignInvestment,
  Nation,
  Organization,
  OverseasInvestment,
  VassalInvestmentPolicy,
} from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { getJobFillRatio, type JobFill } from './foreign';
import { createOverseasInvestment, getInvestmentCount } from './holdings';
import { getInvestmentCost } from './overseas';
import { hasActiveTreaty, isInSameBloc } from './partners';
import { getInvestableBuildings, hiresWorkers, type InvestmentRelation } from './permissions';
import { calculateOverseasProfit } from './profit';
import {
  type ForeignInvestmentPolicyOverrides,
  getForeignInvestmentPolicy,
  OVERSEAS_INVESTMENT_CONFIGS,
} from './settings';

// Who invests where without the player's hand. Both directions walk through the nations in small batches, one a day.
// Nothing is paid or built here: the caller does that.

/** Positions that must be filled before foreigners build more of a kind. */
const MIN_TARGET_JOB_FILL = 0.95;
const MAX_INVESTMENTS_PER_BATCH = 5;
const CANDIDATE_BUILDINGS_PER_STRATUM = 5;
/**
 * The day enters the signature in steps of this length, so a ranking is renewed at least once in
 * each such period.
 */
const INVESTMENT_SIGNATURE_PERIOD_DAYS = 30;
const MIN_STRATUM_WEALTH = 1000;
const MIN_INVESTOR_OUTPUT = 1200;
const MIN_INVESTOR_TREASURY = 300;
const DAYS_PER_YEAR = 360;

/**
 * The order of a walk, best nations first, kept while the signature of the world stays the same.
 * Ids only: the nations themselves are new records every day.
 */
interface Walk {
  signature: string;
  nationIds: string[];
}

const createWalk = (): Walk => ({ signature: '', nationIds: [] });

/**
 * This state outlives a single call and belongs to no particular game, so it has to be reset when
 * another one is loaded.
 */
const walks = { inbound: createWalk(), outbound: createWalk() };

/** For the start of a walk in one direction; without one, for another game. */
export function resetInvestmentCache(direction?: keyof typeof walks): void {
  // Each test names the opposite direction, so that a call without an argument resets both walks.
  if (direction !== 'outbound') walks.inbound = createWalk();
  if (direction !== 'inbound') walks.outbound = createWalk();
}

/**
 * With 12 nations, 2 organizations, day 65 and 7 treaties this gives `12|2|2|7`. Only counts go
 * in, so shifts in relation or wealth alone reorder the walk when the next period begins, not at
 * once.
 */
function createSignature(nations: readonly Nation[], organizations: readonly Organization[], day: number): string {
  let treaties = 0;
  // `Object.keys` counts the entries of a list as well as those of an object keyed by type.
  for (const nation of nations) if (nation.treaties) treaties += Object.keys(nation.treaties).length;
  return [nations.length, organizations.length, Math.floor(day / INVESTMENT_SIGNATURE_PERIOD_DAYS), treaties].join('|');
}

/** The friendlier and richer, the sooner. */
function rankNation(nation: Nation): number {
  // Maps a relation of −100 to 100 onto 0 to 1, so 50 gives 0.75. The lower bound of 0.05 keeps a
  // hostile nation from losing all weight, which would make its wealth irrelevant to the order.
  const relation = clampFinite((toFiniteNumber(nation.relation) + 100) / 200, 0.05, 1);
  // The logarithm dampens size: a scale of 999 gives 3 / 6 = 0.5, and 999,999 reaches the top of
  // 1. Together with a relation of 50, the first ranks at 0.375.
  return relation * clampFinite(Math.log10(getNationEconomicScale(nation, 0) + 1) / 6, 0.05, 1);
}

function listBestFirst(nations: readonly Nation[]): string[] {
  // Ranks are worked out once per nation before sorting. `map` makes a new array, so the caller's
  // order of nations is not disturbed.
  return nations
    .map((nation) => ({ id: nation.id, rank: rankNation(nation) }))
    .sort((one, other) => other.rank - one.rank)
    .map(({ id }) => id);
}

interface InvestmentBatch<T> {
  investments: T[];
  hasMore: boolean;
  nextOffset: number;
}

/**
 * Five ids in batches of 2 are read at offsets 0, 2 and 4; the last has no more to follow and
 * returns 0, where the next round starts.
 */
function cutBatch(walk: Walk, nations: readonly Nation[], offset: number, size: number) {
  const end = offset + size;
  const ids = walk.nationIds.slice(offset, end);
  const hasMore = end < walk.nationIds.length;
  // Ids are resolved against today's nations. One that has vanished since the ranking is dropped,
  // so a batch can be smaller than its size.
  return {
    batch: ids.flatMap((id) => nations.find((nation) => nation.id === id) ?? []),
    hasMore,
    nextOffset: hasMore ? end : 0,
  };
}

/**
 * Sorts the array in place, which is harmless here because both callers hand over a list they have
 * just built.
 */
function takeBest<T extends { roi: number }>(investments: T[], max: number): T[] {
  return investments.sort((one, other) => other.roi - one.roi).slice(0, max);
}

// --- The player's strata abroad ---

function canInvestOutbound(nation: Nation, organizations: readonly Organization[], day: number): boolean {
  if (nation.id === 'player') return false;
  return (
    isPlayerVassal(nation) || hasActiveTreaty(nation, 'investment_pact', day) || isInSameBloc(nation, organizations)
  );
}

function getInvestableBuildingsByStratum(
  epoch: number,
  relation: InvestmentRelation,
  strata: readonly StratumId[],
): Map<StratumId, BuildingDefinition[]> {
  // Only the strata passed in get an entry, so the optional `push` below drops buildings whose
  // owners cannot invest.
  const byStratum = new Map<StratumId, BuildingDefinition[]>(strata.map((id) => [id, []]));
  for (const building of getInvestableBuildings(relation, null, epoch)) {
    if (building.owner) byStratum.get(building.owner)?.push(building);
  }
  return byStratum;
}

/** Some of a list; all of it when it is short. */
function sampleRandom<T>(list: readonly T[], count: number): readonly T[] {
  if (list.length <= count) return list;
  // Drawing from a copy and removing each draw means that no item comes twice. The copy cannot run
  // out, because the list is longer than `count` at this point.
  const left = [...list];
  return Array.from({ length: count }, () => left.splice(Math.floor(Math.random() * left.length), 1)[0] as T);
}

interface OutboundQuestion {
  nations: readonly Nation[];
  diplomacyOrganizations?: Pick<DiplomacyOrganizationsState, 'organizations'> | null;
  classWealth: PerStratum;
  market: { prices?: PerResource };
  epoch: number;
  daysElapsed: number;
  taxPolicies?: TradeTaxPolicies;
  maxInvestments?: number;
  batchSize?: number;
  /**
   * The `nextOffset` of the previous batch; 0 begins a round.
   */
  batchOffset?: number;
}

interface OutboundInvestment {
  stratum: StratumId;
  targetNation: Nation;
  building: BuildingDefinition;
  cost: number;
  /** A year, as a fraction. */
  roi: number;
  dailyProfit: number;
  /**
   * Null while ventures are still being compared. It is filled for the chosen ones, and stays null
   * if no record could be made.
   */
  investment: OverseasInvestment | null;
}

/** What the rich strata would like to buy in the next few nations. */
export function selectOutboundInvestmentsBatch(question: OutboundQuestion): InvestmentBatch<OutboundInvestment> {
  const { nations, classWealth, epoch, daysElapsed } = question;
  const { maxInvestments = MAX_INVESTMENTS_PER_BATCH, batchSize = 2, batchOffset = 0 } = question;
  const organizations = question.diplomacyOrganizations?.organizations ?? [];
  const walk = walks.outbound;
  const signature = createSignature(nations, organizations, daysElapsed);
  // An unchanged signature keeps the old order, which is what makes offsets from earlier calls
  // meaningful.
  if (walk.signature !== signature || walk.nationIds.length === 0) {
    const candidates = nations.filter((nation) => canInvestOutbound(nation, organizations, daysElapsed));
    // Returns before the signature is stored, so the next call looks for candidates again.
    if (candidates.length === 0) return { investments: [], hasMore: false, nextOffset: 0 };
    walk.signature = signature;
    walk.nationIds = listBestFirst(candidates);
    debugLog('trade', `[OUTBOUND] 刷新候选国缓存: ${candidates.length} 个候选`);
  }
  const { batch, hasMore, nextOffset } = cutBatch(walk, nations, batchOffset, batchSize);
  // A stratum below the threshold is left out for the whole batch. The threshold only admits it;
  // `findBestVenture` still compares each cost with its wealth.
  const strata = (Object.keys(classWealth) as StratumId[]).filter((id) => (classWealth[id] ?? 0) >= MIN_STRATUM_WEALTH);
  const investments: OutboundInvestment[] = [];
  for (const nation of batch) {
    const relation = isPlayerVassal(nation) ? 'vassal' : 'treaty';
    const buildings = getInvestableBuildingsByStratum(epoch, relation, strata);
    const best = findBestVenture(question, nation, buildings);
    if (best) investments.push(best);
  }
  // Records are made after the cut to `maxInvestments`, so none is created for a venture that is
  // dropped.
  const chosen = takeBest(investments, maxInvestments).map((entry) => ({
    ...entry,
    investment: createOverseasInvestment({
      buildingId: entry.building.id,
      targetNationId: entry.targetNation.id,
      ownerStratum: entry.stratum,
      investmentAmount: entry.cost,
      strategy: 'PROFIT_MAX',
    }),
  }));
  return { investments: chosen, hasMore, nextOffset };
}

/**
 * Compares a random sample from each stratum and returns at most one venture for the nation, so a
 * batch of 2 nations yields 2 proposals at most.
 */
function findBestVenture(
  { classWealth, market, taxPolicies, diplomacyOrganizations, daysElapsed }: OutboundQuestion,
  targetNation: Nation,
  buildings: ReadonlyMap<StratumId, readonly BuildingDefinition[]>,
): OutboundInvestment | undefined {
  let best: OutboundInvestment | undefined;
  for (const [stratum, owned] of buildings) {
    for (const building of sampleRandom(owned, CANDIDATE_BUILDINGS_PER_STRATUM)) {
      const cost = getInvestmentCost(building);
      // The negated test also rejects a cost that is not a number, and a cost of 0, by which the
      // return could not be divided. A stratum must be able to pay the whole price.
      if (!(cost > 0) || cost > (classWealth[stratum] ?? 0)) continue;
      const plan = { buildingId: building.id, strategy: 'PROFIT_MAX' } as const;
      const { profit: dailyProfit } = calculateOverseasProfit(
        plan,
        targetNation,
        (id) => market.prices?.[id] ?? getResourceBasePrice(id),
        {
          taxPolicies,
          organizations: diplomacyOrganizations?.organizations,
          daysElapsed,
          partnerNation: targetNation,
        },
      );
      // A daily profit of 5 on a cost of 1500 gives 5 × 360 / 1500 = 1.2, or 120% a year.
      const roi = (dailyProfit * DAYS_PER_YEAR) / cost;
      // The bar starts at 0, so a venture that breaks even or loses money is never proposed. On a
      // tie the first one found stays.
      if (Number.isFinite(roi) && roi > (best?.roi ?? 0)) {
        best = { stratum, targetNation, building, cost, roi, dailyProfit, investment: null };
      }
    }
  }
  return best;
}

// --- Foreign nations in the player's country ---

function canInvestInbound(nation: Nation, organizations: readonly Organization[], day: number): boolean {
  // Being a colony of the player gives no right by itself, but such a nation can still qualify
  // through a bloc or a pact.
  return (
    (isPlayerVassal(nation) && nation.vassalType !== 'colony') ||
    isInSameBloc(nation, organizations) ||
    hasActiveTreaty(nation, 'investment_pact', day)
  );
}

/** The yearly return that a nation wants to exceed. A forced one takes a loss. */
function getVassalRoiFloor(policy: VassalInvestmentPolicy): number {
  // A policy that is not in the table falls back to the strictest floor, 0.1.
  return { autonomous: 0.1, guided: 0.05, forced: -0.1 }[policy] ?? 0.1;
}

interface InboundQuestion {
  investorNations: readonly Nation[];
  playerState: { buildings: PerBuilding; jobFill: JobFill };
  diplomacyOrganizations?: Pick<DiplomacyOrganizationsState, 'organizations'> | null;
  market: { prices?: PerResource; wages?: PerStratum };
  epoch: number;
  daysElapsed: number;
  foreignInvestments?: readonly ForeignInvestment[];
  foreignInvestmentPolicy?: string;
  foreignInvestmentPolicyOverrides?: ForeignInvestmentPolicyOverrides;
  maxInvestments?: number;
  batchSize?: number;
  batchOffset?: number;
}

interface InboundInvestment {
  investorNation: Nation;
  building: BuildingDefinition;
  cost: number;
  roi: number;
  investmentPolicy: VassalInvestmentPolicy;
}

/**
 * Filters and ranks the nations that may invest now. A nation is counted under the first obstacle
 * only, in the order money, permission, cooldown, so the three figures in the log add up without
 * overlap.
 */
function listInvestors(nations: readonly Nation[], organizations: readonly Organization[], day: number): string[] {
  const skipped = { permission: 0, cooldown: 0, fiscal: 0 };
  const eligible = nations.filter((nation) => {
    if (nation.id === 'player') return false;
    // Either shortage is enough to exclude a nation: large output does not make up for an empty
    // treasury.
    const isPoor =
      getNationAnnualOutput(nation, 0) < MIN_INVESTOR_OUTPUT || getNationTreasury(nation, 0) < MIN_INVESTOR_TREASURY;
    // A nation that has never invested gets an infinitely distant day and so passes the cooldown.
    // With a last investment on day 100 and 15 days to wait, day 114 is too early and day 115 is
    // not.
    const { lastForeignInvestmentDay = Number.NEGATIVE_INFINITY } = nation;
    if (isPoor) skipped.fiscal += 1;
    else if (!canInvestInbound(nation, organizations, day)) skipped.permission += 1;
    else if (day - lastForeignInvestmentDay < OVERSEAS_INVESTMENT_CONFIGS.limits.investmentCooldown) {
      skipped.cooldown += 1;
    } else return true;
    return false;
  });
  debugLog(
    'trade',
    `[INBOUND] 筛选完毕: ${eligible.length} eligible / ${nations.length} total (跳过: 权限${skipped.permission} 冷却${skipped.cooldown} 财政${skipped.fiscal})`,
  );
  return listBestFirst(eligible);
}

/** What the next few nations would like to build in the player's country. */
export function selectInboundInvestmentsBatch(question: InboundQuestion): InvestmentBatch<InboundInvestment> {
  const { investorNations: nations, playerState, market, epoch, daysElapsed, foreignInvestments } = question;
  const { maxInvestments = MAX_INVESTMENTS_PER_BATCH, batchSize = 2, batchOffset = 0 } = question;
  const organizations = question.diplomacyOrganizations?.organizations ?? [];
  const walk = walks.inbound;
  // The sum of last investment days is part of the signature. When a nation's day moves from 40 to
  // 70 the sum rises by 30, the list is rebuilt, and that nation drops out for its cooldown.
  // Without it, the nation would stay in the walk until something else changed.
  const lastDays = nations.reduce((sum, { lastForeignInvestmentDay = 0 }) => sum + lastForeignInvestmentDay, 0);
  const signature = `${createSignature(nations, organizations, daysElapsed)}|${lastDays}`;
  // An empty list is rebuilt on every call, so a nation that becomes eligible is noticed without
  // waiting for a new signature.
  if (walk.signature !== signature || walk.nationIds.length === 0) {
    walk.signature = signature;
    walk.nationIds = listInvestors(nations, organizations, daysElapsed);
  }
  const { batch, hasMore, nextOffset } = cutBatch(walk, nations, batchOffset, batchSize);
  const names = batch.map(({ name }) => name).join(', ');
  debugLog(
    'trade',
    `[INBOUND] batch [${batchOffset}..${batchOffset + batchSize}] of ${walk.nationIds.length}: ${names}`,
  );

  const investments: InboundInvestment[] = [];
  for (const investorNation of batch) {
    // Nations without a vassal policy are held to the `autonomous` floor too.
    const investmentPolicy = investorNation.vassalPolicy?.investmentPolicy ?? 'autonomous';
    // Only the wealth differs between the investors of a batch; buildings, prices and foreign
    // holdings are the same. Two nations that can afford the same kinds therefore get the same
    // answer.
    const best = selectBestInvestmentBuilding({
      targetBuildings: playerState.buildings,
      targetJobFill: playerState.jobFill,
      epoch,
      market,
      investorWealth: getNationTreasury(investorNation, 0),
      foreignInvestments,
    });
    // The return must exceed the floor: exactly 0.1 is not enough for an autonomous investor,
    // while a forced one accepts −0.05.
    if (!best || best.roi <= getVassalRoiFloor(investmentPolicy)) continue;
    const { investmentMultiplier } = getForeignInvestmentPolicy(
      investorNation.id,
      question.foreignInvestmentPolicy ?? 'normal',
      question.foreignInvestmentPolicyOverrides,
    );
    // At 0.5 about half of the willing investors stay away, at 0.1 about nine in ten. Multipliers
    // of 1 and above skip the draw, so 1.5 admits no more than 1 does.
    if (investmentMultiplier < 1 && Math.random() > investmentMultiplier) continue;
    investments.push({ investorNation, ...best, investmentPolicy });
    debugLog('trade', `[INBOUND] ${investorNation.name} -> ${best.building.name} ROI=${(best.roi * 100).toFixed(1)}%`);
  }
  return { investments: takeBest(investments, maxInvestments), hasMore, nextOffset };
}

function countOperatingInvestmentsByBuilding(investments: readonly ForeignInvestment[]): PerBuilding {
  const counts: PerBuilding = {};
  for (const investment of investments) {
    const { buildingId, status } = investment;
    // Counts buildings, not records: one group of 3 adds 3. Investments that do not operate leave
    // their place open to others.
    if (status === 'operating') counts[buildingId] = (counts[buildingId] ?? 0) + getInvestmentCount(investment);
  }
  return counts;
}

interface BuildingChoiceQuestion {
  /** The buildings of the country in which to invest. */
  targetBuildings?: PerBuilding;
  /** Without any entry it doesn't matter whether positions are filled. */
  targetJobFill?: JobFill;
  epoch?: number;
  market?: { prices?: PerResource; wages?: PerStratum } | null;
  /**
   * Left out, it means unlimited money, and no building is too dear.
   */
  investorWealth?: number;
  foreignInvestments?: readonly ForeignInvestment[];
}

interface BuildingChoice {
  building: BuildingDefinition;
  cost: number;
  /** A year, as a fraction. */
  roi: number;
}

/** The kind of the country's buildings that returns most to a foreign owner. */
export function selectBestInvestmentBuilding(question: BuildingChoiceQuestion): BuildingChoice | null {
  const { targetBuildings = {}, targetJobFill = {}, epoch = 0, market, foreignInvestments = [] } = question;
  const { investorWealth = Number.POSITIVE_INFINITY } = question;
  const foreignCounts = countOperatingInvestmentsByBuilding(foreignInvestments);
  const testsJobFill = Object.keys(targetJobFill).length > 0;
  // A price of 0 falls back to the base price just like a missing one.
  const getPrice = (id: ResourceId): number => market?.prices?.[id] || getResourceBasePrice(id);
  let best: BuildingChoice | null = null;
  for (const building of BUILDINGS) {
    const { id, cat, input, output, jobs, owner } = building;
    const standing = targetBuildings[id] ?? 0;
    if (!(standing > 0) || (cat !== 'gather' && cat !== 'industry') || building.epoch > epoch) continue;
    // Foreign owners cannot hold more of a kind than there are: with 4 standing, 3 foreign ones
    // leave room and 4 do not.
    if (!hiresWorkers(building) || (foreignCounts[id] ?? 0) >= standing) continue;
    // A kind that lacks workers is skipped, as another owner would not fill its positions.
    if (testsJobFill && getJobFillRatio(id, standing, targetJobFill[id]) < MIN_TARGET_JOB_FILL) continue;
    // The fallback of 1500 stands in for a cost of 0 and keeps the division below from failing.
    const cost = getInvestmentCost(building) || 1500;
    if (cost > investorWealth) continue;
    // These two outputs are capacities rather than goods for sale, so they bring in no revenue.
    const revenue = sumValues(output, (good) =>
      good === 'maxPop' || good === 'militaryCapacity' ? 0 : getPrice(good),
    );
    // Work done by the owner's own stratum costs nothing here. Other roles cost their market wage,
    // or 0.1 where none is known.
    const labour = sumValues(jobs, (role) => (role === owner ? 0 : (market?.wages?.[role] ?? 0.1)));
    // Revenue 12, inputs 4 and labour 3 leave 5 a day; at a cost of 1800 that is 5 × 360 / 1800 =
    // 1, the whole price back in a year.
    const roi = ((revenue - sumValues(input, getPrice) - labour) * DAYS_PER_YEAR) / cost;
    if (!best || roi > best.roi) best = { building, cost, roi };
  }
  if (best) debugLog('trade', `[投资筛选] 最佳: ${best.building.name} ROI=${(best.roi * 100).toFixed(1)}%`);
  return best;
}
