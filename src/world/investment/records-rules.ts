/*
 * Makes, groups and judges investment records, and holds the figures that these judgements use.
 * New records come from the two create functions, and the merge and consolidate functions then
 * join operating records that share a group key. Treaty, bloc and vassal tests form the common
 * base of the profit tax and of the permission to invest. The functions return new values and
 * leave the records they are given unchanged; the one piece of shared state is the last id stamp.
 * Days are plain numbers that the caller passes in.
 */
import { BUILDINGS, getBuilding } from '../../content/buildings';
import { debugLog } from '../../content/debug';
import type { BuildingCategory, BuildingDefinition, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { now } from '../../platform/clock';
import { VASSAL_TYPE_CONFIGS } from '../diplomacy/config';
import { getOrganizationMembers } from '../diplomacy/organizations';
import type {
  ForeignInvestment,
  ForeignInvestmentPolicy,
  InvestmentStrategy,
  Nation,
  Organization,
  OverseasInvestment,
  Treaty,
  TreatyType,
} from '../records';

// Capital crosses borders both ways: strata of the player own buildings abroad (overseas investments),
// and nations own buildings in the player's country (foreign investments). One record is a group of identical buildings.

export const OVERSEAS_INVESTMENT_CONFIGS = {
  limits: {
    /** Share of the host's GDP that the player's strata may hold there. */
    maxInvestmentRatio: 0.2,
    minRelationForInvestment: 30,
    /** Days that a nation waits between two investments in the player's country. */
    investmentCooldown: 15,
  },
  config: {
    /** Share of the value of goods that are moved between the two countries. */
    transportCostRate: 0.15,
  },
} as const;

export type InvestmentRelation = 'colony' | 'vassal' | 'treaty';

/**
 * The permission check below looks up `vassal` or `treaty` only; `colony` applies when a caller
 * asks for that relation in `getInvestableBuildings`.
 */
export const OVERSEAS_BUILDING_CATEGORIES: Readonly<Record<InvestmentRelation, readonly BuildingCategory[]>> = {
  colony: ['gather'],
  vassal: ['gather', 'industry'],
  treaty: ['gather', 'industry'],
};

export const INVESTMENT_STRATEGIES: Readonly<
  Record<InvestmentStrategy, { id: InvestmentStrategy; name: string; desc: string }>
> = {
  PROFIT_MAX: {
    id: 'PROFIT_MAX',
    name: '利润优先',
    desc: '自动选择成本最低的原料来源和售价最高的销售去向，以最大化利润。',
  },
  RESOURCE_EXTRACTION: {
    id: 'RESOURCE_EXTRACTION',
    name: '资源掠夺',
    desc: '优先将产出运回国内，无论当地价格是否更高。原料倾向于当地采购以降低成本。',
  },
  MARKET_DUMPING: {
    id: 'MARKET_DUMPING',
    name: '市场倾销',
    desc: '优先使用国内原料（去库存），产出优先在当地销售以占据市场。',
  },
};

export interface ForeignInvestmentPolicyDefinition {
  taxRate: number;
  /** Points a month. */
  relationImpact: number;
  /** Below 1: the chance that an investor who would come does come. */
  investmentMultiplier: number;
  label: string;
  description: string;
  color: string;
}

export const FOREIGN_INVESTMENT_POLICIES: Readonly<Record<ForeignInvestmentPolicy, ForeignInvestmentPolicyDefinition>> =
  {
    preferential: {
      taxRate: 0.05,
      relationImpact: 2,
      investmentMultiplier: 1.5,
      label: '优惠税率',
      description: '降低税率吸引外资，改善与投资国关系',
      color: 'green',
    },
    normal: {
      taxRate: 0.1,
      relationImpact: 0,
      investmentMultiplier: 1,
      label: '正常税率',
      description: '默认税率档位，无额外外交影响',
      color: 'gray',
    },
    increased_tax: {
      taxRate: 0.25,
      relationImpact: -5,
      investmentMultiplier: 0.5,
      label: '加税',
      description: '提高税收收入，但会恶化与投资国关系',
      color: 'yellow',
    },
    heavy_tax: {
      taxRate: 0.5,
      relationImpact: -15,
      investmentMultiplier: 0.1,
      label: '重税',
      description: '大幅提高税收，严重恶化外交关系并抑制外资',
      color: 'red',
    },
  };

export type ForeignInvestmentPolicyOverrides = Readonly<Record<string, string>>;

/** The policy toward a nation: its own, else the one for all. */
export function getForeignInvestmentPolicy(
  nationId: string,
  globalPolicy: string,
  overrides: ForeignInvestmentPolicyOverrides = {},
): ForeignInvestmentPolicyDefinition {
  // The own-property test keeps an id such as `constructor` from picking up an inherited member of
  // the object.
  const own = Object.hasOwn(overrides, nationId) ? overrides[nationId] : undefined;
  // An override that names no known policy is passed over like a missing one, so the global policy
  // gets its turn, and `normal` is the last resort.
  for (const policy of [own, globalPolicy]) {
    if (policy && Object.hasOwn(FOREIGN_INVESTMENT_POLICIES, policy)) {
      return FOREIGN_INVESTMENT_POLICIES[policy as ForeignInvestmentPolicy];
    }
  }
  return FOREIGN_INVESTMENT_POLICIES.normal;
}

// --- Records ---

type Investment = OverseasInvestment | ForeignInvestment;

/**
 * Shared by both kinds of record, so no two ids made in one run of the module have the same stamp.
 */
let lastStamp = 0;

/** Ids carry the time of their making. Where the clock stands still, the next one is a moment later. */
function createId(prefix: string, nationId: string, buildingId: string): string {
  // With the clock at 1000 for two calls, the stamps are 1000 and 1001. A clock that is set back
  // cannot repeat a stamp either, since the last one plus 1 then wins.
  lastStamp = Math.max(now(), lastStamp + 1);
  return `${prefix}_${nationId}_${buildingId}_${lastStamp}`;
}

/**
 * What is left out falls back in `createOverseasInvestment`: stratum `capitalist`, strategy
 * `PROFIT_MAX`, amount 0.
 */
export interface OverseasInvestmentPlan {
  buildingId: string;
  targetNationId: string;
  ownerStratum?: StratumId;
  investmentAmount?: number;
  strategy?: InvestmentStrategy;
}

/**
 * An unknown building gives null, so callers must test the result before using it. The day and the
 * operating figures start at 0, because the plan carries neither a date nor any results.
 */
export function createOverseasInvestment(plan: OverseasInvestmentPlan): OverseasInvestment | null {
  const building = getBuilding(plan.buildingId);
  if (!building) {
    debugLog('overseas', `[海外投资] 无效的建筑ID: ${plan.buildingId}`);
    return null;
  }
  return {
    id: createId('oi', plan.targetNationId, building.id),
    buildingId: building.id,
    targetNationId: plan.targetNationId,
    ownerStratum: plan.ownerStratum || 'capitalist',
    strategy: plan.strategy || 'PROFIT_MAX',
    investmentAmount: plan.investmentAmount ?? 0,
    count: 1,
    createdDay: 0,
    operatingData: {
      outputValue: 0,
      inputCost: 0,
      wageCost: 0,
      profit: 0,
      laborShortage: 0,
      supplyShortage: false,
      frozenProfit: 0,
    },
    status: 'operating',
  };
}

export interface ForeignInvestmentPlan {
  buildingId: string;
  ownerNationId: string;
  investorStratum?: StratumId;
  strategy?: InvestmentStrategy;
}

/** Who creates one adds what was paid, the day, and how it is run. */
export function createForeignInvestment(plan: ForeignInvestmentPlan): ForeignInvestment | null {
  const building = getBuilding(plan.buildingId);
  if (!building) {
    debugLog('overseas', `[外资] 无效的建筑ID: ${plan.buildingId}`);
    return null;
  }
  // These figures are a first estimate at base prices, without wages: an output worth 10 and an
  // input worth 4 start with a daily profit of 6.
  const outputValue = sumValues(building.output, getResourceBasePrice);
  const inputCost = sumValues(building.input, getResourceBasePrice);
  const profit = outputValue - inputCost;
  return {
    id: createId('fi', plan.ownerNationId, building.id),
    buildingId: building.id,
    ownerNationId: plan.ownerNationId,
    investorStratum: plan.investorStratum || 'capitalist',
    strategy: plan.strategy || 'PROFIT_MAX',
    investmentAmount: 0,
    count: 1,
    createdDay: 0,
    dailyProfit: profit,
    jobsProvided: sumValues(building.jobs),
    operatingData: { outputValue, inputCost, wageCost: 0, profit },
    status: 'operating',
  };
}

/** The sum of a table's figures, each weighed. */
export function sumValues<K extends string>(
  amounts: Readonly<Partial<Record<K, number>>> | undefined,
  weigh: (key: K) => number = () => 1,
): number {
  let sum = 0;
  // A loop over `undefined` runs no turns, so a building without inputs, outputs or jobs sums to
  // 0.
  for (const key in amounts) sum += (amounts[key] ?? 0) * weigh(key);
  return sum;
}

/**
 * A missing count and a count of 0 both stand for one building, so a record never weighs nothing
 * in a sum.
 */
export function getInvestmentCount({ count }: Investment): number {
  return count || 1;
}

/**
 * A plain farm gives `dawn_tribe::farm::capitalist::PROFIT_MAX`, and at upgrade level 1 the same
 * with `::1` at the end. The defaults are written out so that a record without a stratum or
 * strategy joins those that name them. Status is not part of the key; the grouping functions test
 * it themselves.
 */
function joinKey(nationId: string, stratum: string, { buildingId, strategy, upgradeLevel }: Investment): string {
  const key = `${nationId}::${buildingId}::${stratum || 'capitalist'}::${strategy || 'PROFIT_MAX'}`;
  // Upgraded buildings earn differently, so they stay apart from plain ones.
  return upgradeLevel ? `${key}::${upgradeLevel}` : key;
}

/** Records with the same key are held as one. */
export function getOverseasInvestmentGroupKey(investment: OverseasInvestment | null | undefined): string {
  return investment ? joinKey(investment.targetNationId, investment.ownerStratum, investment) : '';
}

export function getForeignInvestmentGroupKey(investment: ForeignInvestment | null | undefined): string {
  return investment ? joinKey(investment.ownerNationId, investment.investorStratum, investment) : '';
}

/**
 * Returns a new record that keeps the id and the other fields of `record`. Counts and amounts are
 * added and the earlier day wins: a group of 2 from day 9 and a single building from day 7 become
 * 3 from day 7.
 */
function addBuildings<T extends Investment>(record: T, more: T): T {
  return {
    ...record,
    count: getInvestmentCount(record) + getInvestmentCount(more),
    investmentAmount: (record.investmentAmount ?? 0) + (more.investmentAmount ?? 0),
    createdDay: Math.min(record.createdDay ?? more.createdDay ?? 0, more.createdDay ?? 0),
    operatingData: record.operatingData ?? more.operatingData,
  };
}

/**
 * Joins operating records by key in one pass. A `Map` keeps the order of insertion, so groups
 * stand where their first member stood relative to each other, and records of any other status
 * follow in their old order. Empty entries are dropped.
 */
function consolidate<T extends Investment>(list: T[], getKey: (investment: T) => string): T[] {
  // Written as a negation so that a missing list also ends here. Nothing can be joined with fewer
  // than two entries, and the caller gets the same array back.
  if (!(list?.length > 1)) return list;
  const groups = new Map<string, T>();
  const others: T[] = [];
  for (const investment of list) {
    if (investment?.status === 'operating') {
      const key = getKey(investment);
      const group = groups.get(key);
      // The first record of a group goes in as it is, so one that finds no partner remains the
      // same object.
      groups.set(key, group ? addBuildings(group, investment) : investment);
    } else if (investment) {
      others.push(investment);
    }
  }
  return [...groups.values(), ...others];
}

export function consolidateOverseasInvestments(list: OverseasInvestment[]): OverseasInvestment[] {
  return consolidate(list, getOverseasInvestmentGroupKey);
}

export function consolidateForeignInvestments(list: ForeignInvestment[]): ForeignInvestment[] {
  return consolidate(list, getForeignInvestmentGroupKey);
}

/**
 * Adds one investment to a list that it leaves unchanged. At most one entry is replaced, so a list
 * that already holds duplicates needs `consolidate` to join them.
 */
function merge<T extends Investment>(
  list: readonly T[],
  investment: T | null | undefined,
  getKey: (investment: T) => string,
): T[] {
  if (!investment) return list as T[];
  const key = getKey(investment);
  const index = list.findIndex((entry) => entry.status === 'operating' && getKey(entry) === key);
  // Without a match the index is -1, the entry is `undefined`, and the investment is appended.
  // With a match, `with` copies the array and replaces that one place.
  const group = list[index];
  return group ? list.with(index, addBuildings(group, investment)) : [...list, investment];
}

export function mergeOverseasInvestments(
  list: readonly OverseasInvestment[],
  investment: OverseasInvestment | null | undefined,
): OverseasInvestment[] {
  return merge(list, investment, getOverseasInvestmentGroupKey);
}

export function mergeForeignInvestments(
  list: readonly ForeignInvestment[],
  investment: ForeignInvestment | null | undefined,
): ForeignInvestment[] {
  return merge(list, investment, getForeignInvestmentGroupKey);
}

// --- What a nation is to the player as an investor or a host ---

type MaybeNation = Partial<Nation> | null | undefined;
type Organizations = readonly Organization[] | null | undefined;

/**
 * Kept in lower case, because a status is lowered before it is looked up: `Cancelled` matches too.
 */
const ENDED_TREATY = new Set(['expired', 'terminated', 'cancelled']);

/**
 * The end day itself no longer counts: with `endDay` 10 the treaty holds on day 9 and not on day
 * 10. Without a finite end day it runs on until its status ends it. Only an explicit `withPlayer:
 * false` excludes it, so a missing flag means the player is a party.
 */
function isTreatyActive(treaty: Treaty | undefined, day: number): boolean {
  if (!treaty || treaty.withPlayer === false) return false;
  if (typeof treaty.endDay === 'number' && Number.isFinite(treaty.endDay) && treaty.endDay <= day) return false;
  return !ENDED_TREATY.has(String(treaty.status ?? '').toLowerCase());
}

/** Old records keep their treaties by type in place of a list. */
export function hasActiveTreaty(nation: MaybeNation, type: TreatyType, day = 0): boolean {
  // Read as `unknown`, since the declared type covers only one of the two shapes that are accepted
  // here.
  const treaties: unknown = nation?.treaties;
  if (Array.isArray(treaties)) {
    // One active treaty of the type is enough; an ended one beside it does no harm.
    return treaties.some((treaty: Treaty | undefined) => treaty?.type === type && isTreatyActive(treaty, day));
  }
  if (typeof treaties !== 'object' || treaties === null || !Object.hasOwn(treaties, type)) return false;
  return isTreatyActive((treaties as Record<string, Treaty>)[type], day);
}

/**
 * Accepts the number 0 and the text `0` as well as `player`.
 */
const isPlayer = (id: unknown): boolean => String(id) === 'player' || String(id) === '0';

/** Whether the nation and the player belong to one economic bloc. */
export function isInSameBloc(nation: MaybeNation, organizations: Organizations): boolean {
  if (!nation || !organizations) return false;
  return organizations.some((organization) => {
    if (organization?.type !== 'economic_bloc' || organization.isActive === false) return false;
    const members = getOrganizationMembers(organization);
    // The player also belongs by founding or leading the bloc, even when the member list lacks
    // them. The nation has no such second way and must be in the list.
    const hasPlayer = members.some(isPlayer) || isPlayer(organization.founderId) || isPlayer(organization.leaderId);
    return hasPlayer && members.some((id) => String(id) === String(nation.id));
  });
}

export function isPlayerVassal(nation: MaybeNation): boolean {
  return nation?.vassalOf === 'player';
}

/**
 * Undefined for a nation without a vassal type and for a type that the table does not hold, so
 * callers read the result with `?.` and a default.
 */
export function getVassalConfig({ vassalType }: Partial<Nation>) {
  return vassalType && Object.hasOwn(VASSAL_TYPE_CONFIGS, vassalType) ? VASSAL_TYPE_CONFIGS[vassalType] : undefined;
}

/** The tax on profits that leave the host, by what the two countries are to each other. */
export const PROFIT_TAX_RATES = { VASSAL: 0.25, ECONOMIC_BLOC: 0.1, TREATY: 0.25, DEFAULT: 0.6 } as const;

export type ProfitTaxSource = keyof typeof PROFIT_TAX_RATES;

export interface ProfitTax {
  rate: number;
  source: ProfitTaxSource;
  isVassal: boolean;
  inBloc: boolean;
  hasTreaty: boolean;
  /** Everything that applies; the lowest counts. */
  allRates: { source: ProfitTaxSource; rate: number }[];
}

export interface ProfitTaxQuestion {
  nation: MaybeNation;
  organizations?: Organizations;
  daysElapsed?: number;
  /** Outbound: the player's capital in the nation; inbound: the nation's in the player's country. */
  direction?: 'outbound' | 'inbound';
}

/**
 * Gathers each rate that the ties between the two countries allow and takes the lowest. A vassal
 * with an exemption of 0.1 and a pact has 0.225 and 0.25, so the source is `VASSAL`; a common bloc
 * would lower it to 0.1. The flags report the ties whether or not they decided the rate.
 */
export function getForeignInvestmentTaxRate(question: ProfitTaxQuestion): ProfitTax {
  const { nation, organizations, daysElapsed = 0, direction = 'outbound' } = question;
  const allRates: ProfitTax['allRates'] = [];
  // The direction turns the question round: outbound, the nation must be the player's vassal;
  // inbound, the player must be among the nation's vassals.
  const isVassal = direction === 'outbound' ? isPlayerVassal(nation) : Boolean(nation?.vassals?.includes('player'));
  const inBloc = isInSameBloc(nation, organizations);
  const hasTreaty = hasActiveTreaty(nation, 'investment_pact', daysElapsed);
  if (nation && isVassal) {
    const exemption = getVassalConfig(nation)?.economicPrivileges?.profitTaxExemption ?? 0;
    // The exemption is a fraction of the tax, not of the profit: 0.1 turns 0.25 into 0.225.
    // Without one the full rate stands.
    allRates.push({ source: 'VASSAL', rate: PROFIT_TAX_RATES.VASSAL * (1 - exemption) });
  }
  if (inBloc) allRates.push({ source: 'ECONOMIC_BLOC', rate: PROFIT_TAX_RATES.ECONOMIC_BLOC });
  if (hasTreaty) allRates.push({ source: 'TREATY', rate: PROFIT_TAX_RATES.TREATY });
  // The default is a starting point and is not listed in `allRates`, which stays empty for a
  // stranger. The comparison is strict, so on a tie the earlier entry stays: a vassal without an
  // exemption who also has a pact is reported as `VASSAL`.
  let best: ProfitTax['allRates'][number] = { source: 'DEFAULT', rate: PROFIT_TAX_RATES.DEFAULT };
  for (const entry of allRates) if (entry.rate < best.rate) best = entry;
  return { source: best.source, rate: best.rate, isVassal, inBloc, hasTreaty, allRates };
}

// --- What may be invested in ---

/** Whether a building gives work to others than its owners. */
export function hiresWorkers({ jobs, owner }: BuildingDefinition): boolean {
  // Positions of the owner's own stratum do not count, so a building run by its owners alone gives
  // false, as does one without jobs.
  for (const role in jobs) if (role !== owner && (jobs[role as StratumId] ?? 0) > 0) return true;
  return false;
}

/**
 * Lists the buildings that a relation opens, up to the given epoch. Those without an owner, or
 * that employ nobody but their owners, are left out. With `techs` null the technology is not
 * tested at all, while an empty list excludes each building that requires one.
 */
export function getInvestableBuildings(
  relation: InvestmentRelation = 'treaty',
  ownerStratum: StratumId | null = null,
  epoch = 0,
  techs: readonly string[] | null = null,
): BuildingDefinition[] {
  const categories = OVERSEAS_BUILDING_CATEGORIES[relation];
  return BUILDINGS.filter((building) => {
    const { cat, owner, requiresTech } = building;
    if (!categories.includes(cat) || building.epoch > epoch || !owner) return false;
    if (techs && requiresTech && !techs.includes(requiresTech)) return false;
    return hiresWorkers(building) && (!ownerStratum || owner === ownerStratum);
  });
}

export function getInvestmentsInNation(
  investments: readonly OverseasInvestment[] = [],
  nationId: string,
): OverseasInvestment[] {
  // Suspended and nationalised investments are left out, so they use up none of the limit that
  // `canEstablishOverseasInvestment` tests.
  return investments.filter(({ targetNationId, status }) => targetNationId === nationId && status === 'operating');
}

export type InvestmentPermission = { canInvest: true; reason?: undefined } | { canInvest: false; reason: string };

/** Whether the player may found an investment, with the reason that stands against it. */
export function canEstablishOverseasInvestment(
  nation: Partial<Nation>,
  buildingId: string,
  _ownerStratum: string,
  investments: readonly OverseasInvestment[] = [],
  organizations: Organizations = [],
  day = 0,
): InvestmentPermission {
  const refuse = (reason: string): InvestmentPermission => ({ canInvest: false, reason });
  const isVassal = isPlayerVassal(nation);
  // Any one of the three ties is enough. This comes before the building is looked at, so a
  // stranger gets this reason even for an invalid building.
  if (!isVassal && !hasActiveTreaty(nation, 'investment_pact', day) && !isInSameBloc(nation, organizations)) {
    return refuse('未签署投资协议，不允许建立任何海外资产');
  }
  const building = getBuilding(buildingId);
  if (!building) return refuse('无效的建筑类型');
  if (!OVERSEAS_BUILDING_CATEGORIES[isVassal ? 'vassal' : 'treaty'].includes(building.cat)) {
    return refuse(`此建筑类型(${building.cat})不允许在海外投资`);
  }
  const { maxInvestmentRatio, minRelationForInvestment } = OVERSEAS_INVESTMENT_CONFIGS.limits;
  const { gdp, wealth, relation = 50 } = nation;
  // A GDP of 0 is a valid figure and is kept, which makes the limit 0 and refuses everything.
  // Wealth is used only when GDP is missing or not finite, and a wealth of 0 or none becomes 1000.
  const size = gdp !== undefined && Number.isFinite(gdp) ? gdp : wealth || 1000;
  const invested = getInvestmentsInNation(investments, nation.id ?? '').reduce(
    (sum, { investmentAmount }) => sum + (investmentAmount ?? 0),
    0,
  );
  // Weighs what is already invested; the price of the new building is not passed in. With a GDP of
  // 1000 the limit is 200: 199 invested still passes, 200 does not.
  if (invested >= size * maxInvestmentRatio) return refuse('已达到该国最大投资额度');
  // A relation of exactly 30 passes. A nation without a figure was given 50 above and passes as
  // well.
  if (relation < minRelationForInvestment) return refuse('与目标国家关系过差');
  return { canInvest: true };
}
