import { createStore } from 'zustand/vanilla';
import { createCopier } from '../platform/records';

/** A new value, or what makes it out of the newest one. */
export type Change<T> = T | ((current: T) => T);

export type Setters<Fields> = {
  readonly [K in keyof Fields & string as `set${Capitalize<K>}`]: (next: Change<Fields[K]>) => void;
};

export interface GroupedState<Fields> {
  getState(): Fields;
  /** A copy of the record, to be written into. */
  copy(): Fields;
  /** Several fields at once. */
  setFields(next: Partial<Fields>): void;
  /** Replaces the whole record; nothing of the old one is merged in. */
  resetAll(fields: Fields): void;
  /** Made once: holders may keep them. */
  readonly setters: Setters<Fields>;
  /** Calls back after each change, until the returned function is called. */
  subscribe(listener: (now: Fields, before: Fields) => void): () => void;
}

/**
 * A record of fields with a setter for each. A change applies at once, to the newest value, and makes a new record;
 * one that changes nothing leaves the record as it is and tells nobody.
 */
export function createGroupedState<Fields extends object>(initial: Fields): GroupedState<Fields> {
  const store = createStore<Fields>(() => initial);
  const copyFields = createCopier(initial);

  function setFields(next: Partial<Fields>): void {
    const current = store.getState();
    const names = Object.keys(next) as (keyof Fields)[];
    if (names.some((name) => !Object.is(current[name], next[name]))) {
      store.setState(Object.assign(copyFields(current), next), true);
    }
  }

  function setterOf(name: keyof Fields) {
    return (next: unknown): void => {
      const value = typeof next === 'function' ? next(store.getState()[name]) : next;
      setFields({ [name]: value } as Partial<Fields>);
    };
  }

  const setters = Object.fromEntries(
    Object.keys(initial).map((name) => [
      `set${name.charAt(0).toUpperCase()}${name.slice(1)}`,
      setterOf(name as keyof Fields),
    ]),
  );

  return {
    getState: store.getState,
    copy: () => copyFields(store.getState()),
    subscribe: store.subscribe,
    setFields,
    resetAll: (fields) => store.setState(fields, true),
    setters: setters as Setters<Fields>,
  };
}
