// Bright things that last a thousand years.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { turned } from './turned';

/** A tall glass silo full of granules; the rest of it is empty. */
export const granuleSilo = (x: number, z: number, color: Color, { h = 7, r = 1, full = 0.8 } = {}): Part =>
  at(x, z, {}, (f) => {
    const [foot, steel] = [h * 0.2, '#c8d0d8'];
    for (const side of [-1, 1]) beam(f, [side * r * 0.85, 0, 0], [side * r * 0.85, foot, 0], r * 0.14, '#8a949e');
    turned(
      f,
      [0, 0, 0],
      [
        [foot * 0.45, r * 0.2],
        [foot, r],
        [h, r],
      ],
      '#dff0f8',
      { opacity: 0.75 },
    );
    turned(
      f,
      [0, 0, 0],
      [
        [foot * 0.45, r * 0.2],
        [foot, r * 0.96],
        [h * full, r * 0.96],
      ],
      color,
      {
        shadow: false,
        mouth: mix(color, '#ffffff', 0.25),
        bright: 1.08,
      },
    );
    // Glass: a streak of light, and steel rings.
    beam(f, [-r * 0.55, foot * 1.2, -r], [-r * 0.55, h * 0.96, -r], r * 0.12, '#ffffff', plain);
    for (const y of [foot, h * 0.6, h]) round(f, { y, r: r * 1.05, h: 0.14 }, steel, plain);
    round(f, { y: h, r: r * 1.05, r2: r * 0.3, h: r * 0.5 }, steel, plain);
  });

/** A toy duck, 1 m long, with its foot at 0 0. */
export const DUCK =
  '<path d="M-.5 -.42Q-.44 -.62 -.3 -.46Q-.1 -.52 .04 -.5Q-.08 -.98 .2 -.98Q.46 -.96 .38 -.62Q.56 -.4 .4 -.1Q.3 0 0 0Q-.4 0 -.5 -.42Z" fill="#ffd21e"/>' +
  '<path d="M.38 -.8L.62 -.72L.38 -.64Z" fill="#f06a1e"/><circle cx=".26" cy="-.8" r=".045" fill="#1c1a18"/>' +
  '<path d="M-.24 -.36Q0 -.3 .14 -.38Q.1 -.14 -.08 -.16Q-.22 -.2 -.24 -.36Z" fill="#f0a810"/>';

const chair = (lift: number, color: Color): string =>
  `<g transform="translate(${lift * 0.16} ${-lift})"><path d="M-.3 0L-.24 -.48H.3L.38 0H.3L.22 -.4H-.16L-.22 0Z" fill="${mix(color, '#30101a', 0.25)}"/>` +
  `<path d="M-.3 -.5H.34V-.42H-.3Z" fill="${color}"/><path d="M-.3 -.48L-.42 -1.02Q-.36 -1.1 -.28 -1.02L-.2 -.48Z" fill="${color}"/>` +
  `<path d="M-.36 -.76H.2V-.7H-.34Z" fill="${mix(color, '#ffffff', 0.25)}"/></g>`;

/** Chairs stacked so high that they lean; the foot is at 0 0. */
export const chairStack = (count: number, color: Color): string =>
  Array.from({ length: count }, (_, at) => chair(at * 0.15, at % 2 ? color : mix(color, '#ffffff', 0.12))).join('');

/** A bucket with its handle, 0.4 m high. */
export const bucket = (color: Color): string =>
  `<path d="M-.2 -.4H.2L.15 0H-.15Z" fill="${color}"/><path d="M-.22 -.42H.22V-.36H-.22Z" fill="${mix(color, '#ffffff', 0.35)}"/><path d="M-.2 -.4Q0 -.66 .2 -.4" stroke="#f4f4f0" stroke-width=".03" fill="none"/>`;
