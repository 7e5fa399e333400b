import { useState } from 'react';
import { useThrottledSelector } from '../../app/viewport';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import type { PriceIndex } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { TrendChart } from '../kit/charts/TrendChart';
import { DataTable } from '../kit/DataTable';
import { Disclosure } from '../kit/Disclosure';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { StratumFinance } from '../politics/StratumFinance';
import { readStratumBooks } from '../politics/stratum-figures';
import { getNetSilverPerDay } from '../screen/net-silver';
import { useScreen } from '../screen/screen-state';
import {
  GRADES,
  getFiscalRatio,
  getShare,
  gradeGrowth,
  gradeInflation,
  gradeTreasury,
  judgeTiers,
  judgeTrade,
  judgeTransmission,
} from './economy-health';

const VIEWS = [
  { id: 'overview', label: '总览', View: Overview },
  { id: 'gdp', label: 'GDP分析', View: Gdp },
  { id: 'prices', label: '物价指数', View: Prices },
  { id: 'trade', label: '贸易数据', View: Trade },
  { id: 'classes', label: '阶层经济', View: Classes },
] as const;

type ViewId = (typeof VIEWS)[number]['id'];
type ViewProps = { game: GameState };

const formatAmount = (value: number): string => formatNumberShortCN(value, { decimals: 1 });
const formatSigned = (value: number): string => `${value >= 0 ? '+' : ''}${formatAmount(value)}`;
const formatPercent = (percent: number): string => formatRate(percent / 100, { decimals: 1, sign: true });
/** Rising prices are bad, rising output is good. */
const toneOfPrices = (change: number): string => (change > 0 ? 'text-loss' : 'text-gain');
const toneOfGrowth = (change: number): string => (change < 0 ? 'text-loss' : 'text-gain');

/** What the country makes, what things cost, and who earns it. */
export function EconomyDashboard() {
  const { close } = useScreen();
  const game = useThrottledSelector(useGameStore(), (state) => state);
  const [id, setId] = useState<ViewId>('overview');
  const View = VIEWS.find((one) => one.id === id)?.View ?? Overview;
  return (
    <Modal isOpen onClose={() => close('economy')} size="xl" title="国家经济数据看板">
      <div className="flex flex-col gap-3">
        <Tabs tabs={VIEWS} activeTab={id} onChange={setId} className="[&>button]:flex-1" />
        <View game={game} />
      </div>
    </Modal>
  );
}

function Overview({ game }: ViewProps) {
  const { gdp, cpi, ppi } = game.economicIndicators;
  const treasury = game.resources.silver ?? 0;
  const ratio = getFiscalRatio(treasury, gdp.total);
  const daily = getNetSilverPerDay(game);
  const health = [
    { label: '经济增长', grade: gradeGrowth(gdp.change), value: formatPercent(gdp.change) },
    { label: '通胀控制', grade: gradeInflation(cpi.change), value: formatPercent(cpi.change) },
    { label: '财政状况', grade: gradeTreasury(ratio), value: formatRate(ratio / 100, { decimals: 1 }) },
  ];
  return (
    <>
      <div className="grid grid-cols-2 gap-2 lg:grid-cols-4">
        <StatTile
          icon="Factory"
          label="GDP 总量"
          value={formatAmount(gdp.total)}
          note={<span className={toneOfGrowth(gdp.change)}>{`${formatPercent(gdp.change)} 增长率`}</span>}
        />
        <StatTile icon="ShoppingCart" label="CPI" value={cpi.index.toFixed(1)} note={<Change change={cpi.change} />} />
        <StatTile icon="Hammer" label="PPI" value={ppi.index.toFixed(1)} note={<Change change={ppi.change} />} />
        <StatTile
          icon="Landmark"
          label="财政 · 国库/年GDP比率"
          value={formatRate(ratio / 100, { decimals: 1 })}
          note={`国库 ${formatAmount(treasury)} · 日收 ${formatSigned(daily)}`}
        />
      </div>
      <SectionBox title="经济健康度评估" icon="Activity">
        <div className="grid grid-cols-3 gap-2 text-center text-xs">
          {health.map(({ label, grade, value }) => (
            <div key={label}>
              <p className={classNames('font-display text-lg font-bold', GRADES[grade].text)}>{GRADES[grade].word}</p>
              <p className="text-caption">{label}</p>
              <p className="text-white">{value}</p>
            </div>
          ))}
        </div>
      </SectionBox>
      <Composition game={game} />
      <Notice tone="info">{judgeTransmission(game.economicIndicators)}</Notice>
    </>
  );
}

const Change = ({ change }: { change: number }) => (
  <span className={toneOfPrices(change)}>{`${formatPercent(change)} 变化`}</span>
);

function Composition({ game }: ViewProps) {
  const { total, consumption, investment, government, netExports, breakdown = {} } = game.economicIndicators.gdp;
  const { exports = 0, imports = 0 } = breakdown;
  const parts = [
    { label: '消费 (C)', value: consumption, note: '居民必需品消费 + 奢侈品消费' },
    { label: '投资 (I)', value: investment, note: '建筑建造成本 + 建筑升级成本 + 库存变化' },
    { label: '政府 (G)', value: government, note: '军费开支 + 官员薪资 + 政府补贴' },
    {
      label: '净出口 (NX)',
      value: netExports,
      note: `出口 - 进口 = ${formatAmount(exports)} - ${formatAmount(imports)}`,
    },
  ];
  return (
    <SectionBox title="GDP构成分析" icon="BarChart">
      {parts.map(({ label, value, note }) => {
        const share = getShare(value, total);
        return (
          <div key={label} className="py-1 text-xs">
            <LabelValueRow label={label} value={`${formatAmount(value)} · ${formatRate(share, { decimals: 1 })}`} />
            <Meter label={label} value={Math.abs(share)} tone={value < 0 ? 'loss' : 'gold'} />
            <p className="text-2xs text-caption">{note}</p>
          </div>
        );
      })}
    </SectionBox>
  );
}

function Gdp({ game }: ViewProps) {
  const { total, change } = game.economicIndicators.gdp;
  return (
    <>
      <SectionBox title="GDP总量与增长" icon="TrendingUp">
        <LabelValueRow label="当前GDP (日)" value={formatAmount(total)} />
        <LabelValueRow label="增长率" value={formatPercent(change)} valueClass={toneOfGrowth(change)} />
        <TrendChart data={game.history.gdp} label="日GDP" height={100} />
      </SectionBox>
      <Composition game={game} />
    </>
  );
}

const TIERS = [
  { id: 'lower', title: '底层CPI', note: '农民/工人' },
  { id: 'middle', title: '中层CPI', note: '工匠/商人' },
  { id: 'upper', title: '上层CPI', note: '贵族/资本家' },
] as const;

function Prices({ game }: ViewProps) {
  const { cpi, ppi, cpiByTier } = game.economicIndicators;
  return (
    <>
      {cpiByTier && (
        <SectionBox title="分层消费者物价指数 (CPI)" icon="Users">
          <div className="grid grid-cols-2 gap-2 lg:grid-cols-4">
            <StatTile label="综合CPI · 全体居民" value={cpi.index.toFixed(1)} note={<Change change={cpi.change} />} />
            {TIERS.map(({ id, title, note }) => (
              <StatTile
                key={id}
                label={`${title} · ${note}`}
                value={cpiByTier[id].index.toFixed(1)}
                note={<Change change={cpiByTier[id].change} />}
              />
            ))}
          </div>
          <p className="mt-2 text-xs text-parchment">{judgeTiers(cpiByTier)}</p>
        </SectionBox>
      )}
      <Index title="CPI 详细分解" chart="CPI指数" index={cpi} history={game.history.cpi} />
      <Index title="PPI 详细分解" chart="PPI指数" index={ppi} history={game.history.ppi} />
      <Notice tone="info" title="价格传导分析">
        {judgeTransmission(game.economicIndicators)}
      </Notice>
    </>
  );
}

interface IndexProps {
  title: string;
  chart: string;
  index: PriceIndex;
  history: readonly number[];
}

function Index({ title, chart, index: { index, change, breakdown }, history }: IndexProps) {
  const rows = Object.entries(breakdown).map(([id, entry]) => ({ id: id as ResourceId, ...entry }));
  return (
    <SectionBox title={title} icon="BarChart">
      <LabelValueRow label="综合指数" value={index.toFixed(2)} />
      <LabelValueRow label="变化率" value={formatPercent(change)} valueClass={toneOfPrices(change)} />
      <TrendChart data={history} label={chart} height={100} />
      <Disclosure title="展开明细">
        <DataTable
          label={title}
          rows={rows}
          rowKey={({ id }) => id}
          columns={[
            { id: 'name', title: '商品', cell: ({ id }) => RESOURCES[id].name },
            { id: 'weight', title: '权重', figures: true, cell: ({ weight }) => formatRate(weight) },
            { id: 'base', title: '基准价', figures: true, cell: ({ basePrice }) => basePrice.toFixed(2) },
            { id: 'price', title: '现价', figures: true, cell: ({ currentPrice }) => currentPrice.toFixed(2) },
            {
              id: 'change',
              title: '变化',
              figures: true,
              cell: ({ priceChange }) => (
                <span className={toneOfPrices(priceChange)}>{formatPercent(priceChange)}</span>
              ),
            },
            { id: 'part', title: '贡献', figures: true, cell: ({ contribution }) => contribution.toFixed(2) },
          ]}
        />
      </Disclosure>
    </SectionBox>
  );
}

function Trade({ game }: ViewProps) {
  const { total, netExports, breakdown = {} } = game.economicIndicators.gdp;
  const { exports = 0, imports = 0 } = breakdown;
  return (
    <>
      <div className="grid grid-cols-3 gap-2">
        <StatTile icon="ArrowUp" label="出口" value={formatAmount(exports)} />
        <StatTile icon="ArrowDown" label="进口" value={formatAmount(imports)} />
        <StatTile
          icon="Scale"
          label="差额"
          value={formatSigned(netExports)}
          note={netExports >= 0 ? '贸易顺差' : '贸易逆差'}
        />
      </div>
      <SectionBox title="贸易平衡分析" icon="Ship">
        {[
          { label: '出口占GDP', share: getShare(exports, total) },
          { label: '进口占GDP', share: getShare(imports, total) },
        ].map(({ label, share }) => (
          <div key={label} className="py-1 text-xs">
            <LabelValueRow label={label} value={formatRate(share, { decimals: 1 })} />
            <Meter label={label} value={share} tone="info" />
          </div>
        ))}
        <p className="mt-1 text-xs text-parchment">{judgeTrade(netExports, total)}</p>
      </SectionBox>
      <p className="text-xs text-caption">
        贸易数据基于游戏中的资源出口记录。出口值 = 出口数量 × 市场价格。净出口 (NX) = 出口 -
        进口，正值表示贸易顺差，负值表示贸易逆差。
      </p>
    </>
  );
}

function Classes({ game }: ViewProps) {
  const rows = STRATUM_IDS.filter((id) => (game.popStructure[id] ?? 0) > 0).map((id) => {
    const books = readStratumBooks(game.classFinancialData[id], 1);
    const net = books.totalIncome - books.totalExpense;
    return { id, books, net, margin: books.totalIncome > 0 ? net / books.totalIncome : 0 };
  });
  const [openId, setOpenId] = useState<StratumId | null>(null);
  const open = rows.find(({ id }) => id === openId);
  return (
    <>
      <SectionBox title="各阶层经济状况" icon="Users">
        <DataTable
          label="各阶层经济状况"
          rows={rows}
          rowKey={({ id }) => id}
          columns={[
            {
              id: 'name',
              title: '阶层',
              cell: ({ id }) => (
                <button
                  type="button"
                  onClick={() => setOpenId(id === openId ? null : id)}
                  className="min-h-8 cursor-pointer underline decoration-gold/40 decoration-dotted underline-offset-4"
                >
                  {STRATA[id].name}
                </button>
              ),
            },
            { id: 'in', title: '总收入', figures: true, cell: ({ books }) => formatAmount(books.totalIncome) },
            { id: 'out', title: '总支出', figures: true, cell: ({ books }) => formatAmount(books.totalExpense) },
            {
              id: 'net',
              title: '净收益',
              figures: true,
              cell: ({ net }) => <span className={toneOfGrowth(net)}>{formatSigned(net)}</span>,
            },
            {
              id: 'margin',
              title: '利润率',
              figures: true,
              cell: ({ margin }) => (
                <span className={margin > 0.2 ? 'text-gain' : margin > 0 ? 'text-warn' : 'text-loss'}>
                  {formatRate(margin, { decimals: 1 })}
                </span>
              ),
            },
          ]}
        />
      </SectionBox>
      {open && (
        <StratumFinance books={readStratumBooks(game.classFinancialData[open.id], game.popStructure[open.id] ?? 0)} />
      )}
    </>
  );
}
