// What makes and keeps strong drink.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { flame } from './fire';

/** A copper still as high as a house: its neck bends over like a swan's and runs down to the right into a tub of cold water. */
export const potStill = (x: number, z: number, { s = 1, copper = '#f08a48' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // Picture units for one unit of the drawing. The fire hole is put straight on the stage, so it
    // has to be scaled by hand, unlike what goes through `f.draw`.
    const size = f.scale * s;
    round(f, { r: 1.5 * s, h: 0.8 * s }, '#8a5a48', { bands: 2 });
    const [left, foot] = f.see([0, 0.1 * s, -1.4 * s]);
    // Straight sides 0.34 high under a half ellipse 0.32 high, 0.8 wide in all.
    const mouth = `M${px(left - size * 0.4)} ${px(foot)}v${px(-size * 0.34)}a${px(size * 0.4)} ${px(size * 0.32)} 0 0 1 ${px(size * 0.8)} 0v${px(size * 0.34)}Z`;
    stage.put(`<path d="${mouth}" fill="#ffb040" stroke="#3a1a12" stroke-width="3"/>`);
    flame(stage, [left, foot - 1], size * 0.36);
    f.halo([0, 0.4 * s, -1.4 * s], size * 2.4, '#ff8a30', 0.8);
    // Runs from -1.6 to 1.6 in the units of the drawing below, about the width of the pot's belly,
    // so the light falls across pot and neck as one piece of metal.
    const metal = stage.gradient(
      [
        [0, stage.shade(mix(copper, '#ffe0b0', 0.5), [-0.9, 0.3, -0.3], z, 1.1)],
        [0.3, stage.shade(copper, [-0.7, 0.2, -0.6], z, 1.15)],
        [0.62, stage.shade(copper, [0, 0, -1], z)],
        [1, stage.shade(mix(copper, '#5a1a10', 0.5), [0.8, 0, -0.5], z)],
      ],
      -1.6,
      0,
      1.6,
      0,
    );
    const shine = stage.shade('#fff0d0', [-0.8, 0.4, -0.4], z, 1.1);
    const seam = stage.shade('#8a3a1c', [0, 0, -1], z);
    // The arm is drawn first: the neck grows out of it.
    const arm = 'M.1 -5.3Q.5 -5.9 1.2 -5.5L4.3 -3.6';
    // The pot's foot is at -.8, the top of the brick base. The arm ends at 4.3, -3.6, which is the
    // height of the tub's rim, so the numbers here and in `drawWormTub` have to change together.
    f.draw(
      [0, 0, 0],
      `<path d="${arm}" stroke="${stage.shade(copper, [0, -0.2, -0.9], z, 0.95)}" stroke-width=".52" fill="none"/><path d="${arm}" stroke="${shine}" stroke-width=".1" fill="none" transform="translate(-.06 -.14)" opacity=".8"/>` +
        `<path d="M-1.5 -.8Q-1.75 -2.5 -.75 -3Q-.42 -3.3 -.36 -4.9Q-.3 -5.7 .3 -5.72Q.62 -5.6 .56 -4.9Q.5 -3.3 .8 -3Q1.75 -2.5 1.5 -.8Z" fill="${metal}"/>` +
        `<path d="M-1.58 -1.6Q0 -1.3 1.58 -1.6M-.72 -3.02Q0 -2.84 .76 -3.02M-.38 -4.6Q.1 -4.48 .55 -4.6" stroke="${seam}" stroke-width=".07" fill="none"/>` +
        `<path d="M-1.3 -1.3Q-1.4 -2.3 -.7 -2.8M-.24 -3.4L-.2 -4.9" stroke="${shine}" stroke-width=".13" fill="none" stroke-linecap="round"/>` +
        '<circle cy="-2.1" r=".36" fill="#8a3a1c"/><circle cy="-2.1" r=".27" fill="#ffd070"/>',
      { s },
    );
    // Comes last so that the tub is painted over what it shares with the end of the arm.
    drawWormTub(f, s, copper);
  });

/** The pipe winds down through cold water, and what drips out at its foot is worth more than silver. */
function drawWormTub(f: Frame, s: number, copper: Color): void {
  const { stage, z } = f;
  // Shared by the wall and its hoops. The tub widens upwards from 1.15 to 1.25, and its centre at
  // 4.6 is repeated by hand in the calls below.
  const tub = { x: 4.6 * s, r: 1.15 * s, r2: 1.25 * s };
  round(f, { ...tub, y: 0.5 * s, h: 3.1 * s }, '#6fb0c0', { shadow: true });
  // Six turns, 0.44 apart, from -3.2 down to -1. Each sags in the middle and ends 0.1 lower than
  // it began, which reads as a spiral.
  const coils = Array.from({ length: 6 }, (_, turn) => {
    const y = -3.2 + turn * 0.44;
    return `M-.85 ${y}Q0 ${y + 0.34} .85 ${y + 0.1}`;
  }).join('');
  // Painted after the wall, so the pipe shows as if through the water. The second, thin stroke is
  // the same path moved up by .05 as its highlight.
  f.draw(
    [4.6 * s, 0, 0],
    `<path d="${coils}" stroke="${stage.shade(copper, [-0.4, 0.3, -0.9], z, 1.2)}" stroke-width=".2" fill="none" stroke-linecap="round"/><path d="${coils}" stroke="#ffe8c0" stroke-width=".05" fill="none" transform="translate(0 -.05)"/>`,
    { s },
  );
  // The radii come after the spread and so replace the tub's own: 1.3 stands out from the wall
  // even at its widest. The upper hoop ends at 3.54, just under the rim at 3.6.
  for (const y of [0.5, 3.3]) round(f, { ...tub, r: 1.3 * s, r2: 1.3 * s, y: y * s, h: 0.24 * s }, '#8a5430', plain);
  for (const side of [-0.85, 0, 0.85])
    beam(f, [(4.6 + side) * s, 0.5 * s, 0], [(4.6 + side) * s, 3.4 * s, 0], 0.1 * s, '#8a5430', plain);
  // As high as the bottom of the tub, 0.5, so the tub rests on them.
  for (const side of [-0.8, 0.8]) box(f, { x: (4.6 + side) * s, w: 0.3 * s, d: 1.6 * s, h: 0.5 * s }, '#7a4a2c', plain);
  // The outlet sits low on the right and towards the viewer, just beyond the tub's wall, with the
  // falling drink as a pale line under it.
  f.draw(
    [5.9 * s, 0.85 * s, -1 * s],
    '<path d="M-.3 -.1H.3V.06" stroke="#d87a3c" stroke-width=".13" fill="none"/><path d="M.3 .1V.5" stroke="#ffe8a0" stroke-width=".07"/>',
    { s },
  );
}

/** A bottle of golden spirit, its foot at 0 0, 0.6 m high. */
export const bottle = (color: Color = '#f0a030'): string =>
  `<path d="M-.13 0V-.32Q-.13 -.4 -.05 -.44V-.6H.05V-.44Q.13 -.4 .13 -.32V0Z" fill="${color}"/><path d="M-.055 -.66H.055V-.58H-.055Z" fill="#5a2a1c"/><path d="M-.12 -.26H.12V-.08H-.12Z" fill="#fff4dc"/><path d="M-.09 -.04V-.34" stroke="#ffffff" stroke-width=".03" opacity=".7"/>`;

/** A great cask on its side, the end towards us, in its cradle; its foot is at 0 0, 2 m high. */
export const tun = (wood: Color = '#b8743c'): string => {
  const dark = mix(wood, '#2a140c', 0.55);
  // Seven upright lines from -0.75 to 0.75, each cut to the length of a circle's chord. The
  // circle's radius is the root of 0.78, about 0.88, so the lines stop just inside the wooden end
  // of .9: the middle one reaches 0.88 up and down, the outer ones 0.47. A line at 1 would take
  // the root of a negative number, so more staves need a smaller step.
  const staves = Array.from({ length: 7 }, (_, at) => {
    const x = (at - 3) * 0.25;
    const tall = Math.sqrt(0.78 - x * x);
    return `M${x.toFixed(2)} ${(-1.05 - tall).toFixed(2)}V${(-1.05 + tall).toFixed(2)}`;
  }).join('');
  // The cradle comes first and the cask hides its middle, leaving the two wedges at the sides. The
  // iron hoop follows the staves and covers the seam between the end and the dark rim.
  return (
    `<path d="M-.9 0L-.6 -.34H.6L.9 0Z" fill="${dark}"/><circle cy="-1.05" r="1.02" fill="${dark}"/><circle cy="-1.05" r=".9" fill="${wood}"/>` +
    `<path d="${staves}" stroke="${dark}" stroke-width=".04" opacity=".8"/><circle cy="-1.05" r=".96" fill="none" stroke="#6a6a78" stroke-width=".09"/>` +
    `<path d="M-.7 -1.2H.7V-.94H-.7Z" fill="${mix(wood, '#ffe0a0', 0.3)}" stroke="${dark}" stroke-width=".04"/><path d="M-.06 -.5H.06V-.26H-.06ZM-.16 -.54H.16V-.46H-.16Z" fill="#ffd060"/>`
  );
};
