/*
 * Joins and separates nations and organizations in a GameEdit, and gives back what is still owed
 * for paid entries when someone leaves. The two find functions only look and return a reason in
 * words, or undefined when nothing stands in the way; the writing functions do not ask them, so a
 * caller has to do so first. Organizations are replaced by new objects through
 * changeOrganizations, never changed in place.
 */
import type { GameState } from '../state/game-state';
import { getEntryDebt, listEntryDebts } from '../world/diplomacy/treaty-debts';
import type { Organization } from '../world/records';
import type { GameEdit } from './game-edit';
import { findRepaymentObstacle, repayNation } from './nation-payments';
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
  // In a military alliance a war with one member is enough; elsewhere only a war with the leader
  // counts.
  const isBinding = type === 'military_alliance';
  const enemies = nations.filter(
    ({ id, isAtWar }) => isAtWar && (id === leaderId || (isBinding && members.includes(id))),
  );
  // The leader is named first if he is among the enemies, otherwise the first enemy found.
  const enemy = enemies.find(({ id }) => id === leaderId) ?? enemies[0];
  return enemy && `无法加入：该组织${enemy.id === leaderId ? '领袖' : '成员'} ${enemy.name} 正与你交战。`;
}

/** Why the player can't send a member away, or leave for a fee: who paid for the membership gets back the rest. */
export function findLeavingObstacle(
  game: Pick<GameState, 'resources' | 'daysElapsed'>,
  organization: Organization,
  leaverId: string,
  fee = 0,
): string | undefined {
  // The fee counts only on top of a debt: with 100 owed, a fee of 50 and 120 silver, 150 is too
  // much; with nothing owed the result is undefined, whatever the fee.
  return findRepaymentObstacle(game, getEntryDebt(organization, leaverId, game.daysElapsed), fee);
}

export function changeOrganizations(edit: GameEdit, change: (organizations: Organization[]) => Organization[]): void {
  const { diplomacyOrganizations } = edit.game;
  const organizations = change(diplomacyOrganizations.organizations);
  edit.set({ diplomacyOrganizations: { ...diplomacyOrganizations, organizations } });
}

function changeOrganization(edit: GameEdit, id: string, change: (one: Organization) => Partial<Organization>): void {
  changeOrganizations(edit, (organizations) =>
    organizations.map((one) => (one.id === id ? { ...one, ...change(one) } : one)),
  );
}

export function addMember(edit: GameEdit, organizationId: string, memberId: string): void {
  // The sets make joining twice harmless: an id that is already there is not added again.
  changeOrganization(edit, organizationId, ({ members }) => ({ members: [...new Set([...members, memberId])] }));
  changeNation(edit, memberId, ({ organizationMemberships = [] }) => ({
    organizationMemberships: [...new Set([...organizationMemberships, organizationId])],
  }));
}

/** What a nation gives for its entry, or for the player's. */
export function rememberEntry(edit: GameEdit, organizationId: string, nationId: string, silver: number): void {
  // One entry per nation: a later payment replaces the day and the silver of the earlier one.
  changeOrganization(edit, organizationId, ({ paidEntries }) => ({
    paidEntries: { ...paidEntries, [nationId]: { day: edit.day, silver } },
  }));
}

/** The player takes out a member, or leaves himself. */
export function removeMember(edit: GameEdit, organization: Organization, memberId: string): void {
  repayEntries(edit, organization, memberId);
  changeOrganization(edit, organization.id, ({ members }) => ({ members: members.filter((id) => id !== memberId) }));
  forgetOrganization(edit, organization.id, memberId);
}

export function disband(edit: GameEdit, organization: Organization): void {
  repayEntries(edit, organization, 'player');
  changeOrganizations(edit, (organizations) => organizations.filter(({ id }) => id !== organization.id));
  // Goes by the member list of the organization passed in, since the game's list no longer has it.
  for (const member of organization.members) forgetOrganization(edit, organization.id, member);
}

function repayEntries(edit: GameEdit, organization: Organization, leaverId: string): void {
  const debts = listEntryDebts(organization, leaverId, edit.day);
  if (debts.length === 0) return;
  for (const { nationId, silver } of debts) repayNation(edit, nationId, silver);
  const settled = new Set(debts.map(({ nationId }) => nationId));
  // Settled entries are struck out, so that the next leaver does not bring the same repayment
  // again; the other entries are kept.
  changeOrganization(edit, organization.id, ({ paidEntries = {} }) => ({
    paidEntries: Object.fromEntries(Object.entries(paidEntries).filter(([nationId]) => !settled.has(nationId))),
  }));
}

function forgetOrganization(edit: GameEdit, organizationId: string, nationId: string): void {
  changeNation(edit, nationId, ({ organizationMemberships = [] }) => ({
    organizationMemberships: organizationMemberships.filter((id) => id !== organizationId),
  }));
}
