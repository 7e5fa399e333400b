/*
 * Turns a nation's accounts into labelled texts for the player. Each figure takes the detailed
 * metric if it is a finite number, then a coarser field of the nation or a value worked out from
 * others. What still can't be told reads as unknown or loses its note. One function gives the four
 * main figures with their proportions, the other breaks the riches down into parts.
 */
import type { AIEconomyMetrics, Nation } from '../../world/records';
import { formatLargeAmountCN } from './display-tables';

const UNKNOWN = '未知';

/**
 * Takes the first real number in order of preference. Zero counts as known, whereas NaN,
 * infinities, null and strings are passed over.
 */
const findFinite = (...values: unknown[]): number | undefined =>
  values.find((value): value is number => typeof value === 'number' && Number.isFinite(value));

interface NationFigure {
  label: string;
  value: string;
  /** What puts the figure into proportion. */
  note?: string;
}

/** A nation's accounts as the player reads them. Old saves and young nations lack some: then coarser fields count. */
export function describeNationFigures(
  nation: Nation,
): Record<'population' | 'output' | 'treasury' | 'worth', NationFigure> {
  const { population, wealth } = nation;
  const read = (name: keyof AIEconomyMetrics): number | undefined => findFinite(nation.aiEconomyMetrics?.[name]);
  // At least one head is assumed, so an empty nation doesn't divide by zero.
  const perHead = (total: number): number => total / Math.max(1, population);

  const capacity = read('carryingCapacity');
  const usage = capacity ? population / capacity : read('capacityUsage');
  const output = findFinite(read('annualOutput'), nation.gdp);
  // An output of 0 gives no value per head of its own, so the note is dropped unless the accounts
  // name one.
  const outputPerHead = read('outputPerCapita') ?? (output ? perHead(output) : undefined);
  const treasury = findFinite(read('treasury'), nation.budget);
  // The share is worked out only if there is wealth to divide by: a budget of 500 against a wealth
  // of 2000 reads as 25%.
  const treasuryShare = read('treasuryRatio') ?? (treasury !== undefined && wealth > 0 ? treasury / wealth : undefined);
  const stock = read('wealthStock') ?? wealth;
  const wealthPerHead = read('wealthPerCapita') ?? perHead(stock);
  return {
    population: {
      label: '人口',
      value: formatLargeAmountCN(population),
      note:
        capacity && usage !== undefined
          ? `承载率 ${(usage * 100).toFixed(0)}% / 上限 ${formatLargeAmountCN(capacity)}`
          : undefined,
    },
    output: {
      label: '年产出',
      value: output === undefined ? UNKNOWN : formatLargeAmountCN(output),
      note: outputPerHead === undefined ? undefined : `人均 ${outputPerHead.toFixed(2)}`,
    },
    treasury: {
      label: '财政储备',
      value: treasury === undefined ? UNKNOWN : formatLargeAmountCN(treasury),
      note: treasuryShare === undefined ? undefined : `占财富 ${(treasuryShare * 100).toFixed(0)}%`,
    },
    worth: {
      label: '总资产',
      value: formatLargeAmountCN(read('nationalNetWorth') ?? stock + (treasury ?? 0)),
      note: Number.isFinite(wealthPerHead) ? `人均 ${wealthPerHead.toFixed(1)}` : undefined,
    },
  };
}

/** What a nation's riches are made of. */
export function listNationAssets({ wealth, aiEconomyMetrics: metrics }: Nation): NationFigure[] {
  // Only the first two rows can fall back to wealth, so without accounts both show the same
  // amount. Stocks and buildings have no coarser field and may reach the formatter as undefined.
  const rows = [
    ['💰 财富', findFinite(metrics?.wealthStock, wealth)],
    ['💵 流动', findFinite(metrics?.liquidWealth, wealth)],
    ['📦 库存', findFinite(metrics?.inventoryAssetValue)],
    ['🏗️ 建筑', findFinite(metrics?.capitalAssetValue)],
  ] as const;
  return rows.map(([label, value]) => ({ label, value: formatLargeAmountCN(value) }));
}
