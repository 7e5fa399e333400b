import { type ComponentType, lazy } from 'react';

/** A part of the screen whose script is loaded when it is first drawn: `loadPart(async () => (await import('./X')).X)`. */
export const loadPart = (load: () => Promise<ComponentType>): ComponentType =>
  lazy(async () => ({ default: await load() }));
