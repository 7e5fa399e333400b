/*
 * Lets Rome call its allies in a game where Rome and a rebel nation already fight the player, and
 * checks who joins and which fronts open.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { organization } from '../testing/organization';
import { callAllies } from './alliance-calls';
import { editGame } from './game-edit';

it('lets allies of an enemy join until three nations fight the player, rebels not counted', () => {
  const members = ['rome', 'gaul', 'troy', 'tyre'];
  const rome = nation({ id: 'rome', isAtWar: true });
  const rebels = nation({ id: 'rebels', isAtWar: true, isRebelNation: true });
  const store = game({
    nations: [rebels, rome, ...['gaul', 'troy', 'tyre'].map((id) => nation({ id, name: id }))],
    diplomacyOrganizations: { organizations: [organization({ members })], lastGlobalGiftToPlayerDay: 0 },
  });
  // Rome is the first war, as the rebels don't count; `gaul` makes two and `troy` three, so `tyre`
  // finds the limit reached and only watches.
  callAllies(editGame(store), rome);
  const { nations, activeFronts, logs } = store.getState();
  expect(nations.filter(({ isAtWar }) => isAtWar).map(({ id }) => id)).toEqual(['rebels', 'rome', 'gaul', 'troy']);
  expect(activeFronts.map(({ attackerId }) => attackerId)).toEqual(['rome', 'gaul', 'troy']);
  expect(logs[0]).toContain('[盟友观望] tyre');
});
