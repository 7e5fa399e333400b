/*
 * Builds a market stall from parts listed from the back to the front, with z falling from the
 * cloth through seller, counter and goods to the awning. The parts share one width and one colour,
 * and each sort of goods gets an equal stretch of the counter. The jar stands apart from this and
 * is stacked from three round solids.
 */
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, group } from '../stage/frame';
import { beam, box, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { type FigureLook, figure } from './figure';
import { awning } from './houses';
import { type Heap, heap } from './rocks';

interface MarketStall {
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
  // A margin of 0.15 m is left at both ends: four sorts on a 4 m stall get 0.925 m each. The lower
  // bound of 1 avoids a division by zero when there are no goods.
  const each = (w - 0.3) / Math.max(1, goods.length);
  return group(
    at(x, z + 1, {}, (f, stage) => {
      const cloth = [f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([half, 2.7, 0]), f.at([-half, 2.7, 0])];
      face(stage, cloth, mix(color, '#2a1418', 0.72), { always: true, texture: 'wave', edge: 0 });
      for (const post of [-half, half]) beam(f, [post, 0, 0], [post, 2.9, 0], 0.13, wood);
    }),
    ...(seller ? [figure(x + (w > 3.4 ? -0.5 : 0), z, { shadow: false, ...seller })] : []),
    at(x, z - 0.5, {}, (f) => {
      // The height of 0.95 is also the y at which the heaps start; change one and the goods float
      // or sink.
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
      // Height and depth of the two edges of the awning. It slopes up towards the back, and over
      // the front posts it is about 2.26 m high, just above their tops at 2.2.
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
    // Starts at the height and radius where the lower half ends, so the belly has no step. The lip
    // then begins 0.02 lower than this part ends, which hides the join.
    round(f, { y: 0.55 * s, r: 0.42 * s, r2: 0.17 * s, h: 0.42 * s }, color, { bands: 1, shadow: false });
    round(f, { y: 0.95 * s, r: 0.2 * s, r2: 0.22 * s, h: 0.12 * s }, mix(color, '#ffe0b0', 0.35), plain);
  });
