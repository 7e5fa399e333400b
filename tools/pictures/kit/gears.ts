// Toothed wheels and shafts.

import { type Color, mix } from '../stage/color';
import type { Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { mm } from '../stage/stage';

/** Outline of a toothed wheel of radius 1. */
function cogPath(teeth: number, depth = 0.13): string {
  const corners: string[] = [];
  for (let tooth = 0; tooth < teeth; tooth++) {
    const at = (share: number, r: number): void => {
      // A tooth takes 1 / teeth of the full turn, and `share` runs from 0 to 1 within it: 20 teeth
      // get 18 degrees each, and the tip from 0.38 to 0.82 covers about 7.9 of them.
      const angle = ((tooth + share) / teeth) * 2 * Math.PI;
      corners.push(`${mm(Math.cos(angle) * r)} ${mm(Math.sin(angle) * r)}`);
    };
    at(0, 1 - depth);
    at(0.28, 1 - depth);
    at(0.38, 1);
    at(0.82, 1);
    // The last corner is back at the root radius, where the next tooth starts, so a flat gap joins
    // them; Z does the same after the last tooth.
    at(0.92, 1 - depth);
  }
  return `M${corners.join('L')}Z`;
}

interface CogLook {
  teeth?: number;
  color?: Color;
  /** Degrees. */
  turn?: number;
  /** Thickness as a share of its radius. */
  thick?: number;
  spokes?: number;
}

/** A toothed wheel that faces us; the point is its middle. */
export function cog(f: Frame, point: Point, r: number, look: CogLook = {}): void {
  const { teeth = 20, color = '#e0a040', turn = 0, thick = 0.12, spokes = 6 } = look;
  const { stage } = f;
  const z = f.at(point)[2];
  const [lit, dark] = [
    stage.shade(color, [-0.6, 0.5, -0.6], z, 1.05),
    stage.shade(mix(color, '#2a1418', 0.5), [0, 0, -1], z),
  ];
  const face = stage.acrossShape([
    [0, lit],
    [0.45, stage.shade(color, [-0.35, 0.2, -0.9], z)],
    [1, stage.shade(color, [0.3, -0.1, -0.9], z, 0.85)],
  ]);
  const outline = cogPath(teeth);
  const holes = Array.from({ length: spokes }, (_, at) => {
    // A hole fills 0.16 to 0.84 of its sector: with 6 spokes that is 9.6 to 50.4 degrees, which
    // leaves a spoke of 19.2 between two holes. The arcs take the short way round, so this needs
    // at least two spokes; 0 gives a solid disc around the hub.
    const [from, to] = [((at + 0.16) / spokes) * 2 * Math.PI, ((at + 0.84) / spokes) * 2 * Math.PI];
    const spot = (angle: number, out: number): string => `${mm(Math.cos(angle) * out)} ${mm(Math.sin(angle) * out)}`;
    return `M${spot(from + 0.08, 0.34)}L${spot(from, 0.66)}A.66 .66 0 0 1 ${spot(to, 0.66)}L${spot(to - 0.08, 0.34)}A.34 .34 0 0 0 ${spot(from + 0.08, 0.34)}Z`;
  }).join('');
  const inside = `M.16 0A.16 .16 0 1 0 -.16 0A.16 .16 0 1 0 .16 0Z`;
  // The even-odd rule turns the inner outlines into openings. The turn applies before the shift,
  // so the thickness points the same way on the page however far the wheel has turned. The two
  // dark copies must come before the face, which covers them.
  const layer = (dx: number, dy: number, fill: string): string =>
    `<path transform="translate(${dx} ${dy}) rotate(${turn})" fill-rule="evenodd" d="${outline}${holes}${inside}" fill="${fill}"/>`;
  f.draw(
    point,
    `${layer(thick, thick * 0.5, dark)}${layer(thick * 0.5, thick * 0.25, dark)}${layer(0, 0, face)}` +
      `<circle r=".72" fill="none" stroke="${lit}" stroke-width=".025"/><circle r=".27" fill="none" stroke="${lit}" stroke-width=".04"/>`,
    { s: r },
  );
}
