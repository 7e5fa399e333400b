/*
 * Getting rid of an official is worked out here as a result for the caller to apply; neither the
 * official nor the list is changed. Prestige comes first, from deeds, silver and years of service,
 * and it scales the loss of approval and the organization of his stratum. The kind of disposal
 * supplies the rates, the share of silver seized and a fixed loss of stability. disposeOfficial
 * joins this with the shortened list and the fate of his property, while
 * calculateDisposalConsequences can be asked alone, before anything is decided.
 */
import { getBuilding } from '../../content/buildings';
import type { BuildingId, PerStratum, StratumId } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { sanitizeAmount } from '../../platform/numbers';
import type { Official } from '../records';
import { forEachEffect } from './effect-map';
import { PROPERTY_VALUE } from './finances';

type DisposalId = 'fire' | 'exile' | 'execute';

interface DisposalType {
  id: DisposalId;
  name: string;
  icon: string;
  color: string;
  /** Share of the official's silver. */
  wealthSeized: number;
  /** Points of approval that each point of prestige costs. */
  approvalPenaltyMultiplier: number;
  /** A fraction of all stability. */
  stabilityPenalty: number;
  /** Points of organization at a prestige of 50. */
  organizationBonus: number;
  /**
   * This is the question put before the act; logTemplate is filled in afterwards, and its names in
   * braces must be keys of the texts in calculateDisposalConsequences.
   */
  confirmText: string;
  logTemplate: string;
}

export const DISPOSAL_TYPES: Readonly<Record<DisposalId, DisposalType>> = {
  fire: {
    id: 'fire',
    name: '解雇',
    icon: 'UserMinus',
    color: 'text-gray-300',
    wealthSeized: 0,
    approvalPenaltyMultiplier: 0,
    stabilityPenalty: 0,
    organizationBonus: 0,
    confirmText: '确定解雇此官员？无法获取其财产，其名下产业将全部倒闭。',
    logTemplate: '解雇了 {name}，其自行离去。',
  },
  exile: {
    id: 'exile',
    name: '流放',
    icon: 'LogOut',
    color: 'text-orange-300',
    wealthSeized: 0.5,
    approvalPenaltyMultiplier: 0.5,
    stabilityPenalty: 0.02,
    organizationBonus: 10,
    confirmText: '流放此官员？将没收其一半财产，其名下产业将全部倒闭，其出身阶层会产生不满。',
    logTemplate: '流放了 {name} ({prestigeLevel})，没收财产 {seized} 银。{stratum}阶层好感度 {penalty}。',
  },
  execute: {
    id: 'execute',
    name: '处死',
    icon: 'Skull',
    color: 'text-red-300',
    wealthSeized: 1,
    approvalPenaltyMultiplier: 1,
    stabilityPenalty: 0.05,
    organizationBonus: 25,
    confirmText: '处死此官员？将抄没全部家产，其名下产业将转交给原始业主阶层，但可能引发严重政治后果。',
    logTemplate:
      '处死了 {name} ({prestigeLevel})，抄家获得 {seized} 银。{stratum}阶层好感度 {penalty}，稳定度 {stabilityChange}。',
  },
};

/** What a unit of an effect adds to an official's name. */
const PRESTIGE_EFFECT_WEIGHTS: Readonly<Record<string, number>> = {
  buildings: 15,
  militaryBonus: 12,
  tradeBonus: 10,
  taxEfficiency: 10,
  researchSpeed: 10,
  industryBonus: 10,
  taxBonus: 10,
  approval: 0.5,
};
/**
 * This is for any effect that the table above does not list.
 */
const DEFAULT_PRESTIGE_WEIGHT = 8;

/**
 * A stratum that is not listed counts as 1. The highest factor, 1.1, is what lets prestige reach
 * 99.
 */
const PRESTIGE_STRATUM_FACTORS: PerStratum = {
  landowner: 1.1,
  official: 1.05,
  peasant: 0.95,
  worker: 0.95,
  miner: 0.95,
  serf: 0.9,
};

const DAYS_OF_SERVICE_YEAR = 365;

/** 0 to 99: what an official has done, owns and has behind him. */
export function calculateOfficialPrestige(official: Official | null | undefined, currentDay = 0): number {
  if (!official) return 0;
  let deeds = 0;
  forEachEffect(official.effects, (type, _target, value) => {
    // Only own keys count, so an effect named like an inherited member of objects gets the default
    // weight too.
    const weight = Object.hasOwn(PRESTIGE_EFFECT_WEIGHTS, type) ? PRESTIGE_EFFECT_WEIGHTS[type] : undefined;
    // The size of an effect counts, not its sign: a harmful one makes him as well known as a
    // useful one.
    deeds += Math.abs(value) * (weight ?? DEFAULT_PRESTIGE_WEIGHT);
  });
  // Each tenfold of silver adds 5 points: 999 silver gives 15, and the cap of 30 is reached near a
  // million.
  const wealth = Math.min(30, Math.log10(sanitizeAmount(official.wealth) + 1) * 5);
  // Who was never hired has served no time, and a hire date after the current day counts as none,
  // not as negative years.
  const years = Math.max(0, currentDay - (official.hireDate ?? currentDay)) / DAYS_OF_SERVICE_YEAR;
  // The parts are capped at 40, 30 and 20, so no single one makes a legend. Deeds of 20, 999
  // silver and two years give 20 + 15 + 4 = 39, which for a landowner becomes 42.9.
  const sum = Math.min(40, deeds) + wealth + Math.min(20, years * 2);
  return Math.round(sum * (PRESTIGE_STRATUM_FACTORS[official.sourceStratum] ?? 1) * 10) / 10;
}

export interface PrestigeLevel {
  level: 'legendary' | 'renowned' | 'notable' | 'obscure';
  name: string;
  color: string;
}

export function getPrestigeLevel(prestige: number): PrestigeLevel {
  // The bounds are inclusive and tested from the top down, so the order of these lines matters.
  if (prestige >= 80) return { level: 'legendary', name: '一代权臣', color: 'text-yellow-300' };
  if (prestige >= 50) return { level: 'renowned', name: '德高望重', color: 'text-purple-300' };
  if (prestige >= 25) return { level: 'notable', name: '小有名气', color: 'text-blue-300' };
  return { level: 'obscure', name: '无名小卒', color: 'text-gray-300' };
}

export interface DisposalConsequences {
  prestige: number;
  prestigeLevel: string;
  stratum: StratumId;
  wealthSeized: number;
  /** Points, 0 to 50. */
  approvalPenalty: number;
  /** A fraction. */
  stabilityPenalty: number;
  /** Points. */
  organizationBonus: number;
  logMessage: string;
}

export function calculateDisposalConsequences(
  official: Official | null | undefined,
  disposalType: string,
  currentDay = 0,
): DisposalConsequences | null {
  // An unknown kind gives null, which disposeOfficial turns into an error. Asking for own keys
  // keeps out inherited names such as toString.
  if (!official || !Object.hasOwn(DISPOSAL_TYPES, disposalType)) return null;
  const type = DISPOSAL_TYPES[disposalType as DisposalId];
  const { stabilityPenalty } = type;
  const stratum = official.sourceStratum;
  const prestige = calculateOfficialPrestige(official, currentDay);
  const prestigeLevel = getPrestigeLevel(prestige).name;
  // Part of a coin is left behind: exile takes 500 of 1001 silver.
  const wealthSeized = Math.floor(sanitizeAmount(official.wealth) * type.wealthSeized);
  // At a prestige of 42.9 exile costs 21 points and execution 43. The cap matters for execution,
  // where prestige alone could reach 99.
  const approvalPenalty = Math.min(50, Math.round(prestige * type.approvalPenaltyMultiplier));
  // The keys are the names in braces in the log templates. A name without a key here would be
  // printed as "undefined".
  const texts: Record<string, string | number> = {
    name: official.name,
    prestigeLevel,
    seized: wealthSeized,
    stratum: getStratumName(stratum),
    penalty: approvalPenalty > 0 ? `-${approvalPenalty}` : '无变化',
    stabilityChange: stabilityPenalty > 0 ? `-${Math.round(stabilityPenalty * 100)}%` : '无',
  };
  // Stability falls by the fixed rate whatever the prestige, but organization grows with it: exile
  // at 42.9 gives 10 × 42.9 / 50, rounded to 9.
  return {
    prestige,
    prestigeLevel,
    stratum,
    wealthSeized,
    approvalPenalty,
    stabilityPenalty,
    organizationBonus: Math.round((type.organizationBonus * prestige) / 50),
    logMessage: type.logTemplate.replace(/\{(\w+)\}/g, (_, key: string) => `${texts[key]}`),
  };
}

interface PropertyTransfer {
  buildingId: BuildingId;
  count: number;
  targetStratum: StratumId;
  value: number;
}

/**
 * The literal true in success lets callers tell this from the error form by testing that one
 * field.
 */
interface Disposal {
  success: true;
  newOfficials: Official[];
  wealthGained: number;
  effects: {
    approvalChange: PerStratum;
    /** A fraction. */
    stabilityChange: number;
    organizationChange: PerStratum;
  };
  logMessage: string;
  /** The buildings stay either way: "transfer" names who owns them now. */
  propertyOutcome: 'transfer' | 'collapse';
  propertyCount: number;
  propertyTransfer: { transfers: PropertyTransfer[]; totalValue: number } | null;
  consequences: DisposalConsequences;
}

export type DisposalResult = Disposal | { success: false; error: string };

export function disposeOfficial(
  officialId: string,
  disposalType: string,
  officials: readonly Official[],
  currentDay = 0,
): DisposalResult {
  // Errors are returned, not thrown, and before anything is worked out that a caller could apply
  // by mistake.
  const official = officials.find(({ id }) => id === officialId);
  if (!official) return { success: false, error: '未找到该官员' };
  const consequences = calculateDisposalConsequences(official, disposalType, currentDay);
  if (!consequences) return { success: false, error: '无效的处置类型' };
  // Such an official is found only if the caller asked with the same missing id, and without one
  // he cannot be told apart from others like him.
  if (!official.id) {
    console.error('[DISPOSE BUG] Official has no ID:', official);
    return { success: false, error: '官员ID无效' };
  }
  const { stratum, approvalPenalty, stabilityPenalty, organizationBonus } = consequences;
  // Execution alone names new owners. After firing or exile propertyTransfer is null, so callers
  // must test for it.
  const isTransferred = disposalType === 'execute';
  // The list is a new array and the old one stays as it was. Penalties are positive in the
  // consequences and change their sign here, because the effects are changes to be added.
  return {
    success: true,
    newOfficials: officials.filter(({ id }) => id && id !== officialId),
    wealthGained: consequences.wealthSeized,
    effects: {
      approvalChange: { [stratum]: -approvalPenalty },
      stabilityChange: -stabilityPenalty,
      organizationChange: { [stratum]: organizationBonus },
    },
    logMessage: consequences.logMessage,
    propertyOutcome: isTransferred ? 'transfer' : 'collapse',
    propertyCount: official._propertySummary?.totalCount ?? 0,
    propertyTransfer: isTransferred ? transferProperty(official) : null,
    consequences,
  };
}

function transferProperty({ _propertySummary, sourceStratum }: Official): Disposal['propertyTransfer'] {
  // Without a summary of his property the list is empty and the total 0, which is still a transfer
  // and not null.
  const owned = Object.entries(_propertySummary?.byBuilding ?? {}) as [BuildingId, number][];
  // Buildings go to the stratum that owns their kind, and to the official's own stratum where the
  // kind names no owner. Each is valued at the same PROPERTY_VALUE, whatever its kind.
  const transfers = owned.map(([buildingId, count]) => ({
    buildingId,
    count,
    targetStratum: getBuilding(buildingId)?.owner ?? sourceStratum,
    value: count * PROPERTY_VALUE,
  }));
  return { transfers, totalValue: transfers.reduce((sum, { value }) => sum + value, 0) };
}
