import type { ComponentType } from 'react';
import type { IconProps } from '../kit/Icon';
import { MAIN_TABS, type MainTabId } from '../kit/main-tabs';
import { loadPart } from './load-part';

/**
 * The views of the tab area. One more is a row here. A view takes no properties: it reads the game with `useGameValue`,
 * calls `useGameActions`, and opens sheets and panels with `useScreen`. A tab without a row doesn't show.
 */
export interface ScreenView {
  id: MainTabId | 'overview';
  /** Its script is loaded when it is first shown. */
  View: ComponentType;
  /** Once it has been open it is only hidden while another one is, so that its filters survive. */
  staysMounted?: boolean;
}

export const VIEWS: readonly ScreenView[] = [
  { id: 'overview', View: loadPart(async () => (await import('../economy/OverviewTab')).OverviewTab) },
  { id: 'build', View: loadPart(async () => (await import('../economy/BuildPanel')).BuildPanel), staysMounted: true },
  { id: 'military', View: loadPart(async () => (await import('../military/MilitaryPanel')).MilitaryPanel) },
  { id: 'tech', View: loadPart(async () => (await import('../politics/TechTab')).TechTab) },
  { id: 'politics', View: loadPart(async () => (await import('../politics/PoliticsTab')).PoliticsTab) },
  { id: 'diplo', View: loadPart(async () => (await import('../diplomacy/DiplomacyTab')).DiplomacyTab) },
];

export interface ScreenTab {
  id: ScreenView['id'];
  label: string;
  icon: IconProps['name'];
  /** The class of its colour. */
  text: string;
}

const ALL_TABS: readonly ScreenTab[] = [
  { id: 'overview', label: '总览', icon: 'LayoutGrid', text: 'text-gold-bright' },
  ...(Object.keys(MAIN_TABS) as MainTabId[]).map((id) => ({ id, ...MAIN_TABS[id] })),
];

/** In the order in which the player sees them. */
export const TABS = ALL_TABS.filter(({ id }) => VIEWS.some((view) => view.id === id));
