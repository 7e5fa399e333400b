/*
 * Checks what survives when a save is cut down, first for the ordinary compaction and then for the
 * smallest payload. The latter two tests send a played state through `buildSavePayload`,
 * `buildMinimalSavePayload`, a JSON round trip and `restoreGame`, then compare the result with
 * what went in. A field missing from the lists of kept fields shows up here as a lost war, treaty
 * or building.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { official } from '../testing/official';
import { organization } from '../testing/organization';
import type { Nation } from '../world/records';
import { buildMinimalSavePayload, compactSavePayload, SAVE_HISTORY_LIMITS } from './compaction';
import { restoreGame } from './restore-game';
import { buildSavePayload } from './save-format';

it('keeps the newest entries, at whichever end of its list they stand', () => {
  const days = Array.from({ length: 200 }, (_, day) => day);
  // Logs and vassal history put the newest entry first, while the event history puts it last. With
  // a limit below 200, cutting at the wrong end would drop day 199.
  const newestFirst = days.toReversed();
  const payload = {
    eventHistory: days.map(String),
    vassalDiplomacyHistory: newestFirst,
    logs: newestFirst.map(String),
  };
  // A deep copy, because comparing the payload with itself could not reveal a change made in
  // place.
  const before = structuredClone(payload);
  const compact = compactSavePayload(payload as never);
  expect(compact.eventHistory?.at(-1)).toBe('199');
  expect(compact.vassalDiplomacyHistory).toEqual(newestFirst.slice(0, SAVE_HISTORY_LIMITS.eventHistory));
  expect(compact.logs?.[0]).toBe('199');
  expect(payload).toEqual(before);
});

it('remembers wars, vassals, conquests and treaties in the smallest save', () => {
  // One entry for each kind of fate, laid over the nations in order. Values such as `relation: 0`
  // and `population: 0` matter: they must come back as zeros and not be taken for absent.
  const fates: Partial<Nation>[] = [
    { isAtWar: true, warScore: -12, warStartDay: 80, relation: 5 },
    {
      vassalOf: 'player',
      vassalType: 'colony',
      tributeRate: 0.1,
      independencePressure: 12,
      relation: 0,
      vassalPolicy: { labor: 'slavery' },
    },
    { isAnnexed: true, annexedBy: 'player', annexedAt: 70, population: 0 },
    { isRebelNation: true, rebellionStratum: 'peasant', isCoalitionRebellion: true, coalitionStrata: ['peasant'] },
    {
      epoch: 2,
      treaties: [{ type: 'peace_treaty', endDay: 400 }],
      peaceTreatyUntil: 400,
      openMarketUntil: 500,
      installmentPayment: { amount: 5, remainingDays: 20, totalAmount: 150, paidAmount: 50 },
    },
    { alliedWithPlayer: true },
  ];
  const played = game({ daysElapsed: 90 }).getState();
  // Seven nations meet six fates, so the last stays as it was and is matched by the `{}` at the
  // end of the expected list.
  const nations = played.nations.slice(0, 7).map((nation, at) => ({ ...nation, ...fates[at] }) as Nation);
  const payload = buildMinimalSavePayload(buildSavePayload({ ...played, nations }));
  // The round trip through JSON gives the loader what a real save would hold, with undefined
  // fields gone.
  const restored = restoreGame(JSON.parse(JSON.stringify(payload)));
  expect(restored.nations).toMatchObject([...fates, {}]);
  // The war must come back with exactly one front, and an active one.
  expect(restored.activeFronts?.map(({ status }) => status)).toEqual(['active']);
});

it('gives back the country itself from the smallest save', () => {
  const general = { id: 'general_1', name: '白起', level: 3, experience: 5, traits: [], assignedCorpsId: null };
  const country = {
    epoch: 2,
    daysElapsed: 700,
    difficulty: 'hard',
    empireName: '大秦',
    population: 60,
    popStructure: { peasant: 50, soldier: 10 },
    classWealth: { peasant: 1234 },
    buildings: { farm: 20, barracks: 2 },
    buildingUpgrades: { farm: { 1: 3 } },
    techsUnlocked: ['pottery', 'tool_making'],
    army: { militia: 7 },
    officials: [official()],
    generals: [general],
    activeDecrees: { emergencyGrain: { startDay: 690, endDay: 720, effects: {} } },
    rulingCoalition: ['peasant'],
    taxPolicies: { ...game().getState().taxPolicies, headTaxRates: { peasant: 0.4 } },
    playerInstallmentPayment: { nationId: 'rome', amount: 5, remainingDays: 20, totalAmount: 150, paidAmount: 50 },
    // Without it the allies would be none on the first day.
    diplomacyOrganizations: {
      organizations: [organization({ members: ['player', 'rome'] })],
      lastGlobalGiftToPlayerDay: 30,
    },
    ideologyCollection: [{ id: 'classicism', level: 2 }],
    equippedIdeologies: ['classicism'],
  } as const;
  // The game gets a clone, so nothing it does to its state can alter the values expected below.
  const played = game(structuredClone(country) as never).getState();
  const payload = buildMinimalSavePayload(buildSavePayload(played));
  // Resources and tax policies are compared with the played state, since the game completes what
  // `country` leaves out.
  expect(restoreGame(JSON.parse(JSON.stringify(payload)))).toMatchObject({
    ...country,
    officials: [{ name: official().name }],
    // Those of the other nations are raised anew.
    generals: expect.arrayContaining([general]),
    resources: played.resources,
    taxPolicies: played.taxPolicies,
  });
});
