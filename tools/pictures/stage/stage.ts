// A small stage in metres, seen by one camera, lit by one low sun, drawn as flat SVG shapes.
import { type Color, channels, expose, mix } from './color';
import { dot, hull, type Pixel, type Point, unit } from './geometry';
import { HOURS, type Hour, type HourLight } from './hours';

export const WIDTH = 960;
export const HEIGHT = 400;

export interface Camera {
  hour?: Hour;
  /** Width of the picture at the main motif, where z is 0: 25 for a hut, 66 for a church, 13 for large people. */
  metres?: number;
  /** Line of the horizon, in pixels from the top. */
  horizon?: number;
  /** Line on which the main motif stands. */
  base?: number;
  /** Where the sun's disk is. The light comes from the left whatever this says. */
  sun?: Pixel;
}

/** Something that draws itself on a stage: the rows of every scene are made of these. */
export type Part = (stage: Stage) => void;

/** Share of a gradient, colour, opacity. */
export type Stop = readonly [number, Color, number?];

export interface Lamp extends Partial<HourLight> {
  /** Where the light comes from. */
  from?: Point;
  /** How far a shadow runs for each metre of height, to the right and towards the viewer. */
  shadowX?: number;
  shadowZ?: number;
}

interface Light {
  from: Point;
  shadowX: number;
  shadowZ: number;
  /** Shadows of solids (paths), and of flat pictures (groups). */
  hard: string[];
  soft: string[];
}

/** Under the things: birds in the sky, what lies on the ground, floors that cover it. Shadows fall on all of them. */
type Layer = 'air' | 'ground' | 'floor' | 'things';

interface Item {
  layer: Layer;
  z: number;
  svg: string;
}

/** One digit after the point is enough for a pixel, and half of the file. */
export const px = (value: number): number => Math.round(value * 10) / 10;
/** The same for flat drawings, which are in metres. */
export const cm = (metres: number): number => Math.round(metres * 100) / 100;
/** For what is small and seen from near: faces, teeth of a wheel. */
export const mm = (metres: number): number => Math.round(metres * 1000) / 1000;

export class Stage {
  readonly metres: number;
  readonly horizon: number;
  readonly base: number;
  readonly sun: Pixel;
  readonly hour: Hour;
  readonly pixelsPerMetre: number;
  /** From the camera to z = 0. */
  readonly distance: number;
  /** Height of the camera. */
  readonly eye: number;
  /** The colours of the hour, or of the lamp that is lit right now. */
  hue: HourLight;
  light: Light = { from: unit([-0.84, 0.5, -0.12]), shadowX: 1.15, shadowZ: -0.9, hard: [], soft: [] };
  readonly items: Item[] = [];
  readonly definitions: string[] = [];
  readonly halos: string[] = [];
  private drawn: string[] = [];
  private shining: string[] = [];
  private names = 0;
  private seed: number;

  constructor(
    readonly id: string,
    { metres = 26, hour = 'dusk', horizon = 190, base = 312, sun = [190, 110] }: Camera,
  ) {
    this.metres = metres;
    this.horizon = horizon;
    this.base = base;
    this.sun = sun;
    this.hour = hour;
    this.hue = HOURS[hour];
    this.pixelsPerMetre = WIDTH / metres;
    this.distance = 1.15 * metres;
    this.eye = (base - horizon) / this.pixelsPerMetre;
    // The same id always gives the same picture.
    this.seed = [...id].reduce((sum, letter) => Math.imul(sum, 31) + letter.codePointAt(0)!, 7);
  }

  dice = (): number => {
    this.seed = (Math.imul(this.seed, 1664525) + 1013904223) >>> 0;
    return this.seed / 2 ** 32;
  };
  range = (from: number, to: number): number => from + this.dice() * (to - from);
  pick = <T>(list: readonly T[]): T => list[Math.floor(this.dice() * list.length)]!;
  name = (): string => `n${this.names++}`;

  /** Pixels per metre at a depth. */
  scaleAt(z: number): number {
    return (this.pixelsPerMetre * this.distance) / (z + this.distance);
  }

  see([x, y, z]: Point): Pixel {
    const scale = (this.pixelsPerMetre * this.distance) / Math.max(z + this.distance, 0.05 * this.distance);
    return [WIDTH / 2 + x * scale, this.horizon - (y - this.eye) * scale];
  }

  /** A path through points, and the closed one around them. */
  line(points: readonly Point[]): string {
    return `M${points.map((point) => this.see(point).map(px).join(' ')).join('L')}`;
  }
  outline(points: readonly Point[]): string {
    return `${this.line(points)}Z`;
  }

  put(svg: string): void {
    this.drawn.push(svg);
  }

  /** Everything drawn inside stands at this depth; the far things are drawn first. */
  place(z: number, draw: () => void, layer: Layer = 'things'): void {
    const [drawn, shining] = [this.drawn, this.shining];
    this.drawn = [];
    this.shining = [];
    draw();
    const bloom = this.shining.length
      ? `<g style="mix-blend-mode:screen" filter="url(#bloom)">${this.shining.join('')}</g>`
      : '';
    this.items.push({ layer, z, svg: this.drawn.join('') + bloom });
    this.drawn = drawn;
    this.shining = shining;
  }

  /** Paths, rails, cracks, light on a floor: in the order in which they come. */
  onGround(draw: () => void): void {
    this.place(0, draw, 'ground');
  }

  fog(color: Color, z: number): Color {
    return mix(color, this.hue.fog, Math.min(0.8, Math.max(0, 1 - Math.exp(-z / (this.metres * 3.4)))));
  }

  /** Colour of a surface: its own colour times the light of sky and sun, then the haze of the distance. */
  shade(color: Color, normal: Point, z = 0, bright = 1): Color {
    const sunlight = Math.max(0, dot(normal, this.light.from)) * 0.9;
    const skylight = (0.82 + 0.3 * Math.max(0, normal[1])) * 1.12;
    const { ambient, lit } = this.hue;
    const seen = channels(color).map((own, at) => own * (ambient[at]! * skylight + lit[at]! * sunlight) * bright);
    return this.fog(expose(seen), z);
  }

  /** A fill that runs from one pixel to another. */
  gradient(stops: readonly Stop[], x1: number, y1: number, x2: number, y2: number, units = 'userSpaceOnUse'): string {
    const name = this.name();
    const colors = stops.map(
      ([at, color, opacity = 1]) => `<stop offset="${at}" stop-color="${color}" stop-opacity="${opacity}"/>`,
    );
    const line = `x1="${px(x1)}" y1="${px(y1)}" x2="${px(x2)}" y2="${px(y2)}"`;
    this.definitions.push(
      `<linearGradient id="${name}" gradientUnits="${units}" ${line}>${colors.join('')}</linearGradient>`,
    );
    return `url(#${name})`;
  }

  /** A fill from the upper left of a shape to its right, whatever its size. */
  acrossShape(stops: readonly Stop[]): string {
    return this.gradient(stops, 0, 0, 1, 0.1, 'objectBoundingBox');
  }

  /** Fill of a flat thing that stands upright: its left catches the sun. */
  litFill(color: Color, z = 0, bright = 1, flip = 1): string {
    const lit = this.shade(color, [-0.8, 0.2, -0.5], z, bright * 1.05);
    const dark = this.shade(color, [0.4, 0.1, -0.9], z, bright * 0.95);
    return this.acrossShape(
      flip > 0
        ? [
            [0, lit],
            [0.34, lit],
            [0.6, dark],
            [1, dark],
          ]
        : [
            [0, dark],
            [0.4, dark],
            [0.66, lit],
            [1, lit],
          ],
    );
  }

  private radial(color: Color, opacity: number, middle: number, at: number): string {
    const name = this.name();
    const stop = (offset: number, strength: number): string =>
      `<stop offset="${offset}" stop-color="${color}" stop-opacity="${strength}"/>`;
    this.definitions.push(
      `<radialGradient id="${name}">${stop(0, opacity)}${stop(at, opacity * middle)}${stop(1, 0)}</radialGradient>`,
    );
    return `url(#${name})`;
  }

  /** What shines (a window, molten metal) gets a blurred copy of itself. It belongs to the thing that is being placed. */
  glow(path: string, color: Color = '#ffb850', opacity = 0.8): void {
    this.shining.push(`<path d="${path}" fill="${color}" opacity="${opacity}"/>`);
  }

  /** The air around a light, over everything in the picture. The radius is in pixels. */
  halo([x, y]: Pixel, radius: number, color: Color = '#ff9a3c', opacity = 0.6): void {
    const fill = this.radial(color, opacity, 0.4, 0.35);
    this.halos.push(`<circle cx="${px(x)}" cy="${px(y)}" r="${px(radius)}" fill="${fill}"/>`);
  }

  /** Light that lies on a floor or a wall, soft to its edge. Sizes in pixels. */
  pool([x, y]: Pixel, width: number, height: number, color: Color, opacity = 0.5): void {
    const fill = this.radial(color, opacity, 0.55, 0.5);
    this.put(`<ellipse cx="${px(x)}" cy="${px(y)}" rx="${px(width)}" ry="${px(height)}" fill="${fill}"/>`);
  }

  /** A patch of ground, given by the x and z of its corners. */
  ground(corners: readonly Pixel[], fill: string, opacity = 1, more = ''): void {
    const path = this.outline(corners.map(([x, z]) => [x, 0, z]));
    this.put(`<path d="${path}" fill="${fill}" opacity="${opacity}" ${more}/>`);
  }

  /** The long shadow of a convex thing: every corner slides along the light down to the ground. */
  cast(corners: readonly Point[]): void {
    const { shadowX, shadowZ, hard } = this.light;
    const fallen = corners
      .flatMap(([x, y, z]): Pixel[] => [
        [x, z],
        [x + y * shadowX, z + y * shadowZ],
      ])
      .filter(([, z]) => z > -this.distance * 0.8);
    if (fallen.length > 2) hard.push(this.outline(hull(fallen).map(([x, z]) => [x, 0, z])));
  }

  /** Draws by another light: a lamp, a fire, the moon. Shadows keep falling on the ground outside. */
  underLamp({ from = [-0.3, 0.8, -0.5], shadowX = 0.25, shadowZ = -0.3, ...hue }: Lamp, draw: () => void): void {
    const before = { hue: this.hue, light: this.light };
    this.hue = { ...this.hue, ...hue };
    this.light = { ...this.light, from: unit(from), shadowX, shadowZ };
    draw();
    this.hue = before.hue;
    this.light = before.light;
  }

  /** The same in a room whose floor ends at this depth: what stands in it casts its shadows on that floor. */
  indoors(lamp: Lamp, back: number, drawFloor: () => void, draw: () => void): void {
    this.underLamp(lamp, () => {
      this.light = { ...this.light, hard: [], soft: [] };
      this.place(back, drawFloor);
      const shadows: Item = { layer: 'things', z: back, svg: '' };
      this.items.push(shadows);
      draw();
      const { hard, soft } = this.light;
      shadows.svg =
        `<path d="${hard.join('')}" fill="${this.hue.dark}" opacity=".42"/>` +
        `<g style="filter:brightness(0)" opacity=".35">${soft.join('')}</g>`;
    });
  }

  /** Without the shadows thrown so far: when the light stands behind the scene. */
  clearShadows(): void {
    this.light.hard.length = 0;
    this.light.soft.length = 0;
  }
}
