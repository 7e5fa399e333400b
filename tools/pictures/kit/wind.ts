// Wings for the wind.
import type { Color } from '../stage/color';
import { at } from '../stage/frame';
import { beam, round } from '../stage/solids';
import type { Part } from '../stage/stage';

/** Outline of a blade of length 1: its root at 0 0, its tip to the right. */
const BLADE = 'M0 -.016H.03Q.1 -.05 .2 -.05Q.5 -.034 1 -.004L1 .002Q.5 .014 .2 .02Q.08 .022 .03 .016H0Z';

/**
 * The tower stands at x, z and `turn` moves only the blades. They are drawn at length 1 and scaled
 * by 0.6 of the height, so a tower of 16 carries blades of 9.6.
 */
export const windTurbine = (
  x: number,
  z: number,
  { h = 16, turn = 0, color = '#f8f4ee' }: { h?: number; turn?: number; color?: Color } = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r: h * 0.03, r2: h * 0.014, h }, color, { lid: false });
    const fill = stage.litFill(color, z);
    // BLADE has its root at 0 0, the point SVG turns about, so all three meet in the hub. A turn
    // of 30 puts them at 30, 150 and 270 degrees.
    const blades = [0, 120, 240].map(
      (angle) => `<path transform="rotate(${turn + angle})" d="${BLADE}" fill="${fill}"/>`,
    );
    f.draw([0, h, -0.3], `${blades.join('')}<circle r=".03" fill="${fill}"/>`, { s: h * 0.6 });
  });

/** A blade that is carried along, its root to the left: white, with red bands near its tip. */
export const rotorBlade = (x: number, z: number, { l = 30, y = 2 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // The shadow is cast as nine triangles that get lower towards the tip, from 0.04 of the length
    // down to a ninth of that. Each is 0.11 of the length wide at steps of 0.111, so they nearly
    // touch. The points are given with x and z added, not relative to the frame.
    for (let at = 0; at < 9; at++) {
      const share = at / 9;
      stage.cast([
        [x + (share - 0.5) * l, y, z],
        [x + (share - 0.39) * l, y, z],
        [x + (share - 0.5) * l, y + l * 0.04 * (1 - share), z],
      ]);
    }
    beam(f, [-l / 2, y + 0.3, 0], [-l / 2 + l * 0.03, y + 0.3, 0], l * 0.032, '#5a6470', {
      shadow: false,
      cap: 'butt',
    });
    const white = stage.gradient(
      [
        [0, stage.shade('#ffffff', [-0.4, 0.8, -0.4], z, 1.15)],
        [0.5, stage.shade('#fbf8f4', [-0.3, 0.1, -0.9], z, 1.1)],
        [1, stage.shade('#d8dce8', [0.2, -0.6, -0.7], z, 0.9)],
      ],
      0,
      0,
      0,
      1,
      'objectBoundingBox',
    );
    // Ids hold for a whole SVG document, so a fixed one would clash with a second blade. The red
    // bands are plain rectangles higher than the blade; the clip trims them to its outline.
    const clip = stage.name();
    stage.definitions.push(`<clipPath id="${clip}"><path d="${BLADE}"/></clipPath>`);
    f.draw(
      [-l / 2, y + 0.4, 0],
      `<path d="${BLADE}" fill="${white}"/><g clip-path="url(#${clip})"><path d="M.74 -.1H.79V.1H.74ZM.86 -.1H.91V.1H.86Z" fill="#e0402c"/></g>`,
      { s: l },
    );
  });
