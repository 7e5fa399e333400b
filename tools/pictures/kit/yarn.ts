// From the fleece and the test tube to the thread.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, round } from '../stage/solids';
import { cm, type Part, px } from '../stage/stage';
import { wheel } from './goods';

const WOOD = '#a06a3c';
const plain = { shadow: false };

export interface SheepLook {
  flip?: 1 | -1;
  s?: number;
  wool?: Color;
  /** Has lost its wool, and looks it. */
  shorn?: boolean;
}

/** A sheep from its side, looking right, 1 m high. */
export const sheep =
  (x: number, z: number, { flip = 1, s = 1, wool = '#fff6e4', shorn = false }: SheepLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const tone = (own: Color, normal: Point = [-0.3, 0.2, -0.9], bright = 1): string =>
        stage.shade(own, normal, z, bright);
      const face = tone('#4a3a34');
      const curls = (dx: number, dy: number, r: number, fill: string): string => {
        const spots = Array.from({ length: 13 }, (_, at) => {
          const angle = (at / 13) * 2 * Math.PI;
          return `<circle cx="${cm(Math.cos(angle) * 0.44 + dx)}" cy="${cm(-0.68 + Math.sin(angle) * 0.2 + dy)}" r="${r}"/>`;
        });
        return `<g fill="${fill}">${spots.join('')}<ellipse cx="${dx}" cy="${-0.68 + dy}" rx=".46" ry=".24"/></g>`;
      };
      const body = shorn
        ? `<path d="M-.5 -.8Q-.1 -.9 .4 -.84Q.6 -.7 .46 -.5Q0 -.42 -.44 -.5Q-.6 -.66 -.5 -.8Z" fill="${tone('#f4c8b0', undefined, 1.1)}"/><path d="M-.3 -.84V-.52M-.06 -.86V-.5M.18 -.86V-.5" stroke="${tone('#c89080')}" stroke-width=".03"/>`
        : curls(0.03, 0.05, 0.17, tone(wool, [0.3, -0.3, -0.8], 0.85)) +
          curls(0, 0, 0.15, tone(wool, [-0.3, 0.4, -0.8])) +
          curls(-0.07, -0.07, 0.1, tone(wool, [-0.8, 0.5, -0.3], 1.1));
      const svg =
        `<path d="M-.34 -.5V0M-.2 -.5L-.18 0M.26 -.5V0M.4 -.5L.42 0" stroke="${face}" stroke-width=".085"/>${body}` +
        `<path d="M.5 -1Q.66 -1.12 .78 -1L1 -.8Q1.02 -.7 .9 -.68L.7 -.74L.54 -.82Z" fill="${face}"/><path d="M.54 -1L.36 -.9L.52 -.86Z" fill="${face}"/>` +
        (shorn ? '' : `<circle cx=".56" cy="-1.03" r=".1" fill="${tone(wool, [-0.6, 0.5, -0.5])}"/>`) +
        '<circle cx=".76" cy="-.92" r=".025" fill="#fff"/>';
      card(stage, x, z, svg, { flip, s, wide: 1.1 });
    });

/** A great wheel that twists wool into yarn; the spinner stands on its left. */
export const spinningWheel = (x: number, z: number, { s = 1, yarn = '#d8402c' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    for (const side of [-0.8, 0.75]) beam(f, p(side * 1.1, 0), p(side, 0.6), 0.1 * s, WOOD);
    beam(f, p(-1.1, 0.6), p(1.1, 0.52), 0.15 * s, '#b87c48');
    beam(f, p(0.5, 0.55), p(0.5, 1.3), 0.1 * s, WOOD);
    beam(f, p(-0.9, 0.6), p(-0.9, 1), 0.08 * s, WOOD);
    wheel(f, p(0.5, 1.3, -0.1), 0.82 * s, '#b8743c');
    const [[x1, y1], [x2, y2]] = [f.see(p(-0.9, 1.02, -0.1)), f.see(p(0.5, 1.3, -0.1))];
    const r = 0.8 * s * f.scale;
    stage.put(
      `<path d="M${px(x1)} ${px(y1)}L${px(x2)} ${px(y2 - r)}M${px(x1)} ${px(y1 + 3)}L${px(x2)} ${px(y2 + r)}" stroke="${stage.hue.dark}" stroke-width="1.3"/>`,
    );
    const wool = stage.shade('#fffaf0', [-0.6, 0.4, -0.7], z, 1.15);
    f.draw(
      p(-0.9, 1.02, -0.15),
      `<path d="M-.2 0L-.86 .04" stroke="${wool}" stroke-width=".03"/><path d="M-.78 .02Q-1 -.16 -1.16 .02T-.98 .24T-.78 .02Z" fill="${wool}"/>` +
        `<path d="M-.3 0Q0 -.2 .16 0Q0 .2 -.3 0Z" fill="${stage.shade(yarn, [-0.5, 0.4, -0.7], z, 1.2)}"/>`,
      { s },
    );
  });

export interface BobbinLook {
  s?: number;
  y?: number;
  color?: Color;
  /** Height and radius of the thread on it. */
  h?: number;
  r?: number;
  flange?: Color;
}

/** A bobbin that stands upright, full of thread. */
export const bobbin = (
  x: number,
  z: number,
  { s = 1, y = 0, color = '#8a5ae0', h = 1, r = 0.42, flange = '#e8e4dc' }: BobbinLook = {},
): Part => at(x, z, { y }, (f) => drawBobbin(f, [0, 0, 0], { s, color, h, r, flange }));

function drawBobbin(
  f: Frame,
  [x, y, z]: Point,
  { s = 1, color = '#8a5ae0', h = 1, r = 0.42, flange = '#e8e4dc' }: BobbinLook,
): void {
  const place = { x, z };
  round(f, { ...place, y, r: r * 1.25 * s, h: 0.09 * s }, flange);
  round(f, { ...place, y: y + 0.09 * s, r: r * s, h: h * s }, color, { bands: Math.round(h * 9), bright: 1.1 });
  round(f, { ...place, y: y + (h + 0.09) * s, r: r * 1.25 * s, h: 0.09 * s }, flange, plain);
  round(f, { ...place, y: y + (h + 0.18) * s, r: r * 0.3 * s, h: 0.12 * s }, flange, plain);
}

export interface Spinneret {
  /** Height of the plate through which the threads are pressed. */
  h?: number;
  color?: Color;
  s?: number;
}

/** Liquid becomes thread: a hundred fine jets fall from a tank on its frame and run together on a bobbin as high as a man. */
export const spinneret = (x: number, z: number, { h = 8, color = '#8a5ae0', s = 1 }: Spinneret = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const steel = '#c0ccd8';
    const half = 1.5 * s;
    for (const side of [-half, half]) beam(f, [side * 1.15, 0, 1], [side * 1.15, h + 0.5, 1], 0.2 * s, '#8a98a8');
    round(f, { y: h + 0.4 * s, r: half, h: 1.7 * s }, steel, { bands: 2 });
    round(f, { y: h, r: half * 0.86, r2: half, h: 0.4 * s }, color, { lid: false });
    const top = (2.1 + 0.18) * s;
    const thread = mix(color, '#ffffff', 0.55);
    const [low, high] = [f.see([0, top, 0])[1], f.see([0, h, 0])[1]];
    const veil = stage.gradient(
      [
        [0, mix(color, '#ffffff', 0.35), 0.35],
        [1, mix(color, '#ffffff', 0.2), 0.95],
      ],
      0,
      high,
      0,
      low,
    );
    const sheet = f.outline([
      [-half * 0.8, h, 0],
      [half * 0.8, h, 0],
      [0.5 * s, top, 0],
      [-0.5 * s, top, 0],
    ]);
    const lines = Array.from({ length: 15 }, (_, at) => {
      const share = at / 7 - 1;
      const [a, b] = [f.see([share * half * 0.8, h, 0]), f.see([share * 0.5 * s, top, 0])];
      return `M${a.map(px).join(' ')}L${b.map(px).join(' ')}`;
    });
    stage.put(
      `<path d="${sheet}" fill="${veil}"/><path d="${lines.join('')}" stroke="${mix(thread, '#ffffff', 0.5)}" stroke-width="1.3" opacity=".9"/>`,
    );
    drawBobbin(f, [0, 0, 0], { s, color, h: 2.1, r: 0.95 });
  });
