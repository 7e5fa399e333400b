import { getArmyMaintenanceMultiplier } from '../content/difficulty';
import type { PerResource, ResourceId } from '../content/records';
import type { Army } from './records';
import { calculateArmyMaintenance, WARTIME_UPKEEP_FACTOR } from './units';

interface UpkeepTerms {
  difficulty?: string;
  isAtWar: boolean;
  /** What ideologies and officials make of it. */
  factor?: number;
}

/** Goods that an army takes in a day: the needs of its units, as the level of difficulty and a war multiply them. */
export function calculateDailyUpkeep(army: Army, { difficulty, isAtWar, factor = 1 }: UpkeepTerms): PerResource {
  const multiplier = getArmyMaintenanceMultiplier(difficulty);
  const upkeep = calculateArmyMaintenance(army);
  for (const key in upkeep) {
    const id = key as ResourceId;
    const required = Math.ceil((upkeep[id] ?? 0) * multiplier) * (isAtWar ? WARTIME_UPKEEP_FACTOR : 1);
    upkeep[id] = factor === 1 ? required : Math.ceil(required * factor);
  }
  return upkeep;
}
