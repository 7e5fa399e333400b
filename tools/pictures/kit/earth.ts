// The earth opened: from above, and cut through.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import type { Point } from '../stage/geometry';
import { type Part, px, type Stage, type Stop } from '../stage/stage';

interface Pit {
  x?: number;
  /** Middle and radius of its floor. */
  z: number;
  r: number;
  benches?: number;
  /** Height and depth of one bench. */
  step?: readonly [number, number];
  colors: readonly Color[];
}

/** An open pit, seen from its floor: benches rise around the scene like the seats of a theatre. */
export const openPit =
  ({ x = 0, z, r, benches = 5, step: [rise, run] = [5, 7], colors }: Pit): Part =>
  (stage) =>
    stage.place(z + r, () => {
      const facets = 26;
      /** Blasting leaves no smooth walls. */
      const rough = Array.from({ length: (facets + 1) * (benches + 1) }, () => stage.range(-1, 1));
      const corner = (bench: number, share: number, out: number, up: number): Point => {
        const column = Math.round(share * facets);
        const angle = Math.PI * (1.12 - share * 1.24);
        const radius = (r + (bench + out) * run) * (1 + rough[bench * facets + column]! * 0.025);
        const y =
          (bench + up) * rise +
          (up || bench ? rough[(bench + up) * facets + ((column * 7) % facets)]! * rise * 0.12 : 0);
        return [x + Math.cos(angle) * radius, y, z + Math.sin(angle) * radius];
      };
      for (let bench = benches - 1; bench >= 0; bench--) {
        for (let facet = 0; facet < facets; facet++) {
          const [from, to] = [facet / facets, (facet + 1) / facets];
          const color = mix(colors[bench % colors.length]!, '#3a2420', stage.dice() * 0.22);
          const [left, right] = [corner(bench, from, 0.4, 1), corner(bench, to, 0.4, 1)];
          const top = [left, right, corner(bench, to, 1, 1), corner(bench, from, 1, 1)];
          face(stage, top, mix(color, '#ffe8c0', 0.4), { dirt: 0, edge: 0 });
          const [a, b] = [corner(bench, from, 0, 0), corner(bench, to, 0, 0)];
          face(stage, [a, b, right], color, { always: true, dirt: 0.3 });
          face(stage, [a, right, left], mix(color, '#3a2420', 0.1), { always: true, dirt: 0.3 });
        }
      }
    });

interface Gallery {
  /** From left to right, in metres. */
  x: readonly [number, number];
  /** Its floor: below 0. */
  y: number;
  h?: number;
}

/** A band of ore: its height at the left edge, how far it falls in a metre, how thick it is. */
interface Vein {
  y: number;
  fall: number;
  thick: number;
  colors: readonly Color[];
}

interface Section {
  /** Middle and width of the shaft; it goes down to the lowest gallery. */
  shaft: readonly [number, number];
  galleries: readonly Gallery[];
  /** From the grass down, with the depth at which each begins. */
  layers: readonly (readonly [number, Color])[];
  veins: readonly Vein[];
}

/** The earth cut open, from its surface down to the lower edge of the picture. Put people into the galleries with `y`. */
export const section =
  ({ shaft: [middle, wide], galleries, layers, veins }: Section): Part =>
  (stage) =>
    stage.place(0.3, () => {
      const half = stage.metres * 0.56;
      const bottom = -stage.metres;
      for (const [y, color] of layers) {
        const rough = y ? 0.3 : 0.05;
        const seam = Array.from({ length: 19 }, (_, at): Point => {
          return [-half + (at / 18) * half * 2, y + stage.range(-rough, rough), 0];
        });
        const outline = stage.outline([...seam, [half, bottom, 0], [-half, bottom, 0]]);
        stage.put(`<path d="${outline}" fill="${stage.shade(color, [-0.3, 0.3, -0.9])}"/>`);
      }
      for (const vein of veins) drawVein(stage, half, vein);
      const lowest = Math.min(...galleries.map((gallery) => gallery.y));
      const [left, right] = [middle - wide / 2, middle + wide / 2];
      const shaft: Point[] = [
        [left, 0.1, 0],
        [right, 0.1, 0],
        [right, lowest, 0],
        [left, lowest, 0],
      ];
      hollow(stage, shaft, '#2c1a14');
      for (const gallery of galleries) drawGallery(stage, gallery);
    });

/** Lumps of ore in a falling line, from one side of the picture to the other. */
function drawVein(stage: Stage, half: number, { y, fall, thick, colors }: Vein): void {
  const { range, pick } = stage;
  for (let x = -half; x < half; x += thick * 0.28) {
    const size = thick * range(0.4, 0.62);
    const side = range(-0.32, 0.32) * thick;
    const [across, up] = [x, y - (x + half) * fall + Math.sin(x * 0.6) * 0.4 + side];
    // Ore doesn't reach the grass.
    if (up > -1) continue;
    const p = (u: number, v: number): Point => [across + u * size, up + v * size, 0];
    const color = pick(colors);
    const lump = stage.outline([p(-1, -0.2), p(-0.3, 0.8), p(0.7, 0.6), p(1, -0.4), p(0.1, -0.9)]);
    const lit = stage.outline([p(-1, -0.2), p(-0.3, 0.8), p(0.7, 0.6), p(-0.1, 0)]);
    stage.put(
      `<path d="${lump}" fill="${stage.shade(color, [0.1, 0, -0.9])}"/><path d="${lit}" fill="${stage.shade(color, [-0.7, 0.5, -0.5])}"/>`,
    );
  }
}

function hollow(stage: Stage, corners: readonly Point[], fill: string): void {
  const rim = 'stroke="#2a1810" stroke-width="3" stroke-linejoin="round"';
  stage.put(`<path d="${stage.outline(corners)}" fill="${fill}" ${rim}/>`);
}

/** A tunnel from its side: rough ceiling, warm light at its floor, timber every 3 m. */
function drawGallery(stage: Stage, { x: [from, to], y, h = 2.3 }: Gallery): void {
  const ceiling = Array.from({ length: 9 }, (_, at): Point => {
    const end = at % 8 ? 1 : 0.7;
    return [to + ((from - to) * at) / 8, y + h * end * stage.range(0.95, 1.08), 0];
  });
  const light: Stop[] = [
    [0, '#3a2016'],
    [1, '#b8682c'],
  ];
  const fill = stage.gradient(light, 0, stage.see([0, y + h, 0])[1], 0, stage.see([0, y, 0])[1]);
  hollow(stage, [[from, y, 0], [to, y, 0], ...ceiling], fill);
  const props = Math.max(1, Math.round((to - from) / 3));
  const top = y + h * 0.94;
  const p = (a: number, b: number): string => stage.see([a, b, 0]).map(px).join(' ');
  let timber = '';
  for (let post = 0; post <= props; post++) {
    const at = from + 0.4 + ((to - from - 0.8) * post) / props;
    timber += `M${p(at, y)}L${p(at, top)}M${p(at - 0.5, top)}L${p(at + 0.5, top)}`;
  }
  const width = px(stage.pixelsPerMetre * 0.2);
  stage.put(`<path d="${timber}" stroke="#a8703e" stroke-width="${width}" stroke-linecap="round"/>`);
}
