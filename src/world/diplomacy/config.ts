/*
 * Holds the tables for treaties, organizations and vassals, with a few pure functions that turn
 * them into durations, costs and averages. The tables are keyed by id, and the functions that
 * accept a plain string go through readOwn, so an unknown id ends in a default or a lock instead
 * of an error. Treaty costs rest on one weighted sum of both countries' wealth. Nothing here
 * changes state, and the results depend on the arguments and the tables alone.
 */
import type { ResourceId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type {
  ControlMeasureId,
  GovernancePolicy,
  LaborPolicy,
  OrganizationType,
  SocialClass,
  SocialStructure,
  TreatyType,
  VassalMilitaryPolicy,
  VassalTradePolicy,
  VassalType,
} from '../records';

// The one source of what diplomacy costs, how long it lasts and from which era on it exists.
// Money is silver, rates are fractions, durations are days.

interface EraUnlock {
  /**
   * The era itself is included: a feature with 3 is open in era 3.
   */
  minEra: number;
  name: string;
}

/** From which era of the player on a feature exists. A key that isn't listed stays locked. */
export const DIPLOMACY_ERA_UNLOCK = {
  treaties: {
    peace_treaty: { minEra: 1, name: '和平条约' },
    non_aggression: { minEra: 2, name: '互不侵犯条约' },
    trade_agreement: { minEra: 2, name: '贸易协定' },
    free_trade: { minEra: 4, name: '自由贸易协定' },
    investment_pact: { minEra: 4, name: '投资协议' },
    open_market: { minEra: 2, name: '开放市场' },
    academic_exchange: { minEra: 3, name: '学术交流' },
    defensive_pact: { minEra: 3, name: '共同防御' },
  },
  sovereignty: {
    vassal: { minEra: 3, name: '附庸国' },
  },
  organizations: {
    military_alliance: { minEra: 3, name: '军事联盟' },
    economic_bloc: { minEra: 5, name: '经济共同体' },
  },
  economy: {
    merchant_stationing: { minEra: 3, name: '商人驻留' },
    overseas_building: { minEra: 4, name: '海外建筑' },
    price_convergence: { minEra: 6, name: '市场价格联动' },
    multi_round_negotiation: { minEra: 2, name: '多轮谈判' },
  },
  migration: {
    economic_migration: { minEra: 3, name: '经济移民' },
    war_refugees: { minEra: 2, name: '战争难民' },
    political_exile: { minEra: 4, name: '政治流亡' },
  },
} as const satisfies Record<string, Record<string, EraUnlock>>;

/** The entry of a feature; ids from saves and payloads are looked up here too, so own keys only. */
export function findDiplomacyUnlock(group: string, key: string): EraUnlock | undefined {
  // Two lookups in a row, group and then key. The two kinds that found an organization are listed
  // under organizations, so asking for them under treaties finds nothing.
  const entries = readOwn<Record<string, EraUnlock>>(DIPLOMACY_ERA_UNLOCK, group);
  return entries && readOwn(entries, key);
}

/**
 * An unknown group or key gives false in any era, so a misspelled id shows up as a feature that
 * stays locked.
 */
export function isDiplomacyUnlocked(group: string, key: string, era: number): boolean {
  const entry = findDiplomacyUnlock(group, key);
  return entry !== undefined && era >= entry.minEra;
}

// --- Treaties ---

/** `minRelation` is the hard gate of a negotiation. */
export const TREATY_CONFIGS = {
  peace_treaty: { baseDuration: 365, minRelation: 0 },
  non_aggression: { baseDuration: 365, minRelation: 40 },
  trade_agreement: { baseDuration: 365, minRelation: 45 },
  free_trade: { baseDuration: 1095, minRelation: 60 },
  investment_pact: { baseDuration: 730, minRelation: 55 },
  open_market: { baseDuration: 730, minRelation: 70 },
  academic_exchange: { baseDuration: 730, minRelation: 65 },
  defensive_pact: { baseDuration: 1095, minRelation: 70 },
  military_alliance: { baseDuration: 1825, minRelation: 80 },
  economic_bloc: { baseDuration: 3650, minRelation: 75 },
} as const satisfies Record<TreatyType, { baseDuration: number; minRelation: number }>;

/** The short labels; the names of `DIPLOMACY_ERA_UNLOCK` are the longer ones. */
export const TREATY_TYPE_LABELS = {
  peace_treaty: '和平条约',
  non_aggression: '互不侵犯',
  trade_agreement: '贸易协定',
  free_trade: '自由贸易',
  investment_pact: '投资协议',
  open_market: '开放市场',
  academic_exchange: '学术交流',
  defensive_pact: '共同防御',
  military_alliance: '军事同盟',
  economic_bloc: '经济共同体',
} as const satisfies Record<TreatyType, string>;

/**
 * The signing share is charged by calculateTreatySigningCost; the two maintenance figures are
 * added together by getTreatyDailyMaintenance. A type without a row costs nothing in either.
 */
interface TreatyCost {
  /** Share of the two countries' wealth, paid once. */
  signingCostRate: number;
  /** Silver a day. */
  baseMaintenance: number;
  /** Share of the two countries' wealth a day. */
  dailyMaintenance: number;
}

/** The two kinds that found an organization cost nothing here: the organization has its own fees. */
export const TREATY_COSTS: Readonly<Partial<Record<TreatyType, TreatyCost>>> = {
  peace_treaty: { signingCostRate: 0.02, baseMaintenance: 0, dailyMaintenance: 0 },
  non_aggression: { signingCostRate: 0.03, baseMaintenance: 50, dailyMaintenance: 0.000005 },
  trade_agreement: { signingCostRate: 0.08, baseMaintenance: 100, dailyMaintenance: 0.00001 },
  free_trade: { signingCostRate: 0.15, baseMaintenance: 200, dailyMaintenance: 0.000025 },
  investment_pact: { signingCostRate: 0.12, baseMaintenance: 150, dailyMaintenance: 0.000015 },
  open_market: { signingCostRate: 0.2, baseMaintenance: 300, dailyMaintenance: 0.00004 },
  academic_exchange: { signingCostRate: 0.05, baseMaintenance: 80, dailyMaintenance: 0.000008 },
  defensive_pact: { signingCostRate: 0.18, baseMaintenance: 300, dailyMaintenance: 0.00003 },
};

/** What the negotiation screen offers, in its order. */
export const NEGOTIABLE_TREATY_TYPES: readonly TreatyType[] = [
  'trade_agreement',
  'investment_pact',
  'open_market',
  'free_trade',
  'military_alliance',
  'economic_bloc',
];

export const NEGOTIATION_MAX_ROUNDS = 3;

/** Signing one of these opens the partner's market to the player's merchants. */
export const OPEN_MARKET_TREATY_TYPES: readonly TreatyType[] = ['open_market', 'trade_agreement', 'free_trade'];

/** Signing one of these keeps the partner from declaring war. */
export const PEACE_TREATY_TYPES: readonly TreatyType[] = ['peace_treaty', 'non_aggression'];

/** Days that a treaty lasts: half as long again for each era after the one that unlocks it. */
export function getTreatyDuration(type: string, era = 0): number {
  const config = readOwn<{ baseDuration: number }>(TREATY_CONFIGS, type);
  // An unknown type gets a year whatever the era, without the growth below.
  if (!config) return 365;
  // Military alliances and economic blocs have no entry among the treaties. They count from era 0
  // and therefore grow from era 1 on.
  const unlockEra = findDiplomacyUnlock('treaties', type)?.minEra ?? 0;
  // Free trade in era 6 is two eras past its unlock: 1095 × (1 + 0.5 × 2) = 2190. An era before
  // the unlock doesn't shorten the base duration.
  return Math.max(1, Math.floor(config.baseDuration * (1 + 0.5 * Math.max(0, era - unlockEra))));
}

/** The player's silver counts more than the partner's wealth. */
function sharedWealth(playerSilver: number, partnerWealth: number): number {
  // 100,000 silver and a partner's wealth of 50,000 give 60,000 + 20,000 = 80,000. A negative
  // amount counts as 0, so one side's debt can't lower the other's part.
  return 0.6 * Math.max(0, toFiniteNumber(playerSilver)) + 0.4 * Math.max(0, toFiniteNumber(partnerWealth));
}

/**
 * Takes a share of the weighted wealth, but at least a minimum that depends on the era. A type
 * without a cost row is free and skips the minimum too.
 */
export function calculateTreatySigningCost(type: string, playerSilver: number, partnerWealth: number, era = 1): number {
  const cost = readOwn<TreatyCost>(TREATY_COSTS, type);
  if (!cost) return 0;
  // The minimum doubles with each era: 500 in era 1, 1000 in era 2, 2000 in era 3. A trade
  // agreement over a shared wealth of 80,000 costs 6400, well above it.
  return Math.max(500 * 2 ** (era - 1), Math.floor(sharedWealth(playerSilver, partnerWealth) * cost.signingCostRate));
}

/** Silver a day. */
export function getTreatyDailyMaintenance(type: string, playerSilver = 0, partnerWealth = 0): number {
  const cost = readOwn<TreatyCost>(TREATY_COSTS, type);
  if (!cost) return 0;
  const { baseMaintenance, dailyMaintenance } = cost;
  // The cap follows the base, 300 million a day for an open market. The other branch serves a row
  // without a base; in the table that is the peace treaty, whose rate is 0 as well.
  const cap = baseMaintenance > 0 ? baseMaintenance * 1_000_000 : 200_000_000;
  // An open market between 1,000,000 silver and a wealth of 2,000,000 costs 300 + 1,400,000 ×
  // 0.00004 = 356 a day. Only the share is rounded down.
  return Math.min(cap, baseMaintenance + Math.floor(sharedWealth(playerSilver, partnerWealth) * dailyMaintenance));
}

/**
 * The eras are tested from the highest down, so the order of the lines matters: era 5 gives 35
 * points and 180 days, era 6 gives 50 and 365.
 */
export function getTreatyBreachPenalty(era: number): { relationPenalty: number; cooldownDays: number } {
  if (era >= 6) return { relationPenalty: 50, cooldownDays: 365 };
  if (era >= 4) return { relationPenalty: 35, cooldownDays: 180 };
  return { relationPenalty: 20, cooldownDays: 90 };
}

// --- Organizations ---

export interface OrganizationEffects {
  /**
   * The optional effects belong to one kind each, so code that reads them from either kind must
   * cope with undefined.
   */
  mutualDefense?: boolean;
  militaryBonus?: number;
  tariffDiscount?: number;
  tradeEfficiency?: number;
  relationBonus: number;
}

/**
 * The Record type demands a row for each organization type, so a new type doesn't compile until
 * its effects are given.
 */
export const ORGANIZATION_EFFECTS: Readonly<Record<OrganizationType, OrganizationEffects>> = {
  military_alliance: { mutualDefense: true, relationBonus: 5, militaryBonus: 0.1 },
  economic_bloc: { tariffDiscount: 0.3, relationBonus: 5, tradeEfficiency: 0.2 },
};

// --- Vassals ---

export const DEFAULT_VASSAL_STATUS = {
  vassalOf: null,
  vassalType: null,
  tributeRate: 0,
  independencePressure: 0,
} as const;

interface PolicyDefinition {
  /**
   * Repeats the key of the row in the policy tables; the two must be changed together.
   */
  id: string;
  name: string;
  description: string;
  /**
   * A factor, with 1 as the middle value. The tables range from 0.6 for autonomous governance to
   * 1.8 for slavery.
   */
  independenceGrowthMod: number;
  /**
   * Set only for slavery and looting. A policy without it names no era of its own.
   */
  minEra?: number;
}

interface LaborPolicyDefinition extends PolicyDefinition {
  /**
   * Share of the normal wage. It must not be 0, because getLaborWageMultiplier reads 0 as missing
   * and answers 1.
   */
  wageMultiplier: number;
  unrestPerDay: number;
  /**
   * Carries its own sign: slavery has -2 a day, which adds up to -60 over 30 days.
   */
  relationPerDay: number;
}

export const LABOR_POLICY_DEFINITIONS: Readonly<Record<LaborPolicy, LaborPolicyDefinition>> = {
  standard: {
    id: 'standard',
    name: '正常雇佣',
    description: '按当地生活成本支付正常工资',
    wageMultiplier: 1,
    unrestPerDay: 0,
    relationPerDay: 0,
    independenceGrowthMod: 1,
  },
  exploitation: {
    id: 'exploitation',
    name: '压榨剥削',
    description: '低于市场价的工资，劳动条件恶劣',
    wageMultiplier: 0.6,
    unrestPerDay: 0.05,
    relationPerDay: -0.5,
    independenceGrowthMod: 1.2,
  },
  slavery: {
    id: 'slavery',
    name: '强制劳动',
    description: '几乎无偿的强制劳动，极高独立风险',
    wageMultiplier: 0.3,
    unrestPerDay: 0.15,
    relationPerDay: -2,
    independenceGrowthMod: 1.8,
    minEra: 2,
  },
};

interface TradePolicyDefinition extends PolicyDefinition {
  /**
   * A signed fraction around 0, not a factor around 1: looting has -0.4 and dumping 0.2.
   */
  playerPriceMod: number;
  /**
   * Runs from 0, no discount, to 1, the whole tariff.
   */
  tariffDiscount: number;
  /**
   * Exports and imports are seen from the player's side: dumping makes the vassal buy the player's
   * surplus, looting draws goods out of the vassal.
   */
  forcedExports?: boolean;
  forcedImports?: boolean;
}

/** Old saves may carry the policy "monopoly": it has no row and counts as none. */
export const TRADE_POLICY_DEFINITIONS: Readonly<Record<Exclude<VassalTradePolicy, 'monopoly'>, TradePolicyDefinition>> =
  {
    free: {
      id: 'free',
      name: '自由贸易',
      description: '附庸可与任何国家贸易',
      playerPriceMod: 0,
      tariffDiscount: 0,
      independenceGrowthMod: 0.8,
    },
    preferential: {
      id: 'preferential',
      name: '优惠准入',
      description: '玩家商人享有优先贸易权',
      playerPriceMod: -0.1,
      tariffDiscount: 0.5,
      independenceGrowthMod: 1,
    },
    exclusive: {
      id: 'exclusive',
      name: '排他贸易',
      description: '附庸只能与玩家贸易',
      playerPriceMod: -0.25,
      tariffDiscount: 1,
      independenceGrowthMod: 1.3,
    },
    dumping: {
      id: 'dumping',
      name: '倾销市场',
      description: '强制附庸购买玩家过剩商品',
      playerPriceMod: 0.2,
      tariffDiscount: 1,
      independenceGrowthMod: 1.4,
      forcedExports: true,
    },
    looting: {
      id: 'looting',
      name: '资源掠夺',
      description: '以极低价格获取附庸资源',
      playerPriceMod: -0.4,
      tariffDiscount: 1,
      independenceGrowthMod: 1.6,
      forcedImports: true,
      minEra: 3,
    },
  };

interface GovernancePolicyDefinition extends PolicyDefinition {
  /**
   * This and the control cost are factors, with 1 in the row of the puppet government. Direct rule
   * raises tribute to 1.3 but control cost to 2.5.
   */
  tributeMod: number;
  controlCostMod: number;
  requiresGovernor?: boolean;
}

/**
 * Direct rule has a lower growth factor than a puppet government, 0.8 against 1, yet its row among
 * the satisfaction effects is the harshest of the three. Weigh both tables when you change one.
 */
export const GOVERNANCE_POLICY_DEFINITIONS: Readonly<Record<GovernancePolicy, GovernancePolicyDefinition>> = {
  autonomous: {
    id: 'autonomous',
    name: '自治',
    description: '附庸完全自我管理',
    tributeMod: 0.5,
    controlCostMod: 0.5,
    independenceGrowthMod: 0.6,
  },
  puppet_govt: {
    id: 'puppet_govt',
    name: '傀儡政府',
    description: '扶植亲玩家的本地政府',
    tributeMod: 1,
    controlCostMod: 1,
    independenceGrowthMod: 1,
  },
  direct_rule: {
    id: 'direct_rule',
    name: '直接统治',
    description: '中央政府直接管理附庸内政',
    tributeMod: 1.3,
    controlCostMod: 2.5,
    independenceGrowthMod: 0.8,
    requiresGovernor: true,
  },
};

interface MilitaryPolicyDefinition extends PolicyDefinition {
  autoJoinWar: boolean;
  canCallToArms: boolean;
}

/**
 * The rows form steps: automatic joining sets both flags, so a test of canCallToArms covers that
 * policy as well.
 */
export const MILITARY_POLICY_DEFINITIONS: Readonly<Record<VassalMilitaryPolicy, MilitaryPolicyDefinition>> = {
  autonomous: {
    id: 'autonomous',
    name: '自主参战',
    description: '附庸自行决定是否参战',
    autoJoinWar: false,
    canCallToArms: false,
    independenceGrowthMod: 0.8,
  },
  call_to_arms: {
    id: 'call_to_arms',
    name: '战争征召',
    description: '需要时可征召附庸参战',
    autoJoinWar: false,
    canCallToArms: true,
    independenceGrowthMod: 1,
  },
  auto_join: {
    id: 'auto_join',
    name: '自动参战',
    description: '宗主国参战时自动跟随',
    autoJoinWar: true,
    canCallToArms: true,
    independenceGrowthMod: 1.3,
  },
};

/**
 * Values are signed, and each of the three classes must be given, with 0 for no effect.
 */
export type SatisfactionEffect = Readonly<Record<SocialClass, number>>;

/** Fields of `VassalPolicy` that weigh on the classes of a vassal. */
export type VassalPolicyFamily = 'labor' | 'tradePolicy' | 'governance' | 'military' | 'investmentPolicy';

/** Points of satisfaction, by family, policy and class. */
export const VASSAL_POLICY_SATISFACTION_EFFECTS: Readonly<
  Record<VassalPolicyFamily, Readonly<Record<string, SatisfactionEffect>>>
> = {
  labor: {
    standard: { elites: 0, commoners: 0, underclass: 0 },
    exploitation: { elites: -2, commoners: -10, underclass: -18 },
    slavery: { elites: -5, commoners: -20, underclass: -30 },
  },
  tradePolicy: {
    free: { elites: 0, commoners: 0, underclass: 0 },
    preferential: { elites: -1, commoners: -3, underclass: -3 },
    exclusive: { elites: -2, commoners: -6, underclass: -6 },
    dumping: { elites: -3, commoners: -10, underclass: -10 },
    looting: { elites: -5, commoners: -15, underclass: -15 },
  },
  governance: {
    autonomous: { elites: 3, commoners: 3, underclass: 3 },
    puppet_govt: { elites: 0, commoners: 0, underclass: 0 },
    direct_rule: { elites: -8, commoners: -10, underclass: -10 },
  },
  military: {
    autonomous: { elites: 3, commoners: 3, underclass: 2 },
    call_to_arms: { elites: 0, commoners: 0, underclass: 0 },
    auto_join: { elites: -3, commoners: -6, underclass: -6 },
  },
  investmentPolicy: {
    autonomous: { elites: 0, commoners: 0, underclass: 0 },
    guided: { elites: -3, commoners: -4, underclass: -4 },
    forced: { elites: -6, commoners: -10, underclass: -10 },
  },
};

/**
 * Covers three of the five policy families. Military and investment policy aren't part of a preset
 * and must get their values elsewhere.
 */
interface VassalPolicyPreset {
  name: string;
  description: string;
  labor: LaborPolicy;
  /** Becomes the `tradePolicy` of the vassal. */
  trade: VassalTradePolicy;
  governance: GovernancePolicy;
}

/** The policies that a new vassal starts with. */
export const VASSAL_POLICY_PRESETS: Readonly<Record<VassalType, VassalPolicyPreset>> = {
  vassal: {
    name: '标准附庸模式',
    description: '标准附庸关系',
    labor: 'standard',
    trade: 'preferential',
    governance: 'autonomous',
  },
  protectorate: {
    name: '保护国模式',
    description: '高自治、低朝贡、友好关系',
    labor: 'standard',
    trade: 'preferential',
    governance: 'autonomous',
  },
  tributary: {
    name: '朝贡国模式',
    description: '中等控制、倾销市场',
    labor: 'exploitation',
    trade: 'dumping',
    governance: 'puppet_govt',
  },
  puppet: {
    name: '傀儡国模式',
    description: '高控制、资源掠夺',
    labor: 'exploitation',
    trade: 'looting',
    governance: 'puppet_govt',
  },
  colony: {
    name: '殖民地模式',
    description: '强制劳动、完全控制',
    labor: 'slavery',
    trade: 'looting',
    governance: 'direct_rule',
  },
};

/**
 * Just three fields are required, because the types kept for old saves have nothing more. Whoever
 * reads the others must provide for undefined.
 */
export interface VassalTypeConfig {
  name: string;
  minEra: number;
  minRelation: number;
  /**
   * A fraction: 0.1 is a tenth.
   */
  tributeRate?: number;
  exploitationFactor?: number;
  tariffDiscount?: number;
  description?: string;
  canFormAlliance?: boolean;
  canSignTreaties?: boolean;
  canTrade?: boolean;
  militaryObligation?: 'pay_to_call' | 'expeditionary' | 'auto_join';
  economicPrivileges?: { investmentCostDiscount: number; profitTaxExemption: number; tradePolicyLocked: boolean };
}

/** New vassals are always of the first type; the others stand for nations of old saves. */
export const VASSAL_TYPE_CONFIGS: Readonly<Record<VassalType, VassalTypeConfig>> = {
  vassal: {
    name: '附庸国',
    minEra: 3,
    minRelation: 70,
    tributeRate: 0.1,
    exploitationFactor: 1,
    tariffDiscount: 0.5,
    description: '接受宗主国保护与指导的国家。具体权利义务由政策决定。',
    canFormAlliance: true,
    canSignTreaties: true,
    canTrade: true,
    militaryObligation: 'pay_to_call',
    economicPrivileges: { investmentCostDiscount: 0.1, profitTaxExemption: 0.1, tradePolicyLocked: false },
  },
  protectorate: { name: '附庸国', minEra: 3, minRelation: 70 },
  tributary: { name: '附庸国', minEra: 3, minRelation: 70 },
  puppet: { name: '附庸国', minEra: 3, minRelation: 70 },
  colony: { name: '附庸国', minEra: 3, minRelation: 70 },
};

/**
 * The five labels are the same on purpose of the table's shape: each type needs an entry, and a
 * nation of an old type reads like a new one.
 */
export const VASSAL_TYPE_LABELS: Readonly<Record<VassalType, string>> = {
  vassal: '附庸国',
  protectorate: '附庸国',
  tributary: '附庸国',
  puppet: '附庸国',
  colony: '附庸国',
};

export function getLaborWageMultiplier(policy: string | undefined): number {
  // Exploitation gives 0.6. A missing, empty or unknown policy gives 1, the normal wage.
  return (policy && readOwn<LaborPolicyDefinition>(LABOR_POLICY_DEFINITIONS, policy)?.wageMultiplier) || 1;
}

/**
 * The weights add up to 1, so with no influence given the result is simply the weighted sum.
 */
const DEFAULT_CLASS_INFLUENCE: Readonly<Record<SocialClass, number>> = {
  elites: 0.4,
  commoners: 0.35,
  underclass: 0.25,
};

/** Mean satisfaction of a vassal's classes, weighted by influence. A figure of 0 counts as missing here. */
export function calculateAverageSatisfaction(structure: Partial<SocialStructure> | null | undefined): number {
  // Without a structure the answer is the middle value 50, the same that a class without a figure
  // gets below.
  if (!structure) return 50;
  let sum = 0;
  let weights = 0;
  for (const id of ['elites', 'commoners', 'underclass'] as const) {
    // The default steps in for each class separately, so given and default weights can be mixed.
    // Influences should therefore be on the scale of the defaults, as fractions, or one class
    // drowns out the rest.
    const influence = structure[id]?.influence || DEFAULT_CLASS_INFLUENCE[id];
    sum += influence * (structure[id]?.satisfaction || 50);
    weights += influence;
  }
  // Dividing by the collected weights keeps this a mean when they don't add up to 1. Elites with
  // influence 0.8 and satisfaction 80, the others on defaults, give 94 / 1.4, about 67.
  return sum / weights;
}

/** How a vassal's market moves, and how much a nation keeps of each good. */
export const AI_ECONOMY_CONFIG = {
  prices: { dailyVariation: 0.02 },
  inventory: {
    resourceWeights: { food: 2, wood: 1.5, stone: 1, iron: 1.2, cloth: 0.8, tools: 0.5, default: 0.3 },
    dailyChangeRate: 0.05,
  },
} as const satisfies {
  prices: { dailyVariation: number };
  /**
   * Goods may be left out of the weights. The extra key default stands among the resource ids, so
   * a loop over the keys meets it too.
   */
  inventory: { resourceWeights: Partial<Record<ResourceId | 'default', number>>; dailyChangeRate: number };
};

/**
 * The figures are of different kinds: vassalGDPRate is a fraction, the size multipliers are
 * factors with medium at 1, and the exponent 0.5 stands for a square root.
 */
export const TRIBUTE_CONFIG = {
  baseAmount: 20,
  vassalGDPRate: 0.005,
  sizeMultipliers: { small: 0.8, medium: 1, large: 1.3 },
  resourceTribute: { baseAmount: 10000 },
  hardCap: { base: 100000, referenceGDP: 1000, exponent: 0.5 },
} as const;

interface ControlMeasureConfig {
  /** Silver a day, plus a share of the vassal's GDP. */
  baseCost: number;
  /**
   * For a GDP of 100,000 a governor costs 0.5 + 1 = 1.5 silver a day and a garrison 1 + 2 = 3.
   */
  wealthScalingFactor: number;
  /** Points a day. */
  independenceReduction: number;
  requiresOfficial?: boolean;
  baseEffectiveness?: number;
  eliteSatisfactionBonus?: number;
  commonerSatisfactionBonus?: number;
  underclassSatisfactionBonus?: number;
  /**
   * Penalties are stored as negative numbers, -3 for a garrison, so they are meant to be added
   * like the bonuses. Subtracting one would turn it into a gain.
   */
  commonerSatisfactionPenalty?: number;
  satisfactionPenalty?: number;
  /**
   * Has the same value as garrisonMilitaryThreshold but is a separate number; changing one leaves
   * the other as it is.
   */
  militaryStrengthRequirement?: number;
  militaryCommitmentFactor?: number;
  /** Share of the cost that reaches the vassal. */
  vassalWealthTransfer?: number;
  /**
   * A probability between 0 and 1, while the multiplier after it is a factor and may exceed 1.
   */
  investmentFocusChance?: number;
  investmentChanceMultiplier?: number;
}

/**
 * The four measures together take off 0.2 + 0.5 + 0.2 + 0.1 = 1 point a day, against a daily
 * growth of 0.15 before any factors. Keep that balance in mind when you change either side.
 */
export const INDEPENDENCE_CONFIG = {
  controlMeasures: {
    governor: {
      baseCost: 0.5,
      wealthScalingFactor: 0.00001,
      independenceReduction: 0.2,
      eliteSatisfactionBonus: 2,
      requiresOfficial: true,
      baseEffectiveness: 0.5,
    },
    garrison: {
      baseCost: 1,
      wealthScalingFactor: 0.00002,
      independenceReduction: 0.5,
      commonerSatisfactionPenalty: -3,
      militaryStrengthRequirement: 0.5,
      militaryCommitmentFactor: 0.5,
    },
    assimilation: {
      baseCost: 0.8,
      wealthScalingFactor: 0.000015,
      independenceReduction: 0.2,
      satisfactionPenalty: -1,
    },
    economicAid: {
      baseCost: 1,
      wealthScalingFactor: 0.000025,
      independenceReduction: 0.1,
      commonerSatisfactionBonus: 3,
      underclassSatisfactionBonus: 5,
      vassalWealthTransfer: 0.001,
      investmentFocusChance: 0.7,
      investmentChanceMultiplier: 1.5,
    },
  },
  /** The player's army must reach this share of the vassal's for a garrison to work. */
  garrisonMilitaryThreshold: 0.5,
  dailyGrowthRates: { vassal: 0.15, protectorate: 0.15, tributary: 0.15, puppet: 0.15, colony: 0.15 },
  eraMultiplier: { base: 1, perEra: 0.15 },
  satisfactionThresholds: { critical: 30, low: 50, high: 70 },
} as const satisfies {
  /**
   * The check demands an entry for each measure but keeps the exact type of each one. A field that
   * a measure doesn't set, such as requiresOfficial on the garrison, can't be read from it
   * directly without a type error.
   */
  controlMeasures: Record<ControlMeasureId, ControlMeasureConfig>;
  garrisonMilitaryThreshold: number;
  dailyGrowthRates: Record<VassalType, number>;
  eraMultiplier: { base: number; perEra: number };
  /**
   * The three limits must rise in this order, or the bands between them overlap.
   */
  satisfactionThresholds: { critical: number; low: number; high: number };
};

/**
 * Looks at the table's own keys only. A plain index with constructor or toString would return a
 * function inherited from Object, which then passes for a row. The type T is the caller's claim
 * and isn't checked at run time.
 */
function readOwn<T>(table: object, key: string): T | undefined {
  return Object.hasOwn(table, key) ? (table as Record<string, T>)[key] : undefined;
}
