// Paper by the kilometre.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { mm, type Part, px } from '../stage/stage';

const WHITE = '#fffaf0';

/** A drum that lies with its end towards us: x and y of its middle, its radius, and its length away from us. */
function drumAway(f: Frame, [x, y]: readonly [number, number], r: number, deep: number, color: Color): void {
  const { stage } = f;
  const steps = 18;
  const rim = (step: number, z: number): Point => {
    const angle = (step / steps) * 2 * Math.PI;
    return [x + Math.cos(angle) * r, y + Math.sin(angle) * r, z];
  };
  for (let step = 0; step < steps; step++) {
    face(stage, [rim(step + 1, deep), rim(step + 1, 0), rim(step, 0), rim(step, deep)].map(f.at), color, {
      dirt: 0,
      edge: 0,
    });
  }
}

const discAt = (f: Frame, point: Point, r: number, fill: string, more = ''): void =>
  f.draw(point, `<circle r="${mm(r)}" fill="${fill}" ${more}/>`);

/** A roll of paper that lies with its end towards us. */
export const paperRoll = (
  x: number,
  z: number,
  { r = 0.6, deep = 1.6, y = 0, color = WHITE }: { r?: number; deep?: number; y?: number; color?: Color } = {},
): Part =>
  at(x, z, { y }, (f, stage) => {
    stage.cast([
      f.at([-r, 0, 0]),
      f.at([r, 0, 0]),
      f.at([-r * 0.7, r * 1.7, 0]),
      f.at([r * 0.7, r * 1.7, deep]),
      f.at([r, 0, deep]),
    ]);
    drumAway(f, [0, r], r, deep, color);
    rollEnd(f, [0, r, 0], r, color);
  });

/** The end of a roll: ring in ring around a dark core. */
function rollEnd(f: Frame, point: Point, r: number, color: Color): void {
  const { stage } = f;
  const z = f.at(point)[2];
  discAt(f, point, r, stage.litFill(color, z));
  const ring = stage.shade('#b8a48c', [0, 0, -1], z);
  for (let at = 1; at < 5; at++)
    discAt(f, point, (r * (at + 0.4)) / 5.4, 'none', `stroke="${ring}" stroke-width=".018"`);
  discAt(f, point, r * 0.16, '#5a3c2c');
}

interface PaperMachineLook {
  /** How many pairs of hot drums, and their radius. */
  pairs?: number;
  r?: number;
  deep?: number;
  frame?: Color;
  /** Radius of the roll at its right end. */
  roll?: number;
}

/** A paper machine: an endless white web runs up and down over hot drums to a roll taller than a man. Its left end is at x. */
export const paperMachine = (x: number, z: number, look: PaperMachineLook = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const { pairs = 5, r = 0.62, deep = 2.4, frame = '#4f8a6a', roll = 1.5 } = look;
    const [low, high] = [1.05, 2.55];
    const step = r * 2.3;
    const width = pairs * step;
    const drums = Array.from({ length: pairs * 2 }, (_, at) => [(at + 0.5) * step * 0.5, at % 2 ? high : low] as const);
    const end: readonly [number, number] = [width + roll + 1.2, roll + 0.35];

    /** The web as a line: from the wet end around each drum, then down to the roll. */
    const web: (readonly [number, number])[] = [[-1.6, 0.9]];
    for (const [at, [cx, cy]] of drums.entries()) {
      const over = at % 2 === 1;
      for (let bend = 0; bend <= 8; bend++) {
        const angle = Math.PI - (bend / 8) * Math.PI;
        web.push([cx + Math.cos(angle) * r * 1.04, cy + (over ? 1 : -1) * Math.sin(angle) * r * 1.04]);
      }
    }
    web.push([width + 0.6, high + r + 0.1], [end[0], end[1] + roll]);

    for (const side of [-0.3, width * 0.5, width + 0.3]) {
      box(f, { x: side, z: deep, w: 0.3, d: 0.2, h: high + r + 0.5 }, frame, plain);
    }
    for (const drum of drums) drumAway(f, drum, r, deep, '#b8bcc8');
    for (let at = 0; at + 1 < web.length; at++) {
      const [[a, b], [c, d]] = [web[at]!, web[at + 1]!];
      const strip: Point[] = [
        [a, b, 0.1],
        [c, d, 0.1],
        [c, d, deep],
        [a, b, deep],
      ];
      face(stage, strip.map(f.at), WHITE, { always: true, dirt: 0, edge: 0, bright: 1.05 });
    }
    drumAway(f, end, roll, deep, WHITE);
    const line = f.line(web.map(([a, b]) => [a, b, 0.1]));
    stage.put(
      `<path d="${line}" fill="none" stroke="#ffffff" stroke-width="${px(f.scale * 0.07)}" stroke-linejoin="round"/>`,
    );
    for (const [cx, cy] of drums) {
      discAt(f, [cx, cy, 0], r * 0.95, stage.litFill('#a8b0c0', z));
      discAt(f, [cx, cy, 0], r * 0.3, stage.litFill('#e0a040', z));
    }
    rollEnd(f, [end[0], end[1], 0], roll, WHITE);
    // The frame in front carries all axles.
    for (const side of [-0.3, width + 0.3]) box(f, { x: side, z: -0.2, w: 0.34, d: 0.2, h: high + r + 0.5 }, frame);
    for (const y of [0.25, high + r + 0.2]) {
      beam(f, [-0.4, y, -0.2], [width + 0.4, y, -0.2], 0.26, mix(frame, '#ffffff', 0.12), {
        shadow: false,
        cap: 'butt',
      });
    }
    beam(f, [end[0], 0, -0.15], [end[0], end[1], -0.15], 0.3, frame);
  });
