// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { askPlayer } from '../../platform/dialogs';
import { change, draw, find, findButton, press } from '../../testing/page';
import { BottomSheet } from './BottomSheet';
import { DialogHost } from './dialogs';
import { LONG_PRESS_DURATION_MS, LongPressButton } from './LongPressButton';
import { Menu } from './Menu';
import { Modal } from './Modal';
import { ModalShell } from './ModalShell';
import { layBehindOverlays } from './overlay-stack';

/**
 * Sent to `document` itself, because that is where `openOverlay` listens, and only while at least
 * one overlay is open.
 */
const pressEscape = () =>
  change(() => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true })));

it('holds the page still until the last of several views has closed, and gives the focus back', async () => {
  const views = (first: boolean, second: boolean) => (
    <>
      <button type="button" id="opener" />
      <ModalShell isOpen={first} onClose={() => {}}>
        <button type="button" id="inside" />
      </ModalShell>
      <ModalShell isOpen={second} onClose={() => {}}>
        <button type="button" />
      </ModalShell>
    </>
  );
  // A value other than the default, so that putting the old one back can be told from merely
  // clearing it.
  document.body.style.overflow = 'scroll';
  await draw(views(false, false));
  // Must come before the first view is drawn: `Overlay` notes the focused element on its first
  // render as the place to return to.
  find('#opener').focus();
  await draw(views(true, false));
  expect(document.activeElement?.id).toBe('inside');
  await draw(views(true, true));
  // The first view closes under the second, whose own opener is `#inside`. That button goes with
  // the first view, so the second inherits `#opener` from it; otherwise the last check would find
  // the focus lost.
  await draw(views(false, true));
  expect(document.body.style.overflow).toBe('hidden');
  await draw(views(false, false));
  expect(document.body.style.overflow).toBe('scroll');
  expect(document.activeElement?.id).toBe('opener');
  // One that makes room for the next.
  await draw(views(true, false));
  // Both change in one draw: the second still notes `#inside` as its opener while rendering, but
  // by the time it registers, the first has handed the focus back. `openOverlay` then takes the
  // element focused at that moment instead.
  await draw(views(false, true));
  await draw(views(false, false));
  expect(document.activeElement?.id).toBe('opener');
});

// The levels come from the `<style>` below, since `openOverlay` reads the computed `z-index`: 150
// for the sheet, 50 for both modals.
it('leaves only the topmost overlay within reach, and closes it by Escape and its backdrop', async () => {
  const closed: string[] = [];
  const close = (name: string) => () => void closed.push(name);
  const draws = (hasEvent: boolean, isReading: boolean) => (
    <>
      <style>{'.overlay-sheet { z-index: 150 } .overlay-dialog { z-index: 50 }'}</style>
      <div ref={layBehindOverlays}>
        <button type="button" id="opener" />
      </div>
      <BottomSheet isOpen={isReading} onClose={close('sheet')} title="外">
        <Modal isOpen onClose={close('inner')} title="内" />
      </BottomSheet>
      <Modal isOpen={hasEvent} onClose={close('event')} title="事件" />
    </>
  );
  // `inert` works on everything below the element that carries it, so each ancestor has to be
  // looked at. A title that is not drawn at all counts as out of reach too.
  const isInReach = (text: string): boolean => {
    const heading = [...document.querySelectorAll('h2')].find((title) => title.textContent === text);
    for (let at: HTMLElement | null | undefined = heading; at; at = at.parentElement) if (at.inert) return false;
    return heading !== undefined;
  };
  // A dialog within a dialog matches only the inner modal, because it hangs in the sheet's `inner`
  // element, while the event hangs directly in the body.
  const pressBackdrop = () =>
    change(() => document.querySelector<HTMLElement>('[role=dialog] [role=dialog] button[aria-hidden]')?.click());

  await draw(draws(false, false));
  const page = find('#opener').parentElement;
  find('#opener').focus();
  expect(page?.inert).toBe(false);
  await draw(draws(false, true));
  // Opened later, but on a lower level than the sheet.
  await draw(draws(true, true));
  // Among the overlays in the body the sheet wins with 150 against 50, and the search then goes on
  // inside it. So the inner modal is on top although its own level is no higher than the event's.
  expect(['外', '内', '事件'].map(isInReach)).toEqual([false, true, false]);
  expect(page?.inert).toBe(true);
  await pressEscape();
  await pressBackdrop();
  // `onClose` only records the name and the modal stays open, so Escape and the backdrop both
  // reach the same one.
  expect(closed).toEqual(['inner', 'inner']);

  await draw(draws(true, false));
  expect(isInReach('事件')).toBe(true);
  await pressEscape();
  expect(closed.at(-1)).toBe('event');
  await draw(draws(false, false));
  expect(page?.inert).toBe(false);
  // The event was opened while the focus lay inside the sheet. When the sheet closed, the event
  // took over the sheet's way back, which leads to this button.
  expect(document.activeElement?.id).toBe('opener');
});

// The question starts at level 80 under the sheet's 150. Pressing its call sets `--layer-called`,
// here 215, and registers the overlay again, so that its level is read anew.
it('tells of a question under what is being read, and brings it up without closing that', async () => {
  const draws = (hasEvent: boolean) => (
    <>
      <style>{':root { --layer-called: 215 } .overlay-sheet { z-index: 150 } .overlay-shell { z-index: 80 }'}</style>
      <BottomSheet isOpen onClose={() => {}} title="外" />
      <ModalShell isOpen={hasEvent} onClose={() => {}} callsFor="等你决定：宣战">
        <button type="button">迎战</button>
      </ModalShell>
    </>
  );
  // `settle` sets `inert` on the `.contents` element of each overlay, not on the button itself.
  const isInert = (text: string): boolean => findButton(text).closest('.contents')?.hasAttribute('inert') ?? false;
  await draw(draws(true));
  expect(isInert('迎战')).toBe(true);
  await press('等你决定：宣战');
  expect(isInert('迎战')).toBe(false);
  // The call is drawn only while an overlay outside its own is on top, so it vanishes once the
  // question is there.
  expect(document.body.textContent).not.toContain('等你决定：宣战');
  await draw(draws(false));
  // The sheet stayed open throughout and is simply the topmost again.
  expect(find('.overlay-sheet .contents').hasAttribute('inert')).toBe(false);
});

// The entry opens a question out of the menu. Once Escape has answered it, the focus must be on
// the button that opened the menu, not on the entry that was pressed.
it("gives the focus back to the menu's button", async () => {
  const entry = { label: '读取', icon: 'Upload', onSelect: () => void askPlayer('读取？') };
  await draw(
    <>
      <Menu icon="Menu" label="菜单" groups={[[entry]]} />
      <DialogHost />
    </>,
  );
  await change(() => find('[aria-label=菜单]').click());
  await press('读取');
  await pressEscape();
  expect(document.activeElement).toBe(find('[aria-label=菜单]'));
});

// No `z-index` is given here, so both count as level 0 and the sheet, opened later, lies on top.
// Both share one mock: a press that got through to the view behind would show up as well.
it('closes by neither where that is switched off, and closes nothing behind either', async () => {
  const close = vi.fn();
  await draw(
    <>
      <ModalShell isOpen onClose={close} />
      <BottomSheet isOpen onClose={close} preventEscapeClose preventBackdropClose />
    </>,
  );
  await pressEscape();
  await change(() => find('.overlay-sheet button[aria-hidden]').click());
  expect(close).not.toHaveBeenCalled();
});

it('does one thing on a short press and another on a held one', async () => {
  vi.useFakeTimers();
  const done: string[] = [];
  await draw(<LongPressButton onClick={() => done.push('short')} onLongPress={() => done.push('long')} />);
  const point = (type: string) =>
    change(() => find('button').dispatchEvent(new PointerEvent(type, { bubbles: true, button: 0 })));
  const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));

  await point('pointerdown');
  // One millisecond short of the limit, so the release still makes it a short press.
  await wait(LONG_PRESS_DURATION_MS - 1);
  await point('pointerup');
  // What a browser sends after the release.
  await change(() => find('button').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 })));
  expect(done).toEqual(['short']);

  await point('pointerdown');
  // The long press takes effect while the button is still held; the release that follows must add
  // nothing.
  await wait(LONG_PRESS_DURATION_MS);
  expect(done).toEqual(['short', 'long']);
  await point('pointerup');

  await point('pointerdown');
  // A browser cancels the pointer when it takes the gesture over, for scrolling for instance. The
  // hold that was begun must then come to nothing, even after the full time.
  await point('pointercancel');
  await wait(LONG_PRESS_DURATION_MS);
  expect(done).toEqual(['short', 'long']);
  vi.useRealTimers();
});

it("answers the rules' questions one after the other", async () => {
  await draw(<DialogHost />);
  let answers: Promise<boolean[]> | undefined;
  // The promise is kept rather than awaited here: it settles only when both questions are
  // answered, and the presses for that come later.
  await change(() => {
    answers = Promise.all([askPlayer('读取？'), askPlayer('覆盖？')]);
  });
  expect(find('[role=alertdialog]').textContent).toContain('读取？');
  await press('确定');
  expect(find('[role=alertdialog]').textContent).toContain('覆盖？');
  await pressEscape();
  // The button answers true and Escape false, each for its own question and in the order of
  // asking.
  expect(await answers).toEqual([true, false]);
  expect(document.querySelector('[role=alertdialog]')).toBeNull();
});
