import type { PerStratum } from '../../src/content/records';
import { STRATUM_IDS } from '../../src/content/strata';
import { getHeadTaxRate } from '../../src/content/taxes';
import type { GameStore } from '../../src/state/game-store';
import { getGoal } from './learning';
import { isTreasuryFull, listGoods } from './works';

const HIGHEST_RATE = 0.15;
const STEP = 0.01;
/** No merchant pays six times the price. */
const CLOSED_BORDER = 5;

/** Who is content pays a little more, who isn't a little less; nobody does while the treasury is full. */
export function adjustTaxes(store: GameStore): void {
  const { classApproval, popStructure } = store.getState();
  const isFull = isTreasuryFull(store.getState());
  store.setTaxPolicies((policies) => {
    const headTaxRates: PerStratum = { ...policies.headTaxRates };
    for (const id of STRATUM_IDS) {
      if (!popStructure[id]) continue;
      const rate = getHeadTaxRate(id, headTaxRates);
      const approval = classApproval[id] ?? 50;
      if (approval > 65 && !isFull) headTaxRates[id] = Math.min(HIGHEST_RATE, rate + STEP);
      else if (approval < 45 || isFull) headTaxRates[id] = Math.max(0, rate - STEP);
    }
    return { ...policies, headTaxRates };
  });
}

/** Keeps merchants from carrying off what the next era will ask for. */
export function guardStocks(store: GameStore): void {
  const { resources } = store.getState();
  const goal = getGoal(store.getState());
  const missing = listGoods(goal).filter((id) => (resources[id] ?? 0) < (goal[id] ?? 0));
  store.setTaxPolicies((policies) => ({
    ...policies,
    exportTariffMultipliers: Object.fromEntries(missing.map((id) => [id, CLOSED_BORDER])),
  }));
}
