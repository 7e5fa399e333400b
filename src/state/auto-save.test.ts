/*
 * Drives the auto-save timer with fake time and a mocked `saveGame`, counting the calls. A stubbed
 * `document` stands for a page that can be hidden. Each test stops the timer itself, and the hooks
 * put real time and globals back.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { game } from '../testing/game';
import { startAutoSave } from './auto-save';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('saves by the clock, tries a failed save again after five seconds, and rests while nobody looks', async () => {
  const page = { hidden: false, addEventListener: vi.fn(), removeEventListener: vi.fn() };
  vi.stubGlobal('document', page);
  let works = false;
  const saveGame = vi.fn(async () => {
    // Only a successful save moves the time on; after a failed one the save stays due.
    if (works) store.setLastAutoSaveTime(Date.now());
    return works;
  });
  const store = Object.assign(game({ autoSaveInterval: 120, lastAutoSaveTime: Date.now() }), { saveGame });
  const stop = startAutoSave(store);
  const savesAfter = async (seconds: number): Promise<number> => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return saveGame.mock.calls.length;
  };
  // Checks run at 60 and 120 seconds; the save at 120 fails and is repeated at 125.
  expect([await savesAfter(119), await savesAfter(3), await savesAfter(5)]).toEqual([0, 1, 2]);
  works = true;
  // The save at 130 succeeds, so the next is due at 250: none by 247, one by 257.
  expect([await savesAfter(5), await savesAfter(115), await savesAfter(10)]).toEqual([3, 3, 4]);
  page.hidden = true;
  expect(await savesAfter(600)).toBe(4);
  page.hidden = false;
  expect(await savesAfter(60)).toBe(5);
  store.setIsAutoSaveEnabled(false);
  expect(await savesAfter(600)).toBe(5);
  stop();
  expect(vi.getTimerCount()).toBe(0);
});

it('does not wait for a time that was taken while the clock was ahead', async () => {
  const saveGame = vi.fn(async () => true);
  const stop = startAutoSave(Object.assign(game({ lastAutoSaveTime: Date.now() + 3.6e6 }), { saveGame }));
  // Counted as it stands, the future time would put the first check off to the longest wait, a
  // minute.
  await vi.advanceTimersByTimeAsync(6000);
  expect(saveGame).toHaveBeenCalled();
  stop();
});

it('saves a loaded game five seconds after it goes on', async () => {
  const saveGame = vi.fn(async () => true);
  const store = Object.assign(game({ isPaused: true, lastAutoSaveTime: 1 }), { saveGame });
  store.autoSaveHold.untilResumed = true;
  const stop = startAutoSave(store);
  await vi.advanceTimersByTimeAsync(22_000);
  store.autoSaveHold.untilResumed = false;
  store.setIsPaused(false);
  // The pending check would have come at 25 seconds. Going on at 22 starts the wait anew, so it
  // comes at 27.
  await vi.advanceTimersByTimeAsync(4900);
  expect(saveGame).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(saveGame).toHaveBeenCalledOnce();
  stop();
});
