// Bread, money and those who have none.
import {
  at,
  awning,
  beam,
  box,
  CANDLE,
  type Color,
  coin,
  coinHeap,
  crowd,
  type FigureLook,
  figure,
  gable,
  HOLD,
  mist,
  plain,
  town,
  underLamp,
  wheel,
} from '../kit';
import type { EventScenes } from './table';

/** The baker's shop: a wide counter, the oven glowing behind it, almost nothing to sell. */
const bakery = at(4.6, 1.5, {}, (f, stage) => {
  // A depth of 3 around z 1.5 puts the front at z 0. What is drawn on the wall relies on that and
  // sits at 0 or slightly less, as smaller z is nearer.
  box(f, { w: 5.6, d: 3, h: 3.5, z: 1.5 }, '#d8b48a', { texture: 'stone', eaves: 0.3 });
  gable(f, { y: 3.5, z: 1.5, w: 5.6, d: 3, rise: 1.3, over: 0.3 }, '#a8503a');
  // These four numbers go to the stage and not to the shop's frame, so the gradient doesn't move
  // along when the shop is moved.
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
  // Arches of different half width share a floor 0.6 below the centre, so they nest when painted
  // from large to small. Placed 1.5 up, that floor meets the lower edge of the gap at 0.9. The
  // largest rises by 0.74 * 0.9 = 0.67, to 2.17, and stays under the upper edge at 2.75.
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
  // The posts stop at 2.5, just under the awning's low edge at 2.55, and stand 0.1 inside its
  // ends. The high edge lies at 0.7 + 0.75 = 1.45 in the scene, 0.05 before the shop front at 1.5.
  awning(f, { x: [-2.9, 2.9], low: [2.55, -0.75], high: [3.15, 0.75], color: '#c03a2c' });
  for (const post of [-2.8, 2.8]) beam(f, [post, 0, -0.7], [post, 2.5, -0.7], 0.1, '#7a5030');
  // The board is 0.05 in front of the counter, whose front is at -0.35. The coins step by 0.32; a
  // fourth would be at 1.16, beyond the dark field's edge at 1.08, so a higher price needs a wider
  // board.
  f.draw(
    [-0.1, 0.5, -0.4],
    `<path d="M-1.15 -.36H1.15V.36H-1.15Z" fill="#c8924c"/><path d="M-1.08 -.29H1.08V.29H-1.08Z" fill="#2a2c34"/><g transform="translate(-.66 .1) scale(1.25)">${HOLD.loaf}</g><path d="M-.24 -.06H-.04M-.24 .06H-.04" stroke="#fff" stroke-width=".05"/>${coin(0.2)}${coin(0.52)}${coin(0.84)}`,
    { turn: -2 },
  );
});

const goldenPretzel = at(0.9, 0.6, {}, (f) => {
  // One outline is painted three times: a broad dark one shifted down and right as the shaded rim,
  // then the dough, then a thin light one shifted up and left as the gloss. In another order the
  // dough would bury the gloss.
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

/** A whole household's silver on one side, a loaf on the other: the loaf weighs more. */
const breadScales = at(0.9, 0, {}, (f, stage) => {
  const tone = (color: Color): string => stage.shade(color, [-0.4, 0.3, -0.85], 0, 1.1);
  const gold = '#e0a838';
  // x and y give the middle of the rim, and the cords meet 1.6 above it. The calls below match the
  // ends of the sloping beam: 2 + 1.6 = 3.6 on the left, 1 + 1.6 = 2.6 on the right. The load is
  // placed after the cords and before the dish, so the dish hides its foot.
  const pan = (x: number, y: number, load: string): void =>
    f.draw(
      [x, y, -0.2],
      `<path d="M0 -1.6L-1.05 0M0 -1.6L1.05 0" stroke="${tone('#5a3a24')}" stroke-width=".045"/>${load}<path d="M-1.2 -.04H1.2Q.8 .38 0 .4T-1.2 -.04Z" fill="${tone(gold)}"/><path d="M-1.2 -.03H1.2" stroke="#fff0b0" stroke-width=".06"/>`,
    );
  beam(f, [0, 0, 0], [0, 3.35, 0], 0.22, '#8a5434');
  box(f, { w: 1.2, d: 0.8, h: 0.2 }, '#8a5434');
  // To change the tilt, move an end and its pan by the same amount.
  beam(f, [-2, 3.6, -0.1], [2, 2.6, -0.1], 0.17, gold, plain);
  f.draw([0, 3.12, -0.2], `<circle r=".22" fill="${tone(gold)}" stroke="#6a4418" stroke-width=".05"/>`);
  pan(-2, 2, coinHeap(stage, { w: 2, h: 0.95, n: 44, r: 0.17 }));
  pan(2, 1, `<g transform="translate(0 -.1) scale(3.2 3)">${HOLD.loaf}</g>`);
});

/** More of it comes on a barrow. */
const barrow = at(-3, -0.5, {}, (f, stage) => {
  const tone = (color: Color): string => stage.shade(color, [-0.4, 0.3, -0.85], 0, 1.1);
  // The tray comes after the coins and hides the base of the heap, which lies 0.04 below the rim.
  f.draw(
    [0, 0, 0],
    `<path d="M-.5 -.62L-.62 0M-1.6 -1.1L.9 -.5" stroke="${tone('#7a4a2c')}" stroke-width=".1" stroke-linecap="round"/><g transform="translate(.05 -1.02)">${coinHeap(stage, { w: 1.9, h: 0.6, n: 30, r: 0.17 })}</g>` +
      `<path d="M-1 -1.06H1.12L.74 -.46H-.6Z" fill="${tone('#b8743c')}"/><path d="M-1 -1.06H1.12" stroke="${tone('#e8b070')}" stroke-width=".07"/>`,
  );
  wheel(f, [0.8, 0.4, -0.1], 0.42, '#8a5434');
});

/**
 * The queue runs left from the counter: x is 1.15 - i * 1.03, with 0.1 more from the sixth place
 * on. Index 4 stands at -2.97, the next at -4.1, the last at -7.19. An entry's own s beats the
 * common 1.06, which makes index 4 a child of 0.62.
 */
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
    hour: 'noon',
    metres: 10.8,
    base: 346,
    horizon: 200,
    sun: [170, 70],
    land: 'town',
    sky: { hills: 0.3 },
    parts: [
      town(46, { n: 15, lit: 0, colors: ['#e8cca0', '#d8b890', '#f0d8b0'] }),
      mist(34, 0.5, 14),
      breadScales,
      barrow,
      figure(-4.7, -0.3, {
        s: 1.3,
        dress: 'gown',
        cloth: '#3f6a9a',
        hat: 'scarf',
        hatColor: '#f0d8a0',
        mood: 'awe',
        hands: [
          [0.5, -0.9],
          [0.4, -0.88],
        ],
      }),
      figure(4.6, -0.4, {
        s: 1.36,
        flip: -1,
        pose: 'hips',
        cloth: '#d8e4f0',
        apron: '#ffffff',
        hat: 'mitre',
        hatColor: '#ffffff',
        skin: '#e8b488',
        mood: 'calm',
      }),
    ],
  },
};
