/*
 * Scans the source text of the non-test TypeScript modules at and below this folder, and fails
 * when one calls a setter of a game field or writes to the store directly. The fields listed below
 * are exempt.
 */
import { expect, it } from 'vitest';
import { FIELD_NAMES } from '../state/fields';
import type { GameState } from '../state/game-state';

/** What the page shows, how fast time runs and how the player likes it: screens set these themselves. */
const OWN_FIELDS: readonly (keyof GameState)[] = [
  'activeTab',
  'stratumDetailView',
  'resourceDetailView',
  'populationDetailView',
  'battleResult',
  'clicks',
  'isPaused',
  'gameSpeed',
  'isAutoSaveEnabled',
  'autoSaveInterval',
  'eventConfirmationEnabled',
  'eventEffectSettings',
];

it('changes the country through the actions only', () => {
  const sources = import.meta.glob<string>(['./**/*.{ts,tsx}', '!./**/*.test.*'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const fields = FIELD_NAMES.filter((name) => !OWN_FIELDS.includes(name)).join('|');
  // The i flag lets a field name in lower camel case match the capital that follows `set`, and the
  // closing \b stops a longer setter name from matching by its beginning.
  const change = new RegExp(`\\.set(${fields})\\b|\\b(store|game)\\.(set|update|replaceGame)\\(`, 'i');
  const files = Object.entries(sources);
  // With no files the check below would pass without having looked at anything, so a wrong glob
  // has to fail here.
  expect(files.length).toBeGreaterThan(100);
  // Reports the first match in a file together with its path, so a failure names the place.
  expect(files.flatMap(([file, text]) => change.exec(text)?.[0].concat(' in ', file) ?? [])).toEqual([]);
});
