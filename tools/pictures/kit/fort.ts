// Walls that keep enemies out.
import { type Color, mix } from '../stage/color';
import { type Face, face, opening } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';

interface CastleWall {
  /** From left to right. */
  x: readonly [number, number];
  h?: number;
  color?: Color;
  /** Where towers stand, and the colour of their pointed roofs. */
  towers?: readonly number[];
  roofColor?: Color;
  /** Cloth that hangs from the wall: its middle and its colour. */
  banners?: readonly (readonly [number, Color])[];
}

/** A wall with battlements and round towers behind a yard. */
export const castleWall = (z: number, look: CastleWall): Part =>
  at(0, z, {}, (f, stage) => {
    const {
      x: [from, to],
      h = 6,
      color = '#b8a890',
      towers = [],
      roofColor = '#4a6a8a',
      banners = [],
    } = look;
    const merlon = h * 0.13;
    box(f, { x: (from + to) / 2, w: to - from, d: 1.4, h }, color, { texture: 'stone' });
    for (let x = from + merlon; x < to; x += merlon * 2) {
      box(f, { x, y: h, z: -0.4, w: merlon, d: 0.5, h: merlon }, color, plain);
    }
    for (const x of towers) {
      const r = h * 0.24;
      round(f, { x, r, h: h * 1.25 }, color, { bands: 3 });
      round(f, { x, y: h * 1.25, r: r * 1.18, h: h * 0.16 }, color, { bands: 1 });
      round(f, { x, y: h * 1.41, r: r * 1.25, r2: 0.05, h: h * 0.55 }, roofColor, { lid: false });
      f.draw([x, h * 0.9, -r], '<path d="M-.1 .5V-.3Q0 -.5 .1 -.3V.5Z" fill="#2a2228"/>', { s: h * 0.16 });
    }
    for (const [x, cloth] of banners) {
      const tone = stage.shade(cloth, [-0.5, 0.2, -0.85], z, 1.1);
      f.draw(
        [x, h * 0.86, -0.8],
        `<path d="M-.5 0H.5V1.7L0 1.35L-.5 1.7Z" fill="${tone}"/><path d="M0 .3L.24 .6L0 1L-.24 .6Z" fill="#ffd35a"/><path d="M-.6 0H.6" stroke="#5a3a24" stroke-width=".1"/>`,
        { s: h * 0.3 },
      );
    }
  });

interface Rampart {
  h?: number;
  color?: Color;
  /** How far its top lies behind its foot. */
  batter?: number;
}

/** A sloping wall of brick with a stone cord and a grassy top, along these corners (x, z) from left to right. Gives its sides. */
export function rampart(
  f: Frame,
  corners: readonly Pixel[],
  { h = 10, color = '#b8745a', batter = 1.8 }: Rampart = {},
): (Face | undefined)[] {
  const { stage } = f;
  const cord = mix(color, '#fff0d0', 0.6);
  // Its top draws back towards the middle of the fort, which lies behind it.
  const middle = corners.reduce((sum, [x]) => sum + x / corners.length, 0);
  const level = ([x, z]: Pixel, y: number): Point => {
    const back = (y / h) * batter;
    return f.at([x + Math.sign(middle - x) * Math.min(Math.abs(middle - x) * 0.1, back), y, z + back]);
  };
  const outline = [
    ...corners.map((corner) => level(corner, h)),
    ...corners.map((corner) => f.at([corner[0], 0, corner[1]])),
  ];
  stage.cast(outline);
  const sides = corners.slice(1).map((to, at) => {
    const from = corners[at]!;
    const strip = (low: number, high: number, tone: Color, texture?: 'brick') =>
      face(stage, [level(from, low), level(to, low), level(to, high), level(from, high)], tone, {
        texture,
        dirt: 0.25,
        always: true,
      });
    const wall = strip(0, h * 0.84, color, 'brick');
    strip(h * 0.84, h * 0.88, cord);
    strip(h * 0.88, h, color, 'brick');
    return wall;
  });
  return sides;
}

interface Casemate {
  /** Metres from the left edge of the wall, and the sill. */
  x: number;
  y: number;
  s?: number;
}

/** A gun port with the mouth of its cannon. */
export function gunPort(wall: Face | undefined, { x, y, s = 1 }: Casemate): void {
  if (!wall) return;
  opening(wall, { x, y, w: 1.5 * s, h: 1.1 * s, glass: '#1c1416', frame: 0.3 * s, bars: false });
  const { stage } = wall;
  const [left, top] = stage.see(wall.at(x / wall.width, (y + 0.5 * s) / wall.height));
  const size = wall.scale * s;
  const iron = stage.shade('#4a4a54', [-0.5, 0.5, -0.7], wall.z, 1.2);
  stage.put(
    `<g transform="translate(${left.toFixed(1)} ${top.toFixed(1)}) scale(${size.toFixed(2)})"><path d="M0 -.22L-.9 .02V.4L0 .26Z" fill="${iron}"/><ellipse cx="-.9" cy=".21" rx=".14" ry=".24" fill="#7a7a84"/><ellipse cx="-.92" cy=".21" rx=".08" ry=".15" fill="#0c0a0c"/></g>`,
  );
}

/** A flag on its pole, which the wind blows to the right. */
export const flagpole = (x: number, z: number, { h = 8, y = 0, s = 1, color = '#d8382c' } = {}): Part =>
  at(x, z, { y }, (f, stage) => {
    beam(f, [0, 0, 0], [0, h, 0], 0.16 * s, '#c8b090');
    const cloth = stage.shade(color, [-0.5, 0.2, -0.85], z, 1.15);
    f.draw(
      [0, h, 0],
      `<path d="M0 .1Q1.2 -.3 2 .2T4 .1L3.8 2.2Q2.9 2.6 2 2.2T0 2.2Z" fill="${cloth}"/><path d="M1.1 -.02Q1.7 1 1.1 2.08L1.9 2.2Q2.4 1 1.9 .16Z" fill="#20080c" opacity=".22"/><circle r=".16" fill="#ffd35a"/>`,
      { s },
    );
  });
