import { useState } from 'react';

const kept = new Map<string, unknown>();

/** State that a view finds again when it is opened once more; it lasts as long as the page. */
export function useKeptState<T>(name: string, initial: T): [T, (value: T) => void] {
  const [value, setValue] = useState(() => (kept.has(name) ? (kept.get(name) as T) : initial));
  const keep = (next: T) => {
    kept.set(name, next);
    setValue(next);
  };
  return [value, keep];
}
