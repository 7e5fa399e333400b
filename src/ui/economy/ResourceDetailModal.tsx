import { useEffect, useState } from 'react';
import { useThrottledSelector } from '../../app/viewport';
import { getBuilding } from '../../content/buildings';
import { getResourceChain } from '../../content/chain-index';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { MultiSeriesChart } from '../kit/charts/MultiSeriesChart';
import { formatChartValue } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { Tabs } from '../kit/Tabs';
import { TaxField } from '../politics/TaxField';
import { createTaxEntries } from '../politics/tax-entries';
import { formatShownRate, getRate, toShownRate } from '../politics/tax-rates';
import { useScreen } from '../screen/screen-state';
import { ChainBuildings } from './ChainBuildings';
import { ResourceFlowCards } from './ResourceFlowCards';

const VIEWS = [
  { id: 'market', label: '市场行情' },
  { id: 'analysis', label: '供需分析' },
  { id: 'chain', label: '产业链' },
] as const;

const formatAmount = (value: number): string => formatNumberShortCN(value, { decimals: 1 });

/** The detail of one good: its market, who makes and uses it, and its taxes. */
export function ResourceDetailModal() {
  const store = useGameStore();
  const { openSheet } = useScreen();
  const game = useThrottledSelector(store, (state) => state);
  const [view, setView] = useState<(typeof VIEWS)[number]['id']>('market');
  const id = game.resourceDetailView;
  if (!id) return null;
  const { name, icon, color } = RESOURCES[id];
  const close = () => store.setResourceDetailView(null);
  const openBuilding = (building: BuildingId) => {
    const record = getBuilding(building);
    if (!record) return;
    close();
    openSheet('building', record);
  };
  const stock = game.resources[id] ?? 0;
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
            {`库存 ${formatAmount(stock)} · 价格 ${getPrice(id, game).toFixed(2)}`}
          </span>
        </span>
      }
    >
      <div className="flex flex-col gap-3">
        <Tabs tabs={VIEWS} activeTab={view} onChange={setView} className="[&>button]:flex-1" />
        {view === 'market' && <Market id={id} game={game} />}
        {view === 'analysis' && <ResourceFlowCards id={id} game={game} onOpenBuilding={openBuilding} />}
        {view === 'chain' && (
          <ChainBuildings
            id={id}
            chain={getResourceChain(id, game.epoch)}
            counts={game.buildings}
            onOpenBuilding={openBuilding}
          />
        )}
      </div>
    </Modal>
  );
}

const getPrice = (id: ResourceId, { market }: GameState): number => market.prices[id] ?? RESOURCES[id].basePrice ?? 0;

function Market({ id, game }: { id: ResourceId; game: GameState }) {
  const { market } = game;
  const prices = market.priceHistory?.[id] ?? [];
  const supplies = market.supplyHistory?.[id] ?? [];
  const demands = market.demandHistory?.[id] ?? [];
  const supply = supplies.at(-1) ?? market.supply[id] ?? 0;
  const demand = demands.at(-1) ?? market.demand[id] ?? 0;
  const change = prices.length > 1 ? (prices.at(-1) ?? 0) - (prices.at(-2) ?? 0) : 0;
  const tone = change > 0 ? 'text-gain' : change < 0 ? 'text-loss' : 'text-caption';
  return (
    <>
      {id === 'electricity' && (
        <Notice tone="info" title="即时供能资源">
          电力会在国内市场即时结算，库存上限很低，无法长期囤积，也不会参与对外贸易。
        </Notice>
      )}
      <div className="grid grid-cols-2 gap-2 sm:grid-cols-4">
        <StatTile
          icon="Coins"
          label="市场价"
          value={getPrice(id, game).toFixed(2)}
          note={<span className={tone}>{`${change >= 0 ? '+' : ''}${formatChartValue(change)} 近两日`}</span>}
        />
        <StatTile icon="ArrowUp" label="供给" value={formatAmount(supply)} />
        <StatTile icon="ArrowDown" label="需求" value={formatAmount(demand)} />
        {id === 'electricity' ? (
          <StatTile icon="Zap" label="溢出损耗" value={formatAmount(market.resourceLossBreakdown?.[id] ?? 0)} />
        ) : (
          <StatTile icon="Scale" label="净供需" value={formatAmount(supply - demand)} />
        )}
      </div>
      <SectionBox title="价格走势" icon="TrendingUp">
        <MultiSeriesChart height={180} series={[{ label: '市场价（银币）', data: prices, color: '#60a5fa' }]} />
      </SectionBox>
      <SectionBox title="供需走势" icon="BarChart">
        <MultiSeriesChart
          height={180}
          series={[
            { label: '供给', data: supplies, color: '#4ade80' },
            { label: '需求', data: demands, color: '#f87171' },
          ]}
        />
      </SectionBox>
      <Taxes id={id} game={game} />
    </>
  );
}

const TAXES = [
  { kind: 'trade', label: '交易税', icon: 'Percent' },
  { kind: 'importTariff', label: '进口关税', icon: 'ArrowDownToLine' },
  { kind: 'exportTariff', label: '出口关税', icon: 'ArrowUpFromLine' },
] as const;

/** A rate that is still being typed when the dialog closes counts. */
function Taxes({ id, game }: { id: ResourceId; game: GameState }) {
  const store = useGameStore();
  const [entries] = useState(() => createTaxEntries(store));
  useEffect(() => () => entries.commitAll(), [entries]);
  return (
    <SectionBox title="交易税调整" icon="Percent">
      <p className="mb-2 text-xs text-caption">
        对该资源的国内市场交易额征税。关税与交易税独立计算，最终税率 = 交易税率 + 关税率。负数为补贴。
      </p>
      <div className="grid gap-2 sm:grid-cols-3">
        {TAXES.map(({ kind, label, icon }) => {
          const rate = getRate(game.taxPolicies, kind, id);
          return (
            <div key={kind} className="flex items-center justify-between gap-2 text-xs">
              <span>
                <span className="flex items-center gap-1 text-parchment">
                  <Icon name={icon} size={12} />
                  {label}
                </span>
                <span className={rate > 0 ? 'text-gold' : rate < 0 ? 'text-gain' : 'text-caption'}>
                  {`${rate > 0 ? '征税' : rate < 0 ? '补贴' : '无'} ${formatShownRate(Math.abs(toShownRate(kind, rate)))}%`}
                </span>
              </span>
              <TaxField kind={kind} id={id} rate={rate} entries={entries} label={`${RESOURCES[id].name}${label}`} />
            </div>
          );
        })}
      </div>
    </SectionBox>
  );
}
