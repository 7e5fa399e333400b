import { trackSubTab } from '../../platform/analytics';
import { type TabEntry, Tabs } from '../kit/Tabs';

interface SubTabsProps<Id extends string> {
  /** The view that they divide, as the statistics know it. */
  panel: string;
  tabs: readonly TabEntry<Id>[];
  activeTab: Id;
  onChange(id: NoInfer<Id>): void;
}

/** The tabs within one of the main views. */
export function SubTabs<Id extends string>({ panel, tabs, activeTab, onChange }: SubTabsProps<Id>) {
  return (
    <Tabs
      tabs={tabs}
      activeTab={activeTab}
      onChange={(id) => {
        trackSubTab(panel, id);
        onChange(id);
      }}
    />
  );
}
