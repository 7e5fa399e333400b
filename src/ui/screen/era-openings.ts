/*
 * Collects what has exactly the given era as its starting point and words it as up to three lines:
 * diplomacy, units and ideology slots. Kinds with nothing new become empty strings, which the last
 * filter removes.
 */
import { getIdeologySlotCount } from '../../ideology/collection';
import { UNIT_TYPES } from '../../war/unit-table';
import { findDiplomacyUnlock, NEGOTIABLE_TREATY_TYPES, VASSAL_TYPE_CONFIGS } from '../../world/diplomacy/config';
import { getTreatyTypeLabel } from '../../world/diplomacy/relations';

/** What an era itself brings the player, without any technology: a line for each kind of thing. */
export function listEraOpenings(epoch: number): string[] {
  // A type is looked up among the treaties first, then among the organizations.
  const diplomacy = NEGOTIABLE_TREATY_TYPES.filter((type) => {
    const unlock = findDiplomacyUnlock('treaties', type) ?? findDiplomacyUnlock('organizations', type);
    return unlock?.minEra === epoch;
  }).map(getTreatyTypeLabel);
  if (VASSAL_TYPE_CONFIGS.vassal.minEra === epoch) diplomacy.push(VASSAL_TYPE_CONFIGS.vassal.name);
  const units = Object.values(UNIT_TYPES)
    .filter((unit) => unit.epoch === epoch)
    .map(({ name }) => name);
  // The gain over the era before: 3 slots after 2 gives +1, and an unchanged number gives no line.
  const slots = getIdeologySlotCount(epoch) - getIdeologySlotCount(epoch - 1);
  return [
    diplomacy.length > 0 ? `外交：${diplomacy.join('、')}` : '',
    units.length > 0 ? `兵种：${units.join('、')}` : '',
    slots > 0 ? `理念卡槽 +${slots}` : '',
  ].filter(Boolean);
}
