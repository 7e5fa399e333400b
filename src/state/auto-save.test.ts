import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { game } from '../testing/game';
import { startAutoSave } from './auto-save';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('saves by the clock, tries a failed save again after a full wait, and rests while nobody looks', async () => {
  const page = { hidden: false, addEventListener: vi.fn(), removeEventListener: vi.fn() };
  vi.stubGlobal('document', page);
  const saveGame = vi.fn(async () => false);
  const store = Object.assign(game({ autoSaveInterval: 120, lastAutoSaveTime: Date.now() }), { saveGame });
  const stop = startAutoSave(store);
  const savesAfter = async (seconds: number): Promise<number> => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    return saveGame.mock.calls.length;
  };
  expect([await savesAfter(115), await savesAfter(10), await savesAfter(100), await savesAfter(20)]).toEqual([
    0, 1, 1, 2,
  ]);
  page.hidden = true;
  expect(await savesAfter(600)).toBe(2);
  page.hidden = false;
  expect(await savesAfter(60)).toBe(3);
  store.setIsAutoSaveEnabled(false);
  expect(await savesAfter(600)).toBe(3);
  stop();
  expect(vi.getTimerCount()).toBe(0);
});

it('saves a loaded game five seconds after it goes on', async () => {
  const saveGame = vi.fn(async () => true);
  const store = Object.assign(game({ isPaused: true, lastAutoSaveTime: 1 }), { saveGame });
  store.autoSaveHold.untilResumed = true;
  const stop = startAutoSave(store);
  await vi.advanceTimersByTimeAsync(22_000);
  store.autoSaveHold.untilResumed = false;
  store.setIsPaused(false);
  await vi.advanceTimersByTimeAsync(4900);
  expect(saveGame).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(saveGame).toHaveBeenCalledOnce();
  stop();
});
