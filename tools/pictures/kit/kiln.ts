/*
 * Draws a round brick kiln from stacked solids, then paints lines, mouth and glow over them. The
 * solids go from the ground up, and the flat details follow because what is put later covers what
 * is there. Sizes are in metres until f.scale or f.see turns them into places and lengths on the
 * picture.
 */
import type { Color } from '../stage/color';
import { at } from '../stage/frame';
import { dome, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

export interface Kiln {
  r?: number;
  /** Height of its wall, below the dome. */
  h?: number;
  color?: Color;
}

/** A kiln like a beehive, with its fire in an arched mouth. */
export const beehiveKiln = (x: number, z: number, { r = 4, h = 2.4, color = '#b8583a' }: Kiln = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const plain = { shadow: false };
    round(f, { r: r * 1.08, h: 0.5 }, color, { bands: 1 });
    round(f, { y: 0.5, r, h: h - 0.5 }, color, { bands: 4 });
    dome(f, { y: h, r, h: r * 0.95 }, color);
    // Courses of bricks.
    const scale = f.scale;
    const [middle, foot] = f.see([0, h, 0]);
    let courses = '';
    // The value up must stay at or below 1, or the root has no real result. The last course has 7
    // / 8.4 = 0.83, which leaves a half width of about 0.61 r.
    for (let course = 1; course < 8; course++) {
      const up = course / 8.4;
      const half = r * Math.sqrt(1 - up ** 2.6) * scale;
      const y = foot - up * r * 0.9 * scale;
      courses += `M${px(middle - half)} ${px(y)}Q${px(middle)} ${px(y + half * 0.12)} ${px(middle + half)} ${px(y)}`;
    }
    stage.put(`<path d="${courses}" stroke="${stage.hue.dark}" stroke-width="1.4" fill="none" opacity=".4"/>`);
    // The chimney starts at 0.88 r above the wall while the dome ends at 0.95 r, so its foot is
    // sunk in the curve.
    round(f, { y: h + r * 0.88, r: r * 0.22, r2: r * 0.17, h: r * 0.35 }, color, { bands: 1, shadow: false });
    // This ring hides the seam between wall and dome at h.
    round(f, { y: h - 0.1, r: r * 1.04, h: 0.3 }, '#d8805a', plain);
    // Its mouth: an arch of stones around white heat.
    const arch = (half: number, top: number): string =>
      `<path d="M${-half} .1V${-top * 0.55}Q${-half} ${-top} 0 ${-top}T${half} ${-top * 0.55}V.1Z"`;
    const [wide, tall] = [r * 0.3, r * 0.62];
    // Three arches share one foot, from the widest to the narrowest, so each leaves a border of
    // the one before.
    f.draw(
      [0, 0, -r * 1.06],
      `${arch(wide * 1.35, tall * 1.2)} fill="${stage.shade('#8a4a38', [-0.3, 0.3, -0.9], z)}"/>` +
        `${arch(wide, tall)} fill="#ff9a2e"/>${arch(wide * 0.62, tall * 0.72)} fill="#fff0b0"/>`,
    );
    f.halo([0, tall * 0.5, -r], r * f.scale * 1.5, '#ff8a2a', 0.95);
    f.halo([0, tall * 0.5, -r], r * f.scale * 0.5, '#ffd080', 0.8);
  });
