// Homes, each of its own age: they grow in wealth and height.
import {
  at,
  BEAR,
  basketOf,
  beam,
  birds,
  boat,
  box,
  type Color,
  carriage,
  chimney,
  cloudBank,
  type Frame,
  fire,
  fireEscape,
  flats,
  gable,
  group,
  hut,
  ironBalcony,
  logCabin,
  mansard,
  many,
  mirrored,
  mist,
  opening,
  type Part,
  type PersonLook,
  type Point,
  path,
  person,
  pine,
  plain,
  prop,
  round,
  smoke,
  streetLamp,
  terrace,
  town,
  tree,
  washingLine,
  windows,
  woodpile,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The origin is at the feet and heights are negative. The lowest ball reaches 0.04 below zero, so
 * it sits a little in the snow. Hat, nose, scarf and arms come after the balls because later
 * shapes paint over earlier ones.
 */
const SNOWMAN =
  '<circle cy="-.42" r=".46" fill="#f8faff"/><circle cy="-1.05" r=".33" fill="#f8faff"/><circle cy="-1.52" r=".23" fill="#f8faff"/>' +
  '<path d="M-.24 -1.68H.24V-1.74H-.24ZM-.15 -1.74H.15L.13 -2.02H-.13Z" fill="#3a2c34"/><path d="M.08 -1.52L.42 -1.46L.08 -1.44Z" fill="#f08030"/>' +
  '<path d="M-.27 -1.32Q0 -1.22 .27 -1.32V-1.22Q0 -1.12 -.27 -1.22Z" fill="#d8402c"/><path d="M-.3 -1.1L-.72 -1.42M.3 -1.1L.72 -1.36" stroke="#5a3a28" stroke-width=".05"/>';

/** Three generations live in it: stone walls, a stair tower, a wing with its gable to the sun. */
const manor = at(5, 7, { turn: 28 }, (f) => {
  const [stone, slate] = ['#c8b8a0', '#5f6f84'];
  const style = { wall: stone, wallTexture: 'stone' } as const;
  // The main house is centred on the frame, so its front wall is at z -4.5. The wing and the tower
  // stand before that wall and are drawn after it.
  const house = box(f, { w: 17, d: 9, h: 6.4 }, stone, { texture: 'stone', eaves: 0.5 });
  const pane = { rows: 2, w: 1.15, h: 1.8, y: 1, step: 3, lit: 0.55, frame: 0.24, color: '#f0e0c0' };
  // The wing spans x -7 to -1 and the tower about -1 to 2.4, so the first four of the six columns
  // would lie behind them. Columns 4 and 5 remain. Moving the wing or the tower means looking at
  // this limit again.
  windows(house.front, { ...pane, columns: 6, skip: (column) => column < 4 });
  windows(house.right, { ...pane, columns: 3 });
  // The roof starts at 6.4, the height of the walls, and rises to 10.8. The wall style goes along
  // so that the triangles under the roof match the stone below.
  gable(f, { y: 6.4, w: 17, d: 9, rise: 4.4, over: 0.5 }, slate, style);
  for (const side of [-1.5, 7]) {
    // The stack begins at 8.6, below the ridge at 10.8, so its foot is sunk in the roof and no gap
    // shows on the slope.
    box(f, { x: side, y: 8.6, w: 1.5, d: 1, h: 3.4 }, '#b0a090', { texture: 'stone', shadow: false });
    // The cap starts at 11.9 while the stack ends at 12.0. The overlap of 0.1 hides the joint.
    box(f, { x: side, y: 11.9, w: 1.9, d: 1.4, h: 0.3 }, '#d8c8ac', plain);
  }
  // Five deep round z -6, the wing reaches from -8.5 to -3.5. The house front is at -4.5, so the
  // two overlap by 1 and leave no slit between them.
  const wing = box(f, { x: -4, z: -6, w: 6, d: 5, h: 6.4 }, stone, { texture: 'stone', eaves: 0.4 });
  // Positions on a wall are counted from its edge: 3 is half of the wing's width of 6, which
  // centres the door, and 2.5 on the right wall is half of its depth of 5.
  opening(wing.front, {
    x: 3,
    w: 1.7,
    h: 2.7,
    arch: 1.3,
    frame: 0.34,
    color: '#f0e0c0',
    glass: '#6a3420',
    bars: false,
  });
  opening(wing.front, { x: 3, y: 3.7, w: 2.2, h: 1.8, lit: 1, frame: 0.26, color: '#f0e0c0' });
  opening(wing.right, { x: 2.5, y: 1, w: 1.1, h: 1.8, lit: 1, frame: 0.24 });
  // The ridge runs along z, across that of the house, and turns the gable to the viewer. Its top
  // is 6.4 + 3.8 = 10.2, which stays under the main ridge at 10.8.
  gable(f, { x: -4, z: -6, y: 6.4, w: 6, d: 5, rise: 3.8, ridge: 'z', over: 0.4 }, slate, style);
  // Wall, slits, cone and pole all take their place from this one point, so the tower can be moved
  // here.
  const tower = { x: 0.7, z: -5 };
  round(f, { ...tower, r: 1.7, h: 9 }, stone, { bands: 3 });
  // Each slit sits at tower.z - 1.7, the front of the round wall. The 1.7 repeats the radius of
  // the tower: with a larger radius the slits would end up inside the stone.
  for (const y of [2.8, 6.4]) {
    const slit = '<path d="M-.26 .6V-.4Q0 -.8 .26 -.4V.6Z" fill="#ffd88a" stroke="#f0e0c0" stroke-width=".16"/>';
    f.draw([tower.x - 0.3, y, tower.z - 1.7], slit);
  }
  // The cone starts at 9, where the wall ends, and its radius of 2.2 gives an overhang of 0.5. It
  // comes to a point at 13.2, and the pole starts at 13 so that its foot is hidden in the tip.
  round(f, { ...tower, y: 9, r: 2.2, r2: 0.06, h: 4.2 }, slate, { bands: 4, lid: false });
  beam(f, [tower.x, 13, tower.z], [tower.x, 14.2, tower.z], 0.12, '#f0c45c', plain);
});

const topiary = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    // A cone that narrows from 0.9 to 0.12. It has no lid because the top is nearly a point.
    round(f, { r: 0.9, r2: 0.12, h: 2.6 }, '#5f8a3c', { thatch: true, lid: false });
  });

/**
 * x is the middle of a house, and the neighbours touch exactly: the first ends at -28.2 + 2.5 =
 * -25.7 and the second begins at -23.2 - 2.5 = -25.7. Changing a width therefore means shifting
 * the houses beside it. No two neighbours share a gable.
 */
const CANAL = [
  { x: -28.2, w: 5, h: 8.6, wall: '#a83c34', gable: 'neck' },
  { x: -23.2, w: 5, h: 7.8, wall: '#d8a878', gable: 'step' },
  { x: -18.4, w: 4.6, h: 8, wall: '#b5583f', gable: 'bell' },
  { x: -13.6, w: 5, h: 9, wall: '#e0b868', gable: 'step' },
  { x: -8.8, w: 4.6, h: 8.2, wall: '#5f8a8a', gable: 'neck' },
  { x: -3.8, w: 5.4, h: 9.4, wall: '#a83c34', gable: 'step' },
  { x: 1.2, w: 4.6, h: 8.6, wall: '#f0dcb4', gable: 'bell' },
  { x: 6, w: 5, h: 9.6, wall: '#c8783c', gable: 'neck' },
  { x: 11, w: 5, h: 9, wall: '#4f7aa0', gable: 'step' },
  { x: 15.8, w: 4.6, h: 9.4, wall: '#d8685c', gable: 'bell' },
  { x: 20.6, w: 5, h: 9, wall: '#e8d0a0', gable: 'neck' },
] as const;

/**
 * The people on the quay are placed outside this part and have to follow it by hand. Their z falls
 * by 0.14 for each unit of x, which is the slope of 8 degrees, and their y of 1 is the height of
 * the quay. A new turn or height must be copied there.
 */
const canalSide = at(1, 6, { turn: 8 }, (f, stage) => {
  // The foot of the quay. The quay is 3.6 deep and centred 1.8 behind this line, so its front face
  // stands exactly on it.
  const edge = -8.2;
  // The houses and the quay are drawn inside the callback, which is how they come to be mirrored.
  // The line of reflection runs along the foot of the quay, and its ends pass through f.at because
  // the frame is turned. If it left that foot, the houses and their image would come apart.
  mirrored(stage, f.at([-24, 0, edge]), f.at([22, 0, edge]), () => {
    terrace(f, CANAL);
    box(f, { y: 0, z: edge + 1.8, w: 80, d: 3.6, h: 1 }, '#b8a088', { texture: 'stone', shadow: false });
  });
});

const mansion = at(8, 8, { turn: 34 }, (f) => {
  // Width, depth and height feed the walls, balconies, cornice and roof. The window counts and the
  // balcony heights are fixed numbers and do not follow.
  const [w, d, h] = [24, 14, 12.6];
  const stone = '#e8d4ac';
  const { front, right } = box(f, { w, d, h }, stone, { eaves: 0.5 });
  // Three rows, 2.9 apart, start at 4.1, 7.0 and 9.9. The highest ends at 12.1, under the wall's
  // top at 12.6. The space below 4 is left for the shop windows.
  const pane = { rows: 3, w: 1.2, h: 2.2, y: 4.1, step: 2.9, lit: 0.6, frame: 0.16 };
  windows(front, { ...pane, columns: 9 });
  windows(right, { ...pane, columns: 5 });
  const shop = { w: 1.9, h: 2.9, y: 0.2, lit: 1, arch: 1, frame: 0.2 };
  windows(front, { ...shop, columns: 8 });
  windows(right, { ...shop, columns: 3 });
  // The balconies at 4 and 9.8 lie 0.1 below the sills of the first and third rows. Change them
  // together with y and step of the panes.
  ironBalcony(f, [-w / 2, w / 2], 4, -d / 2);
  ironBalcony(f, [-w / 2, w / 2], 9.8, -d / 2);
  // The cornice stands out by 0.4 on each side and is 0.4 high. The roof has to begin on top of
  // it, hence h + 0.4 = 13 in the next call.
  box(f, { y: h, w: w + 0.8, d: d + 0.8, h: 0.4 }, '#f0e0c0', plain);
  mansard(f, { w, d, h: h + 0.4, rise: 3.8 });
});

const tenement = (x: number, z: number, turn: number, wall: string): Part =>
  at(x, z, { turn }, (f) => {
    const [w, d, floors, step] = [19, 13, 5, 2.7];
    // Five floors of 2.7 and half a unit above them give 14. The top row of windows starts at 0.8
    // + 4 * 2.7 = 11.6 and ends at 13.2, so it fits under the edge.
    const h = floors * step + 0.5;
    // The sign of the turn also picks the surface: the house turned by 24 gets brick, the one
    // turned by -24 gets no texture.
    const texture = turn > 0 ? 'brick' : undefined;
    const { front, left, right } = box(f, { w, d, h }, wall, { texture });
    const pane = { rows: floors, w: 1.2, h: 1.6, y: 0.8, step, lit: 0.4, frame: 0.16, color: '#e8d0a8' };
    windows(front, { ...pane, columns: 7 });
    // One side wall gets windows: the left one if box returns it, otherwise the right one.
    windows(left ?? right, { ...pane, columns: 5 });
    box(f, { y: h, w: w + 0.9, d: d + 0.9, h: 0.6 }, '#d8a070', plain);
    // It takes the same floors and step as the windows, so its levels keep pace with theirs. It
    // hangs on the front wall at -d / 2, a little left of the middle at x -2.66.
    fireEscape(f, -w * 0.14, -d / 2, floors, step, 4);
    // The drum starts at h + 1.4, which is 0.8 above the roof edge that ends at h + 0.6. It is 2.4
    // high, so the cone in the next line has to begin at h + 3.8.
    round(f, { x: 4, y: h + 1.4, r: 1.5, h: 2.4 }, '#8a5c3a', { bands: 2 });
    round(f, { x: 4, y: h + 3.8, r: 1.7, r2: 0.1, h: 1 }, '#6a4a3a', { lid: false });
  });

const washing = at(0, 0, {}, (f) => {
  // The ends are plain scene coordinates, not tied to the tenements. If a house moves or turns,
  // these numbers must be set anew or the lines will end in the air.
  for (const [left, y, right] of [
    [-13.4, 11.8, 2.4],
    [-13.8, 8.6, 2.2],
    [-14.2, 5.4, 2],
  ] as const) {
    washingLine(f, [left, y, 0], [right, y + 0.4, 0], { n: 9, s: 1.5, sag: 0.7 });
  }
});

/** Somebody on a balcony of a tower: the parapet hides the legs. */
function tenant(f: Frame, [a, y, c]: Point, rail: Color, look: PersonLook): void {
  // The point on the tower is turned into scene coordinates first, because person and at place
  // things in the scene and not in the frame f.
  const [x, up, z] = f.at([a, y, c]);
  // The part is run at once instead of being returned. The person has to be drawn before the
  // parapet, or the legs would show in front of it.
  person(x, z, { y: up, s: 1.3, ...look })(f.stage);
  // This frame starts afresh from the scene, so it repeats the turn of 24 from highRise. With
  // another angle the parapet would stand askew to the wall. The 0.3 brings it in front of the
  // person.
  at(x, z - 0.3, { y: up, turn: 24 }, (g) => {
    box(g, { w: 2.4, d: 0.12, h: 1.1 }, rail, plain);
    for (const pot of [-0.8, 0.8])
      g.draw([pot, 1.1, 0], '<path d="M-.3 0Q-.5 -.5 -.1 -.4Q0 -.8 .2 -.4Q.5 -.5 .3 0Z" fill="#5a9a48"/>');
  })(f.stage);
}

/**
 * Height is given by the roof and not by the ground, so towers of equal build can rise to
 * different levels out of the clouds. The optional draw gets the tower's own frame.
 */
const highRise = (x: number, z: number, top: number, rails: readonly Color[], draw?: (f: Frame) => void): Part =>
  at(x, z, { turn: 24 }, (f) => {
    const [w, d, storey] = [12, 10, 3];
    const rows = 12;
    // Twelve storeys of 3 are counted down from the top. With top 20 the box begins at -16, far
    // below the ground, and the cloud banks in the scene cover the lower part.
    const size = { w, d, y: top - rows * storey, h: rows * storey };
    const { front, right } = box(f, size, '#e8dccc', plain);
    flats(front, { columns: 5, rows, rails });
    flats(right, { columns: 4, rows, rails });
    box(f, { y: top, w: w + 0.8, d: d + 0.8, h: 0.4 }, '#f4ece0', plain);
    box(f, { x: 2, y: top + 0.4, w: 5, d: 5, h: 2 }, '#c8bcb0', plain);
    // The mast starts at top + 2, inside the box on the roof that ends at top + 2.4, so its foot
    // stays hidden.
    beam(f, [3, top + 2, 0], [3, top + 6, 0], 0.16, '#e04a3a', plain);
    // Comes last so that the extras are drawn over walls and balconies that are already there.
    draw?.(f);
  });

/** Some go to the night shift, some come home. */
const SHIFT = [
  person(-9, -5, { pose: 'walk', cloth: '#4f6a8a', hat: 'cap', hatColor: '#3a3440', s: 1.5 }),
  person(-7.4, -5.4, { pose: 'walk', cloth: '#8a6a4e', hat: 'cap', hatColor: '#3a3440', s: 1.5 }),
  person(-5.6, -5, { pose: 'walk', cloth: '#b5482f', hat: 'cap', hatColor: '#3a3440', s: 1.5 }),
  person(0.4, -5.4, { pose: 'walk', cloth: '#c9b48c', robe: true, flip: -1, s: 1.45 }),
  person(2, -5.8, { pose: 'cheer', cloth: '#e8b040', flip: -1, s: 0.95 }),
];

/**
 * Order within parts matters where things overlap. The high-rise scene shows it well: towers and
 * cloud banks alternate from z 130 down to -8, so each bank lies in front of the towers listed
 * before it.
 */
export const BUILDINGS: BuildingScenes = {
  hut: {
    hour: 'dusk',
    metres: 25,
    base: 318,
    sun: [215, 118],
    grass: '#5c5a28',
    parts: [
      many(46, (i, range) =>
        pine(-50 + i * 2.25 + range(-1, 1), 36 + range(-6, 12), { h: range(6, 11), color: '#2f5a5c' }),
      ),
      mist(27, 0.55, 15),
      hut(-11.6, 9, { r: 2.4 }),
      hut(12, 10, { r: 2.2 }),
      hut(3.8, 0, { r: 3.1, h: 1.9, rise: 3.6 }),
      fire(-3.6, -1.4, { s: 1.1 }),
      smoke(-3.6, -1.4, { y: 1.4, size: 5, color: '#b08a80', opacity: 0.45 }),
      person(-5.4, -1.2, { sit: true, pose: 'hold', cloth: '#b5482f' }),
      person(-2, -0.9, { sit: true, pose: 'hold', flip: -1, cloth: '#c9a877' }),
      person(-6.9, 1.6, { cloth: '#8a5a3a', behind: BEAR.spear }),
      person(7.9, -1, { pose: 'carry', cloth: '#d9a441', bear: basketOf('#e8b84a'), flip: -1 }),
    ],
  },
  house: {
    hour: 'winter',
    metres: 22,
    base: 326,
    horizon: 200,
    sun: [210, 92],
    land: 'snow',
    weather: 'snow',
    sky: { hills: 0.7 },
    parts: [
      many(30, (i, range) =>
        pine(-34 + i * 2.3 + range(-0.6, 0.6), 24 + range(-5, 9), { h: range(5, 8.5), color: '#4f7478' }),
      ),
      mist(18, 0.5, 14),
      logCabin(3.6, 3, { roofColor: '#f4f6fa', roofTexture: 'tile' }),
      woodpile(-3.4, 1.2, { snow: true }),
      group(
        person(-6.2, -1, { pose: 'raise', bear: BEAR.axe, cloth: '#c8402c', hat: 'cap', hatColor: '#4a3a34', s: 1.15 }),
        prop(
          -5.1,
          -1,
          '<path d="M-.34 -.5H.34V0H-.34Z" fill="#a8703e"/><ellipse cy="-.5" rx=".34" ry=".09" fill="#f0c890"/>',
        ),
      ),
      prop(-1.2, -2.4, SNOWMAN, { s: 0.95 }),
      person(-2.6, -2.3, { pose: 'cheer', s: 0.74, cloth: '#e8b040', hat: 'cap', hatColor: '#3a7a86' }),
      person(0.4, -2.2, { pose: 'push', s: 0.7, cloth: '#3a7ab0', hat: 'hood', flip: -1 }),
    ],
  },

  manor_house: {
    hour: 'honey',
    metres: 44,
    base: 322,
    horizon: 206,
    sun: [170, 84],
    land: 'lawn',
    grass: '#5c5a28',
    sky: { hills: 0.5 },
    parts: [
      many(8, (i, range) =>
        tree(-46 + i * 13 + range(-3, 3), 42 + range(-4, 6), { h: range(8, 11), color: '#8a9a3c' }),
      ),
      mist(30, 0.4, 16),
      manor,
      tree(-15, 8, { h: 9.5, color: '#c8862e' }),
      path(
        [
          [-3.4, -3],
          [-1.2, -3.4],
          [-6, -14],
          [-16, -40],
          [-30, -40],
          [-10, -14],
        ],
        '#ecd4a8',
        0.8,
      ),
      topiary(-8.4, -5),
      topiary(1.4, -6.6),
      topiary(6.6, -7.6),
      person(-5.6, -7, { pose: 'hips', cloth: '#8a2f3c', s: 1.5, hat: 'cap', hatColor: '#5a2a34' }),
      person(-7.2, -7.4, { robe: true, cloth: '#6a5a78', s: 1.42, behind: BEAR.staff, hair: '#e8e4dc' }),
      person(-4, -7.6, { pose: 'cheer', cloth: '#e0a83c', s: 0.95 }),
    ],
  },

  townhouse: {
    hour: 'noon',
    metres: 48,
    base: 296,
    horizon: 206,
    sun: [150, 60],
    land: 'sea',
    sky: { hills: 0 },
    parts: [
      canalSide,
      ...(
        [
          [-9.6, 'walk', '#8a2f3c'],
          [-3, 'carry', '#3a6a8a'],
          [4.4, 'hold', '#e0b060'],
          [5.8, 'stand', '#5a4a70'],
          [13.6, 'walk', '#c8502c'],
        ] as const
      ).map(([x, pose, cloth]) =>
        person(x, -0.9 - x * 0.14, { y: 1, pose, cloth, s: 1.25, ...(pose === 'carry' && { bear: BEAR.sack }) }),
      ),
      boat(-9, -9, { s: 1.3 }),
      person(-9.2, -9.1, { sit: true, pose: 'hold', y: 0.5, s: 1.4, cloth: '#e8c890', hat: 'straw' }),
      birds(260, 70),
    ],
  },

  civic_apartment: {
    hour: 'dusk',
    metres: 60,
    base: 320,
    horizon: 214,
    sun: [150, 96],
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      town(60, { n: 17, lit: 0.6 }),
      mist(40, 0.5, 16),
      mansion,
      carriage(-13, -5, { s: 1.5 }),
      streetLamp(-20, -3, { h: 6 }),
      streetLamp(1, -9, { h: 6 }),
      person(15, -9, { pose: 'walk', cloth: '#2f3a5a', hat: 'cap', s: 1.6 }),
      person(16.8, -9, { pose: 'walk', cloth: '#e8d0b8', robe: true, s: 1.5 }),
    ],
  },

  apartment_block: {
    hour: 'noon',
    metres: 52,
    base: 326,
    horizon: 216,
    sun: [330, 130],
    land: 'works',
    sky: { hills: 0 },
    parts: [
      chimney(-14, 60, { h: 22, r: 1.5 }),
      chimney(-4, 66, { h: 19, r: 1.5 }),
      town(58, { n: 15, colors: ['#a0685a', '#8a5a50'], roofColor: '#6a4a4a' }),
      mist(40, 0.5, 16),
      tenement(-24, 9, -24, '#7a5048'),
      tenement(12, 7, 24, '#b0583e'),
      washing,
      ...SHIFT,
    ],
  },

  high_rise_apartment: {
    hour: 'dawn',
    metres: 72,
    base: 320,
    horizon: 236,
    sun: [150, 110],
    land: 'snow',
    sky: { hills: 0 },
    parts: [
      highRise(-88, 130, 18, ['#d8c8c0', '#a890a8']),
      highRise(-24, 110, 25, ['#d8c8c0', '#a890a8']),
      highRise(66, 100, 17, ['#d8c8c0', '#a890a8']),
      cloudBank(80, { x: [-130, 130], y: 2, size: 18, n: 24, deep: true }),
      highRise(-11, 36, 19, ['#f0dcc0', '#5f9a98']),
      cloudBank(24, { x: [-70, 70], y: 1, size: 28, n: 14, deep: true }),
      highRise(10, 4, 20, ['#f4ece0', '#e0683c'], (f) => {
        // The three tenants fit the grid of the front wall. Its five columns are 12 / 5 = 2.4
        // wide, with centres at -4.8, 0 and 4.8 among them. The floors start at -16 and go up by
        // 3, which gives 8, 11 and 14. The z of -5.6 is 0.6 in front of the wall at -5. A new top
        // must shift these heights too.
        tenant(f, [-4.8, 14, -5.6], '#f4ece0', { pose: 'hold', cloth: '#3f76b8' });
        tenant(f, [0, 8, -5.6], '#e0683c', { pose: 'cheer', cloth: '#e8c040' });
        tenant(f, [4.8, 11, -5.6], '#e0683c', { pose: 'hips', cloth: '#8a4a7a' });
      }),
      cloudBank(-8, { x: [-44, 44], y: 0.6, size: 40, n: 19, deep: true }),
      birds(420, 70),
    ],
  },
};
