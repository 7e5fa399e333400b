// Houses for every scene, near and far, and what belongs to them.
import { type Color, mix } from '../stage/color';
import { face, opening, type Texture, windows } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import { beam, box, gable, plain, pyramid, round } from '../stage/solids';
import { type Part, px, type Stage } from '../stage/stage';

/** A round hut: wattle wall, thatch down to the shoulders, a warm doorway. */
export const hut = (x: number, z: number, { r = 2.6, h = 1.7, rise = 3.2 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const wattle = '#9a7048';
    round(f, { r: r * 0.86, h }, wattle, { thatch: true });
    // A band from 0.66 to 1.06 of the wall's height, a little wider than the wall so that it lies
    // outside it. The thatch starts at 0.82 and covers its upper part.
    round(f, { y: h * 0.66, r: r * 0.87, h: h * 0.4 }, wattle, { bright: 0.5, shadow: false, lid: false });
    const size = f.scale;
    const [middle, foot] = f.see([r * 0.15, 0, 0]);
    // The doorway is built in pixels, where y grows downwards. `foot` belongs to the middle of the
    // hut, so its sill moves down by 0.11 of the radius towards the near side of the round wall.
    const [y, wide, tall] = [foot + r * size * 0.11, r * size * 0.24, h * size];
    // The sides rise to 0.56 of `top`, and the curve peaks at 0.78 of it, because its control
    // point is pulled towards but not reached. A `top` of 1.25 thus gives a doorway about 0.98 of
    // the wall high.
    const arch = (share: number, top: number): string =>
      `M${px(middle - wide * share)} ${px(y)}V${px(y - tall * top * 0.56)}Q${px(middle)} ${px(y - tall * top)} ` +
      `${px(middle + wide * share)} ${px(y - tall * top * 0.56)}V${px(y)}Z`;
    stage.put(
      `<path d="${arch(1, 1.25)}" fill="#ffb347" stroke="#3b2416" stroke-width="${px(size * 0.16)}"/>` +
        `<path d="${arch(0.55, 1)}" fill="#fff0b0" opacity=".7"/>`,
    );
    // The same outline as the frame, so the glow fits the doorway. The roof has to follow, for its
    // eaves hang over the head of the door.
    stage.glow(arch(1, 1.25), '#ff9a3a', 0.9);
    stage.halo([middle, y], r * size * 1.3, '#ff9a3a', 0.5);
    // Lower than the top of the wall, so that no gap shows between wall and thatch.
    const eaves = h * 0.82;
    round(f, { y: eaves, r: r * 1.22, r2: r * 0.08, h: rise }, '#c99a52', { thatch: true, lid: false });
    // A second cap over the peak: it starts at 0.8 of the rise and ends at 1.12, above the tip of
    // the main cone.
    round(f, { y: eaves + rise * 0.8, r: r * 0.3, r2: r * 0.05, h: rise * 0.32 }, '#a8743c', {
      thatch: true,
      lid: false,
    });
    for (const side of [-1, 1]) {
      const tip = [side * 0.14 * r, eaves + rise * 1.28, 0] as const;
      // Each pole starts on the side opposite to its tip, so the two cross above the ridge.
      beam(f, [-side * 0.1, eaves + rise, 0], tip, 0.09, '#7a5030', plain);
    }
  });

/**
 * Lengths are metres, and whatever is left out gets its default in `hall`. A `flat` roof adds no
 * solid: the top of the box, already in the roof's colour, is the roof.
 */
interface HallLook {
  w?: number;
  d?: number;
  h?: number;
  turn?: number;
  y?: number;
  wall?: Color;
  texture?: Texture;
  roof?: 'gable' | 'hip' | 'saw' | 'flat';
  roofColor?: Color;
  roofTexture?: Texture;
  rise?: number;
  ridge?: 'x' | 'z';
  floors?: number;
  /** Windows side by side. */
  bays?: number;
  /** Share of a bay that its window fills. */
  glass?: number;
  arch?: number;
  /** Share of the windows in which light burns, and its colour. */
  lit?: number;
  shine?: Color;
  /** Width of the door, 0 for none; `open` is the colour of what burns behind it. */
  door?: number;
  open?: Color;
  trim?: Color;
}

/** The house of every trade and age: walls, floors of windows, a roof, a door. */
export const hall = (x: number, z: number, look: HallLook = {}): Part =>
  at(x, z, { turn: look.turn ?? 20, y: look.y ?? 0 }, (f) => {
    const { w = 20, d = 12, h = 7, wall = '#a8604a', texture = 'brick', roof = 'gable', roofColor = '#7d4a40' } = look;
    const {
      rise = 3,
      ridge = 'x',
      floors = 2,
      bays = 8,
      glass = 0.42,
      arch = 0.8,
      lit = 0.6,
      shine = '#ffc765',
    } = look;
    const { door = 2.4, open, trim, roofTexture = 'tile' } = look;
    // The walls come first: windows and door are placed on the faces this returns, and the roof is
    // painted over the top.
    const sides = box(f, { w, d, h }, wall, { texture, eaves: roof === 'gable' ? h * 0.07 : 0, top: roofColor });
    // The height of one floor, from which the windows take theirs. With h 7 and 2 floors it is
    // 3.5: sills at 0.84, windows 1.96 high, frames 0.21.
    const step = h / floors;
    const style = {
      rows: floors,
      h: step * 0.56,
      y: step * 0.24,
      step,
      arch,
      lit,
      shine,
      frame: Math.min(0.25, step * 0.06),
    };
    // The door keeps its proportion but stays within 0.6 of the wall: 2.4 wide gives 3.12 high
    // under a wall of 7.
    const doorHeight = Math.min(h * 0.6, door * 1.3);
    // Leaves out windows that would overlap the door: their middle is nearer than half of both
    // widths, and their sill is below its top. With the defaults, columns 3 and 4 are 1.25 from
    // the middle, under the limit of 1.725, and go from the lowest floor only. Without a door the
    // height is 0, so nothing is skipped.
    const behindDoor = (column: number, row: number): boolean =>
      Math.abs((w * (column + 0.5)) / bays - w / 2) < door / 2 + (w / bays) * glass * 0.5 &&
      row * step + step * 0.24 < doorHeight;
    windows(sides.front, { ...style, columns: bays, w: (w / bays) * glass, skip: behindDoor });
    // Keeps the bays of the side about as wide as those in front: 8 bays on 20 metres become 5 on
    // 12. A shallow house still gets one.
    const columns = Math.max(1, Math.round((bays * d) / w));
    // One flank gets windows: the right if the box returned it, otherwise the left.
    windows(sides.right ?? sides.left, { ...style, columns, w: (d / columns) * glass });
    if (door) {
      const size = { x: w / 2, w: door, h: doorHeight };
      // `open` wins over `shine` and lights the door fully; without it the door stays dark.
      const look = { lit: open ? 1 : 0, shine: open ?? shine, glass: '#3a2418', frame: 0.25, bars: false, color: trim };
      opening(sides.front, { ...size, ...look });
      if (open) f.halo([0, 1, -d / 2], door * f.scale * 2, open, 0.8);
    }
    if (roof === 'gable')
      gable(f, { y: h, w, d, rise, ridge }, roofColor, { texture: roofTexture, wall, wallTexture: texture });
    if (roof === 'hip') pyramid(f, { y: h, w, d, rise }, roofColor, roofTexture);
    if (roof === 'saw') sawRoof(f, { w, d, h, rise }, wall, roofColor);
  });

/** Factory roofs: glass that looks to the sun, sheets behind it. */
export function sawRoof(
  f: Frame,
  { w, d, h, rise }: { w: number; d: number; h: number; rise: number },
  wall: Color,
  color: Color,
): void {
  // Teeth are about 6 metres wide and fill the width exactly: 20 metres give 3 of 6.67, and a
  // narrow house gets one.
  const teeth = Math.max(1, Math.round(w / 6));
  const width = w / teeth;
  const [near, far, top] = [-d / 2, d / 2, h + rise];
  // From right to left, so that a tooth lies over its right neighbour where they overlap.
  for (let tooth = teeth - 1; tooth >= 0; tooth--) {
    const [left, right] = [-w / 2 + tooth * width, -w / 2 + (tooth + 1) * width];
    // Corners are in the frame of the house; `f.at` moves them to the stage before the face is
    // made.
    const side = (corners: [number, number, number][], tone: Color, texture?: Texture) =>
      face(f.stage, corners.map(f.at), tone, { always: true, texture, dirt: 0.1 });
    side(
      [
        [left, h, near],
        [left, h, far],
        [left, top, far],
        [left, top, near],
      ],
      '#ffd88a',
    );
    // Falls from the top of the glass on the left to the foot of the next tooth.
    side(
      [
        [left, top, near],
        [right, h, near],
        [right, h, far],
        [left, top, far],
      ],
      color,
      'wave',
    );
    // The triangle of wall that closes the near end, last because it is in front of both.
    side(
      [
        [left, h, near],
        [right, h, near],
        [left, top, near],
      ],
      wall,
    );
  }
}

interface TownLook {
  /** How many houses, and the colours of their walls. */
  n?: number;
  /**
   * Each house picks one of these for itself.
   */
  colors?: readonly Color[];
  roofColor?: Color;
  lit?: number;
  h?: readonly [number, number];
}

/** A row of gabled houses far behind a scene: z 45 to 70. */
export const town =
  (z: number, { n = 13, colors = ['#c8a078', '#b88468', '#d8b890', '#b07458'], ...look }: TownLook = {}): Part =>
  (stage) => {
    const { roofColor = '#94503c', lit = 0.4, h = [4, 6.4] } = look;
    for (let house = 0; house < n; house++) {
      const tall = stage.range(...h);
      const wall = stage.pick(colors);
      // Houses 8.2 wide stand 8.6 apart, centred on x 0, and every second one is 3 further back to
      // break the row. `at` only makes a part, so it is called with the stage at once.
      at((house - (n - 1) / 2) * 8.6, z + (house % 2) * 3, {}, (f) => {
        const { front } = box(f, { w: 8.2, d: 6, h: tall }, wall, { eaves: 0.5 });
        windows(front, { columns: 3, rows: 2, w: 0.9, h: 1.3, y: 1.3, step: 2.3, lit });
        gable(f, { y: tall, w: 8.2, d: 6, rise: 3.6, ridge: 'z', over: 0.3 }, roofColor, { wall });
      })(stage);
    }
  };

/** Towers of a modern city on the horizon. */
export const skyline =
  (
    z: number,
    {
      n = 24,
      h = [5, 22],
      lit = 0.35,
      wall = '#5a6484',
    }: { n?: number; h?: readonly [number, number]; lit?: number; wall?: Color } = {},
  ): Part =>
  (stage) => {
    for (let tower = 0; tower < n; tower++) {
      const tall = stage.range(...h);
      // The shift can bring neighbours closer than their width of 6.2, but every second tower
      // stands 12 further back, so they overlap as near and far.
      at((tower - (n - 1) / 2) * 8 + stage.range(-2, 2), z + (tower % 2) * 12, {}, (f) => {
        const { front } = box(f, { w: 6.2, d: 5, h: tall }, wall, { shadow: false, edge: 0.1 });
        const glass = { frame: 0, bars: false, glass: mix(wall, '#101830', 0.6) };
        // One row for every 3 metres, 2.65 apart, so the rows stay within the height: a tower of
        // 22 gets 7.
        windows(front, { columns: 3, rows: Math.floor(tall / 3), w: 1, h: 1, step: 2.65, lit, ...glass });
      })(stage);
    }
  };

interface Awning {
  x: readonly [number, number];
  /** Height and depth of its lower and of its upper edge. */
  low: readonly [number, number];
  /**
   * Height comes first, then depth, in both edges: they are spread into points right after x.
   */
  high: readonly [number, number];
  color: Color;
  stripes?: number;
}

/** Striped cloth with a scalloped edge, over a shop or a stall. */
export function awning(f: Frame, { x: [left, right], low, high, color, stripes = 9 }: Awning): void {
  const { stage } = f;
  const width = (right - left) / stripes;
  for (let stripe = 0; stripe < stripes; stripe++) {
    const [a, b] = [left + stripe * width, left + (stripe + 1) * width];
    // Even stripes take the colour, so an odd number, such as the default 9, has it at both ends.
    const tone = stripe % 2 ? '#f0e0bc' : color;
    const corners = [f.at([a, ...low]), f.at([b, ...low]), f.at([b, ...high]), f.at([a, ...high])];
    face(stage, corners, tone, { dirt: 0.1, edge: 0, always: true });
    const [y, z] = low;
    // The flap hangs 0.16 at its sides and 0.28 in the middle. Equal sides let neighbouring flaps
    // meet, which makes the scallops.
    const flap = f.outline([
      [a, y, z],
      [b, y, z],
      [b, y - 0.16, z],
      [(a + b) / 2, y - 0.28, z],
      [a, y - 0.16, z],
    ]);
    stage.put(`<path d="${flap}" fill="${stage.shade(tone, [-0.2, 0, -1], f.z, 0.95)}"/>`);
  }
}

/** A floor of large tiles from this depth to the viewer, for halls, terraces and squares. */
export const tiles =
  (z: number, size: number, light: Color, dark: Color): Part =>
  (stage: Stage) =>
    stage.place(
      z,
      () => {
        // Ten rows of eighteen tiles: a size of 2 covers x -18 to 18 and the 20 metres from z
        // towards the viewer.
        for (let row = 0; row < 10; row++) {
          for (let column = -9; column < 9; column++) {
            const [left, far] = [column * size, z - row * size];
            const corners = [
              [left, far],
              [left + size, far],
              [left + size, far - size],
              [left, far - size],
            ] as const;
            // Negative columns keep the chequer, since a remainder of -1 counts as true just like
            // 1. The depth passed is 0 for every tile, so far ones are shaded like near ones.
            stage.ground(corners, stage.shade((row + column) % 2 ? light : dark, [0, 1, 0], 0, 0.92));
          }
        }
      },
      'floor',
    );
