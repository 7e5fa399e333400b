// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest';
import { IDEOLOGIES } from '../../ideology/catalogue';
import { UNEQUIP_COOLDOWN_DAYS } from '../../ideology/collection';
import { toEmergenceCandidate } from '../../ideology/score';
import type { GameState } from '../../state/game-state';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, find } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { IdeologyEmergenceModal } from './IdeologyEmergenceModal';
import { IdeologyTab } from './IdeologyTab';

/**
 * The tests pick ideologies by their place in the catalogue, so no id is written out here.
 */
const IDS = IDEOLOGIES.map(({ id }) => id);
/**
 * `to` is not included: own(0, 4) gives the first four, each at level 1.
 */
const own = (from: number, to: number) => IDS.slice(from, to).map((id) => ({ id, level: 1 }));
const nameOf = (id: string | undefined): string => IDEOLOGIES.find((ideology) => ideology.id === id)?.name ?? '';

/**
 * Part of the label is enough, and the first match in the document wins. A missing button throws,
 * so a renamed label fails the test at the press and not at some later expectation.
 */
const press = (text: string, within = 'body') =>
  change(() => {
    const button = [...find(within).querySelectorAll('button')].find(({ textContent }) => textContent?.includes(text));
    if (!button) throw new Error(`No button says ${text}`);
    button.click();
  });

/**
 * The dialog host is drawn beside the screen because refusals appear there. The store is returned
 * so that a test can check the state as well as the page.
 */
async function open(Screen: typeof IdeologyTab, fields: Partial<GameState>) {
  const store = game(fields);
  await draw(
    <GameStoreContext value={store}>
      <Screen />
      <DialogHost />
    </GameStoreContext>,
  );
  return store;
}

describe('the ideology tab', () => {
  it('equips, unequips, and says why not', async () => {
    const store = await open(IdeologyTab, { ideologyCollection: own(0, 4), equippedIdeologies: IDS.slice(0, 2) });
    expect(find('main').textContent).toContain('理念卡槽 (2/3)');
    await press('装备');
    expect(store.getState().equippedIdeologies).toEqual(IDS.slice(0, 3));

    // All three slots are taken by now, so this press must change nothing and explain itself in a
    // dialog.
    await press('装备');
    expect(store.getState().equippedIdeologies).toHaveLength(3);
    expect(find('dialog, [role=dialog], [role=alertdialog]').textContent).toContain('卡槽已满');

    // The first matching button belongs to the first equipped ideology, so IDS[0] goes and the
    // other two stay.
    await press('卸下');
    expect(store.getState().equippedIdeologies).toEqual(IDS.slice(1, 3));
    expect(store.getState().ideologyCooldowns).toEqual({ [String(IDS[0])]: UNEQUIP_COOLDOWN_DAYS });
    // This pins the cooldown at 30 days; the expectation above would follow a changed constant,
    // this one would not.
    expect(find('main').textContent).toContain('冷却 30天');
  });

  // The hint names eras from 1, the state counts them from 0: epoch 4 is shown as 时代5.
  it.each([
    [0, '时代1（青铜时代）解锁'],
    [4, '时代5（启蒙时代）解锁'],
    [5, null],
  ])('promises a further slot in era %i only while one comes', async (epoch, hint) => {
    await open(IdeologyTab, { epoch });
    expect(find('main').textContent?.match(/时代\d+（.+?）解锁/)?.[0] ?? null).toBe(hint);
  });
});

describe('an offer of ideologies', () => {
  // An id that yields no candidate is dropped by `flatMap` and leaves no gap in the offer.
  const offer = (ids: readonly string[], owned: ReadonlyMap<string, number>) => ({
    candidates: ids.flatMap((id) => toEmergenceCandidate(id, owned) ?? []),
  });
  const collected = (store: ReturnType<typeof game>) => store.getState().ideologyCollection.map(({ id }) => id);
  // The first is owned in both cases below; the newcomer, at place 20, lies beyond the nine that
  // are owned at most.
  const [first, newcomer] = [IDS[0], IDS[20]];

  it.each([
    ['a new one while there is room', 8, newcomer],
    ['a higher level though the library is full', 9, first],
  ])('takes %s at once', async (_, count, chosen) => {
    // The offer is made against the same levels as the collection, so that the owned ideology
    // comes up as a higher level.
    const levels = new Map(own(0, count).map(({ id, level }) => [id, level]));
    const store = await open(IdeologyEmergenceModal, {
      ideologyCollection: own(0, count),
      pendingIdeologyEmergence: offer([String(first), String(newcomer)], levels),
    });
    await press(nameOf(chosen));
    await press('确认选择');
    expect(store.getState()).toMatchObject({ pendingIdeologyEmergence: null, equippedIdeologies: [] });
    // The Set keeps an owned ideology from counting twice: nine and the first remain nine, eight
    // and the newcomer make nine.
    expect(collected(store)).toEqual([...new Set([...IDS.slice(0, count), chosen])]);
  });

  it('asks what to give up when the library is full, though slots are free', async () => {
    const store = await open(IdeologyEmergenceModal, {
      ideologyCollection: own(0, 9),
      pendingIdeologyEmergence: offer([String(newcomer)], new Map()),
    });
    await press(nameOf(newcomer));
    await press('下一步：选择放弃');
    await press('放弃这个理念');
    await press('返回');
    await press('下一步：选择放弃');
    // A target chosen before going back is forgotten.
    await press('确认替换');
    // The offer still waits, so the confirmation without a target did nothing.
    expect(store.getState().pendingIdeologyEmergence).not.toBeNull();

    await press(nameOf(IDS[3]));
    await press('选择放弃这个理念');
    await press('确认替换');
    // The fourth has left, the newcomer stands at the end, and the library still holds nine.
    expect(collected(store)).toEqual([...IDS.slice(0, 3), ...IDS.slice(4, 9), newcomer]);
  });
});
