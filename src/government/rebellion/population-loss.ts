import type { PerStratum, StratumId } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { sanitizeAmount } from '../../platform/numbers';
import type { PopulationLoss } from '../records';

/** Of each stratum that takes part; the others stay at home. */
const LEAVING_SHARE = 0.7;

/** Who leaves the country when strata rise together. */
export function computeCoalitionPopulationLoss(strata: readonly StratumId[], popStructure: PerStratum): PopulationLoss {
  const details = strata
    .map((stratumKey) => ({
      stratumKey,
      stratumName: getStratumName(stratumKey),
      loss: Math.floor(sanitizeAmount(popStructure[stratumKey]) * LEAVING_SHARE),
    }))
    .filter(({ loss }) => loss > 0);
  return { details, totalLoss: details.reduce((sum, { loss }) => sum + loss, 0) };
}
