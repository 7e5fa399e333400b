/*
 * Sums up the economy on one page: four headline tiles on top, then the make-up of GDP, the price
 * indices and three grades for growth, inflation and the treasury. Figures come from the game
 * state passed in and are graded by the helpers of economy-health, whose results pick a word and a
 * text class from GRADES. Grades and ratios used in more than one place are worked out once before
 * the markup, so a tile and its verdict below cannot disagree. The one action on the page leaves
 * it for the silver details.
 */
import type { ReactNode } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Card } from '../kit/Card';
import { formatRate } from '../kit/format';
import { Icon, type IconProps } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { TextButton } from '../kit/TextButton';
import { getNetSilverPerDay } from '../screen/net-silver';
import { useScreen } from '../screen/screen-state';
import {
  comparePrices,
  formatFlow,
  formatPercent,
  GRADES,
  getFiscalRatio,
  getShare,
  gradeGrowth,
  gradeInflation,
  gradeTreasury,
  toneOfGrowth,
  toneOfPrices,
} from './economy-health';

/** The economy on one page. */
export function DashboardOverview({ game }: { game: GameState }) {
  // The store itself is needed here just for the click below; the figures drawn come from the game
  // prop.
  const store = useGameStore();
  const { close } = useScreen();
  const { gdp, cpi, ppi } = game.economicIndicators;
  // A state with no silver entry counts as an empty treasury.
  const treasury = game.resources.silver ?? 0;
  const ratio = getFiscalRatio(treasury, gdp.total);
  // The ratio is in percent while formatRate takes a fraction, hence the division: 45 is passed on
  // as 0.45. The grade further down needs the undivided ratio.
  const ratioText = formatRate(ratio / 100, { decimals: 1 });
  const daily = getNetSilverPerDay(game);
  // One entry serves two places with different words: the CPI tile shows its inflation text, the
  // health box its general word. Both share the same colour class.
  const inflation = GRADES[gradeInflation(cpi.change)];
  const fiscal = GRADES[gradeTreasury(ratio)];
  // Carries a sentence and the class to colour it with, drawn together under the two price
  // indices.
  const transmission = comparePrices(game.economicIndicators);
  // Closes the economy screen as well as choosing silver, so the details are not opened with this
  // page still in front of them.
  const openTreasury = () => {
    close('economy');
    store.setResourceDetailView('silver');
  };
  return (
    <>
      <div className="grid grid-cols-2 gap-2 lg:grid-cols-4">
        <Headline
          icon="Factory"
          title="GDP 总量"
          trend={gdp.change}
          value={formatNumberShortCN(gdp.total)}
          note={`${formatPercent(gdp.change)} 增长率`}
          tone={toneOfGrowth(gdp.change)}
        >
          <LabelValueRow label="消费" value={formatNumberShortCN(gdp.consumption)} />
          <LabelValueRow label="投资" value={formatNumberShortCN(gdp.investment)} />
        </Headline>
        <Headline
          icon="ShoppingCart"
          title="CPI"
          trend={cpi.change}
          value={cpi.index.toFixed(1)}
          note={`${formatPercent(cpi.change)} 变化`}
          tone={toneOfPrices(cpi.change)}
        >
          <LabelValueRow label="通胀" value={inflation.inflation} valueClass={inflation.text} />
        </Headline>
        <Headline
          icon="Hammer"
          title="PPI"
          trend={ppi.change}
          value={ppi.index.toFixed(1)}
          note={`${formatPercent(ppi.change)} 变化`}
          tone={toneOfPrices(ppi.change)}
        >
          <LabelValueRow label="基准" value="90日均价" />
        </Headline>
        <Headline icon="Landmark" title="财政" value={ratioText} note="国库/年GDP比率" tone={fiscal.text}>
          <LabelValueRow
            label={
              <TextButton title="查看国库详情" onClick={openTreasury}>
                国库
              </TextButton>
            }
            value={formatNumberShortCN(treasury)}
          />
          <LabelValueRow label="日收" value={formatFlow(daily)} valueClass={toneOfGrowth(daily)} />
        </Headline>
      </div>
      <div className="grid gap-3 lg:grid-cols-2">
        <SectionBox title="GDP构成分析" icon="BarChart">
          {(
            [
              { label: '消费 (C)', value: gdp.consumption, tone: 'info' },
              { label: '投资 (I)', value: gdp.investment, tone: 'gain' },
              { label: '政府 (G)', value: gdp.government, tone: 'gold' },
              { label: '净出口 (NX)', value: gdp.netExports, tone: 'current' },
            ] as const
          ).map(({ label, value, tone }) => {
            // The four parts are measured against the same total. The share of net exports keeps
            // its sign in the text, so a deficit reads as a negative percentage.
            const share = getShare(value, gdp.total);
            return (
              <div key={label} className="py-1">
                <LabelValueRow
                  label={label}
                  value={`${formatRate(share, { decimals: 1 })} · ${formatNumberShortCN(value)}`}
                />
                <Meter label={label} value={share} tone={tone} className="text-purple-400" />
              </div>
            );
          })}
        </SectionBox>
        <div className="flex flex-col gap-3">
          <SectionBox title="物价指数趋势" icon="TrendingUp">
            {[
              { label: 'CPI (消费者)', index: cpi },
              { label: 'PPI (生产者)', index: ppi },
            ].map(({ label, index: { index, change } }) => (
              <LabelValueRow
                key={label}
                label={label}
                value={
                  <>
                    <span className={toneOfPrices(change)}>{formatPercent(change)}</span>
                    <span className="ml-3">{index.toFixed(1)}</span>
                  </>
                }
              />
            ))}
            <p className={classNames('mt-1', transmission.tone)}>{transmission.text}</p>
          </SectionBox>
          <SectionBox title="经济健康度评估" icon="Activity">
            <div className="grid grid-cols-3 gap-2 text-center">
              {[
                { label: '经济增长', grade: GRADES[gradeGrowth(gdp.change)], value: formatPercent(gdp.change) },
                { label: '通胀控制', grade: inflation, value: formatPercent(cpi.change) },
                { label: '财政状况', grade: fiscal, value: ratioText },
              ].map(({ label, grade, value }) => (
                <div key={label}>
                  <p className={classNames('font-display text-lg font-bold', grade.text)}>{grade.word}</p>
                  <p className="text-caption">{label}</p>
                  <p className="text-white">{value}</p>
                </div>
              ))}
            </div>
          </SectionBox>
        </div>
      </div>
    </>
  );
}

/**
 * What one headline tile needs. Figures arrive already formatted, since the four tiles differ in
 * their units: money, index points and a ratio.
 */
interface HeadlineProps {
  icon: IconProps['name'];
  title: string;
  /** The arrow only points; the colour of the note judges. */
  trend?: number;
  value: string;
  note: string;
  /**
   * A text class for the note, not the name of a tone as Meter takes it.
   */
  tone: string;
  /**
   * Rows set under a dividing line at the bottom of the tile.
   */
  children: ReactNode;
}

/**
 * Draws one tile. A trend of 0 draws no arrow, and a tile that leaves the trend out, as the
 * treasury does, gets the same through the default. Direction and colour of the arrow follow the
 * sign alone: 0.4 gives ArrowUp in text-gain, -0.4 ArrowDown in text-loss. The note is coloured by
 * its own tone, so for prices the two may differ. The arrow is hidden on narrow screens, where the
 * note still carries the change.
 */
const Headline = ({ icon, title, trend = 0, value, note, tone, children }: HeadlineProps) => (
  <Card variant="flat" padding="sm" className="flex flex-col gap-1 text-xs">
    <h3 className="flex items-center gap-1.5 text-caption">
      <Icon name={icon} size={14} className="text-gold" />
      {title}
      {trend !== 0 && (
        <Icon
          name={trend > 0 ? 'ArrowUp' : 'ArrowDown'}
          size={12}
          className={classNames('ml-auto max-md:hidden', trend > 0 ? 'text-gain' : 'text-loss')}
        />
      )}
    </h3>
    <p className="text-xl font-bold text-white">{value}</p>
    <p className={tone}>{note}</p>
    <div className="mt-auto border-t border-white/10 pt-1">{children}</div>
  </Card>
);
