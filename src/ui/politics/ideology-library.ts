import { getIdeology } from '../../ideology/catalogue';
import type { IdeologyCollectionEntry, IdeologyDefinition, IdeologyRarity } from '../../ideology/records';
import type { GameState } from '../../state/game-state';

/** So many wait in the library at most. */
export const IDEOLOGY_LIBRARY_CAPACITY = 9;

type Owned = Pick<GameState, 'ideologyCollection' | 'equippedIdeologies'>;

/** The library: what the player owns and has not equipped. */
export const listUnequipped = ({ ideologyCollection, equippedIdeologies }: Owned): IdeologyCollectionEntry[] =>
  ideologyCollection.filter(({ id }) => !equippedIdeologies.includes(id));

/** Whether a new ideology needs another one's place. */
export const lacksRoomForIdeology = (game: Owned): boolean => listUnequipped(game).length >= IDEOLOGY_LIBRARY_CAPACITY;

interface LibraryEntry {
  ideology: IdeologyDefinition;
  level: number;
}

/** The entries with their records; those of ideologies that the game no longer has are left out. */
export const findLibraryEntries = (entries: readonly IdeologyCollectionEntry[]): LibraryEntry[] =>
  entries.flatMap(({ id, level }) => {
    const ideology = getIdeology(id);
    return ideology ? [{ ideology, level: level || 1 }] : [];
  });

export const getRarity = (id: string): IdeologyRarity => getIdeology(id)?.rarity ?? 'common';
