/*
 * Reads package.json two folders above and compares its version with the constant, so neither can
 * change alone.
 */
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { PRODUCT_VERSION } from './product';

it('shows players the version under which the package is published', () => {
  const text = readFileSync(new URL('../../package.json', import.meta.url), 'utf8');
  expect(PRODUCT_VERSION).toBe(JSON.parse(text).version);
});
