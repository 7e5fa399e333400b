// Chairs, tables, cupboards.
import { type Color, mix } from '../stage/color';
import { patch } from '../stage/faces';
import { at } from '../stage/frame';
import { beam, box, plain } from '../stage/solids';
import type { Part } from '../stage/stage';

/** For `prop`, with a `rimWidth` of 0.009. */
export const chair = (color: Color): string =>
  `<path d="M.3 -.5V0M-.02 -.52V-.06" stroke="${mix(color, '#2a1010', 0.35)}" stroke-width=".06" stroke-linecap="round"/>` +
  `<path d="M-.3 -1.22L-.26 0M-.02 -1.2V-.5M.22 -.48L.24 0" stroke="${color}" stroke-width=".065" stroke-linecap="round"/>` +
  `<path d="M-.32 -1.24Q-.16 -1.36 .02 -1.22L.01 -1.08Q-.15 -1.18 -.3 -1.1ZM-.28 -.92L0 -.94V-.86L-.28 -.83Z" fill="${color}"/>` +
  `<path d="M-.2 -1.12V-.54M-.1 -1.12V-.54" stroke="${color}" stroke-width=".035"/><path d="M-.3 -.54L.02 -.6L.36 -.54L.26 -.44H-.28Z" fill="${mix(color, '#ffe0a0', 0.25)}"/>`;

/**
 * `h` reaches to the upper side of the top, so the 0.1 of its thickness counts within it; `y`
 * lifts the whole table.
 */
interface TableLook {
  w?: number;
  d?: number;
  h?: number;
  color?: Color;
  top?: Color;
  y?: number;
}

export const table = (x: number, z: number, look: TableLook = {}): Part => {
  const { w = 2.6, d = 0.8, h = 0.84, color = '#a8683a', top = '#d89a5c', y = 0 } = look;
  return at(x, z, { y }, (f) => {
    box(f, { w, d, h: 0.1, y: h - 0.1 }, color, { top });
    // Each leg stands 0.15 in from its end: a width of 2.6 puts them at -1.15 and 1.15. Both are
    // at z -0.3, close to the near edge, and stop at h - 0.1, where the top begins.
    const leg = w / 2 - 0.15;
    for (const side of [-leg, leg]) beam(f, [side, 0, -0.3], [side, h - 0.1, -0.3], 0.13, mix(color, '#2a1010', 0.3));
  });
};

/** Doors above, drawers below. */
export const cupboard = (x: number, z: number, { color = '#b8683c', trim = '#e8a868' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // The front can be absent from what `box` returns; then the body and its cornice are still
    // drawn, but no doors, drawers or knobs.
    const { front } = box(f, { w: 1.7, d: 0.8, h: 2.25 }, color);
    box(f, { w: 1.95, d: 0.95, y: 2.25, h: 0.16 }, mix(color, '#ffb060', 0.3), plain);
    if (!front) return;
    for (const [left, knob] of [
      [0.08, 0.44],
      [0.53, 0.57],
    ] as const) {
      for (const [low, high] of [
        [0.3, 0.94],
        [0.06, 0.24],
      ] as const) {
        // Corners are shares of the front, so the two columns run from 0.08 to 0.47 and from 0.53
        // to 0.92.
        const panel = patch(front, left, low, left + 0.39, high);
        stage.put(`<path d="${panel}" fill="${mix(color, '#2a1010', 0.35)}" stroke="${trim}" stroke-width="2"/>`);
      }
      // The knob comes after both panels of its column, or they would cover it. Height 0.6 lies on
      // the door, which spans 0.3 to 0.94.
      const [cx, cy] = stage.see(front.at(knob, 0.6));
      stage.put(`<circle cx="${cx.toFixed(1)}" cy="${cy.toFixed(1)}" r="3.4" fill="#ffd35a"/>`);
    }
  });
