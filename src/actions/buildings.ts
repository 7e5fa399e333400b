/*
 * Carries out the player's orders to build, demolish, upgrade and downgrade. Orders that cost
 * something are first quoted against the current state, and only an affordable quote is paid
 * before buildings or levels change. Level changes pass through `moveLevels`, which trusts its
 * caller to have checked how many buildings stand at the level they leave. Refusals mostly end in
 * a log line, and a refused order changes no buildings.
 */
import { getMaxUpgradeLevel } from '../content/building-upgrades';
import { getBuilding } from '../content/buildings';
import { getCompletedProductionChains, PRODUCTION_CHAINS } from '../content/production-chains';
import type { BuildingId, LevelCounts, PerBuilding } from '../content/records';
import { ideologyEventBus } from '../ideology/event-bus';
import * as analytics from '../platform/analytics';
import { loseBuildings, recordLevels } from '../runtime/building-losses';
import { editGame } from '../runtime/game-edit';
import { pay, quote } from '../runtime/purchases';
import type { GameStore } from '../state/game-store';
import {
  countAtLevel,
  describeLockedInputs,
  getLevelName,
  getPurchaseCost,
  quoteBatchUpgrade,
  quoteUpgrade,
} from './building-costs';
import { play } from './sounds';

type Levels = Record<number, number>;

/**
 * At least one whole building: 2.7 gives 2, while 0, -3 and NaN give 1.
 */
const toCount = (count: number): number => Math.max(1, Math.floor(count) || 1);

/** A copy of all levels with some buildings of one kind moved. */
function moveLevels(
  upgrades: PerBuilding<LevelCounts>,
  id: BuildingId,
  from: number,
  to: number,
  count: number,
): PerBuilding<LevelCounts> {
  // Level 0 is never written, since it is what remains after the higher levels are subtracted from
  // all buildings. With 5 buildings and 2 of them at level 1, moving 2 up from 0 only raises level
  // 1 to 4, and level 0 falls from 3 to 1 by itself.
  const levels: Levels = { ...upgrades[id] };
  if (from > 0) levels[from] = (levels[from] ?? 0) - count;
  if (to > 0) levels[to] = (levels[to] ?? 0) + count;
  return recordLevels(upgrades, id, levels);
}

export function createBuildingActions(store: GameStore) {
  const edit = editGame(store);

  function buyBuilding(buildingId: BuildingId, count = 1): void {
    const building = getBuilding(buildingId);
    if (!building) return;
    const game = store.getState();
    const number = toCount(count);
    // The whole number is priced together, so the order is either paid in full or refused.
    const price = quote(game, getPurchaseCost(building, number, game));
    if (price.missing === 'goods') {
      store.addLog(`资源不足，无法建造 ${number} 个 ${building.name}`);
      return;
    }
    if (price.missing === 'silver') {
      store.addLog('银币不足，无法支付建造费用');
      return;
    }

    pay(edit, price, 'build_purchase', { buildingId, count: number });
    // The counts from before the purchase are kept so that `announce` can tell which production
    // chains it has completed.
    const before = game.buildings;
    const buildings = { ...before, [buildingId]: (before[buildingId] ?? 0) + number };
    store.setBuildings(buildings);
    // Changes add up per building kind: buying 3 and then selling 1 leaves 2 here.
    const deltas = store.pendingActions.buildingDeltas;
    deltas[buildingId] = (deltas[buildingId] ?? 0) + number;
    analytics.trackBuildingBuy(buildingId, price.silver);
    analytics.trackResourceSink('silver', price.silver, 'building', buildingId);
    store.addLog(`建造了 ${number} 个 ${building.name}`);
    announce(buildingId, number, before, buildings);
    play('BUILD');
  }

  function announce(buildingId: BuildingId, count: number, before: PerBuilding, after: PerBuilding): void {
    const { daysElapsed } = store.getState();
    const totalBuildings = Object.values(after).reduce((sum, standing) => sum + standing, 0);
    ideologyEventBus.emit(
      'on_build',
      { buildingId, category: getBuilding(buildingId)?.cat, count, totalBuildings },
      daysElapsed,
    );
    // Only chains missing from the earlier list are announced, each with its own running total:
    // with 2 known and 2 new, the events carry 3 and 4.
    const known = getCompletedProductionChains(before);
    let completedChains = known.length;
    for (const chainId of getCompletedProductionChains(after)) {
      if (known.includes(chainId)) continue;
      completedChains += 1;
      const payload = { chainId, chainName: PRODUCTION_CHAINS[chainId].name, completedChains };
      ideologyEventBus.emit('on_chain_complete', payload, daysElapsed);
    }
  }

  function sellBuilding(buildingId: BuildingId, count = 1): void {
    const building = getBuilding(buildingId);
    const game = store.getState();
    const standing = game.buildings[buildingId] ?? 0;
    // Demolishing stops at what stands: 5 asked of 3 removes 3. With none standing the number is 0
    // and the order ends without a message.
    const number = Math.min(toCount(count), standing);
    if (!building || number <= 0) return;
    const deltas = store.pendingActions.buildingDeltas;
    deltas[buildingId] = (deltas[buildingId] ?? 0) - number;
    store.set(loseBuildings(game, buildingId, number));
    analytics.trackBuildingSell(buildingId);
    store.addLog(number === 1 ? `🏚️ 拆除了 ${building.name}` : `🏚️ 批量拆除了 ${number} 座 ${building.name}`);
  }

  function upgradeBuilding(buildingId: BuildingId, fromLevel: number): void {
    const game = store.getState();
    // The quote checks the building, its level, its inputs and the payment in one go, and a
    // refusal brings its own text for the log.
    const answer = quoteUpgrade(buildingId, fromLevel, game);
    if (!answer.ok) {
      store.addLog(answer.reason);
      return;
    }
    const { quote: price } = answer;
    const toLevel = fromLevel + 1;
    pay(edit, price, 'building_upgrade', { buildingId, count: 1 });
    // The update works on the levels the store holds at that moment, not on the `game` read before
    // paying.
    store.setBuildingUpgrades((upgrades) => moveLevels(upgrades, buildingId, fromLevel, toLevel, 1));
    const name = getBuilding(buildingId)?.name;
    store.addLog(`⬆️ ${name} 升级为 ${getLevelName(buildingId, toLevel)}！（花费 ${Math.ceil(price.silver)} 银币）`);
    analytics.trackBuildingUpgrade(buildingId, toLevel);
    analytics.trackResourceSink('silver', price.silver, 'building', buildingId);
    ideologyEventBus.emit('on_upgrade', { buildingId, fromLevel, toLevel }, game.daysElapsed);
    play('LEVEL_UP');
  }

  function batchUpgradeBuilding(buildingId: BuildingId, fromLevel: number, count: number): void {
    const building = getBuilding(buildingId);
    if (!building) return;
    // Records the number asked for, before it is known how many can be raised.
    analytics.trackBuildingBatchUpgrade(buildingId, count);
    const game = store.getState();
    if (fromLevel < getMaxUpgradeLevel(buildingId)) {
      const locked = describeLockedInputs(buildingId, fromLevel + 1, game);
      if (locked) {
        store.addLog(locked);
        return;
      }
    }
    // No more than stand at this level can be raised. A count that is not a number stays NaN, for
    // which the quote's loop never starts.
    const wanted = Math.min(Math.floor(count), countAtLevel(buildingId, fromLevel, game));
    const price = quoteBatchUpgrade(buildingId, fromLevel, wanted, game);
    const affordable = price.count;
    // `missing` is set only when the first upgrade could not be paid; if nothing was to be raised,
    // or no price exists, the order ends silently.
    if (affordable === 0) {
      const reason = price.missing === 'goods' ? '市场资源不足' : '银币不足';
      if (price.missing) store.addLog(`${reason}，无法批量升级 ${building.name}。`);
      return;
    }
    // The quote covers only the affordable ones, so payment and levels must use the same number:
    // asked for 5 with means for 3, it pays for 3 and raises 3.
    pay(edit, price, 'building_upgrade_batch', { buildingId, count: affordable });
    store.setBuildingUpgrades((upgrades) => moveLevels(upgrades, buildingId, fromLevel, fromLevel + 1, affordable));
    store.addLog(`⬆️ 批量升级了 ${affordable} 座 ${building.name}！（花费 ${Math.ceil(price.silver)} 银币）`);
    play('LEVEL_UP');
  }

  function downgradeBuilding(buildingId: BuildingId, level: number): void {
    const building = getBuilding(buildingId);
    if (!building) {
      store.addLog('未找到该建筑。');
      return;
    }
    // Written as a negation so that NaN is turned away together with 0 and negative levels.
    if (!(level > 0)) {
      store.addLog(`${building.name} 已是基础等级。`);
      return;
    }
    analytics.trackBuildingDowngrade(buildingId, level);
    if (countAtLevel(buildingId, level, store.getState()) <= 0) {
      store.addLog(`没有等级 ${level} 的 ${building.name} 可降级。`);
      return;
    }
    // Nothing is paid back. From level 1 the building only leaves that entry, as level 0 is not
    // stored.
    store.setBuildingUpgrades((upgrades) => moveLevels(upgrades, buildingId, level, level - 1, 1));
    store.addLog(`⬇️ ${building.name} 已降级。`);
  }

  function batchDowngradeBuilding(buildingId: BuildingId, level: number, count: number): void {
    const building = getBuilding(buildingId);
    if (!building) return;
    if (!(level > 0)) {
      store.addLog(`${building.name} 已是基础等级。`);
      return;
    }
    analytics.trackBuildingBatchDowngrade(buildingId, count);
    const number = Math.min(Math.floor(count), countAtLevel(buildingId, level, store.getState()));
    // Stops for zero, negative and NaN counts alike, any of which would otherwise reach the stored
    // levels.
    if (!(number > 0)) return;
    store.setBuildingUpgrades((upgrades) => moveLevels(upgrades, buildingId, level, level - 1, number));
    store.addLog(`⬇️ 批量降级了 ${number} 座 ${building.name}！`);
  }

  return {
    buyBuilding,
    sellBuilding,
    upgradeBuilding,
    downgradeBuilding,
    batchUpgradeBuilding,
    batchDowngradeBuilding,
  };
}
