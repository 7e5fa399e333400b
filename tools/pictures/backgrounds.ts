// The faint pattern behind the page, one for each era: four things of its time, again and again.
import {
  at,
  BEAR,
  barrel,
  blastFurnace,
  box,
  chimney,
  crucible,
  fire,
  globe,
  HATS,
  HOLD,
  hall,
  heap,
  hut,
  lighthouse,
  ox,
  type Part,
  pillar,
  pine,
  printingPress,
  prop,
  robotArm,
  round,
  sailingShip,
  telescope,
  temple,
  van,
  wafer,
  windows,
} from './kit';
import type { Drawing } from './render';
import { drawAlone } from './stage/scene';

const TILE = 400;
const SIDE = 4;

/** How many metres of the pattern a thing fills, and the thing with its foot at 0 0. */
type Motif = readonly [number, Part];

/** Something that people hold in a hand, as large as a house here. */
const sign = (svg: string, lift = 0.4): Motif => [1.1, prop(0, 0, `<g transform="translate(0 ${-lift})">${svg}</g>`)];
const hat = (name: 'crown' | 'knight' | 'top' | 'crest'): Motif => [
  0.9,
  prop(0, 0, `<g transform="translate(0 -.2)">${HATS[name]((color) => (color === 'cloth' ? '#b0a088' : color))}</g>`),
];

/** In the arms of a small person it stands at this place. */
const JAR = sign(`<g transform="translate(-.55 1.3)">${BEAR.jar}</g>`);

const coolingTower = at(0, 0, {}, (f) => {
  round(f, { r: 5, r2: 3, h: 9 }, '#d8d4cc', { lid: false });
  round(f, { y: 9, r: 3, r2: 3.6, h: 4 }, '#d8d4cc');
});
const tower = at(0, 0, { turn: 24 }, (f) => {
  const sides = box(f, { w: 8, d: 7, h: 18 }, '#b8c4d8');
  for (const side of [sides.front, sides.right]) {
    windows(side, { columns: 4, rows: 6, w: 1.1, h: 1.5, y: 1, step: 2.8, lit: 0.5, frame: 0, bars: false });
  }
});
const bulb =
  '<path d="M-.2 .1Q-.2 -.06 -.32 -.2A.42 .42 0 1 1 .32 -.2Q.2 -.06 .2 .1Z" fill="#ffe9a0"/><path d="M-.17 .14H.17V.36H-.17Z" fill="#8a8c96"/>';

const BULB: Motif = [1.9, prop(0, 0, `<g transform="translate(0 -.4)">${bulb}</g>`)];

const PATTERNS: Record<string, readonly [Motif, Motif, Motif, Motif]> = {
  bg_era_0_stone: [[9, hut(0, 0)], [3, fire(0, 0)], [9, pine(0, 0)], sign(HOLD.axe)],
  bg_era_1_bronze: [
    [5, ox(0, 0)],
    JAR,
    hat('crest'),
    [4, heap(0, 0, { colors: ['#8a6a55', '#f0b080'], w: 3, h: 1.5, n: 40 })],
  ],
  bg_era_2_classical: [
    [22, temple(0, 0)],
    sign(HOLD.scroll),
    [6, at(0, 0, {}, (f) => void pillar(f, { h: 4, r: 0.6 }, '#e8dcc8'))],
    JAR,
  ],
  bg_era_3_feudal: [hat('crown'), sign(HOLD.sword), hat('knight'), [26, hall(0, 0, { w: 9, d: 9, h: 14, bays: 2 })]],
  bg_era_4_exploration: [
    [32, sailingShip(0, 0)],
    [3, barrel(0, 0)],
    [44, lighthouse(0, 0)],
    [2, at(0, 0, {}, (f) => globe(f, [0, 0, 0], 1.6))],
  ],
  bg_enlightenment: [
    [6, telescope(0, 0)],
    sign(HOLD.book),
    [5, printingPress(0, 0)],
    [2, at(0, 0, {}, (f) => globe(f, [0, 0, 0], 1.6))],
  ],
  bg_era_5_steam: [
    [30, hall(0, 0, { w: 18, d: 9, roof: 'saw', bays: 5 })],
    [10, crucible(0, 0)],
    hat('top'),
    [24, chimney(0, 0, { smoke: 0, h: 18, r: 1.8 })],
  ],
  bg_era_6_electric: [
    [26, hall(0, 0, { w: 16, d: 9, bays: 5, roof: 'flat', texture: 'panel' })],
    BULB,
    [10, van(0, 0, '#d8b070')],
    [62, blastFurnace(-8, 0)],
  ],
  bg_era_7_atomic: [[18, coolingTower], [24, tower], BULB, [3, barrel(0, 0)]],
  bg_era_8_information: [
    [3.4, at(0, 0, {}, (f) => robotArm(f))],
    [3, wafer(0, 0, { y: 1.1 })],
    [24, tower],
    sign(`<g transform="translate(-.55 1.3)">${BEAR.tablet}</g>`),
  ],
};

/** Grey on a middle grey: the page lays it over its own colour, and grey changes nothing there. */
function drawTile(id: string, motifs: readonly Motif[]): string {
  const step = TILE / SIDE;
  const pictures = motifs.map(([metres, part], at) => {
    // Each is a document of its own: the names of their gradients would meet otherwise.
    const svg = drawAlone(`${id}${at}`, { hour: 'noon', metres: metres * 3, base: 300, parts: [part] });
    return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
  });
  let cells = '';
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const [middle, foot] = [(column + (row % 2 ? 0.55 : 0.45)) * step, (row + 0.82) * step];
      const size = `width="240" height="100" x="${middle - 120}" y="${foot - 75}"`;
      cells += `<image href="${pictures[(column + row * 3) % SIDE]}" ${size}/>`;
    }
  }
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}" style="display:block"><rect width="100%" height="100%" fill="#808080"/><g style="filter:grayscale(1)">${cells}</g></svg>`;
}

export const BACKGROUNDS: readonly (Drawing & { id: string })[] = Object.entries(PATTERNS).map(([id, motifs]) => ({
  id,
  svg: drawTile(id, motifs),
  width: TILE,
  height: TILE,
}));
