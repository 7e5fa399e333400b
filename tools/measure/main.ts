// How busy the built page is in a real browser: `npx vite build`, then `node scripts/run.mjs tools/measure/main.ts`.
import { openPage } from '../../browser-tests/page';
import type { PerfStats } from '../../src/runtime/perf-stats';
import { startLateGame } from '../bench/late-game';
import { writeSave } from '../play/game';

const SECONDS = 10;
const SPEEDS = ['1x', '5x'] as const;

interface Seen {
  longTasks: number[];
  answers: number[];
}
type PageWindow = { seen: Seen; __PERF_LOG: boolean; __PERF_STATS?: PerfStats };

const open = await openPage();
const { page } = open;
page.setDefaultTimeout(5000);
const devtools = await page.context().newCDPSession(page);
await devtools.send('Performance.enable');

/** Seconds for which the page's thread has worked so far, and how many of them on the game's own code. */
async function readBusyTime(): Promise<{ all: number; code: number }> {
  const { metrics } = await devtools.send('Performance.getMetrics');
  const read = (metric: string): number => metrics.find(({ name }) => name === metric)?.value ?? 0;
  return { all: read('TaskDuration'), code: read('ScriptDuration') };
}

const readDay = (): Promise<number> => page.evaluate(() => (window as unknown as PageWindow).__PERF_STATS?.day ?? 0);

async function loadLateGame(): Promise<void> {
  await page.getByRole('region', { name: '新手教程' }).getByRole('button', { name: '跳过教程' }).click();
  await page.getByRole('button', { name: '存档菜单' }).click();
  await page.getByRole('button', { name: '存档传输' }).click();
  await page.getByRole('button', { name: '导入存档' }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByText('从文件导入').click();
  const buffer = Buffer.from(writeSave(startLateGame(0)));
  await (await choosing).setFiles({ name: 'late.json', mimeType: 'application/json', buffer });
  await page.getByRole('button', { name: '确认导入' }).click();
  await page.getByText('存档导入成功').waitFor();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
}

await loadLateGame();
await page.evaluate(() => {
  const seen: Seen = { longTasks: [], answers: [] };
  Object.assign(window, { seen, __PERF_LOG: true });
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) seen.longTasks.push(duration);
  }).observe({ type: 'longtask' });
  new PerformanceObserver((list) => {
    for (const { name, duration } of list.getEntries()) if (name === 'click') seen.answers.push(duration);
  }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
});

for (const speed of SPEEDS) {
  const firstDay = await readDay();
  await page.evaluate(() => Object.assign((window as unknown as PageWindow).seen, { longTasks: [], answers: [] }));
  const before = await readBusyTime();
  const started = performance.now();
  while (performance.now() - started < SECONDS * 1000) {
    // Whatever a day asks is answered with the last choice, and the game goes on.
    const question = page.getByRole('dialog').locator('button:enabled').last();
    if (await question.isVisible()) await question.click({ timeout: 1000 }).catch(() => {});
    const resume = page.getByRole('button', { name: '继续', exact: true });
    if (await resume.isVisible()) await resume.click({ timeout: 1000 }).catch(() => {});
    const faster = page.getByRole('button', { name: speed, exact: true });
    if (await faster.isEnabled().catch(() => false)) await faster.click({ timeout: 1000 }).catch(() => {});
    await page.waitForTimeout(200);
  }
  const after = await readBusyTime();
  const { longTasks, answers } = await page.evaluate(() => (window as unknown as PageWindow).seen);
  const share = (seconds: number): string => `${((seconds * 1e5) / (performance.now() - started)).toFixed(0)} %`;
  const longest = (list: readonly number[]): string => `${Math.round(Math.max(0, ...list))} ms`;
  console.log(
    `speed ${speed}: ${(await readDay()) - firstDay} days, busy ${share(after.all - before.all)} (its code ${share(after.code - before.code)}), ${longTasks.length} tasks over 50 ms (longest ${longest(longTasks)}), ` +
      `slowest answer to ${answers.length} clicks ${longest(answers)}`,
  );
}
if (open.errors.length > 0) console.log(open.errors.join('\n'));
await open.close();
