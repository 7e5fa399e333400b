// The middle ages: knights, monks, guilds, and boys who should have been soldiers.
import {
  at,
  banner,
  box,
  CANDLE,
  caskVaults,
  castleWall,
  child,
  type FigureLook,
  figure,
  GESTURE,
  group,
  guildHall,
  HOLD,
  knight,
  minster,
  type Part,
  plain,
  prop,
  SHINING_BOOTS,
  SIGN,
  sheep,
  tiles,
  town,
  underLamp,
} from '../kit';
import type { EventScenes } from './table';

/**
 * Wraps the figure helper once, so the scenes below call boy with the same x, depth and look as
 * they would figure.
 */
const boy = child(figure);

/**
 * A patch in the colour of skin that monk lays over the brown hair. It goes in as onHead, so a
 * look with its own onHead would take the tonsure away.
 */
const TONSURE = '<path d="M-.1 -.12Q0 -.2 .08 -.12Q0 -.07 -.1 -.12Z" fill="#e0ac80"/>';
/**
 * The look is spread last and wins over the habit. One monk in the cellar gets a darker cloth that
 * way, and the other takes a whole lying pose from GESTURE and still keeps robe, belt and tonsure.
 */
const monk = (x: number, z: number, look: FigureLook): Part =>
  figure(x, z, { dress: 'robe', cloth: '#7a5034', belt: '#f0e0c0', hair: '#4a2f1c', onHead: TONSURE, ...look });

/** A pail, and the cross on it: so much is left of the holy water. */
const holyWater = prop(
  -0.75,
  -0.5,
  '<path d="M-.24 -.42H.24L.18 0H-.18Z" fill="#8fa4b8"/><ellipse cy="-.42" rx=".24" ry=".05" fill="#d8f4ff"/><path d="M-.24 -.44Q0 -.8 .24 -.44" stroke="#5a6478" stroke-width=".03" fill="none"/><path d="M0 -.34V-.1M-.08 -.26H.08" stroke="#fff" stroke-width=".045"/>',
);

/**
 * The origin lies on the stem, between the bowl and the foot, so a hand that holds the goblet has
 * it by the stem. The ellipse of wine comes last, to lie on the rim.
 */
const WINE =
  '<path d="M-.13 -.3H.15Q.14 -.06 .01 -.04V.1H.09V.14H-.08V.1H-.01V-.04Q-.13 -.06 -.13 -.3Z" fill="#ffd35a"/><ellipse cx=".01" cy="-.3" rx=".14" ry=".035" fill="#a8183c"/>';
/**
 * The puddle with the same goblet tipped over on it. A transform works from right to left: the
 * goblet is first turned by -96 degrees, which points its mouth to the left, then shifted. The rim
 * lands near x -0.2, within the puddle that runs from -0.7 to 0.3. WINE is read at once, so it has
 * to be declared above.
 */
const SPILT = `<path d="M-.7 .04Q-.5 -.06 -.1 -.02T.3 .04Q.1 .12 -.3 .1T-.7 .04Z" fill="#a8183c"/><g transform="translate(.1 -.06) rotate(-96)">${WINE}</g>`;
/**
 * The shaft runs from 0.9 below the hand to 1.3 above it, hook included.
 */
const CROOK =
  '<path d="M0 .9V-1Q0 -1.3 .18 -1.28Q.34 -1.24 .26 -1.06" stroke="#7a5030" stroke-width=".07" fill="none" stroke-linecap="round"/>';
/** A kettle for a helmet. */
const KETTLE =
  '<path d="M-.21 .0Q-.25 -.26 0 -.27T.21 .0Z" fill="#7a8294"/><path d="M-.25 .0H.25" stroke="#aab4c4" stroke-width=".04"/><path d="M-.2 -.1Q-.36 -.1 -.3 .06" stroke="#5a6274" stroke-width=".03" fill="none"/>';

/**
 * Sheet, lines, ribbon, seal. The seal is painted after the ribbon to hide where the tails begin,
 * and the tails hang below the edge of the sheet. The scene enlarges the whole by 1.15.
 */
const CHARTER =
  '<path d="M-.34 -.5H.34V.32H-.34Z" fill="#fff4d8"/><path d="M-.24 -.38H.24M-.24 -.28H.24M-.24 -.18H.24M-.24 -.08H.1" stroke="#8a6a44" stroke-width=".03"/><path d="M-.04 .14L-.1 .46L0 .4L.1 .46L.04 .14Z" fill="#d8382c"/><circle cy=".12" r=".13" fill="#c8281c"/><circle cy=".12" r=".07" fill="#ff7a5a"/>';

/**
 * A shared base for men in armour. The as const keeps 'tunic' as that exact word and not as any
 * string, so the object can be spread where a look allows only certain dresses. Spread it first:
 * crusader replaces the grey cloth with white and keeps the rest.
 */
const STEEL = { cloth: '#aab4c4', legs: '#8a94a8', skin: '#c88a5c', dress: 'tunic', belt: '#c8342c' } as const;

/**
 * Long enough below the origin to be gripped: 0.5 of the staff is under the hand and 0.95 above
 * it.
 */
const CROSS = '<path d="M0 .5V-.95M-.3 -.6H.3" stroke="#ffd35a" stroke-width=".11" stroke-linecap="round"/>';
/** Turned to us, so that one sees the cross on his chest. */
const crusader = (x: number, z: number, look: FigureLook): Part =>
  group(
    figure(x, z, { ...STEEL, cloth: '#fff4e0', front: true, mood: 'shout', bright: 1.15, ...look }),
    prop(x, z - 0.01, SIGN.cross('#d8281c'), { y: 1.18, s: 0.8, shadow: false, rimWidth: 0.004 }),
  );

/** Who they sent: boys with crooks, in whatever was found for their heads. */
const LEVY: readonly [number, number, FigureLook][] = [
  [-4, 0.9, { cloth: '#b5482f', hat: 'straw' }],
  [-3.3, 0.1, { cloth: '#c8963e', onHead: KETTLE, mood: 'glad' }],
  [-2.5, 0.8, { cloth: '#4f88a0', mood: 'awe' }],
  [-1.8, 0, { cloth: '#7d8450', hat: 'hood', mood: 'calm' }],
  [-1, 0.8, { cloth: '#d8bc90', onHead: KETTLE, mood: 'wide' }],
  [-0.3, 0, { cloth: '#a85a8a', mood: 'glad', hat: 'straw' }],
];

/**
 * In a spread, whatever comes later wins, and several looks here count on it. The levy boys get a
 * crook and a size of 0.68 first, then their own entry from LEVY; the lord gets STEEL, then the
 * gesture of despair, then his own cloak and mood. Some parts are pairs that have to move
 * together: the shining boots share x 1.75 and scale 1.1 with the knight who wears them and lie
 * 0.02 in front of him, just as the crosses lie 0.01 in front of the crusaders.
 */
export const EVENTS: EventScenes = {
  // Four hundred casks, and one pail.
  feudal_cleric_scandal: {
    hour: 'night',
    metres: 7.4,
    base: 344,
    horizon: 178,
    land: 'night',
    sky: { hills: 0, stars: 0, disk: false },
    parts: [
      underLamp(
        { ...CANDLE, from: [-0.6, 0.2, -0.7] },
        caskVaults({ x: [-4.2, -0.2, 3.4] }),
        tiles(3, 0.9, '#a08a7c', '#7a6658'),
        holyWater,
        figure(-2.4, 0, {
          pose: 'halt',
          dress: 'robe',
          cloth: '#f4e8d0',
          cloak: '#8a2a4a',
          hat: 'mitre',
          mood: 'shout',
          beard: 2,
        }),
        monk(0.75, 0.2, {
          flip: -1,
          mood: 'wide',
          cloth: '#6a4630',
          far: WINE,
          hands: [
            [0.36, -1.14],
            [-0.2, -0.9],
          ],
        }),
        monk(2.3, 0, { ...GESTURE.lie, mood: 'asleep' }),
        prop(1.05, -0.6, SPILT),
      ),
    ],
  },
  // Whoever goes owes nothing any more.
  // Whoever goes owes nothing any more.
  feudal_crusade_call: {
    hour: 'dusk',
    metres: 8.6,
    base: 342,
    horizon: 186,
    sun: [96, 110],
    land: 'town',
    sky: { hills: 0.5 },
    parts: [
      minster(2.9, 5),
      at(2.2, 0.6, {}, (f) => {
        // The lower of two steps, 0.3 high. The bishop stands on both, so his own y of 0.6 is the
        // sum of the two heights.
        box(f, { w: 1.9, d: 1.2, h: 0.3 }, '#d8c0a0', { texture: 'stone' });
        // It starts at 0.3, on top of the first, and is smaller, so that a ledge stays visible all
        // round. From front to back it covers depths 0.15 to 1.05, and the bishop at 0.3 is within
        // that.
        box(f, { w: 1.4, d: 0.9, y: 0.3, h: 0.3 }, '#e8d4b4', plain);
      }),
      figure(2.2, 0.3, {
        y: 0.6,
        flip: -1,
        dress: 'robe',
        cloth: '#fff4e0',
        cloak: '#c8342c',
        mood: 'shout',
        hat: 'mitre',
        far: CROSS,
        hands: [
          [0.46, -1.46],
          [0.5, -1],
        ],
      }),
      crusader(0.4, 0.1, { pose: 'fist', hat: 'knight', far: HOLD.sword }),
      crusader(-0.8, 0.5, { near: banner('#fff4e0', { sign: 'cross', trim: '#d8281c' }) }),
      crusader(-1.9, 0, { pose: 'fist', far: HOLD.sword, hat: 'helmet', hatColor: '#b4bcc8' }),
      crusader(-3, 0.4, { pose: 'fist', far: HOLD.fork }),
      crusader(-3.8, 0, { pose: 'fist', far: HOLD.axe }),
    ],
  },
  feudal_guild_charter: {
    hour: 'noon',
    metres: 8.8,
    base: 338,
    horizon: 178,
    land: 'town',
    sky: { hills: 0.4 },
    parts: [
      town(60, { n: 15 }),
      guildHall(3.6, 9, { w: 8 }),
      figure(-3.05, 0, {
        cloth: '#f4e8d8',
        apron: '#ffffff',
        hat: 'beret',
        hatColor: '#ffffff',
        mood: 'glad',
        near: banner('#d8902c', { sign: 'pretzel', trim: '#fff4d8' }),
      }),
      figure(-1.65, 0, {
        cloth: '#8a4a34',
        apron: '#4a3830',
        beard: 1,
        mood: 'cross',
        near: banner('#c8342c', { sign: 'anvil' }),
      }),
      figure(-0.25, 0, { cloth: '#4f88a0', hat: 'cap', mood: 'calm', near: banner('#2f68a8', { sign: 'barrel' }) }),
      figure(2.1, 0, {
        flip: -1,
        pose: 'hold',
        dress: 'robe',
        cloth: '#7a2a5a',
        cloak: '#d8a040',
        hat: 'beret',
        mood: 'calm',
        beard: 1,
        far: `<g transform="scale(1.15)">${CHARTER}</g>`,
        hands: [
          [0.56, -1.3],
          [0.4, -0.95],
        ],
      }),
      boy(3, -0.1, { pose: 'cheer', flip: -1, mood: 'glad', cloth: '#e0a83c', near: HOLD.loaf }),
    ],
  },
  // Three times round the market, and nobody looks at anything but the boots.
  feudal_knight_parade: {
    hour: 'honey',
    metres: 10.4,
    base: 338,
    horizon: 182,
    land: 'town',
    sky: { hills: 0.4 },
    parts: [
      town(56, { n: 15 }),
      knight(-3.7, 2, { cloth: '#2f68a8', sign: 'bird' }),
      knight(-0.1, 2, { cloth: '#c8342c' }),
      knight(4.2, 2, { cloth: '#3f8a54', sign: 'bull' }),
      figure(1.75, -0.5, { ...STEEL, hat: 'knight', pose: 'hips', s: 1.1 }),
      prop(1.75, -0.52, SHINING_BOOTS, { s: 1.1 }),
      boy(2.65, -0.7, { ...GESTURE.crouch, flip: -1, mood: 'awe', cloth: '#d8a03c', s: 0.7 }),
      boy(-2.2, -0.6, { pose: 'cheer', mood: 'glad', cloth: '#b5482f' }),
    ],
  },
  // Forty days of service; forty shepherd boys.
  feudal_levy_dispute: {
    hour: 'winter',
    metres: 8.6,
    base: 340,
    horizon: 176,
    land: 'snow',
    weather: 'snow',
    sky: { hills: 0.7 },
    parts: [
      castleWall(30, { x: [-2, 30], h: 7, towers: [-2, 9], color: '#9a8e88', banners: [[4, '#b01420']] }),
      ...LEVY.map(([x, z, look]) => boy(x, z, { near: CROOK, s: 0.68, ...look })),
      sheep(-2.1, 2.6, { s: 0.9 }),
      sheep(-0.2, 3, { s: 0.9, flip: -1 }),
      sheep(0.95, -0.3, { s: 0.85 }),
      figure(2.7, 0, {
        ...STEEL,
        ...GESTURE.despair,
        cloak: '#c8342c',
        hat: 'crest',
        front: true,
        mood: 'wide',
        near: `<g transform="scale(1.3)">${HOLD.scroll}</g>`,
      }),
      figure(3.8, 0.7, { ...STEEL, flip: -1, hat: 'knight', near: HOLD.pike }),
    ],
  },
};
