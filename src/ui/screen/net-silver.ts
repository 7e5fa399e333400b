import { getTotalOfficialSalary } from '../../government/officials/salaries';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';

/** Silver that the army costs a day. */
export const getMilitaryPay = ({ dailyMilitaryExpense }: GameState): number =>
  toFiniteNumber(dailyMilitaryExpense?.dailyExpense);

/**
 * What the treasury gains or loses a day by the last day's figures. Foreign traders' tariffs are among the taxes:
 * `tradeStats` only sums them up over the whole game.
 */
export function getNetSilverPerDay(game: GameState): number {
  const { total, breakdown } = game.taxes;
  const base =
    breakdown.baseFiscalIncome ??
    toFiniteNumber(breakdown.headTax) +
      toFiniteNumber(breakdown.industryTax) +
      toFiniteNumber(breakdown.businessTax) +
      toFiniteNumber(breakdown.tariff) +
      toFiniteNumber(breakdown.warIndemnity);
  const multiplied = breakdown.totalFiscalIncome ?? base * toFiniteNumber(breakdown.incomePercentMultiplier, 1);
  const installment = game.playerInstallmentPayment;
  const subsidies = game.activeEventEffects.forcedSubsidy.reduce((sum, { dailyAmount }) => sum + dailyAmount, 0);
  return (
    total +
    (multiplied - base) +
    toFiniteNumber(game.stateBuildingSilverOutput) -
    getMilitaryPay(game) -
    (installment && installment.remainingDays > 0 ? installment.amount : 0) -
    subsidies -
    getTotalOfficialSalary(game.officials)
  );
}
