// Whatever walks, flies or swims: from its side, looking right.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import type { Point } from '../stage/geometry';
import { cm, type Part, px } from '../stage/stage';

/**
 * `ox` fills in a default for each field left out, so an empty look gives a sound brown ox at its
 * full size.
 */
interface OxLook {
  flip?: 1 | -1;
  /**
   * Goes to `card` as it is. The numbers in the paths stay the same at any size: metres, with the
   * feet at height 0 and negative values upwards.
   */
  s?: number;
  color?: Color;
  /** Shows its ribs. */
  thin?: boolean;
  y?: number;
}

/** An ox or cow from its side, looking right. */
export const ox =
  (x: number, z: number, { flip = 1, s = 1, color = '#a8673c', thin = false, y = 0 }: OxLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      // The three numbers are the way a surface faces: sideways, up, and away from the viewer. So
      // `lit` is a face turned up and to the left, `dark` one turned down and to the right. `z`
      // goes along because shading takes the depth into account.
      const lit = stage.shade(color, [-0.3, 0.7, -0.6], z);
      const dark = stage.shade(color, [0.3, -0.4, -0.8], z);
      const horn = stage.shade('#d8bc8c', [0.1, 0.1, -0.9], z, 1.2);
      // Runs straight down, from the back at -1.55 to the belly at -0.6. The middle stop at 0.45
      // lies at -1.55 + 0.45 * 0.95, about 1.12 m above the ground. Move the ends along with the
      // outline, or the light slips off the back.
      const hide = stage.gradient(
        [
          [0, lit],
          [0.45, stage.shade(color, [0, 0, -1], z, 1.05)],
          [1, dark],
        ],
        0,
        -1.55,
        0,
        -0.6,
      );
      // Up is negative, so -0.74 pulls the belly of a thin ox 0.18 m higher than -0.56. The curve
      // in the hide ends at `belly - 0.08`, which keeps its two points moving together.
      const belly = thin ? -0.74 : -0.56;
      // The back of a thin ox hangs 0.07 m lower. Both the hide and the streak of light along the
      // spine are drawn from this value, so they stay on one line.
      const sag = thin ? -1.3 : -1.37;
      // Four curved ribs and a short straight stroke at the hip. They go into the picture only
      // when `thin` is set.
      const ribs =
        'M-.42 -1.2q.12 .2 .02 .38M-.2 -1.2q.12 .22 .02 .42M.02 -1.22q.12 .24 .02 .45M.24 -1.26q.12 .24 .02 .46M-1 -1.34L-.86 -1.08';
      // Later paths cover earlier ones, so the order matters: far legs and tail first, so that the
      // hide hides where they join the body, then ribs, muzzle, eye, horns and ear. The light
      // along the back comes last and follows the hide's upper edge, 0.01 m lower at the sag. Line
      // breaks between the elements mean nothing in SVG.
      const svg = `<path d="M.7 -.75L1 -.36L1.04 0H1.22L1.19 -.38L1.06 -.8ZM-1 -.8L-.5 -.42L-.4 0H-.21L-.28 -.44L-.5 -.8Z" fill="${dark}"/>
<path d="M-1.2 -1.3Q-1.36 -1.05 -1.3 -.6" stroke="${dark}" stroke-width=".06" fill="none"/>
<path d="M-1.34 -.66Q-1.38 -.42 -1.29 -.4Q-1.2 -.44 -1.26 -.66Z" fill="${stage.hue.dark}"/>
<path d="M-1.18 -1.36Q-.9 -1.46 -.3 ${sag}Q.2 -1.4 .5 -1.56Q.76 -1.62 1 -1.46L1.24 -1.52Q1.42 -1.52 1.5 -1.36L1.74 -1.02Q1.78 -.88 1.62 -.86Q1.44 -.86 1.32 -.98L1.16 -1.04Q1.06 -.72 .84 -.62L.8 -.32L.84 0H.62L.58 -.32L.44 -.62Q0 ${belly} -.56 ${belly - 0.08}Q-.72 -.5 -.82 -.34L-.76 0H-.98L-1.04 -.34Q-1 -.5 -1.14 -.66Q-1.34 -1.1 -1.18 -1.36Z" fill="${hide}"/>
${thin ? `<path d="${ribs}" stroke="${dark}" stroke-width=".055" fill="none" opacity=".85"/>` : ''}
<path d="M1.62 -.86Q1.78 -.88 1.74 -1.02L1.66 -1.13L1.5 -.95Z" fill="${dark}"/><circle cx="1.42" cy="-1.28" r=".035" fill="#140c08"/>
<path d="M1.26 -1.5Q1.16 -1.78 1.38 -1.92M1.36 -1.5Q1.58 -1.6 1.62 -1.84" stroke="${horn}" stroke-width=".1" fill="none" stroke-linecap="round"/>
<path d="M1.22 -1.46L.98 -1.5L1.1 -1.34Z" fill="${dark}"/>
<path d="M-1.16 -1.36Q-.9 -1.45 -.3 ${sag + 0.01}Q.2 -1.39 .5 -1.55Q.76 -1.61 1 -1.45" stroke="${mix(lit, stage.hue.sun, 0.6)}" stroke-width=".035" fill="none" opacity=".8"/>`;
      // The ox and the animals made by `beast` hand on a `y`; horse, camel and sheep have none in
      // their looks.
      card(stage, x, z, svg, { flip, s, y, wide: 2.4 });
    });

/** A flock in the sky; place and size in pixels. */
export const birds =
  (x: number, y: number, { n = 6, s = 1 }: { n?: number; s?: number } = {}): Part =>
  (stage) =>
    stage.place(
      0,
      () => {
        const { range } = stage;
        let wings = '';
        for (let bird = 0; bird < n; bird++) {
          // Three numbers for each bird, asked for in this order, so a flock of six takes
          // eighteen. `s` stretches the wings but not the flock: at 2 the half wing is 6 to 12
          // pixels, while the birds still keep within 50 pixels of `x` and 20 of `y`.
          const [left, top, span] = [x + range(-50, 50), y + range(-20, 20), s * range(3, 6)];
          // Turns a bird's own units, where 1 is half its wingspan, into pixels. With `left` 200
          // and `span` 4, the point -1, -0.4 becomes 196 and 1.6 above `top`.
          const p = (a: number, b: number): string => `${px(left + a * span)} ${px(top + b * span)}`;
          // From the left tip to the body at 0, 0 and on to the right tip. The right wing is drawn
          // a little higher than the left, so the bird is not a stiff mirror image.
          wings += `M${p(-1, -0.4)}Q${p(-0.3, -0.5)} ${p(0, 0)}Q${p(0.3, -0.6)} ${p(1, -0.5)}`;
        }
        // The whole flock is a single path in one colour. It is put on the stage without `card`,
        // since its place is already in pixels. With `n` at 0 the path is empty and nothing shows.
        stage.put(`<path d="${wings}" stroke="${stage.hue.dark}" stroke-width="1.4" fill="none" opacity=".6"/>`);
      },
      'air',
    );

interface HorseLook {
  flip?: 1 | -1;
  s?: number;
  /**
   * Mane and tail are mixed from this too, so another coat needs no second colour.
   */
  color?: Color;
  /** Colour of the rider's coat; nobody sits on it without one. */
  rider?: Color;
}

/** A horse from its side, looking right, with or without a rider. */
export const horse =
  (x: number, z: number, { flip = 1, s = 1, color = '#8a5436', rider }: HorseLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const lit = stage.shade(color, [-0.3, 0.7, -0.6], z, 1.05);
      const dark = stage.shade(color, [0.3, -0.4, -0.8], z, 0.85);
      // Besides mane and tail, this fills the leg of the rider, which therefore changes with the
      // horse's coat.
      const mane = stage.shade(mix(color, '#1a0c08', 0.7), [-0.3, 0.2, -0.9], z);
      // From 1.8 m down to 0.7 m, with the plain side of the coat halfway, at 1.25 m.
      const hide = stage.gradient(
        [
          [0, lit],
          [0.5, stage.shade(color, [0, 0, -1], z)],
          [1, dark],
        ],
        0,
        -1.8,
        0,
        -0.7,
      );
      // The rider is built from the back forwards: leg, coat, cape, arm, head, hat and feather,
      // each lying over the one before. Without a colour this is an empty string, which can be
      // added to the markup without effect. He sits in the horse's own coordinates, so he is
      // turned and scaled with it.
      const man = rider
        ? `<path d="M-.02 -1.72L.2 -1.1L.26 -.82H.42L.4 -.92L.34 -1.14L.26 -1.7Z" fill="${mane}"/>` +
          `<path d="M-.2 -1.5Q-.28 -2 -.1 -2.3Q.08 -2.4 .24 -2.28Q.34 -1.9 .28 -1.52Q0 -1.44 -.2 -1.5Z" fill="${stage.litFill(rider, z, 1, flip)}"/>` +
          `<path d="M-.24 -1.42Q-.62 -1.5 -.74 -1.1L-.3 -2.22L.06 -2.32Z" fill="${stage.shade(mix(rider, '#20080c', 0.25), [-0.5, 0.3, -0.8], z)}"/>` +
          `<path d="M.14 -2.16Q.36 -1.9 .62 -1.88" stroke="${stage.shade(rider, [-0.2, 0.3, -0.9], z, 0.9)}" stroke-width=".15" fill="none" stroke-linecap="round"/>` +
          `<circle cx=".1" cy="-2.5" r=".17" fill="${stage.litFill('#d49a6c', z, 1, flip)}"/>` +
          `<path d="M-.2 -2.54Q.1 -2.66 .4 -2.54L.24 -2.6Q.22 -2.8 .08 -2.8T-.06 -2.6Z" fill="${stage.shade('#5a2a34', [-0.4, 0.4, -0.8], z)}"/>` +
          `<path d="M-.04 -2.62Q-.3 -2.9 -.42 -2.74Q-.26 -2.62 -.04 -2.6Z" fill="#fff0d0"/>`
        : '';
      // Far legs and tail come before the hide, which covers their upper ends; the mane lies over
      // the neck. The saddlecloth depends on `rider` as well, so a horse without one is bare.
      // `man` must stay last, or the cloth and the horse's back would cover his leg.
      const svg =
        `<path d="M.66 -.98L.9 -.5L.8 0H.98L1.1 -.52L.94 -1ZM-.82 -.98L-.7 -.5L-.96 -.02H-.76L-.48 -.5L-.52 -.96Z" fill="${dark}"/>` +
        `<path d="M-1.02 -1.5Q-1.36 -1.4 -1.32 -.62Q-1.14 -.9 -1.06 -1.28Z" fill="${mane}"/>` +
        `<path d="M-1.08 -1.46Q-.94 -1.68 -.5 -1.6Q0 -1.5 .5 -1.62Q.84 -1.76 1.06 -2.16L1.16 -2.34L1.26 -2.2L1.7 -1.82Q1.74 -1.66 1.58 -1.66L1.28 -1.78Q1.16 -1.4 .98 -1.1L.78 -.98L.7 -.5L.74 0H.54L.5 -.5L.46 -.94Q0 -.84 -.46 -.94L-.62 -.86L-.86 -.48L-.76 0H-.96L-1.06 -.5L-.98 -.92Q-1.16 -1.2 -1.08 -1.46Z" fill="${hide}"/>` +
        `<path d="M1.14 -2.3Q.94 -2.2 .84 -1.88Q.7 -1.66 .44 -1.58Q.78 -1.5 .98 -1.8Z" fill="${mane}"/><circle cx="1.34" cy="-2" r=".03" fill="#140c08"/>` +
        (rider
          ? `<path d="M-.34 -1.62Q0 -1.5 .36 -1.62L.3 -1.2H-.3Z" fill="${stage.shade('#b8342c', [-0.3, 0.3, -0.9], z)}"/>`
          : '') +
        man;
      card(stage, x, z, svg, { flip, s, wide: 2.1 });
    });

interface CamelLook {
  s?: number;
  flip?: 1 | -1;
  color?: Color;
  /** Colour of the cloth under its load; it bears nothing without one. */
  cloth?: Color;
}

/** A camel from its side, looking right, 2.4 m high at its humps. */
export const camel =
  (x: number, z: number, { s = 1, flip = 1, color = '#d0985c', cloth }: CamelLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const lit = stage.shade(color, [-0.3, 0.7, -0.6], z, 1.05);
      const dark = stage.shade(color, [0.3, -0.4, -0.8], z, 0.85);
      // Starts at 2.3 m, just under the tops of the humps, and ends at 0.9 m, below the belly; the
      // middle tone falls at 1.6 m.
      const hide = stage.gradient(
        [
          [0, lit],
          [0.5, stage.shade(color, [0, 0, -1], z)],
          [1, dark],
        ],
        0,
        -2.3,
        0,
        -0.9,
      );
      // One fixed direction of light for harness and load, so that they match each other whatever
      // their colours.
      const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.3, 0.3, -0.9], z, bright);
      // The cloth hangs between the humps, whose tops are at -0.5 and 0.5, and reaches down to 1
      // m. The pack on it ends just below 2.4 m, level with the humps. If the humps move, these
      // numbers must follow.
      const bags = cloth
        ? `<path d="M-.3 -2.06Q0 -1.94 .3 -2.06L.5 -1H-.5Z" fill="${tone(cloth, 1.1)}"/><path d="M-.46 -1.2H.46M-.48 -1.08H.48" stroke="${tone('#ffd870', 1.1)}" stroke-width=".05"/>` +
          `<path d="M-.2 -2.1H.2V-2.34Q0 -2.44 -.2 -2.34Z" fill="${tone('#e8c890')}"/>`
        : '';
      // The load closes the string so that it lies over the hide. The halter and its rein are
      // drawn with or without a load.
      const svg =
        `<path d="M.72 -1.2L.98 -.6L.88 0H1.06L1.2 -.62L1.02 -1.2ZM-.92 -1.2L-.78 -.6L-1 -.02H-.8L-.54 -.6L-.6 -1.16Z" fill="${dark}"/>` +
        `<path d="M-1.18 -1.7Q-1.4 -1.4 -1.34 -.95" stroke="${dark}" stroke-width=".06" fill="none"/>` +
        `<path d="M-1.22 -1.6Q-1.1 -1.9 -.86 -1.92Q-.7 -2.44 -.5 -2.4Q-.3 -2.36 -.16 -1.96Q.02 -1.9 .14 -2Q.3 -2.46 .5 -2.4Q.7 -2.32 .86 -1.86Q1.1 -1.7 1.26 -1.9Q1.44 -2.16 1.4 -2.6Q1.4 -2.86 1.6 -2.86L2.06 -2.7Q2.14 -2.6 2.02 -2.54L1.7 -2.52Q1.74 -2 1.46 -1.6Q1.22 -1.26 .94 -1.14L.84 -.6L.88 0H.68L.64 -.6L.56 -1.08Q0 -.96 -.54 -1.1L-.74 -1.04L-.94 -.56L-.84 0H-1.04L-1.14 -.58L-1.08 -1.14Q-1.3 -1.3 -1.22 -1.6Z" fill="${hide}"/>` +
        `<path d="M1.44 -2.84L1.38 -3L1.56 -2.9Z" fill="${dark}"/><circle cx="1.66" cy="-2.72" r=".035" fill="#140c08"/><path d="M1.5 -2.84L1.56 -2.56L1.98 -2.6M1.56 -2.56Q1.2 -1.9 .6 -1.9" stroke="${tone('#b8302a')}" stroke-width=".045" fill="none"/>${bags}`;
      card(stage, x, z, svg, { s, flip, wide: 2.4 });
    });

interface SheepLook {
  flip?: 1 | -1;
  s?: number;
  /**
   * Has no effect on a shorn sheep: its skin has fixed colours, and the tuft on its head is left
   * out.
   */
  wool?: Color;
  /** Has lost its wool, and looks it. */
  shorn?: boolean;
}

/** A sheep from its side, looking right, 1 m high. */
export const sheep =
  (x: number, z: number, { flip = 1, s = 1, wool = '#fff6e4', shorn = false }: SheepLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      // `bright` comes after `normal`, so a caller who wants just another brightness passes
      // `undefined` to keep the usual direction, as the shorn skin does.
      const tone = (own: Color, normal: Point = [-0.3, 0.2, -0.9], bright = 1): string =>
        stage.shade(own, normal, z, bright);
      // Used for head, ear and legs, and independent of `wool`.
      const face = tone('#4a3a34');
      // One layer of fleece: a ring of curls around an ellipse that fills the hole in the middle.
      // `dx` and `dy` shift the whole layer, `r` is the size of a curl.
      const curls = (dx: number, dy: number, r: number, fill: string): string => {
        const spots = Array.from({ length: 13 }, (_, at) => {
          // Divided by 13, not 12, so that the last curl does not fall on the first. For the
          // lowest layer, shifted by 0.03 and 0.05, curl 0 sits at 0.47, -0.63.
          const angle = (at / 13) * 2 * Math.PI;
          return `<circle cx="${cm(Math.cos(angle) * 0.44 + dx)}" cy="${cm(-0.68 + Math.sin(angle) * 0.2 + dy)}" r="${r}"/>`;
        });
        // The colour stands on the group, and the curls and the ellipse inherit it.
        return `<g fill="${fill}">${spots.join('')}<ellipse cx="${dx}" cy="${-0.68 + dy}" rx=".46" ry=".24"/></g>`;
      };
      // Three layers make the fleece look round: a dark one with big curls, shifted right and
      // down, the middle one, then a bright one with small curls, shifted left and up. In another
      // order the big curls would cover the light ones.
      const body = shorn
        ? `<path d="M-.5 -.8Q-.1 -.9 .4 -.84Q.6 -.7 .46 -.5Q0 -.42 -.44 -.5Q-.6 -.66 -.5 -.8Z" fill="${tone('#f4c8b0', undefined, 1.1)}"/><path d="M-.3 -.84V-.52M-.06 -.86V-.5M.18 -.86V-.5" stroke="${tone('#c89080')}" stroke-width=".03"/>`
        : curls(0.03, 0.05, 0.17, tone(wool, [0.3, -0.3, -0.8], 0.85)) +
          curls(0, 0, 0.15, tone(wool, [-0.3, 0.4, -0.8])) +
          curls(-0.07, -0.07, 0.1, tone(wool, [-0.8, 0.5, -0.3], 1.1));
      // The legs begin at 0.5 m and the body is laid over them. Wool hangs down to about 0.26 m,
      // while the shorn body ends near 0.5 m, which is why a shorn sheep looks long in the leg.
      const svg =
        `<path d="M-.34 -.5V0M-.2 -.5L-.18 0M.26 -.5V0M.4 -.5L.42 0" stroke="${face}" stroke-width=".085"/>${body}` +
        `<path d="M.5 -1Q.66 -1.12 .78 -1L1 -.8Q1.02 -.7 .9 -.68L.7 -.74L.54 -.82Z" fill="${face}"/><path d="M.54 -1L.36 -.9L.52 -.86Z" fill="${face}"/>` +
        (shorn ? '' : `<circle cx=".56" cy="-1.03" r=".1" fill="${tone(wool, [-0.6, 0.5, -0.5])}"/>`) +
        '<circle cx=".76" cy="-.92" r=".025" fill="#fff"/>';
      card(stage, x, z, svg, { flip, s, wide: 1.1 });
    });

/**
 * Shared by all animals that are drawn through `beast`.
 */
interface BeastLook {
  flip?: 1 | -1;
  s?: number;
  /**
   * Takes the place of the animal's own colour, in the hide as well as in its dark parts.
   */
  color?: Color;
  y?: number;
}

/**
 * What `beast` hands to each drawing. It can be made only once the stage is known, so the drawings
 * are functions and not finished strings.
 */
interface Hide {
  /**
   * The result of `stage.gradient`, fit for a `fill` attribute; it is not a colour to mix or shade
   * further.
   */
  fill: string;
  /** The legs on the far side, the mane, the inside of the ears. */
  dark: Color;
  /**
   * Shades a colour other than the hide's, such as a horn or a basket, in the light at the
   * animal's depth.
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
      // `own` steps in when the look names no colour.
      const { flip = 1, s = 1, y = 0, color = own } = look;
      const tone = (any: Color, bright = 1): Color => stage.shade(any, [-0.3, 0.3, -0.9], z, bright);
      // `top` and `low` are heights in the drawing, negative upwards. For the wolf, -0.95 and
      // -0.35, the middle tone lies at -0.65. Donkey and elephant give 0 as `low`, so their
      // shading runs on down to the feet.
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
      // Mixed from `color`, not from `own`, so that the far legs still match a recoloured animal.
      const dark = stage.shade(mix(color, '#1c100c', 0.35), [0.3, -0.2, -0.8], z, 0.9);
      card(stage, x, z, draw({ fill, dark, tone }), { flip, s, y, wide: 1.6 });
    });

/** An antelope that leaps away to the right, its horns laid back. */
export const antelope = (x: number, z: number, look: BeastLook = {}): Part =>
  beast(x, z, look, '#d8924c', [-1.2, -0.4], ({ fill, dark, tone }) =>
    [
      // The far legs, then tail and body.
      `<path d="M.42 -.66L.86 -.62L1.12 -.36L1.06 -.3L.82 -.52L.38 -.5ZM-.5 -.68L-.98 -.36L-1.36 -.34L-1.36 -.26L-.94 -.26L-.4 -.5Z" fill="${dark}"/>`,
      `<path d="M-.62 -.92Q-.8 -1.08 -.9 -.94L-.7 -.78Z" fill="${tone('#fff4e0', 1.1)}"/>`,
      `<path d="M-.66 -.88Q-.5 -1.06 -.1 -.98Q.2 -.98 .4 -1.08Q.56 -1.3 .66 -1.56Q.74 -1.7 .86 -1.66L1.16 -1.46Q1.18 -1.36 1.06 -1.36L.88 -1.4Q.82 -1.1 .7 -.86Q.6 -.7 .46 -.64L.72 -.36L1.08 -.28L1.06 -.2L.64 -.26L.24 -.6Q-.1 -.54 -.36 -.64L-.72 -.34L-1.16 -.12L-1.2 -.2L-.82 -.44L-.6 -.72Q-.7 -.78 -.66 -.88Z" fill="${fill}"/>`,
      `<path d="M.3 -.62Q0 -.54 -.34 -.64Q0 -.72 .3 -.62Z" fill="${tone('#fff0d8', 1.1)}"/><path d="M-.4 -.78Q0 -.68 .4 -.78" stroke="${dark}" stroke-width=".055" fill="none"/>`,
      `<path d="M.74 -1.64Q.72 -2 .4 -2.14M.82 -1.66Q.84 -2.04 .56 -2.22" stroke="${tone('#3a2820')}" stroke-width=".05" fill="none" stroke-linecap="round"/>`,
      `<path d="M.7 -1.58L.5 -1.64L.68 -1.48Z" fill="${dark}"/><circle cx=".9" cy="-1.54" r=".028" fill="#140c08"/>`,
    ].join(''),
  );

interface DonkeyLook extends BeastLook {
  /** Colour of the baskets on its back; it bears nothing without one. */
  load?: Color;
}

/**
 * A donkey from its side, looking right. `load` is split off here because `beast` knows nothing of
 * it; the rest of the look is passed on.
 */
export const donkey = (x: number, z: number, { load, ...look }: DonkeyLook = {}): Part =>
  beast(x, z, look, '#a89c8c', [-1.3, 0], ({ fill, dark, tone }) => {
    // Red cloth, basket, its bands, and a sack on top, in the order in which they cover each
    // other. Empty without a load.
    const bags = load
      ? `<path d="M-.5 -1.24Q-.06 -1.36 .34 -1.22L.3 -1.1H-.46Z" fill="${tone('#b8342c')}"/><path d="M-.44 -1.16H.26L.16 -.62Q-.1 -.54 -.34 -.62Z" fill="${tone(load, 1.1)}"/>` +
        `<path d="M-.42 -1.04H.24M-.39 -.9H.21M-.36 -.76H.18" stroke="${tone('#6a4020')}" stroke-width=".035"/><path d="M-.3 -1.18Q-.34 -1.62 -.06 -1.6T.2 -1.18Z" fill="${tone('#e8cc98', 1.1)}"/><path d="M-.06 -1.6V-1.2" stroke="${tone('#8a5c34')}" stroke-width=".035"/>`
      : '';
    // The far ear comes before the head and is partly hidden by it, the near one after it. The
    // baskets end the last piece, over the back.
    return [
      `<path d="M-.58 -.8L-.42 -.44L-.5 0H-.36L-.28 -.44L-.34 -.8ZM.48 -.8L.6 -.42L.58 0H.72L.74 -.42L.66 -.76Z" fill="${dark}"/>`,
      `<path d="M-.84 -1.06Q-1 -.86 -.94 -.56" stroke="${dark}" stroke-width=".045" fill="none"/><circle cx="-.94" cy="-.5" r=".06" fill="${dark}"/>`,
      `<path d="M.72 -1.5Q.56 -1.86 .64 -2Q.82 -1.9 .84 -1.54Z" fill="${dark}"/>`,
      `<path d="M-.86 -1.08Q-.66 -1.26 -.1 -1.16Q.24 -1.16 .44 -1.26Q.6 -1.42 .7 -1.56L.86 -1.6L1.2 -1.2Q1.24 -1.06 1.1 -1.04L.92 -1.12Q.84 -.92 .66 -.72L.54 -.66L.5 -.4L.54 0H.38L.34 -.42L.28 -.68Q-.06 -.56 -.44 -.7L-.7 -.44L-.64 0H-.8L-.86 -.48L-.76 -.74Q-.98 -.9 -.86 -1.08Z" fill="${fill}"/>`,
      `<path d="M1.03 -1.1Q1.02 -1.2 1.14 -1.27L1.2 -1.2Q1.24 -1.06 1.1 -1.04Z" fill="${tone('#f4ece0', 1.1)}"/><path d="M.44 -1.28L.66 -1.56L.74 -1.52L.52 -1.2Z" fill="${dark}"/>`,
      `<path d="M.74 -1.54Q.7 -1.94 .84 -2.04Q.96 -1.86 .9 -1.54Z" fill="${fill}"/><circle cx=".93" cy="-1.36" r=".028" fill="#140c08"/>${bags}`,
    ].join('');
  });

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

/** An elephant, 3 m high at its back. */
export const elephant = (x: number, z: number, look: BeastLook = {}): Part =>
  beast(x, z, look, '#8a94a4', [-3, 0], ({ fill, dark, tone }) =>
    [
      `<path d="M-.86 -1.3L-.9 0H-.34L-.24 -1.2ZM.5 -1.3L.52 0H1.08L1.12 -1.3Z" fill="${dark}"/>`,
      `<path d="M-1.72 -2.2Q-2.06 -1.7 -1.96 -1.16" stroke="${dark}" stroke-width=".08" fill="none"/><path d="M-2.04 -1.2L-1.88 -1.18L-1.98 -.96Z" fill="${dark}"/>`,
      `<path d="M-1.74 -2.1Q-1.5 -3 -.3 -2.94Q.6 -3.04 1 -2.74Q1.3 -3.02 1.76 -2.84Q2.24 -2.6 2.2 -2.04Q2.22 -1.3 2.3 -.94Q2.44 -.66 2.7 -.8L2.76 -.62Q2.42 -.36 2.16 -.62Q1.92 -.9 1.84 -1.6Q1.6 -1.42 1.32 -1.5Q1.2 -1.3 1.26 -.9L1.32 0H.72L.68 -1.06Q0 -.9 -.62 -1.06L-.7 0H-1.3L-1.4 -1.14Q-1.82 -1.5 -1.74 -2.1Z" fill="${fill}"/>`,
      `<path d="M1.08 -2.7Q.5 -2.8 .44 -2.2Q.5 -1.5 .96 -1.44Q1.36 -1.6 1.4 -2.2Q1.36 -2.6 1.08 -2.7Z" fill="${dark}"/><path d="M1.04 -2.6Q.62 -2.66 .56 -2.2Q.6 -1.64 .94 -1.56Q1.24 -1.72 1.28 -2.2Q1.24 -2.5 1.04 -2.6Z" fill="${tone('#b0a4a8')}"/>`,
      `<path d="M1.78 -1.74Q2 -1.3 2.5 -1.36Q2.7 -1.42 2.76 -1.56Q2.4 -1.5 2.1 -1.86Z" fill="${tone('#fff8e8', 1.15)}"/><circle cx="1.72" cy="-2.28" r=".055" fill="#140c10"/>`,
      `<path d="M-1.24 -.06h.14M-1.02 -.06h.14M.78 -.06h.14M1 -.06h.14" stroke="${tone('#fff0e0')}" stroke-width=".1" stroke-linecap="round"/>`,
    ].join(''),
  );

/**
 * Bare markup, not a `Part`: whoever uses it must place it. In metres, feet at 0 0, looking right,
 * 0.76 m high. Its colours are fixed and do not pass through `stage.shade`.
 */
export const GOOSE =
  '<path d="M-.04 0V-.14M.06 0V-.14" stroke="#f09030" stroke-width=".035"/><path d="M-.36 -.34Q-.2 -.1 .06 -.12Q.24 -.16 .22 -.34Q.2 -.5 .22 -.62L.36 -.64Q.36 -.76 .24 -.76Q.12 -.74 .12 -.58Q.12 -.44 .02 -.42Q-.16 -.42 -.36 -.34Z" fill="#fffaf0"/>' +
  '<path d="M-.26 -.32Q-.1 -.16 .08 -.24Q.02 -.38 -.26 -.32Z" fill="#d8d0c8"/><path d="M.33 -.7L.5 -.65L.34 -.62Z" fill="#f09030"/><circle cx=".26" cy="-.69" r=".018" fill="#140c08"/>';
/**
 * Made like the goose, but less than a quarter of a metre high; the tail trails to the left, as
 * far as -0.62.
 */
export const RAT =
  '<path d="M-.26 -.05Q-.5 .02 -.62 -.08" stroke="#b87a6a" stroke-width=".022" fill="none"/><path d="M-.28 0Q-.32 -.18 -.08 -.2Q.1 -.2 .2 -.12L.34 -.04L.22 0Z" fill="#4a4048"/><circle cx=".1" cy="-.19" r=".045" fill="#8a6a6a"/><circle cx=".22" cy="-.09" r=".014" fill="#ffd060"/>';
/** On a hand or a shoulder. */
export const PARROT =
  '<path d="M-.06 0L-.2 .34L-.08 .3L.02 .04Z" fill="#2f7ac0"/><path d="M-.1 .02Q-.14 -.26 .02 -.34Q.16 -.36 .16 -.22Q.16 0 .02 .06Z" fill="#e03a2c"/><path d="M-.1 .02Q-.12 -.18 .02 -.16Q.06 0 -.04 .14Z" fill="#f0c030"/><path d="M-.1 .06Q-.1 -.06 0 -.06Q0 .06 -.06 .16Z" fill="#2f8a5a"/><path d="M.13 -.28Q.24 -.28 .2 -.14Q.12 -.16 .12 -.22Z" fill="#fff0d0"/><circle cx=".08" cy="-.25" r=".02" fill="#140c08"/>';
