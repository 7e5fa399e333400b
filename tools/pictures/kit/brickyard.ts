// Kilns for bricks, and bricks by the million.
import type { Color } from '../stage/color';
import { opening } from '../stage/faces';
import { at } from '../stage/frame';
import { beam, box, dome, plain, pyramid, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { smoke } from './fire';

interface RingKilnLook {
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

interface Kiln {
  r?: number;
  /** Height of its wall, below the dome. */
  h?: number;
  color?: Color;
}

/** A kiln like a beehive, with its fire in an arched mouth. */
export const beehiveKiln = (x: number, z: number, { r = 4, h = 2.4, color = '#b8583a' }: Kiln = {}): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r: r * 1.08, h: 0.5 }, color, { bands: 1 });
    round(f, { y: 0.5, r, h: h - 0.5 }, color, { bands: 4 });
    dome(f, { y: h, r, h: r * 0.95 }, color);
    // Courses of bricks.
    const scale = f.scale;
    const [middle, foot] = f.see([0, h, 0]);
    let courses = '';
    for (let course = 1; course < 8; course++) {
      const up = course / 8.4;
      const half = r * Math.sqrt(1 - up ** 2.6) * scale;
      const y = foot - up * r * 0.9 * scale;
      courses += `M${px(middle - half)} ${px(y)}Q${px(middle)} ${px(y + half * 0.12)} ${px(middle + half)} ${px(y)}`;
    }
    stage.put(`<path d="${courses}" stroke="${stage.hue.dark}" stroke-width="1.4" fill="none" opacity=".4"/>`);
    round(f, { y: h + r * 0.88, r: r * 0.22, r2: r * 0.17, h: r * 0.35 }, color, { bands: 1, shadow: false });
    round(f, { y: h - 0.1, r: r * 1.04, h: 0.3 }, '#d8805a', plain);
    // Its mouth: an arch of stones around white heat.
    const arch = (half: number, top: number): string =>
      `<path d="M${-half} .1V${-top * 0.55}Q${-half} ${-top} 0 ${-top}T${half} ${-top * 0.55}V.1Z"`;
    const [wide, tall] = [r * 0.3, r * 0.62];
    f.draw(
      [0, 0, -r * 1.06],
      `${arch(wide * 1.35, tall * 1.2)} fill="${stage.shade('#8a4a38', [-0.3, 0.3, -0.9], z)}"/>` +
        `${arch(wide, tall)} fill="#ff9a2e"/>${arch(wide * 0.62, tall * 0.72)} fill="#fff0b0"/>`,
    );
    f.halo([0, tall * 0.5, -r], r * f.scale * 1.5, '#ff8a2a', 0.95);
    f.halo([0, tall * 0.5, -r], r * f.scale * 0.5, '#ffd080', 0.8);
  });
