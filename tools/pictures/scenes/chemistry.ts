// What becomes of oil, coal and salt.
import {
  at,
  BOTTLE,
  barrel,
  beam,
  box,
  bucket,
  capsuleFunnel,
  capsuleHeap,
  chairStack,
  column,
  conveyor,
  crop,
  DUCK,
  ELECTRIC,
  figure,
  flareStack,
  gasBall,
  granuleSilo,
  greatHall,
  greenCross,
  HOLD,
  hall,
  LEAFLET,
  many,
  mist,
  type Part,
  person,
  pipeRack,
  plain,
  prop,
  smoke,
  spoil,
  tank,
  underLamp,
  windows,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The four colours tie plastics_factory together: silos, stacked chairs, buckets and the roof draw
 * on them, so one change here recolours the granules and the goods made of them alike.
 */
const RED = '#e8402c';
const BLUE = '#2a7ad8';
const GREEN = '#3ab05a';
const YELLOW = '#ffc81e';

/** A belt on rollers, 0.9 m high. */
const belt = (from: number, to: number, z: number): Part =>
  at(0, z, {}, (f) => {
    // Legs start half a metre in and follow every 1.9 m while they are short of the end. From -8
    // to 9 that gives nine, at -7.5, -5.6 and so on to 7.7; the next would be 9.6. A belt of half
    // a metre or less gets none.
    for (let leg = from + 0.5; leg < to; leg += 1.9) beam(f, [leg, 0, 0], [leg, 0.8, 0], 0.12, '#6a747e');
    // The slab is placed by its middle, so -8 to 9 becomes a centre of 0.5 and a width of 17. It
    // spans 0.7 to 0.9 and hides the leg tops, which end at 0.8. Bottles and ducks are set at y
    // 0.9 to stand on it, so a new height must be carried over to them.
    box(f, { x: (from + to) / 2, y: 0.7, w: to - from, d: 0.9, h: 0.2 }, '#5a6470', { top: '#343c46' });
  });

/**
 * The as const keeps 'coat' and 'cap' as exact values; without it they would widen to plain
 * strings when the object is spread into a figure. It is spread first there, so that a scene can
 * add a pose or override a colour after it.
 */
const CHEMIST = {
  cloth: '#fbfcfc',
  dress: 'coat',
  legs: '#4a6a7a',
  belt: '#d0dce0',
  hat: 'cap',
  hatColor: '#f4fafa',
} as const;

/** A paper sack with a green leaf on it; its foot is at 0 0. */
const SACK =
  '<path d="M-.5 0Q-.56 -.2 -.48 -.4Q0 -.5 .48 -.4Q.56 -.2 .5 0Z" fill="#fbf4e0"/><path d="M-.48 -.4Q0 -.5 .48 -.4" stroke="#d8c49a" stroke-width=".04" fill="none"/>' +
  '<path d="M-.02 -.06Q-.02 -.2 -.2 -.3Q-.24 -.14 -.02 -.06ZM.02 -.06Q.02 -.24 .22 -.34Q.26 -.14 .02 -.06Z" fill="#2fa84a"/>';

/** White grains that fly out of a hand at 0 0. */
const GRAINS = Array.from({ length: 40 }, (_, at) => {
  // Remainders scatter the grains without chance, so the picture comes out the same on each run.
  // The angle goes from -0.5 to about 0.83 radians and the distance from 0.25 to about 1.7. As 13
  // and 17 share no factor, a pair returns after 221 grains at the earliest, and the 40 here all
  // differ. Grain 1 gets an angle of 0.28 and a distance of 0.70.
  const [angle, out] = [-0.5 + ((at * 7) % 13) / 9, 0.25 + ((at * 5) % 17) / 11];
  // The squared distance bends the flight downwards, as y grows towards the ground: near the hand
  // it adds 0.02, at the far end 0.87. Grain 1 lands at 0.68 across and 0.34 down, of which 0.15
  // is the fall.
  return `<circle cx="${(Math.cos(angle) * out).toFixed(2)}" cy="${(Math.sin(angle) * out + out * out * 0.3).toFixed(2)}" r=".05" fill="#ffffff"/>`;
}).join('');

/** A tower in which drops of fertiliser fall and harden, with its lift. */
const prillTower = (x: number, z: number): Part =>
  at(x, z, { turn: 24 }, (f) => {
    // The shaft comes first because the head rests on its 9.6 m; both heights have to change
    // together.
    box(f, { w: 3.4, d: 3.4, h: 9.6 }, '#e8dcc8', { texture: 'panel' });
    // Wider than the shaft by 1.4, the head juts out 0.7 on each side. The box is kept because its
    // front face is needed for the windows.
    const head = box(f, { y: 9.6, w: 4.8, d: 4.8, h: 2 }, '#f4ecdc', plain);
    // Heights on a face count from its own foot and not from the ground: 0.6 plus 0.9 ends at 1.5,
    // within the 2 m of the head.
    windows(head.front, { columns: 4, w: 0.6, h: 0.9, y: 0.6, lit: 0, frame: 0.1, bars: false });
    // The lift runs from 1.8 to 3 and so clears the shaft, whose side is at 1.7. At 12.4 it rises
    // 0.8 above the head, which ends at 11.6. The smoke in fertilizer_plant starts at 11.8 over
    // the same spot and depends on that height.
    box(f, { x: 2.4, w: 1.2, d: 1.4, h: 12.4 }, '#4a9a5a', {});
  });

/**
 * The sacks in fertilizer_plant form a pile of three, two and one. Two lists describe it, one for
 * x and one for y, and must keep the same length, as the exclamation mark silences the compiler on
 * a missing entry. Rows rise by 0.72 while a sack is about 0.77 tall at this size, so they overlap
 * a little, and each sack is 0.01 nearer than the last so that upper ones come in front. The sack
 * on the worker's shoulder is a prop of its own and has to move with him.
 */
export const BUILDINGS: BuildingScenes = {
  fertilizer_plant: {
    hour: 'honey',
    metres: 34,
    base: 322,
    horizon: 206,
    land: 'earth',
    sun: [120, 70],
    sky: { hills: 0.4, clouds: 0.6 },
    parts: [
      gasBall(26, 26, { r: 3 }),
      gasBall(19.4, 24, { r: 3 }),
      hall(13, 16, {
        w: 15,
        d: 6,
        h: 3,
        floors: 1,
        bays: 7,
        rise: 2,
        wall: '#e8dcc8',
        texture: 'panel',
        roofColor: '#4a9a5a',
        roofTexture: 'wave',
        lit: 0,
        arch: 0,
        turn: 18,
      }),
      prillTower(4, 14),
      smoke(4, 14, { y: 11.8, size: 9, length: 80, color: '#ffffff' }),
      spoil(-5.6, 13, 5, 5.6, '#fffdf6'),
      conveyor({ from: [2.6, 7.4, 13], to: [-5.4, 6, 13], load: '#ffffff', legs: 1 }),
      crop({ x: [-26, -9], z: [-14, 5], h: 0.4, color: '#d8c070', step: 2 }),
      crop({ x: [-4, 7.4], z: [1.6, 5], h: 1.2, color: '#7ab83a', step: 1.4 }),
      crop({ x: [7, 28], z: [-2, 5], h: 2.6, color: '#3f9a34', step: 1.5, dots: '#ffd23a', dotSize: 0.1 }),
      figure(-6.6, -1.6, { pose: 'beg', s: 1.6, hat: 'straw', cloth: '#d8502c', far: GRAINS, near: HOLD.basket }),
      ...[0, 1.7, 3.4, 0.85, 2.55, 1.7].map((x, i) =>
        prop(1 + x, -2.2 - i * 0.01, SACK, { s: 1.7, y: [0, 0, 0, 0.72, 0.72, 1.44][i]! }),
      ),
      figure(6.8, -2.4, { pose: 'shoulder', s: 1.5, cloth: '#3f6a9a', hat: 'cap', flip: -1 }),
      prop(6.6, -2.45, SACK, { s: 1.3, y: 2.3, shadow: false }),
    ],
  },
  pharmaceutical_plant: {
    hour: 'noon',
    metres: 13.6,
    base: 342,
    horizon: 190,
    sun: [-300, -300],
    parts: [
      underLamp(
        ELECTRIC,
        greatHall({ z: 6, h: 9, wall: '#d4ecec', texture: 'panel', floor: '#b8ccd0', tile: 1.2 }),
        greenCross(-4.6, 5.9, { y: 4.4, s: 0.8 }),
        belt(-8, 9, 2.8),
        many(17, (i) => prop(-7.4 + i * 0.98, 2.7, BOTTLE, { y: 0.9, s: 0.92, shadow: false })),
        capsuleFunnel(2.2, 1.4, { y: 2.4, r: 1.25 }),
        capsuleHeap(2.2, 0.6, { w: 4.2, h: 1.25 }),
        figure(-3.4, 0.2, { ...CHEMIST, pose: 'hold', near: LEAFLET }),
        figure(5.6, 0.2, { ...CHEMIST, pose: 'bench', flip: -1 }),
      ),
    ],
  },
  plastics_factory: {
    hour: 'noon',
    metres: 17,
    base: 336,
    horizon: 214,
    land: 'asphalt',
    sun: [90, 60],
    sky: { hills: 0.2, clouds: 0.7 },
    parts: [
      hall(3, 12, {
        w: 24,
        d: 6,
        h: 4.2,
        floors: 1,
        bays: 9,
        texture: 'wave',
        wall: '#f0f4f4',
        roof: 'flat',
        roofColor: BLUE,
        door: 0,
        lit: 0,
        arch: 0,
        turn: 6,
      }),
      ...[RED, YELLOW, GREEN, BLUE, '#f4f4f8', '#d84aa0'].map((color, i) =>
        granuleSilo(-2.4 + i * 2, 3.4, color, { h: 5.4, r: 0.85, full: 0.9 - (i % 3) * 0.14 }),
      ),
      belt(-3.4, 9, 0.6),
      many(9, (i) => prop(-2.8 + i * 1.25, 0.5, DUCK, { y: 0.9, s: 0.95, shadow: false })),
      prop(-5.4, 0.6, chairStack(14, RED)),
      prop(-6.9, 0.4, chairStack(10, GREEN)),
      figure(-4.2, 0.2, {
        pose: 'pull',
        cloth: '#3a6ac0',
        legs: '#2a3a6a',
        dress: 'shirt',
        hat: 'cap',
        hatColor: '#f4f4f0',
        flip: -1,
      }),
      many(7, (i) => prop(1 + i * 0.62, -1, bucket([BLUE, RED, YELLOW, GREEN][i % 4]!), { s: 1.4 })),
      figure(6.6, -0.8, {
        pose: 'bench',
        cloth: '#3a6ac0',
        legs: '#2a3a6a',
        dress: 'shirt',
        hat: 'scarf',
        hatColor: '#f4f4f0',
        flip: -1,
      }),
    ],
  },
  oil_refinery: {
    hour: 'dusk',
    metres: 80,
    base: 322,
    horizon: 206,
    land: 'works',
    sun: [210, 150],
    sky: { hills: 0.25 },
    parts: [
      flareStack(-24, 20, { h: 24 }),
      tank(-40, 34, { r: 8, h: 8 }),
      column(-4, 22, { h: 18, r: 1.6 }),
      column(34, 24, { h: 19, r: 1.6 }),
      mist(18, 0.3, 18),
      column(3, 12, { h: 23, r: 2.3 }),
      column(11, 14, { h: 18, r: 1.8, color: '#c8a890' }),
      column(18.6, 10, { h: 24, r: 1.5 }),
      column(25, 12, { h: 15, r: 2.6, galleries: 3 }),
      gasBall(36, 6, { r: 4.6 }),
      gasBall(-15, 8, { r: 4.6 }),
      pipeRack({ x: [-9, 48], z: 3, y: 2.6, r: 0.45, colors: ['#c8402c', '#e0b040', '#4f9a96'] }),
      many(11, (i) => barrel(-8 + i * 2.3, -6, { s: 2, color: ['#c8402c', '#e8b030', '#2f8a9a', '#8a4fa0'][i % 4]! })),
      person(-15, -7, { pose: 'push', s: 1.9, hat: 'helmet', cloth: '#e0a040' }),
      person(24, -7, { pose: 'hips', s: 1.9, hat: 'helmet', cloth: '#4f7480' }),
    ],
  },
};
