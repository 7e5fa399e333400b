import { readFileSync, writeFileSync } from 'node:fs';
import type { Browser } from 'playwright-core';

const COLUMNS = 4;
/** The width at which pictures stand on the game's cards. */
const WIDTH = 320;
const HEIGHT = 133;

export interface SheetPicture {
  id: string;
  file: string;
}

/** Many pictures side by side as players see them, with their names or only with numbers. */
export async function writeSheet(
  browser: Browser,
  pictures: readonly SheetPicture[],
  path: string,
  withNames: boolean,
): Promise<void> {
  const cells = pictures.map(({ id, file }, at) => {
    const source = `data:image/webp;base64,${readFileSync(file).toString('base64')}`;
    return `<figure><img src="${source}"><figcaption>${withNames ? id : at + 1}</figcaption></figure>`;
  });
  const style = `body{margin:8px;background:#14110e;color:#cdbfa6;font:13px sans-serif;display:grid;gap:6px;grid-template-columns:repeat(${COLUMNS},${WIDTH}px)}figure{margin:0;text-align:center}img{display:block;width:${WIDTH}px;height:${HEIGHT}px;object-fit:cover}`;
  const page = await browser.newPage({ viewport: { width: COLUMNS * (WIDTH + 6) + 10, height: 200 } });
  await page.setContent(`<style>${style}</style>${cells.join('')}`);
  const type = /\.jpe?g$/.test(path) ? 'jpeg' : 'png';
  writeFileSync(path, await page.screenshot({ fullPage: true, type, ...(type === 'jpeg' && { quality: 88 }) }));
  await page.close();
}
