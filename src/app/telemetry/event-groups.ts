import { isPlainObject } from '../../platform/records';
import { readStoredJson } from '../../platform/storage';

/** Kinds of events that can be switched off together. */
const DEFAULT_EVENT_GROUP_FLAGS = {
  core: true,
  ui: false,
  diplomacy_controls: false,
  strategic: false,
  demand: false,
  ai: true,
  treaty: false,
};
type EventGroup = keyof typeof DEFAULT_EVENT_GROUP_FLAGS;

/** Set by hand on a device: `{"treaty": true}`. */
const FLAGS_KEY = 'qel_analytics_event_group_flags';

/** The first that fits decides; everything else belongs to the core. */
const PATTERNS: readonly [RegExp, EventGroup][] = [
  [/^UI:/, 'ui'],
  [/^(Trade:(Preference|Merchant|RouteMode)|Policy:PriceControl):/, 'diplomacy_controls'],
  [/^Strategic:/, 'strategic'],
  [/^Demand:(Generate|Complete|Fail):/, 'demand'],
  [/^(AI:(War|Peace|ForeignWar|ForeignPeace)|AINation):/, 'ai'],
  [/^Treaty:(Sign|Expire|Break):/, 'treaty'],
];

export const getEventGroup = (id: string): EventGroup => PATTERNS.find(([pattern]) => pattern.test(id))?.[1] ?? 'core';

export function readEventFilter(): (id: string) => boolean {
  const stored = readStoredJson(FLAGS_KEY);
  const flags: Record<string, unknown> = { ...DEFAULT_EVENT_GROUP_FLAGS, ...(isPlainObject(stored) ? stored : {}) };
  return (id) => {
    const group = getEventGroup(id);
    // What was pressed on the screen is nobody's business, whatever the device says.
    return group !== 'ui' && Boolean(flags[group]);
  };
}
