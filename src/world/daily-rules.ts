import { RESEARCH_CONFIG, WAR_DAMAGE_CONFIG } from '../content/balance';
import { getRelationChangeMultipliers, getRelationDailyDriftRate } from '../content/difficulty';
import { EPOCHS } from '../content/epochs';
import type { PerResource, PerStratum, StratumId } from '../content/records';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { applySilverChange } from '../war/war-losses';
import { capRelationAtWar } from './diplomacy/relations';
import { type EpochSpread, findsWayToEpoch, getEpochResearchNeeds, readEpochProgress } from './economy/epoch-progress';
import type { Nation } from './records';

// Small rules of a foreign nation's day. They change the records that they are given.

const NEUTRAL = 50;

/** Relations fade back toward neutral; an enemy's drops to the cap of wartime at once. */
export function driftRelations(nation: Nation, difficulty = 'normal'): void {
  const rate = getRelationDailyDriftRate(difficulty);
  const { good, bad } = getRelationChangeMultipliers(difficulty);
  const drift = (value: unknown, isAtWar: boolean): number => {
    const relation = toFiniteNumber(value, NEUTRAL);
    if (isAtWar) return capRelationAtWar(relation);
    if (relation === NEUTRAL) return relation;
    return clampFinite(relation > NEUTRAL ? relation - rate * bad : relation + rate * good, 0, 100);
  };
  nation.relation = drift(nation.relation, nation.isAtWar === true);
  const relations = { ...nation.foreignRelations };
  nation.foreignRelations = relations;
  for (const id in relations) {
    relations[id] = drift(relations[id], nation.foreignWars?.[id]?.isAtWar === true);
  }
}

/** Vassals in need turn to their overlord. They only ask: nothing else follows. */
export function checkVassalRequests(vassals: readonly Nation[], day: number, logs: string[]): void {
  for (const vassal of vassals) {
    const unrest = toFiniteNumber(vassal.unrest);
    const sinceTribute = day - toFiniteNumber(vassal.lastTributeRequestDay);
    if (unrest > 40 && toFiniteNumber(vassal.tributeRate) > 0.1 && sinceTribute > 180 && Math.random() < 0.02) {
      vassal.lastTributeRequestDay = day;
      logs.push(`📜 ${vassal.name} 因国内动荡严重（${Math.floor(unrest)}%），正式请求宗主国降低朝贡率。`);
    }
    const wealth = toFiniteNumber(vassal.wealth);
    const sinceAid = day - toFiniteNumber(vassal.lastAidRequestDay);
    if (wealth < 200 && sinceAid > 120 && Math.random() < 0.03) {
      vassal.lastAidRequestDay = day;
      logs.push(`🆘 ${vassal.name} 财政濒临破产（仅剩 ${Math.floor(wealth)} 银币），请求宗主国紧急援助。`);
    }
  }
}

/** A rebel government has no economy: it stays near the people and the silver that it began with. */
export function clampNationToEconomyBase(nation: Nation): void {
  const traits = nation.economyTraits;
  const basePopulation = Math.max(5, toFiniteNumber(traits?.basePopulation, toFiniteNumber(nation.population, 10)));
  const baseWealth = Math.max(100, toFiniteNumber(traits?.baseWealth, toFiniteNumber(nation.wealth, 200)));
  if (!traits || traits.basePopulation !== basePopulation || traits.baseWealth !== baseWealth) {
    nation.economyTraits = { ...traits, basePopulation, baseWealth };
  }
  const mostPeople = Math.max(basePopulation, Math.floor(basePopulation * 1.1));
  nation.population = clampFinite(Math.round(nation.population || basePopulation), 5, mostPeople);
  nation.wealth = clampFinite(
    Math.round(toFiniteNumber(nation.wealth, baseWealth)),
    Math.floor(baseWealth * 0.1),
    Math.max(baseWealth, Math.floor(baseWealth * 1.15)),
  );
  nation.budget = Math.min(nation.wealth, Math.max(0, toFiniteNumber(nation.budget, Math.floor(nation.wealth * 0.3))));
}

/** Told of silver that reached or left the treasury. */
export type TreasuryRecorder = (change: number, reason: string) => void;

/** Changes the treasury, never below 0, and returns what really changed. */
export function addSilverWithCallback(
  resources: PerResource | null | undefined,
  delta: number,
  reason: string,
  callback?: TreasuryRecorder,
): number {
  return resources ? applySilverChange(resources, delta, reason, callback) : 0;
}

export interface InstallmentDay {
  nation: Nation;
  /** The player's. */
  resources: PerResource;
  logs: string[];
  onTreasuryChange?: TreasuryRecorder;
}

/** Today's part of the reparations that a nation owes the player. Returns the silver received. */
export function collectInstallmentPayment({ nation, resources, logs, onTreasuryChange }: InstallmentDay): number {
  const plan = nation.installmentPayment;
  if (!plan || !(plan.remainingDays > 0)) return 0;
  const amount = sanitizeAmount(plan.amount);
  addSilverWithCallback(resources, amount, 'installment_payment_income', onTreasuryChange);
  const remainingDays = plan.remainingDays - 1;
  if (remainingDays > 0) {
    nation.installmentPayment = { ...plan, remainingDays, paidAmount: toFiniteNumber(plan.paidAmount) + amount };
  } else {
    nation.installmentPayment = undefined;
    logs.push(`💰 ${nation.name} 完成了所有分期赔款支付（共${toFiniteNumber(plan.totalAmount)}银币）。`);
  }
  return amount;
}

/**
 * Takes a nation into the next era once it has the knowledge, the people and the silver for it, and, where `spread`
 * says how far the world has come, has found its way there.
 */
export function advanceNationEpoch(
  nation: Nation | null | undefined,
  logs: string[],
  tick = 0,
  spread?: EpochSpread,
): void {
  if (!nation || nation.isRebelNation) return;
  const epoch = toFiniteNumber(nation.epoch) + 1;
  const next = EPOCHS[epoch];
  if (!next) return;
  if (tick > 0 && tick - toFiniteNumber(nation._lastEpochUpgradeTick) < RESEARCH_CONFIG.EPOCH_COOLDOWN) return;

  const cost = next.cost.silver ?? 0;
  if (nation.population < (next.req.population ?? 0) || nation.wealth < 2 * (cost || 1000)) return;
  const gathered = readEpochProgress(nation);
  const needs = getEpochResearchNeeds(epoch);
  if (gathered.science < needs.science || gathered.culture < needs.culture) return;
  if (spread && !findsWayToEpoch(epoch, spread)) return;

  nation._scienceAccum = gathered.science - needs.science;
  nation._cultureAccum = gathered.culture - needs.culture;
  nation.wealth -= cost;
  nation.epoch = epoch;
  nation._lastEpochUpgradeTick = tick;
  nation._needsBuildingReplan = true;
  logs.push(`🚀 ${nation.name} 迈入了新的时代：${next.name}！`);
}

/** A nation at peace restores its army. */
export function recoverPostWarMilitary(nation: Nation): void {
  const strength = toFiniteNumber(nation.militaryStrength, 1);
  if (nation.isAtWar || strength >= 1) return;
  nation.militaryStrength = Math.min(1, strength + 5 * WAR_DAMAGE_CONFIG.AI_POST_WAR_WEALTH_RECOVERY);
}

/** The player's people after some have come and others gone. */
export function applyStratumPopulationDeltas<T extends PerStratum>(popStructure: T, deltas?: PerStratum | null): T {
  if (!popStructure || !deltas) return popStructure;
  const next: T = { ...popStructure };
  for (const key in deltas) {
    const id = key as StratumId;
    const change = toFiniteNumber(deltas[id]);
    if (change !== 0) next[id] = Math.max(0, Math.floor(toFiniteNumber(next[id]) + change)) as T[StratumId];
  }
  return next;
}
