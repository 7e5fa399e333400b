// Stone, bronze and iron, and the tools made of them.
import {
  alloyFurnace,
  anvil,
  at,
  BEAR,
  CANDLE,
  cauldron,
  clayFurnace,
  cliff,
  figure,
  fire,
  flint,
  HAND_TOOL,
  HOLD,
  heap,
  hearth,
  hut,
  many,
  type Part,
  person,
  pine,
  prop,
  shearLegs,
  smoke,
  stack,
  stoneAxe,
  stoneLion,
  tree,
  tripHammer,
  underLamp,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The height has no default because callers differ on it: 0 stands the tools on the ground, 1.32
 * hangs them on the workshop wall. The rest falls back to the values in the signature of toolRow.
 */
interface ToolRow {
  /** Height of their lower ends. */
  y: number;
  /**
   * From the middle of one tool to the middle of the next, 0.8 if left out.
   */
  gap?: number;
  /**
   * Enlarges the tools but not the distance between them, so a larger value usually wants a larger
   * gap too.
   */
  s?: number;
  /**
   * The metal before light falls on it; toolRow shades it. A blue-grey if left out, a golden tone
   * for the bronze foundry.
   */
  color?: string;
}

/** Tools side by side on their pegs, in one metal. */
const toolRow = (
  x: number,
  z: number,
  tools: readonly (keyof typeof HAND_TOOL)[],
  { y, gap = 0.8, s = 1, color = '#5a6678' }: ToolRow,
): Part =>
  at(x, z, { y }, (f, stage) => {
    // Half the distance from the first tool to the last, which centres the row on x. Four tools
    // with a gap of 1.2 give 1.8, so they hang at -1.8, -0.6, 0.6 and 1.8; a single tool gives 0
    // and stays on x itself.
    const half = ((tools.length - 1) * gap) / 2;
    // Worked out once for the whole row, from one direction and the row's depth, so that all its
    // tools look made of the same metal.
    const metal = stage.shade(color, [-0.5, 0.3, -0.8], z, 1.15);
    // Entries of HAND_TOOL are functions that take the metal and return a drawing. Places go by
    // index, so the same tool may be listed twice, and an empty list draws nothing.
    for (const [place, tool] of tools.entries()) f.draw([place * gap - half, 0, 0], HAND_TOOL[tool](metal), { s });
  });

/** What hunters saw, painted on the rock with red earth. */
const ROCK_PAINTING = [
  '<g stroke="#c8442a" stroke-width=".12" fill="none" stroke-linecap="round" stroke-linejoin="round">',
  '<path d="M-1 -.9Q-.4 -1.3 .5 -1L.9 -1.2L1.1 -.9L.8 -.7L.6 -.3V0M.3 -.3V0M-.6 -.3V0M-.9 -.4V0M-1 -.9Q-1.1 -.5 -.8 -.4Q0 -.2 .6 -.4M.9 -1.2Q1 -1.5 1.2 -1.5"/>',
  '<path d="M2 -1.1V-.5L1.8 0M2 -.5L2.2 0M1.7 -.9L2 -.8L2.4 -1.1M2.6 -1.3L2 -.7"/></g><circle cx="2" cy="-1.25" r=".14" fill="#c8442a"/>',
].join('');

/** For a hand: they keep it away from the white-hot iron. */
const LONG_TONGS =
  '<path d="M-.1 .02L.95 .08M-.1 -.04L.95 .02" stroke="#4a5260" stroke-width=".05" stroke-linecap="round"/>';

/**
 * The iron tool workshop goes through the workshop helper, which takes its contents as separate
 * lists for inside and outside; the other scenes are written out in full. In the stone tool
 * workshop the three axes pick their stone by index, so another place in that row needs another
 * colour. In the metallurgy workshop the pines and the furnace stay out of underLamp, and what is
 * listed inside it shares the candle light. The three stacks of bars there stand 0.95 apart, from
 * x = -6.
 */
export const BUILDINGS: BuildingScenes = {
  stone_tool_workshop: {
    hour: 'dawn',
    metres: 11,
    base: 344,
    horizon: 214,
    land: 'rock',
    grass: '#4a4430',
    sun: [120, 110],
    sky: { hills: 0.7 },
    parts: [
      cliff({
        x: [-2.4, 14],
        z: 4.6,
        // A steep ramp that ends in a plateau: 1.4 at the left edge, x = -2.4, then up 2.6 for
        // each unit until the min stops it at 8.4, near x = 0.3. The painting needs this height
        // behind it: at its left end, about x = -1.3, the rock is already 4.3 high, while the
        // painted figures end below 3.4.
        top: (x) => 1.4 + Math.min(7, (x + 2.4) * 2.6),
        color: '#b89474',
        facets: [13, 5],
        back: 1.2,
        rough: 0.4,
      }),
      at(-0.3, 3.6, {}, (f) => f.draw([0, 2, 0], ROCK_PAINTING, { s: 0.9 })),
      fire(-4.2, 1.6, { s: 0.8 }),
      figure(-2.6, 0.3, { pose: 'kneel', cloth: '#c8863c', near: flint(), far: flint('#6a6e7a'), s: 1.1 }),
      figure(-0.1, 0.2, { pose: 'kneel', flip: -1, cloth: '#a05a3a', near: flint(), s: 1.1 }),
      heap(-1.35, -0.2, { colors: ['#a8aab4', '#7a7e8a', '#d0d2d8'], w: 1.2, h: 0.28, n: 18, size: 0.1 }),
      ...[1.7, 3.1, 4.5].map((x, i) =>
        prop(x, 0.2, stoneAxe(['#b0b4c0', '#8aa89c', '#c8b49c'][i]), { s: 1.32 + (i % 2) * 0.14 }),
      ),
    ],
  },

  bronze_foundry: {
    hour: 'honey',
    metres: 13,
    base: 342,
    horizon: 206,
    land: 'earth',
    grass: '#5a5028',
    sun: [330, 92],
    sky: { hills: 0.6 },
    parts: [
      hut(-13, 24),
      hut(-6, 27, { r: 2.2 }),
      tree(11.4, 26, { h: 6 }),
      clayFurnace(-1.9, 1.6),
      smoke(-1.9, 1.6, { y: 3, size: 9, length: 110 }),
      cauldron(1.9, 0, { s: 1.16, color: '#f8b83c' }),
      heap(1.9, -0.5, { colors: ['#c88a64', '#a86a4c', '#e0a884'], w: 2.6, h: 0.3, n: 16, size: 0.16 }),
      figure(-0.4, -0.1, { pose: 'strike', cloth: '#c8502c', near: HOLD.hammer }),
      figure(3.7, -0.2, { pose: 'bench', flip: -1, cloth: '#3f7a86', dress: 'shirt', legs: '#8a5a3a', hat: 'bun' }),
      toolRow(5.5, 0.4, ['axe', 'spade'], { y: 0, gap: 1, s: 1.3, color: '#f8b83c' }),
      heap(-4.7, 0, { colors: ['#2fae98', '#7a6a60', '#48c8ac'], w: 2.4, h: 1.1, n: 34, size: 0.2 }),
    ],
  },

  iron_tool_workshop: workshop({
    hour: 'dusk',
    house: {
      outer: '#8a8078',
      inner: '#a8a090',
      innerTexture: undefined,
      floor: '#8a7868',
      roofColor: '#4f6070',
      beams: 0,
      lamps: [],
    },
    inside: [
      toolRow(3.7, 4.2, ['axe', 'sickle', 'hammer', 'saw'], { y: 1.32, gap: 1.2, s: 1.24 }),
      hearth(-1.9, 2.8, { w: 2.1, h: 3.1 }),
      anvil(1.2, 1.3, { s: 1.1 }),
      figure(-0.1, 1.2, { pose: 'strike', s: 1.08, cloth: '#b5482f', apron: '#5a3a24', near: HOLD.hammer, beard: 1 }),
      toolRow(4.3, 1.6, ['spade', 'pick'], { y: 0, gap: 1.1, s: 0.95 }),
    ],
    outside: [figure(-4.8, -0.8, { pose: 'hold', cloth: '#7d8450', hat: 'straw', far: HOLD.fork })],
  }),

  stone_workshop: {
    hour: 'winter',
    metres: 21,
    base: 336,
    horizon: 186,
    land: 'snow',
    sky: { disk: false },
    weather: 'snow',
    parts: [
      many(14, (i, range) => pine(-26 + i * 4, 40 + range(-5, 8), { h: range(6, 9), color: '#4a6a70' })),
      cliff({
        x: [-12, 26],
        z: 20,
        // One slow wave between 1 and 5.8. It is highest near x = 2.9, behind the shear legs, and
        // lowest near x = 18.6. As 2.4 is less than 3.4, the rock can't sink to the ground
        // whatever x is.
        top: (x) => 3.4 + 2.4 * Math.sin(x * 0.2 + 1),
        color: '#8a94a8',
        facets: [16, 4],
        back: 2,
        rough: 0.8,
      }),
      shearLegs(1.6, 1.2, { h: 6.9, up: 2.4, stone: '#f0e4cc' }),
      stack(1.4, 3.4, { n: [3, 1, 1], size: [1.7, 1.3, 1], color: '#e0d4bc', texture: 'stone' }),
      person(5, -0.7, { pose: 'raise', cloth: '#b5482f', s: 1.25 }),
      person(7.2, -0.7, { pose: 'push', flip: -1, cloth: '#e0a038', s: 1.25 }),
      prop(-4.4, -0.2, stoneLion('#e8dcc4'), { s: 1.5 }),
      person(-2, -0.7, { pose: 'raise', flip: -1, cloth: '#4f7480', s: 1.25, bear: BEAR.pick }),
    ],
  },

  metallurgy_workshop: {
    hour: 'night',
    metres: 14.6,
    base: 340,
    horizon: 200,
    land: 'rock',
    sun: [470, 64],
    parts: [
      many(12, (i, range) => pine(-20 + i * 3.6, 30 + range(-4, 6), { h: range(6, 9) })),
      alloyFurnace(-4.9, 1.2),
      // What the light of the furnace reaches.
      underLamp(
        CANDLE,
        tripHammer(0.9, 0.6, { s: 0.95 }),
        figure(-2.9, 0.1, { pose: 'hold', cloth: '#b5482f', apron: '#5a3a24', far: LONG_TONGS }),
        toolRow(6, -0.3, ['saw', 'tongs', 'spanner'], { y: 0, gap: 0.78, s: 1.2, color: '#dfe8f4' }),
        ...['#f07a40', '#e8eef6', '#ffc030'].map((color, i) =>
          stack(-6 + i * 0.95, -0.9, { n: [2, 1, 3], size: [0.38, 0.3, 0.17], color, gap: 0.03 }),
        ),
      ),
    ],
  },
};
