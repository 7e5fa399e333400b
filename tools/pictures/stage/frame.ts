import type { Color } from './color';
import type { Pixel, Point } from './geometry';
import { type Part, px, type Stage } from './stage';

export interface Standing {
  /** Degrees: above 0 the front turns to the sun. Houses look like cardboard at 0. */
  turn?: number;
  /** Height of what it stands on. */
  y?: number;
  /** Its place from back to front, where the depth alone gives it wrongly. */
  order?: number;
}

/** Where a thing stands and how it is turned. Points inside are metres from its foot: right, up, back. */
export class Frame {
  readonly y: number;
  private readonly cos: number;
  private readonly sin: number;

  constructor(
    readonly stage: Stage,
    readonly x: number,
    readonly z: number,
    { turn = 0, y = 0 }: Standing = {},
  ) {
    this.y = y;
    this.cos = Math.cos((turn * Math.PI) / 180);
    this.sin = Math.sin((turn * Math.PI) / 180);
  }

  /** A point of the thing as a point of the stage. */
  at = ([a, b, c]: Point): Point => [
    this.x + a * this.cos + c * this.sin,
    this.y + b,
    this.z - a * this.sin + c * this.cos,
  ];
  see = (point: Point): Pixel => this.stage.see(this.at(point));
  line = (points: readonly Point[]): string => this.stage.line(points.map(this.at));
  outline = (points: readonly Point[]): string => this.stage.outline(points.map(this.at));

  /** Pixels per metre where it stands. */
  get scale(): number {
    return this.stage.scaleAt(this.z);
  }

  halo(point: Point, radius: number, color?: Color, opacity?: number): void {
    this.stage.halo(this.see(point), radius, color, opacity);
  }

  /** Flat SVG in metres, y down, with its middle at a point: signs, tools on a wall, mugs on a table. */
  draw(point: Point, svg: string, { s = 1, turn = 0, flip = 1 } = {}): void {
    const [x, y] = this.see(point);
    const scale = this.stage.scaleAt(this.at(point)[2]) * s;
    const size = `${(scale * flip).toFixed(2)} ${scale.toFixed(2)}`;
    this.stage.put(`<g transform="translate(${px(x)} ${px(y)}) rotate(${turn}) scale(${size})">${svg}</g>`);
  }
}

/** A thing of one's own: draw it from boxes, beams and the like in its frame. */
export function at(x: number, z: number, standing: Standing, draw: (frame: Frame, stage: Stage) => void): Part {
  return (stage) => stage.place(standing.order ?? z, () => draw(new Frame(stage, x, z, standing), stage));
}

export const group =
  (...parts: readonly Part[]): Part =>
  (stage) => {
    for (const part of parts) part(stage);
  };

/** The same part many times; `range` throws the dice of this picture. */
export const many =
  (count: number, make: (index: number, range: Stage['range'], pick: Stage['pick']) => Part): Part =>
  (stage) => {
    for (let index = 0; index < count; index++) make(index, stage.range, stage.pick)(stage);
  };

/** Something flat on the ground, under all shadows. */
export const onGround =
  (draw: (stage: Stage) => void): Part =>
  (stage) =>
    stage.onGround(() => draw(stage));

/** A path through these corners (x, z). */
export const path = (corners: readonly Pixel[], color: Color = '#d8b890', opacity = 0.6): Part =>
  onGround((stage) => stage.ground(corners, stage.shade(color, [0, 1, 0]), opacity));
