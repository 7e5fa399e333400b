// A long room that runs away from us under a round ceiling.
import { type Color, mix } from '../stage/color';
import { type Face, face } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { type Part, px } from '../stage/stage';

interface Nave {
  /** Where its side walls stand, and from near to far. */
  x: readonly [number, number];
  z: readonly [number, number];
  /** Height of the walls, and of the vault on them. */
  h: number;
  rise?: number;
  wall?: Color;
  floor?: Color;
  ceiling?: Color;
  /** Metres from rib to rib. */
  bay?: number;
  rib?: Color;
  /** Light behind the great window at its end. */
  light?: Color;
}

/** `furnish` hangs or paints something on its side walls; ribs and `gallery` are drawn over that. */
export const nave = (look: Nave, furnish?: (left: Face, right: Face) => void, gallery?: (f: Frame) => void): Part => {
  const {
    x: [left, right],
    z: [near, far],
    h,
    rise = 2.6,
  } = look;
  const {
    wall = '#a88a68',
    floor = '#a8805c',
    ceiling = '#8a5c3a',
    bay = 4.5,
    rib = '#c08a54',
    light = '#fff0b0',
  } = look;
  return at(0, 0, { order: far }, (f, stage) => {
    const [middle, half] = [(left + right) / 2, (right - left) / 2];
    /** A point of the vault: 0 at the left wall, 1 at the right one. */
    const vault = (share: number, z: number, up = 0): Point => [
      middle - Math.cos(share * Math.PI) * half,
      h - up + Math.sin(share * Math.PI) * rise,
      z,
    ];
    const side = (corners: Point[], color: Color, dirt = 0): Face =>
      face(stage, corners.map(f.at), color, { always: true, edge: 0, dirt })!;
    const quad = (a: number): Point[] => [
      [a, 0, near],
      [a, 0, far],
      [a, h, far],
      [a, h, near],
    ];
    side(
      [
        [left, 0, near],
        [right, 0, near],
        [right, 0, far],
        [left, 0, far],
      ],
      floor,
    );
    const boards = Array.from({ length: 15 }, (_, board) => {
      const x = left + ((right - left) * (board + 1)) / 16;
      return f.line([
        [x, 0, near],
        [x, 0, far],
      ]);
    });
    stage.put(`<path d="${boards.join('')}" stroke="${stage.hue.dark}" stroke-width="1.2" opacity=".25"/>`);
    const strips = 12;
    for (let strip = 0; strip < strips; strip++) {
      const [from, to] = [strip / strips, (strip + 1) / strips];
      const corners = [vault(from, near), vault(to, near), vault(to, far), vault(from, far)];
      side(corners, mix(ceiling, '#ffd8a0', strip % 2 ? 0.06 : 0));
    }
    drawEnd(f, look, vault, light);
    const [leftWall, rightWall] = [side(quad(left), wall), side(quad(right), wall)];
    furnish?.(leftWall, rightWall);
    for (let depth = far - bay / 2; depth > near + 2; depth -= bay) {
      for (const post of [left + 0.16, right - 0.16]) {
        box(f, { x: post, z: depth, w: 0.36, d: 0.36, h }, rib, plain);
      }
      const wide = Math.max(1, stage.scaleAt(depth) * 0.34);
      const arch = f.line(Array.from({ length: 17 }, (_, step) => vault(step / 16, depth)));
      const tone = stage.shade(rib, [-0.2, -0.3, -0.9], depth);
      stage.put(`<path d="${arch}" stroke="${tone}" stroke-width="${px(wide)}" fill="none"/>`);
    }
    gallery?.(f);
  });
};

/** The wall at the far end, with a window that fills it, and its light on the floor. */
function drawEnd(f: Frame, look: Nave, vault: (share: number, z: number, up?: number) => Point, light: Color): void {
  const {
    x: [left, right],
    z: [near, far],
    h,
    wall = '#a88a68',
  } = look;
  const { stage } = f;
  const crest = Array.from({ length: 17 }, (_, step) => vault(1 - step / 16, far));
  const end = f.outline([[left, 0, far], [right, 0, far], ...crest]);
  stage.put(`<path d="${end}" fill="${stage.shade(wall, [0, 0, -1], far, 0.9)}"/>`);
  const middle = (left + right) / 2;
  const half = (right - left) * 0.3;
  const arch = Array.from({ length: 13 }, (_, step): Point => {
    const angle = (step / 12) * Math.PI;
    return [middle + Math.cos(angle) * half, h * 0.82 + Math.sin(angle) * half, far];
  });
  const pane = f.outline([[middle - half, h * 0.2, far], [middle + half, h * 0.2, far], ...arch]);
  stage.put(`<path d="${pane}" fill="${light}"/>`);
  stage.glow(pane, light, 0.9);
  for (const bar of [-0.34, 0.34]) {
    beam(
      f,
      [middle + half * bar, h * 0.2, far],
      [middle + half * bar, h * 0.82 + half * 0.92, far],
      0.12,
      '#6a4a34',
      plain,
    );
  }
  for (const y of [0.45, 0.75])
    beam(f, [middle - half, h * y, far], [middle + half, h * y, far], 0.12, '#6a4a34', plain);
  f.halo([middle, h * 0.7, far], 210, light, 0.75);
  const shine = f.outline([
    [middle - half, 0, far],
    [middle + half, 0, far],
    [middle + half * 1.5, 0, near],
    [middle - half * 1.5, 0, near],
  ]);
  stage.put(`<path d="${shine}" fill="${light}" opacity=".34" filter="url(#soft6)"/>`);
}
