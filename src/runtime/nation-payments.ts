import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { Nation } from '../world/records';
import type { GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';

/** A nation's accounts after it got silver, or gave it away. What its state holds is a part of its wealth. */
export function receiveSilver(nation: Nation, silver: number): Partial<Nation> {
  const add = (value: number | undefined): number => Math.max(0, toFiniteNumber(value) + silver);
  const { wealth, budget, aiEconomyMetrics: metrics } = nation;
  return {
    wealth: add(wealth),
    // The day reckons the treasury from it: what was given away would be back tomorrow.
    ...(budget !== undefined && { budget: add(budget) }),
    ...(metrics && {
      aiEconomyMetrics: {
        ...metrics,
        liquidWealth: add(wealth),
        wealthStock: add(metrics.wealthStock),
        nationalNetWorth: add(metrics.nationalNetWorth),
        treasury: add(metrics.treasury),
      },
    }),
  };
}

/** Why the player can't go back on what nations have paid for, when he has other costs besides. */
export function findRepaymentObstacle(
  { resources }: Pick<GameState, 'resources'>,
  debt: number,
  costs = 0,
): string | undefined {
  return debt > 0 && debt + costs > (resources.silver ?? 0) ? `银币不足：需退还对方已付的 ${debt} 银币。` : undefined;
}

/** Gives back what a nation has paid for days that it doesn't get. */
export function repayNation(edit: GameEdit, nationId: string, debt: number): void {
  const nation = findNation(edit, nationId);
  if (!nation || debt <= 0) return;
  const paid = -edit.changeStock('silver', -debt, 'treaty_repayment', { nationId });
  changeNation(edit, nationId, (creditor) => receiveSilver(creditor, paid));
  edit.log(`💰 你向 ${nation.name} 退还了 ${paid} 银币。`);
}
