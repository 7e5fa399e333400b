// Houses of God, from their doors down to their cellars.
import { type Color, mix } from '../stage/color';
import { opening, windows } from '../stage/faces';
import { at, group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, gable, plain } from '../stage/solids';
import type { Part } from '../stage/stage';
import { prop } from './figure';
import { CASK } from './goods';

/**
 * Builds a vaulted cellar full of casks, the front of a church and a town hall. The functions set
 * up a frame with `at`, raise solids in it, then paint doors and windows on the front faces those
 * solids return, so a solid has to come before its openings. In the cellar every `x` gives one
 * opening in the wall and six casks in rows of three, two and one. The casks are props placed in
 * scene coordinates, outside the frame of the wall.
 */
interface CaskVault {
  /** Middle of each vault, and their width and height. */
  x: readonly number[];
  /**
   * Shapes the opening alone: the casks keep their offsets of 0.94 m to either side, so a narrower
   * vault does not get a narrower stack.
   */
  w?: number;
  h?: number;
  z?: number;
  stone?: Color;
}

/** A cellar that fills the picture: a wall of stone, and in each of its vaults casks up to the top. */
export const caskVaults = ({ x, w = 3, h = 2.9, z = 3, stone = '#8a7a74' }: CaskVault): Part =>
  group(
    at(0, z, {}, (f, stage) => {
      // Vault positions count from the middle of the picture, but positions on the wall's face
      // count from its left end. Adding `half` converts them: with 10 metres, a vault at -4 lies 6
      // m along the wall.
      const half = stage.metres;
      const wall = box(f, { w: half * 2, d: 0.1, h: 8, z: 0.4 }, stone, { texture: 'stone', shadow: false });
      for (const middle of x) {
        opening(wall.front, {
          x: middle + half,
          w,
          h,
          arch: 0.7,
          frame: 0.3,
          color: mix(stone, '#f0dcc0', 0.35),
          glass: '#2a1a18',
          bars: false,
        });
      }
    }),
    ...x.flatMap((middle) =>
      [
        [-1, 0],
        [0, 0],
        [1, 0],
        [-0.5, 0.86],
        [0.5, 0.86],
        [0, 1.72],
      ].map(([a, b]) =>
        prop(middle + a! * 0.94, z - 0.1 - b! * 0.01, CASK, { y: b!, s: 0.98, shadow: false, rimWidth: 0.012 }),
      ),
    ),
  );

interface MinsterLook {
  turn?: number;
  color?: Color;
  /** Colour of the light behind its windows. */
  shine?: Color;
}

/** The west front of a great church: a pointed door in its steps, a round window over it. */
export const minster = (
  x: number,
  z: number,
  { turn = 12, color = '#c8b098', shine = '#ffb84a' }: MinsterLook = {},
): Part =>
  at(x, z, { turn }, (f, stage) => {
    // A depth of 7 around z 3.5 puts the front at z 0. The towers, 2 deep around z 1, end in the
    // same plane.
    const { front } = box(f, { w: 6, d: 7, h: 6.4, z: 3.5 }, color, { texture: 'stone' });
    gable(f, { y: 6.4, z: 3.5, w: 6, d: 7, rise: 3, ridge: 'z' }, '#5a6a80', { wall: color });
    for (const side of [-3.3, 3.3]) {
      const tower = box(f, { x: side, z: 1, w: 1.7, d: 2, h: 8.6 }, color);
      opening(tower.front, { x: 0.85, y: 2.6, w: 0.5, h: 1.9, arch: 1.4, lit: 1, shine, bars: false });
    }
    // The larger, pale shape (2.5 by 3.8 m) goes first and the darker one (2.26 by 3.56 m) over
    // it. The lit door then covers the middle, and what remains visible are two rings.
    for (const [grow, tone] of [
      [0.5, mix(color, '#fff0d8', 0.5)],
      [0.26, mix(color, '#5a3a2c', 0.4)],
    ] as const)
      opening(front, {
        x: 3,
        w: 2 + grow,
        h: 3.3 + grow,
        arch: 1.4,
        glass: tone,
        frame: 0.1,
        color: tone,
        bars: false,
      });
    opening(front, { x: 3, w: 1.9, h: 3.2, arch: 1.4, lit: 1, shine, frame: 0, bars: false });
    f.halo([0, 1.6, -0.1], 2.6 * f.scale, shine, 0.6);
    const petals = Array.from({ length: 8 }, (_, at) => {
      // Eight petals stand 45 degrees apart, and the four colours repeat, so opposite petals
      // match. Inside this callback `color` is the petal's, not the building's.
      const angle = (at / 8) * 2 * Math.PI;
      const color = ['#ff6a4a', '#ffd35a', '#5ab0ff', '#c880ff'][at % 4]!;
      return `<circle cx="${(Math.cos(angle) * 0.56).toFixed(2)}" cy="${(Math.sin(angle) * 0.56).toFixed(2)}" r=".2" fill="${color}"/>`;
    });
    const rim = stage.shade(mix(color, '#fff0d8', 0.5), [-0.4, 0.2, -0.9], z);
    f.draw(
      [0, 5, -0.06],
      `<circle r=".95" fill="${rim}"/><circle r=".82" fill="#3a2434"/>${petals.join('')}<circle r=".24" fill="#fff0b0"/>`,
    );
    // Each step is 0.4 m shallower but moves back by 0.2 m, so all backs stay at z 0.25 while the
    // fronts retreat: -1.25, -0.85, -0.45.
    for (let step = 0; step < 3; step++)
      box(
        f,
        { w: 4.6 - step * 0.5, d: 1.5 - step * 0.4, y: step * 0.16, z: -0.5 + step * 0.2, h: 0.16 },
        mix(color, '#fff0d8', 0.3),
        step ? plain : {},
      );
  });

/** A house of oak beams and white clay over an arcade of stone: the hall of a town. */
export const guildHall = (x: number, z: number, { turn = 14, w = 7, roofColor = '#b84a34' } = {}): Part =>
  at(x, z, { turn }, (f) => {
    const [oak, clay] = ['#5c3a28', '#fff0cc'];
    // The upper storey is 5.5 m deep, so its front lies at z -2.75; `near` keeps the timbers 5 cm
    // before the clay.
    const [floor, storey, near] = [2.1, 2, -2.8];
    const eaves = floor + storey;
    const wide = w + 0.5;
    const half = wide / 2;
    const ground = box(f, { w, d: 5, h: floor }, '#d0a878', { texture: 'stone' });
    const arch = { w: 1.4, h: floor * 0.8, arch: 1, glass: '#4a3028', frame: 0.14, bars: false };
    for (let bay = 0; bay < 3; bay++) opening(ground.front, { ...arch, x: (w * (bay + 0.5)) / 3 });
    const upper = box(f, { w: wide, d: 5.5, y: floor, h: storey }, clay, plain);
    windows(upper.front, { columns: 4, w: 0.8, h: 0.9, y: 0.6, lit: 0.9, frame: 0.1, color: oak });
    const timber = (from: Point, to: Point): void => beam(f, from, to, 0.16, oak, { shadow: false, cap: 'butt' });
    // The rails are 0.16 m thick, so an inset of 0.08 makes their edges flush with floor and
    // eaves.
    for (const y of [floor + 0.08, eaves - 0.08]) timber([-half, y, near], [half, y, near]);
    for (let post = 0; post <= 4; post++) {
      const left = -half + (post * half) / 2;
      timber([left, floor, near], [left, eaves, near]);
      // Five posts bound four bays; a brace at the last post would stick out past the corner.
      if (post < 4) timber([left + 0.1, floor + 0.1, near], [left + half * 0.14, floor + 0.7, near]);
    }
    gable(f, { y: eaves, w: wide, d: 5.5, rise: 2.6, over: 0.4 }, roofColor, { wall: clay });
  });
