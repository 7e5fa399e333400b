import { STRATA } from '../../content/strata';
import type { Official } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { NO_GENERAL_POWER_FACTOR } from '../../war/corps';
import { calculateArmyPower } from '../../war/power';
import type { Army, Corps, General } from '../../war/records';

/** Everybody who is in no corps; what has run out is left away. */
export function listHeldUnits(units: Army): [unitId: string, count: number][] {
  return Object.entries(units).filter(([, count]) => count > 0);
}

/** Generals of the player, whatever old saves say of the others. */
export const isPlayerGeneral = ({ isAI, id }: General): boolean => !isAI && !id.startsWith('ai_gen_');

/** Waits for a corps; one that leads a corps which is gone waits too. */
export const isFreeGeneral = ({ assignedCorpsId }: General, corps: readonly Corps[]): boolean =>
  !corps.some(({ id }) => id === assignedCorpsId);

/** What the troops of a corps are worth at home; at a front their morale and their general count too. */
export function estimateCorpsPower(
  units: Army,
  hasGeneral: boolean,
  { epoch, modifiers }: Pick<GameState, 'epoch' | 'modifiers'>,
): number {
  const { sources, ideologyRuleMods } = modifiers;
  const attack = ideologyRuleMods?.unitAttackMod;
  const unitAttackMod = hasGeneral
    ? attack
    : { ...attack, _global: (attack?._global ?? 0) - (1 - NO_GENERAL_POWER_FACTOR) };
  const bonus = toFiniteNumber(sources?.militaryBonus);
  return Math.round(calculateArmyPower(units, epoch, bonus, 50, { ...ideologyRuleMods, unitAttackMod }));
}

interface GeneralCandidate {
  id: string;
  name: string;
  origin: string;
  military: number;
  /** A fraction. */
  militaryBonus: number;
}

/** The officials who could lead an army and don't yet. */
export function listGeneralCandidates(
  officials: readonly Official[],
  generals: readonly Pick<General, 'officialId'>[],
): GeneralCandidate[] {
  const seen = new Set(generals.map(({ officialId }) => officialId));
  const candidates: GeneralCandidate[] = [];
  for (const official of officials) {
    if (!official?.id || seen.has(official.id)) continue;
    seen.add(official.id);
    const { id, name, sourceStratum, stats, military, effects } = official;
    const origin = Object.hasOwn(STRATA, sourceStratum) ? STRATA[sourceStratum].name : sourceStratum;
    candidates.push({
      id,
      name,
      origin: origin || '未知',
      military: stats?.military || military || 30,
      militaryBonus: toFiniteNumber(effects?.militaryBonus),
    });
  }
  return candidates;
}
