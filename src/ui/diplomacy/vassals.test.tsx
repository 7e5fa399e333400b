// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { VassalBatchSheet } from './VassalBatchSheet';
import { listOrderTargets } from './VassalDiplomacy';
import { describeIndependence, VassalManagementSheet } from './VassalManagementSheet';
import { listVassals, sumVassals } from './VassalOverviewPanel';
import { describePolicySatisfaction } from './vassal-policy-options';

it('runs a vassal: its terms, its governor and its release', async () => {
  const store = game({ epoch: 4, officials: [official({ id: 'a', name: '王安' })] });
  const [first] = store.getState().nations;
  if (!first) throw new Error('No nations');
  const terms = { vassalOf: 'player', vassalType: 'protectorate', tributeRate: 0.1, independencePressure: 61 } as const;
  store.setNations((nations) => nations.map((one) => (one === first ? { ...one, ...terms } : one)));
  const find = () => store.getState().nations.find(({ id }) => id === first.id) ?? first;
  const show = () =>
    draw(
      <GameStoreContext value={store}>
        <VassalManagementSheet nation={find()} game={store.getState()} onClose={() => {}} />
        <DialogHost />
      </GameStoreContext>,
    );
  const press = async (text: string) => {
    const found = [...document.querySelectorAll('button')].findLast((one) => one.textContent?.startsWith(text));
    if (!found) throw new Error(`No button ${text}`);
    await change(() => found.click());
    await show();
  };
  await show();
  expect(document.body.textContent).toContain('有独立意向');
  await press('政策调整');
  await press('压榨剥削');
  expect(find().vassalPolicy?.labor).toBe('exploitation');
  // Direct rule needs a governor.
  const directRule = () =>
    [...document.querySelectorAll('button')].find((one) => one.textContent?.startsWith('直接统治'));
  expect(directRule()?.disabled).toBe(true);
  const select = [...document.querySelectorAll('select')].at(-1);
  await change(() => {
    if (!select) return;
    select.value = 'a';
    select.dispatchEvent(new Event('change', { bubbles: true }));
  });
  await show();
  expect(find().vassalPolicy?.controlMeasures?.governor).toMatchObject({ active: true, officialId: 'a' });
  expect(directRule()?.disabled).toBe(false);
  await press('概览');
  await press('释放附庸');
  await press('确定');
  expect(find().vassalOf).not.toBe('player');
});

it('offers as enemies only those with whom the vassal fights', () => {
  const state = game({ epoch: 3 }).getState();
  const [vassal, enemy] = state.nations;
  if (!vassal || !enemy) throw new Error('No nations');
  const atWar = { ...vassal, foreignWars: { [enemy.id]: { isAtWar: true } } } as typeof vassal;
  expect(listOrderTargets('enemy', atWar, state).map(({ id }) => id)).toEqual([enemy.id]);
  expect(listOrderTargets('nation', atWar, state).some(({ id }) => id === vassal.id)).toBe(false);
});

it('says what policies do to the moods', () => {
  expect(describePolicySatisfaction('labor', 'slavery')).toBe('满意度: 精英-5 / 平民-20 / 下层-30');
  expect(describePolicySatisfaction('tradePolicy', 'monopoly')).toBeUndefined();
  expect([30, 60, 80, 80.1].map(describeIndependence)).toEqual(['忠诚', '轻微不满', '有独立意向', '即将独立!']);
});

it('sums up the vassals and gives all the same terms', async () => {
  const store = game({ epoch: 4 });
  store.setNations((nations) =>
    nations.map((one, at) =>
      at < 3 ? { ...one, vassalOf: 'player', isAnnexed: at === 2, independencePressure: at === 0 ? 61 : 59 } : one,
    ),
  );
  const vassals = listVassals(store.getState().nations);
  expect(sumVassals(vassals)).toMatchObject({ atRisk: 1, independence: 60 });
  await draw(
    <GameStoreContext value={store}>
      <VassalBatchSheet vassals={vassals} onClose={() => {}} />
    </GameStoreContext>,
  );
  const press = (text: string) =>
    change(() => [...document.querySelectorAll('button')].find((one) => one.textContent?.startsWith(text))?.click());
  await press('强制劳动');
  await press('批量应用到 2');
  const labor = listVassals(store.getState().nations).map(({ vassalPolicy }) => vassalPolicy?.labor);
  expect(labor).toEqual(['slavery', 'slavery']);
});
