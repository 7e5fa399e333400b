// Small people.
import { card } from '../stage/card';
import type { Color } from '../stage/color';
import type { Part, Stage } from '../stage/stage';

export const SKINS: readonly Color[] = ['#d49a6c', '#b87a50', '#e0ac80', '#8f5a3a'];
export const HAIRS: readonly Color[] = ['#2a1a12', '#4a2f1c', '#1c1512'];
export const CLOTHS: readonly Color[] = [
  '#b5482f',
  '#c8963e',
  '#4f7480',
  '#7d8450',
  '#c9b48c',
  '#75506a',
  '#b8683c',
  '#8a6a4e',
];

/** Where both hands are: metres, y down, the foot at 0 0. */
const HANDS = {
  stand: [
    [-0.3, -0.82],
    [0.3, -0.84],
  ],
  walk: [
    [-0.32, -0.9],
    [0.36, -0.95],
  ],
  raise: [
    [-0.28, -0.85],
    [0.34, -2.05],
  ],
  cheer: [
    [-0.38, -2],
    [0.38, -2.02],
  ],
  carry: [
    [-0.2, -1.78],
    [0.22, -1.78],
  ],
  hold: [
    [0.42, -1.08],
    [0.46, -1.16],
  ],
  push: [
    [0.62, -1.05],
    [0.66, -1.12],
  ],
  hips: [
    [-0.2, -0.95],
    [0.2, -0.95],
  ],
} as const;

export interface PersonLook {
  /**
   * Picks the pair of hands in HANDS; walk and push also set the feet wider apart. Without it the
   * person stands.
   */
  pose?: keyof typeof HANDS;
  cloth?: Color;
  legs?: Color;
  skin?: Color;
  hair?: Color;
  /**
   * Straw, helmet and cap take hatColor, while hood takes the cloth's colour and grad has colours
   * of its own.
   */
  hat?: 'straw' | 'helmet' | 'cap' | 'hood' | 'grad' | undefined;
  hatColor?: Color;
  flip?: 1 | -1;
  /** Size: 1.1 to 1.5 keeps people visible in wide scenes, 0.7 is a child. */
  s?: number;
  /** A long garment. */
  robe?: boolean;
  /** SVG in metres that lies in the hands or on the head: see BEAR. */
  bear?: string;
  /**
   * SVG in the same metres as bear, but painted before the body and outside the lean, so it stays
   * upright when the person tilts.
   */
  behind?: string;
  /** Degrees. */
  lean?: number;
  sit?: boolean;
  y?: number;
  bright?: number;
}

/** A small person, up to some 60 pixels, for scale and life. For larger ones there is `figure`. */
export const person =
  (x: number, z: number, look: PersonLook = {}): Part =>
  (stage) => {
    // Built before place is called, so the picks for cloth, skin and hair happen as the part runs
    // and not inside the callback.
    const svg = drawPerson(stage, z, look);
    const { flip = 1, s = 1, y = 0 } = look;
    stage.place(z, () => card(stage, x, z, svg, { flip, s, y, wide: 0.5 }));
  };

/**
 * Returns the person as SVG text in metres, with the foot at 0 0 and heights negative. Nothing is
 * put on the stage here; person hands the text to card, which gets position, size and flip.
 */
function drawPerson(stage: Stage, z: number, look: PersonLook): string {
  const { pick, hue } = stage;
  // A default is evaluated only where the look leaves the value out, so pick runs for the missing
  // ones alone, in the order cloth, skin, hair.
  const { pose = 'stand', cloth = pick(CLOTHS), legs = '#4a3527', skin = pick(SKINS), hair = pick(HAIRS) } = look;
  const { hat, hatColor = '#d8b26a', flip = 1, robe = false, sit = false } = look;
  const { bear = '', behind = '', lean = 0, bright = 1 } = look;
  const fill = (color: Color): string => stage.litFill(color, z, bright, flip);
  const [clothFill, skinFill, legFill] = [fill(cloth), fill(skin), stage.shade(legs, [0, 0, -1], z, bright)];
  // One curve from the shoulder to the hand, whose control point is the elbow: halfway between
  // them, then 0.06 outwards and 0.05 down. For the right arm of stand that is (0.32 + 0.3) / 2 +
  // 0.06 = 0.37 across and -1.05 high. The push follows the side of the hand, not of the shoulder,
  // so in hold and push both elbows bend to the right.
  const arm = ([x, y]: readonly [number, number], shoulder: number): string => {
    const elbow = `${(shoulder * 1.6 + x) / 2 + (x > 0 ? 0.06 : -0.06)} ${(-1.36 + y) / 2 + 0.05}`;
    const sleeve = stage.shade(cloth, [shoulder < 0 ? -0.8 : 0.3, 0, -0.6], z, bright * 0.9);
    return (
      `<path d="M${shoulder} -1.36Q${elbow} ${x} ${y}" stroke="${sleeve}" stroke-width=".15" fill="none" stroke-linecap="round"/>` +
      `<circle cx="${x}" cy="${y}" r=".075" fill="${skinFill}"/>`
    );
  };
  const hats = {
    straw: `<path d="M-.34 -1.66Q0 -1.74 .34 -1.66L.12 -1.84Q0 -1.95 -.12 -1.84Z" fill="${fill(hatColor)}"/>`,
    helmet: `<path d="M-.2 -1.64A.2 .2 0 0 1 .2 -1.64L.26 -1.62H-.2Z" fill="${fill(hatColor)}"/>`,
    cap: `<path d="M-.18 -1.65A.18 .17 0 0 1 .18 -1.66L.3 -1.63L-.18 -1.62Z" fill="${fill(hatColor)}"/>`,
    hood: `<path d="M-.2 -1.4Q-.24 -1.84 .02 -1.83Q.2 -1.82 .15 -1.66L.02 -1.5L.1 -1.4Z" fill="${clothFill}"/>`,
    grad: `<path d="M-.3 -1.76L0 -1.86L.3 -1.76L0 -1.67Z" fill="${stage.shade('#2a2430', [-0.4, 0.6, -0.5], z)}"/><path d="M.2 -1.75V-1.56" stroke="#e0b050" stroke-width=".04"/>`,
  };
  // Distance of each foot from the middle.
  const stride = pose === 'walk' || pose === 'push' ? 0.3 : 0.13;
  let feet = '';
  // Sitting is asked before the robe, so a seated person in a robe still shows legs; a standing
  // one in a robe has none, as the cloth reaches almost to the ground.
  if (sit) {
    feet = `<path d="M-.1 -.62L.42 -.6L.46 -.05M.05 -.6L.52 -.5L.6 -.02" stroke="${legFill}" stroke-width=".17" fill="none" stroke-linejoin="round" stroke-linecap="round"/>`;
  } else if (!robe) {
    // Both shoes run 0.14 to the right of their start, so an unflipped person faces right.
    feet =
      `<path d="M-.09 -.8L${-stride} -.05M.09 -.8L${stride} -.05" stroke="${legFill}" stroke-width=".19" stroke-linecap="round"/>` +
      `<path d="M${-stride - 0.02} -.04h.14M${stride - 0.02} -.04h.14" stroke="${hue.dark}" stroke-width=".1" stroke-linecap="round"/>`;
  }
  // Height of the garment's lower edge. At -0.66 it covers the tops of the legs, which begin at
  // -0.8.
  const hem = robe ? -0.12 : sit ? -0.5 : -0.66;
  const wide = robe ? 0.34 : 0.26;
  const body =
    `<path d="M-.2 -1.44Q0 -1.52 .2 -1.44Q.28 -1.1 ${wide} ${hem}Q0 ${hem + 0.07} ${-wide} ${hem}Q-.28 -1.1 -.2 -1.44Z" fill="${clothFill}"/>` +
    (robe || sit ? '' : `<path d="M-.25 -.95H.25" stroke="${hue.dark}" stroke-width=".05" opacity=".5"/>`);
  const head =
    `<circle cx=".01" cy="-1.62" r=".165" fill="${skinFill}"/>` +
    `<path d="M-.165 -1.58A.17 .17 0 0 1 .15 -1.71Q0 -1.66 -.05 -1.56Q-.1 -1.5 -.165 -1.58Z" fill="${stage.shade(hair, [-0.5, 0.3, -0.6], z)}"/>`;
  // Stays outside the group that is moved down by 0.42, so the seat rests on the ground while the
  // hips sink from -0.62 to -0.2 onto it.
  const seat = sit ? `<ellipse cx="-.02" cy="-.14" rx=".42" ry=".17" fill="${fill('#7a5436')}"/>` : '';
  const [left, right] = HANDS[pose];
  // Turns about the hips at -0.8. The group is opened twice, around the far arm and around the
  // upper body, because the legs are painted between the two and must not lean.
  const tilt = `<g transform="rotate(${lean} 0 -.8)">`;
  // The order of the text is the order of painting: seat, things behind, right arm, legs, body,
  // head, hat, load, left arm. The left arm comes last so that its hand closes over what is borne.
  return (
    `${seat}<g transform="translate(0 ${sit ? 0.42 : 0})">${behind}${tilt}${arm(right, 0.2)}</g>${feet}` +
    `${tilt}${body}${head}${hat ? hats[hat] : ''}${bear}${arm(left, -0.2)}</g></g>`
  );
}

/**
 * BEAR calls this while the module loads, so it has to be defined above it.
 */
const wood = (d: string, width = 0.06): string =>
  `<path d="${d}" stroke="#7a5030" stroke-width="${width}" fill="none" stroke-linecap="round"/>`;

/** What a small person bears: SVG in metres with its foot at 0 0. The pose it needs stands behind it. */
export const BEAR = {
  /** raise */
  pick: `<path d="M0 -1.25L.5 -2.38" stroke="#8a5c34" stroke-width=".075" stroke-linecap="round"/><path d="M.06 -2.42Q.54 -2.62 .84 -2.05" stroke="#b9b2a6" stroke-width=".1" fill="none" stroke-linecap="round"/>`,
  /** raise */
  axe: `${wood('M.08 -1.5L.46 -2.5', 0.07)}<path d="M.36 -2.56L.74 -2.62Q.78 -2.4 .66 -2.24L.32 -2.38Z" fill="#c8ccd0"/>`,
  /** stand */
  spear: `${wood('M.32 0V-2.4')}<path d="M.24 -2.35L.32 -2.7L.4 -2.35Z" fill="#cfc6b4"/>`,
  /** stand */
  staff: wood('M.34 0L.3 -1.9'),
  /** carry */
  sack: '<path d="M-.42 -1.72Q-.4 -2.12 0 -2.12Q.42 -2.1 .42 -1.74Q0 -1.62 -.42 -1.72Z" fill="#c9a877"/><path d="M-.38 -1.86Q-.3 -2.08 0 -2.1" stroke="#f4dcae" stroke-width=".07" fill="none"/>',
  /** carry */
  sheaf:
    '<path d="M-.66 -2L-.2 -2.06H.2L.7 -2.24L.78 -1.98L.74 -1.66L.2 -1.8H-.2L-.66 -1.78Z" fill="#e0982c"/><path d="M.3 -2.02L.74 -2.18M.3 -1.96L.78 -1.98M.3 -1.88L.74 -1.74M-.6 -1.94H-.1" stroke="#ffd76a" stroke-width=".07" stroke-linecap="round"/><path d="M.02 -2.08V-1.78" stroke="#8a5a20" stroke-width=".09"/>',
  /** hold */
  book: '<path d="M.28 -1.25L.62 -1.33V-1.05L.28 -.96Z" fill="#b5482f"/><path d="M.32 -1.2L.6 -1.27" stroke="#ffe6b0" stroke-width=".05"/>',
  /** hold */
  jar: '<path d="M.42 -1.54H.68L.64 -1.44Q.88 -1.34 .78 -1.1Q.7 -.94 .64 -.92H.46Q.4 -.94 .32 -1.1Q.22 -1.34 .46 -1.44Z" fill="#c8703a"/><path d="M.3 -1.26H.8M.34 -1.14H.76" stroke="#5a2a1c" stroke-width=".035"/>',
  /** hold */
  tablet: '<path d="M.42 -1.36L.72 -1.3L.64 -.98L.36 -1.04Z" fill="#bffff2"/>',
} as const;

/** carry: a basket with anything in it */
export const basketOf = (color: Color): string =>
  `<path d="M-.36 -2.02H.36L.25 -1.74H-.25Z" fill="#a8743c"/><path d="M-.36 -2.02Q0 -2.3 .36 -2.02Z" fill="${color}"/>`;
/** carry: planks, ingots, bales on the shoulders */
export const load = (color: Color, w = 1.2, h = 0.3): string =>
  `<path d="M${-w / 2} ${-1.76 - h}H${w / 2}V-1.76H${-w / 2}Z" fill="${color}"/>`;
