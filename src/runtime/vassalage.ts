/*
 * Turns a nation into the player's vassal once its state and the player's strength allow it. The
 * checks come first and change nothing, so a returned reason means that the game is as it was.
 * After them a running war is cleared away and the relation is written.
 */
import { toFiniteNumber } from '../platform/numbers';
import { mergeArmies } from '../war/player-army';
import { sumUnitCounts } from '../war/units';
import { VASSAL_TYPE_CONFIGS, VASSAL_TYPE_LABELS } from '../world/diplomacy/config';
import type { VassalType } from '../world/records';
import { canEstablishVassal, establishVassalRelation } from '../world/vassals/policies';
import type { GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';
import { cleanupWarRuntimeState } from './war-runtime';

/** Makes a nation the player's vassal. Returns why it can't be; undefined: it is one now. */
export function establishVassal(edit: GameEdit, nationId: string, vassalType: VassalType): string | undefined {
  const nation = findNation(edit, nationId);
  // `Object.hasOwn` turns away inherited names such as `constructor`, which a plain lookup would
  // find. An unknown nation gets the same answer.
  if (!nation || !Object.hasOwn(VASSAL_TYPE_CONFIGS, vassalType)) return `无效的附庸类型：${vassalType}`;
  const { epoch, nations } = edit.game;
  // Strength is counted in hundreds of units: 250 make 2.5, while 50 or fewer count as 0.5.
  const answer = canEstablishVassal(nation, vassalType, {
    epoch,
    playerMilitary: Math.max(0.5, sumUnitCounts(mergeArmies(edit.game)) / 100),
    warScore: toFiniteNumber(nation.warScore),
    vassalCount: nations.filter(({ vassalOf }) => vassalOf === 'player').length,
  });
  const typeName = VASSAL_TYPE_LABELS[vassalType];
  if (!answer.canEstablish) return `无法将 ${nation.name} 变为${typeName}：${answer.reason}`;
  if (nation.isAtWar) cleanupWarRuntimeState(edit, nationId, 'vassalage');
  // Works on the entry as it stands after the war was cleared away; `nation` was read before that.
  changeNation(edit, nationId, (entry) => establishVassalRelation(entry, vassalType, epoch));
  return undefined;
}
