/*
 * Places the merchants with foreign nations and keeps a ranked list of the trades they could make
 * there, all in one cache at module level. A refresh seats the merchants the player assigned,
 * spreads the idle ones over the partners that score best, then scores one slice of the partners
 * and merges the result with what earlier refreshes found for the others. The day's cache has to
 * be opened before it is refreshed, because opening takes the snapshot that a repeated day starts
 * from.
 */
import type { ResourceId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { ORGANIZATION_EFFECTS } from '../../world/diplomacy/config';
import { aggregateTreatyEffects } from '../../world/diplomacy/treaty-effects';
import { isAlive } from '../../world/existence';
import { isInSameBloc } from '../../world/investment/partners';
import type { Nation, Organization } from '../../world/records';
import type { MerchantState, TradeOpportunity } from '../contract';
import {
  askFor,
  askPartner,
  FOREIGN_TRADEABLE,
  getMerchantSlotCapacity,
  getPartnerRelation,
  type HomeGood,
  type HomeMarket,
  isPartnerAtWar,
  type MerchantTradeConfig,
  readHomeGoods,
  scoreExportOpportunity,
  scoreImportOpportunity,
  takeShare,
  topByScore,
} from './merchant-rules';
import { getNationRouteMode, hasOpenMarket } from './route-modes';

// With whom the merchants trade and what, found in slices: no day looks at every partner and good.

export interface PartnerBatch {
  nationId: string;
  /** Merchants there, those whom the player sent among them. */
  count: number;
  batches: number;
  /**
   * Merchants assigned by the player; together with idleCount they make up count.
   */
  explicitCount: number;
  idleCount: number;
}

/**
 * The batch figures are copied in when the partner is scored, so they can be older than the latest
 * placement until his slice comes round again.
 */
export interface CachedTradeOpportunity extends PartnerBatch {
  partnerId: string;
  partnerName: string;
  candidate: TradeOpportunity;
  tradeEfficiencyMultiplier: number;
}

interface MerchantTradeCache {
  topOpportunities: CachedTradeOpportunity[];
  totalMerchants: number;
  lastRefreshTick: number;
  /**
   * Ids of the partners at the last refresh, sorted and joined; merchant counts are not part of
   * it.
   */
  partnerSignature: string;
  /**
   * By nation id. An empty list means the partner was looked at and offered nothing.
   */
  partnerOpportunities: Map<string, CachedTradeOpportunity[]>;
  currentSliceIndex: number;
  lastFullCycleComplete: number;
}

/**
 * A function rather than a constant, so that each cache gets its own Map. Negative infinity lies
 * before any day.
 */
const createCache = (): MerchantTradeCache => ({
  topOpportunities: [],
  totalMerchants: 0,
  lastRefreshTick: Number.NEGATIVE_INFINITY,
  partnerSignature: '',
  partnerOpportunities: new Map(),
  currentSliceIndex: 0,
  lastFullCycleComplete: Number.NEGATIVE_INFINITY,
});

/** One for each thread; another game or thread begins with an empty one. */
const merchantTradeCache = createCache();

/**
 * The Map is copied because a refresh sets, deletes and clears its entries in place. The lists
 * inside may be shared, since a refresh replaces them and doesn't alter them.
 */
const copyCache = (cache: MerchantTradeCache): MerchantTradeCache => ({
  ...cache,
  partnerOpportunities: new Map(cache.partnerOpportunities),
});
/** What the merchants knew when the latest day began. */
let dawn = { tick: Number.NaN, cache: createCache() };

/** A day that failed is repeated under its number: the merchants then know no more than the first time. */
export function openMerchantTradeCache(tick: number): MerchantTradeCache {
  // Restoring hands over a copy, so the snapshot stays untouched for a third attempt at the same
  // day. Object.assign keeps the cache object itself, and with it every reference to it.
  if (dawn.tick === tick) Object.assign(merchantTradeCache, copyCache(dawn.cache));
  else dawn = { tick, cache: copyCache(merchantTradeCache) };
  return merchantTradeCache;
}

export function clearMerchantTradeCache(): void {
  Object.assign(merchantTradeCache, createCache());
  // NaN equals no day, not even itself, so the next opening takes a new snapshot instead of
  // bringing back the cleared knowledge.
  dawn.tick = Number.NaN;
}

type Placement = Map<string, number>;

/** How many merchants a nation lets in; an open market knows no limit. */
export function getMerchantLimit(nation: Nation, merchants: number, tick: number): number {
  if (hasOpenMarket(nation, tick)) return Number.POSITIVE_INFINITY;
  const treaties = aggregateTreatyEffects(nation, tick);
  // With a relation of 50, no alliance and 20 merchants the base is 2 + 4 = 6; a treaty percentage
  // of 0.5 adds 3, and flat slots come on top. The cap of 200 holds for the base alone.
  const base = getMerchantSlotCapacity(getPartnerRelation(nation), nation.alliedWithPlayer === true, merchants);
  return base + Math.floor(base * treaties.extraMerchantSlotsPercent) + treaties.extraMerchantSlots;
}

/** The merchants whom the player sent, as far as the nations let them in and there are so many. */
export function allocateAssignedMerchants(
  assignments: Readonly<Record<string, number>>,
  nations: ReadonlyMap<string, Nation>,
  merchants: number,
  tick: number,
): Placement {
  const wanted: [string, number][] = [];
  for (const [id, given] of Object.entries(assignments)) {
    const count = Math.floor(given);
    const nation = nations.get(id);
    // Written as a negated comparison so that NaN is turned away along with zero and negative
    // counts.
    if (!(count > 0) || !nation || !isAlive(nation) || nation.relation === undefined) continue;
    const cap = getMerchantLimit(nation, merchants, tick);
    if (cap > 0) wanted.push([id, Math.min(count, cap)]);
  }
  const total = wanted.reduce((sum, [, count]) => sum + count, 0);
  // Wishes that fit are granted unchanged. Otherwise they shrink in proportion: 10 merchants for
  // wishes of 5, 5 and 5 give 3, 3 and, as the remainder, 4.
  if (total <= merchants) return new Map(wanted);
  let left = merchants;
  const placed: Placement = new Map();
  for (const [index, [id, count]] of wanted.entries()) {
    const share = index === wanted.length - 1 ? Math.max(0, left) : Math.floor((count * merchants) / total);
    left -= share;
    if (share > 0) placed.set(id, share);
  }
  return placed;
}

/** The others go where goods are worth the most trouble, evenly spread. */
export function distributeIdleMerchants(
  idle: number,
  question: Pick<
    TradeSurvey,
    'nations' | 'res' | 'demand' | 'supply' | 'tick' | 'taxPolicies' | 'tradeConfig' | 'organizations'
  >,
  placed: Placement,
): void {
  const { nations, res, demand, supply, tick, taxPolicies, tradeConfig, organizations } = question;
  // Goods are valued at their base price here, not at the survey's local price, and without the
  // player's trade preferences, which then count as 1.
  const goods = readHomeGoods(FOREIGN_TRADEABLE, {
    getLocalPrice: getResourceBasePrice,
    res,
    demand,
    supply,
    taxPolicies,
  });
  const ranked: { id: string; score: number }[] = [];
  for (const partner of nations.values()) {
    if (partner.isRebelNation || !isAlive(partner) || partner.relation === undefined) continue;
    const pair = askPartner(partner, tick, tradeConfig, organizations);
    pair.leastScore = 0;
    for (const good of goods) {
      askFor(good, pair);
      // The scorers return null unless they beat leastScore, so it climbs to the partner's best
      // score while weaker goods drop out early.
      pair.leastScore = scoreImportOpportunity(pair)?.score ?? pair.leastScore;
      pair.leastScore = scoreExportOpportunity(pair)?.score ?? pair.leastScore;
    }
    if (pair.leastScore > 0) ranked.push({ id: partner.id, score: pair.leastScore });
  }
  const chosen = topByScore(ranked, Math.max(1, tradeConfig.maxPartnersPerTick));
  for (const [index, { id }] of chosen.entries()) {
    // The first partners take the remainder: 11 idle merchants over 4 partners become 3, 3, 3 and
    // 2. With nobody chosen the loop doesn't run, so nothing is divided by zero.
    const count = Math.floor(idle / chosen.length) + (index < idle % chosen.length ? 1 : 0);
    // Added to the merchants the player already has there, not put in their place.
    if (count > 0) placed.set(id, (placed.get(id) ?? 0) + count);
  }
}

/** What the merchants know of the day when they look for trades. */
interface TradeSurvey extends HomeMarket {
  nations: ReadonlyMap<string, Nation>;
  tick: number;
  tradeConfig: MerchantTradeConfig;
  merchants: number;
  assignments: Readonly<Record<string, number>>;
  merchantTradePreferences?: MerchantState['merchantTradePreferences'];
  /**
   * Null lets every tradeable good through.
   */
  potentialResources: ReadonlySet<ResourceId> | null;
  organizations: readonly Organization[];
}

/** Places the merchants and looks at the next slice of their partners. */
export function refreshOpportunities(survey: TradeSurvey): void {
  const { tradeConfig, merchants, nations, tick } = survey;
  const assigned = tradeConfig.enableMerchantAssignments
    ? allocateAssignedMerchants(survey.assignments, nations, merchants, tick)
    : new Map<string, number>();
  const placed: Placement = new Map(assigned);
  const explicitTotal = [...assigned.values()].reduce((sum, count) => sum + count, 0);
  const idle = Math.max(0, merchants - explicitTotal);
  if (idle > 0) distributeIdleMerchants(idle, survey, placed);

  const batches: PartnerBatch[] = [];
  for (const [nationId, count] of placed) {
    // Whatever the player didn't assign counts as idle, also where both kinds share a nation.
    const explicitCount = assigned.get(nationId) ?? 0;
    batches.push({ nationId, count, batches: Math.max(1, count), explicitCount, idleCount: count - explicitCount });
  }
  const cache = merchantTradeCache;
  const signature = batches
    .map(({ nationId }) => nationId)
    .sort()
    .join(',');
  // Slices go by place in the list of partners, so a changed set of partners drops all findings
  // and starts again at the first slice.
  if (signature !== cache.partnerSignature) {
    cache.partnerOpportunities.clear();
    cache.currentSliceIndex = 0;
  }
  const slices = tradeConfig.partnerSliceCount || 2;
  const slice = cache.currentSliceIndex % slices;
  // Rounded up, so late slices can be short or empty: 25 partners in 10 slices give eight of 3,
  // one of 1 and one of none.
  const size = Math.ceil(batches.length / slices);
  cache.currentSliceIndex = (slice + 1) % slices;
  // The index returns to 0 while the last slice is being handled, which ends the cycle.
  if (cache.currentSliceIndex === 0) cache.lastFullCycleComplete = tick;
  const { potentialResources } = survey;
  const goods = readHomeGoods(
    FOREIGN_TRADEABLE.filter((id) => potentialResources?.has(id) ?? true),
    survey,
  );
  for (const batch of batches.slice(slice * size, (slice + 1) * size)) {
    cache.partnerOpportunities.set(batch.nationId, scorePartner(survey, goods, batch));
  }
  for (const id of cache.partnerOpportunities.keys()) if (!placed.has(id)) cache.partnerOpportunities.delete(id);

  // Partners outside today's slice compete with the scores from their own last turn.
  cache.topOpportunities = [...cache.partnerOpportunities.values()]
    .flat()
    .sort((one, other) => other.candidate.score - one.candidate.score)
    .slice(0, tradeConfig.maxGlobalTradeOpportunities || 15);
  cache.totalMerchants = batches.reduce((sum, { count }) => sum + count, 0);
  cache.lastRefreshTick = tick;
  cache.partnerSignature = signature;
}

interface Candidate {
  good: HomeGood;
  score: number;
}

function scorePartner(survey: TradeSurvey, goods: readonly HomeGood[], batch: PartnerBatch): CachedTradeOpportunity[] {
  const { nations, tick, tradeConfig, organizations } = survey;
  const partner = nations.get(batch.nationId);
  // The empty list is stored as well, and so replaces offers found before the war.
  if (!partner || !isAlive(partner) || isPartnerAtWar(partner)) return [];
  // Whoever breaks a peace is shut out of the other's harbours for a while.
  if ((partner.tradeBlockadeUntil ?? 0) > tick) return [];
  const ofBloc = isInSameBloc(partner, organizations) ? ORGANIZATION_EFFECTS.economic_bloc.tradeEfficiency : 0;
  const ofTreaties = aggregateTreatyEffects(partner, tick).tradeEfficiencyBonus;
  // The larger bonus counts, not the sum: 0.2 from the bloc and 0.1 from treaties give 1.2. The
  // result never falls below 1.
  const tradeEfficiencyMultiplier = 1 + Math.max(0, ofBloc ?? 0, ofTreaties);
  const question = askPartner(partner, tick, tradeConfig, organizations);
  // A new question starts with multiplier 1 and the peaceful mode, so both must be set before
  // anything is scored.
  question.tradeEfficiencyMultiplier = tradeEfficiencyMultiplier;
  question.routeMode = getNationRouteMode(survey.merchantTradePreferences, partner.id);
  let imports: Candidate[] = [];
  let exports: Candidate[] = [];
  const differences: Candidate[] = [];
  for (const good of goods) {
    const { localPrice: local, need, surplus } = good;
    askFor(good, question);
    const { foreignPrice, tariffShare } = question;
    let importGap = 0;
    let exportGap = 0;
    if (foreignPrice > 0) {
      // At a foreign price of 2, a tariff of 0.5 and a share of 0.5 the good lands at 2.5; a local
      // price of 3 then leaves a gap of 0.2.
      const landed = foreignPrice * (1 + takeShare(good.importTariff, tariffShare));
      const cost = local * (1 + good.taxRate + takeShare(good.exportTariff, tariffShare));
      if (local > landed) importGap = (local - landed) / Math.max(0.1, landed);
      if (foreignPrice > cost) exportGap = (foreignPrice - cost) / Math.max(0.1, cost);
      const gap = Math.abs(local - foreignPrice) / Math.max(0.0001, local);
      if (gap > 0) differences.push({ good, score: gap });
    }
    // Need alone is enough, even for a good the partner doesn't trade; its foreign price of 0
    // makes the scorer return null later. A good can enter both lists.
    if (need > 0.01 || importGap > 0.05) imports.push({ good, score: Math.max(need, importGap) });
    if (surplus > 0.01 || exportGap > 0.05) exports.push({ good, score: Math.max(surplus, exportGap) });
  }
  const most = tradeConfig.maxResourcesScoredPerPartner;
  // When nothing stands out either way, the goods whose prices differ most, at least six if there
  // are so many, are tried in both directions, and the scorers decide by margin.
  if (imports.length === 0 && exports.length === 0) {
    imports = topByScore(differences, Math.max(6, most));
    exports = imports;
  } else {
    imports = topByScore(imports, most);
    exports = topByScore(exports, most);
  }
  const score = (list: readonly Candidate[], scoreOpportunity: typeof scoreImportOpportunity) =>
    list.map(({ good }) => {
      // The question is one shared record that still holds the last good asked for, so each good
      // must be set again right before it is scored.
      askFor(good, question);
      return scoreOpportunity(question);
    });
  return [...score(imports, scoreImportOpportunity), ...score(exports, scoreExportOpportunity)]
    .filter((candidate) => candidate !== null)
    .map((candidate) => ({
      ...batch,
      partnerId: partner.id,
      partnerName: partner.name,
      candidate,
      tradeEfficiencyMultiplier,
    }));
}
