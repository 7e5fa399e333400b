/*
 * Lets the player offer and end alliances and treaties with another nation. Each action is a pair
 * handed to towardNation: refuse reads the state and returns a text when the step is barred, while
 * carryOut changes nations, silver, reputation, log and dialogs through the edit. Small helpers
 * work out prices, debts and standing treaties, so that a check and the step it guards use the
 * same sums. An alliance is accepted at a fixed relation, a treaty by a random draw. Debts are
 * summed from listed treaties, so they must be read from the nation as it was before those
 * treaties are dropped.
 */
import { ideologyEventBus } from '../ideology/event-bus';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { GameEdit } from '../runtime/game-edit';
import { findRepaymentObstacle, repayNation } from '../runtime/nation-payments';
import { changeNation, changeRelation } from '../runtime/payload';
import { becomeAllies, listReplacedTreaties, signTreaty } from '../runtime/treaty-signing';
import type { GameState } from '../state/game-state';
import {
  createAllianceBreakEvent,
  createAllianceResultEvent,
  createTreatyResultEvent,
} from '../world/dialogs/relations';
import {
  calculateTreatySigningCost,
  getTreatyBreachPenalty,
  getTreatyDailyMaintenance,
  getTreatyDuration,
  isDiplomacyUnlocked,
  OPEN_MARKET_TREATY_TYPES,
  PEACE_TREATY_TYPES,
  TREATY_CONFIGS,
} from '../world/diplomacy/config';
import { withoutDefensivePact } from '../world/diplomacy/player-alliance';
import { getTreatyTypeLabel } from '../world/diplomacy/relations';
import { getTreatyDebt } from '../world/diplomacy/treaty-debts';
import { getActiveTreaties } from '../world/diplomacy/treaty-effects';
import { compareSides } from '../world/diplomacy/treaty-value';
import type { Nation, Treaty, TreatyType } from '../world/records';
import { getRemainingCooldown } from './cooldowns';
import { changeReputation, getSilver, markAction, towardNation } from './diplomatic-verb';
import { freezeInvestments } from './overseas-investments';
import { compareWithNation } from './sides';
import { findSharedAlliance } from './war-declaration';

// --- Alliances ---

const ALLIANCE_RELATION = 70;

export const proposeAlliance = towardNation({
  // A returned text is the reason for turning the action down; undefined means that nothing stands
  // in the way. War is tested first, so an ally at war gets the war message.
  refuse(_game, { name, isAtWar, alliedWithPlayer }) {
    if (isAtWar) return `${name} 处于战争中，无法结盟。`;
    return alliedWithPlayer ? `你与 ${name} 已经是盟友了。` : undefined;
  },
  carryOut(edit, nation) {
    const { id, name, relation } = nation;
    // No chance is involved: a relation of 70 is accepted, 69 is turned down.
    const accepted = toFiniteNumber(relation) >= ALLIANCE_RELATION;
    if (accepted) {
      becomeAllies(edit, id);
      changeRelation(edit, id, 10);
      edit.log(`🤝 祝贺！你与 ${name} 正式结为盟友。`);
    } else {
      edit.log(`${name} 拒绝了你的结盟请求（关系需达到 ${ALLIANCE_RELATION}）。`);
    }
    // Marked after a no as well as after a yes. The dialog below gets an empty callback because
    // its outcome has already been carried out here.
    markAction(edit, id, 'propose_alliance');
    edit.ask(createAllianceResultEvent(nation, accepted, () => {}));
  },
});

/**
 * Only defensive pacts count toward the price of ending an alliance. Both halves of breakAlliance
 * use this sum, so what is checked is also what is paid.
 */
const getPactDebt = ({ treaties = [] }: Nation, day: number): number =>
  getTreatyDebt(
    treaties.filter(({ type }) => type === 'defensive_pact'),
    day,
  );

export const breakAlliance = towardNation({
  refuse(game, nation) {
    const { id, name, alliedWithPlayer } = nation;
    if (!alliedWithPlayer) return `${name} 并非你的盟友。`;
    // Sharing a military organization binds the two nations apart from their own pact, so this
    // bars the break before any money is looked at.
    const alliance = findSharedAlliance(game, id);
    if (alliance) return `无法解除同盟：${name} 与你同属军事组织 ${alliance.name}。必须先退出组织！`;
    return findRepaymentObstacle(game, getPactDebt(nation, game.daysElapsed));
  },
  carryOut(edit, nation) {
    // The nation handed in still lists its pact, and the debt is computed from that; the change
    // below takes the pact out.
    repayNation(edit, nation.id, getPactDebt(nation, edit.day));
    changeNation(edit, nation.id, ({ treaties }) => ({
      alliedWithPlayer: false,
      treaties: withoutDefensivePact(treaties),
    }));
    changeRelation(edit, nation.id, -25);
    edit.ask(createAllianceBreakEvent(nation, 'player_break', () => {}));
    edit.log(`你主动解除了与 ${nation.name} 的同盟关系。两国关系有所下降。`);
  },
});

// --- What every signature does ---

/** Promises whose signature alone speaks for the player. */
const HONOR_PROMISE_TREATY_TYPES: readonly string[] = ['peace', 'non_aggression', 'mutual_defense'];

/** A treaty that still holds and stands in the way of another one. */
export function findStandingTreaty(nation: Nation, type: TreatyType, day: number): 'peace' | 'investment' | undefined {
  // The end day itself is free: with peaceTreatyUntil at 415, day 414 is blocked and day 415 is
  // not. The date on the nation decides here, not its list of treaties.
  if (PEACE_TREATY_TYPES.includes(type) && toFiniteNumber(nation.peaceTreatyUntil) > day) return 'peace';
  const hasPact = getActiveTreaties(nation, day).some((treaty) => treaty.type === 'investment_pact');
  return type === 'investment_pact' && hasPact ? 'investment' : undefined;
}

/** What the player pays for a treaty: once, and every day. */
export function getTreatyPrice(game: GameState, nation: Nation, type: TreatyType, maintenancePerDay: number) {
  const silver = getSilver(game);
  const wealth = toFiniteNumber(nation.wealth);
  // A positive maintenancePerDay replaces the standard rate; otherwise the rate comes from the
  // type, the player's silver and the nation's wealth. Silver feeds the price, so ask for it
  // before deducting anything.
  return {
    signingCost: calculateTreatySigningCost(type, silver, wealth, game.epoch),
    maintenance: maintenancePerDay > 0 ? maintenancePerDay : getTreatyDailyMaintenance(type, silver, wealth),
    /** For the treaties that this one replaces. */
    repayment: getTreatyDebt(listReplacedTreaties(nation, type, game.daysElapsed), game.daysElapsed),
  };
}

export function honorPromise(edit: GameEdit, type: TreatyType): void {
  if (HONOR_PROMISE_TREATY_TYPES.includes(type)) changeReputation(edit, 'honorPromise', true);
}

/**
 * Parts that are not above 0 are left out. Flooring the signing cost affects the text only, not
 * the sum that is charged.
 */
export const describePrice = (signingCost: number, maintenance: number): string =>
  (signingCost > 0 ? `，签约成本 ${Math.floor(signingCost)} 银币` : '') +
  (maintenance > 0 ? `，每日维护费 ${maintenance} 银币` : '');

// --- One proposal, one answer ---

export interface ProposalPayload {
  type?: TreatyType;
  durationDays?: number;
  /** Silver. */
  maintenancePerDay?: number;
}

const PROPOSAL_COOLDOWN_DAYS = 120;

interface ProposalChance {
  base: number;
  /** Below this relation the chance is multiplied. */
  below?: number;
  /**
   * Applied to the whole sum after all additions and deductions, not to the base alone.
   */
  factor?: number;
}

const PROPOSAL_CHANCES: Readonly<Partial<Record<TreatyType, ProposalChance>>> = {
  peace_treaty: { base: 0.3 },
  non_aggression: { base: 0.22 },
  trade_agreement: { base: 0.2, below: 50, factor: 0.35 },
  free_trade: { base: 0.15, below: 65, factor: 0.2 },
  investment_pact: { base: 0.12, below: 60, factor: 0.25 },
  open_market: { base: 0.18, below: 55, factor: 0.25 },
  academic_exchange: { base: 0.16, below: 65, factor: 0.15 },
  defensive_pact: { base: 0.1, below: 70, factor: 0.12 },
};
/** Treaties by which a stronger partner could take over the nation's economy. */
const FEARED_TYPES: readonly TreatyType[] = ['open_market', 'free_trade', 'investment_pact', 'trade_agreement'];

/**
 * Whole silver only: an offer of less than 1 a day becomes 0, and getTreatyPrice then takes the
 * standard rate.
 */
const readMaintenance = ({ maintenancePerDay }: ProposalPayload): number =>
  Math.floor(sanitizeAmount(maintenancePerDay));

/** How likely a nation signs what is put before it without any talks; 0.01 to 0.85. */
export function getProposalChance(game: GameState, nation: Nation, type: TreatyType, maintenance = 0): number {
  // Types without an entry start at 0.15. Without below and factor the later multiplication is by
  // 1 and changes nothing.
  const { base, below = 0, factor = 1 } = PROPOSAL_CHANCES[type] ?? { base: 0.15 };
  const relation = toFiniteNumber(nation.relation);
  // Upkeep is weighed against a thousandth of the nation's wealth, with 1000 standing in for a
  // wealth of 0. At wealth 10000, 2 silver a day is a burden of 0.2 and lowers the chance by 0.1;
  // the loss stops at 0.3.
  const burden = maintenance / ((nation.wealth || 1000) * 0.001);
  // Relation helps only above 50. A trade agreement at relation 60 and aggression 0.3 gives 0.2 +
  // 0.04 - 0.105 = 0.135 before the deductions below.
  let chance = base + Math.max(0, (relation - 50) / 250) - toFiniteNumber(nation.aggression, 0.3) * 0.35;
  chance -= Math.min(0.3, burden * 0.5);
  if (FEARED_TYPES.includes(type)) {
    const sides = compareWithNation(game, nation);
    // Nothing is deducted until the comparison passes 1.5; a result of 2.5 in wealth costs 0.15,
    // the same result in power 0.08.
    const richer = compareSides(sides.playerWealth, sides.targetWealth) - 1.5;
    const stronger = compareSides(sides.playerPower, sides.targetPower) - 1.5;
    chance -= Math.max(0, richer) * 0.15 + Math.max(0, stronger) * 0.08;
  }
  // Both cuts can apply at once: a defensive pact at relation 35 is multiplied by 0.12 and then by
  // 0.5, leaving 6% of the sum.
  if (relation < below) chance *= factor;
  if (relation < 40) chance *= 0.5;
  // The sum may be negative by now, for instance 0.1 - 0.105 for a defensive pact at relation 50
  // and aggression 0.3, so the floor of 0.01 matters.
  return clampFinite(chance, 0.01, 0.85);
}

export const proposeTreaty = towardNation<ProposalPayload>({
  refuse(game, nation, { type }) {
    const { name } = nation;
    if (!type) return '条约提案失败：缺少条约类型。';
    if (!isDiplomacyUnlocked('treaties', type, game.epoch)) return '该条约尚未解锁，无法提出。';
    if (nation.isAtWar) return `无法提出条约：${name} 正与你交战。`;
    const days = getRemainingCooldown(game, nation, 'propose_treaty', PROPOSAL_COOLDOWN_DAYS);
    if (days > 0) return `⏳ 对 ${name} 的条约提案尚在冷却中，还需 ${days} 天。`;
    const standing = findStandingTreaty(nation, type, game.daysElapsed);
    if (standing === 'peace') return `与 ${name} 的互不侵犯/和平协议仍在生效中，无法重复提出。`;
    if (standing === 'investment') return `与 ${name} 的投资协议仍在生效中，无法重复提出。`;
    // Reaching minRelation only allows the proposal to be made; the answer still hangs on the draw
    // in carryOut.
    const isLiked = toFiniteNumber(nation.relation) >= TREATY_CONFIGS[type].minRelation;
    return isLiked ? undefined : `${name} 当前关系不足，难以接受该条约。`;
  },
  carryOut(edit, nation, payload) {
    const { type } = payload;
    if (!type) return;
    const { id, name } = nation;
    const asked = readMaintenance(payload);
    const { signingCost, maintenance, repayment } = getTreatyPrice(edit.game, nation, type, asked);
    // The chance weighs the upkeep that the player named, not the standard rate that applies when
    // none was named.
    const accepted = Math.random() < getProposalChance(edit.game, nation, type, asked);
    const silver = getSilver(edit.game);
    const obstacle =
      silver < signingCost
        ? `📜 签约失败：签约成本 ${signingCost} 银币不足（当前 ${Math.floor(silver)}）。`
        : findRepaymentObstacle(edit.game, repayment, signingCost);
    // A nation that agrees but cannot be paid ends the attempt here, before the relation, the
    // cooldown mark and the dialog, so none of them changes. A nation that says no takes the
    // normal path whether or not the player has the silver.
    if (accepted && obstacle) {
      edit.log(obstacle);
      return;
    }
    if (accepted) {
      edit.changeStock('silver', -signingCost, 'treaty_signing_cost', { nationId: id, treatyType: type });
      // A missing length, or one that floors to 0, falls back to the standard duration for the
      // type and epoch.
      const days = Math.floor(sanitizeAmount(payload.durationDays)) || getTreatyDuration(type, edit.game.epoch);
      signTreaty(edit, id, { type, days, maintenance, direction: 'player_to_ai' });
    }
    changeRelation(edit, id, accepted ? 6 : -4);
    // Either answer starts the cooldown that refuse looks up under this same key.
    markAction(edit, id, 'propose_treaty');
    edit.ask(createTreatyResultEvent(nation, { type }, accepted, () => {}));
    if (accepted) {
      honorPromise(edit, type);
      edit.log(
        `📜 ${name} 同意了你的条约提案（${getTreatyTypeLabel(type)}）${describePrice(signingCost, maintenance)}。`,
      );
      ideologyEventBus.emit('on_treaty_sign', { targetId: id, targetName: name, treatyType: type }, edit.day);
    } else {
      edit.log(`📜 ${name} 拒绝了你的条约提案。`);
    }
  },
});

// --- Breach ---

/** The last day on which one of the treaties opens the market. */
const getMarketEnd = (treaties: readonly Treaty[]): number | null =>
  Math.max(0, ...treaties.map(({ type, endDay }) => (OPEN_MARKET_TREATY_TYPES.includes(type) ? (endDay ?? 0) : 0))) ||
  null;

export const breakTreaty = towardNation<{ treatyType?: TreatyType }>({
  refuse(game, { name, treaties = [] }, { treatyType }) {
    if (!treatyType) return '毁约失败：缺少条约类型。';
    // All treaties of the type are broken together, so their debts are summed and must be payable
    // before the breach may go ahead.
    const broken = treaties.filter(({ type }) => type === treatyType);
    return broken.length > 0
      ? findRepaymentObstacle(game, getTreatyDebt(broken, game.daysElapsed))
      : `你与 ${name} 没有 ${getTreatyTypeLabel(treatyType)} 条约。`;
  },
  carryOut(edit, { id, name, treaties = [] }, { treatyType }) {
    if (!treatyType) return;
    const { relationPenalty, cooldownDays } = getTreatyBreachPenalty(edit.game.epoch);
    const isBroken = ({ type }: Treaty): boolean => type === treatyType;
    const kept = treaties.filter((treaty) => !isBroken(treaty));
    repayNation(edit, id, getTreatyDebt(treaties.filter(isBroken), edit.day));
    // Breaking a market treaty sets openMarketUntil to the latest end day among the market
    // treaties that are kept, or null if there is none; breaking other types leaves it alone. A
    // longer blockade is not shortened: on day 50 with a cooldown of 30, a blockade until 100
    // stays at 100 and one until 60 moves to 80.
    changeNation(edit, id, ({ tradeBlockadeUntil }) => ({
      treaties: kept,
      ...(OPEN_MARKET_TREATY_TYPES.includes(treatyType) && { openMarketUntil: getMarketEnd(kept) }),
      tradeBlockadeUntil: Math.max(toFiniteNumber(tradeBlockadeUntil), edit.day + cooldownDays),
      lastTreatyBreachDay: edit.day,
    }));
    changeRelation(edit, id, -relationPenalty, 50);
    markAction(edit, id, 'break_treaty');
    freezeInvestments(edit, id, 'treaty_breach', cooldownDays);
    changeReputation(edit, 'breakPeaceTreaty', false);
    edit.log(`⚠️ 你撕毁了与 ${name} 的 ${getTreatyTypeLabel(treatyType)} 条约！`);
    ideologyEventBus.emit('on_treaty_break', { targetId: id, targetName: name, treatyType }, edit.day);
    edit.log(`  📉 关系恶化 -${relationPenalty}，国际声誉下降 -${Math.floor(relationPenalty / 2)}`);
    edit.log(`  🚫 贸易中断 ${cooldownDays} 天，海外投资冻结`);
    edit.log(`  ⏳ ${cooldownDays} 天内无法再次毁约`);
  },
});
