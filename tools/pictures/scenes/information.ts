// Laboratories, studios and offices: places that make nothing one could drop.
import {
  at,
  BEAR,
  BUG,
  balloon,
  beam,
  blackboard,
  CANDLE,
  codePage,
  coldComputer,
  type FigureLook,
  figure,
  glassDome,
  greatHall,
  group,
  HOLD,
  hall,
  helix,
  LAPTOP,
  netGlobe,
  type Part,
  PHONE,
  person,
  plain,
  prop,
  radioMast,
  round,
  STUDIO_CAMERA,
  screenWall,
  skyline,
  spotlight,
  table,
  tree,
  underLamp,
  WIRELESS,
  waves,
} from '../kit';
import type { BuildingScenes } from './table';

/** A dark room with light from what stands in it. */
const GLOW = {
  from: [-0.2, 0.5, -0.8],
  ambient: [0.42, 0.36, 0.52],
  lit: [0.8, 0.66, 0.62],
  fog: '#4a4468',
  dark: '#120e20',
  sun: '#ffe8c0',
} as const;

/**
 * The scientists in research_institute spread this look first and put their own keys after it, so
 * a later key wins: the one at 4.7 swaps the legs for '#6a3a3a' and keeps the rest. The satisfies
 * clause checks the shape against FigureLook without widening the literals.
 */
const SCIENTIST = { dress: 'coat', cloth: '#f4f4f8', legs: '#3a4058', belt: '#d0d4e0' } as const satisfies FigureLook;

/** Somebody at a desk, whose face is lit by a screen. */
const coder = (x: number, z: number, cloth: string, { asleep = false, mugs = 1 } = {}): Part =>
  group(
    figure(x, z, {
      pose: 'sit',
      dress: 'shirt',
      cloth,
      legs: '#34406a',
      rim: '#a8e8ff',
      rimSide: 1,
      ...(asleep && {
        lean: 58,
        nod: 20,
        hands: [
          [0.78, -0.94],
          [0.7, -0.92],
        ] as const,
      }),
    }),
    prop(x - 0.1, z + 0.02, STOOL, plain),
    table(x + 1, z + 0.1, { w: 1.3, color: '#c8ccdc', top: '#f0f4ff', h: 0.8 }),
    at(x + 1, z - 0.2, {}, (f) => {
      // The table top is 0.8 high, and the laptop stands 0.02 above it so that the two do not
      // share a level. A change to the table's h has to be made here and for the mugs too.
      f.draw([0.15, 0.82, 0], LAPTOP, { s: 1.2 });
      // The glow is shifted to the left of the laptop, towards the sitter one metre away, to match
      // the bluish rim that the figure carries on its right side.
      f.halo([-0.05, 1.05, 0], 52, '#8ad8ff', 0.8);
      // The step of 0.15 is the height of CUP as drawn, so each mug stands on the one below: five
      // mugs have their feet at 0.82, 0.97, 1.12, 1.27 and 1.42. With mugs at 0 the desk stays
      // bare.
      for (let mug = 0; mug < mugs; mug++) f.draw([0.52, 0.82 + mug * 0.15, 0], CUP);
    }),
  );
/**
 * Drawn with its feet at 0 and its seat at -.44, since y runs downwards in SVG. It is declared
 * below coder, which is fine because coder reads it when called, and the calls come in BUILDINGS
 * further down; a call placed above this line would throw.
 */
const STOOL =
  '<path d="M-.26 -.44H.26V-.36H-.26Z" fill="#e0603a"/><path d="M0 -.36V-.06M-.24 0L0 -.08L.24 0M-.26 -.44V-.9" stroke="#8a90a8" stroke-width=".05" fill="none"/>';
/**
 * The foot of the cup is at 0 and its rim at -.15, and the stacking in coder relies on that
 * height.
 */
const CUP = '<path d="M-.06 -.15H.07L.05 0H-.04Z" fill="#fff4e0"/><path d="M-.06 -.1H.07V-.05H-.05Z" fill="#c8502c"/>';

/** A tall window on a sleeping city. */
const cityWindow = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    // Three metres wide, from 1 to 4.6 high. The city and the middle bar below are fitted to these
    // numbers by hand, so a new size means changing them as well.
    const pane = f.outline([
      [-1.5, 1, 0],
      [1.5, 1, 0],
      [1.5, 4.6, 0],
      [-1.5, 4.6, 0],
    ]);
    stage.put(`<path d="${pane}" fill="#14204a" stroke="#6a7498" stroke-width="5"/>`);
    // Left edges of the towers. Each is 0.44 wide, so the last one ends at 1.42, inside the pane's
    // edge at 1.5. The index is called at and hides the kit's function of that name within this
    // callback.
    const towers = [-1.2, -0.66, -0.1, 0.42, 0.98].map((left, at) => {
      // Heights are paired with the left edges by index. A sixth tower needs a sixth height, or
      // the path would contain NaN.
      const h = [1.3, 2, 1, 1.7, 1.2][at]!;
      // Two columns by three rows, counted down from the roof. Lamp 5 falls in column 1, row 2:
      // its top is 0.7 below the roof and its foot 0.81, which still fits the lowest tower, 1
      // high.
      const lights = Array.from(
        { length: 6 },
        (_, lamp) =>
          `<path d="M${left + 0.08 + (lamp % 2) * 0.18} ${-h + 0.18 + Math.floor(lamp / 2) * 0.26}h.09v.11h-.09Z" fill="#ffd880"/>`,
      );
      // The lights follow the wall in the markup because SVG paints later shapes over earlier
      // ones. The join keeps the array's commas out of the picture.
      return `<path d="M${left} 0V${-h}H${left + 0.44}V0Z" fill="#34406e"/>${lights.join('')}`;
    });
    // The origin lies just above the sill and a little nearer than the pane. The moon comes to
    // 3.86 high and its lower edge to 3.58, while the tallest tower stops at 3.06, so no roof cuts
    // into it.
    f.draw([0, 1.06, -0.02], `<circle cx="-.8" cy="-2.8" r=".28" fill="#f4f8ff"/>${towers.join('')}`);
    beam(f, [0, 1, -0.05], [0, 4.6, -0.05], 0.08, '#6a7498', plain);
  });

/** Who comes running when the wireless speaks, or sings. */
const LISTENERS: readonly (readonly [number, FigureLook])[] = [
  [-4.6, { pose: 'cheer', cloth: '#f0b040', dress: 'gown', mood: 'glad' }],
  [-3.2, { pose: 'cheer', cloth: '#3a7ab8', flip: -1, hat: 'cap', dress: 'shirt', mood: 'glad' }],
  [0.5, { pose: 'stoop', cloth: '#8a5ab0', beard: 2, dress: 'coat', flip: -1, mood: 'awe' }],
  [1.6, { pose: 'cheer', cloth: '#e0502c', s: 0.76, headSize: 1.35, flip: -1, mood: 'glad' }],
];

/**
 * One jacket for each place in CROWD_X, matched by index; a longer crowd needs more colours here,
 * or cloth would be undefined.
 */
const JACKETS = ['#4f9a96', '#e0603a', '#e8b040', '#8a6ad0', '#d84a6a', '#4a8ad0', '#6ab05a'] as const;
/**
 * The threads of the globe, the people and the glow of their phones are all laid out from this
 * list, and the three must agree on who faces which way. Odd indexes turn left: the one at -5.2
 * has flip -1, a thread ending at -5.6 and a glow at -5.65.
 */
const CROWD_X = [-7.2, -5.2, -2.9, -0.8, 1.6, 3.7, 6] as const;

/**
 * Scenes closed in by a greatHall put the sun at [-300, -300], far from the small positive places
 * it has in the open ones. Where a shared look is spread, the order of keys matters: LISTENERS
 * come after the common s of 1.2, so the small one keeps 0.76, and the institute's lamp replaces
 * three values of GLOW.
 */
export const BUILDINGS: BuildingScenes = {
  research_institute: {
    hour: 'night',
    metres: 11.4,
    base: 346,
    horizon: 186,
    sun: [-300, -300],
    parts: [
      underLamp(
        { ...GLOW, ambient: [0.46, 0.42, 0.52], lit: [0.96, 0.78, 0.6], from: [0.3, 0.5, -0.8] },
        greatHall({ z: 6, h: 9, wall: '#34508a', texture: 'panel', floor: '#4a5a8c', tile: 1.3 }),
        blackboard(-3, 4.4, { w: 5.2, h: 2.5, y: 1.5 }),
        coldComputer(2.5, 1.6, { top: 3.95, s: 1.02 }),
        figure(-4.7, 1.4, { ...SCIENTIST, pose: 'point' }),
        figure(-2.3, 0.8, { ...SCIENTIST, pose: 'hold', beard: 2, flip: -1, far: HOLD.book }),
        figure(0.2, 0.6, { ...SCIENTIST, pose: 'beg', hat: 'bun' }),
        figure(4.7, 0.6, { ...SCIENTIST, pose: 'halt', flip: -1, legs: '#6a3a3a' }),
      ),
    ],
  },
  biotech_center: {
    hour: 'night',
    metres: 32,
    base: 332,
    horizon: 212,
    land: 'lawn',
    sun: [130, 70],
    sky: { hills: 0.5 },
    parts: [
      skyline(170, { n: 26, lit: 0.4 }),
      glassDome(4.4, 6, { r: 10.5, h: 9.4 }),
      ...[-2.6, 0, 9, 11.6].map((x, i) => tree(x, 7 + (i % 2), { h: 3.4, color: '#4ab05a' })),
      helix(4.4, 5.6, { h: 8, r: 1.9, turns: 1.5 }),
      person(0.8, 2, { pose: 'hold', s: 1.3, cloth: '#f4f8f8', bright: 2, robe: true, bear: BEAR.tablet }),
      person(8.6, 2, { pose: 'raise', s: 1.3, cloth: '#f4f8f8', bright: 2, robe: true, flip: -1 }),
      person(-9.6, -2, { pose: 'walk', s: 1.5, cloth: '#f4f8f8', bright: 1.8, robe: true }),
    ],
  },
  television_station: {
    hour: 'night',
    metres: 13,
    base: 344,
    horizon: 196,
    sun: [-300, -300],
    parts: [
      underLamp(
        GLOW,
        greatHall({ z: 6, h: 9, wall: '#3a2458', floor: '#5a3a68', tile: 0, girder: 4.9, steel: '#5a5478' }),
        screenWall(2.6, 4, { columns: 5 }),
        at(2.6, 2, {}, (f) => {
          round(f, { r: 3, h: 0.3 }, '#e84a8a', plain);
          // This disc starts where the lower one ends, at 0.3, and its top is at 0.55. The three
          // performers have y 0.55 for that reason, so a change to either height must reach them
          // as well.
          round(f, { r: 2.5, y: 0.3, h: 0.25 }, '#ffc83a', plain);
        }),
        spotlight(-0.4, 1.4, { to: [2, 1.4, 0.9], color: '#ffe8a0' }),
        spotlight(5.6, 1.4, { to: [3.2, 1.4, 0.9], color: '#a0e8ff' }),
        figure(2.6, 1.4, { pose: 'cheer', dress: 'gown', cloth: '#f04a3a', y: 0.55, hat: 'bun' }),
        figure(0.8, 1.7, { pose: 'hips', dress: 'shirt', cloth: '#3a8af0', y: 0.55 }),
        figure(4.4, 1.7, { pose: 'hips', dress: 'shirt', cloth: '#3ac88a', y: 0.55, flip: -1 }),
        prop(-2.7, -0.6, STUDIO_CAMERA, { s: 1.2 }),
        figure(-4.1, -0.6, { pose: 'aim', dress: 'shirt', cloth: '#8a94b8', legs: '#3a4058', s: 1.05 }),
        prop(5.2, -1.2, STUDIO_CAMERA, { s: 1, flip: -1 }),
      ),
    ],
  },
  broadcast_station: {
    hour: 'night',
    metres: 11,
    base: 348,
    horizon: 262,
    land: 'meadow',
    sun: [110, 60],
    sky: { hills: 0.6 },
    parts: [
      at(6.2, 15, {}, (f) => waves(f, [0, 6.3, 0], { step: 1.9, n: 5, color: '#ffd060' })),
      radioMast(6.2, 14, { h: 5.9 }),
      hall(8.6, 12, {
        w: 3.6,
        d: 3,
        h: 1.8,
        floors: 1,
        bays: 3,
        roof: 'flat',
        lit: 1,
        arch: 0,
        wall: '#f0d8b0',
        texture: 'panel',
        turn: 20,
        door: 0,
      }),
      underLamp(
        CANDLE,
        table(-1.3, 0.2, { w: 2.1 }),
        prop(-1.3, 0.1, WIRELESS, { y: 0.84, s: 1.7 }),
        ...LISTENERS.map(([x, look]) => figure(x, 0, { s: 1.2, ...look })),
      ),
      at(-1.3, -0.3, {}, (f) => f.halo([0, 1.7, 0], 200, '#ffd070', 0.7)),
    ],
  },
  software_company: {
    hour: 'night',
    metres: 11.4,
    base: 352,
    horizon: 186,
    sun: [-300, -300],
    parts: [
      underLamp(
        GLOW,
        greatHall({ z: 5, h: 8, wall: '#3a4474', floor: '#4a4a70', tile: 0 }),
        cityWindow(-5.6, 4.9),
        at(1.9, 4.9, {}, (f) => {
          f.draw([0, 3.1, 0], codePage(f, 8.6, 3, 12, 0.66));
          // Set 0.02 nearer than the page so that the bug lies on the code and not in it. The red
          // glow after it is centred on the same spot and has to move with it.
          f.draw([2.7, 3.1, -0.02], BUG, { s: 1.05 });
          f.halo([2.7, 3.1, 0], 110, '#ff5a4a', 0.6);
          f.halo([-1, 3.1, 0], 260, '#5a8aff', 0.4);
        }),
        coder(-4.6, 0.6, '#e0603a', { asleep: true, mugs: 5 }),
        coder(-1.4, 0.6, '#4ab08a'),
        coder(1.8, 0.6, '#e8b040', { mugs: 3 }),
        figure(5, 0.6, { pose: 'point', dress: 'shirt', cloth: '#8a6ad0', legs: '#34406a', flip: -1 }),
      ),
    ],
  },
  internet_platform: {
    hour: 'night',
    metres: 17,
    base: 340,
    horizon: 206,
    land: 'asphalt',
    sun: [100, 60],
    sky: { hills: 0.2 },
    parts: [
      skyline(110, { n: 26, h: [8, 24], lit: 0.5 }),
      netGlobe(3, 5, { y: 4.9, r: 1.65, ends: CROWD_X.map((x, i) => [x + (i % 2 ? -0.4 : 0.4), 1.2, 0] as const) }),
      ...CROWD_X.map((x, i) =>
        figure(x, 0, {
          pose: 'hold',
          far: PHONE,
          bright: 1.5,
          flip: i % 2 ? -1 : 1,
          rim: '#a8f4ff',
          rimSide: i % 2 ? -1 : 1,
          nod: 20,
          cloth: JACKETS[i]!,
        }),
      ),
      ...CROWD_X.map((x, i) =>
        at(x + (i % 2 ? -0.45 : 0.45), -0.1, {}, (f) => f.halo([0, 1.15, 0], 34, '#a8f4ff', 0.9)),
      ),
      balloon(-6.4, 0, 'talk', '#4a8af0', { y: 2.7 }),
      balloon(-3.5, 0, 'angry', '#f04a3a', { y: 2.9, flip: -1 }),
      balloon(0, 0, 'shout', '#f08a2a', { y: 2.5 }),
      balloon(4.6, 0, 'heart', '#f05a9a', { y: 2.6 }),
      balloon(7, 0, 'thumb', '#3ab0e0', { y: 2.9 }),
    ],
  },
};
