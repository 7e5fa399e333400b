// The stone age: small bands of people, and everything new.
import {
  antelope,
  at,
  bareTree,
  beam,
  boulder,
  bush,
  CANDLE,
  caveMouth,
  child,
  cliff,
  type FigureLook,
  fire,
  footprints,
  GESTURE,
  group,
  HOLD,
  mist,
  type Part,
  pine,
  plain,
  pond,
  prop,
  px,
  smoke,
  spring,
  stoneAxe,
  tilted,
  tree,
  tribesman,
  tuskArch,
  underLamp,
  wolf,
} from '../kit';
import type { EventScenes } from './table';

/**
 * Takes the same x, z and look as tribesman, so grown-ups and children can share poses such as
 * GESTURE.onGround.
 */
const tribeChild = child(tribesman);
/**
 * Spread before a figure's own settings, so an elder can still override the hair or the beard.
 */
const BEARD = { beard: 2, hair: '#d8d4cc' } as const;

/** A great pot, held upside down: one crumb falls out of it. */
const emptyPot = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // The origin of the pot is lifted to 1.5, while path y runs downwards. The rim at .34 is
    // therefore the lower end, about 1.16 above the ground, and the crumb at .78 hangs below it at
    // about 0.72. The woman's hands are set separately in the scene, so moving the pot means
    // moving them too.
    const clay = stage.litFill('#c86a3a', z, 1.25);
    f.draw(
      [0, 1.5, 0],
      `<path d="M-.3 .34L-.34 .2Q-.6 -.1 -.42 -.44Q-.24 -.64 .02 -.64T.46 -.44Q.64 -.1 .38 .2L.34 .34Z" fill="${clay}"/><ellipse cx=".02" cy=".34" rx=".33" ry=".09" fill="#2a1610"/>` +
        '<path d="M-.47 -.12Q.02 0 .5 -.12M-.44 -.34Q.02 -.22 .47 -.34" stroke="#5a2418" stroke-width=".04" fill="none"/><circle cx=".04" cy=".78" r=".05" fill="#ffd880"/><path d="M.04 .5V.66" stroke="#ffe8b0" stroke-width=".02"/>',
      { turn: -6 },
    );
  });

/** Snow that lies in the mouth of the cave, and falls behind it. */
const snowBank = (z: number): Part =>
  at(0, z, {}, (f, stage) => {
    // Places are chosen in metres and projected by f.see, but the radii are already in picture
    // units, so flakes keep their size whatever the scale of the scene.
    const flakes = Array.from({ length: 90 }, () => {
      const [x, y] = f.see([stage.range(-4, 5), stage.range(0.6, 4.5), 0]);
      return `<circle cx="${px(x)}" cy="${px(y)}" r="${px(stage.range(1, 3.4))}"/>`;
    });
    // Two sine waves of different length keep the crest from looking regular. The height stays
    // within 0.86 plus or minus 0.23; at x -5 it is about 0.81. The 25 points run from -5 to 5.8.
    // In this callback at is the index and hides the imported helper of that name.
    const crest: [number, number, number][] = Array.from({ length: 25 }, (_, at) => {
      const x = -5 + at * 0.45;
      return [x, 0.86 + 0.16 * Math.sin(x * 1.3) + 0.07 * Math.sin(x * 3.1), 0];
    });
    // The two added corners at -0.5 close the shape below floor level, so its straight lower edge
    // isn't left hanging above the ground.
    const bank = f.outline([[-5, -0.5, 0], ...crest, [6, -0.5, 0]]);
    // Finds where a height of one metre lands in the picture at this depth. The gradient is tied
    // to that, from 10 units above to 100 below, so the pale crest and blue foot follow the bank
    // if z changes.
    const [, top] = f.see([0, 1, 0]);
    const fill = stage.gradient(
      [
        [0, '#dfe9ff'],
        [0.35, '#a9bfe8'],
        [1, '#6f86b8'],
      ],
      0,
      top - 10,
      0,
      top + 100,
    );
    // The flakes go first, so the bank covers those that fall lower than its crest. Everything
    // here is already projected, which is why it goes through stage.put and not f.draw.
    stage.put(`<g fill="#eaf2ff" opacity=".85">${flakes.join('')}</g><path d="${bank}" fill="${fill}"/>`);
  });

/** Light of a fire on the floor around it. */
const firelight = (x: number, z: number): Part =>
  at(x, z, { order: 2 }, (f, stage) => stage.pool(f.see([0, 0, 0]), 330, 62, '#ff9a48', 0.75));

/** Enough for three nights. */
const lastLogs = prop(
  -0.35,
  -0.7,
  [0, 0.2, 0.1]
    .map((x, at) => {
      // The first two logs lie on the ground: with a stroke of .16, a centre at -.09 just clears
      // it. The third, index 2, has x 0.1, midway between them, and is raised to -0.24 so that it
      // rests on both.
      const y = at === 2 ? -0.24 : -0.09;
      return `<path d="M${x - 0.5} ${y}H${x + 0.1}" stroke="#a8683c" stroke-width=".16" stroke-linecap="round"/><circle cx="${x + 0.12}" cy="${y}" r=".07" fill="#f0c088"/>`;
    })
    .join(''),
);

/** What the fire left: grey, flat, a few charred ends in it. */
const ashes = (x: number, z: number): Part =>
  prop(
    x,
    z,
    '<path d="M-1.2 0Q-.9 -.16 -.5 -.2Q-.1 -.4 .3 -.26Q.8 -.2 1.2 0Q0 .12 -1.2 0Z" fill="#c8c0bc"/><path d="M-.9 -.02Q-.4 -.14 .1 -.12T1 -.02Q0 .08 -.9 -.02Z" fill="#8a827e"/>' +
      '<path d="M-.7 -.1L-.2 -.26M.9 -.06L.46 -.3M.1 -.2L.3 -.42" stroke="#1c1614" stroke-width=".11" stroke-linecap="round"/><path d="M-.1 -.1l.1 -.03M.5 -.08l.1 -.02" stroke="#ff7a2a" stroke-width=".05"/>',
  );

/** He came out of the forest, went round the fire and left. */
const STRANGER: readonly (readonly [number, number])[] = [
  [2.9, 7],
  [1.9, 3.2],
  [0.9, 2.6],
  [-0.9, 2.3],
  [-1.5, 1.2],
  [-1, 0.1],
  [0.2, -0.5],
  [1.6, -0.9],
  [3, -1.3],
  [4.4, -1.6],
];

/** The river of the tale: out of the stars, over the mountain, down into the plain. */
const shiningRiver: Part = (stage) =>
  stage.place(
    0,
    () => {
      // Sixty-one values from 0 to 1 with both ends included, so the river reaches its source and
      // its mouth exactly.
      const steps = Array.from({ length: 61 }, (_, step) => step / 60);
      // Side is -1 for the left bank and 1 for the right, and grow widens the river about its
      // middle line. It returns a function of the share alone, so that it can be handed straight
      // to map.
      const bank =
        (side: number, grow: number) =>
        (share: number): string => {
          // Bends and width both grow with the share, and the power of 1.5 packs the first steps
          // together near the top, which makes the river seem to come from far off. At share 0 the
          // middle is about 508, the half width 3 and y 118; at share 1 they are about 330, 65 and
          // 448. These are picture coordinates, not metres: nothing here passes through f.see.
          const middle = 500 + Math.sin(share * 11 + 0.6) * (14 + 120 * share) - share * 60;
          return `${px(middle + side * (3 + 62 * share ** 1.5) * grow)} ${px(118 + share ** 1.5 * 330)}`;
        };
      // Goes down the left bank and back up the right one to make a closed shape. toReversed
      // returns a copy; an in-place reverse would turn round the steps array that all three layers
      // share.
      const water = (grow: number, color: string, more: string): string =>
        `<path d="M${steps.map(bank(-1, grow)).join('L')}L${steps.toReversed().map(bank(1, grow)).join('L')}Z" fill="${color}" ${more}/>`;
      // Widest and darkest first, because each narrower layer is painted over the one before. At
      // the mouth the half widths are about 110, 65 and 36. The filters are named by id, so soft
      // and soft6 must be defined in the picture.
      stage.put(
        water(1.7, '#2a7ad0', 'opacity=".6" filter="url(#soft6)"') +
          water(1, '#48c8ec', 'filter="url(#soft)"') +
          water(0.55, '#c8fff8', 'filter="url(#soft)"'),
      );
      // Sits on the source of the river, about (508, 118). It is written by hand, so it has to be
      // changed along with the formula for the banks.
      stage.halo([506, 116], 150, '#5ad0ff', 0.9);
    },
    'air',
  );

/** The first metal: it has run together in the ashes, and shines. */
const NUGGET = (() => {
  // Scaling is applied before the shift, so a smaller star stays centred on x and y: with s 0.6
  // its arms shrink from .3 to .18.
  const star = (x: number, y: number, s: number): string =>
    `<path transform="translate(${x} ${y}) scale(${s})" d="M0 -.3L.05 -.05L.3 0L.05 .05L0 .3L-.05 .05L-.3 0L-.05 -.05Z" fill="#fffbe8"/>`;
  // The body comes first, then the lighter and darker facets over it, and the stars last so that
  // no facet covers a glint. The string is built once, when the module loads.
  return (
    '<path d="M-.46 0L-.5 -.2L-.26 -.44L.1 -.5L.4 -.3L.5 -.04L.3 .06H-.3Z" fill="#c85a34"/><path d="M-.5 -.2L-.26 -.44L.1 -.5L-.04 -.26L-.3 -.14Z" fill="#fff0dc"/>' +
    '<path d="M.1 -.5L.4 -.3L.2 -.12L-.04 -.26Z" fill="#e88a5c"/><path d="M.4 -.3L.5 -.04L.3 .06L.2 -.12Z" fill="#6a2418"/><path d="M-.3 -.14L-.04 -.26L.2 -.12L.3 .06H-.3Z" fill="#b04a28"/>' +
    `${star(-0.2, -0.4, 1)}${star(0.4, -0.44, 0.6)}`
  );
})();

/** They don't cry. They look, and hold out their bowls. */
const starving = (x: number, look: FigureLook): Part =>
  tribeChild(x, 0, {
    pose: 'hold',
    flip: -1,
    nod: -12,
    mood: 'wide',
    headSize: 1.6,
    bright: 1.35,
    skin: '#d49a6c',
    near: BOWL,
    ...look,
  });
/**
 * Starving uses this constant although it stands above it. That works because the function body
 * runs only when EVENTS is built, further down; EVENTS must therefore stay below this line, or
 * loading the module would throw.
 */
const BOWL =
  '<path d="M-.22 -.06H.3Q.26 .16 .04 .16T-.22 -.06Z" fill="#e8a060"/><ellipse cx=".04" cy="-.06" rx=".26" ry=".05" fill="#3a1c10"/>';

/** One of those who have sat there all night: white beard, legs crossed, looking at us. */
const elder = (x: number, z: number, look: FigureLook): Part =>
  group(
    tribesman(x, z, { ...GESTURE.crossLegged, ...BEARD, dress: 'robe', front: true, ...look }),
    prop(
      x,
      z - 0.02,
      '<path d="M-.44 -.13L.14 -.05M.44 -.13L-.14 -.05" stroke="#b87a50" stroke-width=".11" stroke-linecap="round"/>',
      { shadow: false },
    ),
  );

/**
 * Hangs over the front of the empty seat: the scene puts it at z 1.5, just nearer than the boulder
 * at 1.6, with the tusks behind both at 1.8.
 */
const pelt = (x: number, z: number): Part =>
  prop(
    x,
    z,
    '<path d="M-.5 -.62Q0 -.74 .5 -.62L.56 -.2L.34 -.3L.2 -.06L0 -.26L-.2 -.06L-.34 -.28L-.56 -.18Z" fill="#f0dcb4"/>',
  );

/** Nobody hunts any more. */
const SPEAR_ON_GROUND =
  '<path d="M-1 0L.9 -.12" stroke="#8a5c34" stroke-width=".05" stroke-linecap="round"/><path d="M.86 -.18L1.2 -.14L.88 -.06Z" fill="#f0ece0"/>';

/**
 * The splintered top overlaps the trunk, which hides the joint: at the scene's scale of 1.2 it
 * reaches 0.6, while the falling trunk begins at 0.4. It also stands nearer, at z 0.3. The three
 * small shapes at the foot are chips, part of the same path as the pale cut.
 */
const CUT_STUMP =
  '<path d="M-.26 0L-.2 -.46L0 -.32L.06 -.5L.18 -.3L.26 0Z" fill="#8a5a38"/><path d="M-.2 -.46L0 -.32L.06 -.5L.18 -.3L.04 -.26L-.1 -.28Z" fill="#f4d09a"/><path d="M-.6 -.03l.1 -.06l.06 .05ZM.5 -.02l.12 -.05l.04 .05ZM-.9 -.1l.1 -.03v.06Z" fill="#f4d09a"/>';

/**
 * Where people sit on both sides of a fire, each side has its own lamp, pointed from the fire. In
 * the winter cave the fire is at 0.4, so those on the left are lit from 0.7 and those on the right
 * from -0.7; the storyteller and his listeners are split the same way. In that cave the wolves
 * stand at z 3.6 and 4.2, behind the snow bank at 3. If a fire moves past a figure, that figure
 * belongs under the other lamp.
 */
export const EVENTS: EventScenes = {
  // Whose seat is it?
  stone_age_elder_council: {
    hour: 'dawn',
    metres: 7.2,
    base: 334,
    horizon: 178,
    sun: [150, 96],
    land: 'earth',
    sky: { hills: 0.8 },
    parts: [
      mist(22, 0.6, 14),
      tuskArch(0.65, 1.8, { w: 1.9, h: 2.6 }),
      boulder(0.65, 1.6, 1.15, 0.6, '#a8927c'),
      pelt(0.65, 1.5),
      elder(-0.85, 0.9, { cloth: '#8a4a30' }),
      elder(1.9, 0.9, { cloth: '#54443c', mood: 'cross' }),
      elder(-1.95, 0.5, { cloth: '#e8dcc4', hat: 'feather' }),
      tribesman(-2.95, -0.1, { ...GESTURE.onGround, ...BEARD, dress: 'robe', mood: 'calm', cloth: '#6a4630' }),
      fire(0.05, -0.5, { s: 0.5 }),
      smoke(0.05, -0.5, { y: 0.6, size: 5, length: 170 }),
      tribesman(2.6, -0.1, {
        ...BEARD,
        pose: 'beg',
        flip: -1,
        dress: 'robe',
        mood: 'calm',
        cloth: '#d8bc90',
        cloak: '#8a4a30',
        near: HOLD.staff,
        hands: [
          [0.62, -1.2],
          [0.2, -1.1],
        ],
        hat: 'feather',
      }),
    ],
  },
  stone_age_harsh_winter: {
    hour: 'night',
    metres: 8.4,
    base: 322,
    horizon: 176,
    sun: [420, 60],
    land: 'snow',
    sky: { hills: 0.7, stars: 0 },
    parts: [
      pine(-3.6, 16, { h: 8, color: '#3a5460' }),
      pine(6, 18, { h: 9, color: '#3a5460' }),
      mist(10, 0.9, 40),
      wolf(-1.25, 3.6, { y: 0.9, s: 1.05, color: '#2a3048' }),
      wolf(1.95, 4.2, { y: 0.92, s: 0.95, color: '#2a3048', flip: -1 }),
      snowBank(3),
      underLamp({ ...CANDLE, from: [0.1, -0.2, -0.8] }, caveMouth({ x: [-2.7, 2.9], h: 2.9, z: 2.2 })),
      firelight(0.4, 0.1),
      underLamp(
        { ...CANDLE, from: [0.7, 0.3, -0.6] },
        tribesman(-1.6, 0.2, { ...GESTURE.onGround, cloth: '#8a4a30', cloak: '#c89a64', mood: 'wide' }),
        tribeChild(-0.85, 0, { ...GESTURE.onGround, mood: 'wide', cloth: '#e8dcc4' }),
      ),
      fire(0.4, 0.1, { s: 0.72 }),
      lastLogs,
      underLamp(
        { ...CANDLE, from: [-0.7, 0.3, -0.6] },
        tribesman(1.9, 0.2, {
          ...GESTURE.onGround,
          flip: -1,
          cloth: '#6a4630',
          cloak: '#e8dcc4',
          mood: 'sad',
          hair: '#2a1a12',
        }),
        tribeChild(1.3, -0.2, { ...GESTURE.onGround, flip: -1, mood: 'asleep', cloth: '#a87848' }),
        tribesman(3.1, 0.6, { flip: -1, cloth: '#8a5c3c', mood: 'cross', beard: 1, near: HOLD.pike }),
      ),
    ],
  },
  // They look at his mouth.
  stone_age_hungry_peasants: {
    hour: 'storm',
    metres: 6,
    base: 352,
    horizon: 170,
    land: 'earth',
    sun: [110, 80],
    sky: { hills: 0.6 },
    parts: [
      bareTree(4.2, 9, { h: 6 }),
      tribesman(-1.1, 0.1, {
        mood: 'sad',
        cloth: '#c88a50',
        hat: 'bun',
        bright: 1.25,
        lean: -4,
        feet: [
          [0.14, 0],
          [-0.12, 0],
        ],
        hands: [
          [0.6, -1.5],
          [0.42, -1.2],
        ],
      }),
      emptyPot(-0.3, -0.1),
      starving(0.62, { s: 0.66, cloth: '#f0e4cc' }),
      starving(1.42, { s: 0.54, cloth: '#b8503a' }),
      starving(2.2, { s: 0.72, cloth: '#e8c890' }),
    ],
  },
  // Nobody hunts it any more.
  stone_age_new_water: {
    hour: 'noon',
    metres: 9,
    base: 336,
    horizon: 176,
    land: 'meadow',
    sky: { hills: 0.6 },
    sun: [120, 70],
    parts: [
      tree(-7, 12, { h: 5 }),
      cliff({
        x: [-1.5, 2.3],
        z: 3.2,
        // The sine brings the rock down to the ground at both ends, the power of 0.45 makes the
        // sides steep and the top broad, and the first factor raises it towards the right. At x
        // -1.5 the height is 0, at -0.55 about 1.63, and in the middle, 0.4, it is 2.24. The 1.5
        // and 3.8 are the start and length of the x range above and must change with it: beyond
        // the range the sine turns negative, and a negative number to a fractional power is NaN.
        top: (x) => (2.1 + 0.35 * x) * Math.sin(((x + 1.5) / 3.8) * Math.PI) ** 0.45,
        color: '#b8a48c',
        facets: [7, 4],
        back: 0.8,
        rough: 0.25,
      }),
      spring(0.1, 2.3),
      pond(0, 0.3, 4.2, 2.6),
      antelope(2.95, 0.8, { s: 1.12, y: 0.45 }),
      tribesman(-2.5, 0.1, { pose: 'adore', mood: 'glad', cloth: '#e8dcc4' }),
      tribesman(-3.7, 0.3, { pose: 'cheer', mood: 'glad', cloth: '#8a4a30' }),
      prop(-2.9, -0.7, SPEAR_ON_GROUND, plain),
    ],
  },
  stone_age_stranger_footprints: {
    hour: 'winter',
    metres: 7.4,
    base: 330,
    horizon: 96,
    sun: [200, 50],
    land: 'mud',
    sky: { hills: 0.4 },
    parts: [
      bareTree(-5.6, 9, { h: 4.6 }),
      bareTree(5.4, 12, { h: 4.2 }),
      bareTree(-1.8, 20, { h: 4.4 }),
      mist(26, 0.9, 20),
      ...[3.2, 5, 6.1].map((x) => tribesman(x, 24, { cloth: '#2c2a30', skin: '#2c2a30', near: HOLD.pike, s: 1.1 })),
      footprints({ along: STRANGER, foot: 0.62, step: 0.62 }),
      fire(0.2, 1.4, { s: 0.55 }),
      tribesman(2.1, 0.4, { ...GESTURE.crouch, flip: -1, mood: 'wide', cloth: '#8a4a30' }),
      tribesman(-2.3, 1.2, { mood: 'wide', near: HOLD.pike, cloth: '#d8bc90' }),
      tribeChild(-2.85, 1.4, { mood: 'wide', cloth: '#6a4630' }),
    ],
  },
  stone_age_tribal_legend: {
    hour: 'night',
    metres: 8.4,
    base: 338,
    horizon: 200,
    sun: [120, 60],
    land: 'night',
    sky: { hills: 1.3, stars: 190 },
    parts: [
      shiningRiver,
      underLamp(
        { ...CANDLE, from: [-0.6, 0.2, -0.7] },
        tribesman(2.6, 0.3, {
          ...BEARD,
          pose: 'point',
          flip: -1,
          dress: 'robe',
          cloth: '#e8dcc4',
          cloak: '#8a4a30',
          mood: 'glad',
          near: HOLD.staff,
        }),
      ),
      fire(1.4, -0.1, { s: 0.6 }),
      underLamp(
        { ...CANDLE, from: [0.8, 0.2, -0.6] },
        tribeChild(0.5, -0.4, { ...GESTURE.onGround, mood: 'awe', nod: -24, cloth: '#d8bc90' }),
        tribeChild(-1.9, -0.3, { ...GESTURE.onGround, mood: 'awe', nod: -24, s: 0.72, cloth: '#8a4a30' }),
        tribesman(-3, 0.2, { ...GESTURE.onGround, mood: 'glad', cloth: '#e8dcc4', hat: 'bun' }),
      ),
    ],
  },
  // Yesterday it was a black stone.
  stone_age_unexpected_discovery: {
    hour: 'dawn',
    metres: 5,
    base: 346,
    horizon: 150,
    land: 'earth',
    sun: [90, 80],
    sky: { hills: 0.7 },
    parts: [
      ashes(0.5, 0.2),
      prop(0.5, 0, NUGGET, { y: 0.14, s: 0.74, shadow: false }),
      tribeChild(-0.45, 0, { ...GESTURE.crouch, mood: 'awe', cloth: '#f0e4cc', s: 0.8 }),
      tribesman(1.7, 0.3, { ...GESTURE.crouch, flip: -1, mood: 'awe', beard: 1, cloth: '#a8603c', bright: 1.2 }),
    ],
  },
  // The one who laughed had leaned on that tree.
  stone_tool_innovation: {
    hour: 'honey',
    metres: 9.4,
    base: 344,
    horizon: 206,
    land: 'meadow',
    sun: [110, 80],
    sky: { hills: 0.6 },
    parts: [
      tilted(
        0.6,
        0.5,
        34,
        at(0.6, 0.6, {}, (f) => beam(f, [0, 0.4, 0], [0.04, 2, 0], 0.3, '#6b4430')),
        bush(0.6, 0.5, { y: 1.4, h: 2.2, wide: 1.05, color: '#6f9a3c' }),
      ),
      prop(0.42, 0.3, CUT_STUMP, { s: 1.2 }),
      tribesman(-1.5, 0, {
        pose: 'charge',
        mood: 'awe',
        far: `<g transform="translate(0 .5)">${stoneAxe()}</g>`,
        farTurn: 70,
        cloth: '#e8d4b0',
      }),
      // He had been leaning against it.
      tribesman(3, -0.2, {
        ...GESTURE.onGround,
        flip: -1,
        mood: 'shout',
        cloth: '#b8482c',
        hands: [
          [0.3, -1.1],
          [-0.1, -1.14],
        ],
      }),
      tribesman(-3.4, 0.4, { pose: 'cheer', mood: 'glad', cloth: '#8a5a3a' }),
    ],
  },
};
