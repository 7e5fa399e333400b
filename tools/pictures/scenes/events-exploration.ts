// Ships that come back, and what they bring.
import {
  at,
  beam,
  cliff,
  FEATHER_CROWN,
  type FigureLook,
  figure,
  flag,
  flagpole,
  greatHall,
  heap,
  mineMouth,
  onGround,
  type Pixel,
  palm,
  plain,
  plumedHat,
  prop,
  SKYLIGHT,
  sailingShip,
  underLamp,
} from '../kit';
import type { EventScenes } from './table';

/** Sand that runs out into the water, with foam on its edge. */
const beach = onGround((stage) => {
  // Twenty-five points, two apart, from x -24 to 24. Inside this callback the index is called at
  // and hides the helper of that name from the kit.
  const edge = Array.from({ length: 25 }, (_, at): Pixel => {
    const x = -24 + at * 2;
    // A wave of half a unit on a shoreline that recedes to the right. Both slopes are zero at x 0,
    // so the halves meet without a step: the depth is 1.16 at x -24, about 5.3 at 0 and about 12.7
    // at 24.
    return [x, 5 + Math.sin(at * 1.1) * 0.5 + (x < 0 ? x * 0.16 : x * 0.3)];
  });
  // The edge runs from left to right, so the near corners follow right first, then left, and close
  // the shape without a crossing.
  const land: Pixel[] = [...edge, [26, -10], [-26, -10]];
  const sand = stage.shade('#f0d49c', [0, 1, 0]);
  // The foam is the whole beach in white, pushed half a unit out to sea. It has to be laid before
  // the sand, which covers all but the strip that sticks out.
  stage.ground(
    land.map(([x, z]): Pixel => [x, z + 0.5]),
    '#ffffff',
    0.7,
  );
  stage.ground(land, sand);
  // Wet sand: a band one unit wide on the landward side of the edge. The second run of points is
  // reversed so that the outline goes out along the water and comes back along the land. The copy
  // before the reverse matters too, as reverse changes an array in place.
  stage.ground(
    edge.map(([x, z]): Pixel => [x, z]).concat([...edge].reverse().map(([x, z]): Pixel => [x, z - 1])),
    stage.shade('#c8a06a', [0, 1, 0]),
    0.6,
  );
});

/**
 * Drawn around the point where the hand holds it, with y pointing down, so the stalk has negative
 * values. The scene enlarges it by 1.5.
 */
const CHILI =
  '<path d="M0 -.1Q.22 0 .26 .5Q.04 .36 -.08 .02Z" fill="#e02a1c"/><path d="M-.02 -.08L-.1 -.24" stroke="#3f7a2c" stroke-width=".06" stroke-linecap="round"/><path d="M.04 0Q.14 .1 .17 .26" stroke="#ff9a8a" stroke-width=".03" fill="none"/>';
/**
 * Legs and boots have the colour of the skin, which makes them bare. Spread this first in a look:
 * what follows replaces it, as with the smallest islander, whose s of 0.84 takes the place of
 * 1.32.
 */
const ISLANDER: FigureLook = { s: 1.32, skin: '#a8643c', legs: '#a8643c', boots: '#a8643c', hair: '#1c1512' };

/** Rowed ashore. */
const longboat = prop(
  -5,
  1.2,
  '<path d="M-2.2 -1Q0 -.5 2.2 -1.1L1.7 0H-1.7Z" fill="#8a4f30"/><path d="M-2.2 -1Q0 -.5 2.2 -1.1" stroke="#e8b070" stroke-width=".1" fill="none"/><path d="M-1.9 -.62Q0 -.2 1.95 -.7" stroke="#5a2f1c" stroke-width=".05" fill="none"/><path d="M.4 -1.2L2.6 -.1M-.8 -1.1L-2.6 .1" stroke="#c89a60" stroke-width=".08" stroke-linecap="round"/>',
  { wide: 4, s: 0.9 },
);

/** Instead of silver: paper from one end of the square to the other. */
const longLetter = at(0.6, -0.5, {}, (f, stage) => {
  // Five rows of sixteen strokes stand in for writing. All of them end up in one path, so the
  // whole text is a single element with a single stroke.
  const lines = Array.from({ length: 5 }, (_, row) => {
    const y = -1.86 + row * 0.15;
    const words = Array.from({ length: 16 }, (_, word) => {
      const x = -2.5 + word * 0.32;
      // The rows hang like the paper. Its upper edge drops 0.23 in the middle and nothing at x 2.7
      // either way; this parabola gives 0.22 in the middle and about 0.03 at x -2.5. Change the
      // curve of the sheet and this has to follow.
      const sag = 0.22 * (1 - (x / 2.7) ** 2);
      // A word starts every 0.32 and is asked to be between 0.14 and 0.26 long, which leaves a gap
      // before the next one. Two decimals keep the path short.
      return `M${x.toFixed(2)} ${(y + sag).toFixed(2)}h${stage.range(0.14, 0.26).toFixed(2)}`;
    });
    return words.join('');
  });
  // Sheet, writing, hanging end, seal, in that order: the writing needs the paper under it, and
  // the seal lies over the end of the last row. The sheet reaches 2.7 to both sides of x 0.6, from
  // -2.1 to 3.3, and the two miners who hold it stand just beyond, at -2.42 and 3.78. Widen the
  // letter and they have to step apart.
  f.draw(
    [0, 0, 0],
    '<path d="M-2.7 -2.02Q0 -1.56 2.7 -2.02V-1.1Q0 -.64 -2.7 -1.1Z" fill="#fff6dc"/>' +
      `<path d="${lines.join('')}" stroke="#5a4030" stroke-width=".05" stroke-linecap="round"/>` +
      '<path d="M2.7 -2.02Q3 -2 2.98 -1.5V-.5Q3 -.1 3.4 -.06L3.5 .06Q2.76 .12 2.72 -.4L2.7 -1.1Z" fill="#e8d4ac"/><path d="M2.76 -1.4H2.92M2.76 -1.2H2.92M2.76 -1H2.92M2.77 -.8H2.93M2.78 -.6H2.94" stroke="#5a4030" stroke-width=".035"/>' +
      '<circle cx="2.2" cy="-1.24" r=".17" fill="#c8281c"/>',
  );
});

/**
 * Boots in the colour of the skin mean bare feet, while the legs keep their trousers. The scene
 * spreads this first and then gives each man his own shirt, pose and hat.
 */
const MINER: FigureLook = { s: 1.3, skin: '#a8643c', boots: '#a8643c', legs: '#6a5040', mood: 'cross' };

/** A woman who smiles, four years wide. */
const PORTRAIT =
  '<path d="M-1.15 -2.9H1.15V0H-1.15Z" fill="#e0a43c"/><path d="M-1.15 -2.9H1.15V0H-1.15Z" fill="none" stroke="#8a5a1c" stroke-width=".05"/><path d="M-.95 -2.7H.95V-.2H-.95Z" fill="#8ab4a0"/>' +
  '<path d="M-.95 -1.7L-.5 -2.1L-.2 -1.8L.3 -2.2L.95 -1.6V-1H-.95Z" fill="#4a7a78"/><path d="M.5 -1.2Q.9 -1.4 .7 -1.6T.95 -1.8" stroke="#d8e8d0" stroke-width=".06" fill="none"/>' +
  '<path d="M-.42 -1.5Q-.5 -2.5 0 -2.52Q.5 -2.5 .42 -1.5L.5 -1.1H-.5Z" fill="#3a2018"/><path d="M-.85 -.2Q-.86 -1 -.4 -1.2H.4Q.86 -1 .85 -.2Z" fill="#5a2a44"/>' +
  '<path d="M-.16 -1.6H.16V-1.2Q.3 -1.1 .3 -1Q0 -.8 -.3 -1Q-.3 -1.1 -.16 -1.2Z" fill="#e8b484"/><path d="M-.27 -1.95Q-.28 -2.38 0 -2.38T.27 -1.95Q.22 -1.52 0 -1.5T-.27 -1.95Z" fill="#f4c898"/>' +
  '<ellipse cx="-.11" cy="-1.98" rx=".055" ry=".026" fill="#fffaf0"/><ellipse cx=".11" cy="-1.98" rx=".055" ry=".026" fill="#fffaf0"/><circle cx="-.1" cy="-1.98" r=".026" fill="#2a1a12"/><circle cx=".12" cy="-1.98" r=".026" fill="#2a1a12"/><path d="M-.19 -2.08H-.04M.04 -2.08H.19M0 -1.95L.03 -1.8H-.02" stroke="#8a5434" stroke-width=".018" fill="none"/>' +
  '<path d="M-.13 -1.7Q0 -1.58 .13 -1.71" stroke="#b8342c" stroke-width=".035" fill="none" stroke-linecap="round"/><path d="M-.5 -.46Q-.1 -.7 .3 -.56L.24 -.4Q-.1 -.42 -.44 -.3Z" fill="#f0c090"/>';

/** It hangs from the beams; nobody has flown in it yet. */
const FLYER =
  '<path d="M0 0Q-1 -.7 -2.5 -.2Q-2 -.1 -1.8 .2Q-1.4 0 -1.2 .3Q-.8 .04 -.6 .34Q-.3 .2 0 .3Z" fill="#f0dcb0"/><path d="M0 0Q1 -.7 2.5 -.2Q2 -.1 1.8 .2Q1.4 0 1.2 .3Q.8 .04 .6 .34Q.3 .2 0 .3Z" fill="#e0c490"/>' +
  '<path d="M0 0Q-1 -.7 -2.5 -.2M0 .02L-1.8 .2M0 .04L-1.2 .3M0 .06L-.6 .34M0 0Q1 -.7 2.5 -.2M0 .02L1.8 .2M0 .04L1.2 .3M0 .06L.6 .34" stroke="#7a4a28" stroke-width=".045" fill="none"/><path d="M-.12 -.1H.12V.7H-.12Z" fill="#a8683a"/><path d="M-.3 .7H.3" stroke="#7a4a28" stroke-width=".06"/>';

/**
 * The board first, then the dabs of paint on top of it. The origin lies inside the board, where
 * the painter's hand comes to be.
 */
const PALETTE =
  '<path d="M-.3 .04Q-.26 -.2 .04 -.18T.3 .04Q.2 .2 .06 .12T-.3 .04Z" fill="#c88a50"/><circle cx="-.14" cy="-.02" r=".05" fill="#d8302c"/><circle cx="0" cy="-.1" r=".05" fill="#f0c040"/><circle cx=".14" cy="-.06" r=".05" fill="#2f7ab0"/><circle cx=".2" cy=".05" r=".045" fill="#fffaf0"/>';
/**
 * The handle passes through the origin, so the hand closes round its middle and the red tip points
 * up and away.
 */
const BRUSH =
  '<path d="M-.3 .1L.26 -.1" stroke="#8a5434" stroke-width=".04"/><path d="M.24 -.12L.4 -.16L.28 -.06Z" fill="#d8302c"/>';
/** Four years long, too. */
const BILL =
  '<path d="M-.14 -.1H.26L.28 1.2Q.3 1.42 .6 1.42H1.5L1.56 1.54H.5Q.02 1.54 -.06 1.2Z" fill="#fffaf0"/><path d="M-.06 0H.08M.14 0H.2M-.06 .14H.08M.14 .14H.2M-.06 .28H.08M.14 .28H.2M-.06 .42H.08M.14 .42H.2M-.05 .56H.08M.14 .56H.2M-.05 .7H.08M.14 .7H.2M-.04 .84H.08M.14 .84H.2M-.04 .98H.08M.14 .98H.2" stroke="#a83a2c" stroke-width=".03"/>';

/**
 * Each key is the name of an event and holds its light, its framing and its list of parts.
 * Positions are given as x and depth, and larger depths are farther off: the ship lies at 20, the
 * people on the beach around 0. In the workshop everything is wrapped in underLamp with the
 * skylight, so a new part belongs inside that call if it is to share the light. Its sun is set far
 * outside the picture and its disk is switched off.
 */
export const EVENTS: EventScenes = {
  exploration_new_world: {
    hour: 'noon',
    metres: 13,
    base: 344,
    horizon: 200,
    sun: [200, 70],
    land: 'sea',
    sky: { hills: 0 },
    parts: [
      sailingShip(-9.6, 20, { s: 0.5 }),
      beach,
      longboat,
      palm(6.2, 5, { h: 7.4 }),
      palm(4.4, 8, { h: 6.4 }),
      palm(8.6, 7, { h: 7 }),
      figure(-1.7, -0.3, {
        s: 1.34,
        pose: 'point',
        cloth: '#b8302c',
        legs: '#f0d8a0',
        beard: 1,
        mood: 'shout',
        onHead: plumedHat('#2a2430', '#fff4dc'),
        near: flag('#f0c040', { w: -1.7, h: 1, up: 1.5 }),
        hands: [
          [0.62, -1.7],
          [-0.4, -1.1],
        ],
      }),
      figure(1.9, -0.4, {
        ...ISLANDER,
        flip: -1,
        pose: 'beg',
        dress: 'gown',
        cloth: '#2f9a8a',
        onHead: FEATHER_CROWN,
        mood: 'glad',
        far: `<g transform="scale(1.5)">${CHILI}</g>`,
        hands: [
          [0.58, -1.5],
          [0.3, -1],
        ],
      }),
      figure(3.4, 0.1, { ...ISLANDER, flip: -1, pose: 'hips', cloth: '#e0a030', onHead: FEATHER_CROWN, mood: 'calm' }),
      figure(4.5, -0.4, { ...ISLANDER, flip: -1, s: 0.84, cloth: '#d8402c', mood: 'awe' }),
      heap(2.9, -1.7, { colors: ['#e02a1c', '#f0a030', '#4a8a3c'], w: 1.5, h: 0.5, n: 18, size: 0.13, balls: true }),
    ],
  },

  exploration_renaissance_artist: {
    hour: 'honey',
    metres: 10.2,
    base: 348,
    horizon: 196,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({
          z: 4,
          h: 7,
          wall: '#8a6a7a',
          floor: '#a88468',
          tile: 0,
          panes: { n: 1, y: 1.4, w: 2, h: 3, arch: 1, step: 5, light: '#c8e4f0' },
        }),
        at(-3.7, 3, {}, (f) => {
          // The cords go first and end at 3.7, a little above the point where the flyer is drawn.
          // The wings arch higher than that and cover the loose ends.
          for (const side of [-1.2, 1.2]) beam(f, [side, 5.6, 0], [side, 3.7, 0], 0.03, '#3a2418', plain);
          f.draw([0, 3.6, 0], FLYER);
        }),
        at(2.9, 0.8, {}, (f) => {
          // Multiplying by side mirrors one leg into two: 1.4 from the middle on the floor, 0.5 at
          // a height of 4.
          for (const side of [-1, 1]) beam(f, [side * 1.4, 0, 0.2], [side * 0.5, 4, 0.2], 0.12, '#8a5434');
          // The ledge at 0.62 carries the portrait, which is a part of its own with its lower edge
          // at 0.66. It is placed at depth 0.6, in front of ledge and legs, so easel and picture
          // have to be moved together.
          beam(f, [-1.4, 0.62, -0.1], [1.4, 0.62, -0.1], 0.14, '#a8683a');
        }),
        prop(2.9, 0.6, PORTRAIT, { y: 0.66, s: 1.06, wide: 1.5 }),
        figure(0.7, -0.1, {
          s: 1.36,
          dress: 'coat',
          cloth: '#4f7a9a',
          hat: 'beret',
          hatColor: '#c8302c',
          beard: 2,
          mood: 'glad',
          apron: '#e8dcc0',
          far: BRUSH,
          near: PALETTE,
          hands: [
            [0.6, -1.6],
            [0.34, -1],
          ],
        }),
        figure(-2.5, -0.3, {
          s: 1.32,
          pose: 'halt',
          dress: 'robe',
          cloth: '#3a6a4a',
          hat: 'cap',
          hatColor: '#2a2430',
          mood: 'wide',
          far: BILL,
          hands: [
            [0.5, -1.36],
            [0.2, -1],
          ],
        }),
      ),
    ],
  },

  age_of_exploration_colonial_unrest: {
    hour: 'honey',
    metres: 13,
    base: 344,
    horizon: 206,
    sun: [150, 80],
    land: 'jungle',
    sky: { hills: 0.8 },
    parts: [
      cliff({
        x: [1, 20],
        z: 9,
        // The height of the rock at x: a ramp held between two levels. It is 1 at x 1, 4.5 at x
        // 3.5 and 8 from x 6 onwards. The max keeps it from sinking below 1 on the left, the min
        // from climbing past 8 on the right.
        top: (x) => 1 + 7 * Math.min(1, Math.max(0, x - 1) / 5),
        color: '#b87a5a',
        vein: '#e8eef4',
        facets: [12, 6],
        rough: 0.7,
      }),
      mineMouth(5.2, 7.4),
      palm(-6.6, 6, { h: 7 }),
      palm(-4.2, 10, { h: 7 }),
      palm(0.4, 12, { h: 7 }),
      figure(-2.42, 0, {
        ...MINER,
        cloth: '#c8963e',
        hands: [
          [0.2, -1.44],
          [0.1, -1.4],
        ],
        hat: 'straw',
      }),
      figure(3.78, 0, {
        ...MINER,
        flip: -1,
        cloth: '#b5482f',
        hands: [
          [0.2, -1.44],
          [0.1, -1.4],
        ],
      }),
      figure(-0.6, 1, { ...MINER, cloth: '#7d8450', pose: 'fist' }),
      figure(0.8, 1.1, { ...MINER, cloth: '#4f7480', hat: 'straw', pose: 'stand', front: true }),
      figure(2.2, 1, { ...MINER, flip: -1, cloth: '#e0c48c', pose: 'fist' }),
      longLetter,
      figure(-4.9, -0.4, {
        s: 1.32,
        dress: 'coat',
        cloth: '#2f5a9a',
        legs: '#f4ead4',
        hat: 'tricorn',
        front: true,
        mood: 'awe',
        hands: [
          [0.34, -1.72],
          [-0.34, -1.72],
        ],
      }),
      flagpole(-5.9, 1.4, { h: 3.9, s: 0.36, color: '#3a6ab8' }),
      heap(5.3, -0.8, { colors: ['#f4f8fc', '#ccd4e0', '#a8927c'], w: 2.2, h: 0.9, n: 36, size: 0.2 }),
    ],
  },
};
