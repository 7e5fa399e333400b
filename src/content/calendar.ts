/**
 * Turns a count of elapsed days into a full date by plain division, with twelve equal months of 30
 * days, so that no date depends on an earlier one or on stored state.
 */
export const MONTHS_PER_YEAR = 12;
export const DAYS_PER_MONTH = 30;
export const DAYS_PER_YEAR = MONTHS_PER_YEAR * DAYS_PER_MONTH;

export const MONTH_NAMES = [
  '一月',
  '二月',
  '三月',
  '四月',
  '五月',
  '六月',
  '七月',
  '八月',
  '九月',
  '十月',
  '十一月',
  '十二月',
] as const;

export const SEASONS = [
  { name: '春', months: [3, 4, 5] },
  { name: '夏', months: [6, 7, 8] },
  { name: '秋', months: [9, 10, 11] },
  { name: '冬', months: [12, 1, 2] },
] as const;

export interface CalendarDate {
  /** Counted from 1. */
  totalDays: number;
  year: number;
  month: number;
  monthName: string;
  day: number;
  dayOfYear: number;
  season: string;
  seasonIndex: number;
  seasonDay: number;
  formatted: string;
}

/** The date after so many elapsed days. A game begins on the first day of January, in the middle of winter. */
export function getCalendarDate(daysElapsed = 0): CalendarDate {
  // Part days are dropped and negative counts become 0, so the earliest date is day 1.
  const totalDays = Math.max(0, Math.floor(daysElapsed)) + 1;
  // Taking 1 off first keeps day 360 in year 1; day 361 opens year 2.
  const year = Math.floor((totalDays - 1) / DAYS_PER_YEAR) + 1;
  const dayOfYear = ((totalDays - 1) % DAYS_PER_YEAR) + 1;
  const month = Math.floor((dayOfYear - 1) / DAYS_PER_MONTH) + 1;
  const day = ((dayOfYear - 1) % DAYS_PER_MONTH) + 1;
  const monthName = MONTH_NAMES[month - 1] ?? '';
  // March opens the first season.
  const seasonIndex = Math.floor(((month + 9) % 12) / 3);
  const season = SEASONS[seasonIndex]?.name ?? '';
  // Winter starts in December, so 1 January is already its day 31: (1 + 9) % 3 = 1 full month,
  // plus 1.
  const seasonDay = ((month + 9) % 3) * DAYS_PER_MONTH + day;
  const formatted = `第${year}年 ${season} · ${monthName}${day}日`;
  return { totalDays, year, month, monthName, day, dayOfYear, season, seasonIndex, seasonDay, formatted };
}
