import type { Organization } from '../world/records';
import type { GameEdit } from './game-edit';
import { changeNation } from './payload';

// An organization lists its members, and each nation its organizations: the two are written together.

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
