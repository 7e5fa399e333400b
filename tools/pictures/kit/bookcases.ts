// Walls of books.
import type { Color } from '../stage/color';
import { mix } from '../stage/color';
import { type Face, patch } from '../stage/faces';

export const BINDINGS: readonly Color[] = ['#b5382f', '#d8a03c', '#3f7a86', '#8a4a7a', '#e8d4a8', '#5f7a3c', '#c86a34'];

interface Shelves {
  /** Boards one over another, and the height of the lowest. */
  rows: number;
  from?: number;
  /** Metres between the uprights, and how many books stand between two boards. */
  bay?: number;
  books?: number;
  wood?: Color;
  bindings?: readonly Color[];
}

/** Fills a wall with books. Far ones are only a few: nobody counts them. */
export function shelves(wall: Face | undefined, look: Shelves): void {
  if (!wall) return;
  const { rows, from = 0.05, bay = 2.2, books = 9, wood = '#7a4a2c', bindings = BINDINGS } = look;
  const { stage } = wall;
  const bays = Math.max(1, Math.round(wall.width / bay));
  const spines = bindings.map((): string[] => []);
  let boards = '';
  stage.put(`<path d="${patch(wall, 0, from, 1, 1)}" fill="${mix(wall.color, stage.hue.dark, 0.6)}"/>`);
  for (let column = 0; column < bays; column++) {
    const [left, right] = [(column + 0.07) / bays, (column + 0.93) / bays];
    for (let row = 0; row < rows; row++) {
      const low = from + ((1 - from) * row) / rows;
      const tall = (1 - from) / rows;
      let last = -1;
      for (let book = 0; book < books; book++) {
        // A gap where somebody has taken one out.
        if (stage.dice() < 0.07) continue;
        const binding = (last + 1 + Math.floor(stage.dice() * (bindings.length - 1))) % bindings.length;
        last = binding;
        const [a, b] = [left + ((right - left) * book) / books, left + ((right - left) * (book + 0.88)) / books];
        spines[binding]!.push(patch(wall, a, low + tall * 0.08, b, low + tall * stage.range(0.66, 0.9)));
      }
      boards += patch(wall, left, low - tall * 0.04, right, low + tall * 0.07);
    }
    boards +=
      patch(wall, column / bays, from, (column + 0.07) / bays, 1) +
      patch(wall, (column + 0.93) / bays, from, (column + 1) / bays, 1);
  }
  for (const [at, color] of bindings.entries()) {
    stage.put(
      `<path d="${spines[at]!.join('')}" fill="${mix(stage.shade(color, wall.normal, wall.z, 1.35), color, 0.4)}"/>`,
    );
  }
  stage.put(`<path d="${boards}" fill="${stage.shade(wood, wall.normal, wall.z, 1.3)}"/>`);
}
