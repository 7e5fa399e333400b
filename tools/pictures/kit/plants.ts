// Trees and fields.
import { type Color, mix } from '../stage/color';
import type { Point } from '../stage/geometry';
import { type Part, px, type Stage } from '../stage/stage';

interface TreeLook {
  /** Height in metres. */
  h?: number;
  color?: Color;
  /** Width of the crown as a share of its height. */
  wide?: number;
}

/** A broad tree: a dark mass, the middle tone pushed to the light, few light dabs. */
export const tree =
  (x: number, z: number, { h = 6, color = '#667f38', wide = 0.75 }: TreeLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const [foot, y] = stage.see([x, 0, z]);
      // Height in pixels; trunk and crown are shares of it.
      const size = stage.scaleAt(z) * h;
      const { dice, range } = stage;
      stage.cast([
        [x - h * 0.25, h * 0.45, z],
        [x + h * 0.25, h * 0.45, z],
        [x, h, z],
        [x, 0, z],
      ]);
      // Two limbs from one foot, ending at 0.55 and 0.6 of the height. The crown is centred at
      // 0.66 and painted later, so it hides their ends.
      const branches =
        `M${px(foot - size * 0.035)} ${px(y)}Q${px(foot - size * 0.02)} ${px(y - size * 0.25)} ${px(foot - size * 0.1)} ${px(y - size * 0.55)}` +
        `M${px(foot)} ${px(y)}L${px(foot + size * 0.02)} ${px(y - size * 0.6)}`;
      const bark = stage.shade('#6b4a33', [0, 0, -1], z);
      stage.put(
        `<path d="${branches}" stroke="${bark}" stroke-width="${px(size * 0.055)}" fill="none" stroke-linecap="round"/>`,
      );
      // Tufts scattered in an ellipse; 6.3 is about a full turn in radians. The power of 0.55
      // pushes them outwards, as a plain roll would crowd the middle: a roll of 0.25 lands at 0.47
      // of the way out.
      const leaves = Array.from({ length: 24 }, () => {
        const [angle, out] = [dice() * 6.3, dice() ** 0.55];
        return {
          x: foot + Math.cos(angle) * out * size * wide * 0.36,
          y: y - size * 0.66 - Math.sin(angle) * out * size * 0.24,
          r: size * range(0.08, 0.145),
        };
      });
      /** All leaves, or only those near the light, moved towards it and made smaller. */
      const mass = (
        normal: Point,
        bright: number,
        dx: number,
        dy: number,
        share: number,
        right = 9,
        low = 0,
      ): string => {
        // Keeps tufts left of a limit and above a height, both in shares of the tree. The defaults
        // of 9 and 0 let the whole crown through; 0.14 and 0.5 keep what lies in its upper half
        // and not far right of the trunk.
        const kept = leaves.filter((leaf) => leaf.x < foot + size * right && leaf.y < y - size * low);
        const dabs = kept.map(
          (leaf) =>
            `<circle cx="${px(leaf.x + dx * leaf.r)}" cy="${px(leaf.y + dy * leaf.r)}" r="${px(leaf.r * share)}"/>`,
        );
        return `<g fill="${stage.shade(color, normal, z, bright)}">${dabs.join('')}</g>`;
      };
      // The four layers reuse the same tufts, so each lighter dab sits on a darker one. The first
      // is moved slightly right and down and enlarged, which leaves a shaded rim on the side away
      // from the light.
      stage.put(
        `<g filter="url(#leafy)">${mass([0.6, -0.2, -0.6], 0.8, 0.1, 0.2, 1.05)}` +
          mass([-0.1, 0.4, -0.7], 1, -0.25, -0.2, 0.78) +
          mass([-0.5, 0.5, -0.4], 1, -0.4, -0.36, 0.6, 0.14, 0.5) +
          `${mass([-0.85, 0.5, -0.1], 1, -0.62, -0.55, 0.3, 0.05, 0.58)}</g>`,
      );
    });

/** A tree without leaves: drought, winter, war. */
export const bareTree =
  (x: number, z: number, { h = 6 }: { h?: number } = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const [foot, y] = stage.see([x, 0, z]);
      const { range } = stage;
      stage.cast([
        [x - h * 0.25, h * 0.45, z],
        [x + h * 0.25, h * 0.45, z],
        [x, h, z],
        [x, 0, z],
      ]);
      let twigs = '';
      // Draws one limb and then calls itself for two shorter ones at its tip, adding to the shared
      // twigs. Angles are in radians with up as positive, hence the minus for y. Six forks give
      // 127 strokes, and one more would double that, so raise the number with care.
      const grow = (x1: number, y1: number, angle: number, length: number, forks: number): void => {
        const [x2, y2] = [x1 + Math.cos(angle) * length, y1 - Math.sin(angle) * length];
        const width = px(Math.max(0.8, length * 0.13));
        twigs += `<path d="M${px(x1)} ${px(y1)}L${px(x2)} ${px(y2)}" stroke-width="${width}"/>`;
        if (forks === 0) return;
        for (const side of [-1, 1]) grow(x2, y2, angle + side * range(0.25, 0.7), length * range(0.6, 0.82), forks - 1);
      };
      // 1.5 radians is almost upright. The trunk takes 0.34 of h and the limbs add random lengths,
      // so h sets the scale of the tree and not its exact height.
      grow(foot, y, 1.5 + range(-0.1, 0.15), stage.scaleAt(z) * h * 0.34, 6);
      stage.put(`<g stroke="${stage.shade('#5b3d2a', [-0.2, 0.2, -0.9], z)}" stroke-linecap="round">${twigs}</g>`);
    });

export const pine =
  (x: number, z: number, { h = 8, color = '#4e6a40' }: { h?: number; color?: Color } = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const [foot, y] = stage.see([x, 0, z]);
      const size = stage.scaleAt(z) * h;
      stage.cast([
        [x - h * 0.16, 0, z],
        [x + h * 0.16, 0, z],
        [x, h, z],
      ]);
      let [lit, dark] = ['', ''];
      // Storeys go from the ground up, each 0.17 higher and narrower than the last. Each is 0.32
      // tall, so it overlaps the one above and no trunk shows between them.
      for (let storey = 0; storey < 5; storey++) {
        const low = y - size * (0.1 + storey * 0.17);
        const width = size * (0.24 - storey * 0.038);
        const sag = stage.range(-0.03, 0.03) * size;
        // Half a storey: from the tip to the outer corner, then back a little past the trunk line.
        // Both halves reach over the middle, and the lit one is painted last, so the seam is
        // closed. The sag is shared, so both corners hang at one height.
        const side = (sign: number, inner: number): string =>
          `M${px(foot)} ${px(low - size * 0.32)}L${px(foot + sign * width)} ${px(low + sag)}L${px(foot - sign * width * 0.1)} ${px(low + inner)}Z`;
        lit += side(-1, -size * 0.02);
        dark += side(1, size * 0.012);
      }
      // The trunk goes up to 0.2 of the height, while the lowest storey begins at 0.1, so its
      // upper end is covered.
      const trunk = `stroke="${stage.shade('#5a3f2c', [0, 0, -1], z)}" stroke-width="${px(size * 0.04)}"`;
      stage.put(
        `<path d="M${px(foot)} ${px(y)}V${px(y - size * 0.2)}" ${trunk}/>` +
          `<path d="${dark}" fill="${stage.shade(color, [0.3, 0, -0.8], z, 0.85)}"/>` +
          `<path d="${lit}" fill="${stage.shade(color, [-0.75, 0.4, -0.5], z)}"/>`,
      );
    });

export const palm =
  (x: number, z: number, { h = 7, color = '#6f8f3c' }: { h?: number; color?: Color } = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const [foot, y] = stage.see([x, 0, z]);
      const size = stage.scaleAt(z) * h;
      const lean = stage.range(-0.12, 0.12) * size;
      // Where the trunk ends and all leaves start, at 0.8 of the height.
      const [topX, topY] = [foot + lean, y - size * 0.8];
      stage.cast([
        [x - 0.15, 0, z],
        [x + 0.15, 0, z],
        [x - h * 0.3, h * 0.8, z],
        [x + h * 0.3, h * 0.8, z],
      ]);
      // The control point stands straight above the foot, so the trunk rises upright and bends
      // only further up.
      const trunk = `M${px(foot)} ${px(y)}Q${px(foot)} ${px(y - size * 0.5)} ${px(topX)} ${px(topY)}`;
      stage.put(
        `<path d="${trunk}" stroke="${stage.shade('#8a6442', [-0.4, 0, -0.9], z)}" stroke-width="${px(size * 0.05)}" fill="none" stroke-linecap="round"/>`,
      );
      let [lit, dark] = ['', ''];
      for (let leaf = 0; leaf < 9; leaf++) {
        // Nine leaves fan from -0.35 to 3.5 radians, which is from a little below level on the
        // right, over the top, to a little below level on the left.
        const angle = -0.35 + (leaf / 8) * 3.85;
        const [run, rise] = [Math.cos(angle) * size * 0.4, Math.sin(angle) * size * 0.22];
        const tip = `${px(topX + run)} ${px(topY - rise + size * 0.13)}`;
        // The two edges of a leaf share the tip and differ only in the height of their control
        // points, 0.13 against 0.02 of the size; that difference is the width of the blade.
        const upper = `Q${px(topX + run * 0.5)} ${px(topY - rise - size * 0.13)} ${tip}`;
        const lower = `Q${px(topX + run * 0.5)} ${px(topY - rise - size * 0.02)} ${px(topX)} ${px(topY)}`;
        const d = `M${px(topX)} ${px(topY)}${upper}${lower}Z`;
        // Leaves that point left face the light. The middle one, at 1.575 radians, is just past
        // upright and counts as left.
        if (run < 0) lit += d;
        else dark += d;
      }
      stage.put(
        `<path d="${dark}" fill="${stage.shade(color, [0.4, 0, -0.8], z, 0.9)}"/><path d="${lit}" fill="${stage.shade(color, [-0.7, 0.5, -0.4], z)}"/>`,
      );
    });

interface Field {
  /** From left to right and from near to far, in metres. */
  x: readonly [number, number];
  /**
   * The nearer end has to come first, or no row is drawn.
   */
  z: readonly [number, number];
  h?: number;
  color?: Color;
  /** Metres between the rows. */
  step?: number;
  /** Colour of bolls, berries or blossoms: cotton, coffee, spice. */
  dots?: Color;
  /**
   * Radius in metres.
   */
  dotSize?: number;
}

/** Rows of standing plants: wheat by itself, with other colours and dots anything that grows in rows. */
export const crop =
  ({ x, z, h = 1.1, color = '#e89c2c', step = 1.5, dots, dotSize = 0.1 }: Field): Part =>
  (stage) => {
    const [near, far] = z;
    // Runs from far to near, and the gaps shrink on the way from 1.5 to 0.7 times step. For z from
    // 4 to 24 and a step of 1.5 the first gap is 2.25 and the second about 2.12. The near edge
    // itself gets no row. A step of 0 would never end the loop.
    for (let at = far; at > near; at -= step * (0.7 + ((at - near) / (far - near)) * 0.8)) {
      stage.place(at, () => row(stage, x, at, h, color, dots ? { color: dots, size: dotSize } : undefined));
    }
  };

function row(
  stage: Stage,
  [from, to]: readonly [number, number],
  z: number,
  h: number,
  color: Color,
  dots: { color: Color; size: number } | undefined,
): void {
  const { range, dice, hue } = stage;
  const scale = stage.scaleAt(z);
  const tall = h * scale;
  const [[left, y], [right]] = [stage.see([from, 0, z]), stage.see([to, 0, z])];
  // About one stalk for every 5 pixels, but at least 8. It may be a fraction: at 503 pixels it is
  // 100.6, so the last stalk, number 100, stands just short of the right end and the outline is
  // closed from there.
  const count = Math.max(8, (right - left) / 5);
  const lit = stage.shade(color, [-0.6, 0.6, -0.4], z);
  const dark = stage.shade(color, [0.5, 0, -0.8], z, 0.75);
  let [top, ears, gaps] = ['', '', ''];
  for (let stalk = 0; stalk <= count; stalk++) {
    const x = left + ((right - left) * stalk) / count;
    // The row grows out of the ground at both ends.
    const end = Math.min(1, 0.25 + Math.min(stalk, count - stalk) / 7);
    const tip = y - tall * end * range(0.78, 1.05);
    top += `L${px(x)} ${px(tip)}`;
    const ear = `M${px(x)} ${px(tip + tall * 0.1)}l${px(range(1, 4))} ${px(-tall * 0.3)}`;
    // Two stalks in three get a bright ear; the third gets a dark line from the ground instead,
    // which breaks up the mass.
    if (stalk % 3) ears += ear;
    else gaps += `M${px(x)} ${px(y)}L${px(x + 1.5)} ${px(tip + tall * 0.2)}`;
  }
  // Made anew for each row, since it spans that row's own pixels from its height down to its foot.
  const fill = stage.gradient(
    [
      [0, lit],
      [0.5, mix(lit, dark, 0.6)],
      [1, mix(dark, hue.dark, 0.4)],
    ],
    0,
    y - tall,
    0,
    y,
  );
  const bright = mix(lit, mix(color, '#fff0a0', 0.5), 0.5);
  stage.put(
    `<path d="M${px(left)} ${px(y)}${top}L${px(right)} ${px(y)}Z" fill="${fill}"/>` +
      `<path d="${gaps}" stroke="${mix(dark, hue.dark, 0.3)}" stroke-width="1.4" opacity=".5"/>` +
      `<path d="${ears}" stroke="${bright}" stroke-width="${px(Math.max(1.2, scale * 0.07))}" stroke-linecap="round" opacity=".9"/>`,
  );
  if (!dots) return;
  const fruit = stage.shade(dots.color, [-0.6, 0.5, -0.6], z);
  let berries = '';
  // Berries are scattered over the row's width in the upper 0.6 of its height and painted last, so
  // they lie on the stalks. A count of 100 gives 70.
  for (let berry = 0; berry < count * 0.7; berry++) {
    const place = `cx="${px(left + dice() * (right - left))}" cy="${px(y - tall * range(0.4, 1))}"`;
    berries += `<circle ${place} r="${px(scale * dots.size)}"/>`;
  }
  stage.put(`<g fill="${fruit}">${berries}</g>`);
}

/** A clump of bamboo: jointed stalks and hanging leaves. */
export const bamboo =
  (
    x: number,
    z: number,
    { h = 7, n = 5, w = 1.6, color = '#7a9a4c' }: { h?: number; n?: number; w?: number; color?: Color } = {},
  ): Part =>
  (stage) =>
    stage.place(z, () => {
      const { range } = stage;
      const scale = stage.scaleAt(z);
      const [lit, dark] = [stage.shade(color, [-0.8, 0.3, -0.5], z), stage.shade(color, [0.5, 0, -0.8], z)];
      let [stalks, joints, light, shade] = ['', '', '', ''];
      for (let stalk = 0; stalk < n; stalk++) {
        // Spreads the stalks evenly over w with a small random shift: five on 1.6 m stand 0.32
        // apart, the outer ones 0.64 from the middle.
        const foot = stage.see([x + ((stalk + 0.5) / n - 0.5) * w + range(-0.1, 0.1), 0, z]);
        const tall = h * range(0.8, 1.1) * scale;
        const lean = range(-0.06, 0.1) * tall;
        // The point at a share of the stalk's height. It matches the curve drawn below exactly,
        // because that curve has its control point straight above the foot at half height. Change
        // one and the joints and leaves leave the stalk unless the other follows.
        const at = (share: number): readonly [number, number] => [foot[0] + lean * share ** 2, foot[1] - tall * share];
        stalks += `M${foot.map(px).join(' ')}Q${px(foot[0])} ${px(foot[1] - tall / 2)} ${at(1).map(px).join(' ')}`;
        for (let joint = 1; joint < 9; joint++) {
          const [left, top] = at(joint / 9);
          joints += `M${px(left - scale * 0.07)} ${px(top)}h${px(scale * 0.14)}`;
          // The three lowest joints stay bare. The other five carry four leaves each, 20 to a
          // stalk.
          if (joint < 4) continue;
          for (let leaf = 0; leaf < 4; leaf++) {
            const side = leaf % 2 ? 1 : -1;
            const [run, drop] = [side * range(0.25, 0.75) * scale, range(0.05, 0.5) * scale];
            // Two relative curves, out to the tip and back by the same amounts, so each leaf
            // closes where it began at the joint.
            const d = `M${px(left)} ${px(top)}q${px(run * 0.6)} ${px(-scale * 0.1)} ${px(run)} ${px(drop)}q${px(-run * 0.7)} ${px(-drop * 0.4)} ${px(-run)} ${px(-drop)}Z`;
            if (side < 0) light += d;
            else shade += d;
          }
        }
      }
      stage.put(
        `<path d="${stalks}" stroke="${mix(lit, dark, 0.4)}" stroke-width="${px(scale * 0.12)}" fill="none"/><path d="${joints}" stroke="${dark}" stroke-width="1.6"/>` +
          `<path d="${shade}" fill="${dark}"/><path d="${light}" fill="${lit}"/>`,
      );
    });
