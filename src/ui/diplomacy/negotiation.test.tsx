// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import type { GameState } from '../../state/game-state';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { draw, findButton, press, typeInto } from '../../testing/page';
import { NegotiationTalks } from './NegotiationTalks';

/**
 * Sets up one nation with a fortune of a million but a budget of only 500, so that the budget is
 * what limits its payments. `fields` is spread last, so a case can replace the nations or the
 * silver. The result is a function rather than the text itself: each call reads the page anew,
 * after whatever was pressed or typed since.
 */
async function talk(fields: Partial<GameState>) {
  const store = game({
    nations: [nation({ name: '罗马', relation: 60, wealth: 1e6, budget: 500 })],
    resources: { silver: 1e6 },
    ...fields,
  });
  const [partner = nation()] = store.getState().nations;
  await draw(
    <GameStoreContext value={store}>
      <NegotiationTalks game={store.getState()} nation={partner} nations={[partner]} onClose={() => {}} />
    </GameStoreContext>,
  );
  return () => document.body.textContent ?? '';
}

it.each([
  [1, false],
  [4, true],
])('in era %i talks can begin: %s', async (epoch, canPropose) => {
  const read = await talk({ epoch });
  // Forecast and score must appear together or not at all.
  expect([read().includes('对方会同意'), read().includes('交易评分')]).toEqual([canPropose, canPropose]);
  expect(findButton('发起提案').disabled).toBe(!canPropose);
  // No code words, and no "-0".
  expect(read()).not.toMatch(/[a-z]{2}|-0/i);
});

it('tells at once that a nation gives no more than its state has, and forgets the answer to an old proposal', async () => {
  const read = await talk({ epoch: 4 });
  expect(read()).toContain('对方最多肯付 500');
  await typeInto('我方索求 银币', '501');
  expect(read()).toContain('对方不会同意对方无法承担索赔银币。');
  await press('发起提案');
  // Three pieces mean that the text stands on the page twice: in the forecast and in the answer to
  // the proposal just sent.
  expect(read().split('对方无法承担索赔银币。')).toHaveLength(3);
  await typeInto('我方索求 银币', '500');
  expect(read()).toContain('对方会同意');
  expect(read()).not.toContain('对方无法承担');
});

it.each([
  ['a treaty that stands already', {}, 1e6, '对方不会同意投资协议仍在生效，无法重复谈判。'],
  ['silver that the player lacks', { treaties: [] }, 0.5, '对方会同意银币不足，无法支付签约费用/赠礼。'],
])('names beforehand %s', async (_, fields, silver, text) => {
  const treaties = [{ type: 'investment_pact' as const, endDay: 999 }];
  // `fields` comes after `treaties`, so the second case can empty the list and be left with the
  // lack of silver alone.
  const partner = nation({ relation: 90, wealth: 1e6, treaties, ...fields });
  const read = await talk({ epoch: 4, nations: [partner], resources: { silver } });
  await press('投资协议');
  expect(read()).toContain(text);
});
