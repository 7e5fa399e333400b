// Poses, hats and things to hold of large people. Metres, y down, the foot at 0 0, looking right.
import type { Color } from '../stage/color';

/**
 * Heights above the ground are negative: a hand at -1.98 is raised almost two metres. The tuple is
 * readonly so that the constant tables below fit it.
 */
type Spot = readonly [number, number];

/**
 * Holds the ends of the limbs and little else. Feet and hands are required; whatever else a pose
 * leaves out is for the code that draws the figure to fill in.
 */
export interface Pose {
  /**
   * Given where the body sinks or shifts, from -0.87 for slightly bent knees through -0.52 on a
   * seat to -0.38 in a deep bow. The plain upright poses leave it out.
   */
  hip?: Spot;
  /** Degrees: of the back, and of the head besides. */
  lean?: number;
  /**
   * Comes on top of lean, and positive values tip forward for both. A charge with lean 20 and nod
   * -14 therefore keeps the head at 6 degrees, looking ahead.
   */
  nod?: number;
  /** The far one first. Elbows and knees find their own place. */
  feet: readonly [Spot, Spot];
  /**
   * Measured from the same origin as the feet, not from the shoulder, so changing lean or hip does
   * not carry the hands along. For a tool held in both hands the two spots must stay close: in
   * strike they are about 0.13 apart.
   */
  hands: readonly [Spot, Spot];
  /**
   * Set in the poses that rest on the knees, whose feet lie behind the hip.
   */
  kneels?: boolean;
  /** The knees point away from each other: on the ground, seen from the front. */
  spread?: boolean;
}

/**
 * A quiet stance shared by several poses, so a change here moves them all. Without the const
 * assertion this would be an array of number arrays and would no longer fit the pair of spots that
 * a pose asks for.
 */
const FEET = [
  [0.14, 0],
  [-0.12, 0],
] as const;
/**
 * Both feet are well ahead of the hip, which sit and toast place at 0 and -0.52, so that the
 * thighs run forward over the edge of a seat.
 */
const SEATED = [
  [0.5, 0],
  [0.42, 0],
] as const;
/**
 * The feet trail behind the hip at -0.16 and are slightly off the ground, as when the toes are
 * tucked under. The bow has a pair of its own, 0.02 further forward.
 */
const KNEELING = [
  [-0.52, -0.06],
  [-0.56, -0.04],
] as const;

/**
 * The satisfies clause checks each row against Pose but keeps the literal keys, so a misspelt pose
 * name fails to compile. In walk the first foot is ahead at 0.34 and the first hand back at -0.02,
 * with the second pair the other way round: arms swing against legs. Keep that opposition when
 * adding a gait.
 */
export const POSES = {
  stand: {
    feet: FEET,
    hands: [
      [0.26, -0.84],
      [-0.2, -0.82],
    ],
  },
  walk: {
    lean: 4,
    feet: [
      [0.34, 0],
      [-0.3, -0.03],
    ],
    hands: [
      [-0.02, -0.86],
      [0.2, -0.95],
    ],
  },
  stoop: {
    lean: 22,
    hip: [-0.06, -0.84],
    feet: FEET,
    hands: [
      [0.44, -0.86],
      [0.34, -0.78],
    ],
    nod: 14,
  },
  sneak: {
    lean: 14,
    hip: [-0.04, -0.82],
    feet: [
      [0.36, 0],
      [-0.3, 0],
    ],
    hands: [
      [0.5, -1.2],
      [0.12, -0.94],
    ],
    nod: -4,
  },
  fist: {
    lean: -4,
    feet: [
      [0.2, 0],
      [-0.18, 0],
    ],
    hands: [
      [0.34, -1.98],
      [-0.24, -0.86],
    ],
    nod: -14,
  },
  cheer: {
    lean: -5,
    feet: [
      [0.2, 0],
      [-0.2, 0],
    ],
    hands: [
      [0.4, -1.98],
      [-0.36, -1.96],
    ],
    nod: -18,
  },
  aim: {
    lean: 8,
    feet: [
      [0.34, 0],
      [-0.3, 0],
    ],
    hands: [
      [0.62, -1.38],
      [0.26, -1.34],
    ],
  },
  charge: {
    lean: 20,
    hip: [0, -0.84],
    feet: [
      [0.5, -0.12],
      [-0.42, 0],
    ],
    hands: [
      [0.6, -1.3],
      [0.1, -1.1],
    ],
    nod: -14,
  },
  hold: {
    feet: FEET,
    hands: [
      [0.44, -1.08],
      [0.38, -1.02],
    ],
    nod: 8,
  },
  beg: {
    lean: 8,
    feet: FEET,
    hands: [
      [0.54, -1.24],
      [0.46, -1.16],
    ],
    nod: -8,
  },
  point: {
    lean: -6,
    feet: [
      [0.18, 0],
      [-0.16, 0],
    ],
    hands: [
      [0.6, -1.86],
      [-0.14, -0.9],
    ],
    nod: -24,
  },
  halt: {
    lean: -3,
    feet: FEET,
    hands: [
      [0.52, -1.4],
      [-0.2, -0.86],
    ],
  },
  hips: {
    feet: FEET,
    hands: [
      [0.2, -0.96],
      [-0.2, -0.96],
    ],
  },
  bench: {
    lean: 16,
    hip: [-0.04, -0.87],
    feet: [
      [0.16, 0],
      [-0.24, 0],
    ],
    hands: [
      [0.56, -1.02],
      [0.42, -1],
    ],
    nod: 18,
  },
  pull: {
    lean: -16,
    hip: [-0.06, -0.84],
    feet: [
      [0.42, 0],
      [-0.2, 0],
    ],
    hands: [
      [0.56, -1.3],
      [0.5, -1.24],
    ],
    nod: 6,
  },
  stir: {
    lean: 8,
    feet: [
      [0.16, 0],
      [-0.16, 0],
    ],
    hands: [
      [0.5, -1.46],
      [0.4, -1.1],
    ],
    nod: 14,
  },
  /** Both hands above the head, to strike: hammer, axe, pick. */
  strike: {
    lean: -10,
    feet: [
      [0.26, 0],
      [-0.24, 0],
    ],
    hands: [
      [0.1, -2.04],
      [0.02, -1.94],
    ],
    nod: 10,
  },
  /** A load on the shoulder. */
  shoulder: {
    lean: 6,
    feet: [
      [0.3, 0],
      [-0.26, -0.02],
    ],
    hands: [
      [0.3, -1.5],
      [0.12, -1.52],
    ],
  },
  sit: {
    hip: [0, -0.52],
    feet: SEATED,
    hands: [
      [0.44, -0.86],
      [0.36, -0.82],
    ],
  },
  toast: {
    hip: [0, -0.52],
    lean: -4,
    feet: SEATED,
    hands: [
      [0.5, -1.34],
      [0.3, -0.8],
    ],
  },
  kneel: {
    hip: [-0.16, -0.42],
    lean: 6,
    feet: KNEELING,
    hands: [
      [0.3, -0.98],
      [0.26, -0.92],
    ],
    nod: 14,
    kneels: true,
  },
  adore: {
    hip: [-0.16, -0.42],
    lean: -6,
    feet: KNEELING,
    hands: [
      [0.44, -1.56],
      [-0.1, -1.6],
    ],
    nod: -24,
    kneels: true,
  },
  bow: {
    hip: [-0.26, -0.38],
    lean: 74,
    feet: [
      [-0.5, -0.06],
      [-0.54, -0.04],
    ],
    hands: [
      [0.66, -0.05],
      [0.58, -0.04],
    ],
    nod: 10,
    kneels: true,
  },
} as const satisfies Record<string, Pose>;

/** Gives the fill of a colour in the light of the scene. */
type Fill = (color: Color | 'cloth') => string;

/** The middle of the head is at 0 0. Each hat has a colour of its own, unless the row names one. */
export const HATS = {
  // Asks for 'cloth' instead of a colour, so the hood goes with what the figure wears. The dark
  // second shape lies along the face opening and gives it depth.
  hood: (fill: Fill) =>
    `<path d="M-.2 .3Q-.27 -.02 -.16 -.17Q-.02 -.31 .12 -.18L.2 -.06Q.1 -.06 .06 .06Q.06 .2 .14 .3Z" fill="${fill('cloth')}"/><path d="M.2 -.06Q.1 -.06 .06 .06Q.06 .2 .12 .26L.17 .1Z" fill="#2a1a16" opacity=".8"/>`,
  // The peak reaches 0.26 to the right, the way the figure looks, while the back ends at about
  // -0.2.
  cap: (fill: Fill) =>
    `<path d="M-.17 -.02Q-.2 -.2 0 -.2Q.14 -.19 .16 -.08L.26 -.03Q.1 -.03 -.17 -.02Z" fill="${fill('#6a4a38')}"/>`,
  // The band has a fixed colour, so a colour chosen for the hat changes the felt alone.
  brim: (fill: Fill) =>
    `<path d="M-.34 -.04Q0 -.14 .36 -.02Q.2 -.1 .15 -.1Q.14 -.29 0 -.28Q-.14 -.28 -.15 -.1Z" fill="${fill('#5a3d2c')}"/><path d="M-.15 -.1Q0 -.15 .15 -.1" stroke="#e0b050" stroke-width=".03" fill="none"/>`,
  straw: (fill: Fill) => `<path d="M-.36 -.02Q0 -.14 .36 -.02L.13 -.2Q0 -.31 -.13 -.2Z" fill="${fill('#d8b26a')}"/>`,
  // Its right edge stays at 0.1 or less, which leaves the face free, and it hangs to just over 0.2
  // below the middle of the head.
  scarf: (fill: Fill) =>
    `<path d="M.1 -.12Q-.02 -.23 -.14 -.12Q-.22 .04 -.16 .2Q-.06 .27 .06 .2Q.1 .15 .05 .1Q.03 -.02 .1 -.12Z" fill="${fill('#e0d0ac')}"/>`,
  // Needs no fill, as gold, rim and stone have fixed colours. A function with fewer parameters
  // still satisfies the type of the table. The circle has no cx, which SVG reads as 0.
  crown: () =>
    '<path d="M-.14 -.08L-.18 -.3L-.08 -.2L0 -.34L.08 -.2L.18 -.3L.14 -.08Z" fill="#ffd35a"/><path d="M-.14 -.08H.14V-.12H-.14Z" fill="#c8862a"/><circle cy="-.16" r=".025" fill="#d03a2a"/>',
  // The trimming repeats the lower edge from corner to corner. If the hat's shape changes, that
  // second path has to change with it.
  tricorn: (fill: Fill) =>
    `<path d="M-.3 -.1Q-.24 -.24 -.06 -.22Q.14 -.26 .32 -.08Q.04 -.06 -.3 -.1Z" fill="${fill('#3a3440')}"/><path d="M-.3 -.1Q0 -.05 .32 -.08" stroke="#f0c45c" stroke-width=".025" fill="none"/>`,
  // The crown is a little wider at the top than where it meets the brim, 0.31 against 0.27.
  top: (fill: Fill) =>
    `<path d="M-.24 -.06Q0 -.01 .26 -.06L.14 -.1L.16 -.42H-.15L-.13 -.1Z" fill="${fill('#2c2833')}"/>`,
  // The tip bends over to the right, so it falls forward above the brow.
  phrygian: (fill: Fill) =>
    `<path d="M-.16 0Q-.2 -.22 0 -.27Q.2 -.3 .19 -.14Q.15 -.2 .1 -.14L.16 -.05Z" fill="${fill('#d8402c')}"/>`,
  // The two bands widen from 0.32 to 0.36 because the sides slant outwards towards the top; they
  // keep their colour whatever the fill.
  mitre: (fill: Fill) =>
    `<path d="M-.15 -.06L-.18 -.4Q0 -.5 .18 -.4L.15 -.06Z" fill="${fill('#f0dcb0')}"/><path d="M-.16 -.14H.16M-.18 -.36H.18" stroke="#e0a03a" stroke-width=".035"/>`,
  beret: (fill: Fill) =>
    `<path d="M-.2 -.05Q-.26 -.22 0 -.22Q.2 -.22 .17 -.07Q0 -.1 -.2 -.05Z" fill="${fill('#6a2f3c')}"/>`,
  /** Covers the whole head: clean rooms, laboratories. */
  suit: (fill: Fill) =>
    `<path d="M-.18 .24Q-.24 -.2 0 -.22Q.2 -.22 .2 .02L.17 .2Z" fill="${fill('#eef4fa')}"/><path d="M.03 -.08H.2V.03H.05Z" fill="#2c4460"/><path d="M.05 -.07H.18" stroke="#d8f4ff" stroke-width=".025"/>`,
  // Sits up and to the left of the middle, at the back of a head that looks right. It is a mere
  // knot and covers no more of the head.
  bun: (fill: Fill) => `<circle cx="-.13" cy="-.13" r=".075" fill="${fill('#3a2418')}"/>`,
  /** A hard hat, or a soldier's steel helmet in green. */
  helmet: (fill: Fill) => `<path d="M-.19 -.04A.19 .2 0 0 1 .18 -.06L.27 -.02H-.19Z" fill="${fill('#e8b84a')}"/>`,
  /** Bronze and iron ages: a soldier with a crest. */
  crest: (fill: Fill) =>
    `<path d="M-.26 .1Q-.34 -.34 .04 -.36Q.16 -.34 .14 -.2Q-.06 -.26 -.14 .02Z" fill="#c03a2c"/><path d="M-.16 .12Q-.2 -.21 0 -.21Q.16 -.2 .16 -.05L.1 -.05V.1L.02 -.02H-.06L-.08 .14Z" fill="${fill('#d8a04a')}"/>`,
  /** A knight's closed helmet. */
  knight: (fill: Fill) =>
    `<path d="M-.17 .2Q-.2 -.22 .01 -.23Q.2 -.2 .2 0L.14 .2Z" fill="${fill('#b4bcc8')}"/><path d="M.04 -.03H.2M.1 .06V.14" stroke="#20242c" stroke-width=".03"/>`,
  // The fill colours the headband through its stroke, as the band is an open line; the feather
  // itself does not change colour.
  feather: (fill: Fill) =>
    `<path d="M-.15 -.08Q0 -.13 .14 -.09" stroke="${fill('#b5482f')}" stroke-width=".045" fill="none"/><path d="M-.1 -.1Q-.24 -.3 -.14 -.46Q-.02 -.28 -.05 -.11Z" fill="#f0e4c8"/>`,
} as const satisfies Record<string, (fill: Fill) => string>;

/**
 * Draws the wooden shafts of the things below. The fill must be none, since SVG would otherwise
 * fill a bent path such as the prongs of the fork in black. One d may hold several strokes, and
 * positive y lies below the hand: the staff runs from 1.15 under it to 0.66 above.
 */
const pole = (d: string, width = 0.05): string =>
  `<path d="${d}" stroke="#7a5030" stroke-width="${width}" fill="none" stroke-linecap="round"/>`;

/** What a hand holds: the hand is at 0 0, upright is up. `<g transform="scale(1.3)">…</g>` makes it larger. */
export const HOLD = {
  dagger:
    '<path d="M-.035 .1L-.03 -.06H.03L.035 .1Z" fill="#5a3a20"/><path d="M-.1 -.06H.1V-.1H-.1Z" fill="#f0c45c"/><path d="M-.04 -.1L0 -.52L.04 -.1Z" fill="#f4fbff"/><path d="M0 -.1V-.5L.04 -.1Z" fill="#a8c0dc"/>',
  sword:
    '<path d="M-.03 .14L-.025 -.05H.025L.03 .14Z" fill="#5a3a20"/><path d="M-.14 -.05H.14V-.1H-.14Z" fill="#f0c45c"/><path d="M-.045 -.1L-.03 -.86L0 -.96L.03 -.86L.045 -.1Z" fill="#f4fbff"/><path d="M0 -.1V-.94L.03 -.86L.045 -.1Z" fill="#a8c0dc"/>',
  torch:
    '<path d="M0 .3V-.34" stroke="#5a3a24" stroke-width=".06" stroke-linecap="round"/><path d="M-.11 -.32Q-.18 -.56 .02 -.86Q.2 -.58 .11 -.32Z" fill="#ff9a2e"/><path d="M-.055 -.33Q-.08 -.5 .015 -.66Q.1 -.5 .06 -.33Z" fill="#fff0b0"/>',
  cup: '<path d="M-.07 -.16H.09L.06 0H.02V.06H.07V.09H-.05V.06H0V0H-.04Z" fill="#ffd36a"/>',
  staff: pole('M0 1.15V-.66'),
  fork: pole('M0 1V-.7M-.13 -1.06V-.8Q0 -.62 .13 -.8V-1.06M0 -.7V-1.1', 0.045),
  pike: `${pole('M0 1.1V-1.3', 0.045)}<path d="M-.05 -1.28L0 -1.62L.05 -1.28Z" fill="#e6ecf4"/>`,
  hammer: `${pole('M0 .2V-.44')}<path d="M-.17 -.56H.17V-.36H-.17Z" fill="#9aa0ac"/><path d="M-.17 -.56H.17V-.51H-.17Z" fill="#e4e8f0"/>`,
  axe: `${pole('M0 .3V-.6')}<path d="M-.03 -.62H.06L.26 -.7Q.3 -.5 .24 -.32L.06 -.42H-.03Z" fill="#c0c6d0"/>`,
  pick: `${pole('M0 .4V-.6')}<path d="M-.4 -.42Q0 -.8 .4 -.42" stroke="#b0b4bc" stroke-width=".08" fill="none" stroke-linecap="round"/>`,
  musket:
    '<path d="M-.5 .1L-.12 -.02L1 -.04V.02L-.1 .07L-.44 .22Z" fill="#7a4a2c"/><path d="M0 -.05H1.12V-.01H0Z" fill="#c8ccd8"/>',
  basket:
    '<path d="M-.2 .08H.2L.14 .3H-.14Z" fill="#a8743c"/><path d="M-.19 .08Q0 -.14 .19 .08" stroke="#c8904c" stroke-width=".03" fill="none"/><path d="M-.2 .08H.2L.19 .12H-.19Z" fill="#3a2414"/>',
  scroll:
    '<path d="M-.04 -.16H.3V.16H-.04Z" fill="#fbeecb"/><path d="M.02 -.09H.24M.02 -.02H.22M.02 .05H.24" stroke="#8a6a44" stroke-width=".018"/><path d="M-.07 -.18V.18M.31 -.18V.18" stroke="#d8b478" stroke-width=".06" stroke-linecap="round"/>',
  quill:
    '<path d="M-.04 .1L.03 -.12" stroke="#fff4d8" stroke-width=".03"/><path d="M.02 -.08Q-.02 -.5 .2 -.74Q.3 -.4 .08 -.12Z" fill="#fffaf0"/><path d="M.04 -.12Q.08 -.44 .2 -.7" stroke="#c8b89c" stroke-width=".018" fill="none"/>',
  book: '<path d="M-.08 -.12L.14 -.18L.34 -.12V.12L.14 .07L-.08 .13Z" fill="#fbeecb"/><path d="M.14 -.18V.07" stroke="#8a6a44" stroke-width=".02"/><path d="M-.08 .13L.14 .07L.34 .12" stroke="#b5382f" stroke-width=".04" fill="none"/>',
  loaf: '<path d="M-.26 .02Q-.28 -.16 0 -.17Q.28 -.16 .26 .02Z" fill="#d98a34"/><path d="M-.14 -.12L-.08 -.02M0 -.14L.05 -.03M.13 -.12L.17 -.03" stroke="#ffe0a0" stroke-width=".03"/>',
  bag: '<path d="M-.16 .3Q-.24 .06 -.06 -.04H.06Q.24 .06 .16 .3Z" fill="#c89a5c"/><path d="M-.07 -.02H.07" stroke="#7a5030" stroke-width=".04"/><circle cy=".15" r=".06" fill="#ffd35a"/>',
} as const;

/**
 * Every field is optional, and so is the whole object: with nothing given the cloth is 1.7 by 1.1,
 * and its upper edge is 2.1 over the hand.
 */
export interface Flag {
  /** Width: below 0 it flies to the left. */
  w?: number;
  /**
   * Measured along the pole. The waving lower edge does not follow it exactly along the rest of
   * the cloth.
   */
  h?: number;
  /** Height of its upper edge over the hand: lower it when the flag leaves the picture at the top. */
  up?: number;
}

/** A flag on its pole, for a hand. */
export function flag(color: Color, { w = 1.7, h = 1.1, up = 2.1 }: Flag = {}): string {
  // Turns a height over the hand into a y, which grows downwards.
  const top = -up;
  // Goes out along the upper edge, down the free end and back along the lower edge to the pole.
  // With the defaults it runs from 0 -2.1 to 1.7 -2.18, then 1.598 -1.11, and ends at 0 -1. Every
  // x is a multiple of w, so a negative width mirrors the cloth without further code.
  const cloth = `M0 ${top}C${w * 0.3} ${top - 0.22} ${w * 0.55} ${top + 0.2} ${w} ${top - 0.08}L${w * 0.94} ${top + h * 0.9}C${w * 0.6} ${top + h * 1.2} ${w * 0.3} ${top + h * 0.78} 0 ${top + h}Z`;
  // Shades an upright strip between two shares of the width. It is a dark, translucent layer, so
  // it works on any colour of cloth, and it mirrors with w in the same way.
  const fold = (from: number, to: number, opacity: number): string =>
    `<path d="M${w * from} ${top}Q${w * (from + 0.08)} ${top + h * 0.5} ${w * (from - 0.02)} ${top + h * 0.94}L${w * to} ${top + h * 0.97}Q${w * (to + 0.08)} ${top + h * 0.4} ${w * to} ${top + 0.02}Z" fill="#20080c" opacity="${opacity}"/>`;
  // Pole and knob come first, then the cloth, then the folds that darken it. The pole always goes
  // 0.7 below the hand, and its upper end follows the cloth, 0.14 above it, so a smaller up
  // shortens just the part over the hand.
  return (
    `<path d="M0 .7V${top - 0.14}" stroke="#6b4427" stroke-width=".06" stroke-linecap="round"/><circle cy="${top - 0.16}" r=".055" fill="#ffd35a"/>` +
    `<path d="${cloth}" fill="${color}"/>${fold(0.22, 0.42, 0.28)}${fold(0.66, 0.81, 0.22)}`
  );
}
