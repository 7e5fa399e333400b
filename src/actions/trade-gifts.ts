/*
 * Gifts, trade, demands, insults and intrigue toward a single nation. Each verb is handed to
 * towardNation as a carryOut step, mostly with a refuse step that returns the reason against it or
 * undefined. The two steps share helpers for amounts, costs and candidates, so that the check and
 * the deed rest on the same figures. carryOut doesn't repeat the checks and relies on refuse
 * having found nothing. Changes go through the edit it receives, where the player's stocks and the
 * nation's side are written separately.
 */
import type { ResourceId } from '../content/records';
import { getResourceName } from '../content/resources';
import { drawWhole, pickOne } from '../platform/dice';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { changeNation, changeRelation } from '../runtime/payload';
import { getMarketPrice } from '../runtime/purchases';
import { isTaxableResource } from '../state/defaults';
import type { GameState } from '../state/game-state';
import { calculateGiftCost, calculateProvokeCost } from '../world/diplomacy/gift-costs';
import { getForeignRelation } from '../world/diplomacy/relations';
import { changeNationInventory } from '../world/diplomacy/trade';
import { calculateNationPrice, getNationShortageSurplus } from '../world/economy/nation-prices';
import { existsIn } from '../world/existence';
import type { Nation } from '../world/records';
import { getSilver, markAction, towardNation } from './diplomatic-verb';
import { getPlayerPower } from './sides';

// Buying goodwill, trading with one nation, and pressing it.

export interface GiftPayload {
  /** Silver. */
  amount?: number;
}

/**
 * A positive amount is taken as chosen; anything else falls back to a gift reckoned from the
 * player's silver and the nation's wealth.
 */
function getGift(game: GameState, { wealth }: Nation, { amount }: GiftPayload): number {
  const chosen = toFiniteNumber(amount);
  return chosen > 0 ? chosen : calculateGiftCost(getSilver(game), wealth);
}

export const gift = towardNation<GiftPayload>({
  refuse(game, nation, payload) {
    const amount = getGift(game, nation, payload);
    return getSilver(game) < amount ? `银币不足，无法赠送礼物。需要 ${amount} 银币。` : undefined;
  },
  carryOut(edit, nation, payload) {
    const { id, name } = nation;
    // Settled before the silver is taken: the fallback depends on the player's stock, so asking
    // again after the payment could give another figure than the one paid.
    const amount = getGift(edit.game, nation, payload);
    edit.changeStock('silver', -amount, 'diplomatic_gift', { nationId: id });
    // The nation gains exactly what the player pays; 200 silver given to a wealth of 1000 makes
    // 1200.
    changeNation(edit, id, ({ wealth }) => ({ wealth: toFiniteNumber(wealth) + amount }));
    changeRelation(edit, id, 10);
    markAction(edit, id, 'gift');
    edit.log(`你向 ${name} 赠送了价值 ${amount} 银币的礼物，关系提升了。`);
  },
});

export interface TradePayload {
  resource?: ResourceId;
  amount?: number;
}

const DEFAULT_TRADE = 5;
const NOT_FOR_TRADE = '该资源无法进行套利贸易。';

/**
 * Whole units and at least one: 2.9 becomes 2, -3 becomes 1, and 0 counts as no choice and gives
 * the default of 5.
 */
const getOrder = ({ amount }: TradePayload): number => Math.max(1, Math.floor(toFiniteNumber(amount) || DEFAULT_TRADE));

/** The nation's side of a deal; a fair price makes no friends, a good one does. */
function settleTrade(nation: Nation, id: ResourceId, amount: number, silver: number, isBargain: boolean): Nation {
  // Amount and silver are signed from the nation's side: in an export it gains goods and its
  // silver is negative, in an import the reverse. A budget of 50 that has to pay 80 stops at 0.
  const partner = { ...nation, budget: Math.max(0, toFiniteNumber(nation.budget) + silver) };
  // Writes into the copy made above; its result isn't used, so it has to change the partner in
  // place.
  changeNationInventory(partner, id, amount);
  // Two points for a bargain, held to 100: a relation of 99 ends at 100.
  if (isBargain) partner.relation = clampFinite(toFiniteNumber(partner.relation) + 2, 0, 100);
  return partner;
}

/** Goods for a nation that lacks them. */
export const exportGoods = towardNation<TradePayload>({
  refuse(game, nation, payload) {
    const { resource } = payload;
    if (!resource || !isTaxableResource(resource)) return NOT_FOR_TRADE;
    // The whole order must be in stock, even where the nation's shortage will cut it down later.
    if ((game.resources[resource] ?? 0) < getOrder(payload)) return '库存不足，无法出口。';
    const { shortageAmount } = getNationShortageSurplus(resource, nation, game.daysElapsed);
    // Less than one unit counts as no shortage, because carryOut rounds down and 0.8 would leave
    // nothing to sell.
    return shortageAmount < 1 ? `${nation.name} 对 ${getResourceName(resource)} 没有缺口，无法出口。` : undefined;
  },
  carryOut(edit, nation, payload) {
    // refuse turns away a missing resource, so the default is there to give the id a definite
    // type.
    const { resource: id = 'food' } = payload;
    const order = getOrder(payload);
    const shortage = Math.floor(getNationShortageSurplus(id, nation, edit.day).shortageAmount);
    // The smaller of order and shortage: an order of 20 against a shortage of 12.7 becomes 12, and
    // the player is told.
    const amount = Math.min(order, shortage);
    if (amount < order) {
      edit.log(
        `${nation.name} 对 ${getResourceName(id)} 的缺口只有 ${shortage} 单位，已调整出口数量（原计划 ${order}）。`,
      );
    }
    // Price and bargain are settled before any goods move, so all units go at one price, whatever
    // the delivery does to the shortage.
    const price = calculateNationPrice(id, nation, edit.day);
    // A bargain for an export means that the nation pays more than the player's own market; for an
    // import the comparison is turned round.
    const isBargain = price > getMarketPrice(edit.game, id);
    const meta = { nationId: nation.id, resourceKey: id, amount };
    edit.changeStock('silver', price * amount, 'diplomatic_trade_export', meta);
    edit.changeStock(id, -amount, 'diplomatic_trade_export', meta);
    changeNation(edit, nation.id, (partner) => settleTrade(partner, id, amount, -price * amount, isBargain));
  },
});

/** What an import comes to: no more than the nation can spare. */
function planImport(game: GameState, nation: Nation, id: ResourceId, payload: TradePayload) {
  // Both steps of the import use this plan, so the bill that refuse checks is worked out the same
  // way as the one that is paid.
  const order = getOrder(payload);
  const surplus = Math.floor(getNationShortageSurplus(id, nation, game.daysElapsed).surplusAmount);
  const price = calculateNationPrice(id, nation, game.daysElapsed);
  const amount = Math.min(order, surplus);
  // The cost covers the reduced amount, not the order: an order of 20 with a surplus of 8.6 at a
  // price of 3 comes to 8 units for 24 silver.
  return { order, surplus, amount, price, cost: price * amount };
}

export const importGoods = towardNation<TradePayload>({
  refuse(game, nation, payload) {
    const { resource } = payload;
    if (!resource || !isTaxableResource(resource)) return NOT_FOR_TRADE;
    const { surplus, cost } = planImport(game, nation, resource, payload);
    // Must come before the look at the silver: with a surplus of 0 the cost is 0 as well, and the
    // empty deal would pass.
    if (surplus < 1) return `${nation.name} 对 ${getResourceName(resource)} 没有盈余，无法进口。`;
    return getSilver(game) < cost ? '银币不足，无法从外国进口。' : undefined;
  },
  carryOut(edit, nation, payload) {
    const { resource: id = 'food' } = payload;
    const { order, surplus, amount, price, cost } = planImport(edit.game, nation, id, payload);
    if (amount < order) {
      edit.log(
        `${nation.name} 对 ${getResourceName(id)} 的盈余只有 ${surplus} 单位，已调整进口数量（原计划 ${order}）。`,
      );
    }
    const isBargain = getMarketPrice(edit.game, id) > price;
    const meta = { nationId: nation.id, resourceKey: id, amount };
    edit.changeStock('silver', -cost, 'diplomatic_trade_import', meta);
    edit.changeStock(id, amount, 'diplomatic_trade_import', meta);
    changeNation(edit, nation.id, (partner) => settleTrade(partner, id, -amount, cost, isBargain));
  },
});

/** A strong army opens purses, or starts a war. */
export const demand = towardNation({
  carryOut(edit, nation) {
    const power = getPlayerPower(edit.game);
    // A power of 200 gives half of 0.6, and a relation of 60 adds 0.2, so the chance is 0.5. The
    // army's part stays below 0.6 however large it grows, and even an unarmed player keeps 0.1.
    const chance = Math.max(0.1, (power / (power + 200)) * 0.6 + toFiniteNumber(nation.relation) / 300);
    if (Math.random() < chance) {
      // A power of 200 asks for 150 + 50 = 200 silver. A poorer nation gives all it has, so its
      // wealth can't fall below 0.
      const tribute = Math.min(toFiniteNumber(nation.wealth), Math.ceil(150 + power * 0.25));
      edit.changeStock('silver', tribute, 'diplomatic_demand_tribute', { nationId: nation.id });
      changeNation(edit, nation.id, ({ wealth }) => ({ wealth: Math.max(0, toFiniteNumber(wealth) - tribute) }));
      changeRelation(edit, nation.id, -30);
      edit.log(`${nation.name} 被迫缴纳 ${tribute} 银币。`);
    } else {
      // A second draw, made only after a refusal: an aggression of 0 gives a chance of 0.4, and
      // 0.5 gives 0.6.
      const isWar = Math.random() < 0.4 + toFiniteNumber(nation.aggression) * 0.4;
      // The day's war step opens the front.
      if (isWar) changeNation(edit, nation.id, () => ({ isAtWar: true, warStartDay: edit.day, warDuration: 0 }));
      changeRelation(edit, nation.id, -40);
      edit.log(`${nation.name} 拒绝了你的勒索${isWar ? '，并向你宣战！' : '。'}`);
    }
    // Marked after success and failure alike.
    markAction(edit, nation.id, 'demand');
  },
});

export const insult = towardNation({
  carryOut(edit, { id, name, relation }) {
    changeRelation(edit, id, -drawWhole(15, 29));
    markAction(edit, id, 'insult');
    // The relation was read before the insult lowered it, so a nation has to be below 20
    // beforehand. The outcome changes only the wording of the log.
    const isFurious = Math.random() < 0.05 && toFiniteNumber(relation, 50) < 20;
    edit.log(isFurious ? `🤬 你的羞辱彻底激怒了 ${name}，局势紧张！` : `🤬 你羞辱了 ${name}，双方关系恶化。`);
  },
});

export interface ProvokePayload {
  /** Whom to set the nation against; any, when missing. */
  targetNationId?: string;
}

function listThirdNations({ nations, epoch }: GameState, nation: Nation, { targetNationId }: ProvokePayload): Nation[] {
  // Neither the nation being provoked nor the player can be the third party.
  const others = nations.filter(({ id }) => id !== nation.id && id !== 'player');
  if (targetNationId) return others.filter(({ id }) => id === targetNationId);
  // With no target named, the choice is open only to nations that still stand and exist in the
  // present era.
  return others.filter((other) => !other.isAnnexed && !other.isDefeated && existsIn(other, epoch));
}

/** Sets a nation against a third one. The silver is spent whatever comes of it. */
export const provoke = towardNation<ProvokePayload>({
  refuse(game, nation, payload) {
    const cost = calculateProvokeCost(getSilver(game), nation.wealth);
    if (getSilver(game) < cost) return `银币不足，无法进行挑拨行动（需要 ${cost} 银币）。`;
    // carryOut draws from the same list, so it must hold at least one nation before the action may
    // go ahead.
    if (listThirdNations(game, nation, payload).length > 0) return undefined;
    return payload.targetNationId ? '指定的目标国家不存在。' : '没有其他国家可以被离间。';
  },
  carryOut(edit, nation, payload) {
    const third = pickOne(listThirdNations(edit.game, nation, payload));
    // A relation of 60 gives 0.3 + 0.3 = 0.6, and 100 reaches the cap of 0.8. Nations that like
    // the player are easier to turn; a missing relation counts as 50.
    const chance = Math.min(0.8, 0.3 + toFiniteNumber(nation.relation, 50) / 200);
    // Worked out before the payment, as the cost depends on the silver in hand.
    const cost = calculateProvokeCost(getSilver(edit.game), nation.wealth);
    edit.changeStock('silver', -cost, 'diplomatic_provoke_cost', { nationId: nation.id });
    if (Math.random() < chance) {
      // Drawn once for both directions, so each side loses the same and the log can name one
      // figure. A foreign relation of 10 with a loss of 20 stops at 0.
      const loss = drawWhole(15, 29);
      const estrange = (id: string, otherId: string): void =>
        changeNation(edit, id, (entry) => ({
          foreignRelations: {
            ...entry.foreignRelations,
            [otherId]: Math.max(0, getForeignRelation(entry, otherId) - loss),
          },
        }));
      // Each nation keeps its own record of the other, so the quarrel has to be written twice.
      estrange(nation.id, third.id);
      estrange(third.id, nation.id);
      edit.log(`🕵️ 你成功离间了 ${nation.name} 与 ${third.name} 的关系（-${loss}）！`);
    } else {
      // When the plot is found out, the nation's relation with the player suffers and the third
      // nation is left as it was.
      changeRelation(edit, nation.id, -15);
      edit.log(`🕵️ 你的离间行动被 ${nation.name} 发现了，关系恶化！`);
    }
    markAction(edit, nation.id, 'provoke');
  },
});
