/*
 * Works out which memberships the player and a partner country can negotiate about. From the
 * organizations of one type it takes those that the partner belongs to and those that the player
 * leads; their overlap yields the expulsions, the led ones the invitations, and the partner's
 * others the ones to join. A choice that is blocked stays in the list with its refusal, while a
 * group without choices is dropped. Without a partner only invitations can remain.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { getLeaderId } from '../../runtime/memberships';
import { getMaxOrganizationMembers, getNationOrganizations } from '../../world/diplomacy/organizations';
import { getEntryDebt } from '../../world/diplomacy/treaty-debts';
import type { OrganizationMode } from '../../world/diplomacy/treaty-value';
import type { Nation, Organization } from '../../world/records';

interface OrganizationChoice {
  id: string;
  name: string;
  /** "3/6 成员". */
  members: string;
  note?: string;
  /** Why it can't be chosen. */
  refusal?: string;
}

export interface OrganizationGroup {
  mode: OrganizationMode;
  choices: OrganizationChoice[];
}

interface Talks {
  type: string;
  nation: Nation | null;
  organizations: readonly Organization[];
  nations: readonly Nation[];
  epoch: number;
  empireName: string;
  day: number;
}

/** What the two countries can agree on about memberships; only groups with something to choose. */
export function listOrganizationGroups({ type, nation, organizations, nations, epoch, empireName, day }: Talks) {
  // Both lists below have to be drawn from this one array, since the later `includes` calls
  // compare organizations by identity.
  const ofType = organizations.filter((one) => one.type === type);
  const theirs = nation ? getNationOrganizations(nation.id, ofType) : [];
  // Membership isn't enough to invite or expel: the player must be the leader.
  const led = getNationOrganizations('player', ofType).filter((one) => getLeaderId(one) === 'player');

  const cap = getMaxOrganizationMembers(type, epoch);
  const nameFounder = ({ founderId }: Organization): string =>
    founderId === 'player' ? empireName : (nations.find(({ id }) => id === founderId)?.name ?? '未知国家');
  // With a cap of 6, six members read "6/6 成员" and bring a refusal. An invitation overrides that
  // refusal when the partner is a member already, as this is the nearer reason.
  const describe = ({ id, name, members }: Organization): OrganizationChoice => ({
    id,
    name,
    members: `${members.length}/${cap} 成员`,
    refusal: members.length >= cap ? '组织已满员' : undefined,
  });

  const groups: OrganizationGroup[] = [
    {
      mode: 'kick',
      choices: theirs
        .filter((one) => led.includes(one) && one.founderId !== nation?.id)
        .map((one) => {
          // Expulsion builds its own choice instead of using `describe`, because a full
          // organization must not keep anyone from being expelled.
          const debt = nation ? getEntryDebt(one, nation.id, day) : 0;
          return {
            id: one.id,
            name: one.name,
            members: `${one.members.length} 成员`,
            note: `移除后关系将大幅下降${debt > 0 ? `，并需退还 ${formatNumberShortCN(debt)} 银币` : ''}`,
          };
        }),
    },
    {
      mode: 'invite',
      choices: led.map((one) => (theirs.includes(one) ? { ...describe(one), refusal: '对方已是成员' } : describe(one))),
    },
    {
      mode: 'join',
      choices: theirs
        .filter(({ members }) => !members.includes('player'))
        .map((one) => ({ ...describe(one), note: `创始国: ${nameFounder(one)}` })),
    },
  ];
  return groups.filter(({ choices }) => choices.length > 0);
}
