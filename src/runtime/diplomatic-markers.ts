/*
 * Answers marks about other nations by looking up a handler by the mark's name in the table at the
 * end. Most handlers find their nation, check the payload, then open a dialog through ask and hand
 * it a callback that carries out the player's choice. The callback keeps the nation and payload of
 * the day the question was put, but opens its own edit of the store for whatever it changes.
 * Trades and broken alliances ask nothing, so they write straight to the edit they are given.
 * Peace, treaties, alliances and vassalage go through helpers shared with the rest of the runtime.
 */
import { getResource } from '../content/resources';
import { isDebugEnabled } from '../platform/debug';
import { toFiniteNumber } from '../platform/numbers';
import * as incidents from '../world/dialogs/incidents';
import * as relations from '../world/dialogs/relations';
import { createIndependenceWarEvent, createVassalRequestEvent } from '../world/dialogs/submission';
import { TREATY_TYPE_LABELS, VASSAL_TYPE_LABELS } from '../world/diplomacy/config';
import type { Nation, TreatyType, VassalType } from '../world/records';
import { endWarWithNation } from './ending-wars';
import { acceptForeignInvestment } from './foreign-offers';
import { editGame, type GameEdit } from './game-edit';
import type { MarkerHandler, MarkerPayload } from './marker-handler';
import { addMember, findJoiningObstacle } from './memberships';
import { changeNation, changeRelation, findNation, readAmount, readText } from './payload';
import { becomeAllies, signTreaty } from './treaty-signing';
import { establishVassal } from './vassalage';

// Each answer comes days later: it acts on the newest game, and it alone moves the silver.

const isTreatyType = (type: unknown): type is TreatyType =>
  typeof type === 'string' && Object.hasOwn(TREATY_TYPE_LABELS, type);

/** A handler for the marks that concern one nation. */
const aboutNation =
  (handle: (edit: GameEdit, nation: Nation, payload: MarkerPayload) => void, key = 'nationId'): MarkerHandler =>
  (edit, payload) => {
    // A mark whose nation cannot be found is dropped without a log line. The key is a parameter
    // because marks about two nations carry their first id under another name, such as nation1Id
    // or inviterId; the handler then looks up the second nation itself.
    const nation = findNation(edit, payload[key]);
    if (nation) handle(edit, nation, payload);
  };

const offerGift = aboutNation(({ store, ask }, nation, payload) => {
  const amount = readAmount(payload.amount);
  ask(
    relations.createGiftEvent(nation, amount, () => {
      const edit = editGame(store);
      edit.changeStock('silver', amount, 'ai_gift_received');
      changeRelation(edit, nation.id, 15);
      edit.log(`[外交赠礼] 你接受了 ${nation.name} 的礼物，获得 ${amount} 银币。`);
    }),
  );
});

/**
 * The silver passed to the dialog is the stock on the day of the request. The answer checks the
 * stock again, because it may have shrunk by then: a request for 200 made with 250 in hand fails
 * if only 150 is left. Failing that way costs no goodwill, unlike a refusal, which costs 15.
 */
const requestSilver = aboutNation(({ store, ask, game }, nation, payload) => {
  const amount = readAmount(payload.amount);
  ask(
    relations.createAIRequestEvent(
      nation,
      'silver',
      readText(payload.resourceName) || '银币',
      amount,
      (agreed) => {
        const edit = editGame(store);
        if (!agreed) {
          changeRelation(edit, nation.id, -15);
          edit.log(`[外交请求] 你拒绝了 ${nation.name} 的请求，关系恶化。`);
        } else if ((edit.game.resources.silver ?? 0) < amount) {
          edit.log(`[请求失败] 银币不足，无法满足 ${nation.name} 的请求。`);
        } else {
          edit.changeStock('silver', -amount, 'ai_request_payment');
          changeRelation(edit, nation.id, 10);
          edit.log(`[外交请求] 你满足了 ${nation.name} 的请求，关系提升。`);
        }
      },
      game.resources.silver ?? 0,
    ),
  );
});

const requestAlliance = aboutNation(({ store, ask }, nation) =>
  ask(
    relations.createAllianceRequestEvent(nation, (agreed) => {
      const edit = editGame(store);
      // The alliance is made before the 20 points are added. A refusal skips becomeAllies and
      // takes 10 points instead.
      if (agreed) becomeAllies(edit, nation.id);
      changeRelation(edit, nation.id, agreed ? 20 : -10);
      edit.log(
        agreed
          ? `[结盟] 你接受了 ${nation.name} 的结盟请求，你们成为盟友。`
          : `[结盟] 你婉拒了 ${nation.name} 的结盟请求，关系略有下降。`,
      );
    }),
  ),
);

const inviteIntoOrganization = aboutNation(({ store, ask, game }, nation, { orgId }) => {
  const organization = game.diplomacyOrganizations.organizations.find(({ id }) => id === orgId);
  // No dialog opens for an unknown organization or for one the player could not join now, so the
  // player is never invited into something that findJoiningObstacle already rules out.
  if (!organization || findJoiningObstacle(game, organization)) return;
  ask(
    relations.createOrganizationInviteEvent(nation, organization, (agreed) => {
      const edit = editGame(store);
      if (!agreed) {
        changeRelation(edit, nation.id, -6);
        edit.log(`[组织邀请] 你拒绝了 ${nation.name} 的组织邀请，关系略有下降。`);
        return;
      }
      addMember(edit, organization.id, 'player');
      changeRelation(edit, nation.id, 8);
      edit.log(`[组织邀请] 你接受了 ${nation.name} 的组织邀请，加入了「${organization.name}」。`);
    }),
  );
});

const proposeTreaty = aboutNation(({ store, ask }, nation, { treaty }) => {
  // Anything that is not an object becomes an empty proposal. Its type is then undefined, and the
  // check below ends the handler before a dialog opens.
  const proposal = (typeof treaty === 'object' && treaty !== null ? treaty : {}) as relations.ProposedTreaty;
  const { type } = proposal;
  // Only a type with its own label passes. Testing for an own key keeps inherited names such as
  // toString out, and the narrowed type is what allows the label lookup in the log line further
  // down.
  if (!isTreatyType(type)) return;
  // The length is a whole number of days and at least 1. A duration of 0 falls through to 365,
  // 12.9 becomes 12, and both 0.5 and -5 end up as 1.
  const days = Math.max(1, Math.floor(toFiniteNumber(proposal.durationDays) || 365));
  ask(
    relations.createTreatyProposalEvent(nation, proposal, (agreed) => {
      const edit = editGame(store);
      if (agreed) {
        // Upkeep is cut to whole silver per day, so 12.8 is signed as 12.
        const maintenance = Math.floor(readAmount(proposal.maintenancePerDay));
        signTreaty(edit, nation.id, { type, days, maintenance, direction: 'ai_to_player' });
      }
      changeRelation(edit, nation.id, agreed ? 8 : -8);
      edit.log(
        agreed
          ? `[条约] 你与 ${nation.name} 签署了条约（${TREATY_TYPE_LABELS[type]}）。`
          : `[条约] 你拒绝了 ${nation.name} 的条约提案，关系下降。`,
      );
    }),
  );
});

/**
 * The breach is only announced. The penalty is handed to the dialog for display or use there, and
 * the empty callback means that closing it changes nothing from here.
 */
const reportBreach = aboutNation(({ ask }, nation, payload) =>
  ask(relations.createTreatyBreachEvent(nation, { relationPenalty: readAmount(payload.relationPenalty) }, () => {})),
);

const fightForIndependence = aboutNation(({ store, ask }, nation) =>
  ask(
    createIndependenceWarEvent(nation, nation, (choice) => {
      const edit = editGame(store);
      if (choice === 'crush') {
        // Crushing the revolt costs 10 stability, stopping at 0, so 6 becomes 0. It returns before
        // the peace below, which means the war itself goes on.
        edit.set({ stability: Math.max(0, edit.game.stability - 10) });
        edit.log(`[镇压独立] 你派兵镇压 ${nation.name} 的叛乱。`);
        return;
      }
      // These fields are written together with the peace and clear the bond to the player. As
      // vassalOf is null and not 'player', endWarWithNation does not look for friends of the
      // player to make peace with as well. No victory is reported, since isVictory stays at its
      // default.
      endWarWithNation(
        edit,
        nation.id,
        {
          independenceWar: false,
          vassalOf: null,
          vassalType: null,
          tributeRate: 0,
          independencePressure: 0,
        },
        { cleanupReason: 'independence' },
      );
      changeRelation(edit, nation.id, 30, 50);
      edit.log(`[承认独立] 你承认了 ${nation.name} 的独立。`);
    }),
  ),
);

/**
 * The relation shown is the one in the mark, with the nation's own value as fallback when the mark
 * has no usable number.
 */
const warnOfColdAlly = aboutNation(({ store, ask, game }, nation, { relation }) =>
  ask(
    relations.createAllyColdEvent(
      nation,
      toFiniteNumber(relation, nation.relation),
      (choice, cost = 0) => {
        const edit = editGame(store);
        if (choice === 'ignore') {
          changeRelation(edit, nation.id, -5);
          // The strain is worked out from the nation as it stands at the time of the answer, so
          // several ignored complaints add up instead of overwriting one another.
          changeNation(edit, nation.id, ({ allianceStrain }) => ({
            allianceStrain: toFiniteNumber(allianceStrain) + 1,
          }));
          edit.log(`[盟友关系] 你忽视了盟友 ${nation.name} 的关系问题，同盟关系出现裂痕。`);
        } else if ((edit.game.resources.silver ?? 0) < cost) {
          edit.log(`❌ 银币不足，无法向 ${nation.name} 赠送礼物！`);
        } else {
          edit.changeStock('silver', -cost, 'ally_gift');
          changeRelation(edit, nation.id, 15);
          edit.log(`[盟友关系] 你向盟友 ${nation.name} 赠送礼物，关系提升。`);
        }
      },
      game.resources.silver ?? 0,
    ),
  ),
);

/** The tariff is in the treasury already; here it only counts toward the game's total. */
const recordTrade: MarkerHandler = (edit, payload) => {
  const tariff = readAmount(payload.tariff);
  // The total is updated before the debug check, because it has to grow whether or not trades are
  // being logged.
  if (tariff > 0) edit.set({ tradeStats: { tradeTax: edit.game.tradeStats.tradeTax + tariff } });
  if (!isDebugEnabled('trade')) return;
  const { nationName, tradeType, quantity } = payload;
  // A key without a known resource is printed as it came, so the debug line still shows what was
  // traded.
  const good = getResource(readText(payload.resourceKey))?.name ?? payload.resourceKey;
  const duty = tariff > 0 ? `，你收取关税 ${tariff}。` : '（开放市场，无关税）。';
  if (tradeType === 'export') edit.log(`[市场交易] ${nationName} 从你市场购买 ${quantity} ${good}${duty}`);
  else if (tradeType === 'import') edit.log(`[市场交易] ${nationName} 向你市场出售 ${quantity} ${good}${duty}`);
  else if (tariff > 0) edit.log(`[市场交易] ${nationName} 与你进行了贸易，你收取关税 ${tariff}。`);
};

/**
 * Any reason other than relation_low is told as the player having ignored the ally too often. Only
 * the log line is written here; no relation or membership is touched.
 */
const reportBrokenAlliance: MarkerHandler = (edit, { nationName, reason }) => {
  const why = reason === 'relation_low' ? '由于双方关系恶化' : '由于你多次忽视盟友诉求';
  edit.log(`[联盟破裂] ${why}，${nationName} 决定解除与你的同盟关系。`);
};

const offerInvestment = aboutNation(({ store, ask }, nation, { opportunity }) =>
  ask(
    incidents.createOverseasInvestmentEvent(nation, (opportunity ?? {}) as object, (accepted, details) => {
      // A refusal, or an acceptance without details, ends here with neither a change nor a log
      // line.
      if (!accepted || !details) return;
      const { buildingId, ownerStratum, operatingMode, requiredInvestment: investmentAmount } = details;
      // The dialog's requiredInvestment is passed on as investmentAmount, the name under which the
      // offer carries the sum.
      const offer = { buildingId, ownerStratum, operatingMode, investmentAmount };
      acceptForeignInvestment(editGame(store), nation, offer);
    }),
  ),
);

const threatenNationalization = aboutNation(({ store, ask }, nation, { investment }) =>
  ask(
    incidents.createNationalizationThreatEvent(nation, (investment ?? {}) as object, (choice, details) => {
      const edit = editGame(store);
      if (choice === 'accept_compensation') {
        const compensation = readAmount(details?.compensation);
        edit.changeStock('silver', compensation, 'nationalization_compensation');
        edit.log(`[国有化补偿] 你接受了 ${nation.name} 的补偿 ${compensation} 银币。`);
      } else if (choice === 'negotiate') {
        changeRelation(edit, nation.id, -10, 50);
        edit.log(`[国有化谈判] 你尝试与 ${nation.name} 谈判，关系下降。`);
      } else {
        changeRelation(edit, nation.id, -25, 50);
        edit.log(`[强硬警告] 你警告 ${nation.name} 不要国有化你的投资，关系严重恶化。`);
      }
    }),
  ),
);

/**
 * The whole edit is kept under one name here, not taken apart in the parameters, because
 * findNation needs it for the second nation. If either nation is missing, no dispute is shown.
 */
const disputeTrade = aboutNation((day, first, payload) => {
  const second = findNation(day, payload.nation2Id);
  if (!second) return;
  const { store } = day;
  day.ask(
    incidents.createTradeDisputeEvent(first, second, readText(payload.disputeType), (choice) => {
      const edit = editGame(store);
      if (choice === 'ignore') return;
      if (choice === 'mediate') {
        changeRelation(edit, first.id, 5, 50);
        changeRelation(edit, second.id, 5, 50);
        edit.log(`[贸易调停] 你成功调停了 ${first.name} 与 ${second.name} 之间的贸易争端。`);
        return;
      }
      // Only support_nation1 sides with the first nation; any choice left at this point sides with
      // the second. The supported one gains 10 points and the other loses 15, so taking sides
      // costs more goodwill than it earns, while mediating gives 5 to both.
      const [friend, other] = choice === 'support_nation1' ? [first, second] : [second, first];
      changeRelation(edit, friend.id, 10, 50);
      changeRelation(edit, other.id, -15, 50);
      edit.log(`[贸易争端] 你在贸易争端中支持了 ${friend.name}。`);
    }),
  );
}, 'nation1Id');

const inviteIntoAlliance = aboutNation((day, inviter, payload) => {
  const target = findNation(day, payload.targetId);
  if (!target) return;
  const { store } = day;
  day.ask(
    incidents.createMilitaryAllianceInviteEvent(inviter, target, readText(payload.reason), (accepted, variant) => {
      const edit = editGame(store);
      if (accepted) {
        becomeAllies(edit, inviter.id);
        changeRelation(edit, inviter.id, 20, 50);
        changeRelation(edit, target.id, -20, 50);
        edit.log(`[军事同盟] 你与 ${inviter.name} 建立军事同盟，共同对抗 ${target.name}。`);
      } else if (variant === 'warn_target') {
        changeRelation(edit, target.id, 15, 50);
        changeRelation(edit, inviter.id, -25, 50);
        edit.log(`[军事同盟] 你向 ${target.name} 通报了 ${inviter.name} 的同盟邀请。`);
      } else {
        edit.log(`[军事同盟] 你婉拒了 ${inviter.name} 的军事同盟邀请。`);
      }
    }),
  );
}, 'inviterId');

/**
 * Relation points and log line for each answer. The Record type makes the compiler demand an entry
 * when a new choice is added, and each line holds {name} once, since only the first one is filled
 * in.
 */
const BORDER_ANSWERS: Readonly<Record<incidents.BorderIncidentChoice, readonly [points: number, line: string]>> = {
  apologize: [0, '[边境事件] 你向 {name} 道歉并支付了赔偿金。'],
  deny: [-15, '[边境事件] 你否认了责任，{name} 对此表示不满。'],
  demand_apology: [0, '[边境事件] 你向 {name} 发出正式抗议，要求道歉。'],
  retaliate: [-30, '[边境事件] 你下令对 {name} 进行军事报复。'],
  protest: [0, '[边境事件] 你向 {name} 提出外交抗议。'],
};

const reportBorderIncident = aboutNation(({ store, ask }, nation, { casualties, isOurFault }) =>
  ask(
    incidents.createBorderIncidentEvent(
      nation,
      { casualties: readAmount(casualties), isOurFault: isOurFault === true },
      (choice) => {
        const edit = editGame(store);
        const [points, line] = BORDER_ANSWERS[choice];
        if (choice === 'apologize') edit.changeStock('silver', -500, 'border_incident_compensation');
        if (points !== 0) changeRelation(edit, nation.id, points, 50);
        // The name is given through a function so that it is inserted as it is. As a plain string,
        // a name containing $& would be read as a replacement pattern.
        edit.log(line.replace('{name}', () => nation.name));
      },
    ),
  ),
);

const requestVassalage = aboutNation(({ store, ask }, nation, { vassalType, reason }) => {
  // An unknown or missing type falls back to 'vassal', so the dialog still opens with a type that
  // has a label.
  const isKnown = typeof vassalType === 'string' && Object.hasOwn(VASSAL_TYPE_LABELS, vassalType);
  ask(
    createVassalRequestEvent(
      nation,
      isKnown ? (vassalType as VassalType) : 'vassal',
      readText(reason),
      (accepted, type) => {
        const edit = editGame(store);
        // The type comes from the answer, not from the mark. A text returned by establishVassal
        // says why it did not work, and it replaces the line that would announce the new vassal.
        const obstacle = accepted && type ? establishVassal(edit, nation.id, type) : undefined;
        edit.log(
          obstacle ??
            (accepted ? `[附庸] ${nation.name} 成为你的附庸。` : `[附庸] 你拒绝了 ${nation.name} 成为附庸的请求。`),
        );
      },
    ),
  );
});

/**
 * The keys must match the names of the marks exactly. The table is filled while the module loads,
 * so every handler has to be declared above it.
 */
export const DIPLOMATIC_MARKERS: Readonly<Record<string, MarkerHandler>> = {
  AI_GIFT_EVENT: offerGift,
  AI_REQUEST_EVENT: requestSilver,
  AI_ALLIANCE_REQUEST: requestAlliance,
  AI_ORG_INVITE: inviteIntoOrganization,
  AI_TREATY_PROPOSAL: proposeTreaty,
  AI_TREATY_BREACH: reportBreach,
  VASSAL_INDEPENDENCE_WAR: fightForIndependence,
  ALLY_COLD_EVENT: warnOfColdAlly,
  AI_TRADE_EVENT: recordTrade,
  AI_BREAK_ALLIANCE: reportBrokenAlliance,
  OVERSEAS_INVESTMENT_OPPORTUNITY: offerInvestment,
  NATIONALIZATION_THREAT: threatenNationalization,
  TRADE_DISPUTE: disputeTrade,
  MILITARY_ALLIANCE_INVITE: inviteIntoAlliance,
  BORDER_INCIDENT: reportBorderIncident,
  VASSAL_REQUEST: requestVassalage,
};
