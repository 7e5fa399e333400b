/*
 * Draws the head tax of one stratum as a card. The rate decides the wording and the population
 * decides whether the card counts as idle; the field below edits the raw rate even when nobody
 * lives in the stratum.
 */
import { memo } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { Icon } from '../kit/Icon';
import { TaxCard, TaxValue } from './TaxCard';
import { TaxField } from './TaxField';
import type { TaxEntries } from './tax-entries';
import { formatShownRate, isSubsidy, toShownRate } from './tax-rates';

interface HeadTaxRowProps {
  id: StratumId;
  rate: number;
  /**
   * May be fractional: 0.4 is printed as 0 人, yet the card isn't idle, since that takes exactly 0.
   */
  population: number;
  entries: TaxEntries;
}

export const HeadTaxRow = memo(({ id, rate, population, entries }: HeadTaxRowProps) => {
  const { name, icon } = STRATA[id];
  // The subsidy test comes first, then the sign. A subsidy prints the raw rate, so -0.5 reads as
  // 0.50 per head and day, while a tax is converted to a percentage. An empty stratum keeps its
  // wording but gets the neutral card.
  const mode = isSubsidy(rate) ? 'subsidy' : rate > 0 ? 'tax' : 'none';
  return (
    <TaxCard
      icon={<Icon name={icon} size={20} className="shrink-0 text-accent" />}
      name={name}
      aside={`${formatNumberShortCN(Math.round(population), { decimals: 0 })} 人`}
      mode={population > 0 ? mode : 'none'}
      isIdle={population === 0}
      value={
        mode === 'subsidy' ? (
          <TaxValue way="down">{`补贴 ${Math.abs(rate).toFixed(2)} ₴/人/日`}</TaxValue>
        ) : mode === 'tax' ? (
          <TaxValue way="up">{`收入 ${formatShownRate(toShownRate('head', rate))}%`}</TaxValue>
        ) : (
          <TaxValue way={null}>无税收</TaxValue>
        )
      }
      field={<TaxField kind="head" id={id} rate={rate} entries={entries} label={`${name}人头税`} />}
    />
  );
});
