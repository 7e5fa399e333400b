// The classical age: squares full of talk, and whoever pays for it.
import {
  arbour,
  arena,
  at,
  box,
  brazier,
  CANDLE,
  child,
  colonnade,
  crop,
  crowd,
  type FigureLook,
  figure,
  flame,
  GESTURE,
  group,
  HOLD,
  lawStone,
  MASK,
  mist,
  type Part,
  plain,
  prop,
  round,
  seatRings,
  sheep,
  tally,
  tiles,
  treasureChest,
  underLamp,
  unrolled,
} from '../kit';
import type { EventScenes } from './table';

const boy = child(figure);
/**
 * Shared by skin and boots in the next constant; if the two differed, the bare feet would turn
 * into shoes.
 */
const SKIN = '#d49a6c';
/**
 * Spread into the philosopher's look, who thus goes barefoot.
 */
const BARE = { skin: SKIN, boots: SKIN } as const;

/**
 * An open band with two leaves on each side, mirrored about x 0. It is worn through onHead, by the
 * official on the platform and by the landowner beside the chest.
 */
const WREATH =
  '<path d="M-.15 -.03Q-.16 -.16 0 -.17Q.16 -.16 .15 -.03" stroke="#e8b840" stroke-width=".04" fill="none"/><path d="M-.17 -.06L-.24 -.16L-.13 -.14ZM-.1 -.15L-.12 -.26L-.03 -.17ZM.1 -.15L.12 -.26L.03 -.17ZM.17 -.06L.24 -.16L.13 -.14Z" fill="#ffd35a"/>';
/** What he says to everybody. */
const QUESTION =
  '<path d="M-.78 -.66Q-.78 -.86 -.56 -.86H.56Q.78 -.86 .78 -.66V.5Q.78 .7 .56 .7H-.1L-.5 1.06L-.42 .7H-.56Q-.78 .7 -.78 .5Z" fill="#fffaf0" stroke="#8a5a34" stroke-width=".04"/>' +
  '<path d="M-.3 -.32Q-.28 -.64 .02 -.64T.32 -.34Q.32 -.14 .12 -.02Q0 .06 0 .22" stroke="#b8301c" stroke-width=".19" fill="none"/><circle cy=".46" r=".115" fill="#b8301c"/>';

/** A bridge of great arches with the water on top, from the mountain to a fountain in the town. */
const AQUEDUCT = (() => {
  // Each arch goes up from the ground line at .7, over a half circle of radius .19 and down again.
  // The five start at -1.2, -0.7, -0.2, 0.3 and 0.8; with openings of .38, pillars of .12 are left
  // between them. toFixed keeps rounding tails of the sums out of the path. Inside this callback,
  // at is the index and not the kit's helper.
  const arches = Array.from(
    { length: 5 },
    (_, at) => `M${(-1.2 + at * 0.5).toFixed(1)} .7V.02a.19 .19 0 0 1 .38 0V.7Z`,
  );
  // Order matters here: mountain, wall, water, fountain, each over the last. The arches belong to
  // the same path as the wall, and the evenodd rule turns them into holes that show the sheet
  // behind; as separate paths they would be filled. The drawing is 4.25 wide and 1.36 high, and
  // the sheet it goes on is given 4.5 by 1.8, so there is little room to widen it.
  return [
    '<path d="M-2.15 .7L-1.75 -.66L-1.2 .7Z" fill="#5a7a8a"/><path d="M-1.88 -.22L-1.75 -.66L-1.57 -.2L-1.7 -.3Z" fill="#ffffff"/>',
    `<path fill-rule="evenodd" d="M-1.32 -.34H1.3V.7H-1.32Z${arches.join('')}" fill="#d87838" stroke="#6a2c14" stroke-width=".035"/>`,
    '<path d="M-1.66 -.34H1.42" stroke="#2a8ae0" stroke-width=".13"/><path d="M1.36 -.36Q1.66 -.4 1.72 .3" stroke="#2a8ae0" stroke-width=".1" fill="none"/>',
    '<path d="M1.36 .36H2.1L1.96 .7H1.5Z" fill="#6a5a6a"/><path d="M1.72 .34Q1.5 -.1 1.44 .3M1.72 .34Q1.94 -.1 2.02 .3" stroke="#2a8ae0" stroke-width=".05" fill="none"/>',
  ].join('');
})();

/** Chalk, days without games, and what the new garden has cost. */
const accounts = (x: number, y: number): Part => at(x, -0.62, { y }, (f) => f.draw([0, 0, 0], tally(8), { s: 0.85 }));

/**
 * The bottom of the basket is at y 0, so the y passed in is simply the height of what it stands
 * on. Mind the arguments: the second one is z here, but y in accounts above. The loaves come after
 * the basket and sit on its rim at -.34, the top one last.
 */
const bakersBasket = (x: number, z: number, y: number): Part =>
  prop(
    x,
    z,
    `<path d="M-.42 -.34H.42L.32 0H-.32Z" fill="#a8743c"/><path d="M-.38 -.22H.38M-.35 -.1H.35" stroke="#6a4020" stroke-width=".03"/><g transform="translate(-.16 -.34)">${HOLD.loaf}</g><g transform="translate(.18 -.36)">${HOLD.loaf}</g><g transform="translate(0 -.48)">${HOLD.loaf}</g>`,
    { y },
  );

/** Blind since the second act. */
const BLIND =
  '<path d="M-.16 -.08L.16 -.07V.03L-.16 .03Z" fill="#fff8e8"/><path d="M.06 .03L.08 .17M.12 .03V.12" stroke="#e0281c" stroke-width=".03" stroke-linecap="round"/>';

/**
 * The foot of the pole is at y 0 and the mask hangs 2.1 up, painted over the wood. The key type
 * admits just the names found in MASK, so a misspelt mask fails when types are checked.
 */
const maskPole = (x: number, z: number, mask: keyof typeof MASK): Part =>
  prop(
    x,
    z,
    `<path d="M0 0V-2.4" stroke="#7a4a2c" stroke-width=".09"/><path d="M-.3 0H.3" stroke="#7a4a2c" stroke-width=".12"/><g transform="translate(0 -2.1) scale(.95)">${MASK[mask]}</g>`,
    { rimWidth: 0.012 },
  );

/**
 * The centre of 562, 136 is written out, and the salon scene repeats it as its sun. Nothing ties
 * the two together: move one and the other has to be moved by hand. The faint circle of 92 leaves
 * a halo 24 wide round the disc of 68, and the spots all lie within the disc.
 */
const fullMoon: Part = (stage) =>
  stage.place(
    0,
    () =>
      stage.put(
        '<circle cx="562" cy="136" r="92" fill="#9fb8e8" opacity=".22"/><circle cx="562" cy="136" r="68" fill="#dfe4ee"/>' +
          '<g fill="#b4bed4"><circle cx="540" cy="116" r="15"/><circle cx="588" cy="150" r="20"/><circle cx="584" cy="100" r="9"/><circle cx="542" cy="166" r="10"/><circle cx="562" cy="136" r="6"/></g>',
      ),
    'air',
  );

/** Water, fire and earth: one of them must be it. */
const salonTable = at(0.7, 0.3, {}, (f, stage) => {
  // The leg ends where the top begins, at 0.78. With the top's 0.08 that makes 0.86, the height at
  // which the lamp, the bowl and the stone are set down.
  round(f, { r: 0.13, h: 0.78 }, '#8a5430');
  round(f, { y: 0.78, r: 1.05, h: 0.08 }, '#b87848');
  // flame draws on the stage and knows nothing of this frame, so f.see first turns the point into
  // a place in the picture. It burns at 1.04, just below the lamp's rim at 0.86 + 0.2 = 1.06; the
  // lamp is drawn afterwards and hides its foot.
  flame(stage, f.see([0, 1.04, -0.2]), 15);
  f.draw([0, 0.86, -0.2], '<path d="M-.16 -.2H.2L.3 -.13L.14 0H-.1Z" fill="#e0a050"/>');
  // Centred a little above the flame, and laid before the bowl and the stone, which are therefore
  // drawn over it.
  f.halo([0, 1.15, -0.2], 170, '#ffb050', 0.9);
  // Bowl and stone stand on either side of the lamp, at -0.6 and 0.62, well inside the table's
  // radius of 1.05.
  f.draw(
    [-0.6, 0.86, -0.2],
    '<path d="M-.2 -.2H.2Q.16 0 0 0T-.2 -.2Z" fill="#5a9ac8"/><path d="M-.2 -.2H.2" stroke="#d8f4ff" stroke-width=".05"/>',
  );
  f.draw(
    [0.62, 0.86, -0.2],
    '<path d="M-.18 0L-.14 -.17L.06 -.22L.2 -.08L.18 0Z" fill="#a89a8c"/><path d="M-.14 -.17L.06 -.22L0 -.08Z" fill="#e0d4c4"/>',
  );
});

/**
 * The look is spread last, so it may replace the sitting pose or the robe. It must not carry a
 * height without care: the stool stays on the ground whatever the look says.
 */
const scholar = (x: number, z: number, look: FigureLook): Part =>
  group(
    at(x - 0.06 * (look.flip ?? 1), z + 0.1, {}, (f) => {
      // The stool is 0.1 behind the scholar and 0.06 towards his back, whichever way he faces. At
      // x -0.9 without a flip it goes to -0.96; at 2.15 with flip -1 it goes to 2.21. A missing
      // flip counts as 1.
      box(f, { w: 0.6, d: 0.4, h: 0.44 }, '#5c3c2c');
    }),
    figure(x, z, { pose: 'sit', dress: 'robe', ...look }),
  );

/**
 * Gestures are spread first and changed afterwards, so a nod, a mood or hands must follow the
 * spread to have effect. The salon copies CANDLE with its own direction and leaves the shared one
 * as it is; the moon stays outside underLamp, since it does not belong to the candle's light. A
 * part is just a function of the stage, which is why the glow over the treasure chest can be
 * written in place.
 */
export const EVENTS: EventScenes = {
  // Forty days without games: they have begun to count.
  bread_and_circuses: {
    hour: 'honey',
    metres: 8,
    base: 344,
    horizon: 160,
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      arena(-4, 34, { r: 14, step: 3 }),
      mist(16, 0.4, 16),
      crowd({
        x: [-5.4, 1.2],
        z: [2.4, 4.6],
        rows: 2,
        gap: 0.95,
        front: true,
        mood: 'cross',
        poses: ['hips', 'stand', 'fist'],
        hats: [undefined],
        s: 1.05,
      }),
      at(2.3, 0.6, {}, (f) => {
        // The front of this block lies at z 0.6 - 1.2 = -0.6, and the chalk tally is set at -0.62,
        // a hair before it. Make the block deeper and the tally vanishes inside.
        box(f, { w: 4.2, d: 2.4, h: 0.95 }, '#b8745c', { texture: 'stone', top: '#e8d0a8' });
        // The slab brings the top to 0.95 + 0.1 = 1.05, the y of both men and of the bread basket.
        // It juts out by 0.1 on every side.
        box(f, { w: 4.4, d: 2.6, y: 0.95, h: 0.1 }, '#f0dcb8', plain);
      }),
      accounts(1.75, 0.5),
      bakersBasket(3.5, 0, 1.05),
      figure(1.3, 0.2, {
        y: 1.05,
        s: 0.86,
        dress: 'robe',
        cloth: '#fff0e0',
        cloak: '#8a2a7a',
        onHead: WREATH,
        mood: 'wide',
        front: true,
        hands: [
          [0.2, -1.1],
          [-0.2, -1.1],
        ],
      }),
      figure(1.98, 0.1, {
        ...GESTURE.whisper,
        y: 1.05,
        s: 0.86,
        flip: -1,
        dress: 'robe',
        cloth: '#4f7480',
        mood: 'sad',
      }),
      figure(-0.95, -0.4, {
        pose: 'point',
        cloth: '#b5482f',
        mood: 'shout',
        hands: [
          [0.6, -1.1],
          [-0.14, -0.9],
        ],
        nod: -10,
      }),
      figure(-2.2, -0.3, { ...GESTURE.onGround, cloth: '#c8963e', mood: 'cross', nod: -16 }),
    ],
  },
  // Thirty li of arches; the treasurer has understood.
  classical_aqueduct_proposal: {
    hour: 'honey',
    metres: 8.8,
    base: 346,
    horizon: 176,
    sun: [90, 60],
    land: 'town',
    sky: { hills: 1 },
    parts: [
      tiles(4, 1.1, '#f0e0c0', '#c8a484'),
      figure(-2.55, 0.3, { pose: 'hold', cloth: '#b5482f', mood: 'glad', s: 1.1 }),
      figure(2.5, 0.3, { pose: 'hold', flip: -1, cloth: '#3a6aa8', mood: 'glad', s: 1.1 }),
      unrolled(-0.03, 0, { w: 4.5, h: 1.8, y: 0.65 }, AQUEDUCT),
      // The treasurer turns paler with every arch.
      figure(3.6, -0.1, {
        ...GESTURE.despair,
        flip: -1,
        dress: 'robe',
        cloth: '#7d5480',
        mood: 'awe',
        skin: '#d8e0b8',
        near: HOLD.bag,
        s: 1.1,
      }),
      figure(-3.6, -0.2, {
        pose: 'point',
        dress: 'robe',
        cloth: '#f4e8d0',
        cloak: '#2f68a8',
        mood: 'glad',
        beard: 1,
        s: 1.1,
        hands: [
          [0.66, -1.6],
          [-0.14, -0.9],
        ],
        nod: 0,
      }),
    ],
  },
  // The king of the second act, and who invented him.
  classical_artistic_patronage: {
    hour: 'dusk',
    metres: 8,
    base: 344,
    horizon: 130,
    land: 'sand',
    sky: { hills: 0.3 },
    parts: [
      seatRings({ z: 9, r: 7, rows: 7, full: 0.08, color: '#f0d8b0', step: [0.5, 1.2] }),
      at(0.9, 0.5, {}, (f) => {
        // The actor's y of 0.34 is this height, so he stands on the boards.
        box(f, { w: 5, d: 2.2, h: 0.34 }, '#5a3a9a', { top: '#d8a878' });
        // A gilded edge from 0.26 to 0.35. It is 0.06 wider and 0.04 deeper than the stage, as it
        // would otherwise lie in the same plane as the sides and not stand out from them.
        box(f, { w: 5.06, d: 2.24, y: 0.26, h: 0.09 }, '#f0bc50', plain);
      }),
      maskPole(-1.1, 0.9, 'laughs'),
      maskPole(3, 0.9, 'weeps'),
      figure(1, 0.3, {
        pose: 'beg',
        y: 0.34,
        dress: 'robe',
        cloth: '#f0c050',
        cloak: '#a82a3a',
        hat: 'crown',
        onHead: BLIND,
        beard: 1,
        bright: 1.3,
        s: 1.06,
        hands: [
          [0.66, -1.46],
          [0.56, -1.06],
        ],
      }),
      brazier(-2.1, 1.6),
      figure(-2.6, -0.2, {
        pose: 'beg',
        dress: 'robe',
        cloth: '#4f88a0',
        mood: 'glad',
        front: true,
        far: HOLD.scroll,
        bright: 1.3,
        hands: [
          [0.4, -1.1],
          [-0.3, -1],
        ],
      }),
    ],
  },
  // Thin paper, heavy chest.
  classical_landowner_pressure: {
    hour: 'dawn',
    metres: 9.4,
    base: 338,
    horizon: 178,
    land: 'field',
    sky: { hills: 0.6 },
    parts: [
      crop({ x: [-9, 9], z: [5, 14] }),
      figure(-3.9, 4.2, { pose: 'stoop', flip: -1, cloth: '#8a6a4e', hat: 'straw', s: 1.1 }),
      figure(4, 4.4, {
        ...GESTURE.despair,
        cloth: '#7d8450',
        mood: 'sad',
        s: 1.1,
      }),
      figure(1.2, 0.6, { ...GESTURE.lift, cloth: '#8a6a4e', mood: 'sad' }),
      figure(-1.75, 0.6, { ...GESTURE.lift, cloth: '#94643c', mood: 'sad' }),
      treasureChest(-0.3, 0.1, { s: 1.15 }),
      (stage) => stage.halo(stage.see([-0.3, 2.1, 0]), 90, '#ff9a30', 0.5),
      figure(1.85, -0.3, { ...GESTURE.lift, cloth: '#b8683c', mood: 'cross' }),
      figure(-2.45, -0.3, { ...GESTURE.lift, cloth: '#a85a44', mood: 'cross' }),
      figure(3.1, -0.2, {
        front: true,
        dress: 'robe',
        cloth: '#fff0e0',
        cloak: '#8a2a7a',
        mood: 'glad',
        onHead: WREATH,
        far: HOLD.scroll,
        hands: [
          [0.2, -1.2],
          [-0.24, -0.86],
        ],
      }),
    ],
  },
  // What is a shoe?
  // What is courage, what is justice, and what is a shoe?
  classical_philosopher_challenge: {
    hour: 'noon',
    metres: 8.4,
    base: 344,
    horizon: 186,
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      colonnade(15, { x: [-15, 14] }),
      tiles(8, 1.3, '#f0dcb8', '#d8b890'),
      figure(-0.2, 0, {
        pose: 'point',
        dress: 'robe',
        cloth: '#fff4e0',
        cloak: '#f0e4c8',
        beard: 2,
        mood: 'shout',
        nod: -4,
        s: 1.08,
        ...BARE,
        hands: [
          [0.3, -2],
          [0.5, -1.1],
        ],
      }),
      prop(0.92, 0.3, QUESTION, { y: 2.1, s: 0.74, shadow: false }),
      // He has no answer.
      figure(2, 0, { ...GESTURE.despair, flip: -1, cloth: '#c83a2c', mood: 'wide', s: 1.08 }),
      ...(['#2f7aa0', '#e0a030', '#7d8450'] as const).map((cloth, i) =>
        figure(-1.5 - i * 0.95, -0.2 + i * 0.3, { ...GESTURE.onGround, cloth, mood: 'glad', nod: -14 }),
      ),
      figure(3.4, 0.6, { pose: 'hips', flip: -1, dress: 'robe', cloth: '#75406a', hat: 'mitre', mood: 'cross' }),
    ],
  },
  // What is the world made of?
  classical_scribe_salon: {
    hour: 'night',
    metres: 7.2,
    base: 344,
    horizon: 206,
    sun: [562, 136],
    land: 'night',
    sky: { hills: 0.4, stars: 120, disk: false },
    parts: [
      fullMoon,
      underLamp(
        { ...CANDLE, from: [-0.2, -0.3, -0.8] },
        arbour(0.9, 0.9, { w: 6.2, h: 2.35 }),
        scholar(-0.9, 0.2, {
          cloth: '#f4e4c8',
          mood: 'shout',
          beard: 1,
          hands: [
            [0.56, -1.3],
            [0.3, -0.8],
          ],
        }),
        salonTable,
        scholar(2.15, 0.2, {
          flip: -1,
          cloth: '#4f90c0',
          mood: 'cross',
          beard: 2,
          hands: [
            [0.5, -1.5],
            [0.3, -0.8],
          ],
        }),
        figure(2.75, 0.8, { pose: 'hold', flip: -1, dress: 'robe', cloth: '#b5482f', mood: 'glad', near: HOLD.cup }),
        figure(-1.95, 0.7, { ...GESTURE.despair, dress: 'robe', cloth: '#7d8450', mood: 'calm', near: HOLD.scroll }),
      ),
    ],
  },
  // Last year a sheep, this year a hand.
  classical_written_law: {
    hour: 'winter',
    metres: 8.2,
    base: 342,
    horizon: 176,
    land: 'town',
    sky: { hills: 0.5 },
    parts: [
      colonnade(30, { x: [-26, 24], h: 5 }),
      lawStone(1.3, 0.9, { h: 3, w: 1.9 }),
      at(2.6, 0.2, {}, (f) => {
        // The crate lifts the mason by 0.6, the same as his y, so that his hammer comes higher up
        // the stone, which is 3 tall.
        box(f, { w: 0.9, d: 0.7, h: 0.6 }, '#a8703e', { texture: 'plank' });
      }),
      figure(2.75, 0, {
        pose: 'strike',
        y: 0.6,
        flip: -1,
        cloth: '#b8683c',
        apron: '#d8b070',
        far: HOLD.hammer,
        mood: 'calm',
        bright: 1.2,
        hands: [
          [0.4, -1.5],
          [0.56, -1.2],
        ],
      }),
      sheep(-1.1, -0.6, { s: 0.85 }),
      figure(-1.9, -0.1, { pose: 'fist', cloth: '#c83a2c', mood: 'shout', bright: 1.2 }),
      figure(-2.9, 0.3, {
        pose: 'fist',
        cloth: '#c8963e',
        mood: 'sad',
        bright: 1.2,
        far: '<path d="M-.14 .16L-.15 -.1Q0 -.2 .15 -.1L.14 .16Z" fill="#fff4e4"/><path d="M-.07 -.16Q.02 -.2 .09 -.14L.06 -.06H-.05Z" fill="#d8281c"/>',
      }),
      figure(-0.2, 0.4, { pose: 'cheer', cloth: '#4f88a0', mood: 'glad', hat: 'scarf', dress: 'gown', bright: 1.2 }),
      boy(3.6, -0.2, { flip: -1, pose: 'point', mood: 'awe', cloth: '#d8bc90' }),
    ],
  },
};
