// Vaults under the ground, with the earth cut away before them.
import { type Color, mix } from '../stage/color';
import type { Point } from '../stage/geometry';
import { type Part, px } from '../stage/stage';

/**
 * `top` must be higher than `floor`, so nearer to 0; further vaults follow to the right, one width
 * apart.
 */
interface Cellar {
  /** Middle of its first vault, how many there are, and their width. */
  x: number;
  n?: number;
  w?: number;
  /** Its floor and the top of its vaults: both below 0. */
  floor: number;
  top: number;
  earth?: readonly Color[];
  stone?: Color;
}

/** Earth from the grass down to the lower edge of the picture, and in it a row of vaults full of candlelight. */
export const cellar = (look: Cellar): Part => {
  const { x, n = 3, w = 8, floor, top } = look;
  const { earth = ['#5f6a34', '#7a6656', '#66564c', '#4c4240'], stone = '#a8b0a0' } = look;
  return (stage) =>
    stage.place(0.3, () => {
      // The earth is 1.12 times `stage.metres` wide, with its middle at x 0, wherever the vaults
      // are.
      const half = stage.metres * 0.56;
      const layer = (y: number, rough: number, color: Color): void => {
        // 23 points from edge to edge, each moved up or down at random, give an uneven seam. The
        // shape then runs far down, so each layer fills everything below its seam and the next one
        // covers all but a strip.
        const seam = Array.from(
          { length: 23 },
          (_, at): Point => [-half + (at / 22) * half * 2, y + stage.range(-rough, rough), 0],
        );
        const outline = stage.outline([...seam, [half, -stage.metres, 0], [-half, -stage.metres, 0]]);
        stage.put(`<path d="${outline}" fill="${stage.shade(color, [-0.3, 0.3, -0.9])}"/>`);
      };
      // The grass starts at 0 and is nearly even; the layers under it start at -0.35, -2.95 and
      // -5.55. More colours add layers 2.6 apart.
      for (const [at, color] of earth.entries()) layer(at ? -0.35 - (at - 1) * 2.6 : 0, at ? 0.25 : 0.04, color);
      stones(-half, half);
      const rim = (middle: number, grow: number): string => {
        // `grow` widens the outline on all sides. With a width of 8 the hole reaches 3.65 from its
        // middle and the masonry, grown by 0.5, 4.15: more than half the width, so neighbours
        // overlap and no earth shows between them.
        const [side, spring] = [w / 2 - 0.35 + grow, (floor + top) / 2 + 0.3];
        const arch = Array.from({ length: 17 }, (_, step): Point => {
          const angle = (step / 16) * Math.PI;
          return [middle + Math.cos(angle) * side, spring + Math.sin(angle) * (top - spring + grow), 0];
        });
        // The arch runs from right to left, so the floor must go from left to right before it, or
        // the outline would cross itself.
        return stage.outline([[middle - side, floor - grow, 0], [middle + side, floor - grow, 0], ...arch]);
      };
      const masonry = stage.shade(stone, [-0.3, 0.3, -0.9], 0, 1.1);
      // All masonry comes before the first hole, so that no vault's stone covers the glow of its
      // neighbour.
      for (let vault = 0; vault < n; vault++) {
        stage.put(
          `<path d="${rim(x + vault * w, 0.5)}" fill="${masonry}" stroke="${mix(masonry, '#20100c', 0.5)}" stroke-width="1.5"/>`,
        );
      }
      // Heights in the picture, so that one gradient, dark above and bright at the floor, serves
      // all vaults.
      const [high, low] = [stage.see([0, top, 0])[1], stage.see([0, floor, 0])[1]];
      const light = stage.gradient(
        [
          [0, '#6a3a20'],
          [0.7, '#c87a38'],
          [1, '#e8a050'],
        ],
        0,
        high,
        0,
        low,
      );
      for (let vault = 0; vault < n; vault++) {
        const hole = rim(x + vault * w, 0);
        stage.put(`<path d="${hole}" fill="${light}" stroke="${mix(masonry, '#20100c', 0.6)}" stroke-width="2.4"/>`);
        stage.halo(
          stage.see([x + vault * w, (floor + top) / 2, 0]),
          (w / 2) * stage.pixelsPerMetre * 1.1,
          '#ff9a3c',
          0.5,
        );
      }
      const slab = stage.outline([
        [x - w / 2 - 0.2, floor, 0],
        [x + (n - 0.5) * w + 0.2, floor, 0],
        [x + (n - 0.5) * w + 0.2, floor - 0.5, 0],
        [x - w / 2 - 0.2, floor - 0.5, 0],
      ]);
      stage.put(`<path d="${slab}" fill="${masonry}"/>`);

      function stones(from: number, to: number): void {
        let lumps = '';
        for (let lump = 0; lump < 46; lump++) {
          // The place is in metres and goes through `stage.see`, but the radii below are used
          // directly as picture units.
          const [left, y] = stage.see([stage.range(from, to), stage.range(-9, -0.8), 0]);
          lumps += `<ellipse cx="${px(left)}" cy="${px(y)}" rx="${px(stage.range(3, 10))}" ry="${px(stage.range(2, 5))}"/>`;
        }
        stage.put(`<g fill="${stage.shade('#b08a68', [-0.5, 0.4, -0.8])}" opacity=".4">${lumps}</g>`);
      }
    });
};
