/*
 * Shows an official's property policy, holdings, daily budget, salary and purchases, and lets the
 * player change the policy and the salary of one in office. The budget is read once and supplies
 * both the property income and the list of daily changes. The money formats are shared with the
 * detail dialog, so amounts look the same in its header and here. Changes go out as game actions,
 * and the new figures come back through the official passed in.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { getBuildingName } from '../../content/buildings';
import {
  getManagementCorruptionRate,
  getManagementEfficiency,
  getManagementFeeRate,
  getPropertyPolicy,
  OFFICIAL_PROPERTY_POLICIES,
} from '../../government/officials/property-policies';
import type { Official } from '../../government/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Disclosure } from '../kit/Disclosure';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { TextInput } from '../kit/TextInput';
import { getPolicyPause, listOfficialPurchases, readOfficialBudget } from './official-details';

/** Finer than elsewhere: an official counts in coins. */
export function formatMoney(value: number): string {
  // The decimals depend on the absolute size, so a debt is shown as finely as a gain: 12.3 becomes
  // "12.30", 250.46 becomes "250.5" and -1234.6 becomes "-1235".
  const size = Math.abs(value);
  return value.toFixed(size >= 1000 ? 0 : size >= 100 ? 1 : 2);
}

/**
 * A negative number brings its own minus from formatMoney, so just the plus is added here. Zero
 * counts as a gain and reads "+0.00".
 */
export const SignedMoney = ({ value }: { value: number }) => (
  <span className={value < 0 ? 'text-loss' : 'text-gain'}>{`${value < 0 ? '' : '+'}${formatMoney(value)}`}</span>
);

/**
 * Indexed by policy id, so a new policy needs an icon here as well.
 */
const POLICY_ICONS = { private: 'Building', high_salary: 'DollarSign', state_managed: 'Building2' } as const;

interface OfficialEconomyProps {
  official: Official;
  /** Only then the state decides on his salary and his property. */
  isInOffice: boolean;
  /**
   * The current day of the game, from which the remaining pause between changes of policy is
   * worked out.
   */
  day: number;
}

/** What an official owns, earns and spends, and how the state lets him. */
export function OfficialEconomy({ official, isInOffice, day }: OfficialEconomyProps) {
  const { changeOfficialPropertyPolicy } = useGameActions();
  // Days left before the policy may change again. Above 0 it is shown and blocks all the choices.
  // The policy in force is blocked in any case, so a click can't send a change that changes
  // nothing.
  const pause = getPolicyPause(official, day);
  const policy = getPropertyPolicy(official);
  // Its net figure heads the section and its parts are the rows below, while the property income
  // goes to Holdings.
  const budget = readOfficialBudget(official);
  return (
    <>
      <SectionBox
        title="产业政策"
        icon="Building"
        aside={pause > 0 && <span className="text-xs text-warn">{`冷却 ${pause}天`}</span>}
      >
        <div className="grid gap-2 sm:grid-cols-3">
          {Object.values(OFFICIAL_PROPERTY_POLICIES).map(({ id, name, description }) => (
            <ChoiceCard
              key={id}
              isChosen={id === policy.id}
              disabled={!isInOffice || id === policy.id || pause > 0}
              title={description}
              onToggle={() => changeOfficialPropertyPolicy(official.id, id)}
            >
              <span className="flex items-center gap-1.5 text-sm">
                <Icon name={POLICY_ICONS[id]} size={14} />
                {name}
                {id === policy.id && <Badge className="mr-6 ml-auto">当前</Badge>}
              </span>
            </ChoiceCard>
          ))}
        </div>
        <p className="mt-2 text-xs text-caption">{policy.description}</p>
      </SectionBox>
      <Holdings official={official} propertyIncome={budget.propertyIncome} />
      <SectionBox title="每日净变化" icon="Coins" aside={<SignedMoney value={budget.net} />}>
        {budget.parts.map(({ label, value }) => (
          <LabelValueRow key={label} label={label} value={<SignedMoney value={value} />} />
        ))}
      </SectionBox>
      {isInOffice && <Salary official={official} />}
      <Spending official={official} />
    </>
  );
}

/** What he bought yesterday, the dearest first. */
function Spending({ official }: { official: Official }) {
  // Without purchases the whole panel is left out. Amounts can be fractions, so they are printed
  // with two decimals.
  const purchases = listOfficialPurchases(official);
  if (purchases.length === 0) return null;
  return (
    <Disclosure title="开销明细（点击展开）" icon="ShoppingCart">
      <div className="text-xs">
        {purchases.map(({ id, name, amount, cost }) => (
          <LabelValueRow key={id} label={`${name} × ${amount.toFixed(2)}`} value={formatMoney(cost)} />
        ))}
      </div>
    </Disclosure>
  );
}

/**
 * Three different boxes, by policy: the salary multiplier where property is forbidden, the terms
 * of management for state property, and otherwise his own buildings. The last is also the fallback
 * for a policy that is neither of the first two, an absent one included.
 */
function Holdings({ official, propertyIncome }: { official: Official; propertyIncome: number }) {
  if (official.propertyPolicy === 'high_salary') {
    const { salaryMultiplier } = OFFICIAL_PROPERTY_POLICIES.high_salary;
    return (
      <SectionBox title="高薪养廉" icon="DollarSign">
        <LabelValueRow label="薪资倍率" value={`×${salaryMultiplier}`} />
        <p className="text-xs text-caption">禁止置办任何产业，以高薪补偿</p>
      </SectionBox>
    );
  }
  if (official.propertyPolicy === 'state_managed') {
    // The summary may be absent, in which case the heading with the count is left out and
    // Buildings shows its text for none. An absent fee counts as 0, and the row for yesterday
    // appears above 0.
    const { _managedSummary: managed, lastDayManagementFee = 0 } = official;
    return (
      <SectionBox title="代管国有产业" icon="Building2">
        <LabelValueRow label="经营效率" value={`×${getManagementEfficiency(official).toFixed(2)}`} />
        <LabelValueRow label="管理费分成" value={formatRate(getManagementFeeRate(official))} />
        <LabelValueRow label="腐败损耗" value={formatRate(getManagementCorruptionRate(official))} />
        {lastDayManagementFee > 0 && (
          <LabelValueRow label="昨日管理费" value={<SignedMoney value={lastDayManagementFee} />} />
        )}
        {managed && managed.totalCount > 0 && (
          <h4 className="mt-1 text-caption">{`代管建筑 (${managed.totalCount})`}</h4>
        )}
        <Buildings counts={managed?.byBuilding} none="暂无代管产业" />
      </SectionBox>
    );
  }
  return (
    <SectionBox
      title="产业持有"
      icon="Building"
      aside={
        <span className="text-xs">
          日收益 <SignedMoney value={propertyIncome} />
        </span>
      }
    >
      <Buildings counts={official._propertySummary?.byBuilding} none="暂无产业持有" />
    </SectionBox>
  );
}

/**
 * Used for private and managed buildings alike; the caller supplies the text for an empty result.
 * Absent counts are treated as an empty record.
 */
function Buildings({ counts = {}, none }: { counts?: Readonly<Record<string, number | undefined>>; none: string }) {
  // Missing counts become 0 and are dropped, then the most numerous come first: {a: 2, b: 0, c: 5}
  // gives c with 5 and a with 2. The sort works on a new array, so the official's record isn't
  // touched.
  const held = Object.entries(counts)
    .map(([id, count = 0]) => ({ id, count }))
    .filter(({ count }) => count > 0)
    .sort((one, other) => other.count - one.count);
  if (held.length === 0) return <p className="text-xs text-caption">{none}</p>;
  return (
    <p className="mt-1 flex flex-wrap gap-1.5">
      {held.map(({ id, count }) => (
        <Badge key={id}>{`${getBuildingName(id)} ×${count}`}</Badge>
      ))}
    </p>
  );
}

function Salary({ official: { id, salary, baseSalary } }: { official: Official }) {
  const { updateOfficialSalary } = useGameActions();
  // Null means that the field follows the stored salary; a string is the player's draft. The draft
  // is kept as text, since a lone minus or an empty field on the way to a number couldn't be held
  // as one.
  const [text, setText] = useState<string | null>(null);
  // Whole coins, and negative ones are allowed: "12.9" gives 12 and "-5" gives -5. An empty field
  // gives NaN, which disables the button.
  const amount = Number.parseInt(text ?? String(salary), 10);
  return (
    <SectionBox
      title="薪俸设置"
      icon="Coins"
      aside={salary < 0 && <Badge variant="warning">{`负薪酬：每日缴纳 ${Math.abs(salary)} 银`}</Badge>}
    >
      <form
        className="flex gap-2"
        onSubmit={(event) => {
          // Keeps the browser from submitting the form and reloading the page.
          event.preventDefault();
          // Keeps NaN out of the game state, whichever way the form was submitted.
          if (!Number.isFinite(amount)) return;
          updateOfficialSalary(id, amount);
          // Back to following the stored salary, so the field shows what the game holds and the
          // button is disabled until the next edit.
          setText(null);
        }}
      >
        <TextInput
          size="sm"
          type="number"
          placeholder="可输入负数"
          aria-label="每日薪俸"
          value={text ?? Math.floor(salary)}
          onChange={({ target }) => setText(target.value)}
        />
        <Button size="sm" type="submit" disabled={text === null || !Number.isFinite(amount)}>
          保存薪俸
        </Button>
      </form>
      {/* It rises with each of his levels, the salary doesn't. */}
      {salary < baseSalary && (
        <p className="mt-2 text-xs text-warn">
          {`他期望每日 ${baseSalary} 银。薪俸不足而又手头紧的官员，办事不力，也更贪。`}
        </p>
      )}
    </SectionBox>
  );
}
