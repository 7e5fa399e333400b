// Houses of faith, learning, rule and pleasure.
import {
  at,
  BEAR,
  beam,
  birds,
  box,
  type Color,
  dome,
  type Frame,
  face,
  figure,
  flame,
  gable,
  globe,
  HOLD,
  many,
  mist,
  opening,
  type Part,
  path,
  person,
  plain,
  pyramid,
  round,
  table,
  telescope,
  tiles,
  tree,
  underLamp,
  windows,
} from '../kit';
import { CANDLE } from '../kit/room';
import type { BuildingScenes } from './table';

/**
 * The frame is turned by 24, so walls, windows and roof are written as if the house stood
 * straight.
 */
const cottage = (x: number, z: number): Part =>
  at(x, z, { turn: 24 }, (f) => {
    const wall = '#d8b890';
    const { front } = box(f, { w: 7, d: 9, h: 4 }, wall, { eaves: 0.7 });
    windows(front, { columns: 2, w: 1, h: 1.3, y: 1.4, lit: 0.7 });
    // The roof starts at y 4, where the walls end, and repeats their width and depth. It gets the
    // wall colour as well, so that the triangle under the ridge matches the house.
    gable(f, { y: 4, w: 7, d: 9, rise: 3.6, ridge: 'z' }, '#a8543a', { wall });
  });

/**
 * Sizes below are in the church's own frame, turned by 44 about (6, 8). Negative z is the front, x
 * runs along the front, and y counts up from the ground.
 */
const church = at(6, 8, { turn: 44 }, (f) => {
  const [stone, roof, cornice] = ['#dcc49c', '#a0503c', '#e6d2ae'];
  // Set back by z 3, the nave reaches from z -8 to 14. The tower begins at -11.7 and so stands out
  // in front of it by 3.7 metres.
  const nave = box(f, { w: 9.5, d: 22, h: 6.8, z: 3 }, stone, { texture: 'stone', eaves: 0.6 });
  windows(nave.right, { columns: 5, w: 1.5, h: 3.8, y: 1.5, arch: 1.5, lit: 1, shine: '#ffb84a', frame: 0.25 });
  // Six buttresses from z -7.8 to 13.95 cover the length of the nave and leave five gaps for its
  // five windows. At x 5 and 0.7 wide they start at 4.65, just inside the wall at 4.75, so no slit
  // opens between them.
  for (let buttress = 0; buttress < 6; buttress++) {
    box(f, { x: 5, z: -7.8 + buttress * 4.35, w: 0.7, d: 0.7, h: 5.4 }, stone, plain);
  }
  const style = { wall: stone, wallTexture: 'stone' } as const;
  gable(f, { y: 6.8, w: 9.5, d: 22, z: 3, rise: 5, ridge: 'z', over: 0.5 }, roof, style);
  // The x of an opening is measured along its wall from one end, not from the middle of the frame.
  // On a wall 9.5 wide, 6.6 is 1.85 to the right of the centre, which keeps the door clear of the
  // tower.
  opening(nave.front, { x: 6.6, w: 2.2, h: 3.8, arch: 1.3, lit: 0.9, frame: 0.45, bars: false, shine: '#ff9a3c' });
  // Tower, cornice and spire spread this one foot and so stay on one axis. Their heights follow
  // on: 11.4 of wall, 0.6 of cornice, then the spire from 12 to 17.8.
  const foot = { x: -3.2, z: -9 };
  const tower = box(f, { ...foot, w: 5.4, d: 5.4, h: 11.4 }, stone, { texture: 'stone' });
  // Both sides get the same opening, at 2.7, the middle of a wall 5.4 wide.
  for (const side of [tower.front, tower.right]) {
    opening(side, { x: 2.7, y: 7.4, w: 1.7, h: 2.8, arch: 1.4, glass: '#3a2a2a', frame: 0.25, bars: false });
  }
  opening(tower.front, { x: 2.7, y: 2.6, w: 1.2, h: 2.6, arch: 1.4, lit: 1, frame: 0.2 });
  box(f, { ...foot, y: 11.4, w: 6, d: 6, h: 0.6 }, cornice, plain);
  pyramid(f, { ...foot, y: 12, w: 5.2, rise: 5.8 }, roof);
  const gold = '#f0c45c';
  // The cross repeats the tower's x and z as numbers and must be moved with it. It starts at 17.7,
  // a little below the tip of the spire at 17.8, so that it does not float.
  beam(f, [-3.2, 17.7, -9], [-3.2, 19.7, -9], 0.26, gold, plain);
  beam(f, [-3.8, 19, -9], [-2.6, 19, -9], 0.24, gold, plain);
});

const UNIVERSITY_STONE = '#e6d0a6';
const CORNICE = '#f0dcb4';

/**
 * Both wings come from here, at x 25 and -25. A wing is 9 wide and so begins at 20.5, half a metre
 * inside the main house that ends at 21, which closes the joint.
 */
function universityWing(f: Frame, x: number, roof: Color): void {
  const { front, right } = box(f, { x, w: 9, d: 16, h: 11 }, UNIVERSITY_STONE, { texture: 'stone', eaves: 0.5 });
  // Shared by the two walls so that their rows line up at the corner. With a step of 4.7 the sills
  // lie at 1.6 and 6.3, and the upper panes still fit under the cornice at 11.
  const panes = { rows: 2, w: 1.3, h: 2.9, y: 1.6, step: 4.7, arch: 1, frame: 0.25 };
  windows(front, { ...panes, columns: 3, lit: 0.55 });
  windows(right, { ...panes, columns: 5, lit: 0.7 });
  box(f, { x, y: 11, w: 9.8, d: 16.8, h: 0.7 }, CORNICE, plain);
  pyramid(f, { x, y: 11.7, w: 9, d: 16, rise: 4 }, roof);
}

/** A dome on its ring of columns. */
function drum(f: Frame): void {
  // The ring starts at y 11, below the ridge of the main roof at 13.4, so its foot is sunk into
  // the roof and no gap can show.
  round(f, { y: 11, r: 5, h: 4.6 }, UNIVERSITY_STONE);
  // Dividing by 7 spreads the eight columns over half a circle with one at either end: the first
  // at x -5, the last at x 5, both at z 0. The minus before the sine puts the others on the front
  // half; the back gets none.
  for (let column = 0; column < 8; column++) {
    const angle = (column / 7) * Math.PI;
    const place = { x: -Math.cos(angle) * 5, z: -Math.sin(angle) * 5, y: 11.6 };
    round(f, { ...place, r: 0.32, h: 3.6 }, '#f4e4c0', plain);
  }
  round(f, { y: 15.4, r: 5.6, h: 0.6 }, CORNICE, plain);
  dome(f, { y: 16, r: 5, h: 5 }, '#5fa08c', { ribs: 6 });
  // The pieces on the dome overlap a little. The dome ends at 21 and this lantern starts at 20.8;
  // the small dome ends at 23.5 and the spike starts at 23.4.
  round(f, { y: 20.8, r: 0.9, h: 1.7 }, CORNICE, plain);
  dome(f, { y: 22.5, r: 1, h: 1 }, '#f0c45c');
  beam(f, [0, 23.4, 0], [0, 24.8, 0], 0.2, '#f0c45c', plain);
}

function portico(f: Frame, roof: Color): void {
  // Depth shrinks by 1 while the middle moves back by 0.5, so the back edge stays at z -6.9 and
  // the front edge goes from -13.9 to -10.9. Four steps of 0.4 end at y 1.6, the floor on which
  // the columns and the walls stand.
  for (let step = 0; step < 4; step++) {
    const size = { z: -10.4 + step * 0.5, y: step * 0.4, w: 17 - step * 0.6, d: 7 - step, h: 0.4 };
    box(f, size, '#e8d4ac', { shadow: step === 0 });
  }
  // Builds an upright face, centred on x 0, from the floor at 1.6 up to `top`. The corners go
  // round in order, beginning at the lower left.
  const wall = (half: number, top: number, z: number, color: Color) =>
    face(f.stage, [f.at([-half, 1.6, z]), f.at([half, 1.6, z]), f.at([half, top, z]), f.at([-half, top, z])], color, {
      always: true,
    });
  // The main house has its front at z -6. This wall lies 0.1 before it and the door panel another
  // 0.1, so the three never share one plane.
  wall(6.5, 9, -6.1, '#b89a78');
  opening(wall(1.5, 6.6, -6.2, '#7a4a30'), { x: 1.5, w: 2.4, h: 4.7, lit: 1, arch: 1, frame: 0.2 });
  // Five gaps of 2.64 carry the six columns from x -6.6 to 6.6. From 1.6 they rise 7.2 to y 8.8,
  // exactly where the beam on top of them starts.
  for (let column = 0; column < 6; column++) {
    round(f, { x: -6.6 + column * 2.64, z: -9.6, y: 1.6, r: 0.5, r2: 0.42, h: 7.2 }, '#f4e4c0');
  }
  box(f, { z: -8, y: 8.8, w: 15.2, d: 4.6, h: 1.1 }, CORNICE);
  gable(f, { z: -8, y: 9.9, w: 15, d: 4.6, rise: 2.9, ridge: 'z', over: 0.35 }, roof, { wall: '#ecd6ac' });
}

/**
 * The main house sets the measure for its additions: portico, drum and wings are placed by numbers
 * that fit its width of 42, its depth of 12 and its roof. Change one of these and the helpers have
 * to follow.
 */
const university = at(7, 12, { turn: 20 }, (f) => {
  const slate = '#5f7f86';
  const { front } = box(f, { w: 42, d: 12, h: 9.6 }, UNIVERSITY_STONE, { texture: 'stone', eaves: 0.5 });
  windows(front, { columns: 17, rows: 2, w: 1.2, h: 2.7, y: 1.5, step: 4.2, arch: 1, lit: 0.45, frame: 0.22 });
  box(f, { y: 9.6, w: 43, d: 12.8, h: 0.6 }, CORNICE, plain);
  gable(f, { y: 10.2, w: 42, d: 12, rise: 3.2, over: 0.2 }, slate);
  drum(f);
  universityWing(f, 25, slate);
  portico(f, slate);
  universityWing(f, -25, slate);
});

/** Sleeping houses below a terrace. */
const cityBelow = many(26, (house, range) =>
  at(-66 + house * 5.4, 70 + (house % 3) * 4, { y: -3 }, (f) => {
    // The height is drawn once for each house and kept, because the roof must start where these
    // walls end. A second call of `range` could give another number.
    const [wall, h] = ['#56608a', range(3, 7)];
    const { front } = box(f, { w: 5, d: 5, h }, wall, plain);
    windows(front, { columns: 2, rows: 2, w: 0.8, h: 1, y: 1.4, step: 2, lit: 0.25, frame: 0, bars: false });
    gable(f, { y: h, w: 5, d: 5, rise: 3, ridge: 'z' }, '#3c4468', { wall });
  }),
);

const balustrade = at(0, 4.6, {}, (f) => {
  box(f, { w: 22, d: 0.5, h: 0.2 }, '#b8b0b8', plain);
  // Thirty-five posts, 0.55 apart, the middle one at x 0. They stand on the lower rail at 0.2 and
  // are 0.62 high, so they end at 0.82, where the upper rail lies.
  for (let post = -17; post <= 17; post++)
    round(f, { x: post * 0.55, y: 0.2, r: 0.13, r2: 0.09, h: 0.62 }, '#b8b0b8', plain);
  box(f, { w: 22, d: 0.55, h: 0.16, y: 0.82 }, '#c8c0c4', plain);
});

/** A candle, books and a globe. */
const studyTable = at(4.9, 0.9, {}, (f, stage) => {
  // The things on the table start at y 0.95, the height given to the table in the scene. Both
  // numbers have to change together, or the candle, books and globe would float or sink.
  beam(f, [-0.75, 0.95, 0], [-0.75, 1.2, 0], 0.09, '#fff4dc', plain);
  flame(stage, f.see([-0.75, 1.22, 0]), 9);
  // Two glows round the same point: a wide orange one and a small, paler one at its heart. The
  // point is 0.02 above the end of the candle, where the flame burns.
  f.halo([-0.75, 1.22, 0], 210, '#ffa040', 0.85);
  f.halo([-0.75, 1.22, 0], 50, '#ffd890', 0.9);
  // From the bottom up: each book lies 0.11 higher than the last and is 0.06 narrower, from 0.62
  // down to 0.5.
  for (const [layer, cover] of ['#b5382f', '#3f7a86', '#d8a03c'].entries()) {
    box(f, { x: -0.1, y: 0.95 + layer * 0.11, w: 0.62 - layer * 0.06, d: 0.5, h: 0.11 }, cover, plain);
  }
  globe(f, [0.7, 0.95, 0]);
});

/**
 * The glow of the candle on the floor. `see` gives a point of the picture, so the 6 added to its
 * second number is a shift in the picture and not in metres.
 */
const lampLight: Part = (stage) =>
  stage.place(4, () =>
    stage.pool([stage.see([3.9, 0, 1])[0], stage.see([3.9, 0, 1])[1] + 6], 460, 70, '#ffa048', 0.85),
  );

/**
 * In the night scene the light splits the people into two groups. What stands inside `underLamp`
 * is lit by the candle, whose `from` is replaced here after the spread. The two pupils stand
 * outside it and bring their own warm rim and brightness instead, so a new figure has to be given
 * one or the other.
 */
export const BUILDINGS: BuildingScenes = {
  church: {
    hour: 'dawn',
    metres: 66,
    base: 314,
    sun: [235, 96],
    land: 'lawn',
    grass: '#5c5a28',
    parts: [
      ...[-60, -44, 60, 74, 88].map((x, i) => tree(x, 90 + (i % 3) * 3, { h: 11 + (i % 3) })),
      cottage(-38, 44),
      cottage(-29, 54),
      cottage(36, 46),
      cottage(46, 42),
      mist(34, 0.45, 20),
      church,
      tree(25, 10, { h: 11, color: '#b0903c' }),
      tree(-21, 14, { h: 9, color: '#8c8f3e' }),
      path([
        [-1, -6],
        [3, -4],
        [-3, -15],
        [-14, -40],
        [-30, -40],
        [-9, -16],
      ]),
      person(-1.4, -9, { pose: 'walk', s: 1.25 }),
      person(0.6, -8, { pose: 'walk', robe: true, s: 1.25 }),
      person(-7, -17, { pose: 'walk', robe: true, s: 1.25 }),
      person(-9.2, -17.5, { s: 1.25 }),
      person(5.5, -12, { robe: true, s: 1.25 }),
      person(-14, -9, { pose: 'hips', s: 1.25 }),
      // Gravestones.
      ...[17, 20, 23, 27].map((x, i) =>
        at(x, -9 + (i % 2) * 2.5, { turn: 18 }, (f) => {
          // The frame round each stone places it, alternately at z -9 and -6.5, so the row does
          // not look ruled.
          box(f, { w: 1, d: 0.25, h: 1.4 }, '#b8a890');
        }),
      ),
      birds(380, 90, { n: 7, s: 1.1 }),
    ],
  },
  university: {
    hour: 'dawn',
    metres: 74,
    base: 306,
    horizon: 192,
    sun: [205, 92],
    land: 'lawn',
    grass: '#5c5a28',
    sky: { hills: 0.7 },
    parts: [
      many(9, (i, range) =>
        tree(-90 + i * 24 + range(-4, 4), 78 + range(-6, 6), { h: range(11, 15), color: '#a8983e' }),
      ),
      mist(50, 0.45, 20),
      university,
      path(
        [
          [-3, -2],
          [4, -3.5],
          [-4, -18],
          [-12, -40],
          [-30, -40],
          [-12, -18],
        ],
        '#e6cda0',
        0.7,
      ),
      tree(-24, -6, { h: 9, color: '#c08a34' }),
      tree(32, -9, { h: 10, color: '#b8742e' }),
      tree(24, -4, { h: 7.4, color: '#a8983e' }),
      person(-7, -20, { pose: 'hold', bear: BEAR.book, hat: 'grad', robe: true, cloth: '#3a3450', s: 1.4 }),
      person(-9.6, -19.4, { hat: 'grad', robe: true, cloth: '#5a2a34', flip: -1, s: 1.4 }),
      person(8, -21, { pose: 'walk', cloth: '#4f7a86', bear: BEAR.book, s: 1.4 }),
      person(11, -20.4, { pose: 'cheer', hat: 'grad', robe: true, cloth: '#3a3450', s: 1.4 }),
      person(13.4, -20.7, { pose: 'hold', robe: true, hat: 'grad', cloth: '#3a3450', flip: -1, s: 1.4 }),
      person(0, -10, { pose: 'walk', s: 1.4 }),
      person(-2, -8, { pose: 'walk', flip: -1, s: 1.4 }),
      person(17, -12, { s: 1.4 }),
      birds(420, 64, { n: 7 }),
    ],
  },
  navigator_school: {
    hour: 'night',
    metres: 11.6,
    base: 340,
    horizon: 240,
    sun: [196, 80],
    land: 'night',
    sky: { hills: 0.5, stars: 260, disk: false, clouds: 0, planet: true },
    parts: [
      cityBelow,
      tiles(5, 1.3, '#a8a0a8', '#7c7688'),
      balustrade,
      underLamp(
        { ...CANDLE, from: [0.55, 0.35, -0.7] },
        lampLight,
        telescope(0.2, 1.2),
        figure(2.45, 1.1, {
          pose: 'stoop',
          flip: -1,
          s: 1.16,
          lean: 36,
          nod: -6,
          cloth: '#7a3040',
          dress: 'robe',
          hat: 'beret',
          hatColor: '#3a3450',
          beard: 2,
          hands: [
            [0.62, -1.2],
            [0.5, -1.06],
          ],
        }),
        table(4.9, 1, { w: 2.3, d: 1, h: 0.95 }),
        studyTable,
      ),
      figure(-2.5, 0.5, {
        pose: 'hold',
        s: 1.1,
        cloth: '#4f7a9a',
        dress: 'robe',
        hat: 'beret',
        hatColor: '#d8a03c',
        far: `<g transform="scale(1.3)">${HOLD.scroll}</g>`,
        rim: '#ffca80',
        rimSide: 1,
        bright: 1.6,
        flip: -1,
        nod: -12,
      }),
      figure(-4.1, 0.3, {
        pose: 'point',
        s: 1.1,
        cloth: '#b5485a',
        dress: 'coat',
        hat: 'bun',
        rim: '#ffca80',
        rimSide: 1,
        bright: 1.6,
        hands: [
          [0.36, -2.02],
          [-0.2, -0.95],
        ],
      }),
    ],
  },
};
