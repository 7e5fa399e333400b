/*
 * Puts a save's progress and its time of writing into Chinese words; a missing or zero number gets
 * a fixed text instead.
 */
import { getCalendarDate } from '../../content/calendar';
import { now } from '../../platform/clock';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** How far a save has come. */
export function formatGameDate(daysElapsed?: number): string {
  if (!daysElapsed) return '第1年';
  const { year, month } = getCalendarDate(daysElapsed);
  return `第${year}年${month}月`;
}

/** When a save was written, as people say it. */
export function formatRelativeSaveTime(time?: number): string {
  if (!time) return '未知';
  const age = now() - time;
  // The limits rise and each is exclusive, so their order matters: 90 minutes fall through to
  // 1小时前. A time ahead of the clock gives a negative age and ends here.
  if (age < MINUTE_MS) return '刚刚';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)}分钟前`;
  if (age < DAY_MS) return `${Math.floor(age / HOUR_MS)}小时前`;
  if (age < 7 * DAY_MS) return `${Math.floor(age / DAY_MS)}天前`;
  const parts = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
  return new Date(time).toLocaleString('zh-CN', parts);
}
