import type { Nation } from '../../world/records';
import { getCorpsUnitCount } from '../corps';
import type { Corps, FrontPlan, WarFront } from '../records';

export interface FrontPostureQuestion {
  nation: Nation;
  front: WarFront;
  ownCorps?: readonly Corps[];
  enemyCorps?: readonly Corps[];
}

export function planAIFrontPosture({ nation, front, ownCorps = [], enemyCorps = [] }: FrontPostureQuestion): FrontPlan {
  const count = (corps: readonly Corps[]): number => corps.reduce((sum, one) => sum + getCorpsUnitCount(one), 0);
  const ownUnits = count(ownCorps);
  const enemyUnits = count(enemyCorps);
  const largestFirst = [...ownCorps].sort((one, other) => getCorpsUnitCount(other) - getCorpsUnitCount(one));
  return {
    side: front.attackerId === nation.id ? 'attacker' : 'defender',
    posture: 'balanced',
    desiredCorps: 1,
    shouldAttack: false,
    taskAssignments: {},
    frontlineCorpsOrder: largestFirst.map(({ id }) => id),
    summary: {
      ownUnits,
      enemyUnits,
      supplyRatio: 1,
      unitRatio: ownUnits / Math.max(1, enemyUnits),
      underCorePressure: false,
    },
  };
}
