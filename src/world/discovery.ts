import { DISCOVERY_CONFIG } from '../content/balance';
import { pickOne, pickSome } from '../platform/dice';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { copyLookup } from '../platform/records';
import { existsIn, isAlive } from './existence';
import type { Nation } from './records';

// Who knows whom. What the player knows stands in a nation's `discovered`, what computer nations know of it in its
// `_discoveredBy`. These functions mark the records that they are given.

function canBeMet(nation: Nation, epoch: number): boolean {
  return existsIn(nation, epoch) && !nation.isDefeated && isAlive(nation);
}

function isKnownTo(nation: Nation, discoverer: string): boolean {
  return discoverer === 'player' ? nation.discovered === true : nation._discoveredBy?.[discoverer] === true;
}

function introduceTo(nation: Nation, discoverer: string): void {
  nation._discoveredBy = Object.assign(copyLookup(nation._discoveredBy), { [discoverer]: true });
}

interface EpochDiscovery {
  nations: readonly Nation[];
  newEpoch: number;
  logs?: string[];
  /** Nation id. */
  discoverer?: string;
}

/** A civilisation that enters an era meets some of the nations that arise in it. */
export function unlockNationsForEpoch({ nations, newEpoch, logs = [], discoverer = 'player' }: EpochDiscovery): {
  discoveredNations: Nation[];
} {
  const candidates = nations.filter(
    (nation) =>
      nation.id !== discoverer &&
      (nation.appearEpoch ?? 0) === newEpoch &&
      canBeMet(nation, newEpoch) &&
      !isKnownTo(nation, discoverer),
  );
  const { EPOCH_UNLOCK_RATIO, MIN_UNLOCK_COUNT, MAX_UNLOCK_COUNT } = DISCOVERY_CONFIG;
  const count = clampFinite(Math.ceil(candidates.length * EPOCH_UNLOCK_RATIO), MIN_UNLOCK_COUNT, MAX_UNLOCK_COUNT);
  const discoveredNations = pickSome(candidates, count);
  for (const nation of discoveredNations) {
    if (discoverer === 'player') {
      nation.discovered = true;
      logs.push(`🌍 我们的探险家发现了新的文明：${nation.name}！`);
    } else {
      introduceTo(nation, discoverer);
    }
  }
  return { discoveredNations };
}

function isMonthlyRoll(tick: number): boolean {
  return tick % DISCOVERY_CONFIG.GRADUAL_DISCOVERY_TICK_INTERVAL === 0;
}

interface GradualDiscovery {
  nations: readonly Nation[];
  tick: number;
  /** The player's. */
  epoch: number;
  navigatorPop?: number;
  logs: string[];
}

/** Once a month the player's ships may find one more nation. */
export function processGradualDiscovery({ nations, tick, epoch, navigatorPop = 0, logs }: GradualDiscovery): {
  discoveredNation: Nation | null;
} {
  if (!isMonthlyRoll(tick)) return { discoveredNation: null };
  const candidates = nations.filter((nation) => canBeMet(nation, epoch) && !nation.discovered);
  if (candidates.length === 0 || Math.random() >= getDiscoveryChance(epoch, navigatorPop)) {
    return { discoveredNation: null };
  }
  const discoveredNation = pickOne(candidates);
  discoveredNation.discovered = true;
  logs.push(`🌍 探险家发现了新的文明：${discoveredNation.name}！`);
  return { discoveredNation };
}

function getDiscoveryChance(epoch: number, navigators: number): number {
  const config = DISCOVERY_CONFIG;
  const byShips = Math.min(config.NAVIGATOR_BONUS_CAP, (navigators / 100) * config.NAVIGATOR_POP_BONUS_PER_100);
  return (
    config.BASE_DISCOVERY_CHANCE +
    Math.max(0, byShips) +
    config.EPOCH_DISCOVERY_BONUS * epoch +
    (epoch >= 4 ? config.EXPLORATION_ERA_BONUS : 0)
  );
}

interface AIDiscovery {
  nation: Nation;
  allNations: readonly Nation[];
  tick: number;
  /** The player's. */
  epoch: number;
}

function getOwnEpoch(nation: Nation): number {
  return toFiniteNumber(nation.epoch, toFiniteNumber(nation.appearEpoch));
}

/** Once a month a computer nation may meet others; to meet is mutual. */
export function processAIDiscovery({ nation, allNations, tick, epoch }: AIDiscovery): void {
  if (!isMonthlyRoll(tick)) return;
  const { AI_DISCOVERY_CHANCE_BASE, AI_ADJACENT_EPOCH_BONUS } = DISCOVERY_CONFIG;
  const ownEpoch = getOwnEpoch(nation);
  for (const other of allNations) {
    if (other.id === nation.id || isKnownTo(nation, other.id) || !canBeMet(other, epoch)) continue;
    const isNear = Math.abs(getOwnEpoch(other) - ownEpoch) <= 1;
    if (Math.random() >= AI_DISCOVERY_CHANCE_BASE + (isNear ? AI_ADJACENT_EPOCH_BONUS : 0)) continue;
    introduceTo(nation, other.id);
    introduceTo(other, nation.id);
  }
}

/** Nations of this era that the player has yet to find. */
export function countUndiscoveredNations(nations: readonly Nation[], epoch: number): number {
  let count = 0;
  for (const nation of nations) if (canBeMet(nation, epoch) && !nation.discovered) count++;
  return count;
}
