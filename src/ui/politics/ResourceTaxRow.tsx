/*
 * Renders one good as a tax card with its domestic trade tax on top and the import and export
 * tariffs below. Each rate appears as text and again in a field that works on the shared entries,
 * so typed values are held outside the row. Stored rates are converted by kind before they are
 * shown, and a negative one is worded and coloured as a subsidy.
 */
import { memo } from 'react';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { classNames } from '../kit/styles';
import { TaxCard } from './TaxCard';
import { TaxField } from './TaxField';
import type { TaxEntries } from './tax-entries';
import { formatShownRate, toShownRate } from './tax-rates';

interface ResourceTaxRowProps {
  id: ResourceId;
  rate: number;
  importTariff: number;
  exportTariff: number;
  /**
   * When false, the card is marked idle and gets a dot, but its tax fields are still rendered.
   */
  hasSupply: boolean;
  entries: TaxEntries;
}

/**
 * Each kind is at once the name of a prop, the key into the collected tariffs and the kind given
 * to the converter and the field, so the three must keep the same spelling.
 */
const TARIFFS = [
  { kind: 'importTariff', label: '进口关税', icon: 'ArrowDownLeft' },
  { kind: 'exportTariff', label: '出口关税', icon: 'ArrowUpRight' },
] as const;

/** What the state takes when a good is traded at home, and what more at the border. */
export const ResourceTaxRow = memo(({ id, rate, hasSupply, entries, ...tariffs }: ResourceTaxRowProps) => {
  const { name, icon, color } = RESOURCES[id];
  const shown = toShownRate('trade', rate);
  return (
    <TaxCard
      icon={<Icon name={icon} size={20} className={classNames('shrink-0', color)} />}
      name={name}
      aside={
        !hasSupply && (
          <span title="当前无市场供应" className="inline-block size-2 rounded-full bg-loss">
            <span className="sr-only">当前无市场供应</span>
          </span>
        )
      }
      isIdle={!hasSupply}
      value={
        <p className={classNames('text-xs', rate < 0 ? 'text-gain' : 'text-info')}>
          {`${rate < 0 ? '补贴 ' : ''}${formatShownRate(Math.abs(shown))}`}
          <small>%</small>
        </p>
      }
      field={<TaxField kind="trade" id={id} rate={rate} entries={entries} label={`${name}交易税`} />}
    >
      <div className="mt-2 grid grid-cols-2 gap-x-4 border-t border-white/10 pt-2">
        {TARIFFS.map(({ kind, label, icon: arrow }) => (
          <div key={kind} className="flex flex-col gap-1 text-xs text-caption">
            <IconLabel icon={arrow}>
              {label}
              <span className={classNames('whitespace-nowrap', tariffs[kind] < 0 ? 'text-gain' : 'text-parchment')}>
                {`${tariffs[kind] < 0 ? '补贴 ' : ''}${formatShownRate(toShownRate(kind, tariffs[kind]))}%`}
              </span>
            </IconLabel>
            <TaxField kind={kind} id={id} rate={tariffs[kind]} entries={entries} label={`${name}${label}`} isWide />
          </div>
        ))}
      </div>
    </TaxCard>
  );
});
