// A house of gold and velvet, seen from its seats.
import { type Color, mix } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { box, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { CLOTHS, HAIRS } from './person';

interface Proscenium {
  /** Size of its opening, and the height of the boards. */
  w: number;
  /**
   * Measured from the boards, not from the ground: with a floor of 1.2 an opening of 8 ends at
   * 9.2.
   */
  h: number;
  floor?: number;
  gold?: Color;
  velvet?: Color;
}

/** The golden frame of a stage with its curtain drawn to both sides. `scenery` fills the opening; singers stand at z + 1. */
export const proscenium = (x: number, z: number, look: Proscenium, scenery: (f: Frame) => void): Part => {
  const { w, h, floor = 1.2, gold = '#f0b848', velvet = '#c0242c' } = look;
  const half = w / 2;
  // The frame's origin lies on the boards, so everything in here counts its height from there. In
  // the flat drawings up is negative, hence the many -h.
  const drapery: Part = at(x, z, { y: floor }, (f, stage) => {
    // Light on one edge and dark on the other, so that each fold stands out against its neighbour.
    const fold = (color: Color): string =>
      stage.acrossShape([
        [0, mix(color, '#ff9a70', 0.3)],
        [0.25, color],
        [0.5, mix(color, '#2a0610', 0.5)],
        [0.75, color],
        [1, mix(color, '#2a0610', 0.6)],
      ]);
    /** The line between two folds: gathered where the cord holds them. The first one hangs straight. */
    const crease = (one: number): { top: number; bend: number; waist: number } => ({
      top: half - one * 0.62,
      bend: half - one * 0.5,
      waist: half - one * 0.22,
    });
    // Five folds hang on each side, mirrored by the sign. The last crease lies 3.1 m in from the
    // edge at the top but only 1.1 m at the waist: with w = 12 that is 2.9 and 4.9 from the
    // middle. Below w = 6.2 the two halves would overlap at the top.
    for (const side of [-1, 1]) {
      for (let one = 0; one < 5; one++) {
        // Neighbouring folds share a crease, so no gap can open between them.
        const [outer, inner] = [crease(one), crease(one + 1)];
        // Down along the outer crease to the waist at 0.4 h, then straight to the boards; `up`
        // goes back along the inner crease and closes the fold.
        const down = `M${side * outer.top} ${-h}Q${side * outer.bend} ${-h * 0.6} ${side * outer.waist} ${-h * 0.4}V0`;
        const up = `H${side * inner.waist}V${-h * 0.4}Q${side * inner.bend} ${-h * 0.6} ${side * inner.top} ${-h}Z`;
        f.draw([0, 0, -0.3], `<path d="${down}${up}" fill="${fold(velvet)}"/>`);
      }
      // The cord sits at the height of the waist and is 1.1 m wide, just enough to span the five
      // gathered folds. It comes after them, so that it lies on top.
      f.draw([side * (half - 0.5), h * 0.4, -0.35], `<path d="M-.55 0Q0 .2 .55 0V.2Q0 .42 -.55 .2Z" fill="${gold}"/>`);
    }
    const swags = 5;
    for (let swag = 0; swag < swags; swag++) {
      const [a, b] = [-half + (w * swag) / swags, -half + (w * (swag + 1)) / swags];
      // The curve is pulled towards 1.9 but only gets halfway there, so a swag hangs 1.1 m deep at
      // its middle. Its gold hem repeats this lower edge alone.
      const d = `M${a} ${-h}H${b}V${-h + 0.3}Q${(a + b) / 2} ${-h + 1.9} ${a} ${-h + 0.3}Z`;
      f.draw(
        [0, 0, -0.4],
        `<path d="${d}" fill="${fold(velvet)}"/><path d="M${b} ${-h + 0.3}Q${(a + b) / 2} ${-h + 1.9} ${a} ${-h + 0.3}" stroke="${gold}" stroke-width=".16" fill="none"/>`,
      );
    }
    // A column of radius 0.45 set 0.5 beyond the opening leaves its edge free by 0.05.
    for (const side of [-1, 1]) {
      round(f, { x: side * (half + 0.5), z: -0.4, r: 0.45, h }, gold, plain);
      box(f, { x: side * (half + 0.5), z: -0.4, w: 1.3, d: 1, y: h, h: 0.5 }, gold, plain);
      box(f, { x: side * (half + 0.5), z: -0.4, w: 1.3, d: 1, h: 0.4 }, gold, plain);
    }
    // The beam comes last and starts 0.1 below the top of the opening, to hide the straight upper
    // edge of the swags.
    box(f, { w: w + 2.6, d: 1, z: -0.4, y: h - 0.1, h: 0.9 }, gold, plain);
  });
  // Scenery lies at z + 2 and the boards at z + 1.9, while the curtain stays at z. Singers at z +
  // 1 therefore fall between scenery and curtain; keep that gap when changing the orders.
  return (stage) => {
    at(x, z, { y: floor, order: z + 2 }, (f) => scenery(f))(stage);
    at(x, z, { order: z + 1.9 }, (f) => {
      box(f, { w: w + 2.4, d: 3.4, z: -0.6, h: floor }, '#7a4a2c', { texture: 'plank', top: '#d8a468', shadow: false });
      for (let lamp = 0; lamp < 9; lamp++) {
        // Footlights stand in the middle of nine equal parts of the width, 0.1 behind the front
        // edge of the boards at -2.3.
        const place: Point = [-half + (w * (lamp + 0.5)) / 9, floor, -2.2];
        f.draw(place, '<path d="M-.2 .04A.2 .2 0 0 1 .2 .04Z" fill="#fff0b0"/>');
        f.halo(place, 26, '#ffc060', 0.8);
      }
    })(stage);
    drapery(stage);
  };
};

/** Boxes one above another along a wall, from one x, z to another, with people leaning on the velvet. */
export const boxTiers = (
  from: Pixel,
  to: Pixel,
  { tiers = 3, n = 4, y = 1.8, step = 2.4, gold = '#e8b050' } = {},
): Part =>
  at(0, 0, { order: Math.max(from[1], to[1]) + 0.5 }, (f, stage) => {
    // Both pairs hold x and depth on the stage here, not a place in the picture.
    const [x1, z1] = from;
    const [x2, z2] = to;
    // A point on the wall: a share of the way from one end to the other, and a height. All that
    // follows is placed with it, so the boxes follow a slanting wall by themselves.
    const spot = (share: number, up: number): Point => [x1 + (x2 - x1) * share, up, z1 + (z2 - z1) * share];
    const wall = (a: number, b: number, low: number, high: number): string =>
      f.outline([spot(a, low), spot(b, low), spot(b, high), spot(a, high)]);
    // The bare wall comes first and rises 3 m above the last step: with the defaults 1.8 + 3 * 2.4
    // + 3 = 12.
    stage.put(`<path d="${wall(0, 1, 0, y + tiers * step + 3)}" fill="${stage.shade('#8a3038', [0.4, 0, -0.9], 0)}"/>`);
    for (let tier = 0; tier < tiers; tier++) {
      const low = y + tier * step;
      for (let one = 0; one < n; one++) {
        // Each box leaves 8 percent of its share free on both sides, as a pillar to the next.
        const [a, b] = [(one + 0.08) / n, (one + 0.92) / n];
        // Runs from b back to a, because the outline has just come along the floor from a to b.
        // The opening is 0.6 of a step high at its sides and 0.82 in the middle.
        const arch = Array.from({ length: 9 }, (_, at): Point => {
          const angle = (at / 8) * Math.PI;
          return spot(b + ((a - b) * (1 - Math.cos(angle))) / 2, low + step * (0.6 + 0.22 * Math.sin(angle)));
        });
        const hole = f.outline([spot(a, low), spot(b, low), ...arch]);
        stage.put(`<path d="${hole}" fill="#4a1418" stroke="${gold}" stroke-width="2.4"/>`);
        stage.glow(hole, '#ff8a3a', 0.25);
        for (const seat of [0.36, 0.66]) {
          // The figures start lower than the parapet reaches. It is drawn after the whole row of
          // boxes and hides their lower edge, so they seem to sit behind it.
          const point = spot(a + (b - a) * seat, low + 0.3);
          const [cloth, hair] = [stage.pick(CLOTHS), stage.pick(HAIRS)];
          f.draw(
            point,
            `<path d="M-.34 .2Q-.32 -.4 0 -.42T.34 .2Z" fill="${stage.shade(cloth, [0.5, 0.2, -0.8], 0, 1.15)}"/><circle cy="-.62" r=".2" fill="${stage.shade('#e0ac80', [0.5, 0.2, -0.8])}"/><path d="M-.2 -.6A.2 .2 0 0 1 .16 -.74Q0 -.7 -.06 -.54Z" fill="${hair}"/>`,
          );
        }
      }
      stage.put(`<path d="${wall(0, 1, low - 0.5, low + 0.42)}" fill="${stage.shade(gold, [0.4, 0.1, -0.9], 0)}"/>`);
      // The velvet overlaps the gold by 0.12 and rises 0.08 above it, like a cushion on the rail.
      stage.put(
        `<path d="${wall(0, 1, low + 0.3, low + 0.5)}" fill="${stage.shade('#d8342c', [0.4, 0.5, -0.8], 0, 1.2)}"/>`,
      );
    }
  });

/** Heads and shoulders of those who sit before us, dark against the light. */
export const parterre = (z: number, { x: [from, to], y = 0, n = 12 }: { x: Pixel; y?: number; n?: number }): Part =>
  at(0, z, { y }, (f, stage) => {
    const rim = '#ffb060';
    for (let one = 0; one < n; one++) {
      // The middle of each seat, moved a little so that the row does not look ruled. Twelve seats
      // from -6 to 6 stand 1 m apart, the first at -5.5 before the shift.
      const x = from + ((to - from) * (one + 0.5)) / n + stage.range(-0.12, 0.12);
      const isLady = stage.dice() < 0.5;
      // A bun with a feather, a top hat, or nothing. The second throw happens only if the first
      // did not choose a lady.
      const hair = isLady
        ? '<circle cy="-1.02" r=".12"/><path d="M-.06 -1.1Q-.3 -1.5 -.16 -1.6Q.02 -1.4 0 -1.1Z"/>'
        : stage.dice() < 0.4
          ? '<path d="M-.26 -.9H.26V-.96H-.26ZM-.17 -.94H.17V-1.3H-.17Z"/>'
          : '';
      // The headwear stands inside the group, so it takes the same dark fill and lit rim as the
      // body.
      f.draw(
        [x, 0, 0],
        `<g fill="#2a1018" stroke="${rim}" stroke-width=".03" stroke-opacity=".55"><path d="M-.46 .6Q-.5 -.38 -.14 -.46H.14Q.5 -.38 .46 .6Z"/><circle cy="-.72" r=".21"/>${hair}</g>`,
        { s: stage.range(0.94, 1.06) },
      );
    }
  });

/** Crystal and candles in rings, hanging at a point. */
export const chandelier = (x: number, z: number, y: number, s = 1): Part =>
  at(x, z, { y }, (f) => {
    // A candle whose foot is at a, b: 0.3 of wax, and the flame above it.
    const candle = (a: number, b: number): string =>
      `<path d="M${a} ${b}V${b - 0.3}" stroke="#fff6e0" stroke-width=".07"/><path d="M${a - 0.06} ${b - 0.32}Q${a} ${b - 0.62} ${a + 0.06} ${b - 0.32}Z" fill="#ffd070"/>`;
    // A ring seen from the side, of which only the front half shows. The curve sags by half of
    // 0.42 r, which is 0.21 r at the middle.
    const ring = (r: number, b: number, n: number): string =>
      `<path d="M${-r} ${b}Q0 ${b + r * 0.42} ${r} ${b}" stroke="#f0b848" stroke-width=".09" fill="none"/>` +
      Array.from({ length: n }, (_, at) => {
        // Spreads the candles from one end of the ring to the other, both included, so n must be
        // at least 2. The term with (a / r) ** 2 then lowers each by up to 0.2 r, to follow the
        // sag of the ring.
        const a = -r + (2 * r * at) / (n - 1);
        return (
          candle(a, b + (1 - (a / r) ** 2) * r * 0.2) +
          `<path d="M${a} ${b + 0.12 + (1 - (a / r) ** 2) * r * 0.2}l.05 .2l-.05 .1l-.05 -.1Z" fill="#e8f4ff"/>`
        );
      }).join('');
    // The chain reaches 3 up from the point given, so y is the height of the crown of lights and
    // not of the ceiling.
    f.draw(
      [0, 0, 0],
      `<path d="M0 -3V0M0 -1.3L-1.5 .1M0 -1.3L1.5 .1M0 -1.9L-.8 -.8M0 -1.9L.8 -.8" stroke="#f0b848" stroke-width=".06"/>${ring(0.85, -0.75, 5)}${ring(1.55, 0.1, 8)}`,
      { s },
    );
    f.halo([0, 0.2, 0], 150 * s, '#ffc870', 0.9);
  });
