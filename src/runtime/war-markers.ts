/*
 * Turns what the day has left in its log, as sentences or as markers with a payload, into notices,
 * dialogs and changes to the game. `WAR_MARKERS` leads from a marker's name to its handler, which
 * looks the nations up by id and opens no dialog if they are gone. A player answers a dialog
 * later, when the day's edit is over and the world may have moved on. Callbacks therefore work
 * from the store, open a new edit where they need one, and in the case of rebels check first that
 * the war is still on.
 */
import { LOG_LINES } from '../content/log-lines';
import type { StratumId } from '../content/records';
import { getStratumName, STRATA } from '../content/strata';
import { createRebellionEndEvent } from '../government/rebellion/uprising-events';
import { ideologyEventBus } from '../ideology/event-bus';
import { now } from '../platform/clock';
import { toFiniteNumber } from '../platform/numbers';
import type { GameStore } from '../state/game-store';
import type { BattleResult, RaidEventPayload } from '../war/records';
import { createAllyAttackedEvent } from '../world/dialogs/relations';
import { createRebelDemandEvent, type RebelDemandChoice, type RebelTerms } from '../world/dialogs/submission';
import {
  createAISurrenderDemandEvent,
  createEnemyPeaceRequestEvent,
  createWarDeclarationEvent,
  getSurrenderTerms,
} from '../world/dialogs/war-peace';
import type { Nation } from '../world/records';
import { callAllies, isOverwhelmed } from './alliance-calls';
import { addBattleNotification } from './battle-notices';
import { getWarScore } from './ending-wars';
import { editGame, type GameEdit } from './game-edit';
import { parseMarker, RAID } from './game-log';
import type { MarkerHandler, MarkerPayload } from './marker-handler';
import { changeNation, findNation, readAmount, readText } from './payload';
import { answerSurrenderDemand, handleEnemyPeaceAccept, handleEnemyPeaceReject } from './peace-talks';
import { loseHomes, losePeople } from './people';
import { calmRebels, handleRebellionWarEnd, removeRebelNation, shareByPeople, welcomeBack } from './rebellion-answers';

/** One notice a day, however many raids there were; the log tells of the others. */
export function notifyOfRaid(edit: GameEdit, lines: readonly string[]): void {
  // The first raid of the day gets the notice. A line that can't be parsed yields null and no
  // notice.
  const line = lines.find((candidate) => typeof candidate === 'string' && candidate.startsWith(RAID));
  const raid = line && (parseMarker(line, RAID) as Partial<RaidEventPayload> | null);
  if (raid) addBattleNotification(edit, describeRaid(raid));
}

function describeRaid(raid: Partial<RaidEventPayload>): BattleResult {
  // The payload comes out of a text line and may lack any field, so everything read from it has a
  // default.
  const { victory = false, attackerArmy = {}, defenderArmy = {}, attackerLosses = {}, defenderLosses = {} } = raid;
  const nationName = readText(raid.nationName) || '敌国';
  const action = readText(raid.actionName) || '突袭';
  const ourPower = readAmount(raid.ourPower);
  const enemyPower = readAmount(raid.enemyPower);
  const losses = [
    ['粮食', readAmount(raid.foodLoss)],
    ['银币', readAmount(raid.silverLoss)],
    ['木材', readAmount(raid.woodLoss)],
    ['人口', readAmount(raid.popLoss)],
  ] as const;
  const comparison = [
    '战斗力对比：',
    `我方：${Math.round(ourPower)}`,
    `敌方：${Math.round(enemyPower)}`,
    ...(Array.isArray(raid.battleReport) ? raid.battleReport.map(String) : []),
  ];
  const lines = [`${nationName}对你发动了${action}。`];
  // Three outcomes: repelled, fought and lost, or undefended. Our power of 0 stands for nobody
  // having fought, so the comparison of strengths is left out there.
  if (victory) lines.push(`你的军队击退了${action}！`, ...comparison);
  else if (ourPower > 0) lines.push(`你的军队未能阻止${action}！`, ...comparison);
  else lines.push(`无人防守，${action}得逞。`);
  if (!victory) {
    const taken = losses.filter(([, amount]) => amount > 0);
    if (taken.length > 0) lines.push(`${action}损失：`, ...taken.map(([name, amount]) => `${name} -${amount}`));
  }
  // The player is the defender here, so `losses` repeats the defender's losses and `enemyLosses`
  // the attacker's. An enemy power of 0 gives a ratio of 0 in place of a division by zero.
  return {
    victory,
    missionName: `${nationName} 的${action}`,
    missionDesc: victory ? `你成功击退了敌方的${action}。` : `敌方对你发动了${action}。`,
    nationName,
    ourPower,
    enemyPower,
    powerRatio: enemyPower > 0 ? ourPower / enemyPower : 0,
    score: 0,
    losses: defenderLosses,
    attackerLosses,
    enemyLosses: attackerLosses,
    defenderLosses,
    resourcesGained: {},
    description: lines.join('\n'),
    foodLoss: readAmount(raid.foodLoss),
    silverLoss: readAmount(raid.silverLoss),
    popLoss: readAmount(raid.popLoss),
    isRaid: true,
    attackerArmy,
    defenderArmy,
    isPlayerAttacker: false,
  };
}

/** A beaten nation asks for peace in plain words. */
export function answerPeaceSentences(edit: GameEdit, line: string): void {
  const request = LOG_LINES.peaceRequest.read(line);
  if (!request) return;
  // The sentence carries a name and no id, so the name has to match exactly.
  const nation = edit.game.nations.find(({ name }) => name === request.nation);
  // The flag must still be up. It is lowered below as soon as the dialog is queued, without
  // waiting for the answer, so a second sentence from the same nation raises no second dialog.
  if (!nation?.isPeaceRequesting) return;
  const amount = readAmount(Number(request.silver));
  const { store } = edit;
  edit.ask(
    createEnemyPeaceRequestEvent(
      nation,
      amount,
      getWarScore(nation, edit.game.activeFronts),
      (accepted, term = 'standard', agreed = 0) => {
        // An agreed sum of 0, which is also the default, falls back to the amount named in the
        // sentence.
        if (accepted) handleEnemyPeaceAccept(store, nation.id, term, agreed || amount);
        else handleEnemyPeaceReject(store, nation.id);
      },
      edit.game.epoch,
    ),
  );
  changeNation(edit, nation.id, () => ({ isPeaceRequesting: false }));
}

/** Rebels who have given up: half of them return, the others are gone. */
export function acceptRebelSurrenders(edit: GameEdit): void {
  // Goes by the flag on the nation, not by a log line, and waits for no consent: the dialog gets
  // no callback and reports what is done here anyway. The nation is removed last, after its people
  // and its stratum have been dealt with.
  for (const rebels of edit.game.nations) {
    if (!rebels.isRebelNation || !rebels.isPeaceRequesting) continue;
    edit.ask(createRebellionEndEvent(rebels, true, edit.game.resources.silver));
    welcomeBack(edit, rebels);
    calmRebels(edit, rebels, 15);
    removeRebelNation(edit, rebels.id, 'rebellion_surrendered');
  }
}

/**
 * Payload values can be anything; an inherited name such as `toString` is no stratum either.
 */
const isStratum = (id: unknown): id is StratumId => typeof id === 'string' && Object.hasOwn(STRATA, id);

/**
 * With a single share or none the result is empty, since there is no division to explain. The
 * subsidy branch relies on that to name its one stratum in another way.
 */
const listShares = (shares: readonly (readonly [StratumId, number])[], unit = ''): string =>
  shares.length > 1
    ? `（按比例分配给：${shares.map(([id, amount]) => `${getStratumName(id)}(${unit}${amount})`).join('、')}）`
    : '';

function acceptRebelTerms(store: GameStore, nation: Nation, terms: RebelTerms): void {
  // A new edit, because the answer comes later than the dialog was made. Treasury and population
  // are those of the moment of acceptance.
  const edit = editGame(store);
  const { popStructure, maxPop, maxPopBonus, classWealth, activeEventEffects, resources } = edit.game;
  const amount = Math.floor(readAmount(terms.demandAmount));
  const named = [terms.reformStratum, terms.subsidyStratum, nation.rebellionStratum].find(isStratum);
  const coalition = (terms.coalitionStrata ?? []).filter(isStratum);
  // A coalition takes precedence over a named stratum; among the names, the one to be reformed
  // comes first, then the subsidised one, then the rebels' own. The list stays empty if none of
  // them is a known stratum.
  const strata = coalition.length > 0 ? coalition : named ? [named] : [];
  if (terms.demandType === 'massacre') {
    losePeople(edit, amount, nation.rebellionStratum ?? undefined);
    // The limit on population doesn't fall below 20: a limit of 100 less 90 dead gives 20, not 10.
    edit.set({
      maxPop: Math.max(20, maxPop - amount),
      // Homes are counted anew every day; only the bonus remembers.
      maxPopBonus: loseHomes(maxPopBonus, amount),
    });
    edit.log(`[叛军清洗] 叛军展开了血腥清洗，你失去了 ${amount} 人口与同等的人口上限。`);
  } else if (terms.demandType === 'reform') {
    // Another dialog may have emptied the treasury since the rebels named their price.
    if ((resources.silver ?? 0) < amount) {
      edit.log(`[叛军改革] 银币不足（需要 ${amount}），叛军不接受空头承诺，内战继续。`);
      // Leaves before the war is ended at the bottom of the method, so a promise without silver
      // buys no peace.
      return;
    }
    edit.changeStock('silver', -amount, 'rebel_reform_payment');
    const shares = shareByPeople(amount, strata, popStructure);
    const wealth = { ...classWealth };
    // Adds to what a stratum already owns; one without an entry starts from 0.
    for (const [id, silver] of shares) wealth[id] = (wealth[id] ?? 0) + silver;
    edit.set({ classWealth: wealth });
    edit.log(`[叛军改革] 你接受了叛军的改革要求，支付 ${amount} 银币${listShares(shares)}。`);
  } else {
    // Without a daily figure the demand is spread over a year and rounded up: 1000 gives 3 a day,
    // and the log then names 1095 in all. Demand types other than massacre and reform end up in
    // this branch too.
    const daily = readAmount(terms.subsidyDailyAmount) || Math.ceil(amount / 365);
    const shares = shareByPeople(daily, strata, popStructure);
    const createdAt = edit.day;
    // One subsidy for each stratum. The stratum is part of the id, since several may be created in
    // the same instant.
    const subsidies = shares.map(([stratumKey, dailyAmount]) => ({
      id: `rebel_subsidy_${nation.id}_${stratumKey}_${now()}`,
      type: 'rebel_forced_subsidy',
      name: `对${getStratumName(stratumKey)}的强制补贴`,
      description: `每日支付 ${dailyAmount} 银币给 ${getStratumName(stratumKey)}`,
      stratumKey,
      dailyAmount,
      remainingDays: 365,
      createdAt,
    }));
    // Appended to the subsidies already running, which would otherwise end without notice.
    const forcedSubsidy = [...(activeEventEffects.forcedSubsidy ?? []), ...subsidies];
    edit.set({ activeEventEffects: { ...activeEventEffects, forcedSubsidy } });
    const suffix = listShares(shares, '每日') || `给 ${strata[0] ? getStratumName(strata[0]) : '起义阶层'}`;
    edit.log(`[强制补贴] 你接受了叛军要求，未来一年每日支付 ${daily} 银币${suffix}（共 ${daily * 365} 银币）。`);
  }
  // Runs after the terms have been paid or recorded. It works from the store, where the edits
  // above can already be seen.
  handleRebellionWarEnd(store, nation.id, false);
}

const DEMAND_NAMES: Readonly<Record<string, string>> = { massacre: '清洗', reform: '改革', concession: '让步' };

function declareWar(edit: GameEdit, { nationId, nationName, reason, vassalName }: MarkerPayload): void {
  // Sent before the nation is looked up, so listeners hear of the war even if no dialog follows.
  ideologyEventBus.emit('on_war_start', { nationId, nationName }, edit.day);
  const nation = findNation(edit, nationId);
  if (!nation) return;
  // The callback is empty because the dialog announces the war and leaves nothing to decide.
  edit.ask(createWarDeclarationEvent(nation, () => {}, { reason: readText(reason), vassalName: readText(vassalName) }));
  callAllies(edit, nation);
}

function demandRebelTerms(edit: GameEdit, payload: MarkerPayload): void {
  const nation = findNation(edit, payload.nationId);
  if (!nation) return;
  const { store, game } = edit;
  const choose: RebelDemandChoice = (choice, rebels, terms) => {
    // They may have given up on the day of their ultimatum.
    if (!findNation(editGame(store), rebels.id)?.isAtWar) return;
    if (choice === 'accept') {
      acceptRebelTerms(store, rebels, terms);
      return;
    }
    // A demand type without a name of its own, or none at all, is logged as a refusal of all
    // demands. Refusing changes nothing else.
    const type = DEMAND_NAMES[readText(payload.primaryDemandType)] ?? '全部';
    store.addLog(`[拒绝通牒] 你拒绝了叛军的${type}要求，内战继续。`);
  };
  // The silver shown is today's; `acceptRebelTerms` checks the treasury again when the answer
  // comes.
  edit.ask(createRebelDemandEvent(nation, payload as RebelTerms, choose, game.resources.silver ?? 0));
}

function demandSurrender(edit: GameEdit, { nationId, warScore }: MarkerPayload): void {
  const nation = findNation(edit, nationId);
  if (!nation?.isAtWar) return;
  const { store } = edit;
  const { population, maxPop, resources } = edit.game;
  const silver = resources.silver ?? 0;
  // `||` replaces zeros as well as missing values: with an empty treasury `wealth` is taken as
  // 10,000, while `silver` stays 0.
  const context = { population: population || 100, maxPopulation: maxPop || 1000, wealth: silver || 10_000, silver };
  const score = toFiniteNumber(warScore);
  edit.ask(
    createAISurrenderDemandEvent(nation, score, context, (choice, amount) =>
      answerSurrenderDemand(store, nation.id, choice, amount),
    ),
  );
  // Needs the same nation, score and context as the dialog above, or the log could name a
  // different sum from the one the player is asked for.
  const { amount } = getSurrenderTerms(nation, score, context);
  edit.log(`🏳️ 劝降通牒：${nation.name} 要求你支付 ${amount} 银币赔款以结束战争！`);
}

function offerMercy(edit: GameEdit, { nationId }: MarkerPayload): void {
  const nation = findNation(edit, nationId);
  if (!nation) return;
  const { store } = edit;
  const { id, name } = nation;
  // The effects of both options are empty; what they bring about happens in the callbacks. The
  // time in the id tells repeated offers by one nation apart.
  edit.ask({
    id: `mercy_peace_${id}_${now()}`,
    name: '无条件和平提议',
    title: '无条件和平提议',
    icon: 'HandHeart',
    isDiplomaticEvent: true,
    description: `${name}见我方国力衰弱，提出无条件停战。接受后双方将签订和平条约。`,
    options: [
      {
        id: 'accept',
        text: '接受和平',
        description: '结束战争，签订和平条约',
        style: 'success',
        effects: {},
        // Peace without payment: the amount is 0.
        callback: () => handleEnemyPeaceAccept(store, id, 'peace_only', 0),
      },
      {
        id: 'reject',
        text: '婉拒停战',
        description: '继续战争（不推荐）',
        style: 'danger',
        effects: {},
        // Takes the offer back in a new edit, so the nation no longer counts as offering peace.
        // The war itself goes on untouched.
        callback: () => {
          changeNation(editGame(store), id, () => ({ isMercyPeaceOffering: false }));
          store.addLog(`[继续战争] 你拒绝了 ${name} 的和平提议，战争继续。`);
        },
      },
    ],
  });
}

function defendAlly(edit: GameEdit, { allyId, attackerId }: MarkerPayload): void {
  const ally = findNation(edit, allyId);
  const attacker = findNation(edit, attackerId);
  if (!ally || !attacker) return;
  // In this case the call for help ends with a log line: no war is declared and no allies are
  // called.
  if (isOverwhelmed(edit.game.nations)) {
    edit.log(`[盟友求援] 你的盟友 ${ally.name} 遭到 ${attacker.name} 攻击，但你已陷入多场战争，暂时无法援助。`);
    return;
  }
  // With an attacker who is already an enemy, the running war keeps its start day, duration and
  // relation. Allies are called and the dialog is shown all the same.
  if (!attacker.isAtWar) {
    // A relation of 50 falls to 10, one of 30 stops at 0. The loot reserve is one and a half times
    // the wealth, 1200 for 800; a wealth of zero or none counts as 500 and gives 750. Clearing the
    // last action and raid days keeps an earlier war from bearing on this one.
    changeNation(edit, attacker.id, ({ relation, wealth }) => ({
      isAtWar: true,
      warStartDay: edit.day,
      warDuration: 0,
      relation: Math.max(0, toFiniteNumber(relation, 50) - 40),
      lootReserve: (wealth || 500) * 1.5,
      lastMilitaryActionDay: undefined,
      lastRaidDay: undefined,
    }));
  }
  callAllies(edit, attacker);
  edit.log(`[盟友参战] 根据军事同盟条约，你自动对 ${attacker.name} 宣战，援助盟友 ${ally.name}。`);
  edit.ask(createAllyAttackedEvent(ally, attacker, () => {}));
}

/**
 * The keys must match the marker names letter for letter, or a handler is not found. A new handler
 * has to cope with a payload whose nations have vanished meanwhile, as these do.
 */
export const WAR_MARKERS: Readonly<Record<string, MarkerHandler>> = {
  WAR_DECLARATION_EVENT: declareWar,
  REBEL_DEMAND_SURRENDER: demandRebelTerms,
  AI_DEMAND_SURRENDER: demandSurrender,
  AI_MERCY_PEACE_OFFER: offerMercy,
  ALLY_ATTACKED_EVENT: defendAlly,
};
