// What stands on an oil field.
import { mix } from '../stage/color';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/** A drilling tower of timber. */
export const derrick = (x: number, z: number, { h = 20, color = '#8a6844' } = {}): Part =>
  at(x, z, {}, (f) => {
    // Half the width at a share of the height: a tower of 20 m goes from 3.2 at the foot to 0.8 at
    // the top.
    const half = (share: number): number => h * (0.16 - 0.12 * share);
    // The far face comes first, so that the near one is drawn over it.
    for (const depth of [1, -1]) {
      // The same measure serves for width and depth, so the four legs lean inwards in both
      // directions.
      const p = (share: number, side: number): Point => [side * half(share), share * h, depth * half(share)];
      for (let bay = 0; bay < 6; bay++) {
        const [low, high] = [bay / 6, (bay + 1) / 6];
        beam(f, p(low, -1), p(high, 1), h * 0.009, color, plain);
        beam(f, p(low, 1), p(high, -1), h * 0.009, color, plain);
        beam(f, p(high, -1), p(high, 1), h * 0.013, color, plain);
      }
      // Each leg is one beam from foot to top, drawn after the braces of its face to cover their
      // ends.
      for (const side of [-1, 1]) beam(f, p(0, side), p(1, side), h * 0.022, color);
    }
    // The tops of the legs stand 0.08 h apart; a platform of 0.11 h covers them and juts out a
    // little.
    box(f, { y: h, w: h * 0.11, d: h * 0.11, h: h * 0.025 }, color, plain);
  });

/** Oil that shoots out of the earth: a black column whose crown falls apart. */
export const gusher = (x: number, z: number, h: number): Part =>
  at(x, z, { order: z - 0.6 }, (f, stage) => {
    const oil = '#1a1216';
    const [left, foot] = f.see([0, 0, 0]);
    const tall = h * f.scale;
    // Takes shares of the column's height, sideways and upwards, and gives "x y" for a path. The
    // second is subtracted because y grows downwards in the picture.
    const p = (a: number, b: number): string => `${px(left + a * tall)} ${px(foot - b * tall)}`;
    const blots = Array.from({ length: 46 }, () => {
      // The sum of two throws falls near 0 more often than near its limits of 0.84, so the crown
      // is dense in the middle and thin at its edges.
      const out = stage.range(-0.42, 0.42) + stage.range(-0.42, 0.42);
      // Blots farther out hang lower: at 0.84 the crown has sunk from 0.97 to about 0.73 of the
      // height. The split relies on the single space that `p` writes.
      const [cx, cy] = p(out * 0.26, 0.97 - out * out * 0.34 + stage.range(-0.05, 0.05)).split(' ');
      return `<circle cx="${cx}" cy="${cy}" r="${px(tall * stage.range(0.03, 0.07) * (1.2 - Math.abs(out) * 0.7))}"/>`;
    });
    // Drops spread wider the farther they have fallen. Even the lowest starts at 0.86 - 0.2 - 0.6
    // = 0.06 of the height, above the ground.
    const drops = Array.from({ length: 70 }, () => {
      const [out, fall] = [stage.range(-1, 1), stage.dice()];
      const across = out * (0.2 + 0.14 * fall);
      return `M${p(across, 0.86 - out * out * 0.2 - fall * 0.6)}l${px(out * tall * 0.012)} ${px(tall * 0.03)}`;
    });
    // The column widens upwards and ends at 0.95, where the blots of the crown cover its flat top.
    const column = `M${p(-0.014, 0)}L${p(-0.03, 0.95)}L${p(0.03, 0.95)}L${p(0.014, 0)}Z`;
    const shine = mix('#8a6a60', stage.hue.sun, 0.4);
    // Column and blots share one filter, so that they run together into one ragged shape; shine
    // and drops stay outside it.
    stage.put(
      `<g filter="url(#rough)" fill="${oil}"><path d="${column}"/>${blots.join('')}</g>` +
        `<path d="M${p(-0.006, 0.02)}L${p(-0.012, 0.84)}" stroke="${shine}" stroke-width="2" opacity=".7"/>` +
        `<path d="${drops.join('')}" stroke="${oil}" stroke-width="${px(Math.max(1.6, tall * 0.011))}" stroke-linecap="round"/>`,
    );
  });

/** A pump that nods over a well, its head on the right. */
export const pumpJack = (x: number, z: number, { s = 1, color = '#c8502c', tilt = 10 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const iron = '#5a5054';
    // Scales a point of the pump by s. Lengths and thicknesses do not pass through here and must
    // be multiplied one by one.
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    box(f, { w: 9 * s, d: 2.4 * s, h: 0.4 * s }, iron, {});
    box(f, { x: -3.4 * s, y: 0.4 * s, w: 2 * s, d: 1.6 * s, h: 1.7 * s }, iron, { texture: 'panel' });
    for (const side of [-1.2, 1.5]) beam(f, p(side, 0.4), p(0, 5), 0.34 * s, color);
    // The rod goes in before the head, which is then drawn over its upper end.
    beam(f, p(4.7, 0), p(4.7, 4.6), 0.14 * s, '#2a2226', plain);
    round(f, { x: 4.7 * s, r: 0.3 * s, h: 1.2 * s }, iron, plain);
    // At a depth of -0.9 this arm passes just before the gear case, whose front lies at -0.8.
    beam(f, p(-3.2, 1.8, -0.9), p(-3.9, 4.2, -0.9), 0.24 * s, iron);
    const side = stage.litFill(color, z);
    // The beam, its head and its weight are one flat picture around the bearing at 0 0, so `tilt`
    // swings them together. Its numbers are not multiplied by s, since `s` is handed over with the
    // turn.
    f.draw(
      p(0, 5.1, -0.2),
      `<path d="M-4.6 -.3H4.2V.3H-4.6Z" fill="${side}"/><path d="M3.9 -1.3Q5.3 -.6 5.3 .4T4.6 1.7Q4.1 .2 3.7 .2Z" fill="${side}"/>` +
        `<path d="M-4.8 -.5H-3.2V1.2H-4.8Z" fill="${stage.litFill(iron, z)}"/><circle r=".35" fill="#2a2226"/><path d="M-4.6 -.28H4.2" stroke="${stage.hue.sun}" stroke-width=".1" opacity=".6"/>`,
      { s, turn: tilt },
    );
  });
