// Machines and papers that change the world, or at least the street.
import {
  at,
  box,
  CANDLE,
  type Color,
  CUP,
  cog,
  type FigureLook,
  figure,
  greatHall,
  guest,
  HOLD,
  many,
  mist,
  opening,
  plain,
  prop,
  round,
  roundTable,
  SKYLIGHT,
  smoke,
  streetLamp,
  table,
  town,
  underLamp,
  WIG,
  wallLight,
  wildHair,
} from '../kit';
import type { EventScenes } from './table';

/** What a merchant, an engineer and a poet draw after the fourth cup. */
const PLAN = (() => {
  // The centre lies at 0.62 minus the radius, so wheels of different size stand on one line: r
  // 0.24 gives a centre at 0.38, r 0.34 one at 0.28, and both touch 0.62. The disc has the blue of
  // the sheet and so hides the engine's lines behind it. The white stroke is inherited from the
  // group in which the string is placed.
  const wheel = (x: number, r: number): string =>
    `<circle cx="${x}" cy="${0.62 - r}" r="${r}" fill="#2458a8"/><path d="M${x - r} ${0.62 - r}H${x + r}M${x} ${0.62 - 2 * r}V.62"/>`;
  // Later shapes cover earlier ones: cream paper, a blue field 0.1 smaller on each side, then the
  // white lines with the wheels last, so that their discs can cut into the body. The puff of steam
  // stands outside the group, or it would take over the white outline.
  return (
    '<path d="M-1.6 -1.1H1.6V1.1H-1.6Z" fill="#fff4d8"/><path d="M-1.5 -1H1.5V1H-1.5Z" fill="#2458a8"/>' +
    `<g stroke="#ffffff" stroke-width=".075" fill="none" stroke-linejoin="round"><path d="M-1 .2V-.34H.3V-.7H1V.2ZM-.8 -.34L-.9 -.72H-.5L-.6 -.34M.46 -.54H.84V-.2H.46ZM-1 .2L-1.24 .5H-1M-1.3 .64H1.3M-.5 .2L.56 .34"/>${wheel(-0.62, 0.24)}${wheel(0.02, 0.24)}${wheel(0.68, 0.34)}</g>` +
    '<path d="M-.7 -.76Q-.76 -.94 -.5 -.92Q-.36 -1 -.2 -.86Q.04 -.84 .02 -.7Q-.3 -.62 -.7 -.76Z" fill="#ffffff"/>'
  );
})();

/** Painted over the bar: nobody comes here for the chairs. */
const houseSign = at(-3.3, 2.9, {}, (f) => {
  f.draw(
    [0, 2.3, 0],
    `<path d="M-.85 -1H.85V1H-.85Z" fill="#d8a04a"/><path d="M-.72 -.87H.72V.87H-.72Z" fill="#7a2a2c"/><g transform="translate(-.02 .62) scale(2.2)">${CUP}</g>`,
  );
});

/** It nearly walks. */
const SMOKING_BOX =
  '<path d="M-.36 0L-.3 -.34M.3 0L.26 -.34" stroke="#8a8f9c" stroke-width=".1"/><path d="M-.56 .02Q-.5 -.12 -.3 -.1V.02ZM.1 .02Q.16 -.12 .38 -.1V.02Z" fill="#5a3420"/>' +
  '<path d="M-.62 -1.3H.62V-.3H-.62Z" fill="#b87844"/><path d="M-.62 -1.3H.62M-.62 -.3H.62M-.58 -1.3V-.3M.58 -1.3V-.3" stroke="#e0b050" stroke-width=".08"/>' +
  '<circle cx="-.2" cy="-.8" r=".26" fill="none" stroke="#f0c860" stroke-width=".12" stroke-dasharray=".1 .07"/><circle cx="-.2" cy="-.8" r=".15" fill="#8a5a24"/><circle cx=".26" cy="-.62" r=".16" fill="none" stroke="#d8dce8" stroke-width=".09" stroke-dasharray=".08 .05"/>' +
  '<path d="M.3 -1.3V-1.62H.46V-1.3M.62 -.9H.84V-1.2" stroke="#c87a3c" stroke-width=".11" fill="none"/><path d="M-.46 -1.3V-1.5M-.46 -1.5L-.3 -1.62" stroke="#d8302c" stroke-width=".05"/><circle cx="-.28" cy="-1.64" r=".06" fill="#d8302c"/>';

/**
 * The pamphlet scene spreads each entry over its defaults, so what is set here wins: the second
 * reader gets a gown, the other two keep the coat. The index sets the place, -4.9 + i * 1.7, which
 * gives -4.9, -3.2 and -1.5. A fourth would land at 0.2, almost on the cheering figure at 0.5.
 */
const READERS: readonly FigureLook[] = [
  { cloth: '#b5482f', hat: 'tricorn', mood: 'awe' },
  { cloth: '#4f7a9a', dress: 'gown', hat: 'scarf', mood: 'glad' },
  { cloth: '#7d8450', hat: 'cap', mood: 'glad' },
];
/** Nobody has signed it. */
const LEAF =
  '<path d="M-.26 -.35H.26V.35H-.26Z" fill="#fffaf0"/><path d="M-.17 -.22H.17" stroke="#b8302c" stroke-width=".09"/><path d="M-.17 -.06H.17M-.17 .06H.17M-.17 .18H.06" stroke="#8a7468" stroke-width=".035"/>';
/**
 * SVG applies the scale first and the shift after it, so the 0.06 is not enlarged. LEAF stays
 * centred on its origin because the storm draws it too, with a size and turn for each sheet.
 */
const LEAFLET = `<g transform="translate(.06 -.06) scale(1.05)">${LEAF}</g>`;

/** The censor's way with words. */
const NET =
  '<path d="M0 .6V-.7" stroke="#8a5434" stroke-width=".05"/><ellipse cy="-.95" rx=".36" ry=".26" fill="none" stroke="#d8a04a" stroke-width=".045"/><path d="M-.35 -.95Q-.3 -.2 .1 -.1Q.34 -.4 .35 -.95" fill="#ffffff" opacity=".45"/><path d="M-.2 -.86L.1 -.14M.02 -.74L.12 -.14M.22 -.84L.1 -.14M-.32 -.7H.32M-.24 -.45H.3" stroke="#ffffff" stroke-width=".018"/>';

/** Hair that the bang has combed, and soot on nose and brow. */
const afterTheBang = (hair: Color): string =>
  `${wildHair(hair)}<path d="M.02 .05L.1 .08M-.04 .1L.04 .12M.04 -.07L.1 -.06" stroke="#2a2020" stroke-width=".04" stroke-linecap="round" opacity=".7"/>`;
/**
 * The three figures spread this first, so the cloth, hair and pose they add could also override
 * what stands here.
 */
const SCHOLAR: FigureLook = { s: 1.36, skin: '#d49a6c', dress: 'robe', mood: 'glad' };

/** A boiler over its fire, a piston, and the great wheel that it turns. */
const steamEngine = at(1.2, 0.5, {}, (f) => {
  const { front } = box(f, { x: -0.9, w: 2.6, d: 1, h: 0.95 }, '#a8543c', { texture: 'brick' });
  // Along a wall, x counts from its edge and not from its middle: 1.3 is half of the furnace's
  // 2.6, which centres the fire door.
  opening(front, { x: 1.3, y: 0.12, w: 0.9, h: 0.62, lit: 1, shine: '#ff8a2a', frame: 0.1, bars: false });
  // The flue starts at 1.6, and the boiler painted next, whose top is at 0.95 + 1.25 = 2.2, covers
  // its foot. It ends at 3.3. The scene's smoke is a separate part at x -0.6 (1.2 - 1.8) and
  // height 3.2, just inside the mouth, so both have to be moved together.
  round(f, { x: -1.8, y: 1.6, r: 0.2, h: 1.7 }, '#4a4048', plain);
  f.draw(
    [-0.9, 0.95, -0.5],
    '<rect x="-1.4" y="-1.25" width="2.8" height="1.25" rx=".42" fill="#d86a34"/><path d="M-1.36 -.4H1.36Q1.3 0 .98 0H-.98Q-1.3 0 -1.36 -.4Z" fill="#8a3a20"/>' +
      '<path d="M-1.02 -.98H1.02" stroke="#ffd8a8" stroke-width=".16" stroke-linecap="round"/><path d="M-.8 -1.25V0M0 -1.25V0M.8 -1.25V0" stroke="#5a2414" stroke-width=".06"/>',
  );
  box(f, { x: 2.1, w: 0.6, d: 0.5, h: 1.3 }, '#6a5048');
  // The hub sits 1.5 up with a radius of 1.35, which leaves 0.15 to the ground; a larger wheel
  // needs a higher hub.
  cog(f, [2.1, 1.5, -0.4], 1.35, { teeth: 18, color: '#f0b040' });
  // The cylinder begins at x 0.5, where the boiler ends (-0.9 + 1.4). The rod runs to a pin that
  // is 0.4 beside and 0.7 above the hub, about 0.81 away and so within the wheel's 1.35. It comes
  // last and at z -0.62, in front of the wheel at -0.4. If the hub moves, the pin must be moved by
  // hand.
  f.draw(
    [0, 0, -0.62],
    '<path d="M.5 -1.5H1.1" stroke="#8a8f9c" stroke-width=".34"/><path d="M1 -1.5L2.5 -2.2" stroke="#e8ecf4" stroke-width=".13" stroke-linecap="round"/><circle cx="2.5" cy="-2.2" r=".13" fill="#5a6070"/>',
  );
});

/**
 * In the pamphlet scene, remainders of the index scatter 22 sheets over 9 columns, 4 depths and 3
 * heights. Sheet 10 gets x -4.5, z 2.7 and a height of 2.95 before the random shifts. Column and
 * depth repeat as a pair after 36 sheets, so no two of the 22 share both. The lamp groups take
 * their light from opposite sides: 0.5 for the figures left of the street lamp at x 1.3, -0.6 for
 * the man with the net on its right.
 */
export const EVENTS: EventScenes = {
  enlightenment_coffeehouse_circle: {
    hour: 'ember',
    metres: 9.8,
    base: 352,
    horizon: 196,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      greatHall({
        z: 3,
        h: 6,
        wall: '#5a7a64',
        floor: '#8a5a40',
        tile: 0,
      }),
      wallLight(0.2, 2, 2.9, { w: 500, h: 300, opacity: 0.8 }),
      underLamp(
        { ...CANDLE, from: [-0.1, 0.6, -0.8] },
        houseSign,
        prop(0.1, 2, PLAN, { y: 2.75, s: 1.08, shadow: false }),
        guest(-2.1, 0.1, { s: 1.3, dress: 'coat', cloth: '#b8302c', onHead: WIG, mood: 'glad' }),
        guest(2.2, 0.1, {
          s: 1.3,
          flip: -1,
          dress: 'coat',
          cloth: '#7a5a8a',
          mood: 'glad',
          hat: 'beret',
          hatColor: '#3a2a4a',
          far: `<g transform="scale(1.3)">${HOLD.quill}</g>`,
        }),
        figure(3.9, 0.5, {
          pose: 'point',
          s: 1.3,
          flip: -1,
          dress: 'coat',
          cloth: '#3a62a8',
          mood: 'shout',
          nod: -6,
          onHead: wildHair('#5a3a24'),
        }),
        roundTable(0.1, -0.5, { r: 1.1, h: 0.86, on: [CUP, CUP, CUP] }),
      ),
    ],
  },

  enlightenment_pamphlet_storm: {
    hour: 'night',
    metres: 12.6,
    base: 344,
    horizon: 206,
    sun: [120, 64],
    land: 'night',
    sky: { hills: 0 },
    parts: [
      town(30, { n: 9, lit: 0.5, h: [6, 8], roofColor: '#5a4a6a' }),
      mist(26, 0.4, 14),
      streetLamp(1.3, 0.8, { h: 3.5, reach: 240 }),
      many(22, (i, range) =>
        at(-6 + (i % 9) * 1.5 + range(-0.4, 0.4), (i % 4) * 0.9 + 0.9, {}, (f) =>
          f.draw([0, 1.9 + (i % 3) * 1.05 + range(-0.3, 0.5), 0], LEAF, { s: range(0.8, 1.25), turn: range(-70, 70) }),
        ),
      ),
      underLamp(
        { ...CANDLE, from: [0.5, 0.5, -0.7] },
        ...READERS.map((look, i) =>
          figure(-4.9 + i * 1.7, -0.2 + (i % 2) * 0.5, {
            s: 1.32,
            dress: 'coat',
            near: LEAFLET,
            hands: [
              [0.46, -1.3],
              [0.5, -1.3],
            ],
            ...look,
          }),
        ),
        figure(0.5, -0.5, { s: 0.92, pose: 'cheer', cloth: '#e0a83c', mood: 'glad' }),
      ),
      underLamp(
        { ...CANDLE, from: [-0.6, 0.5, -0.7] },
        figure(3.7, -0.4, {
          s: 1.44,
          pose: 'charge',
          flip: -1,
          dress: 'coat',
          cloth: '#3a62b8',
          legs: '#f4ead4',
          onHead: WIG,
          hat: 'tricorn',
          mood: 'cross',
          far: NET,
          farTurn: 24,
          hands: [
            [0.5, -1.7],
            [0.34, -1.4],
          ],
        }),
      ),
    ],
  },

  inventor_plea: {
    hour: 'honey',
    metres: 8.8,
    base: 350,
    horizon: 196,
    sun: [-500, 70],
    sky: { hills: 0, disk: false, clouds: 0 },
    parts: [
      underLamp(
        SKYLIGHT,
        greatHall({ z: 3, h: 6, wall: '#5a8a8a', floor: '#a87a5a', tile: 1.1 }),
        at(-3, 2.9, {}, (f) => {
          // The open leaf is flat art with its perspective drawn in: it hangs on the edge at 0.9
          // and grows by 0.3 above and below towards 1.7, as if its free side came nearer.
          f.draw(
            [0, 0, 0],
            '<path d="M-.9 0V-3H.9V0Z" fill="#fff0b8"/><path d="M-.98 0V-3.1H.98V0" stroke="#7a4a2c" stroke-width=".16" fill="none"/><path d="M.9 -3V0L1.7 .3V-3.3Z" fill="#8a5434"/><circle cx="1.5" cy="-1.5" r=".07" fill="#ffd35a"/>',
          );
          f.halo([0, 1.5, 0], 150, '#ffe8a0', 0.5);
        }),
        figure(-1.7, -0.1, {
          s: 1.4,
          pose: 'beg',
          dress: 'coat',
          cloth: '#c8963e',
          legs: '#4a5a7a',
          onHead: wildHair('#d8d4cc'),
          hair: '#c8c4bc',
          mood: 'glad',
          hands: [
            [0.6, -1.2],
            [0.5, -1.1],
          ],
        }),
        prop(0.15, -0.5, SMOKING_BOX, { s: 1.15, wide: 1.4 }),
        smoke(0.5, -0.6, { y: 1.8, size: 13, length: 170, color: '#4a4248', lean: 0.5 }),
        figure(3.1, 0.4, {
          s: 1.34,
          flip: -1,
          lean: -14,
          pose: 'halt',
          dress: 'robe',
          cloth: '#8a2a44',
          mood: 'wide',
          beard: 1,
          hat: 'top',
          hands: [
            [0.18, -1.5],
            [-0.3, -1],
          ],
        }),
        table(2.7, -0.4, { w: 2.3, h: 0.9, color: '#7a4428', top: '#a8683a' }),
      ),
    ],
  },

  // After eleven years it has moved by itself.
  technological_breakthrough: {
    hour: 'noon',
    metres: 11.6,
    base: 344,
    horizon: 196,
    sun: [640, 60],
    land: 'lawn',
    sky: { hills: 0.5 },
    parts: [
      steamEngine,
      smoke(-0.6, 0.4, { y: 3.2, size: 12, length: 75, color: '#241c20', lean: -1.9, opacity: 0.95 }),
      figure(-3.4, -0.2, { ...SCHOLAR, cloth: '#3a62a8', onHead: afterTheBang('#2a2420'), pose: 'cheer' }),
      figure(-2, -0.4, { ...SCHOLAR, cloth: '#b8342c', onHead: afterTheBang('#6a4a30'), pose: 'cheer' }),
      figure(4.95, -0.3, { ...SCHOLAR, flip: -1, cloth: '#4a8a5a', onHead: afterTheBang('#c8c4bc'), pose: 'cheer' }),
    ],
  },
};
