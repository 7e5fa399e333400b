import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import { type Part, px } from '../stage/stage';

export interface OxLook {
  flip?: 1 | -1;
  s?: number;
  color?: Color;
  /** Shows its ribs. */
  thin?: boolean;
  y?: number;
}

/** An ox or cow from its side, looking right. */
export const ox =
  (x: number, z: number, { flip = 1, s = 1, color = '#a8673c', thin = false, y = 0 }: OxLook = {}): Part =>
  (stage) =>
    stage.place(z, () => {
      const lit = stage.shade(color, [-0.3, 0.7, -0.6], z);
      const dark = stage.shade(color, [0.3, -0.4, -0.8], z);
      const horn = stage.shade('#d8bc8c', [0.1, 0.1, -0.9], z, 1.2);
      const hide = stage.gradient(
        [
          [0, lit],
          [0.45, stage.shade(color, [0, 0, -1], z, 1.05)],
          [1, dark],
        ],
        0,
        -1.55,
        0,
        -0.6,
      );
      const belly = thin ? -0.74 : -0.56;
      const sag = thin ? -1.3 : -1.37;
      const ribs =
        'M-.42 -1.2q.12 .2 .02 .38M-.2 -1.2q.12 .22 .02 .42M.02 -1.22q.12 .24 .02 .45M.24 -1.26q.12 .24 .02 .46M-1 -1.34L-.86 -1.08';
      const svg = `<path d="M.7 -.75L1 -.36L1.04 0H1.22L1.19 -.38L1.06 -.8ZM-1 -.8L-.5 -.42L-.4 0H-.21L-.28 -.44L-.5 -.8Z" fill="${dark}"/>
<path d="M-1.2 -1.3Q-1.36 -1.05 -1.3 -.6" stroke="${dark}" stroke-width=".06" fill="none"/>
<path d="M-1.34 -.66Q-1.38 -.42 -1.29 -.4Q-1.2 -.44 -1.26 -.66Z" fill="${stage.hue.dark}"/>
<path d="M-1.18 -1.36Q-.9 -1.46 -.3 ${sag}Q.2 -1.4 .5 -1.56Q.76 -1.62 1 -1.46L1.24 -1.52Q1.42 -1.52 1.5 -1.36L1.74 -1.02Q1.78 -.88 1.62 -.86Q1.44 -.86 1.32 -.98L1.16 -1.04Q1.06 -.72 .84 -.62L.8 -.32L.84 0H.62L.58 -.32L.44 -.62Q0 ${belly} -.56 ${belly - 0.08}Q-.72 -.5 -.82 -.34L-.76 0H-.98L-1.04 -.34Q-1 -.5 -1.14 -.66Q-1.34 -1.1 -1.18 -1.36Z" fill="${hide}"/>
${thin ? `<path d="${ribs}" stroke="${dark}" stroke-width=".055" fill="none" opacity=".85"/>` : ''}
<path d="M1.62 -.86Q1.78 -.88 1.74 -1.02L1.66 -1.13L1.5 -.95Z" fill="${dark}"/><circle cx="1.42" cy="-1.28" r=".035" fill="#140c08"/>
<path d="M1.26 -1.5Q1.16 -1.78 1.38 -1.92M1.36 -1.5Q1.58 -1.6 1.62 -1.84" stroke="${horn}" stroke-width=".1" fill="none" stroke-linecap="round"/>
<path d="M1.22 -1.46L.98 -1.5L1.1 -1.34Z" fill="${dark}"/>
<path d="M-1.16 -1.36Q-.9 -1.45 -.3 ${sag + 0.01}Q.2 -1.39 .5 -1.55Q.76 -1.61 1 -1.45" stroke="${mix(lit, stage.hue.sun, 0.6)}" stroke-width=".035" fill="none" opacity=".8"/>`;
      card(stage, x, z, svg, { flip, s, y, wide: 2.4 });
    });

/** A flock in the sky; place and size in pixels. */
export const birds =
  (x: number, y: number, { n = 6, s = 1 }: { n?: number; s?: number } = {}): Part =>
  (stage) =>
    stage.place(
      0,
      () => {
        const { range } = stage;
        let wings = '';
        for (let bird = 0; bird < n; bird++) {
          const [left, top, span] = [x + range(-50, 50), y + range(-20, 20), s * range(3, 6)];
          const p = (a: number, b: number): string => `${px(left + a * span)} ${px(top + b * span)}`;
          wings += `M${p(-1, -0.4)}Q${p(-0.3, -0.5)} ${p(0, 0)}Q${p(0.3, -0.6)} ${p(1, -0.5)}`;
        }
        stage.put(`<path d="${wings}" stroke="${stage.hue.dark}" stroke-width="1.4" fill="none" opacity=".6"/>`);
      },
      'air',
    );
