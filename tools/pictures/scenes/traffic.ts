// Ports, yards and railways.
import {
  at,
  awning,
  barrel,
  beam,
  birds,
  box,
  type Color,
  clockTower,
  engineFront,
  figure,
  group,
  heap,
  hullOnStocks,
  load,
  locomotive,
  logPile,
  type Part,
  path,
  person,
  plankPile,
  prop,
  sack,
  sailingShip,
  scaffold,
  semaphore,
  smoke,
  stack,
  table,
  tiles,
  track,
  trainShed,
} from '../kit';
import type { BuildingScenes } from './table';

/** An open chest. */
const chest = (x: number, z: number): Part =>
  at(x, z, { turn: 14 }, (f) => {
    box(f, { w: 1.15, d: 0.7, h: 0.55 }, '#7a4a2c', { texture: 'plank', top: '#2a1810' });
    f.halo([0, 0.8, 0], 46, '#f4f8ff', 0.5);
  });
const silver = (x: number, z: number): Part =>
  group(
    chest(x, z),
    heap(x, z - 0.2, {
      colors: ['#f4f8ff', '#c8d4e4', '#e0e8f4'],
      balls: true,
      w: 1,
      h: 0.42,
      n: 46,
      size: 0.075,
      y: 0.54,
    }),
  );

/** Scales as high as an arm, on a table. */
const SCALES = [
  '<path d="M0 0V-.95M-.2 0H.2M-.62 -.86L.62 -.94" stroke="#e0a838" stroke-width=".055" stroke-linecap="round"/>',
  // Strings, then the pans with silver in one of them.
  '<path d="M-.62 -.86L-.82 -.4M-.62 -.86L-.42 -.4M.62 -.94L.42 -.5M.62 -.94L.82 -.5" stroke="#6a4a24" stroke-width=".02"/>',
  '<path d="M-.86 -.4H-.38Q-.62 -.2 -.86 -.4ZM.38 -.5H.86Q.62 -.3 .38 -.5Z" fill="#f0b840"/>',
  '<path d="M-.78 -.42Q-.62 -.56 -.46 -.42Z" fill="#eef4fc"/>',
].join('');

/** raise */
const LANTERN =
  '<path d="M.34 -2.05V-1.9" stroke="#2a2024" stroke-width=".04"/><path d="M.24 -1.9H.44V-1.6H.24Z" fill="#fff0b0"/>';

const company: Color = '#d8402c';

export const BUILDINGS: BuildingScenes = {
  dockyard: {
    hour: 'noon',
    metres: 38,
    base: 326,
    horizon: 196,
    land: 'sea',
    grass: '#8a7a4a',
    sky: { hills: 0.2, disk: false, clouds: 0.6 },
    parts: [
      sailingShip(-26, 50, { s: 0.9 }),
      path(
        [
          [-60, -20],
          [-60, 4],
          [-26, 9],
          [-8, 16],
          [60, 22],
          [60, -20],
        ],
        '#e8c088',
        1,
      ),
      hullOnStocks(3.4, 4),
      scaffold(9.6, -0.6, { w: 9 }),
      person(7.4, -0.2, { y: 4.8, pose: 'raise', s: 1.25, cloth: '#c8402c' }),
      person(11.4, -0.2, { y: 2.4, pose: 'push', s: 1.25, cloth: '#f0d8a0' }),
      logPile(-14.4, 0, { n: 4, r: 0.5, l: 4 }),
      plankPile(-4, -3, { n: 5, l: 4.4 }),
      person(-8.4, -3, { pose: 'carry', bear: load('#f0bc7c', 2.2, 0.18), s: 1.35, cloth: '#3a6a8a' }),
      person(2, -3.6, { pose: 'raise', s: 1.35, cloth: '#4f7480', flip: -1 }),
      birds(300, 60),
    ],
  },
  trade_port: {
    hour: 'dawn',
    metres: 14,
    base: 340,
    horizon: 206,
    sun: [330, 150],
    land: 'sea',
    sky: { hills: 0.5 },
    parts: [
      sailingShip(-9.4, 15, { s: 0.52, sail: '#fff4dc', stripe: company, color: '#7a4428' }),
      sailingShip(5.4, 18, { s: 0.52, flip: -1, sail: '#fff4dc', stripe: company, color: '#7a4428' }),
      tiles(2.6, 1.6, '#d8b898', '#b89878'),
      ...[0.1, 5.3].map((x) => at(x, 1.6, {}, (f) => beam(f, [0, 0, 0], [0, 3.3, 0], 0.12, '#7a5030'))),
      at(2.7, 0.9, { order: -0.6 }, (f) => {
        awning(f, { x: [-2.9, 2.9], low: [2.6, -0.7], high: [3.4, 0.7], color: company, stripes: 11 });
      }),
      table(2.7, 0.6, { w: 2.4 }),
      at(2.7, 0.5, {}, (f) => f.draw([0, 0.86, 0], SCALES, { s: 1.05 })),
      figure(1, 0.9, { pose: 'hold', hat: 'tricorn', dress: 'coat', cloth: '#3a4a8a' }),
      figure(4.5, 0.8, { pose: 'hold', hat: 'feather', flip: -1, dress: 'coat', cloth: '#2f7a6a' }),
      silver(5.9, -0.3),
      silver(4.4, -0.9),
      stack(-3, 0.2, { color: '#c8904c', texture: 'plank', n: [2, 1, 3], size: [1.1, 0.8, 0.6], gap: 0.05 }),
      barrel(-1.2, 0.1, { s: 1.05 }),
      barrel(-0.4, -0.5, { s: 1.05 }),
      figure(-5.6, 0.4, { pose: 'shoulder', cloth: '#c8963e' }),
      prop(-5.5, 0.3, sack('#e8c890'), { y: 1.5, s: 1.2 }),
    ],
  },
  rail_depot: {
    hour: 'night',
    metres: 44,
    base: 332,
    horizon: 204,
    land: 'works',
    parts: [
      clockTower(-18.4, 12, { h: 14.4 }),
      trainShed(5, 12, { w: 12.6, h: 9.4, n: 3 }),
      track([-7.6, 12], [-13, -24], 1.3),
      track([5, 12], [7, -24], 1.3),
      track([17.6, 12], [26, -24], 1.3),
      engineFront(5.5, 0, { s: 1.4 }),
      smoke(5.5, 0, { y: 6.6, size: 15, length: 90, color: '#c8d0e0' }),
      engineFront(17.8, 9, { s: 1.2 }),
      semaphore(-3.4, 0, { up: true }),
      locomotive(-14, -3),
      person(0, -3.6, { pose: 'raise', bear: LANTERN, hat: 'cap', s: 1.5, bright: 2, cloth: '#5a6aa0' }),
      ...(
        [
          [12, 'carry', '#c8402c'],
          [14.4, 'walk', '#c9b48c'],
          [16, 'walk', '#4f9a96'],
        ] as const
      ).map(([x, pose, cloth]) =>
        person(x, -4, {
          pose,
          cloth,
          hat: 'cap',
          s: 1.5,
          bright: 2,
          flip: -1,
          ...(pose === 'carry' && { bear: load('#a8703e', 0.8, 0.4) }),
        }),
      ),
    ],
  },
};
