/*
 * Draws a row of buttons, of which the one whose id equals `activeTab` looks pressed. The choice
 * lives with the caller: a click only reports the id through `onChange`, and the look changes once
 * a new `activeTab` comes back.
 */
import type { ReactNode } from 'react';
import { Badge } from './Badge';
import { Icon, type IconProps } from './Icon';
import { classNames, TABS_STYLES } from './styles';

export interface TabEntry<Id extends string> {
  id: Id;
  label: ReactNode;
  icon?: IconProps['name'];
  /** A count, or a short word; 0 and nothing show none. */
  badge?: ReactNode;
  /** The name by which the tutorial finds it. */
  mark?: string;
  disabled?: boolean;
}

interface TabsProps<Id extends string> {
  tabs: readonly TabEntry<Id>[];
  activeTab: Id;
  /**
   * `NoInfer` leaves the handler out of the inference: `Id` comes from `tabs` and `activeTab`, not
   * from the parameter type that a handler happens to declare.
   */
  onChange(id: NoInfer<Id>): void;
  className?: string;
}

export function Tabs<Id extends string>({ tabs, activeTab, onChange, className }: TabsProps<Id>) {
  const { container, tab: base, active, inactive } = TABS_STYLES;
  return (
    <div className={classNames(container, className)}>
      {tabs.map((tab) => (
        <button
          key={tab.id}
          type="button"
          aria-pressed={tab.id === activeTab}
          disabled={tab.disabled}
          data-tutorial={tab.mark}
          onClick={() => onChange(tab.id)}
          className={classNames(
            base,
            tab.id === activeTab ? active : inactive,
            tab.disabled && 'pointer-events-none opacity-40',
          )}
        >
          {tab.icon && <Icon name={tab.icon} size={16} />}
          {tab.label}
          {tab.badge ? <Badge variant="primary">{tab.badge}</Badge> : null}
        </button>
      ))}
    </div>
  );
}
