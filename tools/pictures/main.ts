// Draws the game's pictures anew: `node scripts/run.mjs tools/pictures/main.ts`, or only those whose ids are given.
// `CHROMIUM_PATH` names the browser. People and things are the signs of the font Noto Color Emoji, which must be there.
import { mkdirSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { getBuilding } from '../../src/content/buildings';
import { ALL_EVENTS } from '../../src/events/all-events';
import { drawScene, drawTile, HEIGHT, TILE, WIDTH } from './draw';
import { BACKGROUND_TILES, BUILDING_SCENES, EVENT_SCENES } from './scenes';

const FOLDER = 'src/assets/images';
const QUALITY = 70;
/** The age of events that may come at any time. */
const ANY_EPOCH = 3;

const wanted = process.argv.slice(2);
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH ?? 'chromium' });
const page = await browser.newPage({ viewport: { width: WIDTH, height: TILE } });
const devtools = await page.context().newCDPSession(page);

async function write(kind: string, id: string, svg: string, width: number, height: number): Promise<void> {
  await page.setContent(`<body style="margin:0">${svg}`);
  const clip = { x: 0, y: 0, width, height, scale: 1 };
  const { data } = await devtools.send('Page.captureScreenshot', { format: 'webp', quality: QUALITY, clip });
  writeFileSync(`${FOLDER}/${kind}/${id}.webp`, Buffer.from(data, 'base64'));
}

for (const kind of ['buildings', 'events', 'backgrounds']) mkdirSync(`${FOLDER}/${kind}`, { recursive: true });
const isWanted = ([id]: [string, unknown]): boolean => wanted.length === 0 || wanted.includes(id);
for (const [id, scene] of Object.entries(BUILDING_SCENES).filter(isWanted)) {
  await write('buildings', id, drawScene(id, scene, getBuilding(id)?.epoch ?? 0), WIDTH, HEIGHT);
}
for (const [id, scene] of Object.entries(EVENT_SCENES).filter(isWanted)) {
  const event = ALL_EVENTS.find((candidate) => candidate.id === id);
  if (!event) throw new Error(`No event ${id}`);
  await write('events', id, drawScene(id, scene, event.triggerConditions?.minEpoch ?? ANY_EPOCH), WIDTH, HEIGHT);
}
for (const [id, motifs] of Object.entries(BACKGROUND_TILES).filter(isWanted)) {
  await write('backgrounds', id, drawTile(motifs), TILE, TILE);
}
await browser.close();
