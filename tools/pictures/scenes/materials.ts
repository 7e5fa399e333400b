// Factories of paper, walls and wings.
import {
  at,
  beam,
  box,
  type Color,
  chimney,
  cog,
  crate,
  crowd,
  elephant,
  Frame,
  face,
  figure,
  gable,
  greatHall,
  group,
  hall,
  lamp,
  lattice,
  load,
  logPile,
  many,
  mineCart,
  opening,
  type Part,
  type Point,
  paperMachine,
  paperRoll,
  person,
  plain,
  prop,
  ringKiln,
  SKYLIGHT,
  smoke,
  stack,
  track,
  underLamp,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Spread first into a figure's options, so keys written after it win: the second man of the prefab
 * factory keeps shirt, legs and cap but gets a blue cloth. With "as const" the values stay
 * literals such as 'cap' instead of widening to string.
 */
const WORKER = { dress: 'shirt', cloth: '#f0e0c0', legs: '#5a4a3a', hat: 'cap' } as const;

/**
 * Shared by the prefab houses, the panel on the crane, the brick stacks and the loads of carts and
 * carriers, so a change here recolours them together. The factory's gate and hall have reds of
 * their own.
 */
const BRICK: Color = '#c8644a';

/** What people wear on a winter morning. */
const COATS: readonly Color[] = ['#8a3a30', '#34506a', '#6a5440', '#4a5a44', '#5a4460', '#a8743c'];

/** An iron arch with a toothed wheel between two pillars, in the middle of a wall. */
const factoryGate = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // Distance of a pillar from the middle, and pillar height. Walls, caps, lamps, arch and wheel
    // are all placed from these two, so the gate can be resized here.
    const [half, h] = [2.9, 3.7];
    for (const side of [-1, 1]) {
      box(f, { x: side * (half + 11), w: 20, d: 0.5, h: 2 }, '#8a4a3c', { top: '#f4f8ff' });
      box(f, { x: side * half, w: 1, d: 1, h }, '#b8644a', { texture: 'brick' });
      // The cap starts where the pillar ends, at 3.7, and is 0.3 thick; the lamp at h + 0.5 = 4.2
      // therefore floats 0.2 above it.
      box(f, { x: side * half, y: h, w: 1.25, d: 1.25, h: 0.3 }, '#f4f8ff', plain);
      lamp(f, [side * half, h + 0.5, 0], 9, 70, '#ffd070');
    }
    // Thirteen points make twelve steps of a half circle, flattened to half its height. For r =
    // 2.9 it starts at x = -2.9, y = 3.4, peaks at y = 3.4 + 1.45 = 4.85 and ends at x = 2.9. The
    // inner arc, r = 2.4, peaks at 4.6, so the two lie closer together at the crown than at the
    // feet.
    const arch = (r: number): string =>
      f.line(
        Array.from({ length: 13 }, (_, step) => {
          const angle = (step / 12) * Math.PI;
          return [-Math.cos(angle) * r, h - 0.3 + Math.sin(angle) * r * 0.5, -0.6];
        }),
      );
    stage.put(`<path d="${arch(half)}${arch(half - 0.5)}" fill="none" stroke="#2a2c38" stroke-width="4"/>`);
    // Its centre at 4.7 falls between the crowns of the two arcs, 4.6 and 4.85, and its depth of
    // -0.7 puts it just before the arch at -0.6.
    cog(f, [0, h + 1, -0.7], 0.95, { teeth: 12, color: '#f0b040', spokes: 5 });
  });

/**
 * Up is negative here, as in SVG. The handles come first so that the metal heads cover their upper
 * ends, and they reach down to .1 so that no gap shows above the crate.
 */
const TOOLS =
  '<g stroke="#a8683a" stroke-width=".09" stroke-linecap="round"><path d="M-.34 .1L-.42 -.5M.02 .1V-.62M.36 .1L.44 -.42"/></g>' +
  '<path d="M-.64 -.62L-.22 -.68L-.2 -.46L-.62 -.4ZM-.2 -.78H.24V-.56H-.2Z" fill="#b8c0cc"/>' +
  '<path d="M.32 -.36L.3 -.62L.4 -.7L.44 -.56L.54 -.54L.58 -.68L.66 -.56L.56 -.36Z" fill="#d8dee8"/>';

/** Hammers and spanners stand out of it. */
const crateOfTools = (x: number, z: number): Part =>
  group(prop(x, z + 0.2, TOOLS, { s: 1.3, y: 0.9, shadow: false }), crate(x, z, { s: 1.5, turn: 12 }));
/** Front of a house in one piece, with its door and windows; its foot is at this height. */
function frontPanel(f: Frame, y: number, z: number): void {
  // A shadow on the ground is asked for only when the foot is at 0. On the slab (0.25) or on the
  // hook (3.7) the panel gets none.
  const { front } = box(f, { y, z, w: 6, d: 0.35, h: 3.2 }, BRICK, { texture: 'brick', shadow: y === 0 });
  opening(front, { x: 3, w: 1.1, h: 2.2, frame: 0.16, glass: '#3a6a5a', bars: false });
  // Places on the front count from its left edge, not from the middle of the house: the door at 3
  // halves the width of 6, and 1.2 and 4.8 are equally far from the two edges.
  for (const x of [1.2, 4.8]) opening(front, { x, y: 1, w: 1.1, h: 1.4, lit: 1, frame: 0.16 });
}

const prefabHouse = (x: number, z: number): Part =>
  at(x, z, { turn: 14 }, (f) => {
    box(f, { w: 6.4, d: 5.4, h: 0.25 }, '#c8c0b4');
    // Heights build on one another: slab 0.25, plus walls 3.2, gives the 3.45 at which the gable
    // starts. Change one and the others must follow.
    box(f, { y: 0.25, w: 6, d: 5, h: 3.2 }, BRICK, { texture: 'brick' });
    // With a depth of 0.35 around z = -2.4 the panel reaches -2.575, slightly proud of the body's
    // front at -2.5, so it isn't lost in the same plane.
    frontPanel(f, 0.25, -2.4);
    gable(f, { y: 3.45, w: 6, d: 5, rise: 1.9 }, '#5a7a8a', { wall: BRICK, wallTexture: 'brick' });
  });

/** Floor, back and sides of a house that waits for its front. */
const openHouse = (x: number, z: number): Part =>
  at(x, z, { turn: 14 }, (f, stage) => {
    box(f, { w: 6.6, d: 5.6, h: 0.25 }, '#d8d0c4');
    // Takes corners in the house's own frame and turns them into the scene with f.at. The
    // brightness differs by wall, 0.75 on the left, 0.9 at the back and 1.1 on the right, which
    // keeps the corners of the room readable.
    const wall = (points: Point[], bright: number) =>
      face(stage, points.map(f.at), '#f0d0a8', { always: true, texture: 'brick', bright });
    const [w, d, low, high] = [3, 2.5, 0.25, 3.45];
    // Seen from inside, the corners of all three walls run along the foot from left to right and
    // back along the top. Keep that order for a new wall.
    wall(
      [
        [-w, low, d],
        [w, low, d],
        [w, high, d],
        [-w, high, d],
      ],
      0.9,
    );
    wall(
      [
        [-w, low, -d],
        [-w, low, d],
        [-w, high, d],
        [-w, high, -d],
      ],
      0.75,
    );
    wall(
      [
        [w, low, d],
        [w, low, -d],
        [w, high, -d],
        [w, high, d],
      ],
      1.1,
    );
    // The thickness of the side walls, laid around the inner faces at x = -3 and 3. Nothing is
    // drawn at z = -2.5, which leaves the front open.
    for (const side of [-w, w]) box(f, { y: low, x: side, w: 0.3, d: 5, h: 3.2 }, BRICK, { texture: 'brick' });
  });

/** A crane as wide as a street, with a house front on its hook. */
const gantry = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    const yellow = '#f0b428';
    for (const side of [-8, 8]) {
      for (const foot of [-1.2, 1.2]) beam(f, [side + foot, 0, 0], [side, 9.4, 0], 0.4, yellow);
      // The legs lean in from 1.2 at the ground to 0 at 9.4. At height 4 they are 1.2 * (1 - 4 /
      // 9.4) = 0.69 from the middle, hence the brace from -0.7 to 0.7.
      beam(f, [side - 0.7, 4, 0], [side + 0.7, 4, 0], 0.25, yellow, plain);
    }
    lattice(f, [-10, 9.4, 0], [10, 9.4, 0], { deep: 1.2, bay: 1.3, color: yellow });
    box(f, { x: 1, y: 8.8, z: -0.3, w: 1.6, d: 0.8, h: 0.7 }, '#c8402c', plain);
    // The slings end at height 7, just above the head of the panel at 3.7 + 3.2 = 6.9.
    for (const side of [-2.4, 2.4]) beam(f, [1, 8.8, -0.4], [1 + side, 7, -0.4], 0.09, '#2a2428', plain);
    // A second frame gives the panel the 14 degrees of the houses while the crane stays square.
    // Adding 1 to x is enough because the crane's frame isn't turned. With the crane at (3.4, 0.4)
    // the panel hangs at x = 4.4, right before the open house.
    frontPanel(new Frame(f.stage, f.x + 1, f.z - 0.4, { turn: 14 }), 3.7, 0);
  });

/** As high as a man, ready for the builders. */
const brickStack = (x: number, z: number): Part =>
  stack(x, z, { color: BRICK, n: [4, 3, 6], size: [0.85, 0.6, 0.46], gap: 0.05, turn: 16 });

/** A thin plank of black woven fibre, its weave to be seen from afar. */
const carbonPlank = (x: number, z: number, { l, y }: { l: number; y: number }): Part =>
  at(x, z, { y }, (f, stage) => {
    // Two rows of squares 0.2 wide: a plank of 7 has 35 columns, so 70 entries. Lengths should be
    // multiples of 0.2, or the weave won't end at the plank's edge. Inside this callback "at" is
    // the index, not the function from the kit.
    const squares = Array.from({ length: Math.round(l / 0.2) * 2 }, (_, at) => {
      const [column, row] = [Math.floor(at / 2), at % 2];
      // Like a chessboard, squares with an odd sum stay blank. For l = 7, entry 3 is column 1, row
      // 1, and begins at -3.30 -0.15; entry 2 is column 1, row 0, and is left out.
      return (column + row) % 2
        ? ''
        : `M${(column * 0.2 - l / 2).toFixed(2)} ${(-0.3 + row * 0.15).toFixed(2)}h.2v.15h-.2Z`;
    });
    stage.cast([f.at([-l / 2, 0, 0]), f.at([l / 2, 0, 0]), f.at([l / 2, 0.2, 0]), f.at([-l / 2, 0.2, 0])]);
    // Body, weave and bright upper edge are painted in that order. The drawing rises 0.3 above the
    // plank's y, so what lies on a plank at 1.1 must stand at 1.4, as the elephant does.
    f.draw(
      [0, 0, -0.6],
      `<path d="M${-l / 2} 0V-.3H${l / 2}V0Z" fill="#20242e"/><path d="${squares.join('')}" fill="#7c8aa4"/><path d="M${-l / 2} -.3H${l / 2}" stroke="#dfe8f4" stroke-width=".03"/>`,
    );
  });

/**
 * Sibling modules export the same name, so whoever imports several has to rename them. Parts that
 * belong together share numbers: the bricks on the carts use the carts' x, and the crane's panel
 * lines up with the open house. Twelve brick stacks fall into four columns by i % 4 and three rows
 * by i / 4 rounded down, at z = 26, 17 and 8.
 */
export const BUILDINGS: BuildingScenes = {
  factory: {
    hour: 'winter',
    metres: 27,
    base: 326,
    horizon: 196,
    land: 'snow',
    weather: 'snow',
    sun: [120, 110],
    sky: { hills: 0.3 },
    parts: [
      ...[-4, 3.4, 10.8, 18.2].map((x, i) =>
        chimney(x, 24 + (i % 2) * 3, { h: 11, r: 0.9, smokeColor: '#5a5464', smoke: 13 }),
      ),
      hall(7, 14, {
        w: 30,
        d: 10,
        h: 4.4,
        floors: 1,
        bays: 11,
        roof: 'saw',
        rise: 1.8,
        wall: '#a8543c',
        roofColor: '#dfe6ee',
        lit: 1,
        door: 0,
        turn: 14,
      }),
      factoryGate(4.6, 3),
      crowd({
        x: [-9, 3.6],
        z: [-1.6, 1.8],
        rows: 3,
        gap: 1.15,
        poses: ['walk'],
        hats: ['cap', 'cap', 'brim', 'scarf'],
        flip: 1,
        s: 1.12,
        cloths: COATS,
      }),
      figure(4.8, 1.6, { pose: 'walk', back: true, hat: 'cap', cloth: '#3a4a6a', s: 1.12 }),
      figure(8.8, -0.6, { pose: 'point', flip: -1, dress: 'coat', cloth: '#2a2c3a', hat: 'top', s: 1.12 }),
      crateOfTools(10.8, -1),
      crateOfTools(-11.4, -1),
    ],
  },
  prefab_factory: {
    hour: 'noon',
    metres: 30,
    base: 330,
    horizon: 190,
    land: 'meadow',
    sun: [110, 60],
    sky: { hills: 0.4 },
    parts: [
      ...[0, 1, 2, 3, 4].map((i) => prefabHouse(-22 + i * 8.4, 22)),
      openHouse(4.4, 4),
      gantry(3.4, 0.4),
      figure(-1.6, -1, { ...WORKER, pose: 'point', s: 1.2 }),
      figure(8.6, -1, { ...WORKER, pose: 'point', s: 1.2, flip: -1, cloth: '#3f6a9a' }),
    ],
  },
  building_materials_plant: {
    hour: 'honey',
    metres: 42,
    base: 312,
    horizon: 156,
    land: 'earth',
    sun: [150, 70],
    sky: { hills: 0.5 },
    parts: [
      many(12, (i) => brickStack(-27 + (i % 4) * 5.4, 26 - Math.floor(i / 4) * 9)),
      ringKiln(7, 12, { w: 24, d: 12, chimney: 9.6 }),
      track([40, -8.6], [-40, -8.6], 1.3),
      ...[-12, -8, -4].map((x) =>
        group(
          mineCart(x, -9.4),
          stack(x, -9.6, { color: BRICK, n: [3, 1, 2], size: [0.7, 0.8, 0.4], y: 1.4, turn: 0 }),
        ),
      ),
      person(-0.8, -9, { pose: 'push', flip: -1, s: 1.7, cloth: '#3f6a9a', hat: 'cap' }),
      person(7, 1, { pose: 'carry', bear: load(BRICK, 0.9, 0.4), s: 1.6, cloth: '#3f6a9a' }),
      person(11.4, 0.4, { pose: 'push', s: 1.6, cloth: '#f0e0c0', hat: 'cap' }),
      brickStack(16, -6),
    ],
  },
  composites_factory: {
    hour: 'noon',
    metres: 14.8,
    base: 344,
    horizon: 210,
    land: 'lawn',
    sun: [90, 70],
    sky: { hills: 0.3 },
    parts: [
      hall(2, 40, {
        w: 60,
        d: 14,
        h: 4.6,
        turn: 4,
        floors: 1,
        bays: 0,
        wall: '#f8f4ec',
        texture: 'panel',
        roof: 'flat',
        roofColor: '#3f8a9a',
        lit: 0,
        door: 0,
        arch: 0,
      }),
      // It bears an elephant …
      ...[0, 5.6].map((x) =>
        at(x, 0.3, {}, (f) => void box(f, { w: 0.9, d: 1.4, h: 1.1 }, '#c8b8a0', { texture: 'stone' })),
      ),
      carbonPlank(2.8, 0, { l: 7, y: 1.1 }),
      elephant(2.6, 0.1, { y: 1.4, s: 0.98 }),
      // … and weighs nothing.
      figure(-4.4, -0.3, { pose: 'fist', dress: 'coat', cloth: '#ffffff', hat: 'helmet', s: 1.2, nod: 0 }),
      carbonPlank(-4, -0.4, { l: 5, y: 2.4 }),
    ],
  },
  paper_mill: {
    hour: 'honey',
    metres: 14,
    base: 342,
    horizon: 178,
    sun: [-300, -300],
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({
          z: 7,
          h: 10,
          wall: '#4a6874',
          texture: 'brick',
          floor: '#7a6a60',
          tile: 0,
          panes: { n: 6, y: 3.4, w: 1.8, h: 1.8, arch: 1, step: 3.4, light: '#ffe0a0' },
        }),
        paperMachine(-4.6, 1.6),
        ...[0, 1, 2].map((at) =>
          smoke(-3.4 + at * 2, 2.4, { y: 3.6, size: 10, length: 60, color: '#ffffff', opacity: 0.5 }),
        ),
        logPile(-6.2, -0.4, { n: 4, r: 0.24, l: 2 }),
        figure(0.8, 0, { ...WORKER, pose: 'hips' }),
        paperRoll(6.2, -0.8, { r: 0.5 }),
      ),
    ],
  },
};
