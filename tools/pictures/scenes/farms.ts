// Fields, great and small, and what is brought in from them.
import {
  at,
  BEAR,
  beam,
  box,
  bush,
  type Color,
  crop,
  type FigureLook,
  figure,
  gable,
  grainStore,
  group,
  HOLD,
  hall,
  heap,
  horse,
  ladder,
  many,
  mist,
  onGround,
  opening,
  ox,
  type Part,
  palm,
  person,
  plain,
  prop,
  pyramid,
  round,
  rubberTree,
  sack,
  shock,
  smoke,
  spiceCone,
  spoil,
  thresher,
  tractionEngine,
  tree,
  vinePole,
  wheel,
  windmill,
  windows,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Shared by the walls and the gable above them, so that the triangle under the roof matches the
 * boards below.
 */
const PLANK = '#c08a52';

const barn = (x: number, z: number): Part =>
  at(x, z, { turn: 30 }, (f) => {
    // `box` hands back its faces, and the door and windows are placed on those. They therefore
    // follow the barn's turn of 30 degrees without any sums here.
    const { front, right } = box(f, { w: 5.4, d: 8, h: 2.7 }, PLANK, { texture: 'plank', eaves: 0.5 });
    const trim = { color: '#6b4527' };
    // 2.7 is half of the front's 5.4, which centres the door. No y is given, so it starts at the
    // ground. The dark glass makes it look open.
    opening(front, { x: 2.7, w: 1.9, h: 2.1, glass: '#4a2a16', bars: false, frame: 0.16, ...trim });
    windows(right, { columns: 3, w: 0.8, h: 0.8, y: 1.1, lit: 1, ...trim });
    // Without `as const` the texture names would widen to plain strings and no longer count as
    // names of textures.
    const style = { texture: 'thatch', wall: PLANK, wallTexture: 'plank' } as const;
    // The roof repeats the box: y is its height, w and d its ground plan. A change to one belongs
    // in the other. The ridge runs along z, the long side of 8, so the triangular end stands over
    // the door.
    gable(f, { y: 2.7, w: 5.4, d: 8, rise: 3, ridge: 'z', over: 0.6 }, '#d9a441', style);
  });

const haystack = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    // The foot widens towards the top, from 1.05 to 1.2, as a stack does that bulges under its
    // load.
    round(f, { r: 1.05, r2: 1.2, h: 1 }, '#e0a040', { thatch: true });
    // The cone starts at 0.95, a little inside the foot that ends at 1, so no seam shows. Its
    // radius of 1.35 overhangs by 0.15. It nearly closes to a point, so there is no top to cover.
    round(f, { y: 0.95, r: 1.35, r2: 0.05, h: 1.5 }, '#eab04c', { thatch: true, lid: false });
  });

const furrows = onGround((stage) => {
  for (let row = 0; row < 7; row++) {
    // Seven furrows from z -4.6 to 1.1. Each is 0.3 wide at a step of 0.95, which leaves 0.65 of
    // field between them.
    const z = -4.6 + row * 0.95;
    // All of them stop at x 1.5, short of the barn, and on the left run far past the ploughman at
    // -8.6.
    const furrow = [
      [-30, z],
      [1.5, z],
      [1.5, z + 0.3],
      [-30, z + 0.3],
    ] as const;
    stage.ground(furrow, stage.shade('#5a3a20', [0, 1, 0]), 0.55);
  }
});

const plough = (x: number, z: number): Part =>
  at(x, z, { order: 0.1 }, (f) => {
    // The draught pole rises towards the ox. With the plough at -7.4 it ends at x -4, behind the
    // animal at -2.6, so moving one means moving the other.
    beam(f, [0.3, 0.7, 0], [3.4, 1.25, 0], 0.11, '#7a5030');
    // The handle slopes up and back to x -8 in the scene, within reach of the person who pushes at
    // -8.6.
    beam(f, [-0.6, 1.2, 0], [0.8, 0.05, 0], 0.13, '#7a5030');
    // The blade goes down to y 0, into the ground, and comes last so that it lies over the wood.
    beam(f, [0.5, 0.4, 0], [1.1, 0, 0], 0.2, '#c9c2b6');
  });

/**
 * Three sacks below and two on top. The upper ones sit at 0.45 to either side, above the gaps
 * between the lower, and slightly nearer so that they lie in front.
 */
const sacks = (x: number, z: number, color: Color = '#d8b07c'): Part =>
  group(
    ...[-0.9, 0, 0.9].map((side) => prop(x + side, z, sack(color), { s: 1.35 })),
    ...[-0.45, 0.45].map((side) => prop(x + side, z - 0.05, sack(color), { s: 1.35, y: 0.36 })),
  );

const cottonCart = (x: number, z: number): Part =>
  group(
    at(x, z, {}, (f) => {
      // The bed reaches from y 0.8 to 1.5. The white bushes that serve as cotton start at 1.1,
      // below that rim, so the load seems to lie in the cart and not to float on it.
      box(f, { y: 0.8, w: 3.4, d: 1.6, h: 0.7 }, '#94643c', { texture: 'plank' });
      // Only the near side gets wheels. At -0.95 they stand outside the bed, whose half depth is
      // 0.8. A radius of 0.66 around y 0.62 brings them down to the ground.
      for (const side of [-1.1, 1.1]) wheel(f, [side, 0.62, -0.95], 0.66);
      // The shaft starts at the end of the bed, half of 3.4, and reaches x 7 in the scene,
      // alongside the ox at 6.2.
      beam(f, [1.7, 0.9, -0.4], [4.4, 1.1, -0.4], 0.1, '#7a5030');
    }),
    bush(x - 0.7, z + 0.1, { y: 1.1, h: 1.9, wide: 1.1, color: '#fffaf2' }),
    bush(x + 0.7, z + 0.05, { y: 1.1, h: 1.6, wide: 1.1, color: '#fffaf2' }),
  );

/**
 * Both pickers spread this and add their own colour; one of them is also flipped.
 */
const PICKER: FigureLook = { pose: 'stoop', hat: 'straw', dress: 'tunic' };

/** Row behind row, up to the mountains. */
const coffeeRows = group(
  ...[8, 17].flatMap((z, row) =>
    Array.from({ length: 9 + row * 4 }, (_, at) => {
      // The first row has 9 bushes from -12 to 12, the second 13 from -19.5 to 16.5. The extra 2.5
      // for the second row shifts it by half a step, so its bushes show in the gaps of the first.
      // In this callback `at` is the index and hides the kit's function of that name.
      const x = (at - 4 - row * 2.5) * 3;
      // Only the nearer row bears berries; the other gets a count of 0.
      return bush(x, z, { h: 1.7, wide: 1.15, color: '#3f7a40', fruit: '#e0342c', n: row ? 0 : 7, size: 0.11 });
    }),
  ),
);

/** Coffee that dries on a floor, in beds of every ripeness. */
const dryingBeds = onGround((stage) => {
  // Three beds, 2.8 apart and 2.5 wide, which leaves a path of 0.3 between them.
  for (const [left, color] of [
    [-7.2, '#d8402c'],
    [-4.4, '#a8502c'],
    [-1.6, '#6a3c24'],
  ] as const) {
    // Both far corners move 0.4 to the right, so the bed leans but keeps its width.
    const corners = [
      [left, -1.6],
      [left + 2.5, -1.6],
      [left + 2.9, 1.8],
      [left + 0.4, 1.8],
    ] as const;
    stage.ground(
      corners,
      stage.shade(color, [-0.3, 1, 0]),
      1,
      `stroke="${stage.shade('#e8c89c', [0, 1, 0])}" stroke-width="5"`,
    );
    const furrow = stage.shade('#3a1c10', [0, 1, 0]);
    // Starts at 1 so that no line falls on the edge of the bed. The fifth ends 2.2 from the left,
    // still inside the 2.5.
    for (let row = 1; row < 6; row++) {
      // The lean has to equal the 0.4 of the bed's corners, or the raked lines would run across
      // its edges.
      const [at, lean] = [left + row * 0.42, 0.4];
      // The lines stop 0.1 short of the bed at both ends, which leaves its border free.
      const line = [
        [at, -1.5],
        [at + 0.1, -1.5],
        [at + 0.1 + lean, 1.7],
        [at + lean, 1.7],
      ] as const;
      stage.ground(line, furrow, 0.4);
    }
  }
});

/** An open sack of roasted beans. */
const openSack = (x: number, z: number, s: number): Part =>
  group(
    at(x, z, {}, (f) => {
      // Every measure of the sack, and of the heap in it, is multiplied by s, so it keeps its
      // shape at any size.
      round(f, { r: 0.52 * s, r2: 0.46 * s, h: 0.85 * s }, '#d8ac70');
      // The rolled rim begins slightly below the top of the sack and is wider than it. The heap
      // starts at 0.92, between the rim's 0.82 and 0.98, so the beans seem to lie inside.
      round(f, { y: 0.82 * s, r: 0.54 * s, h: 0.16 * s }, '#f0cc94', plain);
      // BEAN is declared further down. That works because `openSack` is first called while
      // BUILDINGS is being built, when BEAN has its value.
      f.draw([0, 0.42 * s, -0.5 * s], BEAN, { s: 0.3 * s });
    }),
    heap(x, z - 0.1, {
      colors: ['#6a3a20', '#4a2614', '#8a5030'],
      balls: true,
      w: 0.95 * s,
      h: 0.36 * s,
      n: 70,
      size: 0.055 * s,
      y: 0.92 * s,
    }),
  );

const BEAN =
  '<g transform="rotate(28)"><ellipse rx=".66" ry="1" fill="#5a2f1a"/><path d="M.1 -.96Q-.3 -.3 .1 0T-.1 .96" stroke="#d8ac70" stroke-width=".16" fill="none"/></g>';

/**
 * The tines are at the positive end, which is the lower one, since y grows downwards.
 */
const RAKE =
  '<path d="M0 -.9L0 1.2M-.3 1.2H.3M-.24 1.2V1.34M-.08 1.2V1.34M.08 1.2V1.34M.24 1.2V1.34" stroke="#8a5c36" stroke-width=".05" stroke-linecap="round"/>';

/** Leaves that close over the rows of trunks. */
const canopy: Part = (stage) =>
  stage.place(3, () => {
    const leaves = Array.from({ length: 46 }, (_, at) => {
      // These are units of the picture, not metres. The 46 circles are spread from -10 to 970,
      // about 21.8 apart. As the smallest radius is 22, neighbours overlap along the whole width.
      const [x, y] = [(at / 45) * 980 - 10, stage.range(-34, 20)];
      return `<circle cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" r="${stage.range(22, 44).toFixed(0)}"/>`;
    });
    // One group carries the colour and the filter, so the leaves are treated as a single mass. The
    // filter `leafy` has to be defined in the finished picture.
    stage.put(`<g filter="url(#leafy)" fill="${stage.shade('#2f5a3c', [0, 0, -0.9], 3)}">${leaves.join('')}</g>`);
  });

/**
 * The base lies at y 0, so the bucket stands on the ground wherever `prop` puts it, at any size.
 */
const BUCKET =
  '<path d="M-.24 -.5H.24L.18 0H-.18Z" fill="#8a9098"/><ellipse cy="-.5" rx=".24" ry=".06" fill="#fffdf4"/><path d="M-.24 -.5Q0 -1 .24 -.5" stroke="#c8ccd4" stroke-width=".03" fill="none"/>';

/** What it is all for: a tyre on a rope, and a child in it. */
const tyreSwing = (x: number, z: number): Part =>
  group(
    at(x, z, { order: z + 0.2 }, (f) => {
      // The swing has three layers. The whole tyre goes furthest back, at z + 0.2, then comes the
      // child at z, then the lower half of the tyre again at z - 0.1. That last arc covers the
      // child's lap, so it sits in the ring and not before it. The rope ends at 1.7, inside the
      // rubber, which reaches from 1.45 to 1.75 at the top.
      beam(f, [0.2, 5, 0], [0, 1.7, 0], 0.06, '#d8b070');
      f.draw(
        [0, 1.1, 0],
        '<circle r=".5" fill="none" stroke="#23242c" stroke-width=".3"/><path d="M-.58 -.2A.6 .6 0 0 1 .1 -.6" stroke="#7c8494" stroke-width=".05" fill="none"/>',
      );
    }),
    figure(x - 0.05, z, {
      y: 0.72,
      s: 0.66,
      headSize: 1.4,
      hip: [0, -0.3],
      lean: -14,
      feet: [
        [0.8, -0.2],
        [0.76, -0.06],
      ],
      hands: [
        [0.16, -1.36],
        [0.06, -1.3],
      ],
      cloth: '#d8402c',
      mood: 'glad',
      shadow: false,
    }),
    at(x, z - 0.1, {}, (f) =>
      f.draw(
        [0, 1.1, 0],
        '<path d="M-.5 0A.5 .5 0 0 0 .5 0" fill="none" stroke="#2c2e38" stroke-width=".3"/><path d="M-.4 .38A.56 .56 0 0 0 .3 .46" stroke="#8a92a4" stroke-width=".04" fill="none"/>',
      ),
    ),
  );

/** For a small person who leans: push. */
const SCYTHE =
  '<path d="M.3 -1.5L1.1 -.2" stroke="#7a5030" stroke-width=".07" stroke-linecap="round"/><path d="M1.1 -.2Q1.5 -.34 1.9 .02Q1.5 -.14 1.06 -.08Z" fill="#eef2f8"/>';

/** Strips of many fields, each with its own crop, running to the hills. */
const strips = onGround((stage) => {
  const colors = ['#d8a838', '#8a9a3c', '#b8742c', '#e8c460', '#6a8a3c', '#c88a34'];
  // 24 strips, 7 apart and 6.8 wide, so a thin line stays open between them.
  for (let strip = -12; strip < 12; strip++) {
    // The far end is shifted by 26, the same for all, which keeps the strips parallel.
    const [left, lean] = [strip * 7, 26];
    const corners = [
      [left, 3],
      [left + 6.8, 3],
      [left + 6.8 + lean, 80],
      [left + lean, 80],
    ] as const;
    // The 24 keeps the index from going negative, as `%` keeps the sign in JavaScript: strip -1
    // gives 23 % 6 = 5, where -1 % 6 would find no colour.
    stage.ground(corners, stage.shade(colors[(strip + 24) % colors.length]!, [-0.2, 1, 0], 20), 0.85);
  }
});

/**
 * Loads that aren't part of a figure are placed by hand. The cotton at -1.1 and y 1.5 belongs on
 * the shoulder of the figure at -1, and the spice sack at -5.1 to the one at -5.2. Move them
 * together.
 */
export const BUILDINGS: BuildingScenes = {
  farm: {
    hour: 'honey',
    metres: 25,
    base: 315,
    horizon: 172,
    sun: [230, 92],
    land: 'field',
    grass: '#8a6a28',
    parts: [
      ...[-34, -24, -4, 14, 34, 44].map((x, i) => tree(x, 56 + ((i * 4) % 10), { h: 8 + (i % 3) })),
      crop({ x: [-70, 70], z: [15, 44], h: 1.3, step: 3 }),
      tree(12.4, 9, { h: 7.2 }),
      tree(-15.5, 12, { h: 6.2 }),
      barn(5.4, 4),
      group(haystack(11.4, 0.2), haystack(9.8, -1.6)),
      furrows,
      ox(-2.6, 0, { s: 1.35 }),
      plough(-7.4, 0),
      person(-8.6, -0.05, { pose: 'push', cloth: '#e6d2a4', hat: 'straw', lean: 8, s: 1.1 }),
      person(2.6, -2.4, { pose: 'carry', cloth: '#b5482f', bear: BEAR.sheaf, robe: true, flip: -1, s: 1.1 }),
      crop({ x: [5.2, 30], z: [-6.8, -3.8], h: 1, step: 1.2 }),
      crop({ x: [-30, -8.8], z: [-7, -5], h: 1, step: 1.2 }),
    ],
  },
  granary: {
    hour: 'noon',
    metres: 21,
    base: 330,
    horizon: 206,
    land: 'field',
    grass: '#8a6a28',
    sun: [70, 60],
    sky: { hills: 0.3 },
    parts: [
      grainStore(9, 6.4, { r: 1.7 }),
      grainStore(-1, 4.6, { r: 1.7 }),
      grainStore(4.2, 1.6, { r: 2, h: 3.3 }),
      at(4.2, -0.6, {}, (f) => ladder(f, [-0.9, 0, -0.6], [-0.5, 3.2, 0], { w: 0.6 })),
      person(3.3, -1.1, { y: 1.5, pose: 'carry', bear: BEAR.sack, s: 1.1, cloth: '#b5482f' }),
      spoil(-6, 0, 2.6, 1.9, '#f4b83c'),
      person(-3.4, -0.8, { pose: 'push', cloth: '#4f7480', hat: 'straw', s: 1.15, flip: -1 }),
      person(0.6, -1.2, { pose: 'carry', bear: BEAR.sack, s: 1.15, cloth: '#c9b48c' }),
      sacks(8, -0.8),
    ],
  },
  cotton_plantation: {
    hour: 'noon',
    metres: 16,
    base: 336,
    horizon: 192,
    land: 'field',
    grass: '#7a7a40',
    sun: [420, 50],
    sky: { hills: 0.25 },
    parts: [
      tree(-16, 44, { h: 9 }),
      crop({ x: [-50, 50], z: [7, 36], h: 1.2, color: '#7a8a4c', step: 3.6, dots: '#ffffff', dotSize: 0.2 }),
      many(11, (i, range) =>
        bush(-9 + i * 1.75, 4.4 + range(-0.2, 0.2), { fruit: '#ffffff', size: 0.1, n: 12, h: 1.35 }),
      ),
      figure(-5.6, 2.8, { ...PICKER, cloth: '#c8502c' }),
      figure(-2.6, 2.8, { ...PICKER, cloth: '#3f7a9a', flip: -1 }),
      many(5, (i, range) => bush(-8 + i * 1.7, 1 + range(-0.15, 0.15), { fruit: '#ffffff', size: 0.1, n: 12, h: 1.2 })),
      cottonCart(2.6, 0.8),
      ox(6.2, 0.8, { s: 1.05 }),
      figure(-1, -0.3, { pose: 'shoulder', cloth: '#e0b050', hat: 'straw' }),
      bush(-1.1, -0.4, { y: 1.5, h: 0.85, wide: 1.3, color: '#fffaf2' }),
    ],
  },
  coffee_plantation: {
    hour: 'honey',
    metres: 14,
    base: 338,
    horizon: 176,
    land: 'meadow',
    sun: [110, 80],
    sky: { hills: 1.2 },
    parts: [
      coffeeRows,
      mist(7, 0.3, 18),
      bush(2.2, 0.7, { h: 3.3, wide: 0.95, color: '#2f7a3c', fruit: '#e8302c', n: 34, size: 0.15 }),
      figure(0.2, 0, { pose: 'beg', hat: 'straw', dress: 'gown', cloth: '#f0b040', near: HOLD.basket, s: 1.2 }),
      dryingBeds,
      figure(-4.4, 0.4, { pose: 'stir', hat: 'straw', cloth: '#3f7a9a', near: RAKE, nearTurn: -40, s: 1.2 }),
      openSack(4.6, -0.2, 1.35),
      openSack(6.1, -0.5, 1.35),
    ],
  },
  spice_plantation: {
    hour: 'honey',
    metres: 14,
    base: 338,
    horizon: 200,
    land: 'jungle',
    grass: '#2f4a2c',
    sky: { hills: 0.4, disk: false },
    parts: [
      many(4, (i, range) => palm(-13 + i * 9, 26 + range(-4, 4), { h: range(7, 9.5) })),
      many(7, (i) => vinePole(-6.6 + i * 2.2, 3, { h: 3.2 })),
      ...(
        [
          [-3.2, '#f4b420'],
          [-1.5, '#d8341c'],
          [0.2, '#7a4020'],
          [3.7, '#f07a20'],
          [5.4, '#7a9a2c'],
        ] as const
      ).map(([x, color]) => spiceCone(x, -0.2, color, { r: 0.66, h: 0.95 })),
      figure(1.9, 0.6, { pose: 'hold', hat: 'scarf', cloth: '#b0306a', dress: 'gown', far: HOLD.basket }),
      figure(-5.2, 0.4, { pose: 'shoulder', cloth: '#f0e0c0', hat: 'straw' }),
      prop(-5.1, 0.3, sack('#d8b07c'), { y: 1.5, s: 1.2 }),
    ],
  },
  rubber_plantation: {
    hour: 'dawn',
    metres: 9.6,
    base: 344,
    horizon: 200,
    land: 'jungle',
    grass: '#2f4a2c',
    sun: [300, 130],
    sky: { hills: 0.5 },
    parts: [
      many(14, (i) => tree(-17 + (i % 7) * 5.6, 12 + Math.floor(i / 7) * 9, { h: 7, wide: 0.5, color: '#4f8a4a' })),
      mist(11, 0.5, 20),
      rubberTree(2, 0.5, { r: 0.62 }),
      canopy,
      tyreSwing(-1.9, 0.4),
      figure(0.3, -0.1, {
        pose: 'hold',
        dress: 'gown',
        cloth: '#e0a040',
        hat: 'straw',
        near: HOLD.dagger,
        nearTurn: 70,
        s: 1.1,
      }),
      prop(3.7, -0.3, BUCKET, { s: 1.7 }),
      prop(4.4, -0.5, BUCKET, { s: 1.5 }),
    ],
  },
  mechanized_farm: {
    hour: 'storm',
    metres: 23,
    base: 330,
    horizon: 196,
    land: 'field',
    sky: { hills: 0, disk: false },
    parts: [
      crop({ x: [-60, 60], z: [9, 44], h: 1.3, step: 3, color: '#ffb030' }),
      tractionEngine(-4.6, 0.6, { s: 1.15 }),
      smoke(-2.2, 0.6, { y: 4, size: 12, color: '#4a4444', length: 130 }),
      at(0, 0, { order: -0.9 }, (f) => {
        // The two runs of the drive belt. They are 1.2 apart at the engine and 1 at the thresher:
        // 3.8 to 2.5 above, 2.6 to 1.5 below. The part sits at 0, 0, so these are places in the
        // scene, and its order of -0.9 brings it in front of both machines.
        for (const shift of [0.5, -0.5])
          beam(f, [-4.4, 3.2 + shift * 1.2, -0.2], [1.6, 2 + shift, -0.8], 0.08, '#2a1a14', plain);
      }),
      thresher(4, 0.6),
      spoil(11, 0.2, 2.8, 3.2, '#f0b440'),
      person(3, 0.4, { y: 3.4, pose: 'carry', bear: BEAR.sheaf, cloth: '#c8402c', s: 1.1 }),
      person(0.4, -1.6, { pose: 'push', cloth: '#4f7480', hat: 'cap', s: 1.15 }),
      sacks(5, -1.6),
      person(-8.4, -0.8, { pose: 'hips', cloth: '#f0dcb0', hat: 'straw', s: 1.15 }),
    ],
  },
  large_estate: {
    hour: 'honey',
    metres: 27,
    base: 330,
    horizon: 176,
    land: 'field',
    grass: '#7a6a28',
    sun: [420, 90],
    sky: { hills: 0.6 },
    parts: [
      strips,
      windmill(-17, 44, { s: 1.1 }),
      hall(13, 36, {
        w: 13,
        d: 8,
        h: 7,
        floors: 2,
        bays: 4,
        wall: '#c8b090',
        texture: 'stone',
        rise: 4,
        roofColor: '#8a4a3a',
      }),
      at(4, 34, { turn: 20 }, (f) => {
        // Higher than the hall beside it, which has walls of 7 and a roof of 4.
        const { front } = box(f, { w: 5, d: 5, h: 9.4 }, '#c8b090', { texture: 'stone' });
        opening(front, { x: 2.5, y: 5.8, w: 0.9, h: 1.9, arch: 1, lit: 1 });
        // The roof starts at 9.4, the height of the tower, and both have to change together.
        pyramid(f, { y: 9.4, w: 5, rise: 4.4, over: 0.5 }, '#8a4a3a');
      }),
      ...[-9, -6.4, -3.8, -1.2].map((x, i) =>
        person(x, 1.6 - i * 0.3, { pose: 'push', lean: 14, hat: 'straw', s: 1.2, bear: SCYTHE }),
      ),
      ...[-10.4, -7.4, -4.4].map((x) => shock(x, -1.6)),
      horse(6.4, -0.8, { rider: '#a82a3a', s: 1.3, flip: -1 }),
      shock(10.6, 0.6),
      shock(12, -0.6),
    ],
  },
};
