import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../../world/records';
import { calculateCorpsPower, getCorpsUnitCount } from '../corps';
import { findCorpsGeneral } from '../generals';
import type { Corps, General } from '../records';
import { getForeignWar } from './foreign-war-records';

// Which corps of a computer nation fight which of its computer enemies.

export interface WarringArmies {
  /** Nations that own corps, even empty or busy ones. */
  owners: ReadonlySet<string | undefined>;
  /** Nation to enemy to the corps sent there. */
  shares: ReadonlyMap<string, ReadonlyMap<string, readonly Corps[]>>;
  generals: readonly General[];
}

export function shareOutArmies(
  nations: readonly Nation[],
  corps: readonly Corps[],
  generals: readonly General[],
): WarringArmies {
  const byNation = new Map<string | undefined, Corps[]>();
  for (const one of corps) {
    if (!one.isAI || !one.nationId) continue;
    const own = byNation.get(one.nationId);
    if (own) own.push(one);
    else byNation.set(one.nationId, [one]);
  }
  const shares = new Map<string, ReadonlyMap<string, readonly Corps[]>>();
  for (const nation of nations) {
    const own = byNation.get(nation.id);
    const enemies = own ? listEnemies(nation) : [];
    if (own && enemies.length > 0) shares.set(nation.id, shareOutCorps(nation, enemies, own));
  }
  return { owners: new Set(byNation.keys()), shares, generals };
}

function listEnemies({ id: own, foreignWars }: Nation): string[] {
  const enemies: string[] = [];
  for (const id in foreignWars) if (id !== own && id !== 'player' && foreignWars[id]?.isAtWar) enemies.push(id);
  return enemies;
}

/** The nearer an enemy stands to the capital, the more corps meet him, the largest first. */
function shareOutCorps(nation: Nation, enemies: readonly string[], own: readonly Corps[]): Map<string, Corps[]> {
  const usable = own.filter((corps) => getCorpsUnitCount(corps) > 0);
  // A corps with a front fights the player.
  const free = usable
    .filter(({ assignedFrontId }) => !assignedFrontId)
    .sort((one, other) => getCorpsUnitCount(other) - getCorpsUnitCount(one));
  const needsGuard = nation.isAtWar === true && free.length === usable.length && free.length > enemies.length;
  const fronts = enemies
    .map((id) => {
      const line = toFiniteNumber(getForeignWar(nation, id)?.linePosition, 50);
      return { id, priority: 1 + Math.max(0, (50 - line) / 50) * 3, corps: [] as Corps[] };
    })
    .sort((one, other) => other.priority - one.priority);
  const isServed = (front: (typeof fronts)[number]): number => front.corps.length - 0.5 * front.priority;
  free.slice(0, free.length - (needsGuard ? 1 : 0)).forEach((corps, index) => {
    const front = fronts[index] ?? fronts.reduce((worst, one) => (isServed(one) < isServed(worst) ? one : worst));
    front.corps.push(corps);
  });
  return new Map(fronts.map(({ id, corps }) => [id, corps]));
}

export function getCorpsAgainst({ shares }: WarringArmies, nation: Nation, enemy: Nation): readonly Corps[] {
  return shares.get(nation.id)?.get(enemy.id) ?? [];
}

/**
 * Only nations that the player knows keep corps. Soldiers can't be weighed against an estimate: unless both sides
 * have corps, both are estimated by their people.
 */
export function measureStrengths(armies: WarringArmies, near: Nation, far: Nation): [number, number] {
  const { owners, generals } = armies;
  if (!owners.has(near.id) || !owners.has(far.id)) return [estimateStrength(near), estimateStrength(far)];
  const sumPower = (nation: Nation, enemy: Nation): number =>
    getCorpsAgainst(armies, nation, enemy).reduce(
      (sum, corps) => sum + calculateCorpsPower(corps, findCorpsGeneral(generals, corps.id)),
      0,
    );
  return [sumPower(near, far), sumPower(far, near)];
}

function estimateStrength({ militaryStrength, population, aggression }: Nation): number {
  return toFiniteNumber(militaryStrength, 1) * Math.sqrt(population) * (1 + (aggression || 0.3));
}
