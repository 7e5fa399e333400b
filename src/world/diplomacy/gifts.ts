/*
 * Lets nations that aren't too aggressive send silver to nations they like but don't yet count as
 * friends. A giver passes a 2% roll and a test of its means, then one receiver is drawn, silver
 * moves and their mutual relation changes. Records change in place, so nations later in the list
 * act on what earlier gifts left.
 */
import { drawWhole, pickOne } from '../../platform/dice';
import { getNationEconomicScale, getNationTreasury } from '../economy/metrics';
import type { Nation } from '../records';
import { calculateAIGiftAmount } from './gift-costs';
import { areAtWar, changeMutualRelation, getForeignRelation } from './relations';

/** Computer nations court each other with silver. Changes the records. */
export function processAIGifts(nations: readonly Nation[], logs: string[]): void {
  for (const nation of nations) {
    if (Math.random() >= 0.02) continue;
    const { aggression = 0.3 } = nation;
    const treasury = getNationTreasury(nation, 200);
    const scale = getNationEconomicScale(nation, 500);
    if (aggression > 0.6 || treasury < 150 || scale < 400) continue;
    const receivers = nations.filter((other) => {
      const relation = getForeignRelation(nation, other.id);
      return other !== nation && relation >= 40 && relation < 80 && !areAtWar(nation, other);
    });
    if (receivers.length === 0) continue;
    const receiver = pickOne(receivers);
    const gift = calculateAIGiftAmount(scale, getNationEconomicScale(receiver, 400));
    // The gift follows economic scale, not silver in hand, so both are tested: giving 30 needs a
    // treasury above 45 and wealth above 60.
    if (treasury <= 1.5 * gift || nation.wealth <= 2 * gift) continue;
    nation.wealth -= gift;
    receiver.wealth += gift;
    changeMutualRelation(nation, receiver, drawWhole(5, 12));
    announce(nation, receiver, logs);
  }
}

function announce(giver: Nation, receiver: Nation, logs: string[]): void {
  // Must run after the relation change: the giver stood below 80 before it, so reaching 80 here is
  // new.
  const areFriends = getForeignRelation(giver, receiver.id) >= 80 && getForeignRelation(receiver, giver.id) >= 80;
  if (areFriends) {
    logs.push(`🤝 国际新闻：${giver.name} 与 ${receiver.name} 达成同盟协议！`);
  } else if (Math.random() < 0.3) {
    logs.push(`💝 国际新闻：${giver.name} 向 ${receiver.name} 赠送了外交礼物，两国关系升温。`);
  }
}
