import type { Nation } from '../../world/records';
import type { Corps, General } from '../records';

export interface MilitaryPlanQuestion {
  nation: Nation;
  /** The player's. */
  epoch?: number;
  currentDay?: number;
  /** Those of all nations. */
  militaryCorps?: readonly Corps[];
  generals?: readonly General[];
}

export interface MilitaryPlan {
  nation: Nation;
  /** The nation's own, old and new, with their generals. */
  corps: Corps[];
  generals: General[];
}

export function planAIMilitary({ nation, militaryCorps = [], generals = [] }: MilitaryPlanQuestion): MilitaryPlan {
  const corps = militaryCorps.filter(({ isAI, nationId }) => isAI && nationId === nation.id);
  const ids = new Set<string | null>(corps.map(({ id }) => id));
  return { nation, corps, generals: generals.filter(({ assignedCorpsId }) => ids.has(assignedCorpsId)) };
}
