// Looms and what knits.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { cm, type Part, px } from '../stage/stage';
import { wheel } from './goods';
import { sheen } from './smithy';

const WOOD = '#a06a3c';

/** The oldest loom: threads hang from a beam, held down by stones; the cloth grows from above. 2.2 m high. */
export const uprightLoom = (x: number, z: number, { s = 1, cloth = '#d8402c', trim = '#ffd060' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // One fixed direction of light for the flat parts of the loom; a bright above 1 lifts a part
    // out from the others.
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.5, 0.3, -0.85], z, bright);
    const half = 1.1;
    stage.cast([
      f.at([-half * s, 0, 0]),
      f.at([half * s, 0, 0]),
      f.at([-half * s, 2.2 * s, 0]),
      f.at([half * s, 2.2 * s, 0]),
    ]);
    // 23 threads from -0.88 to 0.88. They start a little above the lower edge of the cloth and end
    // behind the stones, which are both painted later and hide the ends.
    const threads = Array.from({ length: 23 }, (_, at) => `M${cm(-0.88 + at * 0.08)} -1.2V-.34`).join('');
    // Eight stones from -0.84 to 0.84, hanging at two heights in turn.
    const stones = Array.from(
      { length: 8 },
      (_, at) => `<ellipse cx="${cm(-0.84 + at * 0.24)}" cy="${at % 2 ? -0.26 : -0.3}" rx=".1" ry=".13"/>`,
    );
    // Twelve strokes of .15 lead from -.9 to .9, the width of the cloth. They go down and up in
    // turn, so with an even number the line ends at the height where it began.
    const zigzag = (y: number, step: number): string =>
      `M-.9 ${y}${Array.from({ length: 12 }, (_, at) => `l.15 ${at % 2 ? -step : step}`).join('')}`;
    f.draw(
      [0, 0, 0],
      `<path d="${threads}" stroke="${tone('#fff0d0', 1.15)}" stroke-width=".026"/>` +
        `<path d="M-.9 -2.08H.9V-1.14H-.9Z" fill="${tone(cloth, 1.15)}"/><g fill="none" stroke="${tone(trim, 1.2)}" stroke-width=".05"><path d="${zigzag(-1.96, 0.13)}"/><path d="${zigzag(-1.36, 0.13)}"/></g>` +
        `<path d="M-.9 -1.68H.9V-1.52H-.9Z" fill="${tone('#2f5a80', 1.2)}"/><path d="M-.72 -1.6h.1M-.36 -1.6h.1M0 -1.6h.1M.36 -1.6h.1M.68 -1.6h.1" stroke="${tone('#fff0d0', 1.2)}" stroke-width=".08"/>` +
        `<g fill="${sheen(stage, '#a89c90', z)}">${stones.join('')}</g>` +
        `<path d="M-1.1 0L-1.04 -2.36M1.1 0L1.04 -2.36M-1.2 -.96H1.2" stroke="${tone(WOOD)}" stroke-width=".11" stroke-linecap="round"/><path d="M-1.3 -2.16H1.3" stroke="${tone('#c08850', 1.1)}" stroke-width=".15" stroke-linecap="round"/>`,
      { s },
    );
  });

/** A weaver's loom from its side, 3 m long: white threads run from the drum on its right to the cloth on its left, where the bench is. */
export const floorLoom = (x: number, z: number, { s = 1, cloth = '#fff8ec' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.5, 0.3, -0.85], z, bright);
    // One side of the loom at a given depth. It is called for the far side before the cloth and
    // for the near side after it, so that the cloth lies between them.
    const frame = (depth: number, wood: Color): void => {
      for (const side of [-1.2, 1.4])
        beam(f, [side * s, 0, depth], [side * s, (side > 0 ? 1.2 : 1.05) * s, depth], 0.13 * s, wood);
      for (const side of [-0.1, 0.7]) beam(f, [side * s, 0, depth], [side * s, 2.15 * s, depth], 0.12 * s, wood);
      beam(f, [-1.3 * s, 0.42 * s, depth], [1.5 * s, 0.42 * s, depth], 0.12 * s, wood);
      beam(f, [-0.3 * s, 2.15 * s, depth], [0.9 * s, 2.15 * s, depth], 0.14 * s, wood);
    };
    frame(0.55 * s, mix(WOOD, '#2a1810', 0.25));
    // The two points give the near edge; the far edge repeats them at depth 0.5. The corners go
    // around the sheet in order, as otherwise its outline would cross itself.
    const sheet = (from: Point, to: Point, color: Color, bright: number): void => {
      const corners = [from, to, [to[0], to[1], 0.5 * s] as const, [from[0], from[1], 0.5 * s] as const];
      stage.put(`<path d="${f.outline(corners)}" fill="${stage.shade(color, [-0.3, 0.9, -0.3], z, bright)}"/>`);
    };
    // Cloth and threads meet at x 0.1 and height 1.08. A change to that point has to be made in
    // both calls, or the sheet tears.
    sheet([-1.2 * s, 1.05 * s, -0.5 * s], [0.1 * s, 1.08 * s, -0.5 * s], cloth, 1.1);
    sheet([0.1 * s, 1.08 * s, -0.5 * s], [1.4 * s, 1.2 * s, -0.5 * s], mix(cloth, '#c8a878', 0.25), 1);
    // Two upright shafts, each with a cord to the beam at 2.15 and nine short marks from 0.8 to
    // 1.52 m up, within the length of the shaft.
    for (const shaft of [0.25, 0.42]) {
      const threads = Array.from({ length: 9 }, (_, at) => `M${shaft} ${cm(-0.8 - at * 0.09)}v-.05`).join('');
      beam(f, [shaft * s, 0.75 * s, -0.52 * s], [shaft * s, 1.75 * s, -0.52 * s], 0.07 * s, '#e0c090', plain);
      beam(f, [shaft * s, 1.75 * s, -0.52 * s], [0.3 * s, 2.15 * s, -0.5 * s], 0.03 * s, '#3a2418', plain);
      f.draw([0, 0, -0.5 * s], `<path d="${threads}" stroke="#fff" stroke-width=".03"/>`, { s });
    }
    frame(-0.55 * s, WOOD);
    // Drum and cloth roll are seen from their ends, so flat circles will do. At depth -0.6 they
    // are nearer than the frame and are painted over it.
    f.draw(
      [1.42 * s, 1.2 * s, -0.6 * s],
      `<circle r=".26" fill="${tone(cloth)}"/><circle r=".16" fill="none" stroke="${tone('#c8a878')}" stroke-width=".03"/><circle r=".07" fill="${tone(WOOD)}"/>`,
      { s },
    );
    f.draw(
      [-1.18 * s, 0.95 * s, -0.6 * s],
      `<circle r=".2" fill="${tone(cloth, 1.1)}"/><circle r=".11" fill="none" stroke="${tone('#c8a878')}" stroke-width=".03"/>`,
      { s },
    );
  });

/** A loom of iron with its motor and flywheel, 2.4 m wide; the cloth runs down its front in bright colours. */
export const powerLoom = (x: number, z: number, { s = 1, cloth = '#d8402c', iron = '#3f6a5c' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // Takes metres at s 1 and gives a scaled point. What has been through it must not be scaled
    // again.
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.3, -0.9], z, bright);
    for (const side of [-1.2, 1.2])
      box(f, { x: side * s, w: 0.22 * s, d: 1.2 * s, h: 1.25 * s }, iron, { top: mix(iron, '#ffffff', 0.3) });
    box(f, { y: 1.25 * s, w: 2.7 * s, d: 0.5 * s, z: 0.3 * s, h: 0.16 * s }, iron, plain);
    for (const side of [-1.2, 1.2]) beam(f, p(side, 1.2, 0.3), p(side, 1.95, 0.3), 0.12 * s, iron, plain);
    beam(f, p(-1.3, 1.95, 0.3), p(1.3, 1.95, 0.3), 0.16 * s, '#b0b8c0', plain);
    const own = mix(tone(cloth, 1.15), cloth, 0.3);
    // From -0.62 to -0.12, just the height of the roll in the drawing below, so that a flat
    // rectangle looks round.
    const roll = stage.gradient(
      [
        [0, mix(own, '#ffffff', 0.35)],
        [0.4, own],
        [1, mix(own, '#200810', 0.5)],
      ],
      0,
      -0.62,
      0,
      -0.12,
    );
    const threads = Array.from({ length: 22 }, (_, at) => `M${cm(-1.02 + at * 0.097)} -1.9V-1.2`).join('');
    // From top to bottom: threads, cloth, roll. Each overlaps the one before it, and the pale bar
    // from -1.4 to -1.24 hides the edge where the threads turn into cloth. The ellipse closes the
    // right end of the roll at its middle height, -.37.
    f.draw(
      p(0, 0, -0.4),
      `<path d="M-1.04 -1.9H1.04V-1.2H-1.04Z" fill="${own}" opacity=".45"/><path d="${threads}" stroke="${mix(own, '#ffffff', 0.45)}" stroke-width=".04"/>` +
        // What is woven already runs down to its roll.
        `<path d="M-1.04 -1.3H1.04V-.5H-1.04Z" fill="${own}"/><path d="M-1.04 -1.06H1.04M-1.04 -.8H1.04M-.7 -1.26V-.5M0 -1.26V-.5M.7 -1.26V-.5" stroke="${mix(cloth, '#fff4d0', 0.75)}" stroke-width=".055" opacity=".85"/>` +
        `<path d="M-1.04 -.62H1.04V-.12H-1.04Z" fill="${roll}"/><path d="M-1.12 -1.4H1.12V-1.24H-1.12Z" fill="${tone('#d8dce0', 1.1)}"/>` +
        `<g transform="translate(1.06 -.37)"><ellipse rx=".12" ry=".26" fill="${mix(own, '#ffffff', 0.3)}"/><path d="M-.05 0A.05 .12 0 1 1 0 .14" stroke="${mix(cloth, '#20080c', 0.5)}" stroke-width=".03" fill="none"/></g>`,
      { s },
    );
    // Its motor, and the sign that warns of it.
    box(f, { x: -1.62 * s, z: -0.3 * s, w: 0.6 * s, d: 0.5 * s, h: 0.7 * s }, '#c8ccd4', { top: '#f0f4f8' });
    // Comes after the motor and nearer than its middle, so that the sign shows on its front.
    f.draw(
      p(-1.62, 0.36, -0.6),
      '<path d="M0 -.26L.27 .22H-.27Z" fill="#ffd020"/><path d="M.04 -.14L-.08 .06H0L-.04 .18L.09 -.02H.01Z" fill="#1c1a20"/>',
      { s },
    );
    wheel(f, p(1.5, 0.85, -0.5), 0.55 * s, '#b84a34');
  });

/**
 * Stripes and cones go through these in turn and start again at the end, so a list given instead
 * needs at least one colour.
 */
const KNIT_DYES: readonly Color[] = ['#ff3a9a', '#3ae0d0', '#ffe040', '#8a5aff', '#ff7a30', '#4ab0ff'];

/** A machine that knits in the round: a crown of yarn cones, threads that run together, and a tube of cloth below. 3 m high. */
export const circularKnitter = (x: number, z: number, { s = 1, dyes = KNIT_DYES } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const steel = '#dfe6f0';
    round(f, { r: 1.2 * s, h: 0.22 * s }, steel);
    for (const side of [-1, 1]) beam(f, p(side * 0.95, 0.2, 0.4), p(side * 0.8, 1.4, 0.4), 0.14 * s, '#a8b4c8');
    const stripes = 9;
    for (let stripe = 0; stripe < stripes; stripe++) {
      // Radius of the cloth at the lower edge of a stripe: 0.5 at 0, about 0.6 at 2. The upper
      // edge asks for at + 1, which is the lower edge of the next stripe, so the tube has no
      // steps.
      const share = (at: number): number => (0.5 + Math.sin(at * 0.7) * 0.08 + at * 0.012) * s;
      // Nine stripes share 1.1 m, so the tube that starts at 0.24 ends at 1.34, where the drum
      // above it begins.
      const h = (1.1 / stripes) * s;
      round(f, { y: 0.24 * s + stripe * h, r: share(stripe), r2: share(stripe + 1), h }, dyes[stripe % dyes.length]!, {
        lid: false,
        shadow: false,
        bright: 1.1,
      });
    }
    // The near legs wait until the cloth is painted; the far ones came before it.
    for (const side of [-1, 1]) beam(f, p(side * 0.95, 0.2, -0.5), p(side * 0.85, 1.4, -0.4), 0.14 * s, steel);
    round(f, { y: 1.34 * s, r: 1.02 * s, h: 0.3 * s }, steel, { bands: 1 });
    round(f, { y: 1.64 * s, r: 0.62 * s, h: 0.2 * s }, '#8a98b0', plain);
    // Sixteen cones on a circle of 1.55 m, sorted with the farthest first, since the drawing below
    // relies on the first eight being the far half.
    const cones = Array.from({ length: 16 }, (_, at) => {
      const angle = (at / 16) * 2 * Math.PI;
      return { place: p(Math.cos(angle) * 1.55, 2.5, Math.sin(angle) * 1.55), color: dyes[at % dyes.length]! };
    }).sort((a, b) => b.place[2] - a.place[2]);
    // Half of the rail that carries the cones, as 14 short lines, just below their feet. From 0 to
    // π the sine is positive, which is the far half.
    const ring = (from: number, to: number): void => {
      const arc = Array.from({ length: 15 }, (_, step) => {
        const angle = from + ((to - from) * step) / 14;
        return p(Math.cos(angle) * 1.55, 2.46, Math.sin(angle) * 1.55);
      });
      stage.put(
        `<path d="${f.line(arc)}" stroke="${stage.shade(steel, [-0.4, 0.5, -0.7], z)}" stroke-width="${px(0.1 * s * f.scale)}" fill="none"/>`,
      );
    };
    const cone = ({ place, color }: (typeof cones)[number]): void => {
      const [x1, y1] = f.see([place[0], place[1] + 0.5 * s, place[2]]);
      // The place is already scaled and p would scale it again, so s is divided out first. The 3.4
      // brings the thread in from 1.55 to about 0.46 m, onto the top of the small drum at 1.84.
      const [x2, y2] = f.see(p(place[0] / s / 3.4, 1.84, place[2] / s / 3.4));
      stage.put(
        `<path d="M${px(x1)} ${px(y1)}L${px(x2)} ${px(y2)}" stroke="${mix(color, '#ffffff', 0.35)}" stroke-width="1.5" opacity=".9"/>`,
      );
      round(f, { x: place[0], y: place[1], z: place[2], r: 0.23 * s, r2: 0.09 * s, h: 0.52 * s }, color, {
        bright: 1.12,
        shadow: false,
      });
    };
    // Far rail, far cones, pole, near rail, near cones: any other order would let something at the
    // back cover the front. The two cones at the sides have a z of about 0 and go one to each
    // half.
    ring(0, Math.PI);
    for (const far of cones.slice(0, 8)) cone(far);
    beam(f, p(0, 1.8), p(0, 2.95), 0.13 * s, steel, plain);
    ring(Math.PI, 2 * Math.PI);
    for (const near of cones.slice(8)) cone(near);
  });

interface ClothRun {
  w: number;
  color: Color;
  trim: Color;
}

/** A length of cloth that blows out of a window and comes down on the grass. Both points are in the frame of the house. */
export function clothRun(f: Frame, from: Point, to: Point, { w, color, trim }: ClothRun): void {
  const strips = 36;
  // Radians over the whole length, a little more than three folds. The billow and the light both
  // use it, which keeps the bright places on the folds.
  const waves = 21;
  const point = (share: number, side: number): Point => {
    // Falls from 1 at the window to 0 at a share of about 0.69; from there on the cloth lies on
    // the grass.
    const fall = Math.max(0, 1 - share * 1.45);
    // The sine is 0 at the start, so the cloth stays fixed to the window. The folds grow to about
    // 0.6 m at a share of 1/6 and sink to 0.14 m on the ground.
    const billow = Math.sin(share * waves) * (0.14 + 0.6 * fall * Math.min(1, share * 6));
    // At share 0 the sway is 0 and the height is exactly that of from. Further on the cloth
    // settles around 0.3 m above to, and the 0.06 keeps it from dipping into the ground of the
    // frame.
    return [
      from[0] + (to[0] - from[0]) * share + side + Math.sin(share * 9) * 0.22 * w * Math.min(1, share * 4),
      Math.max(0.06, to[1] + 0.3 + (from[1] - to[1] - 0.3) * fall ** 1.5 + billow),
      from[2] + (to[2] - from[2]) * share,
    ];
  };
  for (let strip = 0; strip < strips; strip++) {
    // The 1.06 lets each strip reach a little under the next one, so that no seam shows between
    // them.
    const [a, b] = [strip / strips, (strip + 1.06) / strips];
    // The wind makes the folds: their upper sides catch the light.
    const bright = 1 - 0.3 * Math.cos(((a + b) / 2) * waves);
    // Left and right are shares of the width, counted from its middle. The corners go around the
    // strip, first along its far end b and back along a.
    const piece = (left: number, right: number, tone: Color): void => {
      const corners = [point(b, left * w), point(b, right * w), point(a, right * w), point(a, left * w)].map(f.at);
      face(f.stage, corners, tone, { always: true, edge: 0, dirt: 0, bright });
    };
    piece(-0.5, 0.5, color);
    // Two borders, each 0.08 of the width and equally far from the middle. They belong to the same
    // strip as the cloth, so the next strip covers both alike.
    for (const left of [-0.42, 0.34]) piece(left, left + 0.08, trim);
  }
}
