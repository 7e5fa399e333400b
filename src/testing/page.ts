import { act, type ReactNode } from 'react';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach } from 'vitest';

// For tests of components; their file begins with `// @vitest-environment happy-dom`.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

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

/** The button that says just this, else one that begins with it or has it somewhere. `at`: which of several; -1 the last. */
export function findButton(text: string, at = 0): HTMLButtonElement {
  const buttons = [...document.querySelectorAll('button')].map((button) => ({
    button,
    says: button.textContent ?? '',
  }));
  const ways = [
    buttons.filter(({ says }) => says === text),
    buttons.filter(({ says }) => says.startsWith(text)),
    buttons.filter(({ says }) => says.includes(text)),
  ];
  const found = ways.find((fitting) => fitting.length > 0)?.at(at);
  if (!found) throw new Error(`No button says ${text}`);
  return found.button;
}

export const press = (text: string, at = 0): Promise<void> => change(() => findButton(text, at).click());

/** Types into the field with this label. */
export const typeInto = (label: string, text: string): Promise<void> =>
  change(() => {
    const input = find(`input[aria-label="${label}"]`);
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, text);
    input.dispatchEvent(new Event('input', { bubbles: true }));
  });

afterEach(async () => {
  await change(() => root?.unmount());
  root = undefined;
  document.body.innerHTML = '';
});
