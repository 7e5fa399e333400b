import { createContext, type ReactNode, use, useState } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { BuildingDefinition, ProductionChainId, StratumId, TechId } from '../../content/records';
import { now } from '../../platform/clock';
import type { GameStore } from '../../state/game-store';
import { useGameStore } from '../../state/use-game-state';
import type { MilitaryUnitType } from '../../war/records';
import type { BuildFilter } from '../economy/build-list';

// What the screen itself knows: which sheet and which panels are open. It is not saved and belongs to no game.

/** The detail sheets, and what each of them shows. */
export interface SheetData {
  building: BuildingDefinition;
  stratum: StratumId;
  unit: MilitaryUnitType;
  tech: TechId;
  /** The id of a standing policy. */
  decree: string;
}

export type SheetType = keyof SheetData;

interface SheetOptions {
  /** Buildings: begin at the levels. */
  scrollToUpgrade?: boolean;
}

export type Sheet<Type extends SheetType = SheetType> = {
  [T in Type]: { type: T; data: SheetData[T]; options: SheetOptions };
}[Type];

/** Dialogs and large views that the player opens; each may be open beside the others. */
export type PanelId =
  | 'strata'
  | 'market'
  | 'empireScene'
  | 'economy'
  | 'reportHistory'
  | 'settings'
  | 'wiki'
  | 'achievements'
  | 'changelog'
  | 'donate'
  | 'saveTransfer'
  | 'saveSlots'
  | 'newGame'
  | 'unsavedProgress'
  | 'dismissal'
  | 'tutorial';

/** What the build view lists, and the chain whose older buildings stand beside the newest. */
interface BuildView {
  filter: BuildFilter;
  openChain: ProductionChainId | null;
}

interface ScreenValues {
  sheet: Sheet | null;
  /** Open panels, in the order in which they were opened. */
  panels: readonly PanelId[];
  buildView: BuildView;
  saveSlotsMode: 'save' | 'load';
  /** What the player wanted when the game asked whether to save first. */
  pendingSaveAction: 'load' | 'newGame' | null;
  /** The country is as the player has last saved or loaded it. */
  isInSlot: boolean;
  /** The front that the military view is asked to show, or none of them in particular; each token counts once. */
  warfrontFocusRequest: { frontId: string | null; token: number } | null;
  /** A war that the player has declared, whose front does not exist yet. */
  pendingWarDeployment: { targetNationId: string; corpsId: string | null } | null;
}

/** Everything here is made once: a component that only calls it never draws again because of it. */
export interface Screen {
  readonly values: StoreApi<ScreenValues>;
  /** Replaces the sheet that is open. */
  openSheet<Type extends SheetType>(type: Type, data: SheetData[Type], options?: SheetOptions): void;
  closeSheet(): void;
  open(panel: PanelId): void;
  close(panel: PanelId): void;
  showBuildings(view: Partial<BuildView>): void;
  /** Goes to the military view, to its fronts. */
  focusWarfront(frontId?: string | null): void;
  /** After the player has declared war: goes to the new front and sends the chosen corps there. */
  afterDeclaringWar(targetNationId: string, corpsId?: string | null): void;
}

export const ScreenContext = createContext<Screen | null>(null);

export function createScreen(game: GameStore): Screen {
  const values = createStore<ScreenValues>(() => ({
    sheet: null,
    panels: [],
    buildView: { filter: 'all', openChain: null },
    saveSlotsMode: 'save',
    pendingSaveAction: null,
    isInSlot: false,
    warfrontFocusRequest: null,
    pendingWarDeployment: null,
  }));
  return {
    values,
    openSheet: (type, data, options = {}) => values.setState({ sheet: { type, data, options } as Sheet }),
    closeSheet: () => values.setState({ sheet: null }),
    open: (panel) => values.setState(({ panels }) => (panels.includes(panel) ? {} : { panels: [...panels, panel] })),
    close: (panel) => values.setState(({ panels }) => ({ panels: panels.filter((other) => other !== panel) })),
    showBuildings: (view) => values.setState(({ buildView }) => ({ buildView: { ...buildView, ...view } })),
    focusWarfront(frontId = null) {
      game.setActiveTab('military');
      values.setState({ warfrontFocusRequest: { frontId, token: now() } });
    },
    afterDeclaringWar(targetNationId, corpsId = null) {
      if (targetNationId) values.setState({ pendingWarDeployment: { targetNationId, corpsId } });
    },
  };
}

/** Views, sheets and dialogs lie inside it; so do their tests. */
export function ScreenProvider({ children }: { children: ReactNode }) {
  const game = useGameStore();
  const [screen] = useState(() => createScreen(game));
  return <ScreenContext value={screen}>{children}</ScreenContext>;
}

export function useScreen(): Screen {
  const screen = use(ScreenContext);
  if (!screen) throw new Error('No game screen above this component');
  return screen;
}

/** One value of the screen; the component draws again when it has changed. */
export function useScreenValue<T>(selector: (values: ScreenValues) => T): T {
  return useStore(useScreen().values, useShallow(selector));
}

const SheetContext = createContext<Sheet | null>(null);

/** Keeps a sheet's content as it was while the sheet slides away. */
export const SheetProvider = SheetContext;

/** What the detail sheet around this component shows. */
export function useSheet<Type extends SheetType>(type: Type): Sheet<Type> {
  const sheet = use(SheetContext);
  if (sheet?.type !== type) throw new Error(`No ${type} sheet above this component`);
  return sheet as Sheet<Type>;
}
