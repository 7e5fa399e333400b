/*
 * Draws the building blocks of the yearly report: a framed section, and the rows and lines that
 * fill it. The rows hold no state; they turn the values they are given into text, colour and, for
 * a stratum's share, a bar. Movement since the last report goes through DeltaIndicator, which also
 * decides when there is nothing to show, so the rows can hand it a delta without checking that it
 * is finite.
 */
import type { ReactNode } from 'react';
import { formatNumberShortCN, formatSigned } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { formatReportValue } from '../../report/format';
import type { AnnualReportSection, MetricChange, ValueChange } from '../../report/records';
import { Icon, type IconProps } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { REPORT_SECTION_ICONS, STRATUM_COLORS } from './report-styles';

// The parts of which the yearly report's sections are made.

interface ReportSectionProps {
  id: AnnualReportSection;
  title: string;
  /**
   * An empty commentary leaves out the quoted paragraph, quotation marks included.
   */
  commentary: string;
  /** The section's place: one appears after the other. */
  place: number;
  children: ReactNode;
}

/**
 * The place sets only the delay of the entry animation: place 0 starts after 0.3 s and place 6
 * after 0.3 + 0.15 × 6 = 1.2 s. The order on the page comes from where the caller puts the
 * section.
 */
export function ReportSection({ id, title, commentary, place, children }: ReportSectionProps) {
  return (
    <div className="animate-rise" style={{ animationDelay: `${0.3 + 0.15 * place}s` }}>
      <SectionBox title={title} icon={REPORT_SECTION_ICONS[id]}>
        {commentary && <p className="mb-1 leading-relaxed text-era-muted">{`"${commentary}"`}</p>}
        {children}
      </SectionBox>
    </div>
  );
}

interface DeltaIndicatorProps {
  /**
   * Undefined, NaN and infinite values render nothing at all.
   */
  delta: number | undefined;
  percent?: number;
  isLarge?: boolean;
}

/** How a figure has moved since the last report. */
export function DeltaIndicator({ delta, percent: given, isLarge = false }: DeltaIndicatorProps) {
  // A percent that is missing or not finite drops the bracket but keeps the figure. It then counts
  // as 0, so the test for no movement rests on the delta alone.
  const hasPercent = given !== undefined && Number.isFinite(given);
  const percent = hasPercent ? given : 0;
  if (delta === undefined || !Number.isFinite(delta)) return null;
  const size = isLarge ? 'text-xs font-bold' : 'text-2xs';
  const amount = Math.abs(delta);
  // What would read as +0.0 has not moved.
  if (amount < 0.05 && Math.abs(percent) < 0.05)
    return <span className={classNames('text-caption', size)}>— 持平</span>;
  // The amount is absolute, so the sign and arrow are written from the delta: -0.42 without a
  // percent becomes "▼ -0.4".
  const text = amount < 1 ? amount.toFixed(1) : formatNumberShortCN(amount, { decimals: 1 });
  const share = hasPercent ? ` (${formatSigned(percent)}%)` : '';
  return (
    <span className={classNames('whitespace-nowrap', delta > 0 ? 'text-gain' : 'text-loss', size)}>
      {`${delta > 0 ? '▲ +' : '▼ -'}${text}${share}`}
    </span>
  );
}

interface ReportFigureRowProps {
  icon?: IconProps['name'];
  label: string;
  value: number;
  /** A first report has none. */
  change?: MetricChange;
  /**
   * Joined straight to the number, so a unit that needs a space before it must bring its own.
   */
  suffix?: string;
}

/**
 * A movement of more than 10 percent either way is set larger and bold; exactly 10 stays small.
 */
export function ReportFigureRow({ icon, label, value, change, suffix = '' }: ReportFigureRowProps) {
  return (
    <div className="flex items-center justify-between gap-2">
      <span className="flex shrink-0 items-center gap-1.5 text-caption">
        {icon && <Icon name={icon} size={13} className="shrink-0" />}
        {label}
      </span>
      <span className="flex flex-wrap items-baseline justify-end gap-x-2">
        <b className="text-sm text-white">{formatReportValue(value) + suffix}</b>
        {change && (
          <DeltaIndicator delta={change.delta} percent={change.percent} isLarge={Math.abs(change.percent) > 10} />
        )}
      </span>
    </div>
  );
}

interface StratumShareRowProps {
  id: StratumId;
  count: number;
  total: number;
  change?: ValueChange;
}

/**
 * Passes on only the delta of the change, so no percent stands beside the share and is mistaken
 * for it.
 */
export function StratumShareRow({ id, count, total, change }: StratumShareRowProps) {
  const name = getStratumName(id);
  // A fraction from count and total: 30 of 120 gives 0.25, which the bar takes as it is and the
  // text shows as (25%). A total of 0 gives 0 instead of a division by zero.
  const share = total > 0 ? count / total : 0;
  return (
    <div>
      <div className="flex items-baseline gap-2">
        <span className="mr-auto text-parchment">{name}</span>
        {change && <DeltaIndicator delta={change.delta} />}
        <span className="text-white">
          {formatReportValue(count)} <span className="text-caption">{`(${(share * 100).toFixed(0)}%)`}</span>
        </span>
      </div>
      <Meter
        label={`${name}占比`}
        value={share}
        tone="current"
        className={classNames('mt-0.5 h-1 [&>div]:animate-grow', STRATUM_COLORS[id] ?? 'text-stone-400')}
      />
    </div>
  );
}

interface SatisfactionRowProps {
  id: StratumId;
  value: number;
  delta?: number;
}

export function SatisfactionRow({ id, value, delta = 0 }: SatisfactionRowProps) {
  // Rounded before the test, so a drift of 0.4 becomes 0 and shows no mark, where DeltaIndicator
  // would have printed one.
  const change = Math.round(delta);
  // Each band includes its lower bound: 80, 50 and 30 already take the better colour. The test
  // uses the value before rounding.
  const color = value >= 80 ? 'text-gain' : value >= 50 ? 'text-parchment' : value >= 30 ? 'text-warn' : 'text-loss';
  return (
    <div className="flex items-baseline gap-1.5">
      <span className="mr-auto truncate text-caption">{getStratumName(id)}</span>
      {change !== 0 && <DeltaIndicator delta={change} />}
      <b className={color}>{Math.round(value)}</b>
    </div>
  );
}

/** A heading inside a section, over a list of its own. */
export function ReportHeading({ children }: { children: ReactNode }) {
  return <h4 className="mt-2 font-semibold text-parchment">{children}</h4>;
}

/** A line of the report that is no figure. */
export function ReportLine({ icon, children }: { icon: IconProps['name']; children: ReactNode }) {
  return (
    <IconLabel icon={icon} size={13} className="text-caption">
      {children}
    </IconLabel>
  );
}
