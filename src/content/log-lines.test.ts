/*
 * Sends each entry of the log table through write and read to prove that its text parses back to
 * the values written.
 */
import { expect, it } from 'vitest';
import { LOG_LINES, type LogLine, withPlaces } from './log-lines';

const lines: [string, LogLine][] = Object.entries(LOG_LINES);

it.each(lines)('reads what it has written of %s, and no other line does', (name, line) => {
  const slots = [...line.text.matchAll(/\{(\w+)\}/g)].map(([, slot = '']) => slot);
  const values = Object.fromEntries(slots.map((slot, at) => [slot, `${at + 1}.5$&`]));
  const text = line.write(values);
  expect({ ...line.read(text) }).toEqual(values);
  expect({ ...line.read(withPlaces(text, 3)) }).toEqual(values);
  const readers = lines.filter(([, other]) => other.read(text)).map(([reader]) => reader);
  // The goodsLost slot accepts any text, so it also matches a silverLost line, 银币 included.
  expect(readers).toEqual(name === 'silverLost' ? ['silverLost', 'goodsLost'] : [name]);
});
