// Town houses of several ages: what a street is made of.
import { type Color, mix } from '../stage/color';
import { type Face, face, opening, patch, windows } from '../stage/faces';
import type { Frame } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { beam, box, gable, plain, round } from '../stage/solids';

/** Outlines of a gable over a front of width 2: half of them, from the eaves to the middle. */
const GABLES = {
  step: [
    [1, 0],
    [1, 0.18],
    [0.78, 0.18],
    [0.78, 0.4],
    [0.54, 0.4],
    [0.54, 0.64],
    [0.3, 0.64],
    [0.3, 0.88],
    [0.14, 0.88],
    [0.14, 1.06],
  ],
  bell: [
    [1, 0],
    [1, 0.08],
    [0.8, 0.14],
    [0.66, 0.36],
    [0.58, 0.66],
    [0.4, 0.84],
    [0.34, 0.88],
    [0.2, 1.02],
  ],
  neck: [
    [1, 0],
    [1, 0.1],
    [0.84, 0.14],
    [0.62, 0.22],
    [0.5, 0.4],
    [0.5, 0.86],
    [0.58, 0.86],
    [0, 1.1],
  ],
} as const satisfies Record<string, readonly Pixel[]>;

/**
 * Positions run along the terrace in the frame's own units. Houses touch without gap or overlap
 * when each x differs from the next by half the sum of the two widths: 5 and 4 wide means 4.5
 * apart.
 */
interface CanalHouse {
  /** Middle and width of its front; its neighbours begin where it ends. */
  x: number;
  w: number;
  h: number;
  wall: Color;
  /**
   * The names come from the keys of GABLES, so a new outline there can be chosen here at once.
   */
  gable: keyof typeof GABLES;
  /**
   * A whole number of at least 1, since the height is divided by it to get a storey.
   */
  floors?: number;
  lit?: number;
}

/** A narrow house that shares its walls with its neighbours: a gable to the street, a beam to hoist goods. */
function canalHouse(f: Frame, { x, w, h, wall, gable: form, floors = 3, lit = 0.14 }: CanalHouse): void {
  const { stage } = f;
  // Depth is the same for all houses, while the gable grows with the width: 5 wide gives a rise of
  // 3.6.
  const [d, rise, trim] = [9, w * 0.72, mix(wall, '#fff8e8', 0.75)];
  // The roof is painted before the front and reaches 0.9 of the rise, so the decorated gable
  // covers its end.
  gable(f, { x, y: h, w, d, rise: rise * 0.9, ridge: 'z', over: 0.1 }, '#8a4a3c', { wall });
  const { front } = box(f, { x, w, d, h }, wall, { dirt: 0.2, edge: 0 });
  // Without a visible front the roof and walls already painted are all there is, as everything
  // below hangs on that face.
  if (!front) return;
  const z = -d / 2 - 0.06;
  const half = GABLES[form];
  // Builds the full outline from one half: up the right side, then down the left. A grow over 1
  // widens it and lifts it a little. With w 5, 1.07 puts the eaves at 2.675 from the middle and
  // raises them by 0.14; 0.97 gives 2.425 and lowers them by 0.06.
  const crest = (grow: number): Point[] => {
    const side = (sign: number): Point[] =>
      half.map(([u, v]): Point => [x + sign * u * (w / 2) * grow, h + v * rise + (grow - 1) * 2, z]);
    // The left half has to be reversed, or the outline would jump from the top back to the eaves
    // and cross itself.
    return [...side(1), ...side(-1).reverse()];
  };
  // The larger shape in the trim colour goes first, and the smaller one in the wall colour leaves
  // a pale border of it showing.
  stage.put(`<path d="${f.outline(crest(1.07))}" fill="${stage.shade(trim, front.normal, front.z)}"/>`);
  stage.put(`<path d="${f.outline(crest(0.97))}" fill="${front.color}"/>`);
  const step = h / floors;
  // A front of exactly 4.6 still has two columns.
  const columns = w > 4.6 ? 3 : 2;
  const pane = { w: (w / columns) * 0.56, frame: 0.14, color: trim, lit };
  windows(front, {
    ...pane,
    columns,
    rows: floors,
    h: step * 0.58,
    y: step * 0.22,
    step,
    // Leaves the first cell of the ground floor free for the door.
    skip: (column, row) => row === 0 && column === 0,
  });
  // Measured from the left edge of the front, not from the middle of the house: half a column puts
  // the door in the cell skipped above.
  const door = { x: w / columns / 2, w: (w / columns) * 0.62, h: step * 0.78 };
  opening(front, { ...door, frame: 0.16, color: trim, glass: '#2f6a5a', bars: false });
  // The loft window lies in the gable, above the face that box returned, so it needs a small face
  // of its own. That face has the wall's colour, and no edge or dirt that would set it off.
  const loft = face(
    stage,
    [
      f.at([x - 0.5, h + rise * 0.14, z]),
      f.at([x + 0.5, h + rise * 0.14, z]),
      f.at([x + 0.5, h + rise * 0.6, z]),
      f.at([x - 0.5, h + rise * 0.6, z]),
    ],
    wall,
    { edge: 0, dirt: 0 },
  );
  opening(loft, { x: 0.5, y: 0.1, w: 0.8, h: rise * 0.34, lit: 1, arch: 1, frame: 0.12, color: trim });
  // The hoisting beam starts on the gable and reaches 1.1 out over the street, towards negative z.
  beam(f, [x, h + rise * 0.74, z], [x, h + rise * 0.78, z - 1.1], 0.16, '#5a3c2c', plain);
}

/** Houses wall to wall. The outer ones come first: those nearer to the middle hide their side walls. */
export function terrace(f: Frame, houses: readonly CanalHouse[]): void {
  // Measures after the frame has placed the house, so the order depends on where it stands in the
  // scene and not on its own x.
  const fromMiddle = (house: CanalHouse): number => Math.abs(f.at([house.x, 0, 0])[0]);
  // Sorts a copy, because sort works in place and the list belongs to the caller. Houses that end
  // up at -8, 3 and 5 are painted in the order -8, 5, 3.
  for (const house of [...houses].sort((a, b) => fromMiddle(b) - fromMiddle(a))) canalHouse(f, house);
}

interface Mansard {
  w: number;
  d: number;
  /** Height of the walls, and of the roof on them. */
  h: number;
  rise: number;
  color?: Color;
  wall?: Color;
  /**
   * Counts the dormers on the front; the right side gets a number in proportion to its depth.
   */
  dormers?: number;
  lit?: number;
}

/** Slate-blue sides that lean inwards, with a row of dormers: the roof that holds one more storey. */
export function mansard(f: Frame, look: Mansard): void {
  const { w, d, h, rise, color = '#5a6a8a', wall = '#e8d8b8', dormers = 6, lit = 0.7 } = look;
  // The top moves in by this much on each side, so w and d must both be more than twice as large.
  // A rise of 5 gives 2.1.
  const inset = rise * 0.42;
  // Corners run back left, front left, front right, back right. Neighbours in this list bound the
  // left, front and right sides in turn. A positive grow pulls the ring inwards, a negative one
  // pushes it out, as for the eaves.
  const ring = (grow: number, y: number): [Point, Point, Point, Point] => {
    const [a, c] = [w / 2 - grow, d / 2 - grow];
    return [
      [-a, y, c],
      [-a, y, -c],
      [a, y, -c],
      [a, y, c],
    ];
  };
  const [low, high] = [ring(-0.1, h), ring(inset, h + rise)];
  f.stage.cast([...low, ...high].map(f.at));
  const sides = [0, 1, 2].map((at) =>
    face(f.stage, [low[at]!, low[at + 1]!, high[at + 1]!, high[at]!].map(f.at), color, { texture: 'tile', dirt: 0.1 }),
  );
  // Places a row of dormers on any side: the at function turns a position along the side, a height
  // and a distance outwards into a point, so the same code serves front and right.
  const dormer = (at: (along: number, up: number, out: number) => Point, length: number, count: number): void => {
    for (let one = 0; one < count; one++) {
      // Spreads them evenly about the middle: a length of 12 with 6 dormers gives -5, -3, -1, 1, 3
      // and 5.
      const middle = (length * (one + 0.5)) / count - length / 2;
      const corner = (side: number, up: number): Point => f.at(at(middle + side, up, 0.25));
      const [half, foot, top] = [0.72, h + rise * 0.1, h + rise * 0.66];
      const front = face(
        f.stage,
        [corner(-half, foot), corner(half, foot), corner(half, top), corner(-half, top)],
        wall,
        {
          dirt: 0.05,
        },
      );
      // One throw for each dormer, turned into 1 or 0 so that a window is fully lit or dark.
      const isLit = f.stage.dice() < lit ? 1 : 0;
      opening(front, { x: half, y: 0.14, w: 0.86, h: top - foot - 0.3, lit: isLit, frame: 0.08 });
      face(f.stage, [corner(-half - 0.16, top), corner(half + 0.16, top), corner(0, top + 0.62)], color, {
        always: true,
      });
    }
  };
  if (sides[1]) dormer((along, up, out) => [along, up, -d / 2 - out], w, dormers);
  // At least one, however shallow the house: 6 dormers on a front of 18 give 3 on a depth of 9.
  if (sides[2]) dormer((along, up, out) => [w / 2 + out, up, along], d, Math.max(1, Math.round((dormers * d) / w)));
  // The flat lid is 0.3 larger than the upper ring and so covers the top edges of the sloping
  // sides.
  box(f, { y: h + rise, w: w - inset * 2 + 0.3, d: d - inset * 2 + 0.3, h: 0.25 }, mix(color, '#c8d8e0', 0.5), plain);
  for (const side of [-0.32, 0.05, 0.34]) {
    box(f, { x: side * w, y: h + rise, w: 1.6, d: 0.9, h: 1.7 }, '#b0684c', { texture: 'brick', shadow: false });
    for (const pot of [-0.45, 0, 0.45])
      round(f, { x: side * w + pot, y: h + rise + 1.7, r: 0.16, h: 0.5 }, '#d88a5c', plain);
  }
}

/** A balcony with an iron rail along a front, from one x to another. */
export function ironBalcony(f: Frame, [from, to]: Pixel, y: number, z: number): void {
  const { stage } = f;
  const width = to - from;
  // The slab's upper side is exactly at y, and it reaches from z to z - 0.7; the railing at z -
  // 0.68 stands just inside its outer edge.
  box(f, { x: (from + to) / 2, y: y - 0.2, z: z - 0.35, w: width, d: 0.7, h: 0.2 }, '#d8c8a8', plain);
  const bars: string[] = [];
  const rail = (x1: number, up1: number, x2: number, up2: number): void => {
    bars.push(
      f.line([
        [x1, y + up1, z - 0.68],
        [x2, y + up2, z - 0.68],
      ]),
    );
  };
  // Bars are counted from the left end, so the last may stop short of the other: a width of 2 puts
  // it at 1.8. The two long rails below span the full width.
  for (let bar = 0; bar <= width / 0.3; bar++) rail(from + bar * 0.3, 0, from + bar * 0.3, 0.85);
  for (const up of [0.85, 0.12]) rail(from, up, to, up);
  stage.put(`<path d="${bars.join('')}" stroke="#241c28" stroke-width="1.1" opacity=".85"/>`);
}

/** Iron landings before the windows, and the steep stairs between them. */
export function fireEscape(f: Frame, x: number, z: number, floors: number, step: number, w = 3.4): void {
  const iron = '#3a3038';
  const half = w / 2;
  // Landings begin one storey up, so 4 floors give 3 of them and a single floor gives none.
  for (let floor = 1; floor < floors; floor++) {
    const y = floor * step;
    if (floor > 1) {
      // Alternating the lean makes the flights zigzag. The lowest landing has no flight, as there
      // is none below it to start from.
      const lean = floor % 2 ? -1 : 1;
      for (const depth of [-0.35, -0.9]) {
        beam(f, [x - lean * half * 0.7, y - step, z + depth], [x + lean * half * 0.7, y, z + depth], 0.12, iron);
      }
    }
    box(f, { x, y: y - 0.08, z: z - 0.6, w, d: 1.2, h: 0.14 }, iron);
    for (const up of [0.5, 1]) beam(f, [x - half, y + up, z - 1.15], [x + half, y + up, z - 1.15], 0.08, iron, plain);
    for (let post = 0; post <= 4; post++) {
      const at = x - half + (w * post) / 4;
      beam(f, [at, y, z - 1.15], [at, y + 1, z - 1.15], 0.07, iron, plain);
    }
  }
}

interface Flats {
  columns: number;
  rows: number;
  lit?: number;
  /** Colours of the balconies, storey by storey. */
  rails?: readonly Color[];
}

/** The front of a tower of flats: glass behind balconies, a lamp here and there. */
export function flats(wall: Face | undefined, { columns, rows, lit = 0.3, rails = ['#f0e4d0'] }: Flats): void {
  if (!wall) return;
  const { stage } = wall;
  const [dark, bright]: [string[], string[]] = [[], []];
  // One list for each colour, with the same index as in rails. rails must not be empty: the
  // remainder by 0 is NaN, which finds no list to push to.
  const parapets = rails.map((): string[] => []);
  let slabs = '';
  for (let row = 0; row < rows; row++) {
    const low = row / rows;
    slabs += patch(wall, 0, low, 1, low + 0.1 / rows);
    for (let column = 0; column < columns; column++) {
      const left = (column + 0.1) / columns;
      const right = (column + 0.9) / columns;
      (stage.dice() < lit ? bright : dark).push(patch(wall, left, low + 0.1 / rows, right, low + 0.88 / rows));
      // The colour moves on by one with each storey and also with each column, so two colours form
      // a chequerboard.
      parapets[(row + column) % rails.length]!.push(patch(wall, left, low + 0.06 / rows, right, low + 0.4 / rows));
    }
  }
  const glass = stage.shade(mix('#3a5a78', stage.hue.sky[1], 0.35), wall.normal, wall.z);
  stage.put(`<path d="${dark.join('')}" fill="${glass}"/><path d="${bright.join('')}" fill="#ffd88a"/>`);
  stage.glow(bright.join(''), '#ffb850', 0.55);
  for (const [at, color] of rails.entries()) {
    stage.put(`<path d="${parapets[at]!.join('')}" fill="${stage.shade(color, wall.normal, wall.z)}"/>`);
  }
  // The slabs come last and cover the lowest strip of the parapets, which start at 0.06 of a
  // storey while the slab reaches to 0.1.
  stage.put(`<path d="${slabs}" fill="${mix(wall.color, stage.hue.dark, 0.4)}"/>`);
}
