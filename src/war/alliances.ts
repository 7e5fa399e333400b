/*
 * Answers who is bound to whom by military alliances; organizations of other types don't count.
 */
import type { Organization } from '../world/records';

type Members = Pick<Organization, 'type' | 'members'>;

function isAllianceOf({ type, members }: Members, nationId: string): boolean {
  return type === 'military_alliance' && members.includes(nationId);
}

/** Everybody who shares a military alliance with the nation, each once. */
export function getMilitaryAllies(nationId: string, organizations: readonly Members[] = []): string[] {
  const allies = new Set<string>();
  for (const organization of organizations) {
    if (isAllianceOf(organization, nationId)) for (const id of organization.members) allies.add(id);
  }
  // The nation is a member of its own alliances and would otherwise be listed as its own ally.
  allies.delete(nationId);
  return [...allies];
}

/**
 * One shared alliance is enough. Unlike the list above, a nation in an alliance counts as allied
 * with itself.
 */
export function isInMilitaryAlliance(
  nationId: string,
  otherId: string,
  organizations: readonly Members[] = [],
): boolean {
  return organizations.some((one) => isAllianceOf(one, nationId) && one.members.includes(otherId));
}
