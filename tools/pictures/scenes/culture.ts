// Books, newspapers and the stage.
import {
  at,
  BINDINGS,
  beam,
  box,
  boxTiers,
  CANDLE,
  chandelier,
  type FigureLook,
  type Frame,
  figure,
  flame,
  greatHall,
  group,
  HOLD,
  ladder,
  MASK,
  nave,
  onGround,
  PAPER,
  type Part,
  paperBundle,
  parterre,
  pillar,
  plain,
  prop,
  proscenium,
  rotaryPress,
  SKYLIGHT,
  seatRings,
  shelves,
  underLamp,
} from '../kit';
import type { BuildingScenes } from './table';

/** Two floors of books on both sides, and a gallery between them. */
const bookWalls = nave(
  {
    x: [-7.6, 6.6],
    z: [-7, 32],
    h: 6,
    rise: 2.4,
    light: '#fff4cc',
    wall: '#b09a80',
    floor: '#a89080',
    ceiling: '#6a4a3a',
  },
  (left, right) => {
    // Both sides go through the same call, so the two walls carry the same rows and bays. Change
    // the numbers here rather than for one side alone.
    for (const wall of [left, right]) shelves(wall, { rows: 8, bay: 2.25, books: 6 });
  },
  (f) => {
    // The two values repeat the x range given to the nave above and must change with it. Math.sign
    // is -1 on the left and 1 on the right, so subtracting it moves towards the middle: the rail
    // stands at -6.6 on the left and at 5.6 on the right.
    for (const wall of [-7.6, 6.6]) {
      const rail = wall - Math.sign(wall);
      // The walkway is 1 wide and centred half a unit inside the wall, so it fills exactly the
      // strip between wall and rail. Centred on z 12.5 with a depth of 39, it runs from -7 to 32,
      // the full depth of the nave.
      box(f, { x: wall - Math.sign(wall) * 0.5, y: 3, z: 12.5, w: 1, d: 39, h: 0.22 }, '#d8a468', plain);
      beam(f, [rail, 4, -6.5], [rail, 4, 32], 0.1, '#f0c080', plain);
      // 26 posts, 1.5 apart, start at -6 and end at -6 + 25 * 1.5 = 31.5, just short of the rail's
      // end at 32. A longer hall needs a higher count here.
      for (let post = 0; post < 26; post++) {
        beam(f, [rail, 3.2, -6 + post * 1.5], [rail, 4, -6 + post * 1.5], 0.06, '#e0b070', plain);
      }
    }
  },
);

const readingTable = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // The top surface lies at 0.8 + 0.12 = 0.92. The candle and the lowest books below use that
    // 0.92 as their own foot, so a change of table height has to be carried over to them.
    box(f, { w: 3.6, d: 1.4, y: 0.8, h: 0.12 }, '#8a5430', { top: '#d89a5c' });
    for (const side of [-1.6, 1.6]) box(f, { x: side, w: 0.2, d: 1.2, h: 0.8 }, '#7a4a2c');
    beam(f, [0.3, 0.92, 0], [0.3, 1.22, 0], 0.1, '#fff4dc', plain);
    // The flame is drawn on the stage and not through the frame, so its point has to pass through
    // f.see first. The halo in the next step is a method of the frame and takes the local point as
    // it is.
    flame(stage, f.see([0.3, 1.24, 0]), 10);
    f.halo([0.3, 1.4, 0], 120, '#ffb050', 0.9);
    // Each pair holds the x of a pile and its number of books. The piles stand to the left and
    // right, clear of the candle at 0.3.
    for (const [a, n] of [
      [-1.3, 4],
      [1.3, 3],
    ] as const) {
      for (let book = 0; book < n; book++) {
        // Books are 0.1 thick but 0.11 apart, which leaves a thin line between them: a pile of
        // four starts at 0.92, 1.03, 1.14 and 1.25. The small random shift in x keeps the pile
        // from looking like one block.
        const size = { x: a + stage.range(-0.05, 0.05), y: 0.92 + book * 0.11, w: 0.6, d: 0.45, h: 0.1 };
        // The pile size n shifts the start and each book moves on by two: four books ask for
        // entries 4, 6, 8, 10 and three books for 3, 5, 7. The remainder brings these back into
        // the list, which is what makes the non-null mark hold as long as BINDINGS is not empty.
        box(f, size, BINDINGS[(book * 2 + n) % BINDINGS.length]!, plain);
      }
    }
  });

/** The painted night behind the singers: a moon, a castle, two cypresses. */
const operaNight = (f: Frame): void => {
  const { stage } = f;
  // The result is put straight into a fill attribute further down, so it has to be made before the
  // path string is built.
  const sky = stage.gradient(
    [
      [0, '#14245c'],
      [1, '#6a8ad0'],
    ],
    0,
    50,
    0,
    280,
  );
  // Path heights are negative because y grows downwards in SVG. The string paints in its own
  // order: sky and moon, then the castle walls, roofs and lit windows, then the cypresses. Putting
  // the sky later would cover the rest.
  f.draw(
    [0, 0, 1.4],
    `<path d="M-7.6 0V-8H7.6V0Z" fill="${sky}"/><circle cx="2.6" cy="-5.2" r=".95" fill="#fff8dc"/>` +
      '<path d="M-6 0V-2.4H-4.6V-3.4H-3.2V-2H-1.8V-2.8H-.6V0Z" fill="#8a94c8"/><path d="M-4.9 -3.4L-3.9 -5.2L-2.9 -3.4ZM-2.1 -2.8L-1.2 -4.2L-.3 -2.8Z" fill="#d86a5a"/>' +
      '<path d="M-4.1 -3V-2.3H-3.7V-3ZM-1.4 -2.4V-1.8H-1V-2.4Z" fill="#ffe08a"/>' +
      '<path d="M4.4 0Q3.6 -3.4 4.5 -5Q5.4 -3.2 4.7 0ZM5.8 0Q5.2 -2.6 5.9 -4Q6.6 -2.4 6.1 0Z" fill="#2f6a70"/>',
  );
  // This glow belongs to the moon drawn above at cx 2.6, cy -5.2. Frame coordinates count y
  // upwards, hence plain 5.2 here. Move the two together.
  f.halo([2.6, 5.2, 1.4], 110, '#c8dcff', 0.7);
};

/** Extra, extra! */
const newsboy = (x: number, z: number, look: FigureLook): Part =>
  figure(x, z, {
    pose: 'charge',
    dress: 'shirt',
    hat: 'cap',
    hatColor: '#6a5a4a',
    s: 1.12,
    hands: [
      [0.3, -1.95],
      [0.02, -1.1],
    ],
    far: `<g transform="translate(0 -.55) scale(1.9)">${PAPER}</g>`,
    near: `<g transform="translate(0 -.1) scale(1.3)">${PAPER}</g>`,
    ...look,
  });

/**
 * The floor height goes both to the proscenium and to the singers as their y, so raising it lifts
 * them along with the boards. Their x and z are written out separately in the scene and do not
 * follow this spot.
 */
const OPERA = { x: 2.6, z: 7, floor: 1.3 };

/**
 * The head offset is given in unscaled figure units and multiplied by the same s as the body. For
 * the laughing actor at -1.6 with [0.06, 1.72] the mask lands at x -1.6 + 0.102 = -1.498 and y
 * 2.924. The offset is not mirrored by flip, so a flipped actor needs its own sign. A look must
 * not bring its own s, since the spread would resize the body while the mask stays behind.
 */
const actor = (x: number, z: number, mask: string, look: FigureLook, head: readonly [number, number]): Part => {
  const s = 1.7;
  return group(
    figure(x, z, { dress: 'robe', s, ...look }),
    prop(x + head[0] * s, z - 0.05, mask, { y: head[1] * s, s: 0.85, shadow: false }),
  );
};

/** A mask on a pillar beside the floor, as tall as a man. */
const maskPillar = (x: number, z: number, mask: string): Part =>
  at(x, z, {}, (f) => {
    pillar(f, { r: 0.42, h: 2.6 }, '#e8d0a8');
    box(f, { y: 3, w: 1.5, d: 1.5, h: 0.3 }, '#f0dcb4', plain);
    // Centred at 4.5, above the slab that ends at 3.3, and 0.2 towards the viewer so that it
    // stands in front of the pillar's axis.
    f.draw([0, 4.5, -0.2], mask, { s: 2.3 });
  });

/**
 * The three indoor scenes turn off the sun's disk, the clouds and the hills, and hand their rooms
 * to underLamp. The opera's two parterre rows are listed outside that call, so they are not among
 * the parts given to the lamp. The amphitheater lies in the open and has neither.
 */
export const BUILDINGS: BuildingScenes = {
  library: {
    hour: 'honey',
    metres: 15,
    base: 338,
    horizon: 186,
    sun: [458, 150],
    sky: { disk: false, clouds: 0, hills: 0 },
    parts: [
      underLamp(
        { from: [-0.1, 0.5, -0.6], ambient: [0.62, 0.55, 0.56], lit: [1.05, 0.88, 0.66], dark: '#24140e' },
        bookWalls,
        readingTable(2.6, 1.4),
        figure(1.2, 2.6, { pose: 'bench', dress: 'robe', cloth: '#3f7a86', beard: 2 }),
        figure(4.7, 1.6, { pose: 'hold', dress: 'robe', cloth: '#b5482f', far: HOLD.book, flip: -1, s: 1.08 }),
        readingTable(-2.4, 9),
        figure(-4, 9, { pose: 'hold', dress: 'robe', cloth: '#c8963e', far: HOLD.scroll }),
        at(5.5, 4.4, {}, (f) => ladder(f, [-0.9, 0, 0], [0.4, 4.4, 0], { w: 0.6 })),
        figure(4.9, 4.3, { pose: 'fist', y: 1.7, cloth: '#7d8450', far: HOLD.book }),
        // Quiet, please.
        figure(-4.2, 0.4, {
          dress: 'robe',
          cloth: '#6a3f7a',
          hat: 'beret',
          hatColor: '#3a2a4a',
          s: 1.2,
          hands: [
            [0.17, -1.6],
            [-0.2, -0.9],
          ],
        }),
      ),
    ],
  },

  publishing_house: {
    hour: 'dawn',
    metres: 19,
    base: 338,
    horizon: 196,
    sun: [120, 70],
    sky: { disk: false, clouds: 0, hills: 0 },
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({
          z: 7,
          h: 12,
          wall: '#5f7080',
          texture: 'brick',
          floor: '#8a8488',
          tile: 0,
          panes: { n: 5, y: 2.4, w: 2.8, h: 4.4, arch: 1, light: '#ffdc9a', step: 5 },
        }),
        rotaryPress(3, 2, { iron: '#8a3038' }),
        figure(4, 0.2, {
          pose: 'pull',
          flip: -1,
          cloth: '#f0e0c0',
          apron: '#4a5a70',
          hat: 'cap',
          hatColor: '#2f4a6a',
          s: 1.15,
        }),
        paperBundle(-6.6, 0.8, { n: 4, s: 1.2 }),
        newsboy(-3.4, -1.1, { cloth: '#f0b040', pose: 'cheer' }),
        newsboy(-5.9, -1.2, { cloth: '#c8402c', flip: -1 }),
        newsboy(-7.9, -0.9, { cloth: '#4f8aa0', flip: -1 }),
      ),
    ],
  },

  opera_house: {
    hour: 'ember',
    metres: 20,
    base: 350,
    horizon: 200,
    sun: [300, 60],
    sky: { disk: false, clouds: 0, hills: 0 },
    parts: [
      underLamp(
        CANDLE,
        greatHall({ z: 9.4, h: 16, wall: '#7a2a30', floor: '#5a2428', tile: 0 }),
        proscenium(OPERA.x, OPERA.z, { w: 12.4, h: 6.2, floor: OPERA.floor }, operaNight),
        boxTiers([-13, -2], [-5.4, 7]),
        figure(3.4, 6, { pose: 'cheer', y: OPERA.floor, s: 1.5, dress: 'gown', cloth: '#fff0d8', hat: 'bun' }),
        figure(0.4, 6.2, { pose: 'adore', y: OPERA.floor, s: 1.4, dress: 'coat', cloth: '#3a5ab0', cloak: '#c0303a' }),
        chandelier(-4.4, 3, 6.5, 1),
      ),
      parterre(0, { x: [-10, 10], y: 0.6, n: 16 }),
      parterre(-3, { x: [-9, 9], y: 0.2, n: 12 }),
    ],
  },

  amphitheater: {
    hour: 'honey',
    metres: 30,
    base: 352,
    horizon: 150,
    sun: [150, 60],
    land: 'sand',
    parts: [
      seatRings({ x: 1.5, z: 8, r: 9.6, rows: 9 }),
      onGround((stage) => {
        // Walks a circle of radius 8.6 round (1.5, 6) in 24 steps of 15 degrees. Step 0 gives
        // (10.1, 6) and step 6 gives (1.5, 14.6). The first point is not repeated at the end.
        // Inside this callback the name at is the index and hides the imported helper.
        const ring = Array.from({ length: 24 }, (_, at) => {
          const angle = (at / 24) * 2 * Math.PI;
          return [1.5 + Math.cos(angle) * 8.6, 6 + Math.sin(angle) * 8.6] as const;
        });
        // The colour is shaded for a surface that faces straight up, [0, 1, 0], as suits a flat
        // floor.
        stage.ground(ring, stage.shade('#f4e0b8', [0, 1, 0]), 0.85);
      }),
      maskPillar(-8.4, 1, MASK.laughs),
      maskPillar(11.4, 1, MASK.weeps),
      actor(-1.6, 1, MASK.laughs, { pose: 'cheer', cloth: '#e8a030' }, [0.06, 1.72]),
      actor(4.2, 0.6, MASK.weeps, { pose: 'adore', cloth: '#3f6aa0', flip: -1 }, [-0.02, 1.16]),
    ],
  },
};
