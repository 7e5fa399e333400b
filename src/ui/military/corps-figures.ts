import { STRATA } from '../../content/strata';
import type { Official } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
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
