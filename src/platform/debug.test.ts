/*
 * Feeds raw switch values to the parser: padded words, lists with gaps, JSON text and values that
 * enable nothing.
 */
import { expect, it } from 'vitest';
import { parseDebugFlags } from './debug';

it.each([
  [' all ', true],
  ['fiscal, ,trade', { fiscal: true, trade: true }],
  ['["fiscal"]', { fiscal: true }],
  ['false', undefined],
  [0, undefined],
])('reads the debug switch %j', (value, flags) => {
  expect(parseDebugFlags(value)).toEqual(flags);
});
