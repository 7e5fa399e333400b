/*
 * Checks the order and the filters of the list of nations, and who counts as a partner of the
 * player. One fixed set of nations serves all the list cases; each case overrides just the part of
 * the question it is about and compares ids, so order matters as much as membership.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { countRequests, findPartners, listNations, type NationQuestion } from './nation-list';

/**
 * The ally's 55 is too low for a friend, so only the alliance lets it through that filter. The 20
 * of cold lies right on the hostile limit, which is included.
 */
const NATIONS = [
  nation({ id: 'friend', name: 'Friendland', relation: 90 }),
  nation({ id: 'ally', relation: 55, alliedWithPlayer: true }),
  nation({ id: 'enemy', relation: 70, isAtWar: true }),
  nation({ id: 'vassal', relation: 30, vassalOf: 'player' }),
  nation({ id: 'cold', relation: 20 }),
];
const list = (question: Partial<NationQuestion> = {}): string[] =>
  listNations({
    nations: NATIONS,
    search: '',
    filter: 'all',
    pinned: new Set(),
    requests: countRequests([{ vassalId: 'vassal' }, { vassalId: null }]),
    ...question,
  }).map(({ id }) => id);

// The enemy's 70 doesn't save it from the last place: at war its effective relation falls below
// the 20 of cold. The vassal leads by its single request, as the one without a vassal isn't
// counted. A favourite that no longer exists changes nothing, and blanks are searched for as they
// are, untrimmed.
it.each<[string, Partial<NationQuestion>, string[]]>([
  ['whoever asks first, then friends', {}, ['vassal', 'friend', 'ally', 'cold', 'enemy']],
  ['favourites above all', { pinned: new Set(['cold', 'gone']) }, ['cold', 'vassal', 'friend', 'ally', 'enemy']],
  ['allies whatever the relation', { filter: 'allies' }, ['friend', 'ally']],
  ['enemies at war or in the heart', { filter: 'enemies' }, ['cold', 'enemy']],
  ['only favourites', { filter: 'pinned', pinned: new Set(['ally']) }, ['ally']],
  ['a name in any case', { search: 'friendL' }, ['friend']],
  ['nothing for blanks that no name holds', { search: '  ' }, []],
])('lists %s', (_, question, ids) => {
  expect(list(question)).toEqual(ids);
});

it('knows who shares an alliance or a bloc with the player', () => {
  const one = { name: '', founderId: '', createdDay: 0, isActive: true };
  // Alliance c is inactive, so y is no partner through it, and b lacks the player. The player
  // remains in the result.
  const organizations = [
    { ...one, id: 'a', type: 'military_alliance' as const, members: ['player', 'x'] },
    { ...one, id: 'b', type: 'military_alliance' as const, members: ['y', 'z'] },
    { ...one, id: 'c', type: 'military_alliance' as const, members: ['player', 'y'], isActive: false },
    { ...one, id: 'd', type: 'economic_bloc' as const, members: ['player', 'z'] },
  ];
  expect([...findPartners(organizations, 'military_alliance')]).toEqual(['player', 'x']);
  expect([...findPartners(organizations, 'economic_bloc')]).toEqual(['player', 'z']);
});
