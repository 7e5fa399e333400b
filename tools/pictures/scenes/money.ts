// Trade and money, from the first swap to the last screen.
import {
  at,
  box,
  candlesticks,
  canoe,
  crowd,
  type FigureLook,
  figure,
  fish,
  glassTower,
  goldenBull,
  greatHall,
  HOLD,
  hideFrame,
  hideTent,
  jar,
  many,
  marketStall,
  mist,
  onGround,
  type Part,
  person,
  pillar,
  pine,
  priceBoard,
  SKYLIGHT,
  silverCoin,
  skyline,
  slips,
  town,
  underLamp,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * An SVG drawing for a hand: it goes to the left trader as `far`. SVG y grows downwards, and the
 * outline runs from -.36 to 1.2, so most of the skin hangs below its own origin.
 */
const PELT =
  '<path d="M-.1 -.3L.1 -.24L.36 -.36L.5 -.1L.84 -.14L.6 .2Q.66 .6 .5 .9L.66 1.2L.3 1.06L.06 1.2L-.06 .9Q-.2 .5 -.06 .1Z" fill="#8a4a28"/><path d="M.3 -.1Q.2 .4 .3 .9" stroke="#c87a44" stroke-width=".12" fill="none"/>';
/** Three fish on a line. */
const CATCH = `<path d="M0 0V.2" stroke="#f0e0c0" stroke-width=".03"/>${[-0.16, 0.02, 0.2]
  .map(
    (x, one) =>
      `<g transform="translate(${x} ${0.5 + one * 0.05}) rotate(82) scale(1.15)">${fish(one % 2 ? '#a8ccd8' : '#7ab0c8')}</g>`,
  )
  .join('')}`;

/** The river comes up to the camp. */
const riverBank = onGround((stage) => {
  // Pairs of x and z on the ground, walked round in order, because a swapped pair would cross the
  // outline. At z -0.4 the bank lies near x -3.9, so the canoe at x -6.2 floats well inside the
  // water. Both far ends run out to x -30, far past the 13.4 metres of the scene.
  const shore = [
    [-30, 2.6],
    [-8, 2.2],
    [-3.6, 0.2],
    [-4.4, -1.6],
    [-9, -5],
    [-30, -6],
  ] as const;
  // The normal [0, 1, 0] points straight up, so the sand is shaded as level ground. The stroke
  // below is written by hand and needs a colour that has already been through the light.
  const sand = stage.shade('#e8dcb0', [0, 1, 0]);
  stage.ground(shore, stage.shade('#6fa8b0', [0, 1, 0]), 0.95, `stroke="${sand}" stroke-width="4"`);
});

/** What both of them have laid down. */
const mat = onGround((stage) => {
  // The near edge at z -2.4 is 5.4 wide and the far one 4.4. The furs at (0.2, -1.5) and the jars
  // at x 1.7 and 2.4 have to stay within these corners to lie on the mat.
  const corners = [
    [-1.4, -2.4],
    [4, -2.4],
    [3.5, -0.5],
    [-0.9, -0.5],
  ] as const;
  const seam = stage.shade('#b5402c', [0, 1, 0]);
  stage.ground(corners, stage.shade('#e8c890', [0, 1, 0]), 1, `stroke="${seam}" stroke-width="5"`);
});

/**
 * The place is a parameter, while the slight turn of 8 is fixed here, so the layers turn together
 * as one pile.
 */
const furs = (x: number, z: number): Part =>
  at(x, z, { turn: 8 }, (f) => {
    // The index of a layer sets both its height and its width: layer 0 lies at y 0 and is 1.5
    // wide, layer 4 lies at 0.68 and is 1.18 wide, and the pile ends at 0.85. Its order is
    // therefore from the ground up.
    for (const [layer, color] of ['#8a4a28', '#c8925c', '#6a3c24', '#a8683c', '#e0c8a0'].entries()) {
      // The shadow belongs to the lowest skin alone, since the others rest on fur and not on the
      // ground.
      box(f, { y: layer * 0.17, w: 1.5 - layer * 0.08, d: 0.9, h: 0.17 }, color, { shadow: layer === 0 });
    }
  });

/**
 * Colours for one heap of goods. STALLS puts two such sets on each counter, and this one is shared
 * by the first and the last stall, so a change shows in both.
 */
const APPLES = { colors: ['#d8342c', '#e8503a', '#c82a2a'] } as const;
const ORANGES = { colors: ['#f8942c', '#ffb040'] } as const;
const GREENS = { colors: ['#6aa03c', '#8ab84c', '#4f8a3c'] } as const;
const PLUMS = { colors: ['#6a3a8a', '#8a4aa0'] } as const;
const LEMONS = { colors: ['#f8dc50', '#ffe87a'] } as const;

/**
 * The look is spread last, so a caller can replace the size and the gown given here. The man with
 * the coin does so with `dress: 'robe'`, while the two women with baskets keep the gown.
 */
const shopper = (x: number, z: number, look: FigureLook): Part => figure(x, z, { s: 1.08, dress: 'gown', ...look });

/** From left to right: place, colour of the cloth, what is on the counter, and who sells it. */
const STALLS = [
  [-5.1, '#2f8a6a', [LEMONS, PLUMS], '#e8b050'],
  [0, '#c8402c', [APPLES, GREENS], '#5fa0b0'],
  [5.1, '#2f6ab0', [ORANGES, APPLES], '#f0d8a0'],
] as const;
/** Every coin changes hands three times here. */
const COIN = `<g transform="translate(.06 -.1)">${silverCoin(0, 0, 0.14)}</g>`;

/** A slip with an order. */
const ORDER =
  '<path d="M-.14 -.34L.16 -.38L.2 .02L-.1 .05Z" fill="#fffaf0"/><path d="M-.05 -.26L.1 -.28M-.04 -.18L.11 -.2" stroke="#8a7468" stroke-width=".025"/>';
/**
 * Shared by the brokers in front and the crowd behind them. There are eight brokers for six coats,
 * so the index is taken modulo the length: brokers 6 and 7 wear the first two colours again. That
 * modulo also keeps the lookup inside the list, which the `!` there relies on.
 */
const COATS = ['#3a4a7a', '#7a3a44', '#3f6a5a', '#8a6a3a', '#5a4a7a', '#2f3448'] as const;

/** Those who must be heard today. */
const brokers = (
  [
    [-6.6, 'fist', 1],
    [-4.9, 'cheer', 1],
    [-3.1, 'fist', 1],
    [-1.2, 'point', 1],
    [0.8, 'fist', -1],
    [2.6, 'cheer', 1],
    [4.4, 'fist', -1],
    [6.2, 'cheer', -1],
  ] as const
).map(([x, pose, flip], one) =>
  figure(x, (one % 2) * 0.5 - 0.6, {
    pose,
    flip,
    s: 1.22,
    dress: 'coat',
    hat: one % 4 === 2 ? undefined : 'top',
    cloth: COATS[one % COATS.length]!,
    far: ORDER,
    ...(pose === 'cheer' && { near: ORDER }),
  }),
);

/** The screen and the bull throw their light on the square. */
const squareLight = onGround((stage) => {
  // `see` turns a point on the ground into a point of the picture, which is where a pool is laid.
  // Far wider than high, 330 to 50, the glow looks as if it lay flat on the square.
  stage.pool(stage.see([6, 0, -6]), 330, 50, '#ff6a5a', 0.4);
  // Tied to the bull at x -14, z -6 and set one metre nearer than its feet. If the bull moves,
  // this point has to move too.
  stage.pool(stage.see([-14, 0, -7]), 150, 30, '#ffc040', 0.6);
});
/**
 * Place from left to right, colour of the clothes, and the way they are mirrored. The last one has
 * -1 and so walks against the other three. Depth, size and legs are the same for the four and are
 * set where the list is used.
 */
const BANKERS = [
  [-21, '#5a6a9a', 1],
  [-5, '#8a90a8', 1],
  [-2.6, '#7a4a5a', 1],
  [16, '#5a6a9a', -1],
] as const;

/**
 * The type is a Partial over the building ids: a misspelt key fails to compile, but a building
 * that is left out does not. In the scenes a greater z is farther away, so the pines stand at
 * about 30 and the furs at -1.5.
 */
export const BUILDINGS: BuildingScenes = {
  trading_post: {
    hour: 'dawn',
    metres: 13.4,
    base: 338,
    horizon: 196,
    sun: [210, 100],
    land: 'meadow',
    grass: '#5c5a28',
    sky: { hills: 0.6 },
    parts: [
      many(16, (i, range) => pine(-26 + i * 3.4, 30 + range(-4, 4), { h: range(5, 8), color: '#4a6a5a' })),
      mist(22, 0.5, 14),
      riverBank,
      mat,
      hideTent(5.6, 4.4),
      hideFrame(-3.9, 3.4, { s: 1.15 }),
      canoe(-6.2, -0.4, { s: 0.85 }),
      figure(-0.6, 0, { pose: 'beg', cloth: '#b5683c', far: PELT, s: 1.38 }),
      figure(2.9, 0, { pose: 'beg', cloth: '#4f8a8a', far: CATCH, flip: -1, s: 1.38, dress: 'robe', hair: '#2a1a12' }),
      furs(0.2, -1.5),
      jar(1.7, -1.5, { s: 0.9 }),
      jar(2.4, -1.7, { s: 0.75, color: '#d8904c' }),
    ],
  },

  market: {
    hour: 'honey',
    metres: 14.8,
    base: 338,
    horizon: 190,
    sun: [150, 70],
    land: 'sand',
    sky: { hills: 0.3 },
    parts: [
      town(50, { n: 17, lit: 0.1, colors: ['#e8cca0', '#d8b890', '#f0d8b0'] }),
      mist(34, 0.5, 14),
      ...STALLS.map(([x, color, goods, cloth], at) =>
        marketStall(x, 1.4, {
          w: 4.2,
          color,
          goods,
          seller: { pose: at === 1 ? 'halt' : 'hips', hat: 'straw', cloth, s: 0.94 },
        }),
      ),
      shopper(-2.75, -0.9, { pose: 'walk', hat: 'scarf', cloth: '#b5482f', near: HOLD.basket }),
      shopper(2.5, -0.9, { pose: 'beg', flip: -1, dress: 'robe', cloth: '#e8dcc0', far: COIN }),
      shopper(6.9, -1.1, { pose: 'walk', hat: 'scarf', cloth: '#7a4a8a', near: HOLD.basket, flip: -1 }),
    ],
  },

  stock_exchange: {
    hour: 'honey',
    metres: 15,
    base: 344,
    horizon: 190,
    sun: [120, 60],
    sky: { disk: false, clouds: 0, hills: 0 },
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({ z: 9, h: 11, wall: '#b8c4a8', floor: '#c0a888', tile: 0 }),
        ...[-7.4, -4.6, 9].map((x) =>
          at(x, 7.6, {}, (f) => {
            // Drawn in a frame of its own for each x, so the pillar needs no place here. Between
            // the pillars at -4.6 and 9 there are 12.6 metres clear once their radius of 0.5 is
            // taken off, enough for the price board, 9.4 wide, at x 2.4.
            pillar(f, { r: 0.5, h: 8 }, '#f0e4c8');
          }),
        ),
        priceBoard(2.4, 6.6, { w: 9.4, h: 3.5, y: 2.3 }),
        crowd({
          x: [-8, 8],
          z: [3, 3],
          rows: 1,
          gap: 1.1,
          poses: ['fist', 'stand', 'hips'],
          hats: ['top', 'top', undefined],
          dress: 'coat',
          cloths: COATS,
          held: [ORDER],
        }),
        ...brokers,
        slips(-1, { x: [-7, 7], y: [2.6, 5.4], n: 16 }),
      ),
    ],
  },

  financial_center: {
    hour: 'night',
    metres: 74,
    base: 318,
    horizon: 210,
    sun: [120, 70],
    land: 'night',
    sky: { hills: 0 },
    parts: [
      skyline(130, { n: 30, h: [10, 34], lit: 0.4 }),
      mist(90, 0.4, 16),
      glassTower(-24, 46, { w: 9, d: 9, h: 21, color: '#4a5a9a' }),
      glassTower(-9, 36, { w: 9, d: 9, h: 25, top: 'slope', color: '#3f9aa0' }),
      glassTower(12, 44, { w: 12, d: 11, h: 25, top: 'mast', color: '#5a6ac0' }),
      glassTower(28, 16, { w: 11, d: 11, h: 20, color: '#3a6aa0' }),
      glassTower(8, 8, {
        w: 20,
        d: 10,
        h: 13.4,
        turn: 20,
        color: '#2c3c68',
        lit: 0,
        // The chart is drawn on the wall handed to it, so it needs no place or angle of its own
        // when this tower is moved or turned.
        front: (wall) => candlesticks(wall),
      }),
      squareLight,
      goldenBull(-14, -6, { s: 2.1 }),
      ...BANKERS.map(([x, cloth, flip]) =>
        person(x, -9, { pose: 'walk', cloth, legs: '#20242c', s: 1.7, bright: 1.7, flip }),
      ),
    ],
  },
};
