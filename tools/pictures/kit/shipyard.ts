/*
 * Draws a wooden hull under construction and the scaffold that stands beside it. The hull rests on
 * one function, `skin`, which turns a place along the ship, a height and a side into a point;
 * ribs, rails, keel, planks and shadow all take their points from it, so a change there moves them
 * together. Its pieces are painted from back to front: far side, keel, near ribs, planks, near
 * rail. The scaffold shares no state with the hull, but has the same default turn, so the two line
 * up when both keep it.
 */
import { mix } from '../stage/color';
import { face } from '../stage/faces';
import { at } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, plain } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { ladder } from './mining';

interface HullLook {
  l?: number;
  h?: number;
  turn?: number;
  /** Share of the ribs, from the stern on the right, that have their planks already. */
  planked?: number;
}

/** A ship on the stocks: keel, ribs against the sky, planks as far as the carpenters came. Its bow is on the left. */
export const hullOnStocks = (x: number, z: number, look: HullLook = {}): Part =>
  at(x, z, { turn: look.turn ?? 14 }, (f, stage) => {
    const { l = 27, h = 7.4, planked = 0.5 } = look;
    const [wood, pale] = ['#b8743c', '#e8ac68'];
    const ribs = 17;
    const lift = 1.2;
    /** A point of the hull: from bow (-1) to stern (1), from keel (0) to rail (1), side -1 is ours. */
    const skin = (along: number, up: number, side: number): Point => {
      // Half the width at the rail: 3.7 m amidships for a length of 27, and 0.06 at both ends. The
      // smaller exponent makes the bow taper sooner than the stern. `along` must stay within -1
      // and 1, since beyond that a negative number is raised to a broken power and gives NaN.
      const beamWidth = l * 0.135 * (1 - Math.abs(along) ** (along < 0 ? 2.2 : 4)) ** 0.7 + 0.06;
      // The keel is level until -0.55 and then curves up towards the bow.
      const keel = lift + Math.max(0, -along - 0.55) ** 2 * h * 1.6;
      // The rail dips in the middle: with `h` 7.4 it is at about 7.3 m there and 9.2 m at the
      // ends.
      const rail = lift + h * (0.82 + along * along * 0.26);
      return [
        along * l * 0.5 - (along < 0 ? up * up * 1.6 * along * along : 0),
        keel + (rail - keel) * up,
        side * beamWidth * up ** 0.42,
      ];
    };
    const along = (rib: number): number => -0.94 + (rib / (ribs - 1)) * 1.88;
    const timber = (points: readonly Point[], color: string, width: number): void => {
      stage.put(
        `<path d="${f.line(points)}" stroke="${color}" stroke-width="${px(width * f.scale)}" fill="none" stroke-linejoin="round" stroke-linecap="round"/>`,
      );
    };
    const rib = (station: number, side: number): Point[] =>
      Array.from({ length: 8 }, (_, step) => skin(station, step / 7, side));
    const rail = (side: number): Point[] =>
      Array.from({ length: 20 }, (_, step) => skin(-0.98 + (step / 19) * 1.93, 1, side));

    // The blocks end 0.2 below the keel's centre line, and the keel's stroke is wide enough to
    // cover that gap.
    for (const block of [-0.8, -0.45, -0.1, 0.25, 0.6, 0.9])
      box(f, { x: block * l * 0.5, w: 1, d: 1.6, h: lift - 0.2 }, '#7a5030');
    const shade = stage.shade(wood, [0.4, 0, -0.8], z, 0.62);
    for (let at = 0; at < ribs; at++) timber(rib(along(at), 1), shade, 0.42);
    timber(rail(1), shade, 0.3);
    const keel = Array.from({ length: 16 }, (_, step) => skin(-0.985 + (step / 15) * 1.95, 0, 0));
    timber(keel, stage.shade(wood, [-0.2, 0, -0.9], z, 0.9), 0.7);
    const [light, edge] = [stage.shade(pale, [-0.5, 0.2, -0.8], z), stage.shade(wood, [-0.2, 0, -1], z, 0.8)];
    // A narrow light stroke over a wide dark one leaves 0.09 m of dark edge on each side of a rib.
    for (let at = 0; at < ribs; at++) {
      timber(rib(along(at), -1), edge, 0.42);
      timber(rib(along(at), -1), light, 0.24);
    }
    // Planks, from the stern forward; the upper rows are behind.
    const rows = 7;
    for (let row = 0; row < rows; row++) {
      // The first rib that has a plank in this row. With half planked, row 0 starts at rib 6, row
      // 1 at 8 and row 6 at 13, so the edge climbs in uneven steps. The lower bound keeps a nearly
      // finished hull from asking for ribs before the first.
      const from = Math.max(0, Math.round(ribs * (1 - planked) - 3 + row * 1.3 + (row % 2)));
      for (let at = from; at < ribs - 1; at += 2) {
        // A plank spans two ribs, and the last may be shorter. Without the limit, rib 17 would lie
        // at 1.06, where `skin` has no width.
        const [a, b] = [along(at), along(Math.min(ribs - 1, at + 2))];
        const [low, high] = [row / (rows + 1), (row + 1) / (rows + 1)];
        const corners = [skin(a, low, -1), skin(b, low, -1), skin(b, high, -1), skin(a, high, -1)].map(f.at);
        const color = mix(wood, pale, ((at >> 1) + row) % 3 ? 0.35 : 0.7);
        face(stage, corners, color, { always: true, dirt: 0.1, edge: 0.35, bright: 1.25 });
      }
    }
    timber(rail(-1), light, 0.3);
    // Stem and stern.
    timber(
      Array.from({ length: 7 }, (_, step) => skin(-0.985, step / 6, 0)),
      light,
      0.6,
    );
    beam(f, skin(0.97, 0, 0), skin(0.99, 1, 0), 0.6, pale);
    stage.cast([-1, -0.5, 0, 0.5, 1].flatMap((station) => [skin(station, 1, 1), skin(station, 1, -1)]).map(f.at));
  });

/** Poles and two floors of boards along a wall or a hull, with a ladder. */
export const scaffold = (x: number, z: number, { w = 9, floors = [2.4, 4.8], turn = 14 } = {}): Part =>
  at(x, z, { turn }, (f) => {
    // `floors` needs at least one height, both for this maximum and for the ladder, which leans to
    // the first entry.
    const top = Math.max(...floors) + 1.4;
    // Bays of about 3 m: a width of 9 gives three bays and four pairs of poles. Keep `w` at 1.5 or
    // more, as zero bays would divide by zero below.
    const bays = Math.round(w / 3);
    for (let pole = 0; pole <= bays; pole++) {
      const left = (pole / bays - 0.5) * w;
      beam(f, [left, 0, 0], [left, top, 0], 0.17, '#a8784a');
      beam(f, [left, 0, 1.2], [left, top, 1.2], 0.14, '#7a5030');
    }
    for (const floor of floors) {
      box(f, { y: floor - 0.14, z: 0.6, w: w + 0.8, d: 1.2, h: 0.14 }, '#c08a50', { top: '#e8b478', shadow: false });
      beam(f, [-w / 2, floor + 1, 0], [w / 2, floor + 1, 0], 0.09, '#a8784a', plain);
    }
    ladder(f, [w / 2 - 1, 0, -0.3], [w / 2 - 1.5, floors[0]!, -0.1], { w: 0.6 });
  });
