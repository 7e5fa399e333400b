// Stone that is split, hafted, hoisted and carved.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { hull, type Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { wheel } from './goods';

/** A stone axe as long as a man's leg, standing on its haft at 0 0: for `prop`, a rack or a hand. */
export const stoneAxe = (color: Color = '#a8aab0'): string =>
  '<path d="M0 0Q.05 -.7 -.02 -1.5" stroke="#9a6438" stroke-width=".1" fill="none" stroke-linecap="round"/>' +
  `<path d="M-.36 -1.42Q-.2 -1.58 .2 -1.52L.56 -1.6Q.66 -1.3 .5 -1.02L.16 -1.16Q-.2 -1.14 -.36 -1.28Z" fill="${color}"/>` +
  `<path d="M.2 -1.52L.56 -1.6Q.66 -1.3 .5 -1.02L.3 -1.24Z" fill="${mix(color, '#ffffff', 0.4)}"/>` +
  '<path d="M-.1 -1.56L.1 -1.08M.1 -1.56L-.1 -1.08M-.1 -1.02H.1" stroke="#e0b070" stroke-width=".055" stroke-linecap="round"/>';

/** A blade of flint, its point up, with the scars of the blows. */
export const flint = (color: Color = '#8a8f9c'): string =>
  `<path d="M-.16 0L-.2 -.34L0 -.86L.2 -.36L.14 0Z" fill="${color}"/><path d="M-.16 0L-.2 -.34L0 -.86L-.02 -.3Z" fill="${mix(color, '#ffffff', 0.42)}"/>` +
  `<path d="M.2 -.36L.04 -.28L.14 0" stroke="${mix(color, '#101018', 0.4)}" stroke-width=".03" fill="none"/>`;

interface ShearLegs {
  h?: number;
  /** How high the block hangs. */
  up?: number;
  stone?: Color;
}

/** Two great poles tied at their top, a block on the rope, and the drum with its wheel on which the rope is wound. */
export const shearLegs = (x: number, z: number, { h = 8, up = 3, stone = '#c4c8d0' }: ShearLegs = {}): Part =>
  at(x, z, {}, (f) => {
    const wood = '#a06a3c';
    const top: Point = [0, h, 0];
    const drum: Point = [h * 0.62, 1.1, 0];
    beam(f, [-h * 0.34, 0, 1.4], top, 0.34, wood);
    beam(f, top, [drum[0], drum[1], 0], 0.08, '#3a2a20');
    beam(f, [h * 0.3, 0, 1.4], top, 0.34, wood);
    beam(f, [-0.3, h - 0.3, 0], [0.3, h - 0.7, 0], 0.3, '#e0b880', plain);
    beam(f, top, [0, up + 2.1, 0], 0.1, '#3a2a20', plain);
    for (const side of [-0.7, 0.7]) beam(f, [0, up + 2.1, 0], [side, up + 1.3, -0.3], 0.07, '#3a2a20', plain);
    box(f, { y: up, w: 2, d: 1.5, h: 1.3 }, stone, { texture: 'stone', top: mix(stone, '#ffffff', 0.5) });
    for (const side of [-0.6, 0.6]) {
      beam(f, [drum[0] + side, 0, 0.5], [drum[0], drum[1], 0.5], 0.2, wood);
      beam(f, [drum[0] + side, 0, -0.5], [drum[0], drum[1], -0.5], 0.2, wood);
    }
    wheel(f, [drum[0], drum[1], -0.6], 1, '#b87c48');
  });

/** A drawing and its mirror image. */
const both = (half: string): string => `${half}<g transform="scale(-1 1)">${half}</g>`;

/** A lion of stone that sits on its plinth and looks at us, 2.7 m high: for `prop`. */
export const stoneLion = (color: Color = '#d0d4da'): string => {
  const [dark, mane, light] = [mix(color, '#20242c', 0.6), mix(color, '#6a5844', 0.42), mix(color, '#ffffff', 0.35)];
  const line = (d: string, width: number): string =>
    `<path d="${d}" stroke="${dark}" stroke-width="${width}" fill="none"/>`;
  const locks = Array.from(
    { length: 15 },
    (_, at) => `<path transform="translate(0 -1.86) rotate(${at * 24})" d="M-.2 -.5L0 -.86L.2 -.5Z"/>`,
  );
  return [
    `<path d="M-1.1 0H1.1V-.34H-1.1Z" fill="${mix(color, '#8a8478', 0.4)}"/>`,
    // Tail, then haunches and forelegs.
    `<path d="M.8 -.42Q1.3 -.5 1.16 -1" stroke="${color}" stroke-width=".12" fill="none" stroke-linecap="round"/><circle cx="1.16" cy="-1.08" r=".15" fill="${mane}"/>`,
    both(`<path d="M.34 -.34Q.3 -.9 .56 -.92Q.92 -.86 .86 -.34Z" fill="${mix(color, '#8a8478', 0.25)}"/>`),
    `<g fill="${mane}">${locks.join('')}<circle cy="-1.86" r=".6"/></g>`,
    both(
      `<path d="M0 -.34V-1.3H.42L.4 -.5L.5 -.42V-.34Z" fill="${color}"/>${line('M.04 -.34V-1M.2 -.34V-.44M.34 -.34V-.44', 0.04)}`,
    ),
    // Ears, face, eyes, nose and mouth.
    both(
      `<path d="M.26 -2.3Q.36 -2.5 .48 -2.38Q.52 -2.24 .38 -2.12Z" fill="${color}" stroke="${dark}" stroke-width=".03"/>`,
    ),
    `<path d="M-.36 -2.04Q-.34 -2.3 0 -2.32T.36 -2.04L.26 -1.6Q.2 -1.38 0 -1.38T-.26 -1.6Z" fill="${light}"/>`,
    both(
      `<ellipse cx=".17" cy="-1.96" rx=".065" ry=".05" fill="#1c1a20"/>${line('M.08 -2.08L.28 -2.04', 0.05)}${line('M0 -1.62Q.06 -1.5 .2 -1.54', 0.04)}`,
    ),
    `<path d="M-.1 -1.8H.1L0 -1.68ZM-.02 -1.7H.02V-1.6H-.02Z" fill="${dark}"/>`,
  ].join('');
};

/** Points of a wheel whose axle lies at these degrees to our view: 0 shows its whole face. */
const wheelRim = (hub: Point, r: number, turn: number, shift: number): Point[] => {
  const angle = (turn * Math.PI) / 180;
  return Array.from({ length: 28 }, (_, at): Point => {
    const round = (at / 28) * 2 * Math.PI;
    const across = Math.cos(round) * r;
    return [
      hub[0] + across * Math.cos(angle) - shift * Math.sin(angle),
      hub[1] + Math.sin(round) * r,
      hub[2] + across * Math.sin(angle) + shift * Math.cos(angle),
    ];
  });
};

/** Two great stones that roll round in a pan and grind what lies there; the beam for the ox runs to the right. */
export const edgeMill = (x: number, z: number, { r = 1.5, color = '#b8b4b0', powder = '#2a2830' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const [pan, wood] = [r * 1.9, '#8a5430'];
    const turn = 34;
    round(f, { r: pan, h: 0.55 }, '#94887c', { bands: 1 });
    round(f, { y: 0.4, r: pan * 0.9, h: 0.16 }, powder, plain);
    const angle = (turn * Math.PI) / 180;
    const stone = (side: number): void => {
      const hub: Point = [-Math.sin(angle) * side * r * 0.95, 0.55 + r, Math.cos(angle) * side * r * 0.95];
      const half = r * 0.24;
      const outer = wheelRim(hub, r, turn, -half);
      stage.cast(
        [
          hub,
          [hub[0] - r, 0.5, hub[2]] as const,
          [hub[0] + r, 0.5, hub[2]] as const,
          [hub[0], hub[1] + r, hub[2]] as const,
        ].map(f.at),
      );
      const seen = hull([...wheelRim(hub, r, turn, half), ...outer].map(f.see));
      stage.put(
        `<path d="M${seen.map((place) => place.map(px).join(' ')).join('L')}Z" fill="${stage.shade(color, [-0.7, 0.4, -0.5], z, 0.95)}"/>`,
      );
      stage.put(
        `<path d="${f.outline(outer)}" fill="${stage.shade(color, [0.2, 0.1, -0.95], z, 1.1)}" stroke="${stage.hue.dark}" stroke-width="1" stroke-opacity=".35"/>`,
      );
      stage.put(
        `<path d="${f.outline(wheelRim(hub, r * 0.16, turn, -half * 1.1))}" fill="${stage.shade(wood, [0, 0, -1], z)}"/>`,
      );
    };
    stone(1);
    beam(f, [0, 0.5, 0], [0, r * 3.1, 0], 0.36, wood);
    beam(f, [0, 0.55 + r, 0], [r * 3.6, 1.15, -0.6], 0.2, '#a8703e');
    stone(-1);
  });
