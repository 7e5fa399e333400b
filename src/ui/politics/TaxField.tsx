/*
 * Draws the input for one tax rate together with a button that switches its sign. Text being typed
 * lives in the shared entries and not in the field: each change is recorded there, and leaving the
 * input commits it. While there is no such text, the field shows the stored rate in its readable
 * form. Enter only takes the focus away, so it ends in the same commit.
 */
import type { ComponentProps } from 'react';
import { useStore } from 'zustand';
import type { TaxedIds, TaxKind } from '../../actions/taxes';
import { Button } from '../kit/Button';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { getEntryKey, type TaxEntries } from './tax-entries';
import { formatShownRate, getFigureUnit, isSubsidy, toShownRate } from './tax-rates';

const PLACEHOLDERS: Readonly<Record<TaxKind, string>> = {
  head: '税率%',
  trade: '税率%',
  importTariff: '进口关税%',
  exportTariff: '出口关税%',
  business: '税率%',
};

/**
 * The type parameter ties the id to the kind, so a building id cannot be passed along with a head
 * tax.
 */
interface TaxFieldProps<Kind extends TaxKind> {
  kind: Kind;
  id: TaxedIds[Kind];
  rate: number;
  entries: TaxEntries;
  /** What is taxed, for screen readers. */
  label: string;
  /** As wide as its place. */
  isWide?: boolean;
}

/** The figure of a tax, and the button that makes a subsidy of it. */
export function TaxField<Kind extends TaxKind>({ kind, id, rate, entries, label, isWide }: TaxFieldProps<Kind>) {
  // Selects the text of this field alone, so typing in one field does not redraw the others. It is
  // undefined while nothing is being typed; an emptied field holds an empty string, which ?? below
  // keeps instead of bringing the old rate back.
  const text = useStore(entries.texts, (texts) => texts[getEntryKey(kind, id)]?.text);
  const isHead = kind === 'head';
  // A head subsidy is shown without its minus, so -0.5 reads 0.50, and the button label tells the
  // two modes apart. The other kinds keep the sign in the figure.
  const paysHeads = isHead && isSubsidy(rate);
  let placeholder = PLACEHOLDERS[kind];
  if (paysHeads) placeholder = '银币/人/日';
  else if (isHead && isWide) placeholder = '收入税率%';
  else if (kind === 'business' && rate < 0) placeholder = '🪙/栋';
  let switchTitle = '切换正负值（税收/补贴）';
  if (isHead) switchTitle = paysHeads ? '切换到税收模式' : '切换到补贴模式';
  else if (kind === 'importTariff' || kind === 'exportTariff') switchTitle = '切换正负值（关税/补贴）';
  return (
    <div className="flex shrink-0 items-center gap-1">
      <Button
        variant="ghost"
        size="sm"
        title={switchTitle}
        onClick={() => entries.switchSign(kind, id)}
        className={classNames('w-10 px-0!', paysHeads && 'text-gain!')}
      >
        {isHead ? (paysHeads ? '补' : '税') : '±'}
      </Button>
      <TaxInput
        unit={getFigureUnit(kind, rate, text)}
        inputMode={kind === 'trade' ? 'numeric' : 'decimal'}
        aria-label={label}
        placeholder={placeholder}
        value={text ?? (paysHeads ? Math.abs(rate).toFixed(2) : formatShownRate(toShownRate(kind, rate)))}
        onChange={({ target }) => entries.type(kind, id, target.value)}
        onBlur={() => entries.commit(kind, id)}
        className={isWide ? 'min-w-0 flex-1' : 'w-21'}
      />
    </div>
  );
}

/**
 * The remaining props are spread after the defaults, so an inputMode from the caller wins. An
 * onKeyDown from the caller would likewise replace the handling of Enter.
 */
interface TaxInputProps extends Omit<ComponentProps<typeof TextInput>, 'size'> {
  /**
   * Also sets the padding on the right, so that the digits do not run under the unit: least
   * without a unit, more for a percent sign, most for longer units.
   */
  unit: ReturnType<typeof getFigureUnit>;
}

/** The figure that is being typed, with its unit behind it. Enter ends the typing. */
export const TaxInput = ({ unit, className, ...input }: TaxInputProps) => (
  <span className={classNames('relative', className)}>
    <TextInput
      size="sm"
      inputMode="decimal"
      autoComplete="off"
      onKeyDown={(event) => event.key === 'Enter' && event.currentTarget.blur()}
      className={classNames('pl-2! text-right font-semibold', unit ? (unit === '%' ? 'pr-6!' : 'pr-9!') : 'pr-2!')}
      {...input}
    />
    <span className="pointer-events-none absolute inset-y-0 right-2 flex items-center text-xs text-caption">
      {unit}
    </span>
  </span>
);
