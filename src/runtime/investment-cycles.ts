/*
 * Runs two rounds of investment, each asking a small batch of nations a day. Outbound purchases
 * come first and inbound ones then work on the nations they have left in `next`. Both let
 * turnCycle decide whether it is their day, and keep their place in loop memory, where `offset`
 * says which nations come next. They differ at the end of a round: the outbound one may start over
 * the next day, the inbound one rests.
 */
import type { BuildingId, PerBuilding } from '../content/records';
import { debugLog } from '../platform/debug';
import { toFiniteNumber } from '../platform/numbers';
import {
  createForeignInvestment,
  mergeForeignInvestments,
  mergeOverseasInvestments,
} from '../world/investment/holdings';
import { selectInboundInvestmentsBatch } from '../world/investment/inbound';
import { resetInvestmentCache } from '../world/investment/nation-walk';
import { selectOutboundInvestmentsBatch } from '../world/investment/outbound';
import type { Nation, VassalInvestmentPolicy } from '../world/records';
import type { DayApplication } from './application';
import type { InvestmentCycle } from './loop-memory';

const CYCLE_DAYS = 10;
/** Nations a day. */
const BATCH_SIZE = 2;

/** How an investor takes what he was let, asked or made to do; points for each investment. */
export const INVESTOR_REACTIONS: Readonly<Record<VassalInvestmentPolicy, { relation: number; unrest: number }>> = {
  autonomous: { relation: 5, unrest: 0 },
  guided: { relation: 3, unrest: 2 },
  forced: { relation: 1, unrest: 5 },
};

/** The strata buy buildings abroad, and other nations buy here: a few nations are asked each day. */
export function runInvestmentCycles(application: DayApplication): void {
  // Each direction has its own try, so that a failure in one neither stops the other nor costs the
  // player the day.
  try {
    investAbroad(application);
  } catch (error) {
    console.warn('Autonomous investment error:', error);
  }
  try {
    admitInvestors(application);
  } catch (error) {
    console.warn('AI investment error:', error);
  }
}

/** Whether somebody is asked today. A round that has begun is over after ten days, its rest included. */
function turnCycle({ memory, day }: DayApplication, direction: 'inbound' | 'outbound'): boolean {
  const cycle: InvestmentCycle = memory[direction];
  const { lastProcessDay: last } = cycle;
  // No last day counts as ten days passed, which starts a round at once.
  const since = last === null ? CYCLE_DAYS : day - last;
  // Nobody is asked before day 1, nor a second time on the day a round began.
  if (day <= 0 || since <= 0) return false;
  // A round begun on day 4 goes on from day 5 to day 13 unless completed. On day 14 a new one
  // starts from the first nation, even if the old one never reached the last.
  if (since < CYCLE_DAYS) return !cycle.completed;
  resetInvestmentCache(direction);
  // Changed in place, because the callers hold the same object and read its offset right
  // afterwards.
  Object.assign(cycle, { offset: 0, lastProcessDay: day, completed: false });
  return true;
}

/**
 * Nations without a change keep their identity, and without any change the list itself stays the
 * same.
 */
function updateNations({ next }: DayApplication, changes: ReadonlyMap<string, Partial<Nation>>): void {
  if (changes.size === 0) return;
  next.nations = next.nations.map((nation) => {
    const change = changes.get(nation.id);
    return change ? { ...nation, ...change } : nation;
  });
}

function investAbroad(application: DayApplication): void {
  const { day, result, memory, next } = application;
  const cycle = memory.outbound;
  if (!turnCycle(application, 'outbound')) return;
  // A copy to pay from; `next` gets it only if something was bought.
  const classWealth = { ...next.classWealth };
  const { investments, hasMore, nextOffset } = selectOutboundInvestmentsBatch({
    nations: next.nations,
    diplomacyOrganizations: next.diplomacyOrganizations,
    classWealth,
    market: result.market,
    epoch: next.epoch,
    daysElapsed: day,
    taxPolicies: next.taxPolicies,
    batchSize: BATCH_SIZE,
    batchOffset: cycle.offset,
  });
  cycle.offset = nextOffset;
  // Whoever has silver left asks all of them again from tomorrow on.
  if (!hasMore) cycle.lastProcessDay = null;

  let overseasInvestments = next.overseasInvestments;
  let spent = 0;
  const hosts = new Map<string, Partial<Nation>>();
  for (const { stratum, targetNation, cost, investment } of investments) {
    // Each was chosen with the whole purse in mind; the first ones may have emptied it.
    const wealth = classWealth[stratum] ?? 0;
    // With 6100 silver and two offers at 4000, the first leaves 2100 and the second is passed
    // over. A cheaper one later in the batch may still be paid.
    if (!investment || wealth < cost) continue;
    classWealth[stratum] = wealth - cost;
    spent += cost;
    overseasInvestments = mergeOverseasInvestments(overseasInvestments, { ...investment, createdDay: day });
    // Only hosts of a purchase that went through are marked; two purchases in one nation make one
    // entry.
    hosts.set(targetNation.id, { lastOutboundSampleDay: day });
  }
  if (hosts.size === 0) return;
  next.classWealth = classWealth;
  // The total falls by exactly what the strata paid, but not below zero.
  next.totalWealth = Math.max(0, toFiniteNumber(next.totalWealth) - spent);
  next.overseasInvestments = overseasInvestments;
  updateNations(application, hosts);
}

function admitInvestors(application: DayApplication): void {
  const { day, result, memory, next } = application;
  const cycle = memory.inbound;
  if (!turnCycle(application, 'inbound')) return;
  // Read only after turnCycle, which may have set it back to 0, and kept for the log line, as the
  // cycle moves on before that.
  const { offset } = cycle;
  const buildings: PerBuilding = { ...next.buildings };
  let foreignInvestments = next.foreignInvestments;
  const { investments, hasMore, nextOffset } = selectInboundInvestmentsBatch({
    investorNations: next.nations,
    playerState: { buildings, jobFill: next.jobFill },
    diplomacyOrganizations: next.diplomacyOrganizations,
    market: result.market,
    epoch: next.epoch,
    daysElapsed: day,
    foreignInvestments,
    foreignInvestmentPolicy: next.foreignInvestmentPolicy,
    foreignInvestmentPolicyOverrides: next.foreignInvestmentPolicyOverrides,
    batchSize: BATCH_SIZE,
    batchOffset: offset,
  });
  cycle.offset = nextOffset;
  // Foreigners rest for ten days before they look at the country again.
  if (!hasMore) Object.assign(cycle, { lastProcessDay: day, completed: true });
  debugLog('trade', `[INBOUND] offset ${offset}: ${investments.length}${hasMore ? '' : ', cycle completed'}`);

  const investors = new Map<string, Partial<Nation>>();
  for (const { investorNation, building, cost, investmentPolicy } of investments) {
    const { id, wealth, relation, unrest } = investorNation;
    const investment = createForeignInvestment({ buildingId: building.id, ownerNationId: id });
    if (!investment || wealth < cost) continue;
    // The price paid replaces any amount that the new investment brought along.
    foreignInvestments = mergeForeignInvestments(foreignInvestments, {
      ...investment,
      operatingMode: 'local',
      investmentAmount: cost,
      createdDay: day,
    });
    const buildingId: BuildingId = building.id;
    // A foreign building joins the country's own count: 3 become 4, and a kind not yet present
    // starts at 1.
    buildings[buildingId] = (buildings[buildingId] ?? 0) + 1;
    // A policy missing from the table is treated as autonomous. Under a guided one a relation of
    // 98 gains 3 and stops at 100, while unrest grows by 2.
    const reaction = INVESTOR_REACTIONS[investmentPolicy] ?? INVESTOR_REACTIONS.autonomous;
    investors.set(id, {
      wealth: wealth - cost,
      relation: Math.min(100, toFiniteNumber(relation) + reaction.relation),
      unrest: toFiniteNumber(unrest) + reaction.unrest,
      lastForeignInvestmentDay: day,
      lastForeignSampleDay: day,
    });
  }
  // When nobody invested, `next` stays untouched; the offset has moved on all the same.
  if (investors.size === 0) return;
  next.foreignInvestments = foreignInvestments;
  next.buildings = buildings;
  updateNations(application, investors);
}
