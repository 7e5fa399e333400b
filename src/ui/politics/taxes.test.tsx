// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest';
import type { TaxKind } from '../../actions/taxes';
import type { GameStore } from '../../state/game-store';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, find, press, typeInto } from '../../testing/page';
import { PoliticsTab } from './PoliticsTab';
import { groupTaxedBuildings, groupTaxedResources, listTaxedStrata } from './tax-lists';
import { getFigureUnit, readRate, switchSign } from './tax-rates';

describe('a typed tax', () => {
  // Kind, text, current rate, expected rate. The 900 typed for trade would be 9 and is cut to the
  // limit of 5, while a tariff has no limit and stays 9. The figure 1e999 overflows to infinity
  // and counts as words: a head tax keeps its 0.07, a tariff falls to 0.
  it.each<[TaxKind, string, number, number]>([
    ['head', '10', 0.05, 0.1],
    ['head', '-0.5', 0.05, -0.5],
    ['head', '0.2', -3, -0.2],
    ['head', '-0.2', -3, -0.2],
    ['head', '0', -3, -0],
    ['head', 'abc', 0.07, 0.07],
    ['head', '1e999', 0.07, 0.07],
    ['trade', ' 12abc', 0.05, 0.12],
    ['trade', '900', 0.05, 5],
    ['trade', '-900', 0.05, -5],
    ['trade', '-', 0.05, 0],
    ['importTariff', '900', 0, 9],
    ['exportTariff', '1e999', 0.2, 0],
    ['business', '2000', 0.03, 10],
    ['business', '-2000', 0.03, -2000],
    ['business', '', 0.04, 0.04],
  ])('of kind %s: "%s" over %d makes %d', (kind, text, current, rate) => {
    // toBe compares with Object.is, so a plain 0 wouldn't do where -0 is expected, as for 0 typed
    // over a head subsidy.
    expect(readRate(kind, text, current)).toBe(rate);
  });

  // An undefined text stands for the current rate. String(-0) is '0', without a minus, so a head
  // subsidy of nothing gets its silver from isSubsidy. The 8 over a business subsidy is already a
  // percentage, as only the typed text decides there.
  it.each<[TaxKind, number, string | undefined, string | undefined]>([
    ['head', 0.05, undefined, '%'],
    ['head', 0.05, '-', '银币'],
    ['head', -3, '8', '银币'],
    ['head', -0, undefined, '银币'],
    ['business', -3, undefined, '银币'],
    ['business', -3, '8', '%'],
    ['trade', 0, '-8', '%'],
    ['head', -3, '', undefined],
  ])('of kind %s: behind %d with "%s" in its field stands %s', (kind, current, text, unit) => {
    expect(getFigureUnit(kind, current, text)).toBe(unit);
  });

  // A business tax of 0.03 reads as 3 and becomes 3 silver; 50 silver become 50%, so 0.5; 2000
  // would be 20 and stops at the limit of 10. Words count as 10% for trade and as 1 silver for a
  // business. Turning a trade tax of 0 must give 0, since toBe would refuse -0.
  it.each<[TaxKind, number, string | undefined, number]>([
    ['head', 0.2, '7', -0.05],
    ['head', -0, undefined, 0.05],
    ['trade', 0.07, undefined, -0.07],
    ['trade', 0, undefined, 0],
    ['trade', 0.2, 'x', -0.1],
    ['importTariff', 0.2, '30', -0.3],
    ['business', 0.03, undefined, -3],
    ['business', -50, undefined, 0.5],
    ['business', -2000, undefined, 10],
    ['business', 0.03, 'x', -1],
  ])('of kind %s: %d with "%s" in its field turns into %d', (kind, current, text, rate) => {
    expect(switchSign(kind, current, text)).toBe(rate);
  });
});

it('lists who and what can be taxed', () => {
  const people = { scientist: 5, merchant: 3 };
  // Miners come in by their jobs, merchants by their people and the unemployed regardless. The 5
  // scientists are left out because their era is not reached at 8, as the next line shows with 9.
  expect(listTaxedStrata(8, { miner: 4 }, people)).toEqual(['miner', 'merchant', 'unemployed']);
  expect(listTaxedStrata(9, {}, people)).toContain('scientist');
  const groups = groupTaxedResources(9, []).map(({ items }) => items);
  expect(groups[0]).toEqual(['food', 'wood', 'stone', 'cloth']);
  expect(groups.flat()).toContain('science');
  expect(groups.flat()).not.toContain('silver');
  // Homes and barracks pay nothing.
  const buildings = groupTaxedBuildings({ farm: 2, lumber_camp: 5, hut: 9, barracks: 1 });
  expect(buildings.map(({ items }) => items.map(({ id }) => id))).toEqual([['lumber_camp', 'farm']]);
});

describe('the tax panel', () => {
  const open = async (store: GameStore) => {
    await draw(
      <GameStoreContext value={store}>
        <PoliticsTab />
      </GameStoreContext>,
    );
    await press('税收');
  };

  it('stores what is still being typed when the player turns to another view', async () => {
    const store = game({ market: { ...game().getState().market, supply: { food: 5 } } });
    await open(store);
    const before = store.getState().taxPolicies;
    await typeInto('失业者人头税', '-3');
    await press('交易税');
    await typeInto('粮食交易税', '12');
    await typeInto('粮食进口关税', '7');
    await press('政府');
    // toBe asks for the same object: switching views inside the tab has written nothing yet. Only
    // draw(null), which takes the tab off the page, commits the three texts.
    expect(store.getState().taxPolicies).toBe(before);
    await draw(null);
    const { headTaxRates, resourceTaxRates, importTariffMultipliers } = store.getState().taxPolicies;
    expect(headTaxRates).toEqual({ ...before.headTaxRates, unemployed: -3 });
    expect(resourceTaxRates).toEqual({ ...before.resourceTaxRates, food: 0.12 });
    expect(importTariffMultipliers).toEqual({ ...before.importTariffMultipliers, food: 0.07 });
  });

  it('sets one rate for everything of a kind, and the usual ones again', async () => {
    const store = game({ buildings: { farm: 2, hut: 3 }, popStructure: { peasant: 5 }, jobsAvailable: {} });
    // A rate for a building of which none stands; neither the bulk setting nor the reset may touch
    // it.
    store.setTaxPolicies((policies) => ({ ...policies, businessTaxRates: { mine: 0.5 } }));
    await open(store);
    await press('批量设置');
    await press('应用');
    expect(find('[role=status]').textContent).toBe('❌ 请输入有效数值');
    await typeInto('人头税倍率', '-2');
    await press('应用');
    expect(find('[role=status]').textContent).toBe('✅ 已将 2 个阶层人头税统一设为 固定补贴 2.0');
    await typeInto('建筑营业税', '2000');
    await press('应用', 2);
    const taxes = () => store.getState().taxPolicies;
    expect(taxes().headTaxRates).toMatchObject({ peasant: -2, unemployed: -2, merchant: 0.05 });
    // 2000 would be a rate of 20 and stops at 10. Huts get it too, though groupTaxedBuildings
    // doesn't list them.
    expect(taxes().businessTaxRates).toEqual({ farm: 10, hut: 10, mine: 0.5 });
    await press('全部重置为默认值');
    expect(taxes().headTaxRates).toMatchObject({ peasant: 0.05, unemployed: 0.05 });
    expect(taxes().businessTaxRates).toEqual({ farm: 0.03, hut: 0.03, mine: 0.5 });
    expect(taxes().resourceTaxRates.food).toBe(0);
  });
});
