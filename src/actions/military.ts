/*
 * Runs single strikes at an enemy, and the recruiting and disbanding of units. A strike goes
 * through checkStrike, which gives either a reason or the mission and nation to use. After that an
 * enemy army is drawn, the battle is simulated, and a victory is turned into plunder. Stocks and
 * replenishment are handled next, then one write to the store sets army, fronts, nations and
 * battle result together. Training orders are passed on to the runtime with the edit that the
 * whole group shares.
 */
import { getAIMilitaryStrengthMultiplier } from '../content/difficulty';
import type { PerResource, ResourceId } from '../content/records';
import { isResourceUnlocked } from '../content/unlocks';
import * as analytics from '../platform/analytics';
import { now } from '../platform/clock';
import { drawBetween } from '../platform/dice';
import { toFiniteNumber } from '../platform/numbers';
import { addBattlePoints } from '../runtime/battle-day';
import { editGame } from '../runtime/game-edit';
import * as orders from '../runtime/training-orders';
import { getFrontSides } from '../runtime/war-day';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { calculateActionLoot, MILITARY_ACTIONS } from '../war/actions';
import { type BattleSimulationResult, simulateBattle } from '../war/battle';
import { generateNationArmy } from '../war/nation-army';
import type { Army, MilitaryAction } from '../war/records';
import { getUnitName, getUnitType, sumUnitCounts } from '../war/units';
import { reducePopulation } from '../war/war-losses';
import type { Nation } from '../world/records';
import { scaleCooldown } from './cooldowns';
import { play } from './sounds';

/** Days that an army needs to another country. */
const MARCH_DAYS = 5;

/**
 * Testing ok tells the two forms apart, so mission and nation can be read just where the strike is
 * allowed.
 */
type StrikeAnswer = { ok: true; mission: MilitaryAction; nation: Nation } | { ok: false; reason: string };

/**
 * Just the fields that the check reads, so it can be asked without the whole game state.
 */
type StrikeState = Pick<
  GameState,
  'nations' | 'army' | 'daysElapsed' | 'lastBattleTargetId' | 'lastBattleDay' | 'modifiers'
>;

/** Whether a strike can be made now, or why not. */
export function checkStrike(missionId: string, nationId: string, game: StrikeState): StrikeAnswer {
  const refuse = (reason: string): StrikeAnswer => ({ ok: false, reason });
  const mission = MILITARY_ACTIONS.find(({ id }) => id === missionId);
  if (!mission) return refuse('未找到对应的军事行动。');
  const nation = game.nations.find(({ id }) => id === nationId);
  if (!nation) return refuse('请先选择一个目标国家。');
  if (!nation.isAtWar) return refuse(`${nation.name} 当前与你处于和平状态。`);
  const { lastBattleTargetId, lastBattleDay, daysElapsed } = game;
  const marched = daysElapsed - lastBattleDay;
  // The march counts from the last battle and applies when the target changes. After a battle on
  // day 10, a strike at another nation on day 12 has marched 2 days and must wait 3 more; the same
  // nation can be struck again without a march.
  if (lastBattleTargetId && lastBattleTargetId !== nationId && marched < MARCH_DAYS) {
    return refuse(`⏳ 军队正在向 ${nation.name} 进军中，预计还需要 ${MARCH_DAYS - marched} 天抵达战场。`);
  }
  const cooldown = scaleCooldown(mission.cooldownDays, toFiniteNumber(game.modifiers.ideologyRuleMods?.cooldownMod));
  // Day 0 or no entry means that this mission has not yet been used against the nation, so there
  // is nothing to wait for. With a scaled cooldown of 10, a last strike on day 20 and today day
  // 24, 6 days are left.
  const last = nation.lastMilitaryActionDay?.[mission.id] ?? 0;
  const left = last > 0 ? cooldown - (daysElapsed - last) : 0;
  if (left > 0) return refuse(`⏳ 针对 ${nation.name} 的${mission.name}行动尚在冷却中，还需 ${left} 天。`);
  // Written as "not above zero" so that a sum that is no number is refused as well.
  if (!(sumUnitCounts(game.army) > 0)) return refuse('没有可用的军队');
  return { ok: true, mission, nation };
}

interface Plunder {
  /** What the country can use of it. */
  gained: PerResource;
  /** Silver: what the enemy has less to be plundered. */
  value: number;
  /**
   * True when less than 30% of the full reserve is left.
   */
  isExhausted: boolean;
}

/** Somebody who has been plundered again and again has little left. */
function plunder(game: GameState, nation: Nation, { lootConfig }: MilitaryAction, loot: PerResource): Plunder {
  // A full reserve is one and a half times the wealth, and a nation without a recorded reserve
  // counts as full. Wealth 1000 gives a cap of 1500; a reserve of 300 is then a ratio of 0.2, so a
  // fifth of the loot is found and the nation counts as exhausted. The ratio does not fall below
  // 0.05.
  const cap = (nation.wealth || 500) * 1.5;
  const ratio = Math.max(0.05, toFiniteNumber(nation.lootReserve, cap) / Math.max(1, cap));
  // The reserve can be above the cap when wealth has dropped since it was recorded; that must not
  // multiply the loot.
  const factor = Math.min(1, ratio);
  const taken: PerResource = {};
  let value = 0;
  // Both sources of loot meet here, so a good found in both is added up. Amounts that are not
  // above zero, NaN included, leave no entry.
  const take = (id: ResourceId, amount: number, worth: number): void => {
    if (!(amount > 0)) return;
    taken[id] = (taken[id] ?? 0) + amount;
    value += amount * worth;
  };
  for (const [id, amount] of Object.entries(loot)) take(id as ResourceId, Math.floor(amount * factor), 1);
  for (const [id, amount] of Object.entries(calculateActionLoot(game.resources, nation, lootConfig))) {
    // Chance comes after the reduction: 101 at a factor of 0.2 is cut to 20, and the draw makes 16
    // to 24 of it.
    const found = Math.floor(Math.floor(amount * factor) * drawBetween(0.8, 1.2));
    // Goods from the raid count half towards the value and silver in full, while the battle's own
    // loot above counts in full whatever it is.
    take(id as ResourceId, found, id === 'silver' ? 1 : 0.5);
  }
  // The value was added up before this filter, so goods that the country cannot use yet still
  // drain the enemy's reserve.
  const known = Object.entries(taken).filter(([id]) => isResourceUnlocked(id, game.epoch, game.techsUnlocked));
  return { gained: Object.fromEntries(known), value, isExhausted: ratio < 0.3 };
}

/**
 * loseScore is taken off as a positive number. The nation's war score and the points of its front
 * both come from here, so they move by the same amount.
 */
const scoreStrike = ({ winScore, loseScore }: MilitaryAction, victory: boolean): number =>
  victory ? winScore : -loseScore;

/** The enemy's losses on the battlefield and behind it. */
function damageNation(
  nation: Nation,
  mission: MilitaryAction,
  { victory, defenderLosses }: BattleSimulationResult,
  plundered: number,
  day: number,
): Nation {
  const killed = sumUnitCounts(defenderLosses);
  const wealth = toFiniteNumber(nation.wealth);
  // A victory costs at least 50, but no more than the nation has. With 10 killed and a
  // wealthDamage of 2, the 20 are raised to 50; a nation with 30 loses 30.
  const damage = victory ? Math.min(wealth, Math.max(50, killed * mission.wealthDamage)) : 0;
  const strength = nation.militaryStrength || 1;
  // 10 killed and a damage of 500 give 0.05 + 0.05 = 0.1. One strike takes 0.15 at most, and the
  // strength below stops at 0.2.
  const weakening = victory ? Math.min(0.15, killed * 0.005 + damage / 10_000) : 0;
  // The default must match the cap in plunder, or a first strike would draw on another reserve
  // than the one its loot was measured by.
  const reserve = toFiniteNumber(nation.lootReserve, (nation.wealth || 500) * 1.5);
  return {
    ...nation,
    wealth: Math.max(0, wealth - damage),
    warScore: toFiniteNumber(nation.warScore) + scoreStrike(mission, victory),
    enemyLosses: toFiniteNumber(nation.enemyLosses) + killed,
    militaryStrength: Math.max(0.2, strength - weakening),
    population: reducePopulation(nation.population || 1000, victory ? Math.floor(killed * 0.8) : 0),
    lootReserve: victory ? Math.max(0, reserve - plundered) : reserve,
    lastMilitaryActionDay: { ...nation.lastMilitaryActionDay, [mission.id]: day },
  };
}

/**
 * Works on a copy, as the old army still goes into the battle result. A count stops at zero when
 * the losses exceed it.
 */
function loseUnits(army: Army, losses: Army): Army {
  const left = { ...army };
  for (const id in losses) left[id] = Math.max(0, (left[id] ?? 0) - (losses[id] ?? 0));
  return left;
}

/** Orders to the army: recruiting, and single strikes at an enemy. */
export function createMilitaryActions(store: GameStore) {
  const edit = editGame(store);

  function launchBattle(missionId: string, nationId: string): void {
    const game = store.getState();
    const answer = checkStrike(missionId, nationId, game);
    if (!answer.ok) {
      edit.log(answer.reason);
      return;
    }
    const { mission, nation } = answer;
    const { army, modifiers, daysElapsed, classInfluenceShift } = game;
    // Keeps the enemy's epoch within the nation's own span. With a span of 2 to 4, a player in
    // epoch 6 meets an army of epoch 4, and one in epoch 1 an army of epoch 2.
    const epoch = Math.max(nation.appearEpoch ?? 0, Math.min(game.epoch, nation.expireEpoch ?? game.epoch));
    const { min, max } = mission.deploymentRatio;
    const strength = getAIMilitaryStrengthMultiplier(game.difficulty);
    const enemies = generateNationArmy(nation, epoch, drawBetween(min, max), strength);
    const battle = simulateBattle(
      { army, militaryBuffs: toFiniteNumber(modifiers.sources?.militaryBonus) },
      { army: enemies, wealth: nation.wealth || 500, isHomeDefense: true },
    );
    const { victory, attackerPower, defenderPower, attackerLosses, defenderLosses } = battle;

    // A defeat brings no spoils; the steps below then fall back to no goods and a value of 0.
    const spoils = victory ? plunder(game, nation, mission, battle.loot) : undefined;
    const meta = { nationId, missionId };
    if (spoils?.isExhausted) edit.log(`⚠️ ${nation.name} 的资源已被大量掠夺，可获取的战利品大幅减少。`);
    for (const [id, amount] of Object.entries(spoils?.gained ?? {})) {
      edit.changeStock(id as ResourceId, amount, 'battle_loot', meta);
    }
    orders.handleAutoReplenishLosses(edit, attackerLosses);
    // Counted from the army as it marched out, before losses, for the report and the loss rate.
    const units = sumUnitCounts(army);
    const influence = victory ? mission.influence.win : mission.influence.lose;
    const points = scoreStrike(mission, victory);
    // Army, fronts and class influence are worked out from the snapshot taken at the start, while
    // nations are read afresh. A step added above must not change the first three, because this
    // write would undo it.
    store.set({
      army: loseUnits(army, attackerLosses),
      // The war's score is read from its front every evening.
      activeFronts: game.activeFronts.map((front) =>
        front.status === 'active' && getFrontSides(front).enemyId === nationId ? addBattlePoints(front, points) : front,
      ),
      classInfluenceShift: { ...classInfluenceShift, soldier: (classInfluenceShift.soldier ?? 0) + influence },
      nations: store
        .getState()
        .nations.map((entry) =>
          entry.id === nationId ? damageNation(entry, mission, battle, spoils?.value ?? 0, daysElapsed) : entry,
        ),
      lastBattleTargetId: nationId,
      lastBattleDay: daysElapsed,
      battleResult: {
        id: `battle_${now()}_${Math.random().toString(36).slice(2, 9)}`,
        victory,
        actionType: mission.id,
        missionName: mission.name,
        missionDesc: mission.desc,
        missionDifficulty: mission.difficulty,
        nationName: nation.name,
        ourPower: attackerPower,
        enemyPower: defenderPower,
        powerRatio: defenderPower > 0 ? attackerPower / defenderPower : attackerPower,
        score: Number(battle.attackerAdvantage),
        losses: attackerLosses,
        enemyLosses: defenderLosses,
        attackerArmy: army,
        defenderArmy: enemies,
        isPlayerAttacker: true,
        resourcesGained: spoils?.gained ?? {},
        attackerAllCavalry: Object.entries(army).every(
          ([id, count]) => !count || getUnitType(id)?.category === 'cavalry',
        ),
        attackerTotalUnits: units,
        description: battle.battleReport.join('\n'),
      },
    });
    // checkStrike has refused an army without units, so this does not divide by zero. 12 lost of
    // 80 gives 15.
    const lossRate = Math.round((sumUnitCounts(attackerLosses) / units) * 100);
    analytics.trackBattleLaunch();
    analytics.trackBattleResult(victory ? 'Victory' : 'Defeat', lossRate, nationId);
    edit.log(victory ? `⚔️ 针对 ${nation.name} 的行动取得胜利！` : `💀 对 ${nation.name} 的进攻受挫。`);
    play(victory ? 'VICTORY' : 'BATTLE');
  }

  // The count is held between 1 and what there is: with 3 units, asking for 10 disbands 3 and
  // asking for 0 disbands 1. Without units nothing happens.
  function disbandUnit(unitId: string, count = 1): void {
    const held = store.getState().army[unitId] ?? 0;
    const number = Math.min(held, Math.max(1, count));
    if (!(number > 0)) return;
    store.setArmy((army) => ({ ...army, [unitId]: Math.max(0, (army[unitId] ?? 0) - number) }));
    const name = getUnitName(unitId);
    store.addLog(number === 1 ? `解散了 ${name}` : `解散了 ${number} 个 ${name}`);
    analytics.trackDisband(unitId, number);
  }

  // The number is read before the army is changed, as the log still needs it. The unit keeps an
  // entry of 0 in the army.
  function disbandAllUnits(unitId: string): void {
    const number = store.getState().army[unitId] ?? 0;
    if (!(number > 0)) return;
    analytics.trackDisbandAll(number);
    store.setArmy((army) => ({ ...army, [unitId]: 0 }));
    store.addLog(`解散了全部 ${number} 个 ${getUnitName(unitId)}`);
  }

  return {
    launchBattle,
    disbandUnit,
    disbandAllUnits,
    // The training orders take the edit as their first argument; these wrappers fill it in, so
    // callers pass just the order itself.
    recruitUnit: (unitId: string, options?: orders.RecruitOptions) => orders.recruitUnit(edit, unitId, options),
    handleAutoReplenishLosses: (losses: Army, options?: Parameters<typeof orders.handleAutoReplenishLosses>[2]) =>
      orders.handleAutoReplenishLosses(edit, losses, options),
    cancelTraining: (queueIndex: number, count = 1) => orders.cancelTraining(edit, queueIndex, count),
    cancelAllTraining: () => orders.cancelAllTraining(edit),
  };
}
