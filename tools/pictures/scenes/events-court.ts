// Thrones and those who want them.
import {
  at,
  beam,
  box,
  CANDLE,
  dome,
  face,
  figure,
  flame,
  group,
  HOLD,
  type Part,
  type Point,
  pillar,
  plain,
  round,
  tiles,
  underLamp,
} from '../kit';
import type { EventScenes } from './table';

const GOLD = '#f0b848';

const STONE = '#8a86a0';

/**
 * The back wall stands at depth 9 and the floor is laid with it, so the scene can list both as one
 * part.
 */
const throneHall: Part = group(
  at(0, 9, {}, (f, stage) => {
    // The corners go round in order: lower left, lower right, upper right, upper left. Swap two
    // neighbours and the outline crosses itself.
    const wall = [f.at([-14, 0, 0]), f.at([14, 0, 0]), f.at([14, 8, 0]), f.at([-14, 8, 0])];
    face(stage, wall, '#6a6680', { texture: 'stone', edge: 0 });
  }),
  tiles(9, 1.5, '#8a86a0', '#5c5874'),
);

/**
 * Painted from back to front on one spot: stone surround, sky, glow, moon, halo, bars. What is put
 * later covers what came before, so the bars have to stay last. At 8.9 the window sits just in
 * front of the wall at 9.
 */
const moonWindow = at(-4.9, 8.9, {}, (f, stage) => {
  // Outline of a round-headed opening, given half its width. The sill at 0.9 and the spring of the
  // arch at 3.3 do not change with the width, so two sizes nest: half 2 peaks at 3.3 + 2.3 = 5.6,
  // half 1.75 at about 5.31, and the difference shows as a stone rim.
  const arch = (half: number): string => {
    const corners: Point[] = [
      [-half, 0.9, 0],
      [half, 0.9, 0],
    ];
    // Thirteen points from angle 0 to pi, both ends included. The arc starts on the right because
    // the sill above ends on the right; run the other way, the outline would cross itself.
    for (let step = 0; step <= 12; step++) {
      const angle = (step / 12) * Math.PI;
      corners.push([half * Math.cos(angle), 3.3 + half * 1.15 * Math.sin(angle), 0]);
    }
    return f.outline(corners);
  };
  // The gradient is laid in picture coordinates, from 40 down to 250, and not in those of the
  // window. Move the window and these two have to move along.
  const sky = stage.gradient(
    [
      [0, '#24407c'],
      [1, '#8fb4e0'],
    ],
    0,
    40,
    0,
    250,
  );
  stage.put(`<path d="${arch(2)}" fill="${stage.shade('#a8a4bc', [-0.3, 0.2, -0.9])}"/>`);
  stage.put(`<path d="${arch(1.75)}" fill="${sky}"/>`);
  stage.glow(arch(1.75), '#7fb0ff', 0.5);
  f.draw([-0.5, 3.5, 0], '<circle r=".52" fill="#f4f8ff"/>');
  f.halo([-0.5, 3.5, 0], 130, '#a8ccff', 0.8);
  // The uprights stop at 5, since the arch is only about 5.2 high at 0.58 from the middle. The
  // crossbars stay at or below 3.3, where the opening still has its full half width of 1.75.
  for (const bar of [-0.58, 0.58]) beam(f, [bar, 0.9, -0.05], [bar, 5, -0.05], 0.09, '#2a2a40', plain);
  for (const bar of [2.1, 3.3]) beam(f, [-1.75, bar, -0.05], [1.75, bar, -0.05], 0.08, '#2a2a40', plain);
});

/**
 * A patch that widens from 2.6 at depth 6 to 4.4 at depth -3 and drifts to the right as it comes
 * forward. At depth -0.5 it reaches from about -5.4 to -1.5, so the hooded figure at -2.72 stands
 * inside it.
 */
const moonlight: Part = (stage) =>
  stage.place(
    0,
    () =>
      stage.ground(
        [
          [-6, 6],
          [-3.4, 6],
          [-0.8, -3],
          [-5.2, -3],
        ],
        '#9cc4ff',
        0.3,
        'filter="url(#soft)"',
      ),
    'floor',
  );

const candlelight: Part = (stage) =>
  stage.place(8.4, () => {
    // Only this point is projected; the offsets and sizes of the two pools are added to it
    // afterwards, in picture units, and do not shrink with depth.
    const [x, y] = stage.see([3.2, 1.6, 8]);
    stage.pool([x, y - 20], 430, 280, '#ff9a3c', 0.75);
    stage.pool([x + 20, y + 110], 430, 90, '#ffb050', 0.75);
  });

const banner = (x: number): Part =>
  at(x, 8.3, {}, (f, stage) => {
    face(stage, [f.at([-0.7, 2, 0]), f.at([0.7, 2, 0]), f.at([0.7, 5.6, 0]), f.at([-0.7, 5.6, 0])], '#b5382f', {
      always: true,
    });
    f.draw(
      [0, 3.7, 0],
      '<circle r=".28" fill="none" stroke="#ffcf60" stroke-width=".1"/><path d="M0 -.5V.5" stroke="#ffcf60" stroke-width=".1"/>',
    );
  });

const throne = at(3.3, 4.4, {}, (f) => {
  box(f, { w: 1.5, d: 0.3, h: 2.75 }, '#a8302c', plain);
  // The posts stand at 0.78, just outside the half width of the back (0.75), and at -0.2, just in
  // front of its face at -0.15. Each knob starts at 2.9, where its post ends.
  for (const side of [-0.78, 0.78]) {
    beam(f, [side, 0, -0.2], [side, 2.9, -0.2], 0.16, GOLD);
    round(f, { x: side, z: -0.2, y: 2.9, r: 0.14, h: 0.2 }, '#ffd35a', plain);
  }
  beam(f, [-0.78, 2.75, -0.2], [0.78, 2.75, -0.2], 0.16, GOLD);
});

/**
 * The table is 6.2 wide and 0.92 high. Whatever stands on it starts at y 0.92, so a new height has
 * to be carried through the cloth border, the candlesticks and the dishes.
 */
const banquetTable = at(4, 2.6, {}, (f, stage) => {
  box(f, { w: 6.2, d: 1.1, h: 0.92 }, '#f0e0c0', { top: '#fff2d4' });
  // The box is 1.1 deep, so its front lies at -0.55; the border at -0.56 is a hair nearer to the
  // viewer and does not coincide with it.
  const border = [
    f.at([-3.1, 0.55, -0.56]),
    f.at([3.1, 0.55, -0.56]),
    f.at([3.1, 0.92, -0.56]),
    f.at([-3.1, 0.92, -0.56]),
  ];
  face(stage, border, '#b5382f', { always: true, edge: 0 });
  for (const x of [-1.5, 0.2, 1.75]) {
    round(f, { x, y: 0.92, r: 0.15, r2: 0.04, h: 0.1 }, GOLD, plain);
    for (const arm of [-0.24, 0, 0.24]) {
      beam(f, [x, 1.1, 0], [x + arm, 1.28, 0], 0.05, GOLD, plain);
      beam(f, [x + arm, 1.28, 0], [x + arm, 1.5, 0], 0.07, '#fff4dc', plain);
      // The flame is drawn on the stage and wants a projected point, hence the see; the halo below
      // goes through the frame and takes the plain position.
      flame(stage, f.see([x + arm, 1.5, 0]), 7);
    }
    f.halo([x, 1.6, 0], 100, '#ffb050', 0.75);
  }
  for (const [x, dish] of [
    [-2.4, '#d8742c'],
    [-0.7, '#c84a34'],
    [1, '#d8742c'],
  ] as const) {
    round(f, { x, y: 0.92, z: -0.2, r: 0.34, h: 0.05 }, GOLD, plain);
    // The dome starts at 0.97: table top 0.92 plus a plate 0.05 thick.
    dome(f, { x, y: 0.97, z: -0.2, r: 0.26, h: 0.24 }, dish);
  }
});

/** Dark on the side of the moon, warm on that of the candles. */
const hallPillar = (x: number, z: number, r: number): Part =>
  at(x, z, {}, (f, stage) => {
    // The kit hands back the outline of the shaft it has just drawn. The warm light is laid over
    // that same outline, so it cannot spill past the stone.
    const shaft = pillar(f, { r }, STONE);
    const [middle] = f.see([0, 0, 0]);
    const half = r * f.scale;
    // Runs across the shaft in picture units, from its left edge to its right. With half = 20 the
    // span is 40: no warmth over the first 24, the strongest at about 37, and a fainter rim at the
    // very edge, which makes the shaft look round.
    const warm = stage.gradient(
      [
        [0, '#ff9a3c', 0],
        [0.6, '#ff9a3c', 0],
        [0.93, '#ffb45c', 0.75],
        [1, '#ffb45c', 0.3],
      ],
      middle - half,
      0,
      middle + half,
      0,
    );
    stage.put(`<path d="${shaft}" fill="${warm}"/>`);
  });

/**
 * Hall, window and moonlight come first, outside the candle's light. The underLamp group holds the
 * company at the table; the pillars and the hooded figure stay outside it, and the pillars bring
 * their own warm side. King, guests and table belong together: the sitters are raised by 0.42 and
 * sit at depth 3.7 or 3.8, between the throne at 4.4 and the table at 2.6. The last halo uses the
 * depth of the hooded figure, -0.5, and has to be moved with it.
 */
export const EVENTS: EventScenes = {
  assassination_plot: {
    hour: 'night',
    metres: 10.4,
    base: 336,
    horizon: 196,
    sun: [196, 74],
    land: 'night',
    sky: { hills: 0 },
    parts: [
      throneHall,
      moonWindow,
      moonlight,
      underLamp(
        { ...CANDLE, from: [-0.5, 0.5, -0.7] },
        candlelight,
        banner(0.5),
        banner(6.2),
        throne,
        // The king knows nothing.
        figure(3.25, 3.7, {
          pose: 'toast',
          y: 0.42,
          s: 1.3,
          cloth: '#d8c498',
          cloak: '#6a2a5c',
          hat: 'crown',
          beard: 1,
          dress: 'robe',
          far: HOLD.cup,
        }),
        figure(1.55, 3.8, { pose: 'toast', y: 0.42, s: 1.1, cloth: '#3f7a86', hat: 'beret', far: HOLD.cup }),
        figure(5, 3.8, {
          pose: 'toast',
          y: 0.42,
          s: 1.1,
          cloth: '#d8a03c',
          flip: -1,
          far: HOLD.cup,
          hat: 'bun',
          skin: '#e0ac80',
        }),
        figure(6.35, 3.7, { pose: 'sit', y: 0.42, s: 1.1, cloth: '#7d8450', flip: -1, hat: 'cap' }),
        banquetTable,
      ),
      hallPillar(-1.55, 0.2, 0.46),
      hallPillar(7, 5.6, 0.42),
      hallPillar(-1.2, 7.2, 0.4),
      figure(-2.72, -0.5, {
        pose: 'sneak',
        s: 1.16,
        cloth: '#2c2a44',
        cloak: '#1e1c34',
        wind: 0.1,
        hat: 'hood',
        legs: '#1c1a2c',
        far: `<g transform="scale(1.5)">${HOLD.dagger}</g>`,
        farTurn: 14,
        hands: [
          [0.62, -1.2],
          [0.5, -0.86],
        ],
        rim: '#b8d8ff',
        rimWidth: 0.028,
        bright: 0.9,
      }),
      (stage) => stage.halo(stage.see([-1.85, 1.85, -0.5]), 46, '#d8ecff', 0.9),
    ],
  },
};
