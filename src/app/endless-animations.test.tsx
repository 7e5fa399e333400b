// @vitest-environment happy-dom
import { createPortal } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { expect, it, vi } from 'vitest';
import { change } from '../testing/page';
import { ignoreAnimationRounds } from './endless-animations';

it('keeps React from listening for the rounds of animations, and from nothing else', async () => {
  const place = document.body.appendChild(document.createElement('div'));
  // The spies go in first because ignoreAnimationRounds binds the addEventListener it finds on
  // each place: they lie beneath its filter and record only what gets through.
  const listeners = [place, document.body, document].map((target) => vi.spyOn(target, 'addEventListener'));
  ignoreAnimationRounds(place, document.body);
  const press = vi.fn();
  // The button lies in the body, outside the root's own place, so React has to listen on the body
  // as well.
  const dialog = createPortal(<button type="button" onClick={press} />, document.body);
  const root = createRoot(place);
  await change(() => root.render(dialog));
  await change(() => document.querySelector('button')?.click());
  expect(press).toHaveBeenCalledOnce();
  const types = listeners.flatMap(({ mock }) => mock.calls.map(([type]) => type));
  // Shows that the spies did hear React, without which the next check would pass on an empty list.
  expect(types).toContain('animationend');
  expect(types).not.toContain('animationiteration');
  await change(() => root.unmount());
});
