import { RESEARCH_CONFIG } from '../../content/balance';
import { EPOCHS } from '../../content/epochs';
import type { EpochDefinition } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';

export interface ResearchNeeds {
  science: number;
  culture: number;
}

/** What a computer nation must gather to enter an era: a share of what the player needs. */
function getEpochResearchNeeds(epoch: number): ResearchNeeds {
  const definition: EpochDefinition | undefined = EPOCHS[epoch];
  const scale = (scales: Readonly<Record<number, number>>) => scales[epoch] || 0.3;
  return {
    science: (definition?.req?.science ?? 0) * scale(RESEARCH_CONFIG.SCIENCE_SCALE_BY_EPOCH),
    culture: (definition?.req?.culture ?? 0) * scale(RESEARCH_CONFIG.CULTURE_SCALE_BY_EPOCH),
  };
}

/** How far the world has come when a nation's turn comes. */
export interface EpochSpread {
  /** The era of the player, or of half the nations where they have left him behind. */
  knownEpoch: number;
  /** Days that the turn stands for. */
  days: number;
}

/** Days for which a nation that is ready for an era stands before it, on average. */
const DAYS_TO_FOLLOW = 3 * 360;
/** What nobody has shown yet takes so many times as long, for each era beyond the known one. */
const PIONEER_FACTOR = 10;

/** Eras spread: late buildings teach so much that knowledge alone would hold nobody back. */
export function findsWayToEpoch(epoch: number, { knownEpoch, days }: EpochSpread): boolean {
  return Math.random() * DAYS_TO_FOLLOW * PIONEER_FACTOR ** Math.max(0, epoch - knownEpoch) < days;
}

export function findKnownEpoch(nations: readonly Nation[], playerEpoch: number): number {
  let known = playerEpoch;
  for (;;) {
    let balance = 0;
    for (const { id, epoch = 0, foreignPower, isAnnexed, isRebelNation } of nations) {
      if (id !== 'player' && foreignPower?.initializedAtTick && !isAnnexed && !isRebelNation) {
        balance += epoch > known ? 1 : -1;
      }
    }
    if (balance <= 0) return known;
    known += 1;
  }
}

/** What a nation has gathered so far. One that starts in a later era brings that era's knowledge and a little more. */
export function readEpochProgress(nation: Nation): ResearchNeeds {
  const { epoch = 0, _scienceAccum, _cultureAccum } = nation;
  if (_scienceAccum !== undefined) return { science: _scienceAccum, culture: _cultureAccum ?? 0 };
  if (epoch <= 0) return { science: 0, culture: 0 };
  const { science, culture } = getEpochResearchNeeds(epoch);
  return { science: 1.1 * science, culture: 1.1 * culture };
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
