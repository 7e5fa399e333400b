// Powder, pikes, and those who sell either.
import {
  at,
  CANDLE,
  cm,
  type FigureLook,
  figure,
  greatHall,
  HOLD,
  plumedHat,
  prop,
  tent,
  underLamp,
  wallLight,
} from '../kit';
import type { EventScenes } from './table';

/** Powder in barrels from the floor to the beams. */
const POWDER = [
  [1.5, 0],
  [2.6, 0],
  [3.7, 0],
  [2.05, 1.12],
  [3.15, 1.12],
  [2.6, 2.24],
] as const;
/**
 * Drawn standing on its origin: SVG y runs downwards, so the centre at -.55 with radius .56 puts
 * the foot at the floor line. That size fixes the numbers in POWDER, where rows rise by 1.12, one
 * diameter, and the upper ones shift sideways by half a step. The scene also sets z to 0.8 - y *
 * 0.1, so the top barrel at 2.24 comes to about 0.58, nearer than the bottom row at 0.8.
 */
const KEG =
  '<circle cy="-.55" r=".56" fill="#7a4a2c"/><circle cy="-.55" r=".47" fill="#b87a44"/><path d="M-.28 -.92V-.18M-.1 -1V-.1M.1 -1V-.1M.28 -.92V-.18" stroke="#6a3c20" stroke-width=".025"/><circle cy="-.55" r=".51" fill="none" stroke="#4a4a58" stroke-width=".06"/><path d="M-.16 -.5Q-.2 -.78 0 -.78T.16 -.5L.1 -.42V-.34H-.1V-.42Z" fill="#2a1a14"/><circle cx="-.07" cy="-.57" r=".038" fill="#b87a44"/><circle cx=".07" cy="-.57" r=".038" fill="#b87a44"/>';

/** It burns from his torch to the first barrel. */
const fuse = at(0, 0.2, {}, (f, stage) => {
  f.draw([0, 0, 0], '<path d="M1.5 -.56Q1.1 -.5 1.04 -.2T.72 .02" stroke="#e8d0a0" stroke-width=".045" fill="none"/>');
  // Eleven spokes at steps of a eleventh of a turn; the index stops at 10, so the last doesn't
  // fall on the first.
  const rays = Array.from({ length: 11 }, (_, ray) => {
    const [angle, long] = [(ray / 11) * 6.28, stage.range(0.14, 0.32)];
    return `M0 0L${cm(Math.cos(angle) * long)} ${cm(Math.sin(angle) * long)}`;
  });
  // The disc is painted after the rays and hides the point where they meet. Its radius of .1 must
  // stay below the shortest ray, 0.14, or some rays would vanish beneath it.
  f.draw(
    [0.8, 0.06, -0.3],
    `<path d="${rays.join('')}" stroke="#ffe08a" stroke-width=".035" stroke-linecap="round"/><circle r=".1" fill="#fffbe0"/>`,
  );
  // Shares its anchor with the spark above; move both together, and the loose end of the cord with
  // them.
  f.halo([0.8, 0.06, -0.3], 150, '#ffb040', 0.9);
});

const PAY = `<g transform="scale(1.5)">${HOLD.bag}</g>`;
/** Each believes that he alone pays. */
const PAYMASTER: FigureLook = {
  s: 1.32,
  pose: 'beg',
  dress: 'robe',
  hat: 'crown',
  mood: 'calm',
  hands: [
    [0.62, -1.5],
    [0.36, -1.2],
  ],
};
/**
 * Seven men spread this look, then add cloth and brightness. They stand 1.75 apart from -5.2 to
 * 5.3, and i % 2 alternates both depth and colour: even ones at z 3.6 in ochre, odd ones at 4.2 in
 * red.
 */
const PIKEMAN: FigureLook = {
  s: 1.12,
  hat: 'helmet',
  hatColor: '#c0c8d4',
  far: HOLD.pike,
  hands: [
    [0.34, -1.1],
    [-0.2, -0.84],
  ],
};

/**
 * Both paymasters copy one look, and only flip and the colours tell them apart, so a change to
 * PAYMASTER alters the two alike.
 */
export const EVENTS: EventScenes = {
  exploration_gunpowder_plot: {
    hour: 'ember',
    metres: 8.8,
    base: 350,
    horizon: 200,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      greatHall({ z: 2.6, h: 6, wall: '#6a7a8a', texture: 'stone', floor: '#7a7480', tile: 0 }),
      wallLight(-0.8, 1.4, 2.5, { w: 420, h: 260 }),
      underLamp(
        { ...CANDLE, from: [-0.5, 0.4, -0.75] },
        ...POWDER.map(([x, y]) => prop(x, 0.8 - y * 0.1, KEG, { y })),
        fuse,
        figure(-0.5, -0.2, {
          s: 1.42,
          pose: 'kneel',
          front: true,
          mood: 'wide',
          beard: 1,
          cloth: '#7a3a4a',
          cloak: '#2c2438',
          onHead: plumedHat('#2a2430', '#c8402c'),
          hands: [
            [0.66, -0.6],
            [0.2, -0.9],
          ],
          far: HOLD.torch,
          farTurn: 26,
        }),
        figure(-3, 0.2, {
          s: 1.36,
          pose: 'stoop',
          hat: 'hood',
          cloth: '#4a5a6a',
          cloak: '#2c3444',
          hands: [
            [0.7, -1],
            [0.6, -0.9],
          ],
        }),
        prop(-1.95, 0.1, KEG, {}),
      ),
    ],
  },

  exploration_mercenary_offer: {
    hour: 'dusk',
    metres: 11.4,
    base: 344,
    horizon: 206,
    sun: [300, 128],
    land: 'meadow',
    sky: { hills: 0.6 },
    parts: [
      tent(-8, 20, { w: 5, h: 3.4 }),
      tent(10, 22, { w: 5, h: 3.4, color: '#d8a878' }),
      ...Array.from({ length: 7 }, (_, i) =>
        figure(-5.2 + i * 1.75, 3.6 + (i % 2) * 0.6, {
          ...PIKEMAN,
          cloth: i % 2 ? '#c8402c' : '#e0a83c',
          bright: 0.85,
        }),
      ),
      figure(0.5, -0.3, {
        s: 1.5,
        front: true,
        mood: 'glad',
        beard: 1,
        cloth: '#d8402c',
        legs: '#f0c040',
        belt: '#2a2430',
        onHead: plumedHat('#3a2a3a', '#fff0d0'),
        far: PAY,
        near: PAY,
        hands: [
          [0.82, -1.5],
          [-0.82, -1.5],
        ],
      }),
      figure(-1.95, -0.1, { ...PAYMASTER, cloth: '#3a62a8', cloak: '#24407c', beard: 2 }),
      figure(2.95, -0.1, { ...PAYMASTER, flip: -1, cloth: '#4a8a5a', cloak: '#2a5a3c', beard: 1 }),
    ],
  },
};
