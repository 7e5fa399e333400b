// Whatever burns, and its smoke.
import { type Color, mix } from '../stage/color';
import { type Frame, onGround } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { type Part, px, type Stage } from '../stage/stage';

/** A flame on a wick or a bowl, `size` pixels high. */
export function flame(stage: Stage, [x, y]: Pixel, size: number): void {
  const tongue = (wide: number, high: number, color: Color): string =>
    `<path d="M${px(x - size * wide)} ${px(y)}Q${px(x - size * wide * 1.6)} ${px(y - size * high * 0.45)} ${px(x + size * 0.05)} ${px(y - size * high)}` +
    `Q${px(x + size * wide * 1.8)} ${px(y - size * high * 0.45)} ${px(x + size * wide)} ${px(y)}Z" fill="${color}"/>`;
  stage.put(tongue(0.3, 1.6, '#ffb640') + tongue(0.16, 1, '#fff4c8'));
}

/** A flame with its light around it, at a point of a thing. */
export function lamp(frame: Frame, point: Point, size = 9, reach = 100, color: Color = '#ffb050'): void {
  flame(frame.stage, frame.see(point), size);
  frame.halo(point, reach, color, 0.75);
}

/** A fire of logs on the ground. */
export const fire =
  (x: number, z: number, { s = 1 }: { s?: number } = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const [left, foot] = stage.see([x, 0, z]);
      const size = stage.scaleAt(z) * s;
      const p = (a: number, b: number): string => `${px(left + size * a)} ${px(foot - size * b)}`;
      const logs = `M${p(-0.55, 0)}L${p(0.45, 0.2)}M${p(0.55, 0)}L${p(-0.45, 0.2)}`;
      const tongue = (w: number, h: number, color: Color): string =>
        `<path d="M${p(-w, 0.1)}C${p(-w * 1.2, h * 0.5)} ${p(-w * 0.1, h * 0.6)} ${p(0.05, h)}` +
        `C${p(w * 0.4, h * 0.65)} ${p(w * 1.3, h * 0.45)} ${p(w, 0.1)}Z" fill="${color}"/>`;
      stage.put(
        `<path d="${logs}" stroke="#3a2216" stroke-width="${px(size * 0.16)}" stroke-linecap="round"/>` +
          tongue(0.42, 1.35, '#f0742a') +
          tongue(0.3, 0.95, '#ffb640') +
          tongue(0.17, 0.55, '#fff0b0'),
      );
      stage.halo([left, foot - size * 0.5], size * 3.6, '#ff8a30', 0.5);
      stage.halo([left, foot - size * 0.5], size * 1.2, '#ffd070', 0.6);
    });

export interface Smoke {
  /** Height in metres at which it begins. */
  y?: number;
  /** Thickness and length in pixels: smoke has the same brush in every picture. */
  size?: number;
  length?: number;
  color?: Color;
  opacity?: number;
  /** How far the wind bends it. */
  lean?: number;
}

/** Smoke or steam, lit on its left. */
export const smoke =
  (
    x: number,
    z: number,
    { y = 0, size = 8, length = 120, color = '#8a7468', opacity = 0.75, lean = 0.7 }: Smoke = {},
  ): Part =>
  (stage) =>
    stage.place(z - 0.5, () => {
      const { range, hue } = stage;
      const [left, foot] = stage.see([x, y, z]);
      const [dark, lit] = [mix(color, hue.sky[1], 0.25), mix(color, hue.sun, 0.55)];
      const puffs = 15;
      let [body, light] = ['', ''];
      for (let puff = 0; puff < puffs; puff++) {
        const at = puff / (puffs - 1);
        const middle = left + lean * length * at ** 1.5 + range(-1, 1) * size * at;
        const height = foot - length * (0.95 * at - 0.25 * at * at) + range(-1, 1) * size * 0.6 * at;
        const r = size * (0.55 + at * 2.3);
        const strength = (1 - at) ** 0.8 * opacity + 0.02;
        const ball = (cx: number, cy: number, radius: number, fill: Color, alpha: number): string =>
          `<circle cx="${px(cx)}" cy="${px(cy)}" r="${px(radius)}" fill="${fill}" opacity="${alpha.toFixed(2)}"/>`;
        body += ball(middle, height, r, dark, strength);
        light += ball(middle - r * 0.35, height - r * 0.3, r * 0.6, lit, strength * 0.6);
      }
      stage.put(`<g filter="url(#puff)">${body}${light}</g>`);
    });

/** Light from a door or window that lies on the ground; corners as x and z. */
export const lightOnGround = (corners: readonly Pixel[], color: Color, opacity = 0.3): Part =>
  onGround((stage) => stage.ground(corners, color, opacity, 'filter="url(#soft)"'));
