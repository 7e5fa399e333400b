/*
 * Covers loads that must fail without harm: a save with a newer format version, asked for by the
 * player or met at the start, and a loader script that cannot be fetched. The saves are really
 * written to the cleared device and read back through the store, and the game log is the witness
 * of what the player was told.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { readStored } from '../platform/storage';
import { eventually } from '../testing/eventually';
import { game } from '../testing/game';
import { answerPlayerDialogs, clearDevice } from '../testing/saves';
import { createGameStore } from './game-store';
import { locateSave } from './save-address';
import { buildSavePayload } from './save-format';
import { writeWholeSave } from './save-records';
import { initializeGameOnMount } from './start-up';

beforeEach(clearDevice);

it('leaves a save of a newer version as it is, and the running game too', async () => {
  const { key } = locateSave({ slotIndex: 2 });
  await writeWholeSave(key, { ...buildSavePayload(game().getState()), saveFormatVersion: 3 });
  const stored = readStored(key);
  const store = game({ daysElapsed: 9 });
  // The index counts from 0 and the name from 1, so index 2 appears in the log as 存档 3.
  expect(await store.loadGame({ slotIndex: 2 })).toBe(false);
  const { logs, daysElapsed } = store.getState();
  expect(logs[0]).toBe('❌ 存档 3读取失败：此存档来自更新版本的游戏，请刷新页面或更新游戏后再试。');
  // The running game keeps its day and the stored text is the same as before the attempt.
  expect([daysElapsed, readStored(key) === stored]).toEqual([9, true]);
});

it('passes such a save over at the start, says why, and never overwrites it unasked', async () => {
  const { key } = locateSave({ slotIndex: -1 });
  const save = buildSavePayload(game({ foundedAt: 7, daysElapsed: 40 }).getState());
  await writeWholeSave(locateSave({ slotIndex: 2 }).key, { ...save, updatedAt: 5 });
  await writeWholeSave(key, { ...save, saveFormatVersion: 3 });
  const stored = readStored(key);
  // The player declines whatever is asked; the questions are collected so that their number can be
  // checked.
  const questions = answerPlayerDialogs(false);
  const store = createGameStore();
  await initializeGameOnMount(store);
  // New lines go on top of the log, so this reads backwards: the slot was loaded, then the failure
  // was explained, then the replacement was announced.
  expect(store.getState().logs.slice(0, 3)).toEqual([
    '⚠️ 自动存档无法读取，已改为载入存档 3。',
    expect.stringMatching(/^❌ 自动存档读取失败：此存档来自更新版本/),
    '📂 存档 3读取成功！',
  ]);
  // Play has to go on before the question comes up; after the refusal even an explicit auto-save
  // must leave the stored text alone.
  store.set({ isPaused: false, daysElapsed: 400 });
  await eventually(() => expect(questions).toHaveLength(1));
  await store.saveGame({ source: 'auto' });
  expect(readStored(key) === stored).toBe(true);
});

it('says so when its own script is gone', async () => {
  // The store module is imported afresh after the mock is set, since a copy already in the module
  // cache could hold on to the real loader.
  vi.resetModules();
  vi.doMock('./load-game', () => Promise.reject(new TypeError('Failed to fetch')));
  const page = await import('./game-store');
  const store = page.createGameStore();
  expect(await store.loadGame()).toBe(false);
  expect(store.getState().logs[0]).toMatch(/^❌ 读取存档失败：游戏脚本无法加载/);
  vi.doUnmock('./load-game');
});
