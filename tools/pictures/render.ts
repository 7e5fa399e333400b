import { type Browser, chromium } from 'playwright-core';
import { findBrowser } from '../../scripts/browser.mjs';

/** Pictures cost the page some 25 KB each; below this quality skies turn to stripes. */
const MOST_BYTES = 25 * 1024;
const [BEST, WORST, STEP] = [76, 40, 6];

export interface Drawing {
  svg: string;
  width: number;
  height: number;
}

export const openBrowser = (): Promise<Browser> =>
  chromium.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] });

/** Draws at double size and shrinks: moved edges are jagged otherwise. */
export async function photograph(browser: Browser, { svg, width, height }: Drawing): Promise<Buffer> {
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: 2 });
  try {
    await page.setContent(`<body style="margin:0;background:transparent">${svg}`);
    return await page.screenshot({ omitBackground: true, timeout: 120_000 });
  } finally {
    await page.close();
  }
}

/** A picture as a file of this size: WebP in falling quality until it is small enough, or PNG. */
export async function encode(
  browser: Browser,
  picture: Buffer,
  { width, height, type = 'webp' }: { width: number; height: number; type?: 'webp' | 'png' },
): Promise<{ file: Buffer; quality: number }> {
  const page = await browser.newPage();
  try {
    const source = `data:image/png;base64,${picture.toString('base64')}`;
    const shrink = { source, width, height, type, most: MOST_BYTES, best: BEST, worst: WORST, step: STEP };
    const { address, quality } = await page.evaluate(async (task) => {
      const image = new Image();
      image.src = task.source;
      await image.decode();
      const canvas = document.createElement('canvas');
      canvas.width = task.width;
      canvas.height = task.height;
      const context = canvas.getContext('2d');
      if (!context) throw new Error('No canvas');
      context.imageSmoothingQuality = 'high';
      context.drawImage(image, 0, 0, task.width, task.height);
      let quality = task.best;
      let address = canvas.toDataURL(`image/${task.type}`, quality / 100);
      while (task.type === 'webp' && address.length * 0.75 > task.most && quality - task.step >= task.worst) {
        quality -= task.step;
        address = canvas.toDataURL('image/webp', quality / 100);
      }
      return { address, quality };
    }, shrink);
    return { file: Buffer.from(address.slice(address.indexOf(',') + 1), 'base64'), quality };
  } finally {
    await page.close();
  }
}

/** Works through a list, several at once, and gives the results in its order. */
export async function sideBySide<T, R>(list: readonly T[], lanes: number, work: (item: T) => Promise<R>): Promise<R[]> {
  const results: R[] = [];
  let next = 0;
  const lane = async (): Promise<void> => {
    while (next < list.length) {
      const at = next++;
      results[at] = await work(list[at]!);
    }
  };
  await Promise.all(Array.from({ length: lanes }, lane));
  return results;
}
