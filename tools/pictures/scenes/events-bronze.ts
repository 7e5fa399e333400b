// The bronze age: ore, wells, gods and the first merchants.
import {
  at,
  audienceHall,
  awning,
  banner,
  beam,
  box,
  brazier,
  child,
  cityGate,
  cliff,
  donkey,
  drawDonkey,
  type FigureLook,
  figure,
  GESTURE,
  group,
  HOLD,
  hall,
  heap,
  jar,
  litter,
  type Part,
  type Point,
  palm,
  path,
  prop,
  px,
  SIGN,
  sweepWell,
  tiles,
  ziggurat,
} from '../kit';
import type { EventScenes } from './table';

const boy = child(figure);
const ORE = '#2fc08a';
const SKIN = '#c88a5c';

/** Half a hillside is gone; what lay behind it shines. */
const vein: Part = at(0, 3.2, {}, (f, stage) => {
  const course: Point[] = [
    [-0.9, 0.1, 0],
    [0.2, 0.7, 0.2],
    [1.2, 1.5, 0.4],
    [2.3, 2, 0.6],
    [3.3, 2.9, 0.8],
    [4.5, 3.3, 1],
    [6.6, 4.5, 1.2],
  ];
  const upper = course.map(([a, b, c], at): Point => [a - 0.2, b + 0.62 + 0.24 * Math.sin(at * 2.2), c]);
  const d = f.outline([...course, ...upper.toReversed()]);
  stage.put(`<path d="${d}" fill="${stage.shade(ORE, [-0.5, 0.4, -0.7], 0, 1.1)}"/>`);
  for (let facet = 0; facet + 1 < course.length; facet++) {
    const middle: Point = [
      (course[facet]![0] + upper[facet + 1]![0]) / 2,
      (course[facet]![1] + upper[facet + 1]![1]) / 2,
      0.4,
    ];
    for (const [corners, color] of [
      [[course[facet]!, upper[facet]!, middle], '#8af0c0'],
      [[upper[facet]!, upper[facet + 1]!, middle], '#4ad8a0'],
      [[course[facet + 1]!, course[facet]!, middle], '#1c8a68'],
    ] as const)
      stage.put(`<path d="${f.outline(corners)}" fill="${stage.shade(color, [-0.6, 0.5, -0.5], 0, 1.1)}"/>`);
  }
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

/** What somebody sees who isn't there: a cloud with a picture in it, and its way up from the head. */
const thought = (x: number, z: number, y: number, picture: string, from: readonly [number, number]): Part =>
  at(x, z, { y }, (f) => {
    const puffs = [
      [-0.95, 0.1, 0.5],
      [-0.5, -0.42, 0.56],
      [0.2, -0.52, 0.6],
      [0.85, -0.2, 0.54],
      [0.8, 0.34, 0.46],
      [0.1, 0.5, 0.54],
      [-0.55, 0.46, 0.48],
      [0, 0, 0.8],
    ].map(([a, b, r]) => `<circle cx="${a}" cy="${b}" r="${r}"/>`);
    const way = [0.25, 0.6].map(
      (share) =>
        `<circle cx="${px(from[0] * (1 - share * 0.4))}" cy="${px(from[1] * (1 - share * 0.42))}" r="${0.08 + share * 0.1}"/>`,
    );
    f.draw(
      [0, 0, 0],
      `<g fill="#fff6e4" opacity=".94">${puffs.join('')}${way.join('')}</g><g transform="translate(-.08 .6) scale(.74)">${picture}</g>`,
    );
  });

const lostDonkey: Part = (stage) => {
  const tone = (own: string): string => own;
  thought(-1.05, 1.2, 1.86, drawDonkey({ fill: '#8f8690', dark: '#5a525e', tone }, '#c8843c'), [1.5, 0.62])(stage);
};

/** A dream that rises from a sleeper's head. */
const dream = (x: number, y: number, sign: keyof typeof SIGN): Part =>
  at(x, 0.4, { y }, (f) => {
    f.draw([0, 0, 0], SIGN[sign]('#ffc860'), { s: 1.5 });
    f.halo([0, 0, 0], 64, '#a040ff', 0.5);
  });

/** An inn of mud bricks: a jug over the door says so. */
const inn = (x: number, z: number): Part =>
  group(
    hall(x, z, {
      w: 6,
      d: 4,
      h: 3,
      floors: 1,
      bays: 4,
      wall: '#b8743c',
      texture: 'brick',
      roof: 'flat',
      roofColor: '#c89868',
      door: 1.5,
      open: '#ff9a30',
      turn: 16,
      lit: 1,
    }),
    at(x, z, { turn: 16, order: z - 2.4 }, (f) => {
      box(f, { x: -1.4, w: 2.6, d: 2.4, y: 3, h: 1.7 }, '#c8844c', { texture: 'brick', shadow: false });
      awning(f, { x: [-3.1, 3.1], low: [2.3, -3.5], high: [2.95, -2.05], color: '#c83a2c', stripes: 11 });
      for (const post of [-3, 3]) beam(f, [post, 0, -3.5], [post, 2.3, -3.5], 0.11, '#7a5030');
    }),
  );

const jugSign = at(1.1, 0.9, {}, (f) => {
  beam(f, [0.9, 3.6, 0.6], [-0.3, 3.6, 0], 0.08, '#4a3020', { shadow: false });
  f.draw(
    [-0.2, 3, 0],
    '<path d="M-.1 -.5H.1L.08 -.34Q.36 -.2 .3 .1Q.22 .4 .1 .42H-.1Q-.22 .4 -.3 .1Q-.36 -.2 -.08 -.34Z" fill="#e8742c"/><path d="M.08 -.46Q.42 -.46 .3 -.1M-.1 -.46Q-.42 -.46 -.3 -.1" stroke="#e8742c" stroke-width=".06" fill="none"/><path d="M-.32 0L-.16 .12L0 0L.16 .12L.32 0" stroke="#fff0c8" stroke-width=".05" fill="none"/>',
    { s: 1.1 },
  );
});

const BANDAGE =
  '<path d="M-.16 -.11L.13 -.13L.15 -.05L-.16 -.02Z" fill="#fff4e0"/><circle cx=".05" cy="-.09" r=".035" fill="#c8281c"/>';
const POT_HELMET =
  '<path d="M-.2 .02Q-.26 -.26 0 -.28T.2 .02Z" fill="#c8683a"/><path d="M-.22 .02H.22" stroke="#f0a870" stroke-width=".04"/>';

const miner = (x: number, z: number, look: FigureLook): Part =>
  figure(x, z, { bright: 1.25, skin: '#a8704a', ...look });

export const EVENTS: EventScenes = {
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
  bronze_age_merchant_boom: {
    hour: 'dawn',
    metres: 12,
    base: 330,
    horizon: 176,
    sun: [180, 90],
    land: 'meadow',
    sky: { hills: 0.8 },
    parts: [
      path(
        [
          [-26, 44],
          [-22, 44],
          [-9, 17],
          [-3.4, 7],
          [1.4, 4],
          [8, 2],
          [9, -5],
          [-9, -5],
          [-9.4, 4],
          [-13.4, 17],
        ],
        '#e8c08c',
        0.95,
      ),
      palm(-1.8, 14, { h: 6 }),
      donkey(-12.4, 18, { load: '#c89a5c', s: 1.4 }),
      figure(-10.4, 18, { pose: 'walk', cloth: '#4f7480', s: 1.3 }),
      donkey(-8.6, 8, { load: '#c89a5c', s: 1.3 }),
      figure(-6.7, 8, { pose: 'walk', cloth: '#7d8450', s: 1.2, hat: 'straw' }),
      inn(4.2, 4),
      jugSign,
      donkey(-3.2, 0.1, { load: '#b8743c', s: 1.2 }),
      figure(-1.3, -0.1, { pose: 'walk', cloth: '#b5482f', near: HOLD.staff, hat: 'straw', mood: 'glad' }),
      figure(1.2, -0.2, { pose: 'beg', flip: -1, cloth: '#fff0d8', apron: '#d8b070', mood: 'glad', beard: 1 }),
      jar(5.3, -0.8),
      jar(4.7, -0.5),
    ],
  },
  // It is the donkey that he misses most.
  bronze_age_merchant_plea: {
    hour: 'honey',
    metres: 7.4,
    base: 346,
    horizon: 186,
    land: 'town',
    sky: { hills: 0 },
    parts: [
      audienceHall({ z: 5, pillars: [-4.2, 4.6] }),
      tiles(5, 1.1, '#e0bc90', '#a87a58'),
      lostDonkey,
      figure(-2.9, 0.8, { cloth: '#8a6a4e', hat: 'crest', near: HOLD.pike, mood: 'calm' }),
      figure(0.55, -0.2, {
        pose: 'adore',
        dress: 'tunic',
        cloth: '#c8963e',
        mood: 'sad',
        beard: 1,
        skin: SKIN,
        legs: SKIN,
        boots: SKIN,
      }),
      at(2.45, 0.7, {}, (f) => {
        box(f, { w: 2, d: 1.6, h: 0.3 }, '#2f68a8', { top: '#f0bc50' });
        box(f, { x: 0.3, w: 1, d: 0.8, y: 0.3, h: 0.5 }, '#f0bc50', { shadow: false });
        box(f, { x: 0.75, w: 0.16, d: 0.9, y: 0.3, h: 1.9 }, '#f0bc50', { shadow: false });
      }),
      figure(2.55, 0.3, {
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
  bronze_age_new_priest: {
    hour: 'dusk',
    metres: 8.2,
    base: 340,
    horizon: 196,
    sun: [96, 130],
    land: 'sand',
    sky: { hills: 0.4, stars: 90 },
    parts: [
      ziggurat(2.5, 34, { w: 17 }),
      dream(-2.75, 2.2, 'bull'),
      dream(-1.45, 2.45, 'bird'),
      dream(-0.1, 2.2, 'fish'),
      figure(-2.9, 0.1, { pose: 'kneel', dress: 'robe', cloth: '#b5482f', mood: 'awe', nod: -20 }),
      figure(-1.6, -0.2, { pose: 'kneel', dress: 'robe', cloth: '#4f7480', mood: 'awe', nod: -20, hat: 'scarf' }),
      figure(-0.35, 0.1, { pose: 'kneel', dress: 'robe', cloth: '#c8963e', mood: 'awe', nod: -20 }),
      brazier(1.95, 1.4),
      figure(1.2, 0, {
        pose: 'halt',
        flip: -1,
        dress: 'robe',
        cloth: '#fff4e0',
        cloak: '#e8b040',
        mood: 'asleep',
        hat: 'mitre',
        hands: [
          [0.62, -1.6],
          [0.5, -1.3],
        ],
      }),
      figure(2.8, -0.1, {
        pose: 'hips',
        flip: -1,
        dress: 'robe',
        cloth: '#75506a',
        mood: 'cross',
        beard: 2,
        hat: 'mitre',
      }),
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
