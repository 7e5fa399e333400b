// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw, findButton, press } from '../../testing/page';
import { VassalBatchSheet } from './VassalBatchSheet';
import { listOrderTargets } from './VassalDiplomacyTab';
import { VassalManagementSheet } from './VassalManagementSheet';
import { describeIndependence, listVassals, sumVassals } from './vassal-figures';
import { getGarrisonForce } from './vassal-policy';
import { describePolicySatisfaction } from './vassal-policy-options';

it('runs a vassal: its terms, its governor and its release', async () => {
  // The sheet holds its changes back for a moment before it writes them, so the test needs a clock
  // that it moves itself to look just before and just after the writing.
  vi.useFakeTimers();
  const store = game({ epoch: 4, officials: [official({ id: 'a', name: '王安' })] });
  const [first] = store.getState().nations;
  if (!first) throw new Error('No nations');
  const terms = { vassalOf: 'player', vassalType: 'protectorate', tributeRate: 0.1, independencePressure: 61 } as const;
  // A trade policy is set beforehand so that a later check can show that choosing a governor and a
  // labor policy leaves it in place.
  const vassalPolicy = { tradePolicy: 'dumping' } as const;
  // The nation is matched by identity, so `first` has to be the very object that the store hands
  // to this callback. Its replacement is a copy, and from here on `first` is out of date.
  store.setNations((nations) => nations.map((one) => (one === first ? { ...one, ...terms, vassalPolicy } : one)));
  // Looks the nation up by id at each call, because every change puts a new object in its place.
  const find = () => store.getState().nations.find(({ id }) => id === first.id) ?? first;
  // Counts the log lines about changed policies, which tells how many times the sheet has written,
  // not how many choices were made.
  const countChanges = () => store.getState().logs.filter((line) => String(line).includes('已调整对')).length;
  const show = () =>
    draw(
      <GameStoreContext value={store}>
        <VassalManagementSheet isOpen nation={find()} game={store.getState()} onClose={() => {}} />
      </GameStoreContext>,
    );
  // The view around the sheet hands it each change of the game.
  const choose = async (text: string) => {
    await press(text, -1);
    // The nation and the game are plain props here, so without drawing again the sheet would go on
    // showing the state from before the press.
    await show();
  };
  const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));
  await show();
  expect(document.body.textContent).toContain('有独立意向');
  await choose('政策调整');
  // Direct rule needs a governor.
  expect(findButton('直接统治', -1).disabled).toBe(true);
  // If there were no select, the step below would do nothing and the check after it would fail, as
  // the button would still be disabled.
  const select = [...document.querySelectorAll('select')].at(-1);
  await change(() => {
    if (!select) return;
    select.value = 'a';
    // Setting the value fires nothing by itself, and React listens at the root, so the event must
    // bubble to reach the handler.
    select.dispatchEvent(new Event('change', { bubbles: true }));
  });
  expect(findButton('直接统治', -1).disabled).toBe(false);
  // Each choice starts the wait anew. The governor is chosen at 0 ms and the labor policy at 300.
  // At 600 nothing is written yet, though the first choice is 600 ms old; at 700, which is 400 ms
  // after the second, both go out as one change.
  await wait(300);
  await choose('压榨剥削');
  await wait(300);
  expect(countChanges()).toBe(0);
  await wait(100);
  expect(countChanges()).toBe(1);
  expect(find().vassalPolicy).toMatchObject({
    labor: 'exploitation',
    tradePolicy: 'dumping',
    controlMeasures: { governor: { active: true, officialId: 'a' } },
  });
  // What is still waiting holds when the player leaves.
  await choose('强制劳动');
  // No time passes between the two presses, so it must be leaving the tab that writes the labor
  // policy.
  await choose('概览');
  expect(find().vassalPolicy?.labor).toBe('slavery');
  expect(countChanges()).toBe(2);
  // Who only looks changes nothing.
  await choose('政策调整');
  await choose('概览');
  expect(countChanges()).toBe(2);
  await choose('释放附庸');
  expect(find().vassalOf).not.toBe('player');
  // The tests of a file share the clock, so the real one comes back before the next test.
  vi.useRealTimers();
});

it('offers as enemies only those with whom the vassal fights', () => {
  const state = game({ epoch: 3 }).getState();
  const [vassal, enemy] = state.nations;
  if (!vassal || !enemy) throw new Error('No nations');
  // Wars are kept under the id of the other side. The cast is needed because this record holds
  // nothing but the flag.
  const atWar = { ...vassal, foreignWars: { [enemy.id]: { isAtWar: true } } } as typeof vassal;
  // The game has other nations too, but an order against an enemy may offer just the one at war
  // with the vassal.
  expect(listOrderTargets('enemy', atWar, state).map(({ id }) => id)).toEqual([enemy.id]);
  expect(listOrderTargets('nation', atWar, state).some(({ id }) => id === vassal.id)).toBe(false);
});

it('says what policies do to the moods', () => {
  // The three figures belong to the elite, the commoners and the lower strata, in this order. A
  // policy without an effect to tell gives undefined, not an empty text.
  expect(describePolicySatisfaction('labor', 'slavery')).toBe('满意度: 精英-5 / 平民-20 / 下层-30');
  expect(describePolicySatisfaction('tradePolicy', 'monopoly')).toBeUndefined();
  // The upper bounds belong to the lower step: 30, 60 and 80 each still get the milder word, and
  // 80.1 is the first to get the gravest.
  expect([30, 60, 80, 80.1].map(describeIndependence)).toEqual(['忠诚', '轻微不满', '有独立意向', '即将独立!']);
});

it('sums up the vassals and gives all the same terms', async () => {
  // What the sheet tells goes after a while: on a busy machine before it was read, on an idle one after the page.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const store = game({ epoch: 4 });
  store.setNations((nations) =>
    nations.map((one, at) =>
      at < 3 ? { ...one, vassalOf: 'player', isAnnexed: at === 2, independencePressure: at === 0 ? 61 : 59 } : one,
    ),
  );
  const vassals = listVassals(store.getState().nations);
  // Three nations were made vassals, but the annexed one doesn't count. The mean is (61 + 59) / 2
  // = 60; with the third it would be 179 / 3, about 59.7. Of the two pressures, 61 counts as a
  // risk and 59 doesn't.
  expect(sumVassals(vassals)).toMatchObject({ atRisk: 1, independence: 60 });
  await draw(
    <GameStoreContext value={store}>
      <VassalBatchSheet vassals={vassals} onClose={() => {}} />
    </GameStoreContext>,
  );
  // Nothing is chosen yet, so the sheet has to answer with a message instead of applying an empty
  // set of terms.
  await press('批量应用到 2');
  expect(document.body.textContent).toContain('❌ 请至少选择一项要应用的政策');
  await press('全选');
  // Clearing must leave the two vassals in the count on the button, and the message further down
  // may name only the two policies pressed after it.
  await press('清除');
  await press('资源掠夺');
  await press('强制劳动');
  await press('批量应用到 2');
  expect(document.body.textContent).toContain('✅ 已对 2 个附属国应用：贸易政策、劳工政策');
  // The vassals are read from the store again, since `vassals` still holds the objects from before
  // the change.
  for (const { vassalPolicy } of listVassals(store.getState().nations)) {
    expect(vassalPolicy).toMatchObject({ tradePolicy: 'looting', labor: 'slavery' });
  }
  await change(() => vi.advanceTimersByTime(2500));
  expect(document.body.textContent).not.toContain('✅ 已对');
  vi.useRealTimers();
});

it('counts the soldiers who are free for another garrison', () => {
  const state = game({ epoch: 4, army: { militia: 250 } }).getState();
  const [one, other, ...nations] = state.nations;
  if (!one || !other) throw new Error('No nations');
  // Both vassals get the same strength and differ only in whether their garrison is active, so the
  // flag alone decides which of them ties down soldiers.
  const held = (nation: typeof one, garrison: object) =>
    ({
      ...nation,
      vassalOf: 'player',
      militaryStrength: 1.2,
      vassalPolicy: { controlMeasures: { garrison } },
    }) as typeof one;
  const vassals = [held(one, { active: true }), held(other, { active: false })];
  // The force is a fraction, and sums of such numbers aren't exact, hence the comparison with a
  // tolerance.
  expect(getGarrisonForce({ ...state, nations: [...vassals, ...nations] })).toBeCloseTo(1.9);
});
