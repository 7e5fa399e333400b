// What the last sciences look like.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/**
 * The defaults are set in helix; y alone is read before the rest, because it lifts the whole
 * frame.
 */
interface HelixLook {
  h?: number;
  r?: number;
  /** How often it winds. */
  turns?: number;
  y?: number;
  /**
   * One colour for each strand; the first also tints the glow at half height, the second the one
   * at the top.
   */
  colors?: readonly [Color, Color];
}

/** Two strands that wind around each other, with their steps: the thread of life, as tall as a house. */
export const helix = (x: number, z: number, look: HelixLook = {}): Part =>
  at(x, z, { y: look.y ?? 0 }, (f, stage) => {
    const { h = 10, r = 1.5, turns = 1.7, colors = ['#5affb0', '#5ad0ff'] } = look;
    const steps = 54;
    // Strand 1 is half a turn ahead of strand 0, so the two are opposite each other at the same
    // height. By default step 27 of 54 is 5 m up after 0.85 turns, where strand 0 is at x 0.88 and
    // z -1.21, on the near side.
    const spot = (step: number, strand: number): Point => {
      const angle = (step / steps) * turns * 2 * Math.PI + strand * Math.PI;
      return [Math.cos(angle) * r, (step / steps) * h, Math.sin(angle) * r];
    };
    const pairs = ['#ff7a9a', '#ffd860', '#8ab0ff', '#a8ff8a'];
    // The rungs come before both strands, which then cover their ends.
    for (let step = 1; step < steps; step += 3) {
      const [a, b] = [spot(step, 0), spot(step, 1)];
      // As the strands are opposite, this point lies on the axis, and the two halves of a rung
      // meet there.
      const middle: Point = [(a[0] + b[0]) / 2, a[1], (a[2] + b[2]) / 2];
      // The step runs 1, 4, 7 and so on, and | 0 cuts the third that is left over, so the colours
      // go 0, 1, 2, 3 and around again. The other half is two places on, which keeps the pairs
      // fixed: 0 with 2 and 1 with 3.
      rod(f, a, middle, r * 0.1, pairs[((step / 3) % 4) | 0]!);
      rod(f, middle, b, r * 0.1, pairs[((step / 3 + 2) % 4) | 0]!);
    }
    // Of each strand the far half comes first.
    for (const isNear of [false, true]) {
      for (const strand of [0, 1]) {
        for (let step = 0; step < steps; step++) {
          const [a, b] = [spot(step, strand), spot(step + 1, strand)];
          // The comparison with 0 is worked out first, then checked against isNear. A piece is
          // judged by its start alone, so it is drawn in exactly one of the two passes; z = 0
          // counts as far.
          if (a[2] < 0 !== isNear) continue;
          // Far pieces are darker and thinner, which gives the depth, since rod does no shading.
          const color = isNear ? colors[strand]! : mix(colors[strand]!, '#103050', 0.45);
          rod(f, a, b, r * (isNear ? 0.24 : 0.16), color);
        }
      }
    }
    f.halo([0, h * 0.5, 0], h * f.scale * 0.75, colors[0], 0.55);
    stage.halo(f.see([0, h, 0]), r * f.scale * 2, colors[1], 0.5);
  });

/** A stick that shines by itself. */
function rod(f: Frame, from: Point, to: Point, width: number, color: Color): void {
  // The width comes in metres and is scaled here; the colour goes out unshaded, whatever the
  // light.
  f.stage.put(
    `<path d="${f.line([from, to])}" stroke="${color}" stroke-width="${px(width * f.scale)}" stroke-linecap="round"/>`,
  );
}

interface GlassDomeLook {
  r?: number;
  h?: number;
  glass?: Color;
  /**
   * Colour of the ribs and of the rim, not of the panes.
   */
  frame?: Color;
}

/** A dome of glass triangles; put what grows in it at the same place. */
export const glassDome = (x: number, z: number, look: GlassDomeLook = {}): Part => {
  // Without h the dome is as high as its r, also when the caller sets r.
  const { r = 9, h = r, glass = '#a8f0e0', frame = '#e8fff8' } = look;
  // A joint of the near half: row 0 is the foot and row 5 the top, where all columns meet. Columns
  // 0 to 10 go from left to right, and odd rows are shifted by half a column. The depth is halved:
  // with r = 9, row 0 and column 5 lie at z -4.5.
  const ring = (row: number, column: number): Point => {
    const rise = (row / 5) * (Math.PI / 2);
    const angle = ((column + (row % 2) * 0.5) / 10) * Math.PI;
    return [-Math.cos(angle) * Math.cos(rise) * r, Math.sin(rise) * h, -Math.sin(angle) * Math.cos(rise) * r * 0.5];
  };
  const outline = (f: Frame): string => {
    // A flat half ellipse through the middle of the dome, in 24 steps of 7.5 degrees. The fill,
    // the clip and the rim all use it, so their edges agree.
    const arc = Array.from({ length: 25 }, (_, step): Point => {
      const angle = (step / 24) * Math.PI;
      return [-Math.cos(angle) * r, Math.sin(angle) * h, 0];
    });
    return f.outline(arc);
  };
  // One dome is two parts with different orders, so that things at z come between them: at z = 0
  // and r = 9 they are 5.4 and -5.4. Something inside whose order leaves this span would fall out
  // of the glass.
  return (stage) => {
    // Its far half and the light in it, then, before everything inside, its ribs.
    at(x, z, { order: z + r * 0.6 }, (f) => {
      // The outline is already in picture coordinates, so the gradient needs its ends there too,
      // not in metres.
      const [top, foot] = [f.see([0, h, 0])[1], f.see([0, 0, 0])[1]];
      const fill = stage.gradient(
        [
          [0, mix(glass, '#0a2440', 0.72)],
          [1, mix(glass, '#0a2440', 0.3)],
        ],
        0,
        top,
        0,
        foot,
      );
      stage.put(`<path d="${outline(f)}" fill="${fill}"/>`);
      round(f, { r: r * 1.02, h: 0.01 }, '#3a6a50', plain);
    })(stage);
    at(x, z, { order: z - r * 0.6 }, (f) => {
      let ribs = '';
      for (let row = 0; row < 5; row++) {
        for (let column = 0; column <= 10; column++) {
          // Every second row is shifted by half a pane: two ribs up, one to the right.
          const shift = row % 2;
          // At the edges this asks for columns -1 and 11, beyond the half circle; the clip below
          // cuts what juts out of the outline.
          for (const to of [ring(row + 1, column - 1 + shift), ring(row + 1, column + shift), ring(row, column + 1)]) {
            ribs += f.line([ring(row, column), to]);
          }
        }
      }
      const clip = stage.name();
      stage.definitions.push(`<clipPath id="${clip}"><path d="${outline(f)}"/></clipPath>`);
      stage.put(
        `<g clip-path="url(#${clip})"><path d="${ribs}" stroke="${frame}" stroke-width="1.5" opacity=".55" fill="none"/></g>`,
      );
      stage.put(`<path d="${outline(f)}" fill="none" stroke="${frame}" stroke-width="2.6" opacity=".9"/>`);
      // The shares of half a turn lie past 0.5, where the cosine is negative, so the shine is at
      // the upper left.
      const shine = [0.62, 0.74, 0.86].map((share): Point => {
        const angle = share * Math.PI;
        return [Math.cos(angle) * r * 0.86, Math.sin(angle) * h * 0.86, 0];
      });
      stage.put(
        `<path d="${f.line(shine)}" fill="none" stroke="#ffffff" stroke-width="7" stroke-linecap="round" opacity=".4"/>`,
      );
    })(stage);
  };
};

/** A disc above our heads, seen from below. */
function underside(f: Frame, y: number, r: number, color: Color): void {
  const { stage } = f;
  const [x, middle] = f.see([0, y, 0]);
  // The height of the ellipse grows with how far the disc is above the eye: 2 m above it at 20 m
  // away gives a tenth of the width. At or below eye level nothing of the underside shows, hence
  // the return.
  const open = (r * f.scale * (f.y + y - stage.eye)) / (f.z + stage.distance);
  if (open <= 0) return;
  const place = `cx="${px(x)}" cy="${px(middle)}" rx="${px(r * f.scale)}" ry="${px(open)}"`;
  stage.put(`<ellipse ${place} fill="${stage.shade(color, [0, 0, -1], f.z)}"/>`);
}

/** A computer that works near absolute zero: golden plates on golden rods, one below the other, hung from the ceiling. */
export const coldComputer = (x: number, z: number, { top = 5, s = 1 } = {}): Part =>
  at(x, z, {}, (f) => {
    const gold = '#ffc04a';
    // For each plate, its distance below top and its radius, both before s. They must go
    // downwards, as each plate hangs its rods to the next.
    const plates = [
      [0, 1.35],
      [0.75, 1.2],
      [1.45, 1],
      [2.1, 0.78],
      [2.7, 0.56],
    ] as const;
    beam(f, [0, top + 2, 0], [0, top, 0], 0.5 * s, '#8a94a8', plain);
    for (const [at, [down, r]] of plates.entries()) {
      const y = top - down * s;
      round(f, { y, r: r * s, h: 0.13 * s }, gold, { shadow: false, bright: 1.15 });
      underside(f, y, r * s, '#a8662a');
      // The last plate has nothing below it, so it gets no rods.
      const next = plates[at + 1];
      if (!next) continue;
      for (let rod = 0; rod < 9; rod++) {
        // Nine rods spread over 0.86 of the next plate's radius to either side, so they end on
        // that smaller plate. It is drawn in the next round and covers their lower ends.
        const across = (-0.86 + (rod / 8) * 1.72) * next[1] * s;
        // Rods 0, 3 and 6 are thick and golden; of the thin ones the odd are pale and the even
        // orange.
        const [thick, color] = rod % 3 ? [0.045, rod % 2 ? '#e8f0ff' : '#ff8a5a'] : [0.1, gold];
        beam(f, [across, y, -0.2], [across, top - next[0] * s, -0.2], thick * s, color, plain);
      }
    }
    const [last] = plates.at(-1)!;
    // The can's top is at last + 0.05 below top, just under the lowest plate.
    round(f, { y: top - (last + 0.75) * s, r: 0.26 * s, h: 0.7 * s }, '#e8ecf8', { shadow: false, bands: 2 });
    f.halo([0, top - 1.4 * s, 0], 2.6 * s * f.scale, '#ffb040', 0.85);
    f.halo([0, top - (last + 0.7) * s, 0], 0.8 * s * f.scale, '#a8e0ff', 0.9);
  });

/** A blackboard full of thoughts. */
export const blackboard = (x: number, z: number, { w = 4.6, h = 2.2, y = 1.2 } = {}): Part =>
  at(x, z, { y }, (f) => {
    box(f, { w: w + 0.2, d: 0.08, h: h + 0.2, y: -0.1 }, '#a8703e', plain);
    // The text goes into the markup as it is, so it must not contain < or &.
    const chalk = (text: string, left: number, up: number, size: number, color = '#f4fbf4'): string =>
      `<text x="${left}" y="${up}" font-size="${size}" fill="${color}" font-family="serif" font-style="italic">${text}</text>`;
    // The origin is the middle of the board. The chalk lines move with w and h, but the letters
    // and the net keep their size: the net ends 2.09 to the right, so w should not go below about
    // 4.2.
    f.draw(
      [0, h / 2, -0.08],
      `<path d="M${-w / 2} ${-h / 2}h${w}v${h}h${-w}Z" fill="#1f4a3c"/>` +
        chalk('E = mc²', -w * 0.46, -h * 0.24, 0.5) +
        chalk('∂ψ/∂t = Ĥψ', -w * 0.46, h * 0.06, 0.42) +
        chalk('Σ wᵢxᵢ + b', -w * 0.46, h * 0.36, 0.42, '#ffe08a') +
        // A net of neurons.
        `<g stroke="#c8e0d4" stroke-width=".025">${NEURONS.lines}</g><g fill="#ffb0a0">${NEURONS.dots}</g>`,
    );
  });

/**
 * This may stand below blackboard, which reads it only when a board is drawn, after the module has
 * loaded.
 */
const NEURONS = (() => {
  // Nodes are centred on 0 within their layer: three of them lie at -0.44, 0 and 0.44.
  const layers = [3, 4, 2].map((n, layer) =>
    Array.from({ length: n }, (_, at) => [0.75 + layer * 0.62, (at - (n - 1) / 2) * 0.44] as const),
  );
  // After slice(1) the index is one behind, so layers[at] is the layer before. All nodes of
  // neighbouring layers are joined: 3 * 4 + 4 * 2 = 20 lines.
  const lines = layers
    .slice(1)
    .flatMap((layer, at) => layer.flatMap(([x, y]) => layers[at]!.map(([a, b]) => `<path d="M${a} ${b}L${x} ${y}"/>`)));
  const dots = layers.flat().map(([x, y]) => `<circle cx="${x}" cy="${y}" r=".1"/>`);
  return { lines: lines.join(''), dots: dots.join('') };
})();
