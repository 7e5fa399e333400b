// Pillars and what they carry.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import { box, gable, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { lamp } from './fire';

interface TempleLook {
  /** Width of the front. */
  w?: number;
  columns?: number;
  turn?: number;
  color?: Color;
  roofColor?: Color;
  /** A fire burns inside. */
  lit?: boolean;
}

/** A temple of columns on its steps. */
export const temple = (x: number, z: number, look: TempleLook = {}): Part =>
  at(x, z, { turn: look.turn ?? 20 }, (f, stage) => {
    const { w = 12.6, columns = 6, color = '#e8d0a8', roofColor = '#b0583c', lit = true } = look;
    // All measures follow the width.
    const m = w / 17;
    for (let step = 0; step < 5; step++) {
      const size = { w: (17 - step * 1.2) * m, d: (12 - step) * m, h: 0.42 * m, y: step * 0.42 * m };
      box(f, size, color, { shadow: step === 0 });
    }
    const floor = 2.1 * m;
    box(f, { w: 9.4 * m, d: 5 * m, y: floor, z: 0.8 * m, h: 4.2 * m }, mix(color, '#5a2a2a', 0.55), plain);
    if (lit) {
      const wall = -1.8 * m;
      const door = f.outline([
        [-m, floor, wall],
        [m, floor, wall],
        [m, 5 * m, wall],
        [-m, 5 * m, wall],
      ]);
      stage.put(`<path d="${door}" fill="#ffb040"/>`);
      stage.glow(door, '#ff9a3a', 1);
      f.halo([0, 3.3 * m, wall], 100, '#ff9a3c', 0.8);
    }
    for (let column = 0; column < columns; column++) {
      const place = { x: (-5 + (column * 10) / (columns - 1)) * m, z: -3 * m };
      round(f, { ...place, y: floor, r: 0.46 * m, r2: 0.38 * m, h: 4.2 * m }, mix(color, '#fff0c8', 0.5), plain);
      box(f, { ...place, y: 6.3 * m, w: m, d: m, h: 0.25 * m }, color, plain);
    }
    box(f, { w: 11.8 * m, d: 8 * m, y: 6.55 * m, h: 0.7 * m }, mix(color, roofColor, 0.25), plain);
    const roof = { w: 11.8 * m, d: 8 * m, y: 7.25 * m, rise: 2.5 * m, ridge: 'z', over: 0.3 } as const;
    gable(f, roof, roofColor, { wall: mix(color, roofColor, 0.3) });
  });

/** A single column of a hall, on its base; gives the outline of its shaft. */
export function pillar(f: Frame, { r = 0.45, h = 7 } = {}, color: Color = '#8a86a0'): string {
  box(f, { w: r * 2.9, d: r * 2.9, h: 0.3 }, color);
  round(f, { y: 0.3, r: r * 1.2, h: 0.16 }, color, plain);
  return round(f, { y: 0.46, r, h }, color, plain);
}

/** A bowl of fire on a foot, as high as a man's chest. */
export const brazier = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 0.22, r2: 0.16, h: 1.3 }, '#a8784c');
    round(f, { y: 1.3, r: 0.2, r2: 0.55, h: 0.35 }, '#c8924c', plain);
    lamp(f, [0, 1.6, 0], 22, 100, '#ff9a3c');
  });
