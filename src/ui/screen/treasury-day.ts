/*
 * Works out what the treasury took in and paid out on one day, as labelled lines with a net. The
 * change log is the first source: a settled day is picked from it, and that day's entries are
 * summed by label. If there is no such day, an account of the same shape is estimated from the tax
 * breakdown, army pay and salaries. The game state is only read. Two further helpers write an
 * amount as text and place the popover.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { getTotalOfficialSalary } from '../../government/officials/salaries';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState, TreasuryAuditEntry } from '../../state/game-state';
import { getMilitaryPay, getNetSilverPerDay } from './net-silver';
import { TREASURY_REASON_LABELS } from './treasury-reasons';

/** Silver a day, below 0 for expenses. */
export interface TreasuryBreakdownItem {
  label: string;
  amount: number;
  /** A remark under the line. */
  note?: string;
}

interface TreasuryAccount {
  income: TreasuryBreakdownItem[];
  expenses: TreasuryBreakdownItem[];
  net: number;
}

interface TreasuryDay {
  isToday: boolean;
  entries: TreasuryAuditEntry[];
}

const SMALLEST_AMOUNT = 0.01;
const LINES_SHOWN = 10;

/** What the player has bought or sold is his own doing, not the day's account. */
const isOwnAction = ({ meta }: TreasuryAuditEntry): boolean => meta?.source === 'action';

/**
 * Decides whether an entry proves that its day was settled. One with a source does unless the
 * player caused it; one without must have the reason tick_update.
 */
function isBookedByDay(entry: TreasuryAuditEntry): boolean {
  return entry.meta?.source ? !isOwnAction(entry) : entry.reason === 'tick_update';
}

/** The newest of today and yesterday that the game has settled. */
export function selectTreasuryDay(log: readonly TreasuryAuditEntry[], today: number): TreasuryDay | null {
  // Today is tried first, and a day with nothing but purchases is passed over. Older days are not
  // considered: on day 7 an entry of day 5 leads to null.
  const day = [today, today - 1].find((candidate) =>
    log.some((entry) => entry.day === candidate && isBookedByDay(entry)),
  );
  if (day === undefined) return null;
  // Looser than the search above: once the day is chosen, its entries without a source count too,
  // whatever their reason.
  return { isToday: day === today, entries: log.filter((entry) => entry.day === day && !isOwnAction(entry)) };
}

/**
 * Looks the reason up as written, then in lower case. An unknown one is shown as its own trimmed
 * text, and a blank one or one that is not a string as 未知.
 */
function getReasonLabel(reason: unknown): string {
  const text = typeof reason === 'string' ? reason.trim() : '';
  for (const key of [text, text.toLowerCase()]) {
    if (Object.hasOwn(TREASURY_REASON_LABELS, key)) return TREASURY_REASON_LABELS[key] ?? key;
  }
  return text || '未知';
}

export function groupTreasuryEntries(entries: readonly TreasuryAuditEntry[]): TreasuryAccount {
  const totals = new Map<string, number>();
  let net = 0;
  for (const entry of entries) {
    const amount = Number(entry.amount ?? 0);
    // The limit holds for each entry before summing, so three of 0.004 leave no line. Skipped
    // entries stay out of the net too, which keeps it equal to the sum of the lines.
    if (!Number.isFinite(amount) || Math.abs(amount) < SMALLEST_AMOUNT) continue;
    const label = getReasonLabel(entry.reason);
    // Totals go by label, not by reason, so gains and losses under one label offset each other: 10
    // and -4 give a single income line of 6.
    totals.set(label, (totals.get(label) ?? 0) + amount);
    net += amount;
  }
  const lines = Array.from(totals, ([label, amount]) => ({ label, amount }));
  return {
    income: shorten(
      lines.filter(({ amount }) => amount > 0),
      '其他收入',
    ),
    expenses: shorten(
      lines.filter(({ amount }) => amount < 0),
      '其他支出',
    ),
    net,
  };
}

function shorten(lines: TreasuryBreakdownItem[], restLabel: string): TreasuryBreakdownItem[] {
  // Sorts in place, which touches only the new array that filter made for the caller.
  const sorted = lines.sort((one, other) => Math.abs(other.amount) - Math.abs(one.amount));
  if (sorted.length <= LINES_SHOWN) return sorted;
  // The line for the rest counts towards the limit: of 11 lines nine stay and two are merged,
  // while 10 stay as they are.
  const shown = sorted.slice(0, LINES_SHOWN - 1);
  const rest = sorted.slice(LINES_SHOWN - 1).reduce((sum, { amount }) => sum + amount, 0);
  return [...shown, { label: restLabel, amount: rest }];
}

/**
 * Gives a list so that the caller can spread it: an amount that is missing, 0 or negative adds no
 * line.
 */
const optional = (label: string, amount: number | undefined): TreasuryBreakdownItem[] =>
  amount && amount > 0 ? [{ label, amount }] : [];

/** The account of a country whose books are still empty, from the last day's taxes. */
export function estimateTreasury(game: GameState): TreasuryAccount {
  const { taxes, fiscalActual, playerInstallmentPayment: installment } = game;
  const { breakdown } = taxes;
  const salariesDue = getTotalOfficialSalary(game.officials);
  // In a world of many nations the officials are paid every few days: only an empty treasury owes them anything.
  const isShort = (game.resources.silver ?? 0) < salariesDue;
  const salariesPaid = isShort ? toFiniteNumber(fiscalActual?.officialSalaryPaid, salariesDue) : salariesDue;
  // Expenses are collected as positive amounts here and turned negative together in the result.
  const expenses: TreasuryBreakdownItem[] = [{ label: '军饷维护', amount: getMilitaryPay(game) }];
  if (salariesDue > 0) {
    // With 100 due and 60 paid, the line shows the 60 and the note names the 100.
    const note = salariesPaid >= salariesDue ? undefined : `应付 ${formatNumberShortCN(salariesDue)}（国库不足）`;
    expenses.push({ label: '官员薪俸', amount: salariesPaid, note });
  }
  expenses.push(
    ...optional('税收补贴', breakdown.subsidy),
    ...optional('关税补贴', breakdown.tariffSubsidy),
    ...optional('价格管制支出', breakdown.priceControlExpense),
    ...optional('政令支出', breakdown.policyExpense),
    ...optional('战争赔款支出', installment && installment.remainingDays > 0 ? installment.amount : 0),
  );
  // Unlike the optional lines, this one stands as soon as a forced subsidy is in force, even if
  // nothing was paid.
  if (game.activeEventEffects.forcedSubsidy.length > 0) {
    const unpaid = toFiniteNumber(fiscalActual?.forcedSubsidyUnpaid);
    const note = unpaid > 0 ? `欠付 ${formatNumberShortCN(unpaid)}（国库不足）` : undefined;
    expenses.push({ label: '强制补贴', amount: toFiniteNumber(fiscalActual?.forcedSubsidyPaid), note });
  }
  // The net is not added up from these lines but comes from getNetSilverPerDay, so a line added
  // here does not change it. The four taxes are listed even at 0.
  return {
    income: [
      { label: '人头税', amount: toFiniteNumber(breakdown.headTax) },
      { label: '交易税', amount: toFiniteNumber(breakdown.industryTax) },
      { label: '营业税', amount: toFiniteNumber(breakdown.businessTax) },
      { label: '关税', amount: toFiniteNumber(breakdown.tariff) + toFiniteNumber(breakdown.tradeRouteTax) },
      ...optional('政令收益', breakdown.policyIncome),
      ...optional('价格管制收入', breakdown.priceControlIncome),
      ...optional('战争赔款收入', breakdown.warIndemnity),
      ...optional('外资税收', breakdown.foreignInvestmentTax),
    ],
    expenses: expenses.map((line) => ({ ...line, amount: -line.amount })),
    net: getNetSilverPerDay(game),
  };
}

/** The newest day that the books know, or an estimate before the first one. */
export function getTreasuryAccount(game: GameState): TreasuryAccount & { period: string } {
  const day = selectTreasuryDay(game.treasuryChangeLog, game.daysElapsed);
  // This also happens later in a game, whenever neither today nor yesterday has a settled entry.
  if (!day) return { ...estimateTreasury(game), period: '本日·估算' };
  return { ...groupTreasuryEntries(day.entries), period: day.isToday ? '本日·实际' : '上日·实际' };
}

/** Small treasuries to the coin: 1000 rather than 1千 for 999.6. */
export function formatTreasuryAmount(value: number): string {
  return Math.abs(value) < 1000 ? String(Math.round(value) || 0) : formatNumberShortCN(value);
}

const POPOVER_WIDTH = 288;
const MARGIN = 8;

/** Under the button, as near to its middle as the viewport allows; smaller where the viewport is too narrow. */
export function placePopover(
  button: { left: number; width: number; bottom: number },
  viewportWidth: number,
): { left: number; top: number; scale: number } {
  const top = button.bottom + MARGIN;
  const room = viewportWidth - 2 * MARGIN;
  // Here left means the popover's middle, as it does below. A viewport of 300 leaves room for 284,
  // so the scale is 284 / 288.
  if (room < POPOVER_WIDTH) return { left: viewportWidth / 2, top, scale: room / POPOVER_WIDTH };
  const half = POPOVER_WIDTH / 2;
  const centre = button.left + button.width / 2;
  // Keeps half the width plus the margin free on both sides: between 152 and 848 in a viewport of
  // 1000. The return above ensures that the lower bound never exceeds the upper.
  return { left: Math.max(MARGIN + half, Math.min(centre, viewportWidth - MARGIN - half)), top, scale: 1 };
}
