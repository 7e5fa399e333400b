// Hunger and sickness.
import {
  at,
  BEAK_MASK,
  bareTree,
  beam,
  bed,
  box,
  CANDLE,
  type Color,
  castleWall,
  type FigureLook,
  figure,
  fire,
  gable,
  greatHall,
  HOLD,
  lamp,
  mist,
  opening,
  type Part,
  plain,
  prop,
  RAT,
  round,
  smoke,
  underLamp,
  wallLight,
  wheel,
} from '../kit';
import type { EventScenes } from './table';

/** It keeps the sick at a distance. */
const STICK =
  '<path d="M-.45 0H1.75" stroke="#c08a50" stroke-width=".06" stroke-linecap="round"/><circle cx="-.45" r=".06" fill="#ffd060"/>';

/**
 * Three things stacked by hand: the stand ends at 1.5, the candle adds 0.3, and the light sits at
 * 1.8. Raise one and those above it have to follow.
 */
const bedsideCandle = at(3.75, 0.6, {}, (f) => {
  round(f, { r: 0.3, h: 1.5 }, '#7a4a30');
  round(f, { y: 1.5, r: 0.06, h: 0.3 }, '#fff4dc', plain);
  lamp(f, [0, 1.8, 0], 14, 240, '#ffb050');
});

/**
 * Centred on the origin, so it can be placed by the middle of the door.
 */
const RED_CROSS = '<path d="M-.5 -.7L.5 .7M.5 -.7L-.5 .7" stroke="#d8281c" stroke-width=".2" stroke-linecap="round"/>';

/** A timbered house whose door is nailed up and marked. */
const closedHouse = (x: number, z: number, wall: Color, turn: number): Part =>
  at(x, z, { turn }, (f) => {
    // The box gives back its front wall, and the door and window are set into that. Positions on
    // the wall count from its left corner, while those in the frame count from the middle of the
    // house.
    const { front } = box(f, { w: 4, d: 4, h: 3.9 }, wall, { eaves: 0.4 });
    // The roof has to start at the height of the walls, 3.9, and takes the same width and depth;
    // the wall colour is passed on for the triangle under the ridge.
    gable(f, { y: 3.9, w: 4, d: 4, rise: 2.2, ridge: 'z', over: 0.35 }, '#8a4a40', { wall });
    opening(front, { x: 2.6, w: 1.4, h: 2.3, glass: '#6a4630', frame: 0.14, color: '#3a241c', bars: false });
    opening(front, { x: 0.9, y: 1.2, w: 0.8, h: 0.9, glass: '#1c1a24', frame: 0.12, color: '#3a241c' });
    // The timbers lie at -2.02, just in front of the wall at -2, so that they show on it. The same
    // holds for the posts and braces that follow.
    for (const y of [0.1, 2.75, 3.85]) beam(f, [-2, y, -2.02], [2, y, -2.02], 0.16, TIMBER, plain);
    for (const side of [-1.95, 1.95]) beam(f, [side, 0, -2.02], [side, 3.9, -2.02], 0.16, TIMBER, plain);
    // One brace for each upper corner, mirrored by side: from 1.9 out at height 2.8 up to 0.7 out
    // at 3.8, between the two upper beams.
    for (const side of [-1, 1]) beam(f, [side * 1.9, 2.8, -2.02], [side * 0.7, 3.8, -2.02], 0.12, TIMBER, plain);
    // The door is at 2.6 from the left corner of a wall 4 wide, which is 0.6 right of the middle:
    // 2.6 - 2. The cross repeats that by hand and has to move with the door. At -2.05 it lies over
    // the timbers as well, and it is drawn last.
    f.draw([0.6, 1.25, -2.05], RED_CROSS, { s: 0.95 });
  });
/**
 * It may stand below closedHouse because the name is read only when a house is drawn, and the
 * houses are made further down. Drawing one above this line would throw.
 */
const TIMBER = '#5a3a2c';

/** Wrapped in linen from head to foot, lying: one of too many. */
const SHROUD =
  '<path d="M.86 -.14L1.16 -.2L1.18 -.3L1.1 -.32M.86 -.06L1.2 -.06L1.24 -.16L1.16 -.18" stroke="#a8885c" stroke-width=".1" stroke-linejoin="round" fill="none"/>' +
  '<path d="M-1.04 -.12Q-1.04 -.3 -.86 -.3Q-.74 -.3 -.68 -.2Q-.6 -.36 -.4 -.36L.2 -.3L.94 -.22V.02H-.6Q-.66 -.02 -.7 -.04Q-.78 .04 -.88 .04Q-1.04 .02 -1.04 -.12Z" fill="#e6d8bc" stroke="#5a463c" stroke-width=".035"/>' +
  '<path d="M-.68 -.2L-.7 -.04M-.34 -.36L-.28 .02M.16 -.3L.2 .02M.62 -.25L.64 .02" stroke="#a08a70" stroke-width=".035"/>';
/**
 * Starts at the shoulder and hangs downwards from the origin, with two strokes for the fingers.
 */
const HANGING_ARM =
  '<path d="M0 -.08L.12 .34" stroke="#a8986c" stroke-width=".1" stroke-linecap="round"/><path d="M.12 .34L.1 .48M.14 .34L.18 .46" stroke="#a8986c" stroke-width=".04" stroke-linecap="round"/>';

/**
 * Built from the far side to the near one: far wheel, bed, shaft, bodies, arm, near wheel. The
 * order does the covering, so the near wheel has to stay last. The shaft ends at 3.2, which is x
 * 4.7 in the scene, exactly where the man who pulls it is placed.
 */
const deadCart = at(1.5, 0.2, {}, (f) => {
  wheel(f, [0, 0.7, 0.7], 0.7, '#4a3024');
  box(f, { y: 0.78, w: 3.4, d: 1.2, h: 0.3 }, '#8a5c3c', { texture: 'plank', top: '#a8784c' });
  beam(f, [1.6, 0.95, -0.4], [3.2, 1.2, -0.4], 0.1, '#7a4c30');
  // Listed from the top of the heap to the bottom, so each lower body covers the underside of the
  // one above. The lowest rests on the bed: the boards end at 0.78 + 0.3 = 1.08, and the shroud
  // reaches 0.04 times 1.5 = 0.06 below its origin at 1.14.
  for (const [x, y, turn] of [
    [-0.2, 1.98, -4],
    [-0.4, 1.56, 3],
    [0.3, 1.14, 0],
  ] as const)
    f.draw([x, y, -0.3], SHROUD, { s: 1.5, turn });
  // At -0.65 the arm is in front of the side of the cart, which lies at -0.6, and so it hangs over
  // the edge.
  f.draw([-1.1, 1.2, -0.65], HANGING_ARM, { s: 1.6 });
  wheel(f, [0, 0.7, -0.7], 0.72, '#a8704a');
});

/** Against the smell. */
const MOUTH_CLOTH = '<path d="M-.14 .0L.16 .01L.17 .1Q.06 .2 -.1 .14Z" fill="#e8e0d0"/>';

/** An elm that leaves the picture at the top. Its bark has been eaten as high as hands reach. */
const PEELED_ELM =
  '<path d="M-.5 0Q-.3 -.3 -.3 -1L-.32 -2.7Q-.4 -3.4 -1.3 -4.3L-1.1 -4.5Q-.3 -3.9 -.06 -3.3Q.1 -4.2 .5 -5L.8 -4.9Q.4 -3.8 .34 -2.7L.3 -1Q.32 -.3 .56 0Z" fill="#5f4232"/>' +
  '<path d="M-.9 -3.9Q-1.5 -3.8 -2.1 -4.2M.5 -3.6Q1.2 -3.7 1.7 -4.3M-.2 -3.6L-.5 -4.9" stroke="#5f4232" stroke-width=".13" fill="none" stroke-linecap="round"/>' +
  '<path d="M-.44 -.1Q-.29 -.4 -.29 -1L-.3 -1.9L-.2 -2.2L-.12 -1.85L0 -2.3L.1 -1.9L.2 -2.15L.31 -1.8L.29 -1Q.3 -.4 .46 -.1L.2 -.02L0 -.14L-.2 0Z" fill="#f8e4c0"/>' +
  '<path d="M-.12 -1.7L-.14 -.4M.1 -1.6L.08 -.9M.02 -.7V-.3" stroke="#c8a880" stroke-width=".03"/>';

/**
 * The dark ellipse over the rim is the inside of the bowl, with nothing in it.
 */
const EMPTY_BOWL =
  '<path d="M-.17 -.1H.17Q.15 .06 0 .06T-.17 -.1Z" fill="#c87a4c"/><ellipse cy="-.1" rx=".17" ry=".045" fill="#3a2018"/>';
const BUNDLE = '<path d="M-.26 -.1Q-.4 -.42 -.1 -.5L0 -.6L.1 -.5Q.36 -.4 .24 -.1Q0 -.02 -.26 -.1Z" fill="#b89a78"/>';

/**
 * In walking order from left to right; the place in the list decides the position. An entry names
 * only what differs from the defaults in the famine scene.
 */
const REFUGEES: readonly FigureLook[] = [
  { pose: 'stoop', hat: 'hood', cloth: '#6a5a58', near: HOLD.staff, beard: 2, dress: 'robe' },
  { pose: 'stoop', hat: 'scarf', cloth: '#8a6a58', dress: 'gown' },
  { pose: 'walk', cloth: '#7a7060', s: 0.66 },
  { pose: 'stoop', cloth: '#5f6468', hat: 'cap' },
  { pose: 'stoop', cloth: '#84604c', hat: 'hood' },
];

/**
 * The refugees stand 1.2 apart, from x -5.4 to -0.6. Odd places get a bundle and even ones a
 * staff, then the entry itself is spread over that: the third is a child because its s of 0.66
 * replaces 1.16. In the sickroom the candle, the bed and the doctor share the candle's light,
 * while the rat is left outside it. The glow on the wall is set at x 3.6 to match the candle at
 * 3.75, and in the street the smoke rises from the x of the fire, -5.4.
 */
export const EVENTS: EventScenes = {
  feudal_plague_doctor: {
    hour: 'night',
    metres: 8.4,
    base: 350,
    horizon: 190,
    sun: [480, 100],
    sky: { hills: 0, disk: false, stars: 0, clouds: 0 },
    parts: [
      greatHall({
        z: 3.2,
        h: 6,
        wall: '#7a8aa0',
        floor: '#7a7484',
        tile: 0,
        texture: 'stone',
        panes: { n: 1, y: 1.5, w: 1.4, h: 1.8, arch: 1, step: 5, light: '#6a9ad0' },
      }),
      wallLight(3.6, 1.9, 3.1, { w: 520, h: 300, opacity: 0.9 }),
      underLamp(
        { ...CANDLE, from: [0.5, 0.5, -0.7] },
        bedsideCandle,
        bed(1.95, 0, { s: 1.15 }, { cloth: '#f0e4cc', mood: 'wide', skin: '#b4cc84', hair: '#3a2418' }),
        figure(-1.4, -0.2, {
          s: 1.38,
          dress: 'robe',
          cloth: '#3a3448',
          cloak: '#2c2838',
          onHead: BEAK_MASK,
          hands: [
            [0.5, -1.16],
            [0.3, -0.9],
          ],
          far: STICK,
          farTurn: -3,
          lean: 4,
        }),
      ),
      prop(-2.9, -0.5, RAT, { s: 1.15 }),
    ],
  },

  plague_outbreak: {
    hour: 'ember',
    metres: 14,
    base: 338,
    horizon: 206,
    sun: [420, 120],
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      closedHouse(-7, 9, '#e4d4b8', 20),
      closedHouse(-1.8, 12, '#d8c4a4', 12),
      closedHouse(3.4, 11, '#e8dcc0', -8),
      closedHouse(8.6, 8, '#d8c8ac', -18),
      mist(5, 0.4, 16),
      fire(-5.4, -0.2, { s: 0.9 }),
      smoke(-5.4, 0, { y: 0.8, size: 13, length: 190, color: '#2c282c' }),
      deadCart,
      figure(4.7, -0.3, {
        pose: 'pull',
        flip: -1,
        s: 1.3,
        cloth: '#4a4460',
        hat: 'hood',
        dress: 'coat',
        onHead: MOUTH_CLOTH,
      }),
      figure(-2.1, -0.5, {
        pose: 'adore',
        s: 1.3,
        cloth: '#c8402c',
        dress: 'gown',
        hat: 'scarf',
        mood: 'shout',
        hands: [
          [0.62, -1.36],
          [0.5, -1.2],
        ],
      }),
      figure(-3.4, 0, { s: 0.82, cloth: '#e0a83c', mood: 'sad' }),
      prop(0.6, -1.8, RAT, { s: 1.3 }),
    ],
  },

  great_famine: {
    hour: 'winter',
    metres: 11.6,
    base: 340,
    horizon: 196,
    sun: [190, 92],
    land: 'mud',
    sky: { hills: 0.4 },
    parts: [
      castleWall(90, { x: [-74, -24], h: 9, towers: [-60, -34], color: '#a89c98', roofColor: '#6a6470' }),
      mist(50, 0.7, 14),
      bareTree(-7.4, 14, { h: 5 }),
      ...REFUGEES.map((look, i) =>
        figure(-5.4 + i * 1.2, 3.4, { s: 1.16, near: i % 2 ? BUNDLE : HOLD.staff, bright: 0.9, ...look }),
      ),
      prop(2.1, 1.6, PEELED_ELM, { s: 1.1, wide: 1.2 }),
      figure(1, 0.9, {
        s: 1.24,
        cloth: '#8a7454',
        hands: [
          [0.56, -1.76],
          [0.4, -1.3],
        ],
        far: HOLD.dagger,
        farTurn: 40,
        mood: 'sad',
        legs: '#4a4038',
        boots: '#b87a50',
      }),
      figure(3.6, -0.6, {
        pose: 'kneel',
        flip: -1,
        s: 1.36,
        cloth: '#9a5a4c',
        dress: 'gown',
        hat: 'scarf',
        hatColor: '#b8a890',
        mood: 'sad',
        hands: [
          [0.62, -0.94],
          [-0.1, -0.7],
        ],
        far: EMPTY_BOWL,
      }),
      figure(4.8, -0.3, { s: 0.84, flip: -1, cloth: '#c8a860', front: true, mood: 'wide', boots: '#b87a50' }),
    ],
  },
};
