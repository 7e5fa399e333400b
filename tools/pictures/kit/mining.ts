// What stands over a mine and what moves its ore.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { wheel } from './goods';
import { heap } from './rocks';

const WOOD = '#8a5c36';

/** Two rails and their rungs. */
export function ladder(f: Frame, from: Point, to: Point, { w = 0.5, color = '#b8844c' } = {}): void {
  const along = (share: number, side: number): Point => [
    from[0] + (to[0] - from[0]) * share + side,
    from[1] + (to[1] - from[1]) * share,
    from[2] + (to[2] - from[2]) * share,
  ];
  const rungs = Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 0.45);
  for (let rung = 1; rung < rungs; rung++) {
    beam(f, along(rung / rungs, -w / 2), along(rung / rungs, w / 2), 0.07, color, plain);
  }
  for (const side of [-w / 2, w / 2]) beam(f, along(0, side), along(1, side), 0.1, color, plain);
}

interface Adit {
  /** Height above the foot of the cliff. */
  y?: number;
  w?: number;
  h?: number;
  /** Width of the boards before it, 0 for none. */
  deck?: number;
}

/** A small mouth high up in a rock face, with a light inside and boards to stand on. */
export const adit = (x: number, z: number, { y = 0, w = 1.5, h = 2, deck = 3.4 }: Adit = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    const hole = (half: number, top: number): string =>
      f.outline([
        [-half, 0, 0],
        [half, 0, 0],
        [half * 0.85, top, 0],
        [-half * 0.85, top, 0],
      ]);
    stage.put(`<path d="${hole(w / 2, h)}" fill="#170d0c"/>`);
    stage.put(`<path d="${hole(w / 3.4, h * 0.62)}" fill="#e07a30" filter="url(#soft)"/>`);
    f.halo([0, h * 0.45, 0], h * f.scale * 0.9, '#ff9a3a', 0.7);
    for (const side of [-1, 1]) beam(f, [side * w * 0.55, 0, -0.1], [side * w * 0.48, h, -0.1], 0.24, WOOD);
    beam(f, [-w * 0.7, h, -0.15], [w * 0.7, h, -0.15], 0.28, '#a8703e');
    if (!deck) return;
    for (const side of [-0.4, 0.4]) beam(f, [side * deck, -1.3, 0.4], [side * deck, -0.1, -1], 0.16, WOOD);
    box(f, { y: -0.16, z: -0.7, w: deck, d: 1.4, h: 0.16 }, '#9c6a3e', { texture: 'plank', top: '#d09a5c' });
  });

interface HeadframeLook {
  h?: number;
  color?: Color;
  /** Where the ropes run to: metres to the right, and their height there. */
  engine?: readonly [number, number];
}

/** The winding tower of a deep mine: steel legs, two great wheels, ropes that run down to the engine on its right. */
export const headframe = (x: number, z: number, look: HeadframeLook = {}): Part =>
  at(x, z, {}, (f) => {
    const { h = 22, color = '#7a4a42', engine = [17, 5] } = look;
    const foot = h * 0.17;
    const top = h * 0.09;
    for (const depth of [1.6, -1.6]) {
      for (const side of [-1, 1]) beam(f, [side * foot, 0, depth], [side * top, h, depth * 0.7], 0.6, color);
      // The long leg that stands against the pull of the ropes.
      beam(f, [engine[0] * 0.72, 0, depth], [top, h * 0.97, depth * 0.7], 0.7, color);
      for (let bay = 0; bay < 5; bay++) {
        const half = (share: number): number => foot + (top - foot) * share;
        const [low, high] = [bay / 5, (bay + 1) / 5];
        const side = bay % 2 ? 1 : -1;
        beam(f, [side * half(low), low * h, depth], [-side * half(high), high * h, depth], 0.26, color, plain);
        beam(f, [-half(high), high * h, depth], [half(high), high * h, depth], 0.26, color, plain);
      }
    }
    box(f, { y: h, w: top * 2.8, d: 3.4, h: 0.5 }, color, plain);
    for (const [depth, shift] of [
      [1.2, 0.9],
      [-1.2, -0.5],
    ] as const) {
      const r = h * 0.105;
      const hub: Point = [shift, h + 0.5 + r, depth];
      beam(f, [shift, h + 0.5 + r * 2, depth], [engine[0], engine[1], 0], 0.12, '#2a2024', plain);
      wheel(f, hub, r, mix(color, '#ffb070', 0.25));
    }
  });

/** A cone of what nobody needs, or of one clean mineral. */
export const spoil = (x: number, z: number, r: number, h: number, color: Color): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r, r2: r * 0.06, h }, color, { lid: false });
    // Gullies that the rain has cut.
    const [middle, foot] = f.see([0, 0, 0]);
    const scale = f.scale;
    const gullies = Array.from({ length: 9 }, (_, at) => {
      const side = (at - 4) / 4.6 + stage.range(-0.06, 0.06);
      const [from, to] = [stage.range(0.1, 0.4), stage.range(0.65, 0.98)];
      const p = (down: number): string =>
        `${px(middle + side * r * down * scale)} ${px(foot - (1 - down) * h * scale)}`;
      return `M${p(from)}L${p(to)}`;
    });
    const width = px(Math.max(1.4, scale * r * 0.04));
    stage.put(
      `<path d="${gullies.join('')}" stroke="${stage.hue.dark}" stroke-width="${width}" stroke-linecap="round" opacity=".2"/>`,
    );
  });

interface Belt {
  from: Point;
  to: Point;
  color?: Color;
  /** Colour of what lies on it. */
  load: Color;
  legs?: number;
}

/** A conveyor belt on legs, with its load. */
export const conveyor = ({ from, to, color = '#7c8698', load, legs = 3 }: Belt): Part =>
  at(0, Math.min(from[2], to[2]), { order: (from[2] + to[2]) / 2 }, (f) => {
    const z0 = f.z;
    const point = (share: number, up = 0): Point => [
      from[0] + (to[0] - from[0]) * share,
      from[1] + (to[1] - from[1]) * share + up,
      from[2] + (to[2] - from[2]) * share - z0,
    ];
    for (let leg = 1; leg <= legs; leg++) {
      const [a, b, c] = point(leg / (legs + 0.4));
      beam(f, [a, 0, c], [a, b, c], 0.3, color);
    }
    beam(f, point(0), point(1), 0.8, color);
    beam(f, point(0, 0.45), point(1, 0.45), 0.5, load, plain);
  });

/** A wagon for ore, on rails that run from left to right; its load shows above the rim. */
export const oreWagon =
  (x: number, z: number, load: readonly Color[], { s = 1, color = '#6a5a5c' } = {}): Part =>
  (stage) => {
    at(x, z, {}, (f) => {
      const [w, h] = [4.6 * s, 1.5 * s];
      box(f, { y: 0.75 * s, w, d: 2.2 * s, h }, color, { texture: 'panel', top: '#241a1a' });
      beam(f, [-w * 0.54, 0.8 * s, -1.15 * s], [w * 0.54, 0.8 * s, -1.15 * s], 0.22 * s, '#3a3236');
      for (const side of [-0.3, 0.3]) wheel(f, [side * w, 0.5 * s, -1.2 * s], 0.5 * s, '#8a8088');
    })(stage);
    heap(x, z - 0.2, { colors: load, w: 4.2 * s, h: 1.2 * s, n: 34, size: 0.32 * s, y: 2.2 * s })(stage);
  };

interface DrumLook {
  y?: number;
  s?: number;
  color?: Color;
  order?: number;
}

/** A steel drum with the sign for radiation. */
export const drum = (x: number, z: number, { y = 0, s = 1, color = '#f0b828', order = z }: DrumLook = {}): Part =>
  at(x, z, { y, order }, (f) => {
    round(f, { r: 0.36 * s, h: 1.05 * s }, color, { bands: 2 });
    f.draw([0, 0.55 * s, -0.36 * s], TREFOIL, { s: 0.26 * s });
  });

/** The sign for radiation, 2 m wide. */
export const TREFOIL = `<circle r="1" fill="#ffd83a"/><circle r=".2" fill="#1c1a14"/>${[90, 210, 330]
  .map(
    (turn) =>
      `<path transform="rotate(${turn})" d="M.32 -.185L.78 -.45A.9 .9 0 0 1 .78 .45L.32 .185A.37 .37 0 0 0 .32 -.185Z" fill="#1c1a14"/>`,
  )
  .join('')}`;

/** A concrete mouth in striped paint; what lies inside shines in this colour. */
export const shiningMouth = (x: number, z: number, shine: Color): Part =>
  at(x, z, {}, (f, stage) => {
    const hole = f.outline([
      [-1.7, 0, 0],
      [1.7, 0, 0],
      [1.7, 2.6, 0],
      [-1.7, 2.6, 0],
    ]);
    const [, top] = f.see([0, 2.6, 0]);
    const [, foot] = f.see([0, 0, 0]);
    const light = stage.gradient(
      [
        [0, mix(shine, '#0a1a10', 0.75)],
        [0.7, shine],
        [1, mix(shine, '#ffffff', 0.45)],
      ],
      0,
      top,
      0,
      foot,
    );
    stage.put(`<path d="${hole}" fill="${light}"/>`);
    stage.glow(hole, shine, 0.9);
    f.halo([0, 1, 0], 3.6 * f.scale, shine, 0.9);
    const concrete = '#a8b0b4';
    for (const side of [-1, 1]) box(f, { x: side * 2, z: -0.2, w: 0.6, d: 0.9, h: 2.8 }, concrete);
    box(f, { y: 2.7, z: -0.25, w: 5.2, d: 1.1, h: 0.7 }, concrete, plain);
    const stripes = Array.from({ length: 9 }, (_, at) => `M${-2.4 + at * 0.54} .22l.24 -.44h.26l-.24 .44Z`);
    f.draw(
      [0, 3.05, -0.82],
      `<path d="M-2.5 -.22H2.5V.22H-2.5Z" fill="#f0b828"/><path d="${stripes.join('')}" fill="#1c1a18"/>`,
    );
  });
