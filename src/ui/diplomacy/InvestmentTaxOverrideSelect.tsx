import { FOREIGN_INVESTMENT_POLICIES } from '../../world/investment/records-rules';
import type { ForeignInvestmentPolicy } from '../../world/records';
import { formatRate } from '../kit/format';
import { Select } from '../kit/Select';

const POLICIES = Object.keys(FOREIGN_INVESTMENT_POLICIES) as ForeignInvestmentPolicy[];

interface InvestmentTaxOverrideSelectProps {
  currentOverride: ForeignInvestmentPolicy | undefined;
  globalPolicy: ForeignInvestmentPolicy;
  /** null: the nation is taxed as all others are. */
  onChange(policy: ForeignInvestmentPolicy | null): void;
}

/** The profit tax for one nation's investors. */
export function InvestmentTaxOverrideSelect(props: InvestmentTaxOverrideSelectProps) {
  const { currentOverride, globalPolicy, onChange } = props;
  const { taxRate } = FOREIGN_INVESTMENT_POLICIES[globalPolicy] ?? FOREIGN_INVESTMENT_POLICIES.normal;
  return (
    <div className="my-1 flex items-center gap-2">
      <span className="text-caption">税率:</span>
      <Select<ForeignInvestmentPolicy | ''>
        label="税率"
        value={currentOverride ?? ''}
        options={[
          { id: '', label: `跟随全局(${formatRate(taxRate)})` },
          ...POLICIES.map((id) => {
            const policy = FOREIGN_INVESTMENT_POLICIES[id];
            return { id, label: `${policy.label} ${formatRate(policy.taxRate)}` };
          }),
        ]}
        onChange={(id) => onChange(id || null)}
        className="max-w-56"
      />
    </div>
  );
}
