// Ports, yards and railways.
import {
  at,
  BEAR,
  barrel,
  beam,
  birds,
  boat,
  box,
  type Color,
  clockTower,
  coinHeap,
  crate,
  engineFront,
  figure,
  HOLD,
  hall,
  hullOnStocks,
  lighthouse,
  load,
  locomotive,
  logPile,
  type Part,
  path,
  person,
  plankPile,
  prop,
  quay,
  sack,
  sailingShip,
  scaffold,
  semaphore,
  smoke,
  spiceCone,
  tiles,
  track,
  trainShed,
  treadwheelCrane,
} from '../kit';
import type { BuildingScenes } from './table';

/** Height of the quay. */
const y = 1.7;

/** As high as a boy, painted in blue: they come from the other end of the world. */
const PORCELAIN =
  '<path d="M-.16 -1.3H.16L.12 -1.1Q.5 -.94 .42 -.5Q.36 -.14 .2 0H-.2Q-.36 -.14 -.42 -.5Q-.5 -.94 -.12 -1.1Z" fill="#fffaf4"/>' +
  '<g fill="none" stroke="#2a58b8" stroke-width=".05"><path d="M-.15 -1.18H.15M-.36 -.9Q0 -.8 .36 -.9M-.32 -.2Q0 -.1 .32 -.2"/><path d="M-.3 -.34Q-.1 -.72 .12 -.5T.3 -.74M-.06 -.62Q-.2 -.78 -.3 -.66"/></g><circle cx=".12" cy="-.5" r=".1" fill="#2a58b8"/><circle cx="-.2" cy="-.5" r=".07" fill="#2a58b8"/>';

/** What the voyage has brought in. */
const silverChest = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // The open lid comes first so that the coins and the chest can cover its lower edge. It starts
    // at y 0.72, slightly below the chest's rim at 0.75, and stands at z 0.1, behind the middle.
    // The second path is the dark inside, set in by .14 at both ends so that a border of the
    // lighter wood remains.
    f.draw(
      [0, 0.72, 0.1],
      '<path d="M-1 0V-.6Q0 -1.1 1 -.6V0Z" fill="#6a3420"/><path d="M-.86 0V-.5Q0 -.94 .86 -.5V0Z" fill="#3a1a14"/>',
    );
    // The heap is 1.9 wide, so it fits into the chest's width of 2, and its foot at 0.74 lies just
    // under the rim. It must come before the box, whose front then hides the lowest coins and
    // makes them look as if they lay inside.
    f.draw([0, 0.74, 0], coinHeap(stage, { w: 1.9, h: 0.5, n: 40, r: 0.15 }));
    box(f, { w: 2, d: 0.8, h: 0.75 }, '#9a4a2c', { texture: 'plank' });
    // The metal bands stand at z -0.42, just in front of the chest's front face at -0.4, and run
    // over its full height of 0.75. The butt cap ends them flush with the floor and the rim; other
    // caps would stick out beyond both.
    for (const side of [-0.7, 0.7])
      beam(f, [side, 0, -0.42], [side, 0.75, -0.42], 0.1, '#f0b848', { shadow: false, cap: 'butt' });
    // The glow comes last and therefore lies over lid, coins and wood alike. Its centre at y 1.1
    // is above the rim, where the heap is.
    f.halo([0, 1.1, -0.1], 90, '#f4f8ff', 0.5);
  });

/** raise */
const LANTERN =
  '<path d="M.34 -2.05V-1.9" stroke="#2a2024" stroke-width=".04"/><path d="M.24 -1.9H.44V-1.6H.24Z" fill="#fff0b0"/>';

/**
 * Striped onto the sails in trade_port. The scenes below are built as soon as the module loads, so
 * this constant has to stand above them, as do y and the drawings.
 */
const company: Color = '#d8402c';

/**
 * In rail_depot the shed is centred on x 5 with three bays of 12.6, and the tracks start at -7.6,
 * 5 and 17.6, one bay apart; a new bay width means new tracks. Of the three travellers only the
 * one with the pose 'carry' gets a load: for the others the condition is false, and spreading
 * false adds nothing. In harbor and dockyard the height of a person is set by hand: y on the quay,
 * 4.8 and 2.4 on the scaffold, so moving the scaffold leaves its two workers behind.
 */
export const BUILDINGS: BuildingScenes = {
  harbor: {
    hour: 'honey',
    metres: 60,
    base: 318,
    horizon: 180,
    sun: [215, 88],
    land: 'sea',
    sky: { hills: 0.55 },
    parts: [
      lighthouse(-64, 120),
      quay(42, 22, { w: 60, d: 44 }),
      ...(
        [
          [15.5, '#d9a868', 8.6, 7],
          [23, '#c8775a', 10, 7.4],
          [31, '#e0c79a', 8, 7.6],
          [39, '#b98a68', 9.4, 7.6],
        ] as const
      ).map(([x, wall, h, w]) =>
        hall(x, 15, {
          y,
          wall,
          h,
          w,
          d: 10,
          turn: 9,
          floors: 3,
          bays: 3,
          lit: 0.45,
          arch: 0,
          rise: 4,
          ridge: 'z',
          roofColor: '#a8503a',
          door: 2.2,
        }),
      ),
      treadwheelCrane(14, 2.6),
      sailingShip(-3.4, 3.2, { s: 0.98 }),
      quay(42, -3, { w: 59, d: 8 }),
      ...[15, 16.4, 17.8].map((x, i) => barrel(x, -3.4 - (i % 2) * 0.6, { s: 1.45, y, order: -7.4 - (i % 2) * 0.6 })),
      ...[21, 22.9, 21.9].map((x, i) =>
        crate(x, -3.2, { s: 1.7, color: '#c08c50', turn: 14, y: i === 2 ? y + 1.5 : y, order: -7.2 - i * 0.1 }),
      ),
      person(19, -4.5, { pose: 'carry', bear: BEAR.sack, s: 1.3, y, cloth: '#b5482f' }),
      person(25.6, -4.5, { pose: 'carry', bear: BEAR.sack, s: 1.3, y, cloth: '#d9a441' }),
      person(13.2, -4.4, { pose: 'raise', s: 1.3, y, cloth: '#4f7a86', flip: -1 }),
      boat(-15.4, -13),
      person(-15.6, -13.1, { pose: 'hold', sit: true, cloth: '#e6d2a4', hat: 'straw', s: 1.1, y: 0.1 }),
      birds(520, 60, { n: 8, s: 1.3 }),
    ],
  },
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
    hour: 'noon',
    metres: 13,
    base: 344,
    horizon: 196,
    sun: [90, 60],
    land: 'sea',
    sky: { hills: 0.4 },
    parts: [
      sailingShip(1.2, 14, { s: 0.47, sail: '#fff4dc', stripe: company, color: '#8a4a28' }),
      tiles(1.6, 1.6, '#f0d8b0', '#d8b890'),
      figure(-5.2, 0.3, { pose: 'shoulder', cloth: '#c8502c', s: 1.15 }),
      prop(-5.1, 0.2, sack('#e8c890'), { y: 1.7, s: 1.3 }),
      prop(-3.3, 0.2, PORCELAIN, { s: 1.15 }),
      prop(-2.4, -0.2, PORCELAIN, { s: 0.95 }),
      ...[
        [-0.9, '#f0a020'],
        [0.5, '#d8342c'],
        [1.9, '#8a5a2c'],
      ].map(([x, color]) => spiceCone(x as number, -0.3, color as Color, { r: 0.62, h: 0.9 })),
      silverChest(3.9, -0.3),
      figure(5.7, 0, {
        pose: 'point',
        flip: -1,
        hat: 'tricorn',
        dress: 'coat',
        cloth: '#2f4a9a',
        s: 1.2,
        near: HOLD.bag,
      }),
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
