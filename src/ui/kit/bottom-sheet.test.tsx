// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { change, draw, find } from '../../testing/page';
import { BottomSheet } from './BottomSheet';

// Each row holds the way of the finger in pixels, the scroll offset of the content and the
// expected calls of `onClose`. 60 and 61 lie on either side of the limit.
it.each([
  ['60 px down', 60, 0, 0],
  ['61 px down', 61, 0, 1],
  ['back through scrolled content', 200, 50, 0],
])('a swipe of %s closes the sheet or not', async (_, way, scrolled, closings) => {
  const onClose = vi.fn();
  await draw(
    <BottomSheet isOpen onClose={onClose} title="理念" closesOnSwipe>
      <p>内容</p>
    </BottomSheet>,
  );
  const content = find('[role=dialog] p');
  Object.assign(content.parentElement ?? {}, { scrollTop: scrolled });
  // A plain event with the touch lists attached plays the touch; it must bubble to reach handlers
  // above the paragraph.
  const touch = (type: string, clientY: number) => {
    const event = new Event(type, { bubbles: true });
    return Object.assign(event, { touches: [{ clientY }], changedTouches: [{ clientY }] });
  };
  await change(() => content.dispatchEvent(touch('touchstart', 100)));
  await change(() => content.dispatchEvent(touch('touchend', 100 + way)));
  expect(onClose).toHaveBeenCalledTimes(closings);
});
