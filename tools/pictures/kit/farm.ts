/*
 * Builds the stores, machines and crops of a farm as parts that can be set down at x and z. Each
 * function hands at a callback that stacks solids in the local frame and, where flat detail is
 * needed, draws SVG paths over them. Painting runs from back to front, negative z being nearer the
 * viewer, so the order of the calls decides what hides what. In the paths y points down, while
 * heights given to the solids point up. Where there is a scale s, f.draw applies it to the path,
 * but points and sizes passed elsewhere must be multiplied by hand.
 */
import { type Color, mix } from '../stage/color';
import { opening } from '../stage/faces';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { wheel } from './goods';
import { boilerFill } from './rail';

/** A round store for grain on stone feet, with a straw hat and a hatch under its eaves. */
export const grainStore = (x: number, z: number, { r = 1.7, h = 3.2, wall = '#e0b884' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    for (let foot = 0; foot < 5; foot++) {
      // Spreads five feet over the front half of the circle, from right to left in steps of 45
      // degrees. None are placed behind, where the store would hide them.
      const angle = (foot / 4) * Math.PI;
      round(
        f,
        { x: Math.cos(angle) * r * 0.8, z: -Math.sin(angle) * r * 0.7, r: r * 0.14, r2: r * 0.1, h: 0.7 },
        '#a89a88',
      );
    }
    // Each layer starts where the last one ends: the feet are 0.7 high, and the floor on them adds
    // 0.16, hence the 0.86 below.
    round(f, { y: 0.7, r: r * 1.12, h: 0.16 }, '#94643c', plain);
    round(f, { y: 0.86, r, r2: r * 1.06, h }, wall, { bands: 3 });
    f.draw(
      [0, 0.86 + h * 0.7, -r],
      `<path d="M-.42 -.5H.42V.42H-.42Z" fill="#6b4427"/><path d="M-.32 -.4H.32V.42H-.32Z" fill="#2a1810"/>` +
        `<path d="M-.32 .42Q-.1 .12 .32 .2V.42Z" fill="${stage.shade('#f0b840', [-0.3, 0.3, -0.9], z, 1.2)}"/>`,
      { s: r * 0.62 },
    );
    // The hat starts 0.06 below the top of the wall, so no gap shows, and its radius of 1.42 r
    // against 1.06 r makes the eaves.
    round(f, { y: 0.8 + h, r: r * 1.42, r2: 0.1, h: r * 1.15 }, '#e0a848', { thatch: true, lid: false });
    // The tuft sinks into the hat: it starts 0.1 + 0.1 r below the hat's tip.
    round(f, { y: 0.7 + h + r * 1.05, r: r * 0.22, r2: 0.04, h: r * 0.4 }, '#b8803c', { thatch: true, lid: false });
  });

/** A traction engine with its great rear wheels, 6 m long, running to the right. Smoke rises at x + 2 s, y 3.5 s. */
export const tractionEngine = (x: number, z: number, { s = 1, color = '#b8342c' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const iron = '#3a3438';
    // Scales a point given in metres of the full-size engine, for the calls that do not take s
    // themselves.
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.2, -0.9], z, bright);
    // The two heights are those of the boiler's outline in the drawing below and have to change
    // with it.
    const boiler = boilerFill(stage, '#5a5458', -2.3, -1.1, z);
    // The far wheels come first, so that the body covers them. Each axle is as high as its wheel's
    // radius, which sets the rim on the ground.
    wheel(f, p(-1.6, 1.15, 1), 1.15 * s, '#7a2a24');
    wheel(f, p(2.1, 0.6, 0.9), 0.6 * s, '#7a2a24');
    f.draw(
      [0, 0, 0],
      `<path d="M-2.9 -2.3H-1V-1H-2.9Z" fill="${stage.litFill(color, z)}"/><path d="M-1.2 -2.3H2.4V-1.1H-1.2Z" fill="${boiler}"/><path d="M1.6 -2.36H2.7V-1.04H1.6Z" fill="${tone(color)}"/>` +
        `<path d="M-.4 -2.3V-1.1M.7 -2.3V-1.1" stroke="${tone('#f0b040', 1.2)}" stroke-width=".1"/>` +
        `<path d="M1.95 -2.3L1.88 -3.3H2.36L2.3 -2.3Z" fill="${tone(iron)}"/>` +
        `<path d="M1.76 -3.5H2.48V-3.26H1.76Z" fill="${tone('#f0b040', 1.2)}"/>` +
        `<path d="M-2.8 -2.2V-3.75M1 -2.2V-3.75" stroke="${tone(iron)}" stroke-width=".1"/><path d="M-3.2 -3.75Q-.9 -4.05 1.4 -3.75V-3.6H-3.2Z" fill="${tone('#e8dcc0', 1.1)}"/>` +
        `<path d="M1 -1.2H2.6V-.9H1Z" fill="${tone(color)}"/><path d="M-3 -1.1H2.3" stroke="${tone(iron)}" stroke-width=".16"/>`,
      { s },
    );
    // Four points stand for the whole engine in its shadow: the ends at ground level and those of
    // the canopy at 3.7.
    stage.cast([f.at(p(-3, 0)), f.at(p(2.6, 0)), f.at(p(-3, 3.7)), f.at(p(1.4, 3.7))]);
    wheel(f, p(0.2, 2.75, -0.7), 0.62 * s, '#3a3438');
    // The near wheels are painted last, over body and flywheel, in a brighter red than the far
    // pair.
    wheel(f, p(-1.6, 1.15, -1), 1.15 * s, '#e0442c');
    wheel(f, p(2.1, 0.6, -0.9), 0.6 * s, '#e0442c');
  });

/** A threshing machine: straw flies out on its right, grain runs into sacks, a belt drives it from its left. */
export const thresher = (x: number, z: number, { s = 1, color = '#d8843c' } = {}): Part =>
  at(x, z, { turn: 8 }, (f, stage) => {
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    const body = box(f, { y: 0.9 * s, w: 5.4 * s, d: 2.2 * s, h: 2 * s }, color, { texture: 'plank' });
    // Stands on the body, whose top is at 0.9 s + 2 s = 2.9 s.
    box(f, { x: -0.6 * s, y: 2.9 * s, w: 3 * s, d: 2 * s, h: 0.8 * s }, mix(color, '#7a2a20', 0.4), {
      texture: 'plank',
      top: '#f0b840',
    });
    for (const pane of [1, 2.4, 3.8])
      opening(body.front, {
        x: pane * s,
        y: 0.5 * s,
        w: 0.9 * s,
        h: 0.9 * s,
        frame: 0.08,
        glass: '#5a3020',
        bars: false,
      });
    // The chute ends at x 6 and height 4.4, next to where the straws start.
    beam(f, p(2.6, 2), p(6, 4.4), 0.7 * s, mix(color, '#7a2a20', 0.3), plain);
    wheel(f, p(-2.1, 2, -1.2), 0.5 * s, '#3a3438');
    for (const side of [-1.7, 1.7]) wheel(f, p(side, 0.55, -1.2), 0.6 * s, '#7a4a30');
    const straws = Array.from({ length: 46 }, () => {
      const fall = stage.dice();
      // The drift to the right grows evenly with fall, but the drop grows with its square, which
      // bends the stream like a throw. Leaving out the scatter, fall 0.5 gives 6.6 and -3.7, fall
      // 1 gives 7.2 and -1.3.
      const [a, b] = [6 + fall * 1.2 + stage.range(-0.4, 0.5), -4.5 + fall * fall * 3.2 + stage.range(-0.3, 0.3)];
      return `M${px(a)} ${px(b)}l${px(stage.range(0.2, 0.5))} ${px(stage.range(-0.2, 0.4))}`;
    });
    f.draw(
      [0, 0, 0],
      `<path d="${straws.join('')}" stroke="${stage.shade('#ffd060', [-0.4, 0.5, -0.7], z, 1.2)}" stroke-width=".09" stroke-linecap="round"/>`,
      { s },
    );
  });

/** A windmill on its post, as high as three houses. */
export const windmill = (
  x: number,
  z: number,
  { s = 1, wall = '#c8a078', roofColor = '#a8503a', turn = 18 } = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r: 2.6 * s, r2: 1.8 * s, h: 8 * s }, wall, { bands: 2 });
    round(f, { y: 8 * s, r: 2.1 * s, r2: 0.1, h: 2.2 * s }, roofColor, { lid: false });
    const cloth = stage.shade('#f4e4c0', [-0.5, 0.3, -0.8], z, 1.1);
    const wood = stage.shade('#6b4427', [-0.3, 0.2, -0.9], z);
    // One sail drawn upright, repeated at quarter turns; turn shifts all four, so 18 gives 18,
    // 108, 198 and 288 degrees.
    const sails = [0, 90, 180, 270].map(
      (angle) =>
        `<g transform="rotate(${angle + turn})"><path d="M.1 -1.2H1.3V-6.4H.1Z" fill="${cloth}"/>` +
        `<path d="M0 0V-6.6M0 -2.2H1.3M0 -3.2H1.3M0 -4.2H1.3M0 -5.2H1.3" stroke="${wood}" stroke-width=".16"/></g>`,
    );
    // The hub sits in front of the roof. With arms 6.6 long and the hub at 8.2, a sail pointing
    // straight down ends 1.6 above the ground, all times s.
    f.draw([0, 8.2 * s, -2.4 * s], `${sails.join('')}<circle r=".4" fill="${wood}"/>`, { s });
    const door = `<path d="M-.6 0V-1.4Q0 -2.2 .6 -1.4V0Z" fill="#3a2418"/><path d="M-.3 -4.6H.3V-3.8H-.3Z" fill="#ffd27a"/>`;
    f.draw([0, 0, -2.6 * s], door, { s });
  });

/** Sheaves that lean against each other on the stubble. */
export const shock = (x: number, z: number, { h = 1.5, color = '#e8a838' } = {}): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: h * 0.44, r2: h * 0.16, h: h * 0.66 }, color, { thatch: true, lid: false });
    // The ears spread out again above the tie. This upper part starts at 0.6 h, inside the lower
    // one that ends at 0.66 h, and tops out at exactly h.
    round(f, { y: h * 0.6, r: h * 0.15, r2: h * 0.34, h: h * 0.4 }, mix(color, '#fff0a0', 0.3), {
      thatch: true,
      shadow: false,
    });
  });
