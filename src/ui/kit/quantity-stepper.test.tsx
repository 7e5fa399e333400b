// @vitest-environment happy-dom
import { useState } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw, find } from '../../testing/page';
import { QuantityStepper } from './QuantityStepper';

/**
 * Keeps the number that the stepper reports and hands it back, so each step starts from the one
 * before.
 */
function Chooser({ max }: { max: number }) {
  const [value, setValue] = useState(0);
  return <QuantityStepper label="民兵" value={value} max={max} onChange={setValue} />;
}

const press = (type: string) =>
  change(() => find('[aria-label=增加]').dispatchEvent(new PointerEvent(type, { bubbles: true, button: 0 })));
const shown = () => Number(find('output').textContent);
/**
 * Goes in slices of 10 ms, each in its own `change`, so that the button is drawn again with its
 * new value between steps.
 */
const wait = async (ms: number) => {
  for (let passed = 0; passed < ms; passed += 10) await change(() => vi.advanceTimersByTime(10));
};

// `performance` is faked along with the timeouts, so both clocks advance together.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterEach(() => void vi.useRealTimers());

it('takes one step for a tap, and ever larger ones while it is held', async () => {
  await draw(<Chooser max={1000} />);
  await press('pointerdown');
  // Still a tap at 290 ms; the wait after the release shows that nothing runs on.
  await wait(290);
  await press('pointerup');
  await wait(500);
  expect(shown()).toBe(1);

  await press('pointerdown');
  await wait(800);
  // A range, not an exact count, leaves the pace some freedom.
  expect(shown()).toBeGreaterThan(5);
  expect(shown()).toBeLessThan(15);
  await wait(2700);
  // After 3500 ms of holding in all, the value stands exactly at `max`, not beyond it.
  expect(shown()).toBe(1000);
  // The button was disabled under the finger: it must not run on when there is room again.
  await change(() => find('[title=清零]').click());
  await wait(500);
  expect(shown()).toBe(0);
});
