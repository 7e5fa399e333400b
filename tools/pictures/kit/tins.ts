// Food that keeps for years.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { box } from '../stage/solids';
import type { Part } from '../stage/stage';

/** A tin with its label, standing at 0 0, 0.5 m high. */
const tin = (color: Color = '#d8382c'): string =>
  `<path d="M-.2 -.5V0Q0 .06 .2 0V-.5Z" fill="#c8d0d8"/><path d="M-.2 -.42V-.07Q0 -.01 .2 -.07V-.42Q0 -.36 -.2 -.42Z" fill="${color}"/><path d="M.08 -.38V-.03Q.16 -.04 .2 -.07V-.42Z" fill="#2a1018" opacity=".3"/>` +
  `<ellipse cy="-.5" rx=".2" ry=".055" fill="#f4f8fc"/><ellipse cy="-.5" rx=".14" ry=".035" fill="#a8b4c0"/><ellipse cx="-.02" cy="-.2" rx=".12" ry=".085" fill="#fff4dc"/><path d="M-.1 -.2Q-.03 -.26 .04 -.2L.08 -.23V-.17L.04 -.2Q-.03 -.14 -.1 -.2Z" fill="#2f6a9a"/><path d="M-.19 -.48V-.03" stroke="#ffffff" stroke-width=".03" opacity=".7"/>`;

/** Tins stacked to a pyramid, as in a shop window. */
export const tinPyramid = (
  x: number,
  z: number,
  { n = 6, s = 1, colors = ['#d8382c', '#e8a030'] as readonly Color[] } = {},
): Part =>
  at(x, z, {}, (f) => {
    // A tin is 0.4 m wide and 0.5 m high, so these steps leave a narrow gap between neighbours and
    // between rows.
    const [w, h] = [0.43 * s, 0.52 * s];
    for (let row = 0; row < n; row++) {
      for (let one = 0; one < n - row; one++) {
        // Taking half the row's width off centres it: with n 6 the lowest row runs from -2.5 to
        // 2.5 steps and the next from -2 to 2, so each tin stands over a gap. Higher rows come 1
        // cm nearer.
        f.draw([(one - (n - row - 1) / 2) * w, row * h, -0.01 * row], tin(colors[row % colors.length]), { s });
      }
    }
    f.stage.cast([f.at([(-n / 2) * w, 0, 0]), f.at([(n / 2) * w, 0, 0]), f.at([0, n * h, 0]), f.at([0, 0, 0.6])]);
  });

/** A belt on legs that carries tins from left to right. */
export const tinBelt = (
  x: number,
  z: number,
  { w = 9, s = 1, y = 0.95, color = '#d8382c' as Color, gap = 0.62 } = {},
): Part =>
  at(x, z, {}, (f) => {
    for (let leg = 0; leg <= Math.round(w / 2.4); leg++) {
      // For w 9 the count rounds to 4, giving five legs from -4.3 to 4.3. A belt shorter than 1.2
      // m would round to 0 and divide by it.
      const place = -w / 2 + 0.2 + ((w - 0.4) * leg) / Math.round(w / 2.4);
      box(f, { x: place, w: 0.14, d: 0.6, h: y - 0.1 }, '#4a5560');
    }
    box(f, { y: y - 0.16, w, d: 0.8, h: 0.16 }, '#3a4048', { top: mix('#3a4048', '#a8b0b8', 0.3) });
    // For w 9 and gap 0.62 this puts down 14 tins, from about -4 to 4.06, clear of both ends.
    for (let one = 0; one < w / (gap * s) - 1; one++) f.draw([-w / 2 + (one + 0.8) * gap * s, y, 0], tin(color), { s });
  });
