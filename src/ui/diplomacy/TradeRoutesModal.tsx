/*
 * Frames the trade screen: a header, three tabs with counts, the body of the chosen tab, and a
 * footer. Partners, goods, merged shipments and merchant numbers are worked out once at the top
 * and handed down, so the badges, the footer and the views agree with one another. The view of
 * shipments under way is built here too, including the hints shown when there are none; the other
 * two views come from their own components.
 */
import { useMemo, useState } from 'react';
import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { DataTable } from '../kit/DataTable';
import { EmptyState } from '../kit/EmptyState';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { ModalShell } from '../kit/ModalShell';
import { SectionBox } from '../kit/SectionBox';
import { MODAL_STYLES } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { getTradableResources } from './display-tables';
import { MerchantPostings } from './MerchantPostings';
import { getMerchantForce } from './merchant-places';
import { NationFlag } from './NationFlag';
import { PriceComparisonTab } from './PriceComparisonTab';
import { mergeTrades } from './trade-routes';

const TITLE = '贸易路线分析';

interface TradeRoutesModalProps {
  game: GameState;
  /** Those that the player knows. */
  nations: readonly Nation[];
  onClose(): void;
}

/** Where the merchants go, how they deal there, what is on its way, and what things cost abroad. */
export function TradeRoutesModal({ game, nations, onClose }: TradeRoutesModalProps) {
  const { merchantState, popStructure, epoch } = game;
  // Also the key of the body element, so a change of tab builds the body anew. That resets the
  // scroll position, and with it whatever the views keep for themselves, such as the search text
  // of the price comparison.
  const [view, setView] = useState<'assignments' | 'activeTrades' | 'priceCompare'>('assignments');
  // Nations at war are no partners for posting or comparing prices. An unset isAtWar counts as
  // peace.
  const partners = useMemo(() => nations.filter(({ isAtWar }) => !isAtWar), [nations]);
  const goods = useMemo(() => getTradableResources(epoch), [epoch]);
  const { pendingTrades } = merchantState;
  // Gets the full list of nations instead of the partners, so a shipment isn't cut off from its
  // nation just because war has broken out since.
  const trades = useMemo(() => mergeTrades(pendingTrades, nations), [pendingTrades, nations]);
  // The population may have no merchant entry at all, which counts as 0 here.
  const merchants = popStructure.merchant ?? 0;
  // Its sent figure appears in the first tab's badge and in the footer, and also decides which
  // hints the empty shipment view gives.
  const force = getMerchantForce(merchantState.merchantAssignments, merchants);
  return (
    <ModalShell isOpen onClose={onClose} size="lg" mobileMode="fullscreen" ariaLabel={TITLE}>
      <header className={MODAL_STYLES.header}>
        <div>
          <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
            <Icon name="Route" size={20} />
            {TITLE}
          </h2>
          <p className="text-xs text-caption max-sm:hidden">发现最佳贸易机会</p>
        </div>
        <IconButton icon="X" label="关闭" onClick={onClose} />
      </header>
      <Tabs
        activeTab={view}
        onChange={setView}
        tabs={[
          {
            id: 'assignments',
            label: <Label long="派驻商人" short="派驻" />,
            icon: 'Users',
            badge: String(force.sent),
          },
          {
            id: 'activeTrades',
            label: <Label long="进行中贸易" short="进行中" />,
            icon: 'Ship',
            badge: String(trades.length),
          },
          {
            id: 'priceCompare',
            label: <Label long="物价对比" short="物价" />,
            icon: 'BarChart2',
            badge: String(goods.length),
          },
        ]}
        className="shrink-0 [&>button]:max-sm:px-1 max-sm:[&_svg]:hidden"
      />
      {/* Each view begins at its top. */}
      <div key={view} className={MODAL_STYLES.body}>
        <div className="flex flex-col gap-3">
          {view === 'assignments' && (
            <MerchantPostings game={game} partners={partners} goods={goods} merchants={merchants} force={force} />
          )}
          {view === 'activeTrades' && (
            <TradesUnderWay trades={trades} nations={nations} merchants={merchants} sent={force.sent} />
          )}
          {view === 'priceCompare' && <PriceComparisonTab game={game} partners={partners} goods={goods} />}
        </div>
      </div>
      <footer className="flex shrink-0 items-center justify-between gap-2 border-t border-gold/20 px-4 py-3 sm:px-6">
        <span className="text-sm text-caption">{`已派驻: ${force.sent}`}</span>
        <Button variant="secondary" onClick={onClose}>
          关闭
        </Button>
      </footer>
    </ModalShell>
  );
}

/**
 * Both texts are rendered and CSS hides one of them, so the switch at the small-screen breakpoint
 * needs no script. The two breakpoint classes have to stay opposites, or both texts or neither
 * would show.
 */
const Label = ({ long, short }: { long: string; short: string }) => (
  <>
    <span className="max-sm:hidden">{long}</span>
    <span className="sm:hidden">{short}</span>
  </>
);

interface TradesUnderWayProps {
  /**
   * Derived from mergeTrades itself, so the row type follows whatever that function returns.
   */
  trades: ReturnType<typeof mergeTrades>;
  nations: readonly Nation[];
  /**
   * Used for the hints alone, together with sent.
   */
  merchants: number;
  sent: number;
}

/**
 * Row keys join type, resource, partner and days left, so mergeTrades has to yield no more than
 * one row per such combination. Without shipments the hints go by the two counts: no merchants and
 * none sent gives the first two lines, 5 merchants with none sent gives the second alone, and 5
 * with 3 sent leaves the price gap or market conditions as the possible cause.
 */
function TradesUnderWay({ trades, nations, merchants, sent }: TradesUnderWayProps) {
  return (
    <>
      <SectionBox title="进行中贸易" icon="Ship" aside={`共 ${trades.length} 笔交易运输中`}>
        <p className="text-caption">商人发起贸易后需要一定时间完成运输，完成后才会结算收益。</p>
      </SectionBox>
      {trades.length > 0 ? (
        <DataTable
          label="进行中贸易"
          rows={trades}
          rowKey={({ type, resource, partnerId, daysRemaining }) => `${type} ${resource} ${partnerId} ${daysRemaining}`}
          columns={[
            {
              id: 'type',
              title: '类型',
              // One row can stand for several shipments, and the multiplier shows only from two
              // upwards. The number of trades in the tab badge and the box heading counts rows, so
              // a row marked ×3 adds 1.
              cell: ({ type, count }) => (
                <Badge variant={type === 'export' ? 'success' : 'info'}>
                  {type === 'export' ? '出口' : '进口'}
                  {count > 1 && ` ×${count}`}
                </Badge>
              ),
            },
            {
              id: 'good',
              title: '商品',
              cell: ({ resource }) => <GoodLabel id={resource} />,
            },
            { id: 'amount', title: '数量', figures: true, cell: ({ amount }) => amount.toFixed(1) },
            {
              id: 'partner',
              title: '贸易伙伴',
              // Searches all the nations handed in, not just those at peace. An id that isn't
              // among them gives undefined, which Partner accepts.
              cell: ({ partnerId }) => <Partner nation={nations.find(({ id }) => id === partnerId)} />,
            },
            { id: 'days', title: '剩余', figures: true, cell: ({ daysRemaining }) => `${daysRemaining}天` },
          ]}
        />
      ) : (
        <>
          <EmptyState icon="Ship" title="当前没有进行中的贸易">
            派驻商人到其他国家后，他们会自动发起贸易
          </EmptyState>
          <SectionBox title="诊断信息" icon="Info">
            <p className="text-parchment">可能原因分析:</p>
            <ul className="list-inside list-disc text-caption">
              {merchants <= 0 && <li>商人数量为0</li>}
              {sent === 0 && <li>没有派驻商人到任何国家</li>}
              {merchants > 0 && sent > 0 && <li>可能是价差不足或市场条件不满足</li>}
            </ul>
          </SectionBox>
        </>
      )}
    </>
  );
}

/**
 * A shipment whose nation can't be found keeps its row and shows a word for unknown instead of a
 * flag and name.
 */
const Partner = ({ nation }: { nation: Nation | undefined }) =>
  nation ? (
    <span className="inline-flex items-center gap-1.5">
      <NationFlag nation={nation} size={14} />
      {nation.name}
    </span>
  ) : (
    '未知'
  );
