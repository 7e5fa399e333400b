// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { draw, findButton } from '../../testing/page';
import { NegotiationTalks } from './NegotiationTalks';

it.each([
  [1, '成功率—', false],
  [4, '%', true],
])('in era %i talks show a chance of "%s"', async (epoch, chance, canPropose) => {
  const partner = nation({ name: '罗马', relation: 60 });
  const store = game({ epoch, nations: [partner], resources: { silver: 1e6 } });
  await draw(
    <GameStoreContext value={store}>
      <NegotiationTalks game={store.getState()} nation={partner} nations={[partner]} onClose={() => {}} />
    </GameStoreContext>,
  );
  const text = document.body.textContent ?? '';
  expect(text).toContain(chance);
  expect(text.includes('交易评分')).toBe(canPropose);
  expect(findButton('发起提案').disabled).toBe(!canPropose);
  // No code words, and no "-0".
  expect(text).not.toMatch(/[a-z]{2}|-0/i);
});
