// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { fileStem, getBuildingImage, resolveAssetPath } from './asset-paths';
import { getIconComponent } from './Icon';

it('takes the name of a file without its last extension', () => {
  expect(['../images/farm.webp', 'a/b.c.webp', 'x'].map(fileStem)).toEqual(['farm', 'b.c', 'x']);
});

it.each([
  ['/game/app.page', '/game/images/farm.webp'],
  ['/game', '/game/images/farm.webp'],
  ['/game/', '/game/images/farm.webp'],
  ['/index.html', '/images/farm.webp'],
  ['/', '/images/farm.webp'],
])('finds a file beside the page %s', (page, file) => {
  window.location.href = `https://example.org${page}`;
  expect(resolveAssetPath('images/farm.webp')).toBe(`https://example.org${file}`);
  expect(resolveAssetPath('//images/farm.webp')).toBe(`https://example.org${file}`);
});

it('knows no picture and no icon for a name that every object has', () => {
  expect(getBuildingImage('constructor')).toBeUndefined();
  expect(getIconComponent('constructor')).toBeUndefined();
  expect(getIconComponent('Horse')).toBe(getIconComponent('Navigation'));
});
