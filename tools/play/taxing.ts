import { getSatisfactionThreshold } from '../../src/content/difficulty';
import type { PerStratum, ResourceId, StratumId } from '../../src/content/records';
import { STRATUM_IDS } from '../../src/content/strata';
import { getHeadTaxRate } from '../../src/content/taxes';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { getGoal } from './learning';
import { BASICS, countDaysLeft, FORESIGHT_DAYS, isTreasuryFull, listGoods } from './works';

const HIGHEST_RATE = 0.15;
const STEP = 0.01;
/** Who is less content than this wants a lighter tax, on any level. */
const CONTENT = 45;
/** Above the approval at which a stratum stops organising. */
const MARGIN = 6;
const ROOM_FOR_MORE = 8;
/** Nobody of less than this is asked for more. */
const HAPPY = 65;
/** Organised so far, a stratum is on its way to a revolt. */
const RESTLESS = 25;
/** No merchant pays six times the price. */
const CLOSED_BORDER = 5;

/** Approval below which a stratum asks for something. */
const getContentment = (difficulty: string): number => Math.max(CONTENT, getSatisfactionThreshold(difficulty) + MARGIN);

/** Whether a stratum organises, and goes on with it. */
export const isRestless = ({ classApproval, difficulty, rebellionStates }: GameState, id: StratumId): boolean =>
  (rebellionStates[id]?.organization ?? 0) > RESTLESS && (classApproval[id] ?? 50) < getContentment(difficulty);

/** Who is content pays a little more, who isn't a little less; nobody does while the treasury is full. */
export function adjustTaxes(store: GameStore): void {
  const game = store.getState();
  const content = getContentment(game.difficulty);
  const isFull = isTreasuryFull(game);
  store.setTaxPolicies((policies) => {
    const headTaxRates: PerStratum = { ...policies.headTaxRates };
    for (const id of STRATUM_IDS) {
      if (!game.popStructure[id]) continue;
      const rate = getHeadTaxRate(id, headTaxRates);
      const approval = game.classApproval[id] ?? 50;
      if (approval > Math.max(HAPPY, content + ROOM_FOR_MORE) && !isFull)
        headTaxRates[id] = Math.min(HIGHEST_RATE, rate + STEP);
      else if (approval < content || isFull) headTaxRates[id] = Math.max(0, rate - STEP);
    }
    return { ...policies, headTaxRates };
  });
}

/** Keeps merchants from carrying off what the next era will ask for, or the country's last bread. */
export function guardStocks(store: GameStore): void {
  const { resources } = store.getState();
  const goal = getGoal(store.getState());
  const missing: ResourceId[] = [
    ...listGoods(goal).filter((id) => (resources[id] ?? 0) < (goal[id] ?? 0)),
    ...BASICS.filter((id) => countDaysLeft(store.getState(), id) < FORESIGHT_DAYS),
  ];
  store.setTaxPolicies((policies) => ({
    ...policies,
    exportTariffMultipliers: Object.fromEntries(missing.map((id) => [id, CLOSED_BORDER])),
  }));
}
