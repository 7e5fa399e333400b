// What stands, drives and hangs in a street.
import { card } from '../stage/card';
import type { Color } from '../stage/color';
import { at, type Frame, group } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { beam, round } from '../stage/solids';
import { type Part, px, type Stage } from '../stage/stage';
import { horse } from './animals';
import { wheel } from './goods';

/** A lantern on its iron post. */
export const streetLamp = (x: number, z: number, { h = 4, reach = 90 } = {}): Part =>
  at(x, z, {}, (f) => {
    const iron = '#3a3440';
    round(f, { r: h * 0.05, r2: h * 0.03, h: h * 0.12 }, iron);
    beam(f, [0, 0, 0], [0, h, 0], h * 0.028, iron);
    // The lantern is drawn for a post 4 high and scaled by h / 4, so it keeps its proportion to
    // any other height.
    f.draw(
      [0, h, 0],
      '<path d="M-.16 0L-.26 -.62H.26L.16 0Z" fill="#ffe9a8"/><path d="M-.3 -.6L0 -.9L.3 -.6ZM-.18 0H.18V.08H-.18Z" fill="#3a3440"/><path d="M0 0V-.62" stroke="#3a3440" stroke-width=".04"/>',
      { s: h / 4 },
    );
    // 1.08 of the height is the middle of the glass: on a post of 4 the glass runs from 4 to 4.62
    // and the halo sits at 4.32. The reach is passed on as it is and does not grow with h.
    f.halo([0, h * 1.08, 0], reach, '#ffc060', 0.9);
  });

/** A closed carriage behind its horse, driving to the right, or to the left with `flip: -1`. */
export const carriage = (x: number, z: number, look: { s?: number; flip?: 1 | -1; color?: Color } = {}): Part => {
  const { s = 1, flip = 1, color = '#7a2a3c' } = look;
  const body = (stage: Stage): void => {
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.2, -0.9], z, bright);
    // Drawn as if driving to the right, in metres before scaling; the card gets s and flip and
    // applies them to the whole drawing.
    const svg =
      `<path d="M-1.3 -2.2H1L1.2 -1.5Q1 -.6 .3 -.55H-.6Q-1.3 -.6 -1.4 -1.4Z" fill="${stage.litFill(color, z, 1.1, flip)}"/>` +
      `<path d="M-1.42 -2.32H1.14V-2.16H-1.42Z" fill="${tone('#2c2430')}"/><path d="M-.85 -2.02H-.05V-1.42H-.85ZM.1 -2.02H.82V-1.42H.1Z" fill="#ffd890"/>` +
      `<path d="M-.05 -2.1V-.6M-1.35 -1.3H1.14" stroke="${tone('#f0b848', 1.2)}" stroke-width=".05"/>` +
      `<path d="M1.05 -1.6H1.7V-1.35H1.5V-.7" stroke="${tone('#2c2430')}" stroke-width=".12" fill="none"/>` +
      `<path d="M1.2 -1.6Q1.16 -2.3 1.4 -2.4Q1.66 -2.34 1.62 -1.6ZM1.3 -1.66L1.9 -1.5V-1" fill="${tone('#2a3a5a')}" stroke="${tone('#2a3a5a')}" stroke-width=".14"/>` +
      `<circle cx="1.42" cy="-2.55" r=".15" fill="${tone('#d49a6c')}"/><path d="M1.18 -2.64H1.68V-2.58H1.18ZM1.28 -2.64H1.58V-2.96H1.28Z" fill="${tone('#2c2430')}"/>` +
      `<path d="M1.55 -2L4 -1.7" stroke="${tone('#5a3a28')}" stroke-width=".03"/><path d="M1.4 -.9H3.4" stroke="${tone('#5a3a28')}" stroke-width=".09"/><circle cx="1.2" cy="-1.85" r=".12" fill="#fff0b8"/>`;
    card(stage, x, z, svg, { s, flip, wide: 3 });
    // This must stay on the small lamp at 1.2, -1.85 in the drawing above. The halo lies outside
    // the card, so scale and flip are worked in by hand: with s 2 and flip -1 it sits 2.4 to the
    // left and 3.7 high.
    stage.halo(stage.see([x + 1.2 * s * flip, 1.85 * s, z]), 1.6 * stage.scaleAt(z) * s, '#ffc060', 0.9);
  };
  // Every x offset is multiplied by flip, so that horse and wheels change sides along with the
  // body.
  return group(
    horse(x + 3.5 * s * flip, z + 0.1, { s: s * 1.02, flip, color: '#6a4434' }),
    at(x, z, {}, (f, stage) => {
      // The far wheel comes before the body, which hides its upper part; the two near wheels come
      // after it and lie on top.
      wheel(f, [-0.85 * s * flip, 0.62 * s, 0.5], 0.62 * s, '#4a3030');
      body(stage);
      wheel(f, [-0.85 * s * flip, 0.62 * s, -0.1], 0.64 * s, '#c8843c');
      wheel(f, [0.95 * s * flip, 0.48 * s, -0.1], 0.48 * s, '#c8843c');
    }),
  );
};

/** Washing, drawn in metres from the line down. */
const WASHING = [
  (color: Color) => `<path d="M-.5 0H.5V1.2Q0 1.28 -.5 1.2Z" fill="${color}"/>`,
  (color: Color) => `<path d="M-.2 0H.2L.55 .18L.46 .44L.26 .36V.95H-.26V.36L-.46 .44L-.55 .18Z" fill="${color}"/>`,
  (color: Color) => `<path d="M-.24 0H.24L.28 1.05H.04L0 .36L-.04 1.05H-.28Z" fill="${color}"/>`,
  (color: Color) => `<path d="M-.16 0H.16L.22 .4L.42 1.1H-.42L-.22 .4Z" fill="${color}"/>`,
] as const;
/**
 * White stands here three times so that it turns up more often than the other colours.
 */
const WASHED: readonly Color[] = [
  '#fff8ec',
  '#d8483c',
  '#fff8ec',
  '#4a86b8',
  '#f0c050',
  '#fff8ec',
  '#6aa070',
  '#e8a0a0',
];

/** A line between two points, full of washing. */
export function washingLine(f: Frame, from: Point, to: Point, { s = 1, n = 7, sag = 0.5 } = {}): void {
  const { stage } = f;
  // The sag is a parabola: nothing at either end and the full amount in the middle, where 4 * 0.5
  // * 0.5 * 0.5 gives 0.5 with the default.
  const along = (share: number): Point => [
    from[0] + (to[0] - from[0]) * share,
    from[1] + (to[1] - from[1]) * share - 4 * sag * share * (1 - share),
    from[2] + (to[2] - from[2]) * share,
  ];
  const rope: Pixel[] = Array.from({ length: 11 }, (_, step) => f.see(along(step / 10)));
  stage.put(
    `<path d="M${rope.map((point) => point.map(px).join(' ')).join('L')}" stroke="#2a2024" stroke-width="1.2" fill="none"/>`,
  );
  // A random start in the list of eight colours, so that two lines need not look alike; the
  // remainders below keep each index inside its list.
  const first = Math.floor(stage.dice() * 8);
  for (let piece = 0; piece < n; piece++) {
    // Keeps the pieces clear of both ends, by the same distance: with seven of them the shares run
    // from about 0.095 to 0.905.
    const point = along((piece + 0.7) / (n + 0.4));
    const color = stage.shade(WASHED[(first + piece) % WASHED.length]!, [-0.5, 0.2, -0.85], f.at(point)[2], 1.15);
    // Steps of three through four kinds reach every kind before one repeats: from 2 the order is
    // 2, 1, 0, 3.
    const kind = WASHING[(first + piece * 3) % WASHING.length]!;
    f.draw(point, kind(color), { s, turn: stage.range(-4, 4) });
  }
}
