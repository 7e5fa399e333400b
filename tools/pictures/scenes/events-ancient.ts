// Stone, bronze and classical ages.
import { at, BEAR, bareTree, beam, birds, cracks, ox, type Part, person, prop, round } from '../kit';
import type { EventScenes } from './table';

/**
 * Posts and crossbar share this colour; rope and bucket have their own.
 */
const WOOD = '#7a5030';

/** Stones round a dark hole, and a bucket that hangs high above it. */
const dryWell = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 1.15, h: 0.95 }, '#c0a07c', { bands: 2 });
    // The hole is a dark ellipse laid on the rim at 0.95, the height of the wall. It is 0.86 wide
    // to each side against a radius of 1.15, so a ring of stone stays visible.
    f.draw([0, 0.95, 0], '<ellipse rx=".86" ry=".2" fill="#2a170d"/>');
    // The posts start at 0.4, below the rim, so they seem set into the wall. They end at 2.7, a
    // little above the axis of the crossbar at 2.6, which runs 0.3 past each of them.
    for (const post of [-1, 1]) beam(f, [post, 0.4, 0], [post, 2.7, 0], 0.16, WOOD);
    beam(f, [-1.3, 2.6, 0], [1.3, 2.6, 0], 0.18, WOOD);
    // The rope ends at 1.5 and the bucket's upper edge is at 1.1 + 0.42 = 1.52, so the two meet.
    // Move both to hang the bucket lower.
    beam(f, [0.1, 2.5, 0], [0.1, 1.5, 0], 0.05, '#4a3020', { shadow: false });
    round(f, { x: 0.1, y: 1.1, r: 0.22, r2: 0.28, h: 0.42 }, '#9a6238', { shadow: false });
  });

/**
 * The origin is at the tip of the muzzle, so the skull rests on the ground where it is placed.
 */
const SKULL =
  '<path d="M-.5 -.5Q-.3 -.72 0 -.66Q.32 -.72 .5 -.5L.26 -.36L.16 0H-.16L-.26 -.36Z" fill="#f6e8c8"/><path d="M-.46 -.52Q-.95 -.6 -.98 -1M.46 -.52Q.95 -.6 .98 -1" stroke="#e6d2a4" stroke-width=".13" fill="none" stroke-linecap="round"/><circle cx="-.2" cy="-.42" r=".085" fill="#4a2c18"/><circle cx=".2" cy="-.42" r=".085" fill="#4a2c18"/>';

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
};
