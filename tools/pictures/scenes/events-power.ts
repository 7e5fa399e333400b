// Crowns, and those who reach for them.
import {
  at,
  beam,
  CANDLE,
  type Color,
  castleWall,
  type FigureLook,
  figure,
  fire,
  greatHall,
  group,
  HOLD,
  lamp,
  lightShafts,
  nightcap,
  plain,
  plumedHat,
  prop,
  round,
  SKYLIGHT,
  silhouette,
  tent,
  underLamp,
  wallLight,
} from '../kit';
import type { EventScenes } from './table';

const STEEL = '#aab4c4';
const GOLD = '#f0b848';

/** The general's tent, lit by the fire before it. */
const warTent = at(3, 3, {}, (f, stage) => {
  // The blend runs sideways only, since both ends have y 0. The given colour is at the left,
  // towards the fire at x -1.4, and the brown on the far side. With left at -2 it ends at 2.6.
  const cloth = (color: Color, left: number): string =>
    stage.gradient(
      [
        [0, color],
        [1, '#8a4a30'],
      ],
      left,
      0,
      left + 4.6,
      0,
    );
  const wall = cloth('#ffe0a0', -2);
  // Each stripe is .85 wide at the eaves and a fifth of that near the peak, because both of its
  // edges are multiplied by 0.2. The one at -2.6 runs from -2.6 to -1.75 below and from -0.52 to
  // -0.35 above. Starts lie 1.7 apart, so the gaps are as wide as the stripes.
  const stripes = [-2.6, -0.9, 0.8, 2.5].map(
    (x) => `M${x} -4L${x * 0.2} -5.8L${(x + 0.85) * 0.2} -5.8L${x + 0.85} -4Z`,
  );
  // Later shapes cover earlier ones: walls, roof, stripes, then the scalloped edge that hides
  // where roof and wall meet. Its 14 scallops of .5 add up to 7, the exact width from -3.5 to 3.5;
  // a wider tent needs a new count.
  f.draw(
    [0, 0, 0],
    `<path d="M-3.5 0L-3.2 -4.1H3.2L3.5 0Z" fill="${wall}"/><path d="M-3.5 -4Q-1.2 -4.6 0 -6Q1.2 -4.6 3.5 -4Z" fill="${cloth('#ffe8b8', -2)}"/>` +
      `<path d="${stripes.join('')}" fill="#b8342c"/><path d="M-3.5 -4${'q.25 .45 .5 0'.repeat(14)}Z" fill="#c8402c"/><path d="M-3.5 -4.02H3.5" stroke="#ffd060" stroke-width=".07"/>`,
  );
});

/** What he dreams of stands on the cloth behind him. */
const crownedShadow = silhouette(
  0.72,
  figure(3.4, 2.8, {
    pose: 'hips',
    flip: -1,
    s: 1.95,
    dress: 'coat',
    cloak: '#000000',
    wind: 0.16,
    hat: 'crown',
    shadow: false,
  }),
);

/**
 * The back row replaces the sword with a pike and dims itself to 0.7; the three men in front keep
 * the sword. Those overrides work because they come after the spread.
 */
const SOLDIER: FigureLook = { cloth: '#8a3a30', hat: 'helmet', hatColor: STEEL, far: HOLD.sword, s: 1.2 };

/** The foot of the bed is towards us: there is no way out of it. */
const royalBed = group(
  at(0.7, 2.4, {}, (f, stage) => {
    // The bed is three slices at different depths because the king has to fit between them. He is
    // added in the scene at z 1.2, in front of this headboard at 2.4 and behind the quilt at 1.
    // Keep that order when moving any of them, or he ends up behind his pillow or on top of his
    // blanket.
    const red = (bright: number): string => stage.shade('#8a2440', [-0.2, 0.2, -0.95], 2, bright);
    f.draw(
      [0, 0, 0],
      `<path d="M-1.9 0V-4.2H1.9V0Z" fill="${red(0.55)}"/><path d="M-1.2 -1V-2.1Q-1.1 -2.7 0 -2.9Q1.1 -2.7 1.2 -2.1V-1Z" fill="#8a5434"/><path d="M-1.2 -2.1Q-1.1 -2.7 0 -2.9Q1.1 -2.7 1.2 -2.1" stroke="${GOLD}" stroke-width=".1" fill="none"/>` +
        '<path d="M-1.05 -.9Q-1.15 -1.7 -.6 -1.66H.6Q1.15 -1.7 1.05 -.9Z" fill="#fff8ec"/>',
    );
  }),
  at(0.7, 1, {}, (f, stage) => {
    const gold = stage.shade(GOLD, [-0.3, 0.3, -0.9], 1, 1.2);
    f.draw(
      [0, 0, 0],
      `<path d="M-1.35 0V-.86Q-1.2 -1.08 -.6 -1.04Q0 -1.16 .6 -1.04Q1.2 -1.08 1.35 -.86V0Z" fill="#3f5aa8"/><path d="M-1.34 -.84Q-1.2 -1.08 -.6 -1.04Q0 -1.16 .6 -1.04Q1.2 -1.08 1.34 -.84L1.3 -.62Q.6 -.84 0 -.9Q-.6 -.84 -1.3 -.62Z" fill="#fff4dc"/>` +
        `<path d="M-1 -.3l.12 -.14l.12 .14l-.12 .14ZM-.34 -.36l.12 -.14l.12 .14l-.12 .14ZM.32 -.36l.12 -.14l.12 .14l-.12 .14ZM.86 -.3l.12 -.14l.12 .14l-.12 .14Z" fill="${gold}"/>`,
    );
  }),
  // Posts and curtains are nearer than the sleeper.
  at(0.7, 0.9, {}, (f, stage) => {
    const red = stage.shade('#a82a48', [-0.2, 0.2, -0.95], 1, 1.1);
    // Drawn once for the left side; a side of -1 mirrors it about x 0, the middle of the bed, so
    // both curtains stay alike.
    const curtain = (side: number): string =>
      `<g transform="scale(${side} 1)"><path d="M-1.95 -4.1H-.9Q-1.1 -2.6 -1.66 -2.1Q-1.5 -1 -1.6 0H-2.1Q-2.1 -2 -1.95 -4.1Z" fill="${red}"/><path d="M-1.7 -4Q-1.7 -2.9 -1.84 -2.2M-1.3 -4Q-1.36 -3 -1.74 -2.2M-1.86 -2Q-1.9 -1 -1.86 0" stroke="#3a0a18" stroke-width=".05" fill="none" opacity=".5"/><path d="M-2.02 -2.16H-1.6" stroke="${GOLD}" stroke-width=".1"/></g>`;
    // The pelmet comes after the curtains because it has to cover their upper ends at -4.1: it
    // reaches from -4.6 down to the scallops at -3.9. Eight scallops of .5 take it from -2 to 2.
    f.draw(
      [0, 0, 0],
      `${curtain(1)}${curtain(-1)}<path d="M-2 -3.9${'q.25 .5 .5 0'.repeat(8)}V-4.6H-2Z" fill="${red}"/><path d="M-2 -3.92H2" stroke="${GOLD}" stroke-width=".07"/>`,
    );
  }),
);

/** Every name on it has its price. */
const LONG_ROLL =
  '<path d="M-.2 -.2H.24L.26 1Q.3 1.24 .56 1.24L.6 1.34Q.1 1.44 -.14 1.06Z" fill="#fff4d8"/><path d="M-.12 -.06H.16M-.12 .08H.18M-.12 .22H.14M-.12 .36H.18M-.1 .5H.16M-.1 .64H.2M-.1 .78H.16M-.08 .92H.2" stroke="#8a6a44" stroke-width=".03"/><path d="M-.26 -.2H.3" stroke="#d8b478" stroke-width=".08" stroke-linecap="round"/>';
/**
 * The origin lies on the shaft, with 1.15 below it and 1.7 up to the tip, so the weapon extends
 * both ways from the point where it is attached.
 */
const HALBERD =
  '<path d="M0 1.15V-1.2" stroke="#7a5030" stroke-width=".05" stroke-linecap="round"/><path d="M-.03 -1.15L0 -1.7L.03 -1.15Z" fill="#f0f4fa"/><path d="M.02 -1.12L.36 -1.24L.3 -1L.36 -.72L.02 -.86ZM-.02 -1.06L-.26 -.97L-.02 -.9Z" fill="#c8d0dc"/>';
/**
 * Four guards use this look, the two on the right with flip -1 so that they face the bed. Their
 * captain spreads it too, then overrides pose, hands, helmet and mood, and trades the halberd for
 * the roll. Anything he doesn't override, such as cloth, legs and belt, follows a change made
 * here.
 */
const GUARD: FigureLook = {
  hat: 'helmet',
  hatColor: '#8496b8',
  cloth: '#4a5a8a',
  legs: '#3a3a48',
  belt: GOLD,
  s: 1.36,
  mood: 'cross',
  far: HALBERD,
  hands: [
    [0.42, -1.04],
    [-0.2, -0.84],
  ],
};

/**
 * The heirs are mirror images at -1.25 and 2.45. Halfway between them is 0.6, which is the x of
 * the crown, so moving one heir means moving the crown or the other heir as well.
 */
const HEIR: FigureLook = {
  s: 1.36,
  pose: 'pull',
  lean: -8,
  dress: 'coat',
  hands: [
    [0.86, -1.62],
    [0.76, -1.5],
  ],
};
/**
 * Three stand behind each heir. Both lists of x run from the outside inwards, and z falls with the
 * index through 0.9, 0.5 and 0.1, so those closest to the quarrel are also nearest to us. The
 * index gives the middle one a beret and the outer two helmets.
 */
const FOLLOWER: FigureLook = {
  s: 1.22,
  far: HOLD.sword,
  hands: [
    [0.4, -1.06],
    [-0.2, -0.84],
  ],
  mood: 'cross',
};

/** The old lord on his bier; he can't say it again. */
const DEAD_LORD =
  '<path d="M-1.05 -.02Q-1.06 -.22 -.8 -.22H-.5V0H-1.05Z" fill="#fffaf0"/><path d="M-.58 0Q-.6 -.34 -.3 -.4Q.4 -.42 1.1 -.24L1.3 -.3L1.34 0Z" fill="#6a3a8a"/>' +
  '<path d="M1.22 -.02L1.24 -.34L1.38 -.42L1.42 -.02Z" fill="#4a2a1c"/><circle cx="-.76" cy="-.3" r=".15" fill="#d8c0a4"/><path d="M-.92 -.32Q-.94 -.16 -.8 -.14L-.72 -.15Q-.86 -.22 -.88 -.38Z" fill="#e8e4dc"/>' +
  '<path d="M-.66 -.24Q-.5 -.36 -.2 -.36Q-.4 -.2 -.6 -.18Z" fill="#f4f0e8"/><path d="M-.8 -.44L-.78 -.36M-.7 -.44L-.69 -.38" stroke="#3a2418" stroke-width=".02"/><path d="M-.1 -.42L1 -.34" stroke="#e8eef8" stroke-width=".06"/><path d="M-.14 -.56L-.12 -.3M-.1 -.43H-.3" stroke="#f0c45c" stroke-width=".055"/><path d="M-.1 -.4Q.02 -.52 .12 -.4Q.02 -.32 -.1 -.4Z" fill="#d8c0a4"/>';
/**
 * Its top is at .86, and the dead man is placed at height 0.84 and z -0.75, slightly sunk into the
 * cloth and just in front of it; change these together. The fringe is drawn from right to left,
 * ten scallops of .42 making the full 4.2. The gold line goes the other way: each repeat jumps .42
 * right, draws a scallop back, then jumps right again, so it advances by one scallop.
 */
const bier = at(0.6, -0.7, {}, (f, stage) => {
  const tone = (color: Color): string => stage.shade(color, [-0.3, 0.3, -0.9], 0, 1.15);
  f.draw(
    [0, 0, 0],
    `<path d="M-2.1 0V-.86H2.1V0Z" fill="${tone('#3a2c66')}"/><path d="M-2.1 -.86H2.1V-.6${'q-.21 .22 -.42 0'.repeat(10)}Z" fill="${tone('#5a4a90')}"/><path d="M-2.1 -.64${'m.42 0q-.21 .22 -.42 0m.42 0'.repeat(10)}" stroke="${tone(GOLD)}" stroke-width=".05" fill="none"/>`,
  );
  // A candle at each end, 0.3 beyond the edge of the bier at 2.1.
  for (const side of [-2.4, 2.4]) {
    beam(f, [side, 0, 0], [side, 1.1, 0], 0.08, GOLD);
    round(f, { x: side, y: 1.1, r: 0.07, h: 0.36 }, '#fff4dc', plain);
    // The flame sits where the candle ends: the stand reaches 1.1 and the candle adds 0.36, which
    // gives 1.46. A change to either height has to be carried through to here.
    lamp(f, [side, 1.46, 0], 13, 56);
  }
});

/**
 * Painted in order: the gold body, the band, a darker right side for shadow, then the stones on
 * top. The band rests on y 0 and the points rise into negative y.
 */
const CROWN =
  '<path d="M-.42 0L-.54 -.6L-.24 -.32L0 -.74L.24 -.32L.54 -.6L.42 0Z" fill="#ffd35a"/><path d="M-.42 0H.42V-.14H-.42Z" fill="#c8862a"/><path d="M.24 -.32L.54 -.6L.42 0H.2Z" fill="#e0982c"/><circle cy="-.32" r=".075" fill="#d8301c"/><circle cx="-.54" cy="-.62" r=".05" fill="#fff0b0"/><circle cx=".54" cy="-.62" r=".05" fill="#fff0b0"/><circle cy="-.76" r=".055" fill="#fff0b0"/>';

/**
 * In the coup scene the fire burns between the general and his men, so they are lit in separate
 * groups: the men from the right (0.6), he from the left (-0.6). His shadow is a second figure
 * that repeats his pose, flip, coat and wind at 1.95 instead of 1.4, and wears a crown where he
 * has a plumed hat; a new pose must be given to both. The far tents need x! and z! because their
 * inline pairs are inferred as plain number arrays.
 */
export const EVENTS: EventScenes = {
  military_coup_threat: {
    hour: 'night',
    metres: 12.4,
    base: 342,
    horizon: 206,
    sun: [110, 70],
    land: 'earth',
    sky: { hills: 0.4 },
    parts: [
      castleWall(90, { x: [-60, -6], h: 9, towers: [-46, -30, -14], color: '#5a6484', roofColor: '#3a4468' }),
      ...[
        [-8, 24],
        [-4, 30],
        [-11, 34],
        [-1.4, 22],
      ].map(([x, z]) => group(tent(x!, z!, { lit: true, w: 4, h: 2.6 }))),
      underLamp({ ...CANDLE, from: [-0.6, 0.3, -0.7] }, warTent),
      crownedShadow,
      underLamp(
        { ...CANDLE, from: [0.6, 0.2, -0.7] },
        ...[-5.6, -4.5, -3.4, -2.3].map((x, i) =>
          figure(x, 2.4, { ...SOLDIER, pose: i % 2 ? 'cheer' : 'fist', far: HOLD.pike, bright: 0.7 }),
        ),
        figure(-5.2, 0.6, { ...SOLDIER, pose: 'fist' }),
        figure(-4, 0, { ...SOLDIER, pose: 'cheer', mood: 'shout' }),
        figure(-2.8, 0.7, { ...SOLDIER, pose: 'fist' }),
      ),
      fire(-1.4, -0.6, { s: 1.1 }),
      underLamp(
        { ...CANDLE, from: [-0.6, 0.2, -0.7] },
        figure(0.9, 0, {
          pose: 'hips',
          s: 1.4,
          flip: -1,
          dress: 'coat',
          cloth: STEEL,
          cloak: '#c8281c',
          wind: 0.16,
          beard: 1,
          mood: 'cross',
          onHead: plumedHat('#3a2a30', '#e8402c'),
        }),
      ),
    ],
  },

  palace_guard_demands: {
    hour: 'night',
    metres: 9.6,
    base: 350,
    horizon: 190,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, stars: 0, clouds: 0 },
    parts: [
      greatHall({
        z: 3,
        h: 6,
        wall: '#6a5a8a',
        floor: '#6a5a70',
        tile: 1.2,
        panes: { n: 2, y: 1.4, w: 1.2, h: 2.2, arch: 1, step: 7.6, light: '#7ab0f0' },
      }),
      wallLight(0.7, 2, 2.9, { w: 360, h: 300 }),
      underLamp(
        { ...CANDLE, from: [-0.3, 0.5, -0.8] },
        royalBed,
        figure(0.7, 1.2, {
          s: 1.5,
          hip: [0, -0.6],
          front: true,
          mood: 'wide',
          cloth: '#fff0dc',
          onHead: nightcap('#4f8ad0'),
          hands: [
            [0.3, -0.78],
            [-0.34, -0.78],
          ],
          shadow: false,
        }),
        figure(-1.7, -0.2, {
          ...GUARD,
          pose: 'halt',
          hands: [
            [0.52, -1.4],
            [-0.2, -0.86],
          ],
          beard: 1,
          hat: 'crest',
          hatColor: GOLD,
          cloak: '#a8283c',
          mood: 'calm',
          far: LONG_ROLL,
        }),
        figure(-3.2, 0.4, GUARD),
        figure(-4.3, 0.9, GUARD),
        figure(3.1, 0, { ...GUARD, flip: -1 }),
        figure(4.2, 0.7, { ...GUARD, flip: -1 }),
      ),
    ],
  },

  succession_dispute: {
    hour: 'honey',
    metres: 11.2,
    base: 344,
    horizon: 196,
    sun: [480, 60],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({
          z: 5,
          h: 8,
          wall: '#70708e',
          texture: 'stone',
          floor: '#8a8494',
          tile: 1.4,
          panes: { n: 1, y: 2, w: 2.6, h: 3.4, arch: 1, step: 5, light: '#fff0c8' },
        }),
        lightShafts({ from: [[-1.2, 5]], z: 4, w: 2, slant: 3, opacity: 0.3 }),
        ...[-5.3, -4.2, -3.1].map((x, i) =>
          figure(x, 0.9 - i * 0.4, {
            ...FOLLOWER,
            cloth: '#2f6ab0',
            hat: i % 2 ? 'beret' : 'helmet',
            hatColor: '#9ab0d0',
          }),
        ),
        ...[5.6, 4.7, 3.9].map((x, i) =>
          figure(x, 0.9 - i * 0.4, {
            ...FOLLOWER,
            flip: -1,
            cloth: '#c8342c',
            hat: i % 2 ? 'beret' : 'helmet',
            hatColor: '#d8b0a0',
          }),
        ),
        figure(-1.25, 0.4, { ...HEIR, cloth: '#3a74c8', cloak: '#24407c', beard: 1, mood: 'cross' }),
        figure(2.45, 0.4, { ...HEIR, flip: -1, cloth: '#e0482c', cloak: '#8a241c', mood: 'shout' }),
        prop(0.6, 0.2, CROWN, { y: 2.02, s: 1.45, shadow: false }),
        bier,
        prop(0.5, -0.75, DEAD_LORD, { y: 0.84, s: 1.3, shadow: false }),
      ),
    ],
  },
};
