import { getCompletedProductionChains } from '../content/production-chains';
import type { ResourceId } from '../content/records';
import { getEquippedIdeologyEntries, tickIdeologyCooldowns } from '../ideology/collection';
import { ideologyEventBus } from '../ideology/event-bus';
import type { IdeologyEffectResult } from '../ideology/records';
import { buildIdeologyScalingContext, scaleIdeologyAmount, updateIdeologyMetrics } from '../ideology/scaling';
import { canTriggerEmergence, checkIdeologyMilestones, drawEmergenceCandidates } from '../ideology/score';
import { sanitizeAmount, sumValues, toFiniteNumber } from '../platform/numbers';
import type { StratumBuff } from '../simulation/contract';
import { emitIdeologyEvents } from '../simulation/phases/ideology-events';
import type { GameState } from '../state/game-state';
import { changeStock, type DayApplication } from './application';
import { getMilitarySize } from './training-orders';

let registered: { equipped?: GameState['equippedIdeologies']; collection?: GameState['ideologyCollection'] } = {};

/** Lets the equipped ideologies hear of events. Called whenever they may have changed. */
export function registerIdeologies({ equippedIdeologies, ideologyCollection }: GameState, force = false): void {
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
  if (nations.some(({ isAtWar }) => isAtWar)) next.lastWarDay = day;

  const warNations = nations
    .filter(({ isAtWar, isRebelNation }) => isAtWar && !isRebelNation)
    .map(({ id, warScore = 0, warStartDay }) => ({ id, warScore, eventId: `${id}_${warStartDay ?? 0}` }));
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
  memory.warNations = warNations;
  if (completedChains > game.completedChainsRecord) next.completedChainsRecord = completedChains;
  if (scoreGained > 0) {
    next.ideologyScore = game.ideologyScore + scoreGained;
    next.ideologyMilestones = updatedMilestones;
  }
  offerIdeology(application);

  const { breakdown } = result.taxes;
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
  if (candidates.length === 0) return;
  next.isPaused = true;
  next.pendingIdeologyEmergence = { candidates };
}

/** What the ideologies made of the events since yesterday. */
export function flushIdeologyBus(application: DayApplication): void {
  const { day, logs } = application;
  if (day % 100 === 0) ideologyEventBus.cleanupStaleCooldowns(day);
  logs.push(...ideologyEventBus.flushLogs());
  const effects = ideologyEventBus.flushEffects();
  if (effects.length === 0) return;
  const { game, memory } = application;
  const context = buildIdeologyScalingContext({
    epoch: game.epoch,
    ideologyMetrics: memory.ideologyMetrics,
    population: application.next.population,
    totalBuildings: sumValues(application.next.buildings),
    militarySize: getMilitarySize(game),
    vassalCount: application.next.nations.filter(({ vassalOf, isAnnexed }) => vassalOf === 'player' || isAnnexed)
      .length,
  });
  for (const effect of effects) applyEffect(application, effect, context);
}

function applyEffect(
  application: DayApplication,
  { ideologyId, result, tick }: IdeologyEffectResult,
  context: ReturnType<typeof buildIdeologyScalingContext>,
): void {
  const { next } = application;
  const addBuff = (buff: StratumBuff): void => {
    const others = next.activeBuffs.filter(({ buffId }) => buffId !== buff.buffId);
    next.activeBuffs = [...others, { ...buff, ideologyId, source: 'ideology' }];
  };
  const days = (value: unknown): number => Math.max(1, Math.floor(toFiniteNumber(value, 1)));
  switch (result.action) {
    case 'addStability':
      next.stability = Math.min(100, Math.max(0, application.next.stability + toFiniteNumber(result.amount)));
      return;
    case 'addResource': {
      const { resource, amount } = result;
      const scaled = scaleIdeologyAmount({ amount, resource, context, mode: 'reward' });
      changeStock(application, resource as ResourceId, scaled, 'ideology_event_effect');
      return;
    }
    case 'addBuff':
      addBuff({
        ...result.effects,
        name: result.name,
        buffId: result.buffId || `ideology_buff_${ideologyId}_${tick}`,
        duration: days(result.duration),
      });
      return;
    case 'modifyBonus':
      addBuff({
        name: result.name,
        buffId: `ideology_modifier_${ideologyId}_${result.bonusKey}`,
        duration: days(result.duration ?? result.durationDays),
        [result.bonusKey]: result.amount,
      });
      return;
    case 'addIdeologyScore':
      next.ideologyScore = application.next.ideologyScore + toFiniteNumber(result.amount);
  }
}
