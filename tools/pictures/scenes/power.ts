// Where electricity comes from.
import {
  afloat,
  basketOf,
  brickStation,
  coolingTower,
  crop,
  hall,
  heap,
  person,
  pylon,
  quay,
  reactor,
  skyline,
  solarField,
  solarPanel,
  solarTower,
  tree,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Shared by the heap on the quay and the load of the barge, so both show the same coal. The
 * baskets of the carriers repeat the second colour as a literal and have to be changed by hand.
 */
const COAL = ['#3a3842', '#25232c', '#4e4a58'];

/** A barge, 18 m long, for a heap of coal. */
const BARGE =
  '<path d="M-9.4 -1.9H9.4L8.2 .3H-8.4Z" fill="#7a3a34"/><path d="M-9.4 -1.9H9.4" stroke="#f0b080" stroke-width=".24"/><path d="M-9 -.8H9" stroke="#2a1418" stroke-width=".14"/>';

/** Where mirrors send their light up from. */
const MIRRORS = [-24, -15, -6, 5, 14, 22].map((x, i) => [x, 2, 4 + (i % 3) * 9] as const);

/**
 * Some parts depend on each other's numbers. The barge lies at z -14 and its coal at -14.1, a
 * touch nearer, so both must move together. Among the coal workers the index decides the task: the
 * first, index 0, pushes with nothing on his back, the other two carry baskets. MIRRORS cycles
 * through depths 4, 13 and 22, so neighbouring beams start from different rows.
 */
export const BUILDINGS: BuildingScenes = {
  coal_power_plant: {
    hour: 'night',
    metres: 98,
    base: 316,
    horizon: 204,
    land: 'sea',
    sun: [120, 60],
    sky: { hills: 0.4 },
    parts: [
      skyline(110, { n: 22, h: [6, 16], lit: 0.8, wall: '#4a4a68' }),
      pylon(-22, 40, { h: 22 }),
      quay(22, 12, { w: 74, d: 30 }),
      brickStation(17, 16),
      heap(-8, 0, { colors: COAL, w: 16, h: 7, n: 90, size: 0.9, y: 1.7 }),
      ...[0, 4, 26].map((x, i) =>
        person(x, -2, {
          pose: i ? 'carry' : 'push',
          bear: i ? basketOf('#25232c') : '',
          s: 2,
          y: 1.7,
          flip: -1,
          bright: 1.8,
          hat: 'cap',
        }),
      ),
      afloat(-24, -14, BARGE, { half: 9, s: 1.1 }),
      heap(-24, -14.1, { colors: COAL, w: 17, h: 3.4, n: 80, size: 0.7, y: 1.8 }),
    ],
  },
  nuclear_power_plant: {
    hour: 'noon',
    metres: 88,
    base: 300,
    horizon: 206,
    land: 'field',
    sun: [110, 60],
    sky: { hills: 0.35, clouds: 0.5 },
    parts: [
      pylon(-44, 60, { h: 24 }),
      coolingTower(33, 26, { h: 25 }),
      coolingTower(10, 16, { h: 26 }),
      hall(-10, 10, {
        w: 17,
        d: 9,
        h: 6,
        floors: 1,
        bays: 7,
        texture: 'panel',
        wall: '#dfe4e8',
        roof: 'flat',
        roofColor: '#8aa4b8',
        door: 0,
        lit: 0,
        arch: 0,
        turn: 12,
      }),
      reactor(-21, 9),
      tree(43, 6, { h: 8, color: '#5a8a3c' }),
      crop({ x: [-60, 60], z: [-50, 4], h: 1.9, color: '#f4d020', dots: '#ffe84a', dotSize: 0.2, step: 7 }),
      person(24, -22, { pose: 'hold', s: 2.4, hat: 'straw', cloth: '#c8402c' }),
      person(27, -22, { pose: 'raise', s: 2.4, cloth: '#3a6aa0' }),
    ],
  },
  solar_power_plant: {
    hour: 'blaze',
    metres: 62,
    base: 316,
    horizon: 168,
    land: 'sand',
    sun: [150, 50],
    sky: { hills: 0.5, clouds: 0.3 },
    parts: [
      solarTower(14, 34, MIRRORS, { h: 21 }),
      solarField({
        x: [-70, 74],
        z: [4, 64],
        w: 7,
        step: 10,
        // Marks the ground round the tower at (14, 34) that the field leaves free: x between 9 and
        // 19, z between 28 and 40, borders not included. At (14, 34) it is true; at x 20 the
        // distance is 6 and it is false. The tower's place is repeated here as numbers, so moving
        // the tower means changing this test as well.
        free: (x, z) => Math.abs(x - 14) < 5 && z > 28 && z < 40,
      }),
      solarPanel(-16, -9, { w: 10 }),
      solarPanel(8, -9, { w: 10 }),
      solarPanel(20, -9, { w: 10 }),
      person(-3, -12, { pose: 'raise', s: 1.9, hat: 'helmet', hatColor: '#ffffff', cloth: '#e0603a' }),
    ],
  },
};
