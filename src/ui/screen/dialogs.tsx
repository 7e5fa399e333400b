import type { ComponentType } from 'react';
import type { GameState } from '../../state/game-state';
import type { IconProps } from '../kit/Icon';
import { Stability } from '../politics/Stability';
import { loadPart } from './load-part';
import type { PanelId, SheetData, SheetType } from './screen-state';

/**
 * What the screen shows above its page. A dialog takes no properties: it reads the game and the screen by hooks, draws
 * its own frame (`Modal`, `ModalShell`, `BottomSheet`, each with `isOpen`) and closes itself with
 * `useScreen().close(panel)` or by clearing the field of the game that has opened it. It is mounted only while it is open.
 */
type ScreenDialog = {
  Dialog: ComponentType;
  /**
   * The game waits for the player's answer; time runs on when no such dialog is open. One that the player has opened
   * is not interrupted either: what the game wants to ask comes up when it is closed.
   */
  stopsTime?: boolean;
} & (
  | /** Opened with `useScreen().open(panel)`. */ { panel: PanelId }
  | /** Open while the game says so. */ { name: string; isOpen(game: GameState): boolean }
);

export const DIALOGS: readonly ScreenDialog[] = [
  {
    name: 'event',
    isOpen: ({ currentEvent }) => currentEvent !== null,
    stopsTime: true,
    Dialog: loadPart(async () => (await import('./EventDialog')).EventDialog),
  },
  {
    name: 'annualReport',
    isOpen: ({ festivalModal }) => festivalModal !== null,
    stopsTime: true,
    Dialog: loadPart(async () => (await import('../economy/AnnualReportModal')).AnnualReportModal),
  },
  {
    name: 'ideologyEmergence',
    isOpen: ({ pendingIdeologyEmergence }) => pendingIdeologyEmergence !== null,
    stopsTime: true,
    Dialog: loadPart(async () => (await import('../politics/IdeologyEmergenceModal')).IdeologyEmergenceModal),
  },
  {
    panel: 'dismissal',
    stopsTime: true,
    Dialog: loadPart(async () => (await import('../politics/OfficialDismissalModal')).OfficialDismissalModal),
  },
  {
    panel: 'tutorial',
    Dialog: loadPart(async () => (await import('../guide/TutorialOverlay')).TutorialOverlay),
  },
  {
    name: 'battleResult',
    isOpen: ({ battleResult }) => battleResult !== null,
    Dialog: loadPart(async () => (await import('../military/BattleResultModal')).BattleResultModal),
  },
  {
    name: 'resource',
    isOpen: ({ resourceDetailView }) => resourceDetailView !== null,
    Dialog: loadPart(async () => (await import('../economy/ResourceDetailModal')).ResourceDetailModal),
  },
  {
    name: 'strata',
    isOpen: ({ stratumDetailView }) => stratumDetailView !== null,
    Dialog: loadPart(async () => (await import('../politics/StratumDetailModal')).StratumDetailModal),
  },
  {
    panel: 'economy',
    Dialog: loadPart(async () => (await import('../economy/EconomyDashboard')).EconomyDashboard),
  },
  {
    panel: 'reportHistory',
    Dialog: loadPart(async () => (await import('../economy/AnnualReportHistoryModal')).AnnualReportHistoryModal),
  },
  {
    name: 'population',
    isOpen: ({ populationDetailView }) => populationDetailView,
    Dialog: loadPart(async () => (await import('../economy/PopulationDetailModal')).PopulationDetailModal),
  },
  {
    panel: 'empireScene',
    Dialog: loadPart(async () => (await import('../scene/EmpireSceneSheet')).EmpireSceneSheet),
  },
  { panel: 'wiki', Dialog: loadPart(async () => (await import('../guide/WikiModal')).WikiModal) },
  { panel: 'achievements', Dialog: loadPart(async () => (await import('./AchievementsModal')).AchievementsModal) },
  { panel: 'changelog', Dialog: loadPart(async () => (await import('../guide/ChangelogModal')).ChangelogModal) },
  { panel: 'settings', Dialog: loadPart(async () => (await import('./SettingsPanel')).SettingsPanel) },
  { panel: 'donate', Dialog: loadPart(async () => (await import('../guide/DonateModal')).DonateModal) },
  {
    panel: 'saveTransfer',
    stopsTime: true,
    Dialog: loadPart(async () => (await import('./SaveTransferModal')).SaveTransferModal),
  },
  {
    panel: 'saveSlots',
    stopsTime: true,
    Dialog: loadPart(async () => (await import('./SaveSlotModal')).SaveSlotModal),
  },
  {
    panel: 'newGame',
    stopsTime: true,
    Dialog: loadPart(async () => (await import('./NewGameModal')).NewGameModal),
  },
  {
    panel: 'unsavedProgress',
    stopsTime: true,
    Dialog: loadPart(async () => (await import('./UnsavedProgressDialog')).UnsavedProgressDialog),
  },
];

/** A detail sheet's content. The screen draws the sheet around it; the content reads what it shows with `useSheet`. */
export interface SheetContent<Type extends SheetType> {
  title(data: SheetData[Type]): string;
  /** The content brings its own heading. */
  hidesHeader?: boolean;
  Content: ComponentType;
}

/** Opened with `useScreen().openSheet(type, data)`. */
export const SHEETS: { readonly [Type in SheetType]?: SheetContent<Type> } = {
  building: {
    title: ({ name }) => name || '建筑详情',
    hidesHeader: true,
    Content: loadPart(async () => (await import('../economy/BuildingDetails')).BuildingDetails),
  },
  stratum: {
    title: () => '阶层详情',
    Content: loadPart(async () => (await import('../politics/StratumDetailSheet')).StratumDetailSheet),
  },
  unit: {
    title: () => '单位详情',
    Content: loadPart(async () => (await import('../military/UnitDetailSheet')).UnitDetailSheet),
  },
  tech: {
    title: () => '科技详情',
    Content: loadPart(async () => (await import('../economy/TechDetailSheet')).TechDetailSheet),
  },
  decree: {
    title: () => '政策详情',
    Content: loadPart(async () => (await import('../politics/DecreeDetailSheet')).DecreeDetailSheet),
  },
};

/**
 * Panels that stand left of the tab area on wide screens and open as a sheet from the status bar on narrow ones.
 * They draw no frame and no title of their own.
 */
export interface SidePanel {
  panel: PanelId;
  title: string;
  /** On the button that opens it on narrow screens. */
  label: string;
  icon: IconProps['name'];
  /** The name by which the tutorial finds it. */
  mark?: string;
  /** A figure at the right end of its heading beside the tab area. */
  Aside?: ComponentType;
  Panel: ComponentType;
}

export const SIDE_PANELS: readonly SidePanel[] = [
  {
    panel: 'market',
    title: '国内市场',
    label: '市场',
    icon: 'Package',
    mark: 'resource-panel',
    Panel: loadPart(async () => (await import('../economy/MarketPanel')).MarketPanel),
  },
  {
    panel: 'strata',
    title: '社会阶层',
    label: '阶层',
    icon: 'Crown',
    Aside: Stability,
    Panel: loadPart(async () => (await import('../politics/StrataPanel')).StrataPanel),
  },
];
