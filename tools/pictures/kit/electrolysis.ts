// Metal won by electric current.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { cm, type Part, px } from '../stage/stage';

/** Lightning between two points, with its light. */
function arc(f: Frame, from: Point, to: Point, width: number): void {
  const { stage } = f;
  const color = '#8ac8ff';
  const [[x1, y1], [x2, y2]] = [f.see(from), f.see(to)];
  const bends = 5;
  const corners = Array.from({ length: bends + 1 }, (_, at) => {
    const stray = at % bends === 0 ? 0 : (at % 2 ? 1 : -1) * Math.hypot(x2 - x1, y2 - y1) * stage.range(0.08, 0.2);
    return `${px(x1 + ((x2 - x1) * at) / bends + stray)} ${px(y1 + ((y2 - y1) * at) / bends)}`;
  });
  const d = `M${corners.join('L')}`;
  const bolt = (tone: Color, share: number): string =>
    `<path d="${d}" stroke="${tone}" stroke-width="${px(width * f.scale * share)}" fill="none" stroke-linejoin="round" stroke-linecap="round"/>`;
  stage.put(bolt(color, 1) + bolt('#ffffff', 0.45));
  f.halo(to, width * f.scale * 9, color, 0.7);
}

/** A tub of molten salt, 4 m wide; the current jumps into it from blocks of carbon that hang on copper. */
export const electrolyser = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    const [top, copper, steel] = [4.6, '#e88a4a', '#6a7890'];
    beam(f, [-2.2, top, 0], [2.2, top, 0], 0.34, copper, { ...plain, cap: 'butt' });
    box(f, { w: 3.9, d: 1.9, h: 1.25 }, steel, { top: '#ffb050' });
    const bath = f.outline([
      [-1.75, 1.26, -0.75],
      [1.75, 1.26, -0.75],
      [1.75, 1.26, 0.75],
      [-1.75, 1.26, 0.75],
    ]);
    stage.put(`<path d="${bath}" fill="#ffe08a"/>`);
    stage.glow(bath, '#ff9a3c', 0.9);
    for (const side of [-1.15, 0, 1.15]) {
      beam(f, [side, top, 0], [side, 3.1, 0], 0.16, copper, plain);
      box(f, { x: side, y: 2.3, w: 0.8, d: 0.8, h: 0.85 }, '#3c404c', { ...plain, top: '#6a7080' });
      arc(f, [side, 2.3, -0.3], [side + 0.1, 1.3, -0.2], 0.2);
    }
    box(f, { z: -0.98, y: 1.02, w: 4, d: 0.12, h: 0.3 }, mix(steel, '#ffffff', 0.35), plain);
  });

/** The dial of an electricity meter, 2 m wide, its needle at the very end: for `draw` or `prop`. */
export const POWER_METER = [
  '<circle r="1" fill="#c8d0dc"/><circle r=".88" fill="#fffaf0"/><path d="M.2 -.76A.78 .78 0 0 1 .77 -.1" stroke="#e0302c" stroke-width=".16" fill="none"/><path d="M-.77 -.1A.78 .78 0 0 1 .2 -.76" stroke="#4a5468" stroke-width=".08" fill="none" stroke-dasharray=".05 .12"/>',
  '<path d="M0 .06L.66 -.26" stroke="#1c2030" stroke-width=".09" stroke-linecap="round"/><circle cy=".06" r=".12" fill="#1c2030"/>',
  '<path d="M.08 .2L-.24 .52H-.02L-.1 .8L.24 .44H.02Z" fill="#f0a818"/>',
].join('');

/** Bars of pure metal, their ends towards us: `n` in the lowest row, each 0.8 m wide. For `prop`. */
export const ingotPile = (n: number): string => {
  const bar = (x: number, y: number): string =>
    `<g transform="translate(${cm(x)} ${cm(y)})"><path d="M-.4 0L-.3 -.36H.3L.4 0Z" fill="#dfe8f4" stroke="#6a7588" stroke-width=".03"/><path d="M-.27 -.3H.2L.14 -.2H-.3Z" fill="#ffffff"/><path d="M.12 -.3H.26L.34 -.05H.2Z" fill="#a2adbf"/></g>`;
  return Array.from({ length: n }, (_, row) =>
    Array.from({ length: n - row }, (__, at) => bar((at - (n - row - 1) / 2) * 0.82, -row * 0.37)).join(''),
  ).join('');
};
