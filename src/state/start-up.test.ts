/*
 * Pins down which game a page start ends with: a requested new one, a save or a fresh country.
 * `start` fills a fake device, puts a recorder in place of the store's loadGame and runs the real
 * initializeGameOnMount, so the cases can compare the slots tried, in order, with the entries they
 * laid out. The recorder reads no slot, so the order comes from the choice in start-up alone. The
 * device has to be filled before the start, which reads it at once.
 */
import { describe, expect, it, vi } from 'vitest';
import { device } from '../testing/device';
import { createGameStore } from './game-store';
import { locateSave, type SaveAddress } from './save-address';
import { hasSaves, initializeGameOnMount, startNewGame } from './start-up';

const slot = (slotIndex: number): string => locateSave({ slotIndex }).key;
/**
 * The least text that counts as a save here: a JSON object whose updatedAt is a number other than
 * 0.
 */
const savedAt = (updatedAt: number): string => JSON.stringify({ updatedAt });
/**
 * A record of the last opening lifts its save to that time: slot 2, written at 5 and opened at 9,
 * beats slot 7 written at 8, but not one written at 10.
 */
const openedAt = (slotIndex: number, time: number) => ({
  qel_opened_save: JSON.stringify({ key: slot(slotIndex), openedAt: time }),
});

/** Starts the page on a device with these entries; `broken` slots cannot be loaded. */
async function start(entries: Record<string, string>, { broken = [] as number[], room = 1e6 } = {}) {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const stored = device(entries, room);
  const tried: number[] = [];
  const store = Object.assign(createGameStore(), {
    loadGame: async ({ slotIndex = 0 }: SaveAddress = {}) => {
      tried.push(slotIndex);
      if (broken.includes(slotIndex)) return false;
      store.replaceGame({ isPaused: true });
      return true;
    },
  });
  // The second start must find the store already taken and return, otherwise a slot would show up
  // twice in `tried`.
  await Promise.all([initializeGameOnMount(store), initializeGameOnMount(store)]);
  return { store, stored, tried, game: store.getState() };
}

describe('which save is loaded', () => {
  // When all times are equal, the sort keeps the order of the search, manual slots from the lowest
  // and then the auto-save, so 2 comes before 7 and 7 before -1.
  it.each<[string, Record<string, string>, number[]]>([
    ['the newest', { [slot(2)]: savedAt(5), [slot(7)]: savedAt(9), [slot(-1)]: savedAt(7) }, [7]],
    ['of equal age the lower slot', { [slot(2)]: savedAt(5), [slot(7)]: savedAt(5) }, [2]],
    ['of equal age the manual one', { [slot(-1)]: savedAt(5), [slot(7)]: savedAt(5) }, [7]],
    ['the one opened last', { [slot(2)]: savedAt(5), [slot(7)]: savedAt(8), ...openedAt(2, 9) }, [2]],
    ['one written since', { [slot(2)]: savedAt(5), [slot(7)]: savedAt(10), ...openedAt(2, 9) }, [7]],
    ['the newest when the one opened last is gone', { [slot(7)]: savedAt(8), ...openedAt(2, 9) }, [7]],
    ['none from a clock that was ahead', { [slot(2)]: savedAt(9e15), [slot(7)]: savedAt(8) }, [7]],
    ['of these, the newest', { [slot(2)]: savedAt(8e15), [slot(-1)]: savedAt(9e15) }, [-1]],
    [
      'none opened by a clock that was ahead',
      { [slot(2)]: savedAt(5), [slot(7)]: savedAt(8), ...openedAt(2, 9e15) },
      [7],
    ],
    ['none that is no save', { [slot(3)]: 'not JSON', [slot(4)]: '{}', [slot(5)]: savedAt(1) }, [5]],
    ['none when the flag does not say "true"', { start_new_game: '1', [slot(5)]: savedAt(1) }, [5]],
    ['the legacy one', { qel_game_save_data_v1: savedAt(3), [slot(-1)]: savedAt(2) }, [0]],
  ])('%s', async (_case, entries, expected) => {
    expect((await start(entries)).tried).toEqual(expected);
  });
});

it.each([
  [slot(-1), true],
  [slot(3), true],
  ['qel_game_save_data_v1', true],
  ['tutorial_completed', false],
])('knows before the first picture whether a country will be loaded: %s', (key, isExpected) => {
  // Only the key decides, since the text is the same for all of them.
  device({ [key]: savedAt(1) });
  expect(hasSaves()).toBe(isExpected);
});

describe('a save that cannot be read', () => {
  const entries = { [slot(-1)]: savedAt(9), [slot(3)]: savedAt(5) };

  it('is tried again, then passed over and named; the auto-save is not overwritten unasked', async () => {
    const { store, tried, game } = await start(entries, { broken: [-1] });
    // Slot -1 is newer, 9 against 5, and gets both of its attempts before slot 3 has its turn.
    expect(tried).toEqual([-1, -1, 3]);
    expect(game.logs[0]).toContain('自动存档');
    expect(store.autoSaveHold).toMatchObject({ known: null, noCountry: false });
  });

  it('leaves the game paused and without auto-saves when no other can be read', async () => {
    const { store, game } = await start(entries, { broken: [-1, 3] });
    expect(game.isPaused).toBe(true);
    expect(game.logs[0]).toContain('存档 4');
    expect(store.autoSaveHold.noCountry).toBe(true);
  });
});

describe('the legacy save', () => {
  const legacy = { qel_game_save_data_v1: savedAt(3) };

  // The text has 15 characters, so room for 20 holds it once but not twice, and the old entry has
  // to go before slot 0 can take it. A slot with unreadable text still counts as taken.
  it.each([
    ['moves to the first empty slot', { ...legacy, [slot(0)]: 'unreadable' }, 1e6, slot(1)],
    ['moves when the device has room for one copy only', legacy, 20, slot(0)],
    ['stays beside newer saves', { ...legacy, [slot(4)]: savedAt(4) }, 1e6, 'qel_game_save_data_v1'],
  ])('%s', async (_case, entries, room, place) => {
    const { stored } = await start(entries, { room });
    // Finding the text under exactly one key also proves that no second copy stayed behind.
    expect([...stored].filter(([, text]) => text === savedAt(3)).map(([key]) => key)).toEqual([place]);
  });
});

describe('a new game', () => {
  const wish = {
    start_new_game: 'true',
    new_game_difficulty: 'hard',
    new_game_scenario: 'agrarian_realm',
    new_game_empire_name: '大夏',
  };

  it('takes the choices of the player once', async () => {
    const { stored, tried, game } = await start({ ...wish, [slot(1)]: savedAt(9) });
    // The flag is read before the slots are searched, so the save in slot 1 is not tried.
    expect(tried).toEqual([]);
    expect(game).toMatchObject({ difficulty: 'hard', empireName: '大夏', epoch: 3, population: 420, isPaused: false });
    // The scenario sets the silver first, then the difficulty multiplies it: 80000 times 5 is
    // 400000. The other way round the scenario would replace the multiplied sum.
    expect(game.treasuryChangeLog.map(({ reason, before, after }) => [reason, before, after])).toEqual([
      ['scenario_override', 600, 80000],
      ['difficulty_starting_silver', 80000, 400000],
    ]);
    // The new country is kept from its first moment.
    expect([...stored.keys()]).toEqual([slot(1), slot(-1)]);
    expect(JSON.parse(stored.get(slot(-1)) ?? '')).toMatchObject({ empireName: '大夏', daysElapsed: 0 });
  });

  it('is kept from its first moment on a device without saves too', async () => {
    const { stored } = await start({});
    expect([...stored.keys()]).toEqual([slot(-1)]);
  });

  // Plain objects inherit `constructor`, so a lookup that accepts inherited properties would take
  // it for a known id.
  it.each([{}, { scenarioId: 'constructor' }, { difficulty: 'constructor' }])('begins as always with %j', (choices) => {
    const store = createGameStore();
    startNewGame(store, choices);
    const { difficulty, buildings, population, popStructure } = store.getState();
    expect([difficulty, population, popStructure]).toEqual(['easy', 5, {}]);
    expect(buildings).toEqual({ farm: 2, lumber_camp: 2, loom_house: 1 });
  });
});
