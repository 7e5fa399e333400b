/*
 * Checks that an army weighs the same whether it stands in reserve or in a corps, and that a corps
 * flagged as AI adds nothing to the player's power. The first test reads the figure directly. The
 * second goes through vassalage, where the same difference decides whether a weak nation submits.
 */
import { expect, it } from 'vitest';
import { editGame } from '../runtime/game-edit';
import { establishVassal } from '../runtime/vassalage';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps } from '../war/corps';
import { compareWithNation } from './sides';

const corps = { ...createCorps(), units: { militia: 200 } };
/**
 * Holds the same 200 militia as the player's corps; only the id and the isAI flag differ, so a
 * power of 0 can't come from a lack of soldiers.
 */
const isolated = { army: {}, militaryCorps: [{ ...corps, id: 'theirs', isAI: true }] };
const inCorps = { army: {}, militaryCorps: [corps] };
const inReserve = { army: { militia: 200 } };

it('weighs soldiers in corps like those in reserve, and no foreign ones', () => {
  const weigh = (fields: Parameters<typeof game>[0]) =>
    compareWithNation(game(fields).getState(), nation()).playerPower;
  expect(weigh(inReserve)).toBeGreaterThan(0);
  expect(weigh(inCorps)).toBe(weigh(inReserve));
  expect(weigh(isolated)).toBe(0);
});

it.each([
  ['bows to an army in corps', inCorps, 'player'],
  ['does not bow to a country without an army', isolated, undefined],
])('a weak nation %s', (_, forces, vassalOf) => {
  const weak = nation({ id: 'weak', relation: 100, militaryStrength: 0.9 });
  const store = game({ ...forces, epoch: 5, nations: [weak] });
  const edit = editGame(store);
  establishVassal(edit, 'weak', 'vassal');
  expect(store.getState().nations[0]?.vassalOf).toBe(vassalOf);
});
