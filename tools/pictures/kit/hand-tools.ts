// Whole tools with their handles: flat, in metres, upright on 0 0, their working end on top, 1.3 m high.
import { type Color, mix } from '../stage/color';

const WOOD = '#b8743c';
const handle = (d: string, width = 0.085): string =>
  `<path d="${d}" stroke="#4a2818" stroke-width="${width + 0.035}" fill="none" stroke-linecap="round"/><path d="${d}" stroke="${WOOD}" stroke-width="${width}" fill="none" stroke-linecap="round"/>`;

/** Its outline is darker than the metal: it has to be told from a wall at the size of a stamp. */
const metal = (color: Color, d: string, edge = ''): string =>
  `<path d="${d}" fill="${color}" stroke="${mix(color, '#10141c', 0.65)}" stroke-width=".03" stroke-linejoin="round"/>` +
  (edge && `<path d="${edge}" stroke="${mix(color, '#ffffff', 0.75)}" stroke-width=".05" fill="none"/>`);

const SAW_TEETH = Array.from(
  { length: 9 },
  (_, tooth) => `L${(0.19 - tooth * 0.01).toFixed(2)} ${(-0.42 - tooth * 0.1).toFixed(2)}l-.07 -.04`,
).join('');

/** What smiths make, by the colour of the metal. */
export const HAND_TOOL = {
  hammer: (color: Color) =>
    handle('M0 -.04V-1.1') + metal(color, 'M-.3 -1.32H.16L.34 -1.22V-1.12L.16 -1H-.3Z', 'M-.28 -1.28H.14'),
  axe: (color: Color) =>
    handle('M0 -.04Q.05 -.6 -.02 -1.28') +
    metal(color, 'M-.12 -1.24H.08L.42 -1.38Q.56 -1.08 .42 -.78L.08 -.94H-.12Z', 'M.43 -1.33Q.54 -1.08 .43 -.83'),
  pick: (color: Color) =>
    handle('M0 -.04V-1.3') + metal(color, 'M-.56 -.86Q-.34 -1.3 0 -1.32T.56 -.86Q.3 -1.12 0 -1.12T-.56 -.86Z'),
  spade: (color: Color) =>
    handle('M0 -.06V-.86M-.12 -.06H.12') +
    metal(color, 'M-.24 -.8H.24V-1.12Q.2 -1.32 0 -1.42Q-.2 -1.32 -.24 -1.12Z', 'M-.17 -.86V-1.12'),
  sickle: (color: Color) =>
    handle('M.06 -.04L.02 -.46', 0.11) +
    metal(color, 'M-.03 -.46Q-.5 -.72 -.4 -1.06Q-.24 -1.4 .42 -1.3Q-.02 -1.22 -.14 -.98Q-.2 -.72 .08 -.5Z'),
  saw: (color: Color) =>
    metal(color, `M-.12 -.3H.2${SAW_TEETH}L.08 -1.36H-.06Z`, 'M-.06 -.4L-.02 -1.3') +
    `<path d="M-.18 -.36Q-.24 -.02 .04 -.02T.24 -.36Z" fill="${WOOD}" stroke="#4a2818" stroke-width=".03"/><path d="M-.04 -.24Q-.04 -.12 .04 -.12T.12 -.24Z" fill="#3a2014"/>`,
  /** For a blacksmith's hot iron. */
  tongs: (color: Color) =>
    metal(color, 'M-.2 -.02L-.12 0L.1 -.84L.2 -1.06L.04 -1.36L0 -1.3L.1 -1.06L0 -.86Z') +
    metal(color, 'M.2 -.02L.12 0L-.1 -.84L-.2 -1.06L-.04 -1.36L0 -1.3L-.1 -1.06L0 -.86Z'),
  spanner: (color: Color) =>
    metal(
      color,
      'M-.07 -.24Q-.2 -.18 -.16 -.04Q-.06 .04 0 .02T.16 -.04Q.2 -.18 .07 -.24V-.98Q.26 -1.08 .22 -1.34L.1 -1.4V-1.2H-.1V-1.4L-.22 -1.34Q-.26 -1.08 -.07 -.98Z',
      'M-.03 -.3V-.94',
    ),
} as const satisfies Record<string, (color: Color) => string>;
