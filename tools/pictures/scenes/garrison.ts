// Where soldiers are quartered and drilled, and what they are given last.
import {
  at,
  beam,
  birds,
  box,
  fighter,
  figure,
  fire,
  flagpole,
  gunPort,
  HOLD,
  launcher,
  opening,
  type Part,
  palisade,
  patch,
  person,
  plain,
  prop,
  radar,
  rampart,
  smoke,
  strawMan,
  tent,
  tree,
  warDrum,
  washingLine,
  watchTower,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The colour of the garrison: one shield, the drummer, the recruits and the sentry of the fortress
 * all use it.
 */
const RED = '#c8342c';
const HORN =
  '<path d="M0 0Q.2 .06 .34 -.1T.62 -.34L.5 -.5Q.3 -.2 0 -.06Z" fill="#f0dcb0"/><path d="M.5 -.5L.62 -.34" stroke="#c8862a" stroke-width=".06"/>';
const SPEAR =
  '<path d="M0 .86V-1.2" stroke="#7a4a2c" stroke-width=".05" stroke-linecap="round"/><path d="M-.06 -1.16L0 -1.5L.06 -1.16Z" fill="#f0f4fa"/>';
/**
 * The barracks use this as a drumstick. The round head is drawn last and hides the end of the
 * handle.
 */
const CLUB =
  '<path d="M0 .1V-.5" stroke="#8a5430" stroke-width=".07" stroke-linecap="round"/><circle cy="-.56" r=".13" fill="#fff0d0"/>';

/** Shields, as they were left in the evening. */
const shields = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // Rim and paint are shaded for the same direction and depth, so that both parts of a shield
    // take the light alike.
    const rim = stage.shade('#f0b848', [-0.5, 0.3, -0.8], z, 1.1);
    for (let shield = 0; shield < 3; shield++) {
      // One colour for each of the three shields; a fourth would need another entry. At a step of
      // 0.68 and a width of 0.88, each shield covers 0.2 of the one before it.
      const paint = stage.shade([RED, '#2f5a9a', '#e0a038'][shield]!, [-0.5, 0.3, -0.8], z, 1.15);
      f.draw(
        [0.28 + shield * 0.68, 0.5, -0.1],
        `<circle r=".44" fill="${rim}"/><circle r=".36" fill="${paint}"/><circle r=".11" fill="${rim}"/>`,
      );
    }
  });

/** The wall of a fort, thick enough to live in: gun ports, lit windows, washing, a stovepipe. */
const inhabitedWall = at(3, 5, {}, (f) => {
  // Five corners make four stretches of wall, in the same order.
  const sides = rampart(
    f,
    [
      [-34, 26],
      [-9, 15],
      [-4, 2],
      [9, -2],
      [26, 9],
    ],
    { h: 10 },
  );
  // The first stretch is skipped. The names depend on position, so a corner added at the start
  // would shift them all. The front runs from [-4, 2] to [9, -2] and is about 13.6 long; the x
  // values below count along it.
  const [, flank, front, right] = sides;
  for (const x of [3, 10.4]) gunPort(front, { x, y: 5.4, s: 1.25 });
  gunPort(right, { x: 13, y: 5.4, s: 1.25 });
  gunPort(flank, { x: 7, y: 5.4, s: 1.1 });
  // Two pairs of windows, each under one of the gun ports at 3 and 10.4.
  for (const x of [1.9, 4.2, 9.4, 11.7]) {
    opening(front, { x, y: 1.9, w: 1.1, h: 1.5, arch: 1, lit: 1, frame: 0.18 });
    // The flower box is placed in the fort's own space, not on the face, so this follows the slant
    // of the front by hand: z falls by about 0.3 for each metre along the wall. If the front's
    // corners move, this has to be worked out again.
    f.draw(
      [x - 3.9, 1.85, 2 - x * 0.3],
      '<path d="M-.7 0H.7V.3H-.7Z" fill="#7a4a2c"/><circle cx="-.4" cy="-.1" r=".2" fill="#e0402c"/><circle cy="-.14" r=".2" fill="#ffd040"/><circle cx=".4" cy="-.1" r=".2" fill="#e0402c"/>',
    );
  }
  // 6.8 is the middle of the front, between the pairs of windows.
  opening(front, { x: 6.8, w: 1.5, h: 2.6, arch: 1, glass: '#7a3424', frame: 0.25, bars: false });
  // The pipe starts below the top of the wall, at 10, and ends at 11.6. The fortress scene lets
  // its smoke rise from that same height and place.
  beam(f, [6.4, 9.6, 4], [6.4, 11.6, 4], 0.5, '#4a4450');
});

/** A hall with its gates open and cold light in it. */
const hangar = at(0, 17, { turn: 5 }, (f, stage) => {
  const { front } = box(f, { w: 46, d: 14, h: 8.6 }, '#7a8aa8', { texture: 'panel', top: '#a8b8d0' });
  box(f, { y: 8.6, w: 47, d: 14.5, h: 0.5 }, '#b8c8e0', plain);
  // The heights on the picture of the floor and the top of the gate, taken at the front face, half
  // the depth of 14. The gradient needs them because it is laid out in picture coordinates.
  const [low, high] = [f.see([0, 0, -7])[1], f.see([0, 6.6, -7])[1]];
  // Runs from the top down, so the palest light lies on the floor.
  const light = stage.gradient(
    [
      [0, '#5a86b8'],
      [0.75, '#b8dcf4'],
      [1, '#e8f8ff'],
    ],
    0,
    high,
    0,
    low,
  );
  // The patch is given in shares of the face. 0.76 of 8.6 is about 6.5, which has to stay close to
  // the 6.6 used for the gradient. Without a front face no light is drawn.
  if (front) stage.put(`<path d="${patch(front, 0.2, 0, 0.72, 0.76)}" fill="${light}"/>`);
  for (let lamp = 0; lamp < 6; lamp++) {
    // Six lamps from x -12 to 8, below the top of the gate and 0.1 in front of the face.
    const place = [-12 + lamp * 4, 6.2, -7.1] as const;
    f.draw(place, '<path d="M-.7 0H.7V.22H-.7Z" fill="#fff"/>');
    f.halo(place, 40, '#cfeaff', 0.7);
  }
});

/**
 * The horn blower's y of 3 is the height of the watchtower under him, so the two belong together.
 */
export const BUILDINGS: BuildingScenes = {
  barracks: {
    hour: 'dusk',
    metres: 15.5,
    base: 340,
    horizon: 204,
    land: 'earth',
    sun: [330, 196],
    sky: { stars: 60, disk: false },
    parts: [
      palisade([-14, 15], 9, { h: 3.6, r: 0.3 }),
      watchTower(5.6, 4, { h: 3 }),
      figure(5.5, 3.6, { y: 3, pose: 'aim', flip: -1, cloth: '#e0a038', far: HORN, s: 0.9 }),
      tent(-6, 3.2, { lit: true }),
      tent(-2.2, 4.4, { lit: true }),
      warDrum(1.2, 0.6, { r: 1.25 }),
      figure(-0.8, 0, { pose: 'strike', cloth: RED, near: CLUB, s: 1.1 }),
      fire(-3.6, -0.4),
      shields(3.7, -0.3),
    ],
  },

  training_ground: {
    hour: 'blaze',
    metres: 13,
    base: 344,
    horizon: 196,
    land: 'sand',
    sun: [420, 70],
    sky: { hills: 0.8 },
    parts: [
      palisade([-22, 22], 22, { h: 2.6, r: 0.4, color: '#b88450' }),
      prop(3.1, 0.4, strawMan(), { s: 1.4 }),
      prop(5.2, 0.6, strawMan('#3a6ab0'), { s: 1.4 }),
      figure(1.5, -0.1, { pose: 'charge', cloth: RED, near: HOLD.sword, nearTurn: 70, hat: 'crest' }),
      // One of them has turned left.
      ...[-5.9, -4.8, -3.7, -2.6].map((x, i) =>
        figure(x, 1, { pose: 'walk', cloth: RED, hat: 'crest', far: SPEAR, flip: i === 2 ? -1 : 1 }),
      ),
      figure(-0.9, 0.4, {
        pose: 'halt',
        flip: -1,
        cloth: '#f0e4c8',
        cloak: '#8a2a3a',
        hat: 'crest',
        hatColor: '#ffc848',
      }),
    ],
  },

  fortress: {
    hour: 'honey',
    metres: 34,
    base: 342,
    horizon: 222,
    land: 'meadow',
    grass: '#5a6a34',
    sun: [180, 90],
    sky: { hills: 0.6 },
    parts: [
      inhabitedWall,
      flagpole(2, 12, { y: 9, h: 4.6, s: 0.8 }),
      at(-3, -2, {}, (f) => {
        // Ends are relative to the part at -3, -2, so the line hangs in front of the wall and
        // slopes gently.
        washingLine(f, [-9, 3.4, 2], [2.2, 3.9, 0], { s: 1.15, n: 7 });
      }),
      smoke(9.4, 8.9, { y: 11.6, size: 6, length: 60 }),
      person(9.8, -2.4, { pose: 'walk', s: 1.2, cloth: RED, hat: 'helmet' }),
      person(3.8, -1.4, { pose: 'hips', s: 1.1, robe: true, cloth: '#3f7aaa' }),
      birds(600, 60, { n: 5 }),
      tree(-20, 30, { h: 8 }),
    ],
  },

  military_industrial_complex: {
    hour: 'night',
    metres: 32,
    base: 336,
    horizon: 196,
    land: 'asphalt',
    sun: [110, 60],
    sky: { hills: 0.5 },
    parts: [
      hangar,
      radar(-15.4, 9, { h: 5.4, r: 2.6 }),
      fighter(-4.6, 0, { s: 0.95, color: '#9aa8c0' }),
      launcher(9.6, -1, { s: 0.92 }),
      person(-12.6, -2.6, { pose: 'raise', s: 1.3, cloth: '#f08a2c', hat: 'helmet', bright: 1.5 }),
      person(2.8, -3, { pose: 'hold', s: 1.3, cloth: '#e8eef6', bright: 1.5 }),
    ],
  },
};
