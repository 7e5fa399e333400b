// Halls of the old east: red pillars under a heavy, swept roof.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';

interface SweptRoof {
  /** Size at the eaves. */
  w: number;
  /**
   * Must not be greater than w: the ridge is w - d long and runs along the width.
   */
  d: number;
  y: number;
  /**
   * Height of the ridge above the eaves.
   */
  rise: number;
  /** How far its corners turn up. */
  lift?: number;
  color?: Color;
  ridge?: Color;
}

/** A hipped roof whose sides hang through and whose corners turn up. */
function sweptRoof(f: Frame, look: SweptRoof): void {
  const { w, d, y, rise, lift = 0.6, color = '#5f7a74', ridge = '#d8a048' } = look;
  const { stage } = f;
  const [rows, columns] = [5, 10];
  /** A point of one side: -1 to 1 along its eaves, 0 to 1 from there to the ridge. */
  const spot = (isFront: boolean, along: number, up: number): Point => {
    // The far corner would curl round behind the near one like a hook.
    const turned = isFront || along < 0 ? lift : lift * 0.1;
    // The power of 1.5 makes the side hang through: halfway up it has reached only 0.35 of the
    // rise, 1.2 of 3.4. The fourth power keeps the lift to the corners, with a sixteenth of it
    // left halfway along the eaves, and the last factor lets it fade out towards the ridge.
    const height = y + rise * up ** 1.5 + turned * along ** 4 * (1 - up) ** 2;
    // Both sides move in by the same amount, so they meet along the hip. For w 18.6 and d 11.4 the
    // front has shrunk at the top to the ridge, 3.6 to each side, and the other side to a point at
    // its end.
    const inset = (d / 2) * up;
    const [half, out] = isFront ? [w / 2 - inset, d / 2 - inset] : [d / 2 - inset, w / 2 - inset];
    return isFront ? [along * half, height, -out] : [out, height, along * half];
  };
  // The shadow is cast from a plain roof of six points, four at the eaves and two at the ends of
  // the ridge, without the upturned corners.
  stage.cast([
    f.at([-w / 2, y, -d / 2]),
    f.at([w / 2, y, -d / 2]),
    f.at([w / 2, y, d / 2]),
    f.at([-w / 2, y, d / 2]),
    f.at([d / 2 - w / 2, y + rise, 0]),
    f.at([w / 2 - d / 2, y + rise, 0]),
  ]);
  for (const isFront of [false, true]) {
    for (let row = 0; row < rows; row++) {
      const [low, high] = [row / rows, (row + 1) / rows];
      const corners = [spot(isFront, -1, low), spot(isFront, 1, low), spot(isFront, 1, high), spot(isFront, -1, high)];
      // The flat strip between four corners supplies the normal and the tone for the curved one
      // drawn over it. The `!` counts on getting a face back, which is asked for with `always`.
      const { normal, color: tone } = face(stage, corners.map(f.at), color, { always: true, dirt: 0, edge: 0 })!;
      // The eaves hang in a curve: every strip is drawn along it.
      const curve = (up: number, back: boolean): Point[] =>
        Array.from({ length: columns + 1 }, (_, step) => {
          const along = (step / columns) * 2 - 1;
          return spot(isFront, back ? -along : along, up);
        });
      // Each row is a touch darker than the one below it, from 1.04 at the eaves to 0.96 under the
      // ridge.
      const bright = stage.shade(color, normal, f.z, 1.04 - row * 0.02);
      stage.put(
        `<path d="${f.outline([...curve(low, false), ...curve(high, true)])}" fill="${bright}" stroke="${tone}" stroke-width=".8"/>`,
      );
    }
    // There are 26 gaps between 27 ribs, so the first and last fall exactly on the edges of the
    // side. Five points along each are enough to follow the sag.
    const ribs = Array.from({ length: 27 }, (_, rib) => {
      const along = (rib / 26) * 2 - 1;
      return f.line([0, 0.25, 0.5, 0.75, 1].map((up) => spot(isFront, along, up)));
    });
    stage.put(`<path d="${ribs.join('')}" stroke="${stage.hue.dark}" stroke-width="1.3" fill="none" opacity=".3"/>`);
    const eaves = Array.from({ length: columns + 1 }, (_, step) => spot(isFront, (step / columns) * 2 - 1, 0));
    const edge = stage.shade(mix(ridge, '#fff0c0', 0.2), [-0.4, 0.3, -0.8], f.z);
    stage.put(
      `<path d="${f.line(eaves)}" stroke="${edge}" stroke-width="${px(f.scale * 0.16)}" fill="none" stroke-linecap="round"/>`,
    );
  }
  // Half the length of the ridge, the same x that `spot` reaches for the front at the top.
  const crest = w / 2 - d / 2;
  // The edge that both visible sides share. The front at 1 and the other side at -1 give the same
  // points, but only as long as both use the full lift there.
  const hip = [0, 0.25, 0.5, 0.75, 1].map((up) => spot(true, 1, up));
  for (let part = 0; part < 4; part++) beam(f, hip[part]!, hip[part + 1]!, 0.26, ridge, plain);
  beam(f, [-crest - 0.3, y + rise + 0.1, 0], [crest + 0.3, y + rise + 0.1, 0], 0.42, ridge, plain);
  // An ornament on each end of the ridge. The path leans to the right, so it is used as it is on
  // the left end and mirrored on the right, and both lean inwards.
  for (const side of [-1, 1]) {
    f.draw(
      [side * (crest + 0.3), y + rise, 0],
      `<path d="M-.3 .1Q-.34 -.7 .2 -1Q.04 -.6 .3 .1Z" fill="${stage.shade(ridge, [-0.5, 0.3, -0.8], f.z, 1.1)}"/>`,
      { flip: side < 0 ? 1 : -1, s: 1.1 },
    );
  }
}

interface PillaredHall {
  w?: number;
  d?: number;
  h?: number;
  turn?: number;
  /** Height of the platform. */
  floor?: number;
  columns?: number;
  roofColor?: Color;
}

/** An open hall on its platform, with steps in front. Whoever is in it stands at a z below its own. */
export const pillaredHall = (x: number, z: number, look: PillaredHall): Part =>
  at(x, z, { turn: look.turn ?? 14, order: z + 6 }, (f) => {
    // These defaults stand here and not in the parameter. `roofColor` has none, because the roof
    // brings its own.
    const { w = 15, d = 8, h = 4.2, floor = 1.1, columns = 6, roofColor } = look;
    const red = '#c03a2c';
    box(f, { w: w + 2.4, d: d + 2.4, h: floor }, '#c8b498', { texture: 'stone', top: '#d8c4a4' });
    // The steps grow by a quarter of the platform's height towards the hall: with a floor of 1.1
    // they are 0.275, 0.55, 0.825 and 1.1 high.
    for (let step = 3; step >= 0; step--) {
      box(f, { z: -d / 2 - 1.4 - step * 0.4, w: 4.6, d: 0.5, h: floor * (1 - step * 0.25) }, '#d8c8ac', plain);
    }
    // Takes corners in the hall's own frame and moves them into the scene, so that the walls turn
    // with the hall.
    const wall = (corners: Point[], color: Color, bright = 1) =>
      face(f.stage, corners.map(f.at), color, { always: true, edge: 0, bright });
    // The back wall stands 1.2 inside the platform's hall line, at 2.8 for d 8. Only this wall and
    // the left one are built; the front and the right stay open to let one look in.
    const [half, back, top] = [w / 2, d / 2 - 1.2, floor + h];
    wall(
      [
        [-half, floor, back],
        [half, floor, back],
        [half, top, back],
        [-half, top, back],
      ],
      '#a87a54',
      0.9,
    );
    wall(
      [
        [-half, floor, -back],
        [-half, floor, back],
        [-half, top, back],
        [-half, top, -back],
      ],
      '#94643c',
      0.8,
    );
    // The light lies on the back wall, a little below half its height. It comes after the walls
    // and before the pillars, which therefore stand in front of it.
    const [glowX, glowY] = f.see([0, floor + h * 0.45, back]);
    f.stage.pool([glowX, glowY], w * 0.5 * f.scale, h * 0.7 * f.scale, '#ffb458', 0.85);
    for (let column = 0; column < columns; column++) {
      // The pillars are spread evenly with the outer ones 0.5 inside the ends: six over 15 stand
      // at -7, -4.2, -1.4, 1.4, 4.2 and 7. There must be at least two, because the spacing divides
      // by columns - 1.
      const place = { x: -half + 0.5 + ((w - 1) * column) / (columns - 1), z: -d / 2 + 0.4, y: floor };
      round(f, { ...place, r: 0.42, h: 0.25 }, '#d8c8ac', plain);
      round(f, { ...place, r: 0.28, h }, red, plain);
    }
    // Reaches from just below the tops of the pillars to top + 0.45, which is where the roof
    // begins.
    box(f, { y: top - 0.15, w: w + 0.5, d: d + 0.3, h: 0.6 }, '#3f6a7a', plain);
    // Two blocks for each pillar, each in the middle of its share of the width: with 12 over 15
    // the first is at -6.875.
    for (let block = 0; block < columns * 2; block++) {
      const across = -half + (w * (block + 0.5)) / (columns * 2);
      box(f, { x: across, z: -d / 2 - 0.2, y: top, w: 0.5, d: 0.3, h: 0.4 }, '#e0b050', plain);
    }
    // The eaves stand out 1.8 at the ends and 1.7 at front and back. The colour is handed on only
    // if there is one, otherwise the default of sweptRoof holds.
    sweptRoof(f, { w: w + 3.6, d: d + 3.4, y: top + 0.45, rise: 3.4, ...(roofColor && { color: roofColor }) });
  });

/** A bronze cauldron on three legs, taller than a child. */
export const tripod = (x: number, z: number, { s = 1, color = '#5f9a84' } = {}): Part =>
  at(x, z, {}, (f) => {
    // The x and z of the legs, the far one first so that the two near ones are drawn over it. They
    // are 0.8 high while the belly starts at 0.7, which leaves no gap between them.
    for (const [a, c] of [
      [0.1, 0.4],
      [-0.45, -0.2],
      [0.5, -0.2],
    ] as const) {
      round(f, { x: a * s, z: c * s, r: 0.12 * s, r2: 0.15 * s, h: 0.8 * s }, color);
    }
    round(f, { y: 0.7 * s, r: 0.62 * s, r2: 0.76 * s, h: 0.75 * s }, color, { bands: 2 });
    // The rim starts at 1.42, slightly below the belly's upper edge at 1.45, and is wider, so it
    // closes the top.
    round(f, { y: 1.42 * s, r: 0.84 * s, h: 0.12 * s }, mix(color, '#f0d890', 0.4), plain);
    for (const side of [-1, 1]) {
      f.draw(
        [side * 0.62 * s, 1.5 * s, 0],
        `<path d="M-.14 0V-.42H.14V0" stroke="${f.stage.shade(color, [-0.5, 0.3, -0.8], z, 1.1)}" stroke-width=".1" fill="none"/>`,
        { s },
      );
    }
  });

/** A drum on its stand: who beats it will be heard. */
export const courtDrum = (x: number, z: number, { s = 1 } = {}): Part =>
  at(x, z, {}, (f) => {
    for (const side of [-0.8, 0.8]) beam(f, [side * s, 0, 0], [side * s, 2.3 * s, 0], 0.16 * s, '#7a3a28');
    beam(f, [-1 * s, 2.3 * s, 0], [1 * s, 2.3 * s, 0], 0.16 * s, '#7a3a28');
    // The skin hangs free in its stand: with a radius of .74 around 1.35 it stays inside the posts
    // at 0.8 and below the bar at 2.3. It is drawn last and a little nearer, so nothing of the
    // stand crosses it.
    f.draw(
      [0, 1.35 * s, -0.2],
      '<circle r=".74" fill="#b8302a"/><circle r=".6" fill="#f4e0b8"/><circle r=".6" fill="none" stroke="#f0c050" stroke-width=".06" stroke-dasharray=".06 .1"/><circle r=".2" fill="none" stroke="#b8302a" stroke-width=".05"/>',
      { s },
    );
  });
