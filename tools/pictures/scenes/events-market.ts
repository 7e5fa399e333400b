// Bread, money and those who have none.
import {
  at,
  awning,
  BEAR,
  beam,
  box,
  CANDLE,
  type Color,
  coin,
  crowd,
  type FigureLook,
  figure,
  gable,
  group,
  HOLD,
  heap,
  many,
  mist,
  opening,
  type Part,
  person,
  prop,
  pyramid,
  stall,
  town,
  underLamp,
} from '../kit';
import type { EventScenes } from './table';

const plain = { shadow: false };
/** The baker's shop: a wide counter, the oven glowing behind it, almost nothing to sell. */
const bakery = at(4.6, 1.5, {}, (f, stage) => {
  box(f, { w: 5.6, d: 3, h: 3.5, z: 1.5 }, '#d8b48a', { texture: 'stone', eaves: 0.3 });
  gable(f, { y: 3.5, z: 1.5, w: 5.6, d: 3, rise: 1.3, over: 0.3 }, '#a8503a');
  const glow = stage.gradient(
    [
      [0, '#7a3418'],
      [1, '#d8762e'],
    ],
    0,
    130,
    0,
    270,
  );
  const gap = f.outline([
    [-2.4, 0.9, -0.02],
    [2.4, 0.9, -0.02],
    [2.4, 2.75, -0.02],
    [-2.4, 2.75, -0.02],
  ]);
  stage.put(`<path d="${gap}" fill="${glow}"/>`);
  const mouth = (half: number, color: Color): string =>
    `<path d="M${-half} .6V0A${half} ${half * 0.9} 0 0 1 ${half} 0V.6Z" fill="${color}"/>`;
  f.draw([1.5, 1.5, 0], mouth(0.74, '#4a2014') + mouth(0.5, '#ffb040') + mouth(0.28, '#fff0b0'));
  f.halo([1.5, 1.5, 0], 170, '#ff9a3c', 0.9);
  beam(f, [-2.3, 1.95, -0.05], [0.4, 1.95, -0.05], 0.08, '#4a2818', plain);
});

/** On the board: one loaf costs three coins. */
const counter = at(4.6, 0.7, {}, (f) => {
  box(f, { w: 5.2, d: 0.7, h: 1.02 }, '#8f5a36', { texture: 'plank', top: '#d8a468' });
  for (const loaf of [-1.5, 1.6]) f.draw([loaf, 1.02, -0.1], HOLD.loaf, { s: 1.5 });
  awning(f, { x: [-2.9, 2.9], low: [2.55, -0.75], high: [3.15, 0.75], color: '#c03a2c' });
  for (const post of [-2.8, 2.8]) beam(f, [post, 0, -0.7], [post, 2.5, -0.7], 0.1, '#7a5030');
  f.draw(
    [-0.1, 0.5, -0.4],
    `<path d="M-1.15 -.36H1.15V.36H-1.15Z" fill="#c8924c"/><path d="M-1.08 -.29H1.08V.29H-1.08Z" fill="#2a2c34"/><g transform="translate(-.66 .1) scale(1.25)">${HOLD.loaf}</g><path d="M-.24 -.06H-.04M-.24 .06H-.04" stroke="#fff" stroke-width=".05"/>${coin(0.2)}${coin(0.52)}${coin(0.84)}`,
    { turn: -2 },
  );
});

const goldenPretzel = at(0.9, 0.6, {}, (f) => {
  const dough = (color: Color, width: number, shift: number): string =>
    `<path d="M-.06 .3C-.5 .1 -.55 -.32 -.26 -.34C0 -.34 .12 0 .3 .28M.06 .3C.5 .1 .55 -.32 .26 -.34C0 -.34 -.12 0 -.3 .28" stroke="${color}" stroke-width="${width}" fill="none" stroke-linecap="round" transform="translate(${shift} ${shift})"/>`;
  beam(f, [0.9, 3.9, 0.4], [-0.4, 3.9, 0], 0.08, '#4a3020', plain);
  beam(f, [-0.2, 3.9, 0], [-0.2, 3.6, 0], 0.04, '#4a3020', plain);
  f.draw([-0.2, 3.3, 0], dough('#8a4a1c', 0.2, 0.015) + dough('#e89a34', 0.16, 0) + dough('#ffdc8a', 0.04, -0.03), {
    s: 1.05,
  });
});

/** From the counter to the left: every one of them another trouble. */
const QUEUE: readonly FigureLook[] = [
  { pose: 'fist', cloth: '#4f7480', hat: 'cap', near: HOLD.basket },
  { pose: 'beg', cloth: '#b5482f', hat: 'scarf', dress: 'gown', apron: '#e6d8b8' },
  { pose: 'hips', cloth: '#8a6a4e', hat: 'brim', dress: 'coat' },
  { pose: 'hold', cloth: '#c8963e', hat: 'scarf', hatColor: '#b5482f', dress: 'gown', near: HOLD.basket },
  { cloth: '#7d8450', s: 0.62 },
  { pose: 'stoop', cloth: '#6a5a70', hat: 'hood', dress: 'robe', near: HOLD.staff, beard: 2, cloak: '#5a4a60' },
  { cloth: '#c9b48c', hat: 'straw' },
  { pose: 'hold', cloth: '#75506a', hat: 'scarf', dress: 'gown', near: HOLD.basket },
  { pose: 'walk', cloth: '#4f7480', hat: 'cap', dress: 'coat' },
];

/** A cloth between two poles, with a sign on it. */
const placard =
  (x: number, z: number, color: Color, sign: string, tilt: number): Part =>
  (stage) => {
    const cloth = 'M-1.15 -3.85Q0 -3.68 1.15 -3.85Q1.24 -3.1 1.12 -2.5Q0 -2.3 -1.12 -2.5Q-1.04 -3.1 -1.15 -3.85Z';
    const svg = `<g transform="rotate(${tilt})"><path d="M-1 0V-3.7M1 0V-3.7" stroke="#5a3a24" stroke-width=".08"/><path d="${cloth}" fill="${stage.litFill(color, z, 1.5)}"/>${sign}</g>`;
    prop(x, z + 0.05, svg, { wide: 1.4, rimWidth: 0.009 })(stage);
  };
const STRUCK_COIN =
  '<circle cx="0" cy="-3.12" r=".44" fill="#f4c65a" stroke="#7a4a18" stroke-width=".07"/><rect x="-.14" y="-3.26" width=".28" height=".28" fill="#7a4a18"/><path d="M-.6 -2.66L.6 -3.58" stroke="#fff4d8" stroke-width=".15" stroke-linecap="round"/>';
const SCALES =
  '<path d="M0 -3.55V-2.66M-.55 -3.36H.55M-.78 -2.98H-.3M.3 -2.98H.78M-.55 -3.36L-.76 -2.98M-.55 -3.36L-.32 -2.98M.55 -3.36L.76 -2.98M.55 -3.36L.32 -2.98M-.25 -2.66H.25" stroke="#4a2014" stroke-width=".09" fill="none" stroke-linecap="round"/>';

const clockTower = at(12, 43, { turn: 14 }, (f) => {
  const { front } = box(f, { w: 5.4, d: 5.4, h: 8.4 }, '#d0b48c', { texture: 'stone' });
  opening(front, { x: 2.7, y: 5.2, w: 2.4, h: 2.4, arch: 1, glass: '#f4e4bc', lit: 0.6, frame: 0.3 });
  pyramid(f, { y: 8.4, w: 5.4, rise: 3.6 }, '#5f7f86');
});

const protesters = many(17, (one, range, pick) =>
  person(-8.2 + one * 0.66 + range(-0.2, 0.2), 1.6 + (one % 4) * 0.75, {
    s: range(0.95, 1.12),
    pose: pick(['raise', 'raise', 'stand', 'cheer']),
    flip: pick([1, 1, -1]),
    hat: pick([undefined, undefined, 'cap', 'hood']),
    hatColor: '#6a4a38',
    bright: 0.92,
  }),
);

const torchbearer = (x: number, z: number, cloth: Color): Part =>
  group(person(x, z, { pose: 'raise', cloth, bear: BEAR.torch, bright: 1.2, s: 1.12 }), (stage) =>
    stage.halo(stage.see([x + 0.4, 3.2, z]), 70, '#ffa040', 0.9),
  );

const spilledSack = prop(
  4.6,
  -2.2,
  '<path d="M-1 -.1L-.5 -.95L.6 -.5L.3 .05Z" fill="#8a5c30"/><ellipse cx=".45" cy="-.24" rx=".2" ry=".33" transform="rotate(28 .45 -.24)" fill="#3a2214"/>',
  { wide: 1.2 },
);

export const EVENTS: EventScenes = {
  bread_price_crisis: {
    hour: 'dawn',
    metres: 13.6,
    base: 334,
    sun: [150, 84],
    land: 'town',
    sky: { hills: 0.5 },
    parts: [
      town(62, { n: 17, lit: 0.3 }),
      mist(40, 0.6, 14),
      bakery,
      underLamp(
        { ...CANDLE, from: [0.6, 0.4, -0.6] },
        figure(4.3, 1.1, {
          pose: 'halt',
          flip: -1,
          s: 1.06,
          skin: '#e8b488',
          cloth: '#fff6e8',
          hat: 'mitre',
          hatColor: '#ffffff',
          apron: '#ffffff',
          belt: '#b5482f',
          shadow: false,
          bright: 1.25,
          far: HOLD.loaf,
        }),
      ),
      counter,
      goldenPretzel,
      ...QUEUE.map((look, i) =>
        figure(1.15 - i * 1.03 - (i > 4 ? 0.1 : 0), -0.5 + (i % 2) * 0.25, { s: 1.06, ...look }),
      ),
      crowd({
        x: [-7.6, 0.2],
        z: [4.6, 4.6],
        rows: 1,
        gap: 1.05,
        poses: ['stand', 'hold', 'stoop'],
        bright: 0.85,
      }),
    ],
  },

  currency_crisis: {
    hour: 'dusk',
    metres: 19,
    base: 318,
    horizon: 176,
    sun: [560, 104],
    land: 'town',
    sky: { hills: 0.5 },
    parts: [
      town(46, { lit: 0.5 }),
      clockTower,
      mist(30, 0.55, 14),
      stall(-8.6, 7, { w: 4, color: '#4f7480', turn: 6, shut: true }),
      stall(-3.4, 7.4, { w: 4, color: '#b5482f', turn: 2, shut: true }),
      stall(1.9, 7.2, { w: 4, color: '#c8963e', shut: true }),
      stall(5.9, 1.2, { w: 4, color: '#b5482f', turn: 14, shut: true }),
      placard(-3, 1.2, '#c03a28', STRUCK_COIN, -3),
      placard(1.2, 2.4, '#e0a83c', SCALES, 4),
      placard(-6.8, 2.2, '#c9b48c', SCALES, -2),
      protesters,
      torchbearer(-8.2, 0.4, '#8a6a4e'),
      torchbearer(-1.1, -0.9, '#b5482f'),
      person(-5.7, -0.4, { pose: 'cheer', cloth: '#b5482f', bright: 1.2, s: 1.12 }),
      person(-4.2, 0.2, { pose: 'raise', cloth: '#c9b48c', bright: 1.2, s: 1.12 }),
      person(-2.2, -0.5, { pose: 'raise', cloth: '#c8963e', bright: 1.2, s: 1.18 }),
      person(0.6, 0.3, { cloth: '#4f7480', bright: 1.2, s: 1.12 }),
      person(8.8, -0.6, { pose: 'hips', cloth: '#c9b48c', s: 1.12, bright: 1.1, flip: -1, hat: 'straw' }),
      spilledSack,
      heap(6.1, -2.6, {
        colors: ['#d0402c', '#c83a30', '#e8a03a', '#9aa83e'],
        w: 2.2,
        h: 0.16,
        n: 20,
        size: 0.15,
        balls: true,
      }),
    ],
  },
};
