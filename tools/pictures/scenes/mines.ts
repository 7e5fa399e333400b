// What comes out of the earth: ore and coal.
import {
  adit,
  at,
  BEAR,
  basketOf,
  beam,
  box,
  CANDLE,
  chimney,
  cliff,
  drum,
  figure,
  group,
  hall,
  headframe,
  heap,
  ladder,
  lightOnGround,
  MUG,
  many,
  mineCart,
  mineMouth,
  minerRobot,
  onGround,
  openPit,
  oreWagon,
  ox,
  type Part,
  person,
  pine,
  plain,
  powerShovel,
  prop,
  pylon,
  robotCart,
  round,
  section,
  shiningMouth,
  smoke,
  spoil,
  track,
  tree,
  underLamp,
  wheel,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * For the two heaps on the ground at the copper mine: greens of the ore mixed with browns of plain
 * rock. The ore in the cart has a brighter list of its own.
 */
const HILL_ORE = ['#3fb39a', '#d8753a', '#8a6a55', '#2f8c80', '#a87a5c'];

/**
 * Used for the loose heaps, the ox cart and the wagons. Heaps take such a list as "colors", wagons
 * as their third argument.
 */
const IRON_ORE = ['#b8482c', '#8a3a2a', '#d0683c', '#6a5a5c'];
const COPPER_ORE = ['#3fb39a', '#57c4a8', '#d8753a', '#2f8c80'];
const COAL = ['#2a2830', '#1c1a22', '#3c3a46', '#24222a'];
const URANIUM = ['#7ae04a', '#b8f470', '#4aa83c', '#5a6a50'];

/**
 * A part is a function that draws on a stage. This one runs three of them on the same stage: the
 * cart, its ore and the ox. The inner calls need the trailing (stage); without it they would only
 * build a part and draw nothing.
 */
const oxCart =
  (x: number, z: number): Part =>
  (stage) => {
    at(x, z, {}, (f) => {
      // The body goes from 0.8 to 1.6 in height. Its dark top is what shows between the lumps of
      // ore.
      box(f, { y: 0.8, w: 2.8, d: 1.5, h: 0.8 }, '#94643c', { texture: 'plank', top: '#3a2418' });
      // The shaft ends at 3.8, a little past the ox at 3.4, so the animal appears to stand between
      // cart and shaft end.
      beam(f, [1.2, 1, -0.7], [3.8, 1.3, -0.5], 0.12, '#7a5030');
      wheel(f, [0, 0.75, -0.85], 0.8);
    })(stage);
    // Outside the frame of the cart, so x and z must be added by hand here. A base of 1.55 sinks
    // the ore just below the rim at 1.6, and 2.6 is narrower than the body's 2.8, so no lump hangs
    // over the ends.
    heap(x, z - 0.1, { colors: IRON_ORE, w: 2.6, h: 0.9, n: 40, size: 0.2, y: 1.55 })(stage);
    ox(x + 3.4, z, { s: 1.15 })(stage);
  };

/** The gallows over a shaft, with its drum, and an ox that walks in a ring to turn it. */
const horseGin = (x: number): Part =>
  at(x, 0.2, {}, (f) => {
    const wood = '#9c6a3e';
    // The legs lean together, from 1.7 at the foot to 1.7 * 0.4 = 0.68 at the top. The bar across
    // them is 1.2 long on either side and so sticks out beyond both.
    for (const side of [-1.7, 1.7]) beam(f, [side, 0, 0], [side * 0.4, 3.5, 0], 0.28, wood);
    beam(f, [-1.2, 3.4, 0], [1.2, 3.4, 0], 0.26, wood);
    wheel(f, [0, 2.9, -0.2], 0.62, '#c08a50');
    // The rope runs from the wheel to the drum, which fills the heights from 1.3 to 2.4; an end at
    // 2 therefore meets its side.
    beam(f, [0.5, 3.1, -0.2], [6.4, 2, -0.2], 0.09, '#2a1c14');
    round(f, { x: 6.4, y: 1.3, r: 1, h: 1.1 }, '#b0784a', { bands: 3 });
    beam(f, [6.4, 0, 0], [6.4, 3.3, 0], 0.3, wood);
    // The bar the ox pulls. It ends 9.4 from the shaft, so with the gin at x = 2.4 that is 11.8,
    // and the scene puts the ox at 11.2. Move one and the other must follow.
    beam(f, [6.4, 1.2, -0.4], [9.4, 1.3, -0.4], 0.16, wood);
  });

/**
 * Heights of the wheel end of the rope and of the bucket's bottom. A negative low hangs the bucket
 * in the shaft: with 2.9 and -3.2 the rope ends at -1.9 and the bucket's rim is at -2.4. The top
 * must stay above low + 1.3, or the rope would run upwards.
 */
const hoist = (x: number, top: number, low: number): Part =>
  at(x, 0.1, {}, (f) => {
    beam(f, [0, top, 0], [0, low + 1.3, 0], 0.07, '#e0c090', plain);
    // No shadow, since the bucket hangs and doesn't stand on anything.
    round(f, { y: low, r: 0.42, r2: 0.5, h: 0.8 }, '#a8703e', { bands: 2, shadow: false });
    // The load sits on the rim, 0.8 above the bottom, and slightly nearer the viewer so that the
    // bucket doesn't hide it.
    f.draw([0, low + 0.8, -0.1], '<path d="M-.5 0Q-.3 -.36 0 -.34T.5 0Z" fill="#e0603a"/>');
  });

/**
 * Spread first into the figures, which add their pose and what they hold. One yellow covers cloth,
 * legs and hat, and the green rim picks up the light of the ore. It has nothing to do with the
 * white suit of the same name in the modern scenes.
 */
const SUIT = {
  dress: 'shirt',
  cloth: '#f0c838',
  legs: '#f0c838',
  hat: 'suit',
  hatColor: '#f0c838',
  bright: 1.5,
  rim: '#a8ff8a',
  rimSide: 1,
} as const;
/** A Geiger counter, for a hand. */
const COUNTER =
  '<path d="M-.1 -.1H.16V.12H-.1Z" fill="#c8d0d8"/><circle cx=".03" cy="0" r=".06" fill="#5aff5a"/><path d="M.16 0Q.4 -.1 .42 .3" stroke="#20242c" stroke-width=".03" fill="none"/>';

/**
 * The radius is on another scale than the place: x, y and z are in the units of the scene, while
 * radii of 130 and 120 are used in a scene 15 metres wide. The height should lie within the
 * glowing heap, such as 1.9 for ore that starts at 1.42 and is 0.8 high.
 */
const shine = (x: number, y: number, z: number, radius: number): Part =>
  at(x, z, {}, (f) => f.halo([0, y, 0], radius, '#7aff5a', 0.6));

/** Water that the copper has turned green. */
const pond = (x: number, z: number, r: number): Part =>
  onGround((stage) => {
    // Gives the outline at a share of the full radius, so that bank, water and bright middle keep
    // the same shape. Inside, "at" is the number of the point, not the function from the kit.
    const shore = (share: number) =>
      Array.from({ length: 24 }, (_, at) => {
        const angle = (at / 24) * 2 * Math.PI;
        // The sine of three times the angle makes three bulges and three bays of 12 percent. For r
        // = 11 and a share of 1, point 2 lies at 30 degrees and reaches 11 * 1.12 = 12.32; the
        // narrowest places reach 9.68.
        const reach = r * share * (1 + Math.sin(angle * 3) * 0.12);
        // Depth is squeezed to 0.8, which makes the pond wider than it is deep.
        return [x + Math.cos(angle) * reach, z + Math.sin(angle) * reach * 0.8] as const;
      });
    // From the largest to the smallest: a pale bank showing 6 percent beyond the water, the water,
    // then the lighter middle. In another order the larger ones would cover the rest.
    stage.ground(shore(1.06), '#fff0c8', 0.7);
    stage.ground(shore(1), '#2fa898');
    stage.ground(shore(0.7), '#58d8c0', 0.6);
  });

/** Coal, iron, copper, stone: where the seam begins, its colour, and that of the lumps. */
const SEAMS = [
  [-7.2, '#3a3a44', ['#24242c', '#3c3e4a']],
  [-2.4, '#b8503a', ['#c84a2c', '#a03a24']],
  [2.4, '#3f9a84', ['#2fae94', '#5ac8ac']],
  [7.2, '#e0d4bc', ['#f4e8d0', '#d8ccb4']],
] as const;

/** The only human being in the mine. */
const deckChair = (x: number, z: number): Part =>
  group(
    prop(
      x,
      z + 0.1,
      '<path d="M-.9 -1.2L.5 -.4M-.6 0L.3 -.62M.6 0L-.5 -.7" stroke="#e8b070" stroke-width=".08" stroke-linecap="round"/><path d="M-.9 -1.2L.5 -.4L.44 -.26L-.96 -1.02Z" fill="#d8402c"/>',
      { s: 1.3 },
    ),
    figure(x, z, {
      s: 1.2,
      hip: [0, -0.5],
      lean: -38,
      feet: [
        [0.84, -0.24],
        [0.78, -0.1],
      ],
      hands: [
        [0.34, -0.98],
        [0.2, -0.8],
      ],
      cloth: '#f4f4f0',
      legs: '#3a5a8a',
      hat: 'helmet',
      far: MUG,
    }),
  );

/**
 * Many parts depend on each other's numbers. Miners in the galleries stand at the y of their
 * gallery, -3.8, -4.9 or -7.9, and those on the adits at 3 and 4.6. Ore in a mine cart is a heap
 * of its own with the cart's x and a y of 1.42, so cart and heap must be moved together. In the
 * automated mine the angles of the robots are listed by index; a new seam needs one more.
 */
export const BUILDINGS: BuildingScenes = {
  copper_mine: {
    hour: 'dawn',
    metres: 23,
    base: 315,
    sun: [215, 100],
    land: 'rock',
    grass: '#5c4a30',
    parts: [
      cliff({
        x: [-24, -7],
        z: 18,
        // A hill with its peak at x = -17, falling 0.55 for each unit on both sides. The sine is
        // added after the max, as a small unevenness: at the right end, x = -7, it turns the
        // remaining 0.1 into about -0.1, so the hill runs out at the ground.
        top: (x) => Math.max(0, 5.6 - Math.abs(x + 17) * 0.55) + Math.sin(x) * 0.3,
        color: '#97705a',
        facets: [13, 5],
        rough: 0.8,
      }),
      cliff({
        x: [-3.4, 26],
        z: 5,
        // Rises from 0.2 at the left edge to its full height at x = 4.2, before the mine mouth at
        // 5.2. The power of 0.8 makes the slope bulge: at x = 0 it is 4.2 high, where a straight
        // one would be 3.6. The inner max matters, because a negative number to a broken power is
        // NaN.
        top: (x) => 0.2 + 7.6 * Math.min(1, Math.max(0, x + 3.4) / 7.6) ** 0.8 + Math.sin(x * 0.9) * 0.5,
        color: '#b07c58',
        vein: '#3fae98',
        facets: [22, 8],
        rough: 0.85,
      }),
      mineMouth(5.2, 2.2),
      track([5.2, 2.4], [-9, -10], 1.1),
      mineCart(1.9, -1),
      heap(1.9, -1.05, {
        colors: ['#3fb39a', '#57c4a8', '#d8753a', '#2f8c80', '#e08a4a'],
        w: 2.3,
        h: 0.85,
        y: 1.42,
        n: 46,
        size: 0.19,
      }),
      person(-0.6, -1.3, { pose: 'push', cloth: '#d9a441', hat: 'cap', lean: 14, hatColor: '#7a5030', s: 1.1 }),
      person(8.6, -0.4, { pose: 'raise', cloth: '#c8572f', bear: BEAR.pick, s: 1.1 }),
      heap(10.3, 0.2, { colors: HILL_ORE, w: 3.2, h: 1.5, n: 54, size: 0.28 }),
      heap(-7.6, -0.6, { colors: HILL_ORE, w: 4, h: 1.7, n: 64, size: 0.29 }),
      person(-4.9, -1, { pose: 'carry', cloth: '#c9b48c', bear: basketOf('#3fb39a'), flip: -1, s: 1.1 }),
    ],
  },
  mine: {
    hour: 'noon',
    metres: 26,
    base: 326,
    horizon: 206,
    land: 'rock',
    grass: '#5a6a3a',
    sun: [90, 70],
    sky: { hills: 0.7 },
    parts: [
      many(14, (i, range) => pine(-30 + i * 2.1, 22 + range(-4, 4), { h: range(4, 7), color: '#4a6a4c' })),
      cliff({
        x: [-5, 26],
        z: 3,
        // Full height from x = 0 on, so that all three adits have high rock above them. The lower
        // limit of 0.03 gives the left edge a step of about 0.8 instead of a thin wedge, and keeps
        // the base of the power positive.
        top: (x) => 9.6 * Math.min(1, Math.max(0.03, (x + 5) / 5)) ** 0.7 + Math.sin(x) * 0.5,
        color: '#8a8c92',
        vein: '#b8482c',
        facets: [18, 8],
        back: 2.4,
        rough: 0.5,
      }),
      adit(1.6, 2.4, { y: 3 }),
      adit(8.6, 2.4, { y: 4.6 }),
      adit(5.2, 2, { deck: 0, w: 2.4, h: 2.6 }),
      at(0, 1, {}, (f) => {
        // The frame stands at x = 0, so these are the x values of the scene. Both ladders end 0.7
        // to the right of their adit, at the height of its deck: 3 here, 4.6 for the next one.
        ladder(f, [2.6, 0, 0], [2.3, 3, 0]);
        ladder(f, [9.6, 0, 0], [9.3, 4.6, 0]);
      }),
      person(0.3, 1.5, { y: 3, pose: 'carry', bear: basketOf('#b8482c') }),
      person(7.5, 1.5, { y: 4.6, pose: 'raise', bear: BEAR.pick }),
      oxCart(-4.4, -1.4),
      heap(9.4, -1.2, { colors: IRON_ORE, w: 5, h: 2, n: 70, size: 0.32 }),
      person(6.4, -1, { pose: 'carry', bear: basketOf('#b8482c'), s: 1.1 }),
      heap(-9.4, -0.6, { colors: IRON_ORE, w: 4, h: 1.5, n: 54, size: 0.3 }),
    ],
  },
  coal_mine: {
    hour: 'winter',
    metres: 56,
    base: 320,
    horizon: 196,
    land: 'snow',
    sun: [330, 120],
    sky: { hills: 0.35 },
    parts: [
      spoil(-23, 26, 11, 9, '#4a4852'),
      spoil(-8, 34, 13, 11, '#5a5862'),
      hall(18, 8, {
        w: 13,
        d: 9,
        h: 6,
        floors: 1,
        bays: 4,
        turn: 14,
        roofColor: '#e8ecf4',
        wall: '#94503c',
        lit: 1,
        rise: 3,
      }),
      chimney(24, 18, { h: 18 }),
      headframe(3, 4, { h: 13.6, color: '#8a3a30', engine: [14, 6.4] }),
      heap(-8, -1, { colors: COAL, w: 12, h: 5, n: 110, size: 0.62 }),
      oreWagon(7.4, -4, COAL),
      oreWagon(12.8, -4, COAL),
      track([40, -4.6], [-40, -4.6], 1.4),
      ...[-17, -19.6, -22].map((x, i) =>
        person(x, -5.6 - i * 0.3, { pose: 'walk', hat: 'helmet', flip: -1, s: 1.6, cloth: '#4a4450' }),
      ),
      person(2.6, -4.2, { pose: 'push', hat: 'helmet', s: 1.5, cloth: '#4a4450' }),
    ],
  },
  industrial_mine: {
    hour: 'dusk',
    metres: 40,
    base: 322,
    horizon: 186,
    land: 'earth',
    sun: [120, 120],
    sky: { hills: 0.5 },
    parts: [
      cliff({
        x: [2, 44],
        z: 12,
        // A straight slope from x = 2 to x = 11, then a plateau of 8.6. The sine here swings by a
        // full unit, so the plateau varies between 7.6 and 9.6.
        top: (x) => 8.6 * Math.min(1, Math.max(0, (x - 2) / 9)) + Math.sin(x * 0.7),
        color: '#8a6a5c',
        vein: '#3fae98',
        facets: [18, 6],
        back: 3,
      }),
      powerShovel(-3.4, 3, { turn: 8 }),
      smoke(-6.8, 3, { y: 9, size: 10, length: 100 }),
      oreWagon(2.2, -2, IRON_ORE),
      oreWagon(7.4, -2, IRON_ORE),
      oreWagon(12.6, -2, COPPER_ORE),
      oreWagon(17.8, -2, COPPER_ORE),
      track([40, -2.6], [-40, -2.6], 1.4),
      person(-9, -3, { pose: 'raise', hat: 'cap', s: 1.3 }),
      person(-14, -1, { pose: 'push', hat: 'cap', s: 1.3 }),
    ],
  },
  shaft_mine: {
    hour: 'honey',
    metres: 31,
    base: 140,
    horizon: 118,
    sun: [170, 56],
    sky: { hills: 0.55 },
    parts: [
      tree(-12, 5, { h: 3.6 }),
      tree(14.4, 6, { h: 3.4 }),
      hall(-7.6, 3, { w: 4, d: 3, h: 1.7, floors: 1, bays: 3, rise: 1.3, wall: '#d8b890', door: 0.8, lit: 1 }),
      section({
        shaft: [2.4, 2.2],
        galleries: [
          { x: [-8.6, 2], y: -3.8 },
          { x: [3, 13.4], y: -4.9 },
          { x: [-11.4, 10.6], y: -7.9 },
        ],
        layers: [
          [0, '#7a8a3c'],
          [-0.3, '#8a5c38'],
          [-1.2, '#a08468'],
          [-4.4, '#80706c'],
          [-7, '#66585e'],
        ],
        veins: [
          { y: -1.4, fall: 0.2, thick: 0.9, colors: ['#c8502c', '#a83c28', '#e0703c'] },
          { y: 2, fall: 0.2, thick: 0.8, colors: ['#3fb39a', '#57c4a8', '#2f8c80'] },
        ],
      }),
      horseGin(2.4),
      ox(11.2, 0, { flip: -1, s: 0.95 }),
      hoist(2.4, 2.9, -3.2),
      person(-2.6, 0, { pose: 'carry', bear: basketOf('#3fb39a') }),
      underLamp(
        CANDLE,
        at(0, 0.1, {}, (f) => ladder(f, [1.7, -7.9, 0], [1.7, 0.6, 0], { w: 0.4 })),
        person(-6.6, 0, { y: -3.8, pose: 'raise', bear: BEAR.pick, flip: -1, cloth: '#d8a441' }),
        person(-1.6, 0, { y: -3.8, pose: 'carry', bear: basketOf('#57c4a8'), cloth: '#c9b48c' }),
        person(11.4, 0, { y: -4.9, pose: 'raise', bear: BEAR.pick, cloth: '#e0603a' }),
        person(6, 0, { y: -4.9, pose: 'push', flip: -1, cloth: '#c9b48c' }),
        person(-9.4, 0, { y: -7.9, pose: 'raise', bear: BEAR.pick, flip: -1, cloth: '#c9b48c' }),
        person(-3.4, 0, { y: -7.9, pose: 'carry', bear: basketOf('#e0603a'), cloth: '#4f9a96' }),
        person(8.4, 0, { y: -7.9, pose: 'raise', bear: BEAR.pick, cloth: '#d8a441' }),
      ),
    ],
  },
  advanced_copper_mine: {
    hour: 'honey',
    metres: 66,
    base: 322,
    horizon: 158,
    sun: [150, 36],
    land: 'sand',
    parts: [
      openPit({ z: 8, r: 40, benches: 5, colors: ['#c8704a', '#4f9a88', '#d8905c', '#b8604a', '#b08a68'] }),
      pylon(-24, 40, { h: 22 }),
      pond(-19, 10, 11),
      powerShovel(3, 4, { steam: false, color: '#e8b03a', load: '#3fb39a', turn: 10 }),
      oreWagon(14, 0, COPPER_ORE, { s: 1.25, color: '#e0a030' }),
      heap(26, 5, { colors: COPPER_ORE, w: 13, h: 5, n: 70, size: 0.7 }),
      person(-5, -5, { pose: 'raise', hat: 'helmet', hatColor: '#fff0d0', s: 1.5, cloth: '#e0603a' }),
      person(-8, -4, { pose: 'hips', hat: 'helmet', s: 1.5, cloth: '#4f7480' }),
    ],
  },
  automated_mine: {
    hour: 'honey',
    metres: 23,
    base: 336,
    horizon: 186,
    land: 'works',
    sun: [70, 90],
    sky: { hills: 0.3 },
    parts: [
      // Every robot has a seam of its own.
      ...SEAMS.flatMap(([x, color, ore], i) => [
        cliff({
          x: [x - 0.4, x + 6],
          z: 5,
          // The first seam rises from about 0.18 of the height at its left edge to the full 7.4
          // some 2.3 further on; the others start at full height. The unevenness depends on the
          // place in the scene and not on the seam. Neighbours overlap by 1.6, and there both get
          // the same height, so the skyline runs on without a step where the colour changes.
          top: (at) => (i === 0 ? Math.min(1, 0.3 + (at - x) * 0.3) : 1) * 7.4 + Math.sin(at) * 0.5,
          color,
          facets: [5, 5],
          back: 1.4,
          rough: 0.5,
        }),
        minerRobot(x + 2.5, 1.2, { s: 1.2, raised: [40, -6, 30, 6][i]! }),
        robotCart(x + 0.25, -0.4, ore),
      ]),
      deckChair(-9.4, -1),
    ],
  },
  uranium_mine: {
    hour: 'night',
    metres: 15,
    base: 340,
    horizon: 212,
    land: 'night',
    sun: [120, 60],
    sky: { hills: 0.6 },
    parts: [
      cliff({
        x: [-3.4, 12],
        z: 3,
        // No sine here, so the skyline is smooth. It starts at 0 and is full from x = -0.4, left
        // of the shining mouth. Halfway, at x = -1.9, it is 6.4 * 0.5 ** 0.7 = 3.9 high, not 3.2,
        // which gives a rounded shoulder.
        top: (x) => 6.4 * Math.min(1, Math.max(0, (x + 3.4) / 3)) ** 0.7,
        color: '#7a8088',
        vein: '#5ad040',
        facets: [13, 6],
        back: 1.4,
        rough: 0.3,
      }),
      shiningMouth(2.6, 2.4, '#6af04a'),
      lightOnGround(
        [
          [1, 2.2],
          [4.4, 2.2],
          [5.4, -3],
          [-0.6, -3],
        ],
        '#8aff6a',
        0.5,
      ),
      mineCart(2.2, 0.6, { color: '#8a929c' }),
      heap(2.2, 0.5, { colors: URANIUM, w: 2.3, h: 0.8, n: 46, size: 0.17, y: 1.42 }),
      shine(2.2, 1.9, 0.5, 130),
      figure(0, 0.2, { ...SUIT, pose: 'bench' }),
      figure(5.4, 0.1, { ...SUIT, pose: 'hold', flip: -1, far: COUNTER }),
      ...[-5.7, -4.8, -3.9].map((x) => drum(x, 0.4, { s: 1.1 })),
      ...[-5.25, -4.35].map((x) => drum(x, 0.3, { s: 1.1, y: 1.16 })),
      figure(-2.4, -0.2, { ...SUIT, pose: 'walk', flip: -1 }),
      heap(6.8, -0.4, { colors: URANIUM, w: 2.6, h: 1, n: 46, size: 0.2 }),
      shine(6.8, 0.4, -0.4, 120),
    ],
  },
};
