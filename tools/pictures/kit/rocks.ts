// Rock, heaps of it, and dry earth.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import type { Pixel, Point } from '../stage/geometry';
import { type Part, px } from '../stage/stage';

interface Cliff {
  /** From left to right. */
  x: readonly [number, number];
  /**
   * Depth of the foot, and the depth at which the whole cliff is placed among the other parts.
   */
  z: number;
  /** Its height at every x. */
  top: (x: number) => number;
  color: Color;
  /** How many facets across and up. Each costs bytes. */
  facets?: readonly [number, number];
  /** How far its top lies behind its foot. */
  back?: number;
  /**
   * How far a corner may be pushed nearer or farther; at 0 the corners still stray sideways and in
   * height.
   */
  rough?: number;
  /** A band of ore that runs through it. */
  vein?: Color;
}

/** A rock face: a crumpled sheet of triangles, lit like everything else. */
export const cliff =
  ({ x: [from, to], z, top, color, facets: [across, up] = [16, 7], back = 6, rough = 1.6, vein }: Cliff): Part =>
  (stage) =>
    stage.place(z, () => {
      const { range, dice } = stage;
      const width = (to - from) / across;
      // Row 0 has height 0, so the foot stays on the ground whatever the dice say. The sideways
      // shift stays under half a facet, so neighbours can't change places. The power 1.3 makes the
      // face steeper below: with `back` 6, halfway up lies about 2.4 behind the foot, not 3.
      const corner = (column: number, row: number): Point => {
        const x = from + width * column;
        const height = row / up;
        return [
          x + range(-0.4, 0.4) * width,
          top(x) * height * (1 + range(-0.06, 0.06)),
          z + back * height ** 1.3 + range(-1, 1) * rough,
        ];
      };
      // Worked out once and shared, because a corner rolled anew for each facet would tear the
      // sheet open.
      const corners = Array.from({ length: up + 1 }, (_, row) =>
        Array.from({ length: across + 1 }, (__, column) => corner(column, row)),
      );
      // Slanting stripes where the sine is near zero, about 9.2 apart along the ground. The dice
      // leave roughly a fifth of the facets in them plain.
      const isVein = ([x, y]: Point): boolean =>
        vein !== undefined && Math.abs(Math.sin((x * 0.62 + y * 0.9) * 0.55)) < 0.17 && dice() < 0.8;
      // From the top row down, since the top lies farther back and the nearer rows must cover it.
      for (let row = up - 1; row >= 0; row--) {
        for (let column = 0; column < across; column++) {
          const [a, b] = [corners[row]![column]!, corners[row]![column + 1]!];
          const [c, d] = [corners[row + 1]![column + 1]!, corners[row + 1]![column]!];
          const tone = isVein(a) ? mix(vein!, color, dice() * 0.5) : mix(color, stage.hue.dark, dice() * 0.18);
          // Four shifted corners seldom lie in one plane, so each cell is split along a to c; both
          // halves share one tone and differ only by their light.
          face(stage, [a, b, c], tone, { always: true, dirt: 0.12 });
          face(stage, [a, c, d], tone, { always: true, dirt: 0.12 });
        }
      }
    });

export interface Heap {
  /** Its lumps have these colours in turn: ore among grey stone says more than ore alone. */
  colors: readonly Color[];
  /**
   * Full width at the foot; half of it lies on either side of x.
   */
  w?: number;
  h?: number;
  /** How many lumps, and their size in metres. */
  n?: number;
  size?: number;
  y?: number;
  /** Balls in place of stones: apples, bread, cannon balls. */
  balls?: boolean;
}

/** The product in heaps: ore, coal, stone, fruit. */
export const heap =
  (x: number, z: number, { colors, w = 2, h = 1, n = 26, size = 0.24, y = 0, balls = false }: Heap): Part =>
  (stage) =>
    stage.place(z, () => {
      const { range, dice } = stage;
      const scale = stage.scaleAt(z);
      // The room for height shrinks towards the sides: halfway out, a lump lies at most at half of
      // `h`. The highest come first, so lower ones are painted over them.
      const lumps = Array.from({ length: n }, () => {
        const across = range(-1, 1);
        return { x: x + (across * w) / 2, y: y + dice() * (1 - Math.abs(across)) * h, luck: dice() };
      }).sort((a, b) => b.y - a.y);
      stage.cast([
        [x - w / 2, y, z],
        [x + w / 2, y, z],
        [x, y + h, z],
      ]);
      const [middle, foot] = stage.see([x, y, z]);
      const [half, tall] = [(scale * w) / 2, scale * h];
      // A dark mound behind the lumps, which keeps the background from showing through the gaps.
      const mound =
        `M${px(middle - half)} ${px(foot + 1)}Q${px(middle - half * 0.24)} ${px(foot - tall * 0.9)} ${px(middle)} ${px(foot - tall * 0.92)}` +
        `Q${px(middle + half * 0.28)} ${px(foot - tall * 0.86)} ${px(middle + half)} ${px(foot + 1)}Z`;
      stage.put(`<path d="${mound}" fill="${stage.shade(mix(colors[0]!, '#3a2420', 0.7), [0.2, 0, -0.9], z)}"/>`);
      for (const lump of lumps) {
        const [left, low] = stage.see([lump.x, lump.y, z]);
        // One roll of luck sets both size and colour. Luck 0.5 gives a factor of 1 and, with three
        // colours, 498 % 3 = 0, the first; 0.501 already gives the second. So colour doesn't
        // follow size.
        const r = scale * size * (0.7 + lump.luck * 0.6);
        const color = colors[Math.floor(lump.luck * 997) % colors.length]!;
        if (balls) {
          const shine = stage.shade(mix(color, '#ffffff', 0.2), [-0.8, 0.4, -0.3], z);
          stage.put(
            `<circle cx="${px(left)}" cy="${px(low - r)}" r="${px(r)}" fill="${stage.shade(color, [0.1, 0, -0.9], z, 1.2)}"/>` +
              `<circle cx="${px(left - r * 0.3)}" cy="${px(low - r * 1.3)}" r="${px(r * 0.42)}" fill="${shine}"/>`,
          );
          continue;
        }
        // Counts in lump radii from the lump's place, with negative b upwards.
        const p = (a: number, b: number): string => `${px(left + a * r)} ${px(low + b * r)}`;
        const upper = `M${p(-1, 0)}L${p(-0.6, -1.1)}L${p(0.4, -1.2)}`;
        stage.put(
          `<path d="${upper}L${p(1, -0.2)}L${p(0.5, 0.5)}Z" fill="${stage.shade(color, [0.2, 0, -0.9], z)}"/>` +
            `<path d="${upper}L${p(-0.2, -0.3)}Z" fill="${stage.shade(color, [-0.7, 0.6, -0.3], z)}"/>`,
        );
      }
    });

/** Dry earth: crooked tiles over the dark of the cracks. */
export const cracks =
  (color: Color): Part =>
  (stage) =>
    stage.onGround(() => {
      const unit = stage.metres / 17;
      // The same numbers give the same shift, between -0.4 and 0.4, so neighbouring tiles agree on
      // the corners they share. Dice would not do here.
      const noise = (a: number, b: number): number => {
        const value = Math.sin(a * 127.1 + b * 311.7) * 43758.5;
        return (value - Math.floor(value) - 0.5) * 0.8;
      };
      // Odd rows move half a tile sideways, so the tiles lean right and left by turns.
      const corner = (column: number, row: number): Pixel => [
        (column + noise(column, row) + (row % 2 ? 0.5 : 0)) * unit * 1.5,
        (row + noise(column * 2.12, row * 0.59)) * unit,
      ];
      for (let row = 26; row >= -8; row--) {
        for (let column = -26; column < 26; column++) {
          const tile = [
            corner(column, row),
            corner(column + 1, row),
            corner(column + 1, row + 1),
            corner(column, row + 1),
          ];
          const middle = (axis: 0 | 1): number => tile.reduce((sum, place) => sum + place[axis] / 4, 0);
          const [x, z] = [middle(0), middle(1)];
          // Leaves out tiles too near or too far aside; the width allowed grows with depth.
          if (z < -stage.distance * 0.55 || Math.abs(x) > stage.metres * 0.8 + z * 0.6) continue;
          // Drawn in towards the middle, so that the ground beneath shows between tiles as a
          // crack.
          const shrunk = tile.map(([a, b]): Pixel => [x + (a - x) * 0.9, z + (b - z) * 0.86]);
          const lower = shrunk.map(([a, b]): Pixel => [a + 0.02 * unit, b - 0.05 * unit]);
          const tone = mix(color, '#8a5a30', stage.dice() * 0.35);
          const earth = stage.shade(tone, [-0.3, 0.9, -0.1], Math.max(0, z));
          // The lighter copy, shifted slightly nearer, goes first; only its rim stays visible as
          // the tile's edge.
          stage.ground(lower, mix(earth, stage.hue.sun, 0.35), 0.8);
          stage.ground(shrunk, earth, 0.95);
        }
      }
    });
