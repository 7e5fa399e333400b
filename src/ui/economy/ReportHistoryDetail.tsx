/*
 * Sums up one yearly report in a card for each subject, with the report's commentary above the
 * figures. What changed since the year before is settled once at the top: `since` is null for a
 * first year, and the figures read their change through it with optional chaining. A figure
 * without a change then shows its bare value, so the same markup serves first and later years.
 */
import type { ReactNode } from 'react';
import { getResourceName } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { formatReportValue } from '../../report/format';
import type { AnnualReport, ValueChange } from '../../report/records';
import type { IconProps } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { listMovedStocks, listPeople } from './annual-report-lists';

/**
 * Limits the strata listed under the total population. The slice keeps the first entries, so the
 * order that `listPeople` gives decides who is shown.
 */
const SHOWN_STRATA = 8;
/**
 * The heading of the stock card has this number written into its text as well, so the two have to
 * change together.
 */
const SHOWN_STOCKS = 5;

/** A past year in short: what it came to, and how it differed from the year before. */
export function ReportHistoryDetail({ report: { current, changes, commentaries } }: { report: AnnualReport }) {
  // A first report has nothing to compare with.
  const since = changes.isFirstYear ? null : changes;
  // Cut to the first entries in the order of `listMovedStocks`. When none are left, as in a first
  // year, the whole card is left out, its commentary included.
  const moved = since ? listMovedStocks(since).slice(0, SHOWN_STOCKS) : [];
  // Strata lines pass no change, so they show a count alone even when there is a year to compare
  // with. In the stock card the plus sign is added by hand for a rise, while a fall is formatted
  // as the negative number it is.
  return (
    <div className="grid items-start gap-3 md:grid-cols-2">
      <HistoryCard icon="TrendingUp" title="经济概况" commentary={commentaries.economy}>
        <Figure icon="Coins" label="国库余额" value={current.silver} change={since?.economy.silver} />
        <Figure icon="TrendingUp" label="年累计 GDP" value={current.gdp} change={since?.economy.gdp} />
        <Figure icon="BarChart" label="年均 CPI" value={current.cpi} change={since?.economy.cpi} />
        <Figure icon="Factory" label="年均 PPI" value={current.ppi} change={since?.economy.ppi} />
        <Figure icon="Banknote" label="日均税收" value={current.totalTax} change={since?.economy.totalTax} />
        <Figure
          icon="Wallet"
          label="日均财政净收入"
          value={current.fiscalNetIncome}
          change={since?.economy.fiscalNetIncome}
        />
      </HistoryCard>
      <HistoryCard icon="Users" title="人口民生" commentary={commentaries.population}>
        <Figure icon="Users" label="人口总量" value={current.population} change={since?.population.total} />
        {listPeople(current)
          .slice(0, SHOWN_STRATA)
          .map(([id, count]) => (
            <Figure key={id} label={getStratumName(id)} value={count} />
          ))}
      </HistoryCard>
      <HistoryCard icon="Building2" title="产业发展" commentary={commentaries.industry}>
        <Figure icon="Building2" label="建筑总数" value={current.totalBuildings} change={since?.industry.total} />
      </HistoryCard>
      <HistoryCard icon="Swords" title="军事力量" commentary={commentaries.military}>
        <Figure icon="Users" label="军队人口" value={current.armyPopulation} change={since?.military.armyPopulation} />
        <Figure icon="Shield" label="军团数量" value={current.corpsCount} change={since?.military.corpsCount} />
      </HistoryCard>
      {moved.length > 0 && (
        <HistoryCard icon="Package" title="资源变动 (TOP 5)" commentary={commentaries.resources}>
          {moved.map(([id, { delta }]) => (
            <LabelValueRow
              key={id}
              label={getResourceName(id)}
              value={(delta > 0 ? '+' : '') + formatReportValue(delta)}
              valueClass={delta > 0 ? 'text-gain' : 'text-loss'}
            />
          ))}
        </HistoryCard>
      )}
      <HistoryCard icon="Shield" title="社会稳定" commentary={commentaries.social}>
        <Figure icon="Shield" label="稳定度" value={current.stability} change={since?.social.stability} />
      </HistoryCard>
      <HistoryCard icon="Lightbulb" title="科技发展" commentary={commentaries.tech}>
        <Figure icon="Lightbulb" label="已解锁科技" value={current.techsUnlocked} change={since?.tech.techsUnlocked} />
      </HistoryCard>
    </div>
  );
}

interface HistoryCardProps {
  icon: IconProps['name'];
  title: string;
  commentary: string;
  children: ReactNode;
}

/**
 * A commentary without text is skipped, so that no blank paragraph leaves its margin above the
 * figures.
 */
const HistoryCard = ({ icon, title, commentary, children }: HistoryCardProps) => (
  <SectionBox title={title} icon={icon}>
    {commentary && <p className="mb-1 leading-relaxed text-era-muted">{commentary}</p>}
    {children}
  </SectionBox>
);

interface FigureProps {
  /**
   * Left out for the strata, which stand as plain lines under the total.
   */
  icon?: IconProps['name'];
  label: string;
  value: number;
  /**
   * Undefined where the report has no year before it; the figure then looks the same as one that
   * did not move.
   */
  change?: ValueChange;
}

/**
 * A rise is coloured as a gain and a fall as a loss whatever the figure measures, price indices
 * and taxes included.
 */
function Figure({ icon, label, value, change }: FigureProps) {
  // The arrow carries the sign, so the amount is formatted from its absolute value: -120 becomes a
  // down arrow before the format of 120, without a second minus. A change of 0 adds nothing to the
  // value.
  const delta = change?.delta ?? 0;
  return (
    <LabelValueRow
      label={<IconLabel icon={icon}>{label}</IconLabel>}
      value={
        <>
          {formatReportValue(value)}
          {delta !== 0 && (
            <span className={delta > 0 ? 'ml-2 text-gain' : 'ml-2 text-loss'}>
              {(delta > 0 ? '↑' : '↓') + formatReportValue(Math.abs(delta))}
            </span>
          )}
        </>
      }
    />
  );
}
