import { RESEARCH_CONFIG } from '../../content/balance';
import { EPOCHS } from '../../content/epochs';
import type { EpochDefinition } from '../../content/records';
import type { Nation } from '../records';

export interface ResearchNeeds {
  science: number;
  culture: number;
}

/** What a computer nation must gather to enter an era: a share of what the player needs. */
export function getEpochResearchNeeds(epoch: number): ResearchNeeds {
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
