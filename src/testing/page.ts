import { MotionGlobalConfig } from 'motion/react';
import { act, type ReactNode } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach } from 'vitest';

// For tests of components; their file begins with `// @vitest-environment happy-dom`.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
// The test page has no real animations, and cancelling its imitations fails.
MotionGlobalConfig.skipAnimations = true;

let root: Root | undefined;

/** Draws a component on the page, or draws it again; the page is cleared after each test. */
export function draw(element: ReactNode): Promise<void> {
  return act(async () => {
    root ??= createRoot(document.body.appendChild(document.createElement('main')));
    root.render(element);
  });
}

/** Does something that changes what is drawn, and waits until that is done. */
export const change = (step: () => unknown): Promise<void> => act(async () => void step());

export const find = (selector: string): HTMLElement => {
  const element = document.querySelector<HTMLElement>(selector);
  if (!element) throw new Error(`Nothing on the page matches ${selector}`);
  return element;
};

afterEach(async () => {
  await change(() => root?.unmount());
  root = undefined;
  document.body.innerHTML = '';
});
