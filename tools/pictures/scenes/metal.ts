// Stone, bronze and iron, and the tools made of them.
import {
  alloyFurnace,
  anvil,
  at,
  BEAR,
  beam,
  bellows,
  box,
  CANDLE,
  cauldron,
  clayFurnace,
  cliff,
  figure,
  fire,
  flint,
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
  sheen,
  smoke,
  stack,
  stoneAxe,
  stoneLion,
  TOOL,
  tree,
  underLamp,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

interface ToolRow {
  /** Height at which they hang. */
  y: number;
  gap?: number;
  s?: number;
  color?: string;
}

/** Tools that hang side by side, in one metal. */
const toolRow = (
  x: number,
  z: number,
  tools: readonly (keyof typeof TOOL)[],
  { y, gap = 0.7, s = 1, color = '#c8d0dc' }: ToolRow,
): Part =>
  at(x, z, { y }, (f, stage) => {
    const fill = sheen(stage, color, z, 1.1);
    const half = ((tools.length - 1) * gap) / 2;
    beam(f, [-half - 0.4, 0.04, 0.05], [half + 0.4, 0.04, 0.05], 0.09, '#7a4a2c', { shadow: false });
    for (const [place, tool] of tools.entries())
      f.draw([place * gap - half, 0, 0], `<g fill="${fill}">${TOOL[tool]}</g>`, { s });
  });

/** What hunters saw, painted on the rock with red earth. */
const ROCK_PAINTING = [
  '<g stroke="#c8442a" stroke-width=".12" fill="none" stroke-linecap="round" stroke-linejoin="round">',
  '<path d="M-1 -.9Q-.4 -1.3 .5 -1L.9 -1.2L1.1 -.9L.8 -.7L.6 -.3V0M.3 -.3V0M-.6 -.3V0M-.9 -.4V0M-1 -.9Q-1.1 -.5 -.8 -.4Q0 -.2 .6 -.4M.9 -1.2Q1 -1.5 1.2 -1.5"/>',
  '<path d="M2 -1.1V-.5L1.8 0M2 -.5L2.2 0M1.7 -.9L2 -.8L2.4 -1.1M2.6 -1.3L2 -.7"/></g><circle cx="2" cy="-1.25" r=".14" fill="#c8442a"/>',
].join('');

/** Two posts and a pole for finished tools. */
const toolPole = (x: number, z: number, w: number): Part =>
  at(x, z, { order: z + 0.1 }, (f) => {
    for (const side of [-w / 2, w / 2]) beam(f, [side, 0, 0], [side, 1.7, 0], 0.11, '#8a5430');
  });

/** The board on which a master shows what he can make. */
const toolBoard = at(5.1, 0.5, {}, (f) => {
  for (const side of [-1.2, 1.2]) beam(f, [side, 0, 0], [side, 2.5, 0], 0.14, '#8a5430');
  box(f, { w: 2.5, d: 0.1, y: 0.25, h: 2.15 }, '#4a4a66', { texture: 'plank' });
});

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
      tree(16, 26, { h: 6 }),
      clayFurnace(-1.9, 1.6),
      smoke(-1.9, 1.6, { y: 3, size: 9, length: 110 }),
      cauldron(1.9, 0, { s: 1.16, color: '#f8b83c' }),
      heap(1.9, -0.5, { colors: ['#c88a64', '#a86a4c', '#e0a884'], w: 2.6, h: 0.3, n: 16, size: 0.16 }),
      figure(-0.4, -0.1, { pose: 'strike', cloth: '#c8502c', near: HOLD.hammer }),
      figure(3.7, -0.2, { pose: 'bench', flip: -1, cloth: '#3f7a86', dress: 'shirt', legs: '#8a5a3a', hat: 'bun' }),
      toolPole(5.5, 0.6, 1.9),
      toolRow(5.5, 0.6, ['axe', 'spade'], { y: 1.6, gap: 0.86, s: 1.35, color: '#f8b83c' }),
      heap(-4.7, 0, { colors: ['#2fae98', '#7a6a60', '#48c8ac'], w: 2.4, h: 1.1, n: 34, size: 0.2 }),
    ],
  },

  iron_tool_workshop: workshop({
    hour: 'dusk',
    house: {
      outer: '#8a8078',
      inner: '#5a5a66',
      innerTexture: 'stone',
      floor: '#8a7868',
      roofColor: '#4f6070',
      beams: 0,
      lamps: [],
    },
    inside: [
      toolRow(3.5, 4.2, ['sickle', 'hoe', 'share', 'axe', 'sickle'], { y: 2.75, gap: 1, s: 1.35, color: '#e0e8f4' }),
      hearth(-1.9, 2.8, { w: 2.1, h: 3.1 }),
      anvil(1.7, 1.3, { s: 1.1 }),
      figure(0.4, 1.2, { pose: 'strike', s: 1.08, cloth: '#b5482f', apron: '#5a3a24', near: HOLD.hammer, beard: 1 }),
      figure(3.1, 1.4, { pose: 'bench', s: 1.08, flip: -1, cloth: '#d8a860', apron: '#5a3a24', hat: 'cap' }),
      toolRow(5, 4.2, ['spade', 'hoe'], { y: 1.5, gap: 0.9, s: 1.35, color: '#e0e8f4' }),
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
    metres: 14,
    base: 340,
    horizon: 200,
    land: 'rock',
    sun: [150, 70],
    parts: [
      many(12, (i, range) => pine(-20 + i * 3.6, 30 + range(-4, 6), { h: range(6, 9) })),
      bellows(-3.4, 0.8, { s: 0.88 }),
      alloyFurnace(1.4, 0.8),
      figure(-6.2, 0.3, { pose: 'pull', cloth: '#b5482f', bright: 1.4 }),
      figure(3.5, -0.5, { pose: 'point', cloth: '#4f7a9a', hat: 'beret', bright: 1.5, beard: 2 }),
      // What the light of the furnace reaches.
      underLamp(
        CANDLE,
        toolBoard,
        toolRow(5.1, 0.3, ['sickle', 'axe', 'share'], { y: 2.2, gap: 0.78, s: 1.1, color: '#e8eef8' }),
        toolRow(5.1, 0.3, ['axe', 'hoe', 'spade'], { y: 1.2, gap: 0.78, s: 1.1, color: '#ffb83c' }),
        ...['#f07a40', '#e8eef6', '#ffc030'].map((color, i) =>
          stack(-2.5 + i * 0.95, -0.7, { n: [2, 1, 3], size: [0.38, 0.3, 0.17], color, gap: 0.03 }),
        ),
      ),
    ],
  },
};
