// Changes whatever is drawn: leans it over, mirrors it in water, makes a shadow of it.
import { group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { type Part, px, type Stage } from '../stage/stage';

/** Leans things over, by degrees to the right, around a point at their foot: a tree that falls, a man who does. */
export const tilted =
  (x: number, z: number, degrees: number, ...parts: readonly Part[]): Part =>
  (stage) => {
    const { hard, soft } = stage.light;
    const before = [stage.items.length, hard.length, soft.length] as const;
    for (const part of parts) part(stage);
    const [left, foot] = stage.see([x, 0, z]);
    for (const item of stage.items.slice(before[0]))
      item.svg = `<g transform="rotate(${degrees} ${px(left)} ${px(foot)})">${item.svg}</g>`;
    // Their shadows were those of upright things.
    hard.length = before[1];
    soft.length = before[2];
  };

/** Parts as a mere shadow: on the cloth of a tent, on a wall, behind a curtain. */
export const silhouette =
  (opacity: number, ...parts: readonly Part[]): Part =>
  (stage) => {
    const before = stage.items.length;
    group(...parts)(stage);
    for (const item of stage.items.slice(before)) {
      item.svg = `<g style="filter:brightness(0)" opacity="${opacity}">${item.svg}</g>`;
    }
  };

/** Draws a thing, and before it its image in the water that begins on the line between two points. */
export function mirrored(stage: Stage, from: Point, to: Point, draw: () => void, opacity = 0.4): void {
  const [[x1, y1], [x2, y2]] = [stage.see(from), stage.see(to)];
  const slope = (y2 - y1) / (x2 - x1);
  const flip = [1, 2 * slope, 0, -1, 0, 2 * (y1 - slope * x1)].map((value) => value.toFixed(3)).join(' ');
  stage.put(`<g transform="matrix(${flip})" opacity="${opacity}" filter="url(#soft)">`);
  draw();
  stage.put('</g>');
  draw();
}
