/**
 * Draws the coloured dots with their labels that stand above a chart. The labels are also the
 * keys, so they must differ within one chart.
 */
export function ChartLegend({ series }: { series: readonly { label: string; color: string }[] }) {
  return (
    <div className="mb-1.5 flex flex-wrap gap-x-4 gap-y-1 text-xs text-caption">
      {series.map(({ label, color }) => (
        <span key={label} className="inline-flex items-center gap-1.5">
          <span className="size-2 rounded-full" style={{ backgroundColor: color }} />
          {label}
        </span>
      ))}
    </div>
  );
}

/**
 * The height comes from `className`; the box sets none of its own.
 */
export function EmptyChart({ className }: { className: string }) {
  return (
    <div
      className={`flex items-center justify-center rounded-lg border border-white/10 bg-ink/45 text-sm text-caption ${className}`}
    >
      暂无历史数据
    </div>
  );
}
