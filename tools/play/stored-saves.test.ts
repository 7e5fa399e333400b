/*
 * Loads stored games in each of the kept forms, checks that the right country comes back, and
 * plays it on for 60 days. The unpacked records go into the save storage and the entries onto the
 * device before start-up runs, because start-up is what finds and reads them. An exported save
 * takes another way and is imported as text into a country already started.
 */
import { readFileSync } from 'node:fs';
import { gunzipSync } from 'node:zlib';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createGameStore } from '../../src/state/game-store';
import { idbWriteSaves } from '../../src/state/save-storage';
import { initializeGameOnMount } from '../../src/state/start-up';
import { device } from '../../src/testing/device';
import { fixDice } from '../../src/testing/dice';
import { clearDevice } from '../../src/testing/saves';
import { findFaults } from './faults';
import { playDays } from './game';

// What earlier versions have written, in every form in which a save was ever stored. These files never change:
// a form that a later version brings gets a file of its own.

const DAYS = 60;

/**
 * Resolved from this module, so the tests find the files from whatever directory they are run.
 */
const unpack = (file: string): string =>
  gunzipSync(readFileSync(new URL(`stored-saves/${file}.gz`, import.meta.url))).toString();

beforeEach(clearDevice);
beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

async function visit(entries: Record<string, string>) {
  device(entries);
  const store = createGameStore();
  await initializeGameOnMount(store);
  return store;
}

it.each([
  ['five-records', '分册之国', 200],
  ['five-compressed-records', '压缩之国', 2],
  ['one-record', '一卷之国', 10],
  ['whole', '整册之国', 10],
  ['minimal', '整册之国', 10],
  ['legacy', '我的帝国', 400],
])('goes on with a save in the form "%s"', async (form, empireName, daysElapsed) => {
  const { entries, records } = JSON.parse(unpack(`${form}.json`));
  // JSON can't hold bytes, so a binary record is kept as `base64` and turned back here; other
  // records pass unchanged.
  const bytes = ([key, record]: [string, unknown]): [string, unknown] => {
    const { base64 } = record as { base64?: string };
    return [key, base64 === undefined ? record : new Uint8Array(Buffer.from(base64, 'base64'))];
  };
  await idbWriteSaves(new Map(Object.entries(records).map(bytes)));
  const store = await visit(entries);
  expect(store.getState()).toMatchObject({ empireName, daysElapsed });
  // Looked for before and after playing, which tells a fault of loading from one that arises
  // later.
  expect(findFaults(store.getState())).toEqual([]);
  playDays(store, DAYS, 'steady');
  expect(findFaults(store.getState())).toEqual([]);
  expect(store.getState().population).toBeGreaterThan(0);
});

it('goes on with an exported save', async () => {
  const store = await visit({});
  await store.importSaveFromText(unpack('export.qelsave'));
  expect(store.getState()).toMatchObject({ empireName: '远方之国', daysElapsed: 90 });
  playDays(store, DAYS, 'steady');
  expect(findFaults(store.getState())).toEqual([]);
});
