// People before there were houses, and what they had.
import { type Color, mix } from '../stage/color';
import { at, onGround } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { cm, type Part, px } from '../stage/stage';
import { type FigureLook, figure } from './figure';

const FURS: readonly Color[] = ['#6a4630', '#d8bc90', '#8a4a30', '#54443c', '#a87848', '#e8dcc4'];

/** Bare arms and legs, a hide around the body. */
export const tribesman =
  (x: number, z: number, look: FigureLook = {}): Part =>
  (stage) => {
    const skin = look.skin ?? stage.pick(['#c88a5c', '#b87a50', '#a86c44']);
    figure(x, z, { dress: 'tunic', cloth: stage.pick(FURS), belt: '#e0c8a0', skin, legs: skin, boots: skin, ...look })(
      stage,
    );
  };

interface CaveMouth {
  /** Left and right end of the opening at its foot. */
  x: readonly [number, number];
  h: number;
  z: number;
  color?: Color;
  floor?: Color;
}

/** Seen from inside a cave: rock all around, lit by the fire below, and the world in its opening. */
export const caveMouth = ({ x: [left, right], h, z, color = '#8a7264', floor = '#8a6a50' }: CaveMouth): Part =>
  at(0, z, {}, (f, stage) => {
    const [middle, half] = [(left + right) / 2, (right - left) / 2];
    const steps = 15;
    /** Corners of the rock around the opening, ring by ring outwards and towards us. */
    const rings = [1, 1.22, 1.6, 2.6, 5].map((grow, ring) =>
      Array.from({ length: steps + 1 }, (_, step): Point => {
        const angle = Math.PI * (1 - step / steps);
        const rough = 1 + stage.range(-0.07, 0.07) * (ring === 4 ? 0 : 1);
        const up = Math.max(0, Math.sin(angle)) ** 0.72 * h * grow * rough;
        return [middle + Math.cos(angle) * half * grow * rough, step % steps === 0 ? -0.2 : up, -ring * 0.45];
      }),
    );
    const front = f.outline([
      [-stage.metres, 0, 0],
      [stage.metres, 0, 0],
      [stage.metres, 0, -stage.distance * 0.7],
      [-stage.metres, 0, -stage.distance * 0.7],
    ]);
    stage.put(`<path d="${front}" fill="${stage.shade(floor, [0, 1, 0], 0, 0.62)}"/>`);
    for (let ring = rings.length - 2; ring >= 0; ring--) {
      for (let step = 0; step < steps; step++) {
        const [a, b] = [rings[ring]![step]!, rings[ring]![step + 1]!];
        const [c, d] = [rings[ring + 1]![step + 1]!, rings[ring + 1]![step]!];
        const inwards: Point = [middle - a[0] > 0 ? 0.7 : -0.7, -0.5, -0.5];
        for (const corners of [
          [a, b, c],
          [a, c, d],
        ]) {
          const fill = stage.shade(color, inwards, 0, stage.range(0.62, 1.05) * (1 - ring * 0.16));
          stage.put(`<path d="${f.outline(corners)}" fill="${fill}" stroke="${fill}" stroke-width=".8"/>`);
        }
      }
    }
  });

interface Trail {
  /** Through these places, x and z. */
  along: readonly Pixel[];
  /** Length of a foot, and metres from print to print. */
  foot?: number;
  step?: number;
  color?: Color;
}

const SOLE =
  'M-.1 .46Q-.22 .3 -.14 .08Q-.24 -.14 -.2 -.26Q-.1 -.4 .12 -.36Q.28 -.28 .22 -.08Q.14 .1 .17 .34Q.12 .5 0 .5Q-.06 .5 -.1 .46Z' +
  [
    [-0.17, -0.47, 0.085],
    [-0.02, -0.5, 0.06],
    [0.09, -0.47, 0.052],
    [0.18, -0.41, 0.046],
    [0.26, -0.32, 0.04],
  ]
    .map(([x, y, r]) => `M${cm(x! - r!)} ${y}a${r} ${r} 0 1 0 ${cm(r! * 2)} 0a${r} ${r} 0 1 0 ${cm(-r! * 2)} 0Z`)
    .join('');
/** How much of its length the ground shows us. More than it truly would: one has to see the toes. */
const OPEN = 0.52;

/** Prints of bare feet in soft ground, left and right in turn. */
export const footprints = ({ along, foot = 0.3, step = 0.7, color = '#3a2a20' }: Trail): Part =>
  onGround((stage) => {
    const [dark, wet] = [stage.shade(color, [0, 1, 0], 0, 0.7), mix(stage.hue.fog, stage.hue.sky[0], 0.45)];
    let side = 1;
    let rest = 0;
    for (const [leg, [x1, z1]] of along.slice(0, -1).entries()) {
      const [x2, z2] = along[leg + 1]!;
      const length = Math.hypot(x2 - x1, z2 - z1);
      const [run, rise] = [(x2 - x1) / length, (z2 - z1) / length];
      const heading = (Math.atan2(run, rise) * 180) / Math.PI;
      for (; rest < length; rest += step) {
        side = -side;
        const [x, z] = [x1 + run * rest + rise * side * foot * 0.42, z1 + rise * rest - run * side * foot * 0.42];
        const [left, y] = stage.see([x, 0, z]);
        const size = stage.scaleAt(z) * foot;
        const lay = `translate(${px(left)} ${px(y)}) scale(${cm(size)} ${cm(size * OPEN)}) rotate(${px(heading)}) scale(${side} 1)`;
        // Water stands in them: the sky shines out of the dark mud.
        stage.put(
          `<path transform="translate(-1 -2.4) ${lay}" d="${SOLE}" fill="${dark}"/><path transform="${lay}" d="${SOLE}" fill="${wet}" opacity=".9"/>`,
        );
      }
      rest -= length;
    }
  });

/** Two tusks of a mammoth that meet above a place of honour. */
export const tuskArch = (x: number, z: number, { w = 2.4, h = 3 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const half = w / 2;
    stage.cast([f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([0, h, 0])]);
    const p = (a: number, b: number): string => `${cm(a * half)} ${cm(-b * h)}`;
    for (const side of [1, -1] as const) {
      const ivory = (bright: number): Color =>
        stage.shade('#fff0d0', side > 0 ? [-0.9, 0.3, -0.3] : [0.1, 0.1, -0.95], z, bright);
      f.draw(
        [0, 0, 0],
        `<path d="M${p(-1.06, 0)}C${p(-1.62, 0.42)} ${p(-1.3, 0.86)} ${p(0.16, 1.04)}C${p(-1, 0.78)} ${p(-1.26, 0.42)} ${p(-0.84, 0)}Z" fill="${ivory(1.05)}"/>` +
          `<path d="M${p(-0.94, 0)}C${p(-1.4, 0.42)} ${p(-1.1, 0.8)} ${p(0.16, 1.04)}C${p(-1, 0.78)} ${p(-1.26, 0.42)} ${p(-0.84, 0)}Z" fill="${ivory(0.72)}"/>` +
          `<path d="M${p(-1.2, 0.13)}L${p(-0.92, 0.1)}M${p(-1.24, 0.18)}L${p(-0.98, 0.15)}" stroke="#b8342c" stroke-width=".05"/>`,
        { flip: side },
      );
    }
  });
