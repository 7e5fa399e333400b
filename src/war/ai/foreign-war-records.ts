import type { Nation } from '../../world/records';
import type { ForeignWarRecord } from '../records';

// Two computer nations at war hold a record of each other. A war with the player is the nation's `isAtWar` instead.

type Belligerent = Pick<Nation, 'id' | 'foreignWars'>;

/** Ids come from saves: only what the map itself holds counts. */
export function getForeignWar({ foreignWars }: Pick<Nation, 'foreignWars'>, id: string): ForeignWarRecord | undefined {
  return foreignWars && Object.hasOwn(foreignWars, id) ? foreignWars[id] : undefined;
}

export function isFighting(nation: Pick<Nation, 'foreignWars'>, id: string): boolean {
  return getForeignWar(nation, id)?.isAtWar === true;
}

/** Whether the nation is at war with anybody but the player. */
export function hasForeignWar({ foreignWars }: Pick<Nation, 'foreignWars'>): boolean {
  for (const id in foreignWars) if (foreignWars[id]?.isAtWar) return true;
  return false;
}

/** Writes fresh records into both maps, whatever they held; the details belong to one side's record alone. */
export function startForeignWar(
  nation: Belligerent,
  enemy: Belligerent,
  day: number,
  details?: Partial<ForeignWarRecord>,
  enemyDetails?: Partial<ForeignWarRecord>,
): void {
  const war = { isAtWar: true, warStartDay: day, warScore: 0 };
  nation.foreignWars ??= {};
  nation.foreignWars[enemy.id] = { ...war, ...details };
  enemy.foreignWars ??= {};
  enemy.foreignWars[nation.id] = { ...war, ...enemyDetails };
}

interface MultiWarDeployment {
  activeWarCount: number;
  /** One of several wars is nearly won or lost. */
  hasExtremeAIFront: boolean;
}

export function getMultiWarDeploymentRatio({ foreignWars }: Pick<Nation, 'foreignWars'>): MultiWarDeployment {
  let activeWarCount = 0;
  let hasExtremeAIFront = false;
  for (const id in foreignWars) {
    const { isAtWar, linePosition = 50 } = foreignWars[id] ?? {};
    if (!isAtWar) continue;
    activeWarCount += 1;
    if (id !== 'player' && (linePosition <= 15 || linePosition >= 85)) hasExtremeAIFront = true;
  }
  return { activeWarCount, hasExtremeAIFront: activeWarCount > 1 && hasExtremeAIFront };
}
