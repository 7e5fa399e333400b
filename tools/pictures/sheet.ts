import { readFileSync, writeFileSync } from 'node:fs';
import type { Browser } from 'playwright-core';

/** Pictures as wide as on the game's cards, or smaller ones when all of them have to go into one file. */
const LAYOUTS = {
  cards: { columns: 4, width: 320, font: 13, quality: 88 },
  small: { columns: 6, width: 200, font: 9, quality: 70 },
};

export interface SheetPicture {
  id: string;
  file: string;
}

/** Many pictures side by side as players see them, with their names or only with numbers. */
export async function writeSheet(
  browser: Browser,
  pictures: readonly SheetPicture[],
  path: string,
  { names, small }: { names: boolean; small: boolean },
): Promise<void> {
  const { columns, width, font, quality } = LAYOUTS[small ? 'small' : 'cards'];
  const cells = pictures.map(({ id, file }, at) => {
    const source = `data:image/webp;base64,${readFileSync(file).toString('base64')}`;
    return `<figure><img src="${source}"><figcaption>${names ? id : at + 1}</figcaption></figure>`;
  });
  const style = `body{margin:8px;background:#14110e;color:#cdbfa6;font:${font}px sans-serif;display:grid;gap:6px;grid-template-columns:repeat(${columns},${width}px)}figure{margin:0;text-align:center}img{display:block;width:${width}px;aspect-ratio:12/5;object-fit:cover}`;
  const page = await browser.newPage({ viewport: { width: columns * (width + 6) + 10, height: 200 } });
  await page.setContent(`<style>${style}</style>${cells.join('')}`);
  const type = /\.jpe?g$/.test(path) ? 'jpeg' : 'png';
  writeFileSync(path, await page.screenshot({ fullPage: true, type, ...(type === 'jpeg' && { quality }) }));
  await page.close();
}
