// Arms and armour from the sword to the shell.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, plain } from '../stage/solids';
import type { Part, Stage } from '../stage/stage';
import { HOLD } from './figure-looks';
import { tyre, wheel } from './goods';
import { tube } from './science';
import { sheen } from './smithy';

interface ArmourLook {
  s?: number;
  y?: number;
  color?: Color;
  plume?: Color;
  trim?: Color;
}

/** A knight's whole armour on its stand, 2 m high. */
export const armour = (x: number, z: number, look: ArmourLook = {}): Part =>
  at(x, z, { y: look.y ?? 0 }, (f, stage) => {
    // The height y is missing here because the frame has already been raised by it.
    const { s = 1, color = '#b8c0cc', plume = '#d8382c', trim = '#f0c050' } = look;
    const [steel, gold] = [sheen(stage, color, z, 1.1), stage.shade(trim, [-0.4, 0.3, -0.8], z, 1.1)];
    // Four corners of a plain block, 0.8 m by 1.9 m, stand in for the detailed outline.
    stage.cast([
      f.at([-0.4 * s, 0, 0]),
      f.at([0.4 * s, 0, 0]),
      f.at([-0.4 * s, 1.9 * s, 0]),
      f.at([0.4 * s, 1.9 * s, 0]),
    ]);
    const plate = (d: string): string => `<path d="${d}" fill="${steel}"/>`;
    // For parts that come in pairs: the path is given for the right half, where x is above 0, and
    // its copy is mirrored at x 0. A leg from .05 to .27 thus gets its twin from -.05 to -.27.
    const both = (d: string): string => `${plate(d)}<g transform="scale(-1 1)">${plate(d)}</g>`;
    const line = (d: string, tone: string, width = 0.025): string =>
      `<path d="${d}" stroke="${tone}" stroke-width="${width}" fill="none"/>`;
    const dark = stage.shade('#20242e', [0, 0, -1], z);
    // In these paths up is negative and one unit is a metre before s. The order makes the layers:
    // the plume lies behind the helmet, the shoulders cover the tops of the arms, and the dark
    // joints and golden edges come last.
    f.draw(
      [0, 0, 0],
      `<path d="M-.05 -1.7Q-.5 -2.06 -.56 -1.66Q-.4 -1.76 -.1 -1.6Z" fill="${stage.shade(plume, [-0.5, 0.4, -0.7], z, 1.15)}"/>` +
        both('M.05 -.7H.27L.25 -.36L.24 -.06L.34 0H.07L.09 -.36Z') +
        both('M.3 -1.36L.46 -1.3L.48 -.98L.46 -.74H.36L.34 -1Z') +
        plate('M-.24 -.9H.24L.31 -.6H-.31Z') +
        plate('M-.28 -1.44Q0 -1.5 .28 -1.44L.31 -1.12Q.28 -.96 .22 -.88H-.22Q-.28 -.96 -.31 -1.12Z') +
        both('M.2 -1.48Q.5 -1.5 .48 -1.2L.28 -1.24Z') +
        plate('M-.17 -1.5Q-.2 -1.84 0 -1.86Q.2 -1.84 .17 -1.5L0 -1.44Z') +
        line('M-.15 -1.66H.15M0 -1.66V-1.48M-.29 -.78H.29M-.3 -.69H.3M0 -1.42V-.92', dark) +
        line(
          'M-.3 -1.12Q0 -1.02 .3 -1.12M-.24 -.89H.24M.28 -1.24L.48 -1.2M-.28 -1.24L-.48 -1.2M.09 -.37H.25M-.25 -.37H-.09',
          gold,
          0.035,
        ),
      { s },
    );
  });

/** Blades that stand side by side in their rack, the hilts up. */
export const swordRack = (x: number, z: number, { n = 6, s = 1.5, gap = 0.42 } = {}): Part =>
  at(x, z, {}, (f) => {
    // The posts stand 0.35 m beyond the outer swords. With n 6 and gap 0.42 the swords run from
    // -1.05 to 1.05 and the posts are at -1.4 and 1.4.
    const half = ((n - 1) * gap) / 2 + 0.35;
    for (const side of [-half, half]) beam(f, [side, 0, 0.1], [side, 1.25, 0.1], 0.13, '#7a4a2c');
    beam(f, [-half, 1.15, 0.1], [half, 1.15, 0.1], 0.12, '#a0623a');
    for (let sword = 0; sword < n; sword++) {
      // The height of 1.4 belongs to the rack, whose beams don't grow with s; a larger s makes
      // only the swords bigger.
      f.draw([sword * gap - half + 0.35, 1.4, 0], HOLD.sword, { s, turn: 180 });
    }
    // Painted after the swords and nearer than they are, so the blades pass behind this beam but
    // in front of the upper one.
    beam(f, [-half, 0.5, -0.05], [half, 0.5, -0.05], 0.12, '#a0623a', plain);
  });

/** Muskets on their pegs, one above another; the point is the middle of the lowest. */
export function muskets(f: Frame, [x, y, z]: Point, { columns = 3, rows = 4, s = 1.5 } = {}): void {
  // Columns run to the right from x and rows upwards from y. With s 1.5 three columns are at x, x
  // + 2.7 and x + 5.4, while the 0.42 m between rows stays the same at any s.
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++)
      f.draw([x + column * 1.8 * s, y + row * 0.42, z], HOLD.musket, { s });
  }
}

/** New guns upright side by side in their stand, the muzzles up. */
export const gunRack = (x: number, z: number, { n = 7, s = 1.25, gap = 0.36 } = {}): Part =>
  at(x, z, {}, (f) => {
    // Half the way from the first gun to the last: 1.08 m for n 7 and gap 0.36. Posts and beams
    // reach 0.3 m further on both sides.
    const half = ((n - 1) * gap) / 2;
    const wood = '#8a5430';
    for (const side of [-half - 0.3, half + 0.3]) {
      beam(f, [side, 0, 0.1], [side, 1.35 * s, 0.1], 0.12, wood);
      beam(f, [side - 0.25, 0.05, 0], [side + 0.25, 0.05, 0], 0.12, wood, plain);
    }
    beam(f, [-half - 0.3, 1.2 * s, 0.1], [half + 0.3, 1.2 * s, 0.1], 0.12, wood, plain);
    // The drawing of the musket lies flat, so a quarter turn sets it upright. Heights in this rack
    // grow with s, which keeps the beams at the same places along the guns.
    for (let gun = 0; gun < n; gun++) f.draw([gun * gap - half, 0.6 * s, 0], HOLD.musket, { s, turn: -90 });
    // Has to come after the guns, which it holds from the front; the beam above was painted before
    // them and stays behind.
    beam(f, [-half - 0.3, 0.42 * s, -0.05], [half + 0.3, 0.42 * s, -0.05], 0.1, '#b0743c', plain);
  });

/** A barrel for a ship's gun, thick at its breech. */
export function gunBarrel(f: Frame, from: Point, to: Point, r: number, color: Color = '#8a94a4'): void {
  // A point on the line between both ends: 0 is from, the muzzle, and 1 is to, the breech.
  const share = (at: number): Point => [
    from[0] + (to[0] - from[0]) * at,
    from[1] + (to[1] - from[1]) * at,
    from[2] + (to[2] - from[2]) * at,
  ];
  // The thin tube runs the whole length and the thicker one covers it from 0.45 on. There the
  // radius jumps from about 0.6 r to 0.7 r, which makes the step in the barrel.
  tube(f, share(0), share(1), r * 0.5, r * 0.72, color);
  tube(f, share(0.45), share(1), r * 0.7, r, color);
  // The two rings are wider than the barrel under them, 0.62 r against 0.5 r at the muzzle and
  // 1.15 r against r at the breech, and are painted last so that they stand out.
  tube(f, share(0), share(0.03), r * 0.62, r * 0.62, mix(color, '#ffffff', 0.3));
  tube(f, share(0.93), share(1), r * 1.15, r * 1.15, mix(color, '#20242c', 0.4));
}

/**
 * Shared by both guns, which have defaults of their own: up is 8 for the cannon and 24 for the
 * field gun.
 */
interface CannonLook {
  s?: number;
  /**
   * With -1 the gun is mirrored and its mouth points the other way.
   */
  flip?: 1 | -1;
  color?: Color;
  wood?: Color;
  /** Degrees by which its mouth is raised. */
  up?: number;
  y?: number;
}

/** A cannon on its two-wheeled carriage, 3 m long, its mouth on the right. */
export const cannon = (x: number, z: number, look: CannonLook = {}): Part =>
  at(x, z, { y: look.y ?? 0 }, (f, stage) => {
    const { s = 1, flip = 1, color = '#d8943c', wood = '#8a4a2c', up = 8 } = look;
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.3, -0.9], z, bright);
    // Runs across the barrel from its upper to its lower edge, in the coordinates of its path
    // before that is moved and tilted. The pale streak at 0.3 makes the flat shape look round.
    const barrel = stage.gradient(
      [
        [0, stage.shade(color, [-0.4, 0.9, -0.3], z, 1.1)],
        [0.3, mix(stage.shade(color, [-0.7, 0.7, -0.4], z, 1.3), '#fff6d8', 0.45)],
        [0.55, tone(color)],
        [1, stage.shade(color, [0.2, -0.7, -0.6], z, 0.6)],
      ],
      0,
      -0.24,
      0,
      0.24,
    );
    stage.cast([f.at([-1.5 * s, 0, 0]), f.at([1.5 * s, 0, 0]), f.at([-1 * s, 1 * s, 0]), f.at([1.7 * s, 1.2 * s, 0])]);
    // The far wheel goes first, then the carriage, then the near wheel, a little larger and
    // lighter. The flip in the drawing below doesn't reach the wheels, so their x is multiplied by
    // it here.
    wheel(f, [0.1 * s * flip, 0.6 * s, 0.4 * s], 0.58 * s, wood);
    // A positive angle turns clockwise in SVG, so the minus raises the right end. With up 8 the
    // mouth, 1.62 from the pivot, rises by about 0.23.
    f.draw(
      [0, 0, 0],
      `<path d="M.5 -.9L-1.9 -.12L-1.94 .02L-1.5 .02L.5 -.56Z" fill="${tone(wood)}"/><g transform="translate(.1 -.95) rotate(${-up})">` +
        `<path d="M-1.1 -.26L1.5 -.16V.16L-1.1 .26Q-1.24 0 -1.1 -.26Z" fill="${barrel}"/><circle cx="-1.26" r=".11" fill="${tone(color)}"/>` +
        `<path d="M1.42 -.22H1.62V.22H1.42ZM-.5 -.27H-.38V.27H-.5ZM.4 -.24H.5V.24H.4Z" fill="${barrel}"/></g>`,
      { s, flip },
    );
    wheel(f, [0.1 * s * flip, 0.6 * s, -0.4 * s], 0.62 * s, mix(wood, '#ffb060', 0.25));
  });

/** A field gun with its shield, 6 m long, its barrel pointing up to the left. */
export const fieldGun = (
  x: number,
  z: number,
  { s = 1, flip = 1, color = '#7a8a5a', up = 24 }: CannonLook = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    const fill = sheen(stage, color, z);
    const dark = stage.shade(mix(color, '#20241c', 0.5), [0, 0, -1], z);
    stage.cast([f.at([-3 * s, 0, 0]), f.at([3 * s, 0, 0]), f.at([-3 * s, 2.6 * s, 0]), f.at([1 * s, 1.6 * s, 0])]);
    tyre(f, [0, 0.7 * s, 0.8 * s], 0.68 * s);
    // This barrel points to the left, so here the positive angle raises it: with up 24 its end,
    // 4.2 from the pivot, rises by about 1.7. The shield comes last and covers the barrel where
    // they cross.
    f.draw(
      [0, 0, 0],
      `<path d="M0 -1.1L3.4 -.2V.02H2.9L0 -.7Z" fill="${stage.shade(color, [-0.3, 0.4, -0.8], z, 0.85)}"/><path d="M3.1 -.4V.24" stroke="${dark}" stroke-width=".18"/>` +
        `<g transform="translate(0 -1.25) rotate(${up})"><path d="M-3.9 -.13H.2V.13H-3.9Z" fill="${stage.shade(color, [-0.4, 0.6, -0.6], z, 1.15)}"/><path d="M-4.2 -.21H-3.8V.21H-4.2Z" fill="${dark}"/>` +
        `<path d="M-1.7 .1H.7V.36H-1.7ZM-.1 -.26H1.2V.24H-.1Z" fill="${fill}"/></g>` +
        `<path d="M-.5 -2.3L.06 -2.2V-.5L-.26 -.46Z" fill="${fill}"/>`,
      { s, flip },
    );
    // Both wheels stand at x 0, so they need no flip. The near one must follow the drawing to
    // cover the middle of the carriage.
    tyre(f, [0, 0.7 * s, -0.7 * s], 0.72 * s);
  });

/** A shell that stands on its foot, 1 m high, for `draw`: body, brass band, point. */
const shell = (stage: Stage, z: number, { color = '#c8963c', tip = '#b8402c' } = {}): string => {
  // The point starts at -.6 and the body ends at -.62: the small overlap keeps a gap from showing
  // between them.
  const [body, nose] = [sheen(stage, color, z, 1.1), sheen(stage, tip, z)];
  return (
    `<path d="M-.16 0V-.62H.16V0Z" fill="${body}"/><path d="M-.16 -.6Q-.15 -.86 0 -1Q.15 -.86 .16 -.6Z" fill="${nose}"/>` +
    `<path d="M-.17 -.1H.17M-.17 -.6H.17" stroke="${stage.hue.dark}" stroke-width=".03" opacity=".5"/>`
  );
};

interface ShellField {
  /** How many side by side, and one behind another. */
  n: readonly [number, number];
  /**
   * Metres between neighbours in a row; rows are 1.5 times as far apart. It doesn't grow with s,
   * so larger shells need a larger gap.
   */
  gap?: number;
  s?: number;
  color?: Color;
  tip?: Color;
}

/** Shells upright in rows, like a field of wheat. */
export const shellField =
  (x: number, z: number, { n: [across, deep], gap = 0.44, s = 1, ...look }: ShellField): Part =>
  (stage) => {
    // From the back to the front, so that nearer shells cover those behind them. Row 0 is the
    // nearest and stands at z itself.
    for (let row = deep - 1; row >= 0; row--) {
      // Each row has a frame at its own depth, and its shell is shaded for that depth once and
      // then repeated across.
      at(x, z + row * gap * 1.5, {}, (f) => {
        const one = shell(stage, f.z, look);
        for (let column = 0; column < across; column++) {
          // Every second row is shifted by half a gap. With four across and gap 0.44, row 0 runs
          // from -0.66 to 0.66 and row 1 from -0.44 to 0.88.
          f.draw([(column - (across - 1) / 2 + (row % 2) * 0.5) * gap, 0, 0], one, { s });
        }
        // Only the nearest row goes on to cast, once for the whole field.
        if (row > 0) return;
        const half = (across * gap) / 2;
        stage.cast([f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([-half, s, 0]), f.at([half, s, 0])]);
      })(stage);
    }
  };

/** The mark of fire on a keg: 火 in a red field, 0.9 m wide. */
export const FIRE_MARK = `<path d="M0 -.52L.52 0L0 .52L-.52 0Z" fill="#e03a24"/><path d="M0 -.27Q0 .06 -.22 .24M.01 0Q.07 .15 .22 .24M-.2 -.1L-.13 .05M.21 -.12L.1 .04" stroke="#fff4d8" stroke-width=".07" fill="none" stroke-linecap="round"/>`;
