// The ages of exploration, enlightenment and steam.
import {
  at,
  barrel,
  beam,
  box,
  type Color,
  crowd,
  figure,
  fire,
  flag,
  gable,
  HOLD,
  type Part,
  prop,
  px,
  sack,
  smoke,
  wheel,
  windows,
} from '../kit';
import type { EventScenes } from './table';

const RED = '#e03a28';

/** Houses on both sides of a street that runs away from us. */
const street: Part = (stage) => {
  for (const side of [-1, 1]) {
    for (let house = 4; house >= 0; house--) {
      at(side * (9.6 + house * 0.5), 6 + house * 7, {}, (f) => {
        const h = 7 + (house % 3) * 1.2;
        const walls = box(f, { w: 5, d: 6.6, h }, ['#b88468', '#a8705c', '#c09070'][house % 3]!, { eaves: 0.4 });
        const panes = { rows: 3, w: 1, h: 1.5, step: 2.3 };
        windows(side < 0 ? walls.right : walls.left, { ...panes, columns: 3, lit: 0.5, shine: '#ff9a3a' });
        windows(walls.front, { ...panes, columns: 2, lit: 0.3 });
        gable(f, { y: h, w: 5, d: 6.6, rise: 2, ridge: 'z' }, '#7d4a40');
      })(stage);
    }
  }
  // The fire is behind them: nothing throws its shadow to the right.
  stage.clearShadows();
};

const fireBehind: Part = (stage) => stage.place(18, () => stage.pool(stage.see([0, 1, 18]), 430, 190, '#ffb050', 1));

/** A chest or a cupboard, tipped over by these degrees. */
const tipped = (x: number, w: number, h: number, tilt: number, color: Color = '#8a5c3a'): Part =>
  at(x, 1.7, {}, (f, stage) => {
    const [left, foot] = f.see([0, 0, 0]);
    stage.put(`<g transform="rotate(${tilt} ${px(left)} ${px(foot)})">`);
    box(f, { w, d: 0.9, h }, color, { texture: 'plank', top: '#d0a068' });
    stage.put('</g>');
  });

const loosePlanks = at(0, 1.2, {}, (f) => {
  for (const [x1, y1, x2, y2, width] of [
    [-5.9, 0, -3.6, 1.5, 0.17],
    [-4.3, 0, -4.9, 1.8, 0.14],
    [-1.2, 0, -2.7, 1.8, 0.15],
    [2.7, 0, 1.5, 1.5, 0.14],
    [4.2, 0, 6, 1.5, 0.17],
    [4.9, 0.1, 2.9, 1.5, 0.13],
  ] as const) {
    beam(f, [x1, y1, -0.2], [x2, y2, 0.2], width, '#c08a54');
  }
});

const overturnedCart = at(-2.6, 0.9, {}, (f, stage) => {
  const [left, foot] = f.see([0, 0, 0]);
  stage.put(`<g transform="rotate(-16 ${px(left)} ${px(foot)})">`);
  box(f, { w: 2.5, d: 0.5, h: 0.95, y: 0.05 }, '#a8683a', { texture: 'plank', top: '#d8a468' });
  stage.put('</g>');
  wheel(f, [-0.9, 0.8, -0.4], 0.78, '#9a6a44');
  wheel(f, [1, 1.12, -0.4], 0.62, '#9a6a44');
});

export const EVENTS: EventScenes = {
  age_of_exploration_colonial_unrest: {
    hour: 'ember',
    metres: 13.4,
    base: 336,
    horizon: 214,
    sun: [540, 150],
    land: 'town',
    sky: { hills: 0 },
    parts: [
      street,
      smoke(-8.6, 20, { y: 1, size: 15, length: 170, color: '#4a2a2a', opacity: 0.6 }),
      smoke(8, 20, { y: 1, size: 13, length: 170, color: '#4a2a2a', opacity: 0.6 }),
      fireBehind,
      crowd({
        x: [-5.2, 5.9],
        z: [3.6, 5.4],
        rows: 2,
        gap: 0.95,
        poses: ['fist', 'cheer', 'fist'],
        held: [HOLD.torch, HOLD.pike],
        hats: ['cap', 'phrygian', 'brim', undefined],
        y: 0.55,
      }),
      figure(-4.7, 2.6, {
        pose: 'fist',
        y: 0.75,
        cloth: '#c9b48c',
        hat: 'cap',
        far: flag('#e8b040', { w: -1.5, h: 0.95, up: 1 }),
      }),
      figure(4.7, 2.6, {
        pose: 'fist',
        y: 0.75,
        cloth: '#8a6a4e',
        hat: 'brim',
        far: flag(RED, { w: 1.5, h: 0.95, up: 1 }),
      }),
      // The barricade: whatever the street had.
      tipped(-4.5, 1.7, 0.8, 12),
      tipped(-3.1, 1.3, 1.2, -9, '#7a4a34'),
      tipped(-1.7, 1.5, 1.15, 6, '#9c6a44'),
      tipped(0.3, 2.3, 1.2, 0, '#94643c'),
      tipped(2.3, 1.5, 1.05, -8, '#7a4a34'),
      tipped(3.8, 1.5, 0.95, 10),
      tipped(5.1, 1.1, 0.6, -14, '#9c6a44'),
      loosePlanks,
      overturnedCart,
      barrel(2.5, 0.7, { s: 1.05 }),
      barrel(3.4, 0.6, { s: 0.95 }),
      at(4.7, 0.8, {}, (f) => wheel(f, [0, 0.62, 0], 0.66, '#9a6a44')),
      ...(
        [
          [-0.5, 0],
          [0.3, 0],
          [1.1, 0],
          [-0.1, 0.3],
          [0.7, 0.3],
        ] as const
      ).map(([x, y]) => prop(x, 0.6 - y * 0.1, sack('#a88a66'), { y, s: 1.1, shadow: false })),
      figure(0.4, 1.5, {
        pose: 'charge',
        y: 1.2,
        s: 1.22,
        cloth: '#f4e2bc',
        dress: 'gown',
        hat: 'phrygian',
        belt: RED,
        feet: [
          [0.42, -0.1],
          [-0.36, 0],
        ],
        hands: [
          [0.3, -1.72],
          [0.5, -1],
        ],
        far: flag(RED, { w: -2.2, h: 1.1, up: 0.98 }),
        farTurn: 6,
        bright: 1.3,
      }),
      figure(-1.75, 1.4, {
        pose: 'aim',
        y: 1.1,
        cloth: '#4f7480',
        hat: 'top',
        dress: 'coat',
        flip: -1,
        near: HOLD.musket,
      }),
      figure(2.3, 1.4, { pose: 'aim', y: 1, cloth: '#c8963e', hat: 'tricorn', dress: 'coat', near: HOLD.musket }),
      figure(-3.4, 1.4, { pose: 'fist', y: 1, cloth: '#b5482f', hat: 'cap', far: HOLD.torch, flip: -1 }),
      figure(3.7, 1.4, { pose: 'cheer', y: 0.9, cloth: '#7d8450', far: HOLD.torch }),
      fire(6.2, -0.3, { s: 0.9 }),
    ],
  },
};
