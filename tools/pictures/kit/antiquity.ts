// The first cities: baked bricks in blue and gold, towers of steps, halls of audience.
import type { Color } from '../stage/color';
import { opening } from '../stage/faces';
import { at, type Frame, group } from '../stage/frame';
import { beam, box, plain } from '../stage/solids';
import type { Part } from '../stage/stage';
import { type FigureLook, figure } from './figure';
import { GESTURE } from './gestures';
import { SIGN } from './standards';

/** Battlements in steps along the top of a wall. */
function steppedEdge(f: Frame, { x, y, z, w }: { x: number; y: number; z: number; w: number }, color: Color): void {
  const n = Math.max(2, Math.round(w / 0.9));
  const each = w / n;
  for (let merlon = 0; merlon < n; merlon++) {
    const middle = x - w / 2 + each * (merlon + 0.5);
    box(f, { x: middle, y, z, w: each * 0.66, d: 0.35, h: 0.28 }, color, plain);
    box(f, { x: middle, y: y + 0.28, z, w: each * 0.3, d: 0.35, h: 0.26 }, color, plain);
  }
}

interface CityGate {
  turn?: number;
  color?: Color;
  /** The door is shut. */
  shut?: boolean;
}

/** A gate of glazed bricks between two towers, golden beasts on them, 5 m high. */
export const cityGate = (x: number, z: number, { turn = 14, color = '#2f68a8', shut = false }: CityGate = {}): Part =>
  at(x, z, { turn }, (f, stage) => {
    const gold = '#f0bc50';
    const { front } = box(f, { w: 3, d: 1.6, h: 4, z: 0.4 }, color);
    opening(front, {
      x: 1.5,
      w: 1.8,
      h: 2.9,
      arch: 1,
      frame: 0.18,
      color: gold,
      glass: shut ? '#8a5430' : '#2a1a18',
      bars: shut,
    });
    steppedEdge(f, { x: 0, y: 4, z: -0.3, w: 3 }, gold);
    for (const side of [-2.5, 2.5]) {
      const tower = box(f, { x: side, w: 2, d: 2.6, h: 4.9 }, color);
      for (const y of [0.25, 4.45]) {
        box(f, { x: side, y, w: 2.06, d: 2.66, h: 0.2 }, gold, plain);
      }
      steppedEdge(f, { x: side, y: 4.9, z: -1.1, w: 2 }, gold);
      if (!tower.front) continue;
      const tone = stage.shade(gold, [-0.4, 0.2, -0.9], f.z, 1.1);
      for (const [y, sign] of [
        [3.5, SIGN.bull],
        [2.3, SIGN.lion],
        [1.2, SIGN.bull],
      ] as const)
        f.draw([side, y, -1.32], sign(tone), { s: 1.5 });
    }
  });

/** A hurt man on two poles, carried by two others; the middle of the litter at x. */
export const litter = (x: number, z: number, hurt: FigureLook, front: FigureLook, rear: FigureLook): Part =>
  group(
    figure(x + 1.32, z + 0.06, { ...GESTURE.lift, ...front }),
    at(x, z, {}, (f, stage) => {
      beam(f, [-1.5, 0.82, 0.12], [1.6, 0.82, 0.12], 0.07, '#7a5030');
      const cloth = stage.litFill('#f0e0c0', z, 1.05);
      f.draw([0, 0.82, 0], `<path d="M-1.1 -.02H1.1L1 .16Q0 .3 -1 .16Z" fill="${cloth}"/>`);
    }),
    figure(x + 0.02, z - 0.02, { ...GESTURE.lie, y: 0.74, shadow: false, ...hurt }),
    at(x, z - 0.04, {}, (f) => beam(f, [-1.5, 0.8, 0], [1.6, 0.8, 0], 0.07, '#a8703e', plain)),
    figure(x - 1.3, z - 0.08, { ...GESTURE.lift, ...rear }),
  );
