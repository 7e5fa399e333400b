// Stone that is split, hafted, hoisted and carved.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { hull, type Point } from '../stage/geometry';
import { beam, box, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { wheel } from './goods';

const plain = { shadow: false };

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

export interface ShearLegs {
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
    beam(f, [-0.3, h - 0.3, 0], [0.3, h - 0.7, 0], 0.3, '#e0b880', { shadow: false });
    beam(f, top, [0, up + 2.1, 0], 0.1, '#3a2a20', { shadow: false });
    for (const side of [-0.7, 0.7])
      beam(f, [0, up + 2.1, 0], [side, up + 1.3, -0.3], 0.07, '#3a2a20', { shadow: false });
    box(f, { y: up, w: 2, d: 1.5, h: 1.3 }, stone, { texture: 'stone', top: mix(stone, '#ffffff', 0.5) });
    for (const side of [-0.6, 0.6]) {
      beam(f, [drum[0] + side, 0, 0.5], [drum[0], drum[1], 0.5], 0.2, wood);
      beam(f, [drum[0] + side, 0, -0.5], [drum[0], drum[1], -0.5], 0.2, wood);
    }
    wheel(f, [drum[0], drum[1], -0.6], 1, '#b87c48');
  });

/** A guardian lion on its plinth, looking right, 2.3 m high: for `prop`. `rough` leaves its hind part in the block. */
export const stoneLion = (color: Color = '#d0d4da'): string => {
  const dark = mix(color, '#20242c', 0.55);
  const curls = [
    [-0.2, -2.16],
    [-0.34, -1.94],
    [-0.34, -1.7],
    [-0.22, -1.5],
    [0, -1.38],
    [-0.02, -2.3],
    [0.2, -2.34],
  ].map(
    ([cx, cy]) =>
      `<circle cx="${cx}" cy="${cy}" r=".16"/><path d="M${px(cx! - 0.06)} ${cy}a.06 .06 0 1 1 .07 .06" stroke="${dark}" stroke-width=".035" fill="none"/>`,
  );
  return (
    `<path d="M-1 0H1V-.34H-1Z" fill="${mix(color, '#8a8478', 0.4)}"/>` +
    `<path d="M-.72 -1.1Q-1.08 -1.3 -.94 -1.62Q-.76 -1.74 -.66 -1.5" stroke="${color}" stroke-width=".15" fill="none" stroke-linecap="round"/>` +
    `<path d="M-.86 -.34Q-1 -.9 -.62 -1.16Q-.44 -1.6 -.1 -1.8L.44 -1.6Q.6 -1.2 .52 -.8L.56 -.5L.74 -.46V-.34H.18L.2 -.86Q0 -.7 -.06 -.46L.12 -.42V-.34Z" fill="${color}"/>` +
    `<path d="M-.5 -.36Q-.7 -.84 -.3 -.94Q-.02 -.92 -.06 -.46" stroke="${dark}" stroke-width=".045" fill="none"/>` +
    `<g fill="${color}">${curls.join('')}</g>` +
    `<path d="M-.14 -2.1Q0 -2.3 .3 -2.24L.42 -2.02L.74 -1.98L.76 -1.82L.46 -1.78L.52 -1.7L.72 -1.68L.66 -1.54L.3 -1.5Q-.06 -1.5 -.14 -1.78Z" fill="${mix(color, '#ffffff', 0.2)}"/>` +
    `<path d="M.46 -1.78L.72 -1.8L.7 -1.68L.5 -1.7Z" fill="#5a2420"/><circle cx=".3" cy="-2.02" r=".06" fill="#1c1a20"/><path d="M.18 -2.16L.42 -2.14" stroke="${dark}" stroke-width=".05"/>`
  );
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
