// What grows in warm lands, and how it is gathered.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import { cm, type Part, px, type Stage } from '../stage/stage';

/** A tuft of leaves: its middle and radius in pixels. */
interface Leaf {
  x: number;
  y: number;
  r: number;
}

/** The same tufts several times, from the dark mass to the lit tips: how far moved to the light, how large, which colour. */
function foliage(stage: Stage, leaves: readonly Leaf[], layers: readonly (readonly [number, number, Color])[]): void {
  // Shift and share count in radii of each tuft, and the shift goes left and up alike. A tuft of
  // radius 20 in a layer of 0.3 and 0.72 moves 6 pixels each way and shrinks to 14.4. Layers are
  // painted in the order given, so the dark mass comes first.
  const mass = layers.map(([shift, share, fill]) => {
    const dabs = leaves.map(({ x, y, r }) => {
      return `<circle cx="${px(x - r * shift)}" cy="${px(y - r * shift)}" r="${px(r * share)}"/>`;
    });
    return `<g fill="${fill}">${dabs.join('')}</g>`;
  });
  // One filter around all layers treats the crown as a single shape. It is found by its id, so the
  // finished picture must define leafy.
  stage.put(`<g filter="url(#leafy)">${mass.join('')}</g>`);
}

interface BushLook {
  h?: number;
  /** Width as a share of its height. */
  wide?: number;
  color?: Color;
  /** Colour and size (metres) of its fruit. */
  fruit?: Color;
  /**
   * Radius of one fruit in metres. Like n, it matters only when fruit has a colour.
   */
  size?: number;
  n?: number;
  /**
   * Height of the foot above the ground; anything but 0 leaves out the twigs.
   */
  y?: number;
}

/** A round bush full of fruit: coffee, cotton, peppers. */
export const bush =
  (
    x: number,
    z: number,
    { h = 1.5, wide = 1, color = '#4f7a3c', fruit, size = 0.07, n = 26, y = 0 }: BushLook = {},
  ): Part =>
  (stage) =>
    stage.place(z, () => {
      const { range, dice } = stage;
      const [middle, foot] = stage.see([x, y, z]);
      // Height in pixels. Tufts and twigs are measured in shares of it, so they grow and shrink
      // with the distance.
      const tall = stage.scaleAt(z) * h;
      stage.cast([
        [x - (h * wide) / 2, y, z],
        [x + (h * wide) / 2, y, z],
        [x, y + h, z],
      ]);
      const twig = (side: number): string =>
        `M${px(middle)} ${px(foot)}L${px(middle + side * tall * 0.15)} ${px(foot - tall * 0.4)}`;
      const bark = stage.shade('#6b4a33', [0, 0, -1], z);
      const thick = px(Math.max(1.4, tall * 0.05));
      if (y === 0) stage.put(`<path d="${twig(-1)}${twig(1)}" stroke="${bark}" stroke-width="${thick}"/>`);
      // Three rows of five tufts. The square of across lowers the outer ones, which rounds the
      // top: with both random parts at 0, the middle tuft of the top row sits at 0.88 of the
      // height and its right neighbour at the edge at about 0.63.
      const leaves = Array.from({ length: 15 }, (_, at) => {
        const across = (at % 5) / 2.2 - 0.9 + range(-0.2, 0.2);
        return {
          x: middle + across * tall * wide * 0.4,
          y: foot - tall * (0.22 + (0.1 + Math.floor(at / 5) * 0.28 + dice() * 0.1) * (1 - across * across * 0.45)),
          r: tall * range(0.14, 0.22),
        };
      });
      foliage(stage, leaves, [
        [0, 1, stage.shade(color, [0.5, -0.2, -0.7], z, 0.75)],
        [0.3, 0.72, stage.shade(color, [-0.2, 0.4, -0.7], z)],
        [0.55, 0.36, stage.shade(color, [-0.8, 0.5, -0.2], z, 1.1)],
      ]);
      if (!fruit) return;
      const r = stage.scaleAt(z) * size;
      let [berries, shine] = ['', ''];
      for (let berry = 0; berry < n; berry++) {
        // Steps of 7 through 15 tufts share no factor, so each tuft gets a berry before one gets a
        // second. With 26 berries, 11 tufts carry two and 4 carry one.
        const leaf = leaves[(berry * 7) % leaves.length]!;
        const [cx, cy] = [leaf.x + range(-0.9, 0.7) * leaf.r, leaf.y + range(-0.8, 0.9) * leaf.r];
        berries += `<circle cx="${px(cx)}" cy="${px(cy)}" r="${px(r * range(0.8, 1.2))}"/>`;
        // Berries of 5 pixels or less get no highlight.
        if (r > 5) shine += `<circle cx="${px(cx - r * 0.3)}" cy="${px(cy - r * 0.35)}" r="${px(r * 0.4)}"/>`;
      }
      stage.put(
        `<g fill="${stage.shade(fruit, [-0.2, 0.2, -0.9], z, 1.15)}">${berries}</g>` +
          `<g fill="${stage.shade(mix(fruit, '#ffffff', 0.4), [-0.7, 0.5, -0.4], z, 1.1)}">${shine}</g>`,
      );
    });

/** A rubber tree whose crown is above the picture. White milk runs down its slanting cuts into a cup on its left. */
export const rubberTree = (x: number, z: number, { r = 0.36, h = 7 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const bark = stage.litFill('#a87c54', z, 1.1);
    const milk = stage.shade('#fffdf4', [-0.4, 0.4, -0.8], z, 1.4);
    // One stroke for each sixteenth of the height. At 7 m they start 0.44 apart and are 0.55 long,
    // so they overlap along the bark.
    const grain = Array.from({ length: 16 }, (_, at) => {
      const [a, b] = [stage.range(-0.82, 0.82), (at / 16) * h];
      return `M${cm(a * r)} ${cm(-b)}q${cm(stage.range(-0.05, 0.05))} -.3 0 -.55`;
    });
    stage.cast([f.at([-r, 0, 0]), f.at([r, 0, 0]), f.at([-r, h, 0]), f.at([r, h, 0])]);
    const [left, right] = [-r * 0.78, r * 0.8];
    // Each cut falls 0.4 from right to left, and the next lies 0.3 lower. The left ends share one
    // line, down which the milk runs to -0.94, just above the cup's surface at -0.92.
    const cuts = [0, 1, 2].map((cut) => `M${cm(right)} ${-2.3 + cut * 0.3}L${cm(left)} ${-1.9 + cut * 0.3}`).join('');
    // Bark, grain, bared patch, milk and cup are painted in this order. Their sides follow r, but
    // the heights of patch and cup are fixed metres, so h has to stay above 2.5.
    f.draw(
      [0, 0, -r],
      `<path d="M${cm(-r * 1.7)} 0Q${-r} -.2 ${-r} -.8L${cm(-r * 0.92)} ${-h}H${cm(r * 0.92)}L${r} -.8Q${r} -.2 ${cm(r * 1.7)} 0Z" fill="${bark}"/><path d="${grain.join('')}" stroke="${stage.hue.dark}" stroke-width=".045" fill="none" opacity=".4" stroke-linecap="round"/>` +
        `<path d="M${cm(right)} -2.5V-1.62L${cm(left)} -1.16V-2.08Z" fill="${stage.shade('#f0a060', [-0.4, 0.1, -0.9], z, 1.15)}"/>` +
        `<path d="${cuts}M${cm(left)} -1.9V-.94" stroke="${milk}" stroke-width=".1" fill="none" stroke-linecap="round" stroke-linejoin="round"/>` +
        `<path d="M${cm(left - 0.26)} -.92H${cm(left + 0.26)}L${cm(left + 0.17)} -.5H${cm(left - 0.17)}Z" fill="${stage.shade('#8a4a30', [-0.4, 0.2, -0.9], z, 1.1)}"/><ellipse cx="${cm(left)}" cy="-.92" rx=".25" ry=".07" fill="${milk}"/>`,
    );
  });

/** Powder in a cone on a mat, as markets pile it up. */
export const spiceCone = (x: number, z: number, color: Color, { r = 0.62, h = 0.8, y = 0 } = {}): Part =>
  at(x, z, { y }, (f) => {
    round(f, { r: r * 1.25, h: 0.1 }, '#c8985c', { bands: 1 });
    round(f, { y: 0.1, r: r * 1.12, r2: r * 1.2, h: 0.14 }, '#a8743c', plain);
    // Starts at 0.22, slightly below the 0.24 where the rim beneath it ends, so that no gap opens
    // between them.
    round(f, { y: 0.22, r, r2: 0.03, h }, color, { lid: false, bright: 1.1 });
  });

/** A pole wrapped in a climbing plant with hanging bunches. */
export const vinePole = (
  x: number,
  z: number,
  { h = 3.4, fruit = '#d8402c' }: { h?: number; fruit?: Color } = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    beam(f, [0, 0, 0], [0, h, 0], 0.14, '#8a5c36');
    const [left, foot] = f.see([0, 0, 0]);
    // Climbs in even steps from 0.1 of the height to 0.1 + 14 / 15.5, which is just about the top.
    const leaves = Array.from({ length: 15 }, (_, at) => ({
      x: left + stage.range(-0.16, 0.16) * f.scale,
      y: foot - (0.1 + at / 15.5) * h * f.scale,
      r: stage.range(0.2, 0.32) * f.scale,
    }));
    foliage(stage, leaves, [
      [0, 1, stage.shade('#3f6a34', [0.5, -0.1, -0.7], z, 0.8)],
      [0.35, 0.6, stage.shade('#5a8a40', [-0.4, 0.4, -0.7], z)],
    ]);
    // The filter keeps 8 of the 15 tufts, and map then counts them anew from 0. That new count is
    // what makes the bunches hang left and right by turns; the old numbers are all even.
    const bunches = leaves
      .filter((_, at) => at % 2 === 0)
      .map((leaf, at) => `M${px(leaf.x + (at % 2 ? 0.5 : -0.4) * leaf.r)} ${px(leaf.y)}v${px(f.scale * 0.24)}`);
    const red = stage.shade(fruit, [-0.3, 0.2, -0.9], z, 1.2);
    stage.put(
      `<path d="${bunches.join('')}" stroke="${red}" stroke-width="${px(f.scale * 0.11)}" stroke-linecap="round"/>`,
    );
  });
