// Goods in stacks, and what holds or moves them.
import { type Color, mix } from '../stage/color';
import type { Texture } from '../stage/faces';
import { at, type Frame, type Standing } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { box, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/**
 * One piece has the given `size`, and the pile grows away from the viewer and upwards from its
 * point.
 */
interface Stack {
  /** How many side by side, one behind another, and on top of each other. */
  n?: readonly [number, number, number];
  /** Width, depth and height of one. */
  size?: readonly [number, number, number];
  /**
   * The middle tone only: each piece gets its own mix of it with a brown.
   */
  color?: Color;
  turn?: number;
  y?: number;
  /**
   * Space between neighbours and between rows; layers rest on each other without any.
   */
  gap?: number;
  texture?: Texture;
}

/** Goods in layers: bales, ingots, boxes, planks, bricks. */
export const stack = (x: number, z: number, look: Stack = {}): Part => {
  const { n = [4, 2, 3], size = [1.4, 1, 0.7], color = '#e8dcc4', turn = 15, y = 0, gap = 0.12, texture } = look;
  const [across, deep, high] = n;
  const [w, d, h] = size;
  return at(x, z, { turn, y }, (f, stage) => {
    for (let layer = 0; layer < high; layer++) {
      // Layers 0 and 1 are full; from the third one up, each has one piece fewer and moves over by
      // half a width. The default of 4 across gives 4, 4 and 3 pieces, and with 1 across nothing
      // is drawn above the second layer.
      const isTop = layer > 1;
      // The far row goes first, so that nearer pieces paint over it.
      for (let row = deep - 1; row >= 0; row--) {
        for (let column = 0; column < across - (isTop ? 1 : 0); column++) {
          const left = (column - across / 2) * (w + gap) + (isTop ? w / 2 : 0);
          const tone = mix(color, '#6a5040', stage.dice() * 0.14);
          // Only the lowest layer casts a shadow, since the others do not touch the ground.
          box(f, { x: left, z: row * (d + gap), y: layer * h, w, d, h }, tone, { texture, shadow: layer === 0 });
        }
      }
    }
  });
};

export const barrel = (
  x: number,
  z: number,
  { s = 1, color = '#9a6238', y = 0, order }: Standing & { s?: number; color?: Color } = {},
): Part =>
  at(x, z, { y, ...(order !== undefined && { order }) }, (f) => {
    // `s` scales radius and height together: at 1 the barrel is 0.84 wide and 1.05 high.
    round(f, { r: 0.42 * s, h: 1.05 * s }, color, { bands: 2 });
  });

export const crate = (
  x: number,
  z: number,
  { s = 1, color = '#b88a54', turn = 20, y = 0, order }: Standing & { s?: number; color?: Color } = {},
): Part =>
  at(x, z, { turn, y, ...(order !== undefined && { order }) }, (f) => {
    // Slightly lower than wide, with a paler lid so that the top edge shows.
    box(f, { w: s, d: s, h: s * 0.9 }, color, { texture: 'plank', top: mix(color, '#ffe0a0', 0.4) });
  });

/** A spoked wheel seen from its side; the point is its hub. */
export function wheel(f: Frame, hub: Point, r: number, color: Color = '#6b4427'): void {
  const { stage } = f;
  const [x, y] = f.see(hub);
  const z = f.at(hub)[2];
  // From here on sizes are pixels: the scale at the depth of the hub times the radius in metres.
  const size = stage.scaleAt(z) * r;
  const [dark, lit] = [stage.shade(color, [0, 0, -1], z, 0.8), stage.shade(color, [-0.7, 0.3, -0.6], z)];
  let spokes = '';
  for (let spoke = 0; spoke < 6; spoke++) {
    // Every line runs through the hub to both sides, so six of them over half a turn, 30 degrees
    // apart, give twelve spokes.
    const angle = (spoke / 6) * Math.PI + 0.2;
    const [a, b] = [Math.cos(angle) * size, Math.sin(angle) * size];
    spokes += `M${px(x - a)} ${px(y - b)}L${px(x + a)} ${px(y + b)}`;
  }
  // The middle of the rim's stroke. With a width of 0.22 it covers 0.79 to 1.01 of the size and
  // hides the ends of the spokes, which reach 1.
  const rim = size * 0.9;
  // The quarter from the left to the top, where the light falls. Its stroke is narrower than the
  // rim's, so a dark edge remains on both sides.
  const arc = `M${px(x - rim)} ${px(y)}A${px(rim)} ${px(rim)} 0 0 1 ${px(x)} ${px(y - rim)}`;
  stage.put(
    `<path d="${spokes}" stroke="${dark}" stroke-width="${px(size * 0.13)}"/>` +
      `<circle cx="${px(x)}" cy="${px(y)}" r="${px(rim)}" fill="none" stroke="${dark}" stroke-width="${px(size * 0.22)}"/>` +
      `<path d="${arc}" fill="none" stroke="${lit}" stroke-width="${px(size * 0.16)}"/>` +
      `<circle cx="${px(x)}" cy="${px(y)}" r="${px(size * 0.2)}" fill="${lit}"/>`,
  );
}

/** The wheel of a car; the point is its hub. */
export function tyre(f: Frame, hub: Point, r: number): void {
  const { stage } = f;
  const [x, y] = f.see(hub);
  const z = f.at(hub)[2];
  const size = stage.scaleAt(z) * r;
  // Painted in the order of the calls: the rubber first, then the metal at half its radius on top.
  const disc = (radius: number, fill: Color): string =>
    `<circle cx="${px(x)}" cy="${px(y)}" r="${px(radius)}" fill="${fill}"/>`;
  stage.put(
    disc(size, stage.shade('#2c2a30', [0, 0, -1], z)) + disc(size * 0.5, stage.shade('#a8aab4', [-0.4, 0.3, -0.8], z)),
  );
}

// Flat goods in metres, y down, for `prop` and `frame.draw`.

/** A barrel on its side; its foot is at 0 0. */
export const CASK =
  '<circle cy="-.5" r=".5" fill="#8a5430"/><circle cy="-.5" r=".42" fill="#c8884c"/><path d="M-.24 -.84V-.16M-.08 -.92V-.08M.08 -.92V-.08M.24 -.84V-.16" stroke="#7a4626" stroke-width=".022"/><circle cy="-.5" r=".46" fill="none" stroke="#5a5a68" stroke-width=".05"/><path d="M-.04 -.3H.04V-.1H-.04Z" fill="#ffd060"/>';
/**
 * Stands on 0 0. The handle comes first, so that the mug covers its two ends.
 */
export const MUG =
  '<path d="M.1 -.26H.2V-.08H.1" stroke="#e8b060" stroke-width=".035" fill="none"/><path d="M-.12 -.3H.12V0H-.12Z" fill="#f0a030"/><path d="M-.15 -.28Q-.16 -.4 -.04 -.38Q.04 -.44 .12 -.37Q.18 -.3 .1 -.26Q0 -.24 -.15 -.28Z" fill="#fffaf0"/>';
/** A printed sheet that hangs from 0 0. */
export const SHEET =
  '<path d="M-.26 0H.26V.7H-.26Z" fill="#fff8e6"/><path d="M-.19 .08H.19V.17H-.19Z" fill="#5a3a34"/><path d="M-.19 .26H-.02M-.19 .33H-.02M-.19 .4H-.02M-.19 .47H-.02M-.19 .54H-.02M.04 .54H.19M.04 .61H.19M-.19 .61H-.02" stroke="#8a7468" stroke-width=".028"/><path d="M.04 .25H.19V.47H.04Z" fill="#b89a84"/>';
/**
 * The blades cross close to 0 0 and point up, while the rings hang below it: this one does not
 * stand on its origin.
 */
export const SHEARS =
  '<path d="M-.07 .04L.24 -.66L.1 -.02ZM.07 .04L-.24 -.66L-.1 -.02Z" fill="#eef2f8"/><circle cx="-.13" cy=".2" r=".1" fill="none" stroke="#ffc850" stroke-width=".055"/><circle cx=".13" cy=".2" r=".1" fill="none" stroke="#ffc850" stroke-width=".055"/><path d="M-.08 .12L.04 -.04M.08 .12L-.04 -.04" stroke="#ffc850" stroke-width=".05"/>';
/**
 * Lies on 0 0, 0.8 wide and 0.3 high. Only the body takes `color`; the seam stays pale.
 */
export const sack = (color: Color): string =>
  `<path d="M-.4 0Q-.46 -.3 -.2 -.3H.22Q.46 -.28 .4 0Z" fill="${color}"/><path d="M-.34 -.24Q0 -.33 .34 -.24" stroke="#ffd9a0" stroke-width=".03" fill="none"/>`;
