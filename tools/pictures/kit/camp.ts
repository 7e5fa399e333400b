// Where soldiers live and learn.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { beam, box, gable, plain, round } from '../stage/solids';
import { cm, type Part } from '../stage/stage';
import { ladder } from './mining';

/**
 * Shared by the palisade, as its default, and by the legs and braces of the watch tower.
 */
const WOOD = '#9a6438';

/** A fence of pointed trunks from left to right. */
export const palisade = (
  [from, to]: readonly [number, number],
  z: number,
  {
    h = 3.2,
    r = 0.24,
    color = WOOD,
    gate,
  }: { h?: number; r?: number; color?: Color; gate?: readonly [number, number] } = {},
): Part =>
  at(0, z, {}, (f, stage) => {
    // One trunk's width per step, so neighbours touch. `x` is the middle of a trunk, and the first
    // one therefore reaches `r` to the left of `from`.
    for (let x = from; x < to; x += r * 2) {
      // Only the middle of a trunk is tested: one that stands exactly on the edge of the gate
      // stays, and a trunk may reach into the opening by up to `r`.
      if (gate && x > gate[0] && x < gate[1]) continue;
      const tall = h * stage.range(0.95, 1.04);
      const tone = mix(color, '#3a2014', stage.dice() * 0.3);
      round(f, { x, r, h: tall - r * 2 }, tone, { lid: false });
      // The point starts where the trunk ends, 2 r below `tall`, and is 2.6 r high, so its tip is
      // 0.6 r above `tall`: with 3.2 and 0.24 it runs from 2.72 to 3.34. It covers the open end of
      // the trunk, which has no lid.
      round(f, { x, y: tall - r * 2, r, r2: 0.02, h: r * 2.6 }, mix(tone, '#ffd8a0', 0.3), {
        lid: false,
        shadow: false,
      });
    }
    // The rails lie on the front of the trunks and are drawn after them. With a gate this pair
    // stops at its left edge, and the pair below goes on from its right edge.
    for (const y of [0.35, 0.72])
      beam(f, [from, h * y, -r], [gate ? gate[0] : to, h * y, -r], 0.12, mix(color, '#2a1810', 0.4), plain);
    if (gate)
      for (const y of [0.35, 0.72])
        beam(f, [gate[1], h * y, -r], [to, h * y, -r], 0.12, mix(color, '#2a1810', 0.4), plain);
  });

/** A platform on four legs with a roof; a guard stands on it at y `h`. */
export const watchTower = (x: number, z: number, { h = 5, w = 2.6, roofColor = '#c8963e' } = {}): Part =>
  at(x, z, { turn: 14 }, (f) => {
    const leg = w * 0.5;
    // The far pair of legs is drawn first, so that the near pair and its braces cover it.
    for (const depth of [leg, -leg]) {
      // The legs lean inwards: with the defaults from 1.63 beside the middle at the foot to 1.3 at
      // the top. They end at h + 2.2, exactly where the roof begins, so change both together.
      for (const side of [-leg, leg]) beam(f, [side * 1.25, 0, depth * 1.2], [side, h + 2.2, depth], 0.24, WOOD);
      beam(f, [-leg * 1.2, h * 0.2, depth], [leg, h * 0.85, depth], 0.14, WOOD, plain);
      beam(f, [leg * 1.2, h * 0.2, depth], [-leg, h * 0.85, depth], 0.14, WOOD, plain);
    }
    ladder(f, [0, 0, -leg - 1], [0, h, -leg], { w: 0.6 });
    // Its upper side is at `h`, the height at which a guard stands and the ladder ends.
    box(f, { y: h - 0.2, w: w * 1.15, d: w * 1.15, h: 0.2 }, '#b87c48', { texture: 'plank' });
    box(f, { y: h, z: -leg, w: w * 1.1, d: 0.1, h: 0.75 }, '#a0683c', { texture: 'plank', shadow: false });
    gable(f, { y: h + 2.2, w: w * 1.1, d: w * 1.1, rise: 1.1, over: 0.3 }, roofColor, { texture: 'thatch' });
  });

/** A tent of canvas, open in front. */
export const tent = (
  x: number,
  z: number,
  { w = 3.4, h = 2.3, l = 4, color = '#e0cfa4', turn = 24, lit = false } = {},
): Part =>
  at(x, z, { turn }, (f, stage) => {
    // The roof alone makes the tent: it rises straight from the ground, and a ridge along z turns
    // a triangular end towards us.
    gable(f, { w, d: l, rise: h, ridge: 'z', over: 0.05 }, color, { texture: 'wave', wall: color });
    // The opening is a dark or lit triangle 0.06 before the front wall, so that it doesn't lie in
    // the same plane. By default it is 1.36 wide and 1.84 high, which keeps its tip inside the
    // slopes.
    const flap = f.outline([
      [-w * 0.2, 0, -l / 2 - 0.06],
      [w * 0.2, 0, -l / 2 - 0.06],
      [0, h * 0.8, -l / 2 - 0.06],
    ]);
    stage.put(`<path d="${flap}" fill="${lit ? '#ffc060' : '#2a1a16'}"/>`);
    if (lit) f.halo([0, h * 0.3, -l / 2], h * f.scale, '#ff9a3a', 0.7);
  });

/** A drum as high as a man, on its stand, its skin towards us. */
export const warDrum = (x: number, z: number, { r = 1.05, y = 0, color = '#c8342c' } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    // Leaves 0.55 below the drum whatever its radius; with 1.05 the middle is at 1.6.
    const middle = r + 0.55;
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.3, -0.9], z, bright);
    for (const side of [-1, 1]) {
      beam(f, [side * r * 1.25, 0, 0], [side * r * 0.9, middle, 0], 0.16, '#7a4a2c');
      beam(f, [side * r * 0.5, 0, 0.5], [side * r * 0.9, middle, 0.3], 0.14, '#5a3420');
    }
    // The drum itself is a flat drawing, so its shadow is cast from the four corners of the square
    // around it.
    stage.cast([
      f.at([-r, middle - r, 0]),
      f.at([r, middle - r, 0]),
      f.at([-r, middle + r, 0]),
      f.at([r, middle + r, 0]),
    ]);
    // Twenty studs, 18 degrees apart, on the band between the skin at 0.87 and the edge at 1. Here
    // `at` is the index and hides the imported `at`.
    const studs = Array.from({ length: 20 }, (_, at) => {
      const angle = (at / 20) * 2 * Math.PI;
      return `<circle cx="${cm(Math.cos(angle) * 0.93)}" cy="${cm(Math.sin(angle) * 0.93)}" r=".045"/>`;
    });
    const skin = stage.acrossShape([
      [0, tone('#fff0cc', 1.2)],
      [0.6, tone('#ecd0a0', 1.05)],
      [1, tone('#c89a68', 0.9)],
    ]);
    // Drawn with a radius of 1 and brought to size by `s`. The first circle, moved to the right,
    // is the body that shows behind the front.
    f.draw(
      [0, middle, 0],
      `<circle cx=".34" cy="-.04" r="1" fill="${tone(color, 0.6)}"/><circle r="1" fill="${tone(color, 1.1)}"/><circle r=".87" fill="${skin}"/>` +
        `<g fill="${tone('#ffd060', 1.2)}">${studs.join('')}</g><circle r=".3" fill="none" stroke="${tone(color)}" stroke-width=".07"/>`,
      { s: r },
    );
  });

/** A man of straw on a post, in an old pot and with a shield, full of holes: for `prop`. */
export const strawMan = (shield: Color = '#c8382c'): string => {
  const straw = 'stroke="#b8822c" stroke-width=".035" stroke-linecap="round"';
  return (
    '<path d="M0 0V-1.5M-.78 -1.34H.78" stroke="#7a4a2c" stroke-width=".11" stroke-linecap="round"/>' +
    '<path d="M-.24 -1.46Q0 -1.52 .24 -1.46L.3 -.62Q0 -.54 -.3 -.62ZM-.24 -1.46L-.74 -1.42V-1.22L-.26 -1.2ZM.24 -1.46L.74 -1.42V-1.22L.26 -1.2Z" fill="#f0bc50"/>' +
    `<path d="M-.16 -1.4V-.64M0 -1.42V-.6M.14 -1.4V-.64M-.7 -1.32H-.3M.3 -1.32H.7M-.78 -1.4L-.9 -1.46M-.78 -1.28L-.9 -1.24M.78 -1.4L.9 -1.46M-.2 -.6L-.24 -.46M0 -.58V-.44M.2 -.6L.24 -.46" ${straw}/>` +
    '<circle cy="-1.7" r=".22" fill="#f0c868"/><path d="M-.25 -1.74Q-.24 -2.02 0 -2.02Q.24 -2.02 .25 -1.74Z" fill="#8a92a0"/><path d="M-.32 -1.74H.32" stroke="#b8c0cc" stroke-width=".05"/>' +
    '<path d="M-.12 -1.68l.08 .08M-.04 -1.68l-.08 .08M.06 -1.68l.08 .08M.14 -1.68l-.08 .08M-.08 -1.54Q0 -1.6 .08 -1.54" stroke="#3a2418" stroke-width=".03"/>' +
    `<path d="M-.3 -1.28H-.86V-.9Q-.8 -.66 -.58 -.58Q-.36 -.66 -.3 -.9Z" fill="${shield}"/><path d="M-.58 -1.24V-.62M-.82 -1H-.34" stroke="#ffd060" stroke-width=".05"/>`
  );
};

/** A round target on its legs, holes in its middle. */
export const target = (x: number, z: number, { r = 1, y = 1.5 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    for (const side of [-0.7, 0.7]) beam(f, [side * r, 0, 0], [side * r * 0.5, y + r * 0.6, 0.1], 0.12, '#8a5430');
    // The third leg leans back: its foot is 1 behind the target, its top just behind the disc.
    beam(f, [0, 0, 1], [0, y, 0.1], 0.12, '#6a3f26');
    stage.cast([f.at([-r, y - r, 0]), f.at([r, y - r, 0]), f.at([-r, y + r, 0]), f.at([r, y + r, 0])]);
    const ring = (share: number, color: Color): string =>
      `<circle r="${share}" fill="${stage.shade(color, [-0.5, 0.2, -0.9], z, 1.15)}"/>`;
    const holes = [
      [0.03, -0.05],
      [-0.07, 0.04],
      [0.1, 0.06],
      [-0.02, 0.12],
      [0.24, -0.16],
    ].map(([cx, cy]) => `<circle cx="${cx}" cy="${cy}" r=".035"/>`);
    // From the largest to the smallest, since each disc covers the middle of the one before and
    // leaves only its edge: the outermost band is what remains between 1 and 0.93.
    const rings =
      ring(1, '#a8783c') +
      ring(0.93, '#fff6e0') +
      ring(0.73, '#d8342c') +
      ring(0.53, '#fff6e0') +
      ring(0.34, '#d8342c') +
      ring(0.15, '#ffd84a');
    f.draw([0, y, -0.05], `${rings}<g fill="#1c1216">${holes.join('')}</g>`, { s: r });
  });
