// Makers of arms, from the sword to the shell.
import {
  anvil,
  armour,
  at,
  bamboo,
  barrel,
  beam,
  box,
  bridgeCrane,
  cannon,
  castleWall,
  edgeMill,
  FIRE_MARK,
  type FigureLook,
  fieldGun,
  figure,
  greatHall,
  gunBarrel,
  gunRack,
  HOLD,
  HOT_SWORD,
  hall,
  muskets,
  ox,
  type Part,
  person,
  plain,
  SKYLIGHT,
  shellField,
  smoke,
  spoil,
  swordRack,
  target,
  tree,
  underLamp,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/** A stone trough of cold water with a hot blade in it. */
const quenchTrough = (x: number, z: number): Part =>
  at(x, z, { turn: 10 }, (f, stage) => {
    // The stone goes down before the water: in the other order its top face would cover the blue.
    box(f, { w: 1.9, d: 0.8, h: 0.62 }, '#8a92a4', { texture: 'stone' });
    // At 0.63 the surface lies a hundredth above the stone's 0.62, so the two do not coincide. The
    // corners at 0.85 and 0.3 leave a rim of 0.1, since half of 1.9 is 0.95 and half of 0.8 is
    // 0.4; a new size for the box needs new corners here. They run round the edge in order, as
    // swapping two neighbours would make the outline cross itself.
    const water = f.outline([
      [-0.85, 0.63, -0.3],
      [0.85, 0.63, -0.3],
      [0.85, 0.63, 0.3],
      [-0.85, 0.63, 0.3],
    ]);
    // What outline returns is path data and not a finished shape, so it needs this path and its
    // fill to be seen.
    stage.put(`<path d="${water}" fill="#5a86b0"/>`);
  });

/** Fire and smoke at the mouth of a gun; x and height of the mouth. */
const shot = (x: number, z: number, y: number, { s = 1, flip = 1 }: { s?: number; flip?: 1 | -1 } = {}): Part =>
  at(x, z, { order: z - 0.1 }, (f) => {
    // The flame starts at 0 0 and reaches 0.84 to the right, with the pale core painted over the
    // orange. With flip at -1 it points left, so a gunner who is flipped needs a flipped shot too:
    // the one in gun_workshop stands at -4.3 and fires at -5.72.
    f.draw(
      [0, y, 0],
      '<path d="M0 0L.3 -.22L.34 -.08L.8 -.2L.6 0L.84 .16L.36 .1L.28 .24Z" fill="#ffb030"/><path d="M0 0L.24 -.1L.5 0L.24 .1Z" fill="#fffbe0"/>',
      { s, flip },
    );
    // The glow has no flip of its own, so its offset is multiplied by hand: 0.3 to the right
    // becomes -0.3 for a shot to the left. Its size is tied to the frame's scale and to s, and so
    // grows with the flame.
    f.halo([0.3 * flip, y, 0], f.scale * s, '#ff9a30', 0.95);
  });

/**
 * Spread last into the options of both workers in ammo_factory, so its dress, apron and hat win
 * over the same keys given before it. It names no cloth, which leaves each worker her own colour.
 */
const MUNITIONETTE: FigureLook = { dress: 'gown', apron: '#f4ecdc', hat: 'scarf', hatColor: '#f4ecdc' };
/**
 * The hand is at 0 0, inside the body: the tip is 0.36 above it and the base 0.3 below, as y runs
 * downwards in SVG. The red path repeats the curve of the nose and must come second, or the yellow
 * would hide it.
 */
const SHELL =
  '<path d="M-.1 .3V-.1Q-.08 -.28 0 -.36Q.08 -.28 .1 -.1V.3Z" fill="#f0b848"/><path d="M-.1 -.08Q-.08 -.28 0 -.36Q.08 -.28 .1 -.08Z" fill="#d8402c"/>';

/** A pipe behind a red bar, 2 m wide. */
const NO_SMOKING =
  '<circle r="1" fill="#fff6e6"/><path d="M-.56 -.2H-.3Q-.28 .26 0 .26Q.16 .26 .16 0L.62 -.06V.06L.3 .1Q.26 .42 0 .42Q-.5 .42 -.56 -.2Z" fill="#5a3420"/>' +
  '<path d="M-.42 -.3Q-.6 -.46 -.4 -.6T-.34 -.8" stroke="#8a8490" stroke-width=".07" fill="none"/><circle r=".9" fill="none" stroke="#e0301f" stroke-width=".2"/><path d="M-.62 -.62L.62 .62" stroke="#e0301f" stroke-width=".2"/>';

/**
 * The parts are built while this object is evaluated, once, when the module loads. Constants they
 * use, such as SHELL or NO_SMOKING, must therefore stand above it; keg may stand below because a
 * function declaration is hoisted. Positions that belong together are plain numbers in separate
 * entries: in rifle_works the shot at 1.45 and its smoke at 1.7 fit the gunner at -0.4, and moving
 * him means moving them.
 */
export const BUILDINGS: BuildingScenes = {
  swordsmith: {
    hour: 'night',
    metres: 11.6,
    base: 344,
    horizon: 214,
    land: 'night',
    grass: '#2c4a3c',
    sun: [560, 84],
    sky: { hills: 1.2 },
    parts: [
      ...[-5.6, -4, -2.2, 4.2, 6].map((x, i) => bamboo(x, 4 + (i % 2) * 2, { h: 6.4, n: 5 })),
      quenchTrough(-1.2, 0.5),
      smoke(-1.2, 0.4, { y: 0.7, size: 15, length: 150, color: '#dce8f4', lean: -0.5 }),
      figure(1, 0, {
        pose: 'fist',
        cloth: '#c8402c',
        far: `<g transform="scale(1.35)">${HOT_SWORD}</g>`,
        farTurn: 12,
        bright: 1.5,
        hat: 'bun',
        s: 1.1,
      }),
      at(1.5, -0.1, {}, (f) => {
        // Two glows share one centre, the wide orange one first and the small pale one on top,
        // which gives a hot core with a soft edge. Their sizes are fixed numbers, unlike the one
        // in shot, so they do not follow a change of scale.
        f.halo([0.2, 3, 0], 130, '#ff7a24', 0.9);
        // Swapped with the line before, this core would be tinted by the orange.
        f.halo([0.2, 3, 0], 50, '#ffd080', 0.8);
      }),
      swordRack(3.9, 0.6, { n: 5, s: 1.65, gap: 0.56 }),
    ],
  },

  armorsmith: {
    hour: 'noon',
    metres: 11,
    base: 344,
    horizon: 200,
    land: 'town',
    sun: [90, 46],
    sky: { hills: 0.5 },
    parts: [
      castleWall(16, {
        x: [-20, 22],
        h: 4.9,
        towers: [-8],
        banners: [
          [-2.4, '#c8342c'],
          [2, '#2f5a9a'],
          [6.4, '#c8342c'],
        ],
      }),
      anvil(-1.3, 0.3, { s: 1.1 }),
      figure(-2.7, 0.2, { pose: 'strike', s: 1.1, cloth: '#b5482f', apron: '#5a3a24', near: HOLD.hammer, beard: 1 }),
      armour(1.2, 0.4, { s: 1.42 }),
      armour(2.95, 0.4, { s: 1.42, color: '#54648a', plume: '#ffc838' }),
      armour(4.7, 0.4, { s: 1.42, color: '#f0b84c', plume: '#2f6ab8', trim: '#fff0c0' }),
    ],
  },

  gun_workshop: workshop({
    hour: 'storm',
    house: {
      outer: '#a89078',
      inner: '#6a6a74',
      innerTexture: 'stone',
      floor: '#98806a',
      roofColor: '#5a5a66',
      beams: 0,
      lamps: [-3.6, 3.8],
    },
    inside: [
      at(1.2, 4.2, {}, (f) => muskets(f, [-3.4, 1.5, 0])),
      cannon(3.4, 1, { s: 1.35, flip: -1 }),
      figure(-1.4, 1.3, {
        pose: 'hold',
        s: 1.06,
        cloth: '#3f7a86',
        apron: '#6a4028',
        hat: 'cap',
        far: HOLD.musket,
        farTurn: -30,
      }),
    ],
    outside: [
      figure(-4.3, -0.8, {
        pose: 'aim',
        s: 0.94,
        flip: -1,
        cloth: '#c8402c',
        hat: 'tricorn',
        dress: 'coat',
        far: HOLD.musket,
      }),
      shot(-5.72, -0.8, 1.3, { s: 1, flip: -1 }),
    ],
  }),

  powder_mill: {
    hour: 'storm',
    metres: 16,
    base: 338,
    horizon: 190,
    land: 'meadow',
    grass: '#5a6a30',
    sun: [300, 84],
    sky: { hills: 0.7, disk: false },
    parts: [
      tree(-13, 22, { h: 6 }),
      tree(-8.6, 26, { h: 6 }),
      tree(15, 24, { h: 6 }),
      spoil(-6.6, 1.2, 1.1, 1.2, '#fffaf0'),
      spoil(-4.5, 0.5, 1.1, 1.2, '#ffd020'),
      spoil(-2.4, -0.2, 1.1, 1.2, '#2a2830'),
      edgeMill(1.4, 1.4, { r: 1.35 }),
      ox(5.4, 0.2, { s: 1.15 }),
      ...[
        [-0.8, -1.4],
        [0.4, -1.6],
      ].map(([x, z]) => keg(x!, z!)),
    ],
  },

  rifle_works: {
    hour: 'noon',
    metres: 14,
    base: 340,
    horizon: 204,
    land: 'lawn',
    grass: '#4a6a34',
    sun: [560, 50],
    sky: { hills: 0.4 },
    parts: [
      hall(-9, 34, { w: 30, d: 12, h: 6, roof: 'saw', roofColor: '#6a7888', floors: 1, turn: 12, lit: 0 }),
      tree(16, 20, { h: 7 }),
      target(4.7, 0.6, { r: 1.35, y: 1.95 }),
      gunRack(-4.2, 1.8, { n: 8, s: 1.35, gap: 0.4 }),
      figure(-0.4, 0, {
        pose: 'aim',
        s: 1.08,
        cloth: '#2f4f8a',
        legs: '#e8e0d0',
        hat: 'cap',
        hatColor: '#c8342c',
        dress: 'coat',
        far: HOLD.musket,
      }),
      shot(1.45, 0, 1.52, { s: 0.9 }),
      smoke(1.7, 0, { y: 1.4, size: 8, length: 60, color: '#f0ece4' }),
      figure(-2, 0.5, { pose: 'hips', cloth: '#5a4a44', hat: 'top', dress: 'coat' }),
    ],
  },

  ammo_factory: {
    hour: 'dawn',
    metres: 13,
    base: 352,
    horizon: 150,
    sun: [140, 50],
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({
          z: 15,
          h: 12,
          wall: '#a8705c',
          panes: { n: 4, y: 2.6, w: 2.4, h: 5, arch: 0.6, step: 4.4 },
        }),
        at(10.2, 14.5, {}, (f) => f.draw([0, 4, 0], NO_SMOKING, { s: 1.9 })),
        shellField(-4.1, -0.4, { n: [11, 7], gap: 0.46, s: 1.1 }),
        shellField(4.3, -0.4, { n: [13, 7], gap: 0.46, s: 1.1 }),
        figure(-0.3, 0.2, { pose: 'hold', cloth: '#3f7aaa', far: SHELL, s: 1.05, ...MUNITIONETTE }),
        figure(2.4, 6.4, { pose: 'hold', far: SHELL, cloth: '#c8684f', flip: -1, ...MUNITIONETTE }),
      ),
    ],
  },

  arms_factory: {
    hour: 'honey',
    metres: 22,
    base: 344,
    horizon: 190,
    sun: [150, 60],
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({ z: 18, h: 16, wall: '#8a6a5c', texture: 'brick', panes: { n: 7, y: 4, w: 3.4, h: 6, step: 5.6 } }),
        bridgeCrane(1.4, 3, { y: 8.8, hook: 6.9 }),
        at(1.4, 2.9, {}, (f) => {
          // Two slings spread from one point to 1.6 on either side. That point must match the
          // crane: 6.9 is its hook, and 1.4 is the x of both parts. They end at 5.6, about 0.3
          // above the middle line of the barrel, which falls from 5.4 to 5.2.
          for (const side of [-1.6, 1.6]) beam(f, [0, 6.9, 0], [side, 5.6, 0], 0.1, '#2a2a30', plain);
          // Drawn after the slings, so that it lies over their lower ends. Counted from 1.4, the
          // ends at -6.4 and 3.6 come to -5 and 5, which centres the barrel in the scene though
          // the hook is off centre.
          gunBarrel(f, [-6.4, 5.4, 0], [3.6, 5.2, 0], 0.62);
        }),
        ...[-7, -0.6, 5.8].map((x) => fieldGun(x, 0, { s: 1.05 })),
        person(-3.4, -1.4, { pose: 'push', hat: 'cap', s: 1.25 }),
        person(3.4, -1.4, { pose: 'raise', hat: 'cap', s: 1.25, cloth: '#c8502c' }),
        shellField(9.8, -0.4, { n: [4, 4], gap: 0.5, s: 1.3 }),
      ),
    ],
  },
};

/** A keg that nobody should bring near a fire. */
function keg(x: number, z: number): Part {
  // A part is a function that waits for its stage. This one joins two of them by passing its own
  // stage to both, so callers can list a keg like any other part.
  return (stage) => {
    // The second pair of brackets does the drawing; barrel alone would merely return a part.
    barrel(x, z, { s: 1.15, color: '#a8683c' })(stage);
    // The sign is set 0.01 nearer than the barrel and another 0.48 forward within its own frame,
    // so that it shows on the front. For the keg at z -1.4 that frame stands at -1.41.
    at(x, z - 0.01, {}, (f) => f.draw([0, 0.62, -0.48], FIRE_MARK, { s: 0.66 }))(stage);
  };
}
