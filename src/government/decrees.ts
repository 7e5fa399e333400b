import { DECREE_TABLE } from './decree-table';
import { listDecreeEffects } from './decree-text';
import type { Decree, DecreeCatalogEntry } from './records';

/** All standing decrees; which of them hold is written in the game's state. */
export const DECREES: readonly Decree[] = DECREE_TABLE.map((row) => ({
  ...row,
  ...listDecreeEffects(row.modifiers),
  active: false,
}));

/** Every decree by its id, with its modifiers as effects. Each takes one policy slot. */
export function getDecreeCatalog(): Record<string, DecreeCatalogEntry> {
  return Object.fromEntries(
    DECREES.map((decree) => [
      decree.id,
      { ...decree, description: decree.desc, effects: decree.modifiers, slotCost: 1 },
    ]),
  );
}
