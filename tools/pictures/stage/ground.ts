/*
 * Paints the land from the horizon to the lower edge, and the grass that frames the picture in
 * front. A land's two colours are first put into the light of the hour; the lit pair then colours
 * both the gradient of the plain and the strokes scattered over it, waves for the sea and dabs for
 * the rest. Nothing here is put on the stage as an item: the SVG is returned as text, and the
 * caller decides which layers it lies between.
 */
import { type Color, channels, expose, mix } from './color';
import { HEIGHT, px, type Stage, WIDTH } from './stage';

/** Far and near colour of the ground. */
const LANDS = {
  meadow: ['#a3a558', '#4d5c2c'],
  lawn: ['#93a052', '#43582c'],
  field: ['#d8b054', '#7d5a22'],
  earth: ['#b3906a', '#5b412c'],
  rock: ['#a08a74', '#4b3d35'],
  town: ['#bda082', '#6a5140'],
  works: ['#8f7f72', '#40362f'],
  sand: ['#e2b877', '#a06f38'],
  snow: ['#e8ecf2', '#a9b6cc'],
  mud: ['#8f7a60', '#42332a'],
  jungle: ['#7f9a50', '#2f4a2c'],
  asphalt: ['#8c8f98', '#3c3f48'],
  night: ['#5c6478', '#2b2f3c'],
  sea: ['#7fa9a4', '#1f4a57'],
} as const satisfies Record<string, readonly [Color, Color]>;

export type Land = keyof typeof LANDS;

export function drawGround(stage: Stage, land: Land): string {
  const { hue, horizon } = stage;
  // Sky light and sunlight are added for each channel and multiplied with the land's own colour.
  // In the `honey` hour red gets 0.5 * 0.72 + 1.28 * 0.5 = 1, green about 0.83 and blue about
  // 0.74, so the land turns warmer.
  const inLight = (color: Color, bright: number): Color =>
    expose(channels(color).map((own, at) => own * (hue.ambient[at]! * 0.72 + hue.lit[at]! * 0.5) * bright));
  const [far, near] = [inLight(LANDS[land][0], 1.08), inLight(LANDS[land][1], 1)];
  const fill = stage.gradient(
    [
      [0, mix(far, hue.fog, 0.72)],
      [0.12, mix(far, hue.fog, 0.4)],
      [0.45, mix(far, near, 0.4)],
      [1, mix(near, hue.dark, 0.25)],
    ],
    0,
    horizon,
    0,
    HEIGHT,
  );
  // It reaches 30 past the sides and the foot, because the filter that is later laid over the
  // ground shifts edges and would otherwise bare a strip.
  const plain = `<rect x="-30" y="${horizon}" width="${WIDTH + 60}" height="${HEIGHT - horizon + 30}" fill="${fill}"/>`;
  return plain + (land === 'sea' ? waves(stage, far, near) : dabs(stage, far, near));
}

/** Strokes that lie flat: small at the horizon, long in front. */
function waves(stage: Stage, far: Color, near: Color): string {
  const { hue, horizon, sun, dice } = stage;
  const depth = HEIGHT - horizon;
  const stroke = (x: number, y: number, length: number, color: Color, width: number, opacity: number): string =>
    `<path d="M${px(x)} ${px(y)}h${px(length)}" stroke="${color}" stroke-width="${px(width)}" opacity="${px(opacity)}" stroke-linecap="round"/>`;
  const strokes = [
    `<ellipse cx="${sun[0]}" cy="${horizon}" rx="210" ry="120" fill="${hue.fog}" opacity=".35" filter="url(#soft12)"/>`,
  ];
  for (let wave = 0; wave < 150; wave++) {
    // The power crowds the waves at the horizon, where `at` is 0: a throw of 0.25 becomes 0.125.
    // Length and thickness grow with the same `at`, which gives the water its depth.
    const at = dice() ** 1.5;
    const color = dice() < 0.45 ? mix(far, hue.fog, 0.5) : mix(near, hue.dark, 0.3);
    strokes.push(
      stroke(dice() * WIDTH, horizon + 3 + at * depth, 8 + at * 70 * (0.5 + dice()), color, 0.8 + at * 2.6, 0.35),
    );
  }
  // The path of the sun on the water.
  for (let glint = 0; glint < 110; glint++) {
    const at = dice() ** 1.4;
    // Two throws less 1 lie between -1 and 1 and mostly near 0, so the glints gather below the
    // sun. Their reach widens from 16 at the horizon to 126 in front.
    const x = sun[0] + (dice() + dice() - 1) * (16 + at * 110);
    const length = 5 + at * 30 * dice();
    strokes.push(stroke(x - length / 2, horizon + 2 + at * depth, length, hue.sun, 0.9 + at * 2.4, 0.85 - at * 0.4));
  }
  return strokes.join('');
}

/** Flat dabs of light and shade, and the glow of the sun on the far ground. */
function dabs(stage: Stage, far: Color, near: Color): string {
  const { hue, horizon, sun, dice } = stage;
  let patches = '';
  for (let dab = 0; dab < 120; dab++) {
    const at = dice() ** 1.3;
    const isLight = dice() < 0.5;
    const color = isLight ? mix(far, hue.sun, 0.25) : mix(near, hue.dark, 0.45);
    const place = `cx="${px(dice() * WIDTH)}" cy="${px(horizon + 5 + at * (HEIGHT - horizon))}"`;
    const size = `rx="${px(14 + at * 120 * dice())}" ry="${px(1 + at * 6 * dice())}"`;
    patches += `<ellipse ${place} ${size} fill="${color}" opacity="${isLight ? 0.2 : 0.22}"/>`;
  }
  const glow = `cx="${sun[0] + 40}" cy="${horizon + 8}" rx="330" ry="60" fill="${hue.sun}" opacity=".2"`;
  // One filter around the whole group frays the edges of the dabs; the glow stays outside it and
  // is only blurred.
  return `<g filter="url(#rough)">${patches}</g><ellipse ${glow} filter="url(#soft12)"/>`;
}

/** Dark grass in the lower corners: a frame that gives depth. */
export function drawTufts(stage: Stage, color: Color): string {
  const { dice, range, hue } = stage;
  // The roots lie 12 below the picture, so the flat ends of the blades stay out of sight.
  const foot = HEIGHT + 12;
  let [blades, light] = ['', ''];
  for (let tuft = 0; tuft < 90; tuft++) {
    const side = dice() < 0.5 ? -1 : 1;
    // A power below 1 pushes the tufts outward: a throw of 0.5 becomes about 0.73, which is 0.38
    // of the width away from the middle.
    const x = WIDTH / 2 + side * dice() ** 0.45 * WIDTH * 0.52;
    const outward = Math.abs(x / WIDTH - 0.5) * 2;
    // In the middle a tuft is 16 tall, and little of it rises above the lower edge. Where
    // `outward` is 1 it is 42 to 68, so the view stays open between the corners.
    const tall = 16 + outward ** 3 * 52 * range(0.5, 1);
    for (let blade = 0; blade < 5; blade++) {
      const [width, lean, height] = [range(2, 4.5), range(-16, 18), tall * range(0.6, 1.1)];
      const left = x + blade * 4;
      const tip = `${px(left + lean)} ${px(foot - height)}`;
      const bend = `Q${px(left + lean * 0.1)} ${px(foot - height * 0.6)} ${tip}`;
      const back = `Q${px(left + width + lean * 0.2)} ${px(foot - height * 0.5)} ${px(left + width)} ${foot}`;
      blades += `M${px(left - width)} ${foot}${bend}${back}Z`;
      if (blade === 2) light += `M${px(left - width * 0.4)} ${px(foot - height * 0.3)}${bend}`;
    }
  }
  // Where the sun's red is 1 or less, as at `night` (0.5) and in a `storm` (0.95), the blades
  // catch the fog colour instead of the bright horizon.
  const edge = mix(color, hue.lit[0] > 1 ? hue.sky[2] : hue.fog, 0.3);
  return (
    `<path d="${blades}" fill="${mix(color, hue.dark, 0.8)}"/>` +
    `<path d="${light}" stroke="${edge}" stroke-width="1.1" fill="none" opacity=".5"/>`
  );
}
