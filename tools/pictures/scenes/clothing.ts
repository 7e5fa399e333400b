// Factories for cloth, clothes and furniture.
import {
  at,
  beam,
  bobbin,
  chimney,
  circularKnitter,
  clothRun,
  coat,
  ELECTRIC,
  figure,
  gown,
  greatHall,
  hall,
  hangingCoat,
  many,
  type Part,
  path,
  person,
  plain,
  powerLoom,
  prop,
  SEWING_MACHINE,
  SKYLIGHT,
  stack,
  table,
  threadFlask,
  tree,
  underLamp,
  waterWheel,
} from '../kit';
import type { BuildingScenes } from './table';

/** A bulb under its tin shade, over a machine. */
const hangingBulb = (x: number, z: number, y: number): Part =>
  at(x, z, {}, (f) => {
    // The flex runs 4 m up from the shade, so that it appears to come from a ceiling and not from
    // the air.
    beam(f, [0, y + 4, 0], [0, y, 0], 0.035, '#20242e', plain);
    // The anchor lies within the shade, and the bulb 0.16 below it, since y grows downwards here.
    f.draw(
      [0, y, 0],
      '<path d="M-.36 .12L-.1 -.14H.1L.36 .12Z" fill="#3a5a50"/><circle cy=".16" r=".13" fill="#fffce0"/>',
    );
    // In the stage's own metres y grows upwards, so the 0.2 is taken away to bring the glow down
    // to the bulb. The electric_textile_mill lists these lamps after underLamp and not inside it,
    // at the same three x as its front looms; both lists have to change together.
    f.halo([0, y - 0.2, 0], f.scale * 1.5, '#ffe9a0', 0.85);
  });

/** Three women in a row would be a workshop; this is one place of a long line. */
const seamstress = (x: number, cloth: string, sewn: string): Part[] => [
  table(x, 0.5, { w: 1.7, h: 0.9 }),
  at(x + 0.1, 0.1, {}, (f) => {
    // Cloth and machine are one drawing, with the cloth first so that the machine stands on it.
    // The 0.9 is the height of the table, and the cloth falls below that edge to hang down in
    // front. It is also why this part is placed at 0.1 in depth, nearer than the table at 0.5.
    f.draw([0, 0.9, 0], `<path d="M-.8 .02Q-.5 -.12 -.2 .02V.5Q-.5 .66 -.82 .5Z" fill="${sewn}"/>${SEWING_MACHINE}`, {
      s: 1.15,
    });
  }),
  stack(x - 1.2, 0.7, { n: [1, 1, 1], size: [0.5, 0.5, 0.48], color: '#8a5434', turn: 0 }),
  figure(x - 1.2, 0.4, { pose: 'sit', cloth, hat: 'bun', legs: '#4a3a44', s: 1.05 }),
];

/** An armchair as it leaves the line; every one the same. */
const ARMCHAIR =
  '<path d="M-.5 0V-.14M.5 0V-.14" stroke="#4a2a1c" stroke-width=".09"/><path d="M-.44 -.5Q-.5 -1.2 -.3 -1.26H.3Q.5 -1.2 .44 -.5Z" fill="#d8402c"/><path d="M-.42 -.58H.42V-.34H-.42Z" fill="#f06a4a"/>' +
  '<path d="M-.66 -.14V-.66Q-.64 -.8 -.5 -.8T-.36 -.66V-.34H.36V-.66Q.36 -.8 .5 -.8T.66 -.66V-.14Z" fill="#c8342a"/><path d="M-.16 -1.16V-.62M.16 -1.16V-.62" stroke="#8a1e1e" stroke-width=".035"/>';
/** The one that is always left over. */
const SCREW =
  '<path d="M-.2 -.62H.2L.16 -.48H.06V-.05L0 .06L-.06 -.05V-.48H-.16Z" fill="#e8eef6"/><path d="M-.1 -.4L.1 -.34M-.1 -.28L.1 -.22M-.1 -.16L.1 -.1" stroke="#5a6478" stroke-width=".04"/>';

/**
 * Both ends are places in the scene itself, as the frame starts at 0. The armchairs in
 * furniture_factory sit at y 1.1, near the top of this belt, and would sink or float if its height
 * changed.
 */
const belt = (x1: number, x2: number, z: number): Part =>
  at(0, z, {}, (f) => {
    // From -3.4 to 7 this gives five legs, at -2.8, -0.6, 1.6, 3.8 and 6; the next, at 8.2, would
    // be past the end. They stop at 0.9, inside the dark band, which therefore has to be drawn
    // after them.
    for (let leg = x1 + 0.6; leg < x2; leg += 2.2) beam(f, [leg, 0, 0], [leg, 0.9, 0], 0.16, '#5a646e');
    beam(f, [x1, 0.95, 0], [x2, 0.95, 0], 0.34, '#3a3e48');
    // A light strip along the upper edge, slightly nearer than the band and drawn last, or the
    // dark would cover it.
    beam(f, [x1, 1.08, -0.05], [x2, 1.08, -0.05], 0.08, '#a8b0b8', plain);
  });

/**
 * The hall and the cloths hung from it both use these sizes, so a deeper mill carries its cloths
 * forward with it. The height of 7.2 where they are fixed is a number of its own and has to stay
 * below the 9 here.
 */
const MILL = { w: 18, d: 8, h: 9, turn: 10 } as const;
/**
 * Pairs of cloth and trim, hung from left to right. The sums that place them take the second as
 * the middle, so a fourth pair would hang to the right of the rest and leave the row lopsided.
 */
const CLOTHS = [
  ['#d8382c', '#ffd870'],
  ['#f0b030', '#fff4dc'],
  ['#2f8aa0', '#fff4dc'],
] as const;

/**
 * Several scenes pick a colour by position from a second list, with an exclamation mark that hides
 * a missing entry from the compiler: a fifth loom in the back row would need a fifth colour. In
 * garment_factory a seamstress is a list of parts and not one part, hence flatMap. The coats there
 * hang at 3.98 from a rail at 4 and are 0.1 nearer, so they cover it.
 */
export const BUILDINGS: BuildingScenes = {
  electric_textile_mill: {
    hour: 'night',
    metres: 13,
    base: 350,
    horizon: 160,
    sun: [560, 60],
    parts: [
      underLamp(
        { ...ELECTRIC, ambient: [0.56, 0.54, 0.56], lit: [0.9, 0.82, 0.62] },
        greatHall({
          z: 16,
          h: 11,
          wall: '#4a6a7a',
          floor: '#8a8a90',
          panes: { n: 7, y: 3.4, w: 3, h: 4, step: 4.6, light: '#1c3a6a' },
        }),
        ...[-4.6, -0.9, 2.8, 6.5].map((x, i) =>
          powerLoom(x, 5.4, { s: 1.1, cloth: ['#f8b820', '#9a3aaa', '#2fa880', '#f05a92'][i]! }),
        ),
        ...[-3.4, 0.7, 4.8].map((x, i) => powerLoom(x, 0.3, { s: 1.35, cloth: ['#2f6ac8', '#e0342c', '#f87a20'][i]! })),
        figure(-4.3, -0.5, { pose: 'hold', dress: 'gown', cloth: '#f0e4cc', apron: '#c8684f', hat: 'scarf' }),
      ),
      ...[-3.4, 0.7, 4.8].map((x) => hangingBulb(x, 0, 3.5)),
    ],
  },

  garment_factory: {
    hour: 'honey',
    metres: 11.5,
    base: 350,
    horizon: 176,
    sun: [90, 50],
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({ z: 12, h: 10, wall: '#d8c4a0', floor: '#a88a6a', panes: { n: 6, y: 3, w: 2.6, h: 4, step: 4.2 } }),
        at(0, 2.4, {}, (f) => beam(f, [-9, 4, 0], [9, 4, 0], 0.12, '#4a5260', plain)),
        many(9, (i) => prop(-6 + i * 1.5, 2.3, hangingCoat('#2f5aa8'), { y: 3.98, s: 1.1, shadow: false })),
        ...[-2.6, 0.9, 4.4].flatMap((x, i) => seamstress(x, ['#e0a038', '#c8502c', '#4f8a70'][i]!, '#2f5aa8')),
      ),
    ],
  },

  synthetic_fiber_plant: {
    hour: 'night',
    metres: 15,
    base: 346,
    horizon: 196,
    sun: [-300, -300],
    parts: [
      underLamp(
        ELECTRIC,
        greatHall({ z: 7, h: 10, wall: '#3a7a8c', texture: 'panel', floor: '#88a8b0', tile: 1.4 }),
        threadFlask(-3.2, 1.4, { s: 1.12, over: [3, 4.9], to: [5.1, 3] }),
        bobbin(2.6, 1.2, { s: 1.5, color: '#f04a9a', h: 1.9, r: 0.85 }),
        ...['#ffc030', '#30c0e8', '#8a5af0'].map((color, i) =>
          bobbin(4.9 + i * 0.95, 0.4 - i * 0.3, { s: 0.8, color, h: 1.5, r: 0.5 }),
        ),
        figure(0.1, 0.2, { pose: 'point', dress: 'coat', cloth: '#ffffff', s: 1.1 }),
      ),
    ],
  },

  synthetic_textile_mill: {
    hour: 'night',
    metres: 12,
    base: 348,
    horizon: 190,
    sun: [150, 60],
    parts: [
      underLamp(
        ELECTRIC,
        greatHall({
          z: 12,
          h: 10,
          wall: '#e0d8f0',
          floor: '#c8c0dc',
          panes: { n: 4, y: 2.4, w: 5, h: 5, step: 6.6, light: '#5a3aa8' },
        }),
        circularKnitter(2.6, 0.6, { s: 1.2 }),
        prop(-1.2, 0.2, coat('#ff3a9a', '#ffffff'), { s: 1.3 }),
        prop(-2.6, 0.3, coat('#28d8c8', '#ffffff'), { s: 1.3 }),
        prop(-4, 0.2, coat('#ffd820', '#ffffff'), { s: 1.3 }),
        figure(5, 0, { pose: 'hold', flip: -1, cloth: '#f4f8fc' }),
      ),
    ],
  },

  furniture_factory: {
    hour: 'noon',
    metres: 13,
    base: 344,
    horizon: 206,
    land: 'works',
    sun: [120, 50],
    sky: { hills: 0.4 },
    parts: [
      tree(-17, 26, { h: 7 }),
      chimney(1, 34, { h: 11 }),
      hall(9, 24, {
        w: 30,
        d: 10,
        h: 5,
        turn: 8,
        floors: 1,
        bays: 9,
        roof: 'gable',
        rise: 2.6,
        wall: '#d89a6a',
        roofColor: '#5a7a80',
        door: 0,
        lit: 0,
      }),
      belt(-3.4, 7, 0.6),
      ...[-2.4, -0.5, 1.4, 3.3, 5.2].map((x) => prop(x, 0.4, ARMCHAIR, { y: 1.1, s: 1.25, shadow: false })),
      figure(-4.8, -0.2, {
        pose: 'fist',
        cloth: '#3f6a9a',
        hat: 'cap',
        far: `<g transform="scale(1.5)">${SCREW}</g>`,
        s: 1.05,
      }),
    ],
  },
  textile_mill: {
    hour: 'noon',
    metres: 31,
    base: 322,
    horizon: 172,
    land: 'meadow',
    sun: [80, 60],
    sky: { hills: 0.5 },
    parts: [
      path(
        [
          [-60, 12],
          [-7, 12],
          [-9.6, -11],
          [-40, -11],
        ],
        '#3f86a4',
        0.95,
      ),
      tree(-17, 24, { h: 6 }),
      hall(2.4, 9, { ...MILL, floors: 3, bays: 7, lit: 0, door: 0, wall: '#b85a40', roofColor: '#4f6474', rise: 2.6 }),
      at(-9.2, 5.4, {}, (f) => waterWheel(f, [0, 2.6, 0], 3.2, 1.8)),
      at(2.4, 9, { turn: MILL.turn, order: 0 }, (f) => {
        // Each cloth runs from the front wall, 4 m before the mill's middle, down to the grass at
        // -15.5. They are 5.1 apart at the top and 6 at the foot, so they fan out: the first goes
        // from -5.1 to -6.6, the second from 0 to -0.6, the third from 5.1 to 5.4. At 2.9 wide
        // they leave gaps between them. The frame repeats the hall's 2.4, 9 and turn, and the
        // cloths come loose from the wall if one of the two is moved alone.
        for (const [i, [color, trim]] of CLOTHS.entries())
          clothRun(f, [(i - 1) * 5.1, 7.2, -MILL.d / 2], [(i - 1) * 6 - 0.6, 0, -15.5], { w: 2.9, color, trim });
      }),
      person(-6.7, -2.6, { pose: 'hold', s: 1.25, cloth: '#4f7480' }),
      prop(10, -1, gown('#d8389a', '#ffd870'), { s: 2 }),
      prop(12.6, -1.4, gown('#3a6ad0', '#ffffff'), { s: 2 }),
    ],
  },
};
