/*
 * Draws the business tax of one kind of building as a card. The sign of the rate picks between
 * subsidy, tax and no tax, and that mode then decides the card's look, the tooltip and the
 * wording. The text shows a converted figure, while the field gets the raw rate to edit.
 */
import { memo } from 'react';
import type { BuildingDefinition } from '../../content/records';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { TaxCard, TaxValue } from './TaxCard';
import { TaxField } from './TaxField';
import type { TaxEntries } from './tax-entries';
import { formatShownRate, toShownRate } from './tax-rates';

interface BusinessTaxRowProps {
  building: BuildingDefinition;
  rate: number;
  count: number;
  entries: TaxEntries;
}

export const BusinessTaxRow = memo(({ building, rate, count, entries }: BusinessTaxRowProps) => {
  const { id, name, visual } = building;
  // The minus sign is dropped because the wording already tells the direction: a negative rate
  // reads as 补贴 with a positive amount.
  const shown = formatShownRate(Math.abs(toShownRate('business', rate)));
  // A rate of -2 gives subsidy, 2 gives tax and 0 gives none. The unit follows the mode: coins per
  // building for a subsidy, a percentage for a tax.
  const mode = rate < 0 ? 'subsidy' : rate > 0 ? 'tax' : 'none';
  return (
    <TaxCard
      icon={
        <span
          className={classNames(
            'flex size-9 shrink-0 items-center justify-center rounded-lg',
            visual.color,
            visual.text,
          )}
        >
          <Icon name={visual.icon} size={18} />
        </span>
      }
      name={name}
      aside={`×${count}`}
      mode={mode}
      isIdle={count === 0}
      value={
        <div title={mode === 'subsidy' ? '每栋补贴金额' : undefined}>
          {mode === 'subsidy' ? (
            <TaxValue way="down">{`补贴 ${shown}🪙/栋`}</TaxValue>
          ) : mode === 'tax' ? (
            <TaxValue way="up">
              {`${shown}%`}
              <span className="text-2xs text-caption">营收税率</span>
            </TaxValue>
          ) : (
            <TaxValue way={null}>无税收</TaxValue>
          )}
        </div>
      }
      field={<TaxField kind="business" id={id} rate={rate} entries={entries} label={`${name}营业税`} />}
    />
  );
});
