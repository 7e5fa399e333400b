/*
 * Builds the backdrop as one SVG string, painted from back to front, so what is pushed later
 * covers what came before. drawSky returns the string instead of putting it on the stage, yet its
 * gradients go into the stage's definitions; both must end up in the same picture, along with what
 * is named by id, such as sunhalo and cloudmask. Stars and ridges share the stage's seeded dice,
 * so a change in the rolls alters the random shapes that follow.
 */
import { type Color, mix } from './color';
import type { Pixel } from './geometry';
import { px, type Stage, type Stop, WIDTH } from './stage';

export interface Sky {
  /** Height of the far mountains; 0 for the open sea or a plain. */
  hills?: number;
  /**
   * Opacity of the cloud layer, 1 unless given; 0 leaves it out.
   */
  clouds?: number;
  /** Stars over everything, 0 for none. By itself: at night. */
  stars?: number;
  /** The sun's or moon's disk. */
  disk?: boolean;
  /** Its head stands where the sun would be. */
  comet?: boolean;
  planet?: boolean;
}

/** Far things, from the back: sky, stars, clouds, sun or moon, three ridges with mist at their feet. */
export function drawSky(stage: Stage, sky: Sky): string {
  const { hue, horizon, sun } = stage;
  const isNight = stage.hour === 'night';
  const { hills = 1, clouds = 1, stars = isNight ? 110 : 0, disk = true, comet = false, planet = false } = sky;
  const [sunX, sunY] = sun;
  const [top, middle, low] = hue.sky;
  const fill = stage.gradient(
    [
      [0, top],
      [0.55, middle],
      [1, low],
    ],
    0,
    0,
    0,
    horizon,
  );
  const layers = [`<rect width="${WIDTH}" height="${horizon + 4}" fill="${fill}"/>`];
  // Each star takes four rolls before the ridges take theirs, so another number of stars also
  // reshapes the mountains. Clouds, comet and planet take none.
  for (let star = 0; star < stars; star++) {
    const place = `cx="${px(stage.dice() * WIDTH)}" cy="${px(stage.dice() * horizon * 0.85)}"`;
    // The cube keeps middling stars small: a roll of 0.5 gives a radius of about 0.6, and only
    // rolls near 1 approach 1.7.
    const [radius, opacity] = [px(0.4 + stage.dice() ** 3 * 1.3), px(0.3 + stage.dice() * 0.6)];
    layers.push(`<circle ${place} r="${radius}" fill="#fff" opacity="${opacity}"/>`);
  }
  layers.push(circle(sun, 330, 'url(#sunhalo)'));
  if (clouds) {
    const veil = `<rect width="${WIDTH}" height="${horizon}" filter="url(#clouds)" opacity="${clouds}"/>`;
    layers.push(`<g mask="url(#cloudmask)">${veil}</g>`);
  }
  if (disk) {
    const radius = isNight ? 19 : 27;
    layers.push(circle(sun, radius, mix(hue.sun, '#ffffff', 0.45)), circle(sun, radius * 1.65, hue.sun, 0.22));
    if (isNight) layers.push(circle([sunX - 6, sunY - 4], 4, '#c4cfe8'), circle([sunX + 6, sunY + 5], 3, '#c4cfe8'));
  }
  if (comet) layers.push(drawComet(stage));
  if (planet) layers.push(drawPlanet(stage));
  if (hills) {
    layers.push(ridge(stage, -16, 105 * hills, 26, 0.42), ridge(stage, -6, 62 * hills, 20, 0.16));
    // Low hills make do with two ridges: at 0.4 this one's `tall` would be only 10.4 pixels.
    if (hills > 0.4) layers.push(ridge(stage, 2, 26 * hills, 12, 0.02));
  }
  return layers.join('');
}

const circle = ([x, y]: Pixel, radius: number, fill: string, opacity = 1): string =>
  `<circle cx="${px(x)}" cy="${px(y)}" r="${px(radius)}" fill="${fill}" opacity="${opacity}"/>`;

/** A line of mountains with facets: lit on their left, dark on their right. `far` mixes them into the sky. */
function ridge(stage: Stage, offset: number, tall: number, step: number, far: number): string {
  const { hue, horizon, range, dice } = stage;
  const top = horizon + offset;
  const [phase, width] = [range(0, 9), range(0.9, 1.5)];
  const crest: Pixel[] = [];
  for (let x = -40; x <= WIDTH + 60; x += step) {
    const waves = 0.3 * Math.sin((x / 150) * width + phase) + 0.22 * Math.sin(x / 61 + phase * 2);
    // The waves swing by at most 0.52 and the roll by 0.17, so heights stay between 0 and 1.19
    // times `tall`; the clamp keeps valleys from sinking below `top`.
    crest.push([x, top - Math.max(0, 0.5 + waves + (dice() - 0.5) * 0.34) * tall]);
  }
  const color = mix(hue.hill, hue.sky[2], far);
  const [lit, dark] = [mix(color, hue.sun, 0.38), mix(color, hue.sky[0], 0.42)];
  const at = (x: number, y: number): string => `${px(x)} ${px(y)}`;
  const outline = `M-40 ${horizon + 6}L${crest.map(([x, y]) => at(x, y)).join('L')}L${WIDTH + 60} ${horizon + 6}Z`;
  let facets = '';
  for (let peak = 0; peak + 1 < crest.length; peak++) {
    const [[x1, y1], [x2, y2]] = [crest[peak]!, crest[peak + 1]!];
    // Pixel y grows downwards, so a smaller y2 means a climb to the right: a slope that faces
    // left, towards the light.
    const rises = y2 < y1;
    const [run, fall] = [range(8, 26), tall * range(0.35, 0.8)];
    // A skewed patch hanging from one piece of the crest. It can reach beyond the mountain, which
    // is why the facets are clipped to the outline.
    const d = `M${at(x1, y1)}L${at(x2, y2)}L${at(x2 + run, y2 + fall)}L${at(x1 + run * 0.6, y1 + fall * 0.7)}Z`;
    facets += `<path d="${d}" fill="${rises ? lit : dark}" opacity="${rises ? 0.42 : 0.36}"/>`;
  }
  const mist: Stop[] = [
    [0, hue.fog, 0],
    [0.35, hue.fog, 0.05],
    [1, hue.fog, 0.85],
  ];
  const clip = stage.name();
  return (
    `<path d="${outline}" fill="${color}"/><clipPath id="${clip}"><path d="${outline}"/></clipPath>` +
    `<g clip-path="url(#${clip})" filter="url(#soft)">${facets}</g>` +
    `<path d="${outline}" fill="${stage.gradient(mist, 0, top - tall, 0, horizon + 4)}"/>`
  );
}

function drawComet(stage: Stage): string {
  const { hue, horizon, sun } = stage;
  const [x, y] = sun;
  // One streamer, narrow at the head and `2 * width` tall at its far end. With the sun at [190,
  // 110], tail(56, 760, 96) ends at x 950, between y -42 and 70. The fade reaches 0 there, which
  // hides the blunt end.
  const tail = (width: number, length: number, rise: number, color: Color, opacity: number): string => {
    const fade: Stop[] = [
      [0, color, opacity],
      [0.45, color, opacity * 0.5],
      [1, color, 0],
    ];
    const upper = `Q${x + length * 0.45} ${y - rise * 0.3 - width * 0.5} ${x + length} ${y - rise - width}`;
    const lower = `Q${x + length * 0.5} ${y - rise * 0.22 + width * 0.45} ${x} ${y + 12}`;
    const d = `M${x - 6} ${y - 11}${upper}L${x + length} ${y - rise + width}${lower}A13 13 0 0 1 ${x - 6} ${y - 11}Z`;
    return `<path d="${d}" fill="${stage.gradient(fade, x, 0, x + length, 0)}"/>`;
  };
  // Dims what is already painted, most at the top, because the screen blending of the tails can
  // only brighten.
  const darker: Stop[] = [
    [0, hue.sky[0], 0.75],
    [1, hue.sky[0], 0],
  ];
  const broad = tail(56, 760, 96, '#ff9a5c', 0.9) + tail(26, 700, 84, '#ffd08a', 0.9);
  const fine = tail(9, 620, 100, '#fff2c8', 0.8) + tail(5, 560, 52, '#fff2c8', 0.7) + tail(4, 460, 18, '#ffe0a0', 0.6);
  return (
    `<rect width="${WIDTH}" height="${horizon}" fill="${stage.gradient(darker, 0, 0, 0, horizon)}"/>` +
    `<g style="mix-blend-mode:screen"><g filter="url(#soft6)">${broad}</g><g filter="url(#soft)">${fine}</g>` +
    `${circle(sun, 150, 'url(#sunhalo)')}</g>${circle(sun, 18, '#fffdf0')}`
  );
}

/** A ringed planet where the moon would be, before a band of stars. */
function drawPlanet(stage: Stage): string {
  const ball = stage.acrossShape([
    [0, '#fff2c8'],
    [0.5, '#f0b860'],
    [1, '#a8603c'],
  ]);
  // `side` is the sweep flag of the arc: 1 gives the upper half, drawn before the ball and so
  // behind it, 0 the lower half, drawn after it and so in front.
  const ring = (side: number, width: number, color: Color): string =>
    `<path d="M-50 0A50 13 0 0 ${side} 50 0" stroke="${color}" stroke-width="${width}" fill="none"/>`;
  return (
    `<ellipse cx="480" cy="60" rx="620" ry="34" transform="rotate(-14 480 60)" fill="#a8b8f0" opacity=".2" filter="url(#soft12)"/>` +
    `<g transform="translate(${stage.sun[0]} ${stage.sun[1]}) rotate(-20) scale(1.25)">` +
    `${circle([0, 0], 110, 'url(#sunhalo)', 0.7)}${ring(1, 4, '#ffe6b0')}${circle([0, 0], 25, ball)}` +
    `<path d="M-24 -7Q0 -1 24 -7M-24 7Q0 13 23 8" stroke="#c87a3c" stroke-width="3" fill="none" opacity=".6"/>` +
    `${ring(0, 5, '#fff0c8')}</g>`
  );
}
