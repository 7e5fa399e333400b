// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { getResourceChain } from '../../content/chain-index';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { createCorps } from '../../war/corps';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { listLaborWarnings } from './labor-warnings';
import { ResourceDetailModal } from './ResourceDetailModal';
import { listResourceFlows } from './resource-flows';
import { getDailyIncome } from './TreasuryView';

// Only the chain index is asked here, without a game. The second argument leaves out buildings of
// later eras, and silver counts as neither made nor used by a building.
it('finds who makes and who uses a good on any level, up to an era', () => {
  const names = (list: readonly { id: string }[]) => list.map(({ id }) => id);
  const cloth = getResourceChain('cloth');
  expect(names(cloth.producers)).toContain('loom_house');
  expect(names(cloth.consumers)).toContain('furniture_workshop');
  expect(getResourceChain('cloth', 0).producers.every(({ epoch }) => epoch === 0)).toBe(true);
  expect(getResourceChain('silver')).toEqual({ producers: [], consumers: [] });
});

// One good goes through each kind of flow that can be booked for it here: people, two kinds of
// troops, a farm and imports.
it('tells where a good came from and where it went', () => {
  const { army, sources, made, used, theoreticalSupply, strata } = listResourceFlows(
    'food',
    game({
      popStructure: { peasant: 10 },
      buildings: { farm: 2 },
      army: { militia: 4 },
      militaryCorps: [{ ...createCorps(), units: { slinger: 4 } }],
      dailyMilitaryExpense: {
        dailyExpense: 0,
        resourceCost: 0,
        epochMultiplier: 1,
        scalePenalty: 1,
        wageMultiplier: 1,
        resourceConsumption: { food: 6 },
      },
      market: {
        prices: {},
        wages: {},
        demand: {},
        supply: {},
        stratumConsumption: { peasant: { food: 5 } },
        supplyBreakdown: { food: { buildings: { farm: 1 }, imports: 3 } },
      },
    }).getState(),
  );
  expect(strata.map(({ id, amount }) => [id, amount])).toEqual([['peasant', 5]]);
  // What the whole army took is shared out among its units.
  expect(army).toHaveLength(2);
  // The day books 6 food for the army as a whole. The shares of militia and slingers have to add
  // up to it again, whatever the upkeep of each is.
  expect(army.reduce((sum, { amount }) => sum + amount, 0)).toBeCloseTo(6);
  // Used is 5 by the peasants and 6 by the army; made is 1 from the farms and 3 from imports.
  expect([used, made]).toEqual([11, 4]);
  expect(sources.map(({ id }) => id)).toEqual(['farm', 'import']);
  // Two farms could make more than the 1 that was delivered. Imports don't count towards this
  // figure.
  expect(theoreticalSupply).toBeGreaterThan(1);
});

it('counts what merchants carry off as demand, and what they bring not as the country’s own supply', () => {
  const market = {
    demandBreakdown: { cloth: { buildings: {}, pop: 0, exports: 4 } },
    supplyBreakdown: { cloth: { buildings: {}, imports: 3 } },
  };
  const empty = { prices: {}, wages: {}, demand: {}, supply: {} };
  // Without people and buildings, merchants are the only ones left who move cloth.
  const country = game({ popStructure: {}, buildings: {}, market: { ...empty, ...market } });
  const flows = listResourceFlows('cloth', country.getState());
  // Exports enter the theoretical demand with their actual amount, but not the base demand.
  // Imports are part of what was made and never of the supply that the country could make.
  expect(flows).toMatchObject({
    exports: [{ id: 'export', amount: 4 }],
    used: 4,
    baseDemand: 0,
    theoreticalDemand: 4,
    made: 3,
    theoreticalSupply: 0,
  });
});

it('reckons with workshops that need more, and with a good that is wanted more', () => {
  const sources = { productionInputCost: { furniture_workshop: 0.5 }, decreeResourceDemand: { cloth: 0.1 } };
  const market = { prices: {}, wages: {}, demand: {}, supply: {}, modifiers: { sources } };
  const country = game({ popStructure: {}, buildings: { furniture_workshop: 2 }, market });
  const { theoreticalDemand, baseDemand } = listResourceFlows('cloth', country.getState());
  // The workshop's dearer input and the decree multiply: 1.5 × 1.1 = 1.65. The ratio holds
  // whatever amount of cloth one workshop needs.
  expect(theoreticalDemand / baseDemand).toBeCloseTo(1.5 * 1.1);
});

it('shows a good and closes again', async () => {
  // An era later than the first, with the detail view already set in the state, so the modal is
  // open when it is first drawn.
  const store = game({ resourceDetailView: 'cloth', epoch: 2 });
  // The fields that all voyages share; what matters below is the way, the good, the amount and the
  // days left.
  const voyage = { partnerId: 'n', revenue: 0, profit: 0, capitalLocked: 0, count: 1 } as const;
  store.setMerchantState((state) => ({
    ...state,
    // Three days on their way: 10 a day.
    pendingTrades: [
      { ...voyage, type: 'export', resource: 'cloth', amount: 24, daysRemaining: 3 },
      { ...voyage, type: 'export', resource: 'cloth', amount: 6, daysRemaining: 1 },
      { ...voyage, type: 'import', resource: 'cloth', amount: 3, daysRemaining: 1 },
      { ...voyage, type: 'export', resource: 'food', amount: 90, daysRemaining: 1 },
    ],
  }));
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <ResourceDetailModal />
      </ScreenContext>
    </GameStoreContext>,
  );
  expect(document.body.textContent).toContain('价格走势');
  // (24 + 6) / 3 = 10 for cloth going out. The days that are left don't change the result, and the
  // 90 food are not counted.
  expect(document.body.textContent).toContain('商人运出 10/日');
  // The single import of 3 is spread over the same three days.
  expect(document.body.textContent).toContain('商人运入 1/日');
  // The tab is found by its exact text, since other parts of the page may contain the same words.
  const tab = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '产业链');
  await change(() => tab?.click());
  expect(document.body.textContent).toContain('消耗去向');
  // The state decides whether the dialog is shown: clearing the view removes it from the page.
  await change(() => store.setResourceDetailView(null));
  expect(document.querySelector('[role=dialog]')).toBeNull();
});

// The loom houses matter twice here. They are the source whose modifiers are checked, and because
// the country makes cloth, peasants may want more of it than their basic need.
it('names what moves demand and supply', () => {
  const { strata, sources, theoreticalDemand, baseDemand } = listResourceFlows(
    'cloth',
    game({
      epoch: 2,
      popStructure: { peasant: 100 },
      buildings: { loom_house: 2 },
      market: {
        prices: {},
        wages: {},
        demand: {},
        supply: {},
        supplyBreakdown: { cloth: { buildings: { loom_house: 0.1 }, imports: 0 } },
        modifiers: {
          sources: {
            decreeStratumDemand: { peasant: 0.1 },
            eventResourceDemand: { cloth: -0.2 },
            stratumWealthMultiplier: { peasant: 1.5 },
            techBuildingBonus: { loom_house: 0.12 },
            techCategoryBonus: { industry: 0.05 },
            industryBonus: -0.1,
            frontlineProductionPenalty: 0.8,
          },
        },
      },
    }).getState(),
  );
  // The decree is aimed at the peasants and the event at cloth, yet both show up in the same row.
  // A wealth multiplier of 1.5 reads as +50%.
  expect(strata[0]?.modifiers).toEqual(['政令+10%', '事件-20%', '财务状况导致需求+50%']);
  // The three effects multiply: 1.1 × 0.8 × 1.5 = 1.32.
  expect(theoreticalDemand / baseDemand).toBeCloseTo(1.1 * 0.8 * 1.5);
  // The looms delivered only 0.1, far below what they could make with bonuses of 0.12 + 0.05 - 0.1
  // = 0.07, so the row is marked as reduced.
  expect(sources[0]).toMatchObject({
    modifiers: ['科技 +12%', '类别科技 +5%', '工业加成 -10%', '⚔️前线减产 -80%'],
    isReduced: true,
  });
});

it('warns of strata whose anger costs output, and says what they lack', () => {
  // The merchants' debuff touches only taxes. It must not lead to a warning about output.
  const { activeDebuffs, market } = game({
    activeDebuffs: [
      { class: 'worker', desc: '工人罢工', industryBonus: -0.25 },
      { class: 'merchant', taxIncome: -0.2 },
    ],
    market: {
      prices: {},
      wages: {},
      demand: {},
      supply: {},
      needsShortages: { worker: [{ resource: 'food', reason: 'unaffordable', isBasic: true }] },
    },
  }).getState();
  expect(listLaborWarnings({ activeDebuffs, market })).toEqual([
    { id: 'worker', desc: '工人罢工', penalty: -0.25, shortages: ['粮食(买不起)'] },
  ]);
});

// Two sources are tried: the treasury's log of the last day, and the tax history if the log has
// nothing to offer.
it('counts what the last booked day brought in, without what the player did himself', () => {
  const entry = { timestamp: 0, before: 0, after: 0, reason: 'tax' };
  const state = {
    daysElapsed: 8,
    history: { ...game().getState().history, tax: [3, 4] },
    treasuryChangeLog: [
      { ...entry, day: 7, amount: 50, meta: { source: 'tick' } },
      { ...entry, day: 7, amount: -20, meta: { source: 'tick' } },
      { ...entry, day: 7, amount: 900, meta: { source: 'action' } },
    ],
  };
  // Only the 50 counts: the -20 is an expense and the 900 came from an action of the player.
  expect(getDailyIncome(state)).toEqual({ income: 50, caption: '国库收入统计' });
  // With an empty log the latest tax figure, 4, is used, and the caption calls it an estimate.
  expect(getDailyIncome({ ...state, treasuryChangeLog: [] })).toEqual({ income: 4, caption: '国库收入估算' });
});
