/*
 * Plays the built page in a real browser three times, with the simulation worker healthy, switched
 * off or broken, and expects the same game each time. The worker's state is arranged on a first
 * visit and met by the tab that `comeBack` opens. Then one sequence runs: days at three speeds, a
 * farm built and pulled down, a save, more days, and a load that must bring back the saved day.
 */
import { afterEach, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

it.each(['works', 'is switched off', 'crashes'])('days pass at every speed when the worker %s', async (state) => {
  open = await openPage();
  if (state === 'is switched off') {
    // Local storage belongs to the browser context, so the flag outlives this tab and is there
    // when the next one starts.
    await open.page.evaluate(() => localStorage.setItem('qel_worker_disabled', 'true'));
  }
  if (state === 'crashes') {
    const body = 'throw new Error("out of order")';
    const answer = { contentType: 'text/javascript', body };
    // Set on the context: a route on the page would go with the tab that `comeBack` closes.
    await open.page.context().route('**/simulation-worker*', (route) => route.fulfill(answer));
  }
  const page = await open.comeBack();
  await page.evaluate(() => Object.assign(window, { __PERF_LOG: true }));
  const readDay = () => page.evaluate(() => (window as { __PERF_STATS?: { day: number } }).__PERF_STATS?.day ?? 0);
  await page.getByRole('button', { name: '跳过教程' }).click();
  await page.getByRole('button', { name: '建设', exact: true }).click();

  const farm = page.locator('[data-building-id=farm]');
  const countFarms = async () => Number((await farm.getByText('×').innerText()).replace(/\D/g, ''));
  const farms = await countFarms();
  let day = await readDay();
  for (const speed of ['1x', '5x', '2x']) {
    const resume = page.getByRole('button', { name: '继续', exact: true });
    if (await resume.isVisible()) await resume.click();
    await page.getByRole('button', { name: speed, exact: true }).click();
    if (speed === '5x') await farm.getByTitle('建造').click();
    // From day 4 this waits for day 6, so one day already under way at the old speed isn't enough.
    await expect.poll(readDay, { timeout: 10_000 }).toBeGreaterThan(day + 1);
    day = await readDay();
  }
  expect(await countFarms()).toBe(farms + 1);
  await farm.getByTitle('拆除').click();

  const openSaves = async (entry: string) => {
    await page.getByRole('button', { name: '存档菜单' }).click();
    await page.getByRole('button', { name: entry }).click();
  };
  await openSaves('保存进度');
  // The day under way still ends; then time rests until the player has chosen.
  await page.waitForTimeout(1000);
  day = await readDay();
  await page.waitForTimeout(1500);
  expect(await readDay()).toBe(day);
  await page.getByRole('button', { name: '存档 1 空白存档' }).click();
  // Saved on day 12, the game first runs to day 15 or later; the 13 awaited after loading then
  // shows that time went back.
  await expect.poll(readDay, { timeout: 10_000 }).toBeGreaterThan(day + 2);
  await openSaves('读取存档');
  await page.getByRole('button', { name: '直接继续' }).click();
  await page.getByRole('button', { name: '存档 1 我的帝国' }).click();
  await page.getByRole('button', { name: '继续', exact: true }).click();
  await expect.poll(readDay, { timeout: 10_000 }).toBe(day + 1);
  expect(await countFarms()).toBe(farms);
  const failures = await page.evaluate(() => Number(localStorage.getItem('qel_worker_fail_count')));
  // Without an entry `getItem` gives null, which `Number` turns into 0: no failures.
  expect(failures > 0).toBe(state === 'crashes');
  expect(open.errors).toEqual([]);
});
