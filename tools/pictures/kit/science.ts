// Instruments.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/** A telescope as long as a boat on three legs: its eyepiece is low on the right, it looks up to the left. */
export const telescope = (x: number, z: number, { color = '#c86a3a', brass = '#e0a04a' } = {}): Part =>
  at(x, z, {}, (f) => {
    for (const [a, c] of [
      [-0.9, -0.5],
      [0.9, -0.5],
      [0.1, 0.8],
    ] as const) {
      beam(f, [a, 0, c], [0, 1.75, 0], 0.13, '#8a5430');
    }
    round(f, { y: 1.65, r: 0.17, h: 0.3 }, brass, plain);
    const ring = '#ffd070';
    // Each row gives two shares of the tube's axis, the radius at each and a colour. Rows are
    // painted in order, so a later one covers an earlier: the ring from 0.38 to 0.43 hides the
    // joint at 0.4, where the narrow brass pipe meets the wide coloured one.
    for (const [from, to, r, r2, tone] of [
      [-0.06, 0.1, 0.07, 0.07, '#6a4430'],
      [0.08, 0.4, 0.14, 0.16, brass],
      [0.4, 0.95, 0.21, 0.25, color],
      [0.38, 0.43, 0.25, 0.25, ring],
      [0.66, 0.69, 0.26, 0.26, ring],
      [0.93, 1.03, 0.31, 0.33, ring],
    ] as const) {
      // Share 0 is the point 1.55, 1.42 and share 1 is -2.35, 3.67. Shares outside 0 to 1 run on
      // along the same line, as the eyepiece's -0.06 does.
      const along = (share: number): Point => [1.55 - share * 3.9, 1.42 + share * 2.25, 0];
      tube(f, along(from), along(to), r, r2, tone);
    }
  });

/** A round pipe that lies at any angle, bright along its upper third. */
export function tube(f: Frame, from: Point, to: Point, r: number, r2: number, color: Color): void {
  const { stage } = f;
  const [[x1, y1], [x2, y2]] = [f.see(from), f.see(to)];
  const length = Math.hypot(x2 - x1, y2 - y1);
  // A unit vector at right angles to the pipe as seen, times the scale, so that radii can stay in
  // metres. The two ends must not fall on one spot in the picture, or the division by `length`
  // fails.
  const [acrossX, acrossY] = [(-(y2 - y1) / length) * f.scale, ((x2 - x1) / length) * f.scale];
  const p = (x: number, y: number, side: number): string => `${px(x + acrossX * side)} ${px(y + acrossY * side)}`;
  // The shading starts at the side of +r. For a pipe that runs to the left that is the upper side,
  // so `from` has to be the right end; swapped ends would put the bright band below.
  const fill = stage.gradient(
    [
      [0, stage.shade(color, [0, 0.4, -0.9], 0, 0.8)],
      [0.3, stage.shade(color, [0.5, 0.5, -0.6], 0, 1.25)],
      [0.45, '#ffe9b0'],
      [0.55, stage.shade(color, [0.3, 0.2, -0.9])],
      [1, stage.shade(color, [-0.6, -0.4, -0.6], 0, 0.6)],
    ],
    x1 + acrossX * r,
    y1 + acrossY * r,
    x1 - acrossX * r,
    y1 - acrossY * r,
  );
  stage.put(`<path d="M${p(x1, y1, r)}L${p(x2, y2, r2)}L${p(x2, y2, -r2)}L${p(x1, y1, -r)}Z" fill="${fill}"/>`);
}

/** A globe on its stand, at a point of a table. */
export function globe(f: Frame, point: Point, s = 1): void {
  const water = f.stage.acrossShape([
    [0, '#9fd0c8'],
    [0.6, '#3f7a86'],
    [1, '#1c3a50'],
  ]);
  // The ball's lowest point is .14 above the foot and the stem reaches .15, so the ball, painted
  // after it, covers the stem's tip.
  f.draw(
    point,
    `<path d="M0 0V-.15M-.15 0H.15" stroke="#c8862a" stroke-width=".05"/><g transform="translate(0 -.42)"><circle r=".28" fill="${water}"/>` +
      '<path d="M-.18 -.15Q0 -.24 .05 -.1T-.1 .07ZM.05 .05Q.19 0 .15 .17Z" fill="#d8b468"/><path d="M-.22 -.24A.33 .33 0 1 0 .24 .22" stroke="#ffcf60" stroke-width=".036" fill="none"/></g>',
    { s },
  );
}

/** A silicon disc in all colours of oil on water, cut into little squares. */
export const wafer = (x: number, z: number, { y = 1.75, r = 0.86 } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    const clip = stage.name();
    const oil = stage.acrossShape([
      [0, '#ff6a9a'],
      [0.2, '#ffb050'],
      [0.38, '#f4f070'],
      [0.55, '#50e0a0'],
      [0.75, '#40a0ff'],
      [1, '#8a50e0'],
    ]);
    let cuts = '';
    // Nine lines each way, from -0.8 to 0.8 in steps of 0.2. They run the full width of the
    // square, and the clip trims them to the disc.
    for (let cut = -4; cut <= 4; cut++) cuts += `M${cut / 5} -1V1M-1 ${cut / 5}H1`;
    stage.definitions.push(`<clipPath id="${clip}"><circle r="1"/></clipPath>`);
    f.draw(
      [0, 0, 0],
      `<circle r="1.05" fill="#eaf6ff"/><g clip-path="url(#${clip})"><circle r="1" fill="${oil}"/><path d="${cuts}" stroke="#14284a" stroke-width=".035" opacity=".7"/>` +
        '<path d="M-1 .3L.1 -1H.5L-1 .8Z" fill="#fff" opacity=".4"/></g>',
      { s: r },
    );
    // The drawing is enlarged by `s`, but the halo takes its radius in picture units, hence the
    // product with `f.scale`.
    f.halo([0, 0, 0], r * f.scale * 2.1, mix('#a8e0ff', '#ffffff', 0.1), 0.7);
  });
