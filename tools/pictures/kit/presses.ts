// Newspapers, and the machine that prints them by the mile.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import { box } from '../stage/solids';
import type { Part } from '../stage/stage';

/** A folded newspaper, half a metre wide, hanging from 0 0. */
export const PAPER =
  '<path d="M-.3 0H.3V.42H-.3Z" fill="#fffaf0"/><path d="M-.24 .05H.24V.13H-.24Z" fill="#3a2c30"/><path d="M-.24 .19H-.02V.36H-.24Z" fill="#b89a84"/><path d="M.03 .2H.24M.03 .25H.24M.03 .3H.24M.03 .35H.24" stroke="#8a7468" stroke-width=".026"/>';

/** A bundle of newspapers under its string. */
export const paperBundle = (x: number, z: number, { n = 3, s = 1 } = {}): Part =>
  at(x, z, { turn: 14 }, (f) => {
    for (let bundle = 0; bundle < n; bundle++) {
      const y = bundle * 0.36 * s;
      box(f, { y, w: 1 * s, d: 0.7 * s, h: 0.34 * s }, '#fff6e4', { texture: 'wave', shadow: bundle === 0 });
      f.draw([0, y + 0.18 * s, -0.36 * s], '<path d="M0 -.17V.17" stroke="#b5482f" stroke-width=".06"/>', { s });
    }
  });

/** Where the cylinders of the press are, their size, and on which side the paper runs round them. */
const ROLLERS = [
  [5.6, 1.35, 1.25],
  [4.1, 3.35, 0.34],
  [3, 2.05, 0.62],
  [2.1, 3.2, 0.62],
  [0.8, 1.9, 0.62],
  [-0.1, 3.2, 0.62],
  [-1.3, 1.9, 0.62],
  [-2.2, 3.25, 0.62],
  [-3.6, 1.5, 0.4],
] as const;

/** A rotary press, 11 m long: white paper runs from the great reel on its right round all cylinders to the left. */
export const rotaryPress = (x: number, z: number, { s = 1, iron = '#2f5a58', trim = '#e0a840' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.3, 0.2, -0.9], z, bright);
    const frame = (left: number, w: number, h: number): string =>
      `<path d="M${left} 0V${-h + 0.4}Q${left} ${-h} ${left + 0.4} ${-h}H${left + w - 0.4}Q${left + w} ${-h} ${left + w} ${-h + 0.4}V0Z" fill="${tone(iron)}"/>` +
      `<path d="M${left + 0.14} -.2V${-h + 0.4}Q${left + 0.14} ${-h + 0.14} ${left + 0.4} ${-h + 0.14}H${left + w - 0.4}" stroke="${tone(mix(iron, '#ffffff', 0.35), 1.2)}" stroke-width=".07" fill="none"/>`;
    const body = [
      frame(-3.1, 2.2, 4.4),
      frame(-0.6, 2, 4.4),
      frame(1.6, 1.9, 4.4),
      frame(-4.3, 1.1, 2.2),
      frame(5.2, 0.8, 1.5),
    ];
    const base = `<path d="M-4.6 -.3H6.9V0H-4.6Z" fill="${tone('#3a3438')}"/>`;
    const cylinders = ROLLERS.map(([cx, cy, r], at) => {
      const own = at === 0 ? '#fffaf0' : '#c8ccd4';
      const fill = stage.acrossShape([
        [0, tone(mix(own, '#ffffff', 0.4), 1.2)],
        [1, tone(mix(own, '#3a3040', at === 0 ? 0.15 : 0.45))],
      ]);
      const rings =
        at === 0
          ? [0.85, 0.7, 0.55, 0.4]
              .map(
                (share) =>
                  `<circle cx="${cx}" cy="${-cy}" r="${r * share}" fill="none" stroke="#c8b8a0" stroke-width=".03"/>`,
              )
              .join('')
          : '';
      return `<circle cx="${cx}" cy="${-cy}" r="${r}" fill="${fill}"/>${rings}<circle cx="${cx}" cy="${-cy}" r="${Math.min(0.2, r * 0.3)}" fill="${tone(trim, 1.1)}"/>`;
    });
    f.draw([0, 0, 0], base + body.join('') + cylinders.join('') + runPaper(), { s });
    stage.cast([
      f.at([-4.6 * s, 0, 0]),
      f.at([6.9 * s, 0, 0]),
      f.at([-3 * s, 4.4 * s, 0]),
      f.at([3.5 * s, 4.4 * s, 0]),
    ]);
    drawSheets(f, s);
  });

/** The ribbon of paper touches each cylinder above and below in turn. */
function runPaper(): string {
  let d = '';
  for (const [at, [x, y, r]] of ROLLERS.entries()) {
    const side = at % 2 ? 1 : -1;
    const [top, edge] = [-(y + side * r), r * 0.95];
    d += at ? `L${x + edge * 0.5} ${top}L${x - edge * 0.5} ${top}` : `M${x - r * 0.7} ${-(y + r * 0.7)}`;
  }
  return `<path d="${d}" stroke="#fffdf4" stroke-width=".12" fill="none" stroke-linejoin="round"/><path d="${d}" stroke="#8a7a70" stroke-width=".02" fill="none" transform="translate(0 .07)"/>`;
}

/** What comes out: finished papers on a belt that runs down to the left. */
function drawSheets(f: Frame, s: number): void {
  const belt =
    '<path d="M-8 -.62L-4 -1.02V-.8L-8 -.4Z" fill="#2a2428"/><path d="M-7.6 -.4V0M-5 -.7V0" stroke="#2a2428" stroke-width=".14"/>';
  const papers = Array.from({ length: 6 }, (_, at) => {
    const x = -4.5 - at * 0.62;
    return `<g transform="translate(${x.toFixed(2)} ${(-1.72 + at * 0.062).toFixed(2)}) rotate(-6) scale(1.75)">${PAPER}</g>`;
  });
  f.draw([0, 0, -0.1], belt + papers.reverse().join(''), { s });
}
