import type { PerResource } from '../../content/records';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { applySilverChange } from '../../war/war-losses';
import type { Nation } from '../records';

/** Paying by instalments costs more than paying at once. */
export const INSTALLMENT_CONFIG = { TOTAL_MULTIPLIER: 3.5, DURATION_DAYS: 1095 } as const;

interface InstallmentPlan {
  totalAmount: number;
  dailyAmount: number;
  durationDays: number;
}

/** `most`: all that the debtor can pay in that time. */
export function createInstallmentPlan(lumpSum?: number, most = Number.POSITIVE_INFINITY): InstallmentPlan {
  const totalAmount = Math.ceil(Math.min(most, toFiniteNumber(lumpSum) * INSTALLMENT_CONFIG.TOTAL_MULTIPLIER));
  const durationDays = INSTALLMENT_CONFIG.DURATION_DAYS;
  return { totalAmount, dailyAmount: Math.ceil(totalAmount / durationDays), durationDays };
}

/** Told of silver that reached or left the treasury. */
export type TreasuryRecorder = (change: number, reason: string) => void;

/** Changes the treasury, never below 0, and returns what really changed. */
export function addSilverWithCallback(
  resources: PerResource | null | undefined,
  delta: number,
  reason: string,
  callback?: TreasuryRecorder,
): number {
  return resources ? applySilverChange(resources, delta, reason, callback) : 0;
}

interface InstallmentDay {
  nation: Nation;
  /** The player's. */
  resources: PerResource;
  logs: string[];
  onTreasuryChange?: TreasuryRecorder;
}

/** Today's part of the reparations that a nation owes the player, as far as it has it. Returns the silver received. */
export function collectInstallmentPayment({ nation, resources, logs, onTreasuryChange }: InstallmentDay): number {
  const plan = nation.installmentPayment;
  if (!plan || !(plan.remainingDays > 0)) return 0;
  const amount = Math.min(sanitizeAmount(plan.amount), Math.floor(sanitizeAmount(nation.wealth)));
  nation.wealth -= amount;
  addSilverWithCallback(resources, amount, 'installment_payment_income', onTreasuryChange);
  const remainingDays = plan.remainingDays - 1;
  const paidAmount = toFiniteNumber(plan.paidAmount) + amount;
  if (remainingDays > 0) {
    nation.installmentPayment = { ...plan, remainingDays, paidAmount };
  } else {
    nation.installmentPayment = undefined;
    logs.push(`💰 ${nation.name} 完成了所有分期赔款支付（共${paidAmount}银币）。`);
  }
  return amount;
}
