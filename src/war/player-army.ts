import type { Army, Corps } from './records';
import { addUnitMaps } from './units';

// The player's soldiers stand in a reserve and in corps. Both are his army.

export interface PlayerTroops {
  /** The reserve: everybody who is in no corps. */
  army: Army;
  /** Those of other nations are in the same list. */
  militaryCorps: readonly Corps[];
}

function gather({ army, militaryCorps }: PlayerTroops, counts: (corps: Corps) => boolean): Army {
  return militaryCorps.reduce((sum, corps) => (counts(corps) ? addUnitMaps(sum, corps.units) : sum), army);
}

/** All units of the country: the reserve and the player's corps. */
export const mergeArmies = (troops: PlayerTroops): Army => gather(troops, ({ isAI }) => !isAI);

/** Whether a corps of the player has neither a front nor a battle. */
export const isCorpsAtHome = ({ isAI, assignedFrontId, status }: Corps): boolean =>
  !isAI && !assignedFrontId && status === 'idle';

/** Who can be sent against rebels: those at a front have other work. */
export const getTroopsAtHome = (troops: PlayerTroops): Army => gather(troops, isCorpsAtHome);

/** Takes the fallen out of the troops at home: the reserve and each corps lose by their size, and no man more. */
export function buryTroopsAtHome(troops: PlayerTroops, fallen: Army): { army: Army; militaryCorps: Corps[] } {
  const standing = { ...getTroopsAtHome(troops) };
  const due = { ...fallen };
  const thin = (units: Army): Army => {
    const left: Army = {};
    for (const id in units) {
      const count = units[id] ?? 0;
      const lost = count > 0 ? Math.round(((due[id] ?? 0) * count) / (standing[id] ?? count)) : 0;
      due[id] = (due[id] ?? 0) - lost;
      standing[id] = (standing[id] ?? 0) - count;
      if (count > lost) left[id] = count - lost;
    }
    return left;
  };
  return {
    army: thin(troops.army),
    militaryCorps: troops.militaryCorps.map((corps) =>
      isCorpsAtHome(corps) ? { ...corps, units: thin(corps.units) } : corps,
    ),
  };
}
