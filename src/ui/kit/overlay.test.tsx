// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { askPlayer } from '../../platform/dialogs';
import { change, draw, find } from '../../testing/page';
import { BottomSheet } from './BottomSheet';
import { DialogHost } from './dialogs';
import { LONG_PRESS_DURATION_MS, LongPressButton } from './LongPressButton';
import { Modal } from './Modal';
import { ModalShell } from './ModalShell';

const pressEscape = () =>
  change(() => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true })));

it('holds the page still until the last of several views has closed, and gives the focus back', async () => {
  const views = (first: boolean, second: boolean) => (
    <>
      <button type="button" id="opener" />
      <ModalShell isOpen={first} onClose={() => {}}>
        <button type="button" id="inside" />
      </ModalShell>
      <ModalShell isOpen={second} onClose={() => {}} />
    </>
  );
  document.body.style.overflow = 'scroll';
  await draw(views(false, false));
  find('#opener').focus();
  await draw(views(true, false));
  expect(document.activeElement?.id).toBe('inside');
  await draw(views(true, true));
  await draw(views(false, true));
  expect(document.body.style.overflow).toBe('hidden');
  await draw(views(false, false));
  expect(document.body.style.overflow).toBe('scroll');
  expect(document.activeElement?.id).toBe('opener');
});

it('closes the newest by Escape and each by its backdrop, unless that is switched off', async () => {
  const close = vi.fn();
  const pressBackdrops = async () => {
    for (const button of document.querySelectorAll<HTMLElement>('button[aria-hidden]')) {
      await change(() => button.click());
    }
  };
  await draw(
    <>
      <ModalShell isOpen onClose={close} />
      <BottomSheet isOpen onClose={close} />
    </>,
  );
  await pressEscape();
  await pressBackdrops();
  expect(close).toHaveBeenCalledTimes(3);
  await draw(
    <>
      <ModalShell isOpen onClose={close} closeOnEscape={false} closeOnBackdrop={false} />
      <BottomSheet isOpen onClose={close} preventEscapeClose preventBackdropClose />
    </>,
  );
  await pressEscape();
  await pressBackdrops();
  expect(close).toHaveBeenCalledTimes(3);
});

it('lays a dialog that is opened inside a sheet over that sheet', async () => {
  await draw(
    <BottomSheet isOpen onClose={() => {}} title="外">
      <Modal isOpen onClose={() => {}} title="内" />
    </BottomSheet>,
  );
  expect(find('[role=dialog] [role=dialog]').textContent).toBe('内');
});

it('does one thing on a short press and another on a held one', async () => {
  vi.useFakeTimers();
  const done: string[] = [];
  await draw(<LongPressButton onClick={() => done.push('short')} onLongPress={() => done.push('long')} />);
  const point = (type: string) =>
    change(() => find('button').dispatchEvent(new PointerEvent(type, { bubbles: true, button: 0 })));
  const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));

  await point('pointerdown');
  await wait(LONG_PRESS_DURATION_MS - 1);
  await point('pointerup');
  // What a browser sends after the release.
  await change(() => find('button').dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 })));
  expect(done).toEqual(['short']);

  await point('pointerdown');
  await wait(LONG_PRESS_DURATION_MS);
  expect(done).toEqual(['short', 'long']);
  await point('pointerup');

  await point('pointerdown');
  await point('pointercancel');
  await wait(LONG_PRESS_DURATION_MS);
  expect(done).toEqual(['short', 'long']);
  vi.useRealTimers();
});

it("answers the rules' questions one after the other", async () => {
  await draw(<DialogHost />);
  let answers: Promise<boolean[]> | undefined;
  await change(() => {
    answers = Promise.all([askPlayer('读取？'), askPlayer('覆盖？')]);
  });
  expect(find('dialog').textContent).toContain('读取？');
  await change(() => find('dialog [type=submit]').click());
  expect(find('dialog').textContent).toContain('覆盖？');
  await change(() => find('dialog [type=button]').click());
  expect(await answers).toEqual([true, false]);
  expect(document.querySelector('dialog')).toBeNull();
});
