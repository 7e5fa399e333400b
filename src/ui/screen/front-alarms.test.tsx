// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { draw } from '../../testing/page';
import { createCorps } from '../../war/corps';
import { createWarFront } from '../../war/fronts';
import { FrontAlarms } from './FrontAlarms';
import { ScreenProvider } from './screen-state';

/**
 * `createCorps` alone makes a corps without units, which the last case doesn't count as idle. The
 * nine militia make this one fit to march.
 */
const ready = { ...createCorps('第1军团'), units: { militia: 9 } };

// Position 50 lies outside the player's core and 6 inside it, which decides the title. The advice
// depends on the corps: none at all, one that can march, or one without soldiers.
it.each([
  [
    'an open front, with soldiers in no corps',
    50,
    [],
    '甲 战线尚未部署军团',
    '你还没有军团：请到“军事 → 军团”页编组。',
  ],
  ['a lost core, with soldiers in no corps', 6, [], '敌军攻入我方核心区', '你还没有军团：请到“军事 → 军团”页编组。'],
  ['an open front, with a corps at home', 50, [ready], '甲 战线尚未部署军团', '当前有 1 支空闲军团可派往前线'],
  ['a lost core, with a corps at home', 6, [ready], '敌军攻入我方核心区', '还有 1 支军团闲置在后方'],
  ['a lost core, with an empty corps', 6, [createCorps('第1军团')], '敌军攻入我方核心区', '后方已没有空闲军团'],
])('says what can be done about %s', async (_, linePosition, militaryCorps, title, advice) => {
  // The 767 militia are there in every case, but soldiers outside a corps don't count as help for
  // a front.
  const store = game({
    army: { militia: 767 },
    militaryCorps,
    nations: [nation({ id: 'tribe', name: '甲', isAtWar: true })],
    activeFronts: [{ ...createWarFront('player', 'tribe', 0), linePosition }],
  });
  await draw(
    <GameStoreContext value={store}>
      <ScreenProvider>
        <FrontAlarms />
      </ScreenProvider>
    </GameStoreContext>,
  );
  expect(document.body.textContent).toContain(title);
  expect(document.body.textContent).toContain(advice);
});
