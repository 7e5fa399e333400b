/*
 * Shows the country's economic figures in a full-size modal with a strip of tabs. The chosen tab
 * id is looked up in a table of views, and the component found there is the one mounted, with the
 * whole game state as its prop. The same table feeds the tab strip, so a tab and its content
 * cannot drift apart. The shell and the close button both leave through the same screen call.
 */
import type { ComponentType } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Icon, type IconProps } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { ModalShell } from '../kit/ModalShell';
import { Tabs } from '../kit/Tabs';
import { useKeptState } from '../kit/use-kept-state';
import { useScreen } from '../screen/screen-state';
import { useMinWidth } from '../screen/use-min-width';
import { DashboardGdp } from './DashboardGdp';
import { DashboardOverview } from './DashboardOverview';
import { DashboardPrices } from './DashboardPrices';
import { DashboardStrata } from './DashboardStrata';
import { DashboardTrade } from './DashboardTrade';

interface DashboardView {
  id: string;
  label: string;
  /** Where there is little room. */
  short: string;
  icon: IconProps['name'];
  /**
   * Rendered as an element, so a view may hold hooks of its own; going to another tab unmounts it
   * and drops its local state.
   */
  View: ComponentType<{ game: GameState }>;
}

/**
 * The order here is the order of the tabs. The id is also what gets kept as the chosen view, so a
 * value kept under a renamed id no longer matches.
 */
const VIEWS: readonly DashboardView[] = [
  { id: 'overview', label: '总览', short: '总览', icon: 'LayoutGrid', View: DashboardOverview },
  { id: 'gdp', label: 'GDP分析', short: 'GDP', icon: 'BarChart', View: DashboardGdp },
  { id: 'prices', label: '物价指数', short: '物价', icon: 'TrendingUp', View: DashboardPrices },
  { id: 'trade', label: '贸易数据', short: '贸易', icon: 'Ship', View: DashboardTrade },
  { id: 'classes', label: '阶层经济', short: '阶层', icon: 'Users', View: DashboardStrata },
];

/** What the country makes, what things cost, and who earns it. */
export function EconomyDashboard() {
  const { close } = useScreen();
  const game = useThrottledSelector(useGameStore(), (state) => state);
  const [viewId, setViewId] = useKeptState('economyView', 'overview');
  // At a width of 768 or more the tabs carry `label`, below that `short`: 'GDP分析' becomes 'GDP'.
  const isWide = useMinWidth(768);
  // An id that matches no entry falls back to the overview. The capital letter is needed, as JSX
  // reads a lower-case name as an HTML tag.
  const View = VIEWS.find(({ id }) => id === viewId)?.View ?? DashboardOverview;
  return (
    <ModalShell
      isOpen
      onClose={() => close('economy')}
      size="full"
      mobileMode="fullscreen"
      panelClassName="sm:h-[90dvh] sm:max-w-[min(95vw,1400px)]"
      ariaLabel="经济数据看板"
    >
      <header className="flex items-center justify-between gap-3 px-4 pt-3">
        <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
          <Icon name="Activity" size={20} />
          国家经济数据看板
        </h2>
        <IconButton icon="X" label="关闭" onClick={() => close('economy')} />
      </header>
      <Tabs
        tabs={VIEWS.map(({ id, icon, label, short }) => ({ id, icon, label: isWide ? label : short }))}
        activeTab={viewId}
        onChange={setViewId}
        className="shrink-0 px-2 [&>button]:max-sm:min-w-0 [&>button]:max-sm:px-1"
      />
      <div className="flex min-h-0 flex-1 flex-col gap-3 overflow-y-auto overscroll-contain p-3 [scrollbar-gutter:stable] sm:p-4 [&>*]:shrink-0">
        <View game={game} />
      </div>
    </ModalShell>
  );
}
