// One picture from one row of data: what stands where, at which hour, on which land.
import { type Color, channels, mix } from './color';
import { drawGround, drawTufts, type Land } from './ground';
import { drawSky, type Sky } from './sky';
import { type Camera, HEIGHT, type Part, px, Stage, WIDTH } from './stage';

/**
 * One row serves twice: `Stage` reads it as its camera, and the functions below read the land, the
 * sky and the parts from it.
 */
export interface Scene extends Camera {
  land?: Land;
  sky?: Sky;
  /** Grass in the lower corners, in this colour. */
  grass?: Color;
  weather?: 'rain' | 'snow';
  parts: readonly Part[];
}

export function drawScene(id: string, scene: Scene): string {
  // Sky and ground come back as text, while the parts fill the stage with items, shadows and
  // halos. `compose` has to come last, since it writes out whatever the stage has gathered by
  // then.
  const stage = new Stage(id, scene);
  const sky = drawSky(stage, scene.sky ?? {});
  const ground = drawGround(stage, scene.land ?? 'meadow');
  for (const part of scene.parts) part(stage);
  return compose(stage, sky, ground, (scene.grass ? drawTufts(stage, scene.grass) : '') + fall(stage, scene.weather));
}

/** Parts without sky and land, on nothing: what stands at 0 0 has its foot at 480, `base`. */
export function drawAlone(id: string, scene: Scene): string {
  const stage = new Stage(id, scene);
  for (const part of scene.parts) part(stage);
  // Far things come first, so that near ones cover them; at equal depth the order of drawing
  // stays. Layers are not told apart here, and shadows and halos gathered by the stage are not
  // written out.
  const things = stage.items.sort((a, b) => b.z - a.z).map((item) => item.svg);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs>${definitions(stage)}${stage.definitions.join('')}</defs>${things.join('')}</svg>`;
}

function fall(stage: Stage, weather: Scene['weather']): string {
  if (!weather) return '';
  const { dice, range } = stage;
  let drops = '';
  if (weather === 'rain') {
    for (let drop = 0; drop < 260; drop++) {
      const length = range(10, 30);
      // The drops slant to the left: one of length 20 falls 20 and drifts 7. Starting up to 60
      // past the right edge and 20 above the top keeps those borders from looking empty.
      drops += `M${px(dice() * (WIDTH + 60))} ${px(dice() * HEIGHT - 20)}l${px(-length * 0.35)} ${px(length)}`;
    }
    return `<path d="${drops}" stroke="${mix(stage.hue.fog, '#ffffff', 0.4)}" stroke-width="1.1" opacity=".4"/>`;
  }
  for (let flake = 0; flake < 260; flake++) {
    // The third power makes most flakes small: a throw of 0.5 gives a radius of about 1.2, while
    // the largest come near 4.2.
    const radius = px(0.8 + dice() ** 3 * 3.4);
    drops += `<circle cx="${px(dice() * WIDTH)}" cy="${px(dice() * HEIGHT)}" r="${radius}"/>`;
  }
  return `<g fill="#ffffff" opacity=".75">${drops}</g>`;
}

/** Lays the layers over one another. The order matters: see "How a picture is built" in the README. */
function compose(stage: Stage, sky: string, ground: string, front: string): string {
  const { hue, sun, light, base } = stage;
  // Only `things` are sorted by depth; the other layers keep the order in which they were drawn.
  // An item whose layer is not asked for by name below does not appear. `filter` makes a new
  // array, so sorting leaves the stage's own list as it was.
  const layer = (name: string): string =>
    stage.items
      .filter((item) => item.layer === name)
      .sort((a, b) => (name === 'things' ? b.z - a.z : 0))
      .map((item) => item.svg)
      .join('');
  const all = `width="${WIDTH}" height="${HEIGHT}"`;
  const foreground =
    `<ellipse cx="560" cy="${base}" rx="400" ry="46" fill="${hue.sun}" opacity=".16" filter="url(#soft12)"/>` +
    `<rect x="-30" y="${base + 22}" width="${WIDTH + 60}" height="120" fill="url(#near)"/>`;
  // Hard shadows share one path and soft ones one group, so the opacity counts once where shadows
  // overlap. The soft ones hold the coloured pictures themselves: `brightness(0)` blackens them
  // and keeps their transparency.
  const shadows =
    `<path d="${light.hard.join('')}" fill="${mix(hue.sky[0], hue.dark, 0.55)}" opacity=".5" style="mix-blend-mode:multiply"/>` +
    `<g style="filter:brightness(0)" opacity=".4">${light.soft.join('')}</g>`;
  // `isolation` keeps the blend modes from mixing with the page behind the picture. Ground and
  // things pass through the same `hand` noise in the same coordinates, so a wall and the ground at
  // its foot shift alike. Halos come after `front` and therefore shine over grass and rain too.
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" ${all} style="display:block;isolation:isolate;filter:contrast(1.1) saturate(1.1)">`,
    `<defs>${definitions(stage)}${stage.definitions.join('')}</defs>`,
    sky,
    `<g filter="url(#hand)">${ground}${layer('air')}${layer('ground')}${foreground}</g>`,
    // The brush lies on sky and land only: on houses it looks like dirt.
    `<rect ${all} filter="url(#paper)" opacity=".13" style="mix-blend-mode:soft-light"/>`,
    `<g filter="url(#hand)">${layer('floor')}${shadows}${layer('things')}</g>`,
    front,
    `<g style="mix-blend-mode:screen"><g filter="url(#bloom)">${stage.halos.join('')}</g></g>`,
    `<rect ${all} fill="#d08a3c" opacity=".2" style="mix-blend-mode:soft-light"/>`,
    `<rect ${all} fill="url(#vignette)"/>`,
    `<circle cx="${sun[0]}" cy="${sun[1]}" r="300" fill="url(#sunhalo)" opacity=".42" style="mix-blend-mode:screen"/></svg>`,
  ].join('');
}

/** Noise that moves edges a little: lines look drawn by hand. */
const displace = (id: string, frequency: number, seed: number, scale: number, area: string): string =>
  `<filter id="${id}" ${area}><feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="2" seed="${seed}"/>` +
  `<feDisplacementMap in="SourceGraphic" scale="${scale}" xChannelSelector="R" yChannelSelector="G"/></filter>`;
/**
 * Without an area the filter reaches a tenth of the shape's size past each side. Wider blurs need
 * more room, or they are cut off in a straight line.
 */
const blur = (id: string, radius: number, area = ''): string =>
  `<filter id="${id}" ${area}><feGaussianBlur stdDeviation="${radius}"/></filter>`;
const around = (share: number): string =>
  `x="-${share}%" y="-${share}%" width="${100 + 2 * share}%" height="${100 + 2 * share}%"`;

function definitions(stage: Stage): string {
  const { hue, horizon, id } = stage;
  // The matrix of `clouds` takes its constants on a scale of 0 to 1, so every pixel gets the cloud
  // colour and the noise decides only how opaque it is.
  const [red, green, blue] = channels(hue.cloud);
  // The same id gives the same clouds: `farm` gives 4 * 7 + 102 = 130. The id must not be empty,
  // or the seed is NaN.
  const cloudSeed = id.length * 7 + id.codePointAt(0)!;
  // Fixed to the picture with 20 to spare, so the area does not depend on how far the filtered
  // group happens to reach.
  const whole = `x="-20" y="-20" width="${WIDTH + 40}" height="${HEIGHT + 40}" filterUnits="userSpaceOnUse"`;
  // Filters reckon in linear light by default, which would make the colours written into the
  // matrices come out paler; hence sRGB.
  const exact = 'x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB"';
  const stop = (at: number, color: Color, opacity = 1): string =>
    `<stop offset="${at}" stop-color="${color}" stop-opacity="${opacity}"/>`;
  // Some filters open in one entry and close in the next, so those pairs must stay together. In
  // `paper`, noise of 0.5 gives 2.2 * 0.5 - 0.6 = 0.5, the grey at which soft light changes
  // nothing; only what differs from it shows as a brush mark.
  return [
    `<radialGradient id="sunhalo">${stop(0, hue.sun, 0.8)}${stop(0.14, hue.sun, 0.34)}${stop(0.4, hue.sky[2], 0.12)}${stop(1, hue.sun, 0)}</radialGradient>`,
    `<linearGradient id="near" x1="0" y1="0" x2="0" y2="1">${stop(0, hue.dark, 0)}${stop(0.7, hue.dark, 0.75)}</linearGradient>`,
    `<radialGradient id="vignette" cx=".52" cy=".48" r=".72">${stop(0.5, hue.dark, 0)}${stop(1, hue.dark, 0.5)}</radialGradient>`,
    `<linearGradient id="cloudfade" x1="0" y1="0" x2="0" y2="1">${stop(0, '#ffffff')}${stop(0.65, '#bbbbbb')}${stop(1, '#000000')}</linearGradient>`,
    `<mask id="cloudmask"><rect width="${WIDTH}" height="${horizon}" fill="url(#cloudfade)"/></mask>`,
    `<filter id="clouds" ${exact}><feTurbulence type="fractalNoise" baseFrequency=".0042 .019" numOctaves="4" seed="${cloudSeed}"/>`,
    `<feColorMatrix values="0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} 3.4 1.2 0 0 -2.05"/></filter>`,
    displace('rough', 0.035, 4, 9, around(5)),
    displace('leafy', 0.11, 8, 11, around(10)),
    displace('hand', 0.016, 2, 2.6, whole),
    `<filter id="puff" ${around(30)}><feGaussianBlur stdDeviation="2.2"/><feTurbulence type="fractalNoise" baseFrequency=".03" numOctaves="3" seed="5" result="noise"/>`,
    `<feDisplacementMap in="SourceGraphic" in2="noise" scale="26" xChannelSelector="R" yChannelSelector="G"/><feGaussianBlur stdDeviation="1.3"/></filter>`,
    blur('soft', 1),
    blur('soft6', 7, around(20)),
    blur('soft12', 16, around(50)),
    blur('bloom', 7, `x="0" y="0" width="${WIDTH}" height="${HEIGHT}" filterUnits="userSpaceOnUse"`),
    `<filter id="paper" ${exact}><feTurbulence type="fractalNoise" baseFrequency=".018 .075" numOctaves="4" seed="11"/>`,
    `<feColorMatrix values="2.2 0 0 0 -.6 2.2 0 0 0 -.6 2.2 0 0 0 -.6 0 0 0 0 1"/></filter>`,
  ].join('');
}
