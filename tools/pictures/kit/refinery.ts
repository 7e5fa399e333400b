// Towers, tanks and pipes of the chemical industry.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { ball, turned } from './turned';

const LAMP: Color = '#ffe0a0';

interface ColumnLook {
  h?: number;
  r?: number;
  color?: Color;
  /** How many galleries run around it. */
  galleries?: number;
  /** Whether lamps burn on them. */
  lit?: boolean;
}

/** A tower in which oil is parted into light and heavy. */
export const column = (x: number, z: number, look: ColumnLook = {}): Part =>
  at(x, z, {}, (f) => {
    const { h = 24, r = 2, color = '#b8bcc8', galleries = 4, lit = true } = look;
    const cap = [0.25, 0.5, 0.75, 0.93, 1].map(
      (share) => [h + r * share, r * Math.sqrt(1 - share * share) + 0.05] as const,
    );
    turned(f, [0, 0, 0], [[0, r * 1.25], [h * 0.08, r * 1.25], [h * 0.1, r], [h, r], ...cap], color, {
      bands: [h * 0.3, h * 0.6],
    });
    // The pipe that runs down beside it.
    beam(f, [r * 1.35, h * 0.95, -r * 0.4], [r * 1.35, 1, -r * 0.4], r * 0.26, mix(color, '#ffffff', 0.2), plain);
    beam(f, [r * 0.6, h * 0.97, -r * 0.4], [r * 1.35, h * 0.95, -r * 0.4], r * 0.26, mix(color, '#ffffff', 0.2), plain);
    for (let gallery = 1; gallery <= galleries; gallery++) {
      const y = (h * gallery) / (galleries + 0.4);
      round(f, { y, r: r * 1.45, h: 0.3 }, '#6a6470', plain);
      beam(f, [-r * 1.45, y + 1.2, 0], [r * 1.45, y + 1.2, 0], 0.1, '#c8c0c0', plain);
      for (const side of [-1.4, -0.7, 0.1, 0.9, 1.4]) {
        beam(f, [side * r, y + 0.2, 0], [side * r, y + 1.2, 0], 0.1, '#c8c0c0', plain);
      }
      if (!lit) continue;
      for (const side of [-1.3, 0.2, 1.3]) {
        const place: Point = [side * r, y + 1.5, -r];
        f.draw(place, `<circle r=".26" fill="${LAMP}"/>`);
        f.halo(place, 15, '#ffb050', 0.9);
      }
    }
  });

/** A ball for gas under pressure, on legs. */
export const gasBall = (
  x: number,
  z: number,
  { r = 4.5, color = '#e4e0dc' }: { r?: number; color?: Color } = {},
): Part =>
  at(x, z, {}, (f) => {
    const up = r * 0.45;
    for (const angle of [0.15, 0.8, 1.57, 2.34, 2.99]) {
      const [a, c] = [Math.cos(angle) * r * 0.85, -Math.sin(angle) * r * 0.85];
      beam(f, [a, 0, c], [a, up + r * 0.7, c], r * 0.09, '#8a8490');
    }
    turned(f, [0, up, 0], ball(r), color, { bands: [r] });
  });

/** A low, wide tank with a ladder and a band of colour. */
export const tank = (
  x: number,
  z: number,
  { r = 6, h = 6, color = '#d8d4cc', band }: { r?: number; h?: number; color?: Color; band?: Color } = {},
): Part =>
  at(x, z, {}, (f) => {
    round(f, { r, h }, color, { bands: 3 });
    if (band) round(f, { y: h * 0.62, r: r * 1.005, h: h * 0.2 }, band, { shadow: false, lid: false });
    const step = (share: number): Point => [-r * Math.cos(0.6 + share), h * share, -r * Math.sin(0.6 + share)];
    for (let at = 0; at < 6; at++) beam(f, step(at / 6), step((at + 1) / 6), 0.18, '#5a5660', plain);
  });

/** A thin pipe in the sky on which waste gas burns. */
export const flareStack = (x: number, z: number, { h = 26, s = 3 } = {}): Part => {
  const mast = at(x, z, {}, (f) => {
    for (const side of [-1, 1]) beam(f, [side * h * 0.16, 0, 0], [0, h * 0.8, 0], 0.12, '#8a8490', plain);
    beam(f, [0, 0, 0], [0, h, 0], 0.6, '#a89a9c');
    beam(f, [0, h * 0.96, 0], [0, h, 0], 0.9, '#c8502c', plain);
  });
  return (stage) => {
    mast(stage);
    stage.place(z - 0.1, () => {
      const [left, foot] = stage.see([x, h, z]);
      const size = stage.scaleAt(z) * s;
      const p = (a: number, b: number): string => `${px(left + size * a)} ${px(foot - size * b)}`;
      // Torn by the wind: long tongues that lean to the right.
      const blaze = (share: number, color: Color): string =>
        `<path d="M${p(-0.16 * share, 0)}C${p(-0.5 * share, 0.7 * share)} ${p(0.1, 0.9 * share)} ${p(0.5 * share, 1.9 * share)}` +
        `L${p(0.62 * share, 1.25 * share)}L${p(1.5 * share, 1.75 * share)}L${p(1.05 * share, 1.1 * share)}L${p(1.9 * share, 1.2 * share)}` +
        `C${p(1.1 * share, 0.7 * share)} ${p(0.7 * share, 0.3 * share)} ${p(0.16 * share, 0)}Z" fill="${color}"/>`;
      stage.put(`<g filter="url(#rough)">${blaze(1, '#f0642a')}${blaze(0.74, '#ffb640')}${blaze(0.45, '#fff4c0')}</g>`);
      stage.halo([left + size * 0.6, foot - size * 0.9], size * 4.4, '#ff8a30', 0.8);
      stage.halo([left + size * 0.4, foot - size * 0.6], size * 1.6, '#ffd070', 0.8);
    });
  };
};

interface PipeRack {
  x: readonly [number, number];
  z: number;
  y?: number;
  colors: readonly Color[];
  /** Thickness of a pipe. */
  r?: number;
}

/** Pipes side by side on their trestles, each in the colour of what runs in it. */
export const pipeRack = ({ x: [left, right], z, y = 4, colors, r = 0.6 }: PipeRack): Part =>
  at(0, z, {}, (f) => {
    for (let leg = left + 6; leg < right; leg += 9) {
      beam(f, [leg, 0, 0], [leg, y + colors.length * r * 2, 0], r, '#6a6470');
      beam(f, [leg, y + colors.length * r * 2, 0], [leg, y + colors.length * r * 2, 3], r, '#6a6470', plain);
    }
    // The highest one comes out of the ground first.
    for (const [row, color] of colors.entries()) {
      const up = y + row * r * 2;
      const start = left + (colors.length - row) * r * 2.4;
      beam(f, [start, 0, -0.4], [start, up, -0.4], r, color, plain);
      beam(f, [start, up, -0.4], [right, up, -0.4], r, color, { shadow: row === 0 });
    }
  });
