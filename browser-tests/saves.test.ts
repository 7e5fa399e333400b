import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { afterEach, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

async function save(page: Page, slot: number): Promise<void> {
  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '保存进度' }).click();
  await page.getByRole('button', { name: `存档 ${slot} 空白存档` }).click();
  await page.getByText(`存档 ${slot}已保存`).filter({ visible: true }).first().waitFor();
}

/** Writes half a record over a part of the save, as a failing disk would. */
const damage = (page: Page, part: string): Promise<void> =>
  page.evaluate(
    (key) =>
      new Promise<void>((resolve, reject) => {
        const opening = indexedDB.open('qel_game_save_db_v1');
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const writing = opening.result.transaction('saves', 'readwrite');
          writing.objectStore('saves').put('[{"id":', key);
          writing.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
    part,
  );

it('comes back to the newest country that can be read, and says which could not', async () => {
  open = await openPage();
  let { page } = open;
  await page.getByRole('button', { name: '跳过教程' }).click();
  await save(page, 1);
  await save(page, 2);
  await damage(page, 'qel_game_save_slot_1:shard:nations');

  page = await open.comeBack();
  await page.getByText('存档 2无法读取，已改为载入存档 1').filter({ visible: true }).first().waitFor();
  const told = open.errors.splice(0);
  expect(told.every((error) => error.includes("shard 'nations' read failed"))).toBe(true);

  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '存档传输' }).click();
  const downloading = page.waitForEvent('download');
  await page.getByText('保存为文件').click();
  const file = await readFile(await (await downloading).path());
  expect(Object.keys(JSON.parse(file.toString()))).toContain('obfuscated');
  expect(open.errors).toEqual([]);
});
