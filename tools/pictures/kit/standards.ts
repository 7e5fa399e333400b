// Cloth on poles, and the signs on it: tribes, guilds, lords.
import { type Color, mix } from '../stage/color';
import { cm } from '../stage/stage';

/** Half a metre wide, the middle at 0 0. */
export const SIGN = {
  // Each sign is a function of its colour, so that one drawing serves any banner; y grows
  // downwards, so the horns have negative values.
  bull: (color: Color) =>
    `<path d="M-.12 -.1Q-.3 -.1 -.28 -.3Q-.2 -.2 0 -.2T.28 -.3Q.3 -.1 .12 -.1L.08 .2Q0 .28 -.08 .2Z" fill="${color}"/>`,
  // The straight rays start at 0.18, which leaves a gap of 0.05 round the disc of radius 0.13.
  sun: (color: Color) =>
    `<circle r=".13" fill="${color}"/><path d="M0 -.28V-.18M0 .28V.18M-.28 0H-.18M.28 0H.18M-.2 -.2L-.13 -.13M.2 -.2L.13 -.13M-.2 .2L-.13 .13M.2 .2L.13 .13" stroke="${color}" stroke-width=".05"/>`,
  bird: (color: Color) =>
    `<path d="M0 -.06Q-.14 -.24 -.34 -.16Q-.24 -.02 -.08 .06L-.1 .24L0 .16L.1 .24L.08 .06Q.24 -.02 .34 -.16Q.14 -.24 0 -.06Z" fill="${color}"/><circle cy="-.12" r=".06" fill="${color}"/>`,
  // Made of strokes alone, so the colour goes to the stroke and the fill must stay off, or the
  // loops would close up.
  pretzel: (color: Color) =>
    `<path d="M-.03 .17C-.3 .06 -.33 -.19 -.15 -.2C0 -.2 .07 0 .17 .17M.03 .17C.3 .06 .33 -.19 .15 -.2C0 -.2 -.07 0 -.17 .17" stroke="${color}" stroke-width=".08" fill="none" stroke-linecap="round"/>`,
  anvil: (color: Color) =>
    `<path d="M-.26 -.06H.24Q.2 .06 .06 .06V.14L.14 .22H-.14L-.06 .14V.06H-.1Q-.22 .04 -.26 -.06Z" fill="${color}"/><path d="M-.02 -.1L.14 -.26" stroke="${color}" stroke-width=".045"/><path d="M.04 -.28L.16 -.34L.24 -.24L.13 -.18Z" fill="${color}"/>`,
  // The hoops keep their own dark brown whatever colour comes in, so that they stand out from the
  // staves.
  barrel: (color: Color) =>
    `<path d="M-.14 -.24H.14Q.24 0 .14 .24H-.14Q-.24 0 -.14 -.24Z" fill="${color}"/><path d="M-.18 -.11H.18M-.18 .11H.18" stroke="#3a2014" stroke-width=".04"/>`,
  cross: (color: Color) => `<path d="M-.07 -.3H.07V-.1H.25V.04H.07V.32H-.07V.04H-.25V-.1H-.07Z" fill="${color}"/>`,
  /** It walks to the right. */
  lion: (color: Color) =>
    `<path d="M-.3 .24L-.26 .08L-.32 -.02Q-.3 -.12 -.16 -.1L.02 -.12Q.04 -.3 .2 -.3Q.3 -.3 .32 -.2L.4 -.14L.36 -.07L.26 -.06Q.26 .06 .18 .1L.22 .24H.12L.08 .1L.04 .24H-.06L-.04 .08H-.14L-.2 .24Z" fill="${color}"/><path d="M-.3 -.04Q-.44 -.08 -.38 -.26" stroke="${color}" stroke-width=".04" fill="none"/>`,
} as const;

interface Banner {
  /**
   * Without a sign the cloth stays plain. The type follows the keys of SIGN, so a new drawing
   * there can be used here at once.
   */
  sign?: keyof typeof SIGN;
  /** Colour of the sign and of the fringe. */
  trim?: Color;
  w?: number;
  /**
   * Measured from the crossbar down; the two tips of the hem hang 0.1 lower.
   */
  h?: number;
  /** Height of the crossbar over the hand. */
  up?: number;
}

/** A banner that hangs from a crossbar on its pole, for a hand. */
export function banner(color: Color, { sign, trim = '#ffd35a', w = 0.85, h = 0.95, up = 2.1 }: Banner = {}): string {
  const half = w / 2;
  // The hand is at 0 0 and up is negative: with the defaults the cloth runs from -2.1 to -1.15,
  // while the pole reaches on down to 1, below the hand.
  const [top, low] = [-up, h - up];
  const shade = mix(color, '#20080c', 0.35);
  // Later pieces cover earlier ones: pole and knob, cloth, the shaded fold on the right, then the
  // sign. The sign grows with the width, by w * 1.25, so it keeps its drawn size at a width of
  // 0.8.
  return (
    `<path d="M0 1V${cm(top - 0.16)}M${-half - 0.06} ${top}H${half + 0.06}" stroke="#7a5030" stroke-width=".055" stroke-linecap="round"/><circle cy="${cm(top - 0.18)}" r=".05" fill="${trim}"/>` +
    `<path d="M${-half} ${top}H${half}V${cm(low - 0.06)}L${cm(half / 2)} ${cm(low + 0.1)}L0 ${cm(low - 0.04)}L${cm(-half / 2)} ${cm(low + 0.1)}L${-half} ${cm(low - 0.06)}Z" fill="${color}"/>` +
    `<path d="M${cm(half * 0.55)} ${top}H${half}V${cm(low - 0.06)}L${cm(half * 0.6)} ${cm(low + 0.07)}Z" fill="${shade}" opacity=".55"/>` +
    (sign ? `<g transform="translate(0 ${cm(top + h * 0.46)}) scale(${cm(w * 1.25)})">${SIGN[sign](trim)}</g>` : '')
  );
}
