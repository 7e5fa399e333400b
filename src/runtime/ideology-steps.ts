/*
 * Carries the ideologies through a day, from milestones to the effects that events set off.
 * runIdeologySteps reads the country from `game`, writes what changes to `next`, and ends by
 * emitting the day's events. The event bus gathers logs and effects until flushIdeologyBus or
 * applyIdeologyEffects empties it into an edit. Loop memory holds the last sample of wars, against
 * which milestones are checked, and the metrics by which rewards are scaled, so both must be
 * carried from day to day.
 */
import { getCompletedProductionChains } from '../content/production-chains';
import type { ResourceId } from '../content/records';
import { getEquippedIdeologyEntries, tickIdeologyCooldowns } from '../ideology/collection';
import { ideologyEventBus } from '../ideology/event-bus';
import type { IdeologyEffectResult } from '../ideology/records';
import { buildIdeologyScalingContext, scaleIdeologyAmount, updateIdeologyMetrics } from '../ideology/scaling';
import { canTriggerEmergence, checkIdeologyMilestones, drawEmergenceCandidates } from '../ideology/score';
import { clampFinite, sanitizeAmount, sumValues, toFiniteNumber } from '../platform/numbers';
import type { StratumBuff } from '../simulation/contract';
import { emitIdeologyEvents } from '../simulation/phases/ideology-events';
import type { GameState } from '../state/game-state';
import type { DayApplication } from './application';
import { editDay, type GameEdit } from './game-edit';
import { type LoopMemory, sampleWars } from './loop-memory';
import { getMilitarySize } from './training-orders';

/**
 * What the bus was last given, kept once for the whole module. It starts empty, so the first
 * country registers its ideologies.
 */
let registered: { equipped?: GameState['equippedIdeologies']; collection?: GameState['ideologyCollection'] } = {};

/** Lets the equipped ideologies hear of events. Called whenever they may have changed. */
export function registerIdeologies({ equippedIdeologies, ideologyCollection }: GameState, force = false): void {
  // Compared by reference, which makes the call cheap enough for every change of the store. A
  // collection altered in place looks the same here and needs `force`.
  const isSame = registered.equipped === equippedIdeologies && registered.collection === ideologyCollection;
  if (isSame && !force) return;
  registered = { equipped: equippedIdeologies, collection: ideologyCollection };
  ideologyEventBus.registerIdeologyEvents(getEquippedIdeologyEntries(equippedIdeologies, ideologyCollection));
}

const getTradeVolume = ({ merchantState }: GameState): number =>
  merchantState.pendingTrades.reduce((sum, { amount }) => sum + toFiniteNumber(amount), 0);

/** Cooldowns, milestones, a new idea when enough of them have been reached, and the day's events. */
export function runIdeologySteps(application: DayApplication): void {
  const { game, next, result, memory, prepared, day } = application;
  next.ideologyCooldowns = tickIdeologyCooldowns(game.ideologyCooldowns);
  const nations = application.next.nations;
  // Moves along with the day while any nation is at war, and keeps the last such day once peace
  // has come.
  if (nations.some(({ isAtWar }) => isAtWar)) next.lastWarDay = day;

  const warNations = sampleWars(nations);
  const buildings = application.next.buildings;
  const completedChains = getCompletedProductionChains(buildings).length;
  const { scoreGained, updatedMilestones } = checkIdeologyMilestones(
    {
      buildings,
      population: result.population,
      tradeVolume: getTradeVolume(game),
      completedChains,
      warNations,
      ideologyMilestones: game.ideologyMilestones,
    },
    { completedChains: game.completedChainsRecord, warNations: memory.warNations },
  );
  // Only after the milestone check, which needs the earlier sample to compare with today's wars.
  memory.warNations = warNations;
  // The record only rises. With a record of 3, a fall to 2 chains and a return to 3 leave it as it
  // is; the fourth chain raises it.
  if (completedChains > game.completedChainsRecord) next.completedChainsRecord = completedChains;
  if (scoreGained > 0) {
    next.ideologyScore = game.ideologyScore + scoreGained;
    next.ideologyMilestones = updatedMilestones;
  }
  // Has to follow the new score: with 90 points before and 15 gained today, the offer is already
  // judged by 105.
  offerIdeology(application);

  const { breakdown } = result.taxes;
  // Trade takes the larger of pending volume and tariff income, not their sum. Updated before the
  // events go out, so that effects flushed afterwards are scaled with today's figures.
  memory.ideologyMetrics = updateIdeologyMetrics(memory.ideologyMetrics, {
    tax: toFiniteNumber(breakdown.totalFiscalIncome),
    trade: Math.max(getTradeVolume(game), toFiniteNumber(breakdown.tariff)),
    science: sanitizeAmount(result.rates.science),
    culture: sanitizeAmount(result.rates.culture),
  });
  emitIdeologyEvents(prepared.params, result, day + 1);
}

function offerIdeology(application: DayApplication): void {
  const { game, next, result, day } = application;
  const { ideologyCollection, ideologyScoreSpent, pendingIdeologyEmergence } = game;
  const score = application.next.ideologyScore;
  // An offer still waiting for its answer blocks the next one, so candidates are never replaced
  // under the player's eyes.
  if (pendingIdeologyEmergence || !canTriggerEmergence(score, ideologyScoreSpent, ideologyCollection.length)) return;
  const lastWarDay = application.next.lastWarDay;
  const candidates = drawEmergenceCandidates(
    {
      epoch: game.epoch,
      rulingCoalition: game.rulingCoalition,
      popStructure: result.popStructure,
      techsUnlocked: game.techsUnlocked,
      stability: result.stability,
      daysElapsed: day,
      lastWarDay: lastWarDay < 0 ? null : lastWarDay,
    },
    ideologyCollection,
    game.lastEmergenceWasSkipped ? game.ideologyEmergenceRarityBonus : 0,
  );
  // Without candidates nothing is written and time goes on; the question comes up again on the
  // next day.
  if (candidates.length === 0) return;
  next.isPaused = true;
  next.pendingIdeologyEmergence = { candidates };
}

/** The day's last word on its events. */
export function flushIdeologyBus(application: DayApplication): void {
  const { day, memory } = application;
  // Every hundredth day, before the effects are collected.
  if (day % 100 === 0) ideologyEventBus.cleanupStaleCooldowns(day);
  applyIdeologyEffects(editDay(application), memory);
}

/** What the ideologies have made of the events since they were last asked. */
export function applyIdeologyEffects(edit: GameEdit, { ideologyMetrics }: LoopMemory): void {
  // Logs are taken out first and on their own, since there may be lines even when no effect
  // follows.
  for (const line of ideologyEventBus.flushLogs()) edit.log(line);
  const effects = ideologyEventBus.flushEffects();
  if (effects.length === 0) return;
  const { game } = edit;
  // Built once for the whole batch: each effect is scaled by the country as it stood before the
  // first of them. A nation that is both vassal and annexed counts once.
  const context = buildIdeologyScalingContext({
    epoch: game.epoch,
    ideologyMetrics,
    population: game.population,
    totalBuildings: sumValues(game.buildings),
    militarySize: getMilitarySize(game),
    vassalCount: game.nations.filter(({ vassalOf, isAnnexed }) => vassalOf === 'player' || isAnnexed).length,
  });
  for (const effect of effects) applyEffect(edit, effect, context);
}

/**
 * Reads `edit.game` afresh in each case, so that several effects of one batch add up. An action
 * without a case changes nothing.
 */
function applyEffect(
  edit: GameEdit,
  { ideologyId, result, tick }: IdeologyEffectResult,
  context: ReturnType<typeof buildIdeologyScalingContext>,
): void {
  const addBuff = (buff: StratumBuff): void => {
    // A buff with the same id is replaced, not stacked: its duration starts over and its strength
    // doesn't double.
    const others = edit.game.activeBuffs.filter(({ buffId }) => buffId !== buff.buffId);
    edit.set({ activeBuffs: [...others, { ...buff, ideologyId, source: 'ideology' }] });
  };
  // Whole days, at least one: 2.7 becomes 2, and 0 becomes 1.
  const days = (value: unknown): number => Math.max(1, Math.floor(toFiniteNumber(value, 1)));
  switch (result.action) {
    case 'addStability':
      // Kept between 0 and 100, so 95 and a gain of 10 give 100.
      edit.set({ stability: clampFinite(edit.game.stability + toFiniteNumber(result.amount), 0, 100) });
      return;
    case 'addResource': {
      const { resource, amount } = result;
      const scaled = scaleIdeologyAmount({ amount, resource, context, mode: 'reward' });
      edit.changeStock(resource as ResourceId, scaled, 'ideology_event_effect');
      return;
    }
    case 'addBuff':
      // Without an id of its own the buff gets one with the tick in it, so effects from different
      // ticks stand side by side.
      addBuff({
        ...result.effects,
        name: result.name,
        buffId: result.buffId || `ideology_buff_${ideologyId}_${tick}`,
        duration: days(result.duration),
      });
      return;
    case 'modifyBonus':
      // No tick in this id: the same ideology renews its modifier of a bonus instead of adding a
      // second one.
      addBuff({
        name: result.name,
        buffId: `ideology_modifier_${ideologyId}_${result.bonusKey}`,
        duration: days(result.duration ?? result.durationDays),
        [result.bonusKey]: result.amount,
      });
      return;
    case 'addIdeologyScore':
      edit.set({ ideologyScore: edit.game.ideologyScore + toFiniteNumber(result.amount) });
  }
}
