/*
 * Spends free silver and goods on one batch of building upgrades per call. Each standing building
 * is tried at each level, every step up that is quoted gets a payback time from the value it adds,
 * and those within the patience of the moment are sorted quickest first. The first one that can be
 * paid for at least once, after the savings are set aside, is carried out. Ranking and budget read
 * the same state, taken before the upgrade.
 */
import { countAtLevel, quoteUpgrade } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { getBuildingEffectiveConfig, getMaxUpgradeLevel } from '../../src/content/building-upgrades';
import { BUILDINGS } from '../../src/content/buildings';
import type { BuildingDefinition, PerResource, ResourceId } from '../../src/content/records';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { getGoal, type Savings } from './learning';
import { getAddedValue, getPatience, isGlut, listGoods } from './works';

const LARGEST_BATCH = 100;

interface Upgrade {
  building: BuildingDefinition;
  level: number;
  /** Silver. */
  price: number;
  /** What the work uses up besides. */
  goods: PerResource;
  paybackDays: number;
}

function rankUpgrades(game: GameState): Upgrade[] {
  const goal = getGoal(game);
  const upgrades: Upgrade[] = [];
  for (const building of BUILDINGS) {
    const { id } = building;
    // A building is passed over only when all it makes is in glut; one good still wanted keeps it
    // in. With no output at all, every() is true and it is skipped too.
    if (!game.buildings[id] || listGoods(building.output).every((good) => isGlut(game, good, goal))) continue;
    for (let level = 0; level < getMaxUpgradeLevel(id); level += 1) {
      const answer = quoteUpgrade(id, level, game);
      if (!answer.ok) continue;
      const before = getBuildingEffectiveConfig(building, level);
      const after = getBuildingEffectiveConfig(building, level + 1);
      // What isn't to be had stops the whole workshop.
      const hasInput = listGoods(after.input).every((good) => before.input[good] || (game.resources[good] ?? 0) > 100);
      // Both levels are valued at today's prices, so only the difference the step makes counts.
      const added = getAddedValue(game, { id, ...after }) - getAddedValue(game, { id, ...before });
      if (!hasInput || added <= 0) continue;
      const price = answer.quote.silver;
      // A step of 600 silver that adds 5 a day pays back in 120 days. The check above keeps the
      // divisor above 0.
      upgrades.push({ building, level, price, goods: answer.quote.cost, paybackDays: price / added });
    }
  }
  return upgrades
    .filter(({ paybackDays }) => paybackDays < getPatience(game))
    .sort((one, other) => one.paybackDays - other.paybackDays);
}

/** Improves what stands where that pays best, as far as the savings allow. */
export function upgradeWhatPays(store: GameStore, actions: GameActions, savings: Savings): void {
  const game = store.getState();
  const getFree = (good: ResourceId): number => (game.resources[good] ?? 0) - (savings[good] ?? 0);
  // Silver is already limited by the price, so a silver entry among the goods gets the batch limit
  // and never binds.
  const countPayable = ({ price, goods }: Upgrade): number =>
    Math.min(
      getFree('silver') / price,
      ...listGoods(goods).map((good) => (good === 'silver' ? LARGEST_BATCH : getFree(good) / (goods[good] || 1))),
    );
  // A better upgrade that is out of reach doesn't block the next: the search goes on down the
  // list.
  const best = rankUpgrades(game).find((upgrade) => countPayable(upgrade) >= 1);
  if (!best) return;
  const { building, level } = best;
  // The last of many costs more than the first.
  const count = Math.min(LARGEST_BATCH, countAtLevel(building.id, level, game), Math.ceil(countPayable(best) / 2));
  actions.batchUpgradeBuilding(building.id, level, count);
}
