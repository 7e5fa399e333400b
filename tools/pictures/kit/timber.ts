// What becomes of trees: trunks, planks, and what cuts them.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px, type Stage } from '../stage/stage';

const BARK = '#7a4f34';
const HEART = '#f0c080';

/** The cut end of a trunk with its rings; place and radius in pixels. */
function cutEnd(stage: Stage, [x, y]: readonly [number, number], r: number, z: number): void {
  const wood = stage.shade(HEART, [-0.3, 0.1, -0.9], z, 1.1);
  const ring = stage.shade('#a8683a', [-0.2, 0, -0.9], z);
  const circle = (radius: number, look: string): string =>
    `<circle cx="${px(x)}" cy="${px(y)}" r="${px(radius)}" ${look}/>`;
  stage.put(
    circle(r, `fill="${stage.shade(BARK, [-0.3, 0.2, -0.9], z)}"`) +
      circle(r * 0.86, `fill="${wood}"`) +
      (r > 7 ? circle(r * 0.5, `fill="none" stroke="${ring}" stroke-width="${px(Math.max(1, r * 0.08))}"`) : ''),
  );
}

/** A trunk that lies; its cut end shows at `from` when that is nearer to us. */
export function trunk(f: Frame, from: Point, to: Point, r: number, color: Color = BARK): void {
  beam(f, to, from, r * 2, color, { cap: 'butt' });
  const end = f.at(from);
  cutEnd(f.stage, f.stage.see(end), r * f.stage.scaleAt(end[2]), end[2]);
}

interface Logs {
  /** How many in the lowest layer. */
  n?: number;
  r?: number;
  /** Their length. */
  l?: number;
  turn?: number;
  y?: number;
  order?: number;
}

/** A pile of trunks, seen at their cut ends. */
export const logPile = (x: number, z: number, { n = 4, r = 0.35, l = 4, turn = 30, ...standing }: Logs = {}): Part =>
  at(x, z, { turn, ...standing }, (f, stage) => {
    // The far ones first.
    const side = Math.sin((turn * Math.PI) / 180) < 0 ? -1 : 1;
    for (let layer = 0; layer < n; layer++) {
      for (let log = 0; log < n - layer; log++) {
        const across = (log - (n - layer - 1) / 2) * r * 2 * side;
        const up = r + layer * r * 1.73;
        const thick = r * stage.range(0.9, 1);
        trunk(
          f,
          [across, up, stage.range(-0.15, 0.15)],
          [across, up, l],
          thick,
          mix(BARK, '#2a1810', stage.dice() * 0.3),
        );
      }
    }
  });

export const stump = (x: number, z: number, { r = 0.42, h = 0.55 } = {}): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: r * 1.15, r2: r, h }, BARK);
    round(f, { y: h, r, h: 0.03 }, HEART, { shadow: false, bright: 1.15 });
  });

interface Planks {
  /** How many layers, and the length and width of the pile. */
  n?: number;
  l?: number;
  w?: number;
  turn?: number;
  y?: number;
}

/** Fresh planks, piled with laths between them so that they dry. */
export const plankPile = (x: number, z: number, { n = 7, l = 3.6, w = 1.3, turn = 16, y = 0 }: Planks = {}): Part =>
  at(x, z, { turn, y }, (f, stage) => {
    for (let layer = 0; layer < n; layer++) {
      const [low, shift] = [0.15 + layer * 0.26, stage.range(-0.12, 0.12)];
      for (const lath of [-0.36, 0.36])
        box(f, { x: lath * l, y: low - 0.08, w: 0.14, d: w, h: 0.08 }, '#7a5030', plain);
      const color = mix('#f0bc7c', '#c08a50', stage.dice() * 0.6);
      box(f, { x: shift, y: low, w: l, d: w, h: 0.18 }, color, { shadow: layer === n - 1, top: '#ffd49a', dirt: 0.1 });
    }
  });

/** It has an opinion. Looks right, half a metre high. */
export const SQUIRREL = [
  // Tail.
  '<path d="M-.14 -.02Q-.5 -.1 -.46 -.42Q-.42 -.74 -.2 -.7Q-.02 -.64 -.12 -.46Q-.26 -.46 -.18 -.3Q-.1 -.16 -.02 -.04Z" fill="#d8642a"/>',
  '<path d="M-.4 -.3Q-.42 -.62 -.22 -.64" stroke="#ffb070" stroke-width=".05" fill="none"/>',
  // Body, white belly, paw with a nut, eye.
  '<path d="M-.12 0Q-.2 -.24 -.02 -.36Q-.02 -.5 .1 -.5L.12 -.58L.17 -.5Q.28 -.44 .26 -.36L.16 -.32Q.2 -.16 .12 0Z" fill="#c8562a"/>',
  '<path d="M.04 -.3Q.16 -.24 .1 -.02H.02Z" fill="#ffe0b8"/>',
  '<path d="M.06 -.24L.22 -.26" stroke="#c8562a" stroke-width=".05" stroke-linecap="round"/>',
  '<circle cx=".24" cy="-.28" r=".05" fill="#8a5a2c"/><circle cx=".16" cy="-.42" r=".022" fill="#1a0c08"/>',
].join('');

/** An undershot wheel with its paddles, seen from its side, as wide as `depth`. */
export function waterWheel(f: Frame, hub: Point, r: number, depth = 1.4, color: Color = '#9a6238'): void {
  const { stage } = f;
  const z = f.at(hub)[2];
  const paddles = 16;
  const rim = (shift: number, tone: Color, back: boolean): void => {
    const [x, y] = f.see([hub[0], hub[1], hub[2] + shift]);
    const size = stage.scaleAt(z + shift) * r;
    const circle = (share: number, width: number): string =>
      `<circle cx="${px(x)}" cy="${px(y)}" r="${px(size * share)}" fill="none" stroke="${tone}" stroke-width="${px(size * width)}"/>`;
    const spokes = Array.from({ length: 4 }, (_, at) => {
      const angle = (at / 4) * Math.PI + 0.2;
      const [a, b] = [Math.cos(angle) * size * 0.94, Math.sin(angle) * size * 0.94];
      return `M${px(x - a)} ${px(y - b)}L${px(x + a)} ${px(y + b)}`;
    });
    stage.put(
      `${circle(0.94, 0.07)}${circle(0.74, 0.05)}<path d="${spokes.join('')}" stroke="${tone}" stroke-width="${px(size * 0.06)}"/>` +
        (back ? '' : `<circle cx="${px(x)}" cy="${px(y)}" r="${px(size * 0.1)}" fill="${tone}"/>`),
    );
  };
  rim(depth / 2, stage.shade(color, [0, 0, -1], z, 0.7), true);
  for (let paddle = 0; paddle < paddles; paddle++) {
    const angle = (paddle / paddles) * 2 * Math.PI;
    const p = (share: number, side: number): Point => [
      hub[0] + Math.cos(angle) * r * share,
      hub[1] + Math.sin(angle) * r * share,
      hub[2] + (side * depth) / 2,
    ];
    const board = f.outline([p(0.72, -1), p(1.06, -1), p(1.06, 1), p(0.72, 1)]);
    const tone = stage.shade(mix(color, '#ffd8a0', 0.2), [-0.8, Math.sin(angle), -0.3], z);
    stage.put(`<path d="${board}" fill="${tone}" stroke="${stage.hue.dark}" stroke-width=".8"/>`);
  }
  rim(-depth / 2, stage.shade(color, [-0.5, 0.3, -0.8], z, 1.1), false);
}

/** A trunk high up on trestles, with a man's height below it; its right half is sawn into boards already. */
export const sawPit = (x: number, z: number, { y = 2, l = 6, r = 0.42 } = {}): Part =>
  at(x, z, {}, (f) => {
    for (const side of [-0.36, 0.36]) {
      for (const depth of [0.9, -0.9]) beam(f, [side * l - 0.5, 0, depth], [side * l, y, depth * 0.7], 0.18, '#94643c');
      for (const depth of [0.9, -0.9]) beam(f, [side * l + 0.5, 0, depth], [side * l, y, depth * 0.7], 0.18, '#a8703e');
      beam(f, [side * l, y - 0.1, -0.9], [side * l, y - 0.1, 0.9], 0.22, '#a8703e');
    }
    trunk(f, [-l / 2, y + r, 0], [l * 0.1, y + r, 0], r);
    for (let board = 0; board < 5; board++) {
      const up = y + r * (0.2 + board * 0.4);
      beam(
        f,
        [l * 0.1, up, -r * 0.6],
        [l / 2 + (board % 2) * 0.15, up + board * 0.03, -r * 0.6],
        r * 0.3,
        board % 2 ? '#e0a868' : '#f4c88c',
        { shadow: false, cap: 'butt' },
      );
    }
  });

const teeth = Array.from(
  { length: 14 },
  (_, at) => `L-.02 ${(1.12 - at * 0.17).toFixed(2)}L.06 ${(1.04 - at * 0.17).toFixed(2)}`,
);
/** A frame saw as high as two men, for `prop`; its middle is at 0 0. */
export const FRAME_SAW = [
  '<path d="M-.3 -1.25H.3M-.3 1.25H.3" stroke="#a8703e" stroke-width=".11" stroke-linecap="round"/>',
  '<path d="M-.2 -1.2V1.2" stroke="#8a5430" stroke-width=".07"/>',
  `<path d="M.06 -1.2H.22V1.2H.06${teeth.join('')}Z" fill="#d8dee6"/>`,
].join('');
