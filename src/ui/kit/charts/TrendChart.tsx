/*
 * Draws one or two series as lines on a shared scale, with the highest, lowest and newest value of
 * each below. Both inputs are cleaned first and empty ones drop out; one range and one slot count
 * are then taken over what is left, so that the lines can be compared point by point. Without any
 * value the placeholder replaces the whole chart.
 */
import { formatTrendValue } from '../format';
import { ChartLegend, EmptyChart } from './ChartLegend';
import { normalizeTrendSeries, placeValues, trendRange } from './scale';

interface TrendChartProps {
  /** Oldest first. */
  data?: readonly number[];
  /**
   * May be shorter than `data`: both lines end at the right edge.
   */
  data2?: readonly number[];
  color?: string;
  color2?: string;
  label?: string;
  label2?: string;
  /** Units of the drawing, which is stretched to its box. */
  height?: number;
}

const WIDTH = 320;
const MARGIN = 10;

/** A small chart of one series, or of two on one scale. */
export function TrendChart({
  data = [],
  data2 = [],
  color = '#34d399',
  color2 = '#f87171',
  label = '数值',
  label2 = '对比数值',
  height = 128,
}: TrendChartProps) {
  // What is not finite is removed here and leaves no gap: 3, NaN, 1 becomes 3, 1 and takes two
  // slots.
  const series = [normalizeTrendSeries(data, color, label), normalizeTrendSeries(data2, color2, label2)];
  // Keeps the same objects, so that the comparison with `series[0]` below still recognises the
  // main line.
  const shown = series.filter((one) => one.data.length > 0);
  if (shown.length === 0) return <EmptyChart className="h-32" />;

  // Values from 0 to 10 get a tenth of room at either end: the range starts at -1 and spans 12.
  const range = trendRange(shown.flatMap((one) => one.data));
  // With at least two slots a lone value stands at the right edge, x = 310; with one slot it would
  // fall to the left edge.
  const slots = Math.max(2, ...shown.map((one) => one.data.length));
  const box = { left: MARGIN, right: WIDTH - MARGIN, top: MARGIN, bottom: height - MARGIN };
  return (
    <div>
      <ChartLegend series={shown} />
      <svg
        aria-hidden="true"
        viewBox={`0 0 ${WIDTH} ${height}`}
        preserveAspectRatio="none"
        className="h-32 w-full rounded-lg border border-white/10 bg-ink/45"
        fill="none"
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        {[0.25, 0.5, 0.75].map((share) => {
          // At the default height of 128 the three lines lie at 37, 64 and 91.
          const y = box.top + (box.bottom - box.top) * share;
          return <path key={share} d={`M${box.left} ${y}H${box.right}`} stroke="rgb(255 255 255 / 0.08)" />;
        })}
        {/* The main line lies over the one it is compared with. */}
        {shown.toReversed().map((one) => (
          <polyline
            key={one.label}
            points={placeValues(one.data, range, slots, box)
              .map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`)
              .join(' ')}
            stroke={one.color}
            strokeWidth={one === series[0] ? 2.5 : 2}
            opacity={one === series[0] ? 1 : 0.7}
            vectorEffect="non-scaling-stroke"
          />
        ))}
      </svg>
      <dl className="mt-1.5 grid gap-1 text-2xs text-caption">
        {shown.map((one) => (
          <div key={one.label} className="flex flex-wrap justify-between gap-x-3">
            <dt>{one.label}</dt>
            <dd className="flex gap-3">
              <span>Max {formatTrendValue(one.stats.max)}</span>
              <span>Min {formatTrendValue(one.stats.min)}</span>
              <span className="text-white">Now {formatTrendValue(one.stats.current)}</span>
            </dd>
          </div>
        ))}
      </dl>
    </div>
  );
}
