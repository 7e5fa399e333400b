/*
 * Runs the phases between nations on small made-up days and checks what they leave in the day:
 * wealth, silver, lists of nations and log lines. Each test builds a day through one shared
 * helper, calls a phase directly and reads the same day object afterwards, because the phases
 * write into it instead of returning a result. One test borrows the negotiation phase, as its
 * outcome also depends on which nations still exist.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, Organization } from '../../world/records';
import type { SimulationParams } from '../contract';
import { createDay } from '../rules/day-setup';
import { negotiate } from './diplomacy';
import { collectOrganizationFees, removeVanishedNations, ruleVassals, shakeGovernments } from './world';

// Each test starts from freshly seeded dice, and spies set up in one test are undone before the
// next.
beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

/**
 * `fields` is spread last, so a test can replace even the tick of 30, as the one with tick 300
 * does.
 */
const startDay = (nations: Nation[], fields: Partial<SimulationParams> = {}) =>
  createDay({ ...game({ epoch: 5 }).getState(), nations, tick: 30, ...fields } as SimulationParams);

it('takes tribute from every vassal, in goods too', () => {
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const vassals = ids.map((id) =>
    nation({
      id,
      vassalOf: 'player',
      vassalType: 'vassal',
      tributeRate: 0.1,
      wealth: 20_000,
      nationInventories: { food: 500 },
      independencePressure: id === 'e' ? 100 : 0,
    }),
  );
  const day = startDay(vassals);
  const food = day.resources.food ?? 0;
  const silver = day.resources.silver ?? 0;
  ruleVassals(day);
  // The fifth vassal breaks away on this very day, yet it still counts here: its wealth has fallen
  // like that of the other four.
  expect(day.nations.filter(({ wealth }) => wealth < 20_000)).toHaveLength(5);
  expect(day.resources.food).toBeGreaterThan(food);
  // Tribute and control cost both have to be booked, or the audit would differ from the real
  // change in silver.
  expect((day.resources.silver ?? 0) - silver).toBe(day.audit.total);
  expect(day.audit.total).toBeGreaterThan(0);
  expect(day.nations[4]).toMatchObject({ isAtWar: true, vassalOf: null });
  expect(day.logs).toContainEqual(
    'VASSAL_INDEPENDENCE_WAR:{"type":"independence_war","nationId":"e","nationName":"曙光部落"}',
  );
});

it('passes on what vassals ask for', () => {
  fixDice(0);
  const day = startDay([nation({ vassalOf: 'player', vassalType: 'vassal', tributeRate: 0.2, unrest: 90 })], {
    tick: 300,
  });
  ruleVassals(day);
  expect(day.logs.join()).toContain('正式请求宗主国降低朝贡率');
});

it('charges the members of an organization no more than they have', () => {
  const league: Organization = {
    id: 'org',
    type: 'economic_bloc',
    name: '商盟',
    founderId: 'a',
    members: ['a', 'player'],
    createdDay: 0,
    isActive: true,
  };
  const day = startDay([nation({ id: 'a', wealth: 10_000 }), nation({ id: 'b', wealth: 10_000 })], {
    diplomacyOrganizations: { organizations: [league], lastGlobalGiftToPlayerDay: 0 },
  });
  day.resources.silver = 5000;
  collectOrganizationFees(day);
  // The member pays 20 of its 10,000, the outsider nothing, and the player 10 of his 5000.
  expect(day.nations.map(({ wealth }) => wealth)).toEqual([9980, 10_000]);
  expect(day.resources.silver).toBe(4990);
  // A treasury in debt counts as empty: nothing is taken, and the debt isn't wiped out either.
  day.resources.silver = -5;
  collectOrganizationFees(day);
  expect(day.resources.silver).toBe(-5);
});

it('frees the last member of another’s organization, while the player’s own waits for its first', () => {
  const organizations = [organization({ id: 'own' }), organization({ id: 'left', founderId: 'gone' })];
  const day = startDay([], { diplomacyOrganizations: { organizations, lastGlobalGiftToPlayerDay: 0 } });
  negotiate(day);
  expect(day.organizations.map(({ id }) => id)).toEqual(['own']);
});

it('forgets vanished nations wherever they were known', () => {
  const gone = nation({ id: 'gone', isAnnexed: true, population: 0 });
  // `beaten_rebels` was never in the list of nations, so this entry can only go because its id is
  // unknown, not because it was removed today.
  const known = { beaten_rebels: true, other: true };
  const witness = nation({ id: 'witness', foreignRelations: { gone: 70, other: 30 }, _discoveredBy: known });
  const day = startDay([gone, witness, nation({ id: 'other' })]);
  removeVanishedNations(day);
  expect(day.nations.map(({ id }) => id)).toEqual(['witness', 'other']);
  expect(day.nations[0]).toMatchObject({ foreignRelations: { other: 30 }, _discoveredBy: { other: true } });
  // `toMatchObject` tolerates extra keys, so the absence needs a check of its own.
  expect(day.nations[0]?._discoveredBy).not.toHaveProperty('beaten_rebels');
  expect(day.cleanedNationIds).toEqual(['gone']);
  expect(day.logs).toHaveLength(1);
  // A second run finds nobody to remove and returns before it logs.
  removeVanishedNations(day);
  expect(day.logs).toHaveLength(1);
});

it('tells of civil wars', () => {
  const day = startDay([nation({ dissidentOrganization: 150, isAtWar: true })]);
  shakeGovernments(day);
  expect(day.nations[0]).toMatchObject({ isInCivilWar: true, stability: 35 });
  expect(day.logs).toEqual(['⚔️ 曙光部落 爆发内战！反对派势力与政府军交战中...']);
});
