/*
 * Checks that a country survives a closed tab, a reload and a damaged record, with the page's real
 * IndexedDB underneath. The first test fills two slots, spoils part of the newer one and expects
 * the older one to be opened instead. The group after it goes through `start` to a page with a
 * loaded auto-save, changes something, reloads, and compares what is shown with what was read
 * before. All tests keep their page in `open`, which is closed after each.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { afterEach, describe, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

/**
 * Finds the slot by its empty label, so a slot can be filled just once per test. It returns when
 * the page reports the save, and callers may then touch the stored record.
 */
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
        // With no version given, the database opens at the one it already has, and no upgrade
        // starts.
        const opening = indexedDB.open('qel_game_save_db_v1');
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const writing = opening.result.transaction('saves', 'readwrite');
          // The text is JSON cut off after a colon, so parsing it throws.
          writing.objectStore('saves').put('[{"id":', key);
          // A finished `put` isn't committed yet; the transaction's completion is. Closing the
          // connection keeps it from blocking a later upgrade or deletion of the database.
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
  // Whatever happened after the last save would be in the auto-save.
  await page.getByRole('button', { name: '暂停', exact: true }).click();
  await save(page, 1);
  await save(page, 2);
  // Stored slots count from 0: `slot_1` is the one shown as 存档 2, saved last. That is why the
  // message below names 存档 2 as unreadable and 存档 1 as its replacement.
  await damage(page, 'qel_game_save_slot_1:shard:nations');

  page = await open.comeBack();
  await page.getByText('存档 2无法读取，已改为载入存档 1').filter({ visible: true }).first().waitFor();
  // `splice(0)` takes the expected errors out of the shared array, so the check at the end sees
  // just those that came later.
  const told = open.errors.splice(0);
  expect(told.every((error) => error.includes("shard 'nations' read failed"))).toBe(true);

  await page.getByRole('dialog', { name: '更新日志' }).getByRole('button', { name: '关闭' }).click();
  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '存档传输' }).click();
  // The wait begins before the click, or a quick download could be over before anyone listens.
  const downloading = page.waitForEvent('download');
  await page.getByText('保存为文件').click();
  const file = await readFile(await (await downloading).path());
  expect(Object.keys(JSON.parse(file.toString()))).toContain('obfuscated');
  expect(open.errors).toEqual([]);
});

describe('a reload opens the country as it was left', () => {
  const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
  const countFarms = (page: Page) => page.locator('[data-building-id=farm]').getByText('×').innerText();
  const readDay = (page: Page) =>
    page.evaluate(() => {
      // Set at each reading, because a reload gives the page a new `window` without the flag.
      // Until there are statistics the day reads as 0, so callers poll.
      Object.assign(window, { __PERF_LOG: true });
      return (window as { __PERF_STATS?: { day: number } }).__PERF_STATS?.day ?? 0;
    });

  const isLoaded = (page: Page) =>
    page.getByText('自动存档读取成功').filter({ visible: true }).first().waitFor({ timeout: 30_000 });
  async function reload(page: Page): Promise<void> {
    await page.reload();
    await isLoaded(page);
  }

  /** A country that has been running since its first visit, on a page that has nothing more to say. */
  async function start(): Promise<Page> {
    // The tutorial is skipped on the first visit; the second one shows the list of changes
    // instead, which has to be closed before the page beneath can be used.
    open = await openPage();
    await press(open.page, '跳过教程');
    const page = await open.comeBack();
    await page.getByRole('dialog', { name: '更新日志' }).getByRole('button', { name: '关闭' }).click();
    await isLoaded(page);
    return page;
  }

  it('while time runs at its fastest', async () => {
    const page = await start();
    await press(page, '继续');
    await press(page, '5x');
    await expect.poll(() => readDay(page), { timeout: 30_000 }).toBeGreaterThan(20);
    const day = await readDay(page);
    await reload(page);
    await press(page, '继续');
    await expect.poll(() => readDay(page), { timeout: 30_000 }).toBeGreaterThanOrEqual(day);
    // Left on day 22, the country must come back on 22 or later and still be below 37 here. A lost
    // auto-save fails the poll above, a leap ahead fails this.
    expect(await readDay(page)).toBeLessThan(day + 15);
    expect(open.errors).toEqual([]);
  });

  it('with what was built while it stood still after a load', async () => {
    const page = await start();
    await press(page, '建设');
    const farms = await countFarms(page);
    await page.locator('[data-building-id=farm]').getByTitle('建造').click();
    // The label changes some time after the click; reading it at once could take the old count for
    // the new one.
    await expect.poll(() => countFarms(page)).not.toBe(farms);
    const built = await countFarms(page);
    await reload(page);
    await press(page, '建设');
    await expect.poll(() => countFarms(page)).toBe(built);
    expect(open.errors).toEqual([]);
  });

  it('ten seconds into a new game', async () => {
    const page = await start();
    await press(page, '继续');
    await expect.poll(() => readDay(page), { timeout: 30_000 }).toBeGreaterThan(0);
    await press(page, '存档菜单');
    await press(page, '另开新档');
    await press(page, '直接继续（丢弃进度）');
    await page.getByLabel('为你的帝国命名').fill('新国');
    await press(page, '开始新游戏');
    // The second country gets this long to run and be auto-saved before the reload.
    await page.waitForTimeout(10_000);
    await expect.poll(() => readDay(page), { timeout: 30_000 }).toBeGreaterThan(0);
    await reload(page);
    await press(page, '存档菜单');
    await press(page, '读取存档');
    await press(page, '直接继续（丢弃进度）');
    // The auto-save must carry the new name: the old country, auto-saved earlier, would not match.
    await page.getByRole('button', { name: /自动存档.*新国/ }).waitFor();
    expect(open.errors).toEqual([]);
  });
});
