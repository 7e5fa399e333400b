/*
 * Shows the dialog for the one good whose id the game state holds in resourceDetailView; without
 * an id nothing is rendered, and closing sets it back to null. Silver gets the treasury view,
 * every other good its taxes and one of three tabs. The game is read once at the top and handed
 * down, so the parts of one render work from the same state. Market and the electricity panel take
 * supply and demand from readVolumes and therefore agree. Tax rates being typed are gathered in
 * one object, which Taxes commits when it unmounts.
 */
import { useEffect, useState } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { getBuilding } from '../../content/buildings';
import { getResourceChain } from '../../content/chain-index';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getResourceMarketPrice, isForeignTradeable } from '../../simulation/rules/goods';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { MultiSeriesChart } from '../kit/charts/MultiSeriesChart';
import { formatChartValue } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { Tabs } from '../kit/Tabs';
import { TaxField } from '../politics/TaxField';
import { createTaxEntries } from '../politics/tax-entries';
import { formatShownRate, getRate, toShownRate } from '../politics/tax-rates';
import { useScreen } from '../screen/screen-state';
import { ProductionChainTab } from './ProductionChainTab';
import { ResourceFlowCards } from './ResourceFlowCards';
import { getShippedPerDay } from './resource-flows';
import { TreasuryView } from './TreasuryView';

/**
 * The const assertion turns the ids into a union, which types the view state below. A new tab
 * needs an entry here and a branch in the dialog's body. The note is the line shown under the tabs
 * while that tab is active.
 */
const RESOURCE_DETAIL_TABS = [
  { id: 'market', label: '市场行情', note: '价格走势与供需概览' },
  { id: 'analysis', label: '供需分析', note: '详细的需求构成与生产来源' },
  { id: 'chain', label: '产业链', note: '完整的生产与消费链路' },
] as const;

/** The detail of one good: its market, who makes and uses it, and its taxes. */
export function ResourceDetailModal() {
  const store = useGameStore();
  const { openSheet } = useScreen();
  const game = useThrottledSelector(store, (state) => state);
  // Kept as long as this component stays mounted, so the chosen tab carries over when the player
  // goes from one good to another.
  const [view, setView] = useState<(typeof RESOURCE_DETAIL_TABS)[number]['id']>('market');
  const id = game.resourceDetailView;
  // This return has to stay below the hooks: React needs the same hooks to run in the same order
  // on every render, with or without a good to show.
  if (!id) return null;
  const { name, icon, color } = RESOURCES[id];
  // Only clears the id in the store; the dialog disappears when the changed state reaches this
  // component.
  const close = () => store.setResourceDetailView(null);
  // Handed to the tabs that link to buildings. An id without a record does nothing and leaves the
  // dialog open; otherwise the dialog closes and the building's sheet opens in its place.
  const openBuilding = (building: BuildingId) => {
    const record = getBuilding(building);
    if (!record) return;
    close();
    openSheet('building', record);
  };
  // Silver has no price in the title, and neither tabs nor taxes in the body.
  const isMoney = id === 'silver';
  return (
    <Modal
      isOpen
      onClose={close}
      size="lg"
      title={
        <span className="flex flex-wrap items-baseline gap-x-3">
          <IconLabel icon={icon} color={color}>
            {name}
          </IconLabel>
          <span className="font-sans text-xs font-normal text-caption">
            {`库存 ${formatNumberShortCN(game.resources[id] ?? 0)} · ${isMoney ? '财政资源' : `价格 ${getResourceMarketPrice(id, game.market).toFixed(2)}`}`}
          </span>
        </span>
      }
    >
      <div className="flex flex-col gap-3">
        {isMoney ? (
          <TreasuryView game={game} />
        ) : (
          <>
            <div>
              <Tabs tabs={RESOURCE_DETAIL_TABS} activeTab={view} onChange={setView} />
              <p className="mt-1.5 text-xs text-caption">{RESOURCE_DETAIL_TABS.find((tab) => tab.id === view)?.note}</p>
            </div>
            {id === 'electricity' && <PowerGrid game={game} />}
            <Taxes id={id} game={game} />
            {view === 'market' && <Market id={id} game={game} />}
            {view === 'analysis' && <ResourceFlowCards id={id} game={game} onOpenBuilding={openBuilding} />}
            {view === 'chain' && (
              <ProductionChainTab
                id={id}
                chain={getResourceChain(id, game.epoch)}
                counts={game.buildings}
                onOpenBuilding={openBuilding}
              />
            )}
          </>
        )}
      </div>
    </Modal>
  );
}

interface ViewProps {
  id: ResourceId;
  game: GameState;
}

/** The newest figures of the market: the last day's, or what the market holds before the first one. */
function readVolumes(id: ResourceId, { market }: GameState): { supply: number; demand: number } {
  // The last entry of the history wins, then the market's current value, then 0. With a history of
  // 40 and 55 the result is 55; an empty or missing history falls through to the next source.
  // Because of ?? a recorded 0 counts as a figure and is not skipped.
  return {
    supply: market.supplyHistory?.[id]?.at(-1) ?? market.supply[id] ?? 0,
    demand: market.demandHistory?.[id]?.at(-1) ?? market.demand[id] ?? 0,
  };
}

/**
 * Stands outside the tabs, so it is visible for electricity whichever tab is active.
 */
function PowerGrid({ game }: Pick<ViewProps, 'game'>) {
  const { supply, demand } = readVolumes('electricity', game);
  return (
    <>
      <Notice tone="info" title="即时供能资源">
        电力会在国内市场即时结算，库存上限很低，无法长期囤积，也不会参与对外贸易。
      </Notice>
      <div className="grid grid-cols-3 gap-2">
        <StatTile icon="Zap" label="发电" value={formatNumberShortCN(supply)} />
        <StatTile icon="Factory" label="用电" value={formatNumberShortCN(demand)} />
        <StatTile icon="Droplet" label="溢出损耗" value={formatNumberShortCN(getLoss('electricity', game))} />
      </div>
    </>
  );
}

/**
 * Both the table and the good's entry in it may be absent; either way the loss is 0.
 */
const getLoss = (id: ResourceId, { market }: GameState): number => market.resourceLossBreakdown?.[id] ?? 0;

function Market({ id, game }: ViewProps) {
  const { priceHistory, supplyHistory, demandHistory } = game.market;
  // The daily change is the last price less the one before, and 0 with fewer than two entries.
  // Rounding to four decimals removes floating-point noise: 1.3 - 1.1 gives 0.19999999999999996,
  // which becomes 0.2, and a tiny remainder becomes a true 0 that is not coloured as a movement.
  const prices = priceHistory?.[id] ?? [];
  const { supply, demand } = readVolumes(id, game);
  // The price comes from the market's own lookup, not from the end of the history, which supplies
  // only the chart and the change.
  const price = getResourceMarketPrice(id, game.market);
  // What no price shows is no change.
  const change = prices.length > 1 ? Number(((prices.at(-1) ?? 0) - (prices.at(-2) ?? 0)).toFixed(4)) : 0;
  const tone = change > 0 ? 'text-gain' : change < 0 ? 'text-loss' : 'text-caption';
  // Adds the plus sign only. No change reads as +, with the arrow up, but keeps the neutral
  // colour.
  const changeText = `${change >= 0 ? '+' : ''}${formatChartValue(change)}`;
  return (
    <>
      <div className="grid grid-cols-2 gap-2">
        <StatTile
          icon="Package"
          label="库存概览"
          value={formatNumberShortCN(game.resources[id] ?? 0)}
          note={`日净变化 ${formatNumberShortCN(supply - demand)}`}
        />
        <StatTile
          icon="Coins"
          label="市场价"
          value={price.toFixed(2)}
          note={
            <IconLabel icon={change >= 0 ? 'ArrowUp' : 'ArrowDown'} size={10} className={`gap-0.5! ${tone}`}>
              {`${changeText} 近两日价格变化`}
            </IconLabel>
          }
        />
      </div>
      <SectionBox title="价格走势" icon="TrendingUp">
        <MultiSeriesChart height={200} series={[{ label: '市场价（银币）', data: prices, color: '#60a5fa' }]} />
        <Figures
          figures={[
            { label: '当前价格', value: formatChartValue(price) },
            { label: '日变化', value: changeText, tone },
          ]}
        />
      </SectionBox>
      <SectionBox title="供需走势" icon="BarChart">
        <MultiSeriesChart
          height={200}
          series={[
            { label: '供给', data: supplyHistory?.[id], color: '#4ade80' },
            { label: '需求', data: demandHistory?.[id], color: '#f87171' },
          ]}
        />
        <Figures
          figures={[
            { label: '供给', value: formatNumberShortCN(supply) },
            { label: '需求', value: formatNumberShortCN(demand) },
            { label: '净供需', value: formatNumberShortCN(supply - demand) },
            ...(id === 'electricity' ? [{ label: '损耗', value: formatNumberShortCN(getLoss(id, game)) }] : []),
          ]}
        />
      </SectionBox>
    </>
  );
}

/** The figures under a chart, side by side. */
const Figures = ({ figures }: { figures: readonly { label: string; value: string; tone?: string }[] }) => (
  <div className="mt-1 flex justify-around gap-3">
    {figures.map(({ label, value, tone }) => (
      <LabelValueRow key={label} label={label} value={value} valueClass={tone} />
    ))}
  </div>
);

/**
 * The way is present only on the two tariffs. The code below tests for that key to tell them from
 * the trade tax, and uses its value to choose the direction of the shipments.
 */
const TAXES = [
  { kind: 'trade', label: '交易税', icon: 'Percent' },
  { kind: 'importTariff', label: '进口关税', icon: 'ArrowDownLeft', way: 'import' },
  { kind: 'exportTariff', label: '出口关税', icon: 'ArrowUpRight', way: 'export' },
] as const;

/**
 * The sign carries the meaning: above 0 the government taxes, below 0 it subsidises.
 */
const nameRate = (rate: number): string => (rate > 0 ? '征税' : rate < 0 ? '补贴' : '无');

const SHIPPED = { import: '商人运入', export: '商人运出' } as const;

/** A rate that is still being typed when the dialog closes counts. */
function Taxes({ id, game }: ViewProps) {
  const store = useGameStore();
  // Created once by the lazy initialiser and shared by all the tax fields. A new object on each
  // render would lose what has been typed so far.
  const [entries] = useState(() => createTaxEntries(store));
  // The effect does nothing but return its cleanup. As entries keeps its identity, the commit
  // comes when the section unmounts. Switching tabs does not trigger it, because Taxes is rendered
  // outside the tab branches.
  useEffect(() => () => entries.commitAll(), [entries]);
  // Goods that are not traded abroad keep the tariff fields, but lose the hint about merchants and
  // the daily shipments.
  const isTraded = isForeignTradeable(id);
  return (
    <SectionBox title="交易税调整" icon="Percent">
      <p className="mb-2 text-xs text-caption">
        对该资源的国内市场交易额征税。负数代表政府进行补贴。
        {isTraded &&
          '商人把货物卖往价高的国家；提高出口关税，货物便留在国内。缺货时补贴进口（负的进口关税），商人便多运入。'}
      </p>
      <div className="grid gap-2 lg:grid-cols-3">
        {TAXES.map(({ kind, label, icon, ...tariff }) => {
          // The signed rate as stored. A tariff shows it as a percentage after conversion by
          // toShownRate, the trade tax only as a word; the field beside it receives the
          // unconverted rate.
          const rate = getRate(game.taxPolicies, kind, id);
          return (
            <div key={kind} className="flex items-center justify-between gap-2 text-xs">
              <span>
                <span className="flex items-center gap-1 text-parchment">
                  <Icon name={icon} size={12} />
                  {label}
                </span>
                <span className={rate > 0 ? 'text-gold' : rate < 0 ? 'text-gain' : 'text-caption'}>
                  {'way' in tariff ? `${formatShownRate(toShownRate(kind, rate))}%` : nameRate(rate)}
                </span>
                <span className="ml-1.5 text-caption">{'way' in tariff ? '当前税率' : '当前状态'}</span>
                {isTraded && 'way' in tariff && (
                  <span className="block text-caption">
                    {`${SHIPPED[tariff.way]} ${formatNumberShortCN(getShippedPerDay(id, tariff.way, game))}/日`}
                  </span>
                )}
              </span>
              <TaxField kind={kind} id={id} rate={rate} entries={entries} label={`${RESOURCES[id].name}${label}`} />
            </div>
          );
        })}
      </div>
      <p className="mt-2 text-xs text-caption">
        关税与交易税独立计算，最终税率 = 交易税率 + 关税率（加法叠加）。负数为补贴。
      </p>
    </SectionBox>
  );
}
