/*
 * Closes the silver accounts of a day that has been computed. The movements audited by the
 * simulation go into the ledger first, then salaries and subsidies are taken from the stock, and
 * what was really paid is kept as the fiscal record of the day. That record compares the stock
 * with the silver sent to the simulation, so it has to come after the payments. With debugging on,
 * it is also held against the ledger.
 */
import { isDebugEnabled } from '../platform/debug';
import { toFiniteNumber } from '../platform/numbers';
import { changeStock, type DayApplication } from './application';

/**
 * Several names for army upkeep end up under one reason in the ledger.
 */
const UPKEEP_REASONS = new Set([
  '军队维护支出',
  '军队维护支出（部分支付）',
  'militaryPay',
  'expense_army_maintenance',
  'expense_army_maintenance_partial',
]);

/** Salaries and promised subsidies leave the treasury; the day's own movements are booked under their reasons. */
export function settleTreasury(application: DayApplication): void {
  const { result, ledger, next, resources, prepared } = application;
  for (const { amount, reason } of result._auditLog) {
    const isUpkeep = UPKEEP_REASONS.has(reason);
    ledger.push({ amount, reason: isUpkeep ? 'expense_army_maintenance' : reason, meta: { source: 'simulation' } });
  }
  const salaries = -changeStock(application, 'silver', -result.officialSalariesPaid, 'official_salary');

  let paid = 0;
  let unpaid = 0;
  const subsidies = next.activeEventEffects.forcedSubsidy ?? [];
  const wealth = { ...next.classWealth };
  for (const { stratumKey, dailyAmount, remainingDays } of subsidies) {
    const due = toFiniteNumber(dailyAmount);
    if (!(remainingDays > 0) || !(due > 0)) continue;
    // What changeStock returns counts as paid, not what was due: for a due of 50 and a return of
    // -30, 30 are paid and 20 stay unpaid.
    const given = -changeStock(application, 'silver', -due, 'forced_subsidy');
    paid += given;
    unpaid += due - given;
    if (stratumKey) wealth[stratumKey] = (wealth[stratumKey] ?? 0) + given;
  }
  // A day passes for each subsidy, paid in full or not; one with a single day left is paid today
  // and then dropped.
  if (subsidies.length > 0) {
    next.classWealth = wealth;
    next.totalWealth = toFiniteNumber(next.totalWealth) + paid;
    next.activeEventEffects = {
      ...next.activeEventEffects,
      forcedSubsidy: subsidies
        .map((subsidy) => ({ ...subsidy, remainingDays: subsidy.remainingDays - 1 }))
        .filter(({ remainingDays }) => remainingDays > 0),
    };
  }
  next.fiscalActual = {
    silverDelta: (resources.silver ?? 0) - (prepared.sent.resources.silver ?? 0),
    officialSalaryPaid: salaries,
    forcedSubsidyPaid: paid,
    forcedSubsidyUnpaid: unpaid,
  };
  if (isDebugEnabled('fiscal')) reportGap(application);
}

const sumAmounts = (entries: readonly { amount: number }[]): number =>
  entries.reduce((sum, { amount }) => sum + amount, 0);

/** For developers: silver that moved past the books, in the computed day or since. */
function reportGap({ result, next, resources, prepared, ledger }: DayApplication): void {
  const change = next.fiscalActual?.silverDelta ?? 0;
  const booked = sumAmounts(ledger);
  const gap = change - booked;
  if (Math.abs(gap) <= 0.1) return;
  const { _auditStartingSilver: start, _auditEndingSilver: end } = result;
  // Splits the gap by origin: with a start of 100, an end of 130 and 20 audited, 10 arose in the
  // simulation. Of a gap of 15, the other 5 belong to the steps after it.
  const simulation = end - start - sumAmounts(result._auditLog);
  console.warn('⚠️ 警告：审计净变化与实际净变化不一致！差异:', gap, { simulation, loop: gap - simulation });
  console.warn('🔍 [审计诊断]', {
    treasury: { sent: prepared.sent.resources.silver, start, end, now: resources.silver },
    ...next.fiscalActual,
    booked,
    gap,
    simulation,
    entries: ledger.map(({ reason, amount }) => `${reason}: ${amount.toFixed(2)}`),
  });
}
