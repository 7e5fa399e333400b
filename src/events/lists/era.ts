import type { GameEvent } from '../records';
import { POLICIES } from './era/policies';
import { STATECRAFT } from './era/statecraft';
import { VIGNETTES } from './era/vignettes';
import { WORLD_HISTORY } from './era/world-history';

/** Scenes of history, each within its eras. The guide lists them in this order. */
export const EPOCH_EVENTS: readonly GameEvent[] = [...WORLD_HISTORY, ...STATECRAFT, ...VIGNETTES, ...POLICIES];
