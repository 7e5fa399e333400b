/*
 * Sets up the one scene of the copper mine: two cliffs with computed skylines, a mine mouth with a
 * track and a loaded cart, and the people and heaps of ore around them.
 */
import { BEAR, basketOf, cliff, heap, mineCart, mineMouth, person, track } from '../kit';
import type { BuildingScenes } from './table';

/**
 * For the two heaps on the ground. The load of the cart has its own list.
 */
const COPPER_ORE = ['#3fb39a', '#d8753a', '#8a6a55', '#2f8c80', '#a87a5c'];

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
        // Peaks at 5.6 over x -17 and loses 0.55 per metre, so 0.1 is left at x -7, before the
        // ripple of the sine.
        top: (x) => Math.max(0, 5.6 - Math.abs(x + 17) * 0.55) + Math.sin(x) * 0.3,
        color: '#97705a',
        facets: [13, 5],
        rough: 0.8,
      }),
      cliff({
        x: [-3.4, 26],
        z: 5,
        // Climbs from 0.2 at x -3.4 to 7.8 at x 4.2 and stays there, ripple aside, so the mine
        // mouth at 5.2 has full rock above it. The inner `max` matters: a negative number to the
        // power 0.8 would be NaN.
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
      heap(10.3, 0.2, { colors: COPPER_ORE, w: 3.2, h: 1.5, n: 54, size: 0.28 }),
      heap(-7.6, -0.6, { colors: COPPER_ORE, w: 4, h: 1.7, n: 64, size: 0.29 }),
      person(-4.9, -1, { pose: 'carry', cloth: '#c9b48c', bear: basketOf('#3fb39a'), flip: -1, s: 1.1 }),
    ],
  },
};
