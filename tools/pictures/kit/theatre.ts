// An open theatre of stone, and its masks.
import { type Color, mix } from '../stage/color';
import type { Point } from '../stage/geometry';
import { type Part, px, type Stage } from '../stage/stage';
import { CLOTHS, HAIRS, SKINS } from './person';

interface SeatRings {
  x?: number;
  /** Middle and radius of the round floor. */
  z: number;
  /**
   * The front edge of the lowest row; each further row starts one run farther out.
   */
  r: number;
  rows?: number;
  /** Height and depth of a row. */
  step?: readonly [number, number];
  color?: Color;
  /** Share of the seats that are taken. */
  full?: number;
}

/** Stone seats in half circles that rise around a floor, full of people. */
export const seatRings = (look: SeatRings): Part => {
  const { x = 0, z, r, rows = 9, step: [rise, run] = [0.75, 1.1], color = '#e0c8a0', full = 0.7 } = look;
  // Sets how finely the curve is cut, and also where the aisles fall, since these are counted in
  // slices.
  const slices = 26;
  return (stage) =>
    stage.place(z + r * 0.5, () => {
      const spot = (share: number, radius: number, y: number): Point => {
        // Share 0 is the left end at about 191 degrees, 0.5 the far back at 90, and 1 the right
        // end at about -11, so the rows reach a little past a half circle.
        const angle = Math.PI * (1.06 - share * 1.12);
        return [x + Math.cos(angle) * radius, y, z + Math.sin(angle) * radius];
      };
      // From the outermost row inwards, so that each lower, nearer row paints over the foot of the
      // one behind it.
      for (let row = rows - 1; row >= 0; row--) {
        const [low, radius] = [row * rise, r + row * run];
        for (let slice = 0; slice < slices; slice++) {
          const [from, to] = [slice / slices, (slice + 1) / slices];
          // Aisles run up between the blocks of seats.
          const isAisle = slice % 7 === 3;
          // The same formula as in spot, taken at the middle of the slice; the two must change
          // together, or the light would no longer fit the stones.
          const angle = Math.PI * (1.06 - ((from + to) / 2) * 1.12);
          // Points from the seats back to the middle of the floor, which is the way the upright
          // faces look.
          const inwards: Point = [-Math.cos(angle), 0, -Math.sin(angle)];
          const tone = isAisle ? mix(color, '#8a6a50', 0.4) : color;
          const quad = (corners: Point[], normal: Point, bright: number): void => {
            const fill = stage.shade(tone, normal, corners[0]![2], bright);
            // The stroke has the colour of the fill and hides the hairline gaps between
            // neighbouring faces.
            stage.put(`<path d="${stage.outline(corners)}" fill="${fill}" stroke="${fill}" stroke-width=".7"/>`);
          };
          const top = low + rise;
          // The flat top of the row, a little brighter than the upright front that follows.
          quad(
            [
              spot(from, radius, top),
              spot(to, radius, top),
              spot(to, radius + run, top),
              spot(from, radius + run, top),
            ],
            [0, 1, 0],
            1.08,
          );
          quad(
            [spot(from, radius, low), spot(to, radius, low), spot(to, radius, top), spot(from, radius, top)],
            inwards,
            0.85,
          );
        }
        // People sit on top of this row, 0.4 of a run in from its edge. They come after all its
        // slices and before the next row, which may cover their feet. The lowest row stays empty.
        if (row > 0) seatPeople(stage, spot, radius + run * 0.4, low + rise, full, slices);
      }
      // The walls that hold the earth under the seats at both ends.
      for (const end of [0, 1]) {
        // The stair profile from the floor outwards, two points a row: foot and top of its front
        // edge. The outline then adds the outer edge, at the top and on the ground, and closes
        // along the ground.
        const steps = Array.from({ length: rows }, (_, row): Point[] => [
          spot(end, r + row * run, row * rise),
          spot(end, r + row * run, (row + 1) * rise),
        ]).flat();
        const outline = stage.outline([...steps, spot(end, r + rows * run, rows * rise), spot(end, r + rows * run, 0)]);
        const fill = stage.shade(mix(color, '#8a6a50', 0.3), end ? [-0.3, 0, -0.9] : [-0.1, 0, -1], z, 0.95);
        stage.put(`<path d="${outline}" fill="${fill}"/>`);
      }
    });
};

/** One row of people, each a coat and a head. */
function seatPeople(
  stage: Stage,
  spot: (share: number, radius: number, y: number) => Point,
  radius: number,
  y: number,
  full: number,
  slices: number,
): void {
  // The number follows the radius, so people sit equally close in all rows: the arc is about 3.52
  // radii long, which gives each some 1.35 m.
  const seats = Math.round(radius * 2.6);
  for (let seat = 0; seat < seats; seat++) {
    // The shift stays inside the person's own seat, so neighbours never change places or fall on
    // the same spot.
    const share = (seat + stage.range(0.2, 0.8)) / seats;
    // The aisle test repeats the one in seatRings, which makes slices 3, 10, 17 and 24 free;
    // change both or people will sit on the stairs.
    if (stage.dice() > full || Math.floor(share * slices) % 7 === 3) continue;
    const point = spot(share, radius, y);
    const [left, foot] = stage.see(point);
    // Pixels for one metre at this depth, with people drawn a quarter larger.
    const size = stage.scaleAt(point[2]) * 1.25;
    const tone = (own: Color): string => stage.shade(own, [-0.5, 0.3, -0.8], point[2], 1.1);
    const [cloth, skin, hair] = [stage.pick(CLOTHS), stage.pick(SKINS), stage.pick(HAIRS)].map(tone) as [
      string,
      string,
      string,
    ];
    const p = (a: number, b: number): string => `${px(left + a * size)} ${px(foot - b * size)}`;
    const head = `cx="${px(left)}" r="${px(size * 0.15)}"`;
    // Coat first, then hair, then face: both circles have the same radius, but the hair sits 0.05
    // higher and shows as a rim above the face.
    stage.put(
      `<path d="M${p(-0.26, -0.05)}Q${p(-0.26, 0.62)} ${p(0, 0.62)}Q${p(0.26, 0.62)} ${p(0.26, -0.05)}Z" fill="${cloth}"/>` +
        `<circle ${head} cy="${px(foot - size * 0.78)}" fill="${hair}"/><circle ${head} cy="${px(foot - size * 0.73)}" fill="${skin}"/>`,
    );
  }
}

/** The two masks of the stage, a metre high, their middle at 0 0. */
export const MASK = {
  laughs:
    '<path d="M-.44 -.42Q0 -.66 .44 -.42Q.5 .2 0 .56Q-.5 .2 -.44 -.42Z" fill="#ffcf5a"/><path d="M-.3 -.2Q-.18 -.32 -.07 -.18Q-.18 -.1 -.3 -.2ZM.3 -.2Q.18 -.32 .07 -.18Q.18 -.1 .3 -.2Z" fill="#3a1c14"/>' +
    '<path d="M-.3 .06Q0 .2 .3 .06Q.2 .42 0 .42T-.3 .06Z" fill="#3a1c14"/><path d="M-.36 -.36Q-.2 -.48 -.06 -.34M.36 -.36Q.2 -.48 .06 -.34M0 -.12L-.04 .04H.05" stroke="#8a4a1c" stroke-width=".05" fill="none"/>',
  weeps:
    '<path d="M-.44 -.42Q0 -.66 .44 -.42Q.5 .2 0 .56Q-.5 .2 -.44 -.42Z" fill="#bfe0e8"/><path d="M-.32 -.12Q-.18 -.3 -.06 -.2Q-.16 -.06 -.32 -.12ZM.32 -.12Q.18 -.3 .06 -.2Q.16 -.06 .32 -.12Z" fill="#1c2a3a"/>' +
    '<path d="M-.24 .38Q0 .02 .24 .38Q0 .26 -.24 .38Z" fill="#1c2a3a"/><path d="M-.38 -.22Q-.26 -.42 -.06 -.42M.38 -.22Q.26 -.42 .06 -.42M0 -.12L-.04 .06H.05" stroke="#4a7088" stroke-width=".05" fill="none"/><path d="M-.2 -.04Q-.28 .14 -.2 .16T-.2 -.04Z" fill="#4aa0e0"/>',
} as const;
