// The parts of an ironworks.
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, dome, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { sheen } from './smithy';
import { pour, sparks } from './works';

const IRON = '#8a8c96';
const DARK = '#62646e';
const RIM = '#c0a890';

/** A blast furnace, 26 m high, with the slanting lift for ore on its right and white iron running out to the left. */
export const blastFurnace = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // The lift: a girder of zigzags on two legs.
    beam(f, [31, 0.5, 5], [2.5, 24.6, 1], 1.5, '#54505a');
    const girder = (along: number, up: number): Point => [31 - 28.5 * along, 0.5 + 24 * along + up, 4];
    for (let bay = 0; bay < 9; bay++) {
      const start = bay / 9;
      beam(f, girder(start, -1.4), girder(start + 0.055, 1.4), 0.32, IRON, plain);
      beam(f, girder(start + 0.055, 1.4), girder(start + 0.11, -1.4), 0.32, IRON, plain);
    }
    for (const leg of [13, 21]) beam(f, [leg, 0, 3.4], [leg, 25 - leg * 0.84, 3.4], 0.7, DARK);
    for (const leg of [-7.4, 7.4]) beam(f, [leg, 0, -2], [leg, 7, -2], 1.1, DARK);
    // The furnace: hearth, belly, shaft and top with their galleries.
    round(f, { r: 5.4, h: 5 }, DARK, { bands: 1 });
    round(f, { y: 5, r: 5.6, r2: 7, h: 3.2 }, IRON, { bands: 1 });
    round(f, { y: 8.2, r: 7, r2: 4, h: 11 }, '#a09a9c', { bands: 4 });
    round(f, { y: 7.8, r: 8, h: 0.8 }, RIM);
    round(f, { y: 19, r: 5, h: 0.7 }, RIM);
    round(f, { y: 19.7, r: 2.8, r2: 2, h: 3 }, IRON, { bands: 1 });
    round(f, { y: 22.7, r: 2.6, h: 0.6 }, RIM);
    // The pipe that takes the gas down to the dust catcher.
    for (const side of [-1.9, 1.9]) beam(f, [side, 21.6, -1], [side * 1.7, 25.6, -1], 0.9, IRON);
    beam(f, [-3.2, 25.6, -1], [3.2, 25.6, -1], 1, IRON);
    beam(f, [-3.2, 25.4, -1], [-12.2, 11, -1], 1.2, IRON);
    round(f, { x: -12.6, z: -1, y: 4, r: 2.3, h: 7.4 }, IRON, { bands: 2 });
    round(f, { x: -12.6, z: -1, y: 1.6, r: 0.5, r2: 2.3, h: 2.4 }, DARK);
    for (let lamp = 0; lamp < 9; lamp++) {
      const place: Point = [-7.5 + lamp * 1.9, 9.2, -6];
      f.draw(place, '<circle r=".16" fill="#ffe6a0"/>');
      f.halo(place, 13, '#ffb050', 0.9);
    }
    const mouth = f.outline([
      [-1.7, 0, -5.6],
      [1.7, 0, -5.6],
      [1.4, 3.4, -5.4],
      [-1.4, 3.4, -5.4],
    ]);
    const iron = f.outline([
      [-0.9, 0, -5.6],
      [0.9, 0, -5.6],
      [-3, 0, -14],
      [-12, 0, -17],
      [-12.6, 0, -18.6],
      [-4.6, 0, -15.6],
    ]);
    stage.put(`<path d="${mouth}" fill="#fff2c0" stroke="#ff9a3a" stroke-width="3"/>`);
    stage.put(`<path d="${iron}" fill="#ffdf90" stroke="#ff7a2a" stroke-width="2.4"/>`);
    stage.glow(mouth, '#ffb040', 1);
    stage.glow(iron, '#ff9a3a', 1);
    f.halo([0, 2, -5.6], 150, '#ff7a2a', 0.95);
  });

/** The tall cylinders beside a blast furnace that heat its air. */
export const hotStove = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 3.1, h: 15 }, IRON, { bands: 4 });
    dome(f, { y: 15, r: 3.1, h: 2.8 }, IRON);
  });

/** A ladle on a gantry crane, 30 m wide, that pours steel into a row of moulds. */
export const gantryLadle = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    for (const leg of [-14, 12]) {
      for (const foot of [-2, 2]) beam(f, [leg + foot, 0, 0], [leg, 15, 0], 0.9, DARK);
      beam(f, [leg - 1, 7, 0], [leg + 1, 7, 0], 0.5, DARK);
    }
    beam(f, [-16, 15.4, 0], [14, 15.4, 0], 1.6, '#c08a3a', { cap: 'butt' });
    box(f, { x: -1, y: 16.1, w: 5, d: 2, h: 1.8 }, '#a87a3a', plain);
    for (const rope of [-2.4, 2.4]) beam(f, [rope, 15, 0], [rope, 11.4, 0], 0.3, '#2a2020', plain);
    pour(f, 8.6, 2.3, { s: 2.25, pot: '#7a6660', tilt: -24 });
    f.halo([-4.6, 2.3, 0], 120, '#ff8a2a', 1);
    for (let mould = -4; mould < 4; mould++) {
      const left = -4.6 + mould * 2.7;
      box(f, { x: left, z: -0.6, w: 1.9, d: 1.9, h: 2.2 }, DARK, { top: '#5a4a46' });
      if (mould > 0) continue;
      const steel = f.outline([
        [left - 0.7, 2.22, -1.3],
        [left + 0.7, 2.22, -1.3],
        [left + 0.7, 2.22, 0.1],
        [left - 0.7, 2.22, 0.1],
      ]);
      stage.put(`<path d="${steel}" fill="#ffd070"/>`);
      stage.glow(steel, '#ff9a3a', 1);
    }
  });

/** A converter, 9 m high: an egg of steel on its axle, tipped to the left, that blows fire and sparks into the sky. */
export const converter = (x: number, z: number, { s = 1, tilt = -52 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const axle = 5.4 * s;
    /** It hangs on an axle between two trestles, one behind it and one before it. */
    const trestle = (depth: number, shade: string): void => {
      for (const foot of [-2.7, 2.7]) beam(f, [foot * s, 0, depth * s], [0, axle, depth * s], 0.75 * s, shade);
      beam(f, [-1.7 * s, axle * 0.36, depth * s], [1.7 * s, axle * 0.36, depth * s], 0.45 * s, shade, {
        shadow: false,
      });
    };
    trestle(3, DARK);
    stage.cast([f.at([-3 * s, 2 * s, 0]), f.at([3 * s, 2 * s, 0]), f.at([-3 * s, 9 * s, 0]), f.at([3 * s, 9 * s, 0])]);
    // The mouth of the tipped egg, and which way it blows.
    const angle = (tilt * Math.PI) / 180;
    const out = (far: number, aside = 0): Point => [
      (Math.sin(angle) * far + Math.cos(angle) * aside) * s,
      axle + (Math.cos(angle) * far - Math.sin(angle) * aside) * s,
      0,
    ];
    const tongue = (wide: number, far: number): string => {
      const corners = [out(4, -wide), out(4 + far * 0.5, -wide * 1.9), out(4 + far, -wide * 0.4)];
      const back = [out(4 + far * 0.8, wide * 0.7), out(4 + far * 0.45, wide * 1.7), out(4, wide)];
      const [a, b, c, d, e, g] = [...corners, ...back].map((point) => f.see(point).map(px).join(' '));
      return `M${a}Q${b} ${c}L${d}Q${e} ${g}Z`;
    };
    stage.put(
      `<path d="${tongue(1.25, 7)}" fill="#ff7a24" opacity=".85"/><path d="${tongue(1, 5.2)}" fill="#ffc250"/><path d="${tongue(0.7, 3.6)}" fill="#fffbe4"/>`,
    );
    stage.glow(tongue(1.25, 7), '#ff9a30', 0.9);
    f.halo(out(6), 8 * s * f.scale, '#ff7a2a', 0.95);
    f.halo(out(5), 3.4 * s * f.scale, '#ffe0a0', 0.9);
    for (const [far, reach] of [
      [5, 7],
      [8, 6],
      [10, 5],
    ] as const)
      sparks(stage, f.see(out(far)), reach * s * f.scale, 60);
    f.draw(
      [0, axle, 0],
      `<path d="M-1.1 -4.1H1.1L1.5 -3.2Q3 -1.6 3 .6Q2.8 3.2 1.6 3.8H-1.6Q-2.8 3.2 -3 .6Q-3 -1.6 -1.5 -3.2Z" fill="${sheen(stage, '#7c7680', z)}"/>` +
        `<path d="M-3 .9H3V-.5H-3Z" fill="${sheen(stage, '#b89a80', z)}"/><path d="M-1.5 -3.2H1.5M-2.4 2.9H2.4" stroke="${stage.hue.dark}" stroke-width=".16" opacity=".6"/>` +
        '<path d="M-1.25 -4.25H1.25V-3.85H-1.25Z" fill="#ffd890"/>',
      { s, turn: tilt },
    );
    trestle(-3, IRON);
    f.draw(
      [0, axle, -3.1 * s],
      `<circle r="1" fill="${stage.shade(RIM, [-0.5, 0.3, -0.8], z)}"/><circle r=".5" fill="${stage.shade(DARK, [0, 0, -1], z)}"/>`,
      { s },
    );
  });
