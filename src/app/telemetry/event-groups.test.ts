/*
 * Checks which event ids pass under the switches stored on a device. A list or broken JSON must
 * act as if nothing were stored.
 */
import { afterEach, expect, it } from 'vitest';
import { replaceKeyValueStore } from '../../platform/storage';
import { device } from '../../testing/device';
import { readEventFilter } from './event-groups';

afterEach(() => replaceKeyValueStore(undefined));

// In the second row 1 works like true, 0 shuts out both AI ids, and "ui" stays shut although
// switched on.
it.each([
  [undefined, ['Game:Load', 'Trade:Merchant', 'Price:food', 'AINation:Pop:sea', 'AI:War:sea']],
  ['{"diplomacy_controls":1,"ai":0,"ui":true}', ['Game:Load', 'Trade:Merchant', 'Trade:Merchant:sea', 'Price:food']],
  ['[]', ['Game:Load', 'Trade:Merchant', 'Price:food', 'AINation:Pop:sea', 'AI:War:sea']],
  ['{', ['Game:Load', 'Trade:Merchant', 'Price:food', 'AINation:Pop:sea', 'AI:War:sea']],
])('with the switches %s it lets through %j', (flags, wanted) => {
  // Stored first, because readEventFilter reads the switches once, when called.
  device(flags === undefined ? {} : { qel_analytics_event_group_flags: flags });
  const ids = [
    'Game:Load',
    'Trade:Merchant',
    'Trade:Merchant:sea',
    'Price:food',
    'AINation:Pop:sea',
    'AI:War:sea',
    'UI:Tab:build',
  ];
  expect(ids.filter(readEventFilter())).toEqual(wanted);
});
