import { formatChartValue } from '../format';
import { ChartLegend, EmptyChart } from './ChartLegend';
import { finiteValues, placeValues, seriesRange } from './scale';

interface ChartSeries {
  /** Also identifies the series within its chart. */
  label: string;
  /** Oldest first; what is not finite leaves a gap that the line spans. */
  data?: readonly number[];
  color?: string;
}

interface MultiSeriesChartProps {
  series?: readonly ChartSeries[];
  /** Pixels. */
  height?: number;
}

const WIDTH = 640;
const LEVELS = [4, 3, 2, 1, 0];

/** A large chart of any number of series, with the values at its left. */
export function MultiSeriesChart({ series = [], height = 220 }: MultiSeriesChartProps) {
  const shown = series.flatMap(({ label, data, color = '#60a5fa' }) =>
    Array.isArray(data) && data.length > 0 ? [{ label, data: data as readonly number[], color }] : [],
  );
  const values = shown.flatMap((one) => finiteValues(one.data));
  if (values.length === 0) return <EmptyChart className="h-48" />;

  const margin = Math.max(20, Math.round(height * 0.12));
  const range = seriesRange(values);
  const slots = Math.max(...shown.map((one) => one.data.length));
  const box = { left: margin, right: WIDTH - margin, top: margin, bottom: height - margin };
  const levelY = (level: number) => box.bottom - (level / 4) * (box.bottom - box.top);
  return (
    <div>
      <ChartLegend series={shown} />
      <div className="flex rounded-lg border border-white/10 bg-ink/45" style={{ height }}>
        {/* Beside the drawing, not in it: it is stretched to its box, and figures stay readable on a phone. */}
        <div className="grid pl-2 text-2xs text-caption">
          {LEVELS.map((level) => (
            <span
              key={level}
              className="col-start-1 row-start-1 h-0 -translate-y-2 text-right"
              style={{ marginTop: levelY(level) }}
            >
              {formatChartValue(range.bottom + (range.span * level) / 4)}
            </span>
          ))}
        </div>
        <svg
          aria-hidden="true"
          viewBox={`${margin - 8} 0 ${WIDTH - margin + 8} ${height}`}
          preserveAspectRatio="none"
          // Without a width of its own: a drawing's natural one would push the page wider.
          className="h-full w-0 flex-1"
          fill="none"
          strokeLinecap="round"
          strokeLinejoin="round"
        >
          {LEVELS.map((level) => (
            <path
              key={level}
              d={`M${margin} ${levelY(level)}H${WIDTH - margin / 2}`}
              stroke={`rgb(255 255 255 / ${level === 0 ? 0.25 : 0.08})`}
              vectorEffect="non-scaling-stroke"
            />
          ))}
          {shown.map(({ label, data, color }) => {
            const points = placeValues(data, range, slots, box).map(({ x, y }) => `${x.toFixed(2)} ${y.toFixed(2)}`);
            if (points.length === 0) return null;
            // A line without length and with round ends is a dot that the stretching leaves round.
            const dots = points.map((point) => `M${point}h0`).join('');
            return (
              <g key={label}>
                <path d={`M${points.join('L')}`} stroke={color} strokeWidth="2.5" vectorEffect="non-scaling-stroke" />
                <path d={dots} stroke="#0f0b08" strokeWidth="8" vectorEffect="non-scaling-stroke" />
                <path d={dots} stroke={color} strokeWidth="6" vectorEffect="non-scaling-stroke" />
              </g>
            );
          })}
        </svg>
      </div>
    </div>
  );
}
