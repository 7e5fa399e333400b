// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { createCoalitionActions, getCoalitionChangeCost } from '../../actions/coalition';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, findButton } from '../../testing/page';
import { describeCoalition } from './coalition-outlook';
import { RulingCoalitionEditor } from './RulingCoalitionEditor';

/**
 * Peasants and merchants rule with 30 and 10 of 50 influence; the unemployed exist but have no
 * influence of their own. Only the silver differs between the tests.
 */
const open = async (silver: number) => {
  const store = game({
    rulingCoalition: ['peasant', 'merchant'],
    popStructure: { peasant: 10, merchant: 5, unemployed: 2 },
    classInfluence: { peasant: 30, merchant: 10 },
    totalInfluence: 50,
    resources: { silver },
  });
  await draw(
    <GameStoreContext value={store}>
      <RulingCoalitionEditor />
    </GameStoreContext>,
  );
  return store;
};

it('shows another government before it is paid for', async () => {
  const store = await open(100_000);
  await change(() => findButton('改组政府').click());
  expect(findButton('失业者').disabled).toBe(true);
  // The same strata in another order are the same government.
  await change(() => findButton('自耕农').click());
  // The second press puts the peasants back, which makes the draft equal to the ruling coalition
  // again, so there is nothing to confirm.
  await change(() => findButton('自耕农').click());
  expect(findButton('确认更改').disabled).toBe(true);
  await change(() => findButton('商人').click());
  // Without the merchants the share is 30 / 50 = 60%. This is only the draft: the store keeps both
  // strata until the change is confirmed.
  expect(document.body.textContent).toContain('联盟影响力 (预览)60.0%');
  expect(store.getState().rulingCoalition).toEqual(['peasant', 'merchant']);
  await change(() => findButton('确认更改').click());
  const { rulingCoalition, resources, treasuryChangeLog } = store.getState();
  expect(rulingCoalition).toEqual(['peasant']);
  // A fifth of the 100,000 silver is spent, and the log records the same 20,000.
  expect(resources.silver).toBe(80_000);
  expect(treasuryChangeLog.at(-1)).toMatchObject({ reason: 'politics_spend_silver', meta: { amount: 20_000 } });
});

it('asks for at least 5000 silver', async () => {
  await open(4999);
  expect(findButton('改组政府').disabled).toBe(true);
  expect(document.body.textContent).toContain('银币不足！需要至少 5千 银币');
  // The price is a fifth of the silver, rounded down, but at least 5000: a fifth of 5000 is only
  // 1000 and is raised, 25,004 gives 5000.8 and so 5000, and 100,000 gives 20,000.
  expect([5000, 25_004, 100_000].map(getCoalitionChangeCost)).toEqual([5000, 5000, 20_000]);
});

// The agreed price of 5000 is passed in while only 4000 is left. The action must refuse as a
// whole, touching neither the coalition nor the silver.
it('changes nothing when the treasury has run dry meanwhile', () => {
  const store = game({ rulingCoalition: ['peasant'], resources: { silver: 4000 } });
  expect(createCoalitionActions(store).changeRulingCoalition([], 5000)).toBe(false);
  expect(store.getState().rulingCoalition).toEqual(['peasant']);
  expect(store.getState().resources.silver).toBe(4000);
});

it('foresees what unhappy rulers cost', () => {
  const figures = { classInfluence: { peasant: 30, merchant: 0 }, totalInfluence: 50, classApproval: { peasant: 20 } };
  const { influenceShare, approval, legitimacy, oppositionGrowth } = describeCoalition(
    ['peasant', 'merchant'],
    figures,
  );
  expect(influenceShare).toBe(0.6);
  // The merchants, without influence or a known mood, weigh 1 and count as 50.
  expect(approval).toBeCloseTo((20 * 30 + 50) / 31);
  // Approval is 650 / 31, about 20.97, so the share of 60 is multiplied by about 0.71 and
  // legitimacy comes to about 42.6.
  expect(legitimacy).toBeCloseTo(60 * (0.5 + approval / 100));
  expect(oppositionGrowth).toBe(1);
  expect(describeCoalition([], figures)).toMatchObject({
    legitimacy: 0,
    polity: { name: '无执政联盟' },
    polityEffects: [],
  });
});
