// Where money is made of money: boards, lines that rise and fall, towers of glass.
import { type Color, mix } from '../stage/color';
import { type Face, patch } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Pixel } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/** A price through the day, 0 to 1 both ways. */
const COURSE: readonly Pixel[] = [
  [0, 0.3],
  [0.1, 0.42],
  [0.18, 0.34],
  [0.3, 0.6],
  [0.4, 0.48],
  [0.52, 0.74],
  [0.62, 0.56],
  [0.74, 0.8],
  [0.84, 0.7],
  [1, 0.97],
];

/** A great board with columns of prices, chalked by hand, and the line that everybody stares at. */
export const priceBoard = (x: number, z: number, { w = 9, h = 4, y = 2.6, frame = '#d8a048' } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    // The frame juts out 0.25 on all four sides: with w 9 and h 4 the box is 9.5 wide and runs
    // from -0.25 to 4.25, so the panel painted on it later leaves a visible rim.
    box(f, { w: w + 0.5, d: 0.2, y: -0.25, h: h + 0.5 }, frame, plain);
    // Turns shares of the panel into picture coordinates: u runs from the left edge to the right,
    // v from the bottom up. The depth of -0.12 puts the drawing just in front of the box, whose
    // front lies at -0.1.
    const p = (u: number, v: number): string =>
      f
        .see([-w / 2 + u * w, v * h, -0.12])
        .map(px)
        .join(' ');
    stage.put(`<path d="M${p(0, 0)}L${p(1, 0)}L${p(1, 1)}L${p(0, 1)}Z" fill="#1c3a34"/>`);
    let [grid, chalk] = ['', ''];
    for (let line = 1; line < 6; line++) grid += `M${p(0.28, line / 6)}L${p(0.98, line / 6)}`;
    for (let row = 0; row < 9; row++) {
      const up = 0.08 + row * 0.1;
      // Both strokes of a row end at random, at 0.25 of the width at the latest, so they stay
      // clear of the grid that starts at 0.28. The dashes given to this path below break them up
      // into what looks like figures.
      chalk += `M${p(0.03, up)}L${p(stage.range(0.1, 0.15), up)}M${p(0.17, up)}L${p(stage.range(0.21, 0.25), up)}`;
    }
    stage.put(
      `<path d="${grid}" stroke="#7ab8a0" stroke-width="1" opacity=".45"/><path d="${chalk}" stroke="#f4f0dc" stroke-width="${px(f.scale * 0.1)}" stroke-dasharray="5 2"/>`,
    );
    // Squeezes the course into 0.3 to 0.94 across and 0.08 to 0.92 up. Inside this callback the
    // name hides the imported at.
    const at = ([u, v]: Pixel): string => p(0.3 + u * 0.64, 0.08 + v * 0.84);
    const line = `M${COURSE.map(at).join('L')}`;
    // The area goes back along v 0.03, below the lowest point the line can reach, and is painted
    // before the line so that the stroke stays crisp on top.
    stage.put(`<path d="${line}L${p(0.94, 0.03)}L${p(0.3, 0.03)}Z" fill="#ff6a4a" opacity=".25"/>`);
    stage.put(
      `<path d="${line}" stroke="#ff6a4a" stroke-width="${px(f.scale * 0.17)}" fill="none" stroke-linejoin="round"/>`,
    );
    // The end of the course, worked out by hand: the last point [1, 0.97] gives 0.3 + 0.64 = 0.94
    // and 0.08 + 0.97 * 0.84 = 0.895. Change the last point or the mapping above, and these two
    // numbers must follow.
    const [tipX, tipY] = f.see([-w / 2 + 0.94 * w, 0.895 * h, -0.12]);
    // The arrowhead is built in picture coordinates, where y grows downwards, so subtracting size
    // from tipY moves its point up.
    const size = f.scale * 0.36;
    stage.put(
      `<path d="M${px(tipX + size)} ${px(tipY - size)}L${px(tipX - size * 0.8)} ${px(tipY - size * 0.5)}L${px(tipX + size * 0.3)} ${px(tipY + size * 0.8)}Z" fill="#ff6a4a"/>`,
    );
  });

/** Slips of paper in the air, between two heights. */
export const slips = (z: number, { x: [from, to], y: [low, high], n = 40 }: { x: Pixel; y: Pixel; n?: number }): Part =>
  at(0, z, {}, (f, stage) => {
    for (let slip = 0; slip < n; slip++) {
      // All slips share the depth of the frame. The const assertion keeps this a tuple of three
      // instead of a plain array of numbers.
      const place = [stage.range(from, to), stage.range(low, high), 0] as const;
      const fill = stage.pick(['#fffaf0', '#f0e4cc', '#ffffff']);
      f.draw(place, `<path d="M-.14 -.09L.12 -.12L.15 .08L-.12 .11Z" fill="${fill}"/>`, { turn: stage.range(-80, 80) });
    }
  });

/** Candles of a chart in light, from left to right over a wall: red ones rise, green ones fall. */
export function candlesticks(
  wall: Face | undefined,
  { n = 16, from = 0.06, to = 0.94, low = 0.1, high = 0.9 } = {},
): void {
  if (!wall) return;
  const { stage } = wall;
  // Candles are gathered by colour, so the whole chart needs two paths and two glows however large
  // n is.
  const [up, down]: [string[], string[]] = [[], []];
  const frame = patch(wall, from - 0.03, low - 0.06, to + 0.03, high + 0.06);
  stage.put(`<path d="${frame}" fill="#0c1428" stroke="#8ad0ff" stroke-width="2"/>`);
  stage.glow(frame, '#3a7ae0', 0.25);
  // The first candle opens at 12% of the range, low enough to leave room for the climb: 0.1 + 0.8
  // * 0.12 = 0.196 with the defaults.
  let level = low + (high - low) * 0.12;
  for (let candle = 0; candle < n; candle++) {
    // Candles 2, 6, 10 and so on fall in any case, and the others fall when the dice show less
    // than 0.12. The dice are not thrown for the fixed ones.
    const falls = candle % 4 === 2 || stage.dice() < 0.12;
    // A step is 8 to 20% of the range, and a fall is cut to 85% of that. As falls are also the
    // rarer case, the chart tends upwards.
    const run = (high - low) * stage.range(0.08, 0.2) * (falls ? -0.85 : 1);
    // The clamp keeps body and wick inside the panel. With the defaults a level stops at 0.86, so
    // the highest wick ends at 0.86 + 0.012 + 0.03 = 0.902, under the panel's edge at 0.96.
    const next = Math.min(high - 0.04, Math.max(low + 0.02, level + run));
    const u = from + ((to - from) * (candle + 0.5)) / n;
    const half = ((to - from) / n) * 0.32;
    // The extra 0.012 keeps a body visible when the clamp leaves level and next equal.
    const [foot, top] = [Math.min(level, next), Math.max(level, next) + 0.012];
    (falls ? down : up).push(
      patch(wall, u - half, foot, u + half, top),
      patch(wall, u - half * 0.16, foot - 0.03, u + half * 0.16, top + 0.03),
    );
    // Each candle opens where the one before it closed.
    level = next;
  }
  for (const [paths, color] of [
    [up, '#ff5a4a'],
    [down, '#4af0a0'],
  ] as const) {
    stage.put(`<path d="${paths.join('')}" fill="${color}"/>`);
    stage.glow(paths.join(''), color, 0.8);
  }
}

/**
 * Just the three measures are required; glassTower fills in the rest. The front callback runs
 * after the windows are painted and may be handed undefined, so it has to check its argument.
 */
interface GlassTower {
  w: number;
  d: number;
  h: number;
  turn?: number;
  color?: Color;
  /** Share of the windows in which people still work. */
  lit?: number;
  /** Its top: flat, a slope, or steps with a mast. */
  top?: 'flat' | 'slope' | 'mast';
  /** Draws on its front. */
  front?: (wall: Face | undefined) => void;
}

/** A tower of an office district at night. */
export const glassTower = (x: number, z: number, look: GlassTower): Part =>
  at(x, z, { turn: look.turn ?? 24 }, (f) => {
    const { w, d, h, color = '#4a6ea8', lit = 0.35, top = 'flat' } = look;
    const { front, right } = box(f, { w, d, h }, color, plain);
    for (const wall of [front, right]) offices(wall, lit);
    look.front?.(front);
    if (top === 'slope') drawSlope(f, w, d, h, color);
    if (top === 'mast') {
      // Two tiers stand on the roof, as shares of the tower's width and height. The first goes
      // from h to 1.07 h, the second from there to 1.13 h, which is where the mast begins.
      for (const [share, tall] of [
        [0.72, 0.07],
        [0.44, 0.06],
      ] as const) {
        const y = share > 0.5 ? h : h * 1.07;
        const tier = box(f, { w: w * share, d: d * share, y, h: h * tall }, color, plain);
        // The tiers are lit at 0.8 whatever lit says for the tower below.
        offices(tier.front, 0.8);
        offices(tier.right, 0.8);
      }
      beam(f, [0, h * 1.13, 0], [0, h * 1.34, 0], w * 0.035, '#c8d8f0', plain);
      f.draw([0, h * 1.34, 0], '<circle r=".5" fill="#ff5a4a"/>');
      // The halo has a fixed size of 26 that takes no account of the frame's scale, unlike the one
      // of the bull, which multiplies by it.
      f.halo([0, h * 1.34, 0], 26, '#ff5a4a', 0.9);
    }
  });

/**
 * Paints a grid of windows in shares of the wall. Unlit windows are not drawn at all: the wall's
 * own colour stands for them.
 */
function offices(wall: Face | undefined, lit: number): void {
  if (!wall) return;
  const { stage } = wall;
  // The number of cells follows the size of the wall, with at least three each way. A wall 12 wide
  // and 40 high gets 8 columns and 21 rows.
  const [columns, rows] = [Math.max(3, Math.round(wall.width / 1.5)), Math.max(3, Math.round(wall.height / 1.9))];
  let [bright, joints] = ['', ''];
  for (let row = 0; row < rows; row++) {
    joints += patch(wall, 0, (row + 0.9) / rows, 1, (row + 1) / rows);
    for (let column = 0; column < columns; column++) {
      if (stage.dice() > lit) continue;
      bright += patch(
        wall,
        (column + 0.1) / columns,
        (row + 0.08) / rows,
        (column + 0.92) / columns,
        (row + 0.86) / rows,
      );
    }
  }
  stage.put(
    `<path d="${joints}" fill="${mix(wall.color, stage.hue.dark, 0.45)}"/><path d="${bright}" fill="#ffe2a0" opacity=".9"/>`,
  );
  stage.glow(bright, '#ffc060', 0.35);
}

/** The roof is cut off at a slant. */
function drawSlope(f: Frame, w: number, d: number, h: number, color: Color): void {
  const { stage } = f;
  // The roof climbs from h on the left to h + 0.7 w on the right: a tower 10 wide and 40 high ends
  // at 47. Two upright sides are painted, the triangle in front and the wall on the right.
  const [a, c, top] = [w / 2, d / 2, h + w * 0.7];
  // The normals are handed in as fixed numbers, so they do not follow the turn of the tower.
  const side = (
    corners: readonly (readonly [number, number, number])[],
    normal: readonly [number, number, number],
  ): void => {
    stage.put(`<path d="${f.outline(corners)}" fill="${stage.shade(color, normal, f.z, 1.15)}"/>`);
  };
  side(
    [
      [-a, h, -c],
      [a, h, -c],
      [a, top, -c],
    ],
    [-0.5, 0.1, -0.8],
  );
  side(
    [
      [a, h, -c],
      [a, h, c],
      [a, top, c],
      [a, top, -c],
    ],
    [0.7, 0, -0.6],
  );
}

/** A bull of gilded bronze that lowers its horns, on its plinth. */
export const goldenBull = (x: number, z: number, { s = 1, flip = 1 as 1 | -1 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    box(f, { w: 4.4 * s, d: 1.8 * s, h: 0.9 * s }, '#3a4460', { top: '#5a6888' });
    const gold = stage.gradient(
      [
        [0, '#fff0a8'],
        [0.4, '#f8b838'],
        [1, '#8a4a14'],
      ],
      0,
      -1.9,
      0,
      0,
    );
    // The hooves are at y 0 of the drawing, so it is placed at 0.9 s, the top of the plinth. The
    // tail comes before the body and the horns after it; highlight and eye sit outside the group
    // because they have colours of their own.
    f.draw(
      [0, 0.9 * s, -0.2],
      `<g fill="${gold}"><path d="M-1.5 -1.5Q-1.9 -2 -1.6 -2.3Q-1.3 -2.5 -1.5 -2.1Q-1.6 -1.8 -1.3 -1.6Z"/>` +
        '<path d="M-1.44 -1.56Q-1 -1.78 -.3 -1.62Q.3 -2 .8 -1.86Q1.2 -1.7 1.34 -1.36L1.76 -1.12Q2 -.9 1.9 -.64Q1.7 -.46 1.5 -.62L1.26 -.86Q1.1 -.74 .98 -.72L1.3 -.3L1.16 0H.86L.94 -.28L.56 -.66Q0 -.56 -.56 -.74L-.84 -.44L-.7 0H-1.02L-1.2 -.46L-1.06 -.8L-1.4 -.5L-1.66 0H-1.94L-1.74 -.6Q-1.6 -1.2 -1.44 -1.56Z"/>' +
        '<path d="M1.3 -1.3Q1.2 -1.7 1.56 -1.78Q1.4 -1.56 1.54 -1.26ZM1.6 -1.2Q1.74 -1.6 2.1 -1.5Q1.84 -1.36 1.8 -1.08Z"/></g>' +
        '<path d="M-1.3 -1.5Q-.9 -1.66 -.3 -1.54Q.3 -1.9 .8 -1.76" stroke="#fffbe0" stroke-width=".06" fill="none"/><circle cx="1.62" cy="-.96" r=".05" fill="#3a1c0c"/>',
      { s, flip },
    );
    f.halo([0, 2 * s, -0.2], 3 * f.scale * s, '#ffc040', 0.55);
  });
