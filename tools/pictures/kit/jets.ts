// What flies on a flame.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import type { Part } from '../stage/stage';
import { tyre } from './goods';
import { sheen } from './smithy';

/** A fighter from its side, 16 m long, its nose on the left, with light in its cockpit. */
export const fighter = (
  x: number,
  z: number,
  { s = 1, flip = 1, color = '#8a98ac' }: { s?: number; flip?: 1 | -1; color?: Color } = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    // Lights a colour as a face whose normal has the vertical part up: 0.9 nearly faces the sky,
    // -0.5 looks down. The other two parts stay fixed, so pieces differ only by colour, brightness
    // and slope.
    const tone = (own: Color, bright = 1, up = 0.3): string => stage.shade(own, [-0.4, up, -0.8], z, bright);
    // The gradient runs straight down in the units of the paths below, where y is negative
    // upwards: from the spine at -3.8 to the belly at -1.5. It is not scaled by s, because f.draw
    // scales the path that uses it.
    const body = stage.gradient(
      [
        [0, tone(mix(color, '#ffffff', 0.35), 1.25, 0.9)],
        [0.5, tone(color)],
        [1, tone(color, 0.55, -0.5)],
      ],
      0,
      -3.8,
      0,
      -1.5,
    );
    stage.cast([
      f.at([-8 * s, 1.6 * s, 0]),
      f.at([8 * s, 1.6 * s, 0]),
      f.at([6 * s, 4 * s, 0]),
      f.at([0, 1.4 * s, -5 * s]),
      f.at([4 * s, 1.4 * s, -5 * s]),
    ]);
    // These points are in metres, outside f.draw, so s and flip have to be multiplied in by hand:
    // with flip -1 the nose wheel moves from -3.8 to 3.8. The struts end at 1.9, above the belly
    // at about 1.5, and the body drawn later hides their upper ends.
    for (const [wheel, r] of [
      [-3.8, 0.42],
      [2.4, 0.55],
    ] as const) {
      beam(f, [wheel * s * flip, r * s, 0], [(wheel + 0.3) * s * flip, 1.9 * s, 0], 0.2 * s, '#c8ccd4', plain);
      tyre(f, [wheel * s * flip, r * s, -0.1], r * s);
    }
    // Later paths cover earlier ones. The tail fin comes before the body, which hides its foot,
    // and the wing comes after it, with the missile below the wing last.
    f.draw(
      [0, 0, 0],
      `<path d="M2.6 -3L6 -6H7.5L7.2 -2.9Z" fill="${tone(color, 0.8)}"/><path d="M6 -6H7.5L7.46 -5.4H5.3Z" fill="#e0402c"/>` +
        `<path d="M-8.4 -2.15L-5.4 -2.95Q-3 -3.5 -.6 -3.35L6.8 -3.1L7.9 -2.8V-2L1.4 -1.5L-4.4 -1.62Z" fill="${body}"/>` +
        `<path d="M-5.5 -2.93Q-4.4 -3.9 -2.8 -3.8T-1 -3.34L-3 -3.05Z" fill="#ffc860"/><path d="M-4.3 -3.02L-4 -3.72M-2.5 -3.1L-2.4 -3.76" stroke="#3a4254" stroke-width=".12"/>` +
        `<path d="M-1.9 -2.7H-.6L-.1 -1.7H-1.5Z" fill="#1c2230"/><path d="M7.8 -2.8H8.3V-2H7.8Z" fill="#3a3a44"/>` +
        `<path d="M-.8 -2.2L4.6 -2.3L6 -.9L3.8 -.8Z" fill="${tone(mix(color, '#ffffff', 0.2), 1.1, 0.7)}"/><path d="M5.4 -2.4H7.7L8.4 -1.6L7 -1.5Z" fill="${tone(color, 0.95, 0.6)}"/>` +
        `<path d="M.2 -1.16L.9 -1.34H3.6L3.9 -1.16L3.6 -.98H.9Z" fill="#f4f6fa"/><path d="M.2 -1.16L.9 -1.34V-.98Z" fill="#e0402c"/>`,
      { s, flip },
    );
  });

/**
 * The fins have no fill of their own and take it from the group that rocket puts around them.
 */
const FINS = '<path d="M-.36 0L-1 1.1V1.9L-.36 1.5ZM.36 0L1 1.1V1.9L.36 1.5Z"/>';

/** A rocket 10 m long, its foot at 0 0, pointing up. */
const rocket = (f: Frame, at: Point, { s = 1, turn = 0, color = '#eef2f6', tip = '#e0402c' } = {}): void => {
  // Within this function at is the point of the rocket's foot and hides the imported function of
  // that name.
  const { stage } = f;
  const [body, red] = [sheen(stage, color, f.z, 1.1), sheen(stage, tip, f.z, 1.1)];
  // The fins reach down to 1.9, so the shift by -1.9 sets their tips level with the foot at 0. The
  // nose starts at -7.3, 0.1 inside the body that ends at -7.4, so no gap shows between them.
  f.draw(
    at,
    `<g fill="${red}" transform="translate(0 -1.9)">${FINS}</g><path d="M-.5 0V-7.4H.5V0Z" fill="${body}"/><path d="M-.5 -7.3Q-.46 -9.2 0 -10Q.46 -9.2 .5 -7.3Z" fill="${red}"/>` +
      `<path d="M-.5 -6.2H.5V-5.8H-.5ZM-.5 -2.6H.5V-2.3H-.5Z" fill="#2c3448"/>`,
    { s, turn },
  );
};

/** A lorry of eight wheels that raises a rocket, 12 m long, its cab on the left. */
export const launcher = (x: number, z: number, { s = 1, up = 52, color = '#6a7a5c' } = {}): Part =>
  at(x, z, {}, (f) => {
    // The four places serve twice: the far row of tyres is drawn first and the near row last, so
    // the chassis covers the one and is covered by the other.
    const wheels = [-4.4, -2.4, 2.2, 4.2];
    for (const wheel of wheels) tyre(f, [wheel * s, 0.7 * s, 1.2 * s], 0.7 * s);
    box(f, { y: 0.9 * s, w: 11.4 * s, d: 2.6 * s, h: 0.7 * s }, color);
    box(f, { x: -4.6 * s, y: 1.6 * s, w: 2.6 * s, d: 2.6 * s, h: 1.7 * s }, color);
    f.draw([-4.7 * s, 2.6 * s, -1.32 * s], '<path d="M-1.1 -.45H.3V.3H-1.1Z" fill="#bfe8ff"/>', { s });
    const angle = (up * Math.PI) / 180;
    // A point so many metres up the rail from its hinge at 4.6, 1.9, leaning left. With up = 52
    // and far = 5 it is 4.6 - 3.08 = 1.52 across and 1.9 + 3.94 = 5.84 high, before s.
    const along = (far: number): Point => [(4.6 - Math.cos(angle) * far) * s, (1.9 + Math.sin(angle) * far) * s, 0];
    // The ram goes before the rail, which then covers its upper end.
    beam(f, [0.6 * s, 1.6 * s, 0], along(5), 0.34 * s, '#c8ccd4');
    beam(f, along(0), along(8.6), 0.6 * s, mix(color, '#20241c', 0.3));
    // A rocket at turn 0 stands upright, so the rail's angle from the ground is turned into a lean
    // from the vertical: 52 gives -38, to the left, and 90 gives 0.
    rocket(f, along(0.2), { s, turn: up - 90 });
    for (const wheel of wheels) tyre(f, [wheel * s, 0.7 * s, -1.3 * s], 0.74 * s);
  });

/** A radar dish on its mast, looking up to the left. */
export const radar = (x: number, z: number, { r = 3, h = 5, y = 0 } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    for (const side of [-0.7, 0.7]) beam(f, [side * r * 0.6, 0, 0], [0, h, 0], 0.24, '#a8b4c4');
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.6, 0.4, -0.7], z, bright);
    // The dish is drawn with a radius of one and scaled by r, stroke widths included. Its tilt of
    // -34 degrees turns the opening to the left.
    f.draw(
      [0, h + r * 0.4, 0],
      `<path d="M0 .3Q.7 0 .5 -.4" stroke="${tone('#7a8698')}" stroke-width=".16" fill="none"/><g transform="rotate(-34)"><path d="M-1 0Q0 .9 1 0Z" fill="${tone('#8a96a8', 0.8)}"/>` +
        `<ellipse rx="1" ry=".26" fill="${tone('#e8eef6', 1.1)}"/><path d="M-.8 -.02L0 -.8L.8 -.02M0 0V-.8" stroke="${tone('#5a6678')}" stroke-width=".05" fill="none"/><circle cy="-.82" r=".08" fill="#ff5a3a"/></g>`,
      { s: r },
    );
    // The glow has to sit on the red tip of the feed. That tip is 0.82 from the dish's middle, and
    // the tilt carries it 0.46 to the left and 0.68 up; with the 0.4 of the mount this gives about
    // 1.1 times r above h. Change the tilt and these factors must change too.
    f.halo([-r * 0.46, h + r * 1.1, 0], 18, '#ff5a3a', 0.9);
  });
