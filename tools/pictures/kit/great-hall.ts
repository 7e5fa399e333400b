// Factory halls and studios seen from inside: they fill the whole picture.
import { type Color, mix } from '../stage/color';
import { type Face, face, line, opening, patch, type Texture } from '../stage/faces';
import { at, type Frame, group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, plain } from '../stage/solids';
import type { Lamp, Part } from '../stage/stage';

/** Half of the width of a back wall: it leaves the picture on both sides. */
const HALF = 60;

/** Daylight from high windows: it reaches what faces us, unlike the low sun outside. */
export const SKYLIGHT: Lamp = {
  from: [-0.5, 0.55, -0.75],
  ambient: [0.58, 0.51, 0.52],
  lit: [1, 0.86, 0.62],
};

interface GreatHallLook {
  /** Depth of the back wall, and its height. */
  z?: number;
  h?: number;
  wall?: Color;
  texture?: Texture | undefined;
  floor?: Color;
  /** Metres of one tile; 0 for a plain floor. */
  tile?: number;
  /** Windows of the back wall: how many, their sill, size, and the daylight in them. */
  panes?: { n: number; y: number; w: number; h: number; arch?: number; light?: Color; step: number };
  /** Heights of the girders under the roof, and their colour. */
  girder?: number;
  steel?: Color;
}

/** Back wall, floor and girders of a hall. Set `sun` to a window, or its disk shines through the wall. */
export const greatHall = (look: GreatHallLook): Part => {
  const {
    z = 12,
    h = 16,
    wall = '#a8a4a0',
    texture,
    floor = '#8a8078',
    tile = 2,
    panes,
    girder,
    steel = '#5a646e',
  } = look;
  const walls = at(0, 0, { order: z + 0.1 }, (f) => {
    const corners: Point[] = [
      [-HALF, 0, z],
      [HALF, 0, z],
      [HALF, h, z],
      [-HALF, h, z],
    ];
    const back = face(f.stage, corners, wall, { texture, always: true, edge: 0, dirt: 0.35 });
    if (back && panes) drawPanes(back, panes, wall);
  });
  return group(walls, hallFloor(z, floor, tile), ...(girder ? [girders(z, girder, steel)] : []));
};

function drawPanes(back: Face, panes: NonNullable<GreatHallLook['panes']>, wall: Color): void {
  const { n, y, w, h, arch = 0, light = '#fff0c8', step } = panes;
  for (let pane = 0; pane < n; pane++) {
    const x = HALF + (pane - (n - 1) / 2) * step;
    opening(back, { x, y, w, h, arch, glass: light, frame: 0.25, color: mix(wall, '#ffffff', 0.3), bars: false });
    const { stage } = back;
    stage.glow(
      patch(back, (x - w / 2) / back.width, y / back.height, (x + w / 2) / back.width, (y + h) / back.height),
      light,
      0.3,
    );
    const bar = (u0: number, v0: number, u1: number, v1: number): string =>
      line(back, u0 / back.width, v0 / back.height, u1 / back.width, v1 / back.height);
    const rows = Math.max(2, Math.round(h / 1.1));
    const columns = Math.max(2, Math.round(w / 0.9));
    let bars = '';
    for (let row = 1; row < rows; row++) {
      const up = y + (h * row) / rows;
      bars += bar(x - w / 2, up, x + w / 2, up);
    }
    for (let column = 1; column < columns; column++) {
      const across = x - w / 2 + (w * column) / columns;
      bars += bar(across, y, across, y + h);
    }
    stage.put(`<path d="${bars}" stroke="${mix(wall, '#201820', 0.55)}" stroke-width="1.4"/>`);
  }
}

function hallFloor(z: number, color: Color, tile: number): Part {
  return (stage) =>
    stage.place(
      z,
      () => {
        const shade = (share: number): Color => stage.shade(mix(color, '#1a1418', share), [0, 1, 0]);
        const near = -stage.distance * 0.75;
        const [far, foot] = [stage.see([0, 0, z])[1], 400];
        const fill = stage.gradient(
          [
            [0, shade(0)],
            [1, shade(0.4)],
          ],
          0,
          far,
          0,
          foot,
        );
        stage.ground(
          [
            [-90, z],
            [90, z],
            [90, near],
            [-90, near],
          ],
          fill,
        );
        if (!tile) return;
        let joints = '';
        for (let row = z - tile; row > near; row -= tile)
          joints += stage.line([
            [-90, 0, row],
            [90, 0, row],
          ]);
        for (let column = -20; column <= 20; column++) {
          joints += stage.line([
            [column * tile, 0, z],
            [column * tile, 0, near],
          ]);
        }
        stage.put(`<path d="${joints}" stroke="${stage.hue.dark}" stroke-width="1.2" opacity=".22"/>`);
      },
      'floor',
    );
}

/** Lattice girders that carry the roof, one behind another. */
function girders(z: number, y: number, color: Color): Part {
  const girder = (depth: number): Part =>
    at(0, depth, {}, (f) => lattice(f, [-40, y, 0], [40, y, 0], { deep: 1.1, bay: 1.6, color }));
  return group(...[0.96, 0.55, 0.15].map((share) => girder(z * share)));
}

interface LatticeLook {
  deep?: number;
  /** Metres from one strut to the next. */
  bay?: number;
  color?: Color;
}

/** Two bars with a zigzag between them: roofs, cranes, masts that lie. */
export function lattice(
  f: Frame,
  from: Point,
  to: Point,
  { deep = 1, bay = 1.4, color = '#5a646e' }: LatticeLook = {},
): void {
  const length = Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  const point = (share: number, up: number): Point => [
    from[0] + (to[0] - from[0]) * share,
    from[1] + (to[1] - from[1]) * share + up,
    from[2] + (to[2] - from[2]) * share,
  ];
  const bays = Math.max(2, Math.round(length / bay));
  for (let at = 0; at < bays; at++) {
    const [low, high] = at % 2 ? [0, deep] : [deep, 0];
    beam(f, point(at / bays, low), point((at + 1) / bays, high), deep * 0.08, color, plain);
  }
  for (const up of [0, deep]) beam(f, point(0, up), point(1, up), deep * 0.16, color, { shadow: false, cap: 'butt' });
}

interface Shafts {
  /** Where they come in: x and height of their middle, their width, and how far they slant to the right. */
  from: readonly (readonly [number, number])[];
  z: number;
  w?: number;
  slant?: number;
  color?: Color;
  opacity?: number;
}

/** Sunlight that falls through high windows into dusty air. */
export const lightShafts = ({ from, z, w = 1.6, slant = 5, color = '#fff0b8', opacity = 0.2 }: Shafts): Part =>
  at(0, z, {}, (f, stage) => {
    for (const [x, y] of from) {
      const shaft = f.outline([
        [x - w / 2, y, 0],
        [x + w / 2, y, 0],
        [x + w / 2 + slant + w * 0.4, 0, -2],
        [x - w / 2 + slant, 0, -2],
      ]);
      const [top, foot] = [f.see([0, y, 0])[1], f.see([0, 0, -2])[1]];
      const fade = stage.gradient(
        [
          [0, color, 1],
          [1, color, 0.15],
        ],
        0,
        top,
        0,
        foot,
      );
      stage.put(`<path d="${shaft}" fill="${fade}" opacity="${opacity}" filter="url(#soft)"/>`);
    }
  });

interface CraneLook {
  /** Height of its bridge, and of its hook. */
  y: number;
  hook: number;
  color?: Color;
}

/** A crane that runs under the roof, with its hook hanging at x. */
export const bridgeCrane = (x: number, z: number, { y, hook, color = '#f0b428' }: CraneLook): Part =>
  at(0, z, {}, (f) => {
    beam(f, [-40, y, 0], [40, y, 0], 0.7, color, { shadow: false, cap: 'butt' });
    f.draw(
      [x, y - 0.1, -0.1],
      `<path d="M-1.1 -.7H1.1V.3H-1.1Z" fill="${f.stage.litFill('#4a5058', z)}"/><circle cx="-.6" cy="-.75" r=".22" fill="#2a2e34"/><circle cx=".6" cy="-.75" r=".22" fill="#2a2e34"/>`,
    );
    for (const side of [-0.3, 0.3])
      beam(f, [x + side, y - 0.3, -0.1], [x + side * 0.4, hook + 0.5, -0.1], 0.06, '#20242a', plain);
    f.draw(
      [x, hook + 0.3, -0.15],
      `<path d="M-.26 -.4H.26V.05H-.26Z" fill="${color}"/><path d="M0 .05V.2Q.26 .26 .2 .46Q.02 .66 -.18 .44" stroke="#3a3e46" stroke-width=".11" fill="none" stroke-linecap="round"/>`,
    );
  });

/** The light of a lamp or a fire on the wall behind it, sizes in pixels. */
export const wallLight = (
  x: number,
  y: number,
  z: number,
  { w = 420, h = 280, color = '#ff9a3c' as Color, opacity = 0.75 } = {},
): Part => at(0, z, {}, (f, stage) => stage.pool(f.see([x, y, 0]), w, h, color, opacity));
