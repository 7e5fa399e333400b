/*
 * Writes SVG text for two kinds of picture: the scene at the head of a dialog, and a grey tile to
 * repeat. A scene is layered from back to front: a landscape or a hall, then the actors, then
 * washes of colour and a dark edge. One dice, seeded by the id, is handed through the helpers, so
 * each roll depends on how many came before: adding, dropping or moving one changes what is rolled
 * after it. Gradients are named once in the document and used by name across the helpers.
 */
import type { Ground, Scene, Sky } from './scenes';

export const WIDTH = 640;
export const HEIGHT = 280;
/**
 * The ground begins here. Hills, houses and trees reach a little below it, so that no gap shows at
 * their feet.
 */
const HORIZON = 166;

const SKIES: Readonly<Record<Sky, { colors: readonly [string, string, string]; hills: string; light: string }>> = {
  dawn: { colors: ['#41486b', '#cf8f6d', '#f7dba3'], hills: '#5d5a70', light: '#ffe2a8' },
  day: { colors: ['#3d7896', '#84b6bd', '#ece2bd'], hills: '#557a76', light: '#fff4cf' },
  dusk: { colors: ['#2a2447', '#8b4a5c', '#eea262'], hills: '#46324c', light: '#ffb469' },
  night: { colors: ['#0a1024', '#1b294c', '#3e4f7a'], hills: '#16203a', light: '#dfe8ff' },
  storm: { colors: ['#20262d', '#49555e', '#86908b'], hills: '#343e44', light: '#9fb0b5' },
  fire: { colors: ['#260d0d', '#7a2719', '#e98036'], hills: '#331313', light: '#ffb04a' },
};

const GROUNDS: Readonly<Record<Ground, readonly [far: string, near: string]>> = {
  field: ['#a88f3e', '#5e4a1f'],
  meadow: ['#6f8845', '#364a25'],
  forest: ['#45623b', '#1f3220'],
  rock: ['#7d6f62', '#39302a'],
  sea: ['#4f8794', '#173c4d'],
  town: ['#99836a', '#4b3b2e'],
  works: ['#6b6661', '#2c2b2c'],
  hall: ['#5d4130', '#2a1b14'],
  sand: ['#d3ab6c', '#8d6334'],
  snow: ['#e6edf2', '#8fa3b3'],
};

/** The same picture every time: chance that begins with the id. */
function createDice(seed: string): () => number {
  // A hash of the letters that starts at 7: "a" gives 7 × 31 + 97 = 314, and "ab" gives 314 × 31 +
  // 98 = 9832. The product is kept to 32 bits, however long the id.
  let state = [...seed].reduce((sum, letter) => Math.imul(sum, 31) + (letter.codePointAt(0) ?? 0), 7);
  return () => {
    // The shift by 0 makes the number unsigned. Without it the state could be negative, and the
    // roll would leave the range from 0 up to, but not including, 1.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

type Dice = ReturnType<typeof createDice>;
const list = (count: number, draw: (at: number) => string): string =>
  Array.from({ length: count }, (_, at) => draw(at)).join('');

function drawRidge(dice: Dice, top: number, height: number, color: string): string {
  // Nine points, 80 apart from 0 to 640, each raised above the top by a part of the height. The
  // path itself starts at -40 and ends at 680, so its sides lie outside the picture.
  const points = Array.from({ length: 9 }, (_, at) => `${at * 80} ${top - dice() * height}`);
  return `<path d="M-40 ${HORIZON + 10}L-40 ${top}${points.map((point) => `S${point} ${point}`).join('')}L680 ${HORIZON + 10}Z" fill="${color}"/>`;
}

/** The houses of an age, against the light. */
function drawSkyline(dice: Dice, epoch: number, color: string): string {
  // Seventeen houses, 40 apart, from just left of the picture to its right edge; the rolls for
  // place and width keep them from looking ruled.
  return list(17, (at) => {
    const x = at * 40 - 12 + dice() * 12;
    const width = 22 + dice() * 16;
    // For a roll of 0.5 a house is 57 high from epoch 7 on, 24 in epochs 5 and 6, and 19 before.
    const tall = epoch >= 7 ? 26 + dice() * 62 : 12 + dice() * (epoch >= 5 ? 24 : 14);
    const top = HORIZON - tall;
    const roof =
      epoch >= 7
        ? ''
        : `<path d="M${x - 3} ${top}L${x + width / 2} ${top - 9 - dice() * 6}L${x + width + 3} ${top}Z"/>`;
    const body = epoch === 0 ? '' : `<rect x="${x}" y="${top}" width="${width}" height="${tall + 3}"/>`;
    // A dark window is written too, with opacity 0; a little over half of them are lit.
    const window = `<rect x="${x + width / 2 - 2}" y="${top + 6}" width="3.4" height="4.6" fill="#ffd98a" opacity="${dice() > 0.45 ? 0.85 : 0}"/>`;
    // A tent of fixed height stands here instead of a house. The return comes after the rolls for
    // height, roof and window, so those are used up although nothing of them is drawn.
    if (epoch === 0)
      return `<path d="M${x} ${HORIZON + 3}L${x + width / 2} ${HORIZON - 24}L${x + width} ${HORIZON + 3}Z" fill="${color}"/>`;
    return `<g fill="${color}">${body}${roof}${window}</g>`;
  });
}

function drawFeatures(ground: Ground, dice: Dice, epoch: number, hills: string): string {
  switch (ground) {
    case 'field':
      // Furrows that run together in the distance: 3 apart at the horizon, 110 apart at the lower
      // edge. Like the rocks they take no roll, so they are the same in every picture.
      return list(15, (at) => {
        const x = -500 + at * 110;
        return `<path d="M${300 + at * 3} ${HORIZON}L${x} ${HEIGHT}h46L${303 + at * 3} ${HORIZON}Z" fill="#2e2410" opacity="0.28"/>`;
      });
    case 'forest':
      // Thirty trees, 22 apart, span the width. Two greens take turns, so that overlapping trees
      // stay distinct.
      return list(30, (at) => {
        const x = at * 22 + dice() * 14;
        const tall = 46 + dice() * 52;
        return `<path d="M${x - 13} ${HORIZON + 8}L${x} ${HORIZON + 8 - tall}L${x + 13} ${HORIZON + 8}Z" fill="${at % 2 ? '#24402d' : '#1a3024'}"/>`;
      });
    case 'rock':
      return `<path d="M-10 ${HEIGHT}V52L46 34 92 78 128 92 158 ${HORIZON + 12} 120 ${HEIGHT}Z" fill="#4d423a"/><path d="M-10 52L46 34 70 ${HEIGHT}H-10Z" fill="#65574c"/><path d="M650 ${HEIGHT}V38L596 56 560 104 530 120 516 ${HORIZON + 12} 560 ${HEIGHT}Z" fill="#40362f"/><path d="M596 56L560 104 590 ${HEIGHT}H650V38Z" fill="#574a40"/>`;
    case 'sea':
      return list(46, () => {
        // The power is taken before the product and crowds the waves towards the horizon, where
        // they are also shorter. A roll of 0.5 gives 0.33 × 104, so y is about 206 and the wave
        // about 40 wide.
        const y = HORIZON + 6 + dice() ** 1.6 * 104;
        const wide = 12 + (y - HORIZON) * 0.7;
        const x = dice() * WIDTH;
        return `<path d="M${x} ${y}q${wide / 4} -3 ${wide / 2} 0t${wide / 2} 0" stroke="#d7eef0" stroke-width="1.6" fill="none" opacity="0.4"/>`;
      });
    case 'works':
      return list(6, (at) => {
        const x = 24 + at * 108 + dice() * 40;
        const tall = 62 + dice() * 46;
        // Each puff is further right, higher, larger and fainter than the one before: the radius
        // goes from 8 to 23, the opacity from 0.32 to 0.14. They come before the chimney in the
        // text, so it covers them.
        const puffs = list(
          4,
          (puff) =>
            `<circle cx="${x + 8 + puff * 15}" cy="${HORIZON - tall - 9 - puff * 11}" r="${8 + puff * 5}" fill="#d8cfc4" opacity="${0.32 - puff * 0.06}"/>`,
        );
        return `${puffs}<path d="M${x} ${HORIZON + 4}L${x + 3} ${HORIZON - tall}h9l3 ${tall + 4}Z" fill="${hills}"/><path d="M${x + 18} ${HORIZON + 4}v-34l20 -12v12l20 -12v12l20 -12v46Z" fill="${hills}"/>`;
      });
    case 'town':
      return drawSkyline(dice, epoch, hills);
    case 'snow':
      return list(
        70,
        () =>
          `<circle cx="${dice() * WIDTH}" cy="${dice() * HEIGHT}" r="${0.8 + dice() * 2}" fill="#fff" opacity="0.75"/>`,
      );
    // Meadow and sand show nothing but their ground. A hall doesn't get here, as drawScene sends
    // it to drawHall.
    default:
      return '';
  }
}

/**
 * The halo uses the gradient "glow", which drawScene defines, so this is of use only inside its
 * picture. In a storm the halo is left and the disc is not drawn; the moon is smaller than the
 * sun.
 */
const drawLight = (sky: Sky, x: number, y: number): string => {
  const { light } = SKIES[sky];
  const isMoon = sky === 'night';
  return `<circle cx="${x}" cy="${y}" r="130" fill="url(#glow)"/>${sky === 'storm' ? '' : `<circle cx="${x}" cy="${y}" r="${isMoon ? 17 : 24}" fill="${light}" opacity="0.92"/>`}`;
};

function drawOutside(ground: Ground, sky: Sky, dice: Dice, epoch: number): string {
  const { colors, hills } = SKIES[sky];
  const [far, near] = GROUNDS[ground];
  // Stars stay within the upper 120, and the hills come later and cover the lowest. They take 180
  // rolls, so the hills of a night differ from those of a day with the same id.
  const stars =
    sky === 'night'
      ? list(
          60,
          () => `<circle cx="${dice() * WIDTH}" cy="${dice() * 120}" r="${0.5 + dice()}" fill="#fff" opacity="0.7"/>`,
        )
      : '';
  // In snow the flakes of drawFeatures take the place of rain. Rain is rolled here, before the
  // light and the hills, although it is laid over them.
  const rain =
    sky === 'storm' && ground !== 'snow'
      ? list(90, () => `<path d="M${dice() * WIDTH} ${dice() * HEIGHT}l-5 17" stroke="#dbe7ea" opacity="0.25"/>`)
      : '';
  // The hills' colour gets two more hex digits for its opacity, about 53 % for the far ridge and
  // 80 % for the near one. That needs a colour of six digits.
  return `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sky)"/>${stars}${drawLight(sky, 90 + dice() * 200, 52 + dice() * 40)}
    ${drawRidge(dice, 132, 60, `${hills}88`)}${drawRidge(dice, 154, 38, `${hills}cc`)}
    <rect y="${HORIZON}" width="${WIDTH}" height="${HEIGHT - HORIZON}" fill="url(#ground)"/>
    ${drawFeatures(ground, dice, epoch, hills)}${rain}
    ${defineFade('sky', colors)}${defineFade('ground', [far, near])}`;
}

function drawHall(sky: Sky, dice: Dice): string {
  const { colors } = SKIES[sky];
  const [wall, floor] = GROUNDS.hall;
  const columns = list(5, (at) => {
    const x = at * 150 - 4;
    return `<rect x="${x}" y="0" width="34" height="${HORIZON + 14}" fill="url(#column)"/><rect x="${x - 7}" y="${HORIZON + 6}" width="48" height="12" rx="2" fill="#8a674a"/>`;
  });
  // The windows stand between the columns: the first from 62 to 118, while columns fill -4 to 30
  // and 146 to 180. The sky appears only in them.
  const windows = list(4, (at) => {
    const x = 62 + at * 150;
    return `<path d="M${x} 130V64a28 32 0 0 1 56 0v66Z" fill="url(#sky)" stroke="#2a1b14" stroke-width="5"/><path d="M${x + 28} 34v96M${x} 84h56" stroke="#2a1b14" stroke-width="3"/>`;
  });
  const planks = list(7, (at) => `<path d="M0 ${HORIZON + 22 + at * 15}H${WIDTH}" stroke="#1a100b" opacity="0.5"/>`);
  // The light is asked for as dusk because that is sure to have a disc of radius 24, which is then
  // cut out, leaving the halo alone. Whoever changes that radius in drawLight must change the
  // pattern here as well.
  return `<rect width="${WIDTH}" height="${HEIGHT}" fill="${wall}"/>${windows}${columns}<rect y="${HORIZON + 14}" width="${WIDTH}" height="120" fill="${floor}"/>${planks}
    ${drawLight('dusk', 250 + dice() * 160, 150).replace(/<circle[^>]*r="24"[^>]*>/, '')}
    ${defineFade('sky', colors)}<linearGradient id="column"><stop stop-color="#5b3f2d"/><stop offset="0.45" stop-color="#a37c58"/><stop offset="1" stop-color="#432d20"/></linearGradient>`;
}

/**
 * Spreads the colours evenly from top to bottom: three lie at 0, 0.5 and 1. At least two are
 * needed, since one would divide 0 by 0.
 */
const defineFade = (id: string, colors: readonly string[]): string =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${colors.map((color, at) => `<stop offset="${at / (colors.length - 1)}" stop-color="${color}"/>`).join('')}</linearGradient>`;

/** The foot of each, the foremost first. The left of the lower edge belongs to the title. */
const PLACES = [
  { x: 400, y: 250, size: 132 },
  { x: 256, y: 212, size: 76 },
  { x: 548, y: 220, size: 86 },
  { x: 152, y: 194, size: 50 },
  { x: 306, y: 246, size: 56 },
] as const;

/** They don't stand on the ground. */
const AIRBORNE: ReadonlySet<string> = new Set(['☄️', '⚡', '🕊️', '☀️', '✈️', '💨', '🎶']);

/**
 * Actors are parted by single spaces and take the places in order. A sixth would start over and
 * stand on the first.
 */
function drawActors(actors: string): string {
  const drawn = actors.split(' ').map((actor, at) => {
    const { x, y, size } = PLACES[at % PLACES.length] as (typeof PLACES)[number];
    // The whole string must match, an emoji's variation selector included.
    const isUp = AIRBORNE.has(actor);
    // At least 62 above its place and no lower than 120. With these places the 120 decides each
    // time: even the highest, 194, gives only 132.
    const foot = isUp ? Math.min(y - 62, 120) : y;
    const shadow = isUp
      ? ''
      : `<ellipse cx="${x + 6}" cy="${foot + 2}" rx="${size * 0.48}" ry="${size * 0.085}" fill="#000" opacity="0.42"/>`;
    // The depth is that of the place, also for what flies. Five actors are thus drawn in the order
    // fourth, second, third, fifth, first.
    return {
      depth: y,
      text: `${shadow}<text x="${x}" y="${foot - size * 0.08}" font-size="${size}" text-anchor="middle">${actor}</text>`,
    };
  });
  // Who stands further down the picture is nearer.
  return drawn
    .sort((one, other) => one.depth - other.depth)
    .map(({ text }) => text)
    .join('');
}

/** A picture for the head of a dialog. */
export function drawScene(id: string, [ground, sky, actors]: Scene, epoch: number): string {
  // New for each call, so a picture doesn't depend on which were drawn before it.
  const dice = createDice(id);
  const { light, colors } = SKIES[sky];
  // The isolation keeps the blend modes of the washes within the picture; else they would mix with
  // the page behind it. The filter tones down the actors alone, and more at night, as the
  // landscape has its sky's colours already.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" font-family="Noto Color Emoji" style="display:block;isolation:isolate">
    <radialGradient id="glow"><stop stop-color="${light}" stop-opacity="0.7"/><stop offset="0.3" stop-color="${light}" stop-opacity="0.3"/><stop offset="0.65" stop-color="${light}" stop-opacity="0.07"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>
    <radialGradient id="edge" r="0.75"><stop offset="0.45" stop-color="#120b06" stop-opacity="0"/><stop offset="1" stop-color="#120b06" stop-opacity="0.78"/></radialGradient>
    ${ground === 'hall' ? drawHall(sky, dice) : drawOutside(ground, sky, dice, epoch)}
    <g style="filter:sepia(0.3) saturate(0.85) contrast(1.05) brightness(${sky === 'night' ? 0.72 : 0.86})">${drawActors(actors)}</g>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="${colors[1]}" opacity="0.34" style="mix-blend-mode:soft-light"/>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="#c8924a" opacity="0.2" style="mix-blend-mode:color"/>
    <rect width="${WIDTH}" height="${HEIGHT}" fill="url(#edge)"/>
  </svg>`;
}

/**
 * Four columns and four rows of 100 in drawTile fill exactly this.
 */
export const TILE = 400;

/** Grey, for it only lightens and darkens the page, and without a seam where one tile meets the next. */
export function drawTile(motifs: string): string {
  const signs = motifs.split(' ');
  const placed = list(16, (at) => {
    const [column, row] = [at % 4, Math.floor(at / 4)];
    // Every other row is shifted by 46. Signs stand from 27 to 373, so one of size 34 stays clear
    // of the edges even when turned, and no tile cuts it.
    const x = column * 100 + (row % 2 ? 73 : 27);
    // Looks like chance but is fixed: from -20 to 19 degrees, with -20 for the first sign and 7 -
    // 20 = -13 for the second.
    const turn = ((at * 47) % 40) - 20;
    // Adding the row moves the signs on by one: with four of them, the second row starts with the
    // second, so that equal signs don't stand in columns.
    return `<text transform="translate(${x} ${row * 100 + 50}) rotate(${turn})" font-size="34" text-anchor="middle" dominant-baseline="central">${signs[(at + row) % signs.length]}</text>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}" font-family="Noto Color Emoji" style="display:block;background:#808080">
    <g style="filter:grayscale(1) contrast(1.5)">${placed}</g></svg>`;
}
