import type { BuildingId } from '../content/records';
import { ideologyEventBus } from '../ideology/event-bus';
import * as analytics from '../platform/analytics';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { GameStore } from '../state/game-store';
import { getMilitaryAllies } from '../war/alliances';
import { getFrontWarScore } from '../war/fronts';
import type { ForeignWarRecord, WarFront } from '../war/records';
import { reducePopulation } from '../war/war-losses';
import { createNationAnnexedEvent } from '../world/dialogs/relations';
import { createPeaceRejectedEvent } from '../world/dialogs/war-peace';
import { VASSAL_TYPE_CONFIGS, VASSAL_TYPE_LABELS } from '../world/diplomacy/config';
import { INSTALLMENT_CONFIG } from '../world/diplomacy/installments';
import { getPayableAtOnce, SURRENDER_WAR_SCORE, VASSAL_DEMAND_WAR_SCORE } from '../world/diplomacy/peace-price';
import { applyReputationEvent } from '../world/diplomacy/reputation';
import type { Nation, VassalType } from '../world/records';
import { editGame, type GameEdit } from './game-edit';
import { receiveSilver } from './nation-payments';
import { changeRelation, findNation } from './payload';
import { cedePeople, takeInPeople } from './people';
import { cleanupWarRuntimeState, getFrontIdsWithNation } from './war-runtime';

/** Days for which a peace holds. */
const PEACE_DAYS = 365;
const REFUSAL_PENALTY = 5;
/** Points of relation that a peace brings which was offered freely, or agreed on without a refusal. */
export const RECONCILIATION = 10;

interface WarEndOptions {
  cleanupRuntime?: boolean;
  cleanupReason?: string;
  /** The player gains by the peace. */
  isVictory?: boolean;
}

/** Ends a war with the player. A nation that becomes a vassal also makes peace with its new lord's friends. */
export function endWarWithNation(
  edit: GameEdit,
  nationId: string,
  changes: Partial<Nation> = {},
  { cleanupRuntime = true, cleanupReason = 'peace_treaty', isVictory = false }: WarEndOptions = {},
): void {
  const { nations, diplomacyOrganizations } = edit.game;
  if (isVictory) ideologyEventBus.emit('on_war_victory', { nationId, reason: cleanupReason }, edit.day);
  const peaceTreatyUntil = edit.day + PEACE_DAYS;
  const partners = new Set<string>();
  if (changes.vassalOf === 'player') {
    for (const id of getMilitaryAllies('player', diplomacyOrganizations.organizations)) partners.add(id);
    for (const { id, vassalOf } of nations) if (vassalOf === 'player') partners.add(id);
    partners.delete(nationId);
  }
  const endWars = (nation: Nation, enemies: ReadonlySet<string>): Nation['foreignWars'] => {
    const wars: Record<string, ForeignWarRecord> = { ...nation.foreignWars };
    for (const id of enemies) {
      const war = wars[id];
      if (war?.isAtWar) wars[id] = { ...war, isAtWar: false, peaceTreatyUntil };
    }
    return wars;
  };
  const loser = new Set([nationId]);
  edit.set({
    nations: nations.map((nation) => {
      if (nation.id !== nationId) {
        const isConcerned = partners.has(nation.id) || nation.id === 'player';
        return isConcerned && nation.foreignWars?.[nationId]?.isAtWar
          ? { ...nation, foreignWars: endWars(nation, loser) }
          : nation;
      }
      const foreignWars = { ...endWars(nation, partners) };
      if (foreignWars.player) {
        foreignWars.player = { ...foreignWars.player, isAtWar: false, warScore: 0, peaceTreatyUntil };
      }
      return {
        ...nation,
        isAtWar: false,
        warTarget: null,
        warScore: 0,
        warDuration: 0,
        enemyLosses: 0,
        peaceTreatyUntil,
        foreignWars,
        ...(isVictory && { recentDefeatDay: edit.day }),
        ...changes,
      };
    }),
  });
  const nation = nations.find(({ id }) => id === nationId);
  for (const id of partners) {
    if (!nation?.foreignWars?.[id]?.isAtWar) continue;
    const partner = nations.find((candidate) => candidate.id === id)?.name ?? '盟友';
    edit.log(`📜 ${nation.name} 成为附庸后，与 ${partner} 自动停战。`);
  }
  if (cleanupRuntime) cleanupWarRuntimeState(edit, nationId, cleanupReason);
}

/** The people and buildings of an annexed nation are the player's now. Returns how many people came. */
export function absorbAnnexedNation(edit: GameEdit, nationId: string, nation: Nation): number {
  const people = Math.floor(sanitizeAmount(nation.population));
  takeInPeople(edit, people);
  const { overseasInvestments, foreignInvestments } = edit.game;
  const buildings = { ...edit.game.buildings };
  for (const [key, count] of Object.entries(nation.virtualBuildings ?? {})) {
    const id = key as BuildingId;
    const whole = Math.floor(sanitizeAmount(count));
    if (whole > 0) buildings[id] = (buildings[id] ?? 0) + whole;
  }
  edit.set({
    buildings,
    overseasInvestments: overseasInvestments.filter(({ targetNationId }) => targetNationId !== nationId),
    foreignInvestments: foreignInvestments.filter(({ ownerNationId }) => ownerNationId !== nationId),
  });
  return people;
}

function annex(edit: GameEdit, nation: Nation): void {
  const people = absorbAnnexedNation(edit, nation.id, nation);
  endWarWithNation(
    edit,
    nation.id,
    {
      isAnnexed: true,
      annexedBy: 'player',
      annexedAt: edit.day,
      population: 0,
      wealth: 0,
      virtualBuildings: {},
      virtualBuildingsBaseline: {},
      virtualBuildingsForeign: {},
      economyDirtyFlags: {
        buildingsDirty: true,
        laborDirty: true,
        resourcesDirty: true,
        warDirty: true,
        investmentDirty: true,
      },
    },
    { isVictory: true },
  );
  edit.ask(createNationAnnexedEvent(nation, people, people, 'war_annex', () => {}));
  edit.log(`🕊️ 吞并了 ${nation.name}。`);
}

const isVassalType = (type: unknown): type is VassalType =>
  typeof type === 'string' && Object.hasOwn(VASSAL_TYPE_CONFIGS, type);

/** A plan of daily payments; the amount is silver a day. */
export function createInstallmentPayment(amount: number, nationId?: string) {
  const remainingDays = INSTALLMENT_CONFIG.DURATION_DAYS;
  return { ...(nationId && { nationId }), amount, remainingDays, totalAmount: amount * remainingDays, paidAmount: 0 };
}

const VICTORY: WarEndOptions = { isVictory: true };

/** Terms on which a nation lays down its arms, and the player's own. */
const TERMS: Readonly<Record<string, (edit: GameEdit, nation: Nation, amount: number, value: unknown) => void>> = {
  demand_annex: annex,
  demand_population(edit, nation, amount) {
    const people = Math.min(amount, Math.floor(sanitizeAmount(nation.population)));
    takeInPeople(edit, people);
    endWarWithNation(edit, nation.id, { population: reducePopulation(nation.population, people) }, VICTORY);
    edit.log(`🕊️ ${nation.name} 割让了 ${people} 人口，战争结束。`);
  },
  demand_open_market(edit, nation, days) {
    const openMarketUntil = edit.day + days;
    const treaty = {
      id: `treaty_${nation.id}_${edit.day}`,
      type: 'open_market',
      startDay: edit.day,
      endDay: openMarketUntil,
      maintenancePerDay: 0,
      direction: 'war_forced',
    } as const;
    endWarWithNation(edit, nation.id, { treaties: [...(nation.treaties ?? []), treaty], openMarketUntil }, VICTORY);
    edit.log(`🕊️ ${nation.name} 被迫开放市场，战争结束。`);
  },
  demand_vassal(edit, nation, _amount, value) {
    const vassalType = isVassalType(value) ? value : 'vassal';
    endWarWithNation(
      edit,
      nation.id,
      {
        vassalOf: 'player',
        vassalType,
        tributeRate: VASSAL_TYPE_CONFIGS[vassalType].tributeRate ?? 0.1,
        independencePressure: 0,
        lastTributeDay: edit.day,
      },
      VICTORY,
    );
    edit.log(`${nation.name} 成为你的${VASSAL_TYPE_LABELS[vassalType] ?? '附庸国'}！`);
  },
  demand_installment(edit, nation, amount) {
    endWarWithNation(edit, nation.id, { installmentPayment: createInstallmentPayment(amount) }, VICTORY);
    edit.log(`🕊️ ${nation.name} 同意分期赔款，战争结束。`);
  },
  demand_high: takePayment,
  demand_standard: takePayment,
  pay_high: makePayment,
  pay_standard: makePayment,
  pay_moderate: makePayment,
  pay_installment: promiseInstallments,
  pay_installment_moderate: promiseInstallments,
  offer_population(edit, nation, amount) {
    cedePeople(edit, amount);
    endWarWithNation(edit, nation.id, { population: toFiniteNumber(nation.population) + amount });
    edit.log(`🕊️ 割让了 ${amount} 人口给 ${nation.name}，战争结束。`);
  },
  peace_only(edit, nation) {
    endWarWithNation(edit, nation.id);
    edit.log(`🕊️ 与 ${nation.name} 签署和平协议，战争结束。`);
  },
};

function takePayment(edit: GameEdit, nation: Nation, amount: number): void {
  const paid = getPayableAtOnce(nation, amount);
  edit.changeStock('silver', paid, 'peace_demand_payment', { nationId: nation.id });
  endWarWithNation(edit, nation.id, receiveSilver(nation, -paid), VICTORY);
  edit.log(`🕊️ ${nation.name} 支付了 ${paid} 银币赔款，战争结束。`);
}

function makePayment(edit: GameEdit, nation: Nation, amount: number): void {
  const paid = -edit.changeStock('silver', -amount, 'peace_payment', { nationId: nation.id });
  endWarWithNation(edit, nation.id, receiveSilver(nation, paid));
  edit.log(`🕊️ 向 ${nation.name} 支付了 ${amount} 银币赔款，战争结束。`);
}

function promiseInstallments(edit: GameEdit, nation: Nation, amount: number): void {
  edit.set({ playerInstallmentPayment: createInstallmentPayment(amount, nation.id) });
  endWarWithNation(edit, nation.id);
  edit.log(`🕊️ 同意向 ${nation.name} 分期赔款，战争结束。`);
}

/** Carries out agreed terms. Unknown ones change nothing and return false. */
function settlePeaceTerms(edit: GameEdit, nation: Nation, proposalType: string, value: unknown = 0): boolean {
  if (!Object.hasOwn(TERMS, proposalType)) return false;
  TERMS[proposalType]?.(edit, nation, Math.floor(sanitizeAmount(value)), value);
  return true;
}

/** What a nation's offer is called among the player's own demands. */
const OFFERED_TERMS: Readonly<Record<string, string>> = {
  annex: 'demand_annex',
  population: 'demand_population',
  installment: 'demand_installment',
  open_market: 'demand_open_market',
  vassal: 'demand_vassal',
};

/** The player accepts what a nation offers for peace. */
export function handleEnemyPeaceAccept(store: GameStore, nationId: string, proposalType: string, amount = 0): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  // Another dialog may have ended the war meanwhile.
  if (!nation?.isAtWar) return;
  analytics.trackPeaceAccept(nationId);
  const isAnnexation = proposalType === 'annex';
  const deed = isAnnexation ? 'annexVassal' : 'peacefulResolution';
  const reputation = toFiniteNumber(edit.game.diplomaticReputation, 50);
  edit.set({ diplomaticReputation: applyReputationEvent(reputation, deed, !isAnnexation).newReputation });

  const demand = Object.hasOwn(OFFERED_TERMS, proposalType) ? OFFERED_TERMS[proposalType] : undefined;
  if (demand) {
    settlePeaceTerms(edit, nation, demand, amount);
    return;
  }
  if (proposalType === 'peace_only') {
    endWarWithNation(edit, nationId, { isMercyPeaceOffering: false });
    changeRelation(edit, nationId, RECONCILIATION, 50);
    edit.log(`[停战达成] 你接受了 ${nation.name} 的和平提议，战争结束。`);
    return;
  }
  const paid = getPayableAtOnce(nation, sanitizeAmount(amount));
  edit.changeStock('silver', paid, 'peace_payment_received', { nationId });
  endWarWithNation(edit, nationId, receiveSilver(nation, -paid), VICTORY);
  edit.log(`🕊️ ${nation.name} 支付 ${paid} 银币换取和平。`);
}

export function handleEnemyPeaceReject(store: GameStore, nationId: string): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  if (!nation) return;
  analytics.trackPeaceReject(nationId);
  changeRelation(edit, nationId, -REFUSAL_PENALTY);
  edit.log(`拒绝了 ${nation.name} 的求和请求。`);
}

/** The war's score from the player's side: what the fronts say, else what the nation's record says. */
export function getWarScore(nation: Nation, fronts: readonly WarFront[]): number {
  const ids = new Set(getFrontIdsWithNation(nation.id, fronts));
  const active = fronts.filter(({ id, status }) => status === 'active' && ids.has(id));
  if (active.length === 0) return toFiniteNumber(nation.warScore);
  return active.reduce((sum, front) => sum + getFrontWarScore(front), 0);
}

const PAYMENTS = new Set([
  'pay_high',
  'pay_standard',
  'pay_moderate',
  'pay_installment',
  'pay_installment_moderate',
  'offer_population',
]);
/** A vassal demand isn't among them: its chance is that of the war alone. */
const DEMANDS = new Set([
  'demand_annex',
  'demand_high',
  'demand_population',
  'demand_open_market',
  'demand_installment',
  'demand_standard',
]);
const CHANCES = [
  [300, 0.85],
  [150, 0.7],
  [50, 0.6],
  [0, 0.5],
  [-50, 0.4],
  [-150, 0.3],
] as const;

export function getPeaceAcceptance(proposalType: string, warScore: number, aggression = 0.3): number {
  let chance = CHANCES.find(([from]) => warScore >= from)?.[1] ?? 0.2;
  if (DEMANDS.has(proposalType)) chance *= warScore >= 50 ? 1.1 : 0.6;
  else if (PAYMENTS.has(proposalType)) chance *= warScore < 0 ? 1.2 : 0.8;
  else if (proposalType === 'peace_only') chance *= warScore > 0 ? 0.7 : 0.5;
  return clampFinite(chance * (1 - aggression * 0.2), 0.05, 0.95);
}

/** Why the player can't offer it. */
function findObstacle({ game }: GameEdit, proposalType: string, value: unknown): string | undefined {
  const amount = Math.floor(sanitizeAmount(value));
  if (proposalType.startsWith('pay_') && (game.resources.silver ?? 0) < amount) {
    return `银币不足，无法支付赔款（需要 ${amount}）。`;
  }
  if (proposalType === 'offer_population' && game.population < amount + 10) {
    return `人口不足，无法割让（需要 ${amount}）。`;
  }
  return undefined;
}

/** The player proposes terms; the nation weighs them by the state of the war. */
export function handlePlayerPeaceProposal(
  store: GameStore,
  nationId: string,
  proposalType: string,
  value: number | string = 0,
): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  if (!nation) return;
  analytics.trackPeacePropose(nationId);
  if (proposalType === 'cancel') {
    edit.log(`取消了与 ${nation.name} 的和谈提议。`);
    return;
  }
  const obstacle = findObstacle(edit, proposalType, value);
  if (obstacle) {
    edit.log(obstacle);
    return;
  }
  const warScore = getWarScore(nation, edit.game.activeFronts);
  const chance = getPeaceAcceptance(proposalType, warScore, toFiniteNumber(nation.aggression, 0.3));
  if (Math.random() >= chance) {
    changeRelation(edit, nationId, -REFUSAL_PENALTY);
    edit.log(`❌ ${nation.name} 拒绝了你的和谈提议。`);
    edit.ask(createPeaceRejectedEvent(nation, proposalType, chance, { relationPenalty: REFUSAL_PENALTY, warScore }));
    return;
  }
  concludePeace(edit, nation, proposalType, value);
}

/** Ends the war on terms to which both agree. The greatest ones need a war that is nearly won. */
export function concludePeace(edit: GameEdit, nation: Nation, proposalType: string, value: unknown): boolean {
  const warScore = getWarScore(nation, edit.game.activeFronts);
  const obstacle =
    proposalType === 'demand_annex' && warScore < SURRENDER_WAR_SCORE
      ? '战争分数不足，无法提出吞并要求。'
      : proposalType === 'demand_vassal' && warScore < VASSAL_DEMAND_WAR_SCORE
        ? '战争分数不足，无法提出附庸要求。'
        : findObstacle(edit, proposalType, value);
  if (obstacle) edit.log(obstacle);
  return !obstacle && settlePeaceTerms(edit, nation, proposalType, value);
}
