/*
 * Draws the GDP page of the economy screen: the day's total with its growth and history, then the
 * parts that make it up. All figures are read from the game state passed in, and nothing is
 * changed or kept here. Each part is set against the same total through getShare, so that its text
 * and its meter show one and the same share.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { TrendChart } from '../kit/charts/TrendChart';
import { formatRate } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { formatFlow, formatPercent, getShare, toneOfGrowth } from './economy-health';

/** What the country makes a day, and for what. */
export function DashboardGdp({ game }: { game: GameState }) {
  const { total, change, consumption, investment, government, netExports, breakdown } = game.economicIndicators.gdp;
  // The breakdown may be absent, and both sides then read as 0. They feed just the caption under
  // net exports; the net figure itself comes straight from the indicators.
  const { exports = 0, imports = 0 } = breakdown ?? {};
  // Net exports are left out of this list because they can be negative and need a row of their
  // own. The const assertion keeps each tone a literal type, as a plain string would be too wide
  // for a fixed set of tones.
  const parts = [
    { label: '消费', value: consumption, tone: 'info', note: '包括：居民必需品消费 + 奢侈品消费' },
    { label: '投资', value: investment, tone: 'gain', note: '包括：建筑建造成本 + 建筑升级成本 + 库存变化' },
    { label: '政府支出', value: government, tone: 'gold', note: '包括：军费开支 + 官员薪资 + 政府补贴' },
  ] as const;
  // Keeps its sign for the text. A meter has no room for a negative length, so it gets the
  // absolute value, and the 'loss' tone marks a deficit instead.
  const tradeShare = getShare(netExports, total);
  return (
    <>
      <SectionBox title="GDP总量与增长" icon="TrendingUp">
        <div className="grid items-start gap-3 sm:grid-cols-[12rem_minmax(0,1fr)]">
          <StatTile
            label="当前GDP (日)"
            value={formatNumberShortCN(total)}
            note={<span className={toneOfGrowth(change)}>{`${formatPercent(change)} 增长率`}</span>}
          />
          <div>
            <h4 className="mb-1 text-parchment">GDP历史趋势</h4>
            <TrendChart data={game.history.gdp} label="日GDP" height={100} />
          </div>
        </div>
      </SectionBox>
      <SectionBox title="GDP构成详细分析" icon="BarChart">
        {parts.map(({ label, value, tone, note }) => {
          const share = getShare(value, total);
          return (
            <div key={label} className="py-1">
              <LabelValueRow
                label={label}
                value={`${formatNumberShortCN(value)} · ${formatRate(share, { decimals: 1 })}`}
              />
              <Meter label={label} value={share} tone={tone} />
              <p className="mt-0.5 text-2xs text-caption">{note}</p>
            </div>
          );
        })}
        <div className="py-1">
          <LabelValueRow
            label="净出口"
            value={`${formatFlow(netExports)} · ${formatRate(tradeShare, { decimals: 1 })}`}
            valueClass={toneOfGrowth(netExports)}
          />
          <Meter
            label="净出口"
            value={Math.abs(tradeShare)}
            tone={netExports < 0 ? 'loss' : 'current'}
            className="text-purple-400"
          />
          <p className="mt-0.5 text-2xs text-caption">
            {`出口 - 进口 = ${formatNumberShortCN(exports)} - ${formatNumberShortCN(imports)}`}
          </p>
        </div>
      </SectionBox>
    </>
  );
}
