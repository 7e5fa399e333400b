// Stalls, what lies on them, and who brought it.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, group } from '../stage/frame';
import { beam, box, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { type FigureLook, figure } from './figure';
import { awning } from './houses';
import { type Heap, heap } from './rocks';

const plain = { shadow: false };

export interface CamelLook {
  s?: number;
  flip?: 1 | -1;
  color?: Color;
  /** Colour of the cloth under its load; it bears nothing without one. */
  cloth?: Color;
}

/** A camel from its side, looking right, 2.4 m high at its humps. */
export const camel =
  (x: number, z: number, { s = 1, flip = 1, color = '#d0985c', cloth }: CamelLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const lit = stage.shade(color, [-0.3, 0.7, -0.6], z, 1.05);
      const dark = stage.shade(color, [0.3, -0.4, -0.8], z, 0.85);
      const hide = stage.gradient(
        [
          [0, lit],
          [0.5, stage.shade(color, [0, 0, -1], z)],
          [1, dark],
        ],
        0,
        -2.3,
        0,
        -0.9,
      );
      const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.3, 0.3, -0.9], z, bright);
      const bags = cloth
        ? `<path d="M-.62 -2.1Q0 -2.5 .6 -2.1L.7 -1.1H-.7Z" fill="${tone(cloth, 1.1)}"/><path d="M-.66 -1.4H.66M-.64 -1.22H.68" stroke="${tone('#ffd870', 1.1)}" stroke-width=".06"/>` +
          `<path d="M-.5 -1.9Q-.62 -1.3 0 -1.3T.5 -1.9Q0 -2.06 -.5 -1.9Z" fill="${tone('#e8c890')}"/><path d="M-.3 -2.2H.34V-2.62H-.3Z" fill="${tone('#a8683a')}"/><path d="M-.3 -2.42H.34" stroke="${tone('#5a3420')}" stroke-width=".05"/>`
        : '';
      const svg =
        `<path d="M.72 -1.2L.98 -.6L.88 0H1.06L1.2 -.62L1.02 -1.2ZM-.92 -1.2L-.78 -.6L-1 -.02H-.8L-.54 -.6L-.6 -1.16Z" fill="${dark}"/>` +
        `<path d="M-1.18 -1.7Q-1.4 -1.4 -1.34 -.95" stroke="${dark}" stroke-width=".06" fill="none"/>` +
        `<path d="M-1.22 -1.6Q-1.1 -1.9 -.86 -1.92Q-.7 -2.44 -.5 -2.4Q-.3 -2.36 -.16 -1.96Q.02 -1.9 .14 -2Q.3 -2.46 .5 -2.4Q.7 -2.32 .86 -1.86Q1.1 -1.7 1.26 -1.9Q1.44 -2.16 1.4 -2.6Q1.4 -2.86 1.6 -2.86L2.06 -2.7Q2.14 -2.6 2.02 -2.54L1.7 -2.52Q1.74 -2 1.46 -1.6Q1.22 -1.26 .94 -1.14L.84 -.6L.88 0H.68L.64 -.6L.56 -1.08Q0 -.96 -.54 -1.1L-.74 -1.04L-.94 -.56L-.84 0H-1.04L-1.14 -.58L-1.08 -1.14Q-1.3 -1.3 -1.22 -1.6Z" fill="${hide}"/>` +
        `<path d="M1.44 -2.84L1.38 -3L1.56 -2.9Z" fill="${dark}"/><circle cx="1.66" cy="-2.72" r=".035" fill="#140c08"/><path d="M1.5 -2.84L1.56 -2.56L1.98 -2.6M1.56 -2.56Q1.2 -1.9 .6 -1.9" stroke="${tone('#b8302a')}" stroke-width=".045" fill="none"/>${bags}`;
      card(stage, x, z, svg, { s, flip, wide: 2.4 });
    });

export interface MarketStall {
  w?: number;
  color?: Color;
  seller?: FigureLook;
  /** What is heaped on the counter, from left to right. */
  goods?: readonly Omit<Heap, 'w' | 'h'>[];
}

/** A stall with its seller between the goods and the back cloth. */
export const marketStall = (x: number, z: number, look: MarketStall = {}): Part => {
  const { w = 4, color = '#c8402c', seller, goods = [] } = look;
  const half = w / 2;
  const wood = '#8a5c36';
  const each = (w - 0.3) / Math.max(1, goods.length);
  return group(
    at(x, z + 1, {}, (f, stage) => {
      const cloth = [f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([half, 2.7, 0]), f.at([-half, 2.7, 0])];
      face(stage, cloth, mix(color, '#2a1418', 0.72), { always: true, texture: 'wave', edge: 0 });
      for (const post of [-half, half]) beam(f, [post, 0, 0], [post, 2.9, 0], 0.13, wood);
    }),
    ...(seller ? [figure(x + (w > 3.4 ? -0.5 : 0), z, { shadow: false, ...seller })] : []),
    at(x, z - 0.5, {}, (f) => {
      box(f, { w, d: 1.1, h: 0.95 }, '#a8703e', { texture: 'plank', top: '#c89860' });
      box(f, { w: w + 0.1, d: 0.1, z: -0.56, y: 0.55, h: 0.42 }, color, plain);
    }),
    ...goods.map((pile, at) =>
      heap(x - half + 0.15 + each * (at + 0.5), z - 0.6, {
        balls: true,
        size: 0.13,
        n: 22,
        y: 0.95,
        ...pile,
        w: each * 0.92,
        h: 0.42,
      }),
    ),
    at(x, z - 0.7, {}, (f) => {
      for (const post of [-half, half]) beam(f, [post, 0, -0.3], [post, 2.2, -0.3], 0.12, wood);
      const [low, high] = [
        [2.12, -0.7],
        [2.95, 1.6],
      ] as const;
      awning(f, { x: [-half - 0.25, half + 0.25], low, high, color, stripes: 7 });
    }),
  );
};

/** A tall jar for oil or wine. */
export const jar = (x: number, z: number, { s = 1, color = '#c8703a' } = {}): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 0.18 * s, r2: 0.42 * s, h: 0.55 * s }, color);
    round(f, { y: 0.55 * s, r: 0.42 * s, r2: 0.17 * s, h: 0.42 * s }, color, { bands: 1, shadow: false });
    round(f, { y: 0.95 * s, r: 0.2 * s, r2: 0.22 * s, h: 0.12 * s }, mix(color, '#ffe0b0', 0.35), plain);
  });

/** A rolled carpet's pattern, hanging from 0 0. */
export const carpet = (color: Color, trim: Color): string =>
  `<path d="M-.6 0H.6V1.9H-.6Z" fill="${color}"/><path d="M-.5 .1H.5V1.8H-.5Z" fill="none" stroke="${trim}" stroke-width=".07"/>` +
  `<path d="M0 .35L.3 .95L0 1.55L-.3 .95Z" fill="${trim}"/><path d="M0 .6L.17 .95L0 1.3L-.17 .95Z" fill="${color}"/><path d="M-.55 1.9V2.02M-.33 1.9V2.02M-.11 1.9V2.02M.11 1.9V2.02M.33 1.9V2.02M.55 1.9V2.02" stroke="${trim}" stroke-width=".05"/>`;
