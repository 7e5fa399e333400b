// What else comes out of the earth: stone, clay, oil.
import {
  at,
  BEAR,
  barrel,
  beam,
  beehiveKiln,
  box,
  cliff,
  derrick,
  figure,
  gusher,
  heap,
  load,
  mix,
  type Part,
  person,
  pumpJack,
  smoke,
  stack,
  tree,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The caller chooses just the number of layers. Ground plan, brick size and turn are fixed, so the
 * piles in the yard look alike.
 */
const bricks = (x: number, z: number, high: number): Part =>
  stack(x, z, { color: '#cc5c38', n: [5, 3, high], size: [0.62, 0.5, 0.34], gap: 0.04, turn: 24 });

/**
 * Shared by the quarry face, the block on rollers and the heap of chips, so that they read as the
 * same rock.
 */
const STONE = '#efe2c8';

/** Rock that is cut away in steps, block by block. */
const quarryFace = at(7.4, 4.2, { turn: 24 }, (f, stage) => {
  // Counts down so that the highest step, which is also the farthest at z 7.6, is drawn first and
  // the nearer ones cover its foot. Counting up would paint the back over the front.
  for (let step = 4; step >= 0; step--) {
    // The lowest step has 8 blocks and the highest 4, one fewer for each step up.
    for (let block = 0; block < 8 - step; block++) {
      const color = mix(STONE, '#b8a488', stage.dice() * 0.7);
      // Each step goes 1.5 up and 1.9 back, exactly the height and depth of a block, so the steps
      // close without a gap. Sideways the blocks are 2.4 apart but 2.36 wide, which leaves a joint
      // of 0.04. Shadows are asked for at the first block of a row and along the whole top step.
      const place = { x: -6.6 + step * 1.1 + block * 2.4, y: step * 1.5, z: step * 1.9 };
      box(f, { ...place, w: 2.36, d: 1.9, h: 1.5 }, color, {
        top: '#fff4dc',
        dirt: 0.15,
        shadow: block === 0 || step === 4,
      });
    }
  }
});

/** A cut block on its rollers, with the ropes of those who pull it. */
const blockOnRollers = (x: number, z: number): Part =>
  at(x, z, { turn: 12 }, (f) => {
    for (const roller of [-1.2, -0.4, 0.4, 1.2]) {
      // A roller 0.36 thick with its axis at 0.2 reaches 0.38, just under the block that starts at
      // 0.4. Its near end at z -1 sticks out 0.15 past the block's face, where the round end is
      // then drawn.
      beam(f, [roller, 0.2, 0.9], [roller, 0.2, -1], 0.36, '#8a5c36');
      f.draw([roller, 0.2, -1], '<circle r=".19" fill="#8a5c36"/><circle r=".12" fill="#e0b078"/>');
    }
    // The ropes begin at x -1.4, inside the block whose side is at -1.5. They are drawn before it,
    // so the block hides their ends. They run to x -7, among the pullers who stand from -4.2 to
    // -7.8.
    for (const side of [0.4, -0.5]) beam(f, [-1.4, 1.1, side], [-7, 1.5, side + 0.5], 0.05, '#8a6238');
    box(f, { y: 0.4, w: 3, d: 1.7, h: 1.7 }, STONE, { top: '#fff8e4', dirt: 0.15 });
  });

/**
 * Some parts share a place and must be moved together: derrick and gusher at (4, 0), and each kiln
 * with its smoke. The worker in the quarry with y 1.5 stands one step up, which is the height of a
 * block in quarryFace.
 */
export const BUILDINGS: BuildingScenes = {
  quarry: {
    hour: 'noon',
    metres: 20,
    base: 338,
    horizon: 196,
    land: 'meadow',
    grass: '#5a6a3a',
    sun: [260, 50],
    sky: { hills: 0.35 },
    parts: [
      cliff({
        x: [-2, 34],
        z: 12,
        // The edge climbs from x -2 to x 5 and then stays near 9.6, with a ripple of 0.4 up or
        // down. At x 1.5 the ramp is 0.5, which gives about 5.5 plus 0.4. The lower clamp is
        // needed because a negative number to the power 0.8 is NaN.
        top: (x) => 9.6 * Math.min(1, Math.max(0, (x + 2) / 7)) ** 0.8 + Math.sin(x * 1.1) * 0.4,
        color: '#c8b898',
        facets: [16, 6],
        back: 3,
      }),
      quarryFace,
      person(5.4, 3.4, { y: 1.5, pose: 'raise', bear: BEAR.pick, cloth: '#b5482f' }),
      person(7.4, -0.6, { pose: 'raise', bear: BEAR.pick, cloth: '#4f7480', flip: -1, s: 1.1 }),
      blockOnRollers(-1.6, -0.2),
      ...[-4.2, -5.4, -6.6, -7.8].map((x, i) =>
        figure(x, 0.9 - (i % 2) * 0.9, {
          pose: 'shoulder',
          flip: -1,
          lean: 20,
          cloth: ['#b5482f', '#c8963e', '#8a6a4e', '#c9b48c'][i]!,
        }),
      ),
      heap(4.6, -1.2, { colors: [STONE, '#c8b898', '#fff4dc'], w: 2.6, h: 0.7, n: 24, size: 0.2 }),
    ],
  },
  oil_well: {
    hour: 'blaze',
    metres: 46,
    base: 326,
    horizon: 206,
    land: 'sand',
    sun: [400, 168],
    sky: { hills: 0.25 },
    parts: [
      derrick(-21, 40, { h: 16 }),
      derrick(24, 50, { h: 16 }),
      derrick(4, 0, { h: 11.6 }),
      gusher(4, 0, 14.6),
      pumpJack(16, 2, { s: 0.9 }),
      pumpJack(-13, 5, { tilt: -9, s: 0.9 }),
      ...[-4.4, -3.2, -2].map((x) => barrel(x, -3.6, { s: 1.4, color: '#3a4a58' })),
      person(-0.4, -4, { pose: 'cheer', s: 1.5, cloth: '#4a3a34' }),
      person(9.4, -4, { pose: 'cheer', s: 1.5, hat: 'cap' }),
      person(11.6, -3.6, { pose: 'raise', s: 1.5, hat: 'straw' }),
    ],
  },
  brickworks: {
    hour: 'storm',
    metres: 25,
    base: 326,
    horizon: 200,
    land: 'earth',
    grass: '#5a4a30',
    sky: { hills: 0.5, disk: false },
    parts: [
      tree(-11.5, 12, { h: 6 }),
      beehiveKiln(10.8, 9, { r: 3.4 }),
      smoke(10.8, 9, { y: 6, size: 9, length: 100 }),
      beehiveKiln(4, 3, { r: 3.7 }),
      smoke(4, 3, { y: 6.6, size: 11, length: 120, color: '#6a5a54' }),
      bricks(-3.2, 2.2, 5),
      bricks(-7.2, 1, 3),
      bricks(10.4, -1.2, 4),
      person(-0.4, -0.6, { pose: 'carry', bear: load('#d8643c', 0.9, 0.36), s: 1.15 }),
      person(7.4, -1, { pose: 'push', flip: -1, s: 1.15, cloth: '#d9a441' }),
      person(-5.2, -1.6, { pose: 'carry', flip: -1, bear: load('#d8643c', 0.9, 0.36), s: 1.15 }),
    ],
  },
};
