// What makes electricity.
import { type Color, mix } from '../stage/color';
import { type Face, face, line, opening, patch, windows } from '../stage/faces';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, dome, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { smoke } from './fire';
import { TREFOIL } from './mining';
import { type Ring, turned } from './turned';

/** A cooling tower with its waist, as tall as a cathedral, and its cloud. */
export const coolingTower = (x: number, z: number, { h = 28, cloud = 150 } = {}): Part => {
  // The shell is thirteen rings from y 1.4 up to h, so the lowest 1.4 m stay open for the legs.
  const rings = Array.from({ length: 13 }, (_, at): Ring => {
    const share = at / 12;
    // The root makes a hyperbola whose narrowest point lies at share 0.74. With h 28 the radius is
    // about 10.5 at the foot, 6.7 at the waist and 7.3 at the rim.
    return [1.4 + share * (h - 1.4), h * Math.sqrt(0.058 + 0.15 * (share - 0.74) ** 2)];
  });
  // Both plumes start at 0.97 h, just below the rim, so they seem to rise out of the tower and not
  // to sit on it.
  const steam = { y: h * 0.97, color: '#ffffff', opacity: 0.95 };
  return (stage) => {
    at(x, z, {}, (f) => {
      // It stands on slanting legs, through which the air comes in.
      const foot = rings[0]![1];
      // Angles from 0 to half a turn, with both signs reversed, set the feet from the left through
      // the near side (negative z) to the right. The far half of the circle gets no legs.
      for (let leg = 0; leg <= 14; leg++) {
        const angle = Math.PI * (leg / 14);
        const spot = (shift: number, y: number): Point => [
          -Math.cos(angle + shift) * foot,
          y,
          -Math.sin(angle + shift) * foot,
        ];
        // Each pair of beams swaps its shift between foot and head, which makes an X. The heads
        // end at 1.6, above the lowest ring at 1.4, so no gap shows between legs and shell.
        beam(f, spot(-0.05, 0), spot(0.05, 1.6), 0.35, '#8a8c94', plain);
        beam(f, spot(0.05, 0), spot(-0.05, 1.6), 0.35, '#8a8c94', plain);
      }
      turned(f, [0, 0, 0], rings, '#e4dcd2', { bands: [h * 0.3, h * 0.62, h * 0.965] });
    })(stage);
    // The steam takes x and z of the stage and not of the frame, so it is called after the frame's
    // part has run. The second plume is smaller, shorter and further left, which keeps the cloud
    // from looking like one even tube.
    smoke(x, z + 1, { ...steam, size: h * 0.75, length: cloud, lean: 1 })(stage);
    smoke(x - h * 0.08, z + 1, { ...steam, size: h * 0.6, length: cloud * 0.7, lean: 0.8 })(stage);
  };
};

/** The round house of a reactor, with the sign for radiation on it. */
export const reactor = (x: number, z: number, { r = 6, h = 10, band = '#e8a030' } = {}): Part =>
  at(x, z, {}, (f) => {
    round(f, { r, h }, '#f0ece4', { bands: 2 });
    // The band runs from 0.92 h to 1.01 h and is a little wider than the wall, so it covers the
    // seam where the dome begins at h.
    round(f, { y: h * 0.92, r: r * 1.04, h: h * 0.09 }, band, plain);
    dome(f, { y: h, r, h: r * 0.85 }, '#f4f0ea', { ribs: 4 });
    f.draw([-r * 0.12, h * 0.5, -r], TREFOIL, { s: r * 0.36 });
  });

const BRICK = '#a85c44';
const STONE = '#d8c0a0';

/** A power station of brick, 40 m long, with a white chimney on each of its four towers. */
export const brickStation = (x: number, z: number, { turn = 22, smokeColor = '#6a6070' } = {}): Part => {
  // The order matters: the two far towers (z 7) come first and the two near ones last, because the
  // slices below paint the hall between the pairs.
  const towers = [
    [-15, 7],
    [15, 7],
    [-15, -7],
    [15, -7],
  ] as const;
  return at(x, z, { turn }, (f, stage) => {
    const tower = ([left, depth]: readonly [number, number]): void => {
      const foot = { x: left, z: depth };
      const { front, right } = box(f, { ...foot, w: 8, d: 8, h: 15 }, BRICK, { texture: 'brick' });
      for (const side of [front, right]) {
        // The face is 8 m wide, so 4 is its middle and the three slits stand 1.6 m apart about it.
        for (const slit of [2.4, 4, 5.6])
          opening(side, { x: slit, y: 2, w: 0.7, h: 11, lit: 1, bars: false, frame: 0 });
      }
      // Each storey starts where the last one ends: 15 + 1.4 = 16.4, + 1.2 = 17.6, + 10 = 27.6.
      // Whoever changes one height must move all that stands above it, the smoke at 28 too.
      box(f, { ...foot, y: 15, w: 7, d: 7, h: 1.4 }, STONE, plain);
      box(f, { ...foot, y: 16.4, w: 5.8, d: 5.8, h: 1.2 }, BRICK, plain);
      round(f, { ...foot, y: 17.6, r: 2.1, r2: 1.6, h: 10 }, '#f0e2cc', { bands: 4 });
      round(f, { ...foot, y: 27.6, r: 1.9, h: 0.7 }, '#fff0d8', plain);
      // The station is turned but `smoke` wants a place on the stage, so `f.at` first carries the
      // foot of the tower out of the frame.
      const [cx, , cz] = f.at([left, 0, depth]);
      smoke(cx, cz, { y: 28, size: 8, length: 80, color: smokeColor, lean: 1.9 })(stage);
    };
    for (const back of towers.slice(0, 2)) tower(back);
    const { front, right } = box(f, { w: 32, d: 17, h: 12 }, BRICK, { texture: 'brick', top: '#7a5048' });
    // The outermost columns, 0 and 8, are left out, since the near towers stand before both ends
    // of this wall.
    windows(front, { columns: 9, w: 1.5, h: 7.6, y: 2, lit: 1, arch: 1, skip: (column) => column < 1 || column > 7 });
    windows(right, { columns: 3, w: 1.5, h: 7.6, y: 2, lit: 1, arch: 1 });
    box(f, { y: 12, w: 24, d: 9, h: 2.6 }, STONE, plain);
    for (const near of towers.slice(2)) tower(near);
  });
};

interface Panels {
  x: readonly [number, number];
  z: readonly [number, number];
  /** Width of one, and metres from row to row. */
  w?: number;
  /**
   * Must be above 0, as the rows are counted down by it.
   */
  step?: number;
  /** Leaves out those that stand here. */
  free?: (x: number, z: number) => boolean;
}

/** Rows of blue glass that look up to the sun. */
export const solarField =
  ({ x: [left, right], z: [near, far], w = 5, step = 5, free }: Panels): Part =>
  (stage) => {
    // Rows go from far to near, so that nearer glass covers what is behind it. They are counted
    // from `far`: with z 20 to 43 and step 5 they stand at 43, 38, 33, 28 and 23.
    for (let z = far; z >= near; z -= step) {
      // Every second row starts half a width further right, like bricks. With w 5 the shift is 2.5
      // and the panels stand 5.6 apart, which leaves 0.6 between them. x is the middle of a panel,
      // so its edge may pass `left` or `right`.
      for (let x = left + (Math.round((z - near) / step) % 2) * w * 0.5; x <= right; x += w * 1.12) {
        if (!free?.(x, z)) solarPanel(x, z, { w })(stage);
      }
    }
  };

export const solarPanel = (x: number, z: number, { w = 5, turn = 12 } = {}): Part =>
  at(x, z, { turn }, (f, stage) => {
    // With w 5 the pane rises from 0.7 at its near edge to 2.6 at its far edge, 2.1 further back.
    // The posts end at 1.82, a bit above the pane's 1.65 at their depth, so the glass has to be
    // painted after them.
    const [low, high, deep] = [w * 0.14, w * 0.52, w * 0.42];
    for (const side of [-0.3, 0.3])
      beam(f, [side * w, 0, deep * 0.5], [side * w, high * 0.7, deep * 0.5], w * 0.03, '#8a8478', plain);
    const corners: Point[] = [
      [-w / 2, low, 0],
      [w / 2, low, 0],
      [w / 2, high, deep],
      [-w / 2, high, deep],
    ];
    stage.cast(corners.map(f.at));
    const glass = face(stage, corners.map(f.at), '#2a64c0', { always: true, dirt: 0, edge: 0.9 });
    if (glass) paintCells(glass);
  });

/** The sky in the glass, and the lines between its cells. */
function paintCells(glass: Face): void {
  const { stage } = glass;
  const cloud = [glass.at(0.1, 0), glass.at(0.34, 0), glass.at(0.8, 1), glass.at(0.42, 1)];
  stage.put(`<path d="${stage.outline(cloud)}" fill="#d8f0ff" opacity=".42"/>`);
  let cells = '';
  // Four upright lines and one across the middle divide the pane into ten cells.
  for (let column = 1; column < 5; column++) cells += line(glass, column / 5, 0, column / 5, 1);
  cells += line(glass, 0, 0.5, 1, 0.5);
  const frame = patch(glass, 0, 0, 1, 1);
  stage.put(`<path d="${cells}${frame}" fill="none" stroke="#dff0ff" stroke-width="1.1" opacity=".65"/>`);
}

/** A tower in whose head the light of all mirrors meets; `mirrors` are the places it comes from. */
export const solarTower = (x: number, z: number, mirrors: readonly Point[], { h = 30 } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const white: Color = mix(stage.hue.sun, '#ffffff', 0.5);
    const top = f.see([0, h, 0]);
    // The mirrors are points of the stage, hence `stage.see`, while the top belongs to the tower's
    // frame. Each ray is a triangle, 18 wide at the mirror and pointed at the top.
    const rays = mirrors.map((mirror) => {
      const [left, foot] = stage.see(mirror);
      return `M${px(left - 9)} ${px(foot)}L${top.map(px).join(' ')}L${px(left + 9)} ${px(foot)}Z`;
    });
    // All rays share one path, so their opacity does not add up where they cross near the head.
    // They come before the tower, which then stands in front of them.
    stage.put(`<path d="${rays.join('')}" fill="${white}" opacity=".2" filter="url(#soft)"/>`);
    round(f, { r: h * 0.055, r2: h * 0.035, h: h * 0.92 }, '#e8dccc', { bands: 4 });
    // The head reaches from 0.92 h, where the shaft ends, to 1.05 h, so the point at h where the
    // rays meet lies inside it.
    const head = f.outline([
      [-h * 0.05, h * 0.92, 0],
      [h * 0.05, h * 0.92, 0],
      [h * 0.05, h * 1.05, 0],
      [-h * 0.05, h * 1.05, 0],
    ]);
    stage.put(`<path d="${head}" fill="#ffffff"/>`);
    stage.glow(head, '#fff4c0', 1);
    f.halo([0, h, 0], 46, '#ffffff', 1);
    f.halo([0, h, 0], 170, '#fff0b0', 0.95);
    // Four thin diamonds, each turned 45 degrees further, give a star with eight points.
    const star = [0, 45, 90, 135].map((turn) => `<path transform="rotate(${turn})" d="M-1 0L0 -.03L1 0L0 .03Z"/>`);
    f.draw([0, h, -1], `<g fill="#fffdf0" opacity=".85">${star.join('')}</g>`, { s: h * 0.28, turn: 10 });
  });
