// @vitest-environment happy-dom
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { triggerDiplomaticEvent } from '../../runtime/event-queue';
import type { GameStore } from '../../state/game-store';
import { GameStoreContext } from '../../state/use-game-state';
import { device } from '../../testing/device';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw, find } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { OfficialDismissalModal } from '../politics/OfficialDismissalModal';
import { DialogLayer } from './DialogLayer';
import { watchOfficialCapacity } from './official-capacity';
import { SaveSlotModal } from './SaveSlotModal';
import { formatGameDate, formatRelativeSaveTime } from './save-times';
import { type Screen, ScreenProvider, useScreen } from './screen-state';

/**
 * Filled in by `ScreenReader` when `show` draws the page, so that a test can open and close panels
 * from outside the components. Before that it is unset, or still belongs to the previous test.
 */
let screen: Screen;
function ScreenReader() {
  screen = useScreen();
  return null;
}

const show = (store: GameStore, dialog: ReactNode) =>
  draw(
    <GameStoreContext value={store}>
      <ScreenProvider>
        <ScreenReader />
        {dialog}
        <DialogHost />
      </ScreenProvider>
    </GameStoreContext>,
  );

/**
 * Of several buttons with the text, the last in the document is pressed. A missing button throws,
 * so a test can't go on without its click.
 */
async function press(text: string): Promise<void> {
  const button = [...document.querySelectorAll('button')].findLast(({ textContent }) => textContent?.includes(text));
  if (!button) throw new Error(`No button says ${text}`);
  await change(() => button.click());
}

it('asks before a save is overwritten, and says why one was not written', async () => {
  // Slot 0 is taken, which is why pressing it has to lead to a question first.
  device({ qel_game_save_slot_0: JSON.stringify({ updatedAt: 1, daysElapsed: 395, epoch: 1, empireName: '甲国' }) });
  const store = game();
  const slots: (number | undefined)[] = [];
  // Records which slot was asked for and then fails as a save does here: `false` is the result,
  // and the reason stands only in the log.
  store.saveGame = async (address) => {
    slots.push(address?.slotIndex);
    store.addLog('❌ 存档失败');
    return false;
  };
  await show(store, <SaveSlotModal />);
  await press('甲国');
  await press('取消');
  // Cancelling must not reach `saveGame` at all; only the confirmed second try adds slot 0.
  expect(slots).toEqual([]);
  await press('甲国');
  await press('确认覆盖');
  expect(slots).toEqual([0]);
  expect(document.body.textContent).toContain('❌ 存档失败');
});

it('says why a save was not deleted', async () => {
  device({ qel_game_save_slot_0: JSON.stringify({ updatedAt: 1, empireName: '甲国' }) });
  const store = game();
  // The deletion fails in the same way, so the dialog has to find its message in the log.
  store.deleteSave = async () => {
    store.addLog('❌ 删除存档失败');
    return false;
  };
  await show(store, <SaveSlotModal />);
  await change(() => find('[aria-label=删除存档]').click());
  await press('确认删除');
  expect(document.body.textContent).toContain('❌ 删除存档失败');
});

it('lets the player choose who leaves a smaller administration', async () => {
  const officials = ['甲', '乙', '丙'].map((name) => official({ id: name, name }));
  const store = game({ officials, officialCapacity: 3 });
  await show(store, <OfficialDismissalModal />);
  // Has to come after `show`, which sets `screen`.
  watchOfficialCapacity(store, screen);
  // Three officials no longer fit a capacity of two. The capacity fell within the same country, so
  // the panel opens.
  await change(() => store.setOfficialCapacity(2));
  expect(screen.values.getState().panels).toEqual(['dismissal']);
  // Until somebody is selected, the disabled button says what is missing.
  expect(find('button:disabled').textContent).toBe('请选择要解雇的官员');
  await press('乙');
  await press('确认解雇 1 名官员');
  expect(store.getState().officials.map(({ name }) => name)).toEqual(['甲', '丙']);
  // Two officials fit the capacity of two, so there is nothing left to ask.
  expect(screen.values.getState().panels).toEqual([]);
});

// Day 0 gives a year alone, while day 395 gives a year and a month.
it.each([
  [0, '第1年'],
  [395, '第2年2月'],
])('tells day %i as %s', (day, text) => expect(formatGameDate(day)).toBe(text));

// Ages are rounded down: 59 seconds are not yet a minute, and 61 minutes make one hour. The moment
// that passes between the two readings of the clock doesn't matter, as each age is at least a
// second short of its next step.
it.each([
  [59_000, '刚刚'],
  [61 * 60_000, '1小时前'],
  [6 * 24 * 3_600_000, '6天前'],
])('tells an age of %i ms as %s', (age, text) => expect(formatRelativeSaveTime(Date.now() - age)).toBe(text));

it('asks nothing while the player chooses a new game, but afterwards', async () => {
  // They are loaded when they are first needed; here they are at hand.
  await Promise.all([import('./NewGameModal'), import('./EventDialog')]);
  const store = game({ isPaused: false });
  const options = [{ id: 'a', text: '知道了', effects: {} }];
  await show(store, <DialogLayer />);
  await change(() => screen.open('newGame'));
  await change(() => triggerDiplomaticEvent(store, { id: 'e', name: '流星', icon: 'Star', description: '', options }));
  // The event has been triggered by now, but `DialogLayer` holds it back while the choice of a new
  // game is open.
  expect(document.body.textContent).toContain('选择新档模式');
  expect(document.body.textContent).not.toContain('流星');
  // Nothing triggers the event again: closing the panel is enough to bring it up.
  await change(() => screen.close('newGame'));
  expect(document.body.textContent).toContain('流星');
});
