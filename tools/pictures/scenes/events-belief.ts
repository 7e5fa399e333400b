// What people believe, and those who teach it.
import {
  at,
  beam,
  box,
  brazier,
  castleWall,
  crop,
  crowd,
  donkey,
  type FigureLook,
  face,
  figure,
  GOOSE,
  group,
  HOLD,
  opening,
  type Point,
  path,
  plain,
  prop,
  SKYLIGHT,
  SQUARE_CAP,
  temple,
  underLamp,
} from '../kit';
import type { EventScenes } from './table';

/**
 * Each row is x, z, pose, hat and cloth, and comet_sighted unpacks it by position, so the order of
 * the five must stay. The const assertion keeps poses and hats as literal types; a plain array
 * would widen them to string. Nobody stands between x 1.6 and 5.3, which leaves room for the robed
 * man on his block at 3.6.
 */
const WORSHIPPERS = [
  [-6.7, -0.5, 'adore', undefined, '#b5482f'],
  [-5.5, 0.9, 'cheer', 'scarf', '#c8963e'],
  [-4.5, -0.5, 'bow', undefined, '#4f7480'],
  [-2.9, 0.5, 'kneel', 'hood', '#c9b48c'],
  [-1.8, -0.6, 'adore', undefined, '#75506a'],
  [-0.4, 0.7, 'bow', undefined, '#b8683c'],
  [1.6, -0.6, 'adore', 'scarf', '#7d8450'],
  [5.3, 0.2, 'point', 'scarf', '#b5482f'],
  [6.6, -0.6, 'kneel', undefined, '#c8963e'],
] as const;

/**
 * Minus y is up, as in SVG, so the staff reaches 1.1 below the origin and 1.3 above it. The thin
 * pale strokes come last, or the brown wood would cover them.
 */
const CROSS_STAFF =
  '<path d="M0 1.1V-1.3" stroke="#8a5a34" stroke-width=".07" stroke-linecap="round"/><path d="M-.34 -.92H.34" stroke="#8a5a34" stroke-width=".09" stroke-linecap="round"/><path d="M-.34 -.95H.34M-.025 -1.3V-.5" stroke="#e8b070" stroke-width=".025"/>';
/**
 * Painted from back to front: pole, cloth, then the red cross. The cloth hangs wholly to the right
 * of the pole, from x .05 to 1.15.
 */
const CROSS_BANNER =
  '<path d="M0 1V-1.7M-.05 -1.62H1.2" stroke="#7a5030" stroke-width=".055" stroke-linecap="round"/><path d="M.05 -1.6H1.15V-.5Q.6 -.34 .05 -.5Z" fill="#fff6e0"/><path d="M.6 -1.56V-.44M.1 -1.08H1.1" stroke="#d8342c" stroke-width=".2"/>';
/**
 * Small enough to be carried: one of the pilgrims has it as the near item of a 'hold' pose. The
 * strips are painted over the wrap.
 */
const BABY =
  '<path d="M-.26 .08Q-.3 -.16 0 -.16L.16 -.14Q.34 -.1 .26 .06Q.1 .2 -.26 .08Z" fill="#fff4dc"/><circle cx=".2" cy="-.04" r=".085" fill="#e0ac80"/><path d="M-.12 -.14L-.08 .12M.04 -.15L.06 .12" stroke="#c8a880" stroke-width=".025"/>';

/**
 * The place in the list decides where a pilgrim walks: x is -6.2 + 1.32 times the index, and odd
 * ones stand 0.5 further back. The sixth comes to 0.4, and a seventh would come to 1.72, close to
 * the geese and the donkey. The look is spread after the common size of 1.2, which is how the
 * fourth becomes a child of 0.72.
 */
const PILGRIMS: readonly FigureLook[] = [
  { pose: 'walk', cloth: '#c9a45c', hat: 'straw', near: HOLD.fork },
  { pose: 'hold', cloth: '#b5482f', dress: 'gown', hat: 'scarf', near: BABY },
  {
    pose: 'point',
    cloth: '#4f7480',
    hat: 'cap',
    far: CROSS_BANNER,
    hands: [
      [0.4, -1.3],
      [0.2, -1],
    ],
  },
  { pose: 'walk', cloth: '#7d8450', s: 0.72, mood: 'glad' },
  { pose: 'stoop', cloth: '#75506a', hat: 'hood', dress: 'robe', near: HOLD.staff, beard: 2 },
  { pose: 'walk', cloth: '#c8963e', hat: 'straw', near: HOLD.fork },
];

/** Pointed arches round a courtyard, the sky in them. */
const cloister = at(0, 6, {}, (f, stage) => {
  const corners: Point[] = [
    [-12, 0, 0],
    [12, 0, 0],
    [12, 5.6, 0],
    [-12, 5.6, 0],
  ];
  // The arches are cut into what face returns, so the wall has to come first. Note that f.at is
  // handed to map bare: it must work without its frame in front, and it also receives the index.
  const wall = face(stage, corners.map(f.at), '#e0cca8', { texture: 'stone', always: true });
  // Eight arches, 3 apart, fill the width of 24 exactly. With 2.1 for each opening, 0.9 of stone
  // stays between neighbours.
  for (let arch = 0; arch < 8; arch++) {
    const look = { w: 2.1, h: 3.7, arch: 1.4, glass: '#a8d8e8', frame: 0.22, color: '#f4e4c4', bars: false };
    // Here x counts from the wall's left edge, but the greenery below is placed from the middle of
    // the frame. The first arch is therefore 1.5 here and 1.5 - 12 = -10.5 there; change both
    // together.
    opening(wall, { x: 1.5 + arch * 3, y: 0, ...look });
    // The bush is 2.08 wide, just inside the opening of 2.1, and is drawn after it so as to stand
    // before the sky.
    f.draw([-10.5 + arch * 3, 0, 0], '<path d="M-1.04 0V-1.5Q-.6 -1.9 -.1 -1.6T1.04 -1.7V0Z" fill="#5a8a4a"/>');
  }
  // Reaches from 5.5 to 5.85 and so hides the wall's upper edge at 5.6.
  box(f, { w: 24, d: 0.5, y: 5.5, h: 0.35 }, '#c8b08c', plain);
});

/** The master's place, so that the last row sees him too. */
const lectern = at(3.5, 0, { turn: -8 }, (f) => {
  // The master's figure has y 0.5 to match this height; raise one and the other must follow.
  box(f, { x: 0.5, w: 1.9, d: 1.3, h: 0.5 }, '#8a5434', { texture: 'plank', top: '#b87c4c' });
  box(f, { x: -0.36, z: -0.3, y: 0.5, w: 0.16, d: 0.7, h: 0.95 }, '#9c6038', plain);
  // The sloping desk passes 1.49 at its middle, a little over the post's top at 0.5 + 0.95 = 1.45,
  // so no gap shows.
  beam(f, [-0.75, 1.36, -0.3], [0.1, 1.62, -0.3], 0.09, '#c8885a', plain);
  f.draw([-0.34, 1.62, -0.4], HOLD.book, { s: 1.7, turn: -14 });
});

/** What a ruler and a string can prove. */
const PROOF =
  '<path d="M-.8 0H.8V1.7H-.8Z" fill="#fff4d8"/><path d="M-.9 0H.9M-.9 1.7H.9" stroke="#8a5434" stroke-width=".1" stroke-linecap="round"/>' +
  '<circle cy=".84" r=".52" fill="none" stroke="#b8402c" stroke-width=".055"/><path d="M-.45 1.1L0 .32L.45 1.1ZM0 .32V1.1M-.45 1.1L.24 .7" fill="none" stroke="#2a4a7a" stroke-width=".05"/>';

/**
 * Drawn upright; the master's farTurn of 64 tips it.
 */
const POINTER = '<path d="M0 .2V-1.1" stroke="#f0d8a0" stroke-width=".045" stroke-linecap="round"/>';

/**
 * A held thing is plain markup without a size of its own, so the scaling is wrapped round it.
 */
const MONEY_BAG = `<g transform="scale(1.2)">${HOLD.bag}</g>`;
/**
 * Spread last over the common sitting look, so a pose, size, dress or mood given here would win.
 * The fifth sits at -4.7 + 4 * 1.3 = 0.5; odd ones sit 0.9 nearer, and each stool stays 0.3 behind
 * its student.
 */
const STUDENTS: readonly FigureLook[] = [
  { cloth: '#3f6a9a', hat: 'beret', near: HOLD.book },
  { cloth: '#b5482f', near: HOLD.scroll, hat: 'hood' },
  { cloth: '#7d8450', hat: 'beret', hatColor: '#4a5a2c', near: HOLD.book },
  { cloth: '#75506a', near: HOLD.book },
  { cloth: '#c8963e', hat: 'beret', near: HOLD.scroll },
];

/**
 * Built once, when the module loads: the calls below run at once, so the constants they use must
 * stand above this object.
 */
export const EVENTS: EventScenes = {
  comet_sighted: {
    hour: 'dusk',
    metres: 15.4,
    base: 336,
    horizon: 212,
    sun: [236, 92],
    land: 'town',
    sky: { hills: 0.5, disk: false, clouds: 0.5, stars: 110, comet: true },
    parts: [
      temple(6.4, 20),
      brazier(0.9, 5),
      brazier(6.4, 5),
      at(3.6, 4.6, {}, (f) => {
        // Its height of 0.6 is the y of the cheering man, who stands on it.
        box(f, { w: 2.4, d: 1.6, h: 0.6 }, '#e8d0a8', { texture: 'stone' });
      }),
      figure(3.6, 4.2, {
        pose: 'cheer',
        flip: -1,
        y: 0.6,
        s: 1.25,
        cloth: '#f4e4c0',
        dress: 'robe',
        beard: 2,
        cloak: '#c83a2c',
        far: HOLD.staff,
      }),
      ...WORSHIPPERS.map(([x, z, pose, hat, cloth]) =>
        figure(x, z, {
          pose,
          hat,
          cloth,
          flip: -1,
          s: 1.14,
          dress: pose === 'point' ? 'gown' : 'robe',
          rimWidth: 0.03,
        }),
      ),
    ],
  },
  feudal_university_founding: {
    hour: 'noon',
    metres: 11.4,
    base: 342,
    horizon: 196,
    sun: [120, 40],
    land: 'lawn',
    sky: { disk: false },
    parts: [
      underLamp(
        SKYLIGHT,
        cloister,
        at(1.95, 5.6, {}, (f) => f.draw([0, 5, 0], PROOF, { s: 1.5 })),
        ...STUDENTS.map((look, i) =>
          group(
            at(-4.7 + i * 1.3, 0.5 - (i % 2) * 0.9, {}, (f) => box(f, { w: 0.8, d: 0.5, h: 0.46 }, '#9c6038')),
            figure(-4.7 + i * 1.3, 0.2 - (i % 2) * 0.9, {
              pose: 'sit',
              s: 1.22,
              dress: 'robe',
              mood: i % 2 ? 'calm' : 'awe',
              ...look,
            }),
          ),
        ),
        figure(2.1, -0.3, {
          pose: 'beg',
          s: 1.24,
          dress: 'robe',
          cloth: '#2f8a8a',
          hat: 'beret',
          far: MONEY_BAG,
          hands: [
            [0.56, -1.5],
            [0.3, -0.9],
          ],
        }),
        figure(4.1, 0.1, {
          y: 0.5,
          s: 1.3,
          flip: -1,
          dress: 'robe',
          cloth: '#a8302c',
          cloak: '#5a1c2c',
          beard: 2,
          mood: 'shout',
          onHead: SQUARE_CAP,
          far: POINTER,
          farTurn: 64,
          hands: [
            [0.52, -1.66],
            [0.3, -1.1],
          ],
        }),
        lectern,
      ),
    ],
  },

  peasant_crusade: {
    hour: 'dawn',
    metres: 13.6,
    base: 340,
    horizon: 206,
    sun: [700, 120],
    land: 'field',
    sky: { hills: 0.8 },
    parts: [
      castleWall(120, { x: [26, 62], h: 8, towers: [32, 44, 56], color: '#f0d8a8', roofColor: '#e8a040' }),
      crop({ x: [-30, 30], z: [7, 16], h: 1.3, step: 3 }),
      path(
        [
          [-9, -1.6],
          [9, -1.6],
          [9, 1.4],
          [-9, 1.4],
        ],
        '#e8cc98',
        0.7,
      ),
      crowd({
        x: [-7.4, 1.6],
        z: [3, 3],
        rows: 1,
        gap: 1.7,
        poses: ['walk', 'stoop', 'walk'],
        held: [HOLD.fork],
        flip: 1,
      }),
      ...PILGRIMS.map((look, i) => figure(-6.2 + i * 1.32, 0.4 + (i % 2) * 0.5, { s: 1.2, ...look })),
      donkey(3.6, -0.2, { s: 1.45, color: '#8a6c50' }),
      figure(3.3, -0.25, {
        pose: 'sit',
        y: 0.95,
        s: 1.25,
        dress: 'robe',
        cloth: '#8a6a4e',
        hat: 'hood',
        beard: 2,
        mood: 'shout',
        feet: [
          [0.2, 0.1],
          [0.1, 0.12],
        ],
        hands: [
          [0.66, -1.3],
          [0.3, -0.86],
        ],
        far: CROSS_STAFF,
        farTurn: 8,
        shadow: false,
      }),
      prop(1.3, -1.4, GOOSE, { s: 1.2 }),
      prop(0.4, -1.5, GOOSE, { s: 1.1 }),
      prop(-0.4, -1.3, GOOSE, { s: 1.15 }),
    ],
  },
};
