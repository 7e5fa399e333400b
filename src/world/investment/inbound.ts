/*
 * Proposes which buildings other nations would put up in the player's country. Nations that are
 * rich enough, permitted and past their cooldown are ranked once and kept as a walk; each call
 * takes the next slice of it. For each nation in the slice the building with the best yearly
 * return is chosen, then tested against the floor of its vassal policy and against the player's
 * tax policy. The survivors are sorted by return and cut to the maximum. The caller passes
 * nextOffset back as batchOffset to go on with the walk, which is shared module state.
 */
import { BUILDINGS } from '../../content/buildings';
import { DAYS_PER_YEAR } from '../../content/calendar';
import type { BuildingDefinition, PerBuilding, PerResource, PerStratum, ResourceId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { debugLog } from '../../platform/debug';
import { sumValues } from '../../platform/numbers';
import { getNationAnnualOutput, getNationTreasury } from '../economy/metrics';
import type {
  DiplomacyOrganizationsState,
  ForeignInvestment,
  Nation,
  Organization,
  VassalInvestmentPolicy,
} from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { getJobFillRatio, type JobFill } from './foreign';
import { getInvestmentCost } from './founding';
import { getInvestmentCount } from './holdings';
import {
  createSignature,
  cutBatch,
  type InvestmentBatch,
  listBestFirst,
  MAX_INVESTMENTS_PER_BATCH,
  takeBest,
  walks,
} from './nation-walk';
import { hasActiveTreaty, isInSameBloc } from './partners';
import { hiresWorkers } from './permissions';
import {
  type ForeignInvestmentPolicyOverrides,
  getForeignInvestmentPolicy,
  OVERSEAS_INVESTMENT_CONFIGS,
} from './settings';

// Where other nations invest in the player's country. Nothing is paid or built here: the caller does that.

/** Positions that must be filled before foreigners build more of a kind. */
const MIN_TARGET_JOB_FILL = 0.95;
const MIN_INVESTOR_OUTPUT = 1200;
const MIN_INVESTOR_TREASURY = 300;

/**
 * Being a colony only closes the first door: a colony in the same bloc or with an active
 * investment pact still gets in.
 */
function canInvestInbound(nation: Nation, organizations: readonly Organization[], day: number): boolean {
  return (
    (isPlayerVassal(nation) && nation.vassalType !== 'colony') ||
    isInSameBloc(nation, organizations) ||
    hasActiveTreaty(nation, 'investment_pact', day)
  );
}

/** The yearly return that a nation wants to exceed. A forced one takes a loss. */
function getVassalRoiFloor(policy: VassalInvestmentPolicy): number {
  // A policy outside the table gets the floor of 0.1, the same as an autonomous one.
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

function listInvestors(nations: readonly Nation[], organizations: readonly Organization[], day: number): string[] {
  // Only for the debug line. Each nation is counted under the first test it fails, in the order
  // money, permission, cooldown, so a poor stranger counts as poor.
  const skipped = { permission: 0, cooldown: 0, fiscal: 0 };
  const eligible = nations.filter((nation) => {
    if (nation.id === 'player') return false;
    const isPoor =
      getNationAnnualOutput(nation, 0) < MIN_INVESTOR_OUTPUT || getNationTreasury(nation, 0) < MIN_INVESTOR_TREASURY;
    // For a nation that has never invested, the difference below becomes infinite, so no cooldown
    // holds it back.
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
  // The shared signature doesn't know who has invested. Adding the sum of the last days changes it
  // as soon as a nation's day moves, say from 100 to 130, and the list is built anew without those
  // now cooling down.
  const lastDays = nations.reduce((sum, { lastForeignInvestmentDay = 0 }) => sum + lastForeignInvestmentDay, 0);
  const signature = `${createSignature(nations, organizations, daysElapsed)}|${lastDays}`;
  // An empty walk is rebuilt on every call, so a nation that becomes eligible isn't kept waiting
  // for a new signature.
  if (walk.signature !== signature || walk.nationIds.length === 0) {
    walk.signature = signature;
    walk.nationIds = listInvestors(nations, organizations, daysElapsed);
  }
  // The walk holds ids only, and these are looked up in today's nations. The wealth and policies
  // read below are therefore current even when the order is older.
  const { batch, hasMore, nextOffset } = cutBatch(walk, nations, batchOffset, batchSize);
  const names = batch.map(({ name }) => name).join(', ');
  debugLog(
    'trade',
    `[INBOUND] batch [${batchOffset}..${batchOffset + batchSize}] of ${walk.nationIds.length}: ${names}`,
  );

  const investments: InboundInvestment[] = [];
  for (const investorNation of batch) {
    const investmentPolicy = investorNation.vassalPolicy?.investmentPolicy ?? 'autonomous';
    const best = selectBestInvestmentBuilding({
      targetBuildings: playerState.buildings,
      targetJobFill: playerState.jobFill,
      epoch,
      market,
      investorWealth: getNationTreasury(investorNation, 0),
      foreignInvestments,
    });
    // The return must exceed the floor, not just reach it. A guided vassal declines at exactly
    // 0.05, while a forced one accepts -0.05, as that is above -0.1.
    if (!best || best.roi <= getVassalRoiFloor(investmentPolicy)) continue;
    const { investmentMultiplier } = getForeignInvestmentPolicy(
      investorNation.id,
      question.foreignInvestmentPolicy ?? 'normal',
      question.foreignInvestmentPolicyOverrides,
    );
    // A multiplier below 1 serves as the chance that the nation still invests: at 0.4, a roll of
    // 0.3 goes ahead and 0.5 gives up. From 1 upwards no dice are rolled, so higher values don't
    // bring more investments here.
    if (investmentMultiplier < 1 && Math.random() > investmentMultiplier) continue;
    investments.push({ investorNation, ...best, investmentPolicy });
    debugLog('trade', `[INBOUND] ${investorNation.name} -> ${best.building.name} ROI=${(best.roi * 100).toFixed(1)}%`);
  }
  // hasMore and nextOffset speak of nations left to visit, not of proposals cut off by the
  // maximum.
  return { investments: takeBest(investments, maxInvestments), hasMore, nextOffset };
}

function countOperatingInvestmentsByBuilding(investments: readonly ForeignInvestment[]): PerBuilding {
  const counts: PerBuilding = {};
  for (const investment of investments) {
    const { buildingId, status } = investment;
    // A record may stand for a whole group, so its count is added, not 1.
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
  // A market price of 0 counts as missing and gives way to the base price.
  const getPrice = (id: ResourceId): number => market?.prices?.[id] || getResourceBasePrice(id);
  let best: BuildingChoice | null = null;
  for (const building of BUILDINGS) {
    const { id, cat, input, output, jobs, owner } = building;
    const standing = targetBuildings[id] ?? 0;
    // Foreigners add only to kinds the country already has. The negated test also turns away a
    // count that isn't a number.
    if (!(standing > 0) || (cat !== 'gather' && cat !== 'industry') || building.epoch > epoch) continue;
    // Foreigners may hold every building of a kind but not go beyond: with 4 standing, 3 foreign
    // ones leave room and 4 don't.
    if (!hiresWorkers(building) || (foreignCounts[id] ?? 0) >= standing) continue;
    if (testsJobFill && getJobFillRatio(id, standing, targetJobFill[id]) < MIN_TARGET_JOB_FILL) continue;
    // The fallback keeps a building without a price from causing a division by zero in the return.
    const cost = getInvestmentCost(building) || 1500;
    if (cost > investorWealth) continue;
    // These two outputs aren't goods that can be sold, so they earn a foreign owner nothing.
    const revenue = sumValues(output, (good) =>
      good === 'maxPop' || good === 'militaryCapacity' ? 0 : getPrice(good),
    );
    // Positions of the building's own owner role aren't charged as wages. A role without a known
    // wage costs 0.1.
    const labour = sumValues(jobs, (role) => (role === owner ? 0 : (market?.wages?.[role] ?? 0.1)));
    // Earnings of 50 less inputs of 30 and wages of 10 leave 10 a day. At a cost of 1000 that is
    // 0.01 a day, multiplied by the days of a year.
    const roi = ((revenue - sumValues(input, getPrice) - labour) * DAYS_PER_YEAR) / cost;
    // On a tie the kind that comes first in BUILDINGS stays.
    if (!best || roi > best.roi) best = { building, cost, roi };
  }
  if (best) debugLog('trade', `[投资筛选] 最佳: ${best.building.name} ROI=${(best.roi * 100).toFixed(1)}%`);
  return best;
}
