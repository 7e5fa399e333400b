import type { Organization } from '../world/records';

/** A military alliance that its first member founded, the player when none are named. */
export function organization(fields: Partial<Organization> = {}): Organization {
  const { members = ['player'] } = fields;
  return {
    id: 'org_1',
    type: 'military_alliance',
    name: '北方同盟',
    founderId: members[0] ?? 'player',
    members,
    createdDay: 0,
    isActive: true,
    ...fields,
  };
}
