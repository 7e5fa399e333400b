// Factories of machines, and what machines make by the thousand.
import {
  at,
  beam,
  box,
  bridgeCrane,
  CHASSIS,
  cableReel,
  car,
  circuitBoard,
  coachwork,
  cog,
  figure,
  fridge,
  greatHall,
  group,
  hall,
  lightShafts,
  MOTOR,
  many,
  onGround,
  type Part,
  type Point,
  plain,
  prop,
  SKYLIGHT,
  sparks,
  stove,
  televisionSet,
  tube,
  underLamp,
  washer,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Spread first by the workers of several factories, so that cloth or hat given after it wins, as
 * with the scarf in appliance_factory.
 */
const OVERALL = { dress: 'shirt', cloth: '#3f6a9a', legs: '#34507a', hat: 'cap' } as const;

/** A tyre for both hands. */
const TYRE = '<circle cx=".1" r=".36" fill="none" stroke="#26222a" stroke-width=".16"/>';

/** A lathe, 7 m long, with a shaft in it and sparks at its tool. */
const greatLathe = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    const green = '#4f8a6a';
    box(f, { w: 7.4, d: 1.4, h: 0.9 }, green, { top: '#8ab89a' });
    // The bed is 0.9 high, and this block and the next stand on it. Their inner faces are at -3 +
    // 0.8 = -2.2 and 3.1 - 0.5 = 2.6, exactly where the long shaft starts and ends.
    box(f, { x: -3, w: 1.6, d: 1.5, y: 0.9, h: 1.6 }, green);
    box(f, { x: 3.1, w: 1, d: 1.2, y: 0.9, h: 1.1 }, green, plain);
    // The long thin shaft comes first and the two thick collars after it, so that they are drawn
    // over it. With the axis at 1.75 and a radius of 0.55, a collar keeps 0.3 clear of the bed.
    for (const [from, to, r] of [
      [-2.2, 2.6, 0.26],
      [-1.6, -0.9, 0.55],
      [0.4, 1.1, 0.55],
    ] as const) {
      tube(f, [from, 1.75, -0.2], [to, 1.75, -0.2], r, r, '#c0b4a4');
    }
    box(f, { x: -0.2, z: -0.6, w: 0.6, d: 0.5, y: 0.9, h: 0.6 }, '#e0a040', plain);
    // The point where the tool meets the shaft, turned into picture coordinates, because sparks
    // and the halo of the stage work in those and not in the frame's own measure.
    const spot = f.see([-0.2, 1.56, -0.8]);
    sparks(stage, spot, 42, 40);
    stage.halo(spot, 80, '#ffb040', 0.9);
  });

/** A body that comes down on its chains; they run on a rail 6 m high. */
const hangingBody =
  (x: number, z: number, y: number, color: string): Part =>
  (stage) => {
    // A part is a function of the stage, so this one calls two others with the stage it was given:
    // first rail, trolley and chains, then the body, which is thus drawn over the chains' lower
    // ends.
    at(x, z, {}, (f) => {
      const [rail, steel] = [6, '#2a2c34'];
      // Eighty metres long, so that both ends lie far outside a scene 20 metres wide.
      beam(f, [-40, rail, 0], [40, rail, 0], 0.24, '#e0a030', plain);
      box(f, { w: 1.7, d: 0.5, y: rail - 0.36, h: 0.36 }, steel, plain);
      // The chains lean inwards as they rise: the one at -1 ends at -0.6, the one at 0.4 ends at
      // 0.1. Their upper ends, at 5.7, are hidden within the trolley, which reaches from 5.64 to
      // 6. The lower ends follow the body's y, so it can hang at another height.
      for (const side of [-1, 0.4]) beam(f, [side, y + 1.84, 0], [side * 0.5 - 0.1, rail - 0.3, 0], 0.05, steel, plain);
    })(stage);
    prop(x, z, coachwork(color), { y, shadow: false, rimWidth: 0.012 })(stage);
  };

/** The belt on which cars grow from left to right. */
const assemblyLine = at(0, 0.6, {}, (f) => {
  // The top is at 0.3, and the chassis and cars in automobile_factory have y 0.3 to stand on it.
  box(f, { w: 40, d: 2.4, h: 0.3 }, '#5a5c68', { top: '#8a8c98' });
  // Nineteen slanted marks from -13.5 to 13.5, on the front face at half the belt's depth and half
  // its height. The counter at hides the kit's function inside this loop.
  for (let at = -9; at < 10; at++) f.draw([at * 1.5, 0.15, -1.2], '<path d="M-.5 -.1H.1L.3 .1H-.3Z" fill="#f0b428"/>');
});

/** Strands of bare copper that run from one point to another. */
const strands = (from: Point, to: Point, n: number): Part =>
  at(0, 0, { order: (from[2] + to[2]) / 2 }, (f) => {
    for (let strand = 0; strand < n; strand++) {
      // Spreads the strands evenly about the middle one: with n 5 the shifts are -0.68, -0.34, 0,
      // 0.34 and 0.68, and a single strand gets 0. The start fans out in height and depth, the end
      // in width and depth, so the bundle twists a little on its way.
      const shift = (strand - (n - 1) / 2) * 0.34;
      const start: Point = [from[0], from[1] + shift * 0.6, from[2] + shift];
      const end: Point = [to[0] + shift * 0.8, to[1], to[2] + shift];
      beam(f, start, end, 0.1, '#ff9a4a', plain);
    }
  });

const SWEETS = ['#8ae0c8', '#f4a0b0', '#fff0c0', '#8ac8f0', '#ffc878'] as const;

/** Household goods on a belt that bends from the gate far away to the viewer. */
const bend = (share: number): readonly [number, number] => [
  -7.6 + share * 11.6 + Math.sin(share * 3.1) * 2.4,
  30 * (1 - share) ** 1.4 - 2.6,
];
/**
 * Belt and goods both follow bend, so they keep together when the curve is changed. Share 0 is the
 * gate at about [-7.6, 27.4], share 1 the near end at about [4.1, -2.6]. The power of 1.4 brings
 * the goods forward early: at share 0.5 the depth is already about 8.8, not 12.4.
 */
const parade: Part = group(
  onGround((stage) => {
    // One side of the belt, as 21 points at shares 0, 0.05 and so on up to 1. Both ends count,
    // hence 21 points but a division by 20.
    const edge = (right: number, back: number) =>
      Array.from({ length: 21 }, (_, at) => {
        const [x, z] = bend(at / 20);
        return [x + right, z + back] as const;
      });
    // The second side is reversed so that the outline runs up one side and back down the other;
    // without that it would cross itself. This pale shape is the wider one and shows as a rim
    // around the dark belt laid over it.
    stage.ground([...edge(-1.1, -0.9), ...edge(1.1, 0.7).reverse()], '#f4f8fa');
    stage.ground([...edge(-0.9, -0.7), ...edge(0.9, 0.6).reverse()], '#5a6474');
  }),
  many(12, (i) => {
    // Dividing by 11 for twelve goods puts the first at the gate and the last at the near end.
    const [x, z] = bend(i / 11);
    const look = { color: SWEETS[i % 5]!, s: 1.3 };
    // The one in the middle is tried out.
    if (i === 8) return fridge(x, z, { ...look, open: true });
    // The four kinds take turns, and with five colours against four kinds a pair first repeats
    // after twenty. Number 8 would be a fridge here too, since 8 % 4 is 0; the case above differs
    // just in opening its door.
    return [fridge, washer, televisionSet, stove][i % 4]!(x, z, look);
  }),
);

/** No sneezing in here: the sign on the wall. */
const noSneezing = at(-5.4, 5.9, {}, (f) =>
  f.draw(
    [0, 4, 0],
    '<circle r="1" fill="#fbfcf8"/><path d="M-.1 -.62Q.34 -.6 .34 -.2L.5 .04L.34 .1Q.36 .4 .1 .42L.08 .66H-.5V.2Q-.7 -.5 -.1 -.62Z" fill="#2a3a48"/><g fill="#4aa8e0">' +
      '<circle cx=".58" cy=".26" r=".06"/><circle cx=".7" cy=".1" r=".07"/><circle cx=".72" cy=".38" r=".06"/><circle cx=".56" cy=".46" r=".05"/></g>' +
      '<circle r=".94" fill="none" stroke="#e03a2c" stroke-width=".17"/><path d="M-.66 -.66L.66 .66" stroke="#e03a2c" stroke-width=".16"/>',
    { s: 0.95 },
  ),
);

/** A lamp on its arm over the place where somebody solders. */
const benchLamp = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    beam(f, [0, 5.2, 0], [0, 3.1, 0], 0.04, '#20343c', plain);
    // The top of the shade is at 3.2, above the arm's end at 3.1, so the two join without a gap.
    // The light below it is centred at 2.7, under the lower edge at 2.84.
    f.draw(
      [0, 3, 0],
      '<path d="M-.36 .1L-.14 -.2H.14L.36 .1Z" fill="#f0b428"/><path d="M-.3 .1H.3V.16H-.3Z" fill="#fffbe0"/>',
    );
    f.halo([0, 2.7, 0], 110, '#fff0b0', 0.75);
  });

/**
 * Worn by everyone in electronics_factory; keys after the spread win, so some change the cap for a
 * scarf and keep its pale hatColor.
 */
const GOWN = {
  dress: 'coat',
  cloth: '#d8f4f0',
  legs: '#3a6a70',
  belt: '#a8d0cc',
  hat: 'cap',
  hatColor: '#e8fcf8',
  s: 1.35,
} as const;
/** A soldering iron whose tip smokes. */
const IRON =
  '<path d="M-.12 -.08L.1 .1" stroke="#f06a3a" stroke-width=".07" stroke-linecap="round"/><path d="M.1 .1L.24 .22" stroke="#e8f0f4" stroke-width=".035"/>' +
  '<path d="M.26 .14Q.2 .02 .28 -.08T.27 -.3" stroke="#f4fcff" stroke-width=".03" fill="none" opacity=".5"/>';

/**
 * In automobile_factory the stages of a car stand 5.2 apart, at -7.4, -2.2, 3 and 8.2. CHASSIS +
 * MOTOR joins two pieces of markup, so the motor is painted over the frame. The hanging body
 * shares x -2.2 with that chassis and has to move with it.
 */
export const BUILDINGS: BuildingScenes = {
  electronics_factory: {
    hour: 'noon',
    metres: 12.4,
    base: 350,
    horizon: 130,
    sun: [-300, -300],
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({ z: 6, h: 9, wall: '#2a5a64', texture: 'panel', floor: '#5a7a7c', tile: 1.2 }),
        noSneezing,
        figure(-3.3, 1.9, { ...GOWN, pose: 'bench', near: IRON }),
        figure(-0.7, 1.9, { ...GOWN, pose: 'bench', near: IRON, hat: 'scarf' }),
        // This one is about to sneeze.
        figure(2.2, 1.9, {
          ...GOWN,
          hands: [
            [0.2, -1.62],
            [0.13, -1.58],
          ],
          lean: -12,
          nod: -24,
        }),
        figure(5.2, 1.9, { ...GOWN, pose: 'halt', flip: -1, hat: 'scarf' }),
        ...[-2.5, 0.1, 2.7, 5.3].map((x) => benchLamp(x, 1.4)),
        at(0, 0.6, {}, (f) => {
          // The bench lies between the workers at depth 1.9 and the viewer, and covers depths from
          // -0.2 to 1.4. The boards lie 0.02 above its top of 0.6, spaced 2.6 apart and 2.3 wide;
          // four of the five share their x with a lamp.
          box(f, { w: 40, d: 1.6, h: 0.6 }, '#c8d4d4', { top: '#8a9a9c', texture: 'panel' });
        }),
        ...[-5.1, -2.5, 0.1, 2.7, 5.3].map((x) => circuitBoard(x, -0.1, { w: 2.3, h: 0.75, y: 0.62, lean: 1.25 })),
      ),
    ],
  },
  appliance_factory: {
    hour: 'noon',
    metres: 12.6,
    base: 334,
    horizon: 168,
    land: 'lawn',
    sun: [110, 50],
    sky: { hills: 0.2 },
    parts: [
      hall(-4, 34, {
        w: 34,
        d: 10,
        h: 5.4,
        floors: 1,
        bays: 9,
        wall: '#fff4e4',
        texture: 'panel',
        roof: 'flat',
        roofColor: '#e0605a',
        door: 5,
        lit: 0,
        arch: 0,
        turn: 24,
        glass: 0.7,
      }),
      parade,
      figure(-3.4, -0.6, { ...OVERALL, pose: 'hold', far: '<path d="M-.06 -.16H.2V.18H-.06Z" fill="#fffaf0"/>' }),
      figure(-0.5, -0.2, { ...OVERALL, pose: 'bench', cloth: '#e0605a', hat: 'scarf' }),
    ],
  },
  wiring_factory: {
    hour: 'storm',
    metres: 21,
    base: 334,
    horizon: 204,
    land: 'works',
    sun: [90, 120],
    sky: { hills: 0.3 },
    parts: [
      hall(-9, 16, {
        w: 14,
        d: 8,
        h: 5,
        floors: 1,
        bays: 5,
        turn: 24,
        roof: 'saw',
        rise: 1.6,
        door: 3.4,
        open: '#ff9a4a',
        lit: 1,
      }),
      many(4, (i) => cableReel(3 + i * 5, 14, { r: 1.5, cable: ['#2a2830', '#c8402c', '#e8b030', '#3a7ac0'][i]! })),
      strands([-10.4, 1.5, 12], [2.6, 4.5, 1.6], 5),
      cableReel(3.4, 1.4, { r: 2.5, w: 3.2, cable: '#ff8a3a', turn: 36, full: 0.78 }),
      cableReel(8.4, 0.2, { r: 1.2, cable: '#2a2830', turn: 40 }),
      cableReel(-3.4, -0.6, { r: 0.95, cable: '#c8402c', turn: 40 }),
      figure(-5, -0.6, { ...OVERALL, pose: 'charge' }),
      figure(0, 0, { ...OVERALL, pose: 'beg', cloth: '#c8963e' }),
    ],
  },
  machinery_plant: {
    hour: 'honey',
    metres: 19,
    base: 338,
    horizon: 200,
    sun: [150, 60],
    parts: [
      greatHall({
        z: 11,
        h: 14,
        wall: '#b0785c',
        texture: 'brick',
        floor: '#8a7a70',
        tile: 0,
        panes: { n: 9, y: 2.4, w: 2.6, h: 5, arch: 1, step: 4 },
        girder: 8.2,
      }),
      lightShafts({
        from: [
          [-11, 7],
          [-7, 7],
          [-3, 7],
          [1, 7],
          [5, 7],
        ],
        z: 9,
      }),
      greatLathe(-4.4, 3),
      bridgeCrane(3.4, 2.2, { y: 6.5, hook: 5.75 }),
      at(3.4, 2, {}, (f) => {
        // Hangs from the bridge crane at the same x. With its centre at 3 and a radius of 2.3 it
        // stays 0.7 above the floor, and its top at 5.3 is below the hook at 5.75.
        cog(f, [0, 3, 0], 2.3, { teeth: 26 });
        // Two slings from just under the hook to points 0.75 to either side; at height 4.6 these
        // lie within the wheel's radius, so the slings reach the wheel itself.
        for (const side of [-1, 1]) beam(f, [0, 5.7, 0], [side * 0.75, 4.6, 0], 0.07, '#2a2024', plain);
      }),
      at(8, 1.4, {}, (f) => {
        // Each centre is 0.02 higher than the radius, so both wheels stand on the floor. They
        // overlap in the picture, as their centres are about 1.08 apart and the radii add up to
        // 1.8, but half a metre of depth keeps the small one in front.
        cog(f, [0.5, 1.12, 0.5], 1.1, { teeth: 16, color: '#7a9ab0', turn: 8 });
        cog(f, [-0.5, 0.72, 0], 0.7, { teeth: 12, color: '#d8643a' });
      }),
      figure(0.2, 1, { ...OVERALL, pose: 'beg', s: 1.05 }),
      figure(6.4, 0.6, { ...OVERALL, pose: 'pull', flip: -1, cloth: '#c8643a', s: 1.05 }),
    ],
  },
  automobile_factory: {
    hour: 'noon',
    metres: 20,
    base: 344,
    horizon: 196,
    sun: [-300, -300],
    parts: [
      greatHall({
        z: 9,
        h: 12,
        wall: '#a08a80',
        floor: '#a89c90',
        tile: 0,
        panes: { n: 7, y: 3, w: 4.6, h: 4.2, step: 5.4, light: '#a8dcf0' },
        girder: 7.6,
      }),
      assemblyLine,
      prop(-7.4, 0.4, CHASSIS, { y: 0.3, wide: 4 }),
      prop(-2.2, 0.4, CHASSIS + MOTOR, { y: 0.3, wide: 4 }),
      hangingBody(-2.2, 0.5, 2.05, '#f0b428'),
      car(3, 0.4, '#2f8a6a', { y: 0.3 }),
      car(8.2, 0.4, '#d03a2c', { y: 0.3 }),
      figure(-4.9, -0.9, { ...OVERALL, pose: 'hold', far: TYRE }),
      figure(0.2, -0.9, { ...OVERALL, pose: 'point', flip: -1, cloth: '#c8643a' }),
      figure(5.6, -0.9, { ...OVERALL, pose: 'hips' }),
    ],
  },
};
