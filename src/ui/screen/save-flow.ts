import type { GameStore } from '../../state/game-store';
import { hasProgressed } from '../../state/progress';
import type { Screen } from './screen-state';

// The way to saving, loading and a new game. A country that would be lost is never left without a question.

export function requestSave({ values, open }: Screen): void {
  values.setState({ saveSlotsMode: 'save' });
  open('saveSlots');
}

export function requestLoad(screen: Screen, store: GameStore): void {
  if (hasUnsavedProgress(screen, store)) ask(screen, 'load');
  else goOn(screen, 'load');
}

export function requestNewGame(screen: Screen, store: GameStore): void {
  if (hasUnsavedProgress(screen, store)) ask(screen, 'newGame');
  else goOn(screen, 'newGame');
}

const hasUnsavedProgress = ({ values }: Screen, store: GameStore): boolean =>
  store.getState().daysElapsed > 0 && !values.getState().isInSlot;

/** Remembers that a slot holds the country, until anything in it has changed. */
function rememberSlot({ values }: Screen, store: GameStore): void {
  values.setState({ isInSlot: true });
  const stop = store.subscribe((now, before) => {
    if (!hasProgressed(now, before)) return;
    values.setState({ isInSlot: false });
    stop();
  });
}

function ask({ values, open }: Screen, wish: 'load' | 'newGame'): void {
  values.setState({ pendingSaveAction: wish });
  open('unsavedProgress');
}

function goOn({ values, open }: Screen, wish: 'load' | 'newGame'): void {
  values.setState({ pendingSaveAction: null, saveSlotsMode: 'load' });
  open(wish === 'load' ? 'saveSlots' : 'newGame');
}

export function saveFirst(screen: Screen): void {
  screen.close('unsavedProgress');
  requestSave(screen);
}

export function discardProgress(screen: Screen): void {
  const wish = screen.values.getState().pendingSaveAction;
  screen.close('unsavedProgress');
  if (wish) goOn(screen, wish);
}

export function cancelSaveFlow({ values, close }: Screen): void {
  values.setState({ pendingSaveAction: null });
  close('unsavedProgress');
  close('saveSlots');
}

/**
 * The slot dialog's answer; whether the save was written or loaded. Whatever the player wanted after saving goes on only
 * when the save is written, and the dialog stays open until then.
 */
export async function chooseSlot(screen: Screen, store: GameStore, slotIndex: number): Promise<boolean> {
  const { saveSlotsMode, pendingSaveAction } = screen.values.getState();
  const isLoad = saveSlotsMode === 'load';
  const isDone = isLoad ? await store.loadGame({ slotIndex }) : await store.saveGame({ slotIndex });
  if (isDone) rememberSlot(screen, store);
  // The player may have cancelled meanwhile.
  if (!isDone || !screen.values.getState().panels.includes('saveSlots')) return isDone;
  screen.close('saveSlots');
  if (!isLoad && pendingSaveAction) goOn(screen, pendingSaveAction);
  return true;
}
