/*
 * Offers the profit tax for one nation's investors as a row of buttons: one to follow the global
 * policy, then one for each policy in the settings table. The component holds no state; the
 * pressed button follows from `currentOverride`, and a press only reports the choice through
 * `onChange`. The list of policies and the button are exported for use elsewhere.
 */
import { FOREIGN_INVESTMENT_POLICIES } from '../../world/investment/settings';
import type { ForeignInvestmentPolicy } from '../../world/records';
import { formatRate } from '../kit/format';
import { classNames } from '../kit/styles';

/**
 * The table's entries as a list, in the order of the table. `id` comes after the spread, so the
 * key wins over any `id` inside an entry.
 */
export const INVESTMENT_POLICIES = Object.entries(FOREIGN_INVESTMENT_POLICIES).map(([id, policy]) => ({
  ...policy,
  id: id as ForeignInvestmentPolicy,
}));

/** How a chosen policy looks, by the colour that its table gives. */
const LOOKS: Readonly<Record<string, string>> = {
  green: 'border-gain/60 bg-gain/20 text-gain',
  yellow: 'border-warn/60 bg-warn/20 text-warn',
  red: 'border-loss/60 bg-loss/20 text-loss',
};
/**
 * Also the look of the button for the global policy, whose "gray" has no entry in `LOOKS`.
 */
const PLAIN = 'border-stone-300/60 bg-stone-300/20 text-white';
/**
 * The own-property check keeps inherited names such as "constructor" from being taken for a look;
 * whatever isn't in the table ends up plain.
 */
const getLook = (color: string): string => (Object.hasOwn(LOOKS, color) && LOOKS[color]) || PLAIN;

/**
 * `color` matters only while `isChosen` is true; otherwise the buttons look alike.
 */
interface PolicyButtonProps {
  label: string;
  title?: string;
  color: string;
  isChosen: boolean;
  onPress(): void;
  disabled?: boolean;
}

export const PolicyButton = ({ label, title, color, isChosen, onPress, disabled }: PolicyButtonProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    title={title}
    disabled={disabled}
    onClick={onPress}
    className={classNames(
      'min-h-8 cursor-pointer rounded-md border px-2 text-xs font-semibold transition disabled:cursor-not-allowed disabled:opacity-50 max-lg:min-h-10',
      isChosen ? getLook(color) : 'border-white/15 text-caption enabled:hover:text-parchment',
    )}
  >
    {label}
  </button>
);

interface InvestmentTaxOverrideSelectProps {
  /**
   * Undefined means that no override is set, which marks the button for the global policy as
   * pressed.
   */
  currentOverride: ForeignInvestmentPolicy | undefined;
  globalPolicy: ForeignInvestmentPolicy;
  /** null: the nation is taxed as all others are. */
  onChange(policy: ForeignInvestmentPolicy | null): void;
}

/** The profit tax for one nation's investors. */
export function InvestmentTaxOverrideSelect(props: InvestmentTaxOverrideSelectProps) {
  const { currentOverride, globalPolicy, onChange } = props;
  // Used only for the label of the first button, so that the player sees the rate he would get by
  // following. A policy missing from the table is shown with the rate of `normal`.
  const { taxRate } = FOREIGN_INVESTMENT_POLICIES[globalPolicy] ?? FOREIGN_INVESTMENT_POLICIES.normal;
  return (
    <div className="my-1 flex flex-wrap items-center gap-1.5">
      <span className="text-xs text-caption">税率:</span>
      <PolicyButton
        label={`跟随全局(${formatRate(taxRate)})`}
        color="gray"
        isChosen={!currentOverride}
        onPress={() => onChange(null)}
      />
      {INVESTMENT_POLICIES.map(({ id, label, taxRate: rate, color, description }) => (
        <PolicyButton
          key={id}
          label={`${label} ${formatRate(rate)}`}
          title={description}
          color={color}
          isChosen={currentOverride === id}
          onPress={() => onChange(id)}
        />
      ))}
    </div>
  );
}
