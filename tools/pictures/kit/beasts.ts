// Beasts of the wild, of the road and of the night.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import type { Part } from '../stage/stage';

/**
 * Everything is optional: beast() fills in a scale of 1, no lift, no flip, and the colour that
 * belongs to the animal.
 */
export interface BeastLook {
  flip?: 1 | -1;
  s?: number;
  color?: Color;
  y?: number;
}

/**
 * The paints that beast() mixes for one animal and hands to its drawing. Here fill is the result
 * of a gradient and goes only into fill attributes, while dark is a plain colour that also serves
 * for strokes.
 */
interface Hide {
  fill: string;
  /** The legs on the far side, the mane, the inside of the ears. */
  dark: Color;
  /**
   * Shades a fixed colour for the depth of the beast. Patches made with it, such as a pale belly
   * or horns, keep their hue when the look brings another color.
   */
  tone: (own: Color, bright?: number) => Color;
}

/** Draws a beast that stands with its feet at 0 0 and looks right; its back is at `top`, its belly at `low`. */
const beast =
  (
    x: number,
    z: number,
    look: BeastLook,
    own: Color,
    [top, low]: readonly [number, number],
    draw: (hide: Hide) => string,
  ): Part =>
  (stage) =>
    stage.place(z, () => {
      const { flip = 1, s = 1, y = 0, color = own } = look;
      const tone = (any: Color, bright = 1): Color => stage.shade(any, [-0.3, 0.3, -0.9], z, bright);
      // The gradient runs in the units of the drawing, where up is negative. For the antelope it
      // goes from -1.3 at the back to -0.5 at the belly, with the middle tone at -0.9. The first
      // stop is shaded as if facing up and the last as if facing down, which makes a flat outline
      // look round.
      const fill = stage.gradient(
        [
          [0, stage.shade(color, [-0.3, 0.8, -0.5], z, 1.1)],
          [0.5, stage.shade(color, [0, 0, -1], z)],
          [1, stage.shade(color, [0.3, -0.4, -0.8], z, 0.85)],
        ],
        0,
        top,
        0,
        low,
      );
      // Made from the same colour as the hide, so far legs and mane follow a change of color.
      const dark = stage.shade(mix(color, '#1c100c', 0.35), [0.3, -0.2, -0.8], z, 0.9);
      // The drawing is made only here, inside the placing, because its paints need the stage and
      // the depth. Flip, scale and lift are left to the card, so the paths themselves stay in one
      // fixed size and direction.
      card(stage, x, z, draw({ fill, dark, tone }), { flip, s, y, wide: 1.6 });
    });

/** An antelope with its head at the water. */
export const antelope = (x: number, z: number, look: BeastLook = {}): Part =>
  beast(x, z, look, '#d8924c', [-1.3, -0.5], ({ fill, dark, tone }) =>
    [
      `<path d="M-.5 -.8L-.34 -.42L-.42 0H-.32L-.22 -.42L-.28 -.8ZM.5 -.8L.62 -.4L.6 0H.7L.74 -.42L.68 -.76Z" fill="${dark}"/>`,
      `<path d="M-.84 -1.06Q-.98 -.9 -.92 -.66L-.84 -.84Z" fill="${tone('#fff4e0', 1.1)}"/>`,
      `<path d="M-.84 -1.12Q-.6 -1.32 -.1 -1.2Q.3 -1.3 .56 -1.16Q.82 -.96 .98 -.56L1.24 -.16Q1.26 -.03 1.14 -.04L.94 -.16Q.82 -.22 .8 -.38Q.72 -.62 .58 -.68L.5 -.4L.54 0H.42L.38 -.42L.32 -.7Q0 -.62 -.42 -.74L-.66 -.46L-.6 0H-.72L-.8 -.48L-.72 -.74Q-.96 -.94 -.84 -1.12Z" fill="${fill}"/>`,
      `<path d="M.34 -.74Q0 -.6 -.44 -.76Q0 -.74 .34 -.74ZM1.02 -.1L1.14 -.04Q1.26 -.03 1.24 -.16L1.16 -.28Z" fill="${tone('#fff0d8', 1.05)}"/>`,
      `<path d="M-.5 -.9Q0 -.76 .44 -.92" stroke="${dark}" stroke-width=".06" fill="none"/>`,
      `<path d="M.96 -.52Q.86 -.94 1.08 -1.34M1.03 -.46Q1.02 -.86 1.28 -1.2" stroke="${tone('#4a3428')}" stroke-width=".055" fill="none" stroke-linecap="round"/>`,
      `<path d="M.9 -.5L.72 -.46L.88 -.4Z" fill="${dark}"/><circle cx="1.02" cy="-.32" r=".026" fill="#140c08"/>`,
    ].join(''),
  );

export interface DonkeyLook extends BeastLook {
  /** Colour of the baskets on its back; it bears nothing without one. */
  load?: Color;
}

/**
 * The load reaches the drawing through the closure, since beast() passes on only the hide. The
 * gradient runs down to 0, the hooves, so the middle tone lies at -0.65.
 */
export const donkey = (x: number, z: number, look: DonkeyLook = {}): Part =>
  beast(x, z, look, '#a89c8c', [-1.3, 0], (hide) => drawDonkey(hide, look.load));

/** The same in any fill, for a donkey that is only thought of. */
export function drawDonkey({ fill, dark, tone }: Hide, load?: Color): string {
  // Without a load this is an empty string, and the bare donkey is drawn by the same code. The
  // given colour tints only the baskets; saddle cloth, ropes and sack have their own. The caller's
  // tone decides how all of these are shaded.
  const bags = load
    ? `<path d="M-.5 -1.24Q-.06 -1.36 .34 -1.22L.3 -1.1H-.46Z" fill="${tone('#b8342c')}"/><path d="M-.44 -1.16H.26L.16 -.62Q-.1 -.54 -.34 -.62Z" fill="${tone(load, 1.1)}"/>` +
      `<path d="M-.42 -1.04H.24M-.39 -.9H.21M-.36 -.76H.18" stroke="${tone('#6a4020')}" stroke-width=".035"/><path d="M-.3 -1.18Q-.34 -1.62 -.06 -1.6T.2 -1.18Z" fill="${tone('#e8cc98', 1.1)}"/><path d="M-.06 -1.6V-1.2" stroke="${tone('#8a5c34')}" stroke-width=".035"/>`
    : '';
  // The order makes the depth: far legs, tail and far ear come first, and the body covers where
  // they join it. Muzzle, mane, near ear and eye lie on top, and the load comes last so that it
  // rests over the back.
  return [
    `<path d="M-.58 -.8L-.42 -.44L-.5 0H-.36L-.28 -.44L-.34 -.8ZM.48 -.8L.6 -.42L.58 0H.72L.74 -.42L.66 -.76Z" fill="${dark}"/>`,
    `<path d="M-.84 -1.06Q-1 -.86 -.94 -.56" stroke="${dark}" stroke-width=".045" fill="none"/><circle cx="-.94" cy="-.5" r=".06" fill="${dark}"/>`,
    `<path d="M.72 -1.5Q.56 -1.86 .64 -2Q.82 -1.9 .84 -1.54Z" fill="${dark}"/>`,
    `<path d="M-.86 -1.08Q-.66 -1.26 -.1 -1.16Q.24 -1.16 .44 -1.26Q.6 -1.42 .7 -1.56L.86 -1.6L1.2 -1.2Q1.24 -1.06 1.1 -1.04L.92 -1.12Q.84 -.92 .66 -.72L.54 -.66L.5 -.4L.54 0H.38L.34 -.42L.28 -.68Q-.06 -.56 -.44 -.7L-.7 -.44L-.64 0H-.8L-.86 -.48L-.76 -.74Q-.98 -.9 -.86 -1.08Z" fill="${fill}"/>`,
    `<path d="M1.03 -1.1Q1.02 -1.2 1.14 -1.27L1.2 -1.2Q1.24 -1.06 1.1 -1.04Z" fill="${tone('#f4ece0', 1.1)}"/><path d="M.44 -1.28L.66 -1.56L.74 -1.52L.52 -1.2Z" fill="${dark}"/>`,
    `<path d="M.74 -1.54Q.7 -1.94 .84 -2.04Q.96 -1.86 .9 -1.54Z" fill="${fill}"/><circle cx=".93" cy="-1.36" r=".028" fill="#140c08"/>${bags}`,
  ].join('');
}

/** A wolf that comes nearer with its head low; its eyes shine. */
export const wolf = (x: number, z: number, look: BeastLook = {}): Part =>
  beast(x, z, look, '#6a7084', [-0.95, -0.35], ({ fill, dark }) =>
    [
      `<path d="M-.5 -.5L-.3 -.28L-.4 0H-.26L-.16 -.3L-.24 -.56ZM.3 -.5L.56 -.26L.54 0H.68L.68 -.3L.56 -.54Z" fill="${dark}"/>`,
      `<path d="M-.72 -.7Q-1.1 -.62 -1.24 -.24Q-.96 -.3 -.72 -.5Z" fill="${dark}"/>`,
      `<path d="M-.78 -.74Q-.6 -.92 -.1 -.8Q.2 -.98 .5 -.9L.74 -.94L.7 -1.12L.86 -.98L.94 -1.08L.96 -.9L1.28 -.72Q1.3 -.62 1.18 -.62L.92 -.62Q.74 -.5 .56 -.48L.4 -.28L.44 0H.28L.26 -.3L.2 -.46Q-.1 -.4 -.36 -.5L-.62 -.28L-.56 0H-.72L-.76 -.32L-.7 -.5Q-.86 -.62 -.78 -.74Z" fill="${fill}"/>`,
      '<path d="M.92 -.84L1.02 -.8L.93 -.78Z" fill="#ffe060"/>',
    ].join(''),
  );
