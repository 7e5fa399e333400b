import { type Color, mix } from './color';
import { between, cross, dot, minus, type Point, unit } from './geometry';
import { px, type Stage } from './stage';

export type Texture = 'stone' | 'brick' | 'tile' | 'plank' | 'panel' | 'wave' | 'thatch';

export interface Surface {
  texture?: Texture | undefined;
  /** How dark its foot is, 0 to 1. */
  dirt?: number | undefined;
  /** Strength of the light line along its top. */
  edge?: number | undefined;
  bright?: number | undefined;
  /** Metres of shade under a roof. */
  eaves?: number | undefined;
  /** Draws it also when it looks away: inner walls, cloth. */
  always?: boolean | undefined;
}

/** A flat wall, to draw upon. `at` takes shares: 0 0 is its lower left corner, 1 1 the upper right one. */
export interface Face {
  stage: Stage;
  at: (u: number, v: number) => Point;
  color: Color;
  normal: Point;
  isLit: boolean;
  /** Size in metres, depth, pixels per metre. */
  width: number;
  height: number;
  z: number;
  scale: number;
}

const average = (points: readonly Point[]): Point => {
  const sum = (axis: 0 | 1 | 2): number => points.reduce((total, point) => total + point[axis], 0) / points.length;
  return [sum(0), sum(1), sum(2)];
};

/** Corners from the lower left round: three or four, in metres of the stage. Nothing when it looks away. */
export function face(
  stage: Stage,
  corners: readonly Point[],
  ownColor: Color,
  { texture, dirt = 0.3, edge = 0.5, bright = 1, eaves = 0, always = false }: Surface = {},
): Face | undefined {
  const [a, b, c, d] = corners as [Point, Point, Point, Point?];
  const last = d ?? c;
  const normal = unit(cross(minus(last, a), minus(b, a)));
  const middle = average(corners);
  if (!always && dot(normal, minus([0, stage.eye, -stage.distance], middle)) <= 0) return undefined;
  const { hue } = stage;
  const z = middle[2];
  const color = stage.shade(ownColor, normal, z, bright);
  const isLit = dot(normal, stage.light.from) > 0.05;
  const heights = corners.map((corner) => stage.see(corner)[1]);
  const fill = stage.gradient(
    [
      [0, isLit ? mix(color, '#fff0c8', 0.1) : mix(color, hue.fog, 0.07)],
      [0.55, color],
      [1, mix(color, hue.dark, dirt)],
    ],
    0,
    Math.min(...heights),
    0,
    Math.max(...heights),
  );
  stage.put(`<path d="${stage.outline(corners)}" fill="${fill}" stroke="${color}" stroke-width=".6"/>`);
  const wall: Face = {
    stage,
    at: d ? (u, v) => between(between(a, b, u), between(d, c, u), v) : (u, v) => between(between(a, b, u), c, v),
    color,
    normal,
    isLit,
    width: Math.hypot(...minus(b, a)),
    height: Math.hypot(...minus(last, a)),
    z,
    scale: stage.scaleAt(z),
  };
  if (texture) paint(wall, texture);
  if (eaves) {
    const foot = 1 - Math.min(0.5, eaves / wall.height);
    stage.put(`<path d="${patch(wall, 0, foot, 1, 1)}" fill="${mix(color, hue.dark, 0.7)}" opacity=".42"/>`);
  }
  if (edge && d) {
    const light = isLit ? hue.sun : mix(color, hue.sun, 0.45);
    const width = isLit ? 1.6 : 1;
    stage.put(`<path d="${line(wall, 0, 1, 1, 1)}" stroke="${light}" stroke-width="${width}" opacity="${edge}"/>`);
  }
  return wall;
}

/** A part of a face, from one corner to the other, in shares. */
export const patch = (wall: Face, u0: number, v0: number, u1: number, v1: number): string =>
  wall.stage.outline([wall.at(u0, v0), wall.at(u1, v0), wall.at(u1, v1), wall.at(u0, v1)]);

/** A line on a face, in shares. */
export const line = (wall: Face, u0: number, v0: number, u1: number, v1: number): string =>
  wall.stage.line([wall.at(u0, v0), wall.at(u1, v1)]);

/** The brush has the same size in every picture: its steps are pixels, not metres. */
function paint(wall: Face, texture: Texture): void {
  const { stage, isLit } = wall;
  const dark = mix(wall.color, stage.hue.dark, 0.5);
  const light = mix(wall.color, isLit ? '#ffeab8' : stage.hue.fog, 0.4);
  const [across, up] = [wall.width * wall.scale, wall.height * wall.scale];
  if (texture === 'thatch') paintThatch(wall, across, up, dark, light);
  else if (texture === 'stone' || texture === 'brick' || texture === 'tile') {
    const [wide, high] = { stone: [14, 7], brick: [10, 5], tile: [7, 7] }[texture] as [number, number];
    paintBlocks(wall, Math.max(2, Math.round(across / wide)), Math.max(2, Math.round(up / high)), dark, light);
    if (texture === 'tile') {
      const rows = Math.max(2, Math.round(up / high));
      const joints = Array.from({ length: rows - 1 }, (_, row) => line(wall, 0, (row + 1) / rows, 1, (row + 1) / rows));
      stage.put(`<path d="${joints.join('')}" stroke="${dark}" stroke-width="1" opacity=".32"/>`);
    }
  } else {
    const columns = Math.round(across / { plank: 9, wave: 6, panel: 30 }[texture]);
    let joints = '';
    for (let column = 1; column < columns; column++) joints += line(wall, column / columns, 0, column / columns, 1);
    if (texture === 'panel') for (let row = 22; row < up; row += 22) joints += line(wall, 0, row / up, 1, row / up);
    const width = texture === 'plank' ? 1.3 : 1;
    stage.put(`<path d="${joints}" stroke="${dark}" stroke-width="${width}" opacity=".38"/>`);
    if (texture !== 'plank') return;
    let boards = '';
    for (let column = 0; column < columns; column++) {
      if (stage.dice() < 0.3) boards += patch(wall, column / columns, 0, (column + 1) / columns, 1);
    }
    stage.put(`<path d="${boards}" fill="${light}" opacity=".22"/>`);
  }
}

/** A few stones, bricks or tiles, darker or lighter than the rest. */
function paintBlocks(wall: Face, columns: number, rows: number, dark: Color, light: Color): void {
  const { stage } = wall;
  const [darker, lighter]: [string[], string[]] = [[], []];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const luck = stage.dice();
      if (luck >= 0.34) continue;
      const left = column + (row % 2) * 0.5;
      const block = patch(wall, left / columns, row / rows, Math.min(1, (left + 0.9) / columns), (row + 0.85) / rows);
      (luck < 0.17 ? darker : lighter).push(block);
    }
  }
  stage.put(
    `<path d="${darker.join('')}" fill="${dark}" opacity=".28"/><path d="${lighter.join('')}" fill="${light}" opacity=".3"/>`,
  );
}

function paintThatch(wall: Face, across: number, up: number, dark: Color, light: Color): void {
  const { stage } = wall;
  const [darker, lighter]: [string[], string[]] = [[], []];
  for (let straw = 0; straw < (across * up) / 60; straw++) {
    const [u, v] = [stage.dice(), stage.dice()];
    const stalk = line(wall, u, v, u + stage.range(-0.01, 0.01), Math.min(1, v + 14 / up));
    (straw % 2 ? darker : lighter).push(stalk);
  }
  stage.put(
    `<path d="${darker.join('')}" stroke="${dark}" stroke-width="1.5" opacity=".4"/>` +
      `<path d="${lighter.join('')}" stroke="${light}" stroke-width="1.3" opacity=".45"/>`,
  );
}

interface OpeningStyle {
  /** 0 to 1: how brightly a lamp shines behind it. */
  lit?: number | undefined;
  shine?: Color | undefined;
  glass?: Color | undefined;
  /** 0: square. 1: round top. 1.3 and more: pointed. */
  arch?: number | undefined;
  /** Width of the frame in metres, and its colour. */
  frame?: number | undefined;
  color?: Color | undefined;
  bars?: boolean | undefined;
}

export interface Opening extends OpeningStyle {
  /** Metres from the left edge of the face to the middle of the opening, and from its foot to the sill. */
  x: number;
  y?: number;
  w: number;
  h: number;
}

/** A window or a door. Nothing on a face that looks away. */
export function opening(wall: Face | undefined, { x, y = 0, w, h, ...style }: Opening): void {
  if (!wall) return;
  const { stage, width, height } = wall;
  const { lit = 0, shine = '#ffc765', glass = '#2c3648', arch = 0, frame = 0.12, color, bars = true } = style;
  const see = (u: number, v: number): string =>
    stage
      .see(wall.at(u / width, v / height))
      .map(px)
      .join(' ');
  const shape = (rim: number): string => {
    const [left, right, top] = [x - w / 2 - rim, x + w / 2 + rim, y + h + rim];
    const corners = [
      [left, y - rim],
      [right, y - rim],
    ];
    const rise = arch * (w / 2 + rim);
    if (!arch) corners.push([right, top], [left, top]);
    for (let step = 0; arch && step <= 6; step++) {
      const angle = (step / 6) * Math.PI;
      const [run, lift] = [Math.cos(angle), Math.sin(angle)];
      const bend = arch > 1 ? lift ** 0.8 * (1 - Math.abs(run) * 0.12) : lift;
      corners.push([x + ((right - left) / 2) * run, top - rise + rise * bend]);
    }
    return `M${corners.map(([u, v]) => see(u!, v!)).join('L')}Z`;
  };
  if (frame) {
    const rim = color ?? mix(wall.color, wall.isLit ? '#fff0cc' : stage.hue.dark, 0.35);
    stage.put(`<path d="${shape(frame)}" fill="${rim}"/>`);
  }
  const hole = shape(0);
  const [top, foot] = [y + h, y].map((v) => stage.see(wall.at(x / width, v / height))[1]) as [number, number];
  const [upper, lower] = lit
    ? [mix(shine, '#ff8a30', 0.35), mix(shine, '#fff6d0', 0.5)]
    : [
        stage.shade(mix(glass, stage.hue.sky[1], 0.4), [0, 0.3, -1], wall.z, 1.2),
        stage.shade(glass, [0, 0, -1], wall.z),
      ];
  const fill = stage.gradient(
    [
      [0, upper],
      [1, lower],
    ],
    0,
    top,
    0,
    foot,
  );
  stage.put(`<path d="${hole}" fill="${fill}"/>`);
  if (lit) stage.glow(hole, shine, 0.75 * lit);
  const wide = w * wall.scale;
  if (bars && wide > 7) {
    const cross = `M${see(x, y)}L${see(x, y + h)}M${see(x - w / 2, y + h / 2)}L${see(x + w / 2, y + h / 2)}`;
    const bar = mix(wall.color, stage.hue.dark, 0.65);
    stage.put(`<path d="${cross}" stroke="${bar}" stroke-width="${px(Math.min(2, wide * 0.09))}"/>`);
  }
}

interface Windows extends OpeningStyle {
  columns: number;
  rows?: number;
  w: number;
  h: number;
  /** Sill of the lowest row, and the height of a storey. */
  y?: number;
  step?: number;
  /** Columns that stay free, for a door. */
  skip?: (column: number, row: number) => boolean;
}

/** Rows of windows; `lit` is the share of them in which light burns. */
export function windows(
  wall: Face | undefined,
  { columns, rows = 1, y = 1, step = 3, lit = 0.4, skip, ...style }: Windows,
): void {
  if (!wall) return;
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const isLit = wall.stage.dice() < lit;
      if (skip?.(column, row)) continue;
      const x = (wall.width * (column + 0.5)) / columns;
      opening(wall, { ...style, x, y: y + row * step, lit: isLit ? 1 : 0 });
    }
  }
}
