// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { BUILDINGS } from '../../content/buildings';
import { EPOCHS } from '../../content/epochs';
import { ALL_EVENTS } from '../../events/all-events';
import { EVENT_IMAGES, getBuildingImage, resolveAssetPath } from './asset-paths';
import { getEpochBackground } from './epoch-backgrounds';
import { getIconComponent } from './Icon';
import { fileStem } from './picture-files';

it('takes the name of a file without its last extension', () => {
  expect(['../images/farm.webp', 'a/b.c.webp', 'x'].map(fileStem)).toEqual(['farm', 'b.c', 'x']);
});

// `/game` has no dot in its last segment and counts as a folder, `/game/app.page` loses its last
// segment, and for `/` the doubled slash shrinks to one.
it.each([
  ['/game/app.page', '/game/images/farm.webp'],
  ['/game', '/game/images/farm.webp'],
  ['/game/', '/game/images/farm.webp'],
  ['/index.html', '/images/farm.webp'],
  ['/', '/images/farm.webp'],
])('finds a file beside the page %s', (page, file) => {
  window.location.href = `https://example.org${page}`;
  expect(resolveAssetPath('images/farm.webp')).toBe(`https://example.org${file}`);
  // Leading slashes of the path are stripped on their own, because only those of the folder are
  // collapsed afterwards.
  expect(resolveAssetPath('//images/farm.webp')).toBe(`https://example.org${file}`);
});

it('has a picture for every building but the first altar, for every age, and none that no event shows', () => {
  expect(BUILDINGS.filter(({ id }) => !getBuildingImage(id)).map(({ id }) => id)).toEqual(['elder_altar']);
  // A set drops duplicates, so two ages with the same background would make it smaller than the
  // list.
  expect(new Set(EPOCHS.map((_, epoch) => getEpochBackground(epoch))).size).toBe(EPOCHS.length);
  const events = new Set(ALL_EVENTS.map(({ id }) => id));
  // Asked in one direction only: an event without a picture passes, a picture without an event
  // doesn't.
  expect(Object.keys(EVENT_IMAGES).filter((id) => !events.has(id))).toEqual([]);
});

it('knows no picture and no icon for a name that every object has', () => {
  // Plain objects inherit `constructor`, so a bare lookup by key would find a function here.
  expect(getBuildingImage('constructor')).toBeUndefined();
  expect(getIconComponent('constructor')).toBeUndefined();
  expect(getIconComponent('Horse')).toBe(getIconComponent('Navigation'));
});
