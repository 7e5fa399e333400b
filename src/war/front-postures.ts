/*
 * Turns a posture id, as stored on a front, into the factors with which a side fights. Ids go
 * through normalizePosture first, so a missing, outdated or unknown one still ends at a full
 * record. getSidePosture decides which of the ids on a front counts for a side and then sends it
 * down the same path.
 */
import { getPlayerFrontSide } from './front-line';
import type { FrontPostureId, FrontSide, WarFront } from './records';

/** How a side fights on a front. Every figure is a factor. */
export interface FrontPosture {
  id: FrontPostureId;
  name: string;
  desc: string;
  advanceMod: number;
  attritionMod: number;
  supplyMod: number;
  entrenchmentMod: number;
  raidMod: number;
}

export const FRONT_POSTURES: Readonly<Record<FrontPostureId, FrontPosture>> = {
  offensive: {
    id: 'offensive',
    name: '强攻推进',
    desc: '推进更快，但补给与伤亡压力更高。',
    advanceMod: 1.25,
    attritionMod: 1.25,
    supplyMod: 1.2,
    entrenchmentMod: 0.9,
    raidMod: 0.95,
  },
  balanced: {
    id: 'balanced',
    name: '稳扎稳打',
    desc: '推进稳定，兼顾补给、工事与持续作战。',
    advanceMod: 1,
    attritionMod: 1,
    supplyMod: 1,
    entrenchmentMod: 1,
    raidMod: 1,
  },
  attrition: {
    id: 'attrition',
    name: '固守消耗',
    desc: '强化工事与对峙收益，推进较慢，适合拖垮对手。',
    advanceMod: 0.82,
    attritionMod: 0.85,
    supplyMod: 0.9,
    entrenchmentMod: 1.25,
    raidMod: 0.8,
  },
  raid: {
    id: 'raid',
    name: '破袭骚扰',
    desc: '重点打击敌方补给和经济，不追求快速突破。',
    advanceMod: 0.75,
    attritionMod: 0.95,
    supplyMod: 0.95,
    entrenchmentMod: 0.95,
    raidMod: 1.35,
  },
};

/** What old saves call the postures. */
const LEGACY_POSTURE_ALIASES: Readonly<Record<string, FrontPostureId>> = {
  aggressive: 'offensive',
  defensive: 'balanced',
  passive: 'attrition',
};

export function normalizePosture(id: string | null | undefined): FrontPostureId {
  if (!id) return 'balanced';
  // Own keys alone count, or an id such as 'toString' would be found on the object's prototype and
  // pass for a posture. An old 'passive' becomes 'attrition'; an id in neither table becomes
  // 'balanced'.
  if (Object.hasOwn(FRONT_POSTURES, id)) return id as FrontPostureId;
  return (Object.hasOwn(LEGACY_POSTURE_ALIASES, id) && LEGACY_POSTURE_ALIASES[id]) || 'balanced';
}

export function getPostureModifiers(id: string | null | undefined): FrontPosture {
  return FRONT_POSTURES[normalizePosture(id)];
}

/** The player's order is the front's `posture`; what `postures` says of his side may be older. */
export function getSidePosture(
  front: Pick<WarFront, 'attackerId' | 'defenderId' | 'posture' | 'postures' | 'aiPosture'>,
  side: FrontSide,
): FrontPosture {
  if (getPlayerFrontSide(front) === side) return getPostureModifiers(front.posture);
  // `aiPosture` steps in only where the side's entry is null or undefined. An entry that is there
  // but unknown becomes 'balanced' instead.
  return getPostureModifiers(front.postures[side] ?? front.aiPosture);
}
