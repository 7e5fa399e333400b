// Knights, their horses, and boots that one can see oneself in.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import type { Part } from '../stage/stage';
import { SIGN } from './standards';

interface KnightLook {
  flip?: 1 | -1;
  s?: number;
  /** Colours of the cloth on his horse, and of the signs on it. */
  cloth?: Color;
  trim?: Color;
  sign?: keyof typeof SIGN;
  horse?: Color;
}

/** A knight in armour on a horse under its long cloth, a lance with a pennant upright in his hand: 3 m high, the lance 4. */
export const knight =
  (x: number, z: number, look: KnightLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const { flip = 1, s = 1, cloth = '#c8342c', trim = '#ffd35a', sign = 'lion', horse = '#6a4434' } = look;
      const tone = (own: Color, bright = 1): Color => stage.shade(own, [-0.3, 0.3, -0.9], z, bright);
      const steel = stage.litFill('#d0d8e4', z, 1.15, flip);
      const drape = stage.litFill(cloth, z, 1.1, flip);
      const dark = tone(mix(cloth, '#20080c', 0.4));
      const hide = tone(horse);
      const emblem = (at: string, size: number): string =>
        `<g transform="translate(${at}) scale(${size})">${SIGN[sign](tone(trim, 1.15))}</g>`;
      const svg = [
        // The far legs, the lance, and its pennant behind the head.
        `<path d="M.6 -.9L.94 -.62L.78 -.3L.86 -.24L1.06 -.62L.9 -1ZM-.66 -.8L-.5 -.4L-.62 0H-.46L-.34 -.42L-.4 -.8Z" fill="${tone(mix(horse, '#140a08', 0.5))}"/>`,
        `<path d="M.62 -1.2V-4" stroke="${tone('#c8904c')}" stroke-width=".06"/><path d="M.56 -3.98L.62 -4.3L.68 -3.98Z" fill="${steel}"/>`,
        `<path d="M.6 -3.9Q.2 -4 -.5 -3.72Q-.1 -3.62 -.42 -3.44Q.1 -3.5 .6 -3.4Z" fill="${drape}"/>`,
        `<path d="M.76 -.9L.8 -.46L.72 0H.92L.98 -.48L.98 -.94ZM-.9 -.8L-.84 -.4L-.96 0H-.76L-.66 -.42L-.64 -.8Z" fill="${hide}"/>`,
        `<path d="M-1.06 -1.4Q-1.4 -1.3 -1.3 -.5Q-1.14 -.8 -1 -1.1Z" fill="${tone(mix(horse, '#140a08', 0.7))}"/>`,
        // Neck and head, under a hood of cloth up to the eyes.
        `<path d="M1.3 -2.34L1.74 -1.9Q1.8 -1.74 1.62 -1.72L1.3 -1.8Z" fill="${hide}"/><path d="M.6 -1.66Q.9 -1.84 1.08 -2.28L1.14 -2.5L1.26 -2.36L1.46 -2.16L1.42 -1.82L1.3 -1.78Q1.24 -1.4 1.14 -1.06L.7 -1.1Z" fill="${drape}"/><circle cx="1.38" cy="-2.1" r=".035" fill="#140c08"/><path d="M1.44 -2.16L1.42 -1.8M1.3 -1.78L1.62 -1.76" stroke="${tone(trim)}" stroke-width=".04"/>`,
        // The long cloth with its cut edge.
        `<path d="M-1.12 -1.5Q-.6 -1.68 0 -1.56T1.02 -1.6L1.14 -1.06L1.1 -.5L.94 -.62L.8 -.48L.62 -.62L.46 -.5L.28 -.64L.08 -.52L-.1 -.66L-.3 -.52L-.5 -.64L-.7 -.48L-.88 -.6L-1.1 -.44Q-1.2 -1 -1.12 -1.5Z" fill="${drape}"/>`,
        `<path d="M-.16 -1.5Q-.1 -1 -.2 -.66M.46 -1.5Q.5 -1 .4 -.6M-.8 -1.5Q-.86 -1 -.8 -.6" stroke="${dark}" stroke-width=".045" fill="none"/><path d="M-1.12 -1.3Q0 -1.36 1.08 -1.36" stroke="${tone(trim)}" stroke-width=".05" fill="none"/>`,
        emblem('-.5 -.98', 0.8),
        emblem('.82 -.98', 0.6),
        // The man: leg, body, arm, helmet with its plume.
        `<path d="M-.14 -1.84L.3 -1.6L.36 -.86H.58L.56 -.98L.52 -1.02L.52 -1.7L.2 -2Z" fill="${steel}"/>`,
        `<path d="M-.24 -1.6Q-.3 -2.2 -.14 -2.42Q.06 -2.52 .24 -2.4Q.34 -2 .26 -1.64Z" fill="${steel}"/><path d="M-.2 -1.62Q-.26 -2.1 -.12 -2.36H.18Q.3 -2 .24 -1.66Z" fill="${drape}"/>`,
        emblem('.03 -1.98', 0.5),
        `<path d="M.06 -2.3Q.3 -2 .62 -2.04" stroke="${steel}" stroke-width=".15" fill="none" stroke-linecap="round"/>`,
        `<path d="M-.14 -2.44Q-.18 -2.86 .04 -2.86Q.24 -2.84 .24 -2.62L.18 -2.42Z" fill="${steel}"/><path d="M.06 -2.66H.24M.12 -2.56V-2.48" stroke="#20242c" stroke-width=".035"/>`,
        `<path d="M.02 -2.84Q-.1 -3.14 -.36 -3.06Q-.52 -2.96 -.44 -2.74Q-.3 -2.92 -.08 -2.8Z" fill="${tone(trim, 1.15)}"/>`,
      ];
      card(stage, x, z, svg.join(''), { flip, s, wide: 2.2 });
    });

/** A pair of boots so bright that they throw stars; the foot of a `figure` in the pose `stand` is inside them. */
export const SHINING_BOOTS = [0.14, -0.12]
  .map(
    (x) =>
      `<path d="M${x - 0.1} 0V-.52H${x + 0.09}V-.16Q${x + 0.26} -.12 ${x + 0.25} 0Z" fill="#2a3040"/><path d="M${x - 0.04} -.48V-.14" stroke="#dff0ff" stroke-width=".035" stroke-linecap="round"/>`,
  )
  .concat(
    [
      [0.2, -0.16, 1],
      [-0.1, -0.42, 0.7],
    ].map(
      ([x, y, s]) =>
        `<path transform="translate(${x} ${y}) scale(${s})" d="M0 -.16L.03 -.03L.16 0L.03 .03L0 .16L-.03 .03L-.16 0L-.03 -.03Z" fill="#ffffff"/>`,
    ),
  )
  .join('');
