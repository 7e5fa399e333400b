import { afterEach, expect, it } from 'vitest';
import { type OpenPage, openPage } from './page';

let open: OpenPage;
afterEach(() => open.close());

it.each(['works', 'is switched off', 'crashes'])('days pass at every speed when the worker %s', async (state) => {
  open = await openPage();
  if (state === 'is switched off') {
    await open.page.evaluate(() => localStorage.setItem('qel_worker_disabled', 'true'));
  }
  if (state === 'crashes') {
    const body = 'throw new Error("out of order")';
    const answer = { contentType: 'text/javascript', body };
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
    await expect.poll(readDay, { timeout: 10_000 }).toBeGreaterThan(day + 1);
    day = await readDay();
  }
  expect(await countFarms()).toBe(farms + 1);
  const failures = await page.evaluate(() => Number(localStorage.getItem('qel_worker_fail_count')));
  expect(failures > 0).toBe(state === 'crashes');
  expect(open.errors).toEqual([]);
});
