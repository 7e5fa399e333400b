// @vitest-environment happy-dom
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, press } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { WikiEntryDetail } from './WikiEntryDetail';
import { WikiModal } from './WikiModal';
import { ENCYCLOPEDIA_CATEGORIES, searchEntries } from './wiki-entries';
import { describePolityConditions, describeTriggerConditions, flattenEffects, formatWikiNumber } from './wiki-text';

it('has something to read in every category, each entry once', () => {
  for (const { entries } of ENCYCLOPEDIA_CATEGORIES) {
    expect(entries.length).toBeGreaterThan(5);
    // A Set drops duplicates, so equal sizes prove that no id comes twice within a category. Ids
    // of different categories aren't compared.
    expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length);
    expect(entries.every(({ name }) => name)).toBe(true);
  }
});

// The rows also fix what is left out: minSize silences includesGroup, and a maxSize of 2 goes
// unmentioned beside includes. The order of the parts is fixed too, whatever the order of the
// keys.
it.each([
  [{ exactCoalition: ['landowner'] }, '仅选择【地主】'],
  [
    { minCategoryShare: { bourgeoisie: 0.6 }, excludes: ['landowner'], includesAny: ['worker', 'artisan'] },
    '包含工人/工匠其一，排除地主，资产阶级≥60%',
  ],
  [{ minSize: 8, includesGroup: ['upper', 'middle', 'lower'] }, '选择≥8个阶层'],
  [{ includes: ['landowner', 'cleric'], maxSize: 2 }, '包含地主、神职人员'],
  [{ minTotalShare: [{ categories: ['intellectual', 'industrial'], threshold: 0.7 }] }, '知识阶层与工业≥70%'],
  [{}, '默认'],
] as const)('explains when %j rules', (conditions, text) => {
  expect(describePolityConditions(conditions)).toBe(text);
});

it('finds goods by their kind, and shows a chosen entry', async () => {
  const goods = ENCYCLOPEDIA_CATEGORIES.find(({ id }) => id === 'resources')?.entries ?? [];
  // The spaces around the word are part of the test: the search has to ignore them.
  expect(searchEntries(goods, ' 原料 ').some(({ id }) => id === 'wood')).toBe(true);
  // toBe compares identity, so a blank search must return the very same array and not a copy.
  expect(searchEntries(goods, '  ')).toBe(goods);
  const store = game();
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <WikiModal />
      </ScreenContext>
    </GameStoreContext>,
  );
  // The category has to be opened first, as the entry is looked for in its list.
  await press('建筑设施');
  await press('织布坊');
  expect(document.querySelector('article')?.textContent).toContain('建造成本');
});

it.each(ENCYCLOPEDIA_CATEGORIES.map(({ label, entries }) => [label, entries] as const))(
  'explains everything under %s',
  (_, entries) => {
    for (const { id, body } of entries) {
      // Tags become spaces, so that texts of neighbouring elements don't run together and
      // attributes aren't searched.
      const text = renderToStaticMarkup(<WikiEntryDetail {...body} />).replace(/<[^>]*>/g, ' ');
      // The id is the message of a failed check and tells which entry of the category broke.
      expect(text.length, id).toBeGreaterThan(20);
      // These are the traces that a missing name, a failed calculation or an object put into a
      // string leaves in the text.
      expect(text, id).not.toMatch(/undefined|NaN|\[object/);
    }
  },
);

it('writes figures as short as they can be read', () => {
  // map also passes index and array, which formatWikiNumber ignores because it takes one
  // parameter.
  expect([100, 2.0004, 0.5, -250.4, 1.2].map(formatWikiNumber)).toEqual(['100', '2', '0.50', '-250', '1.20']);
});

it('names each effect of an event with the way to it', () => {
  // toEqual compares the order too, so lines must follow the keys of the record. Both kinds of
  // figure are covered: -0.03 as a share and -5 as a plain number.
  expect(
    flattenEffects({
      resourcePercent: { food: -0.03, silver: -0.012 },
      stability: -5,
      approval: { peasant: -10 },
      buildingProductionMod: { market: -0.2, all: -0.1 },
      triggerWar: 'random',
      nationRelation: { exclude: ['hostile'], random: 5 },
    }),
  ).toEqual([
    '资源储量变化 › 粮食: -3%',
    '资源储量变化 › 银币: -1.20%',
    '稳定度: -5',
    '阶层好感度 › 自耕农: -10',
    '建筑产出变化 › 市场: -20%',
    '建筑产出变化 › 所有建筑: -10%',
    '发动战争: 随机国家',
    '外交关系变化 › 不包括: 敌对国家',
    '外交关系变化 › 随机国家: +5',
  ]);
});

it('says when an event can come up', () => {
  // maxEpoch and minStability are 0 on purpose: a check for truthiness would lose both lines.
  expect(
    describeTriggerConditions({
      maxEpoch: 0,
      minPopulation: 40,
      minStability: 0,
      maxStability: 40,
      classConditions: { artisan: { minPop: 10, minInfluenceShare: 0.1 }, merchant: { minWealth: 5, maxWealth: 9 } },
    }),
  ).toEqual([
    '最高时代：石器时代',
    '总人口：≥ 40',
    '稳定度：≥ 0，≤ 40',
    '工匠：人口≥10，影响力占比≥10%',
    '商人：人均财富在 5–9 之间',
  ]);
});
