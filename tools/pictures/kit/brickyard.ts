// Bricks by the million.
import type { Color } from '../stage/color';
import { opening } from '../stage/faces';
import { at } from '../stage/frame';
import { beam, box, pyramid, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { smoke } from './fire';

const plain = { shadow: false };

export interface RingKilnLook {
  w?: number;
  d?: number;
  turn?: number;
  color?: Color;
  /** Height of its chimney. */
  chimney?: number;
}

/** A ring of chambers in which the fire goes round without end, under one roof, with one chimney in its middle. */
export const ringKiln = (x: number, z: number, look: RingKilnLook = {}): Part => {
  const { w = 30, d = 13, turn = 16, color = '#b0563c', chimney = 21 } = look;
  const h = 4;
  const kiln = at(x, z, { turn }, (f) => {
    for (const side of [-w / 2, w / 2]) round(f, { x: side, r: d / 2, h }, color, { bands: 4 });
    const { front } = box(f, { w, d, h }, color, { texture: 'brick', edge: 0 });
    const gates = Math.round(w / 3.4);
    for (let gate = 0; gate < gates; gate++) {
      const left = ((gate + 0.5) * w) / gates;
      // The fire is in a few chambers; the others cool down or are being filled.
      const hot = gate % 3 !== 2;
      opening(front, {
        x: left,
        w: 1.7,
        h: 2.6,
        arch: 1,
        lit: hot ? 1 : 0,
        shine: '#ff9a3a',
        glass: '#2a1614',
        frame: 0.35,
        bars: false,
        color: '#e09a70',
      });
      if (hot) f.halo([left - w / 2, 1, -d / 2], 3.2 * f.scale, '#ff7a2a', 0.7);
    }
    // An open floor for the stokers, and the roof above it.
    box(f, { y: h, w: w + d * 0.7, d: d * 0.94, h: 0.35 }, '#d0926a', plain);
    for (let post = 0; post <= 10; post++) {
      const across = (post / 10 - 0.5) * (w + d * 0.5);
      beam(f, [across, h, -d * 0.42], [across, h + 2.3, -d * 0.42], 0.3, '#6a4430', plain);
    }
    round(f, { r: 1.8, r2: 1.2, h: chimney, y: h }, '#8a564a', { bands: 5 });
    pyramid(f, { y: h + 2.3, w: w + d * 0.6, d: d * 0.9, rise: 2.6, over: 0.8 }, '#6a5258', 'tile');
    round(f, { y: h + 4.4, r: 1.55, r2: 1.1, h: chimney - 4.4 }, '#8a564a', { bands: 4, shadow: false });
    round(f, { y: h + chimney, r: 1.4, h: 0.6 }, '#e09a70', plain);
  });
  return (stage) => {
    kiln(stage);
    smoke(x, z, { y: h + chimney + 0.6, size: 12, length: 110, color: '#5a4448', lean: 1.2 })(stage);
  };
};
