import { formatNumberShortCN } from '../../content/format-number';
import type { EconomicIndicators } from '../../simulation/contract';
import { formatRate } from '../kit/format';

// How the economy's figures are judged and written.

/** A change in percent, signed. */
export const formatPercent = (percent: number): string => formatRate(percent / 100, { decimals: 1, sign: true });
/** A gain or a loss, in silver. */
export const formatFlow = (value: number): string => formatNumberShortCN(value, { sign: true });

/** Rising output is good, rising prices are bad. */
export const toneOfGrowth = (change: number): string => (change < 0 ? 'text-loss' : 'text-gain');
export const toneOfPrices = (change: number): string => (change < 0 ? 'text-gain' : 'text-loss');

export type Grade = 'good' | 'warning' | 'danger';

export const GRADES: Readonly<Record<Grade, { word: string; inflation: string; text: string }>> = {
  good: { word: '优', inflation: '健康', text: 'text-gain' },
  warning: { word: '良', inflation: '温和', text: 'text-warn' },
  danger: { word: '差', inflation: '过热', text: 'text-loss' },
};

const grade = (value: number, good: number, fair: number): Grade =>
  value > good ? 'good' : value > fair ? 'warning' : 'danger';

export const gradeGrowth = (change: number): Grade => grade(change, 3, 0);
export const gradeInflation = (change: number): Grade => (change <= 2 ? 'good' : change <= 5 ? 'warning' : 'danger');

const DAYS = 365;

/** The treasury in percent of what the country makes in a year. */
export function getFiscalRatio(treasury: number, gdp: number): number {
  return gdp > 0 ? (treasury / (gdp * DAYS)) * 100 : 0;
}

export const gradeTreasury = (ratio: number): Grade => grade(ratio, 20, 10);

export const getShare = (value: number, gdp: number): number => (gdp === 0 ? 0 : value / gdp);

type Indices = Pick<EconomicIndicators, 'cpi' | 'ppi'>;

// Of two prices that fall, the one that falls less hasn't risen: there is nothing to tell then.

/** At a glance: which of the two rises faster. */
export function comparePrices({ cpi, ppi }: Indices): { text: string; tone: string } {
  if (ppi.change > Math.max(0, cpi.change)) return { text: '⚠️ 生产成本上涨可能传导至消费端', tone: 'text-warn' };
  if (cpi.change > Math.max(0, ppi.change)) return { text: 'ℹ️ 消费需求旺盛，生产成本稳定', tone: 'text-info' };
  return { text: '✓ 价格传导平衡', tone: 'text-gain' };
}

/** Whether producers or consumers feel rising prices first; small differences don't count. */
export function judgeTransmission({ cpi, ppi }: Indices): string {
  const gap = ppi.change - cpi.change;
  if (gap > 2 && ppi.change > 0) return '⚠️ 生产成本上涨显著，可能向消费端传导';
  return gap < -2 && cpi.change > 0 ? '📈 消费需求旺盛，生产成本相对稳定' : '✓ 价格传导平衡，经济运行平稳';
}

export function judgeTiers({ lower, upper }: NonNullable<EconomicIndicators['cpiByTier']>): string {
  const gap = lower.change - upper.change;
  if (gap > 2 && lower.change > 0) return '⚠️ 底层生活成本上涨显著高于上层，贫富差距可能扩大';
  return gap < -2 && upper.change > 0 ? '📈 上层生活成本上涨更快，奢侈品价格上涨' : '✓ 各阶层生活成本变化相对均衡';
}

export function judgeTrade(netExports: number, gdp: number): string {
  if (netExports > gdp * 0.05) return '✓ 贸易顺差健康，出口竞争力强';
  return netExports < -gdp * 0.05 ? '⚠️ 贸易逆差较大' : '✓ 贸易基本平衡';
}
