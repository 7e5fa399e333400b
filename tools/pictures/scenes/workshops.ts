// Workshops seen through their open front.
import {
  at,
  beam,
  box,
  CASK,
  chair,
  coat,
  copperKettle,
  cupboard,
  figure,
  gown,
  lathe,
  MUG,
  mix,
  type Part,
  plain,
  printingPress,
  prop,
  SHEARS,
  SHEET,
  stack,
  table,
  typeCase,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Spread last into the options of the chairs, so it would win over a rimWidth given before it.
 */
const THIN = { rimWidth: 0.009 };
const SAW = '<path d="M-.5 -.12H.4V.1L-.5 .02Z" fill="#c8ccd4"/><path d="M.36 -.14H.64V.16H.36Z" fill="#7a3a20"/>';

/**
 * A finished part, not a function: it is built once with fixed coordinates, and the scene lists it
 * without a call.
 */
const planksAgainstWall = at(1.2, 4.2, {}, (f) => {
  for (let plank = 0; plank < 6; plank++) {
    // Colour and height below both follow plank % 3, so a colour always goes with the same height:
    // 2.3, 2.5 and 2.7 in turn.
    const wood = ['#d8a468', '#c08a50', '#e8bc80'][plank % 3]!;
    // The foot moves by 0.26 per plank but the top by 0.24, so the lean shrinks from 0.4 for the
    // first plank to 0.3 for the last and they don't look parallel. The top is also 0.1 deeper
    // than the foot, towards the wall.
    const top = [3.3 + plank * 0.24, 2.3 + (plank % 3) * 0.2, 0.1] as const;
    beam(f, [2.9 + plank * 0.26, 0, 0], top, 0.2, wood, { shadow: false, cap: 'butt' });
  }
});

const CLOTHS = [
  '#c8342c',
  '#e8822c',
  '#f0c040',
  '#7da040',
  '#2f9a8a',
  '#3a6ab0',
  '#7a4aa0',
  '#c84a80',
  '#f4e8d0',
] as const;

/** Rolls of cloth on their shelves, a whole wall of colour. */
const clothRolls = at(1.2, 4.2, {}, (f, stage) => {
  for (let shelf = 0; shelf < 4; shelf++) {
    // The boards lie at 0.55, 1.13, 1.71 and 2.29. A roll with its centre 0.27 higher and a radius
    // of .235 ends 0.075 below the next board.
    const y = 0.55 + shelf * 0.58;
    beam(f, [-4.6, y, 0], [4.6, y, 0], 0.07, '#6a4028', plain);
    for (let roll = 0; roll < 18; roll++) {
      // Moving on by four colours per shelf keeps equal rolls from standing above each other: the
      // shelves begin with entries 0, 4, 8 and 3 (12 % 9) of CLOTHS. Eighteen rolls go through the
      // nine colours twice.
      const cloth = CLOTHS[(roll + shelf * 4) % CLOTHS.length]!;
      const seen = mix(stage.shade(cloth, [-0.2, 0.2, -0.9], 0, 1.1), cloth, 0.6);
      // Rolls are .47 wide and 0.51 apart. The last centre is at 4.32, so its edge at 4.555 still
      // lies on the board, which ends at 4.6.
      f.draw(
        [-4.35 + roll * 0.51, y + 0.27, 0],
        `<circle r=".235" fill="${seen}"/><path d="M-.15 0A.15 .15 0 1 1 0 .15M-.06 0A.06 .06 0 1 1 0 .07" stroke="#2a1010" stroke-width=".022" fill="none" opacity=".45"/>`,
      );
    }
  }
});

/** Red cloth that runs off the table. */
const redCloth = at(-1.5, 1.65, {}, (f, stage) => {
  // Fits the tailor's table, whose height is 0.9 and whose front edge is at z 1.2. The cloth lies
  // 0.02 above it and reaches z 1.15, slightly over the edge. Move or resize the table and these
  // numbers must follow.
  const top = f.outline([
    [-1.2, 0.92, 0.4],
    [0.9, 0.92, 0.4],
    [0.9, 0.92, -0.5],
    [-1.2, 0.92, -0.5],
  ]);
  stage.put(`<path d="${top}" fill="${stage.shade('#e03a34', [0, 1, 0])}"/>`);
  // The hanging piece starts on the front edge of the top piece, at the same height and depth, so
  // the two join. It falls by about .9, the height of the table.
  f.draw(
    [-0.5, 0.92, -0.5],
    `<path d="M-.7 0H.7Q.62 .45 .9 .9Q0 1 -.9 .9Q-.62 .45 -.7 0Z" fill="${stage.shade('#d0302c', [-0.3, 0, -0.9], 0, 1.1)}"/>` +
      '<path d="M-.45 .04Q-.42 .45 -.6 .9M-.05 .04Q-.08 .45 0 .93M.35 .04Q.3 .45 .5 .9" stroke="#5a1018" stroke-width=".05" fill="none" opacity=".5"/>',
  );
});

/** Wet sheets on their line under the ceiling. */
const dryingSheets = at(1.2, 4, {}, (f, stage) => {
  beam(f, [-4.8, 2.62, 0], [4.8, 2.62, 0], 0.025, '#5a3a24', plain);
  // Dividing by the number of sheets, not the gaps, puts them about 0.72 apart from -4.3 to 3.58,
  // well within the line that ends at 4.8.
  for (let sheet = 0; sheet < 12; sheet++) {
    f.draw([-4.3 + (sheet * 8.6) / 12, 2.64, 0], SHEET, { s: 1.15, turn: stage.range(-3, 3) });
  }
});

const bookPile = (x: number, n: number): Part =>
  at(x, 1.2, {}, (f, stage) => {
    for (let book = 0; book < n; book++) {
      // Books are 0.11 thick but 0.13 apart, which leaves a thin seam between them. Nine of them
      // reach 8 * 0.13 + 0.11 = 1.15.
      const size = { x: stage.range(-0.03, 0.03), y: book * 0.13, w: 0.72, d: 0.5, h: 0.11 };
      // Books 2, 5 and 8 get the red cover. Only the lowest one casts a shadow, since the others
      // lie on a book and not on the floor.
      box(f, size, book % 3 === 2 ? '#b5482f' : '#f8ecd0', { shadow: book === 0 });
    }
  });

const fullMugs = at(3.9, 0.7, {}, (f) => {
  // The mugs stand from -0.95 to 0.91 around x 3.9, the middle of the brewery's table, which is
  // 2.6 wide; they have to move with it.
  for (let mug = 0; mug < 4; mug++) f.draw([-0.95 + mug * 0.62, 0.84, 0], MUG, { s: 1.25 });
});

const tailorSign = at(-4.3, -0.3, {}, (f) => {
  beam(f, [0.2, 3.1, 0.3], [-1.5, 3.1, 0], 0.08, '#4a3020', plain);
  beam(f, [-1.1, 3.1, 0], [-1.1, 2.95, 0], 0.04, '#4a3020', plain);
  // The shears hang at x -1.1, straight below the short rod that comes down from the bar, and are
  // turned upside down.
  f.draw([-1.1, 2.62, 0], SHEARS, { s: 1.15, turn: 180 });
});

/**
 * Each entry goes through workshop, which takes the house and separate lists for inside and
 * outside. In the brewery the two upper casks stand midway between the three lower ones, 1.1
 * apart, and y * 0.05 brings them slightly nearer to the viewer. Drawings such as MUG and SHEET
 * are wrapped in a group when held in a hand, because the transform there is the only way these
 * calls change their size or place.
 */
export const BUILDINGS: BuildingScenes = {
  furniture_workshop: workshop({
    hour: 'dawn',
    house: { outer: '#9a7458', outerTexture: 'plank', inner: '#86766c', roofColor: '#8a5a44', floor: '#b09070' },
    inside: [
      planksAgainstWall,
      prop(0, 4.2, SAW, { y: 2.2, shadow: false }),
      prop(1.4, 4.2, SAW, { y: 2.2, shadow: false }),
      lathe(0.6, 1.2),
      figure(0.15, 1.7, { pose: 'bench', s: 1.14, cloth: '#4f7a86', apron: '#c8965a', hat: 'cap', y: 0.1 }),
      cupboard(4.6, 2.4),
      prop(2.5, 0.7, chair('#e07a38'), { s: 1.42, ...THIN }),
      prop(3.75, 0.9, chair('#f0b458'), { s: 1.36, flip: -1, ...THIN }),
    ],
    outside: [
      prop(-5.5, -0.7, chair('#d8743a'), { s: 1.4, ...THIN }),
      stack(-5.4, 1.6, { n: [1, 3, 6], size: [2.6, 0.4, 0.16], color: '#e0b070', turn: 8 }),
      figure(-4.5, -1.1, { pose: 'hold', cloth: '#b5482f', hat: 'brim', dress: 'coat', flip: -1 }),
    ],
  }),

  brewery: workshop({
    hour: 'dusk',
    house: {
      outer: '#b8a088',
      inner: '#6c6a74',
      innerTexture: 'stone',
      floor: '#98887c',
      arch: 0.9,
      frame: '#5c504c',
      roofColor: '#5f6a70',
      beams: 0,
      lamps: [-3.2, 3.4],
    },
    inside: [
      copperKettle(-1.6, 2.9),
      copperKettle(1.3, 2.9),
      figure(-0.15, 1.7, {
        pose: 'stir',
        y: 0.2,
        flip: -1,
        s: 1.06,
        cloth: '#f0dcb4',
        apron: '#8a5a3a',
        hat: 'cap',
        hatColor: '#b5482f',
        far: '<path d="M.1 -.5L-.1 .7" stroke="#c8924c" stroke-width=".06" stroke-linecap="round"/>',
      }),
      ...(
        [
          [3.2, 0],
          [4.3, 0],
          [5.4, 0],
          [3.75, 0.96],
          [4.85, 0.96],
        ] as const
      ).map(([x, y]) => prop(x, 2.4 - y * 0.05, CASK, { y, s: 1.08, shadow: false, rimWidth: 0.012 })),
      table(3.9, 0.75, { w: 2.6, d: 0.7 }),
      fullMugs,
    ],
    outside: [
      prop(-5.9, 0.6, CASK, { s: 1.25 }),
      prop(-4.75, 0.7, CASK, { s: 1.25 }),
      prop(-5.3, 0.5, CASK, { s: 1.25, y: 1.08, shadow: false }),
      figure(-4.6, -1, {
        hands: [
          [0.5, -1.34],
          [0.3, -0.8],
        ],
        cloth: '#4f7480',
        hat: 'brim',
        far: `<g transform="scale(1.3)">${MUG}</g>`,
      }),
    ],
  }),

  printing_house: workshop({
    hour: 'night',
    house: {
      outer: '#a85c48',
      outerTexture: 'brick',
      inner: '#98988e',
      innerTexture: undefined,
      floor: '#a08a74',
      roofColor: '#8a929c',
      above: 'storey',
      lamps: [-3.4, 3.6],
    },
    inside: [
      dryingSheets,
      printingPress(0.9, 2.3),
      figure(3.15, 1.6, {
        pose: 'pull',
        flip: -1,
        s: 1.08,
        cloth: '#f0e0c0',
        apron: '#4a5a70',
        hat: 'cap',
        hatColor: '#b5482f',
        hands: [
          [0.55, -1.36],
          [0.5, -1.3],
        ],
      }),
      typeCase(-2.3, 2.4),
      figure(-3, 1.5, { pose: 'hold', s: 1.04, cloth: '#4f7a86', apron: '#c8b08a', beard: 1 }),
      bookPile(4.6, 9),
      bookPile(5.45, 6),
    ],
    outside: [
      figure(-5.7, -0.5, {
        pose: 'hold',
        cloth: '#4f6a9a',
        hat: 'top',
        dress: 'coat',
        far: `<g transform="translate(0 -.3) scale(1.1)">${SHEET}</g>`,
        bright: 1.5,
      }),
      figure(-4.5, -0.7, {
        pose: 'fist',
        flip: -1,
        cloth: '#b5583f',
        hat: 'cap',
        far: `<g transform="translate(0 -.5) scale(1.1)">${SHEET}</g>`,
        bright: 1.5,
        s: 0.92,
      }),
    ],
  }),

  tailor_workshop: workshop({
    hour: 'honey',
    house: {
      outer: '#d8c8b0',
      outerTexture: undefined,
      inner: '#6a5850',
      floor: '#a88c74',
      roofColor: '#7a6488',
      frame: '#6a3f50',
      awning: '#8a3a7a',
      beams: 0,
    },
    inside: [
      clothRolls,
      prop(2.2, 1.5, gown('#a83a8a', '#ffd060'), { s: 1.42 }),
      prop(4.5, 1.8, coat('#2f6a9a', '#ffd060'), { s: 1.36 }),
      table(-1.5, 1.7, { w: 3, d: 1, h: 0.9 }),
      redCloth,
      figure(-1.9, 2.5, {
        pose: 'bench',
        s: 1.08,
        y: 0.1,
        cloth: '#f0e0c0',
        dress: 'shirt',
        belt: '#ffd060',
        far: `<g transform="rotate(80) scale(.9)">${SHEARS}</g>`,
      }),
      figure(3.35, 1, {
        pose: 'hold',
        flip: -1,
        cloth: '#3f7a70',
        hat: 'bun',
        dress: 'gown',
        far: '<path d="M0 0Q.2 .5 .05 .9" stroke="#ffe060" stroke-width=".045" fill="none"/>',
      }),
    ],
    outside: [tailorSign, figure(-4.75, -0.9, { pose: 'walk', cloth: '#b5482f', hat: 'bun', dress: 'gown', s: 0.98 })],
  }),
};
