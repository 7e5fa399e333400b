// Water that people find, and fight for, and the stones around it.
import type { Color } from '../stage/color';
import { at, onGround } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { beam, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/** A boulder to sit on or to stand by. */
export const boulder = (x: number, z: number, w: number, h: number, color: Color = '#8f8478'): Part =>
  at(x, z, {}, (f, stage) => {
    // Both fills are shaded at the boulder's own depth z; the normals point up and to the left for
    // the lit side, and towards the viewer for the dark one.
    const lit = stage.shade(color, [-0.8, 0.5, -0.3], z);
    const dark = stage.shade(color, [0.3, 0, -0.9], z);
    stage.cast([f.at([-w / 2, 0, 0]), f.at([w / 2, 0, 0]), f.at([0, h, 0])]);
    // Turns shares into metres: a runs from -1 to 1 across the width, b from 0 at the ground to 1
    // at the top. The minus sign is needed because y grows downwards in the drawing.
    const p = (a: number, b: number): string => `${px(a * w * 0.5)} ${px(-b * h)}`;
    // The dark shape is the whole outline, and the lit one lies over its left part with the same
    // edge points, so the two must change together.
    f.draw(
      [0, 0, 0],
      `<path d="M${p(-1, 0)}L${p(-0.86, 0.7)}L${p(-0.3, 1)}L${p(0.5, 0.94)}L${p(0.94, 0.5)}L${p(1, 0)}Z" fill="${dark}"/><path d="M${p(-1, 0)}L${p(-0.86, 0.7)}L${p(-0.3, 1)}L${p(0.5, 0.94)}L${p(0, 0.66)}L${p(-0.4, 0)}Z" fill="${lit}"/>`,
    );
  });

/** Clear water in the grass: its middle, width and depth. */
export const pond = (x: number, z: number, w: number, d: number): Part =>
  onGround((stage) => {
    const rim = (grow: number): Pixel[] =>
      Array.from({ length: 26 }, (_, step) => {
        const angle = (step / 26) * 2 * Math.PI;
        // Whole multiples of the angle make the wobble meet itself after a full turn. Together the
        // waves keep the radius between 0.89 and 1.11 of its plain size.
        const rough = 1 + 0.06 * Math.sin(angle * 3 + 1) + 0.05 * Math.sin(angle * 5);
        return [x + (Math.cos(angle) * w * grow * rough) / 2, z + (Math.sin(angle) * d * grow * rough) / 2];
      });
    // Only the screen heights of the far and near edge matter, since the gradient runs straight
    // down from pale to deep.
    const [, far] = stage.see([x, 0, z + d / 2]);
    const [, near] = stage.see([x, 0, z - d / 2]);
    const water = stage.gradient(
      [
        [0, '#c4f0ec'],
        [0.4, '#4fb4c4'],
        [1, '#1f6a88'],
      ],
      0,
      far,
      0,
      near,
    );
    // The bank is 12 percent larger and goes down first, so that only a rim of it stays visible
    // round the water.
    stage.ground(rim(1.12), '#4a5a2c', 0.8);
    stage.ground(rim(1), water);
    for (let ring = 0; ring < 9; ring++) {
      const [left, y] = stage.see([x + stage.range(-0.34, 0.34) * w, 0, z + stage.range(-0.34, 0.3) * d]);
      // The stroke's length is in pixels and does not follow the pond's width.
      stage.put(
        `<path d="M${px(left)} ${px(y)}h${px(stage.range(14, 60))}" stroke="#e8fffa" stroke-width="2" opacity=".7" stroke-linecap="round"/>`,
      );
    }
  });

/** Water that leaps from a cleft in the rock. */
export const spring = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) =>
    f.draw(
      [0, 0, 0],
      `<path d="M-.34 -1.36L-.2 -1.6L-.22 -1.72L.02 -1.86L.12 -1.7L.3 -1.6L.34 -1.3Z" fill="${stage.hue.dark}" opacity=".8"/><path d="M-.2 -1.5Q.1 -1.66 .2 -1.46Q.46 -.8 .56 .06H-.5Q-.4 -.8 -.2 -1.5Z" fill="#a8ecf4"/>` +
        '<path d="M-.1 -1.46Q-.2 -.8 -.26 0M.04 -1.5Q.06 -.8 .06 0M.14 -1.42Q.3 -.8 .36 0" stroke="#ffffff" stroke-width=".07" fill="none"/><path d="M-.8 .1Q-.7 -.1 -.5 -.02Q-.36 -.2 -.16 -.06Q0 -.22 .2 -.08Q.4 -.2 .54 -.02Q.76 -.1 .86 .1Z" fill="#ffffff"/>',
    ),
  );

/** A well with a bucket on a long balanced pole. */
export const sweepWell = (x: number, z: number, { s = 1, color = '#b8a088' } = {}): Part =>
  at(x, z, {}, (f) => {
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    beam(f, p(1.5, 0), p(1.5, 2.3), 0.2 * s, '#7a5030');
    round(f, { r: 0.95 * s, h: 0.85 * s }, color, { bands: 2 });
    f.draw(p(0, 0.85), `<ellipse rx="${0.72 * s}" ry="${0.13 * s}" fill="#1c1410"/>`);
    // The pole rests on the post: at x 1.5 it is about 2.23 high, just under the post's top at
    // 2.3.
    beam(f, p(2.7, 1.5), p(-0.1, 3.2), 0.13 * s, '#a8703e');
    round(f, { x: 2.7 * s, y: 1.2 * s, r: 0.26 * s, h: 0.42 * s }, '#8a8078');
    // The rope ends at 1.5, exactly where the bucket's rim lies (1.1 + 0.4).
    beam(f, p(-0.1, 3.2), p(-0.1, 1.5), 0.045, '#3a2a20', plain);
    round(f, { x: -0.1 * s, y: 1.1 * s, r: 0.2 * s, r2: 0.26 * s, h: 0.4 * s }, '#c8783c', plain);
  });
