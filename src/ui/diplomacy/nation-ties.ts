import { getForeignRelation } from '../../world/diplomacy/relations';
import type { Nation } from '../../world/records';
import { getRelationBadge, type RelationBadge } from './display-tables';

type Neighbour = Pick<Nation, 'id' | 'allies' | 'foreignRelations'>;

/** How two foreign nations stand to each other; it may be that only one of them lists the other as its ally. */
export function describeTie(nation: Neighbour, other: Neighbour): RelationBadge & { relation: number } {
  const relation = getForeignRelation(nation, other.id);
  const areAllies = nation.allies?.includes(other.id) || other.allies?.includes(nation.id);
  return { ...getRelationBadge(relation, areAllies), relation: Math.round(relation) };
}
