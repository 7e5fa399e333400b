// What stands outside works and mines.
import type { Color } from '../stage/color';
import { at, Frame, group, onGround } from '../stage/frame';
import type { Pixel } from '../stage/geometry';
import { beam, box, plain, round } from '../stage/solids';
import { type Part, px, type Stage } from '../stage/stage';
import { smoke } from './fire';
import { wheel } from './goods';

interface ChimneyLook {
  h?: number;
  r?: number;
  color?: Color;
  y?: number;
  /** Thickness of its smoke, 0 for none. */
  smoke?: number;
  smokeColor?: Color;
}

export const chimney = (x: number, z: number, look: ChimneyLook = {}): Part => {
  // `smoke` is renamed to `size` here because the imported function of that name is called below.
  const { h = 22, r = 1.2, color = '#a05a44', y = 0, smoke: size = 9, smokeColor = '#8a7468' } = look;
  const stack = at(x, z, { y }, (f) => round(f, { r, r2: r * 0.7, h }, color, { bands: 3 }));
  // The smoke is a part of its own beside the stack and not inside its frame, so it has to be
  // given the full height, y + h. A size of 0 returns the stack alone.
  return size ? group(stack, smoke(x, z, { y: y + h, size, length: 90, lean: 1.1, color: smokeColor })) : stack;
};

/** A mast for power lines, whose wires leave the picture on both sides. */
export const pylon = (x: number, z: number, { h = 16, color = '#a8b4c8' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    const size = h / 16;
    // Half the width of the mast at a share of its height. With h 16 it narrows from 1.8 at the
    // foot to 0.36 at the top; other heights scale it through `size`.
    const half = (share: number): number => (1.8 - 1.44 * share) * size;
    for (const side of [-1, 1]) {
      beam(f, [side * half(0), 0, 0], [side * half(1), h, 0], 0.28 * size, color);
      // Each brace starts on one leg and ends on the other, one bay higher. As the outer loop runs
      // for both legs, every bay gets a cross: the lowest goes from 1.8 at the ground to -1.56 at
      // a sixth of the height.
      for (let bay = 0; bay < 6; bay++) {
        const [low, high] = [bay / 6, (bay + 1) / 6];
        beam(f, [side * half(low), low * h, 0], [-side * half(high), high * h, 0], 0.14 * size, color);
      }
    }
    for (const height of [0.68, 0.85]) {
      beam(f, [-4 * size, height * h, 0], [4 * size, height * h, 0], 0.24 * size, color);
      for (const side of [-4, 4]) {
        // From here on the numbers are units of the picture, not metres. A wire runs 800 to the
        // left and 1000 to the right of the arm's end however large the mast is, and sags on both
        // sides.
        const [left, top] = f.see([side * size, height * h, 0]);
        const wire = `M${px(left - 800)} ${px(top - 8)}Q${px(left - 400)} ${px(top + 44)} ${px(left)} ${px(top)}Q${px(left + 450)} ${px(top + 50)} ${px(left + 1000)} ${px(top - 20)}`;
        stage.put(`<path d="${wire}" stroke="${stage.hue.dark}" stroke-width="1.2" fill="none" opacity=".8"/>`);
      }
    }
  });

interface Pot {
  s?: number;
  hot?: Color;
  pot?: Color;
  /** Degrees by which it is tipped. */
  tilt?: number;
}

/** A pot of molten metal in the air, tipped over a mould: the jet, its light and the sparks. */
export function pour(
  f: Frame,
  y: number,
  mouldTop: number,
  { s = 1, hot = '#ffb848', pot = '#6a6470', tilt = -28 }: Pot = {},
): void {
  const { stage } = f;
  // The pot is drawn in the frame, but jet, light and sparks are placed by hand in the picture, so
  // the middle of the pot and the top of the mould are projected first.
  const [x, top] = f.see([0, y, 0]);
  const size = f.scale * s;
  const ground = f.see([0, mouldTop, 0])[1];
  f.draw(
    [0, y, 0],
    `<path d="M-1.5 -1.4H1.5L1.15 1.2Q0 1.7 -1.15 1.2Z" fill="${stage.litFill(pot)}"/>` +
      `<path d="M-1.6 -1.5H1.6V-1.1H-1.6Z" fill="${stage.shade('#a89a98', [-0.5, 0.5, -0.6])}"/><ellipse cy="-1.5" rx="1.45" ry=".32" fill="#fff0b8"/>`,
    { s, turn: tilt },
  );
  // Where the metal leaves the pot. The two offsets are fixed numbers that suit a tilt of -28: the
  // rim's corner at -1.6 -1.5, turned by that angle, comes to about -2.1 -0.6.
  const [left, lip] = [x - 2.05 * size, top - 0.75 * size];
  // At least 5 wide, so that the jet of a small or distant pot can still be seen.
  const wide = Math.max(5, size * 0.16);
  const jet = `M${px(left + 2)} ${px(lip - 2)}Q${px(left - wide)} ${px(lip + 4)} ${px(left - wide)} ${px(ground)}h${px(wide * 1.1)}Q${px(left + 1)} ${px(lip + 9)} ${px(left + 8)} ${px(lip + 1)}Z`;
  stage.put(`<path d="${jet}" fill="#fff6d8"/>`);
  stage.glow(jet, hot, 1);
  // The root makes the light grow more slowly than the pot: a size of 25 gives a radius of 170,
  // four times that size only 340.
  stage.halo([left - 2, ground], 34 * Math.sqrt(size), hot, 0.9);
  sparks(stage, [left - 2, ground], 6 + size * 1.2);
}

export function sparks(stage: Stage, [x, y]: Pixel, reach: number, n = 34): void {
  // `range` is taken off the stage and called on its own, so it has to work without `this`.
  const { range } = stage;
  let lines = '';
  for (let spark = 0; spark < n; spark++) {
    // The angle is in radians. Between -3 and -0.1 its sine is negative, and as y grows downwards
    // every spark flies up, to the left or the right. Each is a short dash that begins `out` away
    // from the middle and points away from it.
    const [angle, out, length] = [range(-3, -0.1), range(reach * 0.15, reach), range(2, 6)];
    const [run, rise] = [Math.cos(angle), Math.sin(angle)];
    lines += `M${px(x + run * out)} ${px(y + rise * out * 0.8)}l${px(run * length)} ${px(rise * length)}`;
  }
  stage.put(`<path d="${lines}" stroke="#ffe8b0" stroke-width="1.4" stroke-linecap="round"/>`);
}

/** A pot between two posts that pours metal into a mould. */
export const crucible = (x: number, z: number, { y = 3, s = 1, ...pot }: Pot & { y?: number } = {}): Part =>
  at(x, z, {}, (f) => {
    for (const side of [-2.1, 2.1]) beam(f, [side * s, 0, 0], [side * s, y + 0.4, 0], 0.3 * s, '#5a5258');
    // The 0.7 is the height of the mould drawn next, where the jet has to end. The mould's x of
    // -2.1 likewise lies under the lip that pour works out, so these numbers belong together.
    pour(f, y, 0.7, { s, ...pot });
    box(f, { x: -2.1 * s, w: 1.5 * s, d: 1.2 * s, h: 0.7 }, '#5a4a44');
  });

/** Rails on the ground from one x, z to another. */
export const track = (from: Pixel, to: Pixel, gauge = 0.9): Part =>
  onGround((stage) => layRails(stage, from, to, gauge));

/**
 * Both ends are x, z on the ground and must differ, since the way across is found by dividing by
 * the length.
 */
function layRails(stage: Stage, [x1, z1]: Pixel, [x2, z2]: Pixel, gauge: number): void {
  const [run, depth] = [x2 - x1, z2 - z1];
  const length = Math.hypot(run, depth);
  // Across the rails.
  const [ux, uz] = [(depth / length) * gauge, (-run / length) * gauge];
  const point = (along: number, across: number, y: number) =>
    [x1 + run * along + ux * across, y, z1 + depth * along + uz * across] as const;
  // A frame at the origin, because `point` already returns places in the scene; a frame at the
  // start of the track would add that start twice.
  const floor = new Frame(stage, 0, 0);
  // This need not be a whole number: the sleepers keep their distance of 0.8 and the last may stop
  // short of the end. A length of 8 gives 11 sleepers, a length of 5 gives 7, the last at 0.96 of
  // the way.
  const sleepers = length / 0.8;
  for (let sleeper = 0; sleeper <= sleepers; sleeper++) {
    const along = sleeper / sleepers;
    beam(floor, point(along, -0.85, 0.02), point(along, 0.85, 0.02), 0.2, '#5a3c28', plain);
  }
  // Drawn after the sleepers and a little higher, so that the rails lie on top of them.
  for (const rail of [-0.55, 0.55]) beam(floor, point(0, rail, 0.1), point(1, rail, 0.1), 0.1, '#c9b8a0', plain);
}

/** A wagon of a mine on its rails; put a `heap` at y 1.42 into it. */
export const mineCart = (x: number, z: number, { color = '#8a5c3a' } = {}): Part =>
  at(x, z, {}, (f) => {
    // The dark top stands for the hollow inside. It lies at 0.45 + 1, or 1.45, just above the
    // height at which a heap is to be put in.
    box(f, { y: 0.45, w: 2.5, d: 1.3, h: 1 }, color, { texture: 'plank', top: '#2a1a14' });
    beam(f, [-1.35, 0.5, -0.7], [1.35, 0.5, -0.7], 0.14, '#4a4440');
    for (const side of [-0.75, 0.75]) wheel(f, [side, 0.4, -0.75], 0.4);
  });

/** Timber around the mouth of a mine, with a lamp and the glow of others inside. */
export const mineMouth = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    const wood = '#8a5c36';
    // An opening that narrows to 0.88 of its width at the top. `fill` is a string of attributes,
    // not a colour, so that the glow can bring its opacity and filter along.
    const gap = (half: number, top: number, fill: string): string =>
      `<path d="${f.outline([
        [-half, 0, 0],
        [half, 0, 0],
        [half * 0.88, top, 0],
        [-half * 0.88, top, 0],
      ])}" ${fill}/>`;
    // The dark comes first and the blurred glow on it. The filter is named by id, so soft6 has to
    // be defined in the same SVG.
    stage.put(gap(1.9, 3.1, 'fill="#170d0c"') + gap(1, 2, 'fill="#c8642a" opacity=".75" filter="url(#soft6)"'));
    f.halo([0.2, 1.3, 0], 120, '#ff9a3a', 0.8);
    // The posts lean inwards as the opening does and are drawn after it, so they cover its edges:
    // 2 against 1.9 at the foot.
    for (const side of [-1, 1]) {
      beam(f, [side * 2, 0, -0.2], [side * 1.75, 3.3, -0.2], 0.42, wood);
      beam(f, [side * 1.8, 2.5, -0.25], [side, 3.2, -0.25], 0.22, wood);
    }
    beam(f, [-2.5, 3.35, -0.3], [2.5, 3.35, -0.3], 0.5, '#9c6a3e');
    // The cord ends at 2.75, right on top of the lamp, whose middle is at 2.6 with a radius of
    // .14.
    beam(f, [1.1, 3.2, -0.5], [1.1, 2.75, -0.5], 0.05, '#3a2a20');
    f.draw([1.1, 2.6, -0.5], '<circle r=".14" fill="#ffe6a0"/>');
    f.halo([1.1, 2.6, -0.5], 60, '#ffc060', 0.9);
  });
