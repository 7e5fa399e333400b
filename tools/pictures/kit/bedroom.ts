// Where the sick lie and the mighty can't sleep.
import { type Color, mix } from '../stage/color';
import { group } from '../stage/frame';
import type { Part } from '../stage/stage';
import { type FigureLook, figure, prop } from './figure';

interface Bed {
  wood?: Color;
  blanket?: Color;
  /** A pattern on the blanket, or its turned-down edge. */
  trim?: Color;
  s?: number;
  flip?: 1 | -1;
}

/** A bed from its side, its pillow on the right, and somebody who has just sat up in it and looks to the left. */
export const bed = (x: number, z: number, look: Bed, sleeper: FigureLook): Part => {
  const { wood = '#8a5434', blanket = '#a8483c', trim = '#f0dcb0', s = 1, flip = 1 } = look;
  const dark = mix(wood, '#20100c', 0.4);
  const frame =
    `<path d="M1.5 0V-1.62Q1.62 -1.72 1.74 -1.62V0Z" fill="${wood}"/><path d="M-1.5 0V-.92Q-1.42 -1 -1.34 -.92V0Z" fill="${wood}"/>` +
    `<path d="M-1.4 -.5H1.6V-.24H-1.4Z" fill="${dark}"/><path d="M-1.4 -.68H1.52V-.48H-1.4Z" fill="#f0e4cc"/>` +
    '<path d="M.94 -.66Q.86 -1.04 1.2 -1.1Q1.5 -1.12 1.52 -.9V-.66Z" fill="#fffaf0"/>';
  const cover =
    `<path d="M-1.46 -.3Q-1.5 -.86 -1.2 -.92Q-.6 -.86 -.3 -1.04Q0 -1.16 .26 -1.02L.74 -1Q.84 -.6 .8 -.3Z" fill="${blanket}"/>` +
    `<path d="M.26 -1.02L.74 -1Q.84 -.6 .8 -.3H.5Q.56 -.7 .26 -1.02Z" fill="${trim}"/>` +
    `<path d="M-.9 -.86Q-.8 -.6 -.94 -.34M-.3 -1Q-.1 -.7 -.2 -.34M.1 -.9Q.24 -.6 .16 -.34" stroke="#200c10" stroke-width=".03" fill="none" opacity=".4"/>`;
  const style = { s, flip, wide: 3 };
  return group(
    prop(x, z + 0.1, frame, style),
    figure(x + 0.62 * s * flip, z + 0.05, {
      s,
      flip: flip === 1 ? -1 : 1,
      hip: [0, -0.68],
      feet: [
        [0.86, -0.56],
        [0.8, -0.54],
      ],
      hands: [
        [0.36, -1.12],
        [0.3, -1.08],
      ],
      lean: -8,
      shadow: false,
      ...sleeper,
    }),
    prop(x, z, cover, { ...style, shadow: false }),
  );
};
