/*
 * Turns simple solids, measured in metres of a frame, into flat SVG shapes on that frame's stage.
 * Each builder maps its points through the frame, throws a shadow with stage.cast and then paints.
 * Flat-sided solids hand their polygons to face, while round ones and beams project their points
 * themselves and put paths on the stage. Nothing here sorts by depth, so within one drawing later
 * calls cover earlier ones. box, round and beam can go without a shadow; gable, pyramid and dome
 * cast theirs at every call.
 */
import { type Color, mix } from './color';
import { type Face, face, type Surface, type Texture } from './faces';
import type { Frame } from './frame';
import { dot, minus, type Pixel, type Point } from './geometry';
import { px } from './stage';

/** The middle of its foot, in metres of the frame. */
interface Foot {
  x?: number;
  y?: number;
  z?: number;
}

interface BoxSize extends Foot {
  w: number;
  d: number;
  h: number;
}

interface BoxStyle extends Surface {
  /** Colour of its upper side. */
  top?: Color;
  shadow?: boolean;
}

/** Its visible sides, to put windows and doors on. */
export interface Box {
  front: Face | undefined;
  left: Face | undefined;
  right: Face | undefined;
  top: Face | undefined;
}

export function box(frame: Frame, size: BoxSize, color: Color, style: BoxStyle = {}): Box {
  const { x = 0, y = 0, z = 0, w, d, h } = size;
  // What remains in `surface` goes to the upright sides only; the lid takes its own colour and
  // none of their texture.
  const { top = color, shadow = true, ...surface } = style;
  const [left, right, near, far] = [x - w / 2, x + w / 2, z - d / 2, z + d / 2];
  const p = (a: number, b: number, c: number): Point => frame.at([a, b, c]);
  const { stage } = frame;
  if (shadow) {
    const roof = [p(left, y + h, near), p(right, y + h, near), p(right, y + h, far), p(left, y + h, far)];
    stage.cast(y ? roof : [...roof, p(left, 0, near), p(right, 0, far)]);
  }
  // Runs along the foot from left to right as seen from outside, then up and back. Left, right and
  // front all keep this turn, since face learns the shape only from its corners.
  const side = (a: number, c: number, a2: number, c2: number): Face | undefined =>
    face(stage, [p(a, y, c), p(a2, y, c2), p(a2, y + h, c2), p(a, y + h, c)], color, surface);
  const lid = [p(left, y + h, near), p(right, y + h, near), p(right, y + h, far), p(left, y + h, far)];
  return {
    top: face(stage, lid, top, { dirt: 0, edge: 0 }),
    left: side(left, far, left, near),
    right: side(right, near, right, far),
    front: side(left, near, right, near),
  };
}

interface RoofStyle {
  texture?: Texture | undefined;
  /** Colour and texture of the wall under the gable. */
  wall?: Color | undefined;
  wallTexture?: Texture | undefined;
}

interface GableSize extends Foot {
  w: number;
  d: number;
  rise: number;
  /** How far the roof hangs over. */
  over?: number;
  /** Along which side of the house the ridge runs. */
  ridge?: 'x' | 'z';
}

/** A saddle roof on a box of the same size. */
export function gable(frame: Frame, size: GableSize, color: Color, style: RoofStyle = {}): void {
  const { x = 0, y = 0, z = 0, w, d, rise, over = 0.4, ridge = 'x' } = size;
  const { texture = 'tile', wall = color, wallTexture } = style;
  const { stage } = frame;
  // `a` runs along the ridge and `c` across it. For a ridge along z this is a quarter turn about
  // the foot, not a swap of axes, so polygons keep their turning sense: with x and z at 0, a = 5
  // lands at z = -5, and c = -3 at x = -3.
  const p =
    ridge === 'x'
      ? (a: number, b: number, c: number): Point => frame.at([a, b, c])
      : (a: number, b: number, c: number): Point => frame.at([x + c - z, b, z - a + x]);
  const [length, depth] = ridge === 'x' ? [w, d] : [d, w];
  const [left, right, near, far] = [x - length / 2, x + length / 2, z - depth / 2, z + depth / 2];
  const top = y + rise;
  // Carries the slope on past the wall: with a depth of 6, a rise of 3 and 0.4 over, the eaves
  // hang 0.4 below `y`. The depth has to be above 0.
  const low = y - (over * rise) / (depth / 2);
  stage.cast([
    p(left, y, near),
    p(right, y, near),
    p(left, top, z),
    p(right, top, z),
    p(left, y, far),
    p(right, y, far),
  ]);
  const camera: Point = [0, stage.eye, -stage.distance];
  for (const [edge, end, out] of [
    [left - over, left, -1],
    [right + over, right, 1],
  ] as const) {
    const middle = p(edge, y, z);
    // The underside of an overhang shows only at an end that looks towards the camera. The step
    // outwards goes through `p`, so the test turns with the ridge.
    if (dot(minus(p(edge + out, y, z), middle), minus(camera, middle)) <= 0) continue;
    const under = [
      p(edge, low, near - over),
      p(edge, top, z),
      p(edge, low, far + over),
      p(end, y, far),
      p(end, top, z),
      p(end, y, near),
    ];
    const shade = mix(stage.shade(color, [0, -1, 0], middle[2], 0.7), stage.hue.dark, 0.35);
    stage.put(`<path d="${stage.outline(under)}" fill="${shade}"/>`);
  }
  const gableStyle = { dirt: 0, texture: wallTexture };
  // These walls are painted after the undersides and before the slopes, which then cover their
  // upper edges. An end without a visible wall has `wall` undefined, and the last loop skips its
  // verge.
  const ends = [
    { edge: left - over, wall: face(stage, [p(left, y, far), p(left, y, near), p(left, top, z)], wall, gableStyle) },
    {
      edge: right + over,
      wall: face(stage, [p(right, y, near), p(right, y, far), p(right, top, z)], wall, gableStyle),
    },
  ];
  // The far slope comes first so that the near one covers it. `from` and `to` change places to
  // keep the same turn as seen from outside.
  for (const [side, from, to] of [
    [far + over, right + over, left - over],
    [near - over, left - over, right + over],
  ] as const) {
    face(stage, [p(from, low, side), p(to, low, side), p(to, top, z), p(from, top, z)], color, { texture, dirt: 0.12 });
  }
  // The thickness of the roof, seen at its gable end.
  for (const end of ends) {
    if (!end.wall) continue;
    const verge = [p(end.edge, low, near - over), p(end.edge, top, z), p(end.edge, low, far + over)];
    const d = stage.line(verge);
    const light = stage.shade(mix(color, '#ffffff', 0.12), end.wall.normal, end.wall.z, 1.1);
    const width = px(Math.max(1.5, 0.14 * end.wall.scale));
    stage.put(`<path d="${d}" fill="none" stroke="${light}" stroke-width="${width}" stroke-linejoin="round"/>`);
  }
}

interface PyramidSize extends Foot {
  w: number;
  d?: number;
  rise: number;
  over?: number;
}

export function pyramid(frame: Frame, size: PyramidSize, color: Color, texture: Texture | undefined = 'tile'): void {
  const { x = 0, y = 0, z = 0, w, d = w, rise, over = 0.2 } = size;
  // Unlike in gable, the overhang widens the foot without lowering it: the eaves stay at `y`.
  const [left, right] = [x - w / 2 - over, x + w / 2 + over];
  const [near, far] = [z - d / 2 - over, z + d / 2 + over];
  const top = frame.at([x, y + rise, z]);
  const corners: Point[] = [
    [left, y, far],
    [left, y, near],
    [right, y, near],
    [right, y, far],
  ];
  // `at` is passed bare, so it must work without `this` and ignore the index and array that map
  // adds.
  const [a, b, c, e] = corners.map(frame.at) as [Point, Point, Point, Point];
  frame.stage.cast([a, b, c, e, top]);
  const style = { texture, dirt: 0.1 };
  face(frame.stage, [a, b, top], color, style);
  face(frame.stage, [c, e, top], color, style);
  face(frame.stage, [b, c, top], color, style);
}

interface RoundSize extends Foot {
  r: number;
  /** Radius at its upper end: smaller for a chimney, near 0 for a cone. */
  r2?: number;
  h: number;
}

interface RoundStyle {
  /** Rings around it. */
  bands?: number;
  thatch?: boolean;
  /** False for a cone, and where something stands on it. */
  lid?: boolean;
  shadow?: boolean;
  bright?: number;
}

/** Anything round and upright: chimney, column, silo, tank, tower, cone. Gives its outline, to paint upon. */
export function round(frame: Frame, size: RoundSize, color: Color, style: RoundStyle = {}): string {
  const { x = 0, y = 0, z = 0, r, r2 = r, h } = size;
  const { bands = 0, thatch = false, lid = true, shadow = true, bright = 1 } = style;
  const { stage } = frame;
  const foot = frame.at([x, y, z]);
  const top = frame.at([x, y + h, z]);
  const depth = foot[2];
  if (shadow) {
    // Measured along the stage's own axes, since a circle looks the same however it is turned.
    // Four points stand for each end, and a foot below the ground counts as height 0.
    const ring = (centre: Point, radius: number, height: number): Point[] =>
      (
        [
          [-radius, 0],
          [radius, 0],
          [0, -radius],
          [0, radius],
        ] as const
      ).map(([a, c]) => [centre[0] + a, height, centre[2] + c]);
    stage.cast([...ring(foot, r, Math.max(0, foot[1])), ...ring(top, r2, top[1])]);
  }
  const scale = stage.scaleAt(depth);
  const [middle, footY] = stage.see(foot);
  const topY = stage.see(top)[1];
  const [lower, upper] = [r * scale, r2 * scale];
  // How far the circles at its ends are open, seen from the height of the camera.
  const tilt = (radius: number, height: number): number => (radius * (stage.eye - height)) / (depth + stage.distance);
  // Positive when an end lies below the camera, so that its upper side shows, and negative above
  // it. With the stage's default camera the eye is at 3.3 metres: a radius of 1 at z = 0, or 36.9
  // pixels, opens by 4.1 at the ground and by -2.1 at a height of 5.
  const [lowerTilt, upperTilt] = [tilt(lower, foot[1]), tilt(upper, top[1])];
  const lit = stage.shade(color, [-0.95, 0.1, -0.3], depth, bright);
  const front = stage.shade(color, [-0.35, 0.1, -0.93], depth, bright);
  const dark = stage.shade(color, [0.9, 0.1, -0.4], depth, bright * 0.86);
  const wide = Math.max(lower, upper);
  const fill = stage.gradient(
    [
      [0, mix(lit, front, 0.3)],
      [0.16, lit],
      [0.5, front],
      [0.85, dark],
      [1, mix(dark, stage.hue.fog, 0.18)],
    ],
    middle - wide,
    0,
    middle + wide,
    0,
  );
  const arc = (radius: number, open: number, sweep: boolean, toX: number, toY: number): string =>
    `A${px(radius)} ${px(Math.abs(open))} 0 0 ${sweep ? 1 : 0} ${px(toX)} ${px(toY)}`;
  // Both ends are closed by the near half of their circle, which bulges down below the eye and up
  // above it. The sweep tests are opposite because the two arcs run in opposite directions.
  const outline =
    `M${px(middle - lower)} ${px(footY)}L${px(middle - upper)} ${px(topY)}` +
    arc(upper, upperTilt, upperTilt <= 0, middle + upper, topY) +
    `L${px(middle + lower)} ${px(footY)}${arc(lower, lowerTilt, lowerTilt > 0, middle - lower, footY)}Z`;
  stage.put(`<path d="${outline}" fill="${fill}"/>`);
  const ring = (share: number) => ({
    radius: lower + (upper - lower) * share,
    open: lowerTilt + (upperTilt - lowerTilt) * share,
    y: footY + (topY - footY) * share,
  });
  if (thatch) {
    const straws: [string, string] = ['', ''];
    for (let straw = 0; straw < (lower * (footY - topY)) / 26; straw++) {
      // The power pushes shares towards 0, the foot, which is the broad end of a cone: a roll of
      // 0.5 gives 0.38.
      const share = 1 - stage.dice() ** 0.7;
      const across = stage.range(-1, 1);
      // Both ends of a straw use the same `across`, so it follows the slope towards the tip; the
      // root sets it on the near half of the circle.
      const end = (at: number): string => {
        const { radius, open, y: height } = ring(at);
        return `${px(middle + across * radius)} ${px(height + Math.sqrt(1 - across * across) * open)}`;
      };
      straws[straw % 2 ? 0 : 1] += `M${end(share)}L${end(Math.max(0, share - 0.1))}`;
    }
    stage.put(
      `<path d="${straws[0]}" stroke="${stage.hue.dark}" stroke-width="1.6" opacity=".3"/>` +
        `<path d="${straws[1]}" stroke="${mix(lit, '#ffe9b0', 0.3)}" stroke-width="1.4" opacity=".4"/>`,
    );
  }
  for (let band = 1; band <= bands; band++) {
    // Two bands sit at 1/3 and 2/3 of the height, so none falls on an end.
    const { radius, open, y: height } = ring(band / (bands + 1));
    const d = `M${px(middle - radius)} ${px(height)}${arc(radius, open, open <= 0, middle + radius, height)}`;
    const shade = mix(front, stage.hue.dark, 0.5);
    stage.put(`<path d="${d}" fill="none" stroke="${shade}" stroke-width="1.3" opacity=".6"/>`);
  }
  // A top level with the eye or above it has a tilt of 0 or less and shows no lid; below 0.4
  // pixels there would be next to nothing to see.
  if (lid && upperTilt > 0.4) {
    const disc = `cx="${px(middle)}" cy="${px(topY)}" rx="${px(upper)}" ry="${px(upperTilt)}"`;
    stage.put(`<ellipse ${disc} fill="${stage.shade(color, [0, 1, 0], depth, bright)}"/>`);
  }
  return outline;
}

interface DomeSize extends Foot {
  r: number;
  h?: number;
}

export function dome(frame: Frame, size: DomeSize, color: Color, { ribs = 0 } = {}): void {
  const { x = 0, y = 0, z = 0, r, h = r } = size;
  const { stage } = frame;
  const foot = frame.at([x, y, z]);
  const depth = foot[2];
  const [middle, base] = stage.see(foot);
  const [radius, height] = [r * stage.scaleAt(depth), h * stage.scaleAt(depth)];
  stage.cast([
    [foot[0] - r, foot[1], depth],
    [foot[0] + r, foot[1], depth],
    [foot[0], foot[1] + h, depth],
  ]);
  const lit = stage.shade(color, [-0.8, 0.5, -0.3], depth);
  const front = stage.shade(color, [-0.1, 0.5, -0.85], depth);
  const fill = stage.gradient(
    [
      [0, mix(lit, front, 0.2)],
      [0.2, lit],
      [0.55, front],
      [1, stage.shade(color, [0.9, 0.2, -0.3], depth, 0.85)],
    ],
    middle - radius,
    0,
    middle + radius,
    0,
  );
  /** A quarter of the outline: from the foot up to the middle of the top. */
  const rib = (across: number): string =>
    `M${px(middle + across)} ${px(base)}C${px(middle + across)} ${px(base - height * 0.75)} ` +
    `${px(middle + across * 0.5)} ${px(base - height)} ${px(middle)} ${px(base - height)}`;
  // `S` mirrors the last control point of rib(-radius), which makes the right half match the left.
  const right = `S${px(middle + radius)} ${px(base - height * 0.75)} ${px(middle + radius)} ${px(base)}`;
  stage.put(`<path d="${rib(-radius)}${right}Z" fill="${fill}"/>`);
  for (let at = 1; at <= ribs; at++) {
    // Spaced evenly by angle, so ribs crowd towards the sides: three of them stand at 0.71, 0 and
    // -0.71 of the radius.
    const d = rib(Math.cos((at / (ribs + 1)) * Math.PI) * radius);
    stage.put(`<path d="${d}" fill="none" stroke="${stage.hue.dark}" opacity=".28" stroke-width="1.1"/>`);
  }
}

/** Small parts cast no shadow of their own: that of the whole thing is enough. */
export const plain = { shadow: false } as const;

interface BeamStyle {
  shadow?: boolean;
  cap?: 'round' | 'butt';
}

/** A pole, plank, pipe or cable between two points. */
export function beam(frame: Frame, from: Point, to: Point, width: number, color: Color, style: BeamStyle = {}): void {
  const { shadow = true, cap = 'round' } = style;
  const { stage } = frame;
  const [a, b] = [frame.at(from), frame.at(to)];
  const thick = Math.max(0.7, width * stage.scaleAt((a[2] + b[2]) / 2));
  // Wires of 5 centimetres or less cast no shadow, even when one is asked for.
  if (shadow && width > 0.05) {
    const half = width / 2;
    stage.cast(
      [a, b].flatMap(([x, y, z]): Point[] => [
        [x - half, y, z],
        [x + half, y, z],
      ]),
    );
  }
  const [start, end] = [stage.see(a), stage.see(b)];
  const stroke = (shift: Pixel, tone: Color, wide: number, opacity: number): void => {
    const d = [start, end].map(([x, y]) => `${px(x + shift[0])} ${px(y + shift[1])}`).join('L');
    const look = `stroke="${tone}" stroke-width="${px(wide)}" stroke-linecap="${cap}" opacity="${opacity}"`;
    stage.put(`<path d="M${d}" ${look}/>`);
  };
  stroke([0, 0], stage.shade(color, [-0.3, 0.3, -0.9], a[2]), thick, 1);
  if (thick <= 2.2) return;
  // A lit line on its left, or on top when it lies flat.
  const [run, fall] = [end[0] - start[0], end[1] - start[1]];
  // The 1 avoids a division by zero when both ends fall on the same pixel; such a beam counts as
  // flat.
  const length = Math.hypot(run, fall) || 1;
  const isFlat = Math.abs(fall / length) < 0.15;
  const up = fall > 0 ? 1 : -1;
  // A beam that is not flat gets a shift at right angles to it, with x below 0 so that it goes
  // left: run 30, fall 40 and thick 10 give [-2.4, 1.8]. Lying 0.3 off the middle and 0.32 wide,
  // the line reaches 0.46 of the thickness, just inside the edge at 0.5.
  const shift: Pixel = isFlat
    ? [0, -thick * 0.3]
    : [(-Math.abs(fall) / length) * thick * 0.3, (run / length) * thick * 0.3 * up];
  // The light's own direction serves as the normal, so this line gets full sun under whichever
  // lamp is lit.
  stroke(shift, stage.shade(mix(color, '#ffffff', 0.1), stage.light.from, a[2]), thick * 0.32, 0.85);
}
