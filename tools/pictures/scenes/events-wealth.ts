// Those who have money, and those who come to them.
import {
  at,
  BANKNOTE,
  beam,
  box,
  CANDLE,
  camel,
  coinTower,
  type FigureLook,
  figure,
  greatHall,
  group,
  HATS,
  HOLD,
  many,
  mist,
  onGround,
  opening,
  PARROT,
  plain,
  plumedHat,
  prop,
  round,
  sailingShip,
  town,
  turban,
  underLamp,
  wallLight,
} from '../kit';
import type { EventScenes } from './table';

/** The mark of the company: on every crate, on every sail and soon on the salt. */
const ANCHOR =
  '<circle r=".32" fill="#fff4d8"/><path d="M0 -.1V.2M-.19 .02Q-.15 .2 0 .21T.19 .02M-.1 -.05H.1" stroke="#1c4a9a" stroke-width=".06" fill="none" stroke-linecap="round"/><circle cy="-.15" r=".05" fill="none" stroke="#1c4a9a" stroke-width=".04"/>';

/** All the pepper of the port in three rows, so that nobody else can look over it. */
const hoard = group(
  ...[5, 4, 3].flatMap((crates, row) =>
    Array.from({ length: crates }, (_, one) =>
      at(2.9 + (one - (crates - 1) / 2) * 1.2, 1.2 + row * 0.1, { y: row * 0.84 }, (f) => {
        // The 1.15 width against a step of 1.2 leaves a narrow gap between neighbours, and 0.82
        // height against 0.84 does the same between rows. The middle row gets the lighter wood.
        // Only the bottom row casts a shadow, since the others don't touch the ground. The third
        // row starts at 1.68 and ends at 2.5, which is why the merchant is seated at y 2.3.
        box(f, { w: 1.15, d: 1, h: 0.82 }, row % 2 ? '#c08850' : '#b07844', { top: '#d8a468', shadow: row === 0 });
        // Half of the height 0.82 centres the mark, and -0.52 puts it 0.02 in front of a crate
        // that is 1 deep.
        f.draw([0, 0.41, -0.52], ANCHOR, { s: 1.05 });
      }),
    ),
  ),
);

/** Land that ends at the water. */
const pier = onGround((stage) => {
  // Both surfaces take their far edge from this number. The ships stand at z 22, so it has to stay
  // below that for water to show in between.
  const far = 7;
  const stone = stage.shade('#d8c0a0', [0, 1, 0]);
  stage.ground(
    [
      [-40, far],
      [40, far],
      [40, -10],
      [-40, -10],
    ],
    stone,
  );
  // A paler kerb, half a metre deep, along the water. It covers the last part of the stone, so it
  // has to be drawn after it.
  stage.ground(
    [
      [-40, far],
      [40, far],
      [40, far - 0.5],
      [-40, far - 0.5],
    ],
    stage.shade('#fff0d4', [0, 1, 0]),
  );
});

/**
 * The scene spreads each look over a shared size of 1.3, so a look may set its own. The place
 * comes from the index: x is -4.8, -3.3 and -1.8, with the middle one 0.4 nearer.
 */
const TRADERS: readonly FigureLook[] = [
  { pose: 'beg', cloth: '#b5482f', hat: 'cap', mood: 'sad' },
  { pose: 'fist', cloth: '#7d8450', hat: 'brim', mood: 'cross' },
  { pose: 'beg', cloth: '#c8963e', hat: 'scarf', dress: 'gown', mood: 'sad', near: HOLD.basket },
];

/** Three golden balls hang over the door of the house, and over those who need it. */
const threeBalls = at(1.1, 3, {}, (f, stage) => {
  beam(f, [-1.3, 4.6, 0], [1.3, 4.6, 0], 0.1, '#3a2430', plain);
  // Where each ball hangs. The middle one is 0.6 lower, which gives the triangle with its point
  // down. Neighbouring centres are about 0.96 apart and a ball is 0.86 across, so they come close
  // without touching.
  for (const [x, y] of [
    [-0.75, 3.7],
    [0.75, 3.7],
    [0, 3.1],
  ] as const) {
    // The cord runs to the centre of the ball, and the ball drawn next hides its end.
    beam(f, [x, 4.6, 0], [x, y, 0], 0.045, '#3a2430', plain);
    const ball = stage.acrossShape([
      [0, '#fff0a8'],
      [0.35, '#ffcf4a'],
      [1, '#a8601c'],
    ]);
    // The small pale spot sits up and to the left of the centre, because y grows downwards in
    // these shapes.
    f.draw([x, y, 0], `<circle r=".43" fill="${ball}"/><circle cx="-.14" cy="-.15" r=".1" fill="#fffbe0"/>`);
    f.halo([x, y, 0], 70, '#ffc040', 0.5);
  }
});

/**
 * Each look is spread last over the common pose, robe, crown and sad mood, so whatever stands here
 * wins. The third king needs `hat: undefined` written out: a key that is present replaces the
 * shared 'crown' even with that value. Without it he would wear one crown and hold another.
 */
const KINGS: readonly FigureLook[] = [
  { cloth: '#7a3a8a', cloak: '#5a2a6a', beard: 2 },
  { cloth: '#3a74a8', cloak: '#24507c', beard: 1 },
  // He is next, and has nothing else left.
  {
    cloth: '#4a9a6a',
    cloak: '#2a6a44',
    hat: undefined,
    skin: '#e0ac80',
    far: `<g transform="translate(.1 .2) scale(1.7)">${HATS.crown()}</g>`,
    hands: [
      [0.66, -1.16],
      [0.5, -1.04],
    ],
  },
];

/** A cloth the colour of the sea, unrolled from her hands down to the ground. */
const SEA_CLOTH =
  '<path d="M-.1 -.06H.9Q1.06 .6 .86 1.1T1.1 2.02H.1Q-.1 1.6 .06 1.1T-.1 -.06Z" fill="#1f9ab0"/><path d="M.1 0Q.24 .6 .1 1.1T.3 2M.5 0Q.66 .6 .46 1.1T.7 2" stroke="#0c5a74" stroke-width=".05" fill="none"/><path d="M.04 1.72Q.5 1.66 1.04 1.72M.06 1.86Q.5 1.8 1.08 1.86" stroke="#ffd35a" stroke-width=".05" fill="none"/>';

/** They have come this far; inside, stalls are being cleared for them. */
const townGate = at(6.6, 4, { turn: -14 }, (f) => {
  // The battlements below rest on this height of 5, so both numbers have to change together.
  const wall = box(f, { w: 8, d: 1.6, h: 5 }, '#e0b078', { texture: 'stone' });
  // The x counts along the face from its edge to the middle of the arch. At 3 with a width of 2.4,
  // the gate takes up 1.8 to 4.2 of the 8 metres and stands off centre.
  opening(wall.front, { x: 3, w: 2.4, h: 3.6, arch: 1.2, lit: 1, frame: 0.3, bars: false, color: '#c86a3c' });
  // Seven blocks at a step of 1.2 run from -3.6 to 3.6. With half their width of 0.7 added they
  // reach 3.95, just inside the wall's half width of 4.
  for (let merlon = 0; merlon < 7; merlon++)
    box(f, { x: -3.6 + merlon * 1.2, y: 5, w: 0.7, d: 1.4, h: 0.6 }, '#e0b078', plain);
});

/** Whatever he throws away today makes room for tomorrow's. */
const NOTES = many(30, (i, range) =>
  at(-5.4 + (i % 12) * 0.95 + range(-0.4, 0.4), (i % 4) * 0.9 - 1, {}, (f) =>
    f.draw([0, 1.7 + (i % 3) * 1.15 + range(-0.3, 0.5), 0], BANKNOTE, { s: range(0.9, 1.35), turn: range(-60, 60) }),
  ),
);
/**
 * The neck ends at -.5, and the white strokes of the spray all start from that point. Whoever
 * changes the length of the neck has to move them too.
 */
const BOTTLE =
  '<path d="M-.1 .3V-.14L-.05 -.3V-.5H.05V-.3L.1 -.14V.3Z" fill="#2f6a44"/><path d="M-.1 0H.1V.18H-.1Z" fill="#f4ead4"/><path d="M0 -.5Q-.3 -.9 -.44 -.7M0 -.5Q0 -1 .1 -1M0 -.5Q.3 -.9 .46 -.66" stroke="#fffaf0" stroke-width=".05" fill="none" stroke-linecap="round"/>';
/**
 * The notes come last, so their lower edge covers the mouth of the sack at -.3 and they seem to
 * stick out of it.
 */
const OPEN_SACK =
  '<path d="M-.3 .5Q-.42 .1 -.2 -.14L-.3 -.3H.3L.2 -.14Q.42 .1 .3 .5Z" fill="#e8d0a0"/><path d="M-.2 -.14H.2" stroke="#a87a44" stroke-width=".05"/><path d="M-.26 -.3L-.34 -.5L-.1 -.42L0 -.6L.12 -.42L.34 -.48L.26 -.3Z" fill="#8ac088"/>';
/**
 * What the two rich men share. Both spread it first and then override: the one in front gets size
 * 1.5 and a golden belt, while the cheering one keeps size and belt and changes only the colour of
 * his coat.
 */
const TYCOON: FigureLook = {
  s: 1.34,
  dress: 'coat',
  cloth: '#2c3048',
  legs: '#3a3440',
  hat: 'top',
  mood: 'glad',
  belt: '#f4ead4',
};

/** The steps of the exchange. */
const exchangeSteps = at(2.8, 4.4, {}, (f) => {
  // Each step is 1 shallower and lies 0.5 further back, so all back edges stay at z 2.3 while the
  // front edges recede: -2.3, -1.3, -0.3, 0.7. Only the lowest casts a shadow.
  for (let step = 0; step < 4; step++)
    box(f, { w: 8.6 - step * 0.5, d: 4.6 - step, y: step * 0.26, z: step * 0.5, h: 0.26 }, '#e8d4b4', {
      shadow: step === 0,
    });
  // The 1.04 here and for the columns is the top of the stairs, four steps of 0.26. Another number
  // of steps needs another height in both places.
  box(f, { w: 7, d: 0.4, y: 1.04, z: 2, h: 6 }, '#8a5a54', plain);
  // With a radius of 0.34 around z 1.2, the columns stand on the top step, which begins at 0.7,
  // and clear of the wall, whose front is at 1.8.
  for (const x of [-3, -1, 1, 3]) round(f, { x, y: 1.04, z: 1.2, r: 0.34, r2: 0.3, h: 6 }, '#f4e0c0', plain);
});

/**
 * The keys have to be ids from ALL_EVENTS. `loadScenes` still returns a row with an unknown key,
 * but reports it among the mistakes, as it does an id that two files use.
 */
export const EVENTS: EventScenes = {
  age_of_exploration_merchant_monopoly: {
    hour: 'noon',
    metres: 13.6,
    base: 346,
    horizon: 216,
    sun: [120, 60],
    land: 'sea',
    sky: { hills: 0, clouds: 0.6 },
    parts: [
      ...[-12.5, -2.6].map((x) => sailingShip(x, 22, { s: 0.46, stripe: '#1c4a9a' })),
      pier,
      hoard,
      figure(2.8, 1.3, {
        y: 2.3,
        s: 1.3,
        pose: 'sit',
        front: true,
        mood: 'glad',
        beard: 1,
        cloth: '#1c4a9a',
        legs: '#3a2a4a',
        onHead: plumedHat('#2a2430', '#e8402c'),
        hands: [
          [0.66, -1.3],
          [-0.5, -0.6],
        ],
        far: HOLD.bag,
      }),
      ...TRADERS.map((look, i) => figure(-4.8 + i * 1.5, 0.2 - (i % 2) * 0.4, { s: 1.3, ...look })),
    ],
  },

  exploration_banking_family: {
    hour: 'ember',
    metres: 10.6,
    base: 346,
    horizon: 190,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      greatHall({ z: 4, h: 7, wall: '#5f7a6a', floor: '#8a6a60', tile: 1.3 }),
      wallLight(2, 2, 3.9, { w: 560, h: 300, opacity: 0.85 }),
      underLamp(
        { ...CANDLE, from: [0.2, 0.5, -0.8] },
        threeBalls,
        ...KINGS.map((look, i) =>
          figure(-3.8 + i * 1.5, 0.6 - i * 0.4, {
            s: 1.32,
            pose: 'beg',
            dress: 'robe',
            hat: 'crown',
            mood: 'sad',
            ...look,
          }),
        ),
        figure(3.7, 0.5, {
          s: 1.34,
          y: 0.1,
          flip: -1,
          pose: 'sit',
          dress: 'robe',
          cloth: '#a8281c',
          cloak: '#5a1418',
          hat: 'beret',
          hatColor: '#8a1c1c',
          mood: 'glad',
          far: HOLD.quill,
          hands: [
            [0.5, -1.12],
            [0.4, -0.96],
          ],
        }),
        at(2.6, -0.1, {}, (f) => {
          // The table stands nearer than the banker, at z -0.1 against his 0.5, so it hides his
          // lower half.
          box(f, { w: 2.9, d: 0.9, h: 1.02 }, '#6a3c28', { texture: 'plank', top: '#3f7a58' });
          // Pairs of place and number of coins. The uneven counts keep the towers from forming a
          // line, and 1.04 sets them just above the table top at 1.02. The last ends at x 0.2 to
          // leave room for the book.
          for (const [x, n] of [
            [-1.2, 5],
            [-0.86, 9],
            [-0.5, 13],
            [-0.14, 7],
            [0.2, 10],
          ] as const)
            f.draw([x, 1.04, -0.2], coinTower(n), { s: 1.15 });
          // In the scene this comes to x 3.4, right before the banker at 3.7, who holds the quill.
          f.draw([0.8, 1.12, -0.2], HOLD.book, { s: 1.2 });
        }),
      ),
    ],
  },

  merchant_caravan: {
    hour: 'honey',
    metres: 14,
    base: 342,
    horizon: 204,
    sun: [90, 70],
    land: 'sand',
    sky: { hills: 0.5 },
    parts: [
      townGate,
      camel(-5.4, 1.6, { s: 1.42, cloth: '#7a3a8a' }),
      camel(-1.2, 0.2, { s: 1.46, cloth: '#c8302a' }),
      figure(2.4, -0.5, {
        s: 1.36,
        dress: 'gown',
        cloth: '#c8402c',
        skin: '#8f5a3a',
        onHead: turban('#f0c040'),
        mood: 'glad',
        hands: [
          [0.6, -1.66],
          [0.4, -1.4],
        ],
        far: SEA_CLOTH,
      }),
      prop(2.1, -0.55, PARROT, { y: 1.98, s: 1.3, shadow: false }),
      figure(5.6, -0.2, {
        s: 1.32,
        flip: -1,
        pose: 'beg',
        dress: 'robe',
        cloth: '#4a6a5a',
        hat: 'beret',
        mood: 'calm',
      }),
    ],
  },

  industrial_capitalist_boom: {
    hour: 'dusk',
    metres: 12.4,
    base: 344,
    horizon: 206,
    sun: [200, 120],
    land: 'town',
    sky: { hills: 0 },
    parts: [
      town(34, { n: 11, lit: 0.6, h: [6, 9] }),
      mist(36, 0.5, 14),
      exchangeSteps,
      NOTES,
      figure(1.3, 1.6, {
        ...TYCOON,
        y: 0.55,
        s: 1.5,
        front: true,
        belt: '#f0c040',
        far: OPEN_SACK,
        near: BANKNOTE,
        hands: [
          [0.6, -1.9],
          [-0.62, -1.9],
        ],
      }),
      figure(4, 1.8, { ...TYCOON, y: 0.55, flip: -1, pose: 'cheer', cloth: '#5a2a3c', far: BOTTLE }),
      figure(-5, 0.2, { s: 1.28, pose: 'cheer', cloth: '#b5482f', hat: 'cap', mood: 'glad' }),
      figure(-3.6, -0.4, {
        s: 1.28,
        pose: 'beg',
        dress: 'gown',
        cloth: '#4f8a9a',
        hat: 'bun',
        mood: 'awe',
        hands: [
          [0.5, -1.9],
          [0.3, -1.8],
        ],
      }),
      figure(-2.2, 0.1, { s: 1.28, pose: 'cheer', cloth: '#c8963e', hat: 'brim', mood: 'glad' }),
      figure(-0.7, -0.6, { s: 1.28, pose: 'bow', cloth: '#7d8450' }),
    ],
  },
};
