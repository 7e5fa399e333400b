// The bronze age: ore, wells, gods and the first merchants.
import {
  at,
  BEAR,
  banner,
  bareTree,
  beam,
  birds,
  box,
  brazier,
  child,
  cityGate,
  cliff,
  cracks,
  donkey,
  type FigureLook,
  figure,
  GESTURE,
  group,
  HOLD,
  hall,
  heap,
  litter,
  MUG,
  ox,
  type Part,
  type Point,
  palm,
  path,
  person,
  plain,
  prop,
  round,
  SIGN,
  sweepWell,
  tiles,
} from '../kit';
import type { EventScenes } from './table';

/**
 * Shared by the posts and the crossbeam of the dry well.
 */
const WOOD = '#7a5030';

/** Stones round a dark hole, and a bucket that hangs high above it. */
const dryWell = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    // The wall comes first because the dark hole is laid on its top, at the same height of 0.95.
    // The hole is 0.86 wide to each side against a radius of 1.15, which leaves a stone rim of
    // 0.29.
    round(f, { r: 1.15, h: 0.95 }, '#c0a07c', { bands: 2 });
    f.draw([0, 0.95, 0], '<ellipse rx=".86" ry=".2" fill="#2a170d"/>');
    // The posts start at 0.4, below the rim, so that they seem to grow out of the stonework and
    // not to float on it.
    for (const post of [-1, 1]) beam(f, [post, 0.4, 0], [post, 2.7, 0], 0.16, WOOD);
    beam(f, [-1.3, 2.6, 0], [1.3, 2.6, 0], 0.18, WOOD);
    // The rope ends at 1.5, just inside the bucket, whose top is at 1.1 + 0.42 = 1.52. The
    // bucket's bottom stays 0.15 above the rim. Rope and bucket share x 0.1, so move them
    // together.
    beam(f, [0.1, 2.5, 0], [0.1, 1.5, 0], 0.05, '#4a3020', plain);
    round(f, { x: 0.1, y: 1.1, r: 0.22, r2: 0.28, h: 0.42 }, '#9a6238', plain);
  });

/**
 * The muzzle ends at y 0, which lets prop lay the skull on the ground without a lift. The horns
 * are one path, mirrored about x 0.
 */
const SKULL =
  '<path d="M-.5 -.5Q-.3 -.72 0 -.66Q.32 -.72 .5 -.5L.26 -.36L.16 0H-.16L-.26 -.36Z" fill="#f6e8c8"/><path d="M-.46 -.52Q-.95 -.6 -.98 -1M.46 -.52Q.95 -.6 .98 -1" stroke="#e6d2a4" stroke-width=".13" fill="none" stroke-linecap="round"/><circle cx="-.2" cy="-.42" r=".085" fill="#4a2c18"/><circle cx=".2" cy="-.42" r=".085" fill="#4a2c18"/>';

/**
 * Wraps figure and is called in the same way, with x, z and a look.
 */
const boy = child(figure);
/**
 * The vein and the heap at its foot take their green from here, so that the fallen lumps are
 * plainly the same stuff.
 */
const ORE = '#2fc08a';
/**
 * The robbed merchant has it for skin, legs and boots alike, which leaves him with bare legs and
 * feet.
 */
const SKIN = '#c88a5c';

/** Half a hillside is gone; what lay behind it shines. */
const vein: Part = at(0, 3.2, {}, (f, stage) => {
  // The lower edge of the vein, from left to right, climbing and going deeper as it goes. Both
  // edges have to stay under the cliff's top line: at the right end the upper edge comes to about
  // 5.26 and the cliff to 6.2.
  const course: Point[] = [
    [-0.9, 0.1, 0],
    [0.2, 0.7, 0.2],
    [1.2, 1.5, 0.4],
    [2.3, 2, 0.6],
    [3.3, 2.9, 0.8],
    [4.5, 3.3, 1],
    [6.6, 4.5, 1.2],
  ];
  // Follows the lower edge 0.2 to the left and 0.62 higher, with a wave of at most 0.24. The band
  // is thus between 0.38 and 0.86 thick and the edges cannot cross. For index 1, the sine of 2.2
  // is about 0.81, so y is 0.7 + 0.62 + 0.19 = 1.51. Inside this callback, at is the index and not
  // the helper from the kit.
  const upper = course.map(([a, b, c], at): Point => [a - 0.2, b + 0.62 + 0.24 * Math.sin(at * 2.2), c]);
  // Out along the lower edge and back along the upper one, or the outline would cross itself.
  // toReversed makes a copy; an in-place reverse would spoil the pairs that the facets are built
  // from.
  const d = f.outline([...course, ...upper.toReversed()]);
  // The ground coat, laid first: the facets leave part of it showing.
  stage.put(`<path d="${d}" fill="${stage.shade(ORE, [-0.5, 0.4, -0.7], 0, 1.1)}"/>`);
  // Each facet needs the next point too, so seven points give six facets, and the bound makes the
  // non-null marks below hold.
  for (let facet = 0; facet + 1 < course.length; facet++) {
    // Halfway along the diagonal from this lower point to the next upper one. For the first facet,
    // from (-0.9, 0.1) to about (0, 1.51), that is about (-0.45, 0.81).
    const middle: Point = [
      (course[facet]![0] + upper[facet + 1]![0]) / 2,
      (course[facet]![1] + upper[facet + 1]![1]) / 2,
      0.4,
    ];
    // Three triangles meet in the middle point: the left one palest, the upper one between, the
    // lower one darkest, and this makes a flat strip look cut. The fourth, on the right, is not
    // drawn and keeps the colour of the ground coat.
    for (const [corners, color] of [
      [[course[facet]!, upper[facet]!, middle], '#8af0c0'],
      [[upper[facet]!, upper[facet + 1]!, middle], '#4ad8a0'],
      [[course[facet + 1]!, course[facet]!, middle], '#1c8a68'],
    ] as const)
      stage.put(`<path d="${f.outline(corners)}" fill="${stage.shade(color, [-0.6, 0.5, -0.5], 0, 1.1)}"/>`);
  }
  // Uses the same outline, and comes last so as to shine over the facets too.
  stage.glow(d, '#48ffb8', 0.35);
});

/** A stone on its way, seen from its height and its flight. */
const flying = (x: number, y: number, { s = 1, flip = 1 as 1 | -1 } = {}): Part =>
  prop(
    x,
    -0.2,
    '<path d="M-.7 .1L-.2 -.03M-.62 -.1L-.2 -.08M-.6 .22L-.16 .05" stroke="#fff8e8" stroke-width=".03" opacity=".8"/><path d="M-.16 .02L-.09 -.13L.07 -.14L.16 0L.07 .12L-.09 .12Z" fill="#8a6a54"/>',
    { y, s, flip, shadow: false },
  );

/** Behind his head, and larger than it has ever been. */
const risingSun: Part = (stage) =>
  stage.place(
    0,
    () => {
      // Read while drawing, so the disc follows the sun that the scene sets. That scene has disk:
      // false and brings this disc in its place.
      const [x, y] = stage.sun;
      // The paler circle covers all but the outer 14 of the first, which stays as a golden ring.
      stage.put(
        `<circle cx="${x}" cy="${y}" r="92" fill="#ffd070"/><circle cx="${x}" cy="${y}" r="78" fill="#fff4c8"/>`,
      );
    },
    'air',
  );

/** The first inn: its sign can be read from the next hill. */
const inn = (x: number, z: number): Part =>
  group(
    hall(x, z, {
      w: 6,
      d: 4,
      h: 2.8,
      floors: 1,
      bays: 3,
      wall: '#e0a060',
      texture: 'plank',
      roofColor: '#d8b060',
      roofTexture: 'thatch',
      rise: 2,
      door: 1.5,
      open: '#ff9a30',
      turn: 16,
      lit: 1,
    }),
    at(x - 3.4, z - 3.4, {}, (f) => {
      // The sign post stands 3.4 left of the inn and 3.4 in front of it, so for the inn at (4.4,
      // 4.6) it is at (1, 1.2).
      beam(f, [0, 0, 0], [0, 3.9, 0], 0.16, '#7a4a2c');
      beam(f, [0, 3.8, 0], [-1.5, 3.8, 0], 0.12, '#7a4a2c', plain);
      // The board is 1.24 wide and hangs from x -1.49 to -0.25: under the arm of 1.5 and clear of
      // the post. Its top at 2.9 + 0.74 = 3.64 stays below the arm at 3.8.
      f.draw(
        [-0.85, 2.9, -0.1],
        `<path d="M-.64 -.74H.6V.64H-.64Z" fill="#b8342c" stroke="#ffd870" stroke-width=".08"/><g transform="translate(-.06 .5) scale(2.5)">${MUG}</g>`,
      );
    }),
  );

const BANDAGE =
  '<path d="M-.16 -.11L.13 -.13L.15 -.05L-.16 -.02Z" fill="#fff4e0"/><circle cx=".05" cy="-.09" r=".035" fill="#c8281c"/>';
/**
 * The rim lies at y .02 and the bowl rises to -.28, to fit as an onHead piece; the boy at the well
 * wears it.
 */
const POT_HELMET =
  '<path d="M-.2 .02Q-.26 -.26 0 -.28T.2 .02Z" fill="#c8683a"/><path d="M-.22 .02H.22" stroke="#f0a870" stroke-width=".04"/>';

/**
 * Brighter than the ember light would leave them. The look is spread last, so a miner may bring
 * his own skin or brightness.
 */
const miner = (x: number, z: number, look: FigureLook): Part =>
  figure(x, z, { bright: 1.25, skin: '#a8704a', ...look });

/**
 * Both thieves face left by default. The one who pulls stands ahead of the donkey and has to turn
 * back to it, so his flip: 1 must come after the spread.
 */
const ROBBER: FigureLook = { flip: -1, s: 1.2, cloth: '#3a3440', hat: 'hood', legs: '#4a3a34' };

/**
 * Some settings may be left out: the drought gives no base, and the vein, the miners and the
 * skirmish give no sun. Figures far back get a larger s, or they would shrink to specks: on the
 * merchants' road the donkey at z 44 has 1.8, the one at 14 has 1.4 and the nearest 1.25.
 */
export const EVENTS: EventScenes = {
  bronze_age_drought: {
    hour: 'blaze',
    metres: 19,
    horizon: 178,
    sun: [330, 88],
    land: 'sand',
    sky: { hills: 0.5, clouds: 0.4 },
    parts: [
      cracks('#d09a5a'),
      bareTree(5.6, 1.6, { h: 7.2 }),
      bareTree(-19, 26, { h: 5 }),
      bareTree(17, 22, { h: 5.4 }),
      ox(1.2, -0.6, { thin: true, s: 1.3, color: '#9a6a48' }),
      dryWell(-4.6, 0.4),
      person(-6.7, -0.2, { pose: 'hold', cloth: '#b5482f', robe: true, s: 1.1, lean: 6, bear: BEAR.jar }),
      person(-2.3, -1, { sit: true, pose: 'hold', cloth: '#e0c48c', flip: -1, s: 1.1, lean: 10 }),
      person(-8.2, -0.4, { cloth: '#d9a441', s: 0.72 }),
      prop(7.2, -3, SKULL),
      birds(560, 70, { n: 5, s: 1.8 }),
    ],
  },
  // Each of the three saw the rain first.
  bronze_age_bronze_vein: {
    hour: 'storm',
    metres: 10.4,
    base: 336,
    horizon: 176,
    land: 'mud',
    weather: 'rain',
    sky: { hills: 0.6 },
    parts: [
      cliff({
        x: [-1.6, 9],
        z: 3.6,
        // Starts at 0.8 on the left edge, x -1.6, and climbs 0.8 for each step to the right until
        // the cap of 5.4 is reached at x 5.15. From there on the top stays at 6.2.
        top: (x) => 0.8 + Math.min(5.4, (x + 1.6) * 0.8),
        color: '#b89a84',
        facets: [9, 5],
        back: 2,
        rough: 0.4,
      }),
      vein,
      heap(1.4, 2, { colors: ['#8a7a70', ORE, '#a8948a'], w: 3.6, h: 0.8, n: 24, size: 0.22 }),
      figure(-3.8, 0.4, { cloth: '#b5382f', mood: 'cross', near: banner('#d83a2c', { sign: 'bull' }), bright: 1.2 }),
      figure(-2.9, -0.1, { pose: 'point', cloth: '#c8483c', mood: 'shout', beard: 1, bright: 1.2 }),
      figure(-0.9, 0.3, {
        cloth: '#d8a03c',
        mood: 'cross',
        near: banner('#f0b840', { sign: 'sun', trim: '#8a2a1c' }),
        bright: 1.2,
      }),
      figure(0.1, -0.2, { pose: 'point', cloth: '#e0b050', mood: 'shout', bright: 1.2 }),
      figure(3.85, 0.4, {
        flip: -1,
        cloth: '#3f6a9a',
        mood: 'cross',
        near: banner('#2f78c0', { sign: 'bird' }),
        bright: 1.2,
      }),
      figure(2.95, -0.1, { pose: 'point', flip: -1, cloth: '#4a88c0', mood: 'shout', beard: 1, bright: 1.2 }),
    ],
  },
  // Feet have worn the grass away: this is the first road.
  bronze_age_merchant_boom: {
    hour: 'noon',
    metres: 12.6,
    base: 330,
    horizon: 150,
    sun: [90, 50],
    land: 'lawn',
    sky: { hills: 0.8 },
    parts: [
      path(
        [
          [-14, 110],
          [-6, 110],
          [-15, 46],
          [-5, 17],
          [-2.4, 7],
          [2.6, 2.6],
          [16, 2.6],
          [16, -2.2],
          [-2, -2.2],
          [-6, 2],
          [-8.6, 8],
          [-11.4, 17],
          [-25, 46],
        ],
        '#e8b880',
        1,
      ),
      donkey(-20, 44, { load: '#c89a5c', s: 1.8 }),
      figure(-16.4, 44, { pose: 'walk', cloth: '#c8402c', s: 1.6 }),
      donkey(-8.6, 14, { load: '#c89a5c', s: 1.4 }),
      figure(-6.2, 14, { pose: 'walk', cloth: '#3a6aa8', s: 1.4, hat: 'straw' }),
      inn(4.4, 4.6),
      donkey(-2.3, 0.6, { load: '#b8743c', s: 1.25 }),
      figure(-0.2, 0.4, { pose: 'walk', cloth: '#b5482f', near: HOLD.staff, hat: 'straw', mood: 'glad', s: 1.1 }),
      figure(2.9, -0.2, {
        pose: 'beg',
        flip: -1,
        cloth: '#fff0d8',
        apron: '#d8b070',
        mood: 'glad',
        beard: 1,
        s: 1.1,
        far: `<g transform="translate(0 .08) scale(1.2)">${MUG}</g>`,
      }),
    ],
  },
  // It is the donkey that he misses most.
  bronze_age_merchant_plea: {
    hour: 'honey',
    metres: 7.8,
    base: 346,
    horizon: 186,
    sun: [70, 60],
    land: 'meadow',
    sky: { hills: 0.7 },
    parts: [
      // There it goes.
      donkey(-4.3, 8, { flip: -1, load: '#c8843c', s: 1.25 }),
      figure(-6.7, 8, { ...ROBBER, pose: 'pull', flip: 1 }),
      figure(-2.1, 8, { ...ROBBER, pose: 'walk', far: HOLD.sword }),
      tiles(3, 1.1, '#e0bc90', '#a87a58'),
      at(3.6, 2.9, {}, (f, stage) => {
        box(f, { w: 5, d: 0.3, h: 5 }, '#2f68a8', { texture: 'stone' });
        // Shaded once and handed to all four suns, so that they match.
        const gold = stage.shade('#f0bc50', [-0.3, 0.2, -0.9], 2.9, 1.1);
        // Two suns on each side, set 0.2 before the middle of the wall, which is 0.3 thick. The
        // space between them stays free behind the throne.
        for (const [x, y] of [
          [-1.7, 2.2],
          [1.7, 2.2],
          [-1.7, 1],
          [1.7, 1],
        ] as const)
          f.draw([x, y, -0.2], SIGN.sun(gold), { s: 1.5 });
      }),
      figure(0.25, -0.1, {
        pose: 'kneel',
        dress: 'tunic',
        cloth: '#e0963c',
        mood: 'sad',
        beard: 1,
        skin: SKIN,
        legs: SKIN,
        boots: SKIN,
        s: 1.1,
        hands: [
          [0.56, -1.2],
          [-0.74, -1.3],
        ],
      }),
      at(2.65, 0.7, {}, (f) => {
        // The dais is 0.3 high; the seat, the back of the throne and the seated king all start
        // from that height. Change it and the three y values must change too.
        box(f, { w: 2, d: 1.6, h: 0.3 }, '#c8402c', { top: '#f0bc50' });
        box(f, { x: 0.3, w: 1, d: 0.8, y: 0.3, h: 0.5 }, '#f0bc50', plain);
        // The back is on the right, since the king looks left, towards the kneeling man.
        box(f, { x: 0.75, w: 0.16, d: 0.9, y: 0.3, h: 1.9 }, '#f0bc50', plain);
      }),
      figure(2.75, 0.3, {
        pose: 'sit',
        y: 0.3,
        flip: -1,
        dress: 'robe',
        cloth: '#fff0d8',
        cloak: '#8a2a4a',
        mood: 'wide',
        hat: 'crown',
        beard: 1,
      }),
    ],
  },
  // Another gallery has fallen in.
  bronze_age_miner_unrest: {
    hour: 'ember',
    metres: 9.8,
    base: 340,
    horizon: 190,
    land: 'earth',
    sky: { hills: 0.6 },
    parts: [
      cityGate(3, 5, { shut: true, turn: 10 }),
      miner(-1.9, 1.6, { pose: 'fist', mood: 'shout', cloth: '#8a6a54', far: HOLD.hammer }),
      miner(0.2, 1.7, { pose: 'fist', mood: 'cross', cloth: '#a8703e', hat: 'cap' }),
      litter(
        -0.5,
        -0.2,
        { cloth: '#c8b8a0', mood: 'asleep', bright: 1.3, onHead: BANDAGE },
        { cloth: '#9a6a44', mood: 'sad', bright: 1.25 },
        { cloth: '#a8744c', mood: 'sad', hat: 'cap', bright: 1.25 },
      ),
      miner(-3.1, 0.5, { pose: 'fist', mood: 'shout', cloth: '#7d6450', far: HOLD.pick, farTurn: 24 }),
      miner(-4.1, 0, { pose: 'fist', mood: 'cross', cloth: '#b8643c', beard: 1 }),
      figure(2.6, 0.6, {
        pose: 'halt',
        flip: -1,
        dress: 'robe',
        cloth: '#f0e0c0',
        cloak: '#2f68a8',
        mood: 'wide',
        beard: 1,
        bright: 1.2,
      }),
      figure(3.7, 0.9, { flip: -1, cloth: '#8a6a4e', hat: 'crest', near: HOLD.pike, mood: 'cross', bright: 1.2 }),
    ],
  },
  // He knows what everybody dreamt.
  // The sun rises behind the new one. Nobody looks at the old one.
  bronze_age_new_priest: {
    hour: 'dawn',
    metres: 9,
    base: 344,
    horizon: 206,
    sun: [560, 112],
    land: 'sand',
    sky: { hills: 0.5, disk: false },
    parts: [
      risingSun,
      at(0.75, 1, {}, (f) => {
        // Each step is 0.8 narrower and 0.5 less deep than the one below: 3.4, 2.6 and 1.8 wide.
        // Three times 0.28 gives 0.84, which is the y of the new priest. Only the lowest step
        // casts a shadow, as the others do not touch the ground.
        for (const step of [0, 1, 2])
          box(f, { w: 3.4 - step * 0.8, d: 2.4 - step * 0.5, y: step * 0.28, h: 0.28 }, '#d8a46c', {
            texture: 'stone',
            shadow: step === 0,
          });
      }),
      brazier(-0.75, 1.6),
      brazier(2.25, 1.6),
      figure(0.75, 0.7, {
        y: 0.84,
        front: true,
        dress: 'robe',
        cloth: '#fff4e0',
        cloak: '#e8b040',
        mood: 'glad',
        hat: 'mitre',
        bright: 1.2,
        hands: [
          [0.62, -1.9],
          [-0.62, -1.9],
        ],
      }),
      figure(-1.2, -0.2, { pose: 'adore', cloth: '#c8502c', mood: 'glad' }),
      figure(-2.3, 0.3, { pose: 'adore', cloth: '#3f84a8', mood: 'glad' }),
      figure(-3.3, -0.2, { pose: 'bow', cloth: '#e0a030' }),
      // He says that the new one has asked from door to door.
      figure(3.7, 0, { pose: 'hips', dress: 'robe', cloth: '#6a3a5c', mood: 'cross', beard: 2, hat: 'mitre', s: 1.05 }),
    ],
  },
  // Stones all afternoon, for a well that both will drink from.
  bronze_age_skirmish: {
    hour: 'blaze',
    metres: 9.4,
    base: 334,
    horizon: 186,
    land: 'sand',
    sky: { hills: 0.5 },
    parts: [
      palm(-7, 16, { h: 6 }),
      palm(9, 20, { h: 7 }),
      sweepWell(0.3, 0.8, { s: 0.95 }),
      figure(-2.5, 0, { ...GESTURE.hurl, mood: 'shout', cloth: '#c83a2c' }),
      figure(-3.6, 0.6, { ...GESTURE.hurl, mood: 'cross', cloth: '#d8603c' }),
      figure(3.1, 0, { ...GESTURE.hurl, flip: -1, mood: 'shout', cloth: '#2f6aa8' }),
      figure(4.1, 0.6, { pose: 'charge', flip: -1, mood: 'cross', cloth: '#4f8ac0' }),
      boy(-0.95, -0.1, { ...GESTURE.crouch, mood: 'wide', cloth: '#f0dcb0', onHead: POT_HELMET, s: 0.74 }),
      flying(-1.4, 2.5),
      flying(0.9, 2.9, { s: 0.8, flip: -1 }),
      flying(1.7, 1.8, { flip: -1 }),
      flying(-0.6, 3, { s: 0.7 }),
    ],
  },
};
