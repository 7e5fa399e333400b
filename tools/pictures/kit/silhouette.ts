import { group } from '../stage/frame';
import type { Part } from '../stage/stage';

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
