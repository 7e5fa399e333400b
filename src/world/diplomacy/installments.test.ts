/*
 * Follows reparations from the plan to the last payment, then checks how treasury changes are
 * booked. In the collecting case one debtor, treasury and log pass through four daily calls, each
 * starting from what the last one left.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { addSilverWithCallback, collectInstallmentPayment, createInstallmentPlan } from './installments';

it('spreads a sum over instalments', () => {
  // 1000 × 3.5 = 3500, and 3500 / 1095 ≈ 3.2 rounds up to 4; a cap of 2000 gives 2 a day.
  expect(createInstallmentPlan(1000)).toEqual({ totalAmount: 3500, dailyAmount: 4, durationDays: 1095 });
  expect(createInstallmentPlan(1000, 2000)).toEqual({ totalAmount: 2000, dailyAmount: 2, durationDays: 1095 });
});

it('collects reparations day by day while there is silver, and ends the plan', () => {
  const installmentPayment = { amount: 10, remainingDays: 3, totalAmount: 30, paidAmount: 0 };
  const debtor = nation({ wealth: 24, installmentPayment });
  const resources = { silver: 5 };
  const logs: string[] = [];
  const booked: [number, string][] = [];
  const paid = [1, 2, 3, 4].map(() =>
    collectInstallmentPayment({
      nation: debtor,
      resources,
      logs,
      onTreasuryChange: (change, reason) => booked.push([change, reason]),
    }),
  );
  // 24 silver cover two full payments and 4 of the third. The days then run out, so the plan ends
  // with 6 unpaid and the fourth call finds none.
  expect(paid).toEqual([10, 10, 4, 0]);
  expect([resources.silver, debtor.wealth]).toEqual([29, 0]);
  expect(booked.map(([change]) => change)).toEqual([10, 10, 4]);
  expect(debtor.installmentPayment).toBeUndefined();
  expect(logs).toEqual(['💰 曙光部落 完成了所有分期赔款支付（共24银币）。']);
});

it('books only the silver that the treasury had', () => {
  const booked: [number, string][] = [];
  const book = (change: number, reason: string) => booked.push([change, reason]);
  const resources = { silver: 30 };
  expect(addSilverWithCallback(resources, -50, 'gift', book)).toBe(-30);
  expect(addSilverWithCallback(resources, Number.NaN, 'gift', book)).toBe(0);
  expect(addSilverWithCallback(null, 5, 'gift', book)).toBe(0);
  expect(resources.silver).toBe(0);
  // The NaN and null calls move no silver and so leave no entry.
  expect(booked).toEqual([[-30, 'gift']]);
});
