/*
 * Describes a single picture as data: three huts and four people around a fire at dusk, before a
 * wood. The 46 pines are 2.25 apart and shifted at random, so they close off the background
 * without looking planted. The smoke repeats the fire's place and has to move with it.
 */
import { BEAR, basketOf, fire, hut, many, mist, person, pine, smoke } from '../kit';
import type { BuildingScenes } from './table';

export const BUILDINGS: BuildingScenes = {
  hut: {
    hour: 'dusk',
    metres: 25,
    base: 318,
    sun: [215, 118],
    grass: '#5c5a28',
    parts: [
      many(46, (i, range) =>
        pine(-50 + i * 2.25 + range(-1, 1), 36 + range(-6, 12), { h: range(6, 11), color: '#2f5a5c' }),
      ),
      mist(27, 0.55, 15),
      hut(-11.6, 9, { r: 2.4 }),
      hut(12, 10, { r: 2.2 }),
      hut(3.8, 0, { r: 3.1, h: 1.9, rise: 3.6 }),
      fire(-3.6, -1.4, { s: 1.1 }),
      smoke(-3.6, -1.4, { y: 1.4, size: 5, color: '#b08a80', opacity: 0.45 }),
      person(-5.4, -1.2, { sit: true, pose: 'hold', cloth: '#b5482f' }),
      person(-2, -0.9, { sit: true, pose: 'hold', flip: -1, cloth: '#c9a877' }),
      person(-6.9, 1.6, { cloth: '#8a5a3a', behind: BEAR.spear }),
      person(7.9, -1, { pose: 'carry', cloth: '#d9a441', bear: basketOf('#e8b84a'), flip: -1 }),
    ],
  },
};
