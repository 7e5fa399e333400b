import { RESEARCH_CONFIG } from '../../content/balance';
import { EPOCHS } from '../../content/epochs';
import { LOG_LINES } from '../../content/log-lines';
import type { EpochDefinition } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';

interface ResearchNeeds {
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

/** What a nation has gathered so far. One that starts in a later era brings that era's knowledge and a little more. */
export function readEpochProgress(nation: Nation): ResearchNeeds {
  const { epoch = 0, _scienceAccum, _cultureAccum } = nation;
  if (_scienceAccum !== undefined) return { science: _scienceAccum, culture: _cultureAccum ?? 0 };
  if (epoch <= 0) return { science: 0, culture: 0 };
  const { science, culture } = getEpochResearchNeeds(epoch);
  return { science: 1.1 * science, culture: 1.1 * culture };
}

/** Takes a nation into the next era once it has the knowledge, the people and the silver for it. */
export function advanceNationEpoch(nation: Nation | null | undefined, logs: string[], tick = 0): void {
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

  nation._scienceAccum = gathered.science - needs.science;
  nation._cultureAccum = gathered.culture - needs.culture;
  nation.wealth -= cost;
  nation.epoch = epoch;
  nation._lastEpochUpgradeTick = tick;
  nation._needsBuildingReplan = true;
  logs.push(LOG_LINES.newEra.write({ nations: nation.name, era: next.name }));
}
