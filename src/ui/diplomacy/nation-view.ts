import type { GameState } from '../../state/game-state';
import type { Nation } from '../../world/records';

/** What every part of the detail works with. */
export interface NationViewProps {
  nation: Nation;
  game: GameState;
  /** Opens a dialog about the nation. */
  onOpen(dialog: NationDialogId): void;
}

export type NationDialogId = 'negotiation' | 'provoke' | 'war' | 'investments' | 'vassal';
