import { useMemo, useState } from 'react';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { trackTradePreference } from '../../platform/analytics';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import type { Nation } from '../../world/records';
import { Badge } from '../kit/Badge';
import { DataTable } from '../kit/DataTable';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { Select } from '../kit/Select';
import { classNames } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { getTradableResources } from './display-tables';
import { MerchantAssignmentControl } from './MerchantAssignmentControl';
import { comparePrices, isPreferred, mergeTrades, togglePreference } from './trade-routes';

interface TradeRoutesModalProps {
  game: GameState;
  /** Those that the player knows. */
  nations: readonly Nation[];
  onClose(): void;
}

/** Where the merchants go, what they prefer, and what things cost abroad. */
export function TradeRoutesModal({ game, nations, onClose }: TradeRoutesModalProps) {
  const [view, setView] = useState<'assignments' | 'trades' | 'prices'>('assignments');
  const partners = nations
    .filter(({ isAtWar }) => !isAtWar)
    .sort((one, other) => (other.relation ?? 0) - (one.relation ?? 0));
  const trades = mergeTrades(game.merchantState.pendingTrades);
  return (
    <Modal isOpen onClose={onClose} size="lg" title="贸易路线分析">
      <div className="flex flex-col gap-3">
        <Tabs
          activeTab={view}
          onChange={setView}
          tabs={[
            { id: 'assignments', label: '派驻商人', icon: 'Users' },
            { id: 'trades', label: '进行中贸易', icon: 'Ship', badge: trades.length || undefined },
            { id: 'prices', label: '物价对比', icon: 'BarChart' },
          ]}
          className="[&>button]:flex-1"
        />
        {view === 'assignments' && <Assignments game={game} partners={partners} />}
        {view === 'trades' && <Trades trades={trades} nations={game.nations} />}
        {view === 'prices' && <Prices game={game} partners={partners} />}
      </div>
    </Modal>
  );
}

interface PartnersProps {
  game: GameState;
  partners: readonly Nation[];
}

function Assignments({ game, partners }: PartnersProps) {
  return (
    <>
      <Notice tone="info">
        派驻到某国的商人越多，每回合越倾向在该国寻找最赚钱且最能修复供需缺口的交易。未派驻的商人自由贸易；交战国自动无法贸易。
      </Notice>
      <Preferences game={game} />
      {partners.length === 0 && <EmptyState icon="Flag" title="暂无可接触国家" />}
      <div className="grid gap-2 sm:grid-cols-2">
        {partners.map((nation) => (
          <section key={nation.id} aria-label={nation.name}>
            <h3 className="mb-1 flex justify-between text-sm font-semibold text-white">
              {nation.name}
              <span className="text-xs font-normal text-caption">
                {`关系 ${Math.round(nation.relation ?? 0)}${nation.alliedWithPlayer ? ' · 盟友' : ''}`}
              </span>
            </h3>
            <MerchantAssignmentControl nation={nation} />
          </section>
        ))}
      </div>
    </>
  );
}

const SIDES = [
  { side: 'import', title: '进口优先' },
  { side: 'export', title: '出口优先' },
] as const;

function Preferences({ game }: { game: GameState }) {
  const store = useGameStore();
  const { merchantTradePreferences } = game.merchantState;
  return (
    <SectionBox
      title="贸易偏好"
      icon="Star"
      aside={<span className="text-xs text-caption">多选 · 影响商人选品权重</span>}
    >
      {SIDES.map(({ side, title }) => (
        <div key={side} className="py-1">
          <h4 className="mb-1 text-xs text-caption">{title}</h4>
          <div className="flex flex-wrap gap-1">
            {getTradableResources(game.epoch).map(([id, { name }]) => {
              const isOn = isPreferred(merchantTradePreferences[side][id]);
              return (
                <button
                  key={id}
                  type="button"
                  aria-pressed={isOn}
                  onClick={() => {
                    store.setMerchantState((state) => ({
                      ...state,
                      merchantTradePreferences: togglePreference(state.merchantTradePreferences, side, id),
                    }));
                    trackTradePreference(side, id);
                  }}
                  className={classNames(
                    'min-h-8 cursor-pointer rounded-full border px-2.5 text-xs',
                    isOn ? 'border-gold bg-gold/20 text-gold-bright' : 'border-white/15 text-parchment',
                  )}
                >
                  {name}
                </button>
              );
            })}
          </div>
        </div>
      ))}
    </SectionBox>
  );
}

function Trades({ trades, nations }: { trades: ReturnType<typeof mergeTrades>; nations: readonly Nation[] }) {
  if (trades.length === 0) {
    return (
      <EmptyState icon="Ship" title="当前没有进行中的贸易">
        派驻商人到其他国家后，他们会自动发起贸易
      </EmptyState>
    );
  }
  return (
    <DataTable
      label="进行中贸易"
      rows={trades}
      rowKey={({ type, resource, partnerId, daysRemaining }) => `${type} ${resource} ${partnerId} ${daysRemaining}`}
      columns={[
        {
          id: 'type',
          title: '类型',
          cell: ({ type, count }) => (
            <Badge variant={type === 'export' ? 'success' : 'info'}>
              {`${type === 'export' ? '出口' : '进口'}${count > 1 ? ` ×${count}` : ''}`}
            </Badge>
          ),
        },
        {
          id: 'good',
          title: '商品',
          cell: ({ resource }) => (
            <IconLabel icon={RESOURCES[resource].icon} color={RESOURCES[resource].color}>
              {RESOURCES[resource].name}
            </IconLabel>
          ),
        },
        { id: 'amount', title: '数量', figures: true, cell: ({ amount }) => amount.toFixed(1) },
        {
          id: 'partner',
          title: '贸易伙伴',
          cell: ({ partnerId }) => nations.find(({ id }) => id === partnerId)?.name ?? '未知',
        },
        { id: 'days', title: '剩余', figures: true, cell: ({ daysRemaining }) => `${Math.ceil(daysRemaining)}天` },
      ]}
    />
  );
}

function Prices({ game, partners }: PartnersProps) {
  const goods = getTradableResources(game.epoch);
  const [id, setId] = useState<ResourceId>(goods[0]?.[0] ?? 'food');
  const here = game.market.prices[id] ?? (RESOURCES[id].basePrice || 1);
  const rows = useMemo(
    () => comparePrices(id, here, partners, game.daysElapsed),
    [id, here, partners, game.daysElapsed],
  );
  return (
    <>
      <div className="flex flex-wrap items-center gap-3 text-xs text-caption">
        <Select
          label="商品"
          value={id}
          options={goods.map(([good, { name }]) => ({ id: good, label: name }))}
          onChange={(chosen) => setId(chosen as ResourceId)}
        />
        {`本地价：${here.toFixed(1)} · 绿色=外价更高（适合出口） / 蓝色=外价更低（适合进口）`}
      </div>
      <DataTable
        label="物价对比"
        rows={rows}
        rowKey={({ nation }) => nation.id}
        empty="暂无可对比国家"
        columns={[
          { id: 'nation', title: '国家', cell: ({ nation }) => nation.name },
          { id: 'price', title: '外价', figures: true, cell: ({ price }) => price.toFixed(1) },
          {
            id: 'gap',
            title: '相对本地',
            figures: true,
            cell: ({ gap }) => (
              <span className={gap > 0 ? 'text-gain' : gap < 0 ? 'text-info' : undefined}>
                {`${gap > 0 ? '+' : ''}${gap.toFixed(1)} (${formatRate(gap / here, { sign: true })})`}
              </span>
            ),
          },
        ]}
      />
    </>
  );
}
