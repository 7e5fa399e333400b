// Those who govern, and those who wait for them.
import {
  at,
  BEAR,
  beam,
  birds,
  box,
  courtDrum,
  figure,
  gable,
  HOLD,
  many,
  mist,
  opening,
  person,
  pillaredHall,
  plain,
  pyramid,
  tiles,
  town,
  tripod,
  windows,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The pole's foot is at 0 0 and the cloth flies to the right from its top. The colour goes into
 * the markup as it is, so it must be a valid SVG fill.
 */
const guildFlag = (color: string): string =>
  `<path d="M0 0V-1.2" stroke="#5a3c2c" stroke-width=".1"/><path d="M0 -1.2Q.6 -1.45 1.1 -1.15T2.2 -1.2L1.9 -.75L2.2 -.3Q1.6 -.05 1.1 -.25T0 -.3Z" fill="${color}"/>`;

/** Arcades below, the great chamber above them, and over all the tower with its clock. */
const townHall = at(8, 8, { turn: 22 }, (f) => {
  // Ledges, roof and tower are worked out from these three, but the heights of windows and banners
  // are fixed numbers. A lower wall would leave them behind: the upper windows already reach from
  // 4.9 to 7.8 under eaves at 9.
  const [w, d, h] = [27, 11, 9];
  const [stone, trim, slate] = ['#e0bc88', '#f8e8c4', '#4f7a80'];
  // Front and right are the faces that get windows, which suits the turn of the building; turned
  // the other way, it would show a bare wall.
  const { front, right } = box(f, { w, d, h }, stone, { texture: 'stone', eaves: 0.5 });
  // Both faces share this look and differ in the number of columns: nine on 27 m and three on 11
  // m, or about 3 m and 3.7 m for each.
  const arcade = { w: 2, h: 3.2, y: 0.1, lit: 0, glass: '#4a2c24', arch: 1, frame: 0.3, color: trim, bars: false };
  windows(front, { ...arcade, columns: 9 });
  windows(right, { ...arcade, columns: 3 });
  const chamber = { w: 1.5, h: 2.9, y: 4.9, lit: 0.3, arch: 1.2, frame: 0.28, color: trim };
  windows(front, { ...chamber, columns: 9 });
  windows(right, { ...chamber, columns: 3 });
  // This ledge covers 4.1 to 4.4, between the arcades, which start at 0.1 and are 3.2 high, and
  // the chamber windows from 4.9. Half a metre of extra width makes it stand out by 0.25 all
  // round.
  box(f, { y: 4.1, w: w + 0.5, d: d + 0.5, h: 0.3 }, trim, plain);
  box(f, { y: h, w: w + 0.7, d: d + 0.7, h: 0.5 }, trim, plain);
  // The roof sits on the upper ledge, at 9.5, and peaks at 13.7, which leaves the 15 m shaft
  // standing clear above it.
  gable(f, { y: h + 0.5, w, d, rise: 4.2, over: 0.1 }, slate, { wall: stone });
  // Half the depth and 0.6 more puts the tower's middle at -6.1, ahead of the front wall at -5.5.
  // Its own front is then at -8.9, so it has to be drawn after the hall.
  const tower = { z: -d / 2 - 0.6, w: 5.6, d: 5.6 };
  const shaft = box(f, { ...tower, h: 15 }, stone, { texture: 'stone' });
  // The x of an opening counts from the edge of the face, so 2.8 is the middle of 5.6. A wider
  // tower needs a new x in both openings.
  opening(shaft.front, { x: 2.8, w: 2.4, h: 3.6, lit: 1, arch: 1, frame: 0.36, color: trim, bars: false });
  opening(shaft.front, { x: 2.8, y: 5.3, w: 1.9, h: 2.9, lit: 1, arch: 1.2, frame: 0.3, color: trim });
  // The spread supplies z, and the keys after it replace the width and depth; put last, it would
  // undo the overhang.
  box(f, { ...tower, y: 15, w: 6.6, d: 6.6, h: 0.6 }, trim, plain);
  // The dial hangs 0.05 before the tower's front, at -8.95, or the wall would swallow it. With a
  // radius of 1.9 it fills 10.2 to 14, between the upper window and the ledge.
  f.draw(
    [0, 12.1, tower.z - 2.85],
    '<circle r="1.9" fill="#2f5a78"/><circle r="1.55" fill="#fff6dc"/><path d="M0 -1.4V-1.1M0 1.4V1.1M1.4 0H1.1M-1.4 0H-1.1M0 .1V-1M-.1 0L.75 .4" stroke="#2a2430" stroke-width=".2" stroke-linecap="round"/>',
  );
  // Three corners get a small spire; the fourth, at -2.9 and 2.9, is the one away from both faces
  // that are fitted out.
  for (const [a, c] of [
    [-2.9, -2.9],
    [2.9, -2.9],
    [2.9, 2.9],
  ] as const) {
    pyramid(f, { x: a, z: tower.z + c, y: 15.6, w: 1, rise: 2, over: 0 }, slate);
  }
  pyramid(f, { z: tower.z, y: 15.6, w: 5, rise: 5.4, over: 0.1 }, slate);
  for (const [a, color] of [
    [-9, '#d8402c'],
    [9, '#3a78b8'],
  ] as const) {
    // The cloth starts 3.4 above its anchor, so 5.6 brings its top to 9, just at the eaves. It
    // hangs 0.3 in front of the wall.
    f.draw(
      [a, 5.6, -d / 2 - 0.3],
      `<path d="M-.9 -3.4H.9V.2L0 -.5L-.9 .2Z" fill="${color}"/><circle cy="-1.9" r=".46" fill="none" stroke="#ffd86a" stroke-width=".2"/>`,
    );
  }
  // The spire ends at 21, so a pole planted at 20.8 is rooted in its tip and does not float.
  f.draw([0, 20.8, tower.z], guildFlag('#d8402c'), { s: 1.2 });
});

/** In groups, as people stand when somebody reads a new law to them. */
const citizens = many(16, (one, range, pick) => {
  // The remainder gives the place in a group and the quotient gives the group. Citizen 6 is third
  // in the second group: -15 + 4.4 + 1.8 puts him at -8.8, give or take 0.3, and at -9.2 in depth.
  const row = one % 4;
  return person(-15 + Math.floor(one / 4) * 4.4 + row * 0.9 + range(-0.3, 0.3), -5 - row * 2.1, {
    s: 1.5,
    pose: pick(['stand', 'raise', 'hips', 'stand', 'cheer']),
    hat: pick([undefined, 'cap', 'hood', 'straw']),
    hatColor: '#8a4a3a',
    robe: one % 3 === 0,
  });
});

/** On the steps: the mayor in red among his officials. */
const council = at(7.4, -1.6, { turn: 22 }, (f, stage) => {
  // Each step is narrower, shallower and 0.35 higher than the one before. The front edges fall at
  // -0.9, -0.15 and 0.6, which leaves treads of 0.75.
  for (let step = 0; step < 3; step++) {
    box(f, { z: 0.6 + step * 0.4, y: step * 0.35, w: 13 - step, d: 3 - step * 0.7, h: 0.35 }, '#f0dcb4', plain);
  }
  for (let one = 0; one < 7; one++) {
    // Seven places, 1.6 apart, with number 3 at the middle. Height 0.7 is the top of the second
    // step, and 0.4 lies on its tread, so these numbers hang on the loop above. The point is taken
    // apart because person wants x and z as arguments and y among its options.
    const [x, y, z] = f.at([(one - 3) * 1.6, 0.7, 0.4]);
    const official = { y, robe: true, flip: -1, hat: 'cap' } as const;
    if (one === 3) {
      const cloth = { cloth: '#d8302c', hatColor: '#f0c050' };
      person(x, z - 0.6, { ...official, ...cloth, pose: 'hold', bear: BEAR.book, s: 1.75 })(stage);
    } else person(x, z, { ...official, cloth: '#2c2a3a', hatColor: '#1c1a28', s: 1.5 })(stage);
  }
});

/** 官, stroke by stroke. */
const OFFICE = 'M0 -.46V-.34M-.4 -.16V-.3H.4V-.16M-.2 -.14V.46M-.2 -.12H.24V.1H-.2M-.2 .2H.3V.44H-.2';
/** A seal as large as a loaf, red below: nothing is valid without it. */
const SEAL =
  '<path d="M-.22 -.1H.22V.16H-.22Z" fill="#4aa078"/><path d="M-.1 -.1Q-.18 -.36 0 -.38T.1 -.1Z" fill="#8ae0b0"/><path d="M-.22 .16H.22V.23H-.22Z" fill="#ff4a36"/>';
/**
 * Hall, bench, plaque and magistrate all take their place from here, so the court can be moved as
 * one. The plaque is the exception in depth: its z of 0.6 is its own number.
 */
const YAMEN = { x: 4.6, z: 6, turn: 14, floor: 1.1, w: 13, columns: 4 };

const bench = at(YAMEN.x - 0.3, YAMEN.z - 1, { turn: YAMEN.turn, y: YAMEN.floor }, (f) => {
  box(f, { w: 4.2, d: 1.1, h: 1.05 }, '#c8302a', { top: '#e04a38', shadow: false });
  // The gold band is 0.02 proud of the bench on each side, which keeps it visible, and ends at
  // 0.99, just under the top at 1.05.
  box(f, { y: 0.85, w: 4.24, d: 1.14, h: 0.14 }, '#f0b848', plain);
  for (const [x, n] of [
    [-1.6, 3],
    [1.5, 4],
  ] as const) {
    for (let scroll = 0; scroll < n; scroll++) {
      // Scrolls are as thick as the step between them, 0.18, so they touch. The lowest has its
      // middle at 1.15 and its underside at 1.06, a hair above the bench.
      beam(f, [x - 0.45, 1.15 + scroll * 0.18, 0], [x + 0.45, 1.15 + scroll * 0.18, 0], 0.18, '#f0d8a0', plain);
    }
  }
});

/** The sign under the eaves. */
const plaque = at(YAMEN.x - 1.1, 0.6, { turn: YAMEN.turn, y: 4.9 }, (f) => {
  // Gold, blue and the strokes are laid one over another in this order, and what remains of the
  // gold is a frame 0.12 wide.
  f.draw(
    [0, 0.4, 0],
    `<path d="M-.8 -.75H.8V.75H-.8Z" fill="#f0b848"/><path d="M-.68 -.63H.68V.63H-.68Z" fill="#1f3a5a"/><path d="${OFFICE}" stroke="#ffe08a" stroke-width=".11" fill="none" stroke-linecap="round"/>`,
    { s: 1.1 },
  );
});

/**
 * The hand is at 0 0, with 0.2 of the handle below it. The ribs start at -1.28 because that is
 * where the canopy peaks: halfway between its rim at -0.86 and the control point at -1.7.
 */
const UMBRELLA = (color: string): string =>
  `<path d="M0 .2V-1.1" stroke="#7a5030" stroke-width=".05"/><path d="M-.95 -.86Q0 -1.7 .95 -.86Q.6 -.96 .32 -.86Q0 -.98 -.32 -.86Q-.6 -.96 -.95 -.86Z" fill="${color}"/><path d="M0 -1.28L-.32 -.88M0 -1.28L.32 -.88" stroke="#5a2a1c" stroke-width=".025"/>`;

/** They were told to come back tomorrow. That was yesterday. */
const petitioners = [
  figure(-1, -0.4, { pose: 'beg', dress: 'robe', cloth: '#b87a3c', far: HOLD.scroll, s: 1.2 }),
  figure(-3, -0.7, { pose: 'hold', dress: 'robe', cloth: '#4f7480', far: UMBRELLA('#e0a040'), s: 1.2 }),
  figure(-4.8, -0.4, { pose: 'hips', dress: 'robe', cloth: '#8a4a5a', s: 1.2 }),
  figure(-6.7, -0.8, { pose: 'hold', dress: 'robe', cloth: '#7d8450', far: UMBRELLA('#d8503c'), s: 1.2, beard: 2 }),
  figure(-8.6, -0.5, { pose: 'stoop', dress: 'robe', cloth: '#a88a6a', near: HOLD.staff, s: 1.2, beard: 2 }),
];

/**
 * The council and the town hall are separate parts with the same turn of 22, and the steps fit the
 * front only while both agree. In magistrate_office the figure stands at 5.6 in depth behind a
 * bench at 5, raised 0.2 above the floor so that he shows over it.
 */
export const BUILDINGS: BuildingScenes = {
  town_hall: {
    hour: 'noon',
    metres: 68,
    base: 314,
    horizon: 206,
    sun: [150, 70],
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      town(58, { n: 17, lit: 0.15 }),
      mist(40, 0.4, 14),
      tiles(6, 4.6, '#d8bc94', '#c0a07c'),
      townHall,
      council,
      citizens,
      birds(330, 60),
    ],
  },

  magistrate_office: {
    hour: 'winter',
    metres: 26,
    base: 336,
    horizon: 204,
    sun: [150, 60],
    land: 'town',
    weather: 'rain',
    sky: { hills: 0.5 },
    parts: [
      pillaredHall(YAMEN.x, YAMEN.z, YAMEN),
      figure(YAMEN.x - 0.2, YAMEN.z - 0.4, {
        pose: 'halt',
        y: YAMEN.floor + 0.2,
        s: 1.6,
        bright: 1.3,
        rim: '#ffd090',
        hands: [
          [0.5, -1.5],
          [-0.24, -1.02],
        ],
        dress: 'robe',
        cloth: '#2f4a8a',
        belt: '#f0c050',
        hat: 'beret',
        hatColor: '#2a2438',
        beard: 1,
        far: `<g transform="scale(1.8)">${SEAL}</g>`,
        flip: -1,
        shadow: false,
      }),
      bench,
      plaque,
      ...petitioners,
      tripod(9.6, -2.2, { s: 1.1 }),
      courtDrum(-10.4, 3, { s: 1.2 }),
    ],
  },
};
