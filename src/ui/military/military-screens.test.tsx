// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import type { GameStore } from '../../state/game-store';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { change, draw, find, press } from '../../testing/page';
import { createCorps } from '../../war/corps';
import { createWarFront } from '../../war/fronts';
import type { BattleResult } from '../../war/records';
import { ScreenProvider, useScreen } from '../screen/screen-state';
import { BattleResultModal } from './BattleResultModal';
import { MilitaryPanel } from './MilitaryPanel';
import { WarDeclarationDialog } from './WarDeclarationDialog';

/**
 * Reads the whole page, so a text that should be absent is looked for outside the component under
 * test as well.
 */
const textOf = (): string => document.body.textContent ?? '';

/**
 * Calls focusWarfront from inside the provider, as another part of the screen would. It holds no
 * text of its own, so with the panel gone textOf() can be compared with an empty string.
 */
function FocusButton() {
  const { focusWarfront } = useScreen();
  return <button type="button" id="focus" onClick={() => focusWarfront('second')} />;
}

/**
 * With isShown false only the panel leaves the tree. The provider stays around the button, so that
 * what it holds can outlive the panel.
 */
const open = (store: GameStore, isShown = true) =>
  draw(
    <GameStoreContext value={store}>
      <ScreenProvider>
        <FocusButton />
        {isShown && <MilitaryPanel />}
      </ScreenProvider>
    </GameStoreContext>,
  );

it('opens on the front to which the player was led, on every visit', async () => {
  // The ids are written over those that createWarFront gave, because FocusButton asks for the
  // front 'second' by name.
  const fronts = ['first', 'second'].map((id) => ({ ...createWarFront('player', `${id}_tribe`, 0), id }));
  const nations = [nation({ id: 'first_tribe', name: '甲' }), nation({ id: 'second_tribe', name: '乙' })];
  const store = game({ activeFronts: fronts, nations });
  await open(store);
  expect(textOf()).toContain('军队概览');
  await change(() => find('#focus').click());
  // The first pass looks at the panel that was open when the front was focused, the second at one
  // that has been removed and drawn anew.
  for (const _ of ['now', 'later']) {
    expect(find('button[aria-pressed=true].text-left').textContent).toContain('乙 战区');
    // The empty page proves that the panel was really taken away, so the next open can't lean on
    // the panel's own state.
    await open(store, false);
    expect(textOf()).toBe('');
    await open(store);
  }
  // What he has closed stays closed.
  await change(() => find('[role=dialog] button[aria-label]').click());
  // After the dialog was closed, another visit must still list the front but not bring the dialog
  // back.
  await open(store, false);
  await open(store);
  expect(textOf()).toContain('乙 战区');
  expect(document.querySelector('[role=dialog]')).toBeNull();
});

it('keeps the units that are being chosen when another corps is opened', async () => {
  // Fixed ids in place of those from createCorps, equal to the names that the test presses.
  const militaryCorps = ['甲军', '乙军'].map((name) => ({ ...createCorps(name), id: name }));
  const store = game({ army: { militia: 5 }, militaryCorps });
  await open(store);
  await press('军团');
  await press('甲军');
  await press('编入部队');
  await press('全部');
  // The second corps is opened while units are still being chosen for the first. The choice must
  // stay on screen and then go to the corps that is open at the confirmation: all 5 militia to the
  // second, none to the first.
  await press('乙军');
  expect(textOf()).toContain('选择要编入的部队');
  await press('确认');
  const [first, second] = store.getState().militaryCorps;
  expect([first?.units, second?.units]).toEqual([{}, { militia: 5 }]);
});

/**
 * Both cases below start from this. The attackers include the id `unknown` beside militia, so the
 * modal has to get through a unit id of that kind and still show the 9 militia.
 */
const RAID: BattleResult = {
  victory: false,
  isRaid: true,
  missionName: '曙光部落的突袭',
  missionDesc: '',
  nationName: '曙光部落',
  ourPower: 0,
  enemyPower: 40,
  powerRatio: 0,
  score: 0,
  losses: {},
  enemyLosses: {},
  attackerArmy: { militia: 9, unknown: 4 },
  defenderArmy: {},
  isPlayerAttacker: false,
  resourcesGained: { food: 5 },
  foodLoss: 120,
  popLoss: 3,
  description: '',
};

// Each row gives a name, the result, the texts that must appear and those that must not. The
// second row keeps foodLoss 120 and popLoss 3 from RAID, yet may show neither; its entry of 0 lost
// militia has to count as no losses.
it.each<[string, BattleResult, string[], string[]]>([
  ['a raid that nobody met', RAID, ['粮食-120', '总人口-3', '民兵9'], ['战斗统计', '我方损失', '战利品', '银币']],
  [
    'a victory without losses',
    { ...RAID, isRaid: false, victory: true, powerRatio: 1, losses: { militia: 0 } },
    ['战斗胜利', '无损失！完美胜利！', '1.00x', '粮食+5'],
    ['资源损失', '人口损失'],
  ],
])('tells of %s', async (_, battleResult, shown, hidden) => {
  const store = game({ battleResult });
  await draw(
    <GameStoreContext value={store}>
      <BattleResultModal />
    </GameStoreContext>,
  );
  for (const text of shown) expect(textOf()).toContain(text);
  for (const text of hidden) expect(textOf()).not.toContain(text);
});

// The target itself counts too: 1 + 2 members of A + 3 of B make 6 nations, while the line about
// allies counts the 2 organizations.
it('counts everybody against whom a war will be fought', async () => {
  const members = (ids: string[]) => ids.map((id) => nation({ id, name: id }));
  const alliances = [
    { id: 'a', name: 'A', members: members(['x', 'y']) },
    { id: 'b', name: 'B', members: members(['u', 'v', 'w']) },
  ];
  const ask = (militaryOrgs: typeof alliances) =>
    draw(
      <WarDeclarationDialog
        targetNation={nation({ relation: 67.5 })}
        militaryOrgs={militaryOrgs}
        recommendedCorps={null}
        availableCorps={[]}
        onConfirm={() => {}}
        onCancel={() => {}}
      />,
    );
  await ask(alliances);
  expect(textOf()).toContain('宣战 (6国)');
  expect(textOf()).toContain('拥有 2 个军事组织盟友');
  // 67.5 is shown as a whole number, rounded up.
  expect(textOf()).toContain('关系: 68');
  // Without alliances the button drops the count and only asks for confirmation.
  await ask([]);
  expect(textOf()).toContain('确认宣战');
  expect(textOf()).toContain('暂无空闲军团可派遣');
});
