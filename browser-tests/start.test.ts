/*
 * Follows a player through three situations: a first visit with tutorial, save and return; a game
 * that loses its connection; and a page whose scripts don't arrive. Each test opens its own server
 * and browser through `openPage`, and `afterEach` closes them. The last test also plants logs of
 * an earlier session, since the page reports those even when the game itself can't start.
 */
import { afterEach, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

it('is played from the first visit to the next one', async () => {
  open = await openPage();
  let { page } = open;
  const guide = page.getByRole('region', { name: '新手教程' });
  // Six steps only explain; the next one waits for a farm to be built. The search stays inside the
  // guide because the page has a 继续 button of its own, used further down.
  for (let step = 0; step < 6; step += 1) await guide.getByRole('button', { name: '继续' }).click();
  await page.getByRole('button', { name: '建设', exact: true }).click();
  const farm = '[data-building-id=farm]';
  await page.locator(farm).getByTitle('建造').click();
  await guide.getByText('银币花在了哪里').waitFor();
  await guide.getByRole('button', { name: '跳过教程' }).click();
  const farms = await page.locator(farm).getByText('×').innerText();

  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '保存进度' }).click();
  await page.getByRole('button', { name: '存档 1 空白存档' }).click();
  await page.getByText('存档 1已保存').filter({ visible: true }).first().waitFor();

  page = await open.comeBack();
  // Who has been shown around sees once what is new.
  await page.getByRole('dialog', { name: '更新日志' }).getByRole('button', { name: '关闭' }).click();
  await page.getByRole('button', { name: '建设', exact: true }).click();
  expect(await page.locator(farm).getByText('×').innerText()).toBe(farms);
  const resume = page.getByRole('button', { name: '继续' });
  if (await resume.isVisible()) await resume.click();
  // `getByTitle` also matches part of a title, and the locator searches anew at each poll. It
  // therefore keeps finding the date while the rest of the title changes.
  const date = page.getByTitle('第1年 冬');
  const today = await date.getAttribute('title');
  await expect.poll(() => date.getAttribute('title'), { timeout: 10_000 }).not.toBe(today);
  expect(open.errors).toEqual([]);
});

it('goes on when the connection is gone', async () => {
  open = await openPage();
  const { page } = open;
  const countFiles = () => page.evaluate(() => performance.getEntriesByType('resource').length);
  // What was not needed yet is fetched a while after the start.
  await page.waitForTimeout(11_000);
  // Waits until a whole second brings no new file. Starting at -1 lets the loop run at least once:
  // with readings of 40, 42 and 42 it ends after the third.
  for (let files = 0, before = -1; files !== before; files = await countFiles()) {
    before = files;
    await page.waitForTimeout(1000);
  }
  await page.context().setOffline(true);
  // An event of chance would stop the time and cover the page.
  await page.evaluate(() => {
    Math.random = () => 0.99;
  });

  await page.getByRole('button', { name: '跳过教程' }).click();
  await page.getByRole('button', { name: '5x', exact: true }).click();
  // The first test finds the game's early date in winter, so reaching spring shows that days pass
  // offline.
  await page.getByTitle('第1年 春').waitFor({ timeout: 30_000 });
  for (const view of ['军事', '知识', '行政', '外交']) {
    await page.getByRole('button', { name: view, exact: true }).click();
  }
  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '存档传输' }).click();
  const downloading = page.waitForEvent('download');
  await page.getByText('保存为文件').click();
  await downloading;
  // Pictures come when they are first seen.
  expect(open.errors.filter((error) => !error.startsWith('Failed to load resource'))).toEqual([]);
});

it('says so when the game does not start, and what went wrong last time', async () => {
  open = await openPage();
  const { page, address } = open;
  // With all scripts refused, what happens from here on is the work of the HTML page alone. The
  // route holds for the later visits too.
  await page.route('**/assets/*.js', (route) => route.abort());
  await page.goto(`${address}game?from=here#top`);
  // The path gains its closing slash while the query and the fragment stay as they were.
  await page.waitForURL(`${address}game/?from=here#top`);

  await page.evaluate(() => {
    // The second message holds markup, which must reach the question as plain text.
    const errors = ['甲', '<b>乙</b>'].map((message) => ({ type: 'error', message, ts: '今天', mem: '9MB/99MB' }));
    localStorage.setItem('qel_crash_log', JSON.stringify(errors));
    // Readings run from 1MB(10%) to 6MB(60%); the trail expected below begins at the second, so it
    // covers the last five.
    localStorage.setItem('qel_mem_log', JSON.stringify([1, 2, 3, 4, 5, 6].map((mb) => ({ mb, pct: mb * 10 }))));
  });
  let question = '';
  // Must be in place before the visit: an open dialog halts the page until it is answered.
  page.on('dialog', (dialog) => {
    question = dialog.message();
    void dialog.accept();
  });
  await page.goto(address);
  expect(question).toContain('上次会话捕获到 2 条错误');
  expect(question).toContain('[今天] error: <b>乙</b> (mem: 9MB/99MB)');
  expect(question).toContain('2MB(20%) → 3MB(30%) → 4MB(40%) → 5MB(50%) → 6MB(60%)');
  // Once reported the log is gone, so the next visit won't ask again.
  expect(await page.evaluate(() => localStorage.getItem('qel_crash_log'))).toBeNull();
  await page.getByRole('heading', { name: '加载失败' }).waitFor();
  // A file's name is no folder.
  await page.goto(`${address}index.html`);
  await page.getByRole('heading', { name: '加载失败' }).waitFor();
  expect(page.url()).toBe(`${address}index.html`);
});
