/*
 * Checks that a store which throws or returns broken text shows up only as null, false or
 * undefined; each test swaps in its own store, so the hook has to clear it again.
 */
import { afterEach, expect, it } from 'vitest';
import { readStored, readStoredJson, replaceKeyValueStore, writeStored } from './storage';

afterEach(() => replaceKeyValueStore(undefined));

it('never lets a refusing store reach the game', () => {
  const refuse = () => {
    throw new Error('QuotaExceeded');
  };
  replaceKeyValueStore({ getItem: refuse, setItem: refuse, removeItem: refuse });
  expect(readStored('a')).toBeNull();
  expect(writeStored('a', '1')).toBe(false);
});

it('reads unreadable JSON as missing', () => {
  replaceKeyValueStore({ getItem: () => '{"half', setItem: () => {}, removeItem: () => {} });
  expect(readStoredJson('a')).toBeUndefined();
});
