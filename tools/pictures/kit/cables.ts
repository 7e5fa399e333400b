// Wire, and the reels it is wound upon.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import { hull, type Pixel, type Point } from '../stage/geometry';
import { type Part, px } from '../stage/stage';

interface ReelLook {
  /** Radius of its wooden sides, and how far they stand apart. */
  r?: number;
  w?: number;
  cable?: Color;
  /** How full it is. */
  full?: number;
  /** Degrees: 0 shows its windings, 90 its side. */
  turn?: number;
  y?: number;
}

/** A reel of cable that may be taller than a man. */
export const cableReel = (x: number, z: number, look: ReelLook = {}): Part => {
  // `r` must be read before `w`, whose default is made from it: 1.2 gives a width of 1.32.
  const { r = 1.2, w = r * 1.1, cable = '#d8742c', full = 0.8, turn = 50, y = 0 } = look;
  return at(x, z, { turn, y }, (f, stage) => {
    // Points of a circle around the axle, which runs along x; `side` is -1 or 1 for either end.
    // The middle is at height `r`, so a ring of radius `r` touches the ground. Step 0 points away
    // from us and a quarter of the way round is the top, which `woodenSide` relies on.
    const ring = (side: number, radius: number, steps = 26): Point[] =>
      Array.from({ length: steps }, (_, step): Point => {
        const angle = (step / steps) * 2 * Math.PI;
        return [(side * w) / 2, r + Math.sin(angle) * radius, Math.cos(angle) * radius];
      });
    stage.cast([...ring(-1, r, 8), ...ring(1, r, 8)].map(f.at));
    // The side that looks away comes first.
    const near = Math.sin((turn * Math.PI) / 180) > 0 ? 1 : -1;
    // Painted from back to front: the far side, darker, then the cable, then the near side over
    // both.
    woodenSide(f, ring(-near, r), ring(-near, r * 0.96), 0.7);
    // The hull around both end rings is the silhouette of the wound cable from any angle.
    const bundle = hull([...ring(-1, r * full), ...ring(1, r * full)].map(f.see));
    const [left, right] = [Math.min(...bundle.map(([a]) => a)), Math.max(...bundle.map(([a]) => a))];
    const depth = f.at([0, r, 0])[2];
    const fill = stage.gradient(
      [
        [0, stage.shade(cable, [-0.8, 0.4, -0.5], depth, 1.1)],
        [0.5, stage.shade(cable, [-0.2, 0.2, -0.9], depth)],
        [1, stage.shade(cable, [0.5, -0.1, -0.8], depth, 0.8)],
      ],
      left,
      0,
      right,
      0,
    );
    const outline = (places: readonly Pixel[]): string =>
      `M${places.map((place) => place.map(px).join(' ')).join('L')}Z`;
    stage.put(`<path d="${outline(bundle)}" fill="${fill}"/>`);
    // About one winding for every 7 units of drawn width, but at least 4. A width of 1.32 at a
    // scale of 50 gives 9, and the loop draws the 8 lines between them, leaving out both edges.
    const turns = Math.max(4, Math.round((w * f.scale) / 7));
    let windings = '';
    for (let winding = 1; winding < turns; winding++) {
      const across = -w / 2 + (w * winding) / turns;
      // Only the half of each turn that we see.
      const arc = Array.from({ length: 12 }, (_, step): Point => {
        // Angle 0 is the top and larger angles come down in front. The arc starts 0.6 behind the
        // top and covers half a turn; dividing by 11 lets the last of the 12 points land on its
        // end.
        const angle = -0.6 + (step / 11) * Math.PI;
        return [across, r + Math.cos(angle) * r * full, -Math.sin(angle) * r * full];
      });
      windings += f.line(arc);
    }
    const dark = mix(cable, stage.hue.dark, 0.6);
    stage.put(`<path d="${windings}" stroke="${dark}" stroke-width="1.3" fill="none" opacity=".5"/>`);
    woodenSide(f, ring(near, r), ring(near, r * 0.9), 1);
    const hub = ring(near, r * 0.3);
    const hole = ring(near, r * 0.1);
    stage.put(`<path d="${f.outline(hub)}" fill="${stage.shade('#8a5430', [0, 0, -1], depth, 1.1)}"/>`);
    stage.put(`<path d="${f.outline(hole)}" fill="${stage.hue.dark}"/>`);
  });
};

/** A disc of planks with its rim. */
function woodenSide(f: Frame, rim: readonly Point[], inner: readonly Point[], bright: number): void {
  const { stage } = f;
  const depth = f.at(rim[0]!)[2];
  const wood = stage.shade('#d4c0a0', [-0.5, 0.2, -0.8], depth, bright);
  stage.put(`<path d="${f.outline(rim)}" fill="${stage.shade('#9a8468', [-0.4, 0.4, -0.7], depth, bright)}"/>`);
  stage.put(`<path d="${f.outline(inner)}" fill="${wood}"/>`);
  const count = inner.length;
  let planks = '';
  for (let plank = 2; plank < count / 2 - 1; plank += 2) {
    // Joins points equally far to both sides of the top, which makes parallel seams. With 26
    // points, plank 2 joins 8 and 4, plank 10 joins 16 and 22. Adding `count` keeps the second
    // index from falling below 0, and `| 0` cuts off the half that 26 / 4 leaves.
    const [a, b] = [inner[((count / 4 + plank) % count) | 0]!, inner[((count / 4 - plank + count) % count) | 0]!];
    planks += f.line([a, b]);
  }
  stage.put(`<path d="${planks}" stroke="${mix(wood, stage.hue.dark, 0.5)}" stroke-width="1.3" opacity=".6"/>`);
}
