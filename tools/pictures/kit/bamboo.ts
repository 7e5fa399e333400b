/*
 * Draws a clump of bamboo as four long paths: stalks, joints, shaded leaves and lit leaves. Each
 * stalk starts from a foot seen through the stage; from there on all lengths are metres times the
 * scale at z, with y falling as the stalk rises. Strings are gathered over the whole loop and put
 * down once, so more stalks make longer paths, not more of them.
 */
import { type Color, mix } from '../stage/color';
import { type Part, px } from '../stage/stage';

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
        // Each stalk has its own slot. With 5 stalks over 1.6 m the slots are 0.32 m apart, so a
        // shift of 0.1 m either way can't make neighbours change places.
        const foot = stage.see([x + ((stalk + 0.5) / n - 0.5) * w + range(-0.1, 0.1), 0, z]);
        const tall = h * range(0.8, 1.1) * scale;
        const lean = range(-0.06, 0.1) * tall;
        // Sideways drift grows with the square of the height. This is exactly the curve drawn
        // below, whose control point stands straight above the foot at half height, so the joints
        // sit on the stalk. Change both or neither.
        const at = (share: number): readonly [number, number] => [foot[0] + lean * share ** 2, foot[1] - tall * share];
        stalks += `M${foot.map(px).join(' ')}Q${px(foot[0])} ${px(foot[1] - tall / 2)} ${at(1).map(px).join(' ')}`;
        for (let joint = 1; joint < 9; joint++) {
          const [left, top] = at(joint / 9);
          joints += `M${px(left - scale * 0.07)} ${px(top)}h${px(scale * 0.14)}`;
          if (joint < 4) continue;
          for (let leaf = 0; leaf < 4; leaf++) {
            const side = leaf % 2 ? 1 : -1;
            const [run, drop] = [side * range(0.25, 0.75) * scale, range(0.05, 0.5) * scale];
            // A leaf runs out to its tip and back by the same amounts, which closes it at the
            // joint.
            const d = `M${px(left)} ${px(top)}q${px(run * 0.6)} ${px(-scale * 0.1)} ${px(run)} ${px(drop)}q${px(-run * 0.7)} ${px(-drop * 0.4)} ${px(-run)} ${px(-drop)}Z`;
            if (side < 0) light += d;
            else shade += d;
          }
        }
      }
      // The order is from back to front: lit leaves go last, over the shaded ones and the stalks.
      stage.put(
        `<path d="${stalks}" stroke="${mix(lit, dark, 0.4)}" stroke-width="${px(scale * 0.12)}" fill="none"/><path d="${joints}" stroke="${dark}" stroke-width="1.6"/>` +
          `<path d="${shade}" fill="${dark}"/><path d="${light}" fill="${lit}"/>`,
      );
    });
