import type { GameActions } from '../../src/actions/game-actions';
import { quoteEpoch, quoteTech } from '../../src/actions/research';
import { EPOCHS } from '../../src/content/epochs';
import type { PerResource, ResourceId } from '../../src/content/records';
import { getEpochTechRequirement } from '../../src/content/tech-unlocks';
import { TECHS } from '../../src/content/techs';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';

/** What the player puts aside: goods and silver that he doesn't build with. */
export type Savings = PerResource;

const DAYS_IN_STORE = 40;
/** What costs more days of income than this is saved for out of a part of it, while the country grows with the rest. */
const LONGEST_WAIT_DAYS = 45;
const LONGEST_ERA_WAIT_DAYS = 90;
const SHARE_FOR_GROWTH = 0.5;
/** A village whose share wouldn't buy a hut would never grow. */
const LEAST_FOR_GROWTH = 100;

/** The cheapest technology that could be learnt, and whether it can be paid. */
function quoteNextTech(game: GameState) {
  const { epoch, techsUnlocked } = game;
  const [next] = TECHS.filter(
    (tech) =>
      tech.epoch <= epoch &&
      !techsUnlocked.includes(tech.id) &&
      (tech.prerequisites ?? []).every((other) => techsUnlocked.includes(other)),
  ).sort((one, other) => (one.cost.science ?? 0) - (other.cost.science ?? 0));
  return next && { id: next.id, ...quoteTech(next.id, game) };
}

/** The price of the next era, which the stocks grow toward, and whether nothing but the price keeps it away. */
function getNextEra(game: GameState): { price: PerResource; isNear: boolean } {
  const price = quoteEpoch(game);
  const next = EPOCHS[game.epoch + 1];
  if (!price || !next) return { price: {}, isNear: false };
  // Who pays with the last grain enters the new age hungry.
  const food = (price.cost.food ?? 0) + (game.market.demand.food ?? 0) * DAYS_IN_STORE;
  return {
    price: {
      ...price.cost,
      ...(price.cost.food ? { food } : {}),
      culture: next.req.culture ?? 0,
      silver: price.silver,
    },
    isNear:
      getEpochTechRequirement(game.epoch, game.techsUnlocked).isTechRequirementMet &&
      game.population >= (next.req.population ?? 0),
  };
}

/** What lacks for the next era, once nothing but its price keeps it away. */
export function getMissingForEra(game: GameState): PerResource {
  const { price, isNear } = getNextEra(game);
  if (!isNear) return {};
  const missing = Object.entries(price).map(([id, amount]) => [id, amount - (game.resources[id as ResourceId] ?? 0)]);
  return Object.fromEntries(missing.filter(([, amount]) => Number(amount) > 0));
}

/** What the stocks should grow to: the price of the next era, and the science of the next technology. */
export function getGoal(game: GameState): PerResource {
  const { price } = getNextEra(game);
  const next = quoteNextTech(game);
  const science = next && !next.ok ? (next.quote?.cost.science ?? 0) : 0;
  return { ...price, science: Math.max(price.science ?? 0, science) };
}

/** Silver that the next thing to learn or to enter asks for. */
export function getNextPrice(game: GameState): number {
  const { price, isNear } = getNextEra(game);
  if (isNear) return price.silver ?? 0;
  const next = quoteNextTech(game);
  return next && !next.ok ? (next.quote?.silver ?? 0) : 0;
}

/** Silver that stays in the treasury until a price can be paid. */
function saveSilver(game: GameState, price: number, longestWait: number, daysARound: number): number {
  const silver = game.resources.silver ?? 0;
  const income = game.taxes.total - (game.dailyMilitaryExpense?.dailyExpense ?? 0);
  if (price - silver < income * longestWait) return price;
  return Math.max(0, silver - Math.max(LEAST_FOR_GROWTH, income * daysARound * SHARE_FOR_GROWTH));
}

/** Learns what it can pay and enters the next era when it may. Returns what is to be saved for it. */
export function research(store: GameStore, actions: GameActions, daysARound: number): Savings {
  const game = store.getState();
  const { price, isNear } = getNextEra(game);
  // The last technologies of an age wait until the next one is paid, unless there is plenty for both.
  if (isNear) {
    if (!actions.canUpgradeEpoch() || (game.resources.food ?? 0) <= (price.food ?? 0) * 0.98) {
      const last = quoteNextTech(game);
      const { science = 0, silver = 0 } = game.resources;
      if (
        last?.ok &&
        silver - last.quote.silver > (price.silver ?? 0) &&
        science - (last.quote.cost.science ?? 0) > (price.science ?? 0)
      ) {
        actions.researchTech(last.id);
      }
      return { ...price, silver: saveSilver(game, price.silver ?? 0, LONGEST_ERA_WAIT_DAYS, daysARound) };
    }
    actions.upgradeEpoch();
  }
  const next = quoteNextTech(store.getState());
  if (!next) return {};
  if (next.ok) {
    actions.researchTech(next.id);
    return {};
  }
  // Silver that waits for science does nothing.
  if (next.quote?.missing !== 'silver') return {};
  return { silver: saveSilver(game, next.quote.silver, LONGEST_WAIT_DAYS, daysARound) };
}
