// What smiths and founders work with.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px, type Stage } from '../stage/stage';
import { flame } from './fire';
import { wheel } from './goods';
import { sparks } from './works';

/** Fill of polished metal, from the left of a shape to its right: bright beside the middle, light again at the far edge. */
export const sheen = (stage: Stage, color: Color, z = 0, bright = 1): string =>
  stage.acrossShape([
    [0, stage.shade(color, [-0.8, 0.2, -0.5], z, bright * 0.9)],
    [0.24, mix(stage.shade(color, [-0.9, 0.4, -0.3], z, bright * 1.25), '#fffbe8', 0.5)],
    [0.48, stage.shade(color, [-0.3, 0.2, -0.9], z, bright)],
    [0.86, stage.shade(color, [0.7, -0.2, -0.6], z, bright * 0.62)],
    [1, stage.shade(color, [0.2, 0.2, -0.9], z, bright * 0.9)],
  ]);

/** On its block of wood, as high as a man's hip; `hot` is the colour of what lies on it. */
export const anvil = (x: number, z: number, { s = 1, hot = '#ffb050', flip = 1 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r: 0.34 * s, r2: 0.3 * s, h: 0.46 * s }, '#8a5a34', { bands: 1 });
    f.draw(
      [0, 0.46 * s, -0.1],
      `<path d="M-.3 0Q-.16 -.1 -.2 -.2L-.42 -.26V-.42H.3Q.56 -.42 .76 -.36Q.5 -.24 .22 -.2Q.16 -.1 .3 0Z" fill="${sheen(stage, '#7c8490', z)}"/>` +
        `<path d="M-.36 -.5H.3V-.42H-.36Z" fill="#fff0b8"/>`,
      { s, flip },
    );
    const iron: Point = [0, 0.92 * s, -0.1];
    f.halo(iron, 1.1 * f.scale * s, hot, 0.95);
    f.halo(iron, 0.4 * f.scale * s, '#fff0c0', 0.9);
    sparks(stage, f.see(iron), f.scale * s, 30);
  });

interface Hearth {
  w?: number;
  /** Where its hood ends. */
  h?: number;
  color?: Color;
  hot?: Color;
}

/** A smith's hearth: coals in a brick table, a hood that leads the smoke away. */
export const hearth = (x: number, z: number, look: Hearth = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const { w = 2, h = 3, color = '#9a6450', hot = '#ff8a2a' } = look;
    box(f, { w, d: 1, h: 0.85 }, color, { texture: 'brick', top: '#2a1a18' });
    const coals: Point = [0, 0.9, -0.1];
    const [left, top] = f.see(coals);
    const half = w * 0.36 * f.scale;
    stage.put(`<ellipse cx="${px(left)}" cy="${px(top)}" rx="${px(half)}" ry="${px(half * 0.16)}" fill="#ffd070"/>`);
    for (const [share, size] of [
      [-0.55, 0.24],
      [0, 0.36],
      [0.5, 0.27],
    ] as const)
      flame(stage, [left + half * share, top + 2], size * f.scale);
    f.halo(coals, w * f.scale, hot, 0.95);
    const [low, mouth, neck] = [h * 0.62, w * 0.54, w * 0.2];
    const hood = (corners: readonly Point[], share: number): void => {
      face(stage, corners.map(f.at), color, { texture: 'brick', bright: share, always: true, dirt: 0.1, edge: 0 });
    };
    hood(
      [
        [-mouth, low, -0.5],
        [mouth, low, -0.5],
        [neck, h, 0],
        [-neck, h, 0],
      ],
      1,
    );
    box(f, { y: low - 0.12, z: -0.1, w: mouth * 2.1, d: 0.9, h: 0.14 }, mix(color, '#ffd0a0', 0.3), plain);
  });

/** A hammer as heavy as an ox: the pegs of the drum on its right lift it, and it falls on the glowing iron on its left. 6 m long. */
export const tripHammer = (x: number, z: number, { s = 1 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const [wood, iron] = ['#8a6040', '#7c8898'];
    for (const side of [-0.5, 0.5]) beam(f, p(side, 0, 0.5), p(0, 2.2, 0.5), 0.24 * s, '#5a3c28');
    wheel(f, p(3.1, 1.45, 0.2), 1.35 * s, '#74503a');
    const pegs = [20, 80, 140, 200, 260, 320].map(
      (turn) => `<path transform="rotate(${turn})" d="M1.2 -.14H1.75V.14H1.2Z" fill="${sheen(stage, iron, z)}"/>`,
    );
    f.draw(p(3.1, 1.45, 0.1), pegs.join(''), { s });
    box(f, { x: -2.3 * s, w: 1.2 * s, d: s, h: 0.8 * s }, iron, { top: '#c8d0dc' });
    beam(f, p(-2.6, 2.75), p(1.9, 1.15), 0.4 * s, wood);
    for (const side of [-0.5, 0.5]) beam(f, p(side, 0, -0.5), p(0, 2.2, -0.5), 0.26 * s, '#7a5438');
    f.draw(
      p(-2.3, 2.6, -0.2),
      `<path d="M-.5 -.5H.5V.6L.36 .95H-.36L-.5 .6Z" fill="${sheen(stage, iron, z, 1.1)}"/><path d="M-.5 -.28H.5M-.5 .3H.5" stroke="${stage.hue.dark}" stroke-width=".07"/>`,
      { s, turn: 10 },
    );
    const ingot = p(-2.3, 0.86, -0.5);
    f.draw(ingot, '<path d="M-.5 -.16H.42V.06H-.5Z" fill="#fff0b8"/>', { s });
    f.halo(ingot, 1.5 * f.scale * s, '#ffb050', 0.95);
    f.halo(ingot, 0.6 * f.scale * s, '#fff0c0', 0.9);
    sparks(stage, f.see(ingot), 1.5 * f.scale * s, 50);
  });

/** The great bronze vessel of the ancients: a bowl on three legs with two upright handles, 2.4 m high. */
export const cauldron = (x: number, z: number, { s = 1, color = '#e0a03c', y = 0 } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    const fill = sheen(stage, color, z, 1.05);
    const dark = stage.shade(mix(color, '#3a1c10', 0.7), [0, 0, -1], z);
    const curls = Array.from(
      { length: 9 },
      (_, curl) => `M${px(-0.9 + curl * 0.21)} -1.56v-.16h.15v.12h-.08v-.05`,
    ).join('');
    const half = 1.05 * s;
    stage.cast([f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([-half, 2.3 * s, 0]), f.at([half, 2.3 * s, 0])]);
    const leg = (at: number): string => `<path d="M${at - 0.17} -.95L${at - 0.12} 0H${at + 0.12}L${at + 0.17} -.95Z"`;
    f.draw(
      [0, 0, 0],
      `${leg(0.05)} fill="${dark}"/><path d="M-.82 -1.8V-2.32H-.42V-1.8M.42 -1.8V-2.32H.82V-1.8" stroke="${fill}" stroke-width=".14" fill="none"/>` +
        `${leg(-0.62)} fill="${fill}"/>${leg(0.62)} fill="${fill}"/>` +
        `<path d="M-1 -1.8H1Q1.04 -1.16 .74 -.84Q0 -.5 -.74 -.84Q-1.04 -1.16 -1 -1.8Z" fill="${fill}"/>` +
        `<path d="M-1.1 -1.92H1.1V-1.76H-1.1Z" fill="${fill}"/>` +
        // The beast that guards what is in it.
        `<g stroke="${dark}" fill="none" stroke-width=".05"><path d="${curls}M-.98 -1.46H.98"/>` +
        `<path d="M0 -1.4V-.84M-.08 -1.3Q-.4 -1.46 -.72 -1.26Q-.82 -1.1 -.62 -1.06M.08 -1.3Q.4 -1.46 .72 -1.26Q.82 -1.1 .62 -1.06M-.1 -.86Q-.34 -.74 -.56 -.92M.1 -.86Q.34 -.74 .56 -.92" stroke-width=".07"/></g>` +
        `<circle cx="-.36" cy="-1.12" r=".1" fill="${dark}"/><circle cx=".36" cy="-1.12" r=".1" fill="${dark}"/>`,
      { s },
    );
  });

/** A shaft of clay, taller than a man, that burns from its mouth to its top. */
export const clayFurnace = (
  x: number,
  z: number,
  { r = 0.85, h = 2.2, color = '#b87a54', hot = '#ff8a2a' } = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    const [left, top] = f.see([0, h, 0]);
    round(f, { r, r2: r * 0.55, h }, color, { bands: 2, lid: false });
    const reach = r * f.scale;
    for (const [side, size] of [
      [-0.3, 0.5],
      [0.28, 0.56],
      [0, 0.8],
    ] as const)
      flame(stage, [left + side * reach, top + 4], size * reach);
    f.halo([0, h + 0.3, 0], reach * 2, hot, 0.9);
    firedMouth(f, r * 0.42, h * 0.34, r, hot);
  });

/** A furnace of brick for fine metals: two white-hot mouths, a tall stack, and a blue flame on it. */
export const alloyFurnace = (x: number, z: number, { w = 3, h = 1.9, color = '#b06a50' } = {}): Part =>
  at(x, z, { turn: 12 }, (f, stage) => {
    const blue = '#7ab8ff';
    box(f, { z: 0.2, y: h, w: w * 0.42, d: 1, h: h * 0.95 }, color, { texture: 'brick' });
    box(f, { z: 0.2, y: h * 1.95, w: w * 0.5, d: 1.1, h: 0.16 }, '#d8a080', plain);
    const [left, top] = f.see([0, h * 2.02, 0]);
    const size = f.scale * 0.3;
    const tongue = (wide: number, high: number): string =>
      `M${px(left - size * wide)} ${px(top)}Q${px(left - size * wide * 1.5)} ${px(top - size * high * 0.45)} ${px(left + size * 0.2)} ${px(top - size * high)}` +
      `Q${px(left + size * wide * 1.7)} ${px(top - size * high * 0.4)} ${px(left + size * wide)} ${px(top)}Z`;
    stage.put(
      `<path d="${tongue(1.3, 4)}" fill="#3a86f0"/><path d="${tongue(0.95, 2.9)}" fill="#8accff"/><path d="${tongue(0.55, 1.8)}" fill="#f4fcff"/>`,
    );
    stage.glow(tongue(1.3, 4), blue, 0.8);
    f.halo([0, h * 2.3, 0], f.scale * 2.4, '#5aa8ff', 0.9);
    box(f, { w, d: 1.7, h }, color, { texture: 'brick', top: '#c88a70' });
    box(f, { w: w * 1.05, d: 1.8, y: h * 0.86, h: 0.14 }, '#d8a080', plain);
    for (const side of [-0.24, 0.24]) {
      const place: Point = [side * w, 0.35, -0.9];
      const arch = (half: number, tall: number): string =>
        `<path d="M${-half} 0V${-tall * 0.6}Q${-half} ${-tall} 0 ${-tall}T${half} ${-tall * 0.6}V0Z"`;
      f.draw(
        place,
        `${arch(0.44, 1.05)} fill="#5a3028"/>${arch(0.34, 0.92)} fill="#ffc860"/>${arch(0.22, 0.7)} fill="#fffdf0"/>`,
        { s: w / 3 },
      );
      f.halo([side * w, 0.8, -0.9], f.scale * 1.2, '#ffd890', 0.95);
    }
  });

/** An arched hole with white heat in it, in the front of something round. */
function firedMouth(f: Frame, half: number, tall: number, r: number, hot: Color): void {
  const arch = (share: number): string =>
    `<path d="M${px(-half * share)} .05V${-tall * 0.55 * share}Q${px(-half * share)} ${-tall * share} 0 ${-tall * share}T${px(half * share)} ${-tall * 0.55 * share}V.05Z"`;
  f.draw([0, 0, -r], `${arch(1.3)} fill="#5a3424"/>${arch(1)} fill="#ff9a2e"/>${arch(0.6)} fill="#fff0b0"/>`);
  f.halo([0, tall * 0.4, -r], tall * f.scale * 1.7, hot, 0.95);
}

/** Straight from the fire: a sword for a hand, glowing up to its hilt. */
export const HOT_SWORD =
  '<path d="M-.03 .14L-.025 -.05H.025L.03 .14Z" fill="#3a2418"/><path d="M-.14 -.05H.14V-.1H-.14Z" fill="#8a6a3c"/><path d="M-.055 -.1L-.045 -1.1L0 -1.24L.045 -1.1L.055 -.1Z" fill="#ff7a24"/><path d="M-.025 -.1L-.015 -1.1L0 -1.18L.015 -1.1L.025 -.1Z" fill="#fff0b0"/>';
