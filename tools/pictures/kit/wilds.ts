// What people had before they had houses: hides, canoes, fish on a line.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { afloat } from './ships';

/** A cone of hides over poles, painted, with light in its door. */
export const hideTent = (x: number, z: number, { r = 2.4, h = 4.4, color = '#e0b884', paint = '#b5402c' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // The poles cross: one that leans right above the tip starts left of the middle, as 0.55 runs
    // from -0.275 to 0.55. They are drawn before the cone, which then hides their lower ends.
    for (const side of [-0.5, -0.2, 0.25, 0.55]) {
      beam(f, [-side * 0.5, h * 0.86, 0.1], [side, h * 1.2, 0], 0.09, '#7a5030', plain);
    }
    round(f, { r, r2: 0.16, h }, color, { lid: false });
    // Takes two shares of the tent's height. Heights turn negative because y grows downwards in
    // SVG. The control point of each edge lies 0.3 of the half width lower, so the band sags in
    // the middle and seems to run round the cone.
    const band = (low: number, high: number, fill: Color): string => {
      // Half the cone's width at a share of its height, along the same slope as the solid: r at
      // the ground, 0.16 at the tip. With r 2.4, a share of 0.55 gives 1.168.
      const half = (up: number): number => r - (r - 0.16) * up;
      return `<path d="M${-half(low)} ${-low * h}Q0 ${-low * h + 0.3 * half(low)} ${half(low)} ${-low * h}L${half(high)} ${-high * h}Q0 ${-high * h + 0.3 * half(high)} ${-half(high)} ${-high * h}Z" fill="${fill}" opacity=".8"/>`;
    };
    const red = stage.shade(paint, [-0.3, 0.3, -0.9], z);
    // Nine points with u from -1 to 1, alternating between 0.27 and 0.36 of the height, both ends
    // on the lower row. The term with 1 - u * u lowers the middle to follow the bands: the fifth
    // point, u 0, comes to -1.188 + 0.346, or -0.84.
    const zigzag = Array.from({ length: 9 }, (_, at) => {
      const u = -1 + at / 4;
      return `${(u * r * 0.72).toFixed(2)} ${(-h * (at % 2 ? 0.36 : 0.27) + 0.2 * (1 - u * u) * r * 0.72).toFixed(2)}`;
    }).join('L');
    f.draw(
      [0, 0, -0.1],
      `${band(0.06, 0.13, red)}${band(0.55, 0.62, red)}<path d="M${zigzag}" stroke="${red}" stroke-width=".13" fill="none"/>`,
    );
    f.draw(
      [-0.3, 0, -r * 0.6],
      '<path d="M-.42 .14Q-.2 -1.1 .1 -1.75Q.36 -.9 .5 .16Z" fill="#ffb040"/><path d="M-.2 .14Q-.06 -.7 .1 -1.2Q.24 -.6 .3 .15Z" fill="#fff0b0"/><path d="M.1 -1.75Q.62 -1.2 .9 .1L.5 .16Q.36 -.9 .1 -1.75Z" fill="#8a5430"/>',
    );
    // The radius is wanted in units of the picture, so the 1.6 is multiplied by the frame's scale.
    f.halo([-0.3, 0.7, -r], 1.6 * f.scale, '#ff9a3a', 0.7);
  });

/** A hide laced into a frame of poles to dry. */
export const hideFrame = (x: number, z: number, { color = '#c88a54', s = 1, turn = 0 } = {}): Part =>
  at(x, z, { turn }, (f, stage) => {
    for (const side of [-0.95, 0.95]) beam(f, [side * s, 0, 0], [side * s, 2.2 * s, 0.1], 0.09, '#7a5030');
    for (const up of [0.35, 2.05]) beam(f, [-1.1 * s, up * s, 0], [1.1 * s, up * s, 0], 0.08, '#7a5030');
    const skin = stage.litFill(color, z, 1.1);
    // Laces and skin are drawn at size 1 and scaled by s. The laces start at x .95, where the
    // posts stand, so both numbers have to change together.
    f.draw(
      [0, 0, 0],
      `<path d="M-.95 -2.05L-.6 -1.84M.95 -2.05L.6 -1.84M-.95 -.4L-.56 -.56M.95 -.4L.56 -.56M-.95 -1.2H-.54M.95 -1.2H.54" stroke="#f0e0c0" stroke-width=".035"/>` +
        `<path d="M-.2 -2L0 -1.88L.2 -2L.34 -1.8L.66 -1.9L.5 -1.5Q.6 -1.2 .5 -.86L.7 -.5L.36 -.6L0 -.5L-.36 -.6L-.7 -.5L-.5 -.86Q-.6 -1.2 -.5 -1.5L-.66 -1.9L-.34 -1.8Z" fill="${skin}"/>` +
        `<path d="M0 -1.7V-.7" stroke="${mix(color, '#5a2a14', 0.5)}" stroke-width=".14" opacity=".5"/>`,
      { s },
    );
  });

/** A long canoe with raised ends. */
export const canoe =
  (x: number, z: number, { s = 1, color = '#b8683c' } = {}): Part =>
  (stage) => {
    // Colours come from the stage, so the drawing can only be built once there is one; the part
    // that afloat returns is then called at once with the same stage.
    const edge = stage.shade('#f0c888', [-0.7, 0.5, -0.4], z);
    // Hull and bright edge repeat the same upper curve, M-3 -.95 to 3 -.95; change one and the
    // edge leaves the hull.
    const svg = `<path d="M-3 -.95Q-2.2 -.4 0 -.4T3 -.95Q2.9 .16 2 .2H-2Q-2.9 .16 -3 -.95Z" fill="${stage.shade(color, [-0.3, 0.1, -0.9], z)}"/><path d="M-3 -.95Q-2.2 -.4 0 -.4T3 -.95" stroke="${edge}" stroke-width=".1" fill="none"/><path d="M-2.6 -.34L-2.3 -.1L-2 -.3L-1.7 -.06M1.7 -.06L2 -.3L2.3 -.1L2.6 -.34" stroke="#fff0d0" stroke-width=".07" fill="none"/>`;
    afloat(x, z, svg, { s })(stage);
  };

/** A fish on its side, 0.7 m long, its middle at 0 0. */
export const fish = (color: Color = '#8ab0c0'): string =>
  `<path d="M-.35 0Q-.1 -.2 .2 -.03L.36 -.14V.14L.2 .03Q-.1 .2 -.35 0Z" fill="${color}"/><path d="M-.3 .02Q-.05 .14 .2 .03Q-.05 .04 -.3 .02Z" fill="#f4f8f4"/><circle cx="-.24" cy="-.03" r=".022" fill="#14181c"/>`;
