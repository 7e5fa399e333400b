// What carries voices and pictures.
import type { Color } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { mm, type Part, px } from '../stage/stage';

/** A mast in red and white, as tall as a hill, with its stays. */
export const radioMast = (x: number, z: number, { h = 30 } = {}): Part =>
  at(x, z, {}, (f) => {
    // Half the width of the mast at a share of its height: 0 is the foot, 1 the top. With h = 30
    // it falls from 2.79 to 0.24, quickly near the ground and hardly at all higher up. A share
    // above 1 would raise a negative number to a broken power and give NaN.
    const half = (share: number): number => h * (0.085 * (1 - share) ** 1.6 + 0.008);
    const bays = 14;
    for (let bay = 0; bay < bays; bay++) {
      const [low, high] = [bay / bays, (bay + 1) / bays];
      // Two bays share one colour: bays 0 and 1 are red, 2 and 3 cream, and so on. Fourteen bays
      // make seven bands, so both the foot and the top are red; another number of bays can change
      // that.
      const color = Math.floor(bay / 2) % 2 ? '#f8f0e4' : '#e0402c';
      // Both diagonals are drawn in each bay, so this sign only settles which of the two comes
      // second.
      const side = bay % 2 ? 1 : -1;
      beam(f, [-side * half(low), low * h, 0], [side * half(high), high * h, 0], h * 0.006, color, plain);
      beam(f, [side * half(low), low * h, 0], [-side * half(high), high * h, 0], h * 0.006, color, plain);
      // Closes the bay at its upper edge, which is also the lower edge of the next one. The foot
      // of the mast gets no bar.
      beam(f, [-half(high), high * h, 0], [half(high), high * h, 0], h * 0.007, color, plain);
      // The legs are about twice as thick as the braces and come after them, to cover their ends.
      for (const leg of [-1, 1])
        beam(f, [leg * half(low), low * h, 0], [leg * half(high), high * h, 0], h * 0.013, color);
    }
    beam(f, [0, h, 0], [0, h * 1.08, 0], h * 0.008, '#f8f0e4', plain);
    // The spike adds 8 percent to h, so a mast of 30 ends at 32.4. Lamp and halo both hang on this
    // point.
    const tip: Point = [0, h * 1.08, 0];
    f.draw(tip, '<circle r=".35" fill="#ffe0d0"/>');
    f.halo(tip, 40, '#ff5a3a', 1);
  });

/** Rings of radio waves around a point, thinner the farther they have come. */
export const waves = (f: Frame, point: Point, { n = 6, step = 3.4, color = '#fff0c0' as Color } = {}): void => {
  // The point is turned into a place in the picture first, and the rings are built there, so they
  // stay round whatever the depth.
  const [x, y] = f.see(point);
  const rings = Array.from({ length: n }, (_, at) => {
    // `at` is the number of the ring here, not the imported function. Counting from 1 keeps the
    // first ring a full step away from the point.
    const r = (at + 1) * step * f.scale;
    // Dividing by n + 1 and not by n keeps the last ring visible: with n = 6 the strength runs
    // from 0.85 down to 0.24.
    const strength = (1 - at / (n + 1)) * 0.85;
    // One bow to the right (1) or left (-1), from 0.95 radians above the middle line to as much
    // below it. The sweep flag follows the side, so that both bows bulge away from the point.
    const arc = (side: number): string => {
      const [run, rise] = [r * Math.cos(0.95), r * Math.sin(0.95)];
      return `M${px(x + side * run)} ${px(y - rise)}A${px(r)} ${px(r)} 0 0 ${side > 0 ? 1 : 0} ${px(x + side * run)} ${px(y + rise)}`;
    };
    // The stroke loses 0.4 with each ring and would fall below zero at the thirteenth, so n must
    // not exceed 12.
    return `<path d="${arc(1)}${arc(-1)}" stroke-width="${px(4.6 - at * 0.4)}" opacity="${strength.toFixed(2)}"/>`;
  });
  f.stage.put(`<g fill="none" stroke="${color}" stroke-linecap="round">${rings.join('')}</g>`);
};

/** A wireless set of polished wood, with its lit dial; 1 m wide, its foot at 0 0. */
export const WIRELESS =
  '<path d="M-.5 0V-.6Q-.5 -1.1 0 -1.1T.5 -.6V0Z" fill="#a85a2c"/><path d="M-.42 -.06V-.6Q-.42 -1 0 -1T.42 -.6V-.06Z" fill="#c87a3c"/>' +
  '<path d="M-.3 -.42V-.62Q-.3 -.9 0 -.9T.3 -.62V-.42Z" fill="#5a2c1c"/><path d="M-.2 -.42V-.8M-.07 -.42V-.89M.07 -.42V-.89M.2 -.42V-.8" stroke="#e8b468" stroke-width=".035"/>' +
  '<path d="M-.26 -.34H.26V-.2H-.26Z" fill="#fff0a8"/><path d="M.06 -.34V-.2" stroke="#e0402c" stroke-width=".025"/><circle cx="-.3" cy="-.11" r=".055" fill="#f4d8a0"/><circle cx=".3" cy="-.11" r=".055" fill="#f4d8a0"/>';

/** A studio camera on its pedestal, looking right; 1.9 m high, its foot at 0 0. */
export const STUDIO_CAMERA =
  '<path d="M-.42 0L-.1 -.5H.1L.42 0H.3L.05 -.34H-.05L-.3 0Z" fill="#3a4054"/><path d="M-.09 -.4H.09V-1.2H-.09Z" fill="#5a6278"/><circle cx="-.38" cy="-.03" r=".08" fill="#20242e"/><circle cx=".38" cy="-.03" r=".08" fill="#20242e"/>' +
  '<path d="M-.6 -1.74H.44V-1.18H-.6Z" fill="#6a7490"/><path d="M-.6 -1.74H.44V-1.64H-.6Z" fill="#98a4c0"/><path d="M.44 -1.62H.62V-1.66H.92V-1.24H.62V-1.28H.44Z" fill="#3a4054"/><path d="M.88 -1.64H.96V-1.26H.88Z" fill="#a8e0ff"/>' +
  '<path d="M-.5 -1.74V-1.94H-.06V-1.74Z" fill="#3a4054"/><path d="M-.6 -1.5L-.92 -1.36M-.6 -1.36L-.92 -1.26" stroke="#20242e" stroke-width=".05"/>' +
  '<circle cx=".3" cy="-1.82" r=".07" fill="#ff4a3a"/><path d="M-.42 -1.52H.1V-1.32H-.42Z" fill="#4a526a"/>';

interface SpotlightLook {
  /** Where its light falls: x, depth, and half of its width there. */
  to: readonly [number, number, number];
  color?: Color;
  /**
   * Height of the lamp above the floor; it also decides how far the lamp has to lean.
   */
  y?: number;
}

/** A lamp under the ceiling and its cone of light. */
export const spotlight = (x: number, z: number, { to, color = '#fff0c0', y = 5 }: SpotlightLook): Part =>
  at(x, z, {}, (f, stage) => {
    const [left, deep, half] = to;
    // These corners are places on the stage and not in the frame, because the light lands at a
    // depth of its own. They run round the cone in order; swapping the last two would cross its
    // sides.
    const cone = stage.outline([
      [x - 0.16, y, z],
      [x + 0.16, y, z],
      [left + half, 0, deep],
      [left - half, 0, deep],
    ]);
    // Heights in the picture of the lamp and of the lit floor, between which the light fades.
    const [top, foot] = [stage.see([x, y, z])[1], stage.see([left, 0, deep])[1]];
    const fade = stage.gradient(
      [
        [0, color, 0.75],
        [1, color, 0.08],
      ],
      0,
      top,
      0,
      foot,
    );
    // The cone comes before the lamp, so that the lamp covers its blunt upper end.
    stage.put(`<path d="${cone}" fill="${fade}" filter="url(#soft)"/>`);
    // Lean from the vertical in degrees: light that falls 5 m to the side of a lamp 5 m up gives
    // 45. Depth plays no part in it.
    const angle = (Math.atan2(left - x, y) * 180) / Math.PI;
    f.draw(
      [0, y, 0],
      `<path d="M-.2 .16L-.14 -.3H.14L.2 .16Z" fill="#20242e"/><path d="M-.19 .16H.19V.22H-.19Z" fill="#fffdf0"/>`,
      { turn: -angle },
    );
    f.halo([0, y - 0.2, 0], 34, color, 1);
  });

/** A wall of screens that show stripes of colour. */
export const screenWall = (x: number, z: number, { columns = 5, rows = 2, w = 1.1, h = 0.8, y = 2.4 } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    const bars = ['#f4f4f0', '#f0d840', '#40d8e0', '#4ad85a', '#d85ad0', '#e0483a', '#3a5ae0'];
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        // Columns spread evenly about x, rows pile up from y. Five screens of 1.1 m with gaps of
        // 0.1 stand at -2.4, -1.2, 0, 1.2 and 2.4.
        const spot = { x: (column - (columns - 1) / 2) * (w + 0.1), y: row * (h + 0.1) };
        box(f, { ...spot, w, d: 0.2, h }, '#20222e', plain);
        // The stripes share 88 percent of the width, which leaves a dark edge of 6 percent on
        // either side.
        const width = (w * 0.88) / bars.length;
        // Each stripe is drawn 2 percent wider than its share, so that no dark seam shows between
        // neighbours.
        const stripes = bars.map(
          (color, at) =>
            `<path d="M${mm(-w * 0.44 + at * width)} ${px(-h * 43) / 100}h${px(width * 102) / 100}v${px(h * 86) / 100}h${px(-width * 102) / 100}Z" fill="${color}"/>`,
        );
        // A little nearer to us than the case, and at the middle of its height, since the stripes
        // reach equally far up and down.
        f.draw([spot.x, spot.y + h / 2, -0.12], stripes.join(''));
      }
    }
    // One glow for the whole wall, laid on after the last screen.
    stage.halo(f.see([0, (rows * h) / 2, 0]), columns * w * f.scale * 0.6, '#a8c8ff', 0.35);
  });
