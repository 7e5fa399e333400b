// What may come in any age.
import { at, box, brazier, figure, HOLD, temple } from '../kit';
import type { EventScenes } from './table';

/**
 * The order in a row is x, z, pose, hat, cloth, as the scene unpacks it. The const assertion keeps
 * poses and hats as exact words and not as plain strings. The pose 'point' also decides the dress:
 * that row gets a gown, the others a robe.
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
 * The figure with the staff has y 0.6 because the stone slab under it is 0.6 high. Its z of 4.2
 * lies within the slab's 3.8 to 5.4, towards the crowd. Change slab and figure together, or the
 * figure will float or sink.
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
};
