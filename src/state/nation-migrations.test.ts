/*
 * Checks how a save's foreign nations are brought to their present shape: their ids, the roster,
 * their economy, their treaties and whether the player knows them. Most tests go through
 * restoreNations, by way of a helper that adds a player of 2000 people and 5000 silver and returns
 * the nations by id. The versions in the save decide which repairs run, so a test spreads CURRENT
 * for a save of today and lowers or omits a version for an older one. Where figures are drawn at
 * random, ranges are checked, or values that a floor makes certain.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { nation } from '../testing/nation';
import type { Nation } from '../world/records';
import { createInitialNations } from './initial-nations';
import { restoreNations } from './nation-migrations';
import { normalizeNationId, normalizeSaveNationIds } from './nation-roster';
import { AI_BALANCE_VERSION, DISCOVERY_VERSION, type SavePayload } from './save-format';

/**
 * With both versions at their present value the roster counts as current and the rebalancing of
 * old nations is skipped.
 */
const CURRENT = { aiBalanceVersion: AI_BALANCE_VERSION, discoveryVersion: DISCOVERY_VERSION };
const all = createInitialNations();
const restore = (save: SavePayload): Map<string, Nation> =>
  new Map(restoreNations({ population: 2000, resources: { silver: 5000 }, ...save }).map((one) => [one.id, one]));

let warn: ReturnType<typeof vi.spyOn>;
beforeEach(() => {
  warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  return () => vi.restoreAllMocks();
});

describe('ids of older saves', () => {
  // Numbers become text, and ids that are not known as old pass unchanged. "constructor" is among
  // them because a lookup in a plain object would find the inherited function instead of nothing.
  it.each([
    [0, 'player'],
    ['0', 'player'],
    [7, '7'],
    ['academy_principality', 'academy_principalities'],
    ['mountain_clan', 'mountain_clans'],
    ['highland_mining', 'highland_mining_consortium'],
    ['stone', 'stone_clan'],
    ['', ''],
    ['constructor', 'constructor'],
    ['rebel_peasant_3', 'rebel_peasant_3'],
    [null, null],
    [{}, undefined],
  ])('%j means %j', (old, id) => expect(normalizeNationId(old)).toBe(id));

  // Ids stand as values, as keys of foreignWars and merchantAssignments, inside the joined warId
  // and in lists. Entries of the wrong kind, such as null or the text "garbled", must pass through
  // unharmed.
  it('change wherever they stand, and the save itself stays as it was', () => {
    const save = {
      nations: [{ id: 'stone', foreignWars: { mountain_clan: { isAtWar: true, targetNationId: 0 } } }],
      activeFronts: [{ attackerId: 'stone', defenderId: 0, warId: 'stone_vs_0', resourceNodes: [{ owner: 0 }, null] }],
      merchantState: { merchantAssignments: { stone: 2 } },
      diplomacyOrganizations: { organizations: [{ founderId: 0, members: [0, 'stone'] }] },
      vassalDiplomacyQueue: 'garbled',
    };
    // A deep copy, because a change within a nested record would also show in a shallow one and go
    // unnoticed.
    const before = structuredClone(save);
    expect(normalizeSaveNationIds(save as never)).toMatchObject({
      nations: [{ id: 'stone_clan', foreignWars: { mountain_clans: { targetNationId: 'player' } } }],
      activeFronts: [
        { defenderId: 'player', warId: 'stone_clan_vs_player', resourceNodes: [{ owner: 'player' }, null] },
      ],
      merchantState: { merchantAssignments: { stone_clan: 2 } },
      diplomacyOrganizations: { organizations: [{ founderId: 'player', members: ['player', 'stone_clan'] }] },
      vassalDiplomacyQueue: 'garbled',
    });
    expect(save).toEqual(before);
  });
});

describe('nations that a save lacks', () => {
  // Membership in an organization is one way for a save to refer to a nation that its own list
  // lacks.
  const organizations = (...members: string[]): SavePayload =>
    ({ diplomacyOrganizations: { organizations: [{ founderId: 'player', members }] } }) as never;

  // Balance version 6 overrides the one in CURRENT and makes the save an old one. The 50 nations
  // loaded and the 7 lost make 57, and of the lost ones the single member of the organization
  // comes back as known.
  it('come back when an old save has lost them, known to the player where the save speaks of them', () => {
    const lost = all.slice(-7).map(({ id }) => id);
    const save = { nations: all.slice(0, -7), ...CURRENT, aiBalanceVersion: 6, ...organizations(lost[4] ?? '') };
    const restored = restore(save);
    expect(restored.size).toBe(57);
    expect(lost.filter((id) => restored.get(id)?.discovered)).toEqual([lost[4]]);
    expect(warn).toHaveBeenCalledWith(
      `[Save Migration] Rebuilt nation roster from templates. loaded=50, missingReferenced=${lost[4]}`,
    );
  });

  // The versions are current, yet a save without any list is still rebuilt: 57 nations less the
  // one in cleanedNationIds make 56.
  it('all come back when the list itself is gone, those of the player’s era known, except those gone for good', () => {
    const restored = restore({ epoch: 3, cleanedNationIds: ['stone_clan'], ...CURRENT });
    expect(restored.size).toBe(56);
    for (const { discovered, appearEpoch = 0, expireEpoch } of restored.values()) {
      expect(discovered).toBe(appearEpoch <= 3 && 3 <= (expireEpoch ?? 9));
    }
  });

  // In a current save a missing nation counts as conquered, even though an organization still
  // names stone_clan.
  it('stay conquered in a save of today', () => {
    const rebels = nation({ id: 'rebel_1', isRebelNation: true });
    const restored = restore({ nations: [...all.slice(7, 9), rebels], ...CURRENT, ...organizations('stone_clan') });
    expect([...restored.keys()]).toEqual([...all.slice(7, 9).map(({ id }) => id), 'rebel_1']);
  });
});

describe('nations of older versions', () => {
  // A nation of era 2 has already appeared in epoch 3, and its era sets the floors for population
  // and wealth used below.
  const template = all.find(({ appearEpoch }) => appearEpoch === 2) as Nation;
  const restoreOne = (fields: Partial<Nation>, save: SavePayload = {}): Nation =>
    restore({ nations: [{ ...template, ...fields }], epoch: 3, ...CURRENT, ...save }).get(template.id) as Nation;

  // Growth is 1 + 0.2 * 2 = 1.4. People are drawn from 2000 * 0.3 * 1.4 = 840 up to 2240, and the
  // floor of 2200 leaves the range tested here. Wealth is drawn below 5000 * 0.6 * 1.4 = 4200,
  // which is also the floor, so it comes out as exactly 4200.
  it('are made anew when they are giants or dwarfs beside the player', () => {
    for (const fields of [{ population: 50 }, { population: 1e6 }, { wealth: 1e9 }]) {
      const { population, wealth, economyTraits } = restoreOne(fields, { aiBalanceVersion: 6 });
      expect(population).toBeGreaterThanOrEqual(2200);
      expect(population).toBeLessThan(2240);
      expect(wealth).toBe(4200);
      expect(economyTraits).toMatchObject({ basePopulation: population, ownBaseWealth: 4200 });
    }
  });

  // 1500 people are 0.75 of the player's and 9000 wealth is 1.8 times his silver, both within
  // bounds. The development rate of 0 is below 0.1 and is drawn anew. In a save of today even 50
  // people are left alone.
  it('keep their figures when they are in balance, or when the save is of today', () => {
    const figures = { population: 1500, wealth: 9000 };
    const economyTraits = { developmentRate: 0 };
    const old = restoreOne({ ...figures, economyTraits }, { aiBalanceVersion: 6 });
    expect(old).toMatchObject(figures);
    expect(old.economyTraits?.developmentRate).toBeGreaterThanOrEqual(0.8);
    expect(restoreOne({ population: 50 })).toMatchObject({ population: 50 });
  });

  // The flag, the metrics and four finite figures together mark a nation as present. A wealth of
  // null is not finite, so that nation goes through the old migration after all.
  it('lose nothing of a full war chest to a load, unless a figure is broken', () => {
    const present = { _economyMigrated: true, gdp: 900, aiEconomyMetrics: {} as Nation['aiEconomyMetrics'] };
    const chest = { ...present, isAtWar: true, wealth: 9000, budget: 6000 };
    expect(restoreOne(chest)).toMatchObject({ wealth: 9000, budget: 6000, gdp: 900 });
    expect(restoreOne({ ...chest, wealth: null as never }).wealth).toBeGreaterThan(0);
  });

  // On day 500 a tick must lie between 480 and 500: 493 stays, while 100, 900 and a missing one
  // become 480. On day 7 the lower bound is 0, not -13.
  it.each([
    [500, undefined, 480],
    [7, undefined, 0],
    [500, 493, 493],
    [500, 100, 480],
    [500, 900, 480],
  ])('grow on from where they stood, or from shortly before day %i (%s)', (daysElapsed, lastGrowthTick, expected) => {
    const restored = restoreOne({ economyTraits: { lastGrowthTick } }, { daysElapsed });
    expect(restored.economyTraits?.lastGrowthTick).toBe(expected);
  });

  // The template's expireEpoch replaces the saved 1. A relation of 0 is a finite number and stays;
  // a missing one becomes 50.
  it('exist in the eras that the game gives them today; a relation of 0 is one', () => {
    const { expireEpoch } = template;
    expect(restoreOne({ expireEpoch: 1, relation: 0 })).toMatchObject({ expireEpoch, relation: 0 });
    expect(restoreOne({ relation: undefined as never })).toMatchObject({ relation: 50 });
  });

  // With 0 people the nation would count as a dwarf and be made anew, so both the old and the
  // present version are tried.
  it('do not come back to life when they were annexed', () => {
    const annexed = { isAnnexed: true, population: 0, wealth: 0 };
    for (const aiBalanceVersion of [0, AI_BALANCE_VERSION]) {
      expect(restoreOne(annexed, { aiBalanceVersion })).toMatchObject(annexed);
    }
  });
});

it('keeps the treaties of a save that held them by type', () => {
  // The pact names its own type, open_market gets its type from its key, and the null entry is
  // dropped.
  const pact = { type: 'investment_pact', startDay: 5, endDay: 900 };
  const treaties = { investment_pact: pact, open_market: { endDay: 700 }, free_trade: null } as unknown;
  const partner = nation({ id: all[0]?.id, treaties: treaties as Nation['treaties'] });
  const restored = restore({ nations: [partner], epoch: 3, ...CURRENT }).get(partner.id);
  expect(restored?.treaties).toEqual([pact, { type: 'open_market', endDay: 700 }]);
});

describe('whom the player knows', () => {
  // The saved flags are the reverse of what the eras say, so the test fails if they are heeded.
  // The missing discoveryVersion is what marks the save as older.
  it('follows from the eras alone in saves from before discovery', () => {
    const nations = all.map((one) => ({ ...one, discovered: (one.appearEpoch ?? 0) > 4 }));
    const restored = restore({ nations, epoch: 4, aiBalanceVersion: AI_BALANCE_VERSION });
    for (const { discovered, appearEpoch = 0, expireEpoch } of restored.values()) {
      expect(discovered).toBe(appearEpoch <= 4 && 4 <= (expireEpoch ?? 9));
    }
  });

  const appeared = all.filter(({ appearEpoch = 0, expireEpoch }) => appearEpoch <= 3 && 3 <= (expireEpoch ?? 9));
  // Investments make these six nations referenced ones, which is more than the five that the check
  // for a forgetful save asks for.
  const partners = appeared.slice(-6).map(({ id }) => ({ targetNationId: id }));

  // Six partners and one visible nation count as forgotten, and so does a save with nobody
  // visible. One visible nation without partners is believed, and so are four visible ones.
  it.each([
    ['is restored when the save forgot almost all partners', 1, partners, appeared.length],
    ['is restored when nobody is left', 0, [], appeared.length],
    ['stays when the player simply knows few', 1, [], 1],
    ['stays when the player knows some partners', 4, partners, 4],
  ])('%s', (_case, known, overseasInvestments, expected) => {
    const rebels = nation({ id: 'rebel_1', isRebelNation: true, discovered: false });
    // "in" asks whether an index exists, so the first nations that have appeared, as many as
    // "known" says, are discovered. One that has not appeared has index -1 and is not. Without
    // fill the array would have holes, in which "in" finds nothing.
    const nations = [
      ...all.map((one) => ({ ...one, discovered: appeared.indexOf(one) in Array(known).fill(0) })),
      rebels,
    ];
    const restored = restore({ nations, epoch: 3, ...CURRENT, overseasInvestments: overseasInvestments as never });
    expect([...restored.values()].filter(({ discovered }) => discovered)).toHaveLength(expected);
  });
});
