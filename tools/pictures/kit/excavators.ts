// Machines that dig.
import { type Color, mix } from '../stage/color';
import { windows } from '../stage/faces';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, gable, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/**
 * Builds a power shovel from the ground up: tracks, turntable, house, boom and stick, and last the
 * tipped bucket with its falling load. Solids and beams get their measures in metres multiplied by
 * `s`, through the helpers `p` and `size` or by hand. The rollers and the bucket are flat
 * drawings, which `draw` scales itself. `steam` changes the texture of the house and what stands
 * on its roof.
 */
interface ShovelLook {
  color?: Color;
  s?: number;
  turn?: number;
  /** Colour of what is in the bucket. */
  load?: Color;
  /** A boiler and its chimney, or a house full of electric motors. */
  steam?: boolean;
}

/** A power shovel, 16 m long, that tips its bucket on the right; the foot of what falls is 11 m from its middle. */
export const powerShovel = (x: number, z: number, look: ShovelLook = {}): Part =>
  at(x, z, { turn: look.turn ?? 12 }, (f, stage) => {
    const { color = '#b8402c', s = 1, load = '#a8603c', steam = true } = look;
    const iron = '#4c464c';
    // Already applies `s`, so its results must not be multiplied again; bare widths and radii
    // still need it.
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const size = (a: number, b: number, w: number, d: number, h: number) => ({
      x: a * s,
      y: b * s,
      w: w * s,
      d: d * s,
      h: h * s,
    });
    box(f, size(0, 0, 7.4, 4.4, 1.3), iron, { texture: 'panel' });
    for (let roller = -2; roller <= 2; roller++) {
      f.draw(p(roller * 1.4, 0.65, -2.25), '<circle r=".5" fill="#2a2428"/><circle r=".26" fill="#9a8e90"/>', { s });
    }
    round(f, { y: 1.3 * s, r: 2.2 * s, h: 0.5 * s }, iron, plain);
    // Its base at 1.8 is the tracks' 1.3 plus the turntable's 0.5, and its top at 5.5 is where the
    // roof begins. A change to one height has to be carried through the others.
    const house = box(f, size(-1.2, 1.8, 7.6, 3.8, 3.7), color, { texture: steam ? 'plank' : 'panel', eaves: 0.3 });
    windows(house.front, { columns: 3, w: 1.2 * s, h: 1.4 * s, y: 1.6 * s, lit: 1 });
    if (steam) {
      gable(f, { ...size(-1.2, 5.5, 7.6, 3.8, 0), rise: s, ridge: 'x' }, '#5c5458', { wall: color });
      round(f, { x: -3.4 * s, y: 5.8 * s, r: 0.6 * s, r2: 0.5 * s, h: 3.4 * s }, iron, { bands: 2 });
    } else box(f, size(-3, 5.5, 3, 3, 0.9), mix(color, '#ffffff', 0.2));
    // Boom and ropes, then the stick with the bucket before them.
    beam(f, p(2.4, 2.4, 0.7), p(9.6, 10.6, 0.7), 0.5 * s, mix(color, iron, 0.5));
    beam(f, p(2.4, 2.4, -0.6), p(9.6, 10.6, -0.6), 0.8 * s, mix(color, iron, 0.3));
    for (const mast of [p(0, 5.6), p(2.4, 5.4)]) beam(f, mast, p(1.6, 8.6), 0.28 * s, iron);
    beam(f, p(1.6, 8.6), p(9.6, 10.6), 0.12 * s, '#1c1618', plain);
    beam(f, p(4.2, 6.9, -1), p(10.6, 8.3, -1), 0.55 * s, '#9a6a44');
    beam(f, p(9.6, 10.6, -1), p(11.2, 9.2, -1), 0.14 * s, '#1c1618', plain);
    const falling = Array.from({ length: 16 }, () => {
      // The power below 1 pushes values up, 0.5 to about 0.57, so lumps gather towards the lower
      // end of the fall.
      const down = stage.dice() ** 0.8;
      const [a, b] = [0.9 + stage.range(-0.7, 0.7), 1 + down * 2.6];
      return `M${px(a)} ${px(b)}l.3 -.2l.2 .3l-.3 .25Z`;
    });
    // The lumps stay outside the rotated group, so they drop straight down while the bucket tips
    // by 38 degrees. The bucket is painted after the heap and hides its lower edge.
    f.draw(
      p(11.2, 8.1, -1.1),
      `<path d="${falling.join('')}" fill="${stage.shade(load, [-0.5, 0.5, -0.7], z, 1.1)}"/>` +
        `<g transform="rotate(38)"><path d="M-1.2 -1.3Q-.4 -2 .4 -1.8T1.5 -1.2Z" fill="${stage.shade(load, [-0.5, 0.6, -0.7], z)}"/>` +
        `<path d="M-1.5 -1.3H1.4L1.7 .1L1 1.2H-.9Q-1.7 .6 -1.5 -1.3Z" fill="${stage.litFill('#8a7e84', z)}"/>` +
        `<path d="M-1.5 -1.3H1.5M1.4 -1.3L2.1 -1.6M1.5 -.8L2.2 -.9M1.6 -.3L2.3 -.2" stroke="${stage.shade('#e0d4d0', [-0.5, 0.5, -0.7], z)}" stroke-width=".2"/></g>`,
      { s },
    );
  });
