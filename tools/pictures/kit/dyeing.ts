// What gives cloth its colour.
import { type Color, mix } from '../stage/color';
import { at } from '../stage/frame';
import { beam, plain, round } from '../stage/solids';
import { cm, type Part, px, type Stage } from '../stage/stage';

/** A length of cloth that hangs from a pole: its folds, and the sun in it. Metres, y down, its upper left corner at 0 0. */
function hungCloth(
  stage: Stage,
  z: number,
  color: Color,
  w: number,
  long: number,
  print?: 'dots' | 'stripes' | 'flowers',
): string {
  // Three tones for folds that face left, towards us and right. The first two are mixed back
  // towards the dye, so that the light doesn't wash out its hue.
  const [lit, own, dark] = [
    mix(stage.shade(color, [-0.8, 0.3, -0.5], z, 1.2), color, 0.3),
    mix(stage.shade(color, [-0.2, 0, -0.9], z, 1.15), color, 0.35),
    stage.shade(color, [0.5, -0.1, -0.8], z, 0.9),
  ];
  // Light and dark each come twice across the width, which reads as two folds.
  const fill = stage.acrossShape([
    [0, lit],
    [0.22, own],
    [0.38, dark],
    [0.5, lit],
    [0.74, own],
    [0.88, dark],
    [1, own],
  ]);
  // One shift serves both lower corners, so the cloth swings sideways without getting wider or
  // narrower at its hem.
  const hem = stage.range(-0.08, 0.08);
  // `T` mirrors the control point of the curve before it: the right half of the hem sags below
  // `long`, and the left half rises above it by as much.
  const d = `M0 0H${cm(w)}Q${cm(w + 0.06)} ${cm(long / 2)} ${cm(w + hem)} ${cm(long)}Q${cm(w * 0.75)} ${cm(long + 0.12)} ${cm(w / 2)} ${cm(long)}T${cm(hem)} ${cm(long)}Q-.06 ${cm(long / 2)} 0 0Z`;
  const light = mix(color, '#fff8e8', 0.75);
  const marks: string[] = [];
  // Without a print the loop never starts. A cloth 4.3 m long gets rows 0 to 7, the last at 3.9 m,
  // clear of the hem.
  for (let row = 0; print && row < long / 0.5 - 1; row++) {
    const y = 0.4 + row * 0.5;
    if (print === 'stripes') marks.push(`<path d="M0 ${cm(y)}H${w}" stroke="${light}" stroke-width=".12"/>`);
    else
      for (let column = 0; column < 2; column++) {
        // Odd rows move right and even rows a little left, so the marks are staggered. On a cloth
        // 0.9 m wide they sit at 0.21 and 0.63, then at 0.35 and 0.77.
        const cx = cm(w * (0.28 + column * 0.46) + (row % 2 ? 0.1 : -0.04));
        const petals =
          print === 'dots'
            ? `<circle r=".1"/>`
            : '<circle cx="-.09" r=".075"/><circle cx=".09" r=".075"/><circle cy="-.09" r=".075"/><circle cy=".09" r=".075"/>';
        marks.push(`<g transform="translate(${cx} ${cm(y)})" fill="${light}">${petals}</g>`);
      }
  }
  return `<path d="${d}" fill="${fill}"/><g opacity=".85">${marks.join('')}</g>`;
}

interface DryingFrame {
  /** Width and height. */
  w?: number;
  h?: number;
  cloths: readonly (readonly [Color, ('dots' | 'stripes' | 'flowers')?])[];
  /** Width of one length, and how far it hangs down, as a share of the height. */
  wide?: number;
  /**
   * The length varies by up to 4% more than this, so values above about 0.96 can reach below the
   * ground.
   */
  long?: number;
  turn?: number;
}

/** High poles from which dyed lengths of cloth hang to dry. */
export const dryingFrame = (
  x: number,
  z: number,
  { w = 8, h = 5, cloths, wide = 0.9, long = 0.86, turn = 0 }: DryingFrame,
): Part =>
  at(x, z, { turn }, (f, stage) => {
    for (const side of [-w / 2, w / 2]) {
      beam(f, [side, 0, 0], [side, h + 0.3, 0], 0.16, '#94643c');
      beam(f, [side - 0.8, 0, 0.6], [side, h * 0.7, 0], 0.1, '#7a4a2c');
    }
    const gap = w / cloths.length;
    for (const [place, [color, print]] of cloths.entries()) {
      // Centres the cloth in its own share of the pole. Four cloths on 8 m get 2 m each, so the
      // first, 0.9 m wide, starts at -3.45. If `wide` exceeds `gap`, neighbours overlap.
      const left = -w / 2 + gap * place + (gap - wide) / 2;
      // Drawn once and used for both shadow and cloth, so that their lengths agree.
      const share = long * stage.range(0.94, 1.04);
      stage.cast([
        f.at([left, h, 0]),
        f.at([left + wide, h, 0]),
        f.at([left, h * (1 - share), 0]),
        f.at([left + wide, h * (1 - share), 0]),
      ]);
      f.draw([left, h, -0.05], hungCloth(stage, z, color, wide, h * share, print));
    }
    beam(f, [-w / 2 - 0.3, h + 0.04, 0], [w / 2 + 0.3, h + 0.04, 0], 0.15, '#b8844c', plain);
  });

/** A round pit in the ground, full of dye. */
export const dyePit = (x: number, z: number, { r = 1.4, color = '#d8342c', wall = '#e0c8a4' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    round(f, { r: r * 1.16, r2: r * 1.12, h: 0.55 }, wall);
    const scale = f.scale;
    const [left, top] = f.see([0, 0.55, 0]);
    // How far the round surface opens to the eye: an eye 2 m above the rim and 10 m away gives
    // 0.2, an ellipse a fifth as high as it is wide. The eye has to be above the rim, at 0.55 m.
    const open = (stage.eye - 0.55) / (z + stage.distance);
    const disc = (share: number, fill: string, more = ''): string =>
      `<ellipse cx="${px(left)}" cy="${px(top)}" rx="${px(r * share * scale)}" ry="${px(r * share * scale * open)}" fill="${fill}" ${more}/>`;
    const dye = mix(stage.shade(color, [0, 1, 0], z, 1.1), color, 0.4);
    // The darker disc shows as a thin ring of shade around the dye, which covers 95% of its
    // radius.
    stage.put(disc(1, mix(dye, '#1a0c10', 0.5)) + disc(0.95, dye));
    const shine = `M${px(left - r * 0.6 * scale)} ${px(top)}q${px(r * 0.3 * scale)} ${px(-r * open * 0.6 * scale)} ${px(r * 0.8 * scale)} ${px(-r * open * 0.5 * scale)}`;
    stage.put(
      `<path d="${shine}" stroke="${mix(dye, '#ffffff', 0.6)}" stroke-width="2.2" fill="none" stroke-linecap="round" opacity=".8"/>`,
    );
  });
