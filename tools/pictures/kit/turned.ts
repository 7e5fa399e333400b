// Round things whose outline is a curve: cooling towers, tanks, bottles, bulbs.
import { type Color, mix } from '../stage/color';
import type { Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { px } from '../stage/stage';

/** Height and radius. */
export type Ring = readonly [number, number];

interface TurnedStyle {
  /** Heights of rings around it. */
  bands?: readonly number[];
  shadow?: boolean;
  bright?: number;
  opacity?: number;
  /** What one sees in its open top. */
  mouth?: Color;
}

/** Anything turned on a lathe, given by its radius at some heights. Gives its outline, to paint upon. */
export function turned(
  f: Frame,
  [x, y, z]: Point,
  rings: readonly Ring[],
  color: Color,
  { bands = [], shadow = true, bright = 1, opacity = 1, mouth }: TurnedStyle = {},
): string {
  const { stage } = f;
  const depth = f.at([x, y, z])[2];
  const scale = stage.scaleAt(depth);
  const middle = f.see([x, y, z])[0];
  const level = (height: number): number => f.see([x, y + height, z])[1];
  /** How far a circle is open, seen from the height of the camera: above 0 from its upper side. */
  const tilt = (height: number, r: number): number =>
    (r * scale * (stage.eye - f.y - y - height)) / (depth + stage.distance);
  if (shadow) {
    const [cx, cy, cz] = f.at([x, y, z]);
    stage.cast(
      rings.flatMap(([height, r]): Point[] => [
        [cx - r, cy + height, cz],
        [cx + r, cy + height, cz],
      ]),
    );
  }
  const wide = Math.max(...rings.map(([, r]) => r)) * scale;
  const tone = (normal: Point, share = 1): Color => stage.shade(color, normal, depth, bright * share);
  const [lit, front, dark] = [tone([-0.95, 0.1, -0.3]), tone([-0.35, 0.1, -0.93]), tone([0.9, 0.1, -0.4], 0.86)];
  const fill = stage.gradient(
    [
      [0, mix(lit, front, 0.3)],
      [0.18, lit],
      [0.5, front],
      [0.85, dark],
      [1, mix(dark, stage.hue.fog, 0.18)],
    ],
    middle - wide,
    0,
    middle + wide,
    0,
  );
  const side = (sign: number, ends: readonly Ring[]): string =>
    ends.map(([height, r]) => `${px(middle + sign * r * scale)} ${px(level(height))}`).join('L');
  const [[low, foot], [high, rim]] = [rings[0]!, rings.at(-1)!];
  const arc = (height: number, r: number, sweep: boolean, to: number): string =>
    `A${px(Math.max(0.1, r * scale))} ${px(Math.abs(tilt(height, r)) + 0.1)} 0 0 ${sweep ? 1 : 0} ${px(to)} ${px(level(height))}`;
  const outline =
    `M${side(-1, rings)}${arc(high, rim, tilt(high, rim) <= 0, middle + rim * scale)}` +
    `L${side(1, [...rings].reverse())}${arc(low, foot, tilt(low, foot) > 0, middle - foot * scale)}Z`;
  stage.put(`<path d="${outline}" fill="${fill}" opacity="${opacity}"/>`);
  for (const height of bands) {
    const above = rings.findIndex(([ring]) => ring >= height);
    const [[h1, r1], [h2, r2]] = [rings[Math.max(0, above - 1)]!, rings[above]!];
    const r = r1 + ((r2 - r1) * (height - h1)) / (h2 - h1 || 1);
    const d = `M${px(middle - r * scale)} ${px(level(height))}${arc(height, r, tilt(height, r) <= 0, middle + r * scale)}`;
    stage.put(
      `<path d="${d}" fill="none" stroke="${mix(front, stage.hue.dark, 0.5)}" stroke-width="1.3" opacity=".55"/>`,
    );
  }
  if (mouth && tilt(high, rim) > 0.4) {
    const disc = `cx="${px(middle)}" cy="${px(level(high))}" rx="${px(rim * scale)}" ry="${px(tilt(high, rim))}"`;
    stage.put(`<ellipse ${disc} fill="${stage.shade(mouth, [0, 1, 0], depth)}"/>`);
  }
  return outline;
}

/** The rings of a ball. */
export const ball = (r: number, steps = 12): Ring[] =>
  Array.from({ length: steps + 1 }, (_, at) => {
    const angle = (at / steps) * Math.PI;
    return [r - r * Math.cos(angle), r * Math.sin(angle)];
  });
