/*
 * Plays saving, loading, leaving, recovery and deletion through whole game stores, and judges them
 * mainly by what a newly created store reads back. `reload` loads one slot as a new page would,
 * while `visit` goes through the entire start-up. Many tests call `device` in the middle to swap
 * the key-value store while the object database keeps its records, which is how a browser that
 * lost its newest entries is played. Answers to the player's dialogs are set beforehand, and the
 * questions are collected to be counted.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { readStored, replaceKeyValueStore } from '../platform/storage';
import { device } from '../testing/device';
import { game } from '../testing/game';
import { answerPlayerDialogs, clearDevice } from '../testing/saves';
import { buildMinimalSavePayload, compactSavePayload } from './compaction';
import type { GameState } from './game-state';
import { createGameStore, type GameStore } from './game-store';
import { getEntryKey, getShardKey, locateSave } from './save-address';
import { buildSavePayload } from './save-format';
import { allRecordKeys, forgetShards } from './save-records';
import { idbGetSave, idbWriteSaves } from './save-storage';
import { initializeGameOnMount } from './start-up';

/**
 * Turns a slot index into its storage key. Indexes start at 0 while the player reads names from 1,
 * so index 3 is shown as 存档 4; -1 is the auto-save.
 */
const slot = (slotIndex: number): string => locateSave({ slotIndex }).key;
const AUTO = slot(-1);
const store = (fields: Parameters<typeof game>[0] = {}): GameStore => game({ empireName: '大夏', ...fields });
/**
 * Expects the newest line at the front of the log, so it has to be read before anything else is
 * logged.
 */
const firstLine = (of: GameStore): string => of.getState().logs[0] ?? '';

/** The same device, seen by a page that has just been opened. */
async function reload(slotIndex: number): Promise<{ loaded: boolean; store: GameStore }> {
  // What is remembered of written shards lives in a module and outlives a store, so a new store
  // alone would not behave like a new page.
  forgetShards();
  const opened = createGameStore();
  return { loaded: await opened.loadGame({ slotIndex }), store: opened };
}

beforeEach(clearDevice);

describe('a country that was saved', () => {
  // The same object builds the played game and, without `lastBattleDay`, is what the loaded one is
  // matched against. A field added here is therefore tested with no further line.
  const fields = {
    daysElapsed: 412,
    epoch: 2,
    population: 60,
    popStructure: { peasant: 40, worker: 20 },
    buildings: { farm: 9 },
    buildingUpgrades: { farm: { 1: 2 } },
    classWealth: { peasant: 77 },
    buildingFinancialData: { farm: { wagesByRole: {} } },
    rulingCoalition: [],
    eventHistory: ['flood'],
    lastBattleDay: 400,
    cleanedNationIds: ['stone_clan'],
    maxPopBonus: 4,
    birthAccumulator: 0.7,
    turningPoints: { rebellion: 2 },
    // What was decided, and for how long.
    decrees: [{ id: 'communal_granary', active: true }],
    activeDecrees: { taxHoliday: { startDay: 400, endDay: 460, effects: {} } },
    decreeCooldowns: { taxHoliday: 500 },
    quotaTargets: { enabled: true, targets: { worker: 30 } },
    expansionSettings: { farm: { allowed: true } },
    priceControls: { enabled: true, governmentBuyPrices: { food: 2 }, governmentSellPrices: {} },
    foreignInvestmentPolicy: 'heavy_tax',
    militaryWageRatio: 2,
    autoRecruitEnabled: true,
    // What people and nations wait for.
    promiseTasks: [{ id: 'promise', stratumKey: 'worker', achieveDeadline: 450 }],
    rebellionStates: { worker: { organization: 44 } },
    actionCooldowns: { suppress_worker: 9 },
    activeEventEffects: { stability: [{ currentValue: -5 }] },
    taxShock: { worker: 12 },
    migrationCooldowns: { worker: 3 },
    playerInstallmentPayment: { nationId: 'rome', amount: 5, remainingDays: 20, totalAmount: 150, paidAmount: 50 },
    vassalDiplomacyQueue: [{ id: 'request', status: 'pending', createdDay: 410 }],
    // What was learned and earned.
    techsUnlocked: ['pottery'],
    diplomaticReputation: 61,
    ideologyScore: 70,
    ideologyScoreSpent: 30,
    ideologyCollection: [{ id: 'militarism', level: 2, discoveredDay: 300 }],
    equippedIdeologies: ['militarism'],
    ideologySlotCount: 4,
    ideologyCooldowns: { militarism: 8 },
    completedChainsRecord: 2,
  } as const;

  it.each([true, false])('comes back on another page (object database: %s)', async (hasDatabase) => {
    // Without the global, `hasSaveDatabase` is false and the whole save has to find its place in
    // the key-value store.
    if (!hasDatabase) vi.stubGlobal('indexedDB', undefined);
    const played = store(fields as never);
    expect(await played.saveGame({ slotIndex: 3 })).toBe(true);
    const { loaded, store: opened } = await reload(3);

    expect(loaded).toBe(true);
    // The day of the last battle does not survive loading: 400 goes in and -999 comes out, so it
    // is taken out of the fields that must match and is expected separately.
    const { lastBattleDay: _, ...kept } = fields;
    expect(opened.getState()).toMatchObject({
      ...kept,
      resources: played.getState().resources,
      taxPolicies: played.getState().taxPolicies,
      empireName: '大夏',
      lastBattleDay: -999,
      isPaused: true,
      activeTab: 'build',
    });
    // Only the ids and their order are compared, so this leaves open whether the other properties
    // of a nation come back unchanged.
    expect(opened.getState().nations.map(({ id }) => id)).toEqual(played.getState().nations.map(({ id }) => id));
    expect(firstLine(opened)).toBe('📂 存档 4读取成功！');
  });

  it('opens its yearly report again when it was saved unread', async () => {
    const played = store({ lastFestivalYear: 3, festivalModal: { year: 3 } as never });
    await played.saveGame();
    // The open report itself is not restored. The year is set back from 3 to 2 instead, so that
    // the report of year 3 is due once more.
    expect((await reload(0)).store.getState()).toMatchObject({ lastFestivalYear: 2, festivalModal: null });
  });

  it.each(['auto', 'manual'] as const)('has all that it still had to get (%s)', async (source) => {
    const played = store({ ideologyScore: 10 });
    // The callback changes the score only when the game settles. Finding 25 instead of 10 after
    // loading shows that saving settles the game before it takes down the state.
    played.onSettle(() => played.setIdeologyScore(25));
    await played.saveGame({ source });
    expect((await reload(source === 'auto' ? -1 : 0)).store.getState().ideologyScore).toBe(25);
  });

  it('is that of the moment the player asked, even when other saves come first', async () => {
    const played = store();
    // None of the three saves is awaited before the day moves on. If the state were read only when
    // a save gets its turn, slots 3 and 4 could hold a later day than their own.
    const saves = [3, 4, 5].map((slotIndex) => {
      played.setDaysElapsed(slotIndex);
      return played.saveGame({ slotIndex });
    });
    expect(await Promise.all(saves)).toEqual([true, true, true]);
    for (const slotIndex of [3, 4, 5]) {
      expect((await reload(slotIndex)).store.getState().daysElapsed).toBe(slotIndex);
    }
  });
});

describe('an auto-save', () => {
  const shard = (name: 'state' | 'nations'): string => getShardKey(AUTO, name);

  it('writes only the parts that changed, unless another page has saved meanwhile', async () => {
    const played = store();
    await played.saveGame({ source: 'auto' });
    // Overwrites the nations record behind the back of the store. If the mark is still there after
    // the next auto-save, that part was skipped; if it is gone, it was written again.
    const mark = (): Promise<void> => idbWriteSaves(new Map([[shard('nations'), '"untouched"']]));

    await mark();
    played.setDaysElapsed(8);
    await played.saveGame({ source: 'auto' });
    expect(await idbGetSave(shard('nations'))).toBe('"untouched"');
    expect(await idbGetSave(shard('state'))).toContain('"daysElapsed":8');

    answerPlayerDialogs(true);
    // Another store now replaces the auto-save, so what `played` remembers of the stored parts no
    // longer holds. Its next save has to write all of them, among them the nations, which carry
    // the mark again.
    await store().saveGame({ source: 'auto' });
    await mark();
    await played.saveGame({ source: 'auto' });
    expect((await reload(-1)).store.getState()).toMatchObject({ daysElapsed: 8, empireName: '大夏' });
  });

  // Loading leaves the game paused. Letting it run and changing the country itself, here its
  // buildings, are tried one at a time, since either alone must be enough to release the
  // auto-save.
  it.each<[string, (game: GameStore) => void]>([
    ['goes on', (game) => game.setIsPaused(false)],
    ['is changed', (game) => game.setBuildings({ farm: 3 })],
  ])('waits until a loaded game %s', async (_, play) => {
    const played = store();
    await played.saveGame();
    // The clock may strike while the load is still under way.
    const [, overTheLoad] = await Promise.all([played.loadGame(), played.saveGame({ source: 'auto' })]);
    // The load was asked for first, so the auto-save that overlaps it must already be refused
    // rather than write the state from before the load.
    expect(overTheLoad).toBe(false);
    // Whoever looks around also sets how he likes the game, and may copy the save.
    played.set({ gameSpeed: 5, activeTab: 'build', maxPop: 40, autoSaveInterval: 90 });
    await played.saveGame({ slotIndex: 4 });
    // Speed, tab, population limit and interval have been set and a copy has gone to slot 4, yet
    // none of this counts as playing on.
    expect(await played.saveGame({ source: 'auto' })).toBe(false);
    play(played);
    expect(await played.saveGame({ source: 'auto' })).toBe(true);
  });

  it('tells once that it fails, until one works', async () => {
    vi.stubGlobal('indexedDB', undefined);
    const played = store();
    // Counts the failure lines in the whole log, so the expected numbers are running totals and
    // not those of the latest save.
    const count = () => played.getState().logs.filter((line) => line.includes('自动存档失败')).length;
    const save = () => played.saveGame({ source: 'auto' });
    // A store that finds nothing and refuses every write. As the database is stubbed away too, no
    // save has anywhere to go.
    const fail = () =>
      replaceKeyValueStore({
        getItem: () => null,
        removeItem: () => {},
        setItem: () => {
          throw new Error('out of order');
        },
      });
    fail();
    // The elements are evaluated from left to right, so the count is taken after both saves have
    // failed: two failures, one line.
    expect([await save(), await save(), count()]).toEqual([false, false, 1]);
    device();
    // This success makes the next failure worth telling again, which raises the count from 1 to 2
    // below.
    expect(await save()).toBe(true);
    fail();
    expect([await save(), count()]).toEqual([false, 2]);
  });

  it.each([true, false])('asks once before it replaces that of another tab (%s)', async (agreed) => {
    const here = store({ daysElapsed: 70 });
    await here.saveGame({ source: 'auto' });
    const { store: there } = await reload(-1);
    there.set({ daysElapsed: 90, isPaused: false });
    const questions = answerPlayerDialogs(agreed);
    expect(await there.saveGame({ source: 'auto' })).toBe(true);
    // The second tab had loaded the very auto-save that it replaces, so there was nothing to ask.
    // The first tab knows only its own save of day 70 and finds day 90 in its place.
    expect(questions).toEqual([]);

    expect(await here.saveGame({ source: 'auto' })).toBe(agreed);
    expect(await here.saveGame({ source: 'auto' })).toBe(agreed);
    // Two attempts but a single question: after a yes the auto-save belongs to this tab again, and
    // after a no the tab has switched its auto-save off.
    expect(questions).toHaveLength(1);
    expect(here.getState().isAutoSaveEnabled).toBe(agreed);
    // Only the player's own choice is kept.
    await here.saveGame({ slotIndex: 8 });
    // The refusal switched the auto-save off for this page only. The manual save must still carry
    // the player's own setting, which was on, or loading slot 8 would bring the refusal along.
    expect((await reload(8)).store.getState().isAutoSaveEnabled).toBe(true);
    expect(here.getState().isAutoSaveEnabled).toBe(agreed);
    expect((await reload(-1)).store.getState().daysElapsed).toBe(agreed ? 70 : 90);
  });

  // An empty slot gives the day of a fresh store and no error, so the tests look at `loaded` where
  // a slot has to be empty.
  const days = async (slotIndex: number) => (await reload(slotIndex)).store.getState().daysElapsed;

  it('keeps the years that an older save of the same country lacks, though another attempt was saved since', async () => {
    const played = store({ daysElapsed: 10 });
    await played.saveGame({ slotIndex: 0 });
    played.setDaysElapsed(700);
    await played.saveGame({ source: 'auto' });
    const { store: again } = await reload(0);
    again.set({ daysElapsed: 20, isPaused: false });
    await again.saveGame({ slotIndex: 5 });
    expect(await again.saveGame({ source: 'auto' })).toBe(true);
    // The new attempt at day 20 takes over the auto-save, and the old one of day 700 moves to slot
    // 1, the first that is free. The manual save in slot 5 belongs to the new attempt and does not
    // stand in for those years.
    expect([await days(-1), await days(1)]).toEqual([20, 700]);
  });

  it('needs no slot for a short attempt', async () => {
    const played = store({ daysElapsed: 10 });
    await played.saveGame({ slotIndex: 0 });
    played.setDaysElapsed(60);
    await played.saveGame({ source: 'auto' });
    const { store: again } = await reload(0);
    again.setIsPaused(false);
    await again.saveGame({ source: 'auto' });
    // The old auto-save was at day 60 and the attempt that replaces it starts from day 10. A lead
    // of 50 days is let go without a copy, unlike day 700 against day 20 in the test above.
    expect([await days(-1), (await reload(1)).loaded]).toEqual([10, false]);
  });

  describe('over that of another country, as soon as the loaded one goes on', () => {
    /** A country of 70 days that was only saved by the clock, and then another one, loaded from the first slot. */
    async function change(between?: () => Promise<unknown>): Promise<void> {
      // The two countries have the same name and differ in `foundedAt`, which is what marks them
      // as different ones here.
      await store({ daysElapsed: 10, foundedAt: 1 }).saveGame({ slotIndex: 0 });
      await store({ daysElapsed: 70, foundedAt: 2 }).saveGame({ source: 'auto' });
      await between?.();
      const { store: next } = await reload(0);
      next.setIsPaused(false);
      // Waits for what is under way.
      await next.deleteSave({ slotIndex: 9 });
    }

    it('keeps that one in a free slot', async () => {
      await change();
      expect([await days(-1), await days(1)]).toEqual([10, 70]);
    });

    it('keeps no copy of what was saved by hand since', async () => {
      // Day 71 of the same country lies in slot 5 and covers the auto-save of day 70, so slot 1
      // has to stay empty.
      await change(() => store({ daysElapsed: 71, foundedAt: 2 }).saveGame({ slotIndex: 5 }));
      expect([await days(-1), (await reload(1)).loaded]).toEqual([10, false]);
    });

    it('asks when no slot is free', async () => {
      const questions = answerPlayerDialogs(false);
      await change(async () => {
        // Together with slot 0, which `change` fills, this takes all ten manual slots. The refusal
        // must then leave day 70 in the auto-save.
        for (let slotIndex = 1; slotIndex < 10; slotIndex += 1) await store().saveGame({ slotIndex });
      });
      expect([questions.length, await days(-1)]).toEqual([1, 70]);
    });
  });
});

describe('a page that is left', () => {
  /** The same day in every part of the save. */
  const live = (played: GameStore, day: number): void =>
    played.set({
      daysElapsed: day,
      nations: played.getState().nations.map((nation) => ({ ...nation, relation: day })),
      // Longer than one piece of what is written in a hurry.
      eventHistory: [`day_${day}`, '事'.repeat(70_000)],
      priceHistory: { food: [day] },
      totalWealth: day,
    });
  // Reduces the parts of a save to the different days found in them. A single number means that
  // all come from the same moment, while `[20, 21]` would be a mixture; `day_21` yields 21 after
  // its first four characters.
  const readDays = ({ daysElapsed, nations, eventHistory, priceHistory, totalWealth }: GameState) => [
    ...new Set([
      daysElapsed,
      nations[0]?.relation,
      Number(eventHistory[0]?.slice(4)),
      priceHistory.food?.[0],
      totalWealth,
    ]),
  ];
  // Lets the event loop go round a given number of times, so that callbacks of the database can
  // run. A small count stops a save halfway, a larger one lets it finish.
  const turns = async (count: number): Promise<void> => {
    for (let turn = 0; turn < count; turn += 1) await new Promise((done) => setImmediate(done));
  };

  it.each([true, false])(
    'keeps what has changed, and goes on without a question (object database: %s)',
    async (has) => {
      if (!has) vi.stubGlobal('indexedDB', undefined);
      const questions = answerPlayerDialogs(false);
      const played = store();
      // The second round starts with an ordinary auto-save on top of one written while leaving.
      // The page has to recognise that one as its own, or it would ask, and the prepared answer is
      // no.
      for (const day of [20, 21]) {
        await played.saveGame({ source: 'auto' });
        live(played, day);
        played.saveOnLeaving();
        await turns(20);
        expect(readDays((await reload(-1)).store.getState())).toEqual([day]);
      }
      live(played, 30);
      expect(await played.saveGame({ source: 'auto' })).toBe(true);
      expect(readDays((await reload(-1)).store.getState())).toEqual([30]);
      expect(questions).toEqual([]);
    },
  );

  it('takes a new tax along, though nothing else has changed', async () => {
    const played = store({ daysElapsed: 20 });
    await played.saveGame({ source: 'auto' });
    played.setTaxPolicies((taxes) => ({ ...taxes, headTaxRates: { peasant: 0.4 } }));
    played.saveOnLeaving();
    // The new page reads without any turns in between, so it has to find even what was ordered
    // only a moment ago.
    expect((await reload(-1)).store.getState().taxPolicies.headTaxRates).toEqual({ peasant: 0.4 });
  });

  it('never mixes with a save that is under way', async () => {
    const questions = answerPlayerDialogs(false);
    const played = store();
    // Each step lets the save run one turn further before the page is left, so the interruption
    // falls at 40 different points. Step 3 starts to save day 50, leaves at day 51 and later saves
    // day 52.
    for (let step = 0; step < 40; step += 1) {
      const day = 20 + 10 * step;
      live(played, day);
      const saving = played.saveGame({ source: 'auto' });
      await turns(step);
      live(played, day + 1);
      played.saveOnLeaving();
      await saving;
      await turns(20);
      // The step stands in front so that a failed comparison shows at which point of the save it
      // happened.
      expect([step, ...readDays((await reload(-1)).store.getState())]).toEqual([step, day + 1]);
      // What the page then believes to be stored must be stored.
      played.setDaysElapsed(day + 2);
      // Goes back to the wealth that the interrupted save carried, while leaving has stored one
      // more. A page that still took the interrupted part for the stored one would skip it, and
      // the old figure would be loaded.
      played.setTotalWealth(day);
      await played.saveGame({ source: 'auto' });
      expect((await reload(-1)).store.getState()).toMatchObject({ daysElapsed: day + 2, totalWealth: day });
    }
    expect(questions).toEqual([]);
  });

  it('is read whole when it is left again at that moment', async () => {
    const played = store();
    await played.saveGame({ source: 'auto' });
    for (let step = 0; step < 20; step += 1) {
      const day = 20 + 10 * step;
      live(played, day);
      played.saveOnLeaving();
      // Deliberately not awaited: the page is left a second time while this load is still reading.
      // Afterwards every part must be of `day + 1`, so the load must not have put older parts
      // back.
      const visiting = reload(-1);
      await turns(step);
      live(played, day + 1);
      played.saveOnLeaving();
      await visiting;
      expect([step, ...readDays((await reload(-1)).store.getState())]).toEqual([step, day + 1]);
    }
  });

  it.each<[string, (played: GameStore) => unknown]>([
    [
      'the auto-save is off',
      (played) => {
        played.setIsAutoSaveEnabled(false);
        played.setDaysElapsed(22);
      },
    ],
    [
      'another tab has saved since',
      async (played) => {
        const { store: other } = await reload(-1);
        other.set({ isPaused: false, daysElapsed: 21 });
        await other.saveGame({ source: 'auto' });
        played.setDaysElapsed(22);
      },
    ],
    ['a loaded game is only looked at', (played) => played.loadGame({ slotIndex: 3 })],
    ['nothing but the log has changed', (played) => played.addLog('…')],
    [
      'a slot holds the same',
      async (played) => {
        played.setDaysElapsed(22);
        // Day 22 is kept in slot 4, so leaving would lose nothing, although the auto-save is still
        // at day 20.
        await played.saveGame({ slotIndex: 4 });
      },
    ],
  ])('writes nothing when %s', async (_, prepare) => {
    const played = store({ daysElapsed: 20 });
    await played.saveGame({ slotIndex: 3 });
    await played.saveGame({ source: 'auto' });
    await prepare(played);
    // Read after the preparation, because that may itself write the auto-save, as the other tab
    // does. Only what leaving adds is to be compared.
    const before = readStored(AUTO);
    played.saveOnLeaving();
    expect(readStored(AUTO)).toBe(before);
  });
});

describe('a browser that was killed', () => {
  const visit = async (): Promise<GameStore> => {
    forgetShards();
    const opened = createGameStore();
    // Goes through the start-up instead of loading a named slot, so putting back lost entries and
    // choosing which save to open are both under test.
    await initializeGameOnMount(opened);
    return opened;
  };
  /** Saves are told apart by the millisecond. */
  const pass = () => new Promise((done) => setTimeout(done, 2));

  it('comes back to the country that only the database holds', async () => {
    await store({ daysElapsed: 33 }).saveGame({ source: 'auto' });
    // Replaces the key-value store with an empty one. The database still has the records and the
    // entry of the auto-save, from which `recoverEntries` has to rebuild it.
    device();
    expect((await visit()).getState()).toMatchObject({ daysElapsed: 33, empireName: '大夏' });
  });

  it('still has a small import', async () => {
    const file = JSON.stringify(buildSavePayload(game({ daysElapsed: 12 }).getState()));
    await store().importSaveFromText(file);
    // An import must leave its entry in the database as an ordinary save does, or nothing would
    // lead back to it now.
    device();
    expect((await visit()).getState().daysElapsed).toBe(12);
  });

  it('opens what was saved last, though the key-value store has an older entry', async () => {
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ source: 'auto' });
    const early = readStored(AUTO) ?? '';
    await played.saveGame({ slotIndex: 2 });
    const slotEntry = readStored(slot(2)) ?? '';
    // `isOlderStub` asks for a strictly later time. Two saves within one millisecond would tie,
    // and the old entry would stay.
    await pass();
    played.setDaysElapsed(44);
    await played.saveGame({ source: 'auto' });
    // Going by these entries alone, slot 2 with day 33 is the newest save. Only when the entry of
    // day 44 has been put back from the database does the auto-save come first again.
    device({ [AUTO]: early, [slot(2)]: slotEntry });
    expect((await visit()).getState().daysElapsed).toBe(44);
  });

  it('keeps an entry that is newer than that of the database', async () => {
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ source: 'auto' });
    const early = readStored(AUTO);
    await pass();
    played.setDaysElapsed(44);
    await played.saveGame({ source: 'auto' });
    const entry = readStored(AUTO);
    // Turns the case round: now the database has the entry of day 33 and the key-value store that
    // of day 44, which recovery must not overwrite.
    await idbWriteSaves(new Map([[getEntryKey(AUTO), early]]));
    await visit();
    expect(readStored(AUTO)).toBe(entry);
  });

  it.each([
    ['before', 33],
    ['after', 44],
  ])('finds a whole save when a closed tab was ended right %s it had ordered its records', async (moment, day) => {
    const stored = device();
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ source: 'auto' });
    await pass();
    played.setDaysElapsed(44);
    let left = {};
    const order = IDBDatabase.prototype.transaction;
    // The first transaction after this point is the one that leaving opens. The key-value store is
    // copied at that instant, as it would remain if the tab ended there; the order to the database
    // then either fails or goes through.
    vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(function (this: IDBDatabase, ...records) {
      left = Object.fromEntries(stored);
      if (moment === 'before') throw new Error('The page is gone');
      return order.apply(this, records);
    });
    played.saveOnLeaving();
    // Drops whatever the page wrote after the copy was taken, since a tab that had ended could not
    // have written it.
    device(left);
    const { daysElapsed } = (await visit()).getState();
    // The game that opens and the entry in the key-value store have to agree: day 33 if the
    // records were never ordered, day 44 if they were.
    expect([daysElapsed, JSON.parse(readStored(AUTO) ?? '').daysElapsed]).toEqual([day, day]);
  });

  it('loses nothing when its next page is left before the database has answered', async () => {
    await store({ daysElapsed: 33 }).saveGame({ source: 'auto' });
    device();
    forgetShards();
    const opened = createGameStore();
    const starting = initializeGameOnMount(opened);
    // At this moment the store still holds a new game and not the country of day 33. Leaving must
    // not write that new game over the save that is about to be recovered.
    opened.saveOnLeaving();
    await starting;
    expect((await visit()).getState().daysElapsed).toBe(33);
  });

  it.each([true, false])('does not bring back a deleted save (its deletion forgotten: %s)', async (isForgotten) => {
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ slotIndex: 2 });
    const entry = readStored(slot(2)) ?? '';
    await played.deleteSave({ slotIndex: 2 });
    // When the deletion is forgotten, the old entry is back in the key-value store while its
    // records are gone from the database. Recovery has to remove that entry; otherwise it must
    // simply not create one.
    const stored = device(isForgotten ? { [slot(2)]: entry } : {});
    expect((await visit()).getState().daysElapsed).toBe(0);
    expect(stored.has(slot(2))).toBe(false);
  });

  it('does not bring back what was deleted on a full device', async () => {
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ slotIndex: 2 });
    // With every `put` refused, the database can store no new record about the deletion. The save
    // has to go all the same, and no entry may be left from which the start-up could restore it.
    const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('No room', 'QuotaExceededError');
    });
    expect(await played.deleteSave({ slotIndex: 2 })).toBe(true);
    put.mockRestore();
    await visit();
    expect(readStored(slot(2))).toBeNull();
  });

  it('does not bring back what an older version of the game has deleted', async () => {
    await store({ daysElapsed: 33 }).saveGame({ slotIndex: 2 });
    // Null deletes each record but leaves the entry in the database. `isWhole` then finds a stub
    // without any records and does not put it back.
    await idbWriteSaves(new Map(allRecordKeys(slot(2)).map((key) => [key, null])));
    const stored = device();
    await visit();
    expect(stored.has(slot(2))).toBe(false);
  });
});

describe('a device without room', () => {
  /** Ten saves of other days, none of which must go unasked. */
  async function fill(): Promise<Map<string, string>> {
    vi.stubGlobal('indexedDB', undefined);
    // The times run from 1 for the auto-save to 6 for slot 4, which makes the auto-save the
    // oldest, followed by slots 0 and 1.
    const entries = [0, 1, 2, 3, 4, -1].map((index) => [slot(index), JSON.stringify({ updatedAt: index + 2 })]);
    return device(Object.fromEntries(entries), 200);
  }

  it('loses nothing to an auto-save, which says once that it is off', async () => {
    const stored = await fill();
    // A copy, because `stored` is the live content of the device and would be equal to itself
    // whatever happened.
    const before = new Map(stored);
    const played = store();
    expect(await played.saveGame({ source: 'auto' })).toBe(false);
    expect(stored).toEqual(before);
    expect(played.getState()).toMatchObject({ isAutoSaveEnabled: false, autoSaveBlocked: true });
    expect(firstLine(played)).toContain('存储空间不足');

    // Switching the auto-save on by hand also clears the mark that it was blocked, so the next
    // attempt is a real one and may set it again.
    played.setIsAutoSaveEnabled(true);
    expect(played.getState().autoSaveBlocked).toBe(false);

    await played.saveGame({ source: 'auto' });
    expect(played.getState().autoSaveBlocked).toBe(true);
    device();
    // A manual save that finds room proves that the shortage is over, and thereby switches the
    // blocked auto-save back on.
    expect(await played.saveGame()).toBe(true);
    expect(played.getState()).toMatchObject({ isAutoSaveEnabled: true, autoSaveBlocked: false });
  });

  it.each([
    ['⚠️ 存档空间不足，已使用精简存档 (', compactSavePayload, { aggressive: true }, false],
    ['⚠️ 存档已保存到浏览器数据库 (', buildMinimalSavePayload, undefined, true],
  ] as const)('says "%s" when it holds no more of the game', async (line, shorten, options, hasDatabase) => {
    // Sixty lines of 9000 characters make 540,000 in the log alone, so the full save is far larger
    // than its shortened forms.
    const played = store({ logs: Array.from({ length: 60 }, () => '记'.repeat(9000)) });
    // Measures the very form that is expected and adds a margin of 1000, so that this one fits
    // while the bulky log does not.
    const room = JSON.stringify(shorten(buildSavePayload(played.getState()), options)).length + 1000;
    if (!hasDatabase) vi.stubGlobal('indexedDB', undefined);
    device({}, hasDatabase ? 5000 : room);
    const put = IDBObjectStore.prototype.put;
    vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
      // Gives the database a limit as well, counted per record, so that it too has to fall back to
      // a shorter form.
      if (value.length > room) throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
      return put.call(this, value, key);
    });
    expect(await played.saveGame()).toBe(true);
    expect(firstLine(played)).toContain(line);
  });

  it.each([true, false])('loses older saves to a manual one only when the player agrees (%s)', async (agreed) => {
    const stored = await fill();
    const questions = answerPlayerDialogs(agreed);
    const played = store();
    expect(await played.saveGame({ slotIndex: 9 })).toBe(false);
    // The three oldest by `updatedAt` are named, with the auto-save at the end of the list
    // although it is the oldest of all.
    expect(questions).toEqual(['存储空间不足。要完成保存，需要删除：存档 1、存档 2、自动存档。是否删除？']);
    // Even with consent the save fails, since the room is still too small for it. Only the three
    // named entries may be gone then; without consent all six remain.
    expect([...stored.keys()]).toEqual((agreed ? [2, 3, 4] : [0, 1, 2, 3, 4, -1]).map(slot));
    expect(firstLine(played)).toContain('存档 10保存失败');
  });

  it('keeps the older save of the slot', async () => {
    const played = store({ daysElapsed: 5 });
    await played.saveGame({ slotIndex: 2 });
    const stored = device({ [slot(2)]: localEntry() }, 40);
    played.setDaysElapsed(6);
    // The database could take the new records, but the entry finds no room. The records of day 5
    // must therefore still be the ones that a load finds.
    expect(await played.saveGame({ slotIndex: 2 })).toBe(false);
    expect(stored.size).toBe(1);
    expect((await reload(2)).store.getState().daysElapsed).toBe(5);

    function localEntry(): string {
      return JSON.stringify({ __externalSave: true, __shardedSave: true, shards: ['state'] });
    }
  });
});

describe('a damaged save', () => {
  it('loads without its histories, and not at all without its core', async () => {
    const played = store({ daysElapsed: 30, eventHistory: ['flood'] });
    await played.saveGame({ slotIndex: 1 });
    const damage = (shard: 'history' | 'nations', text: string): Promise<void> =>
      idbWriteSaves(new Map([[getShardKey(slot(1), shard), text]]));

    // A text that breaks off in the middle cannot be parsed. Histories can be done without, so the
    // load goes on with an empty list and tells the player.
    await damage('history', '{"eventHistory":["fl');
    expect((await reload(1)).store.getState()).toMatchObject({ daysElapsed: 30, eventHistory: [] });
    const opened = (await reload(1)).store;
    expect(firstLine(opened)).toBe('⚠️ 存档 2的历史记录已损坏，无法恢复；其余内容完好。');

    await damage('nations', '[{"id":');
    // A failed load must leave the running game as it was. The log is left out of the comparison
    // because the failure adds a line to it.
    const before = played.getState();
    expect(await played.loadGame({ slotIndex: 1 })).toBe(false);
    expect({ ...played.getState(), logs: [] }).toEqual({ ...before, logs: [] });
    expect(firstLine(played)).toBe('❌ 存档 2读取失败：核心分片缺失。');
  });

  it('does without the parts that were not written with it', async () => {
    const played = store({ daysElapsed: 30, eventHistory: ['flood'] });
    await played.saveGame({ slotIndex: 1 });
    const stub = JSON.parse(readStored(slot(1)) ?? '');
    // The history still lies intact in the database. Being named in `failedShards` is enough for
    // it to be left out, as it may stem from an earlier save.
    device({ [slot(1)]: JSON.stringify({ ...stub, failedShards: ['history'] }) });
    expect((await reload(1)).store.getState()).toMatchObject({ daysElapsed: 30, eventHistory: [] });
  });

  // The cases get further one by one: no entry, an entry that is no JSON, JSON that is no save,
  // and a stub that has no records behind it.
  it.each([
    ['⚠️ 未找到存档 1的数据。', undefined],
    ['❌ 读取存档失败：', 'no JSON'],
    ['❌ 读取存档失败：存档数据无效', '[1]'],
    ['❌ 存档 1读取失败：外部存档数据缺失。', '{"__externalSave":true}'],
  ])('says "%s"', async (line, entry) => {
    device(entry ? { [slot(0)]: entry } : {});
    const { loaded, store: opened } = await reload(0);
    expect(loaded).toBe(false);
    expect(firstLine(opened)).toContain(line);
  });
});

it('holds the lock of all tabs for whatever touches the saves', async () => {
  // Runs the job at once and hands back its promise, so that the operations work as usual while
  // the requests are counted.
  const request = vi.fn((_name: string, job: () => Promise<unknown>) => job());
  vi.stubGlobal('navigator', { locks: { request } });
  const played = store();
  const text = JSON.stringify(buildSavePayload(played.getState()));
  await played.saveGame();
  await played.saveGame({ source: 'auto' });
  await played.loadGame();
  await played.importSaveFromText(text);
  await played.importSaveFromBinary(new TextEncoder().encode(text));
  await played.deleteSave();
  // Six operations, six requests: each takes the lock exactly once. A second request for the same
  // exclusive lock from inside a job would wait for that job, which in turn waits for it.
  expect(request).toHaveBeenCalledTimes(6);
});

describe('deleting', () => {
  it('removes every part, and says when there was nothing', async () => {
    const played = store();
    await played.saveGame({ slotIndex: 9 });
    // An index beyond the end is brought back to the last slot, so 15 deletes what lies in slot 9.
    expect(await played.deleteSave({ slotIndex: 15 })).toBe(true);
    const left = await Promise.all(allRecordKeys(slot(9)).map(idbGetSave));
    expect(left.every((record) => record === null)).toBe(true);
    // The entry is gone from the key-value store, and by that `deleteSaveSlot` knows that there is
    // nothing to delete.
    expect(await played.deleteSave({ slotIndex: 9 })).toBe(false);
    expect(firstLine(played)).toBe('⚠️ 存档 10不存在，无需删除。');
  });

  it('says when the database refuses, and leaves the save in its slot', async () => {
    const played = store({ daysElapsed: 33 });
    await played.saveGame({ slotIndex: 2 });
    // Only the first deletion fails. The transaction is then aborted as a whole, so no part may be
    // missing when the slot is loaded again at day 33.
    vi.spyOn(IDBObjectStore.prototype, 'delete').mockImplementationOnce(() => {
      throw new Error('out of order');
    });
    expect(await played.deleteSave({ slotIndex: 2 })).toBe(false);
    expect(firstLine(played)).toBe('❌ 删除存档失败：out of order');
    expect((await reload(2)).store.getState().daysElapsed).toBe(33);
  });
});
