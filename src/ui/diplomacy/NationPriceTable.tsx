/*
 * Compares the prices of goods at home and in one nation as a table. The rows come from
 * compareMarkets, and the columns are fixed outside the component, so they keep their identity
 * between renders.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { Badge } from '../kit/Badge';
import { type Column, DataTable } from '../kit/DataTable';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { compareMarkets, type PriceRow } from './nation-market';
import type { NationViewProps } from './nation-view';

/**
 * Zero has to be tested first, or it would fall into the last branch and look like a negative
 * difference.
 */
const getLook = ({ difference }: PriceRow): string => {
  if (difference === 0) return 'text-caption';
  return difference > 0 ? 'text-gain' : 'text-info';
};

const COLUMNS: readonly Column<PriceRow>[] = [
  {
    id: 'good',
    title: '资源',
    cell: ({ good }) => (
      <IconLabel icon={good.icon} color={good.color} className="text-parchment">
        {good.name}
      </IconLabel>
    ),
  },
  { id: 'ours', title: '本地', figures: true, cell: ({ ours }) => ours.toFixed(1) },
  {
    id: 'theirs',
    title: '对方',
    figures: true,
    // The whole cell takes the colour of the difference, the price included, and the bracketed
    // rate carries its sign.
    cell: (row) => (
      <span className={getLook(row)}>{`${row.theirs.toFixed(1)} (${formatRate(row.difference, { sign: true })})`}</span>
    ),
  },
  {
    id: 'stock',
    title: '状态',
    figures: true,
    // Shortage is tested before surplus, so a row with both would show the shortage, and one with
    // neither gets a dash. Amounts are rounded before formatting: 12.6 goes in as 13.
    cell: ({ shortage, surplus }) => {
      if (shortage > 0) return <Badge variant="danger">{`缺口 ${formatNumberShortCN(Math.round(shortage))}`}</Badge>;
      return surplus > 0 ? <Badge variant="success">{`盈余 ${formatNumberShortCN(Math.round(surplus))}`}</Badge> : '-';
    },
  },
];

/** Where each good is dearer. */
export function NationPriceTable({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  const rows = compareMarkets(nation, game);
  return <DataTable label={`本地价格 vs ${nation.name}价格`} columns={COLUMNS} rows={rows} rowKey={({ id }) => id} />;
}
