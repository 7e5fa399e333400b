/*
 * Tests when a computer nation declares war on the player and who is drawn in. The helper builds a
 * hostile nation in a world that lets it attack, and each case overrides only what it is about.
 * With the dice at 0 any chance above zero strikes, so the tests look at the conditions and not at
 * the size of the chances.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, Organization } from '../../world/records';
import { checkAIWarDeclaration } from './declarations';

afterEach(() => vi.restoreAllMocks());

const alliance = (...members: string[]): Organization => organization({ id: members.join(), members });

interface World {
  others?: Nation[];
  organizations?: Organization[];
  silver?: number;
  tick?: number;
  difficultyLevel?: string;
}

function consider(fields: Partial<Nation>, world: World = {}) {
  // An empty treasury keeps greed out of the cases that don't set silver, so these depend on
  // hostility alone.
  const { others = [], organizations = [], silver = 0, tick = 5000, difficultyLevel = 'normal' } = world;
  // Relation 10 is low enough for hostility, while the aggression and the strength also pass the
  // limits for greed. That way a case needs only silver to try the second motive.
  const rome = nation({ id: 'rome', name: '罗马', relation: 10, aggression: 0.8, militaryStrength: 1.5, ...fields });
  const logs: string[] = [];
  checkAIWarDeclaration({
    nation: rome,
    nations: [rome, ...others],
    tick,
    epoch: 3,
    resources: { silver },
    stabilityValue: 50,
    logs,
    difficultyLevel,
    diplomacyOrganizations: { organizations },
  });
  return { rome, logs };
}

describe('a declaration of war on the player', () => {
  // At tick 5000 a war from day 4971 is 29 days old and still holds others back; one from day 4970
  // is 30 days old and no longer does. Day 100 leaves only the number of wars to count.
  const enemies = (count: number, warStartDay: number): Nation[] =>
    Array.from({ length: count }, (_, index) => nation({ id: `enemy_${index}`, isAtWar: true, warStartDay }));

  // The relations sit on the limits: 25 is just too warm for hostility, 49 just cold enough for
  // greed, and 50 rules out both.
  it.each<[string, Partial<Nation>, World, boolean]>([
    ['comes from the hostile', {}, {}, true],
    ['not from the merely cold', { relation: 25 }, {}, false],
    ['but from them for much silver', { relation: 49 }, { silver: 1e9 }, true],
    ['not from friends, whatever there is to gain', { relation: 50 }, { silver: 1e9 }, false],
    ['not from a vassal', { vassalOf: 'player' }, {}, false],
    ['not from an ally', {}, { organizations: [alliance('player', 'rome')] }, false],
    ['not from a partner of a pact', { treaties: [{ type: 'defensive_pact' }] }, {}, false],
    ['not during a peace', { peaceTreatyUntil: 5001 }, {}, false],
    ['not in the first days', {}, { tick: 1, difficultyLevel: 'very_easy' }, false],
    ['not as the fourth war', {}, { others: enemies(3, 100) }, false],
    ['not right after another', {}, { others: enemies(1, 4971) }, false],
    ['but as the third war', {}, { others: enemies(2, 4970) }, true],
  ])('%s', (_, fields, world, expected) => {
    fixDice(0);
    const { rome, logs } = consider(fields, world);
    expect(rome.isAtWar === true).toBe(expected);
    // The line for the player goes into the same list, so only the event lines are counted.
    expect(logs.filter((line) => line.startsWith('WAR_DECLARATION_EVENT:'))).toHaveLength(expected ? 1 : 0);
  });

  it('calls the vassals who must come and the allies who are free to', () => {
    fixDice(0);
    const others = [
      nation({ id: 'bound', vassalOf: 'player', vassalPolicy: { military: 'auto_join' } }),
      nation({ id: 'autonomous', vassalOf: 'player' }),
      nation({ id: 'friend' }),
      nation({ id: 'torn' }),
      nation({ id: 'peaceful', foreignWars: { rome: { isAtWar: false, peaceTreatyUntil: 6000 } } }),
    ];
    // One ally shares an alliance with each side and must stay out. The member called missing has
    // no nation in the list and must be passed over without an error.
    const organizations = [alliance('player', 'friend', 'torn', 'peaceful', 'missing'), alliance('torn', 'rome')];
    const { rome } = consider({}, { others, organizations });
    const war = { isAtWar: true, warStartDay: 5000, warScore: 0 };
    // The attacker's records hold the bare war; why each helper came stands only in the helper's
    // own record.
    expect(rome.foreignWars).toEqual({ bound: war, friend: war });
    expect(others.map(({ foreignWars }) => foreignWars?.rome)).toEqual([
      { ...war, followingSuzerain: true, suzerainTarget: 'player' },
      undefined,
      { ...war, followingAlliance: true, allianceTarget: 'player' },
      undefined,
      { isAtWar: false, peaceTreatyUntil: 6000 },
    ]);
  });
});
