import { memo } from 'react';
import { useThrottledSelector } from '../../app/viewport';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Change } from '../kit/Change';
import { Icon } from '../kit/Icon';

const GOODS = Object.entries(RESOURCES) as [ResourceId, ResourceDefinition][];

/** The goods that the country may trade in an era; silver and capacities have no market. */
export function listMarketGoods(epoch: number): [ResourceId, ResourceDefinition][] {
  return GOODS.filter(([, { type, unlockEpoch = 0 }]) => !type && unlockEpoch <= epoch);
}

const COLUMNS = 'grid grid-cols-[minmax(0,1fr)_2.75rem_2.75rem_2.75rem] items-center gap-1 text-right text-xs';

/** Stock, price and daily change of each good. */
export function MarketPanel() {
  const store = useGameStore();
  const epoch = useGameValue((game) => game.epoch);
  const { resources, rates, prices } = useThrottledSelector(store, (game) => ({
    resources: game.resources,
    rates: game.rates,
    prices: game.market.prices,
  }));
  return (
    <div>
      <div className={`${COLUMNS} px-1.5 pb-1 text-2xs text-caption`}>
        <span className="text-left">资源</span>
        <span>库存</span>
        <span>价格</span>
        <span>变化</span>
      </div>
      {listMarketGoods(epoch).map(([id, good]) => (
        <GoodRow
          key={id}
          id={id}
          stock={resources[id] ?? 0}
          rate={rates[id] ?? 0}
          price={prices[id] ?? (good.basePrice || 1)}
          onPress={store.setResourceDetailView}
        />
      ))}
    </div>
  );
}

interface GoodRowProps {
  id: ResourceId;
  stock: number;
  rate: number;
  price: number;
  onPress(id: ResourceId): void;
}

const GoodRow = memo(({ id, stock, rate, price, onPress }: GoodRowProps) => {
  const { name, icon, color } = RESOURCES[id] as ResourceDefinition;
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
      {rate === 0 ? <span className="text-caption">--</span> : <Change value={rate} />}
    </button>
  );
});
