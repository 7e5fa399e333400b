// How busy the built page is in a real browser: `npx vite build`, then `node scripts/run.mjs tools/measure/main.ts`.
// `MEASURE_SIZE=390x844` is a phone.
import { openPage } from '../../browser-tests/page';
import type { PerfStats } from '../../src/runtime/perf-stats';
import { startLateGame } from '../bench/late-game';
import { writeSave } from '../play/game';

const SECONDS = 10;
const SPEEDS = [1, 5];
/** A country that has everything wins a lifetime's achievements in its first days. */
const FIRST_DAYS_MS = 8000;

interface Seen {
  longTasks: number[];
  answers: number[];
}
type PageWindow = { seen: Seen; __PERF_LOG: boolean; __PERF_STATS?: PerfStats };

const [width = 1440, height = 900] = (process.env.MEASURE_SIZE ?? '').split('x').filter(Boolean).map(Number);
const open = await openPage({ width, height });
const { page } = open;
page.setDefaultTimeout(5000);
const devtools = await page.context().newCDPSession(page);
// Processor time, not time by the clock: whatever else the machine does also holds up the page's thread, and by the
// clock a thread that waits for its turn looks as busy as one that works.
await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });

/**
 * Seconds for which the page's thread has worked so far. How many of them on the game's own code the browser can't tell:
 * its `ScriptDuration` leaves out whatever follows an `await`, and so nearly all of a day.
 */
async function readBusyTime(): Promise<number> {
  const { metrics } = await devtools.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0;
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
  // It asks only if the country that is replaced has lived a day.
  const question = page.getByRole('button', { name: '确认导入' });
  await question.or(page.getByText('存档导入成功')).waitFor();
  if (await question.isVisible()) await question.click();
  await page.locator('[role=dialog]').waitFor({ state: 'hidden' });
}

/**
 * From here on nothing is looked for by its role: that has the browser style even what is out of sight, and from then
 * on the page has twice the work. Whatever a day asks is answered with the last choice, and the game goes on at its speed.
 */
async function keepPlaying(): Promise<void> {
  await page.evaluate(() => {
    const seen: Seen = { longTasks: [], answers: [] };
    Object.assign(window, { seen, __PERF_LOG: true });
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) seen.longTasks.push(duration);
    }).observe({ type: 'longtask' });
    new PerformanceObserver((list) => {
      for (const { name, duration } of list.getEntries()) if (name === 'click') seen.answers.push(duration);
    }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
    setInterval(() => {
      const answers = document.querySelectorAll<HTMLElement>('[role$=dialog] button:enabled');
      (answers[answers.length - 1] ?? document.querySelector<HTMLElement>('[title="继续游戏"]'))?.click();
    }, 250);
  });
}

async function chooseSpeed(speed: number): Promise<void> {
  // Wide pages have a button for each speed, phones one that goes through them.
  const own = page.locator(`[title="${speed}倍速"], [title^="当前${speed}倍速"]`).filter({ visible: true });
  const next = page.locator('[title$="点击切换"]');
  while (!(await own.isVisible())) await next.click();
  if (width >= 640) await own.click();
}

/** What a player presses while time runs on: views, a purchase, a detail sheet. */
async function pressAround(): Promise<void> {
  const tabs = ['military', 'tech', 'build'].map((id) => page.locator(`[data-tutorial=tab-${id}]`));
  const buy = page.locator('[title^="建造: "]:enabled').first();
  for (const target of [...tabs, buy, buy]) {
    await target.click().catch((error: Error) => console.log(error.message.split('\n')[0]));
    await page.waitForTimeout(700);
  }
}

const read = (): Promise<Seen> => page.evaluate(() => (window as unknown as PageWindow).seen);
const longest = (list: readonly number[]): string => `${Math.round(Math.max(0, ...list))} ms`;

await loadLateGame();
await keepPlaying();
await page.waitForTimeout(FIRST_DAYS_MS);
for (const speed of SPEEDS) {
  await chooseSpeed(speed);
  await page.waitForTimeout(1000);
  await page.evaluate(() => Object.assign((window as unknown as PageWindow).seen, { longTasks: [], answers: [] }));
  const firstDay = await readDay();
  const before = await readBusyTime();
  const started = performance.now();
  await page.waitForTimeout(SECONDS * 1000);
  const after = await readBusyTime();
  const busy = `busy ${(((after - before) * 1e5) / (performance.now() - started)).toFixed(0)} %`;
  const days = (await readDay()) - firstDay;
  const { longTasks } = await read();
  await pressAround();
  const { answers } = await read();
  console.log(
    `speed ${speed}: ${days} days, ${busy}, ${longTasks.length} tasks over 50 ms (longest ${longest(longTasks)}), ` +
      `slowest answer to a click ${longest(answers)}`,
  );
}
if (open.errors.length > 0) console.log(open.errors.join('\n'));
await open.close();
