/*
 * Prices technologies and eras, says why one is out of reach, and carries out the purchase. The
 * quotes work on a plain slice of the game state and change nothing. The two actions read the
 * state once, check it, pay, and then write the new knowledge or era. After that they inform
 * analytics and the ideology bus and add to the ideology score. Paying must come after the checks
 * and before the change it pays for.
 */
import { getTechCostMultiplier } from '../content/difficulty';
import { EPOCHS } from '../content/epochs';
import type { PerResource, TechId } from '../content/records';
import { getResource, RESOURCE_IDS } from '../content/resources';
import { getEpochTechRequirement } from '../content/tech-unlocks';
import { getTech, getTechName } from '../content/techs';
import { ideologyEventBus } from '../ideology/event-bus';
import { getEpochRushFactor } from '../ideology/mechanics';
import { IDEOLOGY_SCORE_GAINS } from '../ideology/score';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import { editGame } from '../runtime/game-edit';
import { type Purchase, pay, quote } from '../runtime/purchases';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { unlockNationsForEpoch } from '../world/discovery';
import { play } from './sounds';

/** What a country knows of a good that its new era brings: so much of it, in silver. */
const FIRST_STOCK = 50;

/** What decides about research: what is known, and what can be paid. */
export type Knowledge = Pick<
  GameState,
  'epoch' | 'techsUnlocked' | 'difficulty' | 'modifiers' | 'population' | 'resources' | 'market'
>;

/**
 * Ideology can at most halve the cost: a modifier of -0.8 counts as 0.5, not 0.2. The difficulty
 * is multiplied in after that floor, so the product may still lie below it.
 */
function getResearchCostScale({ difficulty, modifiers }: Pick<GameState, 'difficulty' | 'modifiers'>): number {
  const ideology = toFiniteNumber(modifiers.ideologyRuleMods?.techCostMod);
  return getTechCostMultiplier(difficulty) * Math.max(0.5, 1 + ideology);
}

/** A large country has more to carry into a new age. */
export function getEpochCostPopulationScale(population: number, epoch: number): number {
  // Each doubling beyond the required population adds 15 percent: 5000 people where 15 are asked
  // for are 333 times as many, which gives about 2.257. At or below the requirement the factor is
  // 1. A missing or zero requirement counts as 50, which also avoids dividing by zero.
  const next = EPOCHS[epoch + 1];
  if (!next) return 1;
  return 1 + Math.log2(Math.max(1, population / (next.req.population || 50))) * 0.15;
}

/**
 * Rounds up per good, and once, after the factors are multiplied: 884.7 becomes 885.
 */
function scaleCost(cost: PerResource, scale: number): PerResource {
  return Object.fromEntries(Object.entries(cost).map(([id, amount]) => [id, Math.ceil(amount * scale)]));
}

/** The price of the next era; null after the last one. */
export function quoteEpoch(game: Knowledge): Purchase | null {
  const next = EPOCHS[game.epoch + 1];
  if (!next) return null;
  const rush = getEpochRushFactor(toFiniteNumber(game.modifiers.ideologyRuleMods?.epochRush));
  const scale = getResearchCostScale(game) * getEpochCostPopulationScale(game.population, game.epoch) * rush;
  return quote(game, scaleCost(next.cost, scale));
}

/**
 * The required science and culture are stocks to be held, tested apart from the price. The last
 * era has no next one and gives false before the quote is looked at, where a null would otherwise
 * read as nothing missing.
 */
export function canEnterNextEpoch(game: Knowledge): boolean {
  const next = EPOCHS[game.epoch + 1];
  if (!next) return false;
  const { science = 0, population = 0, culture = 0 } = next.req;
  return (
    science <= (game.resources.science ?? 0) &&
    population <= game.population &&
    culture <= (game.resources.culture ?? 0) &&
    getEpochTechRequirement(game.epoch, game.techsUnlocked).isTechRequirementMet &&
    !quoteEpoch(game)?.missing
  );
}

type ResearchAnswer = { ok: true; quote: Purchase } | { ok: false; reason: string; quote?: Purchase };

/** What a technology costs, or why it can't be researched. */
export function quoteTech(id: TechId, game: Knowledge): ResearchAnswer {
  // The order decides which reason is shown: already known, era too early, missing basis, then
  // payment. An unknown id gives an empty reason and no price.
  const tech = getTech(id);
  if (!tech) return { ok: false, reason: '' };
  const price = quote(game, scaleCost(tech.cost, getResearchCostScale(game)));
  // Refusals carry the price too, so a caller can show the cost of something still out of reach.
  const refuse = (reason: string): ResearchAnswer => ({ ok: false, reason, quote: price });
  if (game.techsUnlocked.includes(id)) return refuse(`已经研究过 ${tech.name}`);
  if (tech.epoch > game.epoch) return refuse(`需要升级到 ${EPOCHS[tech.epoch]?.name} 才能研究 ${tech.name}`);
  const unknown = (tech.prerequisites ?? []).filter((other) => !game.techsUnlocked.includes(other));
  if (unknown.length > 0) {
    return refuse(`需要先研究 ${unknown.map(getTechName).join('、')} 才能研究 ${tech.name}`);
  }
  if (price.missing === 'goods') return refuse(`资源不足，无法研究 ${tech.name}`);
  if (price.missing === 'silver') return refuse('银币不足，无法支付研究费用');
  return { ok: true, quote: price };
}

export function createResearchActions(store: GameStore) {
  const edit = editGame(store);

  // Raises the score and returns the amount. Both actions call it inside the text of a log line,
  // so dropping that line would drop the gain as well.
  function award(category: 'research_tech' | 'epoch_advance', epoch: number): number {
    const { base, epochScale } = IDEOLOGY_SCORE_GAINS[category];
    const amount = base + epoch * epochScale;
    store.setIdeologyScore((score) => score + amount);
    return amount;
  }

  function researchTech(techId: TechId): void {
    const tech = getTech(techId);
    if (!tech) return;
    // A snapshot from before the purchase, which is why the count sent to the event bus below adds
    // one for the new technology.
    const game = store.getState();
    const answer = quoteTech(techId, game);
    if (!answer.ok) {
      store.addLog(answer.reason);
      return;
    }
    pay(edit, answer.quote, 'tech_research', { techId });
    store.setTechsUnlocked((known) => [...known, techId]);
    store.addLog(`✓ 研究完成：${tech.name}`);
    // Analytics hears of two figures: here the science from the table, further down the science
    // really charged after difficulty and ideology.
    analytics.trackTechResearch(techId, tech.cost.science ?? 0);
    analytics.trackResourceSink('silver', answer.quote.silver, 'tech', techId);
    const science = answer.quote.cost.science ?? 0;
    if (science > 0) analytics.trackResourceSink('science', science, 'tech', techId);
    ideologyEventBus.emit('on_tech_unlock', { techId, techCount: game.techsUnlocked.length + 1 }, game.daysElapsed);
    store.addLog(`🔮 研发知识「${tech.name}」获得 ${award('research_tech', game.epoch)} 理念之力`);
    play('RESEARCH');
  }

  function upgradeEpoch(): void {
    const game = store.getState();
    const requirement = getEpochTechRequirement(game.epoch, game.techsUnlocked);
    // Missing technologies are the one obstacle explained in the log. Too few people, too small
    // stocks or the last era end the move silently further down.
    if (!requirement.isTechRequirementMet) {
      const { currentEpochResearched, currentEpochTechTotal, requiredTechCount } = requirement;
      store.addLog(
        `⚠️ 需要先完成本时代科技：已研发 ${currentEpochResearched}/${currentEpochTechTotal}，至少需要 ${requiredTechCount} 项。`,
      );
      return;
    }
    const price = quoteEpoch(game);
    const epoch = game.epoch + 1;
    const next = EPOCHS[epoch];
    if (!price || !next || !canEnterNextEpoch(game)) return;
    pay(edit, price, 'upgrade_epoch');
    // Works on the stocks left after paying, so goods the new era brings can't help to pay for it.
    store.setResources((stocks) => addNewGoods(stocks, epoch), { audit: false });
    // The unlocking hands nothing back but changes the nations it is given and fills `logs`.
    // Copies keep the records in the current state untouched until era and nations are set
    // together.
    const nations = game.nations.map((nation) => ({ ...nation }));
    const discoveries: string[] = [];
    unlockNationsForEpoch({ nations, newEpoch: epoch, logs: discoveries });
    store.set({ epoch, nations });
    store.addLog(`🎉 文明进入 ${next.name}！`);
    for (const line of discoveries) store.addLog(line);
    analytics.trackEpochComplete(game.epoch);
    analytics.trackEpochStart(epoch);
    analytics.trackEpochUpgrade(epoch, game.daysElapsed);
    analytics.trackResourceSink('silver', price.silver, 'tech', 'upgrade_epoch');
    analytics.setAnalyticsDimensions({ epoch: analytics.EPOCH_KEYS[epoch] });
    ideologyEventBus.emit('on_epoch_advance', { newEpoch: epoch, epochName: next.name }, game.daysElapsed);
    // Counts with the era just entered, whereas a technology is rewarded by the era in which it
    // was researched.
    store.addLog(`🔮 进入第${epoch}时代获得 ${award('epoch_advance', epoch)} 理念之力`);
    play('LEVEL_UP');
  }

  // `canUpgradeEpoch` reads the store when it is called, so its answer follows the current state.
  return { researchTech, upgradeEpoch, canUpgradeEpoch: () => canEnterNextEpoch(store.getState()) };
}

/**
 * Touches goods that unlock in exactly this era and of which there is none yet; a stock already
 * held is kept. The given stocks stay as they are, since a copy is filled.
 */
function addNewGoods(stocks: PerResource, epoch: number): PerResource {
  const next = { ...stocks };
  for (const id of RESOURCE_IDS) {
    const resource = getResource(id);
    if (resource?.unlockEpoch === epoch && !next[id]) next[id] = (resource.basePrice || 1) * FIRST_STOCK;
  }
  return next;
}
