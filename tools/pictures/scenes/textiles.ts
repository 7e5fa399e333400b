// Cloth before the machines: what people wove, spun and dyed by hand.
import {
  at,
  basketOf,
  box,
  type Color,
  dryingFrame,
  dyePit,
  figure,
  floorLoom,
  HOLD,
  hall,
  heap,
  hut,
  many,
  mix,
  type Part,
  palm,
  person,
  prop,
  sailingShip,
  sheep,
  spinningWheel,
  stack,
  table,
  tiles,
  tree,
  uprightLoom,
  windows,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The order counts, because river, houses and pits pick their dyes by index. The pits use `(at * 3
 * + row * 2) % 7`, which gives 0, 3, 6, 2, 5, 1, 4 in the front row, so no dye comes twice in a
 * row. The 7 is written out there: an eighth dye would reach the river and the houses but no pit.
 */
const DYES = ['#e0342c', '#f8b820', '#2f6ac8', '#9a3aaa', '#2fa880', '#f87a20', '#f05a92'] as const;

/** A ball of combed cotton, or a whole cloud of it. */
const WHITE = ['#ffffff', '#f4ece0', '#fffaf0'] as const;

/**
 * One ball is laid down for each colour, at x 4.2, 4.82 and 5.44, so a longer list makes a longer
 * row.
 */
const YARN = ['#e0342c', '#f8b820', '#2f6ac8'] as const;
/**
 * The centre is at -.27 and the radius is .27, so the ball rests on y 0, the point where it is put
 * down. The threads take a paler mix of the same colour and stay visible on any yarn.
 */
const yarnBall = (color: Color): string =>
  `<circle cy="-.27" r=".27" fill="${color}"/><path d="M-.24 -.36Q0 -.56 .2 -.42M-.27 -.24Q0 -.44 .26 -.3M-.22 -.12Q.02 -.3 .24 -.16M-.1 -.5Q-.16 -.2 -.02 -.01M.08 -.52Q.06 -.2 .14 -.04" stroke="${mix(color, '#fff4e0', 0.5)}" stroke-width=".03" fill="none"/>`;

/** The bow whose string beats cotton until it flies; for a hand. */
const COTTON_BOW =
  '<path d="M-1 .3Q-.1 -.5 1.1 -.1" stroke="#a8683a" stroke-width=".07" fill="none" stroke-linecap="round"/><path d="M-1 .3L1.1 -.1" stroke="#fff4dc" stroke-width=".025"/>';

/** A bale of cotton on somebody's shoulder. */
const BALE =
  '<path d="M-.86 -.56Q-.2 -.66 .5 -.56V.06Q-.2 .14 -.86 .06Z" fill="#fff6e6"/><path d="M-.56 -.6V.08M.16 -.6V.08" stroke="#a8683a" stroke-width=".05"/>';

/** Rolls of white cloth on the boards of a wall. */
const whiteRolls = at(1.2, 4.2, {}, (f, stage) => {
  // The normal points at the viewer, a little to the left and up. The shade is worked out once and
  // used for the eighteen rolls.
  const cloth = stage.shade('#fffaf0', [-0.3, 0.2, -0.9], 0, 1.1);
  for (const y of [2.1, 2.68]) {
    f.draw([0, y, 0], '<path d="M-4.6 0H4.6" stroke="#6a4028" stroke-width=".08"/>');
    // Nine rolls on each board, from x -4.1 to 0.38. They are 0.46 across and 0.56 apart, so they
    // do not touch, and with the centre 0.24 above the board they rest on it.
    for (let roll = 0; roll < 9; roll++) {
      f.draw(
        [-4.1 + roll * 0.56, y + 0.24, 0],
        `<circle r=".23" fill="${cloth}"/><path d="M-.13 0A.13 .13 0 1 1 0 .13M-.05 0A.05 .05 0 1 1 0 .05" stroke="#8a7a70" stroke-width=".025" fill="none"/>`,
      );
    }
  }
});

/** The length on the printer's table, half of its flowers still to come, and his block. */
const printedCloth = at(-3.2, 0.1, {}, (f, stage) => {
  // Projects four corners at table height into one path, so they must go round in order. At 2.4 by
  // 0.8 the cloth is smaller than the table of 2.6 by 1 on which it lies, and it has to be moved
  // along with that table.
  const top = f.outline([
    [-1.2, 0.86, 0.4],
    [1.2, 0.86, 0.4],
    [1.2, 0.86, -0.4],
    [-1.2, 0.86, -0.4],
  ]);
  // The path is already in picture coordinates and is therefore put down as it is, while `f.draw`
  // below takes a place and a drawing in local units.
  stage.put(`<path d="${top}" fill="#fff4dc"/>`);
  // Four columns by two rows make eight flowers. They carry no stroke of their own and take it
  // from the group they are joined into; outside that group they would be invisible.
  const flowers = [-0.1, 0.3, 0.7, 1.1].flatMap((x) =>
    [0.16, 0.5].map(
      (y) => `<path transform="translate(${x} ${y})" d="M0 -.12V.12M-.12 0H.12M-.08 -.08L.08 .08M.08 -.08L-.08 .08"/>`,
    ),
  );
  // The hanging end of the cloth, at z -0.42, just before the edge of the top at -0.4. The block
  // is drawn to the left of x -.3, beyond the flowers already printed.
  f.draw(
    [0, 0.86, -0.42],
    `<path d="M-.3 0H1.25V.68Q.5 .74 -.3 .68Z" fill="#f8ecd4"/><g stroke="#d81a50" stroke-width=".06" stroke-linecap="round">${flowers.join('')}</g><path d="M-.72 -.16H-.34V0H-.72Z" fill="#8a4a2c"/><path d="M-.6 -.28H-.46V-.16H-.6Z" fill="#b8743c"/>`,
  );
});

/** The river that runs past the vats, a stripe for every dye that was poured into it. */
const colouredRiver: Part = (stage) =>
  stage.place(
    0,
    () => {
      // Plain water on both outer sides of the seven dyes, nine stripes in all, so the colours do
      // not end hard against the sand.
      const colors: readonly Color[] = ['#7ab0b8', ...DYES, '#7ab0b8'];
      // The river keeps its width of 5.4 whatever the number of dyes; nine stripes get 0.6 each.
      const width = 5.4 / colors.length;
      for (const [stripe, color] of colors.entries()) {
        /** It bends towards us on its way to the left. */
        const bank = (x: number, side: number): readonly [number, number] => [
          x,
          -4.1 - side * width + Math.sin(x * 0.22 + 1) * 0.7 - (x < -4 ? (x + 4) * -0.06 : 0),
        ];
        // Fifteen points from x -24 to 26.4, close enough together for the curve of the sine to
        // look smooth.
        const along = Array.from({ length: 15 }, (_, step) => -24 + step * 3.6);
        // Along one bank and back along the other, which closes the stripe without crossing it.
        // `reverse` changes the list in place, so the first bank has to be spread before it. The
        // 1.1 instead of 1 lets a stripe reach 0.06 under its neighbour, and no seam opens between
        // them.
        const corners = [...along.map((x) => bank(x, stripe)), ...along.reverse().map((x) => bank(x, stripe + 1.1))];
        stage.ground(corners, mix(stage.shade(color, [0, 1, 0]), color, 0.3), 0.92);
      }
    },
    'floor',
  );

/** Flat houses of clay, with dyed yarn hung out of their windows. */
const clayTown = many(10, (house, range) =>
  at(-26 + house * 5.8, 20 + range(-2, 3), { turn: 16 }, (f, stage) => {
    // Drawn once and used for wall, windows and yarn. The sills are 1.5 below the roof, so a house
    // of 2.6 has them at 1.1 and one of 4.6 at 3.1.
    const h = range(2.6, 4.6);
    const { front } = box(f, { w: 5.4, d: 4, h }, '#e8c49a', { top: '#f4d8b0', dirt: 0.15 });
    windows(front, { columns: 3, w: 0.6, h: 0.8, y: h - 1.5, lit: 0, bars: false, frame: 0 });
    // Ten houses share seven dyes, so the eighth house begins again with the first. The modulo
    // keeps the index inside the list.
    const yarn = DYES[house % DYES.length]!;
    // The house is 4 deep, so z -2 is its front wall, and y `h` hangs the yarn from the edge of
    // the roof.
    f.draw(
      [-1.4, h, -2],
      `<path d="M0 0H2.2V1.3Q1.6 1.5 1.1 1.3T0 1.3Z" fill="${mix(stage.shade(yarn, [-0.3, 0.2, -0.9], f.z), yarn, 0.4)}"/>`,
    );
  }),
);

/**
 * Most scenes are written out here, but the cotton house comes from `workshop`, which takes the
 * parts inside and outside separately. The pits of the dye works are listed from the far row at z
 * 10.9 to the near one at 0.4. Odd rows shift by 1.95, half the distance of 3.9, so pits stand
 * before gaps; with a radius of 1.66 neighbours keep about 0.6 between them.
 */
export const BUILDINGS: BuildingScenes = {
  loom_house: {
    hour: 'dawn',
    metres: 9.6,
    base: 348,
    horizon: 208,
    land: 'meadow',
    grass: '#5a6a30',
    sun: [420, 80],
    sky: { hills: 0.6 },
    parts: [
      hut(-8, 13),
      tree(11, 18, { h: 6 }),
      uprightLoom(2.3, 0.4, { s: 1.26 }),
      figure(0.5, 0.2, { pose: 'halt', dress: 'gown', cloth: '#e0a038', hat: 'bun', s: 1.05 }),
      figure(-1.5, -0.1, {
        pose: 'hold',
        dress: 'gown',
        cloth: '#4f8a80',
        hat: 'bun',
        hatColor: '#1c1410',
        s: 0.72,
        far: HOLD.basket,
      }),
    ],
  },

  wool_workshop: {
    hour: 'noon',
    metres: 12,
    base: 344,
    horizon: 186,
    land: 'lawn',
    grass: '#4a6a30',
    sun: [300, 50],
    sky: { hills: 0.6 },
    parts: [
      ...[-15, -9, -4, 1, 20].map((x, i) => sheep(x, 13 + (i % 3) * 3, { flip: i % 2 ? 1 : -1, s: 1.2 })),
      hall(7, 10, {
        w: 11,
        d: 6,
        h: 3.6,
        turn: 18,
        floors: 1,
        bays: 4,
        wall: '#f0e0c4',
        texture: 'plank',
        roofColor: '#a8583c',
        rise: 3,
        lit: 0,
        door: 0,
        arch: 0,
      }),
      spinningWheel(2.7, 0.3, { s: 1.4 }),
      figure(-0.55, 0.2, {
        pose: 'hold',
        dress: 'gown',
        cloth: '#2f5a9a',
        hat: 'scarf',
        s: 1.12,
        hands: [
          [0.46, -1.2],
          [0.38, -1.08],
        ],
      }),
      sheep(-4.7, 0.2, { s: 1.5 }),
      sheep(-2.4, 2.2, { s: 1.4, shorn: true }),
      ...YARN.map((color, i) => prop(4.2 + i * 0.62, -0.5 - (i % 2) * 0.15, yarnBall(color), { s: 1.1 })),
    ],
  },

  cotton_weaving_house: workshop({
    hour: 'dawn',
    house: {
      outer: '#ece4d8',
      outerTexture: undefined,
      inner: '#5c6478',
      floor: '#a08870',
      roofColor: '#3f4a58',
      frame: '#4a3a38',
      beams: 0,
      lamps: [-0.6],
    },
    inside: [
      whiteRolls,
      heap(-2, 1.9, { colors: WHITE, w: 2.4, h: 1, n: 40, size: 0.2, balls: true }),
      figure(-2.3, 0.7, { pose: 'bench', cloth: '#b5482f', far: COTTON_BOW, s: 1.05 }),
      floorLoom(3.6, 1.4, { s: 1.3 }),
      figure(1.35, 1.1, { pose: 'sit', cloth: '#2f6a9a', s: 1.05 }),
      stack(1.35, 1.3, { n: [1, 1, 1], size: [0.6, 0.5, 0.5], color: '#8a5434', turn: 0 }),
    ],
    outside: [figure(-4.9, -0.8, { pose: 'shoulder', cloth: '#7d8450', flip: -1, far: BALE })],
  }),

  dye_works: {
    hour: 'noon',
    metres: 21,
    base: 296,
    horizon: 92,
    land: 'sand',
    sun: [200, 30],
    sky: { hills: 0.5 },
    parts: [
      colouredRiver,
      clayTown,
      ...[3, 2, 1, 0].flatMap((row) =>
        Array.from(
          { length: 7 },
          (_, at): Part =>
            dyePit(-7 + at * 3.9 + (row % 2) * 1.95, 0.4 + row * 3.5, {
              r: 1.66,
              color: DYES[(at * 3 + row * 2) % 7]!,
            }),
        ),
      ),
      palm(-10.6, 9, { h: 6 }),
      person(1.4, 4.6, { pose: 'push', s: 1.35, cloth: '#fff0d8' }),
      person(6.2, 1, { pose: 'push', s: 1.35, cloth: '#e0a038', flip: -1 }),
      person(-9.4, 0, { pose: 'carry', s: 1.35, bear: basketOf('#e0342c') }),
    ],
  },

  dye_workshop: {
    hour: 'dawn',
    metres: 14,
    base: 342,
    horizon: 206,
    land: 'sea',
    sun: [120, 80],
    parts: [
      sailingShip(-17, 40, { s: 0.9 }),
      tiles(5.4, 1.7, '#e0c0a0', '#cfa888'),
      dryingFrame(2.7, 1.6, {
        w: 8,
        h: 4.4,
        wide: 1,
        cloths: [
          ['#d81a50'],
          ['#f8b020', 'dots'],
          ['#2f5ab8', 'flowers'],
          ['#e03428', 'flowers'],
          ['#8a3aa8'],
          ['#189a90', 'stripes'],
          ['#f87020'],
        ],
      }),
      table(-3.2, 0.2, { w: 2.6, d: 1 }),
      printedCloth,
      figure(-4.6, 0.4, { pose: 'bench', cloth: '#2f5a80', apron: '#f0e4cc', hat: 'cap', s: 1.05 }),
    ],
  },
};
