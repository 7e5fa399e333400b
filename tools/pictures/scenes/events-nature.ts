// What the sky and the earth give and take.
import {
  at,
  beam,
  birds,
  boat,
  box,
  type Color,
  cm,
  crop,
  type FigureLook,
  figure,
  gable,
  heap,
  mist,
  onGround,
  opening,
  ox,
  type Part,
  type Pixel,
  plain,
  prop,
  px,
  shock,
  smoke,
  tree,
  windows,
} from '../kit';
import type { EventScenes } from './table';

/** One ear, twice as long as any that the old man remembers. */
const EAR = (() => {
  // The index is called at and hides the kit's at inside this callback. Seven pairs climb from
  // -0.22 to -0.73, and the single grain at -0.86 closes the ear; an eighth pair at -0.815 would
  // run into it.
  const grains = Array.from({ length: 7 }, (_, at) => {
    const y = -0.22 - at * 0.085;
    // The turn is about the grain's own centre, so it tips the grain outwards without moving it.
    // The right one sits 0.03 higher, which staggers the two rows.
    return `<ellipse cx="-.055" cy="${y}" rx=".034" ry=".062" transform="rotate(-28 -.055 ${y})"/><ellipse cx=".055" cy="${y - 0.03}" rx=".034" ry=".062" transform="rotate(28 .055 ${y - 0.03})"/>`;
  });
  return `<path d="M0 .36V-.84" stroke="#c8922c" stroke-width=".03"/><g fill="#ffd04a" stroke="#a8701c" stroke-width=".01">${grains.join('')}<ellipse cy="-.86" rx=".034" ry=".07"/></g>`;
})();
const SHEAF =
  '<path d="M-.3 .5L-.08 0L-.4 -.66L0 -.78L.4 -.66L.08 0L.3 .5Z" fill="#f0b040"/><path d="M-.3 -.6L-.04 0M0 -.7V.4M.3 -.6L.04 0" stroke="#a8701c" stroke-width=".03"/><path d="M-.12 0H.12" stroke="#8a4a20" stroke-width=".09"/>';

/** As high as three children. */
const grainHill: Part = (stage) => {
  const { dice, range } = stage;
  const grains = (color: Color, n: number): string => {
    const dabs = Array.from({ length: n }, () => {
      // The exponent below 1 pushes the dabs towards the foot, where the hill is wide: a roll of
      // 0.5 becomes 0.66.
      const down = dice() ** 0.6;
      // The band in which dabs fall widens from 0.35 either side at the top to 3.55 at the foot.
      // For a down of 0.66 it is 2.25, and the next line puts the dab about 1.27 above the ground.
      const half = 0.35 + 3.2 * down ** 1.25;
      return `M${cm(range(-half, half))} ${cm(-3.45 * (1 - down) - 0.1)}l${cm(range(0.05, 0.14))} ${cm(range(0.02, 0.1))}`;
    });
    return `<path d="${dabs.join('')}" stroke="${color}" stroke-width=".055" stroke-linecap="round" opacity=".7"/>`;
  };
  // T mirrors the control point before it, so the top stays round and the right flank is the left
  // one in reverse. The sliders and sparrows have numbers of their own in the harvest scene and
  // must follow if this outline or its place changes.
  const hill = '<path d="M-4 0Q-2.1 -.6 -1.1 -2.5Q-.5 -3.6 0 -3.6T1.1 -2.5Q2.1 -.6 4 0Z" fill="#f4b236"/>';
  // prop returns a part, which is called at once with the same stage, because the drawing can't be
  // built before the stage's random numbers are at hand.
  prop(2.6, 1.4, `${hill}${grains('#c87a1c', 130)}${grains('#ffdc6a', 130)}`, { rimWidth: 0.09, wide: 7 })(stage);
};

/** They don't let themselves be driven away. */
const SPARROW =
  '<path d="M-.26 -.06Q-.1 -.2 .06 -.16Q.1 -.28 .2 -.26L.3 -.2L.2 -.16Q.18 0 0 .02Q-.1 .02 -.3 0Z" fill="#5a4030"/><path d="M-.02 .02V.1" stroke="#3a2418" stroke-width=".025"/>';

/** A child that slides down the grain, to the left. */
const slider = (x: number, y: number, look: FigureLook): Part =>
  figure(x, -0.2 + y * 0.4, {
    y,
    s: 0.92,
    flip: -1,
    hip: [0, -0.3],
    lean: -22,
    feet: [
      [0.66, 0.24],
      [0.58, 0.3],
    ],
    hands: [
      [0.2, -1.36],
      [-0.5, -1.3],
    ],
    mood: 'glad',
    shadow: false,
    ...look,
  });

/** A house that stands in water up to its upper windows. */
const drownedHouse = (x: number, z: number, w: number, rise: number, color: Color, turn = 8): Part =>
  at(x, z, { turn }, (f) => {
    // The box is just the metre that shows above the water, with its windows starting at y 0. The
    // gable must begin at the same 1 and repeat the width and depth.
    const walls = box(f, { w, d: 4.6, h: 1 }, '#e0c09a', plain);
    for (const wall of [walls.front, walls.left]) {
      windows(wall, { columns: wall === walls.front ? 4 : 2, w: 0.9, h: 0.62, y: 0, lit: 0, bars: false });
    }
    gable(f, { y: 1, w, d: 4.6, rise, over: 0.3 }, color, { wall: '#e0c09a' });
  });

/** Foam where the water runs against something. */
const foam = (x: number, z: number, w: number): Part =>
  at(x, z, {}, (f, stage) => {
    // From here on the numbers are pixels: see gives the picture position of the left end, and the
    // scale turns the width into pixels. y grows downwards there, so an offset from -2 to 7 puts
    // most strokes below the line.
    const [left, y] = f.see([-w / 2, 0, 0]);
    const wide = w * f.scale;
    // A stroke may start anywhere along the width and then run 12 to 60 pixels, so the foam can
    // reach past the right end.
    const strokes = Array.from(
      { length: 12 },
      () => `M${px(left + stage.dice() * wide)} ${px(y + stage.range(-2, 7))}h${px(stage.range(12, 60))}`,
    );
    stage.put(
      `<path d="${strokes.join('')}" stroke="#f4ecdc" stroke-width="2.4" stroke-linecap="round" opacity=".75"/>`,
    );
  });

const WAVING_CLOTH = '<path d="M0 0Q.2 -.5 .5 -.36T1.1 -.56L1 -.02Q.7 .14 .46 .04T0 .2Z" fill="#fff8ec"/>';

/** A house that has lost its footing. */
const brokenHouse = (x: number, z: number, tilt: number, wall: Color, look: { w?: number; h?: number } = {}): Part =>
  at(x, z, { turn: 16 }, (f, stage) => {
    const { w = 4.4, h = 3.2 } = look;
    const [left, foot] = f.see([0, 0, 0]);
    // This group stays open until the string that draws the crack closes it, so whatever is drawn
    // between leans along; a return before that would leave the markup unbalanced. SVG applies the
    // last transform first: the house sinks by 0.4 and then turns about its foot.
    stage.put(`<g transform="rotate(${tilt} ${px(left)} ${px(foot)}) translate(0 ${px(0.4 * f.scale)})">`);
    const { front } = box(f, { w, d: 4, h }, wall, { eaves: 0.4 });
    opening(front, { x: w * 0.3, w: 1, h: 1.9, glass: '#241a1c', frame: 0.14, bars: false });
    opening(front, { x: w * 0.72, y: 1, w: 0.9, h: 0.9, glass: '#241a1c', frame: 0.12 });
    gable(f, { y: h, w, d: 4, rise: 1.9, over: 0.35 }, '#a8503c', { wall });
    // The points are shares of width and height, from the top of the wall to the ground: 0.1 and
    // 0.7 become 0.44 and 2.24 at the default size. A depth of 4 puts the front at z -2, and -2.03
    // lays the crack just before it.
    const crack = f.line(
      [
        [0.04, 1],
        [0.1, 0.7],
        [-0.02, 0.5],
        [0.08, 0.2],
        [0.02, 0],
      ].map(([along, up]) => [w * along!, h * up!, -2.03]),
    );
    stage.put(`<path d="${crack}" stroke="#1c1216" stroke-width="5" fill="none" stroke-linejoin="round"/></g>`);
  });

/** The ground has opened from the far hills down to our feet. */
const rift = onGround((stage) => {
  // A row holds left edge, depth and width, from far to near. Keep that order, since gap walks the
  // rows as an outline.
  const edge = [
    [-4.4, 26, 0.5],
    [-3.2, 15, 0.7],
    [-4.6, 9, 0.8],
    [-2.9, 5, 1],
    [-4.1, 2, 1.3],
    [-2.3, -0.4, 1.5],
    [-3.7, -2.8, 1.7],
    [-2.4, -5, 1.9],
  ] as const;
  // Going down the left edge and back up the right one gives a closed ring; without the reversal
  // the outline would cross itself. The copy is needed because reverse works in place and edge is
  // readonly. share narrows the gap from the right: at z -5, 0.72 moves the right edge from -0.5
  // to -1.03, and the left one stays at -2.4.
  const gap = (share: number): Pixel[] => [
    ...edge.map(([x, z]): Pixel => [x, z]),
    ...[...edge].reverse().map(([x, z, w]): Pixel => [x + w * share, z]),
  ];
  const rim = stage.shade('#f0d0a0', [-0.4, 0.8, -0.3]);
  // The full gap is painted in earth first and the narrower dark one over it; the strip left on
  // the right reads as the wall of the crack.
  stage.ground(
    gap(1),
    stage.shade('#a86a48', [-0.8, 0.2, -0.5]),
    1,
    `stroke="${rim}" stroke-width="3.5" stroke-linejoin="round"`,
  );
  stage.ground(gap(0.72), '#140c10');
});

const REACHING_HAND =
  '<path d="M0 .2L.06 -.5" stroke="#b5482f" stroke-width=".2" stroke-linecap="round"/><path d="M.06 -.5L.08 -.72" stroke="#e0ac80" stroke-width=".13" stroke-linecap="round"/><path d="M.08 -.74L-.06 -.92M.08 -.76L.04 -1M.1 -.76L.14 -1M.12 -.74L.24 -.92" stroke="#e0ac80" stroke-width=".055" stroke-linecap="round"/>';
const RUBBLE = ['#c8a888', '#a8604a', '#b89070', '#8a7a70'];

/**
 * In the flood the grown figures on the roof are at 2.9 and 2.95, because walls of 1 and a rise of
 * 2 put the ridge at 3; nothing ties these heights to the house if it changes. In the harvest,
 * slider moves a child back with its height, -0.2 + y * 0.4: 1.75 gives z 0.5 and 2.75 gives 0.9,
 * both in front of the hill at 1.4.
 */
export const EVENTS: EventScenes = {
  good_harvest: {
    hour: 'honey',
    metres: 13,
    base: 344,
    horizon: 214,
    sun: [150, 96],
    land: 'field',
    grass: '#a8782c',
    sky: { hills: 0.6, clouds: 0.8 },
    parts: [
      crop({ x: [-30, 30], z: [9, 20], h: 1.3, step: 3 }),
      tree(-6.6, 8, { h: 5.6, color: '#7a8a3a' }),
      shock(-4.6, 5),
      shock(-2.8, 6),
      grainHill,
      slider(1.2, 1.75, { cloth: '#d8402c' }),
      slider(3.3, 2.75, { cloth: '#2f7a9a', hat: 'straw' }),
      ...[
        [2.4, 3.56],
        [2.85, 3.5],
        [4.3, 1.75],
      ].map(([x, y]) => prop(x!, 1.2, SPARROW, { y: y!, s: 0.95, shadow: false })),
      birds(790, 80, { n: 5, s: 1.9 }),
      figure(-0.9, -1, {
        s: 1.36,
        flip: 1,
        hip: [0, -0.2],
        feet: [
          [0.8, 0],
          [0.66, 0.02],
        ],
        hands: [
          [0.46, -1.16],
          [0.34, -0.4],
        ],
        far: `<g transform="scale(1.5)">${EAR}</g>`,
        cloth: '#f0e0b8',
        legs: '#5a7a8a',
        hat: 'straw',
        beard: 2,
        mood: 'glad',
        boots: '#b87a50',
        lean: -10,
      }),
      figure(-3.3, -0.4, {
        pose: 'cheer',
        s: 1.3,
        cloth: '#b5482f',
        dress: 'gown',
        hat: 'scarf',
        mood: 'glad',
        far: SHEAF,
      }),
      figure(-5, -0.2, {
        pose: 'shoulder',
        s: 1.3,
        cloth: '#4f8a6a',
        hat: 'straw',
        near: SHEAF,
        nearTurn: 78,
        mood: 'glad',
      }),
    ],
  },

  great_flood: {
    hour: 'storm',
    metres: 15,
    base: 346,
    horizon: 222,
    sun: [230, 110],
    land: 'sea',
    sky: { hills: 0.35 },
    weather: 'rain',
    parts: [
      drownedHouse(-9, 30, 7, 3, '#8a5a4a', 20),
      drownedHouse(13, 26, 7, 3, '#8a5a4a', -10),
      tree(-6, 18, { h: 4, color: '#5a6a3a' }),
      mist(14, 0.4, 12),
      drownedHouse(2.8, 3, 8, 2, '#c0553c', -24),
      foam(2.6, 0, 9),
      ox(4.9, 3.6, { y: 2.95, s: 1.25, color: '#c88a5a' }),
      figure(1, 2, { y: 2.95, s: 1.2, flip: -1, pose: 'fist', cloth: '#d8402c', mood: 'shout', far: WAVING_CLOTH }),
      figure(2.3, 2.6, { y: 2.9, s: 1.15, flip: -1, pose: 'sit', dress: 'gown', cloth: '#5a8ab0', hat: 'scarf' }),
      figure(0.3, 0.8, { y: 1.9, s: 0.84, flip: -1, pose: 'beg', cloth: '#f0c050' }),
      boat(-4.4, -0.6, { s: 0.86 }),
      figure(-3.2, -0.5, { y: 0.1, s: 1.15, pose: 'beg', cloth: '#b89a4a', hat: 'brim', mood: 'shout' }),
      figure(-5.3, -0.5, { y: -0.1, s: 1.15, pose: 'sit', cloth: '#6a7a84', hat: 'hood' }),
    ],
  },

  natural_disaster: {
    hour: 'dawn',
    metres: 14,
    base: 340,
    horizon: 200,
    sun: [330, 104],
    land: 'earth',
    sky: { hills: 1 },
    parts: [
      rift,
      brokenHouse(-8, 8, -14, '#d8b890'),
      brokenHouse(2.6, 9, 12, '#e0c8a0'),
      brokenHouse(7.4, 5, -17, '#c8a078', { w: 5 }),
      smoke(3, 12, { y: 3, size: 16, length: 120, color: '#a89080', opacity: 0.6 }),
      heap(3.2, 0.6, { colors: RUBBLE, w: 5, h: 1.3, n: 40, size: 0.3 }),
      at(3.2, 0.2, {}, (f) => {
        for (const [x1, y1, x2, y2] of [
          [-2.2, 0.1, -0.4, 1.9],
          [0.4, 0.4, 2.6, 1.3],
          [1.6, 0, 1, 1.9],
        ] as const)
          beam(f, [x1, y1, 0], [x2, y2, 0], 0.2, '#8a5434');
      }),
      prop(3.5, -0.4, REACHING_HAND, { y: 0.75, s: 1.2, shadow: false }),
      figure(2, -0.6, {
        s: 1.3,
        pose: 'stoop',
        cloth: '#4f7a9a',
        mood: 'wide',
        hands: [
          [0.9, -1],
          [0.7, -0.9],
        ],
        boots: '#c8875a',
      }),
      figure(5.4, -0.5, { s: 1.3, flip: -1, pose: 'pull', cloth: '#c8963e', lean: 10, boots: '#c8875a' }),
      figure(-0.2, -0.4, {
        s: 1.3,
        flip: 1,
        dress: 'gown',
        cloth: '#d8402c',
        hat: 'bun',
        mood: 'shout',
        lean: 10,
        hands: [
          [0.3, -1.5],
          [0.2, -1.46],
        ],
        boots: '#c8875a',
      }),
      figure(-5, -0.4, { s: 0.9, front: true, mood: 'sad', cloth: '#f0d8a8', boots: '#c8875a' }),
    ],
  },
};
