// People who look at their telephones, and what connects them.
import type { Color } from '../stage/color';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { type Part, px } from '../stage/stage';

/** A telephone that lights up the face before it; for a hand. */
export const PHONE =
  '<path d="M-.05 -.14H.08V.1H-.05Z" fill="#20242e"/><path d="M-.035 -.12H.065V.07H-.035Z" fill="#d8fbff"/>';

/**
 * The keys are the signs that `balloon` accepts, so a new entry here can be used there at once.
 * Each is drawn around 0 0 and stays within 0.44 of it sideways, to fit into the balloon's body.
 */
const SIGNS = {
  heart: '<path d="M0 .3Q-.44 0 -.32 -.2Q-.18 -.36 0 -.14Q.18 -.36 .32 -.2Q.44 0 0 .3Z" fill="#fff"/>',
  thumb: '<path d="M-.3 -.04H-.16V.28H-.3ZM-.1 -.02L.04 -.34Q.18 -.34 .12 -.06H.32L.26 .28H-.1Z" fill="#fff"/>',
  angry:
    '<circle r=".32" fill="#fff"/><path d="M-.2 -.14L-.04 -.04M.2 -.14L.04 -.04M-.14 .18Q0 .04 .14 .18" stroke="#c82a1e" stroke-width=".06" fill="none" stroke-linecap="round"/>',
  shout: '<path d="M-.07 -.34H.07L.04 .1H-.04ZM-.06 .18H.06V.3H-.06Z" fill="#fff"/>',
  talk: '<path d="M-.3 -.14H.3M-.3 .02H.3M-.3 .18H.1" stroke="#fff" stroke-width=".075" stroke-linecap="round"/>',
} as const;

/** A balloon of speech that shines in its colour; its middle is at y. */
export const balloon = (
  x: number,
  z: number,
  sign: keyof typeof SIGNS,
  color: Color,
  { y = 3, s = 1, flip = 1 } = {},
): Part =>
  at(x, z, {}, (f) => {
    // Only the balloon is mirrored. With flip = -1 its tail points to the other side, while the
    // sign added afterwards still reads the right way round.
    const shape = `<path transform="scale(${flip} 1)" d="M-.62 -.16Q-.62 -.54 -.24 -.54H.24Q.62 -.54 .62 -.16V.1Q.62 .48 .24 .48H-.08L-.42 .78L-.34 .46Q-.62 .4 -.62 .1Z" fill="${color}"/>`;
    f.draw([0, y, 0], shape + SIGNS[sign], { s });
    f.halo([0, y, 0], 0.95 * s * f.scale, color, 0.65);
  });

interface NetGlobeLook {
  /**
   * Height of the globe's middle, not of its lowest point.
   */
  y?: number;
  r?: number;
  color?: Color;
  /** Where its threads run to. */
  ends?: readonly Point[];
}

/** A globe of light, from which threads run to everybody. */
export const netGlobe = (
  x: number,
  z: number,
  { y = 5, r = 1.8, color = '#6ae0ff', ends = [] }: NetGlobeLook = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    // The globe's own middle is looked up through the frame, but the ends of the threads through
    // the stage: they are places on the stage, not distances from the globe.
    const [left, middle] = f.see([0, y, 0]);
    const size = r * f.scale;
    const threads = ends.map((end) => {
      const [a, b] = stage.see(end);
      // The thread bends towards a point halfway across and 30 above the higher of its two ends;
      // the smaller number is the higher one in the picture. Ends at 200 and 260 give 170.
      const bend = `${px((a + left) / 2)} ${px(Math.min(b, middle) - 30)}`;
      return `M${px(left)} ${px(middle)}Q${bend} ${px(a)} ${px(b)}`;
    });
    // The threads start at the middle of the globe and are put down first, so that the ball hides
    // their beginnings. Without ends the path is empty and draws nothing.
    stage.put(`<path d="${threads.join('')}" fill="none" stroke="${color}" stroke-width="1.8" opacity=".75"/>`);
    // The circle takes two half arcs, because an arc that ends where it starts is not drawn at
    // all.
    stage.glow(
      `M${px(left - size)} ${px(middle)}a${px(size)} ${px(size)} 0 1 0 ${px(size * 2)} 0a${px(size)} ${px(size)} 0 1 0 ${px(-size * 2)} 0Z`,
      color,
      0.5,
    );
    // Everything on the ball is drawn for a radius of 1 and brought to size by `s: r` below. The
    // straight meridian in the middle is added there too.
    const meridians = [0.3, 0.7].map((share) => `<ellipse rx="${share}" ry="1"/>`);
    const parallels = [-0.6, -0.3, 0, 0.3, 0.6].map((up) => {
      // Half the width of the ball at this height, so that a parallel ends exactly on the rim: at
      // 0.6 it is 0.8.
      const half = Math.sqrt(1 - up * up);
      return `<path d="M${-half} ${up}Q0 ${up + 0.16} ${half} ${up}"/>`;
    });
    const ball = stage.acrossShape([
      [0, '#3a9ae0'],
      [0.6, '#1c4a9a'],
      [1, '#102456'],
    ]);
    const land =
      '<path d="M-.7 -.5Q-.3 -.8 0 -.56Q-.1 -.3 -.34 -.2Q-.3 .1 -.56 .06Q-.8 -.2 -.7 -.5ZM-.3 .2Q0 .1 .06 .34Q0 .7 -.16 .8Q-.34 .5 -.3 .2ZM.2 -.6Q.6 -.6 .8 -.2Q.76 .1 .5 .06Q.5 .36 .34 .3Q.2 0 .14 -.2Z" fill="#5ad88a" opacity=".9"/>';
    f.draw(
      [0, y, 0],
      `<circle r="1" fill="${ball}"/>${land}<g fill="none" stroke="#c8f8ff" stroke-width=".03" opacity=".7">${meridians.join('')}${parallels.join('')}<path d="M0 -1V1"/></g><circle r="1" fill="none" stroke="#e8fdff" stroke-width=".05"/>`,
      { s: r },
    );
    f.halo([0, y, 0], size * 2.4, color, 0.8);
  });
