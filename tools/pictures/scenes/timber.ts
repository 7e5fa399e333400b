// Wood from the tree to the sheet of paper.
import {
  at,
  BEAR,
  beam,
  box,
  FRAME_SAW,
  type Frame,
  figure,
  HOLD,
  hall,
  load,
  locomotive,
  logPile,
  logWagon,
  many,
  mist,
  ox,
  type Part,
  person,
  pine,
  plankPile,
  prop,
  px,
  quay,
  SQUIRREL,
  sawPit,
  smoke,
  spoil,
  stump,
  track,
  tree,
  trunk,
  waterWheel,
  wheel,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * Only the load on the shoulder of the carrier in lumber_mill reads this colour; the 'plank'
 * strings below are texture names and have nothing to do with it.
 */
const PLANK = '#e0a868';

/** Two wheels as high as a man carry the heavy end of a trunk, an ox pulls. */
const timberWheels =
  (x: number, z: number): Part =>
  (stage) => {
    // The calls run from the far wheel at z 0.9 to the near one at z -0.9, so that the trunk and
    // the pole come between the two. Larger z is farther from the viewer in these scenes.
    at(x, z, {}, (f) => {
      // The hub height equals the radius, 1.3, so the rim just touches the ground at y 0. Change
      // both numbers together, here and for the near wheel.
      wheel(f, [0, 1.3, 0.9], 1.3, '#8a5430');
      // The trunk rises from y 0.5 to 1.5 over a length of 8. Above the axle at x 0 it has reached
      // 0.5 + 5.4 / 8 = 1.175, a little under the hub at 1.3.
      trunk(f, [-5.4, 0.5, 0], [2.6, 1.5, 0], 0.5);
      // The pole starts at x 2.4, 0.2 inside the end of the trunk at 2.6, so no gap shows between
      // them.
      beam(f, [2.4, 1.5, 0], [6, 1.25, 0], 0.13, '#94643c');
      wheel(f, [0, 1.3, -0.9], 1.3, '#b0703c');
    })(stage);
    // The ox is a part of its own and gets scene coordinates, not those of the frame above. It
    // meets the pole, which ends at x + 6, only because that frame has no turn.
    ox(x + 6.2, z, { s: 1.3 })(stage);
  };

/** White water where the wheel dips in. */
function foam(f: Frame): void {
  // Inside this callback `at` is the index of the stroke and hides the imported function of that
  // name.
  const strokes = Array.from({ length: 22 }, (_, at) => {
    const [x, y] = [f.stage.range(-4.6, 2.6), f.stage.range(-0.15, 0.5)];
    // The index sets the length in a cycle of four: 0.5, 0.9, 1.3 and 1.7. In path data y grows
    // downwards, so a stroke at 0.5 lies below the anchor and one at -0.15 above it.
    return `M${px(x)} ${px(y)}h${px(0.5 + (at % 4) * 0.4)}`;
  });
  // All strokes go into a single path, so the opacity applies to the whole and places where
  // strokes cross do not turn whiter.
  f.draw(
    [0, 0, -1],
    `<path d="${strokes.join('')}" stroke="#f4fcf8" stroke-width=".14" stroke-linecap="round" opacity=".85"/>`,
  );
}

const floatingLogs = (x: number, z: number, n: number): Part =>
  at(x, z, { turn: 8 }, (f, stage) => {
    // Counting down draws the farthest log first, so that nearer ones overlap it: with n = 4 the
    // logs lie at z 2.85, 1.9, 0.95 and 0.
    for (let log = n - 1; log >= 0; log--) {
      // One shift serves both ends, which moves a log sideways but keeps its length at 6.
      const shift = stage.range(-0.8, 0.8);
      trunk(f, [-3 + shift, 0.12, log * 0.95], [3 + shift, 0.12, log * 0.95], 0.42);
    }
  });

/** Wet sheets on a slanting rack in the sun. */
const paperRack = (x: number, z: number, n: number): Part =>
  at(x, z, { turn: 8 }, (f, stage) => {
    // Each sheet takes 1.05 of the width: 0.9 of paper and 0.15 of gap. Four sheets make a rack
    // 4.2 wide.
    const w = n * 1.05;
    for (const side of [-w / 2, 0, w / 2]) {
      // The front leg and the back leg below share the top point at y 2.1, z 0.3. The front leg is
      // the slope on which the sheets lie.
      beam(f, [side, 0, -0.5], [side, 2.1, 0.3], 0.09, '#94643c');
      beam(f, [side, 0, 0.9], [side, 2.1, 0.3], 0.08, '#7a5030');
    }
    for (const [low, high] of [
      [1.16, 2.02],
      [0.2, 1.06],
    ] as const) {
      for (let sheet = 0; sheet < n; sheet++) {
        // With n = 4 the first sheet starts at -2.02 and the last one ends at 2.03, so the row
        // stays within the outer legs at -2.1 and 2.1.
        const left = -w / 2 + 0.08 + sheet * 1.05;
        // Follows the slope of the front legs, 0.8 deeper over a height of 2.1, but starts at
        // -0.56 instead of -0.5. The paper therefore hangs 0.06 in front of the wood at any
        // height; a change to the legs must be repeated here.
        const lean = (y: number): number => -0.56 + (y / 2.1) * 0.8;
        const corners = f.outline([
          [left, low, lean(low)],
          [left + 0.9, low, lean(low)],
          [left + 0.9, high, lean(high)],
          [left, high, lean(high)],
        ]);
        const paper = stage.shade('#fff8e8', [-0.5, 0.5, -0.7], z, stage.range(0.98, 1.12));
        // The corners are already path data from outline, so this goes to the stage directly and
        // the stroke width is 1, unlike the small fractions used in f.draw.
        stage.put(`<path d="${corners}" fill="${paper}" stroke="#b88a58" stroke-width="1"/>`);
      }
    }
  });

/** 天下太平, stroke by stroke, from the right column to the left: where each sign stands, and its strokes. */
const SIGNS = [
  [0.34, -1.5, 'M-.1 -.12H.1M-.14 0H.14M0 -.12Q0 .08 -.14 .16M.01 0L.14 .16'],
  [0.34, -0.66, 'M-.14 -.13H.14M0 -.13V.16M.02 -.02L.1 .05'],
  [-0.34, -1.5, 'M-.14 -.05H.14M0 -.15Q0 .06 -.14 .16M.01 -.04L.14 .16M-.02 .1L.03 .15'],
  [-0.34, -0.66, 'M-.12 -.14H.12M-.08 -.08L-.04 -.03M.08 -.08L.04 -.03M-.14 .02H.14M0 -.14V.17'],
] as const;

/** A sheet as high as a man on its board, freshly written. */
const writtenSheet = at(4.9, 0.3, { turn: 10 }, (f, stage) => {
  for (const side of [-0.7, 0.7]) beam(f, [side, 0, 0.2], [side, 2.5, 0.2], 0.1, '#7a5030');
  const paper = stage.shade('#fffaf0', [-0.5, 0.4, -0.8], 0, 1.1);
  // The scale acts before the translation, so it doubles the strokes and their width but not the
  // positions. A sign reaching from -.14 to .14 at x 0.34 covers 0.06 to 0.62, inside the paper's
  // edge at .72.
  const signs = SIGNS.map(([x, y, d]) => `<path transform="translate(${x} ${y}) scale(2)" d="${d}"/>`);
  f.draw(
    [0, 0.35, 0],
    `<path d="M-.72 -2.1H.72V0H-.72Z" fill="${paper}"/><path d="M-.8 -2.12H.8M-.8 .02H.8" stroke="#8a3a2a" stroke-width=".1"/>` +
      `<g stroke="#1c1418" stroke-width=".038" stroke-linecap="round" fill="none">${signs.join('')}</g>`,
  );
});
const BRUSH =
  '<path d="M0 .1L.1 -.3" stroke="#8a5430" stroke-width=".045" stroke-linecap="round"/><path d="M.08 -.28L.16 -.46L.13 -.26Z" fill="#1c1418"/>';

/** A tub full of white pulp. */
const vat = at(0.4, 0.4, { turn: 12 }, (f, stage) => {
  box(f, { w: 2.5, d: 1.3, h: 0.86 }, '#94643c', { texture: 'plank' });
  // The surface lies at 0.87, just above the tub's height of 0.86, and keeps 0.13 away from each
  // side, which leaves the rim of the tub visible.
  const pulp = f.outline([
    [-1.12, 0.87, -0.52],
    [1.12, 0.87, -0.52],
    [1.12, 0.87, 0.52],
    [-1.12, 0.87, 0.52],
  ]);
  stage.put(`<path d="${pulp}" fill="${stage.shade('#f8f0dc', [-0.2, 1, 0], 0)}"/>`);
});
/** The sieve on which a sheet is made, dripping; for a hand. */
const MOULD =
  '<path d="M-.12 -.1L.84 -.22L.92 0L-.04 .14Z" fill="#fffaf0" stroke="#8a5430" stroke-width=".05"/><path d="M.1 .16V.34M.34 .12V.36M.6 .08V.28M.8 .05V.2" stroke="#e8f4f4" stroke-width=".03" stroke-linecap="round"/>';

/** A tree too thick for two arms, cut half through; its lowest branch points to the right. */
const notchedTree = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    const bark = stage.litFill('#8a5c3c', z, 1.05);
    const [wood, shade] = [
      stage.shade('#ffd898', [-0.6, 0.5, -0.5], z, 1.1),
      stage.shade('#e0a860', [-0.5, 0, -0.8], z),
    ];
    stage.cast([f.at([-0.7, 0, 0]), f.at([0.7, 0, 0]), f.at([0.6, 7, 0]), f.at([-0.6, 7, 0])]);
    // The grain runs in two pieces, with a break from -1.7 to -.7 where the notch is cut. `at` is
    // again a plain number here.
    const grain = [-0.42, -0.2, 0.08, 0.3, 0.5].map((at) => `M${at} -5V-1.7M${at} -.7V-.1`).join('');
    // Later shapes cover earlier ones: the branch comes first so that the bark hides its root, and
    // the two faces of the notch go over bark and grain. They meet at .24 -1.14, the deepest point
    // of the cut.
    f.draw(
      [0, 0, 0],
      `<path d="M.5 -2.5Q1.2 -2.3 2.1 -2.46L2.12 -2.3Q1.2 -2.06 .4 -2.06Z" fill="${stage.shade('#7a4f34', [-0.2, 0.5, -0.8], z)}"/>` +
        `<path d="M-1.1 0Q-.74 -.2 -.7 -.8L-.62 -5H.62L.7 -.8Q.74 -.2 1.1 0Z" fill="${bark}"/>` +
        `<path d="${grain}" stroke="${stage.hue.dark}" stroke-width=".05" opacity=".35"/>` +
        `<path d="M-.74 -1.86L.24 -1.14L-.72 -1.1Z" fill="${shade}"/><path d="M-.74 -1.18L.24 -1.14L-.76 -.6Z" fill="${wood}"/>` +
        `<path d="M-1.2 -1.3l.16 .06l-.04 -.14ZM-1.5 -.9l.2 -.02l-.1 -.1ZM-1.1 -.5l.18 .04l-.06 -.14ZM-1.4 -.04l.24 -.05l.1 .05ZM-.9 -.02l.2 -.08l.1 .08Z" fill="${wood}"/>`,
    );
  });

/**
 * Positions in a scene depend on each other without any link in the code. In lumber_camp the
 * squirrel at x 4.25, y 2.32 sits 1.65 to the right of the notched tree, on its branch, and must
 * move along with it. In hardwood_camp the 20 trees fill rows of seven at z 18, 33 and 48, the
 * last with six.
 */
export const BUILDINGS: BuildingScenes = {
  lumber_camp: {
    hour: 'honey',
    metres: 13,
    base: 340,
    horizon: 206,
    land: 'meadow',
    grass: '#4a5a30',
    sun: [250, 90],
    parts: [
      many(16, (i, range) => pine(-22 + i * 3, 26 + range(-6, 8), { h: range(7, 10), color: '#4f6f4a' })),
      mist(16, 0.5, 14),
      notchedTree(2.6, 0.4),
      figure(0.55, 0, {
        pose: 'strike',
        cloth: '#c8502c',
        near: HOLD.axe,
        nearTurn: 30,
        hat: 'scarf',
        hatColor: '#8a5430',
        s: 1.15,
      }),
      prop(4.25, 0.3, SQUIRREL, { s: 1.7, y: 2.32, flip: -1, shadow: false }),
      stump(-1.6, 1.6),
      stump(5.6, -0.6, { r: 0.5 }),
      logPile(-4.4, 0, { n: 4, r: 0.3, l: 2.6 }),
    ],
  },
  hardwood_camp: {
    hour: 'honey',
    metres: 28,
    base: 328,
    horizon: 200,
    land: 'meadow',
    grass: '#8a6a28',
    sun: [440, 120],
    sky: { hills: 0.5 },
    parts: [
      many(20, (i) =>
        tree(-44 + (i % 7) * 14.5, 18 + Math.floor(i / 7) * 15, {
          h: 10,
          color: ['#d87a2c', '#e0a038', '#b8542c'][i % 3]!,
        }),
      ),
      timberWheels(2.6, 0),
      person(6.6, -1.6, { pose: 'raise', bear: BEAR.staff, cloth: '#4f7480', hat: 'straw', s: 1.25 }),
      logPile(-10.2, 0.4, { n: 4, r: 0.56, l: 4.4 }),
      person(-5.8, -1.4, { pose: 'raise', bear: BEAR.axe, cloth: '#7d8450', s: 1.25, flip: -1 }),
    ],
  },
  logging_company: {
    hour: 'winter',
    metres: 38,
    base: 330,
    horizon: 196,
    land: 'snow',
    sky: { disk: false },
    parts: [
      many(26, (i, range) => pine(-46 + i * 3.6, 38 + range(-8, 10), { h: range(9, 14), color: '#3f6a5c' })),
      many(12, (i, range) => stump(-20 + i * 3.6, 9 + range(-3, 6), { r: 0.6, h: 0.8 })),
      locomotive(9.4, 0, { color: '#2f4a5a' }),
      smoke(12.8, 0, { y: 4.6, size: 13, length: 120, color: '#d8dce4' }),
      logWagon(-3.4, 0, { r: 0.6 }),
      logWagon(-10.4, 0, { r: 0.6 }),
      logWagon(-17.4, 0, { r: 0.6 }),
      track([50, -0.9], [-50, -0.9], 1.4),
      person(1, -3, { pose: 'raise', bear: BEAR.axe, hat: 'cap', s: 1.4, cloth: '#c8402c' }),
      person(-7.6, -3, { pose: 'hips', hat: 'cap', s: 1.4, cloth: '#e0a038' }),
    ],
  },
  lumber_mill: {
    hour: 'dawn',
    metres: 30,
    base: 322,
    horizon: 186,
    land: 'sea',
    grass: '#3f5a3a',
    sun: [150, 120],
    parts: [
      many(14, (i, range) => pine(-46 + i * 6.6, 52 + range(-4, 6), { h: range(8, 12), color: '#3f6a4c' })),
      quay(24, 16, { w: 42, d: 30, h: 1, color: '#94784c' }),
      hall(6.4, 5, {
        y: 0.9,
        w: 11,
        d: 8,
        h: 5.4,
        turn: 16,
        wall: '#b87c48',
        texture: 'plank',
        floors: 2,
        bays: 5,
        arch: 0,
        rise: 3.4,
        roofColor: '#7a8a84',
        door: 0,
        lit: 0.3,
      }),
      at(6.4, 5, { turn: 16, order: 5.1 }, (f) => {
        // The stone base shares the position and turn of the hall, and its height of 0.9 is the y
        // on which the hall stands. It is 0.6 wider and deeper, so a ledge of 0.3 shows on each
        // side.
        box(f, { w: 11.6, d: 8.6, h: 0.9 }, '#a89a88', { texture: 'stone' });
      }),
      at(3.2, -0.6, { turn: 16 }, (f) => {
        // The hub at 2.6 is lower than the radius of 3.1, so the wheel reaches 0.5 below y 0, into
        // the water.
        waterWheel(f, [0, 2.6, 0], 3.1, 1.6);
        foam(f);
      }),
      quay(21, -1, { w: 22, d: 5, h: 1, color: '#94784c' }),
      plankPile(13, -1.6, { y: 1, n: 10, l: 4.4 }),
      person(10.4, -2.8, { y: 1, pose: 'carry', bear: load(PLANK, 2, 0.16), s: 1.2 }),
      floatingLogs(-5.4, -2, 4),
      person(-6.4, -1.4, { y: 0.5, pose: 'raise', bear: BEAR.staff, s: 1.2, cloth: '#c8402c', hat: 'straw' }),
      floatingLogs(-12, 4, 3),
    ],
  },
  sawmill: {
    hour: 'noon',
    metres: 15,
    base: 340,
    horizon: 214,
    land: 'lawn',
    grass: '#5a6a34',
    sun: [330, 60],
    sky: { hills: 0.4 },
    parts: [
      tree(-13, 22, { h: 8 }),
      tree(12, 20, { h: 8 }),
      tree(6, 26, { h: 8 }),
      sawPit(1.6, 0.4, { y: 1.9 }),
      figure(1.5, 0.3, { pose: 'bench', y: 2.66, cloth: '#b5482f' }),
      prop(2.2, -0.1, FRAME_SAW, { y: 2.36, s: 0.95 }),
      figure(3.1, -0.2, { pose: 'stir', flip: -1, cloth: '#e0c080' }),
      spoil(2.1, -0.5, 0.8, 0.45, '#ffd890'),
      plankPile(6.1, -0.4, { n: 6, l: 2.6 }),
      logPile(-4.8, 0, { n: 4, r: 0.3, l: 3, turn: 34 }),
    ],
  },
  reed_works: {
    hour: 'noon',
    metres: 12,
    base: 344,
    horizon: 200,
    sun: [90, 60],
    land: 'lawn',
    grass: '#4a6a34',
    sky: { hills: 0.5 },
    parts: [
      many(5, (i, range) => tree(-16 + i * 9, 26 + range(-3, 3), { h: range(6, 8) })),
      paperRack(-3.6, 2.4, 4),
      paperRack(3, 3, 4),
      vat,
      figure(-1.1, 0.2, { pose: 'bench', cloth: '#3f6a9a', far: MOULD }),
      figure(2.3, 0.7, { pose: 'stir', cloth: '#c8502c', flip: -1, near: HOLD.staff, nearTurn: -24 }),
      writtenSheet,
      figure(3.5, 0.2, { pose: 'point', cloth: '#75506a', hat: 'scarf', hatColor: '#2a2024', far: BRUSH }),
      logPile(-4.7, -0.4, { n: 3, r: 0.17, l: 1.6 }),
    ],
  },
};
