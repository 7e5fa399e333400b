// Pills, bottles and what they come out of.
import type { Color } from '../stage/color';
import { at } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { turned } from './turned';

const RED: Color = '#e03a34';
const WHITE: Color = '#fbf6ee';

/** One capsule, half red and half white, of length 1. */
const capsule = (x: number, y: number, turn: number, size: number): string =>
  `<g transform="translate(${px(x)} ${px(y)}) rotate(${Math.round(turn)}) scale(${px(size)})"><path d="M0 -.22H-.28A.22 .22 0 0 0 -.28 .22H0Z" fill="${RED}"/>` +
  `<path d="M0 -.22H.28A.22 .22 0 0 1 .28 .22H0Z" fill="${WHITE}"/><path d="M-.3 -.11H.28" stroke="#fff" stroke-width=".07" opacity=".7"/></g>`;

/** A mountain of capsules; `size` is the length of one in metres. */
export const capsuleHeap = (x: number, z: number, { w = 3, h = 1.4, size = 0.42, y = 0 } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    const scale = f.scale;
    stage.cast([f.at([-w / 2, 0, 0]), f.at([w / 2, 0, 0]), f.at([0, h, 0])]);
    const pills: string[] = [];
    // Row by row from the top, so that the nearer ones lie before the others.
    const rows = Math.ceil(h / (size * 0.42));
    for (let row = rows; row >= 0; row--) {
      const up = (row / rows) * h;
      const half = (w / 2) * (1 - row / rows) ** 0.75 + size * 0.2;
      const count = Math.ceil((half * 2) / (size * 0.62));
      for (let pill = 0; pill <= count; pill++) {
        const [left, foot] = f.see([-half + (half * 2 * pill) / count + stage.range(-0.3, 0.3) * size, up, 0]);
        pills.push(capsule(left, foot - size * 0.2 * scale, stage.range(-80, 80), size * scale));
      }
    }
    stage.put(pills.join(''));
  });

/** A glass funnel full of capsules that fall out below; their jet ends at `to`. */
export const capsuleFunnel = (x: number, z: number, { y = 3, r = 1.5, to = 1.2 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    for (const side of [-1, 1])
      beam(f, [side * r * 1.15, 0, 0.2], [side * r * 1.15, y + r * 1.5, 0.2], 0.14, '#a8b4c0');
    const [middle, top] = f.see([0, y + r * 1.2, 0]);
    const scale = f.scale;
    const glass = turned(
      f,
      [0, y, 0],
      [
        [0, r * 0.16],
        [r * 0.25, r * 0.2],
        [r * 0.85, r],
        [r * 1.6, r],
      ],
      '#e8f6fc',
      { opacity: 0.7 },
    );
    const clip = stage.name();
    stage.definitions.push(`<clipPath id="${clip}"><path d="${glass}"/></clipPath>`);
    const pills = Array.from({ length: 110 }, (_, at) =>
      capsule(
        middle + stage.range(-1, 1) * r * scale,
        top + (at / 110) * r * 1.25 * scale,
        stage.range(-80, 80),
        0.36 * scale,
      ),
    );
    stage.put(`<g clip-path="url(#${clip})">${pills.join('')}</g>`);
    const falling = Array.from({ length: 13 }, (_, at) =>
      capsule(
        middle + stage.range(-0.1, 0.1) * scale,
        f.see([0, y - ((y - to) * at) / 12, 0])[1],
        stage.range(-90, 90),
        0.3 * scale,
      ),
    );
    stage.put(falling.join(''));
    round(f, { y: y + r * 1.6, r: r * 1.05, h: 0.12 }, '#d0dae2', plain);
    beam(f, [-r * 0.6, y + r * 0.9, -r], [-r * 0.6, y + r * 1.5, -r], 0.09, '#ffffff', plain);
  });

/** A brown bottle with a white cap and a label, 1 m high, at a point of a belt; its foot is at 0 0. */
export const BOTTLE =
  '<path d="M-.26 0Q-.3 -.02 -.3 -.1V-.58Q-.3 -.7 -.16 -.74V-.82H.16V-.74Q.3 -.7 .3 -.58V-.1Q.3 -.02 .26 0Z" fill="#a85a24"/><path d="M-.2 -1H.2V-.8H-.2Z" fill="#f8f8f4"/>' +
  '<path d="M-.3 -.52H.3V-.16H-.3Z" fill="#fbf8f0"/><path d="M-.04 -.46H.04V-.38H.12V-.3H.04V-.22H-.04V-.3H-.12V-.38H-.04Z" fill="#e03a34"/>' +
  '<path d="M-.22 -.62V-.54M-.22 -.14V-.08" stroke="#ffd8a0" stroke-width=".05"/>';

/** The green cross of chemists, lit from inside; its middle is at y. */
export const greenCross = (x: number, z: number, { y = 4, s = 1 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const arm = 0.34 * s;
    const cross = f.outline(
      [
        [-arm, -1],
        [arm, -1],
        [arm, -arm],
        [1, -arm],
        [1, arm],
        [arm, arm],
        [arm, 1],
        [-arm, 1],
        [-arm, arm],
        [-1, arm],
        [-1, -arm],
        [-arm, -arm],
      ].map(
        ([a, b]) =>
          [
            Math.sign(a!) * (Math.abs(a!) === 1 ? s : arm),
            y + Math.sign(b!) * (Math.abs(b!) === 1 ? s : arm),
            0,
          ] as const,
      ),
    );
    stage.put(`<path d="${cross}" fill="#3ae07a" stroke="#ffffff" stroke-width="3"/>`);
    stage.glow(cross, '#3ae07a', 0.7);
  });

/** A paper so long that it lies along the floor; the hand that holds it is at 0 0. */
export const LEAFLET = (() => {
  const lines = Array.from({ length: 11 }, (_, at) => `M.06 ${px(-0.2 + at * 0.1)}H${at % 4 === 3 ? '.26' : '.36'}`);
  const floor = Array.from({ length: 11 }, (_, at) => `M${px(0.7 + at * 0.18)} .9L${px(0.76 + at * 0.18)} 1.03`);
  return (
    '<path d="M0 -.3H.42V.76Q.42 .88 .56 .88H2.6Q2.9 .88 2.9 .74T2.7 .6T2.54 .72" fill="none" stroke="#d8d0c0" stroke-width=".05"/>' +
    '<path d="M0 -.3H.42V.74Q.42 .86 .56 .86H2.6L2.74 1.06H.3Q0 1.06 0 .8Z" fill="#fffaf0"/>' +
    `<path d="${lines.join('')}${floor.join('')}" stroke="#6a6a78" stroke-width=".03"/>`
  );
})();
