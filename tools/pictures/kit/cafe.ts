// Small tables, full cups, and those who talk over them.
import { type Color, mix } from '../stage/color';
import { at, group } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { type FigureLook, figure, prop } from './figure';
import { chair } from './furniture';

/** A cup of coffee on its saucer, steaming; its foot is at 0 0. */
export const CUP =
  '<ellipse cy="-.01" rx=".2" ry=".04" fill="#f0e4d0"/><path d="M-.13 -.2H.13Q.13 -.02 0 -.02T-.13 -.2Z" fill="#fffaf0"/><path d="M.12 -.17Q.24 -.15 .1 -.07" stroke="#fffaf0" stroke-width=".03" fill="none"/><ellipse cy="-.2" rx=".13" ry=".03" fill="#5a2f1a"/>' +
  '<path d="M-.05 -.26Q-.12 -.38 -.03 -.46T-.04 -.66M.06 -.26Q0 -.36 .08 -.44T.07 -.6" stroke="#ffffff" stroke-width=".026" fill="none" opacity=".75" stroke-linecap="round"/>';

/** A round table on one foot, with what stands on it from left to right. */
export const roundTable = (
  x: number,
  z: number,
  { r = 0.6, h = 0.78, top = '#e8d0a8' as Color, on = [] as readonly string[] } = {},
): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 0.3, r2: 0.1, h: 0.12 }, '#3a2c34');
    beam(f, [0, 0.1, 0], [0, h, 0], 0.09, '#3a2c34');
    round(f, { y: h - 0.06, r, h: 0.08 }, top);
    for (const [place, thing] of on.entries())
      f.draw([(place - (on.length - 1) / 2) * 0.42, h + 0.04, -0.1], thing, { s: 1.2 });
  });

/** Somebody on a chair, looking right. */
export const guest = (x: number, z: number, look: FigureLook & { seat?: Color }): Part => {
  const { seat = '#a8603a', flip = 1, s = 1.12, ...rest } = look;
  return group(
    prop(x - 0.1 * flip, z + 0.05, chair(seat), { flip, s: s * 0.98, rimWidth: 0.009 }),
    figure(x, z, { pose: 'sit', flip, s, ...rest }),
  );
};

/** A cup as large as a child, hung out on an iron arm to the left: everybody knows what is sold here. */
export const cupSign = (x: number, z: number, y: number, { s = 1, color = '#d8402c' as Color } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    beam(f, [0.5, 0.9 * s, 0], [-1.5 * s, 0.9 * s, 0], 0.07, '#2a2024', plain);
    for (const side of [-1, -0.3]) beam(f, [side * s, 0.9 * s, 0], [side * s, 0.42 * s, 0], 0.04, '#2a2024', plain);
    const glaze = stage.acrossShape([
      [0, mix(color, '#ffe0c0', 0.4)],
      [0.5, color],
      [1, mix(color, '#2a0a10', 0.4)],
    ]);
    f.draw(
      [-0.65 * s, -0.4 * s, 0],
      `<path d="M-.55 -.8H.55Q.56 0 .2 0H-.2Q-.56 0 -.55 -.8Z" fill="${glaze}"/><path d="M.52 -.66Q.98 -.6 .44 -.24" stroke="${color}" stroke-width=".11" fill="none"/><path d="M-.7 .1Q0 .24 .7 .1L.5 -.02H-.5Z" fill="#ffe8c0"/><ellipse cy="-.8" rx=".55" ry=".1" fill="#ffe8c0"/><ellipse cy="-.79" rx=".45" ry=".07" fill="#4a2414"/>`,
      { s },
    );
  });
