// Draws the game's pictures: see README.md. `CHROMIUM_PATH` names the browser.
import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { BACKGROUNDS } from './backgrounds';
import { drawIcon, ICONS } from './icon';
import { type Drawing, encode, openBrowser, photograph, sideBySide } from './render';
import { loadScenes, type SceneRow } from './scenes';
import { type SheetPicture, writeSheet } from './sheet';
import { drawScene } from './stage/scene';
import { HEIGHT, WIDTH } from './stage/stage';

const IMAGES = 'src/assets/images';
/**
 * These words are folder names below IMAGES and also the `kind` of a row, so they have to agree
 * with both.
 */
const KINDS = ['buildings', 'events'] as const;
/** What else can be asked for. */
const OTHERS = ['backgrounds', 'icon'];
/** Pictures that are drawn at the same time. */
const LANES = 4;

/**
 * What a row and a picture file have in common, so that both can be searched for the same words.
 */
type Place = Pick<SceneRow, 'kind' | 'id' | 'group'>;

/**
 * Words without dashes are ids, groups, or one of OTHERS. An option that is not listed makes
 * parseArgs throw, before anything is drawn.
 */
const { values: options, positionals: wanted } = parseArgs({
  allowPositionals: true,
  options: {
    all: { type: 'boolean' },
    out: { type: 'string' },
    sheet: { type: 'string' },
    'no-names': { type: 'boolean' },
    small: { type: 'boolean' },
    'no-draw': { type: 'boolean' },
  },
});
/**
 * Mistakes are gathered from here to the end instead of thrown, so that one bad row or word does
 * not keep the rest from being drawn.
 */
const { rows, mistakes } = await loadScenes();
/** Every picture that the game has, with or without a row. */
const present = KINDS.flatMap((kind) =>
  readdirSync(`${IMAGES}/${kind}`).map((name): Place => ({ kind, id: name.replace('.webp', ''), group: '' })),
);
const known = [...rows, ...present];
const isWanted = ({ id, group }: Place): boolean => wanted.includes(id) || wanted.includes(group);
const unknown = wanted.filter(
  (word) => !OTHERS.includes(word) && !known.some(({ id, group }) => word === id || word === group),
);
mistakes.push(...unknown.map((word) => `Nothing is called ${word}`));

if (options.out) mkdirSync(options.out, { recursive: true });
const gamePath = ({ kind, id }: Place): string => `${IMAGES}/${kind}/${id}.webp`;
/**
 * With `out` the kind is no longer in the path, so ids have to differ between kinds. The sheet's
 * map relies on this too.
 */
const newPath = (place: Place): string => (options.out ? `${options.out}/${place.id}.webp` : gamePath(place));

/**
 * `write` reads this constant, so it must be set before the first call.
 */
const browser = await openBrowser();
const chosen = options['no-draw'] ? [] : rows.filter((row) => options.all || isWanted(row));
await sideBySide(chosen, LANES, async (row) => {
  try {
    await write(newPath(row), { svg: drawScene(row.id, row.scene), width: WIDTH, height: HEIGHT });
  } catch (error) {
    // Caught for each row, so the others go on; the picture that failed keeps whatever file it
    // had.
    mistakes.push(`${row.group}: ${row.id}: ${error}`);
  }
});
if (wanted.includes('backgrounds')) {
  await sideBySide(BACKGROUNDS, LANES, ({ id, ...tile }) =>
    write(`${options.out ?? `${IMAGES}/backgrounds`}/${id}.webp`, tile),
  );
}
if (wanted.includes('icon')) {
  for (const [name, width] of Object.entries(ICONS))
    await write(`${options.out ?? 'public'}/${name}`, drawIcon(), width);
}

if (options.sheet) {
  // Without words the sheet shows the pictures found at the start of the run; with words, the
  // matching rows and files. A picture that has both turns up twice in `known`, and the map by id
  // makes one of it.
  const shown = wanted.length > 0 ? known.filter(isWanted) : present;
  // What was drawn elsewhere just now stands for the game's own picture.
  const files = new Map(
    shown.map((place) => [place.id, existsSync(newPath(place)) ? newPath(place) : gamePath(place)]),
  );
  const pictures = [...files].map(([id, file]): SheetPicture => ({ id, file }));
  await writeSheet(browser, pictures, options.sheet, { names: !options['no-names'], small: !!options.small });
  console.log(`${options.sheet}  ${pictures.length} pictures`);
}
// Only now, because the sheet needs the browser as well.
await browser.close();

// Asked for nothing in particular, the tool reports which pictures of each kind still have no row.
if (wanted.length === 0 && !options.sheet && !options.all) {
  for (const kind of KINDS) {
    const drawn = new Set(rows.filter((row) => row.kind === kind).map(({ id }) => id));
    const missing = present.filter((place) => place.kind === kind && !drawn.has(place.id)).map(({ id }) => id);
    console.log(`${missing.length} ${kind} without a row: ${missing.join(' ') || 'none'}`);
  }
}
for (const mistake of mistakes) console.error(mistake);
// Sets the code rather than leaving at once, so that the messages can still be written out.
if (mistakes.length > 0) process.exitCode = 1;

/** A drawing as a file, in its own size or smaller. */
async function write(path: string, drawing: Drawing, width = drawing.width): Promise<void> {
  // Keeps the proportions: a drawing of 1000 by 500 asked for at width 250 becomes 125 high.
  const height = Math.round((drawing.height * width) / drawing.width);
  const type = path.endsWith('.png') ? 'png' : 'webp';
  // The drawing is photographed first and brought to its final size and format by `encode`. The
  // quality is reported for webp only.
  const { file, quality } = await encode(browser, await photograph(browser, drawing), { width, height, type });
  writeFileSync(path, file);
  console.log(`${path}  ${(file.length / 1024).toFixed(1)} KB${type === 'webp' ? ` at quality ${quality}` : ''}`);
}
