/*
 * Draws the page on the state's silver: tiles for stock and daily income, the macroeconomic
 * indicators, and charts of their history. TreasuryView gets the game as a prop and passes it on
 * to Indicators, while getDailyIncome works out the income and a caption that tells whether it was
 * counted or estimated. The only state kept here is whether the details of the indicators are
 * open.
 */
import { useState } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import { getResourceName } from '../../content/resources';
import type { GameState } from '../../state/game-state';
import { Button } from '../kit/Button';
import { MultiSeriesChart } from '../kit/charts/MultiSeriesChart';
import { TrendChart } from '../kit/charts/TrendChart';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { selectTreasuryDay } from '../screen/treasury-day';
import { formatPercent, toneOfGrowth, toneOfPrices } from './economy-health';

/** What came in on the last day whose books are known, else what the last sample of the taxes says. */
export function getDailyIncome({
  treasuryChangeLog,
  daysElapsed,
  history,
}: Pick<GameState, 'treasuryChangeLog' | 'daysElapsed' | 'history'>): { income: number; caption: string } {
  // Gives nothing when the log holds no usable day, and the estimate below takes over.
  const day = selectTreasuryDay(treasuryChangeLog, daysElapsed);
  // The caption changes with the source, so the player can tell an estimate from a count. With no
  // tax samples yet the estimate is 0.
  if (!day) return { income: history.tax.at(-1) ?? 0, caption: '国库收入估算' };
  // Only money coming in is added; expenses count as 0 instead of being subtracted. Entries of
  // 120, -50 and 30 give 150, not 100. An amount that isn't finite is skipped, as a single NaN
  // would spoil the whole sum.
  const income = day.entries.reduce((sum, { amount }) => sum + (Number.isFinite(amount) ? Math.max(0, amount) : 0), 0);
  return { income, caption: '国库收入统计' };
}

/** Silver is no good among others: what the state owns and takes, and how the economy behind it fares. */
export function TreasuryView({ game }: { game: GameState }) {
  const { history } = game;
  // The stock as it is now. The first tile prefers the last sample of the history and puts this
  // value in its note, so the two can differ; with no samples both show the stock.
  const silver = game.resources.silver ?? 0;
  const { income, caption } = getDailyIncome(game);
  return (
    <>
      <div className="grid grid-cols-2 gap-2">
        <StatTile
          icon="Coins"
          label="国库银币"
          value={formatNumberShortCN(history.treasury.at(-1) ?? silver)}
          note={`储备 ${formatNumberShortCN(silver)}`}
        />
        <StatTile icon="TrendingUp" label="每日国库收入" value={formatNumberShortCN(income)} note={caption} />
      </div>
      <Indicators game={game} />
      <SectionBox title="国库资金走势" icon="Coins" aside={`当前 ${formatNumberShortCN(silver)} 银币`}>
        <TrendChart data={history.treasury} color="#facc15" label="银币" />
      </SectionBox>
      <SectionBox title="每日国库收入走势" icon="TrendingUp" aside={`当前 ${formatNumberShortCN(income)} / 日`}>
        <TrendChart data={history.tax} color="#4ade80" label="每日国库收入" />
      </SectionBox>
      <SectionBox title="经济指标走势" icon="Activity">
        <MultiSeriesChart
          height={180}
          series={[
            { label: 'GDP', data: history.gdp, color: '#60a5fa' },
            { label: 'CPI', data: history.cpi, color: '#fb923c' },
            { label: 'PPI', data: history.ppi, color: '#c084fc' },
          ]}
        />
      </SectionBox>
    </>
  );
}

/**
 * How many goods are named under the CPI.
 */
const MAIN_CONTRIBUTIONS = 3;

function Indicators({ game }: { game: GameState }) {
  const { gdp, cpi, ppi } = game.economicIndicators;
  // Starts closed and lasts only as long as the component stays mounted. The lists below are
  // worked out even while closed.
  const [isOpen, setIsOpen] = useState(false);
  // Sorted by size regardless of sign, so strong price falls are named too: 0.5, -2, 1 and 0.1
  // leave -2, 1 and 0.5. The sort works in place, but on the array that map has made, so the
  // breakdown in the state keeps its order.
  const contributions = Object.entries(cpi.breakdown)
    .map(([id, { contribution }]) => ({ id, contribution }))
    .sort((one, other) => Math.abs(other.contribution) - Math.abs(one.contribution))
    .slice(0, MAIN_CONTRIBUTIONS);
  // Only net exports get a tone by their sign; the other parts leave it undefined and keep the
  // row's usual colour.
  const parts = [
    { label: '消费 (C)', value: gdp.consumption },
    { label: '投资 (I)', value: gdp.investment },
    { label: '政府支出 (G)', value: gdp.government },
    { label: '净出口 (NX)', value: gdp.netExports, tone: toneOfGrowth(gdp.netExports) },
  ];
  // An index of 0 or NaN is drawn as 100.0, the base value, because of the || in the tiles. Rising
  // contributions to the CPI are coloured as a loss, the others, 0 included, as a gain.
  return (
    <SectionBox
      title="宏观经济指标"
      icon="Landmark"
      aside={
        <Button size="xs" variant="ghost" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
          {isOpen ? '收起' : '展开'}
        </Button>
      }
    >
      <div className="grid grid-cols-3 gap-2">
        <StatTile
          label="GDP"
          value={formatNumberShortCN(gdp.total)}
          note={<span className={toneOfGrowth(gdp.change)}>{formatPercent(gdp.change)}</span>}
        />
        {[
          { label: 'CPI', index: cpi },
          { label: 'PPI', index: ppi },
        ].map(({ label, index: { index, change } }) => (
          <StatTile
            key={label}
            label={label}
            value={(index || 100).toFixed(1)}
            note={
              <>
                <span className={toneOfPrices(change)}>{formatPercent(change)}</span> 基准: 90日均价
              </>
            }
          />
        ))}
      </div>
      {isOpen && (
        <div className="mt-2 grid gap-3 sm:grid-cols-2">
          <div>
            <h4 className="mb-1 font-semibold text-parchment">GDP构成</h4>
            {parts.map(({ label, value, tone }) => (
              <LabelValueRow key={label} label={label} value={formatNumberShortCN(value)} valueClass={tone} />
            ))}
          </div>
          <div>
            <h4 className="mb-1 font-semibold text-parchment">CPI主要贡献</h4>
            {contributions.map(({ id, contribution }) => (
              <LabelValueRow
                key={id}
                label={getResourceName(id)}
                value={formatPercent(contribution)}
                valueClass={contribution > 0 ? 'text-loss' : 'text-gain'}
              />
            ))}
          </div>
        </div>
      )}
    </SectionBox>
  );
}
