// Food and drink: who cooks, preserves, distils and pours.
import {
  afloat,
  at,
  awning,
  beam,
  birds,
  bottle,
  box,
  CANDLE,
  CASK,
  CUP,
  cellar,
  chimney,
  crop,
  cupSign,
  DISH,
  type FigureLook,
  figure,
  fish,
  greatHall,
  group,
  guest,
  HOLD,
  hall,
  hangingRail,
  onGround,
  opening,
  type Part,
  plain,
  potStill,
  prop,
  pyramid,
  roundTable,
  sawRoof,
  steamers,
  table,
  tiles,
  tinBelt,
  tinPyramid,
  town,
  tun,
  underLamp,
  WOK,
  windows,
  wokStove,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Built once when the module loads and handed to the kitchen as a finished part; the callback does
 * the drawing when it is given a frame.
 */
const ducks = at(1.2, 4.1, {}, (f) => {
  box(f, { w: 9, d: 0.1, y: 2.78, h: 0.08 }, '#4a3024', plain);
  // Eleven things at a spacing of 0.82 span 8.2, which is twice 4.1, so the row is centred and
  // stays within the board 9 wide. Adding or removing one means moving the start of -4.1 by half a
  // spacing.
  hangingRail(
    f,
    2.8,
    -4.1,
    ['duck', 'duck', 'duck', 'garlic', 'chillies', 'pan', 'garlic', 'pan', 'chillies', 'duck', 'duck'],
    0.82,
  );
});

/**
 * The foot is at 0 and the tip at -1.7, so the height given to the prop is where the fire starts.
 * The yellow core comes second in the markup and so lies over the orange.
 */
const BLAZE =
  '<path d="M-.5 0Q-.8 -.7 -.3 -1.1Q-.3 -.8 -.1 -.8Q-.2 -1.4 .2 -1.7Q.2 -1.1 .5 -.9Q.8 -.5 .5 0Z" fill="#ff8a2a"/><path d="M-.3 0Q-.5 -.5 -.16 -.7Q0 -.6 .1 -1Q.2 -.6 .4 -.4T.3 0Z" fill="#ffe080"/>';
/** Red paper with a light in it: open. */
const PAPER_LANTERN =
  '<path d="M0 -.2V.1M0 .9V1.3" stroke="#e0b050" stroke-width=".05"/><ellipse cy=".5" rx=".42" ry=".4" fill="#f0382a"/><path d="M-.2 .16Q-.36 .5 -.2 .84M.2 .16Q.36 .5 .2 .84M0 .1V.9" stroke="#ff9a6a" stroke-width=".035" fill="none"/><path d="M-.2 .08H.2V.16H-.2ZM-.2 .84H.2V.92H-.2Z" fill="#f0c050"/>';
const lanterns = [-3.9, 6.3].map((x) =>
  at(x, -0.5, {}, (f) => {
    // The drawing runs downwards from its origin, so the lantern hangs below 2.95. Its paper body
    // is centred .5 down, which at scale 1.05 gives about 2.42, and that is why the glow sits at
    // 2.4.
    f.draw([0, 2.95, 0], PAPER_LANTERN, { s: 1.05 });
    f.halo([0, 2.4, 0], 80, '#ff5a3a', 0.8);
  }),
);

/**
 * Uses the same place as the table 3 wide in culinary_kitchen and keeps its dishes within 1.5 of
 * the middle. Nothing ties the two together, so the table cannot be moved alone.
 */
const dishes = at(4.4, 0.6, {}, (f) => {
  f.draw([-0.75, 0.86, 0], DISH.goose, { s: 1.25 });
  f.draw([0.35, 0.86, 0], DISH.buns, { s: 1.2 });
  f.draw([1.1, 0.86, 0], DISH.soup, { s: 1.1 });
});

/** A broad boat with its net hung up to dry. */
const fishingBoat = (x: number, z: number): Part =>
  afloat(
    x,
    z,
    '<path d="M0 -1V-6M0 -5.8L3.4 -1.4" stroke="#7a4a2c" stroke-width=".16"/><path d="M0 -5.6Q1.2 -3.4 3.2 -1.6Q1.4 -1.2 0 -1.4Z" fill="#5a7a70" opacity=".75"/>' +
      '<path d="M-.1 -5.4V-1.6H-3.2Q-1 -3 -.1 -5.4Z" fill="#c8502c"/><path d="M-4 -1.7Q0 -.9 4.2 -1.9L3.4 .2H-3Z" fill="#2f6a9a"/><path d="M-4 -1.7Q0 -.9 4.2 -1.9" stroke="#fff0d0" stroke-width=".2" fill="none"/>',
    { half: 4 },
  );

/** A crate of last night's catch. */
const fishCrate = (x: number, z: number): Part =>
  at(x, z, { turn: 12 }, (f, stage) => {
    box(f, { w: 1.8, d: 1.2, h: 0.7 }, '#b8824c', { texture: 'plank', top: '#5a6a74' });
    // The remainder by 4 makes four layers, each 0.1 higher and 0.2 nearer than the last. Fish 3
    // lies at height 1.04 and depth -0.3, fish 4 is back at 0.74 and 0.3. The lowest layer starts
    // just above the crate's top at 0.7.
    for (let one = 0; one < 11; one++) {
      const place = [stage.range(-0.6, 0.6), 0.74 + (one % 4) * 0.1, 0.3 - (one % 4) * 0.2] as const;
      // Colours go round in threes while layers go round in fours, so a layer does not come out in
      // one colour: fish 0, 4 and 8 share the lowest layer and take the first, second and third.
      f.draw(place, fish(['#7ab0c8', '#a8ccd8', '#5f98b4'][one % 3]), { s: 1.7, turn: stage.range(-24, 24) });
    }
  });

/**
 * Place and dress of each packer. They stand at depth 1.8, behind the belt at 0.9, and within its
 * width, which runs from -4.4 to 3.6.
 */
const PACKERS = [
  [-2.8, '#4a86b0'],
  [-0.7, '#c8503c'],
  [1.4, '#4a86b0'],
] as const;

/** A small church with its bell, the cloister beside it, and vines up to its wall. */
const abbey = group(
  hall(9, 22, {
    w: 13,
    d: 6,
    h: 2.8,
    turn: 12,
    wall: '#d8bc94',
    texture: 'stone',
    roofColor: '#a8503a',
    floors: 1,
    bays: 7,
    arch: 1,
    rise: 1.8,
    door: 0,
    lit: 0.8,
  }),
  at(-0.2, 21, { turn: 20 }, (f) => {
    const stone = '#e0c8a0';
    const { front } = box(f, { w: 2.8, d: 2.8, h: 5 }, stone, { texture: 'stone' });
    // Places on the front face are counted from its edge and not from its middle, so x 1.4 is the
    // centre of a wall 2.8 wide.
    opening(front, { x: 1.4, y: 3, w: 1, h: 1.5, arch: 1, lit: 1, frame: 0.16, bars: false });
    // Starts at the top of the tower and has the same width. Its tip is at 5 + 2 = 7, where the
    // cross begins, so a taller tower means raising the roof and both beams of the cross.
    pyramid(f, { y: 5, w: 2.8, rise: 2 }, '#a8503a');
    beam(f, [0, 7, 0], [0, 8, 0], 0.12, '#f0c45c', plain);
    beam(f, [-0.35, 7.6, 0], [0.35, 7.6, 0], 0.12, '#f0c45c', plain);
  }),
  crop({ x: [-26, -4], z: [3, 20], h: 1.1, color: '#6a8a3c', step: 2.4, dots: '#7a3a8a', dotSize: 0.14 }),
);

/**
 * Depth of the cellar floor, with the meadow at 0. The vault, tuns, stairs, monks and the carried
 * cask all count from it. It has to stay above stairs, which reads it as soon as the module loads.
 */
const FLOOR = -6.5;
/**
 * The argument up is height above the cellar floor. A raised tun is also brought slightly nearer,
 * so it comes in front of those it rests on: with up 2.76 it stands at y -3.74 and depth -0.1276.
 * The scene sets the raised ones at -4.4 and 3.4, midway between the pairs -6.2 and -2.6, and 1.6
 * and 5.2.
 */
const tunAt = (x: number, up: number, size: number): Part =>
  prop(x, -0.1 - up * 0.01, tun(), { y: FLOOR + up, s: size, shadow: false, rimWidth: 0.012 });

/** Down from the cloister. */
const stairs = at(-13, -0.05, { y: FLOOR }, (f) => {
  // Goes from the lowest step to the highest. Step 6 is 0.5 high at x -0.24, step 0 is 3.2 high at
  // x -2.4. The boxes are 0.9 wide but only 0.36 apart, so each one covers the left part of the
  // step before it and leaves 0.36 of tread showing.
  for (let step = 6; step >= 0; step--) {
    box(f, { x: -2.4 + step * 0.36, w: 0.9, d: 0.6, h: 3.2 - step * 0.45 }, '#c8ac88', {
      top: '#f8e8c8',
      shadow: false,
    });
  }
});

/**
 * The given look is spread last and can replace each of these defaults, y and s included; a caller
 * that sets y has to add FLOOR itself. What a monk carries on his shoulder is a separate prop in
 * the scene, placed by hand, and must be moved along with him.
 */
const monk = (x: number, look: FigureLook): Part =>
  figure(x, -0.2, {
    dress: 'robe',
    cloth: '#6a4630',
    belt: '#f0e0c0',
    y: FLOOR,
    s: 1.75,
    shadow: false,
    rim: '#ffc880',
    bright: 1.3,
    ...look,
  });

/**
 * The origin is near the lower end, where the hand holds it. The flame's curve is pulled towards
 * -.66 but passes only halfway there, so its tip is at -.48.
 */
const CANDLE_STICK =
  '<path d="M0 .05V-.3" stroke="#fff4dc" stroke-width=".09"/><path d="M-.07 -.3Q0 -.66 .07 -.3Z" fill="#ffd060"/>';

const lantern = (x: number): Part =>
  at(x, -0.1, { y: -2.1 }, (f) => {
    // The rod runs from -1.1, just below the vault's top of -0.9, down to -1.9. Its lower end
    // reaches inside the lantern, whose roof peaks 0.46 above the origin, and the body drawn next
    // covers that end.
    beam(f, [0, 1, 0], [0, 0.2, 0], 0.05, '#2a1a14', plain);
    f.draw(
      [0, 0, 0],
      '<path d="M-.26 -.2L0 -.46L.26 -.2L.18 .3H-.18Z" fill="#ffe8a0" stroke="#4a2a1c" stroke-width=".07"/>',
    );
    f.halo([0, 0, 0], 90, '#ffb050', 0.8);
  });

/** Light behind every pane, and a yellow roof of cloth over the tables. */
const TRAY = `<path d="M-.4 .02H.4V-.03H-.4Z" fill="#e8d8b0"/><g transform="translate(-.18 -.02)">${CUP}</g><g transform="translate(.18 -.02)">${CUP}</g>`;

const cafeLight = onGround((stage) => {
  // The pool of light is laid in picture coordinates, so the spot on the pavement has to go
  // through stage.see first. The pool is much wider than high because the ground is seen at a
  // slant.
  const [x, y] = stage.see([2.6, 0, -0.6]);
  stage.pool([x, y], 430, 80, '#ffb050', 0.8);
});

const cafeFront = at(3.4, 3.4, { turn: 18 }, (f) => {
  const { front } = box(f, { w: 9, d: 5, h: 6.6 }, '#c89a58', { dirt: 0.1 });
  // The lower windows end at 0.2 + 2.5 = 2.7 and the upper ones start at 4.2, which leaves the
  // band of wall where the awning is fixed.
  windows(front, { columns: 4, w: 1.5, h: 2.5, y: 0.2, lit: 1, arch: 0.4, frame: 0.14, color: '#2f6a5a' });
  windows(front, { columns: 4, w: 1.1, h: 1.7, y: 4.2, lit: 0.6, frame: 0.14, color: '#2f6a5a' });
  // The upper edge is at depth -2.5, half of the house's 5, so it touches the front wall; the
  // lower edge hangs 2.1 further out, over the tables. At 4.6 to each side it is a little wider
  // than the house. A new depth for the box means new depths here.
  awning(f, { x: [-4.6, 4.6], low: [2.7, -4.6], high: [3.6, -2.5], color: '#f0b030', stripes: 11 });
});

/**
 * The kitchen is put together by workshop from what is inside and outside, while the others list
 * their parts themselves. In monastery_cellar the base is 152 where the other scenes given here
 * have about 340: the ground is lifted high in the picture to leave room for the cellar beneath
 * it.
 */
export const BUILDINGS: BuildingScenes = {
  culinary_kitchen: workshop({
    hour: 'dusk',
    house: {
      outer: '#d8b088',
      outerTexture: undefined,
      inner: '#7a6a64',
      innerTexture: undefined,
      floor: '#a08474',
      roofColor: '#4f6a70',
      frame: '#a8342c',
      beams: 0,
      lamps: [],
    },
    inside: [
      ducks,
      wokStove(-0.7, 2.4),
      figure(-0.8, 1.4, {
        pose: 'hold',
        s: 1.12,
        cloth: '#fff6e8',
        apron: '#ffffff',
        hat: 'mitre',
        hatColor: '#ffffff',
        far: `<g transform="translate(.4 0)">${WOK}</g>`,
        hands: [
          [0.5, -1.25],
          [0.42, -1.15],
        ],
      }),
      // The flame leaps as high as the cook when wine goes into the pan.
      prop(0.15, 2.1, BLAZE, { y: 1.2, s: 1.1, shadow: false }),
      steamers(2.6, 2.6, { n: 6, r: 0.55 }),
      steamers(3.9, 2.7, { n: 4, r: 0.55 }),
      table(4.4, 0.6, { w: 3, d: 0.7 }),
      dishes,
    ],
    outside: [...lanterns, figure(-5, -0.9, { pose: 'hips', cloth: '#4f7480', hat: 'brim', nod: -16 })],
  }),

  cannery: {
    hour: 'noon',
    metres: 17,
    base: 340,
    horizon: 200,
    sun: [120, 60],
    land: 'sea',
    sky: { hills: 0.3 },
    parts: [
      fishingBoat(-8.6, 9),
      tiles(4.4, 1.5, '#c8b49c', '#ac9880'),
      at(6.6, 11, { turn: 18 }, (f) => {
        const { front } = box(f, { w: 17, d: 8, h: 4.6 }, '#b0583e');
        windows(front, { columns: 7, w: 1.4, h: 2, y: 1.6, lit: 0.2, arch: 1, frame: 0.16, color: '#f0dcb8' });
        // Takes the same w, d and h as the box above so that the roof sits exactly on its walls;
        // the numbers are written twice and have to change together.
        sawRoof(f, { w: 17, d: 8, h: 4.6, rise: 2 }, '#b0583e', '#6a7a84');
      }),
      chimney(0, 15, { h: 9, r: 0.8, color: '#b0583e' }),
      fishCrate(-7.2, 0.2),
      fishCrate(-5.2, -0.4),
      tinBelt(-0.4, 0.9, { w: 8, s: 1.2, y: 0.85, gap: 0.7 }),
      ...PACKERS.map(([x, cloth]) =>
        figure(x, 1.8, {
          pose: 'bench',
          dress: 'gown',
          cloth,
          apron: '#ffffff',
          hat: 'scarf',
          hatColor: '#ffffff',
          s: 1.4,
        }),
      ),
      tinPyramid(5.2, -0.9, { n: 6, s: 1.35 }),
      birds(330, 60, { n: 7, s: 1.4 }),
    ],
  },

  distillery: {
    hour: 'winter',
    metres: 18,
    base: 344,
    horizon: 206,
    sun: [120, 60],
    sky: { disk: false, clouds: 0, hills: 0 },
    parts: [
      greatHall({
        z: 7,
        h: 12,
        wall: '#a8a8b8',
        texture: 'stone',
        floor: '#8a8078',
        tile: 1.4,
        panes: { n: 6, y: 2.4, w: 2, h: 3.6, arch: 1, light: '#e4f0ff', step: 4 },
      }),
      potStill(-2.4, 4.6, { s: 0.86 }),
      potStill(2.4, 1, { s: 1 }),
      ...[-8.2, -7, -5.8].map((x) => prop(x, 1, CASK, { s: 1.2, rimWidth: 0.012 })),
      ...[-7.6, -6.4].map((x) => prop(x, 0.95, CASK, { s: 1.2, y: 1.04, shadow: false, rimWidth: 0.012 })),
      at(-3.6, -1.2, {}, (f) => {
        box(f, { w: 2.3, d: 0.9, h: 0.55 }, '#a8703e', { texture: 'plank', top: '#d8a468' });
        // The bottles stand on the crate's top at 0.55, at -0.8, -0.28, 0.24 and 0.76, darker and
        // lighter by turns, all within its half width of 1.15.
        for (let one = 0; one < 4; one++)
          f.draw([-0.8 + one * 0.52, 0.55, 0], bottle(one % 2 ? '#f8b040' : '#e87a28'), { s: 1.7 });
      }),
      figure(-1.2, -1, {
        pose: 'fist',
        cloth: '#3a5a7a',
        apron: '#c8a070',
        hat: 'cap',
        s: 1.3,
        far: bottle('#ffc050'),
      }),
      figure(7.8, 0.2, { pose: 'stoop', cloth: '#b5482f', flip: -1, hat: 'cap', s: 1.25 }),
    ],
  },

  monastery_cellar: {
    hour: 'dusk',
    metres: 36,
    base: 152,
    horizon: 126,
    sun: [140, 50],
    land: 'meadow',
    sky: { hills: 0.5 },
    parts: [
      abbey,
      cellar({ x: -12.2, n: 4, w: 7.8, floor: FLOOR, top: -0.9 }),
      stairs,
      ...[-6.2, -2.6, 1.6, 5.2].map((x) => tunAt(x, 0, 1.45)),
      ...[-4.4, 3.4].map((x) => tunAt(x, 2.76, 1)),
      tunAt(13, 0, 1.45),
      monk(-10.6, { pose: 'shoulder' }),
      prop(-10.3, -0.25, CASK, { y: FLOOR + 2.75, s: 1.1, shadow: false, rimWidth: 0.012 }),
      monk(8.8, {
        pose: 'toast',
        hip: [0, -0.9],
        feet: [
          [0.14, 0],
          [-0.12, 0],
        ],
        far: `<g transform="scale(1.5)">${HOLD.cup}</g>`,
      }),
      monk(10.6, { pose: 'halt', flip: -1, far: CANDLE_STICK }),
      lantern(-12.4),
      lantern(11.4),
    ],
  },

  coffee_house: {
    hour: 'night',
    metres: 13,
    base: 342,
    horizon: 206,
    sun: [170, 60],
    land: 'night',
    sky: { hills: 0, stars: 200, clouds: 0.5 },
    parts: [
      town(64, { n: 15, lit: 0.5, colors: ['#4a5a8a', '#3f4f80', '#56608a'], roofColor: '#2f3a68' }),
      tiles(12, 1.7, '#6a7090', '#565c7c'),
      underLamp(
        { ...CANDLE, from: [0.2, 0.5, -0.8] },
        cafeLight,
        cafeFront,
        cupSign(-1.6, 0.4, 2.9, { s: 1.1 }),
        roundTable(-0.4, 0.6, { on: [CUP, CUP] }),
        guest(-1.6, 0.7, { cloth: '#c8382f', dress: 'coat', hat: 'tricorn' }),
        guest(0.8, 0.7, { cloth: '#2f7a9a', dress: 'coat', hat: 'tricorn', flip: -1, pose: 'toast' }),
        roundTable(3.8, 0.2, { on: [CUP, HOLD.book] }),
        guest(2.6, 0.3, { cloth: '#7a4a8a', dress: 'coat', hair: '#f0ece4' }),
        guest(5, 0.3, { cloth: '#d89a3c', dress: 'coat', hair: '#f0ece4', flip: -1 }),
        figure(6, 1.8, { pose: 'halt', flip: -1, cloth: '#2c2a34', apron: '#ffffff', far: TRAY, s: 1.12 }),
      ),
      figure(-4.8, -0.2, {
        pose: 'walk',
        cloth: '#4a5a8a',
        dress: 'coat',
        hat: 'tricorn',
        rim: '#ffc880',
        rimSide: 1,
        bright: 1.5,
        s: 1.1,
      }),
    ],
  },
};
