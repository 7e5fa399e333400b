/*
 * Lists the goods open to trade in the current era with stock, price and daily change, as rows or
 * as tiles. The panel reads the era and the goods tables from the store, works out the list and
 * the prices as it renders, and hands each entry plain values and one shared press handler. The
 * entries are memoised, so those whose figures have not moved can skip rendering. Pressing one
 * closes the market screen first and then asks the store for the detail of that good.
 */
import { memo, useCallback, useState } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN, formatSigned } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Change } from '../kit/Change';
import { Icon } from '../kit/Icon';
import { Segments } from '../kit/Segments';
import { classNames } from '../kit/styles';
import { useScreen } from '../screen/screen-state';

/** The goods that the country may trade in an era; silver and capacities have no market. */
const listMarketGoods = (epoch: number): ResourceId[] =>
  RESOURCE_IDS.filter((id) => !RESOURCES[id].type && (RESOURCES[id].unlockEpoch ?? 0) <= epoch);

/** Narrow columns have no room for the change beside the name. */
const COLUMNS =
  'grid grid-cols-[minmax(0,1fr)_3.5rem_2.5rem] @min-[15rem]:grid-cols-[minmax(0,1fr)_3.5rem_2.5rem_3.25rem] items-center gap-1 whitespace-nowrap text-right text-xs';
/**
 * Hides the fourth cell below the same container width of 15rem at which COLUMNS goes from four
 * tracks to three. The two bounds must move together: a cell without a track would wrap onto a
 * line of its own.
 */
const CHANGE = '@max-[15rem]:hidden';
/** Two lists side by side where there is room. */
const LIST = 'grid gap-x-6 @2xl:grid-cols-2';

/**
 * With `as const` the ids stay literal types, from which the type of the view state is taken, so a
 * new entry widens that type by itself. The panel tests for 'grid' alone when it picks the entry
 * component, and any other id gets rows.
 */
const VIEWS = [
  { id: 'grid', title: '网格视图', label: <Icon name="LayoutGrid" size={14} /> },
  { id: 'list', title: '列表视图', label: <Icon name="List" size={14} /> },
] as const;

interface MarketPanelProps {
  /** Always the list: where the panel has the whole width. */
  listOnly?: boolean;
}

/** Stock, price and daily change of each good. */
export function MarketPanel({ listOnly = false }: MarketPanelProps) {
  const store = useGameStore();
  const { close } = useScreen();
  const epoch = useGameValue((game) => game.epoch);
  // A good without an entry in `resources` or `rates` counts as 0 when the entries are built
  // below.
  const { resources, rates, market } = useThrottledSelector(store, (game) => ({
    resources: game.resources,
    rates: game.rates,
    market: game.market,
  }));
  // Under `listOnly` the switch is not rendered, so the view stays at this first value. It is
  // plain component state: a remount brings back the list.
  const [view, setView] = useState<(typeof VIEWS)[number]['id']>('list');
  // Both components take the same props, so one element below serves both views. A switch changes
  // the component type, and React then mounts the entries anew.
  const Good = view === 'grid' ? GoodTile : GoodRow;
  // Has to stay the same function between renders, as a new one each time would defeat the `memo`
  // around rows and tiles.
  const openDetail = useCallback(
    (id: ResourceId) => {
      // On narrow screens the panel is a sheet, and would lie on top of the detail.
      close('market');
      store.setResourceDetailView(id);
    },
    [close, store],
  );
  return (
    <div className="@container">
      <div className="mb-1.5 flex items-center justify-between gap-2 px-1.5 text-2xs text-caption">
        <span className="inline-flex items-center gap-1">
          <Icon name="Info" size={11} />
          点击资源查看详情
        </span>
        {/* Phones show the panel in a sheet, with room for the list. */}
        {!listOnly && (
          <Segments
            label="市场视图"
            options={VIEWS}
            value={view}
            onChange={(next) => setView(next)}
            className="max-md:hidden"
          />
        )}
      </div>
      {view === 'list' && (
        <div className={LIST}>
          <ListHead />
          <ListHead className="@max-2xl:hidden" />
        </div>
      )}
      <div className={view === 'grid' ? 'grid grid-cols-2 gap-1.5 @xs:grid-cols-3' : LIST}>
        {listMarketGoods(epoch).map((id) => (
          <Good
            key={id}
            id={id}
            stock={resources[id] ?? 0}
            rate={rates[id] ?? 0}
            price={getResourceMarketPrice(id, market)}
            onPress={openDetail}
          />
        ))}
      </div>
    </div>
  );
}

/**
 * Shares COLUMNS and the side padding with the rows, which keeps the titles above their figures.
 * The panel renders it twice, and the second one is hidden below the container width at which LIST
 * splits into two columns.
 */
const ListHead = ({ className }: { className?: string }) => (
  <div className={classNames(COLUMNS, 'px-1.5 pb-1 text-2xs text-caption', className)}>
    <span className="text-left">资源</span>
    <span>库存</span>
    <span>价格</span>
    <span className={CHANGE}>变化</span>
  </div>
);

interface GoodProps {
  id: ResourceId;
  stock: number;
  rate: number;
  price: number;
  /**
   * Takes the id, so that one function serves all entries instead of a closure for each, which
   * `memo` would see as a changed prop.
   */
  onPress(id: ResourceId): void;
}

/**
 * A change of exactly 0 shows as `--`, and other values go to `Change`. The price is cut to one
 * decimal, so 2.34 and 2.31 both read 2.3. The whole row is one button, which makes its full width
 * pressable.
 */
const GoodRow = memo(({ id, stock, rate, price, onPress }: GoodProps) => {
  const { name, icon, color } = RESOURCES[id];
  return (
    <button
      type="button"
      onClick={() => onPress(id)}
      className={`${COLUMNS} min-h-8 w-full cursor-pointer rounded-md px-1.5 transition hover:bg-gold/10 max-md:min-h-10`}
    >
      <span className="flex min-w-0 items-center gap-1.5 text-left text-parchment">
        <Icon name={icon} size={14} className={`shrink-0 ${color}`} />
        <span className="truncate">{name}</span>
      </span>
      <span className="font-semibold text-white">{formatNumberShortCN(stock)}</span>
      <span className="text-gold">{price.toFixed(1)}</span>
      <span className={CHANGE}>{rate === 0 ? <span className="text-caption">--</span> : <Change value={rate} />}</span>
    </button>
  );
});

/**
 * Holds the same figures as a row in less width, with an arrow for the sign of the change. The
 * tooltip repeats them with a finer price: 3.456 reads 3.5 on the tile and 3.46 in the tooltip.
 */
const GoodTile = memo(({ id, stock, rate, price, onPress }: GoodProps) => {
  const { name, icon, color } = RESOURCES[id];
  // Needed as text for the tooltip, since a `title` attribute cannot hold the `Change` component
  // used on the tile itself.
  const change = formatSigned(rate);
  return (
    <button
      type="button"
      title={`${name}: ${formatNumberShortCN(stock)} | 价格: ${price.toFixed(2)} | 变化: ${change}/日`}
      onClick={() => onPress(id)}
      className="flex min-w-0 cursor-pointer flex-col gap-0.5 rounded-lg border border-white/10 bg-ink/45 px-2 py-1.5 text-left text-xs transition hover:border-gold/50"
    >
      <span className="flex items-center gap-1 text-parchment">
        <Icon name={icon} size={14} className={`shrink-0 ${color}`} />
        <span className="truncate">{name}</span>
        <Icon
          name={rate > 0 ? 'TrendingUp' : rate < 0 ? 'TrendingDown' : 'Minus'}
          size={12}
          className={`ml-auto shrink-0 ${rate > 0 ? 'text-gain' : rate < 0 ? 'text-loss' : 'text-caption/50'}`}
        />
      </span>
      <b className="text-sm text-white">{formatNumberShortCN(stock)}</b>
      <span className="flex items-center justify-between gap-1">
        <span className="inline-flex items-center gap-0.5 text-gold">
          <Icon name="Coins" size={11} />
          {price.toFixed(1)}
        </span>
        {rate === 0 ? <span className="text-caption">--</span> : <Change value={rate} />}
      </span>
    </button>
  );
});
