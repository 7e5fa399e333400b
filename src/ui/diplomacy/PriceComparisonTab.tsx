/*
 * Lets the player narrow down the goods, pick one, and compare its price at home with that in each
 * partner nation. The search text and the chosen good live in the outer component, the sort order
 * in the inner table, which exists only while a good is chosen. Prices pass through comparePrices
 * and then sortPrices, and the column tables at the top settle how each figure is labelled and
 * written.
 */
import { useMemo, useState } from 'react';
import { formatSigned } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { Button } from '../kit/Button';
import { DataTable } from '../kit/DataTable';
import { EmptyState } from '../kit/EmptyState';
import { SectionBox } from '../kit/SectionBox';
import { TextInput } from '../kit/TextInput';
import { Chip } from './MerchantPostings';
import { NationFlag } from './NationFlag';
import {
  changeOrder,
  comparePrices,
  type Good,
  type PriceComparison,
  type PriceOrder,
  searchGoods,
  sortPrices,
} from './trade-routes';

/**
 * The const assertion keeps each by as a literal type, so it can index FIGURES and be handed to
 * changeOrder without a cast.
 */
const COLUMNS = [
  { by: 'foreignPrice', label: '外价', title: '按外价排序' },
  { by: 'diff', label: '相对本地', title: '按相对本地价差排序' },
  { by: 'diffPct', label: '%', title: '按百分比排序' },
] as const;

/**
 * Keyed by the sortable fields, so a new sort field won't compile until it has a way to be
 * written.
 */
const FIGURES: Readonly<Record<PriceOrder['by'], (row: PriceComparison) => string>> = {
  foreignPrice: ({ foreignPrice }) => foreignPrice.toFixed(1),
  diff: ({ diff }) => formatSigned(diff, 1),
  diffPct: ({ diffPct }) => `${formatSigned(diffPct, 0)}%`,
};

/** Green: worth selling there. Blue: worth buying there. */
const getLook = ({ diff }: PriceComparison): string | undefined => {
  // The raw difference is tested, not the rounded text, so even a very small gap gets a colour.
  // Only an exact 0 stays plain.
  if (diff === 0) return undefined;
  return diff > 0 ? 'text-gain' : 'text-info';
};

interface PriceComparisonTabProps {
  game: Pick<GameState, 'market' | 'daysElapsed'>;
  partners: readonly Nation[];
  goods: readonly Good[];
}

/** What one good costs in every nation. */
export function PriceComparisonTab({ game, partners, goods }: PriceComparisonTabProps) {
  const [search, setSearch] = useState('');
  // Independent of the search: typing may hide the chosen good's chip, yet its table stays.
  // Pressing the chosen chip again sets this to null and brings back the hint to pick a good.
  const [id, setId] = useState<ResourceId | null>(null);
  return (
    <>
      <SectionBox title="物价对比" icon="BarChart2" aside="筛选资源 → 查看各国相对本地价差">
        <div className="flex items-center gap-2">
          <TextInput
            type="search"
            size="sm"
            placeholder="搜索资源..."
            aria-label="搜索资源"
            value={search}
            onChange={({ target }) => setSearch(target.value)}
          />
          <Button
            size="sm"
            variant="ghost"
            title="清空筛选"
            onClick={() => {
              // Clears the text as well as the choice, since neither one resets the other.
              setSearch('');
              setId(null);
            }}
          >
            清空
          </Button>
        </div>
        <div className="mt-1 flex flex-wrap gap-1">
          {searchGoods(goods, search).map(([one, { name }]) => (
            <Chip key={one} isOn={one === id} title={name} onPress={() => setId(one === id ? null : one)}>
              {name}
            </Chip>
          ))}
        </div>
      </SectionBox>
      {id ? (
        <Comparison id={id} game={game} partners={partners} />
      ) : (
        <EmptyState icon="Filter" title="先选择一个资源" />
      )}
    </>
  );
}

function Comparison({ id, game, partners }: Omit<PriceComparisonTabProps, 'goods'> & { id: ResourceId }) {
  const { market, daysElapsed } = game;
  // Starts with the largest positive difference on top. The order survives a switch from one good
  // straight to another, because the same component stays mounted, but clearing the choice
  // unmounts it and the order starts over.
  const [order, setOrder] = useState<PriceOrder>({ by: 'diff', isRising: false });
  const here = getResourceMarketPrice(id, market);
  // The comparison is kept apart from the sorting in the table below, so pressing a column heading
  // sorts the rows again without comparing every partner anew.
  const prices = useMemo(() => comparePrices(id, here, partners, daysElapsed), [id, here, partners, daysElapsed]);
  return (
    <>
      <p className="text-xs text-caption">
        当前资源：<b className="text-white">{RESOURCES[id].name}</b> · 本地价：
        <b className="text-white">{here.toFixed(1)}</b> · <span className="text-gain">绿色=外价更高（适合出口）</span> /{' '}
        <span className="text-info">蓝色=外价更低（适合进口）</span>
      </p>
      <DataTable
        label="物价对比"
        rows={sortPrices(prices, order)}
        rowKey={({ nation }) => nation.id}
        empty="暂无可对比国家"
        columns={[
          {
            id: 'nation',
            title: '国家',
            cell: ({ nation }) => (
              <span className="inline-flex items-center gap-1.5" title={nation.name}>
                <NationFlag nation={nation} size={14} />
                {nation.name}
              </span>
            ),
          },
          ...COLUMNS.map(({ by, label, title }) => ({
            id: by,
            title: (
              <button
                type="button"
                title={title}
                onClick={() => setOrder(changeOrder(order, by))}
                className="min-h-8 cursor-pointer text-parchment hover:text-gold-bright"
              >
                {label}
                {order.by === by && (order.isRising ? ' ↑' : ' ↓')}
              </button>
            ),
            figures: true,
            // The foreign price stays uncoloured. Both difference columns take their colour from
            // diff, so the two cells of a row always match.
            cell: (row: PriceComparison) => (
              <span className={by === 'foreignPrice' ? undefined : getLook(row)}>{FIGURES[by](row)}</span>
            ),
          })),
        ]}
      />
    </>
  );
}
