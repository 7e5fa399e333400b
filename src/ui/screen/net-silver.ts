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

/** In peace a player may well spend his last coin: only an army that goes unpaid within days is worth an alarm. */
const RUIN_IN_SIGHT_DAYS = { war: 60, peace: 15 };

/** Days until the army has emptied the treasury; nothing while that is far off. */
export function countDaysToRuin(game: GameState): number | null {
  const pay = getMilitaryPay(game);
  if (pay <= 0) return null;
  const loss = -getNetSilverPerDay(game);
  if (loss <= 0 || pay < loss / 2) return null;
  const days = Math.floor(Math.max(0, game.resources.silver ?? 0) / loss);
  const sight = game.nations.some(({ isAtWar }) => isAtWar) ? RUIN_IN_SIGHT_DAYS.war : RUIN_IN_SIGHT_DAYS.peace;
  return days < sight ? days : null;
}
