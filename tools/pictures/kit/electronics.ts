// Circuit boards and screens.
import type { Color } from '../stage/color';
import { type Face, face, patch } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { mm, type Part, px } from '../stage/stage';

/**
 * Draws circuit boards and pages of source code, and holds a laptop and a beetle as ready markup.
 * For a board, `circuitBoard` sets up a leaning face and hands it to `paintBoard`, which puts
 * tracks, chips and capacitors straight onto the stage. Positions on the board are shares of its
 * width and height, so the pattern follows its size and lean. `codePage` works differently: it
 * returns markup in metres and leaves the placing to its caller.
 */
const part = (board: Face, x: number, y: number, w: number, h: number): string => patch(board, x, y, x + w, y + h);

/** Copper lines that bend by 45 degrees, chips on their legs, round capacitors. */
function paintBoard(board: Face): void {
  const { stage } = board;
  const spot = (u: number, v: number): string => stage.see(board.at(u, v)).map(px).join(' ');
  // Fifteen tracks start on a grid of five columns and three rows; number 7 starts at 0.43, 0.40.
  // Even the longest run ends at 1.0 across and 0.98 along the other side, so no track leaves the
  // board.
  const lines = Array.from({ length: 15 }, (_, at) => {
    const [u, v] = [0.05 + (at % 5) * 0.19, 0.08 + Math.floor(at / 5) * 0.32];
    const run = stage.range(0.06, 0.14);
    return `M${spot(u, v)}L${spot(u + run, v)}L${spot(u + run + 0.05, v + 0.12)}L${spot(u + run + 0.05, v + 0.26)}`;
  });
  stage.put(`<path d="${lines.join('')}" fill="none" stroke="#ffd860" stroke-width="1.8" opacity=".9"/>`);
  const chips = [
    [0.32, 0.36, 0.26, 0.34],
    [0.08, 0.14, 0.14, 0.16],
    [0.7, 0.62, 0.2, 0.2],
    [0.66, 0.14, 0.12, 0.2],
  ] as const;
  for (const [x, y, w, h] of chips) {
    // Each leg is one strip right across the chip, 0.025 wider on both sides. The body painted
    // over it leaves just the two ends visible.
    const legs = Array.from({ length: 5 }, (_, at) =>
      part(board, x - 0.025, y + (h * (at + 0.25)) / 5, w + 0.05, h * 0.08),
    );
    stage.put(`<path d="${legs.join('')}" fill="#f4f0e0"/><path d="${part(board, x, y, w, h)}" fill="#1c2028"/>`);
    stage.put(`<path d="${part(board, x + 0.02, y + h * 0.72, w * 0.4, h * 0.12)}" fill="#8aa0a8"/>`);
  }
  for (const [u, v, color] of [
    [0.12, 0.66, '#3a7af0'],
    [0.2, 0.8, '#ff8a3a'],
    [0.88, 0.3, '#ff5a4a'],
  ] as const) {
    const [x, y] = stage.see(board.at(u, v));
    // The radius is in pixels, 4.5% of the board's width, so capacitors stay round however far the
    // board leans.
    const r = board.width * board.scale * 0.045;
    stage.put(
      `<circle cx="${px(x)}" cy="${px(y)}" r="${px(r)}" fill="${color}"/><circle cx="${px(x - r * 0.25)}" cy="${px(y - r * 0.25)}" r="${px(r * 0.4)}" fill="#fff" opacity=".7"/>`,
    );
  }
}

interface BoardLook {
  w?: number;
  h?: number;
  y?: number;
  /** How far its upper edge leans back. */
  lean?: number;
  color?: Color;
}

/** A circuit board that leans back on a belt. */
export const circuitBoard = (
  x: number,
  z: number,
  { w = 1.9, h = 1.1, y = 0.9, lean = 0.8, color = '#1f9a5a' }: BoardLook = {},
): Part =>
  at(x, z, { y }, (f, stage) => {
    // The corners run around the outline from the lower left. `y` isn't in them, because the frame
    // is already raised by it.
    const corners: Point[] = [
      [-w / 2, 0, 0],
      [w / 2, 0, 0],
      [w / 2, h, lean],
      [-w / 2, h, lean],
    ];
    const board = face(stage, corners.map(f.at), color, { always: true, dirt: 0.05, edge: 0.9 });
    // `face` may return nothing, and then there is no surface to paint on.
    if (board) paintBoard(board);
  });

/** Lines of source code on a dark page, in metres: its middle is at 0 0. They fill this share of its width. */
export function codePage(f: Frame, w: number, h: number, rows: number, share = 0.9): string {
  const { dice, pick } = f.stage;
  const colors = ['#7ad8ff', '#ffb86a', '#a8f08a', '#f08ac8', '#e8ecf4'];
  // The extra 1.4 rows are margin. A page 11.4 m high with 10 rows has rows of 1 m, the first 1.1
  // m below the top and the last 1.3 m above the bottom.
  const row = h / (rows + 1.4);
  let lines = '';
  let indent = 0;
  for (let at = 0; at < rows; at++) {
    const y = -h / 2 + row * (at + 1.1);
    let x = -w / 2 + w * (0.07 + indent * 0.07);
    const words = dice() < 0.12 ? 0 : 1 + Math.floor(dice() * 3);
    for (let word = 0; word < words; word++) {
      const length = w * (0.06 + dice() * 0.16);
      // `x` counts from the middle of the page, hence the 0.5. With a width of 2 and a share of
      // 0.9 the limit is 0.8, or 1.8 m from the left edge. A word that doesn't fit ends its line.
      if (x + length > w * (share - 0.5)) break;
      lines += `<path d="M${mm(x)} ${mm(y)}h${mm(length)}" stroke="${pick(colors)}"/>`;
      x += length + w * 0.035;
    }
    // The second roll happens only if the first didn't indent. The limits of 0 and 4 keep a line's
    // start between 7% and 35% of the width.
    indent = Math.max(0, Math.min(4, indent + (dice() < 0.4 ? 1 : dice() < 0.5 ? -1 : 0)));
  }
  const page = `M${-w / 2} ${-h / 2}h${w}v${h}h${-w}Z`;
  return `<path d="${page}" fill="#141c30"/><g stroke-width="${px(row * 55) / 100}">${lines}</g>`;
}

/** A laptop that looks to the left, with the light of its screen; its foot is at 0 0. */
export const LAPTOP =
  '<path d="M-.34 0H.06L.24 -.42H.28L.1 .03H-.34Z" fill="#c8d0e0"/><path d="M.03 -.02L.2 -.4" stroke="#a8e8ff" stroke-width=".05"/>';

/** What programmers hunt: a beetle, 2 m long, its middle at 0 0. */
export const BUG =
  '<path d="M-.5 -.4L-.95 -.66M-.58 0H-1.05M-.5 .36L-.92 .7M.5 -.4L.95 -.66M.58 0H1.05M.5 .36L.92 .7M-.16 -.72L-.4 -1.04M.16 -.72L.4 -1.04" stroke="#ff7a6a" stroke-width=".1" stroke-linecap="round"/>' +
  '<circle cy="-.58" r=".28" fill="#ff7a6a"/><ellipse cy=".14" rx=".56" ry=".72" fill="#f0402c"/><path d="M0 -.5V.84" stroke="#5a1014" stroke-width=".07"/><g fill="#5a1014">' +
  '<circle cx="-.26" cy="-.08" r=".1"/><circle cx=".26" cy="-.08" r=".1"/><circle cx="-.22" cy=".42" r=".09"/><circle cx=".22" cy=".42" r=".09"/></g>';
