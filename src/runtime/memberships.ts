import type { GameState } from '../state/game-state';
import type { Organization } from '../world/records';
import type { GameEdit } from './game-edit';
import { changeNation } from './payload';

// An organization lists its members, and each nation its organizations: the two are written together.

export const getLeaderId = ({ leaderId, founderId }: Organization): string => leaderId || founderId;

/** Why the player can't join: nobody becomes the ally of a nation that he fights, or follows it. */
export function findJoiningObstacle(
  { nations }: Pick<GameState, 'nations'>,
  organization: Organization,
): string | undefined {
  const { type, members } = organization;
  const leaderId = getLeaderId(organization);
  const isBinding = type === 'military_alliance';
  const enemies = nations.filter(
    ({ id, isAtWar }) => isAtWar && (id === leaderId || (isBinding && members.includes(id))),
  );
  const enemy = enemies.find(({ id }) => id === leaderId) ?? enemies[0];
  return enemy && `无法加入：该组织${enemy.id === leaderId ? '领袖' : '成员'} ${enemy.name} 正与你交战。`;
}

export function changeOrganizations(edit: GameEdit, change: (organizations: Organization[]) => Organization[]): void {
  const { diplomacyOrganizations } = edit.game;
  const organizations = change(diplomacyOrganizations.organizations);
  edit.set({ diplomacyOrganizations: { ...diplomacyOrganizations, organizations } });
}

export function addMember(edit: GameEdit, organizationId: string, memberId: string): void {
  changeOrganizations(edit, (organizations) =>
    organizations.map((organization) =>
      organization.id === organizationId && !organization.members.includes(memberId)
        ? { ...organization, members: [...organization.members, memberId] }
        : organization,
    ),
  );
  changeNation(edit, memberId, ({ organizationMemberships = [] }) => ({
    organizationMemberships: [...new Set([...organizationMemberships, organizationId])],
  }));
}

export function removeMember(edit: GameEdit, organizationId: string, memberId: string): void {
  changeOrganizations(edit, (organizations) =>
    organizations.map((organization) =>
      organization.id === organizationId
        ? { ...organization, members: organization.members.filter((id) => id !== memberId) }
        : organization,
    ),
  );
  forgetOrganization(edit, organizationId, memberId);
}

export function forgetOrganization(edit: GameEdit, organizationId: string, nationId: string): void {
  changeNation(edit, nationId, ({ organizationMemberships = [] }) => ({
    organizationMemberships: organizationMemberships.filter((id) => id !== organizationId),
  }));
}
