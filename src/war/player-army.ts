import type { Army, Corps } from './records';
import { addUnitMaps } from './units';

// The player's soldiers stand in a reserve and in corps. Both are his army.

interface PlayerTroops {
  /** The reserve: everybody who is in no corps. */
  army: Army;
  /** Those of other nations are in the same list. */
  militaryCorps: readonly Corps[];
}

/** All units of the country: the reserve and the player's corps. */
export const mergeArmies = ({ army, militaryCorps }: PlayerTroops): Army =>
  militaryCorps.reduce((sum, corps) => (corps.isAI ? sum : addUnitMaps(sum, corps.units)), army);

/** Whether a corps of the player has neither a front nor a battle. */
export const isCorpsAtHome = ({ isAI, assignedFrontId, status }: Corps): boolean =>
  !isAI && !assignedFrontId && status === 'idle';
