// Machines that work on their own.
import type { Color } from '../stage/color';
import { at } from '../stage/frame';
import { box } from '../stage/solids';
import { cm, type Part } from '../stage/stage';

/** A robot on tracks with one shining eye; it looks right, 2.6 m high. Its pick is raised by these degrees. */
export const minerRobot = (x: number, z: number, { s = 1, raised = 0 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // Body and steel are lit for depth z, while the dark is a plain hex and stays the same at any
    // depth.
    const [body, steel, dark] = [stage.litFill('#f0b428', z, 1.15), stage.litFill('#a8b4c4', z, 1.1), '#2a303c'];
    const rollers = [-0.5, -0.17, 0.17, 0.5].map((at) => `<circle cx="${at}" cy="-.24" r=".13"/>`);
    // The size has to be multiplied in by hand here, whereas the drawing below takes it as an
    // option. The outline runs from the full width of the tracks, 0.8 either side, to 0.5 near the
    // top of the head.
    stage.cast([
      f.at([-0.8 * s, 0, 0]),
      f.at([0.8 * s, 0, 0]),
      f.at([0.5 * s, 2.3 * s, 0]),
      f.at([-0.5 * s, 2.3 * s, 0]),
    ]);
    // Up is negative in these paths, and later shapes cover earlier ones. The arm turns about the
    // shoulder at (.3, -1.36). SVG turns clockwise for positive angles, so the minus sign makes a
    // larger angle lift the pick. The last disc hides the joint.
    f.draw(
      [0, 0, 0],
      `<path d="M-.56 -.48H.56Q.8 -.46 .8 -.24T.56 0H-.56Q-.8 -.02 -.8 -.24T-.56 -.48Z" fill="${dark}"/><g fill="#8a96a8">${rollers.join('')}</g>` +
        `<path d="M-.2 -.46H.2V-.7H-.2Z" fill="${steel}"/><path d="M-.6 -.66H.6V-1.5Q.6 -1.64 .46 -1.64H-.46Q-.6 -1.64 -.6 -1.5Z" fill="${body}"/><path d="M-.42 -.96H.1M-.42 -.82H.1" stroke="#735619" stroke-width=".06"/>` +
        `<path d="M-.1 -1.62H.1V-1.76H-.1Z" fill="${steel}"/><path d="M-.46 -1.76H.46Q.56 -1.76 .56 -1.9V-2.2Q.56 -2.34 .42 -2.34H-.42Q-.56 -2.34 -.56 -2.2V-1.9Q-.56 -1.76 -.46 -1.76Z" fill="${steel}"/>` +
        `<path d="M-.3 -2.34V-2.62" stroke="${dark}" stroke-width=".05"/><circle cx="-.3" cy="-2.66" r=".08" fill="#ff5a3a"/><circle cx=".2" cy="-2.05" r=".22" fill="${dark}"/><circle cx=".22" cy="-2.05" r=".15" fill="#6af4ff"/>` +
        `<g transform="translate(.3 -1.36) rotate(${-raised})"><path d="M0 0L.7 .1" stroke="${dark}" stroke-width=".2" stroke-linecap="round"/><path d="M.5 .34L1.1 -.62" stroke="#8a5a34" stroke-width=".09" stroke-linecap="round"/><path d="M.62 -.86Q1.24 -.8 1.5 -.2" stroke="#dfe8f4" stroke-width=".13" fill="none" stroke-linecap="round"/><circle cx=".7" cy=".1" r=".14" fill="#8a96a8"/></g><circle cx=".3" cy="-1.36" r=".15" fill="${dark}"/>`,
      { s },
    );
    // Sits on the bright eye at (.22, -2.05) of the drawing, with the height's sign turned round.
    // Move both together.
    f.halo([0.22 * s, 2.05 * s, 0], f.scale * s * 0.9, '#6af4ff', 0.7);
  });

/** A little wagon that finds its way alone, full to the brim. */
export const robotCart = (x: number, z: number, colors: readonly Color[]): Part =>
  at(x, z, {}, (f, stage) => {
    // Six lumps to a row, each row 0.2 higher and narrower: the outermost lie 0.65 from the middle
    // in the first row and 0.47 in the second. The last three fill only the left of the third. An
    // empty colour list would leave no colour to shade.
    const lumps = Array.from({ length: 15 }, (_, at) => {
      const [row, column] = [Math.floor(at / 6), at % 6];
      const [a, b] = [(column - 2.5) * 0.26 * (1 - row * 0.28), -1 - row * 0.2];
      const tone = stage.shade(colors[at % colors.length]!, [-0.5, 0.4, -0.7], z, 1.15);
      return `<path transform="translate(${cm(a)} ${cm(b)})" d="M-.2 .12L-.14 -.14L.06 -.2L.2 -.04L.16 .14Z" fill="${tone}"/><path transform="translate(${cm(a)} ${cm(b)})" d="M-.14 -.14L.06 -.2L-.02 -.02Z" fill="#ffffff" opacity=".3"/>`;
    });
    // The load comes before the box, whose top edge at 0.96 then covers the lower tips of the
    // first row, which reach down to 0.86.
    f.draw([0, 0, 0], lumps.join(''));
    box(f, { y: 0.3, w: 1.7, d: 0.8, h: 0.66 }, '#7c8aa0', { texture: 'panel' });
    f.draw(
      [0, 0, -0.45],
      '<circle cx="-.5" cy="-.26" r=".26" fill="#2a303c"/><circle cx=".5" cy="-.26" r=".26" fill="#2a303c"/><circle cx="-.5" cy="-.26" r=".1" fill="#a8b4c4"/><circle cx=".5" cy="-.26" r=".1" fill="#a8b4c4"/><path d="M-.7 -.8h.24" stroke="#6af4ff" stroke-width=".09"/>',
    );
  });
