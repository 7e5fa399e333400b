// Machines for workshops, some 2 m high.
import type { Color } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import { beam, box, dome, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { flame } from './fire';
import { wheel } from './goods';

/** A fire behind a small arched door. */
function stokeHole(f: Frame, r: number): void {
  const { stage } = f;
  // r is the distance from the middle to the wall, so the door sits on its near side. From here on
  // the sizes are in the picture's units, so door, flame and glow do not shrink with distance.
  const [x, y] = f.see([0, 0.3, -r]);
  const arch = `M-17 14V-4A17 15 0 0 1 17 -4V14Z`;
  stage.put(
    `<path transform="translate(${px(x)} ${px(y)})" d="${arch}" fill="#ffb040" stroke="#3a1a12" stroke-width="4"/>`,
  );
  // The flame's foot is 12 below the middle, just inside the sill at 14.
  flame(stage, [x, y + 12], 15);
  stage.halo([x, y], 80, '#ff8a30', 0.9);
}

/** A copper kettle on a brick hearth. */
export const copperKettle = (x: number, z: number, { r = 1.12, color = '#ff9a52' } = {}): Part =>
  at(x, z, {}, (f) => {
    // The pieces overlap to leave no gaps: the rim covers the seam from 1.5 to 1.6, and the neck
    // starts at 1.58 + 0.66 r, below the dome's top at 1.6 + 0.72 r.
    round(f, { r: r * 1.08, h: 0.75 }, '#8a5a44', { bands: 2 });
    stokeHole(f, r);
    round(f, { y: 0.75, r: r * 0.92, r2: r, h: 0.8 }, color, { bands: 1, shadow: false });
    round(f, { y: 1.5, r: r * 1.05, h: 0.1 }, '#ffc070', plain);
    dome(f, { y: 1.6, r, h: r * 0.72 }, color, { ribs: 3 });
    round(f, { y: 1.58 + r * 0.66, r: 0.22, r2: 0.17, h: 1.2 }, color, plain);
  });

/** A lathe with a table leg in it, driven by a great wheel on its left. */
export const lathe =
  (x: number, z: number): Part =>
  (stage) => {
    // The wheel is a part of its own, as it stands 1.7 m behind the lathe and takes its own place
    // in depth.
    at(x - 2.5, z + 1.7, {}, (f) => {
      for (const side of [-0.35, 0.35]) beam(f, [side, 0, 0], [0, 1.3, 0], 0.13, '#7a4a2c');
      const size = f.scale;
      const [hubX, hubY] = f.see([0, 1.3, -0.1]);
      // In the wheel's frame this is 0.95 left of the lathe's middle and at the lathe's own z, so
      // it meets the left block. It depends on the offsets given to at above.
      const [endX, endY] = f.see([1.55, 1.26, -1.7]);
      // At the wheel the belt is 1.1 m from the hub, near the rim at 1.12; at the lathe it is a
      // fixed 9 units from the middle.
      const belt = `M${px(hubX)} ${px(hubY - size * 1.1)}L${px(endX)} ${px(endY - 9)}M${px(hubX)} ${px(hubY + size * 1.1)}L${px(endX)} ${px(endY + 9)}`;
      wheel(f, [0, 1.3, -0.1], 1.12, '#b0743c');
      stage.put(`<path d="${belt}" stroke="#2a1610" stroke-width="3"/>`);
    })(stage);
    at(x, z, {}, (f) => {
      box(f, { w: 2.5, d: 0.5, h: 0.14, y: 0.86 }, '#8a5430', { top: '#c08a50' });
      for (const side of [-1.1, 1.1]) beam(f, [side, 0, 0], [side, 0.9, 0], 0.16, '#8a5430');
      for (const side of [-1, 1]) box(f, { x: side, w: 0.24, d: 0.3, y: 1, h: 0.42 }, '#6a4028', plain);
      // The leg reaches 0.9 to either side, while the blocks begin at 0.88, so it looks held
      // between them.
      f.draw(
        [0, 1.28, 0],
        '<path d="M-.9 -.06H-.7V-.13H-.5Q-.4 0 -.3 -.13Q-.15 -.2 0 -.12Q.1 -.03 .2 -.13H.34V-.06H.9V.06H.34V.13H.2Q.1 .03 0 .12Q-.15 .2 -.3 .13Q-.4 0 -.5 .13H-.7V.06H-.9Z" fill="#f0c080"/>',
      );
    })(stage);
  };

/** A wooden screw press for printing, with its long handle to the right and a sheet on its bed. */
export const printingPress = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    const oak = '#7c5a48';
    box(f, { w: 2.7, d: 1.1, h: 0.2 }, oak);
    for (const side of [-1.05, 1.05]) box(f, { x: side, w: 0.36, d: 0.5, h: 2.55 }, oak, { texture: 'plank' });
    box(f, { w: 2.7, d: 0.6, y: 2.5, h: 0.32 }, '#94705a', plain);
    box(f, { w: 1.8, d: 0.5, y: 1.95, h: 0.24 }, oak, plain);
    // The screw ends at 2.52, just inside the head beam that starts at 2.5. The plate drawn next
    // covers its foot.
    round(f, { z: -0.2, y: 1.42, r: 0.15, h: 1.1 }, '#c8ccd4', { bands: 6, shadow: false });
    box(f, { w: 1.45, d: 0.8, y: 1.24, h: 0.2, z: -0.15 }, '#6a4a3a', { top: '#8a6a54', shadow: false });
    // The bed runs from -2.15 to 1.15, out to the left, so that the sheet on it is not under the
    // plate as a whole.
    box(f, { x: -0.5, w: 3.3, d: 0.95, y: 0.78, h: 0.18, z: -0.2 }, '#94705a', { top: '#d0a880', shadow: false });
    box(f, { x: -1.4, w: 1.3, d: 0.8, y: 0.96, h: 0.05, z: -0.2 }, '#fff6e0', plain);
    beam(f, [0, 1.62, -0.4], [1.75, 1.5, -0.7], 0.09, '#d8dce4', plain);
    for (const side of [-0.9, 0.9]) beam(f, [side, 0.2, -0.3], [side, 0.8, -0.3], 0.16, oak);
  });

/** A sloping case with letters of lead. */
export const typeCase = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    box(f, { w: 1.9, d: 0.6, h: 0.95 }, '#8a5430', { texture: 'plank' });
    const tray = (left: number, low: number, w: number, h: number, fill: string): void => {
      // Turns shares of the slope into metres: u goes across the 1.9 m, v up the slope. v = 0 is
      // the front edge at 0.95 high and z -0.3, v = 1 the back edge at 1.7 and z 0.3.
      const corner = (u: number, v: number) => [-0.95 + u * 1.9, 0.95 + v * 0.75, -0.3 + v * 0.6] as const;
      const corners = [corner(left, low), corner(left + w, low), corner(left + w, low + h), corner(left, low + h)];
      stage.put(`<path d="${f.outline(corners)}" fill="${fill}"/>`);
    };
    tray(0, 0, 1, 1, '#c8844c');
    for (let column = 0; column < 8; column++) {
      for (let row = 0; row < 4; row++) {
        // Boxes whose column and row add up to a multiple of 3 show the metal: 0, 3 and 6 in the
        // lowest row. A box is 0.09 wide in a step of 0.125, which leaves the wood visible between
        // them.
        tray(0.02 + column / 8, 0.04 + row / 4, 0.09, 0.18, (column + row) % 3 ? '#4a2c1c' : '#b8bcc8');
      }
    }
  });

/** A robot's arm on its base: two beams and their joints. */
export function robotArm(f: Frame, color: Color = '#ff8a3a'): void {
  // This draws into a frame the caller already has, so the arm shares that part's place and order.
  box(f, { w: 2, d: 1, h: 0.75 }, '#d0dce8', { top: '#f8fcff' });
  round(f, { x: 0.5, y: 0.75, r: 0.3, h: 0.3 }, '#8aa0b8', plain);
  beam(f, [0.5, 1, 0], [1.2, 1.75, 0], 0.25, color, plain);
  beam(f, [1.2, 1.75, 0], [0.2, 2, -0.1], 0.2, color, plain);
  // The joints come last to cover the ends of the beams at shoulder and elbow; the free end at
  // 0.2, 2 gets none.
  for (const [x, y] of [
    [0.5, 1],
    [1.2, 1.75],
  ] as const) {
    f.draw([x, y, -0.05], '<circle r=".14" fill="#3a4a60"/><circle r=".06" fill="#c8d8e8"/>');
  }
}
