// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { WikiModal } from './WikiModal';
import { describePolityConditions, searchEntries, WIKI } from './wiki-entries';

it('has something to read in every category, each entry once', () => {
  for (const { entries } of WIKI) {
    expect(entries.length).toBeGreaterThan(5);
    expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length);
    expect(entries.every(({ name }) => name)).toBe(true);
  }
});

it.each([
  [{ exactCoalition: ['landowner'] }, '仅选择【地主】'],
  [
    { minCategoryShare: { bourgeoisie: 0.6 }, excludes: ['landowner'], includesAny: ['worker', 'artisan'] },
    '包含工人/工匠其一，排除地主，资产阶级≥60%',
  ],
  [{ minSize: 8, includesGroup: ['upper', 'middle', 'lower'] }, '选择≥8个阶层'],
  [{ includes: ['landowner', 'cleric'], maxSize: 2 }, '包含地主、神职人员'],
  [{}, '默认'],
] as const)('explains when %j rules', (conditions, text) => {
  expect(describePolityConditions(conditions)).toBe(text);
});

it('finds goods by their kind, and shows a chosen entry', async () => {
  const goods = WIKI.find(({ id }) => id === 'resources')?.entries ?? [];
  expect(searchEntries(goods, ' 原料 ').some(({ id }) => id === 'wood')).toBe(true);
  expect(searchEntries(goods, '  ')).toBe(goods);
  const store = game();
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <WikiModal />
      </ScreenContext>
    </GameStoreContext>,
  );
  const press = (text: string) =>
    change(() => [...document.querySelectorAll('button')].find((one) => one.textContent?.startsWith(text))?.click());
  await press('建筑设施');
  await press('织布坊');
  expect(document.querySelector('article')?.textContent).toContain('建造成本');
});
