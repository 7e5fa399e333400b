/*
 * Proposes what the player's wealthy strata would buy abroad. Permitted nations are ranked once
 * and kept as the outbound walk, and each call visits the next slice. In each nation the strata
 * with enough wealth compare the buildings they may own, and the single best venture of that
 * nation is put forward. The proposals are sorted by return and cut to the maximum, and only then
 * are investment records made for them. The caller feeds nextOffset back in as batchOffset to
 * continue.
 */
import { DAYS_PER_YEAR } from '../../content/calendar';
import type { BuildingDefinition, PerResource, PerStratum, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { debugLog } from '../../platform/debug';
import { pickSome } from '../../platform/dice';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import type { DiplomacyOrganizationsState, Nation, Organization, OverseasInvestment } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { getInvestmentCost } from './founding';
import { createOverseasInvestment } from './holdings';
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
import { getInvestableBuildings, type InvestmentRelation } from './permissions';
import { calculateOverseasProfit } from './profit';

// Where the player's strata invest abroad of their own accord. Nothing is paid or built here: the caller does that.

const CANDIDATE_BUILDINGS_PER_STRATUM = 5;
const MIN_STRATUM_WEALTH = 1000;

/**
 * Every vassal of the player is open to investment, colonies included, unlike in the inbound
 * direction.
 */
function canInvestOutbound(nation: Nation, organizations: readonly Organization[], day: number): boolean {
  if (nation.id === 'player') return false;
  return (
    isPlayerVassal(nation) || hasActiveTreaty(nation, 'investment_pact', day) || isInSameBloc(nation, organizations)
  );
}

/**
 * Sorts the permitted buildings by the stratum that owns them. A building whose owner isn't among
 * the given strata finds no list and drops out, so poor strata don't cost any profit calculations
 * later.
 */
function getInvestableBuildingsByStratum(
  epoch: number,
  relation: InvestmentRelation,
  strata: readonly StratumId[],
): Map<StratumId, BuildingDefinition[]> {
  const byStratum = new Map<StratumId, BuildingDefinition[]>(strata.map((id) => [id, []]));
  for (const building of getInvestableBuildings(relation, null, epoch)) {
    if (building.owner) byStratum.get(building.owner)?.push(building);
  }
  return byStratum;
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
  investment: OverseasInvestment | null;
}

/** What the rich strata would like to buy in the next few nations. */
export function selectOutboundInvestmentsBatch(question: OutboundQuestion): InvestmentBatch<OutboundInvestment> {
  const { nations, classWealth, epoch, daysElapsed } = question;
  const { maxInvestments = MAX_INVESTMENTS_PER_BATCH, batchSize = 2, batchOffset = 0 } = question;
  const organizations = question.diplomacyOrganizations?.organizations ?? [];
  const walk = walks.outbound;
  const signature = createSignature(nations, organizations, daysElapsed);
  if (walk.signature !== signature || walk.nationIds.length === 0) {
    const candidates = nations.filter((nation) => canInvestOutbound(nation, organizations, daysElapsed));
    // Leaves before the signature is stored, so the next call looks for candidates again instead
    // of trusting an empty or outdated walk.
    if (candidates.length === 0) return { investments: [], hasMore: false, nextOffset: 0 };
    walk.signature = signature;
    walk.nationIds = listBestFirst(candidates);
    debugLog('trade', `[OUTBOUND] 刷新候选国缓存: ${candidates.length} 个候选`);
  }
  const { batch, hasMore, nextOffset } = cutBatch(walk, nations, batchOffset, batchSize);
  // The limit is inclusive: a stratum with exactly 1000 takes part. Later each building's cost is
  // still compared with the same wealth.
  const strata = (Object.keys(classWealth) as StratumId[]).filter((id) => (classWealth[id] ?? 0) >= MIN_STRATUM_WEALTH);
  const investments: OutboundInvestment[] = [];
  for (const nation of batch) {
    // A vassal that also has a treaty is treated as a vassal, which decides the buildings that may
    // be built there.
    const relation = isPlayerVassal(nation) ? 'vassal' : 'treaty';
    const buildings = getInvestableBuildingsByStratum(epoch, relation, strata);
    const best = findBestVenture(question, nation, buildings);
    if (best) investments.push(best);
  }
  // Records are made after the cut, so proposals that were dropped don't use up ids. Until this
  // step the investment field is null.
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
 * Compares across all strata at once, so a nation yields at most one venture and the strata
 * compete for it. Undefined means that nothing there would make a profit.
 */
function findBestVenture(
  { classWealth, market, taxPolicies, diplomacyOrganizations, daysElapsed }: OutboundQuestion,
  targetNation: Nation,
  buildings: ReadonlyMap<StratumId, readonly BuildingDefinition[]>,
): OutboundInvestment | undefined {
  let best: OutboundInvestment | undefined;
  for (const [stratum, owned] of buildings) {
    const candidates =
      owned.length > CANDIDATE_BUILDINGS_PER_STRATUM ? pickSome(owned, CANDIDATE_BUILDINGS_PER_STRATUM) : owned;
    for (const building of candidates) {
      const cost = getInvestmentCost(building);
      // Rejects a cost of 0 or one that isn't a number before it becomes the divisor of the
      // return.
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
      // A building that costs 1000 and brings 2 a day returns 0.002 a day, multiplied by the days
      // of a year.
      const roi = (dailyProfit * DAYS_PER_YEAR) / cost;
      // Starting from 0 means that a venture which only breaks even or loses is never proposed. An
      // equal return doesn't displace the earlier find.
      if (Number.isFinite(roi) && roi > (best?.roi ?? 0)) {
        best = { stratum, targetNation, building, cost, roi, dailyProfit, investment: null };
      }
    }
  }
  return best;
}
