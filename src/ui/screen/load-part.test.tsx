// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw } from '../../testing/page';
import { loadPart, useLoadAhead } from './load-part';

function Screen() {
  useLoadAhead();
  return null;
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('fetches what has not been drawn yet while it can still be had, one failure or not', async () => {
  const load = vi.fn(async () => () => null);
  // The failing part is registered first, so the call of `load` shows that one failure doesn't
  // keep the others from being fetched.
  loadPart(async () => {
    throw new TypeError('Failed to fetch');
  });
  loadPart(load);
  await draw(<Screen />);
  expect(load).not.toHaveBeenCalled();
  // A minute is well past the ten seconds that `useLoadAhead` waits.
  await change(() => vi.advanceTimersByTimeAsync(60_000));
  expect(load).toHaveBeenCalledOnce();
});
