/*
 * Writes one effect of an official as a short phrase: name, target in brackets, signed figure. The
 * tables decide the notation, percent first, then monthly amounts, and what is left is written as
 * points, under its raw key if it has no label.
 */
import { getEffectTargetName } from '../../government/officials/effect-text';
import type { EffectEntry } from '../../government/records';

/** What a percentage is written of; the other kinds below are points. */
const PERCENT_LABELS: Readonly<Record<string, string>> = {
  buildings: '建筑产出',
  categories: '类别产出',
  stratumDemandMod: '阶层消耗',
  resourceDemandMod: '资源需求',
  resourceSupplyMod: '资源供给',
  passivePercent: '被动收益',
  maxPop: '人口上限',
  taxIncome: '税收加成',
  stability: '稳定度',
  militaryBonus: '军队战力',
  tradeBonus: '贸易利润',
  taxEfficiency: '税收效率',
  industryBonus: '工业产出',
  gatherBonus: '采集产出',
  researchSpeed: '科研产出',
  cultureBonus: '文化产出',
  populationGrowth: '人口增长',
  buildingCostMod: '建筑成本',
  legitimacyBonus: '合法性',
  militaryUpkeep: '军事维护',
  wartimeProduction: '战时生产',
  diplomaticCooldown: '外交冷却',
  organizationDecay: '组织度增速',
  productionInputCost: '原料消耗',
  corruption: '腐败',
  factionConflict: '派系冲突',
  resourceWaste: '资源浪费',
};

/**
 * Written as they stand: a passive of 1.5 reads +1.5.
 */
const POINT_LABELS: Readonly<Record<string, string>> = {
  passive: '被动产出',
  approval: '满意度',
  coalitionApproval: '联盟满意度',
};

/**
 * Points with one decimal and 月 behind them.
 */
const MONTHLY_LABELS: Readonly<Record<string, string>> = {
  diplomaticBonus: '外交关系',
  diplomaticIncident: '外交关系衰减',
};

/**
 * hasOwn keeps inherited names such as toString from passing for labels.
 */
const look = (labels: Readonly<Record<string, string>>, type: string): string | undefined =>
  Object.hasOwn(labels, type) ? labels[type] : undefined;

/** An effect in a few words, for a list where many people are compared: 建筑产出(农田) +15%. */
export function describeDismissalEffect({ type, target, value }: EffectEntry): string {
  const place = target ? `(${getEffectTargetName(target)})` : '';
  // A negative number brings its own minus, and zero stays without a sign.
  const plus = value > 0 ? '+' : '';
  // Fewer needs are written as less consumption.
  if (type === 'needsReduction') return `全民消耗${place} ${value > 0 ? '-' : '+'}${Math.abs(value * 100).toFixed(0)}%`;
  const percent = look(PERCENT_LABELS, type);
  if (percent) return `${percent}${place} ${plus}${(value * 100).toFixed(0)}%`;
  const monthly = look(MONTHLY_LABELS, type);
  if (monthly) return `${monthly}${place} ${plus}${value.toFixed(1)}/月`;
  // Number() drops the zeros that toFixed(2) leaves: 1.50 becomes 1.5.
  return `${look(POINT_LABELS, type) ?? type}${place} ${plus}${Number(value.toFixed(2))}`;
}
