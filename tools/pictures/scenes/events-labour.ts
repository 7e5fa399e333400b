// Those who work, and for whom.
import {
  at,
  beam,
  box,
  chimney,
  cog,
  type FigureLook,
  figure,
  flag,
  HAND_TOOL,
  hall,
  mist,
  OFFICIAL_HAT,
  pillaredHall,
  plain,
  prop,
} from '../kit';
import type { EventScenes } from './table';

/** Set down before the gate as neatly as for an inspection. */
const TOOLS = (['spade', 'hammer', 'pick', 'spanner', 'axe', 'saw'] as const).map((tool) => HAND_TOOL[tool]('#9aa8bc'));

/** A wall with its gate; nobody is behind it. */
const factoryGate = at(3.4, 3.4, {}, (f) => {
  // The wall runs from -5.7 to -2.7 and from 2.7 to 7.7. Both inner ends reach 0.05 into the gate
  // pillars, whose outer sides are at 2.75, so no gap shows.
  for (const [x, w] of [
    [-4.2, 3],
    [5.2, 5],
  ] as const)
    box(f, { x, w, d: 0.5, h: 2 }, '#b06a50', { texture: 'brick', top: '#d8b890' });
  for (const side of [-2.3, 2.3]) {
    box(f, { x: side, w: 0.9, d: 0.9, h: 3.6 }, '#a8604a', { texture: 'brick' });
    box(f, { x: side, y: 3.6, w: 1.15, d: 1.1, h: 0.25 }, '#d8b890', plain);
  }
  // A quadratic curve rises half as high as its control point: -1.5 lifts the arch by 0.75, to
  // 4.25 above the ground. The cog is centred at 4.45 with a radius of 0.62, so it overlaps the
  // crown and needs the smaller z to lie in front.
  f.draw([0, 3.5, -0.2], '<path d="M-1.9 0Q0 -1.5 1.9 0L1.8 .26Q0 -1.1 -1.8 .26Z" fill="#3a3440"/>');
  cog(f, [0, 4.45, -0.4], 0.62, { color: '#d8a04a', teeth: 12 });
  // Eleven bars have ten gaps of 0.36, which spans 3.6 from -1.8 to 1.8. With another number of
  // bars the step must become 3.6 / (bars - 1), or the row no longer ends evenly.
  for (let bar = 0; bar < 11; bar++)
    beam(f, [-1.8 + bar * 0.36, 0, 0], [-1.8 + bar * 0.36, 2.9, 0], 0.07, '#2c2833', plain);
  for (const y of [0.4, 2.6]) beam(f, [-1.9, y, 0], [1.9, y, 0], 0.1, '#2c2833', plain);
});

/**
 * The first entry leads, as the group walks left and x grows with the index: -5.6, -4.15, -2.7,
 * -1.25. The scene spreads an entry over its defaults, so the flag bearer's own hands replace the
 * common pair.
 */
const LEAVING: readonly FigureLook[] = [
  {
    cloth: '#4f6a84',
    hat: 'cap',
    far: flag('#d8281c', { w: -1.4, h: 0.9, up: 1.5 }),
    hands: [
      [0.3, -1.1],
      [-0.06, -0.94],
    ],
  },
  { cloth: '#8a4a34', hat: 'cap' },
  { cloth: '#6a7a4a', hat: 'scarf', dress: 'gown' },
  { cloth: '#b8683c', hat: 'cap' },
];

/** All the land there is on a sheet as high as a man. A flag on every field, and all flags have his colour. */
const LAND_MAP = (() => {
  // A row holds path, fill and the foot of the field's flag. Neighbours repeat the corners they
  // share, and -.7 -1.6 occurs in four fields, so a moved corner has to be changed in each of
  // them. The tuple types from as const let x and y count as numbers below.
  const fields = [
    ['M-1.4 -2.5H-.5L-.7 -1.6L-1.4 -1.5Z', '#e8b448', -1.05, -1.75],
    ['M-.5 -2.5H.42L.2 -1.72L-.7 -1.6Z', '#8aa84c', -0.2, -1.85],
    ['M.62 -2.5H1.4V-1.7L.42 -1.74Z', '#e8b448', 0.95, -1.85],
    ['M-1.4 -1.5L-.7 -1.6L-.82 -.9L-1.4 -.86Z', '#8aa84c', -1.1, -1],
    ['M-.7 -1.6L.2 -1.72L.02 -.98L-.82 -.9Z', '#d89a40', -0.35, -1.05],
    ['M.42 -1.74L1.4 -1.7V-1.04L.24 -1Z', '#8aa84c', 0.85, -1.15],
    ['M-1.4 -.86L.02 -.98L-.1 -.3H-1.4Z', '#e8b448', -0.75, -0.38],
  ] as const;
  const plots = fields.map(([d, fill]) => `<path d="${d}" fill="${fill}" stroke="#7a5a2c" stroke-width=".035"/>`);
  // The pole rises 0.5 from its foot: the first field's foot at -1.75 gives a top at -2.25 and a
  // pennant tip at x -0.69. The flags are a list of their own so that they can be painted after
  // the fields, the river and the grey plot.
  const flags = fields.map(
    ([, , x, y]) =>
      `<path d="M${x} ${y}V${y - 0.5}" stroke="#3a2418" stroke-width=".04"/><path d="M${x} ${y - 0.5}L${x + 0.36} ${y - 0.37}L${x} ${y - 0.24}Z" fill="#b8205c"/>`,
  );
  // The order matters: the river covers the seam between the fields, and the rollers cover the cut
  // edges at top and bottom.
  return (
    `<path d="M-1.55 -2.66H1.55V-.14H-1.55Z" fill="#fff4d8"/>${plots.join('')}` +
    '<path d="M.52 -2.5Q.36 -2 .3 -1.74T.08 -.9T0 -.3" stroke="#4a96c8" stroke-width=".15" fill="none"/>' +
    // What is left for all the others.
    '<path d="M.2 -.86H1.4V-.3H.12Z" fill="#b8a890" stroke="#7a5a2c" stroke-width=".035"/><path d="M.3 -.36V-.5L.4 -.6L.5 -.5V-.36ZM.6 -.36V-.5L.7 -.6L.8 -.5V-.36ZM.9 -.36V-.5L1 -.6L1.1 -.5V-.36ZM.44 -.62V-.72L.53 -.8L.62 -.72V-.62ZM.76 -.62V-.72L.85 -.8L.94 -.72V-.62ZM1.08 -.62V-.72L1.17 -.8L1.26 -.72V-.62Z" fill="#5a3424"/>' +
    `${flags.join('')}<path d="M-1.66 -2.66H1.66M-1.66 -.14H1.66" stroke="#8a5434" stroke-width=".1" stroke-linecap="round"/>`
  );
})();

/**
 * In the strike scene the tools stand 1.02 apart, and from the fourth on 0.6 is added: the third
 * is at 1.94, the fourth at 3.56, which leaves a gap of 1.62 in the row.
 */
export const EVENTS: EventScenes = {
  land_reform_proposal: {
    hour: 'honey',
    metres: 12.6,
    base: 342,
    horizon: 200,
    sun: [170, 92],
    land: 'meadow',
    sky: { hills: 0.7 },
    parts: [
      pillaredHall(8.4, 16, { w: 10, d: 6, columns: 5, turn: -10 }),
      mist(13, 0.3, 12),
      prop(1.2, 0.6, LAND_MAP, { s: 1.25, wide: 3 }),
      figure(-1.2, 0.5, {
        s: 1.32,
        pose: 'point',
        dress: 'robe',
        cloth: '#4f7480',
        hat: 'straw',
        beard: 2,
        mood: 'shout',
        hands: [
          [0.62, -1.5],
          [-0.14, -0.9],
        ],
      }),
      figure(-3, -0.6, { pose: 'adore', s: 1.3, cloth: '#c8963e', mood: 'sad', boots: '#b87a50' }),
      figure(-4.6, -0.2, { pose: 'bow', s: 1.3, cloth: '#8a6a4e', boots: '#b87a50' }),
      figure(-5.6, 0.8, { pose: 'adore', s: 1.25, cloth: '#b5482f', hat: 'scarf', dress: 'gown', mood: 'sad' }),
      figure(4.4, -0.2, {
        s: 1.4,
        flip: -1,
        pose: 'halt',
        dress: 'robe',
        cloth: '#b8205c',
        cloak: '#8a1c4c',
        mood: 'cross',
        beard: 1,
        onHead: OFFICIAL_HAT,
      }),
    ],
  },

  industrial_general_strike: {
    hour: 'dawn',
    metres: 13.4,
    base: 340,
    horizon: 204,
    sun: [130, 104],
    land: 'works',
    sky: { hills: 0.3 },
    parts: [
      chimney(4, 52, { h: 21 }),
      chimney(13, 54, { h: 24 }),
      chimney(22, 52, { h: 20 }),
      hall(15, 40, { w: 34, d: 12, h: 6, rise: 3, roof: 'saw', floors: 1, bays: 11, lit: 0, door: 0, turn: -8 }),
      mist(10, 0.4, 14),
      factoryGate,
      ...LEAVING.map((look, i) =>
        figure(-5.6 + i * 1.45, 0.6 - (i % 2) * 0.5, {
          s: 1.32,
          pose: 'walk',
          flip: -1,
          hands: [
            [0.14, -0.94],
            [-0.06, -0.94],
          ],
          ...look,
        }),
      ),
      figure(-2.9, 0.5, { s: 0.84, pose: 'walk', flip: -1, cloth: '#e0a83c', hat: 'cap' }),
      figure(3.4, 1.4, {
        s: 1.34,
        front: true,
        mood: 'shout',
        dress: 'coat',
        cloth: '#3a2a44',
        hat: 'top',
        belt: '#f0c040',
        hands: [
          [0.72, -1.6],
          [-0.72, -1.6],
        ],
      }),
      ...TOOLS.map((tool, i) => prop(-0.1 + i * 1.02 + (i < 3 ? 0 : 0.6), -0.9, tool, { s: 1.2, rimWidth: 0.009 })),
    ],
  },
};
